"""The airlock: a door in the east wall, the astronaut's doormat on a gangway outside it, and the console that locks it.

The door and the porch stand at the floor's origin. The console's foot is its own origin, and it faces +Y."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
X, Y, W, H = 7.1, 9.8, 1.3, 2.25
BRASSY, BLUE, STEEL, HULL = mat(BRASS, gloss=.9, metal=1), mat('#3F6C8C', gloss=.45), mat('#9DB3BE', gloss=.4), mat('#EFE9DC', gloss=.3)
YELLOW, NIGHT = mat('#FFCF5A', gloss=.4), mat('#1B2145', gloss=.3)


def leaf_outline():
    r = .4
    return [(-W / 2, 0), *[(-W / 2 + r - r * math.cos(a), H - r + r * math.sin(a)) for a in np.linspace(0, math.pi / 2, 14)], *[(W / 2 - r + r * math.sin(a), H - r + r * math.cos(a)) for a in np.linspace(0, math.pi / 2, 14)], (W / 2, 0)]


door = [plate(leaf_outline(), .1, STEEL, b=.03, hole=[(x, y + 1.55) for x, y in circle(.24, 44)][::-1], cell=.3), *as_trim(*group([plate(circle(.3, 44), .15, BLUE, b=.03, hole=circle(.24, 44)[::-1], cell=.5), *[torus((0, s * .08, 0), .265, .012, BRASSY, 'y', 44) for s in (-1, 1)]], (0, 0, 1.55)))]
# What lies on the leaf is trim: its shade would smear along the leaf's long triangles.
door += [*as_trim(rbox((W * .8, .14, .12), YELLOW, (0, 0, .62), r=.04, step=.4), *[rbox((.07, .15, .13), NIGHT, (x, 0, .62), (0, 30, 0), r=.01, seg=1, step=.4) for x in np.linspace(-.4, .4, 6)])]
leaf = node('airlock_door', group(door, rot=(0, 0, 90)), (X, Y, 0), reach=.2)
collider('box', (.14, W, H), (0, 0, H / 2), parent=leaf, surface='Metal_Light')

porch = [rbox((2.1, 1.7, .08), STEEL, (8.3, Y, -.05), r=.03, step=.4), *[tube([(7.3, Y + s * .82, .02), (7.3, Y + s * .82, .9), (9.2, Y + s * .82, .9), (9.2, Y + s * .82, .02)], .028, YELLOW, soft=3, seg=8) for s in (-1, 1)]]

mat_parts = [rbox((.62, 1.0, .035), mat('#B9773F'), (8.6, Y, .012), r=.016, step=.15), rbox((.5, .88, .03), mat('#8F5A34'), (8.6, Y, .018), r=.014, step=.15),
             lettering('Home', .23, (8.6, Y, .034), (0, 0, 90), .8, '#F6EAD2')]
for y in np.linspace(-.46, .46, 14):
    mat_parts += [rbox((.05, .012, .012), mat('#F6EAD2'), (8.6 + s * .33, Y + y, .008), r=.004, seg=1) for s in (-1, 1)]
lamp = [cylinder(.05, .04, NIGHT, (7.3, Y, 2.56), b=.01, seg=14), ball(.06, mat('#FFD98A', emit=.9), (7.32, Y, 2.52), seg=12)]
# The beacon's base, on the inside, isn't part of its lens, which the game colours.
base = as_trim(cylinder(.1, .05, NIGHT, (6.93, Y, 2.62), (0, -90, 0), b=.015, seg=24))
node('porch', [*porch, *as_trim(*mat_parts), *lamp, *base], reach=.3)

# A beacon over the door, on the inside.
node('beacon_lens', [lathe([(.078, .05), (.076, .12), (.05, .165), (0, .175)], mat('#7A2436', gloss=.9, rim=.5), (6.9, Y, 2.62), (0, -90, 0), soft=2, seg=22)], reach=.02)
node('beacon_spinner', as_trim(rbox((.012, .09, .07), mat('#FFE9C8', emit=.5), r=.005)), (6.79, Y, 2.62), reach=.02)

# ---------------------------------------------------------------- the console
desk = [lathe([(0, 0), (.2, 0), (.21, .03), (.17, .07), (.1, .12), (.085, .3), (.085, .86), (0, .86)], BLUE, soft=3, seg=40), torus((0, 0, .1), .12, .014, BRASSY, n=40)]
TOP = dict(at=(0, .0, .98), rot=(-38, 0, 0))
top = [rbox((.56, .40, .12), HULL, r=.05, step=.2), rbox((.50, .34, .03), BLUE, (0, 0, .052), r=.014, step=.3), *as_trim(rbox((.05, .25, .01), YELLOW, (.07, -.005, .068), r=.004, seg=1))]
seat = [lathe([(.066, .055), (.09, .062), (.098, .075), (.09, .088), (.07, .084)], BRASSY, (-.13, 0, 0), soft=0, seg=26), disc(.068, .012, NIGHT, (-.13, 0, .06), (0, 0, 0), seg=24)]
console = node('console', [*desk, *group([*top, *as_trim(*seat)], **{'at': TOP['at'], 'rot': TOP['rot']})], reach=.1)
collider('box', (.56, .34, .36), (0, 0, .98), parent=console, surface='Metal_Light')
collider('box', (.2, .2, .85), (0, 0, .42), parent=console, surface='Metal_Light')
turn = Matrix.Translation(TOP['at']) @ Euler((math.radians(TOP['rot'][0]), 0, 0)).to_matrix().to_4x4()
spot('medal_place', turn @ Vector((-.13, 0, .07)), TOP['rot'], parent=console)
spot('power_place', (-.19, .172, .90), (0, 0, 180), parent=console)
spot('slider_place', turn @ Vector((.15, 0, .066)), TOP['rot'], parent=console)
iris = node('iris', as_trim(*[plate([(0, 0), (.066 * math.cos(a - .42), .066 * math.sin(a - .42)), (.068 * math.cos(a), .068 * math.sin(a)), (.066 * math.cos(a + .42), .066 * math.sin(a + .42))], .006, mat(c, gloss=.7), (0, 0, .012), (0, 0, 0), b=.001, cell=9)
                                for a, c in zip(np.linspace(0, 2 * math.pi, 8, endpoint=False), ('#9DB3BE', '#8298A5') * 4)]), turn @ Vector((-.13, 0, .066)), TOP['rot'], parent=console)
save()
