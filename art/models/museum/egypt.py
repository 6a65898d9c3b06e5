"""The museum's Egypt: a mummy's show, with a catwalk and a dance floor. In the museum's own coordinates; the gate is in the south."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *
from kit.museum import EGYPT_GATE

reset()
PLUM, SKIRT, SAND, STONE, NIGHT, DEEP = "#8A5570", "#5A3650", "#DCC49B", "#E9D5AE", "#2E3168", "#3F55A8"
GOLD, BRASSY, DARK = mat("#EDB84A", gloss=0.9, metal=0.7, rim=0.2), mat(BRASS, gloss=0.9, metal=1), mat(INK, gloss=0.5)
HEIGHT = 4.2
BOARD = 3.48  # height of the words over the stage
CAMERAS = [(-2.3, 17.1, 3.35), (2.3, 17.1, 3.35), (1.5, 13.2, 3.6)]
BANDS = [(2.58, "#3F8F92"), (2.68, "#EDB84A"), (2.78, "#B9475C")]  # of the columns: heights and colours
CORNERS = [(-4, 12.2), (-4, 19), (4, 19), (4, 12.2), (2.3, 10.2), (-2.3, 10.2)]  # clockwise: the south-west corner belongs to the dinosaurs


def wall(a, b, colour, opening=None):
    a, b = Vector(a), Vector(b)
    half, yaw, mid = (b - a).length / 2, math.degrees(math.atan2(b.y - a.y, b.x - a.x)), (a + b) / 2
    outline = [(-half, 0), (half, 0), (half, HEIGHT), (-half, HEIGHT)]
    if opening:
        w, h = opening
        outline = [(-half, 0), (-w / 2, 0), *[(-x, z) for x, z in arch(w, h)[2:]], (w / 2, 0), (half, 0), (half, HEIGHT), (-half, HEIGHT)]
    for x0, x1 in ((-half, half),) if not opening else ((-half, -opening[0] / 2), (opening[0] / 2, half)):
        centre = mid + Vector(((x0 + x1) / 2 * math.cos(math.radians(yaw)), (x0 + x1) / 2 * math.sin(math.radians(yaw))))
        out = Vector((-math.sin(math.radians(yaw)), math.cos(math.radians(yaw)))) * 0.05
        collider("box", (x1 - x0, 0.1, HEIGHT), (centre.x + out.x, centre.y + out.y, HEIGHT / 2), (0, 0, yaw), surface="Stone")
    return sheet(outline, mat(colour), (mid.x, mid.y, 0), (90, 0, yaw), hem=0.03, step=0.16)


def room():
    floor = [(x, y) for x, y in reversed(CORNERS)]
    parts = [
        sheet(floor, mat(STONE, gloss=0.35), rot=(0, 0, 0), step=0.12),
        sheet([(x, -y) for x, y in CORNERS], mat(NIGHT), (0, 0, HEIGHT), (180, 0, 0), step=0.4),
    ]
    for i, a in enumerate(CORNERS):
        b = CORNERS[(i + 1) % len(CORNERS)]
        gate = i == 4
        parts.append(wall(a, b, DEEP if i == 1 else SAND, EGYPT_GATE[1:] if gate else None))
        if gate:
            parts += padding((2.3, 10.2), (1.5, 10.2), PLUM, SKIRT, size=0.3) + padding((-1.5, 10.2), (-2.3, 10.2), PLUM, SKIRT, size=0.3)
        elif i == 1:
            parts += padding((-4, 19), (-1.25, 19), PLUM, SKIRT, size=0.3) + padding((1.25, 19), (4, 19), PLUM, SKIRT, size=0.3)
        else:
            parts += padding(a, b, PLUM, SKIRT, size=0.3)
    parts += frieze()
    rnd = random.Random(4)
    for _ in range(64):
        x, y, r = rnd.uniform(-3.7, 3.7), rnd.uniform(12.2, 18.7), rnd.choice((0.018, 0.028, 0.045))
        star = [
            ((r if k % 2 else r * 0.42) * math.cos(math.pi * k / 5), (r if k % 2 else r * 0.42) * math.sin(math.pi * k / 5))
            for k in range(10)
        ]
        parts += as_trim(cutout(star, mat("#FFE6A0", emit=0.8, flat=True), (x, y, HEIGHT - 0.006), (180, 0, rnd.uniform(0, 70))))
    return parts


def frieze(far=False):
    """Triangles and discs below the ceiling, between a golden line and a cornice."""
    parts = []
    for i, a in enumerate(CORNERS):
        u, v = Vector(a), Vector(CORNERS[(i + 1) % len(CORNERS)])
        d = (v - u).normalized()
        n, yaw = Vector((d.y, -d.x)), math.degrees(math.atan2(d.y, d.x))
        parts += [
            bar((*(u + n * 0.05), HEIGHT - 0.1), (*(v + n * 0.05), HEIGHT - 0.1), 0.09, mat("#B9475C", gloss=0.3), 8, far),
            bar((*(u + n * 0.03), HEIGHT - 0.56), (*(v + n * 0.03), HEIGHT - 0.56), 0.03, GOLD, 6, far),
        ]
        count = max(2, round((v - u).length / 0.34))
        for k in range(count):
            q = u + d * ((v - u).length * (k + 0.5) / count) + n * 0.006
            colour = ("#3F8F92", "#EDB84A", "#B9475C")[k % 3]
            shape = [(-0.12, -0.1), (0.12, -0.1), (0, 0.12)] if k % 2 else circle(0.08, 6 if far else 14)
            parts += as_trim(cutout(shape, mat(colour), (q.x, q.y, HEIGHT - 0.37), (90, 0, yaw)))
    return parts


def bar(a, b, r, material, seg, far):
    """A straight bar, which for other rooms has only four sides."""
    if not far:
        return tube([a, b], r, material, seg=seg, soft=0)
    a, b = Vector(a), Vector(b)
    way = (b - a).normalized()
    u = way.orthogonal().normalized() * r
    w = way.cross(u)
    return as_trim(loft([[p + u, p + w, p - u, p - w] for p in (a, a.lerp(b, 0.5), b)], material))[0]


def far_walls():
    """Walls, padding and skirting as seen from other rooms."""
    parts = []
    for i, a in enumerate(CORNERS):
        u, v = Vector(a), Vector(CORNERS[(i + 1) % len(CORNERS)])
        # The gate is the hall's.
        if i == 4:
            continue
        d = (v - u).normalized()
        n, length, yaw = Vector((d.y, -d.x)), (v - u).length, math.degrees(math.atan2(d.y, d.x))

        def strip(x0, x1, z0, z1, colour, off):
            return sheet([(x0, z0), (x1, z0), (x1, z1), (x0, z1)], mat(colour), (*(u + n * off), 0), (90, 0, yaw), step=1)

        parts.append(strip(0, length, 0, HEIGHT, DEEP if i == 1 else SAND, 0))
        for x0, x1 in ((0, 2.75), (5.25, 8)) if i == 1 else ((0, length),):
            parts += as_trim(strip(x0, x1, 0.14, 1.1, PLUM, 0.06), strip(x0, x1, 0, 0.14, SKIRT, 0.08))
            ends = [(*(u + d * x + n * 0.06), 1.12) for x in (x0, x1)]
            parts.append(bar(*ends, 0.035, mat(CREAM, gloss=0.3), 8, far=True))
    return parts


def far_column(x, y):
    parts = [
        lathe(profile, mat(colour, gloss=0.3), soft=0, seg=10)
        for colour, profile in (
            (SKIRT, [(0.3, 0), (0.31, 0.06), (0.2, 0.14)]),
            (STONE, [(0.2, 0.12), (0.215, 0.5), (0.2, 2.6), (0.17, 3.1)]),
            *((c, [(0.19, z), (0.225, z + 0.02), (0.225, z + 0.06), (0.19, z + 0.08)]) for z, c in BANDS),
            ("#3F8F92", [(0.17, 3.08), (0.2, 3.2), (0.33, 3.52), (0.36, 3.62)]),
        )
    ]
    parts.append(rbox((0.46, 0.46, 0.5), mat(STONE, gloss=0.2), (0, 0, 3.92), r=0.04, seg=1, step=1))
    for a in np.linspace(0, 2 * math.pi, 8, endpoint=False):
        petal = [(0.06 * u, 0.12 * v) for u, v in circle(1, 6)]
        parts.append(cutout(petal, mat("#F2B0B8"), (0.32 * math.cos(a), 0.32 * math.sin(a), 3.42), (125, 0, math.degrees(a) + 90)))
    return group(as_trim(*parts), (x, y, 0))


def column(x, y):
    parts = [
        lathe([(0, 0), (0.3, 0), (0.31, 0.04), (0.29, 0.1), (0.2, 0.14)], mat(SKIRT, gloss=0.3), soft=0, seg=18),
        lathe([(0.2, 0.12), (0.215, 0.5), (0.2, 2.6), (0.17, 3.1)], mat(STONE, gloss=0.2), soft=2, seg=18),
        lathe([(0.17, 3.08), (0.2, 3.2), (0.33, 3.52), (0.36, 3.62), (0.3, 3.3)], mat("#3F8F92", gloss=0.3), soft=2, seg=18),
        rbox((0.46, 0.46, 0.5), mat(STONE, gloss=0.2), (0, 0, 3.92), r=0.04, seg=1, step=1),
    ]
    parts += [
        lathe([(0.19, z), (0.225, z + 0.02), (0.225, z + 0.06), (0.19, z + 0.08)], mat(c, gloss=0.5), soft=0, seg=18) for z, c in BANDS
    ]
    parts += [
        ball(1, mat("#F2B0B8", gloss=0.3), (0.29 * math.cos(a), 0.29 * math.sin(a), 3.42), (0, 35, math.degrees(a)), (0.03, 0.07, 0.13), 6)
        for a in np.linspace(0, 2 * math.pi, 8, endpoint=False)
    ]
    collider("box", (0.5, 0.5, HEIGHT), (x, y, HEIGHT / 2), surface="Stone")
    return group(parts, (x, y, 0))


# ---- the murals beside the sarcophagus, as flat shapes on a panel 2 by 2.3 m


class Mural:
    def __init__(self, x, ground):
        self.x, self.depth, self.parts = x, 0, []
        self.fill(ground, rrect(2, 2.3, 0.1))
        self.parts += [plate(rrect(2.16, 2.46, 0.18), 0.06, GOLD, (x, 18.97, 2.42), b=0.02, hole=rrect(2, 2.3, 0.1)[::-1], cell=9)]

    def fill(self, colour, outline, x=0, z=0, turn=0):
        a = math.radians(turn)
        line = [(x + u * math.cos(a) - v * math.sin(a), z + u * math.sin(a) + v * math.cos(a)) for u, v in outline]
        self.depth += 0.0012
        self.parts += as_trim(cutout(line, mat(colour, gloss=0.1), (self.x, 18.985 - self.depth, 2.42)))

    def oval(self, colour, w, h, x=0, z=0, turn=0):
        self.fill(colour, [(u * w / 2, v * h / 2) for u, v in circle(1, 26)], x, z, turn)

    def record(self, colour, x, z, r=0.4):
        for c, k in ((colour, 1), (CREAM, 0.84), (colour, 0.82), (CREAM, 0.66), (colour, 0.64), (CREAM, 0.34), (INK, 0.06)):
            self.oval(c, 2 * r * k, 2 * r * k, x, z)

    def mummy(self, x, z, turn, asleep):
        """The mummy, standing on (x, z) before it is turned."""
        a = math.radians(turn)

        def at(u, v):
            return x + u * math.cos(a) - v * math.sin(a), z + u * math.sin(a) + v * math.cos(a)

        self.fill(
            "#F3E6CC",
            smooth_line([(-0.17, 0), (0.17, 0), (0.2, 0.2), (0.14, 0.46), (-0.14, 0.46), (-0.2, 0.2)], 4, closed=True),
            x,
            z,
            turn,
        )
        for k, v in enumerate((0.1, 0.2, 0.3)):
            self.fill("#CDB48C", [(-0.17, -0.012), (0.17, 0.012), (0.17, 0.03), (-0.17, 0.008)], *at(0, v), turn)
        self.oval("#6FA89E", 0.3, 0.36, *at(0, 0.62), turn)
        self.fill("#EDB84A", pill(0.34, 0.05), *at(0, 0.44), turn)
        for k in range(5):
            self.fill(("#1F5F66", "#F8EFD9")[k % 2], [(-0.14, 0), (0.14, 0), (0.14, 0.085), (-0.14, 0.085)], *at(0, 0.74 + 0.08 * k), turn)
        self.oval("#D9536F", 0.08, 0.08, *at(0, 1.17), turn)
        self.fill("#EDB84A", pill(0.035, 0.14), *at(0, 0.95), turn)
        self.oval("#EDB84A", 0.08, 0.08, *at(0, 1.01), turn)
        for s in (-1, 1):
            self.fill(INK, pill(0.07, 0.016) if asleep else circle(0.024, 12), *at(s * 0.06, 0.62), turn)
        for u, v in ((-0.09, 0.34), (0.09, 0.34)) if asleep else ((-0.3, 0.56), (0.3, 0.74)):
            self.oval("#8792FF", 0.13, 0.13, *at(u, v), turn)


def murals():
    """The clue to the records: the mummy sleeps beside a blue one, and dances beside a pink one."""
    night = Mural(-2.55, "#3B4F86")
    night.oval("#F3E6CC", 0.36, 0.36, -0.6, 0.78)
    night.oval("#3B4F86", 0.34, 0.34, -0.5, 0.84)
    for x, z in ((0.1, 0.9), (0.62, 0.62), (-0.2, 0.55), (0.75, 0.95)):
        night.oval("#FFE6A0", 0.04, 0.04, x, z)
    night.fill("#2A356A", [(-1, -1.05), (1, -1.05), (1, -0.62), (-1, -0.62)])
    night.fill("#B9475C", rrect(1.5, 0.16, 0.06), -0.1, -0.56)
    night.mummy(0.7, -0.3, 90, asleep=True)
    night.record("#4F8FF0", 0.42, 0.34, 0.36)
    for x, z, size in ((-0.62, 0.1, 0.16), (-0.42, 0.3, 0.22), (-0.16, 0.5, 0.28)):
        night.parts += as_trim(text("Z", size, mat("#F3E6CC"), (night.x + x, 18.975 - night.depth, 2.42 + z), depth=0.002))
    day = Mural(2.55, "#F0B65A")
    for k in range(12):
        a = math.pi * 2 * k / 12
        day.fill(
            "#F6CB7A", [(0, 0), (0.98 * math.cos(a), 1.0 * math.sin(a)), (0.98 * math.cos(a + 0.26), 1.0 * math.sin(a + 0.26))], 0, 0.02
        )
    day.fill("#C9674F", [(-1, -1.05), (1, -1.05), (1, -0.8), (-1, -0.8)])
    day.mummy(-0.42, -0.84, -7, asleep=False)
    day.record("#FF6FA8", 0.44, 0.1, 0.42)
    for x, z in ((-0.75, 0.62), (0.2, 0.82), (0.78, 0.72)):
        day.oval(INK, 0.1, 0.08, x, z)
        day.fill(INK, [(-0.008, 0), (0.008, 0), (0.008, 0.2), (-0.008, 0.2)], x + 0.045, z)
        day.fill(INK, [(0, 0), (0.09, -0.05), (0.09, -0.01), (0, 0.04)], x + 0.045, z + 0.17)
    return night.parts + day.parts


def lamplight(seg):
    """What a portrait's lamp casts on the wall. Rosy, as everything that stays lit during the dance."""
    return halo(1.15, "#FFAE88", (0, 0.03, 0.55), (90, 0, 0), 0.85, seg)


