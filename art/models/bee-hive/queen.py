"""The queen: the tallest bee, under a crown. The queen's foot is a model of its own."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

bee = Bee(
    "queen",
    height=1.54,
    girth=0.98,
    size=1.36,
    seg=34,
    band="#8E4A8C",
    palms="#6A2F78",
    antennae="#F2A93B",
    face=Face(nose="#D9506A", smile=0.1, brows=(-6, -6), lids=0.3, spacing=0.1),
    pace=0.8,
    lean=-3,
    voice="Babble_Queen",
)
GOLD, GEM, FUR = mat(BRASS, gloss=0.95, metal=1, rim=0.3), mat("#D9506A", gloss=0.95, rim=0.5), mat("#FFF6E4", gloss=0.1)

# A crown of six cells, low on her brow: seen from before the throne, it would else be out of the picture.
base = bee.top - 0.12
r = bee.surface(base).y


def around(z, out=0.0, turn=0.0):
    """Places on the crown's ring, one for each cell."""
    return [((r + out) * math.sin(a), (r + out) * math.cos(a), base + z) for a in np.arange(6) * math.pi / 3 + turn]


bee.add(
    "piece_hat",
    "hat",
    lathe([(r, 0), (r + 0.025, 0.004), (r + 0.022, 0.07), (r + 0.006, 0.076), (r - 0.002, 0.01)], GOLD, (0, 0, base), soft=0, seg=24),
    *(lathe([(0.028, 0), (0.036, 0.03), (0, 0.08)], GOLD, at, soft=0, seg=6) for at in around(0.05)),
    *as_trim(*(ball(0.019, GEM, at, seg=8) for at in around(0.036, 0.026, math.pi / 6))),
    *as_trim(*(ball(0.017, GEM, at, seg=8) for at in around(0.132)))
)
# A collar of fur, wide enough for a medal to hang from.
neck = bee.neck
bee.add(
    "piece_body",
    "body",
    *as_trim(
        tube(
            [bee.surface(neck + 0.012 + 0.012 * math.cos(math.radians(3 * a)), a, -0.004) for a in range(180, 540, 5)],
            lambda t: 0.05 + 0.022 * abs(math.sin(12 * math.pi * t)) ** 0.8,
            FUR,
            closed=True,
            seg=9,
            soft=0,
        )
    )
)
bee.add_bone("chest", "body", bee.surface(neck - 0.07, 34, 0.05))

# Her right mitten lies on her chest, clear of the foot that she holds out beside it.
ON_CHEST = (0.0, 0.41, 0.45, 10, -60, 170)
wait = (
    Clip("idle", 6, loop=True)
    .blink(1.6, 4.4, slow=2)
    .key(0, body=(2, 0, 0), head=(-3, 4, 0))
    .key(1.6, head=(-5, 7, 12))
    .key(3, body=(1, 2, 0), head=(-3, 0, 0))
    .key(4.6, head=(0, -7, -12))
)
wait.key(0, L=(0.3, 0.32, 0.52, 30, -30, 120), R=ON_CHEST).key(3, L=(0.3, 0.33, 0.55, 30, -30, 120))
see_shoe = (
    Clip("see_shoe", 1.6, loop=True)
    .key(0, glad=1, talk=0.3, body=(3, 0, 0), head=(2, 0, 0), both=(0.16, 0.42, 0.78, 10, -40, 150))
    .key(0.4, both=(0.2, 0.42, 0.84, 10, -40, 150), root=(0, 0, 0.05, 0, 0, 0))
)
see_shoe.key(0.8, both=(0.16, 0.42, 0.78, 10, -40, 150), root=(), talk=0.6).key(
    1.2, both=(0.2, 0.42, 0.84, 10, -40, 150), root=(0, 0, 0.05, 0, 0, 0)
)
# Shod, she settles down on her throne. Whoever looks down at the shoe then sees all of her face, and the crown above it sooner.
SEATED = (0, 0, -0.075, 0, 0, 0)
shoe_on = (
    Clip("shoe_on", 3, loop=True)
    .blink(1.9)
    .key(0, glad=0.8, root=SEATED, body=(1, 0, 0), head=(-6, 5, 0), L=(0.34, 0.4, 0.62, 40, -10, 90), R=ON_CHEST)
    .key(1.5, head=(-6, -6, 0), body=(2, 0, 0), L=(0.34, 0.42, 0.66, 40, -10, 90))
)

# The queen takes the medal off her chest with her left mitten, and holds it out.
TAKEN, HELD = (0.02, 0.38, 0.5, 10, -60, 170), (0.3, 0.66, 0.74, 84, 0, 180)
present = (
    Clip("present", 2.6, carried=False)
    .key(0, glad=0.8, root=SEATED, body=(1, 0, 0), head=(-6, 5, 0))
    .key(0.5, body=(-5, 0, 0), head=(-6, 0, 0), L=(0.3, 0.3, 0.66, 20, -20, 90))
)
present.key(0.9, 1.1, L=TAKEN, head=(14, 0, 0)).key(1.5, L=(0.1, 0.5, 0.66, 30, -30, 170)).key(
    2.2, 2.6, L=HELD, body=(2, 0, 0), head=(-4, 6, 0), glad=1, R=ON_CHEST
)
present_hold = (
    Clip("present_hold", 3, loop=True, carried=False)
    .blink(1)
    .key(0, root=SEATED, L=HELD, body=(2, 0, 0), head=(-4, 6, 0), glad=1, R=ON_CHEST)
    .key(1.5, L=(0.3, 0.66, 0.77, 84, 0, 180), head=(-4, -5, 0))
)

robbed = (
    Clip("robbed", 1.4, loop=True)
    .key(0, cross=1, talk=0.7, body=(10, 0, 0), head=(12, 0, 0), both=(0.4, 0.42, 0.74, 20, 30, 0))
    .key(0.35, both=(0.44, 0.44, 0.86, 20, 20, 0), head=(8, 8, 0), talk=1)
)
robbed.key(0.7, both=(0.4, 0.42, 0.74, 20, 30, 0), head=(12, 0, 0), talk=0.5).key(
    1.05, both=(0.44, 0.44, 0.86, 20, 20, 0), head=(8, -8, 0), talk=1
)

bee.clips += [wait, see_shoe, shoe_on, present, present_hold, robbed]
bee.save()
