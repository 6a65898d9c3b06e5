"""The hand-present machine, wrapped as a gift, with its rack and a cartridge for each hand skin. All face -Y."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING, DARK = mat(BRASS, gloss=0.9, metal=1), mat(CREAM, gloss=0.3), mat(INK, gloss=0.5)
WRAP, RIBBON, LAMP = mat("#6FA8A4", gloss=0.5), mat("#D9707E", gloss=0.6), mat("#5A4A72", gloss=0.4)
MOUTH, DEPTH, MOUTH_Z, SLOT_Z = (0.82, 0.4), 0.36, 1.14, 1.53
BOW_Z, BULB = 1.765, mat("#FFE3A8", emit=1.05)
HANDLE_X, REACH = 0.2, 0.17  # the grips stand out this far, and are pulled in by the game
CARTRIDGE = (0.125, 0.036, 0.155)
SKINS = {
    "Gloves": (PLAYER, "#4A50A8"),
    "Waffle": ("#F2BE5C", "#A8642E"),
    "Frog": ("#7FC65A", "#2F6B5B"),
    "Wood": ("#D9A66B", "#6E4A33"),
    "Butt": ("#FFB49A", "#C9556A"),
    "Mech": ("#C9D3DA", "#3F5A78"),
    "Flesh": ("#F6B9B0", "#6A4A6E"),
    "Scream": ("#E9DDF5", "#8A3F8E"),
}


def mouth():
    """A wide opening, so that the player sees both hands at work inside, between two washing rollers."""

    def line(grow=0.0, n=10):
        return [(x, z + MOUTH_Z) for x, z in pill(MOUTH[0] + 2 * grow, MOUTH[1] + 2 * grow, n)]

    inside = loft([[(x, y, z) for x, z in reversed(line())] for y in np.linspace(DEPTH, 0, 5)], mat("#A9657E", gloss=0.2))
    return [
        inside,
        cutout(line(), mat("#E9A48C"), (0, DEPTH, 0)),
        tube([(x, -0.012, z) for x, z in line(0.03)], 0.022, BRASSY, closed=True, soft=0, seg=8),
        *as_trim(*(cutout(half_sun(r - 0.035, r, 20), mat("#F7CF8A"), (0, DEPTH - 0.004, MOUTH_Z - 0.16)) for r in (0.12, 0.2, 0.28))),
    ], line


def spaced(line, n):
    """Points at equal distances along a closed line."""
    line = np.array([*line, line[0]])
    way = np.cumsum([0, *np.linalg.norm(np.diff(line, axis=0), axis=1)])
    at = np.arange(n) / n * way[-1]
    return list(zip(np.interp(at, way, line[:, 0]), np.interp(at, way, line[:, 1])))


def roller():
    """Spins about X."""
    parts = [tube([(-0.36, 0, 0), (0.36, 0, 0)], 0.012, BRASSY, seg=6, soft=0)]
    for i in range(9):
        at = -0.32 + 0.08 * i
        parts.append(
            lathe(
                [(0.03, -0.04), (0.052, -0.034), (0.058, 0), (0.052, 0.034), (0.03, 0.04)],
                mat((CREAM, "#6FA8A4", "#F3CF7A")[i % 3], gloss=0.2),
                (at, 0, 0),
                (0, 90, 0),
                soft=0,
                seg=14,
            )
        )
    return parts


def machine():
    w, d, low, top = 1.0, 0.54, 0.12, 1.74
    opening, line = mouth()
    parts = [
        rbox((w + 0.08, d + 0.04, low + 0.02), mat("#2F6B6B", gloss=0.4), (0, d / 2, low / 2), r=0.04),
        rbox((w + 0.12, d + 0.08, 0.17), WRAP, (0, d / 2, top + 0.05), r=0.05),
        rbox((0.17, d + 0.1, 0.19), RIBBON, (0, d / 2, top + 0.05), r=0.05),
        rbox((0.17, 0.02, 0.62), RIBBON, (0, -0.004, 0.44), r=0.008),
        ball(1, RIBBON, (0, -0.07, BOW_Z), scale=(0.075, 0.05, 0.08), seg=14),
        *as_trim(*(ball(0.016, BULB, (x, -0.034, z), seg=8) for x, z in spaced(line(0.03), 30))),
        sheet([(-w / 2, low), (w / 2, low), (w / 2, top), (-w / 2, top)], WRAP, holes=[line()], step=0.04),
        *opening,
        *as_trim(
            plate(rrect(0.25, 0.28, 0.06), 0.02, DARK, (0, -0.006, SLOT_Z), b=0.006, cell=9),
            plate(pill(0.74, 0.13), 0.024, PIPING, (0, -0.02, 0.82), b=0.008, cell=9),
        ),
        rbox((0.17, 0.07, 0.022), BRASSY, (0, -0.035, SLOT_Z - 0.09), r=0.008),
    ]
    for s in (-1, 1):
        parts += [
            rbox((0.07, d + 0.03, top - low), WRAP, (s * w / 2, d / 2 - 0.01, (top + low) / 2), r=0.03),
            tube(
                # On the front, where whoever works the handles sees it too.
                [
                    (s * x, -0.075, BOW_Z + z)
                    for x, z in ((0, 0.01), (0.16, 0.075), (0.31, 0.065), (0.3, -0.045), (0.14, -0.05), (0, -0.01))
                ],
                lambda t: 0.024 + 0.02 * math.sin(math.pi * t),
                RIBBON,
                seg=9,
                soft=3,
            ),
            *as_trim(plate(rrect(0.22, 0.24, 0.04), 0.012, DARK, (s * 0.3, -0.004, SLOT_Z), b=0.004, cell=9)),
        ]
        parts += [cutout(circle(0.035, 24), PIPING, (s * x, -0.003, z)) for x, z in ((0.2, 0.62), (0.36, 0.48), (0.2, 0.34), (0.38, 0.2))]
    body = node("machine", parts, reach=0.2)
    collider("box", (w + 0.08, d, top + 0.14), (0, d / 2, top / 2 + 0.07), parent=body, surface="Metal_Light")
    for name, z in (("roller_high", 0.14), ("roller_low", -0.14)):
        node(name, roller(), (0, 0.27, MOUTH_Z + z), parent=body, reach=0.05)

    node(
        "slot_lamp",
        list(as_trim(tube([(x, -0.018, SLOT_Z + z) for x, z in rrect(0.2, 0.23, 0.04)], 0.009, LAMP, closed=True, soft=0, seg=6))),
        parent=body,
    )
    node("hole_lamps", list(as_trim(tube([(x, -0.006, z) for x, z in line(0.002)], 0.012, LAMP, closed=True, soft=0, seg=8))), parent=body)
    node(
        "vent_lamps",
        [cutout(pill(0.16, 0.026, 4), LAMP, (s * 0.3, -0.013, SLOT_Z + z)) for s in (-1, 1) for z in (-0.075, -0.025, 0.025, 0.075)],
        parent=body,
    )
    spot("cartridge_slot", (0, -0.04, SLOT_Z), parent=body)
    spot("machine_text", (0, -0.035, 0.82), parent=body)
    spot("machine_light", (0, -0.3, MOUTH_Z), parent=body)
    for s, side in ((-1, "left"), (1, "right")):
        grip = [
            tube([(-0.06, -REACH, 0), (0.06, -REACH, 0)], 0.02, for_hands(), seg=12),
            *(
                tube(
                    [
                        (x * 0.08, -REACH, 0),
                        (x * 0.085, 0.06 - REACH, 0),
                        (x * 0.03, 0.12 - REACH, 0),
                        (0, 0.18 - REACH, 0),
                        (0, DEPTH + 0.02, 0),
                    ],
                    0.011,
                    BRASSY,
                    seg=6,
                    soft=3,
                )
                for x in (-1, 1)
            ),
        ]
        handle = node(f"handle_{side}", grip, parent=spot(f"mount_{side}", (s * HANDLE_X, 0, MOUTH_Z), parent=body), reach=0.04)
        collider("capsule", (0.17, 0.042, 0.042), (0, -REACH, 0), parent=handle, surface="Plastic")


def fanfare():
    """A sunburst behind new hands, which the game shows before the player's eyes."""

    def lit(colour):
        return mat(colour, emit=1, flat=True)

    def ray(r0, r1, half):
        """Widens outwards, and ends in half a circle."""
        end = r1 - half
        return [
            (r0, half * 0.4),
            (r0, -half * 0.4),
            *((end + half * math.cos(a), half * math.sin(a)) for a in np.linspace(-math.pi / 2, math.pi / 2, 14)),
        ]

    rays, n = [], 20
    for i in range(n):
        long = i % 2 == 0
        for depth, (r1, half, colour) in enumerate(
            ((0.68, 0.078, "#F7C65B"), (0.655, 0.05, "#FBD987")) if long else ((0.58, 0.062, "#EF8C72"), (0.56, 0.038, "#F5A68C"))
        ):
            rays.append(cutout(ray(0.2, r1, half), lit(colour), (0, -0.001 * depth, 0), (90, 360 * i / n, 0)))
    rays += [
        cutout(circle(r, 72), lit(colour), (0, -0.002 * (i + 2), 0))
        for i, (r, colour) in enumerate(
            ((0.29, "#E58A5E"), (0.278, "#FFF1D6"), (0.245, "#FBDC9A"), (0.205, "#FCE2A9"), (0.16, "#FEE9BC"), (0.11, "#FFF1D2"))
        )
    ]
    node("fanfare", as_trim(*rays), (-2, 0, 0))


