"""The gator's sitting room on the bottom of the pond, under the chimney that sticks out of it; his cave, and the rock on which he sulks.

Everything stands at its place on the floor: the elevator cabin's centre is the origin, +Y is ahead."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BED = -2.4
BRICK, MORTAR, WOOD, DARK, VELVET, LIT = (
    mat("#B5604F", gloss=0.1),
    mat("#E9D5B4", gloss=0.1),
    mat("#9A6A48", gloss=0.3),
    mat("#3A2C3E"),
    mat("#C25B6E", gloss=0.12, rim=0.25),
    mat("#FFE7A0", emit=1, flat=True),
)


# Heads at the pier, the landing, the porch, the hens, and on the bottom: whatever none of them sees is left out.
EYES = [
    Vector((x + a, y + b, z))
    for x, y, z in ((0, 6.5, 1.6), (0, 2.6, 1.6), (5.6, 7.2, 1.6), (-3.2, 3.2, 1.6), (3.2, 3.4, 1.6), (-2.5, 10, -0.8), (-2.5, 10, -1.5))
    for a, b in ((0, 0), (0.5, 0.5), (-0.5, 0.5), (0.5, -0.5), (-0.5, -0.5))
]


def standing(parts, x, y, yaw, z=BED):
    """Turns parts that look along +Y to a yaw of the game, and puts them on the bottom."""
    return group(parts, (x, y, z), (0, 0, -yaw))


def sofa():
    """Low, since a boat will lie on it."""
    o = [
        rbox((1.66, 0.74, 0.26), VELVET, (0, 0, 0.21), r=0.09, step=0.25),
        rbox((1.7, 0.22, 0.52), VELVET, (0, -0.36, 0.42), r=0.1, step=0.25),
    ]
    o += [rbox((0.74, 0.58, 0.14), mat("#D0707F", gloss=0.12, rim=0.25), (s * 0.38, 0.05, 0.37), r=0.06, step=0.25) for s in (-1, 1)]
    o += [rbox((0.2, 0.78, 0.44), VELVET, (s * 0.86, 0, 0.3), r=0.095, step=0.25) for s in (-1, 1)]
    o += [lathe([(0.03, 0), (0.045, 0.08), (0, 0.09)], WOOD, (x, y, 0), soft=0, seg=8) for x in (-0.75, 0.75) for y in (-0.3, 0.28)]
    o += [rbox((0.3, 0.13, 0.3), mat("#F0B65A", gloss=0.1), (-0.6, -0.14, 0.56), (-24, 12, 8), r=0.06, step=0.2)]
    return standing(o, -4.72, 11.05, 115)


def table():
    top = [
        lathe(
            [(0, 0.39), (0.27, 0.39), (0.30, 0.41), (0.295, 0.44), (0.27, 0.448), (0.18, 0.449), (0.09, 0.449), (0, 0.449)],
            WOOD,
            soft=0,
            seg=40,
        ),
        lathe([(0.17, 0), (0.15, 0.03), (0.035, 0.07), (0.03, 0.34), (0.1, 0.4)], WOOD, soft=0, seg=14),
    ]
    top += as_trim(torus((0, 0, 0.452), 0.2, 0.006, mat(BRASS, gloss=0.9, metal=1), n=24))
    return standing(top, -3.3, 10.4, 0)


def lamp():
    """Low, or the motor of the boat that comes to lie here would seem to stand in its shade."""
    o = [
        lathe(
            [(0.17, 0), (0.16, 0.03), (0.03, 0.05), (0.018, 0.1), (0.018, 0.9), (0.03, 0.94), (0, 0.95)],
            mat(BRASS, gloss=0.9, metal=1),
            soft=0,
            seg=14,
        )
    ]
    shade = as_trim(
        lathe([(0.26, 0.88), (0.17, 1.2), (0.15, 1.2)], LIT, soft=0, seg=20),
        torus((0, 0, 0.88), 0.26, 0.014, mat("#C25B6E"), n=20),
        torus((0, 0, 1.2), 0.165, 0.012, mat("#C25B6E"), n=16),
    )
    return [*o, *shade]


def fireplace():
    """A fire that burns under water. Nobody has told it."""
    mouth = smooth_line([(-0.3, 0.1), (-0.3, 0.5), (0, 0.72), (0.3, 0.5), (0.3, 0.1)], 4)
    o = [
        rbox((1.24, 0.14, 0.1), MORTAR, (0, 0.3, 0.05), r=0.03, step=0.3),
        rbox((1.16, 0.42, 1.06), BRICK, (0, 0, 0.53), r=0.05, step=0.2),
        rbox((1.34, 0.58, 0.09), WOOD, (0, 0.04, 1.1), r=0.035, step=0.25),
    ]
    o += as_trim(
        cutout(mouth[::-1], DARK, (0, 0.214, 0), (90, 0, 180)), tube([(x, 0.215, z) for x, z in mouth], 0.035, MORTAR, seg=6, soft=0)
    )
    # Tongues of flame, each in front of a taller and redder one, over a bed of embers.
    tongue = [
        (-0.5, 0),
        (-1, 0.2),
        (-0.86, 0.44),
        (-0.5, 0.6),
        (-0.42, 0.76),
        (-0.14, 1),
        (0.12, 0.8),
        (0.3, 0.58),
        (0.84, 0.42),
        (1, 0.18),
        (0.5, 0),
    ]
    for k, (x, h, w, c) in enumerate(
        (
            (-0.14, 0.33, 0.09, "#E8583A"),
            (0.15, 0.36, -0.09, "#E8583A"),
            (0, 0.5, 0.12, "#F0743C"),
            (-0.13, 0.22, 0.065, "#FFB23E"),
            (0.14, 0.24, -0.065, "#FFB23E"),
            (0.005, 0.37, 0.09, "#FFC04A"),
            (0.0, 0.22, 0.055, "#FFF0B0"),
        )
    ):
        flame = smooth_line([(w * u, h * v) for u, v in tongue], 4)
        o += as_trim(cutout(flame[::-1] if w > 0 else flame, mat(c, emit=1, flat=True), (x, 0.218 + 0.003 * k, 0.13), (90, 0, 180)))
    o.append(halo(0.4, "#FF9A48", (0, 0.2165, 0.3), (90, 0, 180), 0.55, 24))
    o.append(tube([(-0.22, 0.26, 0.13), (0.22, 0.26, 0.15)], 0.035, WOOD, seg=7, soft=0))
    # The stack narrows to its pot, which the boat's people take for somebody's roof.
    o += [
        rbox((0.62, 0.36, 1.0), BRICK, (0, -0.02, 1.6), r=0.05, step=0.25),
        rbox((0.46, 0.34, 0.62), BRICK, (0, -0.02, 2.24), r=0.04, step=0.2),
        rbox((0.58, 0.46, 0.09), MORTAR, (0, -0.02, 2.56), r=0.03, step=0.2),
    ]
    o.append(
        lathe(
            [(0.15, 2.58), (0.125, 2.66), (0.115, 2.86), (0.15, 2.9), (0.15, 2.95), (0.105, 2.95), (0.1, 2.8), (0, 2.8)],
            mat("#D9805F", gloss=0.2),
            (0, -0.02, 0),
            soft=0,
            seg=16,
        )
    )
    bricks = []
    for k in range(14):  # a few bricks stand out
        x, z = (-0.42 + 0.28 * (k % 4) + 0.1 * (k // 4 % 2), 0.82 + 0.07 * (k // 4))
        if z < 1.02:
            bricks.append(cutout(rrect(0.19, 0.055, 0.012, 2), mat(("#C7735F", "#A25445")[k % 2], gloss=0.1), (x, 0.2125, z), (90, 0, 180)))
    for k, (x, z) in enumerate(((-0.1, 2.1), (0.1, 2.2), (-0.06, 2.32), (0.12, 2.42), (-0.13, 2.45))):
        bricks.append(cutout(rrect(0.15, 0.05, 0.012, 2), mat(("#C7735F", "#A25445")[k % 2], gloss=0.1), (x, 0.1525, z), (90, 0, 180)))
    # On the mantelpiece: a portrait of the gator, and a clock.
    o += [rbox((0.32, 0.03, 0.4), mat(BRASS, gloss=0.8, metal=1), (0, 0.2, 1.42), (-8, 0, 0), r=0.014, step=0.3)]
    face = [
        rbox((0.26, 0.012, 0.34), mat("#F0DDBF"), r=0.005, seg=1, step=0.5),
        *as_trim(
            ball(1, mat("#4FA078"), (0.03, 0.008, 0.0), scale=(0.07, 0.008, 0.08), seg=12),
            ball(1, mat("#4FA078"), (-0.055, 0.009, -0.02), scale=(0.08, 0.008, 0.028), seg=12),
            ball(1, mat("#8E3F7C"), (0.035, 0.011, 0.09), scale=(0.04, 0.006, 0.035), seg=8),
            ball(0.011, mat(INK), (0.01, 0.014, 0.025), seg=6),
        ),
    ]
    o += [*group(face, (0, 0.217, 1.42), (-8, 0, 0))]
    o += [
        lathe([(0.09, 0), (0.1, 0.03), (0.085, 0.13), (0, 0.17)], WOOD, (0.47, 0.1, 1.145), soft=2, seg=12),
        *as_trim(ball(1, mat(CREAM), (0.47, 0.19, 1.225), scale=(0.052, 0.008, 0.052), seg=12)),
    ]
    return standing([*o, *as_trim(*bricks)], -3.45, 12.35, 158)


def letterbox():
    """It stands in the pond up to its neck."""
    o = [
        tube([(0, 0, 0), (0, 0, 2.3)], 0.03, WOOD, seg=8, soft=0),
        rbox((0.2, 0.36, 0.1), mat("#4E7FB0", gloss=0.5), (0, 0, 2.37), r=0.02, step=0.3),
    ]
    o.append(
        lathe(
            [(0, -0.19), (0.095, -0.185), (0.1, -0.17), (0.1, 0.17), (0.095, 0.185), (0, 0.19)],
            mat("#4E7FB0", gloss=0.5),
            (0, 0, 2.42),
            (-90, 0, 0),
            soft=0,
            seg=16,
        )
    )
    o += as_trim(
        ball(0.016, mat(BRASS, gloss=0.8), (0, 0.195, 2.46), seg=8),
        rbox((0.012, 0.02, 0.16), mat(CREAM), (0.11, -0.05, 2.5), r=0.004, seg=1),
        rbox((0.012, 0.09, 0.06), mat("#F0C24A"), (0.11, -0.02, 2.57), r=0.004, seg=1),
    )
    return standing(o, -2.85, 12.85, 158)


def cave():
    """The back of the house: a hole in the bank, with a doormat."""
    way = [(-0.56, 0), (-0.58, 0.8), (-0.4, 1.3), (0, 1.52), (0.4, 1.3), (0.58, 0.8), (0.56, 0)]
    line = smooth_line(way, 4)
    o = [
        ball(1, mat("#6B5566", gloss=0.1), (0, -0.62, 0.35), scale=(1.12, 0.72, 1.45), seg=14),
        *as_trim(cutout(line[::-1], mat("#241A2C", flat=True), (0, 0.09, 0), (90, 0, 180))),
    ]
    for k, t in enumerate(np.linspace(0, 1, 13)):
        x, z = line[round(t * (len(line) - 1))]
        o.append(
            ball(
                1,
                mat(("#8A7684", "#7A6676", "#97848F")[k % 3], gloss=0.15),
                (x * 1.08, 0.08, z * 1.05 + 0.04),
                (0, 25 * k, 0),
                (0.15, 0.15, 0.12),
                8,
            )
        )
    o += [
        *as_trim(rbox((0.7, 0.4, 0.03), mat("#C9A27C"), (0, 0.5, 0.03), r=0.012, seg=1, step=0.3)),
        lettering("WipeTail", 0.1, (0, 0.5, 0.047), (0, 0, 180), 0.64),
    ]
    return standing(o, -6.75, 11.88, 108)


def rug():
    rings = (("#3F7568", 1.18), ("#F0DDBF", 1.04), ("#C9796A", 0.96), ("#F0B65A", 0.5))
    return as_trim(
        *(
            cutout([(a * 1.1, b * 0.86) for a, b in circle(r, 72)], mat(c), (-3.98, 10.72, BED + 0.018 + 0.004 * k), (0, 0, -25))
            for k, (c, r) in enumerate(rings)
        )
    )


def rock():
    """Wider than the gator's gown, or it would look like a plate under its hem."""
    x, y, stone = -3.0, 7.15, "#7E7A8C"
    o = silted(
        [(0.72, BED - 0.1), (0.68, -1.7), (0.6, -0.8), (0.56, -0.46), (0.5, -0.36), (0.4, -0.28), (0.3, -0.255), (0, -0.25)],
        stone,
        (x, y, 0),
        26,
    )
    o += [
        ball(r, mat(stone, gloss=0.1), (x + out * math.cos(a), y + out * math.sin(a), -0.4), (0, 0, 57 * a), (1.3, 0.9, 0.75), 14)
        for a, out, r in ((-0.5, 0.5, 0.2), (0.35, 0.52, 0.15), (1.9, 0.5, 0.19), (3.3, 0.52, 0.16), (-1.7, 0.5, 0.14))
    ]
    return o + [
        ball(1, mat("#88B35A", gloss=0.1), (x + out * math.cos(a), y + out * math.sin(a), z), scale=(r, r, 0.05), seg=16)
        for a, out, z, r in (
            (-0.1, 0.45, -0.3, 0.15),
            (1.2, 0.44, -0.3, 0.12),
            (2.6, 0.43, -0.3, 0.17),
            (4.2, 0.44, -0.3, 0.13),
            (-0.55, 0.54, -0.26, 0.1),
        )
    ]


