"""The swamp's loose things."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
PINK, BRASSY = mat('#F08C9A', gloss=.7, rim=.4), mat(BRASS, gloss=.9, metal=1, rim=.3)

wriggle = [(.0, -.05, .0), (.016, -.03, .004), (-.012, -.008, .01), (.014, .014, .006), (-.006, .036, .012), (.004, .05, .026)]
worm = node('worm', [tube(wriggle, lambda t: .0085 + .002 * math.sin(9 * t) - .004 * max(0, t - .8), PINK, seg=8, soft=4), torus((.001, .004, .0085), .0098, .0035, mat('#E06C84', gloss=.6), 'y', 10),
                     *as_trim(*(ball(.0028, mat(INK, gloss=.6), (.004 + s * .005, .0485, .033), seg=6) for s in (-1, 1)))], reach=.03, samples=128)
collider('box', (.05, .11, .035), (0, 0, .008), parent=worm, surface='Food')

tin = node('worm_tin', [lathe([(0, 0), (.062, 0), (.066, .006), (.066, .085), (.061, .088), (.061, .03), (0, .03)], mat('#5FA6A0', gloss=.6), soft=0, seg=20), *as_trim(lathe([(.0672, .022), (.0672, .064)], mat(CREAM), soft=0, seg=20)),
                        lathe([(.061, .05), (.03, .062), (0, .06)], mat('#6A4B44'), soft=0, seg=14), text('WORMS', .026, mat('#C9574A'), (0, -.0685, .043)), text('WORMS', .026, mat('#C9574A'), (0, .0685, .043), (90, 0, 180)),
                        *(tube([(x, y, .05), (x + .01, y + .004, .082), (x + .022, y - .004, .07)], .0065, PINK, seg=6, soft=3) for x, y in ((-.03, .01), (.0, -.03), (.012, .026)))], reach=.04, samples=128)
spot('worm_seat', (0, 0, .095), parent=tin)
collider('box', (.13, .13, .088), (0, 0, .044), parent=tin, surface='Metal_Light')

key_ = node('cabin_key', group([torus((0, 0, 0), .026, .0075, BRASSY, 'y', 16), tube([(0, 0, -.03), (0, 0, -.115)], .0075, BRASSY, seg=8), rbox((.034, .008, .014), BRASSY, (.016, 0, -.1), r=.003, seg=1), rbox((.026, .008, .012), BRASSY, (.012, 0, -.076), r=.003, seg=1),
                          plate(smooth_line([(-.013, -.045), (.013, -.045), (.017, 0), (0, .016), (-.017, 0)], 2, closed=True), .007, mat('#5FA6A0', gloss=.4), (-.006, .012, -.045), (80, 0, 8), b=.002)], rot=(90, 0, 0)), reach=.03, samples=128)
collider('box', (.06, .16, .026), (.004, .045, 0), parent=key_, surface='Metal_Light')

ring = [glow(.62, '#E8F6EE', (0, 0, 0), (0, 0, 0), alpha=.55, inner=.55), glow(.34, '#E8F6EE', (0, 0, .004), (0, 0, 0), alpha=.4, inner=.5)]
node('fish_ring', ring, reach=.05, samples=1)
save()
