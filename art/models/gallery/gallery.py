"""The gallery in front of a level's gate, small and warm. The hub has it three times, in three sets of colours.

Everything stands as in the reception: the elevator's wall at y = 2.2, its doorway at x = 1.9. The gate is opposite.
What the game colours is white or grey here, and lies in nodes of its own: see TINTED.
"""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
import bmesh
from kit import *

reset()
CREAMY = "#F0E3C8"
# The colours differ only so that the parts can be told apart after the bake.
PAINT, DADO, SKIRTING, FLOOR, BORDER, VELVET, VELVET_FOLD, PLUSH = (
    "#FFFFFF",
    "#FEFEFE",
    "#9C969C",
    "#FDFDFD",
    "#CFC3C9",
    "#FCFCFC",
    "#E6DEE2",
    "#FBFBFB",
)
TINTED = dict(walls=[PAINT], dado=[DADO, SKIRTING], floor=[FLOOR, BORDER], velvet=[VELVET, VELVET_FOLD], settee=[PLUSH])
BRASSY, PIPING, MARBLE = mat(BRASS, gloss=0.9, metal=1), mat(CREAM, gloss=0.3), mat(CREAMY, gloss=0.35)
WEST, EAST, SOUTH, NORTH, HEIGHT = -1.5, 4.3, -3.0, 2.2, 3.4
LIFT, DOOR, ENTRY = 1.9, (1.62, 2.56), (1.6, 2.4)
DOME, GATE_Y, SCANNER_Y = (3.6, -0.85), -0.5, -1.45


def on_wall(objs, wall, along, z, out=0.0):
    """Hang things built facing -Y."""
    at, turn = {
        "south": ((along, SOUTH + out), 180),
        "west": ((WEST + out, along), 90),
        "east": ((EAST - out, along), -90),
        "north": ((along, NORTH - out), 0),
    }[wall]
    return group(objs, (*at, z), (0, 0, turn))


def shell():
    w, d, mid = EAST - WEST, NORTH - SOUTH, (NORTH + SOUTH) / 2
    floor = [(WEST, SOUTH), (EAST, SOUTH), (EAST, NORTH), (WEST, NORTH)]
    inlaid_floor((w, d), ((WEST + EAST) / 2, mid), (BORDER, CREAMY, FLOOR), gloss=0.35)
    sheet([(x, -y) for x, y in reversed(floor)], mat("#E8D6B4"), (0, 0, HEIGHT), (180, 0, 0), step=0.14, cell=0.3)
    paint, (dw, dh) = mat(PAINT), DOOR
    sheet(
        [
            (WEST, 0),
            (LIFT - dw / 2, 0),
            *[(LIFT + x, z) for x, z in arch(dw, dh)[:1:-1]],
            (LIFT + dw / 2, 0),
            (EAST, 0),
            (EAST, HEIGHT),
            (WEST, HEIGHT),
        ],
        paint,
        (0, NORTH, 0),
        cell=0.2,
    )
    ew, eh = ENTRY
    sheet(
        [
            (-EAST, 0),
            (-LIFT - ew / 2, 0),
            *[(-LIFT + x, z) for x, z in arch(ew, eh)[:1:-1]],
            (-LIFT + ew / 2, 0),
            (-WEST, 0),
            (-WEST, HEIGHT),
            (-EAST, HEIGHT),
        ],
        paint,
        (0, SOUTH, 0),
        (90, 0, 180),
        cell=0.2,
    )
    for name in ("west", "east"):
        on_wall([sheet([(-d / 2, 0), (d / 2, 0), (d / 2, HEIGHT), (-d / 2, HEIGHT)], paint, step=0.1, cell=0.2)], name, mid, 0)
    for a, b in (
        ((WEST, NORTH), (LIFT - 1.08, NORTH)),
        ((LIFT + 1.08, NORTH), (EAST, NORTH)),
        ((EAST, NORTH), (EAST, SOUTH)),
        ((EAST, SOUTH), (LIFT + 1.05, SOUTH)),
        ((LIFT - 1.05, SOUTH), (WEST, SOUTH)),
        ((WEST, SOUTH), (WEST, NORTH)),
    ):
        padding(a, b, DADO, SKIRTING)
    for a, b in zip(floor, floor[1:] + floor[:1]):
        tube([(*a, HEIGHT - 0.1), (*b, HEIGHT - 0.1)], 0.1, mat("#E8D6B4"), seg=10)
    collider("box", (w + 0.6, d + 0.6, 0.3), ((WEST + EAST) / 2, mid, -0.15), surface="Stone")
    collider("box", (w + 0.6, d + 0.6, 0.3), ((WEST + EAST) / 2, mid, HEIGHT + 0.15))
    for x in (WEST - 0.1, EAST + 0.1):
        collider("box", (0.3, d, HEIGHT), (x, mid, HEIGHT / 2), surface="Wood")
    for y, (ow, oh) in ((NORTH, DOOR), (SOUTH, ENTRY)):
        for a, b, low in ((WEST, LIFT - ow / 2, 0), (LIFT + ow / 2, EAST, 0), (LIFT - ow / 2, LIFT + ow / 2, oh)):
            collider("box", (b - a, 0.12, HEIGHT - low), ((a + b) / 2, y, (HEIGHT + low) / 2), surface="Wood")


