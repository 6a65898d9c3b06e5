"""The living room of Otto Dozewell, aged seven.

The elevator cabin's centre is the origin, and the room lies ahead of it, along +Y. The television and everything that is carried has files
of its own.
"""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *
from kit import crayons

reset()
(X0, Y0), (X1, Y1), HEIGHT = (-3.5, 1.5), (3.5, 7.5), 3.2
FRONT = 1.67  # the elevator's wall: before its open doors, and behind the face of its frame
PIPING, BRASSY, OAK = mat(CREAM, gloss=0.3), mat(BRASS, gloss=0.9, metal=1), mat("#8A4F3D", gloss=0.35)
STRIPES = mat("#D98F83"), mat("#E3A496")
DADO = 0.94  # metres of panelling, below the wallpaper


def wall(a, b, foot=lambda at: 0):
    """Wallpaper from a to b (x, y), with the room on its right. `foot` tells how high a stripe begins whose middle is `at` metres along
    it."""
    a, b = Vector(a), Vector(b)
    length, yaw = (b - a).length, math.degrees(math.atan2(b.y - a.y, b.x - a.x))
    count, parts = round(length / 0.25), []
    for i in range(count):
        at = length * (i + 0.5) / count
        p, low = a.lerp(b, at / length), foot(at)
        if low == 0:
            low = DADO
            parts.append(panel(length / count, DADO, mat("#E2CBB4", gloss=0.2), (p.x, p.y, DADO / 2), (90, 0, yaw), step=0.2))
            # A groove in the middle of each board.
            inwards = Vector((math.sin(math.radians(yaw)), -math.cos(math.radians(yaw))))
            parts += group(
                [cutout([(-0.007, 0), (0.007, 0), (0.007, DADO), (-0.007, DADO)], mat("#BC8D74"))],
                (p.x + 0.003 * inwards.x, p.y + 0.003 * inwards.y, 0),
                (0, 0, yaw),
            )
        parts.append(panel(length / count, HEIGHT - low, STRIPES[i % 2], (p.x, p.y, (HEIGHT + low) / 2), (90, 0, yaw), step=0.2))
    return parts


def elevator_arch(at):
    """The stripes over the elevator end out of sight, behind its arched frame."""
    aside = abs(at - (X1 - X0) / 2)
    return next((low for edge, low in ((0.25, 2.65), (0.5, 2.6), (0.75, 2.45), (1, 2.1)) if aside < edge), 0)


def moulding(a, b, z, depth, height):
    m, yaw = ((a[0] + b[0]) / 2, (a[1] + b[1]) / 2), math.degrees(math.atan2(b[1] - a[1], b[0] - a[0]))
    return rbox((math.dist(a, b), depth, height), PIPING, (*m, z), (0, 0, yaw), r=0.35 * depth, step=0.6)


# ---------------------------------------------------------------- shell
elevator_front(0, -1.62, "#3F7568")
# Bulbs round the doorway, up to the display.
for s in (-1, 1):
    for at, z in [(0.93, 0.3 * k + 0.2) for k in range(6)] + [(0.93 * math.cos(a), 1.95 + 0.93 * math.sin(a)) for a in (0.05, 0.38, 0.7)]:
        lathe([(0.05, 0), (0.048, 0.014), (0.03, 0.02)], BRASSY, (s * at, -1.76, z), (90, 0, 0), soft=1, seg=16)
        as_trim(ball(0.034, mat("#FFE3A8", emit=1.05), (s * at, -1.79, z), seg=14))
group([o for o in bpy.context.scene.objects if o.parent is None], rot=(0, 0, 180))
wall((X0, Y1), (X1, Y1))
wall((X1, Y1), (X1, Y0))
wall((X0, Y0), (X0, Y1))
wall((X1, FRONT), (X0, FRONT), elevator_arch)
sides = [((X0, Y1), (X1, Y1)), ((X1, Y1), (X1, Y0)), ((X0, Y0), (X0, Y1))]
for ends in (*sides, ((X1, FRONT), (1.02, FRONT)), ((-1.02, FRONT), (X0, FRONT))):
    moulding(*ends, 0.085, 0.06, 0.17)
    as_trim(moulding(*ends, DADO, 0.04, 0.05))  # its shade would lie on the wallpaper like dirt
for ends in (*sides, ((X1, FRONT), (X0, FRONT))):
    moulding(*ends, HEIGHT - 0.05, 0.07, 0.08)
for i in range(20):  # floorboards
    panel(
        0.35,
        Y1 - Y0,
        mat(("#8E6A58", "#845F4F", "#977260")[i * 7 % 3], gloss=0.2),
        (X0 + 0.35 * (i + 0.5), (Y0 + Y1) / 2, 0),
        (0, 0, 0),
        step=0.18,
    )
panel(X1 - X0, Y1 - Y0, mat("#F3DCC6"), (0, (Y0 + Y1) / 2, HEIGHT), (180, 0, 0), step=0.3)
rings = ((0, 0.45, "#F0A94B"), (0.45, 0.82, "#F6E3C4"), (0.82, 1.2, "#C9554A"), (1.2, 1.5, "#3F7568"))
# In narrow steps, since the game bakes the couch's shade into them.
as_trim(
    *(
        lathe(
            [(r1, 0), *((r, 0.014) for r in np.linspace(r1 - 0.012, r0 + 0.012 * (r0 > 0), 6))] + [(r0, 0)] * (r0 > 0),
            mat(c),
            (0.25, 4.9, 0),
            soft=0,
            seg=64,
        )
        for r0, r1, c in rings
    )
)

# ---------------------------------------------------------------- window, radiator and the shelf of three futures
WINDOW = (0.2, Y1 - 0.02, 1.35)
frame_line, pane = arch(1.3, 1.55, 20), arch(1.1, 1.38, 20)
plate(frame_line, 0.12, PIPING, WINDOW, b=0.04, hole=[(x, z + 0.08) for x, z in pane][::-1], cell=0.2)
rbox((0.05, 0.05, 1.4), PIPING, (WINDOW[0], Y1 - 0.06, WINDOW[2] + 0.75), r=0.02)
rbox((1.1, 0.05, 0.05), PIPING, (WINDOW[0], Y1 - 0.06, WINDOW[2] + 0.68), r=0.02)
rbox((1.5, 0.22, 0.05), PIPING, (WINDOW[0], Y1 - 0.12, WINDOW[2] - 0.02), r=0.02)
for s in (-1, 1):  # curtains
    folds = [
        tube(
            [(s * (0.74 + 0.07 * i), 0, 1.72), (s * (0.76 + 0.072 * i), -0.01, 0.9), (s * (0.70 + 0.085 * i), 0, 0.1)],
            0.055,
            mat(("#F0B65A", "#E8A546")[i % 2]),
            seg=8,
            soft=3,
        )
        for i in range(4)
    ]
    group(folds, (WINDOW[0], Y1 - 0.14, WINDOW[2] - 0.05))
tube([(WINDOW[0] - 1.15, Y1 - 0.15, WINDOW[2] + 1.7), (WINDOW[0] + 1.15, Y1 - 0.15, WINDOW[2] + 1.7)], 0.022, BRASSY)
for i in range(9):
    rbox((0.1, 0.1, 0.72), mat("#76B8AC", gloss=0.4), (WINDOW[0] - 0.48 + 0.12 * i, Y1 - 0.13, 0.55), r=0.045, step=0.4)
tube([(WINDOW[0] - 0.55, Y1 - 0.13, 0.3), (WINDOW[0] + 0.62, Y1 - 0.13, 0.3), (WINDOW[0] + 0.68, Y1 - 0.13, 0.02)], 0.018, BRASSY, soft=2)

