"""The Handles station: a console on the bench, a scroll beside it and a lift on the wall. The player looks along +Y."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING, DARK = mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.4), mat(INK, gloss=.4)
KNOB, AMBER = mat(TOUCH, gloss=.85, rim=.55), mat('#FFC247', emit=1.15, flat=True)
LYING, ON_WALL = (-62, 0, 0), (90, 0, 0)
FRONT, FACE = -.15, .16                             # y of the controls on the bench, and of the console's face
LIFT, WHEEL, SHOE, SLIDES = -.52, -.19, .17, .5     # x
SCROLL, SCROLL_YAW = (.9, -.08, 0), -50


def console():
    outline = rrect(1.5, .46, .16)
    return [plate(outline, .1, mat('#8FA9B8', gloss=.3), (0, FACE + .05, .27), b=.03, cell=.08), tube([(x, 0, z) for x, z in outline], .011, PIPING, (0, FACE + .012, .27), closed=True, soft=0, seg=6),
            *(rbox((.14, .18, .06), mat('#2F6B6B', gloss=.4), (x, FACE + .05, .03), r=.025) for x in (-.5, .5)),
            *(plate(pill(.085, .2, 5), .014, DARK, (x, FACE - .004, .24), b=.005, cell=9) for x in (-.2, .2)),
            *as_trim(tube([(-.15, FACE, .24), (-.09, FACE, .25), (0, FACE, .37)], .004, PIPING, seg=6), tube([(.15, FACE, .24), (.09, FACE, .25), (0, FACE, .37)], .004, PIPING, seg=6))]


def lift_shaft():
    rungs = [tube([(LIFT - .11, .82, z), (LIFT + .11, .82, z)], .007, BRASSY, seg=6, soft=0) for z in np.linspace(.75, 1.55, 6)]
    return [*(tube([(LIFT + x, .82, .68), (LIFT + x, .82, 1.66)], .013, PIPING, seg=8, soft=0) for x in (-.11, .11)), *rungs,
            lathe([(.07, 0), (.06, .015), (.05, .07), (.025, .1), (0, .105)], BRASSY, (LIFT, .77, 1.66), soft=2, seg=16)]


def bench_marks():
    a = math.radians(225)                           # where the wheel's pointer has to go
    return [*as_trim(ball(.013, AMBER, (WHEEL + .125 * math.sin(a), FRONT + .125 * math.cos(a), .004), scale=(1, 1, .5), seg=12)),
            plate(pill(.1, .43, 6), .02, DARK, (SHOE, -.09, .008), (0, 0, 0), b=.008, cell=9), tube([(SHOE, -.26, .02), (SHOE, .08, .02)], .007, BRASSY, seg=8, soft=0)]


def scroll_stand():
    roll = [tube([(-.13, 0, .6), (.13, 0, .6)], .024, mat('#FFF4E0'), seg=12, soft=0), *(ball(.022, BRASSY, (x, 0, .6), seg=10) for x in (-.16, .16))]
    return group([*post((0, .07, 0), .6, .08), tube([(0, .07, .59), (0, .05, .62), (0, .01, .61)], .012, BRASSY, seg=8), *roll], SCROLL, (0, 0, SCROLL_YAW))


o = node('handles', [*console(), *lift_shaft(), *bench_marks(), *scroll_stand()], reach=.1)
collider('box', (1.5, .1, .5), (0, FACE + .05, .25), parent=o, surface='Metal_Light')

for name, x in (('lift', LIFT), ('wheel', WHEEL), ('slides', SLIDES)):
    spot(name + '_place', (x, FRONT, 0), parent=o)
for name, x in (('lift', LIFT), ('wheel', WHEEL), ('shoe', SHOE), ('slides', SLIDES)):
    spot(name + '_gauge', (x, -.345, .02), LYING, o)
for name, x in (('crank', -.52), ('winch', .52)):
    spot(name + '_place', (x, FACE, .23), ON_WALL, o)
for name, x in (('crank', -.52), ('both', 0), ('winch', .52)):
    spot(name + '_gauge', (x, FACE - .008, .42), parent=o)

for name, x in (('left_grip', -.2), ('right_grip', .2)):
    grip = node(name, [tube([(0, 0, -.06), (0, 0, .06)], .019, KNOB, seg=12, soft=0), *(tube([(0, 0, z), (0, .09, z)], .01, BRASSY, seg=8, soft=0) for z in (-.055, .055))], (x, FACE - .09, .24), parent=o, reach=.03)
    collider('capsule', (.04, .04, .16), parent=grip, surface='Plastic')

shoe = node('shoe', [ball(1, KNOB, (0, .02, .025), scale=(.04, .075, .028), seg=16), cylinder(.036, .075, KNOB, (0, -.03, .005), b=.016, seg=16), torus((0, -.03, .078), .028, .007, PIPING, n=16),
                     *(tube([(-.016, y, z), (0, y, z + .005), (.016, y, z)], .003, PIPING, seg=6, soft=2) for y, z in ((.018, .051), (.036, .05)))], (SHOE, -.24, .024), parent=o, reach=.04)
collider('box', (.08, .15, .08), (0, .012, .04), parent=shoe, surface='Clothing')

node('lift_bee', [ball(1, mat('#F4C45A', gloss=.6, rim=.3), scale=(.085, .06, .06), seg=16), *(torus((x, 0, 0), r, .009, DARK, 'x', 16) for x, r in ((-.035, .05), (.005, .055))),
                  *(ball(1, mat('#EAF6F6', gloss=.6), (x, 0, .075), (0, x * 900, 0), (.022, .008, .04), 10) for x in (-.03, .012)), ball(.009, DARK, (.055, -.04, .016), seg=8)], (LIFT, .76, .78), parent=o, reach=.03)

mount = spot('scroll_mount', SCROLL, (0, 0, SCROLL_YAW), o)
spot('scroll_gauge', (0, -.01, .67), parent=mount)
node('scroll_sheet', [plate(rrect(.24, .39, .004), .002, mat('#FFF9EC'), (0, 0, -.195), b=.0005, cell=9), *as_trim(text('KEEP\nPULLING\nTO READ\nTHIS', .046, mat(INK, flat=True), (0, -.002, -.19), depth=.0003, line=1.4))],
     (0, -.022, .6), parent=mount, reach=.001)
pull = node('scroll', [tube([(-.125, 0, .02), (.125, 0, .02)], .008, BRASSY, seg=8, soft=0), torus((0, 0, -.018), .03, .01, KNOB, 'y', 18)], (0, -.026, .54), parent=mount, reach=.02)
collider('box', (.08, .03, .08), (0, 0, -.015), parent=pull, surface='Plastic')
save()
