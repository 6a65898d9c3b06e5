"""The hand-present machine, wrapped as a gift, with its rack and a cartridge for each hand skin. All face -Y."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING, DARK = mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.3), mat(INK, gloss=.5)
WRAP, RIBBON, LAMP = mat('#6FA8A4', gloss=.5), mat('#D9707E', gloss=.6), mat('#FFFFFF', emit=1, flat=True)
HOLE, HOLE_X, HOLE_Z, SLOT_Z = .135, .2, 1.14, 1.52
CARTRIDGE = (.125, .036, .155)
SKINS = {'Gloves': (PLAYER, '#4A50A8'), 'Waffle': ('#F2BE5C', '#A8642E'), 'Frog': ('#7FC65A', '#2F6B5B'), 'Wood': ('#D9A66B', '#6E4A33'),
         'Butt': ('#FFB49A', '#C9556A'), 'Mech': ('#C9D3DA', '#3F5A78'), 'Flesh': ('#F6B9B0', '#6A4A6E'), 'Scream': ('#E9DDF5', '#8A3F8E')}


def machine():
    w, d, low, top = 1.0, .54, .12, 1.74
    parts = [rbox((w + .08, d + .04, low + .02), mat('#2F6B6B', gloss=.4), (0, d / 2, low / 2), r=.04), rbox((w + .12, d + .08, .17), WRAP, (0, d / 2, top + .05), r=.05),
             rbox((.17, d + .1, .19), RIBBON, (0, d / 2, top + .05), r=.05), rbox((.17, .02, .74), RIBBON, (0, -.004, .5), r=.008),
             ball(.085, RIBBON, (0, .15, top + .2), seg=14),
             *as_trim(plate(rrect(.25, .28, .06), .02, DARK, (0, -.006, SLOT_Z), b=.006, cell=9), plate(pill(.74, .14), .024, PIPING, (0, -.02, .86), b=.008, cell=9)),
             rbox((.17, .07, .022), BRASSY, (0, -.035, SLOT_Z - .09), r=.008)]
    for s in (-1, 1):
        half = [(0, low), (s * w / 2, low), (s * w / 2, top), (0, top)][::s]
        parts += [sheet(half, WRAP, holes=[circle(HOLE, 24, s * HOLE_X, HOLE_Z)], step=.04), rbox((.07, d + .03, top - low), WRAP, (s * w / 2, d / 2 - .01, (top + low) / 2), r=.03),
                  torus((s * HOLE_X, -.005, HOLE_Z), HOLE + .03, .018, BRASSY, 'y', 28),
                  *as_trim(lathe([(HOLE, .5), (HOLE, 0), (0, 0)], mat('#2A2340'), (s * HOLE_X, .5, HOLE_Z), (90, 0, 0), soft=0, seg=24)),
                  tube([(0, .15, top + .2), (s * .2, .15, top + .4), (s * .38, .15, top + .36), (s * .32, .15, top + .2), (0, .15, top + .18)], lambda t: .03 + .035 * math.sin(math.pi * t), RIBBON, soft=4),
                  *as_trim(plate(rrect(.22, .24, .04), .012, DARK, (s * .3, -.004, SLOT_Z), b=.004, cell=9))]
        parts += [cutout(circle(.035, 12), PIPING, (s * x, -.003, z)) for x, z in ((.2, .62), (.36, .48), (.2, .34), (.38, .2))]
    body = node('machine', parts, reach=.2)
    collider('box', (w + .08, d, top + .14), (0, d / 2, top / 2 + .07), parent=body, surface='Metal_Light')

    node('slot_lamp', list(as_trim(tube([(x, -.018, SLOT_Z + z) for x, z in rrect(.2, .23, .04)], .009, LAMP, closed=True, soft=0, seg=6))), parent=body)
    node('hole_lamps', list(as_trim(*(torus((s * HOLE_X, -.004, HOLE_Z), HOLE + .002, .013, LAMP, 'y', 28) for s in (-1, 1)))), parent=body)
    node('vent_lamps', list(as_trim(*(rbox((.16, .012, .026), LAMP, (s * .3, -.012, SLOT_Z + z), r=.005, seg=1) for s in (-1, 1) for z in (-.075, -.025, .025, .075)))), parent=body)
    spot('cartridge_slot', (0, -.04, SLOT_Z), parent=body)
    spot('machine_text', (0, -.035, .86), parent=body)
    spot('machine_light', (0, -.3, HOLE_Z), parent=body)
    for s, side in ((-1, 'left'), (1, 'right')):
        grip = [tube([(0, -.1, -.06), (0, -.1, .06)], .024, mat(TOUCH, gloss=.85, rim=.55), seg=12),
                *(tube([(0, -.1, z * .08), (0, -.04, z * .085), (0, .02, z * .03), (0, .08, 0), (0, .3, 0)], .011, BRASSY, seg=6, soft=3) for z in (-1, 1))]
        handle = node(f'handle_{side}', grip, parent=spot(f'mount_{side}', (s * HOLE_X, 0, HOLE_Z), parent=body), reach=.04)
        collider('capsule', (.055, .055, .17), (0, -.1, 0), parent=handle, surface='Plastic')


def rack():
    """Two columns of four. An empty place shows how many creatures its cartridge costs."""
    parts = [*post((0, .05, 0), .9, .18, '#6A4A6E'), plate(rrect(.44, .94, .1), .05, mat('#6A4A6E', gloss=.4), (0, .03, 1.3), b=.02),
             tube([(x, .005, 1.3 + z) for x, z in rrect(.44, .94, .1)], .011, BRASSY, closed=True, soft=0, seg=6)]
    places = [(x, 1.62 - .21 * row) for row in range(4) for x in (-.095, .095)]
    for x, z in places:
        parts += [*as_trim(cutout(rrect(.15, .18, .025), DARK, (x, .003, z))), rbox((.15, .055, .014), BRASSY, (x, -.02, z - .086), r=.006)]
    made = node('rack', parts, (2, 0, 0), reach=.1)
    collider('box', (.44, .05, .94), (0, .035, 1.3), parent=made, surface='Wood')
    for i, (x, z) in enumerate(places):
        spot(f'rack_seat_{i}', (x, -.022, z), parent=made)
        spot(f'rack_text_{i}', (x, -.001, z), parent=made)
        node(f'rack_ring_{i}', list(as_trim(tube([(a, 0, b) for a, b in rrect(.146, .176, .025, 3)], .003, mat(SNAP, emit=.6), closed=True, soft=0, seg=4))), (x, 0, z), parent=made)


def cartridge(i, name, skin, case):
    w, d, h = CARTRIDGE
    marks = [cutout(rrect(w - .024, h - .05, .012), PIPING, (0, -d / 2 - .001, .012)), *(cutout(rrect(.011, .016, .002, 1), BRASSY, (x, -d / 2 - .001, -.06)) for x in np.linspace(-.04, .04, 5))]
    sign = decimate(join(group(hand_sign(mat(skin, gloss=.5), thick=.8), (-.008, -d / 2 - .003, -.002), scale=.38)), .25)
    made = node(f'Cartridge_{name}', [rbox(CARTRIDGE, mat(case, gloss=.7, rim=.35), r=.012), *as_trim(*marks, sign)], (3 + .2 * i, 0, 0), reach=.04)
    collider('box', CARTRIDGE, parent=made, surface='Plastic')


machine(); rack()
for i, (name, colours) in enumerate(SKINS.items()):
    cartridge(i, name, *colours)
save()
