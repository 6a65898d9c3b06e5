"""Parts of figures that don't move: a skittle's outline, mittens and gloves."""
import math

from mathutils import Vector

from .materials import CREAM, PLAYER, mat
from .objects import fuse
from .primitives import ball, lathe, rbox, tube

SKITTLE = [
    (0, 0),
    (0.2, 0.0),
    (0.27, 0.03),
    (0.29, 0.14),
    (0.285, 0.4),
    (0.235, 0.66),
    (0.165, 0.84),
    (0.15, 0.92),
    (0.205, 1.02),
    (0.245, 1.16),
    (0.235, 1.32),
    (0.15, 1.45),
    (0, 1.49),
]  # one turned body, no legs


def mitten(s, skin, trim):
    """Character hand: one pebble, one thumb, one cuff. Points up, palm to -Y."""
    return [
        ball(1, skin, (0, 0, 0.055), scale=(0.06, 0.036, 0.075), seg=16, name="mitt"),
        ball(1, skin, (-s * 0.055, -0.008, 0.035), (0, -s * 35, 0), (0.022, 0.022, 0.042), 12, "thumb"),
        lathe([(0, -0.024), (0.03, -0.027), (0.05, -0.04), (0.054, -0.02), (0.046, -0.002), (0.03, 0)], trim, soft=3, seg=20, name="cuff"),
    ]


def glove(side, detail, curl=(0.12, 0.08, 0.12, 0.1), hexa=PLAYER):
    """The player's hand: three fingers and a thumb fused into one skin. Fingers to +Y, palm down. side 1 = right.

    detail: metres between the vertices. curl: that of the three fingers and the thumb, 0 to 1."""
    G, T = mat(hexa, gloss=0.25, rim=0.25), mat(CREAM, gloss=0.15)
    o = [
        rbox((0.092, 0.085, 0.036), G, (0, 0.002, 0), r=0.017),
        ball(1, G, (0, -0.035, 0), scale=(0.038, 0.03, 0.02)),
        ball(1, G, (0, -0.058, 0), scale=(0.035, 0.03, 0.0235)),
        ball(1, G, (-side * 0.03, -0.008, -0.006), scale=(0.026, 0.036, 0.021)),
    ]
    for i, x in enumerate((-0.0305, 0, 0.0305)):
        x *= side
        a, yaw = 0.0, math.radians(-6 * (i - 1) * side)
        p = Vector((x, 0.034, 0.001))
        pts = [p.copy()]
        for ln, bend in ((0.040, 75), (0.031, 95), (0.023, 60)):
            a += math.radians(bend) * curl[i]
            ln *= 1.07 if i == 1 else 1
            p = p + Vector((-math.sin(yaw) * math.cos(a) * ln, math.cos(yaw) * math.cos(a) * ln, -math.sin(a) * ln))
            pts.append(p.copy())
        o.append(tube(pts, lambda t: 0.0158 - 0.0015 * t, G, seg=12, soft=3))
    c = curl[3]
    p = Vector((-side * 0.034, -0.016, -0.004))
    pts = [p.copy()]
    for k, ln in enumerate((0.034, 0.031, 0.022)):
        yaw = math.radians(58 - c * (30 + 38 * k))
        p = p + Vector((-side * math.sin(yaw) * ln, math.cos(yaw) * ln, -ln * (0.15 + 0.75 * c)))
        pts.append(p.copy())
    o.append(tube(pts, 0.0158, G, seg=12, soft=3))
    skin = fuse(o, detail, 5, "glove", 0.3)
    out = [skin]
    for i in (-1, 0, 1):  # three stitches on the back
        out.append(tube([(i * 0.0225, -0.012, 0.0178), (i * 0.0235, 0.012, 0.0192)], 0.0021, T, seg=6, soft=1, name="stitch"))
    out.append(
        lathe(
            [(0.026, -0.012), (0.037, -0.014), (0.0415, 0), (0.0385, 0.014), (0.027, 0.016)],
            T,
            (0, -0.068, 0),
            (90, 0, 0),
            (1, 0.68, 1),
            28,
            4,
            "cuff",
        )
    )
    out.append(
        lathe(
            [(0, -0.012), (0.03, -0.012), (0.036, 0), (0.032, 0.016), (0.018, 0.027), (0, 0.03)],
            mat("#4A50A8", gloss=0.3),
            (0, -0.078, 0),
            (90, 0, 0),
            (1, 0.68, 1),
            28,
            3,
            "sleeve",
        )
    )
    return out
