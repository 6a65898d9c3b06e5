"""The reception, where everybody arrives: counter, elevator, the CEO's own lift, and a corner to sit in.

The player starts at (-0.35, -1.77), looks along +Y and has the counter within reach. North is +Y.
"""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
WALL, PADS, FLOOR, ROSE, TEAL, BLUE = "#E3E5D3", "#7FA396", "#D9BFA0", "#D98E7E", "#2F6B6B", "#6F93A8"
BRASSY, PIPING, DARK = mat(BRASS, gloss=0.9, metal=1), mat(CREAM, gloss=0.3), mat(INK, gloss=0.5)
WEST, EAST, SOUTH, NORTH, HEIGHT = -4, 4, -5.2, 2.2, 3.4
DESK = Vector((-0.75, -0.82, 1.075))  # middle of the counter's top
DESK_SIZE = 2.82, 1.12
CLERK = Vector((-0.75, 0.10, 0.27))
LIFT, DOOR = 1.9, (1.62, 2.56)  # middle and size of the elevator's doorway
GOLD_LIFT, GOLD_DOOR = -0.9, (1.0, 2.2)  # in the east wall
RUG = -0.35, -3.45, 1.3  # the lounge's: x, y, radius
HALO = -1.36  # the arch on the wall, behind the receptionist's head as seen from the start
WINDOW = Vector((0.3, SOUTH, 2.13))
WINDOW_R = 0.88


def bow(w, h, y=0.0, n=18):
    """Doorway line in space, from the left foot over the head to the right one."""
    r = w / 2
    feet = [0, 0.25, 0.7, (0.7 + h - r) / 2]
    return (
        [(-r, y, z) for z in feet]
        + [(r * math.cos(a), y, h - r + r * math.sin(a)) for a in np.linspace(math.pi, 0, n)]
        + [(r, y, z) for z in reversed(feet)]
    )


def doorframe(outer, inner, profile, material, at):
    """Arched frame between two doorways (w, h); profile = (share of the way in, depth)."""
    a, b = bow(*outer), bow(*inner)
    return loft(
        [[Vector(p).lerp(q, t) + Vector((0, y, 0)) for p, q in zip(a, b)] for t, y in reversed(profile)], material, at, closed=False
    )


def on_south(objs, x, z, out=0.02):
    """Hang things built facing -Y on the wall behind the player."""
    return group(objs, (x, SOUTH + out, z), (0, 0, 180))


def on_west(objs, y, z, out=0.02):
    return group(objs, (WEST + out, y, z), (0, 0, 90))


def on_east(objs, y, z, out=0.02):
    return group(objs, (EAST - out, y, z), (0, 0, -90))


# ---------------------------------------------------------------- shell
def shell():
    w, d = EAST - WEST, NORTH - SOUTH
    floor = [(WEST, SOUTH), (EAST, SOUTH), (EAST, NORTH), (WEST, NORTH)]
    inlaid_floor((w, d), (0, (SOUTH + NORTH) / 2), ("#C7A586", CREAM, FLOOR), inset=0.33, holes=[circle(RUG[2], 44, *RUG[:2])], gloss=0.12)
    sheet([(x, -y) for x, y in reversed(floor)], mat("#F6E8D0"), (0, 0, HEIGHT), (180, 0, 0), step=0.14, hem=0.01, cell=0.3)
    wall = [(-w / 2, 0), (w / 2, 0), (w / 2, HEIGHT), (-w / 2, HEIGHT)]
    side = [(-d / 2, 0), (d / 2, 0), (d / 2, HEIGHT), (-d / 2, HEIGHT)]
    middle = (SOUTH + NORTH) / 2
    sheet(
        [(-w / 2, 0), (LIFT - DOOR[0] / 2, 0), *[(LIFT + x, y) for x, y in arch(*DOOR)[:1:-1]], (LIFT + DOOR[0] / 2, 0), *wall[1:]],
        mat(WALL),
        (0, NORTH, 0),
        hem=0.01,
        cell=0.2,
    )
    sheet(wall, mat(WALL), (0, SOUTH, 0), (90, 0, 180), holes=[circle(WINDOW_R, x=-WINDOW.x, y=WINDOW.z)], hem=0.01, cell=0.2)
    sheet(side, mat(WALL), (WEST, middle, 0), (90, 0, 90), step=0.1, hem=0.01, cell=0.2)
    x = middle - GOLD_LIFT
    hole = GOLD_DOOR[0] + 0.1, GOLD_DOOR[1] + 0.05  # wider than the frame's opening, or the wall's edge would show in it as a dark line
    notch = [(x - hole[0] / 2, 0), *[(x + a, b) for a, b in arch(*hole)[:1:-1]], (x + hole[0] / 2, 0)]
    sheet([side[0], *notch, *side[1:]], mat(WALL), (EAST, middle, 0), (90, 0, -90), step=0.1, hem=0.01, cell=0.2)
    padding((WEST, NORTH), (HALO - 1, NORTH), PADS, TEAL)
    padding((HALO + 1, NORTH), (LIFT - 1.05, NORTH), PADS, TEAL)
    padding((LIFT + 1.05, NORTH), (EAST, NORTH), PADS, TEAL)
    padding((EAST, NORTH), (EAST, GOLD_LIFT + 0.7), PADS, TEAL)
    padding((EAST, GOLD_LIFT - 0.7), (EAST, SOUTH), PADS, TEAL)
    padding((EAST, SOUTH), (WEST, SOUTH), PADS, TEAL)
    padding((WEST, SOUTH), (WEST, NORTH), PADS, TEAL)
    cove = [(WEST, NORTH), (EAST, NORTH), (EAST, SOUTH), (WEST, SOUTH)]
    for i, (x, y) in enumerate(cove):
        tube([(*cove[i - 1], HEIGHT - 0.1), (x, y, HEIGHT - 0.1)], 0.1, mat("#EAD9BE"), seg=10)


