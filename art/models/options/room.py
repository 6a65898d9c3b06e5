"""The options room is the inside of the player's waist pack. The player stands at the origin and looks along +Y."""
import random, sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
random.seed(4)
HALF_WIDTH, HALF_LENGTH, RISE = 2.5, 3.0, 2.2
CENTRE = Vector((0, .5, .75))
ZIP_FROM, ZIP_TO = .16, .815                            # the open stretch, as shares of the way from the back to the front
BRASSY, TAPE = mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.1)
PIPING, THREAD = mat('#D98E7E', gloss=.2), mat('#F0DDBF')
LINING, FLOOR = (mat('#55A0A0', gloss=.15), mat('#66B0AC', gloss=.15)), (mat('#D98E7E', gloss=.1), mat('#E3A390', gloss=.1))


def squarish(x):
    return math.copysign(abs(x) ** .85, x)


def gap(u):
    """Half the zip's opening."""
    t = (u - ZIP_FROM) / (ZIP_TO - ZIP_FROM)
    return .04 + .3 * math.sin(math.pi * t) ** .55 if 0 < t < 1 else 0


def wall(u, v, side, inset=0):
    """u runs from the back to the front, v from the zip down to the bottom; inset is towards the middle, in metres."""
    girth = squarish(math.sin(math.pi * u))
    p = Vector((side * HALF_WIDTH * girth * math.sin(math.pi * v), -HALF_LENGTH * math.cos(math.pi * u), RISE * girth * math.cos(math.pi * v)))
    p.x += side * gap(u) * max(0, 1 - 2 * v)
    return CENTRE + p - p.normalized() * inset


def quilt(surface, columns, rows, colours, flip, keep):
    """Padded diamonds with a knot at each corner. surface(u, v, bulge) gives a point for u, v and bulge from 0 to 1."""
    n = 5
    steps = [(1 - math.cos(math.pi * i / n)) / 2 for i in range(n + 1)]
    for i in range(2 * columns + 1):
        for j in range(i % 2, 2 * rows + 1, 2):
            def point(a, b):
                u, v = (i + a + b - 1) / (2 * columns), (j + a - b) / (2 * rows)
                return surface(min(1, max(0, u)), min(1, max(0, v)), (16 * a * (1 - a) * b * (1 - b)) ** .6)
            V = [point(a, b) for a in steps for b in steps]
            if not any(keep(p) for p in V):
                continue
            F = [(a * (n + 1) + b, (a + 1) * (n + 1) + b, (a + 1) * (n + 1) + b + 1, a * (n + 1) + b + 1) for a in range(n) for b in range(n)]
            mesh('pad', V, [f[::-1] for f in F] if flip else F, colours[i % 2], merge=1e-4)
            if keep(V[0]) and 0 < j < 2 * rows:
                ball(.028, THREAD, V[0], seg=8)


def shell():
    for side in (-1, 1):
        quilt(lambda u, v, bulge: wall(u, v, side, .085 * bulge * min(1, 12 * v)), 11, 9, LINING, side > 0, lambda p: p.z > -.08)
    quilt(lambda u, v, bulge: Vector((5.4 * u - 2.7, 6.4 * v - 2.7, .05 * bulge - .05)), 7, 8, FLOOR, True, lambda p: (p.x / 2.6) ** 2 + ((p.y - CENTRE.y) / 3.1) ** 2 < 1.1)
    collider('box', (5.4, 6.4, .3), (0, CENTRE.y, -.15), surface='Clothing')
    for side in (-1, 1):
        tube([wall(u, .125, side, .05) for u in np.linspace(.02, .98, 40)], .045, PIPING, soft=0, seg=8)


