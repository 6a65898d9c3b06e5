"""The slushie machine on its cabinet, facing +Y, with a wall 40 cm behind its origin. The chicken's door is an opening in that wall."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING, DARK = mat(BRASS, gloss=0.9, metal=1), mat(CREAM, gloss=0.3), mat(INK, gloss=0.5)
TEAL, ENAMEL, TOP, GRIP = (
    mat("#2F6B6B", gloss=0.4),
    mat("#8FCFD2", gloss=0.7, rim=0.2),
    mat("#EDD8BA", gloss=0.6),
    for_hands(),
)
SLUSH, FROTH, STREAK = "#FF6FB0", "#FFC2DE", mat("#FFFFFF", alpha=0.6, flat=True)
WALL, COUNTER, AXIS = -0.4, 0.95, -0.17  # y, z, and the tank's y
EMPTY, FULL, RADIUS = 1.22, 1.66, 0.19  # the tank
NORMAL_FILL, HEN, GEARS = 0.621, -0.5, 0.34
DOOR = 0.44, 0.86  # the chicken's: width and height
SPOUT = (0, 0.15, 1.105)
CUP_COLUMN = -1.02, WALL + 0.075


def cabinet():
    left, right = -0.82, 0.52
    middle, width = (left + right) / 2, right - left
    parts = [
        rbox((width - 0.06, 0.52, COUNTER - 0.12), TEAL, (middle, WALL + 0.27, COUNTER / 2 + 0.01), r=0.04, step=0.12),
        rbox((width - 0.12, 0.46, 0.1), DARK, (middle, WALL + 0.25, 0.05)),
        rbox((width, 0.58, 0.06), TOP, (middle, WALL + 0.29, COUNTER - 0.03), r=0.025, step=0.07),
    ]
    for x in (-0.52, 0.22):
        parts += [
            tube([(x + a, 0.134, 0.46 + b) for a, b in rrect(0.5, 0.56, 0.08, 4)], 0.009, PIPING, closed=True, soft=0, seg=6),
            ball(0.02, BRASSY, (x, 0.14, 0.64), seg=10),
        ]
    tray = [(x, 0.2 + y) for x, y in rrect(0.5, 0.34, 0.12, 5)]
    parts += [
        plate(tray, 0.05, ENAMEL, (0, 0, COUNTER - 0.018), (0, 0, 0), b=0.018, cell=0.05),
        tube([(x, y, COUNTER + 0.01) for x, y in tray], 0.014, PIPING, closed=True, soft=0, seg=8),
        *as_trim(
            plate([(x, 0.2 + y) for x, y in rrect(0.43, 0.27, 0.09, 5)], 0.004, DARK, (0, 0, COUNTER + 0.007), (0, 0, 0), b=0.001, cell=9),
            *(
                tube([(x, 0.09, COUNTER + 0.01), (x, 0.31, COUNTER + 0.01)], 0.004, BRASSY, soft=0, seg=4)
                for x in np.linspace(-0.15, 0.15, 7)
            ),
        ),
    ]
    return parts


def cup_stacks(parent):
    """On the counter, to either side, and in the holder on the wall."""
    for i, (x, y) in enumerate(((0.44, 0.06), (-0.73, 0.08))):
        cups = [
            lathe(
                [(0.04, 0), (0.043, 0.006), (0.039, 0.012), (0.028, 0.09), (0, 0.09)],
                mat((FROTH, CREAM)[(i + k) % 2], gloss=0.3),
                (0, 0, 0.022 * k),
                soft=0,
                seg=14,
            )
            for k in range(2 + i)
        ]
        node(f"cups_{i}", cups, (x, y, COUNTER), parent=parent, reach=0.1)
    column = [
        lathe(
            [(0.043, 0), (0.046, 0.006), (0.042, 0.012), (0.03, 0.09), (0, 0.09)],
            mat((FROTH, CREAM)[i % 2], gloss=0.3),
            (0, 0, 0.034 * i),
            soft=0,
            seg=20,
        )
        for i in range(11)
    ]
    node("cups_2", column, (*CUP_COLUMN, 1.34), parent=parent, reach=0.1)


def body():
    rods = [
        tube([(0.205 * math.cos(a), AXIS + 0.205 * math.sin(a), z) for z in (EMPTY, FULL)], 0.007, BRASSY, seg=6)
        for a in np.radians((-20, 200, 270))
    ]
    return [
        lathe(
            [(0.225, 0), (0.23, 0.025), (0.2, 0.06), (0.195, 0.17), (0.215, 0.23), (0.215, 0.262), (0.19, 0.27), (0, 0.27)],
            ENAMEL,
            (0, AXIS, COUNTER),
            soft=2,
            seg=32,
        ),
        torus((0, AXIS, EMPTY), 0.202, 0.013, BRASSY),
        torus((0, AXIS, FULL), 0.2, 0.007, BRASSY),  # thin, or from the player's eyes it would look like a lid that Sleet sticks through
        torus((0, AXIS, COUNTER + 0.06), 0.203, 0.008, PIPING),
        *rods,
        tube([(0, 0, 1.165), (0, 0.1, 1.175), (0, 0.145, 1.16), (0, SPOUT[1], 1.135)], 0.02, BRASSY),
        disc(0.04, 0.014, DARK, (0, 0.03, 1.167), (-90, 0, 0)),
        rbox((0.2, 0.2, 0.3), ENAMEL, (GEARS, -0.12, COUNTER + 0.15), r=0.06, step=0.06),
        tube([(0.15, -0.15, 1.08), (GEARS, -0.15, 1.08)], 0.035, BRASSY),
        disc(0.05, 0.016, DARK, (GEARS, -0.022, 1.15), (-90, 0, 0)),
        *as_trim(tube([(GEARS, -0.01, 1.15), (GEARS, 0.004, 1.15)], 0.012, BRASSY, soft=0, seg=6)),
    ]


def wall_things():
    """The frame of the chicken's door, and the lit sign over the tank."""
    deep, w, h = 0.17, *DOOR  # deeper than the wall's rail, which passes behind it
    frame = [(HEN + x, z + COUNTER - 0.02) for x, z in arch(w + 0.1, h + 0.07)]
    sign = [(x, z + 1.93) for x, z in pill(0.56, 0.18)]
    edge = arch(w + 0.03, h + 0.015)
    bulbs = [ball(0.012, mat("#FFE3A8", emit=1.05), (x, WALL + 0.05, z + 1.93), seg=8) for x, z in spread(pill(0.63, 0.25), 22)]
    # Its sill lies over the counter's top.
    return [
        plate(
            frame,
            deep,
            mat("#CF9C76", gloss=0.3),
            (0, WALL + deep / 2, 0),
            b=0.02,
            hole=[(HEN + x, z + COUNTER + 0.005) for x, z in arch(w, h)][::-1],
        ),
        tube([(HEN - x, WALL + deep, COUNTER + z) for x, z in edge[1:] + edge[:1]], 0.008, BRASSY, soft=0, seg=6),
        rbox((w + 0.1, 0.1, 0.014), BRASSY, (HEN, WALL + deep, COUNTER + 0.005), r=0.006),
        *as_trim(
            plate([(x, z + 1.93) for x, z in pill(0.69, 0.31)], 0.024, TEAL, (0, WALL + 0.012, 0), b=0.008, cell=9),
            plate(sign, 0.03, mat("#B9475C", gloss=0.5), (0, WALL + 0.032, 0), b=0.01, cell=9),
            *bulbs,
            plate(
                [(HEN + x, z + COUNTER + h + 0.025) for x, z in pill(0.27, 0.08)],
                0.024,
                PIPING,
                (0, WALL + deep + 0.008, 0),
                b=0.008,
                cell=9,
            ),
        ),
        tube([(x, WALL + 0.048, z) for x, z in sign], 0.01, BRASSY, closed=True, soft=0, seg=6),
    ]


