"""The summoning table, with its ball and its scroll, and the safe beside it. They face +Y, and their origins are on the floor.

table             socket_1 and socket_2 take the ingredients, result_place what comes of them. Each has its ring
chalk             the lines between them; light runs along them to the result, by _Visibility
ball              the glass, about its middle: green or red by its material. ball_mist swirls in it, about its own Z
scroll            pull slides 0.35 m down out of it, with the sheet of recipes. sheet_edge stands in for that while it is rolled up
                  Its texts: scroll_text on the outside, energy_text and forecast_text on the sheet
safe              the door opens by 100 degrees about Z, and has a pane: honey_place lies behind it. dial turns about its Y, 60 degrees from picture
                  to picture; picture_1 to picture_6 lie behind the pictures, clockwise from the top: key, cube, moon, cow, bee, popcorn
                  lever_place takes the stock lever. note flaps about X; note_text and name_text are on note and door
"""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
WOOD, TOP, BRASSY, PIPING, DARK = mat('#5A3A6E', gloss=.45), mat('#7A4E8E', gloss=.6), mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.3), mat(INK, gloss=.5)
MINT, PAPER = mat(SNAP, emit=1, flat=True), mat('#F7E5BC')
HEIGHT, DISH = .92, .028
SOCKETS, RESULT, BALL, SCROLL = ((.44, .14), (.19, .14)), (.315, -.1), (-.34, .04), (.02, -.17)


def star(r, at=(0, 0)):
    return [(at[0] + s * math.sin(a), at[1] + s * math.cos(a)) for a, s in ((-math.pi * k / 5, r * (.5 if k % 2 else 1)) for k in range(10))]


def arrowhead(start, end, share, material):
    """On the way from one place of the table to another."""
    (x, y), turn = (start[i] + (end[i] - start[i]) * share for i in (0, 1)), math.atan2(end[1] - start[1], end[0] - start[0])
    return cutout([(-.018, -.034), (.026, 0), (-.018, .034), (-.004, 0)], material, (x, y, HEIGHT + .003), (0, 0, math.degrees(turn)))


def ring(name, at, r, parent):
    node(name, as_trim(torus((0, 0, 0), r, .0045, MINT, n=30)), at, parent=parent)


# ---------------------------------------------------------------- the table
def table():
    parts = [slab(1.3, .64, ((.3, -.01), (.04, 0), (.012, .012), (0, .035), (.012, .058), (.035, .066), (.16, .066), (.32, .066)), TOP, (0, 0, HEIGHT - .066), cell=.14), tube([(x, y, HEIGHT - .032) for x, y in pill(1.3, .64, 10)], .012, BRASSY, closed=True, soft=0, seg=6),
             slab(.62, .3, ((.0, 0), (-.03, .02), (.0, .07), (.06, .14), (.07, .6), (.02, .76), (-.04, .85)), WOOD, cell=.3)]
    for x, y in SOCKETS:
        parts += [disc(.098, .012, DARK, (x, y, HEIGHT), seg=30), torus((x, y, HEIGHT + .004), .1, .005, BRASSY, n=30)]
    # Nothing is laid where the result appears: a golden dish with a star.
    rx, ry = RESULT
    parts += [lathe([(.06, 0), (.07, .008), (.118, DISH), (.124, DISH + .004), (.122, DISH + .009), (.112, DISH + .006), (.085, DISH), (0, DISH)], mat('#F2B93B', gloss=.9, metal=.6, rim=.3), (rx, ry, HEIGHT), soft=2, seg=36),
              cutout(star(.07), mat('#FFF3C4', emit=1, flat=True), (rx, ry, HEIGHT + DISH + .0012), (0, 0, 0)),
              *(arrowhead(at, RESULT, .47, mat('#FFC94A', emit=1, flat=True)) for at in SOCKETS)]
    # A claw foot for the ball.
    bx, by = BALL
    parts += [lathe([(.12, 0), (.125, .012), (.09, .03), (.06, .045), (.07, .07)], BRASSY, (bx, by, HEIGHT), soft=1, seg=26)]
    parts += [tube([(bx + .07 * math.cos(a), by + .07 * math.sin(a), HEIGHT + .05), (bx + .1 * math.cos(a), by + .1 * math.sin(a), HEIGHT + .09), (bx + .099 * math.cos(a), by + .099 * math.sin(a), HEIGHT + .14)], lambda t: .012 - .005 * t, BRASSY, seg=6, soft=3) for a in np.radians((30, 150, 270))]
    # The post that holds the scroll.
    sx, sy = SCROLL
    parts += [tube([(sx, sy - .05, HEIGHT), (sx, sy - .05, 1.64)], .016, BRASSY, seg=8), lathe([(.06, 0), (.062, .01), (.03, .03), (.018, .05)], BRASSY, (sx, sy - .05, HEIGHT), soft=1, seg=18)]
    o = node('table', parts, reach=.2, samples=128, eyes=viewpoints_before())
    chalk = mat('#E9D6FF', emit=.3, flat=True, keywords=['FLOW_BY_VISIBILITY'], _FlowBands=2, _FlowSpeed=1.6, _FlowColor='#FFF6B8', _Visibility=0)
    node('chalk', as_trim(*(tube([(*a, HEIGHT + .0025), (*b, HEIGHT + .0025)], .0035, chalk, seg=4, uv=True) for a, b in ((SOCKETS[0], RESULT), (SOCKETS[1], RESULT), (SOCKETS[0], SOCKETS[1]), (BALL, RESULT), (BALL, SOCKETS[1])))), parent=o)
    collider('box', (1.28, .62, .07), (0, 0, HEIGHT - .035), parent=o, surface='Wood')
    collider('box', (.6, .3, HEIGHT - .07), (0, 0, HEIGHT / 2 - .035), parent=o, surface='Wood')
    for i, (x, y) in enumerate(SOCKETS):
        spot(f'socket_{i + 1}', (x, y, HEIGHT + .013), parent=o)
        ring(f'socket_ring_{i + 1}', (x, y, HEIGHT + .014), .082, o)
    spot('result_place', (*RESULT, HEIGHT + DISH + .002), parent=o)
    collider('box', (.17, .17, DISH), (*RESULT, HEIGHT + DISH / 2), parent=o, surface='Metal_Light')

    glass = node('ball', [ball(.1, mat('#CDB8F5', glass=True, alpha=.22, gloss=1, rim=.5), seg=30)], (*BALL, HEIGHT + .165), parent=o)
    collider('sphere', (.2,) * 3, parent=glass, surface='Glass')
    mist = [tube([(r * math.cos(a), r * math.sin(a), z) for r, a, z in ((.012 + .05 * t, turn + 4.2 * t, .035 * math.sin(5 * t + turn)) for t in np.linspace(0, 1, 9))], lambda t: .004 + .011 * math.sin(math.pi * t), mat(c, emit=.5), seg=6, soft=2)
            for turn, c in ((0, '#F2D8FF'), (2.1, '#C79BFF'), (4.2, '#E9B8F0'))]
    node('ball_mist', as_trim(*mist), parent=glass)
    scroll(o)


