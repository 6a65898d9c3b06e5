"""Modelling kit for the game's look (Blender 3.4, runs without a window).

    blender -b --factory-startup -P my_scene.py        # my_scene.py does: import kit

Everything is built from a few rounded primitives. Blender axes: Z up, faces look to -Y
(the glTF exporter turns that into Y up). 1 unit = 1 m.

Order of work in a scene script:
    reset() -> build parts -> finish() joins what is fixed and bakes occlusion into vertex colours
    -> preview(LIGHT) shows it the way the game's forward renderer would -> camera(), render()

For the game:
    reset() -> build parts -> node() makes one named, shaded object of them, cast() a character -> spot() marks places,
    collider() what is solid -> save() writes assets/models
"""
import bpy, bmesh, math, pathlib, random, subprocess
import numpy as np
from mathutils import Vector, Matrix, Euler
from mathutils.bvhtree import BVHTree
from mathutils.geometry import delaunay_2d_cdt, intersect_point_line

# ---------------------------------------------------------------- palette
INK, CREAM, SAND, SAGE, MIST, PLUM = '#2A2F4F', '#F6EAD2', '#DDC7A3', '#9DB8A0', '#A9C0CB', '#6A4A6E'
TOUCH, PLAYER, SNAP, BRASS = '#FF6A2B', '#8792FF', '#5FF0CF', '#D9A441'   # reserved hues + brass trim


def rgb(h):
    """'#RRGGBB' -> linear colour."""
    c = [int(h[i:i + 2], 16) / 255 for i in (1, 3, 5)]
    return tuple(x / 12.92 if x <= .04045 else ((x + .055) / 1.055) ** 2.4 for x in c)


def mat(hexa, gloss=0.0, metal=0.0, emit=0.0, alpha=1.0, rim=0.0, glass=False, flat=False):
    """One shared material per look. Plain Principled, so that it exports; preview() reads the extras."""
    key = f'{hexa}_g{gloss}_m{metal}_e{emit}_a{alpha}_r{rim}' + ('_glass' if glass else '') + ('_flat' if flat else '')
    m = bpy.data.materials.get(key)
    if m:
        return m
    m = bpy.data.materials.new(key)
    m.use_nodes = True
    b = m.node_tree.nodes['Principled BSDF']
    c = (*rgb(hexa), 1)
    b.inputs['Base Color'].default_value = c
    b.inputs['Roughness'].default_value = 0.85 - 0.65 * gloss
    b.inputs['Metallic'].default_value = metal
    b.inputs['Alpha'].default_value = alpha
    if emit:
        b.inputs['Emission'].default_value = c
        b.inputs['Emission Strength'].default_value = emit
    if alpha < 1 or glass:
        m.blend_method = 'BLEND'
    m['look'] = dict(color=list(rgb(hexa)), gloss=gloss, metal=metal, emit=emit, alpha=alpha, rim=rim,
                     glass=int(glass), flat=int(flat))
    return m


def is_transparent(m):
    return bool(m and 'look' in m and (m['look']['alpha'] < 1 or m['look']['glass']))


# ---------------------------------------------------------------- mesh basics
def reset():
    bpy.ops.wm.read_factory_settings(use_empty=True)
    bpy.context.scene.world = bpy.data.worlds.new('w')


def mesh(name, verts, faces, material, at=(0, 0, 0), rot=(0, 0, 0), scale=1, merge=0.0):
    """Python data -> smooth object. rot in degrees; scale a number or a triple."""
    me = bpy.data.meshes.new(name)
    me.from_pydata([tuple(v) for v in verts], [], faces)
    if merge:
        b = bmesh.new(); b.from_mesh(me)
        bmesh.ops.remove_doubles(b, verts=b.verts, dist=merge)
        b.to_mesh(me); b.free()
    me.polygons.foreach_set('use_smooth', [True] * len(me.polygons))
    me.materials.append(material)
    o = bpy.data.objects.new(name, me)
    bpy.context.scene.collection.objects.link(o)
    return place(o, at, rot, scale)


def place(o, at=(0, 0, 0), rot=(0, 0, 0), scale=1):
    s = (scale,) * 3 if isinstance(scale, (int, float)) else scale
    o.matrix_world = Matrix.LocRotScale(Vector(at), Euler([math.radians(a) for a in rot]), Vector(s))
    return o


def group(objs, at=(0, 0, 0), rot=(0, 0, 0), scale=1):
    """Move several parts as one (bakes the move into each part's matrix)."""
    m = Matrix.LocRotScale(Vector(at), Euler([math.radians(a) for a in rot]), Vector((scale,) * 3))
    for o in objs:
        o.matrix_world = m @ o.matrix_world
    return objs


def smooth_line(pts, n=6, closed=False):
    """Catmull-Rom through the points: every soft profile and path comes from here."""
    p = [np.array(q, float) for q in pts]
    k = len(p)
    out = []
    for i in range(k if closed else k - 1):
        a, b, c, d = (p[(i - 1) % k] if closed or i else 2 * p[0] - p[1]), p[i], p[(i + 1) % k], \
                     (p[(i + 2) % k] if closed or i + 2 < k else 2 * p[-1] - p[-2])
        for j in range(n):
            t = j / n
            out.append(.5 * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t ** 3))
    if not closed:
        out.append(p[-1])
    return out


def as_trim(*objs):
    """Mark flat decoration so that it leaves no baked smudge around itself."""
    for o in objs:
        o['trim'] = 1
    return objs


def new_since(mark):
    """Objects made after mark = set(bpy.data.objects): build a machine flat, then tilt it as one."""
    return [o for o in bpy.data.objects if o not in mark]


def scallop(o, n=10, depth=.07):
    """Waves around a turned part: a grip you can see."""
    for v in o.data.vertices:
        k = 1 + depth * math.cos(n * math.atan2(v.co.y, v.co.x))
        v.co.x *= k; v.co.y *= k
    return o


# ---------------------------------------------------------------- primitives
def rbox(size, material, at=(0, 0, 0), rot=(0, 0, 0), r=0.03, seg=2, step=0.35, name='box'):
    """Box with truly round edges. step = largest cell on flat sides, so that baked occlusion has vertices."""
    h = [s / 2 for s in size]
    r = min(r, min(h) * .98)
    core = [x - r for x in h]

    def axis(c):                                   # (position on the core, tangent) along one axis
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
                    d = np.zeros(3); d[ax], d[u], d[v] = s, tu, tv
                    d /= np.linalg.norm(d)
                    q = np.zeros(3); q[ax], q[u], q[v] = s * core[ax], cu, cv
                    V.append(q + d * r)
            m = len(W)
            for i in range(len(U) - 1):
                for j in range(m - 1):
                    f = [base + i * m + j, base + (i + 1) * m + j, base + (i + 1) * m + j + 1, base + i * m + j + 1]
                    F.append(f if s > 0 else f[::-1])
    return mesh(name, V, F, material, at, rot, merge=1e-5)


def lathe(profile, material, at=(0, 0, 0), rot=(0, 0, 0), scale=1, seg=24, soft=4, name='lathe', arc=360):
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


