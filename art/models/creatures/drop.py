"""The creature that swims: two fins and a tail."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *
from kit.creatures import SIDES, Creature, skin

drop = Creature([(0, 0), (.032, .002), (.05, .022), (.052, .046), (.038, .078), (.018, .1), (0, .108)], eye_line=.052, spacing=.024,
                limb=(.046, -.004, .04), foot=(.006, -.04, .018))
for side, x in SIDES.items():
    drop.add('piece_skin', f'limb.{side}', ball(1, skin(), (x * .06, -.004, .034), (0, x * 30, 0), (.022, .007, .012), 12))
    drop.add('piece_skin', f'foot.{side}', ball(1, skin(), (x * .012, -.058, .018), (0, 0, x * 32), (.011, .02, .006), 10))
drop.save()
