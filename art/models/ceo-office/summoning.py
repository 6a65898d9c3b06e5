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
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
WOOD, TOP, BRASSY, PIPING, DARK = (
    mat("#5A3A6E", gloss=0.45),
    mat("#7A4E8E", gloss=0.6),
    mat(BRASS, gloss=0.9, metal=1),
    mat(CREAM, gloss=0.3),
    mat(INK, gloss=0.5),
)
PAPER = mat("#F7E5BC")
HEIGHT, DISH = 0.92, 0.028
SOCKETS, RESULT, BALL, SCROLL = ((0.44, 0.14), (0.19, 0.14)), (0.42, -0.1), (-0.34, 0.04), (0.02, -0.17)


def arrowhead(start, end, share, material):
    """On the way from one place of the table to another."""
    (x, y), turn = (start[i] + (end[i] - start[i]) * share for i in (0, 1)), math.atan2(end[1] - start[1], end[0] - start[0])
    return cutout(
        [(-0.018, -0.034), (0.026, 0), (-0.018, 0.034), (-0.004, 0)], material, (x, y, HEIGHT + 0.003), (0, 0, math.degrees(turn))
    )


# ---------------------------------------------------------------- the table
def table():
    parts = [
        slab(
            1.3,
            0.64,
            ((0.3, -0.01), (0.04, 0), (0.012, 0.012), (0, 0.035), (0.012, 0.058), (0.035, 0.066), (0.16, 0.066), (0.32, 0.066)),
            TOP,
            (0, 0, HEIGHT - 0.066),
            cell=0.14,
        ),
        tube([(x, y, HEIGHT - 0.032) for x, y in pill(1.3, 0.64, 10)], 0.012, BRASSY, closed=True, soft=0, seg=6),
        slab(0.62, 0.3, ((0.0, 0), (-0.03, 0.02), (0.0, 0.07), (0.06, 0.14), (0.07, 0.6), (0.02, 0.76), (-0.04, 0.85)), WOOD, cell=0.3),
    ]
    for x, y in SOCKETS:
        parts += [disc(0.098, 0.012, DARK, (x, y, HEIGHT), seg=30), torus((x, y, HEIGHT + 0.004), 0.1, 0.005, BRASSY, n=30)]
    # Nothing is laid where the result appears: a golden dish with a star.
    rx, ry = RESULT
    parts += [
        lathe(
            [
                (0.06, 0),
                (0.07, 0.008),
                (0.118, DISH),
                (0.124, DISH + 0.004),
                (0.122, DISH + 0.009),
                (0.112, DISH + 0.006),
                (0.085, DISH),
                (0, DISH),
            ],
            mat("#F2B93B", gloss=0.9, metal=0.6, rim=0.3),
            (rx, ry, HEIGHT),
            soft=2,
            seg=36,
        ),
        cutout(star_outline(0.07), mat("#FFF3C4", emit=1, flat=True), (rx, ry, HEIGHT + DISH + 0.0012), (0, 0, 0)),
        *(arrowhead(at, RESULT, 0.47, mat("#FFC94A", emit=1, flat=True)) for at in SOCKETS),
    ]
    # A claw foot for the ball.
    bx, by = BALL
    parts += [lathe([(0.12, 0), (0.125, 0.012), (0.09, 0.03), (0.06, 0.045), (0.07, 0.07)], BRASSY, (bx, by, HEIGHT), soft=1, seg=26)]
    parts += [
        tube(
            [
                (bx + 0.07 * math.cos(a), by + 0.07 * math.sin(a), HEIGHT + 0.05),
                (bx + 0.1 * math.cos(a), by + 0.1 * math.sin(a), HEIGHT + 0.09),
                (bx + 0.099 * math.cos(a), by + 0.099 * math.sin(a), HEIGHT + 0.14),
            ],
            lambda t: 0.012 - 0.005 * t,
            BRASSY,
            seg=6,
            soft=3,
        )
        for a in np.radians((30, 150, 270))
    ]
    # The post that holds the scroll.
    sx, sy = SCROLL
    parts += [
        tube([(sx, sy - 0.05, HEIGHT), (sx, sy - 0.05, 1.64)], 0.016, BRASSY, seg=8),
        lathe([(0.06, 0), (0.062, 0.01), (0.03, 0.03), (0.018, 0.05)], BRASSY, (sx, sy - 0.05, HEIGHT), soft=1, seg=18),
    ]
    o = node("table", parts, reach=0.2, samples=128, eyes=viewpoints_before())
    chalk = mat(
        "#E9D6FF", emit=0.3, flat=True, keywords=["FLOW_BY_VISIBILITY"], _FlowBands=2, _FlowSpeed=1.6, _FlowColor="#FFF6B8", _Visibility=0
    )
    node(
        "chalk",
        as_trim(
            *(
                tube([(*a, HEIGHT + 0.0025), (*b, HEIGHT + 0.0025)], 0.0035, chalk, seg=4, uv=True)
                for a, b in ((SOCKETS[0], RESULT), (SOCKETS[1], RESULT), (SOCKETS[0], SOCKETS[1]), (BALL, RESULT), (BALL, SOCKETS[1]))
            )
        ),
        parent=o,
    )
    collider("box", (1.28, 0.62, 0.07), (0, 0, HEIGHT - 0.035), parent=o, surface="Wood")
    collider("box", (0.6, 0.3, HEIGHT - 0.07), (0, 0, HEIGHT / 2 - 0.035), parent=o, surface="Wood")
    for i, (x, y) in enumerate(SOCKETS):
        spot(f"socket_{i + 1}", (x, y, HEIGHT + 0.013), parent=o)
        attach_ring(f"socket_ring_{i + 1}", (x, y, HEIGHT + 0.014), 0.082, parent=o, t=0.0045, n=30)
    spot("result_place", (*RESULT, HEIGHT + DISH + 0.002), parent=o)
    collider("box", (0.17, 0.17, DISH), (*RESULT, HEIGHT + DISH / 2), parent=o, surface="Metal_Light")

    glass = node("ball", [ball(0.1, mat("#CDB8F5", glass=True, alpha=0.22, gloss=1, rim=0.5), seg=30)], (*BALL, HEIGHT + 0.165), parent=o)
    collider("sphere", (0.2,) * 3, parent=glass, surface="Glass")
    mist = [
        tube(
            [
                (r * math.cos(a), r * math.sin(a), z)
                for r, a, z in ((0.012 + 0.05 * t, turn + 4.2 * t, 0.035 * math.sin(5 * t + turn)) for t in np.linspace(0, 1, 9))
            ],
            lambda t: 0.004 + 0.011 * math.sin(math.pi * t),
            mat(c, emit=0.5),
            seg=6,
            soft=2,
        )
        for turn, c in ((0, "#F2D8FF"), (2.1, "#C79BFF"), (4.2, "#E9B8F0"))
    ]
    node("ball_mist", as_trim(*mist), parent=glass)
    scroll(o)