def portrait(at, yaw, colour, outline, back, name):
    """A silhouette in a golden arch on a side wall."""
    parts = [
        plate(arch(0.8, 1.15, 12), 0.05, GOLD, b=0.02, hole=arch(0.68, 1.03, 12)[::-1], cell=9),
        *as_trim(cutout(arch(0.7, 1.07), mat(back), (0, -0.004, 0.01)), cutout(outline, mat(colour), (0, -0.01, 0.1))),
        tube([(0, 0.03, 1.22), (0, -0.1, 1.3), (0, -0.17, 1.27)], 0.011, BRASSY, soft=2, seg=6),
        tube([(-0.15, -0.17, 1.26), (0.15, -0.17, 1.26)], 0.03, BRASSY, soft=0, seg=8),
        *as_trim(tube([(-0.14, -0.167, 1.242), (0.14, -0.167, 1.242)], 0.018, mat("#FFE3A8", emit=1, flat=True), soft=0, seg=5)),
        lamplight(40),
    ]
    return group(parts + plaque(name, 0.1, 0.6, (0, -0.03, -0.13), paper="#EDB84A"), at, (0, 0, yaw))


def far_portrait(at, yaw, colour, outline, back, name):
    parts = [
        cutout(shape, material, (0, y, z))
        for shape, material, y, z in (
            (arch(0.8, 1.15, 8), GOLD, 0, 0),
            (arch(0.68, 1.03, 8), mat(back), -0.008, 0.06),
            (outline, mat(colour), -0.016, 0.1),
            (pill(0.6, 0.16, 3), mat("#EDB84A", gloss=0.3), -0.02, -0.13),
        )
    ]
    parts.append(lamplight(16))
    return group(parts, at, (0, 0, yaw))


