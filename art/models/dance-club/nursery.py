"""The club after closing: cots, a mobile, and what it takes to wake somebody gently. Whatever has a front looks along +Y."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING = mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.4)
MOON, NIGHT, QUILT = '#FFE9A8', '#5A62B8', '#B48CE8'


def basket(w, d, h, colour):
    """A padded cot on rockers: its mattress lies at height h."""
    wood = mat('#E9DCC8', gloss=.3)
    parts = [rbox((w, d, .3), mat(colour, gloss=.2), (0, 0, h + .02), r=.09, step=.1), rbox((w - .1, d - .1, .06), mat('#FFF6E2'), (0, 0, h + .155), r=.03, step=.1),
             tube([(x, y, h + .17) for x, y in rrect(w - .02, d - .02, .12, 8)], .022, PIPING, closed=True, soft=0, seg=8)]
    for s in (-1, 1):
        parts += [tube([(s * (w / 2 - .07), -d * .55, .07), (s * (w / 2 - .07), -d * .3, .025), (s * (w / 2 - .07), d * .3, .025), (s * (w / 2 - .07), d * .55, .07)], .022, wood, seg=8)]
        parts += [tube([(s * (w / 2 - .07), t * d * .3, .03), (s * (w / 2 - .1), t * d * .25, h - .1)], .018, wood, seg=6) for t in (-1, 1)]
    return parts


def moon(r, at=(0, 0, 0), rot=(90, 0, 0)):
    a = np.linspace(math.radians(50), math.radians(310), 16)
    return plate([(r * math.cos(t), r * math.sin(t)) for t in a] + [(r * .36 + .68 * r * math.cos(t), .68 * r * math.sin(t)) for t in np.linspace(math.radians(290), math.radians(70), 12)], .03, mat(MOON, gloss=.4, emit=.35), at, rot, b=.008, cell=9)


def star(r, at=(0, 0, 0), rot=(90, 0, 0), colour=MOON):
    return plate([((r if k % 2 == 0 else .5 * r) * math.sin(math.pi * k / 5), (r if k % 2 == 0 else .5 * r) * math.cos(math.pi * k / 5)) for k in range(10)], .025, mat(colour, gloss=.4, emit=.35), at, rot, b=.008, cell=9)


def garland():
    """Stars and moons on a sagging string, 2.6 m long, for the wall over the cot. The light on the wall is painted."""
    n, parts = 11, [tube([(x, 0, .3 * x * x / 1.69) for x in np.linspace(-1.3, 1.3, 15)], .005, PIPING, soft=0, seg=6)]
    for i in range(n):
        x = 2.5 * ((i + .5) / n - .5)
        z = .3 * x * x / 1.69 - .1
        parts += [tube([(x, 0, z + .1), (x, 0, z + .04)], .003, PIPING, seg=5), (moon(.062, (x, .02, z), (90, 0, 180)) if i % 4 == 1 else star(.062, (x, .02, z), (90, 0, 180), (MOON, '#FFC9E4', '#BFE4FF')[i % 3])),
                  halo(.24, '#FFD9A0', (x, -.025, z), (90, 0, 180), .4, 13)]
    node('garland', as_trim(*parts), reach=.05, samples=32)


def lamplight():
    """A warm lamp on the truss that was left on over the hooded cot, in the club's own coordinates."""
    lamp, cot = Vector((1.25, 5.1, 3.95)), Vector((2.62, 6.5, .75))
    way = cot - lamp
    node('lamplight', as_trim(light_shaft(lamp, way, .07, way.length + .5, '#FFC27A', .7, 7.5), halo(1.15, '#FFB870', (2.25, 6.3, .03), (0, 0, 0), .55, 32)))


