"""The stock controls that every floor uses.

Each lies on its mounting plane (z = 0), faces up and has its top towards +Y; on a wall, a place turned by 90 degrees
about X puts it right. At rest: levers and switches upright, sliders and dials in the middle, buttons out, hatch shut.
"""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
SOCKET, SLOT = mat(INK, gloss=.45), mat('#14172B')
HOUSING, BRASSY = mat('#8FA9B8', gloss=.3), mat(BRASS, gloss=.9, metal=1)
KNOB, PALE, AMBER = mat(TOUCH, gloss=.85, rim=.55), mat(CREAM, gloss=.4), mat('#FFC247', emit=1.15, flat=True)


def hoop(r, t, material, z, seg=32):
    """Thin ring that lies on something."""
    return lathe([(r + t, z), (r + t * .5, z + t * .8), (r - t * .5, z + t * .8), (r - t, z)], material, soft=0, seg=seg)


def lever_set(name, length, slot, scale):
    """Slot and arm, length measured to the middle of the knob; the arm swings along Y about its hinge."""
    base = node(name, group([plate(pill(.1, slot, 6), .02, SOCKET, (0, 0, .008), (0, 0, 0), b=.008, cell=9),
                             *as_trim(plate(pill(.03, slot * .7, 4), .01, SLOT, (0, 0, .0145), (0, 0, 0), b=.002, cell=9))], scale=scale))
    bar = tube([(0, 0, length * i / 4) for i in range(5)], .0125, BRASSY, soft=0, seg=10)
    knob = lathe([(0, -.036), (.022, -.03), (.038, -.004), (.036, .02), (.02, .036), (0, .038)], KNOB, (0, 0, length), soft=3, seg=24)
    arm = node(name + '_arm', group([bar, cylinder(.022, .014, PALE, (0, 0, length - .047), b=.005, seg=16), knob], scale=scale), (0, 0, .01 * scale), parent=base)
    collider('box', (.1 * scale, slot * scale, .018 * scale), (0, 0, .009 * scale), parent=base, surface='Plastic')
    collider('capsule', (.03 * scale, .03 * scale, length * scale), (0, 0, length * scale / 2), parent=arm, surface='Metal_Light')
    collider('sphere', (.076 * scale,) * 3, (0, 0, length * scale), parent=arm, surface='Plastic')
    return base


def button_set(name, r, socket=1.45, h=.76, seg=28, paint=KNOB):
    """Socket and cap; the cap sinks along Z."""
    base = node(name, [disc(r * socket, .02, SOCKET, seg=seg), disc(r * 1.2, .028, BRASSY, b=.004, seg=seg)])
    cap = node(name + '_cap', [lathe([(r * 1.03, -.012), (r * 1.04, r * .3 * h), (r * .92, r * .74 * h), (r * .52, r * .95 * h), (0, r * h)],
                                     paint, soft=2, seg=seg)], (0, 0, .022), parent=base)
    collider('box', (r * socket * 1.8, r * socket * 1.8, .02), (0, 0, .01), parent=base, surface='Plastic')
    collider('box', (r * 1.75, r * 1.75, r * h + .01), (0, 0, (r * h - .01) / 2), parent=cap, surface='Plastic')
    return base


def dial_set():
    """Nine marks over 240 degrees; the knob turns about Z, its cream pointer towards +Y."""
    marks = [disc(.007, .003, PALE, (.087 * math.sin(a), .087 * math.cos(a), .018), b=.002, seg=8) for a in np.radians(range(-120, 121, 30))]
    base = node('dial', [disc(.105, .018, SOCKET, seg=36), *as_trim(*marks)])
    grip = scallop(lathe([(.067, -.006), (.074, .006), (.072, .026), (.058, .042), (.03, .045), (0, .045)], KNOB, soft=2, seg=63), 9, .06)
    knob = node('dial_knob', [grip, rbox((.018, .062, .014), PALE, (0, .03, .046), r=.006)], (0, 0, .018), parent=base)
    collider('box', (.19, .19, .018), (0, 0, .009), parent=base, surface='Plastic')
    collider('convex', [(.072 * math.cos(a), .072 * math.sin(a), z) for a in np.radians(range(0, 360, 45)) for z in (0, .046)], parent=knob, surface='Plastic')