def glyphs(far=False):
    """The side walls tell a long story about ducks, in two tones."""
    sun, wave, eye = (
        half_sun(0.1, 0.2, 9),
        [
            (-0.22, -0.05),
            (-0.11, 0.05),
            (0, -0.05),
            (0.11, 0.05),
            (0.22, -0.05),
            (0.22, 0.0),
            (0.11, 0.1),
            (0, 0.0),
            (-0.11, 0.1),
            (-0.22, 0.0),
        ],
        [(x * 0.2, z * 0.09) for x, z in circle(1, 14)],
    )
    small = [[(x * 0.5, z * 0.5 - 0.17) for x, z in line] for line in (duck, cat, croc, jar)]
    signs_ = [small[0], sun, small[2], wave, eye, small[1], small[0], wave, small[3], sun]
    V, F = [], []
    # Each column has a place 8 mm in front of its wall, and the way to its reader's right.
    columns = [(side * 3.992, y, Vector((0, -side))) for side in (-1, 1) for y in (13.02, 14.55, 16.55, 17.15)]
    columns += [(side * (3.994 - 1.7 * t), 12.205 - 2 * t, Vector((-0.648, -0.762 * side))) for side in (-1, 1) for t in (0.27, 0.52, 0.77)]
    for k, (x, y, way) in enumerate(columns):
        for row in range(4):
            line = signs_[(3 * k + row) % len(signs_)]
            if far and len(line) > 40:
                line = line[::4]
            turns_left = sum(a * d - b * c for (a, b), (c, d) in zip(line, line[1:] + line[:1])) > 0
            F.append(tuple(range(len(V), len(V) + len(line)))[:: 1 if turns_left else -1])
            V += [(x + way.x * u * 0.9, y + way.y * u * 0.9, 1.48 + 0.36 * row + v * 0.9) for u, v in line]
    return [mesh("glyphs", V, F, mat("#C49A72"))]


