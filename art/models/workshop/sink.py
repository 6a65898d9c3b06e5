"""The Sink station: water, smoke, and what attaches. Each stands on its own origin; the player looks along +Y."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING, DARK = mat(BRASS, gloss=0.9, metal=1), mat(CREAM, gloss=0.4), mat(INK, gloss=0.4)
TEAL, KNOB, MINT = mat("#2F6B6B", gloss=0.4), for_hands(), mat(SNAP, emit=1, flat=True)


def basin():
    enamel = mat("#E9F5EF", gloss=0.8)
    neck = tube(
        [(0, 0.2, 0.04), (0, 0.2, 0.2), (0, 0.19, 0.33), (0, 0.1, 0.4), (0, 0.012, 0.36), (0, 0, 0.32)], 0.016, BRASSY, seg=12, soft=5
    )
    holes = [disc(0.004, 0.002, DARK, (x, y, 0.0135), b=0.001, seg=6) for x, y in [(0, 0), *circle(0.016, 6)]]
    o = node(
        "basin",
        [
            lathe(
                [(0.17, 0), (0.19, 0.02), (0.196, 0.045), (0.186, 0.054), (0.174, 0.042), (0.155, 0.014), (0.08, 0.011), (0, 0.01)],
                enamel,
                soft=3,
                seg=36,
            ),
            torus((0, 0, 0.03), 0.194, 0.005, mat("#8FCFD2", gloss=0.5), n=36),
            disc(0.03, 0.014, BRASSY, b=0.003, seg=16),
            *as_trim(*holes),
            neck,
            cylinder(0.034, 0.07, BRASSY, (0, 0.205, 0), b=0.012, seg=16),
            cylinder(0.023, 0.026, BRASSY, (0, 0, 0.298), b=0.007, seg=16),
        ],
        reach=0.1,
    )
    collider("box", (0.32, 0.32, 0.012), (0, 0, 0.006), parent=o, surface="Stone")
    for a in np.arange(10) * math.pi / 5:
        collider("box", (0.125, 0.02, 0.05), (0.184 * math.sin(a), 0.184 * math.cos(a), 0.025), (0, 0, -math.degrees(a)), o, "Stone")
    spot("basin_spout", (0, 0, 0.298), parent=o)
    spot("basin_drain", (0, 0, 0.014), parent=o)


def cup():
    trim = mat("#CF4A72", gloss=0.7, rim=0.3)
    o = node(
        "cup",
        [
            lathe([(0.043, 0.01), (0.043, 0.1)], mat("#DDF3F5", alpha=0.1, glass=True, gloss=0.7), soft=0, seg=20),
            cylinder(0.047, 0.012, trim, b=0.004, seg=20),
            torus((0, 0, 0.1), 0.043, 0.005, trim, n=20),
        ],
        reach=0.04,
    )
    node("cup_liquid", [cylinder(0.04, 0.08, mat("#FFFFFF", gloss=0.9, rim=0.3), b=0.003, seg=20)], (0, 0, 0.012), parent=o, reach=0.001)
    hull(o, ((0.047, 0), (0.047, 0.105)), "Glass_Light")
    spot("cup_rim", (0, 0, 0.105), parent=o, radius=0.051)


def sponge():
    rnd, coated = random.Random(2), dict(keywords=["COAT"])
    pores = [
        disc(
            rnd.uniform(0.004, 0.008),
            0.001,
            mat("#D9B13C", **coated),
            (x + rnd.uniform(-0.004, 0.004), y + rnd.uniform(-0.005, 0.005), 0.05),
            b=0.0004,
            seg=8,
        )
        for x in (-0.036, -0.012, 0.012, 0.036)
        for y in (-0.015, 0.015)
    ]
    o = node(
        "sponge",
        [
            rbox((0.12, 0.08, 0.04), mat("#FBE06A", rim=0.3, **coated), (0, 0, 0.03), r=0.014, step=0.03),
            rbox((0.122, 0.082, 0.016), mat("#4FA86B", rim=0.3, **coated), (0, 0, 0.008), r=0.007, step=0.04),
            *as_trim(*pores),
        ],
        reach=0.03,
    )
    collider("box", (0.12, 0.08, 0.05), (0, 0, 0.025), parent=o, surface="Clothing")


def canister():
    """Sprays along +Y. The valve is on the player's side, and turns about its Z."""
    o = node(
        "canister",
        [
            lathe(
                [(0, 0), (0.04, 0), (0.048, 0.01), (0.048, 0.06), (0.048, 0.13), (0.036, 0.158), (0.016, 0.168), (0, 0.168)],
                mat("#F57FB4", gloss=0.8, rim=0.3),
                soft=2,
                seg=20,
            ),
            cylinder(0.0495, 0.03, PIPING, (0, 0, 0.03), b=0.004, seg=20),
            cylinder(0.017, 0.034, BRASSY, (0, 0, 0.162), b=0.007, seg=14),
            tube([(0, -0.04, 0.13), (0, -0.085, 0.13)], 0.008, BRASSY, seg=8),
            lathe(
                [(0.008, 0), (0.009, 0.03), (0.02, 0.056), (0.016, 0.056), (0, 0.04)],
                BRASSY,
                (0, 0.008, 0.182),
                (-90, 0, 0),
                soft=1,
                seg=14,
            ),
        ],
        reach=0.04,
    )
    hull(o, ((0.048, 0), (0.048, 0.14), (0.02, 0.195)), "Metal_Light")
    spot("canister_nozzle", (0, 0.064, 0.182), parent=o)
    mount = spot("canister_mount", (0, -0.085, 0.13), (90, 0, 0), parent=o)
    valve = node(
        "canister_valve",
        [
            torus((0, 0, 0.018), 0.026, 0.007, KNOB, n=18),
            cylinder(0.009, 0.026, BRASSY, b=0.003, seg=10),
            *(tube([(0, 0, 0.018), (x, y, 0.018)], 0.0045, KNOB, seg=6) for x, y in circle(0.026, 3)),
        ],
        parent=mount,
        reach=0.02,
    )
    collider("box", (0.06, 0.06, 0.022), (0, 0, 0.017), parent=valve, surface="Plastic")


