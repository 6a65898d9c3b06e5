"""The museum's guard under the shower: without his uniform, and without a worry until somebody flushes.

The room turns round him, so nothing of him hangs down."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

character = museum_guard("shower_guard", coat="#9ADBBE", trim="#FFFFFF", size=0.92, buttons=0, seg=20)
FOAM, CAP, TOWEL = mat("#FFFFFF", gloss=0.5, rim=0.3), mat("#F2B9A6", gloss=0.75), mat("#E4695A", gloss=0.1)

frill = scallop(
    lathe([(0.185, -0.02), (0.252, -0.012), (0.256, 0.006), (0.19, 0.014)], mat("#FBE3D8", gloss=0.6), soft=0, seg=30), 10, 0.06
)
character.add(
    "piece_hat",
    "hat",
    *group([frill, lathe([(0.19, 0.0), (0.232, 0.06), (0.215, 0.13), (0.12, 0.175), (0, 0.185)], CAP, soft=1, seg=18)], (0, 0, 1.36))
)
character.add(
    "piece_body",
    "body",
    lathe([(0.247, 0.2), (0.262, 0.21), (0.318, 0.5), (0.302, 0.515)], TOWEL, soft=1, seg=20),
    *as_trim(lathe([(0.292, 0.36), (0.298, 0.37), (0.31, 0.42), (0.304, 0.43)], mat(CREAM), soft=0, seg=20))
)
for z, degrees, r, bone in (
    (1.37, 60, 0.05, "head"),
    (1.36, -100, 0.055, "head"),
    (0.84, 70, 0.06, "body"),
    (0.82, -60, 0.05, "body"),
    (0.72, -82, 0.06, "body"),
    (0.62, 20, 0.04, "body"),
):
    character.add("piece_body", bone, ball(r, FOAM, character.surface(z, degrees), seg=6))
character.add_held(
    "prop_brush",
    "hand.R",
    *as_trim(
        tube([(0, 0.045, -0.1), (0, 0.045, 0.1), (0, 0.045, 0.32)], 0.016, TOWEL, seg=5, soft=0),
        ball(1, TOWEL, (0, 0.045, 0.39), scale=(0.055, 0.026, 0.09), seg=7),
        ball(1, mat(CREAM), (0, 0.075, 0.39), scale=(0.045, 0.03, 0.075), seg=7),
    )
)

scrub = Clip("scrub", 4, loop=True, carried=False).blink(1.6, slow=4).key(0, glad=0.5)  # scrubs his back, hums, and conducts
for k in range(8):
    side = (-1) ** k
    scrub.key(
        0.5 * k,
        R=(0.34, -0.1, 1.12 + 0.07 * side, -142, -32, 0),
        body=(2 + 2 * side, 2.5 * (-1) ** (k // 2), 0),
        head=(-7, 6 * (-1) ** (k // 2), 10 * (-1) ** (k // 4)),
    )
    scrub.key(0.5 * k, L=(0.46 + 0.1 * (k % 2), 0.26, 0.95 + 0.1 * (k // 2 % 2), 10, 20 * side, 40)).key(
        0.5 * k, talk=0.3 if k % 4 < 3 else 0
    )

flush = (
    Clip("flush", 2.2, carried=False)
    .key(0.1, root=(), body=(5, 0, 0), head=(0, 0, -0.05, 6, 0, 0))
    .key(0.35, root=(0, 0, 0.13, 0, 0, 0), body=(-4, 0, 0), head=(0, 0, 0.04, -10, 0, 0))
)
flush.key(0.3, 1.4, both=(0.52, 0.16, 1.22, -8, 34, 0)).key(0.12, talk=0).key(0.3, 1.4, talk=1).key(1.7, talk=0)
for k in range(6):  # on the tips of toes that he hasn't got
    flush.key(0.5 + 0.16 * k, root=(0.02 * (-1) ** k, 0, 0.12, 0, 4 * (-1) ** k, 0))
flush.key(1.85, root=(), body=(2, 0, 0), head=(4, 0, 0), both=(0.36, 0.26, 0.86)).blink(1.6, slow=2)

character.clips = [scrub, flush]
character.save()