# Books and toys on a shelf, out of Otto's reach.
SHELF = (-2.1, Y1 - 0.12, 1.98)
rbox((1.3, 0.22, 0.04), OAK, SHELF, r=0.014, step=0.2)
for s in (-1, 1):
    tube(
        [
            (SHELF[0] + 0.5 * s, Y1 - 0.02, SHELF[2] - 0.17),
            (SHELF[0] + 0.5 * s, Y1 - 0.04, SHELF[2] - 0.05),
            (SHELF[0] + 0.5 * s, Y1 - 0.17, SHELF[2] - 0.02),
        ],
        0.014,
        BRASSY,
        seg=8,
        soft=3,
    )
for k, (c, h, thick, lean) in enumerate(
    (
        ("#3F6E88", 0.27, 0.045, 0),
        ("#F0B65A", 0.23, 0.05, 0),
        ("#5F8F86", 0.29, 0.04, 0),
        ("#C9554A", 0.24, 0.05, 0),
        ("#F3D9BC", 0.25, 0.035, 11),
    )
):
    rbox(
        (thick, 0.16, h),
        mat(c, gloss=0.2),
        (SHELF[0] - 0.52 + 0.052 * k + 0.02 * (k == 4), SHELF[1], SHELF[2] + 0.02 + h / 2),
        (0, -lean, 0),
        r=0.008,
        seg=1,
        step=0.2,
    )
lathe(
    [(0, 0), (0.012, 0.0), (0.075, 0.075), (0.08, 0.1), (0.05, 0.125), (0.012, 0.135), (0.01, 0.18), (0, 0.183)],
    mat("#F2604C", gloss=0.6),
    (SHELF[0] + 0.27, SHELF[1], SHELF[2] + 0.02),
    (0, 14, 0),
    soft=1,
    seg=22,
)
for k, c in enumerate(("#5F8FB5", "#6F9B4E", "#F0B65A")):
    rbox(
        (0.1, 0.1, 0.1),
        mat(c, gloss=0.35),
        (SHELF[0] + (0.45, 0.56, 0.5)[k], SHELF[1], SHELF[2] + 0.07 + 0.1 * (k == 2)),
        (0, 0, 17 * k),
        r=0.015,
    )

# ---------------------------------------------------------------- sideboard, with a clock above it; the pepper tree's pot and its own
# weather
SIDE = (-3.2, 3.75)
rbox((0.5, 1.7, 0.62), OAK, (*SIDE, 0.62), r=0.05, step=0.3)
# Its top runs into the wall, over the moulding: level with that, the two would flicker.
rbox((0.61, 1.78, 0.05), mat("#A9654B", gloss=0.45), (SIDE[0] - 0.025, SIDE[1], 0.955), r=0.022, step=0.12)
for x in (-0.18, 0.18):
    for y in (-0.72, 0.72):
        tube([(SIDE[0] + x, SIDE[1] + y, 0.36), (SIDE[0] + x * 1.15, SIDE[1] + y * 1.05, 0)], 0.026, OAK, seg=8)
collider("box", (0.56, 1.78, 0.66), (*SIDE, 0.65), surface="Wood")
# A dish, in which the snow globe stands.
as_trim(lathe([(0.088, 0), (0.084, 0.016), (0.078, 0.016), (0.07, 0.008), (0, 0.008)], BRASSY, (-3.1, 3.12, 0.98), soft=1, seg=28))
# A glass mushroom at its far end lights the corner that the standing lamp doesn't reach.
MUSHROOM = (SIDE[0] - 0.02, SIDE[1] + 0.62, 0.98)
lathe([(0.09, 0), (0.085, 0.015), (0.04, 0.03), (0.032, 0.12), (0.045, 0.2)], BRASSY, MUSHROOM, soft=0, seg=24)
as_trim(
    lathe(
        [(0.05, 0.18), (0.155, 0.175), (0.165, 0.2), (0.14, 0.27), (0.08, 0.315), (0, 0.33)],
        mat("#FFCB85", emit=0.85),
        MUSHROOM,
        soft=2,
        seg=32,
    ),
    glow(0.62, "#FFD79A", (X0 + 0.012, MUSHROOM[1], 1.24), (90, 0, 90), alpha=0.4),
)
round_collider(*MUSHROOM[:2], 0.13, 0.98, 1.3, "Glass_Light")


def framed(at, turn, size, ground, *parts):
    """A picture without a person. What hangs flat on a wall is trim: its shadow would lie beside it like a smear, and fall towards a
    lamp."""
    frame = [
        *as_trim(
            rbox((0.56, 0.03, 0.46), BRASSY, r=0.014, step=0.3),
            cutout(rrect(0.48, 0.38, 0.01), mat(ground), (0, -0.017, 0)),
            *(cutout(line, mat(c), (x, -0.018 - 0.0012 * k, z)) for k, (line, c, x, z) in enumerate(parts)),
        )
    ]
    group(frame, at, (0, 0, turn), size)


# By Otto's mother: the sun over two hills, and a ship that has gone without her.
hill = [(0.24 * math.cos(a), 0.16 * math.sin(a)) for a in np.linspace(0, math.pi, 16)]
framed(
    (X0 + 0.03, 3.3, 1.5),
    90,
    0.8,
    "#F6DDB0",
    (circle(0.075, 24), "#F2A04C", 0.06, 0.04),
    (hill, "#7FA98C", 0, -0.19),
    ([(0.6 * x, 0.7 * z) for x, z in hill], "#5F8F6A", -0.095, -0.19),
)
framed(
    (-2.3, FRONT + 0.03, 1.52),
    180,
    0.85,
    "#BFD8D6",
    ([(-0.24, -0.19), (0.24, -0.19), (0.24, -0.06), (-0.24, -0.06)], "#4E7F92", 0, 0),
    ([(-0.11, 0), (-0.08, -0.05), (0.07, -0.05), (0.12, 0)], "#C9554A", 0.02, -0.02),
    ([(0, 0), (0.09, 0.03), (0, 0.17)], CREAM, 0.025, -0.01),
    ([(0, 0.01), (-0.06, 0.02), (0, 0.14)], "#F0B65A", 0.012, -0.01),
)
# The family, behind the couch.
for y, z, size, (ground, skin, coat, hat) in (
    (5.25, 1.42, 0.52, ("#8FB5AE", "#F2B48C", "#C9554A", "bun")),
    (5.87, 1.3, 0.66, ("#F0C98A", "#E9A27C", "#3F6E88", "cap")),
    (6.49, 1.42, 0.52, ("#B9A6CF", "#F2B48C", "#5F8F6A", "topper")),
):
    as_trim(*group(portrait(ground, skin, coat, hat), (X0 + 0.03, y, z), (0, 0, 90), size))
POT = (-3.0, 2.4)
lathe(
    [(0, 0), (0.2, 0), (0.22, 0.02), (0.27, 0.36), (0.3, 0.38), (0.3, 0.44), (0.27, 0.45), (0.25, 0.40), (0, 0.39)],
    mat("#5F8FB5", gloss=0.45),
    (*POT, 0),
    soft=2,
    seg=28,
)
torus((*POT, 0.2), 0.246, 0.014, PIPING)
SNOW = mat("#F4F8FF", gloss=0.15, emit=0.2)
lathe([(0.26, 0), (0.25, 0.02), (0.2, 0.05), (0.11, 0.066), (0, 0.07)], SNOW, (*POT, 0.38), soft=2, seg=30)
round_collider(*POT, 0.28, 0, 0.44, "Stone")
heap(
    [
        ((x, y, z), r)
        for x, y, z, r in (
            (0, 0, 0, 0.26),
            (0.22, 0.05, -0.02, 0.2),
            (-0.2, 0.08, 0, 0.21),
            (0.05, -0.2, -0.03, 0.19),
            (-0.05, 0.22, 0.02, 0.2),
            (0.14, 0.18, 0.06, 0.17),
            (-0.14, -0.14, 0.03, 0.17),
        )
    ],
    mat("#EDF2FF", emit=0.18),
    (*POT, 2.72),
    scale=(1, 1, 0.74),
    seg=40,
    rows=14,
)

