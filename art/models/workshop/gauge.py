"""The Gym's gauge: a name plate with a lamp and a bar. It stands upright about its middle; the reader looks along +Y."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
o = node('gauge', [plate(pill(.2, .056, 6), .012, mat(CREAM, gloss=.3), b=.004, cell=9),
                   *as_trim(disc(.019, .004, mat(BRASS, gloss=.9, metal=1), (-.071, -.005, 0), (90, 0, 0), b=.001, seg=16), cutout(pill(.124, .008, 3), mat(INK), (.02, -.0065, -.016)))], reach=.01)
node('gauge_lamp', [ball(.0145, mat('#5A4A58', gloss=.9), scale=(1, .6, 1), seg=12)], (-.071, -.009, 0), parent=o, reach=.001)
node('gauge_bar', as_trim(cutout(pill(.12, .005, 3), mat('#FFC247', emit=1.15, flat=True), (.06, 0, 0))), (-.04, -.0085, -.016), parent=o)
spot('gauge_text', (.02, -.0072, .005), parent=o, width=.125, height=.026)
save()
