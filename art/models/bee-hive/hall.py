"""The hive's hall: walls of comb under a wooden lid, and the frame of comb that the construction bee fills.

The elevator cabin's centre is the origin, and the room lies ahead of it, along +Y. Cells lie on one grid, which the game's lift knows."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

(X0, Y0), (X1, Y1), TOP = (-5, 1.5), (5, 11.5), 6
R, GRID = 0.5, (6.5, 1.0)  # a cell's radius, and the middle of one on the left wall: along it, and up
FRONT = 1.66  # the elevator's wall: before its open doors, and behind the face of its frame
FRAME = (4.2, 8.8), (0.1, 3.62)  # the frame's outline: along the wall, and up
SUN = Vector((0.25, 0.35, 0.9)).normalized()  # over the open lid
WOOD, WOOD_DARK, BACK = "#8F5A3C", "#6B3F36", "#8F5518"
PALE, PLUM, PLUM_DARK = "#DBA046", "#8C4C6E", "#54304E"  # plain wax, and that of the court, before which yellow bees stand out
random.seed(3)


def contents(empty=0.42, capped=0.34):
    draw = [random.random() for _ in range(400)]
    return lambda i: None if draw[i] < empty else CAP if draw[i] < empty + capped else HONEY


shining_cells = []  # by night: (places on a wall, the wall's place, its turn)


def wall(cells, at, turn, wax=PALE, fill=None, empty=WAX_DARK):
    """Comb, of which two thirds of the honey will shine by night, but none at the floor, where furniture hides it."""
    inside = contents()
    # High up most cells are capped: a calm ground for whoever looks up at keeper and lift.
    fill = fill or (lambda i: CAP if cells[i][1] > 3.7 and i % 6 else inside(i))
    shining_cells.append(([cell for i, cell in enumerate(cells) if fill(i) == HONEY and cell[1] > 0.6 and i % 3], at, turn))
    parts = comb(cells, R, wax=wax, fill=fill, empty=empty)
    for part in parts:
        for v in part.data.vertices:  # the highest cells would stand out above the beams
            v.co.z = min(v.co.z, TOP - 0.1)
    group(parts, at, (0, 0, turn))


reset()
RUNNING, GLEAM = mat("#FFAE2A", gloss=0.95, rim=0.4, emit=0.42), mat("#FFF0BE", emit=0.6)
elevator_front(0, -1.62, "#C98A2E")
group([o for o in bpy.context.scene.objects if o.parent is None], rot=(0, 0, 180))

# ---------------------------------------------------------------- floor
tiles = [(x, y) for x, y in cell_grid(0.62, X0, X1, Y0, Y1, (0, 6.5))]
BEHIND = 0.2  # the ground goes on behind the walls, or the sky would shine in below them
sheet(
    [(X0 - BEHIND, Y0), (X1 + BEHIND, Y0), (X1 + BEHIND, Y1 + BEHIND), (X0 - BEHIND, Y1 + BEHIND)],
    mat("#D6A35C", gloss=0.2),
    (0, 0, -0.008),
    (0, 0, 0),
    hem=0.02,
    step=0.2,
)
rim = [
    tuple(np.array(a) + (np.array(b) - a) * t) for a, b in zip(hexagon(0.62), np.roll(hexagon(0.62), -1, axis=0)) for t in (0, 1 / 3, 2 / 3)
]
n = len(rim)


def shade_of(x, y):
    """Tiles are pale around the middle of the hall, and darker towards the walls."""
    jitter = 0.45 * ((round(x / 0.93) + round(y / 1.07)) % 1.5)
    return "path" if abs(x) < 0.1 else int(np.digitize(math.hypot(x, 0.9 * (y - 5.6)) + jitter, (2.4, 3.4, 4.5)))


for colour, share in (("#F3D49A", 0), ("#C58C58", 1), ("#87505A", 2), ("#5C3450", 3), ("#A4606C", "path")):
    V, F = [], []
    for x, y in (t for t in tiles if shade_of(*t) == share):
        start = len(V)
        V += [(x + a * s, y + b * s, z) for s, z in ((0.97, -0.007), (0.9, 0), (0.6, 0), (0.3, 0)) for a, b in rim] + [
            (x, y, 0)
        ]  # level with the ground, or they would hide rings that lie on it
        F += [
            (start + r + j, start + r + (j + 1) % n, start + r + n + (j + 1) % n, start + r + n + j)
            for r in (0, n, 2 * n)
            for j in range(n)
        ] + [(start + 3 * n + j, start + 3 * n + (j + 1) % n, start + 4 * n) for j in range(n)]
    mesh("tiles", V, F, mat(colour, gloss=0.3))


# ---------------------------------------------------------------- in the middle, a rug with a bee that flies towards the elevator
def oval(a, b, low=-1, high=1):
    """An ellipse with these half axes. Its ends may be cut off, at shares of b."""
    side = np.linspace(math.asin(low), math.asin(high), 16)
    return [(a * math.cos(t), b * math.sin(t)) for t in (*side, *(math.pi - side[::-1]))]


velvet, gold, cream, dark = mat("#B9475C", gloss=0.1), mat("#F0B65A", gloss=0.3), mat("#F6E3B8", gloss=0.2), mat(PLUM_DARK, gloss=0.1)
woven = [(hexagon(r), colour, 0, 0, 0) for r, colour in ((1.4, gold), (1.34, velvet), (1.16, gold), (1.12, dark))]
woven += [(oval(0.17, 0.42), cream, s * 0.5, y, s * turn) for s in (-1, 1) for y, turn in ((-0.2, 68), (0.12, 112))]
woven += [(oval(0.27, 0.5), gold, 0, 0.2, 0), (oval(0.22, 0.2), gold, 0, -0.42, 0)]
woven += [(oval(0.27, 0.5, low, low + 0.25), dark, 0, 0.2, 0) for low in (-0.45, 0.05, 0.55)]
woven += [(oval(a, b), gold, s * x, y, s * 22) for s in (-1, 1) for a, b, x, y in ((0.02, 0.13, 0.16, -0.68), (0.045, 0.045, 0.21, -0.81))]
rug = [plate(hexagon(1.5), 0.024, velvet, (0, 0, 0.012), (0, 0, 0), cell=0.4)]
rug += [cutout(line, colour, (x, y, 0.026 + 0.001 * i), (0, 0, turn)) for i, (line, colour, x, y, turn) in enumerate(woven)]
group(as_trim(*rug), (0, 4.55, 0))


# ---------------------------------------------------------------- walls
def court(way, z):
    """Whether a cell belongs to the dark end of the hall, before which one sees who works at the lift, and what to aim at beside the stall.

    way: along the walls from the throne"""
    return (way / 10) ** 3 + ((z - 0.5) / 4.3) ** 2 < 1


def quiet(i):
    """The colour of a cell's content in the court: nearly all are alike."""
    return PLUM_DARK if i % 4 else "#6E3556"


