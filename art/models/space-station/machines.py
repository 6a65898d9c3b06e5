"""What the player works on the station's power with, at the station's own coordinates: the charger in the control wing, the reactor's keypad
and door, and the reactor's console.
"""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *
from kit import primitives

reset()
HULL, STEEL, BLUE, NIGHT, YELLOW = '#EFE9DC', '#9DB3BE', '#3F6C8C', '#1B2145', '#FFCF5A'
BRASSY, DARK, FRAME, CASE = mat(BRASS, gloss=.9, metal=1), mat(INK, gloss=.6), mat(BLUE, gloss=.45), mat(HULL, gloss=.4)
MINT = mat(SNAP, emit=1, flat=True)
TINTED = mat('#FFFFFF', gloss=.6, rim=.35)
GHOST = mat('#6FA8FF', alpha=.28, rim=.8, gloss=.3)
CHARGER = 2.98, 8.0, .93                                # middle of its top
KEYPAD = -9.86, 5.15, 1.36
CONSOLE = -12.42, 3.35, .88                             # middle of its top
DOOR = 3.52, (1.3, 2.3)


def rbox(size, material, at=(0, 0, 0), rot=(0, 0, 0), r=.03, step=9):
    """The kit's box with plainer edges: the station has many, and is seen whole."""
    return primitives.rbox(size, material, at, rot, r, 1, step)


def again(o, name, at, parent=None):
    """Another node of the same mesh, which the game draws together with the first."""
    copy = o.copy()
    copy.name = name
    bpy.context.scene.collection.objects.link(copy)
    copy.parent, copy.matrix_basis = parent, Matrix.Translation(at)
    return copy


def ring(name, at, r, parent=None):
    """Marks an attach point."""
    node(name, as_trim(torus((0, 0, 0), r, .006, MINT, n=28)), at, parent=parent)


