"""Flat puppets: a boat at sea under sun and moon, for a picture of 4 by 3 metres. Nearer things have a smaller y."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()


def flat(outline, colour, y=0):
    return cutout(outline, mat(colour, flat=True), (0, y, 0))


def wave(height):
    return [(3, -1.5), *((x, height + .09 * math.cos(x * 2 * math.pi)) for x in np.linspace(3, -3, 61)), (-3, -1.5)]


node('sky', [flat([(-2.2, -1.7), (2.2, -1.7), (2.2, 1.7), (-2.2, 1.7)], '#FFFFFF')], (0, 1, 0))
node('wheel', [flat(circle(.42, 24, 0, 1.75), '#FFE27A'), flat(circle(.32, 24, 0, -1.75), CREAM), flat(circle(.07, 10, .1, -1.8), '#C9C2B4', -.01)], (0, .8, -.8))
node('far_wave', [flat(wave(-.65), '#3F7FA0')], (0, .6, 0))
node('boat', [flat([(-.5, -.2), (.5, -.2), (.75, .2), (-.75, .2)], '#C9554A'), flat([(.04, .27), (.62, .27), (.04, 1.25)], CREAM), flat([(-.5, .27), (-.04, .27), (-.04, 1.0)], '#F2B9A6'),
              *(flat(circle(.06, 10, x, .05), CREAM, -.01) for x in (-.3, 0, .3))], (0, .4, -.75))
node('near_wave', [flat(wave(-.95), '#2F6B8B')], (0, .2, 0))
save()