def zip_fastener():
    """The tag is a node of its own, so that it can sway."""
    along = np.linspace(.06, .97, 70)
    for side in (-1, 1):
        edges = [[wall(u, 0, side, .1), wall(u, 0, side, .105) + Vector((side * .2, 0, -.01)), wall(u, 0, side, 0) + Vector((side * .24, 0, 0))] for u in along]
        loft(edges if side < 0 else edges[::-1], TAPE, closed=False)
        for u in np.arange(.06 + side * .0055, .94, .022):
            at, ahead = wall(u, 0, side, .12), wall(u + .01, 0, side, .12)
            slope = math.degrees(math.atan2(ahead.z - at.z, ahead.y - at.y))
            rbox((.19, .075, .07), BRASSY, at + Vector((side * .005, 0, 0)), (slope, 0, 0), r=.028, seg=2)
    at = wall(ZIP_TO, 0, 1, .2) * Vector((0, 1, 1))
    group([plate([(-.2, .17), (-.12, -.17), (.12, -.17), (.2, .17)], .13, BRASSY, b=.05, cell=9), tube([(0, -.06, .1), (0, -.15, .05), (0, -.15, -.05), (0, -.06, -.1)], .03, BRASSY)], at, (38, 0, 0))
    return at + Vector((0, -.11, -.09))


def tag(at):
    node('zip_tag', [torus((0, 0, -.05), .06, .016, BRASSY, axis='y', n=20), plate(pill(.2, .42), .04, BRASSY, (0, 0, -.3), b=.016, cell=9),
                     *as_trim(plate(half_sun(0, .065, 12), .05, mat('#B85F57'), (0, 0, -.42), b=.004, cell=9))], at, (0, 0, -25))


def coin():
    """As tall as a door, with the company's half sun."""
    r, dull = 1.0, mat('#D0973A', gloss=.6, metal=1)
    rays = [rbox((.07, .04, .2), BRASSY, (.6 * math.cos(a), -.075, .6 * math.sin(a) - .1), (0, 90 - math.degrees(a), 0), r=.018) for a in np.linspace(.15, math.pi - .15, 7)]
    parts = [scallop(lathe([(0, -.07), (r - .02, -.07), (r, -.05), (r, .07), (r - .02, .1), (r - .09, .1), (r - .12, .065)], BRASSY, rot=(90, 0, 0), soft=0, seg=120), 60, .008),
             lathe([(r * k, .065) for k in np.linspace(.89, 0, 9)], dull, rot=(90, 0, 0), soft=0, seg=48),
             plate(half_sun(0, .4), .06, BRASSY, (0, -.075, -.1), b=.02, cell=9), rbox((1.4, .05, .05), BRASSY, (0, -.075, -.17), r=.02), *rays,
             text('1', .55, BRASSY, (0, -.075, -.5), depth=.02, b=.008)]
    group(parts, (-1.72, 1.3, r - .05), (0, 8, 68))


def lint():
    """A ball of lint in the shape of a sofa."""
    def fluff(centre, size, count, colour):
        balls = [ball(1, mat(colour), centre, scale=size, seg=16)]
        for _ in range(count):
            d = Vector([random.gauss(0, 1) for _ in range(3)]).normalized()
            balls.append(ball(random.uniform(.08, .15), mat(colour), Vector(centre) + d * Vector(size) * .92, seg=8))
        return balls
    sofa = fuse(fluff((0, 0, .24), (.72, .42, .24), 45, '#B9B4D0') + fluff((0, .36, .62), (.74, .2, .4), 55, '#B9B4D0')
                + fluff((-.74, .03, .42), (.17, .36, .26), 22, '#B9B4D0') + fluff((.74, .03, .42), (.17, .36, .26), 22, '#B9B4D0'), voxel=.03, rounds=3, keep=.22)
    strays = [tube([(x + .07 * math.cos(a) + .012 * a, .3 + .07 * math.sin(a), 1.02 + .022 * a) for a in np.linspace(0, 11, 16)], .009, mat(c), soft=2, seg=6) for x, c in ((-.4, '#C9574A'), (.3, '#F0BE6A'))]
    group([sofa, *strays, *group(button(.2, '#F0BE6A'), (.3, .1, .72), (68, 10, 0))], (1.68, .85, 0), (0, 0, -78))


