"""Floor 3 of the hub: the daycare. A glass tube loops over the counter and ends in a cannon, which puts the children to bed.

The elevator stands as on every floor. The hand-present machine has an alcove in the west wall. What moves is in things.py and machine.py.
"""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from contextlib import contextmanager
from kit import *

reset()
MINT, SANDY, SLATE, ROSE, BUTTER, TEAL, LILAC, SKY = "#CFE0DA", "#E8CFB0", "#8FA9B8", "#D98E7E", "#F3CF7A", "#2F6B6B", "#B9A3CF", "#9CC7DB"
NIGHT = "#6479A8"  # behind the tube, or the glass would be lost
PASTELS = (ROSE, BUTTER, "#8FC4A4", SKY, LILAC)
BRASSY, PIPING, WOOD, DARK = mat(BRASS, gloss=0.9, metal=1), mat(CREAM, gloss=0.3), mat("#D9AE7E", gloss=0.3), mat(INK, gloss=0.5)
WEST, EAST, SOUTH, NORTH, HEIGHT = -3.5, 3.5, -3.8, 2.2, 3.4
LIFT, DOOR = 1.9, (1.62, 2.56)
NOOK_Y, NOOK_WEST, NOOK_HALF, NOOK_HEIGHT, NOOK_DOOR = -1.2, -6.0, 1.25, 2.9, (2.0, 2.6)
COUNTER, COUNTER_TOP, CANNON = (0, -1.76), 0.92, (1.02, -3.15)
MOUTH = 0.8, 2.1  # of the tube, in the south wall
apart, halos = [], []


@contextmanager
def posed(at, yaw=0, tilt=0, roll=0):
    """What is built inside faces -Y round the origin, and is then moved here."""
    mark = set(bpy.data.objects)
    yield
    group([o for o in new_since(mark) if o.parent is None], at, (tilt, roll, yaw))


def wall(side, along, z, roll=0):
    at, yaw = {"south": ((along, SOUTH), 180), "west": ((WEST, along), 90), "east": ((EAST, along), -90), "north": ((along, NORTH), 0)}[
        side
    ]
    return posed((*at, z), yaw, roll=roll)


def paper(outline, colour, x=0, z=0, out=0.004):
    return cutout(outline, mat(colour), (x, -out, z))


def crescent(r):
    outer = [(r * math.cos(a), r * math.sin(a)) for a in np.radians(np.linspace(60, 300, 16))]
    return outer + [(r * (0.5 + 0.866 * math.cos(a)), r * 0.866 * math.sin(a)) for a in np.radians(np.linspace(270, 90, 12))[1:-1]]


def curl(x, z, s, colour, out):
    """A Duvuv's mark, flat on whatever is behind."""
    line = [(x + s * a, -out, z + s * b) for a, b in ((0, 0), (0.1, 0.55), (0.45, 0.9), (0.85, 0.8), (0.9, 0.45))]
    as_trim(
        tube(line, s * 0.1, mat(colour), seg=4, soft=2),
        ball(s * 0.2, mat("#F7C65B"), (x + s * 0.88, -out, z + s * 0.3), scale=(1, 0.4, 1), seg=8),
    )


def wall_face(a, b, height, colour, doorway=None):
    """A wall from a to b with the room on its right, and its colliders. A doorway is (distance from a, width, height)."""
    a, b = Vector(a), Vector(b)
    length = (b - a).length
    with posed((*a, 0), math.degrees(math.atan2(b.y - a.y, b.x - a.x))):
        gap, boxes = [], [(0, length, 0)]
        if doorway:
            at, w, h = doorway
            gap = [(at - w / 2, 0), *[(at + x, z) for x, z in arch(w, h)[:1:-1]], (at + w / 2, 0)]
            boxes = [(0, at - w / 2, 0), (at + w / 2, length, 0), (at - w / 2, at + w / 2, h)]
        sheet([(0, 0), *gap, (length, 0), (length, height), (0, height)], mat(colour), step=0.11, cell=0.4)
        tube([(x, 0, height - 0.08) for x in np.linspace(0, length, round(length / 0.6) + 1)], 0.08, PIPING, seg=8, soft=0)
        for x0, x1, low in boxes:
            collider("box", (x1 - x0, 0.12, height - low), ((x0 + x1) / 2, 0.04, (height + low) / 2), surface="Wood")


def floor_and_ceiling(x0, x1, y0, y1, height, floor, ceiling):
    line = [(x0, y0), (x1, y0), (x1, y1), (x0, y1)]
    inlaid_floor((x1 - x0, y1 - y0), ((x0 + x1) / 2, (y0 + y1) / 2), floor, cell=0.3)
    sheet([(x, -y) for x, y in reversed(line)], mat(ceiling), (0, 0, height), (180, 0, 0), step=0.16)
    collider("box", (x1 - x0 + 0.4, y1 - y0 + 0.4, 0.3), ((x0 + x1) / 2, (y0 + y1) / 2, -0.15), surface="Carpet")
    collider("box", (x1 - x0, y1 - y0, 0.3), ((x0 + x1) / 2, (y0 + y1) / 2, height + 0.15))


