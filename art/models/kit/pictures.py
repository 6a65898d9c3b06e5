"""Flat pictures on walls: posters, plans, and portraits of skittles in round frames."""
from .materials import BRASS, CREAM, INK, mat
from .outlines import arch, circle, pill, rrect, smooth_line
from .primitives import cutout, tube


class Picture:
    """Flat shapes on a ground, facing -Y. Each lies 3 mm in front of the one before, or they would flicker from across the room."""

    def __init__(self, ground, outline, depth=.012):
        self.parts, self.depth = [], depth
        self.paint(ground, outline)

    def paint(self, colour, outline, x=0, z=0):
        self.depth -= .003
        self.parts.append(cutout([(x + a, z + b) for a, b in outline], mat(colour, gloss=.1), (0, self.depth, 0)))


def oval(w, h, n=18):
    return [(a * w / 2, b * h / 2) for a, b in circle(1, n)]


def frame(outline, hole, r=.042):
    """A round bar between two outlines with the same number of corners."""
    middle = [((a + c) / 2, 0, (b + d) / 2) for (a, b), (c, d) in zip(outline, hole)]
    return tube(middle, r, mat(BRASS, gloss=.9, metal=1), closed=True, soft=0, seg=7)


def portrait(ground, skin, coat, hat):
    """Somebody to the waist, under an arch 0.74 m wide. The hat is a key of HATS."""
    head = smooth_line([(.13, .34), (.135, .42), (.16, .52), (.15, .66), (.09, .75), (0, .775), (-.09, .75), (-.15, .66), (-.16, .52), (-.135, .42), (-.13, .34)], 3)
    body = smooth_line([(.27, 0), (.25, .16), (.19, .31), (.1, .37), (-.1, .37), (-.19, .31), (-.25, .16), (-.27, 0)], 3)
    p = Picture(ground, [(x, z - .01) for x, z in arch(.62, .98, 18)])
    p.paint(skin, head)
    p.paint(coat, body)
    p.paint(CREAM, pill(.25, .06), 0, .37)
    for z in (.09, .19, .28):
        p.paint(INK, oval(.025, .025, 10), 0, z)
    for s in (-1, 1):
        p.paint(INK, oval(.042, .062, 14), s * .056, .58)
        p.paint('#FFFFFF', oval(.014, .018, 8), s * .056 - .008, .594)
        p.paint(INK, rrect(.05, .011, .005, 2), s * .056, .638)
    p.paint('#E0596A', oval(.05, .042, 14), 0, .538)
    p.paint(INK, pill(.07, .01), 0, .49)
    HATS[hat](p)
    return [*p.parts, frame([(x, z - .07) for x, z in arch(.74, 1.12, 18)], arch(.58, .96, 18))]


def _bun(p):
    p.paint('#5B3366', oval(.2, .19), 0, .8)
    p.paint('#5B3366', oval(.3, .16), 0, .71)
    p.paint('#F0C04E', [(-.16, .755), (.14, .815), (.135, .83), (-.165, .77)])


def _cap(p):
    p.paint('#FBF7EC', oval(.36, .13), 0, .765)
    p.paint('#39477F', rrect(.27, .055, .015), 0, .7)
    p.paint(INK, oval(.25, .05), 0, .675)


def _bone(p):
    for x in (-.15, .15):
        for z in (.745, .8):
            p.paint(CREAM, oval(.075, .075, 12), x, z)
    p.paint(CREAM, rrect(.3, .055, .02), 0, .772)


def _wrap(p):
    for z, turn in ((.72, .02), (.64, -.015), (.46, .02)):
        p.paint('#CDB48C', [(-.125, z - turn), (.125, z + turn), (.12, z + turn + .022), (-.12, z - turn + .022)])


def _topper(p):
    p.paint(INK, [(-.11, .72), (.11, .72), (.125, .885), (-.125, .885)])
    p.paint('#B9475C', [(-.11, .725), (.11, .725), (.113, .765), (-.113, .765)])
    p.paint(INK, pill(.34, .035), 0, .72)


HATS = dict(bun=_bun, cap=_cap, bone=_bone, wrap=_wrap, topper=_topper)
