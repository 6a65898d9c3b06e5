"""The street to work, with the house at its end, at the origin. The car comes from -Y. The wreck replaces the house's front."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
import bmesh
from kit import *

reset()
BRASSY, TRIM, TEAL = mat(BRASS, gloss=0.9, metal=1), mat(CREAM, gloss=0.2), mat("#2F6B6B", gloss=0.4)
LIT, UNLIT = mat("#FFE3A8", emit=0.6), mat("#55608A", gloss=0.4)
BRICKS = ("#C9796A", "#B9685C", "#D98E7E")
FACADE = "#63466E"  # dark, so that lights and name stand out
LENGTH, ROAD, HOUSES = 125, 2.8, 6.2  # metres of street; half the road; the house fronts from its middle
MORNING = Vector((-0.8, -0.3, 0.5)).normalized()  # towards the low sun, behind on the left
rnd = random.Random(4)


def window(x, y, z, w=0.9, h=1.4):
    """Framed, with glazing bars, on a sill."""
    bars = [
        cutout([(-a, -b), (a, -b), (a, b), (-a, b)], TRIM, (x, y - 0.06, z + c))
        for a, b, c in ((0.025, h / 2 - 0.01, h / 2), (w / 2, 0.025, h - w / 2))
    ]
    sill = [rbox((w + 0.4, 0.26, 0.1), TRIM, (x, y - 0.06, z - 0.14), r=0.04, seg=1, step=9)]
    return as_trim(
        cutout(arch(w + 0.24, h + 0.24, 16), TRIM, (x, y - 0.02, z - 0.12)),
        cutout(arch(w, h, 16), LIT if rnd.random() < 0.3 else UNLIT, (x, y - 0.04, z)),
        *bars,
        *sill
    )


def front_door(x, w, h, colour):
    """With a fanlight, a knob and a step."""
    r = w / 2 - 0.14
    return [
        *as_trim(
            cutout(arch(w + 0.26, h + 0.13, 16), TRIM, (x, -0.02, 0.1)),
            cutout(arch(w, h, 16), colour, (x, -0.04, 0.1)),
            cutout(half_sun(0, r, 12), LIT, (x, -0.06, 0.1 + h - w / 2)),
            ball(0.06, BRASSY, (x + w * 0.34, -0.08, 1.1), seg=8),
        ),
        rbox((w + 0.5, 0.7, 0.16), TRIM, (x, -0.2, 0.06), r=0.05, seg=1, step=9),
    ]


def town_house(w, storeys, colour, roof):
    """Faces -Y, with its front on the origin."""
    h = 2.4 * storeys + 0.6
    o = [
        rbox((w, 5, h + 0.5), mat(colour), (0, 2.5, h / 2 - 0.25), r=0.35, step=1.2),
        plate(half_sun(0, w / 2 - 0.15, 24), 4.8, mat(roof, gloss=0.2), (0, 2.5, h - 0.05), b=0.15, cell=9),
        rbox((w + 0.2, 5.2, 0.3), TRIM, (0, 2.5, h), r=0.14, seg=1, step=9),
        *as_trim(cutout(circle(0.4, 20), TRIM, (0, 0.08, h + w * 0.22)), cutout(circle(0.28, 20), UNLIT, (0, 0.06, h + w * 0.22))),
        *front_door(-w / 4, 1.1, 2.0, mat("#2F6B6B" if colour != "#9DB8A0" else "#6A4A6E", gloss=0.4)),
    ]
    for storey in range(storeys):
        for x in (w / 4,) if storey == 0 else (-w / 4, w / 4):
            o += window(x, 0, 0.85 + 2.4 * storey)
    return o


def lamp_post():
    return [
        lathe([(0.2, 0), (0.16, 0.3), (0.07, 0.6), (0.055, 3.2)], TEAL, soft=1, seg=14),
        lathe([(0.3, 3.6), (0.22, 3.78), (0, 3.9)], TEAL, soft=2, seg=20),
        *as_trim(ball(0.26, mat("#FFE3A8", emit=1.05), (0, 0, 3.42), seg=20)),
    ]


def tree():
    """A trimmed crown of three cushions."""
    r, leaves = rnd.uniform(0.8, 1.05), mat(rnd.choice(("#4E8B6B", "#6BA37A")))
    cushions = ((0, 0, 1.9 + r, r), (0.45 * r, -0.3 * r, 1.72 + 0.75 * r, 0.62 * r), (-0.5 * r, 0.25 * r, 1.75 + 0.7 * r, 0.58 * r))
    return [
        lathe([(0.18, 0), (0.1, 0.5), (0.09, 2.2)], mat("#8A5F50"), soft=1, seg=12),
        fuse([ball(size, leaves, at, seg=26) for *at, size in cushions], voxel=0.09, rounds=8, keep=0.4),
    ]


def passer_by(skin, coat, hat, seg=18):
    """Somebody on the way to work. Faces -Y."""
    ink, felt = mat(INK, gloss=0.4), mat(hat, gloss=0.2)
    o = [
        lathe([(0.24, 0), (0.29, 0.04), (0.33, 0.28), (0.28, 0.62), (0.17, 0.88)], mat(coat, gloss=0.15), soft=1, seg=seg),
        torus((0, 0, 0.89), 0.17, 0.045, TRIM, n=seg),
        lathe([(0.15, 0.9), (0.235, 1.02), (0.25, 1.18), (0.22, 1.33), (0.1, 1.43), (0, 1.45)], mat(skin, gloss=0.2), soft=2, seg=seg),
    ]
    o += as_trim(
        *(ball(0.028, ink, (s * 0.09, -0.235, 1.2), scale=(1, 0.4, 1.3), seg=8) for s in (-1, 1)),
        ball(0.035, mat("#E4574C", gloss=0.5), (0, -0.26, 1.12), seg=8)
    )
    o += [ball(0.085, mat(skin, gloss=0.2), (s * 0.42, -0.1, 0.66 + 0.05 * s), scale=(0.8, 0.7, 1.1), seg=10) for s in (-1, 1)]
    shape = rnd.choice(
        (
            [(0.34, 1.34), (0.34, 1.37), (0.2, 1.39), (0.19, 1.56), (0.1, 1.62), (0, 1.63)],
            [(0.26, 1.3), (0.25, 1.42), (0.14, 1.52), (0, 1.55)],
            [(0.25, 1.36), (0.25, 1.39), (0.17, 1.4), (0.17, 1.78), (0, 1.78)],
        )
    )
    return o + [lathe(shape, felt, soft=1, seg=seg)]


PEOPLE = (
    ("#8FC4D9", "#B9475C", "#F0BE6A"),
    ("#E9A48C", "#2F6B6B", "#F6EAD2"),
    ("#B79BE3", "#F0BE6A", "#6A4A6E"),
    ("#9CC78A", "#6A4A6E", "#B85F57"),
    ("#F0C26A", "#6F93A8", "#2F6B6B"),
)


def hanging_sign(kind, ground, side):
    """Over the pavement, from the wall at its side: what the shop sells. Faces -Y."""
    return [
        *as_trim(
            tube([(0.62 * side, 0, 0.62), (-0.1 * side, 0, 0.62)], 0.03, BRASSY, seg=5, soft=0),
            tube([(0, 0, 0.62), (0, 0, 0.42)], 0.02, BRASSY, seg=4, soft=0),
            cutout(circle(0.45, 26), BRASSY),
            cutout(circle(0.38, 26), mat(ground), (0, -0.02, 0)),
            *sign(kind, 0.5, (0, -0.03, 0), lift=0.006)
        )
    ]


def trike():
    """The baker's boy on his round, with his box before him. Comes along -Y."""
    rubber, box = mat("#3A3F5C", gloss=0.2), mat("#F0BE6A", gloss=0.4)
    o = [
        rbox((0.95, 0.75, 0.6), box, (0, -0.62, 0.72), r=0.08, step=9),
        rbox((1.0, 0.8, 0.1), TRIM, (0, -0.62, 1.05), r=0.04, step=9),
        *sign("popcorn", 0.42, (0, -1.005, 0.74), lift=0.006),
    ]
    o += [torus((x, y, 0.34), 0.29, 0.055, rubber, "x", 20) for x, y in ((-0.56, -0.62), (0.56, -0.62), (0, 0.75))] + [
        disc(0.2, 0.03, BRASSY, (x - 0.015, y, 0.34), (0, 90, 0), seg=14) for x, y in ((-0.56, -0.62), (0.56, -0.62), (0, 0.75))
    ]
    o += [
        tube([(0, 0.75, 0.34), (0, 0.5, 0.62), (0, -0.2, 0.5)], 0.04, TEAL, seg=7, soft=2),
        tube([(-0.4, 0.02, 1.08), (0, -0.14, 1.12), (0.4, 0.02, 1.08)], 0.03, BRASSY, seg=7, soft=3),
    ]
    return o + group(passer_by("#F2B8A0", "#6F93A8", "#FFF4E0"), (0, 0.48, 0.55), scale=0.85)


