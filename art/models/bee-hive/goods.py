"""What the hive gives away, each on its own origin: +Z up, +Y ahead."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING, DARK = mat(BRASS, gloss=0.95, metal=1, rim=0.3), mat(CREAM, gloss=0.4), mat("#5A2A24", gloss=0.95, rim=0.5)


def stinger():
    """The tip points ahead."""
    # The end of a bee, in the stripes of its pictures, with the sting.
    ends = [(0, -0.09), (0.02, -0.084), (0.031, -0.066), (0.033, -0.046), (0.03, -0.026), (0.024, -0.006), (0.015, 0.012)]
    bands = [
        lathe([a, b], (mat("#FFC02E", gloss=0.6), DARK)[i % 2], rot=(-90, 0, 0), soft=0, seg=18)
        for i, (a, b) in enumerate(zip(ends, ends[1:]))
    ]
    o = node(
        "bee_stinger",
        [*bands, lathe([(0.015, 0.012), (0.0095, 0.03), (0.005, 0.07), (0, 0.105)], DARK, rot=(-90, 0, 0), soft=2, seg=14)],
        reach=0.02,
    )
    collider("box", (0.05, 0.185, 0.05), (0, 0.008, 0), parent=o, surface="Plastic")
    spot("stinger_tip", (0, 0.1, 0), parent=o)


def shoe():
    """A pump for one large foot, on its sole, with the toe ahead."""
    o = node("queen_shoe", shoe_parts(), reach=0.05)
    collider("box", (0.164, 0.2, 0.1), (0, 0.07, 0.06), parent=o, surface="Plastic")
    collider("box", (0.146, 0.16, 0.08), (0, -0.09, 0.125), parent=o, surface="Plastic")
    collider("box", (0.05, 0.05, 0.1), (0, -0.135, 0.05), parent=o, surface="Plastic")


def shoe_parts(**look):
    """A skin over cross-sections from heel to toe. Each is an arc from rim to rim: open for the foot, closed over the toes. look: for its
    material."""
    TOE_CAP = 0.9
    red = mat("#E23B3B", gloss=0.9, rim=0.45, **look)

    def section(t):  # t from the heel, 0, to the tip of the toe, 1
        y = -0.17 + 0.36 * t
        wide = 0.076 * (
            max(0, 1 - ((t - 0.62) / 0.38) ** 2.4) ** 0.5
            if t > 0.62
            else min(1, (t / 0.14) ** 0.5) * (0.72 + 0.28 * math.sin(math.pi * min(0.5, max(0, t - 0.2) * 1.2)))
        )
        sole = 0.088 * (1 - min(1, max(0, (t - 0.12) / 0.5))) ** 1.6 + 0.008 + 0.02 * max(0, t - 0.8) * 5 * max(0, t - 0.8) * 5
        top = sole + (
            0.085 - 0.03 * math.sin(math.pi * min(1, t / 0.55)) if t < 0.55 else 0.085 + (0.012 - 0.09 * ((t - 0.55) / 0.45) ** 3)
        )
        half = 118 + 62 * min(1, max(0, (t - 0.42) / 0.2)) ** 1.5
        return y, wide, sole, max(top, sole + 0.012), half

    def line(t, inset=0.0, n=20):
        y, w, lo, hi, half = section(t)
        out = []
        for i in range(n + 1):
            a = math.radians(half * (2 * i / n - 1))
            s, c = math.sin(a), -math.cos(a)
            out.append(
                (
                    math.copysign(abs(s) ** 0.75, s) * max(w - inset, 0),
                    y,
                    (lo + hi) / 2 + math.copysign(abs(c) ** 0.75, c) * ((hi - lo) / 2 - inset),
                )
            )
        return out

    round_heel = [0.12 * (k / 8) ** 2 for k in range(9)]
    T = [*round_heel, 0.19, 0.27, 0.35, 0.42, 0.47, 0.52, 0.57, 0.63, 0.7, 0.77, 0.84, TOE_CAP, 0.945, 0.975, 0.992, 1]
    # In one colour, the toe was a tongue to whoever saw it from ahead.
    cap = mat("#FFEFD2", gloss=0.7, rim=0.3, **look)
    # One skin, or it would tear where the colours meet as soon as it swells.
    outer = loft([line(t)[::-1] for t in T], red, closed=False)
    outer.data.materials.append(cap)
    for face in outer.data.polygons:
        face.material_index = face.center.y > section(TOE_CAP)[0]

    def bulge(p):  # none at the rim, or the skin would part from its piping
        t = (p.y + 0.17) / 0.36
        rim_height = line(min(1, max(0, t)))[0][2]
        return 0, max(smoothstep(0.58, 0.7, t), smoothstep(rim_height - 0.002, rim_height - 0.035, p.z))

    texcoords(outer, bulge)
    inner = loft([line(t, 0.004) for t in T[1:-1]], mat("#F3C2A8", gloss=0.2), closed=False)
    open_ = [t for t in T if t < 0.62]
    rim = [line(t)[0] for t in open_[::-1]] + [line(t)[-1] for t in open_[1:]]

    def under(x, y):
        """Where the heel meets the sole, just inside its rounded skin: narrower than that, so that they join in a clean line."""
        _, wide, low, high, _ = section((y + 0.17) / 0.36)
        x = max(-0.7 * wide, min(x, 0.7 * wide))
        return x, y, (low + high) / 2 - (1 - (abs(x) / wide) ** (8 / 3)) ** 0.375 * (high - low) / 2 + 0.0035

    top = [under(x, -0.127 + y) for x, y in circle(0.039, 24)]
    heel = loft(
        [
            [(x * k, -0.127 + (y + 0.127) * k + d, min(z, high)) for x, y, high in top]  # ahead, the sole is lower than the heel's back
            for z, k, d in ((0, 0.74, 0.01), (0.004, 0.8, 0.01), (0.03, 0.78, 0.006), (0.06, 0.88, 0.002), (0.086, 1, 0))
        ]
        + [top],
        mat("#8E1F2E", gloss=0.9),
    )
    bow = [
        ball(1, mat("#F4C45A", gloss=0.8, rim=0.3), (s * 0.036, 0.098, 0.102), (24, s * 24, 0), scale=(0.037, 0.013, 0.025), seg=12)
        for s in (-1, 1)
    ] + [ball(0.016, BRASSY, (0, 0.102, 0.101), seg=10)]
    return [outer, inner, heel, tube(rim, 0.0042, PIPING, closed=True, seg=6, soft=2), *bow]


def medal():
    """Hangs from its ribbon, with the origin at the hexagon's centre. It is looked at along +Y."""
    hexagon = [(x, y) for x, y in circle(0.052, 6)]
    rim = [(x, y) for x, y in circle(0.062, 6)]  # dark, or the medal would be lost before wax; the airlock's seat has no room for more
    inner = [(x, y) for x, y in circle(0.038, 6)]
    ribbon, stripe = mat("#8E4A8C", gloss=0.3, rim=0.3), mat("#F4C45A", gloss=0.3)
    parts = [
        plate(rim, 0.011, mat("#4A2058", gloss=0.5), b=0.003, cell=0.03),
        plate(hexagon, 0.016, BRASSY, b=0.005, cell=0.02),
        plate(inner, 0.006, mat("#F6B73C", gloss=0.9, rim=0.3), (0, -0.0085, 0), b=0.002, cell=0.02),
        torus((0, 0, 0.058), 0.009, 0.0028, BRASSY, "x", 12),
        plate([(-0.017, 0.062), (0.017, 0.062), (0.026, 0.128), (-0.026, 0.128)], 0.005, ribbon, b=0.0015, cell=0.02),
    ]
    # A foot, of course.
    sole = [
        (x * 0.021, (y - 0.15) * 0.021)
        for x, y in smooth_line(
            [(-0.35, -0.95), (0.35, -0.95), (0.45, -0.2), (0.62, 0.45), (0.3, 0.72), (-0.3, 0.78), (-0.6, 0.5), (-0.42, -0.2)],
            4,
            closed=True,
        )
    ]
    parts += as_trim(
        cutout(sole, mat("#8E4A8C", gloss=0.3), (0, -0.0118, 0)),
        *(
            cutout(circle(r, 8), mat("#8E4A8C", gloss=0.3), (x, -0.0118, z))
            for r, x, z in ((0.0045, -0.0105, 0.0165), (0.0036, -0.002, 0.0185), (0.0031, 0.0055, 0.0175), (0.0028, 0.0115, 0.0145))
        ),
        cutout([(-0.006, 0.0625), (0.006, 0.0625), (0.009, 0.1275), (-0.009, 0.1275)], stripe, (0, -0.0027, 0)),
        cutout([(-0.006, 0.0625), (0.006, 0.0625), (0.009, 0.1275), (-0.009, 0.1275)], stripe, (0, 0.0027, 0), (90, 0, 180))
    )
    o = node("queen_medal", parts, reach=0.02)
    collider("box", (0.12, 0.024, 0.108), parent=o, surface="Metal_Light")
    collider("box", (0.05, 0.012, 0.07), (0, 0, 0.095), parent=o, surface="Clothing")


