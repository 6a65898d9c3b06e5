"""Walls, floors and ceilings that keep only the vertices their baked shade needs."""
import math

import bpy
import numpy as np
from mathutils import Vector
from mathutils.geometry import delaunay_2d_cdt, intersect_point_line

from .materials import mat
from .objects import mesh
from .outlines import rrect


def sheet(outline, material, at=(0, 0, 0), rot=(90, 0, 0), holes=(), step=0.07, hem=0.0, cell=0.45, name="sheet"):
    """One-sided wall, floor or ceiling of any outline with openings; default faces -Y, x to the right and y up.

    Cut finely for the bake; node() keeps only the vertices where the shade changes, and a grid of them
    for the light of lamps: cells of 20 cm around a lamp, and of 10 cm on a table top for the shadows of what is put there. Where two sheets meet in a corner, give
    them a hem that reaches behind the other: their vertices don't match, and light would sparkle through."""
    lines = [[tuple(map(float, q)) for q in line] for line in (outline, *holes)]
    lo, hi = np.min(lines[0], axis=0), np.max(lines[0], axis=0)
    n = np.maximum(1, np.ceil((hi - lo) / step)).astype(int)
    grid = [tuple(lo + (hi - lo) * (i / n[0], j / n[1])) for i in range(n[0] + 1) for j in range(n[1] + 1)]
    rims = [
        tuple(Vector(line[i - 1]).lerp(Vector(q), t))
        for line in lines
        for i, q in enumerate(line)
        for t in np.linspace(0, 1, max(1, round(math.dist(line[i - 1], q) / step)), endpoint=False)[1:]
    ]
    V, F, _ = _triangulate(lines, rims + grid)
    o = mesh(name, [(x, y, 0) for x, y in V], F, material, at, rot)
    o["sheet"] = [[list(q) for q in line] for line in lines]
    o["hem"], o["cell"] = hem, cell
    return o


def tint_sheet(o, shade):
    """Colour a sheet from place to place, where an outline would be too hard: shade(x, y) gives the (r, g, b) that the material's colour is
    multiplied by, 1 at most."""
    o.data.color_attributes.new("Tint", "FLOAT_COLOR", "POINT").data.foreach_set(
        "color", [c for v in o.data.vertices for c in (*shade(v.co.x, v.co.y), 1)]
    )


def is_inside(q, line):
    """Whether a point lies within an outline."""
    hit = False
    for i, (x, y) in enumerate(line):
        u, v = line[i - 1]
        if (y > q[1]) != (v > q[1]) and q[0] < (u - x) * (q[1] - y) / (v - y) + x:
            hit = not hit
    return hit


def _triangulate(lines, points):
    """Triangles between an outline and its holes, through all points: (vertices, faces, input index of each vertex)."""
    V, E = [], []
    for line in lines:
        E += [(len(V) + i, len(V) + (i + 1) % len(line)) for i in range(len(line))]
        V += line
    # Points that nearly coincide would leave slivers, whose normals bend the light at the edge.
    V, _, F, ids, *_ = delaunay_2d_cdt([Vector((round(x, 4), round(y, 4))) for x, y in V + points], E, [], 0, 1e-5)
    F = [
        f
        for f in F
        if (m := sum((V[i] for i in f), Vector((0, 0))) / 3) and is_inside(m, lines[0]) and not any(is_inside(m, h) for h in lines[1:])
    ]
    used = {i: k for k, i in enumerate(sorted({i for f in F for i in f}))}
    return [V[i] for i in used], [[used[i] for i in f] for f in F], [ids[i][0] for i in used]


def _add_hem(V, F, ids, line, width):
    """Extend a sheet beyond its outline. The new vertices copy the shade of the edge they grow from."""

    def on_line(p):
        return any(
            (p - q).length < 1e-4 for a, b in zip(line, line[1:] + line[:1]) for q in [intersect_point_line(p, Vector(a), Vector(b))[0].xy]
        )

    inner = {(f[i - 1], f[i]) for f in F for i in range(len(f))}
    for a, b in [(a, b) for a, b in inner if (b, a) not in inner and on_line(V[a]) and on_line(V[b])]:
        way = (V[b] - V[a]).normalized()
        out = Vector((way.y, -way.x)) * width
        F.append([b, a, len(V), len(V) + 1])
        V += [V[a] + out, V[b] + out]
        ids += [ids[a], ids[b]]


