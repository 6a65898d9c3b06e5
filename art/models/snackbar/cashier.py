"""The cashier, silent under a green visor, who draws the scan gun like a duellist. The gun is in things.py."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

character = Character('cashier', coat_profile=[(.24, .03), (.255, .36), (.22, .72), (.135, 1.02)],
                      head_profile=[(.185, 1.12), (.222, 1.26), (.21, 1.42), (.14, 1.54), (0, 1.58)],
                      skin='#F2C879', coat='#B9475C', trim='#FFF1D6', face=Face(smile=0, brows=(-12, -12), lids=.48, spacing=.092),
                      size=1.04, lean=-2, pace=.85, voice='')
GREEN, HAIR = mat('#3FA36B', gloss=.9, rim=.4), mat('#3A2F3F', gloss=.4)

character.add('piece_hat', 'head', lathe([(.198, 1.455), (.203, 1.465), (.182, 1.51), (.17, 1.515)], GREEN, soft=0, seg=28), ball(1, GREEN, (0, .19, 1.468), (-8, 0, 0), (.19, .17, .014), 18),
              ball(1, HAIR, (0, -.015, 1.52), (10, 0, 0), (.168, .172, .085), 16))
character.add('piece_hat', 'hat', tube([(0, -.13, 1.56), (0, -.22, 1.62), (0, -.3, 1.52), (0, -.29, 1.34)], lambda u: .025 + .04 * math.sin(math.pi * u) ** .7, HAIR, seg=10, soft=3))
character.add('piece_body', 'body', *as_trim(rbox((.09, .012, .05), mat(BRASS, gloss=.9, metal=1), character.surface(.83, -34, out=.004), (8, 0, 34), r=.005, seg=1)))

HIP, AIM = (.36, .04, .84, 85), (.24, .52, 1.18, 19)
habit = Clip('habit', 3.4).key(1.7, 2.5, talk=0).key(1.9, 2.3, talk=.6).blink(2.6, slow=2)       # twirls the gun, and blows on it
habit.key(.3, R=(.42, .34, 1.06, 20)).key(1.1, R=(.42, .34, 1.1, 380)).key(1.7, 2.5, R=(.14, .34, 1.08, 295)).key(3.1, 3.4, R=(.4, .24, .92, 380)).key(1.7, 2.5, head=(4, 0, 8))

rise = Clip('rise', 1.8).key(0, .25, root=(0, 0, -1.75, 0, 0, -300)).key(1.05, root=(0, 0, .1, 0, 0, 0)).key(1.3, root=()).blink(1.4)
ready = Clip('ready', .6, loop=True).key(0, cross=.8, body=(5, 0, 8), head=(2, 0, -8), L=(.42, .1, .84, 85), R=HIP).key(.15, .45, R=(.365, .04, .865, 76)).key(.3, R=HIP)
fire = Clip('fire', 2).key(0, 1, cross=.8).key(0, body=(5, 0, 8), L=(.42, .1, .84, 85), R=HIP)     # the gun goes off at .2
fire.key(.14, .2, .45, .8, R=AIM).key(.28, R=(.24, .46, 1.21, 13)).key(.14, .8, body=(-3, 0, -6)).key(1.2, 1.5, R=(.14, .34, 1.08, -65)).key(1.1, 1.6, talk=0).key(1.3, talk=.6)

character.clips = [habit, rise, ready, fire]
character.save()
