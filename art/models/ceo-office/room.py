"""The CEO's room, up to the round window that looks at the sunset.

The landing doors stand at y = 0, and the room lies ahead of them, along +Y. What the player uses has files of its own, and stands on the
places named at the end. lamp_left_light and lamp_right_light are where their lamps shine from.

window_frame, lamp_left, lamp_right   shake when something hits the window. The lamps hang from their pivots
lamp_left_bulb, lamp_right_bulb       lit: their emission can be turned off
halos                                 the lamps' light on ceiling and floor, off with them
wall_bulbs, wall_halos                the same for the four small lamps by the stations, which shine from console_light, table_light, popcorn_light and
                                      sideboard_light
hour_hand, minute_hand                on the clock over the doors
sunlight                              what the evening sun paints on the floor and in the air, off in the storm
window_glass                          shows a slide from rim to rim: u and v are the picture's
"""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
(X0, Y0), (X1, Y1), HEIGHT = (-5, 0), (5, 10.4), 5.8
TEAL, DARK_STRIPE, PETROL, WOOD, WOOD_DARK, CRIMSON = "#34867C", "#2E786F", "#3D7488", "#6E3A33", "#552A2B", "#8E2F3C"
BRASSY, PIPING = mat(BRASS, gloss=0.9, metal=1), mat(CREAM, gloss=0.3)
WINDOW, R = (0, Y1, 2.85), 2.3
PANE = 1.98  # radius of the middle pane, whose rim passes below the mouth of the giant who looks in
LAMP_REACH, LAMP_HEIGHT, DOOR_LAMP = 0.42, 2.4, (1.72, 2.95)
PORTRAIT_SCALE = 1.42
CLOCK = (0, 0.06, 4.35)
SUN = Vector((0.12, 0.87, 0.5)).normalized()  # towards the evening sun, which is the room's key light
SLIDE = 2 * R * 4.8 / 3.47, 2 * R  # width and height of a picture that fills the window, in the screen's proportions


def wall(a, b, holes=(), notches=()):
    a, b = Vector(a), Vector(b)
    ln, yaw = (b - a).length, math.degrees(math.atan2(b.y - a.y, b.x - a.x))
    return sheet(
        [(0, 0), *notches, (ln, 0), (ln, HEIGHT), (0, HEIGHT)], mat(TEAL), (a.x, a.y, 0), (90, 0, yaw), holes=holes, step=0.16, hem=0.02
    )


def papered(a, b):
    """A side wall above its padding, in stripes of two greens."""
    a, b, low = Vector(a), Vector(b), 0.95
    yaw, n = math.degrees(math.atan2(b.y - a.y, b.x - a.x)), 20
    w = (b - a).length / n
    for i in range(n):
        at = a.lerp(b, (i + 0.5) / n)
        panel(w, HEIGHT - low, mat((TEAL, DARK_STRIPE)[i % 2]), (at.x, at.y, (HEIGHT + low) / 2), (90, 0, yaw), step=0.26)


def rug(x, y):
    """Makes a station a place of its own. So thin that shadows, which lie 3 mm above the floor, aren't hidden below it."""
    cloth = [
        lathe([(0.98, 0), (0.97, 0.0012), (0.88, 0.0012)], mat("#D9A441", gloss=0.1), soft=0, seg=48),
        lathe([(0.88, 0.0012), (0.6, 0.0012), (0.3, 0.0012), (0, 0.0012)], mat("#2F7A72", gloss=0.1), soft=0, seg=48),
    ]
    # The house's sun, whole: a disc in a ring of rays.
    orange, cream = mat("#E9A05A", gloss=0.1), mat(CREAM, gloss=0.1)
    cloth += [
        lathe([(0.26, 0.0021), (0, 0.0021)], orange, soft=0, seg=32),
        lathe([(0.37, 0.0021), (0.32, 0.0021)], cream, soft=0, seg=32),
    ]
    for k in range(12):
        a, tip = math.tau * k / 12, (0.66, 0.56)[k % 2]
        ray = [(0.44, -0.05), (tip, 0), (0.44, 0.05)]
        cloth.append(cutout(ray, orange, (0, 0, 0.0021), (0, 0, math.degrees(a))))
    return group(cloth, (x, y, 0))


def pilaster(x, y, yaw):
    """A turned half column from the rail to the ceiling."""
    post = [
        lathe(
            [
                (0.2, 1.16),
                (0.2, 1.24),
                (0.13, 1.34),
                (0.115, 1.5),
                (0.105, HEIGHT - 0.75),
                (0.13, HEIGHT - 0.6),
                (0.12, HEIGHT - 0.56),
                (0.22, HEIGHT - 0.36),
                (0.22, HEIGHT - 0.28),
            ],
            mat(WOOD, gloss=0.45),
            soft=0,
            seg=10,
            arc=180,
        )
    ]
    post += [
        tube([(r * math.cos(a), r * math.sin(a), z) for a in np.linspace(0, math.pi, 7)], 0.022, BRASSY, soft=0, seg=5)
        for r, z in ((0.135, 1.36), (0.13, HEIGHT - 0.62))
    ]
    return group(post, (x, y, 0), (0, 0, yaw))


