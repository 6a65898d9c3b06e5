"""What can be carried in the living room, the television's antenna, and the tree on which the peppers hang."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
METAL = mat(BRASS, gloss=0.9, metal=1)

antenna = node("rabbit_ears", rabbit_ears(), eyes=viewpoints_around((0, 0, 0.15), 1.5))
collider(
    "convex",
    [(0.054 * math.cos(a), 0.054 * math.sin(a), z) for a in np.radians(range(0, 360, 45)) for z in (0, 0.05)],
    parent=antenna,
    surface="Metal_Light",
)
for s in (-1, 1):
    collider("capsule", (0.025, 0.025, 0.37), (s * 0.1, 0, 0.2), (0, s * 28, 0), parent=antenna, surface="Metal_Light")

# The snow globe, with this very room in it.
foot = [
    lathe(
        [(0, 0), (0.062, 0), (0.066, 0.01), (0.058, 0.036), (0.045, 0.042), (0, 0.042)], mat("#8A4F3D", gloss=0.5, rim=0.3), soft=2, seg=26
    ),
    torus((0, 0, 0.036), 0.05, 0.004, METAL, n=24),
]
room = [
    disc(0.046, 0.006, mat("#F4F7FF"), (0, 0, 0.042), seg=18),
    rbox((0.05, 0.016, 0.022), mat("#3F7A62"), (-0.012, -0.018, 0.062), r=0.007),
    rbox((0.05, 0.01, 0.03), mat("#3F7A62"), (-0.012, -0.026, 0.068), r=0.005),
    rbox((0.02, 0.016, 0.017), mat("#C2683F"), (0.022, 0.012, 0.058), r=0.005),
    ball(0.0062, mat("#FFC3A0"), (-0.012, -0.012, 0.08), seg=8),
    lathe([(0.004, 0), (0.005, 0.008), (0, 0.01)], mat("#D9574A"), (-0.012, -0.012, 0.069), soft=0, seg=8),
    tube([(-0.026, 0.022, 0.046), (-0.026, 0.022, 0.07)], 0.0018, mat("#8A5F45"), seg=5),
    ball(0.011, mat("#5E9A50"), (-0.026, 0.022, 0.075), seg=8),
    ball(0.008, mat("#F2F7FF", emit=0.3), (-0.026, 0.022, 0.084), scale=(1, 1, 0.5), seg=8),
    *(ball(0.0026, mat("#F2382E"), (-0.026 + 0.011 * math.cos(a), 0.022 + 0.011 * math.sin(a), 0.07), seg=6) for a in (0, 2.1, 4.2)),
    tube([(0.028, -0.016, 0.046), (0.028, -0.016, 0.082)], 0.0014, METAL, seg=5),
    lathe([(0.011, 0), (0.006, 0.013), (0, 0.013)], mat("#FFE0A0", emit=0.9), (0.028, -0.016, 0.08), soft=0, seg=10),
]
dome = lathe(
    [(0.045, 0.04), (0.058, 0.062), (0.0615, 0.085), (0.055, 0.113), (0.034, 0.134), (0, 0.141)],
    mat("#DCEBFF", gloss=0.9, glass=True, alpha=0.16),
    soft=3,
    seg=26,
)
globe = node("snow_globe", [*foot, *as_trim(*room), dome])
collider(
    "convex",
    [(r * math.cos(a), r * math.sin(a), z) for r, z in ((0.062, 0), (0.062, 0.085), (0.03, 0.14)) for a in np.radians(range(0, 360, 45))],
    parent=globe,
    surface="Glass",
)
spot("snow_globe_snow", (0, 0, 0.09), parent=globe)

# A pepper hangs from its origin.
pepper = node(
    "pepper",
    [
        tube(
            [(0, 0, -0.006), (0.003, 0, -0.03), (0.004, 0, -0.068), (-0.003, 0, -0.1), (-0.016, 0, -0.122)],
            lambda t: 0.0185 * (1 - 0.86 * t**2.2),
            mat("#F2382E", gloss=0.85, rim=0.4),
            seg=12,
            soft=5,
        ),
        ball(0.0165, mat("#5B8F4A"), (0, 0, -0.006), scale=(1, 1, 0.5), seg=10),
        tube([(0, 0, -0.008), (0.003, 0, 0.006), (0.01, 0, 0.016)], 0.0038, mat("#5B8F4A"), seg=6),
    ],
)
collider("capsule", (0.038, 0.038, 0.122), (0, 0, -0.06), parent=pepper, surface="Plastic")

# The tree, without its pot. It stands in snow, and takes no notice.
trunk, rnd, SNOW = mat("#8A5F45"), random.Random(3), mat("#F2F7FF", emit=0.3)
tree = [tube([(0, 0, -0.1), (0.02, 0.01, 0.25), (-0.02, 0.02, 0.5), (0.01, 0, 0.74)], lambda t: 0.032 - 0.018 * t, trunk, seg=9, soft=3)]
tips = [(-0.24, 0.1, 0.58), (0.25, -0.06, 0.62), (0.1, 0.24, 0.74), (-0.1, -0.24, 0.7), (0.02, 0.02, 0.92)]
for i, tip in enumerate(tips):
    root = (0, 0.01, 0.34 + 0.08 * i)
    tree.append(
        tube([root, ((root[0] + tip[0]) / 2, (root[1] + tip[1]) / 2, tip[2] - 0.1), tip], lambda t: 0.016 - 0.008 * t, trunk, seg=6, soft=3)
    )
    for k in range(7):
        a, length, droop = k * 51 + 20 * i, 0.2 * rnd.uniform(0.8, 1.1), rnd.uniform(55, 80)
        rise = rnd.uniform(0, 22)
        tree.append(leaf(length, 0.085, mat(("#4E8B4B", "#6FA85A", "#5E9A50")[k % 3], gloss=0.25), tip, (rise, 0, a), bend=droop, n=5))
        # Snow lies on the leaf, except for its end.
        part = rnd.uniform(0.55, 0.75)
        above = (tip[0], tip[1], tip[2] + 0.007)
        tree.append(leaf(part * length, 0.08, SNOW, above, (rise + 0.35 * droop * (1 - part), 0, a), bend=part * droop, n=5))
    lumps = [(0, 0, 0.078), *((0.06 * math.cos(2.1 * k + i), 0.06 * math.sin(2.1 * k + i), 0.05 + 0.007 * k) for k in range(3))]
    tree += [ball(r, SNOW, (tip[0] + x, tip[1] + y, tip[2] + 0.034), scale=(1, 1, 0.6), seg=14) for x, y, r in lumps]
PEPPERS = ((0.31, 0.0, 0.52, 1), (0.22, -0.17, 0.53, 1), (0.18, 0.3, 0.62, 2), (-0.01, 0.29, 0.61, 2), (0.15, 0.12, 0.77, 4))
for x, y, z, tip in PEPPERS:  # each on a twig of its own, frozen fast
    (a, b, c) = tips[tip]
    tree.append(tube([(a, b, c - 0.01), ((a + x) / 2 + 0.01, (b + y) / 2, c - 0.03), (x, y, z + 0.012)], 0.005, trunk, seg=5, soft=3))
crown = node("pepper_tree", tree)
for i, (x, y, z, _) in enumerate(PEPPERS):
    spot(f"pepper_{i + 1}", (x, y, z), (0, 0, 60 * i), parent=crown)
    # Falls off with the pepper.
    frost = ball(0.017, SNOW, (0, 0, 0), scale=(1.1, 1.1, 0.6), seg=10)
    node(f"frost_{i + 1}", [frost], (x, y, z + 0.004), parent=crown, reach=0.05, samples=16)
save()
