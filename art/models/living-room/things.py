"""What can be carried in the living room, the television's antenna, and the tree on which the peppers hang."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
METAL = mat(BRASS, gloss=.9, metal=1)

antenna = node('rabbit_ears', rabbit_ears(), eyes=viewpoints_around((0, 0, .15), 1.5))
collider('convex', [(.054 * math.cos(a), .054 * math.sin(a), z) for a in np.radians(range(0, 360, 45)) for z in (0, .05)], parent=antenna, surface='Metal_Light')
for s in (-1, 1):
    collider('capsule', (.025, .025, .37), (s * .1, 0, .2), (0, s * 28, 0), parent=antenna, surface='Metal_Light')

# The snow globe, with this very room in it.
foot = [lathe([(0, 0), (.062, 0), (.066, .01), (.058, .036), (.045, .042), (0, .042)], mat('#8A4F3D', gloss=.5, rim=.3), soft=2, seg=26), torus((0, 0, .036), .05, .004, METAL, n=24)]
room = [disc(.046, .006, mat('#F4F7FF'), (0, 0, .042), seg=18), rbox((.05, .016, .022), mat('#3F7A62'), (-.012, -.018, .062), r=.007), rbox((.05, .01, .03), mat('#3F7A62'), (-.012, -.026, .068), r=.005),
        rbox((.02, .016, .017), mat('#C2683F'), (.022, .012, .058), r=.005), ball(.0062, mat('#FFC3A0'), (-.012, -.012, .08), seg=8), lathe([(.004, 0), (.005, .008), (0, .01)], mat('#D9574A'), (-.012, -.012, .069), soft=0, seg=8),
        tube([(-.026, .022, .046), (-.026, .022, .07)], .0018, mat('#8A5F45'), seg=5), ball(.011, mat('#5E9A50'), (-.026, .022, .075), seg=8), ball(.008, mat('#F2F7FF', emit=.3), (-.026, .022, .084), scale=(1, 1, .5), seg=8),
        *(ball(.0026, mat('#F2382E'), (-.026 + .011 * math.cos(a), .022 + .011 * math.sin(a), .07), seg=6) for a in (0, 2.1, 4.2)), tube([(.028, -.016, .046), (.028, -.016, .082)], .0014, METAL, seg=5), lathe([(.011, 0), (.006, .013), (0, .013)], mat('#FFE0A0', emit=.9), (.028, -.016, .08), soft=0, seg=10)]
dome = lathe([(.045, .04), (.058, .062), (.0615, .085), (.055, .113), (.034, .134), (0, .141)], mat('#DCEBFF', gloss=.9, glass=True, alpha=.16), soft=3, seg=26)
globe = node('snow_globe', [*foot, *as_trim(*room), dome])
collider('convex', [(r * math.cos(a), r * math.sin(a), z) for r, z in ((.062, 0), (.062, .085), (.03, .14)) for a in np.radians(range(0, 360, 45))], parent=globe, surface='Glass')
spot('snow_globe_snow', (0, 0, .09), parent=globe)

# A pepper hangs from its origin.
pepper = node('pepper', [lathe([(0, -.1), (.008, -.094), (.017, -.07), (.021, -.04), (.019, -.014), (.008, -.004), (0, -.004)], mat('#F2382E', gloss=.85, rim=.4), soft=3, seg=14),
                         tube([(0, 0, -.008), (.003, 0, .006), (.01, 0, .016)], .0038, mat('#5B8F4A'), seg=6)])
collider('capsule', (.046, .046, .1), (0, 0, -.048), parent=pepper, surface='Plastic')

# The tree, without its pot. It stands in snow, and takes no notice.
trunk, rnd = mat('#8A5F45'), random.Random(3)
tree = [tube([(0, 0, -.1), (.02, .01, .25), (-.02, .02, .5), (.01, 0, .74)], lambda t: .032 - .018 * t, trunk, seg=9, soft=3)]
tips = [(-.24, .1, .58), (.25, -.06, .62), (.1, .24, .74), (-.1, -.24, .7), (.02, .02, .92)]
for i, tip in enumerate(tips):
    root = (0, .01, .34 + .08 * i)
    tree.append(tube([root, ((root[0] + tip[0]) / 2, (root[1] + tip[1]) / 2, tip[2] - .1), tip], lambda t: .016 - .008 * t, trunk, seg=6, soft=3))
    for k in range(7):
        a = k * 51 + 20 * i
        tree.append(leaf(.2 * rnd.uniform(.8, 1.1), .085, mat(('#4E8B4B', '#6FA85A', '#5E9A50')[k % 3], gloss=.25), tip, (rnd.uniform(25, 80), 0, a), bend=rnd.uniform(50, 80), n=5))
for x, y, z, r in ((0, .02, 1.0, .07), (.22, -.05, .72, .06), (-.22, .1, .68, .055), (.1, .22, .84, .06), (-.1, -.22, .8, .055)):
    tree.append(ball(r, mat('#F2F7FF', emit=.3), (x, y, z), scale=(1.2, 1.1, .5), seg=12))
PEPPERS = ((.31, .0, .52, 1), (.22, -.17, .53, 1), (.18, .3, .62, 2), (-.01, .29, .61, 2), (.15, .12, .77, 4))
for x, y, z, tip in PEPPERS:                            # each on a twig of its own, frozen fast
    (a, b, c) = tips[tip]
    tree.append(tube([(a, b, c - .01), ((a + x) / 2 + .01, (b + y) / 2, c - .03), (x, y, z + .012)], .005, trunk, seg=5, soft=3))
    tree.append(ball(.017, mat('#F2F7FF', emit=.3), (x, y, z + .004), scale=(1.1, 1.1, .6), seg=10))
crown = node('pepper_tree', tree)
for i, (x, y, z, _) in enumerate(PEPPERS):
    spot(f'pepper_{i + 1}', (x, y, z), (0, 0, 60 * i), parent=crown)
save()