def movers():
    """Who is on the way: two groups on the pavements, and a trike that comes the other way. The game moves them along the street."""
    for name, side in (("walkers_left", -1), ("walkers_right", 1)):
        o = []
        for i, y in enumerate((-16, -17.2, -30, -44, -45.4, -58)):
            o += group(passer_by(*PEOPLE[(2 * i + side) % 5], seg=12), (side * (ROAD + 1.75 + 0.5 * (i % 2)), y, 0.17), (0, 0, 12 * side))
        node(name, o, reach=0.3)
    node("trike", trike(), (-1.95, 0, 0), reach=0.3)


def street():
    o = [panel(2 * ROAD, LENGTH, mat("#7B7690"), (0, -LENGTH / 2, 0), (0, 0, 0), step=1.4)]
    o += as_trim(*(cutout(pill(1.6, 0.2, 3), TRIM, (0, -y, 0.02), (0, 0, 90)) for y in np.arange(3, LENGTH, 4.5)))
    walls = ("#E9A48C", "#F3E3C8", "#9DB8A0", "#A9C0CB", "#F0BE6A", "#C9A0B4")
    for s in (-1, 1):
        o.append(rbox((14, LENGTH, 0.36), mat("#E4CBAA"), (s * (ROAD + 7), -LENGTH / 2, 0), r=0.08, seg=1, step=1.4))
        y, i = 9, 2 + s
        while y < LENGTH - 6:
            w = rnd.uniform(4.4, 5.8)
            o += group(
                town_house(w, rnd.choice((1, 2, 2, 3)), walls[i % len(walls)], rnd.choice(("#B85F57", "#2F6B6B", "#6A4A6E"))),
                (s * HOUSES, -y - w / 2, 0.15),
                (0, 0, -90 * s),
            )
            if i % 2:
                o += group(
                    hanging_sign(("key", "popcorn", "moon", "bee", "cube")[i // 2 % 5], ("#2F6B6B", "#F6EAD2", "#6A4A6E")[i // 2 % 3], s),
                    (s * (HOUSES - 0.62), -y - 0.3, 2.75),
                )
            y, i = y + w + 0.25, i + 1
        for k, y in enumerate(np.arange(7 + 3 * s, LENGTH, 7)):
            o += group(tree() if k % 2 else lamp_post(), (s * (ROAD + 0.8), -y, 0.15))
    # The sun shines over the roofs on the left. Its shafts pass above the car.
    o += [light_shaft((-4.6, -y, 7.6), -MORNING, 0.9, 13, "#FFD08A", alpha=0.3, wide=1.5) for y in np.arange(14, LENGTH, 16)]
    made = node(
        "street", o, reach=1.6, samples=96, eyes=[Vector((x, -y, 1.6)) for x in (-0.6, 0.6) for y in np.arange(1, 92, 2.5)], key=MORNING
    )
    # In stretches, so that those behind the car need not be drawn.
    for name, far, near in (("street_1", 0, 26), ("street_2", 26, 52), ("street_3", 52, 80)):
        stretch = made.copy()
        stretch.name, stretch.data = name, made.data.copy()
        bpy.context.scene.collection.objects.link(stretch)
        keep(stretch, lambda y: far <= -y < near)
    keep(made, lambda y: -y >= 80 or y > 0)


def keep(o, wanted):
    """Deletes the faces whose y isn't wanted."""
    faces = bmesh.new()
    faces.from_mesh(o.data)
    bmesh.ops.delete(faces, geom=[f for f in faces.faces if not wanted(f.calc_center_median().y)], context="FACES")
    faces.to_mesh(o.data)
    faces.free()


def front(hole=()):
    """The house's wall, with its door."""
    o = [sheet([(-17, 0), *hole, (17, 0), (17, 30), (-17, 30)], mat(FACADE), step=0.5)]
    o += [rbox((14.5, 0.3, 1.1), TEAL, (s * 9.6, 0, 0.4), r=0.12, step=2) for s in (-1, 1)]
    o += group(
        [
            plate(arch(2.3, 3.1), 0.5, TEAL, b=0.1, cell=9),
            *as_trim(cutout(arch(1.7, 2.7), LIT, (0, -0.26, 0))),
            *group(awning(2.8, 1.0, 0.5), (0, -0.2, 3.5)),
        ],
        (4.3, 0, 0.15),
    )
    return o + plant((2.8, -0.8, 0.15), "#E9A48C", size=1.3, potr=0.35)


def bare_bricks(x, z, rows):
    """Where the plaster has come off. Each row is (start, number of bricks)."""
    return [
        rbox((0.46, 0.1, 0.17), mat(BRICKS[(i + k) % 3]), (x + start + 0.5 * k, -0.02, z - 0.2 * i), r=0.03, seg=1)
        for i, (start, n) in enumerate(rows)
        for k in range(n)
    ]


def house():
    """The whole front, with sun, name and windows. The name has to fit under the car's roof until shortly before the crash."""
    r, foot = 4.6, 3.75
    o = front()
    o += [
        *as_trim(plate(half_sun(0, r), 0.4, mat("#6E1F35", gloss=0.2), (0, -0.2, foot), b=0.1, cell=9)),
        tube([(r * math.cos(a), -0.4, foot + r * math.sin(a)) for a in np.linspace(0, math.pi, 40)], 0.18, BRASSY, soft=0, seg=6),
    ]
    o += as_trim(
        cutout(half_sun(0, 2.74), mat("#F2DDBE"), (0, -0.42, foot)), cutout(half_sun(0, 2.3), mat("#F0BE6A", emit=0.3), (0, -0.46, foot))
    )
    o += (
        bare_bricks(-2.9, 3.3, ((0.25, 2), (0, 3), (0.25, 3), (0.5, 1)))
        + bare_bricks(1.6, 1.15, ((0.25, 1), (0, 2), (0.25, 2)))
        + bare_bricks(-3.4, 1.5, ((0, 2), (0.25, 1)))
    )
    bulbs = [(r * math.cos(a), foot + r * math.sin(a)) for a in np.pi * (np.arange(21) + 0.5) / 21]
    o += as_trim(*(ball(0.17, mat("#FFE9A8", emit=1.1), (x, -0.62, z), seg=14) for x, z in bulbs))
    o += [halo(0.75, "#FFC060", (x, -0.82, z), (90, 0, 0), 0.55, 14) for x, z in bulbs]
    # Their light on the wall, and on the road before it.
    o += [halo(8.2, "#FF9E58", (0, -0.08, foot + 0.6), (90, 0, 0), 0.55, 32)]
    for reach, alpha in ((8.5, 0.7), (4.5, 0.6)):
        pool = halo(1, "#FFB05C", (0, -0.7 * reach, 0.035), (0, 0, 0), alpha, 32)
        pool.scale = (4.6, reach, 1)
        o.append(pool)
    o += as_trim(
        *group(
            letters(
                "HAVREL", 1.85, ("#FFF1D6", "#F4C45A", "#FFF1D6", "#8FCFD2", "#FFF1D6", "#F4C45A"), depth=0.3, b=0.06, gap=0.24, radius=3.7
            ),
            (0, -0.6, foot + 3.67),
        )
    )
    for z in np.arange(2, 29, 3.2):
        for x in np.arange(-15, 15.1, 3):
            if math.hypot(x, z - foot) > r + 1.8:
                o += window(x, 0, z, 1.3, 1.9)
    o += as_trim(plate(pill(3.2, 0.8), 0.1, TRIM, (0, -0.06, 2.0), b=0.03, cell=9))
    spot("wall_text", (0, -0.13, 1.99), parent=node("house", o, reach=1.2, samples=96, key=MORNING))


def brick(at, tumble, wide=0.26, deep=0.13):
    """Turned about each axis by up to so many degrees."""
    return rbox((wide, deep, 0.1), mat(rnd.choice((*BRICKS, "#A85A52"))), at, [rnd.uniform(-t, t) for t in tumble], r=0.018, seg=1)


def plaster(at, r, rot, tumble):
    """A shard with four or five sharp corners, turned about each axis by up to so many degrees more."""
    n = rnd.choice((4, 5))
    corners = [(r * rnd.uniform(0.75, 1.2), 2 * math.pi * (k + rnd.uniform(-0.22, 0.22)) / n) for k in range(n)]
    outline = [(1.25 * q * math.cos(a), 0.8 * q * math.sin(a)) for q, a in corners]
    return plate(outline, 0.06, mat("#F0D9BC"), at, [a + rnd.uniform(-tumble, tumble) for a in rot], b=0.007, cell=9)


def torn_wall(torn):
    """The wall's courses of bricks between the hole's edge and that of the plaster, which has come off farther out."""
    plaster_rim = [(x, y, z) for x, z in torn for y in (0, 0.05)]
    o = [mesh("rim", plaster_rim, [(2 * i, 2 * i + 1, 2 * i + 3, 2 * i + 2) for i in range(len(torn) - 1)], mat("#E3C3B4"))]
    mortar, under = mat("#B48E86"), [(1.12 * x, 1.2 + 1.12 * (z - 1.2)) for x, z in torn]
    for row, z in enumerate(np.arange(0.06, 3.3, 0.113)):
        for x in np.arange(-2.73, 2.74, 0.273) + 0.136 * (row % 2):
            away = math.hypot(x, max(0, z - 1.2) * 0.88)
            if away < 1.1 + 0.12 * rnd.random() or not is_inside((x, z), under):
                continue
            loose = away < 1.4 and rnd.random() < 0.4
            o.append(brick((x, 0.17 - 0.05 * loose, z), (6, 4, 9) if loose else (1, 1, 2), deep=0.24))
            o.append(rbox((0.274, 0.22, 0.114), mortar, (x, 0.175, z), r=0.002, seg=1, step=9))
    # Two laths have snapped.
    return o + [
        rbox((0.75, 0.035, 0.06), mat("#B98563"), (s * 1.02, -0.1, z), (0, turn, s * 14), r=0.008, seg=1)
        for s, z, turn in ((-1, 2.28, 38), (1, 2.05, -24))
    ]


def rubble():
    """On the bonnet, with a letter of the house's name on top."""
    o = []
    for _ in range(42):
        x, y = rnd.gauss(-0.05, 0.4), rnd.uniform(0.25, 1.0)
        o.append(brick((x, y, 1.24 + 0.24 * max(0, 1 - abs(x + 0.05) / 0.5) * rnd.random()), (40, 40, 180), rnd.choice((0.26, 0.2, 0.13))))
    o += [plaster((x, 0.35, 1.33), 0.1, (45, 0, 45), 30) for x in (-0.48, 0.12, 0.36)]
    return (
        o
        + [brick(at, (30, 30, 180)) for at in ((-1.5, 2.2, 0.05), (1.2, 2.9, 0.05), (0.3, 3.6, 0.05), (0.9, 2.0, 0.06))]
        + group(letters("V", 0.5, ("#F4C45A",), depth=0.12), (-0.02, 0.62, 1.57), (-14, 27, 14))
    )


def starred_windscreen():
    """A stone has hit it on the right, away from what is to be read."""

    def on_glass(r, a):
        x, z = 0.47 + r * math.cos(a), 1.84 + r * math.sin(a)
        return x, -0.2 - 0.1 * (z - 1.28), z

    white, rays = mat("#FFF8EC", flat=True), np.linspace(0, 2 * math.pi, 11, endpoint=False)
    o = [
        tube([on_glass(r * k / 3, a + rnd.uniform(-0.09, 0.09) * (k > 0)) for k in range(4)], 0.0016, white, seg=4, soft=0)
        for a in rays
        for r in [rnd.uniform(0.09, 0.19)]
    ]
    return o + [
        tube([on_glass(r * rnd.uniform(0.85, 1.1), a) for a in rays], 0.0013, white, seg=4, soft=0, closed=True) for r in (0.025, 0.06)
    ]


def wreck():
    """The wall stands round the car's windscreen. Behind it lies the corner of a classroom, where nobody looks up."""
    # The plaster's edge is jagged. It runs up on the left, over the top, and down on the right.
    side = np.arange(0, 1.2, 0.14)
    torn = [
        (x * k, z + max(0, z - 1.2) * (k - 1))
        for i, (x, z) in enumerate(
            [
                *((-1.07, z) for z in side),
                *((1.07 * math.cos(a), 1.2 + 1.23 * math.sin(a)) for a in np.linspace(math.pi, 0, 27)),
                *((1.07, z) for z in side[::-1]),
            ]
        )
        for k in [rnd.uniform(1.38, 1.5) if i % 2 else rnd.uniform(1.54, 1.74)]
    ]
    o = front(torn)
    o += torn_wall(torn)
    # Cracks run out through the plaster.
    for a in np.radians((8, 31, 62, 97, 128, 156, 173)):
        line = [(1.42 + 0.17 * k, a + rnd.uniform(-0.05, 0.05) * (k > 0)) for k in range(6)]
        edge = [
            (r * math.cos(t) * 1.1 - s * w * math.sin(t), 1.2 + r * math.sin(t) * 1.1 + s * w * math.cos(t))
            for s, way in ((-1, line), (1, line[::-1]))
            for r, t in way
            for w in [0.012 * (2.42 - r)]
        ]
        o.append(cutout(edge, mat("#3B2745"), (0, -0.006, 0)))
    o += rubble() + starred_windscreen()
    # The low sun shines in over the car's roof, past the banner.
    o += [
        light_shaft((x, 0.35, z), (0.5, 1, -0.36), r, 5.6, "#FFE2A6", alpha, 1.25)
        for x, z, r, alpha in ((-1.25, 2.5, 0.2, 0.4), (-0.55, 2.7, 0.34, 0.28), (0.35, 2.75, 0.16, 0.4))
    ]

    w, d, h = 4, 6, 3.4
    mark = set(bpy.data.objects)
    sheet([(-w, 0.3), (w, 0.3), (w, d), (-w, d)], mat("#D9BFA0", gloss=0.12), (0, 0, 0.01), (0, 0, 0), step=0.2)
    sheet([(-w, -d), (w, -d), (w, -0.3), (-w, -0.3)], mat("#F6E8D0"), (0, 0, h), (180, 0, 0), step=0.3)
    for size, at, turn in ((2 * w, (0, d, 0), 0), (d, (-w, d / 2, 0), 90), (d, (w, d / 2, 0), -90)):
        sheet([(-size / 2, 0), (size / 2, 0), (size / 2, h), (-size / 2, h)], mat("#F3E3C8"), at, (90, 0, turn), step=0.2)
    for a, b in (((-w, 0.4), (-w, d)), ((-w, d), (w, d)), ((w, d), (w, 0.4))):
        padding(a, b, "#7FA396", "#2F6B6B")
    plant((2.7, d - 0.6, 0), "#E9A48C", size=1.3, potr=0.3)
    plate(pill(3.4, 0.8), 0.06, mat("#B85F57"), (-0.4, d - 0.1, 2.45), (90, -7, 0), b=0.02, cell=9)
    o += [q for q in new_since(mark) if q.type == "MESH"]
    made = node("wreck", o, reach=0.6, samples=200)
    spot("banner_text", (-0.4, d - 0.14, 2.44), (0, -7, 0), made)
    node("wreck_glow", pendant("wreck_lamp", (-0.3, 4.2, h), 0.6), parent=made)
    bpy.data.objects["wreck_lamp"].parent = made
    # Beyond the car, whose sills would cut the clouds.
    for x, y, z in ((-1.25, 0.9, 1.05), (1.25, 0.9, 1.05), (0.1, 1.7, 0.6)):
        spot("dust", (x, y, z), parent=made)


street()
movers()
house()
wreck()
save()
