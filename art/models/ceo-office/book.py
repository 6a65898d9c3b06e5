"""The spell book on its turning stand, and the book stand that it falls back on at the end. The cover's front is -Y up: who stands there can read it.

stand             turns about Z by 180 degrees, to show the book to the visitor. Authored with the book's foot to -Y. book_place carries the books
book_closed       the shut book. The key's middle belongs on lock_place, with its bit in the lock, which lock_ring marks; cover is where a hand shuts it
ribbon            a line of light round the cover: u runs along it, so _Progress lights it from end to end
book_opened       the open book. opened_touch is where a hand shuts it
book_spine        the same book in parts, for its three steps: clasp_left and clasp_right fold out by 110 degrees about Y; then cover_front
                  turns by -12 (ajar), and by -172 degrees (open) about Y
glow_place        the light of the runes
"""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
HIDE, DARK_HIDE, PAGE, BRASSY = (
    mat("#6A3F8E", gloss=0.4, rim=0.25),
    mat("#4E2C6E", gloss=0.4),
    mat("#F3E3BF"),
    mat(BRASS, gloss=0.95, metal=1, rim=0.2),
)
RUNE = mat("#C79BFF", emit=0.6, flat=True)
W, H, THICK = 0.3, 0.4, 0.085  # the shut book, without its brass


def cover_plate(x, z):
    """One board of the binding, with brass corners. Its spine lies at x = 0."""
    parts = [plate([(a + W / 2, b) for a, b in rrect(W, H, 0.025, 4)], 0.014, HIDE, (x, 0, z), (0, 0, 0), b=0.005, cell=0.07)]
    for sx in (0, 1):
        for sy in (-1, 1):
            parts.append(ball(0.021, BRASSY, (x + 0.012 + sx * (W - 0.024), sy * (H / 2 - 0.014), z), scale=(1, 1, 0.62), seg=8))
    return parts


def emblem(x, z):
    """The half sun of the house, with an eye in it, round the lock."""
    parts = [torus((x, 0, z), 0.07, 0.0065, BRASSY, n=24), disc(0.066, 0.005, DARK_HIDE, (x, 0, z - 0.001), b=0.002, seg=24)]
    for a in np.radians(np.arange(0, 360, 30)):
        parts.append(ball(1, BRASSY, (x + 0.094 * math.cos(a), 0.094 * math.sin(a), z), (0, 0, math.degrees(a)), (0.017, 0.0055, 0.005), 8))
    for s in (-1, 1):  # runes above and below
        for k, line in enumerate(
            (
                [(-0.012, 0), (0, 0.018), (0.012, 0)],
                [(0, -0.014), (0, 0.014), (0.011, 0.004)],
                [(-0.01, 0.012), (0.01, 0.012), (0, -0.012), (-0.01, 0.012)],
            )
        ):
            parts += as_trim(tube([(x + (k - 1) * 0.045 + a, s * 0.145 + b, z + 0.001) for a, b in line], 0.0024, RUNE, soft=0, seg=4))
    return parts


def pages(thick, x=0, z=0):
    return [rbox((W - 0.02, H - 0.024, thick), PAGE, (x + W / 2 - 0.002, 0, z), r=0.004, seg=1, step=0.15)]


def clasp():
    """Reaches from the lower board over the edge and onto the upper one; its hinge is the origin, at the book's fore edge."""
    return [
        rbox((0.022, 0.038, THICK + 0.026), BRASSY, (0.006, 0, THICK / 2 + 0.004), r=0.006, seg=1),
        rbox((0.065, 0.038, 0.012), BRASSY, (-0.022, 0, THICK + 0.014), r=0.005, seg=1),
        ball(0.012, mat("#D8405E", gloss=1, rim=0.5), (-0.035, 0, THICK + 0.02), scale=(1, 1, 0.6), seg=8),
    ]


def spine():
    return [
        tube([(0, -H / 2 + 0.012, THICK / 2), (0, H / 2 - 0.012, THICK / 2)], THICK / 2 + 0.004, HIDE, seg=10),
        *(torus((0, y, THICK / 2), THICK / 2 + 0.005, 0.0045, BRASSY, "y", 12) for y in (-0.13, -0.045, 0.045, 0.13)),
    ]


