"""The Wardrobe station: a wooden head each for a hat and a pair of glasses, and the plates of two buttons. The player looks along +Y."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, DARK, WOOD = mat(BRASS, gloss=.9, metal=1), mat(INK, gloss=.45), mat('#E3BC8E', gloss=.4)
TEAL = mat('#2F6B6B', gloss=.4)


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


stand('hat_stand', .1, (0, 0, .05))
stand('glasses_stand', .12, (0, -.094, .014))
switch('giant', 'GIANT')
switch('seated', 'SEATED')
save()
