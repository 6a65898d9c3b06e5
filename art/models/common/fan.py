"""The air conditioning of the elevator's cabin, on a long rod from the ceiling. The origin is the hub, and the fan turns about Z."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, ROSE = mat(BRASS, gloss=0.9, metal=1), "#D98E7E"
CEILING = 0.96

node(
    "fan_rod",
    [
        tube([(0, 0, 0.03), (0, 0, 0.5), (0, 0, CEILING)], 0.011, BRASSY, seg=8, soft=0),
        lathe([(0, -0.05), (0.06, -0.04), (0.08, 0)], BRASSY, (0, 0, CEILING), soft=2, seg=16),
    ],
)
blades = [
    group([ball(1, mat(ROSE, gloss=0.4), (0.075, 0, 0), (28, 0, 0), (0.06, 0.03, 0.006), 12)], rot=(0, 0, a))[0] for a in range(0, 360, 90)
]
node(
    "fan",
    [*blades, ball(0.028, BRASSY, seg=12), tube([(0.125, 0, 0), (0.14, 0.01, -0.04), (0.135, 0.02, -0.09)], 0.005, mat("#B9475C"), seg=5)],
    reach=0.05,
)
save()
