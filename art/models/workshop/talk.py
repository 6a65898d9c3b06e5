"""A tea corner for two talkers: a table of buns to throw, and a stand for the button. The origin is where a bench's top would be."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
FLOOR, TOP, FRONT = -0.9, 0.12, -1.28
BRASSY, PAINT = mat(BRASS, gloss=0.9, metal=1), mat("#5E8C86", gloss=0.3)


def table(name, x, radius):
    height = TOP - FLOOR
    parts = [
        lathe(
            [(0, 0), (0.17, 0.005), (0.16, 0.04), (0.05, 0.09), (0.03, 0.3), (0.055, 0.55), (0.03, 0.72), (0.07, height - 0.04)],
            PAINT,
            (0, 0, -height),
            soft=2,
            seg=16,
        ),
        disc(radius, 0.04, mat("#CDB595", gloss=0.35), (0, 0, -0.04), b=0.015),
        *as_trim(torus((0, 0, -0.002), radius - 0.012, 0.012, BRASSY)),
        blob_shadow((0, 0, 0.012 - height), 0.28, 0.3),
    ]
    made = node(name, parts, (x, FRONT, TOP))
    collider("convex", [(a, b, z) for a, b in circle(radius, 12) for z in (-0.06, 0)], parent=made, surface="Wood")
    return made


def bun(name, at, icing):
    made = node(
        name,
        [
            lathe([(0, -0.03), (0.04, -0.03), (0.048, -0.008), (0.036, 0.02), (0, 0.03)], mat("#D9A066", gloss=0.2), soft=3, seg=16),
            *as_trim(
                lathe([(0.041, 0.01), (0.035, 0.024), (0, 0.035)], mat(icing, gloss=0.7), soft=3, seg=16),
                ball(0.01, mat("#E4574C", gloss=0.8), (0, 0, 0.041), seg=10),
            ),
        ],
        at,
    )
    collider("box", (0.078, 0.078, 0.06), parent=made, surface="Cushion")


table("bun_table", 0.4, 0.19)
for i, (dx, dy, icing) in enumerate(((-0.075, -0.04, CREAM), (0.07, -0.05, "#F2B8C6"), (0, 0.075, "#CFE4DA"))):
    bun(f"bun_{i + 1}", (0.4 + dx, FRONT + dy, TOP + 0.032), icing)
    spot(f"plate_{i + 1}", (0.4 + dx, FRONT + dy, TOP + 0.05))

node("button_label", label("CHAT", 0.034, (0, -0.095, 0.004), (0, 0, 0)), parent=table("button_table", -0.4, 0.16))
spot("button_place", (-0.4, FRONT + 0.025, TOP))
save()
