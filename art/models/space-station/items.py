"""Loose things that the station runs on: two batteries and the reactor's bulb. Upright, facing +Y, each with its origin where it is held."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, DARK = mat(BRASS, gloss=.9, metal=1), mat(INK, gloss=.8, rim=.25)
CHARGE = dict(emit=.9, gloss=.3, keywords=['SWELL'], _SwellAxes=(0, 1, 0))


def gauge(name, parent, y, z, height, width):
    """A bar of light, in front and at the back. It stands on its origin, so that the game can scale it."""
    node(f'{name}_gauge', [rbox((width, .005, height), mat('#A8F25A', **CHARGE), (0, s * y, height / 2), r=.002) for s in (-1, 1)], (0, 0, z), parent=parent, reach=.01)


def gauge_bed(size, y, z):
    """The dark strip behind each of the two bars."""
    return as_trim(*[rbox(size, DARK, (0, s * y, z), r=.003) for s in (-1, 1)])


def empty_mark(y, z, height, width):
    """Shows at the foot of each bar while no light covers it."""
    return as_trim(*[rbox((width, .002, height * .16), mat('#FF4F4F', emit=.5, flat=True), (0, s * (y - .001), z + height * .08), r=.0009) for s in (-1, 1)])


def small_battery():
    """An egg in a bee's colours, with a battery's cap."""
    shell = [(0, -.062), (.026, -.057), (.044, -.034), (.05, -.006), (.046, .022), (.034, .046), (.02, .059), (0, .063)]
    line = smooth_line(shell, 3)

    def belt(low, high, out=.0012):
        inside = [(r, z) for r, z in line if low < z < high]
        return lathe([(r + out, z) for r, z in inside], DARK, soft=0, seg=24)

    o = node('small_battery', [lathe(shell, mat('#FFC94A', gloss=.7, rim=.35), soft=3, seg=24), *as_trim(belt(-.046, -.026), belt(-.009, .009), belt(.026, .043)),
                               cylinder(.013, .014, BRASSY, (0, 0, .058), b=.004, seg=20), cylinder(.02, .008, BRASSY, (0, 0, -.066), b=.003, seg=20),
                               *gauge_bed((.028, .01, .072), .0465, -.006), *empty_mark(.0525, -.036, .06, .018)], reach=.03)
    hull(o, ((.02, -.064), (.045, -.03), (.05, 0), (.04, .038), (.014, .07)), 'Metal_Light')
    gauge('small_battery', o, .0515, -.036, .06, .018)


def big_battery():
    """A blue pill with a cream belt and the station's badge. Above each bar of its gauge there is room for a word."""
    blue, cream = mat('#3F63D0', gloss=.7, rim=.35), mat(CREAM, gloss=.5)
    o = node('big_battery', [cylinder(.052, .19, blue, (0, 0, -.1), b=.02, seg=32), cylinder(.0535, .034, cream, (0, 0, .036), b=.006, seg=32), cylinder(.0535, .014, BRASSY, (0, 0, -.088), b=.004, seg=32),
                             cylinder(.021, .022, BRASSY, (0, 0, .086), b=.006, seg=20), *gauge_bed((.05, .016, .146), .049, -.002), *empty_mark(.058, -.068, .092, .036),
                             *[o for s in (-1, 1) for o in station_badge(.024, (s * .0535, 0, -.02), (0, 0, -s * 90))]], reach=.04)
    hull(o, ((.045, -.1), (.053, -.08), (.053, .075), (.02, .106)), 'Metal_Light')
    gauge('big_battery', o, .057, -.068, .092, .036)
    for i, s in enumerate((-1, 1)):
        spot(f'big_battery_word_{i}', (0, s * .0578, .047), (0, 0, 90 + s * 90), parent=o, width=.044, height=.03)


def reactor_bulb():
    """The game's glowing fruit, upside up, with the station's badge on its collar. The origin is the lower end of its thread."""
    o = spot('reactor_bulb')
    parts = lamp_pear()
    node('reactor_bulb_glass', parts[:1], parent=o, reach=.03)
    node('reactor_bulb_collar', [*parts[1:], *station_badge(.012, (0, .0335, .028))], parent=o, reach=.03)
    hull(o, ((.03, 0), (.056, .09), (.056, .13), (.02, .2)), 'Glass_Light')


small_battery(); big_battery(); reactor_bulb()
save()