# ---------------------------------------------------------------- north: elevator and reception
def elevator():
    w, h = DOOR
    doorframe(
        (2.1, 2.9),
        (w, h),
        ((0, 0), (0, -0.09), (0.06, -0.125), (0.2, -0.14), (0.5, -0.14), (0.8, -0.14), (0.94, -0.125), (1, -0.09), (1, 0.03)),
        mat(TEAL, gloss=0.4),
        (LIFT, NORTH, 0),
    )
    tube(bow(w, h), 0.032, BRASSY, (LIFT, NORTH - 0.14, 0), soft=0, seg=8)
    rbox((w + 0.34, 0.28, 0.02), BRASSY, (LIFT, NORTH + 0.01, 0), r=0.008)  # as wide as can be seen past the open doors
    plate(pill(1.2, 0.5), 0.14, mat(INK, gloss=0.6), (LIFT, NORTH - 0.20, 2.93), b=0.05, cell=9)
    plate(pill(1.31, 0.61), 0.1, BRASSY, (LIFT, NORTH - 0.14, 2.93), b=0.04, cell=9)
    spot("floor_display_text", (LIFT, NORTH - 0.275, 2.93), width=0.95, height=0.34)
    spot("elevator_place", (LIFT, NORTH + 1.62, 0), (0, 0, 180))
    sunrise_rug((LIFT, NORTH - 0.28, 0))


def door_leaf(s):
    """s = -1 is the left one. Each slides 0.8 m outwards."""
    w, h = DOOR[0] / 2 + 0.05, DOOR[1] + 0.05  # reaches a little behind the frame
    leaf = node(
        "door_left" if s < 0 else "door_right",
        sunrise_leaf(s, 2 * w, h),
        (LIFT, NORTH + 0.075, 0),
        eyes=viewpoints_around((s * w / 2, -1, h / 2), 3),
    )
    collider("box", (w, 0.08, h), (s * w / 2, 0, h / 2), parent=leaf, surface="Metal_Light")


def shaft():
    """What one sees when the doors open and no cabin stands there."""
    dark, d = mat("#4A3450"), 0.8
    y = NORTH + 0.14 + d / 2
    parts = [
        panel(2, 2.8, dark, (LIFT, y + d / 2, 1.4), step=1),
        panel(2, d, dark, (LIFT, y, 0), (0, 0, 0), step=1),
        panel(2, d, dark, (LIFT, y, 2.8), (180, 0, 0), step=1),
        panel(d, 2.8, dark, (LIFT - 1, y, 1.4), (90, 0, 90), step=1),
        panel(d, 2.8, dark, (LIFT + 1, y, 1.4), (90, 0, -90), step=1),
    ]
    node("shaft", parts, reach=0.6)


def directory():
    """A row for each floor, which the game letters, under a row of plugs."""
    at, y = 3.47, NORTH - 0.09
    plate(rrect(0.86, 1.3, 0.16), 0.08, mat(INK, gloss=0.4), (at, NORTH - 0.04, 2.1), b=0.03, cell=9)
    for i, c in enumerate((CREAM, "#D9B3CC", "#F0B9A8", "#BFE0D4", "#F3D58A")):
        z = 1.6 + i * 0.17
        as_trim(plate(pill(0.6, 0.13, 6), 0.03, mat(c, gloss=0.3), (at + 0.07, y, z), b=0.012, cell=9))
        text("L1234"[i], 0.14, mat(CREAM, flat=True), (at - 0.32, y + 0.005, z - 0.004))
        spot(f"directory_{i}", (at + 0.07, y - 0.018, z))
    as_trim(*(disc(0.05, 0.02, BRASSY, (at + 0.16 * i - 0.24, y + 0.01, 2.61), (90, 0, 0), seg=16) for i in range(4)))
    spot("directory_plugs", (at, y + 0.005, 2.47))


def honours():
    """Three frames for what the player has won, and above them the place of the staff ranking."""
    for i in range(3):
        x = -0.11 + 0.36 * i
        plate(rrect(0.33, 0.42, 0.07), 0.05, BRASSY, (x, NORTH - 0.025, 1.52), b=0.02, cell=9)
        cutout(rrect(0.26, 0.35, 0.04), mat("#6A3A52", gloss=0.1), (x, NORTH - 0.052, 1.52))
        spot(f"frame_{i}", (x, NORTH - 0.056, 1.52))
    spot("ranking_place", (0.25, NORTH - 0.045, 2.3))


