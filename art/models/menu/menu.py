"""The menu is a room. Before the player, who looks along +Y, lies the trap door out of which everything comes."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
ROSE, TEAL, SEA, PLUM_, WALL = "#D98E7E", "#2F6B6B", "#3E8380", "#6A4A6E", "#E9CBAA"
BRASSY, PIPING, SOCKET = mat(BRASS, gloss=0.9, metal=1), mat(CREAM, gloss=0.3), mat(INK, gloss=0.45)
CAP = mat("#FFFFFF", gloss=0.85, rim=0.5)
WIDE, SOUTH, NORTH, HEIGHT = 3.5, -3.4, 2.3, 3.55
SUN = 1.0  # height of the big sun's flat side
PLAYER = Vector((0, -1.1, 0))
TRAP, TRAP_SIZE = Vector((0.15, -0.08, 0)), (1.5, 0.98)
HATCH = Vector((0, TRAP.y, 0))  # where things come up; the drum's lever needs the room to the right
TRAP_OUTLINE = [(TRAP.x + x, TRAP.y + y) for x, y in rrect(*TRAP_SIZE, 0.2)]


def facing(side, far):
    """A place round the player and the turn that makes a front (-Y) look at the player."""
    a = math.radians(side)
    return PLAYER + Vector((far * math.sin(a), far * math.cos(a), 0)), -side


def shell():
    floor = [(-WIDE, SOUTH), (WIDE, SOUTH), (WIDE, NORTH), (-WIDE, NORTH)]
    inlaid_floor((2 * WIDE, NORTH - SOUTH), (0, (SOUTH + NORTH) / 2), ("#C9A27F", CREAM, "#DDBF9B"), holes=[TRAP_OUTLINE])
    sheet([(x, -y) for x, y in reversed(floor)], mat("#F6E8D0"), (0, 0, HEIGHT), (180, 0, 0), step=0.14, cell=0.3)
    for w, x, y, turn in (
        (2 * WIDE, 0, NORTH, 0),
        (2 * WIDE, 0, SOUTH, 180),
        (NORTH - SOUTH, -WIDE, (NORTH + SOUTH) / 2, 90),
        (NORTH - SOUTH, WIDE, (NORTH + SOUTH) / 2, -90),
    ):
        sheet([(-w / 2, 0), (w / 2, 0), (w / 2, HEIGHT), (-w / 2, HEIGHT)], mat(WALL), (x, y, 0), (90, 0, turn), cell=0.2)
        collider("box", (w, 0.3, HEIGHT), (0, 0.15, HEIGHT / 2), surface="Wood")
        group([bpy.context.scene.objects[-1]], (x, y, 0), (0, 0, turn))
    corners = [(-WIDE, NORTH), (WIDE, NORTH), (WIDE, SOUTH), (-WIDE, SOUTH)]
    for a, b in zip(corners, corners[1:] + corners[:1]):
        padding(a, b, SEA, PLUM_)
        tube([(*a, HEIGHT - 0.1), (*b, HEIGHT - 0.1)], 0.1, mat("#EAD9BE"), seg=10)


def rug():
    """Round the trap door, so that what comes out of it stands on something."""
    line, last = [(TRAP.x + a, TRAP.y + b) for a, b in rrect(TRAP_SIZE[0] + 0.05, TRAP_SIZE[1] + 0.05, 0.22)], None
    for r, c in ((1.2, "#C8685F"), (1.27, "#F2DDBE"), (1.62, "#9C4A5C"), (1.68, "#F0BE6A")):
        rim = circle(r, 64, TRAP.x, TRAP.y)
        sheet(rim, mat(c, gloss=0.05), (0, 0, 0.004), (0, 0, 0), holes=[last or line])
        last = rim


def sun():
    """One big sunrise holds the room together; the name goes round it."""
    sheet(half_sun(0, 2.2), mat("#B85F57", gloss=0.2), (0, NORTH - 0.12, SUN))
    rbox((4.4, 0.12, 0.06), BRASSY, (0, NORTH - 0.07, SUN + 0.01), r=0.02)
    for r0, r1, c, y in ((1.16, 1.4, "#F2DDBE", 0.14), (0, 1.17, "#F0BE6A", 0.135)):
        as_trim(plate(half_sun(r0, r1), 0.06, mat(c, gloss=0.2), (0, NORTH - y, SUN + 0.03), b=0.02, cell=9))
    rim = [(2.2 * math.cos(a), 0, 2.2 * math.sin(a)) for a in np.linspace(0, math.pi, 48)]
    tube(rim, 0.05, BRASSY, (0, NORTH - 0.11, SUN), soft=0, seg=8)
    sign = spot("bulbs", (0, NORTH - 0.17, SUN))
    for k, name in enumerate(("bulbs_even", "bulbs_odd")):
        node(
            name,
            [
                ball(0.036, mat("#FFE9A8", emit=1.1), (2.2 * math.cos(a), 0, 2.2 * math.sin(a)), seg=10)
                for a in np.pi * (np.arange(k, 21, 2) + 0.5) / 21
            ],
            parent=sign,
        )


def hat_rack():
    x = -2.72
    rbox((0.95, 0.06, 0.13), mat("#B98563", gloss=0.3), (x, NORTH - 0.05, 2.4), r=0.025)
    hats = (
        [
            lathe([(0.40, 0), (0.38, 0.03), (0.23, 0.08), (0.18, 0.24), (0, 0.28)], mat("#E8C069"), soft=3, seg=28),
            torus((0, 0, 0.10), 0.226, 0.024, mat("#C9574A")),
        ],
        [
            lathe(
                [(0.33, 0), (0.34, 0.02), (0.22, 0.045), (0.205, 0.16), (0.22, 0.30), (0.21, 0.32), (0, 0.325)],
                mat("#4A3A62", gloss=0.5),
                soft=2,
                seg=28,
            ),
            lathe([(0.226, 0.045), (0.218, 0.08), (0.212, 0.12)], mat("#C93B47"), soft=1, seg=28),
        ],
    )
    for i, hat in enumerate(hats):
        node(f"hat_{i}", group(hat, scale=0.72), (x + (-0.29, 0.29)[i], NORTH - 0.125, 2.31), (95, 0, 0))


def postcards():
    """Framed views of the floors, behind the player."""

    def hill(w, h, x, c, y):
        return plate([(a * w + x, b * h) for a, b in half_sun(0, 1, 16)], 0.01, mat(c, flat=True), (0, y, 0.12), b=0.001, cell=9)

    views = (
        ("#C4DBA6", [hill(0.22, 0.3, -0.08, "#6F9B4E", -0.045), hill(0.2, 0.16, 0.12, "#3E7F78", -0.055)]),
        (
            "#1B2145",
            [
                cylinder(0.13, 0.01, mat("#D98E7E", flat=True), (0.06, -0.04, 0.62), (90, 0, 0), b=0.001, seg=24),
                hill(0.32, 0.14, 0, "#9DB3BE", -0.05),
            ],
        ),
        (
            "#F4C45A",
            [
                hill(0.16, 0.5, 0, "#C77722", -0.045),
                cylinder(0.045, 0.01, mat("#6B3A2E", flat=True), (0, -0.052, 0.3), (90, 0, 0), b=0.001, seg=16),
            ],
        ),
    )
    for i, (sky, view) in enumerate(views):
        o = [
            plate(arch(0.86, 1.2), 0.08, BRASSY, b=0.035, cell=9),
            *as_trim(plate(arch(0.7, 1.04), 0.02, mat(sky, flat=True), (0, -0.035, 0.08), b=0.004, cell=9), *view),
        ]
        group(o, (1.15 * (1 - i), SOUTH + 0.04, 1.45), (0, 0, 180))
    rbox((2.6, 0.62, 0.2), mat("#6F93A8"), (0, SOUTH + 0.42, 0.36), r=0.09, step=0.3)
    tube([(-1.27, SOUTH + 0.735, 0.36), (1.27, SOUTH + 0.735, 0.36)], 0.016, PIPING, seg=6)
    for x in (-1.05, 1.05):
        lathe([(0, 0), (0.14, 0), (0.13, 0.04), (0.07, 0.12), (0.09, 0.28)], BRASSY, (x, SOUTH + 0.42, 0), soft=2, seg=16)
    collider("box", (2.6, 0.62, 0.46), (0, SOUTH + 0.42, 0.23), surface="Clothing")


def colleagues():
    """Portraits on the side walls, and one beside the sun."""
    group(portrait("#9DB8A0", "#8FB7E0", "#E08C74", "cap"), (2.8, NORTH * 0.992, 1.62), (0, 0, 0), 1.1)
    for x, y, *sitter in (
        (-WIDE, 1.05, "#F0BE6A", "#A88BC9", "#E9B23C", "bun"),
        (-WIDE, -0.1, "#8FB7C9", "#F0A58C", "#39477F", "cap"),
        (-WIDE, -1.25, "#D98E7E", "#7FC2B4", "#6A3A52", "topper"),
        (WIDE, 0.2, "#9DB8A0", "#F2D2B0", "#B9475C", "wrap"),
        (WIDE, -0.95, "#E8B7A2", "#F6EAD2", "#3F7568", "bone"),
    ):
        group(portrait(*sitter), (x * 0.992, y, 1.62), (0, 0, 90 if x < 0 else -90), 1.1)


def shank(thin, thick, low, high):
    """A profile that widens upwards in one bow: even steps, or the outline would have kinks."""
    return [(thin + (thick - thin) * smoothstep(low - 0.1, high, z), z) for z in np.linspace(low, high, 9)]


def start():
    """Its post sinks into the foot once the button is pushed, or it would stand beside all that follows.

    The cap is white: the game colours it when it gets power."""
    at, yaw = facing(-41, 1.25)
    r, height, tilt, behind = 0.14, 1.42, 70, Vector((0, 0.12, 0))
    head = [
        lathe(
            [(0, -0.15), (0.1, -0.13), (0.19, -0.06), (0.23, 0), (0.225, 0.04), (0.205, 0.055), (0, 0.055)],
            mat(SEA, gloss=0.4),
            soft=3,
            seg=36,
        ),
        torus((0, 0, 0.025), 0.23, 0.017, BRASSY, n=36),
        disc(r * 1.27, 0.07, SOCKET, seg=36),
        disc(r * 1.13, 0.08, BRASSY, seg=36),
        *as_trim(disc(r * 0.95, 0.084, SOCKET, seg=36)),
    ]
    shaft = lathe([(0.09, 0.12), *shank(0.09, 0.15, 0.2, height - 0.06), (0, height - 0.06)], mat(TEAL, gloss=0.4), behind, soft=2, seg=28)
    post = node("start_post", [shaft, *group(head, (0, 0, height), (tilt, 0, 0))], at, (0, 0, yaw))
    collider("box", (0.22, 0.22, height - 0.06), behind + Vector((0, 0, height / 2 - 0.03)), parent=post, surface="Wood")
    face = spot("start", (0, 0, height), (tilt, 0, 0), post)

    foot = facing(-41, 1.25 + behind.y)[0]
    lathe(
        [(0, 0), (0.27, 0), (0.29, 0.035), (0.24, 0.085), (0.14, 0.13), (0.105, 0.16), (0, 0.16)],
        mat(TEAL, gloss=0.4),
        foot,
        soft=2,
        seg=28,
    )
    torus((foot.x, foot.y, 0.045), 0.28, 0.018, BRASSY, n=32)
    collider("box", (0.48, 0.48, 0.08), foot + Vector((0, 0, 0.04)), (0, 0, yaw), surface="Wood")

    cap = node(
        "start_button",
        [lathe([(r, -0.02), (r * 1.02, 0.015), (r * 0.95, 0.045), (r * 0.6, 0.062), (0, 0.066)], CAP, soft=3, seg=36)],
        (0, 0, 0.075),
        parent=face,
    )
    spot("start_text", (0, -0.002, 0.068), (-90, 0, 0), cap)
    collider(
        "convex",
        [(a, b, z) for q, z in ((r, -0.02), (r, 0.035), (r * 0.7, 0.066)) for a, b in circle(q, 12)],
        parent=cap,
        surface="Plastic",
    )
    collider(
        "convex", [(a, b, z) for q, z in ((0.13, -0.12), (0.22, 0), (0.22, 0.05)) for a, b in circle(q, 12)], parent=face, surface="Wood"
    )


def slots():
    """Three saved games on a desk that rises: for each a tablet that faces the player, with a button over a display.

    They stay below the house's name, also for an eye that looks at the buttons."""
    turn, far, height, tilt = 17.6, 0.86, 1.31, 70
    w, h = 0.235, 0.37
    behind = Vector((0, 0.06, 0))
    places = [(facing(side, far)[0] - HATCH + Vector((0, 0, height)), (tilt, 0, -side)) for side in (-turn, 0, turn)]
    parts = [*group([column(height - 0.065)], (0, far - 0.97, 0)), tube([at + behind for at, _ in places], 0.022, BRASSY, seg=10)]
    for at, rot in places:
        tablet = [
            plate(rrect(w, h, 0.075), 0.08, mat(SEA, gloss=0.4), (0, 0, -0.02), (0, 0, 0), b=0.03, cell=0.1),
            tube([(x, y, 0.005) for x, y in rrect(w + 0.004, h + 0.004, 0.075, 6)], 0.007, BRASSY, closed=True, soft=0, seg=6),
            *as_trim(plate(rrect(0.2, 0.335, 0.06), 0.02, SOCKET, (0, 0, 0.018), (0, 0, 0), b=0.008, cell=9)),
        ]
        parts += group(tablet, at, rot)
    desk = node("slots", parts, HATCH)
    panel = spot("slots_face", *places[1], desk)
    for i, (at, rot) in enumerate(places):
        face = spot(f"slot_face_{i + 1}", parent=panel)
        face.matrix_basis = panel.matrix_basis.inverted() @ Matrix.LocRotScale(at, Euler([math.radians(a) for a in rot]), None)
        cap = node(
            f"slot_button_{i + 1}",
            [rbox((0.17, 0.17, 0.05), CAP, (0, 0, 0.015), r=0.022, seg=3, step=0.06)],
            (0, 0.065, 0.028),
            parent=face,
        )
        collider("box", (0.17, 0.17, 0.05), (0, 0, 0.015), parent=cap, surface="Plastic")
        spot(f"slot_word_{i + 1}", (0, 0.05, 0.042), (-90, 0, 0), cap)
        spot(f"slot_number_{i + 1}", (0, -0.019, 0.042), (-90, 0, 0), cap)
        spot(f"slot_text_{i + 1}", (0, -0.108, 0.03), (-90, 0, 0), face)
        collider("box", (w, h, 0.08), (0, 0, -0.02), parent=face, surface="Metal_Light")


