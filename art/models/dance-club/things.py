"""What can be carried in the club, each on its own origin: +Z up, +Y ahead."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
PINK, BRASSY, PIPING, DARK = "#FF4FA0", mat(BRASS, gloss=0.9, metal=1), mat(CREAM, gloss=0.4), mat(INK, gloss=0.4)


def stub():
    """The cloakroom's ticket, number 41."""
    outline = [(x, y) for x, y in rrect(0.09, 0.055, 0.01, 3)]
    o = node(
        "cloakroom_stub",
        [
            # Not pink, or nobody finds it on the pink counter.
            plate(outline, 0.004, mat(CREAM, gloss=0.3, rim=0.3), rot=(0, 0, 0), b=0.0015, cell=9),
            *as_trim(text("41", 0.034, mat(INK, flat=True), (0, -0.001, 0.0024), (0, 0, 0), depth=0.0002)),
        ],
        reach=0.02,
    )
    collider("box", (0.09, 0.055, 0.012), parent=o, surface="Cardboard")


def restroom_key():
    """A duck makes it hard to lose, and a tag says what it opens. The shaft points ahead."""
    shaft = [
        tube([(0, 0, 0), (0, 0.085, 0)], 0.007, BRASSY, seg=8),
        torus((0, -0.02, 0), 0.02, 0.007, BRASSY, "z", 18),
        rbox((0.022, 0.011, 0.009), BRASSY, (0.013, 0.074, 0), r=0.003),
        rbox((0.018, 0.011, 0.009), BRASSY, (0.011, 0.055, 0), r=0.003),
    ]
    tag = [
        plate(rrect(0.076, 0.05, 0.008, 3), 0.003, mat(CREAM, gloss=0.2), rot=(0, 0, 0), b=0.001, cell=9),
        *(lettering("RestroomKey", 0.0205, (0, 0, 0.0005 * (1 if turn == 0 else -1)), (0, turn, 0), 0.069) for turn in (0, 180)),
    ]
    o = node(
        "restroom_key", [*shaft, *group(tag, (-0.068, -0.002, 0)), torus((-0.029, -0.012, 0), 0.009, 0.0018, BRASSY, "z", 10)], reach=0.02
    )
    collider("box", (0.045, 0.13, 0.016), (0, 0.025, 0), parent=o, surface="Metal_Light")
    yellow, beak = mat("#FFD34F", gloss=0.7, rim=0.4), mat("#F0803C", gloss=0.6)
    body = [
        ball(1, yellow, (0, 0, 0.0), scale=(0.036, 0.046, 0.03), seg=16),
        ball(0.024, yellow, (0, 0.022, 0.038), seg=14),
        ball(1, beak, (0, 0.048, 0.036), scale=(0.012, 0.012, 0.006), seg=10),
        tube([(0, -0.036, 0.008), (0, -0.054, 0.024)], lambda t: 0.013 * (1 - 0.6 * t), yellow, seg=8),
    ]
    body += [ball(0.0042, DARK, (s * 0.011, 0.041, 0.045), seg=8) for s in (-1, 1)] + [
        tube([(0, 0.0, 0.028), (0, -0.005, 0.05), (0, -0.012, 0.056)], 0.0018, BRASSY, seg=5)
    ]
    duck = node("restroom_duck", body, (0, -0.095, -0.005), parent=o, reach=0.03)
    collider("sphere", (0.07, 0.07, 0.07), (0, 0, 0.01), parent=duck, surface="Plastic")
    node(
        "restroom_chain",
        [torus((0, -0.045, 0), 0.009, 0.0022, BRASSY, "z", 10), torus((0, -0.058, 0), 0.008, 0.0022, BRASSY, "x", 10)],
        parent=o,
        reach=0.01,
    )


