"""The CEO: three quarters of anybody's size, most of it hat and moustache, and never in doubt."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

character = Character('ceo', coat_profile=[(.27, .03), (.345, .3), (.31, .6), (.17, .86)],
                      head_profile=[(.23, .97), (.275, 1.12), (.255, 1.3), (.16, 1.42), (0, 1.46)],
                      skin='#F2B8A0', coat='#8E2F3C', trim='#FFF1D6', face=Face(smile=1, brows=(12, 12), spacing=.105),
                      size=.75, reach=1.05, lean=-3, pace=1.2, voice='Babble_Boss')
FELT, WHISKERS, BRASSY = mat('#343A63', gloss=.55), mat('#5B3A3A', gloss=.4), mat(BRASS, gloss=.9, metal=1)

brim = lathe([(0, 0), (.3, 0), (.335, .012), (.33, .032), (.2, .034)], FELT, soft=0, seg=28)
for v in brim.data.vertices:                            # curled up at the sides
    v.co.z += .75 * max(0, abs(v.co.x) - .16) ** 1.5
hat = [brim, lathe([(.2, .02), (.188, .2), (.225, .46), (.215, .485), (0, .49)], FELT, soft=2, seg=26),
       lathe([(.204, .03), (.21, .04), (.2, .125), (.19, .13)], mat('#E9B23C', gloss=.4), soft=0, seg=26)]
character.add('piece_hat', 'hat', *group(hat, (0, -.01, 1.375), (4, -5, 0)))

# Each half of the moustache has a bone under the nose, to twitch by.
LIP = character.eye_line - .098
for side, bone in ((-1, 'whisker.L'), (1, 'whisker.R')):
    line = [character.surface(LIP + dz, side * degrees, out) for dz, degrees, out in ((.008, 1, .012), (-.004, 14, .022), (-.012, 30, .025), (.012, 44, .04), (.055, 46, .052), (.062, 39, .05))]
    character.add_bone(bone, 'head', line[0])
    character.add('piece_hat', bone, *as_trim(tube(line, lambda t: .007 + .03 * math.sin(math.pi * min(1, .13 + t)) ** 1.5, WHISKERS, seg=8, soft=3)))
    character.add('piece_body', 'body', *as_trim(ball(1, mat('#E9B23C', gloss=.4), character.surface(.79, side * 16, .02), (0, 0, -side * 16), (.06, .024, .042), 10)))
chain = tube([character.surface(z, degrees, .008) for z, degrees in ((.54, 3), (.45, 17), (.45, 32), (.52, 44))], .008, BRASSY, seg=5, soft=2)
character.add('piece_body', 'body', *as_trim(chain, ball(.024, mat('#E9B23C', gloss=.4), character.surface(.79, 0, .03), seg=8)))

habit = Clip('habit', 3.2).blink(2.5).key(.5, 2.4, glad=.9)         # twirls his moustache, and bobs on the heels that he hasn't got
habit.key(.5, 2.0, head=(-6, 5, 8))
for time in (.7, 1.2, 1.7):
    habit.key(time - .2, R=(.26, .3, .95, 0, -20, 80)).key(time + .05, R=(.34, .27, 1.0, 0, 10, 110))
    habit.key(time - .2, root=(), **{'whisker.R': ()}).key(time + .05, root=(0, 0, .035, 0, 0, 0), **{'whisker.R': (0, -16, 0)})
habit.key(2.1, root=(), **{'whisker.R': ()})

peer = Clip('peer', 3).blink(1.3, 1.6).key(.6, 2.4, body=(9, 0, 0))      # much too near the lens, and taps it
peer.key(.7, 1.2, head=(-6, 12, -10)).key(1.7, 2.4, head=(-6, -10, 10))
for time in (1.7, 2.05):
    peer.key(time - .17, R=(.22, .42, 1.0, 20, 0, 10)).key(time, R=(.17, .56, 1.05, 30, 0, 10))

present = Clip('present', 2.6).blink(.2).key(.5, 2.1, glad=1, body=(-3, 0, 0), head=(-5, 6, 0))      # ta-da
present.key(.25, both=(.16, .36, .8, 40, -20, 120)).key(.6, 2.1, both=(.46, .3, 1.06, 10, 40, 0))
present.key(.6, 2.1, **{'whisker.L': (0, 12, 0), 'whisker.R': (0, -12, 0)})

character.clips = [habit, peer, present]
character.save()
