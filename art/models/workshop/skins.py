"""The Skins station: a button and a stand for each hand skin, and a card for the one that is worn. The player looks along +Y."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING, VELVET = mat(BRASS, gloss=0.9, metal=1), mat(CREAM, gloss=0.4), mat("#7B4A66", gloss=0.15, rim=0.2)
SPACING, SHELF = 0.215, 0.24
PLACES = [(i - 3.5) * SPACING for i in range(8)]

parts = [
    slab(1.9, 0.24, [(0.01, 0), (0, 0.012), (0, 0.04), (0.014, 0.055), (0.06, 0.057), (0.12, 0.057)], VELVET, (0, SHELF, 0), cell=0.06),
    tube([(x, y + SHELF, 0.045) for x, y in pill(1.9, 0.24)], 0.007, PIPING, closed=True, soft=0, seg=6),
    plate(pill(0.84, 0.15), 0.02, PIPING, (0, SHELF + 0.09, 0.47), b=0.008, cell=9),
    *(tube([(x, SHELF + 0.105, 0.05), (x, SHELF + 0.105, 0.46)], 0.008, BRASSY, seg=8, soft=0) for x in (-SPACING, SPACING)),
]
for x in PLACES:
    parts += [
        lathe(
            [(0.055, 0), (0.055, 0.008), (0.03, 0.018), (0.026, 0.03), (0.036, 0.045), (0, 0.045)],
            BRASSY,
            (x, SHELF - 0.02, 0.056),
            soft=2,
            seg=16,
        ),
        plate(pill(0.19, 0.056, 6), 0.012, PIPING, (x, -0.17, 0.02), (32, 0, 0), b=0.004, cell=9),
    ]
shelf = node("skins", parts, reach=0.08)
collider("box", (1.9, 0.24, 0.057), (0, SHELF, 0.028), parent=shelf, surface="Clothing")
for i, x in enumerate(PLACES):
    spot(f"stand_{i}", (x, SHELF - 0.02, 0.185), parent=shelf)
    spot(f"button_{i}", (x, -0.04, 0), parent=shelf)
    spot(f"name_{i}", (x, -0.1738, 0.0262), (-58, 0, 0), shelf, width=0.17, height=0.04)
spot("description", (0, SHELF + 0.078, 0.47), parent=shelf, width=0.76, height=0.12)

apple = node(
    "apple",
    [
        lathe(
            [(0, -0.028), (0.014, -0.034), (0.034, -0.014), (0.037, 0.012), (0.022, 0.033), (0, 0.026)],
            mat("#D9534A", gloss=0.8, rim=0.3),
            seg=18,
            soft=3,
        ),
        tube([(0, 0, 0.024), (0.001, 0, 0.038), (0.006, 0, 0.047)], 0.0028, mat("#74503C"), seg=6, soft=2),
    ],
    reach=0.02,
)
collider(
    "convex", [(x, y, z) for r, z in ((0.02, -0.034), (0.037, 0), (0.024, 0.033)) for x, y in circle(r, 8)], parent=apple, surface="Wood"
)
save()