def honey_ball():
    """It draws out into a streak where it flies."""
    parts = [
        ball(0.05, mat("#F7A81E", gloss=0.98, rim=0.6), seg=24),
        *as_trim(ball(0.0095, mat("#FFF0B8", flat=True), (-0.02, -0.026, 0.036), scale=(1.3, 0.8, 1), seg=10)),
    ]
    o = node("honey_ball", [texcoords(part, lambda p: (0, 1)) for part in parts], reach=0.02)
    collider("sphere", (0.1,) * 3, parent=o, surface="Goop")


def worn_shoe():
    """The shoe as worn by the queen, which bulges where her foot presses."""
    node("worn_shoe", shoe_parts(keywords=["SWELL", "SWELL_BY_VISIBILITY"], _SwellHeight=0.004), reach=0.05)


def chip_bag():
    """Torn open at the top. It hangs from its own loop, with the origin there, and is looked at along +Y."""
    blue, honey, inside = mat("#3F6FA8", gloss=0.75, rim=0.35), mat("#F6B73C", gloss=0.6), mat("#C9D2DE", gloss=0.8)
    w, h = 0.085, 0.21
    lines = []
    for i in range(9):  # a pillow, thin at both seams
        t = i / 8
        thick = 0.034 * math.sin(math.pi * min(1, 0.04 + 0.9 * t)) ** 0.7 + 0.004 + 0.012 * max(0, t - 0.85) / 0.15
        lines.append(
            [
                (
                    w * (1 + 0.04 * math.cos(3 * a)) * math.copysign(abs(math.cos(a)) ** 0.45, math.cos(a)),
                    thick * math.copysign(abs(math.sin(a)) ** 0.8, math.sin(a)),
                    -h + (h - 0.035) * t + 0.006 * math.sin(5 * a) * (t == 1),
                )
                for a in np.linspace(0, 2 * math.pi, 28, endpoint=False)
            ]
        )
    o = node(
        "chip_bag",
        [
            loft(lines, blue),
            loft([[(x * 0.96, y * 0.9, z) for x, y, z in line] for line in lines[:3:-1]], inside),
            torus((0, 0, 0.006), 0.016, 0.0035, BRASSY, "y", 12),
            *(tube([(s * 0.07, 0, -0.04), (0, 0, -0.008)], 0.0022, PIPING, seg=5) for s in (-1, 1)),
            *as_trim(
                *(plate([(a * 0.042, b * 0.042) for a, b in circle(1, 6)], 0.004, honey, (0, -0.0385, -0.125), b=0.001) for _ in (0,)),
                *(
                    ball(1, honey, (x, -0.036, -0.17 - d), scale=(0.007, 0.004, 0.013 + d), seg=8)
                    for x, d in ((-0.02, 0), (0, 0.008), (0.016, 0.002))
                )
            ),
        ],
        reach=0.03,
    )
    # It ends below the chip, or the other hand would take the bag.
    collider("box", (0.17, 0.075, 0.145), (0, 0, -0.1375), parent=o, surface="Cardboard")
    spot("chip_seat", (0, 0, -0.03), (0, 0, 20), o)
    node(
        "chip_hook",
        [
            tube([(0, 0, 0.98), (0, 0, 0.06)], 0.005, PIPING, seg=6),
            tube(
                [(0, 0, 0.06), (0, 0, 0.035), (0.014, 0, 0.02), (0.012, 0, 0.004), (0, 0, -0.002), (-0.012, 0, 0.01)], 0.0042, BRASSY, seg=6
            ),
        ],
        reach=0.02,
    )
    chip = node(
        "chip",
        [
            plate(
                smooth_line([(-0.026, -0.02), (0.024, -0.024), (0.03, 0), (0.004, 0.028), (-0.03, 0.002)], 3, closed=True),
                0.006,
                mat("#F0A93A", gloss=0.95, rim=0.5),
                b=0.002,
                cell=0.012,
            ),
            *as_trim(*(ball(0.0028, mat("#B9742C"), (x, -0.0035, z), seg=5) for x, z in ((-0.01, -0.006), (0.01, 0.004), (0.014, -0.012)))),
        ],
        reach=0.01,
    )
    collider("box", (0.06, 0.012, 0.055), parent=chip, surface="Cardboard")


chip_bag()
stinger()
shoe()
worn_shoe()
medal()
honey_ball()
save()
