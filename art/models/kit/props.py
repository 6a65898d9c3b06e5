"""Loose items that several rooms share."""
import math

import numpy as np

from .materials import BRASS, CREAM, INK, mat, rgb
from .objects import as_trim, group
from .outlines import smooth_line, smoothstep
from .primitives import ball, cylinder, lathe, leaf, plate, rbox, text, torus, tube


# loose things, real size, standing on z = 0. ghost=material turns every part into the see-through preview
def mug(hexa="#FFF4E0", band="#D98E7E", seg=32):
    M, B = mat(hexa, gloss=0.7, rim=0.3), mat(band, gloss=0.5)
    return [
        lathe(
            [
                (0, 0),
                (0.036, 0),
                (0.046, 0.008),
                (0.048, 0.05),
                (0.049, 0.092),
                (0.0455, 0.098),
                (0.042, 0.092),
                (0.041, 0.05),
                (0.038, 0.016),
                (0, 0.014),
            ],
            M,
            soft=3 if seg > 24 else 2,
            seg=seg,
        ),
        tube(
            [(-0.0525, 0, 0.077), (-0.078, 0, 0.073), (-0.08, 0, 0.035), (-0.0515, 0, 0.027)],
            0.0078,
            M,
            seg=10 if seg > 24 else 8,
            soft=6 if seg > 24 else 4,
        ),
        lathe([(0.0485, 0.036), (0.0505, 0.041), (0.051, 0.056), (0.0495, 0.062)], B, soft=1, seg=seg),
    ]


def lamp_pear(ghost=None):
    """Glowing fruit on a ribbed collar: the game's light bulb."""
    g, c, r, s = (
        (ghost,) * 4
        if ghost
        else (
            mat("#FFD34F", gloss=0.9, emit=0.5, rim=0.5),
            mat("#3F63D0", gloss=0.6, rim=0.3),
            mat("#DDE3FF", gloss=0.5),
            mat("#4E9B5B", gloss=0.3),
        )
    )
    return [
        lathe(
            [
                (0, 0.05),
                (0.026, 0.052),
                (0.04, 0.072),
                (0.056, 0.10),
                (0.054, 0.132),
                (0.035, 0.158),
                (0.026, 0.182),
                (0.012, 0.198),
                (0, 0.2),
            ],
            g,
            soft=5,
            seg=32,
        ),
        tube([(0, 0, 0.195), (0.003, 0, 0.212), (0.012, 0, 0.224)], 0.0042, s, seg=8),
        leaf(0.05, 0.03, s, (0.004, 0, 0.206), (25, 0, -70), bend=50, n=6),
        lathe(
            [(0, 0), (0.024, 0), (0.03, 0.006), (0.03, 0.052), (0.036, 0.056), (0.036, 0.066), (0.03, 0.072), (0, 0.072)], c, soft=0, seg=28
        ),
    ] + [torus((0, 0, z), 0.03, 0.0052, r, n=24) for z in (0.014, 0.028, 0.042)]


def battery():
    """Fat pill with a cream belt and a plus sign on the front."""
    M, C, K = mat("#4FA86B", gloss=0.7, rim=0.3), mat(CREAM, gloss=0.5), mat(BRASS, gloss=0.9, metal=1)
    return [
        cylinder(0.034, 0.125, M, b=0.014),
        cylinder(0.0352, 0.03, C, (0, 0, 0.088), b=0.006),
        cylinder(0.014, 0.016, K, (0, 0, 0.121), b=0.005),
        *as_trim(
            rbox((0.026, 0.006, 0.008), C, (0, -0.034, 0.048), r=0.0025), rbox((0.008, 0.006, 0.026), C, (0, -0.034, 0.048), r=0.0025)
        ),
    ]


