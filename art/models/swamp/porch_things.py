"""What can be carried away from the swamp's porch, each on its own origin: +Z up, +Y ahead."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BLACK, STRIPE = mat("#39304A", gloss=0.6, rim=0.45), mat(CREAM, gloss=0.35)


def seed():
    """A sunflower seed, as large as a thumb: it is money, after all. Its tip points up."""
    shape = lambda t: 0.0215 * math.sin(math.pi * min(1, 0.10 + t * 0.86)) ** 0.72 * (1 - 0.34 * t)
    rings = [(shape(t), -0.037 + 0.074 * t) for t in np.linspace(0, 1, 13)]
    body = lathe([(0, -0.0385), *rings, (0, 0.0385)], BLACK, scale=(1, 0.62, 1), soft=0, seg=16)
    stripes = [
        tube(
            [(r * 1.006 * math.cos(a), r * 0.62 * 1.006 * math.sin(a), z) for r, z in rings[1:-1]],
            lambda t: 0.0021 * math.sin(math.pi * (0.06 + 0.88 * t)) + 0.0003,
            STRIPE,
            seg=4,
            soft=0,
        )
        for a in np.radians((35, 90, 145, 215, 270, 325))
    ]
    o = node("sunflower_seed", [body, *as_trim(*stripes)], reach=0.02)
    collider("capsule", (0.032, 0.032, 0.078), parent=o, surface="Wood")


def carrot(name, skin, ring, leaf_, old=False):
    """Its leaves are up."""
    radius = lambda t: 0.0225 * (1 - t) ** 0.55 * (1 + (0.10 * math.sin(t * 34) if old else 0.03 * math.sin(t * 40))) + 0.0025
    bend = 0.02 if old else 0.004
    root = tube([(bend * math.sin(3 * t), 0, 0.03 - 0.15 * t) for t in np.linspace(0, 1, 9)], radius, skin, seg=12, soft=2)
    rings = [
        torus((bend * math.sin(3 * t), 0, 0.03 - 0.15 * t), radius(t) * 0.985, 0.0011, ring, n=12) for t in (0.14, 0.3, 0.42, 0.6, 0.74)
    ]
    leaves = [
        leaf(0.085 - 0.012 * (k % 3), 0.022, leaf_, (0, 0, 0.04), (62 - 14 * (k % 2), 0, 60 * k), bend=100 if old else 42, n=5)
        for k in range(6)
    ]
    o = node(name, [root, cylinder(0.011, 0.01, leaf_, (0, 0, 0.034), b=0.004, seg=10), *as_trim(*rings), *leaves], reach=0.03)
    collider("capsule", (0.044, 0.044, 0.165), (0, 0, -0.035), parent=o, surface="Wood")


def seed_bag():
    """A paper bag with a sunflower on it, rolled down at the top. Its front looks ahead."""
    paper, fold = mat("#E9C98F", gloss=0.1, rim=0.25), mat("#CFA765", gloss=0.1)
    rim = [(0.062, 0.118), (0.070, 0.124), (0.071, 0.138), (0.065, 0.144), (0.059, 0.138), (0.058, 0.124)]
    bag = [
        lathe(
            [(0, 0), (0.052, 0), (0.06, 0.008), (0.064, 0.05), (0.061, 0.09), (0.063, 0.124), (0.058, 0.126), (0.056, 0.07)],
            paper,
            scale=(1, 0.78, 1),
            soft=2,
            seg=20,
        ),
        lathe([*rim, rim[0]], fold, scale=(1, 0.78, 1), soft=0, seg=20),
    ]
    petals = [
        ball(
            1,
            mat("#FFC53D", gloss=0.3),
            (0.028 * math.cos(a), 0.0497, 0.062 + 0.028 * math.sin(a)),
            (0, -math.degrees(a), 0),
            (0.014, 0.003, 0.008),
            8,
        )
        for a in np.linspace(0, 2 * math.pi, 9, endpoint=False)
    ]
    o = node(
        "seed_bag",
        [*bag, *as_trim(*petals, ball(1, mat("#7A4E2E", gloss=0.2), (0, 0.0505, 0.062), scale=(0.017, 0.004, 0.017), seg=12))],
        reach=0.05,
    )
    collider("convex", [(a, b * 0.78, z) for a, b in circle(0.066, 10) for z in (0, 0.11)], parent=o, surface="Cardboard")
    random.seed(7)
    pile = [
        ball(
            1,
            (BLACK, STRIPE)[k % 4 == 3],
            (0.043 * math.sqrt(k / 30) * math.cos(2.4 * k), 0.031 * math.sqrt(k / 30) * math.sin(2.4 * k), 0.113 - 0.012 * k / 30),
            (random.uniform(-50, 50), random.uniform(-50, 50), 50 * k),
            (0.0062, 0.0045, 0.0115),
            6,
        )
        for k in range(30)
    ]
    node(
        "seed_pile",
        [lathe([(0.057, 0.094), (0.03, 0.106), (0, 0.11)], BLACK, scale=(1, 0.78, 1), soft=0, seg=14), *pile],
        parent=o,
        reach=0.02,
    )
    spot("seed_seat", (0, 0, 0.142), (-18, 0, 0), parent=o)


def fly():
    """Fat, quick and glazed. It keeps out of the way of a tongue."""

    def of(colour, **look):
        return mat(colour, keywords=["SWAY"], _TongueAvoidanceAmount=1, **look)

    body, wing = of("#3A3550", gloss=0.7, rim=0.4), of("#DCE9F2", gloss=0.4)
    parts = [
        ball(1, body, (0, -0.004, 0), scale=(0.0085, 0.0125, 0.008), seg=10),
        ball(0.0065, body, (0, 0.0105, 0.001), seg=8),
        *(ball(0.0042, of("#F2604C", gloss=0.8), (s * 0.0048, 0.0135, 0.0035), seg=6) for s in (-1, 1)),
    ]
    parts += [ball(1, wing, (s * 0.0115, -0.005, 0.0075), (14, s * 18, -s * 34), (0.0115, 0.0062, 0.0012), 8) for s in (-1, 1)]
    node("fly", [texcoords(o, lambda p: (0, 1)) for o in parts], reach=0.01, samples=64)


seed()
fly()
seed_bag()
carrot("carrot", mat("#FF8A3D", gloss=0.45, rim=0.35), mat("#D9632B", gloss=0.3), mat("#5FA84E", gloss=0.3, rim=0.3))
carrot("old_carrot", mat("#3B3340", gloss=0.25, rim=0.35), mat("#7F9A62"), mat("#6B6A45"), old=True)
save()