def runner():
    """Carpet from door to door, round at both ends."""
    line = pill(3.7, 1.3, 14)
    as_trim(
        plate(line, 0.02, mat(VELVET_FOLD), (LIFT, (NORTH + SOUTH) / 2 - 0.02, 0.003), (0, 0, 90), b=0.006, cell=9),
        plate(pill(3.5, 1.1, 14), 0.02, mat("#F0D9A8"), (LIFT, (NORTH + SOUTH) / 2 - 0.02, 0.0055), (0, 0, 90), b=0.004, cell=9),
        plate(pill(3.42, 1.02, 14), 0.02, mat(VELVET), (LIFT, (NORTH + SOUTH) / 2 - 0.02, 0.008), (0, 0, 90), b=0.004, cell=9),
    )
    collider("box", (1.2, 3.5, 0.018), (LIFT, (NORTH + SOUTH) / 2 - 0.02, 0.009), surface="Carpet")


def entry():
    """The gate: two columns, a name that the game writes, and a keystone for the level's icon."""
    w, h = ENTRY
    mark = set(bpy.data.objects)
    plate(arch(w + 0.46, h + 0.3), 0.14, MARBLE, (0, -0.07, 0), b=0.05, hole=arch(w, h)[::-1])
    bow = (
        [(-w / 2, 0, z) for z in (0, 0.6, 1.2)]
        + [(w / 2 * math.cos(a), 0, h - w / 2 + w / 2 * math.sin(a)) for a in np.linspace(math.pi, 0, 22)]
        + [(w / 2, 0, z) for z in (1.2, 0.6, 0)]
    )
    tube(bow, 0.032, BRASSY, (0, -0.14, 0), soft=0, seg=8)
    for s in (-1, 1):
        lathe(
            [
                (0, 0),
                (0.2, 0),
                (0.2, 0.07),
                (0.17, 0.1),
                (0.145, 0.16),
                (0.135, 0.6),
                (0.13, 1.2),
                (0.125, 1.72),
                (0.15, 1.78),
                (0.19, 1.84),
                (0.19, 1.9),
                (0, 1.9),
            ],
            MARBLE,
            (s * (w / 2 + 0.22), -0.22, 0),
            soft=2,
            seg=24,
        )
        ball(0.13, BRASSY, (s * (w / 2 + 0.22), -0.22, 2.01), seg=18)
    rbox((w, 0.3, 0.02), BRASSY, r=0.008)
    plate(pill(1.5, 0.4, 12), 0.1, BRASSY, (0, -0.17, h + 0.26), b=0.04, cell=9)
    plate(pill(1.4, 0.3, 12), 0.1, mat(INK, gloss=0.6), (0, -0.21, h + 0.26), b=0.04, cell=9)
    spot("level_name_text", (0, -0.265, h + 0.26), width=1.2, height=0.2)
    spot("level_entry", rot=(0, 0, 0), width=w, height=h)
    plate(circle(0.235, 36), 0.12, BRASSY, (0, -0.2, h - 0.13), b=0.04, cell=9)
    as_trim(plate(circle(0.195, 36), 0.04, mat(INK, gloss=0.6), (0, -0.25, h - 0.13), b=0.015, cell=9))
    spot("icon_place", (0, -0.274, h - 0.13))
    spot("confetti_place", (0, -0.45, h + 0.05), (50, 0, 0))
    spot("bubble_place", (0, -0.75, 1.8))
    for s in (-1, 1):
        collider("box", (0.3, 0.3, 2.1), (s * (w / 2 + 0.22), -0.22, 1.05), surface="Stone")
    group(new_since(mark), (LIFT, SOUTH, 0), (0, 0, 180))


