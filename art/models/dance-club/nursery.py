"""The club after closing: cots, a mobile, and what it takes to wake somebody gently. Whatever has a front looks along +Y."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING = mat(BRASS, gloss=0.9, metal=1), mat(CREAM, gloss=0.4)
MOON, NIGHT, QUILT = "#FFE9A8", "#5A62B8", "#B48CE8"


def pillow(at, r=0.1, seg=36):
    """On a mattress, with its own soft shadow: baked occlusion would blacken the sheet around it, as if the pillow hovered."""
    x, y, z = at
    return as_trim(
        place(halo(1, "#1F1C5C", (0, 0, 0), (0, 0, 0), 0.75, 32), (x, y + 0.01, z + 0.002), (0, 0, 0), (0.25, r + 0.08, 1)),
        ball(1, mat("#FFF1F8"), at, scale=(0.17, r, 0.05), seg=seg),
    )


def basket(w, d, h, colour, sheet="#FFF6E2", foot=0.6):
    """A padded cot on rockers: its mattress lies at height h, and its underside at the foot's. The rockers end below it, out of sight of
    whoever stands beside it."""
    wood, top, x = mat("#E9DCC8", gloss=0.3), h + 0.17, w / 2 - 0.07
    parts = [
        rbox((w, d, top - foot), mat(colour, gloss=0.2), (0, 0, (top + foot) / 2), r=0.09, step=0.1),
        rbox((w - 0.1, d - 0.1, 0.06), mat(sheet), (0, 0, h + 0.155), r=0.03, step=0.1),
        tube([(x, y, top) for x, y in rrect(w - 0.02, d - 0.02, 0.12, 8)], 0.022, PIPING, closed=True, soft=0, seg=8),
    ]
    for s in (-x, x):
        parts += [tube([(s, d * a, z) for a, z in ((-0.35, 0.07), (-0.2, 0.025), (0.2, 0.025), (0.35, 0.07))], 0.022, wood, seg=8)]
        parts += [tube([(s, a * d, 0.03), (s * 0.9, a * d, foot + 0.05)], 0.018, wood, seg=6) for a in (-0.2, 0.2)]
    return parts


def moon(r, at=(0, 0, 0), rot=(90, 0, 0)):
    a = np.linspace(math.radians(50), math.radians(310), 16)
    return plate(
        [(r * math.cos(t), r * math.sin(t)) for t in a]
        + [(r * 0.36 + 0.68 * r * math.cos(t), 0.68 * r * math.sin(t)) for t in np.linspace(math.radians(290), math.radians(70), 12)],
        0.03,
        mat(MOON, gloss=0.4, emit=0.35),
        at,
        rot,
        b=0.008,
        cell=9,
    )


def star(r, at=(0, 0, 0), rot=(90, 0, 0), colour=MOON):
    return plate(
        star_outline(r),
        0.025,
        mat(colour, gloss=0.4, emit=0.35),
        at,
        rot,
        b=0.008,
        cell=9,
    )


def garland():
    """Stars and moons on a sagging string, 2.6 m long, for the wall over the cot. The light on the wall is painted.

    None hangs in the middle, where the picture on the cot's hood is seen before it."""
    n, parts = 10, [tube([(x, 0, 0.3 * x * x / 1.69) for x in np.linspace(-1.3, 1.3, 15)], 0.005, PIPING, soft=0, seg=6)]
    for i in range(n):
        x = 2.5 * ((i + 0.5) / n - 0.5)
        z = 0.3 * x * x / 1.69 - 0.1
        parts += [
            tube([(x, 0, z + 0.1), (x, 0, z + 0.04)], 0.003, PIPING, seg=5),
            (
                moon(0.062, (x, 0.02, z), (90, 0, 180))
                if i % 4 == 1
                else star(0.062, (x, 0.02, z), (90, 0, 180), (MOON, "#FFC9E4", "#BFE4FF")[i % 3])
            ),
            halo(0.13, "#FFD9A0", (x, -0.025, z), (90, 0, 180), 0.4, 13),
        ]
    node("garland", as_trim(*parts), reach=0.05, samples=32)


def lamplight():
    """A warm lamp on the truss that was left on over the hooded cot, in the club's own coordinates."""
    lamp, cot = Vector((1.25, 5.1, 3.95)), Vector((2.62, 6.5, 0.75))
    way = cot - lamp
    node(
        "lamplight",
        as_trim(
            light_shaft(lamp, way, 0.07, way.length + 0.5, "#FFC27A", 0.7, 7.5),
            halo(1.15, "#FFB870", (2.25, 6.3, 0.03), (0, 0, 0), 0.55, 32),
        ),
    )