def hooded_cot():
    h, w, d = .72, .78, .56
    o = node('hooded_cot', basket(w, d, h, NIGHT) + [rbox((w - .2, .2, .07), mat(QUILT), (0, .13, h + .2), r=.03, step=.08), ball(1, mat('#FFF1F8'), (0, -.12, h + .185), scale=(.17, .09, .05), seg=24),
                                                     tube([(.37, .05, h + .1), (.43, .06, h + .12), (.45, .08, h + .2)], .012, BRASSY, seg=6), disc(.05, .012, BRASSY, (.45, .08, h + .2), b=.004, seg=20), torus((.45, .08, h + .25), .045, .006, BRASSY, n=18)], reach=.2, samples=128)
    for size, at in (((w, d, .3), (0, 0, h + .02)), ((w, .05, .1), (0, d / 2, h + .17)), ((w, .05, .1), (0, -d / 2, h + .17)), ((.05, d, .1), (w / 2, 0, h + .17)), ((.05, d, .1), (-w / 2, 0, h + .17))):
        collider('box', size, at, parent=o, surface='Clothing')
    # Part of a ball that folds back about its lower edge. From beside the cot the sleeper's face shows below its rim.
    r, V = .36, []
    rows, cols = 9, 21
    for i in range(rows):
        t = math.radians(4 + 106 * i / (rows - 1))
        V += [(r * 1.02 * math.cos(a), -r * .78 * math.sin(a) * math.cos(t) + .0, r * .95 * math.sin(a) * math.sin(t)) for a in np.linspace(0, math.pi, cols)]
    F = [(i * cols + j, i * cols + j + 1, (i + 1) * cols + j + 1, (i + 1) * cols + j) for i in range(rows - 1) for j in range(cols - 1)]
    shells = [mesh('hood', V, [f[::-1] for f in F], mat('#6F78D0', gloss=.2)), mesh('hood', [(x * .97, y * .97, z * .97) for x, y, z in V], F, mat('#3A3F86'))]
    rim = V[-cols:]
    ribs = [tube(V[i * cols:(i + 1) * cols], .009, PIPING, soft=0, seg=6) for i in (3, 6)] + [tube(rim, .02, PIPING, soft=0, seg=8)]
    hood = node('cot_hood', shells + ribs, (0, -.06, h + .17), parent=o, reach=.1, samples=128)
    # What the sleeper would get up for, as a picture on the hood.
    sign = [disc(.115, .014, PIPING, rot=(90, 0, 180), b=.005, seg=56)]
    card = node('hood_card', sign, (0, .03, .43), (44, 0, 0), parent=hood, reach=.05, samples=64)
    full = [cutout([(-.03, -.07), (.03, -.07), (.03, .02), (.014, .04), (-.014, .04), (-.03, .02)], mat('#FFF8E8', flat=True), (0, .0155, 0), (90, 0, 180)), cutout([(-.036, -.076), (.036, -.076), (.036, .024), (.018, .046), (-.018, .046), (-.036, .024)], mat(NIGHT, flat=True), (0, .015, 0), (90, 0, 180)),
            cutout([(-.012, .046), (.012, .046), (.006, .066), (-.006, .066)], mat('#F2A25C', flat=True), (0, .0155, 0), (90, 0, 180))]
    node('hood_full', as_trim(*full), parent=card)
    steam = [tube([(x, .017, .02), (x + .01, .017, .04), (x - .008, .017, .06), (x + .004, .017, .08)], .0042, mat('#F0605A', flat=True), seg=6) for x in (-.062, .062)]
    node('hood_steam', as_trim(*steam), parent=card)
    spot('cot_bed', (0, -.03, h + .2), parent=o)
    spot('cot_holder', (.45, .08, h + .212), parent=o)
    node('cot_ring', as_trim(torus((0, 0, 0), .052, .006, mat(SNAP, emit=1, flat=True), n=24)), (.45, .08, h + .216), parent=o)
    spot('cot_snore', (0, 0, h + .45), parent=o)


def cot():
    """A cot without a hood, and without a sleeper who can be woken."""
    h = .42
    o = node('cot', basket(.62, .9, h, '#7C5FD0') + [rbox((.5, .5, .09), mat('#8FCFD2'), (0, .14, h + .19), r=.04, step=.1), *as_trim(star(.07, (0, .14, h + .238), (0, 0, 0), '#FFF6E2')),
                                                     ball(1, mat('#FFF1F8'), (0, -.27, h + .2), scale=(.17, .1, .05), seg=24)], reach=.2, samples=128)
    collider('box', (.62, .9, h + .15), (0, 0, (h + .15) / 2 + .05), parent=o, surface='Clothing')


