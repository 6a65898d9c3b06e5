"""The sunlight's way through the lab: its lens, three mirrors, the panel and the stand from which they are turned; and the small beam in the entry.

`beam_fittings` stands at the floor's origin. Mirrors and panels look along +Y; their spots turn them.
"""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
STEEL, BLUE, DARK, BRASSY = mat("#9DB3BE", gloss=0.4), mat("#3F6C8C", gloss=0.45), mat(INK, gloss=0.5), mat(BRASS, gloss=0.9, metal=1)
KNOB, SILVER = for_hands(), mat("#DCEBFA", gloss=1, rim=0.6)
SUNNY = mat("#FFF3C0", emit=1.1)
HEIGHT = 2.6
MIRRORS = (-3.2, 2.0, -45), (-5.2, 2.0, 45), (-5.2, 4.9, -135)  # x, y and the yaw, clockwise, at which the light is passed on
PANEL = -9.8, 4.9
STAND = -4.55, 3.0, 1.27  # so high that mirrors and panel are in view over it
LITTLE_SUN, POST = (-1.25, 1.73, 1.42), (-0.62, 5.86)  # the post stands before dark space, and not before the Earth
TOY_COLOURS = "#FF8FA8", "#FFD166", "#8FD6C2", "#9FB4FF"


def yaw(degrees):
    """The game turns clockwise."""
    return 0, 0, -degrees


def lens():
    """Where the sun comes in, under the porthole's rim."""
    return [
        lathe([(0.2, 0), (0.19, 0.05), (0.12, 0.1), (0.1, 0.16), (0.07, 0.17)], BLUE, (-3.2, 5.93, HEIGHT), (90, 0, 0), soft=2, seg=24),
        torus((-3.2, 5.78, HEIGHT), 0.1, 0.013, BRASSY, "y", 20),
        ball(0.085, SUNNY, (-3.2, 5.79, HEIGHT), scale=(1, 0.4, 1), seg=16),
    ]


def hangers():
    """Rods that hold the mirrors' forks, and the panel, at the ceiling."""
    parts = []
    for x, y, _ in MIRRORS:
        parts += [
            tube([(x, y, 3.28), (x, y, HEIGHT + 0.42)], 0.028, STEEL, seg=8),
            disc(0.09, 0.03, BLUE, (x, y, 3.3), (180, 0, 0), seg=18),
            cylinder(0.05, 0.05, BRASSY, (x, y, HEIGHT + 0.36), b=0.01, seg=16),
        ]
    x, y = PANEL
    return parts + [tube([(x - 0.16, y + s * 0.3, HEIGHT), (x - 0.04, y + s * 0.3, HEIGHT)], 0.03, STEEL, seg=8) for s in (-1, 1)]


def stand():
    """A console at the height of a lectern, whose top leans towards the player, at +X."""
    x, y, z = STAND
    mark = set(bpy.data.objects)
    lathe([(0.16, 0), (0.15, 0.03), (0.055, 0.08), (0.05, z - 0.16), (0.09, z - 0.08)], BLUE, (x, y, 0), soft=3, seg=36)
    top = set(bpy.data.objects)
    rbox((0.3, 0.66, 0.07), STEEL, r=0.03, step=0.2)
    as_trim(rbox((0.24, 0.6, 0.012), mat(CREAM, gloss=0.3), (0, 0, 0.036), r=0.004, step=9))
    torus((0, 0.17, 0.043), 0.115, 0.006, BRASSY, n=28)
    spot("wheel_place", (0, 0.17, 0.042), (0, 0, 90))
    spot("selector_place", (0, -0.17, 0.042), (0, 0, 90))
    group(new_since(top), (x, y, z), (0, 28, 0))
    return [o for o in new_since(mark) if o.type == "MESH"]


