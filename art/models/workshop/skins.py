"""The Skins station: a button and a stand for each hand skin, and a card for the one that is worn. The player looks along +Y."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING, VELVET = mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.4), mat('#7B4A66', gloss=.15, rim=.2)
SPACING, SHELF = .215, .24
PLACES = [(i - 3.5) * SPACING for i in range(8)]

parts = [slab(1.9, .24, [(.01, 0), (0, .012), (0, .04), (.014, .055), (.06, .057), (.12, .057)], VELVET, (0, SHELF, 0), cell=.06),
         tube([(x, y + SHELF, .045) for x, y in pill(1.9, .24)], .007, PIPING, closed=True, soft=0, seg=6),
         plate(pill(.84, .15), .02, PIPING, (0, SHELF + .09, .47), b=.008, cell=9),
         *(tube([(x, SHELF + .105, .05), (x, SHELF + .105, .46)], .008, BRASSY, seg=8, soft=0) for x in (-SPACING, SPACING))]
for x in PLACES:
    parts += [lathe([(.055, 0), (.055, .008), (.03, .018), (.026, .03), (.036, .045), (0, .045)], BRASSY, (x, SHELF - .02, .056), soft=2, seg=16),
              plate(pill(.19, .056, 6), .012, PIPING, (x, -.17, .02), (32, 0, 0), b=.004, cell=9)]
shelf = node('skins', parts, reach=.08)
collider('box', (1.9, .24, .057), (0, SHELF, .028), parent=shelf, surface='Clothing')
for i, x in enumerate(PLACES):
    spot(f'stand_{i}', (x, SHELF - .02, .185), parent=shelf)
    spot(f'button_{i}', (x, -.04, 0), parent=shelf)
    spot(f'name_{i}', (x, -.1738, .0262), (-58, 0, 0), shelf, width=.17, height=.04)
spot('description', (0, SHELF + .078, .47), parent=shelf, width=.76, height=.12)

apple = node('apple', [lathe([(0, -.028), (.014, -.034), (.034, -.014), (.037, .012), (.022, .033), (0, .026)], mat('#D9534A', gloss=.8, rim=.3), seg=18, soft=3),
                       tube([(0, 0, .024), (.001, 0, .038), (.006, 0, .047)], .0028, mat('#74503C'), seg=6, soft=2)], reach=.02)
collider('convex', [(x, y, z) for r, z in ((.02, -.034), (.037, 0), (.024, .033)) for x, y in circle(r, 8)], parent=apple, surface='Wood')
save()
