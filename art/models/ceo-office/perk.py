"""Perk, who loves popcorn, and then the CEO. His origin is between his feet.

All of his clips loop: `sleep` on the closed book; `dangle` by his curl from his master's fingers;
`peer` at the cube, from the top of the hat; `eat` in the popcorn machine."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

perk = Perk('perk')
reach = perk.reach
sleep = Clip('sleep', 4, loop=True, carried=False).key(0, blink=1, talk=.1, body=(10, 4, 0), head=(20, 9, 0), both=reach(.2, .46, .12), root=(0, 0, -.02, 0, 0, 0))
sleep.key(1.9, blink=1, talk=.45, body=(4, 4, 0), head=(11, 11, 0), both=reach(.22, .46, .15)).key(2.9, talk=.1).key(2.4, **{'foot.R': ()}).key(2.55, **{'foot.R': (-22, 0, 0)}).key(2.7, **{'foot.R': ()})

CURL = 1.25
dangle = Clip('dangle', 2.4, loop=True).key(0, talk=.15, glad=0).blink(1.3)
for time, tilt in ((0, -9), (1.2, 9)):                  # swings from his curl
    dangle.key(time, root=(-CURL * math.sin(math.radians(tilt)), 0, 0, 0, tilt, 0), head=(8, -tilt * .7, -tilt))
for k in range(6):
    dangle.key(.4 * k, both=reach(.5, .2, .56 + .07 * (-1) ** k), **{'foot.L': (-34 * (-1) ** k, 0, 0), 'foot.R': (34 * (-1) ** k, 0, 0)})

peer = Clip('peer', 5, loop=True, carried=False).blink(.9, 3.8).key(0, body=(14, 0, 0), head=(-8, 0, 0), both=reach(.27, .5, .16), glad=0)
peer.key(.7, 1.5, body=(18, 7, 12), head=(-10, 8, 10)).key(2.1, 2.9, body=(18, -7, -12), head=(-10, -8, -10)).key(.7, 2.9, R=reach(.27, .5, .16), L=reach(.27, .5, .16))
peer.key(3.4, 4.4, both=reach(.26, .37, .62), body=(9, 0, 0), head=(-7, 9, 0), glad=1, talk=.3).key(3.1, glad=0, talk=0).key(4.8, glad=0, talk=0)          # it is love

eat = Clip('eat', 1.8, loop=True, carried=False).key(0, .9, root=(), body=(0, 0, 0))
IN, OUT = reach(.13, .43, .56), reach(.42, .42, .16)
for start, ahead, side in ((0, 'L', -1), (.9, 'R', 1)):
    behind = 'LR'[ahead == 'L']
    eat.key(start + .3, **{ahead: IN, behind: OUT, f'corn.{ahead}': (.07 * side, .09, -.06, 0, 0, 0, 1.7), f'corn.{behind}': ()}).key(start + .42, **{f'corn.{ahead}': ()})
    eat.key(start + .2, talk=.9, glad=.4).key(start + .36, talk=.1, glad=1).key(start + .52, talk=.5).key(start + .66, talk=.1).key(start + .8, talk=.5)
    eat.key(start + .3, head=(6, 3 * side, 6 * side), body=(3, 5 * side, 4 * side)).key(start + .6, head=(-6, -4 * side, 0)).key(start + .45, root=(0, 0, .03, 0, 0, 0))

perk.clips = [sleep, dangle, peer, eat]
perk.save()
