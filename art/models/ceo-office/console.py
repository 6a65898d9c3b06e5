"""NEXT LEVEL: the console into which Bud is drawn, its television, and his stool. They face +Y, and their origins are on the floor.

console           button_place takes the stock button_large, whose press leads down and away. battery_place is marked by battery_ring; title_text
television        screen shows the game: u and v are the picture's. warp_place is in its middle
warp_tube         a bent beam of light from the screen to where Bud lands: u runs along it from the set, and _Visibility lets it in
stool             Bud's, and his butter's while he is away: seat
"""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
CASE, TRIM, DARK, BRASSY, PIPING = (
    mat("#4F5FA8", gloss=0.5),
    mat("#F2A83C", gloss=0.5),
    mat(INK, gloss=0.5),
    mat(BRASS, gloss=0.9, metal=1),
    mat(CREAM, gloss=0.35),
)
SKIN, HAIR = "#84D07A", "#FFDF4A"


def bud(r):
    """Bud, as far as a console can print him. Faces -Y, r high from chin to crown."""

    def shape(colour, points, k, n=3):
        return cutout(
            [(x * r, z * r) for x, z in (smooth_line(points, n, closed=True) if n else points)], mat(colour, flat=True), (0, -0.0008 * k, 0)
        )

    parts = [
        shape(HAIR, [(-0.4, 0.1), (-0.3, 0.5), (0, 0.56), (0.3, 0.5), (0.4, 0.1), (0, 0)], 1),
        shape(SKIN, [(0, -0.5), (0.36, -0.42), (0.46, 0), (0.3, 0.34), (0, 0.38), (-0.3, 0.34), (-0.46, 0), (-0.36, -0.42)], 2),
        shape(
            HAIR,
            [
                (-0.14, 0.36),
                (0.12, 0.34),
                (0.2, 0.62),
                (0.04, 0.86),
                (0.08, 1.02),
                (0.26, 0.98),
                (0.2, 1.16),
                (-0.04, 1.14),
                (-0.16, 0.88),
                (-0.08, 0.62),
            ],
            3,
        ),
        shape("#5FA37C", [(0.08, -0.07), (0, 0.01), (-0.08, -0.07), (0, -0.15)], 3),
        shape(INK, [(-0.2, -0.22), (0, -0.3), (0.2, -0.22), (0, -0.37)], 3),
    ]
    for s in (-1, 1):
        parts += [
            shape(
                INK,
                [(s * 0.16 + 0.055 * math.cos(a), 0.1 + 0.085 * math.sin(a)) for a in np.linspace(0, math.tau, 12, endpoint=False)],
                3,
                0,
            ),
            shape(
                "#FFFFFF",
                [(s * 0.16 - 0.015 + 0.02 * math.cos(a), 0.135 + 0.026 * math.sin(a)) for a in np.linspace(0, math.tau, 8, endpoint=False)],
                4,
                0,
            ),
        ]
    return parts


