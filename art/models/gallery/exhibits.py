"""What stands under the three domes, the plinth of the trophies that replace two of them, and the sheet over an overtime scanner.

Each stands on its origin and faces -Y.
"""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY = mat(BRASS, gloss=0.9, metal=1)


def key_patch():
    """A cushion, grey with dust but for where the key lay. A spider has moved in."""
    clean = mat("#8E2F4C", flat=True)
    top = [
        rbox((0.33, 0.07, 0.42), mat("#C9BCC2"), (0, 0.035, 0), r=0.034, step=0.06),
        tube([(x, 0.035, z) for x, z in rrect(0.335, 0.425, 0.04)], 0.008, BRASSY, closed=True, soft=0, seg=6),
        *(cutout(circle(0.044, 20), clean, (x, -0.002, z)) for x, z in ((-0.04, 0.07), (0.04, 0.07), (0, 0.13))),
        cutout(pill(0.032, 0.26), clean, (0, -0.002, -0.04)),
        cutout(rrect(0.075, 0.028, 0.008), clean, (0.035, -0.002, -0.14)),
        cutout(rrect(0.06, 0.028, 0.008), clean, (0.028, -0.002, -0.095)),
        *(cutout(circle(0.019, 14), mat("#C9BCC2"), (x, -0.004, z)) for x, z in ((-0.044, 0.068), (0.044, 0.068), (0, 0.136))),
    ]
    fluff = [
        ball(r, mat("#B5A8B2"), (x, y, r * 0.6), scale=(1, 1, 0.75), seg=10)
        for r, x, y in ((0.028, -0.17, -0.14), (0.018, -0.13, -0.18), (0.022, 0.17, -0.13))
    ]
    dark = mat(INK, gloss=0.4)
    spider = [
        tube([(0.1, -0.08, 0.68), (0.1, -0.08, 0.52)], 0.0018, mat(CREAM), soft=0, seg=4),
        ball(0.02, dark, (0.1, -0.08, 0.505), seg=12),
        *(ball(0.006, mat("#FFF8EC", flat=True), (0.1 + s * 0.008, -0.097, 0.508), seg=8) for s in (-1, 1)),
        *(
            tube(
                [(0.1, -0.08, 0.505), (0.1 + s * 0.032, -0.08, 0.505 + up), (0.1 + s * 0.044, -0.08, 0.485 + up * 1.4)],
                0.003,
                dark,
                seg=4,
                soft=2,
            )
            for s in (-1, 1)
            for up in (-0.008, 0.006, 0.02)
        ),
    ]
    node(
        "key_patch",
        [*group(top, (0, -0.01, 0.2), (-26, 0, 0)), tube([(0, 0.1, 0.24), (0, 0.17, 0)], 0.012, BRASSY, soft=0), *fluff, *spider],
        reach=0.12,
    )


def pillow():
    """Fast asleep, in a nightcap."""

    def cloth(side):
        steps = np.linspace(-1, 1, 15)
        return loft(
            [
                [
                    (
                        0.2 * u * (1 - 0.13 * (1 - v * v) * u * u),
                        side * 0.085 * ((1 - u**4) * (1 - v**4)) ** 0.5,
                        0.15 + 0.15 * v * (1 - 0.16 * (1 - u * u) * v * v),
                    )
                    for u in steps[::-side]
                ]
                for v in steps
            ],
            mat("#F4F0FA", gloss=0.1, rim=0.2),
            closed=False,
        )

    ink = mat(INK, flat=True)
    face = [
        *(
            tube(
                [(s * 0.07 - 0.028, -0.085, 0.175), (s * 0.07, -0.088, 0.158), (s * 0.07 + 0.028, -0.085, 0.175)], 0.005, ink, seg=6, soft=3
            )
            for s in (-1, 1)
        ),
        ball(0.014, ink, (0, -0.084, 0.12), scale=(1, 0.3, 1.2), seg=10),
        *(ball(0.022, mat("#F2A8A0", flat=True), (s * 0.11, -0.078, 0.125), scale=(1, 0.2, 0.7), seg=10) for s in (-1, 1)),
    ]
    cap = [
        tube(
            [(-0.03, 0, 0.27), (-0.04, 0, 0.36), (0.03, -0.01, 0.41), (0.11, -0.03, 0.37)],
            lambda t: 0.07 - 0.058 * t,
            mat("#4F6E8E"),
            seg=12,
        ),
        torus((-0.03, 0, 0.285), 0.068, 0.018, mat(CREAM), n=20),
        ball(0.026, mat(CREAM), (0.125, -0.035, 0.35), seg=12),
    ]
    node("pillow", group([cloth(-1), cloth(1), *as_trim(*face), *cap], rot=(-14, 0, 0)), reach=0.1)


