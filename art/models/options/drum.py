"""The options drum on its stand, and the controls of its pages. The origin is the middle of the axis; the reader looks along +Y.

A control is built on a page: its back at y = 0, facing -Y. Button caps are white here, since the game colours them.
"""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
WIDTH, RADIUS, HEIGHT = 0.9, 0.42, 1.15  # a page is as high as the radius
APOTHEM = RADIUS * math.cos(math.pi / 6)
TILT = 25  # degrees by which the front page looks up
STOPS = (-28, -14, 0, 14, 28)  # the lever's, from the top down
LEVER_X, PLATE_X, PLATE_RADIUS = 0.535, 0.705, 0.43
TEAL, ENAMEL = mat("#2F6B6B", gloss=0.4), mat("#3E8380", gloss=0.6)
BRASSY, SOCKET, SLOT = mat(BRASS, gloss=0.9, metal=1), mat(INK, gloss=0.45), mat("#14172B")
PAPER, INLAY, KNOB, CAP = (
    mat("#F3E6CC", gloss=0.1),
    mat("#F0D9B4", gloss=0.1),
    for_hands(),
    mat("#FFFFFF", gloss=0.7, rim=0.4),
)
FACING = (90, 0, 0)  # turns a part's +Z towards the reader


def around(degrees, radius, x=0):
    """A point on a circle about the axis, counted from the front downwards."""
    a = math.radians(degrees)
    return x, -radius * math.cos(a), -radius * math.sin(a)


def stand():
    parts = [
        lathe(
            [(0, 0), (0.27, 0), (0.29, 0.035), (0.24, 0.09), (0.13, 0.15), (0.085, 0.3), (0.085, 0.48), (0.12, 0.6), (0, 0.63)],
            TEAL,
            (0, 0, -HEIGHT),
            soft=3,
            seg=28,
        ),
        torus((0, 0, 0.045 - HEIGHT), 0.28, 0.018, BRASSY),
        torus((0, 0, 0.46 - HEIGHT), 0.09, 0.016, BRASSY, n=20),
    ]
    for side in (-1, 1):
        x = side * (WIDTH / 2 + 0.045)
        parts += [
            tube([(0, 0, -0.58), (side * 0.3, 0, -0.56), (x, 0, -0.42), (x, 0, 0)], 0.04, TEAL, seg=12),
            ball(0.075, BRASSY, (x, 0, 0), scale=(0.6, 1, 1)),
            tube([(x, 0, 0), (x, 0.1, 0.25), (x, 0.12, 0.44)], 0.016, BRASSY),
            lathe([(0.016, 0), (0.022, 0.04), (0.045, 0.075), (0.036, 0.075), (0, 0.04)], BRASSY, (x, 0.12, 0.43), soft=2, seg=16),
        ]

    # The curved plate that names the lever's stops.
    arc = np.linspace(-37, 37, 13) - TILT
    edges = (PLATE_X - 0.12, PLATE_X + 0.12)
    parts += as_trim(
        loft([[around(a, PLATE_RADIUS, x) for x in edges] for a in arc[::-1]], SOCKET, closed=False),
        loft([[around(a, PLATE_RADIUS - 0.008, x) for x in edges] for a in arc], TEAL, closed=False),
    )
    rim = [around(a, PLATE_RADIUS, edges[0]) for a in arc] + [around(a, PLATE_RADIUS, edges[1]) for a in arc[::-1]]
    parts += [
        tube(rim, 0.011, BRASSY, closed=True, soft=0, seg=8),
        tube(
            [(WIDTH / 2, 0, 0), (PLATE_X - 0.05, 0, 0), around(-TILT, 0.1, PLATE_X), around(-TILT, PLATE_RADIUS - 0.035, PLATE_X)],
            0.022,
            BRASSY,
        ),
    ]
    parts += [ball(0.012, PAPER, around(a - TILT, PLATE_RADIUS + 0.008, edges[0]), seg=10) for a in STOPS]
    made = node("stand", parts)
    collider("box", (0.2, 0.2, 0.65), (0, 0, 0.325 - HEIGHT), parent=made, surface="Wood")
    collider(
        "convex",
        [around(30 + 60 * i - TILT, RADIUS - 0.004, x) for i in range(6) for x in (-WIDTH / 2, WIDTH / 2)],
        parent=made,
        surface="Wood",
    )
    for side, name in ((-1, "left"), (1, "right")):
        spot(f"steam_{name}", (side * (WIDTH / 2 + 0.045), 0.12, 0.5), (90, 0, 0), made)
    return made


def page():
    """Ivory in a frame of enamel and brass, with the house's sunrise inlaid so faintly that words stand clearly on it."""
    w, h, front = WIDTH - 0.05, RADIUS - 0.046, 0.0015 - APOTHEM
    foot = -h / 2 + 0.012
    parts = [
        plate(rrect(WIDTH - 0.016, RADIUS, 0.004, 1), 0.02, ENAMEL, (0, 0.016 - APOTHEM, 0), b=0.002, cell=0.1),
        *as_trim(plate(rrect(w, h, 0.05), 0.01, PAPER, (0, 0.007 - APOTHEM, 0), b=0.003, cell=9)),
    ]
    parts.append(tube([(x, 0.002 - APOTHEM, z) for x, z in rrect(w, h, 0.05, 6)], 0.0055, BRASSY, closed=True, soft=0, seg=6))
    for i in range(9):
        a, b = (math.pi * (i + k) / 9 for k in (0.24, 0.76))
        ray = [
            (r * math.cos(t), foot + r * math.sin(t))
            for r, t in ((0.13, a), (0.34 / max(0.34 / 0.4, math.sin(a)), a), (0.34 / max(0.34 / 0.4, math.sin(b)), b), (0.13, b))
        ]
        parts += as_trim(cutout(ray[::-1] if a > b else ray, INLAY, (0, front, 0)))
    return [*parts, *as_trim(cutout([(x, foot + z) for x, z in half_sun(0, 0.105, 24)], INLAY, (0, front, 0)))]