def column(height):
    return lathe(
        [(0.09, -0.5), (0.09, 0), *shank(0.09, 0.13, 0.3, height - 0.03), (0, height)], mat(TEAL, gloss=0.4), (0, 0.08, 0), soft=2, seg=24
    )


def trap_door():
    """Two leaves that slide under the floor. Together they show the house's sun."""
    w, d = TRAP_SIZE
    well = loft([[(x, y, z) for x, y in TRAP_OUTLINE] for z in (-0.08, -0.6, -1.9)], mat("#4A3A62"))
    as_trim(well, cutout(TRAP_OUTLINE, mat("#3A2F4A", flat=True), (0, 0, -1.9), (0, 0, 0)))
    tube([(x, y, 0.005) for x, y in TRAP_OUTLINE], 0.035, BRASSY, closed=True, soft=0, seg=8)
    door = spot("trap_door", TRAP + Vector((0, 0, -0.045)))
    for s, name in ((-1, "trap_left"), (1, "trap_right")):
        parts = [rbox((w / 2 - 0.004, d, 0.05), mat("#B85F57", gloss=0.2), (s * w / 4, 0, 0), r=0.012)]
        for k, (r, c) in enumerate(((0.66, "#F2DDBE"), (0.54, "#F0BE6A"))):
            quarter = [(0, 0)] + [(s * r * math.cos(a), r * math.sin(a)) for a in np.linspace(0, math.pi / 2, 14)]
            parts += as_trim(cutout(quarter[::s], mat(c, gloss=0.2), (s * 0.008, -0.33, 0.027 + 0.002 * k), (0, 0, 0)))
        node(name, parts, parent=door)
    collider("box", (2 * WIDE, NORTH - SOUTH, 0.3), (0, (NORTH + SOUTH) / 2, -0.15), surface="Wood")
    stand_on = spot("scanner_place", HATCH + Vector((0, -0.12, 0.2)))
    node(
        "plinth",
        [
            lathe(
                [(0.2, -0.7), (0.2, -0.22), (0.26, -0.2), (0.25, -0.03), (0.22, 0), (0, 0)],
                mat(SEA, gloss=0.4),
                (0, 0.07, 0),
                soft=2,
                seg=28,
            )
        ],
        parent=stand_on,
    )
    # The options drum stands higher than its own foot reaches.
    node(
        "panel_column",
        [lathe([(0.1, -0.8), (0.1, -0.2), (0.24, -0.12), (0.29, -0.03), (0.27, 0.01), (0, 0.01)], mat(SEA, gloss=0.4), soft=2, seg=28)],
        parent=spot("panel_place", HATCH + Vector((-0.06, 0.02, 0))),
    )


