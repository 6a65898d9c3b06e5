"""Making, placing, joining and simplifying mesh objects."""
import math

import bmesh
import bpy
from mathutils import Euler, Matrix, Vector

UV_LAYER = "effect"


def reset():
    bpy.ops.wm.read_factory_settings(use_empty=True)
    bpy.context.scene.world = bpy.data.worlds.new("w")


def mesh(name, verts, faces, material, at=(0, 0, 0), rot=(0, 0, 0), scale=1, merge=0.0):
    """A smooth-shaded object from vertices and faces. rot in degrees; scale a number or a triple."""
    me = bpy.data.meshes.new(name)
    me.from_pydata([tuple(v) for v in verts], [], faces)
    if merge:
        b = bmesh.new()
        b.from_mesh(me)
        bmesh.ops.remove_doubles(b, verts=b.verts, dist=merge)
        b.to_mesh(me)
        b.free()
    me.polygons.foreach_set("use_smooth", [True] * len(me.polygons))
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


def as_trim(*objs):
    """Mark flat decoration as trim, which neither casts nor receives baked occlusion."""
    for o in objs:
        o["trim"] = 1
    return objs


def texcoords(o, uv):
    """Give a part texture coordinates for a shader feature: u runs along the effect, v says how much it applies.

    uv is a function from a vertex's world position to (u, v), or a list with one pair per vertex. Parts without any get (0, 0).
    node() rebuilds a sheet() without them: for sheets, call this on the finished node."""
    pairs = [uv(o.matrix_world @ v.co) for v in o.data.vertices] if callable(uv) else uv
    layer = o.data.uv_layers.get(UV_LAYER) or o.data.uv_layers.new(name=UV_LAYER)
    layer.data.foreach_set("uv", [x for loop in o.data.loops for x in pairs[loop.vertex_index]])
    return o


def new_since(mark):
    """Objects made after mark = set(bpy.data.objects): build a machine flat, then tilt it as one."""
    return [o for o in bpy.data.objects if o not in mark]


def scallop(o, n=10, depth=0.07):
    """Ripple the outline of a lathed part with n waves, as on a knob."""
    for v in o.data.vertices:
        k = 1 + depth * math.cos(n * math.atan2(v.co.y, v.co.x))
        v.co.x *= k
        v.co.y *= k
    return o


def join(objs, name="joined"):
    bpy.context.view_layer.update()
    if len(objs) > 1:
        with bpy.context.temp_override(active_object=objs[0], selected_objects=objs, selected_editable_objects=objs, object=objs[0]):
            bpy.ops.object.join()
    o = objs[0]
    o.name = o.data.name = name
    o.data.transform(o.matrix_world)
    o.matrix_world = Matrix()
    return o


def fuse(objs, voxel=0.006, rounds=6, name="melt", keep=0.35):
    """Fuse overlapping parts into one seamless skin (gloves, creatures, clouds)."""
    o = join(objs, name)
    for kind, kw in (
        ("REMESH", dict(mode="VOXEL", voxel_size=voxel, use_smooth_shade=True)),
        ("SMOOTH", dict(factor=0.5, iterations=rounds)),
        ("DECIMATE", dict(ratio=keep)),
    ):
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
    me.polygons.foreach_set("material_index", [0] * len(me.polygons))
    me.polygons.foreach_set("use_smooth", [True] * len(me.polygons))
    return o


def apply_modifiers(o):
    """Replace the mesh by the result of its modifiers."""
    bpy.context.view_layer.update()
    deps = bpy.context.evaluated_depsgraph_get()
    o.data = bpy.data.meshes.new_from_object(o.evaluated_get(deps), preserve_all_data_layers=True, depsgraph=deps)
    o.modifiers.clear()
    return o


def decimate(o, share):
    """Reduce a smooth part to the given share of its triangles."""
    o.modifiers.new("fewer", "DECIMATE").ratio = share
    return apply_modifiers(o)
