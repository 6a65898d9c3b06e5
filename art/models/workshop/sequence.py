"""A safe with an eye on top and somebody's lunch inside, a dish for a bribe, and a cloche. The origin is the middle of the bench's top."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING, DARK = mat(BRASS, gloss=0.9, metal=1), mat(CREAM, gloss=0.3), mat(INK, gloss=0.5)
PAINT, ROSE, GOLD = mat("#2F6B6B", gloss=0.6), mat("#D98E7E", gloss=0.5), mat("#F2C14E", gloss=0.8, rim=0.4)
FRONT, MIDDLE, HOLE = 0.02, 0.22, 0.14  # the safe's front, and the height and radius of its opening
EYE, DISH, CLOCHE, LEVER = (0, 0.14, 0.595), (-0.5, -0.12, 0), (0.56, 0.17, 0), (0.44, -0.2, 0)
LAMPS = (("coin", -0.15), ("look", 0), ("power", 0.15))


def safe():
    outline = [(x, y + 0.045) for x, y in rrect(0.48, 0.47, 0.07, 8)]
    parts = [
        plate(outline, 0.28, PAINT, (0, FRONT + 0.14, MIDDLE), b=0.016, hole=circle(HOLE), cell=0.05),
        plate(circle(HOLE + 0.01), 0.02, mat("#F4D9A8", emit=0.35), (0, FRONT + 0.25, MIDDLE), b=0.002, cell=9),
        rbox((0.2, 0.2, 0.03), ROSE, (0, FRONT + 0.13, MIDDLE - 0.1), r=0.012),
        torus((0, FRONT, MIDDLE), HOLE + 0.006, 0.008, BRASSY, "y", 40),
        *(ball(0.034, BRASSY, (x, y, 0.022), scale=(1, 1, 0.7), seg=12) for x in (-0.18, 0.18) for y in (0.07, 0.25)),
        *(cylinder(0.014, 0.05, BRASSY, (-0.178, FRONT - 0.016, MIDDLE + z), b=0.005, seg=12) for z in (-0.075, 0.025)),
        lathe([(0.07, 0), (0.05, 0.01), (0.026, 0.02), (0.036, 0.038)], BRASSY, (EYE[0], EYE[1], 0.498), soft=3),
        ball(0.07, mat("#FFFAEE", gloss=0.8), EYE, seg=24),
        *as_trim(
            ball(0.034, mat("#4F8FB0", gloss=0.8), (0, EYE[1] - 0.058, EYE[2]), scale=(1, 0.4, 1)),
            ball(0.018, DARK, (0, EYE[1] - 0.067, EYE[2]), scale=(1, 0.4, 1)),
            ball(0.006, mat("#FFFAEE", emit=0.6), (0.011, EYE[1] - 0.072, EYE[2] + 0.012), scale=(1, 0.3, 1), seg=8),
        ),
        blob_shadow((0, 0.16, 0), 0.3, 0.35, (1.15, 0.8, 1)),
    ]
    for name, x in LAMPS:
        parts += [torus((x, FRONT, 0.458), 0.022, 0.005, BRASSY, "y", 20), *label(name.upper(), 0.024, (x, FRONT - 0.002, 0.408), w=0.125)]
        node(f"lamp_{name}", [ball(0.02, mat("#6F6680", flat=True), scale=(1, 0.6, 1))], (x, FRONT, 0.458))
    parts += [
        tube(points, 0.007, ROSE)
        for points in (
            [(-0.43, -0.06, 0.007), (-0.36, 0.03, 0.007), (-0.33, 0.15, 0.007), (-0.23, 0.18, 0.08)],
            [(0.42, -0.1, 0.007), (0.36, -0.02, 0.007), (0.32, 0.14, 0.007), (0.23, 0.18, 0.08)],
        )
    ]
    parts += label("POWER", 0.034, (0.24, -0.29, 0.004), (0, 0, 0)) + label("INSERT COIN", 0.034, (DISH[0], -0.3, 0.004), (0, 0, 0))
    made = node("safe", parts)
    for size, at in (
        ((0.48, 0.28, 0.135), (0, 0.16, 0.0675)),
        ((0.48, 0.28, 0.14), (0, 0.16, 0.43)),
        ((0.48, 0.04, 0.24), (0, 0.28, 0.25)),
        ((0.1, 0.28, 0.24), (-0.19, 0.16, 0.25)),
        ((0.1, 0.28, 0.24), (0.19, 0.16, 0.25)),
    ):
        collider("box", size, at, parent=made, surface="Metal_Light")


def door():
    """Its pivot is the hinge. The lunch shows through its window."""
    hinge = 0.178
    made = node(
        "door",
        [
            plate(circle(0.158), 0.03, PIPING, (hinge, -0.008, 0), b=0.01, hole=circle(0.118), cell=9),
            rbox((0.05, 0.02, 0.05), BRASSY, (0.012, -0.006, 0), r=0.008),
            *(ball(0.008, BRASSY, (hinge + x, -0.024, z), seg=8) for x, z in circle(0.138, 10)),
            *as_trim(cutout(circle(0.12), mat("#DDF2F0", alpha=0.08, glass=True), (hinge, -0.008, 0))),
        ],
        (-hinge, FRONT - 0.016, MIDDLE),
    )
    collider("box", (0.28, 0.03, 0.28), (hinge, -0.008, 0), parent=made, surface="Metal_Light")
    node(
        "wheel",
        [
            torus((0, 0, 0), 0.034, 0.006, BRASSY, "y", 20),
            ball(0.013, BRASSY, seg=10),
            tube([(0, 0, 0), (0, 0.03, 0)], 0.007, BRASSY, soft=0, seg=8),
            *(
                o
                for x, z in circle(0.05, 5)
                for o in (tube([(0, 0, 0), (x, 0, z)], 0.004, BRASSY, soft=0, seg=6), ball(0.008, ROSE, (x, 0, z), seg=8))
            ),
        ],
        (hinge + 0.138, -0.05, 0),
        parent=made,
    )


def eyelid():
    """Half a shell over the front of the eye."""
    shell = [(0.079 * math.cos(a), 0.079 * math.sin(a)) for a in np.linspace(0, math.pi / 2, 8)]
    lashes = [
        tube([(x, -0.076 + abs(x) * 0.25, -0.012), (x * 1.2, -0.08 + abs(x) * 0.25, -0.034)], 0.003, DARK, soft=0, seg=5)
        for x in (-0.03, 0, 0.03)
    ]
    node(
        "eyelid",
        [
            lathe(shell, mat("#9B7BB0", gloss=0.5), rot=(62, 0, 0), soft=0),
            *group([torus((0, 0, 0), 0.078, 0.005, PIPING)], rot=(62, 0, 0)),
            *group(lashes, rot=(14, 0, 0)),
        ],
        EYE,
    )


def dish():
    made = node(
        "dish",
        [
            lathe([(0, 0), (0.1, 0), (0.125, 0.02), (0.135, 0.04), (0.125, 0.042), (0.1, 0.02), (0, 0.018)], PIPING, soft=2, seg=32),
            torus((0, 0, 0.04), 0.131, 0.005, BRASSY),
            *as_trim(
                disc(0.062, 0.002, DARK, (0, 0, 0.019), b=0.001),
                text("1", 0.075, mat("#8A8FB0", flat=True), (0, 0, 0.022), (0, 0, 0), depth=0.0005),
            ),
        ],
        DISH,
    )
    collider("box", (0.22, 0.22, 0.022), (0, 0, 0.011), parent=made, surface="Glass_Light")
    for x, y, size in ((0.115, 0, (0.02, 0.25)), (-0.115, 0, (0.02, 0.25)), (0, 0.115, (0.25, 0.02)), (0, -0.115, (0.25, 0.02))):
        collider("box", (*size, 0.04), (x, y, 0.02), parent=made, surface="Glass_Light")


def cloche():
    """Its pivot is the hinge at the back of its platter."""
    platter = node(
        "platter",
        [
            disc(0.125, 0.014, DARK),
            torus((0, 0, 0.012), 0.122, 0.005, BRASSY),
            tube([(-0.025, 0.118, 0.02), (0.025, 0.118, 0.02)], 0.009, BRASSY, soft=0, seg=8),
        ],
        CLOCHE,
    )
    collider("box", (0.2, 0.2, 0.014), (0, 0, 0.007), parent=platter, surface="Metal_Light")
    dome = [(0.11 * math.cos(a), 0.12 * math.sin(a)) for a in np.linspace(0, math.pi / 2, 8)]
    node(
        "cloche",
        [
            lathe(dome, ROSE, (0, -0.118, -0.004), soft=0, seg=32),
            lathe([(r * 0.95, z * 0.95) for r, z in reversed(dome)], PIPING, (0, -0.118, -0.004), soft=0),
            torus((0, -0.118, 0), 0.109, 0.006, PIPING),
            ball(0.018, BRASSY, (0, -0.118, 0.128), seg=12),
        ],
        (CLOCHE[0], CLOCHE[1] + 0.118, 0.02),
    )


def loose_things():
    coin = node(
        "coin",
        [
            cylinder(0.055, 0.02, GOLD, (0, 0, -0.01), b=0.005),
            *(torus((0, 0, z), 0.048, 0.003, GOLD) for z in (-0.01, 0.01)),
            *as_trim(text("1", 0.075, mat("#A8741F", flat=True), (0, 0, 0.0105), (0, 0, 0), depth=0.0005)),
        ],
        (CLOCHE[0], CLOCHE[1] - 0.02, 0.025),
    )
    collider("box", (0.09, 0.09, 0.022), parent=coin, surface="Metal_Light")
    sprinkles = [
        tube(
            [(x - 0.005, y, 0.034), (x + 0.005, y + 0.004 * (i % 3 - 1), 0.034)],
            0.0028,
            mat(("#FFF4E0", "#7FD0C8", "#FFD166")[i % 3]),
            soft=0,
            seg=5,
        )
        for i, (x, y) in enumerate(circle(0.05, 13))
    ]
    ring = lambda r, z, t: [(r + t * math.cos(a), z + t * math.sin(a)) for a in np.linspace(-math.pi / 2, 1.5 * math.pi, 13)]
    lunch = node(
        "doughnut",
        [
            lathe(ring(0.048, 0, 0.028), mat("#D9A066", gloss=0.3, rim=0.3), soft=0),
            lathe(ring(0.048, 0.009, 0.025), mat("#F48FB1", gloss=0.8, rim=0.3), soft=0),
            *as_trim(*sprinkles),
        ],
        (0, FRONT + 0.1, 0.165),
    )
    collider("box", (0.13, 0.13, 0.056), parent=lunch, surface="Cardboard")


safe()
door()
eyelid()
dish()
cloche()
loose_things()
spot("lever_place", LEVER, (0, 0, 180))
spot("eye", EYE)
save()
