"""The hand-present machine, wrapped as a gift, with its rack and a cartridge for each hand skin. All face -Y."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING, DARK = mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.3), mat(INK, gloss=.5)
WRAP, RIBBON, LAMP = mat('#6FA8A4', gloss=.5), mat('#D9707E', gloss=.6), mat('#5A4A72', gloss=.4)
MOUTH, DEPTH, MOUTH_Z, SLOT_Z = (.82, .4), .36, 1.14, 1.53
HANDLE_X, REACH = .2, .17                            # the grips stand out this far, and are pulled in by the game
CARTRIDGE = (.125, .036, .155)
SKINS = {'Gloves': (PLAYER, '#4A50A8'), 'Waffle': ('#F2BE5C', '#A8642E'), 'Frog': ('#7FC65A', '#2F6B5B'), 'Wood': ('#D9A66B', '#6E4A33'),
         'Butt': ('#FFB49A', '#C9556A'), 'Mech': ('#C9D3DA', '#3F5A78'), 'Flesh': ('#F6B9B0', '#6A4A6E'), 'Scream': ('#E9DDF5', '#8A3F8E')}


def mouth():
    """A wide opening, so that the player sees both hands at work inside, between two washing rollers."""
    def line(grow=0.0, n=10):
        return [(x, z + MOUTH_Z) for x, z in pill(MOUTH[0] + 2 * grow, MOUTH[1] + 2 * grow, n)]
    inside = loft([[(x, y, z) for x, z in reversed(line())] for y in np.linspace(DEPTH, 0, 5)], mat('#A9657E', gloss=.2))
    return [inside, cutout(line(), mat('#E9A48C'), (0, DEPTH, 0)), tube([(x, -.012, z) for x, z in line(.03)], .022, BRASSY, closed=True, soft=0, seg=8),
            *as_trim(*(cutout(half_sun(r - .035, r, 20), mat('#F7CF8A'), (0, DEPTH - .004, MOUTH_Z - .16)) for r in (.12, .2, .28)))], line


def roller():
    """Spins about X."""
    parts = [tube([(-.36, 0, 0), (.36, 0, 0)], .012, BRASSY, seg=6, soft=0)]
    for i in range(9):
        at = -.32 + .08 * i
        parts.append(lathe([(.03, -.04), (.052, -.034), (.058, 0), (.052, .034), (.03, .04)], mat((CREAM, '#6FA8A4', '#F3CF7A')[i % 3], gloss=.2), (at, 0, 0), (0, 90, 0), soft=0, seg=14))
    return parts


def machine():
    w, d, low, top = 1.0, .54, .12, 1.74
    opening, line = mouth()
    parts = [rbox((w + .08, d + .04, low + .02), mat('#2F6B6B', gloss=.4), (0, d / 2, low / 2), r=.04), rbox((w + .12, d + .08, .17), WRAP, (0, d / 2, top + .05), r=.05),
             rbox((.17, d + .1, .19), RIBBON, (0, d / 2, top + .05), r=.05), rbox((.17, .02, .62), RIBBON, (0, -.004, .44), r=.008),
             ball(.085, RIBBON, (0, .15, top + .2), seg=14), sheet([(-w / 2, low), (w / 2, low), (w / 2, top), (-w / 2, top)], WRAP, holes=[line()], step=.04), *opening,
             *as_trim(plate(rrect(.25, .28, .06), .02, DARK, (0, -.006, SLOT_Z), b=.006, cell=9), plate(pill(.74, .13), .024, PIPING, (0, -.02, .82), b=.008, cell=9)),
             rbox((.17, .07, .022), BRASSY, (0, -.035, SLOT_Z - .09), r=.008)]
    for s in (-1, 1):
        parts += [rbox((.07, d + .03, top - low), WRAP, (s * w / 2, d / 2 - .01, (top + low) / 2), r=.03),
                  tube([(0, .15, top + .2), (s * .2, .15, top + .4), (s * .38, .15, top + .36), (s * .32, .15, top + .2), (0, .15, top + .18)], lambda t: .03 + .035 * math.sin(math.pi * t), RIBBON, seg=9, soft=3),
                  *as_trim(plate(rrect(.22, .24, .04), .012, DARK, (s * .3, -.004, SLOT_Z), b=.004, cell=9))]
        parts += [cutout(circle(.035, 24), PIPING, (s * x, -.003, z)) for x, z in ((.2, .62), (.36, .48), (.2, .34), (.38, .2))]
    body = node('machine', parts, reach=.2)
    collider('box', (w + .08, d, top + .14), (0, d / 2, top / 2 + .07), parent=body, surface='Metal_Light')
    for name, z in (('roller_high', .14), ('roller_low', -.14)):
        node(name, roller(), (0, .27, MOUTH_Z + z), parent=body, reach=.05)

    node('slot_lamp', list(as_trim(tube([(x, -.018, SLOT_Z + z) for x, z in rrect(.2, .23, .04)], .009, LAMP, closed=True, soft=0, seg=6))), parent=body)
    node('hole_lamps', list(as_trim(tube([(x, -.006, z) for x, z in line(.002)], .012, LAMP, closed=True, soft=0, seg=8))), parent=body)
    node('vent_lamps', [cutout(pill(.16, .026, 4), LAMP, (s * .3, -.013, SLOT_Z + z)) for s in (-1, 1) for z in (-.075, -.025, .025, .075)], parent=body)
    spot('cartridge_slot', (0, -.04, SLOT_Z), parent=body)
    spot('machine_text', (0, -.035, .82), parent=body)
    spot('machine_light', (0, -.3, MOUTH_Z), parent=body)
    for s, side in ((-1, 'left'), (1, 'right')):
        grip = [tube([(0, -REACH, -.06), (0, -REACH, .06)], .024, mat(TOUCH, gloss=.85, rim=.55), seg=12),
                *(tube([(0, -REACH, z * .08), (0, .06 - REACH, z * .085), (0, .12 - REACH, z * .03), (0, .18 - REACH, 0), (0, DEPTH + .02, 0)], .011, BRASSY, seg=6, soft=3) for z in (-1, 1))]
        handle = node(f'handle_{side}', grip, parent=spot(f'mount_{side}', (s * HANDLE_X, 0, MOUTH_Z), parent=body), reach=.04)
        collider('capsule', (.055, .055, .17), (0, -REACH, 0), parent=handle, surface='Plastic')


def fanfare():
    """A sunburst behind new hands, which the game shows before the player's eyes."""
    def lit(colour):
        return mat(colour, emit=1, flat=True)
    def ray(r0, r1, half):
        """Widens outwards, and ends in half a circle."""
        end = r1 - half
        return [(r0, half * .4), (r0, -half * .4), *((end + half * math.cos(a), half * math.sin(a)) for a in np.linspace(-math.pi / 2, math.pi / 2, 14))]
    rays, n = [], 20
    for i in range(n):
        long = i % 2 == 0
        for depth, (r1, half, colour) in enumerate(((.68, .078, '#F7C65B'), (.655, .05, '#FBD987')) if long else ((.58, .062, '#EF8C72'), (.56, .038, '#F5A68C'))):
            rays.append(cutout(ray(.2, r1, half), lit(colour), (0, -.001 * depth, 0), (90, 360 * i / n, 0)))
    rays += [cutout(circle(r, 72), lit(colour), (0, -.002 * (i + 2), 0)) for i, (r, colour) in enumerate(((.29, '#E58A5E'), (.278, '#FFF1D6'), (.245, '#FBDC9A'), (.205, '#FCE2A9'), (.16, '#FEE9BC'), (.11, '#FFF1D2')))]
    node('fanfare', as_trim(*rays), (-2, 0, 0))


def rack():
    """Two columns of four. An empty place shows how many creatures its cartridge costs."""
    parts = [*post((0, .05, 0), .9, .18, '#6A4A6E'), plate(rrect(.44, .94, .1), .05, mat('#6A4A6E', gloss=.4), (0, .03, 1.3), b=.02),
             tube([(x, .005, 1.3 + z) for x, z in rrect(.44, .94, .1)], .011, BRASSY, closed=True, soft=0, seg=6)]
    places = [(x, 1.62 - .21 * row) for row in range(4) for x in (-.095, .095)]
    for x, z in places:
        parts += [*as_trim(cutout(rrect(.15, .18, .025), DARK, (x, .003, z))), rbox((.15, .055, .014), BRASSY, (x, -.02, z - .086), r=.006, seg=1)]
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
    made = node(f'Cartridge_{name}', [rbox(CARTRIDGE, mat(case, gloss=.7, rim=.35), r=.012, seg=1), *as_trim(*marks, sign)], (3 + .2 * i, 0, 0), reach=.04)
    collider('box', CARTRIDGE, parent=made, surface='Plastic')


machine(); rack(); fanfare()
for i, (name, colours) in enumerate(SKINS.items()):
    cartridge(i, name, *colours)
save()