def button(r, colour):
    paint = mat(colour, gloss=.6)
    holes = [disc(r * .1, r * .165, mat(PLUM), (r * .2 * x, r * .2 * y, 0), b=r * .01, seg=12) for x in (-1, 1) for y in (-1, 1)]
    return [lathe([(0, 0), (r * .95, 0), (r, r * .12), (r * .92, r * .24), (r * .78, r * .22), (r * .7, r * .15), (0, r * .15)], paint, soft=2, seg=36), *as_trim(*holes)]


def leftovers():
    """What else has been in there for years: a sweet, a paper clip, a button, a pencil stub, and the washing label."""
    wrapper = mat('#F2DDBE', gloss=.8)
    ends = [scallop(lathe([(.05, 0), (.07, .08), (.22, .3), (.2, .3), (0, .1)], wrapper, (s * .36, 0, .27), (0, s * 90, 0), soft=2, seg=42), 7, .18) for s in (-1, 1)]
    stripes = [torus((x, 0, .27), .28 * math.sqrt(1 - (x / .42) ** 2) - .02, .032, wrapper, axis='x', n=24) for x in (-.2, 0, .2)]
    group([ball(.28, mat('#C9574A', gloss=.8), (0, 0, .27), scale=(1.5, 1, 1), seg=24), *ends, *stripes], (-1.55, -.55, 0), (0, 0, 70))

    def bend(x, z, r, a0):
        return [(x + r * math.cos(a), 0, z + r * math.sin(a)) for a in np.linspace(a0, a0 + math.pi, 9)]
    wire = [(.2, 0, .7)] + bend(0, 1.6, .2, 0) + bend(-.035, .2, .165, math.pi) + bend(0, 1.25, .13, 0) + [(-.13, 0, .6)]
    group([tube(wire, .028, mat('#A9C0CB', gloss=.9, metal=1), soft=0)], (1.5, -.62, 0), (-8, 0, -118))
    group(button(.5, '#6F93A8'), (.9, -1.2, -.02))
    group([cylinder(.15, 1.1, mat('#F0BE6A', gloss=.4), b=.01, seg=6), lathe([(.135, 1.1), (.045, 1.4)], mat('#F2DDBE'), soft=0, seg=18), lathe([(.045, 1.4), (0, 1.53)], mat(INK), soft=0, seg=18),
           cylinder(.155, .14, BRASSY, (0, 0, -.12)), cylinder(.14, .22, mat('#D98E7E'), (0, 0, -.32), b=.05)], (-.75, -1.45, .13), (0, 90, -12))
    at, turn = (0, -1.92, 1.62), (14, 0, 180)
    group([plate(rrect(1.3, .7, .05), .02, TAPE, b=.006, cell=.2), *as_trim(*(rbox((.07, .01, .016), PIPING, (x, -.012, .29), r=.004, seg=1) for x in np.linspace(-.55, .55, 10)))], at, turn)
    group([spot('washing_label', (0, -.014, -.03))], at, turn)


def daylight():
    """What shows through the zip. The game keeps it centred on the player's head."""
    white = mat('#FFFFFF', emit=1.05, flat=True)
    clouds = [ball(r, white, (x + dx, y + dy, z), scale=(1, 1, .5), seg=14) for x, y, z in ((-.6, 12, 4.2), (.9, 6, 11), (-.9, -3, 12), (.6, -9, 9))
              for dx, dy, r in ((0, 0, .9), (.8, .3, .65), (-.8, -.2, .6), (.1, .8, .55))]
    node('daylight', as_trim(ball(.9, mat('#FFE9A8', emit=1.1, flat=True), (-.3, 1.8, 13)), *clouds))


shell()
tag_place = zip_fastener()
coin(); lint(); leftovers()
parts = [o for o in bpy.context.scene.objects if o.type == 'MESH' and not o.name.startswith('col_')]
parts.append(blob_shadow((-.12, 1, 0), .6))
node('room', parts, reach=.6, samples=700, eyes=[Vector((x, y, z)) for x in (-.8, 0, .8) for y in (-.8, 0, .7) for z in (1.1, 1.6, 2.1)], key=Vector((-.3, .15, 1)).normalized())
tag(tag_place)
daylight()
spot('drum_place', (-.12, 1, 1.15))
save()
