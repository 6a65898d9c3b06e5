"""The museum's dinosaur wing, in the museum's own coordinates: a prehistoric stage set of flat scenery, with a skeleton, a cave, a guarded
case and a ring on the ceiling that carries the sky."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *
from kit.museum import DINOSAUR_GATE, PLACES_IN_HALL

reset()
WEST, EAST, SOUTH, NORTH, HEIGHT = -11.0, -3.2, 3.0, 11.0, 5.0
MIDDLE = ((WEST + EAST) / 2, (SOUTH + NORTH) / 2)
PLUM, DADO, SKIRT, SAND, STONE, ROSE, TEAL = "#7B4A66", "#A96C80", "#6A435C", "#E6BE92", "#F0E3C8", "#B9475C", "#2F6B6B"
BLUE, GREEN = "#4C8DFF", "#35C77B"  # a dial and its beams
CLAY = "#D3A283"
ROCK, ROCK_LIGHT, ROCK_DARK, DIRT, WOOD = "#6C9093", "#9DB6B0", "#40606A", "#7C7692", "#9A6A48"  # cool, so that fire and caveman stand out
BRASSY, PIPING, DARK, WALL = mat(BRASS, gloss=0.9, metal=1), mat(CREAM, gloss=0.3), mat(INK, gloss=0.5), mat(PLUM)
LEAVES = ("#3F8C78", "#5FA98A")

SKELETON = (-9.3, 6)
CAVEMAN, FIRE, STAGE = (-6.5, 10.55), (-6.5, 9.9), 0.5  # the stage's height
HEARTH = 0.14  # height of the fire's rock on the stage
PIT = (-6.02, 9.9)  # what is buried here turns up in the future
PIT_TOP = STAGE + 0.12  # high enough to be looked into with the caveman's face in view
TRACK, RING = (-6, 6.6), 1.5
CLOUD = (RING * math.cos(math.radians(12)), RING * math.sin(math.radians(12)))  # on the track, beside the view of the skeleton
CLOUD_HEIGHT = 1.24  # below the eyes, so that one looks over it into the room
CASE, CASE_WIDTH, CASE_FLOOR, CASE_TOP, PANEL = (-3.6, 4.35), 1.0, 0.92, 1.42, 0.39  # the last is the height of the panel with the dials
DIAL_SIDE = 0.375  # of a dial, from the panel's middle
CATAPULT, TARGET = (-7.15, 9.3), (-6, 8.1, 3.4)
MOON = (-6.55, 8.78)


def solid(x0, y0, x1, y1, z0=0.0, z1=HEIGHT, surface="Wood"):
    collider("box", (x1 - x0, y1 - y0, z1 - z0), ((x0 + x1) / 2, (y0 + y1) / 2, (z0 + z1) / 2), surface=surface)


def boulder(x, y, z, size, seed=0, colour=ROCK, yaw=0):
    """A rounded rock that rests on z."""
    rnd = np.random.default_rng(seed)
    o = rbox(size, mat(colour, gloss=0.1), r=min(size) * 0.46, seg=2, step=0.3)
    for v in o.data.vertices:
        v.co *= 1 + 0.06 * math.sin(v.co.x * 9 + seed) * math.cos(v.co.y * 8 + 2 * seed)
    return place(o, (x, y, z + size[2] / 2), (rnd.uniform(-5, 5), rnd.uniform(-5, 5), yaw))


def flat(line, colour, at, yaw, thick=0.07, soft=5):
    """A piece of stage scenery: a cut-out with rounded edges that stands on its own."""
    return plate(smooth_line(line, soft), thick, mat(colour, emit=0.05), at, (90, 0, yaw), b=0.025, cell=1.1)


# ---------------------------------------------------------------- the room


def shell():
    cx, cy = MIDDLE
    w, d = EAST - WEST, NORTH - SOUTH
    floor = [(WEST, SOUTH), (EAST, SOUTH), (EAST, NORTH), (WEST, NORTH)]
    path = smooth_line(
        [
            (EAST + 0.2, 5.1),
            (-5, 5),
            (-5.6, 4.1),
            (-4.7, 3.6),
            (-6.6, 3.9),
            (-8.3, 5.1),
            (-8.45, 6.2),
            (-7.5, 7.4),
            (-7.3, 9.1),
            (-5.7, 9.1),
            (-5.3, 7.6),
            (EAST + 0.2, 7.1),
        ],
        12,
        closed=True,
    )
    # Sand that somebody has strewn: it thins out into the clay.
    edge, clay = np.array(path), np.array(rgb(CLAY)) / rgb(SAND)

    def strewn(x, y):
        far = np.hypot(*(edge - (x, y)).T).min() * (1 if is_inside((x, y), path) else -1)
        return 1 + (clay - 1) * (1 - smoothstep(-0.22, 0.16, far))

    tint_sheet(sheet(floor, mat(SAND, gloss=0.3), rot=(0, 0, 0), step=0.14, hem=0.01), strewn)

    sheet([(x, -y) for x, y in reversed(floor)], mat("#5A70C8", emit=0.14), (0, 0, HEIGHT), (180, 0, 0), step=0.25, hem=0.01)
    clouds()
    rnd = random.Random(12)
    for _ in range(90):  # the first stars
        r = rnd.choice((0.016, 0.024, 0.024, 0.04))
        as_trim(
            cutout(
                [(r * k * math.cos(math.pi * i / 4), r * k * math.sin(math.pi * i / 4)) for i, k in enumerate((1, 0.4) * 4)],
                mat("#FFE9B8", emit=0.8, flat=True),
                (rnd.uniform(WEST + 0.3, EAST - 0.3), rnd.uniform(SOUTH + 0.3, NORTH - 0.3), HEIGHT - 0.006),
                (180, 0, rnd.uniform(0, 90)),
            )
        )
    constellations()
    for at, yaw, length in (((WEST, cy), 90, d), ((cx, SOUTH), 180, w), ((cx, NORTH), 0, w)):
        sheet(
            [(-length / 2, 0), (length / 2, 0), (length / 2, HEIGHT), (-length / 2, HEIGHT)],
            mat("#84486C", emit=0.1) if at[0] == WEST else WALL,  # the dusk around the sun
            (*at, 0),
            (90, 0, yaw),
            step=0.16,
            hem=0.01,
        )
        evening(at, yaw, length)
    evening((EAST, cy), -90, d)
    # The hall's builder closes the east wall below 4 m, around the gate.
    for y0, y1, z0, z1 in ((SOUTH, 4, 0, HEIGHT), (4, 10, 4, HEIGHT), (10, NORTH, 0, HEIGHT)):
        sheet([(cy - y1, z0), (cy - y0, z0), (cy - y0, z1), (cy - y1, z1)], WALL, (EAST, cy, 0), (90, 0, -90), step=0.16, hem=0.01)
    collider("box", (w, d, 0.2), (cx, cy, -0.1), surface="Stone")
    solid(WEST - 0.2, SOUTH, WEST, NORTH)
    solid(WEST, SOUTH - 0.2, EAST, SOUTH)
    solid(WEST, NORTH, EAST, NORTH + 0.2)
    solid(EAST, SOUTH, EAST + 0.2, 4)
    solid(EAST, 10, EAST + 0.2, NORTH)
    for a, b in (
        ((EAST, SOUTH), (WEST, SOUTH)),
        ((WEST, NORTH), (-8.8, NORTH)),
        ((-4.2, NORTH), (EAST, NORTH)),
        ((EAST, NORTH), (EAST, DINOSAUR_GATE[0] + 1.4)),
        ((EAST, 3.75), (EAST, SOUTH)),
    ):
        padding(a, b, DADO, SKIRT)


def evening(at, yaw, length):
    """The ceiling's violet runs down a wall, over the panorama, so that no dark edge cuts the sky off."""
    n, drop = 12, 2.1
    V = [
        (x, -0.009, z)
        for z in np.linspace(HEIGHT - 0.004, HEIGHT - drop, n)
        for x in np.linspace(0.006 - length / 2, length / 2 - 0.006, n)
    ]
    F = [(i + j, i + j + n, i + j + n + 1, i + j + 1) for i in range(0, n * n - n, n) for j in range(n - 1)]
    o = mesh("evening", V, F, mat("#4E2468", alpha=0.97, flat=True), (*at, 0), (0, 0, yaw))
    fade = [c for _, _, z in V for c in (1, 1, 1, smoothstep(HEIGHT - drop, HEIGHT - 0.6, z))]
    o.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set("color", fade)
    as_trim(o)[0]["near"] = 1


def clouds():
    """The night sky on the ceiling: banks round the moon, from blue to violet, whose billows are bright towards it. The last one comes
    down the walls, where the next begins, so that no straight edge cuts the sky off.

    They lie side by side: overlapping ones would blend in any order."""
    rnd = random.Random(5)
    corners = [math.atan2(y - MOON[1], x - MOON[0]) % (2 * math.pi) for x in (WEST, EAST) for y in (SOUTH, NORTH)]
    angles, banks = set(corners), []
    for radius in (1.9, 2.9, 4.0, 5.2):
        widths = [rnd.uniform(0.7, 1.5) for _ in range(round(5.5 * radius))]
        ends = np.cumsum([0, *widths]) * 2 * math.pi / sum(widths)
        banks.append((radius, ends))
        angles.update(a + (b - a) * q for a, b in zip(ends, ends[1:]) for q in (0, 0.05, 0.18, 0.38, 0.62, 0.82, 0.95))
    angles = sorted(angles)

    def edge(bank, a):
        radius, ends = bank
        k = min(max(int(np.searchsorted(ends, a, "right")) - 1, 0), len(ends) - 2)
        width = ends[k + 1] - ends[k]
        q = (a - ends[k]) / width
        return radius + 0.2 * math.sin(2 * a + radius) - 0.36 * width * radius * math.sqrt(max(0, 1 - (2 * q - 1) ** 2))

    lines = [[0.5] * len(angles)]
    for bank in banks[:-1]:
        lines.append([max(edge(bank, a), r + 0.12) for a, r in zip(angles, lines[-1])])
    walls = [
        min(
            ((hi if w > 0 else lo) - m) / w
            for m, w, lo, hi in zip(MOON, (math.cos(a), math.sin(a)), (WEST, SOUTH), (EAST, NORTH))
            if abs(w) > 1e-6
        )
        for a in angles
    ]
    hem = [wall + 1.3 + edge(banks[-1], a) - banks[-1][0] for a, wall in zip(angles, walls)]
    lines = [[min(r, end) for r, end in zip(line, hem)] for line in lines] + [hem]

    def point(a, r, wall, z):
        """At that way from the moon, along the ceiling and then down the wall."""
        x, y = MOON[0] + min(r, wall) * math.cos(a), MOON[1] + min(r, wall) * math.sin(a)
        if r <= wall:
            return x, y, HEIGHT - z
        out = z + 0.0095  # before the dusk on the walls
        return min(max(x, WEST + out), EAST - out), min(max(y, SOUTH + out), NORTH - out), HEIGHT - z - (r - wall)

    n, clear = len(angles), 1.0  # no shade in the moon's halo: the two would blend in any order
    for inner, outer, reach, light, shade in zip(
        lines, lines[1:], (2.1, 3.0, 4.1, 5.4), ("#506AD2", "#3F52AC", "#53449C", "#6C4292"), ("#242C6C", "#2C2A6C", "#3C286C", "#4E2468")
    ):
        # A flat material ignores its vertices' colours, but not how transparent they are.
        for steps, material, z in (((0, 1), mat(light, flat=True), 0.003), ((0, 0.3, 0.65, 1), mat(shade, alpha=0.85, flat=True), 0.0045)):
            V, fade = [], []
            for on_wall in (False, True):
                for step in steps:
                    for a, r0, r1, wall in zip(angles, inner, outer, walls):
                        r0 = max(r0, clear) if len(steps) > 2 else r0
                        r0, r1 = (max(r0, wall + 1e-6), max(r1, wall + 1e-6)) if on_wall else (min(r0, wall), min(r1, wall))
                        r = r0 + max(r1 - r0, 0) * step
                        V.append(point(a, r, wall, z))
                        fade += [1, 1, 1, smoothstep(max(reach - 1.9, clear), reach, r) if len(steps) > 2 else 1]
            F = [
                (i * n + j, i * n + (j + 1) % n, (i + 1) * n + (j + 1) % n, (i + 1) * n + j)
                for i in range(2 * len(steps) - 1)
                if i != len(steps) - 1
                for j in range(n)
            ]
            F = [f for f in F if math.dist(V[f[0]], V[f[3]]) + math.dist(V[f[1]], V[f[2]]) > 0.004]
            o = mesh("clouds", V, F, material)
            o.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set("color", fade)
            as_trim(o)[0]["near"] = 1


