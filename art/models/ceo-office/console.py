"""NEXT LEVEL: the console into which Bud is drawn, its television, and his stool. They face +Y, and their origins are on the floor.

console           button_place takes the stock button_large, whose press leads down and away. battery_place is marked by battery_ring; title_text
television        screen shows the game: u and v are the picture's. warp_place is in its middle
warp_tube         a bent beam of light from the screen to where Bud lands: u runs along it from the set, and _Visibility lets it in
stool             Bud's, and his butter's while he is away: seat
"""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
CASE, TRIM, DARK, BRASSY, PIPING = mat('#4F5FA8', gloss=.5), mat('#F2A83C', gloss=.5), mat(INK, gloss=.5), mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.35)
SKIN, HAIR = '#84D07A', '#FFDF4A'


def bud(r):
    """Bud, as far as a console can print him. Faces -Y, r high from chin to crown."""
    def shape(colour, points, k, n=3):
        return cutout([(x * r, z * r) for x, z in (smooth_line(points, n, closed=True) if n else points)], mat(colour, flat=True), (0, -.0008 * k, 0))
    parts = [shape(HAIR, [(-.4, .1), (-.3, .5), (0, .56), (.3, .5), (.4, .1), (0, 0)], 1), shape(SKIN, [(0, -.5), (.36, -.42), (.46, 0), (.3, .34), (0, .38), (-.3, .34), (-.46, 0), (-.36, -.42)], 2),
             shape(HAIR, [(-.14, .36), (.12, .34), (.2, .62), (.04, .86), (.08, 1.02), (.26, .98), (.2, 1.16), (-.04, 1.14), (-.16, .88), (-.08, .62)], 3), shape('#5FA37C', [(.08, -.07), (0, .01), (-.08, -.07), (0, -.15)], 3),
             shape(INK, [(-.2, -.22), (0, -.3), (.2, -.22), (0, -.37)], 3)]
    for s in (-1, 1):
        parts += [shape(INK, [(s * .16 + .055 * math.cos(a), .1 + .085 * math.sin(a)) for a in np.linspace(0, math.tau, 12, endpoint=False)], 3, 0), shape('#FFFFFF', [(s * .16 - .015 + .02 * math.cos(a), .135 + .026 * math.sin(a)) for a in np.linspace(0, math.tau, 8, endpoint=False)], 4, 0)]
    return parts


def console():
    """Its body lies to the player's right of the stalk: Bud needs the room on the left."""
    mid, wide, tilt = -.14, .64, (-20, 0, 0)             # the top leans towards the player
    body = [rbox((wide - .08, .46, .62), CASE, (mid, 0, .35), r=.09, step=.2), rbox((wide - .02, .52, .06), DARK, (mid, 0, .04), r=.025, step=.4)]
    lid = [rbox((wide, .5, .1), TRIM, (mid, 0, 0), r=.045, step=.14), *as_trim(plate(rrect(wide - .1, .4, .06, 4), .01, DARK, (mid, 0, .05), (0, 0, 0), b=.003, cell=9)),
           *as_trim(disc(.1, .006, PIPING, (.03, .075, .054), seg=30)), *group(bud(.125), (.03, .068, .061), (-90, 0, 180)), *as_trim(torus((.03, .075, .058), .1, .005, BRASSY, n=30))]
    body += group(lid, (0, 0, .72), tilt)
    body += [lathe([(.065, -.04), (.07, .0), (.045, .03), (.036, .06)], BRASSY, (0, -.13, .81), soft=1, seg=20), tube([(0, -.13, .8), (0, -.12, 1.18), (0, -.09, 1.245)], .028, BRASSY, seg=12, soft=2)]
    body += group([lathe([(0, -.045), (.07, -.04), (.115, -.02), (.12, 0), (0, .001)], CASE, soft=1, seg=28), torus((0, 0, 0), .118, .007, BRASSY, n=30)], (0, -.08, 1.275), (-38, 0, 0))
    # The socket for one battery, upright.
    sx, sy, sz = -.29, .02, .772
    body += [lathe([(.048, 0), (.075, 0), (.078, .03), (.066, .044), (.05, .04)], DARK, (sx, sy, sz - .02), soft=0, seg=26), disc(.05, .004, mat('#14172B'), (sx, sy, sz - .002), seg=24)]
    for k in range(4):
        body += as_trim(rbox((.3 - .05 * k, .006, .018), PIPING, (mid, .232, .52 - .045 * k), r=.002, seg=1))
    o = node('console', body, reach=.15, samples=128, eyes=viewpoints_before())
    collider('box', (wide, .5, .72), (mid, 0, .36), parent=o, surface='Plastic')
    collider('box', (wide, .46, .08), (mid, 0, .73), tilt, o, 'Plastic')
    collider('box', (.05, .05, .5), (0, -.12, 1.0), parent=o, surface='Metal_Light')
    spot('button_place', (0, -.08, 1.276), (-38, 0, 0), o)
    spot('battery_place', (sx, sy, sz + .002), parent=o)
    node('battery_ring', as_trim(torus((0, 0, 0), .064, .0045, mat(SNAP, emit=1, flat=True), n=28)), (sx, sy, sz + .025), parent=o)
    spot('title_text', (mid, .236, .6), (0, 0, 180), o, width=.42, height=.055)


