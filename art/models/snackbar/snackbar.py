"""The snack bar north of the classroom's arch, in the classroom's coordinates. The player stands behind its counter and looks along -Y.

Customers ride the rail from the curtain in the west to the door in the east. All words are the game's to write."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
STREET, KITCHEN, LARDER_BLUE, SHOP, ROSE, TEAL, OAK, BERRY, HONEY = (
    "#82A6D2",
    "#F4D5A6",
    "#7FC0EC",
    "#E8B7A2",
    "#D98E7E",
    "#2F6B6B",
    "#CF9C76",
    "#B9475C",
    "#E9B85A",
)
BRASSY, PIPING, DARK, TRIM = mat(BRASS, gloss=0.9, metal=1), mat(CREAM, gloss=0.3), mat(INK, gloss=0.5), mat(TEAL, gloss=0.4)
TOP, AMBER = mat("#EDD8BA", gloss=0.6), mat("#FFC247", emit=1.1, flat=True)
WEST, EAST, SOUTH, NORTH, HEIGHT = 0.2, 6.4, 2.705, 7.0, 3.4
GATE = 2.12, 3.1, 2.86  # the classroom's arch: middle, width, height
RAIL, HATCH = 4.15, (1.24, 2.5)  # the rail's y; width and height of its two openings
LEFT, RIGHT, FRONT, BACK, COUNTER = 1.5, 5.4, 4.45, 5.05, 1.06
TILL, WAY_OUT = 3.05, 4.2  # x
CASHIER = 4.78, 5.58
HEN_DOOR = 6.1, 0.47, 1.83  # behind the slushie machine's frame: middle, width, height
TURNS = dict(north=0, west=90, south=180, east=-90)


def on_wall(objs, wall, along, z=0.0):
    """Hang things built facing -Y."""
    at = dict(north=(along, NORTH), south=(along, SOUTH), west=(WEST, along), east=(EAST, along))[wall]
    return group(objs, (*at, z), (0, 0, TURNS[wall]))


def doorway(middle, w, h, r=None, n=10):
    """From the floor on the left, over the top, to the floor on the right."""
    r, turn = r or w / 2 - 0.001, np.linspace(0, math.pi / 2, n)
    half = [(-w / 2, 0)] + [(-w / 2 + r - r * math.cos(t), h - r + r * math.sin(t)) for t in turn]
    return [(middle + x, z) for x, z in half + [(-x, z) for x, z in reversed(half)]]


def round_top(line):
    """For a tube along a doorway: two points that nearly meet at the top would kink it."""
    return [p for p, q in zip(line, [*line[1:], (9, 9)]) if math.dist(p, q) > 0.01]


def both_sides(part):
    """A sheet and its back."""
    bpy.context.view_layer.update()
    back = mesh(
        "back",
        [part.matrix_world @ (v.co - v.normal * 0.004) for v in part.data.vertices],
        [tuple(reversed(f.vertices)) for f in part.data.polygons],
        part.data.materials[0],
    )
    return [part, back]


# ---------------------------------------------------------------- shell
def wall(name, colour, a, b, opening=()):
    """From a to b along the wall, left to right as seen from inside."""
    cut = [(x - a, z) for x, z in opening] if b > a else [(a - x, z) for x, z in reversed(opening)]
    on_wall([sheet([(0, 0), *cut, (abs(b - a), 0), (abs(b - a), HEIGHT), (0, HEIGHT)], mat(colour), step=0.1, cell=0.2)], name, a)


def shell():
    hatch, split = doorway(RAIL, *HATCH), 4.95
    sheet(
        [(WEST, SOUTH - 0.01), (EAST, SOUTH - 0.01), (EAST, BACK - 0.2), (WEST, BACK - 0.2)],
        mat("#E6CDAA", gloss=0.2),
        rot=(0, 0, 0),
        step=0.1,
        cell=0.2,
    )
    sheet([(WEST, -NORTH), (EAST, -NORTH), (EAST, -SOUTH), (WEST, -SOUTH)], mat("#F6E8D0"), (0, 0, HEIGHT), (180, 0, 0), step=0.2, cell=0.4)
    w, d = (EAST - WEST) / 14, (NORTH - BACK + 0.2) / 5
    for i in range(14):
        for j in range(5):
            panel(
                w,
                d,
                mat("#F3E6CC" if (i + j) % 2 else "#9DBDB0", gloss=0.3),
                (WEST + w * (i + 0.5), BACK - 0.2 + d * (j + 0.5), 0),
                (0, 0, 0),
                step=0.15,
            )
    wall("south", STREET, EAST, WEST, doorway(*GATE, r=0.95, n=12))
    wall("north", LARDER_BLUE, WEST, EAST, doorway(WAY_OUT, 1.2, 2.3))
    wall("west", STREET, SOUTH, split, hatch)
    wall("west", KITCHEN, split, NORTH, doorway(*HEN_DOOR))
    wall("east", STREET, split, SOUTH, hatch)
    wall("east", KITCHEN, NORTH, split)
    for i in range(6):  # broad stripes behind whoever is served
        on_wall(as_trim(panel(0.2, HEIGHT - 1.3, mat("#90B3DC"), (0, -0.004, (HEIGHT + 0.98) / 2), step=0.1)), "south", 4.0 + 0.42 * i)
    near, far = RAIL - HATCH[0] / 2 - 0.04, RAIL + HATCH[0] / 2 + 0.04
    for a, b in (((WEST, SOUTH), (WEST, near)), ((EAST, near), (EAST, SOUTH)), ((EAST, SOUTH), (GATE[0] + GATE[1] / 2 + 0.04, SOUTH))):
        padding(a, b, "#6490A8", TEAL)
    for a, b in (
        ((WEST, far), (WEST, HEN_DOOR[0] - 0.25)),
        ((WEST, HEN_DOOR[0] + 0.25), (WEST, NORTH)),
        ((WEST, NORTH), (WAY_OUT - 0.64, NORTH)),
        ((WAY_OUT + 0.64, NORTH), (EAST, NORTH)),
        ((EAST, NORTH), (EAST, far)),
    ):
        padding(a, b, ROSE, TEAL)
    corners = [(WEST, SOUTH), (EAST, SOUTH), (EAST, NORTH), (WEST, NORTH)]
    for a, b in zip(corners, corners[1:] + corners[:1]):
        tube([(*a, HEIGHT - 0.08), (*b, HEIGHT - 0.08)], 0.08, mat("#EAD9BE"), seg=8)
    for x in (WEST, EAST):
        tube([(x, split, 1.1), (x, split, HEIGHT)], 0.04, PIPING, seg=8)
    tube([(x, SOUTH + 0.01, z) for x, z in doorway(*GATE, r=0.95, n=12)], 0.07, TRIM, soft=0, seg=10)


def solid_shell():
    middle = (SOUTH + NORTH) / 2
    for z, surface in ((-0.15, "Tile"), (HEIGHT + 0.15, "Generic")):
        collider("box", (11, NORTH - SOUTH + 0.6, 0.3), (3.7, middle + 0.3, z), surface=surface)
    for x in (WEST - 0.15, EAST + 0.32):
        collider("box", (0.3, NORTH - SOUTH, HEIGHT), (x, middle, HEIGHT / 2), surface="Wood")
    for y0, y1 in ((SOUTH, RAIL - HATCH[0] / 2), (RAIL + HATCH[0] / 2, NORTH)):
        collider("box", (0.2, y1 - y0, HEIGHT), (EAST + 0.1, (y0 + y1) / 2, HEIGHT / 2), surface="Wood")
    collider("box", (7, 0.3, HEIGHT), (3.3, NORTH + 0.2, HEIGHT / 2), surface="Wood")
    collider("box", (2.9, 0.3, HEIGHT), (5.25, SOUTH - 0.15, HEIGHT / 2), surface="Wood")


# ---------------------------------------------------------------- the rail and its two ends
def rail():
    rbox((9.7, 0.2, 0.02), mat(INK, gloss=0.4), (3.55, RAIL, 0.003), r=0.005, step=0.6)
    for s in (-1, 1):
        tube([(x, RAIL + s * 0.13, 0.014) for x in np.linspace(-1.3, 8.4, 14)], 0.026, BRASSY, seg=6, soft=0)
    for i in range(11):
        as_trim(
            plate(
                [(-0.05, -0.05), (0.05, 0), (-0.05, 0.05), (-0.02, 0)],
                0.006,
                AMBER,
                (0.4 + 0.58 * i, RAIL, 0.015),
                (0, 0, 0),
                b=0.001,
                cell=9,
            )
        )
    spot("rail_start", (-0.9, RAIL, 0.02))
    spot("rail_end", (8.0, RAIL, 0.02))


def hatch_frame(name):
    line = doorway(0, *HATCH)
    on_wall(
        [
            tube([(x, -0.01, z) for x, z in round_top(line)], 0.07, TRIM, soft=0, seg=10),
            tube([(x, -0.075, z) for x, z in round_top(line)], 0.02, BRASSY, soft=0, seg=6),
            reveal(line, 0, 0.2, mat(SHOP)),
        ],
        name,
        RAIL,
    )


def curtains():
    """Each half is gathered towards its origin, along its own X."""
    w, h = HATCH[0] / 2 + 0.1, HATCH[1] + 0.05
    for name, s in (("curtain_south", 1), ("curtain_north", -1)):

        def line(z):
            return [(s * w * u, 0.035 * math.sin(u * 9 * math.pi) * (1.2 - z / h * 0.6), z) for u in np.linspace(0, 1, 37)[::s]]

        cloth = [
            loft([line(z) for z in np.linspace(0.2, h, 6)], mat(BERRY, gloss=0.12), closed=False),
            loft([line(z) for z in (0.1, 0.2)], mat(HONEY, gloss=0.3), closed=False),
        ]
        node(name, cloth, (WEST - 0.08, RAIL - s * w, 0), (0, 0, 90), reach=0.12)


def bell_bracket():
    on_wall(
        [
            disc(0.05, 0.02, BRASSY, rot=(90, 0, 0), seg=14),
            tube([(0, 0, 0), (0, -0.12, 0.06), (0, -0.24, 0.03), (0, -0.26, -0.02)], 0.011, BRASSY, seg=6, soft=3),
        ],
        "west",
        RAIL,
        2.82,
    )


def shop_bell():
    node(
        "shop_bell",
        [
            lathe(
                [(0, -0.15), (0.085, -0.17), (0.09, -0.155), (0.06, -0.12), (0.048, -0.05), (0.02, -0.015), (0, 0)], BRASSY, soft=2, seg=18
            ),
            ball(0.022, DARK, (0, 0, -0.175), seg=10),
        ],
        (WEST + 0.26, RAIL, 2.8),
    )


def door():
    """Hinged on its south edge, and padded where the chairs hit it. It opens outwards."""
    w, h = HATCH
    parts = [plate(arch(w - 0.02, h - 0.06), 0.06, mat("#4F8A7B", gloss=0.35), (-w / 2, 0, 0.05), b=0.025, cell=0.16)]
    for s in (-1, 1):
        parts += [
            torus((-w / 2, s * 0.035, 1.75), 0.25, 0.03, BRASSY, "y", 24),
            rbox((w - 0.24, 0.07, 0.42), mat(ROSE, gloss=0.2), (-w / 2, s * 0.03, 0.72), r=0.034),
            *as_trim(
                disc(0.24, 0.004, mat("#BFE3EA", emit=0.9, flat=True), (-w / 2, s * 0.033, 1.75), (-90 * s, 0, 0), b=0.001, seg=24),
                rbox((w - 0.2, 0.012, 0.16), BRASSY, (-w / 2, s * 0.032, 0.2), r=0.005, seg=1),
            ),
        ]
    node("door", parts, (EAST + 0.14, RAIL - w / 2, 0), (0, 0, -90))


# ---------------------------------------------------------------- the storefront
def cupboard_door(outline, material, at):
    """Trim: the black that it would throw on the few vertices behind it would show in the gap to the next door, like a hole."""
    as_trim(plate(outline, 0.03, material, at, b=0.012, cell=0.2))


def counter():
    x, w = (LEFT + RIGHT) / 2, RIGHT - LEFT
    rbox((w, BACK - FRONT, 0.08), TOP, (x, (FRONT + BACK) / 2, COUNTER - 0.041), r=0.038, step=0.3)
    sheet(rrect(w - 0.07, BACK - FRONT - 0.07, 0.01, 2), TOP, (x, (FRONT + BACK) / 2, COUNTER), (0, 0, 0), step=0.04, cell=0.1)
    rbox((w - 0.1, 0.36, COUNTER - 0.08), mat("#B98563", gloss=0.2), (x, BACK - 0.24, (COUNTER - 0.08) / 2), r=0.03, step=0.2)
    padding((LEFT + 0.05, FRONT + 0.18), (RIGHT - 0.05, FRONT + 0.18), "#3E8380", TEAL, COUNTER - 0.11, 0.25)
    for i in range(6):
        at = LEFT + 0.42 + 0.612 * i
        cupboard_door(rrect(0.54, 0.66, 0.08), mat(OAK, gloss=0.3), (at, BACK - 0.06, 0.5))
        ball(0.024, BRASSY, (at + (0.18 if i % 2 else -0.18), BACK - 0.035, 0.72), seg=10)
    collider("box", (w, BACK - FRONT, 0.08), (x, (FRONT + BACK) / 2, COUNTER - 0.04), surface="Wood")
    collider("box", (w - 0.1, 0.42, COUNTER - 0.08), (x, BACK - 0.27, (COUNTER - 0.08) / 2), surface="Wood")
    as_trim(
        plate(pill(0.6, 0.42), 0.003, mat("#8FB0A2", gloss=0.3), (TILL, 4.75, COUNTER), (0, 0, 0), b=0.001, cell=9),
        tube([(TILL + a, 4.75 + b, COUNTER) for a, b in pill(0.6, 0.42)], 0.004, BRASSY, closed=True, soft=0, seg=5),
    )
    spot("desk_point", (TILL, 4.75, COUNTER + 0.002))


def front():
    """The fascia and the awning hang from the ceiling: posts would hide the rail's two ends from the till."""
    x, w, y = (LEFT + RIGHT) / 2, RIGHT - LEFT, 4.78
    rbox((w + 0.5, 0.26, HEIGHT - 2.72), mat(SHOP, gloss=0.25), (x, y, (HEIGHT + 2.72) / 2 + 0.04), r=0.07, step=0.2)
    for stripe in group(awning(w + 0.5, 1.12, 0.36, 11), (x, y - 0.1, 2.9)):
        both_sides(stripe)
    tube([(LEFT - 0.27, y - 0.13, 2.91), (RIGHT + 0.27, y - 0.13, 2.91)], 0.04, TRIM)
    tube([(LEFT - 0.25, y - 1.19, 2.53), (RIGHT + 0.25, y - 1.19, 2.53)], 0.014, BRASSY, seg=6)
    for at in np.linspace(LEFT - 0.05, RIGHT + 0.05, 12):
        as_trim(ball(0.034, mat("#FFE3A8", emit=1.05), (at, y - 1.17, 2.485), seg=10))
    tube([(2.0, y - 1.19, 2.53), (2.0, y - 1.17, 2.4), (2.0, y - 1.14, 2.28)], 0.012, BRASSY, seg=6)
    spot("megaphone_place", (2.0, y - 1.14, 2.23), (-20, 0, -50))
    spot("customer_lamp", (TILL, 4.9, 2.3))


