"""The options room is the inside of the player's waist pack. The player stands at the origin and looks along +Y."""
import random, sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
random.seed(4)
HALF_WIDTH, HALF_LENGTH, RISE = 2.5, 3.0, 2.2
CENTRE = Vector((0, 0.5, 0.75))
ZIP_FROM, ZIP_TO = 0.16, 0.815  # the open stretch, as shares of the way from the back to the front
BRASSY, TAPE = mat(BRASS, gloss=0.9, metal=1), mat(CREAM, gloss=0.1)
PIPING, THREAD = mat("#D98E7E", gloss=0.2), mat("#F0DDBF")
LINING, FLOOR = (mat("#55A0A0", gloss=0.15), mat("#66B0AC", gloss=0.15)), (mat("#D98E7E", gloss=0.1), mat("#E3A390", gloss=0.1))


def squarish(x):
    return math.copysign(abs(x) ** 0.85, x)


def gap(u):
    """Half the zip's opening."""
    t = (u - ZIP_FROM) / (ZIP_TO - ZIP_FROM)
    return 0.04 + 0.3 * math.sin(math.pi * t) ** 0.55 if 0 < t < 1 else 0


def wall(u, v, side, inset=0):
    """u runs from the back to the front, v from the zip down to the bottom; inset is towards the middle, in metres."""
    girth = squarish(math.sin(math.pi * u))
    p = Vector(
        (side * HALF_WIDTH * girth * math.sin(math.pi * v), -HALF_LENGTH * math.cos(math.pi * u), RISE * girth * math.cos(math.pi * v))
    )
    p.x += side * gap(u) * max(0, 1 - 2 * v)
    return CENTRE + p - p.normalized() * inset


def quilt(surface, columns, rows, colours, flip, keep):
    """Padded diamonds with a knot at each corner. surface(u, v, bulge) gives a point for u, v and bulge from 0 to 1."""
    n = 5
    steps = [(1 - math.cos(math.pi * i / n)) / 2 for i in range(n + 1)]
    for i in range(2 * columns + 1):
        for j in range(i % 2, 2 * rows + 1, 2):

            def point(a, b):
                u, v = (i + a + b - 1) / (2 * columns), (j + a - b) / (2 * rows)
                return surface(min(1, max(0, u)), min(1, max(0, v)), (16 * a * (1 - a) * b * (1 - b)) ** 0.6)

            V = [point(a, b) for a in steps for b in steps]
            if not any(keep(p) for p in V):
                continue
            F = [
                (a * (n + 1) + b, (a + 1) * (n + 1) + b, (a + 1) * (n + 1) + b + 1, a * (n + 1) + b + 1) for a in range(n) for b in range(n)
            ]
            mesh("pad", V, [f[::-1] for f in F] if flip else F, colours[i % 2], merge=1e-4)
            if keep(V[0]) and 0 < j < 2 * rows:
                ball(0.028, THREAD, V[0], seg=8)


def shell():
    for side in (-1, 1):
        quilt(lambda u, v, bulge: wall(u, v, side, 0.085 * bulge * min(1, 12 * v)), 11, 9, LINING, side > 0, lambda p: p.z > -0.08)
    quilt(
        lambda u, v, bulge: Vector((5.4 * u - 2.7, 6.4 * v - 2.7, 0.05 * bulge - 0.05)),
        7,
        8,
        FLOOR,
        True,
        lambda p: (p.x / 2.6) ** 2 + ((p.y - CENTRE.y) / 3.1) ** 2 < 1.1,
    )
    collider("box", (5.4, 6.4, 0.3), (0, CENTRE.y, -0.15), surface="Clothing")
    for side in (-1, 1):
        tube([wall(u, 0.125, side, 0.05) for u in np.linspace(0.02, 0.98, 40)], 0.045, PIPING, soft=0, seg=8)


def zip_fastener():
    """The tag is a node of its own, so that it can sway."""
    along = np.linspace(0.06, 0.97, 70)
    for side in (-1, 1):
        edges = [
            [
                wall(u, 0, side, 0.1),
                wall(u, 0, side, 0.105) + Vector((side * 0.2, 0, -0.01)),
                wall(u, 0, side, 0) + Vector((side * 0.24, 0, 0)),
            ]
            for u in along
        ]
        loft(edges if side < 0 else edges[::-1], TAPE, closed=False)
        for u in np.arange(0.06 + side * 0.0055, 0.94, 0.022):
            at, ahead = wall(u, 0, side, 0.12), wall(u + 0.01, 0, side, 0.12)
            slope = math.degrees(math.atan2(ahead.z - at.z, ahead.y - at.y))
            rbox((0.19, 0.075, 0.07), BRASSY, at + Vector((side * 0.005, 0, 0)), (slope, 0, 0), r=0.028, seg=2)
    at = wall(ZIP_TO, 0, 1, 0.2) * Vector((0, 1, 1))
    group(
        [
            plate([(-0.2, 0.17), (-0.12, -0.17), (0.12, -0.17), (0.2, 0.17)], 0.13, BRASSY, b=0.05, cell=9),
            tube([(0, -0.06, 0.1), (0, -0.15, 0.05), (0, -0.15, -0.05), (0, -0.06, -0.1)], 0.03, BRASSY),
        ],
        at,
        (38, 0, 0),
    )
    return at + Vector((0, -0.11, -0.09))