def lit_cells(cells, *places):
    """Those of the left wall at these columns and rows, counted from the middle of its grid."""
    lit = [(GRID[0] + 1.5 * R * i, GRID[1] + math.sqrt(3) * R * (j - (i % 2) / 2)) for i, j in places]
    return [cell for cell in cells if any(math.dist(cell, at) < 0.1 for at in lit)]


def lit_comb(cells, wax="#C06A34", colour="#FF9C2A", glow=0.35):
    """Comb full of honey through which light falls."""
    parts = comb(cells, R, wax=wax)[:1]
    for x, z in cells:
        parts += group(honey(R, mat(colour, gloss=0.95, rim=0.3, emit=glow), GLEAM), (x, 0, z))
    return parts


left = [
    (y, z) for y, z in cell_grid(R, Y0, Y1, 0, TOP - 0.2, GRID) if not (FRAME[0][0] - 0.3 < y < FRAME[0][1] + 0.3 and z < FRAME[1][1] + 0.3)
]
# Dark behind the lift and the smoker, with a few cells through which light falls.
high = [cell for cell in left if cell[1] > FRAME[1][1]]
high_lit = lit_cells(high, (-3, 4), (-2, 4), (-1, 4), (4, 4), (5, 4), (5, 5), (4, 3))
wall([cell for cell in high if cell not in high_lit], (X0 + 0.24, 0, 0), 90, PLUM, lambda i: PLUM_DARK)
group(lit_comb(high_lit), (X0 + 0.24, 0, 0), (0, 0, 90))
wall([cell for cell in left if cell not in high], (X0 + 0.24, 0, 0), 90, PLUM, quiet)
right = [(-y, z) for y, z in cell_grid(R, Y0, Y1, 0, TOP - 0.2, GRID)]
beside_stall = [cell for cell in right if court(X1 + Y1 + cell[0], cell[1])]
wall([cell for cell in right if cell not in beside_stall], (X1 - 0.24, 0, 0), -90)
wall(beside_stall, (X1 - 0.24, 0, 0), -90, PLUM, quiet)
far = cell_grid(R, X0, X1, 0, TOP - 0.2, (0, 1))
# Red cells over the throne, in the shape of a heart. They glow in the smoke.
HEART = (2.5, 4.6), (3.0, 5.1), (3.4, 5.5), (3.9, 5.1)  # how high it reaches from and to, in each column from the middle outwards
heart = [(x, z) for x, z in far for column, (low, high) in enumerate(HEART) if round(abs(x) / (1.5 * R)) == column and low < z < high]
throne = [(x, z) for x, z in far if (court(x, z) or abs(x) < 2 * R) and (x, z) not in heart]
wall([cell for cell in far if cell not in throne + heart], (0, Y1 - 0.24, 0), 0)
wall(throne, (0, Y1 - 0.24, 0), 0, PLUM, quiet)
wall(heart, (0, Y1 - 0.24, 0), 0, PLUM, lambda i: "#96243F")
front = [(x, z) for x, z in cell_grid(R, X0, X1, 0, TOP - 0.2, (0, 1)) if abs(x) > 1.4 or z > 3.5]  # up to the elevator's frame
# Some cells beside the elevator are so full that it runs over their lower edges: their middles, and the drips.
OVERFULL = (
    (-2.25, 2.299, ((-0.1, 0.045, 0.62), (0.07, 0.07, 0.34))),
    (-3, 3.598, ((0.09, 0.07, 0.8), (-0.1, 0.045, 0.4))),
    (-3.75, 1.433, ((0, 0.07, 0.36),)),
    (2.25, 3.165, ((-0.08, 0.07, 0.5), (0.1, 0.045, 0.3))),
    (3, 1.866, ((0.1, 0.045, 0.42), (-0.06, 0.07, 0.68))),
    (3.75, 3.165, ((0.02, 0.07, 0.75),)),
)
FULL = mat("#F59A24", gloss=0.95, rim=0.3, emit=0.12)
full = [cell for cell in front if any(math.dist(cell, (-x, z)) < 0.1 for x, z, _ in OVERFULL)]
# Cool and dark, so that the elevator's bright frame is what one sees on the way back.
wall(front, (0, FRONT + 0.12, 0), 180, "#7A4688", lambda i: None if front[i] in full else "#4E2F62" if i % 3 else "#6A3A76", "#8A4A1E")
lights = []  # of honey that shines by day too
for x, z, drips in OVERFULL:
    for r, colour, alpha in ((0.95, "#FF8A24", 0.55), (0.42, "#FFC84A", 0.6)):
        light = halo(r, colour, (0, -0.08, 0), (90, 0, 0), alpha)
        light.data.materials[0] = mat(colour, alpha=alpha, flat=True, keywords=["BEAM"])
        lights += group([light], (x, FRONT + 0.12, z), (0, 0, 180))
    group(brimful(R, drips, FULL, GLEAM), (x, FRONT + 0.12, z), (0, 0, 180))

