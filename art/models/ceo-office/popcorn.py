"""The popcorn machine, with the corn that it grinds. It faces +Y, and its origin is on the floor.

machine           button_place takes the stock button_small, sign_text the machine's name
corn_holder       where the cob stands in the hopper, on the origin of its own node: it sinks by 0.2 m while it is ground. hopper_ring marks it
heap              popcorn in the glass, once there is some
spout             where it pours from; drum_place, on the shelf below, is marked by shelf_ring
perk_place        where the pet sits among the popcorn. kettle is where it pops
corn              a cob as tall as a hand is long, standing on its origin
corn_ghost        the same, for the hopper
piece             one popcorn, about its middle: for particles, and for the drum
"""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *
from kit.sheets import is_inside

reset()
RED, PALE, BRASSY, DARK = mat("#C9404E", gloss=0.45), mat(CREAM, gloss=0.4), mat(BRASS, gloss=0.9, metal=1), mat(INK, gloss=0.5)
GHOST = mat(SNAP, glass=True, alpha=0.2)
POP = "#FFF1C8", "#FFE6A0"


def striped(profile, n=16, at=(0, 0, 0), soft=0, seg=2):
    """A turned shape in wedges of red and cream."""
    return [lathe(profile, (RED, PALE)[i % 2], at, (0, 0, 360 * i / n), soft=soft, seg=seg, arc=360 / n) for i in range(n)]


def bitten(outline, bites):
    """Takes round bites (x, y, radius) out of an outline."""
    line = [
        tuple(Vector(outline[i - 1]).lerp(Vector(q), t))
        for i, q in enumerate(outline)
        for t in np.linspace(0, 1, max(2, round(math.dist(outline[i - 1], q) / 0.01)), endpoint=False)
    ]
    for x, y, r in bites:
        k = next(i for i, q in enumerate(line) if math.dist(q, (x, y)) > r and math.dist(line[(i + 1) % len(line)], (x, y)) <= r)
        line = line[k + 1 :] + line[: k + 1]
        gone = next(i for i, q in enumerate(line) if math.dist(q, (x, y)) > r)
        a, b = (math.atan2(q[1] - y, q[0] - x) for q in (line[0], line[gone - 1]))
        arcs = [
            [(x + r * math.cos(t), y + r * math.sin(t)) for t in np.linspace(a, end, 9)]
            for end in (a + (b - a) % math.tau, a - (a - b) % math.tau)
        ]
        line = next(arc for arc in arcs if is_inside(arc[4], outline)) + line[gone:]
    return [q for i, q in enumerate(line) if i % 3 == 0 or any(abs(math.dist(q, (x, y)) - r) < 1e-3 for x, y, r in bites)]


def popped(seed, material=None, r=0.018):
    """A few bulges round a brown speck."""
    rnd = random.Random(seed)
    dots = [Vector((rnd.gauss(0, 1), rnd.gauss(0, 1), rnd.gauss(0, 1))).normalized() for _ in range(4)]
    return [
        ball(r * rnd.uniform(0.62, 0.9), material or mat(POP[i % 2], gloss=0.15, rim=0.3, emit=0.2), d * r * 0.62, seg=7)
        for i, d in enumerate(dots)
    ]


