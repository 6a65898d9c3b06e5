"""The airlock: a door in the east wall, the astronaut's doormat on a gangway outside it, and the console that locks it.

The door and the porch stand at the floor's origin. The console's foot is its own origin, and it faces +Y."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
X, Y, W, H = 7.1, 9.8, 1.3, 2.25
BRASSY, BLUE, STEEL, HULL = mat(BRASS, gloss=0.9, metal=1), mat("#3F6C8C", gloss=0.45), mat("#9DB3BE", gloss=0.4), mat("#EFE9DC", gloss=0.3)
YELLOW, NIGHT = mat("#FFCF5A", gloss=0.4), mat("#1B2145", gloss=0.3)


def leaf_outline():
    r = 0.4
    return [
        (-W / 2, 0),
        *[(-W / 2 + r - r * math.cos(a), H - r + r * math.sin(a)) for a in np.linspace(0, math.pi / 2, 14)],
        *[(W / 2 - r + r * math.sin(a), H - r + r * math.cos(a)) for a in np.linspace(0, math.pi / 2, 14)],
        (W / 2, 0),
    ]


door = [
    # Its hole ends inside the porthole's rim, or its red edge would show through that.
    plate(leaf_outline(), 0.1, mat("#B9503F", gloss=0.4), b=0.03, hole=[(x, y + 1.55) for x, y in circle(0.27, 44)][::-1], cell=0.3),
    *as_trim(
        *group(
            [
                plate(circle(0.3, 44), 0.15, BLUE, b=0.03, hole=circle(0.24, 44)[::-1], cell=0.5),
                *[torus((0, s * 0.08, 0), 0.265, 0.012, BRASSY, "y", 44) for s in (-1, 1)],
            ],
            (0, 0, 1.55),
        )
    ),
]
# What lies on the leaf is trim: its shade would smear along the leaf's long triangles.
door += [
    *as_trim(
        rbox((W * 0.8, 0.14, 0.12), YELLOW, (0, 0, 0.62), r=0.04, step=0.4),
        *[rbox((0.07, 0.15, 0.13), NIGHT, (x, 0, 0.62), (0, 30, 0), r=0.01, seg=1, step=0.4) for x in np.linspace(-0.4, 0.4, 6)]
    )
]
leaf = node("airlock_door", group(door, rot=(0, 0, 90)), (X, Y, 0), reach=0.2)
collider("box", (0.14, W, H), (0, 0, H / 2), parent=leaf, surface="Metal_Light")

porch = [
    rbox((2.1, 1.7, 0.08), STEEL, (8.3, Y, -0.05), r=0.03, step=0.4),
    *[
        tube(
            [(7.3, Y + s * 0.82, 0.02), (7.3, Y + s * 0.82, 0.9), (9.2, Y + s * 0.82, 0.9), (9.2, Y + s * 0.82, 0.02)],
            0.028,
            YELLOW,
            soft=3,
            seg=8,
        )
        for s in (-1, 1)
    ],
]

mat_parts = [
    rbox((0.62, 1.0, 0.035), mat("#B9773F"), (8.6, Y, 0.012), r=0.016, step=0.15),
    rbox((0.5, 0.88, 0.03), mat("#8F5A34"), (8.6, Y, 0.018), r=0.014, step=0.15),
    lettering("Home", 0.23, (8.6, Y, 0.034), (0, 0, 90), 0.8, "#F6EAD2"),
]
for y in np.linspace(-0.46, 0.46, 14):
    mat_parts += [rbox((0.05, 0.012, 0.012), mat("#F6EAD2"), (8.6 + s * 0.33, Y + y, 0.008), r=0.004, seg=1) for s in (-1, 1)]
lamp = [cylinder(0.05, 0.04, NIGHT, (7.3, Y, 2.56), b=0.01, seg=14), ball(0.06, mat("#FFD98A", emit=0.9), (7.32, Y, 2.52), seg=12)]
# The beacon's base, on the inside, isn't part of its lens, which the game colours.
base = as_trim(cylinder(0.1, 0.05, NIGHT, (6.93, Y, 2.62), (0, -90, 0), b=0.015, seg=24))
node("porch", [*porch, *as_trim(*mat_parts), *lamp, *base], reach=0.3)

# A beacon over the door, on the inside.
node(
    "beacon_lens",
    [
        lathe(
            [(0.078, 0.05), (0.076, 0.12), (0.05, 0.165), (0, 0.175)],
            mat("#7A2436", gloss=0.9, rim=0.5),
            (6.9, Y, 2.62),
            (0, -90, 0),
            soft=2,
            seg=22,
        )
    ],
    reach=0.02,
)
node("beacon_spinner", as_trim(rbox((0.012, 0.09, 0.07), mat("#FFE9C8", emit=0.5), r=0.005)), (6.79, Y, 2.62), reach=0.02)

# ---------------------------------------------------------------- the console
desk = [
    lathe([(0, 0), (0.2, 0), (0.21, 0.03), (0.17, 0.07), (0.1, 0.12), (0.085, 0.3), (0.085, 0.86), (0, 0.86)], BLUE, soft=3, seg=40),
    torus((0, 0, 0.1), 0.12, 0.014, BRASSY, n=40),
]
TOP = dict(at=(0, 0.0, 0.98), rot=(-38, 0, 0))
top = [
    rbox((0.56, 0.40, 0.12), HULL, r=0.05, step=0.2),
    rbox((0.50, 0.34, 0.03), BLUE, (0, 0, 0.052), r=0.014, step=0.3),
    *as_trim(rbox((0.05, 0.25, 0.01), YELLOW, (0.07, -0.005, 0.068), r=0.004, seg=1)),
]
seat = [
    lathe([(0.066, 0.055), (0.09, 0.062), (0.098, 0.075), (0.09, 0.088), (0.07, 0.084)], BRASSY, (-0.13, 0, 0), soft=0, seg=26),
    disc(0.068, 0.012, NIGHT, (-0.13, 0, 0.06), (0, 0, 0), seg=24),
]
console = node("console", [*desk, *group([*top, *as_trim(*seat)], **{"at": TOP["at"], "rot": TOP["rot"]})], reach=0.1)
collider("box", (0.56, 0.34, 0.36), (0, 0, 0.98), parent=console, surface="Metal_Light")
collider("box", (0.2, 0.2, 0.85), (0, 0, 0.42), parent=console, surface="Metal_Light")
turn = Matrix.Translation(TOP["at"]) @ Euler((math.radians(TOP["rot"][0]), 0, 0)).to_matrix().to_4x4()
spot("medal_place", turn @ Vector((-0.13, 0, 0.07)), TOP["rot"], parent=console)
spot("power_place", (-0.19, 0.172, 0.90), (0, 0, 180), parent=console)
spot("slider_place", turn @ Vector((0.15, 0, 0.066)), TOP["rot"], parent=console)
iris = node(
    "iris",
    as_trim(
        *[
            plate(
                [
                    (0, 0),
                    (0.066 * math.cos(a - 0.42), 0.066 * math.sin(a - 0.42)),
                    (0.068 * math.cos(a), 0.068 * math.sin(a)),
                    (0.066 * math.cos(a + 0.42), 0.066 * math.sin(a + 0.42)),
                ],
                0.006,
                mat(c, gloss=0.7),
                (0, 0, 0.012),
                (0, 0, 0),
                b=0.001,
                cell=9,
            )
            for a, c in zip(np.linspace(0, 2 * math.pi, 8, endpoint=False), ("#9DB3BE", "#8298A5") * 4)
        ]
    ),
    turn @ Vector((-0.13, 0, 0.066)),
    TOP["rot"],
    parent=console,
)
save()
