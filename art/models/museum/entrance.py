"""Lobby and hall as one uses them, in the museum's own coordinates: the metal detector in its glass wall, the guard's post and mat, the
ticket booth, the glass gates, and the plinth with the time capsule.
"""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *
from kit.museum import DINOSAUR_GATE, EGYPT_GATE, PLACES, PLACES_IN_WINGS

reset()
DADO, SKIRT, STONE, ROSE = "#8E5A74", "#4F3048", "#F0E3C8", "#B9475C"
BRASSY, PIPING, MARBLE, DARK = mat(BRASS, gloss=0.9, metal=1), mat(CREAM, gloss=0.3), mat(STONE, gloss=0.35), mat(INK, gloss=0.5)
TILE, TILE2, TILE3 = mat("#E9F5EF", gloss=0.5), mat("#8FCFD2", gloss=0.5), mat("#6DB3BC", gloss=0.5)
ARCH = (0, 3.8)  # middle of the detector's arch
OPENING = (1.25, 2.35)
CLERK = (2.8, 6)
POST = (1.22, 3.25)  # the guard's
TRAY = (-0.88, 1.8, 1.13)  # high and far enough for the room behind it to fill the picture, instead of the floor
EXHIBIT = 0.8  # from the middle between the confiscated exhibits to each of them
PLANTS = (-1.5, 0.32, 2), (2.12, 0.5, 5), (-2.6, 4.45, 3), (2.62, 9.6, 4)  # x, y and a seed


# ---------------------------------------------------------------- the arch, its lamps, screen and turret
def detector():
    """Half gate, half machine. Everything is built facing the lobby, on the arch's own origin."""
    w, h = OPENING
    mark = set(bpy.data.objects)
    plate(arch(w + 0.62, h + 0.34), 0.34, mat("#E4EFE8", gloss=0.5), b=0.06, hole=arch(w, h)[::-1], cell=0.25)
    plate(arch(w + 0.26, h + 0.13), 0.4, DARK, b=0.03, hole=arch(w + 0.02, h + 0.01)[::-1], cell=0.3)
    for y in (-0.18, 0.18):
        bow = (
            [(-w / 2 - 0.22, y, z) for z in (0.02, 0.6, 1.2)]
            + [((w / 2 + 0.22) * math.cos(a), y, h - w / 2 + (w / 2 + 0.22) * math.sin(a)) for a in np.linspace(math.pi, 0, 32)]
            + [(w / 2 + 0.22, y, z) for z in (1.2, 0.6, 0.02)]
        )
        tube(bow, 0.018, BRASSY, soft=0, seg=8)["near"] = y < 0
    rbox((w, 0.42, 0.016), BRASSY, r=0.006)
    for s in (-1, 1):  # feet, and coils that say what the thing is
        rbox((0.36, 0.46, 0.12), DARK, (s * (w / 2 + 0.16), 0, 0.06), r=0.03)
        torus((s * (w / 2 + 0.16), -0.234, 0.06), 0.043, 0.011, BRASSY, "y", 14)
        rbox((0.2, 0.06, 0.42), DARK, (s * (w / 2 + 0.18), -0.19, 0.62), r=0.025)
        for z in (0.5, 0.62, 0.74):
            torus((s * (w / 2 + 0.18), -0.228, z), 0.048, 0.011, mat("#E0875F", gloss=0.8, metal=0.6), "y", 20)
    for o in (
        plate(pill(0.66, 0.46, 14), 0.1, BRASSY, (0, -0.19, h + 0.12), b=0.04, cell=9),
        plate(pill(0.6, 0.40, 14), 0.08, DARK, (0, -0.215, h + 0.12), b=0.03, cell=9),
    ):
        o["near"] = 1
    rbox((0.5, 0.3, 0.07), DARK, (0, 0, h + 0.34), r=0.03)
    made = new_since(mark)
    group(made, (*ARCH, 0))

    sw, sh = 0.34, 0.34
    picture = texcoords(
        cutout(rrect(sw, sh, 0.05), mat(CREAM, flat=True, keywords=["PICTURE"], _BGColor=INK)), lambda p: (p.x / sw + 0.5, p.z / sh + 0.5)
    )
    screen = node("screen", [picture], (ARCH[0], ARCH[1] - 0.262, h + 0.12))
    spot("screen_text", (0, -0.004, 0), parent=screen, width=0.28, height=0.2)
    for i, a in enumerate(np.radians((158, 137, 116, 64, 43))):
        r = w / 2 + 0.2
        bulb = [ball(0.045, mat("#FFFFFF", gloss=0.9), seg=20)]
        node(f"lamp_{i}", bulb, (r * math.cos(a), ARCH[1] - 0.19, h - w / 2 + r * math.sin(a)))
    node(
        "foot_lamps",
        [ball(0.036, mat("#FFFFFF", gloss=0.9), (s * (w / 2 + 0.16), 0, 0), seg=12) for s in (-1, 1)],
        (0, ARCH[1] - 0.234, 0.06),
    )

    turret = spot("zapper", (ARCH[0], ARCH[1], h + 0.37))
    container = spot("zapper_container", parent=turret)
    base = node(
        "zapper_base",
        [
            cylinder(0.07, 0.05, DARK, b=0.015),
            rbox((0.03, 0.05, 0.1), BRASSY, (-0.045, 0, 0.08), r=0.01),
            rbox((0.03, 0.05, 0.1), BRASSY, (0.045, 0, 0.08), r=0.01),
        ],
        parent=container,
    )
    barrel = [
        ball(0.04, mat("#FF4F6D", gloss=0.8), seg=14),
        tube([(0, 0, 0), (0, -0.15, 0)], 0.018, DARK, seg=10),
        cylinder(0.028, 0.03, mat("#FF4F6D", gloss=0.8), (0, -0.14, 0), (90, 0, 0), b=0.008, seg=14),
    ]
    body = node("zapper_body", barrel, (0, 0, 0.11), parent=base)
    spot("zapper_muzzle", (0, -0.18, 0), parent=body)

    for s in (-1, 1):
        collider("box", (0.34, 0.36, h), (s * (w / 2 + 0.16), ARCH[1], h / 2), surface="Metal_Light")
    collider("box", (w + 0.6, 0.36, 0.4), (ARCH[0], ARCH[1], h + 0.2), surface="Metal_Light")
    spot("detector", (*ARCH, 0))