# ---------------------------------------------------------------- the machine
GLASS, SHELF, HOPPER = (0, -0.1), (0.22, 0.3), (-0.27, 0.24)
body = [
    lathe([(0, 0), (0.4, 0), (0.42, 0.03), (0.4, 0.1)], DARK, soft=0, seg=32),
    *striped([(0.385, 0.1), (0.375, 0.3), (0.37, 0.6), (0.385, 0.86), (0.45, 0.92)]),
    lathe([(0.42, 0.9), (0.52, 0.915), (0.535, 0.94), (0.52, 0.965), (0, 0.965)], mat("#8A4E41", gloss=0.7), (0, 0.03, 0), soft=0, seg=40),
    torus((0, 0.03, 0.935), 0.53, 0.013, BRASSY, n=40),
    torus((0, 0, 0.115), 0.392, 0.012, BRASSY, n=32),
]
# The glass, its kettle and its roof.
x, y = GLASS
body += [
    lathe([(0.3, 0.965), (0.31, 0.985), (0.3, 1.03), (0.27, 1.04), (0, 1.035)], BRASSY, (x, y, 0), soft=0, seg=32),
    *striped([(0.325, 1.6), (0.335, 1.64), (0.29, 1.72), (0.17, 1.8), (0.05, 1.84)], 16, (x, y, 0)),
    torus((x, y, 1.605), 0.315, 0.016, BRASSY, n=32),
    ball(0.045, BRASSY, (x, y, 1.865), seg=14),
    *[
        tube(
            [(x + 0.285 * math.cos(a), y + 0.285 * math.sin(a), 1.03), (x + 0.285 * math.cos(a), y + 0.285 * math.sin(a), 1.6)],
            0.009,
            BRASSY,
            seg=5,
        )
        for a in np.radians((40, 140, 220, 320))
    ],
    tube([(x, y, 1.6), (x, y, 1.52)], 0.012, BRASSY, seg=6),
    lathe(
        [(0, 1.4), (0.07, 1.4), (0.1, 1.44), (0.1, 1.52), (0.085, 1.52), (0.08, 1.45), (0, 1.43)],
        mat("#B98A62", gloss=0.8, metal=0.6),
        (x, y, 0),
        (0, 0, 0),
        soft=1,
        seg=18,
    ),
]
body += [lathe([(0.285, 1.035), (0.285, 1.3), (0.285, 1.6)], mat("#FFF3DA", glass=True, alpha=0.05, gloss=0.9), (x, y, 0), soft=0, seg=28)]
# The name, which somebody has tasted.
sign = bitten(rrect(0.56, 0.2, 0.07, 5), ((0.27, 0.085, 0.05), (0.205, 0.11, 0.04), (0.285, 0.012, 0.034), (-0.13, -0.112, 0.036)))
back = bitten(rrect(0.6, 0.24, 0.09, 5), ((0.285, 0.1, 0.05), (0.21, 0.13, 0.045), (0.305, 0.012, 0.036), (-0.13, -0.133, 0.04)))
body += group(
    [plate(back, 0.03, BRASSY, (0, 0.012, 0), b=0.002, cell=9), *as_trim(plate(sign, 0.02, PALE, (0, -0.012, 0), b=0.001, cell=9))],
    (x, y + 0.335, 1.66),
    (0, 0, 180),
)
# Spout, shelf, hopper and the collar of the button.
sx, sy = SHELF
body += [
    tube([(x + 0.08, y + 0.2, 1.42), (sx - 0.03, sy - 0.12, 1.41), (sx, sy - 0.02, 1.38), (sx, sy, 1.31)], 0.042, BRASSY, seg=12, soft=4),
    lathe([(0.06, 1.285), (0.066, 1.29), (0.045, 1.34), (0.038, 1.33), (0.05, 1.285)], BRASSY, (sx, sy, 0), soft=0, seg=18),
    disc(0.05, 0.002, mat("#14172B"), (sx, sy, 1.29), (180, 0, 0), b=0.0005, seg=18),
]
body += [lathe([(0.165, 0.96), (0.172, 0.985), (0.165, 1.01), (0.156, 1.01), (0.15, 0.99), (0, 0.99)], DARK, (sx, sy, 0), soft=0, seg=32)]
hx, hy = HOPPER  # so wide that the cob's leaves stay inside while it sinks
body += [
    lathe(
        [
            (0.085, 0.96),
            (0.1, 0.975),
            (0.106, 1.0),
            (0.107, 1.08),
            (0.108, 1.16),
            (0.109, 1.25),
            (0.114, 1.33),
            (0.118, 1.35),
            (0.106, 1.355),
            (0.104, 1.352),
        ],
        RED,
        (hx, hy, 0),
        soft=1,
        seg=26,
    ),
    lathe([(0.103, 1.345), (0.098, 1.2), (0.098, 0.99), (0, 0.985)], mat("#5A1F2C", gloss=0.2), (hx, hy, 0), soft=0, seg=26),
    *(torus((hx, hy, z), r, 0.009, BRASSY, n=28) for z, r in ((1.35, 0.112), (1.205, 0.11), (1.04, 0.108))),
    tube([(hx, hy - 0.05, 1.08), (hx + 0.08, hy - 0.16, 1.1), (x - 0.1, y + 0.22, 1.12)], 0.028, BRASSY, seg=8),
]
o = node("machine", body, reach=0.2, samples=128, eyes=viewpoints_before())
for r, z0, z1, at in ((0.4, 0, 0.92, (0, 0)), (0.52, 0.92, 0.965, (0, 0.03)), (0.3, 0.965, 1.85, GLASS)):
    made = round_collider(*at, r, z0, z1, "Metal_Light")
    made.parent = o