def shell():
    floor_and_ceiling(WEST, EAST, SOUTH, NORTH, HEIGHT, ("#D2B493", CREAM, SANDY), "#F3EBD8")
    wall_face((WEST, NORTH), (EAST, NORTH), HEIGHT, MINT, (LIFT - WEST, *DOOR))
    wall_face((EAST, NORTH), (EAST, SOUTH), HEIGHT, MINT)
    wall_face((EAST, SOUTH), (WEST, SOUTH), HEIGHT, NIGHT)
    wall_face((WEST, SOUTH), (WEST, NORTH), HEIGHT, MINT, (NOOK_Y - SOUTH, *NOOK_DOOR))
    for a, b in (
        ((WEST, NORTH), (LIFT - 1.08, NORTH)),
        ((LIFT + 1.08, NORTH), (EAST, NORTH)),
        ((EAST, NORTH), (EAST, SOUTH)),
        ((EAST, SOUTH), (WEST, SOUTH)),
        ((WEST, SOUTH), (WEST, NOOK_Y - 1.2)),
        ((WEST, NOOK_Y + 1.2), (WEST, NORTH)),
    ):
        padding(a, b, SLATE, "#5F7F92", h=1.0, size=0.3)


def cloud(side, along, z, s):
    with wall(side, along, z):
        fuse(
            [
                ball(r * s, mat("#FBF6EA"), (x * s, 0, up * s), scale=(1, 0.28, 1), seg=24)
                for x, up, r in ((-0.3, 0, 0.16), (-0.1, 0.09, 0.22), (0.16, 0.05, 0.19), (0.35, -0.01, 0.14))
            ],
            voxel=0.024,
        )


def sky():
    """Clouds and paper stars on the walls, a rainbow over the pen, and bunting."""
    for place in (
        ("south", 2.75, 2.85, 1),
        ("south", -2.9, 3.0, 0.75),
        ("east", -2.6, 2.5, 1.1),
        ("east", 0.3, 2.85, 0.8),
        ("north", -2.4, 2.7, 1.1),
        ("north", -0.2, 2.9, 0.7),
        ("west", 1.3, 2.75, 0.9),
        ("west", -3.1, 2.3, 0.8),
    ):
        cloud(*place)
    for i, (side, along, z) in enumerate(
        (
            ("south", 1.55, 2.95),
            ("south", 1.3, 2.45),
            ("south", 2.7, 2.25),
            ("south", 1.08, 2.9),
            ("south", 1.6, 2.15),
            ("south", -2.2, 2.9),
            ("south", 3.25, 2.3),
            ("south", -1.6, 3.0),
            ("east", -3.4, 2.9),
            ("east", -1.5, 2.85),
            ("east", 1.5, 2.6),
            ("north", -1.3, 2.6),
            ("north", -3.1, 2.3),
            ("west", 0.4, 2.95),
            ("west", -2.7, 2.9),
        )
    ):
        with wall(side, along, z, roll=25 * i):
            paper(star_outline(0.07 + 0.02 * (i % 3)), BUTTER)
    with wall("east", -2.65, 1.03):
        for i, colour in enumerate(PASTELS):
            paper(half_sun(0.84 - 0.11 * i, 0.95 - 0.11 * i, 24), colour)
    for a, b in (((WEST, 1.6), (EAST, -1.9)), ((WEST, -0.3), (0.4, NORTH))):
        a, b = Vector(a), Vector(b)
        n = round((b - a).length / 0.3)
        hang = lambda t: Vector((*a.lerp(b, t), HEIGHT - 0.16 - 1.5 * t * (1 - t)))
        as_trim(tube([hang(t) for t in np.linspace(0, 1, 12)], 0.006, PIPING, seg=4, soft=0))
        for i in range(1, n - 1):
            corners = [hang((i + 0.1) / n), hang((i + 0.9) / n), hang((i + 0.5) / n) - Vector((0, 0, 0.22))]
            as_trim(mesh("flag", corners * 2, [(0, 1, 2), (5, 4, 3)], mat(PASTELS[i % 5])))


