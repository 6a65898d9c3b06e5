"""The customer in the finger trap: thin, far too casual, with one smoking tuft."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *
from kit.acting import REST_ANGLES, mitten_rotation

character = Character('arsonist', coat_profile=[(.25, .03), (.255, .28), (.21, .56), (.135, .78)],
                      head_profile=[(.19, .88), (.228, 1.02), (.22, 1.17), (.145, 1.29), (0, 1.33)],
                      skin='#B7D66B', coat='#6A4A6E', trim='#F4C45A', face=Face(smile=.75, brows=(-10, 16), lids=.36, spacing=.095),
                      lean=-3, pace=.9, voice='Babble_Arsonist')
SOOT = mat('#3A2F3F', gloss=.2)

character.add('piece_hat', 'hat', tube([(0, 0, 1.3), (-.012, 0, 1.36), (.008, 0, 1.41), (.035, 0, 1.43)], lambda t: .05 - .042 * t, SOOT, seg=10, soft=3),
              *as_trim(ball(.014, mat('#FFB52E', emit=1, flat=True), (.04, 0, 1.433), seg=8)))
character.add_bone('ember', 'hat', (.04, 0, 1.44))
for z, degrees, r in ((.5, -32, .05), (.62, 40, .035), (.3, 18, .06)):      # scorches
    character.add('piece_body', 'body', *as_trim(ball(r, SOOT, character.surface(z, degrees, out=-.003), (0, 0, -degrees), (1, .2, .8), 10)))
for hand, side in (('hand.L', -1), ('hand.R', 1)):
    character.add_bone(hand.replace('hand', 'finger'), hand, character.skeleton.wrist(side) + mitten_rotation(side, *REST_ANGLES) @ Vector((0, 0, .168)))

habit = Clip('habit', 3.6).blink(2.9).key(.5, 2.5, talk=.3).key(.3, 2.7, talk=0)         # whistles at the ceiling
for k in range(5):
    habit.key(.5 + .5 * k, head=(-16, 7 * (-1) ** k, 22 - 9 * k), body=(-2, 2.5 * (-1) ** k, 0))


def stuck(gap, rise=0.0):
    """Both mittens, with so many metres between the fingers."""
    return dict(both=(.168 + gap / 2, .45, .72 + rise, 0, -90, 180))


trapped = Clip('trapped', 3, loop=True, carried=False, springs=False).key(0, **stuck(.13)).key(1.5, **stuck(.135, .01))
tug = Clip('tug', 1.4, loop=True, carried=False, springs=False).key(0, .9, **stuck(.13)).key(.3, .55, **stuck(.175, .008))
heave = Clip('heave', 1.4, loop=True, carried=False, springs=False)
for k in range(4):
    heave.key(.35 * k, **stuck(.22)).key(.35 * k + .2, **stuck(.28, .01))
freed = Clip('freed', 1.7, carried=False).key(0, **stuck(.26)).key(.12, both=(.72, .25, 1.02, 0, 35, 90))
for k in range(5):
    freed.key(.45 + .16 * k, both=(.5, .32, .9, 10 + 28 * (-1) ** k, 20, 20))

OFFERED = (.22, .56, .76)
produce = Clip('produce', 1.5, carried=False)           # the lighter appears behind his back at .6
produce.key(.3, .6, L=(.28, -.24, .58)).key(.45, L=(.26, -.26, .65)).key(.95, L=(.5, .2, .86)).key(1.3, 1.5, L=OFFERED)
offer = Clip('offer', 1.6, loop=True, carried=False).key(0, L=OFFERED).key(.8, L=(.22, .57, .77))

wave = Clip('wave', 2.3).blink(1.9).key(.4, 1.9, glad=.7)       # furtive: low, and with a look over each shoulder
wave.key(.2, .8, head=(-3, 0, 28)).key(1, 1.6, head=(-3, 0, -28))
for k in range(7):
    wave.key(.45 + .2 * k, R=(.5 + .04 * (-1) ** k, .3, .86, 0, 12 + 22 * (-1) ** k, 0))

# The exit starts on the chair, whose seat is half a metre up. He hops down to his left, and goes straight ahead.
tiptoe = Clip('tiptoe', 2.6).key(0, root=(0, 0, .5, 0, 0, 90)).key(.3, root=(-.18, 0, .7, 0, -8, 0))
tiptoe.key(.3, head=()).key(.6, 2.6, head=(-6, 0, -55), body=(9, 0, 0), both=(.24, .34, .86, 120, 0, 0), glad=.5)
for k in range(6):                                      # briskly: the door is back after two seconds
    time, ahead = .55 + .33 * k, .36 * k
    tiptoe.key(time, time + .07, root=(-.32, ahead, 0, 0, 0, 0)).key(time + .2, root=(-.32, ahead + .18, .15, 0, 6 * (-1) ** k, 0))
tiptoe.key(2.6, root=(-.32, 2.16, 0, 0, 0, 0))

character.clips = [habit, trapped, tug, heave, freed, produce, offer, wave, tiptoe]
character.save()
