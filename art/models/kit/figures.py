"""Faces, skittle people and critters as plain parts, facing -Y."""
import math

import bpy
import numpy as np
from mathutils import Matrix, Vector

from .baking import bake_ao, bvh_tree, cull_hidden_faces, viewpoints_around
from .materials import BRASS, CREAM, PLAYER, mat
from .objects import decimate, fuse, group, join
from .outlines import smooth_line
from .primitives import ball, lathe, rbox, torus, tube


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
    # blend shapes are computed on tagged vertices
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
