"""The Kitchen station: what burns, cooks and gets eaten. Each stands on its own origin; the player looks along +Y."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, DARK = mat(BRASS, gloss=.9, metal=1), mat(INK, gloss=.4)
COATED = dict(keywords=['COAT'])


def candle():
    wax = mat('#FBE3D0', gloss=.4, rim=.3)
    drips = [tube([(.026 * math.cos(a), .026 * math.sin(a), z) for z in (.142, .142 - n / 2, .142 - n)], .006, wax, seg=8, soft=0) for a, n in ((-1.2, .04), (-1.9, .022), (.3, .03), (2.6, .035))]
    o = node('candle', [lathe([(0, 0), (.055, 0), (.072, .01), (.074, .02), (.064, .015), (.036, .012), (.034, .03), (.037, .038), (0, .038)], BRASSY, soft=2),
                        torus((-.086, 0, .028), .018, .005, BRASSY, 'y', 16),
                        lathe([(.027, .036), (.027, .09), (.027, .135), (.024, .148), (.016, .143), (0, .141)], wax, soft=2, seg=20), *drips,
                        tube([(0, 0, .14), (0, 0, .153), (.003, 0, .162)], .0028, DARK, seg=6)], reach=.06)
    hull(o, ((.07, 0), (.072, .02)), 'Metal_Light')
    hull(o, ((.029, .02), (.029, .175)), 'Generic', 8)
    spot('candle_flame', (0, 0, .155), parent=o)


def campfire():
    rnd = random.Random(3)
    stones = [ball(.032, mat(('#A9C0CB', '#B9A6B8', '#C9C4BC')[i % 3], gloss=.2), (.135 * math.cos(a), .135 * math.sin(a), .03), (0, 0, math.degrees(a) + rnd.uniform(-20, 20)),
                   (.9, rnd.uniform(1.1, 1.3), rnd.uniform(.75, .95)), seg=12) for i, a in enumerate(np.arange(11) * 2 * math.pi / 11)]
    o = node('campfire', [disc(.18, .012, mat('#2F6B6B', gloss=.4), seg=36), torus((0, 0, .012), .174, .005, BRASSY, n=36), disc(.13, .018, mat('#573A5C')), *stones], reach=.08)
    bark, grain = mat('#9A6244', **COATED), mat('#EBCB94', **COATED)
    logs = []
    for a in range(18, 378, 72):
        logs += group(group([lathe([(0, 0), (.015, 0), *((.019, z) for z in np.linspace(.005, .113, 8)), (0, .118)], bark, soft=0, seg=12), disc(.014, .003, grain, (0, 0, 0), (180, 0, 0), b=.001, seg=12)], (.1, 0, .036), (0, -66, 0)), rot=(0, 0, a))
    for log in logs:                                # the heat shows towards the middle
        texcoords(log, lambda p: (0, np.clip(1.6 - 14 * math.hypot(p.x, p.y), .1, 1)))
    node('campfire_logs', logs, parent=o, reach=.05)
    hull(o, ((.17, 0), (.165, .05), (.04, .09)), 'Stone', 12)
    spot('campfire_flame', (0, 0, .07), parent=o)


def fork():
    steel = mat('#C4D3DC', gloss=.9, rim=.3)
    handle = lathe([(0, 0), (.013, .004), (.016, .04), (.012, .11), (.014, .125), (0, .128)], mat('#CF4A72', gloss=.7, rim=.3), (0, -.15, .016), (-90, 0, 0), soft=2, seg=14)
    tines = [tube([(0, .05, .016), (x * .9, .066, .016), (x, .09, .016), (x, .15, .016)], lambda t: .0052 - .002 * t, steel, seg=8, soft=3) for x in (-.02, 0, .02)]
    o = node('fork', [handle, torus((0, -.026, .016), .012, .004, BRASSY, 'y', 14), tube([(0, -.03, .016), (0, .055, .016)], .0055, steel, seg=8), *tines], reach=.03)
    collider('box', (.04, .3, .03), (0, 0, .015), parent=o, surface='Metal_Light')
    spot('fork_tip', (0, .148, -.004), parent=o)


def sausage():
    skin = mat('#F2A39A', gloss=.7, rim=.3)
    path = [(x, -2.6 * x * x + .006, .02) for x in np.linspace(-.05, .05, 5)]
    knots = [ball(.007, skin, (x, -.007, .02), seg=8) for x in (-.071, .071)]
    scores = [tube([(x - .005, -.008, .036), (x, .004, .0395), (x + .005, .015, .036)], .0022, mat('#C9706C', gloss=.3), seg=6, soft=2) for x in (-.026, 0, .026)]
    o = node('sausage', [tube(path, .02, skin, seg=14, soft=2), *knots, *as_trim(*scores)], reach=.03)
    collider('box', (.135, .04, .04), (0, .002, .02), parent=o, surface='Goop')


def chilli():
    green = mat('#4E9B5B', gloss=.4)
    o = node('chilli', [tube([(.035, 0, .019), (0, .004, .019), (-.035, -.002, .016), (-.06, -.02, .016)], lambda t: .019 - .014 * t ** 1.7, mat('#E0352F', gloss=.95, rim=.3), seg=12, soft=3),
                        ball(.016, green, (.046, 0, .019), scale=(.6, 1, 1), seg=10), tube([(.05, 0, .019), (.066, .002, .023), (.072, .008, .036)], .004, green, seg=6, soft=3)], reach=.03)
    collider('box', (.115, .036, .036), (0, 0, .018), parent=o, surface='Goop')


def plate_():
    o = node('plate', [lathe([(0, 0), (.07, 0), (.1, .012), (.103, .018), (.096, .018), (.072, .01), (0, .01)], mat('#FFF4E0', gloss=.7), soft=1, seg=28),
                       *as_trim(torus((0, 0, .016), .09, .002, mat('#4F83A3'), n=28))], reach=.04)
    hull(o, ((.07, 0), (.1, .012)), 'Glass_Light')
    spot('plate_seat', (0, 0, .013), parent=o)


def jug():
    glass, trim = mat('#DDF3F5', alpha=.1, glass=True, gloss=.7), mat('#4FA86B', gloss=.7, rim=.3)
    o = node('jug', [lathe([(.054, .012), (.054, .15)], glass, soft=0, seg=20), cylinder(.058, .014, trim, b=.005, seg=20), torus((0, 0, .15), .054, .006, trim, n=20),
                     tube([(.056, 0, .148), (.095, 0, .135), (.092, 0, .05), (.056, 0, .012)], .008, trim, seg=8, soft=4)], reach=.04)
    node('jug_liquid', [cylinder(.05, .125, mat('#FFFFFF', gloss=.9, rim=.3), b=.003, seg=20)], (0, 0, .014), parent=o, reach=.001)
    hull(o, ((.058, 0), (.058, .155)), 'Glass_Light')
    spot('jug_rim', (0, 0, .156), parent=o, radius=.062)


def memo():
    o = node('memo_stand', [disc(.05, .016, mat('#2F6B6B', gloss=.4), seg=20), tube([(0, 0, .01), (0, 0, .06)], .005, BRASSY, seg=8), rbox((.05, .014, .02), BRASSY, (0, 0, .065), r=.005)], reach=.04)
    paper, ink = (mat(c, keywords=['DISSOLVE']) for c in ('#FFF9EC', INK))
    parts = [plate(rrect(.14, .17, .012), .003, paper, (0, 0, .085), b=.001, cell=.03),
             *as_trim(text('BURN AFTER\nREADING', .022, ink, (0, -.002, .13), depth=.0003, line=1.2), *(rbox((w, .001, .004), ink, ((w - .1) / 2, -.002, z), r=.0004, seg=1) for w, z in ((.1, .08), (.1, .062), (.06, .044))))]
    sheet_ = node('memo', parts, (0, 0, .06), (-12, 0, 0), parent=o, reach=.01)
    collider('box', (.14, .012, .17), (0, 0, .085), parent=sheet_, surface='Cardboard')


for make in (candle, campfire, fork, sausage, chilli, plate_, jug, memo):
    make()
save()
