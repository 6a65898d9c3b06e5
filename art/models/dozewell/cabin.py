"""What Dozewell adds to its cabin: the chute's counter, beside the buttons a portrait of each grown Otto, and his growth chart.

`fittings` stands at the cabin's origin, see common/elevator.py.
"""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PEACH, GINGER, DARK, WHITE = mat(BRASS, gloss=0.9, metal=1), mat("#F2B48C"), mat("#D9662E"), mat(INK), mat("#FFF8EC")
STRAW, VEIL = mat("#E9BE55"), mat("#9FA9B8")
SIDE, OUT, SIZE = 0.282, 0.03, 1.2  # right of the buttons, and in front of the panel's rim


def face():
    """Otto at any age."""
    return [
        plate(circle(0.024, 24), 0.006, PEACH, (0, -0.012, -0.004), b=0.002, cell=9),
        *(ball(1, DARK, (x, -0.0165, 0), scale=(0.0028, 0.0012, 0.0046), seg=10) for x in (-0.008, 0.008)),
        tube([(-0.006, -0.0165, -0.013), (0, -0.0165, -0.0155), (0.006, -0.0165, -0.013)], 0.0011, DARK, seg=5),
    ]


def cowlick(z):
    return plate(
        smooth_line([(-0.007, 0), (-0.003, 0.011), (0.008, 0.017), (0.004, 0.008), (0.007, 0)], 3, closed=True)[:-1],
        0.003,
        GINGER,
        (0, -0.017, z),
        b=0.001,
        cell=9,
    )


def veil():
    return [
        plate(pill(0.05, 0.05, 12), 0.003, VEIL, (0, -0.009, -0.006), b=0.001, cell=9),
        plate(pill(0.064, 0.009), 0.005, WHITE, (0, -0.017, 0.0165), b=0.002, cell=9),
        plate(arch(0.036, 0.018), 0.005, WHITE, (0, -0.016, 0.018), b=0.002, cell=9),
        cowlick(0.034),
    ]


def straw_hat():
    return [
        plate(pill(0.072, 0.011), 0.006, STRAW, (0, -0.018, 0.0155), b=0.002, cell=9),
        plate(arch(0.034, 0.017), 0.005, STRAW, (0, -0.017, 0.018), b=0.002, cell=9),
        plate(rrect(0.034, 0.005, 0.001), 0.002, mat("#B9475C"), (0, -0.0205, 0.0225), b=0.0005, cell=9),
        cowlick(0.034),
    ]


def helmet():
    return [
        torus((0, -0.014, -0.002), 0.031, 0.0046, WHITE, "y", 28),
        plate(rrect(0.012, 0.016, 0.004), 0.006, mat(TOUCH), (0.034, -0.014, -0.002), b=0.002, cell=9),
        cowlick(0.017),
    ]


def growth_chart():
    """One boy, and three ways to grow up, each in the colour of its floor. It hangs between the air conditioning and the chute."""
    mark = set(bpy.data.objects)
    w, h, foot, crown = 0.74, 0.96, -0.27, 0.23
    plate(rrect(w, h, 0.09), 0.03, BRASSY, b=0.012, cell=9)
    as_trim(plate(rrect(w - 0.05, h - 0.05, 0.07), 0.008, mat("#39467A", gloss=0.3), (0, -0.015, 0), b=0.002, cell=9))
    for i in range(17):
        long = 0.05 if i % 4 == 0 else 0.026
        as_trim(cutout(rrect(long, 0.006, 0.002, 1), mat("#9AA3DC"), (0.025 - w / 2 + long / 2 + 0.02, -0.021, 0.047 * i - 0.376)))
    for x, colour, hat in ((-0.18, "#7FB08A", straw_hat), (0.035, "#F0B84E", veil), (0.25, "#6FA3D8", helmet)):
        way = smooth_line([(0.035, foot), (0.035 + 0.1 * (x - 0.035), foot + 0.17), (x, crown - 0.18), (x, crown)], 6)
        as_trim(tube([(a, -0.02, b) for a, b in way], 0.017, mat(colour), seg=6, soft=0))
        as_trim(disc(0.1, 0.006, mat(colour), (x, -0.026, crown), (90, 0, 0), b=0.002, seg=30))
        as_trim(*group([*face(), *hat()], (x, -0.026, crown - 0.014), scale=2.05))
    as_trim(disc(0.12, 0.006, mat("#E98F7A"), (0.035, -0.03, foot), (90, 0, 0), b=0.002, seg=30))
    as_trim(*group([*face(), cowlick(0.017)], (0.035, -0.03, foot), scale=2.5))
    hang_on_drum(new_since(mark), 125, 1.6, 0.045)


def fittings():
    # A leaf of the panel's own housing carries the portraits: without it they would float before the doors.
    x, z, line = SIDE - 0.02, 0.011, rrect(0.2, 0.42, 0.075, 8)
    plate(line, 0.05, mat("#8FA9B8", gloss=0.3), (x, 0.001, z), b=0.015, cell=0.1)
    tube([(x + a, 0, z + b) for a, b in line], 0.009, mat(CREAM, gloss=0.3), closed=True, soft=0, seg=6)
    for i in (2, 3, 4):
        z = 0.122 * i - 0.355
        disc(0.053 * SIZE, 0.016, BRASSY, (SIDE, -OUT, z), (90, 0, 0), b=0.006, seg=30)
        spot(f"portrait_{i}", (SIDE, -OUT - 0.008, z))
    hang_on_drum(list(bpy.data.objects), *BUTTON_PANEL)
    chute_counter()
    marquee()
    growth_chart()
    spots = [o for o in bpy.data.objects if o.type == "EMPTY"]
    base = node("fittings", [o for o in bpy.data.objects if o not in spots], reach=0.12)
    for o in spots:
        o.parent = base


fittings()
for name, hat in (("fisherman", straw_hat), ("keeper", veil), ("astronaut", helmet)):
    node(
        f"portrait_{name}",
        group(as_trim(plate(circle(0.046, 30), 0.006, mat("#BFE3E0"), (0, -0.006, 0), b=0.001, cell=9), *face(), *hat()), scale=SIZE),
    )
save()