def mobile():
    parts = [tube([(0, 0, 0), (0, 0, -.3)], .006, BRASSY, seg=5), *(tube([(.62 * math.cos(a), .62 * math.sin(a), -.34), (0, 0, -.3), (-.62 * math.cos(a), -.62 * math.sin(a), -.34)], .009, PIPING, seg=6) for a in (.3, 1.87))]
    for k, (a, drop) in enumerate(((.3, .32), (1.87, .24), (.3 + math.pi, .26), (1.87 + math.pi, .36))):
        x, y = .62 * math.cos(a), .62 * math.sin(a)
        parts += [tube([(x, y, -.34), (x, y, -.34 - drop)], .003, PIPING, seg=4)]
        parts += [moon(.13, (x, y, -.46 - drop), (90, 0, 40 * k))] if k == 0 else [star(.12, (x, y, -.45 - drop), (90, 0, 50 * k), (MOON, '#FFB8D8', '#A8E4F0')[k % 3])]
    node('mobile', parts, reach=.05, samples=64)


def night_lights():
    """Where the bar's bottles stand by day: stars and a moon that are left on. They look along -Y."""
    lights = []
    for x, thing in ((-.2, star(.052, (-.2, 0, .075), colour='#FFB8D8')), (0, moon(.07, (0, 0, .095), (90, 0, 0))), (.2, star(.052, (.2, 0, .075), colour='#A8E4F0'))):
        lights += [cylinder(.035, .014, BRASSY, (x, 0, 0), b=.004, seg=18), thing, glow(.13, MOON, (x, .03, .08), alpha=.32)]
    node('night_lights', lights, reach=.03, samples=64)


def night_bottle():
    glass, teat = mat('#DDF3F5', alpha=.12, glass=True, gloss=.8), mat('#F2A25C', gloss=.5, rim=.3)
    o = node('night_bottle', [lathe([(.034, .004), (.036, .012), (.036, .105), (.03, .12)], glass, soft=1, seg=20), cylinder(.037, .012, mat(QUILT, gloss=.5), b=.004, seg=20), cylinder(.033, .022, mat(QUILT, gloss=.5, rim=.3), (0, 0, .116), b=.005, seg=20),
                              lathe([(.026, .136), (.022, .142), (.009, .15), (.0085, .166), (.005, .172), (0, .173)], teat, soft=2, seg=16), *as_trim(star(.016, (0, .0375, .05), (90, 0, 0), '#FFFFFF'))], reach=.04, samples=64)
    node('night_bottle_liquid', [cylinder(.033, .102, mat('#FFFFFF', gloss=.5, emit=.1), b=.003, seg=20)], (0, 0, .012), parent=o, reach=.001, samples=16)
    hull(o, ((.037, 0), (.037, .13), (.01, .172)), 'Glass_Light')
    spot('night_bottle_steam', (0, 0, .18), parent=o)


def nappy_pin():
    """The point looks ahead."""
    steel = mat('#D8E0F4', gloss=.9, metal=1, rim=.3)
    o = node('nappy_pin', [tube([(.012, -.06, 0), (.012, .0, 0), (.012, .075, 0)], lambda t: .0042 if t < .9 else .0042 * (1 - t) * 10 + .0004, steel, seg=8), tube([(.012, -.06, 0), (0, -.074, 0), (-.012, -.06, 0), (-.012, .03, 0)], .0042, steel, seg=8),
                           ball(1, mat('#FF8FC4', gloss=.7, rim=.4), (-.006, .045, 0), scale=(.02, .018, .011), seg=14)], reach=.02, samples=64)
    collider('box', (.04, .15, .018), parent=o, surface='Metal_Light')


def bottle_stand():
    """Stands in the fountain's basin, right under the stream."""
    o = node('bottle_stand', [cylinder(.062, .02, mat(QUILT, gloss=.5), b=.006, seg=22), *(tube([(.05 * math.cos(a), .05 * math.sin(a), .02), (.05 * math.cos(a), .05 * math.sin(a), .05)], .007, BRASSY, seg=6) for a in (.9, 2.2, 4.1, 5.3)),
                              *as_trim(torus((0, 0, .021), .057, .0045, mat(SNAP, emit=1, flat=True), n=24))], reach=.03, samples=64)
    collider('convex', [(a, b, z) for a, b in circle(.062, 12) for z in (0, .02)], parent=o, surface='Plastic')
    spot('bottle_stand_top', (0, 0, .021), parent=o)


hooded_cot(); cot(); mobile(); garland(); lamplight(); night_lights(); night_bottle(); nappy_pin(); bottle_stand()
save()