def sign():
    """Stands on the console's far edge, and tells on both sides what it turns: a beam that bends at a mirror."""
    x, y, z = STAND
    sunlight, glass = mat("#FFD34F", flat=True), mat("#DCEBFA", flat=True)
    parts = [
        plate(rrect(0.46, 0.2, 0.05), 0.022, DARK, b=0.007, cell=9),
        tube([(a, 0, b) for a, b in rrect(0.465, 0.205, 0.053, 4)], 0.009, BRASSY, closed=True, soft=0, seg=5),
        *(tube([(s * 0.12, 0, -0.2), (s * 0.12, 0, -0.09)], 0.012, STEEL, seg=6) for s in (-1, 1)),
    ]
    for turn in (0, 180):
        ray = [
            cutout([(a - 0.007, b), (a + 0.007, b), (c + 0.007, d), (c - 0.007, d)], sunlight, (0, -0.0125, 0))
            for (a, b), (c, d) in (((-0.13, -0.075), (-0.01, 0.02)), ((0.11, -0.06), (-0.01, 0.02)))
        ]
        head = cutout([(0.07, -0.05), (0.135, -0.08), (0.125, -0.01)], sunlight, (0, -0.0125, 0))
        mirror_, sun = cutout(rrect(0.2, 0.028, 0.012), glass, (-0.01, -0.013, 0.045)), cutout(
            circle(0.022, 14), sunlight, (-0.15, -0.0125, -0.055)
        )
        parts += group([*ray, head, mirror_, sun], rot=(0, 0, turn))
    # A lamp that lights the console, in its sockets below the sign.
    parts.append(tube([(-0.14, -0.025, -0.118), (0.14, -0.025, -0.118)], 0.012, mat("#FFD08A", emit=1.2), seg=8))
    parts += [rbox((0.03, 0.04, 0.045), BRASSY, (s * 0.15, -0.02, -0.112), r=0.008, seg=1) for s in (-1, 1)]
    return group(parts, (x - 0.15, y, z + 0.23), (0, 0, 90))


def pool_of_light():
    """What a mirror throws on the floor: whoever looks down at the console sees that there is sunlight overhead."""
    x, y, _ = STAND
    rings, n = ((0, 0.75), (0.5, 0.7), (0.6, 0.62), (0.625, 0), (0.69, 0), (0.705, 0.4), (0.73, 0)), 48
    o = mesh(
        "pool",
        [(x - 0.35 + r * a, y + 0.36 + r * b, 0.006) for r, _ in rings for a, b in circle(1, n)],
        [(i * n + j, i * n + n + j, i * n + n + (j + 1) % n, i * n + (j + 1) % n) for i in range(len(rings) - 1) for j in range(n)],
        mat("#FFC050", alpha=0.9, flat=True, keywords=["BEAM"]),
    )
    o.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set(
        "color", [c for _, strength in rings for _ in range(n) for c in (1, 1, 1, strength)]
    )
    return as_trim(o)


def practice():
    """The small beam: a lens beside the elevator, and across the room, on the sill, a post that catches the light; beside it the hand
    mirror's cup."""
    x, y, z = LITTLE_SUN
    return [
        lathe([(0.07, 0), (0.066, 0.03), (0.04, 0.055), (0.036, 0.09)], BLUE, (x, y - 0.1, z), (-90, 0, 0), soft=2, seg=18),
        ball(0.032, SUNNY, (x, y - 0.01, z), scale=(1, 0.4, 1), seg=12),
        tube([(*POST, 0.72), (*POST, z)], 0.012, STEEL, seg=8),
        lathe([(0.075, 0), (0.073, 0.012), (0.03, 0.026), (0.02, 0.06), (0.012, 0.065)], BRASSY, (*POST, 0.72), soft=0, seg=24),
        cylinder(0.05, 0.02, BRASSY, (POST[0], POST[1] + 0.01, z), (90, 0, 0), b=0.006, seg=20),
        # The windmill's stick, on the toy panel's frame.
        tube([(-2.43, 2.85, 1.72), (-2.43, 2.85, 1.9)], 0.013, BLUE, seg=8, soft=0),
        lathe([(0.045, 0), (0.042, 0.05), (0.022, 0.052), (0.02, 0.012), (0, 0.01)], BRASSY, (-0.9, 5.86, 0.72), soft=0, seg=18),
    ]


fixed = [*lens(), *hangers(), *stand(), *sign(), *practice(), *pool_of_light()]
base = node("beam_fittings", fixed, reach=0.25, samples=96)
for o in [o for o in bpy.context.scene.objects if o.type == "EMPTY"]:
    o.parent = base
for i, (x, y, a) in enumerate(MIRRORS):
    spot(f"mirror_{i}_place", (x, y, HEIGHT), yaw(a), base)
spot("sun_place", (-3.2, 5.78, HEIGHT), yaw(180), base)
spot("panel_place", (*PANEL, HEIGHT), yaw(90), base)
spot("small_sun_place", LITTLE_SUN, yaw(math.degrees(math.atan2(POST[0] - LITTLE_SUN[0], POST[1] - LITTLE_SUN[1]))), base)
collider("box", (0.1, 0.03, 0.1), (*POST, LITTLE_SUN[2]), parent=base, surface="Metal_Light")
spot("small_panel_place", (-2.42, 2.85, 1.42), yaw(90), base)
spot("windmill_place", (-2.4, 2.85, 1.9), yaw(90), base)
spot("hand_mirror_place", (-0.9, 5.86, 0.735), (0, 0, 180), base)
x, y, z = STAND
collider("convex", [(x + a, y + b, h) for a, b in circle(0.1, 8) for h in (0, z - 0.06)], parent=base, surface="Metal_Light")
collider("box", (0.3, 0.66, 0.07), (x, y, z), (0, 28, 0), parent=base, surface="Metal_Light")


