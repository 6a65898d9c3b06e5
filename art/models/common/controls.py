"""The stock controls that every floor uses.

Each lies on its mounting plane (z = 0), faces up and has its top towards +Y; on a wall, a place turned by 90 degrees
about X puts it right. At rest: levers and switches upright, sliders and dials in the middle, buttons out, hatch shut.
"""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
SOCKET, SLOT = mat(INK, gloss=0.45), mat("#14172B")
HOUSING, BRASSY = mat("#8FA9B8", gloss=0.3), mat(BRASS, gloss=0.9, metal=1)
KNOB, PALE, AMBER = for_hands(), mat(CREAM, gloss=0.4), mat("#FFC247", emit=1.15, flat=True)


def hoop(r, t, material, z, seg=32):
    """Thin ring that lies on something."""
    return lathe([(r + t, z), (r + t * 0.5, z + t * 0.8), (r - t * 0.5, z + t * 0.8), (r - t, z)], material, soft=0, seg=seg)


def lever_set(name, length, slot, scale):
    """Slot and arm, length measured to the middle of the knob; the arm swings along Y about its hinge."""
    base = node(
        name,
        group(
            [
                plate(pill(0.1, slot, 6), 0.02, SOCKET, (0, 0, 0.008), (0, 0, 0), b=0.008, cell=9),
                *as_trim(plate(pill(0.03, slot * 0.7, 4), 0.01, SLOT, (0, 0, 0.0145), (0, 0, 0), b=0.002, cell=9)),
            ],
            scale=scale,
        ),
    )
    bar = tube([(0, 0, length * i / 4) for i in range(5)], 0.0125, BRASSY, soft=0, seg=10)
    knob = lathe(
        [(0, -0.036), (0.022, -0.03), (0.038, -0.004), (0.036, 0.02), (0.02, 0.036), (0, 0.038)], KNOB, (0, 0, length), soft=3, seg=24
    )
    arm = node(
        name + "_arm",
        group([bar, cylinder(0.022, 0.014, PALE, (0, 0, length - 0.047), b=0.005, seg=16), knob], scale=scale),
        (0, 0, 0.01 * scale),
        parent=base,
    )
    collider("box", (0.1 * scale, slot * scale, 0.018 * scale), (0, 0, 0.009 * scale), parent=base, surface="Plastic")
    collider("capsule", (0.03 * scale, 0.03 * scale, length * scale), (0, 0, length * scale / 2), parent=arm, surface="Metal_Light")
    collider("sphere", (0.076 * scale,) * 3, (0, 0, length * scale), parent=arm, surface="Plastic")
    return base


def button_set(name, r, socket=1.45, h=0.76, seg=28, paint=KNOB):
    """Socket and cap; the cap sinks along Z."""
    base = node(name, [disc(r * socket, 0.02, SOCKET, seg=seg), disc(r * 1.2, 0.028, BRASSY, b=0.004, seg=seg)])
    cap = node(
        name + "_cap",
        [
            lathe(
                [(r * 1.03, -0.012), (r * 1.04, r * 0.3 * h), (r * 0.92, r * 0.74 * h), (r * 0.52, r * 0.95 * h), (0, r * h)],
                paint,
                soft=2,
                seg=seg,
            )
        ],
        (0, 0, 0.022),
        parent=base,
    )
    collider("box", (r * socket * 1.8, r * socket * 1.8, 0.02), (0, 0, 0.01), parent=base, surface="Plastic")
    collider("box", (r * 1.75, r * 1.75, r * h + 0.01), (0, 0, (r * h - 0.01) / 2), parent=cap, surface="Plastic")
    return base


def dial_set():
    """Nine marks over 240 degrees; the knob turns about Z, its cream pointer towards +Y."""
    marks = [
        disc(0.007, 0.003, PALE, (0.087 * math.sin(a), 0.087 * math.cos(a), 0.018), b=0.002, seg=8)
        for a in np.radians(range(-120, 121, 30))
    ]
    base = node("dial", [disc(0.105, 0.018, SOCKET, seg=36), *as_trim(*marks)])
    grip = scallop(
        lathe([(0.067, -0.006), (0.074, 0.006), (0.072, 0.026), (0.058, 0.042), (0.03, 0.045), (0, 0.045)], KNOB, soft=2, seg=63), 9, 0.06
    )
    knob = node("dial_knob", [grip, rbox((0.018, 0.062, 0.014), PALE, (0, 0.03, 0.046), r=0.006)], (0, 0, 0.018), parent=base)
    collider("box", (0.19, 0.19, 0.018), (0, 0, 0.009), parent=base, surface="Plastic")
    collider(
        "convex",
        [(0.072 * math.cos(a), 0.072 * math.sin(a), z) for a in np.radians(range(0, 360, 45)) for z in (0, 0.046)],
        parent=knob,
        surface="Plastic",
    )