def constellations():
    """What the caveman makes of the stars: his lunch, an egg in a pan, and somebody with a long neck."""
    line, star = mat("#A99EE6", emit=0.6, flat=True), mat("#FFE9B8", emit=0.9, flat=True)
    # Each as it is read from the cave, by somebody who looks up to the pterodactyl.
    for at, size, figure in (
        (
            (-8.2, 7.15),
            1.1,
            [
                (-1, -0.15),
                (-0.55, 0.1),
                (-0.1, 0.28),
                (0.3, 0.1),
                (0.52, 0.62),
                (0.85, 0.7),
                (0.62, 0.4),
                (0.4, -0.1),
                (0.36, -0.5),
                (0.1, -0.12),
                (-0.3, -0.12),
                (-0.36, -0.5),
                (-0.5, -0.05),
                (-1, -0.15),
            ],
        ),
        (
            (-4.7, 9.0),
            1.0,
            [(0.95, 0.5), (0.35, 0.2), (0.1, 0.42), (-0.35, 0.4), (-0.6, 0), (-0.35, -0.4), (0.1, -0.42), (0.4, -0.1), (0.35, 0.2)],
        ),
        (
            (-7.0, 4.7),
            0.9,
            [
                (-0.5, 0),
                (-0.72, 0.2),
                (-0.9, 0.05),
                (-0.8, -0.1),
                (-0.9, -0.25),
                (-0.68, -0.3),
                (-0.5, 0),
                (0.5, 0.1),
                (0.66, 0.36),
                (0.86, 0.28),
                (0.8, 0.1),
                (0.95, -0.06),
                (0.74, -0.2),
                (0.5, 0.1),
            ],
        ),
    ):
        parts = []
        for a, b in zip(figure, figure[1:]):
            a, b = Vector(a) * size, Vector(b) * size
            way = (b - a).normalized()
            side = 0.01 * Vector((-way.y, way.x))
            a, b = a + 0.07 * way, b - 0.07 * way
            parts.append(cutout([tuple(q) for q in (a - side, b - side, b + side, a + side)], line, rot=(0, 0, 0)))
        for i, (a, b) in enumerate(sorted(set(figure))):
            r = (0.065, 0.09, 0.06)[i % 3]
            parts.append(
                cutout(
                    [(r * k * math.cos(math.pi * j / 4), r * k * math.sin(math.pi * j / 4)) for j, k in enumerate((1, 0.4) * 4)],
                    star,
                    (size * a, size * b, 0.001),
                    (0, 0, 20 * i),
                )
            )
        group(as_trim(*parts), (*at, HEIGHT - 0.007), (180, 0, 209))


def sunset():
    """The skeleton's backdrop: a sun behind a volcano and two rows of hills, each a flat of its own."""
    x, y = WEST + 0.02, SKELETON[1]
    for i, (r, colour) in enumerate(((3.4, "#8A4560"), (2.75, "#A94A60"), (2.1, "#C55B5C"), (1.45, "#DB7A5C"))):
        as_trim(cutout(half_sun(0, r, 40), mat(colour, emit=0.12 + 0.05 * i), (x + 0.004 * i, y, 1.0), (90, 0, 90)))
    # Local x runs along the wall, towards +Y.
    flat(
        [
            (-3, 0),
            (-2.9, 1.25),
            (-2.2, 1.5),
            (-1.6, 2.35),
            (-1.25, 2.5),
            (-0.95, 2.35),
            (-0.5, 1.55),
            (0.6, 1.2),
            (1.9, 1.3),
            (3, 1.7),
            (4.6, 1.25),
            (4.9, 0),
        ],
        "#625889",
        (WEST + 0.12, y, 0),
        90,
    )
    as_trim(
        *(
            tube([(WEST + 0.17, y - 1.25 + a, 2.46 - b) for a, b in line], 0.035, mat("#FF9A52", emit=0.8), seg=6)
            for line in (
                [(-0.25, 0.06), (-0.3, 0.35), (-0.2, 0.6), (-0.34, 0.85)],
                [(0.05, 0), (0.02, 0.3), (0.12, 0.5)],
                [(0.26, 0.06), (0.3, 0.25), (0.24, 0.42), (0.36, 0.7)],
            )
        )
    )
    flat(
        [(-3, 0), (-2.95, 0.7), (-2, 1.0), (-1, 0.72), (0.2, 0.55), (1.4, 0.85), (2.6, 1.15), (3.7, 0.8), (4.9, 0.95), (4.95, 0)],
        "#7565AC",
        (WEST + 0.3, y, 0),
        90,
    )


def panorama():
    """The evening goes on from the backdrop around the room: dark hills in front, paler ones behind them, and the afterglow over both."""
    walls = ((EAST, SOUTH), (WEST, SOUTH)), ((WEST, NORTH), (EAST, NORTH)), ((EAST, NORTH), (EAST, SOUTH))
    whole = sum(math.dist(*wall) for wall in walls)

    def wave(count, s, start=0):
        """A whole number of waves, so that the last wall's hills meet those of the first in their corner."""
        return math.sin(2 * math.pi * count * s / whole + start)

    edges = (
        # Under the rail: between the wall's pads, the hills would show.
        (lambda s: 1.11),
        (lambda s: 1.5 + 0.13 * wave(6, s, 2) + 0.05 * wave(16, s)),
        (lambda s: 2.04 + 0.17 * wave(5, s) + 0.07 * wave(12, s, 1)),
        (lambda s: 2.55 + 0.1 * wave(3, s, 1)),
        (lambda s: 3.15 + 0.14 * wave(3, s, 2)),
        (lambda s: 3.85 + 0.16 * wave(2, s)),
        (lambda s: HEIGHT),
    )
    bands = (
        ("#675691", 0.07, 0.018),
        ("#8D5A7E", 0.08, 0.006),
        ("#D27C62", 0.16, 0.006),
        ("#B45F62", 0.12, 0.006),
        ("#8F4C66", 0.06, 0.006),
        ("#754462", 0.03, 0.006),
    )
    # Along the last wall, the bands end under the gate's frame.
    middle, r, along = NORTH - DINOSAUR_GATE[0], DINOSAUR_GATE[1] / 2 + 0.06, 0
    round_gate = [middle - 0.999 * r * math.cos(a) for a in np.linspace(0, math.pi, 49)]
    for a, b in walls:
        a, b = Vector(a), Vector(b)
        way, length = (b - a).normalized(), (b - a).length
        yaw = math.degrees(math.atan2(way.y, way.x))
        for i, ((colour, emit, out), low, high) in enumerate(zip(bands, edges, edges[1:])):
            # The first hills stand out from the wall, which would show behind their edge to whoever looks down on it.
            sunk = 0.05 if i == 1 else 0
            run = []
            stops = [*np.linspace(0, length, round(length / 0.12)), *((middle - r, middle + r, *round_gate) if a.x == b.x else ())]
            for x in [*sorted(stops), None]:
                if x is not None:
                    over = DINOSAUR_GATE[2] + 0.06 - r + math.sqrt(r * r - (x - middle) ** 2) if a.x == b.x and abs(x - middle) < r else 0
                    foot, top = max(low(along + x) - sunk, over), high(along + x)
                    if top - foot > 0.02:
                        run.append((x, foot, top))
                        continue
                if len(run) > 1:
                    band = sheet(
                        [*((u, v) for u, v, _ in run), *((u, w) for u, _, w in run[::-1])],
                        mat(colour, emit=emit),
                        (*(a + Vector((way.y, -way.x)) * out), 0),
                        (90, 0, yaw),
                        step=0.16,
                    )
                    if i == 0:  # no dark seam along their edge
                        as_trim(band)
                run = []
        along += length
    # Whoever lived there passes by behind the first hills.
    sauropod = smooth_line(
        [
            (-0.95, 0.5),
            (-0.6, 0.52),
            (-0.3, 0.62),
            (0, 0.72),
            (0.25, 0.62),
            (0.42, 0.8),
            (0.5, 1.1),
            (0.62, 1.24),
            (0.8, 1.22),
            (0.86, 1.15),
            (0.72, 1.1),
            (0.62, 1.0),
            (0.56, 0.7),
            (0.42, 0.42),
            (0.4, 0),
            (0.26, 0),
            (0.24, 0.3),
            (0.12, 0.32),
            (0.1, 0),
            (-0.04, 0),
            (-0.06, 0.3),
            (-0.2, 0.32),
            (-0.22, 0),
            (-0.36, 0),
            (-0.38, 0.36),
            (-0.6, 0.44),
        ][::-1],
        4,
        closed=True,
    )
    for x, z, size in ((-9.75, 1.42, 1.05), (-8.3, 1.42, 0.55)):
        as_trim(cutout([(size * a, size * b) for a, b in sauropod], mat("#61466C"), (x, SOUTH + 0.012, z), (90, 0, 180)))
    fan = half_sun(0, 0.3, 24)
    for at, yaw, size in (
        ((-10.75, SOUTH + 0.012, 1.5), 180, 1.2),
        ((-3.9, SOUTH + 0.012, 1.5), 180, 1.0),
        ((-3.55, NORTH - 0.012, 1.5), 0, 1.2),
        ((-10.6, NORTH - 0.012, 1.5), 0, 1.1),
        ((EAST - 0.012, 8.4, 1.45), -90, 1.2),
        ((EAST - 0.012, 9.3, 1.5), -90, 0.8),
    ):
        as_trim(
            *group(
                [
                    cutout([(-0.035, -0.1), (0.035, -0.1), (0.022, 0.8), (-0.022, 0.8)], mat("#61466C")),
                    *(cutout([(a * k, 0.72 * b + z) for a, b in fan], mat("#61466C")) for k, z in ((1, 0.66), (0.7, 0.84))),
                ],
                at,
                (0, 0, yaw),
                size,
            )
        )


