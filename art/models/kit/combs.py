"""Honeycomb: panels of cells in relief, for the hive."""
import math

import numpy as np

from .materials import mat
from .objects import as_trim, mesh, texcoords

WAX, WAX_DARK, HONEY, CAP = "#E8A93A", "#9A5526", "#F39A1E", "#D9A24E"
RIM = ((1, 0), (0.93, -0.025), (0.85, -0.012), (0.8, 0.04))  # radius and depth of a cell's edge, as shares of its radius


def cell_grid(r, x0, x1, z0, z1, at=(0, 0)):
    """Middles of cells with a flat top, of which one lies at a place: columns are 1.5 r apart, and every other one is half a cell lower."""
    pitch, row = 1.5 * r, math.sqrt(3) * r
    return [
        (x, z)
        for i in range(math.ceil((x0 - at[0]) / pitch), math.floor((x1 - at[0]) / pitch) + 1)
        for x in [at[0] + i * pitch]
        for shift in [at[1] - (i % 2) * row / 2]
        for z in [shift + j * row for j in range(math.ceil((z0 - shift) / row), math.floor((z1 - shift) / row) + 1)]
    ]


def hexagon(r):
    return [(r * math.cos(a), r * math.sin(a)) for a in np.linspace(0, 2 * math.pi, 7)[:6]]


def comb(cells, r, wax=WAX, fill=lambda i: None, empty=WAX_DARK):
    """Cells in relief, 25 cm deep, that face -Y, their edges in the plane y = 0. fill(i) gives the colour of a cell's content, or None for
    an empty one, at whose back is the colour `empty`."""
    V, F, floors = [], [], {}
    for i, (x, z) in enumerate(cells):
        start, rings = len(V), [*RIM, (0.74, 0.25 / r)]
        for share, y in rings:
            V += [(x + a * share, y * r, z + b * share) for a, b in hexagon(r)]
        F += [
            (start + 6 * k + j, start + 6 * k + (j + 1) % 6, start + 6 * k + 6 + (j + 1) % 6, start + 6 * k + 6 + j)
            for k in range(len(rings) - 1)
            for j in range(6)
        ]
        colour = fill(i)
        floors.setdefault(colour, []).append((x, z))
    parts = [mesh("comb", V, F, mat(wax, gloss=0.35))]
    for colour, places in floors.items():
        y = 0.25 if colour is None else 0.03 if colour == CAP else 0.1
        # A hair beyond the wall at that depth: narrower, the dark behind would show as a broken line; wider, the outermost cells would have
        # spikes.
        share = np.interp(y, (RIM[-1][1] * r, 0.25), (RIM[-1][0], 0.74)) + 0.003
        parts.append(_floors(places, r * share, y, colour, empty))
    return parts


def _floors(places, r, y, colour, empty):
    """What closes the cells at their back: dark wax, honey, or a cap that bulges."""
    V, F = [], []
    for x, z in places:
        start = len(V)
        V += (
            [(x + a, y, z + b) for a, b in hexagon(r)]
            + [(x + 0.5 * a, y - 0.025 * bool(colour), z + 0.5 * b) for a, b in hexagon(r)]
            + [(x, y - 0.035 * bool(colour), z)]
        )
        F += [(start + j, start + (j + 1) % 6, start + 6 + (j + 1) % 6, start + 6 + j) for j in range(6)] + [
            (start + 6 + j, start + 6 + (j + 1) % 6, start + 12) for j in range(6)
        ]
    return mesh("floors", V, F, mat(colour or empty, gloss=0.8 if colour == HONEY else 0.2))


def honey_fill(r):
    """The honey of one cell, round its middle, which the game fills from below."""
    material = mat("#FFA21E", gloss=0.9, rim=0.3, emit=0.5, keywords=["FILL_CUT", "FILL_BY_VISIBILITY"])
    rings = [(0.79, 0.2), (0.79, 0.1), (0.7, 0.07), (0.35, 0.055)]
    V = [(a * share, y, b * share) for share, y in rings for a, b in hexagon(r)] + [(0, 0.05, 0), (0, 0.2, 0)]
    F = [(6 * k + j, 6 * k + (j + 1) % 6, 6 * k + 6 + (j + 1) % 6, 6 * k + 6 + j) for k in range(len(rings) - 1) for j in range(6)]
    F += [(6 * (len(rings) - 1) + j, 6 * (len(rings) - 1) + (j + 1) % 6, len(V) - 2) for j in range(6)] + [
        ((j + 1) % 6, j, len(V) - 1) for j in range(6)
    ]
    o = mesh("honey", V, F, material)
    height = 2 * r * 0.79 * math.sin(math.pi / 3)
    texcoords(o, lambda p: (p[2] / height + 0.5, 1))
    return as_trim(o)[0]


def tint_honey(o, thickness):
    """Honey lets light through where it is thin, and is dark where it is thick: 0 to 1 for each vertex."""
    o.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set(
        "color", [c for t in thickness for c in (1 - 0.12 * t, 1 - 0.5 * t, 1 - 0.8 * t, 1)]
    )
    return o


def spill(width, drips, material, bulk=1, n=41, m=17):
    """Honey that has run over an edge along X, towards -Y, and hangs from it in drips (middle, half width, length). bulk: how thick it is, in
    shares of 2 cm."""
    V, thick = [], []
    for x in np.linspace(-width / 2, width / 2, n):
        side = 1 - (2 * x / width) ** 2
        fall, drip = 0.035 * side**0.5, 0
        for at, half, length in drips:
            near = math.exp(-(((x - at) / half) ** 4))
            fall, drip = max(fall, 0.035 * side**0.5 + length * near), max(drip, near)
        back = 0.03 + 0.1 * side**0.5  # on the top
        for t in np.linspace(0, 1, m):
            s = t * (back + fall)  # along the way: over the top, round the edge and down
            down = max(0, s - back)
            drop = drip * math.exp(-(((fall - 0.022 - down) / 0.022) ** 2)) if fall > 0.06 else 0
            h = (
                min(side, 1) ** 0.5 * min(1, 6 * t, 7 * (1 - t)) ** 0.5 * (0.006 + 0.008 * drip * min(1, t * 2) + 0.012 * drop) * bulk
                - 0.003
            )
            turn = min(1, max(0, (s - back + 0.03) / 0.05)) * math.pi / 2
            V.append((x, max(back - s, 0) - h * math.sin(turn), -down + h * math.cos(turn) - 0.012 * (turn > 0.8) * (down < 0.01)))
            thick.append(min(1, max(0, h) / (0.018 * bulk)))
    F = [(i * m + k, i * m + k + 1, i * m + m + k + 1, i * m + m + k) for i in range(n - 1) for k in range(m - 1)]
    return tint_honey(mesh("spill", V, F, material), thick)
