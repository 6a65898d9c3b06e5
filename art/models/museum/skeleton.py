"""The dinosaur's skeleton: cream pills on wires, moved like a marionette. It stands between its feet and faces the railing.

Both leg bones are missing: the game hangs what is to be seen of them, .9 m long, on the bones leg.L and leg.R."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

NECK = [(0, -0.52, 2.3), (0, -0.52, 2.47), (0, -0.47, 2.63), (0, -0.39, 2.77)]
TAIL = [
    (0, -0.44, 1.5),
    (0.06, -0.8, 1.34),
    (0.27, -1.12, 1.24),
    (0.62, -1.32, 1.24),
    (1.02, -1.4, 1.34),
    (1.38, -1.42, 1.54),
]  # along the wall
HEAD, JAW, TICKET = (0, -0.3, 2.88), (0, -0.27, 2.85), (0, 0.22, 2.842)  # the ticket lies on the jaw, behind the teeth

bones = {"base": (None, (0, 0, 0)), "hips": ("base", (0, -0.15, 1.5)), "chest": ("hips", (0, -0.3, 1.75))}
for name, chain, parent in (("neck", NECK, "chest"), ("tail", TAIL, "hips")):
    for i, at in enumerate(chain):
        bones[f"{name}_{i}"] = (f"{name}_{i - 1}" if i else parent, at)
bones |= {"skull": ("neck_3", HEAD), "jaw": ("skull", JAW), "ticket": ("jaw", TICKET)}
for name, side in (("L", -1), ("R", 1)):
    bones |= {
        f"arm.{name}": ("chest", (side * 0.25, -0.28, 2.08)),
        f"leg.{name}": ("hips", (side * 0.4, 0, 1)),
        f"foot.{name}": ("base", (side * 0.4, 0, 0.06)),
    }
WIRES = dict(
    wire_hips=("hips", (0, -0.42, 1.58)),
    wire_chest=("chest", (0, -0.56, 2.2)),
    wire_skull=("skull", (0, -0.2, 3.16)),
    wire_tail=("tail_5", (1.5, -1.42, 1.7)),
)
bones |= {wire: ("base", at) for wire, (_, at) in WIRES.items()}

puppet = Puppet("skeleton", PuppetSkeleton(extra=bones))
BONE, DARK, TOOTH = mat("#F6EAD2", gloss=0.35, emit=0.1), mat("#4A3346", gloss=0.3), mat("#FFF8EC", gloss=0.6, emit=0.45)
JOINT = mat("#D8B79A", gloss=0.3)
add = puppet.add


def pill(a, b, r, thin=None, seg=16, near=False):
    """From one point to another, and thinner at the second end if wished. What hangs near the visitor gets rounder ends."""
    a, b = Vector(a), Vector(b)
    length, end = (b - a).length, thin or r
    cap = ((1, 0), (0.8, 0.54), (0.42, 0.82), (0, 0.9)) if near else ((1, 0), (0.7, 0.62), (0, 0.9))
    return lathe(
        [(r * k, -r * z) for k, z in reversed(cap)] + [(end * k, length + end * z) for k, z in cap],
        BONE,
        a,
        [math.degrees(x) for x in (b - a).to_track_quat("Z", "Y").to_euler()],
        soft=0,
        seg=seg,
    )


def strung(name, chain, r, thin):
    """A pill for each bone of a chain, and a joint between them that both ends touch."""
    for i, (a, b) in enumerate(zip(chain, chain[1:])):
        a, b, share = Vector(a), Vector(b), i / (len(chain) - 2)
        size = r + (thin - r) * share
        way = (b - a).normalized()
        add(
            "piece_body",
            f"{name}_{i}",
            pill(a + 1.15 * size * way, b - 1.05 * size * way, size, size * 0.9, 13),
            *as_trim(ball(size * 0.55, JOINT, a, seg=8)),
        )


girdle = [
    tube(
        [(s * 0.4, 0, 1.42), (s * 0.31, -0.04, 1.52), (s * 0.16, -0.12, 1.6), (0, -0.17, 1.56)],
        lambda t: 0.06 - 0.02 * math.sin(math.pi * t),
        BONE,
        seg=15,
        soft=3,
    )
    for s in (-1, 1)
]
wings = [ball(1, BONE, (s * 0.17, -0.17, 1.66), (20, s * 32, s * 24), (0.1, 0.035, 0.13), 14) for s in (-1, 1)]
add(
    "piece_body",
    "hips",
    *girdle,
    *wings,
    *(ball(0.08, BONE, (s * 0.4, 0, 1.41), seg=22) for s in (-1, 1)),
    pill((0, -0.12, 1.54), (0, -0.24, 1.68), 0.085, seg=22, near=True),
    pill((0, -0.2, 1.53), (0, -0.38, 1.52), 0.09, seg=22, near=True),
)
add(
    "piece_body",
    "chest",
    *(
        pill(
            Vector((0, -0.32, 1.78)).lerp(Vector((0, -0.52, 2.2)), t),
            Vector((0, -0.32, 1.78)).lerp(Vector((0, -0.52, 2.2)), t + 0.14),
            0.085,
        )
        for t in (0.04, 0.38, 0.72)
    ),
    *(pill((side * 0.04, -0.46, 2.17), (side * 0.24, -0.3, 2.1), 0.042, 0.034) for side in (-1, 1)),
)
for z, width, back in ((1.9, 0.17, -0.38), (2.0, 0.225, -0.42), (2.1, 0.255, -0.47)):  # ribs that hang forwards, and don't meet
    for side in (-1, 1):
        line = [
            (side * width * math.sin(a), back + 0.17 - 0.17 * math.cos(a), z - 0.075 * (1 - math.cos(a)))
            for a in np.linspace(0.15, 2.75, 6)
        ]
        add("piece_body", "chest", tube(line, lambda t: 0.032 - 0.008 * t, BONE, seg=8, soft=2))
strung("neck", [*NECK, HEAD], 0.082, 0.07)
strung("tail", [*TAIL, (1.62, -1.42, 1.86)], 0.085, 0.032)


def on_skull(x, y, centre, size):
    """The point of a bone's upper side over (x, y)."""
    return x, y, centre[2] + size[2] * math.sqrt(1 - ((x - centre[0]) / size[0]) ** 2 - ((y - centre[1]) / size[1]) ** 2)