def splashback():
    """Tiles on the wall behind the machine, with a gap for the door."""
    size, gap, left, rows = 0.116, 0.007, 0.64, 4
    tile, top, door = rrect(size - gap, size - gap, 0.012, 2), 1.147 + size * rows, DOOR[0] / 2 + 0.05
    tiles = [
        cutout(
            tile,
            mat("#FFF1D6" if (i + j) % 2 else "#A9D3C8", gloss=0.3),
            (left - size * (i + 0.5), WALL + 0.004, 1.147 + size * (j + 0.5)),
            (90, 0, 180),
        )
        for i in range(17)
        for j in range(rows)
        if abs(left - size * (i + 0.5) - HEN) > door + size / 2 - 0.03
    ]
    return tiles + [
        tube([(a, WALL + 0.005, top), (b, WALL + 0.005, top)], 0.012, TEAL, seg=6, soft=0)
        for a, b in ((left, HEN + door), (HEN - door, left - 17 * size))
    ]


def cup_column():
    """Holds paper cups on the wall, beside the door."""
    x, y = CUP_COLUMN
    rails = [
        tube([(x + 0.056 * math.cos(a), y + 0.056 * math.sin(a), z) for z in (1.3, 1.84)], 0.006, BRASSY, seg=6)
        for a in np.radians((-10, 90, 190))
    ]
    return [
        *rails,
        torus((x, y, 1.34), 0.056, 0.009, BRASSY, n=24),
        torus((x, y, 1.83), 0.056, 0.009, BRASSY, n=24),
        plate([(x + a, 1.57 + b) for a, b in rrect(0.19, 0.66, 0.06)], 0.024, TEAL, (0, WALL + 0.012, 0), b=0.008, cell=0.1),
    ]


