"""The snack bar's movable things. Each stands on its origin, with its front along +Y."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING, DARK = mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.3), mat(INK, gloss=.5)
SEAT = .56


def chair():
    """The game tints the upholstery. The back is plain wood and no wider than a customer, or its ends would look like arms."""
    cloth, wood = mat('#FFFFFF', gloss=.35), mat('#8A5C44', gloss=.3)
    o = node('chair', [lathe([(0, 0), (.15, 0), (.16, .03), (.06, .07), (.045, .12), (.045, SEAT - .22), (.1, SEAT - .16), (0, SEAT - .15)], BRASSY, soft=2, seg=18),
                       torus((0, 0, SEAT - .085), .338, .014, PIPING, n=28),
                       tube([(.35 * math.cos(a), -.35 * math.sin(a), SEAT + .36) for a in np.radians(np.linspace(38, 142, 12))], lambda u: .03 + .02 * math.sin(math.pi * u), wood, soft=2),
                       *(tube([(.29 * math.cos(a), -.29 * math.sin(a), SEAT - .04), (.35 * math.cos(a), -.35 * math.sin(a), SEAT + .34)], .018, wood, seg=8) for a in np.radians((44, 75, 105, 136)))])
    node('chair_upholstery', [lathe([(0, 0), (.26, 0), (.33, .04), (.335, .1), (.3, .15), (0, .16)], cloth, (0, 0, SEAT - .16), soft=2, seg=28)], parent=o, reach=.15)
    spot('chair_seat', (0, 0, SEAT), parent=o)


def sandwich():
    """Four chillies look out of it."""
    def layer(size, h, colour, z, gloss=.1):
        corners = [Vector(q) * size for q in ((-.075, -.045), (.075, -.045), (0, .07))]
        outline = [tuple(c.lerp(n, t)) for c, n in zip(corners, corners[1:] + corners[:1]) for t in (.08, .5, .92)]
        return plate([tuple(q) for q in smooth_line(outline, 2, closed=True)], h, mat(colour, gloss=gloss, rim=.2), (0, 0, z), (0, 0, 0), b=h * .4, cell=.03)
    parts = [layer(1.1, .02, '#D9A066', .01), layer(1.25, .007, '#7FBF5A', .024, .4), layer(1.16, .008, '#F7C948', .031, .3), layer(1.1, .02, '#D9A066', .056), *as_trim(layer(.92, .004, '#FBEBC4', .0655))]
    for x, turn in ((-.035, 55), (.035, -55), (-.03, 170), (.03, 195)):
        parts.append(tube([(0, 0, 0), (0, .035, .002), (.006, .07, .008)], lambda u: .0105 - .008 * u * u, mat('#E0352F', gloss=.9), (x * .5, -.005, .04), (0, 0, turn), seg=8, soft=3))
    parts += [tube([(0, 0, .06), (0, 0, .115)], .002, mat('#E3BC8E'), seg=5), ball(.011, mat('#6F9B4E', gloss=.7), (0, 0, .1), scale=(1, 1, 1.25), seg=10)]
    collider('convex', [(x, y, z) for x, y in ((-.08, -.05), (.08, -.05), (0, .075)) for z in (0, .066)], parent=node('sandwich', parts, reach=.03), surface='Goop')


def jar():
    """The jelly is a node of its own, for the game to shake."""
    o = node('jelly_jar', [lathe([(0, 0), (.048, 0), (.056, .008), (.056, .016)], mat('#CFE9EA', gloss=.9, rim=.4), soft=0, seg=24), torus((0, 0, .116), .047, .004, mat('#CFE9EA', gloss=.9), n=24),
                           *as_trim(lathe([(.0575, .035), (.0575, .075)], PIPING, rot=(0, 0, 40), soft=0, seg=10, arc=100), ball(.012, mat('#8E3A8C', gloss=.5), (0, .058, .054), scale=(1, .2, 1), seg=10)),
                           lathe([(.056, .016), (.056, .092), (.047, .106), (.047, .116)], mat('#F2FFFD', alpha=.08, glass=True, gloss=.8), soft=0, seg=24)], reach=.02)
    node('jelly', as_trim(lathe([(0, .012), (.05, .016), (.051, .05), (.05, .088), (.04, .104), (.036, .122), (.02, .134), (0, .136)], mat('#B8489E', gloss=1, rim=.5, emit=.15), soft=2, seg=20)), parent=o)
    hull(o, ((.056, 0), (.056, .11)), 'Glass_Light')
    spot('jelly_jar_neck', (0, 0, .112), parent=o)
    spot('jelly_top', (.02, .01, .15), parent=o)
    cloth = lathe([(.056, 0), (.054, .02), (.046, .028), (0, .03)], mat('#D8474F', gloss=.5, rim=.3), soft=1, seg=32)
    dots = as_trim(*(disc(.006, .001, PIPING, (x, y, .0295), b=.0004, seg=8) for x, y in [(0, 0), *circle(.028, 6)]))
    hull(node('jelly_lid', [cloth, disc(.055, .002, BRASSY, (0, 0, .002), (180, 0, 0), b=.0005), torus((0, 0, .004), .056, .004, BRASSY, n=24), *dots], reach=.01), ((.056, 0), (.052, .03)), 'Metal_Light')


def memory_toy():
    """A pebble that leans towards +Y, with four lamps, and a small one for each round. Each cap is white for the game to tint, and sinks along its own Z."""
    shell, tilt = mat('#B9A0D6', gloss=.5, rim=.2), 28
    face = [lathe([(0, -.06), (.11, -.055), (.158, -.03), (.162, -.008), (.15, .004), (0, .006)], shell, soft=2, seg=36), torus((0, 0, -.018), .162, .007, mat('#8A6AA8', gloss=.5), n=36)]
    face += as_trim(*(ball(.006, DARK, (s * .011, -.006, .006), scale=(1, 1.4, .4), seg=8) for s in (-1, 1)), tube([(-.012, .008, .006), (0, .014, .006), (.012, .008, .006)], .002, DARK, seg=5, soft=2))
    places = [(s * .064, t * .064) for s, t in ((1, -1), (-1, -1), (1, 1), (-1, 1))]
    for x, y in places:
        face += as_trim(disc(.057, .006, DARK, (x, y, .003), b=.002, seg=24), torus((x, y, .009), .05, .0035, mat(TOUCH, gloss=.8, rim=.5), n=24))
    rounds = [(x, -.134) for x in (.033, 0, -.033)]
    face += as_trim(*(torus((x, y, .007), .0135, .0025, BRASSY, n=16) for x, y in rounds))
    o = node('memory_toy', [*group(face, (0, 0, .105), (-tilt, 0, 0)), lathe([(0, 0), (.1, 0), (.105, .012), (.07, .03), (.06, .07)], mat('#8A6AA8', gloss=.5), (0, -.02, 0), soft=1, seg=24)], reach=.04)
    top = spot('memory_face', (0, 0, .105), (-tilt, 0, 0), parent=o)
    collider('convex', [(a, b, z) for r, z in ((.16, -.002), (.11, -.055)) for a, b in circle(r, 12)], parent=top, surface='Plastic')
    hull(o, ((.09, 0), (.06, .05)), 'Plastic')
    for i, (x, y) in enumerate(places):
        button = spot(f'memory_button_{i + 1}', (x, y, .008), parent=top)
        node(f'memory_cap_{i + 1}', as_trim(lathe([(.046, -.01), (.046, .008), (.038, .02), (.02, .026), (0, .027)], mat('#FFFFFF', gloss=.9, rim=.35), soft=2, seg=20)), parent=button)
        hull(button, ((.05, 0), (.04, .026)), 'Plastic')
    for i, (x, y) in enumerate(rounds):
        node(f'memory_round_{i + 1}', as_trim(ball(.012, mat('#FFFFFF', gloss=.9, rim=.35), seg=12)), parent=spot(f'memory_round_place_{i + 1}', (x, y, .008), parent=top))


def spectacles():
    """Sized for a customer's face; the origin is the bridge. Worn by the player, they are one rim round the view."""
    o, frame = spot('spectacles'), mat('#7A4FB0', gloss=.8, rim=.35)
    parts = [tube([(-.022, 0, .012), (0, .004, .022), (.022, 0, .012)], .006, frame, seg=8)]
    for s in (-1, 1):
        parts += group([torus((0, 0, 0), .058, .009, frame, 'y', 28), ball(.057, mat('#E8F6FF', alpha=.05, gloss=.9), scale=(1, .06, 1), seg=16),
                        ball(1, frame, (s * .056, 0, .042), (0, -s * 40, 0), (.032, .009, .014), 10), ball(.006, BRASSY, (s * .058, .008, .044), seg=8)], (s * .078, -.012, 0), (0, 0, -s * 16))
        parts.append(tube([(s * .134, -.03, .02), (s * .172, -.075, .02), (s * .203, -.14, .018), (s * .222, -.21, .012), (s * .224, -.25, -.012)], .006, frame, seg=8, soft=3))
        collider('box', (.03, .15, .024), (s * .16, -.1, .012), parent=o, surface='Plastic')
    node('spectacles_frame', parts, parent=o, reach=.02)
    collider('box', (.29, .04, .134), (0, -.012, 0), parent=o, surface='Plastic')
    half = [(0, -.0325), (.006, -.034), (.014, -.0385), (.036, -.0385), (.055, -.032), (.0645, -.012), (.0665, .02), (.058, .034), (.034, .037), (.012, .0365), (0, .035)]
    node('spectacles_worn', as_trim(tube([(x * .98, 0, z * .96) for x, z in half + [(-x, z) for x, z in half[-2:0:-1]]], .0022, frame, seg=8, soft=4, closed=True)), parent=o)


def scan_gun():
    """The origin is its grip. The game lights the bar and the fan."""
    o = node('scan_gun', [rbox((.05, .06, .15), DARK, (0, 0, .02), (-12, 0, 0), r=.022), rbox((.085, .22, .075), mat('#DCE4E8', gloss=.7, rim=.3), (0, .06, .115), r=.032),
                          rbox((.15, .06, .085), mat('#DCE4E8', gloss=.7, rim=.3), (0, .17, .115), r=.028), torus((0, .05, .06), .026, .005, BRASSY, 'x', 14)], reach=.04)
    node('scan_gun_bar', as_trim(rbox((.115, .016, .034), mat('#7A2A3A', gloss=.9), (0, .198, .115), r=.007)), parent=o)
    fan = light_cone(Vector((0, .2, .115)), [Vector((x, 2.1, .115 + z)) for x, z in ((-.42, -.012), (.42, -.012), (.42, .012), (-.42, .012))], '#FF6F86', .8)
    node('scan_gun_fan', [fan], parent=o)


for make in (chair, sandwich, jar, memory_toy, spectacles, scan_gun):
    make()
save()
