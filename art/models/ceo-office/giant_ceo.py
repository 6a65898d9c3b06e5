"""The CEO after his wish for growth: twelve times as large, and asleep with open eyes. His feet are at (0, -7.4, 17), and he looks into the room.

idle        6 s, loops: he floats, and turns with his hat, which Perk steers by its brim
wake        3 s: the spirals leave his eyes at 1.0
awake       5 s, loops, while he talks
dropCube    3.6 s: the cube slips at .45. From 1.2 on he shrinks before the window, notices at 2.6 that nothing carries him, and falls at 3.1

He takes no fidgets: the shared ones would let go of the cube.

`perch` is Perk's place, on the brim before the crown, and `cube_place` the cube's, above his right mitten."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

SIZE, FEET = 9, (0, 17, -7.4)
character = ceo("giant_ceo", size=SIZE, seg=40)
character.add_place("perch", "hat", (0.01, 0.245, 1.395))
WHITE, SWIRL = mat("#F1E4FF", emit=0.75), mat("#6A2FA0", emit=0.25)
for side, bone in ((-1, "spiral.L"), (1, "spiral.R")):
    eye = character.surface(character.eye_line, side * 24, 0.028)
    character.add_bone(bone, "head", eye)
    line = [
        eye + Vector((r * math.cos(a), 0.012, r * math.sin(a)))
        for a, r in zip(np.linspace(0, side * 5.4 * math.pi, 34), np.linspace(0.004, 0.076, 34))
    ]
    character.add(
        "piece_hat",
        bone,
        *as_trim(
            lathe([(0.088, -0.03), (0.09, 0), (0.06, 0.008), (0, 0.01)], WHITE, eye, (-90, 0, 0), soft=0, seg=24),
            tube(line, 0.0085, SWIRL, seg=4, soft=0),
        )
    )


def at(side, x, y, z, *angles):
    """A mitten's place, from one outside the window."""
    return (side * (FEET[0] - x) / SIZE, (FEET[1] - y) / SIZE, (z - FEET[2]) / SIZE, *angles)


HOLD = at(1, -2.45, 13.2, 1.75, 84, 0, 178)  # palm up, under the cube
LIMP = at(-1, 3.3, 14.2, 2.0, 120, 0, 20)
character.add_place("cube_place", "hand.R", (HOLD[0], HOLD[1] + 0.07, HOLD[2] + 0.17), HOLD)


def spirals(turns=0.0, size=1.0):
    return {"spiral.L": (0, 0, 0, 0, -360 * turns, 0, size), "spiral.R": (0, 0, 0, 0, 360 * turns, 0, size)}


idle = Clip("idle", 6, loop=True, carried=False).key(0, talk=0.25, R=HOLD, L=LIMP, **spirals()).key(6, **spirals(3)).key(3, talk=0.45)
idle.key(0, root=()).key(1.5, root=(0.012, 0, 0.025, 0, 1, 0)).key(3, root=(0, 0, -0.01, 0, 0, 0)).key(
    4.5, root=(-0.012, 0, 0.025, 0, -1, 0)
)
idle.key(0, 3, hat=()).key(0.7, 2.1, hat=(0, 0, 5)).key(3.7, 5.1, hat=(0, 0, -5)).key(0, 3, head=(0, 0, 0)).key(
    1.3, 2.4, head=(2, 4, 6)
).key(4.3, 5.4, head=(2, -4, -6)).key(1.6, body=(0, 1, 3)).key(4.6, body=(0, -1, -3))
idle.key(1.5, R=at(1, -2.45, 13.2, 1.95, 84, 0, 178), L=at(-1, 3.3, 14.2, 1.75, 128, 0, 20)).key(
    4.5, R=at(1, -2.45, 13.2, 1.6, 84, 0, 178), L=at(-1, 3.3, 14.2, 2.2, 112, 0, 20)
)

gone = spirals(2.2, 0.001)
wake = (
    Clip("wake", 3, carried=False)
    .key(0, R=HOLD, L=LIMP, talk=0.25, **spirals())
    .key(0.7, **spirals(2, 1.12))
    .key(1.0, 3, **gone)
    .key(0.3, head=(4, 0, 0))
    .key(0.45, head=(0, 0, 22))
    .key(0.65, head=(0, 0, -22))
    .key(0.85, head=(0, 0, 14))
    .key(1.05, head=(0, 0, 0))
)
wake.key(1.0, talk=0).blink(1.1, 1.45, 2.5).key(1.9, 3, R=HOLD, L=at(-1, 2.6, 13.6, 2.4, 20, 0, 150)).key(1.7, head=(8, 6, 10)).key(
    2.4, 3, head=(10, 4, 0), body=(5, 0, 0)
).key(1.8, glad=0).key(2.3, 3, glad=0.6)

PUZZLED = dict(R=HOLD, L=at(-1, 2.6, 13.6, 2.4, 20, 0, 150), head=(10, 4, 0), body=(5, 0, 0), glad=0.6)
awake = (
    Clip("awake", 5, loop=True, carried=False)
    .blink(1.2, 3.6)
    .key(0, **PUZZLED, **gone)
    .key(5, **gone)
    .key(1.4, head=(12, -5, -12))
    .key(2.8, head=(8, 6, 20), L=at(-1, 2.9, 13.6, 2.8, 10, 20, 150))
    .key(3.6, head=(8, 6, 20))
)

drop = (
    Clip("dropCube", 3.6, carried=False)
    .key(0, **PUZZLED, **gone)
    .key(3.6, **gone)
    .key(0.3, R=at(1, -2.45, 13.2, 1.95, 84, 0, 178), head=(10, 6, 24))
    .key(0.5, R=at(1, -2.7, 13.4, 1.5, 84, 60, 178))
    .key(0.8, R=at(1, -2.6, 13.1, 2.2, 20, 10, 100))
)
drop.key(0.55, talk=0).key(0.75, 1.2, talk=1, head=(18, 6, 26)).key(0.4, glad=0.6).key(0.6, glad=0).key(
    1.5, talk=0, head=(6, 0, 0), body=(3, 0, 0)
).key(1.7, 2.4, both=at(1, -2.8, 13.8, 2.2, 30, 40, 160), head=(0, 12, 0)).blink(1.6, 2.75)
drop.key(2.6, 3.0, both=at(1, -2.8, 13.8, 1.6, 30, 20, 90), head=(26, 0, 0)).key(
    3.05, 3.6, both=at(1, -2.6, 13.6, 5.6, 60, 20, 90), head=(-20, 0, 0), talk=1
)
FACE = 1.18  # he shrinks towards it
for time, scale, low in (
    (1.2, 1, 0),
    (1.45, 1.04, 0),
    (1.9, 0.55, 0),
    (2.4, 0.17, 0),
    (2.5, 0.15, 0),
    (3.1, 0.15, 0.01),
    (3.3, 0.15, 0.12),
    (3.6, 0.15, 0.6),
):
    drop.key(time, root=(0, 0, FACE * (1 - scale) - low, 0, 0, 0, scale))

character.clips = [idle, wake, awake, drop]
character.save()
