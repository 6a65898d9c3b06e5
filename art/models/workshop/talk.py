"""A tea corner for two talkers: a table of buns to throw, and a stand for the button. The origin is where a bench's top would be."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
FLOOR, TOP, FRONT = -.9, .12, -1.28
BRASSY, PAINT = mat(BRASS, gloss=.9, metal=1), mat('#5E8C86', gloss=.3)


def table(name, x, radius):
    height = TOP - FLOOR
    parts = [lathe([(0, 0), (.17, .005), (.16, .04), (.05, .09), (.03, .3), (.055, .55), (.03, .72), (.07, height - .04)], PAINT, (0, 0, -height), soft=2, seg=16),
             disc(radius, .04, mat('#CDB595', gloss=.35), (0, 0, -.04), b=.015), *as_trim(torus((0, 0, -.002), radius - .012, .012, BRASSY)), blob_shadow((0, 0, .012 - height), .28, .3)]
    made = node(name, parts, (x, FRONT, TOP))
    collider('convex', [(a, b, z) for a, b in circle(radius, 12) for z in (-.06, 0)], parent=made, surface='Wood')
    return made


def bun(name, at, icing):
    made = node(name, [lathe([(0, -.03), (.04, -.03), (.048, -.008), (.036, .02), (0, .03)], mat('#D9A066', gloss=.2), soft=3, seg=16),
                       *as_trim(lathe([(.041, .01), (.035, .024), (0, .035)], mat(icing, gloss=.7), soft=3, seg=16), ball(.01, mat('#E4574C', gloss=.8), (0, 0, .041), seg=10))], at)
    collider('box', (.078, .078, .06), parent=made, surface='Cushion')


table('bun_table', .4, .19)
for i, (dx, dy, icing) in enumerate(((-.075, -.04, CREAM), (.07, -.05, '#F2B8C6'), (0, .075, '#CFE4DA'))):
    bun(f'bun_{i + 1}', (.4 + dx, FRONT + dy, TOP + .032), icing)
    spot(f'plate_{i + 1}', (.4 + dx, FRONT + dy, TOP + .05))

node('button_label', label('CHAT', .034, (0, -.095, .004), (0, 0, 0)), parent=table('button_table', -.4, .16))
spot('button_place', (-.4, FRONT + .025, TOP))
save()