def sarcophagus(door=True):
    def coffin(grow, n=8 if door else 4):
        return smooth_line(
            [
                (-0.5 - grow, 0),
                (0.5 + grow, 0),
                (0.66 + grow, 0.85),
                (0.8 + grow, 1.6),
                (0.68 + grow, 2.1),
                (0.48 + grow, 2.48 + grow * 0.6),
                (0, 2.7 + grow),
                (-0.48 - grow, 2.48 + grow * 0.6),
                (-0.68 - grow, 2.1),
                (-0.8 - grow, 1.6),
                (-0.66 - grow, 0.85),
            ],
            n,
            closed=True,
        )

    inner, y = coffin(0), 18.15
    shell = plate(coffin(0.24), 0.72, mat("#3F8F92", gloss=0.5), (0, y, 0.12), b=0.06, hole=inner[::-1], cell=0.6)
    lining = cutout(coffin(0.02), mat("#3A2A62"), (0, y + 0.34, 0.12))
    del lining["trim"]
    rims = [
        tube([(x, y - 0.37, z + 0.12) for x, z in coffin(g)], r, m, closed=True, soft=0, seg=6)
        for g, r, m in ((0.05, 0.035, GOLD), (0.19, 0.035, GOLD))
    ]
    bands = []
    for k, (x, z) in enumerate(coffin(0.12, 2)):
        bands += as_trim(
            ball(0.042, mat(("#B9475C", "#F6EAD2")[k % 2], gloss=0.5), (x, y - 0.362, z + 0.12), scale=(1, 0.5, 1), seg=14 if door else 8)
        )
    rays = []
    for k, a in enumerate(np.linspace(math.radians(-14), math.radians(194), 17)):
        r = (1.32 if k % 2 else 1.2) + 0.45 * max(0, math.sin(a)) ** 2
        rays.append(
            plate(
                [(-0.1, 0), (0.1, 0), (0.035, r), (-0.035, r)],
                0.05,
                mat(("#EDB84A", "#D97F5A")[k % 2], gloss=0.6),
                (0, 18.86, 1.85),
                (90, math.degrees(math.pi / 2 - a), 0),
                b=0.015,
                cell=9,
            )
        )
    lights = [
        glow(1.3, "#FFA070", (0, y + 0.33, 1.75), alpha=0.5, scale=(0.62, 1, 1)),
        # Rosy: in the dark of the dance, yellow would turn to khaki.
        glow(2.2, "#FF9C90", (0, 18.82, 2.0), alpha=0.24),
        light_shaft((-2.3, 16.0, HEIGHT), (2.3, 1.7, -2.2), 0.12, 3.2, "#FF9CC0", 0.22, 3.6),
    ]
    if not door:
        return [shell, lining, *rims, *bands, *rays, *lights]
    collider("box", (2.1, 0.1, 3.2), (0, y + 0.38, 1.6), surface="Wood")
    for s in (-1, 1):
        collider("box", (0.28, 0.72, 3), (s * 0.95, y, 1.5), surface="Wood")
    # Large glass is a rim, or it would cost half the picture.
    node("glass_door", [tube([(x * 0.98, 0, z) for x, z in inner], 0.022, BRASSY, closed=True, soft=0, seg=6)], (0, y - 0.3, 0.12))
    return [shell, lining, *rims, *bands, *rays, *lights]


