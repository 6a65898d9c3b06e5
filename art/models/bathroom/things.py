"""Loose things of the bathroom. Upright, facing +Y, each with its origin where it is held."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, SOCKET = mat(BRASS, gloss=0.9, metal=1), mat(INK, gloss=0.8, rim=0.25)
TEAL = mat("#2F8F93", gloss=0.6, rim=0.3)


def sunglasses():
    """The model of the game's other glasses, in ink and with solid lenses."""
    o = spot("sunglasses")
    pink = mat("#FF4FA0", gloss=0.8, rim=0.3)
    parts = [tube([(-0.014, 0, 0.008), (0, 0.002, 0.012), (0.014, 0, 0.008)], 0.005, pink, seg=8)]
    for s in (-1, 1):
        lens = [
            (s * (0.047 + x), z)
            for x, z in ((-0.036, 0.024), (0.038, 0.028), (0.036, -0.006), (0.018, -0.03), (-0.012, -0.03), (-0.032, -0.01))
        ]
        outline = [tuple(q) for q in smooth_line(lens if s > 0 else lens[::-1], 4, closed=True)]
        parts += [
            plate(outline, 0.012, SOCKET, b=0.005, cell=9),
            tube([(x, 0, z) for x, z in outline], 0.0055, pink, closed=True, soft=0, seg=8),
        ]
        parts += as_trim(
            plate(
                [(s * 0.047 - 0.018, 0.012), (s * 0.047 - 0.008, 0.016), (s * 0.047 - 0.016, -0.012), (s * 0.047 - 0.022, -0.01)],
                0.002,
                mat("#FFFFFF", flat=True),
                (0, 0.0065, 0),
                b=0.0005,
                cell=9,
            )
        )
        parts += [
            tube(
                [(s * 0.085, 0, 0.018), (s * 0.094, -0.03, 0.016), (s * 0.094, -0.11, 0.012), (s * 0.088, -0.135, -0.012)],
                0.005,
                pink,
                seg=8,
                soft=3,
            )
        ]
    node("sunglasses_frame", parts, parent=o, reach=0.02)
    collider("box", (0.18, 0.026, 0.075), (0, -0.004, 0), parent=o, surface="Plastic")
    for s in (-1, 1):
        collider("box", (0.012, 0.125, 0.02), (s * 0.091, -0.075, 0.008), parent=o, surface="Plastic")


def flow_arrow(x):
    """Points along the pipe, on three sides of it."""
    r, cream = 0.0265, mat(CREAM, gloss=0.3)
    return [
        tube(
            [(x - 0.022 * abs(k) + 0.011, r * math.cos(a + 0.62 * k), r * math.sin(a + 0.62 * k)) for k in (-1, -0.5, 0, 0.5, 1)],
            0.0035,
            cream,
            seg=6,
            soft=0,
        )
        for a in np.radians((90, 210, 330))
    ]


def pipe():
    """A length of teal pipe that passes for a grab rail, along X. Its ends are collars, each a child of its own."""
    o = node(
        "teal_pipe",
        [
            tube([(-0.24, 0, 0), (-0.12, 0, 0), (0, 0, 0), (0.12, 0, 0), (0.24, 0, 0)], 0.026, TEAL, soft=0, seg=16),
            # Hexagonal nuts, a joint, and arrows for the flow: a rail has none of these.
            *[cylinder(0.043, 0.036, BRASSY, (x - 0.018, 0, 0), (0, 90, 0), b=0.004, seg=6) for x in (-0.214, 0.214)],
            *[torus((x, 0, 0), 0.028, 0.005, BRASSY, "x", 18) for x in (-0.186, 0.186)],
            *[cylinder(0.041, 0.013, TEAL, (x, 0, 0), (0, 90, 0), b=0.003, seg=20) for x in (-0.014, 0.001)],
            *as_trim(*flow_arrow(-0.1), *flow_arrow(0.1)),
        ],
        reach=0.03,
    )
    collider("box", (0.44, 0.05, 0.05), parent=o, surface="Metal_Light")
    for s, name in ((-1, "one"), (1, "two")):
        end = node(
            f"teal_pipe_{name}",
            [
                lathe(
                    [
                        (0.03, -0.045),
                        (0.04, -0.045),
                        (0.043, -0.038),
                        (0.043, 0.038),
                        (0.04, 0.045),
                        (0.03, 0.045),
                        (0.028, 0.038),
                        (0.028, -0.038),
                        (0.03, -0.045),
                    ],
                    TEAL,
                    soft=0,
                    seg=22,
                ),
                disc(0.029, 0.004, mat("#1D5A5E"), (0, 0, -0.01), seg=18),
                disc(0.029, 0.004, mat("#1D5A5E"), (0, 0, 0.01), (180, 0, 0), seg=18),
            ],
            (s * 0.28, 0, 0),
            parent=o,
            reach=0.03,
        )
        collider("box", (0.08, 0.08, 0.09), parent=end, surface="Metal_Light")
        spot(f"teal_pipe_{name}_mouth", (0, 0, -0.06), parent=end)


