"""The trainer: never spills. Three mugs on the head, a whistle, and a stick for whatever matters.

Front along +Y. The right hand holds the stick; in `point` it aims to his right, where the screen hangs."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, OAK = mat(BRASS, gloss=.9, metal=1), mat('#B98563', gloss=.3)


def on_bone(bone, objs):
    for o in objs:
        o['bone'] = bone
    return objs


parts = person('#79B4DB', '#8A5A83', '#FFF1D6', hands=((-.42, -.26, .84), (.42, -.26, .84)), hand_rot=((0, -16, 0), (0, 16, 0)), smile=.9, brow=(-14, 6), fine=3)
for i, (cup, band, turn, aside, tilt) in enumerate((('#FFF4E0', '#D98E7E', 200, 0, 3), ('#E9B85A', '#FFF4E0', -30, .022, -5), ('#CFE4DA', '#4F8A7B', 160, -.016, 6))):
    stack = group(mug(cup, band, seg=18), (aside, 0, 1.455 + i * .205), (0, tilt, turn), 2.15)
    for o in stack:
        o.name = 'mug'
    parts += on_bone('head', stack)
cord = tube([(-.17, -.14, .93), (-.10, -.26, .82), (0, -.30, .76), (.10, -.26, .82), (.17, -.14, .93)], .009, mat('#E9B85A'), seg=6, soft=3)
whistle = [ball(.036, BRASSY, (0, -.325, .735), seg=14), rbox((.05, .04, .028), BRASSY, (.04, -.335, .748), r=.01)]
parts += on_bone('body', as_trim(cord, *whistle))
stick = tube([(-.405, -.30, .70), (-.46, -.31, 1.1), (-.515, -.32, 1.5)], .012, OAK, seg=8, soft=2)
parts += on_bone('hand.R', [stick, ball(.027, mat('#E4574C', gloss=.5), (-.517, -.32, 1.515), seg=12)])
as_trim(*(o for o in parts if o.name.startswith(('ball', 'brow', 'eye', 'gleam', 'nose', 'mouth'))))

trainer, bones = cast(parts, 'trainer', 1.06, coat=1, head=1, hem=.5, cuff=.4, mug=.55)

REST = ((0, 0, 0), (0, 0, 0))
model_space_clip(bones, 'idle', {                                # everything moves but the mugs
    'body': [(0, *REST), (1, (0, 0, .006), (0, 1.6, 0)), (2, (0, 0, .012), (1, 0, 2)), (3, (0, 0, .006), (0, -1.6, 0)), (4, *REST)],
    'head': [(0, *REST), (1, (0, 0, 0), (0, -1.5, 3)), (2, (0, 0, .003), (-1, 0, 0)), (3, (0, 0, 0), (0, 1.5, -3)), (4, *REST)],
    'hand.L': [(0, *REST), (1.3, (.01, .006, .016), (3, 0, 4)), (2.7, (-.006, 0, .004), (0, 0, -3)), (4, *REST)],
    'hand.R': [(0, *REST), (1.6, (0, .004, .012), (0, 2, 0)), (3, (.005, 0, -.004), (0, -2, 0)), (4, *REST)]})
model_space_clip(bones, 'talk', {                                # the free hand explains, the stick keeps time
    'body': [(0, *REST), (.6, (0, .006, .006), (-1.5, 1, 3)), (1.5, (0, 0, 0), (0, -1, -3)), (2.3, (0, .008, .008), (-2, 0, 1)), (3, *REST)],
    'head': [(0, *REST), (.3, (0, 0, 0), (-4, 1, 2)), (.7, (0, 0, 0), (2, 1, 3)), (1.1, (0, 0, 0), (-4, -1, -2)), (1.6, (0, 0, 0), (2, -2, -3)), (2.1, (0, 0, 0), (-4, 0, 0)), (2.5, (0, 0, 0), (2, 0, 1)), (3, *REST)],
    'hand.L': [(0, *REST), (.5, (.04, .05, .16), (-20, -20, 10)), (.9, (-.06, .08, .12), (-28, -34, 16)), (1.4, (.05, .04, .18), (-16, -10, 0)), (1.9, (-.05, .08, .11), (-28, -32, 14)), (2.4, (.03, .04, .14), (-18, -14, 4)), (3, *REST)],
    'hand.R': [(0, *REST), (.4, (0, .02, .05), (-8, 4, 0)), (.6, (0, .01, .02), (-2, 2, 0)), (1.2, (0, .02, .05), (-8, 4, 0)), (1.4, (0, .01, .02), (-2, 2, 0)), (2, (0, .02, .05), (-8, 4, 0)), (2.2, (0, .01, .02), (-2, 2, 0)), (3, *REST)]})
model_space_clip(bones, 'point', {                               # there. Yes, there
    'body': [(0, *REST), (.5, (0, 0, .008), (0, 3, -10)), (2.4, (0, 0, .008), (0, 3, -10)), (3, *REST)],
    'head': [(0, *REST), (.5, (0, 0, 0), (2, 0, -24)), (1.1, (0, 0, 0), (2, 0, -24)), (1.5, (0, 0, 0), (-2, 0, 14)), (2.4, (0, 0, 0), (0, 0, 8)), (3, *REST)],
    'hand.R': [(0, *REST), (.5, (.14, -.08, .44), (0, 62, 12)), (.8, (.17, -.08, .42), (0, 70, 12)), (1.1, (.14, -.08, .44), (0, 62, 12)), (1.4, (.17, -.08, .42), (0, 70, 12)), (2.4, (.14, -.08, .43), (0, 65, 12)), (3, *REST)],
    'hand.L': [(0, *REST), (.6, (.10, .02, .06), (-30, 30, 0)), (2.4, (.10, .02, .06), (-30, 30, 0)), (3, *REST)]})
model_space_clip(bones, 'wave', {
    'body': [(0, *REST), (.4, (0, 0, .01), (0, -3, -3)), (1.7, (0, 0, .01), (0, -3, -3)), (2.2, *REST)],
    'head': [(0, *REST), (.4, (0, 0, 0), (1, 2, 2)), (1, (0, 0, 0), (-2, 3, 2)), (1.7, (0, 0, 0), (1, 2, 2)), (2.2, *REST)],
    'hand.L': [(0, *REST), (.35, (-.08, .02, .5), (0, -10, 0))] + [(.35 + .2 * k, (-.08 + .05 * (-1) ** k, .02, .52), (0, 24 * (-1) ** k, 0)) for k in range(1, 7)] + [(1.8, (-.04, .01, .24), (0, -6, 0)), (2.2, *REST)],
    'hand.R': [(0, *REST), (.5, (0, 0, .01), (0, 2, 0)), (1.7, (0, 0, .01), (0, 2, 0)), (2.2, *REST)]})
save(fixed=False)
