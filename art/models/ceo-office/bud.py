"""Bud, of the snack bar: round, hopeful, in its striped apron, with one tall quiff of the colour of butter. The butter is an item, and so are the stingers.

wave            2.6  with the butter in his right mitten. Replaces the shared one
smoulder        5.0  loops: back from the next level, he wonders about the warmth
habit                he rehearses an order, and serves it to nobody

`butter_place` is under the butter while his right mitten rests. `sting_1` to `sting_3` are those of the stingers in his hem.
`flames` is the middle of his quiff, which sways with it."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

character = Character(
    "bud",
    coat_profile=[(0.31, 0.03), (0.385, 0.22), (0.35, 0.5), (0.195, 0.72)],
    head_profile=[(0.255, 0.81), (0.29, 0.95), (0.272, 1.11), (0.165, 1.22), (0, 1.255)],
    skin="#84D07A",
    coat="#D9655A",
    trim="#FFF1D6",
    face=Face(smile=0.7, brows=(14, 14), spacing=0.108),
    size=1.08,
    reach=1.12,
    lean=2,
    pace=1.15,
    voice="Babble_Bud",
    buttons=0,
    seg=42,
)
BUTTER, STRIPE = mat("#FFDF4A", gloss=0.5, rim=0.2, emit=0.15), mat("#FFF1D6", gloss=0.1)


def piping(degrees):
    """The height of the awning's upper edge: highest at the front, and without a corner there."""
    return 0.43 + 0.125 * math.cos(math.radians(degrees))


for a in (-38, -19, 0, 19, 38):  # an apron of awning
    lines = [[character.surface(z, a + x, 0.006) for x in (5, 0, -5)] for z in np.linspace(0.105, piping(a), 9)]
    character.add("piece_body", "body", *as_trim(loft(lines, STRIPE, closed=False)))
tape = [character.surface(piping(a), a, 0.006) for a in np.linspace(-180, 180, 41)[:-1]]
character.add("piece_body", "body", *as_trim(tube(tape, 0.017, STRIPE, seg=7, soft=0, closed=True)))

# The quiff rises in two bones: four strands, combed into one swoop.
ROOT, BEND = (0, 0.03, 1.2), (-0.03, 0.05, 1.43)
character.add_bone("quiff", "hat", ROOT, tip=(0, 0, 0.3))
character.add_bone("quiff_tip", "quiff", BEND, tip=(0, 0, 0.25))
SWOOP = smooth_line(
    [
        (0.04, 0.07, 1.13),
        (0.075, 0.09, 1.27),
        (0.04, 0.08, 1.41),
        (-0.055, 0.06, 1.52),
        (-0.13, 0.05, 1.63),
        (-0.085, 0.05, 1.745),
        (0.03, 0.05, 1.745),
        (0.07, 0.05, 1.66),
        (0.02, 0.05, 1.625),
    ],
    4,
)


def follow(point):
    share = float(np.clip((point[2] - 1.33) / 0.2, 0, 1))
    return {"quiff": 1 - share, "quiff_tip": share}


for k in range(4):
    a, n = math.radians(45 + 90 * k), len(SWOOP) - 1
    strand = [
        (x + 0.088 * (1 - i / n) ** 1.1 * math.cos(a + 1.4 * i / n), y + 0.075 * (1 - i / n) ** 1.1 * math.sin(a + 1.4 * i / n), z)
        for i, (x, y, z) in enumerate(SWOOP)
    ]
    character.add("piece_hat", follow, tube(strand, lambda t: 0.086 * (1 - t) ** 0.7 + 0.014, BUTTER, seg=10, soft=0))
for side, up in ((1, 1.325), (-1, 1.3)):  # and two that won't be
    character.add(
        "piece_hat",
        "quiff",
        tube(
            [(side * 0.06, 0.08, 1.17), (side * 0.13, 0.1, up - 0.06), (side * 0.2, 0.11, up), (side * 0.27, 0.11, up - 0.015)],
            lambda t: 0.07 * (1 - t) ** 0.8 + 0.009,
            BUTTER,
            seg=7,
            soft=3,
        ),
    )