def gold_lift():
    """Narrow, gilded, and without a button. Everything is built facing -Y, and the nodes hang from gold_lift."""
    w, h = GOLD_DOOR
    gilt, plush, mark = mat("#F0C04E", gloss=0.9, metal=0.7), mat("#8E2F3C", gloss=0.1), set(bpy.data.objects)
    doorframe((1.42, 2.48), (w, h), ((0, 0), (0, -0.07), (0.1, -0.11), (0.5, -0.12), (0.9, -0.11), (1, -0.07), (1, 0.05)), gilt, (0, 0, 0))
    plate(pill(0.62, 0.3), 0.08, gilt, (0, -0.1, 2.62), b=0.03, cell=9)
    as_trim(
        plate(pill(0.53, 0.22), 0.02, plush, (0, -0.14, 2.62), b=0.008, cell=9), rbox((w, 0.9, 0.014), plush, (0, -0.5, 0.004), r=0.006)
    )
    on_east(new_since(mark), GOLD_LIFT, 0, 0)
    root = spot("gold_lift", (EAST, GOLD_LIFT, 0), (0, 0, -90))
    spot("gold_lift_text", (0, -0.153, 2.62), parent=root)
    spot("gold_lift_inside", (0, 0.6, 0), parent=root)
    bulbs = [(s * 0.605, -0.125, z) for s in (-1, 1) for z in (0.3, 0.66, 1.02, 1.38)] + [
        (0.605 * math.cos(a), -0.125, 1.735 + 0.605 * math.sin(a)) for a in np.linspace(0, math.pi, 6)
    ]
    node("gold_lift_lamps", as_trim(*(ball(0.042, mat("#B9A48C", gloss=0.9), at, seg=10) for at in bulbs)), parent=root)
    for s, name in ((-1, "gold_door_left"), (1, "gold_door_right")):
        parts = [rbox((w / 2 + 0.02, 0.04, h + 0.05), gilt, (s * (w / 4 + 0.008), 0, h / 2), r=0.012)]
        parts += as_trim(
            *(
                tube(
                    [(s * 0.02, -0.022, 0.95), (s * (0.02 + 0.42 * math.sin(a)), -0.022, 0.95 + (0.5 + 0.55 * math.cos(a)) * math.cos(a))],
                    0.012,
                    plush,
                    seg=6,
                    soft=0,
                )
                for a in np.radians((8, 28, 48, 68, 88))
            )
        )
        collider("box", (w / 2, 0.04, h), (s * w / 4, 0, h / 2), parent=node(name, parts, (0, 0.06, 0), parent=root), surface="Metal_Light")
    d = 1.1  # inside: buttoned plush, a stool, and a lamp
    inside = [
        panel(1.3, 2.4, plush, (0, 0.1 + d, 1.2), step=0.2),
        panel(1.3, d + 0.1, mat("#6E3A33"), (0, 0.05 + d / 2, 0.002), (0, 0, 0), step=0.2),
        panel(1.3, d, mat(CREAM), (0, 0.1 + d / 2, 2.4), (180, 0, 0), step=0.3),
        panel(d, 2.4, plush, (-0.65, 0.1 + d / 2, 1.2), (90, 0, 90), step=0.2),
        panel(d, 2.4, plush, (0.65, 0.1 + d / 2, 1.2), (90, 0, -90), step=0.2),
        rbox((1.26, 0.3, 0.14), mat("#B9475C"), (0, d - 0.06, 0.42), r=0.06),
        ball(0.11, mat("#FFE3A8", emit=1), (0, d + 0.06, 1.95), seg=14),
    ]
    inside += as_trim(
        *(ball(0.022, gilt, (x + 0.125 * (k % 2), d + 0.1, 0.7 + 0.2 * k), seg=8) for k in range(6) for x in (-0.5, -0.25, 0, 0.25))
    )
    node("gold_lift_cabin", inside, parent=root, reach=0.4)
    for size, at in (
        ((1.4, 0.1, 2.4), (0, d + 0.15, 1.2)),
        ((0.1, d, 2.4), (-0.7, 0.15 + d / 2, 1.2)),
        ((0.1, d, 2.4), (0.7, 0.15 + d / 2, 1.2)),
        ((1.4, d + 0.2, 0.2), (0, 0.1 + d / 2, -0.1)),
        ((1.26, 0.3, 0.49), (0, d - 0.06, 0.245)),
    ):
        collider("box", size, at, parent=root, surface="Carpet")


def blotter(at, w=0.86, d=0.48):
    """Paper under leather corners, before whoever arrives. Flat enough for things to lie on it."""
    line, corner = rrect(w, d, 0.03, 3), mat("#B9685C", gloss=0.6)
    parts = [
        sheet(rrect(w + 0.03, d + 0.03, 0.04, 3), mat("#3A5F5E", gloss=0.3), (0, 0, 0.0006), (0, 0, 0), step=0.08, cell=0.1),
        sheet(line, mat("#E6D3AE", gloss=0.1), (0, 0, 0.0012), (0, 0, 0), step=0.08, cell=0.1),
    ]
    for a, b in ((1, 1), (-1, 1), (-1, -1), (1, -1)):
        x, y = a * (w / 2 + 0.012), b * (d / 2 + 0.012)
        triangle = [(x, y), (x - a * 0.12, y), (x, y - b * 0.12)]
        parts += as_trim(cutout(triangle if a * b > 0 else triangle[::-1], corner, (0, 0, 0.0018), (0, 0, 0)))
    printed = mat("#D2B487")
    parts += as_trim(
        *(
            cutout([(x, y + 0.0012) for x, y in half_sun(r0, r1, 16)], printed, (0, 0.08, 0.0018), (0, 0, 0))
            for r0, r1 in ((0, 0.05), (0.062, 0.07), (0.08, 0.085))
        ),
        *(
            cutout([(-0.33, -0.0012), (0.33, -0.0012), (0.33, 0.0012), (-0.33, 0.0012)], printed, (0, 0.06 - 0.065 * i, 0.0018), (0, 0, 0))
            for i in range(4)
        ),
    )
    return group(parts, at, (0, 0, 3))