def catwalk(solid=True):
    outline = [(-0.55, 18.1), *[(-0.55 * math.cos(a), 15.85 - 0.55 * math.sin(a)) for a in np.linspace(0, math.pi, 16)], (0.55, 18.1)]
    inner = [(x * 0.78, y if y > 17 else 15.85 + (y - 15.85) * 0.78) for x, y in outline]
    parts = [
        plate(outline, 0.25, mat("#7B4A66", gloss=0.5), (0, 0, 0.125), (0, 0, 0), b=0.04, cell=0.2),
        *as_trim(plate(inner, 0.014, mat("#B9475C", gloss=0.1), (0, 0, 0.252), (0, 0, 0), b=0.004, cell=9)),
    ]
    rim = [(x * 0.9, y if y > 17 else 15.85 + (y - 15.85) * 0.9) for x, y in outline]
    ends = np.linspace(0, 1, 21)
    line = [Vector(q) for q in rim]
    lengths = np.cumsum([0] + [(b - a).length for a, b in zip(line, line[1:])])
    for t in ends[1:-1]:
        i = int(np.searchsorted(lengths, t * lengths[-1])) - 1
        q = line[i].lerp(line[i + 1], (t * lengths[-1] - lengths[i]) / (lengths[i + 1] - lengths[i]))
        parts += as_trim(ball(0.034, mat("#FFE3A0", emit=1.15, flat=True), (q.x, q.y, 0.255), seg=16 if solid else 8))
    # The bulbs shine on the floor beside them.
    parts += [place(halo(1, "#FFC070", (0, 0, 0), (0, 0, 0), 0.5, 28), (s * 0.62, 16.6, 0.019), scale=(0.75, 1.75, 1)) for s in (-1, 1)]
    if not solid:
        return parts
    collider("box", (1.1, 2.3, 0.25), (0, 16.95, 0.125), surface="Wood")
    collider(
        "convex",
        [(0.55 * math.cos(a), 15.85 - 0.55 * math.sin(a), z) for a in np.linspace(0, math.pi, 8) for z in (0, 0.25)],
        surface="Wood",
    )
    return parts


