"""Shy plants at the edge of the landing. A flower's stem is a chain of joints; each plant faces the player along +Y."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
STEM, LEAF, PETAL, HEART = (
    mat("#5C9450", gloss=0.2),
    mat("#88B35A", gloss=0.2),
    mat("#F2604C", gloss=0.35, rim=0.2),
    mat("#F5C85A", gloss=0.4),
)
LINK = 0.36

flower, parent = None, None
for i in range(3):
    joint = [
        tube([(0, 0, 0), (0.012 * (-1) ** i, 0, LINK / 2), (0, 0, LINK)], 0.026 - 0.004 * i, STEM, seg=6, soft=2),
        ball(0.027 - 0.004 * i, STEM, seg=7),
    ]
    if i < 2:
        joint += [leaf(0.34 - 0.06 * i, 0.13, LEAF, (0, 0, 0.1), (52, 0, a), bend=70, n=4) for a in (70 + 60 * i, 250 + 60 * i)]
    parent = node("flower" if i == 0 else f"stem_{i + 1}", joint, (0, 0, LINK if i else 0), parent=parent, reach=0.12, samples=96)
    flower = flower or parent
tip = spot("stem_tip", (0, 0, LINK), parent=parent)
# What the stem bends on. It stands in the water, and on the bank while that is low.
node("flower_foot", [tube([(0, 0, -1.1), (0.02, 0, -0.5), (0, 0, 0)], 0.026, STEM, seg=6, soft=2)], reach=0.12, samples=96)
petals = [
    o for i in range(7) for o in group([ball(1, PETAL, (0, 0.115, 0.045), (28, 0, 0), (0.058, 0.105, 0.018), 8)], rot=(0, 0, i * 360 / 7))
]
face = [*petals, ball(1, HEART, (0, 0, 0.03), scale=(0.068, 0.068, 0.045), seg=14)]
face += as_trim(*(ball(1, mat("#1E2138", gloss=0.6), (s * 0.024, -0.012, 0.071), scale=(0.0075, 0.011, 0.006), seg=8) for s in (-1, 1)))
node("bloom", group(face, (0, 0.03, 0.02), (-62, 0, 0)), parent=tip, reach=0.1, samples=96)

# They sway in a wind that the floor gives each clump.
BLADE, CLUB = (mat(colour, keywords=["SWAY"], **look) for colour, look in (("#5C9450", dict(gloss=0.2)), ("#7A4A3A", {})))
reeds, rnd = [], random.Random(5)
for i in range(7):
    x, y, h = rnd.uniform(-0.24, 0.24), rnd.uniform(-0.12, 0.12), rnd.uniform(0.85, 1.25)
    reeds += [
        tube([(x, y, -0.6), (x * 1.05, y, h / 2), (x * 1.1, y, h)], 0.012, BLADE, seg=4, soft=0),
        lathe([(0.006, -0.1), (0.036, -0.07), (0.038, 0.08), (0, 0.13)], CLUB, (x * 1.1, y, h), soft=0, seg=8),
    ]
node("shy_reeds", [texcoords(o, lambda p: (0, max(0, p.z) / 1.3)) for o in reeds], reach=0.12, samples=64)

caps = []
for x, y, r, h in ((0, 0, 0.15, 0.34), (0.19, 0.07, 0.1, 0.22), (-0.17, 0.05, 0.115, 0.26), (0.06, -0.14, 0.07, 0.15)):
    caps += [
        lathe([(r * 0.3, -0.02), (r * 0.24, h * 0.6), (r * 0.3, h)], mat(CREAM), (x, y, 0), soft=2, seg=9),
        lathe(
            [(r * 0.3, h - 0.02), (r, h - 0.015), (r * 0.96, h + r * 0.32), (r * 0.5, h + r * 0.72), (0, h + r * 0.8)],
            mat("#C9574A", gloss=0.4),
            (x, y, 0),
            soft=2,
            seg=14,
        ),
    ]
    caps += as_trim(
        *(
            ball(
                1,
                mat(CREAM),
                (x + r * 0.62 * math.cos(a), y + r * 0.62 * math.sin(a), h + r * 0.62),
                scale=(r * 0.13, r * 0.13, r * 0.07),
                seg=6,
            )
            for a in (0.4, 2.2, 4.4)
        )
    )
node("shy_caps", caps, reach=0.12, samples=64)
save()
