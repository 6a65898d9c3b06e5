"""What can be carried in the CEO's office, and the balloons. Unless said otherwise a thing stands on its origin and faces +Y.

honey, butter, cheese, battery        ingredients, and what they give. battery_ghost marks its sockets. cheese_loop goes round the cheese, and ties it to its balloon
balloon           its knot is the origin, and its string hangs from there, down to balloon_load. White: tinted by _Color. 0.7 m wide, so the straw hat's are scaled to 0.4
straw_hat         its origin is the centre of its opening, as with all hats. balloon_1 to balloon_3 are its balloons' knots; hat_flame burns on its crown, and lights from flame_place
chalkboard        its middle is the origin, and it is looked at along -Y of its own: the chart is on +Y
sponge            swells by _Scale. sponge_drop on top of it is tinted by _Color
teacup            with its tea; teacup_broken and tea_puddle take its place
"""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING, DARK, GHOST = (
    mat(BRASS, gloss=0.9, metal=1),
    mat(CREAM, gloss=0.4),
    mat(INK, gloss=0.7, rim=0.25),
    mat(SNAP, glass=True, alpha=0.2),
)


def both_sides(kind, size, y, z):
    """A sign on the front and on the back."""
    return [*sign(kind, size, (0, -y, z)), *sign(kind, size, (0, y, z), (90, 0, 180))]


def honey():
    jar = [
        lathe(
            [(0, 0), (0.042, 0), (0.056, 0.012), (0.06, 0.045), (0.055, 0.08), (0.038, 0.1), (0.037, 0.106)],
            mat("#FFAE1F", gloss=0.98, rim=0.5, emit=0.08),
            soft=3,
            seg=26,
        ),
        lathe(
            [(0.038, 0.098), (0.047, 0.1), (0.048, 0.122), (0.04, 0.128), (0, 0.129)], mat("#E8505E", gloss=0.6, rim=0.3), soft=1, seg=24
        ),
    ]
    o = node(
        "honey",
        [
            *jar,
            *group([plate(pill(0.078, 0.058, 8), 0.004, PIPING, b=0.001, cell=0.05)], (0, -0.0598, 0.048)),
            *group([plate(pill(0.078, 0.058, 8), 0.004, PIPING, b=0.001, cell=0.05)], (0, 0.0598, 0.048), (0, 0, 180)),
            *both_sides("bee", 0.05, 0.0622, 0.046),
        ],
        reach=0.03,
    )
    hull(o, ((0.045, 0), (0.06, 0.045), (0.045, 0.128)), "Glass")


def butter():
    foil = mat("#F7D774", gloss=0.6, rim=0.3)
    parts = [
        rbox((0.17, 0.085, 0.07), foil, (0, 0, 0.035), r=0.012, step=0.05),
        *(rbox((0.022, 0.088, 0.073), mat("#4F8AC0", gloss=0.5), (s * 0.066, 0, 0.035), r=0.012, step=0.05) for s in (-1, 1)),
    ]
    parts += [*both_sides("cow", 0.06, 0.0432, 0.036), *sign("cow", 0.072, (0, 0, 0.0705), (0, 0, 180))]
    o = node("butter", parts, reach=0.03)
    collider("box", (0.17, 0.085, 0.07), (0, 0, 0.035), parent=o, surface="Paper")


