"""The trainer, who never spills: three mugs on his head, a whistle, and a stick in his right hand."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

character = Character(
    "trainer",
    coat_profile=[(0.275, 0.03), (0.295, 0.32), (0.25, 0.64), (0.15, 0.9)],
    head_profile=[(0.205, 1.01), (0.245, 1.16), (0.235, 1.32), (0.15, 1.45), (0, 1.49)],
    skin="#79B4DB",
    coat="#8A5A83",
    trim="#FFF1D6",
    face=Face(smile=0.9, brows=(-6, 14)),
    size=1.06,
    reach=1.05,
    lean=0,
    pace=1.1,
    voice="Babble_Trainer",
)
BRASSY = mat(BRASS, gloss=0.9, metal=1)

character.add_bone("mug", "hat", (0, 0, 1.865))
for i, (colour, band, turn, aside, tilt) in enumerate(
    (("#FFF4E0", "#D98E7E", 20, 0, -3), ("#E9B85A", "#FFF4E0", 150, -0.022, 5), ("#CFE4DA", "#4F8A7B", -20, 0.016, -6))
):
    parts = group(mug(colour, band, seg=18), (aside, 0, 1.455 + i * 0.205), (0, tilt, turn), 2.15)
    character.add("piece_hat", "mug" if i == 2 else "hat", *(decimate(part, share) for part, share in zip(parts, (0.62, 0.6, 1))))
cord = tube(
    [character.surface(z, degrees, out=0.012) for z, degrees in ((0.85, -62), (0.79, -28), (0.755, 0), (0.79, 28), (0.85, 62))],
    0.009,
    mat("#E9B85A"),
    seg=5,
    soft=2,
)
character.add(
    "piece_body",
    "body",
    *as_trim(
        cord,
        ball(0.036, BRASSY, character.surface(0.72, out=0.035), seg=12),
        ball(1, BRASSY, character.surface(0.737, -9, out=0.04), scale=(0.04, 0.02, 0.014), seg=8),
    )
)
character.add_held(
    "prop_stick",
    "hand.R",
    *as_trim(
        tube([(0, 0.045, -0.08), (0, 0.045, 0.3), (0, 0.045, 0.66)], 0.012, mat("#B98563", gloss=0.3), seg=6, soft=0),
        ball(0.027, mat("#E4574C", gloss=0.5), (0, 0.045, 0.675), seg=10),
    )
)

habit = Clip("habit", 3.4).blink(2.7).key(0.3, 2.3, glad=0).key(2.6, 3.0, glad=1)  # the top mug slips, and a side step catches it
habit.key(0.2, mug=(), hat=()).key(0.9, mug=(0.05, 0, 0.02, 0, 20, 0), hat=(0, 5, 0)).key(1.15, mug=(0.07, 0, 0.03, 0, 28, 0)).key(
    1.5, mug=(-0.02, 0, 0.16, 0, -10, 170), hat=(0, -5, 0)
)
habit.key(1.85, mug=(0, 0, 0, 0, 5, 360)).key(2.0, mug=(0, 0, 0.02, 0, -4, 360), hat=(0, 2, 0)).key(2.15, 3.4, mug=(0, 0, 360)).key(
    2.4, hat=()
)
habit.key(0.95, root=(), body=(), head=(), both=()).key(
    1.25, root=(0.11, 0, 0.03, 0, 0, 0), body=(0, 4, 0), head=(0, 0, 0.02, 0, -6, 0), both=(0.58, 0.16, 0.98, 10, 55, 10)
)
habit.key(1.5, 2.2, root=(0.1, 0, 0, 0, 0, 0)).key(1.9, body=(0, -2, 0), head=(0, 0, -0.035, 0, 2, 0)).key(
    2.3, both=(0.55, 0.2, 0.92, 15, 45, 10), head=(), body=()
).key(2.9, root=(), both=())

point = Clip("point", 3).blink(1.25)  # with the stick, at the screen on his right
point.key(0.22, R=(0.36, 0.26, 0.92, 15, -4, 20), body=(0, -2, -4)).key(0.55, 2.4, body=(0, 3, 10), L=(0.24, 0.37, 0.76, 55, -20, 130))
point.key(0.55, 1.1, head=(-3, -3, 30)).key(1.5, head=(3, -3, -14)).key(1.8, head=(-3, -3, -10)).key(2.4, head=(0, -3, -8))
point.key(0.5, 1.0, R=(0.55, 0.14, 1.24, 0, 52, 0)).key(0.75, 1.22, 2.4, R=(0.59, 0.14, 1.2, 0, 70, 0))

wave = (
    Clip("wave", 2.2)
    .blink(0.1)
    .key(0.4, 1.7, glad=0.9, body=(0, 0, 0.015, 0, 3, 0), head=(-2, -3, 0))
    .key(0.15, L=(0.38, 0.27, 0.76, 45, 0, 30))
)  # with the free hand
for k in range(7):
    wave.key(0.42 + 0.2 * k, L=(0.62 + 0.065 * (-1) ** k, 0.24, 1.24, 0, 12 + 26 * (-1) ** k, 0))

character.clips = [habit, point, wave, clap_twice()]
character.save()