def night_view():
    """Hills under the last light, along the wall between padding and neon, in the club's own coordinates."""
    start, end, low, high = 5.05, 8.5, 1.1, 1.33
    Y = np.linspace(start, end, 48)

    def band(colour, out, top):
        V = [(3 - out, y, z) for y in Y for z in (low, min(top(y), high))]
        F = [(2 * i, 2 * i + 1, 2 * i + 3, 2 * i + 2) for i in range(len(Y) - 1)]
        return mesh("band", V, F, mat(colour, flat=True))

    def glow_of(height):
        return lambda y: low + height * (0.72 + 0.28 * math.cos(1.6 * (y - 6.5)))

    node(
        "night_view",
        as_trim(
            band("#4A3CA6", 0.012, lambda y: high),
            band("#8A56B8", 0.015, glow_of(0.19)),
            band("#E88AA4", 0.018, glow_of(0.14)),
            band("#5A46AC", 0.021, lambda y: low + 0.085 + 0.045 * math.sin(4.1 * y - 1.2)),
            band("#322E82", 0.024, lambda y: low + 0.06 + 0.04 * math.sin(5.3 * y + 2.4)),
        ),
    )


def night_lamp(at):
    """A warm globe on an arm of the cot, across from the bottle, and its light on the padding behind."""
    x, y, z = at
    return [
        tube([(x + 0.1, y, z - 0.15), (x + 0.03, y, z - 0.14), (x, y, z - 0.05)], 0.01, BRASSY, seg=6),
        cylinder(0.035, 0.02, BRASSY, (x, y, z - 0.065), b=0.005, seg=20),
        *as_trim(
            ball(0.055, mat("#FFC878", emit=0.4, gloss=0.6, rim=0.4), at, seg=22),
            glow(0.2, "#FFC070", (x, y - 0.03, z - 0.03), (52, 0, 180), 0.6),
            halo(0.5, "#FFA860", (x - 0.06, -0.245, z), (90, 0, 180), 0.75, 32),
        ),
    ]


