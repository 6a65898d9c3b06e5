"""What the Annex has at night only: the hourglasses of its time travel, the earth over what is buried, and a sign that explains the
catapult. Whatever has a front looks along -Y."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, GLASS, SAND_, WOOD = mat(BRASS, gloss=.9, metal=1), mat('#DFF3F7', alpha=.2, glass=True, gloss=.9), mat('#FFC247', emit=.55), mat('#9A6A48', gloss=.15)
INKY, PAPER, DIRT = mat(INK, flat=True), mat('#F3DDB0', gloss=.1), '#A97F5E'


def hourglass():
    """The glass turns over about its middle, between two posts."""
    middle = .15
    stand = [cylinder(.085, .018, BRASSY, b=.006, seg=24), *(tube([(s * .078, 0, .01), (s * .078, 0, middle)], .007, BRASSY, seg=8, soft=0) for s in (-1, 1)), *(ball(.013, BRASSY, (s * .078, 0, middle), seg=10) for s in (-1, 1))]
    base = node('hourglass', stand, reach=.05, samples=64)
    half = [(.009, 0), (.014, .012), (.04, .05), (.046, .075), (.042, .096)]
    glass = [lathe([(r, -z) for r, z in half[::-1]] + half[1:], GLASS, soft=2, seg=20)]
    # Sand lies in both halves, so either may be up.
    sand = as_trim(*(lathe([(0, -.094), (.038, -.094), (.039, -.075), (.014, -.056), (0, -.052)], SAND_, rot=(a, 0, 0), soft=1, seg=16) for a in (0, 180)), tube([(0, 0, -.06), (0, 0, .06)], .0028, SAND_, seg=5, soft=0))
    lids = [cylinder(.054, .012, BRASSY, (0, 0, z), b=.004, seg=24) for z in (-.108, .096)]
    node('hourglass_glass', [*glass, *sand, *lids], (0, 0, middle), parent=base, reach=.03, samples=64)


def mound():
    """Earth over the pit. It rises from the ground."""
    lumps = [ball(1, mat(c, gloss=.05), at, scale=size, seg=14) for c, at, size in ((DIRT, (0, 0, 0), (.2, .2, .105)), ('#B98D69', (.09, -.07, .01), (.1, .09, .07)), ('#9C7352', (-.1, -.03, .005), (.1, .1, .075)), ('#B98D69', (-.02, .1, .01), (.11, .09, .08)))]
    node('mound', lumps, reach=.05, samples=64)


def catapult_sign():
    """An egg flies along a dotted arc to a bird in a spotlight."""
    at = .62
    board = [tube([(0, 0, 0), (0, 0, at)], .014, WOOD, seg=6), plate(rrect(.38, .27, .03), .02, PAPER, (0, -.018, at), b=.007, cell=9)]

    def draw(outline, colour, x, z, turn=0, out=0):
        return cutout(outline, colour, (x, -.0295 - out, at + z), (90, turn, 0))
    egg = smooth_line([(0, -.034), (.026, -.018), (.022, .016), (0, .038), (-.022, .016), (-.026, -.018)], 4, closed=True)
    wing = [(0, -.012), (.03, .006), (.075, -.012), (.05, .034), (.012, .03), (0, .02), (-.012, .03), (-.05, .034), (-.075, -.012), (-.03, .006)]
    picture = [draw([(-.085, -.06), (.085, -.06), (.02, .12), (-.02, .12)], mat('#FFE79A', flat=True), .085, 0), draw([(a * 1.16, b * 1.14) for a, b in egg], INKY, -.125, -.06), draw(egg, mat('#FFF8E8', flat=True), -.125, -.06, out=.001),
               draw(wing, mat('#2F6B7E', flat=True), .085, .03, out=.001), draw(circle(.011, 12), mat('#2F6B7E', flat=True), .085, .058, out=.001)]
    picture += [draw(circle(.0062, 10), mat('#D8483E', flat=True), -.1 + .15 * t, -.01 + .1 * math.sin(math.pi * (.1 + .62 * t)) - .02 * t, out=.002) for t in np.linspace(0, 1, 7)]
    node('catapult_sign', [*board, *as_trim(*picture)], reach=.05, samples=64)


def case_card():
    """Hangs over the case's placard, which by day recommends smoke: the dinosaur's ring belongs round the blue dial."""
    bone, blue, night = mat('#F3E4D0', flat=True), mat('#4C8DFF', flat=True), mat('#2C2548', flat=True)
    skull = smooth_line([(-.34, .1), (-.27, .155), (-.16, .14), (-.04, .07), (.02, .03), (.01, -.005), (-.1, -.005), (-.19, -.02), (-.24, -.075), (-.12, -.085), (0, -.075), (.0, -.105), (-.14, -.135), (-.27, -.12), (-.33, -.04)], 3, closed=True)[::-1]

    def draw(outline, colour, out):
        return cutout(outline, colour, (0, -.0085 - out, 0), (90, 0, 0))

    def hoop(x, z, r):
        return tube([(x + a, -.012, z + b) for a, b in circle(r, 28)], .011, blue, closed=True, soft=0, seg=6)
    picture = [draw(skull, bone, 0), draw(circle(.017, 12, -.235, .09), night, .001), hoop(.0, -.05, .052), hoop(.27, 0, .115), draw(circle(.075, 24, .27, 0), mat(TOUCH, flat=True), 0), draw([(.262, .01), (.278, .01), (.278, .066), (.262, .066)], bone, .001)]
    picture += [draw(circle(.009, 10, x, z), mat('#FFC247', flat=True), .001) for x, z in ((.072, .0), (.102, .02), (.134, .028))]
    node('case_card', [plate(rrect(.84, .46, .03), .014, mat('#3A315E', gloss=.1), b=.004, cell=9), *as_trim(*picture)], reach=.02, samples=32)


hourglass(); mound(); catapult_sign(); case_card()
save()