def gear():
    """Faces +Y, its axis."""
    teeth = 8
    line = []
    for i in range(teeth):
        a = 2 * math.pi * i / teeth
        line += [
            ((r * math.cos(a + d)), (r * math.sin(a + d)))
            for r, d in ((0.064, -0.26), (0.083, -0.17), (0.086, 0), (0.083, 0.17), (0.064, 0.26))
        ]
    orange = for_hands()
    o = node(
        "elevator_gear",
        [
            plate(line, 0.035, orange, b=0.008, hole=circle(0.02, 20)[::-1], cell=0.03),
            torus((0, -0.004, 0), 0.046, 0.007, BRASSY, "y", 28),
            torus((0, 0.018, 0), 0.046, 0.007, BRASSY, "y", 28),
            torus((0, 0, 0), 0.022, 0.009, BRASSY, "y", 20),
        ],
        reach=0.03,
    )
    collider("convex", [(x, y, z) for x, z in circle(0.08, 12) for y in (-0.018, 0.018)], parent=o, surface="Metal_Light")


def cap():
    """The guard's peaked cap, at the player's size. The origin is the centre of its opening."""
    o = node("guard_cap", guard_cap(0.58), reach=0.05)
    hull(o, ((0.1, -0.005), (0.15, 0.075), (0.12, 0.098)), "Clothing", 12)
    collider("box", (0.16, 0.1, 0.02), (0, 0.12, -0.006), parent=o, surface="Clothing")


def egg():
    o = node(
        "egg",
        [
            lathe(
                [(0, -0.096), (0.041, -0.087), (0.072, -0.045), (0.074, 0), (0.059, 0.058), (0.031, 0.097), (0, 0.11)],
                mat("#FFF1D8", gloss=0.4, rim=0.3),
                soft=4,
                seg=28,
            ),
            *as_trim(
                *[
                    ball(
                        0.0115,
                        mat("#D98E7E", gloss=0.3),
                        (r * math.cos(a), r * math.sin(a), z),
                        scale=(0.5, 0.5, 0.8) if i % 2 else (0.7, 0.7, 0.5),
                        seg=8,
                    )
                    for i, (r, a, z) in enumerate(
                        (
                            (0.0723, 0.4, 0.0),
                            (0.0685, 1.6, 0.038),
                            (0.0704, 2.7, -0.038),
                            (0.0563, 3.8, 0.064),
                            (0.0736, 4.7, -0.013),
                            (0.064, 5.6, 0.049),
                            (0.064, 0.9, -0.058),
                            (0.0448, 2.3, 0.077),
                        )
                    )
                ]
            ),
        ],
        reach=0.03,
    )
    hull(o, ((0.026, -0.09), (0.07, -0.038), (0.07, 0.013), (0.026, 0.102)), "Glass_Light")


def cistern_slush():
    """What fills the cistern. Its top is the origin; the colour comes from the liquid."""
    node(
        "cistern_slush",
        as_trim(
            plate(rrect(0.275, 0.455, 0.075), 0.03, mat("#FFFFFF", gloss=0.7), (0, 0, -0.015), (0, 0, 0), b=0.01, cell=9),
            *[
                ball(r, mat("#FFFFFF", gloss=0.7), (x, y, -0.004), scale=(1, 1, 0.35), seg=12)
                for r, x, y in ((0.05, -0.05, 0.12), (0.035, 0.06, 0.15), (0.045, 0.05, -0.13), (0.03, -0.07, -0.1))
            ],
        ),
    )


def choice_frame():
    """Glows round the heater's sign that the lever points to."""
    node(
        "choice_frame",
        as_trim(plate(rrect(0.232, 0.222, 0.062), 0.012, mat("#E8457F", emit=0.6), b=0.004, hole=rrect(0.198, 0.188, 0.048)[::-1], cell=9)),
    )


sunglasses()
pipe()
cistern_slush()
choice_frame()
gear()
cap()
egg()
save()
