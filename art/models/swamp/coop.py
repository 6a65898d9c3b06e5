"""Three hens' nests under three signs. It stands at its place on the floor, left of the landing, and looks along +X."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
PLANK, DARK, PAPER, STRAW = mat("#B98657", gloss=0.12), mat("#8A6048", gloss=0.12), mat(CREAM, gloss=0.2), ("#E8C870", "#D9B25A", "#F0D68A")
BOARD, CHALK = mat("#34504F", gloss=0.1), "#F6E6C4"
PLACE, SPACING, FLOOR, TRAY = (-4.12, 3.2), 0.7, 0.7, 0.3


# Heads at the places from which it is seen: what none of them sees is left out.
EYES = [
    Vector((x + a, y + b, z))
    for x, y, z in ((-3.2, 3.2, 1.6), (-3.2, 3.2, 1.1), (0, 2.6, 1.6), (0, 6.5, 1.6), (3.2, 3.4, 1.6), (-2.5, 10, -0.8))
    for a, b in ((0, 0), (0.5, 0.5), (-0.4, 0.5), (0.5, -0.5), (-0.4, -0.5))
]


def nest(x):
    random.seed(round(x * 10) + 9)
    o = [
        torus((x, -0.02, FLOOR + 0.045), 0.195, 0.052, mat(STRAW[0]), n=30),
        lathe([(0.2, FLOOR + 0.01), (0, FLOOR + 0.03)], mat(STRAW[1]), (x, -0.02, 0), soft=0, seg=24),
    ]
    for k in range(16):
        a, b = random.uniform(0, 6.28), random.uniform(-0.7, 0.7)
        p = Vector((x + 0.2 * math.cos(a), -0.02 + 0.2 * math.sin(a), FLOOR + 0.07 + random.uniform(-0.02, 0.02)))
        q = p + Vector((0.13 * math.cos(a + 1.57 + b), 0.13 * math.sin(a + 1.57 + b), random.uniform(-0.01, 0.05)))
        side = Vector((0, 0, 0.007))
        o += as_trim(mesh("straw", [p - side, q - 0.5 * side, q + 0.5 * side, p + side], [(0, 1, 2, 3), (3, 2, 1, 0)], mat(STRAW[k % 3])))
    return o


def sign(x, name, *more, size=0.085, lift=0):
    """In chalk on slate: a pale board would outshine the hen below it."""
    return [
        rbox((0.6, 0.03, 0.26), DARK, (x, 0.2, 1.46), r=0.013, seg=1, step=0.4),
        *as_trim(rbox((0.55, 0.012, 0.21), BOARD, (x, 0.182, 1.46), r=0.006, seg=1, step=0.4)),
        *group([lettering(name, size, (x, 0, 1.46 + lift), width=0.51, ink=CHALK), *more], (0, 0.177, 0)),
    ]


def battery(x, z):
    """Striped, like what comes out below."""
    o = [cutout(pill(0.17, 0.062), mat("#F0C24A"), (x, -0.004, z)), cutout(rrect(0.02, 0.026, 0.005), PAPER, (x + 0.093, -0.004, z))]
    return o + [
        cutout([(-0.014, -0.031), (0.002, -0.031), (0.014, 0.031), (-0.002, 0.031)], mat(INK), (x + dx, -0.006, z))
        for dx in (-0.045, -0.005, 0.035)
    ]


o = [
    rbox((2.2, 0.52, 0.06), PLANK, (0, 0, FLOOR - 0.03), r=0.02, step=0.3),
    rbox((2.2, 0.05, 0.22), DARK, (0, -0.25, FLOOR - 0.03), r=0.02, step=0.3),
    rbox((2.18, 0.02, 0.98), DARK, (0, 0.255, FLOOR + 0.46), r=0.008, seg=1, step=0.25),
]
o += [
    rbox(
        (0.268, 0.035, 1.0),
        mat(("#557A74", "#62887F", "#4C6D68", "#5B8179", "#476661")[k * 3 % 5], gloss=0.1),
        (-0.9625 + 0.275 * k, 0.238, FLOOR + 0.46),
        r=0.015,
        seg=1,
        step=0.2,
    )
    for k in range(8)
]
o += [rbox((0.045, 0.48, 0.34), DARK, (x, 0.01, FLOOR + 0.17), r=0.018, seg=1, step=0.3) for x in (-1.08, -0.35, 0.35, 1.08)]
o += [tube([(x, y, -0.2), (x, y, FLOOR - 0.02)], 0.04, DARK, seg=8, soft=0) for x in (-1.0, 1.0) for y in (-0.18, 0.2)]
# Eggs land in a tray before the nests, in sight of whoever gets them.
o += [
    rbox((2.2, TRAY, 0.035), PLANK, (0, -0.26 - TRAY / 2, FLOOR + 0.0625), r=0.014, step=0.3),
    rbox((2.2, 0.035, 0.085), DARK, (0, -0.26 - TRAY, FLOOR + 0.0925), r=0.016, step=0.3),
]
o += [rbox((0.035, TRAY, 0.085), DARK, (x, -0.26 - TRAY / 2, FLOOR + 0.0925), r=0.016, seg=1, step=0.3) for x in (-1.08, 1.08)]
for k in range(9):  # a roof of shingles, in two greens
    o.append(
        rbox(
            (0.285, 0.36, 0.06),
            mat(("#5E8F6E", "#79A67F")[k % 2], gloss=0.15),
            (-1.12 + 0.28 * k, 0.2, 1.7),
            (14, 0, 0),
            r=0.022,
            seg=1,
            step=0.6,
        )
    )
for x in (-SPACING, 0, SPACING):
    o += nest(x)

o += sign(0, "FreeRange", size=0.08)
# The hen under MAINS is plugged in.
socket = [
    rbox((0.12, 0.03, 0.12), PAPER, (1.0, 0.215, 1.14), r=0.012, seg=2),
    *as_trim(ball(0.035, mat("#DCCFB8"), (1.0, 0.2, 1.14), scale=(1, 0.3, 1), seg=12)),
]
plug = [
    cylinder(0.034, 0.05, mat(INK, gloss=0.5), (1.0, 0.195, 1.14), (90, 0, 0), b=0.012, seg=12),
    tube(
        [(1.0, 0.15, 1.14), (1.02, 0.06, 1.08), (0.99, 0.03, 0.9), (0.9, 0.08, 0.8), (0.8, 0.06, 0.78)], 0.011, mat(INK, gloss=0.5), seg=6
    ),
]
o += [*socket, *plug]
node("coop", group(o, (*PLACE, 0), (0, 0, 90)), reach=0.25, samples=128, eyes=EYES)
# By day a lamp keeps them warm, and lights their signs.
lamp = [
    tube(
        [(0, 0.3, 1.66), (0, 0.3, 2.16), (0, 0.06, 2.28), (0, -0.14, 2.2), (0, -0.16, 2.1)], 0.014, mat("#3C625E", gloss=0.5), seg=8, soft=4
    ),
    lathe(
        [(0.17, -0.1), (0.13, -0.02), (0.05, 0.03), (0.03, 0.07), (0, 0.07)], mat("#4F9A8C", gloss=0.5), (0, -0.16, 2.07), soft=1, seg=24
    ),
    *as_trim(lathe([(0, -0.1), (0.16, -0.095), (0.17, -0.1)], mat("#FFE9A8", emit=1), (0, -0.16, 2.07), soft=0, seg=24)),
]
node("day_lamp", group(lamp, (*PLACE, 0), (0, 0, 90)), reach=0.25, samples=64, eyes=EYES)
spot("lamp_light", (PLACE[0] + 0.7, PLACE[1], 1.5))  # before the hens, on which it shines
# Hung by their upper edges: one rattles when something hits it, the other swings when the hen below it sighs.
TOP = 1.59


def hang(name, x, *parts, **looks):
    return node(
        name, group(sign(0, *parts, **looks), (0, -0.2, -TOP)), (PLACE[0] - 0.2, PLACE[1] + x, TOP), (0, 0, 90), reach=0.05, samples=64
    )


rattling = hang("battery_sign", -SPACING, "BatteryHens", *battery(0, 1.415), size=0.066, lift=0.036)
collider("box", (0.6, 0.05, 0.26), (0, -0.01, 1.46 - TOP), parent=rattling, surface="Wood")
hang("mains_sign", SPACING, "Mains", size=0.12)
for k in range(3):
    spot(f"hen_{k + 1}", (PLACE[0] + 0.02, PLACE[1] + SPACING * (k - 1), FLOOR + 0.035), (0, 0, -90))
collider("box", (0.52, 2.2, 0.1), (*PLACE, FLOOR - 0.05), surface="Wood")
collider("box", (TRAY + 0.08, 2.2, 0.1), (PLACE[0] + 0.22 + TRAY / 2, PLACE[1], FLOOR + 0.03), surface="Wood")
collider("box", (0.035, 2.2, 0.15), (PLACE[0] + 0.26 + TRAY, PLACE[1], FLOOR + 0.06), surface="Wood")
collider("box", (0.05, 2.2, 1.2), (PLACE[0] - 0.245, PLACE[1], 1.2), surface="Wood")

# By night the second hen has news. A curl looks out of the egg on it.
CURL = [(0.0, 0.03), (0.004, 0.062), (0.03, 0.066), (0.034, 0.046), (0.018, 0.044)]
egg = [
    cutout(
        [(0.034 * math.cos(a) * (1 - 0.14 * math.sin(a)), 0.044 * math.sin(a)) for a in np.linspace(0, math.tau, 20, endpoint=False)],
        PAPER,
        (-0.215, -0.012, -0.018),
    ),
    *as_trim(
        tube([(x - 0.215, -0.014, z - 0.018) for x, z in CURL], 0.005, mat("#D9853C"), seg=6),
        ball(0.009, mat("#FFF07A", emit=1, flat=True), (CURL[-1][0] - 0.215, -0.018, CURL[-1][1] - 0.018), seg=10),
    ),
]
node(
    "hatch_note",
    group(
        [
            rbox((0.58, 0.02, 0.13), mat("#F0C24A", gloss=0.2), r=0.01, step=0.3),
            *egg,
            lettering("Hatches", 0.055, (0.05, -0.0105, 0), width=0.44),
        ],
        (PLACE[0] - 0.16, PLACE[1], 1.27),
        (0, 0, 90),
    ),
    reach=0.05,
    samples=64,
)


def night_lantern():
    """By night a lantern hangs under the roof, in the gap between two signs, and shines on the hen who lays."""
    drop = 0.42
    parts = hanging_lantern(drop)
    parts.append(glow(0.62, "#FFC46A", (-0.1, 0.062, -drop - 0.12), (90, 0, 0), 0.42))  # on the wall
    x, y, z = 0.335, 0.13, 1.66
    node("night_lantern", parts, (PLACE[0] - y, PLACE[1] + x, z), (0, 0, 90), reach=0.05, samples=64)
    spot("lantern_light", (PLACE[0] + 0.36, PLACE[1] + 0.1, 1.2))


night_lantern()
save()