# ---------------------------------------------------------------- standard lamp, plant, basket of blocks
LAMP = (2.95, 6.95)
lathe([(0, 0), (0.17, 0), (0.18, 0.02), (0.06, 0.05), (0.018, 0.09), (0.016, 1.45)], BRASSY, (*LAMP, 0), soft=2, seg=18)
lathe(
    [(0.3, 0), (0.29, 0.02), (0.19, 0.34), (0.18, 0.35), (0.17, 0.34), (0.28, 0.02)],
    mat("#FFE0A0", emit=0.95),
    (*LAMP, 1.38),
    soft=0,
    seg=26,
)
as_trim(
    glow(1.0, "#FFE0A0", (LAMP[0], Y1 - 0.012, 1.65), (90, 0, 0), alpha=0.42),
    glow(1.0, "#FFE0A0", (X1 - 0.012, LAMP[1], 1.65), (90, 0, -90), alpha=0.42),
    glow(0.9, "#FFE6B0", (*LAMP, 0.012), (0, 0, 0), alpha=0.22),
)
round_collider(*LAMP, 0.17, 0, 1.4, "Metal_Light")
# Beside the elevator a chest, and on it a small lamp that lights raincoat and boots.
CHEST = (2.82, 1.96)
rbox((0.98, 0.46, 0.36), OAK, (*CHEST, 0.24), r=0.03, step=0.25)
rbox((1.04, 0.52, 0.07), mat("#A9654B", gloss=0.45), (*CHEST, 0.455), r=0.03, step=0.15)
for x in (-0.3, 0.3):
    rbox((0.07, 0.012, 0.3), BRASSY, (CHEST[0] + x, CHEST[1] + 0.234, 0.26), r=0.004, step=0.3)
rbox((0.12, 0.03, 0.1), BRASSY, (CHEST[0], CHEST[1] + 0.262, 0.42), r=0.01, step=0.3)
for k, (size, turn, c) in enumerate(((0.3, 8, "#3F6E88"), (0.27, -6, "#F0B65A"), (0.24, 14, "#C9554A"))):
    rbox((size, 0.2, 0.04), mat(c, gloss=0.2), (CHEST[0] - 0.26, CHEST[1] + 0.02, 0.512 + 0.042 * k), (0, 0, turn), r=0.008, step=0.2)
collider("box", (1.04, 0.52, 0.49), (*CHEST, 0.245), surface="Wood")
NIGHT_LAMP = (CHEST[0] + 0.3, CHEST[1], 0.49)
lathe([(0, 0), (0.08, 0), (0.1, 0.06), (0.075, 0.14), (0.025, 0.19), (0.015, 0.26)], mat("#3F7F8E", gloss=0.7), NIGHT_LAMP, soft=2, seg=24)
as_trim(
    lathe([(0.17, 0.24), (0.165, 0.25), (0.105, 0.46), (0.1, 0.46)], mat("#FFE0A0", emit=0.95), NIGHT_LAMP, soft=0, seg=26),
    glow(0.95, "#FFD08A", (NIGHT_LAMP[0], FRONT + 0.012, 0.98), (90, 0, 180), alpha=0.75),
    glow(0.85, "#FFD08A", (X1 - 0.012, NIGHT_LAMP[1], 0.9), (90, 0, -90), alpha=0.6),
)
round_collider(*NIGHT_LAMP[:2], 0.12, 0.49, 0.95, "Glass_Light")
# A runner from its doors into the room.
for half, c, z in ((0.78, "#3F7568", 0.008), (0.68, "#F0C27A", 0.011), (0.52, "#C9554A", 0.014)):
    as_trim(plate(rrect(2 * half, 1.16 + half / 2, 0.12, 6), 0.006, mat(c), (0, 2.52, z - 0.003), (0, 0, 0), b=0.002, cell=0.2))
plant((-2.95, 7.0, 0), "#B98563", n=12, size=0.8, seed=4)
round_collider(-2.95, 7.0, 0.24, 0, 0.4, "Stone")
# It fills the floor beside the television, as whoever turns the knob sees it.
BASKET = (2.4, 4.05)
contact_shadow(
    lathe(
        [(0, 0), (0.2, 0), (0.24, 0.1), (0.25, 0.24), (0.235, 0.24), (0.2, 0.05), (0, 0.04)], mat("#D9A866"), (*BASKET, 0), soft=2, seg=32
    ),
    core=0.38,
)
for i, (x, y, z, c) in enumerate(
    (
        (0, 0, 0.2, "#F2604C"),
        (0.1, 0.08, 0.2, "#5F8FB5"),
        (-0.1, 0.06, 0.19, "#F0B65A"),
        (0.02, -0.12, 0.2, "#6F9B4E"),
        (-0.47, 0.285, 0.06, "#F0B65A"),
        (-0.52, 0.135, 0.06, "#5F8FB5"),
        (-0.495, 0.21, 0.18, "#F2604C"),
    )
):
    block = rbox(
        (0.12, 0.12, 0.12), mat(c, gloss=0.35), (BASKET[0] + x, BASKET[1] + y, z), (0 if z < 0.1 or i == 6 else 25, 0, 31 * i), r=0.018
    )
    if i > 3:  # those on the floor
        as_trim(block)  # the floor's few vertices would draw their shade aside from them
    if z < 0.1:
        contact_shadow(block, core=0.45)
round_collider(*BASKET, 0.25, 0, 0.25, "Wood")

# Otto is measured against the giraffe, and so far ends at its knees.
SPOTS = mat("#B5713F")
neck = smooth_line(
    [
        (-0.1, 0),
        (-0.085, 0.5),
        (-0.06, 1.1),
        (-0.045, 1.42),
        (-0.02, 1.5),
        (0.05, 1.49),
        (0.13, 1.42),
        (0.2, 1.39),
        (0.225, 1.43),
        (0.19, 1.5),
        (0.1, 1.58),
        (0.05, 1.62),
        (-0.02, 1.63),
        (-0.075, 1.56),
        (-0.1, 1.4),
        (-0.2, 0.9),
        (-0.24, 0.5),
        (-0.25, 0),
    ],
    3,
)
giraffe = [plate([(x + 0.08, z) for x, z in neck[::-1]], 0.025, mat("#F0B65A", gloss=0.2), b=0.008, cell=0.15)]
giraffe += as_trim(
    *(
        plate([(a * w, b * h) for a, b in circle(1, 20)], 0.006, SPOTS, (x + 0.08, -0.015, z), (90, 0, 0), b=0.002)
        for x, z, w, h in (
            (-0.17, 0.14, 0.04, 0.055),
            (-0.13, 0.33, 0.035, 0.05),
            (-0.18, 0.52, 0.04, 0.055),
            (-0.11, 0.68, 0.03, 0.045),
            (-0.16, 0.84, 0.03, 0.045),
            (-0.1, 0.99, 0.026, 0.04),
            (-0.11, 1.16, 0.022, 0.035),
            (-0.07, 1.31, 0.02, 0.03),
            (-0.06, 1.48, 0.018, 0.02),
        )
    ),
    ball(0.014, mat(INK, gloss=0.6), (0.1, -0.016, 1.54), seg=10),
    *(tube([(x, -0.004, 1.6), (x - 0.01, -0.004, 1.69)], 0.01, SPOTS, seg=6, soft=0) for x in (0.03, 0.08)),
    *(ball(0.018, SPOTS, (x - 0.01, -0.004, 1.7), seg=8) for x in (0.03, 0.08)),
    *(
        rbox(
            (0.09 if i % 5 else 0.15, 0.008, 0.011), mat("#3F7568"), (0.14 - (0 if i % 5 else 0.03), -0.004, 0.1 * i + 0.1), r=0.003, seg=1
        )
        for i in range(13)
    ),
    # His height on each birthday, beside the scale.
    *(
        part
        for age, z in ((5, 0.66), (6, 0.76), (7, 0.86))
        for part in (
            tube([(0.215, -0.004, z), (0.3, -0.004, z + 0.006)], 0.007, mat("#E0483E"), seg=5, soft=0),
            text(str(age), 0.085, mat("#E0483E"), (0.35, -0.004, z), (90, 0, 0)),
        )
    ),
)
as_trim(*group(giraffe, (X1 - 0.04, 3.62, 0.25), (0, 0, -90), 1.15))

