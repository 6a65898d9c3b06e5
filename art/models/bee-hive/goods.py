"""What the hive gives away, each on its own origin: +Z up, +Y ahead."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING, DARK = mat(BRASS, gloss=.95, metal=1, rim=.3), mat(CREAM, gloss=.4), mat('#5A2A24', gloss=.95, rim=.5)


def stinger():
    """The tip points ahead."""
    # The end of a bee, in the stripes of its pictures, with the sting.
    ends = [(0, -.09), (.02, -.084), (.031, -.066), (.033, -.046), (.03, -.026), (.024, -.006), (.015, .012)]
    bands = [lathe([a, b], (mat('#FFC02E', gloss=.6), DARK)[i % 2], rot=(-90, 0, 0), soft=0, seg=18) for i, (a, b) in enumerate(zip(ends, ends[1:]))]
    o = node('bee_stinger', [*bands, lathe([(.015, .012), (.0095, .03), (.005, .07), (0, .105)], DARK, rot=(-90, 0, 0), soft=2, seg=14)], reach=.02)
    collider('box', (.05, .185, .05), (0, .008, 0), parent=o, surface='Plastic')
    spot('stinger_tip', (0, .1, 0), parent=o)


def shoe():
    """A pump for one large foot, on its sole, with the toe ahead."""
    o = node('queen_shoe', shoe_parts(), reach=.05)
    collider('box', (.13, .2, .1), (0, .07, .06), parent=o, surface='Plastic')
    collider('box', (.11, .16, .05), (0, -.09, .125), parent=o, surface='Plastic')
    collider('box', (.05, .05, .1), (0, -.135, .05), parent=o, surface='Plastic')


def shoe_parts(**look):
    """A skin over cross-sections from heel to toe. Each is an arc from rim to rim: open for the foot, closed over the toes. look: for its material."""
    red = mat('#E23B3B', gloss=.9, rim=.45, **look)

    def section(t):                                     # t from the heel, 0, to the tip of the toe, 1
        y = -.17 + .36 * t
        wide = .076 * (max(0, 1 - ((t - .62) / .38) ** 2.4) ** .5 if t > .62 else min(1, (t / .14) ** .5) * (.72 + .28 * math.sin(math.pi * min(.5, max(0, t - .2) * 1.2))))
        sole = .088 * (1 - min(1, max(0, (t - .12) / .5))) ** 1.6 + .008 + .02 * max(0, t - .8) * 5 * max(0, t - .8) * 5
        top = sole + (.085 - .03 * math.sin(math.pi * min(1, t / .55)) if t < .55 else .085 + (.012 - .09 * ((t - .55) / .45) ** 3))
        half = 118 + 62 * min(1, max(0, (t - .42) / .2)) ** 1.5
        return y, wide, sole, max(top, sole + .012), half

    def line(t, inset=0.0, n=20):
        y, w, lo, hi, half = section(t)
        out = []
        for i in range(n + 1):
            a = math.radians(half * (2 * i / n - 1))
            s, c = math.sin(a), -math.cos(a)
            out.append((math.copysign(abs(s) ** .75, s) * max(w - inset, 0), y, (lo + hi) / 2 + math.copysign(abs(c) ** .75, c) * ((hi - lo) / 2 - inset)))
        return out
    T = [0, .012, .035, .07, .12, .19, .27, .35, .42, .47, .52, .57, .63, .7, .77, .84, .9, .945, .975, .992, 1]
    outer = loft([line(t)[::-1] for t in T], red, closed=False)

    def bulge(p):                                       # none at the rim, or the skin would part from its piping
        t = (p.y + .17) / .36
        rim_height = line(min(1, max(0, t)))[0][2]
        return 0, max(smoothstep(.58, .7, t), smoothstep(rim_height - .002, rim_height - .035, p.z))
    texcoords(outer, bulge)
    inner = loft([line(t, .004) for t in T[1:-1]], mat('#F3C2A8', gloss=.2), closed=False)
    open_ = [t for t in T if t < .62]
    rim = [line(t)[0] for t in open_[::-1]] + [line(t)[-1] for t in open_[1:]]
    heel = loft([[(x * k, -.128 + y * k + d, z) for x, y in circle(.036, 14)] for z, k, d in ((0, .7, .01), (.004, .76, .01), (.03, .74, .006), (.055, .9, 0))] + [[(x, -.128 + y, section((.042 + y) / .36)[2] + .004) for x, y in circle(.036, 14)]], mat('#8E1F2E', gloss=.9))
    bow = [ball(1, mat('#F4C45A', gloss=.8, rim=.3), (s * .026, .075, .102), (0, s * 18, 0), scale=(.026, .012, .018), seg=12) for s in (-1, 1)] + [ball(.011, BRASSY, (0, .075, .1), seg=10)]
    return [outer, inner, heel, tube(rim, .0042, PIPING, closed=True, seg=6, soft=2), *bow]


def medal():
    """Hangs from its ribbon, with the origin at the hexagon's centre. It is looked at along +Y."""
    hexagon = [(x, y) for x, y in circle(.052, 6)]
    inner = [(x, y) for x, y in circle(.038, 6)]
    ribbon, stripe = mat('#8E4A8C', gloss=.3, rim=.3), mat('#F4C45A', gloss=.3)
    parts = [plate(hexagon, .016, BRASSY, b=.005, cell=.02), plate(inner, .006, mat('#F6B73C', gloss=.9, rim=.3), (0, -.0085, 0), b=.002, cell=.02), torus((0, 0, .054), .009, .0028, BRASSY, 'x', 12),
             plate([(-.017, .062), (.017, .062), (.026, .128), (-.026, .128)], .005, ribbon, b=.0015, cell=.02)]
    # A foot, of course.
    sole = [(x * .021, (y - .15) * .021) for x, y in smooth_line([(-.35, -.95), (.35, -.95), (.45, -.2), (.62, .45), (.3, .72), (-.3, .78), (-.6, .5), (-.42, -.2)], 4, closed=True)]
    parts += as_trim(cutout(sole, mat('#8E4A8C', gloss=.3), (0, -.0118, 0)), *(cutout(circle(r, 8), mat('#8E4A8C', gloss=.3), (x, -.0118, z)) for r, x, z in ((.0045, -.0105, .0165), (.0036, -.002, .0185), (.0031, .0055, .0175), (.0028, .0115, .0145))),
                     cutout([(-.006, .0625), (.006, .0625), (.009, .1275), (-.009, .1275)], stripe, (0, -.0027, 0)), cutout([(-.006, .0625), (.006, .0625), (.009, .1275), (-.009, .1275)], stripe, (0, .0027, 0), (90, 0, 180)))
    o = node('queen_medal', parts, reach=.02)
    collider('box', (.105, .024, .095), parent=o, surface='Metal_Light')
    collider('box', (.05, .012, .07), (0, 0, .095), parent=o, surface='Clothing')