def car_piece():
    """A wheel, a bit of bumper, and the brick that they met."""
    paint, chrome, rubber, brick = mat("#8FB7C9", gloss=0.9), mat("#E9EDF0", gloss=0.9, metal=1), mat("#3A3F5C", gloss=0.2), mat("#C4705C")
    wheel = [
        torus((0, 0, 0), 0.135, 0.056, rubber, n=32),
        cylinder(0.1, 0.08, paint, (0, 0, -0.04), b=0.02),
        ball(0.062, chrome, (0, 0, 0.04), scale=(1, 1, 0.5)),
        torus((0, 0, 0.045), 0.105, 0.012, mat(CREAM), n=28),
        *(
            rbox((0.02, 0.03, 0.07), rubber, (0.183 * math.cos(a), 0.183 * math.sin(a), 0), (0, 0, math.degrees(a)), r=0.008, seg=1)
            for a in np.linspace(0, 2 * math.pi, 18, endpoint=False)
        ),
    ]
    wing = tube(
        [
            (0.215 * math.cos(a), 0, 0.19 + 0.215 * math.sin(a) - (0.03 if k == 4 else 0))
            for k, a in enumerate(np.radians(np.linspace(35, 165, 8)))
        ],
        0.03,
        paint,
        soft=3,
    )
    node(
        "car_piece",
        [
            *group(wheel, (0, 0.02, 0.19), (82, 0, 14)),
            wing,
            tube(
                [(-0.21, -0.07, 0.03), (-0.1, -0.17, 0.03), (-0.01, -0.14, 0.065), (0.05, -0.19, 0.03), (0.14, -0.17, 0.03)],
                0.024,
                chrome,
                soft=3,
            ),
            rbox((0.16, 0.08, 0.06), brick, (-0.03, 0, 0.445), (6, -14, 20), r=0.01),
            rbox((0.06, 0.06, 0.045), brick, (0.19, -0.07, 0.022), (0, 0, 30), r=0.01),
        ],
        reach=0.12,
    )


def dust_sheet():
    """A fitted cover on a scanner, whose foot shows below the hem. The game writes on the tag. Dark, or it would outshine the gate."""
    fabric, piping = "#3C5C70", "#B99A78"
    tilt, hem, n = math.radians(44), 0.69, 84
    out, up = Vector((0, -math.cos(tilt), math.sin(tilt))), Vector((0, math.sin(tilt), math.cos(tilt)))
    tag_at = Vector((0, -0.045, 1.16))
    middle = tag_at - 0.014 * out - 0.02 * up
    outline = [Vector((x, 0, 0)) + up * z for x, z in spread(rrect(0.35, 0.33, 0.1), n)]

    def fold(k, down):
        """The cloth falls straight from the edge, and in ever deeper folds."""
        edge, turn = middle + outline[k] - 0.018 * out, 2 * math.pi * k / len(outline)
        wide = 1 + (0.1 + 0.085 * math.sin(11 * turn) + 0.04 * math.sin(17 * turn + 1)) * down
        return edge.x * wide, 0.03 + (edge.y - 0.03) * wide, edge.z + (hem + 0.018 * math.sin(4 * turn) - edge.z) * down

    def cloth(steps, colour):
        return loft([[fold(k, down) for k in range(len(outline))] for down in steps], mat(colour))

    top = loft(
        [[middle + q * size - 0.018 * out * max(0, size - 0.9) * 10 for q in outline] for size in (1, 0.96, 0.9, 0.5, 0.02)], mat(fabric)
    )
    tag = [
        plate(rrect(0.305, 0.18, 0.04), 0.008, mat("#F0C26A", flat=True), b=0.002, cell=9),
        torus((0, -0.004, 0.076), 0.008, 0.003, mat(CREAM), "y", 10),
    ]
    stand = lathe(
        [(0, 0), (0.19, 0), (0.2, 0.02), (0.18, 0.045), (0.07, 0.08), (0.05, 0.16), (0.045, 0.5), (0.06, 0.9)],
        mat("#2F6B6B", gloss=0.5),
        (0, 0.03, 0),
        soft=2,
        seg=32,
    )
    parts = [
        top,
        cloth((0.86, 0.6, 0.35, 0.12, 0), fabric),
        cloth((1, 0.86), piping),
        tube([middle + q - 0.012 * out for q in outline], 0.011, mat(piping), closed=True, soft=0, seg=8),
        stand,
        torus((0, 0.03, 0.08), 0.08, 0.012, BRASSY, n=28),
        *as_trim(*group(tag, tag_at, (-44, -3, 0))),
    ]
    made = node("dust_sheet", parts, reach=0.2)
    spot("tag_text", tag_at + 0.012 * out, (-44, -3, 0), parent=made, width=0.26, height=0.11)
    collider("capsule", (0.36, 0.36, 1.22), (0, 0.04, 0.61), parent=made, surface="Clothing")


key_patch()
pillow()
car_piece()
dust_sheet()
plinth = [(0, 0), (0.12, 0), (0.125, 0.025), (0.09, 0.05), (0.04, 0.075), (0.03, 0.11), (0, 0.11)]
node("plinth", [lathe(plinth, BRASSY, soft=2)], reach=0.08)
save()