def ball(r, material, at=(0, 0, 0), rot=(0, 0, 0), scale=1, seg=20, name='ball'):
    n = max(6, seg // 2)
    prof = [(r * math.sin(math.pi * i / n), -r * math.cos(math.pi * i / n)) for i in range(n + 1)]
    return lathe(prof, material, at, rot, scale, seg, 0, name)


def cylinder(r, h, material, at=(0, 0, 0), rot=(0, 0, 0), b=0.01, seg=28, name='can'):
    """Cylinder with rounded rims, standing on its base."""
    b = min(b, h / 2, r)
    q = [(r - b + b * math.sin(t), b - b * math.cos(t)) for t in (0, .52, 1.05, 1.57)]
    prof = [(0, 0), ((r - b) * .5, 0)] + q + [(x, h - z) for x, z in reversed(q)] + [((r - b) * .5, h), (0, h)]
    return lathe(prof, material, at, rot, 1, seg, 0, name)


def disc(r, h, material, at=(0, 0, 0), rot=(0, 0, 0), b=.007, seg=28, name='disc'):
    """Low round plate that lies on something: a cylinder() without the underside nobody sees."""
    return lathe([(r, 0), (r, h - b), (r - b * .3, h - b * .3), (r - b, h), (0, h)], material, at, rot, 1, seg, 0, name)


def tube(pts, r, material, at=(0, 0, 0), rot=(0, 0, 0), seg=10, soft=6, closed=False, name='tube'):
    """Round bar along a soft path; r is a number or a function of 0..1. Ends are domed."""
    if len(pts) == 2:                               # a straight bar still needs rings for occlusion
        a, b = Vector(pts[0]), Vector(pts[1])
        n = int(min(36, max(8, (b - a).length / .22)))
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
        up = (t.orthogonal() if up is None else (up - t * up.dot(t))).normalized()   # parallel transport
        rings.append((p[i], t, up.copy(), R(i / (k - 1))))
    if not closed:                                 # domes
        a, b = rings[0], rings[-1]
        rings = [(a[0] - a[1] * a[3] * math.sin(x), a[1], a[2], a[3] * math.cos(x)) for x in (1.5, 1.0, .5)] + rings + \
                [(b[0] + b[1] * b[3] * math.sin(x), b[1], b[2], b[3] * math.cos(x)) for x in (.5, 1.0, 1.5)]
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
    return mesh(name, V, F, material, at, rot)


# outlines for plate(): lists of (x, y)
def pill(w, h, n=8):
    o = rrect(w, h, min(w, h) / 2, n)
    return [p for i, p in enumerate(o) if math.dist(p, o[i - 1]) > 1e-3]      # no double points at the ends: they bake as notches


def rrect(w, h, r, n=5):
    r = min(r, w / 2 - 1e-4, h / 2 - 1e-4)
    out = []
    for cx, cy, a0 in ((w / 2 - r, h / 2 - r, 0), (-w / 2 + r, h / 2 - r, 90), (-w / 2 + r, -h / 2 + r, 180), (w / 2 - r, -h / 2 + r, 270)):
        out += [(cx + r * math.cos(math.radians(a0 + 90 * i / n)), cy + r * math.sin(math.radians(a0 + 90 * i / n))) for i in range(n + 1)]
    return out


def arch(w, h, n=20):
    """Door shape: flat foot at y=0, half-round head."""
    r = w / 2
    return [(-r, 0), (r, 0)] + [(r * math.cos(math.pi * i / n), h - r + r * math.sin(math.pi * i / n)) for i in range(n + 1)]


def plate(outline, depth, material, at=(0, 0, 0), rot=(90, 0, 0), b=0.01, hole=None, name='plate', cell=None):
    """Flat cut-out with rounded edges, `depth` thick, centred. Default rot makes it face -Y."""
    cu = bpy.data.curves.new(name, 'CURVE')
    cu.dimensions, cu.fill_mode = '2D', 'BOTH'
    b = min(b, depth / 2)
    cu.extrude, cu.bevel_depth, cu.bevel_resolution, cu.offset = depth / 2 - b, b, 2, -b
    for line in [outline] + ([hole] if hole else []):
        s = cu.splines.new('POLY')
        s.points.add(len(line) - 1)
        for q, (x, y) in zip(s.points, line):
            q.co = (x, y, 0, 1)
        s.use_cyclic_u = True
    size = [max(q[i] for q in outline) - min(q[i] for q in outline) for i in (0, 1)]
    return _from_curve(cu, material, at, rot, name, cell or min(.16, max(.02, max(size) / 12)))


def panel(w, h, material, at=(0, 0, 0), rot=(90, 0, 0), step=.08, name='panel'):
    """One-sided wall or floor with enough vertices to hold soft occlusion. Default faces -Y, centred."""
    a, b = max(1, round(w / step)), max(1, round(h / step))
    V = [(w * (i / a - .5), h * (j / b - .5), 0) for j in range(b + 1) for i in range(a + 1)]
    F = [(j * (a + 1) + i, j * (a + 1) + i + 1, (j + 1) * (a + 1) + i + 1, (j + 1) * (a + 1) + i) for j in range(b) for i in range(a)]
    return mesh(name, V, F, material, at, rot)


def typeface(name='League Spartan:bold'):
    """File of an installed typeface; the default is Debian's fonts-league-spartan (open licence). None: Blender's own."""
    family, _, path = subprocess.run(['fc-match', '-f', '%{family}|%{file}', name], capture_output=True, text=True).stdout.partition('|')
    return path if name.split(':')[0] in family else None


FONT = typeface()   # round geometric letters


def text(s, size, material, at=(0, 0, 0), rot=(90, 0, 0), depth=0.004, align='CENTER', font=None, line=1.0, b=0.0):
    cu = bpy.data.curves.new('text', 'FONT')
    cu.body, cu.size, cu.extrude, cu.align_x, cu.align_y = s, size, depth, align, 'CENTER'
    cu.space_line, cu.resolution_u, cu.bevel_depth = line, 3, b
    if font or FONT:
        cu.font = bpy.data.fonts.load(font or FONT, check_existing=True)
    o = _from_curve(cu, material, at, rot, 'text')
    o['trim'] = 1
    return o


def _from_curve(cu, material, at, rot, name, cell=None):
    o = bpy.data.objects.new(name, cu)
    bpy.context.scene.collection.objects.link(o)
    bpy.context.view_layer.update()
    me = bpy.data.meshes.new_from_object(o.evaluated_get(bpy.context.evaluated_depsgraph_get()))
    bpy.data.objects.remove(o)
    bm = bmesh.new(); bm.from_mesh(me)
    bmesh.ops.remove_doubles(bm, verts=bm.verts, dist=1e-5)
    if cell:                                        # cut the flat faces into cells: occlusion needs vertices inside
        for i in (0, 1):
            lo, hi = min(v.co[i] for v in bm.verts), max(v.co[i] for v in bm.verts)
            n = max(1, round((hi - lo) / cell))
            for k in range(1, n):
                q = [0, 0, 0]; q[i] = 1
                bmesh.ops.bisect_plane(bm, geom=bm.verts[:] + bm.edges[:] + bm.faces[:], dist=1e-5,
                                       plane_co=[c * (lo + (hi - lo) * k / n) for c in q], plane_no=q)
    bm.to_mesh(me); bm.free()
    me.materials.clear(); me.materials.append(material)
    me.polygons.foreach_set('use_smooth', [True] * len(me.polygons))
    n = bpy.data.objects.new(name, me)
    bpy.context.scene.collection.objects.link(n)
    return place(n, at, rot)


def fuse(objs, voxel=0.006, rounds=6, name='melt', keep=0.35):
    """Fuse overlapping parts into one seamless skin (gloves, creatures, clouds)."""
    o = join(objs, name)
    for kind, kw in (('REMESH', dict(mode='VOXEL', voxel_size=voxel, use_smooth_shade=True)),
                     ('SMOOTH', dict(factor=.5, iterations=rounds)), ('DECIMATE', dict(ratio=keep))):
        m = o.modifiers.new(kind, kind)
        for k, v in kw.items():
            setattr(m, k, v)
    me = bpy.data.meshes.new_from_object(o.evaluated_get(bpy.context.evaluated_depsgraph_get()))
    mats = list(o.data.materials)[:1]
    o.modifiers.clear()
    o.data = me
    me.materials.clear()
    for m in mats:
        me.materials.append(m)
    me.polygons.foreach_set('material_index', [0] * len(me.polygons))
    me.polygons.foreach_set('use_smooth', [True] * len(me.polygons))
    return o


def join(objs, name='joined'):
    bpy.context.view_layer.update()
    if len(objs) > 1:
        with bpy.context.temp_override(active_object=objs[0], selected_objects=objs, selected_editable_objects=objs, object=objs[0]):
            bpy.ops.object.join()
    o = objs[0]
    o.name = o.data.name = name
    o.data.transform(o.matrix_world)
    o.matrix_world = Matrix()
    return o


def leaf(length, width, material, at=(0, 0, 0), rot=(0, 0, 0), bend=60, fold=.25, n=8, tip=1.0):
    """One thick-looking sheet that rises along +Y and droops; used for palms, reeds, petals, wings."""
    V, F, y, z = [], [], 0.0, 0.0
    for i in range(n + 1):
        t = i / n
        w = width * .5 * (math.sin(math.pi * min(1, t * .92 + .06)) ** .75) * (1 if t < .5 else tip + (1 - tip) * (1 - t) * 2)
        a = math.radians(bend) * (t - .35)
        for u in (-1, -.5, 0, .5, 1):
            V.append((u * w, y, z + abs(u) * w * fold))
        y += math.cos(a) * length / n
        z -= math.sin(a) * length / n
    for i in range(n):
        for j in range(4):
            F.append((i * 5 + j, i * 5 + j + 1, i * 5 + j + 6, i * 5 + j + 5))
    k = len(V)                                      # an underside of its own: the game draws faces from the front only
    V += [(x, y, z - .0015) for x, y, z in V]
    F += [tuple(k + i for i in reversed(f)) for f in F]
    return mesh('leaf', V, F, material, at, rot)


def plant(at, pot, leaves=('#4E8B6B', '#6BA37A'), n=11, size=.8, seed=1, potr=.22, width=.2):
    """Office plant: turned pot, a fan of leaves in two greens."""
    rnd = random.Random(seed)
    o = [lathe([(0, 0), (potr * .72, 0), (potr * .8, .02), (potr, potr * 1.5), (potr * 1.07, potr * 1.62), (potr, potr * 1.7), (potr * .85, potr * 1.6), (0, potr * 1.55)], mat(pot, gloss=.3), soft=3)]
    for i in range(n):
        a = 360 * i / n * 2.6 + rnd.uniform(-15, 15)
        up = rnd.uniform(42, 82)
        o.append(leaf(size * rnd.uniform(.75, 1.1), size * width * rnd.uniform(.9, 1.2), mat(leaves[i % len(leaves)], gloss=.3),
                      (0, 0, potr * 1.5), (up, 0, a), bend=rnd.uniform(50, 95)))
    return group(o, at)


# ---------------------------------------------------------------- occlusion in vertex colours
def finish(reach=0.9, samples=96, tint='#7A4E78', floor=0.0, power=1.0, name='static'):
    """Join all opaque parts (one draw call per material) and bake occlusion to the colour attribute 'Col'.

    Shade is tinted, never grey: colour = lerp(tint, white, occlusion)."""
    sc = bpy.context.scene
    solid, clear, trim = [], [], []
    for o in [o for o in sc.objects if o.type == 'MESH']:
        (clear if is_transparent(o.data.materials[0]) else trim if o.get('trim') else solid).append(o)
    if trim:                                        # thin inlays and letters: neither cast nor receive occlusion
        t = join(trim, name + '_trim')
        t.data.use_auto_smooth, t.data.auto_smooth_angle = True, math.radians(50)
        t.modifiers.new('flat sides stay flat', 'WEIGHTED_NORMAL')
        clear.append(t)
    for o in clear:
        if 'Col' not in o.data.color_attributes:
            a = o.data.color_attributes.new('Col', 'FLOAT_COLOR', 'POINT')
            a.data.foreach_set('color', [1.0] * (4 * len(a.data)))
        o.hide_render = True
    o = join(solid, name)
    o.data.use_auto_smooth, o.data.auto_smooth_angle = True, math.radians(50)
    w = o.modifiers.new('flat sides stay flat', 'WEIGHTED_NORMAL')
    w.keep_sharp = False
    bake_ao(o, reach, samples, tint, floor, power)
    for c in clear:
        c.hide_render = False
    tris = sum(len(p.vertices) - 2 for q in solid[:1] + clear for p in q.data.polygons)
    print(f'KIT triangles={tris} draws~{sum(len(x.data.materials) for x in [o] + clear)}')
    return o


def bake_ao(o, reach=0.9, samples=96, tint='#7A4E78', floor=0.0, power=1.0):
    sc = bpy.context.scene
    sc.render.engine = 'CYCLES'
    sc.cycles.device, sc.cycles.samples, sc.cycles.use_denoising = 'CPU', samples, False
    sc.world.light_settings.distance = reach
    a = o.data.color_attributes.get('Col') or o.data.color_attributes.new('Col', 'FLOAT_COLOR', 'POINT')
    o.data.color_attributes.active_color = a
    sc.render.bake.target = 'VERTEX_COLORS'
    for x in bpy.context.view_layer.objects:
        x.select_set(x == o)
    bpy.context.view_layer.objects.active = o
    bpy.ops.object.bake(type='AO')
    a = o.data.color_attributes['Col']
    c = np.empty(4 * len(a.data), np.float32)
    a.data.foreach_get('color', c)
    c = c.reshape(-1, 4)
    k = np.clip(c[:, :1], floor, 1) ** power
    c[:, :3] = np.array(rgb(tint)) * .55 * (1 - k) + k
    c[:, 3] = 1
    a.data.foreach_set('color', c.ravel())


# ---------------------------------------------------------------- preview with the game's lighting model
class _ShaderNodes:
    """Tiny expression builder for shader nodes."""
    def __init__(s, t): s.t = t

    def node(s, kind, **kw):
        n = s.t.nodes.new(kind)
        for k, v in kw.items():
            setattr(n, k, v)
        return n

    def put(s, sock, v):
        if isinstance(v, bpy.types.NodeSocket):
            s.t.links.new(v, sock)
        else:
            sock.default_value = v

    def m(s, op, a, b=0.0, clamp=False):
        n = s.node('ShaderNodeMath', operation=op, use_clamp=clamp)
        s.put(n.inputs[0], a); s.put(n.inputs[1], b)
        return n.outputs[0]

    def v(s, op, a, b=None):
        n = s.node('ShaderNodeVectorMath', operation=op)
        s.put(n.inputs[0], a)
        if b is not None:
            s.put(n.inputs[3 if op == 'SCALE' else 1], b)
        return n.outputs['Value' if op in ('DOT_PRODUCT', 'LENGTH', 'DISTANCE') else 'Vector']

    def add(s, *xs):
        r = xs[0]
        for x in xs[1:]:
            r = s.v('ADD', r, x)
        return r


def _trilight(g, n, L):
    z = g.node('ShaderNodeSeparateXYZ')
    g.put(z.inputs[0], n)
    up, dn = g.m('MAXIMUM', z.outputs[2], 0.0), g.m('MAXIMUM', g.m('MULTIPLY', z.outputs[2], -1.0), 0.0)
    eq = g.m('SUBTRACT', 1.0, g.m('ADD', up, dn))
    return g.add(g.v('SCALE', rgb(L['sky']), up), g.v('SCALE', rgb(L['equator']), eq), g.v('SCALE', rgb(L['ground']), dn))


def preview(L):
    """Replace every material by: colour x vertex colour x (trilight + key + points) + probe + rim, then fog.

    L: sky, equator, ground (hex), ambient, key (hex), key_power, key_dir (towards the light),
       points [(pos, hex, power, range)], fog (hex), fog_from, fog_to, back (hex)."""
    for m in bpy.data.materials:
        if 'look' not in m:
            continue
        k = m['look']
        t = m.node_tree
        t.nodes.clear()
        g = _ShaderNodes(t)
        col = tuple(k['color'])
        geo = g.node('ShaderNodeNewGeometry')
        N, V, P = geo.outputs['Normal'], geo.outputs['Incoming'], geo.outputs['Position']
        ao = g.node('ShaderNodeAttribute', attribute_name='Col').outputs['Color']
        nv = g.m('MAXIMUM', g.v('DOT_PRODUCT', N, V), 0.0)
        edge = g.m('SUBTRACT', 1.0, nv)
        Ld = Vector(L['key_dir']).normalized()
        lam = g.m('MAXIMUM', g.m('DIVIDE', g.m('ADD', g.v('DOT_PRODUCT', N, tuple(Ld)), .25), 1.25), 0.0)
        light = g.add(g.v('SCALE', _trilight(g, N, L), L.get('ambient', 1.0)), g.v('SCALE', rgb(L['key']), g.m('MULTIPLY', lam, L['key_power'])))
        for pos, hx, power, rng in L.get('points', []):
            d = g.v('SUBTRACT', tuple(pos), P)
            dist = g.v('LENGTH', d)
            fall = g.m('SUBTRACT', 1.0, g.m('POWER', g.m('DIVIDE', dist, rng), 2.0), clamp=True)
            pl = g.m('MAXIMUM', g.m('DIVIDE', g.m('ADD', g.v('DOT_PRODUCT', N, g.v('NORMALIZE', d)), .3), 1.3), 0.0)
            light = g.add(light, g.v('SCALE', rgb(hx), g.m('MULTIPLY', g.m('MULTIPLY', g.m('MULTIPLY', fall, fall), pl), power)))
        diff = g.v('MULTIPLY', g.v('SCALE', col, 1.0 - .75 * k['metal']), g.v('MULTIPLY', light, ao))
        out = diff
        if k['gloss'] > 0:
            # blurred reflection probe: the trilight again, plus one soft round lamp
            R = g.v('SUBTRACT', g.v('SCALE', N, g.m('MULTIPLY', nv, 2.0)), V)
            lamp = g.node('ShaderNodeMapRange', interpolation_type='SMOOTHSTEP')
            g.put(lamp.inputs[0], g.v('DOT_PRODUCT', R, tuple(Vector((-.35, -.45, .85)).normalized())))
            lamp.inputs[1].default_value, lamp.inputs[2].default_value = 1 - .24 + .16 * k['gloss'], 1 - .05 * k['gloss']
            env = g.add(g.v('SCALE', _trilight(g, R, L), 1.1), g.v('SCALE', rgb(L['key']), g.m('MULTIPLY', lamp.outputs[0], 5.0)))
            fres = g.m('POWER', edge, 5.0)
            f0 = tuple(.05 * k['gloss'] * (1 - k['metal']) + .8 * k['metal'] * c for c in col)
            F = g.add(f0, g.v('SCALE', (1, 1, 1), g.m('MULTIPLY', fres, .3 * k['gloss'])))
            out = g.add(out, g.v('MULTIPLY', g.v('MULTIPLY', env, F), ao))
        if k['rim']:
            out = g.add(out, g.v('SCALE', tuple(.5 * c + .5 for c in col), g.m('MULTIPLY', g.m('POWER', edge, 2.5), k['rim'])))
        if k['emit']:
            out = g.add(g.v('SCALE', out, .0 if k['flat'] else .35), g.v('SCALE', col, k['emit']))
        if k['flat'] and not k['emit']:
            out = g.v('SCALE', col, 1.0)
        if 'fog' in L and not k['flat']:
            f = g.node('ShaderNodeMapRange')
            g.put(f.inputs[0], g.node('ShaderNodeCameraData').outputs['View Distance'])
            f.inputs[1].default_value, f.inputs[2].default_value = L['fog_from'], L['fog_to']
            f.inputs[4].default_value = L.get('fog_max', 1.0)
            out = g.add(g.v('SCALE', out, g.m('SUBTRACT', 1.0, f.outputs[0])), g.v('SCALE', rgb(L['fog']), f.outputs[0]))
        e = g.node('ShaderNodeEmission')
        g.put(e.inputs[0], out)
        sh = e.outputs[0]
        if k['alpha'] < 1 or k['glass']:
            mix = g.node('ShaderNodeMixShader')
            a = k['alpha']
            if k['glass']:
                a = g.m('ADD', k['alpha'], g.m('MULTIPLY', g.m('POWER', edge, 2.2), .75), clamp=True)
            a = g.m('MULTIPLY', a, g.node('ShaderNodeAttribute', attribute_name='Col').outputs['Alpha'])   # vertex alpha
            g.put(mix.inputs[0], a)
            t.links.new(g.node('ShaderNodeBsdfTransparent').outputs[0], mix.inputs[1])
            t.links.new(sh, mix.inputs[2])
            sh = mix.outputs[0]
        t.links.new(sh, g.node('ShaderNodeOutputMaterial').inputs[0])
        m.cycles.sample_as_light = False
    w = bpy.context.scene.world
    w.use_nodes = True
    w.node_tree.nodes['Background'].inputs[0].default_value = (*rgb(L.get('back', L.get('fog', CREAM))), 1)


def glow(r, hexa, at, rot=(90, 0, 0), alpha=.5, scale=1, inner=0.0):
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
    o = mesh('glow', V, F, mat(hexa, alpha=alpha, flat=True), at, rot, scale)
    o.data.color_attributes.new('Col', 'FLOAT_COLOR', 'POINT').data.foreach_set('color', fade)
    return o


def camera(at, look, fov=60):
    c = bpy.data.cameras.new('cam')
    o = bpy.data.objects.new('cam', c)
    bpy.context.scene.collection.objects.link(o)
    o.location = at
    o.rotation_euler = (Vector(look) - Vector(at)).to_track_quat('-Z', 'Y').to_euler()
    c.sensor_fit, c.angle = 'HORIZONTAL', math.radians(fov)
    c.clip_start = .02
    bpy.context.scene.camera = o
    return o


def render(path, w=1280, h=720, spp=48):
    s = bpy.context.scene
    s.render.engine = 'CYCLES'
    s.cycles.samples, s.cycles.use_denoising, s.cycles.use_adaptive_sampling = spp, False, False
    s.cycles.max_bounces, s.cycles.transparent_max_bounces = 0, 24
    s.cycles.device = 'CPU'
    s.view_settings.view_transform = 'Standard'
    s.render.dither_intensity = 0
    s.render.resolution_x, s.render.resolution_y, s.render.resolution_percentage = w, h, 100
    s.render.image_settings.file_format, s.render.image_settings.color_mode = 'PNG', 'RGB'
    s.render.image_settings.compression = 100
    s.render.filepath = path
    bpy.ops.render.render(write_still=True)


# ---------------------------------------------------------------- faces, people, creatures, hands
def _radius(profile, z):
    """Radius of a soft lathe profile at a height: to seat eyes and buttons on the surface."""
    p = smooth_line(profile, 8)
    return float(np.interp(z, [q[1] for q in p], [q[0] for q in p]))


def on_profile(profile, z, side, scale=1, sink=0.0):
    """Point on the front of a turned body; side in degrees (minus = the viewer's left)."""
    r, a = _radius(profile, z) - sink, math.radians(side)
    return (r * math.sin(a) * scale, -r * math.cos(a) * scale, z * scale)


def eye(profile, z, side, w, h, ink=None, blink=1.0, gleam=True):
    p = on_profile(profile, z, side, sink=w * .25)
    o = [ball(1, ink or mat('#1E2138', gloss=.6), p, (0, 0, side), (w, w * .55, h * blink), 16, 'eye')]
    if gleam and blink > .5:
        a, x, z1 = math.radians(side), -.34, .38                            # on the eyeball, up and to the viewer's left
        y = -.55 * w * math.sqrt(1 - x * x - z1 * z1)
        q = (p[0] + x * w * math.cos(a) - y * math.sin(a), p[1] + x * w * math.sin(a) + y * math.cos(a), p[2] + z1 * h)
        o.append(ball(1, mat('#FFFFFF', emit=1, flat=True), q, (0, 0, side), (w * .3, w * .12, w * .34), 8, 'gleam'))
    return o


SKITTLE = [(0, 0), (.2, .0), (.27, .03), (.29, .14), (.285, .4), (.235, .66), (.165, .84), (.15, .92),
           (.205, 1.02), (.245, 1.16), (.235, 1.32), (.15, 1.45), (0, 1.49)]      # one turned body, no legs
NECK = .90


def person(skin, coat, trim, hands=((-.36, -.2, .8), (.36, -.2, .8)), hand_rot=((0, 0, 0), (0, 0, 0)), smile=.5, open_=0.0,
           blink=1.0, look=0, nose='#E4574C', brow=(-8, 8), girth=1.0, fine=5):
    """Skittle person, 1.5 m: turned body + head in one silhouette, free-floating mitten hands, face of 6 pieces.
    Each part carries the bone it follows in o['bone']. Give it ONE thing on the head that tells who it is."""
    prof = [(r * girth if z < NECK else r, z) for r, z in SKITTLE]
    S, C, T, K = mat(skin, gloss=.25), mat(coat, gloss=.1), mat(trim, gloss=.3), mat('#1E2138', gloss=.5)
    full = smooth_line(prof, fine)
    low = [(x * (.94 if z > NECK - .02 else 1), z) for x, z in full if z <= NECK + .02]      # the coat ends inside the neck
    top = [tuple(q) for q in full if q[1] >= NECK - .02]
    parts = []

    def put(bone, *os):
        for o in os:
            o['bone'] = bone
            parts.append(o)
    put('body', lathe(low, C, soft=0, seg=32, name='coat'), lathe([(.262 * girth, .035), (.288 * girth, .02), (.305 * girth, .05), (.292 * girth, .085), (.27 * girth, .08)], T, soft=3, seg=32, name='hem'))
    put('body', tube([(.175 * math.cos(a), .175 * math.sin(a), NECK - .02) for a in np.linspace(0, 2 * math.pi, 24, endpoint=False)], .035, T, closed=True, soft=0, name='collar'))
    for z in (.42, .57, .71):
        put('body', ball(.02, T, on_profile(prof, z, 0), scale=(1, .5, 1), seg=12))
    put('head', lathe(top, S, soft=0, seg=32, name='head'))
    for s in (-1, 1):
        put('head', *eye(prof, 1.21, 24 * s + look, .031, .05, blink=blink))
        b = on_profile(prof, 1.315, 25 * s + look, sink=-.004)
        put('head', tube([(-.035, 0, 0), (0, -.004, .012), (.035, 0, 0)], .0095, K, b, (0, brow[0 if s < 0 else 1], 24 * s + look), seg=8, soft=3, name='brow'))
    put('head', ball(1, mat(nose, gloss=.4), on_profile(prof, 1.155, look, sink=-.012), (0, 0, look), (.036, .045, .03), 16, 'nose'))
    pts = []
    for i in range(7):                              # mouth line lies on the head
        u = i / 3 - 1
        pts.append(on_profile(prof, 1.082 + smile * .03 * u * u - .005, look + u * 17, sink=-.002))
    put('head', tube(pts, lambda t: .0085 + open_ * .02 * math.sin(math.pi * t), K, seg=8, soft=2, name='mouth'))
    for i, s in enumerate((-1, 1)):
        m = mitten(s, S, T)
        group(m, hands[i], hand_rot[i], 1.35)
        put('hand.L' if s > 0 else 'hand.R', *m)
    return parts


def mitten(s, skin, trim):
    """Character hand: one pebble, one thumb, one cuff. Points up, palm to -Y."""
    return [ball(1, skin, (0, 0, .055), scale=(.06, .036, .075), seg=16, name='mitt'),
            ball(1, skin, (-s * .055, -.008, .035), (0, -s * 35, 0), (.022, .022, .042), 12, 'thumb'),
            lathe([(0, -.024), (.03, -.027), (.05, -.04), (.054, -.02), (.046, -.002), (.03, 0)], trim, soft=3, seg=20, name='cuff')]


def critter(kind, hexa, belly=CREAM, look=0, smile=1.0, blink=1.0):
    """Hidden creature, about 12 cm. Family mark: ONE curl on the head that ends in a glowing bead."""
    B, T = mat(hexa, gloss=.35, rim=.35), mat(belly, gloss=.1)
    prof = {'drop': [(0, 0), (.032, .002), (.05, .022), (.052, .046), (.038, .078), (.018, .1), (0, .108)],
            'bun': [(0, 0), (.05, 0), (.068, .016), (.066, .042), (.045, .066), (.02, .075), (0, .077)],
            'peg': [(0, 0), (.034, 0), (.044, .018), (.04, .05), (.036, .08), (.034, .105), (.022, .125), (0, .131)]}[kind]
    z = {'drop': .052, 'bun': .042, 'peg': .088}[kind]
    top = prof[-1][1]
    o = [lathe(prof, B, seg=28, soft=5, name=kind)]
    for s in (-1, 1):
        o += eye(prof, z, s * (30 if kind != 'bun' else 27) + look, .0088, .0125, blink=blink)
        o.append(ball(1, mat('#FF7A6B'), on_profile(prof, z - .013, s * 46 + look, sink=.0012), (0, 0, s * 46 + look), (.008, .003, .0055), 10, 'cheek'))
    o.append(tube([on_profile(prof, z - .012 + smile * .004 * u * u, look + u * 10, sink=-.0003) for u in (-1, -.5, 0, .5, 1)], .0017, mat('#1E2138'), seg=6, soft=2, name='mouth'))
    c = [(0, 0, top - .006), (.002, 0, top + .018), (.014, 0, top + .034), (.028, 0, top + .03), (.029, 0, top + .017)]
    o.append(tube(c, lambda t: .0052 - .002 * t, B, seg=10, name='curl'))
    o.append(ball(.0088, mat('#FFF07A', emit=1.25), (.028, 0, top + .011), seg=14, name='bead'))
    if kind == 'drop':                              # swims: two fins and a tail
        for s in (-1, 1):
            o.append(ball(1, B, (s * .056, .004, .036), (0, s * 35, 0), (.022, .006, .012), 12, 'fin'))
    if kind == 'bun':                               # two long ears that droop, four toes
        for s in (-1, 1):
            o.append(tube([(s * .03, .008, .06), (s * .062, .01, .078), (s * .085, .008, .05), (s * .09, .0, .022)], lambda t: .009 + .008 * t, B, seg=12, name='ear'))
            o.append(ball(1, T, (s * .024, -.058, .008), scale=(.013, .014, .009), seg=12, name='toe'))
    if kind == 'peg':                               # stands on two feet, stubby arms up
        for s in (-1, 1):
            o.append(ball(1, T, (s * .02, -.018, .002), scale=(.016, .024, .009), seg=12, name='foot'))
            o.append(tube([(s * .036, -.004, .055), (s * .056, -.008, .064), (s * .063, -.01, .082)], .0075, B, seg=10, name='arm'))
    return o


POSES = dict(open=(.12, .08, .12, .1), point=(.02, .95, .95, .75), grip=(.72, .74, .76, .6), pinch=(.55, .6, .35, .62),
             flat=(.0, .0, .0, .0), hold=(.5, .52, .55, .35))    # curl of three fingers + thumb, 0..1


def glove(side, pose='open', hexa=PLAYER, spread=6, detail=.0035):
    """The player's hand: three fingers and a thumb fused into one skin. Fingers to +Y, palm down. side 1 = right."""
    G, T = mat(hexa, gloss=.25, rim=.25), mat(CREAM, gloss=.15)
    curl = POSES[pose] if isinstance(pose, str) else pose
    o = [rbox((.092, .085, .036), G, (0, .002, 0), r=.017), ball(1, G, (0, -.035, 0), scale=(.038, .03, .02)), ball(1, G, (0, -.058, 0), scale=(.035, .03, .0235)),
         ball(1, G, (-side * .03, -.008, -.006), scale=(.026, .036, .021))]
    for i, x in enumerate((-.0305, 0, .0305)):
        x *= side
        a, yaw = 0.0, math.radians(-spread * (i - 1) * side)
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


def bubble(lines, size, at, rot=(90, 0, 0), tail=(-.3, -.35), w=None):
    """Speech: cream pebble, ink letters, one tail. Never more than three short lines."""
    n = lines.count('\n') + 1
    t = text(lines, size, mat(INK, flat=True), (0, 0, .022), (0, 0, 0), depth=.001, line=.98)
    bb = [Vector(c) for c in t.bound_box]
    bw, bh = w or (max(c.x for c in bb) - min(c.x for c in bb) + size * 1.9), size * (1.05 * n + 1.1)
    out = rrect(bw, bh, bh * .42, 8)
    paper = mat('#FFF8E8', emit=.93, flat=True)
    edge = mat(INK, flat=True)
    x0, y0 = tail[0] * bw, -bh / 2
    tip = (x0 + tail[1] * size * 3, y0 - size * 1.05)
    tri = [(x0 - size * .45, y0 + .03), tip, (x0 + size * .5, y0 + .03)]
    o = [plate(out, .02, paper, (0, 0, .006), (0, 0, 0), b=.008), plate(tri, .012, paper, (0, 0, .006), (0, 0, 0), b=.002), t]
    for q in o:
        q['trim'] = 1
    return group(o, at, rot)


def blob_shadow(at, r, alpha=.42, scale=(1, 1, 1)):
    return glow(r, '#3A2342', (at[0], at[1], at[2] + .004), (0, 0, 0), alpha, scale)


# ---------------------------------------------------------------- rig, two blend shapes, clips, export
def rig(parts, name='person'):
    """person() parts -> one skinned mesh + armature (root, body, head, hand.L, hand.R).

    Every part follows one bone at weight 1 (only the coat bends), so nothing has to be painted."""
    for o in parts:
        g = o.vertex_groups.new(name=o.get('bone', 'head'))
        g.add(range(len(o.data.vertices)), 1.0, 'REPLACE')
        kind = o.name.split('.')[0]
        if kind in ('eye', 'gleam', 'mouth'):
            o.vertex_groups.new(name='fx_' + ('mouth' if kind == 'mouth' else 'eye')).add(range(len(o.data.vertices)), 1.0, 'REPLACE')
        if o.get('trim'):
            o.vertex_groups.new(name='fx_trim').add(range(len(o.data.vertices)), 1.0, 'REPLACE')
        if kind == 'gleam':
            o.vertex_groups.new(name='fx_gleam').add(range(len(o.data.vertices)), 1.0, 'REPLACE')
    at = {s: next(o for o in parts if o.get('bone') == s).matrix_world.translation.copy() for s in ('hand.L', 'hand.R')}
    o = join(parts, name)
    del o['bone']
    # blend shapes are arithmetic on tagged vertices
    idx = {g.index: g.name for g in o.vertex_groups}
    tag = {k: [v.index for v in o.data.vertices if any(idx[g.group] == k and g.weight > .5 for g in v.groups)] for k in ('fx_eye', 'fx_mouth', 'fx_gleam', 'fx_trim')}
    o.shape_key_add(name='Basis')
    blink, talk = o.shape_key_add(name='blink'), o.shape_key_add(name='talk')
    zs = [o.data.vertices[i].co.z for i in tag['fx_eye']]
    for i in tag['fx_eye']:
        blink.data[i].co.z += (.92 * ((min(zs) + max(zs)) / 2 - blink.data[i].co.z))
    lips = np.array([o.data.vertices[i].co for i in tag['fx_mouth']])
    x0, half = lips[:, 0].mean(), np.ptp(lips[:, 0]) / 2
    line = np.polyval(np.polyfit(lips[:, 0] - x0, lips[:, 2], 2), lips[:, 0] - x0)
    for i, q, z in zip(tag['fx_mouth'], lips, line):    # the upper lip stays, the lower one drops
        wide = max(0, 1 - ((q[0] - x0) / half) ** 2) ** .5
        talk.data[i].co.z += wide * (.008 if q[2] > z else -.042)
    keys = o.data.shape_keys.key_blocks
    for i in tag['fx_gleam']:                       # a shut eye has no gleam
        keys['blink'].data[i].co.y += .04
    for g in [g for g in o.vertex_groups if g.name.startswith('fx_')]:
        o.vertex_groups.remove(g)
    away = o.shape_key_add(name='away')             # trim leaves no smudge: it is elsewhere during the bake
    for i in tag['fx_trim']:
        away.data[i].co.z += 9
    away.value = keys['blink'].value = 1            # bake with shut eyes: no dark rings when they blink later
    bake_ao(o, reach=.25, samples=1024)
    keys['blink'].value = 0
    o.shape_key_remove(away)
    arm = bpy.data.objects.new(name + '_rig', bpy.data.armatures.new(name + '_rig'))
    bpy.context.scene.collection.objects.link(arm)
    bpy.context.view_layer.objects.active = arm
    bpy.ops.object.mode_set(mode='EDIT')
    for b, head, tail, up in (('root', (0, 0, 0), (0, 0, .1), None), ('body', (0, 0, .05), (0, 0, NECK), 'root'), ('head', (0, 0, NECK), (0, 0, 1.45), 'body'),
                              ('hand.L', at['hand.L'], at['hand.L'] + Vector((0, 0, .12)), 'root'), ('hand.R', at['hand.R'], at['hand.R'] + Vector((0, 0, .12)), 'root')):
        e = arm.data.edit_bones.new(b)
        e.head, e.tail = head, tail
        e.parent = arm.data.edit_bones[up] if up else None
    bpy.ops.object.mode_set(mode='OBJECT')
    o.parent = arm
    o.modifiers.new('rig', 'ARMATURE').object = arm
    return o, arm


def cast(parts, name, size=1.0, keep=.8, **shares):
    """person() parts -> a light character for the game: rigged, front along +Y. shares: what remains of the parts called so."""
    for o in parts:
        decimate(o, shares.get(o.name.split('.')[0], keep))
    for bone in ('body', 'head', 'hand.L', 'hand.R'):   # seen without the others, so that no nod bares a hole
        own = [o for o in parts if o['bone'] == bone]
        solid = bvh_tree(own)
        eyes = [e for r in (1.2, 4) for e in viewpoints_around((0, 0, .9), r) if e.z > (NECK if bone == 'head' else 0)]      # not up through the open neck
        for o in own:
            cull_hidden_faces(o, eyes, solid)
    o, arm = rig(parts, name)
    stand = Matrix.Rotation(math.pi, 4, 'Z') @ Matrix.Scale(size, 4)
    o.data.transform(stand, shape_keys=True)
    arm.data.transform(stand)
    bpy.context.view_layer.objects.active = arm
    bpy.ops.object.mode_set(mode='EDIT')
    for b in arm.data.edit_bones:                   # every bone's own axes stand like the model's
        b.roll = 0
    bpy.ops.object.mode_set(mode='OBJECT')
    return o, arm


def clip(arm, name, keys, fps=30):
    """keys: {bone: [(second, (move xyz), (turn xyz in degrees)), ...]}. Each clip becomes one NLA track = one glTF animation."""
    bpy.context.scene.render.fps = fps
    arm.animation_data_create()
    act = bpy.data.actions.new(name)
    arm.animation_data.action = act
    for b, rows in keys.items():
        pb = arm.pose.bones[b]
        pb.rotation_mode = 'QUATERNION'
        for t, mv, turn in rows:
            pb.location, pb.rotation_quaternion = mv, Euler([math.radians(a) for a in turn]).to_quaternion()
            pb.keyframe_insert('location', frame=t * fps)
            pb.keyframe_insert('rotation_quaternion', frame=t * fps)
        pb.location, pb.rotation_quaternion = (0, 0, 0), (1, 0, 0, 0)
    arm.animation_data.action = None
    tr = arm.animation_data.nla_tracks.new()
    tr.name = name
    tr.strips.new(name, 0, act)
    tr.mute = True
    return act


def model_space_clip(arm, name, keys, fps=30):
    """clip() for acting: moves (metres) and turns (degrees about X, Y, Z) go along the model's own axes, whatever way a bone points."""
    rows = {}
    for b, poses in keys.items():
        r = arm.data.bones[b].matrix_local.to_3x3()
        rows[b] = [(t, r.inverted() @ Vector(mv), [math.degrees(a) for a in (r.inverted() @ Euler([math.radians(a) for a in turn]).to_matrix() @ r).to_euler()])
                   for t, mv, turn in poses]
    return clip(arm, name, rows, fps)


def export(path, fixed=False):
    """The settings that carry skin, clips, blend shapes and baked colours into one .glb.

    fixed=True for what finish() made: applies its normals modifier (impossible together with blend shapes)."""
    bpy.ops.export_scene.gltf(filepath=path, export_format='GLB', export_yup=True, export_apply=fixed, export_skins=True,
                              export_morph=True, export_morph_normal=True, export_animations=True, export_nla_strips=True,
                              export_force_sampling=True, export_colors=True, export_normals=True, export_texcoords=False,
                              export_materials='EXPORT', export_extras=True, export_cameras=False, export_lights=False)


# ---------------------------------------------------------------- set pieces that several rooms share
def torus(at, r, t, material, axis='z', n=32):
    """Thin torus: piping, trims, wires."""
    f = {'z': lambda c, s: (at[0] + c, at[1] + s, at[2]), 'y': lambda c, s: (at[0] + c, at[1], at[2] + s)}[axis]
    return tube([f(r * math.cos(a), r * math.sin(a)) for a in np.linspace(0, 2 * math.pi, n, endpoint=False)], t, material, closed=True, soft=0, seg=8)


def wainscot(a, b, colour, skirt, h=1.12, step=.2):
    """Upright pillows, cream rail and skirting along a wall from a to b (x, y). The room is on the right of a -> b."""
    a, b = Vector(a), Vector(b)
    ln = (b - a).length
    u = (b - a) / ln
    n, yaw, k = Vector((u.y, -u.x)), math.degrees(math.atan2(u.y, u.x)), max(1, round(ln / .21))
    o = []
    for i in range(k):
        p = a + u * (ln * (i + .5) / k) + n * .015
        o.append(rbox((ln / k * .976, .09, h - .12), mat(colour), (p.x, p.y, h / 2 + .02), (0, 0, yaw), r=.04, step=step))
    p, q, m = a + n * .06, b + n * .06, (a + b) / 2 + n * .03
    return o + [tube([(p.x, p.y, h), (q.x, q.y, h)], .035, mat(CREAM, gloss=.3)), rbox((ln, .1, .14), mat(skirt), (m.x, m.y, .07), (0, 0, yaw), r=.03)]


def padding(a, b, colour, skirt, h=1.12, size=.21):
    """wainscot() for whole rooms: only the fronts of the pillows, 70 triangles each."""
    a, b = Vector(a), Vector(b)
    ln, yaw, r = (b - a).length, math.degrees(math.atan2(b.y - a.y, b.x - a.x)), .04
    k = max(1, round(ln / size))
    w, top = ln / k * .49, h / 2 - .06              # half width and half height of a pillow
    X, Z = ([-e + d for d in (0, .22 * r, r)] + mid + [e - d for d in (r, .22 * r, 0)] for e, mid in ((w, []), (top, [-.35 * top, .35 * top])))
    V, F = [], []
    for i in range(k):
        n = len(V)
        for z in Z:
            for x in X:
                past = math.hypot(max(0, abs(x) - w + r), max(0, abs(z) - top + r))
                V.append((ln * ((i + .5) / k - .5) + x, -.02 - math.sqrt(max(0, r * r - past * past)), h / 2 + .02 + z))
        c = len(X)
        F += [(n + j * c + i, n + j * c + i + 1, n + (j + 1) * c + i + 1, n + (j + 1) * c + i) for j in range(len(Z) - 1) for i in range(c - 1)]
    o = [mesh('padding', V, F, mat(colour)), tube([(-ln / 2, -.06, h), (ln / 2, -.06, h)], .035, mat(CREAM, gloss=.3), seg=8), rbox((ln, .1, .14), mat(skirt), (0, -.03, .07), r=.03, step=.5)]
    return group(o, ((a.x + b.x) / 2, (a.y + b.y) / 2, 0), (0, 0, yaw))


def loft(lines, material, at=(0, 0, 0), rot=(0, 0, 0), closed=True, name='loft'):
    """Skin over 3D lines with equally many points, from one to the next; rising rings that run counter-clockwise look outwards."""
    n = len(lines[0])
    F = [(k * n + i, k * n + (i + 1) % n, (k + 1) * n + (i + 1) % n, (k + 1) * n + i) for k in range(len(lines) - 1) for i in range(n if closed else n - 1)]
    return mesh(name, [q for line in lines for q in line], F, material, at, rot, merge=1e-5)


def slab(w, d, profile, material, at=(0, 0, 0), n=12, cell=.25):
    """lathe() for pill shapes, like counter tops: profile = (distance in from the edge, height), bottom to top."""
    s, k = (w - d) / 2, max(1, math.ceil((w - d) / cell))
    turn = np.linspace(-math.pi / 2, math.pi / 2, n + 1)
    straight = np.linspace(s, -s, k + 1)[1:-1]
    return loft([[(s + r * math.cos(a), r * math.sin(a), z) for a in turn] + [(x, r, z) for x in straight] +
                 [(-s - r * math.cos(a), -r * math.sin(a), z) for a in turn] + [(-x, -r, z) for x in straight] for r, z in ((d / 2 - i, z) for i, z in profile)], material, at, name='slab')


def cutout(outline, material, at=(0, 0, 0), rot=(90, 0, 0), name='cutout'):
    """Paper shape without thickness, facing -Y: marks, skylines, inlays. Lies as trim on whatever is behind."""
    return as_trim(mesh(name, [(x, y, 0) for x, y in outline], [tuple(range(len(outline)))], material, at, rot))[0]


def flutes(outline, r, z0, z1, material):
    """Half-round columns side by side along a closed outline: counters, drums."""
    line = [Vector(q) for q in outline]
    ends = np.cumsum([0] + [(q - line[i - 1]).length for i, q in enumerate(line)][1:] + [(line[0] - line[-1]).length])
    n = round(ends[-1] / (2 * r))

    def at(s):
        i = min(len(line) - 1, int(np.searchsorted(ends, s, 'right')) - 1)
        a, b = line[i], line[(i + 1) % len(line)]
        return a.lerp(b, (s - ends[i]) / (ends[i + 1] - ends[i])), (b - a).normalized()
    rim = []
    for k in range(n):
        p, d = at(ends[-1] * (k + .5) / n)
        rim += [p - d * r * math.cos(t) + Vector((d.y, -d.x)) * r * math.sin(t) for t in np.linspace(0, math.pi, 7)[:-1]]
    Z = [z0, z0 + .03] + list(np.linspace(z0 + .12, z1 - .12, 4)) + [z1 - .03, z1]
    c = len(rim)
    return mesh('flutes', [(*q, z) for z in Z for q in rim], [(j * c + i, j * c + (i + 1) % c, (j + 1) * c + (i + 1) % c, (j + 1) * c + i) for j in range(len(Z) - 1) for i in range(c)], material)


def circle(r, n=48, x=0, y=0):
    return [(x + r * math.cos(a), y + r * math.sin(a)) for a in np.linspace(0, 2 * math.pi, n, endpoint=False)]


def half_sun(r0, r1, n=40):
    """Outline of a half ring, flat side down; r0 = 0 fills it."""
    a = np.linspace(0, math.pi, n)
    return [(r1 * math.cos(t), r1 * math.sin(t)) for t in a] + [(r0 * math.cos(t), r0 * math.sin(t)) for t in a[::-1]] * (r0 > 0)


def sunrise_rug(at, yaw=180, rings=((0, .5, '#E7B46A'), (.5, .72, '#F0DDBF'), (.72, 1.0, '#C9796A'), (1.0, 1.12, '#F0DDBF'), (1.12, 1.45, '#2F6B6B')), arc=180):
    """Half-round rug in front of a door; lies towards -Y of its middle."""
    return as_trim(*(lathe([(r1, 0), (r1 - .012, .014), (r0 + .012, .014)] + [(r0, 0)] * (r0 > 0), mat(c), at, (0, 0, yaw), soft=0, seg=40, arc=arc) for r0, r1, c in rings))


def round_collider(x, y, r, z0, z1, surface, n=10):
    return collider('convex', [(a, b, z) for a, b in circle(r, n) for z in (z0, z1)], (x, y, 0), surface=surface)


def pouf(x, y, colour, s=1):
    group([lathe([(0, 0), (.3, 0), (.38, .05), (.41, .2), (.38, .36), (.3, .41), (0, .425)], mat(colour), soft=3, seg=28), torus((0, 0, .21), .405, .016, mat(CREAM, gloss=.3)),
           ball(.035, mat(CREAM, gloss=.3), (0, 0, .425), scale=(1, 1, .5), seg=12)], (x, y, 0), scale=s)
    round_collider(x, y, .39 * s, 0, .42 * s, 'Clothing')


def pendant(name, at, drop, colour='#2F6B6B'):
    """Lamp that hangs from its pivot at the ceiling, so it can swing. Returns its halos on ceiling and floor."""
    shade, dark = mat(colour, gloss=.6), mat(INK, gloss=.5)
    parts = [tube([(0, 0, 0), (0, 0, .14 - drop)], .012, dark, seg=6), lathe([(0, -.04), (.07, -.03), (.06, 0)], shade, soft=2, seg=16),
             lathe([(.135, .03 - drop), (.205, -.022 - drop), (.225, -drop), (.2, .07 - drop), (.12, .14 - drop), (.04, .165 - drop), (0, .17 - drop)], shade, soft=2, seg=28),
             ball(.135, mat('#FFE3A8', emit=1.05), (0, 0, -.015 - drop), scale=(1, 1, .7), seg=20)]
    hung = node(name, parts, at, eyes=viewpoints_around((0, 0, -drop), 2))
    collider('convex', [(a, b, z - drop) for r, z in ((.22, 0), (.1, .15), (.12, -.1)) for a, b in circle(r, 10)], parent=hung, surface='Metal_Light')
    x, y, z = at
    return [glow(.9, '#FFE0A0', (x, y, z - .012), (180, 0, 0), alpha=.30), glow(1.3, '#FFE6B0', (x, y, .005), (0, 0, 0), alpha=.16)]


def sunrise_leaf(s, w, h, gap=.012):
    """Half of an arched elevator door, w x h together, facing -Y; s = -1 is the left one. Both share a rising sun."""
    r = w / 2
    line = [(.004 * s, 0), (s * r, 0)] + [(s * r * math.cos(a), h - r + r * math.sin(a)) for a in np.linspace(0, math.pi / 2, 18)][:-1] + [(.004 * s, h)]
    o = [plate(line[::s], .07, mat('#F6C3A4', gloss=.45), b=.018, cell=.25)]
    for r0, r1, c in ((0, .24, '#F7C65B'), (.3, .40, '#F2DDBE'), (.46, .56, '#D97F68')):
        a = np.linspace(math.pi / 2, math.pi / 2 * (1 - s), 14)
        rim = [(r1 * math.cos(t), r1 * math.sin(t)) for t in a] + ([(r0 * math.cos(t), r0 * math.sin(t)) for t in a[::-1]] if r0 else [(0, 0)])
        o += as_trim(plate([(x + s * gap, y) for x, y in rim], .03, mat(c, gloss=.45), (0, -.04, 1.2), b=.008, cell=9))
    for z, c in ((1.12, '#D97F68'), (1.02, '#F2DDBE'), (.92, '#F7C65B')):
        o += as_trim(rbox((.62, .03, .05), mat(c, gloss=.45), (s * (.333 + gap), -.04, z), r=.014))
    return o


def elevator_front(x, y, colour='#2F6B6B', w=1.62, h=2.56):
    """Where the elevator stops on a floor, in a wall at y that faces -Y: frame, display, doors, and the cabin's place."""
    brass, bow = mat(BRASS, gloss=.9, metal=1), [(w / 2 * math.cos(a), 0, h - w / 2 + w / 2 * math.sin(a)) for a in np.linspace(math.pi, 0, 20)]
    plate(arch(2.1, 2.9), .14, mat(colour, gloss=.4), (x, y - .07, 0), b=.05, hole=arch(w, h)[::-1])
    tube([(-w / 2, 0, 0), (-w / 2, 0, .6), (-w / 2, 0, 1.2), *bow, (w / 2, 0, 1.2), (w / 2, 0, .6), (w / 2, 0, 0)], .032, brass, (x, y - .14, 0), soft=0, seg=8)
    rbox((w, .3, .02), brass, (x, y, 0), r=.008)
    plate(pill(1.2, .5), .14, mat(INK, gloss=.6), (x, y - .20, 2.93), b=.05, cell=9)
    plate(pill(1.31, .61), .1, brass, (x, y - .14, 2.93), b=.04, cell=9)
    spot('floor_display_text', (x, y - .275, 2.93), width=.95, height=.34)
    spot('elevator_place', (x, y + 1.62, 0), (0, 0, 180))
    for s, name in ((-1, 'door_left'), (1, 'door_right')):
        leaf = node(name, sunrise_leaf(s, w, h), (x, y + .075, 0), eyes=viewpoints_around((s * w / 4, -1, h / 2), 3))
        collider('box', (w / 2, .08, h), (s * w / 4, 0, h / 2), parent=leaf, surface='Metal_Light')
    dark_box('shaft', (x, y + .14, 0), (2, .8, 2.8))


def dark_box(name, at, size, yaw=0, colour='#4A3450'):
    """What one sees behind a door as long as nothing else stands there: open towards -Y, the middle of its foot at the front."""
    w, d, h = size
    dark = mat(colour)
    node(name, [panel(w, h, dark, (0, d, h / 2), step=1), panel(w, d, dark, (0, d / 2, -.01), (0, 0, 0), step=1), panel(w, d, dark, (0, d / 2, h), (180, 0, 0), step=1),
                panel(d, h, dark, (-w / 2, d / 2, h / 2), (90, 0, 90), step=1), panel(d, h, dark, (w / 2, d / 2, h / 2), (90, 0, -90), step=1)], at, (0, 0, yaw), reach=.6)


def push_button(r=.05, sock=1.5, h=.76):
    """Round push button on an ink socket, facing up, h = height / r: the orange cap is the last part (it sinks 1 cm)."""
    return [cylinder(r * sock, .02, mat(INK, gloss=.45), b=.007, seg=36), cylinder(r * 1.2, .012, mat(BRASS, gloss=.9, metal=1), (0, 0, .016), b=.004, seg=36),
            lathe([(r, 0), (r * 1.04, r * .3 * h), (r * .92, r * .74 * h), (r * .52, r * .95 * h), (0, r * h)], mat(TOUCH, gloss=.85, rim=.55), (0, 0, .022), soft=4, seg=32)]


def lever(ln=.19, tilt=-24, slot=.3, s=1.0):
    """Lever in an ink slot, facing up; moves along Y."""
    o = [plate(pill(.1, slot), .02, mat(INK, gloss=.45), (0, 0, .008), (0, 0, 0), b=.008), plate(pill(.03, slot * .7), .01, mat('#14172B'), (0, 0, .017), (0, 0, 0), b=.002)]
    arm = [tube([(0, 0, 0), (0, 0, ln)], .0125, mat(BRASS, gloss=.9, metal=1)), cylinder(.022, .014, mat(CREAM, gloss=.4), (0, 0, ln - .027), b=.005),
           lathe([(0, -.036), (.022, -.03), (.038, -.004), (.036, .02), (.02, .036), (0, .038)], mat(TOUCH, gloss=.85, rim=.55), (0, 0, ln + .02), soft=5, seg=28)]
    return group(o + group(arm, (0, 0, .01), (tilt, 0, 0)), scale=s)


def hand_sign(material, thick=.35):
    """The player's hand as a flat sign, facing -Y, about 20 cm."""
    o = [rbox((.12, .02, .12), material, (0, 0, -.03), r=.009), tube([(.04, 0, -.05), (.085, 0, -.02), (.1, 0, .02)], .0165, material)]
    o += [tube([(x, 0, 0), (x * 1.35, 0, .03 + ln)], .0165, material, soft=0) for x, ln in ((-.042, .1), (0, .115), (.042, .1))]
    for q in o:
        q.data.transform(Matrix.Diagonal((1, thick, 1, 1)))
    return o


def scanner():
    """Hand scanner for a wall, facing -Y: housing, orange ring = touch, ink screen, periwinkle hand = yours."""
    dark = mat(INK, gloss=.5)
    sign = decimate(join(group(hand_sign(mat('#A9B1FF', emit=1.0, flat=True)), (0, -.065, -.02), scale=1.12)), .3)
    return [plate(rrect(.46, .6, .2, 7), .12, dark, b=.04, cell=9),
            plate(rrect(.40, .54, .17, 7), .05, mat(TOUCH, gloss=.8, rim=.5), (0, -.06, 0), b=.02, hole=rrect(.32, .46, .13, 7)[::-1], cell=9),
            *as_trim(plate(rrect(.35, .49, .14, 7), .01, dark, (0, -.057, 0), b=.001, cell=9), sign)]


def label(word, size, at=(0, 0, 0), rot=(90, 0, 0), w=None, paper=CREAM, ink=INK):
    """One word on a cream pill. Lies in XY facing up before rot."""
    t = text(word, size, mat(ink, flat=True), (0, -size * .03, .0065), (0, 0, 0), depth=.0006)
    o = [plate(pill(w or max(v.co.x for v in t.data.vertices) * 2 + size * 1.5, size * 1.6), .012, mat(paper, gloss=.3), (0, 0, 0), (0, 0, 0), b=.004, cell=9), t]
    return group(list(as_trim(*o)), at, rot)


def display(w, h, z, word, tilt=0, paper='#232843'):
    """A screen on a turned foot, its name on top, or room for one. Its middle is at height z, and it leans back by the tilt."""
    brass, piping = mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.3)
    foot = [lathe([(0, 0), (.27, 0), (.29, .035), (.24, .09), (.12, .15), (.07, .3), (.06, .6), (.09, z - h / 2 - .075)], mat('#2F6B6B', gloss=.4), (0, .1, 0), soft=3, seg=28),
            torus((0, .1, .045), .28, .018, brass, n=32)]
    board = [plate(rrect(w + .12, h + .12, .13), .12, mat('#8FA9B8', gloss=.3), (0, .03, 0), b=.045, cell=.12),
             tube([(x, 0, q) for x, q in rrect(w + .125, h + .125, .13, 6)], .013, piping, (0, .01, 0), closed=True, soft=0, seg=6),
             *as_trim(plate(rrect(w + .02, h + .02, .09), .02, mat(paper, gloss=.3), (0, -.03, 0), b=.008, cell=9))]
    for x in (-w / 2 - .003, w / 2 + .003):
        for q in (-h / 2 - .003, h / 2 + .003):
            board += as_trim(ball(.011, brass, (x, -.032, q), scale=(1, .5, 1), seg=10))
    board += label(word, .085, (0, -.03, h / 2 + .135), w=.36) if word else as_trim(plate(pill(.36, .136), .012, piping, (0, -.03, h / 2 + .135), b=.004, cell=9))
    board += [plate(pill(.42, .19), .05, brass, (0, .01, h / 2 + .135), b=.018, cell=9)]
    return foot + group(board, (0, 0, z), (-tilt, 0, 0))


