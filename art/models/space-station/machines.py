"""What the player works on the station's power with, at the station's own coordinates: the charger in the control wing, the reactor's keypad
and door, and the reactor's console.
"""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *
from kit import primitives

reset()
HULL, STEEL, BLUE, NIGHT, YELLOW = "#EFE9DC", "#9DB3BE", "#3F6C8C", "#1B2145", "#FFCF5A"
BRASSY, DARK, FRAME, CASE = mat(BRASS, gloss=0.9, metal=1), mat(INK, gloss=0.6), mat(BLUE, gloss=0.45), mat(HULL, gloss=0.4)
TINTED = mat("#FFFFFF", gloss=0.6, rim=0.35)
GHOST = mat("#6FA8FF", alpha=0.28, rim=0.8, gloss=0.3)
CHARGER = 2.98, 8.0, 0.93  # middle of its top
KEYPAD = -9.86, 5.19, 1.32
CONSOLE = -12.42, 3.35, 0.88  # middle of its top
DOOR = 3.52, (1.3, 2.3)


def rbox(size, material, at=(0, 0, 0), rot=(0, 0, 0), r=0.03, step=9):
    """The kit's box with plainer edges: the station has many, and is seen whole."""
    return primitives.rbox(size, material, at, rot, r, 1, step)


def again(o, name, at, parent=None):
    """Another node of the same mesh, which the game draws together with the first."""
    copy = o.copy()
    copy.name = name
    bpy.context.scene.collection.objects.link(copy)
    copy.parent, copy.matrix_basis = parent, Matrix.Translation(at)
    return copy


