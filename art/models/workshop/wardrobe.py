"""The Wardrobe station: a boater and a pair of glasses, a wooden head for each, and the plates of two buttons. The player looks along +Y.

A hat's origin is the centre of its opening, that of the glasses their bridge; both face +Y, as their wearer does."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, DARK, WOOD = mat(BRASS, gloss=.9, metal=1), mat(INK, gloss=.45), mat('#E3BC8E', gloss=.4)
BERRY, TEAL = mat('#CF4A72', gloss=.8, rim=.3), mat('#2F6B6B', gloss=.4)


def boater():
    straw, plait = mat('#F2CF7C', gloss=.3, rim=.3), mat('#D9AE5A', gloss=.3)
    shell = [(0, .075), (.08, .075), (.086, .06), (.088, .004), (.1, -.002), (.15, -.004), (.176, -.002), (.18, .004), (.174, .009), (.11, .01), (.099, .018), (.097, .075), (.09, .089), (.05, .092), (0, .092)]
    bow = [ball(.022, BERRY, (.102, y, .034), (0, 0, 0), (.35, 1.1, .75), 12) for y in (-.022, .022)] + [ball(.011, BERRY, (.106, 0, .034), seg=10)]
    plaits = [torus((0, 0, z), r, .0012, plait, n=40) for r, z in ((.125, -.003), (.145, -.004), (.162, -.004), (.13, .01), (.155, .0095))]
    o = node('boater', [lathe(shell, straw, seg=40, soft=1), lathe([(.098, .014), (.102, .018), (.101, .05), (.097, .054)], BERRY, seg=40, soft=0), *bow,
                        *as_trim(*plaits, torus((0, 0, .003), .179, .005, BERRY, n=40))], reach=.06)
    hull(o, ((.178, -.004), (.178, .01)), 'Clothing', 12)
    hull(o, ((.1, .01), (.095, .092)), 'Clothing')


def glasses():
    o = spot('glasses')
    lens = mat('#FF9EC0', alpha=.22, glass=True, gloss=.9)
    parts = [tube([(-.012, 0, .006), (0, .002, .012), (.012, 0, .006)], .004, BRASSY, seg=8)]
    for s in (-1, 1):
        parts += [torus((s * .046, 0, 0), .034, .0065, BERRY, 'y', 28), ball(.033, lens, (s * .046, 0, 0), scale=(1, .1, 1), seg=20), ball(.006, BRASSY, (s * .084, .002, .008), seg=10),
                  tube([(s * .082, 0, .008), (s * .092, -.03, .008), (s * .092, -.11, .006), (s * .086, -.135, -.016)], .0042, BERRY, seg=8, soft=3)]
    node('glasses_frame', parts, parent=o, reach=.02)
    collider('box', (.175, .024, .082), (0, -.004, 0), parent=o, surface='Plastic')
    for s in (-1, 1):
        collider('box', (.012, .125, .02), (s * .09, -.075, .002), parent=o, surface='Plastic')

    # 5 cm before the eyes the view is 12.4 by 7 cm: the rim shows in its corners, and rises a little over the nose.
    half = [(0, -.0325), (.006, -.034), (.014, -.0385), (.036, -.0385), (.055, -.032), (.0645, -.012), (.0645, .014), (.055, .0315), (.034, .037), (.012, .0365), (0, .035)]
    outline = [(x * .98, 0, z * .96) for x, z in half + [(-x, z) for x, z in half[-2:0:-1]]]
    node('glasses_worn', as_trim(tube(outline, .0022, BERRY, seg=8, soft=4, closed=True)), parent=o)


def stand(name, neck, seat):
    """A milliner's head on a brass foot. It faces the player."""
    centre = Vector((0, 0, neck + .09))
    face = [ball(.008, DARK, centre + Vector((s * .036, -.0745, .012)), scale=(1, .4, 1.4), seg=10) for s in (-1, 1)]
    face += [tube([centre + Vector(p) for p in ((-.022, -.072, -.038), (0, -.073, -.047), (.022, -.072, -.038))], .0026, DARK, seg=6, soft=3)]
    o = node(name, [disc(.1, .016, DARK, seg=36), lathe([(0, .016), (.06, .016), (.052, .028), (.016, .042), (.012, neck - .02), (.03, neck + .004), (0, neck + .01)], BRASSY, soft=2, seg=20),
                    ball(.083, WOOD, centre, scale=(1, 1, 1.12), seg=28), ball(.014, mat('#D98E7E', gloss=.5), centre + Vector((0, -.084, -.014)), seg=12), *as_trim(*face)], reach=.06)
    node(name + '_ring', [torus((0, 0, 0), .083, .004, mat(SNAP, emit=1, flat=True), n=36)], (0, 0, .016), parent=o)
    hull(o, ((.1, 0), (.1, .016), (.015, .05)), 'Metal_Light')
    hull(o, ((.02, .04), (.07, centre.z - .04), (.07, centre.z + .02), (.05, centre.z + .042)), 'Wood')
    spot(name + '_seat', centre + Vector(seat), (0, 0, 180), parent=o)


def switch(name, word):
    o = node(name + '_plate', [plate(rrect(.24, .25, .06), .018, TEAL, (0, 0, .009), (0, 0, 0), b=.007, cell=.04), disc(.028, .026, BRASSY, (.062, .04, 0), seg=20),
                               *label(word, .036, (0, -.072, .022), (0, 0, 0), w=.19)], reach=.03)
    node(name + '_lamp', [ball(.022, mat('#FFFFFF', gloss=.9, emit=.35), seg=16)], (.062, .04, .028), parent=o, reach=.001)
    collider('box', (.24, .25, .018), (0, 0, .009), parent=o, surface='Plastic')
    spot(name + '_button', (-.04, .04, .018), parent=o)


boater()
glasses()
stand('hat_stand', .1, (0, 0, .05))
stand('glasses_stand', .12, (0, -.094, .014))
switch('giant', 'GIANT')
switch('seated', 'SEATED')
save()