def glass_wall():
    """Large glass is a rim. What it stops is the game's business, so that one can see through it."""
    for s in (-1, 1):
        inner, outer = s * (OPENING[0] / 2 + 0.3), s * 2.5
        mid, w = (inner + outer) / 2, abs(outer - inner)
        rbox((w, 0.12, 0.16), mat(SKIRT, gloss=0.3), (mid, ARCH[1], 0.08), r=0.03)
        tube([(inner, ARCH[1], 0.19), (outer, ARCH[1], 0.19)], 0.016, BRASSY, seg=6)
        tube(
            [(s * 0.6, ARCH[1], 2.42), (s * 0.6, ARCH[1], 2.62), (s * 0.73, ARCH[1], 2.75), (outer, ARCH[1], 2.75)],
            0.035,
            BRASSY,
            seg=10,
            soft=0,
        )["near"] = 1
        tube([(outer - s * 0.035, ARCH[1], 0.1), (outer - s * 0.035, ARCH[1], 2.75)], 0.025, BRASSY, seg=8)


def sun_in_floor(y, r, edge="#6E4260"):
    """Dark half rings west of the runner, round what stands there in the light."""
    for a, b, c in ((0.96, 1, "#C99A5A"), (0.7, 0.96, edge), (0.42, 0.7, "#7F4E68"), (0, 0.42, "#B9655C")):
        cutout(half_sun(a * r, b * r, 40), mat(c, gloss=0.3), (-0.735, y, 0.0015), (0, 0, 90))


# ---------------------------------------------------------------- the lobby: tray, mat, post, lid
def lobby():
    x, y, top = TRAY
    foot = lathe(
        [(0, 0), (0.2, 0), (0.2, 0.035), (0.19, 0.045), (0.08, 0.085), (0.05, 0.13), (0.042, 0.2), (0.042, top - 0.07), (0.09, top - 0.04)],
        mat("#4F3048", gloss=0.4),
        soft=2,
        seg=40,
    )
    tray_rim = tube([(a, b, top) for a, b in rrect(0.49, 0.35, 0.07, 8)], 0.014, BRASSY, closed=True, soft=0, seg=8)
    foot["near"] = tray_rim["near"] = 1
    group(
        [
            foot,
            torus((0, 0, 0.2), 0.05, 0.015, BRASSY, n=24),
            plate(rrect(0.5, 0.36, 0.07), 0.03, mat(DADO, gloss=0.3), (0, 0, top - 0.025), (0, 0, 0), b=0.012, cell=0.1),
            plate(rrect(0.42, 0.28, 0.05), 0.01, mat("#A82B45", emit=0.35), (0, 0, top - 0.009), (0, 0, 0), b=0.003, cell=0.08),
            tray_rim,
            halo(0.2, "#FFE9BE", (0, 0, top - 0.0025), (0, 0, 0), 0.36, 28),
        ],
        (x, y, 0),
        (0, 0, 90),
    )
    sun_in_floor(y, 1.2, edge="#1B5F72")
    halo(1.2, "#FFB07C", (-1.95, 0.02, 2.2), (90, 0, 180), 0.45, 32)  # round the lamp in the corner
    spot("spoon_place", TRAY, (0, 0, -60))
    collider("box", (0.36, 0.5, 0.05), (x, y, top - 0.025), surface="Metal_Light")
    round_collider(x, y, 0.06, 0, top - 0.045, "Metal_Light", 8)
    round_collider(x, y, 0.2, 0, 0.045, "Metal_Light", 12)
    # A click on the sign means the tray.
    sign = (x - 0.2, y, top + 0.235)
    collider("box", (0.02, 0.44, 0.15), sign, surface="Metal_Light")
    group(
        [
            plate(pill(0.44, 0.15, 4), 0.016, BRASSY, b=0.006, cell=9),
            *as_trim(plate(pill(0.41, 0.12, 4), 0.016, mat(CREAM, emit=0.6), (0, -0.004, 0), b=0.004, cell=9)),
            spot("tray_text", (0, -0.0135, 0), width=0.36, height=0.08),
        ],
        sign,
        (0, 0, 90),
    )
    tube([(x - 0.2, y, top), (x - 0.2, y, top + 0.175)], 0.009, BRASSY, seg=6)

    x, y = 0, 3  # the mat, round like the lid above it
    mark = set(bpy.data.objects)
    for r0, r1, c in ((0.5, 0.58, "#6DB3BC"), (0.42, 0.5, STONE), (0, 0.42, "#8A6A52")):
        as_trim(lathe([(r1, 0), (r1 - 0.01, 0.013)] + ([(r0 + 0.01, 0.013), (r0, 0)] if r0 else [(0, 0.013)]), mat(c), soft=0, seg=36))
    spot("mat_text", (0, 0, 0.016), (-90, 0, 0), width=0.7, height=0.2)
    group(new_since(mark), (x, y, 0))

    pool = [
        (r * (1 + 0.09 * math.sin(5 * a) + 0.06 * math.cos(3 * a)), a)
        for a in np.linspace(0, 2 * math.pi, 40, endpoint=False)
        for r in (0.5,)
    ]
    node(
        "puddle",
        as_trim(
            plate([(r * math.cos(a), r * math.sin(a)) for r, a in pool], 0.012, mat("#FF7FB0", gloss=1), rot=(0, 0, 0), b=0.005, cell=9)
        ),
        (x, y, 0.016),
    )

    lathe(
        [(0.30, 0), (0.33, 0.015), (0.31, 0.05), (0.27, 0.06), (0, 0.06)], MARBLE, (POST[0], POST[1], 0), soft=0, seg=28
    )  # the guard's post
    torus((*POST, 0.03), 0.325, 0.01, BRASSY, n=28)
    round_collider(*POST, 0.3, 0, 0.06, "Stone", 12)
    spot("guard_place", (*POST, 0.06), (0, 0, 142))
    spot("block_place", (x, y, 0.013), (0, 0, 180))
    spot("guard_bubble", (0.86, 3.0, 2.06))
    for i, at in enumerate(((1.2, 2.0, 0), (0.6, 0.6, 0), (0, -1.4, 0))):
        spot(f"run_{i}", at)


