"""The throne, the desk with all that is built into it, and the easel. They face +Y, where visitors stand, and stand on their origin.

throne            falls on its back in the storm: its pivot is the lower rear edge. Its people stand on `seat`
desk              the CEO's side is -Y. Spots: book_place, cup_place, desk_lamp_light, and hand, where his mitten waits
shackle_left, _right      the glass knobs from which the magic shackles reach for his own left and right hand
hatch_left, _right  fold up and outwards about their outer edges, 105 degrees
platform          carries the projector, on projector_place. It is authored sunk, and rises by 0.42 m
projector_button  hidden in its own node until it is needed. projector_button_cap sinks by 1 cm along Z
easel             for a table top. The middle of the chalkboard belongs at easel_place, where board_ghost marks it
"""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
WOOD, PANEL, TOP, LEATHER = mat('#6E3A33', gloss=.5), mat('#8A4E41', gloss=.45), mat('#85483A', gloss=.7), mat('#2C6E70', gloss=.45)
BRASSY, SOCKET = mat(BRASS, gloss=.9, metal=1), mat(INK, gloss=.5)
TABLE = .95                                             # the height of the desk's top
VISITORS = (0, .87), (0, 4.7), (3.3, .87), (3.3, 4.5), (-3.3, .27), (-3.3, 2.8), (-3.3, 5.2)       # where players stand, as the desk sees it


def throne():
    back = smooth_line([(-.66, 0), (-.72, .8), (-.78, 1.5), (-.62, 1.95), (-.3, 2.2), (0, 2.32), (.3, 2.2), (.62, 1.95), (.78, 1.5), (.72, .8), (.66, 0)], 4)
    parts = [plate(back[::-1], .24, WOOD, (0, .16, .5), b=.08, cell=.5), plate([(x * .86, z * .93 + .05) for x, z in back[::-1]], .2, LEATHER, (0, .26, .5), (90, 0, 0), b=.09, cell=.2)]
    parts += [tube([(x * .93, .335, z * .965 + .525) for x, z in back], .026, BRASSY, soft=0, seg=6)]
    for row, count in enumerate((3, 4, 3, 4, 3)):       # buttons in the leather
        parts += as_trim(*[ball(.036, BRASSY, ((i - (count - 1) / 2) * .3, .365, 1.12 + .29 * row), scale=(1, .5, 1), seg=10) for i in range(count)])
    # A rising sun for a crown.
    parts += [plate(half_sun(0, .2, 18), .1, mat('#E9B23C', gloss=.8, metal=.5), (0, .2, 2.74), b=.03, cell=.1)]
    for a in np.radians(np.linspace(12, 168, 7)):
        parts.append(tube([(.25 * math.cos(a), .2, 2.76 + .25 * math.sin(a)), (.36 * math.cos(a), .2, 2.76 + .36 * math.sin(a))], lambda t: .03 - .012 * t, BRASSY, seg=5))
    parts += [rbox((1.34, .98, .34), WOOD, (0, .62, .34), r=.09, step=.25), rbox((1.14, .94, .2), LEATHER, (0, .68, .56), r=.09, step=.15)]
    for s in (-1, 1):
        parts += [rbox((.22, .94, .2), LEATHER, (s * .68, .64, .98), r=.095, step=.2), rbox((.15, .8, .36), WOOD, (s * .68, .6, .74), r=.05, step=.3), ball(.13, BRASSY, (s * .68, 1.12, .98), seg=18), ball(.12, BRASSY, (s * .7, .17, 2.18), seg=16),
                  *(lathe([(0, 0), (.07, 0), (.09, .06), (.06, .12), (.08, .2)], BRASSY, (s * .54, y, 0), soft=2, seg=14) for y in (.24, 1.0))]
    o = node('throne', parts, reach=.3, samples=128)
    for size, at in (((1.5, .3, 2.7), (0, .16, 1.4)), ((1.5, 1, .66), (0, .64, .33)), ((.24, .95, .5), (-.68, .62, .85)), ((.24, .95, .5), (.68, .62, .85))):
        collider('box', size, at, parent=o, surface='Wood')
    spot('seat', (0, .74, .66), parent=o)