def letters(word, size, colours, depth=.14, b=.022, gap=.05, radius=0):
    """Chunky sign, one object a letter, facing -Y, centred on the origin; radius > 0 bends the line into an arch."""
    o, w = [], []
    for i, ch in enumerate(word):
        cu = bpy.data.curves.new('letter', 'FONT')
        cu.body, cu.size, cu.extrude, cu.bevel_depth, cu.bevel_resolution, cu.resolution_u = ch, size, depth / 2 - b, b, 3, 4
        cu.font = bpy.data.fonts.load(FONT, check_existing=True) if FONT else cu.font
        q = _from_curve(cu, mat(colours[i % len(colours)], gloss=.55), (0, 0, 0), (0, 0, 0), 'letter', size / 9)
        xs, ys = [v.co.x for v in q.data.vertices], [v.co.y for v in q.data.vertices]
        q.data.transform(Matrix.Translation((-(min(xs) + max(xs)) / 2, -(min(ys) + max(ys)) / 2, 0)))
        o.append(q); w.append(max(xs) - min(xs) + gap)
    x = -sum(w) / 2
    for q, k in zip(o, w):
        s, x = x + k / 2, x + k
        a = s / radius if radius else 0
        place(q, (radius * math.sin(a), 0, radius * (math.cos(a) - 1)) if radius else (s, 0, 0), (90, math.degrees(a), 0))
    return o