CRANIUM, SNOUT = ((0, -0.2, 2.975), (0.188, 0.2, 0.142)), ((0, 0.02, 2.93), (0.148, 0.235, 0.085))
(_, back, middle), (wide, deep, high) = CRANIUM
brow = [(x, 3.098 - 0.68 * x) for x in np.linspace(0.026, 0.13, 4)]
brows = [
    tube(
        [(s * x, back + deep * math.sqrt(1 - (x / wide) ** 2 - ((z - middle) / high) ** 2), z) for x, z in brow],
        lambda t: 0.019 - 0.004 * t,
        BONE,
        seg=11,
        soft=2,
    )
    for s in (-1, 1)
]
dome = [(math.cos(a), math.sin(a)) for a in np.linspace(-0.2, math.pi / 2, 5)]
sockets, rims = [], []
for side in (-1, 1):
    lid = ball(1, BONE, (0, 0, -0.018), scale=(0.05, 0.058, 0.026), seg=14)
    rim = tube([(0.045 * a, 0.053 * b, 0) for a, b in circle(1, 26)], 0.0085, BONE, closed=True, soft=0, seg=6)
    pupil = lathe(dome, DARK, (0, 0, -0.002), (0, 0, 0), (0.041, 0.049, 0.014), 22, 0)
    gleam = ball(0.0105, mat("#FFFFFF", emit=1, flat=True), (0.012, -0.019, 0.012), seg=12)
    # They lean towards the tip, to look at a visitor before the snout as well as at one below it.
    group([lid, rim, pupil, gleam], on_skull(side * 0.073, 0.02, *SNOUT), (-36, side * 16, 0))
    rims += [lid, rim]
    sockets += [pupil, gleam]
    sockets.append(lathe(dome, DARK, (side * 0.04, 0.215, 2.965), (-30, side * 16, 0), (0.012, 0.017, 0.014), 20, 0))
cracks = [
    tube([on_skull(x, y, *bone) for x, y in line], 0.003, DARK, seg=5, soft=0)
    for bone, lines in (
        (
            CRANIUM,
            (
                ((0.03, -0.33), (0.055, -0.29), (0.04, -0.255), (0.075, -0.22), (0.065, -0.19)),
                ((0.055, -0.29), (0.085, -0.285)),
                ((-0.1, -0.3), (-0.085, -0.265), (-0.105, -0.24)),
            ),
        ),
        (
            SNOUT,
            (
                ((-0.075, 0.15), (-0.062, 0.125), (-0.07, 0.105), (-0.052, 0.085)),
                ((-0.062, 0.125), (-0.046, 0.122)),
                ((0.09, 0.11), (0.078, 0.13), (0.084, 0.148)),
            ),
        ),
    )
    for line in lines
]