def tag(at):
    node(
        "zip_tag",
        [
            torus((0, 0, -0.05), 0.06, 0.016, BRASSY, axis="y", n=20),
            plate(pill(0.2, 0.42), 0.04, BRASSY, (0, 0, -0.3), b=0.016, cell=9),
            *as_trim(plate(half_sun(0, 0.065, 12), 0.05, mat("#B85F57"), (0, 0, -0.42), b=0.004, cell=9)),
        ],
        at,
        (0, 0, -25),
    )


def coin():
    """As tall as a door, with the company's half sun."""
    r, dull = 1.0, mat("#D0973A", gloss=0.6, metal=1)
    rays = [
        rbox((0.07, 0.04, 0.2), BRASSY, (0.6 * math.cos(a), -0.075, 0.6 * math.sin(a) - 0.1), (0, 90 - math.degrees(a), 0), r=0.018)
        for a in np.linspace(0.15, math.pi - 0.15, 7)
    ]
    parts = [
        scallop(
            lathe(
                [(0, -0.07), (r - 0.02, -0.07), (r, -0.05), (r, 0.07), (r - 0.02, 0.1), (r - 0.09, 0.1), (r - 0.12, 0.065)],
                BRASSY,
                rot=(90, 0, 0),
                soft=0,
                seg=120,
            ),
            60,
            0.008,
        ),
        lathe([(r * k, 0.065) for k in np.linspace(0.89, 0, 9)], dull, rot=(90, 0, 0), soft=0, seg=48),
        # The black that they would throw on the few vertices behind them would show in the gap between the two, like holes.
        *as_trim(
            plate(half_sun(0, 0.4), 0.06, BRASSY, (0, -0.075, -0.1), b=0.02, cell=9),
            rbox((1.4, 0.05, 0.05), BRASSY, (0, -0.075, -0.17), r=0.02),
        ),
        *rays,
        text("1", 0.55, BRASSY, (0, -0.075, -0.5), depth=0.02, b=0.008),
    ]
    group(parts, (-1.72, 1.3, r - 0.05), (0, 8, 68))


def lint():
    """A ball of lint in the shape of a sofa."""

    def fluff(centre, size, count, colour):
        balls = [ball(1, mat(colour), centre, scale=size, seg=16)]
        for _ in range(count):
            d = Vector([random.gauss(0, 1) for _ in range(3)]).normalized()
            balls.append(ball(random.uniform(0.08, 0.15), mat(colour), Vector(centre) + d * Vector(size) * 0.92, seg=8))
        return balls

    sofa = fuse(
        fluff((0, 0, 0.24), (0.72, 0.42, 0.24), 45, "#B9B4D0")
        + fluff((0, 0.36, 0.62), (0.74, 0.2, 0.4), 55, "#B9B4D0")
        + fluff((-0.74, 0.03, 0.42), (0.17, 0.36, 0.26), 22, "#B9B4D0")
        + fluff((0.74, 0.03, 0.42), (0.17, 0.36, 0.26), 22, "#B9B4D0"),
        voxel=0.03,
        rounds=3,
        keep=0.22,
    )
    strays = [
        tube(
            [(x + 0.07 * math.cos(a) + 0.012 * a, 0.3 + 0.07 * math.sin(a), 1.02 + 0.022 * a) for a in np.linspace(0, 11, 16)],
            0.009,
            mat(c),
            soft=2,
            seg=6,
        )
        for x, c in ((-0.4, "#C9574A"), (0.3, "#F0BE6A"))
    ]
    group([sofa, *strays, *group(button(0.2, "#F0BE6A"), (0.3, 0.1, 0.72), (68, 10, 0))], (1.68, 0.85, 0), (0, 0, -78))


