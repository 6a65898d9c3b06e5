"""A hen who sits in a nest: a pear with a comb. Her origin is the straw under her, and she looks along +Y. The game dyes her feathers."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

WHITE, BEAK, RED = "#FFFFFF", "#F2B04A", "#E4574C"


class HenFace(Face):
    """A face with a beak for a nose, which lies over the mouth."""

    def features(self):
        *eyes, nose, mouth, tongue = super().features()
        for part, _ in (nose, mouth, tongue):
            bpy.data.objects.remove(part)
        amber = mat(BEAK, gloss=0.5)
        upper, lower = (as_trim(lathe([(0, 0), (1, 0), (0.75, 0.5), (0, 1)], amber, rot=(-90, 0, 0), soft=0, seg=10))[0] for _ in range(2))
        for part in (upper, lower):
            part.data.transform(part.matrix_world)
            part.matrix_world = Matrix()
        return [
            *eyes,
            (upper, lambda x, y, z, w: (x * 0.052, -0.01 + y * 0.13, -0.058 + z * 0.034 + (0.012 + y * 0.03) * w["talk"])),
            (lower, lambda x, y, z, w: (x * 0.04, -0.01 + y * 0.09, -0.088 + z * 0.02 - (0.02 + y * 0.06) * w["talk"])),
        ]


character = Character(
    "hen",
    coat_profile=[(0.20, 0.01), (0.36, 0.12), (0.37, 0.34), (0.26, 0.58)],
    head_profile=[(0.205, 0.7), (0.185, 0.84), (0.165, 0.95), (0.1, 1.03), (0, 1.05)],
    skin=WHITE,
    coat=WHITE,
    trim=WHITE,
    face=HenFace(lids=0.3, spacing=0.092),
    size=0.44,
    reach=0.7,
    mittens=0,
    buttons=0,
    voice="",
    seg=24,
    nape=0.2,
)
add, feathers, red = character.add, mat(WHITE, gloss=0.1), mat(RED, gloss=0.35)

# Shoulders that close her collar, since her head is narrower than it and moves.
add(
    "piece_body",
    "body",
    *as_trim(lathe([(0.285, 0.565), (0.268, 0.615), (0.232, 0.655), (0.12, 0.675), (0, 0.68)], feathers, soft=0, seg=24))
)

add(
    "piece_hat",
    "hat",
    *(
        ball(1, red, (0, y, 1.05 + z), scale=(0.026, 0.05, r), seg=10)
        for y, z, r in ((0.085, -0.01, 0.06), (0.01, 0.025, 0.078), (-0.07, 0.005, 0.06))
    )
)
for side in (-1, 1):
    add("piece_body", "head", *as_trim(ball(1, red, character.surface(0.74, side * 9, 0.012), scale=(0.026, 0.018, 0.045), seg=8)))
for k, a in enumerate((-24, 0, 24)):  # a tail of three feathers
    add(
        "piece_body",
        "body",
        *group([ball(1, feathers, (0, 0, 0.13), scale=(0.06, 0.028, 0.16), seg=10)], (0.05 * (k - 1), -0.3, 0.36), (42, a, 0))
    )
for hand, side in (("hand.L", -1), ("hand.R", 1)):  # wings lie along her sides, and follow the hands
    wing = [ball(1, feathers, (side * 0.335, -0.02, 0.33), (10, 0, side * 6), (0.06, 0.2, 0.15), 12)]
    wing += as_trim(
        *(
            ball(
                1,
                mat("#EDE6E2", gloss=0.1),
                (side * (0.385 - 0.012 * k), -0.05 - 0.06 * k, 0.30 - 0.035 * k),
                (10, 0, side * 8),
                (0.02, 0.12, 0.035),
                8,
            )
            for k in range(3)
        )
    )
    add("piece_body", hand, *wing)

sleep = (
    Clip("sleep", 4, loop=True)
    .key(0, blink=1, body=(2, 3, 0), head=(22, 8, 0))
    .key(2, body=(0, 3, 0), head=(16, 7, 0), blink=1)
    .key(0, 2.2, talk=0)
    .key(1.2, talk=0.3)
)
awake = (
    Clip("awake", 5, loop=True)
    .key(0, head=(0, 0, 10))
    .key(0.9, head=(4, 10, 12))
    .key(1.1, 2.2, head=(-2, -8, -16))
    .key(2.4, 3.7, head=(0, 6, 18))
    .key(4.2, head=(16, 0, 4))
    .blink(1.5, 3.2)
)

# Out comes something at 0.5 s, and at 1.1 s she kicks it over.
REST = (0.28, 0.168, 0.51)
up, down = dict(both=(0.46, 0.15, 0.68, 20, 74, 30)), dict(both=(*REST, 20, 14, 30))
smacked = Clip("smacked", 2.4).key(0, blink=1, head=(22, 8, 0)).key(0.08, blink=0, head=(-18, 0, 0), body=(-6, 0, 0), talk=1)
for k in range(4):
    smacked.key(0.12 + 0.14 * k, **up).key(0.19 + 0.14 * k, **down)
smacked.key(0.1, root=()).key(0.3, root=(0, 0, 0.26, 0, 0, 0)).key(0.52, root=(0, 0, 0.1, 0, 0, 0)).key(
    0.62, root=(0, 0, 0.17, 0, 0, 0)
).key(0.9, talk=0.2, root=(0, 0, 0.15, 0, 0, 0), head=(24, 0, 0))
smacked.key(1.02, body=(-14, 0, 0), root=(0, -0.05, 0.15, 0, 0, 0)).key(1.12, body=(16, 0, 0), root=(0, 0.04, 0.15, 0, 0, 0), talk=0.8).key(
    1.4, talk=0, head=(-4, 0, 12), body=()
).key(1.7, root=(), head=(0, 0, -10)).key(2.1, blink=0).key(2.4, blink=1, head=(22, 8, 0))
sigh = (
    Clip("sigh", 5, loop=True)
    .key(0, cross=0.1, blink=0.35, head=(12, 0, 8), body=(2, 0, 0))
    .key(1.4, head=(-6, 0, 4), body=(-4, 0, 0), blink=0.2, talk=0)
    .key(1.7, talk=0.5)
    .key(2.6, talk=0, head=(22, 0, 6), body=(6, 0, 0), blink=0.6)
    .key(3.9, head=(16, 5, -6))
)
character.clips = [sleep, awake, smacked, sigh]
character.save()