# ---------------------------------------------------------------- beside the elevator: hooks for coats, and moonlight
HOOK = (2.1, FRONT + 0.02, 1.5)
rbox((0.9, 0.035, 0.1), OAK, (HOOK[0], HOOK[1], HOOK[2]), r=0.014, step=0.2)
for x in (-0.32, 0, 0.32):
    tube([(x, 0.02, 0), (x, 0.09, -0.01), (x, 0.1, 0.035)], 0.011, BRASSY, HOOK, seg=8, soft=3)


def moonlit_wall():
    """The moon draws the window on the bare floor beside the runner, towards boots and raincoat."""
    slope = 0.31
    way, glass, parts = Vector((0.2, -1, -slope)), mat("#C8D0FF", alpha=0.42, flat=True), []
    soft = (0, 0.035, 0.07, 0.93, 0.965, 1)
    for left, right, low, high in ((u, u + 0.5, v, w) for u in (-0.54, 0.04) for v, w in ((0.1, 0.62), (0.7, 1.4))):
        # Each pane in strips, of which one ends where the wall begins.
        bend = slope * (Y1 - FRONT) - WINDOW[2]  # height in the window above which its light meets the wall
        rows = sorted({*(low + (high - low) * t for t in soft), *([bend] if low < bend < high else [])})
        V, C = [], []
        for z in rows:
            for t in soft:
                x, up = WINDOW[0] + left + (right - left) * t, WINDOW[2] + z
                far = min(up / slope, Y1 - FRONT)
                at = Vector((x, Y1, up)) + way * far
                V.append((at.x, max(at.y, FRONT + 0.006), max(at.z, 0.0185)))
                v = (z - low) / (high - low)
                C += [1, 1, 1, smoothstep(0, 0.07, min(t, 1 - t)) * smoothstep(0, 0.07, min(v, 1 - v))]
        n = len(soft)
        F = [(k * n + i, k * n + n + i, k * n + n + i + 1, k * n + i + 1) for k in range(len(rows) - 1) for i in range(n - 1)]
        o = mesh("pane", V, F, glass)
        o.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set("color", C)
        parts.append(o)
    return as_trim(*parts)


# ---------------------------------------------------------------- solid shell, and places
collider("box", (X1 - X0, Y1 - Y0 + 0.4, 0.2), (0, (Y0 + Y1) / 2 - 0.2, -0.1), surface="Carpet")
for size, at in (
    ((0.2, 6.4, HEIGHT), (X0 - 0.1, 4.5)),
    ((0.2, 6.4, HEIGHT), (X1 + 0.1, 4.5)),
    ((7.4, 0.2, HEIGHT), (0, Y1 + 0.1)),
    ((2.6, 0.2, HEIGHT), (-2.2, FRONT - 0.1)),
    ((2.6, 0.2, HEIGHT), (2.2, FRONT - 0.1)),
):
    collider("box", size, (*at, HEIGHT / 2), surface="Wood")
spot("television_place", (2.45, 5.6, 0), (0, 0, 90))
spot("drawings_place", (X1 - 0.01, 5.75, 2.08), (0, 0, -90))
spot("couch_place", (-1.4, 5.6, 0), (0, 0, -90))
spot("tree_place", (*POT, 0.4))
spot("globe_place", (-3.1, 3.12, 0.988), (0, 0, -60))
spot("mushroom_light", (MUSHROOM[0] + 0.2, MUSHROOM[1], 1.4))
spot("chest_light", (NIGHT_LAMP[0] - 0.12, NIGHT_LAMP[1] + 0.28, 1.0))
spot("lamp_light", (LAMP[0] - 0.1, LAMP[1] - 0.1, 1.7))
spot("cloud_place", (*POT, 2.55))
fixed = [
    o
    for o in bpy.context.scene.objects
    if o.type == "MESH" and o.data.materials and not o.parent and not o.name.startswith(("door_", "shaft", "col_"))
]
moonlight = light_shaft((WINDOW[0] + 0.08, Y1 + 0.15, WINDOW[2] + 0.9), (-0.5, -1, -0.8), 0.52, 2.7, "#AEB8FF", 0.55, 1.1, seg=28)
for v, c in zip(moonlight.data.vertices, moonlight.data.color_attributes["Col"].data):  # it would begin with an edge before the panes
    c.color[3] *= smoothstep(0.15, 0.9, Y1 - v.co.y)

# ---------------------------------------------------------------- what can change: the sky, the couch
# Beyond the window: hills, stars, and a moon that waits over the toy rocket. The game tints sky and hills, and moon and stars.
MOON = (0.26, 0.45)


def in_pane(x, z):
    return abs(x) < 0.55 and 0.08 < z < 0.91 + math.sqrt(0.55**2 - x * x)


def moon_halo(r, alpha):
    """The soft light round the moon, which ends at the window's frame."""
    rings, seg, V, fade = 9, 48, [], []
    for a in np.linspace(0, 2 * math.pi, seg, endpoint=False):
        way = math.cos(a), math.sin(a)
        edge = next(d for d in np.arange(0, 2, 0.004) if not in_pane(MOON[0] + d * way[0], MOON[1] + d * way[1]))
        for i in range(rings + 1):
            d = min(r * (i / rings) ** 1.3, edge)
            V.append((MOON[0] + d * way[0], 0, MOON[1] + d * way[1]))
            fade += [1, 1, 1, (1 - d / r) ** 2]
    n = rings + 1
    F = [(i * n + k, i * n + k + 1, (i + 1) % seg * n + k + 1, (i + 1) % seg * n + k) for i in range(seg) for k in range(rings)]
    o = mesh("halo", V, F, mat("#C4D0FF", alpha=alpha, flat=True))
    o.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set("color", fade)
    return o


def hill_line(height, *waves):
    """The outline of hills along the window's lower edge."""
    tops = [(x, height + sum(h * math.sin(k * x + shift) for h, k, shift in waves)) for x in np.linspace(0.55, -0.55, 30)]
    return [(-0.55, 0.08), (0.55, 0.08), *tops]


