"""The plate beside each powered device: a lamp, and room for a pip for each power level. Faces -Y."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
plate_ = node('power_indicator', [plate(pill(.17, .06, 5), .018, mat(INK, gloss=.6), b=.007, cell=9), tube([(x, -.008, y) for x, y in pill(.174, .064, 4)], .0045, mat(BRASS, gloss=.9, metal=1), closed=True, soft=0, seg=5)], reach=.02)
node('power_indicator_lamp', [ball(.015, mat('#3A3F58', gloss=.8, rim=.3), seg=12)], (-.055, -.011, 0), parent=plate_, reach=.01)
for i in range(3):
    spot(f'power_indicator_pip_{i}', (-.018 + .031 * i, -.0105, 0), parent=plate_)
spot('power_indicator_panel', (0, -.03, .12), parent=plate_)
save()