# ---------------------------------------------------------------- the charger
def charger():
    """Faces the player, who stands on its +X side. Two rows of four plungers, with the battery on the left and the button on the right."""
    x, y, z = CHARGER
    body = [primitives.rbox((.46, 1.34, .16), CASE, (x, y, z - .08), r=.06, seg=5, step=.3), rbox((.34, 1.2, .78), mat(STEEL, gloss=.3), (x - .03, y, z - .5), r=.06, step=.4), rbox((.4, 1.26, .08), FRAME, (x - .02, y, .04), r=.03, step=.5)]
    body += as_trim(plate(rrect(.35, .7, .06), .01, DARK, (x, y, z + .001), (0, 0, 0), b=.004, cell=9), *[cutout(line, mat('#6E7BA8', flat=True), (x, y, z + .0075), (0, 0, 0)) for line in
                    ([(-.003, -.33), (.003, -.33), (.003, .33), (-.003, .33)], *[[(-.15, k - .003), (.15, k - .003), (.15, k + .003), (-.15, k + .003)] for k in (-.16, 0, .16)])])
    body += [lathe([(.062, 0), (.08, .0), (.084, .014), (.076, .026), (.064, .026)], BRASSY, (x, y - .52, z), soft=0, seg=28), disc(.064, .006, DARK, (x, y - .52, z))]
    tube([(x - .2, y - .4, z - .1), (x - .26, y - .5, .5), (x - .28, y - .5, .1)], .02, DARK, seg=6)
    node('charger', [*body, *charge_display(), *[o for o in bpy.context.scene.objects if o.name.startswith('tube') and not o.parent]], reach=.2, samples=128)
    solid = (.46, 1.34, z), (x, y, z / 2)            # up to the top, on which shadows fall
    collider('box', *solid, surface='Metal_Light')
    ring('charger_ring', (x, y - .52, z + .028), .072)
    spot('charger_battery', (x, y - .52, z + .105), (0, 0, -52))                 # its gauge to the player
    arm = [tube([(0, 0, 0), (0, 0, .17), (.03, 0, .225), (.1, 0, .235)], .011, BRASSY, seg=6, soft=3), ball(.018, mat(YELLOW, gloss=.6), (.1, 0, .235), seg=10)]
    node('charger_clamp', arm, (x - .1, y - .52, z), reach=.03)                      # tilts back from its foot
    bar = [rbox((.3, .02, .02), mat('#FFC24A', gloss=.6, emit=.3), r=.008, step=1), rbox((.3, .02, .02), mat('#FFC24A', gloss=.6, emit=.3), (0, .66, 0), r=.008, step=1)]
    node('charger_locks', bar, (x, y - .33, z - .008), reach=.02)

    knob = node('plunger_0_goo', [lathe([(0, .0), (.028, 0), (.03, .005), (.03, .028), (.034, .032), (.037, .045), (.03, .056), (0, .059)], TINTED, soft=1, seg=18)], (0, 0, .028), reach=.02)
    shaft = node('plunger_0', [cylinder(.011, .09, mat('#DDE3EE', gloss=.8, metal=.4), (0, 0, -.055), b=.002, seg=12)], reach=.01)
    for i in range(8):
        # Index 0 is far left as the player sees it.
        at = x - .08 + .16 * (i // 4), y - .24 + .16 * (i % 4), z + .03
        if i == 0:
            rod, goo = shaft, knob
            rod.matrix_basis = Matrix.Translation(at)
            goo.parent = rod
        else:
            rod = again(shaft, f'plunger_{i}', at)
            again(knob, f'plunger_{i}_goo', (0, 0, .028), rod)
        collider('box', (.07, .07, .06), (0, 0, .055), parent=rod, surface='Plastic')

    bx, by = x, y + .52
    group([lathe([(.056, 0), (.07, 0), (.072, .012), (.058, .016)], BRASSY, soft=0, seg=24), disc(.057, .005, DARK)], (bx, by, z))
    node('charger_button_socket', [o for o in bpy.context.scene.objects if o.type == 'MESH' and not o.parent and o.data.materials and o.name.startswith(('lathe', 'disc'))], reach=.02)
    cap = node('charger_button', [lathe([(.0, .0), (.05, 0), (.052, .012), (.046, .03), (.03, .036), (0, .037)], TINTED, soft=1, seg=24)], (bx, by, z + .008), reach=.02)
    collider('box', (.1, .1, .04), (0, 0, .018), parent=cap, surface='Plastic')
    # The cage opens to the right, away from the plungers.
    steel = mat('#2A2F4F', gloss=.8, rim=.3)
    bars = [torus((0, 0, .008), .088, .008, BRASSY, n=24), torus((0, 0, .06), .087, .005, steel, n=24), torus((0, 0, .112), .05, .006, BRASSY, n=20)]
    bars += [tube([(.088 * math.cos(a), .088 * math.sin(a), .01), (.088 * math.cos(a), .088 * math.sin(a), .08), (.05 * math.cos(a), .05 * math.sin(a), .114)], .0065, steel, seg=6, soft=3) for a in np.linspace(0, 2 * math.pi, 10, endpoint=False)]
    cage = node('charger_cage', group(bars, (0, -.09, 0)), (bx, by + .09, z), reach=.02)
    collider('box', (.18, .18, .11), (0, -.09, .06), parent=cage, surface='Metal_Light')
    dashboard()
    spot('charger_smoke', (x, y - .05, z + .05))


def dashboard():
    """Along the charger's far edge, tilted to the player: whether it has power, and what opens the cage."""
    x, y, z = CHARGER[0] - .2, CHARGER[1], CHARGER[2] + .12
    tilt = -38, 0, 90                                           # the board's own axes: x to the right as one reads it, -y to the reader
    dim = mat('#14172B', flat=True)
    board = [plate(rrect(.65, .13, .04, 4), .05, FRAME, (.345, .025, 0), b=.012, cell=.2), *as_trim(plate(rrect(.33, .1, .02, 3), .006, dim, (.49, -.002, 0), b=.003, cell=9))]
    # Two friends, each with a hand on a globe. The wires end in the lamps beside them.
    for side in (-1, 1):
        board += as_trim(*group([*globe_in_hand(side)], (.49 + side * .115, -.008, 0)))
    board += as_trim(*group([cutout(line, mat(CREAM, flat=True), (0, 0, 0)) for line in open_cage()], (.49, -.008, 0)))
    foot = rbox((.05, .6, .13), FRAME, (x - .035, y + .345, z - .055), r=.02, step=.3)
    node('charger_dashboard', [*group(board, (x, y, z), tilt), foot], reach=.06)
    place = spot('charger_dashboard_place', (x, y, z), tilt)
    spot('charger_power', (.14, -.004, 0), parent=place)


def charge_display():
    """On the near edge, where no hand that works the plungers covers it: how full the battery is. Gives the board, for the charger's body."""
    at, tilt = (CHARGER[0] + .235, CHARGER[1] + .17, CHARGER[2] - .02), (-60, 0, 90)
    spot('charger_screen', tuple(Vector(at) + .0075 * Vector((.5, 0, .866))), tilt)
    return group([plate(rrect(.37, .12, .03, 4), .07, FRAME, (0, .035, 0), b=.012, cell=.2), *as_trim(plate(rrect(.34, .1, .02, 3), .006, mat('#14172B', flat=True), (0, -.002, 0), b=.003, cell=9))], at, tilt)


def globe_in_hand(side):
    """A plasma ball and the mitten that touches it from outside."""
    violet, mitten = mat('#C79BFF', flat=True), mat(CREAM, flat=True)
    palm = [(side * .27 * px, .27 * py) for px, py in smooth_line([(-.045, -.06), (.03, -.065), (.052, -.02), (.085, .0), (.092, .03), (.066, .036), (.046, .022), (.042, .075), (.0, .1), (-.044, .075), (-.056, .01)], 3, closed=True)][::side]
    return cutout(circle(.034, 20), violet, (0, 0, 0)), cutout(circle(.028, 20), mat('#3A2A66', flat=True), (0, -.002, 0)), cutout(palm, mitten, (0, -.004, -.004))


def open_cage():
    """Bars, and their lid thrown open."""
    return [*[[(a - .002, -.024), (a + .002, -.024), (a + .002, .012), (a - .002, .012)] for a in (-.02, -.007, .007, .02)], [(-.026, -.03), (.026, -.03), (.026, -.024), (-.026, -.024)],
            [(.02, .012), (.024, .011), (.034, .04), (.03, .041)]]


# ---------------------------------------------------------------- the keypad and the door
def code_places():
    """Where at night the keypad's symbols are written, each above its slot: in the plant's jar, on the satellite, at the toy windmill, at the plasma ball."""
    glass, brass, sky, iron = '#A9D3E2', '#C9922E', '#3F63B0', '#3A4A5C'
    jar = [(rrect(.062, .07, .01, 3), glass, 0, -.012), (rrect(.05, .012, .004, 2), iron, 0, -.05), ([(-.036, .03), (.03, .048), (.028, .058), (-.038, .04)], brass, 0, 0), (circle(.009, 10), '#E8503A', -.007, .055),
           (smooth_line([(-.004, -.04), (.004, -.04), (.006, -.01), (.022, .008), (.004, .006), (-.016, .012), (-.004, -.01)], 2, closed=True), '#7A4FA0', 0, 0)]
    satellite = [(rrect(.04, .044, .01, 3), '#E0AE3C', 0, 0), *((rrect(.034, .03, .003, 2), sky, s * .043, 0) for s in (-1, 1)), *((circle(.0035, 8), INK, s * .008, .006) for s in (-1, 1)), (rrect(.014, .003, .001, 1), INK, 0, -.008)]
    windmill = [([(a * c - b * d, a * d + b * c) for a, b in ((0, 0), (.042, .007), (.045, .026), (.017, .025))], colour, 0, 0) for (c, d), colour in zip(((1, 0), (0, 1), (-1, 0), (0, -1)), ('#FF8FA8', '#E9AE34', '#5DBBA2', '#8097F0'))] + [(circle(.006, 10), INK, 0, 0)]
    globe = [(circle(.042, 22), iron, 0, 0), (circle(.034, 20), '#8E5CD6', 0, 0), (circle(.009, 12), '#F6DCFF', 0, 0)]
    for i, picture in enumerate((jar, satellite, windmill, globe)):
        x, z = -.18 + .12 * i, -.065
        dots = [(circle(.0055, 10), INK, (k - i / 2) * .017, -.07) for k in range(i + 1)]
        for k, (line, colour, dx, dz) in enumerate([*picture, *dots]):
            yield cutout(line, mat(colour, flat=True), (x + dx, -.002 - .0004 * k, z + dz))


def keypad():
    """Twelve buttons in three rows, and four slots above them. Faces +X."""
    x, y, z = KEYPAD
    pad = [plate(rrect(.56, .6, .08, 8), .1, FRAME, (0, .0, .04), b=.03, cell=.3), *as_trim(plate(rrect(.5, .13, .04), .014, mat('#14172B', gloss=.7), (0, -.052, .235), b=.005, cell=9), plate(rrect(.5, .37, .05), .012, DARK, (0, -.05, -.045), b=.005, cell=9)),
           tube([(a, -.015, .04 + b) for a, b in rrect(.57, .61, .085, 8)], .014, BRASSY, closed=True, soft=0, seg=6)]
    node('keypad', group(pad, (x, y, z), (0, 0, 90)), reach=.1, samples=128)
    collider('box', (.08, .56, .6), (x - .02, y, z + .04), surface='Metal_Light')
    base = spot('keypad_place', (x, y, z), (0, 0, 90))          # the pad's own axes: x to the right as one reads it, -y to the reader
    key = rim = None
    for i in range(12):
        at = -.1725 + .115 * (i % 4), -.058, .07 - .115 * (i // 4)
        if key is None:
            key = node('key_0', [plate(rrect(.096, .096, .026, 4), .026, TINTED, b=.009, cell=9)], at, parent=base, reach=.02)
            rim = node('key_0_rim', as_trim(plate(rrect(.113, .113, .034, 4), .006, mat('#14172B', gloss=.5), b=.002, cell=9)), at, parent=base, reach=.01)
        else:
            again(key, f'key_{i}', at, base)
            again(rim, f'key_{i}_rim', at, base)
        collider('box', (.1, .03, .1), parent=bpy.data.objects[f'key_{i}'], surface='Plastic')
        spot(f'key_{i}_symbol', (0, -.0165, 0), parent=bpy.data.objects[f'key_{i}'])
    for i in range(4):
        spot(f'readout_{i}', (-.18 + .12 * i, -.0605, .235), parent=base)
    paper = node('keypad_note', [panel(.56, .34, mat('#FFF3CF'), step=.1), *code_places()], (-9.982, y, 1.9), (0, 2, 90), reach=.01)
    spot('keypad_note_text', (0, -.004, .085), parent=paper, width=.5, height=.13)

    at, (w, h) = DOOR
    leaf = [plate(rrect(w + .1, h + .06, .12), .08, mat('#D9DEDD', gloss=.4), (0, 0, h / 2), b=.025, cell=.4), *as_trim(*[rbox((w * .84, .02, .06), mat(c, gloss=.4), (0, s * .04, .62 + .1 * k), r=.01) for s in (-1, 1) for k, c in enumerate(('#FFCF5A', '#F2DDBE', '#D97F68'))])]
    for s in (-1, 1):
        leaf += as_trim(*group(station_badge(.19), (0, s * .04, 1.55), (0, 0, 0 if s > 0 else 180)))
    door = node('reactor_door', leaf, (-10.1, at, 0), (0, 0, 90), reach=.2, samples=128)
    collider('box', (w + .1, .08, h), (0, 0, h / 2), parent=door, surface='Metal_Light')


def wall_sign(size, picture, at):
    """A dark board on the lab's western wall, with a picture on it."""
    w, h = size
    return group([plate(rrect(w, h, .05), .02, DARK, b=.006, cell=9), tube([(a, -.002, b) for a, b in rrect(w + .006, h + .006, .053, 4)], .008, BRASSY, closed=True, soft=0, seg=5), *picture], at, (0, 0, 90), .85)


def ink(outline, colour, x=0, z=0, layer=0):
    """A flat piece of a sign's picture. Higher layers cover lower ones."""
    return cutout(outline, mat(colour, flat=True), (x, -.0105 - .0006 * layer, z))


ARROW = [(-.05, -.012), (.005, -.012), (.005, -.035), (.05, 0), (.005, .035), (.005, .012), (-.05, .012)]


def battery_sign():
    """What the reactor behind the door on the left runs on."""
    to_door, x = [(-a, b) for a, b in ARROW][::-1], .075
    picture = [ink(rrect(.045, .04, .008, 2), '#D9A441', x, .102), ink(rrect(.115, .19, .03, 4), '#3F63D0', x, layer=1), ink(rrect(.115, .026, .002, 1), CREAM, x, .055, 2),
               ink(rrect(.056, .11, .008, 2), '#14172B', x, -.025, 3), ink(rrect(.042, .096, .005, 2), '#A8F25A', x, -.025, 4), ink([(1.5 * a, 1.5 * b) for a, b in to_door], YELLOW, -.075, layer=1)]
    node('battery_sign', wall_sign((.36, .3), picture, (-9.985, 4.52, 1.9)), reach=.02)


def astronaut_sign():
    """Who knows the keypad's code, and that he is to be found at the window on the right."""
    x, z = -.085, -.045
    picture = [ink(rrect(.35, .3, .07), '#6FA0C4', x), ink(rrect(.316, .266, .056), NIGHT, x, layer=1),
               ink([(-.075, -.087), (.075, -.087), (.06, -.045), (.03, -.03), (-.03, -.03), (-.06, -.045)], '#F4F1EA', x - .03, z, 2), ink(circle(.062, 20), '#BFE3EE', x - .03, z + .02, 3), ink(circle(.046, 18), '#F0B092', x - .03, z + .016, 4),
               ink(circle(.011, 10), '#E8483F', x - .03, z + .012, 5), *[ink(circle(.005, 8), INK, x - .03 + s * .019, z + .026, 5) for s in (-1, 1)],
               ink(circle(.02, 14), '#F2B53A', x + .075, z + .035, 4), ink(rrect(.013, .05, .006, 3), '#F2B53A', x + .075, z + .065, 4), ink([(-.02, -.03), (.0, -.038), (.022, .028), (.004, .034)], '#F4F1EA', x + .06, z + .005, 3)]
    picture += [ink(rrect(.042, .013, .006, 3), '#C6E86A', x - .096 + .064 * i, .085, 3) for i in range(4)]
    picture += [ink(ARROW, YELLOW, .185, 0, 1)]
    node('astronaut_sign', wall_sign((.58, .38), picture, (-9.985, 5.15, 1.9)), reach=.02)


def symbol_places():
    """At night the code hangs round the house: on a card beside the windmill, and on a plate that sticks to the window, where no arm hides it from who touches the plasma ball."""
    card = node('windmill_card', [plate(rrect(.32, .38, .03), .012, mat('#FFF3CF'), b=.003, cell=.1), *as_trim(cutout(rrect(.26, .32, .02), mat('#D9C79A', flat=True), (0, -.0072, 0)), cutout(rrect(.245, .305, .016), mat('#FFF3CF', flat=True), (0, -.0076, 0)))],
                (-2.4, 2.48, 1.93), (0, 0, 90), reach=.02)
    spot('windmill_card_front', (0, -.009, 0), parent=card)
    spot('windmill_card_back', (0, .009, 0), (0, 0, 180), parent=card)
    lamp = node('ball_plate', [plate(rrect(.2, .24, .04), .02, mat('#14172B', gloss=.8), b=.006, cell=.1), tube([(x, -.008, y) for x, y in rrect(.205, .245, .042, 4)], .007, BRASSY, closed=True, soft=0, seg=5)], (.08, 5.94, 1.66), reach=.02)
    spot('ball_plate_face', (0, -.0115, .01), parent=lamp)


# ---------------------------------------------------------------- the reactor's console
def console():
    """Bulb, goo, handle and battery from left to right, for a player on its +X side. The porthole shows the battery."""
    x, y, z = CONSOLE
    body = [rbox((.42, 2.0, .14), CASE, (x, y, z - .07), r=.06, step=.3), rbox((.3, 1.86, .78), mat(STEEL, gloss=.3), (x - .02, y, z - .46), r=.06, step=.4), rbox((.36, 1.92, .08), FRAME, (x - .02, y, .04), r=.03, step=.5)]
    collider('box', (.42, 2.0, z), (x, y, z / 2), surface='Metal_Light')
    by, hy, gy, sy = y + .7, y + .33, y - .35, y - .73     # goo and handle stand on either side of the reactor
    body += [lathe([(.06, 0), (.085, 0), (.09, .016), (.08, .03), (.062, .03)], BRASSY, (x, by, z), soft=0, seg=28), disc(.062, .006, DARK, (x, by, z))]
    body += group(station_badge(.035), (x + .17, by, z + .004), (90, 0, -90))
    body += [rbox((.06, .09, .78), FRAME, (x - .05, hy, z + .39), r=.025, step=.4), *as_trim(rbox((.02, .028, .68), mat('#14172B'), (x - .015, hy, z + .4), r=.008, step=.4))]
    body += as_trim(*[rbox((.006, .024 if k % 3 else .04, .006), mat(CREAM), (x - .018, hy + .052, z + .1 + .05 * k), r=.002) for k in range(13)])
    body += [lathe([(.0, 0), (.1, 0), (.104, .02), (.09, .05), (.074, .06)], FRAME, (x, gy, z), soft=1, seg=28), lathe([(.074, .74), (.09, .745), (.1, .765), (.095, .79), (.07, .805), (0, .81)], FRAME, (x, gy, z), soft=3, seg=32), torus((x, gy, z + .05), .088, .008, BRASSY, n=24), torus((x, gy, z + .755), .088, .008, BRASSY, n=24)]
    body += [lathe([(.033, 0), (.055, 0), (.06, .012), (.052, .034), (.034, .034)], BRASSY, (x, sy, z), soft=0, seg=24), disc(.034, .006, DARK, (x, sy, z))]
    node('reactor_console', body, reach=.2, samples=128)
    node('reactor_tube', [lathe([(.07, .055), (.07, .4), (.07, .745)], mat('#CFE6FF', alpha=.16, glass=True, gloss=.8), (0, 0, 0), soft=0, seg=20)], (x, gy, z), reach=.02)
    goo = mat('#3C4A5C', gloss=.8, rim=.3, keywords=['SWELL'], _SwellAxes=(0, 1, 0))
    node('reactor_goo', [lathe([(.06, 0), (.062, .3), (.06, .68), (.04, .69), (0, .692)], goo, soft=0, seg=18)], (x, gy, z + .055), reach=.02)
    # Where goo and handle have to stand. The game raises both marks from the bottom of their scales, and shows them when there is a bulb to tell.
    green = mat('#4CFF6A', flat=True)
    node('tube_mark', as_trim(*[torus((0, 0, s * .035), .077, .006, green, n=28) for s in (-1, 1)], lathe([(.075, -.035), (.075, .035)], mat('#4CFF6A', alpha=.35, flat=True), soft=0, seg=28)), (x, gy, z + .055), reach=.01)
    node('rail_mark', as_trim(plate([(0, 0), (.03, -.03), (.1, -.03), (.1, .03), (.03, .03)], .008, green, rot=(90, 0, 90), b=.002, cell=9)), (x - .012, hy + .05, z + .1), reach=.01)
    spot('watt_place', (x, gy, z + .8), (0, 0, -90))
    ring('compartment_ring', (x, by, z + .032), .078)
    spot('compartment_battery', (x, by, z + .105), (0, 0, -90))
    node('compartment_ghost', [cylinder(.053, .2, GHOST, (0, 0, -.1), b=.02, seg=24), cylinder(.021, .022, GHOST, (0, 0, .098), b=.006, seg=16)], (x, by, z + .105), reach=.02)
    bail = [tube([(0, -.085, 0), (0, -.085, .17), (0, -.06, .235), (0, 0, .25), (0, .06, .235), (0, .085, .17), (0, .085, 0)], .013, mat(YELLOW, gloss=.5), seg=8, soft=3)]
    node('compartment_clamp', bail, (x, by, z + .01), (0, -62, 0), reach=.03)                # lies back, and swings over the battery
    grip = [rbox((.07, .05, .05), BRASSY, (.02, 0, 0), r=.012), tube([(.07, -.07, 0), (.07, .07, 0)], .021, mat(TOUCH, gloss=.7, rim=.45), seg=12)]
    handle = node('reactor_handle', grip, (x, hy, z + .1), reach=.03)
    collider('box', (.05, .17, .05), (.07, 0, 0), parent=handle, surface='Metal_Light')
    ring('socket_ring', (x, sy, z + .036), .05)
    spot('socket_bulb', (x, sy, z + .004), (0, 0, -90))
    node('socket_ghost', [decimate(o, .35) for o in lamp_pear(GHOST)], (x, sy, z + .004), reach=.02)


charger(); keypad(); battery_sign(); astronaut_sign(); symbol_places(); console()
save()
