"""The plate beside each powered device: a lamp, and room for a pip for each power level. Faces -Y."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
plate_ = node(
    "power_indicator",
    [
        plate(pill(0.17, 0.06, 5), 0.018, mat(INK, gloss=0.6), b=0.007, cell=9),
        tube([(x, -0.008, y) for x, y in pill(0.174, 0.064, 4)], 0.0045, mat(BRASS, gloss=0.9, metal=1), closed=True, soft=0, seg=5),
    ],
    reach=0.02,
)
node("power_indicator_lamp", [ball(0.015, mat("#3A3F58", gloss=0.8, rim=0.3), seg=12)], (-0.055, -0.011, 0), parent=plate_, reach=0.01)
for i in range(3):
    spot(f"power_indicator_pip_{i}", (-0.018 + 0.031 * i, -0.0105, 0), parent=plate_)
spot("power_indicator_panel", (0, -0.03, 0.12), parent=plate_)
save()