def drum(axle):
    parts = []
    for i in range(6):
        parts += group(page(), rot=(60 * i, 0, 0))
        parts.append(
            tube(
                [around(30 + 60 * i, RADIUS - 0.01, x) for x in np.linspace(0.01 - WIDTH / 2, WIDTH / 2 - 0.01, 8)],
                0.013,
                BRASSY,
                soft=0,
                seg=8,
            )
        )
    for side in (-1, 1):
        corners = [
            (y, z) for _, y, z in (around(30 + 60 * i + d, RADIUS * k) for i in range(6) for d, k in ((-4, 0.985), (0, 1.01), (4, 0.985)))
        ]
        parts += [
            plate(corners, 0.02, TEAL, (side * (WIDTH / 2 + 0.004), 0, 0), (90, 0, 90), b=0.006, cell=0.15),
            tube([(side * (WIDTH / 2 - 0.003), y, z) for y, z in corners], 0.017, BRASSY, closed=True, soft=0, seg=8),
        ]
    made = node("drum", parts, parent=axle, reach=0.025)
    for i in range(6):
        spot(f"face_{i}", around(60 * i, APOTHEM), (60 * i, 0, 0), made)


def lever(axle):
    length = 0.445
    knob = lathe(
        [(0, -0.04), (0.024, -0.034), (0.04, -0.004), (0.038, 0.022), (0.021, 0.04), (0, 0.042)], KNOB, (0, -length, 0), FACING, soft=3
    )
    made = node(
        "page_lever",
        [
            cylinder(0.05, 0.035, BRASSY, (-0.0175, 0, 0), (0, 90, 0)),
            tube([(0, -length * i / 4, 0) for i in range(5)], 0.012, BRASSY, soft=0),
            knob,
            cylinder(0.022, 0.014, PAPER, (0, 0.052 - length, 0), FACING, b=0.005, seg=16),
        ],
        (LEVER_X, 0, 0),
        parent=axle,
    )
    collider("sphere", (0.09,) * 3, (0, -length, 0), parent=made, surface="Plastic")
    for i, a in enumerate(STOPS):
        spot(f"stop_{i}", around(a, PLATE_RADIUS + 0.004, PLATE_X + 0.004), (a, 0, 0), axle)


def button(name, w, h):
    """The cap sinks along +Y; its words stand on <name>_text."""
    base = node(name, [plate(pill(w + 0.018, h + 0.018), 0.012, SOCKET, (0, -0.004, 0), b=0.004, cell=9)])
    cap = node(name + "_cap", [plate(pill(w, h), 0.03, CAP, b=0.011, cell=9)], (0, -0.015, 0), parent=base)
    collider("box", (w, 0.03, h), parent=cap, surface="Plastic")
    spot(name + "_text", (0, -0.0165, 0), parent=cap)


def dial():
    base = node("page_dial", [disc(0.06, 0.01, SOCKET, rot=FACING, b=0.004, seg=32)])
    grip = scallop(
        lathe([(0.045, -0.004), (0.05, 0.005), (0.048, 0.022), (0.038, 0.033), (0.02, 0.036), (0, 0.036)], KNOB, soft=2, seg=63), 9, 0.06
    )
    knob = node(
        "page_dial_knob",
        group([grip, rbox((0.013, 0.044, 0.01), PAPER, (0, 0.022, 0.036), r=0.004)], rot=FACING),
        (0, -0.01, 0),
        parent=base,
    )
    collider("convex", [(x, y, z) for x, z in circle(0.05, 8) for y in (0, -0.038)], parent=knob, surface="Plastic")


def slider():
    """The knob runs 14 cm along X to either side."""
    base = node(
        "page_slider",
        [
            plate(pill(0.35, 0.044), 0.012, SOCKET, (0, -0.004, 0), b=0.004, cell=9),
            *as_trim(plate(pill(0.3, 0.012, 4), 0.004, SLOT, (0, -0.009, 0), b=0.001, cell=9)),
        ],
    )
    knob = node(
        "page_slider_knob",
        [
            rbox((0.044, 0.034, 0.062), KNOB, (0, -0.02, 0), r=0.014, seg=3, step=0.03),
            *as_trim(rbox((0.006, 0.004, 0.042), PAPER, (0, -0.037, 0), r=0.002, seg=1)),
        ],
        (0, -0.008, 0),
        parent=base,
    )
    collider("box", (0.05, 0.04, 0.066), (0, -0.02, 0), parent=knob, surface="Plastic")


axle = spot("axle", rot=(-TILT, 0, 0), parent=stand())
drum(axle)
lever(axle)
button("button_wide", 0.235, 0.072)
button("button_short", 0.15, 0.066)
dial()
slider()
save()
