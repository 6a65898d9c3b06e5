"""Parts of figures that don't move: a skittle's outline, mittens and gloves."""
import math

from mathutils import Vector

from .materials import CREAM, PLAYER, mat
from .objects import fuse
from .primitives import ball, lathe, rbox, tube

SKITTLE = [(0, 0), (.2, .0), (.27, .03), (.29, .14), (.285, .4), (.235, .66), (.165, .84), (.15, .92),
           (.205, 1.02), (.245, 1.16), (.235, 1.32), (.15, 1.45), (0, 1.49)]      # one turned body, no legs


def mitten(s, skin, trim):
    """Character hand: one pebble, one thumb, one cuff. Points up, palm to -Y."""
    return [ball(1, skin, (0, 0, .055), scale=(.06, .036, .075), seg=16, name='mitt'),
            ball(1, skin, (-s * .055, -.008, .035), (0, -s * 35, 0), (.022, .022, .042), 12, 'thumb'),
            lathe([(0, -.024), (.03, -.027), (.05, -.04), (.054, -.02), (.046, -.002), (.03, 0)], trim, soft=3, seg=20, name='cuff')]


def glove(side, detail, curl=(.12, .08, .12, .1), hexa=PLAYER):
    """The player's hand: three fingers and a thumb fused into one skin. Fingers to +Y, palm down. side 1 = right.

    detail: metres between the vertices. curl: that of the three fingers and the thumb, 0 to 1."""
    G, T = mat(hexa, gloss=.25, rim=.25), mat(CREAM, gloss=.15)
    o = [rbox((.092, .085, .036), G, (0, .002, 0), r=.017), ball(1, G, (0, -.035, 0), scale=(.038, .03, .02)), ball(1, G, (0, -.058, 0), scale=(.035, .03, .0235)),
         ball(1, G, (-side * .03, -.008, -.006), scale=(.026, .036, .021))]
    for i, x in enumerate((-.0305, 0, .0305)):
        x *= side
        a, yaw = 0.0, math.radians(-6 * (i - 1) * side)
        p = Vector((x, .034, .001))
        pts = [p.copy()]
        for ln, bend in ((.040, 75), (.031, 95), (.023, 60)):
            a += math.radians(bend) * curl[i]
            ln *= 1.07 if i == 1 else 1
            p = p + Vector((-math.sin(yaw) * math.cos(a) * ln, math.cos(yaw) * math.cos(a) * ln, -math.sin(a) * ln))
            pts.append(p.copy())
        o.append(tube(pts, lambda t: .0158 - .0015 * t, G, seg=12, soft=3))
    c = curl[3]
    p = Vector((-side * .034, -.016, -.004))
    pts = [p.copy()]
    for k, ln in enumerate((.034, .031, .022)):
        yaw = math.radians(58 - c * (30 + 38 * k))
        p = p + Vector((-side * math.sin(yaw) * ln, math.cos(yaw) * ln, -ln * (.15 + .75 * c)))
        pts.append(p.copy())
    o.append(tube(pts, .0158, G, seg=12, soft=3))
    skin = fuse(o, detail, 5, 'glove', .3)
    out = [skin]
    for i in (-1, 0, 1):                            # three stitches on the back
        out.append(tube([(i * .0225, -.012, .0178), (i * .0235, .012, .0192)], .0021, T, seg=6, soft=1, name='stitch'))
    out.append(lathe([(.026, -.012), (.037, -.014), (.0415, 0), (.0385, .014), (.027, .016)], T, (0, -.068, 0), (90, 0, 0), (1, .68, 1), 28, 4, 'cuff'))
    out.append(lathe([(0, -.012), (.03, -.012), (.036, 0), (.032, .016), (.018, .027), (0, .03)], mat('#4A50A8', gloss=.3), (0, -.078, 0), (90, 0, 0), (1, .68, 1), 28, 3, 'sleeve'))
    return out
