"""A knight: a bee in a bucket, with a plume, and a spear that hangs in the air before it. The second knight is the mirror image of the
first."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

bee = Bee(
    "knight",
    height=1.14,
    girth=0.94,
    size=1.2,
    band="#3F4F7A",
    face=Face(smile=-0.4, brows=(-14, -14), spacing=0.095),
    pace=1,
    voice="Babble_Knights",
)
STEEL, GOLD, PLUME, WOOD = (
    mat("#C9D2DE", gloss=0.95, metal=0.8, rim=0.4),
    mat(BRASS, gloss=0.9, metal=1),
    mat("#D9506A", gloss=0.3, rim=0.3),
    mat("#8A5A3A", gloss=0.4),
)

brow = bee.eye_line + 0.085
bee.add(
    "piece_hat",
    "head",
    lathe(
        [
            (bee._radius(brow) + 0.012, brow),
            (bee._radius(brow) + 0.034, brow + 0.004),
            (bee._radius(brow) + 0.03, brow + 0.03),
            (bee._radius(brow) + 0.018, brow + 0.034),
            (0.17, brow + 0.13),
            (0.09, brow + 0.2),
            (0, brow + 0.225),
        ],
        STEEL,
        soft=0,
        seg=24,
    ),
    *as_trim(
        tube(
            [bee.surface(brow + 0.03, 0, 0.025), (0, 0.12, brow + 0.19), (0, 0, brow + 0.235), (0, -0.12, brow + 0.19)],
            0.013,
            GOLD,
            seg=6,
            soft=2,
        )
    ),
)
bee.add(
    "piece_hat",
    "hat",
    *(
        ball(1, PLUME, (0, -0.03 - 0.05 * k, brow + 0.3 + 0.03 * math.sin(k)), (25 * k, 0, 0), (0.035, 0.05, 0.095 - 0.008 * k), 10)
        for k in range(4)
    ),
)

GRIP = Vector((0, 0.46, 0.5))
bee.add_bone("spear", "root", GRIP)
bee.add(
    "prop_spear",
    "spear",
    tube([GRIP - Vector((0, 0, 0.85)), GRIP + Vector((0, 0, 0.8))], 0.018, WOOD, seg=8),
    ball(0.03, GOLD, GRIP - Vector((0, 0, 0.86)), seg=8),
    lathe([(0.012, 0), (0.045, 0.05), (0.03, 0.12), (0, 0.22)], STEEL, GRIP + Vector((0, 0, 0.8)), soft=0, seg=4),
    torus(tuple(GRIP + Vector((0, 0, 0.8))), 0.022, 0.01, GOLD, "z", 10),
)


def held(tilt, side, x=0.0, y=0.0, z=0.0, nod=0.0, grip=0.2):
    """The spear and both mittens on it. side: 1, or -1 for the second knight."""
    a = math.radians(tilt)
    up = Vector((math.sin(a) * side, 0, math.cos(a)))
    centre = GRIP + Vector((x * side, y, z))
    # The upper mitten is the one on the side to which the spear leans.
    hands = {}
    for name, hand in (("R", 1), ("L", -1)):
        at = centre + up * (grip if hand * side > 0 else -grip * 0.8) - Vector((0, 0.06, 0))
        hands[name] = (hand * at.x, at.y, at.z, 30, -tilt * 0.5, 90)
    return dict(spear=(x * side, y, z, nod, tilt * side, 0), **hands)


for number, side in ((1, 1), (2, -1)):
    guard = (
        Clip(f"guard_{number}", 5, loop=True, carried=False)
        .blink(1.4 + 0.6 * number)
        .key(0, **held(67, side))
        .key(2.5, **held(66, side, z=0.02), head=(2, 0, 16 * side))
        .key(4, **held(67, side, z=0.01), head=(0, 0, -10 * side))
    )
    bar = (
        Clip(f"bar_{number}", 0.5, carried=False)
        .key(0, **held(67, side))
        .key(0.12, **held(30, side, z=0.16))
        .key(0.3, 0.5, **held(70, side, y=0.12, z=0.08), body=(8, 0, 0), head=(4, 0, 0), cross=1)
        .key(0, cross=0)
    )
    bar_hold = (
        Clip(f"bar_{number}_hold", 1.2, loop=True, carried=False)
        .key(0, **held(70, side, y=0.12, z=0.08), body=(8, 0, 0), head=(4, 0, 0), cross=1)
        .key(0.6, **held(70, side, y=0.15, z=0.09), body=(10, 0, 0))
    )
    cheer = (
        Clip(f"clogged_{number}", 1.3, carried=False)
        .key(0, **held(67, side))
        .key(0.25, **held(40, side, z=-0.05), body=(10, 0, 0), head=(14, 0, 0))
        .key(0.6, 0.9, **held(6, side, z=0.35), body=(-8, 0, 0), head=(-14, 0, 0), glad=1, talk=1, root=(0, 0, 0.12, 0, 0, 0))
        .key(0, glad=0, talk=0)
    )
    cheer.key(1.3, **held(10, side, z=0.2), root=(), glad=1, talk=0.4)
    bee.clips += [guard, bar, bar_hold, cheer]

AHEAD = dict(
    spear=(0.46, 0.1, -0.06, 84, 0, 0),
    R=(0.5, 0.52, 0.5, 90, 0, 90),
    L=(0.3, 0.3, 0.44, 60, 10, 60),
    cross=1,
    body=(30, 0, 0),
    head=(-24, 0, 0),
)
fly = Clip("fly", 0.8, loop=True, carried=False).key(0, **AHEAD).key(0.4, root=(0, 0, 0.02, 0, 0, 0))
take_off = (
    Clip("take_off", 0.7, carried=False)
    .key(0, **held(10, 1, z=0.2), glad=1)
    .key(0.35, root=(0, 0, -0.1, 0, 0, 0), body=(14, 0, 0))
    .key(0.7, **AHEAD, root=())
)
attack = (
    Clip("attack", 0.5, loop=True, carried=False)
    .key(0, **AHEAD)
    .key(0.15, spear=(0.46, 0.32, -0.06, 84, 0, 0), R=(0.5, 0.74, 0.5, 90, 0, 90))
    .key(0.35, **AHEAD)
)
bee.clips += [take_off, fly, attack]
bee.save()
