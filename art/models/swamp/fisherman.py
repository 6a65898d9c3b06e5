"""The fisherman: Otto Dozewell grown up by channel 2. He is at peace, under a straw hat, and in no hurry to leave the boat."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

character = otto(
    "fisherman",
    coat="#4B6E8C",
    trim="#F2DDB0",
    coat_profile=((0.30, 0.03), (0.34, 0.24), (0.30, 0.58), (0.19, 0.86)),
    face=Face(smile=0.65, brows=(6, 6), lids=0.24),
    voice="Babble_Fisher",
    pace=0.75,
    lean=-3,
    seg=26,
)
STRAW, BAND = mat("#E8C069", gloss=0.15), mat("#C9574A", gloss=0.2)

hat = [
    lathe(
        [
            (0.20, -0.035),
            (0.46, -0.055),
            (0.475, -0.035),
            (0.455, -0.012),
            (0.27, 0.018),
            (0.25, 0.08),
            (0.237, 0.13),
            (0.212, 0.172),
            (0.168, 0.203),
            (0.105, 0.22),
            (0, 0.226),
        ],
        STRAW,
        soft=1,
        seg=40,
    ),
    torus((0, 0, 0.045), 0.262, 0.024, BAND, n=32),
]
hat += as_trim(
    *(
        tube(
            [(0.27 * math.cos(a), 0.27 * math.sin(a), 0.012), (0.45 * math.cos(a + 0.12), 0.45 * math.sin(a + 0.12), -0.018)],
            0.005,
            mat("#CDA24E"),
            seg=3,
            soft=0,
        )
        for a in np.linspace(0, 2 * math.pi, 9, endpoint=False)
    )
)
fly = group(
    [
        ball(0.018, mat("#F2604C", gloss=0.6), scale=(1, 1.6, 1), seg=8),
        leaf(0.07, 0.02, mat("#5FC8F0"), (0, -0.02, 0.01), (50, 0, 160), n=3),
    ],
    (0.17, 0.215, 0.06),
    (0, 0, -35),
)
character.add("piece_hat", "hat", *group([*hat, *fly], (0, 0, 1.36)))
cowlick(character, (0.03, -0.01, 1.565), 1.05)
character.guard([(0.46, 1.305), (0.475, 1.325), (0.27, 1.378), (0.25, 1.44), (0.212, 1.532), (0.105, 1.58), (0, 1.586)])
for side in (-1, 1):  # the bib of his waders
    character.add(
        "piece_body",
        "body",
        *as_trim(
            tube(
                [character.surface(z, side * degrees, 0.008) for z, degrees in ((0.84, 62), (0.74, 38), (0.62, 24), (0.5, 19))],
                0.02,
                mat("#B98657"),
                seg=6,
                soft=3,
            )
        ),
    )
character.add(
    "piece_body",
    "body",
    *as_trim(tube([character.surface(0.5, a, 0.01) for a in np.linspace(-34, 34, 9)], 0.016, mat("#B98657"), seg=6, soft=0)),
)

KNEE = (0.20, 0.34, 0.52, 60, -20, 60)
LEANING = dict(body=(-7, 0, 0), head=(-4, 0, 0))

idle = Clip("idle", 7, loop=True).blink(1.2, slow=2).blink(4.9, slow=2)  # breathes the air, hums at the water
idle.key(0, both=KNEE, **LEANING).key(1.7, body=(-10, 0, 0), head=(-13, 0, 6), glad=0.5).key(2.6, head=(-12, 2, 9)).key(
    3.9, body=(-5, 2, 5), head=(4, 4, 22), glad=0.2
).key(5.2, head=(5, 3, 18)).key(0, glad=0.2)

habit = (
    Clip("habit", 4)
    .blink(0.5)
    .key(0.4, 3.2, body=(-4, 0, 0))
    .key(0.7, 1.9, R=(0.34, 0.3, 1.42, 0, -30, 60), head=(5, 0, 0))
    .key(1.2, R=(0.31, 0.28, 1.53, 0, -34, 60), hat=(0, 0, 0.04, 5, 0, 0))
)  # lifts his hat to a fish
habit.key(1.1, 1.7, head=(14, 6, -20), glad=0.9).key(2.2, hat=()).key(2.5, glad=0.3).key(0.4, 3.3, L=KNEE).key(2.7, 3.4, R=KNEE)

idle_low = Clip("idle_low", 6, loop=True).blink(2.3, slow=2)  # looks over the side at where the water was
idle_low.key(0, body=(3, 9, 18), head=(14, 7, 24), both=KNEE).key(1.8, head=(16, 8, 30)).key(
    2.9, 4.2, head=(-4, -4, -12), body=(-3, 0, -4), talk=0
).key(4.9, body=(2, 8, 14), head=(12, 6, 22))

HELM = (0.40, 0.24, 0.80, 20, 14, 30)  # the arm that steers is moved by code, from rest
drive = Clip("drive", 2.4, loop=True, carried=False).blink(1.1).key(0, L=HELM, R=KNEE, body=(7, 0, 0), head=(-10, 0, 0), glad=0.5)
drive.key(0.6, root=(0, 0, 0.012, 0, 0, 0), body=(9, 2, 0)).key(1.2, body=(6, -1, 2), head=(-12, 2, 6)).key(
    1.8, root=(0, 0, 0.012, 0, 0, 0), body=(8, -2, 0)
).key(0, root=())

clips = [idle, habit, idle_low, drive]
for name, s in (("left", -1), ("right", 1)):
    HOLD = dict(R=(0.22, 0.44, 0.78, 35, -20, 70), L=(0.05, 0.45, 0.66, 60, -30, 110), body=(2, 0, 46 * s), head=(4, 0, 20 * s))
    cast_out = Clip(f"cast_{name}", 2.6, carried=True).blink(0.4)
    cast_out.key(0.55, R=(0.48, -0.05, 0.55, 60, 30, 30), body=(4, 8, 10)).key(
        1.0, R=(0.3, 0.36, 0.95, -10, 0, 40), body=(-2, 0, 40 * s), head=(2, 0, 18 * s)
    )
    cast_out.key(1.3, R=(0.3, 0.1, 1.3, -55, 0, 40), body=(-9, 0, 44 * s)).key(
        1.55, R=(0.26, 0.58, 1.0, 62, 0, 40), body=(9, 0, 48 * s)
    ).key(2.1, 2.6, **HOLD).key(1.0, 2.6, glad=0.4)
    fish = Clip(f"fish_{name}", 5, loop=True).blink(1.4, slow=2).blink(3.8).key(0, glad=0.35, **HOLD)
    fish.key(1.6, body=(-1, 0, 44 * s), R=(0.22, 0.43, 0.81, 32, -20, 70)).key(
        2.7, R=(0.22, 0.42, 0.86, 22, -20, 70), head=(0, 0, 22 * s)
    ).key(3.0, R=(0.22, 0.44, 0.78, 36, -20, 70))
    # Speaks over his shoulder: the mittens stay with the rod, and the body turns back.
    turned = (
        Clip(f"turned_{name}", 4, loop=True, carried=False)
        .blink(1.1)
        .key(0, root=(0, 0, 46 * s), glad=0.5, R=HOLD["R"], L=HOLD["L"], body=(-2, 0, -62 * s), head=(3, 0, 0))
    )
    turned.key(1.9, head=(6, 3, 4), body=(0, 0, -58 * s))
    clips += [cast_out, fish, turned]

stow = (
    Clip("stow", 1.1)
    .key(0.35, R=(0.46, 0.1, 0.7, 40, 20, 30), body=(3, 4, 8))
    .key(0.65, R=(0.48, -0.05, 0.55, 60, 30, 30), body=(5, 8, 10))
    .key(0.9, R=KNEE)
    .key(0.4, 1.1, L=KNEE)
)

for name, s in (("left", -1), ("right", 1)):  # at .6 he has it out of the creel, and lets go at 1.4
    throw = Clip(f"throw_{name}", 2.1).blink(0.2).key(0.12, head=(-8, 0, 20 * s), talk=0.8).key(0.35, talk=0)
    throw.key(0.45, 0.6, R=(0.10, 0.52, 0.50, 70, -20, 90), body=(13, 0, 0), head=(12, 0, 4)).key(
        0.95, R=(0.28, 0.40, 1.0, 10, 0, 60), body=(-2, 0, 30 * s), head=(0, 0, 24 * s), glad=0.8
    )
    throw.key(1.2, R=(0.36, -0.02, 1.36, -60, 0, 40), body=(-11, 0, 40 * s)).key(
        1.4, R=(0.28, 0.56, 1.14, 55, 0, 40), body=(8, 0, 48 * s)
    ).key(1.6, R=(0.3, 0.5, 0.9, 70, 0, 40)).key(1.8, glad=0.3)
    clips.append(throw)

character.clips = [*clips, stow]
character.save()