dark = mat(BACK)
sheet([(Y0, 0), (Y1, 0), (Y1, TOP), (Y0, TOP)], dark, (X0 - 0.05, 0, 0), (90, 0, 90), step=0.3, hem=0.02)
sheet([(-Y1, 0), (-Y0, 0), (-Y0, TOP), (-Y1, TOP)], dark, (X1 + 0.05, 0, 0), (90, 0, -90), step=0.3, hem=0.02)
sheet([(X0, 0), (X1, 0), (X1, TOP), (X0, TOP)], dark, (0, Y1 + 0.05, 0), (90, 0, 0), step=0.3, hem=0.02)
entrance = [(0.93 * math.cos(a), 1.8 + 0.93 * math.sin(a)) for a in np.linspace(math.pi, 0, 13)]
sheet(
    [(-X1, 0), (-0.93, 0), *entrance, (0.93, 0), (-X0, 0), (-X0, TOP), (-X1, TOP)],
    mat(PLUM_DARK),
    (0, FRONT, 0),
    (90, 0, 180),
    step=0.3,
    hem=0.02,
)

wood, wood_dark = mat(WOOD, gloss=0.2), mat(WOOD_DARK, gloss=0.2)
# The box in which it all hangs. At the corners its boards end where a column of cells does, or bars of wax would stick out from behind them.
for x in (-1, 1):
    for x0, y0, y1 in (
        (X1 - 0.3, Y0 - 0.2, GRID[0] - 4.14),
        (X1 - 0.3, GRID[0] + 4.14, Y1 + 0.2),
        (4.14, Y0 - 0.2, FRONT + 0.18),
        (4.14, Y1 - 0.3, Y1 + 0.2),
    ):
        rbox((X1 + 0.2 - x0, y1 - y0, TOP), wood, (x * (X1 + 0.2 + x0) / 2, (y0 + y1) / 2, TOP / 2), r=0.03, seg=1, step=1.2)
