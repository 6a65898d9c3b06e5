"""The Kitchen station: what burns, cooks and gets eaten. Each stands on its own origin; the player looks along +Y."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, DARK = mat(BRASS, gloss=0.9, metal=1), mat(INK, gloss=0.4)
COATED = dict(keywords=["COAT"])


def candle():
    wax = mat("#FBE3D0", gloss=0.4, rim=0.3)
    drips = [
        tube([(0.026 * math.cos(a), 0.026 * math.sin(a), z) for z in (0.142, 0.142 - n / 2, 0.142 - n)], 0.006, wax, seg=8, soft=0)
        for a, n in ((-1.2, 0.04), (-1.9, 0.022), (0.3, 0.03), (2.6, 0.035))
    ]
    o = node(
        "candle",
        [
            lathe(
                [
                    (0, 0),
                    (0.055, 0),
                    (0.072, 0.01),
                    (0.074, 0.02),
                    (0.064, 0.015),
                    (0.036, 0.012),
                    (0.034, 0.03),
                    (0.037, 0.038),
                    (0, 0.038),
                ],
                BRASSY,
                soft=2,
            ),
            torus((-0.086, 0, 0.028), 0.018, 0.005, BRASSY, "y", 16),
            lathe([(0.027, 0.036), (0.027, 0.09), (0.027, 0.135), (0.024, 0.148), (0.016, 0.143), (0, 0.141)], wax, soft=2, seg=20),
            *drips,
            tube([(0, 0, 0.14), (0, 0, 0.153), (0.003, 0, 0.162)], 0.0028, DARK, seg=6),
        ],
        reach=0.06,
    )
    hull(o, ((0.07, 0), (0.072, 0.02)), "Metal_Light")
    hull(o, ((0.029, 0.02), (0.029, 0.175)), "Generic", 8)
    spot("candle_flame", (0, 0, 0.155), parent=o)


def campfire():
    rnd = random.Random(3)
    stones = [
        ball(
            0.032,
            mat(("#A9C0CB", "#B9A6B8", "#C9C4BC")[i % 3], gloss=0.2),
            (0.135 * math.cos(a), 0.135 * math.sin(a), 0.03),
            (0, 0, math.degrees(a) + rnd.uniform(-20, 20)),
            (0.9, rnd.uniform(1.1, 1.3), rnd.uniform(0.75, 0.95)),
            seg=12,
        )
        for i, a in enumerate(np.arange(11) * 2 * math.pi / 11)
    ]
    o = node(
        "campfire",
        [
            disc(0.18, 0.012, mat("#2F6B6B", gloss=0.4), seg=36),
            torus((0, 0, 0.012), 0.174, 0.005, BRASSY, n=36),
            disc(0.13, 0.018, mat("#573A5C")),
            *stones,
        ],
        reach=0.08,
    )
    bark, grain = mat("#9A6244", **COATED), mat("#EBCB94", **COATED)
    logs = []
    for a in range(18, 378, 72):
        logs += group(
            group(
                [
                    lathe([(0, 0), (0.015, 0), *((0.019, z) for z in np.linspace(0.005, 0.113, 8)), (0, 0.118)], bark, soft=0, seg=12),
                    disc(0.014, 0.003, grain, (0, 0, 0), (180, 0, 0), b=0.001, seg=12),
                ],
                (0.1, 0, 0.036),
                (0, -66, 0),
            ),
            rot=(0, 0, a),
        )
    for log in logs:  # the heat shows towards the middle
        texcoords(log, lambda p: (0, np.clip(1.6 - 14 * math.hypot(p.x, p.y), 0.1, 1)))
    node("campfire_logs", logs, parent=o, reach=0.05)
    hull(o, ((0.17, 0), (0.165, 0.05), (0.04, 0.09)), "Stone", 12)
    spot("campfire_flame", (0, 0, 0.07), parent=o)


def fork():
    steel = mat("#C4D3DC", gloss=0.9, rim=0.3)
    handle = lathe(
        [(0, 0), (0.013, 0.004), (0.016, 0.04), (0.012, 0.11), (0.014, 0.125), (0, 0.128)],
        mat("#CF4A72", gloss=0.7, rim=0.3),
        (0, -0.15, 0.016),
        (-90, 0, 0),
        soft=2,
        seg=14,
    )
    tines = [
        tube(
            [(0, 0.05, 0.016), (x * 0.9, 0.066, 0.016), (x, 0.09, 0.016), (x, 0.15, 0.016)],
            lambda t: 0.0052 - 0.002 * t,
            steel,
            seg=8,
            soft=3,
        )
        for x in (-0.02, 0, 0.02)
    ]
    o = node(
        "fork",
        [
            handle,
            torus((0, -0.026, 0.016), 0.012, 0.004, BRASSY, "y", 14),
            tube([(0, -0.03, 0.016), (0, 0.055, 0.016)], 0.0055, steel, seg=8),
            *tines,
        ],
        reach=0.03,
    )
    collider("box", (0.04, 0.3, 0.03), (0, 0, 0.015), parent=o, surface="Metal_Light")
    spot("fork_tip", (0, 0.148, -0.004), parent=o)


def sausage():
    skin = mat("#F2A39A", gloss=0.7, rim=0.3)
    path = [(x, -2.6 * x * x + 0.006, 0.02) for x in np.linspace(-0.05, 0.05, 5)]
    knots = [ball(0.007, skin, (x, -0.007, 0.02), seg=8) for x in (-0.071, 0.071)]
    scores = [
        tube([(x - 0.005, -0.008, 0.036), (x, 0.004, 0.0395), (x + 0.005, 0.015, 0.036)], 0.0022, mat("#C9706C", gloss=0.3), seg=6, soft=2)
        for x in (-0.026, 0, 0.026)
    ]
    o = node("sausage", [tube(path, 0.02, skin, seg=14, soft=2), *knots, *as_trim(*scores)], reach=0.03)
    collider("box", (0.135, 0.04, 0.04), (0, 0.002, 0.02), parent=o, surface="Goop")


def chilli():
    green = mat("#4E9B5B", gloss=0.4)
    o = node(
        "chilli",
        [
            tube(
                [(0.035, 0, 0.019), (0, 0.004, 0.019), (-0.035, -0.002, 0.016), (-0.06, -0.02, 0.016)],
                lambda t: 0.019 - 0.014 * t**1.7,
                mat("#E0352F", gloss=0.95, rim=0.3),
                seg=12,
                soft=3,
            ),
            ball(0.016, green, (0.046, 0, 0.019), scale=(0.6, 1, 1), seg=10),
            tube([(0.05, 0, 0.019), (0.066, 0.002, 0.023), (0.072, 0.008, 0.036)], 0.004, green, seg=6, soft=3),
        ],
        reach=0.03,
    )
    collider("box", (0.115, 0.036, 0.036), (0, 0, 0.018), parent=o, surface="Goop")


def plate_():
    o = node(
        "plate",
        [
            lathe(
                [(0, 0), (0.07, 0), (0.1, 0.012), (0.103, 0.018), (0.096, 0.018), (0.072, 0.01), (0, 0.01)],
                mat("#FFF4E0", gloss=0.7),
                soft=1,
                seg=28,
            ),
            *as_trim(torus((0, 0, 0.016), 0.09, 0.002, mat("#4F83A3"), n=28)),
        ],
        reach=0.04,
    )
    hull(o, ((0.07, 0), (0.1, 0.012)), "Glass_Light")
    spot("plate_seat", (0, 0, 0.013), parent=o)


def jug():
    glass, trim = mat("#DDF3F5", alpha=0.1, glass=True, gloss=0.7), mat("#4FA86B", gloss=0.7, rim=0.3)
    o = node(
        "jug",
        [
            lathe([(0.054, 0.012), (0.054, 0.15)], glass, soft=0, seg=20),
            cylinder(0.058, 0.014, trim, b=0.005, seg=20),
            torus((0, 0, 0.15), 0.054, 0.006, trim, n=20),
            tube([(0.056, 0, 0.148), (0.095, 0, 0.135), (0.092, 0, 0.05), (0.056, 0, 0.012)], 0.008, trim, seg=8, soft=4),
        ],
        reach=0.04,
    )
    node("jug_liquid", [cylinder(0.05, 0.125, mat("#FFFFFF", gloss=0.9, rim=0.3), b=0.003, seg=20)], (0, 0, 0.014), parent=o, reach=0.001)
    hull(o, ((0.058, 0), (0.058, 0.155)), "Glass_Light")
    spot("jug_rim", (0, 0, 0.156), parent=o, radius=0.062)


def memo():
    o = node(
        "memo_stand",
        [
            disc(0.05, 0.016, mat("#2F6B6B", gloss=0.4), seg=20),
            tube([(0, 0, 0.01), (0, 0, 0.06)], 0.005, BRASSY, seg=8),
            rbox((0.05, 0.014, 0.02), BRASSY, (0, 0, 0.065), r=0.005),
        ],
        reach=0.04,
    )
    paper, ink = (mat(c, keywords=["DISSOLVE"]) for c in ("#FFF9EC", INK))
    parts = [
        plate(rrect(0.14, 0.17, 0.012), 0.003, paper, (0, 0, 0.085), b=0.001, cell=0.03),
        *as_trim(
            text("BURN AFTER\nREADING", 0.022, ink, (0, -0.002, 0.13), depth=0.0003, line=1.2),
            *(
                rbox((w, 0.001, 0.004), ink, ((w - 0.1) / 2, -0.002, z), r=0.0004, seg=1)
                for w, z in ((0.1, 0.08), (0.1, 0.062), (0.06, 0.044))
            )
        ),
    ]
    sheet_ = node("memo", parts, (0, 0, 0.06), (-12, 0, 0), parent=o, reach=0.01)
    collider("box", (0.14, 0.012, 0.17), (0, 0, 0.085), parent=sheet_, surface="Cardboard")


for make in (candle, campfire, fork, sausage, chilli, plate_, jug, memo):
    make()
save()
