"""Loose things that the station runs on: two batteries and the reactor's bulb. Upright, facing +Y, each with its origin where it is
held."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, DARK = mat(BRASS, gloss=0.9, metal=1), mat(INK, gloss=0.8, rim=0.25)
CHARGE = dict(emit=0.9, gloss=0.3, keywords=["SWELL"], _SwellAxes=(0, 1, 0))


def gauge(name, parent, y, z, height, width):
    """A bar of light, in front and at the back. It stands on its origin, so that the game can scale it."""
    node(
        f"{name}_gauge",
        [rbox((width, 0.005, height), mat("#A8F25A", **CHARGE), (0, s * y, height / 2), r=0.002) for s in (-1, 1)],
        (0, 0, z),
        parent=parent,
        reach=0.01,
    )


def gauge_bed(size, y, z):
    """The dark strip behind each of the two bars."""
    return as_trim(*[rbox(size, DARK, (0, s * y, z), r=0.003) for s in (-1, 1)])


def empty_mark(y, z, height, width):
    """Shows at the foot of each bar while no light covers it."""
    return as_trim(
        *[
            rbox((width, 0.002, height * 0.16), mat("#FF4F4F", emit=0.5, flat=True), (0, s * (y - 0.001), z + height * 0.08), r=0.0009)
            for s in (-1, 1)
        ]
    )


def small_battery():
    """An egg in a bee's colours, with a battery's cap."""
    shell = [(0, -0.062), (0.026, -0.057), (0.044, -0.034), (0.05, -0.006), (0.046, 0.022), (0.034, 0.046), (0.02, 0.059), (0, 0.063)]
    line = smooth_line(shell, 3)

    def belt(low, high, out=0.0012):
        inside = [(r, z) for r, z in line if low < z < high]
        return lathe([(r + out, z) for r, z in inside], DARK, soft=0, seg=24)

    o = node(
        "small_battery",
        [
            lathe(shell, mat("#FFC94A", gloss=0.7, rim=0.35), soft=3, seg=24),
            *as_trim(belt(-0.046, -0.026), belt(-0.009, 0.009), belt(0.026, 0.043)),
            cylinder(0.013, 0.014, BRASSY, (0, 0, 0.058), b=0.004, seg=20),
            cylinder(0.02, 0.008, BRASSY, (0, 0, -0.066), b=0.003, seg=20),
            *gauge_bed((0.028, 0.01, 0.072), 0.0465, -0.006),
            *empty_mark(0.0525, -0.036, 0.06, 0.018),
        ],
        reach=0.03,
    )
    hull(o, ((0.02, -0.064), (0.045, -0.03), (0.05, 0), (0.04, 0.038), (0.014, 0.07)), "Metal_Light")
    gauge("small_battery", o, 0.0515, -0.036, 0.06, 0.018)


def big_battery():
    """A blue pill with a cream belt and the station's badge. Above each bar of its gauge there is room for a word."""
    blue, cream = mat("#3F63D0", gloss=0.7, rim=0.35), mat(CREAM, gloss=0.5)
    o = node(
        "big_battery",
        [
            cylinder(0.052, 0.19, blue, (0, 0, -0.1), b=0.02, seg=32),
            cylinder(0.0535, 0.034, cream, (0, 0, 0.036), b=0.006, seg=32),
            cylinder(0.0535, 0.014, BRASSY, (0, 0, -0.088), b=0.004, seg=32),
            cylinder(0.021, 0.022, BRASSY, (0, 0, 0.086), b=0.006, seg=20),
            *gauge_bed((0.05, 0.016, 0.146), 0.049, -0.002),
            *empty_mark(0.058, -0.068, 0.092, 0.036),
            *[o for s in (-1, 1) for o in station_badge(0.024, (s * 0.0535, 0, -0.02), (0, 0, -s * 90))],
        ],
        reach=0.04,
    )
    hull(o, ((0.045, -0.1), (0.053, -0.08), (0.053, 0.075), (0.02, 0.106)), "Metal_Light")
    gauge("big_battery", o, 0.057, -0.068, 0.092, 0.036)
    for i, s in enumerate((-1, 1)):
        spot(f"big_battery_word_{i}", (0, s * 0.0578, 0.047), (0, 0, 90 + s * 90), parent=o, width=0.044, height=0.03)


def reactor_bulb():
    """The game's glowing fruit, upside up, with the station's badge on its collar. The origin is the lower end of its thread."""
    o = spot("reactor_bulb")
    parts = lamp_pear()
    node("reactor_bulb_glass", parts[:1], parent=o, reach=0.03)
    node("reactor_bulb_collar", [*parts[1:], *station_badge(0.012, (0, 0.0335, 0.028))], parent=o, reach=0.03)
    hull(o, ((0.03, 0), (0.056, 0.09), (0.056, 0.13), (0.02, 0.2)), "Glass_Light")


small_battery()
big_battery()
reactor_bulb()
save()
