"""The hen who tops up the slushie machine: half the size of anybody else, and all jerks. The tank is to her right."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *
from kit.acting import mitten_rotation

character = Character(
    "chicken",
    coat_profile=[(0.24, 0.03), (0.36, 0.24), (0.32, 0.52), (0.16, 0.8)],
    head_profile=[(0.19, 0.88), (0.225, 1.02), (0.21, 1.17), (0.13, 1.29), (0, 1.33)],
    skin="#FFF6E4",
    coat="#F3E3C8",
    trim="#E8799F",
    face=Face(nose="#F5B02E", smile=-0.2, brows=(10, 10), spacing=0.11),
    size=0.5,
    pace=1.4,
    voice="",
)
COMB, BEAK, JUG, SLUSH = (
    mat("#E4574C", gloss=0.4),
    mat("#F5B02E", gloss=0.5),
    mat("#8FCFD2", gloss=0.7, rim=0.2),
    mat("#FF6FB0", gloss=0.6, emit=0.2),
)
LIP, POURING, SPECK = Vector((0, 0.35, 0.27)), (0.5, -0.24, 1.82, 0, 68, -90), 40

character.add(
    "piece_hat",
    "hat",
    *(
        ball(1, COMB, (0, y, z), (lean, 0, 0), (0.04, 0.065, h), 12)
        for y, z, h, lean in ((0.11, 1.34, 0.09, -30), (0.01, 1.4, 0.125, 0), (-0.1, 1.35, 0.1, 30))
    )
)
character.add(
    "piece_hat",
    "head",
    lathe(
        [(0.075, 0), (0.06, 0.06), (0, 0.16)],
        BEAK,
        character.surface(character.eye_line - 0.07, out=-0.02),
        (-96, 0, 0),
        (1, 0.75, 1),
        12,
        2,
    ),
    *(ball(1, COMB, character.surface(0.9, 9 * s, 0.025), scale=(0.03, 0.03, 0.06), seg=10) for s in (-1, 1))
)
character.add(
    "piece_body",
    "body",
    *(
        ball(1, mat("#FFF6E4", gloss=0.2), (0.09 * s, -0.38, 0.5 - 0.04 * abs(s)), (32, 22 * s, 0), (0.06, 0.07, 0.2), 10)
        for s in (-1, 0, 1)
    ),
    *(ball(1, BEAK, (0.14 * s + 0.045 * t, 0.3, 0.03), (0, 0, -20 * t), (0.03, 0.09, 0.03), 8) for s in (-1, 1) for t in (-1, 0, 1)),
    *(ball(1, BEAK, (0.14 * s, -0.16, 0.022), scale=(0.05, 0.22, 0.022), seg=10) for s in (-1, 1))
)  # the heels: from behind, too, she stands
character.add_held(
    "prop_jug",
    "hand.R",
    lathe(
        [(0, -0.06), (0.1, -0.06), (0.135, 0.03), (0.1, 0.18), (0.115, 0.26), (0.1, 0.255), (0.085, 0.2)], JUG, (0, 0.2, 0), soft=2, seg=16
    ),
    lathe([(0.095, 0.22), (0, 0.22)], SLUSH, (0, 0.2, 0), soft=0, seg=12),
    tube([(0, 0.29, 0.23), LIP], 0.028, JUG, soft=0, seg=8),
    tube([(0, 0.1, 0.2), (0, 0.02, 0.18), (0, 0.01, 0.06), (0, 0.08, 0.01)], 0.018, JUG, seg=6, soft=2),
)

# The stream rests as a speck where the lip will be, and its bone blows it up.
source = Vector(POURING[:3]) + mitten_rotation(1, *POURING[3:]) @ LIP
character.add_bone("stream", "root", source)
character.add(
    "prop_jug",
    "stream",
    *as_trim(
        tube([source + Vector(p) / SPECK for p in ((0, 0, 0), (0.03, 0, -0.1), (0.04, 0, -0.66))], 0.018 / SPECK, SLUSH, seg=6, soft=2)
    )
)


def jerk(clip, *poses):
    """(second, head): each pose is reached at once, and held until the next."""
    for (time, head), (until, _) in zip(poses, [*poses[1:], (clip.seconds, ())]):
        clip.key(time, until - 0.06, head=head)


idle = (
    Clip("idle", 6, loop=True, springs=False, carried=False)
    .blink(0.5, 2.9, 5.3)
    .key(0.7, 5, R=())
    .key(1.3, 4.4, R=(*POURING[:3], 0, 0, -90))
    .key(1.7, 4, R=POURING)
)
idle.key(1.65, 4.05, stream=(0, 0, 0, 0, 0, 0, 1)).key(1.8, 3.95, stream=(0, 0, 0, 0, 0, 0, SPECK)).key(0.7, 5, body=()).key(
    1.3, 4.4, body=(0, 0, 0.03, 0, 7, 0)
)
jerk(
    idle,
    (0, ()),
    (0.8, (0, 0, 40)),
    (1.5, (-14, 12, 48)),
    (2.4, (0, -14, -10)),
    (2.9, (8, 10, 50)),
    (3.6, (-10, 0, 36)),
    (4.6, (0, 16, -16)),
    (5.4, ()),
)

habit = (
    Clip("habit", 3, springs=False).key(0.3, 2.4, R=(0.3, 0.2, 0.62, 0, 0, 70)).key(2, 2.7, glad=1).key(1.8, glad=0)
)  # pecks at the jug when nobody looks
jerk(
    habit,
    (0.2, (0, 0, -40)),
    (0.6, (0, 0, 30)),
    (1, (0, 0.06, -0.03, 42, 0, 10)),
    (1.2, (10, 0, 10)),
    (1.4, (0, 0.06, -0.03, 42, 0, 10)),
    (1.6, (-25, 0, 0)),
    (2.6, ()),
)

# She starts, makes sure that it wasn't her, and leaves by the hatch behind her.
leave = (
    Clip("walk_away", 5.5)
    .key(0.1, 0.5, both=(0.6, 0.1, 1.15, 0, 50, 0), talk=1)
    .key(0.8, talk=0, both=())
    .key(1.2, 2, cross=1)
    .key(0.2, root=(0, 0, 0.2, 0, 0, 0))
    .key(0.4, 2.1, root=())
)
leave.key(2.3, 5, both=(0.2, 0.32, 0.62, 0, 0, 70))  # with the jug before her, she fits through the door
jerk(leave, (0.1, (-18, 0, 0)), (0.7, (14, 0, 55)), (1.2, (0, 12, 0)), (1.6, (14, 0, 55)), (2, ()))
for step in range(9):
    time, side = 2.5 + 0.28 * step, (-1) ** step
    leave.key(time, root=(0, -0.24 * step, 0, 0, 7 * side, 180)).key(time + 0.14, root=(0, -0.24 * (step + 0.5), 0.04, 0, 0, 180))
leave.key(5.5, root=(0, -2.2, 0, 0, 0, 180))

character.clips = [idle, habit, leave]
character.save()
