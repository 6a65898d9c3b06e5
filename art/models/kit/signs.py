"""Small flat pictures for labels, dials and notes: what is drawn alike belongs together."""
import math

import numpy as np

from .materials import INK, mat
from .objects import group
from .outlines import circle, smooth_line
from .primitives import cutout

MILK, HONEY_YELLOW, RED, ROSY, BLUE = "#FFF8EA", "#FFC02E", "#D8404E", "#F2A59A", "#4FA8E8"


def sign(kind, size, at=(0, 0, 0), rot=(90, 0, 0), lift=0.0006, colour=None):
    """One of SIGNS, `size` high. Lies in XY facing up before rot. Its layers are `lift` apart; a colour makes a silhouette of it."""
    parts = [
        cutout(
            [(x * size / 2, y * size / 2) for x, y in _counter_clockwise(line)],
            mat(colour or tint, flat=True),
            (0, 0, lift * (1 if colour else i + 1)),
            (0, 0, 0),
        )
        for i, (tint, line) in enumerate(SIGNS[kind])
    ]
    return group(parts, at, rot)


def _counter_clockwise(line):
    return line if sum(a[0] * b[1] - a[1] * b[0] for a, b in zip(line, [*line[1:], line[0]])) > 0 else line[::-1]


def _oval(x, y, w, h, turn=0, n=14):
    c, s = math.cos(math.radians(turn)), math.sin(math.radians(turn))
    return [(x + a * w / 2 * c - b * h / 2 * s, y + a * w / 2 * s + b * h / 2 * c) for a, b in circle(1, n)]


def _soft(*points, n=3):
    return smooth_line(points, n, closed=True)


def _both(colour, line):
    """A shape and its mirror image."""
    return [(colour, line), (colour, [(-x, y) for x, y in line])]


def _band(x0, x1, w, h, n=5):
    """The part of an oval between two x."""
    return [(x, -h / 2 * math.sqrt(1 - (2 * x / w) ** 2)) for x in np.linspace(x0, x1, n)] + [
        (x, h / 2 * math.sqrt(1 - (2 * x / w) ** 2)) for x in np.linspace(x1, x0, n)
    ]