def awning(w, out, drop, n=9, colours=('#D98E7E', CREAM), flap=.16):
    """Striped shop awning with a scalloped edge; hangs from its origin line, comes out along -Y."""
    o = []
    for i in range(n):
        V, F, x0, ws, U = [], [], -w / 2 + w * i / n, w / n, 8
        for k in range(13):
            for j in range(U + 1):
                u = j / U
                puff, scal = .05 * ws * 4 * u * (1 - u), math.sqrt(max(0, 1 - (2 * u - 1) ** 2))
                t = min(1, k / 8)
                f = max(0, k - 8) / 4 * flap * (.3 + .7 * scal)
                V.append((x0 + u * ws, -out * t - puff * (.4 if k < 8 else 1), -drop * t ** 1.35 + puff * (1 if k < 8 else .3) - f))
        F = [(k * (U + 1) + j, (k + 1) * (U + 1) + j, (k + 1) * (U + 1) + j + 1, k * (U + 1) + j + 1) for k in range(12) for j in range(U)]
        o.append(mesh('awning', V, F, mat(colours[i % len(colours)], gloss=.15)))
    return o


def light_cone(tip, corners, hexa='#FFF3D0', alpha=.16):
    """Projector beam: thin at the lens, fading towards the wall by vertex alpha."""
    V, fade, n, k = [], [], 8, len(corners)
    for i in range(n + 1):
        t = .02 + .98 * i / n
        V += [Vector(tip).lerp(Vector(c), t) for c in corners]
        fade += [1, 1, 1, .04 + .96 * (1 - t) ** 1.2] * k
    o = mesh('beam', V, [(i * k + j, i * k + (j + 1) % k, (i + 1) * k + (j + 1) % k, (i + 1) * k + j) for i in range(n) for j in range(k)], mat(hexa, alpha=alpha, flat=True))
    o.data.color_attributes.new('Col', 'FLOAT_COLOR', 'POINT').data.foreach_set('color', fade)
    return o