def scroll(o):
    """A roll of parchment in a frame; the sheet comes out of it downwards."""
    w, h = .36, .39
    # Two boards with room between them for the sheet.
    front = [plate(rrect(w, h, .02), .01, PAPER, (0, -.016, 0), b=.003, cell=.1), plate(rrect(w, h, .02), .01, mat('#C9A66E'), (0, .012, 0), b=.003, cell=.2)]
    for z, r in ((h / 2 + .012, .026), (-h / 2 + .004, .014)):
        front += [tube([(-w / 2 - .02, -.002 - (.014 if z < 0 else 0), z), (w / 2 + .02, -.002 - (.014 if z < 0 else 0), z)], r, WOOD, seg=12)]
        front += [ball(r * 1.25, BRASSY, (s * (w / 2 + .035), -.002 - (.014 if z < 0 else 0), z), seg=12) for s in (-1, 1)]
    front += [*sign('battery', .15, (-.07, -.0215, .015)), *sign('popcorn', .13, (.085, -.0215, .01)), *as_trim(cutout([(-.14, .125), (.14, .125), (.14, .129), (-.14, .129)], mat('#8E4A52', flat=True), (0, -.0222, 0)))]
    case = node('scroll', group(front, rot=(0, 0, 180)), (*SCROLL, 1.64), (8, 0, 0), o, reach=.04)
    collider('box', (w + .06, .05, h + .04), parent=case, surface='Paper')
    spot('scroll_text', (0, .022, .15), (0, 0, 180), case, width=.28, height=.035)

    # What is pulled: the rod and the tag, with the sheet. Everything on the sheet stays thinner than the gap.
    sheet_h = .36
    parts = [panel(w - .03, sheet_h, PAPER, (0, 0, 0), step=.12), panel(w - .03, sheet_h, PAPER, (0, .0008, 0), (90, 0, 180), step=.12)]
    up, low = .107, -.008
    for y, kinds in ((up + .02, ('cow', 'bee', 'battery')), (low + .02, ('board', 'drop'))):
        for k, kind in enumerate(kinds):
            parts += sign(kind, .075 if kind != 'board' else .07, (-.105 + .105 * k, -.0004, y))
    ink = mat('#4A2E3A', flat=True)
    for y, marks in ((up + .02, ((-.053, '+'), (.053, '='))), (low + .02, ((-.045, '+'), (.053, '=')))):
        for x, m in marks:
            for dy, turned in (((0, 0), (0, 1)) if m == '+' else ((-.005, 0), (.005, 0))):
                a, b = (.0018, .009) if turned else (.009, .0018)
                parts.append(cutout([(x - a, y + dy - b), (x + a, y + dy - b), (x + a, y + dy + b), (x - a, y + dy + b)], ink, (0, -.0012, 0)))
    cob = [(x * .018 + .105, low + .02 + z * .036) for x, z in smooth_line([(0, 1), (-.7, .5), (-.8, -.3), (-.3, -.9), (.3, -.9), (.8, -.3), (.7, .5)], 3, closed=True)]
    husk = [[(x * .03 + .105, low + .02 + z * .036) for x, z in smooth_line([(0, -1.1), (s * .5, -.7), (s * .95, .2), (s * .25, -.2)], 3, closed=True)][::s] for s in (1, -1)]
    parts += [cutout(cob, mat('#FFC93A', flat=True), (0, -.0012, 0)), *(cutout(line, mat('#7DB04E', flat=True), (0, -.0018, 0)) for line in husk)]
    # Below, a glove on the ball, and the star on which the result appears. The hand that pulls covers the middle.
    glove = [oval(.05, .036), *([(a + x, b - .022) for a, b in oval(.0155, .042)] for x in (-.0165, 0, .0165)), [(a + .028, b - .006) for a, b in oval(.03, .015)]]
    parts += [cutout([(a - .085, b - .138) for a, b in circle(r, 20)], mat(c, flat=True), (0, -.0008 - .0004 * k, 0)) for k, (r, c) in enumerate(((.034, '#D8F2B8'), (.027, '#6FCF7A')))]
    parts += [cutout([(a - .085, b - .098) for a, b in line], mat(PLAYER, flat=True), (0, -.002, 0)) for line in glove]
    parts += [cutout([(a + .085, b - .128) for a, b in circle(.042, 24)], mat('#E0A030', flat=True), (0, -.0008, 0)), cutout(star(.032, (.085, -.128)), mat('#FFF3C4', flat=True), (0, -.0014, 0))]
    parts += [cutout([(-.014, -.143), (.016, -.128), (-.014, -.113), (-.006, -.128)], ink, (0, -.0012, 0))]
    rod = -sheet_h / 2
    sheet, parts = parts, [tube([(-w / 2 + .01, -.002, rod), (w / 2 - .01, -.002, rod)], .011, WOOD, seg=10), *(ball(.016, BRASSY, (s * (w / 2 - .004), -.002, rod), seg=10) for s in (-1, 1))]
    parts += [tube([(0, -.004, rod), (0, -.006, rod - .035)], .0035, BRASSY, seg=5), plate(rrect(.062, .085, .016, 4), .01, mat(TOUCH, gloss=.85, rim=.55), (0, -.008, rod - .075), b=.004, cell=9), *as_trim(plate(rrect(.046, .068, .01, 3), .002, PIPING, (0, -.0135, rod - .075), b=.0005, cell=9)), *sign('battery', .054, (0, -.0148, rod - .075))]
    pull = node('pull', group(parts, rot=(0, 0, 180)), (0, .0035, -.022), parent=case, reach=.03)
    collider('box', (.08, .03, .12), (0, .006, rod - .07), parent=pull, surface='Paper')
    node('sheet', group(sheet, rot=(0, 0, 180)), parent=pull, reach=.03)
    node('sheet_edge', [rbox((w - .03, .016, .008), PAPER, (0, 0, rod + .012), r=.003, step=.12)], parent=pull)
    spot('energy_text', (0, .003, up - .037), (0, 0, 180), pull, width=.3, height=.024)
    spot('forecast_text', (0, .003, low - .036), (0, 0, 180), pull, width=.3, height=.024)


