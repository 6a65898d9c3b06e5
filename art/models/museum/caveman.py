"""The caveman: ochre clockwork with a key in his back, a bone in his topknot and bobbly eyes. He moves in eight poses a second.

He sits behind his fire, whose middle is .65 ahead, holds a drumstick over it, and has a stick in his other mitten."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

character = Character(
    "caveman",
    coat_profile=[(0.31, 0.03), (0.35, 0.3), (0.36, 0.58), (0.2, 0.8)],
    head_profile=[(0.25, 0.88), (0.275, 1.0), (0.235, 1.16), (0.15, 1.26), (0, 1.29)],
    skin="#D99A4E",
    coat="#7A3F44",
    trim="#F4D79A",
    face=Face(nose="#B9573C", smile=0.2, brows=(-12, -12), spacing=0.1, eyes=False),
    size=1.05,
    reach=1.08,
    lean=4,
    pace=1,
    voice="",
    buttons=0,
    seg=40,
)
HAIR, BONE, FUR, BRASSY = mat("#4A2E38", gloss=0.2, rim=0.6), mat(CREAM, gloss=0.4), mat("#E3A45C"), mat(BRASS, gloss=0.9, metal=1)


def scalp(share, out):
    """A ring round the head, by its share of the way from the hairline to the crown, so far off the skin."""
    line = []
    for degrees in range(0, 360, 10):
        hairline = 1.212 - 0.2 * math.sin(math.radians(degrees / 2)) ** 2
        z = character.top - 0.001 - (character.top - hairline) * (1 - share) ** 2
        slope = (character.surface(z + 0.001).y - character.surface(z - 0.001).y) / 0.002
        lift = out / math.hypot(1, slope)
        line.append(character.surface(z, -degrees, lift) + Vector((0, 0, -slope * lift)))
    return line


# Its rim stands straight on the skin: where two round shapes meet at a flat angle, the line between them is ragged.
rim = [(0, -0.02), (0, 0.012), (0.02, 0.021)]
character.add("piece_hat", "head", loft([scalp(*ring) for ring in (*rim, *((k / 6, 0.026) for k in range(1, 7)))], HAIR))
character.add(
    "piece_hat",
    "hat",
    lathe(
        [(0.085, -0.05), (0.055, 0.02), (0.052, 0.08), (0.078, 0.16), (0.098, 0.23), (0.075, 0.3), (0, 0.325)],
        HAIR,
        (0, -0.02, 1.25),
        (0, 6, 0),
        soft=2,
        seg=20,
    ),
    tube([(-0.17, -0.02, 1.345), (0.17, -0.02, 1.345)], 0.024, BONE, seg=7, soft=0),
    *(ball(0.036, BONE, (s * 0.185, -0.02, 1.345 + d), seg=8) for s in (-1, 1) for d in (-0.026, 0.026)),
)
for name, side in (("L", -1), ("R", 1)):
    at = character.surface(character.eye_line + 0.012, side * 20, out=-0.004)
    character.add_bone(f"eye.{name}", "head", at)
    character.add(
        "piece_hat",
        f"eye.{name}",
        *as_trim(
            ball(0.059, mat("#FFFDF4", gloss=0.7), at, seg=20),
            ball(0.03, mat("#1E2138", gloss=0.7), at + Vector((-side * 0.006, 0.039, 0)), seg=13),
        ),
    )
# A beard over the collar: a bare chin in it looks from above like the mouth of a jar.
for degrees in range(-69, 70, 23):
    root, tip = character.surface(0.885, degrees, -0.05), character.surface(0.885, degrees, 0.055)
    tip.z = 0.75 + 0.05 * (degrees / 66) ** 2
    tuft = tube([root, root.lerp(tip, 0.5) + Vector((0, 0.01, 0.01)), tip], lambda t: 0.058 * (1 - 0.7 * t**1.8), HAIR, seg=6, soft=1)
    character.add("piece_hat", "head", tuft)
for i in range(13):
    z, degrees = 0.16 + 0.045 * i, 137.5 * i
    character.add(
        "piece_body",
        "body",
        *as_trim(ball(1, FUR, character.surface(z, degrees, out=-0.004), (0, 0, -degrees), (0.055 + 0.012 * (i % 3), 0.014, 0.036), 8)),
    )
for degrees in range(-60, 61, 20):  # a necklace of teeth
    at = character.surface(0.7 + 0.05 * (degrees / 60) ** 2, degrees, 0.012)
    character.add("piece_body", "body", *as_trim(ball(1, BONE, at, (12, 0, -degrees), (0.018, 0.014, 0.036), 7)))

WINDER = character.surface(0.5, 180)
character.add_bone("key", "body", WINDER)
character.add(
    "piece_body",
    "key",
    tube([WINDER, WINDER + Vector((0, -0.13, 0))], 0.018, BRASSY, seg=6),
    *(torus(WINDER + Vector((x, -0.17, 0)), 0.062, 0.018, BRASSY, "y", 14) for x in (-0.07, 0.07)),
)
character.add_bone("gullet", "head", character.surface(character.eye_line - 0.14, out=-0.03))
STICK = mat("#8A5A3A")
character.add_held(
    "prop_sticks", "hand.L", *as_trim(tube([(0, 0.045, -0.12), (0.01, 0.045, 0.1), (0, 0.045, 0.34)], 0.015, STICK, seg=6, soft=1))
)
character.add(
    "prop_sticks", "root", *as_trim(tube([(-0.2, 0.42, 0), (-0.2, 0.42, 0.25), (-0.18, 0.42, 0.46)], 0.018, STICK, seg=6, soft=1))
)

SIT = dict(body=(0, 0, -0.24, 6, 0, 0))
ROAST = dict(R=(0.56, 0.40, 0.60, 92, -70, 90))  # the drumstick, held by its end, is over the fire
LAP = dict(L=(0.36, 0.3, 0.52, 60, 0, 60))
BELLY = dict(R=(0.1, 0.42, 0.40, 20, -66, 170), **LAP)  # the left mitten stays in his lap
GNAW = (0.60, 0.40, 0.56, 0, 0, 180)  # it lies across his palm
clips = character.clips


def clip(name, seconds, **options):
    """A clip in which the key in the caveman's back winds down."""
    clips.append(Clip(name, seconds, carried=False, ticks=8, **options).key(0, key=()).key(seconds, key=(0, 360 * round(seconds / 3), 0)))
    return clips[-1]