def counter():
    x, y, top = DESK
    w, d = DESK_SIZE
    flutes([(x + a, y + b) for a, b in pill(w - 0.26, d - 0.26, 14)], 0.06, 0.08, 0.98, mat("#3E8380", gloss=0.25))
    slab(w - 0.18, d - 0.18, ((0, 0), (0, 0.07), (0.012, 0.095), (0.05, 0.105)), BRASSY, (x, y, 0))
    slab(w - 0.1, d - 0.1, ((0.1, 0.958), (0.01, 0.96), (0, 0.972), (0, 0.985)), mat(ROSE, gloss=0.4), (x, y, 0))
    surface = slab(
        w,
        d,
        (
            (0.08, -0.09),
            (0.02, -0.085),
            (0.003, -0.065),
            (0, -0.045),
            (0.003, -0.025),
            (0.015, -0.008),
            *((i, 0) for i in (0.04, 0.1, 0.112, 0.17, 0.25, 0.33, 0.41, 0.49, d / 2)),
        ),
        mat("#A8684C", gloss=0.8),
        (x, y, top),
        n=20,
        cell=0.08,
    )
    for colour in (BRASSY, mat("#4F8480", gloss=0.6)):
        surface.data.materials.append(colour)
    for face in surface.data.polygons:  # leather, within a line of brass
        inwards = d / 2 - math.hypot(max(0, abs(face.center.x) - (w - d) / 2), face.center.y)
        face.material_index = 0 if face.center.z < -0.004 or inwards < 0.1 else 1 if inwards < 0.112 else 2
    node("counter_top", [surface, *blotter((x + 0.32, y - 0.19, top))], reach=0.05)  # takes the gloves' shadows
    plaque("Reception", 0.15, 1.3, (x, y - d / 2 + 0.035, 0.62))
    cylinder(
        0.40, CLERK.z, mat(ROSE, gloss=0.3), (CLERK.x, CLERK.y, 0), b=0.05, seg=32
    )  # the receptionist's step, which brings her to eye level
    spot("receptionist_place", CLERK, (0, 0, 192))
    spot("bubble_place", (-1.66, -0.25, 1.9))  # off the elevator, to which she sends the player
    spot("computer_place", (-1.3, -0.66, top), (0, 0, 40))  # as it stands when it faces the player
    spot("message_bubble", (-1.18, -0.72, 1.71))
    arcs = (2.0, 2.95), (1.66, 2.78), (1.32, 2.61)  # a halo on the wall behind the receptionist
    for i, c in enumerate((ROSE, "#E6AE94")):
        doorframe(
            arcs[i],
            arcs[i + 1],
            (
                (0, -0.03 * i),
                (0, -0.07 - 0.03 * i),
                (0.08, -0.09 - 0.03 * i),
                (0.25, -0.1 - 0.03 * i),
                (0.6, -0.1 - 0.03 * i),
                (1, -0.1 - 0.03 * i),
            ),
            mat(c),
            (HALO, NORTH, 0),
        )
    sheet(arch(*arcs[2]), mat("#F4C25E", emit=0.1), (HALO, NORTH - 0.14, 0))
    doorframe(arcs[2], arcs[2], ((0, -0.12), (0, -0.14)), mat("#F2CDAA"), (HALO, NORTH, 0))


# ---------------------------------------------------------------- south: a window and a place to wait
def window():
    """Round, with a paper town in a bowl of sky; its layers shift as one walks by."""
    sky = lathe(
        [(1.4, 0), (1.38, 0.45), (1.15, 0.9), (0.65, 1.15), (0, 1.2)], mat("#CFE4E0", flat=True), (0, 0.06, 0), (-90, 0, 0), soft=2, seg=28
    )
    reveal = lathe([(WINDOW_R, 0.1), (WINDOW_R, -0.02)], mat(CREAM), rot=(-90, 0, 0), soft=0, seg=40)
    for o in (sky, reveal):  # seen from inside
        o.data.flip_normals()
    parts = [*as_trim(sky), reveal, cutout(circle(0.26, 32), mat("#FFE9A8", emit=1, flat=True), (0.34, 1.0, 0.40))]
    for x, y, z, s in ((-0.35, 0.95, 0.50, 1), (0.55, 0.8, 0.22, 0.8)):
        parts += [
            cutout([(a, b * 0.62) for a, b in circle(r * s, 18)], mat("#FFF8E8", flat=True), (x + dx * s, y - 0.002 * k, z))
            for k, (dx, r) in enumerate(((-0.17, 0.1), (0.02, 0.15), (0.2, 0.11)))
        ]
    towns = (
        (0.7, "#B5CCC8", ((-0.98, 0.36, 0.25), (-0.55, 0.3, 0.52), (-0.14, 0.34, 0.22), (0.36, 0.3, 0.42), (0.9, 0.4, 0.12))),
        (0.42, "#E0B5A1", ((-0.72, 0.34, 0.12), (-0.2, 0.32, 0.30), (0.62, 0.36, 0.05))),
        (0.2, "#84A898", ((-0.92, 0.78, -0.20), (-0.36, 0.70, -0.36), (0.18, 0.74, -0.17), (0.66, 0.66, -0.33), (1.02, 0.6, -0.2))),
    )
    for y, c, houses in towns:
        for x, w, top in houses:
            parts.append(cutout(arch(w, top + 1.3), mat(c, flat=True), (x, y, -1.3)))
    hat = mat("#6A4A6E", flat=True)  # one house dresses for the office
    parts += [
        cutout(pill(0.40, 0.05), hat, (-0.2, 0.41, 0.28)),
        cutout([(-0.13, 0), (0.13, 0), (0.12, 0.14), (0.07, 0.19), (-0.07, 0.19), (-0.12, 0.14)], hat, (-0.2, 0.41, 0.29)),
    ]
    parts += [
        torus((0, -0.03, 0), WINDOW_R + 0.03, 0.07, mat(TEAL, gloss=0.5), "y", 40),
        torus((0, -0.075, 0), WINDOW_R + 0.085, 0.02, BRASSY, "y", 40),
    ]
    low = -0.42
    half = math.sqrt(WINDOW_R**2 - low**2)
    parts += [tube([(-half, 0, low), (half, 0, low)], 0.022, PIPING, seg=8), tube([(0, 0, low), (0, 0, -WINDOW_R)], 0.018, PIPING, seg=8)]
    parts += [
        cutout([(x, -0.3), (x + w, -0.3), (x + w + 0.45, 0.55), (x + 0.45, 0.55)], mat("#FFFFFF", alpha=0.16, flat=True), (0, 0.04, 0))
        for x, w in ((-0.62, 0.2), (-0.32, 0.07))
    ]
    on_south(parts, WINDOW.x, WINDOW.z, 0)


def rug():
    """Let into the floor, so that it takes the shade of what stands on it."""
    x, y, r = RUG
    rims = [circle(r * k, 44, x, y) for k in (1, 0.84, 0.74, 0.4)]
    for i, c in enumerate((BLUE, "#F0DDBF", "#C9796A", "#E7B46A")):
        sheet(rims[i], mat(c), rot=(0, 0, 0), holes=rims[i + 1 : i + 2])
    as_trim(torus((x, y, 0.002), r, 0.012, PIPING, n=44))
    collider("convex", [(a, b, z) for a, b in circle(r, 14) for z in (0, 0.004)], (x, y, 0), surface="Carpet")


