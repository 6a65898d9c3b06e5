"""The chute to the daycare: a pillar box whose round lid faces up and along +Y. The origin is on the floor, under the lid."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING, DARK = mat(BRASS, gloss=0.9, metal=1), mat(CREAM, gloss=0.3), mat(INK, gloss=0.5)
ENAMEL, QUILT, GRIP = mat("#6FA3C0", gloss=0.6, rim=0.2), mat("#F2C6C0", gloss=0.1), for_hands()
HEIGHT, TILT, MOUTH = 1.1, 38, 0.14  # the lid's middle; degrees by which it faces forward of up; the opening's radius
HATCH = dict(at=(0, 0, HEIGHT), rot=(-TILT, 0, 0))  # in the hatch's own space, Z points out and -Y is its upper edge
PIPE = (0, -0.075)


def on_hatch(x, y, z):
    return Matrix.Translation(HATCH["at"]) @ Matrix.Rotation(math.radians(-TILT), 4, "X") @ Vector((x, y, z))


def housing():
    x, y = PIPE
    bowl = group(
        [
            lathe([(0, -0.215), (0.09, -0.2), (0.165, -0.13), (0.19, -0.05), (0.18, -0.005), (MOUTH, 0)], ENAMEL, soft=3, seg=32),
            torus((0, 0, -0.004), 0.166, 0.017, BRASSY),
            torus((0, 0, -0.085), 0.184, 0.008, PIPING),
            *(tube([(s * 0.03, -0.185, 0.012), (s * 0.065, -0.185, 0.012)], 0.016, BRASSY, soft=0) for s in (-1, 1)),
        ],
        **HATCH
    )
    pipe = [
        lathe([(0.19, 0), (0.19, 0.03), (0.15, 0.07), (0.105, 0.13), (0.085, 0.2)], ENAMEL, (x, y, 0), soft=2, seg=28),
        torus((x, y, 0.025), 0.188, 0.012, BRASSY),
        lathe([(0.082, z) for z in np.linspace(0.18, 0.95, 9)], ENAMEL, (x, y, 0), soft=0, seg=24),
        *(torus((x, y, z), 0.087, 0.013, BRASSY, n=24) for z in (0.2, 0.52, 0.86)),
    ]
    sign = [plate(pill(0.27, 0.075), 0.016, PIPING, (0, y + 0.1, 0.77), b=0.006, cell=9)]
    whistle = [
        tube([(0.15, -0.11, 1.02), (0.215, -0.125, 1.05), (0.225, -0.13, 1.16)], 0.013, BRASSY),
        lathe([(0.014, 0), (0.024, 0.012), (0.024, 0.05), (0.03, 0.06), (0, 0.058)], BRASSY, (0.225, -0.13, 1.15), soft=0, seg=14),
    ]
    lamp = [
        tube([(-0.15, -0.11, 1.02), (-0.215, -0.125, 1.05), (-0.225, -0.13, 1.13)], 0.013, BRASSY),
        cylinder(0.032, 0.018, DARK, (-0.225, -0.13, 1.125), b=0.006, seg=18),
    ]
    made = node(
        "chute",
        bowl + pipe + sign + whistle + lamp,
        reach=0.12,
        eyes=[e for r in (0.8, 3) for e in viewpoints_around((0, 0, 1.1), r) if e.z > 0.5],
    )
    collider("capsule", (0.17, 0.17, 0.95), (x, y, 0.475), parent=made, surface="Metal_Light")
    # Only the back of the bowl is solid: the mouth stays free for a creature and the hand that holds it.
    collider(
        "convex",
        [tuple(on_hatch(a, b, z)) for r, z in ((0.175, -0.11), (0.08, -0.21)) for a, b in circle(r, 10)],
        parent=made,
        surface="Metal_Light",
    )
    return made


def lining(parent):
    quilt = lathe([(MOUTH + 0.004, 0.002), (MOUTH - 0.004, -0.02), (0.13, -0.08), (0.09, -0.14), (0, -0.165)], QUILT, soft=3, seg=48)
    scallop(quilt, n=12, depth=0.04)
    seat = on_hatch(0, 0.035, -0.112)
    node(
        "lining",
        [*group([quilt], **HATCH), cylinder(0.075, 0.03, DARK, seat - Vector((0, 0, 0.03)), b=0.012, seg=20)],
        parent=parent,
        reach=0.05,
    )
    node("ring", [torus((0, 0, 0), 0.068, 0.005, mat(SNAP, emit=0.7), n=24)], seat, parent=parent)
    spot("seat", seat, parent=parent)
    spot("mouth", on_hatch(0, 0, 0.01), parent=parent)


def lid(parent):
    """Turns about its hinge, at the upper edge."""
    middle = 0.185
    curl = [(0.025, 0.085), (0.03, 0.02), (0.008, -0.055), (-0.04, -0.075), (-0.072, -0.04), (-0.066, -0.005)]

    def dome(x, y, out=0):
        return (x, middle + y, 0.024 - 0.5 * (x * x + y * y) + out)

    parts = [
        *as_trim(
            lathe(
                [(0, -0.012), (0.14, -0.012), (0.156, -0.004), (0.154, 0.01), (0.1, 0.019), (0, 0.024)],
                PIPING,
                (0, middle, 0),
                soft=0,
                seg=32,
            )
        ),
        torus((0, middle, 0.004), 0.154, 0.008, BRASSY),
        tube([(-0.024, 0, 0), (0.024, 0, 0)], 0.016, BRASSY, soft=0),
        rbox((0.045, 0.05, 0.016), BRASSY, (0, 0.025, 0.004), r=0.007),
        *as_trim(
            tube([dome(x, y - 0.01) for x, y in curl], lambda t: 0.012 - 0.005 * t, mat("#E8799F", gloss=0.4), seg=8, soft=4),
            ball(0.022, mat("#FFF07A", emit=1.1), dome(-0.062, 0.006), scale=(1, 1, 0.5), seg=16),
            lathe([(0, -0.02), (0.11, -0.018), (0.125, -0.012)], QUILT, (0, middle, 0), soft=0, seg=24),
        ),
        cylinder(0.026, 0.014, DARK, (0, middle + 0.118, 0.012), b=0.005, seg=18),
        tube([(0, middle + 0.118, 0.02), (0, middle + 0.125, 0.05)], 0.011, GRIP, soft=0),
        ball(0.034, GRIP, (0, middle + 0.127, 0.066), scale=(1.25, 1, 0.85)),
    ]
    hinge = spot("hinge", on_hatch(0, -middle, 0.02), HATCH["rot"], parent)
    door = node("chute_door", parts, parent=hinge, reach=0.05)
    collider("sphere", (0.075, 0.075, 0.075), (0, middle + 0.127, 0.066), parent=door, surface="Plastic")
    collider("convex", [(a, middle + b, z) for a, b in circle(0.155, 12) for z in (-0.008, 0.02)], parent=door, surface="Metal_Light")


def steam(parent):
    puff = mat("#FFF6F0", emit=0.45, keywords=["SWELL", "SWELL_BY_VISIBILITY"])
    puffs = (
        (0, 0, 0.015, 0.016),
        (0.004, 0, 0.05, 0.027),
        (-0.014, 0.008, 0.095, 0.038),
        (0.03, -0.008, 0.11, 0.034),
        (0.004, 0, 0.16, 0.05),
        (0.055, 0.01, 0.17, 0.036),
        (-0.04, 0, 0.185, 0.034),
    )
    node("steam", as_trim(*(ball(r, puff, (x, y, z), seg=12) for x, y, z, r in puffs)), (0.225, -0.13, 1.21), parent=parent)


chute = housing()
lining(chute)
lid(chute)
steam(chute)
node("lamp", as_trim(ball(0.028, mat("#8A7F8E", gloss=0.9), scale=(1, 1, 1.2), seg=16)), (-0.225, -0.13, 1.165), parent=chute)
spot("title", (0, PIPE[1] + 0.11, 0.77), (0, 0, 180), chute, width=0.23, height=0.05)
save()
