"""Karen, of Forecasts: slim and exact, with a pencil through a tall bun, and the figures round her hem. Her board is an item.

talk_idle_1, talk_idle_2    replace the shared ones: she holds the board in her left mitten, and points things out on it. Her lines take no other gesture
wave                        replaces the shared one
frozen                      loops: the board stands before her chest, its middle at (0, .27, .93), between her mittens. All of her is within .4 m of the middle, and 1.9 m tall
shiver                      1.2 s, loops: just thawed
habit                       she counts

`board_place` is the middle of the board while she talks, upright and facing ahead; the mitten holds its lower edge."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

character = Character(
    "karen",
    coat_profile=[(0.225, 0.03), (0.24, 0.34), (0.205, 0.74), (0.125, 1.0)],
    head_profile=[(0.175, 1.09), (0.212, 1.23), (0.203, 1.38), (0.135, 1.49), (0, 1.525)],
    skin="#F3B9B4",
    coat="#CFE2BF",
    trim="#4E7F63",
    face=Face(smile=0.1, brows=(-2, -2), spacing=0.088),
    size=0.98,
    reach=0.95,
    lean=0,
    pace=1,
    voice="Babble_Karen",
)
HAIR, BARS = mat("#4A2F55", gloss=0.45), mat("#4E7F63", gloss=0.2)

character.add(
    "piece_hat",
    "head",
    lathe([(0.196, -0.06), (0.216, 0.0), (0.196, 0.07), (0.12, 0.135), (0, 0.15)], HAIR, (0, -0.025, 1.39), (17, 0, 0), soft=2, seg=24),
)
tiers = [(0.125, 0)]
for k, r in enumerate((0.128, 0.112, 0.094, 0.074)):  # each a fifth smaller than the last
    tiers += [(r, 0.02 + 0.098 * k), (r, 0.075 + 0.098 * k), (r * 0.8, 0.098 * (k + 1))]
character.add("piece_hat", "hat", lathe([*tiers, (0, tiers[-1][1] + 0.012)], HAIR, (0, -0.045, 1.495), (5, 0, 0), soft=2, seg=20))
PENCIL = (0, -0.055, 1.665)
character.add_bone("pencil", "hat", PENCIL)
lead = [
    lathe([(0, -0.24), (0.017, -0.24), (0.017, -0.21)], mat("#E4778A", gloss=0.3), soft=0, seg=8),
    lathe([(0.017, -0.21), (0.017, 0.17)], mat("#F2B93B", gloss=0.5), soft=0, seg=8),
    lathe([(0.017, 0.17), (0.006, 0.215)], mat("#F3DDB5"), soft=0, seg=8),
    lathe([(0.007, 0.212), (0, 0.235)], mat(INK), soft=0, seg=6),
]
character.add("piece_hat", "pencil", *as_trim(*group(lead, PENCIL, (0, 72, 0))))
for k in range(13):  # up and up, all the way round
    a, top = -96 + 16 * k, 0.13 + 0.022 * k
    lines = [[character.surface(z, a + x, 0.004) for x in (4.6, -4.6)] for z in (0.11, (0.11 + top) / 2, top)]
    character.add("piece_body", "body", *as_trim(loft(lines, BARS, closed=False)))

BOARD = (-0.49, 0.40, 0.99)  # her own left: -X
HELD = (0.49, 0.335, 0.735, 4, 0, 0)
character.add_place("board_place", "hand.L", BOARD, HELD)


def tap(clip, time, across, up):
    """With the right mitten, so far from the board's middle."""
    x, y, z = BOARD[0] + across + 0.15, BOARD[1] + 0.07, BOARD[2] + up - 0.07
    return clip.key(time - 0.14, R=(x + 0.05, y + 0.05, z + 0.02, 10, -64, 150)).key(time, time + 0.1, R=(x, y, z, 10, -64, 150))


