"""Whoopee hands: blown-up rubber with the two cushions of a peach on the back, over a spotted waistband."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *
from kit.hands import *

reset()
PEACH, BLUSH = mat('#FFC296', gloss=.6, rim=.3), '#F7827E'


def sausages(name):
    a, b, c = FINGERS[name][2]
    first = ((.028, .0195),) if name == 'thumb' else ((.011, .0150), (a * .72, .0176))
    return *first, (a + b * .45, .0172), (a + b + .008, .0200), (a + b + c, .0172)


skin = soft_hand(PEACH, ((-.076, .030, .0235), (-.038, .043, .0230), (-.004, .051, .0235), (.031, .0510, .0190)), sausages)
parts = [tint(skin, BLUSH, lambda p: .75 * smoothstep(0, 1, ((p - Vector((-.012, 0, 0))).length - .075) / .06))]
for s in (1, -1):
    cheek = lathe([(0, -.037), (.020, -.030), (.0305, -.010), (.029, .012), (.017, .033), (0, .041)], PEACH, (s * .0195, -.017, .0150), (-90, 0, s * 13), (1, .95, 1), 24, 3)
    parts += on_bone('wrist', tint(cheek, BLUSH, lambda p: smoothstep(0, 1, (p.x * .7 + p.y + .045) / .075)))
LEAF = mat('#6BA84F', gloss=.4, rim=.2)
parts += on_bone('wrist', tube([(0, -.038, .026), (0, -.046, .036), (.002, -.050, .044)], .0026, mat('#74503C'), seg=6, soft=2),
                 *[leaf(size, size * .5, LEAF, (0, -.047, .040), (14, 0, yaw), bend=40, n=6) for size, yaw in ((.036, 82), (.024, -100))])

# The air leaves by a flat nozzle on the heel of the hand.
RUBBER = mat('#EE6F86', gloss=.6, rim=.2)
nozzle = lathe([(.008, -.004), (.0068, .008), (.0085, .016), (.0125, .020), (.0120, .0235), (.0075, .022), (0, .012)], RUBBER, (.034, -.030, -.004), (90, 0, 78), (1, .5, 1), 14, 2)

band = round_wrist([(.028, -.018), (.040, -.020), (.0435, -.013), (.0435, -.010), (.0435, .008), (.040, .016), (.027, .017)], mat('#FFF6E4', gloss=.2), flat=.84, seg=48, soft=0)
frill = scallop(round_wrist([(.036, -.001), (.0425, -.006), (.047, -.003), (.0435, .004)], RUBBER, -.054, .84, 64, 0), 16, .035)
dots = []
for i in range(16):
    a = 2 * math.pi * i / 16
    dots.append(ball(.0040, RUBBER, (.0435 * math.sin(a), -.0645 - .0095 * (i % 2), .0435 * .84 * math.cos(a)), (0, math.degrees(math.atan2(.84 * math.sin(a), math.cos(a))), 0), (1, 1, .22), 8))
parts += on_bone('wrist', nozzle, band, sleeve_end(), *as_trim(frill, *dots))
pair(parts, shade_floor=.4)
save(fixed=False)