def curtain(side):
    """Hangs beside the window, tied back at half height."""
    rows = (
        (5.42, 2.72, 4.55),
        (4.3, 2.85, 4.6),
        (3.0, 3.12, 4.66),
        (2.05, 3.62, 4.62),
        (1.72, 3.74, 4.6),
        (1.45, 3.7, 4.62),
        (0.8, 3.52, 4.68),
        (0.02, 3.42, 4.72),
    )
    folds, n = 8, 49
    lines = []
    for z, inner, outer in smooth_line(rows, 2):
        depth = 0.07 + 0.045 * min(1, (outer - inner) / 1.8) - 0.03 * math.exp(-(((z - 1.75) / 0.2) ** 2))
        lines.append(
            [
                (side * (inner + (outer - inner) * t), Y1 - 0.26 - depth * math.cos(2 * math.pi * folds * t), z)
                for t in np.linspace(0, 1, n)
            ][::side]
        )
    tie = tube(
        [(side * 3.62, Y1 - 0.2, 1.72), (side * 3.8, Y1 - 0.4, 1.69), (side * 4.3, Y1 - 0.4, 1.74), (side * 4.74, Y1 - 0.12, 1.84)],
        0.035,
        BRASSY,
        seg=8,
        soft=4,
    )
    return [
        loft(lines[::-1], mat(CRIMSON, gloss=0.15), closed=False),
        tie,
        ball(0.075, BRASSY, (side * 4.74, Y1 - 0.1, 1.84), seg=12),
        lathe([(0, -0.2), (0.05, -0.2), (0.035, -0.04), (0.02, 0), (0, 0)], BRASSY, (side * 3.95, Y1 - 0.42, 1.68), soft=0, seg=10),
    ]


def window_light(hexa, alpha):
    """The window's panes, thrown on the floor by the sun. The desk stands in their way."""
    radii = (0.01, 0.5, 1, 1.5, 1.8, 1.92, PANE, 2.04, 2.12, 2.2, 2.28)
    angles = np.radians([30 * k + 15 + a for k in range(12) for a in (0, 4, 9, 15, 21, 26)])
    V, fade, n = [], [], len(angles)
    for i, r in enumerate(radii):
        for k, a in enumerate(angles):
            x, z = r * math.cos(a), WINDOW[2] + r * math.sin(a)
            at = Vector((x, Y1, z)) - SUN * z / SUN.z
            beside_desk = max(abs(at.x + 0.2) - 1.25, 6.05 - at.y)
            behind_bars = i in (6, len(radii) - 1) or i > 6 and k % 6 == 0
            V.append((at.x, at.y, 0.02))
            fade += [1, 1, 1, 0 if behind_bars else min(1, max(0, beside_desk / 0.3)) * (0.6 + 0.4 * min(1, z / 4))]
    F = [(i * n + k, (i + 1) * n + k, (i + 1) * n + (k + 1) % n, i * n + (k + 1) % n) for i in range(len(radii) - 1) for k in range(n)]
    F.append(tuple(range(n)))  # the middle, or a speck of it would stay dark
    o = mesh("window light", V, [f[::-1] for f in F if any(fade[4 * v + 3] for v in f)], mat(hexa, alpha=alpha, flat=True))
    o.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set("color", fade)
    return o


def light_band(x, z, width, alpha):
    """Light in the air below the window, as far as the desk. It is flat, turns its breadth to those who look at the window, and has no
    edge."""
    n, across = 12, np.linspace(-1, 1, 9)
    rows = [
        (Vector((x, Y1 - 0.15, z)) - SUN * 4.2 * t, width * (1 + 0.6 * t), math.sin(math.pi * t**0.6) ** 1.5)
        for t in np.linspace(0, 1, n)
    ]
    V = [at + Vector((s * w / 2, 0, 0)) for at, w, _ in rows for s in across]
    k = len(across)
    o = mesh(
        "light band",
        V,
        [(k * i + j, k * i + j + k, k * i + j + k + 1, k * i + j + 1) for i in range(n - 1) for j in range(k - 1)],
        mat("#FFB070", alpha=0.45, flat=True),
    )
    o.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set(
        "color", [c for *_, fade in rows for s in across for c in (1, 1, 1, math.cos(math.pi / 2 * s) ** 2 * fade * alpha)]
    )
    return o


def growing_portraits():
    """The same small man, ever larger framed."""
    for y, k, z, sky in ((4.3, 1, 2.3, "#D98F6E"), (5.75, 1.5, 2.15, "#C9785F"), (8.5, 2.3, 1.95, "#B8604F")):
        wall_picture, *man, rim = portrait(sky, "#F0A58C", "#2C2F4E", "topper")
        for o in (wall_picture, rim):
            bpy.data.objects.remove(o)
        bar = 0.035 + 0.01 * k
        # The man's foot, at 0, is behind the lower bar.
        edge = [(x * k, q * k - bar / 2) for x, q in arch(0.66, 1.04, 16)]
        parts = [cutout(edge, mat(sky, gloss=0.1), (0, 0.014, 0)), *man, frame(edge, edge, bar)]
        group(parts, (X1 - 0.03, y, z), (0, 0, -90))


# ---------------------------------------------------------------- shell
with finish(GILDED):
    elevator_front(0, 0)