def dance_floor():
    """Six by six tiles, which the game lays. The player stands where four of them meet."""
    size, south = 0.9, 13.1
    middle = (0, south + 3 * size, 0)
    border = plate(
        rrect(6 * size + 0.16, 6 * size + 0.16, 0.06),
        0.03,
        BRASSY,
        middle,
        (0, 0, 0),
        b=0.01,
        hole=rrect(6 * size, 6 * size, 0.02)[::-1],
        cell=9,
    )
    for row in range(6):
        for column_ in range(6):
            spot(f"tile_{row}_{column_}", ((column_ - 2.5) * size, south + (row + 0.5) * size, 0.001))
    return [*as_trim(border, panel(6 * size, 6 * size, mat("#241F4A"), (0, middle[1], 0.0006), (0, 0, 0), step=2))]


def exhibits():
    """Both within reach and in view of whoever stands on the dance floor, to the left and to the right of the catwalk."""
    mark = set(bpy.data.objects)
    table = [
        lathe(
            [
                (0, 0),
                (0.4, 0),
                (0.42, 0.04),
                (0.36, 0.1),
                (0.2, 0.16),
                (0.17, 0.35),
                (0.2, 0.52),
                (0.4, 0.66),
                (0.47, 0.72),
                (0.47, 0.77),
                (0.44, 0.8),
                (0, 0.8),
            ],
            mat("#7B4A66", gloss=0.4),
            soft=2,
            seg=30,
        ),
        lathe([(0.47, 0.725), (0.49, 0.735), (0.49, 0.755), (0.47, 0.765)], GOLD, soft=0, seg=36),
        lathe(
            [(0.43, 0.8), (0.43, 0.802), (0.427, 0.804), *((r, 0.804) for r in (0.36, 0.28, 0.2, 0.12, 0))],
            mat(STONE, gloss=0.2),
            soft=0,
            seg=36,
        ),
    ]
    collider("convex", [(a, b, z) for r, z in ((0.42, 0), (0.4, 0.1), (0.47, 0.7), (0.47, 0.8)) for a, b in circle(r, 12)], surface="Wood")
    px, py = 0.345 * math.cos(math.radians(38)), 0.345 * math.sin(math.radians(38))
    table += as_trim(
        lathe([(0.075, 0.8), (0.075, 0.812), (0.062, 0.816), (0.058, 0.806)], DARK, (px, py, 0), soft=0, seg=28),
        disc(0.058, 0.002, mat("#14172B"), (px, py, 0.801)),
    )
    table += group(
        [plate(pill(0.78, 0.13), 0.02, DARK, (0, 0.012, 0), b=0.006, cell=9), *plaque("Restored", 0.05, 0.7, paper="#EDB84A")],
        (0.5, 0, 0.62),
        (-14, 0, 90),
    )
    spot("artifact_place", (0, 0, 0.805))
    spot("plunger_place", (px, py, 0.806))
    spot("alarm_place", (0, 0, 1.1))
    group(new_since(mark), (-0.7, 14.98, 0), (0, 0, -54))

    mark = set(bpy.data.objects)
    stand = [
        rbox((0.8, 0.36, 0.7), mat("#7B4A66", gloss=0.4), (0, 0, 0.35), r=0.05, step=0.3),
        rbox((0.84, 0.4, 0.05), mat(STONE, gloss=0.3), (0, 0, 0.715), r=0.02, step=0.1),
        tube([(-0.36, -0.188, 0.64), (0.36, -0.188, 0.64)], 0.012, GOLD, seg=6),
        *plaque("GraveMusic", 0.06, 0.5, (0, -0.185, 0.45), paper="#EDB84A"),
    ]
    collider("box", (0.84, 0.4, 0.74), (0, 0, 0.37), surface="Wood")
    spot("boom_box_place", (0, 0, 0.74))
    group(new_since(mark), (0.66, 14.875, 0), (0, 0, -37))
    cable = tube(
        [(-0.55, 15.02, 0.03), (-0.3, 14.94, 0.035), (0, 15.08, 0.035), (0.3, 14.92, 0.035), (0.5, 15.0, 0.03), (0.66, 14.96, 0.1)],
        0.028,
        mat("#F0C24F", gloss=0.6),
        seg=8,
    )
    return table + stand + [cable]


