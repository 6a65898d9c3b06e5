"""The tractor beam's console and head, and what is seen of space: the satellite, the moon, and the Earth with its pond.

`console` stands at the floor's origin. Whatever the beam moves has its origin in its middle.
"""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
STEEL, BLUE, DARK, BRASSY = mat('#9DB3BE', gloss=.4), mat('#3F6C8C', gloss=.45), mat(INK, gloss=.5), mat(BRASS, gloss=.9, metal=1)
HULL = mat('#EFE9DC', gloss=.3)
SUNLIT = dict(keywords=['SUN'])                         # the floor has the sun
CONSOLE, HEAD = (4.3, 11.5), (5.4, 11.0, 2.2)
EARTH, MOON = 22.0, 8.0


def console():
    x, y = CONSOLE
    mark = set(bpy.data.objects)
    rbox((.86, .36, .9), HULL, (x, y + .06, .45), r=.08, step=.3)
    rbox((.9, .42, .09), BLUE, (x, y + .02, .95), r=.035, step=.3)
    as_trim(plate(rrect(.74, .28, .06), .01, mat(CREAM, gloss=.3), (x, y + .01, .996), (0, 0, 0), b=.003, cell=9))
    rbox((.9, .4, .12), BLUE, (x, y + .06, .06), r=.03, step=.4)
    # Its front has a flap, and the top plate an inlaid line round both levers.
    as_trim(plate(rrect(.7, .56, .07), .02, mat('#D9DEDD', gloss=.4), (x, y - .12, .5), b=.008, cell=9), *(rbox((.62, .012, .045), mat(c, gloss=.4), (x, y - .132, .58 + .065 * k), r=.006, step=9) for k, c in enumerate(('#D98E7E', '#FFCF5A', '#3F6C8C'))),
            tube([(x - .07, y - .14, .38), (x - .07, y - .17, .38), (x + .07, y - .17, .38), (x + .07, y - .14, .38)], .011, BRASSY, seg=6, soft=2),
            tube([(x + a, y + .01 + b, 1.001) for a, b in rrect(.7, .24, .045, 5)], .004, mat('#7FA396', gloss=.4), closed=True, soft=0, seg=4))
    tube([(x, y + .17, .95), (x, y + .21, 1.3)], .045, STEEL, seg=16)
    top = set(bpy.data.objects)
    plate(rrect(.66, .5, .1, 9), .1, BLUE, b=.035, cell=.25)
    as_trim(plate(rrect(.58, .42, .07), .02, mat('#14172B', gloss=.6), (0, -.045, 0), b=.006, cell=9))
    tube([(a, -.05, b) for a, b in rrect(.61, .45, .085, 9)], .011, BRASSY, closed=True, soft=0, seg=6)
    spot('monitor_place', (0, -.0565, 0))
    group(new_since(top), (x, y + .2, 1.5), (-9, 0, 0))
    # Where the aim lever points: to the moon, on the left as out there, or to the satellite.
    as_trim(ball(.03, mat('#F3E2A8', gloss=.4), (x - .34, y + .1, 1.0), scale=(1, 1, .3), seg=14), rbox((.03, .03, .012), mat('#E9C15C', gloss=.4), (x - .1, y + .1, 1.002), r=.004), rbox((.075, .014, .008), mat('#2F5DB8', gloss=.4), (x - .1, y + .1, 1.002), r=.003))
    as_trim(*(plate(o, .004, DARK, (x + .24, y + d, 1.001), (0, 0, a), b=.001, cell=9) for o, d, a in (([(-.02, 0), (.02, 0), (0, .026)], -.115, 180), ([(-.02, 0), (.02, 0), (0, .026)], .13, 0))))
    made = node('console', [o for o in new_since(mark) if o.type == 'MESH'], reach=.25, samples=96)
    for o in [o for o in new_since(mark) if o.type == 'EMPTY']:
        o.parent = made
    spot('aim_place', (x - .22, y - .03, 1.0), (0, 0, 90), made)
    spot('handle_place', (x + .22, y + .01, 1.0), (0, 0, 0), made)
    spot('head_place', HEAD, parent=made)
    collider('box', (.9, .42, 1.0), (x, y + .03, .5), parent=made, surface='Metal_Light')
    collider('box', (.66, .1, .5), (x, y + .2, 1.5), (-9, 0, 0), parent=made, surface='Metal_Light')


