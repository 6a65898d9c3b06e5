"""Loose things of the training room, each on its own origin at real size, and the machine of the first puzzle.

Whatever has a front looks along +Y. What is hollow has a hollow collider, so that a ball can lie in the crate.
"""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parent))
from kit import *

reset()
BRASSY, PIPING, DARK = mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.4), mat(INK, gloss=.5)
KNOB, HOUSING, MINT = mat(TOUCH, gloss=.85, rim=.55), mat('#8FA9B8', gloss=.35), mat(SNAP, emit=1, flat=True)


def item(name, parts, **how):
    """A loose thing, seen from all sides."""
    size = max(max(o.dimensions) for o in parts)
    return node(name, parts, eyes=around((0, 0, size / 3), size * 4, 90), **how)


def hull(parent, rings, surface, n=10):
    """One convex collider round a turned shape, given as (radius, height)."""
    collider('convex', [(a, b, z) for r, z in rings for a, b in circle(r, n)], parent=parent, surface=surface)


def tub(parent, r, h, surface, wall=.008, n=8, floor=0.0):
    """Walls and a floor: a round thing that holds what is put in."""
    for a in np.arange(n) * 2 * math.pi / n:
        collider('box', (2 * r * math.tan(math.pi / n), wall, h), ((r - wall / 2) * math.sin(a), (r - wall / 2) * math.cos(a), h / 2), (0, 0, -math.degrees(a)), parent, surface)
    collider('box', (r * 1.8, r * 1.8, wall * 1.5), (0, 0, floor + wall * .75), parent=parent, surface=surface)


# ---------------------------------------------------------------- for the hand
def mugs():
    for i, (cup, band) in enumerate((('#CF4A72', '#FFF1D6'), ('#E9B85A', '#FFF4E0'), ('#CFE4DA', '#4F8A7B'), ('#B9A6E8', '#6A4A8E'))):
        o = item(f'mug_{i + 1}', group(mug(cup, band, seg=20), scale=1.2))
        tub(o, .058, .117, 'Glass_Light')
        collider('box', (.034, .018, .068), (-.078, 0, .062), parent=o, surface='Glass_Light')


def fruit_and_power():
    o = item('lamp_pear', [lighter(q, .55) for q in lamp_pear()])
    hull(o, ((.03, 0), (.036, .065)), 'Metal_Light')
    hull(o, ((.03, .06), (.056, .1), (.054, .135), (.026, .182), (.008, .2)), 'Glass_Light')
    o = item('battery', battery())
    collider('capsule', (.068, .068, .138), (0, 0, .069), parent=o, surface='Metal_Light')


def key_():
    o = item('key', key())
    collider('box', (.018, .018, .12), (0, 0, .06), parent=o, surface='Metal_Light')
    collider('box', (.09, .016, .07), (0, 0, .13), parent=o, surface='Metal_Light')


def gear():
    """Eight round teeth; the hole fits the machine's pin."""
    line = [((.052 + .009 * max(-.75, min(.75, 1.6 * math.cos(8 * t)))) * math.cos(t), (.052 + .009 * max(-.75, min(.75, 1.6 * math.cos(8 * t)))) * math.sin(t)) for t in np.linspace(0, 2 * math.pi, 96, endpoint=False)]
    rose = mat('#CF4A72', gloss=.7, rim=.3)
    o = item('gear', [plate(line, .026, rose, (0, 0, .013), (0, 0, 0), b=.005, hole=circle(.013, 16)[::-1], cell=9), *(ring((0, 0, z), .03, .004, mat('#FFF1D6', gloss=.5), n=24) for z in (.001, .025))])
    for a in np.arange(6) * math.pi / 3:
        collider('box', (.05, .042, .028), (.037 * math.sin(a), .037 * math.cos(a), .014), (0, 0, -math.degrees(a)), o, 'Plastic')


