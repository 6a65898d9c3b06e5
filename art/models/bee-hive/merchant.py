"""The merchant: the thinnest bee, under a green eyeshade. Brisk, and sorry about the honey."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

bee = Bee(
    "merchant",
    height=1.2,
    girth=0.8,
    size=1.3,
    seg=38,
    band="#4E7A55",
    face=Face(smile=0.4, brows=(14, 3), lids=0.25, spacing=0.085),
    pace=1.3,
    voice="Babble_Merchant",
)
SHADE, BAND, BRASSY = mat("#3FAE6A", gloss=0.9, rim=0.15), mat(CREAM, gloss=0.3), mat(BRASS, gloss=0.9, metal=1)
brow = bee.eye_line + 0.195  # clear of the eyebrows when they are raised
r = bee._radius(brow)
bee.add(
    "piece_hat",
    "head",
    lathe([(r + 0.004, brow - 0.014), (r + 0.02, brow - 0.012), (r + 0.016, brow + 0.024), (r, brow + 0.026)], BAND, soft=0, seg=24),
)
# The shade slopes enough to be seen from before the counter, and is short: leaning over that, it would hide it from the player.
rim = [
    [
        (
            (r + 0.012 + out * math.cos(a / 1.3 * math.pi / 2) ** 0.6) * math.sin(a),
            (r + 0.012 + out * math.cos(a / 1.3 * math.pi / 2) ** 0.6) * math.cos(a),
            brow + z * math.cos(a / 1.3 * math.pi / 2) ** 0.6,
        )
        for a in np.linspace(-1.3, 1.3, 19)
    ]
    for out, z in ((0, 0), (0.04, -0.02), (0.072, -0.052))
]
bee.add(
    "piece_hat",
    "head",
    *as_trim(
        loft([line[::-1] for line in rim], SHADE, closed=False),
        loft([[(x, y, z - 0.006) for x, y, z in line] for line in rim], SHADE, closed=False),
        tube(rim[-1], 0.006, mat("#2C7E4A", gloss=0.6), seg=6, soft=0),
    )
)
# An apron with a pocket for what customers pay.
low, high = 0.1 * bee.neck / 0.41, bee.neck - 0.02
apron = [  # with round corners; its hem lies on the coat, and it is as thick as cloth further in
    [
        bee.surface(
            (low + high + up * (high - low)) / 2,
            38 * across * (1 - up**6) ** 0.4,
            0.008 + 0.028 * ((1 - across**8) * (1 - up**8)) ** 0.5,
        )
        for across in np.sin(np.linspace(math.pi / 2, -math.pi / 2, 17))
    ]
    for up in np.sin(np.linspace(-math.pi / 2, math.pi / 2, 17))
]
bee.add(
    "piece_body",
    "body",
    *as_trim(loft(apron, BAND, closed=False), *(ball(0.014, BRASSY, bee.surface(bee.neck - 0.03, a, 0.038), seg=8) for a in (-24, 24)))
)
bee.add_bone("butt", "body", bee.surface(0.14, 180, -0.02))
bee.add_place("lips", "head", bee.surface(bee.eye_line - 0.165, 0, -0.012))  # in the open mouth

greet = (
    Clip("greet", 1.2)
    .key(0.25, body=(-6, 0, 0), head=(-8, 0, 0), both=(0.5, 0.3, 0.76, 20, 30, 20), glad=1)
    .key(0.7, body=(12, 0, 0), head=(2, 0, 0), both=(0.36, 0.5, 0.56, 70, 0, 60), glad=1)
    .key(0, 1.1, glad=0)
)

# Over the counter, from where the merchant leans: an open hand, and one with something that would hide the mouth if it were there.
OPEN, OFFER = (0.1, 0.44, 0.56, 88, 0, 180), (0.26, 0.42, 0.54, 88, 0, 180)
POCKET, BEHIND = (0.06, 0.34, 0.22, 150, -30, 60), (0.26, -0.34, 0.2, 150, 0, 120)
take_seed = (
    Clip("take_seed", 3.4, carried=False)
    .key(0, R=OPEN, body=(10, 0, 0))
    .key(0.35, 0.8, R=(0.12, 0.46, 0.74, 20, -30, 170), head=(10, 8, 0), body=())
    .key(0.5, L=(0.2, 0.44, 0.66, 20, -30, 150))
    .key(0, 0.8, glad=0)
    .key(1.1, glad=1)
)
take_seed.key(1.25, 1.45, R=POCKET, head=(20, 0, 8), body=(6, 0, 0), glad=1).key(1.6, glad=0.3, R=(0.4, 0.3, 0.4, 60, 20, 60))
take_seed.key(2.05, 2.2, R=BEHIND, body=(6, 0, -40), head=(0, 0, 30), talk=0.2).key(
    2.35, R=(0.4, 0.0, 0.5, 60, 20, 90), body=(-8, 0, -10), talk=1, cross=1
).key(2.5, cross=1).key(2.7, cross=0, talk=0).key(3.0, 3.4, R=OFFER, body=(12, 0, 0), head=(0, 6, 0), glad=1).key(2.8, glad=0).key(
    1.9, 2.25, cross=0
)

eat = (
    Clip("eat_flower", 3.2, carried=False)
    .key(0, R=OPEN, body=(10, 0, 0))
    .key(0.4, 0.7, R=(0.1, 0.5, 0.8, 10, -20, 170), head=(-4, 0, 0), body=(), talk=1)
    .key(0, talk=0)
)
for k in range(4):  # chews
    eat.key(0.95 + 0.2 * k, R=(0.05, 0.34, 0.78, 10, -40, 170), talk=0.9 * (k % 2), head=(8, 4 * (-1) ** k, 0))
eat.key(1.8, talk=0, head=(-6, 0, 0), R=(0.4, 0.24, 0.5, 20, 14, 30)).key(
    2.1, 2.5, both=(0.14, 0.34, 0.4, 10, -60, 170), cross=0.5, head=(16, 6, 0), body=(6, 0, 0)
).key(1.9, 2.9, cross=0)
SICK = dict(talk=1, glad=1, cross=0, body=(8, 0, 0), head=(8, 0, 0), both=(0.4, 0.38, 0.42, 90, 20, 0))
eat.key(2.75, body=(-10, 0, 0), head=(-16, 0, 0), talk=0).key(3.0, 3.2, **SICK)
vomit = Clip("vomit", 0.6, loop=True, carried=False).key(0, **SICK).key(0.3, body=(10, 0, 0), head=(6, 0, 0))

chip = (
    Clip("eat_chip", 3.6, carried=False)
    .key(0, R=OPEN, body=(10, 0, 0))
    .key(0.5, R=(0.1, 0.5, 0.8, 10, -20, 170), head=(-4, 0, 0), body=(), talk=1)
    .key(0, talk=0, glad=1)
)
for k in range(6):
    chip.key(0.8 + 0.18 * k, R=(0.05, 0.34, 0.78, 10, -40, 170), talk=0.9 * (k % 2), head=(8, 7 * (-1) ** k, 0))
chip.key(1.9, talk=0, glad=1, R=(0.3, 0.3, 0.5, 40, 0, 60)).key(2.3, 2.5, R=POCKET, head=(20, 0, 8), glad=1).key(
    3.1, 3.6, R=OFFER, body=(12, 0, 0), head=(0, 6, 0), glad=1
)
chip.key(2.8, R=(0.42, 0.42, 0.36, 88, 0, 180))  # round the face, which what comes out of the pocket would cover

offer = (
    Clip("offer", 2, loop=True, carried=False)
    .blink(0.7)
    .key(0, R=OFFER, body=(12, 0, 0), head=(0, 6, 0), glad=1)
    .key(1, R=(0.26, 0.42, 0.57, 88, 0, 180), head=(0, -4, 0))
)

hand_out = Clip("hand_out", 0.6, carried=False).key(0.15, R=(0.42, 0.2, 0.42, 30, 14, 30)).key(0.45, 0.6, R=OPEN)
give = Clip("give", 1.1, carried=False).key(0.3, 0.45, R=POCKET).key(0.85, 1.1, R=OFFER)

bee.clips += [greet, hand_out, give, take_seed, eat, vomit, chip, offer]
bee.save()
