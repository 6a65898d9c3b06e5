"""A loudspeaker on a stand, and the places of two buttons. The origin is the middle of the bench's top."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, TEAL_ = mat(BRASS, gloss=0.9, metal=1), mat("#2F6B6B", gloss=0.5)
X, Y, Z = -0.55, 0.15, 0.42

horn = [
    lathe(
        [(0, -0.13), (0.05, -0.12), (0.055, -0.03), (0.04, 0), (0.06, 0.08), (0.11, 0.15), (0.16, 0.18), (0.165, 0.19)],
        mat("#D98E7E", gloss=0.6),
        soft=3,
    ),
    lathe([(0.16, 0.188), (0.1, 0.16), (0.04, 0.07), (0, 0.06)], mat(INK, gloss=0.4), soft=3),
    torus((0, 0, 0.188), 0.162, 0.012, BRASSY),
    ball(0.035, BRASSY, (0, 0, 0.09)),
]
parts = [
    *group(horn, (X, Y, Z), (85, 0, 35)),
    tube([(X, Y, 0.02), (X, Y, Z - 0.03)], 0.014, BRASSY),
    lathe([(0, 0), (0.12, 0), (0.12, 0.02), (0.04, 0.05), (0, 0.05)], TEAL_, (X, Y, 0), soft=2),
]
for name, word, x in (("survey_button", "SURVEY", -0.15), ("texts_button", "ALL TEXTS", 0.3)):
    spot(name, (x, 0.02, 0))
    parts += label(word, 0.04, (x, -0.15, 0.004), (0, 0, 0))
collider("box", (0.3, 0.3, 0.55), (X, Y, 0.28), parent=node("loudspeaker", parts), surface="Metal_Light")
spot("horn", (X + 0.08, Y - 0.11, Z + 0.01))
save()
