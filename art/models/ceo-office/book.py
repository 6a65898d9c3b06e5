"""The spell book on its turning stand, and the book stand that it falls back on at the end. The cover's front is -Y up: who stands there can read it.

stand             turns about Z by 180 degrees, to show the book to the visitor. Authored with the book's foot to -Y. book_place carries the books
book_closed       the shut book. The key's middle belongs on lock_place, with its bit in the lock, which lock_ring marks; cover is where a hand shuts it
ribbon            a line of light round the cover: u runs along it, so _Progress lights it from end to end
book_opened       the open book. opened_touch is where a hand shuts it
book_spine        the same book in parts, for its three steps: clasp_left and clasp_right fold out by 110 degrees about Y; then cover_front
                  turns by -12 (ajar), and by -172 degrees (open) about Y
glow_place        the light of the runes
"""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
HIDE, DARK_HIDE, PAGE, BRASSY = mat('#6A3F8E', gloss=.4, rim=.25), mat('#4E2C6E', gloss=.4), mat('#F3E3BF'), mat(BRASS, gloss=.95, metal=1, rim=.2)
RUNE = mat('#C79BFF', emit=.6, flat=True)
W, H, THICK = .3, .4, .085                              # the shut book, without its brass


def cover_plate(x, z):
    """One board of the binding, with brass corners. Its spine lies at x = 0."""
    parts = [plate([(a + W / 2, b) for a, b in rrect(W, H, .025, 4)], .014, HIDE, (x, 0, z), (0, 0, 0), b=.005, cell=.07)]
    for sx in (0, 1):
        for sy in (-1, 1):
            parts.append(ball(.021, BRASSY, (x + .012 + sx * (W - .024), sy * (H / 2 - .014), z), scale=(1, 1, .62), seg=8))
    return parts


def emblem(x, z):
    """The half sun of the house, with an eye in it, round the lock."""
    parts = [torus((x, 0, z), .07, .0065, BRASSY, n=24), disc(.066, .005, DARK_HIDE, (x, 0, z - .001), b=.002, seg=24)]
    for a in np.radians(np.arange(0, 360, 30)):
        parts.append(ball(1, BRASSY, (x + .094 * math.cos(a), .094 * math.sin(a), z), (0, 0, math.degrees(a)), (.017, .0055, .005), 8))
    for s in (-1, 1):                                   # runes above and below
        for k, line in enumerate(([(-.012, 0), (0, .018), (.012, 0)], [(0, -.014), (0, .014), (.011, .004)], [(-.01, .012), (.01, .012), (0, -.012), (-.01, .012)])):
            parts += as_trim(tube([(x + (k - 1) * .045 + a, s * .145 + b, z + .001) for a, b in line], .0024, RUNE, soft=0, seg=4))
    return parts


def pages(thick, x=0, z=0):
    return [rbox((W - .02, H - .024, thick), PAGE, (x + W / 2 - .002, 0, z), r=.004, seg=1, step=.15)]


def clasp():
    """Reaches from the lower board over the edge and onto the upper one; its hinge is the origin, at the book's fore edge."""
    return [rbox((.022, .038, THICK + .026), BRASSY, (.006, 0, THICK / 2 + .004), r=.006, seg=1), rbox((.065, .038, .012), BRASSY, (-.022, 0, THICK + .014), r=.005, seg=1), ball(.012, mat('#D8405E', gloss=1, rim=.5), (-.035, 0, THICK + .02), scale=(1, 1, .6), seg=8)]


def spine():
    return [tube([(0, -H / 2 + .012, THICK / 2), (0, H / 2 - .012, THICK / 2)], THICK / 2 + .004, HIDE, seg=10), *(torus((0, y, THICK / 2), THICK / 2 + .005, .0045, BRASSY, 'y', 12) for y in (-.13, -.045, .045, .13))]


# ---------------------------------------------------------------- the stand, which turns on its foot
FOOT, TILT = .13, 24
stand = node('stand', [lathe([(.15, 0), (.155, .012), (.12, .03), (.05, .05), (.035, .08), (.045, FOOT)], mat('#6E3A33', gloss=.5), soft=2, seg=28), torus((0, 0, .018), .148, .007, BRASSY, n=32),
                       *group([rbox((W + .1, H + .04, .022), mat('#6E3A33', gloss=.5), r=.009, step=.2), rbox((W + .1, .03, .04), BRASSY, (0, -H / 2 - .02, .02), r=.01)], (0, 0, FOOT + .03), (TILT, 0, 0))], reach=.1)
# Plate and foot apart: whoever looks past the stand takes what lies beside it.
collider('box', (W + .1, H + .04, .03), (0, 0, FOOT + .03), (TILT, 0, 0), parent=stand, surface='Wood')
hull(stand, [(.15, 0), (.15, .015), (.045, .06), (.045, FOOT)], 'Wood')
rest = spot('book_place', (0, 0, FOOT + .043), (TILT, 0, 0), stand)