def board(parts, x, y, yaw, height, size):
    """A sign on a post that stands on the bottom."""
    w, h = size
    back = [
        tube([(0, -0.035, BED - height - 0.1), (0, -0.035, h / 2 - 0.05)], 0.032, mat("#8A6048"), seg=7, soft=0),
        rbox((w, 0.04, h), mat("#B98657", gloss=0.15), r=0.02, step=0.3),
        *as_trim(rbox((w - 0.06, 0.012, h - 0.06), mat(CREAM, gloss=0.2), (0, 0.018, 0), r=0.005, seg=1, step=0.4)),
    ]
    return standing([*back, *parts], x, y, yaw, height)


def line(name, size, z, width, ink=INK):
    return lettering(name, size, (0, 0.03, z), (90, 0, 180), width, ink)


def curl(x, z, s):
    """The reward on the notice: a creature's curl with its bead."""
    path = [
        (x + s * r * math.cos(a), 0.036, z + s * r * math.sin(a)) for a, r in zip(np.linspace(-2.2, 4.6, 14), np.linspace(1.1, 0.35, 14))
    ]
    return as_trim(tube(path, 0.009, mat("#EE5A55"), seg=5, soft=0), ball(0.026, mat("#FFF07A", emit=1, flat=True), path[-1], seg=8))