def rabbit_ears(ghost=None):
    """The living room television's antenna, which stands on its foot and spreads to the sides."""
    M, K = ghost or mat("#4E6FA8", gloss=0.6, rim=0.35), ghost or mat(BRASS, gloss=0.9, metal=1)
    o = [
        lathe([(0, 0), (0.05, 0), (0.054, 0.008), (0.05, 0.028), (0.034, 0.05), (0.014, 0.06), (0, 0.061)], M, soft=3, seg=24),
        torus((0, 0, 0.012), 0.053, 0.005, K, n=24),
    ]
    for s in (-1, 1):
        o += [
            tube([(s * 0.012, 0, 0.045), (s * 0.1, 0, 0.2), (s * 0.19, 0, 0.36)], lambda t: 0.0065 - 0.0025 * t, K, seg=8, soft=3),
            ball(0.015, M, (s * 0.193, 0, 0.366), seg=12),
        ]
    return o


def station_badge(r, at=(0, 0, 0), rot=(0, 0, 0)):
    """The space station's badge, a ringed planet, on whatever belongs there. Faces +Y."""
    planet, sky, ring = mat("#FFCF5A", gloss=0.4), mat("#1B2145", gloss=0.5), mat(CREAM, gloss=0.5)
    orbit = [
        (r * (0.81 * math.cos(a) + 0.1 * math.sin(a)), r * 0.1, r * (0.28 * math.sin(a) - 0.29 * math.cos(a)))
        for a in np.linspace(0, 2 * math.pi, 28, endpoint=False)
    ]
    return group(
        list(
            as_trim(
                lathe([(r, 0), (r, r * 0.08), (0, r * 0.08)], sky, rot=(-90, 0, 0), soft=0, seg=32),
                torus((0, r * 0.05, 0), r, r * 0.1, ring, "y", 32),
                ball(r * 0.46, planet, (0, r * 0.06, 0), scale=(1, 0.35, 1), seg=22),
                tube(orbit, r * 0.07, ring, closed=True, soft=0, seg=5),
            )
        ),
        at,
        rot,
    )


def key(hexa="#E4B23F", ghost=None):
    """Clover-headed key, bow up."""
    M = ghost or mat(hexa, gloss=0.8, rim=0.35)
    o = [torus((x, 0, z), 0.019, 0.0075, M, "y", 20) for x, z in ((-0.02, 0.112), (0.02, 0.112), (0, 0.142))]
    return o + [
        tube([(0, 0, 0.0), (0, 0, 0.1)], 0.0078, M),
        rbox((0.026, 0.011, 0.014), M, (0.016, 0, 0.012), r=0.004),
        rbox((0.02, 0.011, 0.014), M, (0.013, 0, 0.036), r=0.004),
        ball(0.012, M, (0, 0, 0.108)),
    ]


def tag(width, at=(0, 0, 0)):
    """The ticket-shaped tag that a lock shares with its key, which hangs at the booth on floor 1. Faces -Y."""
    w, h, bite = width / 2, width * 0.32, width * 0.07
    notch = [(w - bite * math.cos(a), bite * math.sin(a)) for a in np.linspace(-math.pi / 2, math.pi / 2, 5)]
    line = [(w, -h), *notch, (w, h), (-w, h), *[(-x, y) for x, y in reversed(notch)], (-w, -h)]
    number = text("1", width * 0.56, mat(INK, flat=True), (0, -width * 0.028, -width * 0.015), depth=0.0004)
    return group(list(as_trim(plate(line, width * 0.04, mat("#F7C65B", gloss=0.3), b=width * 0.01, cell=9), number)), at)


def guard_cap(size=1.0):
    """The museum guard's peaked cap. Its band is on the origin, and the peak points along +Y."""
    white, navy, brassy = mat("#FBF7EC", gloss=0.35), mat("#39477F", gloss=0.4), mat(BRASS, gloss=0.9, metal=1)
    crown = lathe(
        [(0.166, 0.015), (0.17, 0.05), (0.235, 0.1), (0.26, 0.135), (0.22, 0.165), (0, 0.172)],
        white,
        (0, 0.01, 0.005),
        (-7, 0, 0),
        soft=2,
        seg=36,
    )
    band = lathe([(0.172, -0.012), (0.18, 0), (0.182, 0.05), (0.17, 0.062), (0.145, 0.065)], navy, soft=0, seg=36)
    peak = ball(1, mat(INK, gloss=0.9), (0, 0.15, -0.004), (-14, 0, 0), (0.155, 0.12, 0.013), 40)
    return group(
        [
            crown,
            band,
            peak,
            *as_trim(
                ball(1, brassy, (0, 0.215, 0.1), scale=(0.034, 0.014, 0.04), seg=10), torus((0, 0, 0.002), 0.183, 0.007, brassy, n=36)
            ),
        ],
        scale=size,
    )


