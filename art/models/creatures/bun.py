"""The creature that sits: two long ears that droop, and two toes."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *
from kit.creatures import SIDES, Creature, skin

bun = Creature([(0, 0), (.05, 0), (.068, .016), (.066, .042), (.045, .066), (.02, .075), (0, .077)], eye_line=.041, spacing=.028,
               limb=(.036, -.008, .064), foot=(.024, .046, .006), has_ears=True)
for side, x in SIDES.items():
    ear = [(x * .03, -.008, .06), (x * .062, -.01, .078), (x * .085, -.008, .052), (x * .09, 0, .026)]
    bun.add('piece_skin', f'limb.{side}', tube(ear, lambda t: .009 + .008 * t, skin(), seg=10, soft=3))
    bun.add('piece_trim', f'foot.{side}', ball(1, mat(CREAM, gloss=.1), (x * .026, .06, .008), scale=(.013, .015, .009), seg=10))
bun.add('piece_trim', 'body', ball(.014, mat(CREAM, gloss=.1), (0, -.069, .018), seg=10))
bun.save()