def pad(name, word, r=0.075):
    """An attach point with its name on the player's side."""
    o = node(name, [disc(r, 0.018, DARK, seg=28), *label(word, 0.026, (0, -r - 0.03, 0.008), (20, 0, 0))], reach=0.03)
    node(name + "_ring", [torus((0, 0, 0), r - 0.013, 0.004, MINT, n=28)], (0, 0, 0.018), parent=o)
    spot(name + "_seat", (0, 0, 0.018), parent=o)
    hull(o, ((r, 0), (r, 0.018)), "Plastic")


def beam():
    """Two posts 0.8 m apart, with a beam between them that only smoke shows."""
    posts = []
    for s in (-1, 1):
        posts += [
            lathe([(0, 0), (0.05, 0), (0.05, 0.014), (0.02, 0.035), (0.012, 0.08), (0.012, 0.51)], TEAL, (s * 0.4, 0, 0), soft=2, seg=14),
            ball(0.036, PIPING, (s * 0.4, 0, 0.53), seg=16),
            cylinder(0.02, 0.022, BRASSY, (s * 0.378, 0, 0.53), (0, -90 * s, 0), b=0.005, seg=14),
            ball(0.014, mat("#FF4F6D", emit=1.2, flat=True), (s * 0.358, 0, 0.53), seg=10),
        ]
    o = node("beam_posts", posts, reach=0.06)
    node(
        "beam",
        [
            tube(
                [(x, 0, 0) for x in np.linspace(-0.35, 0.35, 36)],
                0.014,
                mat("#FF4F6D", keywords=["BEAM"], _Visibility=0, _LaserPower=2),
                seg=8,
                soft=0,
                uv=True,
            )
        ],
        (0, 0, 0.53),
        parent=o,
    )


