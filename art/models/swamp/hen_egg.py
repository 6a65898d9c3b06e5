"""What the second hen lays at night. Its origin is its middle."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
shell = [(0, -.058), (.026, -.053), (.043, -.03), (.046, -.004), (.04, .026), (.026, .05), (0, .06)]
line = smooth_line(shell, 4)


def speck(z, a, size):
    r = float(np.interp(z, [q[1] for q in line], [q[0] for q in line]))
    return ball(1, mat('#D8A25E', gloss=.4), (r * math.cos(a), r * math.sin(a), z), (0, 0, math.degrees(a)), (size * .35, size, size), 6)


egg = node('hen_egg', [lathe(shell, mat('#FFF1D2', gloss=.5, rim=.3), soft=4, seg=22), *as_trim(*(speck(-.035 + .0065 * k, 2.4 * k, .0035 + .0015 * (k % 3)) for k in range(13)))], reach=.03)
hull(egg, ((.02, -.055), (.044, -.022), (.044, .01), (.014, .057)), 'Plastic')
save()
