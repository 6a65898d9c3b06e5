"""The elevator's cabin: a padded drum round the origin, its doors towards +Y.

Every floor keeps an elevator_place 1.62 m behind its wall. Controls come from common/controls.glb and hang on their places.
"""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
ROSE, TEAL, PAD, STRIPE = "#D98E7E", "#2F6B6B", "#B9655E", "#E3AD8C"
BRASSY, PIPING = mat(BRASS, gloss=0.9, metal=1), mat(CREAM, gloss=0.3)
HOUSING, DARK = mat("#8FA9B8", gloss=0.3), mat("#1E2138", gloss=0.3)
SHINE = globals().get("SHINE", 0.13)  # of lacquer; the CEO's elevator has more
RADIUS, HEIGHT = 1.5, 3.1
LAMPS = -54, 54, 140, 220  # degrees to the right of the doors
PORTAL, OUTSIDE = 1.05, 1.5  # the flat wall with the doorway; the cabin's front, just behind the doors of the floor
DOOR = 1.6, 2.55
ARCH = 1.6, 2.12  # lower than the doors: the readout over it has to be within sight


def hang(objs, side, z, out=0.0):
    """Put what was built facing -Y on the drum, side degrees to the right of the doors."""
    a = math.radians(side)
    return group(objs, ((RADIUS - out) * math.sin(a), (RADIUS - out) * math.cos(a), z), (0, 0, -side))


