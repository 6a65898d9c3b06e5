"""Where Karen stands: a brass dish, later with ice in it, and then with water. The dish's origin is on the floor; the rest stands on what is below it.

dish              ice_place is the foot of the ice, 0.45 m up, and her own place until then
ice               melts by its scale in height, down to its origin
puddle            fills the dish by _Scale, from its middle outwards. It belongs on ice_place, too
board_place       in the ice's space: the middle of the chalkboard that she holds up. Not a child of the ice, which is scaled
"""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, FOOT = mat(BRASS, gloss=.9, metal=1), .45

bowl = [lathe([(0, 0), (.36, 0), (.38, .03), (.3, .07), (.17, .13), (.14, .2), (.2, .28), (.42, .36), (.56, .43), (.6, .5), (.6, .52), (.575, .525), (.555, .5), (.53, FOOT + .012), (.5, FOOT), (0, FOOT)], BRASSY, soft=0, seg=44),
        torus((0, 0, .515), .592, .018, mat('#8E2F3C', gloss=.5), n=44), torus((0, 0, .2), .15, .02, mat('#8E2F3C', gloss=.5), n=24)]
for a in np.radians(range(0, 360, 30)):
    bowl.append(ball(1, mat('#8E2F3C', gloss=.5), (.5 * math.cos(a), .5 * math.sin(a), .4), (0, 38, math.degrees(a)), (.045, .03, .016), 8))
dish = node('dish', bowl, reach=.15, samples=128)
hull(dish, ((.37, 0), (.37, .04), (.15, .2)), 'Metal_Light', 12)
hull(dish, ((.18, .27), (.57, .43), (.52, FOOT)), 'Metal_Light', 14)
for a in np.radians(range(0, 360, 30)):
    collider('box', (.06, .31, .09), (.575 * math.cos(a), .575 * math.sin(a), .48), (0, 0, math.degrees(a)), dish, 'Metal_Light')
spot('ice_place', (0, 0, FOOT), parent=dish)
spot('board_place', (0, .27, FOOT + .93), parent=dish)

# A block with worn edges, bubbles and cracks.
rnd = random.Random(5)
block = rbox((.8, .8, 2.0), mat('#7FD0FF', glass=True, alpha=.24, gloss=1, rim=.6, emit=.1), (0, 0, 1.0), r=.09, seg=2, step=.2)
for v in block.data.vertices:
    x, y, z = v.co
    k = .018 * (math.sin(9 * z + 5 * x) + math.sin(7 * y - 6 * z) + math.sin(13 * x + 4 * y))
    v.co.x *= 1 + k - .03 * (z + 1) / 2
    v.co.y *= 1 + k - .03 * (z + 1) / 2
    v.co.z += .6 * k * (z > .9)
frost = mat('#D2F0FF', gloss=.6, emit=.25)
inside = [ball(rnd.uniform(.008, .02), frost, (rnd.uniform(-.3, .3), rnd.uniform(-.3, .3), rnd.uniform(.1, 1.9)), seg=7) for _ in range(26)]
for x, y, z, yaw in ((.37, .2, 1.5, 90), (-.375, .05, .7, -90), (.2, .375, .45, 180), (-.22, .372, 1.62, 180), (0, -.37, 1.2, 0)):
    line = [(0, 0)]
    for k in range(4):
        line.append((line[-1][0] + rnd.uniform(-.05, .06), line[-1][1] + rnd.uniform(.05, .11)))
    inside += group([tube([(a, 0, b) for a, b in line], lambda t: .006 - .0045 * t, frost, soft=0, seg=4), tube([(line[2][0], 0, line[2][1]), (line[2][0] + .07, 0, line[2][1] + .04)], .003, frost, soft=0, seg=4)], (x, y, z), (0, 0, yaw))
inside += [lathe([(.4, 0), (.36, .03), (.3, .05), (0, .055)], mat('#B8E6FF', gloss=.8, rim=.4), soft=1, seg=20)]
# Snow lies on its top, and icicles hang from the edge.
for x, y, r in ((0, 0, .3), (.2, .16, .16), (-.2, .12, .17), (.12, -.2, .17), (-.16, -.18, .16)):
    inside.append(ball(r, frost, (x, y, 1.97), scale=(1, 1, .26), seg=14))
for i in range(12):
    a = math.tau * i / 12
    x, y = (.372 * max(-1, min(1, 1.35 * f(a))) for f in (math.cos, math.sin))
    h = rnd.uniform(.07, .2)
    inside.append(lathe([(0, -h), (.009, -h * .6), (.02, -.01), (.022, .02), (0, .03)], frost, (x, y, 1.95), soft=0, seg=6))
ice = node('ice', [block, *as_trim(*inside)], (0, 0, 0))

water = mat('#3FA6EC', gloss=1, rim=.5, emit=.14, keywords=['SWELL'], _SwellAxes=(1, 0, 1))
rings = [[(r * math.cos(a), r * math.sin(a), 0) for a in np.linspace(0, math.tau, 36, endpoint=False)] for r in (.545, .4, .2)]
pool = loft([*rings, [(0, 0, .001)] * 36], water)
glints = [lathe([(r + .006, .0012), (r, .0022), (r - .006, .0012)], mat('#8FD4FF', gloss=.9, emit=.2, keywords=['SWELL'], _SwellAxes=(1, 0, 1)), (0, 0, 0), (0, 0, turn), soft=0, seg=9, arc=arc) for r, turn, arc in ((.43, 20, 70), (.32, 150, 90), (.4, 260, 50), (.18, 60, 80))]
node('puddle', as_trim(*group([pool, *glints], (0, 0, .032))))
save()
