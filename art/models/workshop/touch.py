"""The Touch station: what an empty hand rests on, pats, strokes and waits over. The player looks along +Y."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING, DARK = mat(BRASS, gloss=0.9, metal=1), mat(CREAM, gloss=0.4), mat(INK, gloss=0.4)
KNOB, AMBER = for_hands(), mat("#FFC247", emit=1.15, flat=True)
LYING = (-62, 0, 0)
GRID, CUSHION, NEST, BALL = (0, -0.16), (-0.56, -0.22), (0.56, -0.22), (0.56, 0.2)
CELLS = [(GRID[0] + 0.16 * (column - 1.5), GRID[1] + 0.16 * (row - 0.5)) for row in range(2) for column in range(4)]


def hen():
    white, red = mat("#FFF4E0", gloss=0.5, rim=0.3), mat("#E4574C", gloss=0.5)
    return group(
        [
            torus((0, 0, 0.02), 0.085, 0.024, mat("#C9A15E"), n=18),
            ball(1, white, (0, 0, 0.075), scale=(0.1, 0.078, 0.07), seg=18),
            ball(0.043, white, (-0.062, 0, 0.15), seg=14),
            *(ball(1, white, (0.085 + d, 0, 0.125 - d), (0, 30 + 900 * d, 0), (0.018, 0.022, 0.045), 10) for d in (0, 0.022)),
            ball(1, mat("#EBD9BC"), (0.012, -0.068, 0.08), (0, -15, 0), (0.052, 0.016, 0.034), 12),
            *(ball(0.014, red, (-0.062 + x, 0, 0.196 - abs(x) / 3), seg=8) for x in (-0.02, 0, 0.02)),
            lathe([(0.013, 0), (0, 0.028)], mat("#F4C45A", gloss=0.5), (-0.1, 0, 0.148), (0, -90, 0), soft=0, seg=8),
            *(ball(0.0065, DARK, (-0.079, y, 0.16), seg=8) for y in (-0.036, 0.036)),
        ],
        (*NEST, 0),
        (0, 0, 10),
    )


def screen():
    """As large, and as far behind the button, as a television that is played on."""
    return [
        plate(rrect(0.98, 0.68, 0.1), 0.06, mat("#2F6B6B", gloss=0.4), (0, 0.78, 0.6), b=0.02, cell=9),
        *as_trim(
            plate(rrect(0.9, 0.6, 0.07), 0.01, mat("#232843", gloss=0.3), (0, 0.748, 0.6), b=0.002, cell=9),
            cutout(pill(0.8, 0.012, 3), AMBER, (0, 0.741, 0.56)),
        ),
    ]


o = node(
    "touch",
    [
        rbox((0.68, 0.32, 0.04), mat("#8FA9B8", gloss=0.3), (*GRID, 0.02), r=0.018, step=0.05),
        *(disc(0.04, 0.006, DARK, (x, y, 0.04), b=0.002, seg=16) for x, y in CELLS),
        ball(1, mat("#B9475C"), (*CUSHION, 0.016), scale=(0.1, 0.1, 0.02), seg=18),
        torus((*CUSHION, 0.016), 0.098, 0.005, PIPING, n=20),
        *hen(),
        *post((*BALL, 0), 0.2, 0.09),
        torus((*BALL, 0.215), 0.055, 0.014, BRASSY, n=18),
        ball(0.1, mat("#8FCFD2", gloss=1, rim=0.8, emit=0.2), (*BALL, 0.3), seg=24),
        *post((0, 0.2, 0), 0.37),
        *post((-0.6, 0.26, 0), 0.2, 0.1),
        *screen(),
    ],
    reach=0.08,
)
collider("box", (0.68, 0.32, 0.04), (*GRID, 0.02), parent=o, surface="Metal_Light")
collider("box", (0.17, 0.17, 0.034), (*CUSHION, 0.017), parent=o, surface="Clothing")
collider("box", (0.9, 0.06, 0.6), (0, 0.78, 0.6), parent=o, surface="Glass_Light")
collider("sphere", (0.2,) * 3, parent=spot("crystal_ball", (*BALL, 0.3), parent=o), surface="Glass_Light")
collider("sphere", (0.17,) * 3, parent=spot("hen", (*NEST, 0.085), parent=o), surface="Clothing")

for i, (x, y) in enumerate(CELLS):
    plunger = node(
        f"plunger_{i}",
        [tube([(0, 0, -0.05), (0, 0, 0)], 0.008, BRASSY, seg=8, soft=0), ball(1, KNOB, scale=(0.03, 0.03, 0.02), seg=14)],
        (x, y, 0.105),
        parent=o,
        reach=0.02,
    )
    collider("box", (0.055, 0.055, 0.04), parent=plunger, surface="Plastic")
node("grid_ring", [torus((0, 0, 0), 0.05, 0.006, AMBER, n=20)], (*CELLS[0], 0.044), parent=o)
node(
    "runner",
    as_trim(
        cutout(rrect(0.07, 0.1, 0.02), AMBER, (0, 0, 0.05)),
        *(cutout(circle(0.007, 8), mat(INK, flat=True), (x, -0.001, 0.07)) for x in (0, 0.02)),
    ),
    (-0.2, 0.74, 0.57),
    parent=o,
)

spot("creature_place", (*CUSHION, 0.036), (0, 0, -140), o)
spot("screen_edge", (0, 0.745, 0.3), parent=o)
spot("jump_place", (0, 0.18, 0.4), (90, 0, 0), o)
scanner_mount = spot("scanner_mount", (-0.6, 0.24, 0.44), (0, 0, 30), o)
spot("scanner_place", (0, 0, 0), (90, 0, 0), scanner_mount)
spot("scan_gauge", (0, -0.08, -0.34), parent=scanner_mount)
spot("jump_gauge", (0, 0.17, 0.245), parent=o)
spot("ball_gauge", (BALL[0] - 0.015, BALL[1] - 0.03, 0.14), (0, 0, -28), o)
for name, x in (("stroke", CUSHION[0]), ("hover", GRID[0]), ("pat", NEST[0])):
    spot(name + "_gauge", (x, -0.36, 0.02), LYING, o)
save()
