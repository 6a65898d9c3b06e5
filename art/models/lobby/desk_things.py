"""Loose things from the reception's counter: to ring, roll, stack, knock over and throw.

Each stands on its own origin at real size, front along +Y. Its mass in kilograms is written on the node."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
SHINY = dict(gloss=.7, rim=.3)
BRASSY, DARK, CHALK = mat(BRASS, gloss=.9, metal=1), mat(INK, gloss=.5), mat(CREAM, gloss=.4)


def thing(name, mass, parts, reach=.08):
    o = node(name, parts, reach=reach, samples=1024)
    o['mass'] = mass
    return o


def rings(*rows, n=10):
    """Corners of a turned collider: (radius, height) rows."""
    return [(r * math.cos(a), r * math.sin(a), z) for r, z in rows for a in np.linspace(0, 2 * math.pi, n, endpoint=False)]


def paint(o, material, picks):
    """Another colour for the faces whose middle picks() chooses: stripes without a second skin."""
    o.data.materials.append(material)
    for p in o.data.polygons:
        p.material_index = int(picks(p.center))
    return o


def facets(o):
    """Every face on its own: sides stay flat, edges sharp."""
    b = bmesh.new(); b.from_mesh(o.data)
    bmesh.ops.split_edges(b, edges=b.edges)
    b.to_mesh(o.data); b.free()
    return o


def bell():
    """The dome is a child, its plunger sits in it and sinks 1 cm when struck."""
    foot = thing('bell', .5, [cylinder(.098, .026, DARK, seg=32)])
    dome = node('bell_dome', [lathe([(.083, -.002), (.085, .016), (.069, .06), (.036, .083), (0, .088)], mat(TOUCH, gloss=1, rim=.5), soft=4, seg=32)], (0, 0, .026), parent=foot, reach=.08)
    plunger = node('bell_plunger', [cylinder(.016, .034, CHALK, (0, 0, -.012), b=.007, seg=16)], (0, 0, .088), parent=dome, reach=.08)
    collider('convex', rings((.098, 0), (.098, .026), n=12), parent=foot, surface='Metal_Light')
    collider('convex', rings((.084, 0), (.071, .055), (.034, .084)), parent=dome, surface='Metal_Light')
    collider('box', (.03, .03, .024), (0, 0, .01), parent=plunger, surface='Plastic')


def cup():
    o = thing('mug', .3, group(mug(seg=24), rot=(0, 0, 180)))
    for a in range(0, 360, 45):                          # hollow: whatever falls in stays in
        x, y = .0445 * math.cos(math.radians(a)), .0445 * math.sin(math.radians(a))
        collider('box', (.009, .038, .096), (x, y, .049), (0, 0, a), o, 'Glass_Light')
    collider('convex', rings((.036, 0), (.044, .01), (.04, .015), n=8), parent=o, surface='Glass_Light')
    collider('box', (.03, .014, .055), (.066, 0, .052), parent=o, surface='Glass_Light')


def books():
    for i, (c, w, d, h) in enumerate((('#D98E7E', .21, .28, .036), ('#3F8C86', .19, .25, .032), ('#8C93C4', .17, .23, .030))):
        cover, t = mat(c, **SHINY), .007
        parts = [rbox((w - .006, d, t), cover, (.003, 0, z), r=.0033, seg=1) for z in (t / 2, h - t / 2)]
        parts += [rbox((w - .016, d - .008, h - t), mat('#E8D8BC'), (.002, 0, h / 2), r=.002, seg=1), rbox((.014, d, h - .0012), cover, (-w / 2 + .007, 0, h / 2), r=.006)]
        parts += [rbox((.0155, .014, h), CHALK, (-w / 2 + .007, q * d * .3, h / 2), r=.005, seg=1) for q in (-1, 1)]
        parts += [cutout([(-.03, 0), (.03, 0), (.026, .012), (-.026, .012)], CHALK, (.004, -.005 + .02 * k, h + .0006), (0, 0, 0)) for k in (0, 1)]
        as_trim(*parts)                                  # too flat a thing for baked shade
        o = thing(f'book_{i + 1}', .4 - .05 * i, parts, reach=.03)
        collider('box', (w, d, h), (0, 0, h / 2), parent=o, surface='Cardboard')


def pencil():
    """Fat, six-sided, and it doesn't roll off by itself."""
    r, side = .0095, [(math.cos(a), math.sin(a)) for a in np.radians(range(30, 390, 60))]

    def column(y0, r0, y1, r1, m):
        return loft([[(x * q, y, z * q) for x, z in reversed(side)] for y, q in ((y0, 0), (y0, r0), (y1, r1), (y1, 0))], m)
    parts = [column(-.07, r, .062, r, mat('#F3B93F', **SHINY)), column(.062, r, .083, .0028, mat('#F0D3A8')), column(.083, .0028, .09, .0006, DARK), column(-.08, r * 1.04, -.07, r * 1.04, BRASSY), column(-.09, r * .9, -.08, r * .9, mat('#E58A86', rim=.3))]
    for q in parts:
        facets(q)
    h = r * math.cos(math.pi / 6)
    o = thing('pencil', .03, group(parts, (0, 0, h)))
    collider('convex', [(x * r, y, z * r + h) for x, z in side for y in (-.09, .075)] + [(0, .09, h)], parent=o, surface='Wood')


