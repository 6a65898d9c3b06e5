"""The classroom: a bench with the lesson's controls, a projector and its screen, shelves, and an arch to the snack bar next door.

The player arrives in the south-west and looks along +Y. Behind them their car sticks through the wall. Stock controls and loose
things go to the places that carry their names. All words are the game's to write, each at a place of its own.
"""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
WALL, PADS, ROSE, TEAL, BLUE, OAK = "#F7D892", "#6E9C98", "#D98E7E", "#2F6B6B", "#6F93A8", "#CF9C76"
BRASSY, PIPING, DARK, HOUSING = mat(BRASS, gloss=0.9, metal=1), mat(CREAM, gloss=0.3), mat(INK, gloss=0.5), mat("#8FA9B8", gloss=0.35)
PAPER, TOP, AMBER = mat("#FFF6E2"), mat("#EDD8BA", gloss=0.6), mat("#FFC247", emit=1.15, flat=True)
MINT = mat(SNAP, emit=1, flat=True)
WEST, EAST, SOUTH, NORTH, HEIGHT = -4, 4, -3.6, 2.4, 3.4
GATE = 2.12, 3.1, 2.86  # the arch in the north wall: middle, width, height
WALL_DEPTH = 0.3
BENCH, BENCH_SIZE = Vector((-1.4, -0.55, 0.96)), (4.0, 1.0)
SCREEN, SCREEN_SIZE = Vector((-2.72, NORTH - 0.14, 2.1)), (1.86, 1.16)
SHELF_X, BOARDS = -0.95, (1.26, 1.56)
PROJECTOR, PHONE, TRAY, CAR = (-2.68, -0.55), (-0.85, -0.6), (0.02, -0.62), 2.2
SIDEBOARD = 1.035  # how high its top is
LOCKERS = -1.1  # middle of the row


def on_wall(objs, wall, along, z, out=0.0):
    """Hang things built facing -Y."""
    at, turn = {
        "north": ((along, NORTH - out), 0),
        "south": ((along, SOUTH + out), 180),
        "west": ((WEST + out, along), 90),
        "east": ((EAST - out, along), -90),
    }[wall]
    return group(objs, (*at, z), (0, 0, turn))


# ---------------------------------------------------------------- shell
def gate_line(n=12):
    x, w, h = GATE
    r, a = 0.95, np.linspace(0, math.pi / 2, n)
    return (
        [(x - w / 2, 0)]
        + [(x - w / 2 + r - r * math.cos(t), h - r + r * math.sin(t)) for t in a]
        + [(x + w / 2 - r + r * math.sin(t), h - r + r * math.cos(t)) for t in a]
        + [(x + w / 2, 0)]
    )


def shell():
    w, d, gate = EAST - WEST, NORTH - SOUTH, gate_line()
    floor = [(WEST, SOUTH), (EAST, SOUTH), (EAST, NORTH), (WEST, NORTH)]
    inlaid_floor((w, d), (0, (SOUTH + NORTH) / 2), ("#5F8590", CREAM, "#9FC2C0"))
    sheet([(x, -y) for x, y in reversed(floor)], mat("#F6E8D0"), (0, 0, HEIGHT), (180, 0, 0), step=0.14, cell=0.3)
    sheet([(WEST, 0), *gate, (EAST, 0), (EAST, HEIGHT), (WEST, HEIGHT)], mat(WALL), (0, NORTH, 0), cell=0.2)
    for name, size in (("south", w), ("west", d), ("east", d)):
        wall = sheet([(-size / 2, 0), (size / 2, 0), (size / 2, HEIGHT), (-size / 2, HEIGHT)], mat(WALL), step=0.1, cell=0.2)
        on_wall([wall], name, 0 if name == "south" else (NORTH + SOUTH) / 2, 0)
    left, right = GATE[0] - GATE[1] / 2 - 0.1, GATE[0] + GATE[1] / 2 + 0.1
    for a, b in (
        ((WEST, NORTH), (left, NORTH)),
        ((right, NORTH), (EAST, NORTH)),
        ((EAST, NORTH), (EAST, SOUTH)),
        ((EAST, SOUTH), (CAR + 1.12, SOUTH)),
        ((CAR - 1.12, SOUTH), (WEST, SOUTH)),
        ((WEST, SOUTH), (WEST, NORTH)),
    ):
        padding(a, b, PADS, TEAL)
    for a, b in zip(floor, floor[1:] + floor[:1]):
        tube([(*a, HEIGHT - 0.1), (*b, HEIGHT - 0.1)], 0.1, mat("#EAD9BE"), seg=10)
    depth = WALL_DEPTH
    reveal(gate, NORTH, NORTH + depth, mat(WALL))
    tube([(x, NORTH - 0.02, z) for x, z in gate], 0.085, mat(TEAL, gloss=0.4), soft=0, seg=12)
    tube([(x, NORTH - 0.10, z) for x, z in gate], 0.024, BRASSY, soft=0, seg=6)
    rbox((GATE[1], depth + 0.1, 0.02), mat(TEAL, gloss=0.3), (GATE[0], NORTH + depth / 2, 0), r=0.008)
    sunrise_rug(
        (GATE[0], NORTH - 0.16, 0),
        rings=((0, 0.34, "#E7B46A"), (0.34, 0.5, "#F0DDBF"), (0.5, 0.74, "#C9796A"), (0.74, 0.84, "#F0DDBF"), (0.84, 1.1, TEAL)),
    )
    on_wall(
        [plate(pill(1.4, 0.38), 0.1, DARK, (0, -0.15, 0), b=0.04, cell=9), spot("snacks_text", (0, -0.203, -0.008))],
        "north",
        GATE[0],
        GATE[2] + 0.06,
    )