def drum():
    n, edge = 64, np.radians(np.linspace(43, 317, 65))
    for low, high, m, c, columns in (
        (0, 1, 1, PAD, range(n)),
        (1, HEIGHT, 18, "#F1D7B4", [i for i in range(n) if i // 2 % 2]),
        (1, HEIGHT, 18, STRIPE, [i for i in range(n) if not i // 2 % 2]),
    ):
        mesh(
            "drum",
            [(1.52 * math.sin(a), 1.52 * math.cos(a), low + (high - low) * j / m) for j in range(m + 1) for a in edge],
            [(j * (n + 1) + i, j * (n + 1) + i + 1, (j + 1) * (n + 1) + i + 1, (j + 1) * (n + 1) + i) for j in range(m) for i in columns],
            mat(c),
        )
    for side in np.arange(50, 311, 8.125):
        hang([rbox((0.207, 0.1, 0.94), mat(PAD, gloss=0.15), r=0.045)], side, 0.52)
    for a, b, z, r, m in (
        (67, 293, 1.03, 0.03, PIPING),
        (45, 315, 3.08, 0.07, PIPING),
        (45, 315, 0.03, 0.05, mat(TEAL, gloss=0.35)),
    ):  # handrail, cove, skirting
        tube([(1.45 * math.sin(t), 1.45 * math.cos(t), z) for t in np.radians(np.linspace(a, b, 48))], r, m, soft=0, seg=8)
    frieze()
    for side in range(58, 310, 21):
        hang([gleam(0.22 + 0.1 * (side % 2), 1.3, (0, 0, 0), lean=0.12, alpha=SHINE)], side, 1.6, -0.004)
    disc_line = [(1.53 * math.cos(t), 1.53 * math.sin(t)) for t in np.linspace(0, 2 * math.pi, 48, endpoint=False)]
    sheet(disc_line, mat("#C9A07E", gloss=0.3), rot=(0, 0, 0))
    sheet(disc_line, mat("#F6E8D0"), (0, 0, HEIGHT), (180, 0, 0))
    for r0, r1, c in ((0, 0.3, "#E7B46A"), (0.34, 0.56, "#F0DDBF"), (0.6, 0.9, "#C9796A")):
        as_trim(
            lathe(
                [(r1, 0), (r1 - 0.01, 0.012), (r0 + 0.01, 0.012)] + [(r0, 0)] * (r0 > 0),
                mat(c),
                (0, PORTAL - 0.1, 0),
                (0, 0, 180),
                soft=0,
                seg=40,
                arc=180,
            )
        )


def frieze():
    """Rising suns all round, between two rails."""
    low, high, radius = 2.17, 2.31, 1.515
    for z in (low, high):
        tube([(1.513 * math.sin(t), 1.513 * math.cos(t), z) for t in np.radians(np.linspace(45, 315, 40))], 0.009, BRASSY, soft=0, seg=5)
    for side in np.arange(48, 312, 7.5):
        for k, (r, c) in enumerate(((0.092, ROSE), (0.06, "#F2DDBE"), (0.032, "#F0BE6A"))):
            sun = cutout(half_sun(0, r, 8), mat(c, gloss=0.3), (0, -0.0012 * k, 0))
            hang([sun], side, low + 0.012, RADIUS - radius + 0.004)


def portal():
    """The flat wall with the doorway, and the dark pocket behind it into which the leaves slide."""
    w, h = ARCH
    plate(
        [(-1.14, -0.05), (1.14, -0.05), (1.14, HEIGHT + 0.05), (-1.14, HEIGHT + 0.05)],
        0.16,
        mat(TEAL, gloss=0.35),
        (0, PORTAL + 0.03, 0),
        b=0.05,
        hole=arch(w, h)[::-1],
        cell=0.12,
    )

    def bow(w, h):
        return (
            [(-w / 2, 0, z) for z in (0, 0.5, 1)]
            + [(w / 2 * math.cos(a), 0, h - w / 2 + w / 2 * math.sin(a)) for a in np.linspace(math.pi, 0, 26)]
            + [(w / 2, 0, z) for z in (1, 0.5, 0)]
        )

    as_trim(
        tube(bow(w + 0.02, h + 0.01), 0.03, BRASSY, (0, PORTAL - 0.055, 0), soft=0),
        tube(bow(w + 0.26, h + 0.13), 0.014, PIPING, (0, PORTAL - 0.052, 0), soft=0, seg=6),
    )
    sheet([(-1.75, 0), (1.75, 0), (1.75, HEIGHT), (-1.75, HEIGHT)], DARK, (0, OUTSIDE - 0.02, 0), holes=[arch(*DOOR)])
    # Lines the doorway as far as the leaves, and a little of the front around it: past their edges the pocket would be seen.
    w, h = DOOR
    loft(
        [
            [(x, y, z) for x, _, z in bow(wide, high)]
            for wide, high, y in ((w + 0.7, h + 0.35, OUTSIDE - 0.01), (w, h, OUTSIDE - 0.01), (w, h, PORTAL + 0.27))
        ],
        mat(TEAL, gloss=0.35),
        closed=False,
    )
    for x in (-1.44, 1.44):  # beside the flat wall, where the drum is open
        panel(0.64, HEIGHT, DARK, (x, PORTAL + 0.1, HEIGHT / 2), (90, 0, 180), step=1)
    deep = OUTSIDE - PORTAL - 0.1
    for x, turn in ((-1.75, 90), (1.75, -90)):
        panel(deep, HEIGHT, DARK, (x, OUTSIDE - deep / 2, HEIGHT / 2), (90, 0, turn), step=1)
    panel(3.5, deep, DARK, (0, OUTSIDE - deep / 2, HEIGHT), (180, 0, 0), step=1)
    panel(3.5, deep, DARK, (0, OUTSIDE - deep / 2, -0.004), (0, 0, 0), step=1)
    # As wide as can be seen past the open doors.
    rbox((w + 0.5, OUTSIDE - PORTAL + 0.04, 0.03), BRASSY, (0, (OUTSIDE + PORTAL) / 2 - 0.01, 0), r=0.012)


def readout():
    z = ARCH[1] + 0.19
    as_trim(
        plate(pill(1.12, 0.36, 12), 0.1, BRASSY, (0, PORTAL - 0.08, z), b=0.04, cell=9),
        plate(pill(1.02, 0.27, 12), 0.12, mat(INK, gloss=0.6), (0, PORTAL - 0.13, z), b=0.045, cell=9),
    )
    spot("readout_text", (0, PORTAL - 0.195, z), width=0.9, height=0.2)


def frame(w, h, r, out):
    """Housing with piping, facing -Y. Two brass arms hold it so far out from the drum: within reach, and within sight."""
    deep = 0.12
    plate(rrect(w, h, r, 8), deep, HOUSING, (0, deep / 2 - 0.03, 0), b=0.035, cell=0.1)
    collider("box", (w, deep - 0.02, h), (0, deep / 2 - 0.02, 0), surface="Metal_Light")
    tube([(x, -0.01, z) for x, z in rrect(w + 0.005, h + 0.005, r, 8)], 0.011, PIPING, closed=True, soft=0, seg=6)
    for z in (-0.22 * h, 0.3 * h):
        tube([(0, 0.06, z), (0, out, z)], 0.028, BRASSY, seg=10)
        disc(0.085, 0.04, BRASSY, (0, out + 0.02, z), (90, 0, 0), b=0.014, seg=20)
        disc(0.06, 0.03, BRASSY, (0, deep - 0.01, z), (90, 0, 0), b=0.01, seg=16)


def buttons():
    """One column, the lobby at the bottom, with a blank for each floor's name plate. It hangs high enough to clear the resting left hand."""
    mark = set(bpy.data.objects)
    frame(0.44, 0.92, 0.13, out=0.64)
    for i in range(5):
        z = 0.122 * i - 0.355
        spot(f"floor_button_{i}", (0.125, -0.03, z), (90, 0, 0))
        as_trim(plate(pill(0.25, 0.066, 5), 0.012, HOUSING, (-0.066, -0.032, z), b=0.005, cell=9))
        spot(f"floor_name_{i}", (-0.066, -0.044, z), width=0.22, height=0.036)
    for i in range(4):
        spot(f"plug_{i}", (0.088 * i - 0.132, -0.03, 0.355), (90, 0, 0))
    as_trim(plate(pill(0.34, 0.062, 5), 0.02, mat(INK, gloss=0.4), (0, -0.032, 0.262), b=0.008, cell=9))
    spot("plugs_text", (0, -0.044, 0.262), width=0.3, height=0.034)
    hang(new_since(mark), -53, 1.74, 0.64)


def lever_panel():
    mark = set(bpy.data.objects)
    frame(0.4, 0.86, 0.17, out=0.5)
    as_trim(plate(pill(0.24, 0.093, 5), 0.012, mat(CREAM, gloss=0.3), (0, -0.033, 0.335), b=0.004, cell=9))
    spot("lever_text", (0, -0.042, 0.335), width=0.2, height=0.066)
    spot("lobby_button_place", (0.09, -0.03, -0.325), (90, 0, 0))
    spot("lobby_button_text", (-0.055, -0.033, -0.325), width=0.16, height=0.05)
    tube([(0, 0.03, 0.4), (0, 0.03, 0.5)], 0.024, BRASSY, seg=10)
    spot("operator_place", (0, 0, 0.58))
    spot("operator_bubble", (-0.5, -0.22, 0.39))
    spot("lever_place", (0, -0.03, 0), (90, 0, 0))
    hang(new_since(mark), 55, 1.53, 0.5)


def level_panel():
    """Beside the lever, for the controls that a level brings."""
    mark = set(bpy.data.objects)
    frame(0.5, 0.86, 0.14, out=0.32)
    spot("crank_hatch_place", (0, -0.03, 0.07), (90, 0, 0))
    as_trim(plate(pill(0.44, 0.085, 5), 0.012, mat(CREAM, gloss=0.3), (0, -0.033, 0.345), b=0.004, cell=9))
    spot("hatch_text", (0, -0.042, 0.345), width=0.39, height=0.044)
    hang(new_since(mark), 90, 1.38, 0.32)


def logo_screen():
    mark = set(bpy.data.objects)
    frame(0.56, 0.42, 0.1, out=0.14)
    as_trim(plate(rrect(0.48, 0.34, 0.05), 0.02, mat("#232843", gloss=0.5), (0, -0.03, 0), b=0.008, cell=9))
    spot("logo_screen", (0, -0.043, 0), width=0.46, height=0.32)
    hang(new_since(mark), -90, 1.66, 0.14)


def passing_light():
    """A slit over the seam of the shut doors, in which the lamps of the shaft go by. u runs downwards."""
    low, high = 0.35, 2.02
    slit = mat("#3A3550", alpha=0.99, flat=True, keywords=["FLOW"], _FlowColor="#FFE2A8", _FlowBands=1.5, _FlowSpeed=0)
    o = texcoords(cutout(pill(0.1, high - low), slit, (0, 0, (low + high) / 2)), lambda p: ((high - p.z) / (high - low), 1))
    node("passing_light", [o], (0, PORTAL + 0.135, 0))


def hat_rule():
    mark = set(bpy.data.objects)
    plate(rrect(0.36, 0.44, 0.08), 0.03, mat(ROSE, gloss=0.3), b=0.012, cell=9)
    as_trim(plate(rrect(0.31, 0.39, 0.06), 0.01, mat("#FFF6E2"), (0, -0.016, 0), b=0.002, cell=9))
    text("12", 0.15, mat("#B9475C", flat=True), (0, -0.0225, 0.01), depth=0.001)
    for name, z in (("Max", 0.13), ("Hats", -0.125)):
        lettering(name, 0.07, (0, -0.021, z), width=0.26)
    hang(new_since(mark), -126, 1.66, 0.02)


def lamps():
    glow_ = mat("#FFDFA0", emit=0.8)
    for side in LAMPS:
        hang(
            [
                disc(0.13, 0.03, BRASSY, (0, 0, 0), (90, 0, 0), b=0.012),
                ball(0.095, glow_, (0, -0.04, 0), scale=(1, 0.8, 1), seg=16),
                halo(0.34, "#FFE0A0", (0, -0.14, 0), (90, 0, 0), 0.3),
                *(
                    tube(
                        [
                            (-0.12 * x, -0.02, -0.12 * z),
                            (-0.07 * x, -0.115, -0.07 * z),
                            (0.07 * x, -0.115, 0.07 * z),
                            (0.12 * x, -0.02, 0.12 * z),
                        ],
                        0.011,
                        BRASSY,
                        soft=3,
                        seg=6,
                    )
                    for x, z in ((1, 0), (0, 1))
                ),
            ],
            side,
            2.5,
            0.02,
        )
    lathe([(0, -0.13), (0.16, -0.115), (0.27, -0.06), (0.3, 0)], glow_, (0, 0, HEIGHT - 0.02), soft=3, seg=32)
    torus((0, 0, HEIGHT - 0.02), 0.31, 0.035, BRASSY)


def back():
    """A half sun for the name of the house."""
    mark = set(bpy.data.objects)
    for r, c, y in ((0.62, ROSE, 0.02), (0.5, "#F2DDBE", 0.005), (0.38, "#F0BE6A", -0.01)):
        as_trim(
            plate(
                [(r * math.cos(a), r * math.sin(a)) for a in np.linspace(0, math.pi, 24)],
                0.06,
                mat(c, gloss=0.2),
                (0, y, 0),
                b=0.015,
                cell=9,
            )
        )
    spot("logo_place", (0, -0.06, 0.2), width=0.9, height=0.3)
    hang(new_since(mark), 180, 1.5, 0.11)


def leaf_relief(s, w, h):
    """Rays of the leaf's half sun, up to its rim, and a panel over a kick plate."""
    foot, edge, top = 1.2, w / 2 - 0.07, h - w / 2

    def rim(a):
        """From the sun's middle to the leaf's straight side or its arch."""
        up, across = math.sin(a), math.cos(a)
        rise = top - foot
        along = rise * up + math.sqrt((rise * up) ** 2 - rise**2 + edge**2)
        return min(along, edge / across) if edge / across * up < rise else along

    rays = []
    for k in range(6):
        a, b = np.radians((15 * k + 3, 15 * k + 11))
        line = [
            (r * math.cos(t), r * math.sin(t)) for r, t in ((0.62, a), (rim(a), a), (rim((a + b) / 2), (a + b) / 2), (rim(b), b), (0.62, b))
        ]
        if min(rim(a), rim(b)) < 0.74:  # too short for a ray
            continue
        rays.append(
            plate([(x * s + 0.02 * s, z) for x, z in line][::s], 0.014, mat("#EDB08E", gloss=0.5), (0, -0.037, foot), b=0.005, cell=9)
        )
    x = s * (w / 4 + 0.012)
    kick = rbox((w / 2 - 0.09, 0.02, 0.2), BRASSY, (x, -0.04, 0.17), r=0.008, seg=1, step=9)
    shine = [
        gleam(wide, h - 0.75, (s * (w / 4) + at, -0.048, (h - 0.6) / 2 + 0.1), lean=0.3, alpha=SHINE)
        for at, wide in ((-0.12, 0.2), (0.08, 0.07))
    ]
    return as_trim(
        *rays,
        *shine,
        plate(rrect(w / 2 - 0.13, 0.46, 0.06, 3), 0.016, mat("#EDB08E", gloss=0.5), (x, -0.038, 0.56), b=0.006, cell=9),
        plate(rrect(w / 2 - 0.2, 0.39, 0.04, 3), 0.016, mat("#F6C3A4", gloss=0.45), (x, -0.043, 0.56), b=0.006, cell=9),
        kick,
    )


def leaf_(s):
    """One door leaf; s = -1 is the left one. It slides 0.8 m outwards."""
    w, h = DOOR
    lip = rbox((0.04, 0.1, h - 0.06), mat(INK, gloss=0.3), (s * 0.021, 0, h / 2 - 0.02), r=0.018)
    leaf = node(
        "door_left" if s < 0 else "door_right",
        [*sunrise_leaf(s, w, h, 0.045), *leaf_relief(s, w, h), lip],
        (0, PORTAL + 0.2, 0),
        eyes=viewpoints_around((s * w / 4, 0, h / 2), 4),
    )
    collider("box", (w / 2, 0.08, h), (s * w / 4, 0, h / 2), parent=leaf, surface="Metal_Light")


drum()
portal()
readout()
buttons()
lever_panel()
hat_rule()
lamps()
back()
level_panel()
logo_screen()
spot("player_place", (0, -0.44, 0))
parts = [o for o in bpy.context.scene.objects if o.type == "MESH" and not o.name.startswith("col_")]
outside = [Vector((x, 2.5, z)) for x in (-1.5, 0, 1.5) for z in (0.5, 1.6)]
cabin = node(
    "elevator",
    parts,
    reach=0.45,
    samples=1024,
    eyes=viewpoints_within((-1.2, -1.2, 0.4), (1.2, 0.9, 2.4), (0.6, 0.6, 0.5), bvh_tree(parts)) + outside,
)
for o in bpy.context.scene.objects:
    if o.name.startswith("col_"):
        o.parent = cabin
leaf_(-1)
leaf_(1)
passing_light()
node("lamplight", [lamplight(side, 1.98, 0.95) for side in LAMPS])
spot("fan_place", (0.95, 0, 2.14))

collider("box", (3.6, 3.3, 0.2), (0, -0.15, -0.1), parent=cabin, surface="Metal")
collider("box", (3.4, 3.4, 0.2), (0, 0, HEIGHT + 0.1), parent=cabin)
for x in (-1.15, 1.15):
    collider("box", (0.7, 0.5, HEIGHT), (x, PORTAL + 0.2, HEIGHT / 2), parent=cabin, surface="Metal_Light")
collider("box", (1.6, 0.5, 0.6), (0, PORTAL + 0.2, DOOR[1] + 0.3), parent=cabin, surface="Metal_Light")
for side in range(60, 301, 20):
    a = math.radians(side)
    collider(
        "box", (0.56, 0.2, HEIGHT), (1.54 * math.sin(a), 1.54 * math.cos(a), HEIGHT / 2), (0, 0, -side), parent=cabin, surface="Clothing"
    )
save()
