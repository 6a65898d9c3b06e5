"""The tractor beam's console and head, and what is seen of space: the satellite, the moon, and the Earth with its pond.

`console` stands at the floor's origin. Whatever the beam moves has its origin in its middle.
"""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
STEEL, BLUE, DARK, BRASSY = mat("#9DB3BE", gloss=0.4), mat("#3F6C8C", gloss=0.45), mat(INK, gloss=0.5), mat(BRASS, gloss=0.9, metal=1)
HULL = mat("#EFE9DC", gloss=0.3)
SUNLIT = dict(keywords=["SUN"])  # the floor has the sun
CONSOLE, HEAD = (4.3, 11.5), (5.4, 11.0, 2.2)
MONITOR_TILT = (-9, 0, 18)
EARTH, MOON = 22.0, 8.0


def console():
    x, y = CONSOLE
    mark = set(bpy.data.objects)
    rbox((0.86, 0.36, 0.9), HULL, (x, y + 0.06, 0.45), r=0.08, step=0.3)
    rbox((0.9, 0.42, 0.09), BLUE, (x, y + 0.02, 0.95), r=0.035, step=0.3)
    as_trim(plate(rrect(0.74, 0.28, 0.06), 0.01, mat(CREAM, gloss=0.3), (x, y + 0.01, 0.996), (0, 0, 0), b=0.003, cell=9))
    rbox((0.9, 0.4, 0.12), BLUE, (x, y + 0.06, 0.06), r=0.03, step=0.4)
    # Its front has a flap, and the top plate an inlaid line round both levers.
    as_trim(
        plate(rrect(0.7, 0.56, 0.07), 0.02, mat("#D9DEDD", gloss=0.4), (x, y - 0.12, 0.5), b=0.008, cell=9),
        *(
            rbox((0.62, 0.012, 0.045), mat(c, gloss=0.4), (x, y - 0.132, 0.58 + 0.065 * k), r=0.006, step=9)
            for k, c in enumerate(("#D98E7E", "#FFCF5A", "#3F6C8C"))
        ),
        tube(
            [(x - 0.07, y - 0.14, 0.38), (x - 0.07, y - 0.17, 0.38), (x + 0.07, y - 0.17, 0.38), (x + 0.07, y - 0.14, 0.38)],
            0.011,
            BRASSY,
            seg=6,
            soft=2,
        ),
        tube(
            [(x + a, y + 0.01 + b, 1.001) for a, b in rrect(0.7, 0.24, 0.045, 5)],
            0.004,
            mat("#7FA396", gloss=0.4),
            closed=True,
            soft=0,
            seg=4,
        ),
    )
    tube([(x, y + 0.17, 0.95), (x, y + 0.21, 1.3)], 0.045, STEEL, seg=16)
    top = set(bpy.data.objects)
    plate(rrect(0.66, 0.5, 0.1, 9), 0.1, BLUE, b=0.035, cell=0.25)
    as_trim(plate(rrect(0.58, 0.42, 0.07), 0.02, mat("#14172B", gloss=0.6), (0, -0.045, 0), b=0.006, cell=9))
    tube([(a, -0.05, b) for a, b in rrect(0.61, 0.45, 0.085, 9)], 0.011, BRASSY, closed=True, soft=0, seg=6)
    spot("monitor_place", (0, -0.0565, 0))
    # It faces the player, who stands to the right of it: aslant, the moon on it would be an egg.
    group(new_since(top), (x, y + 0.2, 1.5), MONITOR_TILT)
    # Where the aim lever points: to the moon, on the left as out there, or to the satellite.
    as_trim(
        ball(0.03, mat("#F3E2A8", gloss=0.4), (x - 0.34, y + 0.1, 1.0), scale=(1, 1, 0.3), seg=14),
        rbox((0.03, 0.03, 0.012), mat("#E9C15C", gloss=0.4), (x - 0.1, y + 0.1, 1.002), r=0.004),
        rbox((0.075, 0.014, 0.008), mat("#2F5DB8", gloss=0.4), (x - 0.1, y + 0.1, 1.002), r=0.003),
    )
    as_trim(
        *(
            plate(o, 0.004, DARK, (x + 0.24, y + d, 1.001), (0, 0, a), b=0.001, cell=9)
            for o, d, a in (([(-0.02, 0), (0.02, 0), (0, 0.026)], -0.115, 180), ([(-0.02, 0), (0.02, 0), (0, 0.026)], 0.13, 0))
        )
    )
    made = node("console", [o for o in new_since(mark) if o.type == "MESH"], reach=0.25, samples=96)
    for o in [o for o in new_since(mark) if o.type == "EMPTY"]:
        o.parent = made
    spot("aim_place", (x - 0.22, y - 0.03, 1.0), (0, 0, 90), made)
    spot("handle_place", (x + 0.22, y + 0.01, 1.0), (0, 0, 0), made)
    spot("head_place", HEAD, parent=made)
    collider("box", (0.9, 0.42, 1.0), (x, y + 0.03, 0.5), parent=made, surface="Metal_Light")
    collider("box", (0.66, 0.1, 0.5), (x, y + 0.2, 1.5), MONITOR_TILT, parent=made, surface="Metal_Light")


