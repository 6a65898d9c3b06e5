"""A playpen for the robot arm, with a post for the button that tidies it. The origin is where a bench's top would be."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
PIPING, ROSE, TEAL = mat(CREAM, gloss=.3), mat('#D98E7E', gloss=.5), mat('#2F6B6B', gloss=.6)
FLOOR, MAT, FENCE = -.9, .02, .24
WIDTH, DEPTH, MIDDLE = 2.2, 1.4, (.1, .12)
POST = (-.75, -.8)


def pen():
    x, y = MIDDLE
    rail = [(x + a, y + b) for a, b in rrect(WIDTH, DEPTH, .2, 4)]
    parts = [plate(rrect(WIDTH, DEPTH, .2, 6), MAT, mat('#CFE0DA'), (x, y, FLOOR + MAT / 2), (0, 0, 0), b=.008, cell=.12),
             tube([(a, b, FLOOR + FENCE) for a, b in rail], .022, ROSE, closed=True, soft=0)]
    pickets = [(x + a, y + s * DEPTH / 2) for a in np.linspace(-.9, .9, 10) for s in (-1, 1)] + [(x + s * WIDTH / 2, y + b) for b in np.linspace(-.5, .5, 6) for s in (-1, 1)]
    parts += [lathe([(.022, 0), (.014, .05), (.026, .12), (.013, .19), (.013, FENCE)], PIPING, (a, b, FLOOR), seg=8, soft=2) for a, b in pickets]
    made = node('pen', parts)
    collider('box', (WIDTH, DEPTH, .2), (x, y, FLOOR + MAT - .1), parent=made, surface='Cushion')
    for s in (-1, 1):
        collider('box', (WIDTH, .04, FENCE), (x, y + s * DEPTH / 2, FLOOR + FENCE / 2), parent=made, surface='Wood')
        collider('box', (.04, DEPTH, FENCE), (x + s * WIDTH / 2, y, FLOOR + FENCE / 2), parent=made, surface='Wood')


def post():
    made = node('post', [lathe([(0, 0), (.15, 0), (.15, .03), (.06, .08), (.03, .2), (.03, .76), (.06, .85), (.125, .88), (.125, .91), (0, .91)], TEAL, soft=3),
                         torus((0, 0, .9), .125, .01, PIPING), *label('TIDY', .03, (0, -.075, .917), (0, 0, 0))], (*POST, FLOOR))
    hull(made, [(.03, 0), (.12, .91)], 'Wood')
    spot('tidy_place', (0, .025, .912), parent=made)


pen(); post()
spot('arm_place', (.68, -.34, FLOOR + MAT)); spot('stand_place', (-.38, -.76, FLOOR))
save()