def door_strips(side, n=3):
    """Half a strip curtain. It is gathered towards its origin, along its own X."""
    w, h = DOOR
    strips, wide = [], w / 2 / n
    for i in range(n):
        rows = []
        for t in np.linspace(0, 1, 8):
            row = []
            for u in np.linspace(-0.08, 1.08, 7):  # they overlap, or the wall would shine through
                x = min(w / 2, max(0, wide * (i + u)))
                top = h - w / 2 + math.sqrt(max(0, x * (w - x))) + 0.035  # ends in the door's frame
                row.append(
                    (-side * x, 0.016 * max(0, math.sin(math.pi * u)) + (0.006 + 0.012 * (1 - t)) * (i % 2), 0.012 + (top - 0.012) * t)
                )
            rows.append(row[::side])
        strips.append(loft(rows, mat(("#4F8A7B", "#9DC4B2")[i % 2], gloss=0.4), closed=False))
    return strips


def pane(name, parent, cracks=()):
    def on_glass(degrees, z):
        return ((RADIUS + 0.006) * math.sin(math.radians(degrees)), (RADIUS + 0.006) * math.cos(math.radians(degrees)), z)

    lines = [
        tube([on_glass(a, z0), on_glass(a, z1)], r, STREAK, seg=4) for a, z0, z1, r in ((52, 0.08, 0.38, 0.006), (42, 0.26, 0.38, 0.003))
    ]
    lines += [tube([on_glass(*point) for point in crack], 0.003, STREAK, soft=0, seg=4) for crack in cracks]
    wall = lathe([(RADIUS + 0.004, 0), (RADIUS + 0.004, FULL - EMPTY)], mat("#DDF3F5", alpha=0.06, glass=True, gloss=0.7), soft=0, seg=32)
    return node(name, [wall, *lines], (0, AXIS, EMPTY), parent=parent)


def tank(parent):
    height, dice = FULL - EMPTY, random.Random(3)
    collider("convex", [(x, y, z) for x, y in circle(RADIUS, 12) for z in (0, height)], parent=pane("glass", parent), surface="Glass_Light")
    pane(
        "cracked_glass",
        parent,
        [
            [
                (
                    -8 + 17 * k * math.cos(a) + dice.uniform(-5, 5) * (k > 0),
                    0.24 + 0.048 * k * math.sin(a) + dice.uniform(-0.012, 0.012) * (k > 0),
                )
                for k in range(5)
            ]
            for a in np.linspace(0, 2 * math.pi, 9, endpoint=False)
        ],
    )

    level = NORMAL_FILL * height
    swirls = [
        tube(
            [
                ((RADIUS - 0.006) * math.cos(a + t * 2.2), (RADIUS - 0.006) * math.sin(a + t * 2.2), 0.015 + t * (level - 0.03))
                for t in np.linspace(0, 1, 10)
            ],
            0.008,
            mat(FROTH, gloss=0.5, emit=0.2),
            soft=0,
            seg=5,
        )
        for a in np.radians(range(0, 360, 72))
    ]
    lumps = [
        ball(
            dice.uniform(0.012, 0.02), mat(FROTH, gloss=0.6, emit=0.2), (r * math.cos(a), r * math.sin(a), level), scale=(1, 1, 0.6), seg=8
        )
        for a in np.linspace(0, 6, 14)
        for r in [dice.uniform(0.1, 0.165)]
    ]
    node(
        "still_slush",
        as_trim(
            lathe(
                [(RADIUS - 0.003, 0), (RADIUS - 0.003, level - 0.006), (RADIUS - 0.012, level), (0, level)],
                mat(SLUSH, gloss=0.6, emit=0.18),
                soft=0,
                seg=28,
            ),
            *swirls,
            *lumps,
        ),
        (0, AXIS, EMPTY),
        parent=parent,
    )

    liquid = lathe(
        [(0, 0), *((RADIUS - 0.003, z) for z in np.linspace(0, height, 5)), (0, height)],
        mat(SLUSH, gloss=0.6, emit=0.18, keywords=["FILL_CUT"], _WaveHeight=0.018),
        soft=0,
        seg=28,
    )
    texcoords(liquid, [(v.co.z / height, 1) for v in liquid.data.vertices])
    node("slush", as_trim(liquid), (0, AXIS, EMPTY + 0.002), parent=parent)

    node("waterfall", as_trim(fall()), (0, AXIS, FULL), parent=parent)
    node("puddle", as_trim(*puddle()), (0, AXIS, COUNTER), parent=parent)
    for name, z in (("empty", EMPTY), ("full", FULL), ("foot", COUNTER + 0.02), ("sleet_place", EMPTY + 0.215 * height - 0.028)):
        spot(name, (0, AXIS, z), parent=parent)


