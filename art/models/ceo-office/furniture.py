"""The throne, the desk with all that is built into it, and the easel. They face +Y, where visitors stand, and stand on their origin.

throne            falls on its back in the storm: its pivot is the lower rear edge. Its people stand on `seat`
desk              the CEO's side is -Y. Spots: book_place, cup_place, desk_lamp_light, and hand, where his mitten waits
shackle_left, _right      the glass knobs from which the magic shackles reach for his own left and right hand
hatch_left, _right  fold up and outwards about their outer edges, 105 degrees
platform          carries the projector, on projector_place. It is authored sunk, and rises by 0.42 m
projector_button  hidden in its own node until it is needed. projector_button_cap sinks by 1 cm along Z
easel             for a table top. The middle of the chalkboard belongs at easel_place, where board_ghost marks it
"""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
WOOD, PANEL, TOP, LEATHER = mat("#6E3A33", gloss=0.5), mat("#8A4E41", gloss=0.45), mat("#85483A", gloss=0.7), mat("#2C6E70", gloss=0.45)
BRASSY, SOCKET = mat(BRASS, gloss=0.9, metal=1), mat(INK, gloss=0.5)
TABLE = 0.95  # the height of the desk's top
VISITORS = (0, 0.87), (0, 4.7), (3.3, 0.87), (3.3, 4.5), (-3.3, 0.27), (-3.3, 2.8), (-3.3, 5.2)  # where players stand, as the desk sees it


def throne():
    back = smooth_line(
        [
            (-0.66, 0),
            (-0.72, 0.8),
            (-0.78, 1.5),
            (-0.62, 1.95),
            (-0.3, 2.2),
            (0, 2.32),
            (0.3, 2.2),
            (0.62, 1.95),
            (0.78, 1.5),
            (0.72, 0.8),
            (0.66, 0),
        ],
        4,
    )
    parts = [
        plate(back[::-1], 0.24, WOOD, (0, 0.16, 0.5), b=0.08, cell=0.5),
        # Matt: a shine on its rounded edge would look like a scratch.
        plate([(x * 0.86, z * 0.93 + 0.05) for x, z in back[::-1]], 0.2, mat("#2C6E70"), (0, 0.26, 0.5), (90, 0, 0), b=0.09, cell=0.2),
    ]
    parts += [tube([(x * 0.93, 0.335, z * 0.965 + 0.525) for x, z in back], 0.026, BRASSY, soft=0, seg=6)]
    for row, count in enumerate((3, 4, 3, 4, 3)):  # buttons in the leather
        parts += as_trim(
            *[ball(0.036, BRASSY, ((i - (count - 1) / 2) * 0.3, 0.365, 1.12 + 0.29 * row), scale=(1, 0.5, 1), seg=10) for i in range(count)]
        )
    # A rising sun for a crown.
    parts += [plate(half_sun(0, 0.2, 18), 0.1, mat("#E9B23C", gloss=0.8, metal=0.5), (0, 0.2, 2.74), b=0.03, cell=0.1)]
    for a in np.radians(np.linspace(12, 168, 7)):
        parts.append(
            tube(
                [(0.25 * math.cos(a), 0.2, 2.76 + 0.25 * math.sin(a)), (0.36 * math.cos(a), 0.2, 2.76 + 0.36 * math.sin(a))],
                lambda t: 0.03 - 0.012 * t,
                BRASSY,
                seg=5,
            )
        )
    parts += [
        rbox((1.34, 0.98, 0.34), WOOD, (0, 0.62, 0.34), r=0.09, step=0.25),
        rbox((1.14, 0.94, 0.2), LEATHER, (0, 0.68, 0.56), r=0.09, step=0.15),
    ]
    for s in (-1, 1):
        parts += [
            rbox((0.22, 0.94, 0.2), LEATHER, (s * 0.68, 0.64, 0.98), r=0.095, step=0.2),
            rbox((0.15, 0.8, 0.36), WOOD, (s * 0.68, 0.6, 0.74), r=0.05, step=0.3),
            ball(0.13, BRASSY, (s * 0.68, 1.12, 0.98), seg=18),
            ball(0.12, BRASSY, (s * 0.7, 0.17, 2.18), seg=16),
            *(
                lathe([(0, 0), (0.07, 0), (0.09, 0.06), (0.06, 0.12), (0.08, 0.2)], BRASSY, (s * 0.54, y, 0), soft=2, seg=14)
                for y in (0.24, 1.0)
            ),
        ]
    o = node("throne", parts, reach=0.3, samples=128)
    for size, at in (
        ((1.5, 0.3, 2.7), (0, 0.16, 1.4)),
        ((1.5, 1, 0.66), (0, 0.64, 0.33)),
        ((0.24, 0.95, 0.5), (-0.68, 0.62, 0.85)),
        ((0.24, 0.95, 0.5), (0.68, 0.62, 0.85)),
    ):
        collider("box", size, at, parent=o, surface="Wood")
    spot("seat", (0, 0.74, 0.66), parent=o)