def alcove():
    """A teal arch on the wall, before which brass and steel stand out. Its light is painted."""
    bands = [[(r, 0), *arch(2 * r, r + 0.8, 40)[2:], (-r, 0)] for r in (1.32, 1.2, 0.9, 0.6)]
    for outer, inner, colour in zip(bands, [*bands[1:], []], ("#124E66", "#176C82", "#1F8796", "#2E9FA8")):
        sheet(outer + inner[::-1], mat(colour), (0, 0.197, 0), step=0.1, name="alcove")
    rim = bands[0]
    loft([[(x, y, z) for x, z in rim] for y in (0.28, 0.19)], mat(DADO), closed=False)
    tube([(x, 0.19, z) for x, z in rim], 0.02, BRASSY, soft=0, seg=8)["near"] = 1
    halo(1.15, "#A8F2E4", (0, 0.187, 0.95), (90, 0, 0), 0.45, 48)  # behind the tray's sign


def confiscated():
    """What earlier visitors had to leave, a tuba and an anchor. Each has a lit pedestal, to either side of the sign over the tray."""
    mark, steel = set(bpy.data.objects), mat("#CFE2EA", gloss=0.7, metal=0.2, rim=0.3)
    for x in (-EXHIBIT, EXHIBIT):
        contact_shadow(rbox((0.44, 0.36, 0.42), mat(SKIRT, gloss=0.4), (x, 0, 0.21), r=0.03, step=0.2), core=0.45)
        rbox((0.5, 0.41, 0.05), mat(ROSE), (x, 0, 0.435), r=0.02, step=0.2)
        tube([(x + a, -0.185, 0.05) for a in (-0.2, 0.2)], 0.014, BRASSY, seg=6)
        # Both would roll off a bare plinth.
        rbox((0.34, 0.27, 0.06), mat("#E9D3A4", gloss=0.2), (x, 0, 0.49), r=0.03, step=0.04)
        tube([(x + a, b, 0.49) for a, b in rrect(0.34, 0.27, 0.035)], 0.007, BRASSY, closed=True, soft=0, seg=6)
        place(halo(1, "#32163A", (0, 0, 0), (0, 0, 0), 0.9, 32), (x, 0, 0.4625), (0, 0, 0), (0.25, 0.204, 1))
        place(halo(1, "#5A3038", (0, 0, 0), (0, 0, 0), 0.8, 32), (x, 0, 0.5225), (0, 0, 0), (0.14, 0.1, 1))
    alcove()
    gold, pearl = mat("#D99E42", gloss=0.85, metal=0.25, rim=0.3), mat(CREAM, gloss=0.8)
    coil = [
        (-0.12, 0, 0.44),
        (-0.125, 0, 0.22),
        (-0.1, 0, 0.09),
        (0, 0, 0.045),
        (0.1, 0, 0.09),
        (0.13, 0, 0.22),
        (0.115, 0, 0.36),
        (0.04, -0.01, 0.42),
        (-0.03, -0.03, 0.37),
        (-0.05, -0.045, 0.24),
        (-0.02, -0.05, 0.14),
        (0.05, -0.05, 0.12),
    ]
    bell = [(0.047, 0.42), (0.055, 0.5), (0.085, 0.57), (0.145, 0.615), (0.168, 0.622), (0.172, 0.632), (0.164, 0.638), (0.14, 0.628)]
    horn = [
        tube(coil, lambda t: 0.048 - 0.029 * t**0.7, gold, seg=12, soft=5),
        lathe([*bell, (0.075, 0.585), (0.04, 0.51), (0, 0.48)], gold, (-0.12, 0, 0), soft=2, seg=32),
        tube([(0.06, -0.05, 0.3), (0.13, -0.09, 0.4), (0.11, -0.14, 0.47)], 0.012, gold, seg=8, soft=4),
        ball(0.024, steel, (0.108, -0.146, 0.477), scale=(1, 1, 0.7), seg=12),
    ]
    for i, x in enumerate((-0.005, 0.04, 0.085)):
        horn += [
            cylinder(0.019, 0.15, steel, (x, -0.055, 0.14), b=0.005, seg=14),
            cylinder(0.007, 0.03 + 0.012 * (i == 1), steel, (x, -0.055, 0.29), b=0.001, seg=8),
            cylinder(0.017, 0.01, pearl, (x, -0.055, 0.32 + 0.012 * (i == 1)), b=0.003, seg=14),
        ]
    for part in horn:
        part["near"] = 1
    # Its bell looks at the visitor, clear of the wall.
    group(horn, (0.03 - EXHIBIT, -0.02, 0.5), (12, -6, 10), 1.15)
    # It leans on a post.
    tube([(EXHIBIT + 0.06, 0.15, 0.46), (EXHIBIT + 0.06, 0.15, 0.86)], 0.011, BRASSY, seg=8)
    group(
        [
            tube([(0, 0, 0.05), (0, 0, 0.62)], 0.024, steel, seg=9, soft=0),
            tube([(-0.12, 0, 0.53), (0.12, 0, 0.53)], 0.018, steel, seg=8, soft=0),
            torus((0, 0, 0.68), 0.055, 0.016, steel, "y", 18),
            tube(
                [(-0.24, 0, 0.24), (-0.19, 0, 0.11), (0, 0, 0.04), (0.19, 0, 0.11), (0.24, 0, 0.24)],
                lambda t: 0.034 - 0.02 * abs(2 * t - 1),
                steel,
                seg=9,
                soft=4,
            ),
        ],
        (EXHIBIT, 0.02, 0.49),
        (-14, 10, 0),
        0.9,
    )
    group(new_since(mark), (-2.17, 1.75, 0), (0, 0, 90), 1.15)
    for side in (-1, 1):
        collider("box", (0.47, 0.57, 0.53), (-2.17, 1.75 + 1.15 * side * EXHIBIT, 0.265), surface="Wood")