cook = (
    clip("cook", 6, loop=True).blink(2, 4.5).key(0, head=(6, 0, 0), **SIT, **ROAST, **LAP)
)  # turns it, looks at the player, looks under it
cook.key(1.5, head=(10, 10, 14)).key(2.0, R=(0.56, 0.40, 0.60, 92, -70, 30)).key(2.9, 3.9, head=(-8, 0, -16)).key(
    3.4, R=(0.56, 0.40, 0.65, 88, -70, 90)
).key(4.4, 5.2, head=(20, -8, 10), body=(0, 0.03, -0.26, 12, 0, 0)).key(5.6, R=(0.56, 0.40, 0.60, 92, -70, 130))
sit = (
    clip("sit", 6, loop=True)
    .blink(1, 4)
    .key(0, **BELLY, **SIT)
    .key(1.2, 1.9, head=(8, 6, 28))
    .key(2.4, 3.0, head=(8, -6, -28))
    .key(3.6, 5.2, head=(22, 0, 0), cross=0)
    .key(0, 3.4, 5.6, cross=0)
    .key(4, 5.2, cross=0.4)
)  # where has lunch gone?
for k in range(6):
    sit.key(3.8 + 0.25 * k, R=(0.15 + 0.05 * (-1) ** k, 0.42, 0.42, 20, -66, 170))

shiver = clip("shiver", 5).key(0, 5, **SIT, **ROAST, **LAP).key(0.35, 1.8, head=(18, 6, -18), cross=0.7).key(0.2, 1.95, cross=0)
for k in range(10):  # rubs the sticks until 1.8
    shiver.key(0.375 + 0.15 * k, L=(0.24 + 0.1 * (-1) ** k, 0.36, 0.34, 70, -70, 60), body=(0, 0, -0.24, 9, 3 * (-1) ** k, 0))
shiver.key(1.95, head=(14, 0, -10), body=(0, 0.03, -0.25, 14, 0, 0)).key(2.05, glad=0)  # nothing
for k in range(9):  # shivers until 3.1
    shiver.key(
        2.15 + 0.125 * k,
        L=(0.08, 0.34, 0.50 + 0.02 * (-1) ** k, 10, -70, 170),
        head=(2, 5 * (-1) ** k, 7 * (-1) ** k),
        body=(0.012 * (-1) ** k, 0, -0.27, 0, 3 * (-1) ** k, 0),
        talk=0.4 * (k % 2),
    )
shiver.key(3.2, talk=0).key(3.3, L=(0.34, 0.4, 0.62, 60, -20, 60)).key(3.6, L=(0.16, 0.52, 0.60, 84, -56, 60)).key(
    3.5, 3.75, head=(16, 8, 6)
).key(3.9, L=(0.34, 0.4, 0.62, 60, -20, 60)).key(4.2, 4.6, head=(8, 0, -18), cross=0.5).key(4.0, 4.8, cross=0)

feast = (
    clip("feast", 7)
    .key(0, **SIT, **ROAST, **LAP)
    .key(7, **BELLY, **SIT)
    .key(0.25, 0.7, R=(0.64, 0.42, 0.54, 0, 14, 180), head=(8, 8, 14), glad=0)
    .key(0.8, glad=0.8)
)  # sniffs
for k, time in enumerate((1.2, 2.1, 3.0)):  # three bites
    feast.key(
        time - 0.3, R=(GNAW[0] + 0.07, GNAW[1] + 0.06, GNAW[2] + 0.02, *GNAW[3:]), head=(-12, 0, 8), talk=1, body=(0, 0, -0.24, 0, 0, 0)
    ).key(time - 0.05, time + 0.05, R=(GNAW[0] - 0.05 * k, *GNAW[1:]), head=(12, 0, 8), talk=0.15, body=(0, 0, -0.25, 12, 0, 0))
    for j in range(3):
        feast.key(time + 0.2 + 0.12 * j, talk=0.35 * (j % 2), head=(0, 5 * (-1) ** j, 6))
