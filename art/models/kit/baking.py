"""Baked ambient occlusion, and culling of faces that are never seen."""
import math
import random

import bmesh
import bpy
import numpy as np
from mathutils import Vector
from mathutils.bvhtree import BVHTree

from .materials import SHADOW, mat, rgb
from .objects import apply_modifiers, mesh


SHADE = "#7A4E78"
KEY = Vector((-0.75, -0.3, 0.75)).normalized()  # towards the game's key light


def ensure_shade(o):
    """Give a mesh without the colour attribute 'Col' a white one, which darkens nothing."""
    if "Col" not in o.data.color_attributes:
        a = o.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT")
        a.data.foreach_set("color", [1.0] * (4 * len(a.data)))


def bake_ao(o, reach=0.9, samples=96, floor=0.0):
    """Bake ambient occlusion into the colour attribute 'Col'. It is tinted, never grey: from SHADE to white with the openness."""
    sc = bpy.context.scene
    sc.render.engine = "CYCLES"
    sc.cycles.device, sc.cycles.samples, sc.cycles.use_denoising = "CPU", samples, False
    sc.world.light_settings.distance = reach
    a = o.data.color_attributes.get("Col") or o.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT")
    o.data.color_attributes.active_color = a
    sc.render.bake.target = "VERTEX_COLORS"
    for x in bpy.context.view_layer.objects:
        x.select_set(x == o)
    bpy.context.view_layer.objects.active = o
    bpy.ops.object.bake(type="AO")
    a = o.data.color_attributes["Col"]
    c = np.empty(4 * len(a.data), np.float32)
    a.data.foreach_get("color", c)
    c = c.reshape(-1, 4)
    k = np.clip(c[:, :1], floor, 1)
    c[:, :3] = np.array(rgb(SHADE)) * 0.55 * (1 - k) + k
    c[:, 3] = 1
    a.data.foreach_set("color", c.ravel())


def throw_shadows(objs, towards, reach=1.9, depth=0.6, spread=0.2, rays=14):
    """Darken what lies in the soft shadows that the objects throw on each other, up to `reach` metres away. Call it after bake_ao()."""
    across = towards.orthogonal().normalized()
    up = towards.cross(across)
    fan = [
        (towards + spread * math.sqrt((i + 0.5) / rays) * (math.cos(2.4 * i) * across + math.sin(2.4 * i) * up)).normalized()
        for i in range(rays)
    ]
    solid, tint = bvh_tree(objs), np.array(rgb(SHADE)) * 0.55
    for o in objs:
        m, a = o.matrix_world, o.data.color_attributes["Col"]
        turn = m.to_3x3().normalized()
        c = np.empty(4 * len(a.data), np.float32)
        a.data.foreach_get("color", c)
        c = c.reshape(-1, 4)
        for i, v in enumerate(o.data.vertices):
            n = turn @ v.normal
            if n.dot(towards) < 0.05:
                continue
            hits = [solid.ray_cast(m @ v.co + n * 0.004, ray, reach)[3] for ray in fan]
            dark = sum(1 - (far / reach) ** 2 for far in hits if far is not None) / rays
            if dark:
                k = depth * dark
                c[i, :3] *= 1 - k + k * tint
        a.data.foreach_set("color", c.ravel())


def thrown_shade(objs, low, high, towards=KEY, z=0.0, depth=0.75, reach=1.4, step=0.06, rays=40):
    """The soft shade of things that aren't baked into the floor below them, since they move or come and go: a sheet between two corners.

    It is darkest where they stand, and lies aside from what is higher, away from the light. Leave room for it to fade out.
    """
    solid = bvh_tree(objs)
    columns, rows = (math.ceil((b - a) / step) for a, b in zip(low, high))
    towards = towards.normalized()
    fan = [
        (Vector((math.sqrt(1 - up * up) * math.cos(2.4 * i), math.sqrt(1 - up * up) * math.sin(2.4 * i), up)) + 1.1 * towards).normalized()
        for i, up in enumerate(np.linspace(0.95, 0.15, rays))
    ]
    V, dark = [], np.zeros((rows + 3, columns + 3))  # with a rim, to soften it below
    for j in range(rows + 1):
        for i in range(columns + 1):
            at = Vector((low[0] + (high[0] - low[0]) * i / columns, low[1] + (high[1] - low[1]) * j / rows, z))
            hits = [solid.ray_cast(at, ray, reach)[3] for ray in fan]
            V.append(at)
            dark[j + 1, i + 1] = min(1, 2.2 / rays * sum(1 - (far / reach) ** 2 for far in hits if far is not None))
    soft = sum(dark[j : j + rows + 1, i : i + columns + 1] for j in range(3) for i in range(3)) / 9
    rim = [min(1, min(i, columns - i, j, rows - j) / 3) for j in range(rows + 1) for i in range(columns + 1)]
    n = columns + 1
    F = [(j * n + i, j * n + i + 1, j * n + n + i + 1, j * n + n + i) for j in range(rows) for i in range(columns)]
    o = mesh("shade", V, F, mat(SHADOW, alpha=depth, flat=True))
    o.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set(
        "color", [c for a in soft.ravel() * rim for c in (1, 1, 1, a)]
    )
    return o


