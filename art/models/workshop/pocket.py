"""The Pocket station: five things from a thimble to a lighthouse, and a lamp. Each stands on its own origin; the player looks along +Y."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, WHITE, DARK = mat(BRASS, gloss=0.9, metal=1), mat(CREAM, gloss=0.6, rim=0.3), mat(INK, gloss=0.4)


def thimble():
    silver = mat("#C9D3E6", gloss=0.9, rim=0.4)
    dimples = [
        ball(0.0017, mat("#7F8BB0", gloss=0.5), (x, y, z), seg=5)
        for r, z in ((0.0138, 0.014), (0.0128, 0.021), (0.0112, 0.028))
        for x, y in circle(r, 12)
    ]
    o = node(
        "thimble",
        [
            lathe([(0, 0), (0.015, 0), (0.015, 0.006), (0.0135, 0.02), (0.0105, 0.032), (0, 0.036)], silver, soft=2, seg=16),
            torus((0, 0, 0.003), 0.0155, 0.003, BRASSY, n=16),
            *as_trim(*dimples),
        ],
        reach=0.01,
    )
    hull(o, ((0.018, 0), (0.011, 0.036)), "Metal_Light", 8)


def door_key():
    o = node("door_key", group(key(), (0, -0.08, 0.012), (-90, 0, 0)), reach=0.02)
    collider("box", (0.085, 0.175, 0.024), (0, 0, 0.012), parent=o, surface="Metal_Light")


def teapot():
    glaze = mat("#CF4A72", gloss=0.8, rim=0.3)
    o = node(
        "teapot",
        [
            lathe([(0, 0), (0.045, 0), (0.07, 0.03), (0.076, 0.065), (0.06, 0.105), (0.036, 0.12), (0, 0.12)], glaze, soft=3, seg=24),
            torus((0, 0, 0.06), 0.076, 0.006, WHITE, n=24),
            lathe([(0.042, 0.116), (0.034, 0.13), (0.01, 0.137), (0.008, 0.144), (0.014, 0.154), (0, 0.164)], WHITE, soft=2, seg=16),
            tube([(0.06, 0, 0.04), (0.092, 0, 0.06), (0.102, 0, 0.095), (0.118, 0, 0.115)], lambda t: 0.019 - 0.01 * t, glaze, soft=3),
            tube([(-0.06, 0, 0.098), (-0.1, 0, 0.1), (-0.11, 0, 0.06), (-0.068, 0, 0.032)], 0.008, glaze, seg=8, soft=4),
        ],
        reach=0.05,
    )
    hull(o, ((0.05, 0), (0.08, 0.06), (0.03, 0.15)), "Stone")


def globe():
    centre, radius, land = Vector((0, 0, 0.225)), 0.125, mat("#7DB384", gloss=0.6, rim=0.3)
    lands = []
    for longitude, latitude, size in (
        (-25, 30, 0.05),
        (-8, 8, 0.036),
        (-14, -20, 0.042),
        (42, 36, 0.046),
        (52, 4, 0.034),
        (-72, -10, 0.04),
        (120, 20, 0.055),
        (175, -22, 0.05),
        (-135, 28, 0.05),
    ):
        a, b = math.radians(longitude), math.radians(latitude)
        out = Vector((math.sin(a) * math.cos(b), -math.cos(a) * math.cos(b), math.sin(b)))
        lands.append(
            ball(
                size,
                land,
                centre + out * (radius - size * 0.22),
                [math.degrees(q) for q in out.to_track_quat("Z", "Y").to_euler()],
                (1, 1, 0.32),
                12,
            )
        )
    meridian = tube(
        [centre + Vector((math.cos(a), 0, math.sin(a))) * (radius + 0.018) for a in np.radians(np.linspace(-112, 68, 14))],
        0.007,
        BRASSY,
        seg=8,
        soft=0,
    )
    o = node(
        "globe",
        [
            ball(radius, mat("#4F9FD8", gloss=0.8, rim=0.3), centre, seg=28),
            *lands,
            meridian,
            lathe(
                [(0, 0), (0.085, 0), (0.085, 0.014), (0.03, 0.032), (0.014, 0.06), (0.022, 0.084), (0, 0.086)],
                mat("#9A6244", gloss=0.5, rim=0.3),
                soft=2,
                seg=20,
            ),
        ],
        reach=0.06,
    )
    hull(o, ((0.085, 0), (0.125, 0.2), (0.1, 0.3), (0.03, 0.355)), "Wood")


def lighthouse():
    red = mat("#E4574C", gloss=0.7, rim=0.3)

    def radius(z):
        return 0.115 - 0.1 * z

    bands = [
        lathe([(radius(z), z), (radius(z + 0.05), z + 0.05), (radius(z + 0.1), z + 0.1)], WHITE if i % 2 else red, soft=0, seg=24)
        for i, z in enumerate(np.arange(5) * 0.1)
    ]
    windows = [ball(0.016, DARK, (0, -radius(z), z), scale=(1, 0.3, 1.4), seg=10) for z in (0.15, 0.35)] + [
        plate(arch(0.05, 0.075, 8), 0.012, DARK, (0, -0.108, 0.02), b=0.004, cell=9)
    ]
    o = node(
        "lighthouse",
        [
            *bands,
            *as_trim(*windows),
            cylinder(0.135, 0.026, mat("#7FA396", gloss=0.4, rim=0.3), seg=24),
            cylinder(0.098, 0.018, DARK, (0, 0, 0.495), b=0.006, seg=24),
            torus((0, 0, 0.55), 0.09, 0.005, BRASSY, n=24),
            *(tube([(x, y, 0.51), (x, y, 0.53), (x, y, 0.55)], 0.004, BRASSY, seg=5, soft=0) for x, y in circle(0.09, 8)),
            cylinder(0.052, 0.085, mat("#FFD34F", gloss=0.9, emit=0.5), (0, 0, 0.51), seg=16),
            lathe([(0, 0.592), (0.072, 0.592), (0.06, 0.62), (0.014, 0.66), (0.016, 0.68), (0, 0.692)], red, soft=2, seg=20),
        ],
        reach=0.06,
    )
    hull(o, ((0.135, 0), (0.085, 0.55), (0.02, 0.69)), "Wood")


def lamp():
    o = node(
        "pocket_lamp",
        [
            lathe(
                [(0, 0), (0.08, 0), (0.08, 0.016), (0.03, 0.04), (0.014, 0.08), (0.014, 0.3), (0.034, 0.33), (0, 0.33)],
                mat("#2F6B6B", gloss=0.4),
                soft=2,
                seg=18,
            ),
            cylinder(0.036, 0.03, BRASSY, (0, 0, 0.32), b=0.006, seg=16),
            *label("IN THE PACK", 0.034, (0, -0.024, 0.22), (75, 0, 0)),
        ],
        reach=0.05,
    )
    node("pocket_lamp_glass", [ball(0.075, mat("#B9B4A4", gloss=0.9, rim=0.4), seg=24)], (0, 0, 0.41), parent=o, reach=0.001)
    hull(o, ((0.08, 0), (0.075, 0.48)), "Metal_Light")


for make in (thimble, door_key, teapot, globe, lighthouse, lamp):
    make()
node("pocket_label", label("FIVE THINGS, FOUR WELLS", 0.03, (0, 0, 0.008), (20, 0, 0)), reach=0.02)
save()