def lid():
    """A plug of bathroom tiles in the ceiling. Its shaft stays when it is gone."""
    shaft = lathe([(0.6, 0.46), (0.6, 0.25), (0.6, 0), (0.64, -0.03), (0.68, 0)], TILE, (0, 3, 4), soft=0, seg=32)
    shaft.data.flip_normals()
    ring = lathe([(0.585, 0.02), (0.66, 0.02), (0.675, 0), (0.66, -0.03), (0.6, -0.035), (0.585, -0.02)], BRASSY, (0, 3, 4), soft=0, seg=36)
    ring.data.flip_normals()
    node("shaft_of_lid", [shaft])
    rings = []
    for k, (r0, r1) in enumerate(((0.02, 0.17), (0.18, 0.36), (0.37, 0.575))):
        n = (5, 10, 16)[k]
        for i in range(n):
            a0, a1 = (2 * math.pi * (i + d) / n for d in (0.03, 0.97))
            line = [(r1 * math.cos(a), r1 * math.sin(a)) for a in np.linspace(a0, a1, 5)] + [
                (r0 * math.cos(a), r0 * math.sin(a)) for a in np.linspace(a1, a0, 3)
            ]
            rings.append(plate(line, 0.02, (TILE, TILE2, TILE3)[(i * 2 + k) % 3], (0, 0, -0.012), (180, 0, 0), b=0.006, cell=9))
    knob = [lathe([(0, -0.075), (0.03, -0.07), (0.038, -0.05), (0.02, -0.03), (0.02, -0.01)], BRASSY, soft=2, seg=16)]
    made = node(
        "lid",
        [cylinder(0.58, 0.02, mat("#4C8790"), (0, 0, -0.008), b=0.004, seg=32), *(decimate(o, 0.4) for o in rings), *knob],
        (0, 3, 4.0),
    )
    collider("box", (1.3, 1.3, 0.12), (0, 0, 0.06), parent=made, surface="Tile")


# ---------------------------------------------------------------- the ticket booth
def awning_slats(n, w=1.26, h=0.1, stripes=9):
    """Rounded slats one above the other, striped like an awning."""
    profile = [(0, 0), (0.014, 0.006), (0.024, 0.026), (0.027, 0.05), (0.024, 0.074), (0.014, 0.094), (0, h)]
    slats = []
    for shade in (0, 1):
        V, F = [], []
        for k in range(n):
            for i in range(shade, stripes, 2):
                m = len(V)
                V += [(w * ((i + side) / stripes - 0.5), -out, h * k + z) for out, z in profile for side in (0, 1)]
                F += [(m + 2 * j, m + 2 * j + 1, m + 2 * j + 3, m + 2 * j + 2) for j in range(len(profile) - 1)]
        slats.append(mesh("slats", V, F, mat(("#C4505E", "#EBC79C")[shade], gloss=0.3)))
    return slats


def light_shutter(shutter, bottom):
    """Paints what the lamp over the counter throws on a shutter that is down, with its lower edge at that height."""
    shades = shutter.data.color_attributes["Col"].data
    dusk, lit = np.array((0.44, 0.3, 0.42)), np.array((1, 0.97, 0.9))
    for v, c in zip(shutter.data.vertices, shades):
        x, y, z = v.co
        if y < -0.03:  # the sign, which is to be read
            continue
        near = math.exp(-((x / 0.56) ** 2) - ((1.97 - bottom - z) / 0.66) ** 2)
        c.color = (*(np.array(c.color[:3]) * (dusk + (lit - dusk) * min(1, 1.15 * near))), 1)