FOOT = 0.23
for x0, x1, y0, y1 in (
    (X0, X1, Y1 - 0.3, Y1),
    (X0, -1.1, FRONT, FRONT + 0.18),
    (1.1, X1, FRONT, FRONT + 0.18),
    (X1 - 0.3, X1, Y0, Y1),
    (X0, X0 + 0.3, Y0, FRAME[0][0] - 0.2),
    (X0, X0 + 0.12, *FRAME[0]),
    (X0, X0 + 0.3, FRAME[0][1] + 0.2, Y1),
):
    # A little wider than the box's boards, whose faces it would share otherwise.
    rbox((x1 - x0 + 0.04, y1 - y0 + 0.04, FOOT), wood_dark, ((x0 + x1) / 2, (y0 + y1) / 2, FOOT / 2), r=0.03, seg=1, step=0.6)
BEAM = 0.36
for x, y, size in (
    (0, Y1 - 0.02, (10.6, 0.6, BEAM)),
    (X0 + 0.02, 6.5, (0.6, 10.4, BEAM)),
    (X1 - 0.02, 6.5, (0.6, 10.4, BEAM)),
    (0, FRONT - 0.11, (10.6, 0.6, BEAM)),
):
    rbox(size, wood, (x, y, TOP - BEAM / 2), r=0.06, seg=1, step=1.2)
for y in (FRAME[0][0] - 0.2, FRAME[0][1] + 0.2):  # the slot of the frame
    rbox((0.3, 0.26, 3.9), wood_dark, (X0 + 0.2, y, 1.95), r=0.05, step=0.6)
rbox((0.34, 5.2, 0.22), wood_dark, (X0 + 0.2, 6.5, 3.98), r=0.05, step=0.6)
rbox((0.27, 5.2, 0.42), wood_dark, (X0 + 0.135, 6.5, 3.68), r=0.03, step=0.6)  # hides the lower ends of the cells above

# What the frame leaves bare when the keeper has taken it out: older comb, which is shallow, and so dark that the bee on the lift stands out.
# A little honey is left in it: cells as columns and rows from the middle of the grid, and the drips that run over their lower edges. These
# fit behind the frame.
LEFT_OVER = {
    (0, 2): ((0.04, 0.065, 0.46), (-0.08, 0.04, 0.2)),
    (1, 1): ((0.0, 0.07, 0.4),),
    (2, 2): ((-0.04, 0.07, 0.52), (0.08, 0.04, 0.24)),
}
OLD = mat("#E08E26", gloss=0.95, rim=0.3, emit=0.2)
old_honey = {(GRID[0] + 1.5 * R * i, GRID[1] + math.sqrt(3) * R * (j - (i % 2) / 2)): drips for (i, j), drips in LEFT_OVER.items()}
bare = [cell for cell in cell_grid(R, Y0, Y1, 0, TOP - 0.2, GRID) if cell not in left]
full = [cell for cell in bare if any(math.dist(cell, at) < 0.1 for at in old_honey)]
bare_lit = lit_cells(bare, (-3, 3), (-2, 2), (-1, 2), (-1, 3), (3, 2), (3, 3))
bare = [cell for cell in bare if cell not in bare_lit]
parts = lit_comb(bare_lit, "#A05A38", "#DC8424", 0.2) + comb(
    bare, R, wax="#7A4458", fill=lambda i: None if bare[i] in full else ("#4A2A44", "#54304E", "#66384E")[i * 5 % 7 % 3], empty="#4A2A44"
)
for (y, z), drips in old_honey.items():
    parts += group(brimful(R, drips, OLD, GLEAM), (y, 0, z))