def canister():
    """Sprays along +Y. The valve is on the player's side, and turns about its Z."""
    o = node(
        "smoke_canister",
        [
            lathe(
                [(0, 0), (0.046, 0), (0.056, 0.01), (0.057, 0.07), (0.056, 0.15), (0.042, 0.182), (0.018, 0.194), (0, 0.194)],
                mat(PINK, gloss=0.8, rim=0.4),
                soft=2,
                seg=22,
            ),
            cylinder(0.0582, 0.04, PIPING, (0, 0, 0.055), b=0.004, seg=22),
            cylinder(0.019, 0.036, BRASSY, (0, 0, 0.188), b=0.007, seg=14),
            tube([(0, -0.046, 0.15), (0, -0.094, 0.15)], 0.008, BRASSY, seg=8),
            lathe(
                [(0.009, 0), (0.01, 0.03), (0.024, 0.066), (0.019, 0.066), (0, 0.045)],
                BRASSY,
                (0, 0.008, 0.208),
                (-90, 0, 0),
                soft=1,
                seg=14,
            ),
            *as_trim(*(cutout(circle(0.008, 10), mat("#FF4F6D", flat=True), (x, -0.0586, 0.075), name="puff") for x in (-0.012, 0.012))),
        ],
        reach=0.04,
    )
    hull(o, ((0.056, 0), (0.056, 0.16), (0.022, 0.222)), "Metal_Light")
    spot("canister_nozzle", (0, 0.074, 0.208), parent=o)
    mount = spot("canister_mount", (0, -0.094, 0.15), (90, 0, 0), parent=o)
    knob = for_hands()
    valve = node(
        "canister_valve",
        [
            torus((0, 0, 0.018), 0.027, 0.0075, knob, n=18),
            cylinder(0.009, 0.026, BRASSY, b=0.003, seg=10),
            *(tube([(0, 0, 0.018), (x, y, 0.018)], 0.0045, knob, seg=6) for x, y in circle(0.027, 3)),
        ],
        parent=mount,
        reach=0.02,
    )
    collider("box", (0.064, 0.064, 0.022), (0, 0, 0.017), parent=valve, surface="Plastic")


def record(name, colour, label_):
    grooves = [torus((0, 0, 0.0032), r, 0.0011, mat("#FFA6D0", gloss=0.6), n=36) for r in (0.075, 0.1, 0.125)]
    o = node(
        name,
        [
            lathe([(0, -0.003), (0.146, -0.003), (0.15, 0), (0.146, 0.003), (0, 0.003)], mat(colour, gloss=0.9, rim=0.3), soft=0, seg=40),
            *as_trim(
                *grooves,
                cutout(circle(0.05, 24), mat(label_, gloss=0.3), (0, 0, 0.0036), (0, 0, 0)),
                cutout(circle(0.007, 8), DARK, (0, 0, 0.0042), (0, 0, 0)),
                cutout([(-0.004, 0.014), (0.004, 0.014), (0.02, 0.038), (-0.02, 0.038)], mat(CREAM, flat=True), (0, 0, 0.004), (0, 0, 0))
            ),
        ],
        reach=0.02,
    )
    collider("convex", [(a, b, z) for a, b in circle(0.148, 14) for z in (-0.006, 0.006)], parent=o, surface="Plastic")


def coaster():
    o = node(
        "coaster",
        [
            lathe([(0, 0), (0.047, 0), (0.05, 0.004), (0.047, 0.008), (0, 0.008)], mat("#FFB23E", gloss=0.2, rim=0.3), soft=0, seg=22),
            *as_trim(
                cutout(circle(0.036, 18), mat(PINK, gloss=0.1), (0, 0, 0.0085), (0, 0, 0)),
                cutout(half_sun(0, 0.022, 10), mat(CREAM, gloss=0.1), (0, -0.008, 0.009), (0, 0, 0)),
            ),
        ],
        reach=0.02,
    )
    collider("convex", [(a, b, z) for a, b in circle(0.05, 10) for z in (0, 0.01)], parent=o, surface="Cardboard")
    stack = [
        lathe(
            [(0, 0.009 * i), (0.047, 0.009 * i), (0.05, 0.009 * i + 0.004), (0.047, 0.009 * i + 0.008), (0, 0.009 * i + 0.008)],
            mat(("#FFB23E", "#FF8FC4")[i % 2], gloss=0.2),
            (0.002 * (i % 3 - 1), 0.0015 * (i % 2), 0),
            soft=0,
            seg=16,
        )
        for i in range(5)
    ]
    o = node("coaster_stack", stack, reach=0.03)
    collider("convex", [(a, b, z) for a, b in circle(0.05, 10) for z in (0, 0.045)], parent=o, surface="Cardboard")
    spot("coaster_seat", (0, 0, 0.046), parent=o)


