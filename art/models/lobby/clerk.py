"""The receptionist: a bun like soft ice, round glasses, hands that rest on a 1.07 m counter.

She stands on the step behind it (27 cm), front along +Y."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

SIZE = 1.16                                         # taller than other people, and she knows it
reset()


def swirl(turns=4, rows=7, seg=28):
    """Hair piled up like soft ice: one groove runs round and round to the top."""
    n, V = turns * rows, []
    for k in range(n + 1):
        for j in range(seg):
            a, t = 2 * math.pi * j / seg, k / n
            puff = math.sqrt(max(0, 1 - (2 * ((k / rows + j / seg) % 1) - 1) ** 2))       # 0 in the groove, 1 on the ridge
            r = (.235 - .17 * t) * (.74 + .26 * puff) * min(1, (1 - t) * 9)
            V.append((r * math.cos(a), r * math.sin(a) + .035, 1.40 + .46 * t))
    F = [(k * seg + j, k * seg + (j + 1) % seg, (k + 1) * seg + (j + 1) % seg, (k + 1) * seg + j) for k in range(n) for j in range(seg)]
    return mesh('swirl', V, F, HAIR)


HAIR = mat('#5B3366', gloss=.35)
parts = receptionist(hands=((-.30, -.43, .775), (.32, -.43, .775)), hand_rot=((78, 0, 16), (78, 0, -16)), look=0, fine=2)
for o in [o for o in parts if o.data.materials[0] == HAIR]:
    parts.remove(o)
    bpy.data.objects.remove(o)
hair = [lathe([(.12, 1.28), (.24, 1.275), (.277, 1.33), (.268, 1.39), (.21, 1.44), (.12, 1.45)], HAIR, (0, .035, 0), seg=28, soft=3),
        swirl(), ball(.052, HAIR, (0, .035, 1.875), seg=16)]
for o in hair:
    o['bone'] = 'head'
parts += hair
as_trim(*[o for o in parts if o.name.startswith(('ball', 'tube', 'brow', 'eye', 'gleam', 'nose', 'mouth')) and o.data.materials[0] != HAIR])
for o in parts:
    decimate(o, {'coat': 1, 'head': 1, 'swirl': 1, 'hem': .5, 'cuff': .4}.get(o.name.split('.')[0], .8))
for bone in ('body', 'head', 'hand.L', 'hand.R'):   # seen without the others, so that no nod bares a hole
    own = [o for o in parts if o['bone'] == bone]
    solid = bvh_tree(own)
    eyes = [e for r in (1.2, 4) for e in viewpoints_around((0, 0, .9), r) if bone != 'head' or e.z > NECK]     # not up through the open neck
    for o in own:
        cull_hidden_faces(o, [e for e in eyes if e.z > 0], solid)

clerk, bones = rig(parts, 'clerk')
stand = Matrix.Rotation(math.pi, 4, 'Z') @ Matrix.Scale(SIZE, 4)
clerk.data.transform(stand, shape_keys=True)
bones.data.transform(stand)
bpy.context.view_layer.objects.active = bones
bpy.ops.object.mode_set(mode='EDIT')
for b in bones.data.edit_bones:                     # every bone's own axes stand like the model's
    b.roll = 0
bpy.ops.object.mode_set(mode='OBJECT')

REST = ((0, 0, 0), (0, 0, 0))
model_space_clip(bones, 'idle', {                                # a breath, a slow sway, two fingers' worth of impatience
    'body': [(0, *REST), (1, (0, 0, .006), (0, .9, 0)), (2, (0, 0, .012), (.5, 0, 1.5)), (3, (0, 0, .006), (0, -.9, 0)), (4, *REST)],
    'head': [(0, *REST), (1.2, (0, 0, 0), (-1, 1.5, 2)), (2.6, (0, 0, .003), (1.5, -1, -2.5)), (4, *REST)],
    'hand.L': [(0, *REST), (1.4, (.006, .004, .004), (3, 0, 2)), (2.8, (-.004, 0, .002), (0, 0, -2)), (4, *REST)],
    'hand.R': [(0, *REST), (.5, (0, 0, .004), (9, 0, 0)), (.7, *REST), (.9, (0, 0, .004), (9, 0, 0)), (1.1, *REST), (2.6, (-.006, -.006, .004), (2, 0, 3)), (4, *REST)]})
model_space_clip(bones, 'look', {                                # left, right, down at the desk, and all is in order
    'body': [(0, *REST), (.7, (0, 0, 0), (0, 1, 9)), (1.5, (0, 0, 0), (0, 1, 9)), (2.2, (0, 0, .004), (0, -1, -10)), (3, (0, 0, .004), (0, -1, -10)), (3.6, (0, .02, 0), (-5, 0, 0)), (4.5, (0, .02, 0), (-5, 0, 3)), (5, *REST)],
    'head': [(0, *REST), (.5, (0, 0, 0), (0, -3, 26)), (1.5, (0, 0, 0), (1, -3, 24)), (2, (0, 0, 0), (0, 3, -26)), (2.9, (0, 0, 0), (2, 3, -24)), (3.5, (0, .01, -.004), (-17, 0, 6)), (4, (0, .01, -.004), (-18, 0, -8)), (4.4, (0, .01, -.004), (-16, 2, -4)), (5, *REST)],
    'hand.L': [(0, *REST), (3.4, *REST), (3.8, (-.01, .03, .01), (4, 0, 8)), (4.4, (.03, .03, .01), (4, 0, -4)), (5, *REST)],
    'hand.R': [(0, *REST), (3.2, *REST), (3.6, (0, .03, .03), (14, 0, 0)), (3.9, (0, .03, .002), (0, 0, 0)), (4.5, (0, .02, .002), (0, 0, 0)), (5, *REST)]})
model_space_clip(bones, 'wave', {
    'body': [(0, *REST), (.4, (0, 0, .01), (0, 3, 3)), (1.7, (0, 0, .01), (0, 3, 3)), (2.2, *REST)],
    'head': [(0, *REST), (.4, (0, 0, 0), (2, 5, -2)), (1, (0, 0, 0), (2, 7, -2)), (1.7, (0, 0, 0), (2, 5, -2)), (2.2, *REST)],
    'hand.L': [(0, *REST), (.5, (0, -.01, .004), (4, 0, 4)), (1.7, (0, -.01, .004), (4, 0, 4)), (2.2, *REST)],
    'hand.R': [(0, *REST), (.35, (.2, -.06, .42), (84, 18, 0))] +
              [(.35 + .2 * k, (.2 + .035 * (-1) ** (k + 1), -.06, .43), (84, 24 * (-1) ** k, 0)) for k in range(1, 7)] + [(1.8, (.09, -.03, .22), (50, 6, 0)), (2.2, *REST)]})
model_space_clip(bones, 'talk', {                                # says it with the hands: this, that, and there you are
    'body': [(0, *REST), (.6, (0, .006, .006), (-1.5, 1, 3)), (1.5, (0, 0, 0), (0, -1, -3)), (2.3, (0, .008, .008), (-2, 0, 1)), (3, *REST)],
    'head': [(0, *REST), (.3, (0, 0, 0), (-5, 2, 3)), (.6, (0, 0, 0), (2, 2, 4)), (1, (0, 0, 0), (-4, -2, -2)), (1.5, (0, 0, 0), (2, -3, -4)), (2, (0, 0, 0), (-5, 0, 0)), (2.4, (0, 0, 0), (3, 0, 1)), (3, *REST)],
    'hand.L': [(0, *REST), (.9, (0, 0, .01), (5, 0, 0)), (1.4, (-.05, .02, .15), (38, -24, 14)), (1.8, (-.07, .03, .13), (30, -34, 20)), (2.3, (-.05, .02, .16), (42, -24, 10)), (3, *REST)],
    'hand.R': [(0, *REST), (.5, (.05, .02, .17), (42, 22, -12)), (.9, (.07, .03, .14), (32, 34, -18)), (1.3, (.02, .01, .05), (14, 8, -4)), (1.8, (.03, .02, .09), (20, 14, -6)), (2.3, (.05, .02, .16), (42, 24, -10)), (3, *REST)]})
model_space_clip(bones, 'startled', {                            # up like a cork, down like a lady
    'body': [(0, *REST), (.1, (0, 0, -.02), (-2, 0, 0)), (.24, (0, -.05, .10), (7, 0, 0)), (.42, (0, -.05, 0), (5, 0, 0)), (.8, (0, -.045, .006), (4, 0, 0)), (1.3, *REST)],
    'head': [(0, *REST), (.1, (0, 0, -.01), (-3, 0, 0)), (.24, (0, 0, .02), (9, 0, 0)), (.42, (0, 0, 0), (4, 0, 4)), (.6, (0, 0, .004), (5, 0, -4)), (.8, (0, 0, 0), (4, 0, 2)), (1.3, *REST)],
    'hand.L': [(0, *REST), (.1, *REST), (.26, (-.10, -.06, .42), (85, -28, 0)), (.5, (-.07, -.06, .36), (85, -18, 0)), (.85, (-.07, -.06, .35), (82, -20, 0)), (1.3, *REST)],
    'hand.R': [(0, *REST), (.1, *REST), (.26, (.10, -.06, .42), (85, 28, 0)), (.5, (.07, -.06, .36), (85, 18, 0)), (.85, (.07, -.06, .35), (82, 20, 0)), (1.3, *REST)]})
save(fixed=False)
