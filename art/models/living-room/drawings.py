"""Otto's crayon drawings, for the wall above the television: himself as he will be, and what became of the antenna. At night there are five more.

Their origin is on the wall, below the middle of the row, and they face -Y."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *
from kit.crayons import *

reset()
bees = Sheet(-1.05, 0, -3).me(YELLOW).number(1)
bees.line(GREY, (-10, 13), (-8, 2), (0, 0), (8, 2), (10, 13), width=0.7).line(GREY, (-9, 8), (9, 8), width=0.6).line(
    GREY, (-5, 14), (-5, 1), width=0.6
).line(GREY, (5, 14), (5, 1), width=0.6).line(YELLOW, (-12, 13), (12, 13), width=2.4)
for x, y in ((15, 4), (14, -12), (-16, -6)):
    bees.fill(YELLOW, x, y, 5, 4).line(BLACK, (x, y - 2), (x, y + 2), width=0.8).ring(GREY, x, y + 3.4, 3, 3, 0.6)
fish = Sheet(-0.45, 0.03, 2).me(BLUE).number(2)
fish.line(YELLOW, (-13, 11), (13, 12), width=2.6).line(YELLOW, (-6, 12), (-5, 17), (6, 17), (6, 12), width=2.2).line(
    BLACK, (8, -6), (16, 12), width=0.9
).line(BLACK, (16, 12), (17, -10), width=0.5)
fish.line(BLUE, (-21, -22), (-14, -20), (-7, -22), (0, -20), (7, -22), (14, -20), (21, -22), width=1.8).ring(ORANGE, 17, -13, 6, 4, 1.1)
space = Sheet(0.15, -0.01, -1.5).me(GREY).number(3)
space.ring(BLUE, 0, 6, 24, 25, 1.3).line(RED, (-8, -10), (8, -10), width=1.6)
for x, y in ((16, 20), (-15, 2), (17, -4), (15, -20), (-17, -17)):
    space.line(YELLOW, (x - 2, y), (x + 2, y), width=0.9).line(YELLOW, (x, y - 2), (x, y + 2), width=0.9)
lost = Sheet(0.85, 0.02, 4, paper="#F3E7EC")  # a satellite that wears the television's ears
lost.fill(GREY, 0, -2, 12, 12).ring(BLACK, 0, -2, 13, 13, 0.9).line(BLUE, (-7, -2), (-18, -2), (-18, -7), (-8, -7), width=1.6).line(
    BLUE, (7, -2), (18, -2), (18, -7), (8, -7), width=1.6
)
lost.fill(BLUE, 0, 6.5, 8, 4).line(YELLOW, (-1, 8), (-9, 21), width=1.6).line(YELLOW, (1, 8), (9, 21), width=1.6).dot(
    BLUE, -9.4, 21.6, 1.5
).dot(BLUE, 9.4, 21.6, 1.5)
lost.line(RED, (-16, -24), (-8, -20), (-4, -13), width=1.2).line(RED, (-8, -13), (-4, -12.4), (-3, -17), width=1.2)
node("drawings", [part for sheet_ in (bees, fish, space, lost) for part in sheet_.hung()])
for i, sheet_ in enumerate((bees, fish, space)):  # lit while he exists
    node(f"portrait_{i + 1}_glow", [glow(0.42, "#FFE6A0", (0, 0, 0), (90, 0, 0), alpha=0.55)], (sheet_.at[0], -0.035, sheet_.at[2]))

# ---------------------------------------------------------------- at night
# An egg in straw, with a crack.
egg = (
    Sheet(-1.3, 0, 2)
    .fill("#F4DFA8", -9, 5, 13, 17)
    .ring(BLACK, -9, 5, 14, 18, 0.9)
    .line(BLACK, (-15, 6), (-12.4, 8.6), (-10.4, 5), (-7.6, 8.6), (-5.4, 5), (-3, 7), width=0.9)
    .line("#D9A03C", (-20, 0), (-16, -5), (-9, -7), (-2, -5), (2, 0), width=2)
    .line("#D9A03C", (-19, -3), (-12, -5), (-7, -9), (0, -3), width=1.6)
    .line("#B97F2A", (-18, 1), (-13, -8), (-8, -3), (-4, -8), (1, -1), width=1.1)
    .line(RED, (1, 4), (8, 4), width=1.3)
    .line(RED, (5, 7), (8, 4), (5, 1), width=1.3)
)
egg.ring(BLUE, 14, 4, 12, 13, 1.2).fill(PEACH, 14, 3, 7, 7).line(ORANGE, (14, 7), (15, 9.5), width=1.2)
egg.line(RED, (14, -5), (14, -9), width=1.2).creature("#F2C21E", 13, -17, 1.2)
# A fresh carrot, the astronaut, and what the frog holds then: wrinkled, limp and mouldy, or it would be taken for burnt.
frog = (
    Sheet(-0.65, -0.02, -3)
    .fill(GREEN, -7, -9, 19, 13)
    .fill(GREEN, -12, 0, 6, 6)
    .fill(GREEN, -2, 0, 6, 6)
    .dot(BLACK, -12, 0.4)
    .dot(BLACK, -2, 0.4)
    .line(BLACK, (-14, -9), (-7, -12), (0, -9), width=1)
)
frog.line(ORANGE, (-14, 20), (-15, 15), (-17, 10), width=4).line(GREEN, (-14, 21), (-16, 25), width=1.3).line(
    GREEN, (-13, 21), (-11, 25), width=1.3
).line(RED, (-10, 16), (-5, 16), width=1.2).line(RED, (-7, 18.4), (-5, 16), (-7, 13.6), width=1.2)
frog.ring(BLUE, 2, 16, 11, 12, 1.2).fill(PEACH, 2, 15, 6, 6).line(ORANGE, (2, 19), (3, 21), width=1.1).line(
    RED, (9, 15), (12, 12), width=1.2
).line(RED, (9.6, 11.6), (12, 12), (12.2, 15), width=1.2)
frog.line("#8D7A86", (15, 7), (16, 2), (13, -2), (8, -5), width=4.6).line("#9A8F4A", (15, 8), (19, 9), (21, 4), width=1.2).line(
    "#9A8F4A", (14, 8), (10, 9), (8, 5), width=1.2
)
for x, y in ((15.4, 4.6), (15, 1), (12, -2.6)):
    frog.line(BLACK, (x - 2, y + 0.6), (x + 1.6, y - 0.6), width=0.6)
frog.dot("#9CBF7A", 16.6, 3, 0.8).dot("#9CBF7A", 13.4, -0.8, 0.8).creature("#7FC65A", 11, -18, 1.2)
reactor = (
    Sheet(0, 0.01, 1)
    .line(BLUE, (-9, -18), (-10, 14), (10, 14), (9, -18), width=1.5, closed=True)
    .fill(YELLOW, 0, -6, 10, 18)
    .creature("#9CCB3C", 0, 14, 1.2)
)
gator = (
    Sheet(0.65, -0.01, -2)
    .fill(GREEN, -3, -5, 26, 9)
    .line(BLACK, (-16, -4), (-8, -6), (-12, -7.5), width=0.9)
    .dot(BLACK, -5, -1.6)
    .line(RED, (-4, 1), (-4, 5), (2, 5), (2, 1), width=2)
    .fill(YELLOW, -12, 13, 9, 7)
    .line(RED, (-12, 9), (-12, 1), width=1.2)
)
gator.line(BLUE, (-20, -13), (-12, -11), (-4, -13), (4, -11), (12, -13), (20, -11), width=1.6).creature("#5AA5F0", 12, 14, 1.2)
drowsy = (
    Sheet(1.3, 0.02, 3)
    .fill(YELLOW, -4, -3, 18, 13)
    .line(BLACK, (-7, -9), (-7, 3), width=1.8)
    .line(BLACK, (-1, -9), (-1, 3), width=1.8)
    .ring(GREY, -1, 9, 9, 10, 0.8)
    .line(BLACK, (-12, -2), (-10, -3), (-8.6, -2), width=0.9)
)
drowsy.fill(GREY, -10, 18, 20, 8).line(
    GREEN, (-17, 0.6), (-12, 2.6), (-7, 3.4), width=2.6
)  # the merchant's eyeshade, under a cloud of smoke
drowsy.line(BLUE, (8, 10), (13, 10), (8, 16), (13, 16), width=1).line(BLUE, (14, 17), (18, 17), (14, 21), (18, 21), width=0.9).fill(
    YELLOW, -13, -19, 9, 7
).creature("#F2A02E", 12, -16, 1.2)
node("night_drawings", [part for sheet_ in (egg, frog, reactor, gator, drowsy) for part in sheet_.hung()], (0, 0, 0.68))
save()