def entry_leaf(s):
    """Slides into the wall; s = -1 is on the left of who goes in. Its wood is tinted, and its brass is a node of its own."""
    w, h, name = ENTRY[0] / 2 + 0.03, ENTRY[1] + 0.03, "entry_left" if s < 0 else "entry_right"
    bow = lambda r, inset: [(inset + r * math.cos(a), h - w + r * math.sin(a)) for a in np.linspace(0, math.pi / 2, 14)]
    light = mat(PAINT, gloss=0.4)
    wood = [
        plate([(0, 0), (w, 0), *bow(w, 0)], 0.07, mat("#DAD2D6", gloss=0.4), b=0.012, cell=0.3),
        *as_trim(
            plate([(0.09, 1.52), (w - 0.13, 1.52), *bow(w - 0.22, 0.09)], 0.02, light, (0, -0.032, 0), b=0.008, cell=9),
            plate([(x + w / 2 - 0.02, y) for x, y in rrect(w - 0.22, 0.74, 0.08)], 0.02, light, (0, -0.032, 0.53), b=0.008, cell=9),
        ),
    ]
    quarter = lambda r: [(0, 0)] + [(r * math.cos(a), r * math.sin(a)) for a in np.linspace(0, math.pi / 2, 12)]
    brass = as_trim(
        plate(quarter(0.36), 0.016, BRASSY, (0.012, -0.036, 1.1), b=0.005, cell=9),
        plate(quarter(0.27), 0.016, mat("#F2DDBE", gloss=0.4), (0.012, -0.041, 1.1), b=0.005, cell=9),
        plate(quarter(0.17), 0.016, mat("#F7C65B", gloss=0.4), (0.012, -0.046, 1.1), b=0.005, cell=9),
        rbox((w - 0.13, 0.02, 0.045), BRASSY, (w / 2 - 0.055, -0.036, 1.05), r=0.009),
        rbox((0.02, 0.03, h - 0.02), BRASSY, (0.004, -0.03, h / 2), r=0.008, step=9),
    )
    for o in wood + list(brass):
        if s < 0:
            o.data.transform(Matrix.Diagonal((-1, 1, 1, 1)) @ o.matrix_basis)
            o.matrix_basis = Matrix()
            o.data.flip_normals()
    eyes = viewpoints_around((s * w / 2, -1, h / 2), 3)
    leaf = node(name, wood, (LIFT, SOUTH - 0.065, 0), (0, 0, 180), eyes=eyes)
    node(f"{name}_brass", list(brass), parent=leaf)
    collider("box", (w, 0.08, h), (s * w / 2, 0, h / 2), parent=leaf, surface="Wood")


def dome():
    """The exhibit is the floor's own; it stands on exhibit_place, and looks at the visitor."""
    mark = set(bpy.data.objects)
    lathe(
        [
            (0, 0),
            (0.36, 0),
            (0.37, 0.03),
            (0.36, 0.08),
            (0.29, 0.11),
            (0.26, 0.17),
            (0.245, 0.45),
            (0.26, 0.82),
            (0.31, 0.87),
            (0.32, 0.94),
            (0, 0.95),
        ],
        MARBLE,
        soft=2,
        seg=32,
    )
    plate(circle(0.26, 32), 0.03, mat(VELVET), (0, 0, 0.955), (0, 0, 0), b=0.01, cell=9)
    lathe(
        [(0.29, 0.95), (0.29, 1.25), (0.285, 1.4), (0.23, 1.58), (0.12, 1.66), (0, 1.68)],
        mat("#E8F6F4", alpha=0.03, glass=True, gloss=0.5),
        soft=3,
        seg=32,
    )
    torus((0, 0, 0.962), 0.29, 0.014, BRASSY, n=32)
    ball(0.03, BRASSY, (0, 0, 1.705), seg=12)
    group(
        [
            plate(pill(0.56, 0.135), 0.02, BRASSY, (0, 0.012, 0), b=0.008, cell=9),
            *as_trim(plate(pill(0.535, 0.11), 0.02, mat(CREAM, flat=True), (0, 0.008, 0), b=0.004, cell=9)),
            spot("exhibit_text", (0, -0.005, 0), width=0.47, height=0.07),
        ],
        (0, -0.36, 0.87),
        (-32, 0, 0),
    )
    spot("exhibit_place", (0, 0, 0.97))
    round_collider(0, 0, 0.32, 0, 0.96, "Stone")
    round_collider(0, 0, 0.29, 0.96, 1.68, "Glass_Light")
    group(new_since(mark), (*DOME, 0), (0, 0, -135))


