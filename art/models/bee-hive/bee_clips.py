"""The clips that all bees share, on top of the cast's."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

high = Clip('high', 8, loop=True).key(0, glad=1, talk=.1).key(4, talk=.35)          # sways to a tune that nobody else hears, and follows its own mitten
high.key(0, root=(0, 0, 0, 0, 0, 0), body=(0, 0, 0, 4, 0, 0), head=(0, 0, 0, 6, 0, 0), L=(.42, .2, .72, 30, 10, 40), R=(.42, .2, .72, 30, 10, 40))
high.key(2, root=(-.06, 0, .03, 0, 0, 0), body=(2, -9, -10), head=(-6, -12, -8), R=(.3, .36, 1.0, 40, -20, 90))
high.key(4, root=(0, 0, -.02, 0, 0, 0), body=(5, 0, 0), head=(10, 0, 0), L=(.36, .3, .8, 50, 0, 60), R=(.44, .2, .78, 30, 10, 40))
high.key(6, root=(.06, 0, .03, 0, 0, 0), body=(2, 9, 10), head=(-6, 12, 8), L=(.3, .36, 1.0, 40, -20, 90))

save_clips([high])