def cheese():
    """A wedge, with the same cow on it."""
    yellow, rind, hole = mat("#FFD24F", gloss=0.45, rim=0.35), mat("#E8503E", gloss=0.5, rim=0.3), mat("#E0A52E", gloss=0.3)
    wedge = smooth_line(
        [
            (-0.15, -0.012),
            (-0.02, -0.062),
            (0.1, -0.1),
            (0.125, -0.05),
            (0.13, 0),
            (0.125, 0.05),
            (0.1, 0.1),
            (-0.02, 0.062),
            (-0.15, 0.012),
        ],
        3,
        closed=True,
    )
    parts = [plate(wedge, 0.12, yellow, (0, 0, 0.06), (0, 0, 0), b=0.01, cell=0.05), *sign("cow", 0.11, (0.03, 0, -0.0004), (180, 0, 90))]
    parts += [
        loft(
            [
                [(x * k, y * k, z) for x, y in ((0.1, -0.1), (0.127, -0.05), (0.134, 0), (0.127, 0.05), (0.1, 0.1))]
                for z, k in ((0.006, 1), (0.02, 1.035), (0.1, 1.035), (0.114, 1))
            ],
            rind,
            closed=False,
        )
    ]
    for x, y, r in ((-0.06, -0.0, 0.014), (0.03, 0.04, 0.02), (0.05, -0.045, 0.013)):
        parts += as_trim(disc(r, 0.001, hole, (x, y, 0.1195), b=0.0005, seg=14))
    for s in (-1, 1):  # on its two long sides
        a = math.degrees(math.atan2(0.088, 0.25))
        side = [
            *sign("cow", 0.085, (0, -0.0012, 0)),
            *(
                cutout([(x + u, z + v) for u, v in circle(r, 12)], hole, (0, -0.0004, 0))
                for x, z, r in ((-0.085, 0.018, 0.013), (0.078, -0.03, 0.012), (0.07, 0.03, 0.009))
            ),
        ]
        parts += group(side, (-0.01, s * -0.062 - s * 0.0045, 0.06), (0, 0, s * a * -1 if s > 0 else 180 + a))
    o = node("cheese", parts, reach=0.04)
    collider(
        "convex", [(x, y, z) for x, y in ((-0.15, 0), (0.1, -0.1), (0.134, 0), (0.1, 0.1)) for z in (0, 0.12)], parent=o, surface="Goop"
    )
    node(
        "cheese_loop",
        [
            tube(
                [(0.0, -0.1, 0.0), (0, -0.1, 0.12), (0, 0, 0.2), (0, 0.1, 0.12), (0, 0.1, 0), (0, 0, -0.004)],
                0.004,
                PIPING,
                seg=5,
                soft=2,
                closed=True,
            )
        ],
    )


def battery_shape(ghost=None):
    """Half a bee, half a cow."""
    milk, yellow, dark, cap = (
        (ghost,) * 4 if ghost else (mat("#FFF8EA", gloss=0.7, rim=0.3), mat("#FFC02E", gloss=0.7, rim=0.35), DARK, BRASSY)
    )
    parts = [
        lathe([(0, 0), (0.036, 0), (0.045, 0.01), (0.045, 0.08)], milk, soft=0, seg=28),
        lathe([(0.045, 0.08), (0.045, 0.148), (0.036, 0.158), (0, 0.158)], yellow, soft=0, seg=28),
        cylinder(0.017, 0.016, cap, (0, 0, 0.156), b=0.005, seg=18),
    ]
    if ghost:
        return parts
    parts += as_trim(
        *(lathe([(0.0455, z), (0.0463, z + 0.002), (0.0463, z + 0.014), (0.0455, z + 0.016)], dark, soft=0, seg=28) for z in (0.092, 0.122))
    )
    for turn, z, size in ((20, 0.045, 1), (110, 0.028, 0.8), (165, 0.056, 0.9), (235, 0.034, 1.1), (305, 0.055, 0.75)):
        blot = [
            (0.021 * size * x, 0.019 * size * y)
            for x, y in smooth_line([(1, 0), (0.5, 0.75), (-0.3, 0.6), (-1, 0.35), (-0.7, -0.5), (0.1, -0.85)], 3, closed=True)
        ]
        a = math.radians(turn)
        V = [(0.0456 * math.sin(a + x / 0.0456), -0.0456 * math.cos(a + x / 0.0456), z + y) for x, y in blot]
        middle = (0.0462 * math.sin(a), -0.0462 * math.cos(a), z)
        parts += as_trim(mesh("blot", [*V, middle], [(i, (i + 1) % len(V), len(V)) for i in range(len(V))], dark))
    return parts


def battery():
    o = node("battery", battery_shape(), reach=0.03)
    hull(o, ((0.042, 0), (0.045, 0.01), (0.045, 0.15), (0.018, 0.172)), "Metal_Light")
    node("battery_ghost", battery_shape(GHOST))