def back_emblem(y):
    """A sun, without which a mirror seen from behind is only a dark disc."""
    rays = [(k * math.cos(i * math.pi / 12), k * math.sin(i * math.pi / 12)) for i in range(24) for k in [0.2 if i % 2 else 0.135]]
    return [
        cutout(rays, mat("#F2B648", flat=True), (0, y, 0)),
        cutout(circle(0.112, 32), mat("#2F6E96", flat=True), (0, y - 0.002, 0)),
        cutout(circle(0.095, 32), mat("#FFD981", flat=True), (0, y - 0.004, 0)),
    ]


def mirror():
    """60 cm; the fork turns with it. Its glowing rim is a node of its own."""
    r, t = 0.3, 0.05
    fork = tube(
        [
            (-r - 0.03, -0.03, 0),
            (-r - 0.03, -0.03, 0.16),
            (-0.2, -0.03, 0.33),
            (0, -0.03, 0.36),
            (0.2, -0.03, 0.33),
            (r + 0.03, -0.03, 0.16),
            (r + 0.03, -0.03, 0),
        ],
        0.016,
        STEEL,
        seg=6,
        soft=3,
    )
    parts = [
        cylinder(r - 0.012, t, mat("#2F6E96", gloss=0.6, rim=0.6), (0, -0.005, 0), (90, 0, 0), b=0.012, seg=44),
        fork,
        *(cylinder(0.028, 0.05, BRASSY, (s * (r + 0.01), -0.03, 0), (0, s * 90, 0), b=0.008, seg=8) for s in (-1, 1)),
        *as_trim(
            disc(r - 0.03, 0.006, SILVER, (0, 0, 0), (-90, 0, 0), b=0.002, seg=44),
            *(
                cutout([(x, -0.19), (x + b, -0.19), (x + b + 0.16, 0.19), (x + 0.16, 0.19)], mat("#FFFFFF"), (0, 0.0075, 0), (90, 0, 180))
                for x, b in ((-0.14, 0.05), (-0.06, 0.018))
            ),
            *back_emblem(-0.057),
        ),
    ]
    # The glass lies before the axis: light that falls on the axis itself would come from behind.
    made = node("mirror", group(parts, (0, 0.02, 0)), reach=0.05)
    node("mirror_rim", [torus((0, 0.01, 0), r - 0.008, 0.017, mat("#C6CEDA", gloss=0.4), "y", 44)], parent=made, reach=0.01)
    collider("convex", [(a, y, b) for a, b in circle(r, 16) for y in (-0.03, 0.023)], parent=made, surface="Glass_Light")


def panel(name, w, h, n, colours=("#2F5DB8", "#274C9E"), frame=BRASSY, extra=()):
    """Cells in a frame."""
    k = w / n
    cells = [
        cutout(
            [(a * (k / 2 - 0.007), b * (k / 2 - 0.007)) for a, b in ((-1, -1), (1, -1), (1, 1), (-1, 1))],
            mat(colours[(i + j) % len(colours)], gloss=0.9, rim=0.3),
            ((i - (n - 1) / 2) * k, 0.009, (j - (round(h / k) - 1) / 2) * k),
            (90, 0, 180),
        )
        for i in range(n)
        for j in range(round(h / k))
    ]
    made = node(name, [rbox((w + 0.05, 0.05, h + 0.05), frame, (0, -0.026, 0), r=0.02, step=0.4), *as_trim(*cells, *extra)], reach=0.05)
    collider("box", (w, 0.05, h), (0, -0.022, 0), parent=made, surface="Glass_Light")


def beam(name, r, alpha):
    """One metre of sunlight along +Y, which the game stretches."""
    V = [(r * math.cos(a), y, r * math.sin(a)) for y in (0, 1) for a in np.linspace(0, 2 * math.pi, 10, endpoint=False)]
    o = mesh(
        name,
        V,
        [(i, (i + 1) % 10, 10 + (i + 1) % 10, 10 + i) for i in range(10)],
        mat(
            "#FFE9A0",
            alpha=alpha,
            flat=True,
            keywords=["BEAM", "FLOW"],
            _BeamIsRay=1,
            _FlowBands=1.2,
            _FlowSpeed=0.6,
            _FlowColor="#FFFDF0",
        ),
    )
    texcoords(o, [(v[1], 1) for v in V])
    b = [p for p in o.data.polygons if p.normal.dot(Vector((p.center.x, 0, p.center.z))) < 0]
    if b:
        o.data.flip_normals()
    node(name, [o])