def stalk_sign(name, x, y, height, width, colour):
    """A cream pill for one word. Parallel to the counter, so that the word stands upright for whoever looks across it; thin, or its side
    would seem to push the word off its middle."""
    post((x, y, COUNTER), height - 0.03, r=0.04, colour=colour)
    group(
        [
            plate(pill(width, 0.095), 0.008, PIPING, (0, -0.013, 0), b=0.003, cell=9),
            spot(f"{name}_text", (0, -0.0185, -0.002), width=width - 0.05, height=0.06),
        ],
        (x, y, COUNTER + height),
        (-12, 0, 180),
    )


def chute_mount():
    """The game's chute stands in this column, and comes up through the counter. Its own sign is hidden in there."""
    x, y = 2.27, 4.72
    lathe(
        [(0.24, 0), (0.24, 0.12), (0.215, 0.15), (0.205, 0.2), (0.205, COUNTER - 0.16), (0.23, COUNTER - 0.12), (0.23, COUNTER - 0.07)],
        TRIM,
        (x - 0.055, y - 0.052, 0),
        soft=1,
        seg=32,
    )
    for z in (0.17, COUNTER - 0.145):
        torus((x - 0.055, y - 0.052, z), 0.214, 0.012, BRASSY)
    as_trim(torus((x - 0.03, y - 0.03, COUNTER), 0.15, 0.012, BRASSY))
    spot("chute_place", (x, y, 0.15), (0, 0, -46))
    stalk_sign("daycare", 2.28, 4.48, 0.36, 0.31, "#6FA3C0")
    # Its back is the first that anybody sees of it: a creature peeps out between two stars.
    pink, ink = mat("#F58AAE", flat=True), mat(INK, flat=True)
    star = [
        ((0.026 if k % 2 == 0 else 0.012) * math.sin(-k * math.pi / 5), (0.026 if k % 2 == 0 else 0.012) * math.cos(-k * math.pi / 5))
        for k in range(10)
    ]
    peeping = [
        cutout([(a, b - 0.034) for a, b in half_sun(0, 0.052, 20)], pink, (0, -0.002, 0)),
        *(cutout(star, mat("#E9A33C", flat=True), (s * 0.088, -0.002, 0)) for s in (-1, 1)),
        *(cutout(circle(0.0075, 12), ink, (s * 0.019, -0.004, -0.012)) for s in (-1, 1)),
        tube([(0, -0.002, 0.016), (0.004, -0.002, 0.03), (0.018, -0.002, 0.034)], 0.003, pink, seg=5, soft=2),
    ]
    group(as_trim(*peeping), (2.28, 4.489, COUNTER + 0.36), (12, 0, 0))