def dinosaur_stand():
    """A bed of dark earth with a brass rim, on which bones show, and the two desks in front of it."""
    x, y, r = -9.56, SKELETON[1], 1.03  # clear of the hills
    lathe(
        [(r, 0), (r, 0.05), (r - 0.07, 0.075), *((r, 0.085 - 0.01 * r) for r in (0.84, 0.62, 0.42, 0.22, 0))],
        mat("#6F4A62"),
        (x, y, 0),
        seg=48,
        soft=0,
    )["near"] = 1
    torus((x, y, 0.05), r, 0.045, BRASSY, n=48)
    for a, size in ((62, 0.13), (100, 0.2), (128, 0.12), (240, 0.17), (285, 0.11)):
        q = math.radians(a)
        boulder(x + 0.9 * math.cos(q), y + 0.9 * math.sin(q), 0.05, (size * 1.4, size, size * 0.8), a, "#5B5480", a)
    # A rope between the desks' posts keeps visitors off, and hangs low enough to reach over.
    at, half, top = -9.02, 0.72, 0.98
    for side in (-1, 1):
        desk(f'{"walk" if side < 0 else "sky"}', (at, y + side * half), 90 - side * 42)
        torus((at, y + side * half, top), 0.07, 0.014, BRASSY, n=20)
        tube([(at, y + side * (half - 0.07), top), (at, y + side * (half - 0.13), top - 0.03)], 0.028, BRASSY, soft=0, seg=10)
    tube([(at, y + s * (half - 0.12), top - 0.03 - 0.16 * (1 - s * s)) for s in np.linspace(-1, 1, 9)], 0.022, mat(ROSE), seg=8, soft=2)

    spot("skeleton_place", (*SKELETON, 0.02), (0, 0, -90))


def desk(name, at, yaw, h=1.22):
    """A turned post with a tilted top: a big button, and a word below it, high enough that resting hands cover neither. It faces the
    reader, who stands along its -Y."""
    mark = set(bpy.data.objects)
    lathe(
        [(0, 0), (0.16, 0), (0.17, 0.03), (0.12, 0.08), (0.06, 0.18), (0.05, 0.5), (0.075, h - 0.14), (0.045, h - 0.08), (0.032, h - 0.01)],
        mat(TEAL, gloss=0.4),
        soft=3,
        seg=20,
    )
    torus((0, 0, 0.035), 0.165, 0.012, BRASSY, n=24)
    top = [
        plate(rrect(0.27, 0.33, 0.09), 0.05, mat("#8FA9B8", gloss=0.3), (0, 0, 0), (0, 0, 0), b=0.02, cell=0.1),
        tube([(x, q, 0.006) for x, q in rrect(0.272, 0.332, 0.09, 5)], 0.009, PIPING, closed=True, soft=0, seg=6),
        *as_trim(plate(pill(0.2, 0.062), 0.012, PIPING, (0, -0.1, 0.028), (0, 0, 0), b=0.004, cell=9)),
    ]
    group(top, (0, 0, h), (32, 0, 0))
    made = group(new_since(mark), (*at, 0), (0, 0, yaw))
    tilt = bpy.data.objects.new(f"{name}_desk", None)
    bpy.context.scene.collection.objects.link(tilt)
    tilt.matrix_world = (
        Matrix.Translation((*at, h)) @ Matrix.Rotation(math.radians(yaw), 4, "Z") @ Matrix.Rotation(math.radians(32), 4, "X")
    )
    bpy.context.view_layer.update()
    spot(f"{name}_button", (0, 0.045, 0.026), parent=tilt)
    spot(f"{name}_text", (0, -0.1, 0.036), (-90, 0, 0), parent=tilt, width=0.17, height=0.045)
    x, y = at
    collider("box", (0.16, 0.16, h - 0.09), (x, y, (h - 0.09) / 2), (0, 0, yaw), surface="Wood")
    collider("box", (0.27, 0.33, 0.05), parent=tilt, surface="Wood")
    return made


# ---------------------------------------------------------------- the cave


def beside(line, d):
    """A line that runs to the left of another one."""
    points = [Vector(q) for q in line]
    ways = [(b - a).normalized() for a, b in zip(points[:1] + points, points[1:] + points[-1:])]
    return [(q.x - d * way.y, q.y + d * way.x) for q, way in zip(points, ways)]


def cave():
    x, y = CAVEMAN
    mouth = smooth_line([(-1.25, 0), (-1.3, 1.0), (-1.0, 1.9), (-0.25, 2.3), (0.6, 2.15), (1.15, 1.6), (1.3, 0.8), (1.25, 0)], 12)
    outer = smooth_line(
        [(-2.2, 0), (-2.25, 1.1), (-1.75, 2.5), (-0.9, 3.05), (0.1, 3.2), (1.2, 2.85), (1.95, 2.1), (2.15, 1.0), (2.1, 0)], 10
    )
    outer.reverse()
    sheet(beside(outer, 0.13) + beside(mouth, 0.13), mat(ROCK, gloss=0.08), (x, NORTH - 0.37, 0), step=0.12, hem=0.01)
    for line in (outer, mouth):  # the front bends back into both edges
        profile = [*((0.13 * (1 - math.sin(a)), 0.13 * (1 - math.cos(a))) for a in np.linspace(0, math.pi / 2, 6)), (0, 0.25), (0, 0.36)]
        loft(
            [[(x + a, NORTH - 0.37 + back, b) for a, b in beside(line, d)] for d, back in reversed(profile)],
            # Violet round the mouth: between the blue rock and the fire.
            mat("#6E6488" if line is mouth else ROCK, gloss=0.08),
            closed=False,
        )["near"] = 1
    strata(x, beside(outer, 0.13), beside(mouth, 0.13))
    # Blue enough to stay cool behind the caveman, and grey enough to show some of the fire's light.
    sheet([(-1.5, 0), (1.5, 0), (1.5, 2.5), (-1.5, 2.5)], mat("#555E8C"), (x, NORTH - 0.03, 0), step=0.1, cell=0.16)
    # The stage: the caveman sits in it to the hips.
    stage = smooth_line(
        [(-1.0, -0.72), (-0.2, -0.92), (0.55, -0.9), (1.3, -0.66), (1.75, -0.2), (1.8, 0.4), (-1.75, 0.4), (-1.7, -0.2)], 5, closed=True
    )
    pit = (PIT[0] - x, PIT[1] - y)
    ground = plate(stage, STAGE, mat(DIRT), (x, y, STAGE / 2), (0, 0, 0), b=0.06, cell=0.14, hole=circle(0.15, 20, *pit)[::-1])
    ground["near"] = 1
    lathe([(0.15, PIT_TOP), (0.14, STAGE - 0.1), (0.12, STAGE - 0.3), (0, STAGE - 0.3)], mat("#46525A"), (*PIT, 0), soft=0, seg=20)
    lathe(
        [(0.21, STAGE - 0.01), (0.2, PIT_TOP - 0.03), (0.18, PIT_TOP), (0.15, PIT_TOP)],
        mat(ROCK_DARK, gloss=0.08),
        (*PIT, 0),
        soft=1,
        seg=24,
    )
    round_collider(*PIT, 0.2, STAGE, PIT_TOP, "Stone")
    collider("convex", [(a, b, z) for a, b in stage[::4] for z in (0, STAGE)], (x, y, 0), surface="Dirt")
    for i, (bx, by, size) in enumerate(
        (
            (-8.35, 10.35, (0.75, 0.6, 0.62)),
            (-4.42, 10.3, (0.7, 0.6, 0.62)),
            (-8.9, 10.65, (0.6, 0.5, 0.95)),
        )
    ):
        boulder(bx, by, 0, size, i, (ROCK, ROCK_LIGHT)[i % 2], 20 * i)
    spot("caveman_place", (x, y, STAGE), (0, 0, 180))
    # The bone's way from his mitten to the free ground beside the fire, where the visitor sees it land.
    for i, at in enumerate(((-6.95, 10.1, 1.75), (-7.15, 10.25, 1.45), (-7.3, 10.35, 0.75))):
        spot(f"bone_way_{i + 1}", at)
    paintings(x)
    hearth()
    ledge()


def strata(x, outer, mouth):
    """Layers of stone across the cave's front: bands that taper off before they reach an edge."""
    rnd, tones = random.Random(5), (mat("#93AFA6", gloss=0.08), mat("#4E6E7C", gloss=0.08))

    def is_rock(a, b):
        return all(
            is_inside((a + da, b + db), outer) and not is_inside((a + da, b + db), mouth) for da in (-0.1, 0.1) for db in (-0.06, 0.06)
        )

    for row, z in enumerate(np.arange(0.25, 3.1, 0.19)):
        slope, a = rnd.uniform(-0.03, 0.03), -2.2 + rnd.uniform(0, 0.3)
        while a < 2.2:
            length, run = rnd.uniform(0.8, 1.9), []
            while a < 2.2 and len(run) < length / 0.08:
                b = z + slope * a + 0.05 * math.sin(2.6 * a + 0.5 * row)
                if is_rock(a, b):
                    run.append((a, b))
                elif run:
                    break
                a += 0.08
            if len(run) > 4:
                deep = rnd.uniform(0.045, 0.09)
                thick = [
                    deep * math.sin(math.pi * t) ** 0.35 * (0.8 + 0.2 * math.sin(9 * t + row)) for t in np.linspace(0, 1, len(run))[1:-1]
                ]
                inner = list(zip(run[1:-1], thick))
                line = [run[0], *((u, v - 0.3 * k) for (u, v), k in inner), run[-1], *((u, v + k) for (u, v), k in inner[::-1])]
                cutout(line, tones[rnd.random() < 0.6], (x, NORTH - 0.376, 0))
            a += rnd.uniform(0.12, 0.4)


def aurochs(at, size, colour, way=1):
    """On the run, in one colour."""
    line = [
        *((-0.42, 0), (-0.36, 0), (-0.32, 0.17), (-0.24, 0.2), (-0.16, 0.02), (-0.1, 0.02), (-0.12, 0.2), (0.1, 0.19)),
        *((0.18, 0), (0.24, 0), (0.2, 0.2), (0.27, 0.22), (0.36, 0.05), (0.42, 0.06), (0.34, 0.27), (0.38, 0.31)),
        *((0.48, 0.24), (0.53, 0.28), (0.48, 0.43), (0.56, 0.52), (0.53, 0.56), (0.43, 0.48), (0.3, 0.57), (0.14, 0.6)),
        *((-0.05, 0.5), (-0.3, 0.48), (-0.42, 0.41), (-0.54, 0.5), (-0.56, 0.46), (-0.44, 0.32), (-0.4, 0.2)),
    ]
    cutout([(size * way * a, size * b) for a, b in line[::way]], colour, at)