def bvh_tree(objs):
    """One BVH over all faces of the objects, in world space."""
    V, F = [], []
    bpy.context.view_layer.update()
    for o in objs:
        k = len(V)
        V += [o.matrix_world @ v.co for v in o.data.vertices]
        F += [tuple(k + i for i in p.vertices) for p in o.data.polygons]
    return BVHTree.FromPolygons(V, F)


def viewpoints_around(at, r, n=160):
    """Viewpoints spread evenly over a sphere, for an object that is seen from all sides."""
    up = [1 - 2 * (i + 0.5) / n for i in range(n)]
    return [
        Vector(at) + r * Vector((math.sqrt(1 - z * z) * math.cos(2.4 * i), math.sqrt(1 - z * z) * math.sin(2.4 * i), z))
        for i, z in enumerate(up)
    ]


def viewpoints_before():
    """Viewpoints of players before a thing that faces +Y with its back to a wall."""
    return [
        Vector((r * math.sin(a), r * math.cos(a), 1.5 + up))
        for r, ups in ((0.75, (-0.25, 0.1, 0.35)), (1.6, (-0.5, 0.2)), (4, (-0.3, 0.3)))
        for up in ups
        for a in np.linspace(-1.5, 1.5, 9)
    ]


def viewpoints_at(places, lean=0.45):
    """Viewpoints of players who stand at these places (x, y), and lean or crouch a little."""
    return [
        Vector((x + dx, y + dy, z))
        for x, y in places
        for dx, dy in ((0, 0), (lean, 0), (-lean, 0), (0, lean), (0, -lean))
        for z in (1.7, 1.1)
    ]


def viewpoints_within(lo, hi, step, solid):
    """Viewpoints on a grid between two corners, except those inside the BVH `solid`."""
    eyes = []
    for p in np.stack(np.meshgrid(*(np.arange(a, b + 0.01, s) for a, b, s in zip(lo, hi, step))), -1).reshape(-1, 3):
        q, n, _, _ = solid.find_nearest(p)
        if (Vector(p) - q).dot(n) > 0:
            eyes.append(Vector(p))
    random.Random(1).shuffle(eyes)
    return eyes


def cull_hidden_faces(o, eyes, solid=None):
    """Delete the faces whose front no viewpoint in `eyes` sees past the BVH `solid` (default: o alone)."""
    SPACING = 0.04  # metres between the points that are tried on a face: one may show only in the gap between two cupboard doors
    solid, m, last = solid or bvh_tree([o]), o.matrix_world, eyes[0]
    V = [m @ v.co for v in o.data.vertices]
    unseen = []
    for p in o.data.polygons:
        c, n = m @ p.center, (m.to_3x3() @ p.normal).normalized()
        if max((V[i] - V[j]).length for i in p.vertices for j in p.vertices) > 0.5:
            if all((e - c).dot(n) < -0.3 for e in eyes):
                unseen.append(p.index)
            continue  # a large face that turns to any of them stays: the few sample rays could miss a visible corner
        spots = [c]
        for i in p.vertices:
            n_spots = math.ceil((V[i] - c).length / SPACING)
            spots += [c.lerp(V[i], 0.9 * k / n_spots) for k in range(n_spots, 0, -1)]
        for e in [last] + eyes:  # neighbours are mostly seen from the same place
            if (e - c).dot(n) > 0 and any(solid.ray_cast(q + n * 0.0012, e - q - n * 0.0012, (e - q).length)[0] is None for q in spots):
                last = e
                break
        else:
            unseen.append(p.index)
    exact = len(o.modifiers) > 0
    if exact:  # its normals come from a modifier: carry them over as they are
        apply_modifiers(o).data.calc_normals_split()
        n = np.empty(3 * len(o.data.loops), np.float32)
        o.data.loops.foreach_get("normal", n)
        o.data.attributes.new("n", "FLOAT_VECTOR", "CORNER").data.foreach_set("vector", n)
    b = bmesh.new()
    b.from_mesh(o.data)
    b.faces.ensure_lookup_table()
    gone = {b.faces[i] for i in unseen}
    if not exact:  # else the faces round a seen one stay, or its shading would change
        gone = {f for f in gone if all(g in gone for v in f.verts for g in v.link_faces)}
    bmesh.ops.delete(b, geom=list(gone), context="FACES")
    b.to_mesh(o.data)
    b.free()
    if exact:
        n = np.empty(3 * len(o.data.loops), np.float32)
        o.data.attributes["n"].data.foreach_get("vector", n)
        o.data.attributes.remove(o.data.attributes["n"])
        o.data.normals_split_custom_set(n.reshape(-1, 3))
    print(f"KIT {o.name}: {len(gone)} of {len(gone) + len(o.data.polygons)} faces culled")
    return o