group([o for o in bpy.context.scene.objects if o.parent is None], rot=(0, 0, 180))
wall((X0, Y1), (X1, Y1), [[(5 + x, WINDOW[2] + z) for x, z in circle(R + 0.04, 56)]])
papered((X1, Y1), (X1, Y0))
papered((X0, Y0), (X0, Y1))
# As far as the middle of the elevator's frame, or the wall's edge would show inside that.
left, right, *bow = [(5 + x, z) for x, z in arch(1.86, 2.73)]
wall((X1, Y0), (X0, Y0), notches=[left, *bow[::-1], right])
for i in range(1, 20, 2):  # the same stripes round the landing, and above it down to the middle of the frame
    foot = [(x, 0.95 if abs(x) >= 1 else 1.8 + math.sqrt(1 - x * x)) for x in np.linspace(4.5 - i / 2, 5 - i / 2, 7)]
    stripe = [*foot, (foot[-1][0], HEIGHT), (foot[0][0], HEIGHT)]
    sheet(stripe, mat(DARK_STRIPE), (0, Y0 + 0.005, 0), (90, 0, 180), step=0.26)
for ends in (
    ((X0, Y1), (-4.1, Y1)),  # ends behind the curtains, clear of the round window
    ((4.1, Y1), (X1, Y1)),
    ((X1, Y1), (X1, Y0)),
    ((X0, Y0), (X0, Y1)),
    ((X1, Y0), (1.08, Y0)),
    ((-1.08, Y0), (X0, Y0)),
):
    padding(*ends, PETROL, WOOD_DARK, size=0.42)
rbox((8.3, 0.1, 0.14), mat(WOOD_DARK), (0, Y1 - 0.03, 0.07), r=0.03, step=0.5)
for y in (0.25, 3.55, 6.85, 10.15):
    pilaster(X0, y, -90)
    pilaster(X1, y, 90)
for size, at in (
    ((10, 0.34, 0.3), (0, Y1 - 0.1, HEIGHT - 0.14)),
    ((10, 0.34, 0.3), (0, Y0 + 0.1, HEIGHT - 0.14)),
    ((0.34, 10.4, 0.3), (X0 + 0.1, 5.2, HEIGHT - 0.14)),
    ((0.34, 10.4, 0.3), (X1 - 0.1, 5.2, HEIGHT - 0.14)),
):
    rbox(size, mat(WOOD, gloss=0.4), at, r=0.08, seg=1, step=2)
for a, b in (
    ((X0 + 0.3, Y1 - 0.3), (X1 - 0.3, Y1 - 0.3)),
    ((X0 + 0.3, Y0 + 0.3), (X1 - 0.3, Y0 + 0.3)),
    ((X0 + 0.3, Y0 + 0.3), (X0 + 0.3, Y1 - 0.3)),
    ((X1 - 0.3, Y0 + 0.3), (X1 - 0.3, Y1 - 0.3)),
):
    tube([(*a, HEIGHT - 0.28), (*b, HEIGHT - 0.28)], 0.022, BRASSY, seg=5)


# The ceiling is the house's sunrise, whose rays start above the throne.
def ray_end(a):
    """Where a ray from (0, Y1) meets the edge of the ceiling."""
    c, s = math.cos(a), math.sin(a)
    t = min(X1 / abs(c) if abs(c) > 1e-6 else 99, (Y1 - Y0) / s if s > 1e-6 else 99)
    return t * c, -t * s


corner = math.atan2(Y1 - Y0, X1)
edges = sorted([*np.linspace(0, math.pi, 14), corner, math.pi - corner])
for i, (a, b) in enumerate(zip(edges, edges[1:])):
    wedge = int((a + b) / 2 / (math.pi / 13))
    line = [(0, Y1 - 0.01), *[(x, Y1 + y) for x, y in (ray_end(a), ray_end(b))]]
    sheet([(x, -y) for x, y in line], mat(("#6B3340", "#94484C")[wedge % 2]), (0, 0, HEIGHT), (180, 0, 0), step=0.3, hem=0.01)
GAP = mat("#3A1E24")
as_trim(*(panel(0.04, Y1 - Y0 + 0.05, GAP, (x, (Y0 + Y1) / 2 - 0.025, -0.003), (0, 0, 0), step=1) for x in np.arange(X0, X1 + 0.1, 0.5)))
# Level with the floor's collider: shadows lie 3 mm above that.
boards = [(x, y0) for i, x in enumerate(np.arange(X0 + 0.25, X1, 0.5)) for y0 in np.arange(Y0 - 1.3 * (i % 2), Y1, 2.6)]
for x, y in boards:
    # Under the carpet too: it lies so high that one sees below its edges.
    low, high = max(y, Y0) + 0.012, min(y + 2.6, Y1) - 0.012
    if high > low:
        as_trim(*(panel(0.47, 0.04, GAP, (x, y, -0.003), (0, 0, 0), step=1) for y in (low, high)))
        panel(
            0.476,
            high - low,
            mat(("#8A5240", "#965C46", "#7E4A3B")[int(x * 7 + y * 3) % 3], gloss=0.4),
            (x, (low + high) / 2, 0),
            (0, 0, 0),
            step=0.24,
        )