spot("button_place", (-0.03, 0.4, 0.966), parent=o)
spot("sign_text", (x, y + 0.335 + 0.024, 1.655), (0, 0, 180), o, width=0.4, height=0.09)
spot("spout", (sx, sy, 1.28), (-90, 0, 0), o)
spot("drum_place", (sx, sy, 0.992), parent=o)
attach_ring("shelf_ring", (sx, sy, 0.993), 0.14, parent=o, t=0.0045, n=32)
spot("kettle", (x, y, 1.5), parent=o)
spot("perk_place", (x, y + 0.05, 1.17), parent=o)
attach_ring("hopper_ring", (hx, hy, 1.362), 0.112, parent=o, t=0.0045, n=32)
spot("corn_holder", (hx, hy, 1.21), parent=o)

rnd, corns = random.Random(2), [
    lathe([(0.27, 0), (0.27, 0.06), (0.2, 0.12), (0.08, 0.145), (0, 0.15)], mat("#FFE9B0", gloss=0.1), soft=1, seg=18)
]
for i in range(38):
    a, r = 2.4 * i, 0.255 * math.sqrt((i + 0.5) / 38)
    corns += group(
        popped(i % 7, r=0.046),
        (r * math.cos(a), r * math.sin(a), 0.05 + 0.1 * (1 - (r / 0.27) ** 2) + rnd.uniform(0, 0.02)),
        (rnd.uniform(0, 180), 0, rnd.uniform(0, 360)),
    )
node("heap", corns, (x, y, 1.035), parent=o, reach=0.05)


# ---------------------------------------------------------------- corn, and what becomes of it
def cob(ghost=None):
    grain, husk = ghost or mat("#FFC93A", gloss=0.8, rim=0.4), ghost or mat("#7DB04E", gloss=0.3, rim=0.3)
    rows = []
    for i in range(11):  # a bulge for every ring of grains
        z, r = 0.035 + 0.0155 * i, 0.031 * math.sqrt(max(0.1, 1 - ((i - 3.2) / 8.6) ** 2))
        rows += [(r * 0.86, z), (r, z + 0.005), (r, z + 0.0105)]
    core = scallop(lathe([(0, 0.03), *rows, (0, 0.207)], grain, soft=0, seg=24), 8, 0.07)
    leaves = [
        leaf(0.17, 0.085, husk, (0.012 * math.cos(a), 0.012 * math.sin(a), 0.012), (62, 0, math.degrees(a) - 90), bend=-38, n=5)
        for a in (0.3, 2.4, 4.5)
    ]
    return [core, lathe([(0, 0), (0.012, 0), (0.014, 0.02), (0.03, 0.04), (0, 0.045)], husk, soft=1, seg=12), *leaves]


corn = node("corn", cob(), reach=0.03)
collider("capsule", (0.066, 0.066, 0.2), (0, 0, 0.105), parent=corn, surface="Plastic")
node("corn_ghost", [decimate(part, 0.65) for part in cob(GHOST)])
node("piece", popped(3), reach=0.01)
save()