def balloon():
    skin = mat("#FFFFFF", gloss=0.95, rim=0.55)
    body = [
        (0, 0.0),
        (0.012, 0.004),
        (0.02, 0.022),
        (0.09, 0.1),
        (0.24, 0.28),
        (0.34, 0.5),
        (0.345, 0.66),
        (0.25, 0.82),
        (0.1, 0.885),
        (0, 0.895),
    ]
    o = node(
        "balloon",
        [
            lathe(body, skin, soft=2, seg=24),
            lathe([(0, -0.03), (0.034, -0.035), (0.03, -0.02), (0.012, 0.004)], skin, soft=1, seg=14),
            *as_trim(ball(1, mat("#FFFFFF", emit=0.7, flat=True), (-0.14, -0.245, 0.7), (-38, 0, -30), (0.035, 0.008, 0.06), 12)),
        ],
        reach=0.02,
    )
    hull(o, ((0.02, 0.02), (0.34, 0.5), (0.345, 0.66), (0.1, 0.89)), "Plastic")
    node(
        "balloon_string",
        [tube([(0.012 * math.sin(5 * t), 0, -0.02 - t) for t in np.linspace(0, 0.4, 5)], 0.004, PIPING, seg=5, soft=2)],
        parent=o,
    )
    spot("balloon_load", (0, 0, -0.42), parent=o)


def straw_hat():
    straw, plait, band = mat("#EBC46C", gloss=0.25, rim=0.3), mat("#CF9F4A", gloss=0.25), mat("#8E5FA8", gloss=0.4)
    shell = [
        (0, 0.15),
        (0.12, 0.15),
        (0.158, 0.118),
        (0.17, 0.004),
        (0.2, -0.006),
        (0.285, -0.014),
        (0.36, -0.002),
        (0.374, 0.012),
        (0.36, 0.019),
        (0.24, 0.007),
        (0.188, 0.015),
        (0.182, 0.095),
        (0.17, 0.148),
        (0.12, 0.176),
        (0, 0.182),
    ]
    brim = lathe(shell, straw, soft=1, seg=60)
    seams = [lathe([(r + 0.003, z), (r, z + 0.0022), (r - 0.003, z)], plait, soft=0, seg=44) for r, z in ((0.262, 0.0092), (0.315, 0.0145))]
    # An old hat: its brim waves, but so little that it looks round from above.
    for v in [v for part in (brim, *seams) for v in part.data.vertices]:
        r = math.hypot(v.co.x, v.co.y)
        v.co.z += max(0, r - 0.2) * 0.05 * math.sin(3 * math.atan2(v.co.y, v.co.x) + 0.6)
    o = node(
        "straw_hat",
        [
            brim,
            lathe([(0.185, 0.012), (0.193, 0.02), (0.189, 0.062), (0.18, 0.068)], band, soft=0, seg=44),
            *as_trim(
                *seams,
                *(
                    lathe([(r, z - 0.0025), (r + 0.0024, z), (r, z + 0.0025)], plait, soft=0, seg=30)
                    for r, z in ((0.186, 0.08), (0.183, 0.102), (0.177, 0.128), (0.138, 0.1735), (0.09, 0.1815))
                ),
            ),
        ],
        reach=0.08,
    )
    hull(
        o, ((0.27, -0.018), (0.27, 0.018)), "Clothing", 12
    )  # down to the lowest of its waves, and soft at the edge: if that were solid, the hat would be carried tilted, like a plate
    hull(o, ((0.185, 0.01), (0.12, 0.18)), "Clothing")
    # A fan across the view of whoever stands beside her, so that each balloon can be seen and popped by itself.
    view = math.radians(54)  # to the right of the hat's front
    for i, side in enumerate((-1, 0, 1)):
        lean = Matrix.Rotation(math.radians(38 * side), 3, (math.sin(view), math.cos(view), 0))
        spot(
            f"balloon_{i + 1}",
            (0.13 * side * math.cos(view), -0.13 * side * math.sin(view), 0.2 + 0.05 * (side == 0)),
            [math.degrees(a) for a in lean.to_euler()],
            o,
        )
    node("hat_flame", as_trim(*fire()), (0, 0, 0.14), parent=o)
    spot("flame_place", (0, 0, 0.2), parent=o)