def head():
    """Hangs from the ceiling by a collar. It looks along +Y."""
    node(
        "head_mount",
        [tube([(0, 0, 0.22), (0, 0, 1.1)], 0.05, STEEL, seg=10), disc(0.13, 0.05, BLUE, (0, 0, 1.1), (180, 0, 0), seg=20)],
        reach=0.1,
    )
    node(
        "head_collar",
        [
            cylinder(0.1, 0.07, BRASSY, (0, 0, 0.17), b=0.02, seg=20),
            *(
                rbox((0.03, 0.035, 0.05), DARK, (0.1 * math.cos(a), 0.1 * math.sin(a), 0.205), (0, 0, math.degrees(a)), r=0.008, seg=1)
                for a in np.radians(range(0, 360, 60))
            ),
        ],
        reach=0.03,
    )
    node(
        "head",
        [
            lathe(
                [(0, -0.2), (0.09, -0.19), (0.15, -0.1), (0.16, 0.02), (0.12, 0.12), (0.13, 0.2), (0.11, 0.23)],
                HULL,
                rot=(-90, 0, 0),
                soft=3,
                seg=26,
            ),
            tube([(-0.17, 0, 0), (-0.17, 0, 0.12), (-0.06, 0, 0.18), (0.06, 0, 0.18), (0.17, 0, 0.12), (0.17, 0, 0)], 0.022, STEEL, seg=8),
            torus((0, 0.21, 0), 0.125, 0.018, BRASSY, "y", 26),
            torus((0, 0.06, 0), 0.158, 0.016, BLUE, "y", 26),
        ],
        reach=0.08,
    )
    node("lens", [ball(0.1, mat("#3A4166", gloss=0.9, rim=0.4), (0, 0.2, 0), scale=(1, 0.35, 1), seg=22)], reach=0.02)


def beam():
    """One metre along +Y: rings run along it, out or in."""
    n = 16
    V = [(0.11 * math.cos(a), y, 0.11 * math.sin(a)) for y in (0, 1) for a in np.linspace(0, 2 * math.pi, n, endpoint=False)]
    o = mesh(
        "beam",
        V,
        [(i, n + i, n + (i + 1) % n, (i + 1) % n) for i in range(n)],
        mat("#FFFFFF", alpha=0.7, flat=True, keywords=["BEAM", "FLOW"], _FlowBands=1.5, _FlowSpeed=2.5, _FlowColor="#FFFFFF"),
    )
    texcoords(o, [(v[1], 1) for v in V])
    node("tractor_beam", [o])


def forcefield():
    """Radius 1, for the game to scale."""
    node("forcefield", [ball(1, mat("#FFFFFF", alpha=0.5, keywords=["BEAM"], _BeamHollowness=1), seg=28)])