def crank_set():
    """The handle turns about Z; its grip starts towards +Y."""
    base = node('crank', [disc(.125, .016, SOCKET, seg=32), scallop(disc(.094, .034, HOUSING, seg=60), 10, .08)])
    handle = node('crank_handle', [disc(.026, .022, BRASSY, seg=20), tube([(0, 0, .012), (0, .11, .012)], .0125, BRASSY, seg=10),
                                   lathe([(0, 0), (.024, .002), (.031, .018), (.027, .045), (.029, .066), (.018, .08), (0, .082)], KNOB, (0, .11, .014), soft=3, seg=20)],
                  (0, 0, .034), parent=base)
    collider('box', (.2, .2, .034), (0, 0, .017), parent=base, surface='Metal_Light')
    collider('box', (.03, .13, .025), (0, .055, .012), parent=handle, surface='Metal_Light')
    collider('capsule', (.06, .06, .082), (0, .11, .055), parent=handle, surface='Plastic')


def slider_set():
    """The knob runs 11 cm along Y to either side."""
    base = node('slider', [plate(pill(.1, .36, 6), .02, SOCKET, (0, 0, .008), (0, 0, 0), b=.008, cell=9),
                           *as_trim(plate(pill(.022, .27, 4), .01, SLOT, (0, 0, .0145), (0, 0, 0), b=.002, cell=9),
                                    *(rbox((.014, .004, .004), PALE, (.035, y, .018), r=.0015, seg=1) for y in np.linspace(-.11, .11, 5)))])
    knob = node('slider_knob', [rbox((.018, .034, .03), BRASSY, (0, 0, .01), r=.006), rbox((.085, .05, .034), KNOB, (0, 0, .036), r=.016, seg=3, step=.03),
                                *as_trim(rbox((.07, .007, .005), PALE, (0, 0, .0535), r=.002, seg=1))], (0, 0, .018), parent=base)
    collider('box', (.1, .36, .018), (0, 0, .009), parent=base, surface='Plastic')
    collider('box', (.085, .05, .055), (0, 0, .027), parent=knob, surface='Plastic')


def attach_point():
    """Whatever belongs here stands on attach_place."""
    base = node('attach_point', [disc(.125, .02, SOCKET, seg=40)])
    node('attach_ring', [hoop(.105, .006, mat(SNAP, emit=1, flat=True), 0, 40)], (0, 0, .02), parent=base)
    spot('attach_place', (0, 0, .02), parent=base)
    collider('convex', [(.122 * math.cos(a), .122 * math.sin(a), z) for a in np.radians(range(0, 360, 30)) for z in (0, .02)], parent=base, surface='Plastic')


def scanner():
    """Hand scanner for a wall, facing -Y: housing, orange ring = touch, ink screen, periwinkle hand = yours."""
    dark = mat(INK, gloss=.5)
    sign = decimate(join(group(hand_sign(mat('#A9B1FF', emit=1.0, flat=True)), (0, -.065, -.02), scale=1.12)), .3)
    return [plate(rrect(.46, .6, .2, 7), .12, dark, b=.04, cell=9),
            plate(rrect(.40, .54, .17, 7), .05, mat(TOUCH, gloss=.8, rim=.5), (0, -.06, 0), b=.02, hole=rrect(.32, .46, .13, 7)[::-1], cell=9),
            *as_trim(plate(rrect(.35, .49, .14, 7), .01, dark, (0, -.057, 0), b=.001, cell=9), sign)]


def hand_scanner():
    """The hand sign is a node of its own, so that it can light up."""
    *housing, sign = group(scanner(), (0, 0, .06), (-90, 0, 0))
    base = node('hand_scanner', housing)
    node('hand_scanner_hand', [sign], parent=base)
    collider('box', (.44, .58, .12), (0, 0, .06), parent=base, surface='Plastic')


