"""The Touch station: what an empty hand rests on, pats, strokes and waits over. The player looks along +Y."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING, DARK = mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.4), mat(INK, gloss=.4)
KNOB, AMBER = mat(TOUCH, gloss=.85, rim=.55), mat('#FFC247', emit=1.15, flat=True)
LYING = (-62, 0, 0)
GRID, CUSHION, NEST, BALL = (0, -.16), (-.56, -.22), (.56, -.22), (.56, .2)
CELLS = [(GRID[0] + .16 * (column - 1.5), GRID[1] + .16 * (row - .5)) for row in range(2) for column in range(4)]


def hen():
    white, red = mat('#FFF4E0', gloss=.5, rim=.3), mat('#E4574C', gloss=.5)
    return group([torus((0, 0, .02), .085, .024, mat('#C9A15E'), n=18), ball(1, white, (0, 0, .075), scale=(.1, .078, .07), seg=18), ball(.043, white, (-.062, 0, .15), seg=14),
                  *(ball(1, white, (.085 + d, 0, .125 - d), (0, 30 + 900 * d, 0), (.018, .022, .045), 10) for d in (0, .022)), ball(1, mat('#EBD9BC'), (.012, -.068, .08), (0, -15, 0), (.052, .016, .034), 12),
                  *(ball(.014, red, (-.062 + x, 0, .196 - abs(x) / 3), seg=8) for x in (-.02, 0, .02)), lathe([(.013, 0), (0, .028)], mat('#F4C45A', gloss=.5), (-.1, 0, .148), (0, -90, 0), soft=0, seg=8),
                  *(ball(.0065, DARK, (-.079, y, .16), seg=8) for y in (-.036, .036))], (*NEST, 0), (0, 0, 10))


def screen():
    """As large, and as far behind the button, as a television that is played on."""
    return [plate(rrect(.98, .68, .1), .06, mat('#2F6B6B', gloss=.4), (0, .78, .6), b=.02, cell=9),
            *as_trim(plate(rrect(.9, .6, .07), .01, mat('#232843', gloss=.3), (0, .748, .6), b=.002, cell=9), cutout(pill(.8, .012, 3), AMBER, (0, .741, .56)))]


o = node('touch', [rbox((.68, .32, .04), mat('#8FA9B8', gloss=.3), (*GRID, .02), r=.018, step=.05), *(disc(.04, .006, DARK, (x, y, .04), b=.002, seg=16) for x, y in CELLS),
                   ball(1, mat('#B9475C'), (*CUSHION, .016), scale=(.1, .1, .02), seg=18), torus((*CUSHION, .016), .098, .005, PIPING, n=20), *hen(),
                   *post((*BALL, 0), .2, .09), torus((*BALL, .215), .055, .014, BRASSY, n=18), ball(.1, mat('#8FCFD2', gloss=1, rim=.8, emit=.2), (*BALL, .3), seg=24),
                   *post((0, .2, 0), .37), *post((-.6, .26, 0), .2, .1), *screen()], reach=.08)
collider('box', (.68, .32, .04), (*GRID, .02), parent=o, surface='Metal_Light')
collider('box', (.17, .17, .034), (*CUSHION, .017), parent=o, surface='Clothing')
collider('box', (.9, .06, .6), (0, .78, .6), parent=o, surface='Glass_Light')
collider('sphere', (.2,) * 3, parent=spot('crystal_ball', (*BALL, .3), parent=o), surface='Glass_Light')
collider('sphere', (.17,) * 3, parent=spot('hen', (*NEST, .085), parent=o), surface='Clothing')

for i, (x, y) in enumerate(CELLS):
    plunger = node(f'plunger_{i}', [tube([(0, 0, -.05), (0, 0, 0)], .008, BRASSY, seg=8, soft=0), ball(1, KNOB, scale=(.03, .03, .02), seg=14)], (x, y, .105), parent=o, reach=.02)
    collider('box', (.055, .055, .04), parent=plunger, surface='Plastic')
node('grid_ring', [torus((0, 0, 0), .05, .006, AMBER, n=20)], (*CELLS[0], .044), parent=o)
node('runner', as_trim(cutout(rrect(.07, .1, .02), AMBER, (0, 0, .05)), *(cutout(circle(.007, 8), mat(INK, flat=True), (x, -.001, .07)) for x in (0, .02))), (-.2, .74, .57), parent=o)

spot('creature_place', (*CUSHION, .036), (0, 0, -140), o)
spot('screen_edge', (0, .745, .3), parent=o)
spot('jump_place', (0, .18, .4), (90, 0, 0), o)
scanner_mount = spot('scanner_mount', (-.6, .24, .44), (0, 0, 30), o)
spot('scanner_place', (0, 0, 0), (90, 0, 0), scanner_mount)
spot('scan_gauge', (0, -.08, -.34), parent=scanner_mount)
spot('jump_gauge', (0, .17, .245), parent=o)
spot('ball_gauge', (BALL[0] - .015, BALL[1] - .03, .14), (0, 0, -28), o)
for name, x in (('stroke', CUSHION[0]), ('hover', GRID[0]), ('pat', NEST[0])):
    spot(name + '_gauge', (x, -.36, .02), LYING, o)
save()