def head():
    """Hangs from the ceiling by a collar. It looks along +Y."""
    node('head_mount', [tube([(0, 0, .22), (0, 0, 1.1)], .05, STEEL, seg=10), disc(.13, .05, BLUE, (0, 0, 1.1), (180, 0, 0), seg=20)], reach=.1)
    node('head_collar', [cylinder(.1, .07, BRASSY, (0, 0, .17), b=.02, seg=20), *(rbox((.03, .035, .05), DARK, (.1 * math.cos(a), .1 * math.sin(a), .205), (0, 0, math.degrees(a)), r=.008, seg=1) for a in np.radians(range(0, 360, 60)))], reach=.03)
    node('head', [lathe([(0, -.2), (.09, -.19), (.15, -.1), (.16, .02), (.12, .12), (.13, .2), (.11, .23)], HULL, rot=(-90, 0, 0), soft=3, seg=26), tube([(-.17, 0, 0), (-.17, 0, .12), (-.06, 0, .18), (.06, 0, .18), (.17, 0, .12), (.17, 0, 0)], .022, STEEL, seg=8),
                  torus((0, .21, 0), .125, .018, BRASSY, 'y', 26), torus((0, .06, 0), .158, .016, BLUE, 'y', 26)], reach=.08)
    node('lens', [ball(.1, mat('#3A4166', gloss=.9, rim=.4), (0, .2, 0), scale=(1, .35, 1), seg=22)], reach=.02)


def beam():
    """One metre along +Y: rings run along it, out or in."""
    n = 16
    V = [(.11 * math.cos(a), y, .11 * math.sin(a)) for y in (0, 1) for a in np.linspace(0, 2 * math.pi, n, endpoint=False)]
    o = mesh('beam', V, [(i, n + i, n + (i + 1) % n, (i + 1) % n) for i in range(n)], mat('#FFFFFF', alpha=.7, flat=True, keywords=['BEAM', 'FLOW'], _FlowBands=1.5, _FlowSpeed=2.5, _FlowColor='#FFFFFF'))
    texcoords(o, [(v[1], 1) for v in V])
    node('tractor_beam', [o])


def forcefield():
    """Radius 1, for the game to scale."""
    node('forcefield', [ball(1, mat('#FFFFFF', alpha=.5, keywords=['BEAM'], _BeamHollowness=1), seg=28)])


def satellite():
    """Its antenna sits on a boom towards the station, at -Y, and pokes into the bay when the satellite is near."""
    cell, rim = mat('#2F5DB8', gloss=.9, rim=.3), mat('#EFE9DC', gloss=.4)
    parts = [rbox((.62, .7, .62), mat('#E9C15C', gloss=.7, rim=.3), r=.12, step=.3), cylinder(.2, .12, STEEL, (0, .33, 0), (-90, 0, 0), b=.03, seg=20), lathe([(.02, 0), (.1, .03), (.26, .14), (.27, .15), (.1, .05), (0, .03)], rim, (0, .42, 0), (-90, 0, 0), soft=0, seg=26)]
    for s in (-1, 1):
        parts += [tube([(s * .3, 0, 0), (s * .55, 0, 0)], .03, STEEL, seg=8), rbox((1.1, .03, .52), rim, (s * 1.1, 0, 0), r=.012, step=.5)]
        parts += as_trim(*(rbox((.32, .07, .22), cell, (s * (.76 + .34 * i), 0, -.115 + .23 * j), r=.004, seg=1, step=9) for i in range(3) for j in range(2)))
    parts += [tube([(0, -.3, -.1), (0, -.6, -.36), (0, -1.22, -.46)], .032, STEEL, seg=8), cylinder(.05, .035, BRASSY, (0, -1.3, -.515), b=.01, seg=16), tube([(0, -1.2, -.46), (0, -1.3, -.5)], .03, STEEL, seg=8)]
    parts += as_trim(ball(.05, DARK, (-.12, -.34, .08), scale=(1, .5, 1.2), seg=12), ball(.05, DARK, (.12, -.34, .08), scale=(1, .5, 1.2), seg=12), tube([(-.06, -.355, -.05), (0, -.36, -.075), (.06, -.355, -.05)], .012, DARK, seg=6))
    made = node('satellite', parts, reach=.2)
    spot('antenna_place', (0, -1.3, -.48), parent=made)
    spot('satellite_wing', (1.1, -.04, .05), parent=made)


def patch(radius, towards, outline, colour, lift=.004, rings=5, **more):
    """A flat shape wrapped round a globe; its outline is given in parts of the radius round the middle."""
    z = Vector(towards).normalized()
    x = Vector((0, 0, 1)).cross(z).normalized()
    y = z.cross(x)
    n = len(outline)
    V, F = [z * radius * (1 + lift)], [(0, 1 + i, 1 + (i + 1) % n) for i in range(n)]
    for k in range(1, rings + 1):
        V += [((z + x * a * k / rings + y * b * k / rings).normalized()) * radius * (1 + lift) for a, b in outline]
    F += [(1 + (k - 1) * n + i, 1 + k * n + i, 1 + k * n + (i + 1) % n, 1 + (k - 1) * n + (i + 1) % n) for k in range(1, rings) for i in range(n)]
    return as_trim(mesh('patch', V, F, mat(colour, **SUNLIT, **more)))[0]