_COW = [
    *_both("#E3C48C", _soft((0.2, 0.6), (0.46, 0.62), (0.56, 0.98), (0.34, 0.84))),
    *_both(INK, _oval(0.72, 0.42, 0.56, 0.3, 14)),
    (MILK, _soft((0.0, 0.76), (-0.44, 0.66), (-0.5, 0.2), (-0.36, -0.4), (0.0, -0.56), (0.36, -0.4), (0.5, 0.2), (0.44, 0.66))),
    (INK, _soft((0.08, 0.7), (0.04, 0.3), (0.2, 0.02), (0.46, 0.1), (0.49, 0.4), (0.42, 0.65))),
    (ROSY, _oval(0, -0.5, 1.0, 0.66)),
    *_both("#8E4A52", _oval(0.2, -0.46, 0.13, 0.19)),
    (INK, _oval(-0.22, 0.2, 0.15, 0.22)),
    (MILK, _oval(0.25, 0.26, 0.15, 0.22)),
]
_BEE = [
    ("#DDF0FA", _oval(-0.08, 0.6, 0.52, 0.86, 24)),
    ("#DDF0FA", _oval(0.36, 0.56, 0.46, 0.76, -24)),
    (INK, [(0.72, 0.1), (0.72, -0.36), (1.06, -0.13)]),
    (HONEY_YELLOW, [(x, y - 0.13) for x, y in _oval(0, 0, 1.7, 1.06, n=20)]),
    (INK, [(x, y - 0.13) for x, y in _band(-0.22, 0.04, 1.7, 1.06)]),
    (INK, [(x, y - 0.13) for x, y in _band(0.28, 0.54, 1.7, 1.06)]),
    (INK, _oval(-0.55, 0.0, 0.15, 0.2)),
]
_DROP = [
    (BLUE, _soft((0, 1), (-0.3, 0.36), (-0.62, -0.28), (-0.4, -0.86), (0, -1), (0.4, -0.86), (0.62, -0.28), (0.3, 0.36))),
    ("#D6EEFF", _soft((-0.34, -0.2), (-0.36, -0.56), (-0.16, -0.7), (-0.22, -0.4))),
]
_KEY = [
    ("#E9B23C", _oval(0, 0.52, 0.92, 0.92, n=20)),
    (INK, _oval(0, 0.52, 0.42, 0.42)),
    ("#E9B23C", [(-0.11, 0.1), (-0.11, -1), (0.11, -1), (0.11, 0.1)]),
    ("#E9B23C", [(0.1, -0.62), (0.1, -0.95), (0.5, -0.95), (0.5, -0.62)]),
    ("#E9B23C", [(0.1, -0.2), (0.1, -0.42), (0.38, -0.42), (0.38, -0.2)]),
]
_CUBE = [
    ("#F0B65A", [(0, 1), (-0.86, 0.52), (0, 0.06), (0.86, 0.52)]),
    ("#D8607A", [(-0.86, 0.46), (-0.86, -0.5), (-0.03, -0.97), (-0.03, 0)]),
    ("#4FA8A0", [(0.03, 0), (0.03, -0.97), (0.86, -0.5), (0.86, 0.46)]),
]
_MOON = [
    (
        "#FFE9A8",
        [(math.cos(a), math.sin(a)) for a in np.linspace(0.9, 5.38, 18)]
        + [(0.36 + 0.79 * math.cos(a), 0.79 * math.sin(a)) for a in np.linspace(4.97, 1.31, 14)],
    )
]
_POPCORN = [
    *(
        (("#FFF1C8", "#FFE09A")[i % 2], _oval(x, y, 0.62, 0.56))
        for i, (x, y) in enumerate(((-0.42, 0.3), (0.42, 0.3), (0, 0.24), (-0.24, 0.62), (0.24, 0.62)))
    ),
    (RED, [(-0.68, 0.2), (-0.48, -1), (0.48, -1), (0.68, 0.2)]),
    *((MILK, [(x * 0.68 - 0.12, 0.2), (x * 0.48 - 0.085, -1), (x * 0.48 + 0.085, -1), (x * 0.68 + 0.12, 0.2)]) for x in (-0.52, 0, 0.52)),
]
_BATTERY = [
    ("#E9B23C", [(-0.16, 0.8), (0.16, 0.8), (0.16, 1), (-0.16, 1)]),
    (MILK, [(-0.46, -1), (0.46, -1), (0.46, 0), (-0.46, 0)]),
    (HONEY_YELLOW, [(-0.46, 0), (0.46, 0), (0.46, 0.84), (-0.46, 0.84)]),
    *((INK, [(-0.46, y), (0.46, y), (0.46, y + 0.15), (-0.46, y + 0.15)]) for y in (0.16, 0.5)),
    (INK, _soft((-0.46, -0.2), (-0.1, -0.3), (-0.16, -0.62), (-0.46, -0.6))),
    (INK, _soft((0.46, -0.5), (0.2, -0.56), (0.1, -0.84), (0.46, -0.9))),
]
_BOARD = [
    ("#B98563", [(-1.1, -0.82), (1.1, -0.82), (1.1, 0.82), (-1.1, 0.82)]),
    ("#2F5A50", [(-0.97, -0.69), (0.97, -0.69), (0.97, 0.69), (-0.97, 0.69)]),
    *(
        (c, [(x - 0.2, -0.56), (x + 0.2, -0.56), (x + 0.2, y), (x - 0.2, y)])
        for x, y, c in ((-0.6, -0.16, "#A8D06A"), (0, 0.16, "#A8D06A"), (0.6, 0.54, HONEY_YELLOW))
    ),
]
SIGNS = dict(cow=_COW, bee=_BEE, drop=_DROP, key=_KEY, cube=_CUBE, moon=_MOON, popcorn=_POPCORN, battery=_BATTERY, board=_BOARD)
