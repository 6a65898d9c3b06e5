"""The swamp's loose things."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
PINK, GOLD = mat('#F08C9A', gloss=.7, rim=.4), mat('#FFCB3D', gloss=1, rim=.6, emit=.25)

wriggle = [(.0, -.05, .0), (.016, -.03, .004), (-.012, -.008, .01), (.014, .014, .006), (-.006, .036, .012), (.004, .05, .026)]
worm = node('worm', [tube(wriggle, lambda t: .0085 + .002 * math.sin(9 * t) - .004 * max(0, t - .8), PINK, seg=8, soft=4), torus((.001, .004, .0085), .0098, .0035, mat('#E06C84', gloss=.6), 'y', 10),
                     *as_trim(*(ball(.0028, mat(INK, gloss=.6), (.004 + s * .005, .0485, .033), seg=6) for s in (-1, 1)))], reach=.03, samples=128)
collider('box', (.05, .11, .035), (0, 0, .008), parent=worm, surface='Food')

# Worms are drawn round the label, so that it needs no translation.
label_worms = as_trim(*(tube([(.068 * math.sin(a + b), -.068 * math.cos(a + b), .043 + .009 * math.sin(7 * b)) for b in np.linspace(-.42, .42, 9)], .0032, mat('#C9574A'), seg=5, soft=2) for a in np.linspace(0, math.tau, 5, endpoint=False)))
tin = node('worm_tin', [lathe([(0, 0), (.062, 0), (.066, .006), (.066, .085), (.061, .088), (.061, .03), (0, .03)], mat('#5FA6A0', gloss=.6), soft=0, seg=20), *as_trim(lathe([(.0672, .022), (.0672, .064)], mat(CREAM), soft=0, seg=20)),
                        lathe([(.061, .05), (.03, .062), (0, .06)], mat('#6A4B44'), soft=0, seg=14), *label_worms,
                        *(tube([(x, y, .05), (x + .01, y + .004, .082), (x + .022, y - .004, .07)], .0065, PINK, seg=6, soft=3) for x, y in ((-.03, .01), (.0, -.03), (.012, .026)))], reach=.04, samples=128)
spot('worm_seat', (0, 0, .095), parent=tin)
collider('box', (.13, .13, .088), (0, 0, .044), parent=tin, surface='Metal_Light')

# Large enough to be seen from the pier, on a mast among ropes.
key_ = node('cabin_key', group([torus((0, 0, 0), .042, .0115, GOLD, 'y', 20), tube([(0, 0, -.05), (0, 0, -.175)], .011, GOLD, seg=8), rbox((.052, .013, .021), GOLD, (.025, 0, -.153), r=.004, seg=1), rbox((.04, .013, .018), GOLD, (.019, 0, -.117), r=.004, seg=1),
                          plate(smooth_line([(-.02, -.07), (.02, -.07), (.026, 0), (0, .024), (-.026, 0)], 2, closed=True), .009, mat('#F2604C', gloss=.4), (-.046, .006, -.05), (86, 28, 0), b=.002)], rot=(90, 0, 0)), reach=.03, samples=128)
# Two, because the hand fetches a far thing only while the gaze is near the nearest point of one of its colliders.
collider('box', (.1, .1, .036), parent=key_, surface='Metal_Light')
collider('box', (.08, .12, .036), (.012, .115, 0), parent=key_, surface='Metal_Light')

ring = [glow(.62, '#E8F6EE', (0, 0, 0), (0, 0, 0), alpha=.34, inner=.55), glow(.34, '#E8F6EE', (0, 0, .004), (0, 0, 0), alpha=.24, inner=.5)]
node('fish_ring', group(ring, (0, 0, .03)), reach=.05, samples=1)
save()
