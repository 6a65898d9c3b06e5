"""The clerk in the ticket booth: lilac, round and hungry, under a green eyeshade. She eats tickets, as nobody told her what else to do."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

SIZE = 1.22

character = Character(
    "clerk",
    coat_profile=[(0.29, 0.03), (0.335, 0.32), (0.285, 0.66), (0.175, 0.92)],
    head_profile=[(0.25, 0.99), (0.305, 1.1), (0.28, 1.25), (0.175, 1.37), (0, 1.41)],
    skin="#D3A9EE",
    coat="#B9475C",
    trim="#FFF1D6",
    face=Face(smile=0.5, brows=(16, 16), spacing=0.105),
    size=SIZE,
    reach=0.96,
    droop=-0.08,
    pace=1.1,
    voice="Babble_Clerk",
    seg=30,
)
GREEN, HAIR, BLUSH = mat("#3FA36B", gloss=0.9, rim=0.4), mat("#6B3F7A", gloss=0.35), mat("#D89ADF", gloss=0.2)


def eyeshade():
    """Its inner edge follows the band round the forehead, and it droops outwards."""
    reach, inner = np.radians(np.linspace(14, 166, 25)), 0.262
    line = [(inner * math.cos(a), inner * math.sin(a)) for a in reach[::-1]]
    line += [
        ((inner + 0.17 * math.sin(t)) * math.cos(a), (inner + 0.17 * math.sin(t)) * math.sin(a))
        for a, t in zip(reach, np.linspace(0.02, math.pi - 0.02, 25))
    ]
    o = plate(line, 0.014, GREEN, rot=(0, 0, 0), b=0.005, cell=0.05)
    for v in o.data.vertices:
        v.co.z += 1.288 - 0.3 * (math.hypot(v.co.x, v.co.y) - inner)
    return o


character.add(
    "piece_hat",
    "head",
    lathe([(0.272, 1.255), (0.286, 1.262), (0.284, 1.3), (0.25, 1.308)], GREEN, soft=0, seg=36),
    eyeshade(),
    ball(1, HAIR, (0, -0.004, 1.27), (6, 0, 0), (0.272, 0.272, 0.168), 36),  # as smooth as the band that it meets
    *(ball(0.062, HAIR, character.surface(1.2, s * 100, -0.01), seg=8) for s in (-1, 1)),
)
character.add(
    "piece_hat",
    "hat",
    ball(0.1, HAIR, (0, -0.03, 1.455), seg=14),
    ball(0.055, HAIR, (0, -0.03, 1.56), seg=10),
    *as_trim(tube([(0.17, 0.04, 1.43), (-0.17, -0.09, 1.5)], 0.012, mat("#F3C64F", gloss=0.3), seg=5)),
)
for name, side in (("L", -1), ("R", 1)):  # they fill as she eats
    at = character.surface(character.eye_line - 0.1, side * 37, -0.022)
    character.add_bone(f"cheek.{name}", "head", at)
    character.add("piece_body", f"cheek.{name}", ball(0.05, BLUSH, at, seg=12))
character.add(
    "piece_body",
    "body",
    *as_trim(
        *(
            ball(1, mat("#F0C04E", gloss=0.4), character.surface(z, a, 0.006), (0, 20 * a / 40, -a), (0.045, 0.008, 0.024), 8)
            for z, a in ((0.74, -30), (0.7, 34))
        )
    ),
)  # crumbs of tickets


def booth(right, ahead, up):
    """A place in the booth, as the clerk sees it."""
    return right / SIZE, ahead / SIZE, up / SIZE


SLOT, EDGE, NAIL = booth(0.18, 0.60, 1.08), booth(0.45, 0.84, 1.09), booth(0.74, 0.80, 1.18)
LEVER = booth(0.5, 0.50, 1.20), booth(0.5, 0.50, 1.08)  # up and down; for the dinosaurs on her left, for Egypt on her right
ON_COUNTER = (0.3, 0.42, 0.885, 85, -14, 0)  # where a mitten rests


def licks(clip, *times):
    for time in times:
        clip.key(time, time + 0.5, talk=0).key(time + 0.15, time + 0.3, talk=0.5)
    return clip


idle = licks(Clip("idle", 6, loop=True, carried=False), 2.6, 3.3).blink(1.2, 4.6)  # looks out for tickets, and licks her lips
idle.key(0, body=(2, 0, 0)).key(0.6, 1.5, head=(3, 7, 26), body=(4, 4, 8)).key(2.2, 2.9, head=(3, -7, -26), body=(4, -4, -8)).key(
    3.8, 5, head=(-3, 0, 0), body=(0, 0, 0)
)
idle.key(0, 3.5, both=ON_COUNTER)
for k in range(4):  # drums on the counter
    idle.key(3.9 + 0.2 * k, R=(*ON_COUNTER[:2], 0.885 + 0.035 * (k % 2), 85 - 20 * (k % 2), -14, 0))

habit = (
    Clip("habit", 3.6).blink(2.9, slow=2).key(0.2, glad=0).key(0.6, 2.6, glad=0.6).key(3.0, glad=0)
)  # polishes the counter with her belly
for k in range(6):
    habit.key(0.5 + 0.38 * k, body=(6, 9 * (-1) ** k, 6 * (-1) ** k), head=(4, -7 * (-1) ** k, 0), both=(0.46, 0.3, 1.02, 20, 30, 0))

# No farther, or her face would lie in the machine on the counter, and a lever in her eye.
LEANING = dict(body=(6, 6, -4), L=(0.34, 0.44, 0.88, 85))
# Over the counter's edge for the ticket on the floor; gives up; once more.
strain_far = Clip("strain_far", 4, loop=True, carried=False).blink(2.95)
strain_far.key(0, body=(6, 4, 0), head=(4, 6, 16), L=LEANING["L"], R=(0.42, 0.62, 1.0, 60, 10, 0)).key(
    0.5, 2.4, head=(6, 10, 18), cross=0.6, **LEANING
).key(0, 2.9, cross=0)
strain_far.key(3.1, body=(3, 0, 0), head=(-6, -8, 0), R=(0.38, 0.5, 0.95, 60)).key(2.7, talk=0).key(3.0, talk=0.5).key(3.4, talk=0)
for k in range(7):
    strain_far.key(
        0.6 + 0.28 * k, R=(EDGE[0], EDGE[1] - 0.05 + 0.012 * k + 0.03 * (-1) ** k, EDGE[2] + 0.03 * (k % 2), 128 - 14 * (k % 2), 10, 0)
    )

strain_near = Clip("strain_near", 3, loop=True, carried=False).blink(1.2)  # looks up at whoever could help, and points
strain_near.key(0, head=(-6, 4, -2), glad=0.2, **LEANING).key(1.4, 2.6, head=(6, 10, 20)).key(0.2, 1.2, head=(-8, -6, -4))
for k in range(6):
    strain_near.key(0.25 + 0.5 * k, R=(EDGE[0], EDGE[1] - 0.06, EDGE[2] + 0.09, 104, 10, 0)).key(
        0.5 * k, R=(EDGE[0], EDGE[1] - 0.02, EDGE[2], 126, 10, 0)
    )

wave = (
    Clip("wave", 2.2).blink(0.1).key(0.35, 1.75, glad=1, head=(-4, 0, 0)).key(0.12, both=(0.3, 0.36, 0.9, 60))
)  # with both, in case one is missed
for k in range(8):
    side = (-1) ** k
    wave.key(
        0.35 + 0.18 * k,
        L=(0.52 + 0.08 * side, 0.3, 1.26, 0, 10 + 30 * side, 0),
        R=(0.52 + 0.08 * side, 0.3, 1.26, 0, 10 + 30 * side, 0),
        body=(0, 0, 0.012 * side, 0, 4 * side, 0),
    )

reach = licks(Clip("reach", 1.2, loop=True, carried=False), 0.5).key(0, body=(6, 0, 0), head=(-4, 0, 0), glad=0.7)  # gimme
for k in range(4):  # on either side of the machine, where no hand brings a ticket
    side = (-1) ** k
    reach.key(
        0.3 * k,
        L=(0.34, 0.56 + 0.04 * side, 1.0 + 0.02 * side, 74 - 20 * side, 0, 180),
        R=(0.4, 0.36 - 0.04 * side, 1.2 - 0.02 * side, 50 + 20 * side, 0, 180),
    )

AWAY = dict(body=(-13, -7, 0), head=(0, 0, -0.05, -2, 4, 0), both=(0.3, 0.26, 1.08, -10, 0, 0), cross=0.5)
lean_away = Clip("lean_away", 2, loop=True).key(0, **AWAY).key(1, body=(-15, -9, 0), head=(0, 0, -0.055, -2, 4, 12)).blink(0.4, 1.3)

RAISED = dict(R=(0.31, 0.60, 1.14, 0, 0, 0), L=ON_COUNTER, head=(0, 5, 0), glad=0.8)
offer_five = (
    Clip("offer_five", 3, loop=True, carried=False)
    .blink(1)
    .key(0, **RAISED)
    .key(0.75, 2.25, R=(0.33, 0.60, 1.16, 0, 10, 0), head=(0, -4, 0))
    .key(1.5, R=RAISED["R"], head=(0, 5, 0))
)
high_five = (
    Clip("high_five", 1, carried=False)
    .key(0, **RAISED)
    .key(0.07, R=(0.34, 0.34, 1.2, -40, 0, 0), body=(-6, 0, 10))
    .key(0.25, 0.7, glad=1, head=(-8, 0, 0))
    .key(0.42, 0.6, root=(0, 0, 0.05, 0, 0, 0), both=(0.46, 0.24, 1.3, 0, 24, 0), body=())
    .key(0.3, root=())
)


def eat(name, seconds, hand, pull):
    """The ticket is in the clerk's mouth at .6. She chews, with her cheeks full, and pulls a lever."""
    c = (
        Clip(name, seconds, carried=False)
        .key(0.22, R=(0.4, 0.4, 1.05, 20))
        .key(0.35, 0.4, R=(*SLOT, 74, 0, 150), head=(10, 0, 6), body=(6, 0, 0))
        .key(0.6, 0.75, R=(0.04, 0.42, 1.06, 20, -44, 170), head=(-9, 0, 0), body=(-2, 0, 0))
    )
    c.key(1.15, R=ON_COUNTER).key(0.3, talk=0).key(0.45, 0.6, talk=1).key(0.72, talk=0)
    full = dict.fromkeys(("cheek.L", "cheek.R"), (0, 0, 0, 0, 0, 0, 1.9))
    c.key(0.6, pull, **dict.fromkeys(full, ())).key(0.8, **full)
    for k in range(int((pull - 1.1) / 0.22)):  # from one cheek to the other
        side, time = (-1) ** k, 0.95 + 0.22 * k
        c.key(
            time,
            head=(-2 + 4 * (k % 2), 3 * side, 5 * side),
            talk=0.3 * (k % 2),
            **{"cheek.L": (0, 0, 0, 0, 0, 0, 1.7 + 0.3 * side), "cheek.R": (0, 0, 0, 0, 0, 0, 1.7 - 0.3 * side)},
        )
    c.key(1, glad=0).key(1.3, pull - 0.5, glad=0.8).key(pull - 0.1, glad=0, talk=0).key(pull - 0.35, head=(-8, 0, 0))  # swallows
    up, down = LEVER
    side = 1 if hand == "R" else -1
    c.key(pull - 0.75, **{hand: ON_COUNTER}).key(pull - 0.3, pull - 0.12, **{hand: (*up, 66)}).key(pull, pull + 0.25, **{hand: (*down, 90)})
    return (
        c.key(pull - 0.2, body=(-2, 0, 0))
        .key(pull, pull + 0.2, body=(9, 7 * side, 4 * side), head=(0, 0, 8 * side))
        .key(pull + 0.6, body=(), head=())
    )