def console():
    """Its body lies to the player's right of the stalk: Bud needs the room on the left."""
    mid, wide, tilt = -0.14, 0.64, (-20, 0, 0)  # the top leans towards the player
    body = [
        rbox((wide - 0.08, 0.46, 0.62), CASE, (mid, 0, 0.35), r=0.09, step=0.2),
        rbox((wide - 0.02, 0.52, 0.06), DARK, (mid, 0, 0.04), r=0.025, step=0.4),
    ]
    lid = [
        rbox((wide, 0.5, 0.1), TRIM, (mid, 0, 0), r=0.045, step=0.14),
        *as_trim(plate(rrect(wide - 0.1, 0.4, 0.06, 4), 0.01, DARK, (mid, 0, 0.05), (0, 0, 0), b=0.003, cell=9)),
        *as_trim(disc(0.1, 0.006, PIPING, (0.03, 0.075, 0.054), seg=30)),
        *group(bud(0.125), (0.03, 0.068, 0.061), (-90, 0, 180)),
        *as_trim(torus((0.03, 0.075, 0.058), 0.1, 0.005, BRASSY, n=30)),
    ]
    body += group(lid, (0, 0, 0.72), tilt)
    body += [
        lathe([(0.065, -0.04), (0.07, 0.0), (0.045, 0.03), (0.036, 0.06)], BRASSY, (0, -0.13, 0.81), soft=1, seg=20),
        tube([(0, -0.13, 0.8), (0, -0.12, 1.18), (0, -0.09, 1.245)], 0.028, BRASSY, seg=12, soft=2),
    ]
    body += group(
        [
            lathe([(0, -0.045), (0.07, -0.04), (0.115, -0.02), (0.12, 0), (0, 0.001)], CASE, soft=1, seg=28),
            torus((0, 0, 0), 0.118, 0.007, BRASSY, n=30),
        ],
        (0, -0.08, 1.275),
        (-38, 0, 0),
    )
    # The socket for one battery, upright.
    sx, sy, sz = -0.29, 0.02, 0.772
    body += [
        lathe([(0.048, 0), (0.075, 0), (0.078, 0.03), (0.066, 0.044), (0.05, 0.04)], DARK, (sx, sy, sz - 0.02), soft=0, seg=26),
        disc(0.05, 0.004, mat("#14172B"), (sx, sy, sz - 0.002), seg=24),
    ]
    for k in range(4):
        body += as_trim(rbox((0.3 - 0.05 * k, 0.006, 0.018), PIPING, (mid, 0.232, 0.52 - 0.045 * k), r=0.002, seg=1))
    o = node("console", body, reach=0.15, samples=128, eyes=viewpoints_before())
    collider("box", (wide, 0.5, 0.72), (mid, 0, 0.36), parent=o, surface="Plastic")
    collider("box", (wide, 0.46, 0.08), (mid, 0, 0.73), tilt, o, "Plastic")
    collider("box", (0.05, 0.05, 0.5), (0, -0.12, 1.0), parent=o, surface="Metal_Light")
    spot("button_place", (0, -0.08, 1.276), (-38, 0, 0), o)
    spot("battery_place", (sx, sy, sz + 0.002), parent=o)
    attach_ring("battery_ring", (sx, sy, sz + 0.025), 0.064, parent=o, t=0.0045, n=28)
    spot("title_text", (mid, 0.236, 0.6), (0, 0, 180), o, width=0.42, height=0.055)


