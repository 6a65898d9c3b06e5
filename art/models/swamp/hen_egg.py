"""What the second hen lays at night. Its origin is its middle."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
shell = [(0, -0.058), (0.026, -0.053), (0.043, -0.03), (0.046, -0.004), (0.04, 0.026), (0.026, 0.05), (0, 0.06)]
line = smooth_line(shell, 4)


def speck(z, a, size):
    r = float(np.interp(z, [q[1] for q in line], [q[0] for q in line]))
    return ball(1, mat("#D8A25E", gloss=0.4), (r * math.cos(a), r * math.sin(a), z), (0, 0, math.degrees(a)), (size * 0.35, size, size), 6)


egg = node(
    "hen_egg",
    [
        lathe(shell, mat("#FFF1D2", gloss=0.5, rim=0.3), soft=4, seg=22),
        *as_trim(*(speck(-0.035 + 0.0065 * k, 2.4 * k, 0.0035 + 0.0015 * (k % 3)) for k in range(13))),
    ],
    reach=0.03,
)
hull(egg, ((0.02, -0.055), (0.044, -0.022), (0.044, 0.01), (0.014, 0.057)), "Plastic")
save()
