"""The snack bar's movable things. Each stands on its origin, with its front along +Y."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING, DARK = mat(BRASS, gloss=0.9, metal=1), mat(CREAM, gloss=0.3), mat(INK, gloss=0.5)
SEAT = 0.56


def chair():
    """The game tints the upholstery. The back is plain wood and no wider than a customer, or its ends would look like arms."""
    cloth, wood = mat("#FFFFFF", gloss=0.35), mat("#8A5C44", gloss=0.3)
    o = node(
        "chair",
        [
            lathe(
                [(0, 0), (0.15, 0), (0.16, 0.03), (0.06, 0.07), (0.045, 0.12), (0.045, SEAT - 0.22), (0.1, SEAT - 0.16), (0, SEAT - 0.15)],
                BRASSY,
                soft=2,
                seg=18,
            ),
            torus((0, 0, SEAT - 0.085), 0.338, 0.014, PIPING, n=28),
            tube(
                [(0.35 * math.cos(a), -0.35 * math.sin(a), SEAT + 0.36) for a in np.radians(np.linspace(38, 142, 12))],
                lambda u: 0.03 + 0.02 * math.sin(math.pi * u),
                wood,
                soft=2,
            ),
            *(
                tube(
                    [(0.29 * math.cos(a), -0.29 * math.sin(a), SEAT - 0.04), (0.35 * math.cos(a), -0.35 * math.sin(a), SEAT + 0.34)],
                    0.018,
                    wood,
                    seg=8,
                )
                for a in np.radians((44, 75, 105, 136))
            ),
        ],
    )
    node(
        "chair_upholstery",
        [lathe([(0, 0), (0.26, 0), (0.33, 0.04), (0.335, 0.1), (0.3, 0.15), (0, 0.16)], cloth, (0, 0, SEAT - 0.16), soft=2, seg=28)],
        parent=o,
        reach=0.15,
    )
    spot("chair_seat", (0, 0, SEAT), parent=o)


def sandwich():
    """Four chillies look out of it."""

    def layer(size, h, colour, z, gloss=0.1):
        corners = [Vector(q) * size for q in ((-0.075, -0.045), (0.075, -0.045), (0, 0.07))]
        outline = [tuple(c.lerp(n, t)) for c, n in zip(corners, corners[1:] + corners[:1]) for t in (0.08, 0.5, 0.92)]
        return plate(
            [tuple(q) for q in smooth_line(outline, 2, closed=True)],
            h,
            mat(colour, gloss=gloss, rim=0.2),
            (0, 0, z),
            (0, 0, 0),
            b=h * 0.4,
            cell=0.03,
        )

    parts = [
        layer(1.1, 0.02, "#D9A066", 0.01),
        layer(1.25, 0.007, "#7FBF5A", 0.024, 0.4),
        layer(1.16, 0.008, "#F7C948", 0.031, 0.3),
        layer(1.1, 0.02, "#D9A066", 0.056),
        *as_trim(layer(0.92, 0.004, "#FBEBC4", 0.0655)),
    ]
    for x, turn in ((-0.035, 55), (0.035, -55), (-0.03, 170), (0.03, 195)):
        parts.append(
            tube(
                [(0, 0, 0), (0, 0.035, 0.002), (0.006, 0.07, 0.008)],
                lambda u: 0.0105 - 0.008 * u * u,
                mat("#E0352F", gloss=0.9),
                (x * 0.5, -0.005, 0.04),
                (0, 0, turn),
                seg=8,
                soft=3,
            )
        )
    parts += [
        tube([(0, 0, 0.06), (0, 0, 0.115)], 0.002, mat("#E3BC8E"), seg=5),
        ball(0.011, mat("#6F9B4E", gloss=0.7), (0, 0, 0.1), scale=(1, 1, 1.25), seg=10),
    ]
    collider(
        "convex",
        [(x, y, z) for x, y in ((-0.08, -0.05), (0.08, -0.05), (0, 0.075)) for z in (0, 0.066)],
        parent=node("sandwich", parts, reach=0.03),
        surface="Goop",
    )


def jar():
    """The jelly is a node of its own, for the game to shake."""
    o = node(
        "jelly_jar",
        [
            lathe([(0, 0), (0.048, 0), (0.056, 0.008), (0.056, 0.016)], mat("#CFE9EA", gloss=0.9, rim=0.4), soft=0, seg=24),
            torus((0, 0, 0.116), 0.047, 0.004, mat("#CFE9EA", gloss=0.9), n=24),
            *as_trim(
                lathe([(0.0575, 0.035), (0.0575, 0.075)], PIPING, rot=(0, 0, 40), soft=0, seg=10, arc=100),
                ball(0.012, mat("#8E3A8C", gloss=0.5), (0, 0.058, 0.054), scale=(1, 0.2, 1), seg=10),
            ),
            lathe(
                [(0.056, 0.016), (0.056, 0.092), (0.047, 0.106), (0.047, 0.116)],
                mat("#F2FFFD", alpha=0.08, glass=True, gloss=0.8),
                soft=0,
                seg=24,
            ),
        ],
        reach=0.02,
    )
    node(
        "jelly",
        as_trim(
            lathe(
                [(0, 0.012), (0.05, 0.016), (0.051, 0.05), (0.05, 0.088), (0.04, 0.104), (0.036, 0.122), (0.02, 0.134), (0, 0.136)],
                mat("#B8489E", gloss=1, rim=0.5, emit=0.15),
                soft=2,
                seg=20,
            )
        ),
        parent=o,
    )
    hull(o, ((0.056, 0), (0.056, 0.11)), "Glass_Light")
    spot("jelly_jar_neck", (0, 0, 0.112), parent=o)
    spot("jelly_top", (0.02, 0.01, 0.15), parent=o)
    cloth = lathe([(0.056, 0), (0.054, 0.02), (0.046, 0.028), (0, 0.03)], mat("#D8474F", gloss=0.5, rim=0.3), soft=1, seg=32)
    dots = as_trim(*(disc(0.006, 0.001, PIPING, (x, y, 0.0295), b=0.0004, seg=8) for x, y in [(0, 0), *circle(0.028, 6)]))
    hull(
        node(
            "jelly_lid",
            [
                cloth,
                disc(0.055, 0.002, BRASSY, (0, 0, 0.002), (180, 0, 0), b=0.0005),
                torus((0, 0, 0.004), 0.056, 0.004, BRASSY, n=24),
                *dots,
            ],
            reach=0.01,
        ),
        ((0.056, 0), (0.052, 0.03)),
        "Metal_Light",
    )


def memory_toy():
    """A pebble that leans towards +Y, with four lamps, and a small one for each round. Each cap is white for the game to tint, and sinks
    along its own Z."""
    shell, tilt = mat("#B9A0D6", gloss=0.5, rim=0.2), 28
    face = [
        lathe([(0, -0.06), (0.11, -0.055), (0.158, -0.03), (0.162, -0.008), (0.15, 0.004), (0, 0.006)], shell, soft=2, seg=36),
        torus((0, 0, -0.018), 0.162, 0.007, mat("#8A6AA8", gloss=0.5), n=36),
    ]
    face += as_trim(
        *(ball(0.006, DARK, (s * 0.011, -0.006, 0.006), scale=(1, 1.4, 0.4), seg=8) for s in (-1, 1)),
        tube([(-0.012, 0.008, 0.006), (0, 0.014, 0.006), (0.012, 0.008, 0.006)], 0.002, DARK, seg=5, soft=2),
    )
    places = [(s * 0.064, t * 0.064) for s, t in ((1, -1), (-1, -1), (1, 1), (-1, 1))]
    for x, y in places:
        face += as_trim(
            disc(0.057, 0.006, DARK, (x, y, 0.003), b=0.002, seg=24),
            torus((x, y, 0.009), 0.05, 0.0035, for_hands(), n=24),
        )
    rounds = [(x, -0.134) for x in (0.033, 0, -0.033)]
    face += as_trim(*(torus((x, y, 0.007), 0.0135, 0.0025, BRASSY, n=16) for x, y in rounds))
    o = node(
        "memory_toy",
        [
            *group(face, (0, 0, 0.105), (-tilt, 0, 0)),
            lathe([(0, 0), (0.1, 0), (0.105, 0.012), (0.07, 0.03), (0.06, 0.07)], mat("#8A6AA8", gloss=0.5), (0, -0.02, 0), soft=1, seg=24),
        ],
        reach=0.04,
    )
    top = spot("memory_face", (0, 0, 0.105), (-tilt, 0, 0), parent=o)
    collider("convex", [(a, b, z) for r, z in ((0.16, -0.002), (0.11, -0.055)) for a, b in circle(r, 12)], parent=top, surface="Plastic")
    hull(o, ((0.09, 0), (0.06, 0.05)), "Plastic")
    for i, (x, y) in enumerate(places):
        button = spot(f"memory_button_{i + 1}", (x, y, 0.008), parent=top)
        node(
            f"memory_cap_{i + 1}",
            as_trim(
                lathe(
                    [(0.046, -0.01), (0.046, 0.008), (0.038, 0.02), (0.02, 0.026), (0, 0.027)],
                    mat("#FFFFFF", gloss=0.9, rim=0.35),
                    soft=2,
                    seg=20,
                )
            ),
            parent=button,
        )
        hull(button, ((0.05, 0), (0.04, 0.026)), "Plastic")
    for i, (x, y) in enumerate(rounds):
        node(
            f"memory_round_{i + 1}",
            as_trim(ball(0.012, mat("#FFFFFF", gloss=0.9, rim=0.35), seg=12)),
            parent=spot(f"memory_round_place_{i + 1}", (x, y, 0.008), parent=top),
        )


def spectacles():
    """Sized for a customer's face; the origin is the bridge. Worn by the player, they are one rim round the view."""
    o, frame = spot("spectacles"), mat("#7A4FB0", gloss=0.8, rim=0.35)
    parts = [tube([(-0.022, 0, 0.012), (0, 0.004, 0.022), (0.022, 0, 0.012)], 0.006, frame, seg=8)]
    for s in (-1, 1):
        parts += group(
            [
                torus((0, 0, 0), 0.058, 0.009, frame, "y", 28),
                ball(0.057, mat("#E8F6FF", alpha=0.05, gloss=0.9), scale=(1, 0.06, 1), seg=16),
                ball(1, frame, (s * 0.056, 0, 0.042), (0, -s * 40, 0), (0.032, 0.009, 0.014), 10),
                ball(0.006, BRASSY, (s * 0.058, 0.008, 0.044), seg=8),
            ],
            (s * 0.078, -0.012, 0),
            (0, 0, -s * 16),
        )
        parts.append(
            tube(
                [
                    (s * 0.134, -0.03, 0.02),
                    (s * 0.172, -0.075, 0.02),
                    (s * 0.203, -0.14, 0.018),
                    (s * 0.222, -0.21, 0.012),
                    (s * 0.224, -0.25, -0.012),
                ],
                0.006,
                frame,
                seg=8,
                soft=3,
            )
        )
        # No longer than that, or the hand would take them for something flat, and turn the lenses up.
        collider("box", (0.02, 0.08, 0.024), (s * 0.15, -0.055, 0.016), (0, 0, s * 27), parent=o, surface="Plastic")
    node("spectacles_frame", parts, parent=o, reach=0.02)
    collider("box", (0.29, 0.04, 0.134), (0, -0.012, 0), parent=o, surface="Plastic")
    half = [
        (0, -0.0325),
        (0.006, -0.034),
        (0.014, -0.0385),
        (0.036, -0.0385),
        (0.055, -0.032),
        (0.0645, -0.012),
        (0.0665, 0.02),
        (0.058, 0.034),
        (0.034, 0.037),
        (0.012, 0.0365),
        (0, 0.035),
    ]
    node(
        "spectacles_worn",
        as_trim(
            tube(
                [(x * 0.98, 0, z * 0.96) for x, z in half + [(-x, z) for x, z in half[-2:0:-1]]], 0.0022, frame, seg=8, soft=4, closed=True
            )
        ),
        parent=o,
    )


