"""The company car from inside. It has no driver. The player sits on the back seat, at the origin, and looks along +Y."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
PAINT, CHROME = mat('#8FB7C9', gloss=.9), mat('#E9EDF0', gloss=.9, metal=1)
BRASSY, PIPING, DARK = mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.3), mat(INK, gloss=.5)
SEAT, LINING, TEAL = mat('#D98E7E', gloss=.2), mat('#F3E3C8'), mat('#2F6B6B', gloss=.4)
HALF, BACK, FRONT = .82, -.75, 1.3                      # the cabin's outline
FLOOR, SILL, ROOF = .5, 1.28, 2.14
DASH = 1.06                                             # where the dashboard faces the player
OUTLINE = [(x, y + (BACK + FRONT) / 2) for x, y in rrect(2 * HALF, FRONT - BACK, .4, 6)]


def ring(z, scale=1.0):
    middle = (BACK + FRONT) / 2
    return [(x * scale, (y - middle) * scale + middle, z) for x, y in OUTLINE]


def cabin():
    """A tub with a lid on six pillars."""
    sheet(OUTLINE, mat('#6A4A6E'), (0, 0, FLOOR), (0, 0, 0), step=.1)
    loft([ring(z) for z in np.linspace(SILL, FLOOR, 9)], mat('#7FA396'))
    tube(ring(SILL), .05, PAINT, closed=True, soft=0, seg=10)
    tube(ring(SILL - .075, .975), .012, PIPING, closed=True, soft=0, seg=6)
    tube(ring(ROOF, .92), .05, PAINT, closed=True, soft=0, seg=10)
    loft([ring(ROOF + z, s) for z, s in ((.2, .02), (.19, .3), (.16, .55), (.1, .77), (0, .92))], LINING)
    for s in (-1, 1):
        for foot, head in (((.74, 1.15), (.67, 1.06)), ((HALF, .12), (HALF * .92, .13)), ((.71, -.63), (.65, -.56))):
            tube([(s * foot[0], foot[1], SILL), (s * (foot[0] + .005), foot[1], 1.7), (s * head[0], head[1], ROOF - .02)], .038, PAINT, seg=10)
        for y in np.arange(-.3, .95, .15):
            rbox((.07, .145, .6), mat('#7FA396'), (s * (HALF - .015), y, .87), r=.033)
        collider('box', (.1, FRONT - BACK, SILL - FLOOR), (s * (HALF + .02), (BACK + FRONT) / 2, (SILL + FLOOR) / 2), surface='Clothing')
    collider('box', (2 * HALF, FRONT - BACK, .2), (0, (BACK + FRONT) / 2, FLOOR - .1), surface='Clothing')


def bonnet():
    rbox((1.4, 1.3, .7), PAINT, (0, 1.85, .87), r=.3, seg=5, step=.15)
    tube([(0, 1.36, 1.225), (0, 2.15, 1.225), (0, 2.4, 1.12)], .012, CHROME, seg=6)
    plate(half_sun(0, .06, 12), .02, BRASSY, (0, 2.2, 1.225), b=.006, cell=9)
    for s in (-1, 1):
        ball(.17, PAINT, (s * .56, 2.2, 1.1), scale=(1, 1.5, 1))


def seats():
    rbox((1.5, .62, .26), SEAT, (0, -.2, .74), r=.11, seg=3, step=.15)
    for x in np.linspace(-.56, .56, 5):
        rbox((.285, .2, .62), SEAT, (x, -.55, 1.08), (8, 0, 0), r=.09, seg=3)
    for s in (-1, 1):
        rbox((.5, .42, .2), SEAT, (s * .47, .8, .72), r=.09, seg=3)
        rbox((.5, .15, .5), SEAT, (s * .47, .56, .98), (6, 0, 0), r=.07, seg=3, step=.12)
        tube([(s * .47 + a, .485 - b * .1, .98 + b) for a, b in rrect(.4, .4, .08)], .008, PIPING, closed=True, soft=0, seg=5)
        collider('box', (.5, .15, .5), (s * .47, .56, .98), surface='Clothing')
    collider('box', (1.5, .62, .26), (0, -.2, .74), surface='Clothing')


def dashboard():
    rbox((1.56, .34, .36), TEAL, (0, DASH + .17, 1.19), r=.12, seg=4, step=.1)
    tube([(-.7, DASH + .03, 1.325), (.7, DASH + .03, 1.325)], .009, BRASSY, seg=6)
    collider('box', (1.56, .34, .36), (0, DASH + .17, 1.19), surface='Plastic')
    # The voice lives in a radio on top of it.
    radio = [plate(arch(.24, .2), .1, mat('#B85F57', gloss=.4), b=.03), *as_trim(plate(arch(.17, .145), .01, DARK, (0, -.048, .025), b=.003, cell=9))]
    radio += as_trim(*(tube([(-w, -.056, z), (w, -.056, z)], .007, BRASSY, seg=6, soft=0) for z, w in ((.05, .07), (.08, .07), (.11, .063), (.14, .04))))
    group(radio + [spot('voice', (0, -.06, .1))], (.42, DASH + .14, 1.355), (0, 0, -14))
    spot('bubble', (.4, .98, 1.74))
    torus((.36, DASH - .002, 1.22), .05, .008, BRASSY, axis='y', n=20)
    as_trim(cylinder(.046, .006, DARK, (.36, DASH + .002, 1.22), (90, 0, 0), b=.002, seg=20))


def console():
    """Between the front seats, with the way out on top. The cap is white: the game colours it when it gets power."""
    lathe([(.17, FLOOR), (.13, .7), (.1, .95), (.12, 1.15), (0, 1.2)], TEAL, (0, .7, 0), soft=3, seg=24)
    face = spot('console', (0, .62, 1.26), (52, 0, 0))
    r = .075
    for o in (lathe([(0, -.09), (.07, -.08), (.12, -.03), (.13, .01), (.115, .03), (0, .03)], TEAL, soft=3, seg=28), disc(r * 1.3, .04, DARK), disc(r * 1.14, .046, BRASSY)):
        o.matrix_world = face.matrix_basis @ o.matrix_world
    cap = node('exit_button', [lathe([(r, -.015), (r * 1.02, .01), (r * .95, .026), (r * .6, .034), (0, .035)], mat('#FFFFFF', gloss=.85, rim=.5), soft=3, seg=32)], (0, 0, .045), parent=face)
    spot('exit_text', (0, 0, .037), (-90, 0, 0), cap)
    collider('convex', [(a, b, z) for q, z in ((r, -.015), (r, .02), (r * .7, .035)) for a, b in circle(q, 12)], parent=cap, surface='Plastic')


def moving_parts():
    wheel = [torus((0, 0, 0), .16, .02, PIPING, axis='y'), ball(.045, BRASSY, scale=(1, .6, 1)),
             *(tube([(0, 0, 0), (.16 * math.sin(a), 0, .16 * math.cos(a))], .011, CHROME, seg=6, soft=0) for a in (1.4, math.pi, -1.4))]
    # All that is left of the chauffeur.
    for s in (-1, 1):
        wheel += group(mitten(s, mat('#FFF8EA'), mat(INK)), (s * .15, -.035, .03), (0, -s * 20, 180), .62)
    node('wheel', wheel, (-.42, DASH - .1, 1.33))
    freshener = [tube([(0, 0, 0), (0, 0, -.09)], .002, PIPING, seg=4, soft=0), plate(half_sun(0, .045, 12), .006, mat('#F4C45A'), (0, 0, -.135), b=.002, cell=9)]
    node('freshener', freshener, (-.05, 1.06, 1.975))
    airbag = node('airbag', [ball(.075, mat('#FFF8EA', gloss=.3), (0, -.055, 0), scale=(1, .85, .8)), torus((0, -.05, 0), .07, .005, SEAT, axis='y', n=20)], (.36, DASH, 1.22))
    collider('sphere', (.13, .13, .13), (0, -.055, 0), parent=airbag, surface='Clothing')


cabin(); bonnet(); seats(); dashboard(); console()
tube([(0, 1.1, ROOF), (0, 1.08, 2.05)], .012, CHROME, seg=6)
plate(pill(.28, .085), .025, DARK, (0, 1.07, 2.015), b=.01, cell=9)
as_trim(plate(pill(.255, .062), .004, mat('#DFF1F2', gloss=1), (0, 1.056, 2.015), b=.001, cell=9))
bpy.context.view_layer.update()
fixed = [o for o in bpy.context.scene.objects if o.type == 'MESH' and not o.parent and not o.name.startswith('col_')]
node('car', fixed, reach=.3, samples=600, eyes=viewpoints_within((-.5, -.3, 1.1), (.5, .6, 1.95), (.2, .2, .2), bvh_tree(fixed)))
moving_parts()
save()
