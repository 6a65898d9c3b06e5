"""Loose things of the training room, each on its own origin at real size, and the machine of the first puzzle.

Whatever has a front looks along +Y. What is hollow has a hollow collider, so that a ball can lie in the crate.
"""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING, DARK = mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.4), mat(INK, gloss=.5)
KNOB, HOUSING, MINT = mat(TOUCH, gloss=.85, rim=.55), mat('#8FA9B8', gloss=.35), mat(SNAP, emit=1, flat=True)


def item(name, parts, **how):
    """A loose thing, seen from all sides."""
    size = max(max(o.dimensions) for o in parts)
    return node(name, parts, eyes=viewpoints_around((0, 0, size / 3), size * 4, 90), **how)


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
    o = item('lamp_pear', [decimate(q, .55) for q in lamp_pear()])
    hull(o, ((.03, 0), (.036, .065)), 'Metal_Light')
    hull(o, ((.03, .06), (.056, .1), (.054, .135), (.026, .182), (.008, .2)), 'Glass_Light')
    o = item('battery', battery())
    collider('capsule', (.068, .068, .138), (0, 0, .069), parent=o, surface='Metal_Light')


def key_():
    o = item('key', key('#8FB7C9'))                     # not golden: nobody should take it for the trophy
    collider('box', (.018, .018, .12), (0, 0, .06), parent=o, surface='Metal_Light')
    collider('box', (.09, .016, .07), (0, 0, .13), parent=o, surface='Metal_Light')


def gear():
    """Eight round teeth; the hole fits the machine's pin."""
    line = [((.052 + .009 * max(-.75, min(.75, 1.6 * math.cos(8 * t)))) * math.cos(t), (.052 + .009 * max(-.75, min(.75, 1.6 * math.cos(8 * t)))) * math.sin(t)) for t in np.linspace(0, 2 * math.pi, 96, endpoint=False)]
    blue, k = mat('#3E9BD8', gloss=.7, rim=.3), 1.35
    parts = [plate(line, .026, blue, (0, 0, .013), (0, 0, 0), b=.005, hole=circle(.013, 16)[::-1], cell=9), *(torus((0, 0, z), .03, .004, mat('#FFF1D6', gloss=.5), n=24) for z in (.001, .025))]
    o = item('gear', group(parts, scale=k))
    corners = np.radians(np.arange(8) * 45 + 22.5)      # between the teeth, so that it can stand on one
    collider('convex', [(.0625 * k * math.cos(a), .0625 * k * math.sin(a), z) for a in corners for z in (0, .028 * k)], parent=o, surface='Plastic')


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
    o += [lathe([(0, 0), (.05, 0), (.057, .008), (.057, .085), (.046, .1), (.046, .108)], mat('#DDF3F5', alpha=.08, glass=True, gloss=.7), soft=2, seg=24), cylinder(.05, .022, mat('#8A6AA8', gloss=.5, rim=.3), (0, 0, .104), b=.007, seg=24)]
    o = item('jar', o)
    hull(o, ((.052, 0), (.057, .01), (.057, .088), (.05, .105), (.05, .126)), 'Glass_Light', 12)


def hat():
    straw = mat('#E8C069', gloss=.15, rim=.2)
    o = item('hat', [lathe([(.098, .012), (.17, .004), (.176, .01), (.17, .017), (.11, .024), (.104, .04), (.1, .085), (.07, .105), (0, .108)], straw, soft=3, seg=28), lathe([(.111, .026), (.109, .03), (.106, .05), (.104, .054)], mat('#C9574A', gloss=.2), soft=1, seg=28)])
    hull(o, ((.17, 0), (.174, .017)), 'Clothing', 12)
    hull(o, ((.108, .01), (.1, .085), (.06, .107)), 'Clothing')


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
    parts += [torus((0, 0, .2), .138, .01, BRASSY, n=24), lathe([(0, .43), (.14, .43), (.178, .445), (.185, .47), (.17, .497), (.09, .505), (0, .506)], mat('#6F93A8', gloss=.15, rim=.2), soft=3, seg=28), torus((0, 0, .452), .18, .008, PIPING, n=28)]
    o = item('stool', parts, reach=.2)
    hull(o, ((.17, .43), (.185, .46), (.16, .5)), 'Clothing', 12)
    for x, y in legs:
        collider('capsule', (.042, .042, .46), (.135 * x, .135 * y, .227), (9.5 * y, -9.5 * x, 0), o, 'Wood')


