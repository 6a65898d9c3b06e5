"""What can be carried in the living room, and the television's antenna."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
METAL = mat(BRASS, gloss=.9, metal=1)

# Rabbit ears: they stand on their foot, and spread to the sides.
ears = [lathe([(0, 0), (.05, 0), (.054, .008), (.05, .028), (.034, .05), (.014, .06), (0, .061)], mat('#4E6FA8', gloss=.6, rim=.35), soft=3, seg=24),
        torus((0, 0, .012), .053, .005, METAL, n=24)]
for s in (-1, 1):
    ears += [tube([(s * .012, 0, .045), (s * .1, 0, .2), (s * .19, 0, .36)], lambda t: .0065 - .0025 * t, METAL, seg=8, soft=3), ball(.015, mat('#4E6FA8', gloss=.6, rim=.35), (s * .193, 0, .366), seg=12)]
antenna = node('rabbit_ears', ears, eyes=viewpoints_around((0, 0, .15), 1.5))
collider('convex', [(.054 * math.cos(a), .054 * math.sin(a), z) for a in np.radians(range(0, 360, 45)) for z in (0, .05)], parent=antenna, surface='Metal_Light')
for s in (-1, 1):
    collider('capsule', (.025, .025, .37), (s * .1, 0, .2), (0, s * 28, 0), parent=antenna, surface='Metal_Light')
save()