def braided_rug(at, rings, rope=0.09):
    """Thick ropes that were sewn together round and round, with a fringe. Each ring of one colour runs from one rope to another."""
    bumps = ((0, 0.005, 0.74), (0.22, 0.0125, 0.95), (0.5, 0.015, 1), (0.78, 0.0125, 0.95))  # across a rope: where, height, light
    for first, last, colour in rings:
        profile = [(rope * (k + t), z) for k in range(first, last) for t, z, _ in bumps] + [(rope * last, 0.005)]
        ring = lathe(profile[::-1], mat(colour), at, soft=0, seg=72)
        light = {round(z, 4): shade for _, z, shade in bumps}
        ring.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set(
            "color", [c for v in ring.data.vertices for c in (*[light[round(v.co.z, 4)]] * 3, 1)]
        )
        as_trim(ring)
    r = rope * rings[-1][1]
    for i in range(90):
        corners = [(x, r + y, z) for z in (0, 0.012) for x, y in ((-0.008, -0.02), (0.008, -0.02), (0.012, 0.065), (-0.012, 0.065))]
        tassel = mesh("tassel", corners, [(4, 5, 6, 7), (1, 2, 6, 5), (2, 3, 7, 6), (3, 0, 4, 7)], mat(ROSE))
        as_trim(*group([tassel], at, (0, 0, 4 * i + math.sin(2 * i))))


def rugs():
    braided_rug((-0.75, 0.25, 0), ((0, 3, CREAM), (3, 6, "#8FC4A4"), (6, 10, BUTTER), (10, 13, ROSE), (13, 14, CREAM), (14, 16, SLATE)))
    sunrise_rug(
        (LIFT, NORTH - 0.16, 0), rings=((0, 0.4, BUTTER), (0.4, 0.58, CREAM), (0.58, 0.8, ROSE), (0.8, 0.9, CREAM), (0.9, 1.1, SLATE))
    )
    # Small footprints lead from the pen to the alcove.
    for i in range(13):
        t = i / 12
        as_trim(
            disc(
                0.028,
                0.003,
                mat("#CFAE8A"),
                (-1.2 - 2.1 * t, -1.62 + 0.35 * t + 0.07 * (i % 2) + 0.1 * math.sin(6 * t), 0),
                b=0.001,
                seg=10,
            )
        )


def counter():
    with posed((*COUNTER, 0), 180):
        flutes(pill(1.96, 0.5), 0.065, 0.06, COUNTER_TOP - 0.06, mat(ROSE, gloss=0.35))
        slab(2.06, 0.6, [(0.03, 0), (0, 0.02), (0, 0.06), (0.04, 0.08)], mat(TEAL, gloss=0.4))
        slab(
            2.2,
            0.7,
            [(0.2, -0.08), (0.03, -0.075), (0, -0.04), (0.012, -0.01), *((i, 0) for i in (0.05, 0.12, 0.2, 0.28, 0.35))],
            mat("#EBD9B8", gloss=0.3),
            (0, 0, COUNTER_TOP),
            cell=0.1,
        )
        as_trim(tube([(x, y, COUNTER_TOP) for x, y in pill(2.0, 0.5)], 0.004, BRASSY, closed=True, soft=0, seg=5))
        as_trim(plate(pill(0.86, 0.2), 0.03, PIPING, (0, -0.33, 0.58), b=0.012, cell=9))
        spot("counter_text", (0, -0.348, 0.58))
        collider("convex", [(x, y, z) for x, y in pill(2.18, 0.68, 4) for z in (0, COUNTER_TOP)], surface="Wood")
        spot("bell_place", (-0.49, -0.13, COUNTER_TOP))
        with posed((-0.16, -0.06, COUNTER_TOP + 0.055), tilt=-42):
            as_trim(plate(rrect(0.32, 0.16, 0.04), 0.016, mat(TEAL, gloss=0.4), b=0.006, cell=9))
            collider("box", (0.32, 0.016, 0.16), surface="Wood")
            spot("bell_text", (0, -0.011, 0))
        for i, x in enumerate((0.08, 0.33, 0.6)):
            spot(f"counter_spot_{i}", (x, -0.19, COUNTER_TOP))
        # A stacking toy, and a bottle that has been waiting for years.
        cylinder(0.008, 0.17, WOOD, (0.86, -0.1, COUNTER_TOP), seg=8)
        for i, colour in enumerate(PASTELS):
            torus((0.86, -0.1, COUNTER_TOP + 0.016 + 0.029 * i), 0.056 - 0.009 * i, 0.017, mat(colour, gloss=0.6), n=16)
        round_collider(0.86, -0.1, 0.07, COUNTER_TOP, COUNTER_TOP + 0.17, "Wood")
        round_collider(-0.92, -0.08, 0.034, COUNTER_TOP, COUNTER_TOP + 0.17, "Plastic")
        lathe(
            [(0, 0), (0.03, 0), (0.034, 0.02), (0.034, 0.09), (0.024, 0.11)],
            mat("#FFFAF0", gloss=0.7),
            (-0.92, -0.08, COUNTER_TOP),
            soft=2,
            seg=14,
        )
        lathe(
            [(0.028, 0.1), (0.028, 0.122), (0.016, 0.128), (0.008, 0.15), (0.011, 0.162), (0, 0.17)],
            mat(SKY, gloss=0.5),
            (-0.92, -0.08, COUNTER_TOP),
            soft=2,
            seg=12,
        )
    spot("attendant_place", (0, -2.35, 0))
    spot("bubble_place", (-0.85, -1.85, 1.2))  # off cannon, tube and roll call, seen from the bell


