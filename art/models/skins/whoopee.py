"""Whoopee hands: blown-up rubber with the two cushions of a peach on the back, over a spotted waistband."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *
from kit.hands import *

reset()
PEACH, BLUSH = mat("#FFC296", gloss=0.6, rim=0.3), "#F7827E"


def sausages(name):
    a, b, c = FINGERS[name][2]
    first = ((0.028, 0.0195),) if name == "thumb" else ((0.011, 0.0150), (a * 0.72, 0.0176))
    return *first, (a + b * 0.45, 0.0172), (a + b + 0.008, 0.0200), (a + b + c, 0.0172)


skin = soft_hand(PEACH, ((-0.076, 0.030, 0.0235), (-0.038, 0.043, 0.0230), (-0.004, 0.051, 0.0235), (0.031, 0.0510, 0.0190)), sausages)
parts = [tint(skin, BLUSH, lambda p: 0.75 * smoothstep(0, 1, ((p - Vector((-0.012, 0, 0))).length - 0.075) / 0.06))]
for s in (1, -1):
    cheek = lathe(
        [(0, -0.037), (0.020, -0.030), (0.0305, -0.010), (0.029, 0.012), (0.017, 0.033), (0, 0.041)],
        PEACH,
        (s * 0.0195, -0.017, 0.0150),
        (-90, 0, s * 13),
        (1, 0.95, 1),
        24,
        3,
    )
    parts += on_bone("wrist", tint(cheek, BLUSH, lambda p: smoothstep(0, 1, (p.x * 0.7 + p.y + 0.045) / 0.075)))
LEAF = mat("#6BA84F", gloss=0.4, rim=0.2)
parts += on_bone(
    "wrist",
    tube([(0, -0.038, 0.026), (0, -0.046, 0.036), (0.002, -0.050, 0.044)], 0.0026, mat("#74503C"), seg=6, soft=2),
    *[leaf(size, size * 0.5, LEAF, (0, -0.047, 0.040), (14, 0, yaw), bend=40, n=6) for size, yaw in ((0.036, 82), (0.024, -100))],
)

# The air leaves by a flat nozzle on the heel of the hand.
RUBBER = mat("#EE6F86", gloss=0.6, rim=0.2)
nozzle = lathe(
    [(0.008, -0.004), (0.0068, 0.008), (0.0085, 0.016), (0.0125, 0.020), (0.0120, 0.0235), (0.0075, 0.022), (0, 0.012)],
    RUBBER,
    (0.034, -0.030, -0.004),
    (90, 0, 78),
    (1, 0.5, 1),
    14,
    2,
)

band = round_wrist(
    [(0.028, -0.018), (0.040, -0.020), (0.0435, -0.013), (0.0435, -0.010), (0.0435, 0.008), (0.040, 0.016), (0.027, 0.017)],
    mat("#FFF6E4", gloss=0.2),
    flat=0.84,
    seg=48,
    soft=0,
)
frill = scallop(round_wrist([(0.036, -0.001), (0.0425, -0.006), (0.047, -0.003), (0.0435, 0.004)], RUBBER, -0.054, 0.84, 64, 0), 16, 0.035)
dots = []
for i in range(16):
    a = 2 * math.pi * i / 16
    dots.append(
        ball(
            0.0040,
            RUBBER,
            (0.0435 * math.sin(a), -0.0645 - 0.0095 * (i % 2), 0.0435 * 0.84 * math.cos(a)),
            (0, math.degrees(math.atan2(0.84 * math.sin(a), math.cos(a))), 0),
            (1, 1, 0.22),
            8,
        )
    )
parts += on_bone("wrist", nozzle, band, sleeve_end(), *as_trim(frill, *dots))
pair(parts, shade_floor=0.4)
save(fixed=False)
