"""Loose things of the bathroom. Upright, facing +Y, each with its origin where it is held."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, SOCKET = mat(BRASS, gloss=.9, metal=1), mat(INK, gloss=.8, rim=.25)
TEAL = mat('#2F8F93', gloss=.6, rim=.3)


def sunglasses():
    """The model of the game's other glasses, in ink and with solid lenses."""
    o = spot('sunglasses')
    pink = mat('#FF4FA0', gloss=.8, rim=.3)
    parts = [tube([(-.014, 0, .008), (0, .002, .012), (.014, 0, .008)], .005, pink, seg=8)]
    for s in (-1, 1):
        lens = [(s * (.047 + x), z) for x, z in ((-.036, .024), (.038, .028), (.036, -.006), (.018, -.03), (-.012, -.03), (-.032, -.01))]
        outline = [tuple(q) for q in smooth_line(lens if s > 0 else lens[::-1], 4, closed=True)]
        parts += [plate(outline, .012, SOCKET, b=.005, cell=9), tube([(x, 0, z) for x, z in outline], .0055, pink, closed=True, soft=0, seg=8)]
        parts += as_trim(plate([(s * .047 - .018, .012), (s * .047 - .008, .016), (s * .047 - .016, -.012), (s * .047 - .022, -.01)], .002, mat('#FFFFFF', flat=True), (0, .0065, 0), b=.0005, cell=9))
        parts += [tube([(s * .085, 0, .018), (s * .094, -.03, .016), (s * .094, -.11, .012), (s * .088, -.135, -.012)], .005, pink, seg=8, soft=3)]
    node('sunglasses_frame', parts, parent=o, reach=.02)
    collider('box', (.18, .026, .075), (0, -.004, 0), parent=o, surface='Plastic')
    for s in (-1, 1):
        collider('box', (.012, .125, .02), (s * .091, -.075, .008), parent=o, surface='Plastic')


def pipe():
    """A length of teal pipe that passes for a grab rail, along X. Its ends are collars, each a child of its own."""
    o = node('teal_pipe', [tube([(-.24, 0, 0), (-.12, 0, 0), (0, 0, 0), (.12, 0, 0), (.24, 0, 0)], .026, TEAL, soft=0, seg=16), *[torus((s * .225, 0, 0), .029, .008, BRASSY, 'x', 18) for s in (-1, 1)]], reach=.03)
    collider('box', (.44, .05, .05), parent=o, surface='Metal_Light')
    for s, name in ((-1, 'one'), (1, 'two')):
        end = node(f'teal_pipe_{name}', [lathe([(.03, -.045), (.04, -.045), (.043, -.038), (.043, .038), (.04, .045), (.03, .045), (.028, .038), (.028, -.038), (.03, -.045)], TEAL, soft=0, seg=22),
                                         disc(.029, .004, mat('#1D5A5E'), (0, 0, -.01), seg=18), disc(.029, .004, mat('#1D5A5E'), (0, 0, .01), (180, 0, 0), seg=18)], (s * .28, 0, 0), parent=o, reach=.03)
        collider('box', (.08, .08, .09), parent=end, surface='Metal_Light')
        spot(f'teal_pipe_{name}_mouth', (0, 0, -.06), parent=end)


def gear():
    """Faces +Y, its axis."""
    teeth = 8
    line = []
    for i in range(teeth):
        a = 2 * math.pi * i / teeth
        line += [((r * math.cos(a + d)), (r * math.sin(a + d))) for r, d in ((.064, -.26), (.083, -.17), (.086, 0), (.083, .17), (.064, .26))]
    orange = mat(TOUCH, gloss=.7, rim=.45)
    o = node('elevator_gear', [plate(line, .035, orange, b=.008, hole=circle(.02, 20)[::-1], cell=.03), torus((0, -.004, 0), .046, .007, BRASSY, 'y', 28), torus((0, .018, 0), .046, .007, BRASSY, 'y', 28),
                               torus((0, 0, 0), .022, .009, BRASSY, 'y', 20)], reach=.03)
    collider('convex', [(x, y, z) for x, z in circle(.08, 12) for y in (-.018, .018)], parent=o, surface='Metal_Light')


def cap():
    """The guard's peaked cap, at the player's size. The origin is the centre of its opening."""
    o = node('guard_cap', guard_cap(.58), reach=.05)
    hull(o, ((.1, -.005), (.15, .075), (.12, .098)), 'Clothing', 12)
    collider('box', (.16, .1, .02), (0, .12, -.006), parent=o, surface='Clothing')


def egg():
    o = node('egg', [lathe([(0, -.075), (.032, -.068), (.056, -.035), (.058, 0), (.046, .045), (.024, .076), (0, .086)], mat('#FFF1D8', gloss=.4, rim=.3), soft=4, seg=28),
                     *as_trim(*[ball(.009, mat('#D98E7E', gloss=.3), (r * math.cos(a), r * math.sin(a), z), scale=(.5, .5, .8) if i % 2 else (.7, .7, .5), seg=8) for i, (r, a, z) in
                                enumerate(((.0565, .4, .0), (.0535, 1.6, .03), (.055, 2.7, -.03), (.044, 3.8, .05), (.0575, 4.7, -.01), (.05, 5.6, .038), (.05, .9, -.045), (.035, 2.3, .06)))])], reach=.03)
    hull(o, ((.02, -.07), (.055, -.03), (.055, .01), (.02, .08)), 'Glass_Light')


sunglasses(); pipe(); gear(); cap(); egg()
save()
