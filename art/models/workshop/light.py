"""Lamps, a television, a neon sign and a fog machine on a bench. The origin is the middle of the bench's top."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING, DARK = mat(BRASS, gloss=0.9, metal=1), mat(CREAM, gloss=0.3), mat(INK, gloss=0.5)
DEEP, PLUM, CABINET = mat("#2F6B6B", gloss=0.5), mat("#7B4A66", gloss=0.5), mat("#C9796A", gloss=0.6)
TOP = 0.006  # the mat's height


def bench():
    """The mat is finely divided, since lamps are lit at the vertices. The game bakes the furniture's shade into it."""
    node("runner", as_trim(panel(2.0, 0.52, mat("#C9C2B4"), rot=(0, 0, 0), step=0.025)), (0, 0.1, TOP))
    parts = [tube([(x, y + 0.1, TOP) for x, y in rrect(2.0, 0.52, 0.01, 2)], 0.007, PIPING, closed=True, soft=0, seg=6)]
    for word, x in (("DUSK", -0.42), ("NIGHT", -0.06), ("DULL", 0.3)):
        parts += label(word, 0.032, (x + 0.15, -0.26, 0.004), (0, 0, 0))
        spot(f"{word.lower()}_place", (x, -0.26, 0))
    node("trim", parts)


def television():
    made = node(
        "television",
        [
            rbox((0.48, 0.2, 0.35), CABINET, (0, 0, 0.215), r=0.04, step=0.08),
            *(cylinder(0.018, 0.05, BRASSY, (x, y, 0), b=0.004, seg=10) for x in (-0.17, 0.17) for y in (-0.05, 0.05)),
            tube([(x - 0.04, -0.102, z + 0.215) for x, z in rrect(0.336, 0.256, 0.02)], 0.013, PIPING, closed=True, soft=0, seg=8),
            *(disc(0.022, 0.012, BRASSY, (0.187, -0.1, z), (90, 0, 0), b=0.004, seg=14) for z in (0.3, 0.24)),
            *(tube([(0.167, -0.1, z), (0.207, -0.1, z)], 0.004, DARK, seg=6) for z in (0.12, 0.145, 0.17)),
        ],
        (0, 0.25, TOP),
    )
    collider("box", (0.48, 0.2, 0.39), (0, 0, 0.195), parent=made, surface="Wood")
    spot("screen_place", (-0.04, -0.104, 0.215), parent=made)
    spot("screen_light", (-0.04, -0.24, 0.17), parent=made)


def neon_sign():
    board = node(
        "neon",
        [
            plate(rrect(0.5, 0.2, 0.08), 0.03, mat("#2A2350", gloss=0.4), b=0.01, cell=0.05),
            *(tube([(x, 0.02, -0.55), (x, 0.02, 0)], 0.008, BRASSY, seg=8) for x in (-0.15, 0.15)),
            *as_trim(text("GLOW", 0.14, mat("#5A4470"), (0, -0.016, 0), depth=0.001)),
        ],
        (-0.04, 0.36, 0.56),
    )
    collider("box", (0.5, 0.06, 0.2), parent=board, surface="Metal_Light")
    node(
        "neon_tubes",
        as_trim(
            text("GLOW", 0.14, mat("#FF7AB8", emit=1.2), (0, -0.024, 0), depth=0.002, b=0.002),
            tube([(x, -0.02, z) for x, z in rrect(0.46, 0.165, 0.065)], 0.005, mat("#3BC9F0", emit=1.2), closed=True, soft=0, seg=6),
        ),
        parent=board,
    )
    spot("neon_light", (0, -0.16, 0.05), parent=board)


