"""Shy plants at the edge of the landing. A flower's stem is a chain of joints; each plant faces the player along +Y."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
STEM, LEAF, PETAL, HEART = mat('#5C9450', gloss=.2), mat('#88B35A', gloss=.2), mat('#F2604C', gloss=.35, rim=.2), mat('#F5C85A', gloss=.4)
LINK = .36

flower, parent = None, None
for i in range(3):
    joint = [tube([(0, 0, 0), (.012 * (-1) ** i, 0, LINK / 2), (0, 0, LINK)], .026 - .004 * i, STEM, seg=6, soft=2), ball(.027 - .004 * i, STEM, seg=7)]
    if i < 2:
        joint += [leaf(.34 - .06 * i, .13, LEAF, (0, 0, .1), (52, 0, a), bend=70, n=4) for a in (70 + 60 * i, 250 + 60 * i)]
    parent = node('flower' if i == 0 else f'stem_{i + 1}', joint, (0, 0, LINK if i else 0), parent=parent, reach=.12, samples=96)
    flower = flower or parent
tip = spot('stem_tip', (0, 0, LINK), parent=parent)
petals = [o for i in range(7) for o in group([ball(1, PETAL, (0, .115, .045), (28, 0, 0), (.058, .105, .018), 8)], rot=(0, 0, i * 360 / 7))]
face = [*petals, ball(1, HEART, (0, 0, .03), scale=(.068, .068, .045), seg=14)]
face += as_trim(*(ball(1, mat('#1E2138', gloss=.6), (s * .024, -.012, .071), scale=(.0075, .011, .006), seg=8) for s in (-1, 1)))
node('bloom', group(face, (0, .03, .02), (-62, 0, 0)), parent=tip, reach=.1, samples=96)

# They sway in a wind that the floor gives each clump.
BLADE, CLUB = (mat(colour, keywords=['SWAY'], **look) for colour, look in (('#5C9450', dict(gloss=.2)), ('#7A4A3A', {})))
reeds, rnd = [], random.Random(5)
for i in range(7):
    x, y, h = rnd.uniform(-.24, .24), rnd.uniform(-.12, .12), rnd.uniform(.85, 1.25)
    reeds += [tube([(x, y, -.6), (x * 1.05, y, h / 2), (x * 1.1, y, h)], .012, BLADE, seg=4, soft=0), lathe([(.006, -.1), (.036, -.07), (.038, .08), (0, .13)], CLUB, (x * 1.1, y, h), soft=0, seg=8)]
node('shy_reeds', [texcoords(o, lambda p: (0, max(0, p.z) / 1.3)) for o in reeds], reach=.12, samples=64)

caps = []
for x, y, r, h in ((0, 0, .15, .34), (.19, .07, .1, .22), (-.17, .05, .115, .26), (.06, -.14, .07, .15)):
    caps += [lathe([(r * .3, -.02), (r * .24, h * .6), (r * .3, h)], mat(CREAM), (x, y, 0), soft=2, seg=9), lathe([(r * .3, h - .02), (r, h - .015), (r * .96, h + r * .32), (r * .5, h + r * .72), (0, h + r * .8)], mat('#C9574A', gloss=.4), (x, y, 0), soft=2, seg=14)]
    caps += as_trim(*(ball(1, mat(CREAM), (x + r * .62 * math.cos(a), y + r * .62 * math.sin(a), h + r * .62), scale=(r * .13, r * .13, r * .07), seg=6) for a in (.4, 2.2, 4.4)))
node('shy_caps', caps, reach=.12, samples=64)
save()