def desk():
    """2.9 x 0.9 m. The hatch lies in front of whoever stands at the middle, the button to the right, the book to the left."""
    hatch, well = (-.35, .02), (.5, .44)                 # the viewer looks along -Y: his right is -X
    hole = [(x + hatch[0], y + hatch[1]) for x, y in rrect(*well, .03, 2)]
    line = rrect(2.66, .74, .12)
    line = [tuple(Vector(line[i - 1]).lerp(Vector(q), t)) for i, q in enumerate(line) for t in np.linspace(0, 1, max(1, round(math.dist(line[i - 1], q) / .22)), endpoint=False)]
    parts = [loft([[(x * k, y * k, z) for x, y in line] for z, k in ((.005, .93), (.015, .97), (.05, .995), (.09, 1), *((z, 1) for z in np.linspace(.25, .89, 5)))], WOOD)]
    parts += [plate(rrect(2.9, .9, .16, 6), .09, TOP, (0, 0, TABLE - .045), (0, 0, 0), b=.035, hole=hole[::-1], cell=.12)]
    parts += [tube([(x, y, TABLE - .085) for x, y in rrect(2.85, .85, .14, 5)], .022, BRASSY, closed=True, soft=0, seg=8)]
    # A writing leather, let into the wood round the hatch.
    cut = [(x + hatch[0], y + hatch[1]) for x, y in rrect(well[0] + .06, well[1] + .06, .055, 5)]
    parts += [plate(rrect(2.46, .7, .1, 5), .007, LEATHER, (0, 0, TABLE), (0, 0, 0), b=.002, hole=cut[::-1], cell=.12), *as_trim(tube([(x, y, TABLE + .003) for x, y in rrect(2.4, .64, .08, 5)], .0035, BRASSY, closed=True, soft=0, seg=4))]
    # Covers the rounded edge of the top around the hole: there is a gap below it.
    parts += as_trim(loft([[(x + hatch[0], y + hatch[1], TABLE + z) for x, y in rrect(well[0] + 2 * out, well[1] + 2 * out, .03 + out, 5)] for out, z in ((.04, -.002), (.036, .007), (.005, .007), (0, .003), (0, -.03))], BRASSY))
    for x in (-.88, 0, .88):
        parts += [plate(rrect(.78, .54, .12), .05, PANEL, (x, .375, .46), (90, 0, 180), b=.02, cell=.4), tube([(x + a, .4, .46 + b) for a, b in rrect(.66, .42, .09, 4)], .008, BRASSY, closed=True, soft=0, seg=5)]
    for x in (-1.2, 1.2):
        for y in (-.26, .26):
            parts.append(ball(.075, BRASSY, (x, y, .05), seg=12))
    lamp = (-1.18, -.1, TABLE)                          # the other end is free for whoever falls on it
    brass_arm = [disc(.12, .03, BRASSY, (0, 0, 0), seg=24), tube([(0, 0, .02), (0, -.02, .22), (0, .0, .4), (0, .08, .46)], .014, BRASSY, seg=8, soft=4),
                 lathe([(.075, -.03), (.1, -.035), (.105, -.01), (.095, .05), (.05, .085), (0, .09)], mat('#2F8A66', gloss=.8, emit=.12), (0, .12, .42), (-12, 0, 0), soft=2, seg=22)]
    parts += group(brass_arm, lamp)
    o = node('desk', parts, reach=.35, samples=128, eyes=viewpoints_at(VISITORS))
    node('desk_lamp_bulb', [ball(.062, mat('#FFE3A8', emit=1.05), scale=(1, 1, .7), seg=14)], (lamp[0], lamp[1] + .12, lamp[2] + .39), parent=o, reach=.01)
    collider('box', (2.9, .9, .09), (0, 0, TABLE - .0415), parent=o, surface='Wood')       # as high as the leather, or that would hide all shadows
    collider('box', (2.66, .74, .86), (0, 0, .43), parent=o, surface='Wood')
    spot('desk_lamp_light', (lamp[0], lamp[1] + .3, lamp[2] + .45), parent=o)
    spot('book_place', (.6, .12, TABLE), parent=o)
    spot('cup_place', (.98, .2, TABLE), (0, 0, 35), o)
    spot('hand', (0, -.03, TABLE + .2), parent=o)
    # Brass posts at the far corners, from which the magic shackles reach for him.
    for name, x in (('shackle_left', -1.33), ('shackle_right', 1.33)):
        knob = node(name + '_post', [lathe([(.05, 0), (.055, .012), (.025, .03), (.02, .09), (.035, .11)], BRASSY, soft=1, seg=14), ball(.036, mat('#B06AF0', gloss=.9, rim=.5, emit=.25), (0, 0, .135), seg=14)], (x, -.33, TABLE), parent=o, reach=.03)
        spot(name, (0, 0, .135), parent=knob)

    # The hatch and the platform below it.
    for name, s in (('hatch_left', 1), ('hatch_right', -1)):
        flap = node(name, [rbox((well[0] / 2 - .002, well[1] - .006, .03), TOP, (-s * (well[0] / 4 - .001), 0, -.016), r=.008, step=.15), *as_trim(rbox((.012, .16, .008), BRASSY, (-s * (well[0] / 2 - .03), 0, .0), r=.003))],
                     (hatch[0] + s * well[0] / 2, hatch[1], TABLE), parent=o, reach=.05)
        collider('box', (well[0] / 2, well[1], .03), (-s * well[0] / 4, 0, -.016), parent=flap, surface='Wood')
    sides = (0, well[1] / 2, well[0], 0), (0, -well[1] / 2, well[0], 180), (well[0] / 2, 0, well[1], -90), (-well[0] / 2, 0, well[1], 90)
    node('well', [panel(w, .5, mat('#3A2230'), (x, y, -.3), (90, 0, yaw), step=.2) for x, y, w, yaw in sides] + [panel(*well, mat('#2A1826'), (0, 0, -.54), (0, 0, 0), step=.2)], (*hatch, TABLE), parent=o, reach=.2)
    stage = node('platform', [rbox((well[0] - .03, well[1] - .03, .04), mat('#8FA9B8', gloss=.4), (0, 0, -.02), r=.01), cylinder(.06, .42, BRASSY, (0, 0, -.46), b=.01, seg=16)], (*hatch, TABLE - .44), parent=o, reach=.05)
    spot('projector_place', parent=stage)

    # The last button, on the desk's right end as visitors see it.
    button = node('projector_button', [disc(.115, .022, SOCKET, seg=32), disc(.09, .032, BRASSY, b=.006, seg=32), torus((0, 0, .022), .104, .006, mat('#FFC247', emit=.8, flat=True), n=32)], (-.8, .18, TABLE), parent=o, reach=.05)
    cap = node('projector_button_cap', [lathe([(.072, -.01), (.074, .018), (.064, .044), (.036, .058), (0, .06)], mat(TOUCH, gloss=1, rim=.6, emit=.1), soft=2, seg=30)], (0, 0, .03), parent=button, reach=.02)
    collider('box', (.2, .2, .03), (0, 0, .015), parent=button, surface='Plastic')
    collider('box', (.125, .125, .06), (0, 0, .03), parent=cap, surface='Plastic')
    spot('projector_button_text', (0, .155, .006), (-90, 0, 180), button, width=.3, height=.05)


