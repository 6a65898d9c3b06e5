"""The Handles station: a console on the bench, a scroll beside it and a lift on the wall. The player looks along +Y."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING, DARK = mat(BRASS, gloss=0.9, metal=1), mat(CREAM, gloss=0.4), mat(INK, gloss=0.4)
KNOB, AMBER = for_hands(), mat("#FFC247", emit=1.15, flat=True)
LYING, ON_WALL = (-62, 0, 0), (90, 0, 0)
FRONT, FACE = -0.15, 0.16  # y of the controls on the bench, and of the console's face
LIFT, WHEEL, SHOE, SLIDES = -0.52, -0.19, 0.17, 0.5  # x
SCROLL, SCROLL_YAW = (0.9, -0.08, 0), -50


def console():
    outline = rrect(1.5, 0.46, 0.16)
    return [
        plate(outline, 0.1, mat("#8FA9B8", gloss=0.3), (0, FACE + 0.05, 0.27), b=0.03, cell=0.08),
        tube([(x, 0, z) for x, z in outline], 0.011, PIPING, (0, FACE + 0.012, 0.27), closed=True, soft=0, seg=6),
        *(rbox((0.14, 0.18, 0.06), mat("#2F6B6B", gloss=0.4), (x, FACE + 0.05, 0.03), r=0.025) for x in (-0.5, 0.5)),
        *(plate(pill(0.085, 0.2, 5), 0.014, DARK, (x, FACE - 0.004, 0.24), b=0.005, cell=9) for x in (-0.2, 0.2)),
        *as_trim(
            tube([(-0.15, FACE, 0.24), (-0.09, FACE, 0.25), (0, FACE, 0.37)], 0.004, PIPING, seg=6),
            tube([(0.15, FACE, 0.24), (0.09, FACE, 0.25), (0, FACE, 0.37)], 0.004, PIPING, seg=6),
        ),
    ]


def lift_shaft():
    rungs = [tube([(LIFT - 0.11, 0.82, z), (LIFT + 0.11, 0.82, z)], 0.007, BRASSY, seg=6, soft=0) for z in np.linspace(0.75, 1.55, 6)]
    return [
        *(tube([(LIFT + x, 0.82, 0.68), (LIFT + x, 0.82, 1.66)], 0.013, PIPING, seg=8, soft=0) for x in (-0.11, 0.11)),
        *rungs,
        lathe([(0.07, 0), (0.06, 0.015), (0.05, 0.07), (0.025, 0.1), (0, 0.105)], BRASSY, (LIFT, 0.77, 1.66), soft=2, seg=16),
    ]


def bench_marks():
    a = math.radians(225)  # where the wheel's pointer has to go
    return [
        *as_trim(ball(0.013, AMBER, (WHEEL + 0.125 * math.sin(a), FRONT + 0.125 * math.cos(a), 0.004), scale=(1, 1, 0.5), seg=12)),
        plate(pill(0.1, 0.43, 6), 0.02, DARK, (SHOE, -0.09, 0.008), (0, 0, 0), b=0.008, cell=9),
        tube([(SHOE, -0.26, 0.02), (SHOE, 0.08, 0.02)], 0.007, BRASSY, seg=8, soft=0),
    ]


def scroll_stand():
    roll = [
        tube([(-0.13, 0, 0.6), (0.13, 0, 0.6)], 0.024, mat("#FFF4E0"), seg=12, soft=0),
        *(ball(0.022, BRASSY, (x, 0, 0.6), seg=10) for x in (-0.16, 0.16)),
    ]
    return group(
        [*post((0, 0.07, 0), 0.6, 0.08), tube([(0, 0.07, 0.59), (0, 0.05, 0.62), (0, 0.01, 0.61)], 0.012, BRASSY, seg=8), *roll],
        SCROLL,
        (0, 0, SCROLL_YAW),
    )


o = node("handles", [*console(), *lift_shaft(), *bench_marks(), *scroll_stand()], reach=0.1)
collider("box", (1.5, 0.1, 0.5), (0, FACE + 0.05, 0.25), parent=o, surface="Metal_Light")

for name, x in (("lift", LIFT), ("wheel", WHEEL), ("slides", SLIDES)):
    spot(name + "_place", (x, FRONT, 0), parent=o)
for name, x in (("lift", LIFT), ("wheel", WHEEL), ("shoe", SHOE), ("slides", SLIDES)):
    spot(name + "_gauge", (x, -0.345, 0.02), LYING, o)
for name, x in (("crank", -0.52), ("winch", 0.52)):
    spot(name + "_place", (x, FACE, 0.23), ON_WALL, o)
for name, x in (("crank", -0.52), ("both", 0), ("winch", 0.52)):
    spot(name + "_gauge", (x, FACE - 0.008, 0.42), parent=o)

for name, x in (("left_grip", -0.2), ("right_grip", 0.2)):
    grip = node(
        name,
        [
            tube([(0, 0, -0.06), (0, 0, 0.06)], 0.019, KNOB, seg=12, soft=0),
            *(tube([(0, 0, z), (0, 0.09, z)], 0.01, BRASSY, seg=8, soft=0) for z in (-0.055, 0.055)),
        ],
        (x, FACE - 0.09, 0.24),
        parent=o,
        reach=0.03,
    )
    collider("capsule", (0.04, 0.04, 0.16), parent=grip, surface="Plastic")

shoe = node(
    "shoe",
    [
        ball(1, KNOB, (0, 0.02, 0.025), scale=(0.04, 0.075, 0.028), seg=16),
        cylinder(0.036, 0.075, KNOB, (0, -0.03, 0.005), b=0.016, seg=16),
        torus((0, -0.03, 0.078), 0.028, 0.007, PIPING, n=16),
        *(
            tube([(-0.016, y, z), (0, y, z + 0.005), (0.016, y, z)], 0.003, PIPING, seg=6, soft=2)
            for y, z in ((0.018, 0.051), (0.036, 0.05))
        ),
    ],
    (SHOE, -0.24, 0.024),
    parent=o,
    reach=0.04,
)
collider("box", (0.08, 0.15, 0.08), (0, 0.012, 0.04), parent=shoe, surface="Clothing")

node(
    "lift_bee",
    [
        ball(1, mat("#F4C45A", gloss=0.6, rim=0.3), scale=(0.085, 0.06, 0.06), seg=16),
        *(torus((x, 0, 0), r, 0.009, DARK, "x", 16) for x, r in ((-0.035, 0.05), (0.005, 0.055))),
        *(ball(1, mat("#EAF6F6", gloss=0.6), (x, 0, 0.075), (0, x * 900, 0), (0.022, 0.008, 0.04), 10) for x in (-0.03, 0.012)),
        ball(0.009, DARK, (0.055, -0.04, 0.016), seg=8),
    ],
    (LIFT, 0.76, 0.78),
    parent=o,
    reach=0.03,
)

mount = spot("scroll_mount", SCROLL, (0, 0, SCROLL_YAW), o)
spot("scroll_gauge", (0, -0.01, 0.67), parent=mount)
node(
    "scroll_sheet",
    [
        plate(rrect(0.24, 0.39, 0.004), 0.002, mat("#FFF9EC"), (0, 0, -0.195), b=0.0005, cell=9),
        *as_trim(text("KEEP\nPULLING\nTO READ\nTHIS", 0.046, mat(INK, flat=True), (0, -0.002, -0.19), depth=0.0003, line=1.4)),
    ],
    (0, -0.022, 0.6),
    parent=mount,
    reach=0.001,
)
pull = node(
    "scroll",
    [tube([(-0.125, 0, 0.02), (0.125, 0, 0.02)], 0.008, BRASSY, seg=8, soft=0), torus((0, 0, -0.018), 0.03, 0.01, KNOB, "y", 18)],
    (0, -0.026, 0.54),
    parent=mount,
    reach=0.02,
)
collider("box", (0.08, 0.03, 0.08), (0, 0, -0.015), parent=pull, surface="Plastic")
save()