def booth():
    """A kiosk in the hall's east wall. Everything is built facing -Y, with the clerk on the origin; group() turns it to face the player."""
    mark = set(bpy.data.objects)
    front, half = -0.84, 0.88
    wood, red, inside = mat("#9E3B52", gloss=0.35), mat(ROSE, gloss=0.35), mat("#E8B56A")
    flutes(rrect(2 * half - 0.08, 1.0, 0.1, 4), 0.05, 0.07, 0.94, red)
    group(new_since(mark), (0, front + 0.5, 0))
    # A sun rises on its front, over its reflection in the floor.
    for r0, r1, c, depth in (
        (0, 0.7, "#6F2740", 0.015),
        (0.61, 0.74, "#C08340", 0.034),
        (0.38, 0.53, "#CC8F78", 0.028),
        (0, 0.3, "#D08F45", 0.04),
    ):
        as_trim(plate(half_sun(r0, r1, 32), depth, mat(c, gloss=0.4), (0, front - 0.052 - depth / 2, 0.1), b=0.01, cell=0.12))
    rbox((2 * half + 0.06, 1.1, 0.08), BRASSY, (0, front + 0.53, 0.04), r=0.03)
    rbox((2 * half + 0.12, 0.52, 0.07), mat("#F7EFE2", gloss=0.7), (0, front + 0.2, 0.975), r=0.03, step=0.12)  # the counter
    rbox((2 * half + 0.04, 0.74, 0.07), wood, (0, front + 0.72, 0.94), r=0.025, step=0.3)  # the rest of the drum's rim
    tube([(-half - 0.04, front - 0.052, 0.945), (half + 0.04, front - 0.052, 0.945)], 0.016, BRASSY, seg=10)  # its edge
    # A sun in the floor shows where one queues. Shadows fall on it.
    as_trim(
        *(
            cutout(half_sun(a, b, 40), mat(c, gloss=0.3), (0, front - 0.03, 0.0015), (0, 0, 180))
            for a, b, c in ((0.97, 1.02, "#B98A5E"), (0.7, 0.97, "#E6CBA0"), (0.42, 0.7, "#CFA273"), (0, 0.42, "#B9655C"))
        )
    )
    for s in (-1, 1):
        rbox((0.26, 0.2, 1.5), wood, (s * (half - 0.12), front + 0.14, 1.72), r=0.05, step=0.25)
        tube([(s * (half - 0.255), front + 0.05, 1.02), (s * (half - 0.255), front + 0.05, 2.4)], 0.014, BRASSY, seg=6)
        panel(1.06, 1.5, wood, (s * half, front + 0.6, 1.72), (90, 0, 90 * s), step=0.2)
    rbox((2 * half + 0.1, 0.4, 0.5), wood, (0, front + 0.2, 2.23), r=0.08, step=0.2)  # over the shutter's roll
    plate(half_sun(0, half * 0.96, 26), 0.3, red, (0, front + 0.2, 2.46), b=0.05, cell=0.2)
    # Bulbs round its crown: one sees from the door where tickets are.
    as_trim(
        *(
            ball(
                0.03,
                mat("#FFE3A0", emit=1.1, flat=True),
                ((half * 0.96 + 0.005) * math.cos(a), front + 0.045, 2.49 + (half * 0.96 + 0.005) * math.sin(a)),
                seg=12,
            )
            for a in np.linspace(0.08, math.pi - 0.08, 13)
        )
    )
    halo(1.5, "#FFB870", (0, front + 0.36, 2.6), (90, 0, 0), 0.5, 32)
    for r in (0.84, 0.58, 0.32):
        as_trim(
            plate(
                half_sun(r - 0.035, r, 16), 0.04, BRASSY if r > 0.5 else mat("#F0C04E", gloss=0.6), (0, front + 0.04, 2.47), b=0.004, cell=9
            )
        )
    rbox((2 * half + 0.04, 1.0, 0.06), wood, (0, front + 0.65, 2.46), r=0.02)
    plate(pill(1.24, 0.34, 7), 0.05, BRASSY, (0, front - 0.02, 2.22), b=0.02, cell=9)
    as_trim(plate(pill(1.17, 0.27, 7), 0.02, DARK, (0, front - 0.045, 2.22), b=0.006, cell=9))
    spot("booth_text", (0, front - 0.058, 2.22), width=1.0, height=0.2)

    # The floor lies over the tops of the flutes, which run on behind the counter.
    walls = (
        ((0, 0.8, 1.2), (90, 0, 0), 1.8, 2.5),
        ((-0.86, 0.1, 1.2), (90, 0, 90), 1.5, 2.5),
        ((0.86, 0.1, 1.2), (90, 0, -90), 1.5, 2.5),
        ((0, 0.1, 0.985), (0, 0, 0), 1.8, 1.5),
        ((0, 0.1, 2.4), (180, 0, 0), 1.8, 1.5),
    )
    room = [panel(w, h, inside, at, rot, step=0.2) for at, rot, w, h in walls] + [rbox((1.5, 0.16, 0.03), wood, (0, 0.72, 1.86), r=0.01)]
    for s in (-1, 0, 1):  # striped paper over a dado
        wide, at, yaw = (1.72, (0, 0.794), 0) if s == 0 else (1.4, (s * 0.854, 0.1), -90 * s)
        paper = [cutout(rrect(0.09, 1.0, 0.001, 1), mat("#D69B55"), (x, 0, 1.91)) for x in np.arange(0.09 - wide / 2, wide / 2, 0.18)]
        room += as_trim(
            *group(
                [
                    *paper,
                    cutout(rrect(wide, 0.44, 0.001, 1), mat("#9C5560", gloss=0.2), (0, -0.002, 1.2)),
                    tube([(-wide / 2, -0.006, 1.43), (wide / 2, -0.006, 1.43)], 0.016, BRASSY, seg=6),
                ],
                (*at, 0),
                (0, 0, yaw),
            )
        )
    for x, c in ((-0.62, "#7CCB8E"), (-0.4, "#F0C04E")):  # tickets on rolls
        room += as_trim(
            disc(0.085, 0.05, mat(c, gloss=0.3), (x, 0.77, 1.7), (90, 0, 0), seg=24),
            disc(0.028, 0.06, DARK, (x, 0.765, 1.7), (90, 0, 0), seg=14),
            cutout(rrect(0.06, 0.22, 0.004, 1), mat(c, gloss=0.3), (x + 0.055, 0.74, 1.59)),
        )
    for i, c in enumerate((STONE, "#8FB0A8", "#D98E7E", STONE, "#7CCB8E")):  # shelves of lunch
        room += as_trim(
            rbox((0.11, 0.1, 0.16 + 0.03 * (i % 3)), mat(c, gloss=0.3), (-0.5 + 0.25 * i, 0.72, 1.95 + 0.015 * (i % 3)), r=0.02)
        )
    node("booth_inside", room, reach=0.5, samples=128)

    rbox((0.26, 0.26, 0.17), DARK, (-0.18, front + 0.07, 1.09), r=0.04)  # the machine with the slot
    plate(pill(0.15, 0.05, 4), 0.02, mat(SNAP, gloss=0.5), (-0.18, front - 0.062, 1.10), b=0.006, cell=9)
    as_trim(plate(pill(0.12, 0.022, 4), 0.01, mat("#14172B"), (-0.18, front - 0.07, 1.10), b=0.002, cell=9))
    spot("slot_place", (-0.18, front - 0.035, 1.10), (0, 0, 180))
    for i, x in enumerate((-0.26, -0.10)):
        node(f"light_{i}", [ball(0.019, mat(("#7CCB8E", "#F0C04E")[i], gloss=0.8), seg=12)], (x, front, 1.18))
    spot("slot_lights")
    # Pale, so that the key stands out. It hangs on the key's nail, and swings there.
    key_board = [
        plate(rrect(0.2, 0.33, 0.05), 0.02, BRASSY, (0, 0.014, -0.085), b=0.008, cell=9),
        *as_trim(
            plate(rrect(0.17, 0.3, 0.04), 0.02, mat(CREAM, gloss=0.3), (0, 0.008, -0.085), b=0.004, cell=9),
            *(
                cutout(line, mat("#D8B98C", flat=True), (0, -0.0025, -0.085))
                for line in (
                    circle(0.034, 24, 0, -0.085),
                    rrect(0.016, 0.13, 0.006),
                    [(x + 0.018, z + 0.045) for x, z in rrect(0.03, 0.014, 0.004)],
                )
            ),
        ),
    ]
    node("key_board", key_board, (-half + 0.13, front + 0.02, 1.285))
    place(halo(1, "#FFC878", (0, 0, 0), (0, 0, 0), 0.8, 24), (-half + 0.12, front + 0.036, 1.25), (90, 0, 0), (0.128, 0.42, 1))
    tube([(-half + 0.13, front + 0.02, 1.28), (-half + 0.13, front - 0.035, 1.29)], 0.007, DARK, seg=6)
    spot("nail_place", (-half + 0.13, front - 0.02, 1.21), (90, 0, 0))

    for s, name in ((1, "lever_dino"), (-1, "lever_egypt")):
        x = 0.5 * s
        cylinder(0.115, 0.08, wood, (x - 0.04, -0.43, 1.05), (0, 90, 0), b=0.02, seg=28)
        for side in (-0.036, 0.036):
            torus((x + side, -0.43, 1.05), 0.108, 0.009, BRASSY, "x", 28)
        arm = [
            tube([(0, 0, 0), (0, -0.16, 0.0)], 0.011, BRASSY, seg=8),
            ball(0.036, mat(("#7CCB8E", "#F0C04E")[s < 0], gloss=0.8), (0, -0.18, 0), seg=14),
        ]
        node(name, arm, (x, -0.47, 1.1), (-50, 0, 0))

    for i, name in enumerate(("shutter_upper", "shutter_lower")):
        slats = awning_slats(5)
        if i:
            slats += [rbox((1.26, 0.06, 0.05), BRASSY, (0, -0.005, 0), r=0.015, step=9)]
            # By these it is pulled down, and locked.
            for x in (-0.46, 0.46):
                slats.append(
                    tube(
                        [(x - 0.07, -0.03, 0.06), (x - 0.05, -0.062, 0.06), (x + 0.05, -0.062, 0.06), (x + 0.07, -0.03, 0.06)],
                        0.011,
                        BRASSY,
                        seg=6,
                        soft=1,
                    )
                )
            slats += as_trim(
                plate(pill(0.78, 0.3, 9), 0.024, BRASSY, (0, -0.032, 0.31), b=0.008, cell=9),
                plate(pill(0.72, 0.24, 9), 0.024, PIPING, (0, -0.037, 0.31), b=0.006, cell=9),
            )
        made = node(name, slats, (0, front + 0.12 - 0.002 * i, 1.83))
        light_shutter(made, 1.43 - 0.4 * i)
        collider("box", (1.26, 0.04, 0.5), (0, 0, 0.25), parent=made, surface="Wood")
        if i:
            spot("shutter_text", (0, -0.0505, 0.31), parent=made, width=0.6, height=0.17)
    # The lamp over the counter, whose light is painted on the shutter.
    rbox((0.96, 0.07, 0.035), BRASSY, (0, front + 0.035, 1.965), r=0.012, seg=1, step=0.4)
    as_trim(rbox((0.9, 0.045, 0.014), mat("#FFE3A8", emit=1, flat=True), (0, front + 0.035, 1.944), r=0.005, seg=1, step=9))
    spot("clerk_place", (0, 0, 0), (0, 0, 180))
    spot("clerk_bubble", (0.5, front - 0.12, 1.46))
    spot("booth_light", (0.1, -0.62, 1.95))
    for at, size in (
        ((0, front + 0.5, 0.5), (2 * half, 1.0, 1.0)),
        ((-half + 0.12, front + 0.3, 1.72), (0.26, 0.6, 1.5)),
        ((half - 0.12, front + 0.3, 1.72), (0.26, 0.6, 1.5)),
        ((0, front + 0.4, 2.5), (2 * half, 0.9, 1.1)),
        ((-0.18, front + 0.07, 1.09), (0.26, 0.26, 0.17)),
    ):
        collider("box", size, at, surface="Wood")
    rim = [o for o in new_since(mark) if o.parent is None]
    group(rim, (*CLERK, 0), (0, 0, -90))
    # Clear of the player's own belly.
    spot("ticket_place", (1.1, 6.74, 0.006), (0, 0, 35))