def controls():
    """OPEN and HELP, each with its word on a plate behind the lever; the operator's grille beside them."""
    # On stalks, the words would hide the trainer from the till, and the customers' mittens the words.
    for name, x, colour in (("open", 3.6, "#4F8A7B"), ("help", 3.9, "#8FA9B8")):
        rbox((0.24, 0.4, 0.05), mat(colour, gloss=0.4), (x, 4.83, COUNTER + 0.015), r=0.022)
        collider("box", (0.24, 0.4, 0.05), (x, 4.83, COUNTER + 0.015), surface="Metal_Light")
        spot(f"{name}_lever_place", (x, 4.83, COUNTER + 0.04))
        group(
            [
                plate(pill(0.23, 0.085), 0.016, PIPING, (0, -0.008, 0), b=0.006, cell=9),
                spot(f"{name}_text", (0, -0.0175, -0.002), width=0.19, height=0.06),
            ],
            (x, 4.61, COUNTER + 0.085),
            (-12, 0, 180),
        )
        rbox((0.15, 0.016, 0.07), PIPING, (x, 4.6, COUNTER + 0.03), r=0.006, seg=1)  # the lever's plate would hide a lower word
    post((4.27, 4.55, COUNTER), 0.42)
    spot("grille_place", (4.26, 4.56, COUNTER + 0.54), (0, 0, -125))
    spot("operator_bubble", (4.25, 5.02, 1.62))