def settee():
    """Round, with a palm in the middle, as galleries like it."""
    x, y, velvet = -0.25, -0.35, mat(PLUSH, gloss=0.1)
    lathe([(0, 0.1), (0.68, 0.1), (0.78, 0.16), (0.8, 0.3), (0.76, 0.42), (0.66, 0.46), (0.3, 0.46)], velvet, (x, y, 0), soft=3, seg=36)
    lathe([(0.36, 0.4), (0.4, 0.6), (0.36, 0.86), (0.3, 0.92), (0.24, 0.88), (0.2, 0.8), (0, 0.8)], velvet, (x, y, 0), soft=3, seg=28)
    torus((x, y, 0.3), 0.8, 0.016, PIPING, n=40)
    torus((x, y, 0.9), 0.3, 0.014, BRASSY, n=28)
    for a in np.radians(range(0, 360, 60)):
        lathe(
            [(0, 0), (0.03, 0.01), (0.045, 0.06), (0.035, 0.12)],
            BRASSY,
            (x + 0.62 * math.cos(a), y + 0.62 * math.sin(a), 0),
            soft=2,
            seg=10,
        )
        ball(0.02, PIPING, (x + 0.56 * math.cos(a), y + 0.56 * math.sin(a), 0.465), scale=(1, 1, 0.5), seg=8)
    plant((x, y, 0.62), "#D9A25E", n=11, size=0.75, seed=5, potr=0.17)
    round_collider(x, y, 0.78, 0, 0.46, "Clothing", 14)
    round_collider(x, y, 0.38, 0.46, 0.95, "Clothing")


def flat(line, colour, at, tilt=0):
    return cutout(line, mat(colour, flat=True), at, (90, tilt, 0))


SITTERS = ((-1.55, "#F0C26A", "#8FB0A8", "#4F6E8E"), (-0.35, "#CFE4DA", "#E0A48E", "#8A5A83"), (0.85, "#E8B7A2", "#B79BE3", "#C9655A"))


def in_portrait(parts, along):
    return on_wall(group(parts, (0, 0, -0.12), scale=1.3), "west", along, 1.45, 0.03)


def portraits():
    """Honoured guests, all of them skittles."""
    head = [(x * 0.95, z) for x, z in smooth_line(SKITTLE, 2) if z > 0.5]
    side = head + [(-x, z) for x, z in reversed(head)]
    for along, paper, skin, coat in SITTERS:
        on_wall(
            [plate(arch(0.84, 1.18), 0.10, BRASSY, b=0.04, cell=9), flat(arch(0.66, 1.0), paper, (0, -0.054, 0.09))],
            "west",
            along,
            1.45,
            0.03,
        )
        in_portrait(
            [
                flat([(x * 0.55, (z - 0.5) * 0.55) for x, z in side if z < 0.95], coat, (0, -0.047, 0.16)),
                flat([(x * 0.55, (z - 0.5) * 0.55) for x, z in side if z > 0.88], skin, (0, -0.052, 0.16)),
                flat(circle(0.018, 12), "#E4574C", (0, -0.057, 0.52)),
            ],
            along,
        )