sky = [
    cutout([(x, z + 0.08) for x, z in pane], mat("#FFFFFF", flat=True)),
    cutout(hill_line(0.235, (0.035, 7, 0.4), (0.012, 17, 1)), mat("#B4B0D8", flat=True), (0, -0.003, 0)),
    cutout(hill_line(0.165, (0.03, 6, 3.4), (0.006, 31, 0)), mat("#7F7CB0", flat=True), (0, -0.004, 0)),
]
node("sky", sky, (WINDOW[0], Y1 - 0.012, WINDOW[2]))
dice, stars = random.Random(5), []
while len(stars) < 34:
    x, z = dice.uniform(-0.52, 0.52), dice.uniform(0.33, 1.44)
    near = min((math.dist((x, z), at) for at, _ in stars), default=1)
    if in_pane(1.04 * x, z + 0.02) and near > 0.1 and math.dist((x, z), MOON) > 0.2 and abs(x) > 0.04 and abs(z - 0.68) > 0.04:
        stars.append(((x, z), 0.02 if len(stars) % 5 == 0 else dice.uniform(0.006, 0.011)))
moon = [
    moon_halo(0.62, 0.75),
    cutout(circle(0.13, 40), mat("#FFF4D0", flat=True), (MOON[0], -0.002, MOON[1])),
    *(
        cutout(circle(r, 18), mat("#EBD9A6", flat=True), (MOON[0] + x, -0.003, MOON[1] + z))
        for x, z, r in ((-0.045, 0.04, 0.028), (0.04, -0.03, 0.036), (-0.03, -0.065, 0.017), (0.055, 0.06, 0.014))
    ),
    *(cutout(star_outline(r, 0.32, 4), mat("#FFFFFF", flat=True), (x, -0.001, z)) for (x, z), r in stars),
]
node("moon", moon, (WINDOW[0], Y1 - 0.0135, WINDOW[2]))

# The sideboard's loudspeakers and a few books, which give a little when a hand tries them.
for k, y in enumerate((-0.42, 0.42)):
    speaker = [
        rbox((0.03, 0.76, 0.48), mat("#A9654B", gloss=0.4), r=0.014, step=0.3),
        rbox((0.02, 0.68, 0.40), mat("#E0B183"), (0.008, 0, 0), r=0.008, step=0.3),
        *as_trim(*(rbox((0.014, 0.69, 0.014), OAK, (0.02, 0, 0.05 * i), r=0.006, step=0.7) for i in range(-3, 4))),
    ]
    node(f"speaker_{k}", speaker, (SIDE[0] + 0.25, SIDE[1] + y, 0.62), reach=0.05)
books = [
    rbox((0.16, thick, h), mat(c, gloss=0.2), (0, 0.075 - 0.05 * k, h / 2), (-lean, 0, 0), r=0.008, seg=1, step=0.2)
    for k, (c, h, thick, lean) in enumerate(
        (("#5F8F86", 0.24, 0.045, 0), ("#F0B65A", 0.2, 0.035, 0), ("#C9554A", 0.23, 0.05, 0), ("#3F6E88", 0.21, 0.035, -9))
    )
]
books = node("books", books, (SIDE[0] - 0.12, SIDE[1] + 0.125, 0.98), reach=0.05)
# A drift that leans on the pot, with soft tongues into the room. Fire melts some of it.
drift = ((0, 0, 0.44), (0.34, 0.26, 0.25), (0.1, -0.36, 0.24), (0.46, -0.1, 0.2))
snow = node("snow_drift", [heap([((x, y, 0), r) for x, y, r in drift], SNOW, scale=(1, 1, 0.5), seg=44, rows=10, low=0)], (*POT, 0))
for x, y, r in drift:  # peppers that fall on it would sink in
    mound = [(k * r, 0.5 * r * math.sqrt(1 - k * k)) for k in (1, 0.8, 0.4)]
    collider("convex", [(a, b, z) for k, z in mound for a, b in circle(k, 10)], (POT[0] + x, POT[1] + y, 0), surface="Cushion")
for v, c in zip(snow.data.vertices, snow.data.color_attributes["Col"].data):  # the shade of the pot, and of the floor
    shade = (0.74 + 0.13 * smoothstep(0, 0.13, v.co.z)) * (0.72 + 0.28 * smoothstep(0.24, 0.46, math.hypot(v.co.x, v.co.y)))
    c.color = (*(k * shade for k in c.color[:3]), 1)

# Wooden toys on the window sill, and a bear on the shelf. A hand that tries them makes them wobble.
SILL = WINDOW[2] + 0.005
toy_hive = [
    lathe(
        [(0, 0), (0.06, 0), (0.075, 0.02), (0.07, 0.045), (0.078, 0.06), (0.065, 0.09), (0.06, 0.1), (0.035, 0.13), (0, 0.14)],
        mat("#F4C04A", gloss=0.4),
        soft=1,
        seg=16,
    ),
    ball(0.014, mat(INK), (0, -0.068, 0.04), seg=8),
]
toy_boat = [
    rbox((0.17, 0.07, 0.05), mat("#5F8FB5", gloss=0.4), (0, 0, 0.03), r=0.024),
    rbox((0.01, 0.012, 0.12), OAK, (0, 0, 0.1), r=0.004),
    leaf(0.1, 0.07, mat(CREAM), (0, 0, 0.05), (80, 0, 90), n=3),
]
toy_rocket = [
    lathe([(0, 0), (0.03, 0), (0.045, 0.05), (0.04, 0.12), (0.018, 0.17), (0, 0.185)], mat("#F2604C", gloss=0.5), soft=2, seg=14),
    torus((0, 0, 0.1), 0.041, 0.006, PIPING, n=14),
    *(
        rbox((0.05, 0.01, 0.05), PIPING, (0.04 * math.cos(a), 0.04 * math.sin(a), 0.02), (0, 0, math.degrees(a)), r=0.004)
        for a in (0, 2.1, 4.2)
    ),
]
for name, toy, x in (("toy_hive", toy_hive, -0.4), ("toy_boat", toy_boat, -0.05), ("toy_rocket", toy_rocket, 0.33)):
    node(name, toy, (WINDOW[0] + x, Y1 - 0.17, SILL), reach=0.05)
BEAR = mat("#B9794F", gloss=0.05)
bear = [
    ball(1, BEAR, (0, 0, 0.09), scale=(0.085, 0.07, 0.095), seg=18),
    ball(0.068, BEAR, (0, -0.01, 0.22), seg=18),
    *(ball(0.026, BEAR, (x * 0.052, 0, 0.275), seg=12) for x in (-1, 1)),
    *(ball(1, BEAR, (x * 0.07, -0.07, 0.03), scale=(0.033, 0.055, 0.033), seg=12) for x in (-1, 1)),
    *(ball(1, BEAR, (x * 0.085, -0.035, 0.12), (20, x * 30, 0), (0.024, 0.024, 0.055), 12) for x in (-1, 1)),
    ball(1, mat("#F3D9BC"), (0, -0.066, 0.205), scale=(0.032, 0.02, 0.025), seg=12),
    *as_trim(*(ball(0.0085, mat(INK, gloss=0.8), (x * 0.026, -0.068, 0.238), seg=8) for x in (-1, 0, 1))),
]
node("bear", bear, (SHELF[0] + 0.02, SHELF[1], SHELF[2] + 0.02), (0, 0, 8), reach=0.05)

