"""The Sink station: water, smoke, and what attaches. Each stands on its own origin; the player looks along +Y."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING, DARK = mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.4), mat(INK, gloss=.4)
TEAL, KNOB, MINT = mat('#2F6B6B', gloss=.4), mat(TOUCH, gloss=.85, rim=.55), mat(SNAP, emit=1, flat=True)


def basin():
    enamel = mat('#E9F5EF', gloss=.8)
    neck = tube([(0, .2, .04), (0, .2, .2), (0, .19, .33), (0, .1, .4), (0, .012, .36), (0, 0, .32)], .016, BRASSY, seg=12, soft=5)
    holes = [disc(.004, .002, DARK, (x, y, .0135), b=.001, seg=6) for x, y in [(0, 0), *circle(.016, 6)]]
    o = node('basin', [lathe([(.17, 0), (.19, .02), (.196, .045), (.186, .054), (.174, .042), (.155, .014), (.08, .011), (0, .01)], enamel, soft=3, seg=36),
                       torus((0, 0, .03), .194, .005, mat('#8FCFD2', gloss=.5), n=36), disc(.03, .014, BRASSY, b=.003, seg=16), *as_trim(*holes),
                       neck, cylinder(.034, .07, BRASSY, (0, .205, 0), b=.012, seg=16), cylinder(.023, .026, BRASSY, (0, 0, .298), b=.007, seg=16)], reach=.1)
    collider('box', (.32, .32, .012), (0, 0, .006), parent=o, surface='Stone')
    for a in np.arange(10) * math.pi / 5:
        collider('box', (.125, .02, .05), (.184 * math.sin(a), .184 * math.cos(a), .025), (0, 0, -math.degrees(a)), o, 'Stone')
    spot('basin_spout', (0, 0, .298), parent=o)
    spot('basin_drain', (0, 0, .014), parent=o)


def cup():
    trim = mat('#CF4A72', gloss=.7, rim=.3)
    o = node('cup', [lathe([(.043, .01), (.043, .1)], mat('#DDF3F5', alpha=.1, glass=True, gloss=.7), soft=0, seg=20), cylinder(.047, .012, trim, b=.004, seg=20), torus((0, 0, .1), .043, .005, trim, n=20)], reach=.04)
    node('cup_liquid', [cylinder(.04, .08, mat('#FFFFFF', gloss=.9, rim=.3), b=.003, seg=20)], (0, 0, .012), parent=o, reach=.001)
    hull(o, ((.047, 0), (.047, .105)), 'Glass_Light')
    spot('cup_rim', (0, 0, .105), parent=o, radius=.051)


def sponge():
    rnd, coated = random.Random(2), dict(keywords=['COAT'])
    pores = [disc(rnd.uniform(.004, .008), .001, mat('#D9B13C', **coated), (x + rnd.uniform(-.004, .004), y + rnd.uniform(-.005, .005), .05), b=.0004, seg=8) for x in (-.036, -.012, .012, .036) for y in (-.015, .015)]
    o = node('sponge', [rbox((.12, .08, .04), mat('#FBE06A', rim=.3, **coated), (0, 0, .03), r=.014, step=.03), rbox((.122, .082, .016), mat('#4FA86B', rim=.3, **coated), (0, 0, .008), r=.007, step=.04), *as_trim(*pores)], reach=.03)
    collider('box', (.12, .08, .05), (0, 0, .025), parent=o, surface='Clothing')


def canister():
    """Sprays along +Y. The valve is on the player's side, and turns about its Z."""
    o = node('canister', [lathe([(0, 0), (.04, 0), (.048, .01), (.048, .06), (.048, .13), (.036, .158), (.016, .168), (0, .168)], mat('#F57FB4', gloss=.8, rim=.3), soft=2, seg=20),
                          cylinder(.0495, .03, PIPING, (0, 0, .03), b=.004, seg=20), cylinder(.017, .034, BRASSY, (0, 0, .162), b=.007, seg=14), tube([(0, -.04, .13), (0, -.085, .13)], .008, BRASSY, seg=8),
                          lathe([(.008, 0), (.009, .03), (.02, .056), (.016, .056), (0, .04)], BRASSY, (0, .008, .182), (-90, 0, 0), soft=1, seg=14)], reach=.04)
    hull(o, ((.048, 0), (.048, .14), (.02, .195)), 'Metal_Light')
    spot('canister_nozzle', (0, .064, .182), parent=o)
    mount = spot('canister_mount', (0, -.085, .13), (90, 0, 0), parent=o)
    valve = node('canister_valve', [torus((0, 0, .018), .026, .007, KNOB, n=18), cylinder(.009, .026, BRASSY, b=.003, seg=10),
                                    *(tube([(0, 0, .018), (x, y, .018)], .0045, KNOB, seg=6) for x, y in circle(.026, 3))], parent=mount, reach=.02)
    collider('box', (.06, .06, .022), (0, 0, .017), parent=valve, surface='Plastic')