def solid_shell():
    x0, x1, low = GATE[0] - GATE[1] / 2, GATE[0] + GATE[1] / 2, GATE[2]
    far = NORTH + WALL_DEPTH
    for z, surface in ((-0.15, "Wood"), (HEIGHT + 0.15, "Generic")):
        collider("box", (EAST - WEST + 0.6, far - SOUTH + 0.3, 0.3), (0, (far + SOUTH - 0.3) / 2, z), surface=surface)
    for a, b, z in ((WEST, x0, 0), (x1, EAST, 0), (x0, x1, low)):
        collider("box", (b - a, WALL_DEPTH, HEIGHT - z), ((a + b) / 2, NORTH + WALL_DEPTH / 2, (HEIGHT + z) / 2), surface="Wood")
    for x in (WEST - 0.1, EAST + 0.1):
        collider("box", (0.3, NORTH - SOUTH, HEIGHT), (x, (NORTH + SOUTH) / 2, HEIGHT / 2), surface="Wood")
    collider("box", (EAST - WEST + 0.6, 0.3, HEIGHT), (0, SOUTH - 0.1, HEIGHT / 2), surface="Wood")


# ---------------------------------------------------------------- the bench
def bench():
    x, y, top = BENCH
    w, d = BENCH_SIZE
    flutes([(x + a, y + b) for a, b in pill(w - 0.3, d - 0.3, 14)], 0.1, 0.08, top - 0.07, mat("#C98273", gloss=0.2))
    plate(pill(w - 0.12, d - 0.12, 14), 0.03, mat(TEAL, gloss=0.4), (x, y, top - 0.095), (0, 0, 0), b=0.012, cell=9)
    plate(pill(w, d, 14), 0.09, TOP, (x, y, top - 0.045), (0, 0, 0), b=0.04, cell=9)
    # Walnut within a line of brass, darker than all that lies on it.
    for inset, material, lift in ((0.09, TOP, 0.0008), (0.2, BRASSY, 0.0012), (0.216, mat("#80594B", gloss=0.75), 0.0016)):
        sheet(pill(w - inset, d - inset, 14), material, (x, y, top + lift), (0, 0, 0), step=0.05, cell=0.1)
    plate(pill(w - 0.2, d - 0.2, 10), 0.08, mat("#A9665C"), (x, y, 0.05), (0, 0, 0), b=0.02, cell=9)
    collider(
        "convex", [(a * k, b * k, z) for k, z in ((1, -0.07), (1, -0.03), (0.985, 0)) for a, b in pill(w, d, 6)], BENCH, surface="Wood"
    )
    collider("convex", [(a, b, z) for a, b in pill(w - 0.16, d - 0.16, 4) for z in (0, top - 0.05)], (x, y, 0), surface="Wood")


def name_plate(name, at, w=0.2):
    """A cream pill that lies flat, with a place for its word."""
    as_trim(plate(pill(w, 0.056, 5), 0.008, PIPING, at, (0, 0, 0), b=0.003, cell=9))
    spot(f"{name}_text", (at[0], at[1] - 0.002, at[2] + 0.0055), (-90, 0, 0))


def console(w, d):
    rbox((w, d, 0.12), HOUSING, r=0.045, step=0.12)
    tube([(x, y, -0.005) for x, y in rrect(w + 0.01, d + 0.01, 0.05, 4)], 0.012, PIPING, closed=True, soft=0, seg=6)
    rbox((w - 0.1, d - 0.14, 0.12), DARK, (0, 0.04, -0.07), r=0.02)
    collider("box", (w, d, 0.12), surface="Metal_Light")


def board():
    """The projector's three controls in the order of the lesson, each with its word on the lip."""
    mark = set(bpy.data.objects)
    console(0.84, 0.46)
    for name, x in (("dial", -0.27), ("button", 0), ("lever", 0.26)):
        spot(f"{name}_place", (x, 0.05, 0.06))
        name_plate(name, (x, -0.165, 0.062))
    as_trim(disc(0.022, 0.008, BRASSY, (0.1, 0.165, 0.06), b=0.003, seg=16))
    spot("pilot_place", (0.1, 0.165, 0.068))
    group(new_since(mark), (-1.92, -0.64, BENCH.z + 0.105), (15, 0, 0))
    x, y = PROJECTOR
    tube(
        [
            (-2.3, -0.5, BENCH.z + 0.09),
            (-2.38, -0.56, BENCH.z + 0.02),
            (-2.42, -0.76, BENCH.z + 0.012),
            (-2.54, -0.84, BENCH.z + 0.012),
            (x + 0.07, y - 0.19, BENCH.z + 0.1),
        ],
        0.012,
        DARK,
        seg=6,
    )


def phone():
    """The HELP lever, and beside it a stalk for the operator's grille."""
    x, y = PHONE
    mark = set(bpy.data.objects)
    console(0.3, 0.46)
    spot("help_place", (0, 0.05, 0.06))
    name_plate("help", (0, -0.165, 0.062))
    group(new_since(mark), (x + 0.1, y - 0.04, BENCH.z + 0.105), (15, 0, 0))
    foot = Vector((x - 0.24, y + 0.08, BENCH.z))
    lathe(
        [(0, 0), (0.12, 0), (0.125, 0.02), (0.09, 0.045), (0.035, 0.07), (0.024, 0.12), (0.024, 0.2), (0, 0.2)],
        mat(TEAL, gloss=0.5),
        foot,
        soft=2,
        seg=24,
    )
    lathe(
        [(0, 0), (0.1, 0.01), (0.14, 0.06), (0.14, 0.1)],
        mat(TEAL, gloss=0.5),
        foot + Vector((-0.025, 0.11, 0.28)),
        (78, 0, 14),
        soft=2,
        seg=24,
    )
    tube([foot + Vector(q) for q in ((0.09, 0.02, 0.02), (0.13, 0.05, 0.007), (0.18, 0.03, 0.007), (0.23, 0, 0.02))], 0.007, DARK, seg=6)
    spot("operator_place", foot + Vector((0, 0, 0.3)), (-12, 0, 14))
    round_collider(foot.x, foot.y + 0.03, 0.13, BENCH.z, BENCH.z + 0.44, "Metal_Light")