def button(r, colour):
    paint = mat(colour, gloss=0.6)
    holes = [disc(r * 0.1, r * 0.165, mat(PLUM), (r * 0.2 * x, r * 0.2 * y, 0), b=r * 0.01, seg=12) for x in (-1, 1) for y in (-1, 1)]
    return [
        lathe(
            [(0, 0), (r * 0.95, 0), (r, r * 0.12), (r * 0.92, r * 0.24), (r * 0.78, r * 0.22), (r * 0.7, r * 0.15), (0, r * 0.15)],
            paint,
            soft=2,
            seg=36,
        ),
        *as_trim(*holes),
    ]


def leftovers():
    """What else has been in there for years: a sweet, a paper clip, a button, a pencil stub, and the washing label."""
    wrapper = mat("#F2DDBE", gloss=0.8)
    ends = [
        scallop(
            lathe(
                [(0.05, 0), (0.07, 0.08), (0.22, 0.3), (0.2, 0.3), (0, 0.1)], wrapper, (s * 0.36, 0, 0.27), (0, s * 90, 0), soft=2, seg=42
            ),
            7,
            0.18,
        )
        for s in (-1, 1)
    ]
    stripes = [torus((x, 0, 0.27), 0.28 * math.sqrt(1 - (x / 0.42) ** 2) - 0.02, 0.032, wrapper, axis="x", n=24) for x in (-0.2, 0, 0.2)]
    group([ball(0.28, mat("#C9574A", gloss=0.8), (0, 0, 0.27), scale=(1.5, 1, 1), seg=24), *ends, *stripes], (-1.55, -0.55, 0), (0, 0, 70))

    def bend(x, z, r, a0):
        return [(x + r * math.cos(a), 0, z + r * math.sin(a)) for a in np.linspace(a0, a0 + math.pi, 9)]

    wire = [(0.2, 0, 0.7)] + bend(0, 1.6, 0.2, 0) + bend(-0.035, 0.2, 0.165, math.pi) + bend(0, 1.25, 0.13, 0) + [(-0.13, 0, 0.6)]
    group([tube(wire, 0.028, mat("#A9C0CB", gloss=0.9, metal=1), soft=0)], (1.5, -0.62, 0), (-8, 0, -118))
    group(button(0.5, "#6F93A8"), (0.9, -1.2, -0.02))
    group(
        [
            cylinder(0.15, 1.1, mat("#F0BE6A", gloss=0.4), b=0.01, seg=6),
            lathe([(0.135, 1.1), (0.045, 1.4)], mat("#F2DDBE"), soft=0, seg=18),
            lathe([(0.045, 1.4), (0, 1.53)], mat(INK), soft=0, seg=18),
            cylinder(0.155, 0.14, BRASSY, (0, 0, -0.12)),
            cylinder(0.14, 0.22, mat("#D98E7E"), (0, 0, -0.32), b=0.05),
        ],
        (-0.75, -1.45, 0.13),
        (0, 90, -12),
    )
    at, turn = (0, -1.92, 1.62), (14, 0, 180)
    group(
        [
            plate(rrect(1.3, 0.7, 0.05), 0.02, TAPE, b=0.006, cell=0.2),
            *as_trim(*(rbox((0.07, 0.01, 0.016), PIPING, (x, -0.012, 0.29), r=0.004, seg=1) for x in np.linspace(-0.55, 0.55, 10))),
        ],
        at,
        turn,
    )
    group([spot("washing_label", (0, -0.014, -0.03))], at, turn)


def daylight():
    """What shows through the zip. The game keeps it centred on the player's head."""
    white = mat("#FFFFFF", emit=1.05, flat=True)
    clouds = [
        ball(r, white, (x + dx, y + dy, z), scale=(1, 1, 0.5), seg=14)
        for x, y, z in ((-0.6, 12, 4.2), (0.9, 6, 11), (-0.9, -3, 12), (0.6, -9, 9))
        for dx, dy, r in ((0, 0, 0.9), (0.8, 0.3, 0.65), (-0.8, -0.2, 0.6), (0.1, 0.8, 0.55))
    ]
    node("daylight", as_trim(ball(0.9, mat("#FFE9A8", emit=1.1, flat=True), (-0.3, 1.8, 13)), *clouds))


shell()
tag_place = zip_fastener()
coin()
lint()
leftovers()
parts = [o for o in bpy.context.scene.objects if o.type == "MESH" and not o.name.startswith("col_")]
parts.append(blob_shadow((-0.12, 1, 0), 0.6))
node(
    "room",
    parts,
    reach=0.6,
    samples=700,
    eyes=[Vector((x, y, z)) for x in (-0.8, 0, 0.8) for y in (-0.8, 0, 0.7) for z in (1.1, 1.6, 2.1)],
    key=Vector((-0.3, 0.15, 1)).normalized(),
)
tag(tag_place)
daylight()
spot("drum_place", (-0.12, 1, 1.15))
save()
