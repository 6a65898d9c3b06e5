"""The company car from inside. It has no driver. The player sits on the back seat, at the origin, and looks along +Y."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
PAINT, CHROME = mat("#8FB7C9", gloss=0.9), mat("#E9EDF0", gloss=0.9, metal=1)
BRASSY, PIPING, DARK = mat(BRASS, gloss=0.9, metal=1), mat(CREAM, gloss=0.3), mat(INK, gloss=0.5)
SEAT, LINING, TEAL = mat("#D98E7E", gloss=0.2), mat("#F3E3C8"), mat("#2F6B6B", gloss=0.4)
HALF, BACK, FRONT = 0.82, -0.75, 1.3  # the cabin's outline
FLOOR, SILL, ROOF = 0.5, 1.28, 2.14
DASH = 1.06  # where the dashboard faces the player
MIRROR = Vector((-0.36, 1.07, 2.015))  # before the chauffeur, or it would hide the house's name
OUTLINE = [(x, y + (BACK + FRONT) / 2) for x, y in rrect(2 * HALF, FRONT - BACK, 0.4, 6)]


def ring(z, scale=1.0):
    middle = (BACK + FRONT) / 2
    return [(x * scale, (y - middle) * scale + middle, z) for x, y in OUTLINE]


def cabin():
    """A tub with a lid on six pillars."""
    sheet(OUTLINE, mat("#6A4A6E"), (0, 0, FLOOR), (0, 0, 0), step=0.1)
    loft([ring(z) for z in np.linspace(SILL, FLOOR, 9)], mat("#7FA396"))
    tube(ring(SILL), 0.05, PAINT, closed=True, soft=0, seg=10)
    tube(ring(SILL - 0.075, 0.975), 0.012, PIPING, closed=True, soft=0, seg=6)
    tube(ring(ROOF, 0.92), 0.05, PAINT, closed=True, soft=0, seg=10)
    loft([ring(ROOF + z, s) for z, s in ((0.2, 0.02), (0.19, 0.3), (0.16, 0.55), (0.1, 0.77), (0, 0.92))], LINING)
    for s in (-1, 1):
        for foot, head in (((0.74, 1.15), (0.67, 1.06)), ((HALF + 0.02, 0.12), (HALF * 0.92, 0.13)), ((0.71, -0.63), (0.65, -0.56))):
            tube(
                [(s * foot[0], foot[1], SILL), (s * (foot[0] + 0.005), foot[1], 1.7), (s * head[0], head[1], ROOF - 0.02)],
                0.038,
                PAINT,
                seg=10,
            )
        for y in np.arange(-0.3, 0.95, 0.15):
            rbox((0.07, 0.145, 0.6), mat("#7FA396"), (s * (HALF - 0.015), y, 0.87), r=0.033)
        collider("box", (0.1, FRONT - BACK, SILL - FLOOR), (s * (HALF + 0.02), (BACK + FRONT) / 2, (SILL + FLOOR) / 2), surface="Clothing")
    collider("box", (2 * HALF, FRONT - BACK, 0.2), (0, (BACK + FRONT) / 2, FLOOR - 0.1), surface="Clothing")


def bonnet():
    rbox((1.4, 1.3, 0.7), PAINT, (0, 1.85, 0.87), r=0.3, seg=5, step=0.15)
    tube([(0, 1.36, 1.225), (0, 2.15, 1.225), (0, 2.4, 1.12)], 0.012, CHROME, seg=6)
    plate(half_sun(0, 0.06, 12), 0.02, BRASSY, (0, 2.2, 1.225), b=0.006, cell=9)
    for s in (-1, 1):
        ball(0.17, PAINT, (s * 0.56, 2.2, 1.1), scale=(1, 1.5, 1))


def seats():
    rbox((1.5, 0.62, 0.26), SEAT, (0, -0.2, 0.74), r=0.11, seg=3, step=0.15)
    for x in np.linspace(-0.56, 0.56, 5):
        rbox((0.285, 0.2, 0.62), SEAT, (x, -0.55, 1.08), (8, 0, 0), r=0.09, seg=3)
    for s in (-1, 1):
        rbox((0.5, 0.42, 0.2), SEAT, (s * 0.47, 0.8, 0.72), r=0.09, seg=3)
        rbox((0.5, 0.15, 0.5), SEAT, (s * 0.47, 0.56, 0.98), (6, 0, 0), r=0.07, seg=3, step=0.12)
        tube([(s * 0.47 + a, 0.485 - b * 0.1, 0.98 + b) for a, b in rrect(0.4, 0.4, 0.08)], 0.008, PIPING, closed=True, soft=0, seg=5)
        collider("box", (0.5, 0.15, 0.5), (s * 0.47, 0.56, 0.98), surface="Clothing")
    collider("box", (1.5, 0.62, 0.26), (0, -0.2, 0.74), surface="Clothing")


def dashboard():
    rbox((1.56, 0.34, 0.36), TEAL, (0, DASH + 0.17, 1.19), r=0.12, seg=4, step=0.1)
    tube([(-0.7, DASH + 0.03, 1.325), (0.7, DASH + 0.03, 1.325)], 0.009, BRASSY, seg=6)
    collider("box", (1.56, 0.34, 0.36), (0, DASH + 0.17, 1.19), surface="Plastic")
    # The voice lives in a radio on top of it.
    radio = [
        plate(arch(0.24, 0.2), 0.1, mat("#B85F57", gloss=0.4), b=0.03),
        *as_trim(plate(arch(0.17, 0.145), 0.01, DARK, (0, -0.048, 0.025), b=0.003, cell=9)),
    ]
    radio += as_trim(
        *(
            tube([(-w, -0.056, z), (w, -0.056, z)], 0.007, BRASSY, seg=6, soft=0)
            for z, w in ((0.05, 0.07), (0.08, 0.07), (0.11, 0.063), (0.14, 0.04))
        )
    )
    group(radio + [spot("voice", (0, -0.06, 0.1))], (0.42, DASH + 0.14, 1.355), (0, 0, -14))
    spot("bubble", (0.4, 0.98, 1.74))
    torus((0.36, DASH - 0.002, 1.22), 0.05, 0.008, BRASSY, axis="y", n=20)
    as_trim(cylinder(0.046, 0.006, DARK, (0.36, DASH + 0.002, 1.22), (90, 0, 0), b=0.002, seg=20))


def console():
    """Between the front seats, with the way out on top. The cap is white: the game colours it when it gets power."""
    lathe([(0.17, FLOOR), (0.13, 0.7), (0.1, 0.95), (0.12, 1.15), (0, 1.2)], TEAL, (0, 0.7, 0), soft=3, seg=24)
    face = spot("console", (0, 0.62, 1.26), (52, 0, 0))
    r = 0.075
    for o in (
        lathe([(0, -0.09), (0.07, -0.08), (0.12, -0.03), (0.13, 0.01), (0.115, 0.03), (0, 0.03)], TEAL, soft=3, seg=28),
        disc(r * 1.3, 0.04, DARK),
        disc(r * 1.14, 0.046, BRASSY),
    ):
        o.matrix_world = face.matrix_basis @ o.matrix_world
    cap = node(
        "exit_button",
        [
            lathe(
                [(r, -0.015), (r * 1.02, 0.01), (r * 0.95, 0.026), (r * 0.6, 0.034), (0, 0.035)],
                mat("#FFFFFF", gloss=0.85, rim=0.5),
                soft=3,
                seg=32,
            )
        ],
        (0, 0, 0.045),
        parent=face,
    )
    spot("exit_text", (0, 0, 0.037), (-90, 0, 0), cap)
    collider(
        "convex",
        [(a, b, z) for q, z in ((r, -0.015), (r, 0.02), (r * 0.7, 0.035)) for a, b in circle(q, 12)],
        parent=cap,
        surface="Plastic",
    )


def moving_parts():
    wheel = [
        torus((0, 0, 0), 0.16, 0.02, PIPING, axis="y"),
        ball(0.045, BRASSY, scale=(1, 0.6, 1)),
        *(tube([(0, 0, 0), (0.16 * math.sin(a), 0, 0.16 * math.cos(a))], 0.011, CHROME, seg=6, soft=0) for a in (1.4, math.pi, -1.4)),
    ]
    # All that is left of the chauffeur.
    for s in (-1, 1):
        wheel += group(mitten(s, mat("#FFF8EA"), mat(INK)), (s * 0.15, -0.035, 0.03), (0, -s * 20, 180), 0.62)
    node("wheel", wheel, (-0.42, DASH - 0.1, 1.33))
    freshener = [
        tube([(0, 0, 0), (0, 0, -0.09)], 0.002, PIPING, seg=4, soft=0),
        plate(half_sun(0, 0.045, 12), 0.006, mat("#F4C45A"), (0, 0, -0.135), b=0.002, cell=9),
    ]
    node("freshener", freshener, (MIRROR.x - 0.05, 1.06, 1.975))
    airbag = node(
        "airbag",
        [
            ball(0.075, mat("#FFF8EA", gloss=0.3), (0, -0.055, 0), scale=(1, 0.85, 0.8)),
            torus((0, -0.05, 0), 0.07, 0.005, SEAT, axis="y", n=20),
        ],
        (0.36, DASH, 1.22),
    )
    collider("sphere", (0.13, 0.13, 0.13), (0, -0.055, 0), parent=airbag, surface="Clothing")


cabin()
bonnet()
seats()
dashboard()
console()
tube([MIRROR + Vector((0, 0.03, ROOF - MIRROR.z)), MIRROR + Vector((0, 0.01, 0.035))], 0.012, CHROME, seg=6)
plate(pill(0.28, 0.085), 0.025, DARK, MIRROR, b=0.01, cell=9)
as_trim(plate(pill(0.255, 0.062), 0.004, mat("#DFF1F2", gloss=1), MIRROR - Vector((0, 0.014, 0)), b=0.001, cell=9))
bpy.context.view_layer.update()
fixed = [o for o in bpy.context.scene.objects if o.type == "MESH" and not o.parent and not o.name.startswith("col_")]
node("car", fixed, reach=0.3, samples=600, eyes=viewpoints_within((-0.5, -0.3, 1.1), (0.5, 0.6, 1.95), (0.2, 0.2, 0.2), bvh_tree(fixed)))
moving_parts()
save()