def creature():
    """It sits on the sun's sill. The marks lead its curl across the room, and the mitten on the end points along +Y."""
    spot("creature_place", (1.62, NORTH - 0.3, SUN + 0.05), (0, 0, 160))
    rbox((0.5, 0.42, 0.07), BRASSY, (1.62, NORTH - 0.26, SUN + 0.01), r=0.03)
    skin = mat("#FF9FC2", gloss=0.5, rim=0.4)
    fist = [
        ball(1, skin, (0, 0.075, 0), scale=(0.045, 0.06, 0.056), seg=18),
        tube([(0, 0.1, 0.028), (0, 0.215, 0.032)], 0.02, skin, seg=10, soft=0),
        tube([(0, 0.06, 0.04), (0, 0.075, 0.095)], 0.019, skin, seg=10, soft=0),
        *(ball(0.021, skin, (-0.012, 0.122, z), scale=(1.3, 1, 0.85), seg=10) for z in (-0.004, -0.034)),
    ]
    node(
        "pointing_hand",
        [
            fuse(fist, voxel=0.004),
            lathe([(0, -0.03), (0.04, -0.03), (0.05, 0), (0.042, 0.025), (0, 0.03)], PIPING, rot=(-90, 0, 0), soft=3, seg=20),
        ],
        (1.6, 1.9, 1.6),
        reach=0.06,
    )


