"""The fixed parts of the curves' bench; pipe, cable and rope are built by the game. The origin is the middle of the bench's top."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING, DARK = mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.3), mat(INK, gloss=.5)
JELLY, MONITOR, SCREEN = Vector((.12, -.02, 0)), Vector((.78, .2, .27)), (.36, .27)


def post():
    return [lathe([(0, 0), (.04, 0), (.036, .012), (.012, .026), (.009, .12), (.009, .25), (.016, .258), (.009, .268)], BRASSY, soft=2, seg=14), ball(.02, BRASSY, (0, 0, .284), seg=14)]


def flange(x, y):
    return lathe([(.055, 0), (.055, .012), (.04, .018), (.04, .04), (.03, .044)], BRASSY, (x, y, 0), soft=0, seg=20)


fixed = [flange(-.98, .2), flange(-.3, .28), *group(post(), (-.8, -.06, 0)), disc(.135, .027, PIPING, JELLY, b=.012, seg=32), *as_trim(torus(JELLY + Vector((0, 0, .026)), .122, .004, BRASSY)),
         lathe([(.04, 0), (.036, .02), (.02, .032), (0, .034)], DARK, (.3, .35, 0), seg=16)]
fixed += [blob_shadow(at, r) for at, r in (((-.98, .2, 0), .1), ((-.3, .28, 0), .1), ((-.8, -.06, 0), .07), (JELLY, .2), ((.82, .25, 0), .15))]
for word, at in (('ROPE', (-.72, -.27)), ('JELLY', (.12, -.25)), ('CAMERA', (.76, -.2)), ('PIPE', (-.27, .15))):
    fixed += label(word, .034, (*at, .006), (0, 0, 0))

# The monitor leans back and turns to the player.
w, h = SCREEN
case = [rbox((w + .07, .16, h + .07), mat('#D98E7E', gloss=.5), (0, .082, 0), r=.035, seg=3, step=.08), tube([(x, 0, z) for x, z in rrect(w + .01, h + .01, .02)], .012, PIPING, closed=True, soft=0, seg=8)]
fixed += group(case, MONITOR, (-10, 0, -28)) + [lathe([(.1, 0), (.09, .02), (.035, .04), (.03, .1)], DARK, (MONITOR.x + .04, MONITOR.y + .07, 0), soft=2)]
made = node('fittings', fixed)
collider('box', (w + .07, .16, h + .07), MONITOR + Vector((.04, .07, 0)), (-10, 0, -28), parent=made, surface='Plastic')
screen = texcoords(panel(w, h, mat(CREAM, gloss=.6, keywords=['PICTURE']), step=.06), lambda p: (p.x / w + .5, p.z / h + .5))
node('screen', as_trim(screen), MONITOR, (-10, 0, -28))

node('post', post() + [blob_shadow((0, 0, 0), .07)], (-.37, -.06, 0))
mould = lathe([(.095, 0), (.094, .03), (.084, .058), (.068, .064), (.064, .09), (.054, .112), (.03, .12), (0, .118)], mat('#E0507A', gloss=1, rim=.8), soft=2, seg=40)
scallop(mould, 10, .06)
jelly = node('jelly', [mould, ball(.026, mat('#FFF6E4', gloss=.3), (0, 0, .124), scale=(1, 1, .6), seg=12), ball(.015, mat('#B8283E', gloss=1), (0, 0, .15), seg=12)], JELLY + Vector((0, 0, .027)), reach=.05)
collider('box', (.15, .15, .13), (0, 0, .065), parent=jelly, surface='Goop')

# The camera looks along +Y, like the game's. It is modelled behind its lens.
node('camera', [rbox((.04, .06, .045), mat('#4F6E8E', gloss=.6), (0, -.05, 0), r=.01), lathe([(.011, 0), (.012, .012), (.018, .022), (0, .02)], BRASSY, (0, -.022, 0), (-90, 0, 0), soft=0, seg=12),
                *(cylinder(.019, .012, PIPING, (-.006, y, .038), (0, 90, 0), b=.003, seg=14) for y in (-.03, -.068))])
spot('slider_place', (-.43, -.27, 0), (0, 0, 90))
spot('button_place', (.53, -.2, 0))
save()
