"""The projector in the CEO's desk, its drum, and the screen before the round window.

projector         stands on the desk's platform, and looks along -Y, at the window. battery_place_1 and _2 are marked by battery_ring_1 and _2, drum_place
                  by drum_ring. beam shows while it has power. lens is where that begins
drum              stands on its origin. lid folds up about its hinge at +Y, by 105 degrees about X; button_cap sinks by 6 mm along Z
                  popcorn_1 to popcorn_8 are the pieces in it, from the bottom up. drum_ghost marks its places
screen_housing    hangs over the window; its origin is the upper edge of the screen
screen            let down. It rolls up by 3.67 m, hem and all: the cloth is drawn only within screen_mask, which hides what hasn't come out yet
                  u and v are the slide's. hem_text is on its hem
"""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
CASE, DARK, BRASSY, MINT = mat('#C9D3C4', gloss=.5), mat(INK, gloss=.5), mat(BRASS, gloss=.9, metal=1), mat(SNAP, emit=1, flat=True)
GHOST = mat(SNAP, glass=True, alpha=.2)
WIDE, HIGH = 4.8, 5.15 - 1.68


def projector():
    body = [rbox((.45, .37, .13), CASE, (0, 0, .085), r=.04, step=.08), rbox((.4, .33, .03), DARK, (0, 0, .015), r=.01), tube([(x, y, .085) for x, y in rrect(.455, .375, .04, 4)], .006, BRASSY, closed=True, soft=0, seg=6)]
    body += [cylinder(.062, .07, DARK, (0, -.16, .09), (90, 0, 0), b=.012, seg=24), torus((0, -.228, .09), .056, .008, BRASSY, 'y', 24), ball(.05, mat('#BFE0FF', gloss=1, rim=.6, emit=.1), (0, -.222, .09), scale=(1, .3, 1), seg=18)]
    body += as_trim(*(rbox((.006, .11, .007), DARK, (s * .2255, -.02, .065 + .016 * k), r=.002, seg=1) for s in (-1, 1) for k in range(4)))
    places = ((.165, .1), (-.165, .1))
    for x, y in places:
        body += [lathe([(.046, 0), (.056, 0), (.058, .012), (.05, .02), (.047, .018)], DARK, (x, y, .148), soft=0, seg=24), disc(.047, .003, mat('#14172B'), (x, y, .148), b=.001, seg=22)]
    body += [lathe([(0, 0), (.115, 0), (.12, .008), (.112, .014), (0, .013)], DARK, (0, -.04, .148), soft=0, seg=32)]
    o = node('projector', body, reach=.06)
    collider('box', (.45, .37, .15), (0, 0, .075), parent=o, surface='Metal_Light')
    for i, (x, y) in enumerate(places):
        spot(f'battery_place_{i + 1}', (x, y, .151), parent=o)
        node(f'battery_ring_{i + 1}', as_trim(torus((0, 0, 0), .051, .0035, MINT, n=26)), (x, y, .169), parent=o)
    spot('drum_place', (0, -.04, .162), parent=o)
    node('drum_ring', as_trim(torus((0, 0, 0), .117, .0035, MINT, n=32)), (0, -.04, .162), parent=o)
    spot('lens', (0, -.24, .09), (0, 0, 180), o)
    far = 2.3                                            # fades out on its way to the screen
    light = mat('#FFF0C0', flat=True, alpha=.5, keywords=['BEAM'])
    rings = [[((.045 + .9 * t) * math.cos(a) - .27 * t, -.24 - far * t, .09 + (.045 + .66 * t) * math.sin(a) + 1.15 * t) for a in np.linspace(0, math.tau, 24, endpoint=False)] for t in np.linspace(0, 1, 8)]
    cone = as_trim(loft(rings, light))[0]
    cone.data.color_attributes.new('Col', 'FLOAT_COLOR', 'POINT').data.foreach_set('color', [c for v in cone.data.vertices for c in (1, 1, 1, .5 * max(0, 1 - (-.24 - v.co.y) / far) ** 1.4)])
    node('beam', [cone], parent=o)