def sunlight():
    """The window's round patch of light, thrown on the floor."""
    turn, shares, V, fade = np.linspace(0, 2 * math.pi, 40, endpoint=False), (0, 0.9, 1), [], []
    for t in shares:
        for a in turn:
            high = WINDOW.z + WINDOW_R * t * math.sin(a)
            V.append((WINDOW.x + WINDOW_R * t * math.cos(a) + 0.6 * high, SOUTH + 0.867 * high, 0.006))
            fade += [1, 1, 1, float(t < 1)]
    n = len(turn)
    o = mesh(
        "sunlight",
        V,
        [(k * n + i, (k + 1) * n + i, (k + 1) * n + (i + 1) % n, k * n + (i + 1) % n) for k in range(2) for i in range(n)],
        mat("#FFEFC0", alpha=0.75, flat=True),
    )
    o.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set("color", fade)
    return o


def sofa(x, y, yaw):
    """Two seats, a back and two arms, with a cushion at either end."""
    cloth, seat = mat("#3F7568", gloss=0.1), mat("#4F8A7B", gloss=0.1)
    mark = set(bpy.data.objects)
    rbox((2.3, 0.85, 0.26), cloth, (0, 0, 0.24), r=0.1, step=0.3)
    rbox((2.3, 0.3, 0.72), cloth, (0, 0.36, 0.60), (-8, 0, 0), r=0.14, step=0.25)
    for s in (-1, 1):
        rbox((0.32, 0.95, 0.56), cloth, (s * 1.18, -0.02, 0.36), r=0.15, step=0.25)
        rbox((1.0, 0.74, 0.2), seat, (s * 0.51, -0.1, 0.44), r=0.09, step=0.25)
        for q in (-0.9, 0.9):
            cylinder(0.035, 0.14, BRASSY, (s * 1.05, 0.3 * q, 0), b=0.008, seg=12)
    for a, c, tilt in ((-0.72, "#F0B65A", 14), (0.78, ROSE, -16)):
        rbox((0.42, 0.16, 0.40), mat(c), (a, 0.05, 0.73), (-16, tilt, 0), r=0.075, step=0.2)
    group(new_since(mark), (x, y, 0), (0, 0, yaw))
    for size, at, rot in (
        ((2.3, 0.85, 0.5), (0, 0, 0.29), 0),
        ((2.3, 0.28, 0.72), (0, 0.36, 0.6), -8),
        ((0.3, 0.9, 0.6), (-1.18, 0, 0.34), 0),
        ((0.3, 0.9, 0.6), (1.18, 0, 0.34), 0),
    ):
        group([collider("box", size, at, (rot, 0, 0), surface="Clothing")], (x, y, 0), (0, 0, yaw))


def low_table(x, y):
    wood = mat("#8A5640", gloss=0.3)
    lathe(
        [
            (0, 0),
            (0.17, 0),
            (0.06, 0.04),
            (0.045, 0.26),
            (0.1, 0.33),
            (0.42, 0.35),
            (0.44, 0.37),
            (0.42, 0.39),
            (0.32, 0.39),
            (0.22, 0.39),
            (0.11, 0.39),
            (0, 0.39),
        ],
        wood,
        (x, y, 0),
        soft=2,
        seg=32,
    )
    for i, (c, turn) in enumerate(((BLUE, 8), ("#F0B65A", -14))):  # office magazines, ten years old
        as_trim(rbox((0.2, 0.27, 0.012), mat(c, gloss=0.5), (x - 0.08, y + 0.02, 0.397 + 0.013 * i), (0, 0, turn), r=0.004))
    round_collider(x, y, 0.43, 0.34, 0.39, "Wood")
    collider("capsule", (0.12, 0.12, 0.36), (x, y, 0.18), surface="Wood")


def coat_stand(x, y):
    """The game hangs a hat, another hat and glasses on the three seats."""
    wood, mark = mat("#8A5640", gloss=0.4), set(bpy.data.objects)
    lathe([(0, 0), (0.24, 0), (0.25, 0.03), (0.08, 0.06), (0.03, 0.1), (0.026, 0.9), (0.024, 1.62), (0, 1.65)], wood, soft=2, seg=16)
    for name, at, rot in (
        ("party_hat", (0, 0, 1.6), (0, 6, 180)),
        ("boater", (0.23, -0.05, 1.36), (35, 25, 180)),
        ("glasses", (-0.21, -0.12, 1.36), (0, 0, 180)),
    ):
        spot(f"seat_{name}", at, rot)
        if at[0]:
            tube([(0, 0, 1.22), (at[0] * 0.7, at[1] * 0.5, 1.25), (at[0], at[1] * 0.6, 1.37)], 0.014, wood, seg=6, soft=3)
    umbrella = [
        tube([(0, 0, 0), (0, 0, 0.72), (0, 0, 0.95), (0.05, 0, 1.0), (0.09, 0, 0.95)], 0.013, mat("#F0B65A", gloss=0.5), seg=6, soft=3),
        lathe([(0, 0.04), (0.045, 0.45), (0.05, 0.66), (0.015, 0.74)], mat(ROSE, gloss=0.2), soft=2, seg=14),
    ]
    group(umbrella, (0.04, -0.15, 0.03), (-6, 4, 30))
    group(new_since(mark), (x, y, 0), (0, 0, 50))
    collider("capsule", (0.06, 0.06, 0.8), (x, y, 0.4), surface="Wood")  # short, or the hat's shadow would hang in the air
    round_collider(x, y, 0.24, 0, 0.05, "Wood")