def tray():
    """Screwed down, so that it is always where the trainer says. Its ring lights while it waits for the mug."""
    w, d = 0.36, 0.27
    mark = set(bpy.data.objects)
    line = rrect(w, d, 0.06, 5)
    plate(line, 0.012, mat("#4F8A7B", gloss=0.5), (0, 0, 0.006), (0, 0, 0), b=0.003, cell=0.045)
    tube([(x, y, 0.016) for x, y in line], 0.008, PIPING, closed=True, soft=0, seg=8)
    for s in (-1, 1):
        tube(
            [
                (s * w / 2, -0.05, 0.018),
                (s * (w / 2 + 0.035), -0.035, 0.035),
                (s * (w / 2 + 0.035), 0.035, 0.035),
                (s * w / 2, 0.05, 0.018),
            ],
            0.007,
            BRASSY,
            seg=6,
        )
    name_plate("tray", (0, -d / 2 - 0.05, 0.004), 0.16)
    collider("box", (w, d, 0.012), (0, 0, 0.006), surface="Wood")
    spot("tray", (0, 0, 0.012))
    group(new_since(mark), (*TRAY, BENCH.z))


def ball_ring(at):
    """A brass egg cup, into which the ball clicks."""
    lathe([(0.075, 0), (0.07, 0.012), (0.052, 0.02), (0.056, 0.034), (0.048, 0.036), (0.04, 0.016), (0, 0.012)], BRASSY, at, soft=1, seg=28)
    spot("thing_ball", Vector(at) + Vector((0, 0, 0.013)))


# ---------------------------------------------------------------- projector and screen
def projector():
    """A pebble with a lens. The carousel turns on its back, and the lens cap flips up for the beam."""
    x, y = PROJECTOR
    a = SCREEN - Vector((x, y, 0))
    stand = spot("projector_place", (x, y, BENCH.z), (0, 0, -math.degrees(math.atan2(a.x, a.y))))
    body = [
        rbox((0.40, 0.44, 0.15), HOUSING, (0, 0, 0.115), r=0.065, step=0.1),
        disc(0.165, 0.02, DARK, (0, -0.02, 0.185), seg=32),
        lathe(
            [(0, 0), (0.065, 0), (0.07, 0.02), (0.07, 0.13), (0.06, 0.14), (0.052, 0.13), (0, 0.12)],
            BRASSY,
            (0, 0.19, 0.135),
            (-76, 0, 0),
            soft=1,
            seg=24,
        ),
        *as_trim(*(rbox((0.15, 0.012, 0.012), DARK, (-0.04, -0.219, 0.09 + 0.025 * i), r=0.005, seg=1) for i in range(3))),
        *(tube([(s * 0.13, t * 0.14, 0.08), (s * 0.14, t * 0.16, 0.012)], 0.02, DARK, seg=8) for s in (-1, 1) for t in (-1, 1)),
    ]
    base = node("projector", body, parent=stand)
    collider("box", (0.40, 0.44, 0.195), (0, 0, 0.107), parent=base, surface="Metal_Light")
    node(
        "carousel_ring",
        [lathe([(0.152, 0), (0.149, 0.005), (0.143, 0.005), (0.14, 0)], MINT, soft=0, seg=36)],
        (0, -0.02, 0.205),
        parent=base,
    )
    spot("carousel_place", (0, -0.02, 0.206), parent=base)
    node("lens_cap", [cylinder(0.072, 0.014, DARK, (0, 0, -0.07), (-90, 0, 0), b=0.005, seg=24)], (0, 0.31, 0.238), (14, 0, 0), parent=base)
    bpy.context.view_layer.update()
    lens = base.matrix_world @ Vector((0, 0.33, 0.17))
    w, h = SCREEN_SIZE
    # Beams within beams: a single one would have hard edges.
    beams = [
        light_cone(
            lens,
            [SCREEN + Vector((p * s * (w / 2 - 0.08), -0.03, q * s * (h / 2 - 0.08))) for p, q in ((-1, -1), (1, -1), (1, 1), (-1, 1))],
            "#FFE9BC",
            0.035,
        )
        for s in np.linspace(1, 0.3, 6)
    ]
    node("projector_beam", [*beams, glow(0.14, "#FFF3CC", lens, (90, 0, math.degrees(stand.rotation_euler.z)), 0.6)])
    spot("motes", lens.lerp(SCREEN, 0.3))


def screen():
    """It is stored in the pelmet and the ceiling above, and slides down by its own height."""
    w, h = SCREEN_SIZE
    x, y, z = SCREEN
    low = z + h / 2 + 0.02
    rbox((w + 0.3, 0.26, HEIGHT - low), mat(ROSE, gloss=0.3), (x, NORTH - 0.12, (HEIGHT + low) / 2 + 0.02), r=0.05, step=0.15)
    tube([(x - w / 2 - 0.14, y - 0.09, low + 0.05), (x + w / 2 + 0.14, y - 0.09, low + 0.05)], 0.05, mat(TEAL, gloss=0.4))
    for s in (-1, 1):
        ball(0.07, BRASSY, (x + s * (w / 2 + 0.17), y - 0.09, low + 0.05), seg=16)
    as_trim(plate(pill(1.4, 0.26), 0.02, PIPING, (x, NORTH - 0.255, low + 0.3), b=0.008, cell=9))
    spot("title_text", (x, NORTH - 0.268, low + 0.295))
    spot("slide_place", (x, y - 0.012, z))
    cloth = [
        plate(rrect(w, h, 0.07), 0.03, DARK, (0, 0.02, 0), b=0.01, cell=9),
        *as_trim(plate(rrect(w - 0.12, h - 0.12, 0.05), 0.006, mat("#EFE6D4"), (0, 0.002, 0), b=0.001, cell=9)),
        tube([(0, 0.02, -h / 2), (0, 0.02, -h / 2 - 0.1)], 0.008, PIPING, seg=6),
        ball(0.028, PIPING, (0, 0.02, -h / 2 - 0.12), seg=10),
    ]
    node("screen", cloth, SCREEN + Vector((0, 0, h - 0.1)))