def fire():
    """
    A tall tongue and lower ones around it, all bent outwards: from above, an upright one would be nothing but rings. Each is a pale heart
    in two mantles, which are inside out: only their far sides are drawn.
    """
    burning = dict(emit=1, flat=True, keywords=["SWAY"], _Wind=(0.02, 0.02, 0.02), _SwaySpeed=7, _MaxDisplacement=0.5)
    # Widths by height.
    drop = smooth_line(((0, 0), (0.7, 0.07), (1, 0.32), (0.84, 0.56), (0.48, 0.8), (0.2, 0.95), (0, 1)), 3)
    tall = 0.19
    parts = []

    def tongue(high, out, degrees, bend):
        """out: metres from the middle to the foot. bend: by how much of its height the tip is aside, outwards and to the left."""
        foot, tip = ((math.sin(a), math.cos(a), 0) for a in (math.radians(degrees), math.radians(degrees - 50)))
        for size, colour, side in ((0.42, "#FFF6CC", 1), (0.76, "#FFC23C", -1), (1, "#FF7A38", -1)):
            ring = [(0.34 * size * high * max(0, r), high * (size * t + 0.06 * (1 - size))) for r, t in drop]
            part = lathe(ring[::side], mat(colour, **burning), soft=0, seg=16)
            for v in part.data.vertices:
                v.co += Vector(foot) * out + Vector(tip) * (bend * high * (v.co.z / high) ** 1.4) + Vector((0, 0, 0.028))
            parts.append(part)

    tongue(tall, 0.03, 200, 0.8)
    for i in range(5):
        tongue((0.14, 0.1, 0.13, 0.115, 0.09)[i], 0.09, 20 + 72 * i, 1)
    for part in parts:
        texcoords(part, lambda p: (0, max(0, min(1, p.z / tall))))
    return parts


def chalkboard():
    """Bars that rise like a stalk of corn, on both sides: it may be laid down on either."""
    wood, slate = mat("#B98563", gloss=0.4, rim=0.25), mat("#2F5A50", gloss=0.1)
    parts = [
        plate(rrect(0.46, 0.36, 0.025), 0.016, slate, b=0.004, cell=0.2),
        *(
            rbox(size, wood, at, r=0.008, step=0.12)
            for size, at in (
                ((0.49, 0.032, 0.03), (0, 0, 0.18)),
                ((0.49, 0.032, 0.03), (0, 0, -0.18)),
                ((0.03, 0.032, 0.37), (0.235, 0, 0)),
                ((0.03, 0.032, 0.37), (-0.235, 0, 0)),
            )
        ),
    ]
    chalk, green, yellow = mat("#F3EBDC", flat=True), mat("#9AD06A", flat=True), mat("#FFCB3E", flat=True)

    def bar(x, w, top, colour, low=-0.13, k=0):
        return cutout([(x - w / 2, low), (x + w / 2, low), (x + w / 2, top), (x - w / 2, top)], colour, (0, -0.0086 - 0.0006 * k, 0))

    def chart():
        marks = [bar(0, 0.36, -0.13, chalk, -0.136), bar(-0.178, 0.005, 0.13, chalk, -0.136)]
        for x, top in ((-0.125, -0.07), (-0.075, -0.025), (-0.025, 0.03), (0.025, 0.075)):
            marks.append(bar(x, 0.036, top, green))
        marks += [
            bar(0.09, 0.046, 0.145, yellow, k=1),
            *(bar(0.09, 0.05, z + 0.0025, slate, z, 2) for z in np.arange(-0.1, 0.14, 0.026)),
            bar(0.09, 0.0025, 0.145, slate, -0.13, 3),
        ]
        for s in (-1, 1):  # the last bar has leaves
            marks.append(
                cutout(
                    [
                        (0.09 + s * x, z)
                        for x, z in smooth_line(
                            [(0.014, -0.13), (0.075, -0.05), (0.085, 0.05), (0.048, -0.02), (0.026, -0.07)], 3, closed=True
                        )
                    ][::s],
                    green,
                    (0, -0.0108, 0),
                )
            )
        return as_trim(*marks)

    o = node("chalkboard", group([*parts, *chart(), *group(chart(), rot=(0, 0, 180))], rot=(0, 0, 180)), reach=0.03)
    collider("box", (0.5, 0.034, 0.39), parent=o, surface="Wood")


def sponge():
    foam = mat("#FFD95A", gloss=0.05, rim=0.3, keywords=["SWELL"])
    rnd = random.Random(8)
    pores = [
        ball(
            rnd.uniform(0.004, 0.0075),
            mat("#DDAE36", keywords=["SWELL"]),
            (rnd.uniform(-0.065, 0.065), s * 0.0455, rnd.uniform(0.01, 0.045)),
            scale=(1, 0.12, 1),
            seg=6,
        )
        for s in (-1, 1)
        for _ in range(8)
    ]
    pores += [
        ball(
            rnd.uniform(0.004, 0.008),
            mat("#DDAE36", keywords=["SWELL"]),
            (rnd.uniform(0.035, 0.065) * s, rnd.uniform(-0.035, 0.035), 0.0555),
            scale=(1, 1, 0.12),
            seg=6,
        )
        for s in (-1, 1)
        for _ in range(5)
    ]
    o = node("sponge", [rbox((0.16, 0.09, 0.055), foam, (0, 0, 0.0275), r=0.014, step=0.05), *as_trim(*pores)], reach=0.02)
    collider("box", (0.16, 0.09, 0.055), (0, 0, 0.0275), parent=o, surface="Clothing")
    node("sponge_drop", [*sign("drop", 0.062, (0, 0, 0.0562), (0, 0, 0), colour="#FFFFFF")], parent=o)