def mint_stand(x, y, h=0.92):
    lathe(
        [(0, 0), (0.16, 0), (0.05, 0.05), (0.028, 0.2), (0.028, h - 0.12), (0.06, h - 0.04), (0.17, h - 0.025), (0.17, h), (0, h)],
        mat("#8A5640", gloss=0.3),
        (x, y, 0),
        soft=2,
        seg=20,
    )
    round_collider(x, y, 0.17, h - 0.03, h, "Wood")
    collider("capsule", (0.07, 0.07, h - 0.04), (x, y, h / 2 - 0.02), surface="Wood")
    spot("mints_place", (x, y, h), (0, 0, 130))


def gramophone(x, y):
    """Where the lobby's music comes from. The record is a node of its own: it turns."""
    mark = set(bpy.data.objects)
    wood = mat("#8A5640", gloss=0.4)
    rbox((0.80, 0.52, 0.74), mat(BLUE, gloss=0.3), (0, 0, 0.45), r=0.09, step=0.12)
    for s in (-1, 1):
        as_trim(
            plate(arch(0.29, 0.5), 0.02, mat("#84A3B5", gloss=0.3), (s * 0.17, -0.262, 0.2), b=0.008, cell=9),
            ball(0.016, BRASSY, (s * 0.045, -0.28, 0.42), seg=10),
        )
        for q in (-1, 1):
            cylinder(0.035, 0.1, BRASSY, (s * 0.31, 0.17 * q, 0), b=0.008, seg=12)
    rbox((0.5, 0.42, 0.1), wood, (0.08, 0, 0.87), r=0.03, step=0.2)
    horn = lathe(
        [
            (0.02, 0),
            (0.026, 0.18),
            (0.05, 0.36),
            (0.11, 0.5),
            (0.23, 0.6),
            (0.31, 0.63),
            (0.318, 0.645),
            (0.30, 0.645),
            (0.21, 0.61),
            (0.09, 0.51),
            (0.03, 0.36),
            (0, 0.3),
        ],
        mat(ROSE, gloss=0.5),
        soft=3,
        seg=28,
    )
    group([horn, torus((0, 0, 0.637), 0.314, 0.012, BRASSY, n=28)], (-0.22, 0.10, 1.02), (38, -14, 0))
    tube([(-0.18, 0.12, 0.9), (-0.21, 0.12, 0.98), (-0.22, 0.10, 1.04)], 0.02, BRASSY, seg=8)
    tube([(-0.16, 0.1, 0.95), (-0.02, 0.12, 0.985), (0.04, 0.04, 0.965)], 0.009, BRASSY, seg=6)
    tube([(0.33, -0.02, 0.88), (0.40, -0.02, 0.88), (0.40, -0.02, 0.80)], 0.01, BRASSY, seg=6)
    ball(0.022, PIPING, (0.40, -0.02, 0.79), seg=10)
    group(new_since(mark), (x, y, 0), (0, 0, 90))
    group(
        [
            collider("box", (0.8, 0.52, 0.78), (0, 0, 0.43), surface="Wood"),
            collider("box", (0.5, 0.42, 0.1), (0.08, 0, 0.87), surface="Wood"),
            collider("sphere", (0.5, 0.5, 0.5), (-0.12, -0.25, 1.45), surface="Metal_Light"),
        ],
        (x, y, 0),
        (0, 0, 90),
    )
    disc_ = [
        disc(0.165, 0.008, DARK, b=0.003, seg=32),
        *as_trim(
            cutout(circle(0.06, 20), mat(ROSE, gloss=0.3), (0, 0, 0.009), (0, 0, 0)),
            cutout(circle(0.012, 8, 0.035), PIPING, (0, 0, 0.0095), (0, 0, 0)),
            ball(0.008, BRASSY, (0, 0, 0.01), seg=8),
        ),
    ]
    spot("music_place", (x + 0.3, y - 0.15, 1.45))
    return node("record", disc_, (x + 0.01, y + 0.08, 0.925))


def water_cooler(x, y, yaw):
    mark = set(bpy.data.objects)
    housing = mat("#A9C0CB", gloss=0.4)
    rbox((0.38, 0.38, 0.95), housing, (0, 0, 0.48), r=0.07, step=0.25)
    plate(rrect(0.26, 0.26, 0.05), 0.03, mat(INK, gloss=0.5), (0, -0.185, 0.70), b=0.01, cell=9)
    rbox((0.24, 0.09, 0.02), PIPING, (0, -0.2, 0.585), r=0.008)
    for a, c in ((-0.055, BLUE), (0.055, ROSE)):
        cylinder(0.018, 0.05, mat(c, gloss=0.6), (a, -0.18, 0.76), (90, 0, 0), b=0.006, seg=12)
    lathe([(0.11, 0.95), (0.13, 0.97), (0.13, 1.0), (0.10, 1.02)], mat(TEAL, gloss=0.5), soft=2, seg=24)
    lathe(
        [(0.0, 1.0), (0.09, 1.0), (0.17, 1.07), (0.178, 1.16), (0.178, 1.36), (0.165, 1.44), (0.08, 1.49), (0, 1.5)],
        mat("#DDF3F5", alpha=0.05, glass=True, gloss=0.6),
        soft=3,
        seg=28,
    )
    as_trim(
        lathe(
            [(0.0, 1.005), (0.085, 1.005), (0.163, 1.075), (0.17, 1.16), (0.17, 1.35), (0, 1.351)],
            mat("#8FDDE6", alpha=0.30),
            soft=0,
            seg=28,
        )
    )
    collider("box", (0.38, 0.38, 0.95), (0, 0, 0.48), surface="Plastic")
    collider("box", (0.33, 0.33, 0.5), (0, 0, 1.24), surface="Plastic")
    group(new_since(mark), (x, y, 0), (0, 0, yaw))


