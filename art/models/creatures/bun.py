"""The creature that sits: two long ears that droop, and two toes."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *
from kit.creatures import SIDES, Creature, skin

bun = Creature(
    [(0, 0), (0.05, 0), (0.068, 0.016), (0.066, 0.042), (0.045, 0.066), (0.02, 0.075), (0, 0.077)],
    eye_line=0.041,
    spacing=0.028,
    limb=(0.036, -0.008, 0.064),
    foot=(0.024, 0.046, 0.006),
    has_ears=True,
)
for side, x in SIDES.items():
    ear = [(x * 0.03, -0.008, 0.06), (x * 0.062, -0.01, 0.078), (x * 0.085, -0.008, 0.052), (x * 0.09, 0, 0.026)]
    bun.add("piece_skin", f"limb.{side}", tube(ear, lambda t: 0.009 + 0.008 * t, skin(), seg=10, soft=3))
    bun.add("piece_trim", f"foot.{side}", ball(1, mat(CREAM, gloss=0.1), (x * 0.026, 0.06, 0.008), scale=(0.013, 0.015, 0.009), seg=10))
bun.add("piece_trim", "body", ball(0.014, mat(CREAM, gloss=0.1), (0, -0.069, 0.018), seg=10))
bun.save()