def hooded_cot():
    h, w, d = 0.72, 0.78, 0.56
    o = node(
        "hooded_cot",
        # Dark bedclothes, so that the lamp shows the sleeper on the pillow first.
        basket(w, d, h, NIGHT, "#4A4FA6")
        + [
            *pillow((0, -0.12, h + 0.185), 0.09),
            *as_trim(
                rbox((w - 0.2, 0.2, 0.07), mat("#363E90"), (0, 0.13, h + 0.2), r=0.03, step=0.08),
                *(
                    star(r, (x, y, h + 0.228), (0, 0, 180), "#A9A4EE")
                    for r, x, y in ((0.026, -0.19, 0.15), (0.036, 0, 0.12), (0.026, 0.19, 0.15))
                )
            ),
            tube([(0.37, 0.05, h + 0.1), (0.43, 0.06, h + 0.12), (0.45, 0.08, h + 0.2)], 0.012, BRASSY, seg=6),
            disc(0.05, 0.012, BRASSY, (0.45, 0.08, h + 0.2), b=0.004, seg=20),
            torus((0.45, 0.08, h + 0.25), 0.045, 0.006, BRASSY, n=18),
            *night_lamp((-0.47, 0.0, h + 0.25)),
        ],
        reach=0.2,
        samples=128,
    )
    for size, at in (
        ((w, d, 0.3), (0, 0, h + 0.02)),
        ((w - 0.2, 0.2, 0.07), (0, 0.13, h + 0.2)),  # the quilt, on which a bottle may lie
        ((w, 0.05, 0.1), (0, d / 2, h + 0.17)),
        ((w, 0.05, 0.1), (0, -d / 2, h + 0.17)),
        ((0.05, d, 0.1), (w / 2, 0, h + 0.17)),
        ((0.05, d, 0.1), (-w / 2, 0, h + 0.17)),
    ):
        collider("box", size, at, parent=o, surface="Clothing")
    # Part of a ball that folds back about its lower edge. From beside the cot the sleeper's face shows below its rim.
    r, V = 0.36, []
    rows, cols = 8, 29
    for i in range(rows):
        t = math.radians(4 + 106 * i / (rows - 1))
        V += [
            (r * 1.02 * math.cos(a), -r * 0.52 * math.sin(a) * math.cos(t), r * 0.95 * math.sin(a) * math.sin(t))
            for a in np.linspace(0, math.pi, cols)
        ]
    F = [(i * cols + j, i * cols + j + 1, (i + 1) * cols + j + 1, (i + 1) * cols + j) for i in range(rows - 1) for j in range(cols - 1)]
    shells = [
        mesh("hood", V, [f[::-1] for f in F], mat("#6F78D0", gloss=0.2)),
        # A night light: whoever sleeps before it is what one sees first.
        mesh("hood", [(x * 0.95, y * 0.92, z * 0.95) for x, y, z in V], F, mat("#FFC75E", emit=0.45)),
    ]
    rim = V[-cols:]
    ribs = [tube(V[i * cols : (i + 1) * cols], 0.009, PIPING, soft=0, seg=6) for i in (2, 5)] + [tube(rim, 0.02, PIPING, soft=0, seg=9)]
    hood = node("cot_hood", shells + ribs, (0, -0.06, h + 0.17), parent=o, reach=0.1, samples=128)
    # What the sleeper would get up for, as a picture on the hood.
    size = 0.54  # smaller than the sleeper
    sign = [disc(0.115 * size, 0.014, PIPING, rot=(90, 0, 180), b=0.005, seg=56)]
    card = node("hood_card", sign, (0, 0.03, 0.4), (44, 0, 0), parent=hood, reach=0.05, samples=64)
    full = [
        cutout(
            [(-0.03, -0.07), (0.03, -0.07), (0.03, 0.02), (0.014, 0.04), (-0.014, 0.04), (-0.03, 0.02)],
            mat("#FFF8E8", flat=True),
            (0, 0.0155, 0),
            (90, 0, 180),
        ),
        cutout(
            [(-0.036, -0.076), (0.036, -0.076), (0.036, 0.024), (0.018, 0.046), (-0.018, 0.046), (-0.036, 0.024)],
            mat(NIGHT, flat=True),
            (0, 0.015, 0),
            (90, 0, 180),
        ),
        cutout([(-0.012, 0.046), (0.012, 0.046), (0.006, 0.066), (-0.006, 0.066)], mat("#F2A25C", flat=True), (0, 0.0155, 0), (90, 0, 180)),
    ]
    node("hood_full", as_trim(*group(full, (0, 0.006, 0), scale=size)), parent=card)
    steam = [
        tube(
            [(x, 0.017, 0.02), (x + 0.01, 0.017, 0.04), (x - 0.008, 0.017, 0.06), (x + 0.004, 0.017, 0.08)],
            0.0042,
            mat("#F0605A", flat=True),
            seg=6,
        )
        for x in (-0.062, 0.062)
    ]
    node("hood_steam", as_trim(*group(steam, (0, 0.006, 0), scale=size)), parent=card)
    spot("cot_bed", (0, -0.03, h + 0.2), parent=o)
    spot("cot_holder", (0.45, 0.08, h + 0.212), parent=o)
    attach_ring("cot_ring", (0.45, 0.08, h + 0.216), 0.052, parent=o, t=0.006, n=24)
    spot("cot_snore", (0, 0, h + 0.45), parent=o)


def cot():
    """A cot without a hood, and without a sleeper who can be woken."""
    h = 0.42
    o = node(
        "cot",
        basket(0.62, 0.9, h, "#7C5FD0", foot=0.13)
        + [
            *pillow((0, -0.27, h + 0.185), seg=16),
            *as_trim(
                rbox((0.5, 0.5, 0.09), mat("#8FCFD2"), (0, 0.14, h + 0.19), r=0.04, step=0.1),
                star(0.07, (0, 0.14, h + 0.238), (0, 0, 0), "#FFF6E2"),
            ),
        ],
        reach=0.2,
        samples=128,
    )
    collider("box", (0.62, 0.9, h + 0.15), (0, 0, (h + 0.15) / 2 + 0.05), parent=o, surface="Clothing")


def mobile():
    parts = [
        tube([(0, 0, 0), (0, 0, -0.3)], 0.006, BRASSY, seg=5),
        *(
            tube(
                [(0.62 * math.cos(a), 0.62 * math.sin(a), -0.34), (0, 0, -0.3), (-0.62 * math.cos(a), -0.62 * math.sin(a), -0.34)],
                0.009,
                PIPING,
                seg=6,
            )
            for a in (0.3, 1.87)
        ),
    ]
    for k, (a, drop) in enumerate(((0.3, 0.32), (1.87, 0.24), (0.3 + math.pi, 0.26), (1.87 + math.pi, 0.36))):
        x, y = 0.62 * math.cos(a), 0.62 * math.sin(a)
        parts += [tube([(x, y, -0.34), (x, y, -0.34 - drop)], 0.003, PIPING, seg=4)]
        parts += (
            [moon(0.13, (x, y, -0.46 - drop), (90, 0, 40 * k))]
            if k == 0
            else [star(0.12, (x, y, -0.45 - drop), (90, 0, 50 * k), (MOON, "#FFB8D8", "#A8E4F0")[k % 3])]
        )
    node("mobile", parts, reach=0.05, samples=64)