def blackboard():
    """What the screen hides: the whole career in chalk. Mug, tray, bin."""
    chalk = mat("#F2EFE2", flat=True)

    def line(points, x, soft=0, closed=False):
        return as_trim(tube([(x + a, -0.052, b) for a, b in points], 0.009, chalk, seg=4, soft=soft, closed=closed))

    o = [
        plate(rrect(1.66, 0.98, 0.08), 0.05, mat(OAK, gloss=0.3), (0, -0.02, 0), b=0.018, cell=9),
        *as_trim(plate(rrect(1.54, 0.86, 0.04), 0.006, mat("#3E6660"), (0, -0.045, 0), b=0.001, cell=9)),
    ]
    o += line(rrect(0.22, 0.26, 0.04, 3), -0.52, closed=True) + line(
        [(-0.11, 0.08), (-0.19, 0.06), (-0.19, -0.04), (-0.11, -0.07)], -0.52, soft=3
    )
    for x in (-0.56, -0.48):
        o += line([(0, 0.18), (0.02, 0.22), (-0.01, 0.27), (0.015, 0.32)], x, soft=3)
    o += line([(-0.17, -0.06), (-0.13, -0.13), (0.13, -0.13), (0.17, -0.06)], 0) + line(rrect(0.13, 0.15, 0.03, 3), 0, closed=True)
    o += line([(-0.15, 0.1), (-0.11, -0.18), (0.11, -0.18), (0.15, 0.1)], 0.54, closed=True) + line(
        [(-0.24, 0.16), (-0.14, 0.32), (-0.02, 0.3), (0, 0.16)], 0.54, soft=4
    )
    for x in (-0.28, 0.27):
        o += line([(-0.06, 0), (0.05, 0)], x) + line([(0.01, 0.04), (0.055, 0), (0.01, -0.04)], x)
    on_wall(o, "north", SCREEN.x, SCREEN.z - 0.06)


# ---------------------------------------------------------------- shelves
def shelves():
    x = SCREEN.x
    rbox((2.1, 0.42, 0.98), mat("#B98563", gloss=0.2), (x, NORTH - 0.30, 0.5), r=0.07, step=0.2)
    rbox((2.2, 0.5, 0.07), mat(OAK, gloss=0.35), (x, NORTH - 0.31, 1.0), r=0.03, step=0.15)
    for i in range(3):
        node(
            f"sideboard_door_{i}",
            as_trim(
                plate(rrect(0.56, 0.62, 0.2, 6), 0.02, mat("#6B4438"), b=0.005, cell=9),
                ball(0.03, BRASSY, (0, -0.015, 0.12), scale=(1, 0.6, 1), seg=12),
            ),
            (x + (i - 1) * 0.66, NORTH - 0.515, 0.58),
        )
    collider("box", (2.1, 0.42, 0.96), (x, NORTH - 0.3, 0.48), surface="Wood")
    collider("box", (2.2, 0.5, 0.07), (x, NORTH - 0.31, 1.0), surface="Wood")
    for z in BOARDS:
        rbox((1.2, 0.32, 0.045), mat(OAK, gloss=0.3), (SHELF_X, NORTH - 0.16, z - 0.022), r=0.018, step=0.12)
        collider("box", (1.2, 0.32, 0.045), (SHELF_X, NORTH - 0.16, z - 0.0225), surface="Wood")
        for s in (-0.42, 0.42):
            tube(
                [(SHELF_X + s, NORTH, z - 0.17), (SHELF_X + s, NORTH - 0.15, z - 0.13), (SHELF_X + s, NORTH - 0.22, z - 0.045)],
                0.013,
                BRASSY,
                seg=8,
                soft=3,
            )
    keepsakes()
    shelf_books()
    plant((x - 0.85, NORTH - 0.3, SIDEBOARD), "#E9A48C", n=9, size=0.36, seed=4, potr=0.085, width=0.24)
    round_collider(x - 0.85, NORTH - 0.3, 0.09, SIDEBOARD, 1.18, "Stone")
    for i, (c, h) in enumerate((("#7F9C93", 0.25), ("#C68F7E", 0.22), ("#8C93B4", 0.27), ("#D8C3A0", 0.23))):
        rbox((0.06, 0.2, h), mat(c), (x + 0.78 + 0.066 * i, NORTH - 0.3, SIDEBOARD + h / 2), r=0.012)
    collider("box", (0.26, 0.2, 0.26), (x + 0.88, NORTH - 0.3, 1.16), surface="Cardboard")