def far_exhibits():
    """The game stands the artifact on its table. The boom box is here, and so is the plate of the words over the stage."""
    table = [
        lathe([(0.42, 0), (0.4, 0.1), (0.17, 0.3), (0.47, 0.72), (0.47, 0.8), (0, 0.8)], mat("#7B4A66", gloss=0.4), soft=0, seg=14),
        cutout(circle(0.43, 14), mat(STONE), (0, 0, 0.804), (0, 0, 0)),
    ]
    shell, red = mat("#3F8F92", gloss=0.6), mat("#B9475C", gloss=0.5)
    stand = [
        rbox((0.8, 0.36, 0.7), mat("#7B4A66", gloss=0.4), (0, 0, 0.35), r=0.04, seg=1, step=1),
        rbox((0.84, 0.4, 0.05), mat(STONE), (0, 0, 0.715), r=0.02, seg=1, step=1),
        cutout(pill(0.5, 0.096, 3), mat("#EDB84A"), (0, -0.187, 0.45)),
        rbox((0.66, 0.24, 0.3), shell, (0, 0, 0.9), r=0.04, seg=1, step=1),
        cutout(rrect(0.6, 0.235, 0.05, 2), mat("#F0DDBF"), (0, -0.127, 0.895)),
        *(cutout(circle(0.09, 12), mat("#2A2F4F"), (s_ * 0.2, -0.134, 0.895)) for s_ in (-1, 1)),
        *(cutout(circle(0.07, 12), mat("#D98E7E"), (s_ * 0.2, -0.141, 0.895)) for s_ in (-1, 1)),
        tube([(-0.26, 0.02, 1.02), (-0.25, 0.09, 1.16), (0.25, 0.09, 1.16), (0.26, 0.02, 1.02)], 0.016, red, soft=0, seg=4),
        cutout(circle(0.178, 14), DARK, (0, 0, 1.12), (24, 0, 0)),
    ]
    board = [cutout(pill(*size), m, (0, y, BOARD)) for size, m, y in (((1.94, 0.38), BRASSY, 17.49), ((1.88, 0.32), DARK, 17.475))]
    board += [bar((x, 17.52, BOARD + 0.1), (x, 17.52, HEIGHT), 0.014, BRASSY, 6, far=True) for x in (-0.7, 0.7)]
    return group(table, (-0.7, 14.98, 0), (0, 0, -54)) + group(stand, (0.66, 14.875, 0), (0, 0, -37)) + board


def signs():
    """High enough to be read over the dancing mummy's hat."""
    lamp = [
        plate(pill(1.9, 0.34), 0.07, DARK, (0, 17.5, BOARD), b=0.02, cell=9),
        tube(
            [
                (s_ * (0.95 - 0.17) + 0.17 * math.cos(a) * s_, 17.46, BOARD + 0.17 * math.sin(a))
                for s_, turn in ((1, -1), (-1, 1))
                for a in np.linspace(-math.pi / 2, math.pi / 2, 9)[::-turn]
            ],
            0.016,
            BRASSY,
            closed=True,
            soft=0,
            seg=6,
        ),
    ]
    lamp += [tube([(s_ * 0.7, 17.52, BOARD + 0.1), (s_ * 0.7, 17.52, HEIGHT)], 0.014, BRASSY, soft=0) for s_ in (-1, 1)]
    spot("copy_text", (0, 17.455, BOARD))
    return lamp


duck = smooth_line(
    [
        (-0.2, 0),
        (0.22, 0),
        (0.26, 0.2),
        (0.1, 0.3),
        (0.08, 0.42),
        (0.16, 0.5),
        (0.3, 0.52),
        (0.18, 0.58),
        (0.1, 0.68),
        (-0.04, 0.66),
        (-0.08, 0.5),
        (-0.06, 0.36),
        (-0.24, 0.22),
    ],
    4,
    closed=True,
)
cat = [
    (-0.18, 0),
    (0.2, 0),
    (0.2, 0.08),
    (0.14, 0.3),
    (0.1, 0.42),
    (0.14, 0.6),
    (0.13, 0.74),
    (0.06, 0.66),
    (-0.04, 0.66),
    (-0.1, 0.74),
    (-0.12, 0.58),
    (-0.08, 0.42),
    (-0.16, 0.2),
]
croc = smooth_line(
    [(-0.2, 0), (0.2, 0), (0.24, 0.26), (0.14, 0.42), (0.3, 0.46), (0.3, 0.54), (0.08, 0.62), (-0.08, 0.6), (-0.12, 0.42), (-0.22, 0.26)],
    4,
    closed=True,
)
jar = smooth_line(
    [(-0.14, 0), (0.14, 0), (0.24, 0.28), (0.12, 0.5), (0.13, 0.6), (0, 0.72), (-0.13, 0.6), (-0.12, 0.5), (-0.24, 0.28)], 4, closed=True
)