def trophy():
    """The first one to win: a golden key with a ruby, on a little stage, 19 cm in all."""
    gold, plum = mat('#F0B93A', gloss=1, metal=1, rim=.5), mat('#6A3A66', gloss=.6, rim=.3)
    parts = [lathe([(0, 0), (.034, 0), (.036, .004), (.033, .01), (.027, .02), (.027, .024), (0, .025)], plum, soft=2, seg=28), torus((0, 0, .0045), .0355, .0022, gold, n=28), torus((0, 0, .0235), .0268, .002, gold, n=28)]
    parts += group([torus((x, 0, z), .0125, .005, gold, 'y', 16) for x, z in ((-.0145, .07), (.0145, .07), (0, .0865))], (0, 0, 0))
    parts += [tube([(0, 0, .02), (0, 0, .066)], .0052, gold, seg=10), rbox((.016, .008, .008), gold, (-.01, 0, .032), r=.0025), rbox((.012, .008, .008), gold, (-.008, 0, .044), r=.0025),
              ball(.0085, mat('#E0356B', gloss=1, rim=.8, emit=.35), (0, 0, .073), scale=(1, .8, 1), seg=14), ball(.0045, gold, (0, 0, .107), seg=10), lathe([(0, .1085), (.003, .11), (0, .12)], gold, soft=1, seg=8)]
    k = 1.6
    o = item('trophy_key', group(parts, scale=k), reach=.05)
    hull(o, ((.036 * k, 0), (.028 * k, .025 * k)), 'Metal_Light')
    collider('box', (.012 * k, .012 * k, .05 * k), (0, 0, .045 * k), parent=o, surface='Metal_Light')
    collider('box', (.062 * k, .012 * k, .055 * k), (0, 0, .09 * k), parent=o, surface='Metal_Light')


