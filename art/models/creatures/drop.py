"""The creature that swims: two fins and a tail."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *
from kit.creatures import SIDES, Creature, skin

drop = Creature(
    [(0, 0), (0.032, 0.002), (0.05, 0.022), (0.052, 0.046), (0.038, 0.078), (0.018, 0.1), (0, 0.108)],
    eye_line=0.052,
    spacing=0.024,
    limb=(0.046, -0.004, 0.04),
    foot=(0.006, -0.04, 0.018),
)
for side, x in SIDES.items():
    drop.add("piece_skin", f"limb.{side}", ball(1, skin(), (x * 0.06, -0.004, 0.034), (0, x * 30, 0), (0.022, 0.007, 0.012), 12))
    drop.add("piece_skin", f"foot.{side}", ball(1, skin(), (x * 0.012, -0.058, 0.018), (0, 0, x * 32), (0.011, 0.02, 0.006), 10))
drop.save()