def sprout():
    parts = plant((0, 0, 0), '#E9A48C', n=7, size=.22, seed=4, potr=.062, width=.26)
    parts[0] = decimate(parts[0], .5)
    o = thing('plant_small', .5, parts)
    collider('convex', rings((.045, 0), (.062, .09), (.066, .1)), parent=o, surface='Stone')
    collider('sphere', (.12, .12, .12), (0, 0, .19), parent=o, surface='Clothing')


def stapler():
    """The jaw turns about its hinge at the back."""
    skin, belly = mat('#5FA87C', **SHINY), mat('#CFE3A8', gloss=.5)
    foot = [rbox((.052, .19, .020), skin, (0, 0, .012), r=.009, step=.1), as_trim(rbox((.034, .10, .006), belly, (0, .03, .0225), r=.0025, seg=1))[0], ball(.021, skin, (0, -.078, .026), seg=14)]
    for s in (-1, 1):
        foot += [ball(1, skin, (s * .026, y, .007), scale=(.014, .018, .0075), seg=10) for y in (-.06, .06)]
    base = thing('stapler', .35, foot)
    upper = [rbox((.046, .165, .026), skin, (0, .083, .008), r=.012, step=.1), as_trim(rbox((.030, .1, .004), belly, (0, .1, -.005), r=.0015, seg=1))[0]]
    for s in (-1, 1):
        upper += as_trim(ball(.0135, skin, (s * .014, .03, .021), seg=14), ball(1, mat('#FFF8E8', gloss=.8), (s * .0155, .039, .025), scale=(.009, .006, .010), seg=12), ball(1, mat('#1E2138', gloss=.6), (s * .0155, .0445, .0255), scale=(.004, .0022, .005), seg=8),
                         ball(.005, skin, (s * .010, .155, .020), seg=8))
        upper += as_trim(*(lathe([(.0042, 0), (0, -.009)], CHALK, (s * .0185, y, -.0035), soft=0, seg=6) for y in (.155, .135, .115)))
    for q in upper:
        if q.name.startswith('lathe'):
            q.data.flip_normals()
    jaw = node('stapler_jaw', upper, (0, -.078, .038), (9, 0, 0), base, reach=.05)
    collider('box', (.054, .19, .022), (0, 0, .011), parent=base, surface='Plastic')
    collider('box', (.046, .165, .03), (0, .083, .01), parent=jaw, surface='Plastic')


def paper_ball():
    """A crumpled form."""
    rnd = random.Random(4)
    b = bmesh.new()
    bmesh.ops.create_icosphere(b, subdivisions=2, radius=.038)
    for v in b.verts:
        v.co *= rnd.choice((.74, .92, 1.02, 1.08))
    low = min(v.co.z for v in b.verts)
    corners = [(v.co.x, v.co.y, v.co.z - low) for v in b.verts]
    o = mesh('paper', corners, [[v.index for v in f.verts] for f in b.faces], mat('#E9DFC9'))
    b.free()
    o = thing('paper_ball', .02, [facets(o)], reach=.03)
    collider('convex', corners[::2], parent=o, surface='Cardboard')


def stamp():
    """Says NO from below."""
    no = lettering('Stamp', .042, (0, 0, .0015), (180, 0, 180), .06, '#C9475C')
    no.matrix_world @= Matrix.Diagonal((-1, 1, 1, 1))    # mirrored, as stamps are
    o = thing('stamp', .2, [rbox((.07, .045, .008), mat('#8A3F52', gloss=.2), (0, 0, .004), r=.003, seg=1), rbox((.074, .05, .018), mat('#B98563', **SHINY), (0, 0, .017), r=.006), cylinder(.013, .01, BRASSY, (0, 0, .025), b=.003, seg=16),
                           lathe([(.011, 0), (.010, .014), (.017, .034), (.023, .05), (.019, .066), (0, .073)], mat('#D9574C', **SHINY), (0, 0, .033), soft=3, seg=20), no], reach=.05)
    collider('box', (.074, .05, .026), (0, 0, .013), parent=o, surface='Wood')
    collider('convex', rings((.011, .026), (.022, .08), (.012, .105), n=8), parent=o, surface='Wood')


