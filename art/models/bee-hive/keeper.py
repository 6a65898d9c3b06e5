"""The keeper: the grown Otto Dozewell of channel 1, nine metres tall. The keeper looks into the hive over its far wall, under hat and
veil."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *
from kit.acting import mitten_rotation

SIZE, FEET = 6.0, (0, 15.9, 2.4)  # where the game places the keeper, facing the elevator
character = otto(
    "keeper",
    coat="#F3E7CE",
    trim="#E8A93A",
    coat_profile=((0.31, 0.03), (0.35, 0.24), (0.32, 0.58), (0.20, 0.86)),
    face=Face(smile=0.55, brows=(8, 8), lids=0.1),
    voice="Babble_Keeper",
    pace=0.6,
    size=SIZE,
    seg=26,
    mittens=0,
)
LINEN, NET, BAND = mat("#F6E3B4", gloss=0.1), mat("#FFF6E6", alpha=0.7), mat("#7FA34A")
SKIN = mat("#FFB67C", gloss=0.25, emit=0.56, rim=0.3)  # in the sun
HAND = 0.88  # size
GRIP = (0.046, 0.1)  # before and above the wrist: the middle of what a hand is closed round


def finger(x, corners):
    """A fat one, from its knuckle round what the hand holds."""
    y, z = GRIP
    bend = [(x, y - 0.046 * math.cos(a), z + 0.046 * math.sin(a)) for a in np.linspace(0, math.radians(215), corners)]
    return tube([(x, 0, 0.055), *bend], lambda t: 0.0275 - 0.002 * t, SKIN, seg=corners, soft=0)


def sleeve(corners):
    """The end of one, with its cuff turned up at the wrist."""
    cloth = [(0, -0.165), (0.055, -0.162), (0.08, -0.148), (0.085, -0.125), (0.077, -0.105), (0.08, -0.09), (0.068, -0.05)]
    seam = [(0.08, -0.072), (0.092, -0.064), (0.087, -0.048)]
    cuff = [(0.087, -0.05), (0.083, -0.012), (0.072, -0.002), (0.04, 0.002)]
    return [
        lathe(line, mat(colour, gloss=0.1, emit=0.65), scale=(1, 0.85, 1), soft=0, seg=corners)
        for line, colour in ((cloth, "#FFE8C0"), (seam, "#F2A93E"), (cuff, "#FFE8C0"))
    ]


for hand, side, corners in (("hand.L", -1, 13), ("hand.R", 1, 8)):  # one sees the left one from nearer, on the smoker
    thumb = (  # across the fingers
        (0.05, 0, 0.025),
        (0.074, 0.045, 0.022),
        (0.07, 0.098, 0.036),
        (0.042, 0.128, 0.062),
        (0.008, 0.132, 0.088),
    )
    parts = [
        ball(1, SKIN, (0, -0.004, 0.057), scale=(0.083, 0.038, 0.07), seg=corners + 2),
        *(finger(x, corners) for x in (-0.053, 0, 0.053)),
        tube([(-side * x, y, z) for x, y, z in thumb], lambda t: 0.028 - 0.002 * t, SKIN, seg=corners, soft=2),
        *sleeve(2 * corners),
    ]
    character.add_held("piece_body", hand, *as_trim(*group(parts, scale=HAND)))
character.add(
    "piece_hat",
    "hat",
    *group(
        [
            lathe(
                [
                    # Its inside too: whoever looks up from the hive would see the sky through the crown.
                    (0, 0.185),
                    (0.09, 0.182),
                    (0.175, 0.155),
                    (0.205, 0.08),
                    (0.2, -0.03),
                    (0.42, -0.03),
                    (0.435, -0.015),
                    (0.42, 0.0),
                    (0.24, 0.02),
                    (0.225, 0.09),
                    (0.19, 0.17),
                    (0.09, 0.2),
                    (0, 0.203),
                ],
                LINEN,
                soft=1,
                seg=28,
            ),
            lathe([(0.23, 0.02), (0.252, 0.03), (0.249, 0.062), (0.226, 0.072)], BAND, soft=0, seg=28),
        ],
        (0, 0, 1.37),
    )
)
VEIL = ((0.415, 1.35), (0.40, 1.18), (0.36, 1.0), (0.27, 0.9))


def veil(pleats=24):
    """Pleated gauze, thin before the face. It is seen from outside only, so the far side doesn't show through the near one."""
    line = VEIL[::-1]
    gauze = loft(
        [[(r * math.cos(a), r * math.sin(a), z) for a in np.linspace(0, 2 * math.pi, 2 * pleats, endpoint=False)] for r, z in line], NET
    )
    ensure_shade(gauze)
    for v, c in zip(gauze.data.vertices, gauze.data.color_attributes["Col"].data):
        way = math.atan2(v.co.y, v.co.x)
        c.color = (1, 1, 1, (0.6, 1)[round(way * pleats / math.pi) % 2] * (1 - 0.85 * smoothstep(0.3, 0.9, math.sin(way))))
    return gauze


