"""Waffle hands: a slab and four sticks, syrup in some pockets, a cuff of whipped cream with berries. The butter is a node of its own."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *
from kit.hands import *

reset()
DOUGH, SYRUP, WHIP = mat('#F7C566', gloss=.2, rim=.2), mat('#A8500F', gloss=.45), mat('#FFF6E4', gloss=.25, rim=.15)
DEPTH = .0062
PALM_CELL, PALM_HALF, PALM_Y = .0228, .0195, -.009


def waffle(columns, rows, cell, half, rounding, taper=lambda y: 1):
    """A slab round the origin with pockets on both faces. cell is (width, length); taper narrows it along y."""
    def axis(count, size):                          # (position, is in a pocket)
        return [((i + t - count / 2) * size, .2 < t < .8) for i in range(count) for t in (0, .12, .23, .77, .88)] + [(count / 2 * size, False)]
    X, Y = axis(columns, cell[0]), axis(rows, cell[1])
    n, m = len(X), len(Y)
    V = [(x, y, s * (half - DEPTH * (a and b))) for s in (1, -1) for y, b in Y for x, a in X]
    F = [(j * n + i, j * n + i + 1, (j + 1) * n + i + 1, (j + 1) * n + i) for j in range(m - 1) for i in range(n - 1)]
    F += [tuple(n * m + i for i in reversed(f)) for f in F]
    border = list(range(n - 1)) + [j * n + n - 1 for j in range(m - 1)] + [n * m - 1 - i for i in range(n - 1)] + [j * n for j in range(m - 1, 0, -1)]
    rings = [border]
    for out, height in ((.7, .74), (1, 0), (.7, -.74)):
        rings.append(list(range(len(V), len(V) + len(border))))
        for x, y, _ in [V[i] for i in border]:
            away = Vector((x - max(X[2][0], min(X[-3][0], x)), y - max(Y[2][0], min(Y[-3][0], y)))).normalized() * rounding * out
            V.append((x + away.x, y + away.y, half * height))
    rings.append([n * m + i for i in border])
    F += [(a[i], a[i - 1], b[i - 1], b[i]) for a, b in zip(rings, rings[1:]) for i in range(len(border))]
    o = mesh('waffle', [(x * taper(y), y, z) for x, y, z in V], F, DOUGH)
    return tint(o, '#DE9440', lambda p: .9 * (abs(abs(p.z) - half + DEPTH) < 1e-5) + .45 * (p.z == 0))


def palm_taper(y):
    return 1 - .2 * smoothstep(0, 1, -y / .05)


palm = place(waffle(4, 4, (PALM_CELL, PALM_CELL), PALM_HALF, .0065, palm_taper), (0, PALM_Y, 0))
parts = on_bone('wrist', palm, round_wrist([(.034, -.016), (.031, .005)], DOUGH, flat=.52, seg=14, soft=0))
for column, row in ((0, 3), (1, 3), (3, 1), (3, 0), (0, 1)):
    y = (row - 1.5) * PALM_CELL
    pool = ball(PALM_CELL * .5, SYRUP, ((column - 1.5) * PALM_CELL * palm_taper(y), y + PALM_Y, PALM_HALF - .0036), scale=(palm_taper(y), 1, .2), seg=10)
    parts += on_bone('wrist', *as_trim(pool))

for finger, (_, _, bones) in FINGERS.items():
    start = .010 if finger == 'thumb' else -.004
    cell = (sum(bones) - .004 - start) / 5
    stick = place(waffle(1, 5, (.0215, cell), .0135, .0052), (0, 0, .002))
    parts += on_fingers(finger, *along(finger, start + 2.5 * cell, stick))

# The cream is piped: a ring of ridges that wind round it.
RIDGES, STEPS = 5, 50
cream = []
for i in range(STEPS + 1):
    a = 2 * math.pi * i / STEPS
    ring = []
    for j in range(2 * RIDGES):
        b, r = math.pi * j / RIDGES + 1.2 * a, (.0155, .0118)[j % 2]
        ring.append(((.035 + r * .8 * math.cos(b)) * math.cos(a), -.077 + r * math.sin(b), (.028 + r * .8 * math.cos(b)) * math.sin(a)))
    cream.append(ring)
berries = [ball(.0072, mat('#5660B8', gloss=.5, rim=.3), at, seg=12) for at in ((.014, -.070, .0385), (.0235, -.078, .033))]
berries.append(lathe([(0, -.015), (.0065, -.010), (.0105, .001), (.008, .009), (0, .0105)], mat('#E8474F', gloss=.7), (-.008, -.073, .041), (90, 0, -50), seg=12, soft=2))
berries += group([ball(.0055, mat('#5FA55A', gloss=.3), (.0045 * math.cos(a), -.0102, .0045 * math.sin(a)), (0, -math.degrees(a), 0), (1, .3, .5), 6) for a in np.arange(5) * 1.257],
                 (-.008, -.073, .041), (0, 0, -50))
parts += on_bone('wrist', loft(cream, WHIP), sleeve_end(), *berries)
pair(parts, shade_floor=.45)

# Its origin is on the waffle's back, and it turns about Z.
BUTTER = mat('#FFEF9C', gloss=.6, rim=.2)
pat = [rbox((.027, .027, .011), BUTTER, (0, 0, .0065), r=.0035), scallop(disc(.0205, .003, mat('#FFDD6E', gloss=1), (0, 0, -.0005), b=.0025, seg=30), 5, .08)]
butter = join(pat, 'butter')
save(fixed=False)
