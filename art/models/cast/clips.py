"""The clips that the whole cast shares, written for the standard body: neck at .90, eyes at 1.21, wrists resting at (.40, .24, .80).

Mittens stay above .72, to clear a counter, and out from before the face, where their colour is lost.
Clips that loop say so; the game has to loop them too."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

clips = []


def new(name, seconds, **options):
    clips.append(Clip(name, seconds, **options))
    return clips[-1]


# ---------------------------------------------------------------- standing about
c = new("idle", 6, loop=True).blink(1.3, 4.3, 4.65)  # two breaths, and a sway from one side to the other
for start, side in ((0, 1), (3, -1)):
    c.key(start + 1.3, body=(0, 0, 0.012, -1, 1.3 * side, 2 * side)).key(start + 1.6, head=(0, 0, 0.008, -2, -2.2 * side, 2 * side))
    c.key(start + 1.9, both=(0.412, 0.25, 0.822, 14, 19, 26)).key(start + 0.4, both=(0.398, 0.24, 0.797, 22, 13, 31))
c.key(3, body=(), head=())

c = new("fidget_1", 3.8).blink(0.2, 1.55, 3.0)  # a look to each side, the second with a double take
c.key(0.2, head=(2, 0, -4)).key(0.5, head=(-2, 4, 38)).key(1.45, head=(-1, 6, 34)).key(1.85, head=(0, -3, -30)).key(2.2, head=(1, 0, -12))
c.key(2.38, head=(0, 0, 0.025, -4, -7, -44)).key(2.95, head=(0, 0, 0.02, -2, -9, -41)).key(3.4, head=(2, 0, 3))
c.key(0.3, body=()).key(0.8, 1.5, body=(1, 2.5, 10)).key(2.1, body=(0, -1, -6)).key(2.55, 3.0, body=(2, -4, -13))
c.key(2.25, both=()).key(2.5, 3.0, both=(0.34, 0.27, 0.87, 38, 0, 30))

c = new("fidget_2", 3.8)  # a stretch and a yawn
c.key(0.45, body=(4, 0, 0), head=(0, 0, -0.02, 10, 0, 0), both=(0.22, 0.33, 0.80, 30, -20, 100))
c.key(0.75, both=(0.5, 0.26, 1.06, 14, 4, 60))  # round the widest head
c.key(1.1, root=(0, 0, 0.04, 0, 0, 0), body=(-5, 0, 0), head=(0, 0, 0.025, -16, 0, 0), both=(0.43, 0.1, 1.42, -5, 18, 10))
c.key(1.6, body=(-5, 5, 0), head=(0, 0, 0.03, -18, 5, 0), both=(0.47, 0.06, 1.52, -14, 34, 0))
c.key(2.15, root=(0, 0, 0.05, 0, 0, 0), body=(-4, -5, 0), head=(0, 0, 0.03, -15, -5, 0), both=(0.52, 0.06, 1.47, -14, 44, 0))
c.key(0.45, 2.6, root=()).key(2.65, body=(4, 0, 0), head=(0, 0, -0.025, 9, 0, 0), both=(0.46, 0.2, 0.77, 85, 25, 10))
c.key(3.0, head=(0, 0, 9)).key(3.15, head=(0, 0, -9)).key(3.3, head=(-2, 0, 5))
c.key(0.4, 3.25, blink=0).key(0.7, 3.0, blink=1).key(0.6, 2.6, talk=0).key(1.2, 2.1, talk=1)

c = new("fidget_3", 4).blink(0.3, 3.2)  # a spot on the left mitten: rubbed off, checked, approved
c.key(0.15, L=(0.42, 0.22, 0.77)).key(0.6, 2.2, L=(0.12, 0.42, 0.76, 70, -15, 170)).key(2.6, 3.2, L=(0.34, 0.5, 1.0, 8, 10, 165))
c.key(0.6, head=(15, -4, -10), body=(2, 0, -4)).key(1.0, head=(0, 0.015, 0, 18, -8, -10)).key(2.2, head=(17, -3, -8), body=(3, 0, -4))
c.key(2.65, head=(2, 9, -24), body=(-3, 0, -3)).key(3.0, head=(2, 10, -24)).key(3.2, head=(9, 3, -10)).key(3.4, head=(-3, 0, -3))
c.key(0.8, R=()).key(2.55, R=(0.37, 0.27, 0.82)).key(0.55, 2.5, cross=0).key(0.9, 2.2, cross=0.8).key(2.6, glad=0).key(2.9, 3.4, glad=0.7)
for k in range(7):
    c.key(1.2 + 0.15 * k, R=(0.03 + 0.045 * (-1) ** k, 0.51, 0.89, 80, -70, 0))

c = new("doze", 6, loop=True).key(0, blink=1)  # sinks, catches itself, sinks again
c.key(0, body=(3, 1, 0), head=(0, 0, -0.02, 13, 7, 0), both=(0.37, 0.26, 0.77, 80, 8, 15))
c.key(1.4, body=(0, 0, 0.012, 1, 1.5, 0), head=(0, 0, -0.005, 8, 8, 0), both=(0.39, 0.26, 0.79, 72, 12, 15))
c.key(3.0, body=(4, 3, 0), head=(0, 0, -0.025, 17, 11, 0)).key(
    4.1, body=(6.5, 4, 0), head=(0, 0, -0.03, 24, 14, 0), both=(0.36, 0.26, 0.80, 98, 5, 10)
)
c.key(4.35, body=(0, 0, 0.015, -1, 0, 0), head=(0, 0, 0.01, 0, 2, 0), both=(0.41, 0.26, 0.85, 45, 16, 20)).key(
    4.9, body=(0, 0, 0), head=(3, 3, 0)
)
c.key(4.15, 5.1, blink=1).key(4.35, 4.6, blink=0.55).key(1.4, 4.0, talk=0.35).key(2.6, 4.3, talk=0)

c = new("waddle", 0.8, loop=True)  # two steps, rocking on the rim of the hem
for start, side in ((0, 1), (0.4, -1)):
    c.key(start, root=()).key(start + 0.2, root=(0, 0, 0.05, 0, 7 * side, -7 * side))
    c.key(start, body=(4, 0, 0)).key(start + 0.2, body=(2, 0, -3 * side)).key(start + 0.02, head=(0, 0, -0.015, 0, 0, 0)).key(
        start + 0.22, head=(0, 0, 0.01, -4, -5 * side, 7 * side)
    )
    c.key(
        start + 0.18, R=(0.43, 0.20 + 0.12 * side, 0.82, 45 - 20 * side, 25, 65), L=(0.43, 0.20 - 0.12 * side, 0.82, 45 + 20 * side, 25, 65)
    )
c.key(0, both=(0.42, 0.20, 0.78, 45, 22, 65))

# ---------------------------------------------------------------- talking
c = new("talk_idle_1", 4, loop=True).blink(0.9, 3.0)  # on the one hand, on the other
for start, side, hand in ((0, 1, "R"), (2, -1, "L")):
    c.key(start + 0.1, start + 1.9, **{hand: (0.38, 0.25, 0.79, 25, 8, 45)})
    for time, out, up, pitch in ((0.45, 0.42, 0.96, 35), (0.7, 0.47, 0.87, 66), (1.0, 0.46, 0.93, 48), (1.25, 0.5, 0.86, 70)):
        c.key(start + time, **{hand: (out, 0.37, up, pitch, 28, 145)})
    c.key(start + 0.6, start + 1.3, body=(0, 0, 0.006, 1.5, 1.5 * side, 4 * side))
    for time, nod in ((0.4, -4), (0.7, 5), (1.0, -2), (1.25, 4), (1.7, -1)):
        c.key(start + time, head=(nod, 4 * side, -2 * side))

c = new("talk_idle_2", 4, loop=True).blink(1.7, 3.5)  # confiding: mittens together, opened for the point of it
c.key(0, both=(0.13, 0.38, 0.75, 55, -22, 95), body=(2, 0, 0), head=(0, 5, 0))
for time, up, nod in ((0.35, 0.80, -3), (0.6, 0.735, 5), (0.9, 0.80, -3), (1.15, 0.735, 5), (1.6, 0.76, 0)):
    c.key(time, both=(0.12, 0.39, up, 58, -22, 95), head=(nod, 5 - 4 * time, 0))
c.key(1.5, body=(3.5, 0, -3)).key(2.0, both=(0.40, 0.38, 0.90, 45, 32, 150), body=(0, 0, 0.012, -2, 0, 2), head=(0, 0, 0.012, -6, -6, 0))
c.key(2.4, both=(0.45, 0.38, 0.84, 62, 38, 155), head=(4, -6, 2)).key(
    2.9, both=(0.42, 0.38, 0.87, 52, 34, 150), body=(0, 1, 3), head=(-3, -2, 2)
)
c.key(3.5, both=(0.13, 0.38, 0.76, 55, -22, 95), head=(3, 4, 0)).key(1.7, 3.4, glad=0).key(2.1, 2.8, glad=0.4)

c = new("explain", 2.6).blink(1.15)  # this goes here, that goes there, and there you are
c.key(0.18, both=(0.30, 0.28, 0.78, 30, 0, 70), body=(-2, 0, 0), head=(-3, 0, 0))
for time, side in ((0.45, -1), (1.0, 1)):
    for delay, up, pitch in ((0, 0.9, 45), (0.2, 0.76, 82)):
        c.key(time + delay, R=(0.15 + 0.22 * side, 0.43, up, pitch, 0, 90), L=(0.15 - 0.22 * side, 0.43, up, pitch, 0, 90))
    c.key(time, head=(-3, 3 * side, 10 * side)).key(time + 0.2, head=(10, 5 * side, 13 * side), body=(2.5, 1.5 * side, 7 * side))
c.key(1.42, both=(0.14, 0.38, 0.77, 55, -10, 120), head=(6, 0, 0), body=(2, 0, 0))
c.key(1.7, 2.15, both=(0.55, 0.36, 0.96, 55, 50, 165), head=(0, 0, 0.015, -6, 5, 0), body=(0, 0, 0.015, -3, 0, 0), glad=0.7).key(
    1.45, glad=0
)

c = new("point", 2.2).blink(0.05)  # ahead and to the right, twice
c.key(0.28, R=(0.41, 0.1, 1.12, -18, 8, 85), body=(-3, 0, 9), head=(-4, 0, -6))
c.key(0.48, 0.9, 1.6, R=(0.62, 0.58, 1.04, 70, 42, 50)).key(0.72, R=(0.54, 0.49, 1.07, 50, 30, 50))
c.key(0.52, 1.6, body=(4.5, 1.5, -3), head=(0, 3, 20), L=(0.42, 0.06, 0.77, 55, 30, 60)).key(0.72, head=(-4, 3, 22)).key(
    0.92, head=(3, 3, 22)
).key(0.25, L=())

c = new("shrug", 2).blink(0.5, slow=2.2)
c.key(0.2, both=(0.32, 0.27, 0.76, 40, 0, 60), head=(0, 0, 0.012, 3, 0, 0), body=(1.5, 0, 0))
c.key(0.48, both=(0.56, 0.22, 1.02, 62, 62, 175), head=(0, 0, -0.045, -4, 11, 0), body=(0, 0, 0.045, -2.5, -1.5, 0))
c.key(1.15, both=(0.59, 0.21, 1.04, 70, 70, 180), head=(0, 0, -0.05, -5, 14, -4), body=(0, 0, 0.05, -3, -2, 0))
c.key(1.45, both=(0.43, 0.24, 0.76, 60, 25, 70), head=(4, 2, 0), body=(1.5, 0, 0))

c = new("nod", 1.4).blink(0.28, slow=1.5).key(0.35, 0.95, glad=0.5)
c.key(0.16, head=(0, 0, 0.012, -9, 0, 0), body=(-1.5, 0, 0), both=(0.40, 0.24, 0.83, 10)).key(
    0.38, head=(18, 0, 0), body=(3, 0, 0), both=(0.39, 0.26, 0.79, 34)
)
c.key(0.6, head=(-5, 0, 0), body=(0, 0, 0), both=(0.40, 0.24, 0.82, 14)).key(
    0.82, head=(13, 0, 0), body=(2, 0, 0), both=(0.39, 0.25, 0.79, 28)
).key(1.08, head=(-2, 0, 0))

c = new("shake", 1.7).blink(0.2, slow=3.5).key(0.25, 1.2, cross=0.6).key(0.3, 1.15, body=(-3, 0, 0)).key(0.12, head=(2, 0, -7))
for k, turn in enumerate((24, -26, 22, -16, 7)):
    c.key(0.3 + 0.22 * k, head=(3, turn * 0.1, turn))
for k in range(4):
    c.key(0.34 + 0.22 * k, both=(0.42 + 0.06 * (-1) ** k, 0.34, 0.86, 0, 14 + 18 * (-1) ** k, 0))

c = new("wave", 2.3).blink(0.1).key(0.4, 1.8, glad=0.9)
c.key(0.16, R=(0.36, 0.27, 0.75, 45, 0, 30), body=(1.5, 1.5, 0)).key(
    0.5, 1.7, body=(0, 0, 0.02, -1, -2.5, 0), head=(-4, -6, 0), L=(0.42, 0.2, 0.78, 35, 24, 45)
)
c.key(1.1, head=(-3, -9, 0)).key(2.05, R=(0.43, 0.26, 0.80, 35, 18, 25))
for k in range(7):
    c.key(0.45 + 0.2 * k, R=(0.62 + 0.07 * (-1) ** k, 0.2, 1.27 - 0.015 * (-1) ** k, 0, 12 + 26 * (-1) ** k, 0))

# ---------------------------------------------------------------- hits: named after the side that the blow comes from
for name, (x, y) in dict(front=(0, -1), back=(0, 1), left=(1, 0), right=(-1, 0)).items():
    c = new(f"hit_{name}", 1.5).key(0.04, 0.3, blink=1).key(0.42, blink=0).key(0.08, 0.3, talk=0.8).key(0.5, talk=0).key(0.06, 1.2, cross=1)
    for time, lean in ((0.07, 11), (0.2, 8), (0.42, -6), (0.68, 3), (0.92, -1)):  # rocks like a skittle that won't fall
        c.key(time, body=(0, 0, abs(lean) * 0.004, lean * y, lean * x, 0))
    c.key(0.05, head=(0, 0, -0.03, 11 * y, 11 * x, 8 * x)).key(0.3, head=(6 * y, 6 * x, 0)).key(0.5, head=(-7 * y, -7 * x, 0)).key(
        0.75, head=()
    )
    c.key(0.9, head=(0, 0, 11)).key(1.02, head=(0, 0, -11)).key(1.14, head=(0, 0, 6))
    c.key(0.04, 0.42, 0.6, hat=()).key(0.22, hat=(0, 0, 0.11, 0, 0, 14)).key(0.5, hat=(0, 0, 0.018, 0, 0, 0))
    c.key(0.12, both=(0.54, 0.2 - 0.12 * y, 1.12, -10 - 20 * y, 40, 0)).key(0.36, both=(0.5, 0.24, 1.02, 5, 15, 0)).key(
        0.6, both=(0.5, 0.24, 0.86, 40, 45, 10)
    )
    c.key(1.0, both=(0.38, 0.26, 0.80))

# ---------------------------------------------------------------- the right mitten: these also work as a layer masked to hand.R
OFFERED, HELD = (0.26, 0.62, 0.80, 84, -4, 175), (0.31, 0.42, 0.79, 62, -8, 105)
OFFERING = dict(R=OFFERED, body=(3, 0, -4), head=(3, 5, 4))
new("hand_out", 0.8, carried=False).key(0.18, R=(0.42, 0.17, 0.86, 5, 10, 80), body=(-1.5, 0, 3)).key(
    0.42, R=(0.25, 0.66, 0.83, 78, -4, 180)
).key(0.6, 0.8, **OFFERING)

new("hold", 3, loop=True, carried=False).key(0, R=HELD).key(
    1.6, R=(0.315, 0.425, 0.805, 58, -6, 105), body=(0, 0, 0.01, -0.8, 0, 0), head=(-1.5, 1.5, 0)
).blink(2.1)

c = new("give", 1.8, carried=False).blink(0.85)  # rummages behind the back until .8, and ends like hand_out
c.key(0.35, 0.65, R=(0.33, -0.2, 0.78, 120, 10, 60)).key(0.5, 0.8, R=(0.31, -0.22, 0.73, 135, 0, 75)).key(
    0.35, 0.8, body=(0, 3, 12), head=(10, 5, 24)
)
c.key(1.1, R=(0.47, 0.22, 1.08, 10, 18, 140), body=(0, 0, 0.015, -2, 0, 2), head=(-5, 0, 8)).key(
    1.4, R=(0.25, 0.66, 0.82, 80, -4, 180)
).key(1.6, 1.8, **OFFERING)
c.key(0.85, glad=0).key(1.15, 1.5, glad=0.8).key(1.8, glad=0)

# ---------------------------------------------------------------- joy
c = new("clap", 2, springs=False).key(0.35, 1.55, glad=1)  # the mittens meet at .5, .8, 1.1 and 1.4
for time in (0.5, 0.8, 1.1, 1.4):
    c.key(time - 0.13, both=(0.31, 0.40, 0.82, 32, 20, 80), body=(0, 0, 0.018, -1.5, 0, 0), head=(-5, 4, 0))
    c.key(time, time + 0.02, both=(0.064, 0.44, 0.77, 42, -10, 90)).key(time + 0.02, body=(1.5, 0, 0), head=(2, 4, 0))
c.key(1.6, both=(0.19, 0.41, 0.77, 40, -4, 85))

c = (
    new("cheer", 2.3)
    .key(0.2, glad=0)
    .key(0.4, 1.9, glad=1)
    .key(0.3, 1.8, talk=0)
    .key(0.5, 1.4, talk=0.8)
    .key(0.2, 1.75, blink=0)
    .key(0.32, 1.55, blink=1)
)
for start, height, side in ((0.3, 0.2, 1), (0.9, 0.14, -1)):
    c.key(start, root=(), body=(6, 0, 0), head=(0, 0, -0.04, 8, 0, 0), both=(0.42, 0.28, 0.78 if side > 0 else 1.1, 25, 0, 80))
    c.key(start + 0.1, root=(0, 0, height * 0.75, 0, 0, 0)).key(start + 0.22, root=(0, 0, height, 0, 4 * side, 8 * side)).key(
        start + 0.35, root=(0, 0, height * 0.7, 0, 2 * side, 4 * side)
    )
    c.key(start + 0.18, start + 0.36, body=(-5, 0, 0), head=(0, 0, 0.025, -13, 4 * side, 0), both=(0.58, 0.16, 1.5, -8, 26, 5)).key(
        start + 0.45, root=()
    )
    c.key(start + 0.25, start + 0.58, hat=()).key(start + 0.44, hat=(0, 0, 0.07, 0, 0, 0))
c.key(1.45, body=(4, 0, 0), head=(0, 0, -0.03, 5, 0, 0)).key(1.7, body=(-1, 0, 0), head=(-4, 0, 0), both=(0.48, 0.24, 1.05, 5, 22, 20))

# ---------------------------------------------------------------- the mouth layer: the shape `talk` and nothing else
new("mouth_closed", 0.1).key(0, 0.1, talk=0)
new("mouth_open", 0.1).key(0, 0.1, talk=1)
c = new("mouth_flap", 1.6, loop=True)  # syllables of uneven length
for time, wide, shut in (
    (0.08, 0.9, 0.18),
    (0.26, 0.55, 0.34),
    (0.45, 1, 0.6),
    (0.68, 0.45, 0.76),
    (0.85, 0.8, 0.96),
    (1.04, 0.6, 1.12),
    (1.24, 1, 1.37),
    (1.46, 0.5, 1.6),
):
    c.key(time, talk=wide).key(shut, talk=0.1 if shut < 1.6 else 0)

save_clips(clips)