# ---------------------------------------------------------------- the stand, which turns on its foot
FOOT, TILT = 0.13, 9  # hardly tilted: who stands behind the open book should see its pages, too
stand = node(
    "stand",
    [
        lathe(
            [(0.15, 0), (0.155, 0.012), (0.12, 0.03), (0.05, 0.05), (0.035, 0.08), (0.045, FOOT)], mat("#6E3A33", gloss=0.5), soft=2, seg=28
        ),
        torus((0, 0, 0.018), 0.148, 0.007, BRASSY, n=32),
        *group(
            [
                rbox((W + 0.1, H + 0.04, 0.022), mat("#6E3A33", gloss=0.5), r=0.009, step=0.2),
                rbox((W + 0.1, 0.03, 0.04), BRASSY, (0, -H / 2 - 0.02, 0.02), r=0.01),
            ],
            (0, 0, FOOT + 0.03),
            (TILT, 0, 0),
        ),
    ],
    reach=0.1,
)
# Plate and foot apart: whoever looks past the stand takes what lies beside it.
collider("box", (W + 0.1, H + 0.04, 0.03), (0, 0, FOOT + 0.03), (TILT, 0, 0), parent=stand, surface="Wood")
hull(stand, [(0.15, 0), (0.15, 0.015), (0.045, 0.06), (0.045, FOOT)], "Wood")
rest = spot("book_place", (0, 0, FOOT + 0.043), (TILT, 0, 0), stand)

# ---------------------------------------------------------------- shut
TOP = THICK + 0.002
shut = node(
    "book_closed",
    group(
        [
            *cover_plate(0, 0),
            *cover_plate(0, THICK),
            *pages(THICK - 0.014, z=THICK / 2),
            *spine(),
            *emblem(W / 2, TOP + 0.006),
            *(part for y in (-0.095, 0.095) for part in group(clasp(), (W, y, 0))),
        ],
        (-W / 2, 0, 0.008),
    ),
    parent=rest,
    reach=0.05,
)
collider("box", (W + 0.03, H, THICK + 0.02), (0, 0, THICK / 2 + 0.008), parent=shut, surface="Cardboard")
UP = TOP + 0.022
node(
    "lock",
    as_trim(
        lathe([(0.034, -0.004), (0.036, 0.006), (0.03, 0.011), (0.019, 0.008), (0.018, -0.002), (0, -0.002)], BRASSY, soft=0, seg=24),
        disc(0.0185, 0.001, mat("#14172B"), (0, 0, 0.001), b=0.0005, seg=20),
    ),
    (0, 0, UP - 0.006),
    parent=shut,
    reach=0.01,
)
attach_ring("lock_ring", (0, 0, UP - 0.002), 0.046, parent=shut, t=0.004, n=24)
# The key stands with its bit in the lock: its own middle is 13 cm above its tip.
spot("lock_place", (0, 0, UP + 0.095), parent=shut)
spot("cover", (0, 0, UP), parent=shut)
line = [(a, b) for a, b in rrect(W - 0.045, H - 0.045, 0.02, 6)]
node(
    "ribbon",
    as_trim(
        tube(
            [(x, y, 0) for x, y in [*line, line[0]]],
            0.0055,
            mat("#3A2458", flat=True, keywords=["FILL"], _FillColor="#F0B8FF"),
            soft=0,
            seg=8,
            uv=True,
        )
    ),
    (0, 0, UP - 0.012),
    parent=shut,
)
spot("glow_place", (0, 0, UP + 0.2), parent=shut)