talk_1 = (
    Clip("talk_idle_1", 4, loop=True, carried=False)
    .blink(1.1, 2.9)
    .key(0, L=HELD, R=(0.34, 0.3, 0.92, 20, 0, 60))
    .key(0, head=(0, 3, -4), body=(0, 0, -3))
)
for k in range(3):  # bar by bar
    tap(talk_1, 0.6 + 0.45 * k, -0.1 + 0.1 * k, -0.06 + 0.06 * k).key(0.6 + 0.45 * k, head=(5 - 3 * k, 4, -24 + 4 * k))
talk_1.key(2.1, 3.2, R=(0.36, 0.34, 1.05, 10, 10, 20), head=(-3, -3, 6), body=(0, 0, 3)).key(2.5, R=(0.36, 0.36, 0.98, 30, 10, 20)).key(
    2.8, R=(0.36, 0.34, 1.05, 10, 10, 20)
)
talk_2 = (
    Clip("talk_idle_2", 4, loop=True, carried=False).blink(0.5, 3.4).key(0, L=HELD, R=(0.3, 0.36, 0.9, 40, -10, 80)).key(0, head=(2, 0, 0))
)
talk_2.key(1, 1.5, R=(0.32, 0.34, 1.0, 0, 0, 0), head=(-4, 0, 0)).key(1.25, head=(6, 0, 0)).key(
    2.1, L=(0.45, 0.435, 0.79, 4, 0, 0), body=(4, 0, 4)
).key(2.9, L=(0.45, 0.475, 0.79, 4, 0, 0), body=(4, 0, 4), head=(0, 7, 4)).key(2.1, head=(0, 7, 4))

wave = Clip("wave", 1.9).blink(0.2).key(0.35, 1.45, glad=0.5).key(0.3, 1.5, head=(-2, 0, 0))  # thrice to either side, by equal angles
for k in range(6):
    wave.key(0.35 + 0.19 * k, 0.44 + 0.19 * k, R=(0.46 + 0.03 * (-1) ** k, 0.26, 1.22, 0, 20 * (-1) ** k, 0))

frozen = Clip("frozen", 0.5, loop=True, springs=False, carried=False).key(
    0, both=(0.272, 0.275, 0.86, 4, 0, 90), head=(-3, 0, 0), talk=0.55, blink=0
)
shiver = (
    Clip("shiver", 1.2, loop=True, carried=False)
    .key(0, cross=0.4, body=(5, 0, 0), head=(6, 0, 0), L=(-0.09, 0.3, 0.86, 10, -70, 170), R=(-0.09, 0.36, 0.94, 10, -70, 170))
    .key(0.6, cross=0.4)
)
for k in range(24):
    s = (-1) ** k
    shiver.key(0.05 * k, root=(0.006 * s, 0, 0, 0, 0.8 * s, 0), head=(6, 1.6 * s, 0), hat=(0, 3 * s, 0), talk=0.2 + 0.15 * s)

habit = Clip("habit", 4.2, carried=False).blink(0.2, 3.7)  # one, two, three, four; and the one behind her
for k, turn in enumerate((-36, -12, 12, 36)):
    x = 0.42 * math.sin(math.radians(turn))
    habit.key(0.4 + 0.5 * k, 0.6 + 0.5 * k, head=(0, 0, turn), R=(x + 0.12, 0.5, 0.86, 40, 0.5 * turn, 0)).key(
        0.5 + 0.5 * k, R=(x + 0.12, 0.58, 0.82, 62, 0.5 * turn, 0), head=(6, 0, turn), talk=0.4
    ).key(0.4 + 0.5 * k, 0.65 + 0.5 * k, talk=0)
habit.key(2.5, 2.9, head=(0, 4, 62), body=(0, 0, 24), R=(0.5, 0.2, 1.0, 40, 60, 0)).key(2.7, talk=0.4).key(2.5, 2.9, talk=0).key(
    3.2, 3.4, head=(8, 0, 0), body=(), R=(0.28, 0.34, 0.9, 20, -10, 150)
).key(3.1, glad=0).key(3.4, glad=0.5)

character.clips = [talk_1, talk_2, wave, frozen, shiver, habit]
character.save()
