"""The fisherman's motor boat, with its fittings. The origin is on the waterline amidships, and the bow points along +Y."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
RED, WOOD, DARK, BRASSY, PIPING = (
    mat("#F2604C", gloss=0.4),
    mat("#B98657"),
    mat("#7A5A44"),
    mat(BRASS, gloss=0.9, metal=1),
    mat(CREAM, gloss=0.3),
)
LENGTH, BEAM = 1.45, 0.55


def rib(u, inset=0.0):
    """The hull's cross-section at u, from -1 at the stern to 1 at the bow, from rim to rim."""
    narrow = abs(u) ** 2.8 if u > 0 else 0.42 * abs(u) ** 2.2
    w, lift = max(0.012, BEAM * (1 - narrow) ** 0.6 - inset), 0.26 * max(0, u) ** 2.4 + 0.05 * abs(min(0, u)) ** 2
    depth = (0.46 - inset) * (1 + 0.16 * max(0, u) ** 3)  # the stem goes down into the water, or the bow would hover over it
    return [(-w * math.cos(a), u * (LENGTH - inset), 0.30 + lift - depth * math.sin(a) ** 0.75) for a in np.linspace(0, math.pi, 13)]


def hull():
    us = [-1, -0.9, -0.7, -0.5, -0.3, -0.1, 0.1, 0.3, 0.5, 0.65, 0.78, 0.88, 0.95, 0.99]
    outer, inner = [rib(u) for u in us], [rib(u, 0.035) for u in us]
    n = len(outer[0])
    F = [(k * n + i, k * n + i + 1, (k + 1) * n + i + 1, (k + 1) * n + i) for k in range(len(us) - 1) for i in range(n - 1)]
    o = [
        mesh("hull", [q for line in outer for q in line], [f[::-1] for f in F], RED),
        mesh("lining", [q for line in inner for q in line], F, mat("#9A6A48")),
    ]
    for line, back in ((outer[0], False), (inner[0], True)):
        o.append(mesh("transom", line, [tuple(range(n))[::-1] if back else tuple(range(n))], mat("#9A6A48") if back else RED))
    o.append(mesh("bow", outer[-1], [tuple(range(n))[::-1]], RED))
    o.append(tube([(0, LENGTH * 0.985 + 0.02 * t, 0.56 - 0.62 * t) for t in (0, 0.35, 0.7, 1)], 0.034, PIPING, seg=8, soft=2))  # the stem
    rim = [q[0] for q in outer] + [q[-1] for q in reversed(outer)]
    o.append(tube(rim, 0.034, PIPING, closed=True, soft=0, seg=8))
    o += as_trim(
        tube([(q[2][0] * 1.012, q[2][1], q[2][2]) for q in outer[1:]], 0.012, PIPING, seg=5, soft=0),
        tube([(q[-3][0] * 1.012, q[-3][1], q[-3][2]) for q in outer[1:]], 0.012, PIPING, seg=5, soft=0),
    )
    for y, w in ((-0.86, 0.86), (0.42, 0.94)):
        o.append(rbox((w, 0.26, 0.045), WOOD, (0, y, 0.2), r=0.018, step=0.3))
    # The floor lies above the waterline, since the pond's surface runs on through the hull.
    floor = []
    for u in us[:-1]:
        line = rib(u, 0.03)
        half = np.interp(-0.035, [q[2] * -1 for q in line[:7]], [-q[0] for q in line[:7]]) if line[0][2] > 0.035 else 0.01
        floor.append((u * (LENGTH - 0.03), half))
    k = len(floor)
    o += as_trim(
        mesh(
            "floor",
            [(-w, y, 0.035) for y, w in floor] + [(w, y, 0.035) for y, w in floor],
            [(i, k + i, k + i + 1, i + 1) for i in range(k - 1)],
            mat("#94683F"),
        )
    )
    o += as_trim(*(rbox((0.012, 2.1, 0.006), DARK, (x, -0.15, 0.037), r=0.002, seg=1, step=9) for x in (-0.26, -0.13, 0, 0.13, 0.26)))
    return o


def mast():
    """The key hangs from its hook, at the height of a pier."""
    o = [
        lathe(
            [(0.05, -0.1), (0.045, 0.1), (0.034, 0.9), (0.03, 2.98), (0.045, 3.02), (0.03, 3.09), (0, 3.1)],
            WOOD,
            (0, 0.42, 0),
            soft=0,
            seg=10,
        )
    ]
    o += [
        tube([(0, 0.42, 1.66), (0, 0.3, 1.69), (0, 0.2, 1.66), (0, 0.17, 1.6), (0, 0.2, 1.565), (0, 0.225, 1.585)], 0.011, BRASSY, seg=6),
        torus((0, 0.42, 1.66), 0.038, 0.014, BRASSY, n=12),
    ]
    o.append(plate([(0, 0.13), (0.36, 0.06), (0, -0.07)], 0.014, mat("#5FA6A0"), (0.03, 0.42, 2.95), (90, 0, 0), b=0.005))
    return o