eat_green = eat("eat_green", 5, "L", 2.6).key(3.8, R=ON_COUNTER, glad=0).key(4.2, 5, **RAISED)
eat_gold = (
    eat("eat_gold", 8.4, "R", 2.8)
    .key(3.6, glad=0)
    .key(3.9, 4.4, glad=1, body=(-4, 0, 0), both=(0.12, 0.40, 0.93, 10, -60, 170))
    .key(4.7, glad=0)
)  # pats what shows of her full belly


def shutter(height):
    return (0.26, *booth(0, 0.52, height)[1:], 30, 0, 20)


eat_gold.key(4.75, 5.0, both=shutter(1.74), head=(-10, 0, 0), body=(0, 0, 0.02, 0, 0, 0)).key(6.0, 7.0, L=shutter(1.3), head=(2, 0, 0)).key(
    6.0, R=shutter(1.3)
)
eat_gold.key(6.25, R=(*NAIL[:2], NAIL[2] + 0.06, 40)).key(6.4, 6.62, R=(*NAIL, 30)).key(6.51, R=(*NAIL[:2], NAIL[2] + 0.06, 30)).key(
    6.3, 6.6, head=(4, 6, 24)
).key(7.0, R=shutter(1.3), head=()).key(7.9, 8.4, both=shutter(0.98), body=(6, 0, 0), head=(4, 0, 0))
eat_gold.blink(7.2, slow=2)

character.clips = [idle, habit, strain_far, strain_near, wave, reach, lean_away, offer_five, high_five, eat_green, eat_gold]
character.save()
