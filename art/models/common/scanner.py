"""The hand scanner: a head with its glass, a turned stand, and the shelf for a second glass under a lid.

The head faces -Y, with the middle of the glass at its origin. The reader of a stand is at -Y too.
"""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
TEAL, BRASSY, PIPING, DARK = mat('#2F6B6B', gloss=.4), mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.3), mat(INK, gloss=.5)
W, H, HEIGHT, LEAN = .27, .35, 1.2, 38                 # the glass; metres above the floor; degrees back from upright


def head():
    made = node('scanner', [plate(rrect(W + .11, H + .11, .13, 7), .07, TEAL, (0, .045, 0), b=.028, cell=9),
                            tube([(x, .035, z) for x, z in rrect(W + .112, H + .112, .13, 7)], .009, BRASSY, closed=True, soft=0, seg=6),
                            plate(rrect(W + .05, H + .05, .1, 7), .036, mat(TOUCH, gloss=.8, rim=.5), (0, .004, 0), b=.012, hole=rrect(W - .006, H - .006, .072, 7)[::-1], cell=9)], reach=.1)
    glass = cutout(rrect(W, H, .075, 7), mat(INK, gloss=.3, keywords=['FILL'], _FillColor=(.7, 1, .92, .2)))
    bpy.context.view_layer.update()
    glass = node('glass', [texcoords(glass, lambda p: (p.z / H + .5, 1))], parent=made)
    collider('box', (W + .1, .07, H + .1), (0, .035, 0), parent=glass, surface='Glass_Light')
    sign = mat('#A9B1FF', flat=True)
    fingers = [cutout([(x, z + ln / 2) for x, z in pill(.034, ln)], sign, (x, 0, -.02), (90, tilt, 0)) for x, ln, tilt in ((.036, .115, 9), (0, .13, 0), (-.036, .115, -9))]
    thumb = cutout([(x, z + .05) for x, z in pill(.036, .1)], sign, (-.022, 0, -.062), (90, -52, 0))
    node('palm', [cutout(rrect(.106, .1, .036), sign, (0, 0, -.032)), thumb, *fingers], (.006, -.002, -.056), parent=made)
    # Above the palm, where no hand covers them.
    spot('words_text', (0, -.003, .112), parent=made, width=W - .03, height=.08)


def stand():
    """Turned like a skittle, with the head for a face."""
    parts = [lathe([(0, 0), (.2, 0), (.215, .03), (.19, .075), (.1, .13), (.062, .26), (.056, .55), (.075, .85), (.1, HEIGHT - .12), (.07, HEIGHT - .05), (0, HEIGHT - .03)], TEAL, (0, .07, 0), soft=3, seg=28),
             torus((0, .07, .036), .21, .014, BRASSY, n=32), torus((0, .07, .3), .062, .012, PIPING, n=20)]
    made = node('stand', parts, reach=.3)
    spot('scanner_place', (0, 0, HEIGHT), (-LEAN, 0, 0), parent=made)
    collider('capsule', (.16, .16, HEIGHT - .06), (0, .07, HEIGHT / 2 - .03), parent=made, surface='Wood')


def name_plate():
    """Sits on top of a head, as a hat does."""
    made = node('name_plate', [plate(pill(.32, .095), .024, BRASSY, (0, .02, H / 2 + .09), b=.01, cell=9), *as_trim(plate(pill(.298, .075), .024, mat(CREAM, flat=True), (0, .016, H / 2 + .09), b=.004, cell=9))])
    spot('plate_text', (0, .002, H / 2 + .088), parent=made, width=.25, height=.05)


def reset_shelf():
    """Clamped to a stand, below the head: a slider to the left, and a small glass under a lid to the right."""
    z, lean = .87, 55
    board = [plate(rrect(.46, .25, .09, 6), .05, TEAL, (0, .03, 0), b=.02, cell=9), tube([(x, .025, q) for x, q in rrect(.462, .252, .09, 6)], .007, BRASSY, closed=True, soft=0, seg=6),
             *as_trim(plate(rrect(.2, .092, .035), .008, mat(CREAM, gloss=.3), (-.105, .003, .054), b=.003, cell=9), plate(pill(.17, .035), .008, DARK, (-.112, .003, -.04), b=.003, cell=9))]
    arm = [tube([(0, .07, z - .16), (0, -.04, z - .13), (0, -.14, z - .04)], .026, BRASSY, seg=10, soft=4), torus((0, .07, z - .16), .062, .016, BRASSY, n=20)]
    made = node('reset_shelf', group(board, (0, -.17, z), (-lean, 0, 0)) + arm, reach=.15)
    face = spot('reset_face', (0, -.17, z), (-lean, 0, 0), parent=made)
    collider('box', (.46, .05, .25), (0, .036, 0), parent=face, surface='Wood')
    spot('reset_text', (-.105, -.003, .054), parent=face, width=.18, height=.08)
    spot('reset_scanner_place', (.115, -.012, 0), parent=face)
    knob = node('reset_knob', [lathe([(0, 0), (.014, 0), (.014, .02), (.03, .03), (.034, .046), (.024, .062), (0, .066)], mat(TOUCH, gloss=.8, rim=.5), rot=(90, 0, 0), soft=3, seg=20)], (-.17, 0, -.04), parent=face)
    collider('sphere', (.07, .07, .07), (0, -.04, 0), parent=knob, surface='Plastic')
    # Hinged at its right edge.
    lid = node('reset_lid', [plate(rrect(.2, .235, .065, 6), .02, BRASSY, (-.1, 0, 0), b=.009, cell=9), *as_trim(plate(rrect(.16, .195, .05, 6), .024, mat('#D98E7E', gloss=.4), (-.1, 0, 0), b=.004, cell=9)),
                             tube([(0, 0, -.06), (0, 0, .06)], .012, BRASSY, soft=0, seg=8)], (.215, -.032, 0), parent=face)
    collider('box', (.2, .02, .235), (-.1, 0, 0), parent=lid, surface='Metal_Light')


head(); stand(); name_plate(); reset_shelf()
save()