def shelf_books():
    """What stands beside the lesson's things: spines in the room's colours, and a fern."""
    low, mid, y = *BOARDS, NORTH - 0.15
    for i, (c, h, lean) in enumerate((("#E0566B", 0.17, 0), ("#F2B544", 0.19, 0), ("#3F8F8A", 0.16, 0), ("#F4E6C8", 0.18, -9))):
        rbox((0.036, 0.16, h), mat(c, gloss=0.3), (SHELF_X + 0.27 + 0.039 * i + 0.012 * (i == 3), y, mid + h / 2), (0, lean, 0), r=0.008)
    plant((SHELF_X + 0.51, y, mid), "#C9574A", n=9, size=0.2, seed=6, potr=0.045, width=0.26)
    for i, (c, w) in enumerate((("#7C6BC4", 0.2), ("#F2B544", 0.18), ("#E0566B", 0.15))):
        rbox((w, 0.13, 0.034), mat(c, gloss=0.3), (SHELF_X + 0.08, NORTH - 0.08, low + 0.018 + 0.035 * i), (0, 0, 4 - 6 * i), r=0.008)
    collider("box", (0.32, 0.16, 0.19), (SHELF_X + 0.4, y, mid + 0.095), surface="Cardboard")
    collider("box", (0.2, 0.13, 0.105), (SHELF_X + 0.08, NORTH - 0.08, low + 0.052), surface="Cardboard")


def shelf_light(z, drop, n=16):
    """A lamp along a board's lower side, and its light on the wall below."""
    w, fall = 1.16, ((0, 1), (0.3, 0.86), (0.7, 0.55), (1, 0.3))
    strip = rbox((1.02, 0.035, 0.016), mat("#FFE9B8", emit=1.2, flat=True), (SHELF_X, NORTH - 0.24, z - 0.05), r=0.006, seg=1)
    across = np.linspace(-1, 1, n)
    light = mesh(
        "shelf light",
        [(SHELF_X + w / 2 * x, NORTH - 0.004, z - 0.045 - drop * t) for t, _ in fall for x in across],
        [(k * n + i, (k + 1) * n + i, (k + 1) * n + i + 1, k * n + i + 1) for k in range(len(fall) - 1) for i in range(n - 1)],
        mat("#FFC888", alpha=0.86, flat=True),
    )
    light.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set(
        "color", [c for _, a in fall for x in across for c in (1, 1, 1, a * (1 - x**6))]
    )
    return as_trim(strip, light)


def keepsakes():
    """A board above the others, for what nobody is to use: jars, a teapot, the cup of the cup."""
    z, y = 1.88, NORTH - 0.15
    rbox((1.2, 0.28, 0.045), mat(OAK, gloss=0.3), (SHELF_X, NORTH - 0.14, z - 0.022), r=0.018, step=0.12)
    for s in (-0.42, 0.42):
        tube(
            [(SHELF_X + s, NORTH, z - 0.15), (SHELF_X + s, NORTH - 0.13, z - 0.12), (SHELF_X + s, NORTH - 0.2, z - 0.045)],
            0.013,
            BRASSY,
            seg=8,
            soft=3,
        )
    for i, (c, h) in enumerate((("#C9574A", 0.17), ("#E9B85A", 0.21), ("#6F93A8", 0.15))):
        at = SHELF_X - 0.5 + 0.125 * i, y, z
        lathe([(0, 0), (0.045, 0), (0.052, 0.015), (0.052, h - 0.03), (0.04, h)], mat(c, gloss=0.7), at, soft=1, seg=16)
        lathe([(0.043, h - 0.004), (0.046, h + 0.02), (0, h + 0.03)], mat(TEAL, gloss=0.4), at, soft=1, seg=16)
    pot = mat("#8A6AA8", gloss=0.7)
    group(
        [
            lathe([(0, 0), (0.06, 0), (0.1, 0.05), (0.095, 0.11), (0.05, 0.15), (0, 0.155)], pot, soft=3, seg=20),
            ball(0.018, BRASSY, (0, 0, 0.17), seg=10),
            tube([(0.08, 0, 0.05), (0.14, 0, 0.07), (0.16, 0, 0.13)], 0.016, pot, seg=8),
            tube([(-0.08, 0, 0.11), (-0.15, 0, 0.11), (-0.14, 0, 0.04), (-0.08, 0, 0.04)], 0.01, pot, seg=8),
        ],
        (SHELF_X + 0.05, y, z),
    )
    lathe(
        [(0, 0), (0.05, 0), (0.05, 0.03), (0.014, 0.05), (0.014, 0.09), (0.05, 0.12), (0.065, 0.22), (0.055, 0.22), (0, 0.14)],
        BRASSY,
        (SHELF_X + 0.3, y, z),
        soft=2,
        seg=20,
    )
    for i, c in enumerate(("#4F8A7B", "#F0DDBF", "#D98E7E")):
        rbox((0.035, 0.17, 0.2 - 0.02 * i), mat(c), (SHELF_X + 0.43 + 0.04 * i, y, z + 0.1 - 0.01 * i), r=0.008)


# Where everything from training_things.glb is at the start: place, turned by. The ball lies in its ring.
SHELF_Y = NORTH - 0.16
THINGS = dict(
    mug_1=(0.36, -0.8, BENCH.z, 205),
    block_1=(0.4, -0.47, BENCH.z, 174),
    block_2=(0.406, -0.465, BENCH.z + 0.1, 156),
    block_3=(0.4, -0.457, BENCH.z + 0.2, 168),
    mug_2=(SHELF_X - 0.42, SHELF_Y, BOARDS[0], 20),
    mug_3=(SHELF_X - 0.14, SHELF_Y, BOARDS[0], 160),
    carousel=(SHELF_X + 0.32, SHELF_Y - 0.01, BOARDS[0], 0),
    mug_4=(SHELF_X - 0.4, SHELF_Y, BOARDS[1], 160),
    battery=(SHELF_X - 0.14, SHELF_Y, BOARDS[1], 0),
    box_small=(SHELF_X + 0.1, SHELF_Y, BOARDS[1], 188),
    crate=(1.18, -1.6, 0, 100),
    stool=(0.85, -2.1, 0, 0),
)


