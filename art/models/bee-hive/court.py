"""The throne at the end of the hall, its carpet, and the knights' notice. Stands at the hall's origin."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
WAX, HONEY, DARK, PLUM, VELVET = (
    mat("#F0B544", gloss=0.25),
    mat("#F39A1E", gloss=0.95, rim=0.5),
    mat("#8A4E2A", gloss=0.2),
    mat("#7A3E78", gloss=0.15),
    mat("#B9475C", gloss=0.1),
)
GOLD = mat(BRASS, gloss=0.95, metal=1)
BACK, SEAT = 11.24, 10.82  # metres ahead


def cell(x, z, r, depth, fill=None, y=BACK):
    """A hexagonal cell that faces the player."""
    rim = [(a, b) for b, a in circle(r, 6)]
    hole = [(a, b) for b, a in circle(r * 0.72, 6)]
    parts = [plate(rim, depth, WAX, (x, y - depth / 2, z), b=min(0.03, r * 0.12), hole=hole[::-1], cell=r)]
    return parts + [plate([(a, b) for b, a in circle(r * 0.78, 6)], 0.03, fill or DARK, (x, y - depth * 0.2, z), b=0.008, cell=r)]


# A back of cells that rises to a point behind her crown.
r, step = 0.3, 0.3 * math.sqrt(3)
throne = []
for row, (count, z) in enumerate(((4, 0.62), (5, 1.07), (4, 1.52), (3, 1.97), (2, 2.42), (1, 2.87))):
    for i in range(count):
        x = (i - (count - 1) / 2) * step
        throne += cell(x, z, r * 0.985, 0.1 + 0.03 * (abs(x) < 0.6), PLUM if abs(x) < 0.8 and row < 5 else HONEY)
throne += [
    ball(0.09, GOLD, (0, BACK - 0.1, 3.28), seg=16),
    *(ball(0.055, GOLD, (s * step * (0.5 + 0.5 * k), BACK - 0.1, 2.82 - 0.45 * k), seg=12) for s in (-1, 1) for k in range(3)),
]
for s in (-1, 1):  # honey runs off the shoulders
    throne += [
        tube(
            [(s * 0.72, BACK - 0.13, 1.78), (s * 0.76, BACK - 0.14, 1.5), (s * 0.75, BACK - 0.13, 1.34)],
            lambda t: 0.035 - 0.01 * t,
            HONEY,
            seg=8,
        ),
        ball(0.042, HONEY, (s * 0.75, BACK - 0.13, 1.3), scale=(1, 1, 1.3), seg=10),
    ]

# A dark cloth hangs from the throne's point behind the queen, or her yellow would be lost before that of the wax.
CLOTH = mat("#45203F", gloss=0.1)
HEM = (
    (0.212, 0.8),
    (0.8, 0.8),
    (1.3, 0.79),
    (1.64, 0.75),
    (1.76, 0.72),
    (1.88, 0.68),
    (2.02, 0.615),
    (2.35, 0.4),
    (2.6, 0.14),
)  # height, half its width there
folds = np.linspace(-1, 1, 41)


def hang(z):
    """How far ahead the cloth hangs at a height: farther behind her crown, which would else sink into it."""
    return 10.985 + 0.1 * smoothstep(1.62, 2, z)


throne.append(
    loft(
        [[(w * u, hang(z) - 0.022 * smoothstep(0.2, 0.5, z) * math.cos(7 * math.pi * u), z) for u in folds] for z, w in HEM],
        CLOTH,
        closed=False,
        name="cloth",
    )
)
hem = [(s * w, hang(z) - 0.02, z) for s, line in ((-1, HEM), (1, HEM[::-1])) for z, w in line]
throne += [tube(hem, 0.018, GOLD, seg=6, soft=2), tube([hem[0], hem[-1]], 0.022, GOLD, seg=14), ball(0.06, GOLD, (0, 11.06, 2.64), seg=14)]

DAIS = mat("#A85C32", gloss=0.2)
dais = [
    blob_shadow((0, SEAT - 0.02, 0.193), 0.56, 0.85, core=0.3),  # of the queen, who hovers low
    lathe(
        [
            (1.26, 0),
            (1.3, 0.03),
            (1.3, 0.09),
            (1.26, 0.12),
            (1.02, 0.125),
            (1.05, 0.14),
            (1.05, 0.17),
            (1.01, 0.19),
            (0.8, 0.191),
            (0.6, 0.191),
            (0.4, 0.191),
            (0.2, 0.192),
            (0, 0.192),
        ],
        DAIS,
        (0, 11.5, 0),
        (0, 0, 180),
        soft=0,
        seg=48,
        arc=180,
    ),
    tube(
        [(1.286 * math.cos(a), 11.5 + 1.286 * math.sin(a), 0.108) for a in np.linspace(math.pi, 2 * math.pi, 49)],
        0.016,
        GOLD,
        seg=6,
        soft=0,
    ),
    tube(
        [(1.036 * math.cos(a), 11.5 + 1.036 * math.sin(a), 0.182) for a in np.linspace(math.pi, 2 * math.pi, 49)],
        0.014,
        GOLD,
        seg=6,
        soft=0,
    ),
]
# It ends under the dais, whose edge is round. As trim, it shows nothing of the darkness down there.
runner = as_trim(
    rbox((1.1, 3.25, 0.03), VELVET, (0, 8.9, 0.012), r=0.012, step=0.35),
    *(rbox((0.05, 3.25, 0.006), mat("#F0B65A", gloss=0.3), (s * 0.47, 8.9, 0.028), r=0.002) for s in (-1, 1)),
)


def half_disc(r):
    """Around the dais, up to the wall."""
    return [(r * math.cos(a), r * math.sin(a)) for a in np.linspace(math.pi + 0.15, 2 * math.pi - 0.15, 40)]


# A rug in the one cool colour of the hall, on which gold and red stand out.
COOL = mat("#2B5D6B", gloss=0.1)
rug = [plate(half_disc(2.2), 0.012, mat("#F0B65A", gloss=0.3), (0, 11.5, 0.006), (0, 0, 0), b=0.004, cell=0.3)]
rug.append(cutout(half_disc(2.14), COOL, (0, 11.5, 0.013), (0, 0, 0)))
rug += [
    cutout(hexagon(0.07), mat("#F0B65A", gloss=0.3), (1.96 * math.cos(a), 11.5 + 1.96 * math.sin(a), 0.0145), (0, 0, 57.3 * a))
    for a in np.linspace(math.pi, 2 * math.pi, 23)[2:-2]
    if abs(math.cos(a)) > 0.33
]
rug = as_trim(*rug)

pillars = []
for s in (-1, 1):  # two candles of wax with a dripping top
    x, y = s * 1.72, 10.95
    pillars += [
        lathe(
            [
                (0.2, 0),
                (0.24, 0.03),
                (0.24, 0.12),
                (0.16, 0.17),
                (0.15, 0.9),
                (0.15, 1.65),
                (0.18, 1.72),
                (0.2, 1.78),
                (0.17, 1.83),
                (0, 1.84),
            ],
            WAX,
            (x, y, 0),
            soft=2,
            seg=40,
        ),
        torus((x, y, 0.15), 0.2, 0.02, GOLD, "z", 36),
        *(
            tube(
                [(x + 0.16 * math.cos(a), y + 0.16 * math.sin(a), 1.76), (x + 0.162 * math.cos(a), y + 0.162 * math.sin(a), 1.76 - l)],
                0.026,
                HONEY,
                seg=7,
            )
            for a, l in ((-1.6, 0.42), (-0.7, 0.24), (-2.5, 0.3))
        ),
        ball(0.12, mat("#FFE9A8", emit=1, flat=True), (x, y, 1.95), scale=(1, 1, 1.35), seg=26),
    ]

# The queen's bare foot waits for its shoe on a cushion beside her, half in profile: before her, it would be yellow on yellow.
# Any farther away, no hand could reach the shoe.
FOOT, TURN = (-0.57, 10.06, 0.98), 48
TEAL = mat("#2F6B6B", gloss=0.15)
STAND = (FOOT[0], 10.48)  # on the lower step, from where it bends forward
cushion = [
    rbox((0.36, 0.44, 0.1), TEAL, (0, 0, -0.055), r=0.048, step=0.06),
    tube([(x, y, -0.055) for x, y in rrect(0.365, 0.445, 0.05)], 0.01, GOLD, closed=True, soft=0, seg=6),
    *(ball(0.022, GOLD, (sx * 0.18, sy * 0.22, -0.06), seg=10) for sx in (-1, 1) for sy in (-1, 1)),
]
stool = [
    lathe([(0, 0), (0.11, 0), (0.11, 0.02), (0.04, 0.045), (0, 0.05)], GOLD, (*STAND, 0.123), soft=2, seg=24),
    tube([(*STAND, 0.14), (*STAND, 0.5), (FOOT[0], 10.34, FOOT[2] - 0.27), (*FOOT[:2], FOOT[2] - 0.09)], 0.024, GOLD, seg=12, soft=5),
    *group(cushion, FOOT, (0, 0, TURN)),
]

# Large jars of royal jelly, in the corner that would else be empty.
JARS = ((-2.85, 10.75, 0.3, 0.95), (-3.42, 10.45, 0.24, 0.68), (-2.95, 10.1, 0.19, 0.46))
jars = []
for x, y, r, h in JARS:
    side = [(0, 0), (0.6, 0), (0.7, 0.04), (0.95, 0.35), (1, 0.55), (0.88, 0.78), (0.62, 0.88), (0.62, 0.94)]
    jars += [
        blob_shadow((x, y, 0), 1.7 * r, 0.9, core=0.5),
        lathe([(r * a, h * b) for a, b in side], mat("#3F7F8E", gloss=0.6, rim=0.2), (x, y, 0), soft=3, seg=28),
        lathe([(r * a, h * b) for a, b in ((0.72, 0.87), (0.74, 0.93), (0.66, 0.99), (0, 1.02))], PLUM, (x, y, 0), soft=2, seg=24),
        torus((x, y, 0.89 * h), 0.68 * r, 0.016, GOLD, "z", 24),
        torus((x, y, 0.55 * h), r, 0.014, GOLD, "z", 28),
    ]

# The knights' notice.
NOTICE = (1.72, 9.75)
notice = [
    *post((*NOTICE, 0), 1.0, 0.14, "#6B3A2E"),
    *group(
        [
            plate(rrect(0.62, 0.42, 0.06), 0.04, DARK, b=0.014, cell=0.1),
            *as_trim(plate(rrect(0.55, 0.35, 0.04), 0.01, mat(CREAM, gloss=0.2), (0, -0.024, 0), b=0.003, cell=0.1)),
        ],
        (*NOTICE, 1.16),
        (-14, 0, -38),
    ),
]

# Around the throne, the comb is full of honey that shines.
FULL, GLEAM, WALL = mat("#C4621C", gloss=0.95, rim=0.3, emit=0.1), mat("#FFC870", emit=0.3), 11.26
filled, shine = [], []
for x, z in ((0.75, 2.299), (1.5, 1), (1.5, 1.866), (1.5, 2.732), (2.25, 1.433), (2.25, 2.299)):
    for s in (-1, 1):
        filled += group(honey(0.5, FULL, GLEAM), (s * x, WALL - 0.02, z))
        light = halo(0.8, "#FF8A24", (s * x, WALL - 0.07, z), (90, 0, 0), 0.22)
        light.data.materials[0] = mat("#FF8A24", alpha=0.22, flat=True, keywords=["BEAM"])
        shine.append(light)

court = node(
    "court",
    [*filled, *throne, *dais, *rug, *runner, *pillars, *stool, *jars, *notice],
    reach=0.35,
    samples=128,
    eyes=viewpoints_at([(0, 2.8), (0, 7.5), (0, 9.6), (-1.6, 6.5), (2.6, 7.3)]),
)
collider("box", (2.4, 0.4, 3), (0, 11.35, 1.5), parent=court, surface="Wood")
for r, low, high in ((1.3, 0, 0.123), (1.05, 0.123, 0.192)):  # each step, or shadows would lie inside the upper one
    round_collider(0, 11.5, r, low, high, "Wood", 14)
for s in (-1, 1):
    round_collider(s * 1.72, 10.95, 0.2, 0, 2, "Wood", 8)
for x, y, r, h in JARS:
    round_collider(x, y, r, 0, h, "Stone", 10)
round_collider(*NOTICE, 0.06, 0, 1, "Wood", 6)
collider("box", (0.62, 0.05, 0.42), (*NOTICE, 1.16), (-14, 0, -38), surface="Wood")
for s in (-1, 1):
    node(f'halo_{"LR"[s > 0]}', [halo(0.42, "#FFD27A", (0, 0, 0), (90, 0, 0), 0.3)], (s * 1.72, 10.78, 1.95))

node("throne_honey", shine)

turn = Matrix.Rotation(math.radians(-38), 3, "Z") @ Matrix.Rotation(math.radians(-14), 3, "X")
front = Vector((*NOTICE, 1.16)) + turn @ Vector((0, -0.032, 0))
spot("notice_text", front, (-14, 0, -38), width=0.5, height=0.3)
spot("queen_place", (0, SEAT, 0.2), (0, 0, 180))
spot("foot_place", FOOT, (0, 0, 180 + TURN))
spot("knight_1_place", (0.84, 9.42, 0.12), (0, 0, 180))
spot("knight_2_place", (-0.84, 9.42, 0.12), (0, 0, 180))
save()
