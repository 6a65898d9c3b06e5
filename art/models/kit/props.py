"""Loose items that several rooms share."""
import math

import numpy as np

from .materials import BRASS, CREAM, INK, mat, rgb
from .objects import as_trim, group
from .outlines import smooth_line, smoothstep
from .primitives import ball, cylinder, lathe, leaf, plate, rbox, text, torus, tube


# loose things, real size, standing on z = 0. ghost=material turns every part into the see-through preview
def mug(hexa='#FFF4E0', band='#D98E7E', seg=32):
    M, B = mat(hexa, gloss=.7, rim=.3), mat(band, gloss=.5)
    return [lathe([(0, 0), (.036, 0), (.046, .008), (.048, .05), (.049, .092), (.0455, .098), (.042, .092), (.041, .05), (.038, .016), (0, .014)], M, soft=3 if seg > 24 else 2, seg=seg),
            tube([(-.0525, 0, .077), (-.078, 0, .073), (-.08, 0, .035), (-.0515, 0, .027)], .0078, M, seg=10 if seg > 24 else 8, soft=6 if seg > 24 else 4), lathe([(.0485, .036), (.0505, .041), (.051, .056), (.0495, .062)], B, soft=1, seg=seg)]


def lamp_pear(ghost=None):
    """Glowing fruit on a ribbed collar: the game's light bulb."""
    g, c, r, s = (ghost,) * 4 if ghost else (mat('#FFD34F', gloss=.9, emit=.5, rim=.5), mat('#3F63D0', gloss=.6, rim=.3), mat('#DDE3FF', gloss=.5), mat('#4E9B5B', gloss=.3))
    return [lathe([(0, .05), (.026, .052), (.04, .072), (.056, .10), (.054, .132), (.035, .158), (.026, .182), (.012, .198), (0, .2)], g, soft=5, seg=32),
            tube([(0, 0, .195), (.003, 0, .212), (.012, 0, .224)], .0042, s, seg=8), leaf(.05, .03, s, (.004, 0, .206), (25, 0, -70), bend=50, n=6),
            lathe([(0, 0), (.024, 0), (.03, .006), (.03, .052), (.036, .056), (.036, .066), (.03, .072), (0, .072)], c, soft=0, seg=28)] + \
        [torus((0, 0, z), .03, .0052, r, n=24) for z in (.014, .028, .042)]


def battery():
    """Fat pill with a cream belt and a plus sign on the front."""
    M, C, K = mat('#4FA86B', gloss=.7, rim=.3), mat(CREAM, gloss=.5), mat(BRASS, gloss=.9, metal=1)
    return [cylinder(.034, .125, M, b=.014), cylinder(.0352, .03, C, (0, 0, .088), b=.006), cylinder(.014, .016, K, (0, 0, .121), b=.005),
            *as_trim(rbox((.026, .006, .008), C, (0, -.034, .048), r=.0025), rbox((.008, .006, .026), C, (0, -.034, .048), r=.0025))]


def rabbit_ears(ghost=None):
    """The living room television's antenna, which stands on its foot and spreads to the sides."""
    M, K = ghost or mat('#4E6FA8', gloss=.6, rim=.35), ghost or mat(BRASS, gloss=.9, metal=1)
    o = [lathe([(0, 0), (.05, 0), (.054, .008), (.05, .028), (.034, .05), (.014, .06), (0, .061)], M, soft=3, seg=24), torus((0, 0, .012), .053, .005, K, n=24)]
    for s in (-1, 1):
        o += [tube([(s * .012, 0, .045), (s * .1, 0, .2), (s * .19, 0, .36)], lambda t: .0065 - .0025 * t, K, seg=8, soft=3), ball(.015, M, (s * .193, 0, .366), seg=12)]
    return o


