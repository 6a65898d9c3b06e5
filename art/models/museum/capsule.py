"""The time capsule with its loose knob, and the dummy that stands in for it by day. It stands on its origin; the dummy looks along +Y,
the capsule along -Y."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
SHELL, BRASSY, DARK, PIPING = mat("#3E7F8E", gloss=0.6), mat(BRASS, gloss=0.9, metal=1), mat(INK, gloss=0.5), mat(CREAM, gloss=0.3)
R, RIM = 0.1, 0.215  # radius, and height of the rim on which the cap sits
CLOCK, KNOB = -32, -36  # degrees to either side of the front


def body():
    parts = [
        lathe(
            [(0, 0), (0.07, 0), (0.085, 0.012), (R, 0.05), (R, 0.19), (0.094, 0.205), (0.088, RIM), (0.078, RIM), (0.07, 0.17), (0, 0.165)],
            SHELL,
            soft=0,
            seg=32,
        ),
        torus((0, 0, 0.035), 0.094, 0.008, BRASSY, n=32),
        torus((0, 0, 0.2), 0.099, 0.007, BRASSY, n=32),
    ]
    for a in np.linspace(0, 2 * math.pi, 12, endpoint=False):
        parts += as_trim(ball(0.0055, BRASSY, (0.101 * math.cos(a + 0.13), 0.101 * math.sin(a + 0.13), 0.185), seg=8))
    # Readout above, clock below; both look ahead.
    front = group(
        [
            plate(rrect(0.1, 0.036, 0.014), 0.02, BRASSY, (0, -0.004, 0), b=0.006, cell=9),
            *as_trim(plate(rrect(0.09, 0.027, 0.01), 0.01, DARK, (0, -0.013, 0), b=0.002, cell=9)),
            spot("readout", (0, -0.0195, 0), width=0.08, height=0.024),
        ],
        (0, R - 0.006, 0.158),
        (0, 0, 180),
    )
    dial = [cylinder(0.036, 0.014, BRASSY, b=0.004, seg=28), *as_trim(cylinder(0.031, 0.0155, PIPING, b=0.002, seg=28))]
    dial += as_trim(
        *(
            rbox((0.003, 0.006, 0.002), DARK, (0.025 * math.sin(a), 0.025 * math.cos(a), 0.0165), (0, 0, -math.degrees(a)), r=0.0009)
            for a in np.linspace(0, 2 * math.pi, 12, endpoint=False)
        )
    )
    front += group(group(dial, (0, R - 0.01, 0.098), (-90, 0, 0)), rot=(0, 0, -CLOCK))
    # The socket at its right, with the animals of the knob: the tortoise below, the hare above.
    socket = [cylinder(0.026, 0.012, DARK, b=0.004, seg=24), *as_trim(torus((0, 0, 0.012), 0.021, 0.0028, mat(SNAP, gloss=0.5), n=22))]
    socket += [plate(pill(0.13, 0.046), 0.006, DARK, (0, 0.002, 0), (0, 0, 0), b=0.002, cell=9)]
    front += group(group(socket, (0, R - 0.004, 0.098), (-90, 180, 0)), rot=(0, 0, KNOB))
    spots = [o for o in front if o.type != "MESH"]
    made = node("capsule", parts + [o for o in front if o.type == "MESH"])
    for o in spots:
        o.parent = made
    collider(
        "convex",
        [(a, b, z) for r, z in ((0.07, 0), (R, 0.05), (R, 0.19), (0.088, RIM)) for a, b in circle(r, 12)],
        parent=made,
        surface="Metal_Heavy",
    )
    hand = [
        rbox((0.0045, 0.026, 0.003), mat("#E4574C"), (0, 0.011, 0), r=0.001),
        cylinder(0.005, 0.004, DARK, (0, 0, -0.001), b=0.001, seg=12),
    ]
    clock = spot("clock", rot=(0, 0, -CLOCK), parent=made)
    node("clock_hand", hand, (0, R + 0.0085, 0.098), (-90, 0, 0), parent=clock)
    side = spot("knob_side", rot=(0, 0, KNOB), parent=made)
    spot("socket", (0, R + 0.008, 0.098), (-90, 180, 0), parent=side)
    # Of their own, since the one that the knob points at lights up.
    for name, shape, x, y in (("tortoise", TORTOISE, -0.043, 0.006), ("hare", HARE, 0.043, 0.004)):
        sign = cutout([(a * 0.013, b * 0.013) for a, b in shape], mat("#FFFFFF", gloss=0.3), (x, y, 0.0052), (0, 0, 0))
        node(name, [sign], (0, R - 0.004, 0.098), (-90, 180, 0), parent=side)
    spot("creature_place", (0, 0, 0.168), parent=made)

    cap = [
        lathe(
            # Room for what curls above the sleeper's head.
            [(R, 0), (0.102, 0.05), (0.097, 0.105), (0.08, 0.145), (0.045, 0.168), (0, 0.173)],
            mat("#DCEFEF", alpha=0.16, glass=True, gloss=0.9),
            soft=2,
            seg=30,
        ),
        torus((0, 0, 0.002), 0.096, 0.009, BRASSY, n=32),
    ]
    cap += [rbox((0.05, 0.03, 0.018), BRASSY, (0, 0.1, 0.004), r=0.007), rbox((0.03, 0.02, 0.02), BRASSY, (0, -0.1, 0.0), r=0.006)]
    lid = node("cap", group(cap, (0, 0.1, 0)), (0, -0.1, RIM), parent=made)
    node(
        "cap_button", [cylinder(0.017, 0.012, mat("#FFFFFF", gloss=0.8), b=0.004, seg=20)], (0, 0.2 + 0.013, 0.006), (-90, 0, 0), parent=lid
    )
    collider("sphere", (0.04, 0.04, 0.04), parent=bpy.data.objects["cap_button"], surface="Plastic")
    for x, name in ((-0.036, "locked_light"), (0.036, "unlocked_light")):
        node(name, [ball(0.0075, mat("#FFFFFF", gloss=0.8), seg=10)], (x, 0.2 - 0.004, 0.006), parent=lid)
    closed, opened = spot("colliders_closed", parent=made), spot("colliders_opened", parent=made)
    collider(
        "convex",
        [(a, b, z) for r, z in ((R, RIM), (0.085, RIM + 0.07), (0.03, RIM + 0.105)) for a, b in circle(r, 10)],
        parent=closed,
        surface="Glass_Light",
    )
    collider("box", (0.18, 0.03, 0.16), (0, -0.13, RIM + 0.09), parent=opened, surface="Glass_Light")
    # A hand carries things with their +Y ahead, and this one's readout is to be read there.
    half_turn = Matrix.Rotation(math.pi, 4, "Z")
    made.data.transform(half_turn)
    for part in made.children:
        part.matrix_local = half_turn @ part.matrix_local


def knob(name, parent=None, at=(0, 0, 0), rot=(0, 0, 0)):
    """Its pointer is at +Y, its axis along +Z."""
    parts = [
        scallop(cylinder(0.03, 0.034, for_hands(), b=0.007, seg=30), 8, 0.08),
        *as_trim(
            plate(
                [(-0.008, -0.014), (0.008, -0.014), (0.006, 0.024), (0, 0.04), (-0.006, 0.024)],
                0.009,
                DARK,
                (0, 0, 0.0385),
                (0, 0, 0),
                b=0.002,
                cell=9,
            ),
            rbox((0.004, 0.03, 0.003), PIPING, (0, 0.014, 0.0432), r=0.001),
        ),
    ]
    made = node(name, parts, at, rot, parent=parent)
    # It stands out, so that a hand that closes on it finds the knob and not the capsule.
    collider("box", (0.062, 0.062, 0.05), (0, 0, 0.025), parent=made, surface="Plastic")


TORTOISE = smooth_line(
    [
        (-1, -0.35),
        (-0.8, 0.25),
        (-0.25, 0.62),
        (0.35, 0.45),
        (0.62, -0.05),
        (0.9, 0.3),
        (1.15, 0.15),
        (1, -0.15),
        (0.7, -0.35),
        (0.62, -0.6),
        (0.35, -0.4),
        (-0.4, -0.4),
        (-0.6, -0.62),
        (-0.75, -0.4),
    ],
    3,
    closed=True,
)[::-1]
HARE = smooth_line(
    [
        (-1, -0.35),
        (-0.85, 0.05),
        (-0.3, 0.3),
        (0.25, 0.25),
        (0.45, 0.45),
        (0.15, 1.05),
        (0.35, 1.15),
        (0.68, 0.55),
        (1, 0.35),
        (1.0, 0.1),
        (0.62, -0.05),
        (0.75, -0.55),
        (0.45, -0.55),
        (0.1, -0.2),
        (-0.45, -0.3),
        (-0.3, -0.55),
        (-0.85, -0.55),
    ],
    3,
    closed=True,
)[::-1]


def dummy():
    """By day: a tin with a smile, under a dome of its own."""
    tin = [
        cylinder(0.07, 0.17, mat("#8FB0A8", gloss=0.5), b=0.01, seg=28),
        torus((0, 0, 0.02), 0.071, 0.004, PIPING, n=26),
        torus((0, 0, 0.15), 0.071, 0.004, PIPING, n=26),
        cylinder(0.045, 0.012, mat("#6E8F88", gloss=0.5), (0, 0, 0.168), b=0.004, seg=22),
    ]
    dome = lathe(
        [(0.135, 0), (0.135, 0.18), (0.12, 0.26), (0.07, 0.31), (0, 0.325)],
        mat("#E8F6F4", alpha=0.04, glass=True, gloss=0.5),
        soft=2,
        seg=28,
    )
    made = node(
        "dummy",
        [
            *tin,
            dome,
            torus((0, 0, 0.004), 0.136, 0.007, BRASSY, n=28),
            ball(0.012, BRASSY, (0, 0, 0.333), seg=10),
            *as_trim(text("9000", 0.05, PIPING, (0, 0.0712, 0.085), (90, 0, 180), depth=0.001)),
        ],
    )
    collider(
        "convex",
        [(a, b, z) for r, z in ((0.135, 0), (0.135, 0.18), (0.07, 0.31)) for a, b in circle(r, 10)],
        parent=made,
        surface="Glass_Light",
    )


body()
knob("speed_dial", bpy.data.objects["knob_side"], (0, R + 0.008, 0.098), (-90, 180, 0))
knob("capsule_knob")
dummy()
save()