def banner():
    """Hangs from a yard that turns about the mast. The game keeps its letters towards the player, and rolls it up beside a pier."""
    yard = node(
        "yard",
        [tube([(-0.88, 0.08, 0), (0.88, 0.08, 0)], 0.03, WOOD, seg=10), torus((0, 0, 0), 0.045, 0.014, BRASSY, n=12)],
        (0, 0.42, 2.84),
        parent=art,
    )
    cloth = [
        *as_trim(rbox((1.66, 0.016, 0.92), PIPING, (0, 0, -0.47), r=0.007, step=0.4)),  # the rod's shade would lie over the words
        tube([(-0.84, 0, -0.93), (0.84, 0, -0.93)], 0.018, WOOD, seg=8),
        lettering("WantsBait", 0.3, (0, 0.009, -0.47), (90, 0, 180), width=1.54),
    ]
    node("banner", cloth, (0, 0.08, 0), parent=yard)


def creel():
    """A basket on the fore seat, with something in it that was too small."""
    o = [
        lathe(
            [(0.115, 0), (0.15, 0.07), (0.145, 0.17), (0.155, 0.19), (0.135, 0.2), (0.12, 0.17), (0.115, 0.06), (0, 0.055)],
            mat("#D2A860"),
            (-0.24, 0.42, 0.222),
            soft=0,
            seg=16,
        )
    ]
    o += as_trim(
        *(torus((-0.24, 0.42, 0.222 + z), r, 0.009, mat("#B98A4A"), n=16) for z, r in ((0.04, 0.134), (0.09, 0.151), (0.14, 0.149)))
    )
    # Legible from either side of the boat, since it comes from both: over the searchlight.
    at = (-0.24, 0.84, 1.01)
    # The post's shade would lie over the words like a smear.
    board = [
        *as_trim(rbox((0.022, 0.72, 0.34), PIPING, at, r=0.01, seg=1, step=0.3)),
        rbox((0.02, 0.024, 0.69), DARK, (-0.24, 0.72, 0.515), r=0.006, seg=1, step=0.5),
    ]
    for s in (-1, 1):
        board += group(
            [
                lettering("Bait", 0.08, (0, -0.0115, 0.085), width=0.66),
                lettering("ThrowIt", 0.115, (0, -0.0115, -0.055), width=0.66, ink="#C9574A"),
            ],
            at,
            (0, 0, 90 * s),
        )
    return [*o, *board]


def waterline():
    """Where the hull meets the pond: its dark reflection, and a pale ripple around it. Lies level while the boat rocks."""
    side = []  # half the hull's width at the water, from stern to bow
    for u in np.linspace(-1, 0.99, 40):
        line = rib(u)[:7]
        side.append((-float(np.interp(0, [-q[2] for q in line], [q[0] for q in line])), line[0][1]))
    corners = [Vector((s * x, y)) for s in (-1, 1) for x, y in side]
    out = [Vector((math.cos(a), math.sin(a))) for a in np.linspace(0, 2 * math.pi, 96, endpoint=False)]
    outline, n = [max(corners, key=way.dot) for way in out], len(out)

    def band(colour, z, steps):
        """steps: metres from the hull, and how strong it is there."""
        o = mesh(
            "band",
            [(*(q + away * k), z) for away, _ in steps for q, k in zip(outline, out)],
            [(k * n + i, k * n + n + i, k * n + n + (i + 1) % n, k * n + (i + 1) % n) for k in range(len(steps) - 1) for i in range(n)],
            mat(colour, alpha=0.9, flat=True),
        )
        shades = [c for _, strength in steps for _ in range(n) for c in (1, 1, 1, strength)]
        o.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set("color", shades)
        return o

    return [
        band("#17443F", 0.004, ((-0.05, 0.8), (0.06, 0.75), (0.2, 0.42), (0.38, 0.12), (0.55, 0))),
        band("#DDF2DC", 0.008, ((-0.03, 0.8), (0.015, 0.8), (0.04, 0))),
        band("#DDF2DC", 0.008, ((0.12, 0), (0.17, 0.3), (0.22, 0))),
    ]


node("waterline", waterline())
art = node("boat", [*hull(), *mast(), *creel()], reach=0.3, samples=128)
banner()
collider(
    "convex", [q for u in (-1, -0.5, 0.2, 0.7, 0.95) for q in (rib(u)[0], rib(u)[-1], rib(u)[4], rib(u)[8])], parent=art, surface="Wood"
)
spot("mast_key", (0, 0.2, 1.535), (-90, 0, 90), parent=art)  # the key hangs down from it, flat to a pier at the boat's side
spot("creel", (-0.24, 0.42, 0.29), parent=art)
spot("fisherman_place", (0, -0.5, 0.03), parent=art)
spot("wake", (0, -1.5, 0.02), (0, 0, 180), parent=art)
spot("pole_in_boat", (0.3, -0.2, 0.13), (16, 0, 0), parent=art)  # from the floor over the rim

