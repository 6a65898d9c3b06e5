"""The clips that all bees share, on top of the cast's."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

# The head hardly nods, or the face would come through the coat of a stout bee.
high = (
    Clip("high", 8, loop=True).key(0, glad=1, talk=0.1).key(4, talk=0.35)
)  # sways to a tune that nobody else hears, and follows its own mitten
high.key(
    0,
    root=(0, 0, 0, 0, 0, 0),
    body=(0, 0, 0, 4, 0, 0),
    head=(0, 0, 0, 3, 0, 0),
    L=(0.42, 0.2, 0.72, 30, 10, 40),
    R=(0.42, 0.2, 0.72, 30, 10, 40),
)
high.key(2, root=(-0.06, 0, 0.03, 0, 0, 0), body=(2, -9, -10), head=(0, 0, 0, -6, -12, -8), R=(0.52, 0.3, 1.0, 30, 10, 90))
high.key(
    4,
    root=(0, 0, -0.02, 0, 0, 0),
    body=(5, 0, 0),
    head=(0, 0, 0, 3, 0, 0),
    L=(0.36, 0.3, 0.8, 50, 0, 60),
    R=(0.44, 0.2, 0.78, 30, 10, 40),
)
high.key(6, root=(0.06, 0, 0.03, 0, 0, 0), body=(2, 9, 10), head=(0, 0, 0, -6, 12, 8), L=(0.52, 0.3, 1.0, 30, 10, 90))

save_clips([high])