# ---------------------------------------------------------------- shut
TOP = THICK + .002
shut = node('book_closed', group([*cover_plate(0, 0), *cover_plate(0, THICK), *pages(THICK - .014, z=THICK / 2), *spine(), *emblem(W / 2, TOP + .006), *(part for y in (-.095, .095) for part in group(clasp(), (W, y, 0)))], (-W / 2, 0, .008)), parent=rest, reach=.05)
collider('box', (W + .03, H, THICK + .02), (0, 0, THICK / 2 + .008), parent=shut, surface='Cardboard')
UP = TOP + .022
node('lock', as_trim(lathe([(.034, -.004), (.036, .006), (.03, .011), (.019, .008), (.018, -.002), (0, -.002)], BRASSY, soft=0, seg=24), disc(.0185, .001, mat('#14172B'), (0, 0, .001), b=.0005, seg=20)), (0, 0, UP - .006), parent=shut, reach=.01)
node('lock_ring', as_trim(torus((0, 0, 0), .046, .004, mat(SNAP, emit=1, flat=True), n=24)), (0, 0, UP - .002), parent=shut)
# The key stands with its bit in the lock: its own middle is 13 cm above its tip.
spot('lock_place', (0, 0, UP + .095), parent=shut)
spot('cover', (0, 0, UP), parent=shut)
line = [(a, b) for a, b in rrect(W - .045, H - .045, .02, 6)]
node('ribbon', as_trim(tube([(x, y, 0) for x, y in [*line, line[0]]], .0055, mat('#3A2458', flat=True, keywords=['FILL'], _FillColor='#F0B8FF'), soft=0, seg=8, uv=True)), (0, 0, UP - .012), parent=shut)
spot('glow_place', (0, 0, UP + .2), parent=shut)


def open_pages(s):
    """One half of the open block, curving down into the gutter."""
    n, lines = 9, []
    for t in np.linspace(0, 1, n):
        lines.append((s * (W - .014) * t, .012 + .034 * math.sin(math.pi * min(1, t * 1.25 + .08)) ** .8 * (1 - .45 * t)))
    V = [(x, y, z) for x, z in lines for y in np.linspace(-H / 2 + .014, H / 2 - .014, 7)]
    F = [(7 * i + j, 7 * i + 7 + j, 7 * i + 8 + j, 7 * i + 1 + j) for i in range(n - 1) for j in range(6)]
    o = mesh('page', V, [f[::s] for f in F], PAGE)
    edges = [loft([[(x, side * (H / 2 - .014), z) for x, z in lines], [(x, side * (H / 2 - .014), 0) for x, _ in lines]][::-side * s], mat('#DCC79A'), closed=False) for side in (-1, 1)]
    fore = loft([[(lines[-1][0], y, lines[-1][1]) for y in (-H / 2 + .014, H / 2 - .014)], [(lines[-1][0], y, 0) for y in (-H / 2 + .014, H / 2 - .014)]][::-s], mat('#DCC79A'), closed=False)
    return [o, *edges, fore]


def page_height(x):
    t = abs(x) / (W - .014)
    return .012 + .034 * math.sin(math.pi * min(1, t * 1.25 + .08)) ** .8 * (1 - .45 * t)


def written():
    """Left: a cube, a hand and an arrow that goes up. Right: lines that nobody should read."""
    ink, red = mat('#4E2C6E', flat=True), mat('#C9404E', flat=True)

    def stroke(points, colour=ink, r=.0026):
        return tube([(x, y, page_height(x) + .0012) for x, y in points], r, colour, soft=0, seg=4)
    cube = [stroke(p) for p in ([(-.2, .06), (-.2, .13), (-.14, .155), (-.08, .13), (-.08, .06), (-.14, .035), (-.2, .06)], [(-.2, .13), (-.14, .105), (-.08, .13)], [(-.14, .105), (-.14, .035)])]
    arrow = [stroke([(-.14, -.12), (-.14, -.07), (-.14, -.01)], red, .005), stroke([(-.17, -.04), (-.14, -.005), (-.11, -.04)], red, .005)]
    lines = [stroke([(x, .14 - .032 * k) for x in np.linspace(.05, .25 - .03 * ((k * 7) % 3), 5)], ink, .0022) for k in range(9) if k != 4]
    return [*cube, *arrow, *lines]


opened = node('book_opened', group([*cover_plate(.012, 0), *group(cover_plate(.012, 0), rot=(0, 0, 180)), rbox((.05, H, .012), HIDE, r=.004, seg=1), *open_pages(1), *open_pages(-1), *as_trim(*written()),
                                    tube([(.004, H / 2 - .01, .02), (.012, -.02, .03), (.02, -H / 2 - .03, .012), (.03, -H / 2 - .09, -.012)], .005, mat('#D8405E', gloss=.4), seg=6)], (0, 0, .01)), parent=rest, reach=.06)
collider('box', (2 * W, H, .05), (0, 0, .025), parent=opened, surface='Cardboard')
spot('opened_touch', (0, 0, .06), parent=opened)

# ---------------------------------------------------------------- in parts, for opening
moving = node('book_spine', [*cover_plate(0, 0), *pages(THICK - .014, z=THICK / 2), *spine()], (-W / 2, 0, .008), parent=rest, reach=.05)
front = node('cover_front', [*cover_plate(0, 0), *emblem(W / 2, .008)], (0, 0, THICK), parent=moving, reach=.03)
for name, y in (('clasp_left', -.095), ('clasp_right', .095)):
    node(name, clasp(), (W, y, 0), parent=moving, reach=.02)
save()
