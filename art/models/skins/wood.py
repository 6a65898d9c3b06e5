"""Oak hands: turned joints on balls with brass pins, grain and a knot, and a cuff of bark from which a twig still grows."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *
from kit.hands import *

reset()
OAK, DARK, GRAIN, PIN = (
    mat("#E3B276", gloss=0.45, rim=0.2),
    mat("#9C6640", gloss=0.5),
    mat("#B57A48", gloss=0.3),
    mat(BRASS, gloss=0.8, metal=1),
)

outline = smooth_line(
    [
        (0, -0.056),
        (0.026, -0.052),
        (0.042, -0.022),
        (0.050, 0.010),
        (0.046, 0.025),
        (0, 0.029),
        (-0.046, 0.025),
        (-0.049, 0.010),
        (-0.036, -0.018),
        (-0.025, -0.051),
    ],
    4,
    True,
)
rings = [
    (0.0, -0.0185),
    (0.4, -0.019),
    (0.72, -0.0185),
    (0.9, -0.015),
    (0.98, -0.008),
    (1, 0),
    (0.98, 0.008),
    (0.9, 0.0155),
    (0.72, 0.0195),
    (0.4, 0.0212),
    (0, 0.0216),
]
palm = loft([[(x * k, (y + 0.01) * k - 0.01, z) for x, y in outline] for k, z in rings], OAK)
parts = on_bone(
    "wrist",
    tint(palm, "#CF965A", lambda p: 0.5 + 0.5 * math.sin(p.x * 110)),
    ball(0.0235, DARK, (0, -0.060, 0), scale=(1.12, 1, 0.86), seg=16),
)

KNOT = (0.008, -0.008)
for side in (1, -1):
    face = surface_of(palm, side=side)
    lines = [
        tube([face(KNOT[0] + a * r, KNOT[1] + b * r * 1.5, -0.0002) for a, b in circle(1, 14)], 0.0009, GRAIN, seg=4, soft=0, closed=True)
        for r in (0.0075,)
    ]
    lines.append(ball(0.0036, DARK, face(*KNOT, -0.0003), scale=(1, 1.5, 0.3), seg=10))
    for x, start, end in (
        (-0.027, -0.026, 0.021),
        (-0.014, -0.046, 0.023),
        (-0.001, -0.049, 0.024),
        (0.015, -0.047, 0.023),
        (0.029, -0.030, 0.020),
    ):
        bulge = math.copysign(0.008, x - KNOT[0]) * math.exp(-abs(x - KNOT[0]) / 0.035)
        path = [face(x + bulge * math.exp(-(((y - KNOT[1]) / 0.017) ** 2)), y, -0.0002) for y in np.linspace(start, end, 11)]
        lines.append(tube(path, lambda t: 0.0004 + 0.0007 * math.sin(math.pi * t), GRAIN, seg=4, soft=0))
    parts += on_bone("wrist", *as_trim(*lines))

for number, (finger, (_, _, bones)) in enumerate(FINGERS.items()):
    start = 0
    for i, length in enumerate(bones):
        r = 0.0150 - 0.0007 * i + 0.001 * (finger == "thumb")
        tip = (
            [(r * math.cos(a), length + 0.002 - 0.014 * (1 - math.sin(a))) for a in np.linspace(0.2, math.pi / 2, 5)]
            if i == 2
            else [(r, length - 0.009), (r * 0.9, length - 0.0050), (r * 0.6, length - 0.0030)]
        )
        limb = lathe([(r * 0.6, 0.0030), (r * 0.9, 0.0050), (r, 0.009)] + tip, OAK, rot=(-90, 0, 0), seg=14, soft=0)
        tint(limb, "#C68A50", lambda p: max(0, math.sin(5 * math.atan2(p.x, p.z) + number + 2 * i)) * 0.55)
        joint = ball(r * 0.84, DARK, seg=12)
        pins = as_trim(*[ball(0.0030, PIN, (s * r * 0.98, 0.011, 0), scale=(0.45, 1, 1), seg=6) for s in (1, -1)])
        parts += on_bone(f"{finger}_{i + 1}", *along(finger, start, limb, joint, *pins))
        start += length

bark = scallop(
    round_wrist(
        [(0.037, -0.010), (0.041, -0.009), (0.042, 0.003), (0.041, 0.015), (0.030, 0.017)],
        mat("#74503C", gloss=0.1),
        -0.074,
        seg=44,
        soft=0,
    ),
    11,
    0.04,
)
cut = round_wrist([(0.018, -0.0095), (0.030, -0.0105), (0.038, -0.0102)], mat("#F2D6A2", gloss=0.3), -0.074, soft=0)
lobes = [
    (math.sin(math.pi * t**1.25) ** 0.55 * (0.0068 + 0.0052 * abs(math.sin(3.5 * math.pi * t)) ** 0.7), 0.040 * t)
    for t in np.linspace(0, 1, 29)[1:-1]
]
leaf_edge = [(0, 0), *lobes, (0, 0.0402), *[(-x, y) for x, y in reversed(lobes)]]
sprig = group(
    [
        plate(leaf_edge, 0.0022, mat("#6BA84F", gloss=0.4, rim=0.2), rot=(0, 0, 0), b=0.0004, cell=1),
        tube(
            [(0, -0.008, -0.005), (0, 0, 0.0006), (0, 0.015, 0.0011), (0, 0.031, 0.0009)],
            lambda t: 0.0016 - 0.001 * t,
            mat("#4A7A3C"),
            seg=5,
            soft=1,
        ),
    ],
    (0.004, -0.078, 0.039),
    (10, 0, -58),
)
acorn = group(
    [
        lathe([(0, -0.014), (0.0022, -0.0115), (0.0068, -0.006), (0.0074, 0.002)], mat("#D9984A", gloss=0.7), seg=12, soft=2),
        lathe([(0.007, -0.001), (0.009, 0.001), (0.0072, 0.0058), (0.0016, 0.008), (0.0012, 0.012), (0, 0.0125)], DARK, seg=12, soft=0),
    ],
    (-0.011, -0.076, 0.0405),
    (0, 90, 25),
)
parts += on_bone("wrist", bark, cut, sleeve_end(), *sprig, *acorn)
# The bones are in another order than the gloves': a hand finds them by name.
pair(parts, finger_order=("thumb", "pinky", "middle", "index"), shade_floor=0.6)
save(fixed=False)