def paintings(x):
    """On the rock above the caveman's head: how to serve a bird its egg. Hands, as everywhere."""
    chalk, red = mat("#F4E0BF", flat=True), mat("#8E3B36", flat=True)
    y = NORTH - 0.385
    dots = [(x - 1.65 + 2.2 * t, y, 1.55 + 3.6 * t - 2.35 * t * t) for t in np.linspace(0.06, 0.86, 9)]
    marks = [ball(0.028, chalk, q, scale=(1, 0.25, 1), seg=8) for q in dots]
    marks += [
        tube([(x - 1.9, y, 1.28), (x - 1.62, y, 1.5)], 0.018, red, seg=5),
        tube([(x - 1.92, y, 1.22), (x - 1.62, y, 1.22)], 0.018, red, seg=5),
        ball(0.05, chalk, (x - 1.6, y, 1.57), scale=(0.8, 0.25, 1.1), seg=10),
    ]
    bird = (x + 0.42, 2.62)
    marks += [
        tube(
            [
                (bird[0] - 0.34, y, bird[1] + 0.1),
                (bird[0] - 0.14, y, bird[1] + 0.15),
                (bird[0], y, bird[1]),
                (bird[0] + 0.14, y, bird[1] + 0.15),
                (bird[0] + 0.34, y, bird[1] + 0.1),
            ],
            0.022,
            red,
            seg=5,
        ),
        tube([(bird[0], y, bird[1]), (bird[0] + 0.1, y, bird[1] - 0.12)], 0.018, red, seg=5),
    ]
    as_trim(*marks)
    # In the firelight a herd runs past him. Low enough to be seen from above, too.
    ochre = mat("#D99A5B", flat=True)
    for hx, hz, size, colour in (
        (-1.02, 1.16, 0.36, red),
        (-0.72, 0.9, 0.26, ochre),
        (0.66, 1.14, 0.32, ochre),
        (1.04, 0.92, 0.36, red),
        (0.62, 0.72, 0.22, chalk),
    ):
        aurochs((x + hx, NORTH - 0.036, hz), size, colour)
    for i, (hx, hz) in enumerate(((-0.75, 1.55), (-0.42, 1.75), (0.55, 1.6))):
        as_trim(
            *group(
                [decimate(join(hand_sign((chalk, red, chalk)[i], thick=0.05)), 0.2)],
                (x + hx, NORTH - 0.045, hz),
                (0, (-14, 8, 12)[i], 0),
                0.8,
            )
        )


def hearth():
    x, y = FIRE
    # A flat rock, or the line of keys would hide the flames from whoever looks into the caveman's face.
    lathe(
        [(0.32, -0.01), (0.32, 0.08), (0.305, HEARTH - 0.01), (0.27, HEARTH)],
        mat(ROCK_DARK, gloss=0.08),
        (x, y, STAGE),
        seg=24,
        soft=1,
    )
    round_collider(x, y, 0.32, STAGE, STAGE + HEARTH, "Stone")
    lathe([(0.28, -0.01), (0.2, 0.012), (0, 0.016)], mat("#5B4450"), (x, y, STAGE + HEARTH), seg=24, soft=0)
    for i in range(9):
        a = math.radians(40 * i + 20)
        boulder(
            x + 0.26 * math.cos(a),
            y + 0.25 * math.sin(a),
            STAGE + HEARTH - 0.02,
            (0.13, 0.1, 0.1),
            i,
            (ROCK_LIGHT, "#B9A79A")[i % 2],
            40 * i + 110,
        )


def ledge():
    """A low wall between visitor and fire, with room for a box of matches; the button's rock; and the crank's plinth."""
    # The button is low, or a hand that waits at the pit would be behind it.
    for i, (x, w) in enumerate(((-6.74, 0.44), (-6.31, 0.45), (-5.87, 0.38))):
        top = 0.66 if i < 2 else 0.64  # below the button's tilted plate
        boulder(x, 9.53, 0, (w, 0.27, top), 3 + i, ROCK)["near"] = 1
        collider("box", (w, 0.24, top), (x, 9.53, top / 2), surface="Stone")
    spot("cave_dish", (-6.72, 9.53, 0.665), (0, 0, 180))
    # A stone bowl: what the caveman brings up stays in it.
    x, y, z = -6.3, 9.53, 0.655
    bowl = lathe(
        [(0, 0), (0.1, 0), (0.165, 0.05), (0.18, 0.105), (0.165, 0.11), (0.145, 0.06), (0.09, 0.02), (0, 0.018)],
        mat("#9A97B4", gloss=0.25),
        soft=2,
        seg=40,
    )
    made = node("stone_bowl", [bowl], (x, y, z))
    for a in range(0, 360, 45):
        q = math.radians(a)
        at = (0.165 * math.cos(q), 0.165 * math.sin(q), 0.06)
        collider("box", (0.14, 0.03, 0.13), at, (0, 0, a + 90), parent=made, surface="Stone")
    spot("burble_landing", (x, y, z + 0.025), (0, 0, 180))
    group(
        [
            plate(rrect(0.24, 0.26, 0.07), 0.04, mat("#8FA9B8", gloss=0.3), (0, 0, 0), (0, 0, 0), b=0.016, cell=0.1),
            tube([(0, 0.03, -0.01), (0, -0.02, -0.17)], 0.05, mat(ROCK_DARK), seg=12, soft=0),
            *as_trim(plate(pill(0.19, 0.056), 0.012, PIPING, (0, -0.085, 0.022), (0, 0, 0), b=0.004, cell=9)),
        ],
        (-5.85, 9.5, 0.76),
        (34, 0, -44),
    )
    slope = spot("lunch_desk", (-5.85, 9.5, 0.76), (34, 0, -44))
    spot("lunch_button", (0, 0.035, 0.02), parent=slope)
    spot("lunch_text", (0, -0.085, 0.0295), (-90, 0, 0), parent=slope, width=0.155, height=0.04)


def plinth():
    """The exhibit that matters, on velvet. It is gone at night, as is the crank."""
    x, y = -5.5, 9.18
    made = node(
        "crank_plinth",
        [
            lathe(
                [
                    (0, 0),
                    (0.19, 0),
                    (0.2, 0.04),
                    (0.15, 0.09),
                    (0.125, 0.2),
                    (0.12, 0.7),
                    (0.16, 0.8),
                    (0.19, 0.84),
                    (0.18, 0.875),
                    (0, 0.88),
                ],
                mat(STONE, gloss=0.35),
                soft=2,
                seg=36,
            ),
            torus((0, 0, 0.845), 0.188, 0.012, BRASSY, n=36),
            lathe([(0, 0), (0.14, 0), (0.165, 0.03), (0.14, 0.062), (0, 0.07)], mat(ROSE), (0, 0, 0.875), soft=2, seg=36),
            *group(
                [
                    plate(rrect(0.36, 0.2, 0.04), 0.024, BRASSY, b=0.01, cell=9),
                    *as_trim(plate(rrect(0.33, 0.17, 0.03), 0.01, PIPING, (0, -0.011, 0), b=0.003, cell=9)),
                ],
                (-0.178, -0.03, 0.6),
                (-18, 0, -84),
            ),
        ],
        (x, y, 0),
        reach=0.1,
        samples=64,
    )
    collider("box", (0.3, 0.3, 0.94), (0, 0, 0.47), parent=made, surface="Stone")
    spot("crank_text", (-0.2, -0.032, 0.606), (-18, 0, -84), parent=made, width=0.3, height=0.14)
    spot("crank_place", (x, y, 0.962), (16, 0, 72))


def catapult():
    """Its arm turns about X, from its rest towards the target. The cup hangs behind, low enough to be filled."""
    yaw = -math.degrees(math.atan2(TARGET[0] - CATAPULT[0], TARGET[1] - CATAPULT[1]))
    wood, rope = mat(WOOD, gloss=0.15), mat("#E3CFA2")
    frame = [tube([(s * 0.13, -0.3, 0.1), (s * 0.13, 0.22, 0.1)], 0.035, wood, seg=8) for s in (-1, 1)]
    frame += [tube([(s * 0.13, -0.08, 0.08), (s * 0.12, 0.04, 0.52)], 0.03, wood, seg=8) for s in (-1, 1)] + [
        tube([(s * 0.13, 0.2, 0.1), (s * 0.12, 0.05, 0.5)], 0.026, wood, seg=8) for s in (-1, 1)
    ]
    frame += [
        tube([(-0.17, 0.04, 0.5), (0.17, 0.04, 0.5)], 0.028, wood, seg=8),
        tube([(-0.17, -0.26, 0.1), (0.17, -0.26, 0.1)], 0.03, wood, seg=8),
        *(torus((s * 0.125, 0.04, 0.5), 0.04, 0.014, rope, "x", 12) for s in (-1, 1)),
    ]
    frame += [cylinder(0.1, 0.05, mat(ROCK_DARK), (s * 0.2, q, 0.1), (0, 90, 0), b=0.02, seg=16) for s in (-1, 0.75) for q in (-0.24, 0.18)]
    node("catapult", frame, (*CATAPULT, 0), (0, 0, yaw), reach=0.1, samples=64)
    parent = bpy.data.objects["catapult"]
    arm = node(
        "catapult_arm",
        [
            tube([(0, 0.1, -0.04), (0, -0.34, 0.115)], lambda t: 0.026 - 0.004 * t, wood, seg=8),
            lathe(
                [(0, 0), (0.05, 0.004), (0.092, 0.04), (0.1, 0.07), (0.088, 0.066), (0.04, 0.024), (0, 0.02)],
                mat("#B98352", gloss=0.2),
                (0, -0.385, 0.1),
                soft=2,
                seg=20,
            ),
        ],
        (0, 0.04, 0.5),
        parent=parent,
        reach=0.08,
        samples=64,
    )
    # By day nothing fits the cup, and a notice stands before it.
    node("catapult_ring", as_trim(torus((0, -0.385, 0.165), 0.098, 0.007, mat(SNAP, gloss=0.4, emit=0.25), n=24)), parent=arm)
    notice = node(
        "catapult_notice",
        [
            tube([(0, 0, 0), (0, 0, 0.6)], 0.014, mat(WOOD), seg=6),
            plate(rrect(0.36, 0.17, 0.02), 0.02, mat("#E6C79A", gloss=0.1), (0, -0.018, 0.6), b=0.007, cell=9),
        ],
        (-7.75, 9.4, 0),
        (0, 0, 74),
        reach=0.06,
        samples=64,
    )
    spot("catapult_text", (0, -0.0295, 0.6), parent=notice, width=0.31, height=0.13)
    spot("catapult_cup", (0, -0.385, 0.15), (68, 0, 0), parent=arm)
    collider("box", (0.4, 0.56, 0.5), (0, -0.04, 0.25), parent=parent, surface="Wood")
    # What the caveman hits.
    x, y = CAVEMAN[0] - 0.75, CAVEMAN[1] - 0.75
    tube([(x, y, STAGE), (x, y, STAGE + 0.55)], 0.022, mat(WOOD, gloss=0.15), seg=8)
    ball(0.05, mat(ROCK_DARK, gloss=0.1), (x, y, STAGE + 0.56), seg=14)  # grey, or players take it for a lever of theirs
    tube(
        [(x, y, STAGE + 0.3), ((x + CATAPULT[0]) / 2, (y + CATAPULT[1]) / 2, 0.42), (CATAPULT[0] - 0.04, CATAPULT[1] + 0.06, 0.5)],
        0.01,
        rope,
        seg=6,
    )


