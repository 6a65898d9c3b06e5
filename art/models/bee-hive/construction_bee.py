"""The construction bee: the roundest of them all, under a hard hat."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

bee = Bee('construction_bee', height=.86, girth=1.08, size=1.1, face=Face(smile=.2, brows=(-8, -8), spacing=.1))
HAT = mat('#F6EAD2', gloss=.7)
bee.add('piece_hat', 'hat', lathe([(.15, -.03), (.225, -.036), (.23, -.02), (.19, 0), (.175, .05), (.12, .1), (.06, .118), (0, .12)], HAT, (0, 0, bee.top - .06), soft=0, seg=24),
        *as_trim(tube([(0, .19, bee.top - .06), (0, .13, bee.top + .03), (0, 0, bee.top + .062), (0, -.13, bee.top + .03), (0, -.19, bee.top - .06)], .016, mat('#4E8B9B', gloss=.5), seg=6, soft=2)))
bee.save()