feast.key(3.5, talk=0, glad=0.8).key(3.8, glad=0).key(3.6, R=(0.56, 0.30, 0.54, 40, 0, 90)).key(
    3.9, 4.2, head=(14, 0, 0), body=(0, 0, -0.27, 10, 0, 0), L=(0.12, 0.42, 0.42, 20, -66, 170), talk=0
)
feast.key(4.4, 4.9, talk=1, head=(0, 0, 0.03, -24, 0, 0), body=(0, -0.02, -0.2, -6, 0, 0)).key(
    5.1, talk=0, head=(4, 0, 0), body=(0, 0, -0.24, 6, 0, 0)
).key(5.2, 5.6, glad=0.6).key(5.0, 5.9, glad=0)
feast.key(5.25, R=(0.50, 0.42, 0.56, 0, 0, 150), head=(10, 0, 14)).key(
    5.7, R=(0.52, -0.16, 1.05, -60, 0, 40), body=(0, 0, -0.2, -10, 0, 12), head=(0, 0, -8)
).key(6.0, R=(0.3, 0.66, 0.95, 50, 0, 40), body=(0, 0, -0.26, 16, 0, -8), head=(-6, 0, 0)).key(6.3, R=(0.3, 0.6, 0.7, 90, 0, 40))

burp = (
    clip("burp", 2.5)
    .key(0, 2.5, **SIT, **BELLY)
    .key(0.45, 0.8, head=(18, 0, 0), body=(0, 0, -0.28, 12, 0, 0))
    .key(1.0, 1.6, talk=1, head=(0, 0, 0.03, -24, 0, 0), body=(0, -0.02, -0.19, -8, 0, 0))
    .key(0.85, 1.8, talk=0)
)
burp.key(1.9, 2.2, glad=0.8, head=(2, 0, 0)).key(1.7, 2.4, glad=0)

kick = (
    clip("kick", 2.4)
    .key(0, 2.4, **SIT, **BELLY)
    .key(0.3, 0.45, R=(0.06, 0.42, 0.66, 10, -50, 170), head=(12, 0, 0), talk=0.5)
    .key(0.2, 0.55, talk=0)
)  # spits into his mitten
kick.key(0.9, 1.0, R=(1.02, -0.06, 0.86, -20, 0, 90), body=(0, 0, -0.24, -8, 8, 34), head=(0, 0, 16), cross=0.8).key(0.6, 1.5, cross=0)
kick.key(1.2, R=(0.72, 0.66, 0.46, 70, 0, 90), body=(0, 0, -0.25, 16, 8, -6), head=(0, 0, 30)).key(
    1.5, R=(0.3, 0.8, 0.6, 70, -40, 90), body=(0, 0, -0.24, 8, 0, -20)
).key(1.8, 2.1, head=(-14, 0, 20), glad=0.8).key(1.6, 2.3, glad=0)
startled = (
    clip("startled", 1.2)
    .key(0, 1.2, **SIT, **ROAST, **LAP)
    .key(0.125, 0.5, talk=1, head=(-14, 0, 0), body=(0, -0.12, -0.06, -10, 0, 0))
    .key(0.7, talk=0)
    .key(0.8, 1.0, glad=0.9)
    .key(0.6, glad=0)
)
habit = clip("habit", 3).key(0, 3, **SIT, **ROAST, **LAP)  # scratches his head with the stick
for k in range(7):
    habit.key(0.7 + 0.2 * k, L=(0.34, -0.02, 0.98 + 0.04 * (-1) ** k, 0, -38, 90), head=(6, -8, 5 * (-1) ** k))

idle = clip("idle", 3, loop=True).blink(1.6).key(0, **SIT, **ROAST, **LAP).key(1.5, head=(5, 0, 0))  # between two others
for side, (x, y) in dict(front=(0, -1), back=(0, 1), left=(1, 0), right=(-1, 0)).items():  # he rocks, but keeps his seat and his drumstick
    hit = clip(f"hit_{side}", 1.5).key(0, 1.5, **SIT, **ROAST, **LAP).key(0.08, 0.3, talk=0.8).key(0.6, talk=0).key(0.1, 1.2, cross=1)
    for time, lean in ((0.125, 14), (0.375, -8), (0.625, 4), (0.875, 0)):
        hit.key(time, body=(0, 0, -0.24 + abs(lean) * 0.003, 6 + lean * y, lean * x, 0), head=(lean * y, lean * x, 6 * x))
    hit.key(0.125, R=(0.62, 0.40 - 0.1 * y, 0.72, 92, -60, 90), L=(0.5, 0.24, 0.8, 10, 30, 0)).key(0.5, **ROAST).key(0.9, **LAP)
character.save()
