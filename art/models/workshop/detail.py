"""Exhibits of the detail station, each built around its own origin: a lighthouse in three levels of detail, kit pieces, a cell, a jar."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING, DARK = mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.3), mat(INK, gloss=.5)
ROOF, TEAL, ROCK, LAMP = mat('#C9655A', gloss=.5), mat('#2F6B6B', gloss=.5), mat('#9A8F9E', gloss=.2), mat('#FFD166', emit=1.0)
WALLS = ('#E3B3A2', '#A9C6BA', '#EBCF96', '#A9BFCE', '#D9A5B8', '#F3E3C8')


def lighthouse(name, seg, at):
    """The same outline at every level; seg is the number of sides, and decides which small parts it has."""
    radius = lambda z: .085 - (z - .05) * .1
    parts = [lathe([(.15, 0), (.135, .035), (.1, .05), (0, .05)], ROCK, soft=0, seg=seg)]
    for i in range(4):
        z0, z1 = .05 + i * .075, .125 + i * .075
        parts.append(lathe([(radius(z0), z0), (radius(z1), z1)], ROOF if i % 2 else PIPING, soft=0, seg=seg))
    parts += [lathe([(.055, .35), (.085, .365), (.085, .375), (0, .375)], TEAL, soft=0, seg=seg), lathe([(.042, .375), (.042, .44)], LAMP, soft=0, seg=seg),
              lathe([(0, .44), (.068, .44), (.035, .48), (0, .5)], ROOF, soft=0, seg=seg)]
    around = lambda n, r: [(r * math.cos(a), r * math.sin(a)) for a in np.linspace(0, 2 * math.pi, n, endpoint=False)]
    if seg > 6:
        parts += [plate(arch(.04, .062, 6), .02, TEAL, (0, -.076, .05), b=.003, cell=9), ball(.011, BRASSY, (0, 0, .505), seg=8)]
    if seg > 12:
        parts += [torus((0, 0, .405), .08, .003, BRASSY, n=24), *(tube([(x, y, .375), (x, y, .405)], .0025, BRASSY, soft=0, seg=5) for x, y in around(14, .08)),
                  *(tube([(x, y, .375), (x, y, .44)], .003, DARK, soft=0, seg=5) for x, y in around(8, .043)),
                  *(ball(.012, LAMP, (0, .003 - radius(z), z), scale=(1, .5, 1.3), seg=10) for z in (.165, .24, .315)),
                  *(ball(.02 + .005 * (i % 3), ROCK, (x, y, .022), scale=(1, 1, .8), seg=10) for i, (x, y) in enumerate(around(11, .135)))]
    node(name, parts, at)


def house(number):
    """No two are alike, so instancing can't draw them together."""
    height, wall = .1 + .022 * (number * 2 % 5), mat(WALLS[number], gloss=.3)
    parts = [rbox((.095, .09, height), wall, (0, 0, height / 2), r=.008), plate([(-.056, 0), (.056, 0), (0, .05)], .1, TEAL if number % 2 else ROOF, (0, 0, height - .004), b=.005, cell=9),
             *as_trim(plate(arch(.026, .042, 8), .004, DARK, (.018 * (number % 3 - 1), -.045, 0), b=.001, cell=9),
                      *(plate(rrect(.02, .022, .005, 2), .004, LAMP, (x, -.045, z), b=.001, cell=9) for x in (-.022, .022) for z in np.arange(.068, height - .02, .036)))]
    node(f'house_{number + 1}', parts, (1 + number * .4, 0, 0))


def cell():
    """Stands upright, open towards -Y, with its corners at top and bottom."""
    hexagon = lambda r: [(r * math.sin(a), r * math.cos(a)) for a in np.radians(range(360, 0, -60))]
    node('cell', [plate(hexagon(.045), .04, mat('#EBC36B', gloss=.4), b=.003, hole=hexagon(.035), cell=9), cutout(hexagon(.038), mat('#D98A2B', gloss=.9, emit=.25), (0, .002, 0))], (0, 1, 0))


def jar():
    node('jar', [disc(.085, .025, TEAL), lathe([(.072, .025), (.072, .17), (.05, .215), (0, .23)], mat('#3A3560', alpha=.45, glass=True, gloss=.9), soft=3),
                 ball(.014, BRASSY, (0, 0, .24), seg=10)], (1, 1, 0))


def board():
    """The readout. Its text goes on the spot in front."""
    parts = [plate(rrect(.9, .38, .06), .03, BRASSY, (0, 0, .36), b=.012, cell=9), *as_trim(plate(rrect(.85, .33, .04), .02, DARK, (0, -.01, .36), b=.006, cell=9)),
             *(o for x in (-.36, .36) for o in (tube([(x, .02, 0), (x, .02, .2)], .01, BRASSY), disc(.045, .018, DARK, (x, .02, 0))))]
    spot('readout', (0, -.024, .36), parent=node('board', parts, (2, 1, 0)))


for i, (level, sides) in enumerate((('high', 28), ('mid', 10), ('low', 6))):
    lighthouse(f'lighthouse_{level}', sides, (-1 - i, 0, 0))
for i in range(len(WALLS)):
    house(i)
cell(); jar(); board()
save()