def blot(size, seed, n=7, wild=.35):
    """A round, uneven shape."""
    rnd = np.random.RandomState(seed)
    return [tuple(q) for q in smooth_line([(size * (1 + wild * (rnd.rand() - .5) * 2) * math.cos(a), size * (1 + wild * (rnd.rand() - .5) * 2) * math.sin(a)) for a in np.linspace(0, 2 * math.pi, n, endpoint=False)], 4, closed=True)]


POND = Vector((.12, -.84, .53)).normalized()                                # towards the station, and up a little


def earth():
    """One pond, with a chimney in it and a boat on it, on the side that the station sees."""
    parts = [ball(EARTH, mat('#4F9BD8', gloss=.3, rim=.5, **SUNLIT), seg=60)]
    for i, (v, s) in enumerate((((-.75, -.6, .3), .3), ((.8, -.55, .25), .34), ((-.2, -.9, -.35), .3), ((.5, -.6, -.6), .22), ((-.55, .2, .8), .3), ((.6, .3, .75), .35), ((-.9, .1, -.3), .4), ((.2, .95, 0), .5))):
        parts.append(patch(EARTH, v, blot(s, 10 + i), ('#7DBB5C', '#9CC96B', '#E3CB86')[i % 3]))
    parts += [patch(EARTH, POND, blot(.36, 3, 8, .14), '#6FAF56', .005), patch(EARTH, POND, blot(.235, 5, 8, .12), '#D8BE8A', .008)]
    parts += [patch(EARTH, (0, 0, 1), blot(.3, 30), '#F4F8FF'), patch(EARTH, (0, 0, -1), blot(.3, 31), '#F4F8FF')]
    made = node('earth', as_trim(*parts))
    yaw, pitch = math.degrees(math.atan2(-POND.x, POND.y)), math.degrees(math.asin(POND.z))
    place_ = spot('pond_place', POND * EARTH * 1.008, (pitch - 90, 0, yaw), made)
    node('pond', [as_trim(mesh('water', [(0, 0, 0)] + [(a * EARTH, b * EARTH, 0) for a, b in blot(.2, 5, 8, .12)], [(0, 1 + i, 1 + (i + 1) % 32) for i in range(32)], mat('#2E7FB0', gloss=.8, rim=.4, **SUNLIT)))[0]], (0, 0, .34), parent=place_)
    node('pond_chimney', as_trim(rbox((.8, .8, 2.2), mat('#C4644E', **SUNLIT), (0, 0, .5), r=.1, step=9), rbox((1, 1, .3), mat(CREAM, **SUNLIT), (0, 0, 1.6), r=.08, step=9)), (-2.0, 1.7, 0), parent=place_)
    node('pond_boat', as_trim(lathe([(0, 0), (.7, .12), (.95, .6), (.86, .6), (.6, .2), (0, .14)], mat('#B5443A', **SUNLIT), scale=(1.7, .85, 1), seg=18, soft=0), tube([(0, 0, .1), (0, 0, 2.0)], .07, mat(CREAM, **SUNLIT), seg=6), mesh('flag', [(0, .02, 2), (0, .02, 1.3), (.8, .02, 1.6), (0, -.02, 2), (0, -.02, 1.3), (.8, -.02, 1.6)], [(0, 1, 2), (3, 5, 4)], mat('#FFD34F', **SUNLIT))), (0, 0, .4), parent=place_)


def moon():
    """Sleepy, with dents."""
    parts = [ball(MOON, mat('#F1E6C8', gloss=.1, rim=.4, **SUNLIT), seg=56)]
    for i, (v, s) in enumerate((((.45, -.8, .5), .16), ((-.7, -.6, .35), .2), ((-.35, -.85, -.55), .13), ((.75, -.55, -.3), .12), ((.1, -.7, .85), .1), ((-.9, .2, -.2), .2), ((.6, .7, .3), .25), ((-.3, .8, .6), .2), ((.2, .5, -.9), .2), ((.1, -.95, -.28), .07))):
        parts += [patch(MOON, v, blot(s, 50 + i, 8, .1), '#D9CBA4', .004, 2), patch(MOON, Vector(v).normalized() + Vector((.02, 0, -.025)), blot(s * .8, 50 + i, 8, .1), '#C9B98F', .007, 2)]
    node('moon', as_trim(*parts))


console(); head(); beam(); forcefield(); satellite(); earth(); moon()
save()