# ---------------------------------------------------------------- small things that stay
def bin_():
    """A bin with mugs in it."""
    x, y = 2.3, 1.0
    o = [
        lathe(
            [(0, 0), (0.27, 0), (0.29, 0.02), (0.33, 0.42), (0.345, 0.45), (0.32, 0.46), (0.30, 0.42), (0.27, 0.12), (0, 0.1)],
            mat("#8FB0A2", gloss=0.25),
            soft=2,
            seg=32,
        ),
        torus((0, 0, 0.45), 0.333, 0.024, PIPING, n=32),
        *as_trim(plate(pill(0.36, 0.16), 0.012, PIPING, (0, -0.338, 0.25), (96, 0, 0), b=0.004, cell=9)),
        spot("bin_text", (0, -0.347, 0.248), (6, 0, 0), width=0.3, height=0.1),
    ]
    for c, b, px, py, turn in (
        ("#8FB7C9", "#FFF4E0", -0.13, 0.02, (50, 20, 0)),
        ("#E9B85A", "#FFF4E0", 0.14, 0.07, (-30, 30, 60)),
        ("#E8D7F2", "#8A6AA8", -0.02, 0.15, (20, -40, 20)),
        ("#CFE4DA", "#4F8A7B", 0.1, -0.13, (60, -20, 60)),
    ):
        o += group(mug(c, b, seg=12), (px, py, 0.2), turn, 1.15)
    group(o, (x, y, 0), (0, 0, -40))
    spot("bin", (x, y, 0), (0, 0, -40))
    for a in np.radians(range(0, 360, 45)):
        collider(
            "box",
            (0.27, 0.04, 0.46),
            (x + 0.315 * math.sin(a), y + 0.315 * math.cos(a), 0.23),
            (0, 0, -math.degrees(a)),
            surface="Metal_Light",
        )
    round_collider(x, y, 0.3, 0, 0.24, "Metal_Light")


def clock():
    """It shows nine o'clock, and stands still."""
    o = [
        cylinder(0.2, 0.07, mat(TEAL, gloss=0.4), (0, 0, 0), (90, 0, 0), b=0.025, seg=32),
        *as_trim(disc(0.165, 0.012, PAPER, (0, -0.065, 0), (90, 0, 0), b=0.004, seg=32)),
    ]
    for a, ln in ((0, 0.115), (-90, 0.08)):
        o += as_trim(
            tube(
                [
                    (0, -0.083, 0),
                    (ln * math.sin(math.radians(a)) / 2, -0.083, ln * math.cos(math.radians(a)) / 2),
                    (ln * math.sin(math.radians(a)), -0.083, ln * math.cos(math.radians(a))),
                ],
                0.011,
                DARK,
                soft=0,
                seg=6,
            )
        )
    for t in np.arange(12) * math.pi / 6:
        o += as_trim(disc(0.009, 0.002, DARK, (0.138 * math.sin(t), -0.077, 0.138 * math.cos(t)), (90, 0, 0), b=0.001, seg=8))
    on_wall(o, "north", SHELF_X, 2.72)


def lockers():
    """Five doors behind the player, one with a small door in it."""
    colours = ("#9DB8A0", ROSE, BLUE, "#E9B85A", "#8A6AA8")
    for i, c in enumerate(colours):
        o = [
            plate(arch(0.6, 1.95), 0.4, mat(c, gloss=0.3), (0, -0.2, 0.08), b=0.05, cell=9),
            disc(0.028, 0.02, BRASSY, (0.17, -0.4, 1.0), (90, 0, 0), b=0.008, seg=14),
            *(rbox((0.24, 0.01, 0.022), DARK, (0, -0.4, 1.5 + 0.05 * k), r=0.004, seg=1) for k in range(3)),
        ]
        if i == 3:
            o += [plate(arch(0.2, 0.32), 0.02, DARK, (0, -0.402, 0.1), b=0.006, cell=9)]
        made = node(f"locker_{i}", o, (LOCKERS + 0.66 * (2 - i), SOUTH, 0), (0, 0, 180))
        if i == 3:
            node(
                "mouse_eyes",
                [
                    cutout(circle(r, 14, x, 0), mat(c, flat=True), (0, y, 0))
                    for x in (-0.032, 0.032)
                    for r, c, y in ((0.022, "#FFF6E2", 0), (0.01, INK, -0.002))
                ],
                (0, -0.415, 0.25),
                parent=made,
            )
    rbox((3.4, 0.44, 0.09), mat(TEAL, gloss=0.3), (LOCKERS, SOUTH + 0.22, 0.045), r=0.02)
    collider("box", (3.3, 0.42, 2.0), (LOCKERS, SOUTH + 0.21, 1.0), surface="Metal_Light")
    spot("no_things_lockers", (LOCKERS, SOUTH + 0.22, 1.9))