def fang(at, length, width, up=False):
    """A pointed tooth."""
    profile = [(width * r, -length * z) for r, z in ((0.04, 1), (0.5, 0.62), (0.9, 0.25), (1, -0.1))]
    return lathe(profile, TOOTH, at, (180 if up else 0, 0, 0), seg=8, soft=0)


# Its overbite frames the snout: long fangs between short ones, under a ridge of bone. A knob breaks the bare bone above.
lip = [(1.01 * 0.148 * math.cos(a), 0.02 + 1.01 * 0.235 * math.sin(a)) for a in np.linspace(-0.25, math.pi + 0.25, 26)]
gum = tube([(x, y, 2.915) for x, y in lip], 0.0135, BONE, seg=7, soft=0)
teeth = [
    fang((0.148 * math.cos(a), 0.02 + 0.235 * math.sin(a), 2.906), (0.05, 0.074)[i % 2], (0.0155, 0.0195)[i % 2])
    for i, a in enumerate(np.radians(np.linspace(-6, 186, 13)))
]
knob = [ball(1, BONE, on_skull(0, 0.125, *SNOUT), (-20, 0, 0), (0.024, 0.027, 0.024), 22)]
add(
    "piece_body",
    "skull",
    *(ball(1, BONE, at, scale=size, seg=32) for at, size in (CRANIUM, SNOUT)),
    *brows,
    *rims,
    gum,
    *as_trim(*knob, *sockets, *teeth, *cracks),
)
add(
    "piece_body",
    "jaw",
    ball(1, BONE, (0, -0.02, 2.8), scale=(0.13, 0.25, 0.036), seg=26),
    *as_trim(ball(1, DARK, (0, -0.02, 2.8), scale=(0.115, 0.235, 0.042), seg=14)),
    *as_trim(
        *(
            fang((0.112 * math.cos(a), -0.02 + 0.222 * math.sin(a), 2.822), 0.034, 0.013, up=True)
            for a in np.radians((8, 26, 44, 62, 118, 136, 154, 172))  # the ticket lies in the gap
        )
    ),
)

for name, side in (("L", -1), ("R", 1)):
    x = side * 0.4
    add(
        "piece_body",
        f"arm.{name}",
        pill((side * 0.25, -0.26, 2.07), (side * 0.28, -0.13, 1.95), 0.032),
        pill((side * 0.28, -0.1, 1.96), (side * 0.25, 0, 2.02), 0.024),
        *(ball(0.02, BONE, (side * 0.25 + dx, 0.03, 2.05), seg=6) for dx in (-0.018, 0.018)),
    )
    add(
        "piece_body",
        f"foot.{name}",
        pill((x, -0.02, 0.19), (x, 0, 0.5), 0.05, near=True),
        # So high that it sits between the thigh's knobs, also while the hips sway.
        ball(0.084, BONE, (x, 0, 0.608), seg=22),
        *(pill((x, -0.02, 0.07), (x + dx, 0.2 - 0.5 * abs(dx), 0.05), 0.052, 0.04, 10) for dx in (-0.13, 0, 0.13)),
    )
for wire, (_, (x, y, z)) in WIRES.items():
    add("piece_wires", wire, *as_trim(lathe([(0.0045, 0), (0.0045, 5.4 - z)], mat("#6A5A74"), (x, y, z), soft=0, seg=4)))

LOOSE = {bone: (2.0, 0.28) for bone in bones if bone[:5] in ("neck_", "tail_", "arm.L", "arm.R")} | {
    "skull": (2.6, 0.32),
    "jaw": (5, 0.3),
    "chest": (2.6, 0.45),
    "hips": (3, 0.6),
}


def clip(name, seconds, **options):
    c = Clip(name, seconds, loose=LOOSE, **options)
    for wire, (followed, _) in WIRES.items():
        c.hang(wire, followed)
    puppet.clips.append(c)
    return c