def register():
    """The cashier's, beyond the player's reach."""
    mark, red = set(bpy.data.objects), mat(BERRY, gloss=0.5)
    rbox((0.44, 0.34, 0.13), red, (0, 0, 0.065), r=0.04)
    rbox((0.4, 0.2, 0.26), red, (0, 0.06, 0.22), r=0.055)
    rbox((0.34, 0.05, 0.04), BRASSY, (0, -0.16, 0.065), r=0.018)
    plate(pill(0.3, 0.12), 0.06, DARK, (0, 0.04, 0.41), b=0.022, cell=9)
    spot("register_text", (0, 0.008, 0.408), width=0.24, height=0.075)
    for i in range(4):
        for j in range(2):
            ball(0.026, PIPING, (-0.12 + 0.08 * i, -0.05 - 0.025 * (1 - j), 0.19 + 0.08 * j), scale=(1, 0.7, 1), seg=10)
    collider("box", (0.44, 0.34, 0.36), (0, 0, 0.18), surface="Metal_Light")
    rbox((0.74, 0.5, 0.94), mat("#4F8A7B", gloss=0.25), (0, 0, -0.53), r=0.06, step=0.2)
    rbox((0.82, 0.56, 0.07), TOP, (0, 0, -0.035), r=0.03, step=0.12)
    cupboard_door(rrect(0.56, 0.62, 0.16, 6), mat("#8FB0A2", gloss=0.3), (0, -0.25, -0.5))
    ball(0.028, BRASSY, (0, -0.275, -0.32), seg=10)
    collider("box", (0.82, 0.56, 1), (0, 0, -0.5), surface="Wood")
    group(new_since(mark), (EAST - 0.36, 5.5, 1), (0, 0, -90))
    as_trim(disc(0.33, 0.008, DARK, (*CASHIER, 0), b=0.003), torus((*CASHIER, 0.006), 0.33, 0.018, BRASSY))  # the hatch that she rises from


def apple_crate():
    mark, slat = set(bpy.data.objects), mat("#D9AE7A", gloss=0.15)
    for z in (0.025, 0.075):
        for s in (-1, 1):
            rbox((0.28, 0.014, 0.04), slat, (0, s * 0.09, z), r=0.006, seg=1)
            rbox((0.014, 0.18, 0.04), slat, (s * 0.135, 0, z), r=0.006, seg=1)
    for i, (x, y, z) in enumerate(
        [(x, y, 0.075) for x in (-0.085, 0, 0.085) for y in (-0.042, 0.042)] + [(-0.045, 0, 0.135), (0.045, 0.005, 0.135)]
    ):
        apple = [
            lathe(
                [(0, -0.033), (0.02, -0.04), (0.04, -0.012), (0.044, 0.014), (0.028, 0.038), (0, 0.028)],
                mat("#9CC25A" if i in (2, 7) else "#D8474F", gloss=0.7),
                soft=2,
                seg=14,
            ),
            tube([(0, 0, 0.028), (0.005, 0, 0.054)], 0.0035, mat("#6B4438"), seg=5),
            *([leaf(0.04, 0.012, mat("#4E8B6B"), (0.003, 0, 0.044), (25, 0, 100), n=4)] if i > 5 else []),
        ]
        group(apple, (x, y, z), (12 * math.sin(i * 2), 14 * math.cos(i * 3), 50 * i))
    at, turn = (2.585, 4.555, COUNTER), (0, 0, -5)  # beside the mittens of whoever is served
    node("apple_crate", group(new_since(mark), scale=0.85), at, turn)
    group([collider("box", (0.28, 0.2, 0.16), (0, 0, 0.08), surface="Wood")], at, turn, 0.85)


def cake_stand():
    x, y = 1.76, 4.7
    parts = [
        lathe(
            [(0.09, 0), (0.08, 0.015), (0.025, 0.03), (0.025, 0.08), (0.19, 0.1), (0.2, 0.115), (0, 0.11)],
            mat("#FFF4E0", gloss=0.5),
            soft=1,
            seg=24,
        )
    ]
    for i, (a, b, z) in enumerate([(*q, 0) for q in circle(0.1, 3)] + [(0, 0, 0.058)]):
        parts += [
            torus((a, b, 0.14 + z), 0.05, 0.028, mat("#D9A066", gloss=0.2), n=14),
            torus((a, b, 0.151 + z), 0.05, 0.024, mat(("#F2A7B8", "#7A4A3A", "#FFF1D6", "#F2A7B8")[i], gloss=0.6), n=14),
        ]
    node("cake_stand", parts, (x, y, COUNTER))
    round_collider(x, y, 0.18, COUNTER, COUNTER + 0.22, "Glass_Light")


# ---------------------------------------------------------------- across the rail
def now_serving():
    on_wall(
        [
            plate(rrect(0.84, 0.56, 0.14), 0.08, TRIM, (0, -0.04, 0), b=0.03, cell=0.2),
            *as_trim(plate(rrect(0.72, 0.44, 0.09), 0.01, DARK, (0, -0.08, 0), b=0.003, cell=9)),
            spot("serving_text", (0, -0.088, 0.135), width=0.62, height=0.09),
            spot("serving_number", (0, -0.088, -0.06), width=0.4, height=0.3),
        ],
        "south",
        4.5,
        2.2,
    )


def poster(wall_name, along, z, ground, shapes):
    on_wall(
        [
            plate(arch(0.7, 0.92), 0.05, BRASSY, (0, -0.025, 0), b=0.02, cell=9),
            *as_trim(plate(arch(0.6, 0.82), 0.01, mat(ground), (0, -0.05, 0.05), b=0.002, cell=9)),
            *(cutout(outline, mat(c), (0, -0.058 - 0.002 * i, 0)) for i, (outline, c) in enumerate(shapes)),
        ],
        wall_name,
        along,
        z,
    )


def posters():
    """Food that the bar doesn't sell."""

    def bar(w, h, z):
        return [(a, b + z) for a, b in rrect(w, h, h / 2.2)]

    poster(
        "north",
        0.74,
        1.5,
        "#F4D5A6",
        [
            (bar(0.42, 0.09, 0.25), "#D9A066"),
            (bar(0.46, 0.05, 0.325), "#6BA37A"),
            (bar(0.43, 0.07, 0.385), "#7A4A3A"),
            (bar(0.44, 0.035, 0.44), HONEY),
            ([(a, b + 0.465) for a, b in half_sun(0, 0.21, 16)], "#D9A066"),
        ],
    )
    poster(
        "east",
        3.1,
        1.5,
        "#CFE4DA",
        [
            ([(0, 0.14), (0.12, 0.46), (-0.12, 0.46)], "#D9A066"),
            (circle(0.13, 20, 0, 0.52), "#F2A7B8"),
            (circle(0.1, 20, 0, 0.66), "#FFF4E0"),
            (circle(0.03, 12, 0.02, 0.78), BERRY),
        ],
    )
    poster(
        "west",
        3.1,
        1.5,
        "#8FA9B8",
        [(circle(0.21, 24, 0, 0.45), "#D9A066"), (circle(0.18, 24, 0, 0.46), "#F2A7B8"), (circle(0.065, 16, 0, 0.45), "#8FA9B8")],
    )


def waiting_corner():
    plant((5.95, 3.1, 0), "#E9A48C", n=12, size=1.0, seed=5, potr=0.22)
    round_collider(5.95, 3.1, 0.23, 0, 0.38, "Stone")


