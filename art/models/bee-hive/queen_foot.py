"""The queen's foot, on its sole, with the toes ahead, and the leg that it belongs to. Its shapes are what happens to it while the shoe is slid on."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
SKIN, NAIL, FUR = mat("#FFC93F", gloss=0.3, rim=0.25), mat("#D9506A", gloss=0.95, rim=0.4), mat("#FFF6E4", gloss=0.1)
TOES = [(-0.066, 0.2, 0.047), (-0.012, 0.222, 0.033), (0.031, 0.208, 0.029), (0.067, 0.184, 0.026), (0.094, 0.152, 0.023)]

parts = [
    ball(1, SKIN, (0, 0.09, 0.058), scale=(0.108, 0.13, 0.058), seg=24),
    ball(1, SKIN, (-0.004, -0.02, 0.074), scale=(0.08, 0.15, 0.072), seg=24),
    ball(1, SKIN, (0, -0.125, 0.07), scale=(0.078, 0.085, 0.07), seg=24),
    tube([(0, -0.06, 0.1), (0, -0.1, 0.13), (0, -0.11, 0.16)], lambda t: 0.075 - 0.012 * t, SKIN, seg=16, soft=3),
    *(ball(1, SKIN, (x, y, r * 0.95), scale=(r, r * 1.25, r * 0.95), seg=14) for x, y, r in TOES),
]
foot = fuse(parts, voxel=0.007, rounds=5, keep=0.13)
nails = [ball(1, NAIL, (x, y + r * 0.72, r * 1.42), (38, 0, 0), (r * 0.58, r * 0.6, r * 0.2), 10) for x, y, r in TOES]
cuff = [
    ball(0.025, FUR, (0.07 * math.cos(a), -0.112 + 0.07 * math.sin(a), 0.163 + 0.005 * math.cos(3 * a)), seg=8)
    for a in np.linspace(0, 2 * math.pi, 11, endpoint=False)
]
foot = node("queen_foot", [foot, *as_trim(*nails), *cuff], reach=0.08)
# A leg in a striped stocking: from the cuff to a knee, and down into the hem of her robe.
LEG = [
    (0, -0.105, 0.13),
    (-0.015, -0.16, 0.17),
    (-0.098, -0.25, 0.15),
    (-0.255, -0.27, -0.07),
    (-0.507, -0.214, -0.37),
    (-0.905, -0.101, -0.49),
]
THICK = [0.062, 0.074, 0.09, 0.1, 0.102, 0.11]
STRIPES, RINGS = 10, 4  # rings in each stripe


def stocking():
    """Neighbouring stripes share a ring across the leg, which keeps their edges straight."""
    line = np.array(smooth_line([(*at, r) for at, r in zip(LEG, THICK)], 12))
    along = np.cumsum([0, *np.linalg.norm(np.diff(line[:, :3], axis=0), axis=1)])
    line = np.array([np.interp(np.linspace(0, along[-1], STRIPES * RINGS + 1), along, column) for column in line.T]).T
    rings = []
    for (*at, r), ahead in zip(line.tolist(), np.gradient(line[:, :3], axis=0)):
        side = Vector((1, 0, 0)).cross(Vector(ahead)).normalized()
        across = Vector(ahead).normalized().cross(side)
        rings.append([Vector(at) + (side * math.cos(a) + across * math.sin(a)) * r for a in np.arange(20) * math.pi / 10])
    return [
        loft(rings[i * RINGS : (i + 1) * RINGS + 1], mat(("#7A3E78", "#FFF6E4")[i % 2], gloss=0.2), name="stripe") for i in range(STRIPES)
    ]


node("queen_leg", stocking(), parent=foot, reach=0.1)


def curl(x, y, z):
    """The toes are bent up and back."""
    s = smoothstep(0.09, 0.24, y)
    return x * (1 - 0.25 * s), y - 0.06 * s, z + 0.055 * s


def swell(x, y, z):
    """The middle of the foot gets broader and taller."""
    s = math.exp(-(((y - 0.02) / 0.07) ** 2)) * smoothstep(0.19, 0.13, z)
    return x * (1 + 0.42 * s), y, z * (1 + 0.35 * s)


def squash(x, y, z):
    """The heel gets broader."""
    s = smoothstep(-0.02, -0.13, y) * smoothstep(0.17, 0.11, z)
    return x * (1 + 0.4 * s), y - 0.035 * s, z * (1 - 0.12 * s) + 0.02 * s


def fit(x, y, z):
    """The foot inside the shoe: short, narrow, and on its toes."""
    new = y * 0.7 - 0.012
    t = (new + 0.17) / 0.36
    sole = 0.088 * (1 - min(1, max(0, (t - 0.12) / 0.5))) ** 1.6 + 0.014
    ankle = smoothstep(0.1, 0.17, z)
    return x * (0.56 + 0.34 * ankle), new * (1 - ankle) + (y + 0.02) * ankle, (z * 0.6 + sole) * (1 - ankle) + (z + 0.012) * ankle


foot.shape_key_add(name="Basis", from_mix=False)
for shape in (curl, swell, squash, fit):
    key = foot.shape_key_add(name=shape.__name__, from_mix=False)
    for v, point in zip(foot.data.vertices, key.data):
        point.co = shape(*v.co)
save(fixed=False)
