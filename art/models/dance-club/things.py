"""What can be carried in the club, each on its own origin: +Z up, +Y ahead."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
PINK, BRASSY, PIPING, DARK = '#FF4FA0', mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.4), mat(INK, gloss=.4)


def stub():
    """The cloakroom's ticket, number 41."""
    outline = [(x, y) for x, y in rrect(.09, .055, .01, 3)]
    o = node('cloakroom_stub', [plate(outline, .004, mat('#FF8FC4', gloss=.3, rim=.3), rot=(0, 0, 0), b=.0015, cell=9), *as_trim(text('41', .034, mat(INK, flat=True), (0, -.001, .0024), (0, 0, 0), depth=.0002))], reach=.02)
    collider('box', (.09, .055, .012), parent=o, surface='Cardboard')


def restroom_key():
    """A duck makes it hard to lose, and a tag says what it opens. The shaft points ahead."""
    shaft = [tube([(0, 0, 0), (0, .085, 0)], .007, BRASSY, seg=8), torus((0, -.02, 0), .02, .007, BRASSY, 'z', 18), rbox((.022, .011, .009), BRASSY, (.013, .074, 0), r=.003), rbox((.018, .011, .009), BRASSY, (.011, .055, 0), r=.003)]
    tag = [plate(rrect(.076, .05, .008, 3), .003, mat(CREAM, gloss=.2), rot=(0, 0, 0), b=.001, cell=9), *(lettering('RestroomKey', .0205, (0, 0, .0005 * (1 if turn == 0 else -1)), (0, turn, 0), .069) for turn in (0, 180))]
    o = node('restroom_key', [*shaft, *group(tag, (-.068, -.002, 0)), torus((-.029, -.012, 0), .009, .0018, BRASSY, 'z', 10)], reach=.02)
    collider('box', (.045, .13, .016), (0, .025, 0), parent=o, surface='Metal_Light')
    yellow, beak = mat('#FFD34F', gloss=.7, rim=.4), mat('#F0803C', gloss=.6)
    body = [ball(1, yellow, (0, 0, .0), scale=(.036, .046, .03), seg=16), ball(.024, yellow, (0, .022, .038), seg=14), ball(1, beak, (0, .048, .036), scale=(.012, .012, .006), seg=10), tube([(0, -.036, .008), (0, -.054, .024)], lambda t: .013 * (1 - .6 * t), yellow, seg=8)]
    body += [ball(.0042, DARK, (s * .011, .041, .045), seg=8) for s in (-1, 1)] + [tube([(0, .0, .028), (0, -.005, .05), (0, -.012, .056)], .0018, BRASSY, seg=5)]
    duck = node('restroom_duck', body, (0, -.095, -.005), parent=o, reach=.03)
    collider('sphere', (.07, .07, .07), (0, 0, .01), parent=duck, surface='Plastic')
    node('restroom_chain', [torus((0, -.045, 0), .009, .0022, BRASSY, 'z', 10), torus((0, -.058, 0), .008, .0022, BRASSY, 'x', 10)], parent=o, reach=.01)


def canister():
    """Sprays along +Y. The valve is on the player's side, and turns about its Z."""
    o = node('smoke_canister', [lathe([(0, 0), (.046, 0), (.056, .01), (.057, .07), (.056, .15), (.042, .182), (.018, .194), (0, .194)], mat(PINK, gloss=.8, rim=.4), soft=2, seg=22),
                                cylinder(.0582, .04, PIPING, (0, 0, .055), b=.004, seg=22), cylinder(.019, .036, BRASSY, (0, 0, .188), b=.007, seg=14), tube([(0, -.046, .15), (0, -.094, .15)], .008, BRASSY, seg=8),
                                lathe([(.009, 0), (.01, .03), (.024, .066), (.019, .066), (0, .045)], BRASSY, (0, .008, .208), (-90, 0, 0), soft=1, seg=14),
                                *as_trim(*(cutout(circle(.008, 10), mat('#FF4F6D', flat=True), (x, -.0586, .075), name='puff') for x in (-.012, .012)))], reach=.04)
    hull(o, ((.056, 0), (.056, .16), (.022, .222)), 'Metal_Light')
    spot('canister_nozzle', (0, .074, .208), parent=o)
    mount = spot('canister_mount', (0, -.094, .15), (90, 0, 0), parent=o)
    knob = mat(TOUCH, gloss=.85, rim=.55)
    valve = node('canister_valve', [torus((0, 0, .018), .027, .0075, knob, n=18), cylinder(.009, .026, BRASSY, b=.003, seg=10), *(tube([(0, 0, .018), (x, y, .018)], .0045, knob, seg=6) for x, y in circle(.027, 3))], parent=mount, reach=.02)
    collider('box', (.064, .064, .022), (0, 0, .017), parent=valve, surface='Plastic')