# Otto's raincoat on its hook, and his boots.
RAINCOAT, RED = mat("#F2B63C", gloss=0.45), mat("#D9503F", gloss=0.6)
coat = [
    lathe(
        [(0.2, -0.62), (0.205, -0.6), (0.17, -0.35), (0.14, -0.14), (0.1, -0.05), (0.03, 0)],
        RAINCOAT,
        scale=(1, 0.42, 1),
        soft=2,
        seg=28,
    ),
    ball(1, RAINCOAT, (0, 0.035, -0.06), scale=(0.1, 0.07, 0.075), seg=18),
    *(tube([(s * 0.1, 0, -0.1), (s * 0.185, 0.02, -0.26), (s * 0.2, 0.03, -0.42)], 0.042, RAINCOAT, seg=12, soft=3) for s in (-1, 1)),
    *as_trim(*(ball(0.014, PIPING, (0, 0.066 + 0.0065 * k, -0.2 - 0.1 * k), seg=8) for k in range(4))),
]
node("raincoat", coat, (HOOK[0] - 0.32, HOOK[1] + 0.1, HOOK[2] - 0.01), reach=0.1)
boots = []
for x, turn in ((-0.09, 6), (0.09, -9)):
    boots += group(
        [
            lathe([(0.05, 0.02), (0.052, 0.1), (0.058, 0.2), (0.062, 0.21), (0.054, 0.21), (0.045, 0.1)], RED, soft=0, seg=16),
            ball(1, RED, (0, 0.05, 0.04), scale=(0.054, 0.1, 0.045), seg=16),
            torus((0, 0, 0.205), 0.058, 0.008, PIPING, n=16),
        ],
        (x, 0, 0.012),
        (0, 0, turn),
    )
boots = node("boots", boots, (HOOK[0] - 0.34, FRONT + 0.2, 0), reach=0.05)
# Now that the small things stand in it, which throw their shadows.
node(
    "room",
    [*moonlit_wall(), *fixed, moonlight, contact_shadow(books), contact_shadow(boots)],
    reach=0.6,
    samples=96,
    key=Vector((0.8, 0.2, 0.6)).normalized(),
    eyes=viewpoints_at([(0, 2.8), (1.35, 5.4), (-2.0, 3.3), (-2.1, 5.3), (0, 0)], lean=0.5),
)


def pointer(degrees, start, end, width, colour, out=0.0):
    """A mark or hand on the clock's dial. Anything narrower than a centimetre is simplified away across the room."""
    turn, half = math.radians(degrees), width / 2
    corners = ((-half, start), (half, start), (half, end), (-half, end))
    line = [(x * math.cos(turn) + up * math.sin(turn), up * math.cos(turn) - x * math.sin(turn)) for x, up in corners]
    return cutout(line, mat(colour), (0.0375 + out, 0, 0), (90, 0, 90))


# Nobody can wind the clock, as it hangs too high, and nobody has sent Otto to bed: it is ten past ten.
clock = [
    disc(0.13, 0.03, mat("#5F8F86", gloss=0.5), (0, 0, 0), (0, 90, 0)),
    *(
        tube(
            [(0.012, r * math.cos(a), r * math.sin(a)) for r in (0.12, 0.27 - 0.05 * (i % 2))],
            lambda t: 0.011 - 0.005 * t,
            BRASSY,
            seg=6,
            soft=0,
        )
        for i, a in enumerate(np.linspace(0, 2 * math.pi, 12, endpoint=False))
    ),
    *as_trim(
        disc(0.108, 0.006, PIPING, (0.03, 0, 0), (0, 90, 0)),
        *(pointer(30 * i, 0.07 if i % 3 == 0 else 0.082, 0.1, 0.0125, "#8A6A5C") for i in range(12)),
        pointer(305, -0.014, 0.055, 0.02, INK, 0.002),
        pointer(60, -0.014, 0.084, 0.014, "#C9404E", 0.004),
    ),
]
node("clock", as_trim(*clock), (X0, 4.1, 1.95))

# Three futures hang from the ceiling: a bee, a fish and a rocket.
string, wood = mat("#E3CFA4"), mat("#B98563", gloss=0.3)
mobile = [
    *(
        tube(
            [(-0.3 * math.cos(a), -0.3 * math.sin(a), -0.42), (0, 0, -0.4), (0.3 * math.cos(a), 0.3 * math.sin(a), -0.42)],
            0.011,
            wood,
            seg=7,
            soft=3,
        )
        for a in (0.3, 1.87)
    ),
    ball(0.03, mat("#F2604C", gloss=0.5), (0, 0, -0.4), seg=14),
    tube([(0, 0, 0), (0, 0, -0.4)], 0.004, string, seg=4, soft=0),
]
bee = [
    ball(1, mat("#F4C04A", gloss=0.4), scale=(0.085, 0.06, 0.062), seg=18),
    *(torus((x, 0, 0), 0.058 - 0.004 * abs(x) / 0.02, 0.009, mat(INK), "x", 18) for x in (-0.022, 0.022)),
    *(ball(1, mat(CREAM, gloss=0.5), (0, s * 0.045, 0.065), (s * -32, 0, 0), (0.03, 0.012, 0.05), 12) for s in (-1, 1)),
]
fish = [
    ball(1, mat("#5F8FB5", gloss=0.5), scale=(0.095, 0.032, 0.055), seg=18),
    *(ball(1, mat("#7FB0CF", gloss=0.5), (-0.11, 0, s * 0.03), (0, s * 40, 0), (0.045, 0.012, 0.022), 10) for s in (-1, 1)),
    *(ball(0.011, mat(INK), (0.05, s * 0.024, 0.012), seg=8) for s in (-1, 1)),
]
rocket = [
    lathe([(0, -0.1), (0.035, -0.1), (0.052, -0.03), (0.045, 0.05), (0.02, 0.11), (0, 0.125)], mat("#F2604C", gloss=0.5), soft=2, seg=18),
    torus((0, 0, 0.02), 0.05, 0.007, PIPING, n=18),
    *(
        rbox((0.05, 0.01, 0.06), PIPING, (0.05 * math.cos(a), 0.05 * math.sin(a), -0.08), (0, 0, math.degrees(a)), r=0.004)
        for a in (0, 2.1, 4.2)
    ),
]
moon = [ball(0.05, mat("#FFE9A8", gloss=0.2), seg=16)]
for toy, a, drop in ((bee, 0.3, 0.3), (fish, 1.87, 0.42), (rocket, 3.44, 0.36), (moon, 5.01, 0.24)):
    at = (0.3 * math.cos(a), 0.3 * math.sin(a))
    mobile += [
        *group(toy, (*at, -0.42 - drop), (0, 0, math.degrees(a) + 90)),
        tube([(*at, -0.42), (*at, -0.36 - drop)], 0.003, string, seg=4, soft=0),
    ]
node("mobile", mobile, (1.0, 5.25, HEIGHT), reach=0.1)

# Stars that a boy has stuck to the ceiling, most of them over the couch's corner. They glow once it is dark.
dice = random.Random(11)
stickers = [
    ((-3.2, 5.75), 0.07),
    ((-3.2, 6.3), 0.05),
    ((-3.05, 6.75), 0.09),
    ((-2.65, 6.7), 0.05),
    ((-3.2, 7.2), 0.055),
    ((-2.75, 7.2), 0.07),
    ((-2.3, 7.25), 0.05),
]
while len(stickers) < 30:
    x, y = dice.uniform(X0 + 0.25, 0.1), dice.uniform(3.6, Y1 - 0.25)
    if all(math.dist((x, y), at) > 0.38 for at, _ in stickers):
        stickers.append(((x, y), dice.choice((0.05, 0.065, 0.09))))
node(
    "ceiling_stars",
    [cutout(star_outline(r, turn=5000 * r), mat("#D9E59A", flat=True), (x, y, 0), (180, 0, 0)) for (x, y), r in stickers],
    (0, 0, HEIGHT - 0.004),
)

