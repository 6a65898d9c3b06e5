"""A playpen for the robot arm, with a post for the button that tidies it. The origin is where a bench's top would be."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
PIPING, ROSE, TEAL = mat(CREAM, gloss=0.3), mat("#D98E7E", gloss=0.5), mat("#2F6B6B", gloss=0.6)
FLOOR, MAT, FENCE = -0.9, 0.02, 0.24
WIDTH, DEPTH, MIDDLE = 2.2, 1.4, (0.1, 0.12)
POST = (-0.75, -0.8)


def pen():
    x, y = MIDDLE
    rail = [(x + a, y + b) for a, b in rrect(WIDTH, DEPTH, 0.2, 4)]
    parts = [
        plate(rrect(WIDTH, DEPTH, 0.2, 6), MAT, mat("#CFE0DA"), (x, y, FLOOR + MAT / 2), (0, 0, 0), b=0.008, cell=0.12),
        tube([(a, b, FLOOR + FENCE) for a, b in rail], 0.022, ROSE, closed=True, soft=0),
    ]
    pickets = [(x + a, y + s * DEPTH / 2) for a in np.linspace(-0.9, 0.9, 10) for s in (-1, 1)] + [
        (x + s * WIDTH / 2, y + b) for b in np.linspace(-0.5, 0.5, 6) for s in (-1, 1)
    ]
    parts += [
        lathe([(0.022, 0), (0.014, 0.05), (0.026, 0.12), (0.013, 0.19), (0.013, FENCE)], PIPING, (a, b, FLOOR), seg=8, soft=2)
        for a, b in pickets
    ]
    made = node("pen", parts)
    collider("box", (WIDTH, DEPTH, 0.2), (x, y, FLOOR + MAT - 0.1), parent=made, surface="Cushion")
    for s in (-1, 1):
        collider("box", (WIDTH, 0.04, FENCE), (x, y + s * DEPTH / 2, FLOOR + FENCE / 2), parent=made, surface="Wood")
        collider("box", (0.04, DEPTH, FENCE), (x + s * WIDTH / 2, y, FLOOR + FENCE / 2), parent=made, surface="Wood")


def post():
    made = node(
        "post",
        [
            lathe(
                [
                    (0, 0),
                    (0.15, 0),
                    (0.15, 0.03),
                    (0.06, 0.08),
                    (0.03, 0.2),
                    (0.03, 0.76),
                    (0.06, 0.85),
                    (0.125, 0.88),
                    (0.125, 0.91),
                    (0, 0.91),
                ],
                TEAL,
                soft=3,
            ),
            torus((0, 0, 0.9), 0.125, 0.01, PIPING),
            *label("TIDY", 0.03, (0, -0.075, 0.917), (0, 0, 0)),
        ],
        (*POST, FLOOR),
    )
    hull(made, [(0.03, 0), (0.12, 0.91)], "Wood")
    spot("tidy_place", (0, 0.025, 0.912), parent=made)


pen()
post()
spot("arm_place", (0.68, -0.34, FLOOR + MAT))
spot("stand_place", (-0.38, -0.76, FLOOR))
save()
