"""The merchant's stall, and the comb at which balls are thrown. Stands at the hall's origin; the player looks along +X."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
PLUM, WAX, HONEY, DARK, WOOD, SKY = (
    mat("#7A3E78", gloss=0.25),
    mat("#F0B544", gloss=0.25),
    mat("#F39A1E", gloss=0.95, rim=0.5),
    mat("#8A4E2A", gloss=0.2),
    mat("#7A4048", gloss=0.35),
    mat("#4E8B9B", gloss=0.3),
)
RUNNY = mat("#FFC548", gloss=1, rim=0.7)  # tint_honey() where it is thick
GOLD, PIPING, PAPER, DEEP = mat(BRASS, gloss=0.95, metal=1), mat(CREAM, gloss=0.35), mat("#F8EFD9", gloss=0.1), mat("#5A3426", gloss=0.2)
TOP, FACING = 0.95, -90  # the counter's height; turns what faces -Y towards the player


def flat(hexa):
    return mat(hexa, flat=True)


def facing(parts, at):
    return group(parts, at, (0, 0, FACING))


# ---- the counter: a slice of comb, with honey over its edge
x0, x1, y0, y1 = 3.05, 3.47, 6.32, 8.62
counter = [rbox((x1 - x0, y1 - y0, 0.09), WOOD, ((x0 + x1) / 2, (y0 + y1) / 2, TOP - 0.045), r=0.04, seg=3, step=0.11)]
for i in range(5):
    for j, z in enumerate((0.2, 0.54)):
        y = 6.54 + 0.4 * i + 0.2 * (j % 2)
        if y < 8.3:
            hexagon = [(a, b) for b, a in circle(0.225, 6)]
            counter += facing(
                [
                    plate(hexagon, 0.3, WAX, b=0.03, hole=[(a * 0.74, b * 0.74) for a, b in hexagon][::-1], cell=0.2),
                    plate([(a * 0.8, b * 0.8) for a, b in hexagon], 0.03, HONEY if (i + j) % 3 else DARK, (0, -0.06, 0), b=0.008, cell=0.2),
                ],
                (3.3, y, z + 0.03),
            )
counter += [rbox((0.34, 2.24, 0.08), DARK, (3.3, 7.47, 0.04), r=0.03, step=0.3)]
HONEY_DRIPS = ((0.11, 0.02, 0.1), (0.01, 0.028, 0.2), (-0.1, 0.018, 0.06))
counter += as_trim(*facing([spill(0.38, HONEY_DRIPS, RUNNY)], (x0, 7.31, TOP)))

BOWL, SAUCER, BUTTON = (3.24, 7.3), (3.26, 6.65), (3.27, 8.0)
TAP = (3.24, 7.245)  # its mouth: beside what comes from the merchant's
counter += [
    lathe(
        [(0, 0), (0.07, 0), (0.08, 0.012), (0.15, 0.06), (0.185, 0.1), (0.18, 0.108), (0.145, 0.072), (0.06, 0.026), (0, 0.022)],
        SKY,
        (*BOWL, TOP),
        soft=2,
        seg=48,
    ),
    lathe(
        [(0, 0), (0.05, 0), (0.055, 0.008), (0.1, 0.022), (0.098, 0.028), (0.05, 0.014), (0, 0.012)], PIPING, (*SAUCER, TOP), soft=2, seg=24
    ),
    *group(
        [plate(rrect(0.2, 0.07, 0.016), 0.012, PAPER, b=0.003, cell=0.1)], (SAUCER[0] - 0.125, SAUCER[1], TOP + 0.036), (-24, 0, FACING)
    ),
    lathe([(0.19, 0), (0.2, 0.01), (0.19, 0.05), (0.165, 0.058), (0.135, 0.05), (0, 0.046)], PLUM, (*BUTTON, TOP), soft=0, seg=28),
    torus((*BUTTON, TOP + 0.053), 0.15, 0.008, GOLD, n=28),
    *(
        ball(
            0.013,
            mat("#FFF0B8", emit=0.9, flat=True),
            (BUTTON[0] + 0.178 * math.cos(a), BUTTON[1] + 0.178 * math.sin(a), TOP + 0.05),
            seg=8,
        )
        for a in np.arange(8) * math.pi / 4 + 0.4
    ),
]

# ---- behind the merchant: a board with the menu, and an awning
BOARD = 4.72  # close to the wall, so that the merchant has room behind the counter
back = [  # the board ends on the skirting, with whose face its own is flush
    rbox((0.08, 2.1, 2.18), mat("#7FA396", gloss=0.15), (BOARD, 6.6, 1.31), r=0.035, step=0.25),
    *(rbox((0.14, 0.12, 2.62), DARK, (BOARD, y, 1.31), r=0.04, step=0.3) for y in (5.57, 7.66)),
]
shelf = [rbox((0.2, 0.94, 0.04), DARK, (BOARD - 0.1, 7.13, 1.95), r=0.015, step=0.2)]
for y, colour in ((7.02, "#F39A1E"), (7.2, "#D9506A"), (7.38, "#F6B73C")):
    shelf += [
        lathe(
            [(0, 0), (0.05, 0), (0.056, 0.01), (0.056, 0.09), (0.04, 0.105), (0, 0.105)],
            mat(colour, gloss=0.9, rim=0.4),
            (BOARD - 0.1, y, 1.97),
            soft=0,
            seg=18,
        ),
        cylinder(0.045, 0.02, PIPING, (BOARD - 0.1, y, 2.074), b=0.006, seg=14),
    ]
STRIPES = ("#C9405E", CREAM)


def canopy(w, out, drop, n, flap):
    """An awning on a wooden frame, which two struts hold to the wall. It has cheeks and a plain lining, since it is seen from below."""
    lining = mat("#A8485A", emit=0.2)

    def slope(t):
        return -drop * t**1.35

    rows = [[(x, -out * t, slope(t) - 0.02) for x in np.linspace(-w / 2, w / 2, 13)] for t in np.linspace(0, 0.98, 9)]
    o = [*awning(w, out, drop, n, STRIPES, flap), *as_trim(loft(rows, lining, closed=False))]
    edge = [(-out * t, slope(t)) for t in np.linspace(0, 1, 7)]
    for s in (-1, 1):
        x = s * (w / 2 - 0.05)
        cheek = [*edge, (-out, -drop - 0.7 * flap), (0, -0.5 * drop - 0.7 * flap)]
        o += as_trim(
            *(mesh("cheek", [(s * w / 2, y, z) for y, z in cheek][::k], [tuple(range(len(cheek)))], mat(STRIPES[0])) for k in (-1, 1))
        )
        o += [
            tube([(x, y, z - 0.05) for y, z in edge[:-1]], 0.026, DARK, seg=8, soft=0),
            tube([(x, 0.06, -0.62), (x, -0.6 * out, slope(0.6) - 0.06)], 0.026, DARK, seg=8, soft=0),
            rbox((0.09, 0.05, 0.2), DARK, (x, 0.07, -0.62), r=0.015, step=0.3),
        ]
    return [*o, tube([(s * (w / 2 - 0.05), 0.07 - out, -drop - 0.04) for s in (-1, 1)], 0.026, DARK, seg=8, soft=0)]


roof = [
    *facing(canopy(2.15, 1.2, 0.3, 9, 0.16), (4.52, 6.62, 2.5)),
    *facing(canopy(2.92, 0.8, 0.3, 9, 0.2), (4.62, 9.72, 3.36)),
]  # the second is what the entrance sees of it
# A tap over the bowl, lower than a hand that carries something past it.
tap = [
    tube(
        [(3.36, 7.03, TOP), (3.36, 7.03, 1.1), (3.35, 7.05, 1.17), (3.31, 7.12, 1.205), (3.25, 7.228, 1.2), (*TAP, 1.165)],
        0.017,
        GOLD,
        seg=14,
        soft=5,
    ),
    torus((3.36, 7.03, TOP + 0.01), 0.026, 0.012, GOLD, n=16),
    torus((*TAP, 1.167), 0.016, 0.007, GOLD, n=20),
]


def seed(x, z, s=1.0):
    return [
        ball(1, mat("#4A3A3A", gloss=0.5), (x, -0.016, z), (0, 24, 0), (0.03 * s, 0.012, 0.052 * s), 12),
        *as_trim(ball(1, PIPING, (x - 0.006, -0.028, z + 0.004), (0, 24, 0), (0.006 * s, 0.004, 0.036 * s), 8)),
    ]


def stinger(x, z):
    return group(
        [lathe([(0, -0.06), (0.024, -0.045), (0.018, 0), (0.009, 0.05), (0, 0.085)], mat("#5A2A24", gloss=0.9), soft=2, seg=12)],
        (x, -0.024, z),
        (0, -38, 0),
    )


def sunflower(x, z):
    petals = [
        ball(
            1,
            mat("#FFD34F", gloss=0.3),
            (x + 0.05 * math.cos(a), -0.014, z + 0.05 * math.sin(a)),
            (0, -math.degrees(a), 0),
            (0.03, 0.008, 0.016),
            8,
        )
        for a in np.linspace(0, 2 * math.pi, 11, endpoint=False)
    ]
    return petals + [ball(1, mat("#6B3A2E", gloss=0.2), (x, -0.018, z), scale=(0.036, 0.014, 0.036), seg=14)]


def glove(x, z, s):
    sign = group(hand_sign(mat(PLAYER, gloss=0.3), 0.5), (x, -0.02, z), scale=(0.42))
    for o in sign:
        o.matrix_world = Matrix.Translation((x, 0, 0)) @ Matrix.Diagonal((s, 1, 1, 1)) @ Matrix.Translation((-x, 0, 0)) @ o.matrix_world
        if s < 0:
            o.data.flip_normals()
    return [
        decimate(join(sign), 0.3),
        *(ball(1, HONEY, (x + dx, -0.03, z - dz), scale=(0.009, 0.008, 0.02), seg=8) for dx, dz in ((-0.018, 0.05), (0.012, 0.062))),
    ]


def chip(x, z):
    return [
        plate(
            smooth_line([(-0.05, -0.035), (0.05, -0.04), (0.06, -0.01), (0.005, 0.05), (-0.055, -0.005)], 3, closed=True),
            0.014,
            mat("#E8B04A", gloss=0.3),
            (x, -0.016, z),
            b=0.005,
            cell=0.05,
        ),
        *as_trim(
            *(
                cutout(circle(0.005, 6), mat("#B9742C"), (x + a, -0.0235, z + b))
                for a, b in ((-0.02, -0.01), (0.015, 0.005), (0.03, -0.022))
            )
        ),
    ]


def puff(x, z):
    return [
        ball(1, mat("#C9B6DC", gloss=0.1), (x + a, -0.014, z + b), scale=(r, 0.01, r), seg=12)
        for a, b, r in ((-0.03, -0.01, 0.026), (0.0, 0.008, 0.034), (0.034, -0.008, 0.026))
    ]


def curl(x, z, s=1.0):
    """All that anybody sees of a hidden creature."""
    line = [
        (
            x + s * 0.05 * (1 - t * 0.75) * math.cos(4.2 * math.pi * t / 1.5 + 2.6),
            -0.018,
            z + s * 0.05 * (1 - t * 0.75) * math.sin(4.2 * math.pi * t / 1.5 + 2.6),
        )
        for t in np.linspace(0, 1, 14)
    ]
    return [
        tube([(x - s * 0.03, -0.018, z - s * 0.085), *line], lambda t: s * (0.013 - 0.004 * t), mat("#F2A65A", gloss=0.4), seg=7, soft=1),
        ball(0.019 * s, mat("#FFF07A", emit=1, flat=True), (line[-1][0], -0.03, line[-1][2]), seg=12),
    ]


def equals(x, z):
    return as_trim(*(rbox((0.06, 0.008, 0.014), DEEP, (x, -0.012, z + d), r=0.004) for d in (-0.013, 0.013)))


ROWS = (0.3, 0.02, -0.26)
menu = [
    plate(rrect(0.92, 1.06, 0.07), 0.03, DARK, (0, 0, 0.04), b=0.012, cell=0.12),
    plate(rrect(0.84, 0.98, 0.05), 0.012, PAPER, (0, -0.018, 0.04), b=0.004, cell=0.12),
]
rows = [
    *seed(-0.27, ROWS[0]),
    *equals(-0.1, ROWS[0]),
    *stinger(0.16, ROWS[0]),
    *sunflower(-0.27, ROWS[1]),
    *equals(-0.1, ROWS[1]),
    *glove(0.08, ROWS[1], 1),
    *glove(0.26, ROWS[1], -1),
    *chip(-0.32, ROWS[2]),
    *puff(-0.2, ROWS[2]),
    *equals(-0.08, ROWS[2]),
    *curl(0.17, ROWS[2]),
]
menu += [
    *group(as_trim(*rows), (0, -0.01, 0.03)),
    *as_trim(*(rbox((0.7, 0.004, 0.006), mat("#D9C49A"), (0, -0.0245, z), r=0.002) for z in (0.16, -0.12))),
]
MENU, ENLARGED = (BOARD - 0.06, 6.11, 1.6), 1.12
group(menu, MENU, (0, 0, FACING), ENLARGED)

# ---- the game: its notice, its poster, and its comb
pictures = [
    tube(
        [(-0.1, -0.014, 0.004), (-0.075, -0.014, -0.002), (-0.055, -0.014, 0.014)],
        lambda t: 0.015 - 0.011 * t,
        mat("#E0352F", gloss=0.7),
        seg=8,
        soft=2,
    ),
    ball(1, mat("#D98E7E", gloss=0.3), (0.0, -0.01, 0), scale=(0.028, 0.006, 0.022), seg=12),
    ball(1, mat("#5A2A34"), (0.0, -0.015, 0), scale=(0.017, 0.004, 0.011), seg=10),
    ball(1, mat("#FF8A3C", flat=True), (0.078, -0.01, -0.006), scale=(0.018, 0.006, 0.026), seg=10),
    ball(1, mat("#FFD34F", flat=True), (0.078, -0.015, -0.012), scale=(0.009, 0.004, 0.014), seg=8),
]
FORBIDDEN = mat("#D9303C", gloss=0.4)
board = [
    plate(rrect(0.29, 0.16, 0.03), 0.01, FORBIDDEN, b=0.004, cell=0.1),
    plate(rrect(0.25, 0.12, 0.016), 0.012, PAPER, (0, -0.003, 0), b=0.003, cell=0.1),
    *as_trim(*pictures, tube([(-0.118, -0.021, 0.053), (0.118, -0.021, -0.053)], 0.006, FORBIDDEN, seg=6)),
]
sign = [*post((0, 0, 0), 0.16, 0.045, "#6B3A2E"), *group(board, (0, 0, 0.25), (-10, 0, 0), 1.4)]
group(sign, (3.17, BUTTON[1] + 0.44, TOP), (0, 0, -40))  # beside the candle, turned to a player at the stall
BACKING = mat("#2F6F7C", gloss=0.25)  # stands out from the plum wax of the wall
COMB = (4.42, 9.72, 1.95)
# First prize: a small creature with a curl. Without its body, the curl would pass for a letter.
prize = [
    ball(1, mat("#FFCF5A", gloss=0.4), (0, -0.016, 0), scale=(0.115, 0.02, 0.085), seg=20),
    *curl(0.015, 0.155, 1.05),
    *(
        tube([(x, -0.03, -h), (x * 1.15, -0.037, 0), (x, -0.03, h)], 0.009, mat("#8A4B2A"), seg=6)
        for x, h in ((-0.078, 0.05), (0.078, 0.05))
    ),
    *(ball(0.011, mat(INK, flat=True), (s * 0.03, -0.036, 0.018), seg=10) for s in (-1, 1)),
    tube([(-0.022, -0.037, -0.014), (0, -0.038, -0.024), (0.022, -0.037, -0.014)], 0.004, mat(INK, flat=True), seg=6),
]
poster = facing(
    [
        plate(rrect(0.5, 0.66, 0.04), 0.02, BACKING, b=0.006, cell=0.1),
        plate([(a * 0.2, b * 0.2 + 0.06) for a, b in circle(1, 48)], 0.008, mat("#BFE3D0", gloss=0.2), (0, -0.012, 0), b=0.002, cell=0.1),
        *as_trim(*group(prize, (0, -0.004, 0.02))),
        *as_trim(plate(circle(0.065, 32), 0.008, GOLD, (0, -0.012, -0.225), b=0.002, cell=0.1)),
        text("1", 0.1, mat(INK, flat=True), (0, -0.02, -0.225)),
    ],
    (4.56, 8.02, 1.86),
)

R = 0.325  # a cell's radius; they stand on a corner
frame, places = [], []
for row in range(3):
    for i in range(4):
        y, z = (i - 1.5) * R * math.sqrt(3) + (row % 2 - 0.5) * R * math.sqrt(3) / 2, (1 - row) * R * 1.5
        places.append((y, z))
        rim = [(a, b) for b, a in circle(R * 0.985, 6)]
        frame += facing(
            [
                plate(rim, 0.16, WAX, b=0.022, hole=[(a * 0.82, b * 0.82) for a, b in rim][::-1], cell=0.25),
                plate([(a * 0.86, b * 0.86) for a, b in rim], 0.02, DEEP, (0, 0.011, 0), b=0.004, cell=0.2),
            ],
            (COMB[0], COMB[1] + y, COMB[2] + z),
        )
frame += facing(
    [
        plate(rrect(2.8, 1.94, 0.22, 7), 0.06, BACKING, (0, 0.06, 0), b=0.022, cell=0.2),
        *as_trim(tube([(x, 0.025, z) for x, z in rrect(2.74, 1.88, 0.2, 7)], 0.024, GOLD, closed=True, soft=0, seg=6)),
        *(
            ball(0.045, mat("#FFF0B8", emit=0.9, flat=True), (x, 0.005, z), seg=10)
            for x, z in ((-1.24, 0.82), (1.24, 0.82), (-1.24, -0.82), (1.24, -0.82))
        ),
    ],
    COMB,
)

eyes = viewpoints_at([(2.6, 7.3), (0, 2.8), (-1.6, 6.5), (0, 7.5)])
stall = node("stall", [*counter, *back, *shelf, *roof, *tap, *menu, *sign, *frame], reach=0.3, samples=128, eyes=eyes)
node("prize_poster", poster, reach=0.3, samples=128, eyes=eyes)  # on its own, since speech bubbles keep off what is named a poster
collider("box", (x1 - x0, y1 - y0, TOP), ((x0 + x1) / 2, (y0 + y1) / 2, TOP / 2), parent=stall, surface="Wood")
collider("box", (0.12, 2.05, 2.5), (BOARD, 6.7, 1.25), parent=stall, surface="Wood")
collider("box", (0.14, 2.8, 1.94), (COMB[0] + 0.07, COMB[1], COMB[2]), parent=stall, surface="Goop")
for a in np.arange(8) * math.pi / 4:
    collider(
        "box",
        (0.1, 0.02, 0.08),
        (BOWL[0] + 0.165 * math.sin(a), BOWL[1] + 0.165 * math.cos(a), TOP + 0.06),
        (0, 0, -math.degrees(a)),
        stall,
        "Glass_Light",
    )

# ---- what changes
node(
    "cross_out",
    [*as_trim(*(tube([(s * 0.36, 0, -0.085), (-s * 0.36, 0, 0.085)], 0.011, mat("#D9303C", gloss=0.4), seg=6) for s in (-1, 1)))],
    (MENU[0] - 0.066, MENU[1], MENU[2] + ENLARGED * (ROWS[0] + 0.02)),
    (0, 0, FACING),
)
strip = node(
    "nights_only",
    [*group([plate(rrect(0.86, 0.2, 0.02), 0.01, mat("#3F4F7A", gloss=0.3), b=0.003, cell=0.1)], (0, 0, 0), (0, 4, 0))],
    (MENU[0] - 0.074, MENU[1], MENU[2] + ENLARGED * ROWS[2]),
    (0, 0, FACING),
)
spot("nights_text", (0, -0.0065, 0), (0, 4, 0), strip, width=0.8, height=0.13)
for name, x, z in (
    ("give", -0.24, 0.475),
    ("get", 0.17, 0.475),
    ("seed", -0.27, ROWS[0] - 0.085),
    ("stinger", 0.17, ROWS[0] - 0.085),
    ("flower", -0.27, ROWS[1] - 0.085),
    ("honey", 0.17, ROWS[1] - 0.085),
    ("chip", -0.23, ROWS[2] - 0.1),
    ("shelf", 0.17, ROWS[2] - 0.1),
):
    spot(f"menu_{name}", (MENU[0] - 0.032, MENU[1] - ENLARGED * x, MENU[2] + ENLARGED * z), (0, 0, FACING), width=0.4, height=0.08)
spot("munchie_place", (BOARD - 0.12, 6.82, 1.97), (0, 0, 90))  # at the end of the shelf, facing the player
cap = node(
    "game_button",
    [
        lathe(
            [(0, 0), (0.128, 0), (0.132, 0.01), (0.128, 0.034), (0.1, 0.05), (0.05, 0.056), (0, 0.057)],
            mat("#FFFFFF", gloss=0.5),
            soft=0,
            seg=28,
        )
    ],
    (*BUTTON, TOP + 0.046),
    reach=0.02,
)
collider("convex", [(a, b, z) for r, z in ((0.13, 0), (0.1, 0.052)) for a, b in circle(r, 10)], parent=cap, surface="Plastic")

BLOB = smooth_line(
    [
        (0.1 * r * math.cos(a), 0.1 * r * math.sin(a))
        for a, r in zip(np.arange(9) * math.tau / 9, (1, 0.86, 1.06, 0.9, 1.1, 0.85, 1, 0.92, 1.08))
    ],
    3,
    closed=True,
)
candle = node(
    "candle",
    [
        lathe(
            [(0, 0), (0.068, 0), (0.076, 0.01), (0.074, 0.2), (0.068, 0.262), (0.052, 0.27), (0.038, 0.255), (0, 0.25)],
            mat("#F8D77A", gloss=0.5, rim=0.4),
            soft=0,
            seg=22,
        ),
        tube([(0, 0, 0.24), (0.004, 0, 0.29)], 0.006, DEEP, seg=6),
        plate(BLOB, 0.012, mat("#FBE6A6", gloss=0.6, rim=0.4), (0, 0, 0.002), (0, 0, 0), b=0.005, cell=0.05),
        *(
            tube(
                [(0.068 * math.cos(a), 0.068 * math.sin(a), 0.258), (0.079 * math.cos(a), 0.079 * math.sin(a), 0.255 - l)],
                0.013,
                mat("#FBE6A6", gloss=0.6, rim=0.4),
                seg=7,
            )
            for a, l in ((0.4, 0.07), (2.2, 0.12), (3.4, 0.24), (4.4, 0.15), (5.4, 0.05))
        ),
    ],
    (*BUTTON, TOP + 0.1),
    reach=0.05,
)
collider("box", (0.25, 0.25, 0.3), (0, 0, 0.15), parent=candle, surface="Goop")
spot("candle_flame", (0.004, 0, 0.28), parent=candle)

honey = node(
    "game_honey",
    [
        plate(
            [(a * 0.84, b * 0.84) for b, a in circle(R, 6)],
            0.05,
            mat("#F7A81E", gloss=0.95, rim=0.5, keywords=["DISSOLVE"], _HoleSpacing=0.09, _EdgeColor=(1.1, 0.7, 0.2, 1)),
            b=0.02,
            cell=0.12,
        )
    ],
    (0, 0, -5),
)
ring = [(a, b) for b, a in circle(R * 0.72, 6)]
node(
    "game_target",
    [
        plate(ring, 0.012, mat("#FFFFFF", flat=True, alpha=0.98), b=0.002, hole=[(a * 0.74, b * 0.74) for a, b in ring][::-1]),
        plate([(a * 0.34, b * 0.34) for a, b in ring], 0.012, mat("#FFFFFF", flat=True, alpha=0.98), b=0.002),
    ],
    (0, 0, -5),
)
for i, (y, z) in enumerate(places):
    spot(f"cell_{i}", (COMB[0] - 0.03, COMB[1] + y, COMB[2] + z), (0, 0, FACING))

spot("merchant_place", (4.36, BOWL[1], 0.62), (0, 0, 90))  # leans over the counter from half a metre nearer
spot("bowl_place", (*BOWL, TOP + 0.06))
POOL = [
    (0.147, -0.002),
    (0.143, 0.003),
    (0.125, 0.005),
    (0.09, 0.006),
    (0.05, 0.008),
    (0.001, 0.01),
]  # mounds a little where the stream lands
pool = mesh(
    "pool",
    [(r * a, r * b, z) for r, z in POOL for a, b in circle(1, 36)],
    [(k * 36 + i, k * 36 + (i + 1) % 36, k * 36 + 36 + (i + 1) % 36, k * 36 + 36 + i) for k in range(5) for i in range(36)],
    RUNNY,
)
node("bowl_honey", as_trim(tint_honey(pool, [t for t in (0, 0.1, 0.45, 0.6, 0.5, 0.4) for _ in range(36)])), (*BOWL, TOP + 0.062))
spot("drip_place", (*TAP, 1.16))
spot("saucer_place", (*SAUCER, TOP + 0.02), (0, 0, FACING))
turn = Matrix.Rotation(math.radians(FACING), 3, "Z") @ Matrix.Rotation(math.radians(-24), 3, "X")
spot(
    "saucer_text",
    Vector((SAUCER[0] - 0.125, SAUCER[1], TOP + 0.036)) + turn @ Vector((0, -0.0075, 0)),
    (-24, 0, FACING),
    width=0.17,
    height=0.05,
)
spot("source_place", (4.6, 5.25, 1.4), (0, 0, FACING))
save()
