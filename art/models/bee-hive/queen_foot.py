"""The queen's foot, on its sole, with the toes ahead. Its shapes are what happens to it while the shoe is slid on."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
SKIN, NAIL, FUR = mat('#FFC93F', gloss=.3, rim=.25), mat('#D9506A', gloss=.95, rim=.4), mat('#FFF6E4', gloss=.1)
TOES = [(-.066, .2, .047), (-.012, .222, .033), (.031, .208, .029), (.067, .184, .026), (.094, .152, .023)]

parts = [ball(1, SKIN, (0, .09, .058), scale=(.108, .13, .058), seg=24), ball(1, SKIN, (-.004, -.02, .074), scale=(.08, .15, .072), seg=24), ball(1, SKIN, (0, -.125, .07), scale=(.078, .085, .07), seg=24),
         tube([(0, -.06, .1), (0, -.1, .17), (0, -.11, .27)], lambda t: .075 - .012 * t, SKIN, seg=16, soft=3), *(ball(1, SKIN, (x, y, r * .95), scale=(r, r * 1.25, r * .95), seg=14) for x, y, r in TOES)]
foot = fuse(parts, voxel=.007, rounds=5, keep=.13)
nails = [ball(1, NAIL, (x, y + r * .72, r * 1.42), (38, 0, 0), (r * .58, r * .6, r * .2), 10) for x, y, r in TOES]
cuff = [ball(.034, FUR, (.074 * math.cos(a), -.112 + .074 * math.sin(a), .275 + .006 * math.cos(3 * a)), seg=8) for a in np.linspace(0, 2 * math.pi, 11, endpoint=False)]
foot = node('queen_foot', [foot, *as_trim(*nails), *cuff], reach=.08)


def curl(x, y, z):
    """The toes are bent up and back."""
    s = smoothstep(.09, .24, y)
    return x * (1 - .25 * s), y - .06 * s, z + .055 * s


def swell(x, y, z):
    """The middle of the foot gets broader and taller."""
    s = math.exp(-((y - .02) / .07) ** 2) * smoothstep(.3, .16, z)
    return x * (1 + .42 * s), y, z * (1 + .35 * s)


def squash(x, y, z):
    """The heel gets broader."""
    s = smoothstep(-.02, -.13, y) * smoothstep(.24, .12, z)
    return x * (1 + .4 * s), y - .035 * s, z * (1 - .12 * s) + .02 * s


def fit(x, y, z):
    """The foot inside the shoe: short, narrow, and on its toes."""
    new = y * .7 - .012
    t = (new + .17) / .36
    sole = .088 * (1 - min(1, max(0, (t - .12) / .5))) ** 1.6 + .014
    ankle = smoothstep(.12, .24, z)
    return x * (.56 + .34 * ankle), new * (1 - ankle) + (y + .02) * ankle, (z * .6 + sole) * (1 - ankle) + (z + .012) * ankle


foot.shape_key_add(name='Basis', from_mix=False)
for shape in (curl, swell, squash, fit):
    key = foot.shape_key_add(name=shape.__name__, from_mix=False)
    for v, point in zip(foot.data.vertices, key.data):
        point.co = shape(*v.co)
save(fixed=False)