# loose things, real size, standing on z = 0. ghost=material turns every part into the see-through preview
def mug(hexa='#FFF4E0', band='#D98E7E', ghost=None, seg=32):
    M, B = ghost or mat(hexa, gloss=.7, rim=.3), ghost or mat(band, gloss=.5)
    return [lathe([(0, 0), (.036, 0), (.046, .008), (.048, .05), (.049, .092), (.0455, .098), (.042, .092), (.041, .05), (.038, .016), (0, .014)], M, soft=3 if seg > 24 else 2, seg=seg),
            tube([(-.0525, 0, .077), (-.078, 0, .073), (-.08, 0, .035), (-.0515, 0, .027)], .0078, M, seg=10 if seg > 24 else 8, soft=6 if seg > 24 else 4), lathe([(.0485, .036), (.0505, .041), (.051, .056), (.0495, .062)], B, soft=1, seg=seg)]


def lamp_pear(ghost=None):
    """Glowing fruit on a ribbed collar: the game's light bulb."""
    g, c, r, s = (ghost,) * 4 if ghost else (mat('#FFD34F', gloss=.9, emit=.5, rim=.5), mat('#3F63D0', gloss=.6, rim=.3), mat('#DDE3FF', gloss=.5), mat('#4E9B5B', gloss=.3))
    return [lathe([(0, .05), (.026, .052), (.04, .072), (.056, .10), (.054, .132), (.035, .158), (.026, .182), (.012, .198), (0, .2)], g, soft=5, seg=32),
            tube([(0, 0, .195), (.003, 0, .212), (.012, 0, .224)], .0042, s, seg=8), leaf(.05, .03, s, (.004, 0, .206), (25, 0, -70), bend=50, n=6),
            lathe([(0, 0), (.024, 0), (.03, .006), (.03, .052), (.036, .056), (.036, .066), (.03, .072), (0, .072)], c, soft=0, seg=28)] + \
        [torus((0, 0, z), .03, .0052, r, n=24) for z in (.014, .028, .042)]


