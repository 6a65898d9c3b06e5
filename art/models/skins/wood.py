"""Oak hands: turned joints on balls with brass pins, grain and a knot, and a cuff of bark from which a twig still grows."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *
from kit.hands import *

reset()
OAK, DARK, GRAIN, PIN = mat('#E3B276', gloss=.45, rim=.2), mat('#9C6640', gloss=.5), mat('#B57A48', gloss=.3), mat(BRASS, gloss=.8, metal=1)

outline = smooth_line([(0, -.056), (.026, -.052), (.042, -.022), (.050, .010), (.046, .025), (0, .029), (-.046, .025), (-.049, .010), (-.036, -.018), (-.025, -.051)], 4, True)
rings = [(.0, -.0185), (.4, -.019), (.72, -.0185), (.9, -.015), (.98, -.008), (1, 0), (.98, .008), (.9, .0155), (.72, .0195), (.4, .0212), (0, .0216)]
palm = loft([[(x * k, (y + .01) * k - .01, z) for x, y in outline] for k, z in rings], OAK)
parts = on_bone('wrist', tint(palm, '#CF965A', lambda p: .5 + .5 * math.sin(p.x * 110)), ball(.0235, DARK, (0, -.060, 0), scale=(1.12, 1, .86), seg=16))

KNOT = (.008, -.008)
for side in (1, -1):
    face = surface_of(palm, side=side)
    lines = [tube([face(KNOT[0] + a * r, KNOT[1] + b * r * 1.5, -.0002) for a, b in circle(1, 14)], .0009, GRAIN, seg=4, soft=0, closed=True) for r in (.0075,)]
    lines.append(ball(.0036, DARK, face(*KNOT, -.0003), scale=(1, 1.5, .3), seg=10))
    for x, start, end in ((-.027, -.026, .021), (-.014, -.046, .023), (-.001, -.049, .024), (.015, -.047, .023), (.029, -.030, .020)):
        bulge = math.copysign(.008, x - KNOT[0]) * math.exp(-abs(x - KNOT[0]) / .035)
        path = [face(x + bulge * math.exp(-((y - KNOT[1]) / .017) ** 2), y, -.0002) for y in np.linspace(start, end, 11)]
        lines.append(tube(path, lambda t: .0004 + .0007 * math.sin(math.pi * t), GRAIN, seg=4, soft=0))
    parts += on_bone('wrist', *as_trim(*lines))

for number, (finger, (_, _, bones)) in enumerate(FINGERS.items()):
    start = 0
    for i, length in enumerate(bones):
        r = .0150 - .0007 * i + .001 * (finger == 'thumb')
        tip = [(r * math.cos(a), length + .002 - .014 * (1 - math.sin(a))) for a in np.linspace(.2, math.pi / 2, 5)] if i == 2 else [(r, length - .009), (r * .9, length - .0050), (r * .6, length - .0030)]
        limb = lathe([(r * .6, .0030), (r * .9, .0050), (r, .009)] + tip, OAK, rot=(-90, 0, 0), seg=14, soft=0)
        tint(limb, '#C68A50', lambda p: max(0, math.sin(5 * math.atan2(p.x, p.z) + number + 2 * i)) * .55)
        joint = ball(r * .84, DARK, seg=12)
        pins = as_trim(*[ball(.0030, PIN, (s * r * .98, .011, 0), scale=(.45, 1, 1), seg=6) for s in (1, -1)])
        parts += on_bone(f'{finger}_{i + 1}', *along(finger, start, limb, joint, *pins))
        start += length

bark = scallop(round_wrist([(.037, -.010), (.041, -.009), (.042, .003), (.041, .015), (.030, .017)], mat('#74503C', gloss=.1), -.074, seg=44, soft=0), 11, .04)
cut = round_wrist([(.018, -.0095), (.030, -.0105), (.038, -.0102)], mat('#F2D6A2', gloss=.3), -.074, soft=0)
lobes = [(math.sin(math.pi * t ** 1.25) ** .55 * (.0068 + .0052 * abs(math.sin(3.5 * math.pi * t)) ** .7), .040 * t) for t in np.linspace(0, 1, 29)[1:-1]]
leaf_edge = [(0, 0), *lobes, (0, .0402), *[(-x, y) for x, y in reversed(lobes)]]
sprig = group([plate(leaf_edge, .0022, mat('#6BA84F', gloss=.4, rim=.2), rot=(0, 0, 0), b=.0004, cell=1),
               tube([(0, -.008, -.005), (0, 0, .0006), (0, .015, .0011), (0, .031, .0009)], lambda t: .0016 - .001 * t, mat('#4A7A3C'), seg=5, soft=1)], (.004, -.078, .039), (10, 0, -58))
acorn = group([lathe([(0, -.014), (.0022, -.0115), (.0068, -.006), (.0074, .002)], mat('#D9984A', gloss=.7), seg=12, soft=2),
               lathe([(.007, -.001), (.009, .001), (.0072, .0058), (.0016, .008), (.0012, .012), (0, .0125)], DARK, seg=12, soft=0)], (-.011, -.076, .0405), (0, 90, 25))
parts += on_bone('wrist', bark, cut, sleeve_end(), *sprig, *acorn)
# The bones are in another order than the gloves': a hand finds them by name.
pair(parts, finger_order=('thumb', 'pinky', 'middle', 'index'), shade_floor=.6)
save(fixed=False)
