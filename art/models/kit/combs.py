"""Honeycomb: panels of cells in relief, for the hive."""
import math

import numpy as np

from .materials import mat
from .objects import as_trim, group, mesh, texcoords
from .outlines import smooth_line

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


# Of the honey in a cell, from its wall to its middle: radius as a share of the cell's, depth in metres, and how dark it is.
BULGE = ((0.79, 0.13, 1), (0.765, 0.095, 0.95), (0.71, 0.066, 0.62), (0.6, 0.043, 0.3), (0.44, 0.028, 0.2), (0.22, 0.018, 0.26))


# The same rings where it runs over the cell's lower edge: how far down, as a share of the way to that edge, depth and darkness.
OVERFLOW = ((1.1, 0.062, 0.35), (0.98, 0.021, 0.3), (0.82, 0.022, 0.35), (0.63, 0.024, 0.3), (0.44, 0.026, 0.2), (0.22, 0.018, 0.26))


def honey(r, material, gleam, back=None, runs_over=False):
    """The honey of one cell, round its middle: it bulges towards -Y, is dark at its rim, and has a gleam below its upper edge.

    back: the depth at which it is closed behind. It is open if that is left out."""
    corners, steps = hexagon(1), np.arange(0, 1, 0.125 if runs_over else 0.25)
    sides = [np.array(a) + (np.array(b) - a) * t for a, b in zip(corners, corners[1:] + corners[:1]) for t in steps]
    n = len(sides)

    def ring(share, y):
        """Rounder towards the middle."""
        soft = 1 - (share / BULGE[0][0]) ** 3
        return [(r * share * q[0], y, r * share * q[1]) for side in sides for q in [side * (1 - soft + soft * 0.92 / math.hypot(*side))]]

    V = [q for share, y, _ in BULGE for q in ring(share, y)] + [(0, 0.015, 0)]
    F = [(n * k + j, n * k + (j + 1) % n, n * k + n + (j + 1) % n, n * k + n + j) for k in range(len(BULGE) - 1) for j in range(n)]
    F += [(n * (len(BULGE) - 1) + j, n * (len(BULGE) - 1) + (j + 1) % n, len(V) - 1) for j in range(n)]
    # Light falls in from above: there the honey is palest.
    thick = [
        t + (0.12 if t < 0.9 else 0) * (1 - 2 * z / r) for (_, _, t), k in zip(BULGE, range(len(BULGE))) for _, _, z in V[n * k : n * k + n]
    ]
    thick.append(0.3)
    if runs_over:
        for i, (x, y, z) in enumerate(V[:-1]):
            (down, deep, dark), side = OVERFLOW[i // n], sides[i % n]
            share = max(0, 1 - (side[0] / 0.5) ** 4) * (side[1] < -0.86)
            over = (0.8 * r * side[0] * min(1, down / 0.6), deep, -down * r * math.sin(math.pi / 3))
            V[i] = tuple(np.array((x, y, z)) * (1 - share) + np.array(over) * share)
            thick[i] += (dark + 0.15 - thick[i]) * share
    if back is not None:
        V += [*ring(BULGE[0][0], back), (0, back, 0)]
        start = len(V) - n - 1
        F += [(start + j, start + (j + 1) % n, (j + 1) % n, j) for j in range(n)]
        F += [(start + (j + 1) % n, start + j, len(V) - 1) for j in range(n)]
        thick += [1] * (n + 1)
    body = tint_honey(mesh("honey", V, F, material), [min(1, max(0, t)) for t in thick])

    # Along the upper edge and round its left corner, thin at both ends.
    way = smooth_line([(-0.55, 0.14), (-0.46, 0.3), (-0.335, 0.43), (-0.18, 0.48), (0.08, 0.485)], 3)
    widths = [0.028 * math.sin(math.pi * t) ** 0.7 for t in np.linspace(0, 1, len(way))]
    V = [(r * x * k, 0.033, r * z * k) for (x, z), w in zip(way, widths) for k in (1 + w / math.hypot(x, z), 1 - w / math.hypot(x, z))]
    shine = mesh("gleam", V, [(2 * i, 2 * i + 1, 2 * i + 3, 2 * i + 2) for i in range(len(way) - 1)], gleam)
    return as_trim(body, shine)


def honey_fill(r):
    """The honey of one cell, which the game fills from below."""
    features = ["FILL_CUT", "FILL_BY_VISIBILITY"]
    parts = honey(
        r, mat("#FFBE3C", gloss=0.95, rim=0.3, emit=0.2, keywords=features), mat("#FFF0BE", emit=0.6, keywords=features), back=0.2
    )
    height = 2 * r * 0.79 * math.sin(math.pi / 3)
    for part in parts:
        texcoords(part, lambda p: (p[2] / height + 0.5, 1))
    return parts


def tint_honey(o, thickness):
    """Honey lets light through where it is thin, and is dark where it is thick: 0 to 1 for each vertex."""
    o.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set(
        "color", [c for t in thickness for c in (1 - 0.12 * t, 1 - 0.5 * t, 1 - 0.8 * t, 1)]
    )
    return o


def brimful(r, drips, material, gleam, n=12):
    """Honey that bulges out of its cell and runs down over the lower edge. Drips are (middle, half width, length below the edge)."""
    parts, edge = [*group(honey(r, material, gleam, runs_over=True), (0, -0.055, 0))], r * math.sin(math.pi / 3)
    for x, half, length in drips:
        neck = min(0.12, 0.35 * length)
        flare = min(1.2 * half, max(0, 0.36 * r - abs(x) - half))  # no broader than what it comes from
        # Height, depth, half width, half thickness and darkness. It begins under the honey, which turns back below the lip.
        way = [
            (-down * edge, -0.011, half + flare * down, thickness, 0.3) for down, thickness in ((0.8, 0.014), (0.92, 0.0195), (1, 0.0225))
        ]
        way += [
            (-edge - t * neck, -0.011, half + flare * width, 0.0235 + 0.0025 * t, 0.3 - 0.1 * t)
            for t, width in ((0.2, 0.85), (0.4, 0.5), (0.7, 0.15), (1, 0))
        ]
        way += [
            (-edge - neck - t * (length - neck), -0.014 - 0.006 * t, half * width, 0.55 * half * width + 0.006, 0.1)
            for t, width in ((0.25, 0.8), (0.5, 0.68), (0.7, 0.7), (0.85, 0.86), (0.94, 0.82), (0.985, 0.5), (1, 0.05))
        ]
        ring = [(math.cos(a), math.sin(a)) for a in np.linspace(0, 2 * math.pi, n, endpoint=False)]
        V = [(x + a * u, y + b * v, z) for z, y, a, b, _ in way for u, v in ring]
        F = [(k * n + (i + 1) % n, k * n + i, k * n + n + i, k * n + n + (i + 1) % n) for k in range(len(way) - 1) for i in range(n)]
        # Dark at its sides, which makes it look round in any light, but not where it leaves the lip: there it would have an edge.
        thickness = [min(1, thick + 0.75 * min(1, k / 5) * abs(u) ** 3) for k, (*_, thick) in enumerate(way) for u, _ in ring]
        parts.append(tint_honey(mesh("drip", V, F, material), thickness))
        low = -edge - 0.86 * length
        shine = [(-0.42, low - 0.02), (-0.5, low + 0.02), (-0.36, low + min(0.12, 0.3 * length))]
        V = [(x + half * 0.7 * (u + s), -0.024 - 0.5 * half, z) for u, z in shine for s in (-0.12, 0.12)]
        parts.append(mesh("gleam", V, [(2 * i, 2 * i + 1, 2 * i + 3, 2 * i + 2) for i in range(len(shine) - 1)], gleam))
    return as_trim(*parts)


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
