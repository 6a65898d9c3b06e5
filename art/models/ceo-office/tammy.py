"""Tammy, head of training: whistle, plum coat, and under her straw hat two rolls of hair. The hat is an item, and the sponge is another.

She cleans at (4.1, 7.3), facing the elevator, and wipes the end of the sideboard, which starts .4 m before her. Her balloons are within reach there.

Clips, their seconds, and when they call what:

wipe            3.2  loops: the sponge in her left mitten goes round on a top .84 m high, .45 to .75 m ahead of her
wipe_tugged     3.2  the same, while the balloons on her hat keep lifting her off the floor
guard_hat       1.6  loops while somebody reaches for the hat: both mittens on its brim
throwHat        3.4  1.35 TakeOffHat_AE, 2.25 ThrowHat_AE
cover_ears      1.2  loops while the board is being scratched
grab_sponge     2.0  follows `cover_ears`: .95 TryGrabSponge_AE, at the top that she wipes
clap            1.7  twice, for the lights: at .6 and .95. Replaces the shared one
hold            3.0  loops: the right mitten rests before her chest. Replaces the shared one

`hat_place` is the seat of the hat, on top of her hair, and `sponge_place` that of the sponge, which lies flat while she wipes."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

character = Character(
    "tammy",
    coat_profile=[(0.30, 0.03), (0.345, 0.26), (0.285, 0.62), (0.165, 0.88)],
    head_profile=[(0.22, 0.98), (0.258, 1.13), (0.248, 1.3), (0.155, 1.42), (0, 1.46)],
    skin="#79B4DB",
    coat="#8A5A83",
    trim="#FFF1D6",
    face=Face(smile=0.45, brows=(6, -8), lids=0.12, spacing=0.1),
    size=1.03,
    lean=-2,
    pace=1.05,
    voice="Babble_Tammy",
    seg=42,
)
HAIR, BRASSY = mat("#B5583E", gloss=0.4), mat(BRASS, gloss=0.9, metal=1)

cap = lathe([(0.25, -0.1), (0.266, -0.035), (0.242, 0.04), (0.16, 0.1), (0, 0.125)], HAIR, (0, -0.03, 1.365), (16, 0, 0), soft=4, seg=44)
cap.data.transform(cap.matrix_basis)
cap.matrix_basis = Matrix()
for v in cap.data.vertices:  # the hat has flattened it
    top, soft = 1.443 + 0.5 * max(0, 0.165 - math.hypot(v.co.x, v.co.y + 0.025)), 0.04
    v.co.z = min(v.co.z, top) - max(0, soft - abs(v.co.z - top)) ** 2 / (4 * soft)
character.add("piece_hat", "head", cap)
for side in (-1, 1):  # a roll over each ear, a little springy
    bone = f'roll.{"LR"[side > 0]}'
    character.add_bone(bone, "head", (side * 0.23, -0.03, 1.3), tip=(side * 0.04, 0, -0.16))
    spiral = [
        (side * (0.285 + r * math.cos(a)), -0.01 + 0.02 * k / 30, 1.185 + r * math.sin(a))
        for k, (a, r) in enumerate(zip(np.linspace(2.4, 14.5, 31), np.linspace(0.1, 0.016, 31)))
    ]
    character.add("piece_hat", bone, tube(spiral, lambda t: 0.05 - 0.022 * t, HAIR, seg=14, soft=0))
cord = tube(
    [character.surface(z, degrees, out=0.012) for z, degrees in ((0.84, -62), (0.77, -28), (0.73, 0), (0.77, 28), (0.84, 62))],
    0.009,
    mat("#E9B85A"),
    seg=6,
    soft=5,
)
character.add(
    "piece_body",
    "body",
    *as_trim(
        cord,
        ball(0.042, BRASSY, character.surface(0.69, out=0.035), seg=12),
        ball(1, BRASSY, character.surface(0.71, -10, out=0.04), scale=(0.046, 0.022, 0.016), seg=8),
    ),
)
character.add_place("hat_place", "hat", (0, -0.025, 1.452))

TOP = 0.84 / 1.03
WIPED = TOP + 0.1  # the height of her wrist over the sponge
character.add_place("sponge_place", "hand.L", (-0.1, 0.6, TOP), (0.1, 0.54, WIPED, 86, 0, 0))


def wipe(name, lift):
    c = Clip(name, 3.2, loop=True, carried=False, loose={"hand.L": (8, 0.8)}).blink(0.9, 2.5)
    for k in range(17):  # four rounds, the last ones on a stubborn spot
        a, r = math.pi * k / 2, (0.12, 0.12, 0.06, 0.05)[min(k // 4, 3)]
        up = lift * (0.5 - 0.5 * math.cos(2 * math.pi * k / 8)) if lift else 0
        c.key(0.2 * k, root=(0, 0, up, 0, 0, 0), L=(0.1 + r * math.sin(a), 0.54 + r * 0.7 * math.cos(a), WIPED - up, 86, 0, 0))
    c.key(0, body=(9, 0, 4), head=(14, 0, 4), R=(0.4, 0.16, 0.78, 60, 10, 40)).key(1.6, body=(11, 2, 0), head=(17, 3, 0))
    return c.key(2.2, 2.9, cross=0.5).key(1.9, cross=0).key(0, cross=0)


tugged = wipe("wipe_tugged", 0.11)
for time, up in ((0, 0), (0.8, 1), (1.6, 0), (2.4, 1)):
    tugged.key(
        time,
        hat=(0, 0, 0.035 * up, -4 * up, 0, 0),
        R=(0.4 + 0.12 * up, 0.16, 0.78 + 0.2 * up, 40, 10 + 30 * up, 40),
        head=(14 - 4 * up, 0, 4),
    )

BRIM = dict(L=(0.38, 0.07, 1.33, -14, -12, 60), R=(0.38, 0.07, 1.33, -14, -12, 60))
guard = Clip("guard_hat", 1.6, loop=True, carried=False).key(0, cross=0.9, body=(-3, 0, 0), hat=(0, 0, -0.02, 0, 0, 0), **BRIM)
for k in range(5):  # no, and no
    guard.key(0.4 * k, head=(4, 0, 12 * (-1) ** k if k < 4 else 12))

throw = (
    Clip("throwHat", 3.4, carried=False)
    .blink(0.5, 2.9)
    .key(0.3, 0.7, head=(-16, 0, 0), body=(-3, 0, 0))
    .key(0.35, 0.8, both=(0.42, 0.28, 0.84, 30, 30, 150))
)  # all gone? all gone
throw.key(0.95, head=(4, 0, 0), glad=0).key(1.25, 1.4, R=(0.36, 0.08, 1.4, -14, -12, 60), head=(3, 0, 0)).key(
    1.75, R=(0.42, 0.36, 1.05, 60, 10, 120), head=(12, 0, 16)
).key(
    1.65, 1.9, glad=0.4
)  # a last look at it
throw.key(2.08, R=(0.12, 0.3, 0.92, 70, -50, 120), body=(0, 4, -26), head=(0, 0, -4)).key(
    2.25, R=(0.56, 0.56, 1.16, 50, 40, 90), body=(5, -3, 20), head=(-4, 0, 14)
).key(2.45, R=(0.66, 0.34, 1.1, 50, 70, 80)).key(2.7, glad=0.4)
throw.key(2.95, body=(0, 0, 6), head=(-3, 0, 10), L=(0.4, 0.26, 0.82)).key(1.0, L=(0.4, 0.24, 0.8))

EARS = dict(both=(0.39, 0.14, 1.1, 8, -10, 90), head=(9, 0, 0), body=(5, 0, 0))
ears = Clip("cover_ears", 1.2, loop=True, carried=False).key(0, blink=1, cross=1, talk=0.7, **EARS)
for k in range(12):
    ears.key(0.1 * k, root=(0, -0.1, 0, 0, 1.2 * (-1) ** k, 0), head=(9, 3 * (-1) ** k, 0))
ears.key(0, hat=(0, 0, 0)).key(0.6, talk=1)

grab = (
    Clip("grab_sponge", 2, carried=False)
    .key(0, blink=1, cross=1, talk=0.6, **EARS)
    .key(0.3, 1, blink=0.25)
    .key(0.45, both=(0.4, 0.06, 1.1, 0, 20, 90), head=(0, 0, -16), talk=0)
    .key(0.65, head=(0, 0, 14), cross=0.2)
)  # has it stopped?
grab.key(0.85, 1.0, L=(0.1, 0.56, WIPED, 86, 0, 0), body=(9, 0, 6), head=(14, 0, 4)).key(0.9, R=(0.42, 0.2, 0.8)).key(
    1.3, L=(0.22, 0.46, 1.0, 40, -10, 60), body=(-2, 0, 0), head=(0, 6, -6)
).key(1.2, blink=0, cross=0)

habit = Clip("habit", 3.6, carried=False).blink(0.3, 2.9)  # runs a mitten over whatever is near, and reads the dust
habit.key(0.45, R=(0.5, 0.42, 0.92, 84, 10, 0), body=(6, 4, 10), head=(10, 4, 22)).key(
    0.95, R=(0.18, 0.5, 0.92, 84, -10, 0), head=(10, 0, 4)
).key(1.4, 2.1, R=(0.2, 0.44, 1.03, 20, -10, 170), body=(-1, 0, 0), head=(6, 6, 8))
habit.key(1.5, cross=0).key(1.7, 2.0, cross=0.9).key(2.2, cross=0, talk=0).key(
    2.32, talk=0.5, R=(0.22, 0.46, 1.02, 20, -10, 170), head=(8, 0, 8)
).key(2.55, talk=0).key(2.7, R=(0.5, 0.36, 0.8, 80, 30, 60))

hold = Clip("hold", 3, loop=True, carried=False).key(0, R=(0.0, 0.34, 0.8, 70, -45, 100)).key(1.6, R=(0.0, 0.345, 0.812, 68, -42, 100))

character.clips = [wipe("wipe", 0), tugged, guard, throw, ears, grab, clap_twice(), habit, hold]
character.save()