def satellite():
    """Its antenna sits on a boom towards the station, at -Y, and pokes into the bay when the satellite is near."""
    # The sun lights it, even while the station has no power.
    cell, rim = mat("#2F5DB8", gloss=0.9, rim=0.3, emit=0.15), mat("#EFE9DC", gloss=0.4, emit=0.2)
    shining = mat("#A8F4FF", emit=1, flat=True)
    parts = [
        rbox((0.62, 0.7, 0.62), mat("#FFE08C", gloss=0.5, rim=0.8, emit=0.4), r=0.12, step=0.3),
        cylinder(0.2, 0.12, STEEL, (0, 0.33, 0), (-90, 0, 0), b=0.03, seg=20),
        lathe([(0.02, 0), (0.1, 0.03), (0.26, 0.14), (0.27, 0.15), (0.1, 0.05), (0, 0.03)], rim, (0, 0.42, 0), (-90, 0, 0), soft=0, seg=26),
    ]
    for s in (-1, 1):
        parts += [
            tube([(s * 0.3, 0, 0), (s * 0.55, 0, 0)], 0.03, STEEL, seg=8),
            rbox((1.1, 0.03, 0.52), rim, (s * 1.1, 0, 0), r=0.012, step=0.5),
        ]
        parts += as_trim(
            *(
                rbox((0.32, 0.07, 0.22), cell, (s * (0.76 + 0.34 * i), 0, -0.115 + 0.23 * j), r=0.004, seg=1, step=9)
                for i in range(3)
                for j in range(2)
            )
        )
    parts += [
        tube([(0, -0.3, -0.1), (0, -0.6, -0.36), (0, -0.95, -0.43), (0, -1.29, -0.49)], 0.032, STEEL, seg=8, soft=3),
        cylinder(0.05, 0.035, BRASSY, (0, -1.3, -0.515), b=0.01, seg=16),
    ]
    parts += as_trim(
        plate(rrect(0.46, 0.32, 0.11), 0.03, mat("#1B2147", gloss=0.6), (0, -0.35, 0.05), b=0.012, cell=9),
        *(ball(0.042, shining, (0.105 * s, -0.366, 0.085), scale=(1, 0.3, 1.3), seg=18) for s in (-1, 1)),
        tube([(-0.06, -0.37, 0), (-0.03, -0.372, -0.02), (0.03, -0.372, -0.02), (0.06, -0.37, 0)], 0.011, shining, seg=6, soft=3),
    )
    made = node("satellite", parts, reach=0.2)
    spot("antenna_place", (0, -1.3, -0.48), parent=made)
    # At night, a sheet of paper with a part of the code hangs over one of its wings.
    tape = mat("#E9C46A", gloss=0.3)
    sheet = node(
        "satellite_sheet",
        [
            plate(rrect(0.66, 0.84, 0.04), 0.012, mat("#FFF3CF", emit=0.5), b=0.003, cell=0.2),
            *as_trim(*(cutout(rrect(0.2, 0.06, 0.006, 2), tape, (0.27 * s, -0.008, 0.37), (90, 45 * s, 0)) for s in (-1, 1))),
        ],
        (1.1, -0.065, -0.04),
        parent=made,
        reach=0.02,
    )
    spot("satellite_sheet_face", (0, -0.02, 0.08), parent=sheet)


def patch(radius, towards, outline, colour, lift=0.004, rings=5, **more):
    """A flat shape wrapped round a globe; its outline is given in parts of the radius round the middle."""
    z = Vector(towards).normalized()
    x = Vector((0, 0, 1)).cross(z).normalized()
    y = z.cross(x)
    n = len(outline)
    V, F = [z * radius * (1 + lift)], [(0, 1 + i, 1 + (i + 1) % n) for i in range(n)]
    for k in range(1, rings + 1):
        V += [((z + x * a * k / rings + y * b * k / rings).normalized()) * radius * (1 + lift) for a, b in outline]
    F += [
        (1 + (k - 1) * n + i, 1 + k * n + i, 1 + k * n + (i + 1) % n, 1 + (k - 1) * n + (i + 1) % n)
        for k in range(1, rings)
        for i in range(n)
    ]
    return as_trim(mesh("patch", V, F, mat(colour, **SUNLIT, **more)))[0]


def blot(size, seed, n=7, wild=0.35):
    """A round, uneven shape."""
    rnd = np.random.RandomState(seed)
    return [
        tuple(q)
        for q in smooth_line(
            [
                (size * (1 + wild * (rnd.rand() - 0.5) * 2) * math.cos(a), size * (1 + wild * (rnd.rand() - 0.5) * 2) * math.sin(a))
                for a in np.linspace(0, 2 * math.pi, n, endpoint=False)
            ],
            4,
            closed=True,
        )
    ]


POND = Vector((0.12, -0.84, 0.53)).normalized()  # towards the station, and up a little


