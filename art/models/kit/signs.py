"""Small flat pictures for labels, dials and notes: what is drawn alike belongs together."""
import math

import numpy as np

from .materials import INK, mat
from .objects import group
from .outlines import circle, smooth_line
from .primitives import cutout

MILK, HONEY_YELLOW, RED, ROSY, BLUE = '#FFF8EA', '#FFC02E', '#D8404E', '#F2A59A', '#4FA8E8'


def sign(kind, size, at=(0, 0, 0), rot=(90, 0, 0), lift=.0006, colour=None):
    """One of SIGNS, `size` high. Lies in XY facing up before rot. Its layers are `lift` apart; a colour makes a silhouette of it."""
    parts = [cutout([(x * size / 2, y * size / 2) for x, y in _counter_clockwise(line)], mat(colour or tint, flat=True), (0, 0, lift * (1 if colour else i + 1)), (0, 0, 0)) for i, (tint, line) in enumerate(SIGNS[kind])]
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
    return [(x, -h / 2 * math.sqrt(1 - (2 * x / w) ** 2)) for x in np.linspace(x0, x1, n)] + [(x, h / 2 * math.sqrt(1 - (2 * x / w) ** 2)) for x in np.linspace(x1, x0, n)]


_COW = [*_both('#E3C48C', _soft((.2, .6), (.46, .62), (.56, .98), (.34, .84))), *_both(INK, _oval(.72, .42, .56, .3, 14)), (MILK, _soft((.0, .76), (-.44, .66), (-.5, .2), (-.36, -.4), (.0, -.56), (.36, -.4), (.5, .2), (.44, .66))),
        (INK, _soft((.08, .7), (.04, .3), (.2, .02), (.46, .1), (.49, .4), (.42, .65))), (ROSY, _oval(0, -.5, 1.0, .66)), *_both('#8E4A52', _oval(.2, -.46, .13, .19)), (INK, _oval(-.22, .2, .15, .22)), (MILK, _oval(.25, .26, .15, .22))]
_BEE = [('#DDF0FA', _oval(-.08, .6, .52, .86, 24)), ('#DDF0FA', _oval(.36, .56, .46, .76, -24)), (INK, [(.72, .1), (.72, -.36), (1.06, -.13)]), (HONEY_YELLOW, [(x, y - .13) for x, y in _oval(0, 0, 1.7, 1.06, n=20)]),
        (INK, [(x, y - .13) for x, y in _band(-.22, .04, 1.7, 1.06)]), (INK, [(x, y - .13) for x, y in _band(.28, .54, 1.7, 1.06)]), (INK, _oval(-.55, .0, .15, .2))]
_DROP = [(BLUE, _soft((0, 1), (-.3, .36), (-.62, -.28), (-.4, -.86), (0, -1), (.4, -.86), (.62, -.28), (.3, .36))), ('#D6EEFF', _soft((-.34, -.2), (-.36, -.56), (-.16, -.7), (-.22, -.4)))]
_KEY = [('#E9B23C', _oval(0, .52, .92, .92, n=20)), (INK, _oval(0, .52, .42, .42)), ('#E9B23C', [(-.11, .1), (-.11, -1), (.11, -1), (.11, .1)]), ('#E9B23C', [(.1, -.62), (.1, -.95), (.5, -.95), (.5, -.62)]), ('#E9B23C', [(.1, -.2), (.1, -.42), (.38, -.42), (.38, -.2)])]
_CUBE = [('#F0B65A', [(0, 1), (-.86, .52), (0, .06), (.86, .52)]), ('#D8607A', [(-.86, .46), (-.86, -.5), (-.03, -.97), (-.03, 0)]), ('#4FA8A0', [(.03, 0), (.03, -.97), (.86, -.5), (.86, .46)])]
_MOON = [('#FFE9A8', [(math.cos(a), math.sin(a)) for a in np.linspace(.9, 5.38, 18)] + [(.36 + .79 * math.cos(a), .79 * math.sin(a)) for a in np.linspace(4.97, 1.31, 14)])]
_POPCORN = [*((('#FFF1C8', '#FFE09A')[i % 2], _oval(x, y, .62, .56)) for i, (x, y) in enumerate(((-.42, .3), (.42, .3), (0, .24), (-.24, .62), (.24, .62)))), (RED, [(-.68, .2), (-.48, -1), (.48, -1), (.68, .2)]),
            *((MILK, [(x * .68 - .12, .2), (x * .48 - .085, -1), (x * .48 + .085, -1), (x * .68 + .12, .2)]) for x in (-.52, 0, .52))]
_BATTERY = [('#E9B23C', [(-.16, .8), (.16, .8), (.16, 1), (-.16, 1)]), (MILK, [(-.46, -1), (.46, -1), (.46, 0), (-.46, 0)]), (HONEY_YELLOW, [(-.46, 0), (.46, 0), (.46, .84), (-.46, .84)]), *((INK, [(-.46, y), (.46, y), (.46, y + .15), (-.46, y + .15)]) for y in (.16, .5)),
            (INK, _soft((-.46, -.2), (-.1, -.3), (-.16, -.62), (-.46, -.6))), (INK, _soft((.46, -.5), (.2, -.56), (.1, -.84), (.46, -.9)))]
_BOARD = [('#B98563', [(-1.1, -.82), (1.1, -.82), (1.1, .82), (-1.1, .82)]), ('#2F5A50', [(-.97, -.69), (.97, -.69), (.97, .69), (-.97, .69)]), *((c, [(x - .2, -.56), (x + .2, -.56), (x + .2, y), (x - .2, y)]) for x, y, c in ((-.6, -.16, '#A8D06A'), (0, .16, '#A8D06A'), (.6, .54, HONEY_YELLOW)))]
SIGNS = dict(cow=_COW, bee=_BEE, drop=_DROP, key=_KEY, cube=_CUBE, moon=_MOON, popcorn=_POPCORN, battery=_BATTERY, board=_BOARD)
