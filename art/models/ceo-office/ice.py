"""Where Karen stands: a brass dish, later with ice in it, and then with water. The dish's origin is on the floor; the rest stands on what is below it.

dish              ice_place is the foot of the ice, 0.45 m up, and her own place until then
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
dish = node("dish", bowl, reach=0.15, samples=128)
hull(dish, ((0.37, 0), (0.37, 0.04), (0.15, 0.2)), "Metal_Light", 12)
hull(dish, ((0.18, 0.27), (0.57, 0.43), (0.52, FOOT)), "Metal_Light", 14)
for a in np.radians(range(0, 360, 30)):
    collider("box", (0.06, 0.31, 0.09), (0.575 * math.cos(a), 0.575 * math.sin(a), 0.48), (0, 0, math.degrees(a)), dish, "Metal_Light")
spot("ice_place", (0, 0, FOOT), parent=dish)
spot("board_place", (0, 0.27, FOOT + 0.93), parent=dish)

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

water = mat("#3FA6EC", gloss=1, rim=0.5, emit=0.14, keywords=["SWELL"], _SwellAxes=(1, 0, 1))
rings = [[(r * math.cos(a), r * math.sin(a), 0) for a in np.linspace(0, math.tau, 36, endpoint=False)] for r in (0.545, 0.4, 0.2)]
pool = loft([*rings, [(0, 0, 0.001)] * 36], water)
glints = [
    lathe(
        [(r + 0.006, 0.0012), (r, 0.0022), (r - 0.006, 0.0012)],
        mat("#8FD4FF", gloss=0.9, emit=0.2, keywords=["SWELL"], _SwellAxes=(1, 0, 1)),
        (0, 0, 0),
        (0, 0, turn),
        soft=0,
        seg=9,
        arc=arc,
    )
    for r, turn, arc in ((0.43, 20, 70), (0.32, 150, 90), (0.4, 260, 50), (0.18, 60, 80))
]
node("puddle", as_trim(*group([pool, *glints], (0, 0, 0.032))))
save()
