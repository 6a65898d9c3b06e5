"""The construction bee: the roundest bee, under a hard hat. It sits in a bucket and faces the player, with the comb behind it."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

bee = Bee(
    "construction_bee",
    height=0.86,
    girth=1.08,
    size=1.1,
    neck=0.32,
    nape=0.29,
    face=Face(smile=0.2, brows=(-8, -8), spacing=0.1),
    voice="Babble_ConstructionBee",
)
HAT = mat("#F6EAD2", gloss=0.7)
RIM_HEIGHT = bee.top - 0.022  # above its brows, also when it is glad
bee.add(
    "piece_hat",
    "hat",
    lathe(
        [(0.15, -0.03), (0.225, -0.036), (0.23, -0.02), (0.19, 0), (0.175, 0.05), (0.12, 0.1), (0.06, 0.118), (0, 0.12)],
        HAT,
        (0, 0, RIM_HEIGHT),
        soft=0,
        seg=24,
    ),
    *as_trim(
        tube(
            [
                (0, 0.19, RIM_HEIGHT),
                (0, 0.13, RIM_HEIGHT + 0.09),
                (0, 0, RIM_HEIGHT + 0.122),
                (0, -0.13, RIM_HEIGHT + 0.09),
                (0, -0.19, RIM_HEIGHT),
            ],
            0.016,
            mat("#4E8B9B", gloss=0.5),
            seg=6,
            soft=2,
        )
    )
)

RIM = dict(both=(0.3, 0.16, 0.5, 80, 0, 60))  # holds on to the bucket's rim, as far as a mitten can


def ride(name, seconds=1.2, shake=0.0, **pose):
    c = Clip(name, seconds, loop=True).key(0, **(RIM | pose))
    for k in range(round(seconds / 0.1) if shake else 0):
        c.key(0.1 * k, root=(0, 0, 0, 0, shake * (-1) ** k, 0))
    return c


rides = [
    ride("ride_left", body=(0, 15, 0), head=(0, -10, 20)),
    ride("ride_right", body=(0, -15, 0), head=(0, 10, -20)),
    ride("ride_up", body=(0, 0, -0.03, 4, 0, 0), head=(0, 0, -0.02, -14, 0, 0)),
    ride("ride_down", body=(0, 0, 0.03, -4, 0, 0), head=(0, 0, 0.03, 12, 0, 0), both=(0.44, 0.2, 1.05, 0, 20, 20)),
    ride("ride_fast", shake=3.5, cross=0.5, talk=0.9, body=(-6, 0, 0), head=(-8, 0, 0), both=(0.2, 0.1, 1.28, 10, -30, 20)),
]

wind_up = Clip("vomit_start", 1.3)  # the mallet lands at .48; then the cheeks fill, and the bee turns to the comb
# The blow drives down all of the bee: its head alone would come through the coat.
wind_up.key(0.46, head=()).key(0.54, head=(0, 0, -0.03, 3, 0, 0), body=(0, 0, -0.07, 0, 0, 0), blink=1).key(
    0.7, head=(0, 0, 0.02, -8, 0, 0), blink=0, cross=0.6
)
wind_up.key(0.7, root=()).key(0.8, both=(0.3, 0.3, 0.72, 60, -20, 90)).key(
    1.0, body=(-10, 0, 0), head=(0, 0, 0, -10, 0, 0), root=(0, 0, 0.03, 0, 0, 60)
).key(1.3, root=(0, 0, 0, 0, 0, 172), body=(10, 0, 0), head=(8, 0, 0), both=(0.3, 0.3, 0.72, 60, -20, 90), cross=0.6, talk=0.7)
pour = (
    Clip("vomiting", 0.5, loop=True)
    .key(0, root=(0, 0, 0, 0, 0, 172), body=(12, 0, 0), head=(10, 0, 0), both=(0.36, 0.16, 0.62, 80, 10, 60), cross=0.6, talk=1)
    .key(0.25, body=(9, 0, 0), head=(13, 0, 0))
)

launch = (
    Clip("launch", 0.6, loop=True)
    .key(0, talk=1, cross=0.3, root=(0, 0, 0, 0, 0, 0), body=(-8, 6, 0), head=(-12, 0, 0), both=(0.4, 0.1, 1.3, 0, 30, 0))
    .key(0.15, 0.45, both=(0.46, 0.1, 1.0, 0, 60, 0))
    .key(0.3, body=(-8, -6, 0), both=(0.4, 0.1, 1.3, 0, 30, 0))
)
stuck = Clip("stuck", 3.2, loop=True).key(0, body=(0, 0, 0), both=(0.36, 0.05, 0.3, 160, 20, 0))  # only the lower half shows, and kicks
for k in range(6):
    stuck.key(
        0.2 + 0.18 * k, root=(0, 0, 0.015 * (k % 2), 0, 9 * (-1) ** k, 6 * (-1) ** k), both=(0.4, 0.05, 0.22 + 0.1 * (k % 2), 160, 20, 0)
    )
stuck.key(1.4, 3.0, root=())

bee.clips += [*rides, wind_up, pour, launch, stuck]
bee.save()
