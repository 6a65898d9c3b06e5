"""What the player can put on. A hat's origin is the centre of its opening, that of the glasses their bridge; all face +Y, as their wearer
does."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, BERRY = mat(BRASS, gloss=0.9, metal=1), mat("#CF4A72", gloss=0.8, rim=0.3)


def boater():
    straw, plait = mat("#F2CF7C", gloss=0.3, rim=0.3), mat("#D9AE5A", gloss=0.3)
    shell = [
        (0, 0.075),
        (0.08, 0.075),
        (0.086, 0.06),
        (0.088, 0.004),
        (0.1, -0.002),
        (0.15, -0.004),
        (0.176, -0.002),
        (0.18, 0.004),
        (0.174, 0.009),
        (0.11, 0.01),
        (0.099, 0.018),
        (0.097, 0.075),
        (0.09, 0.089),
        (0.05, 0.092),
        (0, 0.092),
    ]
    bow = [ball(0.022, BERRY, (0.102, y, 0.034), (0, 0, 0), (0.35, 1.1, 0.75), 12) for y in (-0.022, 0.022)] + [
        ball(0.011, BERRY, (0.106, 0, 0.034), seg=10)
    ]
    plaits = [
        torus((0, 0, z), r, 0.0012, plait, n=40)
        for r, z in ((0.125, -0.003), (0.145, -0.004), (0.162, -0.004), (0.13, 0.01), (0.155, 0.0095))
    ]
    o = node(
        "boater",
        [
            lathe(shell, straw, seg=40, soft=1),
            lathe([(0.098, 0.014), (0.102, 0.018), (0.101, 0.05), (0.097, 0.054)], BERRY, seg=40, soft=0),
            *bow,
            *as_trim(*plaits, torus((0, 0, 0.003), 0.179, 0.005, BERRY, n=40)),
        ],
        reach=0.06,
    )
    hull(o, ((0.178, -0.004), (0.178, 0.01)), "Clothing", 12)
    hull(o, ((0.1, 0.01), (0.095, 0.092)), "Clothing")


def glasses():
    o = spot("glasses")
    lens = mat("#FF9EC0", alpha=0.22, glass=True, gloss=0.9)
    parts = [tube([(-0.012, 0, 0.006), (0, 0.002, 0.012), (0.012, 0, 0.006)], 0.004, BRASSY, seg=8)]
    for s in (-1, 1):
        parts += [
            torus((s * 0.046, 0, 0), 0.034, 0.0065, BERRY, "y", 28),
            ball(0.033, lens, (s * 0.046, 0, 0), scale=(1, 0.1, 1), seg=20),
            ball(0.006, BRASSY, (s * 0.084, 0.002, 0.008), seg=10),
            tube(
                [(s * 0.082, 0, 0.008), (s * 0.092, -0.03, 0.008), (s * 0.092, -0.11, 0.006), (s * 0.086, -0.135, -0.016)],
                0.0042,
                BERRY,
                seg=8,
                soft=3,
            ),
        ]
    node("glasses_frame", parts, parent=o, reach=0.02)
    collider("box", (0.175, 0.024, 0.082), (0, -0.004, 0), parent=o, surface="Plastic")
    for s in (-1, 1):
        collider("box", (0.012, 0.125, 0.02), (s * 0.09, -0.075, 0.002), parent=o, surface="Plastic")

    # 5 cm before the eyes the view is 12.4 by 7 cm: the rim shows in its corners, and rises a little over the nose.
    half = [
        (0, -0.0325),
        (0.006, -0.034),
        (0.014, -0.0385),
        (0.036, -0.0385),
        (0.055, -0.032),
        (0.0645, -0.012),
        (0.0645, 0.014),
        (0.055, 0.0315),
        (0.034, 0.037),
        (0.012, 0.0365),
        (0, 0.035),
    ]
    outline = [(x * 0.98, 0, z * 0.96) for x, z in half + [(-x, z) for x, z in half[-2:0:-1]]]
    node("glasses_worn", as_trim(tube(outline, 0.0022, BERRY, seg=8, soft=4, closed=True)), parent=o)


def party_hat():
    """From somebody's leaving do."""
    bands = [
        lathe(
            [(0.092 * (1 - i / 5), 0.046 * i), (0.092 * (1 - (i + 1) / 5), 0.046 * (i + 1))],
            mat(("#4FA8A0", "#FFF1D6")[i % 2], gloss=0.6, rim=0.3),
            soft=0,
            seg=24,
        )
        for i in range(5)
    ]
    frill = [ball(0.016, BERRY, (x, y, 0.004), seg=8) for x, y in circle(0.092, 18)]
    o = node(
        "party_hat",
        [
            *bands,
            lathe([(0, 0.2), (0.09, 0)], mat("#3A7F7A"), soft=0, seg=24),
            *frill,
            ball(0.026, mat("#F7C65B", rim=0.4), (0, 0, 0.235), seg=12),
        ],
        reach=0.04,
    )
    hull(o, ((0.1, -0.008), (0.02, 0.25)), "Cardboard")


boater()
glasses()
party_hat()
save()