def tube_path():
    """Out of the wall, in an arch round the attendant's head, and along behind her to the cannon's drum. In 240 equal steps.

    Seen from the bell, nothing but the wall is behind her head."""
    over = [(0.05 + 0.79 * math.cos(a), -3.62, 2.33 + 0.72 * math.sin(a)) for a in np.radians(np.linspace(10, 180, 8))]
    coil = [
        (CANNON[0] + 0.33 * math.cos(a), CANNON[1] + 0.33 * math.sin(a), 0.86 + 0.03 * i)
        for i, a in enumerate(np.radians(np.linspace(105, -75, 7)))
    ]
    points = [
        (MOUTH[0], -3.86, MOUTH[1]),
        *over,
        (-0.74, -3.58, 1.8),
        (-0.72, -3.45, 1.35),
        (-0.5, -3.2, 1.02),
        (-0.1, -2.95, 0.94),
        (0.4, -2.84, 0.9),
        *coil,
        (CANNON[0] - 0.04, CANNON[1] - 0.16, 1.1),
        (*CANNON, 1.17),
    ]
    line = np.array(smooth_line(points, 16))
    along = np.concatenate([[0], np.cumsum(np.linalg.norm(np.diff(line, axis=0), axis=1))])
    return [Vector([np.interp(s, along, line[:, k]) for k in range(3)]) for s in np.linspace(0, along[-1], 241)]


def glass_tube():
    path, r = tube_path(), 0.092
    swell = dict(keywords=["SWELL"], _BulgeHeight=0.05, _BulgeLength=0.036, _MaxDisplacement=0.06)
    glass = tube(path[::2], r, mat("#C8F4F4", alpha=0.16, glass=True, gloss=0.8, **swell), seg=12, soft=0, uv=True)
    collars = []
    for i in range(10, 236, 19):
        band = lathe(
            [(r, -0.022), (r + 0.009, -0.016), (r + 0.009, 0.016), (r, 0.022)],
            mat(BRASS, gloss=0.9, metal=1, **swell),
            path[i],
            soft=0,
            seg=16,
            rot=[math.degrees(a) for a in (path[i + 1] - path[i - 1]).to_track_quat("Z", "Y").to_euler()],
        )
        collars += as_trim(texcoords(band, lambda _: (i / 240, 1)))
    made = node("glass_tube", [glass, *collars])
    apart.extend([made, *made.children])
    for i, at in enumerate(path[::4]):
        spot(f"tube_point_{i:02}", at)
    top = max(path, key=lambda p: p.z)
    tube([top + Vector((0, 0, r)), (top.x, top.y, HEIGHT)], 0.014, BRASSY, seg=6)
    with wall("south", *MOUTH):
        torus((0, -0.07, 0), 0.135, 0.04, BRASSY, "y", 24)
        as_trim(disc(0.13, 0.062, mat("#4A3450"), rot=(90, 0, 0), seg=16))
    with wall("south", -0.95, 2.82):
        tube([(0, -0.02, 0), (-0.22, -0.15, -0.04), (-0.5, -0.42, -0.12)], 0.012, BRASSY, seg=6)
        disc(0.15, 0.09, BRASSY, rot=(90, 0, 0), b=0.02, seg=24)
        apart.append(node("tube_lamp", [*as_trim(ball(0.12, mat("#FFFFFF", emit=1), (0, -0.09, 0), scale=(1, 0.7, 1), seg=16))]))


def level_mark(row):
    """The mark of a row's level: the snack bar's cup, the key, the cube. A moon stands for overtime."""
    if row == 0:
        paper([(-0.035, -0.055), (0.035, -0.055), (0.05, 0.03), (-0.05, 0.03)], CREAM, out=0.05)
        paper(half_sun(0, 0.048, 10), SKY, z=0.032, out=0.05)
    elif row < 3:
        paper(circle(0.038, 14), BUTTER, z=0.035, out=0.05)
        paper(
            [
                (-0.012, -0.07),
                (0.04, -0.07),
                (0.04, -0.05),
                (0.012, -0.05),
                (0.012, -0.04),
                (0.032, -0.04),
                (0.032, -0.02),
                (0.012, -0.02),
                (0.012, 0.01),
                (-0.012, 0.01),
            ],
            BUTTER,
            out=0.051,
        )
        paper(circle(0.014, 10), TEAL, z=0.038, out=0.052)
    else:
        for (x, z), colour in zip(((-1, 1), (1, 1), (-1, -1), (1, -1)), (ROSE, BUTTER, SKY, CREAM)):
            paper(rrect(0.05, 0.05, 0.01, 2), colour, x * 0.028, z * 0.028, out=0.05)
    if row in (2, 4):
        paper(crescent(0.036), CREAM, 0.088, 0.04, out=0.05)


