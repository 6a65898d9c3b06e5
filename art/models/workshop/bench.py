"""The bench of a workshop station. Its origin is the middle of its top."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BENCH_HEIGHT, OAK = .9, '#CDB595'
BRASSY, PIPING = mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.3)
paint = mat('#5E8C86', gloss=.3)
parts = [rbox((2.2, .8, .08), mat(OAK, gloss=.35), (0, 0, -.04), r=.035, seg=3, step=.3), rbox((2.0, .64, .2), paint, (0, 0, -.18), r=.04)]
for x in (-.62, 0, .62):
    parts += [rbox((.54, .03, .13), PIPING, (x, -.322, -.185), r=.014), ball(.02, BRASSY, (x, -.35, -.185), seg=10)]
for x in (-.9, .9):
    for y in (-.23, .23):
        parts.append(lathe([(0, 0), (.045, .01), (.05, .06), (.035, .1), (.045, .3), (.07, .48), (.05, .56), (.065, .64)], paint, (x, y, -BENCH_HEIGHT), soft=2, seg=12))
made = node('bench', parts + [blob_shadow((0, 0, .012 - BENCH_HEIGHT), .6, .3, (2.2, .9, 1))])
collider('box', (2.2, .8, .28), (0, 0, -.14), parent=made, surface='Wood')
save()