def pad(name, word, r=.075):
    """An attach point with its name on the player's side."""
    o = node(name, [disc(r, .018, DARK, seg=28), *label(word, .026, (0, -r - .03, .008), (20, 0, 0))], reach=.03)
    node(name + '_ring', [torus((0, 0, 0), r - .013, .004, MINT, n=28)], (0, 0, .018), parent=o)
    spot(name + '_seat', (0, 0, .018), parent=o)
    hull(o, ((r, 0), (r, .018)), 'Plastic')


def beam():
    """Two posts 0.8 m apart, with a beam between them that only smoke shows."""
    posts = []
    for s in (-1, 1):
        posts += [lathe([(0, 0), (.05, 0), (.05, .014), (.02, .035), (.012, .08), (.012, .51)], TEAL, (s * .4, 0, 0), soft=2, seg=14), ball(.036, PIPING, (s * .4, 0, .53), seg=16),
                  cylinder(.02, .022, BRASSY, (s * .378, 0, .53), (0, -90 * s, 0), b=.005, seg=14), ball(.014, mat('#FF4F6D', emit=1.2, flat=True), (s * .358, 0, .53), seg=10)]
    o = node('beam_posts', posts, reach=.06)
    node('beam', [tube([(x, 0, 0) for x in np.linspace(-.35, .35, 36)], .014, mat('#FF4F6D', keywords=['BEAM'], _Visibility=0, _LaserPower=2), seg=8, soft=0, uv=True)], (0, 0, .53), parent=o)


def lamp():
    o = node('lamp_post', [lathe([(0, 0), (.06, 0), (.06, .014), (.024, .035), (.014, .07), (.02, .1), (.044, .115), (.046, .135), (0, .135)], TEAL, soft=2, seg=18), disc(.038, .004, DARK, (0, 0, .135), b=.001, seg=18)], reach=.05)
    node('lamp_post_ring', [torus((0, 0, 0), .04, .004, MINT, n=20)], (0, 0, .138), parent=o)
    spot('lamp_post_seat', (0, 0, .125), parent=o)
    hull(o, ((.05, 0), (.046, .138)), 'Metal_Light')
    bulb = node('bulb', [cylinder(.024, .04, BRASSY, b=.006, seg=16), *(torus((0, 0, z), .024, .0035, BRASSY, n=16) for z in (.012, .022, .032))], reach=.02)
    node('bulb_glass', [lathe([(.022, .038), (.027, .055), (.046, .085), (.044, .115), (.024, .135), (0, .139)], mat('#D9D2B8', gloss=.9, rim=.4), soft=3, seg=20)], parent=bulb, reach=.001)
    hull(bulb, ((.028, 0), (.046, .09), (.03, .135)), 'Glass_Light')


def acorn_and_oak():
    brown = mat('#9A6244', gloss=.3, rim=.3)
    o = node('acorn', [lathe([(0, .022), (.026, .024), (.029, .045), (.02, .068), (.005, .079), (0, .086)], mat('#E0A24E', gloss=.8, rim=.3), soft=3, seg=18),
                       scallop(lathe([(0, 0), (.022, 0), (.034, .016), (.035, .034), (.028, .038)], brown, soft=2, seg=36), 12, .05)], reach=.03)
    hull(o, ((.028, 0), (.034, .035), (.01, .082)), 'Wood', 8)
    crown = [ball(r, mat(c, gloss=.3, rim=.3), at, seg=14) for r, c, at in ((.052, '#6BA37A', (0, 0, .175)), (.04, '#4E8B6B', (-.046, .006, .14)), (.042, '#5C9870', (.046, -.004, .145)), (.036, '#7DB384', (0, -.036, .135)), (.036, '#4E8B6B', (0, .04, .14)))]
    nuts = [ball(.007, mat('#E0A24E', gloss=.8), at, scale=(1, 1, 1.3), seg=8) for at in ((-.05, -.032, .13), (.044, -.045, .15), (-.008, -.048, .19))]
    o = node('oak', [lathe([(0, 0), (.045, 0), (.04, .01), (.018, .025), (.014, .07), (.02, .125)], brown, soft=2, seg=12), *crown, *nuts], reach=.06)
    hull(o, ((.045, 0), (.075, .14), (.035, .22)), 'Wood', 8)


for make in (basin, cup, sponge, canister, beam, lamp, acorn_and_oak):
    make()
pad('pad_then', 'THEN')
pad('pad_now', 'NOW')
pad('pad_fog', 'FOG')
for word in ('TAP', 'HONEY', '30 YEARS'):
    node('label_' + word.split()[-1].lower(), label(word, .026, (0, 0, .008), (20, 0, 0)), reach=.02)
save()
