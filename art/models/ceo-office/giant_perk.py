"""Perk as tall as a door, on the `perch` of the giant's hat. His origin is between his feet.

steer       6 s, loops in time with the giant's `idle`: he leans on the brim to either side
jump        8 s. From .6 to 1.05 the game carries him to the window's outer side, where his feet come to (0, 2.1, 10.85), facing the room.
            He hits the glass at 1.05, licks what shows on it, and slides down by himself from 3.2 on. At 7.7 he is out of sight
The glass flattens him by the feature PRESS."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

perk = Perk("giant_perk", size=1.9, seg=36, glow=0.3)  # or he'd be lost before the hat, by night
reach = perk.reach
GRIP = dict(L=reach(0.33, 0.5, 0.16), R=reach(0.33, 0.5, 0.16), body=(8, 0, 0), head=(-4, 0, 0))
steer = Clip("steer", 6, loop=True, carried=False).blink(0.3, 2.8, 5.6).key(0, 3, glad=0.2, talk=0, **GRIP)
for time, side, ahead, behind in ((0.6, 1, "L", "R"), (3.6, -1, "R", "L")):
    steer.key(
        time,
        time + 1.4,
        body=(8, 15 * side, 16 * side),
        head=(-4, -6 * side, 10 * side),
        **{ahead: reach(0.2, 0.62, 0.2), behind: reach(0.5, 0.34, 0.12)}
    ).key(time + 0.3, time + 1, glad=0.9, talk=0.4)

SPREAD = dict(R=reach(0.68, 0.3, 0.72), L=reach(0.66, 0.3, 0.62))
OUT, IN = (0, 0.32, -0.03, -70, 0, 0, 1.5), ()
jump = Clip("jump", 8, carried=False).key(0, **GRIP).key(0.1, talk=0)
for k in range(5):  # like a cat before the leap
    jump.key(0.08 * k + 0.08, root=(0, -0.05, -0.02, 0, 0, 7 * (-1) ** k), body=(17, 0, 0), head=(-16, 0, 0))
jump.key(0.6, root=()).key(
    0.8, root=(0, 0, 0.35, -14, 0, 0), body=(-6, 0, 0), both=reach(0.5, 0.4, 0.95), talk=1, **{"foot.L": (40, 0, 0), "foot.R": (40, 0, 0)}
).key(1.05, 3.2, root=())
jump.key(1.05, 7.7, body=(4, 0, 0), **{"foot.L": (62, 0, 0), "foot.R": (62, 0, 0)}).key(1.1, 7.7, **SPREAD).key(1.05, head=(6, 0, 0)).key(
    1.2, head=(3, 9, 0)
).key(1.3, talk=0.2).key(1.25, blink=0).key(1.35, 1.65, blink=1).key(1.75, blink=0).key(1.7, glad=0).key(2.0, 3.1, glad=1)
for k in range(3):  # three licks, from the bottom up
    jump.key(1.9 + 0.42 * k, head=(14, 6 - 6 * k, 0), talk=0.6, tongue=IN).key(2.0 + 0.42 * k, tongue=OUT).key(
        2.22 + 0.42 * k, head=(-10, 6 - 6 * k, 0), tongue=OUT
    ).key(2.3 + 0.42 * k, tongue=IN)
jump.key(3.3, glad=0, talk=0.15, tongue=IN, head=(2, 0, 0))
for start, low, turn in ((3.6, 0.25, 5), (4.5, 0.6, -6), (5.4, 1.05, 4), (6.3, 1.5, -3), (7.0, 1.9, 3)):  # it squeaks
    jump.key(start, start + 0.25, root=(0, 0, -low, 0, turn, 0)).key(start + 0.1, head=(-10, turn, 0))
jump.key(7.7, 8, root=(0, 0, -2.9, 0, 0, 0)).blink(3.9, 5.8).key(3.7, 7, talk=0.15)

perk.clips = [steer, jump]
perk.save()