group(parts, (X0 + 0.075, 0, 0), (0, 0, 90))

# The sand glass turns on an axle, before a disc on the upper beam.
GLASS = (X0 + 0.6, 4.75, 4)
plate(circle(0.4, 36), 0.05, mat("#3F7F8E", gloss=0.35), (X0 + 0.39, *GLASS[1:]), (90, 0, 90), b=0.012)
torus((X0 + 0.41, *GLASS[1:]), 0.39, 0.02, wood_dark, axis="x", n=36)
tube([(X0 + 0.38, *GLASS[1:]), (GLASS[0] - 0.03, *GLASS[1:])], 0.03, wood_dark, seg=10)
spot("sand_glass_place", GLASS, (0, 0, 90))

# The smoker's hook, over a column of the frame.
iron = mat("#4E5A6E", gloss=0.6, metal=0.4)
HOOK = (-3.8, GRID[0] + 1.5 * R, 5.5)
tube(
    [
        (X0 + 0.1, HOOK[1], 5.25),
        (X0 + 0.6, HOOK[1], 5.55),
        (HOOK[0], HOOK[1], 5.62),
        (HOOK[0] + 0.12, HOOK[1], 5.52),
        (HOOK[0] + 0.06, HOOK[1], 5.4),
    ],
    0.05,
    iron,
    seg=10,
    soft=4,
)
plate(circle(0.2), 0.08, iron, (X0 + 0.3, HOOK[1], 5.2), (90, 0, 90), b=0.02)
spot("smoker_hook", (HOOK[0], HOOK[1], 4.3))

# ---------------------------------------------------------------- beside the elevator: stores, and honey that runs from the comb
STAVES, HOOPS = mat("#3F7F8E", gloss=0.35), mat(BRASS, gloss=0.9, metal=1)
STICKY = mat("#D9961F", gloss=0.95, emit=0.12)


def puddle(x, y, r):
    """Rounded at its edge, with a lobe or two."""
    outline = [
        (r * k * math.cos(a), 0.8 * r * k * math.sin(a))
        for a in np.linspace(0, 2 * math.pi, 40, endpoint=False)
        for k in [1 + 0.13 * math.sin(2 * a + 0.6) + 0.08 * math.sin(3 * a + 2)]
    ]
    rows = [
        [(x + a * size, y + b * size, z) for a, b in outline]
        for size, z in ((1, 0.001), (0.96, 0.004), (0.88, 0.007), (0.7, 0.009), (0.4, 0.01), (0.01, 0.01))
    ]
    as_trim(loft(rows, RUNNING))  # its shade would lie under it like a gap


def footprints(*places):
    """Of one bare foot, which has stepped into the honey: whoever left them hops."""
    toes = [(-0.066, 0.2, 0.04), (-0.012, 0.222, 0.028), (0.031, 0.208, 0.025), (0.067, 0.184, 0.022), (0.094, 0.152, 0.02)]
    sole = smooth_line(
        [
            (0.02, -0.2),
            (-0.06, -0.17),
            (-0.07, -0.08),
            (-0.045, 0.0),
            (-0.095, 0.08),
            (-0.085, 0.14),
            (0, 0.16),
            (0.085, 0.11),
            (0.07, 0),
            (0.065, -0.12),
        ][::-1],
        3,
        closed=True,
    )
    for x, y, turn, size in places:
        parts = [
            cutout(line, STICKY, (0, 0, 0), (0, 0, 0)) for line in (sole, *([(a + u, b + v) for u, v in circle(r, 12)] for a, b, r in toes))
        ]
        group(as_trim(*parts), (x, y, 0.004), (0, 0, turn), size)