# ---------------------------------------------------------------- behind the counter
LARDER = 2.35  # x
URN = LARDER + 0.75, NORTH - 0.27, 1.015
URN_BODY = [(0.116, z) for z in (0.07, 0.092, 0.13, 0.17, 0.21, 0.252, 0.275)]


def jars():
    """Row, column, place and profile of each on the shelves."""
    for row, z in enumerate((1.55, 2.0)):
        for i in range(8):
            h = 0.15 + 0.045 * ((i + row) % 3)
            line = [(0.07, 0), (0.08, 0.012), (0.08, h - 0.045), (0.077, h - 0.024), (0.069, h - 0.007), (0.056, h)]
            yield row, i, (LARDER - 0.84 + 0.24 * i, NORTH - 0.13, z), line


def jar(kind, at, line):
    """A preserving jar: what it holds shows by its shape, and above it the empty glass."""
    h, glass = line[-1][1], mat("#DCEBE6", gloss=0.7)
    if kind == "biscuits":
        full, biscuit = round((h - 0.04) / 0.024), mat("#C98648", gloss=0.1)
        for i in range(full):
            side = 0.005 * (-1) ** i
            disc(0.073, 0.021, biscuit, (at[0] + side, at[1], at[2] + 0.003 + 0.024 * i), b=0.008, seg=18)
        level = 0.024 * full
    elif kind == "spaghetti":
        level = h - 0.035
        for i in range(15):
            turn = math.pi * (1 + (i + 0.5) / 15)
            foot = at[0] + 0.07 * math.cos(turn), at[1] + 0.07 * math.sin(turn)
            tube([(*foot, at[2]), (*foot, at[2] + level - 0.012 * (i % 3))], 0.009, mat("#F6D27A" if i % 2 else "#E8B552"), seg=6, soft=0)
    elif kind == "sweets":
        rows = round((h - 0.035) / 0.043)
        level = 0.043 * rows
        for j in range(rows):
            for i in range(5):
                turn = math.pi * (1 + (i + 0.5 * (j % 2)) / 4.5)
                colour = ("#E8604F", "#F8D978", "#7CC4A4", "#F3A6B8")[(i + 2 * j) % 4]
                ball(
                    0.025,
                    mat(colour, gloss=0.6),
                    (at[0] + 0.055 * math.cos(turn), at[1] + 0.055 * math.sin(turn), at[2] + 0.024 + 0.043 * j),
                    seg=8,
                )
    else:
        level = h - 0.04
        lathe([(0.07, 0), (0.079, 0.012), (0.079, level), (0, level)], mat(kind, gloss=0.5), at, soft=0, seg=20)
        z = 0.45 * h
        lathe([(0.0815, z - 0.036), (0.0815, z + 0.036)], mat("#FFF6E2"), at, (0, 0, 212), soft=0, seg=10, arc=116)
        cutout(
            [(0.019 * math.cos(t), 0.023 * math.sin(t)) for t in np.linspace(0, 2 * math.pi, 14, endpoint=False)],
            mat(kind),
            (at[0], at[1] - 0.084, at[2] + z),
        )
    lathe([(0.062, 0), (0.062, level)], mat("#A87448"), at, soft=0, seg=14)
    lathe([(0.074, level - 0.008), *((r - 0.003, z) for r, z in line[2:] if z > level)], glass, at, soft=0, seg=20)
    disc(0.066, 0.03, mat("#FFF1DA", gloss=0.3), (*at[:2], at[2] + h), b=0.01, seg=20)


def urn():
    """For tea, with a cup under its tap."""
    x, y, z = URN
    enamel, steel = mat("#D9574A", gloss=0.5), mat("#F6E3BE", gloss=0.5)
    parts = [
        lathe([(0, 0), (0.125, 0), (0.128, 0.012), (0.12, 0.026), (0.098, 0.034), (0.098, 0.06), (0.112, 0.062)], DARK, soft=0, seg=20),
        lathe(URN_BODY, enamel, soft=0, seg=20),
        torus((0, 0, 0.078), 0.116, 0.007, steel, "z", 18),
        torus((0, 0, 0.268), 0.117, 0.009, steel, "z", 18),
        lathe([(0.114, 0.278), (0.108, 0.296), (0.085, 0.32), (0.045, 0.335), (0, 0.338)], steel, soft=0, seg=20),
        lathe([(0.012, 0.33), (0.012, 0.35), (0.026, 0.362), (0.024, 0.38), (0, 0.386)], DARK, soft=0, seg=16),
        # The dial, the tap with its lever, and the tray.
        disc(0.036, 0.014, steel, (0, -0.112, 0.205), (90, 0, 0), b=0.004, seg=22),
        *as_trim(
            disc(0.028, 0.003, mat("#FFFDF4"), (0, -0.126, 0.205), (90, 0, 0), b=0.001, seg=20),
            rbox((0.006, 0.003, 0.026), DARK, (0.006, -0.131, 0.212), (0, 35, 0), r=0.001, seg=1),
        ),
        tube([(0, -0.11, 0.128), (0, -0.165, 0.128), (0, -0.172, 0.1)], 0.012, steel, seg=10, soft=2),
        tube([(0, -0.15, 0.13), (0, -0.152, 0.162)], 0.007, DARK, seg=8, soft=0),
        ball(0.013, DARK, (0, -0.152, 0.165), seg=10),
        rbox((0.13, 0.12, 0.012), DARK, (0, -0.175, 0.006), r=0.005),
        lathe(
            [(0.022, 0.012), (0.034, 0.03), (0.038, 0.07), (0.034, 0.07), (0.03, 0.058), (0, 0.058)],
            mat("#FFF6E2", gloss=0.5),
            (0, -0.176, 0),
            soft=0,
            seg=20,
        ),
        torus((0.044, -0.176, 0.044), 0.015, 0.005, mat("#FFF6E2", gloss=0.5), "y", 14),
    ]
    for s in (-1, 1):
        parts.append(
            tube([(s * 0.112, 0, 0.235), (s * 0.152, 0, 0.23), (s * 0.152, 0, 0.17), (s * 0.112, 0, 0.165)], 0.009, DARK, seg=8, soft=2)
        )
    group(parts, (x, y, z), (0, 0, -4))
    round_collider(x, y, 0.13, z, z + 0.38, "Metal_Light")