def scroll(o):
    """A roll of parchment in a frame; the sheet comes out of it downwards."""
    w, h, column = 0.46, 0.39, 0.14
    # Two boards with room between them for the sheet.
    front = [
        plate(rrect(w, h, 0.02), 0.01, PAPER, (0, -0.016, 0), b=0.003, cell=0.1),
        plate(rrect(w, h, 0.02), 0.01, mat("#C9A66E"), (0, 0.012, 0), b=0.003, cell=0.2),
    ]
    for z, r in ((h / 2 + 0.012, 0.026), (-h / 2 + 0.004, 0.014)):
        front += [
            tube(
                [(-w / 2 - 0.02, -0.002 - (0.014 if z < 0 else 0), z), (w / 2 + 0.02, -0.002 - (0.014 if z < 0 else 0), z)], r, WOOD, seg=12
            )
        ]
        front += [ball(r * 1.25, BRASSY, (s * (w / 2 + 0.035), -0.002 - (0.014 if z < 0 else 0), z), seg=12) for s in (-1, 1)]
    front += [
        *sign("battery", 0.2, (-0.095, -0.0215, -0.02)),
        *sign("popcorn", 0.175, (0.1, -0.0215, -0.025)),
        *as_trim(cutout([(-0.19, 0.115), (0.19, 0.115), (0.19, 0.119), (-0.19, 0.119)], mat("#8E4A52", flat=True), (0, -0.0222, 0))),
    ]
    case = node("scroll", group(front, rot=(0, 0, 180)), (*SCROLL, 1.64), (8, 0, 0), o, reach=0.04)
    collider("box", (w + 0.06, 0.05, h + 0.04), parent=case, surface="Paper")
    spot("scroll_text", (0, 0.022, 0.146), (0, 0, 180), case, width=0.38, height=0.045)

    # What is pulled: the rod and the tag, with the sheet. Everything on the sheet stays thinner than the gap.
    sheet_h = 0.36
    parts = [
        panel(w - 0.03, sheet_h, PAPER, (0, 0, 0), step=0.12),
        panel(w - 0.03, sheet_h, PAPER, (0, 0.0008, 0), (90, 0, 180), step=0.12),
    ]
    up, low = 0.107, -0.008
    for y, kinds in ((up + 0.02, ("cow", "bee", "battery")), (low + 0.02, ("board", "drop"))):
        for k, kind in enumerate(kinds):
            parts += sign(kind, 0.075 if kind != "board" else 0.07, (column * (k - 1), -0.0004, y))
    ink = mat("#4A2E3A", flat=True)
    for y, marks in ((up + 0.02, ((-0.07, "+"), (0.07, "="))), (low + 0.02, ((-0.065, "+"), (0.07, "=")))):
        for x, m in marks:
            for dy, turned in ((0, 0), (0, 1)) if m == "+" else ((-0.005, 0), (0.005, 0)):
                a, b = (0.0018, 0.009) if turned else (0.009, 0.0018)
                parts.append(
                    cutout([(x - a, y + dy - b), (x + a, y + dy - b), (x + a, y + dy + b), (x - a, y + dy + b)], ink, (0, -0.0012, 0))
                )
    cob = [
        (x * 0.018 + column, low + 0.02 + z * 0.036)
        for x, z in smooth_line([(0, 1), (-0.7, 0.5), (-0.8, -0.3), (-0.3, -0.9), (0.3, -0.9), (0.8, -0.3), (0.7, 0.5)], 3, closed=True)
    ]
    husk = [
        [
            (x * 0.03 + column, low + 0.02 + z * 0.036)
            for x, z in smooth_line([(0, -1.1), (s * 0.5, -0.7), (s * 0.95, 0.2), (s * 0.25, -0.2)], 3, closed=True)
        ][::s]
        for s in (1, -1)
    ]
    parts += [
        cutout(cob, mat("#FFC93A", flat=True), (0, -0.0012, 0)),
        *(cutout(line, mat("#7DB04E", flat=True), (0, -0.0018, 0)) for line in husk),
    ]
    # Below, a glove on the ball, and the star on which the result appears. The hand that pulls covers the middle.
    glove = [
        oval(0.05, 0.036),
        *([(a + x, b - 0.022) for a, b in oval(0.0155, 0.042)] for x in (-0.0165, 0, 0.0165)),
        [(a + 0.028, b - 0.006) for a, b in oval(0.03, 0.015)],
    ]
    parts += [
        cutout([(a - 0.11, b - 0.138) for a, b in circle(r, 20)], mat(c, flat=True), (0, -0.0008 - 0.0004 * k, 0))
        for k, (r, c) in enumerate(((0.034, "#D8F2B8"), (0.027, "#6FCF7A")))
    ]
    parts += [cutout([(a - 0.11, b - 0.098) for a, b in line], mat(PLAYER, flat=True), (0, -0.002, 0)) for line in glove]
    parts += [
        cutout([(a + 0.11, b - 0.128) for a, b in circle(0.042, 24)], mat("#E0A030", flat=True), (0, -0.0008, 0)),
        cutout(star_outline(0.032), mat("#FFF3C4", flat=True), (0.11, -0.0014, -0.128)),
    ]
    parts += [cutout([(-0.014, -0.143), (0.016, -0.128), (-0.014, -0.113), (-0.006, -0.128)], ink, (0, -0.0012, 0))]
    rod = -sheet_h / 2
    sheet, parts = parts, [
        tube([(-w / 2 + 0.01, -0.002, rod), (w / 2 - 0.01, -0.002, rod)], 0.011, WOOD, seg=10),
        *(ball(0.016, BRASSY, (s * (w / 2 - 0.004), -0.002, rod), seg=10) for s in (-1, 1)),
    ]
    parts += [
        tube([(0, -0.004, rod), (0, -0.006, rod - 0.035)], 0.0035, BRASSY, seg=5),
        plate(rrect(0.062, 0.085, 0.016, 4), 0.01, for_hands(), (0, -0.008, rod - 0.075), b=0.004, cell=9),
        *as_trim(plate(rrect(0.046, 0.068, 0.01, 3), 0.002, PIPING, (0, -0.0135, rod - 0.075), b=0.0005, cell=9)),
        *sign("battery", 0.054, (0, -0.0148, rod - 0.075)),
    ]
    pull = node("pull", group(parts, rot=(0, 0, 180)), (0, 0.0035, -0.022), parent=case, reach=0.03)
    collider("box", (0.08, 0.03, 0.12), (0, 0.006, rod - 0.07), parent=pull, surface="Paper")
    node("sheet", group(sheet, rot=(0, 0, 180)), parent=pull, reach=0.03)
    node("sheet_edge", [rbox((w - 0.03, 0.016, 0.008), PAPER, (0, 0, rod + 0.012), r=0.003, step=0.12)], parent=pull)
    spot("energy_text", (0, 0.003, up - 0.038), (0, 0, 180), pull, width=0.41, height=0.036)
    spot("forecast_text", (0, 0.003, low - 0.039), (0, 0, 180), pull, width=0.41, height=0.036)