# The carpet, from the doors to the desk.
CARPET = [
    ([(x, y + 3.42, 0.0135) for x, y in rrect(w, 6.24 - (1.95 - w), 0.12)], mat(colour, gloss=0.05))
    for w, colour in ((1.95, BRASS), (1.87, "#B23F4A"), (1.5, BRASS), (1.46, "#A02F3E"))
]
for (outer, colour), (inner, _) in zip(CARPET, CARPET[1:]):
    loft([outer, inner], colour)
cutout([(x, y) for x, y, _ in CARPET[-1][0]], CARPET[-1][1], (0, 0, 0.0135), (0, 0, 0))

for at in ((-3.55, 2.6), (-3.55, 6.1), (3.55, 1.9), (3.55, 4.2), (3.55, 6.5)):
    rug(*at)

# ---------------------------------------------------------------- what stands along the walls
for side in (-1, 1):
    curtain(side)
    plant((side * 2.95, 9.75, 0), "#B2574A", ("#2F6B55", "#47876A"), n=11, size=1.15, seed=5 + side, potr=0.26)
tube([(-4.8, Y1 - 0.24, 5.46), (4.8, Y1 - 0.24, 5.46)], 0.035, BRASSY, seg=8)
for x in (-4.8, 4.8):
    ball(0.075, BRASSY, (x, Y1 - 0.24, 5.46), seg=12)
growing_portraits()
# The figures, which left their chart long ago.
lines = [
    cutout([(-0.66, z), (0.66, z), (0.66, z + 0.008), (-0.66, z + 0.008)], mat("#C9B79A", flat=True), (0, -0.028, 0))
    for z in np.linspace(-0.38, 0.42, 6)
]
curve = [(-0.6, -0.3), (-0.35, -0.12), (-0.15, -0.2), (0.15, 0.12), (0.3, 0.05), (0.52, 0.62), (0.62, 1.15), (0.66, 1.9), (0.74, 2.4)]
group(
    [
        plate(rrect(1.5, 1, 0.08), 0.05, PIPING, b=0.02, cell=0.3),
        frame(rrect(1.6, 1.1, 0.12, 4), rrect(1.44, 0.94, 0.07, 4), 0.045),
        *lines,
        tube([(x, -0.07, z) for x, z in curve], 0.028, mat("#C9404E", gloss=0.4), soft=0, seg=8),
    ],
    (X0 + 0.04, 5.2, 2.65),
    (0, 0, 90),
)

# His first coin, and the stairs: he has seen them in a painting.
coin = [
    plate(rrect(1.3, 1.05, 0.06), 0.02, mat("#1F4F4A"), (0, 0.02, 0), b=0.004, cell=0.4),
    frame(rrect(1.46, 1.21, 0.1, 4), rrect(1.24, 0.99, 0.05, 4), 0.07),
    *as_trim(disc(0.035, 0.008, mat("#F3BE45", gloss=1, metal=0.6), (0, 0.008, 0), (90, 0, 0), seg=16)),
]
group(coin, (X0 + 0.06, 1.9, 3.35), (0, 0, 90))
stairs = Picture("#D97F5E", rrect(1.3, 1.05, 0.06, 3))
stairs.paint("#F7C65B", circle(0.3, 24), 0.3, 0.12)
for i in range(6):
    stairs.paint(
        ("#8E4A52", "#7A3A4E")[i % 2],
        [(-0.62 + 0.16 * i, -0.5), (0.62, -0.5), (0.62, -0.38 + 0.13 * i), (-0.62 + 0.16 * i, -0.38 + 0.13 * i)],
    )
group([*stairs.parts, frame(rrect(1.46, 1.21, 0.1, 4), rrect(1.24, 0.99, 0.05, 4), 0.07)], (X1 - 0.04, 1.9, 3.4), (0, 0, -90))

# Behind Bud, what becomes of his butter.
popcorn = Picture("#B98A4E", rrect(0.86, 1.06, 0.05, 3))
for a in np.radians(range(8, 180, 30)):
    rays = [(0, -0.12), (0.46 * math.cos(a), 0.46 * math.sin(a) - 0.04), (0.46 * math.cos(a + 0.26), 0.46 * math.sin(a + 0.26) - 0.04)]
    popcorn.paint("#C79A5E", [(min(0.42, max(-0.42, x)), z) for x, z in rays])
for x, z, r in ((-0.18, 0.02, 0.1), (0.18, 0.02, 0.1), (-0.1, 0.12, 0.11), (0.1, 0.12, 0.11), (0, 0.04, 0.12)):
    popcorn.paint("#F6E7C4" if abs(x) > 0.15 else "#FFF4DA", circle(r, 14), x, z)
popcorn.paint("#FFD34D", rrect(0.17, 0.085, 0.02, 3), 0, 0.24)
popcorn.paint("#FFE58C", rrect(0.12, 0.02, 0.008, 2), -0.005, 0.262)
for i in range(6):
    a, b = -0.24 + 0.08 * i, -0.16 + 0.08 * i
    popcorn.paint(("#B8434A", "#F3E3C8")[i % 2], [(0.76 * a, -0.42), (0.76 * b, -0.42), (b, 0), (a, 0)])
group([*popcorn.parts, frame(rrect(0.96, 1.16, 0.08, 4), rrect(0.82, 1.02, 0.04, 4), 0.035)], (X0 + 0.04, 2.42, 1.82), (0, 0, 90))


