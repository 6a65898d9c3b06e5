"""Where hands are tried on: two large gloves show what the player's do, a board beside each says the rest.

The player stands in the middle of the room and looks along +Y."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
ROSE, SEA, WALL = "#D98E7E", "#3E8380", "#E9CBAA"
BRASSY, SOCKET, PALE = mat(BRASS, gloss=0.9, metal=1), mat(INK, gloss=0.45), mat("#FFF1D6", gloss=0.4)
WIDE, SOUTH, NORTH, HEIGHT = 2.7, -2.3, 2.75, 3.4
BOARD, FAR, SIDE = (0.96, 1.19), 2.15, 29.8  # metres, metres, degrees
DESK, DESK_Y = 1.02, NORTH - 0.5  # height and middle of what the gloves stand on


def shell():
    floor = [(-WIDE, SOUTH), (WIDE, SOUTH), (WIDE, NORTH), (-WIDE, NORTH)]
    sheet(floor, mat("#DDBF9B", gloss=0.15), rot=(0, 0, 0))
    sheet([(x, -y) for x, y in reversed(floor)], mat("#F6E8D0"), (0, 0, HEIGHT), (180, 0, 0), step=0.14)
    deep, mid = NORTH - SOUTH, (NORTH + SOUTH) / 2
    for w, x, y, turn in ((2 * WIDE, 0, NORTH, 0), (2 * WIDE, 0, SOUTH, 180), (deep, -WIDE, mid, 90), (deep, WIDE, mid, -90)):
        sheet([(-w / 2, 0), (w / 2, 0), (w / 2, HEIGHT), (-w / 2, HEIGHT)], mat(WALL), (x, y, 0), (90, 0, turn))
        collider("box", (w, 0.3, HEIGHT), (0, 0.15, HEIGHT / 2), surface="Wood")
        group([bpy.context.scene.objects[-1]], (x, y, 0), (0, 0, turn))
    collider("box", (2 * WIDE, deep, 0.3), (0, mid, -0.15), surface="Wood")
    corners = [(-WIDE, NORTH), (WIDE, NORTH), (WIDE, SOUTH), (-WIDE, SOUTH)]
    for a, b in zip(corners, corners[1:] + corners[:1]):
        padding(a, b, SEA, "#6A4A6E")
        tube([(*a, HEIGHT - 0.1), (*b, HEIGHT - 0.1)], 0.1, mat("#EAD9BE"), seg=10)


def niche():
    """One big arch holds both gloves, their name on top."""
    w, h = 1.52, 2.42
    plate(arch(w + 0.26, h + 0.13), 0.16, mat(ROSE, gloss=0.25), (0, NORTH - 0.06, 0), b=0.05, cell=0.25)
    sheet(arch(w, h, 28), mat("#F0CFA0"), (0, NORTH - 0.145, 0))
    r, s = w / 2, h - w / 2
    tube(
        [
            (-r, 0, 0),
            (-r, 0, s / 2),
            *[(r * math.cos(a), 0, s + r * math.sin(a)) for a in np.linspace(math.pi, 0, 28)],
            (r, 0, s / 2),
            (r, 0, 0),
        ],
        0.03,
        BRASSY,
        (0, NORTH - 0.15, 0),
        soft=0,
        seg=8,
    )
    for r0, r1, c in ((0, 0.3, "#F6B95A"), (0.37, 0.5, "#FFF1D6")):  # a rising sun
        as_trim(sheet(half_sun(r0, r1, 28), mat(c), (0, NORTH - 0.149, 1.32)))
    group(
        letters("HANDS", 0.46, ("#FFF1D6", "#F4C45A", "#FFF1D6", "#8FCFD2", "#FFF1D6"), depth=0.12, b=0.022, gap=0.07, radius=1.09),
        (0, NORTH - 0.17, s + 1.09),
    )


def desk():
    """A fluted half drum in front of the niche; a glove grows out of each ring."""
    w, d = 1.28, 0.6
    slab(w - 0.02, d - 0.02, [(0.05, 0), (0.03, 0.02), (0.03, 0.1), (0.08, 0.12)], mat("#6A4A6E"), (0, DESK_Y, 0))
    flutes([(x, DESK_Y + y) for x, y in pill(w - 0.18, d - 0.18, 12)], 0.05, 0.1, DESK - 0.07, mat(SEA))
    slab(
        w,
        d,
        [(0.08, DESK - 0.1), (0.02, DESK - 0.09), (0, DESK - 0.05), (0.02, DESK - 0.01), (0.05, DESK), (d / 2, DESK)],
        PALE,
        (0, DESK_Y, 0),
    )
    collider("box", (w - d, d, DESK), (0, DESK_Y, DESK / 2), surface="Wood")
    for s in (-1, 1):
        round_collider(s * (w - d) / 2, DESK_Y, d / 2, 0, DESK, "Wood")
        x = s * 0.29
        disc(0.185, 0.02, SOCKET, (x, DESK_Y, DESK), seg=36)
        lathe([(0.155, 0.01), (0.165, 0.03), (0.15, 0.05), (0.115, 0.055), (0.09, 0.045)], BRASSY, (x, DESK_Y, DESK), soft=2, seg=32)
        spot(f'glove_{"left" if s < 0 else "right"}', (x, DESK_Y, DESK + 0.25), (90, 0, 0))


def display(w, h, z, word):
    """A screen on a turned foot, its name on top. Its middle is at height z."""
    brass, piping = mat(BRASS, gloss=0.9, metal=1), mat(CREAM, gloss=0.3)
    foot = [
        lathe(
            [(0, 0), (0.27, 0), (0.29, 0.035), (0.24, 0.09), (0.12, 0.15), (0.07, 0.3), (0.06, 0.6), (0.09, z - h / 2 - 0.075)],
            mat("#2F6B6B", gloss=0.4),
            (0, 0.1, 0),
            soft=3,
            seg=28,
        ),
        torus((0, 0.1, 0.045), 0.28, 0.018, brass, n=32),
    ]
    board = [
        plate(rrect(w + 0.12, h + 0.12, 0.13), 0.12, mat("#8FA9B8", gloss=0.3), (0, 0.03, 0), b=0.045, cell=0.12),
        tube([(x, 0, q) for x, q in rrect(w + 0.125, h + 0.125, 0.13, 6)], 0.013, piping, (0, 0.01, 0), closed=True, soft=0, seg=6),
        *as_trim(plate(rrect(w + 0.02, h + 0.02, 0.09), 0.02, mat("#232843", gloss=0.3), (0, -0.03, 0), b=0.008, cell=9)),
    ]
    for x in (-w / 2 - 0.003, w / 2 + 0.003):
        for q in (-h / 2 - 0.003, h / 2 + 0.003):
            board += as_trim(ball(0.011, brass, (x, -0.032, q), scale=(1, 0.5, 1), seg=10))
    board += label(word, 0.11, (0, -0.03, h / 2 + 0.135), w=0.36)
    board += [plate(pill(0.42, 0.19), 0.05, brass, (0, 0.01, h / 2 + 0.135), b=0.018, cell=9)]
    return foot + group(board, (0, 0, z))


def board(side, name):
    """A display on a turned foot; the game writes on it."""
    a = math.radians(side)
    at, turn, (w, h) = Vector((FAR * math.sin(a), FAR * math.cos(a), 0)), -side, BOARD
    z = 1.52
    group(display(w, h, z, name.split("_")[0].upper()), at, (0, 0, turn))
    place_ = spot(name, at, (0, 0, turn))
    collider("box", (w + 0.12, 0.14, h + 0.12), (0, 0.04, z), parent=place_, surface="Metal_Light")
    collider("box", (0.44, 0.44, 0.3), (0, 0.1, 0.15), parent=place_, surface="Wood")
    spot(f"{name}_screen", (0, -0.046, z), parent=place_, width=w, height=h)


def spare():
    """A spare glove under a glass dome."""
    x, y = WIDE - 0.5, -0.2
    lathe(
        [(0, 0), (0.24, 0), (0.26, 0.03), (0.2, 0.08), (0.13, 0.14), (0.11, 0.5), (0.14, 0.82), (0.21, 0.88), (0.21, 0.92), (0, 0.92)],
        mat(ROSE, gloss=0.3),
        (x, y, 0),
        soft=3,
        seg=28,
    )
    hand = group(glove(1, 0.005, hexa="#F0B65A"), rot=(90, 0, 180))
    group(hand, (x, y, 1.045), (0, 0, 105))
    torus((x, y, 0.925), 0.17, 0.014, BRASSY, n=32)
    lathe(
        [(0.165, 0.925), (0.165, 1.08), (0.15, 1.2), (0.1, 1.28), (0.03, 1.31), (0, 1.312)],
        mat("#DDF0F2", alpha=0.06, glass=True, gloss=0.9),
        (x, y, 0),
        soft=3,
        seg=32,
    )
    ball(0.022, BRASSY, (x, y, 1.33), seg=14)
    group(label("SPARE", 0.07), (x - 0.165, y, 0.72), (0, 0, -90))
    round_collider(x, y, 0.22, 0, 1.33, "Glass_Light")


def boxes():
    """Boxes of gloves, behind the player."""
    rbox((1.9, 0.4, 0.07), mat("#B98563", gloss=0.35), (-0.3, SOUTH + 0.26, 0.86), r=0.03, step=0.2)
    rbox((1.8, 0.34, 0.8), mat("#C98273", gloss=0.2), (-0.3, SOUTH + 0.24, 0.42), r=0.06, step=0.2)
    collider("box", (1.9, 0.42, 0.9), (-0.3, SOUTH + 0.24, 0.45), surface="Wood")
    for i, (c, lid, z, x) in enumerate(
        (("#F6EAD2", PLAYER, 0, -0.95), ("#CFE0DA", ROSE, 0, -0.42), ("#F6EAD2", "#F0B65A", 0, 0.12), ("#CFE0DA", SEA, 0.145, -0.7))
    ):
        rbox((0.44, 0.27, 0.1), mat(c, gloss=0.1), (x, SOUTH + 0.27, 0.95 + z), r=0.012)
        rbox((0.46, 0.29, 0.045), mat(lid, gloss=0.2), (x, SOUTH + 0.27, 1.01 + z), r=0.012)


def portraits():
    """Three hands, each turned another way."""
    for x, c, back, turn in ((1.0, PLAYER, "#CFE0DA", -12), (0.2, "#D98E7E", "#F6EAD2", 62), (-0.6, "#F0B65A", "#CFE4E9", 180)):
        o = [
            plate(arch(0.62, 0.92), 0.07, BRASSY, b=0.03, cell=9),
            *as_trim(plate(arch(0.5, 0.8), 0.02, mat(back), (0, -0.032, 0.06), b=0.004, cell=9)),
            *as_trim(*group(hand_sign(mat(c, gloss=0.2), 0.5), (0, -0.045, 0.42), (0, turn, 0), 1.5)),
        ]
        group(o, (x - 0.5, SOUTH + 0.04, 1.42), (0, 0, 180))


def mirror():
    o = [
        cylinder(0.44, 0.06, BRASSY, (0, 0, 0), (90, 0, 0), b=0.025, seg=44),
        *as_trim(disc(0.375, 0.01, mat("#DCEBEC", gloss=1), (0, -0.056, 0), (90, 0, 0), b=0.003, seg=44)),
        *as_trim(cutout([(-0.16, -0.24), (-0.06, -0.28), (0.2, 0.24), (0.1, 0.28)], mat("#F4FBFB", flat=True), (0, -0.0675, 0))),
    ]
    group(o, (WIDE, 0.75, 1.85), (0, 0, -90))
    group(
        [
            cylinder(0.03, 0.04, BRASSY, (0, 0, 0.5), (90, 0, 0), b=0.01, seg=14),
            tube([(-0.25, -0.02, 0.32), (0, -0.03, 0.5), (0.25, -0.02, 0.32)], 0.008, mat(INK), soft=0, seg=6),
        ],
        (WIDE, 0.75, 1.85),
        (0, 0, -90),
    )


shell()
niche()
desk()
portraits()
mirror()
board(-SIDE, "left_board")
board(SIDE, "right_board")
spare()
boxes()
plant((-WIDE + 0.42, 0.1, 0), "#E9A48C", n=13, size=0.95, seed=5, potr=0.24)
round_collider(-WIDE + 0.42, 0.1, 0.25, 0, 0.4, "Stone")
plant((WIDE - 0.45, SOUTH + 0.45, 0), "#8FB7C9", n=11, size=0.8, seed=8, potr=0.2)
round_collider(WIDE - 0.45, SOUTH + 0.45, 0.21, 0, 0.34, "Stone")
pouf(-1.75, -1.35, "#6F93A8")
spot("player_start")
spot("choice", (0, NORTH - 0.5, 1.98), width=1.0, height=0.25)

moving = [o for o in bpy.context.scene.objects if o.parent]
parts = [o for o in bpy.context.scene.objects if o.type == "MESH" and o not in moving and not o.name.startswith("col_")]
halos = pendant("lamp_1", (-1.55, 0.9, HEIGHT), 0.62) + pendant("lamp_2", (1.55, 0.9, HEIGHT), 0.62)
node("room_glow", halos)
eyes = viewpoints_within((-2.3, -1.9, 0.3), (2.3, 2.2, 2.3), (0.6, 0.6, 0.5), bvh_tree(parts))
node("room", parts, reach=0.6, samples=1500, eyes=eyes)
save()