def easel():
    """Three brass legs and a ledge. All but the hind leg leans back with the board."""
    lean, ledge, back = 12, .05, -.014                  # degrees; metres, along the lean, to the ledge and to the legs behind the board
    tilt = Matrix.Rotation(math.radians(lean), 3, 'X')
    foot, top, hind = [tilt @ Vector((s * .16, back, .013)) for s in (-1, 1)], tilt @ Vector((0, back, .47)), Vector((0, -.25, .014))
    parts = [tube([at, top], .0095, BRASSY, seg=8) for at in (*foot, hind)] + [ball(.015, BRASSY, at, seg=10) for at in (*foot, hind)] + [ball(.026, BRASSY, top, seg=14)]
    parts += group([rbox((.36, .056, .014), BRASSY, (0, .014, ledge), r=.006, step=.1), *(ball(.013, BRASSY, (s * .165, .045, ledge + .012), seg=10) for s in (-1, 1))], rot=(lean, 0, 0))
    o = node('easel', parts, reach=.05)
    collider('convex', [tilt @ Vector((x, back + y, z)) for x, z in ((-.16, 0), (.16, 0), (0, .49)) for y in (-.008, .004)], parent=o, surface='Metal_Light')

    middle, ghost = tilt @ Vector((0, .018, ledge + .203)), mat(SNAP, glass=True, alpha=.2)
    spot('easel_place', middle, (lean, 0, 0), o)
    frame = ((.49, .032, .03), (0, 0, .18)), ((.49, .032, .03), (0, 0, -.18)), ((.03, .032, .33), (.23, 0, 0)), ((.03, .032, .33), (-.23, 0, 0))
    node('board_ghost', group([plate(rrect(.43, .33, .01), .012, ghost, b=.003, cell=.2), *(rbox(size, ghost, at, r=.008, step=.12) for size, at in frame)], middle, (lean, 0, 0)), parent=o)


throne()
desk()
easel()
save()