def forecast(w, h, at, curves):
    """One of Karen's charts, pinned to the wall behind her."""
    chart = Picture("#E9DCBC", rrect(w, h, 0.012, 2))
    for colour, outline in curves:
        chart.paint(colour, outline)
    pins = [ball(0.016, mat("#C9404E", gloss=0.6), (s * (w / 2 - 0.04), -0.012, h / 2 - 0.035), seg=8) for s in (-1, 1)]
    group(chart.parts + pins, at, (0, 0, -90))


# Sales by month, the share of corn in them, and how they will grow.
AXES = (INK, [(-0.25, 0.17), (-0.25, -0.17), (0.26, -0.17), (0.26, -0.16), (-0.24, -0.16), (-0.24, 0.17)])
bars = [
    ("#5C9869", [(x, -0.16), (x + 0.065, -0.16), (x + 0.065, z), (x, z)])
    for x, z in ((-0.2, -0.11), (-0.1, -0.07), (0, -0.01), (0.1, 0.07), (0.2, 0.2))
]
forecast(0.66, 0.48, (X1 - 0.02, 2.86, 1.96), [AXES, *bars])
slices = [
    (colour, [(0, 0), *((0.17 * math.cos(a), 0.17 * math.sin(a)) for a in np.radians(np.linspace(start, end, 12)))])
    for colour, start, end in (("#E0A83C", -50, 220), ("#5C9869", 220, 275), ("#C9604E", 275, 310))
]
forecast(0.48, 0.48, (X1 - 0.02, 2.7, 1.4), slices)
climb = [(-0.22, -0.12), (-0.1, -0.04), (-0.02, -0.08), (0.1, 0.06), (0.15, 0.03), (0.25, 0.19)]
forecast(0.66, 0.48, (X1 - 0.02, 0.98, 2.08), [AXES, ("#C9404E", [(x + 0.008, z - 0.03) for x, z in climb] + climb[::-1])])

# On the way out: a clock, and those who make the money.
clock = [
    plate(circle(0.62, 40), 0.1, mat(WOOD, gloss=0.5), b=0.04, cell=9),
    torus((0, -0.05, 0), 0.56, 0.03, BRASSY, "y", 40),
    *as_trim(disc(0.54, 0.01, mat("#F3E3C8", gloss=0.2), (0, -0.05, 0), (90, 0, 0), seg=36)),
]
clock += [
    cutout([(x, z) for x, z in half_sun(0, 0.22, 16)], mat("#E9A05A", flat=True), (0, -0.064, 0)),
    cutout([(x, z) for x, z in half_sun(0.27, 0.33, 16)], mat("#E9A05A", flat=True), (0, -0.064, 0)),
]
clock += as_trim(
    *(
        ball(0.03 if k % 3 else 0.045, BRASSY, (0.46 * math.cos(a), -0.062, 0.46 * math.sin(a)), scale=(1, 0.4, 1), seg=8)
        for k, a in enumerate(np.radians(range(0, 360, 30)))
    )
)
group(clock, CLOCK, (0, 0, 180))
# Large, for this wall faces the great window, and clear of the doors that lean beside the doorway once they are broken.
for x, colours in (
    (-4.22, ("#D9C2A0", "#B98AC8", "#F0B65A", "bun")),
    (-3.08, ("#A9C0B8", "#A8C98A", "#39477F", "cap")),
    (3.08, ("#D9B8A0", "#E0A57F", "#7A5A4E", "bone")),
    (4.22, ("#B8C4D8", "#E9DCC0", "#D9C8A0", "wrap")),
):
    group(portrait(*colours, emit=0.3), (x, Y0 + 0.03, 1.8), (0, 0, 180), PORTRAIT_SCALE)


def coat_rack():
    """Between the way out and the portraits: the CEO's cape, and his hats, which grew with him."""
    velvet, silk = mat("#B23F4A", gloss=0.25, emit=0.14), mat("#39477F", gloss=0.7)
    parts = [
        rbox((1.16, 0.34, 0.05), mat(WOOD, gloss=0.5), (0, -0.15, 0.08), r=0.02, step=0.3),
        plate(rrect(0.98, 0.15, 0.05), 0.04, mat(WOOD_DARK, gloss=0.4), (0, -0.02, -0.02), b=0.012, cell=0.3),
    ]
    for x in (-0.46, 0.04, 0.46):
        parts += [
            tube([(x, -0.04, -0.03), (x, -0.13, -0.05), (x, -0.17, 0)], 0.014, BRASSY, seg=6, soft=2),
            ball(0.024, BRASSY, (x, -0.17, 0.005), seg=8),
        ]
    for x, r, h in ((0.43, 0.06, 0.12), (0.16, 0.095, 0.23), (-0.24, 0.155, 0.42)):
        at = (x, -0.16, 0.105)
        parts += [
            lathe([(0, 0), (1.5 * r, 0), (1.52 * r, 0.014), (r, 0.02), (0.94 * r, h / 2), (1.08 * r, h), (0, h)], silk, at, soft=0, seg=20),
            lathe([(1.01 * r, 0.02), (1.02 * r, 0.02 + 0.16 * h)], BRASSY, at, soft=0, seg=20),
        ]
    # The cape hangs in folds from the middle hook.
    across, rows = np.linspace(-1, 1, 29), []
    for down, half in ((0, 0.12), (0.08, 0.23), (0.3, 0.29), (0.75, 0.35), (1.3, 0.42)):
        rows.append(
            [(0.04 + half * s, -0.2 - 0.1 * (1 - s * s) - 0.05 * min(1, 2 * down) * math.cos(14 * s), -0.05 - down) for s in across]
        )
    parts += [
        loft(rows[::-1], velvet, closed=False),
        tube(rows[-1], 0.022, BRASSY, soft=0, seg=6),
        tube(
            [(-0.2, -0.2, -0.18), (-0.11, -0.31, -0.09), (0.04, -0.34, -0.06), (0.19, -0.31, -0.09), (0.28, -0.2, -0.18)],
            0.07,
            PIPING,
            seg=10,
        ),
        tube([(0.46, -0.17, 0.02), (0.46, -0.23, 0.04), (0.46, -0.25, -0.04), (0.46, -0.2, -0.9)], 0.016, mat(WOOD_DARK, gloss=0.6), seg=7),
    ]
    group(parts, (-1.85, Y0 + 0.01, 1.92), (0, 0, 180))