def pose(c, *times, neck=(0, 0, 0), tail=(0, 0, 0), **bones):
    """Spread a bend over the neck and the tail."""
    c.key(
        *times,
        **{f"neck_{i}": tuple(x / 4 for x in neck) for i in range(4)},
        **{f"tail_{i}": tuple(x / 6 for x in tail) for i in range(6)},
        **bones,
    )


PEER = dict(hips=(0, 0, 0), chest=(30, 0, 0), neck=(150, 0, 0), skull=(-146, 0, 0), tail=(0, 0, 0))
# It hangs in the draught, peers down at the visitor, and clacks its jaw. The tail sways away from the wall only, or it would be in there.
idle = clip("idle", 8, loop=True)
pose(idle, 0, hips=(0, 0, 4), chest=(30, 0, 4), neck=(150, 0, 10), tail=(0, 0, -4), skull=(-146, 9, 4))
pose(idle, 2.2, hips=(0, 0, 0.02, 0, 0, 0), chest=(30, 0, 0), neck=(154, 0, -6), tail=(0, 0, -24), skull=(-146, -11, -8))
pose(idle, 4.2, hips=(0, 0, 0.03, 0, 0, -4), chest=(30, 0, -4), neck=(148, 0, -14), tail=(0, 0, -40), skull=(-144, -11, -6))
pose(
    idle, 5.4, 6.2, hips=(0, 0, 0.03, 0, 0, -2), chest=(30, 0, 0), neck=(146, 0, 24), tail=(0, 0, 0), skull=(-150, 0, 26)
)  # a look round the hall
# The feet go up with the hips, or the thighs would hang clear of them.
idle.key(0, **{"foot.R": (0, 0, 0.01, 6, 0, 4), "foot.L": (0, 0, 0, 0, 0, -3), "arm.L": (), "arm.R": (-30, 0, 0)}).key(
    4, **{"foot.R": (0, 0, 0.02, 0, 0, -3), "foot.L": (0, 0, 0.035, 6, 0, 4), "arm.L": (-30, 0, 0), "arm.R": ()}
)
idle.key(6.2, **{"foot.R": (0, 0, 0.03, 3, 0, 1), "foot.L": (0, 0, 0.02, 3, 0, 1)})
idle.key(2.8, 3.1, 3.35, jaw=()).key(2.98, 3.22, jaw=(17, 0, 0))

DOWN = {
    "leg.L": (-0.14, 0.25, 0.17, 0, -82, 14),
    "leg.R": (0.14, 0.25, 0.17, 0, 82, -14),
    "foot.L": (-0.3, 0.12, 0, 0, -70, 10),
    "foot.R": (0.3, 0.12, 0, 0, 70, -10),
}
HEAP = dict(
    hips=(0, -0.12, -1.2, -30, 0, 0), chest=(65, 0, 0), neck=(124, 0, 0), tail=(10, 0, 0), skull=(-119, 0, 0), **DOWN
)  # clear of the visitor's face
step = clip("step", 5)  # shivers at .3, lifts a foot at 1, is a heap at 1.7, and is pulled up from 3
pose(step, 0, 4.7, 5, **PEER)
for k in range(6):
    pose(
        step,
        0.2 + 0.1 * k,
        hips=(0, 0, 0, 0, 2.5 * (-1) ** k, 0),
        neck=(84 - 14 * k, 14 * (-1) ** k, 0),
        tail=(0, 0, -30 * (k % 2)),
        skull=(-60 + 11 * k, 0, 0),
        **{"arm.L": (-20 * (k % 2), 0, 0), "arm.R": (-20 * (k % 2), 0, 0)},
    )
