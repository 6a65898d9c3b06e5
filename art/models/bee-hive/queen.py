"""The queen: the tallest bee, under a crown. The queen's foot is a model of its own."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

bee = Bee('queen', height=1.54, girth=.98, size=1.36, seg=34, band='#8E4A8C', face=Face(nose='#D9506A', smile=.1, brows=(-6, -6), lids=.3, spacing=.1), pace=.8, lean=-3, voice='Babble_Queen')
GOLD, GEM, FUR = mat(BRASS, gloss=.95, metal=1, rim=.3), mat('#D9506A', gloss=.95, rim=.5), mat('#FFF6E4', gloss=.1)

# A crown of six cells.
base = bee.top - .075
points = [lathe([(.022, 0), (.03, .05), (0, .12)], GOLD, (.118 * math.sin(a), .118 * math.cos(a), base + .05), soft=0, seg=6) for a in np.arange(6) * math.pi / 3]
bee.add('piece_hat', 'hat', lathe([(.12, 0), (.145, .004), (.142, .07), (.126, .076), (.118, .01)], GOLD, (0, 0, base), soft=0, seg=24), *points,
        *as_trim(*(ball(.017, GEM, (.146 * math.sin(a), .146 * math.cos(a), base + .036), seg=8) for a in np.arange(6) * math.pi / 3 + math.pi / 6)), *as_trim(*(ball(.016, GEM, (.118 * math.sin(a), .118 * math.cos(a), base + .172), seg=8) for a in np.arange(6) * math.pi / 3)))
# A collar of fur, wide enough for a medal to hang from.
neck = bee.neck
bee.add('piece_body', 'body', *as_trim(tube([bee.surface(neck + .012 + .012 * math.cos(math.radians(3 * a)), a, -.004) for a in range(180, 540, 5)], lambda t: .05 + .022 * abs(math.sin(12 * math.pi * t)) ** .8, FUR, closed=True, seg=9, soft=0)))
bee.add_bone('chest', 'body', bee.surface(neck - .07, 34, .05))

wait = Clip('idle', 6, loop=True).blink(1.6, 4.4, slow=2).key(0, body=(-3, 0, 0), head=(-6, 4, 0)).key(1.6, head=(-9, 7, 12)).key(3, body=(-4, 2, 0), head=(-6, 0, 0)).key(4.6, head=(-2, -7, -12))
wait.key(0, both=(.3, .32, .52, 30, -30, 120)).key(3, both=(.3, .33, .55, 30, -30, 120))
see_shoe = Clip('see_shoe', 1.6, loop=True).key(0, glad=1, talk=.3, body=(9, 0, 0), head=(-4, 0, 0), both=(.16, .42, .78, 10, -40, 150)).key(.4, both=(.2, .42, .84, 10, -40, 150), root=(0, 0, .05, 0, 0, 0))
see_shoe.key(.8, both=(.16, .42, .78, 10, -40, 150), root=(), talk=.6).key(1.2, both=(.2, .42, .84, 10, -40, 150), root=(0, 0, .05, 0, 0, 0))
shoe_on = Clip('shoe_on', 3, loop=True).blink(1.9).key(0, glad=.8, body=(12, 0, 0), head=(18, 5, 0), both=(.34, .4, .62, 40, -10, 90)).key(1.5, head=(18, -6, 0), body=(13, 0, 0), both=(.34, .42, .66, 40, -10, 90))

# The queen takes the medal off her chest with her left mitten, and holds it out.
TAKEN, HELD = (.02, .38, .5, 10, -60, 170), (.3, .66, .74, 84, 0, 180)
present = Clip('present', 2.6, carried=False).key(0, glad=.8, body=(12, 0, 0), head=(18, 5, 0)).key(.5, body=(-5, 0, 0), head=(-6, 0, 0), L=(.3, .3, .66, 20, -20, 90))
present.key(.9, 1.1, L=TAKEN, head=(14, 0, 0)).key(1.5, L=(.1, .5, .66, 30, -30, 170)).key(2.2, 2.6, L=HELD, body=(10, 0, 0), head=(2, 6, 0), glad=1, R=(.36, .1, .46, 30, 20, 60))
present_hold = Clip('present_hold', 3, loop=True, carried=False).blink(1).key(0, L=HELD, body=(10, 0, 0), head=(2, 6, 0), glad=1, R=(.36, .1, .46, 30, 20, 60)).key(1.5, L=(.3, .66, .77, 84, 0, 180), head=(2, -5, 0))

robbed = Clip('robbed', 1.4, loop=True).key(0, cross=1, talk=.7, body=(10, 0, 0), head=(12, 0, 0), both=(.4, .42, .74, 20, 30, 0)).key(.35, both=(.44, .44, .86, 20, 20, 0), head=(8, 8, 0), talk=1)
robbed.key(.7, both=(.4, .42, .74, 20, 30, 0), head=(12, 0, 0), talk=.5).key(1.05, both=(.44, .44, .86, 20, 20, 0), head=(8, -8, 0), talk=1)

bee.clips += [wait, see_shoe, shoe_on, present, present_hold, robbed]
bee.save()