def sitters():
    """What the guests wear, and whether they are awake, differs from floor to floor."""
    awake = lambda: [flat(circle(0.014, 12), "#1E2138", (s * 0.05, -0.057, 0.56)) for s in (-1, 1)]
    asleep = lambda: [flat([(-x, -z) for x, z in half_sun(0.016, 0.025, 8)], "#1E2138", (s * 0.05, -0.057, 0.57)) for s in (-1, 1)]

    def nightcap(colour, s):
        cap = [
            (-0.115, 0),
            (0.115, 0),
            *smooth_line([(0.11, 0.02), (0.1, 0.09), (0.15, 0.08), (0.2, 0.0), (0.18, 0.12), (0.08, 0.2), (-0.04, 0.16), (-0.11, 0.02)], 4),
        ]
        return [
            flat([(s * x, z) for x, z in cap][::s], colour, (0, -0.06, 0.63)),
            flat(pill(0.26, 0.05), "#FFF4E0", (0, -0.064, 0.63)),
            flat(circle(0.03, 12), "#FFF4E0", (s * 0.2, -0.064, 0.62)),
        ]

    def mugs(*colours):
        return [
            o
            for k, c in enumerate(colours)
            for o in (
                flat(rrect(0.1, 0.075, 0.018), c, (0.008 * (-1) ** k, -0.062, 0.7 + 0.072 * k)),
                flat(half_sun(0.014, 0.027, 8), c, (0.055 * (-1) ** k, -0.06, 0.7 + 0.072 * k), 90 * (-1) ** k),
            )
        ]

    hats = dict(
        annex=(
            [flat(pill(0.3, 0.04), "#4A3A62", (0, -0.064, 0.665)), flat(rrect(0.18, 0.18, 0.03), "#4A3A62", (0, -0.062, 0.75))],
            [flat(pill(w, 0.085, 6), "#5B3366", (0, -0.062 - 0.001 * k, 0.665 + 0.062 * k)) for k, w in enumerate((0.25, 0.18, 0.1))],
            [
                flat(circle(r, 20), "#E8C069", (x, -0.062 - 0.001 * k, z))
                for k, (r, x, z) in enumerate(((0.05, -0.07, 0.67), (0.06, 0, 0.7), (0.05, 0.07, 0.67)))
            ],
        ),
        dozewell=(nightcap("#4F6E8E", 1), nightcap("#B9475C", -1), nightcap("#3F7568", 1)),
        training=(mugs("#FFF4E0"), mugs("#D98E7E", "#2F6B6B"), mugs("#2F6B6B", "#FFF4E0", "#D9A441")),
    )
    return {
        floor: [
            o for (along, *_), hat in zip(SITTERS, worn) for o in in_portrait(hat + (asleep if floor == "dozewell" else awake)(), along)
        ]
        for floor, worn in hats.items()
    }


def painting():
    """The pride of the house: "Morning, with office"."""
    o = [plate(rrect(1.7, 1.1, 0.12, 6), 0.10, BRASSY, b=0.04, cell=9), flat(rrect(1.48, 0.88, 0.06), "#F2C9A0", (0, -0.052, 0))]
    o += [
        flat(half_sun(0, r, 28), c, (0.12, -0.054 - 0.003 * i, -0.2))
        for i, (r, c) in enumerate(((0.5, "#F0BE6A"), (0.38, "#F4D08A"), (0.25, "#FFF1D6")))
    ]
    o += [
        flat([(x - 0.5 * w, 0), (x + 0.5 * w, 0), (x + 0.5 * w, h), (x - 0.5 * w, h)], c, (0, -0.066, -0.42))
        for x, w, h, c in ((-0.55, 0.3, 0.52, "#8F5B72"), (-0.28, 0.2, 0.34, "#A8605C"), (0.5, 0.36, 0.4, "#8F5B72"))
    ]
    o.append(flat(rrect(1.46, 0.24, 0.05), "#4E7F78", (0, -0.069, -0.31)))
    on_wall([o[0], *as_trim(*o[1:])], "north", -0.38, 1.95, 0.03)


def curtains():
    """Drawn back from the gate, as for a first night."""
    for s in (-1, 1):
        o = []
        for i in range(6):
            top, tie, foot = 0.98 + 0.135 * i, 1.47 + 0.04 * i, 1.35 + 0.075 * i
            path = [
                (s * top, -0.05, HEIGHT - 0.2),
                (s * (top + 0.02), -0.07, 2.6),
                (s * (0.45 * top + 0.55 * tie), -0.09, 1.75),
                (s * tie, -0.13, 1.28),
                (s * (0.3 * tie + 0.7 * foot), -0.14, 0.75),
                (s * foot, -0.14, 0.06),
            ]
            o.append(
                tube(path, lambda t: 0.04 + 0.05 * abs(t - 0.6) / 0.6, mat(VELVET if i % 2 else VELVET_FOLD, gloss=0.1), seg=8, soft=4)
            )
        o += [
            torus((s * 1.57, -0.12, 1.28), 0.125, 0.026, BRASSY, n=20),
            lathe(
                [(0, -0.2), (0.045, -0.19), (0.035, -0.1), (0.02, -0.07), (0.035, -0.04), (0, 0)],
                BRASSY,
                (s * 1.57, -0.26, 1.27),
                soft=2,
                seg=12,
            ),
        ]
        on_wall(o, "south", LIFT, 0)