def rack():
    """Two columns of four. An empty place shows how many creatures its cartridge costs."""
    parts = [
        *post((0, 0.05, 0), 0.9, 0.18, "#6A4A6E"),
        plate(rrect(0.44, 0.94, 0.1), 0.05, mat("#6A4A6E", gloss=0.4), (0, 0.03, 1.3), b=0.02),
        tube([(x, 0.005, 1.3 + z) for x, z in rrect(0.44, 0.94, 0.1)], 0.011, BRASSY, closed=True, soft=0, seg=6),
    ]
    places = [(x, 1.62 - 0.21 * row) for row in range(4) for x in (-0.095, 0.095)]
    for x, z in places:
        parts += [
            *as_trim(cutout(rrect(0.15, 0.18, 0.025), DARK, (x, 0.003, z))),
            rbox((0.15, 0.055, 0.014), BRASSY, (x, -0.02, z - 0.086), r=0.006, seg=1),
        ]
    made = node("rack", parts, (2, 0, 0), reach=0.1)
    collider("box", (0.44, 0.05, 0.94), (0, 0.035, 1.3), parent=made, surface="Wood")
    for i, (x, z) in enumerate(places):
        spot(f"rack_seat_{i}", (x, -0.022, z), parent=made)
        spot(f"rack_text_{i}", (x, -0.001, z), parent=made)
        node(
            f"rack_ring_{i}",
            list(
                as_trim(tube([(a, 0, b) for a, b in rrect(0.146, 0.176, 0.025, 3)], 0.003, mat(SNAP, emit=0.6), closed=True, soft=0, seg=4))
            ),
            (x, 0, z),
            parent=made,
        )