def lamp():
    o = node(
        "lamp_post",
        [
            lathe(
                [(0, 0), (0.06, 0), (0.06, 0.014), (0.024, 0.035), (0.014, 0.07), (0.02, 0.1), (0.044, 0.115), (0.046, 0.135), (0, 0.135)],
                TEAL,
                soft=2,
                seg=18,
            ),
            disc(0.038, 0.004, DARK, (0, 0, 0.135), b=0.001, seg=18),
        ],
        reach=0.05,
    )
    node("lamp_post_ring", [torus((0, 0, 0), 0.04, 0.004, MINT, n=20)], (0, 0, 0.138), parent=o)
    spot("lamp_post_seat", (0, 0, 0.125), parent=o)
    hull(o, ((0.05, 0), (0.046, 0.138)), "Metal_Light")
    bulb = node(
        "bulb",
        [cylinder(0.024, 0.04, BRASSY, b=0.006, seg=16), *(torus((0, 0, z), 0.024, 0.0035, BRASSY, n=16) for z in (0.012, 0.022, 0.032))],
        reach=0.02,
    )
    node(
        "bulb_glass",
        [
            lathe(
                [(0.022, 0.038), (0.027, 0.055), (0.046, 0.085), (0.044, 0.115), (0.024, 0.135), (0, 0.139)],
                mat("#D9D2B8", gloss=0.9, rim=0.4),
                soft=3,
                seg=20,
            )
        ],
        parent=bulb,
        reach=0.001,
    )
    hull(bulb, ((0.028, 0), (0.046, 0.09), (0.03, 0.135)), "Glass_Light")


def acorn_and_oak():
    brown = mat("#9A6244", gloss=0.3, rim=0.3)
    o = node(
        "acorn",
        [
            lathe(
                [(0, 0.022), (0.026, 0.024), (0.029, 0.045), (0.02, 0.068), (0.005, 0.079), (0, 0.086)],
                mat("#E0A24E", gloss=0.8, rim=0.3),
                soft=3,
                seg=18,
            ),
            scallop(lathe([(0, 0), (0.022, 0), (0.034, 0.016), (0.035, 0.034), (0.028, 0.038)], brown, soft=2, seg=36), 12, 0.05),
        ],
        reach=0.03,
    )
    hull(o, ((0.028, 0), (0.034, 0.035), (0.01, 0.082)), "Wood", 8)
    crown = [
        ball(r, mat(c, gloss=0.3, rim=0.3), at, seg=14)
        for r, c, at in (
            (0.052, "#6BA37A", (0, 0, 0.175)),
            (0.04, "#4E8B6B", (-0.046, 0.006, 0.14)),
            (0.042, "#5C9870", (0.046, -0.004, 0.145)),
            (0.036, "#7DB384", (0, -0.036, 0.135)),
            (0.036, "#4E8B6B", (0, 0.04, 0.14)),
        )
    ]
    nuts = [
        ball(0.007, mat("#E0A24E", gloss=0.8), at, scale=(1, 1, 1.3), seg=8)
        for at in ((-0.05, -0.032, 0.13), (0.044, -0.045, 0.15), (-0.008, -0.048, 0.19))
    ]
    o = node(
        "oak",
        [lathe([(0, 0), (0.045, 0), (0.04, 0.01), (0.018, 0.025), (0.014, 0.07), (0.02, 0.125)], brown, soft=2, seg=12), *crown, *nuts],
        reach=0.06,
    )
    hull(o, ((0.045, 0), (0.075, 0.14), (0.035, 0.22)), "Wood", 8)


for make in (basin, cup, sponge, canister, beam, lamp, acorn_and_oak):
    make()
pad("pad_then", "THEN")
pad("pad_now", "NOW")
pad("pad_fog", "FOG")
for word in ("TAP", "HONEY", "30 YEARS"):
    node("label_" + word.split()[-1].lower(), label(word, 0.026, (0, 0, 0.008), (20, 0, 0)), reach=0.02)
save()