# ---------------------------------------------------------------- the gates
def gate(name, at, yaw, w, h):
    """Two glass leaves with brass sunbeams, which slide into the wall."""
    root = spot(name, (*at, 0), (0, 0, yaw))
    r = w / 2
    for s, side in ((-1, "left"), (1, "right")):
        bow = [(s * (r - 0.02) * math.cos(a), 0, h - r + (r - 0.02) * math.sin(a)) for a in np.linspace(math.pi / 2, 0, 12)]
        # The leaves meet in bare glass: what is far behind the gate stands just there.
        parts = [
            tube([*bow, (s * (r - 0.02), 0, (h - r) / 2), (s * (r - 0.02), 0, 0.03), (s * 0.01, 0, 0.03)], 0.02, BRASSY, soft=0, seg=6)
        ]
        for a in np.radians((18, 42, 66)):
            parts.append(
                tube(
                    [(s * 0.26 * math.cos(a), 0, 0.04 + 0.26 * math.sin(a)), (s * 0.46 * math.cos(a), 0, 0.04 + 0.46 * math.sin(a))],
                    0.012,
                    BRASSY,
                    seg=5,
                )
            )
        parts.append(
            tube(
                [(s * 0.17 * math.cos(a), 0, 0.04 + 0.17 * math.sin(a)) for a in np.linspace(0, math.pi / 2, 8)],
                0.014,
                BRASSY,
                seg=5,
                soft=0,
            )
        )
        parts.append(gleam(0.26, h * 0.6, (s * r * 0.55, 0, h * 0.42)))
        leaf = node(f"{name}_{side}", parts, parent=root)
        collider("box", (r, 0.06, h), (s * r / 2, 0, h / 2), parent=leaf, surface="Glass_Light")
    spot(f"{name}_text", (0, -0.19, h + 0.34), parent=root, width=1.3, height=0.22)


def gates():
    gate("gate_dinosaurs", (-3.1, DINOSAUR_GATE[0]), 90, *DINOSAUR_GATE[1:])
    gate("gate_egypt", (0, 10.1), 0, *EGYPT_GATE[1:])
    for at, yaw, h in (((-3, DINOSAUR_GATE[0]), 90, DINOSAUR_GATE[2]), ((0, 10), 0, EGYPT_GATE[2])):
        sign = [
            plate(pill(1.5, 0.32, 4), 0.06, BRASSY, (0, -0.04, h + 0.34), b=0.025, cell=9),
            *as_trim(plate(pill(1.42, 0.25, 4), 0.02, DARK, (0, -0.07, h + 0.34), b=0.006, cell=9)),
        ]
        group(sign, (*at, 0), (0, 0, yaw))


# ---------------------------------------------------------------- the hall: plinth, ropes, pictures
def plinth():
    """Dark under velvet, so that one sees first what stands on it."""
    x, y, top = -1.0, 5.4, 0.95
    lathe(
        [
            (0.25, 0),
            (0.26, 0.03),
            (0.24, 0.07),
            (0.19, 0.1),
            (0.165, 0.35),
            (0.17, top - 0.15),
            (0.215, top - 0.08),
            (0.225, top - 0.015),
            (0.1, top - 0.01),
            (0, top - 0.01),
        ],
        mat("#4B3A78", gloss=0.5),
        (x, y, 0),
        soft=2,
        seg=48,
    )["near"] = 1
    for r, z in ((0.215, top - 0.06), (0.245, 0.05)):
        torus((x, y, z), r, 0.012, BRASSY, n=48)["near"] = 1
    lathe([(0.205, 0), (0.205, 0.006), (0.19, 0.014), (0, 0.014)], mat("#9E3B52"), (x, y, top - 0.014), soft=0, seg=48)["near"] = 1
    round_collider(x, y, 0.22, 0, top, "Stone")
    light_shaft((x, y, 4), (0, 0, -1), 0.1, 3.3, "#FFE0A8", 0.2, 3.4)
    spot("capsule_place", (x, y, top), (0, 0, -78))
    sun_in_floor(y, 1.25)
    halo(1.35, "#FFA860", (x, y, 0.0075), (0, 0, 0), 0.42, 40)  # what falls past the plinth
    group(
        [
            plate(pill(0.4, 0.12, 4), 0.016, BRASSY, b=0.006, cell=9),
            *as_trim(plate(pill(0.375, 0.096, 4), 0.016, PIPING, (0, -0.004, 0), b=0.004, cell=9)),
            spot("capsule_text", (0, -0.0135, 0), width=0.34, height=0.07),
            rbox((0.05, 0.12, 0.03), BRASSY, (0, 0.06, 0), r=0.008),
        ],
        (x + 0.265, y, top - 0.12),
        (-36, 0, 90),  # towards who stands in the hall, and looks down on it
    )


