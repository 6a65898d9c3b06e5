"""The player's gloves: three stitches and a cream cuff. Their clips pose every other skin too."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *
from kit.hands import *

reset()
THREAD = mat(CREAM, gloss=0.15)

# Curl of the three joints in degrees, then how far the first one swings sideways; fingers in FINGERS' order
CURLED = (78, 98, 58)
POSES = dict(
    flat=((0, 0, 0, -4), (0, 0, 0, 0), (0, 0, 0, 4), (0, 0, 0, -6)),
    open=((6, 9, 6, 2), (4, 8, 6, 0), (7, 10, 7, -3), (4, 6, 4, 0)),
    relaxed=((20, 26, 16, 0), (24, 30, 18, 0), (28, 33, 20, 0), (14, 14, 10, 2)),
    grip=((48, 50, 32, 1), (48, 52, 34, 0), (50, 54, 34, -1), (37, 18, 8, 8)),
    pinch=((51, 56, 11, -10), (42, 44, 28, 0), (34, 36, 22, 0), (60, 1, 2, 23)),  # thumb and index meet
    fist=((*CURLED, -3), (*CURLED, 0), (*CURLED, 3), (50, 38, 24, 18)),  # the thumb lies across the fingers
    point=((4, 4, 3, 0), (*CURLED, 0), (*CURLED, 3), (55, 37, 22, 15)),
    thumb_up=((*CURLED, -3), (*CURLED, 0), (*CURLED, 3), (-20, -4, -10, 24)),
)


def pose(arm, name, side):
    """One frame; clips of the same name on both hands become one animation with both hands in it."""
    keys = {}
    for f, (a, b, c, swing) in zip(FINGERS, POSES[name]):
        for i, turn in enumerate(((-a, 0, swing * side), (-b, 0, 0), (-c, 0, 0))):
            keys[f"{f}_{i + 1}"] = [(0, (0, 0, 0), turn)]
    clip(arm, name, keys)


skin = soft_hand(mat(PLAYER, gloss=0.25, rim=0.25))
back = surface_of(skin)
stitches = as_trim(
    *[
        tube([back(i * 0.0235, -0.014), back(i * 0.0240, 0), back(i * 0.0245, 0.014)], 0.0021, THREAD, seg=6, soft=1, name="stitch")
        for i in (-1, 0, 1)
    ]
)
cuff = round_wrist([(0.026, -0.012), (0.037, -0.014), (0.0415, 0), (0.0385, 0.014), (0.027, 0.016)], THREAD, flat=0.68, seg=20)
for arm, side in pair([skin] + on_bone("wrist", *stitches, cuff, sleeve_end())):
    for name in POSES:
        pose(arm, name, side)
save(fixed=False)