# The motor turns about its bracket, and the propeller is under water.
motor = node(
    "motor",
    [
        rbox((0.2, 0.26, 0.2), mat("#5FA6A0", gloss=0.5), (0, -0.1, 0.2), r=0.07, step=0.2),
        rbox((0.21, 0.27, 0.035), PIPING, (0, -0.1, 0.17), r=0.015),
        lathe([(0.035, -0.42), (0.04, 0.12), (0, 0.13)], DARK, (0, -0.1, 0), soft=0, seg=10),
        lathe(
            [(0.0, -0.14), (0.05, -0.08), (0.055, 0.06), (0, 0.1)], mat("#5FA6A0", gloss=0.5), (0, -0.12, -0.42), (90, 0, 0), soft=2, seg=10
        ),
        tube([(0, 0, 0.2), (0, 0.2, 0.23), (0, 0.42, 0.27)], 0.017, DARK, seg=7),
        tube([(0, 0.34, 0.255), (0, 0.48, 0.283)], 0.03, mat(INK, gloss=0.4), seg=8),
        rbox((0.12, 0.09, 0.18), DARK, (0, 0.01, 0.03), r=0.02),
    ],
    (0, -1.47, 0.22),
    parent=art,
    reach=0.15,
    samples=128,
)
spot("motor_handle", (0, 0.42, 0.3), parent=motor)
blades = (
    [ball(0.03, BRASSY, seg=10)]
    + group(
        [plate([(0, 0), (0.035, 0.05), (0.02, 0.12), (-0.02, 0.12), (-0.03, 0.05)], 0.012, BRASSY, (0, 0, 0), (90, 0, 0), b=0.004)],
        rot=(0, 25, 0),
    )
    + [
        o
        for a in (120, 240)
        for o in group(
            [plate([(0, 0), (0.035, 0.05), (0.02, 0.12), (-0.02, 0.12), (-0.03, 0.05)], 0.012, BRASSY, (0, 0, 0), (90, 0, 0), b=0.004)],
            rot=(0, 25 + a, 0),
        )
    ]
)
node("propeller", blades, (0, -0.29, -0.42), parent=motor, reach=0.1, samples=64)

# The searchlight: a base that turns on a post, and the lamp that tilts in it.
base = node(
    "light_base",
    [
        lathe([(0.07, -0.03), (0.055, 0), (0.03, 0.02), (0.028, 0.1), (0, 0.1)], DARK, soft=0, seg=12),
        tube([(-0.125, 0, 0.24), (-0.125, 0, 0.14), (0, 0, 0.1), (0.125, 0, 0.14), (0.125, 0, 0.24)], 0.014, DARK, seg=6),
    ],
    (0, 1.08, 0.47),
    parent=art,
    reach=0.1,
    samples=64,
)
lamp = node(
    "light_tilt",
    [
        lathe(
            [(0, -0.1), (0.07, -0.08), (0.105, 0.02), (0.115, 0.09), (0.1, 0.085), (0.09, 0.05), (0, 0.045)],
            mat("#F2C14E", gloss=0.5),
            rot=(-90, 0, 0),
            soft=2,
            seg=16,
        )
    ],
    (0, 0, 0.24),
    parent=base,
    reach=0.1,
    samples=64,
)
node(
    "light_lens",
    as_trim(lathe([(0.095, 0.07), (0.07, 0.09), (0, 0.1)], mat("#FFE9A8", emit=1.1), rot=(-90, 0, 0), soft=0, seg=16)),
    parent=lamp,
    reach=0.1,
    samples=1,
)
spot("light_place", (0, 0.3, 0.1), parent=lamp)

rod = [
    tube([(0, -0.25, 0), (0, 0.1, 0)], 0.017, mat("#C99A66", gloss=0.3), seg=7),
    tube([(0, 0.1, 0), (0, 0.8, 0.02), (0, 1.45, -0.02), (0, 1.75, -0.1)], lambda t: 0.011 - 0.007 * t, DARK, seg=5, soft=3),
    ball(0.03, BRASSY, (0, 0.02, -0.035), scale=(0.7, 1, 1), seg=8),
    tube([(0, 1.75, -0.1), (0, 1.78, -0.5), (0, 1.78, -0.95)], 0.0035, PIPING, seg=3, soft=2),
    ball(0.028, mat("#F2604C", gloss=0.6), (0, 1.78, -0.97), seg=8),
]
node("pole", rod, reach=0.05, samples=32)
save()