def night_lights():
    """Where the bar's bottles stand by day: stars and a moon that are left on. They look along -Y."""
    lights = []
    for x, thing in (
        (-0.2, star(0.052, (-0.2, 0, 0.075), colour="#FFB8D8")),
        (0, moon(0.07, (0, 0, 0.095), (90, 0, 0))),
        (0.2, star(0.052, (0.2, 0, 0.075), colour="#A8E4F0")),
    ):
        lights += [cylinder(0.035, 0.014, BRASSY, (x, 0, 0), b=0.004, seg=18), thing, glow(0.13, MOON, (x, 0.03, 0.08), alpha=0.32)]
    node("night_lights", lights, reach=0.03, samples=64)


def night_bottle():
    glass, teat = mat("#DDF3F5", alpha=0.12, glass=True, gloss=0.8), mat("#F2A25C", gloss=0.5, rim=0.3)
    o = node(
        "night_bottle",
        [
            lathe([(0.034, 0.004), (0.036, 0.012), (0.036, 0.105), (0.03, 0.12)], glass, soft=1, seg=20),
            cylinder(0.037, 0.012, mat(QUILT, gloss=0.5), b=0.004, seg=20),
            cylinder(0.033, 0.022, mat(QUILT, gloss=0.5, rim=0.3), (0, 0, 0.116), b=0.005, seg=20),
            lathe([(0.026, 0.136), (0.022, 0.142), (0.009, 0.15), (0.0085, 0.166), (0.005, 0.172), (0, 0.173)], teat, soft=2, seg=16),
            *as_trim(star(0.016, (0, 0.0375, 0.05), (90, 0, 0), "#FFFFFF")),
        ],
        reach=0.04,
        samples=64,
    )
    node(
        "night_bottle_liquid",
        [cylinder(0.033, 0.102, mat("#FFFFFF", gloss=0.5, emit=0.1), b=0.003, seg=20)],
        (0, 0, 0.012),
        parent=o,
        reach=0.001,
        samples=16,
    )
    hull(o, ((0.037, 0), (0.037, 0.13), (0.01, 0.172)), "Glass_Light")
    spot("night_bottle_steam", (0, 0, 0.18), parent=o)


def nappy_pin():
    """The point looks ahead."""
    steel = mat("#D8E0F4", gloss=0.9, metal=1, rim=0.3)
    o = node(
        "nappy_pin",
        [
            tube(
                [(0.012, -0.06, 0), (0.012, 0.0, 0), (0.012, 0.075, 0)],
                lambda t: 0.0042 if t < 0.9 else 0.0042 * (1 - t) * 10 + 0.0004,
                steel,
                seg=8,
            ),
            tube([(0.012, -0.06, 0), (0, -0.074, 0), (-0.012, -0.06, 0), (-0.012, 0.03, 0)], 0.0042, steel, seg=8),
            ball(1, mat("#FF8FC4", gloss=0.7, rim=0.4), (-0.006, 0.045, 0), scale=(0.02, 0.018, 0.011), seg=14),
        ],
        reach=0.02,
        samples=64,
    )
    collider("box", (0.04, 0.15, 0.018), parent=o, surface="Metal_Light")


def bottle_stand():
    """Stands in the fountain's basin, right under the stream."""
    o = node(
        "bottle_stand",
        [
            cylinder(0.062, 0.02, mat(QUILT, gloss=0.5), b=0.006, seg=22),
            *(
                tube([(0.05 * math.cos(a), 0.05 * math.sin(a), 0.02), (0.05 * math.cos(a), 0.05 * math.sin(a), 0.05)], 0.007, BRASSY, seg=6)
                for a in (0.9, 2.2, 4.1, 5.3)
            ),
            *as_trim(torus((0, 0, 0.021), 0.057, 0.0045, mat(SNAP, emit=1, flat=True), n=24)),
        ],
        reach=0.03,
        samples=64,
    )
    collider("convex", [(a, b, z) for a, b in circle(0.062, 12) for z in (0, 0.02)], parent=o, surface="Plastic")
    spot("bottle_stand_top", (0, 0, 0.021), parent=o)


hooded_cot()
cot()
mobile()
garland()
lamplight()
night_view()
night_lights()
night_bottle()
nappy_pin()
bottle_stand()
save()