def barrel(x, y, turn, honey=False):
    """Of honey. An open one is so full that it runs over."""
    r, h = 0.3, 0.78
    side = [(r * (0.82 + 0.18 * math.sin(math.pi * t)), h * t) for t in np.linspace(0, 1, 9)]
    parts = [lathe([*side, (0.72 * r, h), (0.72 * r, h - 0.04), (0, h - 0.04)], STAVES, soft=0, seg=24)]
    parts += [torus((0, 0, h * t), r * (0.83 + 0.18 * math.sin(math.pi * t)), 0.014, HOOPS, n=24) for t in (0.1, 0.3, 0.7, 0.9)]
    parts += as_trim(
        *group(
            [
                cutout(hexagon(0.13), mat(CREAM, gloss=0.2), (0, 0, 0)),
                cutout([(x, 1.9 * y) for x, y in circle(0.038, 14)], mat(HONEY), (0, -0.002, -0.01)),
            ],
            (0, -r - 0.012, h / 2),
        )
    )
    if honey:
        parts.append(lathe([(0.86 * r, h - 0.01), (0.87 * r, h + 0.02), (0.6 * r, h + 0.05), (0, h + 0.06)], RUNNING, soft=2, seg=22))
        for a, low in ((-1.9, 0), (-1.3, 0.55), (-0.5, 0.3)):
            line = [
                (r * k * math.cos(a), r * k * math.sin(a), z) for k, z in ((0.86, h + 0.02), (0.92, h - 0.06), (1.03, 0.6 * h), (1.04, low))
            ]
            parts += [tube(line, lambda t: 0.022 + 0.012 * t, RUNNING, seg=7, soft=3)]
    group(parts, (x, y, 0), (0, 0, turn))
    round_collider(x, y, r, 0, h, "Wood", 10)


for at in ((-1.55, 2.2, 170, True), (-2.25, 2.2, 196), (-1.95, 2.8, 205), (1.55, 2.2, 186), (2.2, 2.3, 165)):
    barrel(*at)
puddle(-1.37, 2.62, 0.36)
footprints(
    (-1.62, 3.3, 20, 1.25),
    (-1.78, 4.05, 10, 1.25),
    (-1.72, 4.8, -6, 1.25),
    (-1.45, 5.5, -24, 1.25),
    (-0.95, 6.05, -42, 1.25),
    (-0.45, 6.55, -40, 1.25),
)
for size, at in (
    ((X1 - X0, Y1 - Y0, 0.2), (0, 6.5, -0.1)),
    ((0.3, 10, TOP), (X0 - 0.1, 6.5, 3)),
    ((0.3, 10, TOP), (X1 + 0.1, 6.5, 3)),
    ((10, 0.3, TOP), (0, Y1 + 0.1, 3)),
    ((4.1, 0.3, TOP), (-2.95, FRONT - 0.15, 3)),
    ((4.1, 0.3, TOP), (2.95, FRONT - 0.15, 3)),
    ((1.8, 0.3, 3.3), (0, FRONT - 0.15, 4.35)),
):
    collider("box", size, at, surface="Wood")

fixed = [
    o
    for o in bpy.context.scene.objects
    if o.type == "MESH" and o.data.materials and not o.parent and not o.name.startswith(("door_", "shaft", "col_"))
]
EYES = viewpoints_at([(0, 0), (0, 2.8), (-1.6, 6.5), (2.6, 7.3), (0, 7.5), (0, 9.05)])
node("lit_honey", lights)
node("room", [o for o in fixed if o not in lights], reach=0.7, samples=64, key=SUN, eyes=EYES)


def sunbeam(x, y, r, colour, alpha, seg=24):
    shaft = light_shaft((x, y, 7.4), (-0.2, -0.06, -1), r, 6.4, colour, alpha, 1.3, seg)
    for v, c in zip(shaft.data.vertices, shaft.data.color_attributes["Col"].data):  # it would begin with an edge against the sky
        c.color[3] *= smoothstep(7.3, 6, v.co.z)
    return shaft


# Clear of the far wall, whose comb would cut a hard edge into it.
node("daylight", [sunbeam(1.2, 10.3, 0.68, "#FFF0C4", 0.62)])
# The keeper's smoke shows more of them, but none between the lift and his face. It makes the bees fond of everybody, and the comb over the
# throne glows in the shape of a heart.
love = []
for x, z in heart:
    love += [halo(0.66, "#FF2058", (x, Y1 - 0.27, z), (90, 0, 0), 0.9, seg=6), cutout(hexagon(0.43), mat("#FFFFFF"), (x, Y1 - 0.26, z))]
for glow in love:
    glow.data.materials[0] = mat("#FF2058", alpha=0.9, flat=True, keywords=["BEAM"])
node("smoke_shafts", [*love, *(sunbeam(x, y, r, "#FFE2A8", 0.7, 14) for x, y, r in ((-0.6, 10, 0.5), (3.3, 10.2, 0.45)))])

