"""The hand scanner: a head with its glass, a turned stand, and the shelf for a second glass under a lid.

The head faces -Y, with the middle of the glass at its origin. The reader of a stand is at -Y too.
"""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
TEAL, BRASSY, PIPING, DARK = mat("#2F6B6B", gloss=0.4), mat(BRASS, gloss=0.9, metal=1), mat(CREAM, gloss=0.3), mat(INK, gloss=0.5)
W, H, HEIGHT, LEAN = 0.27, 0.35, 1.2, 38  # the glass; metres above the floor; degrees back from upright


def head():
    made = node(
        "scanner",
        [
            plate(rrect(W + 0.11, H + 0.11, 0.13, 7), 0.07, TEAL, (0, 0.045, 0), b=0.028, cell=9),
            tube([(x, 0.035, z) for x, z in rrect(W + 0.112, H + 0.112, 0.13, 7)], 0.009, BRASSY, closed=True, soft=0, seg=6),
            plate(
                rrect(W + 0.05, H + 0.05, 0.1, 7),
                0.036,
                for_hands(),
                (0, 0.004, 0),
                b=0.012,
                hole=rrect(W - 0.006, H - 0.006, 0.072, 7)[::-1],
                cell=9,
            ),
        ],
        reach=0.1,
    )
    glass = cutout(rrect(W, H, 0.075, 7), mat(INK, gloss=0.3, keywords=["FILL"], _FillColor=(0.7, 1, 0.92, 0.2)))
    bpy.context.view_layer.update()
    glass = node("glass", [texcoords(glass, lambda p: (p.z / H + 0.5, 1))], parent=made)
    collider("box", (W + 0.1, 0.07, H + 0.1), (0, 0.035, 0), parent=glass, surface="Glass_Light")
    sign = mat("#A9B1FF", flat=True)
    fingers = [
        cutout([(x, z + ln / 2) for x, z in pill(0.034, ln)], sign, (x, 0, -0.02), (90, tilt, 0))
        for x, ln, tilt in ((0.036, 0.115, 9), (0, 0.13, 0), (-0.036, 0.115, -9))
    ]
    thumb = cutout([(x, z + 0.05) for x, z in pill(0.036, 0.1)], sign, (-0.022, 0, -0.062), (90, -52, 0))
    node("palm", [cutout(rrect(0.106, 0.1, 0.036), sign, (0, 0, -0.032)), thumb, *fingers], (0.006, -0.002, -0.056), parent=made)
    # Above the palm, where no hand covers them.
    spot("words_text", (0, -0.003, 0.112), parent=made, width=W - 0.03, height=0.08)


def stand():
    """Turned like a skittle, with the head for a face."""
    parts = [
        lathe(
            [
                (0, 0),
                (0.2, 0),
                (0.215, 0.03),
                (0.19, 0.075),
                (0.1, 0.13),
                (0.062, 0.26),
                (0.056, 0.55),
                (0.075, 0.85),
                (0.1, HEIGHT - 0.12),
                (0.07, HEIGHT - 0.05),
                (0, HEIGHT - 0.03),
            ],
            TEAL,
            (0, 0.07, 0),
            soft=3,
            seg=28,
        ),
        torus((0, 0.07, 0.036), 0.21, 0.014, BRASSY, n=32),
        torus((0, 0.07, 0.3), 0.062, 0.012, PIPING, n=20),
    ]
    made = node("stand", parts, reach=0.3)
    spot("scanner_place", (0, 0, HEIGHT), (-LEAN, 0, 0), parent=made)
    collider("capsule", (0.16, 0.16, HEIGHT - 0.06), (0, 0.07, HEIGHT / 2 - 0.03), parent=made, surface="Wood")


def name_plate():
    """Sits on top of a head, as a hat does."""
    made = node(
        "name_plate",
        [
            plate(pill(0.32, 0.095), 0.024, BRASSY, (0, 0.02, H / 2 + 0.09), b=0.01, cell=9),
            *as_trim(plate(pill(0.298, 0.075), 0.024, mat(CREAM, flat=True), (0, 0.016, H / 2 + 0.09), b=0.004, cell=9)),
        ],
    )
    spot("plate_text", (0, 0.002, H / 2 + 0.088), parent=made, width=0.25, height=0.05)


def reset_shelf():
    """Clamped to a stand, below the head: a slider to the left, and a small glass under a lid to the right."""
    z, lean = 0.75, 55  # below the view of the gate
    board = [
        plate(rrect(0.46, 0.25, 0.09, 6), 0.05, TEAL, (0, 0.03, 0), b=0.02, cell=9),
        tube([(x, 0.025, q) for x, q in rrect(0.462, 0.252, 0.09, 6)], 0.007, BRASSY, closed=True, soft=0, seg=6),
        *as_trim(
            plate(rrect(0.2, 0.092, 0.035), 0.008, mat(CREAM, gloss=0.3), (-0.105, 0.003, 0.054), b=0.003, cell=9),
            plate(pill(0.17, 0.035), 0.008, DARK, (-0.112, 0.003, -0.04), b=0.003, cell=9),
        ),
    ]
    arm = [
        tube([(0, 0.07, z - 0.16), (0, -0.04, z - 0.13), (0, -0.14, z - 0.04)], 0.026, BRASSY, seg=10, soft=4),
        torus((0, 0.07, z - 0.16), 0.062, 0.016, BRASSY, n=20),
    ]
    made = node("reset_shelf", group(board, (0, -0.17, z), (-lean, 0, 0)) + arm, reach=0.15)
    face = spot("reset_face", (0, -0.17, z), (-lean, 0, 0), parent=made)
    collider("box", (0.46, 0.05, 0.25), (0, 0.036, 0), parent=face, surface="Wood")
    spot("reset_text", (-0.105, -0.003, 0.054), parent=face, width=0.18, height=0.08)
    spot("reset_scanner_place", (0.115, -0.012, 0), parent=face)
    knob = node(
        "reset_knob",
        [
            lathe(
                [(0, 0), (0.014, 0), (0.014, 0.02), (0.03, 0.03), (0.034, 0.046), (0.024, 0.062), (0, 0.066)],
                for_hands(),
                rot=(90, 0, 0),
                soft=3,
                seg=20,
            )
        ],
        (-0.17, 0, -0.04),
        parent=face,
    )
    collider("sphere", (0.07, 0.07, 0.07), (0, -0.04, 0), parent=knob, surface="Plastic")
    # Hinged at its right edge.
    lid = node(
        "reset_lid",
        [
            plate(rrect(0.2, 0.235, 0.065, 6), 0.02, BRASSY, (-0.1, 0, 0), b=0.009, cell=9),
            *as_trim(plate(rrect(0.16, 0.195, 0.05, 6), 0.024, mat("#D98E7E", gloss=0.4), (-0.1, 0, 0), b=0.004, cell=9)),
            tube([(0, 0, -0.06), (0, 0, 0.06)], 0.012, BRASSY, soft=0, seg=8),
        ],
        (0.215, -0.032, 0),
        parent=face,
    )
    collider("box", (0.2, 0.02, 0.235), (-0.1, 0, 0), parent=lid, surface="Metal_Light")


head()
stand()
name_plate()
reset_shelf()
save()
