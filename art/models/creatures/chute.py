"""The chute to the daycare: a pillar box whose round lid faces up and along +Y. The origin is on the floor, under the lid."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING, DARK = mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.3), mat(INK, gloss=.5)
ENAMEL, QUILT, GRIP = mat('#6FA3C0', gloss=.6, rim=.2), mat('#F2C6C0', gloss=.1), mat(TOUCH, gloss=.7, rim=.4)
HEIGHT, TILT, MOUTH = 1.1, 38, .14                  # the lid's middle; degrees by which it faces forward of up; the opening's radius
HATCH = dict(at=(0, 0, HEIGHT), rot=(-TILT, 0, 0))  # in the hatch's own space, Z points out and -Y is its upper edge
PIPE = (0, -.075)


def on_hatch(x, y, z):
    return Matrix.Translation(HATCH['at']) @ Matrix.Rotation(math.radians(-TILT), 4, 'X') @ Vector((x, y, z))


def housing():
    x, y = PIPE
    bowl = group([lathe([(0, -.215), (.09, -.2), (.165, -.13), (.19, -.05), (.18, -.005), (MOUTH, 0)], ENAMEL, soft=3, seg=32),
                  torus((0, 0, -.004), .166, .017, BRASSY), torus((0, 0, -.085), .184, .008, PIPING),
                  *(tube([(s * .03, -.185, .012), (s * .065, -.185, .012)], .016, BRASSY, soft=0) for s in (-1, 1))], **HATCH)
    pipe = [lathe([(.19, 0), (.19, .03), (.15, .07), (.105, .13), (.085, .2)], ENAMEL, (x, y, 0), soft=2, seg=28), torus((x, y, .025), .188, .012, BRASSY),
            lathe([(.082, z) for z in np.linspace(.18, .95, 9)], ENAMEL, (x, y, 0), soft=0, seg=24),
            *(torus((x, y, z), .087, .013, BRASSY, n=24) for z in (.2, .52, .86))]
    sign = [plate(pill(.27, .075), .016, PIPING, (0, y + .1, .77), b=.006, cell=9)]
    whistle = [tube([(.15, -.11, 1.02), (.215, -.125, 1.05), (.225, -.13, 1.16)], .013, BRASSY), lathe([(.014, 0), (.024, .012), (.024, .05), (.03, .06), (0, .058)], BRASSY, (.225, -.13, 1.15), soft=0, seg=14)]
    lamp = [tube([(-.15, -.11, 1.02), (-.215, -.125, 1.05), (-.225, -.13, 1.13)], .013, BRASSY), cylinder(.032, .018, DARK, (-.225, -.13, 1.125), b=.006, seg=18)]
    made = node('chute', bowl + pipe + sign + whistle + lamp, reach=.12, eyes=[e for r in (.8, 3) for e in viewpoints_around((0, 0, 1.1), r) if e.z > .5])
    collider('capsule', (.17, .17, .95), (x, y, .475), parent=made, surface='Metal_Light')
    # Only the back of the bowl is solid: the mouth stays free for a creature and the hand that holds it.
    collider('convex', [tuple(on_hatch(a, b, z)) for r, z in ((.175, -.11), (.08, -.21)) for a, b in circle(r, 10)], parent=made, surface='Metal_Light')
    return made


def lining(parent):
    quilt = lathe([(MOUTH + .004, .002), (MOUTH - .004, -.02), (.13, -.08), (.09, -.14), (0, -.165)], QUILT, soft=3, seg=48)
    scallop(quilt, n=12, depth=.04)
    seat = on_hatch(0, .035, -.112)
    node('lining', [*group([quilt], **HATCH), cylinder(.075, .03, DARK, seat - Vector((0, 0, .03)), b=.012, seg=20)], parent=parent, reach=.05)
    node('ring', [torus((0, 0, 0), .068, .005, mat(SNAP, emit=.7), n=24)], seat, parent=parent)
    spot('seat', seat, parent=parent)
    spot('mouth', on_hatch(0, 0, .01), parent=parent)


def lid(parent):
    """Turns about its hinge, at the upper edge."""
    middle = .185
    curl = [(.025, .085), (.03, .02), (.008, -.055), (-.04, -.075), (-.072, -.04), (-.066, -.005)]

    def dome(x, y, out=0):
        return (x, middle + y, .024 - .5 * (x * x + y * y) + out)
    parts = [*as_trim(lathe([(0, -.012), (.14, -.012), (.156, -.004), (.154, .01), (.1, .019), (0, .024)], PIPING, (0, middle, 0), soft=0, seg=32)),
             torus((0, middle, .004), .154, .008, BRASSY), tube([(-.024, 0, 0), (.024, 0, 0)], .016, BRASSY, soft=0), rbox((.045, .05, .016), BRASSY, (0, .025, .004), r=.007),
             *as_trim(tube([dome(x, y - .01) for x, y in curl], lambda t: .012 - .005 * t, mat('#E8799F', gloss=.4), seg=8, soft=4),
                      ball(.022, mat('#FFF07A', emit=1.1), dome(-.062, .006), scale=(1, 1, .5), seg=16),
                      lathe([(0, -.02), (.11, -.018), (.125, -.012)], QUILT, (0, middle, 0), soft=0, seg=24)),
             cylinder(.026, .014, DARK, (0, middle + .118, .012), b=.005, seg=18), tube([(0, middle + .118, .02), (0, middle + .125, .05)], .011, GRIP, soft=0),
             ball(.034, GRIP, (0, middle + .127, .066), scale=(1.25, 1, .85))]
    hinge = spot('hinge', on_hatch(0, -middle, .02), HATCH['rot'], parent)
    door = node('chute_door', parts, parent=hinge, reach=.05)
    collider('sphere', (.075, .075, .075), (0, middle + .127, .066), parent=door, surface='Plastic')
    collider('convex', [(a, middle + b, z) for a, b in circle(.155, 12) for z in (-.008, .02)], parent=door, surface='Metal_Light')


def steam(parent):
    puff = mat('#FFF6F0', emit=.45, keywords=['DISSOLVE'], _HoleSpacing=.035, _EdgeColor='#FFFFFF')
    puffs = ((0, 0, .015, .016), (.004, 0, .05, .027), (-.014, .008, .095, .038), (.03, -.008, .11, .034), (.004, 0, .16, .05), (.055, .01, .17, .036), (-.04, 0, .185, .034))
    node('steam', as_trim(*(ball(r, puff, (x, y, z), seg=12) for x, y, z, r in puffs)), (.225, -.13, 1.21), parent=parent)


chute = housing()
lining(chute); lid(chute); steam(chute)
node('lamp', as_trim(ball(.028, mat('#8A7F8E', gloss=.9), scale=(1, 1, 1.2), seg=16)), (-.225, -.13, 1.165), parent=chute)
spot('title', (0, PIPE[1] + .11, .77), (0, 0, 180), chute, width=.23, height=.05)
save()