def board():
    """Five rows of pegs, one for each level. The first row has two, and leaves room for the count."""
    w, h = 2.3, 1.36
    with wall("south", -2.2, 1.8):
        plate(rrect(w + 0.14, h + 0.14, 0.16), 0.08, WOOD, (0, -0.04, 0), b=0.03, hole=rrect(w, h, 0.1)[::-1], cell=9)
        as_trim(
            plate(rrect(w + 0.04, h + 0.04, 0.1), 0.04, mat(TEAL), (0, -0.025, 0), b=0.002, cell=9),
            plate(pill(0.9, 0.2), 0.04, PIPING, (0, -0.09, h / 2 + 0.07), b=0.015, cell=9),
        )
        spot("board_text", (0, -0.113, h / 2 + 0.07))
        for row in range(5):
            z = 0.5 - 0.25 * row
            with posed((-1.02, 0, z - 0.02)):
                level_mark(row)
            for column in range(5 if row else 2):
                x = -0.66 + 0.395 * column
                paper(pill(0.34, 0.13, 5), "#285C5E", x, z - 0.035, out=0.047)
                as_trim(ball(0.016, BRASSY, (x, -0.075, z + 0.07), seg=6))
                spot(f"peg_{row}_{column}", (x, -0.065, z + 0.07))
        as_trim(plate(pill(0.7, 0.19), 0.02, DARK, (0.56, -0.05, 0.475), b=0.008, cell=9))
        spot("count_text", (0.56, -0.063, 0.475))