def scan_gun():
    """The origin is its grip. The game lights the bar and the fan."""
    o = node(
        "scan_gun",
        [
            rbox((0.05, 0.06, 0.15), DARK, (0, 0, 0.02), (-12, 0, 0), r=0.022),
            rbox((0.085, 0.22, 0.075), mat("#DCE4E8", gloss=0.7, rim=0.3), (0, 0.06, 0.115), r=0.032),
            rbox((0.15, 0.06, 0.085), mat("#DCE4E8", gloss=0.7, rim=0.3), (0, 0.17, 0.115), r=0.028),
            torus((0, 0.05, 0.06), 0.026, 0.005, BRASSY, "x", 14),
        ],
        reach=0.04,
    )
    node("scan_gun_bar", as_trim(rbox((0.115, 0.016, 0.034), mat("#7A2A3A", gloss=0.9), (0, 0.198, 0.115), r=0.007)), parent=o)
    fan = light_cone(  # ends in the customer's head
        Vector((0, 0.2, 0.115)),
        [Vector((x, 1.3, 0.115 + z)) for x, z in ((-0.15, -0.012), (0.15, -0.012), (0.15, 0.012), (-0.15, 0.012))],
        "#FF6F86",
        0.8,
        at_end=0.5,
    )
    node("scan_gun_fan", [fan], parent=o)


for make in (chair, sandwich, jar, memory_toy, spectacles, scan_gun):
    make()
save()