def fall():
    """What is left of a full tank without its glass: a mound that runs down in tongues, and fingers that it throws up. None of them is in
    the way of the spout."""
    dice = random.Random(8)
    wet = mat(SLUSH, gloss=1, rim=0.35, emit=0.12, keywords=["FLOW"], _FlowBands=3, _FlowSpeed=2.2, _FlowColor=FROTH)

    def run(degrees, line, thick, drop):
        """Ends in a drop. Each point is (distance from the axis, height)."""
        a = math.radians(degrees)
        points = [(r * math.sin(a), r * math.cos(a), z) for r, z in line]
        return [
            tube(points, lambda t: thick * (1 - 0.45 * math.sin(math.pi * t**1.6)), wet, seg=12),
            ball(drop, wet, points[-1], scale=(1, 1, 1.25), seg=14),
        ]

    parts = [
        lathe(
            [(0, -0.36), (0.17, -0.36), (0.205, -0.3), (0.2, -0.2), (RADIUS, -0.08), (0.17, -0.015), (0.1, 0.012), (0, 0.02)],
            wet,
            soft=3,
            seg=40,
        )
    ]
    for i, degrees in enumerate((-152, -118, -88, -60, -33, 33, 58, 86, 117, 150, 180)):
        low = -0.4 - 0.07 * (i % 2) - dice.uniform(0, 0.03)
        parts += run(
            degrees + dice.uniform(-5, 5),
            [(0.16, -0.05), (0.2, -0.16), (0.235, -0.28), (0.262, low)],
            dice.uniform(0.04, 0.05),
            dice.uniform(0.036, 0.046),
        )
    for i, degrees in enumerate((-128, -74, -41, -12, 20, 49, 82, 131)):
        far, high = dice.uniform(0.3, 0.38), dice.uniform(-0.06, 0.06)
        parts += run(degrees, [(0.15, -0.12), (0.22, -0.07), (0.27, high - 0.02), (far, high)], 0.03, dice.uniform(0.024, 0.034))
    made = fuse(parts, voxel=0.009, rounds=7, keep=0.09)
    texcoords(made, [(-1.6 * v.co.z + 0.07 * math.sin(5 * math.atan2(v.co.x, v.co.y)), 0.35) for v in made.data.vertices])
    return made


def puddle():
    """What stays on the counter. The tray lies above it, and some runs over the edge."""
    wet, edge = mat(SLUSH, gloss=1, rim=0.35, emit=0.12), WALL + 0.58 - AXIS
    line = [
        ((0.3 + 0.035 * math.sin(3 * a + 1) + 0.03 * math.sin(5 * a)) * math.cos(a) * 1.15, (0.3 + 0.03 * math.sin(4 * a)) * math.sin(a))
        for a in np.linspace(0, 2 * math.pi, 48, endpoint=False)
    ]
    parts = [plate(line, 0.006, wet, (0, 0, 0.001), (0, 0, 0), b=0.002, cell=9)]
    for x, low in ((0.31, -0.13), (0.36, -0.07), (-0.33, -0.1)):
        parts.append(
            tube(
                [(x * 0.8, 0.16, 0), (x, edge - 0.05, 0), (x, edge + 0.002, -0.012), (x, edge + 0.006, -0.05), (x, edge + 0.002, low)],
                lambda t: 0.014 + 0.012 * t**3,
                wet,
                seg=10,
            )
        )
    return parts + [
        ball(r, wet, (x, y, 0), scale=(1, 1, 0.25), seg=14)
        for x, y, r in ((-0.47, 0.2, 0.03), (-0.42, 0.05, 0.018), (0.47, 0.1, 0.034), (0.52, 0.22, 0.016), (-0.56, 0.12, 0.014))
    ]