def record(name, colour, label_):
    grooves = [torus((0, 0, .0032), r, .0011, mat('#FFA6D0', gloss=.6), n=36) for r in (.075, .1, .125)]
    o = node(name, [lathe([(0, -.003), (.146, -.003), (.15, 0), (.146, .003), (0, .003)], mat(colour, gloss=.9, rim=.3), soft=0, seg=40), *as_trim(*grooves, cutout(circle(.05, 24), mat(label_, gloss=.3), (0, 0, .0036), (0, 0, 0)),
                 cutout(circle(.007, 8), DARK, (0, 0, .0042), (0, 0, 0)), cutout([(-.004, .014), (.004, .014), (.02, .038), (-.02, .038)], mat(CREAM, flat=True), (0, 0, .004), (0, 0, 0)))], reach=.02)
    collider('convex', [(a, b, z) for a, b in circle(.148, 14) for z in (-.006, .006)], parent=o, surface='Plastic')


def coaster():
    o = node('coaster', [lathe([(0, 0), (.047, 0), (.05, .004), (.047, .008), (0, .008)], mat('#FFB23E', gloss=.2, rim=.3), soft=0, seg=22), *as_trim(cutout(circle(.036, 18), mat(PINK, gloss=.1), (0, 0, .0085), (0, 0, 0)), cutout(half_sun(0, .022, 10), mat(CREAM, gloss=.1), (0, -.008, .009), (0, 0, 0)))], reach=.02)
    collider('convex', [(a, b, z) for a, b in circle(.05, 10) for z in (0, .01)], parent=o, surface='Cardboard')
    stack = [lathe([(0, .009 * i), (.047, .009 * i), (.05, .009 * i + .004), (.047, .009 * i + .008), (0, .009 * i + .008)], mat(('#FFB23E', '#FF8FC4')[i % 2], gloss=.2), (.002 * (i % 3 - 1), .0015 * (i % 2), 0), soft=0, seg=16) for i in range(5)]
    o = node('coaster_stack', stack, reach=.03)
    collider('convex', [(a, b, z) for a, b in circle(.05, 10) for z in (0, .045)], parent=o, surface='Cardboard')
    spot('coaster_seat', (0, 0, .046), parent=o)


def pepper():
    red, stem = mat('#E0352F', gloss=.85, rim=.4), mat('#4E9B5B', gloss=.3)
    o = node('pepper', [tube([(0, -.045, .014), (0, -.01, .016), (0, .03, .012), (0, .058, .02)], lambda t: .016 * (1 - .85 * t * t), red, seg=12, soft=5), tube([(0, -.045, .014), (0, -.06, .018), (0, -.07, .026)], .004, stem, seg=6), ball(.014, stem, (0, -.048, .014), scale=(1, .5, 1), seg=10)], reach=.02)
    collider('capsule', (.03, .11, .03), (0, .002, .016), parent=o, surface='Generic')
    bowl = node('pepper_bowl', [lathe([(0, 0), (.04, 0), (.045, .008), (.075, .036), (.08, .042), (.074, .042), (.045, .014), (0, .01)], mat('#3BC9F0', gloss=.7), soft=2, seg=24)], reach=.05)
    collider('convex', [(a, b, z) for r, z in ((.045, 0), (.078, .04)) for a, b in circle(r, 10)], parent=bowl, surface='Glass_Light')
    spot('pepper_seat', (0, 0, .028), parent=bowl)


def bottle():
    """White, to be dyed."""
    glass = mat('#FFFFFF', gloss=.95, rim=.6)
    o = spot('bottle')
    node('bottle_mesh', [lathe([(0, 0), (.033, 0), (.037, .006), (.037, .13), (.03, .165), (.013, .195), (.012, .24), (.015, .246), (.012, .252), (0, .252)], glass, soft=2, seg=18),
                         *as_trim(lathe([(.0378, .045), (.0384, .05), (.0384, .1), (.0378, .105)], mat(CREAM, gloss=.2), soft=0, seg=18))], parent=o, reach=.04)
    collider('convex', [(a, b, z) for r, z in ((.036, 0), (.036, .14), (.014, .25)) for a, b in circle(r, 8)], parent=o, surface='Glass_Light')


def shades_rim():
    """What the wearer of sunglasses sees of them, 5 cm before the eyes: ink in the corners of a view of 12.4 by 7 cm, and a little over the nose."""
    half = [(0, -.0315), (.006, -.033), (.014, -.0378), (.036, -.038), (.055, -.031), (.0625, -.012), (.0625, .014), (.055, .0305), (.034, .0358), (.012, .0352), (0, .0335)]
    inner = smooth_line([(x, z) for x, z in half + [(-x, z) for x, z in half[-2:0:-1]]], 4, closed=True)
    lines = [[(x * k, .002 * k, z * k) for x, z in inner] for k in (1, 1.035, 2.4)]
    rim = mesh('rim', [q for line in lines for q in line], [(k * len(inner) + i, (k + 1) * len(inner) + i, (k + 1) * len(inner) + (i + 1) % len(inner), k * len(inner) + (i + 1) % len(inner)) for k in range(2) for i in range(len(inner))], mat('#171A33', alpha=.96, flat=True))
    rim.data.color_attributes.new('Col', 'FLOAT_COLOR', 'POINT').data.foreach_set('color', [c for line in range(3) for _ in inner for c in (1, 1, 1, float(line > 0))])
    node('shades_rim', [rim])


stub(); restroom_key(); canister(); record('pink_record', PINK, '#FFD34F'); coaster(); pepper(); bottle(); shades_rim()
save()