def fire():
    """Logs that glow, and a sign that is out of date as soon as they do."""
    x, y = FIRE
    bark, hot = dict(gloss=0.1, keywords=["COAT"]), []
    for i in range(5):
        a = math.radians(72 * i + 10)
        log = tube(
            [(0.2 * math.cos(a), 0.2 * math.sin(a), 0.03), (-0.03 * math.cos(a), -0.03 * math.sin(a), 0.12)],
            0.032,
            mat("#7A5140", **bark),
            seg=8,
        )
        hot.append(texcoords(log, lambda p: (0, min(1, max(0, 1.25 - math.hypot(p.x, p.y) / 0.17)))))
    logs = node("campfire", hot, (x, y, STAGE + HEARTH + 0.01), reach=0.08, samples=64)
    collider("box", (0.34, 0.34, 0.14), (0, 0, 0.07), parent=logs, surface="Wood")
    spot("campfire_flame", (0, 0, 0.1), parent=logs)
    sign = node(
        "fire_sign",
        [
            tube([(0, 0, 0), (0, 0, 0.36)], 0.013, mat(WOOD), seg=6),
            plate(rrect(0.25, 0.1, 0.02), 0.02, mat("#E6C79A", gloss=0.1), (0, -0.015, 0.33), b=0.007, cell=9),
        ],
        (x + 0.3, y + 0.07, STAGE),
        (0, 0, 14),
        reach=0.06,
        samples=64,
    )
    spot("fire_sign_text", (0, -0.0265, 0.33), parent=sign, width=0.2, height=0.07)
    # Burns from its lower edge up to its origin, which lies behind the upper half.
    wood = plate(rrect(0.27, 0.1, 0.02), 0.018, mat("#E6C79A", gloss=0.1, keywords=["COAT"]), (0, 0, -0.08), b=0.006, cell=0.03)
    soon = node(
        "fire_sign_soon",
        [texcoords(wood, lambda p: (0, min(1, 0.45 + max(0, -0.05 - p.z) / 0.08)))],
        (0, -0.016, 0.30),
        parent=sign,
        reach=0.06,
        samples=64,
    )
    spot("fire_sign_soon_text", (0, -0.0105, -0.08), parent=soon, width=0.23, height=0.07)
    collider("box", (0.25, 0.03, 0.2), (0, 0, -0.08), parent=soon, surface="Wood")


# ---------------------------------------------------------------- the guarded case


def case():
    x, y = CASE
    w, deep, front = CASE_WIDTH, 2 * (EAST - x), 2 * x - EAST
    walnut, inside = mat("#8A5347", gloss=0.5, rim=0.1), mat("#2B4058", gloss=0.3)
    # Its rounded back vanishes into the wall.
    rbox((deep + 0.08, w + 0.14, CASE_FLOOR - 0.06), walnut, (x + 0.04, y, CASE_FLOOR / 2), r=0.09, seg=4, step=0.2)
    rbox((deep + 0.1, w + 0.2, 0.1), mat("#5E3540", gloss=0.4), (x + 0.02, y, 0.05), r=0.04, seg=3)
    for z in (0.115, CASE_FLOOR - 0.05):
        tube([(front - 0.012, y - w / 2 + 0.02, z), (front - 0.012, y + w / 2 - 0.02, z)], 0.014, BRASSY, seg=8)
    for i in (-1, 0, 1):
        as_trim(
            plate(
                rrect(0.29, 0.6, 0.1), 0.05, mat("#A66A55", gloss=0.4), (front + 0.004, y + 0.325 * i, 0.49), (90, 0, -90), b=0.02, cell=0.2
            )
        )
    plate(
        [(a, b) for a, b in rrect(deep, w + 0.12, 0.04)],
        0.05,
        inside,
        (x, y, CASE_FLOOR - 0.025),
        (0, 0, 0),
        b=0.02,
        hole=rrect(0.34, 0.8, 0.05)[::-1],
        cell=0.12,
    )
    rbox((deep + 0.1, w + 0.2, PANEL), walnut, (x + 0.04, y, CASE_TOP + PANEL / 2), r=0.03, seg=3, step=0.2)
    rbox((deep + 0.13, w + 0.25, 0.035), mat("#5E3540", gloss=0.5), (x + 0.04, y, CASE_TOP + PANEL), r=0.015, seg=3, step=0.2)
    for z in (CASE_TOP + 0.012, CASE_TOP + PANEL - 0.026):
        tube([(front - 0.014, y - w / 2 - 0.05, z), (front - 0.014, y + w / 2 + 0.05, z)], 0.011, BRASSY, seg=8)
    # An enamel plate, as on an old instrument.
    as_trim(
        plate(rrect(0.39, 0.21, 0.05), 0.012, BRASSY, (front - 0.012, y, CASE_TOP + PANEL / 2), (90, 0, -90), b=0.004, cell=9),
        plate(rrect(0.37, 0.19, 0.042), 0.012, PIPING, (front - 0.015, y, CASE_TOP + PANEL / 2), (90, 0, -90), b=0.003, cell=9),
    )
    as_trim(
        plate(
            rrect(deep - 0.2, w - 0.2, 0.04),
            0.01,
            mat("#FFE9B8", emit=0.9, flat=True),
            (x, y, CASE_TOP - 0.004),
            (0, 0, 0),
            b=0.002,
            cell=9,
        )
    )
    # The spot on the piece also warms the wall behind it.
    warm, dark = "#D9A076", np.array(rgb("#2B4058")) / rgb("#D9A076")
    back = sheet(
        [(-w / 2, 0), (w / 2, 0), (w / 2, CASE_TOP - CASE_FLOOR), (-w / 2, CASE_TOP - CASE_FLOOR)],
        mat(warm),
        (EAST - 0.026, y, CASE_FLOOR),
        (90, 0, -90),
        step=0.05,
    )
    tint_sheet(back, lambda a, b: dark + (1 - dark) * (1 - smoothstep(0, 1, math.hypot(a / 0.52, (b - 0.08) / 0.42))) ** 1.5)
    case_glory(EAST - 0.028, y)
    solid = spot("case", (x, y, 0))
    for side in (-1, 1):
        tube(
            [(front + 0.03, y + side * (w / 2 + 0.01), CASE_FLOOR), (front + 0.03, y + side * (w / 2 + 0.01), CASE_TOP)],
            0.024,
            BRASSY,
            seg=10,
        )
        # Closed and dark, so that light shows against them.
        rbox(
            (deep - 0.06, 0.03, CASE_TOP - CASE_FLOOR),
            inside,
            (x + 0.02, y + side * (w / 2 + 0.015), (CASE_TOP + CASE_FLOOR) / 2),
            r=0.006,
            step=0.12,
        )
        collider(
            "box",
            (deep, 0.03, CASE_TOP - CASE_FLOOR),
            (0, side * (w / 2 + 0.02), (CASE_TOP + CASE_FLOOR) / 2),
            parent=solid,
            surface="Wood",
        )
    collider("box", (deep, w + 0.1, CASE_FLOOR), (0, 0, CASE_FLOOR / 2), parent=solid, surface="Wood")
    collider("box", (deep, w + 0.1, PANEL), (0, 0, CASE_TOP + PANEL / 2), parent=solid, surface="Wood")

    # What lies on the lift sinks with it, and two leaves close over it.
    lift = node(
        "case_lift",
        [
            plate(rrect(0.33, 0.79, 0.05), 0.03, mat(ROSE), (0, 0, -0.015), (0, 0, 0), b=0.012, cell=0.15),
            place(halo(1, "#FFD9A0", (0, 0, 0), (0, 0, 0), 0.6, 36), (0, 0, 0.003), (0, 0, 0), (0.155, 0.37, 1)),  # the spot on the piece
        ],
        (x, y, CASE_FLOOR),
        reach=0.1,
        samples=64,
    )
    collider("box", (0.33, 0.79, 0.03), (0, 0, -0.015), parent=lift, surface="Clothing")
    spot("case_piece", (0, 0, 0.05), (-90, 0, 0), parent=lift)
    spot("gem_place", (0, 0, 0.005), (0, 0, 90), parent=lift)
    spot("case_middle", (x, y, (CASE_FLOOR + CASE_TOP) / 2))
    collider(
        "box",
        (0.02, w, CASE_TOP - CASE_FLOOR),
        parent=spot("case_catcher", (front + 0.19, y, (CASE_FLOOR + CASE_TOP) / 2)),
        surface="Glass",
    )

    # Two arrays, one behind the other, between the posts; the dials are overhead.
    for name, colour, dx, lift_by, side in (("blue", BLUE, 0.09, 0, -1), ("green", GREEN, 0.15, 0.055, 1)):
        for i in range(4):
            z = CASE_FLOOR + 0.07 + 0.11 * i + lift_by
            for end in (-1, 1):
                as_trim(
                    lathe(
                        [(0.021, -0.014), (0.021, 0), (0.0195, 0.008), (0.0145, 0.015), (0.0075, 0.0195), (0, 0.021)],
                        mat(colour, gloss=0.6, emit=0.6),
                        (front + dx, y + end * (w / 2 - 0.01), z),
                        (90 * end, 0, 0),
                        soft=0,
                        seg=22,
                    )
                )[0]["near"] = 1
            spot(f"beam_{name}_{i + 1}", (front + dx, y - w / 2 + 0.034, z))
        spot(f"dial_{name}", (front - 0.012, y + side * DIAL_SIDE, CASE_TOP + PANEL / 2), (90, 0, -90))
        scale((front - 0.012, y + side * DIAL_SIDE, CASE_TOP + PANEL / 2), colour)
    # While a hand turns a dial, its spot stays in view. That lies beyond the other end of the case, so that all of it comes along, also from
    # behind what the right hand carries.
    for name, side in (("blue", 1), ("green", -1)):
        spot(f"{name}_view", (x, y + side * (w / 2 + 0.1), CASE_FLOOR))
    spot("case_text", (front - 0.0225, y, CASE_TOP + PANEL / 2), (0, 0, -90), width=0.33, height=0.16)
    placard(y)


def case_glory(x, y):
    """A golden sun that rises behind an old bone as if it were the crown jewels. No brighter, or it would outshine the beams."""
    r, far = 0.135, 0.44
    for i in range(9):
        a, half = math.pi * (i + 0.5) / 9, 0.085
        line = [(r + 0.035, -half * 0.7), (far, -half), (far, half), (r + 0.035, half * 0.7)]
        ray = [(d * math.cos(a + b), 0.03 + d * math.sin(a + b)) for d, b in line]
        as_trim(plate(ray, 0.016, mat("#C8923A", gloss=0.8, metal=0.2, emit=0.16), (x, y, CASE_FLOOR), (90, 0, -90), b=0.006, cell=0.08))
    sun = [(a, 0.03 + b) for a, b in half_sun(0, r, 28)]
    as_trim(plate(sun, 0.03, mat("#E8B04A", gloss=0.8, metal=0.1, emit=0.3), (x, y, CASE_FLOOR), (90, 0, -90), b=0.01, cell=0.08))