def crank(name, at=(0, 0, 0), parent=None):
    """Turns about Y."""
    made = node(
        name,
        [
            ball(0.026, BRASSY, scale=(1, 0.7, 1), seg=14),
            tube([(0, 0.005, 0), (0, 0.02, 0.05), (0, 0.02, 0.11)], 0.013, BRASSY),
            lathe(
                [(0.012, 0), (0.017, 0.015), (0.03, 0.05), (0.024, 0.078), (0, 0.085)], GRIP, (0, 0.025, 0.11), (-90, 0, 0), soft=3, seg=16
            ),
        ],
        at,
        parent=parent,
        reach=0.03,
    )
    collider("capsule", (0.045, 0.045, 0.13), (0, 0.012, 0.045), parent=made, surface="Metal_Light")
    collider("capsule", (0.06, 0.085, 0.06), (0, 0.068, 0.11), parent=made, surface="Plastic")


def nozzles(parent):
    node(
        "plain_nozzle",
        [lathe([(0.012, 0), (0.018, 0.004), (0.028, 0.03), (0.026, 0.04), (0, 0.04)], PIPING, soft=2, seg=16)],
        SPOUT,
        parent=parent,
        reach=0.02,
    )
    nozzle = node(
        "nozzle",
        [lathe([(0.012, -0.058), (0.02, -0.054), (0.04, -0.026), (0.038, -0.004), (0.024, 0.012), (0, 0.014)], GRIP, soft=3, seg=18)],
        (*SPOUT[:2], SPOUT[2] + 0.045),
        parent=parent,
        reach=0.02,
    )
    collider("sphere", (0.095, 0.095, 0.095), (0, 0, -0.022), parent=nozzle, surface="Plastic")
    spot("spout", SPOUT, parent=parent)


machine = node(
    "machine",
    cabinet() + body() + wall_things() + splashback() + cup_column(),
    reach=0.15,
    eyes=[e for r in (1, 3.5) for e in viewpoints_around((0, 0, 1.3), r) if e.y > -0.2 and 0.9 < e.z < 2.6],
)
# The counter's vertices under the tray are black, and would throw a smudge up to the next ones.
for v, c in zip(machine.data.vertices, machine.data.color_attributes["Col"].data):
    if abs(v.co.z - COUNTER) < 0.003 and v.co.y > 0.06 and abs(v.co.x) < 0.27:
        c.color = (*np.maximum(c.color[:3], (0.9, 0.88, 0.9)), 1)
collider("box", (1.34, 0.58, COUNTER), (-0.15, WALL + 0.29, COUNTER / 2), parent=machine, surface="Wood")
collider("box", (0.5, 0.34, 0.06), (0, 0.2, COUNTER - 0.018), parent=machine, surface="Metal_Light")
for size, at in (
    ((0.52, 0.04, 0.09), (0, 0.375)),
    ((0.03, 0.3, 0.07), (-0.25, 0.22)),
    ((0.03, 0.3, 0.07), (0.25, 0.22)),
):  # higher than the tray's rim, to catch Sleet
    collider("box", size, (*at, COUNTER + size[2] / 2), parent=machine, surface="Metal_Light")
round_collider(0, AXIS, 0.205, COUNTER, EMPTY, "Metal_Light").parent = machine
collider("box", (0.2, 0.2, 0.3), (GEARS, -0.12, COUNTER + 0.15), parent=machine, surface="Metal_Light")
for side, name in ((1, "strips_left"), (-1, "strips_right")):
    node(name, door_strips(side), (HEN + side * DOOR[0] / 2, WALL + 0.1, COUNTER), parent=machine, reach=0.1)
cup_stacks(machine)
tank(machine)
nozzles(machine)
crank("crank", (GEARS, 0.012, 1.15), machine)
crank("broken_crank")
spot("chicken_place", (HEN, -0.04, COUNTER), parent=machine)
spot("title", (0, WALL + 0.05, 1.93), (0, 0, 180), machine, width=0.48, height=0.11)
spot("hatch_title", (HEN, WALL + 0.194, 1.835), (0, 0, 180), machine, width=0.22, height=0.05)
save()
