"""The player's hands, for the gloves and every other skin: three fingers and a thumb, their bones, and ways to put parts on them.

Fingers along +Y, palm down, origin in the middle of the palm. Every bone's own X axis is the one its joint curls about, so both
hands curl by the same turns; spreading goes the other way round on the left. A script builds the right hand and calls pair()."""
import math

import bpy
import numpy as np
from mathutils import Matrix, Vector
from mathutils.interpolate import poly_3d_calc

from .baking import bake_ao, bvh_tree
from .materials import mat, rgb
from .objects import apply_modifiers, join, mesh
from .outlines import smoothstep
from .primitives import lathe

# Modelled once, as the right hand. Each finger: place of its first joint, heading (degrees from +Y towards the thumb), bone lengths
FINGERS = dict(
    index=((-0.0335, 0.031, -0.003), 6, (0.040, 0.031, 0.026)),
    middle=((0, 0.035, -0.003), 0, (0.043, 0.033, 0.027)),
    pinky=((0.0335, 0.031, -0.003), -6, (0.040, 0.031, 0.026)),
    thumb=((-0.036, -0.020, -0.004), 56, (0.036, 0.032, 0.028)),
)
GLOVE_ROWS = (
    (-0.076, 0.030, 0.0235),
    (-0.038, 0.041, 0.0200),
    (-0.004, 0.0485, 0.0205),
    (0.031, 0.0510, 0.0180),
)  # y, half width, half height


def heading(yaw):
    a = math.radians(yaw)
    return Vector((-math.sin(a), math.cos(a), 0))


def glove_rings(name):
    """(distance from the first joint, half width) along a finger."""
    a, b, c = FINGERS[name][2]
    if name == "thumb":
        return (0.030, 0.0182), (a + b * 0.35, 0.0172), (a + b + 0.003, 0.0172), (a + b + c - 0.001, 0.0156)
    return (0.013, 0.0162), (a - 0.002, 0.0166), (a + b * 0.55, 0.0166), (a + b + 0.007, 0.0164), (a + b + c - 0.001, 0.0150)


def soft_hand(material, rows=GLOVE_ROWS, rings=glove_rings):
    """A coarse cage of squares, rounded by subdivision and weighted: its rows run round the fingers, so that they bend like sleeves."""
    V, F, who = [], [], []  # who: share of each finger at a cage point
    split = ({"index": 1}, {"index": 0.5, "middle": 0.5}, {"middle": 0.5, "pinky": 0.5}, {"pinky": 1})
    for y, w, h in rows:
        for i in range(4):
            for z in (-h, h):
                V.append((w * (i / 1.5 - 1), y + (0.004 if i in (1, 2) and y > 0 else 0), z))
                who.append(split[i])

    def p(i, j, k):
        return j * 8 + i * 2 + k

    for i in range(3):
        for j in range(3):
            F += [
                (p(i, j, 1), p(i + 1, j, 1), p(i + 1, j + 1, 1), p(i, j + 1, 1)),
                (p(i, j, 0), p(i, j + 1, 0), p(i + 1, j + 1, 0), p(i + 1, j, 0)),
            ]
        F.append((p(i, 0, 0), p(i + 1, 0, 0), p(i + 1, 0, 1), p(i, 0, 1)))
        F.append((p(3, i, 0), p(3, i + 1, 0), p(3, i + 1, 1), p(3, i, 1)))
        if i != 1:
            F.append((p(0, i, 1), p(0, i + 1, 1), p(0, i + 1, 0), p(0, i, 0)))

    def finger(name, base):
        """Pull a finger out of four points."""
        (x, y, _), yaw, _ = FINGERS[name]
        d = heading(yaw)
        side = Vector((d.y, -d.x, 0))
        for s, r in rings(name):
            k = len(V)
            V.extend(Vector((x, y, 0)) + d * s + side * a * r + Vector((0, 0, b * r)) for a, b in ((-1, -1), (1, -1), (1, 1), (-1, 1)))
            who.extend([{name: 1}] * 4)
            F.extend((base[(q + 1) % 4], base[q], k + q, k + (q + 1) % 4) for q in range(4))
            base = (k, k + 1, k + 2, k + 3)
        F.append(base[::-1])

    for i, name in enumerate(("index", "middle", "pinky")):
        finger(name, (p(i, 3, 0), p(i + 1, 3, 0), p(i + 1, 3, 1), p(i, 3, 1)))
    for i in (p(0, 1, 0), p(0, 1, 1), p(0, 2, 0), p(0, 2, 1)):
        who[i] = {"index": 0.5, "thumb": 0.5}
    finger("thumb", (p(0, 1, 0), p(0, 2, 0), p(0, 2, 1), p(0, 1, 1)))
    o = mesh("skin", V, F, material)
    for name in FINGERS:
        g = o.vertex_groups.new(name=name)
        for i, w in enumerate(who):
            if name in w:
                g.add([i], w[name], "REPLACE")
    m = o.modifiers.new("round", "SUBSURF")
    m.levels = m.render_levels = 2
    return _weigh(apply_modifiers(o))