# ---------------------------------------------------------------- the frame, which the keeper takes out
(u0, u1), (v0, v1) = FRAME
mid = (u0 + u1) / 2, (v0 + v1) / 2
inner = [(y, z) for y, z in cell_grid(R, u0 + 0.7, u1 - 0.7, 0.2, 3.5, GRID)]
potential = [(y, z) for y, z in inner if 0.9 < z < 2.9]
parts = comb(
    [(y - mid[0], z - mid[1]) for y, z in inner],
    R,
    wax="#B87A3C",
    fill=lambda i: None if inner[i] in potential else "#8A5638",
    empty="#2E1420",  # so that one sees from afar which are full
)
bar = mat("#6E4450", gloss=0.3)
# No two bars have faces in one plane: those would flicker.
for size, at in (
    ((u1 - u0 + 0.5, 0.42, 0.46), (0, 0.1, v1 - mid[1] - 0.23)),
    ((u1 - u0 - 0.02, 0.36, 0.46), (0, 0.1, v0 - mid[1] + 0.23)),
    ((0.32, 0.33, v1 - v0), (u0 - mid[0] + 0.16, 0.1, 0)),
    ((0.32, 0.33, v1 - v0), (u1 - mid[0] - 0.16, 0.1, 0)),
):
    parts.append(rbox(size, bar, at, r=0.05, step=0.6))
parts.append(rbox((u1 - u0 - 0.2, 0.04, v1 - v0 - 0.3), mat("#6B3F36", gloss=0.2), (0, 0.29, 0), r=0.01, seg=1, step=1.2))
parts += [
    ball(0.05, iron, (x, -0.09, z), seg=10)
    for x in (u0 - mid[0] + 0.16, u1 - mid[0] - 0.16)
    for z in (v0 - mid[1] + 0.23, v1 - mid[1] - 0.23)
]
frame = node("frame", parts, (-4.6, mid[0], mid[1]), (0, 0, 90), reach=0.5, samples=96)
for y, z in potential:
    spot(f"cell_{potential.index((y, z)) + 1}", (y - mid[0], 0, z - mid[1]), parent=frame)
node("honey", honey_fill(R), (0, 0, -5))
print("KIT cells", [(round(y, 2), round(z, 2)) for y, z in potential])

# ---------------------------------------------------------------- the lid, hinged above the elevator
# They touch: through gaps, the sky would shine as white lines. Open, the lid has its back to the sun, and the hall shines on it.
planks = [
    rbox((1.475, 10.3, 0.16), mat(c, gloss=0.2, emit=0.2), (x, 5.05, 0.1), r=0.05, seg=1, step=1.7)
    for x, c in zip(np.linspace(-4.4, 4.4, 7), ("#C98A48", "#E6B36C", "#BA7838", "#DCA45C", "#C48444", "#EABA74", "#BE7E3E"))
]
seam = mat("#5A3428")
planks += as_trim(
    *(cutout([(-0.03, -5), (0.03, -5), (0.03, 5), (-0.03, 5)], seam, (x, 5.05, 0.012), (180, 0, 0)) for x in np.linspace(-3.67, 3.67, 6))
)
planks += [rbox((9.4, 0.4, 0.24), wood_dark, (0, y, -0.08), r=0.06, seg=1, step=1.7) for y in (1.2, 5, 8.8)]
for i in range(8):  # honey that never quite drips
    x, y, ln = random.uniform(-4.2, 4.2), random.uniform(1.6, 9.4), random.uniform(0.2, 0.6)
    planks.append(
        lathe(
            [(0, -ln - 0.05), (0.035, -ln - 0.02), (0.045, -ln + 0.04), (0.022, -ln * 0.55), (0.05, -0.1), (0.16, 0)],
            mat(HONEY, gloss=0.9, rim=0.3),
            (x, y, 0.03),
            soft=0,
            seg=8,
        )
    )
# Wild comb, which the bees have built where nobody counts it.
for centre, reach in (((-2.9, 3.1), 1.6), ((2.9, 6.9), 1.4), ((-2.9, 7.0), 1.6), ((2.8, 2.9), 1.1)):
    cells = [
        (x, -y)
        for x, y in cell_grid(R, -4.1, 4.1, 1.7, 8.3, (0, 3))
        if math.hypot((x - centre[0]) / 1.15, y - centre[1]) < reach and not any(abs(y - rib) < 0.62 for rib in (1.2, 5, 8.8))
    ]
    planks += group(comb(cells, R, wax=PALE, fill=contents()), (0, 0, -0.17), (90, 0, 0))