def crank_set():
    """The handle turns about Z; its grip starts towards +Y."""
    base = node("crank", [disc(0.125, 0.016, SOCKET, seg=32), scallop(disc(0.094, 0.034, HOUSING, seg=60), 10, 0.08)])
    handle = node(
        "crank_handle",
        [
            disc(0.026, 0.022, BRASSY, seg=20),
            tube([(0, 0, 0.012), (0, 0.11, 0.012)], 0.0125, BRASSY, seg=10),
            lathe(
                [(0, 0), (0.024, 0.002), (0.031, 0.018), (0.027, 0.045), (0.029, 0.066), (0.018, 0.08), (0, 0.082)],
                KNOB,
                (0, 0.11, 0.014),
                soft=3,
                seg=20,
            ),
        ],
        (0, 0, 0.034),
        parent=base,
    )
    collider("box", (0.2, 0.2, 0.034), (0, 0, 0.017), parent=base, surface="Metal_Light")
    collider("box", (0.03, 0.13, 0.025), (0, 0.055, 0.012), parent=handle, surface="Metal_Light")
    collider("capsule", (0.06, 0.06, 0.082), (0, 0.11, 0.055), parent=handle, surface="Plastic")


def slider_set():
    """The knob runs 11 cm along Y to either side."""
    base = node(
        "slider",
        [
            plate(pill(0.1, 0.36, 6), 0.02, SOCKET, (0, 0, 0.008), (0, 0, 0), b=0.008, cell=9),
            *as_trim(
                plate(pill(0.022, 0.27, 4), 0.01, SLOT, (0, 0, 0.0145), (0, 0, 0), b=0.002, cell=9),
                *(rbox((0.014, 0.004, 0.004), PALE, (0.035, y, 0.018), r=0.0015, seg=1) for y in np.linspace(-0.11, 0.11, 5))
            ),
        ],
    )
    knob = node(
        "slider_knob",
        [
            rbox((0.018, 0.034, 0.03), BRASSY, (0, 0, 0.01), r=0.006),
            rbox((0.085, 0.05, 0.034), KNOB, (0, 0, 0.036), r=0.016, seg=3, step=0.03),
            *as_trim(rbox((0.07, 0.007, 0.005), PALE, (0, 0, 0.0535), r=0.002, seg=1)),
        ],
        (0, 0, 0.018),
        parent=base,
    )
    collider("box", (0.1, 0.36, 0.018), (0, 0, 0.009), parent=base, surface="Plastic")
    collider("box", (0.085, 0.05, 0.055), (0, 0, 0.027), parent=knob, surface="Plastic")


def attach_point():
    """Whatever belongs here stands on attach_place."""
    base = node("attach_point", [disc(0.125, 0.02, SOCKET, seg=40)])
    node("attach_ring", [hoop(0.105, 0.006, mat(SNAP, emit=1, flat=True), 0, 40)], (0, 0, 0.02), parent=base)
    spot("attach_place", (0, 0, 0.02), parent=base)
    collider(
        "convex",
        [(0.122 * math.cos(a), 0.122 * math.sin(a), z) for a in np.radians(range(0, 360, 30)) for z in (0, 0.02)],
        parent=base,
        surface="Plastic",
    )


def scanner():
    """Hand scanner for a wall, facing -Y: housing, orange ring = touch, ink screen, periwinkle hand = yours."""
    dark = mat(INK, gloss=0.5)
    sign = decimate(join(group(hand_sign(mat("#A9B1FF", emit=1.0, flat=True)), (0, -0.065, -0.02), scale=1.12)), 0.3)
    return [
        plate(rrect(0.46, 0.6, 0.2, 7), 0.12, dark, b=0.04, cell=9),
        plate(
            rrect(0.40, 0.54, 0.17, 7),
            0.05,
            for_hands(),
            (0, -0.06, 0),
            b=0.02,
            hole=rrect(0.32, 0.46, 0.13, 7)[::-1],
            cell=9,
        ),
        *as_trim(plate(rrect(0.35, 0.49, 0.14, 7), 0.01, dark, (0, -0.057, 0), b=0.001, cell=9), sign),
    ]


def hand_scanner():
    """The hand sign is a node of its own, so that it can light up."""
    *housing, sign = group(scanner(), (0, 0, 0.06), (-90, 0, 0))
    base = node("hand_scanner", housing)
    node("hand_scanner_hand", [sign], parent=base)
    collider("box", (0.44, 0.58, 0.12), (0, 0, 0.06), parent=base, surface="Plastic")