def car():
    """The player's car, as far as it came in. Built facing -Y, like all that hangs on a wall."""
    paint, chrome, rubber, rnd = mat("#8FB7C9", gloss=0.9), mat("#E9EDF0", gloss=0.9, metal=1), mat("#3A3F5C", gloss=0.2), random.Random(7)
    hole = [
        ((1.2 if i % 2 else 1.04) * math.cos(a), (1.98 if i % 2 else 1.76) * math.sin(a)) for i, a in enumerate(np.linspace(0, math.pi, 19))
    ]
    o = [cutout([(a * 1.09, b * 1.07) for a, b in hole], mat("#C98273"), (0, -0.004, 0)), cutout(hole, mat("#4A3450"), (0, -0.008, 0))]
    for crack in (
        ((-0.9, 1.5), (-1.2, 1.75), (-1.25, 2.05), (-1.6, 2.3)),
        ((0.1, 2.0), (0.25, 2.35), (0.05, 2.6), (0.2, 2.95)),
        ((0.95, 1.4), (1.3, 1.55), (1.4, 1.85)),
    ):
        o += as_trim(tube([(a, -0.002, b) for a, b in crack], lambda t: 0.018 - 0.013 * t, mat("#8A6A70"), seg=4, soft=0))

    body = [
        rbox((1.5, 1.9, 0.62), paint, (0, -0.25, 0.56), r=0.28, seg=4, step=0.2),
        rbox((1.26, 0.9, 0.86), paint, (0, 0.05, 1.1), r=0.3, seg=4, step=0.2),
        *as_trim(
            plate(rrect(0.92, 0.38, 0.16), 0.05, mat("#DFF1F2", gloss=1), (0, -0.385, 1.14), b=0.02, cell=9),
            tube([(0, -0.415, 0.95), (0.16, -0.428, 1.07), (0.34, -0.43, 1.17)], 0.012, DARK, seg=5),
        ),
        tube(
            [(-0.72, -1.0, 0.33), (-0.55, -1.24, 0.33), (-0.1, -1.24, 0.3), (0.1, -1.2, 0.25), (0.55, -1.28, 0.15), (0.76, -1.1, 0.07)],
            0.055,
            chrome,
            seg=10,
        ),
        *as_trim(
            plate(pill(0.56, 0.17), 0.04, DARK, (0, -1.19, 0.54), b=0.015, cell=9),
            *(tube([(x, -1.215, 0.49), (x, -1.215, 0.59)], 0.011, chrome, seg=5, soft=0) for x in np.linspace(-0.18, 0.18, 5)),
        ),
        tube([(0.5, -1.15, 0.68), (0.54, -1.27, 0.66), (0.56, -1.3, 0.56)], 0.012, DARK, seg=5),
    ]
    for at, tilt in (((-0.48, -1.08, 0.68), 90), ((0.56, -1.24, 0.5), 128)):  # one headlamp hangs by its wire
        body += group(
            [cylinder(0.13, 0.1, chrome, b=0.03), ball(0.105, mat("#FFE3A8", emit=0.9), (0, 0, 0.09), scale=(1, 1, 0.5))], at, (tilt, 0, 0)
        )
    for s in (-1, 1):
        body += group(
            [cylinder(0.29, 0.2, rubber, b=0.07), disc(0.15, 0.03, chrome if s < 0 else DARK, (0, 0, 0.2), b=0.015)],
            (s * 0.62, -0.62, 0.29),
            (0, s * 84, 0),
        )
    body += group(
        [*as_trim(plate(rrect(0.34, 0.24, 0.015), 0.004, mat("#FFE07A"), b=0.001, cell=9)), spot("ticket_text", (0, -0.004, 0))],
        (0.17, -0.418, 1.15),
        (0, -9, 0),
    )
    o += [
        *group(body, rot=(0, 0, -7)),
        spot("radiator", (-0.15, -0.95, 0.86)),
        lathe([(0.15, 0), (0.14, 0.02), (0.06, 0.045), (0, 0.05)], chrome, (-1.25, -1.3, 0), soft=2, seg=20),
    ]
    bricks = [
        (-1.05, -0.3, 0.05),
        (-1.3, -0.55, 0.05),
        (-1.12, -0.36, 0.15),
        (1.1, -0.25, 0.05),
        (1.12, -0.62, 0.05),
        (1.2, -0.3, 0.15),
        (-0.5, -1.55, 0.05),
        (0.3, -0.75, 0.92),
        (-0.3, -0.1, 1.58),
    ]
    o += [
        rbox((0.26, 0.13, 0.1), mat(rnd.choice(("#C9796A", "#B9685C", "#D98E7E"))), at, (0, 0, rnd.uniform(0, 180)), r=0.02, seg=1)
        for at in bricks
    ]
    o += [
        collider("box", (1.5, 1.25, 0.87), (-0.06, -0.6, 0.435), (0, 0, -7), surface="Metal_Light"),
        collider("box", (1.26, 0.4, 0.66), (0, -0.2, 1.2), surface="Metal_Light"),
    ]
    on_wall(o, "south", CAR, 0)


def porthole(y, sun):
    """The weather is painted on, and always fine. Returns what it shows by day, and by night, which comes with two claps."""

    def paper(outline, c, layer):
        return cutout(outline, mat(c, emit=0.9, flat=True), (0, -0.02 - 0.004 * layer, 0))

    def sky(air, light, cloud):
        o = [paper(circle(0.55, 32), air, 0)]
        if sun:
            o.append(paper(circle(0.16, 24, 0.17, 0.2), light, 1))
        side = -1 if sun else 1
        return o + [
            paper(circle(r, 18, side * x, z), cloud, 3 + i)
            for i, (r, x, z) in enumerate(((0.11, 0.3, -0.12), (0.16, 0.13, -0.06), (0.12, -0.05, -0.11)))
        ]

    frame = [torus((0, -0.03, 0), 0.56, 0.07, mat(TEAL, gloss=0.4), "y", 36), torus((0, -0.095, 0), 0.56, 0.02, BRASSY, "y", 36)]
    day, night = sky("#BFE3EA", "#FFD97A", "#FFF6E2"), sky("#2B3F9E", "#FFF0C4", "#5468C4")
    if sun:
        night.append(paper(circle(0.14, 24, 0.24, 0.25), "#2B3F9E", 2))  # leaves a crescent
    stars = ((-0.3, 0.24), (-0.12, 0.38), (-0.02, 0.14), (0.36, 0.02), (-0.4, 0.02), (0.1, -0.32))
    night += [paper(circle(0.016, 8, x, z), "#FFF0C4", 1) for x, z in stars]
    on_wall(frame + day + night, "west", y, 2.1)
    return day, night


