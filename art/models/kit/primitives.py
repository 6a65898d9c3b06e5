"""The rounded shapes that everything is built from. Flat ones face -Y unless turned."""
import functools
import math
import subprocess

import bmesh
import bpy
import numpy as np
from mathutils import Matrix, Vector

from .materials import SHADOW, mat
from .objects import as_trim, mesh, place, texcoords
from .outlines import smooth_line


def rbox(size, material, at=(0, 0, 0), rot=(0, 0, 0), r=0.03, seg=2, step=0.35, name="box"):
    """Box with truly round edges. step = largest cell on flat sides, so that baked occlusion has vertices."""
    h = [s / 2 for s in size]
    r = min(r, min(h) * 0.98)
    core = [x - r for x in h]

    def axis(c):  # (position on the core, tangent) along one axis
        n = max(1, math.ceil(2 * c / step))
        arc = [math.tan(math.pi / 4 * i / seg) for i in range(seg, 0, -1)]
        return [(-c, -t) for t in arc] + [(-c + 2 * c * i / n, 0) for i in range(n + 1)] + [(c, t) for t in reversed(arc)]

    V, F = [], []
    for ax in range(3):
        u, v = (ax + 1) % 3, (ax + 2) % 3
        U, W = axis(core[u]), axis(core[v])
        for s in (1, -1):
            base = len(V)
            for cu, tu in U:
                for cv, tv in W:
                    d = np.zeros(3)
                    d[ax], d[u], d[v] = s, tu, tv
                    d /= np.linalg.norm(d)
                    q = np.zeros(3)
                    q[ax], q[u], q[v] = s * core[ax], cu, cv
                    V.append(q + d * r)
            m = len(W)
            for i in range(len(U) - 1):
                for j in range(m - 1):
                    f = [base + i * m + j, base + (i + 1) * m + j, base + (i + 1) * m + j + 1, base + i * m + j + 1]
                    F.append(f if s > 0 else f[::-1])
    return mesh(name, V, F, material, at, rot, merge=1e-5)


def lathe(profile, material, at=(0, 0, 0), rot=(0, 0, 0), scale=1, seg=24, soft=4, name="lathe", arc=360):
    """Turned shape from (radius, height) points, bottom to top. soft=0 keeps the profile's corners."""
    p = smooth_line(profile, soft) if soft else profile
    p = [(max(0, q[0]), q[1]) for q in p]
    V, F, full = [], [], arc == 360
    cols = seg if full else seg + 1
    for r, z in p:
        for i in range(cols):
            a = math.radians(arc) * i / seg
            V.append((r * math.cos(a), r * math.sin(a), z))
    for k in range(len(p) - 1):
        for i in range(seg):
            j = (i + 1) % cols
            F.append((k * cols + i, k * cols + j, (k + 1) * cols + j, (k + 1) * cols + i))
    return mesh(name, V, F, material, at, rot, scale, merge=1e-5)


