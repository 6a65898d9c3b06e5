"""The player's hands: three fingers and a thumb, three stitches, a cream cuff, no arm.

Fingers along +Y, palm down, origin in the middle of the palm. Every bone's own X axis is the one its joint curls about, so both
hands curl by the same turns; spreading goes the other way round on the left."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
SKIN, THREAD, SLEEVE = mat(PLAYER, gloss=.25, rim=.25), mat(CREAM, gloss=.15), mat('#4A50A8', gloss=.3)

# Modelled once, as the right hand. Each finger: place of its first joint, heading (degrees from +Y towards the thumb), bone lengths
FINGERS = dict(index=((-.0335, .031, -.003), 6, (.040, .031, .026)),
               middle=((0, .035, -.003), 0, (.043, .033, .027)),
               pinky=((.0335, .031, -.003), -6, (.040, .031, .026)),
               thumb=((-.036, -.020, -.004), 56, (.036, .032, .028)))


def heading(yaw):
    a = math.radians(yaw)
    return Vector((-math.sin(a), math.cos(a), 0))


def skin():
    """A coarse cage of squares, rounded by subdivision: its rows run round the fingers, so that they bend like sleeves."""
    rows = ((-.076, .030, .0235), (-.038, .041, .0200), (-.004, .0485, .0205), (.031, .0510, .0180))    # y, half width, half height
    V, F, who = [], [], []                              # who: share of each finger at a cage point
    split = ({'index': 1}, {'index': .5, 'middle': .5}, {'middle': .5, 'pinky': .5}, {'pinky': 1})
    for y, w, h in rows:
        for i in range(4):
            for z in (-h, h):
                V.append((w * (i / 1.5 - 1), y + (.004 if i in (1, 2) and y > 0 else 0), z))
                who.append(split[i])

    def p(i, j, k):
        return j * 8 + i * 2 + k
    for i in range(3):
        for j in range(3):
            F += [(p(i, j, 1), p(i + 1, j, 1), p(i + 1, j + 1, 1), p(i, j + 1, 1)), (p(i, j, 0), p(i, j + 1, 0), p(i + 1, j + 1, 0), p(i + 1, j, 0))]
        F.append((p(i, 0, 0), p(i + 1, 0, 0), p(i + 1, 0, 1), p(i, 0, 1)))
        F.append((p(3, i, 0), p(3, i + 1, 0), p(3, i + 1, 1), p(3, i, 1)))
        if i != 1:
            F.append((p(0, i, 1), p(0, i + 1, 1), p(0, i + 1, 0), p(0, i, 0)))

    def finger(name, base, rings):
        """Pull a finger out of four points: rings of (distance from the first joint, half width)."""
        (x, y, z), yaw, bones = FINGERS[name]
        d = heading(yaw)
        side = Vector((d.y, -d.x, 0))
        for s, r in rings:
            k = len(V)
            V.extend(Vector((x, y, 0)) + d * s + side * a * r + Vector((0, 0, b * r)) for a, b in ((-1, -1), (1, -1), (1, 1), (-1, 1)))
            who.extend([{name: 1}] * 4)
            F.extend((base[(q + 1) % 4], base[q], k + q, k + (q + 1) % 4) for q in range(4))
            base = (k, k + 1, k + 2, k + 3)
        F.append(base[::-1])
    for i, name in enumerate(('index', 'middle', 'pinky')):
        a, b, c = FINGERS[name][2]
        finger(name, (p(i, 3, 0), p(i + 1, 3, 0), p(i + 1, 3, 1), p(i, 3, 1)), ((.013, .0162), (a - .002, .0166), (a + b * .55, .0166), (a + b + .007, .0164), (a + b + c - .001, .0150)))
    for i in (p(0, 1, 0), p(0, 1, 1), p(0, 2, 0), p(0, 2, 1)):
        who[i] = {'index': .5, 'thumb': .5}
    a, b, c = FINGERS['thumb'][2]
    finger('thumb', (p(0, 1, 0), p(0, 2, 0), p(0, 2, 1), p(0, 1, 1)), ((.030, .0182), (a + b * .35, .0172), (a + b + .003, .0172), (a + b + c - .001, .0156)))
    o = mesh('skin', V, F, SKIN)
    for name in FINGERS:
        g = o.vertex_groups.new(name=name)
        for i, w in enumerate(who):
            if name in w:
                g.add([i], w[name], 'REPLACE')
    m = o.modifiers.new('round', 'SUBSURF')
    m.levels = m.render_levels = 2
    return apply_modifiers(o)


def soft_step(x):
    x = min(1, max(0, x))
    return x * x * (3 - 2 * x)


def weigh(o):
    """Finger shares -> bone weights: each joint passes over softly from one bone to the next."""
    names = {g.index: g.name for g in o.vertex_groups}
    shares = [{names[g.group]: g.weight for g in v.groups} for v in o.data.vertices]
    o.vertex_groups.clear()
    bones = {b: o.vertex_groups.new(name=b) for b in ['wrist'] + [f'{f}_{i}' for f in FINGERS for i in (1, 2, 3)]}
    for v, share in zip(o.data.vertices, shares):
        total = {}
        for f, part in share.items():
            at, yaw, (a, b, _) = FINGERS[f]
            s = (v.co - Vector(at)).dot(heading(yaw))
            past = [soft_step((s - joint) / width + .5) for joint, width in ((0 if f != 'thumb' else .004, .030), (a, .024), (a + b, .020))] + [0]
            for bone, w in zip(['wrist'] + [f'{f}_{i}' for i in (1, 2, 3)], [1 - past[0]] + [past[i] - past[i + 1] for i in range(3)]):
                total[bone] = total.get(bone, 0) + max(0, w) * part
        whole = sum(total.values())
        for bone, w in total.items():
            if w / whole > .01:
                bones[bone].add([v.index], w / whole, 'REPLACE')


def dress(o):
    """Stitches on the back, cuff and sleeve: all of them follow the wrist."""
    tree = bvh_tree([o])

    def back(x, y):
        return tree.ray_cast(Vector((x + 1e-4, y + 1e-4, .1)), Vector((0, 0, -1)))[0]     # beside the middle: no ray between two faces
    parts = as_trim(*[tube([back(i * .0235, -.014), back(i * .0240, 0), back(i * .0245, .014)], .0021, THREAD, seg=6, soft=1, name='stitch') for i in (-1, 0, 1)])
    parts = list(parts) + [
        lathe([(.026, -.012), (.037, -.014), (.0415, 0), (.0385, .014), (.027, .016)], THREAD, (0, -.070, 0), (90, 0, 0), (1, .68, 1), 20, 2, 'cuff'),
        lathe([(.03, -.006), (.035, 0), (.032, .016), (.018, .027), (0, .03)], SLEEVE, (0, -.080, 0), (90, 0, 0), (1, .68, 1), 20, 2, 'sleeve')]
    for q in parts:
        q.vertex_groups.new(name='wrist').add(range(len(q.data.vertices)), 1.0, 'REPLACE')
    return parts


def armature(name, side):
    """side 1 = right, -1 = left, mirrored."""
    arm = bpy.data.objects.new(name, bpy.data.armatures.new(name))
    bpy.context.scene.collection.objects.link(arm)
    bpy.context.view_layer.objects.active = arm
    bpy.ops.object.mode_set(mode='EDIT')

    def bone(name, head, tail, up, parent=None):
        e = arm.data.edit_bones.new(name)
        flip = Matrix.Diagonal((side, 1, 1))
        e.head, e.tail, e.parent = flip @ Vector(head), flip @ Vector(tail), parent
        e.align_roll(flip @ Vector(up))
        return e
    wrist = bone('wrist', (0, -.06, 0), (0, 0, 0), (0, 0, 1))
    for f, (at, yaw, lengths) in FINGERS.items():
        d, parent, head = heading(yaw), wrist, Vector(at)
        nail = Vector((0, 0, 1)) if f != 'thumb' else Vector((-.53, -.85, 0)) * .62 + Vector((0, 0, .78))
        for i, ln in enumerate(lengths):
            parent = bone(f'{f}_{i + 1}', head, head + d * ln, nail, parent)
            head = head + d * ln
    bpy.ops.object.mode_set(mode='OBJECT')
    return arm


# Curl of the three joints in degrees, then how far the first one swings sideways; fingers in FINGERS' order
CURLED = (78, 98, 58)
POSES = dict(
    flat=((0, 0, 0, -4), (0, 0, 0, 0), (0, 0, 0, 4), (0, 0, 0, -6)),
    open=((6, 9, 6, 2), (4, 8, 6, 0), (7, 10, 7, -3), (4, 6, 4, 0)),
    relaxed=((20, 26, 16, 0), (24, 30, 18, 0), (28, 33, 20, 0), (14, 14, 10, 2)),
    grip=((48, 50, 32, 1), (48, 52, 34, 0), (50, 54, 34, -1), (37, 18, 8, 8)),
    pinch=((51, 56, 11, -10), (42, 44, 28, 0), (34, 36, 22, 0), (60, 1, 2, 23)),         # thumb and index meet
    fist=((*CURLED, -3), (*CURLED, 0), (*CURLED, 3), (50, 38, 24, 18)),                 # the thumb lies across the fingers
    point=((4, 4, 3, 0), (*CURLED, 0), (*CURLED, 3), (55, 37, 22, 15)),
    thumb_up=((*CURLED, -3), (*CURLED, 0), (*CURLED, 3), (-20, -4, -10, 24)))


def pose(arm, name, side):
    """One frame; clips of the same name on both hands become one animation with both hands in it."""
    keys = {}
    for f, (a, b, c, swing) in zip(FINGERS, POSES[name]):
        for i, turn in enumerate(((-a, 0, swing * side), (-b, 0, 0), (-c, 0, 0))):
            keys[f'{f}_{i + 1}'] = [(0, (0, 0, 0), turn)]
    clip(arm, name, keys)


right = skin()
weigh(right)
parts = [right] + dress(right)
trim = [q for q in parts if q.get('trim')]
for q in trim:                                          # stitches leave no smudge
    q.location.z += 1
right = join(parts, 'glove_right')
bake_ao(right, reach=.05, samples=1024)
for v in right.data.vertices:
    if v.co.z > .5:
        v.co.z -= 1
left = right.copy()
left.data = right.data.copy()
left.name = left.data.name = 'glove_left'
bpy.context.scene.collection.objects.link(left)
left.data.transform(Matrix.Diagonal((-1, 1, 1, 1)))
left.data.flip_normals()
for o, side in ((right, 1), (left, -1)):
    for k in list(o.keys()):
        del o[k]
    arm = armature('rig_right' if side > 0 else 'rig_left', side)
    o.parent = arm
    o.modifiers.new('rig', 'ARMATURE').object = arm
    for name in POSES:
        pose(arm, name, side)
save(fixed=False)
