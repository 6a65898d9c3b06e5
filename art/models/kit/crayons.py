"""Crayon drawings on paper, as Otto makes them. Imported by itself."""
import math
import random

import numpy as np
from mathutils import Vector

from .materials import mat
from .objects import *
from .outlines import rrect, smooth_line
from .primitives import *

W, H = 0.46, 0.58
rnd = random.Random(7)
RED, BLUE, YELLOW, GREEN, BLACK, ORANGE, GREY, PEACH = (
    "#E0483E",
    "#3F78C0",
    "#F0B429",
    "#4E9A4B",
    "#2E2C40",
    "#EE7A2B",
    "#8C93A6",
    "#F4A988",
)


class Sheet:
    """A sheet of paper, 46 x 58 cm. Strokes are given in centimetres from its middle, and wobble."""

    def __init__(self, x, z, tilt, paper="#FBF3DF"):
        self.parts, self.at, self.tilt, self.depth = [], (x, 0, z), tilt, -0.004
        self.parts.append(cutout(rrect(W, H, 0.012, 2), mat(paper)))
        self.parts.append(disc(0.014, 0.012, mat("#D9574A", gloss=0.6), (0, -0.001, H / 2 - 0.025), (90, 0, 0), seg=10))

    def line(self, colour, *points, width=1.3, closed=False):
        line = [
            Vector((x, y))
            for x, y in smooth_line([(x + rnd.uniform(-0.25, 0.25), y + rnd.uniform(-0.25, 0.25)) for x, y in points], 3, closed=closed)
        ]
        n, V = len(line), []
        self.depth -= 0.0007
        for i, p in enumerate(line):
            along = (line[(i + 1) % n] - line[i - 1] if closed else line[min(i + 1, n - 1)] - line[max(i - 1, 0)]).normalized()
            side = Vector((-along.y, along.x)) * width / 2 * rnd.uniform(0.7, 1.15)
            V += [(*(p + side) / 100, 0), (*(p - side) / 100, 0)]
        F = [(2 * i, 2 * i + 1, (2 * i + 3) % (2 * n), (2 * i + 2) % (2 * n)) for i in range(n if closed else n - 1)]
        self.parts += as_trim(mesh("stroke", V, F, mat(colour, flat=False), (0, self.depth, 0), (90, 0, 0)))
        return self

    def ring(self, colour, x, y, w, h, width=1.3):
        return self.line(
            colour,
            *((x + w / 2 * math.cos(a), y + h / 2 * math.sin(a)) for a in np.linspace(0, 2 * math.pi, 9, endpoint=False)),
            width=width,
            closed=True,
        )

    def fill(self, colour, x, y, w, h, step=1.9):
        """Scribbles an oval full."""
        points = []
        for i, v in enumerate(np.arange(-h / 2 + 0.5, h / 2, step)):
            half = w / 2 * math.sqrt(max(0.02, 1 - (2 * v / h) ** 2))
            points += [(x - half, y + v), (x + half, y + v + step * 0.4)][:: 1 if i % 2 else -1]
        return self.line(colour, *points, width=1.5)

    def dot(self, colour, x, y, r=0.9):
        return self.line(colour, (x - r * 0.6, y), (x + r * 0.6, y + 0.1), width=2 * r)

    def me(self, coat, y=-4):
        """Otto: a skittle with a cowlick, who smiles."""
        self.fill(PEACH, 0, y + 9, 13, 13).ring(BLACK, 0, y + 9, 14, 14, 0.8)
        self.fill(coat, 0, y - 7, 17, 17).line(BLACK, (-6, y + 2), (-9, y - 15), (9, y - 15), (6, y + 2), width=0.8)
        self.dot(BLACK, -2.6, y + 10).dot(BLACK, 2.6, y + 10).dot(RED, 0, y + 7.8).line(
            BLACK, (-3.4, y + 6), (0, y + 4.4), (3.4, y + 6), width=0.8
        )
        return self.line(ORANGE, (0, y + 15), (1, y + 19), (4, y + 19), width=1.6)

    def creature(self, colour, x, y, s=1.0):
        """One of the small ones that hide: a blob with eyes, a curl and a bead."""
        self.fill(colour, x, y, 9 * s, 8 * s, step=1.6).ring(BLACK, x, y, 9.6 * s, 8.6 * s, 0.7).dot(
            BLACK, x - 1.7 * s, y + 0.6 * s, 0.8
        ).dot(BLACK, x + 1.7 * s, y + 0.6 * s, 0.8)
        return self.line(
            colour, (x, y + 4 * s), (x + 0.4 * s, y + 7.4 * s), (x + 3.4 * s, y + 7.2 * s), (x + 3 * s, y + 5 * s), width=1.2
        ).dot(YELLOW, x + 3 * s, y + 5 * s, 1.1)

    def number(self, digit):
        strokes = {
            1: [(-1, 1), (1, 3), (1, -3)],
            2: [(-2, 1.6), (0, 3), (2, 1.2), (-2, -3), (2.2, -3)],
            3: [(-1.8, 2.6), (1.6, 2.4), (-0.2, 0.4), (2, -1.4), (-1.8, -2.8)],
        }[digit]
        return self.ring(RED, -17, 22, 9, 9, 1).line(RED, *((x * 0.95 - 17, y * 0.95 + 22) for x, y in strokes), width=1.3)

    def hung(self):
        return group(self.parts, self.at, (0, self.tilt, 0))