coat_rack()

# The sideboard, with room at its far end for whoever wipes it.
SIDE = (4.2, 6.32)
rbox((0.62, 1.06, 0.7), mat(WOOD, gloss=0.5), (*SIDE, 0.43), r=0.07, step=0.25)
rbox((0.72, 1.16, 0.07), mat("#85483A", gloss=0.7), (*SIDE, 0.8), r=0.03, step=0.2)
plate(rrect(0.56, 1, 0.08), 0.005, mat("#2C6E70", gloss=0.45), (*SIDE, 0.8345), (0, 0, 0), b=0.002, cell=0.22)
for y in (-0.25, 0.25):
    rbox((0.04, 0.43, 0.5), mat("#854A3E", gloss=0.4), (SIDE[0] - 0.31, SIDE[1] + y, 0.43), r=0.018, step=0.3)
for x in (-0.24, 0.24):
    for y in (-0.43, 0.43):
        ball(0.05, BRASSY, (SIDE[0] + x, SIDE[1] + y, 0.05), seg=10)
# A lamp against the wall, beside the easel. Its bulb is among those of the wall's lamps.
SIDE_LAMP = (4.45, 6.56, 0.837)
group(
    [
        lathe([(0.085, 0), (0.085, 0.012), (0.03, 0.03), (0.011, 0.05), (0.011, 0.25)], BRASSY, soft=2, seg=20),
        lathe([(0.15, 0.25), (0.152, 0.262), (0.12, 0.33), (0.05, 0.365), (0, 0.37)], mat("#3F9A70", gloss=0.8, emit=0.35), soft=2, seg=24),
        lathe([(0, 0.355), (0.048, 0.352), (0.115, 0.32), (0.147, 0.254)], mat("#FFE3A8", emit=0.5), soft=0, seg=24),
        ball(0.016, BRASSY, (0, 0, 0.38), seg=10),
    ],
    SIDE_LAMP,
)
round_collider(*SIDE_LAMP[:2], 0.09, SIDE_LAMP[2], SIDE_LAMP[2] + 0.37, "Metal_Light")


def wall_lamp(wall, yaw):
    """A brass arm, a bowl and a hood, which reach out of the wall along +X before they are turned. The bulb is apart."""
    out = LAMP_REACH
    group(
        [
            ball(0.07, BRASSY, (0.12, 0, -0.16), scale=(0.6, 1, 1.3), seg=12),
            tube([(0.12, 0, -0.16), (0.26, 0, -0.24), (out, 0, -0.2), (out, 0, -0.1)], 0.014, BRASSY, seg=7, soft=4),
            lathe([(0, -0.11), (0.05, -0.1), (0.075, -0.06), (0.08, -0.045)], BRASSY, (out, 0, 0), soft=0, seg=18),
            lathe(
                [(0.15, 0.03), (0.155, 0.045), (0.11, 0.12), (0.04, 0.155), (0, 0.16)],
                mat("#2F8A66", gloss=0.8),
                (out, 0, 0),
                soft=2,
                seg=22,
            ),
            lathe([(0.03, 0.145), (0.1, 0.11), (0.148, 0.035)], mat("#FFE3A8", emit=0.5), (out, 0, 0), soft=0, seg=18),
            tube([(0.12, 0, -0.12), (0.14, 0, 0.1), (0.25, 0, 0.25), (out - 0.02, 0, 0.25), (out, 0, 0.15)], 0.011, BRASSY, seg=7, soft=4),
        ],
        wall,
        (0, 0, yaw),
    )


# On the columns beside the stations, and on either side of the way out.
for side in (-1, 1):
    for y in (3.55, 6.85):
        wall_lamp((side * X1, y, LAMP_HEIGHT), 90 + 90 * side)
    wall_lamp((side * DOOR_LAMP[0], Y0 - 0.1, DOOR_LAMP[1]), 90)