def scale(at, colour):
    """Round a dial, so wide that a hand on the knob hides neither marks nor pointer."""
    marks = [
        cutout(
            [(0.007 * s * k, r) for s, r, k in ((-1, 0.114, 0.7), (1, 0.114, 0.7), (1, 0.138, 1), (-1, 0.138, 1))],
            mat(CREAM, gloss=0.4, emit=0.25),
            (0, -0.01, 0),
            (90, 30 * i, 0),
        )
        for i in range(-5, 6)
    ]
    parts = as_trim(
        *group(
            [
                disc(0.15, 0.008, mat(INK, gloss=0.45), rot=(90, 0, 0), b=0.002, seg=40),
                *marks,
                torus((0, 0, 0), 0.152, 0.009, mat(colour, gloss=0.6, emit=0.3), "y", 44),
            ],
            at,
            (0, 0, -90),
        )
    )
    for o in parts:
        o["near"] = 1


def beam():
    """A beam along +Y, one ring every 5 cm, so that it can glow around a point. The game gives it its colour."""
    n = 20
    o = tube(
        [(0, (CASE_WIDTH - 0.068) * i / (n - 1), 0) for i in range(n)],
        0.018,
        mat("#FFFFFF", keywords=["BEAM"], flat=True),
        seg=6,
        soft=0,
        uv=True,
    )
    node("beam", as_trim(o), (0, 0, -3))


def placard(y):
    """Over the case: the club's pink canister puffs fog in the club's colours, and there are blue and green lines in it."""
    paint, x, z = [], EAST - 0.02, 2.2
    paint.append(plate(rrect(0.9, 0.52, 0.05), 0.05, BRASSY, (x, y, z), (90, 0, -90), b=0.02, cell=0.2))
    paint += as_trim(plate(rrect(0.82, 0.44, 0.03), 0.02, mat("#3C2740"), (x - 0.022, y, z), (90, 0, -90), b=0.004, cell=9))
    for i in range(4):
        paint += as_trim(
            tube(
                [(x - 0.036, y - 0.02, z - 0.14 + 0.09 * i), (x - 0.036, y - 0.38, z - 0.14 + 0.09 * i)],
                0.007,
                mat((BLUE, GREEN)[i % 2], emit=1, flat=True),
                seg=5,
            )
        )
    paint += as_trim(
        *(
            ball(r, mat("#B79BF0", flat=True), (x - 0.036, y + a, z + b), scale=(0.12, 1, 1), seg=12)
            for a, b, r in ((-0.02, -0.03, 0.055), (-0.1, 0.02, 0.075), (-0.19, -0.04, 0.07), (-0.25, 0.06, 0.055), (0.045, -0.01, 0.035))
        )
    )
    paint += as_trim(
        rbox((0.012, 0.11, 0.2), mat("#FF8FBF", gloss=0.3), (x - 0.036, y + 0.25, z - 0.05), r=0.005),
        rbox((0.012, 0.05, 0.05), DARK, (x - 0.036, y + 0.25, z + 0.075), r=0.005),
        rbox((0.012, 0.06, 0.024), DARK, (x - 0.036, y + 0.2, z + 0.082), r=0.005),
    )
    # The floor on which it is, as the elevator's button has it.
    paint += as_trim(
        *group([cutout(circle(0.046, 24), mat(TOUCH, flat=True))], (x - 0.04, y + 0.345, z + 0.135), (0, 0, -90)),
        *group([text("3", 0.07, mat(CREAM, flat=True), (0, -0.002, -0.004), depth=0.001)], (x - 0.042, y + 0.345, z + 0.135), (0, 0, -90)),
    )
    spot("canister_text", (x - 0.044, y + 0.25, z - 0.05), (0, 0, -90), width=0.1, height=0.06)


# ---------------------------------------------------------------- the sky


def hang(at, top, parent_z=HEIGHT - 0.45, r=0.009, colour="#C89A5C"):
    return as_trim(tube([(at[0], at[1], top), (at[0], at[1], parent_z)], r, mat(colour, emit=0.2), seg=6))[0]


def cloud():
    """Puffs that melt into one soft form with a flattened underside: white above, and lit warm from below."""
    puffs = [
        ball(r, mat("#D2E4FF", emit=0.34), at, scale=(1, 0.9, 0.92), seg=24)
        for at, r in (
            ((0, 0, 0.03), 0.125),
            ((0.125, 0.015, 0), 0.095),
            ((-0.13, -0.01, 0.005), 0.1),
            ((0.215, -0.01, -0.015), 0.06),
            ((-0.225, 0.015, -0.02), 0.055),
            ((0.06, -0.08, -0.01), 0.08),
            ((-0.06, 0.08, -0.005), 0.085),
        )
    ]
    o = join(puffs)
    o.modifiers.new("one skin", "REMESH").voxel_size = 0.011
    soft = o.modifiers.new("soft creases", "SMOOTH")
    soft.factor, soft.iterations = 0.5, 3
    apply_modifiers(o)
    for v in o.data.vertices:
        v.co.z = max(v.co.z, -0.045 + 0.3 * (v.co.z + 0.045))
    decimate(o, 0.16)
    for face in o.data.polygons:
        face.use_smooth = True
    below, above = np.array(rgb("#94A2FF")), np.ones(3)
    tint = o.data.color_attributes.get("Col") or o.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT")
    tint.data.foreach_set("color", [c for v in o.data.vertices for c in (*(below + (above - below) * smoothstep(-0.07, 0.07, v.co.z)), 1)])
    return o


def track():
    """Turns about its middle. East is +X: the cloud hangs there first."""
    z = HEIGHT - 0.42
    brass, shine = mat("#D08E3C", gloss=0.7, emit=0.36), mat("#FFE0A0", emit=0.6)
    parts = as_trim(
        torus((0, 0, z), RING, 0.024, brass, n=72),
        torus((0, 0, z - 0.018), RING - 0.006, 0.009, shine, n=72),
        *(rbox((2 * RING, 0.026, 0.026), brass, (0, 0, z), (0, 0, a), r=0.012, step=0.5) for a in (0, 90)),
        lathe([(0, z - 0.05), (0.08, z - 0.04), (0.1, z + 0.02), (0.06, z + 0.3), (0.08, z + 0.42)], brass, soft=2, seg=20),
    )
    parts = list(parts)
    sun = [ball(0.3, mat("#FFC65A", gloss=0.3, emit=0.55), seg=24)]
    sun += [
        lathe([(0.058, 0.285), (0.037, 0.42), (0, 0.47)], mat("#FF9E4A", emit=0.4), rot=(0, a, 0), soft=2, seg=8) for a in range(0, 360, 45)
    ]
    parts += group(sun, (-RING, 0, 3.3), (0, 0, 90)) + [hang((-RING, 0), 3.6)]
    moon = tube(
        [(0.06 + 0.27 * math.cos(t), 0, 0.31 * math.sin(t)) for t in np.linspace(math.radians(78), math.radians(282), 26)],
        lambda t: 0.012 + 0.085 * math.sin(math.pi * t),
        mat("#EFE6FF", gloss=0.3, emit=0.3),
        soft=0,
        seg=16,
    )
    parts += group([moon], (0.1, RING, 3.45), (0, 12, 0)) + [hang((0, RING), 3.75)]
    # It is only seen from below.
    below = [eye for eye in viewpoints_around((0, 0, 3.4), 5) if eye.z < 2.6]
    ring = node("track", parts, (*TRACK, 0), reach=0.2, samples=64, eyes=below)
    # A node of its own: at night it hangs higher.
    node(
        "low_cloud",
        [
            *as_trim(*group([cloud()], (0, 0, CLOUD_HEIGHT), (0, 0, 90))),
            *(hang((0, side * 0.205), CLOUD_HEIGHT, r=0.0025, colour="#8474C8") for side in (-1, 1)),  # somebody sits in the middle
        ],
        (*CLOUD, 0),
        parent=ring,
        reach=0.2,
        samples=64,
    )
    spot("cloud_seat", (*CLOUD, CLOUD_HEIGHT + 0.115), (0, 0, 0), parent=ring)
    pterodactyl(ring)
    spot("catapult_target", TARGET)
    spot("kite_landing", (-7.7, 6.3, 0.02), (0, 0, 120))


