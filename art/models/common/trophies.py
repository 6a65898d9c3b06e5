"""The two things that the CEO sends for. Each is centred on its origin, upright, and faces +Y.

trophy_key_gem    the key's rubies, which can be made to glow by _EmissionColor
"""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
GOLD = mat("#F3BE45", gloss=1, metal=0.6, rim=0.4, emit=0.08)


def magic_key():
    """26 cm. Its bow is the house's half sun round a ruby, and its bit is a skyline."""
    ruby = mat("#E8486A", gloss=1, rim=0.5)
    parts = [torus((0, 0, 0.066), 0.036, 0.0105, GOLD, "y", 28)]
    for a in np.radians(np.linspace(-10, 190, 7)):
        parts.append(
            ball(1, GOLD, (0.054 * math.cos(a), 0, 0.066 + 0.054 * math.sin(a)), (0, -math.degrees(a), 0), (0.015, 0.007, 0.0085), 10)
        )
    parts.append(
        lathe(
            [
                (0, -0.132),
                (0.011, -0.126),
                (0.009, -0.116),
                (0.009, -0.02),
                (0.015, -0.012),
                (0.009, -0.003),
                (0.011, 0.008),
                (0.02, 0.018),
                (0.01, 0.03),
            ],
            GOLD,
            soft=2,
            seg=14,
        )
    )
    parts += [rbox((w, 0.012, 0.017), GOLD, (w / 2, 0, z), r=0.005) for w, z in ((0.05, -0.108), (0.032, -0.091), (0.044, -0.074))]
    o = node("trophy_key", parts, reach=0.03)
    node(
        "trophy_key_gem",
        [ball(0.027, ruby, scale=(1, 0.55, 1), seg=16), *as_trim(torus((0, 0, -0.078), 0.014, 0.004, ruby, n=16))],
        (0, 0, 0.066),
        parent=o,
        reach=0.01,
    )
    collider("box", (0.125, 0.03, 0.115), (0, 0, 0.078), parent=o, surface="Metal_Light")
    collider("box", (0.03, 0.026, 0.16), (0, 0, -0.052), parent=o, surface="Metal_Light")
    collider("box", (0.05, 0.014, 0.052), (0.025, 0, -0.091), parent=o, surface="Metal_Light")


def puzzle_cube():
    """13 cm. Three layers that are not quite lined up, and a glowing sign on every tile."""
    size, step = 0.13, 0.0425
    colours = ("#D8607A", "#4FA8A0", "#F0B65A", "#8A6FC0", "#6FA8DC", "#8FC070")
    sides = ((0, 0, 0), (0, 0, 90), (0, 0, 180), (0, 0, 270))
    signs = (
        circle(0.008, 12),
        [(-0.009, -0.007), (0.009, -0.007), (0, 0.009)],
        [(x, y - 0.004) for x, y in half_sun(0, 0.01, 8)],
        [(0, -0.01), (0.008, 0), (0, 0.01), (-0.008, 0)],
    )
    shine, rnd, parts = mat("#FFF6D8", emit=1, flat=True), random.Random(6), []

    def tile(x, z, out, rot):
        made = [
            plate(rrect(0.036, 0.036, 0.008, 2), 0.006, mat(rnd.choice(colours), gloss=0.9, rim=0.3), (x, -out, z), b=0.002, cell=9),
            cutout(rnd.choice(signs), shine, (x, -out - 0.0034, z)),
        ]
        return group(list(as_trim(*made)), rot=rot)

    for layer, twist in ((-1, 0), (0, 0), (1, 14)):
        made = [rbox((size, size, step), GOLD, r=0.007, seg=2)]
        made += [part for rot in sides for x in (-step, 0, step) for part in tile(x * 0.97, 0, size / 2, rot)]
        if layer:
            made += [
                part for x in (-step, 0, step) for z in (-step, 0, step) for part in tile(x * 0.97, z * 0.97, step / 2, (-90 * layer, 0, 0))
            ]
        parts += group(made, (0, 0, layer * step), (0, 0, twist))
    collider("box", (size + 0.006,) * 3, parent=node("trophy_cube", parts, reach=0.02), surface="Plastic")


magic_key()
puzzle_cube()
save()