def larder():
    x = LARDER
    rbox((2.1, 0.44, 0.94), mat("#4F8A7B", gloss=0.25), (x, NORTH - 0.3, 0.48), r=0.06, step=0.2)
    rbox((2.2, 0.52, 0.07), mat("#DCE9EC", gloss=0.6), (x, NORTH - 0.31, 0.98), r=0.03, step=0.12)
    collider("box", (2.2, 0.52, 1.015), (x, NORTH - 0.31, 0.5075), surface="Wood")
    for i in range(3):
        cupboard_door(rrect(0.58, 0.62, 0.16, 6), mat("#8FB0A2", gloss=0.3), (x + (i - 1) * 0.66, NORTH - 0.52, 0.5))
        ball(0.028, BRASSY, (x + (i - 1) * 0.66, NORTH - 0.545, 0.68), seg=10)
    for z in (1.55, 2.0):
        rbox((2.0, 0.24, 0.04), mat(OAK, gloss=0.3), (x, NORTH - 0.12, z - 0.02), r=0.016, step=0.12)
        for s in (-0.8, 0.8):
            rbox((0.045, 0.016, 0.17), PIPING, (x + s, NORTH - 0.008, z - 0.125), r=0.007)
            tube(
                [(x + s, NORTH - 0.01, z - 0.17), (x + s, NORTH - 0.1, z - 0.13), (x + s, NORTH - 0.18, z - 0.03)],
                0.013,
                PIPING,
                seg=8,
                soft=3,
            )
    kinds = "#D9564A", "biscuits", "#E9A23B", "sweets", "spaghetti", "#7E9F55", "biscuits", "#B4576E"
    for row, i, at, line in jars():
        jar(kinds[(i + 5 * row) % 8], at, line)
    urn()
    for i in range(5):
        lathe(
            [(0.06, 0), (0.13, 0.022), (0.125, 0.028), (0, 0.012)],
            mat("#FFF4E0", gloss=0.5),
            (x - 0.7 + 0.006 * (i % 2), NORTH - 0.36, 1.015 + 0.02 * i),
            soft=0,
            seg=18,
        )


def pans():
    parts = [
        tube([(-0.6, -0.06, 0), (0.6, -0.06, 0)], 0.014, BRASSY, seg=6),
        *(ball(0.03, BRASSY, (s * 0.62, -0.04, 0), seg=10) for s in (-1, 1)),
    ]
    for x, r, colour in ((-0.42, 0.16, "#C9796A"), (-0.06, 0.125, "#6F93A8"), (0.22, 0.1, HONEY), (0.46, 0.07, "#9DB8A0")):
        parts += [
            tube([(x, -0.06, 0), (x, -0.05, -0.2)], 0.016, DARK, seg=6),
            cylinder(r, 0.06, mat(colour, gloss=0.7), (x, -0.02, -0.19 - r), (90, 0, 0), b=0.025, seg=20),
        ]
    on_wall(parts, "east", 5.72, 2.35)


def bunting():
    """Along the three kitchen walls, from a grand opening long ago."""
    for name, a, b in (("west", 5.0, NORTH), ("north", WEST, 3.3), ("north", 3.3, EAST), ("east", NORTH, 5.0)):
        length = abs(b - a)
        line = [(length * u, -0.03, -0.9 * u * (1 - u)) for u in np.linspace(0, 1, round(length / 0.24) + 1)]
        flags = [
            cutout(
                [(p[0] + 0.02, p[2]), ((p[0] + q[0]) / 2, (p[2] + q[2]) / 2 - 0.19), (q[0] - 0.02, q[2])],
                mat((ROSE, "#4F8A7B", CREAM, "#6F93A8")[i % 4]),
                (0, -0.03, 0),
            )
            for i, (p, q) in enumerate(zip(line, line[1:]))
        ]
        on_wall([tube(line, 0.006, PIPING, seg=5, soft=0), *flags], name, a, 3.2)


def fridge():
    x, mint = 5.7, mat("#CFE4DA", gloss=0.5)
    rbox((0.9, 0.66, 1.85), mint, (x, NORTH - 0.42, 0.98), r=0.16, seg=3, step=0.25)
    for z, h in ((0.7, 1.0), (1.52, 0.54)):
        plate(rrect(0.76, h, 0.12), 0.06, mint, (x, NORTH - 0.76, z), b=0.028, cell=0.2)
        tube(
            [
                (x - 0.28, NORTH - 0.78, z + 0.1),
                (x - 0.28, NORTH - 0.84, z + 0.07),
                (x - 0.28, NORTH - 0.84, z - 0.07),
                (x - 0.28, NORTH - 0.78, z - 0.1),
            ],
            0.014,
            BRASSY,
            seg=6,
            soft=2,
        )
    for a, z, colour in ((0.1, 1.55, "#FFF6E2"), (0.14, 0.96, "#F7DE8B"), (0.11, 0.7, "#F2A7B8")):
        as_trim(
            cutout(rrect(0.15, 0.18, 0.01, 2), mat(colour), (x + a, NORTH - 0.8, z)),
            ball(0.014, mat(BERRY, gloss=0.6), (x + a, NORTH - 0.802, z + 0.07), seg=8),
        )
    collider("box", (0.9, 0.7, 1.9), (x, NORTH - 0.44, 0.95), surface="Metal_Light")
    spot("no_things_fridge", (x, NORTH - 0.44, 2.2))


def way_out():
    line = doorway(0, 1.2, 2.3)
    on_wall(
        [
            tube([(x, -0.02, z) for x, z in round_top(line)], 0.07, TRIM, soft=0, seg=10),
            reveal(line, 0, 0.24, mat("#F4D5A6")),
            plate(pill(1.1, 0.3), 0.08, DARK, (0, -0.05, 2.62), b=0.03, cell=9),
            spot("way_out_text", (0, -0.095, 2.615), width=0.9, height=0.17),
        ],
        "north",
        WAY_OUT,
    )
    sunrise_rug(
        (WAY_OUT, NORTH - 0.04, 0), rings=((0, 0.26, "#E7B46A"), (0.26, 0.38, "#F0DDBF"), (0.38, 0.56, "#C9796A"), (0.56, 0.72, TEAL))
    )


def way_out_shutter():
    """It rolls up into the wall, and lets the morning in."""
    shutter = [
        tube([(x, 0, z) for x in (-0.66, 0, 0.66)], 0.062, mat("#8FA9B8" if i % 4 else CREAM, gloss=0.35), seg=8, soft=0)
        for i, z in enumerate(np.arange(0.06, 2.35, 0.11))
    ]
    node("way_out_shutter", shutter, (WAY_OUT, NORTH + 0.075, 0), reach=0.1)


def hazy(colour, share):
    """A colour of the land, as it looks through the morning's haze."""
    return "#" + "".join(f"{round(int(colour[i : i + 2], 16) * (1 - share) + c * share):02X}" for i, c in ((1, 255), (3, 226), (5, 172)))


