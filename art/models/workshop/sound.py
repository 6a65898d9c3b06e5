"""The sound station: a thing of each substance, a slide, a radio with four beat lamps. The origin is the middle of the bench's top."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING, DARK = mat(BRASS, gloss=0.9, metal=1), mat(CREAM, gloss=0.3), mat(INK, gloss=0.5)
WALNUT, CORAL = mat("#8A5F4E", gloss=0.5), mat("#C9655A", gloss=0.5)
SLOPE = 33  # degrees


def caption(words, x, y, size=0.036):
    return as_trim(text(words, size, DARK, (x, y, 0.002), (0, 0, 0), depth=0.001))


def slide():
    """It runs down along +X, towards a cushion."""
    board = [
        rbox((0.5, 0.22, 0.02), mat("#E9B85A", gloss=0.7, rim=0.2), r=0.008),
        *(rbox((0.5, 0.018, 0.05), CORAL, (0, y, 0.015), r=0.008) for y in (-0.115, 0.115)),
    ]
    legs = [tube([(-0.98, y, 0), (-0.98, y, 0.25)], 0.012, BRASSY, soft=0) for y in (0.13, 0.31)]
    made = node(
        "slide",
        [*group(board, (-0.8, 0.22, 0.135), (0, SLOPE, 0)), *legs, rbox((0.08, 0.28, 0.1), mat(PLUM), (-0.3, 0.22, 0.05), r=0.035, seg=3)],
    )
    collider("box", (0.5, 0.24, 0.02), (-0.8, 0.22, 0.135), (0, SLOPE, 0), parent=made, surface="Wood")
    collider("box", (0.08, 0.28, 0.1), (-0.3, 0.22, 0.05), parent=made, surface="Clothing")
    spot("slide_top", (-0.92, 0.22, 0.3), parent=made)


def radio():
    parts = [
        plate(arch(0.4, 0.42), 0.18, WALNUT, (0.12, 0.26, 0), b=0.02, cell=0.05),
        rbox((0.44, 0.22, 0.03), DARK, (0.12, 0.26, 0.015), r=0.012),
        disc(0.115, 0.01, PIPING, (0.12, 0.168, 0.255), (90, 0, 0)),
        torus((0.12, 0.16, 0.255), 0.115, 0.009, BRASSY, axis="y"),
        *(
            tube([(0.12 + x, 0.156, 0.255 - h), (0.12 + x, 0.156, 0.255 + h)], 0.006, WALNUT, soft=0, seg=6)
            for x, h in ((-0.07, 0.085), (-0.035, 0.105), (0, 0.11), (0.035, 0.105), (0.07, 0.085))
        ),
        *(torus((0.12 + (i - 1.5) * 0.085, 0.168, 0.085), 0.028, 0.005, BRASSY, axis="y", n=20) for i in range(4)),
    ]
    made = node("radio", parts)
    collider("box", (0.4, 0.18, 0.4), (0.12, 0.26, 0.2), parent=made, surface="Wood")
    for i in range(4):
        node(f"lamp_{i + 1}", [ball(0.026, mat("#8A7F8E", flat=True))], (0.12 + (i - 1.5) * 0.085, 0.168, 0.085))


def things():
    rows = [
        (
            "wood",
            "Wood",
            (0.08, 0.08, 0.08),
            [
                rbox((0.08, 0.08, 0.08), mat("#C99A62", gloss=0.35), r=0.012),
                *as_trim(text("A", 0.055, CORAL, (0, -0.041, -0.002), depth=0.002)),
            ],
        ),
        (
            "metal",
            "Metal_Light",
            (0.072, 0.072, 0.1),
            [
                cylinder(0.038, 0.1, mat("#B9C2CC", gloss=0.9, metal=1), (0, 0, -0.05), b=0.004),
                cylinder(0.039, 0.06, CORAL, (0, 0, -0.03), b=0.001),
            ],
        ),
        (
            "plastic",
            "Plastic",
            (0.1, 0.06, 0.05),
            [
                rbox((0.1, 0.06, 0.05), mat("#5FA8D3", gloss=0.8, rim=0.3), r=0.008),
                *(disc(0.014, 0.01, mat("#5FA8D3", gloss=0.8), (x, 0, 0.024), b=0.003, seg=14) for x in (-0.025, 0.025)),
            ],
        ),
        (
            "glass",
            "Glass_Light",
            (0.062, 0.062, 0.14),
            [
                lathe(
                    [(0, 0), (0.033, 0.002), (0.035, 0.02), (0.034, 0.075), (0.013, 0.1), (0.014, 0.13), (0, 0.13)],
                    mat("#6BB39A", gloss=1, rim=0.6),
                    (0, 0, -0.07),
                    soft=2,
                ),
                cylinder(0.01, 0.02, mat(SAND), (0, 0, 0.052), b=0.003, seg=12),
            ],
        ),
        (
            "stone",
            "Stone",
            (0.09, 0.07, 0.056),
            [
                ball(0.05, mat("#8E8A96", gloss=0.15), scale=(1, 0.78, 0.58)),
                ball(0.032, mat("#8E8A96", gloss=0.15), (0.016, 0.004, 0.004), scale=(1, 1, 0.85)),
            ],
        ),
        (
            "cardboard",
            "Cardboard",
            (0.1, 0.08, 0.07),
            [rbox((0.1, 0.08, 0.07), mat("#B98A5E"), r=0.004), rbox((0.024, 0.082, 0.072), PIPING, r=0.003)],
        ),
        (
            "cloth",
            "Clothing",
            (0.09, 0.09, 0.04),
            [rbox((0.095, 0.095, 0.042), mat("#B8607E"), r=0.02, seg=3), ball(0.008, PIPING, (0, 0, 0.02), seg=10)],
        ),
        (
            "goo",
            "Goop",
            (0.075, 0.075, 0.06),
            [
                lathe(
                    [(0, 0), (0.044, 0.002), (0.042, 0.02), (0.032, 0.026), (0.029, 0.05), (0, 0.06)],
                    mat("#9BCB5A", gloss=1, rim=0.5),
                    (0, 0, -0.03),
                    soft=3,
                )
            ],
        ),
    ]
    captions = []
    for i, (name, surface, size, parts) in enumerate(rows):
        x = -0.74 + i * 0.15
        at = (x, -0.1, size[2] / 2 + 0.001)
        collider("box", size, parent=node(name, parts, at), surface=surface)
        captions += caption(name.upper(), x, -0.2, 0.028)
    return captions


slide()
radio()
captions = things()
for name, x in (("big", 0.5), ("mystical", 0.66), ("whimsical", 0.85)):
    spot(f"{name}_place", (x, -0.1, 0))
    captions += caption(name.upper(), x, -0.2, 0.028)
spot("lever_place", (0.66, 0.2, 0))
node("captions", captions + list(caption("STINGERS", 0.68, -0.27)) + list(caption("DROP, THROW, SLIDE", -0.22, -0.27)))
save()
