"""Perk, who loves popcorn, and then the CEO. His origin is between his feet.

All of his clips loop: `sleep` on the closed book; `dangle` by his curl from his master's fingers;
`peer` at the cube, from the top of the hat; `eat` in the popcorn machine."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

perk = Perk("perk")
reach = perk.reach
sleep = Clip("sleep", 4, loop=True, carried=False).key(
    0, blink=1, talk=0.1, body=(10, 4, 0), head=(20, 9, 0), both=reach(0.2, 0.46, 0.12), root=(0, 0, -0.02, 0, 0, 0)
)
sleep.key(1.9, blink=1, talk=0.45, body=(4, 4, 0), head=(11, 11, 0), both=reach(0.22, 0.46, 0.15)).key(2.9, talk=0.1).key(
    2.4, **{"foot.R": ()}
).key(2.55, **{"foot.R": (-22, 0, 0)}).key(2.7, **{"foot.R": ()})

CURL = 1.25
dangle = Clip("dangle", 2.4, loop=True).key(0, talk=0.15, glad=0).blink(1.3)
for time, tilt in ((0, -9), (1.2, 9)):  # swings from his curl
    dangle.key(time, root=(-CURL * math.sin(math.radians(tilt)), 0, 0, 0, tilt, 0), head=(8, -tilt * 0.7, -tilt))
for k in range(6):
    dangle.key(
        0.4 * k, both=reach(0.5, 0.2, 0.56 + 0.07 * (-1) ** k), **{"foot.L": (-34 * (-1) ** k, 0, 0), "foot.R": (34 * (-1) ** k, 0, 0)}
    )

peer = (
    Clip("peer", 5, loop=True, carried=False).blink(0.9, 3.8).key(0, body=(14, 0, 0), head=(-8, 0, 0), both=reach(0.27, 0.5, 0.16), glad=0)
)
peer.key(0.7, 1.5, body=(18, 7, 12), head=(-10, 8, 10)).key(2.1, 2.9, body=(18, -7, -12), head=(-10, -8, -10)).key(
    0.7, 2.9, R=reach(0.27, 0.5, 0.16), L=reach(0.27, 0.5, 0.16)
)
peer.key(3.4, 4.4, both=reach(0.26, 0.37, 0.62), body=(9, 0, 0), head=(-7, 9, 0), glad=1, talk=0.3).key(3.1, glad=0, talk=0).key(
    4.8, glad=0, talk=0
)  # it is love

eat = Clip("eat", 1.8, loop=True, carried=False).key(0, 0.9, root=(), body=(0, 0, 0))
IN, OUT = reach(0.13, 0.43, 0.56), reach(0.42, 0.42, 0.16)
for start, ahead, side in ((0, "L", -1), (0.9, "R", 1)):
    behind = "LR"[ahead == "L"]
    eat.key(start + 0.3, **{ahead: IN, behind: OUT, f"corn.{ahead}": (0.07 * side, 0.09, -0.06, 0, 0, 0, 1.7), f"corn.{behind}": ()}).key(
        start + 0.42, **{f"corn.{ahead}": ()}
    )
    eat.key(start + 0.2, talk=0.9, glad=0.4).key(start + 0.36, talk=0.1, glad=1).key(start + 0.52, talk=0.5).key(
        start + 0.66, talk=0.1
    ).key(start + 0.8, talk=0.5)
    eat.key(start + 0.3, head=(6, 3 * side, 6 * side), body=(3, 5 * side, 4 * side)).key(start + 0.6, head=(-6, -4 * side, 0)).key(
        start + 0.45, root=(0, 0, 0.03, 0, 0, 0)
    )

perk.clips = [sleep, dangle, peer, eat]
perk.save()
