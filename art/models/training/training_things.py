"""Loose things of the classroom, each on its own origin at real size.

Whatever has a front looks along +Y. What is hollow has a hollow collider, so that a ball can lie in the crate.
"""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING, DARK = mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.4), mat(INK, gloss=.5)


def item(name, parts, **how):
    """A loose thing, seen from all sides."""
    size = max(max(o.dimensions) for o in parts)
    return node(name, parts, eyes=viewpoints_around((0, 0, size / 3), size * 4, 90), **how)


def tub(parent, r, h, surface, wall=.008, n=8, floor=0.0):
    """Walls and a floor: a round thing that holds what is put in."""
    for a in np.arange(n) * 2 * math.pi / n:
        collider('box', (2 * r * math.tan(math.pi / n), wall, h), ((r - wall / 2) * math.sin(a), (r - wall / 2) * math.cos(a), h / 2), (0, 0, -math.degrees(a)), parent, surface)
    collider('box', (r * 1.8, r * 1.8, wall * 1.5), (0, 0, floor + wall * .75), parent=parent, surface=surface)


def mugs():
    for i, (cup, band) in enumerate((('#CF4A72', '#FFF1D6'), ('#E9B85A', '#FFF4E0'), ('#CFE4DA', '#4F8A7B'), ('#B9A6E8', '#6A4A8E'))):
        o = item(f'mug_{i + 1}', group(mug(cup, band, seg=20), scale=1.2))
        tub(o, .058, .117, 'Glass_Light')
        collider('box', (.034, .018, .068), (-.078, 0, .062), parent=o, surface='Glass_Light')


def battery_():
    o = item('battery', battery())
    collider('capsule', (.068, .068, .138), (0, 0, .069), parent=o, surface='Metal_Light')


def ball_():
    o = ball(.065, mat('#4F83A3', gloss=.6, rim=.3), (0, 0, .065), seg=24)
    for c in ('#FFF1D6', '#E9B85A', '#FFF1D6', '#D9705F', '#FFF1D6'):
        o.data.materials.append(mat(c, gloss=.6, rim=.3))
    for p in o.data.polygons:
        p.material_index = int(math.atan2(p.center.y, p.center.x) // (math.pi / 3)) % 6
    o = item('ball', [o, disc(.014, .004, mat('#FFF1D6', gloss=.6), (0, 0, .1275), b=.002, seg=14)])
    collider('sphere', (.13,) * 3, (0, 0, .065), parent=o, surface='Plastic')


def boxes():
    card = mat('#C9996B')
    o = item('box_small', [rbox((.2, .15, .12), card, (0, 0, .06), r=.008), rbox((.204, .034, .003), mat('#F2DDBE', gloss=.4), (0, 0, .1195), r=.001, seg=1), *as_trim(plate(pill(.07, .024), .003, DARK, (0, .075, .08), b=.001, cell=9))])
    collider('box', (.2, .15, .12), (0, 0, .06), parent=o, surface='Cardboard')

    wood, w, d, h, t = mat('#CF9C76', gloss=.25, rim=.2), .42, .32, .26, .022
    parts = [rbox((w - .02, d - .02, t), wood, (0, 0, t / 2 + .004), r=.006)]
    for z in (.07, .145, .22):
        for s in (-1, 1):
            parts += [rbox((w, t, .062), wood, (0, s * (d - t) / 2, z), r=.009, seg=1, step=.5), rbox((t, d - 2 * t, .062), wood, (s * (w - t) / 2, 0, z), r=.009, seg=1, step=.5)]
    parts += [rbox((.034, .034, h - .01), mat('#8A5640', gloss=.25), (a * (w / 2 - .03), b * (d / 2 - .03), h / 2), r=.01, seg=1) for a in (-1, 1) for b in (-1, 1)]
    o = item('crate', parts)
    collider('box', (w, d, t), (0, 0, t / 2), parent=o, surface='Wood')
    for s in (-1, 1):
        collider('box', (w, t, h), (0, s * (d - t) / 2, h / 2), parent=o, surface='Wood')
        collider('box', (t, d, h), (s * (w - t) / 2, 0, h / 2), parent=o, surface='Wood')


def blocks():
    """To be stacked, and to be knocked over."""
    for i, c in enumerate(('#4F83A3', '#9DB8A0', '#E9B85A')):
        pips = [disc(.026, .003, PIPING, (.049 * math.sin(a), -.049 * math.cos(a), .05), (90, 0, math.degrees(a)), b=.001, seg=16) for a in np.arange(4) * math.pi / 2]
        o = item(f'block_{i + 1}', [rbox((.1, .1, .1), mat(c, gloss=.5, rim=.3), (0, 0, .05), r=.012), *as_trim(*pips)])
        collider('box', (.1, .1, .1), (0, 0, .05), parent=o, surface='Wood')


def stool():
    """Stands on three legs and falls over gladly."""
    wood, parts = mat('#B98563', gloss=.3, rim=.2), []
    legs = [(math.sin(a), math.cos(a)) for a in np.radians((0, 120, 240))]
    for x, y in legs:
        parts.append(tube([(.17 * x, .17 * y, .02), (.14 * x, .14 * y, .2), (.1 * x, .1 * y, .44)], lambda t: .021 - .004 * t, wood, seg=8, soft=2))
    parts += [torus((0, 0, .2), .138, .01, BRASSY, n=24), lathe([(0, .43), (.14, .43), (.178, .445), (.185, .47), (.17, .497), (.09, .505), (0, .506)], mat('#6F93A8', gloss=.15, rim=.2), soft=3, seg=28), torus((0, 0, .452), .18, .008, PIPING, n=28)]
    o = item('stool', parts, reach=.2)
    hull(o, ((.17, .43), (.185, .46), (.16, .5)), 'Clothing', 12)
    for x, y in legs:
        collider('capsule', (.042, .042, .46), (.135 * x, .135 * y, .227), (9.5 * y, -9.5 * x, 0), o, 'Wood')


def carousel():
    """A drum of slides for the projector."""
    berry = mat('#B9475C', gloss=.6, rim=.3)
    slides = [rbox((.009, .055, .06), mat('#FFF6E2') if i % 3 else mat('#E9B85A'), (.093 * math.sin(t), .093 * math.cos(t), .062), (0, 0, -math.degrees(t)), r=.003, seg=1)
              for i, t in enumerate(np.arange(15) * 2 * math.pi / 15)]
    drum = lathe([(0, 0), (.122, 0), (.132, .015), (.132, .04), (.124, .05), (.05, .052), (.035, .062), (.03, .095), (0, .1)], berry, soft=1, seg=32)
    o = item('carousel', [drum, torus((0, 0, .028), .133, .005, PIPING, n=32), ball(.03, BRASSY, (0, 0, .105), seg=14), *slides])
    hull(o, ((.125, 0), (.132, .04), (.118, .092), (.025, .135)), 'Plastic', 12)


mugs(); battery_(); ball_(); boxes(); blocks(); stool(); carousel()
save()