# ---------------------------------------------------------------- the safe
def around(dial):
    """The places of its six pictures, clockwise from the top."""
    return [(dial[0] - .104 * math.sin(a), dial[1], dial[2] + .104 * math.cos(a)) for a in np.radians(range(0, 360, 60))]


def safe():
    """On its own turned foot. The door with the honey is on the viewer's left, the dial on the viewer's right."""
    steel, dark, middle = mat('#4E6E8E', gloss=.6), mat('#243048', gloss=.4), 1.2
    w, h, deep = .66, .5, .36
    left, right = .165, -.165                            # the viewer's
    hole = [(x - left, y) for x, y in rrect(.27, .36, .06, 4)]
    body = [plate(rrect(w, h, .08, 5), deep, steel, (0, 0, middle), (90, 0, 180), b=.035, hole=hole[::-1], cell=.25), plate(rrect(.3, .39, .05), .02, dark, (left, -deep / 2 + .015, middle), (90, 0, 180), b=.002, cell=.3)]
    body += [loft([[(left + x, y, middle + z) for x, z in rrect(.268, .358, .06, 4)] for y in (-deep / 2 + .02, deep / 2 - .03)], dark)]
    body += [lathe([(0, 0), (.24, 0), (.25, .03), (.12, .08), (.07, .16), (.06, .5), (.1, .86), (.2, .94), (.2, .96), (0, .96)], mat('#6E3A33', gloss=.5), soft=2, seg=26), torus((0, 0, .035), .24, .014, BRASSY, n=28)]
    body += [tube([(x, deep / 2 - .004, middle + z) for x, z in rrect(w - .05, h - .05, .065, 5)], .008, BRASSY, closed=True, soft=0, seg=6)]
    body += [disc(.142, .012, DARK, (right, deep / 2 - .004, middle + .075), (-90, 0, 0), seg=36), torus((right, deep / 2 + .006, middle + .075), .143, .006, BRASSY, 'y', 36)]
    dial_at = right, deep / 2 + .008, middle + .075
    body += [part for at, kind in zip(around(dial_at), ('key', 'cube', 'moon', 'cow', 'bee', 'popcorn')) for part in sign(kind, .05, (at[0], at[1] + .001, at[2]), (90, 0, 180))]
    o = node('safe', body, reach=.12, samples=128, eyes=viewpoints_before())
    collider('box', (w, .03, h), (0, -deep / 2 + .015, middle), parent=o, surface='Metal_Heavy')
    for size, at in (((w / 2, deep, h), (-w / 4, 0, middle)), ((.03, deep, h), (w / 2 - .015, 0, middle)), ((w, deep, .07), (0, 0, middle - h / 2 + .035)), ((w, deep, .07), (0, 0, middle + h / 2 - .035)), ((.2, .2, .95), (0, 0, .475))):
        collider('box', size, at, parent=o, surface='Metal_Light')
    spot('honey_place', (left, -.02, middle - .178), parent=o)

    for i, at in enumerate(around(dial_at)):
        spot(f'picture_{i + 1}', (at[0], at[1] + .0002, at[2]), (0, 0, 180), o)
    grip = scallop(lathe([(.054, -.004), (.06, .006), (.058, .022), (.046, .034), (.02, .037), (0, .037)], mat(TOUCH, gloss=.85, rim=.55), soft=2, seg=54), 6, .05)
    knob = node('dial', group([grip, rbox((.014, .052, .01), PIPING, (0, .028, .037), r=.004)], rot=(-90, 180, 0)), dial_at, parent=o, reach=.02)
    collider('box', (.115, .045, .115), (0, .018, 0), parent=knob, surface='Plastic')
    spot('lever_place', (right, deep / 2 - .002, middle - .15), (-90, 90, 0), o)

    hinge = left + .145
    frame_ = plate([(x, y) for x, y in rrect(.29, .38, .05, 4)], .026, mat('#5F84A6', gloss=.6), (-.145, 0, 0), (90, 0, 180), b=.009, hole=circle(.09, 26, 0, -.06)[::-1], cell=.12)
    door = [frame_, torus((-.145, .013, -.06), .094, .009, BRASSY, 'y', 30), *(cylinder(.011, .07, BRASSY, (0, .004, z), b=.003, seg=12) for z in (-.14, .07)), lathe([(0, 0), (.09, 0)][::-1], mat('#DDF1F2', glass=True, alpha=.07, gloss=.9), (-.145, .004, -.06), (-90, 0, 0), soft=0, seg=26),
            *as_trim(plate(rrect(.22, .062, .014, 3), .008, BRASSY, (-.145, .016, .105), (90, 0, 180), b=.003, cell=9))]
    flap = node('door', door, (hinge, deep / 2 + .008, middle), parent=o, reach=.03)
    collider('box', (.29, .03, .38), (-.145, 0, 0), parent=flap, surface='Metal_Light')
    spot('name_text', (-.145, .0215, .105), (0, 0, 180), flap, width=.2, height=.045)
    # The password's hint hangs from the top edge by a strip of tape.
    paper = [panel(.46, .2, mat('#FFF3B8'), (0, .001, -.095), (90, 0, 180), step=.1), panel(.46, .2, mat('#E8D998'), (0, 0, -.095), step=.2), *as_trim(plate(rrect(.09, .035, .004, 1), .002, mat('#E9B8A0', gloss=.3), (0, .003, .004), (90, 0, 180), b=.0005, cell=9))]
    note = node('note', paper, (-.02, deep / 2 - .01, middle + h / 2 + .21), (-6, 0, 0), o, reach=.02)
    node('note_stick', [tube([(-.02, deep / 2 - .065, middle + h / 2 - .02), (-.02, deep / 2 - .022, middle + h / 2 + .22)], .005, BRASSY, seg=6)], parent=o)
    spot('note_text', (0, .0025, -.1), (0, 0, 180), note, width=.43, height=.17)


table()
safe()
save()