# ---------------------------------------------------------------- the first puzzle
def machine():
    """Four steps from left to right, each with its word and its light: lamp, gear, dial, lever. Behind them, under glass, the trophy.

    Written as the player sees it, then turned, because its front is +Y."""
    def seen(x, y, z, tilt=0):
        return dict(at=(-x, -y, z), rot=(tilt, 0, 180))
    w, d, top = .98, .36, .06                           # of the sloping deck, about its middle
    deck_at, tilt = (0, -.12, .115), 18
    columns, row, lip = (-.36, -.125, .125, .36), .045, -.115
    lamp_at, gear_at, dial_at, slot_at = ((x, row) for x in columns)
    tower, stage, chimney = (0, .21), .31, (-.25, .2)   # where it stands, how high, and where the steam comes out

    deck = [rbox((w, d, 2 * top), mat('#5F9490', gloss=.4), r=.045, step=.04), tube([(x, y, -.005) for x, y in rrect(w + .008, d + .008, .05, 5)], .011, BRASSY, closed=True, soft=0, seg=6)]
    deck += [disc(r, .014, DARK, (*at, top - .006), b=.005, seg=28) for at, r in ((lamp_at, .085), (gear_at, .102), (dial_at, .088))]
    deck += [cylinder(.014, .055, BRASSY, (*gear_at, top), b=.005, seg=14), lathe([(.05, 0), (.05, .022), (.044, .026), (.036, .022), (.036, .004), (0, .003)], BRASSY, (*lamp_at, top + .004), soft=0, seg=24),
             plate(pill(.06, .17, 6), .012, DARK, (*slot_at, top + .002), (0, 0, 0), b=.005, cell=9)]
    for a in range(-60, 61, 20):                        # the marks grow towards the one that counts
        at = (dial_at[0] + .07 * math.sin(math.radians(a)), row + .07 * math.cos(math.radians(a)), top + .007)
        deck += as_trim(disc(.012, .004, MINT, at, b=.002, seg=12) if a == 60 else disc(.006 + a / 25000, .003, PIPING, at, b=.001, seg=10))
    for x in columns:
        deck += as_trim(plate(pill(.15, .05, 5), .008, PIPING, (x + .028, lip, top + .002), (0, 0, 0), b=.003, cell=9), disc(.026, .008, BRASSY, (x - .078, lip, top - .002), b=.003, seg=16))

    fixed = group(deck, deck_at, (tilt, 0, 0))
    fixed += [rbox((w - .1, .24, .12), DARK, (0, -.08, .06), r=.03, step=.1),
              lathe([(.17, 0), (.175, .03), (.155, .06), (.15, stage - .07), (.165, stage - .04), (.16, stage - .018), (0, stage - .018)], mat('#5F9490', gloss=.4), (*tower, 0), soft=2, seg=32),
              lathe([(.135, -.02), (.13, -.008), (.09, 0), (0, 0)], mat('#B9475C', gloss=.3), (*tower, stage), soft=1, seg=32), torus((*tower, stage - .02), .16, .011, BRASSY, n=32),
              lathe([(.045, 0), (.03, .03), (.024, .06), (.024, .29), (.044, .34), (.036, .345), (.018, .3), (0, .3)], BRASSY, (*chimney, 0), soft=1, seg=18),
              *as_trim(disc(.032, .004, DARK, (*chimney, .328), b=.001, seg=18)),
              tube([(.13, .2, .23), (.24, .2, .25), (.28, .2, .17), (.28, .2, .01)], .02, BRASSY, seg=10)]
    base = item('machine', group(fixed, rot=(0, 0, 180)))
    collider('box', (w, d, 2 * top), parent=base, surface='Metal_Light', **seen(*deck_at, tilt))
    collider('box', (w - .1, .24, .12), parent=base, surface='Metal_Light', **seen(0, -.08, .06))
    collider('box', (.06, .06, .34), parent=base, surface='Metal_Light', **seen(*chimney, .17))
    collider('convex', [(a, b, z) for r, z in ((.16, 0), (.16, stage - .02), (.1, stage)) for a, b in circle(r, 12)], parent=base, surface='Metal_Light', **seen(*tower, 0))
    spot('machine_trophy_place', (-tower[0], -tower[1], stage), parent=base)
    spot('machine_chimney', parent=base, **seen(*chimney, .35))

    slope = spot('machine_deck', parent=base, **seen(*deck_at, tilt))
    for name, (x, y), r, seat in (('gear', gear_at, .092, .012), ('lamp', lamp_at, .072, .008)):
        node(f'machine_{name}_ring', [lathe([(r + .004, 0), (r + .002, .003), (r - .002, .003), (r - .004, 0)], MINT, soft=0, seg=32)], (x, y, top + .008), parent=slope)
        spot(f'machine_{name}_place', (x, y, top + seat), parent=slope)
    for i, x in enumerate(columns):
        node(f'machine_light_{i + 1}', [lathe([(.02, 0), (.018, .008), (.01, .014), (0, .015)], mat('#3A4468', gloss=.8), soft=2, seg=16)], (x - .078, lip, top + .005), parent=slope)
        spot(f'machine_text_{i + 1}', (x + .028, lip, top + .0075), (-90, 0, 0), slope, width=.125, height=.036)

    arm = node('machine_lever', [tube([(0, 0, .03 * i) for i in range(5)], .0085, BRASSY, soft=0, seg=10), cylinder(.015, .01, PIPING, (0, 0, .11), b=.003, seg=14),
                                 lathe([(0, -.026), (.016, -.022), (.027, -.003), (.026, .014), (.014, .026), (0, .027)], KNOB, (0, 0, .145), soft=3, seg=22)], (*slot_at, top + .006), parent=slope)
    collider('capsule', (.02, .02, .14), (0, 0, .07), parent=arm, surface='Metal_Light')
    collider('sphere', (.054,) * 3, (0, 0, .145), parent=arm, surface='Plastic')
    knob = node('machine_dial', [scallop(lathe([(.048, -.004), (.052, .005), (.05, .024), (.04, .035), (.02, .038), (0, .038)], KNOB, soft=2, seg=56), 8, .06), rbox((.013, .044, .01), PIPING, (0, .024, .038), r=.004)], (*dial_at, top + .008), parent=slope)
    hull(knob, ((.051, 0), (.047, .039)), 'Plastic')

    r, h = .14, .26                                      # the glass hangs on its far edge and swings up
    glass = [lathe([(r, 0), (r, .12), (r * .93, .185), (r * .62, .238), (0, h)], mat('#E8F6F4', alpha=.05, glass=True, gloss=.6), (0, -r, 0), soft=3, seg=28), torus((0, -r, .004), r, .0065, BRASSY, n=32),
             lathe([(0, h - .004), (.008, h), (.008, h + .008), (.018, h + .016), (.016, h + .028), (0, h + .033)], BRASSY, (0, -r, 0), soft=2, seg=18), cylinder(.009, .07, BRASSY, (-.035, .006, .004), (0, 90, 0), b=.003, seg=12)]
    dome = node('machine_dome', glass, parent=base, **seen(tower[0], tower[1] + r, stage - .012))
    for a in np.arange(8) * math.pi / 4:
        collider('box', (.116, .006, .21), (r * math.sin(a), r * math.cos(a) - r, .105), (0, 0, -math.degrees(a)), dome, 'Glass_Light')
    collider('convex', [(a, b - r, z) for q, z in ((r * .85, .215), (r * .6, .24), (.018, h + .03)) for a, b in circle(q, 10)], parent=dome, surface='Glass_Light')


mugs(); fruit_and_power(); key_(); gear(); ball_(); jar(); hat(); boxes(); blocks(); tray(); stool(); trophy(); machine()
save()