def _joint_weights(finger, point):
    """{bone: weight} at a point of a finger: each joint passes over softly from one bone to the next."""
    at, yaw, (a, b, _) = FINGERS[finger]
    s = (point - Vector(at)).dot(heading(yaw))
    past = (
        [1]
        + [
            smoothstep(0, 1, (s - joint) / width + 0.5)
            for joint, width in ((0 if finger != "thumb" else 0.004, 0.030), (a, 0.024), (a + b, 0.020))
        ]
        + [0]
    )
    return {bone: max(0, past[i] - past[i + 1]) for i, bone in enumerate(["wrist"] + [f"{finger}_{i}" for i in (1, 2, 3)])}


def _shares(o):
    names = {g.index: g.name for g in o.vertex_groups}
    return [{names[g.group]: g.weight for g in v.groups} for v in o.data.vertices]


def _mix(weighted):
    """The sum of (weights, factor) pairs."""
    total = {}
    for weights, factor in weighted:
        for bone, w in weights.items():
            total[bone] = total.get(bone, 0) + w * factor
    return total


def _set_weights(o, weights):
    o.vertex_groups.clear()
    for i, bones in enumerate(weights):
        whole = sum(bones.values())
        for bone, w in bones.items():
            if w / whole > 0.01:
                (o.vertex_groups.get(bone) or o.vertex_groups.new(name=bone)).add([i], w / whole, "REPLACE")
    return o


def _weigh(o):
    """Finger shares -> bone weights."""
    return _set_weights(
        o, [_mix((_joint_weights(f, v.co), part) for f, part in share.items()) for v, share in zip(o.data.vertices, _shares(o))]
    )


def points_of(o):
    return [o.matrix_world @ v.co for v in o.data.vertices]


def on_bone(bone, *parts):
    """Rigid parts that follow one bone."""
    return [_set_weights(o, [{bone: 1}] * len(o.data.vertices)) for o in parts]


def on_fingers(shares, *parts):
    """Soft parts that bend with fingers. shares is a finger's name, or a function from a point to {finger: share}."""
    at = shares if callable(shares) else lambda _: {shares: 1}
    return [_set_weights(o, [_mix((_joint_weights(f, p), part) for f, part in at(p).items()) for p in points_of(o)]) for o in parts]


def on_skin(skin, *parts):
    """Parts that lie on a weighted skin, and move as the skin below them does."""
    tree, shares, corners = bvh_tree([skin]), _shares(skin), points_of(skin)

    def below(point):
        near, _, face, _ = tree.find_nearest(point)
        ids = list(skin.data.polygons[face].vertices)
        return _mix(zip([shares[i] for i in ids], poly_3d_calc([corners[i] for i in ids], near)))

    return [_set_weights(o, [below(p) for p in points_of(o)]) for o in parts]


def nail_side(finger):
    return Vector((0, 0, 1)) if finger != "thumb" else Vector((-0.53, -0.85, 0)) * 0.62 + Vector((0, 0, 0.78))


def along(finger, distance, *parts):
    """Move parts built round the origin, along +Y and nail side up, to that distance from a finger's first joint."""
    at, yaw, _ = FINGERS[finger]
    d = heading(yaw)
    side = d.cross(nail_side(finger)).normalized()
    frame = Matrix.Translation(Vector(at) + d * distance) @ Matrix((side, d, side.cross(d))).transposed().to_4x4()
    for o in parts:
        o.matrix_world = frame @ o.matrix_world
    return parts


def surface_of(*parts, side=1):
    """A function (x, y, lift) -> the point that far above the back (side 1) or the palm (side -1) of these parts."""
    tree = bvh_tree(parts)

    def at(x, y, lift=0):
        start = Vector((x + 1e-4, y + 1e-4, 0.1 * side))  # beside the middle: no ray between two faces
        hit = tree.ray_cast(start, Vector((0, 0, -side)))[0] or tree.find_nearest(Vector((x, y, 0.01 * side)))[0]
        return hit + Vector((0, 0, lift * side))

    return at