# ---------------------------------------------------------------- solid shell, and places
collider("box", (10, 10.6, 0.2), (0, 5.1, -0.1), surface="Carpet")
collider("box", (1.9, 6.2, 0.0135), (0, 3.42, 0.00675), surface="Carpet")
for size, at in (
    ((0.2, 10.6, HEIGHT), (X0 - 0.1, 5.2)),
    ((0.2, 10.6, HEIGHT), (X1 + 0.1, 5.2)),
    ((10.4, 0.2, HEIGHT), (0, Y1 + 0.1)),
    ((4.2, 0.2, HEIGHT), (-2.91, Y0 - 0.1)),
    ((4.2, 0.2, HEIGHT), (2.91, Y0 - 0.1)),
):
    collider("box", size, (*at, HEIGHT / 2), surface="Wood")
collider("box", (1.7, 0.2, HEIGHT - 2.55), (0, Y0 - 0.1, (HEIGHT + 2.55) / 2), surface="Wood")
collider("box", (10, 10.6, 0.2), (0, 5.2, HEIGHT + 0.1), surface="Wood")
collider("box", (0.72, 1.16, 0.84), (*SIDE, 0.42), surface="Wood")
for side in (-1, 1):
    round_collider(side * 2.95, 9.75, 0.28, 0, 0.45, "Stone")
fixed = [
    o
    for o in bpy.context.scene.objects
    if o.type == "MESH" and o.data.materials and not o.parent and not o.name.startswith(("door_", "shaft", "col_"))
]
PLAYERS = [(0, 0), (0, 2.4), (0, 6.2), (-3.3, 2.6), (-3.3, 6.2), (3.3, 1.9), (3.3, 4.3), (3.3, 6.8), (0, -1.5)]
node("room", fixed, reach=0.8, samples=64, eyes=viewpoints_at(PLAYERS, lean=0.5), key=SUN)

# ---------------------------------------------------------------- the window
ring = [
    lathe(
        [
            (2.78, 0),
            (2.78, 0.1),
            (2.7, 0.17),
            (2.62, 0.15),
            (2.56, 0.22),
            (2.46, 0.24),
            (2.4, 0.18),
            (2.36, 0.2),
            (2.3, 0.16),
            (2.3, -0.14),
        ],
        mat(WOOD, gloss=0.5),
        rot=(90, 0, 0),
        soft=0,
        seg=60,
    )
]
ring += [torus((0, y, 0), r, t, BRASSY, "y", 60) for r, t, y in ((2.74, 0.035, -0.14), (2.33, 0.045, -0.19), (PANE, 0.026, -0.02))]
for k in range(12):
    a = math.radians(30 * k + 15)
    ring.append(tube([(r * math.cos(a), -0.02, r * math.sin(a)) for r in (PANE, 2.15, R)], 0.022, BRASSY, soft=0, seg=6))
    ring.append(ball(0.05, BRASSY, (2.51 * math.cos(a), -0.24, 2.51 * math.sin(a)), seg=10))
shine = mat("#FFE9D0", alpha=0.045, flat=True)
for x, w in ((-1.34, 0.16), (-1.1, 0.06)):  # clear of the eyes of the giant who looks in
    h = math.sqrt((PANE - 0.06) ** 2 - (abs(x) + 0.2) ** 2) * 0.9
    ring.append(cutout([(x - 0.3, -h), (x - 0.3 + w, -h), (x + 0.3 + w, h), (x + 0.3, h)], shine, (0, -0.01, 0)))
node("window_frame", ring, WINDOW, reach=0.1)
pane = as_trim(
    mesh(
        "pane",
        [(x, 0, z) for r in (R, R * 0.66, R * 0.33) for x, z in circle(r, 40)] + [(0, 0, 0)],
        [(40 * k + i, 40 * k + (i + 1) % 40, 40 * k + 40 + (i + 1) % 40, 40 * k + 40 + i) for k in range(2) for i in range(40)]
        + [(80 + i, 80 + (i + 1) % 40, 120) for i in range(40)],
        mat("#FFFFFF", alpha=0.015, flat=True, keywords=["PICTURE_SLIDE"], _SlideHeight=SLIDE[1], _Visibility=0),
    )
)
glass = node("window_glass", pane, (0, Y1 + 0.03, WINDOW[2]))
texcoords(glass, lambda p: (0.5 + p.x / SLIDE[0], 0.5 + p.z / SLIDE[1]))

# The clock's hands turn about Y, and stand at twelve.
for name, length, wide, out in (("hour_hand", 0.27, 0.028, 0.072), ("minute_hand", 0.42, 0.02, 0.08)):
    node(
        name,
        group(
            [
                *as_trim(
                    plate(
                        [(-wide, -0.07), (wide, -0.07), (wide * 0.5, length), (-wide * 0.5, length)],
                        0.008,
                        mat(INK, gloss=0.4),
                        b=0.002,
                        cell=9,
                    ),
                    ball(0.035, BRASSY, (0, -0.004, 0), scale=(1, 0.4, 1), seg=10),
                )
            ],
            rot=(0, 0, 180),
        ),
        (CLOCK[0], CLOCK[1] + out, CLOCK[2]),
    )