def desk():
    """2.9 x 0.9 m. The hatch lies in front of whoever stands at the middle, the button to the right, the book to the left."""
    hatch, well = (-0.35, 0.02), (0.5, 0.44)  # the viewer looks along -Y: his right is -X
    hole = [(x + hatch[0], y + hatch[1]) for x, y in rrect(*well, 0.03, 2)]
    line = rrect(2.66, 0.74, 0.12)
    line = [
        tuple(Vector(line[i - 1]).lerp(Vector(q), t))
        for i, q in enumerate(line)
        for t in np.linspace(0, 1, max(1, round(math.dist(line[i - 1], q) / 0.22)), endpoint=False)
    ]
    parts = [
        loft(
            [
                [(x * k, y * k, z) for x, y in line]
                for z, k in ((0.005, 0.93), (0.015, 0.97), (0.05, 0.995), (0.09, 1), *((z, 1) for z in np.linspace(0.25, 0.89, 5)))
            ],
            WOOD,
        )
    ]
    parts += [plate(rrect(2.9, 0.9, 0.16, 6), 0.09, TOP, (0, 0, TABLE - 0.045), (0, 0, 0), b=0.035, hole=hole[::-1], cell=0.12)]
    parts += [tube([(x, y, TABLE - 0.085) for x, y in rrect(2.85, 0.85, 0.14, 5)], 0.022, BRASSY, closed=True, soft=0, seg=8)]
    # A writing leather, let into the wood round the hatch.
    cut = [(x + hatch[0], y + hatch[1]) for x, y in rrect(well[0] + 0.06, well[1] + 0.06, 0.055, 5)]
    parts += [
        plate(rrect(2.46, 0.7, 0.1, 5), 0.007, LEATHER, (0, 0, TABLE), (0, 0, 0), b=0.002, hole=cut[::-1], cell=0.12),
        *as_trim(tube([(x, y, TABLE + 0.003) for x, y in rrect(2.4, 0.64, 0.08, 5)], 0.0035, BRASSY, closed=True, soft=0, seg=4)),
    ]
    # Covers the rounded edge of the top around the hole: there is a gap below it.
    parts += as_trim(
        loft(
            [
                [(x + hatch[0], y + hatch[1], TABLE + z) for x, y in rrect(well[0] + 2 * out, well[1] + 2 * out, 0.03 + out, 5)]
                for out, z in ((0.04, -0.002), (0.036, 0.007), (0.005, 0.007), (0, 0.003), (0, -0.03))
            ],
            BRASSY,
        )
    )
    for x in (-0.88, 0, 0.88):
        parts += [
            plate(rrect(0.78, 0.54, 0.12), 0.05, PANEL, (x, 0.375, 0.46), (90, 0, 180), b=0.02, cell=0.4),
            tube([(x + a, 0.4, 0.46 + b) for a, b in rrect(0.66, 0.42, 0.09, 4)], 0.008, BRASSY, closed=True, soft=0, seg=5),
        ]
    for x in (-1.2, 1.2):
        for y in (-0.26, 0.26):
            parts.append(ball(0.075, BRASSY, (x, y, 0.05), seg=12))
    lamp = (-1.27, 0.25, TABLE)  # clear of Tammy's face, as seen from the desk; the other end is free for whoever falls on it
    brass_arm = [
        disc(0.12, 0.03, BRASSY, (0, 0, 0), seg=24),
        tube([(0, 0, 0.02), (0, -0.02, 0.22), (0, 0.0, 0.4), (0, 0.08, 0.46)], 0.014, BRASSY, seg=8, soft=4),
        lathe(
            [(0.075, -0.03), (0.1, -0.035), (0.105, -0.01), (0.095, 0.05), (0.05, 0.085), (0, 0.09)],
            mat("#2F8A66", gloss=0.8, emit=0.12),
            (0, 0.12, 0.42),
            (-12, 0, 0),
            soft=2,
            seg=22,
        ),
    ]
    parts += group(brass_arm, lamp)
    o = node("desk", parts, reach=0.35, samples=128, eyes=viewpoints_at(VISITORS))
    node(
        "desk_lamp_bulb",
        [ball(0.062, mat("#FFE3A8", emit=1.05), scale=(1, 1, 0.7), seg=14)],
        (lamp[0], lamp[1] + 0.12, lamp[2] + 0.39),
        parent=o,
        reach=0.01,
    )
    collider(
        "box", (2.9, 0.9, 0.09), (0, 0, TABLE - 0.0415), parent=o, surface="Wood"
    )  # as high as the leather, or that would hide all shadows
    collider("box", (2.66, 0.74, 0.86), (0, 0, 0.43), parent=o, surface="Wood")
    spot("desk_lamp_light", (lamp[0], lamp[1] - 0.05, lamp[2] + 0.45), parent=o)
    spot("book_place", (0.6, 0.12, TABLE), parent=o)
    spot("cup_place", (0.98, 0.2, TABLE), (0, 0, 35), o)
    spot("hand", (0, -0.03, TABLE + 0.2), parent=o)
    # Brass posts at the far corners, from which the magic shackles reach for him.
    for name, x in (("shackle_left", -1.33), ("shackle_right", 1.33)):
        knob = node(
            name + "_post",
            [
                lathe([(0.05, 0), (0.055, 0.012), (0.025, 0.03), (0.02, 0.09), (0.035, 0.11)], BRASSY, soft=1, seg=14),
                ball(0.036, mat("#B06AF0", gloss=0.9, rim=0.5, emit=0.25), (0, 0, 0.135), seg=14),
            ],
            (x, -0.33, TABLE),
            parent=o,
            reach=0.03,
        )
        spot(name, (0, 0, 0.135), parent=knob)

    # The hatch and the platform below it.
    for name, s in (("hatch_left", 1), ("hatch_right", -1)):
        flap = node(
            name,
            [
                rbox((well[0] / 2 - 0.002, well[1] - 0.006, 0.03), TOP, (-s * (well[0] / 4 - 0.001), 0, -0.016), r=0.008, step=0.15),
                *as_trim(rbox((0.012, 0.16, 0.008), BRASSY, (-s * (well[0] / 2 - 0.03), 0, 0.0), r=0.003)),
            ],
            (hatch[0] + s * well[0] / 2, hatch[1], TABLE),
            parent=o,
            reach=0.05,
        )
        collider("box", (well[0] / 2, well[1], 0.03), (-s * well[0] / 4, 0, -0.016), parent=flap, surface="Wood")
    sides = (0, well[1] / 2, well[0], 0), (0, -well[1] / 2, well[0], 180), (well[0] / 2, 0, well[1], -90), (-well[0] / 2, 0, well[1], 90)
    node(
        "well",
        [panel(w, 0.5, mat("#3A2230"), (x, y, -0.3), (90, 0, yaw), step=0.2) for x, y, w, yaw in sides]
        + [panel(*well, mat("#2A1826"), (0, 0, -0.54), (0, 0, 0), step=0.2)],
        (*hatch, TABLE),
        parent=o,
        reach=0.2,
    )
    stage = node(
        "platform",
        [
            rbox((well[0] - 0.03, well[1] - 0.03, 0.04), mat("#8FA9B8", gloss=0.4), (0, 0, -0.02), r=0.01),
            cylinder(0.06, 0.42, BRASSY, (0, 0, -0.46), b=0.01, seg=16),
        ],
        (*hatch, TABLE - 0.44),
        parent=o,
        reach=0.05,
    )
    spot("projector_place", parent=stage)

    # The last button, on the desk's right end as visitors see it.
    button = node(
        "projector_button",
        [
            disc(0.115, 0.022, SOCKET, seg=32),
            disc(0.09, 0.032, BRASSY, b=0.006, seg=32),
            torus((0, 0, 0.022), 0.104, 0.006, mat("#FFC247", emit=0.8, flat=True), n=32),
        ],
        (-0.8, 0.11, TABLE),
        parent=o,
        reach=0.05,
    )
    cap = node(
        "projector_button_cap",
        [
            lathe(
                [(0.072, -0.01), (0.074, 0.018), (0.064, 0.044), (0.036, 0.058), (0, 0.06)],
                for_hands(),
                soft=2,
                seg=30,
            )
        ],
        (0, 0, 0.03),
        parent=button,
        reach=0.02,
    )
    collider("box", (0.2, 0.2, 0.03), (0, 0, 0.015), parent=button, surface="Plastic")
    collider("box", (0.125, 0.125, 0.06), (0, 0, 0.03), parent=cap, surface="Plastic")
    # Between the button and the leather's gilt line.
    spot("projector_button_text", (0, 0.16, 0.006), (-90, 0, 180), button, width=0.3, height=0.045)