def earth():
    """One pond, with a chimney in it and a boat on it, on the side that the station sees."""
    parts = [ball(EARTH, mat("#4F9BD8", gloss=0.3, rim=0.5, **SUNLIT), seg=60)]
    for i, (v, s) in enumerate(
        (
            ((-0.75, -0.6, 0.3), 0.3),
            ((0.8, -0.55, 0.25), 0.34),
            ((-0.2, -0.9, -0.35), 0.3),
            ((0.5, -0.6, -0.6), 0.22),
            ((-0.55, 0.2, 0.8), 0.3),
            ((0.6, 0.3, 0.75), 0.35),
            ((-0.9, 0.1, -0.3), 0.4),
            ((0.2, 0.95, 0), 0.5),
        )
    ):
        parts.append(patch(EARTH, v, blot(s, 10 + i), ("#7DBB5C", "#9CC96B", "#E3CB86")[i % 3]))
    parts += [patch(EARTH, POND, blot(0.36, 3, 8, 0.14), "#6FAF56", 0.005), patch(EARTH, POND, blot(0.235, 5, 8, 0.12), "#D8BE8A", 0.008)]
    parts += [patch(EARTH, (0, 0, 1), blot(0.3, 30), "#F4F8FF"), patch(EARTH, (0, 0, -1), blot(0.3, 31), "#F4F8FF")]
    made = node("earth", as_trim(*parts))
    yaw, pitch = math.degrees(math.atan2(-POND.x, POND.y)), math.degrees(math.asin(POND.z))
    place_ = spot("pond_place", POND * EARTH * 1.008, (pitch - 90, 0, yaw), made)
    node(
        "pond",
        [
            as_trim(
                mesh(
                    "water",
                    [(0, 0, 0)] + [(a * EARTH, b * EARTH, 0) for a, b in blot(0.2, 5, 8, 0.12)],
                    [(0, 1 + i, 1 + (i + 1) % 32) for i in range(32)],
                    mat("#2E7FB0", gloss=0.8, rim=0.4, **SUNLIT),
                )
            )[0]
        ],
        (0, 0, 0.34),
        parent=place_,
    )
    node(
        "pond_chimney",
        as_trim(
            rbox((0.8, 0.8, 2.2), mat("#C4644E", **SUNLIT), (0, 0, 0.5), r=0.1, step=9),
            rbox((1, 1, 0.3), mat(CREAM, **SUNLIT), (0, 0, 1.6), r=0.08, step=9),
        ),
        (-2.0, 1.7, 0),
        parent=place_,
    )
    node(
        "pond_boat",
        as_trim(
            lathe(
                [(0, 0), (0.7, 0.12), (0.95, 0.6), (0.86, 0.6), (0.6, 0.2), (0, 0.14)],
                mat("#B5443A", **SUNLIT),
                scale=(1.7, 0.85, 1),
                seg=18,
                soft=0,
            ),
            tube([(0, 0, 0.1), (0, 0, 2.0)], 0.07, mat(CREAM, **SUNLIT), seg=6),
            mesh(
                "flag",
                [(0, 0.02, 2), (0, 0.02, 1.3), (0.8, 0.02, 1.6), (0, -0.02, 2), (0, -0.02, 1.3), (0.8, -0.02, 1.6)],
                [(0, 1, 2), (3, 5, 4)],
                mat("#FFD34F", **SUNLIT),
            ),
        ),
        (0, 0, 0.4),
        parent=place_,
    )


def moon():
    """Sleepy, with dents."""
    parts = [ball(MOON, mat("#F1E6C8", gloss=0.1, rim=0.4, **SUNLIT), seg=56)]
    for i, (v, s) in enumerate(
        (
            ((0.45, -0.8, 0.5), 0.16),
            ((-0.7, -0.6, 0.35), 0.2),
            ((-0.35, -0.85, -0.55), 0.13),
            ((0.75, -0.55, -0.3), 0.12),
            ((0.1, -0.7, 0.85), 0.1),
            ((-0.9, 0.2, -0.2), 0.2),
            ((0.6, 0.7, 0.3), 0.25),
            ((-0.3, 0.8, 0.6), 0.2),
            ((0.2, 0.5, -0.9), 0.2),
            ((0.1, -0.95, -0.28), 0.07),
        )
    ):
        parts += [
            patch(MOON, v, blot(s, 50 + i, 8, 0.1), "#D9CBA4", 0.004, 2),
            patch(MOON, Vector(v).normalized() + Vector((0.02, 0, -0.025)), blot(s * 0.8, 50 + i, 8, 0.1), "#C9B98F", 0.007, 2),
        ]
    node("moon", as_trim(*parts))


console()
head()
beam()
forcefield()
satellite()
earth()
moon()
save()
