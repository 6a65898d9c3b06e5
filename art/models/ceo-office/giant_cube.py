"""How the cube moves above the giant's mitten: a node, `cube`, on which the game puts the cube itself, twelve times as large.

hover       6 s, loops
dropCube    3 s, with the giant's clip: it slips at .45, and is gone by 2"""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

hover = (
    Clip("hover", 6, loop=True)
    .spin("cube", 1)
    .key(0, cube=())
    .key(1.5, cube=(0, 0, 0.12, 4, 3, 0))
    .key(3, cube=())
    .key(4.5, cube=(0, 0, 0.12, -4, -3, 0))
)
drop = (
    Clip("dropCube", 3)
    .key(0.3, cube=(0, 0, 0.2, 0, 0, 0))
    .key(0.45, cube=(-0.2, 0, 0.1, 0, -16, 0))
    .key(0.65, cube=(-0.7, 0.1, -0.3, 20, -60, 0))
)
for time in np.arange(0.8, 2.01, 0.2):  # falls from .55 on
    drop.key(
        round(float(time), 2),
        cube=(-0.7 - 0.5 * (time - 0.65), 0.1, -0.3 - 4.9 * (time - 0.55) ** 2, 20 + 90 * (time - 0.65), -60 - 150 * (time - 0.65), 0),
    )
drop.key(3, cube=(-1.4, 0.1, -13, 140, -260, 0))
save_clips([hover, drop], PuppetSkeleton(extra={"cube": (None, (0, 0, 0))}))