def cubbies():
    """Tiny boots and spare quilts, under the board."""
    with posed((-2.2, SOUTH + 0.28, 0), 180):
        for z in (0.06, 0.42, 0.78):
            rbox((2.2, 0.38, 0.05), WOOD, (0, 0, z), r=0.02, seg=1)
        for x in np.linspace(-1.08, 1.08, 6):
            rbox((0.04, 0.36, 0.78), WOOD, (x, 0, 0.39), r=0.015, seg=1)
        for i in range(10):
            x, z, colour = -0.864 + 0.432 * (i % 5), 0.085 + 0.36 * (i // 5), mat(PASTELS[(i * 2 + i // 5) % 5], gloss=0.4)
            if i % 3 == 1:
                for s in (-0.05, 0.05):
                    tube([(x + s, -0.04, z + 0.15), (x + s, -0.04, z + 0.05), (x + s, -0.12, z + 0.035)], 0.034, colour, seg=8, soft=3)
            elif i % 3 == 2:
                for k in range(3):
                    rbox((0.3, 0.28, 0.06), mat(PASTELS[(i + k) % 5]), (x, -0.02, z + 0.03 + 0.06 * k), (0, 0, 5 * k - 4), r=0.028, seg=1)
            else:
                rbox((0.33, 0.3, 0.22), colour, (x, -0.02, z + 0.11), r=0.04, seg=1)
                ball(0.022, PIPING, (x, -0.175, z + 0.13), seg=8)
        collider("box", (2.2, 0.38, 0.8), (0, 0, 0.4), surface="Wood")


def fence(a, b, h=0.46):
    a, b = Vector(a), Vector(b)
    n = round((b - a).length / 0.16)
    for i in range(n + 1):
        at = a.lerp(b, i / n)
        lathe([(0.02, 0), (0.018, 0.12), (0.028, h * 0.5), (0.016, h - 0.04)], PIPING, (*at, 0), soft=1, seg=6)
        ball(0.036, mat(PASTELS[i % 5], gloss=0.6), (*at, h + 0.035), seg=8)
    for z in (0.07, h - 0.02):
        tube([(*a, z), (*b, z)], 0.024, WOOD, seg=8)
    middle = (a + b) / 2
    collider(
        "box",
        ((b - a).length, 0.06, h + 0.05),
        (*middle, h / 2 + 0.025),
        (0, 0, math.degrees(math.atan2(b.y - a.y, b.x - a.x))),
        surface="Wood",
    )


def pen():
    for i in range(4):
        for j in range(4):
            as_trim(
                rbox(
                    (0.545, 0.495, 0.016),
                    mat(("#A9CDB8", "#F0DFB4")[(i + j) % 2]),
                    (1.5 + 0.55 * i, -1.98 - 0.5 * j, 0),
                    r=0.006,
                    seg=1,
                    step=9,
                )
            )
    fence((1.2, -1.7), (EAST - 0.12, -1.7))
    fence((1.2, -1.86), (1.2, -2.5))
    spot("arm_place", (1.78, -2.02, 0), (0, 0, 180))
    spot("glove_place", (2.84, -1.5, 0), (0, 0, 180))

    with posed((3.16, -1.8, 0), 212):
        tube([(0, 0.03, 0), (0, 0.03, 1.4)], 0.016, WOOD, seg=8)
        plate(rrect(0.68, 0.36, 0.07), 0.03, WOOD, (0, 0, 1.44), b=0.012, cell=9)
        as_trim(plate(rrect(0.64, 0.32, 0.05), 0.01, mat(TEAL), (0, -0.014, 1.44), b=0.003, cell=9))
        spot("glove_text", (0, -0.022, 1.44))

    # High enough that whoever looks at the button has the whole shot in view.
    with posed((1.7, -1.45, 0), 142):
        post((0, 0.04, 0), 1.27, 0.17, TEAL)
        ball(0.045, BRASSY, (0, 0.045, 1.28), seg=14)  # the joint on which the plate tilts
        with posed((0, 0, 1.26), tilt=58):
            plate(rrect(0.27, 0.34, 0.1), 0.06, mat(SLATE, gloss=0.4), rot=(0, 0, 0), b=0.025)
            as_trim(plate(pill(0.19, 0.07), 0.008, PIPING, (0, -0.115, 0.032), (0, 0, 0), b=0.003, cell=9))
            spot("fire_place", (0, 0.04, 0.03))
            spot("fire_text", (0, -0.115, 0.038), (-90, 0, 0))
            collider("box", (0.27, 0.34, 0.05), surface="Wood")

    with posed((*CANNON, 0)):
        lathe(
            [(0, 0), (0.3, 0), (0.31, 0.05), (0.24, 0.12), (0.2, 0.3), (0.2, 1.2), (0.25, 1.26), (0.25, 1.3), (0, 1.3)],
            mat(TEAL, gloss=0.5),
            soft=2,
            seg=24,
        )
        for z in (0.3, 0.6):
            torus((0, 0, z), 0.2, 0.016, BRASSY, n=24)
        spot("cannon_place", (0, 0, 1.3), (0, 0, -10))
        spot("cannon_lamp", (0.3, 0.7, 2.3))
    round_collider(*CANNON, 0.25, 0, 1.3, "Metal_Light")

    with posed((2.47, SOUTH + 0.36, 0), 180):
        rbox((2.0, 0.5, 0.62), mat(ROSE, gloss=0.3), (0, 0, 0.37), r=0.05)
        rbox((2.04, 0.56, 0.06), PIPING, (0, 0, 0.7), r=0.028)
        for i, x in enumerate((0.66, 0, -0.66)):
            rbox((0.58, 0.04, 0.42), mat("#E5A797", gloss=0.3), (x, -0.25, 0.38), r=0.018)
            ball(0.03, PIPING, (x, -0.285, 0.42), seg=10)
            rbox((0.5, 0.1, 0.16), WOOD, (x, 0.16, 0.78), r=0.02)
            spot(f"crate_place_{i}", (x, -0.01, 0.83), (26, 0, 0))
        collider("box", (2.0, 0.56, 1.0), (0, 0, 0.5), surface="Wood")
    with wall("south", 2.6, 1.6):
        plate(pill(1.74, 0.26, 10), 0.04, PIPING, (0, -0.02, 0), b=0.015, cell=9)
        spot("pen_text", (0, -0.044, 0))
    with wall("south", 2.1, 2.52, roll=-20):
        as_trim(plate(crescent(0.24), 0.06, mat("#FFE9A8", emit=0.9), (0, -0.04, 0), b=0.025, cell=9))
        halos.append(glow(0.6, "#FFF0C0", (-0.05, -0.008, 0), alpha=0.4))


def drawings():
    """The residents' pictures of themselves."""
    for i, (side, along, z) in enumerate(
        (
            ("east", -1.2, 1.7),
            ("east", -0.6, 1.85),
            ("east", 0, 1.62),
            ("east", 0.6, 1.8),
            ("east", 1.3, 1.66),
            ("north", -0.3, 1.7),
            ("north", -0.9, 1.9),
            ("north", -1.5, 1.66),
            ("west", 0.7, 1.75),
            ("west", 1.4, 1.6),
        )
    ):
        with wall(side, along, z, roll=(7, -5, 3, -9)[i % 4]):
            colour, (w, h) = PASTELS[i % 5], ((0.13, 0.09), (0.085, 0.1), (0.07, 0.125))[i % 3]
            paper(rrect(0.42, 0.48, 0.015, 2), "#FFFAEE")
            paper(rrect(0.38, 0.04, 0.02, 3), "#A9CDB8", z=-0.18, out=0.005)
            paper(
                [(x * w * (1 + 0.06 * math.sin(5 * k + i)), y * h) for k, (x, y) in enumerate(circle(1, 16))], colour, z=h - 0.17, out=0.007
            )
            for s in (-1, 1):
                paper(circle(0.011 + 0.004 * (s == i % 3), 8), INK, s * 0.035, h - 0.15, out=0.009)
            paper([(-x, -y) for x, y in half_sun(0.016, 0.024, 6)], INK, z=h - 0.18, out=0.009)
            curl(0, 2 * h - 0.18, 0.1, colour, 0.008)
            as_trim(ball(0.014, mat(PASTELS[(i + 2) % 5], gloss=0.6), (0, -0.01, 0.215), seg=6))


def play_corner():
    with posed((-2.6, 1.3, 0), 35):  # a tent, with a light on inside
        for i in range(10):
            if i != 7:
                lathe(
                    [(0.72, 0), (0.64, 0.4), (0.38, 1.0), (0.04, 1.62)],
                    mat(CREAM if i % 2 else ROSE),
                    rot=(0, 0, 36 * i),
                    soft=2,
                    seg=3,
                    arc=36,
                )
        lathe([(0.66, 0), (0.58, 0.4), (0.34, 1.0), (0.03, 1.56)], mat("#F7C98A", emit=0.35), soft=2, seg=12)
        tube([(0, 0, 1.5), (0, 0, 1.95)], 0.014, WOOD, seg=6)
        plate([(0, 0), (0.26, 0.08), (0, 0.16)], 0.012, mat(BUTTER), (0, 0, 1.77), b=0.004)
    collider("convex", [(-2.6 + x, 1.3 + y, 0) for x, y in circle(0.7, 8)] + [(-2.6, 1.3, 1.6)], surface="Clothing")
    with posed((-1.0, 1.55, 0), 12):  # a rocking duck
        for y in (-0.13, 0.13):
            tube([(-0.42, y, 0.13), (-0.22, y, 0.04), (0, y, 0.025), (0.22, y, 0.04), (0.42, y, 0.13)], 0.025, WOOD, seg=8, soft=3)
            for x in (-0.15, 0.15):
                tube([(x * 1.2, y, 0.04), (x, y * 0.5, 0.3)], 0.02, WOOD, seg=6)
            ball(1, mat("#E9B85A", gloss=0.5), (-0.04, y * 1.15, 0.42), (0, 12, 0), (0.17, 0.04, 0.09), 12)
            ball(0.016, DARK, (0.27, y * 0.78, 0.72), seg=8)
        ball(1, mat(BUTTER, gloss=0.5), (0, 0, 0.4), scale=(0.31, 0.17, 0.17), seg=18)
        ball(1, mat(BUTTER, gloss=0.5), (-0.28, 0, 0.5), (0, 40, 0), (0.12, 0.07, 0.05), 10)
        ball(0.125, mat(BUTTER, gloss=0.5), (0.22, 0, 0.68), seg=16)
        ball(1, mat(ROSE, gloss=0.5), (0.36, 0, 0.66), scale=(0.08, 0.06, 0.025), seg=10)
        collider("box", (0.8, 0.34, 0.6), (0, 0, 0.3), surface="Wood")
    pouf(0.05, 1.6, LILAC, 0.7)
    pouf(3.0, 0.55, BUTTER, 0.75)
    plant((-3.1, -2.85, 0), SKY, n=11, size=0.9, seed=4, potr=0.21)
    round_collider(-3.1, -2.85, 0.22, 0, 0.36, "Stone")


def alcove():
    south, north, east = NOOK_Y - NOOK_HALF, NOOK_Y + NOOK_HALF, WEST - 0.14
    floor_and_ceiling(NOOK_WEST, WEST, south, north, NOOK_HEIGHT, ("#A5779A", "#E8CDD2", "#B98A9C"), "#E8CDD2")
    for a, b in (((east, south), (NOOK_WEST, south)), ((NOOK_WEST, south), (NOOK_WEST, north)), ((NOOK_WEST, north), (east, north))):
        wall_face(a, b, NOOK_HEIGHT, "#7F6A9E")
        padding(a, b, "#6E5486", "#4E3A66", h=0.8, size=0.3)
        with posed((*a, 0), math.degrees(math.atan2(b[1] - a[1], b[0] - a[0]))):  # gift wrap
            for i in range(7):
                for j in range(5):
                    paper(circle(0.045, 16), "#A892C2", 0.2 + 0.33 * i + 0.16 * (j % 2) * (i < 6), 1.1 + 0.36 * j)
    wall_face((east, north), (east, south), NOOK_HEIGHT, "#E6BFC0", (NOOK_HALF, *NOOK_DOOR))
    with wall("west", NOOK_Y, 0):
        w, h = NOOK_DOOR
        plate(
            arch(w + 0.4, h + 0.22),
            0.3,
            mat(LILAC, gloss=0.4),
            (0, 0.06, -0.02),
            b=0.05,
            hole=[(x, z + 0.005) for x, z in arch(w - 0.04, h)[::-1]],
            cell=0.3,
        )
        plate(pill(1.3, 0.28, 10), 0.05, PIPING, (0, -0.12, h + 0.1), b=0.02, cell=9)
        spot("presents_text", (0, -0.15, h + 0.1))
        for s in (-1, 1):
            ball(1, mat(ROSE, gloss=0.6), (s * 0.2, -0.08, h + 0.42), (0, -s * 22, 0), (0.2, 0.07, 0.11), 14)
        ball(0.08, mat(ROSE, gloss=0.6), (0, -0.11, h + 0.34), seg=12)
        spot("tape_place", (0, -0.1, 0))

    spot("machine_place", (-5.42, NOOK_Y, 0), (0, 0, 90))
    with posed((NOOK_WEST, NOOK_Y, 1.5), 90):
        halos.append(glow(1.5, "#FFC58A", (0, -0.012, 0), alpha=0.55))
    spot("rack_place", (-5.16, NOOK_Y + 0.84, 0), (0, 0, 58))
    spot("alcove_lamp", (-4.7, NOOK_Y, 2.3))
    with posed((-5.36, NOOK_Y - 0.9, 0), 118):
        post((0, 0.03, 0), 1.2, 0.16, "#6A4A6E")
        plate(rrect(0.52, 0.62, 0.2, 10), 0.04, BRASSY, (0, 0.01, 1.36), b=0.016, cell=9)
        card = as_trim(plate(rrect(0.46, 0.56, 0.17, 10), 0.01, mat("#E4F0F4", gloss=1, metal=0.35), (0, -0.012, 1.36), b=0.002, cell=9))
        hand = group(hand_sign(mat(PLAYER, gloss=0.4)), (-0.01, -0.02, 1.46), scale=0.9)
        spot("mirror_text", (0, -0.022, 1.25))
    # A part of its own, so that captions keep off the drawn hand too.
    apart.append(node("mirror_sign", [*card, *as_trim(*hand)]))
    for x, y, s, colour, yaw in (
        (-4.1, south + 0.3, 0.36, SKY, 12),
        (-4.12, south + 0.3, 0.22, BUTTER, 40),
        (-4.15, north - 0.3, 0.42, "#8FC4A4", -15),
        (-4.62, north - 0.24, 0.26, ROSE, 20),
    ):
        with posed((x, y, s / 2 + (0.36 if s == 0.22 else 0)), yaw):
            rbox((s, s, s), mat(colour, gloss=0.4), r=0.02)
            as_trim(
                rbox((s + 0.006, s * 0.16, s + 0.006), PIPING, r=0.02, seg=1), rbox((s * 0.16, s + 0.006, s + 0.006), PIPING, r=0.02, seg=1)
            )
            for side in (-1, 1):
                ball(s * 0.16, PIPING, (side * s * 0.15, 0, s * 0.57), (0, -side * 30, 0), (1, 0.5, 0.6), 10)
            collider("box", (s, s, s), surface="Cardboard")


shell()
sky()
rugs()
counter()
glass_tube()
board()
cubbies()
pen()
drawings()
play_corner()
alcove()
for name, at in (("Elevator", (LIFT, 1.15)), ("Bell", (0, -0.62)), ("Pen", (2.4, -0.58)), ("Presents", (-4.2, NOOK_Y))):
    spot(f"point_{name}", (*at, 0))

mark = set(bpy.context.scene.objects)
elevator_front(LIFT, NORTH, "#5F7F92")
apart += [o for o in new_since(mark) if o.name.startswith(("door_", "shaft"))]
fixed = [o for o in bpy.context.scene.objects if o.type == "MESH" and o not in apart + halos and not o.name.startswith("col_")]
halos += pendant("lamp_1", (-0.75, -0.5, HEIGHT), 0.55, ROSE)
node("room_glow", halos)
shape = bvh_tree(fixed)
eyes = viewpoints_within((-3.2, -1.9, 0.5), (3.3, 1.9, 2.2), (0.65, 0.63, 0.8), shape) + viewpoints_within(
    (-5.2, -2.0, 0.5), (-3.8, -0.3, 2.2), (0.45, 0.55, 0.8), shape
)
node("room", fixed, reach=0.6, samples=600, eyes=eyes)
save()