def ball_():
    o = ball(.065, mat('#4F83A3', gloss=.6, rim=.3), (0, 0, .065), seg=24)
    for c in ('#FFF1D6', '#E9B85A', '#FFF1D6', '#D9705F', '#FFF1D6'):
        o.data.materials.append(mat(c, gloss=.6, rim=.3))
    for p in o.data.polygons:
        p.material_index = int(math.atan2(p.center.y, p.center.x) // (math.pi / 3)) % 6
    o = item('ball', [o, disc(.014, .004, mat('#FFF1D6', gloss=.6), (0, 0, .1275), b=.002, seg=14)])
    collider('sphere', (.13,) * 3, (0, 0, .065), parent=o, surface='Plastic')


def jar():
    """Button jar. Nobody ever needs one, everybody keeps them."""
    rnd = random.Random(4)
    o = [lathe([(0, .006), (.045, .006), (.048, .012), (.048, .05), (0, .052)], mat('#D98E7E', gloss=.3), soft=0, seg=16)]
    for i in range(16):
        a, r = i * 2.4, .04 * math.sqrt((i + .5) / 16)
        o.append(disc(.012, .006, mat(('#E9B85A', '#4F83A3', '#FFF1D6', '#9DB8A0')[i % 4], gloss=.5), (r * math.cos(a), r * math.sin(a), .05 + .01 * rnd.random()), (rnd.uniform(-25, 25), rnd.uniform(-25, 25), 0), b=.002, seg=9))
    o += [lathe([(0, 0), (.05, 0), (.057, .008), (.057, .085), (.046, .1), (.046, .108)], mat('#DDF3F5', alpha=.08, glass=True, gloss=.7), soft=2, seg=24), can(.05, .022, mat('#8A6AA8', gloss=.5, rim=.3), (0, 0, .104), b=.007, seg=24)]
    o = item('jar', o)
    hull(o, ((.052, 0), (.057, .01), (.057, .088), (.05, .105), (.05, .126)), 'Glass_Light', 12)


def hat():
    straw = mat('#E8C069', gloss=.15, rim=.2)
    o = item('hat', [lathe([(.098, .012), (.17, .004), (.176, .01), (.17, .017), (.11, .024), (.104, .04), (.1, .085), (.07, .105), (0, .108)], straw, soft=3, seg=28), lathe([(.111, .026), (.109, .03), (.106, .05), (.104, .054)], mat('#C9574A', gloss=.2), soft=1, seg=28)])
    hull(o, ((.17, 0), (.174, .017)), 'Clothing', 12)
    hull(o, ((.108, .01), (.1, .085), (.06, .107)), 'Clothing')


def boxes():
    card = mat('#C9996B')
    o = item('box_small', [rbox((.2, .15, .12), card, (0, 0, .06), r=.008), rbox((.204, .034, .003), mat('#F2DDBE', gloss=.4), (0, 0, .1195), r=.001, seg=1), *label('OLD', .034, (0, .076, .06), (90, 0, 180), w=.1)])
    collider('box', (.2, .15, .12), (0, 0, .06), parent=o, surface='Cardboard')

    wood, w, d, h, t = mat('#CF9C76', gloss=.25, rim=.2), .42, .32, .26, .022
    parts = [rbox((w - .02, d - .02, t), wood, (0, 0, t / 2 + .004), r=.006)]
    for z in (.07, .145, .22):
        for s in (-1, 1):
            parts += [rbox((w, t, .062), wood, (0, s * (d - t) / 2, z), r=.009, seg=1, step=.5), rbox((t, d - 2 * t, .062), wood, (s * (w - t) / 2, 0, z), r=.009, seg=1, step=.5)]
    parts += [rbox((.034, .034, h - .01), mat('#8A5640', gloss=.25), (a * (w / 2 - .03), b * (d / 2 - .03), h / 2), r=.01, seg=1) for a in (-1, 1) for b in (-1, 1)]
    parts += label('FRAGILE?', .036, (0, d / 2 + .004, .145), (90, 0, 180), w=.2)
    o = item('crate', parts)
    collider('box', (w, d, t), (0, 0, t / 2), parent=o, surface='Wood')
    for s in (-1, 1):
        collider('box', (w, t, h), (0, s * (d - t) / 2, h / 2), parent=o, surface='Wood')
        collider('box', (t, d, h), (s * (w - t) / 2, 0, h / 2), parent=o, surface='Wood')


def tray():
    w, d = .4, .28
    line = rrect(w, d, .06, 5)
    o = item('tray', [plate(line, .01, mat('#4F8A7B', gloss=.5, rim=.25), (0, 0, .006), (0, 0, 0), b=.003, cell=.045), tube([(x, y, .016) for x, y in line], .008, PIPING, closed=True, soft=0, seg=8)])
    collider('box', (w, d, .012), (0, 0, .006), parent=o, surface='Wood')
    for s in (-1, 1):
        collider('box', (w, .014, .025), (0, s * d / 2, .0125), parent=o, surface='Wood')
        collider('box', (.014, d, .025), (s * w / 2, 0, .0125), parent=o, surface='Wood')


def stool():
    """Stands on three legs and falls over gladly."""
    wood, parts = mat('#B98563', gloss=.3, rim=.2), []
    legs = [(math.sin(a), math.cos(a)) for a in np.radians((0, 120, 240))]
    for x, y in legs:
        parts.append(tube([(.17 * x, .17 * y, .02), (.14 * x, .14 * y, .2), (.1 * x, .1 * y, .44)], lambda t: .021 - .004 * t, wood, seg=8, soft=2))
    parts += [ring((0, 0, .2), .138, .01, BRASSY, n=24), lathe([(0, .43), (.14, .43), (.178, .445), (.185, .47), (.17, .497), (.09, .505), (0, .506)], mat('#6F93A8', gloss=.15, rim=.2), soft=3, seg=28), ring((0, 0, .452), .18, .008, PIPING, n=28)]
    o = item('stool', parts, reach=.2)
    hull(o, ((.17, .43), (.185, .46), (.16, .5)), 'Clothing', 12)
    for x, y in legs:
        collider('capsule', (.042, .042, .46), (.135 * x, .135 * y, .227), (9.5 * y, -9.5 * x, 0), o, 'Wood')


def trophy():
    """The first one to win: a golden key with a ruby, on a little stage, 12 cm in all."""
    gold, plum = mat('#F0B93A', gloss=1, metal=1, rim=.5), mat('#6A3A66', gloss=.6, rim=.3)
    parts = [lathe([(0, 0), (.034, 0), (.036, .004), (.033, .01), (.027, .02), (.027, .024), (0, .025)], plum, soft=2, seg=28), ring((0, 0, .0045), .0355, .0022, gold, n=28), ring((0, 0, .0235), .0268, .002, gold, n=28)]
    parts += group([ring((x, 0, z), .0125, .005, gold, 'y', 16) for x, z in ((-.0145, .07), (.0145, .07), (0, .0865))], (0, 0, 0))
    parts += [tube([(0, 0, .02), (0, 0, .066)], .0052, gold, seg=10), rbox((.016, .008, .008), gold, (-.01, 0, .032), r=.0025), rbox((.012, .008, .008), gold, (-.008, 0, .044), r=.0025),
              ball(.0085, mat('#E0356B', gloss=1, rim=.8, emit=.35), (0, 0, .073), scale=(1, .8, 1), seg=14), ball(.0045, gold, (0, 0, .107), seg=10), lathe([(0, .1085), (.003, .11), (0, .12)], gold, soft=1, seg=8)]
    parts += as_trim(*label('WIN ME', .0082, (0, .0295, .0125), (75, 0, 180), w=.043))
    o = item('trophy_key', parts, reach=.05)
    hull(o, ((.036, 0), (.028, .025)), 'Metal_Light')
    collider('box', (.012, .012, .05), (0, 0, .045), parent=o, surface='Metal_Light')
    collider('box', (.062, .012, .055), (0, 0, .09), parent=o, surface='Metal_Light')


# ---------------------------------------------------------------- the first puzzle
def machine():
    """It wants a gear on its pin and a lamp in its socket; then the dial, then the lever, and the glass opens.

    Written as the player sees it, then turned, because its front is +Y."""
    def seen(x, y, z):
        return dict(at=(-x, -y, z), rot=(0, 0, 180))
    w, d, top = .74, .44, .17
    fixed = [rbox((w, d, top - .02), HOUSING, (0, 0, (top + .02) / 2), r=.06, step=.04), tube([(x, y, .05) for x, y in rrect(w + .004, d + .004, .06, 5)], .01, PIPING, closed=True, soft=0, seg=6)]
    fixed += [can(.03, .03, DARK, (a * .29, b * .14, 0), b=.008, seg=14) for a in (-1, 1) for b in (-1, 1)]
    gear_at, lamp_at, stage = (-.03, .085), (-.245, .085), (.215, .055)
    for x, y in (gear_at, lamp_at):
        fixed.append(disc(.078, .014, DARK, (x, y, top - .006), b=.005, seg=28))
    fixed += [can(.0105, .05, BRASSY, (*gear_at, top), b=.004, seg=14), lathe([(.05, 0), (.05, .022), (.044, .026), (.036, .022), (.036, .004), (0, .003)], BRASSY, (*lamp_at, top + .004), soft=0, seg=24),
              lathe([(.118, 0), (.118, .014), (.108, .022), (.06, .022), (.05, .03), (0, .03)], mat('#B9475C', gloss=.3), (*stage, top - .006), soft=0, seg=32), ring((*stage, top + .012), .116, .007, BRASSY, n=32)]
    slot, dial = (.215, -.14), (-.04, -.125)            # the lever must hide neither socket nor pin
    fixed += [plate(pill(.055, .13, 6), .012, DARK, (*slot, top + .002), (0, 0, 0), b=.005, cell=9), disc(.066, .012, DARK, (*dial, top - .004), b=.004, seg=28)]
    for a, c in ((-60, '#E9B85A'), (0, '#FFF1D6'), (60, '#8FCFD2')):              # three marks, three colours
        fixed += as_trim(disc(.011, .004, mat(c, gloss=.4), (dial[0] + .084 * math.sin(math.radians(a)), dial[1] + .084 * math.cos(math.radians(a)), top), b=.002, seg=14))
    fixed += label('TRY ME', .034, (-.23, -.155, top + .001), (0, 0, 0), w=.16)
    base = item('machine', group(fixed, rot=(0, 0, 180)))
    collider('box', (w, d, top - .02), (0, 0, (top + .02) / 2), parent=base, surface='Metal_Light')
    collider('box', (.018, .018, .05), (-gear_at[0], -gear_at[1], top + .025), parent=base, surface='Metal_Light')
    collider('convex', [(a, b, z) for r, z in ((.116, top), (.06, top + .024)) for a, b in circle(r, 12, -stage[0], -stage[1])], parent=base, surface='Metal_Light')

    for name, (x, y), r, z in (('gear', gear_at, .068, .008), ('lamp', lamp_at, .067, .008)):
        node(f'machine_{name}_ring', [lathe([(r + .004, 0), (r + .002, .003), (r - .002, .003), (r - .004, 0)], MINT, soft=0, seg=32)], parent=base, **seen(x, y, top + z))
        spot(f'machine_{name}_place', parent=base, **seen(x, y, top + (.012 if name == 'gear' else .008)))
    spot('machine_trophy_place', (-stage[0], -stage[1], top + .024), (0, 0, 0), base)

    arm = node('machine_lever', [tube([(0, 0, .03 * i) for i in range(5)], .0085, BRASSY, soft=0, seg=10), can(.015, .01, PIPING, (0, 0, .11), b=.003, seg=14),
                                 lathe([(0, -.026), (.016, -.022), (.027, -.003), (.026, .014), (.014, .026), (0, .027)], KNOB, (0, 0, .145), soft=3, seg=22)], parent=base, **seen(*slot, top + .006))
    collider('capsule', (.02, .02, .14), (0, 0, .07), parent=arm, surface='Metal_Light')
    collider('sphere', (.054,) * 3, (0, 0, .145), parent=arm, surface='Plastic')
    knob = node('machine_dial', [scallop(lathe([(.041, -.004), (.044, .005), (.042, .02), (.034, .03), (.018, .032), (0, .032)], KNOB, soft=2, seg=56), 8, .06), rbox((.011, .036, .009), PIPING, (0, .02, .032), r=.004)], parent=base, **seen(*dial, top + .008))
    hull(knob, ((.043, 0), (.04, .033)), 'Plastic')

    r, h = .104, .17                                     # the glass hangs on its far edge and swings up
    glass = [lathe([(r, 0), (r, .07), (r * .93, .115), (r * .62, .155), (0, h)], mat('#E8F6F4', alpha=.05, glass=True, gloss=.6), (0, -r, 0), soft=3, seg=28), ring((0, -r, .004), r, .0065, BRASSY, n=32),
             lathe([(0, h - .004), (.008, h), (.008, h + .008), (.018, h + .016), (.016, h + .028), (0, h + .033)], BRASSY, (0, -r, 0), soft=2, seg=18), can(.009, .07, BRASSY, (-.035, .006, .004), (0, 90, 0), b=.003, seg=12)]
    dome = node('machine_dome', glass, parent=base, **seen(stage[0], stage[1] + r, top + .02))
    for a in np.arange(8) * math.pi / 4:
        collider('box', (.086, .006, .12), (r * math.sin(a), r * math.cos(a) - r, .06), (0, 0, -math.degrees(a)), dome, 'Glass_Light')
    collider('convex', [(a, b - r, z) for q, z in ((r, .12), (r * .6, .155), (.018, h + .03)) for a, b in circle(q, 10)], parent=dome, surface='Glass_Light')


mugs(); fruit_and_power(); key_(); gear(); ball_(); jar(); hat(); boxes(); tray(); stool(); trophy(); machine()
save('training_things')