def rope(a, b, y0=0.86):
    mid = [(a[0] + b[0]) / 2, (a[1] + b[1]) / 2]
    tube(
        [
            (*a, y0),
            (a[0] * 0.7 + b[0] * 0.3, a[1] * 0.7 + b[1] * 0.3, y0 - 0.2),
            (*mid, y0 - 0.26),
            (a[0] * 0.3 + b[0] * 0.7, a[1] * 0.3 + b[1] * 0.7, y0 - 0.2),
            (*b, y0),
        ],
        0.022,
        mat(ROSE),
        seg=8,
        soft=3,
    )


def stanchion(x, y):
    lathe(
        [(0.13, 0), (0.135, 0.02), (0.05, 0.05), (0.022, 0.1), (0.022, 0.86), (0.035, 0.9), (0.045, 0.94), (0.03, 0.985), (0, 0.99)],
        BRASSY,
        (x, y, 0),
        soft=1,
        seg=12,
    )
    round_collider(x, y, 0.05, 0, 0.95, "Metal_Light", 6)


def ropes():
    for line in (((-0.95, 8.1), (-1.02, 9.4)), ((0.95, 8.1), (1.02, 9.4))):
        for at in line:
            stanchion(*at)
        rope(*line)


def floor_shadows():
    """The floor is part of another model, so what stands here can't throw baked shadows on it."""
    for x, y, r in (
        (-0.95, 8.1, 0.38),
        (0.95, 8.1, 0.38),
        (-1.02, 9.4, 0.38),
        (1.02, 9.4, 0.38),
        (-1.0, 5.4, 0.62),
        (*TRAY[:2], 0.45),
        (-2.1, 1.75, 0.75),
        *((2.0, y, 0.7) for y in (5.35, 6, 6.65)),
    ):
        halo(r, "#32163A", (x + 0.35 * r, y + 0.12 * r, 0.006), (0, 0, 0), 0.85)


SITTERS = (
    ((2.47, 2.65), -90, "#8FB0A8", "#B79BE3", "#D9A441", "bun", "Gave"),
    ((2.47, 1.4), -90, "#E0A48E", "#7CCBB0", "#F0E3C8", "cap", "Gives"),
    ((-2.97, 8.7), 90, "#CFE4DA", "#E8A64F", "#3F7F7A", "bone", "GaveBone"),
    ((1.95, 9.97), 0, "#6F7FB0", "#F0E3C8", "#CDB48C", "wrap", "LeftAll"),
    ((-1.95, 9.97), 0, "#E8B7A2", "#5FA37A", "#5B3350", "topper", "Owes"),
)


def portraits():
    """The trustees, whose one qualification is a frame."""
    for (x, y), yaw, ground, skin, cloth, hat, name in SITTERS:
        group(
            portrait(ground, skin, cloth, hat) + plaque(name, 0.08, 0.52, (0, -0.035, -0.17), paper="#EDB84A") + picture_lamp(),
            (x, y, 1.52),
            (0, 0, yaw),
        )


def picture_lamp():
    """A brass shade on an arm over a frame, and the light that it sheds on the wall."""
    return [
        tube([(-0.15, -0.15, 1.27), (0.15, -0.15, 1.27)], 0.028, BRASSY, seg=10),
        *as_trim(tube([(-0.13, -0.152, 1.25), (0.13, -0.152, 1.25)], 0.018, mat("#FFE3A8", emit=1.05, flat=True), seg=8)),
        tube([(0, 0.02, 1.14), (0, -0.04, 1.25), (0, -0.15, 1.28)], 0.009, BRASSY, seg=6),
        halo(0.95, "#FFC98A", (0, 0.022, 0.62), (90, 0, 0), 0.5, 28),
    ]


def sconce(x, y, yaw, z=2.15):
    """A half shell of light on the wall. The glow is painted, so it costs no lamp."""
    shell_ = lathe(
        [(0.02, -0.11), (0.07, -0.085), (0.115, -0.01), (0.125, 0.05), (0.115, 0.052), (0.1, 0)], mat(STONE, gloss=0.4), seg=18, soft=0
    )
    group(
        [
            shell_,
            ball(0.07, mat("#FFE3A8", emit=1.05), (0, 0, 0.04), seg=12),
            ball(0.022, BRASSY, (0, 0, -0.12), seg=8),
            plate(pill(0.09, 0.24, 4), 0.02, BRASSY, (0, 0.075, -0.05), b=0.008, cell=9),
            halo(0.6, "#FFCF8A", (0, 0.06, 0.16), (90, 0, 0), 0.4),
        ],
        (x, y, z),
        (0, 0, yaw),
    )


def door_lamp(y):
    """A slim tube of light beside the staff door, before which one stands close to it."""
    lamp = [
        plate(pill(0.52, 0.1, 9), 0.024, BRASSY, (0, -0.012, 0), (90, 90, 0), b=0.009, cell=9),
        *as_trim(tube([(0, -0.07, -0.17), (0, -0.07, 0.17)], 0.03, mat("#FFE3A8", emit=1.05, flat=True), seg=16, soft=0)),
        *(cylinder(0.038, 0.05, BRASSY, (0, -0.07, s * 0.185 - 0.025), b=0.012, seg=20) for s in (-1, 1)),
        *(tube([(0, 0, s * 0.185), (0, -0.07, s * 0.185)], 0.014, BRASSY, seg=8, soft=0) for s in (-1, 1)),
        # Its light lies before the wallpaper's suns, and keeps out of the doorway.
        place(halo(1, "#FFC27A", (0, 0, 0), (0, 0, 0), 0.42, 32), (0.2 if y < 8.6 else -0.2, -0.01, 0), (90, 0, 0), (0.5, 0.8, 1)),
    ]
    for part in group(lamp, (3, y, 1.74), (0, 0, -90)):
        part["near"] = 1