# At night the couch has moved, and what was under it lies open.
under = []


def moonlit_pane(column, row):
    """The soft light of one window pane on the floor. Columns and rows count from the pane around the can."""
    steps = (0, 0.04, 0.08, 0.5, 0.92, 0.96, 1)
    n, full = len(steps), [smoothstep(0, 0.08, min(t, 1 - t)) for t in steps]
    right, far = Vector((0.19, -0.48, 0)), Vector((0.3, 0.26, 0))
    near = Vector((-0.01, -0.11, 0.0185)) + right * (0.98 * column - 0.5) + far * (1.0 * row - 0.5)
    o = mesh(
        "pane",
        [near + right * u + far * v for v in steps for u in steps],
        [(n * j + i, n * j + i + 1, n * j + i + n + 1, n * j + i + n) for j in range(n - 1) for i in range(n - 1)],
        mat("#C4D2FF", alpha=0.55, flat=True),
    )
    o.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set(
        "color", [c for b in full for a in full for c in (1, 1, 1, a * b)]
    )
    return o


under += [moonlit_pane(column, row) for column in (-1, 0) for row in (0, 1)]
sock = smooth_line(
    [(-0.045, 0.2), (-0.05, 0.03), (-0.03, -0.03), (0.1, -0.05), (0.14, -0.01), (0.11, 0.03), (0.045, 0.05), (0.045, 0.2)], 3
)
litter = [
    group(
        [
            plate(sock[::-1], 0.02, mat("#56789A", gloss=0.1), (0, 0, 0), (0, 0, 0), b=0.006, cell=0.05),
            *(rbox((0.1, 0.035, 0.024), mat("#B8A8A4"), (-0.002, y, 0), r=0.008, seg=1) for y in (0.19, 0.1)),
        ],
        (0.3, 0.98, 0.014),
        (0, 0, 70),
        1.25,
    ),
    *(
        [ball(0.042, mat(c, gloss=0.9, rim=0.4), (x, y, z), seg=18)]
        for x, y, z, c in ((0.2, -0.95, 0.052, "#5FA6D0"), (0.28, -0.86, 0.056, "#F0B65A"), (0.32, 0.28, 0.042, "#7DB066"))
    ),
    *(
        [
            rbox((0.12, 0.12, 0.12), mat(c, gloss=0.35), (0.5, y, 0.076 + 0.12 * i), (0, 0, turn), r=0.018)
            for i, (turn, c) in enumerate(pile)
        ]
        for y, pile in ((-0.1, ((25, "#C9404E"), (8, "#F0B65A"))), (0.1, ((36, "#5F8FB5"),)))
    ),
    *(
        [tube([(x, y, 0.026), (x + 0.1, y + side, 0.026)], 0.009, mat(c), seg=8)]
        for x, y, side, c in ((0.36, -0.71, 0.05, "#4F6FB0"), (0.4, -0.8, -0.02, "#D9503F"))
    ),
]

# A torch that somebody forgot to switch off lights the drawings on the couch's back.
TORCH, AIM = (0.13, -0.5), -14  # degrees
TORCH_RED = mat("#E8503F", gloss=0.6)
torch = [
    lathe(
        [(0, -0.2), (0.03, -0.2), (0.034, -0.19), (0.034, -0.03), (0.056, 0.02), (0.06, 0.06), (0.052, 0.064)], TORCH_RED, soft=1, seg=24
    ),
    *(torus((0, 0, z), r, 0.007, mat("#F6E3C4", gloss=0.4), n=24) for z, r in ((-0.17, 0.034), (-0.04, 0.034), (0.055, 0.058))),
    *as_trim(
        disc(0.052, 0.006, mat("#FFF0B8", emit=1.2), (0, 0, 0.06)),
        rbox((0.016, 0.012, 0.04), mat("#F0B65A", gloss=0.4), (0.035, 0, -0.1), r=0.005),
    ),
]


def torch_beam():
    """What the torch draws on the floor, up to the couch."""
    across, along = ((-1, 0), (-0.82, 1), (0, 1), (0.82, 1), (1, 0)), ((0.05, 1), (0.3, 0.75), (0.62, 0.4), (0.95, 0))
    turn, n = math.radians(AIM), len(across)
    way, side = Vector((math.cos(turn), math.sin(turn), 0)), Vector((-math.sin(turn), math.cos(turn), 0))
    o = mesh(
        "beam",
        [Vector((*TORCH, 0.02)) + far * way + (0.04 + 0.42 * far) * u * side for far, _ in along for u, _ in across],
        [(n * i + j + 1, n * i + j, n * i + n + j, n * i + n + j + 1) for i in range(len(along) - 1) for j in range(n - 1)],
        mat("#FFD88A", alpha=0.6, flat=True),
    )
    o.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set(
        "color", [c for _, b in along for _, a in across for c in (1, 1, 1, a * b)]
    )
    return o


under.append(torch_beam())
for thing in litter:
    under += [*thing, contact_shadow(*thing)]


def fluff(r, seed):
    """A ball of dust with a tousled coat and eyes, which look along -X."""
    dice, tufts, middle, coat = random.Random(seed), 56, Vector((0, 0, 0.94)), mat("#D6C9DE", gloss=0.05, rim=0.3)
    parts = [ball(r, coat, r * middle, seg=24)]
    for k in range(tufts):
        z, a = 1 - 2 * (k + 0.5) / tufts, 2.39996 * k
        if z < -0.7:
            continue
        out = Vector((math.sqrt(1 - z * z) * math.cos(a), math.sqrt(1 - z * z) * math.sin(a), z))
        curl = out.cross(Vector((dice.uniform(-1, 1), dice.uniform(-1, 1), dice.uniform(-1, 1)))).normalized()
        line = [r * (middle + p) for p in (0.86 * out - 0.1 * curl, 1.04 * out + 0.06 * curl, dice.uniform(1.12, 1.3) * out + 0.36 * curl)]
        parts += as_trim(tube(line, lambda t: r * 0.17 * (1 - 0.9 * t**1.5), coat, seg=6, soft=3))
    for s in (-1, 1):
        eye = Vector((-0.98, 0.34 * s, 1.34))
        parts += as_trim(
            ball(0.28 * r, mat("#FFFDF2", gloss=0.7), r * eye, seg=14),
            ball(0.17 * r, mat(INK, gloss=0.9), r * (eye + Vector((-0.15, -0.02, 0.04))), seg=12),
        )
    return parts


# It has gathered along the couch's edges, and leaves the can alone.
FLUFFS = ((0.5, 0.74, 0.115, 40), (0.46, 0.47, 0.07, 30), (0.42, -1.05, 0.095, 0))
under += [blob_shadow((x + 0.02, y - 0.02, 0.0175), 1.7 * r, 0.75) for x, y, r, _ in FLUFFS]
under.append(blob_shadow((TORCH[0] - 0.06, TORCH[1] + 0.02, 0.0155), 0.17, 0.75, (1, 0.5, 1), turn=AIM))


def moonlit_edge():
    """What the moon draws along the top of the couch's back, where that stands at night."""
    along, across = ((-0.98, 0), (-0.8, 1), (0, 0.8), (0.8, 0.6), (0.98, 0)), ((0.2, 0), (0.55, 0.6), (0.9, 1), (1.25, 0.6), (1.6, 0))
    n = len(across)
    edge = mesh(
        "edge",
        [(0.82 - 0.137 * math.cos(a), -x, 0.81 + 0.137 * math.sin(a)) for x, _ in along for a, _ in across],
        [(n * i + j, n * i + n + j, n * i + n + j + 1, n * i + j + 1) for i in range(len(along) - 1) for j in range(n - 1)],
        mat("#BFD0FF", alpha=0.6, flat=True),
    )
    edge.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set(
        "color", [c for _, b in along for _, a in across for c in (1, 1, 1, a * b)]
    )
    return edge