def gold_records():
    """Over the gramophone, the employees' choir."""
    for i, colour in enumerate(("#E7B46A", ROSE, "#8FB7C9")):
        o = [
            plate(rrect(0.7, 0.78, 0.1), 0.06, mat("#8A5640", gloss=0.4), b=0.022, cell=9),
            *as_trim(plate(rrect(0.6, 0.68, 0.06), 0.01, mat("#3F4A72"), (0, -0.03, 0), b=0.002, cell=9)),
            disc(0.235, 0.014, mat("#F0C04E", gloss=0.9, metal=0.7), (0, -0.034, 0.04), (90, 0, 0), b=0.005, seg=36),
            *(torus((0, -0.049, 0.04), r, 0.0035, mat("#C08A2E", gloss=0.8, metal=0.7), "y", 32) for r in (0.12, 0.155, 0.19)),
            *as_trim(
                disc(0.085, 0.004, mat(colour, gloss=0.3), (0, -0.048, 0.04), (90, 0, 0), b=0.001, seg=24),
                disc(0.014, 0.003, DARK, (0, -0.052, 0.04), (90, 0, 0), b=0.001, seg=10),
                plate(pill(0.2, 0.045), 0.006, BRASSY, (0, -0.038, -0.27), b=0.002, cell=9),
            ),
        ]
        on_west(o, -1.72 + 0.86 * i, 2.2 + 0.1 * (i == 1), 0.03)


def calm_days():
    """A sign that the game keeps up to date, in view from the counter: above what the screen on the counter says."""
    o = [
        plate(rrect(1.14, 0.42, 0.14), 0.06, mat(TEAL, gloss=0.4), b=0.025, cell=9),
        *as_trim(plate(rrect(1.04, 0.32, 0.1), 0.03, mat("#FFF6E2", gloss=0.2), (0, -0.03, 0), b=0.006, cell=9)),
        plate(rrect(0.3, 0.22, 0.08), 0.04, mat(INK, gloss=0.5), (0.33, -0.045, 0), b=0.015, cell=9),
        spot("calm_days_title", (-0.17, -0.05, 0)),
        spot("calm_days_text", (0.33, -0.07, 0), width=0.24, height=0.16),
    ]
    group(o, (-3.09, NORTH - 0.03, 2.81))


def clocks():
    """Three clocks that show different times."""
    for i, (word, hour, minute) in enumerate((("Lunch", 12, 0), ("There", 4, 35), ("Here", 9, 0))):
        o = [
            disc(0.25, 0.06, mat((BLUE, ROSE, TEAL)[i], gloss=0.4), rot=(90, 0, 0), b=0.02, seg=36),
            cutout(circle(0.205, 32), mat("#FFF6E2", gloss=0.2), (0, -0.061, 0)),
        ]
        for k in range(12):
            a = math.radians(30 * k)
            o.append(cutout(circle(0.008 if k % 3 else 0.014, 8), DARK, (0.17 * math.sin(a), -0.0625, 0.17 * math.cos(a))))
        for turn, ln, r in ((30 * hour + minute / 2, 0.095, 0.012), (6 * minute, 0.15, 0.009)):
            a = math.radians(turn)
            o += as_trim(
                tube(
                    [(0, -0.07, 0), (ln * math.sin(a) / 2, -0.07, ln * math.cos(a) / 2), (ln * math.sin(a), -0.07, ln * math.cos(a))],
                    r,
                    DARK,
                    seg=6,
                    soft=0,
                )
            )
        o += [
            *as_trim(
                ball(0.018, BRASSY, (0, -0.075, 0), seg=10),
                plate(pill(0.54, 0.18), 0.012, mat(CREAM, gloss=0.3), (0, -0.01, -0.39), b=0.004, cell=9),
            ),
            spot(f"clock_text_{word}", (0, -0.02, -0.39)),
        ]
        on_east(o, -3.7 + 0.68 * i, 2.08, 0)