def signs():
    """What the guard objects to, and a plan of the museum, for whoever comes out of it again."""
    for i, draw in enumerate(
        (
            lambda p: (
                p.paint("#B9C3D6", oval(0.09, 0.12), 0.04, 0.05),
                p.paint("#B9C3D6", [(-0.085, -0.1), (-0.065, -0.115), (0.035, 0.01), (0.015, 0.025)]),
            ),
            lambda p: (
                p.paint("#EDB84A", [(-0.075, -0.085), (0.075, -0.085), (0.0, 0.1)]),
                p.paint(ROSE, oval(0.035, 0.035, 10), 0, -0.03),
                p.paint(ROSE, oval(0.03, 0.03, 10), -0.025, -0.062),
            ),
            lambda p: (
                p.paint("#8FCFD2", [(-0.05, -0.1), (0.05, -0.1), (0.068, 0.05), (-0.068, 0.05)]),
                p.paint(CREAM, pill(0.15, 0.02), 0, 0.055),
                p.paint(ROSE, [(0.01, 0.06), (0.025, 0.06), (0.055, 0.125), (0.04, 0.125)]),
            ),
        )
    ):
        p = Picture("#F6EAD2", circle(0.17, 28))
        draw(p)
        p.paint(ROSE, [(-0.125, 0.1), (-0.1, 0.125), (0.125, -0.1), (0.1, -0.125)][::-1])
        group(
            [*p.parts, tube([(a, -0.008, b) for a, b in circle(0.165, 28)], 0.02, mat(ROSE, gloss=0.4), closed=True, soft=0, seg=6)],
            (-1.3, 0.03, 2.35 - 0.42 * i),
            (0, 0, 180),
        )

    p = Picture("#F6EAD2", rrect(0.86, 0.86, 0.04))
    for colour, w, h, x, z in (
        ("#D9C2A0", 0.18, 0.17, 0.02, -0.32),
        ("#D9C2A0", 0.22, 0.25, 0.02, -0.1),
        ("#D98E7E", 0.3, 0.3, -0.25, -0.09),
        ("#8792C8", 0.1, 0.1, 0.19, -0.05),
        ("#E8B56A", 0.32, 0.34, 0.02, 0.21),
    ):
        p.paint(colour, rrect(w, h, 0.015), x, z)
    for x, z in T_REX_MARK:
        p.paint("#7B4A66", oval(0.03, 0.045, 10), -0.25 + x, -0.09 + z)
    p.paint("#7B4A66", [(-0.03, 0.12), (0.03, 0.12), (0.045, 0.24), (0.03, 0.31), (-0.03, 0.31), (-0.045, 0.24)], 0.02, 0.0)
    p.paint(ROSE, oval(0.045, 0.045, 14), 0.02, -0.34)
    group(
        [*p.parts, frame(rrect(0.98, 0.98, 0.07), rrect(0.84, 0.84, 0.04)), *plaque("Late", 0.08, 0.72, (0, -0.04, -0.6), paper="#EDB84A")],
        (1.72, 0.03, 1.95),
        (0, 0, 180),
    )


T_REX_MARK = (-0.04, 0.0), (0, 0.045), (0.04, 0.0), (0, -0.05)  # a footprint: three toes and a heel


detector()
glass_wall()
lobby()
confiscated()
lid()
booth()
gates()
plinth()
ropes()
floor_shadows()
portraits()
signs()
for at in ((-2.92, 4.64, 90), (-2.92, 7.75, 90), (2.92, 4.64, -90), (-1.95, 0.08, 180)):
    sconce(*at)
for y in (7.67, 9.53):
    door_lamp(y)
for x, y, s in PLANTS:
    pot, *leaves = plant((x, y, 0), "#C98A5A" if s % 2 else "#8FB0A8", n=8, size=0.7, seed=s, potr=0.17)
    pot["near"] = 1
    for part in leaves:
        decimate(part, 0.55)
    contact_shadow(pot, core=0.5)
    round_collider(x, y, 0.18, 0, 0.3, "Stone")

fixed = [
    o
    for o in bpy.context.scene.objects
    if o.type == "MESH"
    and o.parent is None
    and o.name.split(".")[0] not in ("screen", "foot_lamps", "lid", "shaft_of_lid", "puddle", "booth_inside", "key_board")
    and not o.name.startswith(("col_", "lamp_", "light_", "lever_", "shutter_"))
]
for o in fixed:  # round bars and rims keep their shape with fewer triangles
    if o.name.startswith(("tube", "lathe", "plate")) and not {"sheet", "near"} & set(o.keys()) and len(o.data.polygons) > 90:
        decimate(o, 0.5)
# From the bathroom one looks down through the hole in the ceiling.
above = [Vector((x, 1.95, 6.1)) for x in (-0.3, 0, 0.3)]
made = node("set", fixed, reach=0.5, samples=256, eyes=viewpoints_at(PLACES) + above)
# From the wings and the office one looks into the hall through their gates.
west = [[(-3.1, a, b), (-3.1, c, b), (-3.1, c, d), (-3.1, a, d)] for a, c, b, d in ((0, 4.9, 0, 5), (7.3, 10.1, 0, 5), (4.9, 7.3, 3.1, 5))]
north = [[(a, 10.2, b), (c, 10.2, b), (c, 10.2, d), (a, 10.2, d)] for a, c, b, d in ((-4, -1.4, 0, 5), (1.4, 4, 0, 5), (-1.4, 1.4, 3.2, 5))]
ceiling = [
    [(a, c, 4), (b, c, 4), (b, d, 4), (a, d, 4)]
    for a, b, c, d in ((-3, 3, 0, 2.4), (-3, 3, 3.6, 10), (-3, -0.6, 2.4, 3.6), (0.6, 3, 2.4, 3.6))
]
shell_of(made, viewpoints_at(PLACES_IN_WINGS) + above, west + north + ceiling)
save()
