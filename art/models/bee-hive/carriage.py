"""The carriage of the construction bee's lift: a bucket to sit in, and a mallet that lives in a box beside it. Its origin is the bucket's
bottom."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

POST, BACK = -0.64, 0.2  # of the mast, which the works have
BOX, DEEP = -0.6, 0.16  # the middle of the mallet's box
PIVOT, SHAFT = (BOX + 0.02, DEEP, 1.3), 0.47
carriage = Puppet(
    "carriage", PuppetSkeleton(extra=dict(base=(None, (0, 0, 0)), door=("base", (BOX + 0.14, DEEP, 1.36)), mallet=("base", PIVOT)))
)
TIN, WOOD, BRASSY, RUBBER = mat("#4E8B9B", gloss=0.5), mat("#B97A3A", gloss=0.3), mat(BRASS, gloss=0.9, metal=1), mat("#C9503E", gloss=0.4)

carriage.add(
    "piece_body",
    "base",
    lathe(
        [(0, -0.06), (0.2, -0.06), (0.3, -0.02), (0.37, 0.1), (0.385, 0.17), (0.355, 0.17), (0.33, 0.1), (0.22, 0.01), (0, 0)],
        WOOD,
        soft=2,
        seg=28,
    ),
    torus((0, 0, 0.05), 0.345, 0.014, BRASSY, n=28),
    torus((0, 0, 0.17), 0.37, 0.02, WOOD, n=28),
    rbox((0.34, 0.12, 0.08), TIN, (-0.46, 0.08, 0.06), r=0.02),
    rbox((0.16, 0.44, 0.3), TIN, (POST, BACK, 0.12), r=0.04),
    *(
        rbox(size, TIN, at, r=0.015)
        for size, at in (
            ((0.03, 0.24, 0.66), (BOX - 0.14, DEEP, 1.06)),
            ((0.3, 0.03, 0.66), (BOX, DEEP - 0.12, 1.06)),
            ((0.3, 0.03, 0.66), (BOX, DEEP + 0.12, 1.06)),
            ((0.3, 0.27, 0.04), (BOX, DEEP, 1.4)),
            ((0.3, 0.27, 0.04), (BOX, DEEP, 0.74)),
        )
    ),
    rbox((0.08, 0.08, 0.6), TIN, (BOX - 0.08, DEEP, 0.46), r=0.015)
)
carriage.add(
    "piece_body",
    "door",
    rbox((0.025, 0.2, 0.6), RUBBER, (BOX + 0.125, DEEP, 1.06), r=0.01),  # sunk in, or its edge would line the box
    *as_trim(ball(0.018, BRASSY, (BOX + 0.142, DEEP, 0.82), seg=8))
)
carriage.add(
    "piece_body",
    "mallet",
    cylinder(0.016, SHAFT, WOOD, (PIVOT[0], DEEP, PIVOT[2] - SHAFT), b=0.004, seg=10),
    cylinder(0.062, 0.16, RUBBER, (PIVOT[0] - 0.08, DEEP, PIVOT[2] - SHAFT - 0.02), (0, 90, 0), b=0.02, seg=18),
)

bonk = Clip("bonk", 1.25, loose=dict(mallet=(6, 0.35), door=(5, 0.4)))
bonk.key(0.02, 1.1, door=()).key(0.14, 0.95, door=(0, -105, 0))
bonk.key(0.14, mallet=()).key(0.36, mallet=(0, -135, 0)).key(0.48, 0.62, mallet=(0, -66, 0)).key(0.78, mallet=(0, -100, 0)).key(
    0.95, mallet=()
)
carriage.clips = [bonk]
carriage.save()