under.append(moonlit_edge())
dust = node("dust", under, (-1.4, 5.6, 0))
for i, (x, y, r, turn) in enumerate(FLUFFS):
    node(f"fluff_{i}", fluff(r, i), (x, y, 0.016), (0, 0, turn), parent=dust)
torch_node = node("torch", group(torch, rot=(0, 90, 0)), (*TORCH, 0.078), (0, 0, AIM), parent=dust)
spot("torch_light", (0.34, -0.56, 0.42), parent=dust)
spot("can_place", (-1.44, 5.46, 0.1), (90, 0, 70))

velvet, deep = mat("#3F7A62"), mat("#356853")
couch = [
    rbox((2.2, 0.86, 0.26), deep, (0, -0.02, 0.26), r=0.08, step=0.3),
    rbox((2.2, 0.28, 0.72), velvet, (0, -0.37, 0.58), r=0.13, step=0.3),
]
for s in (-1, 1):
    couch += [
        rbox((0.9, 0.66, 0.2), velvet, (s * 0.455, 0.07, 0.43), r=0.075, step=0.22),
        rbox((0.26, 0.88, 0.44), velvet, (s * 1.0, 0, 0.46), r=0.125, step=0.3),
        rbox((0.84, 0.16, 0.4), mat("#478870"), (s * 0.45, -0.2, 0.72), (-8, 0, 0), r=0.07, step=0.25),
    ]
    couch += [tube([(s * 0.95, y, 0.14), (s * 1.0, y * 1.05, 0)], 0.03, OAK, seg=8) for y in (-0.32, 0.32)]
    couch += group(
        [rbox((0.36, 0.14, 0.36), mat("#F0B65A" if s > 0 else "#F3D9BC"), r=0.065, step=0.14)],
        (s * 0.72, -0.06, 0.7),
        (-16, s * 14, s * -12),
    )
# Its back, which only the night shows: brass nails, and what the boy has drawn of his life behind it.
couch += as_trim(*(ball(0.014, BRASSY, (x, -0.5, 0.35), scale=(1, 0.9, 1), seg=8) for x in np.linspace(-0.92, 0.92, 17)))
fluffy = (
    crayons.Sheet(0, 0, 0)
    .fill(crayons.GREY, 0, 2, 27, 25)
    .line(
        crayons.GREY,
        *((r * math.cos(a), 2 + r * math.sin(a)) for a, r in zip(np.linspace(0, 2 * math.pi, 28, endpoint=False), (13, 18) * 14)),
    )
    .fill("#FFFFFF", -5, 6, 7, 8)
    .fill("#FFFFFF", 5, 6, 7, 8)
    .dot(crayons.BLACK, -4.4, 6, 1.6)
    .dot(crayons.BLACK, 5.6, 6, 1.6)
    .line(crayons.BLACK, (-6, -2), (0, -6), (6, -2), width=1.4)
    .line(crayons.RED, (0, -26), (-5, -20), (-3, -17.5), (0, -20), (3, -17.5), (5, -20), width=1.8, closed=True)
)
rocket_trip = (
    crayons.Sheet(0, 0, 0, paper="#2F3F7E")
    .fill("#FBF3DF", 0, 3, 13, 28)
    .ring(crayons.RED, 0, 3, 14, 30, 1.6)
    .fill(crayons.BLUE, 0, 7, 6, 6)
    .line(crayons.RED, (-7, -5), (-12, -13), (-5, -11), width=2.4)
    .line(crayons.RED, (7, -5), (12, -13), (5, -11), width=2.4)
    .line(crayons.ORANGE, (-3, -14), (0, -24), (3, -14), width=3)
    .fill(crayons.YELLOW, 15, 20, 9, 9)
)
for x, y in ((-16, 20), (-17, 2), (16, 3), (-14, -20), (15, -20)):
    rocket_trip.line(crayons.YELLOW, (x - 2.4, y), (x + 2.4, y), width=1.3).line(crayons.YELLOW, (x, y - 2.4), (x, y + 2.4), width=1.3)
for drawing, x, tilt in ((fluffy, 0.475, -4), (rocket_trip, 0.835, 5)):
    couch += group(drawing.hung(), (x, -0.512, 0.59), (0, tilt, 0), 0.68)


def quilt(left, low, squares, size):
    """Granny's quilt hangs over the back: padded squares that follow it over its top. Local x runs to the right of who stands behind it."""
    colours = ("#E9785C", "#F0B65A", "#F6E3C4", "#6FA9C9", "#D98FA0")
    straight, r = 0.81 - low, 0.13

    def on_back(along, out):
        """The back's outline from below, up and over to the cushions, and a distance from it."""
        if along < straight:
            return -0.51 - out, low + along
        a = min((along - straight) / r, 2.2)
        return -0.38 - (r + out) * math.cos(a), 0.81 + (r + out) * math.sin(a)

    n, parts = 4, []
    for i in range(squares[0]):
        for j in range(squares[1]):
            V = []
            for v in range(n + 1):
                for u in range(n + 1):
                    padding = 0.012 + 0.02 * (math.sin(math.pi * u / n) * math.sin(math.pi * v / n)) ** 0.5
                    hem = (i, u) in ((0, 0), (squares[0] - 1, n)) or (j, v) == (0, 0)
                    x, along = size * (i + u / n), size * (j + v / n)
                    sag = 0.02 * math.sin(9 * x + 1) * max(0, 1 - along / 0.3)  # its lower edge isn't straight
                    V.append((left + x + 0.05 * along, *on_back(along + sag, -0.01 if hem else padding)))
            F = [(k, k + 1, k + n + 2, k + n + 1) for k in (v * (n + 1) + u for v in range(n) for u in range(n))]
            parts.append(mesh("square", V, F, mat(colours[(2 * i + 3 * j) % 5], gloss=0.1)))
    for i in range(4 * squares[0] + 1):  # its fringe
        x = size * i / 4
        y, z = on_back(0.02 * math.sin(9 * x + 1), 0.008)
        parts += as_trim(
            tube([(left + x, y, z + 0.02), (left + x + 0.004 * (-1) ** i, y - 0.002, z - 0.03)], 0.0075, mat("#F6E3C4"), seg=5, soft=0)
        )
    return parts


couch += quilt(-0.9, 0.42, (7, 4), 0.165)
couch.append(thrown_shade(couch, (-1.5, -1.1), (1.4, 0.8), Vector((-0.1, 0.3, 0.9)), z=0.019, reach=1.0, step=0.1))
sofa = node("couch", couch, parent=None)
for v, c in zip(sofa.data.vertices, sofa.data.color_attributes["Col"].data):  # somebody always sits in its middle
    if v.co.z > 0.4:
        c.color = (*(k * (1 - 0.55 * math.exp(-(v.co.x**2 + (v.co.y - 0.07) ** 2) / 0.1)) for k in c.color[:3]), 1)
collider("box", (2.2, 0.86, 0.52), (0, 0, 0.278), parent=sofa, surface="Clothing")  # up to the cushions' tops, or they would hide shadows
collider("box", (2.2, 0.28, 0.9), (0, -0.37, 0.47), parent=sofa, surface="Clothing")
spot("kid_place", (0, 0.07, 0.46), parent=sofa)
spot("back_drawings_place", (0.65, -0.52, 0.59), parent=sofa)
save()