def lantern():
    made = node(
        "lantern",
        [
            lathe([(0, 0), (0.075, 0), (0.075, 0.03), (0.05, 0.05), (0, 0.05)], DEEP, soft=2),
            lathe([(0, 0.19), (0.07, 0.19), (0.05, 0.225), (0.015, 0.25), (0, 0.252)], DEEP, soft=2),
            *(
                tube([(0.05 * x, 0.05 * y, 0.04), (0.062 * x, 0.062 * y, 0.12), (0.05 * x, 0.05 * y, 0.195)], 0.005, BRASSY, seg=6)
                for x in (-0.7, 0.7)
                for y in (-0.7, 0.7)
            ),
            torus((0, 0, 0.275), 0.028, 0.005, BRASSY, axis="y", n=16),
            cylinder(0.02, 0.04, PIPING, (0, 0, 0.05), b=0.004, seg=12),
            *as_trim(lathe([(0, 0.09), (0.02, 0.108), (0.014, 0.14), (0, 0.172)], mat("#FFC247", emit=1.4), seg=12)),
        ],
        (-0.76, 0.14, TOP),
    )
    collider("box", (0.14, 0.14, 0.25), (0, 0, 0.125), parent=made, surface="Metal_Light")
    spot("lantern_light", (0, -0.03, 0.15), parent=made)


def brass_ball():
    node("stand", [lathe([(0, 0), (0.07, 0), (0.065, 0.02), (0.03, 0.04), (0.045, 0.07), (0, 0.07)], PLUM, soft=3)], (-0.46, 0.1, TOP))
    made = node("brass_ball", [ball(0.085, mat(BRASS, gloss=1, metal=1), seg=32)], (-0.46, 0.1, 0.155))
    collider("sphere", (0.17, 0.17, 0.17), parent=made, surface="Metal_Light")


def fog_machine():
    made = node(
        "fog_machine",
        [
            rbox((0.26, 0.2, 0.2), DEEP, (0, 0, 0.1), r=0.04, step=0.06),
            torus((0, 0, 0.2), 0.05, 0.008, PIPING, n=20),
            lathe([(0.032, 0.19), (0.03, 0.25), (0.06, 0.31), (0.066, 0.315), (0.02, 0.28), (0, 0.28)], BRASSY, soft=2, seg=20),
            *label("FOG", 0.05, (0, -0.102, 0.1)),
            disc(0.075, 0.014, DARK, (-0.02, -0.25, 0)),
        ],
        (0.48, 0.2, TOP),
    )
    collider("box", (0.26, 0.2, 0.2), (0, 0, 0.1), parent=made, surface="Metal_Light")
    hose = mat("#8A7F8E", gloss=0.6, keywords=["FILL", "FILL_BY_VISIBILITY"])
    node(
        "hose",
        [
            tube(
                [(0.05, -0.25, 0.016), (0.17, -0.2, 0.016), (0.23, -0.06, 0.05), (0.2, 0.02, 0.12), (0.12, 0.02, 0.12)],
                0.016,
                hose,
                uv=True,
            )
        ],
        parent=made,
    )
    node("canister_ring", [torus((0, 0, 0), 0.06, 0.004, mat("#5FF0CF", emit=0.6), n=24)], (-0.02, -0.25, 0.015), parent=made)
    spot("canister_place", (-0.02, -0.25, 0.09), parent=made)
    spot("nozzle", (0, 0, 0.31), parent=made)


def canister():
    can = node(
        "fog_can",
        [
            cylinder(0.045, 0.13, mat("#F08CB4", gloss=0.8, rim=0.4), (0, 0, -0.075), b=0.015),
            cylinder(0.018, 0.024, BRASSY, (0, 0, 0.052), b=0.005, seg=12),
            *(torus((0, 0, z), 0.045, 0.004, PIPING, n=20) for z in (-0.04, 0.02)),
        ],
    )
    collider("box", (0.08, 0.08, 0.15), parent=can, surface="Metal_Light")


bench()
television()
neon_sign()
lantern()
brass_ball()
fog_machine()
spot("dusk_light", (-1.0, 0.2, 0.9))
spot("canister_start", (0.66, -0.22, 0.076))
loose = [o for o in bpy.context.scene.objects if not o.parent]
things = spot("things")
for o in loose:
    o.parent = things
canister()
save()