def open_pages(s):
    """One half of the open block, curving down into the gutter."""
    n, lines = 9, []
    for t in np.linspace(0, 1, n):
        lines.append((s * (W - 0.014) * t, 0.012 + 0.034 * math.sin(math.pi * min(1, t * 1.25 + 0.08)) ** 0.8 * (1 - 0.45 * t)))
    V = [(x, y, z) for x, z in lines for y in np.linspace(-H / 2 + 0.014, H / 2 - 0.014, 7)]
    F = [(7 * i + j, 7 * i + 7 + j, 7 * i + 8 + j, 7 * i + 1 + j) for i in range(n - 1) for j in range(6)]
    o = mesh("page", V, [f[::s] for f in F], PAGE)
    edges = [
        loft(
            [[(x, side * (H / 2 - 0.014), z) for x, z in lines], [(x, side * (H / 2 - 0.014), 0) for x, _ in lines]][:: -side * s],
            mat("#DCC79A"),
            closed=False,
        )
        for side in (-1, 1)
    ]
    fore = loft(
        [
            [(lines[-1][0], y, lines[-1][1]) for y in (-H / 2 + 0.014, H / 2 - 0.014)],
            [(lines[-1][0], y, 0) for y in (-H / 2 + 0.014, H / 2 - 0.014)],
        ][::-s],
        mat("#DCC79A"),
        closed=False,
    )
    return [o, *edges, fore]


def page_height(x):
    t = abs(x) / (W - 0.014)
    return 0.012 + 0.034 * math.sin(math.pi * min(1, t * 1.25 + 0.08)) ** 0.8 * (1 - 0.45 * t)


def written():
    """Left: a cube, a hand and an arrow that goes up. Right: lines that nobody should read."""
    ink, red = mat("#4E2C6E", flat=True), mat("#C9404E", flat=True)

    def stroke(points, colour=ink, r=0.0026):
        return tube([(x, y, page_height(x) + 0.0012) for x, y in points], r, colour, soft=0, seg=4)

    cube = [
        stroke(p)
        for p in (
            [(-0.2, 0.06), (-0.2, 0.13), (-0.14, 0.155), (-0.08, 0.13), (-0.08, 0.06), (-0.14, 0.035), (-0.2, 0.06)],
            [(-0.2, 0.13), (-0.14, 0.105), (-0.08, 0.13)],
            [(-0.14, 0.105), (-0.14, 0.035)],
        )
    ]
    arrow = [
        stroke([(-0.14, -0.12), (-0.14, -0.07), (-0.14, -0.01)], red, 0.005),
        stroke([(-0.17, -0.04), (-0.14, -0.005), (-0.11, -0.04)], red, 0.005),
    ]
    lines = [
        stroke([(x, 0.14 - 0.032 * k) for x in np.linspace(0.05, 0.25 - 0.03 * ((k * 7) % 3), 5)], ink, 0.0022) for k in range(9) if k != 4
    ]
    return [*cube, *arrow, *lines]


opened = node(
    "book_opened",
    group(
        [
            *cover_plate(0.012, 0),
            *group(cover_plate(0.012, 0), rot=(0, 0, 180)),
            rbox((0.05, H, 0.012), HIDE, r=0.004, seg=1),
            *open_pages(1),
            *open_pages(-1),
            *as_trim(*written()),
            tube(
                [(0.004, H / 2 - 0.01, 0.02), (0.012, -0.02, 0.03), (0.02, -H / 2 - 0.03, 0.012), (0.03, -H / 2 - 0.09, -0.012)],
                0.005,
                mat("#D8405E", gloss=0.4),
                seg=6,
            ),
        ],
        (0, 0, 0.01),
    ),
    parent=rest,
    reach=0.06,
)
collider("box", (2 * W, H, 0.05), (0, 0, 0.025), parent=opened, surface="Cardboard")
spot("opened_touch", (0, 0, 0.06), parent=opened)

# ---------------------------------------------------------------- in parts, for opening
moving = node("book_spine", [*cover_plate(0, 0), *pages(THICK - 0.014, z=THICK / 2), *spine()], (-W / 2, 0, 0.008), parent=rest, reach=0.05)
front = node("cover_front", [*cover_plate(0, 0), *emblem(W / 2, 0.008)], (0, 0, THICK), parent=moving, reach=0.03)
for name, y in (("clasp_left", -0.095), ("clasp_right", 0.095)):
    node(name, clasp(), (W, y, 0), parent=moving, reach=0.02)
save()