def battery(hexa='#4FA86B', ghost=None):
    """Fat pill with a cream belt and a plus sign on the front."""
    M, C, K = ghost or mat(hexa, gloss=.7, rim=.3), ghost or mat(CREAM, gloss=.5), ghost or mat(BRASS, gloss=.9, metal=1)
    o = [cylinder(.034, .125, M, b=.014), cylinder(.0352, .03, C, (0, 0, .088), b=.006), cylinder(.014, .016, K, (0, 0, .121), b=.005)]
    return o if ghost else o + list(as_trim(rbox((.026, .006, .008), C, (0, -.034, .048), r=.0025), rbox((.008, .006, .026), C, (0, -.034, .048), r=.0025)))


def key(hexa='#E4B23F', ghost=None):
    """Clover-headed key, bow up."""
    M = ghost or mat(hexa, gloss=.8, rim=.35)
    o = [torus((x, 0, z), .019, .0075, M, 'y', 20) for x, z in ((-.02, .112), (.02, .112), (0, .142))]
    return o + [tube([(0, 0, .0), (0, 0, .1)], .0078, M), rbox((.026, .011, .014), M, (.016, 0, .012), r=.004), rbox((.02, .011, .014), M, (.013, 0, .036), r=.004), ball(.012, M, (0, 0, .108))]


