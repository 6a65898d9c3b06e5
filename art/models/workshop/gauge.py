"""The Gym's gauge: a name plate with a lamp and a bar. It stands upright about its middle; the reader looks along +Y."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
o = node(
    "gauge",
    [
        plate(pill(0.2, 0.056, 6), 0.012, mat(CREAM, gloss=0.3), b=0.004, cell=9),
        *as_trim(
            disc(0.019, 0.004, mat(BRASS, gloss=0.9, metal=1), (-0.071, -0.005, 0), (90, 0, 0), b=0.001, seg=16),
            cutout(pill(0.124, 0.008, 3), mat(INK), (0.02, -0.0065, -0.016)),
        ),
    ],
    reach=0.01,
)
node("gauge_lamp", [ball(0.0145, mat("#5A4A58", gloss=0.9), scale=(1, 0.6, 1), seg=12)], (-0.071, -0.009, 0), parent=o, reach=0.001)
node(
    "gauge_bar",
    as_trim(cutout(pill(0.12, 0.005, 3), mat("#FFC247", emit=1.15, flat=True), (0.06, 0, 0))),
    (-0.04, -0.0085, -0.016),
    parent=o,
)
spot("gauge_text", (0.02, -0.0072, 0.005), parent=o, width=0.125, height=0.026)
save()
