"""The creature that stands: two feet, and stubby arms."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *
from kit.creatures import SIDES, Creature, skin

peg = Creature(
    [(0, 0), (0.034, 0), (0.044, 0.018), (0.041, 0.05), (0.038, 0.08), (0.035, 0.105), (0.022, 0.125), (0, 0.131)],
    eye_line=0.088,
    spacing=0.018,
    limb=(0.036, 0.004, 0.055),
    foot=(0.02, 0.01, 0.004),
)
for side, x in SIDES.items():
    peg.add(
        "piece_skin",
        f"limb.{side}",
        tube([(x * 0.034, 0.004, 0.056), (x * 0.054, 0.008, 0.053), (x * 0.067, 0.011, 0.062)], 0.008, skin(), seg=8, soft=3),
    )
    peg.add("piece_trim", f"foot.{side}", ball(1, mat(CREAM, gloss=0.1), (x * 0.021, 0.028, 0.007), scale=(0.016, 0.024, 0.009), seg=10))
peg.save()