def wing(side, skin):
    """Skin between four fingers that spread from the wrist, bellied by the wind and lit along its edge by the moon."""
    wrist = (0.56, 0.3)
    # Where the skin's edge is held: at the shoulder, the hip and the fingers' tips.
    tips = [(0.06, 0.17), (0.07, -0.36), (0.42, -0.38), (0.8, -0.25), (1.08, -0.08), (1.24, 0.14)]
    sag = (0, 0.1, 0.1, 0.09, 0.07)  # of the edge, towards the wrist
    n, rings = 8, 7

    def at(i, t, lift=0.0):
        """Of the edge's i-th point, at that share of the way from the wrist."""
        k, q = min(i // n, len(sag) - 1), i / n - min(i // n, len(sag) - 1)
        wave = math.sin(math.pi * q)
        x, y = ((1 - q) * a + q * b for a, b in zip(tips[k], tips[k + 1]))
        t *= 1 - 2.2 * sag[k] * wave
        x, y = (w + t * (e - w) for w, e in zip(wrist, (x, y)))
        y += 0.05 * math.sin(math.pi * min(max((x - 0.56) / 0.68, 0), 1))
        return side * x, y, 0.05 + 0.2 * x + 0.06 * t * wave + lift

    count = n * len(sag) + 1
    grid = [(i, t) for t in np.linspace(0.02, 1, rings) for i in range(count)]
    F = [
        (k * count + i, k * count + i + 1, (k + 1) * count + i + 1, (k + 1) * count + i) for k in range(rings - 1) for i in range(count - 1)
    ]
    skins = []
    for lift, is_below in ((0, True), (0.012, False)):
        # The edge runs counter-clockwise, seen from above, on the side of +X.
        turned = is_below == (side > 0)
        o = mesh("wing", [at(i, t, lift) for i, t in grid], [f[::-1] if turned else f for f in F], mat("#FFA672", gloss=0.2, emit=0.2))
        for face in o.data.polygons:
            face.use_smooth = True
        near, far = np.array((0.78, 0.42, 0.56)), np.ones(3)
        tint = [c for i, t in grid for c in (*(near + (far - near) * smoothstep(0.1, 1, t)), 1)]
        o.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set("color", tint)
        skins.append(o)
    moonlit = mat("#C9D6FF", emit=0.75)
    arm = [at(0, t) for t in (1, 0.5, 0)]
    finger = [at(count - 1, t) for t in np.linspace(0, 1, 7)]
    bones = [tube(arm + finger[1:], lambda t: 0.03 - 0.014 * t, skin, soft=3, seg=10)]
    bones += [
        tube([at(k * n, t, -0.004) for t in np.linspace(0, 1, 5)], lambda t: 0.019 - 0.01 * t, skin, soft=2, seg=8) for k in (2, 3, 4)
    ]
    bones.append(ball(0.042, skin, at(0, 0), seg=12))
    edge = [
        tube([(a, b + 0.016, c - 0.008) for a, b, c in arm + finger[1:]], lambda t: 0.022 - 0.01 * t, moonlit, soft=3, seg=8),
        tube([at(i, 1) for i in range(n, count)], 0.007, moonlit, soft=0, seg=5),
    ]
    return as_trim(*skins, *bones, *edge)


def pterodactyl(ring):
    """Hangs by its back, head outwards; its claws can hold something at the track's own height for the catapult."""
    skin, horn = mat("#93CBDA", gloss=0.25, emit=0.16, rim=0.8), mat("#F4C35A", gloss=0.3)
    body = as_trim(
        lathe([(0, -0.42), (0.05, -0.36), (0.13, -0.1), (0.15, 0.1), (0.09, 0.3), (0.06, 0.36)], skin, rot=(-78, 0, 0), soft=5, seg=40),
        # Visitors see it from below, and its egg before it.
        ball(1, mat("#3F86A4", gloss=0.2, emit=0.2), (0, 0.02, -0.035), (12, 0, 0), (0.118, 0.31, 0.125), 40),
    )
    body = list(body)
    for s in (-1, 1):
        body += wing(s, skin)
        body += as_trim(
            tube(
                [(s * 0.07, -0.12, -0.08), (s * 0.14, -0.1, -0.2), (s * 0.145, -0.04, -0.32), (s * 0.09, -0.02, -0.41)],
                lambda t: 0.02 - 0.008 * t,
                horn,
                seg=8,
            )
        )
    creature = node(
        "pterodactyl",
        body + [hang((0, 0), 0.12, 0.86)],
        (0, -RING, 3.72),
        (0, 0, 180),
        parent=ring,
        reach=0.12,
        samples=64,
    )
    # Three links, along +Y, of which the last is the head: the neck follows the visitor.
    link = creature
    for i, (at, r) in enumerate((((0, 0.3, 0.02), 0.062), ((0, 0.09, 0), 0.054))):
        link = node(
            f"pterodactyl_neck_{i + 1}",
            [ball(r, skin, (0, 0.04, 0), scale=(0.9, 1.25, 0.9), seg=14)],
            at,
            parent=link,
            reach=0.05,
            samples=64,
        )
    head = [
        ball(0.1, skin, (0, 0.07, 0.01), scale=(0.8, 1.1, 0.85), seg=16),
        lathe([(0.05, 0), (0.035, 0.16), (0, 0.36)], horn, (0, 0.12, -0.01), (-96, 0, 0), soft=2, seg=10),
        lathe([(0.045, 0), (0.03, 0.12), (0, 0.26)], mat("#E0673F", gloss=0.3), (0, 0.02, 0.06), (58, 0, 0), soft=2, seg=10),
        *as_trim(
            *(ball(0.047, mat("#FFFFFF", gloss=0.5, emit=0.3), (s * 0.068, 0.12, 0.052), seg=16) for s in (-1, 1)),
            *(ball(0.028, DARK, (s * 0.074, 0.146, 0.054), seg=12) for s in (-1, 1)),
            *(ball(0.009, mat("#FFFFFF", emit=0.9), (s * 0.074 + 0.01, 0.17, 0.066), seg=8) for s in (-1, 1)),
        ),
    ]
    link = node("pterodactyl_head", head, (0, 0.09, 0), parent=link, reach=0.06, samples=64)
    spot("beak", (0, 0.46, 0), parent=link)
    spot("claws", (0, -0.05, -0.32), parent=creature)


def bush(at, pot, size, seed, potr):
    """A plant of few triangles."""
    return [decimate(o, 0.5) for o in plant(at, pot, LEAVES, n=9, size=size, seed=seed, potr=potr)]


def pit():
    """By day a flat stone covers it. At night a sign invites to use it: an hourglass, as on the cloakroom's shelf."""
    node(
        "pit_lid",
        [lathe([(0.16, 0), (0.19, 0.012), (0.175, 0.035), (0.1, 0.045), (0, 0.046)], mat(DIRT), soft=2, seg=32)],
        (*PIT, PIT_TOP),
        reach=0.06,
        samples=64,
    )
    spot("time_pit", (*PIT, PIT_TOP - 0.27))
    spot("pit_rim", (*PIT, PIT_TOP))
    sign = node(
        "pit_sign",
        [
            tube([(0, 0, 0), (0, 0, 0.34)], 0.013, mat(WOOD), seg=6),
            plate(rrect(0.27, 0.21, 0.03), 0.02, mat("#E6C79A", gloss=0.1), (0, -0.015, 0.36), b=0.007, cell=9),
        ],
        (PIT[0] + 0.17, PIT[1] + 0.2, STAGE),
        (0, 0, -14),
        reach=0.06,
        samples=64,
    )
    spot("pit_text", (0, -0.0265, 0.345), parent=sign, width=0.24, height=0.13)


def footprint(x, y, yaw, size=0.17, colour="#CFA477"):
    """Three toes, pointing along +Y."""
    mark = mat(colour)
    toes = [
        cutout(
            [(0.5 * a * size, a_ * size) for a, a_ in pill(0.3, 1, 2)],
            mark,
            (dx * size, 0.35 * size - abs(dx) * 0.3 * size, 0),
            (0, 0, -62 * dx),
        )
        for dx in (-0.5, 0, 0.5)
    ]
    return as_trim(*group(toes + [cutout(circle(0.24 * size, 10), mark, (0, -0.12 * size, 0), (0, 0, 0))], (x, y, 0.005), (0, 0, yaw)))


def tracks():
    """Somebody with two left feet has walked in through the gate, up to the railing."""
    way = smooth_line([(-3.6, 6.3), (-4.8, 6.9), (-5.9, 6.3), (-6.9, 5.7), (-7.7, 5.95)], 3)
    for i, (a, b) in enumerate(zip(way, way[1:])):
        d = Vector((b[0] - a[0], b[1] - a[1])).normalized()
        side = 0.13 * (-1) ** i
        footprint(a[0] - d.y * side, a[1] + d.x * side, math.degrees(math.atan2(-d.x, d.y)))


def floor_mosaic():
    """An ammonite in the middle of the room, under the track in the ceiling."""
    turn, shrink, tiles = 2 * math.pi, 0.135, 15

    def shell_at(a, share=1.0):
        r = share * 0.98 * math.exp(-shrink * a)
        return (r * math.cos(a - 0.7) - 0.1, r * math.sin(a - 0.7) + 0.08)

    parts = [
        cutout(circle(r, 56), mat(colour, gloss=0.3, emit=0.12), (0, 0, z), (0, 0, 0))
        for r, colour, z in ((1.5, "#E9C48E", 0.001), (1.44, "#D0603F", 0.0018), (1.2, "#E9C48E", 0.0026), (1.16, "#1F8790", 0.0034))
    ]
    for i in range(2 * tiles + 8):
        a, b = (turn * (i + k) / tiles for k in (0.06, 0.94))
        inner = math.exp(-shrink * turn) * 1.07
        parts.append(
            cutout(
                [shell_at(t) for t in np.linspace(a, b, 4)] + [shell_at(t, inner) for t in (b, a)],
                mat(("#F8E2B8", "#EDB878")[i % 2], gloss=0.3, emit=0.12),
                (0, 0, 0.0042),
                (0, 0, 0),
            )
        )
    group(as_trim(*parts), (*TRACK, 0))


def pools_of_light():
    """Spots on what would be bare floor, painted, since a picture has few lamps. Through each of them leads a track."""
    for x, y, r, way, size in (
        (-8.75, 8.05, 1.25, [(-9.6, 7.25), (-9.0, 7.75), (-8.75, 8.45), (-8.1, 9.0)], 0.34),  # out of the skeleton's sand
        (-4.35, 8.75, 1.15, [(-3.7, 9.75), (-4.2, 9.35), (-4.05, 8.75), (-4.65, 8.3), (-4.5, 7.7)], 0.15),
        (-8.55, 4.05, 0.95, [(-9.4, 3.75), (-8.9, 4.2), (-8.3, 4.0), (-7.8, 4.3)], 0.17),
    ):
        halo(r, "#FFC183", (x, y, 0.0022), (0, 0, 0), 0.62, 44)
        steps = smooth_line(way, 1 if size > 0.3 else 2)
        for i, (a, b) in enumerate(zip(steps, steps[1:])):
            d = Vector((b[0] - a[0], b[1] - a[1])).normalized()
            side = 0.7 * size * (-1) ** i
            footprint(a[0] - d.y * side, a[1] + d.x * side, math.degrees(math.atan2(-d.x, d.y)), size, "#9C6350")


def specimen(kind, at, yaw, size=1.0):
    """A fossil in its slab, on the wall under a brass lamp."""
    stone, bone, z = mat("#D9C3B4", gloss=0.1), mat("#8A5E5C", gloss=0.25), -0.034
    parts = [
        plate(circle(0.3, 26), 0.05, BRASSY, b=0.018, cell=9),
        cutout(circle(0.268, 26), stone, (0, -0.0285, 0)),
        tube([(0, 0.02, 0.37), (0, -0.1, 0.42), (0, -0.15, 0.39)], 0.009, BRASSY, soft=2, seg=5),
        tube([(-0.1, -0.15, 0.375), (0.1, -0.15, 0.375)], 0.026, BRASSY, soft=0, seg=8),
        *as_trim(tube([(-0.09, -0.147, 0.357), (0.09, -0.147, 0.357)], 0.016, mat("#FFE3A8", emit=1, flat=True), soft=0, seg=5)),
    ]
    if kind == "ammonite":
        parts += as_trim(
            tube(
                [
                    (0.185 * math.exp(-0.13 * a) * math.cos(a) - 0.02, z, 0.185 * math.exp(-0.13 * a) * math.sin(a))
                    for a in np.linspace(0, 14, 46)
                ],
                lambda t: 0.056 * math.exp(-0.13 * 14 * t),
                bone,
                soft=0,
                seg=6,
            )
        )
    else:  # a fern
        parts += as_trim(
            tube([(-0.04, z, -0.22), (0.0, z, 0), (0.05, z, 0.21)], 0.009, bone, seg=5, soft=2),
            *(
                cutout(
                    [(s * a, b) for a, b in ((0, -0.018), (0.6 * w, 0.0), (w, 0.055), (0.5 * w, 0.045), (0, 0.018))][::s],
                    bone,
                    (0.18 * h + 0.004, z - 0.002, h),
                )
                for h, w in ((-0.15, 0.13), (-0.09, 0.16), (-0.03, 0.16), (0.03, 0.14), (0.09, 0.11), (0.14, 0.07))
                for s in (-1, 1)
            ),
        )
    group([*parts, halo(0.78, "#FFB37A", (0, 0.012, 0.08), (90, 0, 0), 0.6, 40)], at, (0, 0, yaw), size)


def specimens():
    """Where the wall would be bare."""
    specimen("ammonite", (-9.75, NORTH - 0.035, 1.62), 0)
    specimen("fern", (EAST - 0.035, 10.2, 1.56), -90)
    specimen("ammonite", (EAST - 0.035, 8.86, 1.56), -90)
    specimen("fern", (-3.62, SOUTH + 0.03, 1.56), 180, size=0.75)


def feather(colour):
    """It lies on the floor, with its tip along +Y. Gaps in the vane tell it from a leaf, or an arrow."""
    right = [
        (0.004, 0.05),
        (0.026, 0.062),
        (0.038, 0.1),
        (0.016, 0.112),
        (0.041, 0.13),
        (0.043, 0.18),
        (0.018, 0.186),
        (0.039, 0.205),
        (0.026, 0.25),
    ]
    left = [(-0.02, 0.245), (-0.032, 0.2), (-0.034, 0.15), (-0.012, 0.142), (-0.032, 0.122), (-0.027, 0.08), (-0.004, 0.05)]
    vane = plate([*right, (0.006, 0.268), *left], 0.006, mat(colour, gloss=0.2), rot=(0, 0, 0), b=0.002, cell=9)
    quill = [(0.006, 0, 0.004), (0, 0.06, 0.006), (-0.002, 0.15, 0.006), (0.004, 0.25, 0.005)]
    return [vane, tube(quill, lambda t: 0.0045 - 0.003 * t, mat(CREAM, gloss=0.3), seg=5, soft=2)]


def feathers():
    """By night, from below the pterodactyl out through the gate: its egg is somewhere that way."""
    way = smooth_line([(-6.1, 5.2), (-5.2, 5.5), (-4.1, 6.0), (-2.9, 6.1), (-1.8, 5.2), (-0.9, 3.9), (-0.4, 2.6), (0.1, 1.2)], 2)
    parts = []
    for i, (x, y) in enumerate(way):
        z = 0.017 if math.dist((x, y), (0, 3)) < 0.8 else 0.008  # on the guard's mat, or on the floor
        parts += group(feather(("#5F8FA8", "#E79A6B")[i % 2]), (x, y, z), (0, 0, 70 * i + 20))
        spot(f"feather_{i}", (x, y, 0.01))
    node("feathers", parts, reach=0.05, samples=32)


def portraits():
    """Ancestors of the staff, in arched frames."""
    shapes = (
        [(-0.17, 0), (-0.16, 0.2), (-0.06, 0.3), (-0.1, 0.42), (0.02, 0.5), (0.2, 0.46), (0.2, 0.4), (0.06, 0.36), (0.1, 0.2), (0.17, 0)],
        [
            (-0.19, 0),
            (-0.15, 0.18),
            (-0.2, 0.36),
            (-0.1, 0.3),
            (-0.04, 0.42),
            (0.04, 0.42),
            (0.1, 0.3),
            (0.2, 0.36),
            (0.15, 0.18),
            (0.19, 0),
        ],
        [
            (-0.17, 0),
            (-0.12, 0.25),
            (-0.2, 0.34),
            (-0.12, 0.44),
            (0.04, 0.46),
            (0.12, 0.56),
            (0.1, 0.4),
            (0.22, 0.3),
            (0.08, 0.26),
            (0.17, 0),
        ],
    )
    for i, (x, paper, ink) in enumerate(((-7.3, "#C9796A", "#4A3450"), (-6.1, "#8FA9B8", "#3E4A6B"), (-4.9, "#D9A25E", "#5A3A46"))):
        at = (x, SOUTH + 0.03, 1.5)
        parts = [
            plate(arch(0.72, 0.98), 0.07, BRASSY, (0, 0, 0), b=0.025, hole=[(a, b + 0.07) for a, b in arch(0.58, 0.84)][::-1], cell=0.4),
            *as_trim(
                cutout([(a, b + 0.06) for a, b in arch(0.6, 0.86)], mat(paper), (0, 0.01, 0)),
                cutout([(a, b + 0.075) for a, b in smooth_line(shapes[i], 3)[::-1]], mat(ink), (0, 0.004, 0)),
            ),
        ]
        group(parts, at, (0, 0, 180))


def fossil():
    """A sea serpent swims along the wall above the portraits. It has had a fish."""
    bone, fish, dark = mat("#D9B7A8", gloss=0.15), mat("#F6E3C0", gloss=0.15), mat("#4A2F48")

    def rods(lines, at, r, colour):
        return [tube([(at[0] + a, at[1], at[2] + b) for a, b in line], r, colour, seg=5, soft=0) for line in lines]

    # Local x runs from the tail to the head, away from the gate.
    spine = [(0.2 * i, 0.26 * math.sin(0.27 * i + 0.4) + 0.04 * max(0, i - 21)) for i in range(26)]
    parts = rods([spine], (0, 0, 0), 0.035, bone) + rods([[(0, 0), (-0.2, side)] for side in (-0.2, 0.2)], (0, 0, 0.1), 0.022, bone)
    for i, (a, b) in enumerate(spine[1:-1], 1):
        parts.append(ball(0.066, bone, (a, 0, b), scale=(0.7, 0.7, 1), seg=6))
        if 7 <= i <= 21:
            h = 0.62 * math.sin(math.pi * i / 25) ** 0.7
            parts += rods([[(0, 0), (0.1 * h, -0.35 * h), (0.08 * h, -0.75 * h), (-0.12 * h, -h)]], (a, 0, b), 0.022, bone)
    parts += [cutout([(5.35 + 0.074 * a, 0.53 + 0.074 * b) for a, b in circle(1, 12)], dark, (0, -0.056, 0), (90, 0, 0))]
    parts += [
        cutout([(a - 0.03, 0.39), (a, 0.3), (a + 0.03, 0.39)], bone, (0, -0.03, 0), (90, 0, 0)) for a in (5.44, 5.53, 5.62, 5.71, 5.8)
    ]

    parts += rods(
        [[(-0.14, 0.12), (0, 0), (-0.14, -0.12)], [(0, 0), (0.55, 0)]]
        + [[(a, h), (a + 0.04, 0), (a, -h)] for a, h in ((0.1, 0.07), (0.21, 0.11), (0.32, 0.13), (0.43, 0.12))],
        (2.45, -0.05, -0.52),
        0.016,
        fish,
    )
    parts += [
        cutout(
            [(2.97, -0.65), (3.17, -0.61), (3.27, -0.54), (3.17, -0.51), (3.27, -0.48), (3.15, -0.41), (2.97, -0.39)],
            fish,
            (0, -0.06, 0),
            (90, 0, 0),
        ),
        cutout([(3.1 + 0.022 * a, -0.465 + 0.022 * b) for a, b in circle(1, 8)], dark, (0, -0.063, 0), (90, 0, 0)),
    ]
    as_trim(*parts)
    for line in (
        [(4.94, 0.54), (5.13, 0.68), (5.37, 0.63), (5.72, 0.52), (5.9, 0.48), (5.92, 0.4), (5.62, 0.37), (5.31, 0.35), (5, 0.32)],
        [(5, 0.33), (5.28, 0.23), (5.62, 0.23), (5.86, 0.3), (5.85, 0.22), (5.56, 0.13), (5.25, 0.13), (4.99, 0.23)],
    ):
        parts.append(plate(smooth_line(line[::-1], 3), 0.05, bone, (0, 0, 0), (90, 0, 0), b=0.012, cell=1))
    group(parts, (-4.2, SOUTH + 0.012, 3.45), (0, 0, 180))


def spotlight(x, y, radius, bottom):
    """With a shaft of light, which nothing may fly through: its edge would cross it."""
    shade = [(0.09, -0.008), (0.118, -0.012), (0.122, 0), (0.108, 0.1), (0.07, 0.132), (0.028, 0.14)]
    mount = [(0.028, 0.175), (0.085, 0.18), (0.09, 0.2)]  # on the ceiling
    lathe(shade + mount, mat("#8A6FA8", gloss=0.5, emit=0.12), (x, y, HEIGHT - 0.2), soft=0, seg=28)["near"] = 1
    disc(0.085, 0.01, mat("#FFF3C8", emit=1, flat=True), (x, y, HEIGHT - 0.2), (180, 0, 0), b=0.002, seg=28)
    light_shaft((x, y, HEIGHT - 0.2), (0, 0, -1), 0.1, HEIGHT - 0.2 - bottom, "#FFF3D0", 0.3, radius / 0.1, 40)["near"] = 1


def full_moon():
    """On the ceiling, beside the pterodactyl when the catapult can reach it."""
    (x, y), r, z = MOON, 0.57, HEIGHT - 0.009
    glow(r + 0.42, "#C4C2FF", (x, y, z), (180, 0, 0), 0.5, inner=r / (r + 0.42))["near"] = 1
    cutout(circle(r, 64), mat("#E4DFFA", flat=True), (x, y, z), (180, 0, 0))
    for a, b, size in (
        (-0.48, 0.38, 0.21),
        (0.12, 0.62, 0.11),
        (0.52, 0.25, 0.16),
        (-0.56, -0.28, 0.12),
        (0.25, -0.52, 0.25),
        (-0.19, -0.69, 0.09),
    ):
        cutout(circle(r * size, 28), mat("#CFC8EE", flat=True), (x + r * a, y + r * b, z - 0.002), (180, 0, 0))


def greenery():
    for i, (x, y, size) in enumerate(
        ((-10.4, 3.7, 1.15), (-10.55, 8.6, 1.0), (-9.2, 3.5, 0.8), (-3.75, 7.75, 0.9), (-3.75, 10.3, 0.8), (-3.85, 3.36, 0.9))
    ):
        bush((x, y, 0), (TEAL, ROSE)[i % 2], size, i + 3, 0.2)
        round_collider(x, y, 0.2, 0, 0.36, "Ceramic")


shell()
sunset()
panorama()
dinosaur_stand()
cave()
case()
greenery()
tracks()
floor_mosaic()
pools_of_light()
specimens()
portraits()
fossil()
spotlight(*SKELETON, 0.5, 2.6)
full_moon()
for build in (plinth, catapult, fire, beam, track, pit, feathers):
    build()
# Faces that nobody sees from the teleport points are left out.
EYES = [
    Vector((x + dx, y + dy, z))
    for x, y in ((-8.3, 6), (-6.5, 9), (-4.95, 4.4), (0, 5.4), (1, 6), (2, 8.6))
    for dx, dy in ((-0.4, 0), (0.4, 0), (0, -0.4), (0, 0.4))
    for z in (1.1, 1.8)
]
LOOSE = (
    "case_lift",
    "stone_bowl",
    "crank_plinth",
    "catapult",
    "catapult_notice",
    "campfire",
    "fire_sign",
    "beam",
    "track",
    "pit_lid",
    "pit_sign",
    "feathers",
)
fixed = [
    o for o in bpy.context.scene.objects if o.type == "MESH" and o.parent is None and not o.name.startswith("col_") and o.name not in LOOSE
]
for o in fixed:  # seen from farther than most things: fewer triangles do
    if "sheet" not in o and "near" not in o and len(o.data.polygons) > 150:
        decimate(o, 0.53)
made = node("set", fixed, reach=0.5, samples=100, eyes=EYES)
# Most of the wing is out of sight from the hall, where one looks through the gate.
south, north, top = 4.9, 7.3, 3.1
gate = [
    [(-3.1, a, b), (-3.1, c, b), (-3.1, c, d), (-3.1, a, d)] for a, c, b, d in ((0, south, 0, 5), (north, 12, 0, 5), (south, north, top, 5))
]
shell_of(made, viewpoints_at(PLACES_IN_HALL), gate)
# Before the staff door, from where the hall is the heaviest view of the museum, one sees a corner.
shell_of(made, viewpoints_at([(1.2, 8.4), (1.6, 8.6), (2, 8.8)]), gate, "glimpse")
save()