def teacup():
    china, gold, tea = mat("#FFF4E0", gloss=0.85, rim=0.35), mat("#E9B23C", gloss=0.8, metal=0.5), mat("#B5622E", gloss=0.95)
    profile = [
        (0, 0.012),
        (0.02, 0.012),
        (0.022, 0.016),
        (0.036, 0.03),
        (0.043, 0.05),
        (0.046, 0.07),
        (0.043, 0.071),
        (0.04, 0.05),
        (0.032, 0.032),
        (0, 0.022),
    ]
    saucer = [
        lathe([(0, 0), (0.035, 0), (0.07, 0.01), (0.074, 0.014), (0.07, 0.015), (0.035, 0.007), (0, 0.006)], china, soft=0, seg=30),
        torus((0, 0, 0.0145), 0.072, 0.0014, gold, n=30),
    ]
    grip = tube([(0.042, 0, 0.06), (0.066, 0, 0.062), (0.066, 0, 0.036), (0.036, 0, 0.03)], 0.0048, china, seg=8, soft=4)
    o = node(
        "teacup",
        [
            *saucer,
            lathe(profile, china, soft=1, seg=28),
            torus((0, 0, 0.0705), 0.0445, 0.0014, gold, n=28),
            grip,
            disc(0.0405, 0.002, tea, (0, 0, 0.056), b=0.0005, seg=24),
            *sign("moon", 0.026, (0, -0.0405, 0.047), (78, 0, 0), colour="#D8404E"),
        ],
        reach=0.03,
    )
    hull(o, ((0.07, 0), (0.074, 0.014), (0.046, 0.07)), "Ceramic")
    half = lathe(profile, china, soft=1, seg=16, arc=205)
    shards = [
        group([lathe(profile[3:8], china, soft=1, seg=4, arc=a)], at, rot)[0]
        for a, at, rot in (
            (48, (0.02, 0.09, 0.022), (80, 0, 20)),
            (40, (-0.075, 0.07, 0.02), (95, 10, 150)),
            (32, (0.1, -0.03, 0.018), (85, 0, 250)),
        )
    ]
    node(
        "teacup_broken",
        [
            *saucer_half(china),
            *group([half], (0.01, 0.01, 0.03), (78, 0, 30)),
            *shards,
            *group(
                [tube([(0, 0, 0), (0.024, 0, 0.002), (0.024, 0, -0.024), (-0.004, 0, -0.03)], 0.0048, china, seg=8, soft=4)],
                (-0.1, -0.02, 0.006),
                (90, 0, 40),
            ),
        ],
        reach=0.03,
    )
    edge = [
        (r * math.cos(a), r * math.sin(a))
        for i, a in enumerate(np.linspace(0, math.tau, 14, endpoint=False))
        for r in [0.11 + 0.016 * math.sin(2.4 * i)]
    ]
    pool = smooth_line(edge, 3, closed=True)
    node(
        "tea_puddle",
        as_trim(loft([[(x * k, y * k, z) for x, y in pool] for k, z in ((1, 0.0008), (0.96, 0.003), (0.5, 0.0035), (0, 0.0035))], tea)),
    )


def saucer_half(china):
    return [
        lathe(
            [(0, 0), (0.035, 0), (0.07, 0.01), (0.074, 0.014), (0.07, 0.015), (0.035, 0.007), (0, 0.006)],
            china,
            at,
            (0, 0, turn),
            soft=0,
            seg=15,
            arc=180,
        )
        for at, turn in (((0, 0.004, 0), 10), ((0.008, -0.014, 0.001), 186))
    ]


honey()
butter()
cheese()
battery()
balloon()
straw_hat()
chalkboard()
sponge()
teacup()
save()