def portrait():
    """The employee of the month, a plant."""
    o = [plate(arch(0.96, 1.2), 0.06, BRASSY, b=0.025, cell=9), cutout(arch(0.82, 1.06), mat("#E9C7A8", gloss=0.1), (0, -0.031, 0.07))]
    for i, (turn, ln) in enumerate(((-88, 0.34), (88, 0.34), (-58, 0.42), (56, 0.43), (-30, 0.5), (32, 0.48), (2, 0.54))):
        edges = [
            (ln * t * math.sin(a) + side * w * math.cos(a), 0.36 + ln * t * math.cos(a) - side * w * math.sin(a))
            for side, way in ((1, np.linspace(0, 1, 9)), (-1, np.linspace(1, 0, 9)[1:-1]))
            for t in way
            for a, w in [(math.radians(turn * (0.5 + 0.5 * t)), 0.045 * math.sin(math.pi * t) ** 0.7)]
        ]
        o.append(cutout(edges, mat(("#4E8B6B", "#6BA37A")[i // 2 % 2], gloss=0.1), (0, -0.034 - 0.003 * i, 0)))
    o += [
        cutout([(-0.1, 0.15), (0.1, 0.15), (0.135, 0.36), (-0.135, 0.36)], mat(ROSE, gloss=0.1), (0, -0.056, 0)),
        cutout(rrect(0.31, 0.06, 0.02, 3), mat("#E9A48C", gloss=0.1), (0, -0.059, 0.37)),
    ]
    on_west(o + plaque("BestWorker", 0.085, 0.78, (0, -0.035, -0.09)), -3.3, 1.45, 0.03)


def hat_picture():
    """Beside the gold lift: its owner's hat, painted by an admirer."""
    felt = mat("#343A63", gloss=0.2)
    on_east(
        [
            disc(0.42, 0.05, BRASSY, rot=(90, 0, 0), b=0.02, seg=36),
            cutout(circle(0.36, 32), mat("#B9475C", gloss=0.1), (0, -0.051, 0)),
            cutout(pill(0.46, 0.06), felt, (0, -0.053, -0.15)),
            cutout([(-0.13, -0.15), (0.13, -0.15), (0.16, 0.22), (-0.16, 0.22)], felt, (0, -0.053, 0)),
            cutout(rrect(0.275, 0.06, 0.005), mat("#E9B23C"), (0, -0.055, -0.085)),
        ],
        0.55,
        1.95,
        0,
    )


def greenery():
    for x, y, c, n, size, seed, r in (
        (3.3, 1.35, "#E9A48C", 12, 1.15, 6, 0.27),
        (-3.45, 1.6, BLUE, 10, 0.95, 8, 0.22),
        (-3.4, -4.6, "#E9A48C", 10, 1.0, 5, 0.24),
    ):
        plant((x, y, 0), c, n=n, size=size, seed=seed, potr=r)
        round_collider(x, y, r * 1.04, 0, r * 1.65, "Stone")


def colliders():
    x, y, top = DESK
    w, d = DESK_SIZE
    rim = pill(w, d, 6)
    collider("convex", [(a * k, b * k, z) for k, z in ((1, -0.07), (1, -0.03), (0.985, 0)) for a, b in rim], DESK, surface="Wood")
    collider("convex", [(a, b, z) for a, b in pill(w - 0.16, d - 0.16, 4) for z in (0, 0.99)], (x, y, 0), surface="Wood")
    round_collider(CLERK.x, CLERK.y, 0.4, 0, CLERK.z, "Carpet")
    wide, deep, my = EAST - WEST + 0.6, NORTH - SOUTH, (NORTH + SOUTH) / 2
    collider("box", (wide, deep + 0.6, 0.3), (0, my, -0.15), surface="Tile")
    collider("box", (wide, deep + 0.6, 0.3), (0, my, HEIGHT + 0.15))
    collider("box", (0.3, deep, HEIGHT), (WEST - 0.1, my, HEIGHT / 2), surface="Wood")
    near, far = GOLD_LIFT - GOLD_DOOR[0] / 2, GOLD_LIFT + GOLD_DOOR[0] / 2
    for a, b, low in ((SOUTH, near, 0), (far, NORTH, 0), (near, far, GOLD_DOOR[1])):
        collider("box", (0.3, b - a, HEIGHT - low), (EAST + 0.1, (a + b) / 2, (HEIGHT + low) / 2), surface="Wood")
    collider("box", (wide, 0.3, HEIGHT), (0, SOUTH - 0.1, HEIGHT / 2), surface="Wood")
    left, right = LIFT - DOOR[0] / 2, LIFT + DOOR[0] / 2
    for a, b, low in ((WEST, left, 0), (right, EAST, 0), (left, right, DOOR[1])):
        collider("box", (b - a, 0.12, HEIGHT - low), ((a + b) / 2, NORTH, (HEIGHT + low) / 2), surface="Wood")
    collider(
        "convex",
        [(a, b, z) for a, b in [(1.45 * math.cos(t), -1.45 * math.sin(t)) for t in np.linspace(0, math.pi, 13)] for z in (0, 0.012)],
        (LIFT, NORTH - 0.28, 0),
        surface="Carpet",
    )


# What lies on the counter at the start: (from its middle, turned by)
THINGS = dict(
    bell=(0.46, -0.17, 0),
    mug=(0.87, -0.04, 40),
    ball=(0.19, -0.36, 0),
    book_1=(0.37, 0.20, -12),
    book_2=(0.37, 0.20, -4),
    book_3=(0.37, 0.20, -20),
    lamp_pear=(0.72, 0.23, 30),
    battery=(0.67, 0.01, 15),
    duck=(0.09, -0.02, 205),
    pencil=(-0.05, -0.24, 70),
    coin=(-0.11, -0.42, 0),
    stapler=(-0.2, -0.08, 150),
    stamp=(-0.50, -0.34, 20),
    paper_ball=(-0.72, -0.2, 0),
    plant_small=(-1.12, -0.05, 0),
)


def things():
    lying = dict(book_2=0.036, book_3=0.068)
    for name, (x, y, yaw) in THINGS.items():
        spot(f"thing_{name}", DESK + Vector((x, y, lying.get(name, 0))), (0, 0, yaw))


shell()
elevator()
directory()
counter()
honours()
gold_lift()
window()
rug()
sofa(WINDOW.x, -4.62, 180)
low_table(-0.55, -3.35)
pouf(-1.45, -2.75, ROSE, 1.05)
pouf(-1.65, -3.75, BLUE)
coat_stand(-3.2, -1.0)
mint_stand(0.12, -3.78)
water_cooler(3.2, -4.75, 180)
calm_days()
gold_records()
clocks()
portrait()
hat_picture()
greenery()
pouf(3.35, -2.6, BLUE)
gramophone(-3.66, -1.75)
lamp, pearl = sconce()
on_west(lamp, 1.72, 2.2, 0)
spot("player_start", (-0.35, -1.77, 0))
things()

door_leaf(-1)
door_leaf(1)
shaft()
halos = [
    h
    for i, (x, y, drop) in enumerate(((-2.35, 0.9, 0.58), (0.5, 0.9, 0.58), (-2.2, -3.2, 0.68), (2.4, -3.0, 0.68)))
    for h in pendant(f"lamp_{i + 1}", (x, y, HEIGHT), drop)
]
# The shaft is narrower than the window, or it would cut through the sofa.
halos += on_west([pearl], 1.72, 2.2, 0)
halos += [sunlight(), light_shaft(WINDOW + Vector((0, 0.1, 0.22)), (0.6, 0.867, -1), 0.46, 2.0, alpha=0.5, wide=1.2)]
fixed = [
    o
    for o in bpy.context.scene.objects
    if o.type == "MESH"
    and o.data.materials
    and not o.parent
    and not o.name.startswith(("col_", "door_", "lamp_", "counter_top", "shaft", "record"))
]
glass = [o for o in fixed if o not in halos and is_transparent(o.data.materials[0])]
solid = bvh_tree([o for o in fixed if o not in halos + glass])
eyes = viewpoints_within((-3.7, -4.9, 0.3), (3.7, 1.9, 2.3), (0.9, 0.9, 0.6), solid)
room = node("room", [o for o in fixed if o not in halos + glass], reach=0.6, samples=1500, eyes=eyes)
node("room_glass", glass)
node("room_glow", halos)
colliders()
save()
