"""The Throwing station. Its origin is on the floor where the player stands, who looks along +Y at a wall 3.9 m away."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING = mat(BRASS, gloss=0.9, metal=1), mat(CREAM, gloss=0.4)
ROSE = mat("#D98E7E", gloss=0.3)
TABLE, NEAR, FAR, BALLOON, MAT, PLINTH = (
    (0.25, 0.75, 0.95),
    (-0.85, 2.03, 1.15),
    (0, 3.8, 1.75),
    (0.95, 2.1, 3.2),
    (0, -6.5, 0),
    (1.1, 1.67, 1.0),
)


def rings(r, at, rot, step=0.003):
    """A target, facing up before rot."""
    return group(
        [disc(r * share, 0.012 + i * step, (ROSE, PIPING)[i % 2], b=0.004, seg=32) for i, share in enumerate((1, 0.8, 0.6, 0.4, 0.2))],
        at,
        rot,
    )


def table(at, r):
    return [*post((*at[:2], 0), at[2] - 0.02, 0.2), cylinder(r, 0.04, mat("#CDB595", gloss=0.35), (*at[:2], at[2] - 0.04), b=0.016, seg=28)]


def beanbag():
    o = node(
        "beanbag",
        [
            rbox((0.09, 0.09, 0.04), mat("#4F83A3", rim=0.3), (0, 0, 0.02), r=0.019, seg=3, step=0.03),
            ball(0.009, PIPING, (0, 0, 0.038), scale=(1, 1, 0.5), seg=8),
        ],
        reach=0.02,
    )
    collider("box", (0.088, 0.088, 0.04), (0, 0, 0.02), parent=o, surface="Clothing")


def dart():
    fins = [ball(1, mat("#4FA86B", gloss=0.6, rim=0.3), (0, -0.055, 0.025), (0, a, 0), (0.032, 0.028, 0.004), 10) for a in (45, 135)]
    o = node(
        "dart",
        [
            lathe(
                [(0, -0.07), (0.008, -0.05), (0.016, 0.02), (0.012, 0.045), (0.004, 0.055), (0, 0.09)],
                BRASSY,
                (0, 0, 0.025),
                (-90, 0, 0),
                soft=2,
                seg=12,
            ),
            *fins,
        ],
        reach=0.02,
    )
    collider("box", (0.044, 0.17, 0.046), (0, 0.004, 0.023), parent=o, surface="Plastic")


def ticket():
    o = node(
        "ticket",
        [
            plate(rrect(0.14, 0.07, 0.012), 0.006, mat("#4FA86B", gloss=0.4, rim=0.3), (0, 0, 0.003), (0, 0, 0), b=0.002, cell=9),
            *as_trim(text("ADMIT ONE", 0.019, PIPING, (0, 0, 0.0065), (0, 0, 0), depth=0.0003)),
        ],
        reach=0.01,
    )
    collider("box", (0.14, 0.07, 0.012), (0, 0, 0.006), parent=o, surface="Cardboard")


def apple():
    o = node(
        "far_apple",
        [
            lathe(
                [(0, 0.008), (0.022, 0), (0.046, 0.035), (0.042, 0.068), (0.02, 0.082), (0, 0.074)],
                mat("#E0352F", gloss=0.9, rim=0.3),
                soft=3,
                seg=18,
            ),
            tube([(0, 0, 0.072), (0.002, 0, 0.09), (0.008, 0, 0.1)], 0.003, mat("#6B3A2E"), seg=6),
            leaf(0.035, 0.02, mat("#4E9B5B"), (0.003, 0, 0.088), (25, 0, -70), n=5),
        ],
        reach=0.03,
    )
    hull(o, ((0.028, 0), (0.046, 0.04), (0.03, 0.08)), "Generic")


tether = tube(
    [(BALLOON[0] + 0.3, BALLOON[1] + 0.5, 0.05), (BALLOON[0] + 0.22, BALLOON[1] + 0.36, 1.3), (*BALLOON[:2], BALLOON[2] - 0.36)],
    0.005,
    PIPING,
    seg=6,
)
o = node(
    "throwing",
    [
        *table(TABLE, 0.24),
        *table(PLINTH, 0.13),
        *post((NEAR[0], NEAR[1] + 0.04, 0), NEAR[2], 0.2),
        *rings(0.18, NEAR, (90, 0, 22)),
        *rings(0.5, FAR, (90, 0, 0)),
        *rings(1.3, (*MAT[:2], 0.004), (0, 0, 0), 0.004),
        tether,
        cylinder(0.08, 0.08, BRASSY, (BALLOON[0] + 0.3, BALLOON[1] + 0.5, 0), b=0.025, seg=16),
        *post((MAT[0] + 1.5, MAT[1], 0), 0.8, 0.16),
    ],
    reach=0.1,
)
for at, r in ((TABLE, 0.24), (PLINTH, 0.13)):
    hull(spot("table_top", (*at[:2], at[2] - 0.04), parent=o), ((r, 0), (r, 0.04)), "Wood", 12)
hull(spot("near_target", NEAR, (90, 0, 22), o), ((0.18, -0.03), (0.18, 0.024)), "Wood", 12)
hull(spot("far_target", FAR, (90, 0, 0), o), ((0.5, -0.03), (0.5, 0.024)), "Wood", 12)
hull(spot("floor_target", MAT, parent=o), ((1.3, 0), (1.3, 0.02)), "Carpet", 12)
balloon = node(
    "high_balloon",
    [
        lathe(
            [(0, -0.37), (0.03, -0.37), (0.015, -0.34), (0.17, -0.26), (0.34, 0.02), (0.26, 0.25), (0, 0.35)],
            mat("#F57FB4", gloss=0.9, rim=0.5),
            soft=4,
            seg=24,
        )
    ],
    BALLOON,
    parent=o,
    reach=0.01,
)
collider("sphere", (0.7,) * 3, parent=balloon, surface="Plastic")

for name, x, y in (("beanbag", -0.1, 0.03), ("dart", 0.1, 0.03), ("return", 0, -0.13)):
    spot(name + "_place", (TABLE[0] + x, TABLE[1] + y, TABLE[2] + 0.002), parent=o)
spot("ticket_place", (-0.35, 0.7, 0.012), (0, 0, 20), o)
spot("apple_place", PLINTH, parent=o)
for name, at, rot in (
    ("near", (NEAR[0], NEAR[1] - 0.02, NEAR[2] - 0.28), (0, 0, 22)),
    ("far", (0, FAR[1] - 0.02, FAR[2] + 0.65), (0, 0, 0)),
    ("high", (BALLOON[0] + 0.13, BALLOON[1] + 0.18, 2), (0, 0, -24)),
    ("long", (MAT[0] + 1.5, MAT[1] + 0.05, 0.9), (0, 0, 180)),
    ("floor", (-0.42, 0.9, 0.03), (-62, 0, 20)),
    ("fetch", (PLINTH[0] - 0.04, PLINTH[1] - 0.06, 0.84), (0, 0, -33)),
):
    spot(name + "_gauge", at, rot, o)
for make in (beanbag, dart, ticket, apple):
    make()
save()