def television():
    """Stands on high legs behind the console, its screen 0.9 by 0.6 m above the hand that waits at the button."""
    w, h, z = 0.9, 0.6, 1.6
    box = [
        plate(
            rrect(w + 0.26, h + 0.24, 0.15, 7),
            0.3,
            CASE,
            (0, 0.0, z),
            (90, 0, 180),
            b=0.06,
            hole=rrect(w - 0.02, h - 0.02, 0.06, 5)[::-1],
            cell=0.3,
        ),
        plate(rrect(w + 0.02, h + 0.02, 0.06), 0.02, DARK, (0, 0.02, z), (90, 0, 180), b=0.004, cell=0.3),
    ]
    box += [tube([(x, 0.145, y + z) for x, y in rrect(w + 0.06, h + 0.06, 0.09, 6)], 0.018, TRIM, closed=True, soft=0, seg=8)]
    box += [
        rbox((0.7, 0.2, 0.08), mat("#6E3A33", gloss=0.5), (0, -0.05, z - h / 2 - 0.16), r=0.03, step=0.3),
        tube([(-0.3, -0.04, 0.42), (0.3, -0.04, 0.42)], 0.016, BRASSY, seg=8),
    ]
    for s in (-1, 1):
        box += [
            tube([(s * 0.24, -0.05, z - h / 2 - 0.18), (s * 0.34, -0.03, 0.02)], lambda t: 0.03 - 0.008 * t, BRASSY, seg=8),
            lathe([(0.045, 0), (0.045, 0.018), (0.03, 0.035), (0, 0.036)], DARK, (s * 0.342, -0.03, 0), soft=1, seg=16),
        ]
    for s in (-1, 1):  # antennas, in case it gets wind of something
        box += [
            tube([(s * 0.03, -0.02, z + h / 2 + 0.1), (s * 0.2, -0.04, z + h / 2 + 0.42)], lambda t: 0.011 - 0.005 * t, BRASSY, seg=6),
            ball(0.022, TRIM, (s * 0.205, -0.04, z + h / 2 + 0.43), seg=10),
        ]
    box += [lathe([(0, 0), (0.09, 0), (0.07, 0.035), (0, 0.045)], DARK, (0, -0.02, z + h / 2 + 0.1), soft=2, seg=18)]
    o = node("television", box, reach=0.15, samples=128, eyes=viewpoints_before())
    collider("box", (w + 0.26, 0.3, h + 0.24), (0, 0, z), parent=o, surface="Plastic")
    n = 8
    glass = mesh(
        "glass",
        [(w * u, 0.05 - 0.03 * (u * u + v * v), h * v) for v in np.linspace(-0.5, 0.5, n + 1) for u in np.linspace(0.5, -0.5, n + 1)],
        [(j * (n + 1) + i, j * (n + 1) + i + 1, (j + 1) * (n + 1) + i + 1, (j + 1) * (n + 1) + i) for j in range(n) for i in range(n)],
        mat("#FFFFFF", flat=True, keywords=["PICTURE"], _BGColor="#14172B"),
    )
    texcoords(glass, [(i / n, j / n) for j in range(n + 1) for i in range(n + 1)])
    node("screen", as_trim(glass), (0, 0.03, z), parent=o)
    spot("warp_place", (0, 0.1, z), parent=o)


def warp_tube():
    """In the television's own space: it ends 0.6 m before the set and 0.82 m to its own left, where Bud stands.

    It comes down on Bud from above and encloses the whole head, or its edge would be drawn across the face."""
    line = smooth_line(
        [(0, -0.1, 1.6), (0, 0.42, 1.78), (0.3, 0.6, 2.12), (0.66, 0.62, 2.16), (0.82, 0.6, 1.85), (0.82, 0.6, 1.2), (0.82, 0.6, 0.27)], 5
    )
    light = mat("#6FD2E8", flat=True, alpha=0.3, keywords=["BEAM", "FLOW"], _FlowColor="#A77BE8")
    o = tube(line, lambda t: 0.16 + 0.34 * min(1, t * 1.7) ** 2, light, soft=0, seg=22, uv=True)
    node("warp_tube", as_trim(o))


def stool():
    """Low, so that Bud's hair stays in view."""
    top = 0.2
    legs = [
        tube(
            [(0.13 * math.cos(a), 0.13 * math.sin(a), top), (0.2 * math.cos(a), 0.2 * math.sin(a), 0)],
            0.02,
            mat("#6E3A33", gloss=0.5),
            seg=8,
        )
        for a in np.radians((45, 135, 225, 315))
    ]
    seat = [
        lathe(
            [(0, -0.01), (0.17, -0.01), (0.19, 0.01), (0.19, 0.04), (0.165, 0.062), (0, 0.068)],
            mat("#F2C23C", gloss=0.4),
            (0, 0, top),
            soft=2,
            seg=28,
        ),
        torus((0, 0, top + 0.012), 0.188, 0.009, BRASSY, n=28),
        torus((0, 0, 0.08), 0.174, 0.009, BRASSY, n=24),
    ]
    o = node("stool", legs + seat, reach=0.12, eyes=viewpoints_before())
    hull(o, ((0.19, top), (0.19, top + 0.04), (0.16, top + 0.066)), "Wood")
    hull(o, ((0.2, 0), (0.13, top)), "Wood")
    spot("seat", (0, 0, top + 0.068), parent=o)


console()
television()
warp_tube()
stool()
save()