pose(
    step,
    1.05,
    hips=(0, 0.04, 0.1, -4, -9, 0),
    chest=(-8, 0, 0),
    neck=(-24, 0, 0),
    tail=(30, 0, 0),
    skull=(10, 0, 0),
    **{"foot.R": (0, 0.22, 0.2, -24, 0, 0), "leg.R": (0, 0.12, 0.08, -24, 0, 0), "foot.L": (), "leg.L": ()},
)
pose(
    step,
    1.38,
    hips=(0, 0.06, 0.02, 2, 14, 0),
    chest=(4, 0, 0),
    neck=(20, 0, 0),
    tail=(-40, 0, 0),
    skull=(-20, 8, 0),
    **{"foot.R": (0, 0.26, 0.04, 0, 20, 0), "leg.R": (0, 0.12, 0.02, 0, 20, 0), "foot.L": (), "leg.L": ()},
)
step.key(1.45, jaw=()).key(1.62, jaw=(34, 0, 0)).key(1.8, 2.2, jaw=())
pose(step, 1.7, **HEAP)
pose(step, 2.3, 2.55, **(HEAP | dict(neck=(104, 0, 0), skull=(-112, 14, 24))))  # lifts its head to see who has noticed
step.key(2.3, jaw=()).key(2.4, jaw=(14, 0, 0)).key(2.5, 3, jaw=())
pose(step, 2.9, 3.0, **HEAP)
pose(
    step,
    3.6,
    hips=(0, 0, 0.22, -4, 0, 0),
    chest=(-10, 0, 0),
    neck=(-16, 0, 0),
    tail=(50, 0, 0),
    skull=(16, 0, 0),
    **{"foot.L": (0, 0, 0.24, 20, 0, 0), "foot.R": (0, 0, 0.24, 20, 0, 0), "leg.L": (), "leg.R": ()},
)
pose(step, 4.0, hips=(), chest=(), neck=(6, 0, 10), tail=(-20, 0, 0), skull=(), **{"foot.L": (), "foot.R": ()})

# From the hips, which are moved back, to the ankles, which stay.
LEGS = {f"leg.{s}": (0, 0.215, 0.056, -31.3, 0, 0) for s in "LR"}
STOOP = dict(hips=(0, -0.43, -0.1, 0, 0, 0), chest=(65, 0, 0), **LEGS)
# So low that the visitor looks it in the face, and sees all of the head.
BOW = STOOP | dict(neck=(115, 0, 0), skull=(-156, 0, 0), jaw=(10, 0, 0))


def wag(side):
    """The tail in a bow. Its root turns it away from the wall, since the hips are moved back."""
    return {f"tail_{i}": (8, 0, side - (0 if i else 40)) for i in range(6)}


bow = clip("bow", 5, loop=True)  # offers what is in its jaw, and wags
pose(bow, 0, **BOW)
pose(bow, 2.5, **(BOW | dict(neck=(112, 0, 0), skull=(-153, 0, 0))))
bow.key(2.5, **wag(0))
for k in range(5):
    bow.key(k, **wag(5 * (-1) ** k))
admire = clip("admire", 3.6)  # a new leg: bends down and looks at it, at the other one, and up to the visitor
pose(admire, 0, 3.6, **PEER)
admire.key(0, 3.6, jaw=(), **{k: () for k in LEGS})
pose(admire, 0.45, 1.1, **(STOOP | dict(neck=(84, 0, 0), skull=(-92, 0, 20), jaw=())))
pose(admire, 1.5, 2.0, **(STOOP | dict(neck=(84, 0, 0), skull=(-92, 0, -20), jaw=())))
pose(admire, 2.4, 2.8, **(STOOP | dict(neck=(76, 0, 0), skull=(-100, 0, 0), jaw=(10, 0, 0))))
admire.key(0.45, 2.8, **wag(5)).key(1.6, **wag(-5))
roar = clip("roar", 4.5)
pose(roar, 0, **PEER)
pose(
    roar,
    0.7,
    hips=(0, -0.08, -0.08, 4, 0, 0),
    chest=(26, 0, 0),
    neck=(40, 0, 0),
    skull=(-20, 0, 0),
    tail=(-40, 0, 0),
    **{k: (0, 0.03, 0.02, -4, 0, 0) for k in LEGS},
)  # gathers itself
pose(
    roar,
    1.2,
    2.6,
    hips=(0, 0.02, 0.03, -3, 0, 0),
    chest=(-6, 0, 0),
    neck=(-10, 0, 0),
    skull=(-14, 0, 0),
    tail=(70, 0, 0),
    **{k: () for k in LEGS},
)
roar.key(1.0, jaw=()).key(1.25, 2.45, jaw=(46, 0, 0)).key(2.8, jaw=())
for k in range(11):
    roar.key(
        1.3 + 0.12 * k,
        skull=(-14, 7 * (-1) ** k, 9 * (-1) ** (k // 3)),
        **{"arm.L": (-40 * (k % 2), 0, 0), "arm.R": (-40 * (1 - k % 2), 0, 0)},
    )
pose(roar, 3.7, 4.5, **BOW)
roar.key(3.7, 4.5, **wag(5))

# It hangs its skull half a metre before the visitor's eyes.
puppet.save(most=17_000)