def portrait(y, cup, band, ground):
    """The employee of the month, a mug."""
    o = [
        plate(arch(0.76, 1.0), 0.06, BRASSY, (0, -0.03, 0), b=0.025, cell=9),
        *as_trim(plate(arch(0.64, 0.88), 0.01, mat(ground), (0, -0.06, 0.06), b=0.002, cell=9)),
    ]
    star = [
        (
            (0.09 if i % 2 else 0.045) * math.sin(-i * math.pi / 5 + math.pi),
            (0.09 if i % 2 else 0.045) * math.cos(-i * math.pi / 5 + math.pi) + 0.76,
        )
        for i in range(10)
    ]
    shapes = [
        (circle(0.1, 20, -0.15, 0.38), cup),
        (circle(0.055, 16, -0.15, 0.38), ground),
        ([(a + 0.03, b + 0.37) for a, b in rrect(0.33, 0.38, 0.07)], cup),
        ([(a + 0.03, b + 0.27) for a, b in rrect(0.33, 0.06, 0.005, 2)], band),
        (circle(0.02, 10, -0.03, 0.43), INK),
        (circle(0.02, 10, 0.09, 0.43), INK),
        (star, "#FFF4E0"),
    ]
    o += [cutout(outline, mat(c), (0, -0.068 - 0.002 * i, 0)) for i, (outline, c) in enumerate(shapes)]
    on_wall(o, "east", y, 1.55)


def aprons():
    """One for each size of employee, on the wall's rail."""
    for y, size, colour in ((1.72, 1.0, ROSE), (1.12, 0.78, "#E9B85A"), (0.7, 0.36, BLUE)):
        bib = smooth_line(
            [
                (0.12, 0),
                (0.13, -0.13),
                (0.21, -0.2),
                (0.25, -0.34),
                (0.23, -0.6),
                (0.13, -0.64),
                (-0.13, -0.64),
                (-0.23, -0.6),
                (-0.25, -0.34),
                (-0.21, -0.2),
                (-0.13, -0.13),
                (-0.12, 0),
            ],
            3,
        )
        line = [(a * size, b * size) for a, b in reversed(bib)]
        o = [
            plate(line, 0.03, mat(colour, gloss=0.15), (0, -0.115, 0), b=0.012, cell=0.1),
            ball(0.022, BRASSY, (0, -0.1, 0.1 * size), seg=10),
            tube(
                [
                    (-0.11 * size, -0.115, -0.01),
                    (-0.05 * size, -0.12, 0.1 * size),
                    (0.05 * size, -0.12, 0.1 * size),
                    (0.11 * size, -0.115, -0.01),
                ],
                0.009,
                PIPING,
                seg=6,
            ),
            *as_trim(
                cutout([(a * size, b * size - 0.42 * size) for a, b in half_sun(0, 0.11, 16)], PAPER, (0, -0.133, 0)),
                cutout([(a * size, b * size - 0.42 * size) for a, b in half_sun(0, 0.07, 16)], mat("#E7B46A"), (0, -0.136, 0)),
            ),
        ]
        on_wall(o, "east", y, 1.12 - 0.06 * size)


shell()
bench()
board()
phone()
tray()
ball_ring((-0.37, -0.68, BENCH.z))
blackboard()
shelves()
bin_()
clock()
aprons()
lockers()
car()
solid_shell()
for time, skies in zip(("day", "night"), zip(porthole(-1.9, sun=False), porthole(0.3, sun=True))):
    node(f"weather_{time}", as_trim(*sum(skies, [])))
portrait(0.9, "#CF4A72", "#FFF1D6", "#9DB8A0")
portrait(-0.3, "#E9B85A", "#FFF4E0", BLUE)
portrait(-1.5, "#CFE4DA", "#4F8A7B", ROSE)
pouf(-3.35, -2.4, BLUE, 1.05)
plant((-3.55, 0.9, 0), "#E9A48C", n=12, size=1.0, seed=3, potr=0.24)
round_collider(-3.55, 0.9, 0.25, 0, 0.43, "Stone")
for name, (x, y, z, yaw) in THINGS.items():
    spot(f"thing_{name}", (x, y, z), (0, 0, yaw))
spot("trainer_place", (-0.12, 1.1, 0), (0, 0, 168))

screen()
fixed = [
    o
    for o in bpy.context.scene.objects
    if o.type == "MESH" and not o.parent and not o.name.startswith(("col_", "screen", "sideboard_door_", "locker_", "weather_"))
]
projector()
node("tray_ring", [lathe([(0.095, 0), (0.091, 0.005), (0.081, 0.005), (0.077, 0)], MINT, soft=0, seg=36)], (*TRAY, BENCH.z + 0.012))
node("pilot", as_trim(ball(0.017, AMBER, seg=12)), parent=bpy.data.objects["pilot_place"])
halos = [
    h
    for i, place_ in enumerate(((-1.7, -0.55, 0.5), (0.1, -0.55, 0.5), (2.3, -1.5, 0.62), (1.0, 1.2, 0.4)))
    for h in pendant(f"lamp_{i + 1}", (*place_[:2], HEIGHT), place_[2])
]
# From the sunny porthole. It ends above the plant, which would look transparent in it.
halos.append(light_shaft((WEST + 0.12, 0.3, 2.12), (0.85, -0.12, -0.35), 0.42, 1.2, alpha=0.4, wide=1.1))
for board, drop in ((1.88, 0.27), (BOARDS[1], 0.25), (BOARDS[0], 0.2)):
    halos += shelf_light(board, drop)
node("room_glow", halos)
shape = bvh_tree([o for o in fixed if not is_transparent(o.data.materials[0])])
eyes = viewpoints_within((-3.6, -3.0, 0.35), (3.7, 2.1, 2.2), (0.7, 0.7, 0.6), shape) + viewpoints_within(
    (0.5, 3.0, 0.6), (5, 6.6, 2), (0.9, 0.9, 0.7), shape
)
node("room", fixed, reach=0.6, samples=1500, eyes=eyes)
save()
