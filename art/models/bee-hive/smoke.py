"""Puffs of the keeper's smoke, a large and a small one, round the origin. They sink through the hive, lit from above."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BELOW = np.array(rgb("#7468D8"))  # what the upper side's cream becomes on the underside


def puff(name, balls, keep):
    """Balls (middle, radius) under one skin, reduced to a share of its faces.

    The colour goes down from cream to violet, as the light would have it in thick smoke."""
    skin = fuse([ball(r, mat("#FFF8EE", emit=0.22), at, seg=24) for at, r in balls], 0.03, 10, keep=keep)
    o = node(name, [skin], reach=0.3, samples=64)
    low, high = min(v.co.z for v in o.data.vertices), max(v.co.z for v in o.data.vertices)
    for v, c in zip(o.data.vertices, o.data.color_attributes["Col"].data):
        light = smoothstep(0, 0.9, 0.5 * (v.co.z - low) / (high - low) + 0.5 * (v.normal.z + 1) / 2)
        c.color[:3] = np.array(c.color[:3]) * (BELOW + (1 - BELOW) * light)


puff(
    "large",
    (
        ((0.05, -0.02, 0.04), 0.42),
        ((-0.4, 0.03, -0.07), 0.25),
        ((0.4, -0.04, -0.03), 0.28),
        ((0.2, -0.05, 0.27), 0.25),
        ((-0.2, 0.02, 0.22), 0.24),
        ((0.04, -0.14, -0.17), 0.27),
    ),
    0.076,
)
puff("small", (((0, 0, 0.02), 0.31), ((-0.22, 0.05, -0.05), 0.2), ((0.2, -0.08, 0.04), 0.23), ((0, 0.1, 0.2), 0.19)), 0.048)
save()