def tint(o, hexa, amount):
    """Darken a part towards a colour, softly: amount is a function from a point to 0..1."""
    base = o.data.materials[0]["look"]["color"]
    ratio = np.minimum(1, np.array(rgb(hexa)) / np.array(base))
    factors = np.array([1 + (ratio - 1) * min(1, max(0, amount(p))) for p in points_of(o)])
    _colors(o, "Tint", _colors(o, "Tint") * factors)
    return o


def _colors(o, name, values=None):
    """Reads or writes a colour attribute as rows of RGB. A new one is white."""
    rows = np.ones((len(o.data.vertices), 4), np.float32)
    if name in o.data.color_attributes:
        o.data.color_attributes[name].data.foreach_get("color", rows.ravel())
    if values is not None:
        rows[:, :3] = values
    (o.data.color_attributes.get(name) or o.data.color_attributes.new(name, "FLOAT_COLOR", "POINT")).data.foreach_set("color", rows.ravel())
    return rows[:, :3]


def round_wrist(profile, material, y=-0.070, flat=0.8, seg=24, soft=2):
    """A turned part round the wrist, from (radius, distance towards the arm) points."""
    return lathe(profile, material, (0, y, 0), (90, 0, 0), (1, flat, 1), seg, soft, "cuff")


def sleeve_end():
    """Closes a cuff with a cushion, as a stuffed toy's, for a hand that is seen without its arm."""
    return round_wrist(
        [(0.03, -0.006), (0.037, 0.002), (0.0355, 0.012), (0.028, 0.021), (0.015, 0.027), (0, 0.029)],
        mat("#EBDDC1", rim=0.2),
        -0.080,
        0.7,
        20,
    )


def armature(name, side, finger_order=FINGERS):
    """side 1 = right, -1 = left, mirrored."""
    arm = bpy.data.objects.new(name, bpy.data.armatures.new(name))
    bpy.context.scene.collection.objects.link(arm)
    bpy.context.view_layer.objects.active = arm
    bpy.ops.object.mode_set(mode="EDIT")

    def bone(name, head, tail, up, parent=None):
        e = arm.data.edit_bones.new(name)
        flip = Matrix.Diagonal((side, 1, 1))
        e.head, e.tail, e.parent = flip @ Vector(head), flip @ Vector(tail), parent
        e.align_roll(flip @ Vector(up))
        return e

    wrist = bone("wrist", (0, -0.06, 0), (0, 0, 0), (0, 0, 1))
    for f in finger_order:
        at, yaw, lengths = FINGERS[f]
        d, parent, head = heading(yaw), wrist, Vector(at)
        for i, ln in enumerate(lengths):
            parent = bone(f"{f}_{i + 1}", head, head + d * ln, nail_side(f), parent)
            head = head + d * ln
    bpy.ops.object.mode_set(mode="OBJECT")
    return arm


def pair(parts, finger_order=FINGERS, shade_floor=0.0):
    """Weighted parts of a right hand -> shaded meshes glove_right and glove_left. Returns (rig, side) of both.

    shade_floor lightens the deepest shade, for joints whose hidden sides come out when they bend."""
    for o in parts:
        _colors(o, "Tint")
        _colors(o, "Col")
    trim = [o for o in parts if o.get("trim")]
    right = join([o for o in parts if o not in trim])
    for o in trim:
        o.hide_render = True
    bake_ao(right, reach=0.05, samples=1024, floor=shade_floor)
    right = join([right] + trim, "glove_right")
    _colors(right, "Col", _colors(right, "Col") * _colors(right, "Tint"))
    right.data.color_attributes.remove(right.data.color_attributes["Tint"])

    left = right.copy()
    left.data = right.data.copy()
    left.name = left.data.name = "glove_left"
    bpy.context.scene.collection.objects.link(left)
    left.data.transform(Matrix.Diagonal((-1, 1, 1, 1)), shape_keys=True)
    left.data.flip_normals()
    rigs = []
    for o, side in ((right, 1), (left, -1)):
        for k in list(o.keys()):
            del o[k]
        o.parent = armature("rig_right" if side > 0 else "rig_left", side, finger_order)
        o.modifiers.new("rig", "ARMATURE").object = o.parent
        rigs.append((o.parent, side))
    return rigs
