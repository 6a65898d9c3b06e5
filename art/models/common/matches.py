"""A box of outsize matches, and the dish that it stands on. The match stands along Z around its middle; the box's drawer is open to the right."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
WOOD, HEAD, PAPER = mat('#EBCB94', gloss=.2, rim=.3), mat('#D8433F', gloss=.7, rim=.3), mat(CREAM, gloss=.2)
TURNED = (0, -90, 0)                                    # head to the left


def stick(length):
    return rbox((.009, .009, length), WOOD, (0, 0, .055 - length / 2), r=.003, seg=1, step=.04)


def head():
    return lathe([(0, .04), (.007, .041), (.0115, .052), (.0105, .063), (0, .069)], HEAD, soft=2, seg=12)


match = node('match', group([stick(.145)], (0, 0, .015)), reach=.02)
tip = node('match_head', [head()], (0, 0, .015), parent=match, reach=.02)
collider('box', (.01, .01, .132), (0, 0, -.009), parent=match, surface='Wood')
collider('sphere', (.028,) * 3, (0, 0, .055), parent=tip, surface='Wood')
spot('match_flame', (0, 0, .071), parent=match)

# Its tip trails behind: v is the height. The mantle is inside out, so only its far side is drawn, behind the core.
BURNING = dict(keywords=['SWAY'], emit=1, flat=True, _Wind=(.006, .008, .004), _SwaySpeed=9, _MaxDisplacement=.2)
FLAME = [(0, -.004), (.011, .004), (.0155, .018), (.011, .036), (.004, .052), (0, .062)]
mantle, core = lathe(FLAME, mat('#FF7A2E', **BURNING), soft=3, seg=16), lathe([(r * .66, z * .7) for r, z in FLAME], mat('#FFFBE0', **BURNING), soft=3, seg=14)
mantle.data.flip_normals()
# Yellow at its foot and tip.
shades = [min(1, max(0, 1.5 - abs(v.co.z - .016) / .014)) for v in core.data.vertices]
core.data.color_attributes.new('Col', 'FLOAT_COLOR', 'POINT').data.foreach_set('color', [c for k in shades for c in (1, .5 + .5 * k, .08 + .92 * k, 1)])
flame = [mantle, core]
for part in flame:
    texcoords(part, lambda p: (0, max(0, p.z) / .062))
node('match_flame_mesh', as_trim(*flame), (0, 0, .066), parent=match)

# The whole lid is the striker, so that a match brought to it from above can't miss.
grit = [disc(.0035, .002, mat('#9A7492'), (x + .007 * (j % 2), y, .0475), b=.001, seg=6) for j, y in enumerate(np.linspace(-.033, .033, 6)) for x in np.linspace(-.067, .06, 10)]
small_flame = [(x / 2, y / 2) for x, y in FLAME + [(-x, y) for x, y in FLAME[-2:0:-1]]]
parts = [rbox((.18, .12, .046), mat('#3F63D0', gloss=.5, rim=.3), (0, 0, .023), r=.009, step=.04),
         plate(rrect(.168, .104, .014), .003, PAPER, (0, 0, .0455), (0, 0, 0), b=.001, cell=9), plate(rrect(.156, .09, .01), .003, mat('#573A5C'), (0, 0, .0465), (0, 0, 0), b=.001, cell=9),
         *as_trim(*grit, *(cutout(small_flame, mat('#FFB45A', flat=True), (.026 * k, -.0605, .008), (90, 0, 0)) for k in range(-2, 3))),
         rbox((.13, .104, .008), PAPER, (.145, 0, .007), r=.003), rbox((.007, .104, .036), PAPER, (.207, 0, .021), r=.003),
         *(rbox((.13, .007, .036), PAPER, (.145, y, .021), r=.003) for y in (-.0485, .0485))]
for i, y in enumerate((-.033, -.011, .011, .033)):
    parts += group([stick(.1), head()], (.132 - .004 * (i % 2), y, .025), (0, 90, 0))
box = node('matchbox', parts, reach=.04)
spot('matchbox_striker', (0, 0, .047), parent=box)
collider('box', (.12, .104, .03), (.15, 0, .015), parent=box, surface='Cardboard')
lift = spot('matchbox_lift', (.145, 0, .012), parent=box)               # raises the next match out of the drawer
spot('matchbox_seat', (.035, 0, .032), TURNED, parent=lift)
node('matchbox_ribbon', [rbox((.108, .03, .004), mat('#D8433F', gloss=.3), r=.0015, step=.04), lettering('Empty', .024, (0, 0, .0015), (0, 0, 0), .1, '#FFF6E2')],
     (0, 0, .046), (12, 0, 0), parent=lift, reach=.02)

dish = node('match_dish', [lathe([(0, 0), (.1, 0), (.155, .014), (.16, .02), (.15, .02), (.1, .008), (0, .008)], mat(INK, gloss=.6), soft=2, seg=32)], reach=.05)
node('match_dish_ring', [torus((0, 0, .018), .15, .0045, mat(SNAP, gloss=.4, emit=.25), n=40)], parent=dish, reach=.03)
collider('box', (.24, .24, .02), (0, 0, .01), parent=dish, surface='Ceramic')
save()
