"""The customer with the jigsaw: round and serene, under a knitted tea cosy with the spout still in it.

All of her is rose and cream, so that the jigsaw is what has colours."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

character = Character(
    "jigsaw_customer",
    coat_profile=[(0.28, 0.03), (0.315, 0.24), (0.275, 0.54), (0.165, 0.76)],
    head_profile=[(0.22, 0.85), (0.262, 0.98), (0.25, 1.13), (0.16, 1.25), (0, 1.29)],
    skin="#D9B8E8",
    coat="#C96F8C",
    trim="#FFF1D6",
    face=Face(smile=1, brows=(12, 12), lids=0.45),
    size=0.92,
    droop=-0.04,
    pace=0.75,
    voice="Babble_JigsawCustomer",
)
CHINA = mat("#FFF9EC", gloss=0.8)

bands = [(0.232, 1.2), (0.25, 1.235), (0.24, 1.29), (0.205, 1.37), (0.14, 1.44), (0, 1.475)]
for i, (low, high) in enumerate(zip(bands, bands[1:])):
    middle = ((low[0] + high[0]) / 2 + 0.012, (low[1] + high[1]) / 2 + 0.004)
    hem = [(0.19, 1.215)] * (i == 0)  # or one would see into it from below
    character.add(
        "piece_hat",
        "hat",
        scallop(lathe([*hem, low, middle, high], mat(("#FFF1D6", "#A9628A", "#DDA3B8")[i % 3]), (0, -0.015, 0), soft=2, seg=72), 12, 0.035),
    )
character.add(
    "piece_hat",
    "hat",
    ball(0.055, mat("#C96F8C"), (0, -0.015, 1.51), seg=16),
    tube([(0.2, 0, 1.29), (0.3, 0, 1.32), (0.33, 0, 1.41), (0.38, 0, 1.45)], lambda t: 0.04 - 0.022 * t, CHINA, seg=10, soft=5),
    tube(
        [(-0.18, 0, 1.385), (-0.25, 0, 1.425), (-0.32, 0, 1.4), (-0.33, 0, 1.32), (-0.28, 0, 1.27), (-0.22, 0, 1.26)],
        0.016,
        CHINA,
        seg=8,
        soft=5,
    ),
)
character.add(
    "piece_body",
    "body",
    *as_trim(*(ball(0.017, CHINA, character.surface(0.63 + 0.00002 * a * a, a, out=0.008), seg=6) for a in range(-60, 61, 12)))
)

habit = Clip("habit", 4).key(0.3, 3.6, blink=0).key(0.7, 3.2, blink=1).key(0.7, 3.2, glad=0.7)  # hums to herself, and sways
for k in range(4):
    habit.key(0.7 + 0.8 * k, head=(-4, 10 * (-1) ** k, 0), body=(0, 3.5 * (-1) ** k, 0))

# These are for layers that move one mitten, and keep its resting angles, so that what it holds stays upright.
carry = Clip("carry", 4, loop=True, carried=False).key(0, R=(0.37, 0.26, 0.78)).key(2, R=(0.37, 0.27, 0.795))
withhold = Clip("withhold", 1, loop=True, carried=False).key(0, R=(0.58, -0.08, 1.18)).key(0.5, R=(0.58, -0.09, 1.2))
carry_board = Clip("carry_board", 4, loop=True, carried=False).key(0, L=(0.1, 0.42, 0.72)).key(2, L=(0.1, 0.42, 0.73))
recoil = Clip("recoil", 1.6).key(0.15, 1.2, cross=0.7).key(0.25, 1.2, body=(-4, -3, 8))
for k, turn in enumerate((14, -14, 12, -8)):
    recoil.key(0.3 + 0.26 * k, head=(-6, 0, turn))

# The exit starts on the chair, half a metre up and facing right. Twice the board hits the door frame; at 2.6 she has it on end.
jam = Clip("jam", 4.2).key(0, root=(0, 0, 0.54, 0, 0, 90))
for time, ahead in (
    (0.45, -0.22),
    (0.75, -0.08),
    (1.0, -0.3),
    (1.4, -0.32),
    (1.65, -0.08),
    (1.9, -0.25),
    (2.6, 0),
    (3.2, 0.3),
    (4.2, 1.84),
):
    jam.key(time, root=(0, ahead, 0.54, 0, 0, 0))
for bump in (0.75, 1.65):
    jam.key(bump - 0.05, body=()).key(bump + 0.08, body=(12, 0, 0)).key(bump + 0.35, body=(-7, 0, 0)).blink(bump)
jam.key(1.7, 2.6, cross=0).key(1.9, 2.3, cross=1, head=(8, 0, -25)).key(2.8, 4.2, head=(), glad=0.8).key(2.5, glad=0)
jam.key(0, 2.0, L=(0.1, 0.42, 0.72)).key(2.5, 4.2, L=(0.1, 0.42, 0.95, 20, -76, 30)).key(0, 4.2, R=(0.37, 0.26, 0.78))

character.clips = [habit, carry, withhold, carry_board, recoil, jam]
character.save()