def logo():
    """One node, so that it can bounce; its origin is the middle of the name."""
    name = letters(
        "HAVREL", 0.84, ("#FFF1D6", "#F4C45A", "#FFF1D6", "#8FCFD2", "#FFF1D6", "#F4C45A"), depth=0.22, b=0.035, gap=0.115, radius=1.79
    )
    node("logo", group(name, (0, 0, 0.41)), (0, NORTH - 0.24, SUN + 1.38), reach=0.15)


shell()
rug()
sun()
hat_rack()
postcards()
colleagues()
start()
slots()
trap_door()
creature()
plant((2.92, 1.75, 0), "#E9A48C", n=13, size=1.0, seed=3, potr=0.25)
round_collider(2.92, 1.75, 0.26, 0, 0.42, "Stone")
pouf(-2.7, 1.2, "#6F93A8")
pouf(2.75, -0.9, ROSE, 1.05)
collider("box", (2 * WIDE, NORTH - SOUTH, 0.3), (0, (NORTH + SOUTH) / 2, HEIGHT + 0.15))
spot("player_start", PLAYER)

moving = [o for o in bpy.context.scene.objects if o.parent or o.name in ("slots", "start_post", "pointing_hand", "hat_0", "hat_1")]
parts = [o for o in bpy.context.scene.objects if o.type == "MESH" and o not in moving and not o.name.startswith("col_")]
halos = pendant("lamp_1", (-2.5, 0.6, HEIGHT), 0.85) + pendant("lamp_2", (2.6, 0.9, HEIGHT), 0.85)
node("room_glow", halos)
eyes = viewpoints_within((-3.1, -2.6, 0.3), (3.1, 1.9, 2.3), (0.6, 0.6, 0.5), bvh_tree(parts))
node("room", parts, reach=0.6, samples=1500, eyes=eyes)
logo()
save()