# It wobbles when a hand tries it.
floor_lamp = node("den_lamp", lamp(), (-4.45, 9.35, BED + 0.05), reach=0.35, samples=96)
seats, furniture = sofa(), [*table(), *fireplace()]
# The floor is part of another model, so what stands here can't throw baked shadows on it.
shade = thrown_shade([floor_lamp, *seats, *furniture], (-6, 8.7), (-2.72, 13), Vector((0, 0, 1)), BED + 0.05, 0.95, reach=0.9, step=0.08)
node("den", [*furniture, *letterbox(), *cave(), *rug(), *rock(), shade], reach=0.35, samples=96, eyes=EYES)
node("sofa", seats, reach=0.35, samples=96, eyes=EYES)
# A boat that lies on the sofa at low tide, over the flat part of the floor.
boat = ball(1, DARK, (0, 0, 0.85), (0, 12, 0), (0.55, 1.4, 0.3), 24)
shade = thrown_shade([boat], (-0.9, -0.95), (1.35, 1.6), Vector((0.2, 0, 1)), 0.036, reach=1.6, depth=0.85, step=0.1)
node("boat_shade", standing([shade], -4.6, 11, 45))
bpy.data.objects.remove(boat)
for shape, at, yaw, kind in (
    ((1.7, 0.78, 0.5), (-4.72, 11.05, BED + 0.25), 115, "Clothing"),
    ((0.58, 0.58, 0.45), (-3.3, 10.4, BED + 0.225), 0, "Wood"),
    ((1.2, 0.5, 2.7), (-3.45, 12.35, BED + 1.35), 158, "Stone"),
    ((0.6, 0.6, 2.1), (-3.0, 7.15, BED + 1.05), 0, "Stone"),
):
    collider("box", shape, at, (0, 0, -yaw), surface=kind)
spot("table_seat", (-3.3, 10.4, BED + 0.452), (0, 0, -150))
spot("lamp_light", (-4.55, 10.4, BED + 1.25))
spot("fire_light", (-3.7, 11.7, BED + 0.6))
spot("chimney_top", (-3.45, 12.35, BED + 2.96))

node(
    "lost_notice",
    board(
        [
            line("Lost", 0.18, 0.235, 0.66, "#C9574A"),
            line("OneShoe", 0.12, 0.085, 0.66),
            line("Reward", 0.12, -0.045, 0.66),
            *curl(0, -0.205, 0.075),
        ],
        -3.7,
        8.0,
        110,
        0.7,
        (0.78, 0.72),
    ),
    reach=0.1,
    samples=96,
)
node(
    "feeding_sign",
    board([line("DoNotFeed", 0.17, 0.1025, 0.82), line("Flicks", 0.135, -0.175, 0.82, "#C9574A")], -2.1, 5.62, 68, 0.5, (0.94, 0.62)),
    reach=0.1,
    samples=96,
)
save()