# ---------------------------------------------------------------- the charger
def charger():
    """Faces the player, who stands on its +X side. Two rows of four plungers, with the battery on the left and the button on the right."""
    x, y, z = CHARGER
    body = [
        primitives.rbox((0.46, 1.34, 0.16), FRAME, (x, y, z - 0.08), r=0.06, seg=5, step=0.3),
        rbox((0.34, 1.2, 0.78), CASE, (x - 0.03, y, z - 0.5), r=0.06, step=0.4),
        rbox((0.4, 1.26, 0.08), FRAME, (x - 0.02, y, 0.04), r=0.03, step=0.5),
        tube([(x + a, y + b, z - 0.09) for a, b in rrect(0.466, 1.346, 0.062, 5)], 0.011, BRASSY, closed=True, soft=0, seg=6),
    ]
    body += charger_trim()
    body += as_trim(
        plate(rrect(0.35, 0.7, 0.06), 0.01, DARK, (x, y, z + 0.001), (0, 0, 0), b=0.004, cell=9),
        *[
            cutout(line, mat("#6E7BA8", flat=True), (x, y, z + 0.0075), (0, 0, 0))
            for line in (
                [(-0.003, -0.33), (0.003, -0.33), (0.003, 0.33), (-0.003, 0.33)],
                *[[(-0.15, k - 0.003), (0.15, k - 0.003), (0.15, k + 0.003), (-0.15, k + 0.003)] for k in (-0.16, 0, 0.16)],
            )
        ],
    )
    body += [
        lathe([(0.062, 0), (0.08, 0.0), (0.084, 0.014), (0.076, 0.026), (0.064, 0.026)], BRASSY, (x, y - 0.52, z), soft=0, seg=28),
        disc(0.064, 0.006, DARK, (x, y - 0.52, z)),
    ]
    tube([(x - 0.2, y - 0.4, z - 0.1), (x - 0.26, y - 0.5, 0.5), (x - 0.28, y - 0.5, 0.1)], 0.02, DARK, seg=6)
    node(
        "charger",
        [*body, *charge_display(), *[o for o in bpy.context.scene.objects if o.name.startswith("tube") and not o.parent]],
        reach=0.2,
        samples=128,
    )
    solid = (0.46, 1.34, z), (x, y, z / 2)  # up to the top, on which shadows fall
    collider("box", *solid, surface="Metal_Light")
    attach_ring("charger_ring", (x, y - 0.52, z + 0.028), 0.072)
    spot("charger_battery", (x, y - 0.52, z + 0.105), (0, 0, -52))  # its gauge to the player
    arm = [
        tube([(0, 0, 0), (0, 0, 0.17), (0.03, 0, 0.225), (0.1, 0, 0.235)], 0.011, BRASSY, seg=6, soft=3),
        ball(0.018, mat(YELLOW, gloss=0.6), (0.1, 0, 0.235), seg=10),
    ]
    node("charger_clamp", arm, (x - 0.1, y - 0.52, z), reach=0.03)  # tilts back from its foot
    bar = [
        rbox((0.3, 0.02, 0.02), mat("#FFC24A", gloss=0.6, emit=0.3), r=0.008, step=1),
        rbox((0.3, 0.02, 0.02), mat("#FFC24A", gloss=0.6, emit=0.3), (0, 0.66, 0), r=0.008, step=1),
    ]
    node("charger_locks", bar, (x, y - 0.33, z - 0.008), reach=0.02)

    knob = node(
        "plunger_0_goo",
        [
            lathe(
                [(0, 0.0), (0.028, 0), (0.03, 0.005), (0.03, 0.028), (0.034, 0.032), (0.037, 0.045), (0.03, 0.056), (0, 0.059)],
                TINTED,
                soft=1,
                seg=18,
            )
        ],
        (0, 0, 0.028),
        reach=0.02,
    )
    shaft = node("plunger_0", [cylinder(0.011, 0.09, mat("#DDE3EE", gloss=0.8, metal=0.4), (0, 0, -0.055), b=0.002, seg=12)], reach=0.01)
    for i in range(8):
        # Index 0 is far left as the player sees it.
        at = x - 0.08 + 0.16 * (i // 4), y - 0.24 + 0.16 * (i % 4), z + 0.03
        if i == 0:
            rod, goo = shaft, knob
            rod.matrix_basis = Matrix.Translation(at)
            goo.parent = rod
        else:
            rod = again(shaft, f"plunger_{i}", at)
            again(knob, f"plunger_{i}_goo", (0, 0, 0.028), rod)
        collider("box", (0.07, 0.07, 0.06), (0, 0, 0.055), parent=rod, surface="Plastic")

    bx, by = x, y + 0.52
    group([lathe([(0.056, 0), (0.07, 0), (0.072, 0.012), (0.058, 0.016)], BRASSY, soft=0, seg=24), disc(0.057, 0.005, DARK)], (bx, by, z))
    node(
        "charger_button_socket",
        [
            o
            for o in bpy.context.scene.objects
            if o.type == "MESH" and not o.parent and o.data.materials and o.name.startswith(("lathe", "disc"))
        ],
        reach=0.02,
    )
    cap = node(
        "charger_button",
        [lathe([(0.0, 0.0), (0.05, 0), (0.052, 0.012), (0.046, 0.03), (0.03, 0.036), (0, 0.037)], TINTED, soft=1, seg=24)],
        (bx, by, z + 0.008),
        reach=0.02,
    )
    collider("box", (0.1, 0.1, 0.04), (0, 0, 0.018), parent=cap, surface="Plastic")
    # The cage opens to the right, away from the plungers.
    steel = mat("#2A2F4F", gloss=0.8, rim=0.3)
    bars = [
        torus((0, 0, 0.008), 0.088, 0.008, BRASSY, n=24),
        torus((0, 0, 0.06), 0.087, 0.005, steel, n=24),
        torus((0, 0, 0.112), 0.05, 0.006, BRASSY, n=20),
    ]
    bars += [
        tube(
            [
                (0.088 * math.cos(a), 0.088 * math.sin(a), 0.01),
                (0.088 * math.cos(a), 0.088 * math.sin(a), 0.08),
                (0.05 * math.cos(a), 0.05 * math.sin(a), 0.114),
            ],
            0.0065,
            steel,
            seg=6,
            soft=3,
        )
        for a in np.linspace(0, 2 * math.pi, 10, endpoint=False)
    ]
    cage = node("charger_cage", group(bars, (0, -0.09, 0)), (bx, by + 0.09, z), reach=0.02)
    collider("box", (0.18, 0.18, 0.11), (0, -0.09, 0.06), parent=cage, surface="Metal_Light")
    dashboard()
    spot("charger_smoke", (x, y - 0.05, z + 0.05))


def dashboard():
    """Along the charger's far edge, tilted to the player: whether it has power, and what opens the cage."""
    x, y, z = CHARGER[0] - 0.2, CHARGER[1], CHARGER[2] + 0.12
    tilt = -38, 0, 90  # the board's own axes: x to the right as one reads it, -y to the reader
    dim = mat("#14172B", flat=True)
    board = [
        plate(rrect(0.65, 0.13, 0.04, 4), 0.05, FRAME, (0.345, 0.025, 0), b=0.012, cell=0.2),
        *as_trim(plate(rrect(0.33, 0.1, 0.02, 3), 0.006, dim, (0.49, -0.002, 0), b=0.003, cell=9)),
    ]
    # Two friends, each with a hand on a globe. The wires end at the board's edge, beside each of them.
    for side in (-1, 1):
        board += as_trim(*group([*globe_in_hand(side)], (0.49 + side * 0.115, -0.008, 0)))
    board += as_trim(*group([cutout(line, mat(CREAM, flat=True), (0, 0, 0)) for line in open_cage()], (0.49, -0.008, 0)))
    foot = rbox((0.05, 0.6, 0.13), FRAME, (x - 0.035, y + 0.345, z - 0.055), r=0.02, step=0.3)
    node("charger_dashboard", [*group(board, (x, y, z), tilt), foot], reach=0.06)
    place = spot("charger_dashboard_place", (x, y, z), tilt)
    spot("charger_power", (0.14, -0.004, 0), parent=place)


def charger_trim():
    """A light inlay in the charger's top, with a warning round the caged button, and on its front the station's stripes and slots for the
    air."""
    x, y, z = CHARGER
    bx, by, r, n = x, y + 0.52, (0.086, 0.112), 12
    wedges = [
        [
            (rr * math.cos(t + lean), rr * math.sin(t + lean))
            for rr, t, lean in ((r[0], a, 0), (r[1], a, 0.16), (r[1], b, 0.16), (r[0], b, 0))
        ]
        for a, b in ((2 * math.pi * k / n, 2 * math.pi * (k + 0.5) / n) for k in range(n))
    ]
    front = x + 0.1405
    return as_trim(
        plate(rrect(0.385, 1.255, 0.07, 6), 0.01, CASE, (x, y, z - 0.0025), (0, 0, 0), b=0.003, cell=0.3),
        cutout(circle(r[1], 36), mat(YELLOW, gloss=0.3), (bx, by, z + 0.003), (0, 0, 0)),
        *(cutout(line, DARK, (bx, by, z + 0.0036), (0, 0, 0)) for line in wedges),
        *(
            cutout(rrect(1.08, 0.035, 0.001, 1), mat(colour, gloss=0.2), (front, y, 0.66 - 0.05 * k), (90, 0, 90))
            for k, colour in enumerate((BLUE, YELLOW, "#D98E7E"))
        ),
        *(rbox((0.012, 0.3, 0.022), DARK, (front, y + side * 0.36, 0.42 - 0.05 * k), r=0.006) for side in (-1, 1) for k in range(4)),
    )


def charge_display():
    """On the near edge, where no hand that works the plungers covers it: how full the battery is. Gives the board, for the charger's
    body."""
    at, tilt = (CHARGER[0] + 0.235, CHARGER[1] + 0.17, CHARGER[2] - 0.02), (-60, 0, 90)
    spot("charger_screen", tuple(Vector(at) + 0.0075 * Vector((0.5, 0, 0.866))), tilt)
    return group(
        [
            plate(rrect(0.37, 0.12, 0.03, 4), 0.07, FRAME, (0, 0.035, 0), b=0.012, cell=0.2),
            *as_trim(plate(rrect(0.34, 0.1, 0.02, 3), 0.006, mat("#14172B", flat=True), (0, -0.002, 0), b=0.003, cell=9)),
        ],
        at,
        tilt,
    )


def globe_in_hand(side):
    """A plasma ball and the mitten that touches it from outside."""
    violet, mitten = mat("#C79BFF", flat=True), mat(CREAM, flat=True)
    palm = [(side * 0.27 * x, 0.27 * y) for x, y in mitten_outline(3)][::side]
    return (
        cutout(circle(0.034, 20), violet, (0, 0, 0)),
        cutout(circle(0.028, 20), mat("#3A2A66", flat=True), (0, -0.002, 0)),
        cutout(palm, mitten, (0, -0.004, -0.004)),
    )


def open_cage():
    """Bars, and their lid thrown open."""
    return [
        *[[(a - 0.002, -0.024), (a + 0.002, -0.024), (a + 0.002, 0.012), (a - 0.002, 0.012)] for a in (-0.02, -0.007, 0.007, 0.02)],
        [(-0.026, -0.03), (0.026, -0.03), (0.026, -0.024), (-0.026, -0.024)],
        [(0.02, 0.012), (0.024, 0.011), (0.034, 0.04), (0.03, 0.041)],
    ]


# ---------------------------------------------------------------- the keypad and the door
def code_places():
    """Where at night the keypad's symbols are written, each above its slot: in the plant's jar, on the satellite, at the toy windmill, at
    the plasma ball."""
    glass, brass, sky, iron = "#A9D3E2", "#C9922E", "#3F63B0", "#3A4A5C"
    jar = [
        (rrect(0.062, 0.07, 0.01, 3), glass, 0, -0.012),
        (rrect(0.05, 0.012, 0.004, 2), iron, 0, -0.05),
        ([(-0.036, 0.03), (0.03, 0.048), (0.028, 0.058), (-0.038, 0.04)], brass, 0, 0),
        (circle(0.009, 10), "#E8503A", -0.007, 0.055),
        (
            smooth_line(
                [(-0.004, -0.04), (0.004, -0.04), (0.006, -0.01), (0.022, 0.008), (0.004, 0.006), (-0.016, 0.012), (-0.004, -0.01)],
                2,
                closed=True,
            ),
            "#7A4FA0",
            0,
            0,
        ),
    ]
    satellite = [
        (rrect(0.04, 0.044, 0.01, 3), "#E0AE3C", 0, 0),
        *((rrect(0.034, 0.03, 0.003, 2), sky, s * 0.043, 0) for s in (-1, 1)),
        *((circle(0.0035, 8), INK, s * 0.008, 0.006) for s in (-1, 1)),
        (rrect(0.014, 0.003, 0.001, 1), INK, 0, -0.008),
    ]
    windmill = [
        ([(a * c - b * d, a * d + b * c) for a, b in ((0, 0), (0.042, 0.007), (0.045, 0.026), (0.017, 0.025))], colour, 0, 0)
        for (c, d), colour in zip(((1, 0), (0, 1), (-1, 0), (0, -1)), ("#FF8FA8", "#E9AE34", "#5DBBA2", "#8097F0"))
    ] + [(circle(0.006, 10), INK, 0, 0)]
    globe = [(circle(0.042, 22), iron, 0, 0), (circle(0.034, 20), "#8E5CD6", 0, 0), (circle(0.009, 12), "#F6DCFF", 0, 0)]
    for i, picture in enumerate((jar, satellite, windmill, globe)):
        x, z = -0.18 + 0.12 * i, -0.065
        dots = [(circle(0.0055, 10), INK, (k - i / 2) * 0.017, -0.07) for k in range(i + 1)]
        for k, (line, colour, dx, dz) in enumerate([*picture, *dots]):
            yield cutout(line, mat(colour, flat=True), (x + dx, -0.002 - 0.0004 * k, z + dz))


def taped_paper():
    """White, even in the lamp's warm light, and clear of the wall by its shadow."""
    w, h = 0.56, 0.34
    shadow = cutout(rrect(w + 0.02, h + 0.02, 0.015), mat("#3A2440", alpha=0.45, flat=True), (0.012, 0.003, -0.014))
    tape = [
        cutout(rrect(0.1, 0.034, 0.002, 1), mat("#F2B84B", flat=True), (side * (w / 2 - 0.02), -0.004, h / 2 - 0.015), (90, side * 38, 0))
        for side in (-1, 1)
    ]
    return [shadow, panel(w, h, mat("#CFE6FF", emit=0.32), step=0.1), *tape, *code_places()]


def reading_lamp(at):
    """A brass lamp on the wall, for what hangs below it."""
    return group(
        [
            plate(circle(0.032, 16), 0.014, BRASSY, b=0.004, cell=9),
            tube([(0, 0, 0), (0, -0.05, 0.005), (0, -0.1, -0.035)], 0.009, BRASSY, seg=6),
            tube([(-0.11, -0.1, -0.035), (0.11, -0.1, -0.035)], 0.022, BRASSY, soft=0, seg=10),
            *as_trim(tube([(-0.092, -0.1, -0.046), (0.092, -0.1, -0.046)], 0.016, mat("#FFD58A", emit=1, flat=True), soft=0, seg=8)),
        ],
        at,
    )


def keypad():
    """Twelve buttons in three rows, and four slots above them. Faces +X."""
    x, y, z = KEYPAD
    pad = [
        plate(rrect(0.56, 0.6, 0.08, 8), 0.1, FRAME, (0, 0.0, 0.04), b=0.03, cell=0.3),
        *as_trim(
            plate(rrect(0.5, 0.13, 0.04), 0.014, mat("#14172B", gloss=0.7), (0, -0.052, 0.235), b=0.005, cell=9),
            plate(rrect(0.5, 0.37, 0.05), 0.012, DARK, (0, -0.05, -0.045), b=0.005, cell=9),
        ),
        tube([(a, -0.015, 0.04 + b) for a, b in rrect(0.57, 0.61, 0.085, 8)], 0.014, BRASSY, closed=True, soft=0, seg=6),
        *reading_lamp((0, 0.12, 0.845)),
    ]
    node("keypad", group(pad, (x, y, z), (0, 0, 90)), reach=0.1, samples=128)
    collider("box", (0.08, 0.56, 0.6), (x - 0.02, y, z + 0.04), surface="Metal_Light")
    base = spot("keypad_place", (x, y, z), (0, 0, 90))  # the pad's own axes: x to the right as one reads it, -y to the reader
    key = rim = None
    for i in range(12):
        at = -0.1725 + 0.115 * (i % 4), -0.058, 0.07 - 0.115 * (i // 4)
        if key is None:
            key = node("key_0", [plate(rrect(0.096, 0.096, 0.026, 4), 0.026, TINTED, b=0.009, cell=9)], at, parent=base, reach=0.02)
            rim = node(
                "key_0_rim",
                as_trim(plate(rrect(0.113, 0.113, 0.034, 4), 0.006, mat("#14172B", gloss=0.5), b=0.002, cell=9)),
                at,
                parent=base,
                reach=0.01,
            )
        else:
            again(key, f"key_{i}", at, base)
            again(rim, f"key_{i}_rim", at, base)
        collider("box", (0.1, 0.03, 0.1), parent=bpy.data.objects[f"key_{i}"], surface="Plastic")
        spot(f"key_{i}_symbol", (0, -0.0165, 0), parent=bpy.data.objects[f"key_{i}"])
    for i in range(4):
        spot(f"readout_{i}", (-0.18 + 0.12 * i, -0.0605, 0.235), parent=base)
    paper = node("keypad_note", taped_paper(), (-9.978, y, 1.878), (0, 3, 90), reach=0.01)
    spot("keypad_note_text", (0, -0.004, 0.085), parent=paper, width=0.5, height=0.13)

    at, (w, h) = DOOR
    leaf = [
        plate(rrect(w + 0.1, h + 0.06, 0.12), 0.08, mat("#3E5F86", gloss=0.4), (0, 0, h / 2), b=0.025, cell=0.4),
        *as_trim(
            *[
                rbox((w * 0.84, 0.02, 0.06), mat(c, gloss=0.4), (0, s * 0.04, 0.62 + 0.1 * k), r=0.01)
                for s in (-1, 1)
                for k, c in enumerate(("#FFCF5A", "#F2DDBE", "#D97F68"))
            ]
        ),
    ]
    for s in (-1, 1):
        leaf += as_trim(*group(station_badge(0.19), (0, s * 0.04, 1.55), (0, 0, 0 if s > 0 else 180)))
    door = node("reactor_door", leaf, (-10.1, at, 0), (0, 0, 90), reach=0.2, samples=128)
    collider("box", (w + 0.1, 0.08, h), (0, 0, h / 2), parent=door, surface="Metal_Light")


def wall_sign(size, picture, at, scale):
    """A dark board on the lab's western wall, with a picture on it."""
    w, h = size
    return group(
        [
            plate(rrect(w, h, 0.05), 0.02, DARK, b=0.006, cell=9),
            tube([(a, -0.002, b) for a, b in rrect(w + 0.006, h + 0.006, 0.053, 4)], 0.008, BRASSY, closed=True, soft=0, seg=5),
            *picture,
        ],
        at,
        (0, 0, 90),
        scale,
    )


def ink(outline, colour, x=0, z=0, layer=0):
    """A flat piece of a sign's picture. Higher layers cover lower ones."""
    return cutout(outline, mat(colour, flat=True), (x, -0.0105 - 0.0006 * layer, z))


ARROW = [(-0.05, -0.012), (0.005, -0.012), (0.005, -0.035), (0.05, 0), (0.005, 0.035), (0.005, 0.012), (-0.05, 0.012)]


def battery_sign():
    """What the reactor behind the door on the left runs on."""
    to_door, x = [(-a, b) for a, b in ARROW][::-1], 0.075
    picture = [
        ink(rrect(0.045, 0.04, 0.008, 2), "#D9A441", x, 0.102),
        ink(rrect(0.115, 0.19, 0.03, 4), "#3F63D0", x, layer=1),
        ink(rrect(0.115, 0.026, 0.002, 1), CREAM, x, 0.055, 2),
        ink(rrect(0.056, 0.11, 0.008, 2), "#14172B", x, -0.025, 3),
        ink(rrect(0.042, 0.096, 0.005, 2), "#A8F25A", x, -0.025, 4),
        ink([(1.5 * a, 1.5 * b) for a, b in to_door], YELLOW, -0.075, layer=1),
    ]
    node("battery_sign", wall_sign((0.36, 0.3), picture, (-9.985, 4.6, 1.84), 0.85), reach=0.02)


def astronaut_sign():
    """Who knows the keypad's code, and that he is to be found at the window on the right. Below is room for a line about the keys."""
    x, z = -0.085, -0.045
    picture = [
        ink(rrect(0.35, 0.3, 0.07), "#6FA0C4", x),
        ink(rrect(0.316, 0.266, 0.056), NIGHT, x, layer=1),
        ink([(-0.075, -0.087), (0.075, -0.087), (0.06, -0.045), (0.03, -0.03), (-0.03, -0.03), (-0.06, -0.045)], "#F4F1EA", x - 0.03, z, 2),
        ink(circle(0.062, 20), "#BFE3EE", x - 0.03, z + 0.02, 3),
        ink(circle(0.046, 18), "#F0B092", x - 0.03, z + 0.016, 4),
        ink(circle(0.011, 10), "#E8483F", x - 0.03, z + 0.012, 5),
        *[ink(circle(0.005, 8), INK, x - 0.03 + s * 0.019, z + 0.026, 5) for s in (-1, 1)],
        ink(circle(0.02, 14), "#F2B53A", x + 0.075, z + 0.035, 4),
        ink(rrect(0.013, 0.05, 0.006, 3), "#F2B53A", x + 0.075, z + 0.065, 4),
        ink([(-0.02, -0.03), (0.0, -0.038), (0.022, 0.028), (0.004, 0.034)], "#F4F1EA", x + 0.06, z + 0.005, 3),
    ]
    picture += [ink(rrect(0.042, 0.013, 0.006, 3), "#C6E86A", x - 0.096 + 0.064 * i, 0.085, 3) for i in range(4)]
    picture += [ink(ARROW, YELLOW, 0.185, 0, 1)]
    node("astronaut_sign", wall_sign((0.58, 0.48), group(picture, (0, 0, 0.045)), (-9.985, KEYPAD[1], 1.88), 0.74), reach=0.02)
    spot("astronaut_sign_text", (-9.973, KEYPAD[1], 1.754), (0, 0, 90), width=0.38, height=0.061)


def symbol_places():
    """At night the code hangs round the house: on a card beside the windmill, and on a plate before the window, where no arm hides
    it from who touches the plasma ball."""
    card = node(
        "windmill_card",
        [
            plate(rrect(0.32, 0.38, 0.03), 0.012, mat("#FFF3CF"), b=0.003, cell=0.1),
            *as_trim(
                cutout(rrect(0.26, 0.32, 0.02), mat("#D9C79A", flat=True), (0, -0.0072, 0)),
                cutout(rrect(0.245, 0.305, 0.016), mat("#FFF3CF", flat=True), (0, -0.0076, 0)),
            ),
        ],
        (-2.4, 2.48, 1.93),
        (0, 0, 90),
        reach=0.02,
    )
    spot("windmill_card_front", (0, -0.009, 0), parent=card)
    spot("windmill_card_back", (0, 0.009, 0), (0, 0, 180), parent=card)
    lamp = node(
        "ball_plate",
        [
            plate(rrect(0.2, 0.24, 0.04), 0.02, mat("#14172B", gloss=0.8), b=0.006, cell=0.1),
            tube([(x, -0.008, y) for x, y in rrect(0.205, 0.245, 0.042, 4)], 0.007, BRASSY, closed=True, soft=0, seg=5),
            # The ball's collar carries it, on a bent arm.
            tube([(0, 0.008, -0.12), (0, 0.01, -0.2), (0.05, 0.02, -0.32), (0.2, 0.04, -0.38)], 0.012, BRASSY, seg=7, soft=4),
            ball(0.022, BRASSY, (0, 0.006, -0.127), seg=10),
            # Where it goes into the window's frame.
            torus((0.112, 0.03, -0.35), 0.019, 0.011, BRASSY, "x", 18),
        ],
        (0.13, 5.94, 1.77),
        reach=0.02,
    )
    spot("ball_plate_face", (0, -0.0115, 0.01), parent=lamp)


# ---------------------------------------------------------------- the reactor's console
def console():
    """Bulb, goo, handle and battery from left to right, for a player on its +X side. The porthole shows the battery."""
    x, y, z = CONSOLE
    body = [
        rbox((0.42, 2.0, 0.14), mat("#4A639E", gloss=0.4), (x, y, z - 0.07), r=0.06, step=0.3),
        *as_trim(rbox((0.02, 1.84, 0.018), mat("#FF9A3B", flat=True), (x + 0.205, y, z - 0.07), r=0.008)),  # burns without power too
        rbox((0.3, 1.86, 0.78), mat(STEEL, gloss=0.3), (x - 0.02, y, z - 0.46), r=0.06, step=0.4),
        rbox((0.36, 1.92, 0.08), FRAME, (x - 0.02, y, 0.04), r=0.03, step=0.5),
    ]
    collider("box", (0.42, 2.0, z), (x, y, z / 2), surface="Metal_Light")
    by, hy, gy, sy = y + 0.77, y + 0.48, y - 0.44, y - 0.7  # goo and handle stand on either side of the reactor, and leave it in full view
    body += [
        lathe([(0.06, 0), (0.085, 0), (0.09, 0.016), (0.08, 0.03), (0.062, 0.03)], BRASSY, (x, by, z), soft=0, seg=28),
        disc(0.062, 0.006, DARK, (x, by, z)),
    ]
    body += group(station_badge(0.035), (x + 0.17, by, z + 0.004), (90, 0, -90))
    body += [
        rbox((0.06, 0.09, 0.78), FRAME, (x - 0.05, hy, z + 0.39), r=0.025, step=0.4),
        *as_trim(rbox((0.02, 0.028, 0.68), mat("#14172B"), (x - 0.015, hy, z + 0.4), r=0.008, step=0.4)),
    ]
    body.append(rbox((0.03, 0.05, 0.72), FRAME, (x - 0.035, hy + 0.055, z + 0.4), r=0.012, step=0.4))  # under the scale
    body += as_trim(
        *[
            rbox((0.006, 0.024 if k % 3 else 0.04, 0.006), mat(CREAM), (x - 0.018, hy + 0.052, z + 0.1 + 0.05 * k), r=0.002)
            for k in range(13)
        ]
    )
    body += [
        lathe([(0.0, 0), (0.1, 0), (0.104, 0.02), (0.09, 0.05), (0.074, 0.06)], FRAME, (x, gy, z), soft=1, seg=28),
        lathe([(0.074, 0.74), (0.09, 0.745), (0.1, 0.765), (0.095, 0.79), (0.07, 0.805), (0, 0.81)], FRAME, (x, gy, z), soft=3, seg=32),
        torus((x, gy, z + 0.05), 0.088, 0.008, BRASSY, n=24),
    ]
    body += [
        lathe([(0.033, 0), (0.055, 0), (0.06, 0.012), (0.052, 0.034), (0.034, 0.034)], BRASSY, (x, sy, z), soft=0, seg=24),
        disc(0.034, 0.006, DARK, (x, sy, z)),
    ]
    node("reactor_console", body, reach=0.2, samples=128)
    node(
        "reactor_tube",
        [lathe([(0.07, 0.055), (0.07, 0.4), (0.07, 0.745)], mat("#CFE6FF", alpha=0.09, glass=True, gloss=0.8), (0, 0, 0), soft=0, seg=20)],
        (x, gy, z),
        reach=0.02,
    )
    # It glows in its own colour while it is warm, its top and its gleam more than the rest.
    rises = dict(keywords=["SWELL"], _SwellAxes=(0, 1, 0))
    goo, foam = mat("#4A3A3C", gloss=0.25, emit=0.8, **rises), mat("#FFE0A0", emit=1.5, **rises)
    node(
        "reactor_goo",
        [
            lathe([(0.06, 0), (0.062, 0.3), (0.061, 0.672), (0.054, 0.687)], goo, soft=0, seg=24),
            *as_trim(
                lathe([(0.054, 0.687), (0, 0.692)], foam, soft=0, seg=24),
                cutout([(-0.005, 0.06), (0.005, 0.06), (0.005, 0.62), (-0.005, 0.62)], foam, (0.0515, -0.0365, 0), (90, 0, 55)),
            ),
        ],
        (x, gy, z + 0.055),
        reach=0.02,
    )
    # Where goo and handle have to stand. The game raises both marks from the bottom of their scales, and shows them when there is a bulb to
    # tell.
    green = mat("#4CFF6A", flat=True)
    node(
        "tube_mark",
        as_trim(
            *[torus((0, 0, s * 0.035), 0.077, 0.006, green, n=28) for s in (-1, 1)],
            lathe([(0.075, -0.035), (0.075, 0.035)], mat("#4CFF6A", alpha=0.35, flat=True), soft=0, seg=28),
        ),
        (x, gy, z + 0.055),
        reach=0.01,
    )
    node(
        "rail_mark",
        as_trim(plate([(0, 0), (0.03, -0.03), (0.1, -0.03), (0.1, 0.03), (0.03, 0.03)], 0.008, green, rot=(90, 0, 90), b=0.002, cell=9)),
        (x - 0.012, hy + 0.05, z + 0.1),
        reach=0.01,
    )
    spot("watt_place", (x, gy, z + 0.8), (0, 0, -90))
    attach_ring("compartment_ring", (x, by, z + 0.032), 0.078)
    spot("compartment_battery", (x, by, z + 0.105), (0, 0, -90))
    node(
        "compartment_ghost",
        [cylinder(0.053, 0.2, GHOST, (0, 0, -0.1), b=0.02, seg=24), cylinder(0.021, 0.022, GHOST, (0, 0, 0.098), b=0.006, seg=16)],
        (x, by, z + 0.105),
        reach=0.02,
    )
    bail = [
        tube(
            [(0, -0.085, 0), (0, -0.085, 0.17), (0, -0.06, 0.235), (0, 0, 0.25), (0, 0.06, 0.235), (0, 0.085, 0.17), (0, 0.085, 0)],
            0.013,
            mat(YELLOW, gloss=0.5),
            seg=8,
            soft=3,
        )
    ]
    node("compartment_clamp", bail, (x, by, z + 0.01), (0, -62, 0), reach=0.03)  # lies back, and swings over the battery
    grip = [
        rbox((0.07, 0.05, 0.05), BRASSY, (0.02, 0, 0), r=0.012),
        tube([(0.07, -0.07, 0), (0.07, 0.07, 0)], 0.021, for_hands(), seg=12),
    ]
    handle = node("reactor_handle", grip, (x, hy, z + 0.1), reach=0.03)
    collider("box", (0.05, 0.17, 0.05), (0.07, 0, 0), parent=handle, surface="Metal_Light")
    attach_ring("socket_ring", (x, sy, z + 0.036), 0.05)
    spot("socket_bulb", (x, sy, z + 0.004), (0, 0, -90))
    node("socket_ghost", [decimate(o, 0.35) for o in lamp_pear(GHOST)], (x, sy, z + 0.004), reach=0.02)


charger()
keypad()
battery_sign()
astronaut_sign()
symbol_places()
console()
save()