def cartridge(i, name, skin, case):
    w, d, h = CARTRIDGE
    marks = [
        cutout(rrect(w - 0.024, h - 0.05, 0.012), PIPING, (0, -d / 2 - 0.001, 0.012)),
        *(cutout(rrect(0.011, 0.016, 0.002, 1), BRASSY, (x, -d / 2 - 0.001, -0.06)) for x in np.linspace(-0.04, 0.04, 5)),
    ]
    sign = decimate(join(group(hand_sign(mat(skin, gloss=0.5), thick=0.8), (-0.008, -d / 2 - 0.003, -0.002), scale=0.38)), 0.25)
    made = node(
        f"Cartridge_{name}",
        [rbox(CARTRIDGE, mat(case, gloss=0.7, rim=0.35), r=0.012, seg=1), *as_trim(*marks, sign)],
        (3 + 0.2 * i, 0, 0),
        reach=0.04,
    )
    # On so narrow a foot it doesn't stand by itself, but falls on its back.
    foot = [(x, y, -h / 2) for x in (-w / 2, w / 2) for y in (0.004 - d / 2, 0.01 - d / 2)]
    corners = [(x, y, z) for x in (-w / 2, w / 2) for y in (-d / 2, d / 2) for z in (0.02 - h / 2, h / 2)]
    collider("convex", [*foot, *corners], parent=made, surface="Plastic")


machine()
rack()
fanfare()
for i, (name, colours) in enumerate(SKINS.items()):
    cartridge(i, name, *colours)
save()
