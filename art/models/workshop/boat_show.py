"""Flat puppets: a boat at sea under sun and moon, for a picture of 4 by 3 metres. Nearer things have a smaller y."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()


def flat(outline, colour, y=0):
    return cutout(outline, mat(colour, flat=True), (0, y, 0))


def wave(height):
    return [(3, -1.5), *((x, height + 0.09 * math.cos(x * 2 * math.pi)) for x in np.linspace(3, -3, 61)), (-3, -1.5)]


node("sky", [flat([(-2.2, -1.7), (2.2, -1.7), (2.2, 1.7), (-2.2, 1.7)], "#FFFFFF")], (0, 1, 0))
node(
    "wheel",
    [
        flat(circle(0.42, 24, 0, 1.75), "#FFE27A"),
        flat(circle(0.32, 24, 0, -1.75), CREAM),
        flat(circle(0.07, 10, 0.1, -1.8), "#C9C2B4", -0.01),
    ],
    (0, 0.8, -0.8),
)
node("far_wave", [flat(wave(-0.65), "#3F7FA0")], (0, 0.6, 0))
node(
    "boat",
    [
        flat([(-0.5, -0.2), (0.5, -0.2), (0.75, 0.2), (-0.75, 0.2)], "#C9554A"),
        flat([(0.04, 0.27), (0.62, 0.27), (0.04, 1.25)], CREAM),
        flat([(-0.5, 0.27), (-0.04, 0.27), (-0.04, 1.0)], "#F2B9A6"),
        *(flat(circle(0.06, 10, x, 0.05), CREAM, -0.01) for x in (-0.3, 0, 0.3)),
    ],
    (0, 0.4, -0.75),
)
node("near_wave", [flat(wave(-0.95), "#2F6B8B")], (0, 0.2, 0))
save()
