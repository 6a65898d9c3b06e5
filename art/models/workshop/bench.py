"""The bench of a workshop station. Its origin is the middle of its top."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BENCH_HEIGHT, OAK = 0.9, "#CDB595"
BRASSY, PIPING = mat(BRASS, gloss=0.9, metal=1), mat(CREAM, gloss=0.3)
paint = mat("#5E8C86", gloss=0.3)
parts = [
    rbox((2.2, 0.8, 0.08), mat(OAK, gloss=0.35), (0, 0, -0.04), r=0.035, seg=3, step=0.3),
    rbox((2.0, 0.64, 0.2), paint, (0, 0, -0.18), r=0.04),
]
for x in (-0.62, 0, 0.62):
    parts += [rbox((0.54, 0.03, 0.13), PIPING, (x, -0.322, -0.185), r=0.014), ball(0.02, BRASSY, (x, -0.35, -0.185), seg=10)]
for x in (-0.9, 0.9):
    for y in (-0.23, 0.23):
        parts.append(
            lathe(
                [(0, 0), (0.045, 0.01), (0.05, 0.06), (0.035, 0.1), (0.045, 0.3), (0.07, 0.48), (0.05, 0.56), (0.065, 0.64)],
                paint,
                (x, y, -BENCH_HEIGHT),
                soft=2,
                seg=12,
            )
        )
made = node("bench", parts + [blob_shadow((0, 0, 0.012 - BENCH_HEIGHT), 0.6, 0.3, (2.2, 0.9, 1))])
collider("box", (2.2, 0.8, 0.28), (0, 0, -0.14), parent=made, surface="Wood")
save()