def toggle():
    """A switch for two fingers: 25 degrees up, 25 degrees down."""
    base = node('toggle', [plate(pill(.07, .13, 6), .016, SOCKET, (0, 0, .006), (0, 0, 0), b=.006, cell=9), disc(.022, .024, BRASSY, seg=20)])
    arm = node('toggle_arm', [tube([(0, 0, 0), (0, 0, .05)], lambda t: .008 + .003 * t, BRASSY, seg=10), ball(.0175, KNOB, (0, 0, .06), scale=(1, 1, 1.15), seg=16)],
               (0, 0, .016), parent=base)
    collider('box', (.07, .13, .016), (0, 0, .008), parent=base, surface='Plastic')
    collider('capsule', (.035, .035, .08), (0, 0, .04), parent=arm, surface='Metal_Light')


def hatch():
    """A brass cupboard, 40 cm; its door hangs on the lower edge and drops open. A crank fits inside, on hatch_inside."""
    w, deep = .42, .14
    hole = rrect(.34, .34, .08)
    frame = plate(rrect(w, w, .12), deep, BRASSY, (0, 0, deep / 2), (0, 0, 0), b=.02, hole=hole[::-1], cell=9)
    base = node('hatch', [frame, plate(hole, .01, SLOT, (0, 0, .006), (0, 0, 0), b=.001, cell=.05), tube([(-.13, -.185, deep + .012), (.13, -.185, deep + .012)], .013, BRASSY)])
    door = node('hatch_door', [plate(rrect(.375, .375, .095), .03, BRASSY, (0, .185, 0), (0, 0, 0), b=.012, cell=9), plate(rrect(.3, .3, .08), .01, HOUSING, (0, .185, -.015), (0, 0, 0), b=.003, cell=9),
                               tube([(-.05, .31, .01), (-.045, .31, .04), (.045, .31, .04), (.05, .31, .01)], .013, KNOB, seg=10),
                               *as_trim(tube([(-.085, .19, .016), (-.02, .19, .016), (-.02, .11, .016), (.05, .11, .016)], .009, SLOT, seg=6, soft=0), ball(1, SLOT, (.07, .11, .016), scale=(.036, .02, .008), seg=12))],
                (0, -.185, deep + .018), parent=base)
    collider('box', (w, w, .012), (0, 0, .006), parent=base, surface='Metal_Light')
    for x, y, sx, sy in ((0, .19, w, .04), (0, -.19, w, .04), (.19, 0, .04, w), (-.19, 0, .04, w)):
        collider('box', (sx, sy, deep), (x, y, deep / 2), parent=base, surface='Metal_Light')
    collider('box', (.36, .36, .03), (0, .185, 0), parent=door, surface='Metal_Light')
    collider('box', (.13, .03, .05), (0, .31, .03), parent=door, surface='Plastic')
    spot('hatch_inside', (0, 0, .011), parent=base)


lever_set('lever', .21, .3, 1)
lever_set('lever_big', .225, .27, 1.9)
dial_set()
crank_set()
button_set('button_small', .036)
floor = button_set('button_floor', .04, 1.35, .55, 24)
node('button_floor_ring', [hoop(.0515, .006, AMBER, .0195)], parent=floor)
spot('button_floor_text', (0, 0, .0235), (-90, 0, 0), floor.children[0], width=.045, height=.045)
# Where a button was. The screw has a cross: a single slot would seem to take coins.
node('plug', [disc(.038, .014, BRASSY, b=.006, seg=24), *as_trim(*(rbox((.036, .009, .003), SLOT, (0, 0, .0135), (0, 0, turn), r=.001, seg=1) for turn in (35, 125)))])
button_set('button_large', .075, 1.35, .5, 36)
slider_set()
attach_point()
hand_scanner()
toggle()
hatch()
save()
