"""Robot hands: a tin toy with hinges, rivets, a gauge and a ribbed cuff. Its lamps have a u each, along which the game runs a light."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *
from kit.hands import *

reset()
TIN, STEEL, RED = mat("#C4D6F2", gloss=0.75, rim=0.25), mat("#56608C", gloss=0.6), mat("#D9534A", gloss=0.7, rim=0.2)
GOLD, LAMP = mat(BRASS, gloss=0.8, metal=1), mat("#C9701E", gloss=0.9)


def lamp(r, at, u, rot=(0, 0, 0), length=1):
    bulb = lathe([(r, -r * 0.3), (r * 0.85, r * 0.45), (r * 0.45, r * 0.8), (0, r * 0.9)], LAMP, at, rot, (1, length, 1), 10, 0)
    return as_trim(texcoords(bulb, lambda _: (u, 1)))[0]


def rivet(at, rot=(0, 0, 0)):
    return as_trim(lathe([(0.0024, -0.0005), (0.0017, 0.0012), (0, 0.0018)], GOLD, at, rot, seg=6, soft=0))[0]


case = rbox((0.098, 0.078, 0.038), TIN, (0, -0.016, 0), r=0.010, step=0.02)
for v in case.data.vertices:
    v.co.x *= 1 - 0.24 * smoothstep(0, 1, (0.012 - v.co.y) / 0.06)
lid = rbox((0.066, 0.058, 0.006), RED, (0, -0.016, 0.0185), r=0.003, step=0.02)
for v in lid.data.vertices:
    v.co.x *= 1.04 + 0.16 * v.co.y / 0.029
gauge = group(
    [
        lathe([(0.0160, 0), (0.0160, 0.003), (0.0145, 0.0046), (0.0128, 0.003)], GOLD, seg=20, soft=0),
        *as_trim(
            disc(0.013, 0.003, mat(CREAM, gloss=0.6), b=0.0002, seg=20),
            tube([(0, -0.002, 0.0036), (0.003, 0.003, 0.0036), (0.006, 0.008, 0.0036)], lambda t: 0.0014 - 0.0008 * t, RED, seg=5, soft=0),
            ball(0.0022, STEEL, (0, -0.002, 0.0036), seg=8),
            *[
                cutout(
                    rrect(0.0012, 0.003, 0.0005, 1),
                    mat(INK),
                    (0.0098 * math.sin(a), 0.0098 * math.cos(a), 0.0033),
                    (0, 0, -math.degrees(a)),
                )
                for a in np.linspace(-1.3, 1.3, 5)
            ],
        ),
    ],
    (0, -0.0255, 0.021),
)
grille = [rbox((0.046, 0.005, 0.004), STEEL, (0, y, -0.019), r=0.002, seg=1) for y in (-0.036, -0.025, -0.014, -0.003)]
parts = on_bone(
    "wrist",
    case,
    lid,
    *gauge,
    *grille,
    *[rivet((s * x, y, 0.0215)) for s in (1, -1) for x, y in ((0.0235, -0.038), (0.028, -0.016))],
    *[lamp(0.0052, (0.0138 * (i - 2), 0.003, 0.022), 0.30 + 0.05 * i) for i in range(5)],
)

for finger, (_, _, bones) in FINGERS.items():
    start = 0
    for i, length in enumerate(bones):
        w, h = 0.0285 - 0.0012 * i, 0.0265 - 0.0016 * i
        hinge = lathe(
            [
                (0, -w * 0.53),
                (h * 0.2, -w * 0.53),
                (h * 0.22, -w * 0.46),
                (h * 0.44, -w * 0.44),
                (h * 0.44, w * 0.44),
                (h * 0.22, w * 0.46),
                (h * 0.2, w * 0.53),
                (0, w * 0.53),
            ],
            STEEL,
            rot=(0, 90, 0),
            seg=12,
            soft=0,
        )
        size = length - (0.005 if i == 2 else 0.011)
        shell = rbox((w, size, h), RED if i == 2 else TIN, (0, 0.0055 + size / 2, 0), r=0.010 if i == 2 else 0.005, step=0.1)
        lamps = [lamp(0.0040, (0, length / 2, h / 2), 0.55 + 0.1 * i, length=1.5)] if i < 2 else []
        parts += on_bone(f"{finger}_{i + 1}", *along(finger, start, shell, hinge, *lamps))
        start += length

ribs = round_wrist([(0.030 + 0.003 * (i % 2), -0.020 + 0.0035 * i) for i in range(5)], STEEL, flat=0.62, seg=20, soft=0)
cuff = round_wrist(
    [(0.026, -0.008), (0.038, -0.009), (0.041, -0.006), (0.0415, 0.004), (0.041, 0.014), (0.038, 0.017), (0.027, 0.017)],
    TIN,
    -0.072,
    soft=0,
)
lamps = [
    lamp(0.0044, (0.0412 * math.sin(a), -0.076, 0.033 * math.cos(a)), a / (2 * math.pi), (0, math.degrees(a), 0))
    for a in np.arange(12) * math.pi / 6
]
parts += on_bone("wrist", ribs, cuff, sleeve_end(), *lamps)
pair(parts, shade_floor=0.6)
save(fixed=False)