def station_badge(r, at=(0, 0, 0), rot=(0, 0, 0)):
    """The space station's badge, a ringed planet, on whatever belongs there. Faces +Y."""
    planet, sky, ring = mat('#FFCF5A', gloss=.4), mat('#1B2145', gloss=.5), mat(CREAM, gloss=.5)
    orbit = [(r * (.81 * math.cos(a) + .1 * math.sin(a)), r * .1, r * (.28 * math.sin(a) - .29 * math.cos(a))) for a in np.linspace(0, 2 * math.pi, 28, endpoint=False)]
    return group(list(as_trim(lathe([(r, 0), (r, r * .08), (0, r * .08)], sky, rot=(-90, 0, 0), soft=0, seg=32), torus((0, r * .05, 0), r, r * .1, ring, 'y', 32), ball(r * .46, planet, (0, r * .06, 0), scale=(1, .35, 1), seg=22),
                              tube(orbit, r * .07, ring, closed=True, soft=0, seg=5))), at, rot)


def key(hexa='#E4B23F', ghost=None):
    """Clover-headed key, bow up."""
    M = ghost or mat(hexa, gloss=.8, rim=.35)
    o = [torus((x, 0, z), .019, .0075, M, 'y', 20) for x, z in ((-.02, .112), (.02, .112), (0, .142))]
    return o + [tube([(0, 0, .0), (0, 0, .1)], .0078, M), rbox((.026, .011, .014), M, (.016, 0, .012), r=.004), rbox((.02, .011, .014), M, (.013, 0, .036), r=.004), ball(.012, M, (0, 0, .108))]


def tag(width, at=(0, 0, 0)):
    """The ticket-shaped tag that a lock shares with its key, which hangs at the booth on floor 1. Faces -Y."""
    w, h, bite = width / 2, width * .32, width * .07
    notch = [(w - bite * math.cos(a), bite * math.sin(a)) for a in np.linspace(-math.pi / 2, math.pi / 2, 5)]
    line = [(w, -h), *notch, (w, h), (-w, h), *[(-x, y) for x, y in reversed(notch)], (-w, -h)]
    number = text('1', width * .56, mat(INK, flat=True), (0, -width * .028, -width * .015), depth=.0004)
    return group(list(as_trim(plate(line, width * .04, mat('#F7C65B', gloss=.3), b=width * .01, cell=9), number)), at)


def guard_cap(size=1.0):
    """The museum guard's peaked cap. Its band is on the origin, and the peak points along +Y."""
    white, navy, brassy = mat('#FBF7EC', gloss=.35), mat('#39477F', gloss=.4), mat(BRASS, gloss=.9, metal=1)
    crown = lathe([(.166, .015), (.17, .05), (.235, .1), (.26, .135), (.22, .165), (0, .172)], white, (0, .01, .005), (-7, 0, 0), soft=2, seg=36)
    band = lathe([(.172, -.012), (.18, 0), (.182, .05), (.17, .062), (.145, .065)], navy, soft=0, seg=36)
    peak = ball(1, mat(INK, gloss=.9), (0, .15, -.004), (-14, 0, 0), (.155, .12, .013), 40)
    return group([crown, band, peak, *as_trim(ball(1, brassy, (0, .215, .1), scale=(.034, .014, .04), seg=10), torus((0, 0, .002), .183, .007, brassy, n=36))], scale=size)


def silted(profile, hexa, at, seg, surface=-.35, silt='#E8D2AE'):
    """What stands in a pond, turned from (radius, height) points from the bottom up. Towards the bottom it takes the silt's colour: a dark body would show through the water as a slab."""
    line = smooth_line(profile, 3)
    split = next(i for i, (_, z) in enumerate(line) if z > surface - .08)
    below = lathe(line[:split + 1], mat('#FFFFFF'), at, soft=0, seg=seg)
    body, mud = np.array(rgb(hexa)), np.array(rgb(silt))
    shares = (smoothstep(surface, surface - .95, v.co.z) for v in below.data.vertices)
    below.data.color_attributes.new('Col', 'FLOAT_COLOR', 'POINT').data.foreach_set('color', [c for k in shares for c in (*(body * .8 + (mud - body * .8) * k), 1)])
    return [*as_trim(below), lathe(line[split:], mat(hexa, gloss=.1), at, soft=0, seg=seg)]