def ball(r, material, at=(0, 0, 0), rot=(0, 0, 0), scale=1, seg=20, name="ball"):
    n = max(6, seg // 2)
    prof = [(r * math.sin(math.pi * i / n), -r * math.cos(math.pi * i / n)) for i in range(n + 1)]
    return lathe(prof, material, at, rot, scale, seg, 0, name)


def heap_reach(puffs, ray):
    """How far the skin of a heap() is from the origin along a ray."""
    reach = []
    for middle, r in puffs:
        along = ray.dot(middle)
        reach.append(along + math.sqrt(max(0, r * r - (Vector(middle) - along * ray).length_squared)))
    # Instead of the farthest, which would leave creases where two of them meet.
    return sum(max(0, t) ** 7 for t in reach) ** (1 / 7)


def heap(puffs, material, at=(0, 0, 0), rot=(0, 0, 0), scale=1, seg=24, rows=9, low=-90, name="heap"):
    """One skin round balls (middle, radius) that overlap round the origin: leaves, clouds, smoke. Balls of their own would also be drawn where they hide each other.

    low: degrees above the horizon at which it begins."""
    V = []
    # Closer together near the horizon, where the outline is seen.
    for up in np.radians(
        [math.copysign(90 * abs(u) ** 1.5, u) for u in np.linspace(math.copysign(abs(low / 90) ** (2 / 3), low), 1, rows)]
    ):
        for a in np.linspace(0, 2 * math.pi, seg, endpoint=False):
            ray = Vector((math.cos(up) * math.cos(a), math.cos(up) * math.sin(a), math.sin(up)))
            V.append(ray * heap_reach(puffs, ray))
    # Triangles, since bent quads confuse the culling of hidden faces.
    F = [
        face
        for k in range(rows - 1)
        for i in range(seg)
        for a, b, c, d in [(k * seg + i, k * seg + (i + 1) % seg, (k + 1) * seg + (i + 1) % seg, (k + 1) * seg + i)]
        for face in ((a, b, c), (a, c, d))
    ]
    return mesh(name, V, F, material, at, rot, scale, merge=1e-4)


def cylinder(r, h, material, at=(0, 0, 0), rot=(0, 0, 0), b=0.01, seg=28, name="can"):
    """Cylinder with rounded rims, standing on its base."""
    b = min(b, h / 2, r)
    q = [(r - b + b * math.sin(t), b - b * math.cos(t)) for t in (0, 0.52, 1.05, 1.57)]
    prof = [(0, 0), ((r - b) * 0.5, 0)] + q + [(x, h - z) for x, z in reversed(q)] + [((r - b) * 0.5, h), (0, h)]
    return lathe(prof, material, at, rot, 1, seg, 0, name)


def disc(r, h, material, at=(0, 0, 0), rot=(0, 0, 0), b=0.007, seg=28, name="disc"):
    """Low round plate that lies on something: a cylinder() without its underside."""
    return lathe([(r, 0), (r, h - b), (r - b * 0.3, h - b * 0.3), (r - b, h), (0, h)], material, at, rot, 1, seg, 0, name)


def tube(pts, r, material, at=(0, 0, 0), rot=(0, 0, 0), seg=10, soft=6, closed=False, name="tube", uv=False):
    """Round bar along a soft path; r is a number or a function of 0..1. Ends are domed.

    uv=True adds texture coordinates: u from 0 to 1 by length, v = 1."""
    if len(pts) == 2:  # a straight bar still needs rings for occlusion
        a, b = Vector(pts[0]), Vector(pts[1])
        n = int(min(36, max(8, (b - a).length / 0.22)))
        pts, soft = [a.lerp(b, i / n) for i in range(n + 1)], 0
    p = [Vector(q) for q in (smooth_line(pts, soft, closed) if soft else pts)]
    R = r if callable(r) else (lambda t: r)
    k = len(p)
    V, F = [], []
    up = None
    rings = []
    for i in range(k):
        t = (p[(i + 1) % k] - p[i - 1]) if closed else (p[min(i + 1, k - 1)] - p[max(i - 1, 0)])
        t.normalize()
        up = (t.orthogonal() if up is None else (up - t * up.dot(t))).normalized()  # parallel transport
        rings.append((p[i], t, up.copy(), R(i / (k - 1))))
    if not closed:  # domes
        a, b = rings[0], rings[-1]
        rings = (
            [(a[0] - a[1] * a[3] * math.sin(x), a[1], a[2], a[3] * math.cos(x)) for x in (1.5, 1.0, 0.5)]
            + rings
            + [(b[0] + b[1] * b[3] * math.sin(x), b[1], b[2], b[3] * math.cos(x)) for x in (0.5, 1.0, 1.5)]
        )
    for c, t, u, rad in rings:
        w = t.cross(u)
        for j in range(seg):
            a = 2 * math.pi * j / seg
            V.append(c + (u * math.cos(a) + w * math.sin(a)) * rad)
    n = len(rings)
    for i in range(n if closed else n - 1):
        for j in range(seg):
            j2 = (j + 1) % seg
            i2 = (i + 1) % n
            F.append((i * seg + j, i * seg + j2, i2 * seg + j2, i2 * seg + j))
    if not closed:
        F += [tuple(reversed(range(seg))), tuple((n - 1) * seg + j for j in range(seg))]
    o = mesh(name, V, F, material, at, rot)
    if uv:
        along = np.cumsum([0] + [(b[0] - a[0]).length for a, b in zip(rings, rings[1:])])
        texcoords(o, [(u, 1) for u in along / along[-1] for _ in range(seg)])
    return o


def torus(at, r, t, material, axis="z", n=32):
    """Thin torus: piping, trims, wires."""
    f = {
        "z": lambda c, s: (at[0] + c, at[1] + s, at[2]),
        "y": lambda c, s: (at[0] + c, at[1], at[2] + s),
        "x": lambda c, s: (at[0], at[1] + c, at[2] + s),
    }[axis]
    return tube(
        [f(r * math.cos(a), r * math.sin(a)) for a in np.linspace(0, 2 * math.pi, n, endpoint=False)],
        t,
        material,
        closed=True,
        soft=0,
        seg=8,
    )


def plate(outline, depth, material, at=(0, 0, 0), rot=(90, 0, 0), b=0.01, hole=None, name="plate", cell=None):
    """Flat cut-out with rounded edges, `depth` thick, centred. Default rot makes it face -Y."""
    cu = bpy.data.curves.new(name, "CURVE")
    cu.dimensions, cu.fill_mode = "2D", "BOTH"
    b = min(b, depth / 2)
    cu.extrude, cu.bevel_depth, cu.bevel_resolution, cu.offset = depth / 2 - b, b, 2, -b
    for line in [outline] + ([hole] if hole else []):
        s = cu.splines.new("POLY")
        s.points.add(len(line) - 1)
        for q, (x, y) in zip(s.points, line):
            q.co = (x, y, 0, 1)
        s.use_cyclic_u = True
    size = [max(q[i] for q in outline) - min(q[i] for q in outline) for i in (0, 1)]
    return _from_curve(cu, material, at, rot, name, cell or min(0.16, max(0.02, max(size) / 12)))


def panel(w, h, material, at=(0, 0, 0), rot=(90, 0, 0), step=0.08, name="panel"):
    """One-sided wall or floor with enough vertices to hold soft occlusion. Default faces -Y, centred."""
    a, b = max(1, round(w / step)), max(1, round(h / step))
    V = [(w * (i / a - 0.5), h * (j / b - 0.5), 0) for j in range(b + 1) for i in range(a + 1)]
    F = [(j * (a + 1) + i, j * (a + 1) + i + 1, (j + 1) * (a + 1) + i + 1, (j + 1) * (a + 1) + i) for j in range(b) for i in range(a)]
    return mesh(name, V, F, material, at, rot)


def cutout(outline, material, at=(0, 0, 0), rot=(90, 0, 0), name="cutout"):
    """Paper shape without thickness, facing -Y: marks, skylines, inlays. Lies as trim on whatever is behind."""
    return as_trim(mesh(name, [(x, y, 0) for x, y in outline], [tuple(range(len(outline)))], material, at, rot))[0]


def loft(lines, material, at=(0, 0, 0), rot=(0, 0, 0), closed=True, name="loft"):
    """Skin over 3D lines with equally many points, from one to the next; rising rings that run counter-clockwise look outwards."""
    n = len(lines[0])
    F = [
        (k * n + i, k * n + (i + 1) % n, (k + 1) * n + (i + 1) % n, (k + 1) * n + i)
        for k in range(len(lines) - 1)
        for i in range(n if closed else n - 1)
    ]
    return mesh(name, [q for line in lines for q in line], F, material, at, rot, merge=1e-5)


def slab(w, d, profile, material, at=(0, 0, 0), n=12, cell=0.25):
    """lathe() for pill shapes, like counter tops: profile = (distance in from the edge, height), bottom to top."""
    s, k = (w - d) / 2, max(1, math.ceil((w - d) / cell))
    turn = np.linspace(-math.pi / 2, math.pi / 2, n + 1)
    straight = np.linspace(s, -s, k + 1)[1:-1]
    return loft(
        [
            [(s + r * math.cos(a), r * math.sin(a), z) for a in turn]
            + [(x, r, z) for x in straight]
            + [(-s - r * math.cos(a), -r * math.sin(a), z) for a in turn]
            + [(-x, -r, z) for x in straight]
            for r, z in ((d / 2 - i, z) for i, z in profile)
        ],
        material,
        at,
        name="slab",
    )


def flutes(outline, r, z0, z1, material):
    """Half-round columns side by side along a closed outline: counters, drums."""
    line = [Vector(q) for q in outline]
    ends = np.cumsum([0] + [(q - line[i - 1]).length for i, q in enumerate(line)][1:] + [(line[0] - line[-1]).length])
    n = round(ends[-1] / (2 * r))

    def at(s):
        i = min(len(line) - 1, int(np.searchsorted(ends, s, "right")) - 1)
        a, b = line[i], line[(i + 1) % len(line)]
        return a.lerp(b, (s - ends[i]) / (ends[i + 1] - ends[i])), (b - a).normalized()

    rim = []
    for k in range(n):
        p, d = at(ends[-1] * (k + 0.5) / n)
        rim += [p - d * r * math.cos(t) + Vector((d.y, -d.x)) * r * math.sin(t) for t in np.linspace(0, math.pi, 7)[:-1]]
    Z = [z0, z0 + 0.03] + list(np.linspace(z0 + 0.12, z1 - 0.12, 4)) + [z1 - 0.03, z1]
    c = len(rim)
    return mesh(
        "flutes",
        [(*q, z) for z in Z for q in rim],
        [(j * c + i, j * c + (i + 1) % c, (j + 1) * c + (i + 1) % c, (j + 1) * c + i) for j in range(len(Z) - 1) for i in range(c)],
        material,
    )


def leaf(length, width, material, at=(0, 0, 0), rot=(0, 0, 0), bend=60, fold=0.25, n=8):
    """One thick-looking sheet that rises along +Y and droops; used for palms, reeds, petals, wings."""
    V, F, y, z = [], [], 0.0, 0.0
    for i in range(n + 1):
        t = i / n
        w = width * 0.5 * (math.sin(math.pi * min(1, t * 0.92 + 0.06)) ** 0.75)
        a = math.radians(bend) * (t - 0.35)
        for u in (-1, -0.5, 0, 0.5, 1):
            V.append((u * w, y, z + abs(u) * w * fold))
        y += math.cos(a) * length / n
        z -= math.sin(a) * length / n
    for i in range(n):
        for j in range(4):
            F.append((i * 5 + j, i * 5 + j + 1, i * 5 + j + 6, i * 5 + j + 5))
    k = len(V)  # an underside of its own: the game draws faces from the front only
    V += [(x, y, z - 0.0015) for x, y, z in V]
    F += [tuple(k + i for i in reversed(f)) for f in F]
    return mesh("leaf", V, F, material, at, rot)


def glow(r, hexa, at, rot=(90, 0, 0), alpha=0.5, scale=1, inner=0.0):
    """Soft disc: lamp halo, or blob shadow when dark and lying flat (rot 0). Fades outwards by vertex alpha."""
    rings, seg = 10, 32
    V, F, fade = [], [], []
    for i in range(rings + 1):
        t = inner + (1 - inner) * i / rings
        for j in range(seg):
            a = 2 * math.pi * j / seg
            V.append((r * t * math.cos(a), r * t * math.sin(a), 0))
            x = i / rings
            fade += [1, 1, 1, (1 - x) ** 2 * (1 + 2 * x)]
    for i in range(rings):
        for j in range(seg):
            F.append((i * seg + j, (i + 1) * seg + j, (i + 1) * seg + (j + 1) % seg, i * seg + (j + 1) % seg))
    if not inner:
        F.append(tuple(range(seg)))
    o = mesh("glow", V, F, mat(hexa, alpha=alpha, flat=True), at, rot, scale)
    o.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set("color", fade)
    return o


def halo(r, colour, at, rot, alpha, seg=18, core=0.0):
    """A light glow() for walls: three rings. Up to the share `core` of its radius it is as strong as in its middle."""
    fade = [(core + (1 - core) * k, a) for k, a in ((0, 1), (0.45, 0.55), (0.75, 0.18), (1, 0))][core == 0 :]
    V = [(r * k * math.cos(a), r * k * math.sin(a), 0) for k, _ in fade for a in np.linspace(0, 2 * math.pi, seg, endpoint=False)]
    V.append((0, 0, 0))
    F = [
        (k * seg + i, (k + 1) * seg + i, (k + 1) * seg + (i + 1) % seg, k * seg + (i + 1) % seg)
        for k in range(len(fade) - 1)
        for i in range(seg)
    ] + [(len(V) - 1, i, (i + 1) % seg) for i in range(seg)]
    o = mesh("glow", V, F, mat(colour, alpha=alpha, flat=True), at, rot)
    o.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set(
        "color", [c for _, a in fade for _ in range(seg) for c in (1, 1, 1, a)] + [1, 1, 1, 1]
    )
    return o


def gleam(w, h, at, rot=(90, 0, 0), lean=0.3, alpha=0.09):
    """A slanting reflection, by which one sees that there is glass. It fades towards all its edges, or it would hide what lies behind."""
    V, F, fade = [], [], []
    for t in np.linspace(0, 1, 7):
        for x, a in ((-0.5, 0), (-0.3, 1), (0.5, 0)):
            V.append((w * x + lean * (t - 0.5), h * (t - 0.5), 0))
            fade += [1, 1, 1, a * math.sin(math.pi * t)]
    F = [(3 * i + k, 3 * i + k + 1, 3 * i + k + 4, 3 * i + k + 3) for i in range(6) for k in range(2)]
    o = mesh("gleam", V, F, mat("#FFFFFF", alpha=alpha, flat=True), at, rot)
    o.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set("color", fade)
    return o


def blob_shadow(at, r, alpha=0.42, scale=(1, 1, 1), turn=0, core=0.0):
    """A soft dark oval, just above a floor or table."""
    return place(halo(r, SHADOW, (0, 0, 0), (0, 0, 0), alpha, 28, core), (at[0], at[1], at[2] + 0.004), (0, 0, turn), scale)


def contact_shadow(*parts, core=0.0):
    """The blob_shadow() of a small thing, as large as that and turned like it, for what it stands on: floors and tables have too few vertices
    to hold a baked one. The parts may be a finished node. Lights that lie on the floor come first in its node, or they cover the shadow.
    What stands on a broad foot wants a `core`, the share of the shadow that is all dark."""
    bpy.context.view_layer.update()
    V = np.array([o.matrix_world @ v.co for o in parts for v in o.data.vertices])

    def outline(turn):
        """Middle and half size from above, along axes that are turned by so many degrees."""
        a = math.radians(turn)
        along = V[:, :2] @ np.array(((math.cos(a), -math.sin(a)), (math.sin(a), math.cos(a))))
        return (along.max(0) + along.min(0)) / 2, np.ptp(along, 0) / 2

    turn = min(range(0, 90, 5), key=lambda degrees: outline(degrees)[1].prod())
    middle, half = outline(turn)
    at = Matrix.Rotation(math.radians(turn), 3, "Z") @ Vector((*middle, V[:, 2].min()))
    return blob_shadow(at, 1, 0.95, (*(2.1 * half + 0.03), 1), turn, core)


def light_cone(tip, corners, hexa="#FFF3D0", alpha=0.16, at_end=0.04):
    """Projector beam: thin at the lens, fading by vertex alpha to the share `at_end` at the wall."""
    V, fade, n, k = [], [], 8, len(corners)
    for i in range(n + 1):
        t = 0.02 + 0.98 * i / n
        V += [Vector(tip).lerp(Vector(c), t) for c in corners]
        fade += [1, 1, 1, at_end + (1 - at_end) * (1 - t) ** 1.2] * k
    o = mesh(
        "beam",
        V,
        [(i * k + j, i * k + (j + 1) % k, (i + 1) * k + (j + 1) % k, (i + 1) * k + j) for i in range(n) for j in range(k)],
        mat(hexa, alpha=alpha, flat=True),
    )
    o.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set("color", fade)
    return o


def light_shaft(at, way, r, length, hexa="#FFE3AE", alpha=0.16, wide=1.0, seg=24):
    """Light in the air, from a round window or a spot at `at` along `way`. It grows `wide` times as broad, and fades out softly."""
    V, fade, n, way = [], [], 8, Vector(way).normalized()
    across = way.orthogonal().normalized()
    up = across.cross(way)
    for i in range(n + 1):
        t = i / n
        V += [
            Vector(at) + way * length * t + r * (1 + (wide - 1) * t) * (math.cos(a) * across + math.sin(a) * up)
            for a in np.linspace(0, 2 * math.pi, seg, endpoint=False)
        ]
        fade += [1, 1, 1, (1 - t) ** 1.3 * min(1, 0.25 + 4 * t)] * seg
    o = mesh(
        "shaft of light",
        V,
        [(i * seg + j, i * seg + (j + 1) % seg, (i + 1) * seg + (j + 1) % seg, (i + 1) * seg + j) for i in range(n) for j in range(seg)],
        mat(hexa, alpha=alpha, flat=True, keywords=["BEAM"]),
    )
    o.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set("color", fade)
    return o


@functools.cache
def _typeface():
    """The file of League Spartan Bold (Debian's fonts-league-spartan), or None for Blender's own typeface."""
    family, _, path = subprocess.run(
        ["fc-match", "-f", "%{family}|%{file}", "League Spartan:bold"], capture_output=True, text=True
    ).stdout.partition("|")
    if "League Spartan" in family:
        return path
    print("KIT lettered in a stand-in typeface: League Spartan is missing")


def _font_curve(name, words, size):
    cu = bpy.data.curves.new(name, "FONT")
    cu.body, cu.size = words, size
    if _typeface():
        cu.font = bpy.data.fonts.load(_typeface(), check_existing=True)
    return cu


def text(s, size, material, at=(0, 0, 0), rot=(90, 0, 0), depth=0.004, line=1.0, b=0.0):
    cu = _font_curve("text", s, size)
    cu.extrude, cu.align_x, cu.align_y = depth, "CENTER", "CENTER"
    cu.space_line, cu.resolution_u, cu.bevel_depth = line, 3, b
    o = _from_curve(cu, material, at, rot, "text")
    o["trim"] = 1
    return o


def letters(word, size, colours, depth=0.14, b=0.022, gap=0.05, radius=0):
    """Chunky sign, one object a letter, facing -Y, centred on the origin; radius > 0 bends the line into an arch."""
    o, w = [], []
    for i, ch in enumerate(word):
        cu = _font_curve("letter", ch, size)
        cu.extrude, cu.bevel_depth, cu.bevel_resolution, cu.resolution_u = depth / 2 - b, b, 3, 4
        q = _from_curve(cu, mat(colours[i % len(colours)], gloss=0.55), (0, 0, 0), (0, 0, 0), "letter", size / 9)
        xs, ys = [v.co.x for v in q.data.vertices], [v.co.y for v in q.data.vertices]
        q.data.transform(Matrix.Translation((-(min(xs) + max(xs)) / 2, -(min(ys) + max(ys)) / 2, 0)))
        o.append(q)
        w.append(max(xs) - min(xs) + gap)
    x = -sum(w) / 2
    for q, k in zip(o, w):
        s, x = x + k / 2, x + k
        a = s / radius if radius else 0
        place(q, (radius * math.sin(a), 0, radius * (math.cos(a) - 1)) if radius else (s, 0, 0), (90, math.degrees(a), 0))
    return o


def _from_curve(cu, material, at, rot, name, cell=None):
    o = bpy.data.objects.new(name, cu)
    bpy.context.scene.collection.objects.link(o)
    bpy.context.view_layer.update()
    me = bpy.data.meshes.new_from_object(o.evaluated_get(bpy.context.evaluated_depsgraph_get()))
    bpy.data.objects.remove(o)
    bm = bmesh.new()
    bm.from_mesh(me)
    bmesh.ops.remove_doubles(bm, verts=bm.verts, dist=1e-5)
    if cell:  # cut the flat faces into cells: occlusion needs vertices inside
        for i in (0, 1):
            lo, hi = min(v.co[i] for v in bm.verts), max(v.co[i] for v in bm.verts)
            n = max(1, round((hi - lo) / cell))
            for k in range(1, n):
                q = [0, 0, 0]
                q[i] = 1
                bmesh.ops.bisect_plane(
                    bm,
                    geom=bm.verts[:] + bm.edges[:] + bm.faces[:],
                    dist=1e-5,
                    plane_co=[c * (lo + (hi - lo) * k / n) for c in q],
                    plane_no=q,
                )
    bm.to_mesh(me)
    bm.free()
    me.materials.clear()
    me.materials.append(material)
    me.polygons.foreach_set("use_smooth", [True] * len(me.polygons))
    n = bpy.data.objects.new(name, me)
    bpy.context.scene.collection.objects.link(n)
    return place(n, at, rot)