def alarm_cable(far=False):
    return tube(
        [
            (-3.93, 16.45, 2.62),
            (-3.93, 16.35, 2.55),
            (-3.93, 16.1, 2.82),
            (-3.93, 15, 2.85),
            (-3.93, 12.35, 2.85),
            (-3.07, 11.25, 2.86),
            (-2.24, 10.3, 2.9),
            (-1.95, 10.27, 3.05),
            (-1.7, 10.27, 3.4),
            (0, 10.27, 3.5),
            (1.5, 10.27, 3.45),
            (1.72, 10.18, 3.42),
        ],
        0.024,
        mat("#FF8FA0", gloss=0.5),
        seg=4 if far else 6,
        soft=0 if far else 3,
    )


portraits = [
    ((-3.96, 15.55, 1.55), 90, "#34527A", duck, "#EDD9A8", "Duck"),
    ((-3.96, 13.6, 1.55), 90, "#B9475C", cat, "#A9C9C4", "Puss"),
    ((3.96, 15.55, 1.55), -90, "#3F7F56", croc, "#F2C9A6", "Snappy"),
    ((3.96, 13.6, 1.55), -90, "#7B4A66", jar, "#EDD9A8", "Jar"),
]
columns = [(x, y) for x in (-3.55, 3.55) for y in (12.75, 17.8)]


def rods(far=False):
    """From which the cameras hang."""
    return [bar((x, y, z), (x, y, HEIGHT), 0.03, BRASSY, 8, far) for x, y, z in CAMERAS]


def plants():
    return plant((-3.1, 18.65, 0), "#D97F5A", size=0.85, seed=3, n=9) + plant((3.1, 18.65, 0), "#3F8F92", size=0.85, seed=5, n=9)


fixed = [alarm_cable(), *rods()] + room() + glyphs() + murals() + sarcophagus() + catwalk() + dance_floor() + exhibits() + signs()
for place_ in columns:
    fixed += column(*place_)
for picture in portraits:
    fixed += portrait(*picture)
fixed += plants()
# What nobody sees from here or from the hall is cut away.
eyes = [Vector((x, y, z)) for x in (-0.6, 0.6) for y in (13.5, 14.5) for z in (1, 1.8)] + [
    Vector((x, y, 1.6)) for x, y in ((0, 14), (0, 5.4), (0, 1.8), (1, 6), (-1.2, 9))
]
node("set", fixed, reach=0.6, samples=64, eyes=eyes)

# From the hall one sees the same with fewer triangles. Without this, the hall's own view would cost twice as much.
far = [
    *sarcophagus(door=False),
    *catwalk(solid=False),
    *murals(),
    *(
        sheet(outline, mat(c), at, rot, step=1)
        for outline, c, at, rot in (
            (CORNERS[::-1], STONE, (0, 0, 0), (0, 0, 0)),
            ([(x, -y) for x, y in CORNERS], NIGHT, (0, 0, HEIGHT), (180, 0, 0)),
        )
    ),
    *far_walls(),
    *frieze(far=True),
    *glyphs(far=True),
    alarm_cable(far=True),
    *rods(far=True),
    *far_exhibits(),
]
for place_ in columns:
    far += far_column(*place_)
for picture in portraits:
    far += far_portrait(*picture)
far += [decimate(part, 0.12) for part in plants()]
node(
    "shell",
    far,
    reach=0.6,
    samples=48,
    eyes=[Vector((x, y, 1.6)) for x, y in ((0, 5.4), (0, 1.8), (1, 6), (-1.2, 9), (1.2, 9), (1.6, 8.6), (4.6, 8.6), (-4.95, 4.4))],
)
spot("mummy_place", (0, 18.05, 0.25), (0, 0, 180))
for i, (x, y, z) in enumerate(CAMERAS):
    spot(f"camera_{i + 1}", (x, y, z), (0, 0, 180))
spot("dancer_place", (0, 14, 0))
spot("show_lamp_1", (0.7, 14.5, 2.7))
spot("show_lamp_2", (-1.1, 16.9, 2.2))
spot("lamp_1", (-0.9, 16.7, 2.9))  # on the mummy
spot("lamp_2", (0.9, 13.7, 2.8))  # on the exhibits, from behind the player
spot("artifact_lamp", (-0.55, 14.4, 3.1))
spot("siren_place", (-3.97, 16.45, 2.75), (0, 90, 0))
save()