character.add("piece_hat", "hat", *as_trim(veil()))
cowlick(character, (0.02, -0.01, 1.55), 1.05)
character.guard([*((r + 0.02, z) for r, z in VEIL[::-1]), (0.455, 1.355), (0.24, 1.39), (0.225, 1.46), (0.19, 1.54), (0, 1.573)], mittens=1)


def at(x, y, z):
    """A mitten's place, from one in the hall."""
    return (abs(x - FEET[0]) / SIZE, (FEET[1] - y) / SIZE, (z - FEET[2]) / SIZE)


WALL_L, WALL_R = (*at(2.3, 11.75, 6.05), 60, 0, 20), (*at(-2.0, 11.75, 6.05), 60, 0, 20)
# For the harvest the keeper steps to the hive's corner, where whoever works at the lift sees his face beside the smoker.
CORNER = (-6.4, 13.9, 3.3)
TO_CORNER = ((FEET[0] - CORNER[0]) / SIZE, (FEET[1] - CORNER[1]) / SIZE, (CORNER[2] - FEET[2]) / SIZE, 0, 0, 0)
HANDLE = (-3.7, 7.25, 5.75)  # the middle of the smoker's, over its can


def on_smoker(pitch, splay, twist, feet):
    """The left mitten closed round the smoker's handle."""
    handle = Vector(((feet[0] - HANDLE[0]) / SIZE, (feet[1] - HANDLE[1]) / SIZE, (HANDLE[2] - feet[2]) / SIZE))
    x, y, z = handle - mitten_rotation(-1, pitch, splay, twist) @ Vector((0, *GRIP)) * HAND
    return (-x, y, z, pitch, splay, twist)


SMOKER, SMOKER_FROM_CORNER = (on_smoker(87, 16, -4, feet) for feet in (FEET, CORNER))
STORE = (0.4, 0.24, 0.31)  # behind the far wall, where nobody sees the smoker come and go
PEER = dict(body=(7, 0, 0), head=(4, 0, 0))


def over_corner(nod=0, tilt=0, turn=0):
    """The keeper bent over the hive's corner, and turned to the hall. The head is a little larger, as if it came nearer."""
    return dict(body=(8, 0, -30), head=(0, 0, 0.04, 26 + nod, tilt, turn - 4, 1.12))


idle = (
    Clip("idle", 9, loop=True, carried=False).blink(1.6, 5.3, slow=1.6).key(0, L=WALL_L, R=WALL_R, glad=0.35, **PEER)
)  # both mittens on the wall's edge, like a boy at a fence
idle.key(2.2, 3.6, body=(9, 5, 8), head=(6, 6, 14)).key(5, 7, body=(9, -6, -10), head=(8, -8, -16)).key(6, glad=0.7).key(
    8.2, head=(2, 0, 0)
)

