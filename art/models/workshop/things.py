"""The Things station: things that are opened, shaken and turned. The player looks along +Y."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
PIPING, DARK = mat(CREAM, gloss=0.4), mat(INK, gloss=0.4)
GLASS = mat("#DDF3F5", alpha=0.1, glass=True, gloss=0.7)
LYING = (-62, 0, 0)
SWARM, SUN = (0.3, 0.5, 0.5), (-0.98, -0.3, 0.42)
ROW = dict(jar=-0.17, shake=0.05, chips=0.27, spray=0.49, mirror=0.71)


def swarm(parent):
    rnd, bees = random.Random(4), []
    for _ in range(9):
        at = [rnd.uniform(-0.13, 0.13) for _ in range(3)]
        bees += group(
            [
                ball(1, mat("#F4C45A", gloss=0.6), scale=(0.022, 0.015, 0.015), seg=8),
                torus((0, 0, 0), 0.014, 0.004, DARK, "x", 8),
                ball(1, mat("#EAF6F6"), (0, 0, 0.02), scale=(0.008, 0.016, 0.008), seg=6),
            ],
            at,
            (0, 0, rnd.uniform(0, 360)),
        )
    node("swarm", bees, SWARM, parent=parent, reach=0.01)


def sun():
    gold = mat("#FFC247", emit=0.6)
    rays = [
        ball(1, gold, (0.085 * math.sin(a), 0, 0.085 * math.cos(a)), (0, math.degrees(a), 0), (0.012, 0.008, 0.024), 8)
        for a in np.arange(10) * math.pi / 5
    ]
    return [*post((*SUN[:2], 0), SUN[2] - 0.05), *group([ball(0.056, gold, scale=(1, 0.45, 1), seg=16), *rays], SUN, (0, 0, 70))]


def jar():
    o = node(
        "jam_jar",
        [
            lathe(
                [(0, 0), (0.042, 0), (0.05, 0.012), (0.05, 0.085), (0.04, 0.102), (0.04, 0.115), (0.034, 0.115), (0.034, 0.1), (0, 0.1)],
                mat("#B9475C", gloss=0.9, rim=0.3),
                soft=1,
                seg=20,
            ),
            lathe([(0.051, 0.028), (0.051, 0.072)], PIPING, soft=0, seg=20),
            *as_trim(text("JAM", 0.024, mat(INK, flat=True), (0, -0.0525, 0.05), depth=0.0003)),
        ],
        reach=0.03,
    )
    hull(o, ((0.05, 0), (0.05, 0.1)), "Glass_Light")
    spot("jam_jar_seat", (0, 0, 0.104), parent=o)
    lid = node("jam_lid", [scallop(cylinder(0.047, 0.024, mat("#F4C45A", gloss=0.8, rim=0.3), b=0.007, seg=42), 14, 0.04)], reach=0.02)
    hull(lid, ((0.047, 0), (0.047, 0.024)), "Metal_Light")


def globe():
    green = mat("#4E8B6B", gloss=0.3)
    o = node(
        "snow_globe",
        [
            lathe([(0, 0), (0.052, 0), (0.054, 0.012), (0.042, 0.034), (0, 0.034)], mat("#3F63D0", gloss=0.7, rim=0.3), soft=2, seg=20),
            ball(0.058, GLASS, (0, 0, 0.08), seg=20),
            ball(1, mat("#FFF9EC"), (0, 0, 0.038), scale=(0.04, 0.04, 0.012), seg=12),
            *(lathe([(0, 0), (r, 0), (0, 0.032)], green, (0, 0, z), soft=0, seg=10) for r, z in ((0.026, 0.052), (0.019, 0.072))),
        ],
        reach=0.03,
    )
    hull(o, ((0.052, 0), (0.058, 0.08), (0.03, 0.135)), "Glass_Light")


def chips():
    foil = mat("#4FA86B", gloss=0.8, rim=0.3)
    o = node(
        "chip_bag",
        [
            lathe(
                [(0, 0), (0.06, 0), (0.068, 0.02), (0.07, 0.08), (0.06, 0.135), (0.066, 0.15), (0.056, 0.14), (0, 0.12)],
                foil,
                scale=(1, 0.6, 1),
                soft=2,
                seg=20,
            ),
            *label("CHIPS", 0.02, (0, -0.04, 0.07)),
        ],
        reach=0.03,
    )
    collider("box", (0.125, 0.075, 0.13), (0, 0, 0.065), parent=o, surface="Cardboard")
    spot("chip_bag_seat", (0, 0, 0.13), parent=o)
    chip = node("chip", [scallop(cylinder(0.032, 0.008, mat("#F0B65A", gloss=0.3, rim=0.3), b=0.003, seg=28), 7, 0.08)], reach=0.01)
    chip.data.transform(Matrix.Translation((0, 0.004, 0.032)) @ Matrix.Rotation(math.pi / 2, 4, "X"))
    collider("box", (0.06, 0.016, 0.064), (0, 0, 0.032), parent=chip, surface="Cardboard")


def mirror():
    """Stands on the end of its handle. Its glass faces -Y."""
    frame = mat("#CF4A72", gloss=0.7, rim=0.3)
    o = node(
        "hand_mirror",
        [
            lathe([(0, 0), (0.04, 0), (0.04, 0.008), (0.013, 0.022), (0.016, 0.06), (0.011, 0.11)], frame, soft=2, seg=14),
            cylinder(0.062, 0.016, frame, (0, 0.008, 0.165), (90, 0, 0), b=0.006, seg=24),
            *as_trim(disc(0.052, 0.002, mat("#DDF3F5", gloss=1, emit=0.25), (0, -0.008, 0.165), (90, 0, 0), b=0.0005, seg=24)),
        ],
        reach=0.03,
    )
    hull(o, ((0.04, 0), (0.04, 0.012), (0.016, 0.105)), "Plastic", 8)
    collider("box", (0.115, 0.018, 0.12), (0, 0, 0.165), parent=o, surface="Glass_Light")


o = node("things", [*sun(), *post((SWARM[0], 0.33, 0), 0.26)], reach=0.1)
swarm(o)
spot("sun", SUN, parent=o)
spot("swarm_gauge", (SWARM[0], 0.31, 0.27), parent=o)
for name, x in ROW.items():
    spot(name + "_place", (x, -0.17, 0), parent=o)
    spot(name + "_gauge", (x, -0.31, 0.02), LYING, o)
for make in (jar, globe, chips, mirror):
    make()
save()
