"""What Dozewell adds to its cabin: the chute's counter, and beside the buttons a portrait of each grown Otto.

`fittings` stands at the cabin's origin, see common/elevator.py.
"""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PEACH, GINGER, DARK, WHITE = mat(BRASS, gloss=.9, metal=1), mat('#F2B48C'), mat('#D9662E'), mat(INK), mat('#FFF8EC')
STRAW, VEIL = mat('#E9BE55'), mat('#9FA9B8')
SIDE, OUT, SIZE = .282, .03, 1.2                                             # right of the buttons, and in front of the panel's rim


def face():
    """Otto at any age."""
    return [plate(circle(.024, 24), .006, PEACH, (0, -.012, -.004), b=.002, cell=9), *(ball(1, DARK, (x, -.0165, 0), scale=(.0028, .0012, .0046), seg=10) for x in (-.008, .008)),
            tube([(-.006, -.0165, -.013), (0, -.0165, -.0155), (.006, -.0165, -.013)], .0011, DARK, seg=5)]


def cowlick(z):
    return plate(smooth_line([(-.007, 0), (-.003, .011), (.008, .017), (.004, .008), (.007, 0)], 3, closed=True)[:-1], .003, GINGER, (0, -.017, z), b=.001, cell=9)


def veil():
    return [plate(pill(.05, .05, 12), .003, VEIL, (0, -.009, -.006), b=.001, cell=9), plate(pill(.064, .009), .005, WHITE, (0, -.017, .0165), b=.002, cell=9),
            plate(arch(.036, .018), .005, WHITE, (0, -.016, .018), b=.002, cell=9), cowlick(.034)]


def straw_hat():
    return [plate(pill(.072, .011), .006, STRAW, (0, -.018, .0155), b=.002, cell=9), plate(arch(.034, .017), .005, STRAW, (0, -.017, .018), b=.002, cell=9),
            plate(rrect(.034, .005, .001), .002, mat('#B9475C'), (0, -.0205, .0225), b=.0005, cell=9), cowlick(.034)]


def helmet():
    return [torus((0, -.014, -.002), .031, .0046, WHITE, 'y', 28), plate(rrect(.012, .016, .004), .006, mat(TOUCH), (.034, -.014, -.002), b=.002, cell=9), cowlick(.017)]


def fittings():
    for i in (2, 3, 4):
        z = .122 * i - .355
        tube([(.19, 0, z), (SIDE, 0, z), (SIDE, -OUT, z)], .008, BRASSY, seg=8)
        disc(.053 * SIZE, .016, BRASSY, (SIDE, -OUT, z), (90, 0, 0), b=.006, seg=30)
        spot(f'portrait_{i}', (SIDE, -OUT - .008, z))
    hang_on_drum(list(bpy.data.objects), *BUTTON_PANEL)
    chute_counter()
    marquee()
    spots = [o for o in bpy.data.objects if o.type == 'EMPTY']
    base = node('fittings', [o for o in bpy.data.objects if o not in spots], reach=.12)
    for o in spots:
        o.parent = base


fittings()
for name, hat in (('fisherman', straw_hat), ('keeper', veil), ('astronaut', helmet)):
    node(f'portrait_{name}', group(as_trim(plate(circle(.046, 30), .006, mat('#BFE3E0'), (0, -.006, 0), b=.001, cell=9), *face(), *hat()), scale=SIZE))
save()