def easel():
    """Three brass legs and a ledge. All but the hind leg leans back with the board."""
    lean, ledge, back = 12, 0.05, -0.014  # degrees; metres, along the lean, to the ledge and to the legs behind the board
    tilt = Matrix.Rotation(math.radians(lean), 3, "X")
    foot, top, hind = [tilt @ Vector((s * 0.16, back, 0.013)) for s in (-1, 1)], tilt @ Vector((0, back, 0.47)), Vector((0, -0.25, 0.014))
    parts = (
        [tube([at, top], 0.0095, BRASSY, seg=8) for at in (*foot, hind)]
        + [ball(0.015, BRASSY, at, seg=10) for at in (*foot, hind)]
        + [ball(0.026, BRASSY, top, seg=14)]
    )
    parts += group(
        [
            rbox((0.36, 0.056, 0.014), BRASSY, (0, 0.014, ledge), r=0.006, step=0.1),
            *(ball(0.013, BRASSY, (s * 0.165, 0.045, ledge + 0.012), seg=10) for s in (-1, 1)),
        ],
        rot=(lean, 0, 0),
    )
    o = node("easel", parts, reach=0.05)
    collider(
        "convex",
        [tilt @ Vector((x, back + y, z)) for x, z in ((-0.16, 0), (0.16, 0), (0, 0.49)) for y in (-0.008, 0.004)],
        parent=o,
        surface="Metal_Light",
    )

    middle, ghost = tilt @ Vector((0, 0.018, ledge + 0.203)), mat(SNAP, glass=True, alpha=0.2)
    spot("easel_place", middle, (lean, 0, 0), o)
    frame = (
        ((0.49, 0.032, 0.03), (0, 0, 0.18)),
        ((0.49, 0.032, 0.03), (0, 0, -0.18)),
        ((0.03, 0.032, 0.33), (0.23, 0, 0)),
        ((0.03, 0.032, 0.33), (-0.23, 0, 0)),
    )
    node(
        "board_ghost",
        group(
            [
                plate(rrect(0.43, 0.33, 0.01), 0.012, ghost, b=0.003, cell=0.2),
                *(rbox(size, ghost, at, r=0.008, step=0.12) for size, at in frame),
            ],
            middle,
            (lean, 0, 0),
        ),
        parent=o,
    )


throne()
desk()
easel()
save()