def receptionist(hands=((-.47, -.40, .80), (.50, -.24, .98)), hand_rot=((0, 10, -20), (0, 22, 8)), look=8, **k):
    """The lobby's clerk: person() with bun tower, hairpin, glasses and pearls."""
    pp = person('#B79BE3', '#E9B23C', '#FFF1D6', hands=hands, hand_rot=hand_rot, look=look, **{'smile': .7, **k})
    H, G = mat('#5B3366', gloss=.35), mat('#2F6B6B', gloss=.7)
    for i in range(5):
        r = .185 - .03 * i if i else .19
        pp.append(torus((0, .035, 1.36 + i * .105), r, .088 - .009 * i, H, n=20))
    pp += [ball(.13, H, (0, .03, 1.5)), ball(.055, H, (.01, .035, 1.88), scale=(1, 1, .9)), ball(.2, H, (0, .1, 1.3), scale=(1.13, .85, 1.0)),
           tube([(-.3, -.05, 1.52), (.32, .02, 1.72)], .016, mat('#F3C64F', gloss=.3)), ball(.022, mat('#E4574C'), (-.3, -.05, 1.52))]
    for s in (-1, 1):
        c, a0 = Vector(on_profile(SKITTLE, 1.20, 23 * s + look, sink=-.035)), math.radians(23 * s * .7 + look)
        pp.append(tube([(c.x + .068 * math.cos(a) * math.cos(a0), c.y + .068 * math.cos(a) * math.sin(a0), c.z + .064 * math.sin(a))
                        for a in np.linspace(0, 2 * math.pi, 20, endpoint=False)], .0085, G, closed=True, soft=0, seg=8))
        pp.append(ball(.022, mat(BRASS, gloss=1, metal=1), (s * .255, -.02, 1.09)))
    for o in pp:
        o['bone'] = o.get('bone', 'head')
    return pp


# ---------------------------------------------------------------- what the game loads: nodes, places, colliders
def sheet(outline, material, at=(0, 0, 0), rot=(90, 0, 0), holes=(), step=.07, hem=0.0, name='sheet'):
    """One-sided wall, floor or ceiling of any outline with openings; default faces -Y, x to the right and y up.

    Cut finely for the bake; node() keeps only the vertices where the shade changes. Where two sheets meet in a corner, give
    them a hem that reaches behind the other: their vertices don't match, and light would sparkle through."""
    lines = [[tuple(map(float, q)) for q in line] for line in (outline, *holes)]
    lo, hi = np.min(lines[0], axis=0), np.max(lines[0], axis=0)
    n = np.maximum(1, np.ceil((hi - lo) / step)).astype(int)
    grid = [tuple(lo + (hi - lo) * (i / n[0], j / n[1])) for i in range(n[0] + 1) for j in range(n[1] + 1)]
    rims = [tuple(Vector(line[i - 1]).lerp(Vector(q), t)) for line in lines for i, q in enumerate(line)
            for t in np.linspace(0, 1, max(1, round(math.dist(line[i - 1], q) / step)), endpoint=False)[1:]]
    V, F, _ = _triangulate(lines, rims + grid)
    o = mesh(name, [(x, y, 0) for x, y in V], F, material, at, rot)
    o['sheet'] = [[list(q) for q in line] for line in lines]
    o['hem'] = hem
    return o


def _inside(q, line):
    hit = False
    for i, (x, y) in enumerate(line):
        u, v = line[i - 1]
        if (y > q[1]) != (v > q[1]) and q[0] < (u - x) * (q[1] - y) / (v - y) + x:
            hit = not hit
    return hit


def _triangulate(lines, points):
    """Triangles between an outline and its holes, through all points: (places, faces, input index of each place)."""
    V, E = [], []
    for line in lines:
        E += [(len(V) + i, len(V) + (i + 1) % len(line)) for i in range(len(line))]
        V += line
    V, _, F, ids, *_ = delaunay_2d_cdt([Vector(q) for q in V + points], E, [], 0, 1e-5)
    F = [f for f in F if (m := sum((V[i] for i in f), Vector((0, 0))) / 3) and _inside(m, lines[0]) and not any(_inside(m, h) for h in lines[1:])]
    used = {i: k for k, i in enumerate(sorted({i for f in F for i in f}))}
    return [V[i] for i in used], [[used[i] for i in f] for f in F], [ids[i][0] for i in used]