def pepper():
    red, stem = mat("#E0352F", gloss=0.85, rim=0.4), mat("#4E9B5B", gloss=0.3)
    o = node(
        "pepper",
        [
            tube(
                [(0, -0.045, 0.014), (0, -0.01, 0.016), (0, 0.03, 0.012), (0, 0.058, 0.02)],
                lambda t: 0.016 * (1 - 0.85 * t * t),
                red,
                seg=12,
                soft=5,
            ),
            tube([(0, -0.045, 0.014), (0, -0.06, 0.018), (0, -0.07, 0.026)], 0.004, stem, seg=6),
            ball(0.014, stem, (0, -0.048, 0.014), scale=(1, 0.5, 1), seg=10),
        ],
        reach=0.02,
    )
    collider("capsule", (0.03, 0.11, 0.03), (0, 0.002, 0.016), parent=o, surface="Generic")
    bowl = node(
        "pepper_bowl",
        [
            lathe(
                [(0, 0), (0.04, 0), (0.045, 0.008), (0.075, 0.036), (0.08, 0.042), (0.074, 0.042), (0.045, 0.014), (0, 0.01)],
                mat("#3BC9F0", gloss=0.7),
                soft=2,
                seg=24,
            )
        ],
        reach=0.05,
    )
    collider("convex", [(a, b, z) for r, z in ((0.045, 0), (0.078, 0.04)) for a, b in circle(r, 10)], parent=bowl, surface="Glass_Light")
    spot("pepper_seat", (0, 0, 0.028), parent=bowl)


def bottle():
    """White, to be dyed."""
    glass = mat("#FFFFFF", gloss=0.95, rim=0.6)
    o = spot("bottle")
    node(
        "bottle_mesh",
        [
            lathe(
                [
                    (0, 0),
                    (0.033, 0),
                    (0.037, 0.006),
                    (0.037, 0.13),
                    (0.03, 0.165),
                    (0.013, 0.195),
                    (0.012, 0.24),
                    (0.015, 0.246),
                    (0.012, 0.252),
                    (0, 0.252),
                ],
                glass,
                soft=2,
                seg=18,
            ),
            *as_trim(lathe([(0.0378, 0.045), (0.0384, 0.05), (0.0384, 0.1), (0.0378, 0.105)], mat(CREAM, gloss=0.2), soft=0, seg=18)),
        ],
        parent=o,
        reach=0.04,
    )
    collider(
        "convex",
        [(a, b, z) for r, z in ((0.036, 0), (0.036, 0.14), (0.014, 0.25)) for a, b in circle(r, 8)],
        parent=o,
        surface="Glass_Light",
    )


def shades_rim():
    """What the wearer of sunglasses sees of them, 5 cm before the eyes: ink in the corners of a view of 12.4 by 7 cm, and a little over the
    nose."""
    half = [
        (0, -0.0315),
        (0.006, -0.033),
        (0.014, -0.0378),
        (0.036, -0.038),
        (0.055, -0.031),
        (0.0625, -0.012),
        (0.0625, 0.014),
        (0.055, 0.0305),
        (0.034, 0.0358),
        (0.012, 0.0352),
        (0, 0.0335),
    ]
    inner = smooth_line([(x, z) for x, z in half + [(-x, z) for x, z in half[-2:0:-1]]], 4, closed=True)
    lines = [[(x * k, 0.002 * k, z * k) for x, z in inner] for k in (1, 1.035, 2.4)]
    rim = mesh(
        "rim",
        [q for line in lines for q in line],
        [
            (
                k * len(inner) + i,
                (k + 1) * len(inner) + i,
                (k + 1) * len(inner) + (i + 1) % len(inner),
                k * len(inner) + (i + 1) % len(inner),
            )
            for k in range(2)
            for i in range(len(inner))
        ],
        mat("#171A33", alpha=0.96, flat=True),
    )
    rim.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set(
        "color", [c for line in range(3) for _ in inner for c in (1, 1, 1, float(line > 0))]
    )
    node("shades_rim", [rim])


stub()
restroom_key()
canister()
record("pink_record", PINK, "#FFD34F")
coaster()
pepper()
bottle()
shades_rim()
save()