def silted(profile, hexa, at, seg, surface=-0.35, silt="#E8D2AE"):
    """What stands in a pond, turned from (radius, height) points from the bottom up. Towards the bottom it takes the silt's colour: a dark
    body would show through the water as a slab. There it is lumpy, and its hollows are darker, for those who see it when the pond is dry.
    """
    line = smooth_line(profile, 3)
    split = next(i for i, (_, z) in enumerate(line) if z > surface - 0.08)
    rows = [(np.interp(z, [q[1] for q in line], [q[0] for q in line]), z) for z in np.linspace(line[0][1], line[split][1], 22)]
    below = lathe(rows, mat("#FFFFFF"), at, soft=0, seg=2 * seg)
    hollows = []
    for v in below.data.vertices:
        a, z = math.atan2(v.co.y, v.co.x), v.co.z
        # Ribs that wind upwards and fork, over swellings: like mud that has run down, or roots.
        rib = math.sin(7 * a + 1.3 * math.sin(2.1 * z + a) + 0.8 * z)
        swelling = math.sin(3 * a - 2.6 * z) * math.sin(4.3 * z + 2 * a)
        lump = (0.6 * rib + 0.4 * swelling) * smoothstep(surface, surface - 0.35, z)
        v.co.x, v.co.y = (c * (1 + 0.12 * lump) for c in v.co.xy)
        hollows.append(1 + 0.3 * min(0.3, lump))
    body, mud = np.array(rgb(hexa)), np.array(rgb(silt))
    shares = (smoothstep(surface, surface - 0.95, v.co.z) for v in below.data.vertices)
    below.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set(
        "color", [c for k, dark in zip(shares, hollows) for c in (*(dark * (body * 0.8 + (mud - body * 0.8) * k)), 1)]
    )
    pebbles = []
    for k in range(round(34 * rows[0][0])):
        a, z = 2.4 * k, surface - 0.3 + (rows[0][1] + 0.5 - surface) * (0.755 * k % 1)
        r = np.interp(z, [q[1] for q in rows], [q[0] for q in rows])
        size = 0.045 + 0.05 * (0.37 * k % 1)
        pebbles.append(
            ball(
                1,
                mat(("#8A7684", "#B59A86", "#7A6676")[k % 3], gloss=0.1),
                (at[0] + r * math.cos(a), at[1] + r * math.sin(a), z),
                (0, 0, math.degrees(a)),
                (0.6 * size, 1.3 * size, size),
                10,
            )
        )
    return [*as_trim(below, *pebbles), lathe(line[split:], mat(hexa, gloss=0.1), at, soft=0, seg=seg)]


def hanging_lantern(drop):
    """A small brass lantern with a flame, on a cord that is `drop` long. The origin is the cord's upper end."""
    brass = mat(BRASS, gloss=0.8, metal=1)
    return [
        tube([(0, 0, 0), (0, 0, -drop)], 0.005, mat(INK), seg=6, soft=0),
        torus((0, 0, -drop - 0.012), 0.014, 0.004, brass, "y", 14),
        lathe([(0.046, -0.03), (0.03, -0.01), (0.012, 0), (0, 0)], brass, (0, 0, -drop - 0.022), soft=1, seg=20),
        lathe([(0, -0.018), (0.04, -0.018), (0.044, 0), (0.036, 0.004), (0, 0.004)], brass, (0, 0, -drop - 0.144), soft=1, seg=20),
        *(
            tube([(0.039 * math.cos(a), 0.039 * math.sin(a), -drop - z) for z in (0.045, 0.145)], 0.0035, brass, seg=5, soft=0)
            for a in np.radians((45, 135, 225, 315))
        ),
        *as_trim(
            lathe([(0.026, 0), (0.036, 0.03), (0.036, 0.06), (0.028, 0.094)], mat("#FFE7A6", emit=1), (0, 0, -drop - 0.142), soft=1, seg=20)
        ),
    ]