def landing():
    """The spot of light where a beam ends."""
    node("color_lamp", [ball(0.013, mat("#FFFFFF", emit=0.5), scale=(1, 1, 0.6), seg=10)])
    node("selector_ring", [torus((0, 0, 0.004), 0.113, 0.006, mat("#C6CEDA", gloss=0.4), n=28)], reach=0.01)
    node("beam_spot", [ball(0.085, mat("#FFF3C8", alpha=0.9, flat=True, keywords=["BEAM"]), seg=16)])


def wheel():
    """Six spokes and a grip, turning about Z."""
    spokes = [
        tube(
            [(0, 0, 0.02), (0.05 * math.cos(a), 0.05 * math.sin(a), 0.02), (0.1 * math.cos(a), 0.1 * math.sin(a), 0.02)],
            0.007,
            BRASSY,
            seg=5,
            soft=0,
        )
        for a in np.radians(range(30, 390, 60))
    ]
    made = node(
        "wheel",
        [
            torus((0, 0, 0.022), 0.1, 0.0135, KNOB, n=36),
            *spokes,
            cylinder(0.026, 0.034, BRASSY, b=0.008, seg=18),
            lathe([(0.013, 0.02), (0.02, 0.03), (0.021, 0.055), (0.012, 0.066), (0, 0.067)], KNOB, (0, 0.1, 0.01), soft=2, seg=16),
        ],
        reach=0.03,
    )
    node("wheel_glow", [torus((0, 0, 0.036), 0.034, 0.006, mat("#C6CEDA", gloss=0.4), n=24)], parent=made, reach=0.01)
    collider("convex", [(a, b, z) for a, b in circle(0.115, 12) for z in (0, 0.04)], parent=made, surface="Plastic")


def hand_mirror():
    """Stands on its handle in a cup on the sill; its glass looks along +Y."""
    made = node(
        "hand_mirror",
        [
            tube([(0, 0, 0), (0, 0, 0.12)], lambda t: 0.014 - 0.004 * t, KNOB, seg=10),
            cylinder(0.088, 0.02, mat(PLAYER, gloss=0.6, rim=0.3), (0, 0.01, 0.2), (90, 0, 0), b=0.008, seg=40),
            torus((0, 0, 0.2), 0.088, 0.008, BRASSY, "y", 40),
            *group(station_badge(0.05), (0, -0.01, 0.2), (0, 0, 180)),
            *as_trim(
                disc(0.074, 0.005, SILVER, (0, 0.0095, 0.2), (-90, 0, 0), b=0.002, seg=28),
                cutout([(-0.03, -0.045), (-0.015, -0.045), (0.03, 0.045), (0.015, 0.045)], mat("#FFFFFF"), (0, 0.016, 0.2), (90, 0, 180)),
            ),
        ],
        reach=0.03,
    )
    collider("convex", [(a, y, b + 0.2) for a, b in circle(0.088, 12) for y in (-0.01, 0.0145)], parent=made, surface="Glass_Light")
    collider("capsule", (0.028, 0.028, 0.12), (0, 0, 0.06), parent=made, surface="Plastic")


def toy_panel():
    """The small solar panel, which only turns the toy windmill. It has the windmill's colours, so that nobody takes it for part of the
    power puzzle."""
    tag = group(
        [cutout(rrect(0.3, 0.135, 0.03), mat(CREAM, flat=True)), lettering("Toy", 0.12, (0, 0, -0.004), width=0.26, ink="#D9566C")],
        (0, 0.014, -0.195),
        (0, 5, 180),
    )
    panel("small_panel", 0.6, 0.6, 3, TOY_COLOURS, mat(CREAM, gloss=0.4), tag)


def windmill():
    """Turns about Y."""
    sails = [
        plate(
            [(0, 0), (0.12, 0.02), (0.13, 0.075), (0.05, 0.07)], 0.008, mat(c, gloss=0.4), (0, 0.012, 0), (90, k * 90, 0), b=0.002, cell=9
        )
        for k, c in enumerate(TOY_COLOURS)
    ]
    node(
        "windmill",
        [*sails, ball(0.016, BRASSY, (0, 0.022, 0), seg=10), tube([(0, -0.03, 0), (0, 0.02, 0)], 0.005, BRASSY, seg=6)],
        reach=0.03,
    )


mirror()
panel("solar_panel", 1.0, 0.8, 5)
toy_panel()
beam("sunbeam", 0.05, 0.75)
beam("small_sunbeam", 0.014, 0.32)
landing()
wheel()
hand_mirror()
windmill()
save()