def ridges(sun, height, eyes):
    """Hills one behind the other, with a valley through which the path leads to the sun."""
    middle, parts = math.degrees(math.atan2(sun.y, sun.x)), []
    for r, low, top, valley, wide, colour in (
        (5.62, eyes, eyes + 0.5, 6, 20, hazy("#86B48E", 0.6)),
        (5.3, height(5.3), eyes + 0.2, 7, 18, hazy("#6FA58A", 0.42)),
        (4.5, height(4.5), eyes - 0.22, 9, 24, hazy("#5F9C74", 0.22)),
    ):
        turns = np.linspace(0, 180, 121)
        slope = np.clip((abs(turns - middle) - valley) / wide, 0, 1)
        tops = low + (top - low) * np.sqrt(1 - (1 - slope) ** 2) + 0.05 * slope * np.sin(turns * 0.21 + 5 * r)
        V = [(r * math.cos(math.radians(a)), r * math.sin(math.radians(a)), z) for a, t in zip(turns, tops) for z in (low - 0.3, t)]
        F = [(2 * i + 2, 2 * i, 2 * i + 1, 2 * i + 3) for i in range(len(turns) - 1)]
        parts.append(mesh("ridge", V, F, mat(colour, flat=True)))
    return parts


def avenue(sun, height):
    """Trees on both sides of the path, smaller and paler towards the sun, each with a long shadow towards the door."""
    parts = []
    for r, degrees, size in (
        (2.1, 84, 0.92),
        (2.5, 33, 0.86),
        (3.3, 75, 0.6),
        (3.5, 41, 0.6),
        (4.2, 69, 0.4),
        (4.3, 47, 0.4),
        (4.9, 65, 0.26),
        (4.95, 51, 0.26),
        (3.3, 112, 0.6),
        (3.6, 8, 0.6),
    ):
        at, far = Vector((r * math.cos(math.radians(degrees)), r * math.sin(math.radians(degrees)))), max(0, r - 2) / 3
        crown, shade = mat(hazy("#4F9468", 0.6 * far)), mat(hazy("#5C9A70", 0.5 * far), flat=True)
        tree = [
            ball(size * 0.52, crown, (0, 0, 0), scale=(1, 1, 1.15), seg=22),
            ball(size * 0.36, crown, (0.3 * size, -0.1 * size, -0.2 * size), seg=16),
            ball(size * 0.34, crown, (-0.32 * size, -0.05 * size, -0.14 * size), seg=16),
            lathe([(size * 0.08, -size * 1.3), (size * 0.06, -size * 0.4)], mat(hazy("#8A5F50", 0.5 * far)), seg=7, soft=0),
        ]
        parts += group(tree, (*at, height(r) + size * 1.25))
        V = []
        for t in np.linspace(0, 1, 9):
            middle, half = at - sun * (1.7 * size * t), 0.4 * size * math.sin(math.pi * min(1, 0.12 + 0.88 * t)) + 0.01
            V += [(*(q := middle + s * half * Vector((sun.y, -sun.x))), height(q.length) + 0.022) for s in (-1, 1)]
        parts.append(mesh("shadow", V, [(2 * i + 1, 2 * i, 2 * i + 2, 2 * i + 3) for i in range(8)], shade))
    return parts


def fence(sun, height, middle):
    """Along both sides of the path, lower and paler towards the sun."""
    parts, side = [], Vector((sun.y, -sun.x))
    for s in (-1, 1):
        tops = []
        for t in np.linspace(0.1, 0.86, 9):
            at, r = middle(t) + side * s * (0.62 * (1 - t) + 0.06), 0.45 + 5.45 * t
            size, wood = 1.15 - 0.19 * r, mat(hazy("#FFF4E0", 0.5 * t), gloss=0.2)
            foot, h = Vector((*at, height(at.length))), 0.5 * size
            parts.append(lathe([(0.045 * size, -0.1), (0.045 * size, h), (0, h + 0.05 * size)], wood, foot, soft=0, seg=8))
            tops.append((foot, h, size, wood))
        for (a, ha, size, wood), (b, hb, far, _) in zip(tops, tops[1:]):
            for share in (0.42, 0.8):
                ends = a + Vector((0, 0, share * ha)), b + Vector((0, 0, share * hb))
                parts.append(tube([ends[0], ends[0].lerp(ends[1], 0.5), ends[1]], 0.022 * size, wood, seg=6, soft=0))
    return parts


def sunlit_wall():
    """The sun's light on the wall round the door."""
    V, F, fade = [], [], []
    for i, (x, z) in enumerate(round_top(doorway(0, 1.3, 2.35, n=12))):
        out = Vector((x, z - 1.2)).normalized() if z > 1.2 else Vector((math.copysign(1, x), 0))
        for far, alpha in ((0, 1), (0.12, 0.62), (0.34, 0.2), (0.7, 0)):
            V.append((WAY_OUT + x + out.x * far, NORTH - 0.008, z + out.y * far))
            fade += [1, 1, 1, alpha]
        if i:
            F += [(4 * i - 4 + k, 4 * i + k, 4 * i + 1 + k, 4 * i - 3 + k) for k in range(3)]
    glow = mesh("light on the wall", V, F, mat("#FFF0B4", alpha=0.8, flat=True))
    glow.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set("color", fade)
    return glow


def sunlit_larder():
    """The sun's light on that side of jars and urn which looks to the door."""
    things = [(at, line, 0.6 - 0.1 * (7 - i)) for _, i, at, line in jars() if i > 2]
    for at, line, share in [*things, (URN, URN_BODY, 0.6)]:
        shine = lathe([(r + 0.003, z) for r, z in line], mat("#FFE28C", alpha=0.85, flat=True), at, (0, 0, -56), soft=0, seg=12, arc=58)
        columns = [c for j in range(13) for c in (1, 1, 1, share * math.sin(math.pi * j / 12) ** 1.5)]
        shine.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set("color", columns * len(line))
        yield shine


def sunlit_counter():
    """The sun's light on the corner of the larder's top that is next to the door."""
    x, y = LARDER + 1.075, NORTH - 0.545
    V = [(x, y + 0.4, 1.018), (x - 0.36, y, 1.018), (x - 0.27, y, 1.018), (x, y + 0.3, 1.018), (x, y, 1.018)]
    light = mesh("light on the counter", V, [(0, 1, 2, 3), (3, 2, 4)], mat("#FFF0B4", alpha=0.8, flat=True))
    light.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set(
        "color", [c for a in (0, 0, 1, 1, 1) for c in (1, 1, 1, a)]
    )
    return light


def larder_shadows():
    """What the sun's light leaves dark on the wall: a soft shadow beside each jar, away from the door."""
    for _, i, (x, _, z), line in jars():
        h, V, fade = line[-1][1] + 0.03, [], []
        columns = (-0.2, 0), (-0.13, 0.75), (-0.03, 1), (0.06, 0.6), (0.1, 0)
        for dx, dark in columns:
            for dz, share in ((0, 1), (h - 0.04, 1), (h + 0.035, 0)):
                V.append((x + dx, NORTH - 0.006, z + dz))
                fade += [1, 1, 1, dark * share]
        F = [(3 * c + k, 3 * c + 3 + k, 3 * c + 4 + k, 3 * c + 1 + k) for c in range(len(columns) - 1) for k in range(2)]
        shadow = mesh("shadow", V, F, mat("#27405E", alpha=0.62, flat=True))
        shadow.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set("color", fade)
        yield shadow


