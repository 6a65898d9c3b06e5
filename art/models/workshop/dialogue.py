"""A loudspeaker on a stand, and the places of two buttons. The origin is the middle of the bench's top."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, TEAL_ = mat(BRASS, gloss=.9, metal=1), mat('#2F6B6B', gloss=.5)
X, Y, Z = -.55, .15, .42

horn = [lathe([(0, -.13), (.05, -.12), (.055, -.03), (.04, 0), (.06, .08), (.11, .15), (.16, .18), (.165, .19)], mat('#D98E7E', gloss=.6), soft=3),
        lathe([(.16, .188), (.1, .16), (.04, .07), (0, .06)], mat(INK, gloss=.4), soft=3), torus((0, 0, .188), .162, .012, BRASSY), ball(.035, BRASSY, (0, 0, .09))]
parts = [*group(horn, (X, Y, Z), (85, 0, 35)), tube([(X, Y, .02), (X, Y, Z - .03)], .014, BRASSY), lathe([(0, 0), (.12, 0), (.12, .02), (.04, .05), (0, .05)], TEAL_, (X, Y, 0), soft=2)]
for name, word, x in (('survey_button', 'SURVEY', -.15), ('texts_button', 'ALL TEXTS', .3)):
    spot(name, (x, .02, 0))
    parts += label(word, .04, (x, -.15, .004), (0, 0, 0))
collider('box', (.3, .3, .55), (X, Y, .28), parent=node('loudspeaker', parts), surface='Metal_Light')
spot('horn', (X + .08, Y - .11, Z + .01))
save()
