"""The hinged lamp on the booth's wall. Its bracket reaches back to the wall along -X; it shines along +Y.

Every joint rests unturned and hangs from the one before; its part reaches to the next one's pivot."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, GREEN, DARK = mat(BRASS, gloss=0.9, metal=1), mat("#2F6B6B", gloss=0.6), mat(INK, gloss=0.5)
LOWER, UPPER, FOCUS = (0, -0.07, 0.15), (0, 0.14, 0.09), (0, 0.42, -0.42)


def rod(to):
    return [ball(0.018, BRASSY, seg=12), tube([(0, 0, 0), to], 0.009, GREEN, soft=0)]


lamp = node(
    "lamp",
    [
        rbox((0.02, 0.09, 0.13), GREEN, (-0.07, 0, -0.02), r=0.008),
        tube([(-0.07, 0, -0.02), (0, 0, -0.02)], 0.012, BRASSY, seg=8),
        cylinder(0.02, 0.05, DARK),
    ],
)
turn = spot("lamp_turn", (0, 0, 0.03), parent=lamp)
shoulder = node("lamp_shoulder", rod(LOWER), parent=turn, reach=0.05)
elbow = node("lamp_elbow", rod(UPPER), LOWER, parent=shoulder, reach=0.05)
bell = [
    lathe(
        [(0, 0), (0.022, 0.004), (0.03, 0.03), (0.056, 0.07), (0.062, 0.095), (0.055, 0.092), (0.046, 0.07), (0, 0.04)],
        GREEN,
        rot=(-135, 0, 0),
        soft=2,
        seg=20,
    ),
    *group([torus((0, 0, 0.094), 0.059, 0.004, BRASSY, n=20), ball(0.03, mat("#FFE6A0", emit=1), (0, 0, 0.078), seg=14)], rot=(-135, 0, 0)),
]
shade = node("lamp_shade", [ball(0.016, BRASSY, seg=12), *bell], UPPER, parent=elbow, reach=0.05)
spot("lamp_focus", FOCUS, parent=shade)

save()
