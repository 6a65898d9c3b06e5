"""Exhibits of the detail station, each built around its own origin: a lighthouse in three levels of detail, kit pieces, a cell, a jar."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING, DARK = mat(BRASS, gloss=0.9, metal=1), mat(CREAM, gloss=0.3), mat(INK, gloss=0.5)
ROOF, TEAL, ROCK, LAMP = mat("#C9655A", gloss=0.5), mat("#2F6B6B", gloss=0.5), mat("#9A8F9E", gloss=0.2), mat("#FFD166", emit=1.0)
WALLS = ("#E3B3A2", "#A9C6BA", "#EBCF96", "#A9BFCE", "#D9A5B8", "#F3E3C8")


def lighthouse(name, seg, at):
    """The same outline at every level; seg is the number of sides, and decides which small parts it has."""
    radius = lambda z: 0.085 - (z - 0.05) * 0.1
    parts = [lathe([(0.15, 0), (0.135, 0.035), (0.1, 0.05), (0, 0.05)], ROCK, soft=0, seg=seg)]
    for i in range(4):
        z0, z1 = 0.05 + i * 0.075, 0.125 + i * 0.075
        parts.append(lathe([(radius(z0), z0), (radius(z1), z1)], ROOF if i % 2 else PIPING, soft=0, seg=seg))
    parts += [
        lathe([(0.055, 0.35), (0.085, 0.365), (0.085, 0.375), (0, 0.375)], TEAL, soft=0, seg=seg),
        lathe([(0.042, 0.375), (0.042, 0.44)], LAMP, soft=0, seg=seg),
        lathe([(0, 0.44), (0.068, 0.44), (0.035, 0.48), (0, 0.5)], ROOF, soft=0, seg=seg),
    ]
    around = lambda n, r: [(r * math.cos(a), r * math.sin(a)) for a in np.linspace(0, 2 * math.pi, n, endpoint=False)]
    if seg > 6:
        parts += [plate(arch(0.04, 0.062, 6), 0.02, TEAL, (0, -0.076, 0.05), b=0.003, cell=9), ball(0.011, BRASSY, (0, 0, 0.505), seg=8)]
    if seg > 12:
        parts += [
            torus((0, 0, 0.405), 0.08, 0.003, BRASSY, n=24),
            *(tube([(x, y, 0.375), (x, y, 0.405)], 0.0025, BRASSY, soft=0, seg=5) for x, y in around(14, 0.08)),
            *(tube([(x, y, 0.375), (x, y, 0.44)], 0.003, DARK, soft=0, seg=5) for x, y in around(8, 0.043)),
            *(ball(0.012, LAMP, (0, 0.003 - radius(z), z), scale=(1, 0.5, 1.3), seg=10) for z in (0.165, 0.24, 0.315)),
            *(ball(0.02 + 0.005 * (i % 3), ROCK, (x, y, 0.022), scale=(1, 1, 0.8), seg=10) for i, (x, y) in enumerate(around(11, 0.135))),
        ]
    node(name, parts, at)


def house(number):
    """No two are alike, so instancing can't draw them together."""
    height, wall = 0.1 + 0.022 * (number * 2 % 5), mat(WALLS[number], gloss=0.3)
    parts = [
        rbox((0.095, 0.09, height), wall, (0, 0, height / 2), r=0.008),
        plate([(-0.056, 0), (0.056, 0), (0, 0.05)], 0.1, TEAL if number % 2 else ROOF, (0, 0, height - 0.004), b=0.005, cell=9),
        *as_trim(
            plate(arch(0.026, 0.042, 8), 0.004, DARK, (0.018 * (number % 3 - 1), -0.045, 0), b=0.001, cell=9),
            *(
                plate(rrect(0.02, 0.022, 0.005, 2), 0.004, LAMP, (x, -0.045, z), b=0.001, cell=9)
                for x in (-0.022, 0.022)
                for z in np.arange(0.068, height - 0.02, 0.036)
            ),
        ),
    ]
    node(f"house_{number + 1}", parts, (1 + number * 0.4, 0, 0))


def cell():
    """Stands upright, open towards -Y, with its corners at top and bottom."""
    hexagon = lambda r: [(r * math.sin(a), r * math.cos(a)) for a in np.radians(range(360, 0, -60))]
    node(
        "cell",
        [
            plate(hexagon(0.045), 0.04, mat("#EBC36B", gloss=0.4), b=0.003, hole=hexagon(0.035), cell=9),
            cutout(hexagon(0.038), mat("#D98A2B", gloss=0.9, emit=0.25), (0, 0.002, 0)),
        ],
        (0, 1, 0),
    )


def jar():
    node(
        "jar",
        [
            disc(0.085, 0.025, TEAL),
            lathe([(0.072, 0.025), (0.072, 0.17), (0.05, 0.215), (0, 0.23)], mat("#3A3560", alpha=0.45, glass=True, gloss=0.9), soft=3),
            ball(0.014, BRASSY, (0, 0, 0.24), seg=10),
        ],
        (1, 1, 0),
    )


def board():
    """The readout. Its text goes on the spot in front."""
    parts = [
        plate(rrect(0.9, 0.38, 0.06), 0.03, BRASSY, (0, 0, 0.36), b=0.012, cell=9),
        *as_trim(plate(rrect(0.85, 0.33, 0.04), 0.02, DARK, (0, -0.01, 0.36), b=0.006, cell=9)),
        *(o for x in (-0.36, 0.36) for o in (tube([(x, 0.02, 0), (x, 0.02, 0.2)], 0.01, BRASSY), disc(0.045, 0.018, DARK, (x, 0.02, 0)))),
    ]
    spot("readout", (0, -0.024, 0.36), parent=node("board", parts, (2, 1, 0)))


for i, (level, sides) in enumerate((("high", 28), ("mid", 10), ("low", 6))):
    lighthouse(f"lighthouse_{level}", sides, (-1 - i, 0, 0))
for i in range(len(WALLS)):
    house(i)
cell()
jar()
board()
save()