def honey_ball():
    """It draws out into a streak where it flies."""
    parts = [ball(.05, mat('#F7A81E', gloss=.98, rim=.6), seg=24), *as_trim(ball(.0095, mat('#FFF0B8', flat=True), (-.02, -.026, .036), scale=(1.3, .8, 1), seg=10))]
    o = node('honey_ball', [texcoords(part, lambda p: (0, 1)) for part in parts], reach=.02)
    collider('sphere', (.1,) * 3, parent=o, surface='Goop')


def worn_shoe():
    """The shoe as worn by the queen, which bulges where her foot presses."""
    node('worn_shoe', shoe_parts(keywords=['SWELL', 'SWELL_BY_VISIBILITY'], _SwellHeight=.004), reach=.05)


def chip_bag():
    """Torn open at the top. It hangs from its own loop, with the origin there, and is looked at along +Y."""
    blue, honey, inside = mat('#3F6FA8', gloss=.75, rim=.35), mat('#F6B73C', gloss=.6), mat('#C9D2DE', gloss=.8)
    w, h = .085, .21
    lines = []
    for i in range(9):                                  # a pillow, thin at both seams
        t = i / 8
        thick = .034 * math.sin(math.pi * min(1, .04 + .9 * t)) ** .7 + .004 + .012 * max(0, t - .85) / .15
        lines.append([(w * (1 + .04 * math.cos(3 * a)) * math.copysign(abs(math.cos(a)) ** .45, math.cos(a)), thick * math.copysign(abs(math.sin(a)) ** .8, math.sin(a)), -h + (h - .035) * t + .006 * math.sin(5 * a) * (t == 1)) for a in np.linspace(0, 2 * math.pi, 28, endpoint=False)])
    o = node('chip_bag', [loft(lines, blue), loft([[(x * .96, y * .9, z) for x, y, z in line] for line in lines[:3:-1]], inside), torus((0, 0, .006), .016, .0035, BRASSY, 'y', 12), *(tube([(s * .07, 0, -.04), (0, 0, -.008)], .0022, PIPING, seg=5) for s in (-1, 1)),
                          *as_trim(*(plate([(a * .042, b * .042) for a, b in circle(1, 6)], .004, honey, (0, -.0385, -.125), b=.001) for _ in (0,)), *(ball(1, honey, (x, -.036, -.17 - d), scale=(.007, .004, .013 + d), seg=8) for x, d in ((-.02, 0), (0, .008), (.016, .002))))], reach=.03)
    # It ends below the chip, or the other hand would take the bag.
    collider('box', (.17, .075, .145), (0, 0, -.1375), parent=o, surface='Cardboard')
    spot('chip_seat', (0, 0, -.03), (0, 0, 20), o)
    node('chip_hook', [tube([(0, 0, .98), (0, 0, .06)], .005, PIPING, seg=6), tube([(0, 0, .06), (0, 0, .035), (.014, 0, .02), (.012, 0, .004), (0, 0, -.002), (-.012, 0, .01)], .0042, BRASSY, seg=6)], reach=.02)
    chip = node('chip', [plate(smooth_line([(-.026, -.02), (.024, -.024), (.03, 0), (.004, .028), (-.03, .002)], 3, closed=True), .006, mat('#F0A93A', gloss=.95, rim=.5), b=.002, cell=.012), *as_trim(*(ball(.0028, mat('#B9742C'), (x, -.0035, z), seg=5) for x, z in ((-.01, -.006), (.01, .004), (.014, -.012))))], reach=.01)
    collider('box', (.06, .012, .055), parent=chip, surface='Cardboard')


chip_bag(); stinger(); shoe(); worn_shoe(); medal(); honey_ball()
save()
