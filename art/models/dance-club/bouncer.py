"""The bouncer: twice as wide as anybody, in navy, behind prescription sunglasses. He murmurs."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

FACE = Face(smile=-0.5, brows=(-6, -6), spacing=0.08)

character = Character(
    "bouncer",
    coat_profile=[(0.33, 0.03), (0.39, 0.3), (0.47, 0.62), (0.505, 0.84), (0.44, 1.02), (0.2, 1.14)],
    head_profile=[(0.215, 1.2), (0.225, 1.28), (0.205, 1.42), (0.14, 1.53), (0, 1.57)],
    skin="#9C8BE0",
    coat="#343F7C",
    trim="#8E3F7C",
    face=FACE,
    size=1.16,
    reach=1.5,
    droop=-0.12,
    pace=0.7,
    voice="Babble_Bouncer",
    mittens=1.12,
    buttons=0,
    seg=40,
)
ROSE, SHIRT = mat("#E0527A", gloss=0.5), mat("#F8EFD9", gloss=0.2)

character.add_bone("glasses", "head", character.surface(character.eye_line, 0, 0.02))
character.add("piece_hat", "glasses", *shades(character, FACE, seg=20))
character.add(
    "piece_hat",
    "hat",
    *group(
        [
            lathe(
                [
                    (0.1, 0.0),
                    (0.18, -0.006),
                    (0.19, 0.002),
                    (0.184, 0.01),
                    (0.115, 0.014),
                    (0.119, 0.07),
                    (0.112, 0.098),
                    (0.092, 0.116),
                    (0.05, 0.124),
                    (0, 0.126),
                ],
                mat(INK, gloss=0.6),
                soft=0,
                seg=30,
            ),
            lathe([(0.12, 0.014), (0.124, 0.018), (0.123, 0.042), (0.118, 0.046)], ROSE, soft=0, seg=30),
        ],
        (0.02, 0, 1.53),
        (0, 7, 0),
    )
)
shirt = [
    [character.surface(z, width * a, 0.016) for a in np.linspace(1, -1, 11)]
    for z, width in smooth_line([(0.70, 0.5), (0.82, 8), (0.94, 15), (1.05, 24), (1.12, 34)], 3)
]
character.add(
    "piece_body",
    "body",
    *as_trim(
        loft(shirt, SHIRT, closed=False),
        *(ball(1, ROSE, character.surface(1.085, s * 13, 0.045), (0, s * 12, -s * 13), (0.07, 0.03, 0.046), 15) for s in (-1, 1)),
        ball(0.03, ROSE, character.surface(1.085, 0, 0.055), seg=12),
        *(ball(0.015, mat(INK), character.surface(z, 0, 0.012), seg=6) for z in (0.82, 0.92))
    )
)


def on_back(x, z):
    """A point of the embroidery, whose middle looks at the dance floor while he guards his rope."""
    return character.surface(0.82 + z, 130 + math.degrees(x / 0.5), 0.01)


# He has eyes at the back: whoever wants to leave is watched, too.
NEON = mat("#FF5CA8", flat=True)
lenses = [[on_back(s * 0.125 + x, z) for x, z in rrect(0.2, 0.14, 0.055, 5)] for s in (-1, 1)]
strokes = [
    ((-0.03, 0.022), (0, 0.034), (0.03, 0.022)),
    ((-0.1, -0.2), (0, -0.155), (0.1, -0.2)),
    *(((s * 0.05, 0.105), (s * 0.13, 0.128), (s * 0.21, 0.15)) for s in (-1, 1)),
]
character.add(
    "piece_body",
    "body",
    *as_trim(
        *(tube(lens, 0.011, NEON, closed=True, seg=6, soft=0) for lens in lenses),
        *(tube([on_back(*q) for q in stroke], 0.011, NEON, seg=6, soft=3) for stroke in strokes)
    )
)

# He folds his mittens, as he has no arms to fold.
FOLDED = dict(L=(0.02, 0.60, 0.80, 10, -84, 170), R=(-0.02, 0.66, 0.72, 10, -84, 170))
idle = Clip("idle", 16 * BEAT, loop=True).key(0, **FOLDED)  # nods to the beat, and scans whoever comes
for beat in range(16):
    turn = 24 if 4 <= beat < 8 else -24 if 10 <= beat < 14 else 0
    idle.key(beat * BEAT, head=(7, 0, turn), body=(1, 0, turn / 4)).key((beat + 0.5) * BEAT, head=(-2, 0, turn), body=(-0.5, 0, turn / 4))
habit = Clip("habit", 4).key(0.3, 3.6, **FOLDED)  # cracks his neck to both sides, and looks dangerous
habit.key(0.6, head=(0, -4, 0)).key(0.85, 1.2, head=(0, 22, 0)).key(1.5, head=()).key(1.8, 2.2, head=(0, -22, 0)).key(2.5, head=()).key(
    2.8, 3.3, head=(10, 0, 0), body=(5, 0, 0), **{"glasses": (0, 0.012, -0.024, 8, 0, 0)}
).key(2.5, 3.6, glasses=())

# The cast's own stretch would lift his mittens far over his hat.
stretch = Clip("fidget_2", 3.8).key(0.3, 3.5, **FOLDED).key(1.2, 2.3, both=(0.68, 0.3, 0.98, 10, 24, 20)).key(0.7, 3.0, body=())
stretch.key(1.3, 2.2, body=(-5, 0, 0), head=(0, 0, 0.02, -14, 0, 0)).key(0.6, 2.7, talk=0).key(1.2, 2.1, talk=1).key(3.0, head=())

watch = Clip("watch", 2 * BEAT, loop=True).key(0, **FOLDED)  # over his right shoulder, at the stage
for beat in range(2):
    watch.key(beat * BEAT, body=(2, 3 * (-1) ** beat, 32), head=(8, 5 * (-1) ** beat, 46)).key(
        (beat + 0.5) * BEAT, body=(0, 0, 32), head=(-3, 0, 46)
    )
doze = (
    Clip("doze", 8, loop=True)
    .key(0, head=(12, 5, 0), body=(2, 0, 0), **FOLDED)
    .key(0, glasses=())
    .key(4, head=(0, 0, -0.02, 26, 9, 0), body=(6, 3, 0), glasses=(0, 0.014, -0.03, 8, 0, 0))
    .key(0, talk=0)
    .key(3, 4.4, talk=0.3)
    .key(5, talk=0)
)
doze.key(6.4, head=(0, 0, 0, 30, 10, 0), body=(8, 3, 0), glasses=(0, 0.016, -0.034, 10, 0, 0)).key(
    6.7, head=(-6, 0, 0), body=(-2, 0, 0), glasses=()
).key(7.2, head=(4, 2, 0), body=())

PALM = dict(R=(0.12, 0.78, 0.96, -4, -4, 0), body=(7, 0, -6), head=(2, 0, 6))
bar_in = Clip("bar_in", 0.4).key(0.1, R=(0.3, 0.5, 0.9, 20, 0, 40), body=(-4, 0, 4)).key(0.27, 0.4, L=(0.66, 0.6, 1.16, 0, 0, 0), **PALM)
bar_in_hold = Clip("bar_in_hold", 2.4, loop=True).key(0, 1.8, **PALM)  # no, no, no
for k in range(12):
    side = (-1) ** k if k < 9 else 0
    bar_in_hold.key(0.2 * k, L=(0.66 + 0.05 * side, 0.6, 1.16, 0, 26 * side, 0))
bar_in_hold.key(2.0, R=(0.12, 0.83, 0.98, -4, -4, 0), head=(6, 0, 6))
INSIDE = dict(root=(0, 0, 115))  # the dance floor, as he stands at his rope
WIDE = dict(both=(1.0, 0.46, 0.98, 4, 12, 0), body=(6, 0, 0), head=(0, 0, 0))
bar_out = Clip("bar_out", 0.4).key(0.1, both=(0.4, 0.5, 0.86, 10, 0, 40), body=(-4, 0, 0)).key(0.27, 0.4, **WIDE, **INSIDE)
bar_out_hold = (
    Clip("bar_out_hold", 3, loop=True)
    .key(0, **WIDE, **INSIDE)
    .key(0.5, 1.0, body=(6, 7, 0), head=(0, -7, 0))
    .key(1.5, **WIDE)
    .key(2.0, 2.5, body=(6, -7, 0), head=(0, 7, 0))
)  # a wall that sways

admit = (
    Clip("admit", 1.8)
    .key(0.25, head=(-8, 0, 0))
    .key(0.55, head=(0, 0, -0.02, 20, 0, 0), body=(4, 0, 0))
    .key(0.85, head=(-3, 0, 0))
    .key(0.4, R=(0.3, 0.7, 1.0, 20, -20, 60), L=FOLDED["L"])
    .key(0.9, 1.35, R=(1.02, 0.3, 0.98, 60, 60, 150), L=FOLDED["L"], body=(3, 6, 20), head=(4, 0, -12))
)

SAVED = dict(R=(0.27, 0.40, 1.35, 0, -86, 180), L=(0.62, 0.62, 1.05, 0, 0, 0), body=(-10, 0, 10), head=(0, 0, -0.03, 0, 0, 0))
guard_glasses = (
    Clip("guard_glasses", 2, loop=True)
    .key(0, **SAVED)
    .key(0.5, head=(0, 0, -0.03, 0, 0, 12), body=(-12, 0, 16))
    .key(1.5, head=(0, 0, -0.03, 0, 0, -12), body=(-12, 0, 4))
)

character.clips = [idle, habit, stretch, watch, doze, bar_in, bar_in_hold, bar_out, bar_out_hold, admit, guard_glasses]
character.save()
