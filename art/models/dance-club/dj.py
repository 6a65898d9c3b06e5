"""The DJ: blue and lanky, between two headphones as big as buns. He plays over a desk of 1.05 m."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

character = Character(
    "dj",
    coat_profile=[(0.19, 0.03), (0.205, 0.4), (0.178, 0.84), (0.112, 1.14)],
    head_profile=[(0.155, 1.22), (0.198, 1.34), (0.2, 1.49), (0.145, 1.62), (0, 1.67)],
    skin="#5FA8F0",
    coat="#FF4FA0",
    trim="#FFB23E",
    face=Face(smile=0.8, brows=(10, -6), lids=0.35, spacing=0.085),
    reach=0.98,
    droop=-0.06,
    lean=2,
    pace=1.1,
    voice="Babble_Deejay",
    buttons=0,
    seg=28,
)
SHELL, PAD, LABEL = mat("#FFB23E", gloss=0.8), mat(INK, gloss=0.6), mat("#3BC9F0", gloss=0.5)
for s in (-1, 1):
    character.add(
        "piece_hat",
        "head",
        *group(
            [
                cylinder(0.115, 0.055, PAD, b=0.022, seg=16),
                cylinder(0.1, 0.05, SHELL, (0, 0, 0.05), b=0.02, seg=16),
                *as_trim(disc(0.045, 0.012, LABEL, (0, 0, 0.1), seg=12)),
            ],
            (s * 0.172, 0, 1.43),
            (0, s * 90, 0),
        )
    )
character.add(
    "piece_hat",
    "head",
    tube([(-0.235, 0, 1.47), (-0.205, -0.01, 1.68), (0, -0.02, 1.77), (0.205, -0.01, 1.68), (0.235, 0, 1.47)], 0.022, SHELL, seg=7, soft=4),
)
character.add(
    "piece_hat",
    "hat",
    *(
        tube(
            [(0, -0.02 + 0.05 * k, 1.63), (0, -0.03 + 0.06 * k, 1.7 + 0.02 * k), (0, 0.03 + 0.08 * k, 1.76 + 0.02 * k)],
            lambda t: 0.045 * (1 - t) ** 0.7 + 0.012,
            mat("#2A3F8F", gloss=0.4),
            seg=7,
            soft=1,
        )
        for k in (-1, 0, 1)
    )
)
at = character.surface(0.78, 0, 0.004)  # a record on his chest
character.add(
    "piece_body",
    "body",
    *as_trim(
        ball(1, PAD, at, scale=(0.092, 0.016, 0.092), seg=16),
        ball(1, LABEL, at + Vector((0, 0.012, 0)), scale=(0.034, 0.009, 0.034), seg=10),
    )
)

RECORD, PHONE = (0.36, 0.30, 1.08, 92, -4, 0), (0.27, 0.03, 1.44, 0, -20, 90)
mix = Clip("mix", 4 * BEAT, loop=True, carried=False)  # scratches, with one phone off the ear
for beat in range(4):
    side = (-1) ** beat
    mix.key(beat * BEAT, root=(0, 0, -0.01, 0, 0, 0), body=(7, 4 * side, 6 * side), head=(10, 10, 6 * side)).key(
        (beat + 0.5) * BEAT, root=(0, 0, 0.03, 0, 0, 0), body=(1, 0, 0), head=(-7, 12, 0)
    ).key(beat * BEAT, L=PHONE)
for half in range(8):  # to and fro on the first two beats, then he lets it run
    x, y, z, *turn = RECORD
    mix.key(
        half * BEAT / 2,
        R=(x + 0.05 * (-1) ** half, y + 0.03 * (-1) ** half, z, *turn)
        if half < 5
        else (x + 0.02, y - 0.02, z + (0.07 if half < 7 else 0.03), 60, 10, 0),
    )
mix.key(0, glad=0.5).blink(1.2)

habit = (
    Clip("habit", 4 * BEAT, carried=False)
    .key(0.3, 1.5, L=PHONE, head=(0, -14, 0))
    .key(0.45, 1.4, R=(0.5, 0.2, 1.6, 0, 10, 0), glad=0.8)
    .key(0.3, 1.6, glad=0)
)  # a hand in the air
for beat in range(1, 4):
    habit.key(beat * BEAT, R=(0.5, 0.2, 1.52, 10, 10, 0), body=(5, 0, 0)).key(
        (beat - 0.5) * BEAT, R=(0.5, 0.2, 1.64, -6, 10, 0), body=(-2, 0, 0)
    )

slow = Clip("slow", 4, loop=True, carried=False).key(
    0, blink=1, body=(8, 3, 0), head=(14, 10, 0), R=RECORD, L=(0.7, 0.41, 1.14, 92, -4, 0)
)  # asleep on his feet
slow.key(2.2, body=(11, 5, 0), head=(0, 0, -0.02, 27, 15, 0), talk=0.35).key(0, 3.4, talk=0).key(
    2.9, head=(0, 0, 0, 31, 16, 0), body=(13, 5, 0)
).key(3.15, head=(4, 4, 0), body=(2, 0, 0)).key(3.1, 3.3, blink=0.6).key(3.6, blink=1)
slow.key(1, 3, R=(0.37, 0.31, 1.08, 92, -4, 0))

HAIR = dict(R=(0.29, -0.07, 1.54, 0, -24, 90), L=(0.18, 0.06, 1.58, 0, -24, 90))  # for a head that is turned and tilted to the right
despair = (
    Clip("despair", 3, loop=True, carried=False)
    .blink(1.3)
    .key(0, cross=0.15, **HAIR, head=(-8, 9, 14), body=(-3, 3, 0))
    .key(0.3, 1.1, talk=1, head=(-18, 9, 16))
    .key(0, 1.4, talk=0.2)
)
despair.key(1.6, 2.2, head=(16, -8, -14), body=(7, -3, 0), talk=0.6).key(
    1.7, 2.1, R=(0.1, 0.12, 1.56, 0, -24, 90), L=(0.33, 0.14, 1.46, 0, -14, 90)
).key(2.6, talk=0.2)

x, y, z, *turn = RECORD  # what lies on the turntable is hit at .7
flick = (
    Clip("flick", 1.3, carried=False)
    .key(0.12, 0.5, head=(18, 8, 26), body=(6, 4, 8))
    .blink(0.2)
    .key(0.3, 0.52, R=(0.40, 0.16, 1.16, 40, 0, -20), L=PHONE)
    .key(0.7, R=(0.34, 0.32, 1.07, 60, 0, -20))
)
flick.key(0.8, R=(0.30, 0.62, 1.24, 60, 0, -20), body=(-2, 0, -6), head=(-10, 0, -4)).key(1.0, R=(0.36, 0.5, 1.2, 20)).key(0.6, glad=0).key(
    0.85, 1.1, glad=0.8
)

character.clips = [mix, habit, slow, despair, flick]
character.save()
