"""Robot hands: a tin toy with hinges, rivets, a gauge and a ribbed cuff. Its lamps have a u each, along which the game runs a light."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *
from kit.hands import *

reset()
TIN, STEEL, RED = mat('#C4D6F2', gloss=.75, rim=.25), mat('#56608C', gloss=.6), mat('#D9534A', gloss=.7, rim=.2)
GOLD, LAMP = mat(BRASS, gloss=.8, metal=1), mat('#C9701E', gloss=.9)


def lamp(r, at, u, rot=(0, 0, 0), length=1):
    bulb = lathe([(r, -r * .3), (r * .85, r * .45), (r * .45, r * .8), (0, r * .9)], LAMP, at, rot, (1, length, 1), 10, 0)
    return as_trim(texcoords(bulb, lambda _: (u, 1)))[0]


def rivet(at, rot=(0, 0, 0)):
    return as_trim(lathe([(.0024, -.0005), (.0017, .0012), (0, .0018)], GOLD, at, rot, seg=6, soft=0))[0]


case = rbox((.098, .078, .038), TIN, (0, -.016, 0), r=.010, step=.02)
for v in case.data.vertices:
    v.co.x *= 1 - .24 * smoothstep(0, 1, (.012 - v.co.y) / .06)
lid = rbox((.066, .058, .006), RED, (0, -.016, .0185), r=.003, step=.02)
for v in lid.data.vertices:
    v.co.x *= 1.04 + .16 * v.co.y / .029
gauge = group([lathe([(.0160, 0), (.0160, .003), (.0145, .0046), (.0128, .003)], GOLD, seg=20, soft=0), *as_trim(
    disc(.013, .003, mat(CREAM, gloss=.6), b=.0002, seg=20),
    tube([(0, -.002, .0036), (.003, .003, .0036), (.006, .008, .0036)], lambda t: .0014 - .0008 * t, RED, seg=5, soft=0),
    ball(.0022, STEEL, (0, -.002, .0036), seg=8),
    *[cutout(rrect(.0012, .003, .0005, 1), mat(INK), (.0098 * math.sin(a), .0098 * math.cos(a), .0033), (0, 0, -math.degrees(a))) for a in np.linspace(-1.3, 1.3, 5)])], (0, -.0255, .021))
grille = [rbox((.046, .005, .004), STEEL, (0, y, -.019), r=.002, seg=1) for y in (-.036, -.025, -.014, -.003)]
parts = on_bone('wrist', case, lid, *gauge, *grille, *[rivet((s * x, y, .0215)) for s in (1, -1) for x, y in ((.0235, -.038), (.028, -.016))],
                *[lamp(.0052, (.0138 * (i - 2), .003, .022), .30 + .05 * i) for i in range(5)])

for finger, (_, _, bones) in FINGERS.items():
    start = 0
    for i, length in enumerate(bones):
        w, h = .0285 - .0012 * i, .0265 - .0016 * i
        hinge = lathe([(0, -w * .53), (h * .2, -w * .53), (h * .22, -w * .46), (h * .44, -w * .44), (h * .44, w * .44), (h * .22, w * .46), (h * .2, w * .53), (0, w * .53)],
                      STEEL, rot=(0, 90, 0), seg=12, soft=0)
        size = length - (.005 if i == 2 else .011)
        shell = rbox((w, size, h), RED if i == 2 else TIN, (0, .0055 + size / 2, 0), r=.010 if i == 2 else .005, step=.1)
        lamps = [lamp(.0040, (0, length / 2, h / 2), .55 + .1 * i, length=1.5)] if i < 2 else []
        parts += on_bone(f'{finger}_{i + 1}', *along(finger, start, shell, hinge, *lamps))
        start += length

ribs = round_wrist([(.030 + .003 * (i % 2), -.020 + .0035 * i) for i in range(5)], STEEL, flat=.62, seg=20, soft=0)
cuff = round_wrist([(.026, -.008), (.038, -.009), (.041, -.006), (.0415, .004), (.041, .014), (.038, .017), (.027, .017)], TIN, -.072, soft=0)
lamps = [lamp(.0044, (.0412 * math.sin(a), -.076, .033 * math.cos(a)), a / (2 * math.pi), (0, math.degrees(a), 0)) for a in np.arange(12) * math.pi / 6]
parts += on_bone('wrist', ribs, cuff, sleeve_end(), *lamps)
pair(parts, shade_floor=.6)
save(fixed=False)
