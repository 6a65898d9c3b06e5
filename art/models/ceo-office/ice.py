"""Where Karen stands: a brass dish, later with ice in it, and then with water. The dish's origin is on the floor; the rest stands on what is below it.

dish              ice_place is the foot of the ice, 0.45 m up, and her own place until then
board_stand       on the dish's rim. The game hides it while she has the chalkboard
ice               melts by its scale in height, down to its origin
puddle            fills the dish by _Scale, from its middle outwards. It belongs on ice_place, too
board_place       in the ice's space: the middle of the chalkboard that she holds up. Not a child of the ice, which is scaled
"""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, FOOT = mat(BRASS, gloss=0.9, metal=1), 0.45

bowl = [
    lathe(
        [
            (0, 0),
            (0.36, 0),
            (0.38, 0.03),
            (0.3, 0.07),
            (0.17, 0.13),
            (0.14, 0.2),
            (0.2, 0.28),
            (0.42, 0.36),
            (0.56, 0.43),
            (0.6, 0.5),
            (0.6, 0.52),
            (0.575, 0.525),
            (0.555, 0.5),
            (0.53, FOOT + 0.012),
            (0.5, FOOT),
            (0, FOOT),
        ],
        BRASSY,
        soft=0,
        seg=44,
    ),
    torus((0, 0, 0.515), 0.592, 0.018, mat("#8E2F3C", gloss=0.5), n=44),
    torus((0, 0, 0.2), 0.15, 0.02, mat("#8E2F3C", gloss=0.5), n=24),
]
for a in np.radians(range(0, 360, 30)):
    bowl.append(
        ball(1, mat("#8E2F3C", gloss=0.5), (0.5 * math.cos(a), 0.5 * math.sin(a), 0.4), (0, 38, math.degrees(a)), (0.045, 0.03, 0.016), 8)
    )
# A music stand grows out of the rim, on which the chalkboard stays below her mouth as the ice melts.
LEDGE = Vector((0, 0.32, FOOT + 0.597))
stand = [
    rbox((0.34, 0.06, 0.014), BRASSY, LEDGE, r=0.006, seg=1),
    tube([LEDGE + Vector((x, 0.026, 0.012)) for x in (-0.16, 0.16)], 0.009, BRASSY, seg=8),
    *(
        tube(
            [(s * 0.36, 0.47, 0.52), (s * 0.33, 0.42, 0.74), (s * 0.2, 0.34, 0.94), LEDGE + Vector((s * 0.12, 0, 0))],
            0.012,
            BRASSY,
            seg=8,
            soft=4,
        )
        for s in (-1, 1)
    ),
]
dish = node("dish", bowl, reach=0.15, samples=128)
node("board_stand", stand, parent=dish, reach=0.15, samples=128)
hull(dish, ((0.37, 0), (0.37, 0.04), (0.15, 0.2)), "Metal_Light", 12)
hull(dish, ((0.18, 0.27), (0.57, 0.43), (0.52, FOOT)), "Metal_Light", 14)
for a in np.radians(range(0, 360, 30)):
    collider("box", (0.06, 0.31, 0.09), (0.575 * math.cos(a), 0.575 * math.sin(a), 0.48), (0, 0, math.degrees(a)), dish, "Metal_Light")
spot("ice_place", (0, 0, FOOT), parent=dish)
spot("board_place", (0, 0.32, FOOT + 0.8), parent=dish)

# A block with worn edges, bubbles and cracks.
rnd = random.Random(5)
block = rbox((0.8, 0.8, 2.0), mat("#7FD0FF", glass=True, alpha=0.24, gloss=1, rim=0.6, emit=0.1), (0, 0, 1.0), r=0.09, seg=2, step=0.2)
for v in block.data.vertices:
    x, y, z = v.co
    k = 0.018 * (math.sin(9 * z + 5 * x) + math.sin(7 * y - 6 * z) + math.sin(13 * x + 4 * y))
    v.co.x *= 1 + k - 0.03 * (z + 1) / 2
    v.co.y *= 1 + k - 0.03 * (z + 1) / 2
    v.co.z += 0.6 * k * (z > 0.9)