open_lid = (
    Clip("open_lid", 4.2, carried=False, loose={"hand.R": (9, 0.9)})
    .blink(0.4, 3.5)
    .key(0.3, 3.6, L=WALL_L)
    .key(0.4, body=(-4, 0, 0), head=(4, 0, 0), cross=0.5)
)
open_lid.key(0.8, R=(*at(-1.4, 11.6, 6.0), 40, 0, 20))
for k in range(1, 9):  # along the arc of the lid's edge, and a little farther
    angle = math.radians(7.4 * k)
    open_lid.key(0.8 + 0.3 * k, R=(*at(-1.4, 1.5 + 10 * math.cos(angle), 6 + 10 * math.sin(angle)), 40 - 4 * k, 0, 20))
open_lid.key(1.7, body=(0, 0, 0), head=(0, 0, 0), cross=0).key(2.6, glad=0.9, head=(-4, 0, 0)).key(
    3.3, 3.7, body=(7, 0, 0), head=(5, 0, 0)
).key(3.9, R=WALL_R)

# While the keeper handles things, code leads his right mitten from its place of rest.
harvest_in = (
    Clip("harvest_in", 7, carried=False, springs=False)
    .blink(0.5, 4.2)
    .key(0.3, 1.3, L=WALL_L)
    .key(2.3, 2.6, L=SMOKER)  # before the right one lets go of it
    .key(4.4, 7, L=SMOKER_FROM_CORNER)
    .key(2.3, 2.6, root=())
    .key(4.4, 7, root=TO_CORNER)
    .key(0.2, 0.55, R=STORE)
    .key(1.2, R=())
    .key(0.6, body=(3, -6, -14), head=(12, -6, -10))
    .key(2.2, 2.8, body=(4, -4, 12), head=(16, 6, 18))  # so far back that his hat leaves the right mitten on the hook
    .key(4.4, 5.2, **over_corner(-4))
)
harvest_in.key(6.6, 7, glad=0.9, **over_corner())
admire = (
    Clip("admire", 6, loop=True, carried=False, springs=False)
    .blink(2.2, slow=2)
    .key(0, L=SMOKER_FROM_CORNER, root=TO_CORNER, glad=0.9, **over_corner())
    .key(1.6, **over_corner(-3, 7, -4))
    .key(3, talk=0.5, **over_corner(3, -6, 6))
    .key(3.3, talk=0)
    .key(4.6, **over_corner(-4, 4, -6))
)
harvest_out = (
    Clip("harvest_out", 3.4, carried=False, springs=False)
    .blink(1.2)
    .key(0, 0.9, L=SMOKER_FROM_CORNER, root=TO_CORNER)
    .key(1.9, 2.3, L=SMOKER, root=())
    .key(0, glad=0.9, **over_corner())
    .key(0.9, 1.1, glad=0.4, **over_corner())
    .key(1.9, 2.5, body=(4, -4, 12), head=(16, 6, 18))
    .key(3.2, 3.4, L=WALL_L)
    .key(2.5, R=())
    .key(3.1, 3.4, R=STORE)
)

# The keeper slaps at the knights beside his veil, then leaves. His right mitten still holds the comb.
attacked = Clip("attacked", 7.8, carried=False).key(0.2, 6.4, cross=0.8, talk=0.9).key(0, root=TO_CORNER).key(0.4, root=())
for k in range(13):
    s, time = (-1) ** k, 0.3 + 0.42 * k
    attacked.key(time, body=(-4, 10 * s, 24 * s), head=(-6, 12 * s, 20 * s), L=(0.56 + 0.08 * s, 0.26, 1.12 - 0.12 * s, 0, -20 * s, 30))
attacked.key(6.1, root=()).key(6.7, root=(0, -0.3, 0.1, -8, 0, 0), body=(-10, 0, 0), L=(0.5, 0.1, 1.5, -10, 30, 20)).key(
    7.8, root=(0, -2.2, -1.6, 10, 0, 120), body=(0, 0, 0), L=(0.5, 0.1, 1.3, -10, 30, 20)
)

character.clips = [idle, open_lid, harvest_in, admire, harvest_out, attacked]
character.save()