def _add_hem(V, F, ids, line, width):
    """Widen what lies within an outline beyond it. The new places take the shade of those they come from."""
    def on_line(p):
        return any((p - q).length < 1e-4 for a, b in zip(line, line[1:] + line[:1]) for q in [intersect_point_line(p, Vector(a), Vector(b))[0].xy])
    inner = {(f[i - 1], f[i]) for f in F for i in range(len(f))}
    for a, b in [(a, b) for a, b in inner if (b, a) not in inner and on_line(V[a]) and on_line(V[b])]:
        way = (V[b] - V[a]).normalized()
        out = Vector((way.y, -way.x)) * width
        F.append([b, a, len(V), len(V) + 1])
        V += [V[a] + out, V[b] + out]
        ids += [ids[a], ids[b]]


def _simplify_sheet(o, bend=.02):
    """Rebuild a baked sheet with the few vertices that its shade needs."""
    me = o.data
    P = np.empty(3 * len(me.vertices), np.float32)
    C = np.empty(4 * len(me.vertices), np.float32)
    E = np.empty(2 * len(me.edges), np.int32)
    me.vertices.foreach_get('co', P)
    me.color_attributes['Col'].data.foreach_get('color', C)
    me.edges.foreach_get('vertices', E)
    P, C, E = P.reshape(-1, 3)[:, :2], C.reshape(-1, 4), E.reshape(-1, 2)
    for _ in range(3):                              # the bake is noisy: a calm wall needs few vertices
        s, k = C.copy(), np.ones((len(C), 1), np.float32)
        for a, b in (E.T, E.T[::-1]):
            np.add.at(s, a, C[b]); np.add.at(k, a, 1)
        C = s / k
    S = np.sqrt(C[:, :3])
    lines = [[tuple(q) for q in line] for line in o['sheet']]
    corners = [int(np.argmin(((P - q) ** 2).sum(1))) for line in lines for q in line]
    more, calm = [], set()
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
    if o['hem']:
        _add_hem(V, F, ids, lines[0], o['hem'])
    new = bpy.data.meshes.new(me.name)
    new.from_pydata([(x, y, 0) for x, y in V], [], F)
    new.polygons.foreach_set('use_smooth', [True] * len(F))
    new.materials.append(me.materials[0])
    new.color_attributes.new('Col', 'FLOAT_COLOR', 'POINT').data.foreach_set('color', C[ids].ravel())
    o.data = new


def node(name, parts, at=(0, 0, 0), rot=(0, 0, 0), parent=None, reach=.25, samples=512, eyes=()):
    """Parts built around their common origin -> one named node with baked shade, put at its place in the parent.

    What is see-through goes into a child <name>_clear, because it is drawn later. With eyes, what none of them sees is dropped."""
    clear = [o for o in parts if is_transparent(o.data.materials[0])]
    trim = [o for o in parts if o not in clear and o.get('trim')]
    sheets = [o for o in parts if o not in clear + trim and 'sheet' in o]
    solid = [o for o in parts if o not in clear + trim + sheets]
    for o in clear + trim:
        if 'Col' not in o.data.color_attributes:
            a = o.data.color_attributes.new('Col', 'FLOAT_COLOR', 'POINT')
            a.data.foreach_set('color', [1.0] * (4 * len(a.data)))
    solid, trim = [join(solid)] if solid else [], [join(trim)] if trim else []
    shown = [o for o in bpy.context.scene.objects if not o.hide_render and o not in solid + sheets]
    for o in shown:
        o.hide_render = True
    for o in solid + sheets:
        bake_ao(o, reach, samples)
    if eyes:
        all_ = bvh_tree(solid + trim + sheets)
        for o in solid + trim:
            cull_hidden_faces(o, eyes, all_)
    for o in sheets:
        _simplify_sheet(o)
    for o in shown:
        o.hide_render = False
    made = None
    for objs, title in ((solid + sheets + trim, name), (clear, name + '_clear')):
        if objs:
            o = join(objs, title if made or objs is not clear else name)
            for note in ('trim', 'sheet', 'hem'):              # for us alone
                if note in o:
                    del o[note]
            o.data.use_auto_smooth, o.data.auto_smooth_angle = True, math.radians(50)
            o.modifiers.new('flat sides stay flat', 'WEIGHTED_NORMAL')
            o.parent = made or parent
            o.matrix_basis = Matrix() if made else _pose(at, rot)
            made = made or o
    return made


def _pose(at, rot):
    return Matrix.LocRotScale(Vector(at), Euler([math.radians(a) for a in rot]), None)


def spot(name, at=(0, 0, 0), rot=(0, 0, 0), parent=None, **facts):
    """A named place without a shape; facts become custom properties (width and height of a text, ...)."""
    o = bpy.data.objects.new(name, None)
    bpy.context.scene.collection.objects.link(o)
    o.parent, o.matrix_basis = parent, _pose(at, rot)
    for k, v in facts.items():
        o[k] = v
    bpy.context.view_layer.update()                 # group() may move it at once
    return o


def collider(kind, shape, at=(0, 0, 0), rot=(0, 0, 0), parent=None, surface='Generic'):
    """Unseen box, sphere or capsule (along its longest side) that fills shape = (x, y, z), or 'convex' round a list of points."""
    V = shape if kind == 'convex' else [[s * (i >> k & 1) - s / 2 for k, s in enumerate(shape)] for i in range(8)]
    b = bmesh.new()
    for v in V:
        b.verts.new(v)
    bmesh.ops.convex_hull(b, input=b.verts)
    for f in b.faces:
        f.smooth = True                             # else every corner is stored once for each of its faces
    me = bpy.data.meshes.new('col')
    b.to_mesh(me); b.free()
    o = bpy.data.objects.new(f'col_{parent.name if parent else "room"}', me)
    bpy.context.scene.collection.objects.link(o)
    o.parent, o.matrix_basis, o.hide_render = parent, _pose(at, rot), True
    o['collider'], o['surface'] = kind, surface
    bpy.context.view_layer.update()                 # group() may move it at once
    return o


def save(name, fixed=True):
    """Write assets/models/<name>.glb and say what is in it. fixed=False for whatever has blend shapes."""
    path = pathlib.Path(__file__).resolve().parents[2] / 'assets' / 'models' / f'{name}.glb'
    path.parent.mkdir(parents=True, exist_ok=True)
    export(str(path), fixed)
    drawn = [o for o in bpy.context.scene.objects if o.type == 'MESH' and not o.name.startswith('col_')]
    tris = sum(len(p.vertices) - 2 for o in drawn for p in o.data.polygons)
    print(f'KIT {path.name}: {path.stat().st_size / 1e6:.2f} MB, {tris} triangles, {len(drawn)} drawn nodes')


# ---------------------------------------------------------------- faces that nobody sees
def bvh_tree(objs):
    """All faces of some objects as one search tree, in world space."""
    V, F = [], []
    bpy.context.view_layer.update()
    for o in objs:
        k = len(V)
        V += [o.matrix_world @ v.co for v in o.data.vertices]
        F += [tuple(k + i for i in p.vertices) for p in o.data.polygons]
    return BVHTree.FromPolygons(V, F)


def viewpoints_around(at, r, n=160):
    """Eyes on a ball, evenly spread: a thing seen from all sides."""
    up = [1 - 2 * (i + .5) / n for i in range(n)]
    return [Vector(at) + r * Vector((math.sqrt(1 - z * z) * math.cos(2.4 * i), math.sqrt(1 - z * z) * math.sin(2.4 * i), z)) for i, z in enumerate(up)]


def viewpoints_within(lo, hi, step, solid):
    """Eyes on a grid between two corners, wherever a head or a curious hand fits."""
    eyes = []
    for p in np.stack(np.meshgrid(*(np.arange(a, b + .01, s) for a, b, s in zip(lo, hi, step))), -1).reshape(-1, 3):
        q, n, _, _ = solid.find_nearest(p)
        if (Vector(p) - q).dot(n) > 0:
            eyes.append(Vector(p))
    random.Random(1).shuffle(eyes)
    return eyes


def apply_modifiers(o):
    """Turn what the modifiers make into the mesh itself."""
    bpy.context.view_layer.update()
    deps = bpy.context.evaluated_depsgraph_get()
    o.data = bpy.data.meshes.new_from_object(o.evaluated_get(deps), preserve_all_data_layers=True, depsgraph=deps)
    o.modifiers.clear()
    return o


def decimate(o, share):
    """Fewer triangles on a smooth part: share = what remains."""
    o.modifiers.new('fewer', 'DECIMATE').ratio = share
    return apply_modifiers(o)


def cull_hidden_faces(o, eyes, solid=None):
    """Take away the faces that no eye sees from their front, past what is solid (default: o alone): insides, backs, what stands in a wall."""
    solid, m, last = solid or bvh_tree([o]), o.matrix_world, eyes[0]
    V = [m @ v.co for v in o.data.vertices]
    unseen = []
    for p in o.data.polygons:
        if (V[p.vertices[0]] - V[p.vertices[2]]).length > .5:
            continue                                    # may show in a place where nobody looked, and there are few
        c, n = m @ p.center, (m.to_3x3() @ p.normal).normalized()
        spots = [c] + [c.lerp(V[i], .9) for i in p.vertices]
        for e in [last] + eyes:                         # neighbours are mostly seen from the same place
            if (e - c).dot(n) > 0 and any(solid.ray_cast(q + n * .0012, e - q - n * .0012, (e - q).length)[0] is None for q in spots):
                last = e
                break
        else:
            unseen.append(p.index)
    exact = len(o.modifiers) > 0
    if exact:                                           # its normals come from a modifier: carry them over as they are
        apply_modifiers(o).data.calc_normals_split()
        n = np.empty(3 * len(o.data.loops), np.float32)
        o.data.loops.foreach_get('normal', n)
        o.data.attributes.new('n', 'FLOAT_VECTOR', 'CORNER').data.foreach_set('vector', n)
    b = bmesh.new(); b.from_mesh(o.data)
    b.faces.ensure_lookup_table()
    gone = {b.faces[i] for i in unseen}
    if not exact:                                       # else the faces round a seen one stay, or its shading would change
        gone = {f for f in gone if all(g in gone for v in f.verts for g in v.link_faces)}
    bmesh.ops.delete(b, geom=list(gone), context='FACES')
    b.to_mesh(o.data); b.free()
    if exact:
        n = np.empty(3 * len(o.data.loops), np.float32)
        o.data.attributes['n'].data.foreach_get('vector', n)
        o.data.attributes.remove(o.data.attributes['n'])
        o.data.normals_split_custom_set(n.reshape(-1, 3))
    print(f'KIT {o.name}: {len(gone)} of {len(gone) + len(o.data.polygons)} faces dropped, nobody sees them')
    return o
