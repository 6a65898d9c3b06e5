"""Flat pictures on walls: posters, plans, and portraits of skittles in round frames."""
from .materials import BRASS, CREAM, INK, mat
from .outlines import arch, circle, half_sun, pill, rrect, smooth_line
from .primitives import cutout, tube


class Picture:
    """Flat shapes on a ground, facing -Y. Each lies 3 mm in front of the one before, or they would flicker from across the room.
    Under a lamp that is only painted, they shine by themselves: emit."""

    def __init__(self, ground, outline, depth=0.012, emit=0.0):
        self.parts, self.depth, self.emit = [], depth, emit
        self.paint(ground, outline)

    def paint(self, colour, outline, x=0, z=0):
        self.depth -= 0.003
        self.parts.append(cutout([(x + a, z + b) for a, b in outline], mat(colour, gloss=0.1, emit=self.emit), (0, self.depth, 0)))


def photo_backdrop(w, h, floor, colours, middle=0.0):
    """The room in which the creatures are photographed, for as_trim(). Middle and floor are heights of the picture's middle and of the
    ground on which they stand. Colours: of the wall, its dots, three arches and the ground."""

    def shown(line, colour, layer):
        return cutout(line, mat(colour, emit=0.55), (0, -0.0036 - 0.0004 * layer, 0))

    wall, dots, *arches, ground = colours
    return [
        shown([(x, z + middle) for x, z in rrect(w, h, 0.008, 3)], wall, 0),
        *(
            shown(circle(0.006, 14, x * w, z * h + middle), dots, 1)
            for x, z in ((-0.37, 0.353), (-0.18, 0.206), (0.0, 0.388), (0.2, 0.212), (0.38, 0.365), (-0.393, 0.047), (0.405, 0.035))
        ),
        *(
            shown([(x, z + floor) for x, z in half_sun(0, r, 28)], colour, 2 + i)
            for i, (r, colour) in enumerate(zip((0.078, 0.062, 0.046), arches))
        ),
        shown([(-w / 2, middle - h / 2), (w / 2, middle - h / 2), (w / 2, floor), (-w / 2, floor)], ground, 5),
    ]


def oval(w, h, n=18):
    return [(a * w / 2, b * h / 2) for a, b in circle(1, n)]


def frame(outline, hole, r=0.042):
    """A round bar between two outlines with the same number of corners."""
    middle = [((a + c) / 2, 0, (b + d) / 2) for (a, b), (c, d) in zip(outline, hole)]
    return tube(middle, r, mat(BRASS, gloss=0.9, metal=1), closed=True, soft=0, seg=7)


def portrait(ground, skin, coat, hat, emit=0.0):
    """Somebody to the waist, under an arch 0.74 m wide. The hat is a key of HATS."""
    head = smooth_line(
        [
            (0.13, 0.34),
            (0.135, 0.42),
            (0.16, 0.52),
            (0.15, 0.66),
            (0.09, 0.75),
            (0, 0.775),
            (-0.09, 0.75),
            (-0.15, 0.66),
            (-0.16, 0.52),
            (-0.135, 0.42),
            (-0.13, 0.34),
        ],
        3,
    )
    body = smooth_line([(0.27, 0), (0.25, 0.16), (0.19, 0.31), (0.1, 0.37), (-0.1, 0.37), (-0.19, 0.31), (-0.25, 0.16), (-0.27, 0)], 3)
    p = Picture(ground, [(x, z - 0.01) for x, z in arch(0.62, 0.98, 18)], emit=emit)
    p.paint(skin, head)
    p.paint(coat, body)
    p.paint(CREAM, pill(0.25, 0.06), 0, 0.37)
    for z in (0.09, 0.19, 0.28):
        p.paint(INK, oval(0.025, 0.025, 10), 0, z)
    for s in (-1, 1):
        p.paint(INK, oval(0.042, 0.062, 14), s * 0.056, 0.58)
        p.paint("#FFFFFF", oval(0.014, 0.018, 8), s * 0.056 - 0.008, 0.594)
        p.paint(INK, rrect(0.05, 0.011, 0.005, 2), s * 0.056, 0.638)
    p.paint("#E0596A", oval(0.05, 0.042, 14), 0, 0.538)
    p.paint(INK, pill(0.07, 0.01), 0, 0.49)
    HATS[hat](p)
    return [*p.parts, frame([(x, z - 0.07) for x, z in arch(0.74, 1.12, 18)], arch(0.58, 0.96, 18))]


def _bun(p):
    p.paint("#5B3366", oval(0.2, 0.19), 0, 0.8)
    p.paint("#5B3366", oval(0.3, 0.16), 0, 0.71)
    p.paint("#F0C04E", [(-0.16, 0.755), (0.14, 0.815), (0.135, 0.83), (-0.165, 0.77)])


def _cap(p):
    p.paint("#FBF7EC", oval(0.36, 0.13), 0, 0.765)
    p.paint("#39477F", rrect(0.27, 0.055, 0.015), 0, 0.7)
    p.paint(INK, oval(0.25, 0.05), 0, 0.675)


def _bone(p):
    for x in (-0.15, 0.15):
        for z in (0.745, 0.8):
            p.paint(CREAM, oval(0.075, 0.075, 12), x, z)
    p.paint(CREAM, rrect(0.3, 0.055, 0.02), 0, 0.772)


def _wrap(p):
    for z, turn in ((0.72, 0.02), (0.64, -0.015), (0.46, 0.02)):
        p.paint("#CDB48C", [(-0.125, z - turn), (0.125, z + turn), (0.12, z + turn + 0.022), (-0.12, z - turn + 0.022)])


def _topper(p):
    p.paint(INK, [(-0.11, 0.72), (0.11, 0.72), (0.125, 0.885), (-0.125, 0.885)])
    p.paint("#B9475C", [(-0.11, 0.725), (0.11, 0.725), (0.113, 0.765), (-0.113, 0.765)])
    p.paint(INK, pill(0.34, 0.035), 0, 0.72)


HATS = dict(bun=_bun, cap=_cap, bone=_bone, wrap=_wrap, topper=_topper)