# ---------------------------------------------------------------- the safe
def around(dial):
    """The places of its six pictures, clockwise from the top."""
    return [(dial[0] - 0.104 * math.sin(a), dial[1], dial[2] + 0.104 * math.cos(a)) for a in np.radians(range(0, 360, 60))]


def safe():
    """On its own turned foot. The door with the honey is on the viewer's left, the dial on the viewer's right."""
    steel, dark, middle = mat("#4E6E8E", gloss=0.6), mat("#243048", gloss=0.4), 1.2
    w, h, deep = 0.66, 0.5, 0.36
    left, right = 0.165, -0.165  # the viewer's
    hole = [(x - left, y) for x, y in rrect(0.27, 0.36, 0.06, 4)]
    body = [
        plate(rrect(w, h, 0.08, 5), deep, steel, (0, 0, middle), (90, 0, 180), b=0.035, hole=hole[::-1], cell=0.25),
        plate(rrect(0.3, 0.39, 0.05), 0.02, dark, (left, -deep / 2 + 0.015, middle), (90, 0, 180), b=0.002, cell=0.3),
    ]
    body += [
        loft([[(left + x, y, middle + z) for x, z in rrect(0.268, 0.358, 0.06, 4)] for y in (-deep / 2 + 0.02, deep / 2 - 0.03)], dark)
    ]
    body += [
        lathe(
            [(0, 0), (0.24, 0), (0.25, 0.03), (0.12, 0.08), (0.07, 0.16), (0.06, 0.5), (0.1, 0.86), (0.2, 0.94), (0.2, 0.96), (0, 0.96)],
            mat("#6E3A33", gloss=0.5),
            soft=2,
            seg=26,
        ),
        torus((0, 0, 0.035), 0.24, 0.014, BRASSY, n=28),
    ]
    body += [
        tube([(x, deep / 2 - 0.004, middle + z) for x, z in rrect(w - 0.05, h - 0.05, 0.065, 5)], 0.008, BRASSY, closed=True, soft=0, seg=6)
    ]
    body += [
        disc(0.142, 0.012, DARK, (right, deep / 2 - 0.004, middle + 0.075), (-90, 0, 0), seg=36),
        torus((right, deep / 2 + 0.006, middle + 0.075), 0.143, 0.006, BRASSY, "y", 36),
    ]
    dial_at = right, deep / 2 + 0.008, middle + 0.075
    body += [
        part
        for at, kind in zip(around(dial_at), ("key", "cube", "moon", "cow", "bee", "popcorn"))
        for part in sign(kind, 0.05, (at[0], at[1] + 0.001, at[2]), (90, 0, 180))
    ]
    o = node("safe", body, reach=0.12, samples=128, eyes=viewpoints_before())
    collider("box", (w, 0.03, h), (0, -deep / 2 + 0.015, middle), parent=o, surface="Metal_Heavy")
    for size, at in (
        ((w / 2, deep, h), (-w / 4, 0, middle)),
        ((0.03, deep, h), (w / 2 - 0.015, 0, middle)),
        ((w, deep, 0.07), (0, 0, middle - h / 2 + 0.035)),
        ((w, deep, 0.07), (0, 0, middle + h / 2 - 0.035)),
        ((0.2, 0.2, 0.95), (0, 0, 0.475)),
    ):
        collider("box", size, at, parent=o, surface="Metal_Light")
    spot("honey_place", (left, -0.02, middle - 0.178), parent=o)

    for i, at in enumerate(around(dial_at)):
        spot(f"picture_{i + 1}", (at[0], at[1] + 0.0002, at[2]), (0, 0, 180), o)
    grip = scallop(
        lathe(
            [(0.054, -0.004), (0.06, 0.006), (0.058, 0.022), (0.046, 0.034), (0.02, 0.037), (0, 0.037)],
            for_hands(),
            soft=2,
            seg=54,
        ),
        6,
        0.05,
    )
    knob = node(
        "dial",
        group([grip, rbox((0.014, 0.052, 0.01), PIPING, (0, 0.028, 0.037), r=0.004)], rot=(-90, 180, 0)),
        dial_at,
        parent=o,
        reach=0.02,
    )
    collider("box", (0.115, 0.045, 0.115), (0, 0.018, 0), parent=knob, surface="Plastic")
    spot("lever_place", (right, deep / 2 - 0.002, middle - 0.15), (-90, 90, 0), o)

    hinge = left + 0.145
    frame_ = plate(
        [(x, y) for x, y in rrect(0.29, 0.38, 0.05, 4)],
        0.026,
        mat("#5F84A6", gloss=0.6),
        (-0.145, 0, 0),
        (90, 0, 180),
        b=0.009,
        hole=circle(0.09, 26, 0, -0.06)[::-1],
        cell=0.12,
    )
    door = [
        frame_,
        torus((-0.145, 0.013, -0.06), 0.094, 0.009, BRASSY, "y", 30),
        *(cylinder(0.011, 0.07, BRASSY, (0, 0.004, z), b=0.003, seg=12) for z in (-0.14, 0.07)),
        lathe(
            [(0, 0), (0.09, 0)][::-1],
            mat("#DDF1F2", glass=True, alpha=0.07, gloss=0.9),
            (-0.145, 0.004, -0.06),
            (-90, 0, 0),
            soft=0,
            seg=26,
        ),
        *as_trim(plate(rrect(0.22, 0.062, 0.014, 3), 0.008, BRASSY, (-0.145, 0.016, 0.105), (90, 0, 180), b=0.003, cell=9)),
    ]
    flap = node("door", door, (hinge, deep / 2 + 0.008, middle), parent=o, reach=0.03)
    collider("box", (0.29, 0.03, 0.38), (-0.145, 0, 0), parent=flap, surface="Metal_Light")
    spot("name_text", (-0.145, 0.0215, 0.105), (0, 0, 180), flap, width=0.2, height=0.045)
    # The password's hint hangs from the top edge by a strip of tape.
    paper = [
        panel(0.46, 0.2, mat("#FFF3B8"), (0, 0.001, -0.095), (90, 0, 180), step=0.1),
        panel(0.46, 0.2, mat("#E8D998"), (0, 0, -0.095), step=0.2),
        *as_trim(plate(rrect(0.09, 0.035, 0.004, 1), 0.002, mat("#E9B8A0", gloss=0.3), (0, 0.003, 0.004), (90, 0, 180), b=0.0005, cell=9)),
    ]
    note = node("note", paper, (-0.02, deep / 2 - 0.01, middle + h / 2 + 0.21), (-6, 0, 0), o, reach=0.02)
    node(
        "note_stick",
        [tube([(-0.02, deep / 2 - 0.065, middle + h / 2 - 0.02), (-0.02, deep / 2 - 0.022, middle + h / 2 + 0.22)], 0.005, BRASSY, seg=6)],
        parent=o,
    )
    spot("note_text", (0, 0.0025, -0.1), (0, 0, 180), note, width=0.43, height=0.17)


table()
safe()
save()
