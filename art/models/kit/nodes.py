"""What the game finds in a model: drawn nodes, empties and colliders."""
import math

import bmesh
import bpy
from mathutils import Euler, Matrix, Vector

from .baking import KEY, bake_ao, bvh_tree, cull_hidden_faces, ensure_shade, throw_shadows
from .materials import INK, is_transparent
from .objects import join, mesh
from .outlines import circle
from .sheets import simplify_sheet

ROOM_REACH = 0.5  # metres of occlusion from which a node counts as a room, in which things throw shadows
LINE_HEIGHT = 1.2  # of a sign on which the game writes as large as text() of size 1


def node(name, parts, at=(0, 0, 0), rot=(0, 0, 0), parent=None, reach=0.25, samples=512, eyes=(), key=KEY):
    """Parts built around their common origin -> one named node with baked shade, put at its place in the parent.

    Transparent parts go into a child <name>_clear, because it is drawn later. With eyes (viewpoints), faces that none of them sees are culled.
    Spots among the parts become children of the node. In a room, things throw soft shadows away from `key`, the direction towards its main light.
    """
    spots = [o for o in parts if o.type == "EMPTY"]
    parts = [o for o in parts if o not in spots]
    clear = [o for o in parts if is_transparent(o.data.materials[0])]
    trim = [o for o in parts if o not in clear and o.get("trim")]
    sheets = [o for o in parts if o not in clear + trim and "sheet" in o]
    solid = [o for o in parts if o not in clear + trim + sheets]
    for o in clear + trim:
        ensure_shade(o)
    solid, trim = [join(solid)] if solid else [], [join(trim)] if trim else []
    shown = [o for o in bpy.context.scene.objects if not o.hide_render and o not in solid + sheets]
    for o in shown:
        o.hide_render = True
    for o in solid + sheets:
        bake_ao(o, reach, samples)
    if reach >= ROOM_REACH:
        throw_shadows(solid + sheets, key)
    if eyes:
        all_ = bvh_tree(solid + trim + sheets)
        for o in solid + trim:
            cull_hidden_faces(o, eyes, all_)
    for o in sheets:
        simplify_sheet(o)
    for o in shown:
        o.hide_render = False
    made = None
    for objs, title in ((solid + sheets + trim, name), (clear, name + "_clear")):
        if objs:
            o = join(objs, title if made or objs is not clear else name)
            for note in ("trim", "sheet", "hem", "cell"):  # the kit's own marks are not exported
                if note in o:
                    del o[note]
            o.data.use_auto_smooth, o.data.auto_smooth_angle = True, math.radians(50)
            o.modifiers.new("flat sides stay flat", "WEIGHTED_NORMAL")
            o.parent = made or parent
            o.matrix_basis = Matrix() if made else _pose(at, rot)
            made = made or o
    for o in spots:
        pose = o.matrix_world.copy()
        o.parent, o.matrix_basis = made, pose
        o.pop("trim", None)
    return made


def shell_of(made, eyes, walls=(), name="shell"):
    """Copy a node under this name, for players who see it only from these viewpoints: without the faces that the walls hide.

    A wall is a row of corners, or an object: the node hides parts of itself, too. The game may show the shell in the node's place, and nobody notices.
    """
    blinds = [
        mesh("blind", wall, [tuple(range(len(wall)))], made.data.materials[0]) for wall in walls if not isinstance(wall, bpy.types.Object)
    ]
    solid = bvh_tree(blinds + [wall for wall in walls if isinstance(wall, bpy.types.Object)])
    for o in blinds:
        bpy.data.objects.remove(o)
    copies = {}
    for o in (made, *made.children):
        copies[o] = o.copy()
        copies[o].name, copies[o].data, copies[o].parent = (
            o.name.replace(made.name, name, 1),
            o.data.copy(),
            copies.get(o.parent, o.parent),
        )
        bpy.context.scene.collection.objects.link(copies[o])
    return cull_hidden_faces(copies[made], eyes, solid)


def _pose(at, rot):
    return Matrix.LocRotScale(Vector(at), Euler([math.radians(a) for a in rot]), None)


def spot(name, at=(0, 0, 0), rot=(0, 0, 0), parent=None, **extras):
    """A named empty that code can find. Extras become custom properties (width and height of a text, ...)."""
    o = bpy.data.objects.new(name, None)
    bpy.context.scene.collection.objects.link(o)
    o.parent, o.matrix_basis = parent, _pose(at, rot)
    for k, v in extras.items():
        o[k] = v
    bpy.context.view_layer.update()  # group() may move it at once
    return o


def lettering(name, size, at=(0, 0, 0), rot=(90, 0, 0), width=1.0, ink=INK):
    """A spot at which the game writes a term in the player's language. It lies like text() of that size, a little in front, and shrinks to
    the width."""
    o = spot(f"sign_{name}", width=width, height=size * LINE_HEIGHT, ink=ink)
    o.matrix_world = _pose(at, rot) @ _pose((0, 0, 0.002), (-90, 0, 0))
    return o


def collider(kind, shape, at=(0, 0, 0), rot=(0, 0, 0), parent=None, surface="Generic"):
    """Invisible box, sphere or capsule (along its longest side) that fills shape = (x, y, z), or 'convex' round a list of points."""
    V = shape if kind == "convex" else [[s * (i >> k & 1) - s / 2 for k, s in enumerate(shape)] for i in range(8)]
    b = bmesh.new()
    for v in V:
        b.verts.new(v)
    bmesh.ops.convex_hull(b, input=b.verts)
    for f in b.faces:
        f.smooth = True  # else every corner is stored once for each of its faces
    me = bpy.data.meshes.new("col")
    b.to_mesh(me)
    b.free()
    o = bpy.data.objects.new(f'col_{parent.name if parent else "room"}', me)
    bpy.context.scene.collection.objects.link(o)
    o.parent, o.matrix_basis, o.hide_render = parent, _pose(at, rot), True
    o["collider"], o["surface"] = kind, surface
    bpy.context.view_layer.update()  # group() may move it at once
    return o


def hull(parent, rings, surface, n=10):
    """One convex collider round a turned shape, given as (radius, height)."""
    collider("convex", [(a, b, z) for r, z in rings for a, b in circle(r, n)], parent=parent, surface=surface)


def round_collider(x, y, r, z0, z1, surface, n=10):
    return collider("convex", [(a, b, z) for a, b in circle(r, n) for z in (z0, z1)], (x, y, 0), surface=surface)