def _grid(P, lines, cell):
    """The vertices next to the middles of square cells."""
    lo, hi = np.min(lines[0], axis=0), np.max(lines[0], axis=0)
    n = np.maximum(1, np.ceil((hi - lo) / cell)).astype(int)
    middles = [lo + (hi - lo) * ((i + 0.5) / n[0], (j + 0.5) / n[1]) for i in range(n[0]) for j in range(n[1])]
    return list(
        dict.fromkeys(
            int(np.argmin(((P - q) ** 2).sum(1)))
            for q in middles
            if is_inside(q, lines[0]) and not any(is_inside(q, hole) for hole in lines[1:])
        )
    )


def inlaid_floor(size, middle, colours, inset=0.4, line=0.06, corner=0.35, holes=(), gloss=0.15, cell=0.2):
    """A room's floor, (x, y) large: a border, a thin line and a field, in three colours. The holes lie in the field."""
    (w, d), (x, y) = size, middle
    rims = [[(x + a, y + b) for a, b in rrect(w - 2 * k, d - 2 * k, r, 7)] for k, r in ((inset, corner), (inset + line, corner - line))]
    walls = [(x + a * w / 2, y + b * d / 2) for a, b in ((-1, -1), (1, -1), (1, 1), (-1, 1))]
    for outline, inside, colour in ((walls, rims[:1], colours[0]), (rims[0], rims[1:], colours[1]), (rims[1], holes, colours[2])):
        sheet(outline, mat(colour, gloss=gloss), rot=(0, 0, 0), holes=inside, hem=0.01 * (outline is walls), cell=cell)


def simplify_sheet(o, bend=0.02):
    """Rebuild a baked sheet with the few vertices that its shade needs."""
    me = o.data
    P = np.empty(3 * len(me.vertices), np.float32)
    C = np.empty(4 * len(me.vertices), np.float32)
    E = np.empty(2 * len(me.edges), np.int32)
    me.vertices.foreach_get("co", P)
    me.color_attributes["Col"].data.foreach_get("color", C)
    me.edges.foreach_get("vertices", E)
    P, C, E = P.reshape(-1, 3)[:, :2], C.reshape(-1, 4), E.reshape(-1, 2)
    for _ in range(3):  # the bake is noisy: a calm wall needs few vertices
        s, k = C.copy(), np.ones((len(C), 1), np.float32)
        for a, b in (E.T, E.T[::-1]):
            np.add.at(s, a, C[b])
            np.add.at(k, a, 1)
        C = s / k
    if "Tint" in me.color_attributes:
        T = np.empty_like(C)
        me.color_attributes["Tint"].data.foreach_get("color", T.ravel())
        C = C * T
    S = np.sqrt(C[:, :3])
    lines = [[tuple(q) for q in line] for line in o["sheet"]]
    corners = [int(np.argmin(((P - q) ** 2).sum(1))) for line in lines for q in line]
    more, calm = _grid(P, lines, o["cell"]), set()
    while True:
        V, F, ids = _triangulate(lines, [tuple(map(float, P[i])) for i in more])
        ids = [(corners + more)[i] for i in ids]
        worst = []
        for f in F:
            corner = frozenset(ids[i] for i in f)
            if corner in calm:
                continue
            a, b, c = (np.array(V[i]) for i in f)
            near = np.flatnonzero(((P >= np.minimum(np.minimum(a, b), c) - 1e-4) & (P <= np.maximum(np.maximum(a, b), c) + 1e-4)).all(1))
            u, v = np.linalg.solve(np.array([b - a, c - a]).T, (P[near] - a).T)
            w = np.array([1 - u - v, u, v])
            off = np.abs(w.T @ S[[ids[i] for i in f]] - S[near]).max(1) * (w.min(0) > -1e-3)
            if len(off) and off.max() > bend:
                worst.append(int(near[off.argmax()]))
            else:
                calm.add(corner)
        worst = [i for i in dict.fromkeys(worst) if i not in ids and i not in more]
        if not worst:
            break
        more += worst
    if o["hem"]:
        _add_hem(V, F, ids, lines[0], o["hem"])
    new = bpy.data.meshes.new(me.name)
    new.from_pydata([(x, y, 0) for x, y in V], [], F)
    new.polygons.foreach_set("use_smooth", [True] * len(F))
    new.materials.append(me.materials[0])
    new.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set("color", C[ids].ravel())
    o.data = new