frost = mat("#D2F0FF", gloss=0.6, emit=0.25)
inside = [
    ball(rnd.uniform(0.008, 0.02), frost, (rnd.uniform(-0.3, 0.3), rnd.uniform(-0.3, 0.3), rnd.uniform(0.1, 1.9)), seg=7) for _ in range(26)
]
for x, y, z, yaw in (
    (0.37, 0.2, 1.5, 90),
    (-0.375, 0.05, 0.7, -90),
    (0.2, 0.375, 0.45, 180),
    (-0.22, 0.372, 1.62, 180),
    (0, -0.37, 1.2, 0),
):
    line = [(0, 0)]
    for k in range(4):
        line.append((line[-1][0] + rnd.uniform(-0.05, 0.06), line[-1][1] + rnd.uniform(0.05, 0.11)))
    inside += group(
        [
            tube([(a, 0, b) for a, b in line], lambda t: 0.006 - 0.0045 * t, frost, soft=0, seg=4),
            tube([(line[2][0], 0, line[2][1]), (line[2][0] + 0.07, 0, line[2][1] + 0.04)], 0.003, frost, soft=0, seg=4),
        ],
        (x, y, z),
        (0, 0, yaw),
    )
inside += [lathe([(0.4, 0), (0.36, 0.03), (0.3, 0.05), (0, 0.055)], mat("#B8E6FF", gloss=0.8, rim=0.4), soft=1, seg=20)]
# Snow lies on its top, and icicles hang from the edge.
for x, y, r in ((0, 0, 0.3), (0.2, 0.16, 0.16), (-0.2, 0.12, 0.17), (0.12, -0.2, 0.17), (-0.16, -0.18, 0.16)):
    inside.append(ball(r, frost, (x, y, 1.97), scale=(1, 1, 0.26), seg=14))
for i in range(12):
    a = math.tau * i / 12
    x, y = (0.372 * max(-1, min(1, 1.35 * f(a))) for f in (math.cos, math.sin))
    h = rnd.uniform(0.07, 0.2)
    inside.append(lathe([(0, -h), (0.009, -h * 0.6), (0.02, -0.01), (0.022, 0.02), (0, 0.03)], frost, (x, y, 1.95), soft=0, seg=6))
ice = node("ice", [block, *as_trim(*inside)], (0, 0, 0))

# Deep blue in the middle, pale where it is shallow, and foam along the rim. Rings spread over it from whoever stands there.
WATER = dict(gloss=1, rim=0.5, keywords=["SWELL", "RIPPLE"], _SwellAxes=(1, 0, 1), _RippleLength=0.15, _MaxDisplacement=0.01)
AROUND = np.linspace(0, math.tau, 61)[:-1]
rings = [[(r * math.cos(a), r * math.sin(a), 0) for a in AROUND] for r in np.linspace(0.545, 0.05, 14)]
pool = loft([*rings, [(0, 0, 0)] * len(AROUND)], mat("#62C6F4", emit=0.04, **WATER))
depth = [smoothstep(0.5, 0.3, math.hypot(v.co.x, v.co.y)) for v in pool.data.vertices]
pool.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set(
    "color", [c for d in depth for c in (1 - 0.9 * d, 1 - 0.72 * d, 1 - 0.38 * d, 1)]
)
foam = mat("#F2FBFF", emit=0.1, **WATER)
shore = []
for k, z in ((1, 0.004), (0.6, 0.011), (0.15, 0.009), (0, 0.001)):
    reach = [0.5 + 0.012 * math.sin(5 * a) + 0.009 * math.sin(9 * a + 1) for a in AROUND]
    shore.append([((r + k * (0.545 - r)) * math.cos(a), (r + k * (0.545 - r)) * math.sin(a), z) for a, r in zip(AROUND, reach)])
froth = [loft(shore, foam)]
for i in range(11):
    a, r = 2.4 * i, 0.47 - 0.03 * (i % 3)
    froth.append(ball(0.011 + 0.005 * (i % 4), foam, (r * math.cos(a), r * math.sin(a), 0.002), scale=(1, 1, 0.5), seg=8))
node("puddle", as_trim(*group([pool, *froth], (0, 0, 0.032))))
save()
