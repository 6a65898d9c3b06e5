"""A box of outsize matches, and the dish that it stands on. The match stands along Z around its middle; the box's drawer is open to the
right."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
WOOD, HEAD, PAPER = mat("#EBCB94", gloss=0.2, rim=0.3), mat("#D8433F", gloss=0.7, rim=0.3), mat(CREAM, gloss=0.2)
TURNED = (0, -90, 0)  # head to the left


def stick(length):
    return rbox((0.009, 0.009, length), WOOD, (0, 0, 0.055 - length / 2), r=0.003, seg=1, step=0.04)


def head():
    return lathe([(0, 0.04), (0.007, 0.041), (0.0115, 0.052), (0.0105, 0.063), (0, 0.069)], HEAD, soft=2, seg=12)


match = node("match", group([stick(0.145)], (0, 0, 0.015)), reach=0.02)
tip = node("match_head", [head()], (0, 0, 0.015), parent=match, reach=0.02)
collider("box", (0.01, 0.01, 0.132), (0, 0, -0.009), parent=match, surface="Wood")
collider("sphere", (0.028,) * 3, (0, 0, 0.055), parent=tip, surface="Wood")
spot("match_flame", (0, 0, 0.071), parent=match)

# Its tip trails behind: v is the height. The mantle is inside out, so only its far side is drawn, behind the core.
BURNING = dict(keywords=["SWAY"], emit=1, flat=True, _Wind=(0.006, 0.008, 0.004), _SwaySpeed=9, _MaxDisplacement=0.2)
FLAME = [(0, -0.004), (0.011, 0.004), (0.0155, 0.018), (0.011, 0.036), (0.004, 0.052), (0, 0.062)]
mantle, core = lathe(FLAME, mat("#FF7A2E", **BURNING), soft=3, seg=16), lathe(
    [(r * 0.66, z * 0.7) for r, z in FLAME], mat("#FFFBE0", **BURNING), soft=3, seg=14
)
mantle.data.flip_normals()
# Yellow at its foot and tip.
shades = [min(1, max(0, 1.5 - abs(v.co.z - 0.016) / 0.014)) for v in core.data.vertices]
core.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set(
    "color", [c for k in shades for c in (1, 0.5 + 0.5 * k, 0.08 + 0.92 * k, 1)]
)
flame = [mantle, core]
for part in flame:
    texcoords(part, lambda p: (0, max(0, p.z) / 0.062))
node("match_flame_mesh", as_trim(*flame), (0, 0, 0.066), parent=match)

# The whole lid is the striker, so that a match brought to it from above can't miss.
grit = [
    disc(0.0035, 0.002, mat("#9A7492"), (x + 0.007 * (j % 2), y, 0.0475), b=0.001, seg=6)
    for j, y in enumerate(np.linspace(-0.033, 0.033, 6))
    for x in np.linspace(-0.067, 0.06, 10)
]
small_flame = [(x / 2, y / 2) for x, y in FLAME + [(-x, y) for x, y in FLAME[-2:0:-1]]]
parts = [
    rbox((0.18, 0.12, 0.046), mat("#3F63D0", gloss=0.5, rim=0.3), (0, 0, 0.023), r=0.009, step=0.04),
    plate(rrect(0.168, 0.104, 0.014), 0.003, PAPER, (0, 0, 0.0455), (0, 0, 0), b=0.001, cell=9),
    plate(rrect(0.156, 0.09, 0.01), 0.003, mat("#573A5C"), (0, 0, 0.0465), (0, 0, 0), b=0.001, cell=9),
    *as_trim(*grit, *(cutout(small_flame, mat("#FFB45A", flat=True), (0.026 * k, -0.0605, 0.008), (90, 0, 0)) for k in range(-2, 3))),
    rbox((0.13, 0.104, 0.008), PAPER, (0.145, 0, 0.007), r=0.003),
    rbox((0.007, 0.104, 0.036), PAPER, (0.207, 0, 0.021), r=0.003),
    *(rbox((0.13, 0.007, 0.036), PAPER, (0.145, y, 0.021), r=0.003) for y in (-0.0485, 0.0485)),
]
box = node("matchbox", parts, reach=0.04)
stock = []
for i, y in enumerate((-0.033, -0.011, 0.011, 0.033)):
    stock += group([stick(0.1), head()], (0.132 - 0.004 * (i % 2), y, 0.025), (0, 90, 0))
node("matchbox_stock", stock, parent=box, reach=0.04)
spot("matchbox_striker", (0, 0, 0.047), parent=box)
collider("box", (0.12, 0.104, 0.03), (0.15, 0, 0.015), parent=box, surface="Cardboard")
lift = spot("matchbox_lift", (0.145, 0, 0.012), parent=box)  # raises the next match out of the drawer
spot("matchbox_seat", (0.035, 0, 0.032), TURNED, parent=lift)
node(
    "matchbox_ribbon",
    [
        rbox((0.108, 0.03, 0.004), mat("#D8433F", gloss=0.3), r=0.0015, step=0.04),
        lettering("Empty", 0.024, (0, 0, 0.0015), (0, 0, 0), 0.1, "#FFF6E2"),
    ],
    (0, 0, 0.046),
    (12, 0, 0),
    parent=lift,
    reach=0.02,
)

dish = node(
    "match_dish",
    [lathe([(0, 0), (0.1, 0), (0.155, 0.014), (0.16, 0.02), (0.15, 0.02), (0.1, 0.008), (0, 0.008)], mat(INK, gloss=0.6), soft=2, seg=32)],
    reach=0.05,
)
node("match_dish_ring", [torus((0, 0, 0.018), 0.15, 0.0045, mat(SNAP, gloss=0.4, emit=0.25), n=40)], parent=dish, reach=0.03)
collider("box", (0.24, 0.24, 0.02), (0, 0, 0.01), parent=dish, surface="Ceramic")
save()