def toggle():
    """A switch for two fingers: 25 degrees up, 25 degrees down."""
    base = node(
        "toggle", [plate(pill(0.07, 0.13, 6), 0.016, SOCKET, (0, 0, 0.006), (0, 0, 0), b=0.006, cell=9), disc(0.022, 0.024, BRASSY, seg=20)]
    )
    arm = node(
        "toggle_arm",
        [
            tube([(0, 0, 0), (0, 0, 0.05)], lambda t: 0.008 + 0.003 * t, BRASSY, seg=10),
            ball(0.0175, KNOB, (0, 0, 0.06), scale=(1, 1, 1.15), seg=16),
        ],
        (0, 0, 0.016),
        parent=base,
    )
    collider("box", (0.07, 0.13, 0.016), (0, 0, 0.008), parent=base, surface="Plastic")
    collider("capsule", (0.035, 0.035, 0.08), (0, 0, 0.04), parent=arm, surface="Metal_Light")


def hatch():
    """A brass cupboard, 40 cm; its door hangs on the lower edge and drops open. A crank fits inside, on hatch_inside."""
    w, deep = 0.42, 0.14
    hole = rrect(0.34, 0.34, 0.08)
    frame = plate(rrect(w, w, 0.12), deep, BRASSY, (0, 0, deep / 2), (0, 0, 0), b=0.02, hole=hole[::-1], cell=9)
    base = node(
        "hatch",
        [
            frame,
            plate(hole, 0.01, SLOT, (0, 0, 0.006), (0, 0, 0), b=0.001, cell=0.05),
            tube([(-0.13, -0.185, deep + 0.012), (0.13, -0.185, deep + 0.012)], 0.013, BRASSY),
        ],
    )
    door = node(
        "hatch_door",
        [
            plate(rrect(0.375, 0.375, 0.095), 0.03, BRASSY, (0, 0.185, 0), (0, 0, 0), b=0.012, cell=9),
            plate(rrect(0.3, 0.3, 0.08), 0.01, HOUSING, (0, 0.185, -0.015), (0, 0, 0), b=0.003, cell=9),
            tube([(-0.05, 0.31, 0.01), (-0.045, 0.31, 0.04), (0.045, 0.31, 0.04), (0.05, 0.31, 0.01)], 0.013, KNOB, seg=10),
            *as_trim(
                tube([(-0.085, 0.19, 0.016), (-0.02, 0.19, 0.016), (-0.02, 0.11, 0.016), (0.05, 0.11, 0.016)], 0.009, SLOT, seg=6, soft=0),
                ball(1, SLOT, (0.07, 0.11, 0.016), scale=(0.036, 0.02, 0.008), seg=12),
            ),
        ],
        (0, -0.185, deep + 0.018),
        parent=base,
    )
    collider("box", (w, w, 0.012), (0, 0, 0.006), parent=base, surface="Metal_Light")
    for x, y, sx, sy in ((0, 0.19, w, 0.04), (0, -0.19, w, 0.04), (0.19, 0, 0.04, w), (-0.19, 0, 0.04, w)):
        collider("box", (sx, sy, deep), (x, y, deep / 2), parent=base, surface="Metal_Light")
    collider("box", (0.36, 0.36, 0.03), (0, 0.185, 0), parent=door, surface="Metal_Light")
    collider("box", (0.13, 0.03, 0.05), (0, 0.31, 0.03), parent=door, surface="Plastic")
    spot("hatch_inside", (0, 0, 0.011), parent=base)


lever_set("lever", 0.21, 0.3, 1)
lever_set("lever_big", 0.225, 0.27, 1.9)
dial_set()
crank_set()
button_set("button_small", 0.036)
floor = button_set("button_floor", 0.04, 1.35, 0.55, 24)
node("button_floor_ring", [hoop(0.0515, 0.006, AMBER, 0.0195)], parent=floor)
spot("button_floor_text", (0, 0, 0.0235), (-90, 0, 0), floor.children[0], width=0.045, height=0.045)
# Where a button was. The screw has a cross: a single slot would seem to take coins.
node(
    "plug",
    [
        disc(0.038, 0.014, BRASSY, b=0.006, seg=24),
        *as_trim(*(rbox((0.036, 0.009, 0.003), SLOT, (0, 0, 0.0135), (0, 0, turn), r=0.001, seg=1) for turn in (35, 125))),
    ],
)
node("name_plate", as_trim(plate(pill(0.25, 0.066, 5), 0.02, PALE, (0, 0.012, 0), b=0.008, cell=9)))
button_set("button_large", 0.075, 1.35, 0.5, 36)
slider_set()
attach_point()
hand_scanner()
toggle()
hatch()
save()