# ---------------------------------------------------------------- lamps, and the light on floor and ceiling
halos = []
for name, x in (("lamp_left", -2.7), ("lamp_right", 2.7)):
    at, drop = (x, 4.9, HEIGHT), 1.75
    shade = [
        tube([(0, 0, 0), (0, 0, -0.5), (0, 0, 0.2 - drop)], 0.016, BRASSY, seg=6, soft=0),
        lathe([(0, -0.07), (0.11, -0.05), (0.1, 0)], BRASSY, soft=2, seg=16),
        lathe(
            [
                (0.36, -0.03 - drop),
                (0.43, -0.05 - drop),
                (0.45, -drop),
                (0.4, 0.1 - drop),
                (0.24, 0.2 - drop),
                (0.07, 0.24 - drop),
                (0, 0.26 - drop),
            ],
            mat("#2F6B55", gloss=0.8),
            soft=2,
            seg=30,
        ),
        lathe(
            [(0.05, 0.21 - drop), (0.22, 0.17 - drop), (0.36, 0.08 - drop), (0.42, -0.035 - drop)], mat("#FFE3A8", emit=0.5), soft=0, seg=24
        ),
        torus((0, 0, -0.03 - drop), 0.435, 0.02, BRASSY, n=30),
    ]
    lamp = node(name, shade, at, reach=0.1)
    node(name + "_bulb", [ball(0.17, mat("#FFE3A8", emit=1.05), scale=(1, 1, 0.85), seg=18)], (0, 0, 0.02 - drop), parent=lamp, reach=0.01)
    collider(
        "convex",
        [(a, b, z - drop) for r, z in ((0.45, 0), (0.2, 0.22), (0.2, -0.14)) for a, b in circle(r, 10)],
        parent=lamp,
        surface="Metal_Light",
    )
    spot(name + "_light", (0, 0, -0.25 - drop), parent=lamp)
    halos += [
        halo(1.5, "#FFE0A0", (x, 4.9, 0.018), (0, 0, 0), 0.2, 28),
        halo(1.1, "#FFC890", (x, 4.9, HEIGHT - 0.012), (180, 0, 0), 0.22, 28),
    ]
node("halos", halos)
# Small ones on the four columns beside the stations, and beside the doors.
bulbs, halos = [], []
for name, side, y, aside in (
    ("console", -1, 3.55, -0.5),
    ("table", -1, 6.85, -0.4),
    ("popcorn", 1, 3.55, 0.2),
    ("sideboard", 1, 6.85, -0.2),
):
    x, z = side * (X1 - LAMP_REACH), LAMP_HEIGHT
    bulbs.append(ball(0.085, mat("#FFE3A8", emit=1.05), (x, y, z), seg=16))
    halos += [halo(1.35, "#FFF2DA", (side * (X1 - 0.012), y, z - 0.25), (0, -90 * side, 0), 0.24, 32)]
    # Before what stands there, or its front would be dark.
    spot(name + "_light", (side * 3.5, y + aside, z + 0.2))
for side in (-1, 1):
    x, z = DOOR_LAMP
    bulbs.append(ball(0.085, mat("#FFE3A8", emit=1.05), (side * x, Y0 - 0.1 + LAMP_REACH, z), seg=16))
    # Behind the portraits, which it would bleach: they shine by themselves.
    halos.append(glow(2.3, "#FFCE88", (side * (x + 0.35), Y0 + 0.015, z - 0.3), (-90, 0, 0), 0.6))
# The lamp on the sideboard, its light on the leather, and a warm floor behind whoever wipes there.
x, y, z = SIDE_LAMP
bulbs.append(ball(0.06, mat("#FFE3A8", emit=1.05), (x, y, z + 0.265), seg=14))
halos += [glow(0.34, "#FFD08C", (x - 0.24, y - 0.04, z + 0.003), (0, 0, 0), 0.6), glow(1.5, "#FFB060", (3.6, 8.4, 0.018), (0, 0, 0), 0.32)]
node("wall_bulbs", bulbs, reach=0.01)
node("wall_halos", halos)
# Beside the throne, so that they don't pale whoever sits there.
bands = [light_band(*band) for band in ((-1.75, 4.1, 0.9, 0.5), (2.0, 3.7, 0.7, 0.4))]
node("sunlight", [window_light("#FFB070", 0.45), *bands])

for name, at, yaw in (
    ("desk_place", (0, 7.07, 0), 180),
    ("throne_place", (0, 8.85, 0), 180),
    ("table_place", (-4.2, 5.9, 0), -90),
    ("safe_place", (-4.38, 6.88, 0), -115),
    ("console_place", (-4.0, 2.6, 0), -90),
    ("television_place", (-4.75, 2.6, 0), -90),
    ("stool_place", (-4.15, 1.78, 0), -46),
    ("dish_place", (4.32, 1.9, 0), 90),
    ("popcorn_place", (4.25, 4.3, 0), 90),
    ("screen_place", (0, 10, 5.15), 180),
    ("sideboard_place", (*SIDE, 0.835), 90),
):
    spot(name, at, (0, 0, yaw))
# The cabin's doors, blown off: one lies where it fell, the other one hangs askew against the wall.
spot("left_door_broken_place", (-1.3, 1.05, 0.05), (-90, 0, 84))
spot("right_door_broken_place", (2.2, 0.56, 0.02), (-12, -15, 180))
# Where the storm throws the throne: on its back, its feet at the left wall. From the desk, they would be behind the CEO's mitten.
spot("throne_fallen_place", (-4.6, 8.65, 0), [math.degrees(a) for a in Matrix(((0, 0, 1), (1, 0, 0), (0, 1, 0))).to_euler()])
save()