def frieze():
    """Half suns hang from the cove, all the way round."""
    for wall, a, b in (("south", WEST, EAST), ("north", WEST, EAST), ("west", SOUTH, NORTH), ("east", SOUTH, NORTH)):
        n = round((b - a) / 0.36)
        r = (b - a) / n / 2
        for i in range(n):
            scallop_ = cutout([(-x, -z) for x, z in half_sun(0, r, 12)], mat("#E9B85A" if i % 2 else CREAMY, gloss=0.2), (0, 0, 0))
            on_wall([scallop_], wall, a + (2 * i + 1) * r, HEIGHT - 0.18, 0.012)


def sconces():
    """Their halos are returned."""
    halos = []
    for wall, along in (("north", 3.6), ("east", -1.9), ("east", 1.3), ("west", -2.45), ("west", 1.75)):
        lamp, halo = sconce()
        on_wall(lamp, wall, along, 2.2)
        halos += on_wall([halo], wall, along, 2.2)
    return halos


def empty_frame():
    """For the next honoured guest. The game puts a picture on photo_place."""
    on_wall(
        [
            plate(arch(0.84, 1.18), 0.10, BRASSY, b=0.04, cell=9),
            flat(arch(0.66, 1.0), "#E8D6B4", (0, -0.053, 0.09)),
            plate(pill(0.4, 0.14), 0.02, mat(CREAM, flat=True), (0, -0.06, -0.01), b=0.006, cell=9),
            spot("photo_place", (0, -0.056, 0.09)),
            spot("frame_text", (0, -0.073, -0.012), width=0.32, height=0.09),
        ],
        "east",
        -0.15,
        1.36,
        0.03,
    )


def hanging_screen(name, w, h, at, yaw):
    """A screen on two brass rods. The game draws on the spot <name>_place."""
    up = HEIGHT - at[2]
    group(
        [
            plate(rrect(w + 0.1, h + 0.1, 0.09), 0.08, mat("#2F6B6B", gloss=0.4), (0, 0.045, 0), b=0.03, cell=0.2),
            tube([(x, 0.002, z) for x, z in rrect(w + 0.025, h + 0.025, 0.055, 6)], 0.018, BRASSY, closed=True, soft=0, seg=8),
            flat(rrect(w + 0.02, h + 0.02, 0.05), "#232843", (0, 0.002, 0)),
            *(
                o
                for s in (-1, 1)
                for o in (
                    tube([(s * w * 0.3, 0.045, h / 2), (s * w * 0.3, 0.045, up)], 0.012, BRASSY, soft=0, seg=8),
                    ball(0.03, BRASSY, (s * w * 0.3, 0.045, h / 2 + 0.06), seg=12),
                    ball(0.06, BRASSY, (s * w * 0.3, 0.045, up), scale=(1, 1, 0.6), seg=12),
                )
            ),
            spot(f"{name}_place", (0, -0.002, 0), width=w, height=h),
            collider("box", (w + 0.1, 0.08, h + 0.1), (0, 0.045, 0), surface="Wood"),
        ],
        at,
        (0, 0, yaw),
    )


def loudspeaker():
    """A horn on the wall, high up beside the gate."""
    horn = [
        lathe(
            [
                (0, -0.02),
                (0.05, 0),
                (0.04, 0.06),
                (0.05, 0.16),
                (0.1, 0.27),
                (0.18, 0.33),
                (0.185, 0.345),
                (0.16, 0.335),
                (0.07, 0.25),
                (0, 0.2),
            ],
            mat(CREAM, gloss=0.5),
            soft=2,
            seg=24,
        ),
        torus((0, 0, 0.34), 0.18, 0.014, BRASSY, n=24),
        ball(0.04, mat(INK, gloss=0.5), (0, 0, 0.25), seg=12),
        spot("horn_mouth", (0, 0, 0.35)),
    ]
    on_wall(
        [*group(horn, (0, -0.2, 0), (108, 0, 22)), tube([(0, 0, 0.12), (0, -0.14, 0.12), (0, -0.21, 0.02)], 0.018, BRASSY, seg=8, soft=3)],
        "south",
        LIFT + 1.08,
        2.62,
    )