def television():
    """Hangs on the wall behind the console, its screen 0.9 by 0.6 m above the hand that waits at the button."""
    w, h, z = .9, .6, 1.6
    box = [plate(rrect(w + .26, h + .24, .15, 7), .3, CASE, (0, .0, z), (90, 0, 180), b=.06, hole=rrect(w - .02, h - .02, .06, 5)[::-1], cell=.3), plate(rrect(w + .02, h + .02, .06), .02, DARK, (0, .02, z), (90, 0, 180), b=.004, cell=.3)]
    box += [tube([(x, .145, y + z) for x, y in rrect(w + .06, h + .06, .09, 6)], .018, TRIM, closed=True, soft=0, seg=8)]
    box += [rbox((.7, .2, .08), mat('#6E3A33', gloss=.5), (0, -.05, z - h / 2 - .16), r=.03, step=.3), *(tube([(s * .25, -.1, z - h / 2 - .2), (s * .25, -.15, z - h / 2 - .42)], .03, BRASSY, seg=8) for s in (-1, 1))]
    for s in (-1, 1):                                   # antennas, in case it gets wind of something
        box += [tube([(s * .03, -.02, z + h / 2 + .1), (s * .2, -.04, z + h / 2 + .42)], lambda t: .011 - .005 * t, BRASSY, seg=6), ball(.022, TRIM, (s * .205, -.04, z + h / 2 + .43), seg=10)]
    box += [lathe([(0, 0), (.09, 0), (.07, .035), (0, .045)], DARK, (0, -.02, z + h / 2 + .1), soft=2, seg=18)]
    o = node('television', box, reach=.15, samples=128, eyes=viewpoints_before())
    collider('box', (w + .26, .3, h + .24), (0, 0, z), parent=o, surface='Plastic')
    n = 8
    glass = mesh('glass', [(w * u, .05 - .03 * (u * u + v * v), h * v) for v in np.linspace(-.5, .5, n + 1) for u in np.linspace(.5, -.5, n + 1)], [(j * (n + 1) + i, j * (n + 1) + i + 1, (j + 1) * (n + 1) + i + 1, (j + 1) * (n + 1) + i) for j in range(n) for i in range(n)], mat('#FFFFFF', flat=True, keywords=['PICTURE'], _BGColor='#14172B'))
    texcoords(glass, [(i / n, j / n) for j in range(n + 1) for i in range(n + 1)])
    node('screen', as_trim(glass), (0, .03, z), parent=o)
    spot('warp_place', (0, .1, z), parent=o)


def warp_tube():
    """In the television's own space: it ends 0.6 m before the set and 0.82 m to its own left, where Bud stands.

    It comes down on Bud from above and encloses the whole head, or its edge would be drawn across the face."""
    line = smooth_line([(0, -.1, 1.6), (0, .42, 1.78), (.3, .6, 2.12), (.66, .62, 2.16), (.82, .6, 1.85), (.82, .6, 1.2), (.82, .6, .27)], 5)
    light = mat('#8CF5FF', flat=True, alpha=.4, keywords=['BEAM', 'FLOW'], _FlowColor='#F2D8FF')
    o = tube(line, lambda t: .16 + .34 * min(1, t * 1.7) ** 2, light, soft=0, seg=22, uv=True)
    node('warp_tube', as_trim(o))


def stool():
    """Low, so that Bud's hair stays in view."""
    top = .2
    legs = [tube([(.13 * math.cos(a), .13 * math.sin(a), top), (.2 * math.cos(a), .2 * math.sin(a), 0)], .02, mat('#6E3A33', gloss=.5), seg=8) for a in np.radians((45, 135, 225, 315))]
    seat = [lathe([(0, -.01), (.17, -.01), (.19, .01), (.19, .04), (.165, .062), (0, .068)], mat('#F2C23C', gloss=.4), (0, 0, top), soft=2, seg=28), torus((0, 0, top + .012), .188, .009, BRASSY, n=28), torus((0, 0, .08), .174, .009, BRASSY, n=24)]
    o = node('stool', legs + seat, reach=.12, eyes=viewpoints_before())
    hull(o, ((.19, top), (.19, top + .04), (.16, top + .066)), 'Wood')
    hull(o, ((.2, 0), (.13, top)), 'Wood')
    spot('seat', (0, 0, top + .068), parent=o)


console(); television(); warp_tube(); stool()
save()
