"""A ball of lightning that sticks halfway through a window, and the wires that run from each of the two to the cage over the charger.

A ball's centre is its origin, and the glass is the plane y = 0. Its filament points along +Y."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
R = 0.15
BRASSY, BLUE = mat(BRASS, gloss=0.9, metal=1), mat("#3F6C8C", gloss=0.45)

collar = [torus((0, 0, 0), R + 0.02, 0.036, BLUE, "y", 44), *[torus((0, s * 0.022, 0), R + 0.014, 0.012, BRASSY, "y", 44) for s in (-1, 1)]]
collar += [
    ball(0.017, BRASSY, ((R + 0.035) * math.cos(a), s * 0.016, (R + 0.035) * math.sin(a)), seg=6)
    for a in np.radians((45, 135, 225, 315))
    for s in (-1, 1)
]
base = node("ball", collar, reach=0.05)
collider("box", (R * 1.5,) * 3, parent=base, surface="Glass_Light")
for far, seg in ("", 36), ("_far", 9):
    node("dome" + far, [ball(R, mat("#8C9AC8", gloss=1, alpha=0.16, rim=0.6, glass=True), seg=seg)], parent=base)
    node(
        "dome_glow" + far,
        [ball(R, mat("#C79BFF", gloss=1, alpha=0.16, rim=0.9, glass=True, emit=0.25, keywords=["ARC"]), seg=seg)],
        parent=base,
    )
    node("centre" + far, [ball(0.04, mat("#4A4F78", gloss=0.8), seg=(seg + 6) // 2)], parent=base)
    node("centre_glow" + far, [ball(0.042, mat("#FFE3FF", emit=1, flat=True), seg=(seg + 6) // 2)], parent=base)

random.seed(3)
line = [
    (0, 0.03 + (R - 0.036) * t, 0)
    if t in (0, 1)
    else (random.uniform(-0.013, 0.013), 0.03 + (R - 0.036) * t, random.uniform(-0.013, 0.013))
    for t in np.linspace(0, 1, 7)
]
bolt = mat("#FF9CF0", emit=1, flat=True)
node(
    "filament",
    as_trim(
        tube(line, lambda t: 0.0052 * (1.25 - 0.7 * t), bolt, seg=5, soft=2),
        ball(1, bolt, (0, R - 0.007, 0), scale=(0.016, 0.004, 0.016), seg=8),
    ),
)

# A mitten was pressed against the window's outside: a palm with a thumb, and sparks around it.
PRINT, SPARK = mat("#D8C8FF", alpha=0.28, flat=True), mat("#FF9CF0", alpha=0.6, flat=True)
ZIGZAG = [(-0.004, 0), (0.006, 0.022), (-0.003, 0.02), (0.004, 0.046), (-0.012, 0.014), (-0.003, 0.016)]
node(
    "mitten_print",
    [
        cutout(
            mitten_outline(),
            PRINT,
        ),
        *(
            cutout(ZIGZAG, SPARK, (0.125 * math.sin(math.radians(a)), 0, 0.02 + 0.105 * math.cos(math.radians(a))), (90, a, 0))
            for a in (-70, -35, 0, 35)
        ),
    ],
)

# What the player's hand leaves on a pane: five fingers, and the palm.
BREATH = mat("#E4EEFF", alpha=0.4, flat=True)
node(
    "hand_print",
    [
        cutout(rrect(0.1, 0.084, 0.036), BREATH, (0.004, 0, -0.036)),
        *(
            cutout([(x, y + length / 2) for x, y in pill(0.027, length)], BREATH, (x, 0, z), (90, tilt, 0))
            for x, z, length, tilt in (
                (-0.036, 0.011, 0.072, -9),
                (-0.007, 0.014, 0.094, -2),
                (0.022, 0.013, 0.09, 5),
                (0.05, 0.004, 0.07, 14),
                (-0.054, -0.046, 0.066, -50),
            )
        ),
    ],
)

# The wires, at the floor's own coordinates.
WIRE = mat("#9C5BE8", gloss=0.6, rim=0.3)


def bent(points, r=0.09):
    """A cable's way, with the same round bend at each corner."""
    line = [Vector(q) for q in points]
    way = [line[0]]
    for before, corner, after in zip(line, line[1:], line[2:]):
        a, b = (corner + (q - corner).normalized() * min(r, 0.45 * (q - corner).length) for q in (before, after))
        way += [a * (1 - t) ** 2 + corner * 2 * t * (1 - t) + b * t**2 for t in np.linspace(0, 1, 6)]
    return [*way, line[-1]]


def wire(name, *runs):
    """From a plug in a ball's rim to the edge of the charger's dashboard. It has a collar wherever it dives into something."""
    plug, way = Vector(runs[0][0]), (Vector(runs[0][1]) - Vector(runs[0][0])).normalized()
    collars = [(run[-1], run[-2]) for run in runs] + [(run[0], run[1]) for run in runs[1:]]
    node(
        name,
        as_trim(
            *(tube(bent(run), 0.018, WIRE, seg=7, soft=0) for run in runs),
            tube([plug, plug + way * 0.025, plug + way * 0.05], 0.03, WIRE, seg=9, soft=0),
            *(
                tube([end, Vector(end) + (Vector(before) - Vector(end)).normalized() * 0.02], 0.03, WIRE, seg=7, soft=0)
                for end, before in collars
            )
        ),
    )


# Both run low along the sills, where they cross nobody's view. One goes through the corner between the two windows.
wire(
    "wire_entry",
    [(0.5, 5.97, 1.12), (0.5, 5.83, 0.87), (0.5, 5.83, 0.742), (2.2, 5.83, 0.742), (2.2, 5.83, 0.715)],
    [(2.66, 6.5, 0.715), (2.66, 6.5, 0.742), (2.66, 8.76, 0.742), (2.755, 8.76, 1.03), (2.755, 8.665, 1.035)],
)
wire("wire_control", [(2.53, 8.4, 1.24), (2.65, 8.38, 1.15), (2.72, 8.375, 1.08)])
save()
