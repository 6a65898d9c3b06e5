"""The corner in which the CEO records his messages, 2 x 2 m. He stands on the origin, and the camera looks at him along +Y.

wall and furniture slide aside, and show the sunburst behind them."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, WOOD = mat(BRASS, gloss=0.9, metal=1), mat("#6E3A33", gloss=0.4)

rays = [
    cutout(
        [(0, 0), *((3 * math.cos(a), 3 * math.sin(a)) for a in np.radians((15 * i, 15 * i + 15)))],
        mat(("#8E2F3C", "#B9475C")[i % 2], flat=True),
        (0, 1, 0.92),
    )
    for i in range(24)
]
node("sunburst", rays)

wall = [
    panel(3.6, 2.6, mat("#3F7A72"), (0, 0.9, 1.1), step=0.2),
    torus((0.55, 0.88, 1.25), 0.42, 0.04, BRASSY, "y", 32),
    cutout(circle(0.42, 32), mat("#FF9E5E", flat=True), (0.55, 0.89, 1.25)),
    cutout(half_sun(0, 0.2, 16), mat("#FFE9A8", flat=True), (0.62, 0.885, 1.12)),
    rbox((3.6, 0.05, 0.05), mat(CREAM), (0, 0.88, 0.62), r=0.02),
]
wall += [
    cutout(arch(w, h), mat("#7A3A4E", flat=True), (x, 0.88, 0.93)) for x, w, h in ((0.38, 0.14, 0.3), (0.53, 0.14, 0.2), (0.7, 0.16, 0.26))
]
wall += [
    plate(rrect(0.5, 0.42, 0.05), 0.03, mat(CREAM), (-0.72, 0.87, 1.42), b=0.01, cell=9),  # the figures go up, and out of the frame
    tube([(-0.92, 0.84, 1.28), (-0.8, 0.84, 1.38), (-0.72, 0.84, 1.33), (-0.45, 0.84, 1.72)], 0.012, mat("#B9475C"), soft=0, seg=6),
]
node("wall", wall, reach=0.2)

furniture = node(
    "furniture",
    [
        rbox((2.2, 0.4, 0.62), WOOD, (0, 0.6, 0.31), r=0.05),
        *plant((0.72, 0.55, 0.62), "#E9A48C", n=7, size=0.3, seed=3, potr=0.08, width=0.26),
    ],
    reach=0.2,
)
node(
    "lamp",
    [
        disc(0.09, 0.025, BRASSY),
        tube([(0, 0, 0), (0, 0, 0.2), (0, 0, 0.38)], 0.012, BRASSY, seg=8),
        lathe([(0.15, 0.33), (0.085, 0.52), (0, 0.52)], mat("#FFDFA0", emit=0.8), soft=0),
    ],
    (-0.43, 0.48, 0.62),
    parent=furniture,
)
spot("off_screen", (-1.2, -0.8, 1.2))
save()
