"""The creature that stands: two feet, and stubby arms."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *
from kit.creatures import SIDES, Creature, skin

peg = Creature([(0, 0), (.034, 0), (.044, .018), (.041, .05), (.038, .08), (.035, .105), (.022, .125), (0, .131)], eye_line=.088, spacing=.018,
               limb=(.036, .004, .055), foot=(.02, .01, .004))
for side, x in SIDES.items():
    peg.add('piece_skin', f'limb.{side}', tube([(x * .034, .004, .056), (x * .054, .008, .053), (x * .067, .011, .062)], .008, skin(), seg=8, soft=3))
    peg.add('piece_trim', f'foot.{side}', ball(1, mat(CREAM, gloss=.1), (x * .021, .028, .007), scale=(.016, .024, .009), seg=10))
peg.save()
