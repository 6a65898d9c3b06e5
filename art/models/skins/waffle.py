"""Waffle hands: a slab and four sticks, syrup in some pockets, a cuff of whipped cream with berries. The butter is a node of its own."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *
from kit.hands import *

reset()
DOUGH, SYRUP, WHIP = mat("#F7C566", gloss=0.2, rim=0.2), mat("#A8500F", gloss=0.45), mat("#FFF6E4", gloss=0.25, rim=0.15)
DEPTH = 0.0062
PALM_CELL, PALM_HALF, PALM_Y = 0.0228, 0.0195, -0.009


def waffle(columns, rows, cell, half, rounding, taper=lambda y: 1):
    """A slab round the origin with pockets on both faces. cell is (width, length); taper narrows it along y."""

    def axis(count, size):  # (position, is in a pocket)
        return [((i + t - count / 2) * size, 0.2 < t < 0.8) for i in range(count) for t in (0, 0.12, 0.23, 0.77, 0.88)] + [
            (count / 2 * size, False)
        ]

    X, Y = axis(columns, cell[0]), axis(rows, cell[1])
    n, m = len(X), len(Y)
    V = [(x, y, s * (half - DEPTH * (a and b))) for s in (1, -1) for y, b in Y for x, a in X]
    F = [(j * n + i, j * n + i + 1, (j + 1) * n + i + 1, (j + 1) * n + i) for j in range(m - 1) for i in range(n - 1)]
    F += [tuple(n * m + i for i in reversed(f)) for f in F]
    border = (
        list(range(n - 1))
        + [j * n + n - 1 for j in range(m - 1)]
        + [n * m - 1 - i for i in range(n - 1)]
        + [j * n for j in range(m - 1, 0, -1)]
    )
    rings = [border]
    for out, height in ((0.7, 0.74), (1, 0), (0.7, -0.74)):
        rings.append(list(range(len(V), len(V) + len(border))))
        for x, y, _ in [V[i] for i in border]:
            away = Vector((x - max(X[2][0], min(X[-3][0], x)), y - max(Y[2][0], min(Y[-3][0], y)))).normalized() * rounding * out
            V.append((x + away.x, y + away.y, half * height))
    rings.append([n * m + i for i in border])
    F += [(a[i], a[i - 1], b[i - 1], b[i]) for a, b in zip(rings, rings[1:]) for i in range(len(border))]
    o = mesh("waffle", [(x * taper(y), y, z) for x, y, z in V], F, DOUGH)
    return tint(o, "#DE9440", lambda p: 0.9 * (abs(abs(p.z) - half + DEPTH) < 1e-5) + 0.45 * (p.z == 0))


def palm_taper(y):
    return 1 - 0.2 * smoothstep(0, 1, -y / 0.05)


palm = place(waffle(4, 4, (PALM_CELL, PALM_CELL), PALM_HALF, 0.0065, palm_taper), (0, PALM_Y, 0))
parts = on_bone("wrist", palm, round_wrist([(0.034, -0.016), (0.031, 0.005)], DOUGH, flat=0.52, seg=14, soft=0))
for column, row in ((0, 3), (1, 3), (3, 1), (3, 0), (0, 1)):
    y = (row - 1.5) * PALM_CELL
    pool = ball(
        PALM_CELL * 0.5,
        SYRUP,
        ((column - 1.5) * PALM_CELL * palm_taper(y), y + PALM_Y, PALM_HALF - 0.0036),
        scale=(palm_taper(y), 1, 0.2),
        seg=10,
    )
    parts += on_bone("wrist", *as_trim(pool))

for finger, (_, _, bones) in FINGERS.items():
    start = 0.010 if finger == "thumb" else -0.004
    cell = (sum(bones) - 0.004 - start) / 5
    stick = place(waffle(1, 5, (0.0215, cell), 0.0135, 0.0052), (0, 0, 0.002))
    parts += on_fingers(finger, *along(finger, start + 2.5 * cell, stick))

# The cream is piped: a ring of ridges that wind round it.
RIDGES, STEPS = 5, 50
cream = []
for i in range(STEPS + 1):
    a = 2 * math.pi * i / STEPS
    ring = []
    for j in range(2 * RIDGES):
        b, r = math.pi * j / RIDGES + 1.2 * a, (0.0155, 0.0118)[j % 2]
        ring.append(
            ((0.035 + r * 0.8 * math.cos(b)) * math.cos(a), -0.077 + r * math.sin(b), (0.028 + r * 0.8 * math.cos(b)) * math.sin(a))
        )
    cream.append(ring)
berries = [ball(0.0072, mat("#5660B8", gloss=0.5, rim=0.3), at, seg=12) for at in ((0.014, -0.070, 0.0385), (0.0235, -0.078, 0.033))]
berries.append(
    lathe(
        [(0, -0.015), (0.0065, -0.010), (0.0105, 0.001), (0.008, 0.009), (0, 0.0105)],
        mat("#E8474F", gloss=0.7),
        (-0.008, -0.073, 0.041),
        (90, 0, -50),
        seg=12,
        soft=2,
    )
)
berries += group(
    [
        ball(
            0.0055,
            mat("#5FA55A", gloss=0.3),
            (0.0045 * math.cos(a), -0.0102, 0.0045 * math.sin(a)),
            (0, -math.degrees(a), 0),
            (1, 0.3, 0.5),
            6,
        )
        for a in np.arange(5) * 1.257
    ],
    (-0.008, -0.073, 0.041),
    (0, 0, -50),
)
parts += on_bone("wrist", loft(cream, WHIP), sleeve_end(), *berries)
pair(parts, shade_floor=0.45)

# Its origin is on the waffle's back, and it turns about Z.
BUTTER = mat("#FFEF9C", gloss=0.6, rim=0.2)
pat = [
    rbox((0.027, 0.027, 0.011), BUTTER, (0, 0, 0.0065), r=0.0035),
    scallop(disc(0.0205, 0.003, mat("#FFDD6E", gloss=1), (0, 0, -0.0005), b=0.0025, seg=30), 5, 0.08),
]
butter = join(pat, "butter")
save(fixed=False)
