"""What can be carried away from the swamp's porch, each on its own origin: +Z up, +Y ahead."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BLACK, STRIPE = mat('#39304A', gloss=.6, rim=.45), mat(CREAM, gloss=.35)


def seed():
    """A sunflower seed, as large as a thumb: it is money, after all. Its tip points up."""
    shape = lambda t: .0215 * math.sin(math.pi * min(1, .10 + t * .86)) ** .72 * (1 - .34 * t)
    rings = [(shape(t), -.037 + .074 * t) for t in np.linspace(0, 1, 13)]
    body = lathe([(0, -.0385), *rings, (0, .0385)], BLACK, scale=(1, .62, 1), soft=0, seg=16)
    stripes = [tube([(r * 1.006 * math.cos(a), r * .62 * 1.006 * math.sin(a), z) for r, z in rings[1:-1]], lambda t: .0021 * math.sin(math.pi * (.06 + .88 * t)) + .0003, STRIPE, seg=4, soft=0)
               for a in np.radians((35, 90, 145, 215, 270, 325))]
    o = node('sunflower_seed', [body, *as_trim(*stripes)], reach=.02)
    collider('capsule', (.032, .032, .078), parent=o, surface='Wood')


def carrot(name, skin, ring, leaf_, old=False):
    """Its leaves are up."""
    radius = lambda t: .0225 * (1 - t) ** .55 * (1 + (.10 * math.sin(t * 34) if old else .03 * math.sin(t * 40))) + .0025
    bend = .02 if old else .004
    root = tube([(bend * math.sin(3 * t), 0, .03 - .15 * t) for t in np.linspace(0, 1, 9)], radius, skin, seg=12, soft=2)
    rings = [torus((bend * math.sin(3 * t), 0, .03 - .15 * t), radius(t) * .985, .0011, ring, n=12) for t in (.14, .3, .42, .6, .74)]
    leaves = [leaf(.085 - .012 * (k % 3), .022, leaf_, (0, 0, .04), (62 - 14 * (k % 2), 0, 60 * k), bend=100 if old else 42, n=5) for k in range(6)]
    o = node(name, [root, cylinder(.011, .01, leaf_, (0, 0, .034), b=.004, seg=10), *as_trim(*rings), *leaves], reach=.03)
    collider('capsule', (.044, .044, .165), (0, 0, -.035), parent=o, surface='Wood')


def seed_bag():
    """A paper bag with a sunflower on it, rolled down at the top. Its front looks ahead."""
    paper, fold = mat('#E9C98F', gloss=.1, rim=.25), mat('#CFA765', gloss=.1)
    rim = [(.062, .118), (.070, .124), (.071, .138), (.065, .144), (.059, .138), (.058, .124)]
    bag = [lathe([(0, 0), (.052, 0), (.06, .008), (.064, .05), (.061, .09), (.063, .124), (.058, .126), (.056, .07)], paper, scale=(1, .78, 1), soft=2, seg=20), lathe([*rim, rim[0]], fold, scale=(1, .78, 1), soft=0, seg=20)]
    petals = [ball(1, mat('#FFC53D', gloss=.3), (.028 * math.cos(a), .0497, .062 + .028 * math.sin(a)), (0, -math.degrees(a), 0), (.014, .003, .008), 8) for a in np.linspace(0, 2 * math.pi, 9, endpoint=False)]
    o = node('seed_bag', [*bag, *as_trim(*petals, ball(1, mat('#7A4E2E', gloss=.2), (0, .0505, .062), scale=(.017, .004, .017), seg=12))], reach=.05)
    collider('convex', [(a, b * .78, z) for a, b in circle(.066, 10) for z in (0, .11)], parent=o, surface='Cardboard')
    random.seed(7)
    pile = [ball(1, (BLACK, STRIPE)[k % 4 == 3], (.043 * math.sqrt(k / 30) * math.cos(2.4 * k), .031 * math.sqrt(k / 30) * math.sin(2.4 * k), .113 - .012 * k / 30), (random.uniform(-50, 50), random.uniform(-50, 50), 50 * k), (.0062, .0045, .0115), 6) for k in range(30)]
    node('seed_pile', [lathe([(.057, .094), (.03, .106), (0, .11)], BLACK, scale=(1, .78, 1), soft=0, seg=14), *pile], parent=o, reach=.02)
    spot('seed_seat', (0, 0, .142), (-18, 0, 0), parent=o)


def fly():
    """Fat, quick and glazed. It keeps out of the way of a tongue."""
    def of(colour, **look):
        return mat(colour, keywords=['SWAY'], _TongueAvoidanceAmount=1, **look)
    body, wing = of('#3A3550', gloss=.7, rim=.4), of('#DCE9F2', gloss=.4)
    parts = [ball(1, body, (0, -.004, 0), scale=(.0085, .0125, .008), seg=10), ball(.0065, body, (0, .0105, .001), seg=8), *(ball(.0042, of('#F2604C', gloss=.8), (s * .0048, .0135, .0035), seg=6) for s in (-1, 1))]
    parts += [ball(1, wing, (s * .0115, -.005, .0075), (14, s * 18, -s * 34), (.0115, .0062, .0012), 8) for s in (-1, 1)]
    node('fly', [texcoords(o, lambda p: (0, 1)) for o in parts], reach=.01, samples=64)


seed(); fly(); seed_bag(); carrot('carrot', mat('#FF8A3D', gloss=.45, rim=.35), mat('#D9632B', gloss=.3), mat('#5FA84E', gloss=.3, rim=.3))
carrot('old_carrot', mat('#3B3340', gloss=.25, rim=.35), mat('#7F9A62'), mat('#6B6A45'), old=True)
save()