def split(room, name, colours):
    """Moves the faces of some colours out of the baked room into a node of their own."""
    part = room.copy()
    part.name, part.data = name, room.data.copy()
    bpy.context.scene.collection.objects.link(part)
    for o, keep in ((part, True), (room, False)):
        faces = bmesh.new()
        faces.from_mesh(o.data)
        bmesh.ops.delete(
            faces, geom=[f for f in faces.faces if (o.data.materials[f.material_index].name[:7] in colours) != keep], context="FACES"
        )
        faces.to_mesh(o.data)
        faces.free()


def rope(x, y0, y1):
    """Two posts and a cord beside the carpet."""
    for y in (y0, y1):
        lathe(
            [(0, 0), (0.12, 0), (0.12, 0.025), (0.03, 0.055), (0.022, 0.5), (0.028, 0.78), (0.05, 0.8), (0.045, 0.86), (0, 0.88)],
            BRASSY,
            (x, y, 0),
            soft=2,
            seg=16,
        )
        collider("capsule", (0.08, 0.08, 0.88), (x, y, 0.44), surface="Metal_Light")
    sag = [(x, y0 + (y1 - y0) * t, 0.78 - 0.84 * t * (1 - t)) for t in np.linspace(0, 1, 13)]
    tube(sag, 0.026, mat(VELVET, gloss=0.2), seg=8, soft=0)


shell()
runner()
entry()
dome()
settee()
portraits()
painting()
curtains()
frieze()
empty_frame()
loudspeaker()
hanging_screen("entry_screen", 0.66, 0.44, (LIFT + 1.5, -2.42, 1.84), 197)
hanging_screen("progress_screen", 1.08, 0.72, (LIFT - 1.78, -2.66, 1.9), 160)
pearls = sconces()
rope(LIFT + 0.95, -2.45, -1.85)
rope(LIFT - 0.95, -2.45, -1.85)
plant((3.85, 1.7, 0), "#D9A25E", n=11, size=1.0, seed=8, potr=0.24)
round_collider(3.85, 1.7, 0.25, 0, 0.4, "Stone")
spot("player_start", (LIFT, 1.1, 0), (0, 0, 180))
spot("point_1", (LIFT, GATE_Y, 0))
spot("point_2", (0.95, 0.3, 0))
spot("point_3", (2.55, 0.2, 0))
spot("day_scanner_place", (LIFT + 0.46, SCANNER_Y, 0), (0, 0, 202))
spot("overtime_scanner_place", (LIFT - 0.46, SCANNER_Y, 0), (0, 0, 158))
spot("camera_place", (3.6, 0.62, 0), (0, 0, -68))

old = set(bpy.context.scene.objects)
elevator_front(LIFT, NORTH, SKIRTING)
apart = [o for o in new_since(old) if o.name.startswith(("door_", "shaft"))]
fixed = [o for o in bpy.context.scene.objects if o.type == "MESH" and o not in apart and o not in pearls and not o.name.startswith("col_")]
entry_leaf(-1)
entry_leaf(1)
for floor, parts in sitters().items():
    node(f"sitters_{floor}", parts)
halos = [
    h
    for i, (x, y, drop) in enumerate(((LIFT, -0.5, 0.55), (*DOME, 0.72), (-0.25, -0.35, 0.6)))
    for h in pendant(f"lamp_{i + 1}", (x, y, HEIGHT), drop)
]
halos.append(light_shaft((*DOME, HEIGHT - 0.76), (0.01, 0, -1), 0.17, 1.15, alpha=0.2, wide=1.7))  # on what is under the dome
node("room_glow", halos + pearls)
shape = bvh_tree([o for o in fixed if not is_transparent(o.data.materials[0])])
room = node("room", fixed, reach=0.6, samples=1500, eyes=viewpoints_within((-1.2, -2.6, 0.35), (4, 1.9, 2.2), (0.55, 0.55, 0.6), shape))
for name, colours in TINTED.items():
    split(room, name, colours)
save()