character.add(
    "piece_hat",
    "head",
    lathe([(0.268, -0.07), (0.284, -0.01), (0.25, 0.06), (0.15, 0.115), (0, 0.13)], BUTTER, (0, -0.04, 1.145), (20, 0, 0), soft=3, seg=32),
)
character.add_place("flames", "quiff_tip", (-0.04, 0.06, 1.5))

REST = (*character.skeleton.wrist(1), 20, 14, 30)
character.add_place("butter_place", "hand.R", (REST[0] - 0.02, REST[1] + 0.09, REST[2] + 0.1), REST)
for k, degrees in enumerate((-58, 6, 52)):
    character.add_place(f"sting_{k + 1}", "body", character.surface(0.17 + 0.04 * (k % 2), degrees, 0.08), turn=180 - degrees)

wave = (
    Clip("wave", 2.6).blink(0.15, 1.5).key(0.35, 2.1, glad=1).key(0.3, body=(3, 0, 0)).key(0.2, R=(0.42, 0.3, 0.6))
)  # so that the butter is seen from the doors
for k in range(4):
    wave.key(0.45 + 0.4 * k, R=(0.44, 0.34, 1.28, 20, 4, 30), root=(0, 0, 0.07, 0, 0, 0)).key(
        0.65 + 0.4 * k, R=(0.62, 0.3, 1.2, 20, 26, 30), root=(), body=(-3, -4, 0), head=(-4, -5, 0)
    )
wave.key(0.4, root=()).key(0.5, 1.9, L=(0.52, 0.3, 0.98, 10, 40, 150)).key(2.25, R=(0.46, 0.3, 0.7))

smoulder = (
    Clip("smoulder", 5, loop=True)
    .blink(0.4, 3.2)
    .key(0, talk=0.1, glad=0, both=(0.5, 0.27, 0.6))
    .key(0.7, 1.5, head=(-15, 4, 6), body=(-3, 0, 0))
    .key(0, head=(0, 0, 0), body=())
)  # sniffs; surely not
for k in range(4):
    smoulder.key(1.7 + 0.22 * k, R=(0.34 + 0.08 * (k % 2), 0.3, 1.06, 0, 30 * (-1) ** k, 90), head=(-4, 5, 0))
smoulder.key(1.2, R=(0.5, 0.27, 0.6)).key(2.9, R=(0.5, 0.27, 0.6)).key(3.3, talk=0, head=(0, 0, 0)).key(
    3.5, talk=0.9, head=(12, 0, 0), body=(5, 0, 0)
).key(3.65, talk=0, head=(2, 0, 0)).key(3.8, talk=0.8, head=(12, 0, 0), body=(5, 0, 0)).key(
    3.95, talk=0
)  # coughs
smoulder.key(3.5, L=(0.12, 0.44, 0.78, 20, -50, 170)).key(3.9, L=(0.12, 0.44, 0.78, 20, -50, 170)).key(
    4.4, glad=0.7, head=(-2, 6, 0), body=()
).key(2.8, 3.1, L=(0.5, 0.27, 0.6))

habit = (
    Clip("habit", 3.8)
    .blink(0.3, 3.3)
    .key(0.3, 1.2, head=(6, 0, 0))
    .key(0.25, 0.9, L=(0.1, 0.44, 0.62, 84, -20, 170))
    .key(0.45, R=(0.14, 0.42, 0.78, 60, -20, 90))
    .key(0.6, R=(0.06, 0.44, 0.74, 60, -20, 90))
    .key(0.75, R=(0.14, 0.42, 0.78, 60, -20, 90))
    .key(0.9, R=(0.06, 0.44, 0.74, 60, -20, 90))
)  # butters
habit.key(1.3, both=(0.24, 0.38, 0.66, 84, 0, 178), body=(-2, 0, 0)).key(
    1.7, 2.5, both=(0.22, 0.64, 0.72, 84, 0, 178), body=(8, 0, 0), head=(-4, 0, 0)
).key(1.4, glad=0).key(1.75, 2.2, glad=1).key(2.5, glad=0).key(2.75, head=(-2, 0, 26)).key(3.1, head=(4, 0, -20)).key(2.7, cross=0).key(
    2.9, both=(0.42, 0.28, 0.54)
).key(
    3.4, head=(8, 0, 0)
)

character.clips = [wave, smoulder, habit]
character.save()
