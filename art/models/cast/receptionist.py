"""The receptionist, who has seen it all: a bun like soft ice, round glasses, heavy lids. She stands on a step behind her counter."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

character = Character(
    "receptionist",
    coat_profile=[(0.275, 0.03), (0.29, 0.3), (0.245, 0.62), (0.15, 0.9)],
    head_profile=[(0.205, 1.01), (0.245, 1.16), (0.235, 1.32), (0.15, 1.45), (0, 1.49)],
    skin="#B79BE3",
    coat="#E9B23C",
    trim="#FFF1D6",
    face=Face(smile=0.55, brows=(4, -8), lids=0.27),
    size=1.16,
    reach=0.92,
    lean=-1,
    pace=0.85,
    voice="Babble_Receptionist",
)
HAIR, FRAME = mat("#5B3366", gloss=0.35), mat("#2F6B6B", gloss=0.7)


def swirl(turns=4, rows=6, seg=22):
    """Hair piled up like soft ice: one groove spirals to the top."""

    def point(k, j):
        a, t = 2 * math.pi * j / seg, k / (turns * rows)
        ridge = math.sqrt(max(0, 1 - (2 * ((k / rows + j / seg) % 1) - 1) ** 2))
        r = (0.225 - 0.16 * t) * (0.76 + 0.24 * ridge) * min(1, (1 - t) * 9)
        return r * math.cos(a), r * math.sin(a) - 0.045, 1.43 + 0.46 * t

    return loft([[(0, -0.045, 1.43)] * seg] + [[point(k, j) for j in range(seg)] for k in range(turns * rows + 1)], HAIR)


character.add(
    "piece_hat",
    "head",
    lathe(
        [(0.17, -0.075), (0.245, -0.07), (0.275, -0.01), (0.255, 0.06), (0.19, 0.115), (0, 0.15)],
        HAIR,
        (0, -0.035, 1.365),
        (17, 0, 0),
        seg=32,
        soft=3,
    ),
)
character.add(
    "piece_hat",
    "hat",
    swirl(),
    ball(0.052, HAIR, (0, -0.045, 1.9), seg=12),
    *as_trim(
        tube([(0.3, 0.02, 1.56), (0, -0.015, 1.655), (-0.32, -0.05, 1.755)], 0.016, mat("#F3C64F", gloss=0.3), seg=6, soft=0),
        ball(0.026, mat("#E4574C"), (0.3, 0.02, 1.56), seg=10),
    )
)
for side in (-1, 1):
    lens = tube(
        [(0.068 * math.cos(a), 0, 0.064 * math.sin(a)) for a in np.linspace(0, 2 * math.pi, 18, endpoint=False)],
        0.0085,
        FRAME,
        character.surface(1.205, 22 * side, out=0.034),
        (0, 0, -17 * side),
        seg=5,
        soft=0,
        closed=True,
    )
    character.add(
        "piece_hat", "head", *as_trim(lens, ball(0.022, mat(BRASS, gloss=1, metal=1), character.surface(1.09, 86 * side, out=0.022), seg=8))
    )

habit = Clip("habit", 3.6).blink(0.5, slow=8).key(0.6, glad=0).key(1.0, 2.1, glad=0.35).key(2.5, glad=0)  # plumps her bun, which wobbles
habit.key(0.2, R=(0.36, 0.24, 0.78)).key(0.7, 2.1, head=(-5, -7, -12), body=(-1, -2, 4)).key(2.6, head=(-7, 3, 6)).key(
    3.0, head=(2, 0, 0)
).key(0.8, 2.5, hat=())
for time in (0.95, 1.35, 1.75):
    habit.key(time - 0.2, R=(0.36, -0.02, 1.38, 0, 14, 90)).key(time, R=(0.21, -0.03, 1.47, 0, -18, 90)).key(
        time + 0.1, hat=(0, -6, 0)
    ).key(time + 0.3, hat=(0, 2.5, 0))
habit.key(2.2, R=(0.42, 0.08, 1.34, 0, 30, 60)).key(2.9, R=(0.39, 0.24, 0.80))

look = Clip("look", 5).blink(1.6, 3.0, 4.5)  # left, right, down at the desk, and all is in order
look.key(0.5, 1.5, head=(0, -3, -26)).key(2, 2.9, head=(-1, 3, 26)).key(3.5, head=(17, 0, -6)).key(4, head=(18, 0, 8)).key(
    4.4, head=(16, 2, 4)
)
look.key(0.7, 1.5, body=(0, 1, -9)).key(2.2, 3, body=(0, -1, 10)).key(3.6, 4.5, body=(4, 0, 0))
look.key(3.1, both=()).key(3.6, 4.4, both=(0.28, 0.36, 0.84, 80, -14, 0)).key(3.8, 4.15, R=(0.28, 0.36, 0.87, 62, -14, 0)).key(
    3.97, R=(0.28, 0.36, 0.84, 82, -14, 0)
)

startled = Clip("startled", 1.4).key(0.15, 0.5, talk=0.8).key(0.8, talk=0).blink(0.75, 1.0)  # up like a cork, down like a lady
startled.key(0.1, root=(), head=(0, 0, -0.03, 4, 0, 0), both=(), hat=()).key(
    0.25, root=(0, -0.04, 0.1, 0, 0, 0), body=(-6, 0, 0), head=(0, 0, 0.03, -8, 0, 0)
)
startled.key(0.42, 0.8, root=(0, -0.04, 0, 0, 0, 0), body=(-4, 0, 0), head=(-4, 0, 0)).key(0.38, hat=(0, 0, 0.07, 0, 0, 0)).key(
    0.2, 0.52, hat=()
)
startled.key(0.26, both=(0.45, 0.25, 1.2, -8, 28, 0)).key(0.5, 0.85, both=(0.38, 0.27, 1.08, 0, 14, 10))

play = Clip("play", 2.4, loop=True).key(0, cross=0.6).blink(1.9)  # leans into every jump; the game hangs her pad between the mittens
play.key(0, body=(4, 0, 8), head=(9, 0, 12), both=(0.15, 0.36, 0.82, 50, -10, 95)).key(0.7, body=(5, 5, 8), head=(10, 7, 12)).key(
    1.5, body=(3, -4, 8), head=(6, -6, 12)
)
for i in range(6):
    hand = "LR"[i % 3 > 0]
    play.key(0.1 + 0.38 * i, 0.36 + 0.38 * i, **{hand: (0.15, 0.36, 0.82, 50, -10, 95)}).key(
        0.22 + 0.38 * i, **{hand: (0.145, 0.36, 0.845, 62, -10, 95)}
    )

turn = Clip("turn", 2).blink(1.3).key(0.4, 1.3, head=(6, 0, 22), body=(4, 0, 6))  # a shove for the monitor on her right, at .7
turn.key(0.45, R=(0.5, 0.36, 1.0, 10, 10, 50)).key(0.7, R=(0.46, 0.48, 1.0, 15, 0, 50)).key(1.05, R=(0.24, 0.56, 1.0, 20, -15, 70)).key(
    1.5, R=(0.34, 0.36, 0.9, 30, 10, 40)
)

point = Clip("point", 2.2).blink(0.05)  # the cast's own would run into the monitor, and lower down she would cover her bubble
point.key(0.28, L=(0.4, 0.12, 1.12, -10, 10, 60), body=(-3, 0, -7), head=(-4, 0, 5)).key(
    0.48, 0.9, 1.6, L=(0.56, 0.16, 1.4, 14, 48, 40)
).key(0.72, L=(0.5, 0.14, 1.36, 4, 36, 40))
point.key(0.52, 1.6, body=(2, -1.5, 3), head=(0, -3, -18)).key(0.72, head=(-4, -3, -20)).key(0.92, head=(3, -3, -20))

nails = (
    Clip("nails", 3.6).blink(1.7, slow=3).key(0.6, 2.9, head=(10, 6, -16), L=(0.26, 0.42, 0.98, 10, 0, 170))
)  # inspects nails that a mitten doesn't have
nails.key(1.3, L=(0.34, 0.5, 1.02, -10, 14, 170)).key(2.1, L=(0.14, 0.36, 0.98, 20, -10, 170)).key(2.0, 2.5, talk=0).key(2.25, talk=0.35)

drum = Clip("drum", 3.4).key(
    0.5, 2.9, blink=0.45, body=(5, -4, 0), head=(4, -12, 0), L=(0.2, 0.25, 0.9, 0, -25, 90)
)  # cheek on one mitten, the other drums
for i in range(7):
    drum.key(0.6 + 0.32 * i, R=(0.3, 0.4, 0.79, 65, 0, 0)).key(0.76 + 0.32 * i, R=(0.3, 0.4, 0.76, 90, 0, 0))

character.clips = [habit, look, startled, play, turn, point, nails, drum]
character.save()
