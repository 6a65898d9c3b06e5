"""The cabin with its screen door, and the porch behind it, in the swamp's own coordinates; rocking chair, lamp and radio on their own origins.

From the door one looks through the cabin at whoever sits on the porch. Walls end below 2.4 m, so that they hide no teleport point."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
DIVERS = [Vector((-2.5 + a, 10 + b, z)) for a in (-0.7, 0.7) for b in (-0.7, 0.7) for z in (-0.7, -1.3)]  # on the bottom of the pond
EYES = viewpoints_at([(0, 2.6), (-3.2, 3.2), (0, 6.5), (3.2, 3.4), (5.6, 7.2)]) + DIVERS
WALL, WALL2, BEAM, ROOF, ROOF2, MOSS = "#A8705C", "#9C6554", "#6E4A52", "#4F7F78", "#45716C", "#8DB45A"
PLANK, PLANK2, PIPING, BRASSY, DARK = "#B98A5E", "#AB7D54", mat(CREAM, gloss=0.3), mat(BRASS, gloss=0.9, metal=1), mat(INK, gloss=0.4)
X0, X1, Y0, Y1, EAVES = 4.02, 7.2, 3.0, 6.0, 2.3  # the cabin's walls
DOOR, BACK = (3.55, 4.5), (4.95, 6.35)  # openings: along y in the west wall, along x in the north wall
TOP = 2.05  # of both
rnd = random.Random(4)


def boards(a, b, z0, z1, out, rows=None):
    """Boards from one corner to another (x, y), one above the other."""
    a, b = Vector((*a, 0)), Vector((*b, 0))
    n = rows or max(1, round((z1 - z0) / 0.23))
    turn = math.degrees(math.atan2(b.y - a.y, b.x - a.x))
    for k in range(n):
        h, mid = (z1 - z0) / n, (a + b) / 2
        rbox(
            ((b - a).length, 0.07, h + 0.002),
            mat(WALL if rnd.random() < 0.6 else WALL2),
            (mid.x + out[0] * rnd.uniform(0, 0.008), mid.y + out[1] * rnd.uniform(0, 0.008), z0 + h * (k + 0.5)),
            (0, 0, turn),
            r=0.018,
            seg=1,
            step=min(0.55, (b - a).length / 4),
        )


def beam(a, b, r=0.055, colour=BEAM, seg=10):
    tube([a, b], r, mat(colour), seg=seg)


def walls():
    west, north = (-1, 0), (0, 1)
    boards((X0, Y0), (X0, DOOR[0]), 0, EAVES, west)
    boards((X0, DOOR[1]), (X0, Y1), 0, 0.92, west)
    boards((X0, DOOR[1]), (X0, 4.72), 0.92, 1.84, west)
    boards((X0, 5.48), (X0, Y1), 0.92, 1.84, west)  # round a window
    boards((X0, DOOR[1]), (X0, Y1), 1.84, EAVES, west)
    boards((X0, DOOR[0]), (X0, DOOR[1]), TOP, EAVES, west, 1)
    boards((X0, Y1), (BACK[0], Y1), 0, EAVES, north)
    boards((BACK[1], Y1), (X1, Y1), 0, EAVES, north)
    boards((BACK[0], Y1), (BACK[1], Y1), TOP, EAVES, north, 1)
    boards((X0, Y0), (X1, Y0), 0, EAVES, (0, -1))
    boards((X1, Y0), (X1, Y1), 0, EAVES, (1, 0))
    # For those who miss the tide table.
    n = 18
    for k in range(8):
        V = [
            (
                X0 - 0.1 + 0.056 * math.sin(b),
                DOOR[0] - 0.3 + (0.17 + 0.056 * math.cos(b)) * math.cos(a),
                1.4 + (0.17 + 0.056 * math.cos(b)) * math.sin(a),
            )
            for a in np.linspace(k, k + 1, 7) * math.pi / 4
            for b in np.linspace(0, 2 * math.pi, n, endpoint=False)
        ]
        mesh(
            "lifebuoy",
            V,
            [(i * n + j, (i + 1) * n + j, (i + 1) * n + (j + 1) % n, i * n + (j + 1) % n) for i in range(6) for j in range(n)],
            mat(("#E2574C", CREAM)[k % 2], gloss=0.35),
        )
    for x, y in ((X0, Y0), (X0, Y1), (X1, Y1), (X0, DOOR[0] - 0.02), (X0, DOOR[1] + 0.02)):
        rbox((0.13, 0.13, EAVES), mat(BEAM), (x, y, EAVES / 2), r=0.03, seg=1, step=0.5)
    for x in BACK:
        rbox((0.1, 0.13, TOP), mat(BEAM), (x, Y1, TOP / 2), r=0.03, seg=1, step=0.5)
    rbox((BACK[1] - BACK[0] + 0.1, 0.12, 0.1), mat(BEAM), ((BACK[0] + BACK[1]) / 2, Y1, TOP), r=0.03, seg=1, step=0.5)
    rbox((0.12, DOOR[1] - DOOR[0] + 0.14, 0.1), mat(BEAM), (X0, sum(DOOR) / 2, TOP), r=0.03, seg=1, step=0.5)
    # The window: two panes of evening light, and a curtain of reeds.
    plate(
        rrect(0.86, 1.0, 0.08),
        0.12,
        mat("#E8D9B4", gloss=0.2),
        (X0, 5.1, 1.38),
        (90, 0, 90),
        b=0.02,
        hole=rrect(0.7, 0.84, 0.05)[::-1],
        cell=0.3,
    )
    cutout(rrect(0.72, 0.86, 0.05), mat("#FFD98A", emit=1, flat=True), (X0 - 0.012, 5.1, 1.38), (90, 0, -90))
    tube([(X0 - 0.03, 5.1, 0.97), (X0 - 0.03, 5.1, 1.79)], 0.016, mat("#E8D9B4"), seg=6, soft=0)
    tube([(X0 - 0.03, 4.76, 1.4), (X0 - 0.03, 5.44, 1.4)], 0.016, mat("#E8D9B4"), seg=6, soft=0)
    rbox((0.2, 0.86, 0.15), mat("#F2604C", gloss=0.3), (X0 - 0.15, 5.1, 0.8), r=0.04, seg=1)
    for k in range(5):
        y = 4.78 + 0.16 * k
        leaf(0.17, 0.06, mat("#6BA34E"), (X0 - 0.15, y, 0.85), (62, 0, 70 * k), bend=50, n=4)
        ball(0.034, mat(("#FFD34F", "#F7B3C2")[k % 2], gloss=0.3), (X0 - 0.2 + 0.05 * (k % 2), y, 1.0 + 0.03 * (k % 3)), seg=8)


def roof():
    """Shingles in rows, with moss; it reaches over the porch."""
    y0, y1, ridge, half = 2.72, 8.9, 3.32, 1.98
    middle, rows = (X0 + X1) / 2, 6
    for side in (-1, 1):
        for k in range(rows):
            t0, t1 = k / rows, (k + 1.22) / rows
            a, b = Vector((middle + side * half * (1 - t0), 0, 2.3 + (ridge - 2.3) * t0)), Vector(
                (middle + side * half * (1 - t1), 0, 2.3 + (ridge - 2.3) * min(1.04, t1))
            )
            slope = math.degrees(math.atan2(b.z - a.z, (b - a).x * -side))
            n = 7
            for i in range(n):
                w = (y1 - y0) / n
                shade = ROOF if (i * 5 + k * 3 + (side > 0)) % 7 % 3 else ROOF2
                if (i * 3 + k * 7 + 2 * (side > 0)) % 11 == 0:
                    shade = MOSS
                mid = (a + b) / 2
                rbox(
                    ((b - a).length, w - 0.015, 0.05),
                    mat(shade, gloss=0.08),
                    (mid.x, y0 + w * (i + 0.5), mid.z + 0.03 * (1 - t0)),
                    (0, side * (slope - 3), 0),
                    r=0.02,
                    seg=1,
                    step=0.6,
                )
    beam((middle, y0 - 0.05, ridge + 0.03), (middle, y1 + 0.05, ridge + 0.03), 0.07, "#3C625E")
    for y in (Y0 - 0.02, y1 - 0.1):  # gables
        n, wide = 14, half - 0.1
        for k in range(n):  # upright boards under the slope
            a, b = (middle + wide * (2 * j / n - 1) for j in (k, k + 1))
            V = [(a, y, 2.28), (b, y, 2.28), *((x, y, 2.28 + (ridge - 2.32) * (1 - abs(x - middle) / wide)) for x in (b, a))]
            for face in ((0, 1, 2, 3), (3, 2, 1, 0)):
                as_trim(mesh("gable", V, [face], mat((WALL2, "#8C5A4C", WALL)[k * 2 % 3])))
    # The underside, which one sees from the porch: rafters on a dark ceiling.
    for side in (-1, 1):
        for k in range(8):  # a board from end to end for each
            V = [
                (middle + side * half * (1 - t), y0 + (y1 - y0) * s / 8, 2.27 + (ridge - 2.34) * t)
                for t in (k / 8, (k + 1) / 8)
                for s in range(9)
            ]
            F = [(i, i + 1, 10 + i, 9 + i) for i in range(8)]
            as_trim(mesh("ceiling", V, [f[::-1] if side > 0 else f for f in F], mat(("#B98E76", "#A67C68", "#C79E84")[k * 2 % 3])))
    for y in (6.5, 7.3, 8.1, 8.78):
        for side in (-1, 1):
            beam((middle + side * (half - 0.05), y, 2.26), (middle, y, ridge - 0.1), 0.035, seg=6)
    for x in (X0 - 0.02, X1 + 0.02):
        beam((x, 6, 2.27), (x, 8.85, 2.27), 0.05, seg=6)


def porch():
    n = 12
    for i in range(n):  # decking
        w = 2.95 / n
        rbox(
            (4.05, w - 0.015, 0.07),
            mat(PLANK if rnd.random() < 0.65 else PLANK2),
            (5.92, 5.9 + w * (i + 0.5), -0.035 + rnd.uniform(-0.004, 0)),
            r=0.018,
            seg=1,
            step=0.4,
        )
    for i in range(12):  # the cabin's floor
        w = (Y1 - Y0) / 12
        rbox(
            (X1 - X0 + 0.06, w - 0.012, 0.05),
            mat("#C79A6C" if i % 3 else "#BC8E62"),
            ((X0 + X1) / 2, Y0 + w * (i + 0.5), -0.025),
            r=0.014,
            seg=1,
            step=0.7,
        )
    for x in (X0, X1):
        for y in (6.05, 8.72):
            lathe([(0.1, -2.6), (0.085, -0.4), (0.08, -0.05)], mat(BEAM), (x, y, 0), soft=0, seg=8)
        beam((x, 8.72, 0), (x, 8.72, 2.27), 0.062)
    for y0, y1, x in ((5.98, 8.66, X1), (5.98, 8.66, X0)):  # rails, open where somebody may have to jump
        for z in (0.42, 0.8):
            beam((x, y0, z), (x, y1, z), 0.03, "#E3CFA4", 6)
        for y in np.linspace(y0 + 0.25, y1 - 0.25, 4):
            beam((x, y, 0.02), (x, y, 0.8), 0.024, "#E3CFA4", 6)
    for z in (0.42, 0.8):
        beam((X0, 8.72, z), (5.9, 8.72, z), 0.03, "#E3CFA4", 6)
    for x in np.linspace(4.5, 5.9, 4):
        beam((x, 8.72, 0.02), (x, 8.72, 0.8), 0.024, "#E3CFA4", 6)
    rug = [(0, 0.34, "#F2604C"), (0.34, 0.52, "#F3E3C8"), (0.52, 0.72, "#3E7F78")]
    for r0, r1, c in rug:
        lathe([(r1, 0), (r1, 0.012), (r0, 0.012)], mat(c), (6.55, 7.3, 0), soft=0, seg=48)
    # Supper that got away: a plate and a napkin on an upturned bucket.
    lathe([(0.16, 0), (0.13, 0.3), (0.125, 0.32), (0, 0.32)], mat("#9DB8A0", gloss=0.5), (6.75, 8.25, 0), soft=0, seg=16)
    lathe([(0, 0.325), (0.08, 0.33), (0.115, 0.345), (0.112, 0.35), (0, 0.337)], PIPING, (6.75, 8.25, 0), soft=0, seg=18)
    for k in range(3):  # lily pads on the wall, as plates. Trim, since the few corners of the boards would spread their shade far out
        as_trim(
            lathe(
                [(0.09 + 0.02 * (k % 2), 0), (0.11 + 0.02 * (k % 2), 0.03), (0.1 + 0.02 * (k % 2), 0.02), (0, 0.012)],
                mat(("#6FA34E", "#8DB45A")[k % 2], gloss=0.3),
                (6.79 + 0.22 * (k - 1), 6.045, 1.62 + 0.1 * (k % 2)),
                (-90, 0, 0),
                soft=0,
                seg=28,
            )
        )


def room():
    """Seen through two doorways: a bed with a hollow in it that isn't a man's, a fly in a heart over it, boots."""
    rbox((0.95, 1.9, 0.3), mat("#8A5A48"), (6.66, 4.05, 0.2), r=0.05, seg=1)
    rbox((0.9, 1.84, 0.16), mat("#F3E3C8"), (6.66, 4.05, 0.42), r=0.07)
    for k in range(5):
        rbox(
            (0.92, 0.27, 0.05),
            mat(("#3E7F78", "#F3D9A0", "#C75C6A", "#F3E3C8", "#6FA34E")[k]),
            (6.66, 3.35 + 0.27 * k, 0.51),
            r=0.02,
            seg=1,
            step=0.5,
        )
    rbox((0.62, 0.36, 0.13), mat("#F1EBDC"), (6.66, 4.78, 0.54), r=0.06)
    for r0, r1, c in ((0, 0.3, "#F0B65A"), (0.3, 0.52, "#F3E3C8"), (0.52, 0.78, "#C75C6A")):
        lathe([(r1, 0), (r1, 0.012), (r0, 0.012)], mat(c), (5.4, 4.35, 0), soft=0, seg=36)
    # The moon over the pond, by somebody who has sat up with it.
    plate(circle(0.46, 40), 0.04, mat(BRASS, gloss=0.6), (5.75, Y0 + 0.07, 1.45), (90, 0, 180), b=0.012, cell=0.2)
    for k, (line, c, x, z) in enumerate(
        (
            (circle(0.41, 36), "#3E6F86", 0, 0),
            (circle(0.2, 28), "#F6E3A6", -0.04, 0.1),
            ([(0.41 * math.cos(a), 0.41 * math.sin(a)) for a in np.linspace(math.pi * 1.08, math.pi * 1.92, 20)], "#2F5B4E", 0, 0),
            (circle(0.028, 14), "#E7CF8C", 0.02, 0.16),
            (circle(0.04, 14), "#E7CF8C", -0.1, 0.06),
        )
    ):
        cutout(line, mat(c), (5.75 - x, Y0 + 0.094 + 0.003 * k, 1.45 + z), (90, 0, 180))
    plate(oval(0.36, 0.4, 16), 0.03, mat(BRASS, gloss=0.6), (X1 - 0.06, 4.1, 1.45), (90, 0, -90), b=0.01, cell=9)
    cutout(oval(0.29, 0.33, 16), PIPING, (X1 - 0.09, 4.1, 1.45), (90, 0, -90))
    ball(1, DARK, (X1 - 0.095, 4.1, 1.43), scale=(0.006, 0.03, 0.045), seg=8)
    for s in (-1, 1):
        ball(1, mat("#A9C0CB"), (X1 - 0.093, 4.1 + s * 0.045, 1.47), (s * 40, 0, 0), (0.005, 0.022, 0.045), 8)
        lathe(
            [(0.06, 0), (0.062, 0.05), (0.05, 0.12), (0.052, 0.26)], mat("#F2B83A", gloss=0.4), (4.55 + 0.09 * s, 5.62, 0), soft=0, seg=10
        )
        ball(1, mat("#F2B83A", gloss=0.4), (4.55 + 0.09 * s, 5.54, 0.04), scale=(0.06, 0.1, 0.045), seg=10)
    rbox((0.55, 0.4, 0.05), mat(PLANK2), (4.5, 3.32, 0.72), r=0.02, seg=1)
    for x, y in ((4.28, 3.17), (4.72, 3.17), (4.28, 3.47), (4.72, 3.47)):
        beam((x, y, 0), (x, y, 0.7), 0.025, seg=6)
    group([lathe([(0.05, 0), (0.055, 0.09), (0.04, 0.12), (0.05, 0.13)], mat("#8FCFD2", gloss=0.8), soft=0, seg=12)], (4.42, 3.3, 0.745))


def door():
    """A screen door: its hinge is at the far end, its lock at the near one. Its origin is the hinge, and it opens outwards."""
    length, h = DOOR[1] - DOOR[0] - 0.03, TOP - 0.06
    frame_ = [rbox((0.05, 0.1, h), mat("#4F9A8C", gloss=0.4), (0, y, h / 2), r=0.02, seg=1, step=0.5) for y in (-0.05, -length + 0.05)]
    frame_ += [
        rbox((0.044, length - 0.02, 0.1), mat("#4F9A8C", gloss=0.4), (0, -length / 2, z), r=0.02, seg=1, step=0.4)
        for z in (0.07, 0.95, h - 0.05)
    ]
    frame_ += [rbox((0.03, length - 0.12, 0.86), mat("#5FAE9E", gloss=0.3), (0, -length / 2, 0.5), r=0.015, seg=1, step=0.07)]
    frame_ += as_trim(
        *(
            tube(
                [(-0.02, -0.12 - k * (length - 0.24) / 5, 0.2), (-0.02, -0.12 - k * (length - 0.24) / 5, 0.84)],
                0.006,
                mat("#4F9A8C"),
                seg=5,
                soft=0,
            )
            for k in range(6)
        )
    )
    screen = [
        cutout(
            [(-0.44, -0.47), (0.44, -0.47), (0.44, 0.47), (-0.44, 0.47)],
            mat("#DDEBE0", alpha=0.15, flat=True),
            (s * 0.012, -length / 2, 1.47),
            (90, 0, 90 * s),
        )
        for s in (-1, 1)
    ]
    wires = [
        tube([(0, -0.1 - k * (length - 0.2) / 9, 1.0), (0, -0.1 - k * (length - 0.2) / 9, h - 0.1)], 0.0022, mat("#4A5F5C"), seg=4, soft=0)
        for k in range(1, 9)
    ] + [tube([(0, -0.1, 1.02 + k * 0.1), (0, -length + 0.1, 1.02 + k * 0.1)], 0.0022, mat("#4A5F5C"), seg=4, soft=0) for k in range(1, 9)]
    o = node("porch_door", [*frame_, *as_trim(*wires), *screen], reach=0.2)
    collider("box", (0.06, length, h), (0, -length / 2, h / 2), parent=o, surface="Wood")
    # The wire is seen through: a hand that lies on it has to stay before it with its wrist, too.
    collider("box", (0.1, length - 0.2, h - 1.1), (-0.04, -length / 2, h / 2 + 0.45), parent=o, surface="Wood")
    lock = node(
        "porch_lock",
        [
            rbox((0.05, 0.1, 0.16), BRASSY, (-0.02, 0, 0), r=0.02),
            cylinder(0.026, 0.012, DARK, (-0.042, 0, 0.012), (0, -90, 0), b=0.003, seg=14),
            *as_trim(cutout([(-0.008, -0.05), (0.008, -0.05), (0.005, -0.01), (-0.005, -0.01)], DARK, (-0.0465, 0, 0), (90, 0, -90))),
        ],
        (-0.03, -length + 0.055, 1.08),
        parent=o,
        reach=0.05,
    )
    node("lock_ring", [torus((0, 0, 0), 0.047, 0.006, mat(SNAP, emit=0.6), "x", 22)], (-0.047, 0, 0.012), parent=lock)
    spot("lock_seat", (-0.055, 0, 0.012), (0, 0, -90), parent=lock)  # looks into the door
    node(
        "door_handle",
        [
            tube(
                [
                    (-0.03, -length + 0.05, 0.86),
                    (-0.085, -length + 0.05, 0.88),
                    (-0.085, -length + 0.05, 0.72),
                    (-0.03, -length + 0.05, 0.74),
                ],
                0.011,
                BRASSY,
                seg=8,
                soft=3,
            )
        ],
        parent=o,
        reach=0.05,
    )


def chair():
    """Rocks about where it stands. It looks ahead."""
    wood, wood2 = mat("#C7744A", gloss=0.35), mat("#B26440", gloss=0.35)
    parts = []
    for s in (-1, 1):
        runner = [(s * 0.33, y, 0.02 + 0.42 * (1 - math.cos(y * 1.15))) for y in np.linspace(-0.62, 0.5, 9)]
        parts += [tube(runner, 0.026, wood2, seg=8, soft=0)]
        for y in (-0.24, 0.26):
            parts.append(tube([(s * 0.33, y, 0.05), (s * 0.33, y * 0.94, 0.36)], 0.024, wood, seg=8))
        parts += [
            tube(
                [(s * 0.39, 0.33, 0.36), (s * 0.41, 0.34, 0.6), (s * 0.41, 0.1, 0.63), (s * 0.4, -0.24, 0.64)], 0.026, wood2, seg=8, soft=3
            ),
            tube([(s * 0.36, -0.26, 0.36), (s * 0.38, -0.4, 1.2)], 0.028, wood, seg=8),
        ]
    parts += [rbox((0.78, 0.62, 0.06), wood, (0, 0.02, 0.38), r=0.028)]
    parts += [tube([(-0.38, -0.4, 1.19), (0, -0.44, 1.26), (0.38, -0.4, 1.19)], 0.04, wood2, seg=10, soft=4)]
    parts += [tube([(x, -0.26, 0.4), (x * 1.06, -0.41, 1.2)], 0.017, wood, seg=6) for x in np.linspace(-0.26, 0.26, 5)]
    parts += [rbox((0.7, 0.54, 0.07), mat("#F3D9A0"), (0, 0.02, 0.435), r=0.035, step=0.2)]
    light = Vector((0.5, 0.55, 0.65))  # the moon, for a chair that looks west
    node("chair_shade", [thrown_shade(parts, (-0.85, -1.05), (0.75, 0.8), light, z=0.016, depth=0.95)])
    o = node("rocking_chair", parts, reach=0.2)
    collider("box", (0.8, 0.62, 0.42), (0, 0.02, 0.22), parent=o, surface="Wood")
    collider("box", (0.8, 0.1, 0.8), (0, -0.34, 0.8), (-9, 0, 0), parent=o, surface="Wood")


def shine():
    """A soft reflection across a pane, by which one sees that there is glass."""
    return [gleam(0.11, 0.34, (0, 0, 0), lean=0.1, alpha=0.3)]


def lamp():
    """Stands on the porch, with its little door towards whoever comes. Its origin is the middle of the glass."""
    green = mat("#2F6B6B", gloss=0.5)
    post = [
        lathe([(0.13, -1.6), (0.12, -1.55), (0.05, -1.48), (0.035, -1.2), (0.035, -0.34), (0.06, -0.26)], green, soft=0, seg=20),
        lathe([(0.1, -0.27), (0.17, -0.235), (0.17, -0.2), (0, -0.2)], green, soft=0, seg=28),
    ]
    for a in range(4):
        x, y = 0.135 * (1 if a in (0, 3) else -1), 0.135 * (1 if a < 2 else -1)
        post.append(tube([(x, y, -0.2), (x, y, 0.2)], 0.011, BRASSY, seg=6))
    post += [lathe([(0, 0.2), (0.215, 0.2), (0.215, 0.225), (0.13, 0.3), (0.05, 0.345), (0.05, 0.37), (0, 0.385)], green, soft=0, seg=28)]
    post += [cylinder(0.042, 0.03, BRASSY, (0, 0, -0.2), b=0.006, seg=16), cylinder(0.03, 0.008, DARK, (0, 0, -0.17), b=0.002, seg=14)]
    panes = [
        cutout(rrect(0.25, 0.38, 0.01), mat("#FFF3D0", alpha=0.1, flat=True), (x, y, 0), (90, 0, turn))
        for x, y, turn in ((0, 0.136, 180), (0.136, 0, 90), (-0.136, 0, -90))
    ]
    o = node(
        "lamp_post",
        [
            *post,
            *panes,
            *as_trim(
                *(streak for x, y, turn in ((0.1365, 0, 90), (-0.1365, 0, -90)) for streak in group(shine(), (x, y, 0), (0, 0, turn)))
            ),
        ],
        reach=0.12,
    )
    collider("box", (0.38, 0.38, 0.18), (0, 0, 0.3), parent=o, surface="Metal_Light")
    collider("box", (0.36, 0.36, 0.07), (0, 0, -0.235), parent=o, surface="Metal_Light")
    collider("box", (0.14, 0.14, 1.3), (0, 0, -0.92), parent=o, surface="Metal_Heavy")
    node("lamp_ring", [torus((0, 0, 0), 0.052, 0.006, mat(SNAP, emit=0.6), n=24)], (0, 0, -0.165), parent=o)
    spot("lamp_seat", (0, 0, -0.168), parent=o)
    node(
        "lamp_glow",
        [glow(0.75, "#FFC45A", (0, 0.02, 0), (90, 0, 0), 0.7), glow(0.2, "#FFF0B8", (0, 0.0, -0.03), (90, 0, 0), 0.9)],
        parent=o,
    )
    knob = for_hands()
    rim = [tube([(0, 0, z), (0.262, 0, z)], 0.011, BRASSY, seg=6) for z in (-0.185, 0.185)] + [
        tube([(x, 0, -0.185), (x, 0, 0.185)], 0.011, BRASSY, seg=6) for x in (0, 0.262)
    ]
    d = node(
        "lamp_door",
        [
            *rim,
            ball(0.026, knob, (0.235, -0.032, 0), seg=28),
            tube([(0.235, 0, 0), (0.235, -0.03, 0)], 0.009, DARK, seg=16),
            cutout(rrect(0.25, 0.36, 0.01), mat("#D6F0EC", alpha=0.26, flat=True), (0.131, -0.002, 0)),
            *as_trim(*group(shine(), (0.131, -0.004, 0))),
        ],
        (-0.131, -0.142, 0),
        parent=o,
        reach=0.05,
    )
    collider("box", (0.07, 0.09, 0.1), (0.225, -0.03, 0), parent=d, surface="Metal_Light")
    collider("box", (0.25, 0.012, 0.36), (0.131, 0, 0), parent=d, surface="Glass_Light")


def night_lantern():
    """By night it hangs from a rafter, and shines on whoever rocks beside it."""
    size, drop = 1.7, 0.72
    parts = group(hanging_lantern(drop / size), scale=size)
    lantern = node(
        "night_lantern", [*parts, glow(0.36, "#FFC46A", (0.03, 0.015, -drop - 0.15), (90, 0, -62), 0.45)], reach=0.05, samples=64
    )
    spot("lantern_light", (-0.4, -0.35, -drop - 0.1), parent=lantern)


def radio():
    """A bakelite radio. Its back is clear, and shows a battery that is much too good for it. The speaker is ahead."""
    shell, cream = mat("#E0634E", gloss=0.75, rim=0.3), mat("#F6EAD2", gloss=0.4)
    body = [
        plate(rrect(0.33, 0.2, 0.07), 0.16, shell, b=0.013, hole=rrect(0.27, 0.145, 0.04)[::-1], cell=0.08),
        rbox((0.28, 0.008, 0.15), mat("#7A3540"), (0, 0.012, 0), r=0.003, seg=1),
    ]
    body += as_trim(
        cutout(rrect(0.29, 0.165, 0.05), cream, (0, 0.0805, 0), (90, 0, 180)),
        *(tube([(x, 0.083, -0.05), (x, 0.083, 0.05)], 0.0045, mat("#8A5A48"), seg=5, soft=0) for x in np.linspace(-0.115, 0.0, 7))
    )
    body += [
        cylinder(0.03, 0.018, DARK, (0.08, 0.079, 0.018), (-90, 0, 0), b=0.005, seg=16),
        *(cylinder(0.013, 0.014, BRASSY, (0.055 + 0.05 * k, 0.079, -0.045), (-90, 0, 0), b=0.003, seg=10) for k in range(2)),
        tube([(-0.1, 0, 0.095), (-0.085, 0, 0.135), (0.085, 0, 0.135), (0.1, 0, 0.095)], 0.011, BRASSY, seg=8, soft=3),
        tube([(0.13, 0.02, 0.09), (0.2, 0.02, 0.3)], 0.004, BRASSY, seg=6),
        ball(0.009, BRASSY, (0.2, 0.02, 0.3), seg=8),
    ]
    glass = cutout(rrect(0.275, 0.15, 0.04), mat("#E8F4F2", alpha=0.12, glass=True, gloss=0.8), (0, -0.078, 0))
    o = node("frog_radio", [*body, glass], reach=0.05)
    collider("box", (0.33, 0.16, 0.2), parent=o, surface="Plastic")
    spot("radio_battery", (-0.012, -0.045, -0.002), (0, 90, 0), parent=o)


def seed_packet():
    """What a gardener sticks beside a sprout, so as to know what it will be. Its origin is where it stands in the soil."""
    paper, brown = mat("#F6E3C0", gloss=0.15, emit=0.3), "#4A3A3A"
    height = 0.32  # of the card's middle
    card = [
        plate(rrect(0.19, 0.25, 0.012), 0.012, paper, (0, 0, height), b=0.003, cell=9),
        rbox((0.19, 0.018, 0.035), mat("#6BA34E", gloss=0.2), (0, 0, height + 0.11), r=0.005, seg=1),
        tube([(0, 0.012, -0.04), (0, 0.012, height)], 0.007, mat(PLANK), seg=6, soft=0),
    ]
    bloom = (-0.022, height + 0.035)
    petals = [
        cutout(
            oval(0.042, 0.022, 10),
            mat("#FFC53D"),
            (bloom[0] + 0.036 * math.cos(a), -0.0075, bloom[1] + 0.036 * math.sin(a)),
            (90, -math.degrees(a), 0),
        )
        for a in np.linspace(0, 2 * math.pi, 11, endpoint=False)
    ]
    picture = [*petals, cutout(circle(0.025, 18), mat("#7A4E2E"), (bloom[0], -0.0085, bloom[1]))]
    for x, z, turn in ((-0.045, -0.07, -20), (0.01, -0.075, 12), (0.06, -0.055, 28)):
        picture += group(
            [
                cutout(oval(0.034, 0.062, 14), mat(brown), (0, -0.0075, 0)),
                *(cutout(oval(0.004, 0.046 - 0.4 * abs(dx), 8), mat(CREAM), (dx, -0.0085, 0)) for dx in (-0.009, 0, 0.009)),
            ],
            (x, 0, height + z),
            (0, turn, 0),
        )
    sprout = [leaf(0.07, 0.035, mat("#8DC45A", gloss=0.2), (0.05, -0.04, 0.1), (40, 0, turn), bend=40, n=4) for turn in (40, 220)]
    sprout += [tube([(0.05, -0.04, 0), (0.05, -0.04, 0.1)], 0.006, mat("#8DC45A"), seg=6, soft=0)]
    node("seed_packet", [*card, *as_trim(*picture), *sprout], reach=0.05)


walls()
roof()
porch()
room()
fixed = [o for o in bpy.context.scene.objects if o.type == "MESH"]
cabin = node("cabin", fixed, reach=0.6, samples=64, eyes=EYES, key=Vector((-0.55, 0.5, 0.65)).normalized())
for v, c in zip(
    cabin.data.vertices, cabin.data.color_attributes["Col"].data
):  # on the long boards of the porch, a post's thin shadow is a blot
    p = cabin.matrix_world @ v.co
    if p.y > 6.3 and -0.1 < p.z < 0.006:
        c.color = (*(a + (1 - a) * 0.75 for a in c.color[:3]), 1)
shell_of(cabin, DIVERS + viewpoints_at([(0, 2.6), (-3.2, 3.2), (0, 6.5)]), [cabin])
for size, at in (
    ((4.1, 2.95, 0.5), (5.92, 7.37, -0.25)),
    ((X1 - X0, Y1 - Y0, 0.5), ((X0 + X1) / 2, (Y0 + Y1) / 2, -0.25)),
    ((0.1, DOOR[0] - Y0, EAVES), (X0, (Y0 + DOOR[0]) / 2, EAVES / 2)),
    ((0.1, Y1 - DOOR[1], EAVES), (X0, (DOOR[1] + Y1) / 2, EAVES / 2)),
    ((X1 - X0, 0.1, EAVES), ((X0 + X1) / 2, Y0, EAVES / 2)),
    ((0.1, Y1 - Y0, EAVES), (X1, (Y0 + Y1) / 2, EAVES / 2)),
    ((BACK[0] - X0, 0.1, EAVES), ((X0 + BACK[0]) / 2, Y1, EAVES / 2)),
    ((X1 - BACK[1], 0.1, EAVES), ((BACK[1] + X1) / 2, Y1, EAVES / 2)),
    ((0.95, 1.9, 0.55), (6.66, 4.05, 0.27)),
    ((0.07, 2.5, 0.82), (X1, 7.4, 0.41)),
    ((0.07, 2.5, 0.82), (X0, 7.4, 0.41)),
    ((1.9, 0.07, 0.82), (4.95, 8.72, 0.41)),
    ((0.3, 0.3, 0.34), (6.75, 8.25, 0.17)),
):
    collider("box", size, at, parent=cabin, surface="Wood")
spot("door_hinge", (X0 - 0.01, DOOR[1] - 0.015, 0.02), parent=cabin)
spot("packet_place", (X0 - 0.2, 4.74, 0.86), (0, 0, -43), parent=cabin)  # in the window's flower box
door()
seed_packet()
chair()
lamp()
night_lantern()
radio()
save()