def drum():
    """Flat, of glass, with a button on its axle that moves the lid."""
    r, h = .108, .09
    base = [lathe([(0, 0), (r, 0), (r + .004, .005), (r, .014), (0, .013)], DARK, soft=0, seg=34), torus((0, 0, .014), r, .004, BRASSY, n=34), torus((0, 0, h), r, .004, BRASSY, n=34), cylinder(.0245, h + .006, BRASSY, (0, 0, .01), b=.001, seg=34)]
    base += [tube([(r * math.cos(a), r * math.sin(a), .014), (r * math.cos(a), r * math.sin(a), h)], .003, BRASSY, seg=4) for a in np.radians(range(30, 390, 60))]
    o = node('drum', [*base, lathe([(r - .002, .014), (r - .002, h)], mat('#DDF1F2', glass=True, alpha=.08, gloss=.9), soft=0, seg=30)], reach=.02)
    hull(o, ((r, 0), (r, h + .01)), 'Glass')
    lid = [lathe([(.025, -.003), (r, -.004), (r + .004, 0), (r, .006), (.027, .008), (.0245, .003), (.025, -.003)], mat('#8E5FA8', gloss=.6, rim=.3), (0, -r, 0), soft=0, seg=34), *as_trim(*(ball(.007, BRASSY, (.075 * math.cos(a), .075 * math.sin(a) - r, .0075), scale=(1, 1, .4), seg=8) for a in np.radians(range(0, 360, 45)))),
           cylinder(.007, .07, BRASSY, (-.035, 0, 0), (0, 90, 0), b=.002, seg=10)]
    node('lid', lid, (0, r, h + .006), parent=o, reach=.01)        # a solid one would kick the drum over as it opens
    cap = node('button_cap', [lathe([(.022, -.004), (.023, .006), (.018, .015), (0, .017)], mat(TOUCH, gloss=.85, rim=.55), soft=1, seg=22)], (0, 0, h + .015), parent=o, reach=.01)
    collider('box', (.044, .044, .02), (0, 0, .008), parent=cap, surface='Plastic')
    rnd = random.Random(7)
    puffs = [ball(.021 * rnd.uniform(.8, 1.05), mat(('#FFF1C8', '#FFE6A0')[k % 2], gloss=.15, rim=.3, emit=.12), Vector((rnd.gauss(0, 1), rnd.gauss(0, 1), rnd.gauss(0, 1))).normalized() * .0125, seg=8) for k in range(4)]
    first = node('popcorn_1', puffs, parent=o, reach=.005)
    for i in range(8):                                   # five on the floor, three on top of them. They share one mesh, and so a draw
        piece = first if i == 0 else first.copy()
        if i:
            piece.name = f'popcorn_{i + 1}'
            bpy.context.scene.collection.objects.link(piece)
        a, out, z = (math.tau * i / 5, .062, .036) if i < 5 else (math.tau * (i - 4.4) / 3, .056, .068)
        piece.matrix_basis = Matrix.LocRotScale((out * math.cos(a), out * math.sin(a), z), Euler((2.1 * i, 1.3 * i, .7 * i)), None)
    node('drum_ghost', [lathe([(0, 0), (r, 0), (r, h), (.03, h + .006), (0, h + .012)], GHOST, soft=0, seg=30)])


def screen():
    w = WIDE + .36
    pelmet = [tube([(-w / 2, 0, .12), (w / 2, 0, .12)], .12, mat('#6E3A33', gloss=.5), seg=16), *(lathe([(0, -.05), (.12, -.05), (.145, -.02), (.14, .03), (.06, .05), (.05, .08), (0, .1)], BRASSY, (s * w / 2, 0, .12), (0, s * 90, 0), soft=1, seg=20) for s in (-1, 1))]
    pelmet += [tube([(x, 0, .2), (x, -.06, .28), (x, -.28, .3)], .02, BRASSY, seg=6, soft=2) for x in (-2.1, 2.1)]
    housing = node('screen_housing', pelmet, reach=.1)
    # A little before the screen, as the room sees it.
    node('screen_mask', as_trim(panel(WIDE + .3, HIGH + .02, mat('#FFFFFF', keywords=['DOORWAY_MASK']), (0, .02, -HIGH / 2), (90, 0, 180), step=5)), parent=housing)
    cloth = dict(gloss=0, keywords=['DOORWAY', 'PICTURE_SLIDE'], _SlideHeight=HIGH, _Visibility=0)
    cloth_front = as_trim(panel(WIDE, HIGH, mat('#F3E9D6', **cloth), (0, 0, -HIGH / 2), (90, 0, 180), step=.24))
    roll = node('screen', cloth_front, parent=housing)
    # The reader's left is +X here.
    texcoords(roll, lambda p: (.5 - p.x / WIDE, 1 + p.z / HIGH))
    node('screen_back', as_trim(panel(WIDE, HIGH, mat('#C9B99E', keywords=['DOORWAY']), (0, -.004, -HIGH / 2), step=1.2)), parent=roll)
    hem = node('hem', [rbox((WIDE + .06, .03, .17), mat('#C9404E', gloss=.3), (0, 0, 0), r=.014, step=.6), *(ball(.04, BRASSY, (s * (WIDE / 2 + .05), 0, 0), seg=12) for s in (-1, 1)), torus((0, 0, -.135), .032, .008, BRASSY, 'y', 18)], (0, 0, -HIGH - .08), parent=roll, reach=.02)
    spot('hem_text', (0, .016, 0), (0, 0, 180), hem, width=2.4, height=.15)
    collider('box', (WIDE, .03, HIGH), (0, 0, -HIGH / 2), parent=roll, surface='Clothing')


projector(); drum(); screen()
save()
