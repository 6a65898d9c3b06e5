"""What moves, comes or goes in the daycare. All of it faces -Y, but the cannon fires along +Y."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING, WOOD, DARK = mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.3), mat('#D9AE7E', gloss=.3), mat(INK, gloss=.5)
RED, BLUE = mat('#D9655A', gloss=.7, rim=.15), mat('#5F8FB8', gloss=.6)
TINTED = mat('#FFFFFF', gloss=.4, rim=.2)       # the game gives it a creature's colour


def cannon():
    parts = [cylinder(.22, .05, BRASSY, seg=24)]
    for s in (-1, 1):
        parts += [plate(arch(.2, .3), .04, BLUE, (s * .16, 0, .04), (90, 0, 90), b=.015), torus((s * .205, 0, .19), .125, .022, WOOD, 'x', 20), ball(.035, BRASSY, (s * .205, 0, .19), seg=10)]
        parts += [tube([(s * .205, -.12 * math.cos(a), .19 - .12 * math.sin(a)), (s * .205, .12 * math.cos(a), .19 + .12 * math.sin(a))], .009, PIPING, seg=5) for a in np.radians((0, 60, 120))]
    base = node('cannon', parts)
    bore = [lathe([(0, -.17), (.08, -.155), (.13, -.09), (.135, 0), (.11, .16), (.1, .28), (.125, .33), (.13, .37), (.105, .375)], RED, soft=3, seg=24),
            lathe([(.105, .375), (.09, .33), (0, .3)], mat('#4A3450'), soft=0, seg=24), ball(.035, BRASSY, (0, 0, -.19), seg=10),
            torus((0, 0, .06), .13, .013, PIPING, n=24), torus((0, 0, .25), .102, .012, PIPING, n=24), torus((0, 0, .355), .128, .016, BRASSY, n=24)]
    barrel = node('barrel', group(bore, rot=(-90, 0, 0)), (0, 0, .24), parent=base)
    spot('muzzle', (0, .38, 0), (-90, 0, 0), barrel)


def crate(number, colours):
    """Eight beds in two rows, each row under a patchwork quilt."""
    w, d = .62, .46
    slat = lambda size, at: rbox(size, WOOD, at, r=.009, seg=1)
    parts = [slat((w, d, .03), (0, 0, 0))]
    for z in (.045, .105):
        parts += [slat((w, .022, .05), (0, s * d / 2, z)) for s in (-1, 1)] + [slat((.022, d, .05), (s * w / 2, 0, z)) for s in (-1, 1)]
    parts += [cylinder(.02, .17, PIPING, (x * w / 2, y * d / 2, -.01), b=.012, seg=6) for x in (-1, 1) for y in (-1, 1)]
    parts += [rbox((w - .04, d - .04, .08), mat('#FFF6E4'), (0, 0, .06), r=.03, seg=1, step=.12)]
    for row, y in enumerate((.135, -.075)):
        parts += [tube([(-.28, y - .07, .128), (.28, y - .07, .128)], .016, PIPING, seg=8)]
        parts += [rbox((.1, .075, .05), mat(colours[(i + row) % 2]), (-.24 + .096 * i, y - .108, .113), r=.022, seg=1) for i in range(6)]
    made = node(f'crate_{number}', parts, (number, 1, 0), reach=.1, eyes=[e for e in viewpoints_around((0, 0, 0), 2.5) if e.z > .2 and e.y < 1])
    # In the order in which they are taken: the first sleepers lie in front, and far apart.
    front, back = -.075, .135
    for i, (x, y) in enumerate(((-.07, front), (.21, front), (.07, back), (-.21, back), (-.21, front), (.07, front), (.21, back), (-.07, back))):
        spot(f'bed_{number}_{i}', (x, y, .105), (18, 0, 180), made)


def nametag():
    """Hangs from its origin. The rim takes the creature's colour."""
    rim = node('nametag', list(as_trim(cutout(pill(.385, .165, 6), TINTED, (0, -.005, -.105)), tube([(-.03, 0, -.03), (0, 0, .016), (.03, 0, -.03)], .005, TINTED, seg=4, soft=0))))
    node('nametag_card', list(as_trim(cutout(pill(.35, .125, 6), mat('#FFF8E8'), (0, -.009, -.105)))), parent=rim)
    spot('nametag_text', (0, -.012, -.105), parent=rim)


def band(points, width=.1, out=0.0):
    """Striped tape along a soft line in the XZ plane, seen from both sides."""
    line = [Vector(p) for p in smooth_line(points, 20)]
    stripes, parts = [line[0]], []
    for p in line:
        if (p - stripes[-1]).length > .085:
            stripes.append(p)
    edges = []
    for i, p in enumerate(stripes):
        along = (stripes[min(i + 1, len(stripes) - 1)] - stripes[max(i - 1, 0)]).normalized()
        across = (Vector((-along.y, along.x)) + along * .6) * width / 2
        edges.append([(q.x, -out, q.y) for q in (p - across, p + across)])
    for i, (a, b) in enumerate(zip(edges, edges[1:])):
        parts.append(mesh('tape', [a[0], b[0], b[1], a[1]] * 2, [(0, 1, 2, 3), (7, 6, 5, 4)], mat(INK if i % 2 else '#F7CF4F', gloss=.5)))
    return list(as_trim(*parts))


def tape():
    heights = ((1.85, .8), (.8, 1.85), (.5, .55))
    node('tape_closed', [o for i, (a, b) in enumerate(heights) for o in band([(-1.08, a), (-.4, a + (b - a) * .32 - .05), (.4, a + (b - a) * .68 - .05), (1.08, b)], out=.004 * i)])
    node('tape_open', [o for i, ends in enumerate(heights) for s, z in zip((-1, 1), ends)
                       for o in band([(s * 1.1, z), (s * .98, z - .07), (s * .93, z * .7), (s * (1.0 - .04 * i), z * .45), (s * .9, z * .2)], out=.004 * i)])


def bell():
    """The service bell, in the parts that the reception's has."""
    foot = node('service_bell', [cylinder(.075, .02, DARK, seg=24), lathe([(.064, .018), (.066, .032), (.054, .066), (.028, .084), (0, .088)], mat(TOUCH, gloss=1, rim=.5), seg=24)], reach=.06)
    hull(foot, [(.075, 0), (.055, .066), (.028, .084)], 'Metal_Light')
    plunger = node('bell_plunger', [cylinder(.008, .024, BRASSY, (0, 0, -.01), seg=10), ball(.02, mat('#FFF8E8', gloss=.6), (0, 0, .016), scale=(1, 1, .55), seg=12)], (0, 0, .088), parent=foot, reach=.03)
    collider('box', (.04, .04, .03), (0, 0, .012), parent=plunger, surface='Plastic')


def phone():
    node('phone', [rbox((.075, .022, .19), mat('#FF9FC0', gloss=.8, rim=.3), r=.01), *as_trim(cutout(rrect(.058, .15, .01), mat('#BFEAF0', emit=.8), (0, -.012, 0))),
                   *(ball(.016, mat('#FF9FC0', gloss=.8), (s * .022, 0, .1), scale=(1, .6, 1.5), seg=8) for s in (-1, 1))], reach=.03)


cannon(); nametag(); tape(); bell(); phone()
for i, colours in enumerate((('#D98E7E', '#F3CF7A'), ('#9CC7DB', '#F6EAD2'), ('#8FC4A4', '#B9A3CF'))):
    crate(i, colours)
save()