def outdoors():
    """What the shutter hides: a path to the sunrise, in a hollow that looks wide from any place in the kitchen.

    The land ends at the height of the player's eyes, so that its edge is a level horizon from wherever it is seen."""
    eyes, far = 1.6, 6.0
    land = [(0, 0), (1.2, 0), (2.6, 0.1), (4.0, 0.48), (5.2, 1.05), (far, eyes)]
    sun = Vector((0.53, 0.85)).normalized()  # seen from the till, it stands in the doorway

    def height(r):
        return float(np.interp(r, *zip(*land)))

    def haze(profile, colour, fade):
        """A turned veil; fade is its opacity at each point of the profile."""
        veil = lathe(profile, mat(colour, alpha=0.96, flat=True), seg=24, arc=180, soft=0)
        rows = [c for opacity in fade for c in (1, 1, 1, opacity) * 25]
        veil.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set("color", rows)
        return veil

    sky = [(far, eyes - 0.1), (far, 2.2), (far, 3.2), (far, 4.4), (5.4, 5.6), (3, 6.6)]
    parts = [
        lathe(sky[::-1], mat("#A9D8DC", flat=True), seg=24, arc=180, soft=0),
        lathe(land[::-1], mat("#8DB985", flat=True), seg=24, arc=180, soft=0),
        haze([(r - 0.06, z) for r, z in sky[:5]][::-1], "#FFE3B0", (0, 0.25, 0.62, 0.9, 1)),
        haze([(r, z + 0.012) for r, z in land[1:]][::-1], "#F6E6A6", (0.9, 0.5, 0.24, 0.08, 0)),
    ]
    side, path = Vector((sun.y, -sun.x)), [[(-0.62, -0.02, 0.02), (0.62, -0.02, 0.02)]]  # it begins at the sill

    def middle(t):
        return sun * (0.45 + (far - 0.55) * t) + side * 0.5 * math.sin(2 * math.pi * t) * (1 - t)

    for t in np.linspace(0, 1, 16):
        half = 0.5 * (1 - t) + 0.05
        path.append([(*(middle(t) + side * s * half), height((middle(t) + side * s * half).length) + 0.03) for s in (-1, 1)])
    faces = [(2 * i, 2 * i + 1, 2 * i + 3, 2 * i + 2) for i in range(len(path) - 1)]
    parts.append(mesh("path", [p for pair in path for p in pair], faces, mat("#FFF1CF", flat=True)))
    turn = -math.degrees(math.atan2(sun.x, sun.y))
    parts.append(halo(2.3, "#FFD27A", (*(sun * (far - 0.2)), eyes), (90, 0, turn), alpha=0.9, seg=24))
    for i, (r, colour) in enumerate(((0.8, "#FFDF9A"), (0.56, "#FFF3CC"))):
        parts.append(cutout(half_sun(0, r, 24), mat(colour, flat=True), (*(sun * (far - 0.25 - 0.03 * i)), eyes - 0.1), (90, 0, turn)))
    parts += ridges(sun, height, eyes) + avenue(sun, height) + fence(sun, height, middle)
    parts += group([sunlit_wall(), sunlit_counter(), *larder_shadows(), *sunlit_larder()], (-WAY_OUT, -NORTH - 0.2, 0))
    node("way_out_daylight", as_trim(*parts), (WAY_OUT, NORTH + 0.2, 0))

    # The sun's light on the floor. It grows from the sill as the shutter rises.
    rows, V, fade = 9, [], []
    for i in range(rows):
        t = i / (rows - 1)
        for s, edge in ((-1, 0), (-0.88, 1), (0.88, 1), (1, 0)):
            V.append((s * (0.56 + 0.16 * t) - 0.95 * t, -1.65 * t, 0))
            fade += [1, 1, 1, edge * (1 - t)]
    F = [(4 * i + k, 4 * i + 4 + k, 4 * i + 5 + k, 4 * i + 1 + k) for i in range(rows - 1) for k in range(3)]
    light = mesh("light", V, F, mat("#FFE7A8", alpha=0.75, flat=True))
    light.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set("color", fade)
    node("way_out_light", [light], (WAY_OUT, NORTH, 0.022))
    spot("way_out_lamp", (WAY_OUT - 0.15, NORTH - 0.5, 1.45))


def slush_horn():
    """Beside the slushie machine the megaphone in the awning is out of sight."""
    at = Vector((WEST, 5.17, 1.62))
    disc(0.045, 0.02, BRASSY, at, (0, 90, 0), seg=14)
    spot("slush_horn_place", at + Vector((0.07, 0.01, 0)), (0, 0, -72))


shell()
rail()
hatch_frame("west")
hatch_frame("east")
counter()
front()
controls()
chute_mount()
register()
apple_crate()
cake_stand()
now_serving()
posters()
waiting_corner()
larder()
pans()
bunting()
fridge()
bell_bracket()
way_out()
slush_horn()
solid_shell()

fixed = [
    o
    for o in bpy.context.scene.objects
    if o.type == "MESH" and not o.parent and not o.name.startswith(("col_", "apple_crate", "cake_stand"))
]
curtains()
shop_bell()
door()
way_out_shutter()
outdoors()
dark_box("tunnel_west", (WEST - 0.2, RAIL, 0), (1.6, 1.5, 2.7), 90)
dark_box("tunnel_hen", (WEST - 0.005, HEN_DOOR[0], 0.93), (0.6, 1.2, 0.95), 90)
dark_box("tunnel_east", (EAST + 0.2, RAIL, 0), (2.6, 2.1, 2.7), -90)
node("snackbar_glow", pendant("kitchen_lamp", (2.9, 6.05, HEIGHT), 0.6, ROSE))

# So far from the wall that his mugs and mittens clear it while he stretches.
spot("trainer_place", (5.12, 3.4, 0), (0, 0, 42))
spot("cashier_place", (*CASHIER, 0), (0, 0, 131))
spot("sandwich_place", (3.02, 4.57, COUNTER + 0.004), (0, 0, 170))
spot("jar_place", (3.22, 4.64, COUNTER + 0.004), (0, 0, 190))

shape = bvh_tree([o for o in fixed if not is_transparent(o.data.materials[0])])
eyes = viewpoints_within((0.6, 3.0, 0.5), (6.1, 6.7, 2.2), (0.6, 0.55, 0.55), shape) + viewpoints_within(
    (-3, -3, 1), (3.6, 2.2, 2), (1.3, 1.3, 0.9), shape
)
node("snackbar_room", fixed, reach=0.6, samples=700, eyes=eyes)
save()