node("lid", planks, (0, Y0, TOP), reach=0.6, samples=64, key=SUN)

# ---------------------------------------------------------------- the keeper's garden, over the walls when the lid is open
leaf, leaf_pale, petal, seeds, stem = mat("#5E9A52"), mat("#8CBF62"), mat("#FFC933", gloss=0.2), mat("#6B3A2E"), mat("#6FA04A")
garden = []
for x, y, z, size, turn in ((-4.1, 13.2, 7.3, 1.0, 14), (4.3, 13.0, 7.1, 0.9, -16), (6.9, 8.6, 7.7, 0.9, -75), (-7.0, 7.4, 7.6, 1.0, 78)):
    flower = [
        ball(1, petal, (0.72 * math.cos(a), 0, 0.72 * math.sin(a)), (0, -math.degrees(a), 0), (0.36, 0.05, 0.17), 8)
        for a in np.linspace(0, 2 * math.pi, 13, endpoint=False)
    ]
    flower += [
        ball(1, seeds, (0, -0.06, 0), scale=(0.46, 0.14, 0.46), seg=14),
        tube([(0, 0.1, 0), (0.1, 0.5, -0.5), (0.05, 0.6, -3)], 0.09, stem, seg=6),
        ball(1, leaf_pale, (0.5, 0.5, -1.1), (0, 24, 0), (0.5, 0.06, 0.24), 8),
    ]
    garden += group(flower, (x, y, z), (-14, 0, turn), scale=size)
for x, y, z, size, tint in (
    (-15, 27, 14.5, 4.4, leaf),
    (-9.5, 30, 14.2, 3.4, leaf_pale),
    (13, 30, 15, 4.6, leaf),
    (8, 33, 15, 3.4, leaf_pale),
):
    garden += [
        ball(size, tint, (x, y, z), scale=(1.1, 1, 0.9), seg=14),
        ball(size * 0.7, tint, (x + size * 0.8, y - 1, z - size * 0.3), seg=12),
        ball(size * 0.66, tint, (x - size * 0.8, y - 0.6, z - size * 0.35), seg=12),
    ]
node("garden", garden, reach=0.6, samples=32, eyes=EYES)

# ---------------------------------------------------------------- by night: honey that shines, and over the garden the moon and stars
glows = []
for cells, at, turn in shining_cells:
    shining = [halo(0.66, "#FF9424", (x, -0.02, z), (90, 0, 0), 0.95, seg=6) for x, z in cells]
    for glow in shining:
        glow.data.materials[0] = mat("#FF9424", alpha=0.95, flat=True, keywords=["BEAM"])
    glows += group(shining, at, (0, 0, turn))
node("night_honey", glows)
MOON, V = Vector((-26.1, 52.8, 40)), []  # rises between the hills that are seen from the gate
for _ in range(90):
    a, up = random.uniform(0, 2 * math.pi), math.radians(random.uniform(28, 80))
    way = Vector((math.cos(up) * math.sin(a), math.cos(up) * math.cos(a), math.sin(up)))
    if way.angle(MOON) > 0.16:
        across, size = way.cross(Vector((0, 0, 1))).normalized(), random.choice((0.12, 0.16, 0.16, 0.22))
        V += [80 * way + size * q for q in (-across, -across.cross(way), across, across.cross(way))]


def celestial(colour):
    """Transparent, since smoke hides it."""
    return mat(colour, flat=True, alpha=0.98)


stars = mesh("stars", V, [(i, i + 1, i + 2, i + 3) for i in range(0, len(V), 4)], celestial("#E4ECFF"))
moon = [
    halo(9, "#C8D4FF", (0, 0.2, 0), (90, 0, 0), 0.55, seg=24),
    cutout(circle(3.7, 36), celestial("#FFF3C9")),
    *(
        cutout(circle(3.7 * r, 16), celestial("#EBD9A6"), (3.7 * x, -0.05, 3.7 * z))
        for x, z, r in ((-0.35, 0.3, 0.28), (0.35, 0.42, 0.16), (0.38, -0.15, 0.22), (-0.15, -0.42, 0.18))
    ),
]
node("night_sky", [stars, *group(moon, MOON, [math.degrees(a) for a in MOON.to_track_quat("Y", "Z").to_euler()])])
save()
