"""What the Annex has at night only: the hourglasses of its time travel, the earth over what is buried, and a sign that explains the
catapult. Whatever has a front looks along -Y."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, GLASS, SAND_, WOOD = (
    mat(BRASS, gloss=0.9, metal=1),
    mat("#DFF3F7", alpha=0.2, glass=True, gloss=0.9),
    mat("#FFC247", emit=0.55),
    mat("#9A6A48", gloss=0.15),
)
INKY, PAPER, DIRT = mat(INK, flat=True), mat("#F3DDB0", gloss=0.1), "#A97F5E"


def hourglass():
    """The glass turns over about its middle, between two posts."""
    middle = 0.15
    stand = [
        cylinder(0.085, 0.018, BRASSY, b=0.006, seg=24),
        *(tube([(s * 0.078, 0, 0.01), (s * 0.078, 0, middle)], 0.007, BRASSY, seg=8, soft=0) for s in (-1, 1)),
        *(ball(0.013, BRASSY, (s * 0.078, 0, middle), seg=10) for s in (-1, 1)),
    ]
    base = node("hourglass", stand, reach=0.05, samples=64)
    half = [(0.009, 0), (0.014, 0.012), (0.04, 0.05), (0.046, 0.075), (0.042, 0.096)]
    glass = [lathe([(r, -z) for r, z in half[::-1]] + half[1:], GLASS, soft=2, seg=20)]
    # Sand lies in both halves, so either may be up.
    sand = as_trim(
        *(
            lathe([(0, -0.094), (0.038, -0.094), (0.039, -0.075), (0.014, -0.056), (0, -0.052)], SAND_, rot=(a, 0, 0), soft=1, seg=16)
            for a in (0, 180)
        ),
        tube([(0, 0, -0.06), (0, 0, 0.06)], 0.0028, SAND_, seg=5, soft=0),
    )
    lids = [cylinder(0.054, 0.012, BRASSY, (0, 0, z), b=0.004, seg=24) for z in (-0.108, 0.096)]
    node("hourglass_glass", [*glass, *sand, *lids], (0, 0, middle), parent=base, reach=0.03, samples=64)


def mound():
    """Earth over the pit. It rises from the ground."""
    lumps = [
        ball(1, mat(c, gloss=0.05), at, scale=size, seg=14)
        for c, at, size in (
            (DIRT, (0, 0, 0), (0.2, 0.2, 0.105)),
            ("#B98D69", (0.09, -0.07, 0.01), (0.1, 0.09, 0.07)),
            ("#9C7352", (-0.1, -0.03, 0.005), (0.1, 0.1, 0.075)),
            ("#B98D69", (-0.02, 0.1, 0.01), (0.11, 0.09, 0.08)),
        )
    ]
    node("mound", lumps, reach=0.05, samples=64)


def catapult_sign():
    """An egg flies along a dotted arc to a bird before the full moon, which is the one on the ceiling."""
    at = 0.62
    board = [
        tube([(0, 0, 0), (0, 0, at)], 0.014, WOOD, seg=6),
        plate(rrect(0.38, 0.27, 0.03), 0.02, PAPER, (0, -0.018, at), b=0.007, cell=9),
    ]

    def draw(outline, colour, x, z, turn=0, out=0):
        return cutout(outline, colour, (x, -0.0295 - out, at + z), (90, turn, 0))

    egg = smooth_line([(0, -0.034), (0.026, -0.018), (0.022, 0.016), (0, 0.038), (-0.022, 0.016), (-0.026, -0.018)], 4, closed=True)
    wing = [
        (0, -0.012),
        (0.03, 0.006),
        (0.075, -0.012),
        (0.05, 0.034),
        (0.012, 0.03),
        (0, 0.02),
        (-0.012, 0.03),
        (-0.05, 0.034),
        (-0.075, -0.012),
        (-0.03, 0.006),
    ]
    picture = [
        draw(circle(0.1, 40), mat("#4A3F86", flat=True), 0.078, 0.018),
        draw(circle(0.083, 36), mat("#E4DFFA", flat=True), 0.078, 0.018, out=0.0005),
        *(
            draw(circle(r, 16), mat("#BDB4E4", flat=True), 0.078 + x, 0.018 + z, out=0.001)
            for x, z, r in ((-0.034, 0.048, 0.015), (0.03, 0.056, 0.01), (-0.03, -0.042, 0.012), (0.026, -0.044, 0.02))
        ),
        draw([(a * 1.16, b * 1.14) for a, b in egg], INKY, -0.125, -0.06),
        draw(egg, mat("#FFF8E8", flat=True), -0.125, -0.06, out=0.001),
        draw(wing, mat("#2F6B7E", flat=True), 0.078, 0.008, out=0.0015),
        draw(circle(0.011, 12), mat("#2F6B7E", flat=True), 0.078, 0.036, out=0.0015),
    ]
    picture += [
        draw(
            circle(0.0062, 10),
            mat("#D8483E", flat=True),
            -0.1 + 0.15 * t,
            -0.01 + 0.1 * math.sin(math.pi * (0.1 + 0.62 * t)) - 0.02 * t,
            out=0.002,
        )
        for t in np.linspace(0, 1, 7)
    ]
    node("catapult_sign", [*board, *as_trim(*picture)], reach=0.05, samples=64)


def case_card():
    """Hangs over the case's placard, which by day recommends smoke: the dinosaur's ring belongs round the blue dial."""
    bone, blue, night = mat("#F3E4D0", flat=True), mat("#4C8DFF", flat=True), mat("#2C2548", flat=True)
    skull = smooth_line(
        [
            (-0.34, 0.1),
            (-0.27, 0.155),
            (-0.16, 0.14),
            (-0.04, 0.07),
            (0.02, 0.03),
            (0.01, -0.005),
            (-0.1, -0.005),
            (-0.19, -0.02),
            (-0.24, -0.075),
            (-0.12, -0.085),
            (0, -0.075),
            (0.0, -0.105),
            (-0.14, -0.135),
            (-0.27, -0.12),
            (-0.33, -0.04),
        ],
        3,
        closed=True,
    )[::-1]

    def draw(outline, colour, out):
        return cutout(outline, colour, (0, -0.0085 - out, 0), (90, 0, 0))

    def hoop(x, z, r):
        return tube([(x + a, -0.012, z + b) for a, b in circle(r, 28)], 0.011, blue, closed=True, soft=0, seg=6)

    picture = [
        draw(skull, bone, 0),
        draw(circle(0.017, 12, -0.235, 0.09), night, 0.001),
        hoop(0.0, -0.05, 0.052),
        hoop(0.27, 0, 0.115),
        draw(circle(0.075, 24, 0.27, 0), mat(TOUCH, flat=True), 0),
        draw([(0.262, 0.01), (0.278, 0.01), (0.278, 0.066), (0.262, 0.066)], bone, 0.001),
    ]
    picture += [draw(circle(0.009, 10, x, z), mat("#FFC247", flat=True), 0.001) for x, z in ((0.072, 0.0), (0.102, 0.02), (0.134, 0.028))]
    node(
        "case_card",
        [plate(rrect(0.84, 0.46, 0.03), 0.014, mat("#3A315E", gloss=0.1), b=0.004, cell=9), *as_trim(*picture)],
        reach=0.02,
        samples=32,
    )


def dial_cover():
    """Over the case's second dial, which has the night off. As dark as the panel around it, since there is nothing to be done here."""
    wood, shade = mat("#6E4048", gloss=0.35), mat("#4E2E40", gloss=0.2)
    lid = [
        cylinder(0.168, 0.022, wood, (0, 0, 0), (90, 0, 0), b=0.009, seg=44),
        tube([(x, -0.022, z) for x, z in circle(0.142, 44)], 0.005, shade, closed=True, soft=0, seg=6),
    ]
    # A closed eye.
    lashes = [(-0.062, 0.012), (-0.035, -0.014), (0, -0.024), (0.035, -0.014), (0.062, 0.012)]
    lid += as_trim(
        tube([(x, -0.022, z) for x, z in lashes], 0.006, shade, seg=6, soft=3),
        *(tube([(x, -0.022, z), (1.32 * x, -0.022, z - 0.03)], 0.005, shade, seg=6, soft=0) for x, z in lashes),
    )
    node("dial_cover", lid, reach=0.03, samples=32)


hourglass()
mound()
catapult_sign()
case_card()
dial_cover()
save()