def rubber_ball():
    o = paint(ball(.045, mat('#E4574C', **SHINY), (0, 0, .045), (20, 35, 0), seg=24), mat('#FFF1D6', **SHINY), lambda c: abs(c.z) < .012)
    o = thing('ball', .12, [o])
    o['bounce'] = .75
    collider('sphere', (.09, .09, .09), (0, 0, .045), parent=o, surface='Plastic')


def pear():
    parts = lamp_pear()
    for q, share in zip(parts, (.55, .6, 1, .7, .5, .5, .5)):
        decimate(q, share)
    o = thing('lamp_pear', .25, parts)
    collider('convex', rings((.030, 0), (.036, .06), (.056, .10), (.054, .132), (.026, .182), (.010, .2)), parent=o, surface='Glass_Light')


def cell():
    o = thing('battery', .2, group(battery(), rot=(0, 0, 180)))
    collider('convex', rings((.034, 0), (.034, .125), n=12), parent=o, surface='Metal_Light')
    collider('box', (.024, .024, .02), (0, 0, .13), parent=o, surface='Metal_Light')


def coin():
    """A token with the house's half sun on both sides."""
    r, h = .030, .008
    parts = [cylinder(r, h, BRASSY, b=.003, seg=28)]
    sun = [(.015 * math.cos(a), .015 * math.sin(a) - .005) for a in np.linspace(0, math.pi, 12)]
    for z, turn in ((h + .0003, 0), (-.0003, 180)):
        parts += [cutout(sun, mat('#FFE9A8', gloss=.6), (0, 0, z), (turn, 0, 0)), cutout([(-.018, -.011), (.018, -.011), (.018, -.008), (-.018, -.008)], mat('#FFE9A8', gloss=.6), (0, 0, z), (turn, 0, 0))]
    o = thing('coin', .05, parts)
    collider('convex', rings((r, 0), (r, h), n=14), parent=o, surface='Metal_Light')


def duck():
    """A rubber duck with a tie."""
    skin, beak, dark = mat('#FFCF4A', **SHINY), mat('#F2883A', gloss=.5), mat('#1E2138', gloss=.6)
    body = lathe([(0, 0), (.036, 0), (.050, .016), (.047, .036), (.028, .052), (0, .056)], skin, soft=3, seg=24)
    for v in body.data.vertices:                         # longer than wide, tail up
        v.co.y *= 1.3
        v.co.z += max(0, -v.co.y - .028) * 1.0
    head = (0, .030, .078)
    parts = [body, ball(.033, skin, head, seg=20), ball(1, beak, (0, .064, .072), scale=(.017, .014, .0065), seg=14)]
    for s in (-1, 1):
        parts += as_trim(ball(1, dark, (s * .0135, .0585, .086), (0, 0, -s * 24), (.0048, .003, .0068), 10), ball(1, mat('#FFFFFF', emit=1, flat=True), (s * .0135 - .001, .0612, .0885), scale=(.0016, .001, .0018), seg=6))
        parts.append(ball(1, skin, (s * .047, -.008, .032), (0, s * 12, s * 6), (.010, .030, .017), 14))
    tie = [plate([(-.006, .004), (.006, .004), (.004, -.004), (-.004, -.004)], .005, mat('#C9475C', gloss=.3), (0, .062, .0495), (78, 0, 180), b=.0015, cell=9),
           plate([(-.004, 0), (.004, 0), (.0085, -.024), (0, -.032), (-.0085, -.024)], .004, mat('#C9475C', gloss=.3), (0, .0645, .0455), (84, 0, 180), b=.0015, cell=9)]
    o = thing('duck', .08, parts + list(as_trim(*tie)), reach=.05)
    collider('convex', [(x * 1.02, y * 1.3, z) for x, y, z in rings((.036, 0), (.05, .018), (.03, .05), n=8)], parent=o, surface='Plastic')
    collider('sphere', (.066,) * 3, head, parent=o, surface='Plastic')


for make in (bell, cup, books, pencil, sprout, stapler, paper_ball, stamp, rubber_ball, pear, cell, coin, duck):
    make()
save()
