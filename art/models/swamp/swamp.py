"""The swamp: a drowned clearing between old trees, seen from the pier of an elevator that stops in a hollow trunk.

The elevator cabin's centre is the origin, and the room lies ahead of it, along +Y. Decks are at 0, high water at WATER, the bottom at BED.
Cabin and porch, coop, and whatever stands on the bottom have models of their own.
"""
import random
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
rnd = random.Random(3)
WATER, BED = -0.35, -2.4
GRASS, MOSS, BARK, WOOD, BARK_FAR, PLANK, PLANK_DARK, REED, CATTAIL, POND = (
    "#6F9B4E",
    "#88B35A",
    "#8A7062",
    "#6E5A5A",
    "#8E8078",
    "#B98657",
    "#8A6048",
    "#6F9B4E",
    "#7A4A3A",
    "#3A7F7A",
)
LAGOON = "#3AA0D4"  # the pond where it is clear
SHORE = smooth_line(
    [
        (-4.3, 5.3),
        (-2.4, 4.8),
        (0, 4.7),
        (2.4, 4.8),
        (4.4, 5.4),
        (7.6, 5.8),
        (9.6, 8),
        (9.8, 11),
        (8.2, 14),
        (4, 15.6),
        (-1, 15.8),
        (-5.6, 14.8),
        (-8.2, 12.4),
        (-7.8, 9.9),
        (-5.2, 8.3),
    ],
    4,
    closed=True,
)
# The part of the surface that one can look through.
CLEAR = smooth_line(
    [
        (-4.0, 5.6),
        (-1.8, 5.15),
        (0.2, 5.1),
        (2.3, 5.3),
        (3.2, 7),
        (2.5, 9),
        (0.4, 10),
        (-0.8, 12),
        (-3.3, 13.2),
        (-6.2, 12.7),
        (-7.2, 11),
        (-6.4, 9.5),
        (-4.4, 8.4),
        (-4.6, 7),
    ],
    4,
    closed=True,
)
MIDDLE = Vector((0.8, 10.4))  # of the pond
WATERSIDE = ((-6.9, 15.2, 1.5), (6.7, 15.5, 1.35), (-9.9, 9.6, 1.35), (2.1, 16.9, 0.75))  # three trees and a stump, with their size
TRUNK = (0, -2.32, 3.9)  # the elevator's: its middle, and its radius over the flaring foot
PORCH_POSTS = (4.02, 6.05), (4.02, 8.72), (7.2, 8.72)  # those that stand in the pond
# What breaks the surface: its middle, its size there, and its yaw in the game.
STANDING = (
    *((x, y, 0.26, 0.26, 0) for x, y in PORCH_POSTS),
    (-0.82, 7.05, 0.2, 0.2, 0),
    (0.72, 7.25, 0.2, 0.2, 0),
    (-2.2, 6.4, 0.62, 0.62, 0),
    (-3, 7.15, 1.5, 1.5, 0),
    (-3.45, 12.35, 0.66, 0.4, 158),
    (-2.85, 12.85, 0.1, 0.1, 0),
)
TAR = (-6.5, 6.7, 1.25)  # middle and radius of the tar pit
# What the tide leaves behind: pools (middle and radius), and a creek that winds between them.
POOLS = ((-0.75, 8.5, 0.62), (2.3, 9.0, 0.8), (-5.9, 9.75, 0.5), (-1.0, 11.9, 0.62), (5.9, 11.6, 0.9), (0.2, 14.1, 0.8))
CREEK = smooth_line([(7.6, 8.2), (5.4, 8.9), (3.7, 10.3), (1.6, 10.4), (0.2, 11.3), (0.9, 12.4), (0.3, 13.4)], 8)
MOONLIGHT = Vector((-0.55, 0.5, 0.65)).normalized()  # towards the moon, and a little aside of it
# Heads on the bottom; and in the cabin, on the decks, at the hens and on the porch.
DIVERS = [Vector((-2.5 + a, 10 + b, BED + z)) for a in (-0.7, 0, 0.7) for b in (-0.7, 0.7) for z in (1.1, 1.7)]
EYES = viewpoints_at([(0, 0), (0, 2.6), (-3.2, 3.2), (0, 6.5), (3.2, 3.4), (5.6, 7.2)], lean=0.7) + DIVERS

# Where the moon hangs at low tide: from the pier, over the gator's home. Its size then is SwampMoon's _farScale.
EYES_AT_PIER, FAR_MOON, FAR_SCALE = Vector((0, 6.5, 1.6)), Vector((-11.3, 64.7, 10.6)), 0.27


def from_shore(x, y, shore=SHORE):
    """Metres to the shore, positive in the pond."""
    a = np.array(shore)
    along, to = np.roll(a, -1, axis=0) - a, (x, y) - a
    share = np.clip((to * along).sum(1) / (along**2).sum(1), 0, 1)[:, None]
    d = np.linalg.norm(to - along * share, axis=1).min()
    return d if is_inside((x, y), shore) else -d


def wetness(x, y):
    """From 0 on the pond's bare bottom to 1 in the middle of what the tide leaves behind."""
    creek = min(math.dist((x, y), p) for p in CREEK)
    return max(
        1 - smoothstep(0.1, 0.75, creek), *(1 - smoothstep(0.55 * r, 1.25 * r, math.hypot(x - a, (y - b) * 1.35)) for a, b, r in POOLS)
    )


def height(x, y):
    if math.hypot(x, y) < 2.4:
        return -0.6  # under the cabin, and well inside the trunk
    d = from_shore(x, y)
    if d > 0:
        # Ridges that the water has raked, apart from the gator's floor and the duckboards.
        bare = (
            smoothstep(0.9, 2.4, d) * smoothstep(1.7, 2.6, math.hypot(x + 4, y - 10.9)) * smoothstep(1.3, 1.8, math.hypot(x + 2.5, y - 10))
        )
        ridges = 0.1 * math.sin(4.2 * y + 1.4 * math.sin(1.1 * x) + 0.5 * x) * (1 - wetness(x, y))
        # The gator's floor lies higher, or his furniture would float.
        floor = 0.055 * (1 - smoothstep(1.9, 2.6, math.hypot(x + 4, y - 10.9)))
        # The gator's rug reaches to the foot of the bank, which is cut away for it.
        deep = max(smoothstep(-0.1, 1.7, d), 1 - smoothstep(1.6, 2.1, math.hypot(x + 4, y - 10.75)))
        return -0.16 + (BED + 0.1) * deep + floor + bare * (ridges - 0.11 * wetness(x, y))
    bank = -0.09 * smoothstep(-2.7, -2.1, x) if y < 5.5 else -0.05
    wild = smoothstep(0.4, 6, -d) * smoothstep(4.5, 9, math.hypot(x, y - 3))
    bank += wild * (0.5 + 0.25 * math.sin(x * 0.9) * math.cos(y * 0.7)) - 0.16 * (1 - smoothstep(0, 0.5, -d))
    pit = math.dist((x, y), TAR[:2])
    return bank - 0.34 * (1 - smoothstep(TAR[2] * 0.7, TAR[2] * 1.45, pit))


# What stands on the bottom, but is part of other models: middle, half its size, and its yaw in the game.
FURNITURE = (
    (-4.72, 11.05, 0.85, 0.4, 115),
    (-3.3, 10.4, 0.2, 0.2, 0),
    (-4.75, 9.45, 0.12, 0.12, 0),
    (-3.45, 12.35, 0.6, 0.28, 158),
    (-6.75, 11.88, 0.95, 0.6, 108),
    (-2.5, 10, 1, 1.05, 0),
    (-3, 7.15, 0.5, 0.5, 0),
    (-2.2, 6.4, 0.42, 0.42, 0),
    (2.2, 13.2, 0.5, 1.6, -58),
    (1.45, 9.72, 0.5, 0.45, 0),
    (4.4, 11.8, 0.4, 0.8, -24),
)


def contact(x, y):
    """How dark the ground is at the trunk, and beside the furniture, where it is darker on the side away from the moon."""
    dark = 0.5 * (1 - smoothstep(0, 0.9, math.hypot(x, y - TRUNK[1]) - 1.28 * TRUNK[2]))
    for a, b, w, d, yaw in FURNITURE:
        turn = math.radians(yaw)
        for shift, depth, reach in ((0, 0.62, 0.22), (0.22, 0.34, 0.42)):
            u, v = x - a - shift * 0.75, y - b + shift * 0.66
            p, q = u * math.cos(turn) - v * math.sin(turn), u * math.sin(turn) + v * math.cos(turn)
            out = math.hypot(max(0, abs(p) - w), max(0, abs(q) - d))
            dark = max(dark, depth * (1 - smoothstep(0, reach, out)))
    return dark


def above_ground(parts):
    """Delete what is buried of feet, roots, posts and bushes."""
    bpy.context.view_layer.update()
    for o in parts:
        b = bmesh.new()
        b.from_mesh(o.data)
        buried = {v for v in b.verts for p in [o.matrix_world @ v.co] if p.z < height(p.x, p.y) - 0.04}
        bmesh.ops.delete(b, geom=[f for f in b.faces if buried.issuperset(f.verts)], context="FACES")
        b.to_mesh(o.data)
        b.free()
    return [o for o in parts if o.data.polygons]


def far_wood():
    """Rounded crowns in the mist behind the last trunks, as two bands that stand round the pond. The cabin's side has trees of its own."""
    bands = []
    # Metres from the middle and between two points of the outline, the crowns' radius, and the height of their middles.
    for k, (far, step, r, middle) in enumerate(((20.5, 0.42, 1.5, 1.0), (24.5, 0.58, 2.0, 1.5))):
        crowns, a = [], -2.3 + 0.1 * k
        while a < 2.3:
            size = r * rnd.uniform(0.72, 1.25)
            # Lower ones in the middle, where the moon stands.
            crowns.append((a, size, middle * rnd.uniform(0.7, 1.3) * (0.55 + 0.45 * smoothstep(0.1, 0.7, abs(a + 0.02)))))
            a += 1.5 * size / far
        V, turns = [], np.arange(-2.3, 2.3, step / far)
        # Rounder where they stand before the moon.
        turns = np.sort([*turns, *(turns[abs(turns) < 0.7] + step / far / 2)])
        for a in turns:
            top = max(
                [0.4] + [z + math.sqrt(max(0, size**2 - (far * (a - b)) ** 2)) for b, size, z in crowns if abs(far * (a - b)) < size]
            )
            # It leans back above, so that the moon and the sky light the crowns' heads.
            for out, z in ((0, -0.6), (0.4, 0.8 * top), (1.3, top)):
                V.append(((far + out) * math.sin(a), 5 + (far + out) * math.cos(a), z))
        F = [(3 * i + j, 3 * i + j + 3, 3 * i + j + 4, 3 * i + j + 1) for i in range(len(turns) - 1) for j in range(2)]
        bands.append(mesh("crowns", V, F, mat(("#6F9A6E", "#86AC80")[k])))
    node("far_wood", as_trim(*bands, *undergrowth(), *bank_roots(), *mist()), reach=0.1, samples=1)


def beyond_shore(a, out):
    """The point so many metres behind the shore, in direction a from the pond's middle: 0 is ahead of the pier, and east is positive."""
    way, near, far = Vector((math.sin(a), math.cos(a))), 2.0, 14.0
    for _ in range(14):
        half = (near + far) / 2
        near, far = (half, far) if from_shore(*(MIDDLE + half * way)) > 0 else (near, half)
    return MIDDLE + (near + out) * way


def undergrowth():
    """Ferns and bushes on the far bank, from the waterline up to the wood: rows of flat silhouettes, each paler than the one before it."""
    rows = []
    # Metres behind the shore, the radius of a bush, the share of the bank that it hides, and the colours of its foot and head.
    for out, r, share, colours in (
        (0, 0.46, 0.72, ("#2A5248", "#568C52")),
        (2.3, 0.75, 0.8, ("#3F6E5A", "#78A664")),
        (5.0, 1.05, 0.95, ("#5F8C70", "#92B97C")),
    ):
        foot, head = (np.array(rgb(c)) for c in colours)
        bushes, a = [], -1.5
        while a < 1.65:
            size = r * rnd.uniform(0.6, 1.2)
            if rnd.random() < share:
                bushes.append((a, size))
            a += 1.35 * size / (6 + out)
        V, F, colour = [], [], []
        turns = np.arange(-1.6, 1.75, 0.4 * r / (6 + out))
        for i, a in enumerate(turns):
            tops = [math.sqrt(size**2 - ((6 + out) * (a - b)) ** 2) for b, size in bushes if abs((6 + out) * (a - b)) < size]
            top = 1.25 * max(tops, default=0) - 0.14
            for back, share_up in ((0, 0), (0.1 * r, 0.6), (0.5 * r, 1)):
                p = beyond_shore(a, out + back)
                V.append((*p, height(*p) - 0.1 + max(0, top) * share_up))
                colour.append((*(foot + (head - foot) * share_up), 1))
            if i and (top > 0 or last > 0):
                F += [(3 * i + j - 3, 3 * i + j, 3 * i + j + 1, 3 * i + j - 2) for j in range(2)]
            last = top
        row = mesh("undergrowth", V, F, mat("#FFFFFF"))
        tint(row, colour)
        rows.append(row)
    return rows


def bank_roots():
    """Roots that spread from the trees at the waterline, over the far bank and down into the pond."""
    roots = []
    for x, y, size in WATERSIDE:
        to_pond = (MIDDLE - Vector((x, y))).normalized()
        for k in range(5):
            way = Matrix.Rotation(0.6 * (k - 2) + 0.1 * math.sin(5 * k + x), 2) @ to_pond
            across, length = Vector((-way.y, way.x)), size * (1.5 + 0.45 * math.sin(3 * k + x))
            # It ends just below the water, where the ground is steep.
            while from_shore(x + length * way.x, y + length * way.y) > 0.3:
                length *= 0.95
            line = []
            for t, up in ((0.15, 0.42), (0.4, 0.17), (0.62, 0.07), (0.82, 0.03), (1, -0.08)):
                p = Vector((x, y)) + length * t * way + 0.1 * length * math.sin(5 * t + 2 * k) * across
                line.append((*p, height(*p) + up * size))
            roots.append(tube(line, lambda t: size * (0.15 - 0.1 * t), mat(BARK_FAR), seg=5, soft=0))
    x, y, _ = WATERSIDE[-1]
    stump = [(0.34, -0.1), (0.24, 0.16), (0.2, 0.5), (0.16, 0.52), (0, 0.45)]
    return [*roots, lathe(stump, mat(BARK_FAR), (x, y, height(x, y)), (0, 5, 0), soft=0, seg=10)]


def mist():
    """Veils among the bushes of the far bank, which melt away at both edges."""
    veils = []
    for out, tall, strength in ((1.5, 1.1, 0.7), (4.0, 1.9, 0.85)):
        V, fade, turns = [], [], np.linspace(-1.95, 1.75, 29)
        for a in turns:
            thick = strength * (0.7 + 0.3 * math.sin(5 * a + 3 * out)) * smoothstep(1.75, 1.4, a) * smoothstep(-1.7, -1.0, a)
            p = beyond_shore(a, out)
            for up, k in ((-0.1, 1), (0.3, 0.8), (1, 0)):
                V.append((*p, height(*p) + up * tall * (1 + 0.25 * math.sin(7 * a + out))))
                fade.append((1, 1, 1, k * thick))
        F = [(3 * i + j, 3 * i + j + 3, 3 * i + j + 4, 3 * i + j + 1) for i in range(len(turns) - 1) for j in range(2)]
        veil = mesh("mist", V, F, mat("#F0FAE0", alpha=0.99, emit=0.15))
        tint(veil, fade)
        veils.append(veil)
    return veils


def recolour(o, colour_at):
    """Multiply the baked shade by a colour for each place."""
    layer = o.data.color_attributes["Col"]
    for v, c in zip(o.data.vertices, layer.data):
        c.color = (*(a * b for a, b in zip(c.color[:3], colour_at(o.matrix_world @ v.co))), 1)


def tint(o, colours):
    """Give a part its vertex colours: linear, with the opacity last."""
    o.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set("color", [c for colour in colours for c in colour])


def ground():
    # Finest on the pond's steep banks, or the tide's lines would look like folds.
    xs = [
        -34,
        -26,
        -20,
        -17,
        -14.5,
        -12.5,
        -11,
        *np.arange(-10, -9, 0.3),
        *np.arange(-9, -4.5, 0.15),
        *np.arange(-4.5, 7, 0.25),
        *np.arange(7, 10.6, 0.15),
        11.5,
        13,
        15,
        17.5,
        20,
        26,
        34,
    ]
    ys = [
        -22,
        -14,
        -9,
        -5.5,
        -3,
        -1,
        0.6,
        1.2,
        1.8,
        2.6,
        3.4,
        *np.arange(4.0, 6.4, 0.15),
        *np.arange(6.4, 12.6, 0.2),
        *np.arange(12.6, 16.6, 0.15),
        17.5,
        19,
        21,
        24,
        28,
        36,
    ]
    w = len(xs)
    o = mesh(
        "ground",
        [(x, y, height(x, y)) for y in ys for x in xs],
        [(j * w + i, j * w + i + 1, (j + 1) * w + i + 1, (j + 1) * w + i) for j in range(len(ys) - 1) for i in range(w - 1)],
        mat("#FFFFFF", gloss=0.12),
    )
    # The banks throw no shadows: a shadow's edge on a slope would be as jagged as the grid.
    made = node("ground", [o], reach=0.8, samples=96, key=Vector((0, 0, 1)))
    grass, moss, mud, silt = (np.array(rgb(c)) for c in ("#578A45", "#8DB55A", "#94796C", "#F0D6A8"))
    wet = np.array(rgb("#4E7C80"))

    def colour(p):
        patch = 0.5 + 0.5 * math.sin(p.x * 1.7 + 2 * math.sin(p.y * 0.8)) * math.cos(p.y * 1.3)
        shade = np.array((1, 1, 1)) - contact(p.x, p.y) * np.array((0.85, 0.95, 0.8))
        d = from_shore(p.x, p.y)
        # Pale sand lies on the ridges, and darker between them and up the bank. Their contrast is faint, or the floor would look smeared.
        sand = smoothstep(1.2, 2.2, d) * smoothstep(-0.05, 0.05, p.z - BED + 0.06)
        # The far bank is darkest at the water, under its bushes.
        far = 1 - 0.42 * smoothstep(-1.6, -0.2, d) * smoothstep(8, 10, p.y)
        land, deep = (grass + (moss - grass) * patch) * far, mud + (silt - mud) * (0.55 + 0.05 * patch + 0.15 * sand)
        if d > 1:
            deep = deep + (wet - deep) * 0.3 * wetness(p.x, p.y)
        tide_mark = (
            1
            + 0.28 * math.exp(-(((d - 0.62) / 0.2) ** 2))
            + 0.24 * math.sin(11 * d + 0.9 * patch) * smoothstep(0.35, 0.7, d) * (1 - smoothstep(1.1, 1.6, d))
        )
        return (land + (deep - land) * smoothstep(-0.1, 0.6, d)) * tide_mark * shade

    recolour(made, colour)
    return made


def board_run(x0, x1, y0, y1, along="x", width=0.24, z=0.0):
    """Planks side by side, with their tops at z."""
    n = round(((y1 - y0) if along == "x" else (x1 - x0)) / width)
    for i in range(n):
        a = (y0 if along == "x" else x0) + (i + 0.5) * width
        trim = rnd.uniform(-0.05, 0.05)
        size, at = (
            ((x1 - x0 + trim, width - 0.02, 0.06), ((x0 + x1) / 2, a))
            if along == "x"
            else ((width - 0.02, y1 - y0 + trim, 0.06), (a, (y0 + y1) / 2))
        )
        rbox(size, mat(PLANK if rnd.random() < 0.7 else "#A87850"), (*at, z - 0.03 + rnd.uniform(-0.004, 0)), r=0.018, seg=1, step=0.45)


def pile(x, y, top, r=0.085, low=BED - 0.1, cap=True):
    lathe(
        [(r * 1.15, low), (r, low + 0.6), (r * 0.95, -0.5), (r, top - 0.05), (r * 0.7, top), (0, top + 0.01)],
        mat(PLANK_DARK),
        (x, y, 0),
        soft=0,
        seg=16,
    )
    if cap:
        torus((x, y, top - 0.14), r * 1.02, 0.016, mat(CREAM, gloss=0.3), n=20)


def decks():
    board_run(-2.05, 2.6, 1.55, 4.43)
    board_run(2.6, 3.95, 2.5, 4.3, along="y")  # on to the cabin's door
    board_run(-0.78, 0.78, 4.43, 7.35)
    for x in (-0.72, 0.72):
        for y in (5.0, 6.1):
            pile(x, y, -0.06 if x > 0 else 0.55)
        tube([(x, 4.45, -0.12), (x, 7.3, -0.12)], 0.04, mat(PLANK_DARK), seg=6)
    # The left post leaves the view of the gator's table free.
    posts = (("left", -0.82, 7.05, 0.8), ("right", 0.72, 7.25, 0.55))
    rope = [(-0.72, 5.0, 0.42), (-0.72, 5.55, 0.3), (-0.72, 6.1, 0.42), (-0.77, 6.6, 0.3), (-0.82, 7.05, 0.42)]
    tube(rope, 0.018, mat("#E3CFA4"), seg=6, soft=4)
    for side, x, y, top in posts:
        pile(x, y, top)
        collider("box", (0.14, 0.14, top), (x, y, top / 2 + 0.01), surface="Wood")
        spot(f"{side}_post_top", (x, y, top + 0.01))
    for x in (-2.0, 2.55):
        pile(x, 4.38, 0.5, low=-0.6)
    pile(1.18, 6.89, 0.62, r=0.05, cap=False)  # under the tide table
    for at, size, kind in (((0.27, 2.99), (4.65, 2.88), "Wood"), ((3.28, 3.4), (1.35, 1.8), "Wood"), ((0, 5.9), (1.56, 2.95), "Wood")):
        collider("box", (*size, 0.2), (*at, -0.1), surface=kind)


def trunk_front():
    """The hollow trunk in which the elevator stops."""
    elevator_front(0, -1.62, "#8A6A5C")
    group([o for o in bpy.context.scene.objects if o.parent is None], rot=(0, 0, 180))
    _, cy, R = TRUNK
    # Finer among the vines, or what they shade would be black and have corners.
    angles = np.radians([*np.linspace(-70, 100, 51), *np.linspace(100, 180, 101)[1:], *np.linspace(180, 250, 22)[1:]])
    cols, rows = len(angles) - 1, 60
    V = []

    def bark(a, z):
        """The point of the trunk's surface at an angle and a height."""
        flare = 1 + 0.28 * (1 - smoothstep(0, 3.2, z)) * 1 + 0.02 * z
        lobes = 1 + 0.035 * math.cos(9 * a + 0.3 * z) + 0.025 * math.sin(17 * a + 0.5 * math.sin(z))
        side = smoothstep(0.95, 2.4, abs(R * math.cos(a))) if math.sin(a) > 0 else 1
        r = R * (1 + (flare * lobes - 1) * side)
        return r * math.cos(a), cy + r * math.sin(a), z

    for j in range(rows + 1):
        # From below the ground, which is low beside the cabin.
        V += [bark(a, -0.75 + 9.25 * (j / rows) ** 1.25) for a in angles]
    keep = []
    for j in range(rows):
        for i in range(cols):
            f = (j * (cols + 1) + i, j * (cols + 1) + i + 1, (j + 1) * (cols + 1) + i + 1, (j + 1) * (cols + 1) + i)
            if not all(abs(V[k][0]) < 1.06 and V[k][1] > 0 and V[k][2] < 3.0 for k in f):
                keep.append(f)
    mesh("trunk", V, keep, mat(BARK))
    # The open doors slide into a thickening of the bark.
    rbox((3.7, 0.44, 0.62), mat(BARK), (0, 1.4, 2.95), r=0.2, step=0.3)
    for s in (-1, 1):
        rbox((0.98, 0.44, 3.1), mat(BARK), (s * 1.36, 1.4, 1.4), r=0.2, step=0.3)
    for s in (-1, 1):
        tube(
            [(s * 1.22, 1.5, 3.4), (s * 1.3, 1.62, 2.2), (s * 1.42, 1.72, 1.0), (s * 1.9, 1.95, 0.2), (s * 2.7, 2.25, -0.2)],
            lambda t: 0.17 + 0.07 * t,
            mat("#77606F"),
            seg=9,
        )
        collider("box", (3.4, 0.6, 5), (s * 2.75, 0.95, 2.5), (0, 0, -s * 18), surface="Wood")
    # Vines and shelves on the side towards the hens.
    for k, a in enumerate(np.radians([104, 111, 117, 125, 131, 140, 148, 157])):
        line = [bark(a + 0.05 * math.sin(1.7 * z + 2 * k), z) for z in np.linspace(-0.2, 6.6, 12)]
        tube(line, lambda t: 0.085 - 0.045 * t - 0.02 * (k % 2), mat(("#937A66", "#7E6A5A")[k % 2]), seg=8, soft=3)
    for a, z, r in ((115, 1.25, 0.17), (119, 1.65, 0.13), (137, 2.1, 0.15), (128, 2.75, 0.2)):
        fungus(*bark(math.radians(a), z), r)
    # Its feet, and the moss between them, hide where the ground rises.
    for k, a in enumerate(np.radians([122, 134, 145, 154, 163, 174, 49, 40, 31, 21, 10])):
        (x, y, _), out = bark(a, 0.2), Vector((math.cos(a + 0.25 * (-1) ** k), math.sin(a + 0.25 * (-1) ** k)))
        far = (x + 0.75 * out.x, y + 0.75 * out.y)
        within = Vector((-math.cos(a), -math.sin(a), 0))
        tube(
            [
                # They grow out of the bark little by little.
                Vector(bark(a, 2.8)) + 0.1 * within,
                Vector(bark(a, 1.9)) + 0.05 * within,
                Vector(bark(a, 1.1)),
                (x + 0.06 * out.x, y + 0.06 * out.y, 0.5),
                (x + 0.4 * out.x, y + 0.4 * out.y, height(x, y) + 0.16),
                (*far, height(*far) - 0.4),
            ],
            lambda t: 0.03 + 0.18 * smoothstep(0, 0.6, t) - 0.07 * t,
            mat(("#8C7360", "#957C66")[k % 2]),
            seg=12,
            soft=4,
        )
        if k % 2:
            ball(
                0.2,
                mat("#6C9E55"),
                (x + 0.5 * out.x - 0.24 * out.y, y + 0.5 * out.y + 0.24 * out.x, height(x, y)),
                scale=(1, 1, 0.55),
                seg=16,
            )
    for x, z, r in ((-2.3, 2.5, 0.3), (-2.75, 1.75, 0.22), (2.5, 2.15, 0.34), (2.2, 3.25, 0.2), (3.0, 1.3, 0.2)):
        fungus(*bark(math.acos(x / R), z), r)


def fungus(x, y, z, r):
    lathe(
        [(0, 0), (r * 0.8, 0.0), (r, r * 0.16), (r * 0.55, r * 0.42), (0, r * 0.48)], mat("#E7A35E", gloss=0.3), (x, y, z), soft=0, seg=18
    )


def leaves(leafy, at, n, size=1.0):
    """Single leaves on the upper side of a heap round `at`, dark and pale ones."""
    skin = bvh_tree([leafy])
    for i in range(n):
        up, a = math.asin(0.1 + 0.86 * i / (n - 1)), 2.4 * i
        place, normal, _, _ = skin.ray_cast(Vector(at), Vector((math.cos(up) * math.cos(a), math.cos(up) * math.sin(a), math.sin(up))))
        blade = cutout(
            [(0, -0.045 * size), (0.026 * size, 0), (0, 0.055 * size), (-0.026 * size, 0)],
            mat(("#86B860", "#4C7A46")[i % 3 == 0]),
            (0, 0, 0),
            (0, 0, 0),
        )
        blade.matrix_world = Matrix.Translation(place + 0.006 * normal) @ normal.to_track_quat("Z", "Y").to_matrix().to_4x4()


def bush(x, y, s, colours, seg=24):
    """Two or three heaps of leaves that stand apart, each of its own green."""
    for k, colour in enumerate(colours):
        a = 2.4 * k + 3 * x
        at = (x + 0.85 * s * k * math.cos(a), y + 0.5 * s * k * math.sin(a))
        r = s * (1, 0.78, 0.62)[k % 3]
        puffs = [
            ((0, 0, 0.12 * r), 0.86 * r),
            *(
                ((0.52 * r * math.cos(b), 0.52 * r * math.sin(b), (0.02 + 0.14 * (i % 2)) * r), (0.62 + 0.08 * math.sin(5 * i + x)) * r)
                for i, b in enumerate(np.arange(5) * 1.257 + x)
            ),
        ]
        middle = (*at, height(*at) + 0.12 * r)
        leafy = heap(puffs, mat(colour), middle, seg=seg, rows=8, low=-24)
        if s < 0.6:  # near enough for single leaves
            leaves(leafy, middle, 46)


def tree(x, y, s, colour, crown, lean=0.0, roots=6, seg=14, base=None):
    """A bulging trunk on stilt roots, with shelf fungi and a cloud of leaves."""
    z0, made = base if base is not None else height(x, y) - 0.1, set(bpy.data.objects)
    lathe([(0.62, -0.05), (0.42, 0.12), (0.26, 0.5), (0.2, 1.1), (0.19, 2.2), (0.24, 3.2), (0.36, 4.1)], mat(colour), soft=2, seg=seg)
    for i in range(roots):
        a = 2 * math.pi * i / roots + x
        tube(
            [
                (0.2 * math.cos(a), 0.2 * math.sin(a), 0.6),
                (0.55 * math.cos(a), 0.55 * math.sin(a), 0.24),
                (0.98 * math.cos(a), 0.98 * math.sin(a), -0.14),
            ],
            lambda t: 0.13 - 0.05 * t,
            mat(colour),
            seg=6 if seg > 10 else 4,
            soft=2 if seg > 10 else 0,
        )
    if seg > 10:
        for z, a in ((1.5, -1.9), (2.1, -1.0)):
            fungus(0.24 * math.cos(a), 0.24 * math.sin(a), z, 0.17)
    puffs = [((0, 0, 0.05), 0.9), ((0.35 * math.cos(x), 0.35 * math.sin(x), 0.7), 0.72)]  # a broad cloud, with one puff on top
    for i in range(5):
        a, out = x + math.tau * i / 5, rnd.uniform(0.92, 1.15)
        puffs.append(((out * math.cos(a), 0.85 * out * math.sin(a), rnd.uniform(-0.1, 0.12) + 0.2 * (i % 2)), rnd.uniform(0.66, 0.8)))
    heap(
        puffs,
        mat(crown[round(7 * x) % 2]),
        (0, 0, 4.3),
        scale=(1, 1, 0.82),
        seg=36 if seg > 12 else 32 if seg > 8 else 26,
        rows=11 if seg > 8 else 9,
    )
    group(new_since(made), (x, y, z0), (0, lean, 0), s)


def stalk(x, y, z, top, r):
    """Three sides and no ends: enough for a reed."""
    ring = [(r * math.cos(a), r * math.sin(a)) for a in (0.5, 2.6, 4.7)]
    V = [(x + u, y + v, z) for u, v in ring] + [(top[0] + 0.6 * u, top[1] + 0.6 * v, top[2]) for u, v in ring]
    mesh("stalk", V, [(i, (i + 1) % 3, 3 + (i + 1) % 3, 3 + i) for i in range(3)], mat(REED))


def cattails(x, y, n=5, spread=0.35, tall=1.2, base=None):
    for _ in range(n):
        a, b, h = x + rnd.uniform(-spread, spread), y + rnd.uniform(-spread, spread), tall * rnd.uniform(0.75, 1.15)
        z = height(a, b) if base is None else base
        z = max(z, -1.1)
        top = (a + rnd.uniform(-0.1, 0.1), b + rnd.uniform(-0.06, 0.06), WATER + h)
        stalk(a, b, z, top, 0.012)
        lathe([(0.006, -0.1), (0.034, -0.07), (0.036, 0.08), (0, 0.125)], mat(CATTAIL), top, soft=0, seg=6)
        if rnd.random() < 0.7:
            leaf(h * 0.9, 0.05, mat(MOSS), (a, b, WATER), (rnd.uniform(62, 80), 0, rnd.uniform(0, 360)), bend=40, n=4)


def eastern_wood():
    """The edge of the wood behind the porch. A node of its own, as the hens' side doesn't see it."""
    made = set(bpy.data.objects)
    for x, y, s, lean in (
        (11.9, 5.7, 1.15, 3),
        (12.6, 8.3, 1.3, -2),
        (12.0, 10.6, 1.1, 4),
        (14.2, 6.9, 1.4, -3),
        (14.6, 10.0, 1.35, 2),
        (13.3, 4.2, 1.25, -4),
    ):
        tree(x, y, s, WOOD, ("#4F8052", "#5C8F55"), lean, roots=5, seg=12)
    for x, y, s in ((11.3, 7.1, 0.55), (11.8, 9.5, 0.7), (13.0, 5.3, 0.75), (13.5, 9.0, 0.8), (12.9, 11.6, 0.8)):
        bush(x, y, s, ("#4A7A50", "#5E9450", "#3F6E4A"), 16)
    tree(10.9, 12.2, 1.45, BARK_FAR, ("#7FA474", "#93B582"), -3)
    node("eastern_wood", above_ground(new_since(made)), reach=0.6, samples=64, eyes=EYES, key=MOONLIGHT)


def is_covered(x, y):
    """Whether a root, a bush or a board lies on the ground there."""
    depsgraph, up = bpy.context.evaluated_depsgraph_get(), Vector((0, 0, 1))
    around = ((x, y), *circle(0.12, 6, x, y))
    return any(bpy.context.scene.ray_cast(depsgraph, (*p, height(*p) - 0.05), up, distance=0.6)[0] for p in around)


def tufts():
    """Grass in clumps, and daisies, wherever the player looks at the ground from nearby. Each clump is darkest at its foot."""
    V, F, shade = [], [], []
    places = (
        [(rnd.uniform(-8.4, -2.2), rnd.uniform(1.7, 5.0)) for _ in range(90)]
        + [(rnd.uniform(2.8, 8.6), rnd.uniform(0.9, 2.3)) for _ in range(26)]
        + [(rnd.uniform(4.2, 9), rnd.uniform(2.7, 5.3)) for _ in range(14)]
    )
    for k, (x, y) in enumerate(places):
        in_the_way = (
            math.dist((x, y), (-3.2, 3.2)) < 0.7
            or -6 < x < -4.3
            and 1.8 < y < 4.6
            or math.dist((x, y), TAR[:2]) < 1.7
            or x > 3.9
            and 2.9 < y < 6.1
            and x < 7.3
            or is_covered(x, y)
        )
        if in_the_way or from_shore(x, y) > -0.15:
            continue
        if k % 5 == 0:
            z = height(x, y) + 0.07
            for i in range(3):
                a, b = x + 0.13 * math.cos(2.1 * i + k), y + 0.13 * math.sin(2.1 * i + k)
                petals = [
                    (0.034 * r * math.cos(t), 0.034 * r * math.sin(t))
                    for t, r in zip(np.linspace(0, 2 * math.pi, 12, endpoint=False), (1, 0.62) * 6)
                ]
                cutout(petals, mat("#FFF6E4"), (a, b, z), (0, 0, 0))
                cutout(circle(0.013, 6), mat("#FFCB4A"), (a, b, z + 0.004), (0, 0, 0))
            continue
        tall = rnd.uniform(0.16, 0.3)
        for i in range(7):
            a = 2.4 * i + x
            out, wide = 0.035 * math.sqrt(i), 0.019
            foot = Vector((x + out * math.cos(a), y + out * math.sin(a), height(x, y) - 0.02))
            tip = foot + tall * Vector((0.55 * out / 0.09 * math.cos(a), 0.55 * out / 0.09 * math.sin(a), 1 - 0.05 * i))
            n = len(V)
            V += [foot + wide * Vector((math.cos(a + t), math.sin(a + t), 0)) for t in (0, 2.1, 4.2)] + [tip]
            F += [(n, n + 1, n + 3), (n + 1, n + 2, n + 3), (n + 2, n, n + 3)]
            shade += [(0.5, 0.55, 0.5, 1)] * 3 + [(1.15, 1.15, 1, 1)]
    grass = mesh("tufts", V, F, mat("#7FB04F"))
    tint(grass, shade)
    as_trim(grass)


def plants():
    crown, far = (GRASS, MOSS), ("#7FA474", "#93B582")
    tree(-8.9, 4.6, 1.2, BARK, crown, 4, seg=16)
    tree(9.4, 3.6, 1.3, BARK, crown, -5)
    tree(-9.9, 9.6, 1.35, BARK, crown, 3, seg=16)
    for x, y, s, lean in (
        (-9.7, 1.4, 1.2, -3),
        (-11.0, -0.4, 1.35, 2),
        (-11.8, 2.9, 1.3, 3),
        (-10.2, -2.9, 1.25, -2),
        (-13.2, 1.0, 1.45, -4),
        (-12.6, 5.6, 1.3, 2),
    ):
        tree(x, y, s, WOOD, ("#4F8052", "#5C8F55"), lean, roots=5, seg=9)
    tree(-6.9, 15.2, 1.5, BARK_FAR, far)
    tree(6.7, 15.5, 1.35, BARK_FAR, far, 2, seg=10)
    tree(-12.4, 13, 1.7, BARK_FAR, far, seg=10)
    # A hedge behind the hens, which looks over their roof.
    for x, y, s, colour in ((-6.3, 1.9, 1.0, "#6C9E55"), (-6.7, 3.25, 1.1, "#7FAF5A"), (-6.2, 4.6, 0.92, "#6C9E55")):
        puffs = [
            ((0, 0, 0.1), 0.86),
            *(
                ((0.5 * math.cos(a), 0.5 * math.sin(a), 0.1 * (-1) ** i), 0.62 + 0.07 * math.sin(3 * a + y))
                for i, a in enumerate(np.arange(6) * math.tau / 6 + x)
            ),
        ]
        leaves(heap(puffs, mat(colour), (x, y, 0.85), scale=(s, s, 1.4 * s), seg=38, rows=12), (x, y, 0.85), 110, size=2.2)
    for x, y, s in (
        (-10.5, 20, 1.9),
        (-6.6, 23, 1.7),
        (10.4, 20, 1.9),
        (7.6, 25, 1.7),
        (15.5, 16, 2),
        (-16, 18, 2.1),
        (-17, 8, 2),
        (-14.5, 1.5, 1.9),
        (-11, -4, 1.7),
        (-19, -3, 2),
        (15, 1, 1.9),
        (11.5, -4.5, 1.8),
        (19, 8, 2),
    ):
        # Smoother crowns for those that stand before the moon, as seen from the porch.
        tree(x, y, s, "#8C8792", ("#8FB08A", "#A0BD94"), roots=4, seg=10 if 0 < y and abs(x) < 11 else 8, base=0)
    for x, y, n in (
        (-3.6, 5.2, 4),
        (1.9, 4.95, 3),
        (3.3, 5.3, 5),
        (8.4, 7.2, 5),
        (8.2, 10.4, 6),
        (7.4, 12.6, 6),
        (4.6, 14.9, 5),
        (-2.6, 15.2, 5),
        (-7.5, 12.9, 6),
        (-7.2, 9.7, 4),
    ):
        cattails(x, y, n)
    for x, y, s in (
        (-6.9, 3.2, 0.5),
        (-7.6, 4.6, 0.7),
        (5.2, 2.0, 0.5),
        (7.6, 3.0, 0.7),
        (-3.4, 1.9, 0.4),
        (-11.5, 2.5, 0.9),
        (11.5, 5, 0.9),
        (-8.2, 0.6, 0.8),
        (8.6, 0.4, 0.8),
    ):
        bush(x, y, s, ("#5F8F52", "#6C9E55", "#527F4C"), 24 if s < 0.6 else 15)
    tufts()


def stump():
    """Out of reach from the pier; its top is a landing place."""
    silted([(0.52, BED - 0.1), (0.4, -1.6), (0.31, -0.6), (0.3, -0.1), (0.32, 0.02), (0.27, 0.05)], BARK, (-2.2, 6.4, 0), 28)
    for r, c in ((0.272, "#C9A27C"), (0.19, "#B98A66"), (0.1, "#C9A27C")):
        lathe([(r, 0.045), (0, 0.055 + (0.28 - r) * 0.02)], mat(c), (-2.2, 6.4, 0), soft=0, seg=28)
    collider("convex", [(a, b, z) for a, b in circle(0.3, 8) for z in (BED, 0.05)], (-2.2, 6.4, 0), surface="Wood")


def deckchair():
    """Squashed flat on the bottom where the boat comes down among the reeds."""
    x, y, z = 4.4, 11.8, BED + 0.03
    made = set(bpy.data.objects)
    for s in (-1, 1):
        tube([(s * 0.32, -0.8, 0.02), (s * 0.36, 0.75, 0.05)], 0.025, mat(PLANK), seg=6)
        tube([(s * 0.26, -0.55, 0.07), (s * 0.3, 0.6, 0.02)], 0.025, mat(PLANK), seg=6)
    for i in range(6):
        rbox(
            (0.58, 0.2, 0.03),
            mat(("#F2604C", CREAM)[i % 2]),
            (rnd.uniform(-0.03, 0.03), -0.52 + 0.205 * i, 0.085 + 0.012 * (i % 2)),
            (0, 0, rnd.uniform(-4, 4)),
            r=0.01,
            seg=1,
        )
    group(new_since(made), (x, y, z), (0, 0, 24))


def duckboards():
    """Where one stands on the bottom."""
    made = []
    for i in range(9):
        made.append(
            rbox(
                (2.0 + rnd.uniform(-0.06, 0.06), 0.21, 0.05),
                mat(PLANK if i % 2 else "#A87850"),
                (0, -0.94 + 0.235 * i, -0.025),
                (0, 0, rnd.uniform(-1, 1)),
                r=0.015,
                seg=1,
                step=0.6,
            )
        )
    made += [rbox((0.1, 2.0, 0.06), mat(PLANK_DARK), (s * 0.75, 0, -0.075), r=0.01, seg=1) for s in (-1, 1)]
    boards = node("duckboards", made, (-2.5, 10, BED), reach=0.3, samples=96)
    collider("box", (2.3, 2.3, 0.3), (0, 0, -0.15), parent=boards, surface="Mud")


def bottom():
    """Stones, limp weeds, and what people have dropped from the pier over the years."""
    for x, y, r in (
        (-1.1, 7.6, 0.16),
        (-0.8, 7.85, 0.1),
        (1.9, 8.3, 0.2),
        (3.1, 10.4, 0.3),
        (2.7, 10.8, 0.17),
        (0.3, 10.2, 0.13),
        (-0.4, 12.8, 0.26),
        (-5.9, 12.6, 0.3),
        (-6.6, 11.4, 0.2),
        (4.6, 9.0, 0.24),
        (0.9, 13.4, 0.2),
        (-1.3, 11.5, 0.12),
        (7.4, 10.2, 0.28),
    ):
        ball(r, mat(rnd.choice(("#8C7F8E", "#7A6C7E", "#9A8C92"))), (x, y, BED - 0.02), (0, 0, x * 50), (1.2, 0.9, 0.62), 16)
    for x, y in ((-1.7, 8.2), (2.5, 9.5), (1.5, 11.9), (-3.3, 12.9), (3.7, 11.6), (-0.4, 9.5), (5.2, 13), (-6.3, 10.3)):
        for a in range(0, 360, 72):
            leaf(
                0.5 + 0.2 * math.sin(a + x), 0.09, mat(("#5F8F52", "#7A9A52")[a % 2]), (x, y, BED + 0.02), (4, 0, a + 40 * x), bend=24, n=4
            )
    group(
        [
            *[torus((0, 0, 0), 0.34, 0.045, mat("#A8604A"), "y", 24)],
            *[tube([(0, 0, 0), (0.33 * math.cos(a), 0, 0.33 * math.sin(a))], 0.02, mat("#A8604A"), seg=4) for a in (0.4, 1.97, 3.54, 5.11)],
        ],
        (3.1, 12.9, BED + 0.12),
        (0, 62, 30),
    )


def boot():
    """Stuck in the mud: it gives a little when a hand tries it."""
    yellow = mat("#D9A441", gloss=0.4)
    shaft = [(0.0, 0), (0.06, 0.0), (0.068, 0.05), (0.062, 0.2), (0.07, 0.27), (0.055, 0.27), (0.05, 0.22)]
    foot = ball(0.066, yellow, (0, 0.085, 0.045), scale=(0.9, 1.5, 0.72), seg=10)
    node("boot", [lathe(shaft, yellow, soft=0, seg=10), foot], (0.55, 8.55, BED + 0.05), (58, 0, 130), reach=0.05)


def tide_table():
    """Big moon, full pond; small moon, empty pond."""
    o = [
        rbox((0.66, 0.045, 0.62), mat(PLANK), (0, 0, 0), r=0.03, step=0.3),
        rbox((0.58, 0.03, 0.54), mat(CREAM, gloss=0.2), (0, -0.014, 0), r=0.02, step=0.3),
    ]
    y = -0.031
    for z, r, level in ((0.125, 0.092, 0.058), (-0.14, 0.036, 0.012)):
        o += as_trim(cutout(circle(r, 22), mat("#F0BE5A"), (-0.15, y, z)))
        basin = [
            (-0.11, 0.065),
            (-0.085, -0.05),
            (-0.05, -0.075),
            (0.05, -0.075),
            (0.085, -0.05),
            (0.11, 0.065),
            (0.09, 0.065),
            (0.07, -0.04),
            (0.04, -0.055),
            (-0.04, -0.055),
            (-0.07, -0.04),
            (-0.09, 0.065),
        ]
        o += as_trim(cutout(basin, mat(INK), (0.14, y, z)))
        top = -0.055 + level * 1.7
        half = 0.04 + (top + 0.055) * 0.45
        o += as_trim(cutout([(-0.04, -0.055), (0.04, -0.055), (half, top), (-half, top)], mat("#3F8FA0"), (0.14, y - 0.002, z)))
    o += as_trim(rbox((0.5, 0.008, 0.008), mat(INK), (0, y, -0.01), r=0.003, seg=1))
    made = node("tide_table", group(o, scale=0.86), (1.14, 6.9, 0.68), (-20, 0, -66), reach=0.1, samples=128)
    collider("box", (0.57, 0.05, 0.53), parent=made, surface="Wood")
    # What is left of a corner once somebody has breathed fire on it.
    scorch = [
        cutout(
            [
                (-0.335, 0.315),
                *(
                    (-0.335 + r * k * math.cos(a), 0.315 - r * k * math.sin(a))
                    for a, k in zip(np.linspace(0, math.pi / 2, 9), (1, 0.86, 1.08, 0.9, 1.12, 0.84, 1.05, 0.92, 1))
                ),
            ][::-1],
            mat(c),
            (0, y, 0),
        )
        for r, c, y in ((0.27, "#9A6B4C", -0.035), (0.22, "#4A343A", -0.037), (0.12, "#241C28", -0.039))
    ]
    node("tide_scorch", as_trim(*group(scorch, scale=0.86)), parent=made)
    return made


def worm_post():
    pile(0.62, 6.3, 0.8, r=0.06)
    rbox((0.26, 0.26, 0.035), mat(PLANK), (0.62, 6.3, 0.82), r=0.012)
    collider("box", (0.26, 0.26, 0.04), (0.62, 6.3, 0.82), surface="Wood")
    group(
        [rbox((0.4, 0.02, 0.15), mat(CREAM, gloss=0.2), r=0.008), lettering("WormTin", 0.055, (0, -0.012, 0), width=0.36)],
        (0.78, 6.29, 1.0),
        (-25, 0, -88),
    )
    tube([(0.72, 6.29, 0.82), (0.79, 6.29, 0.98)], 0.012, mat(PLANK_DARK), seg=6, soft=0)
    spot("worm_tin", (0.62, 6.3, 0.838))


def tar_pit():
    x, y, r = TAR
    o = [
        lathe(
            [(r * 1.17, -0.32), (r * 1.16, -0.22), (r * 1.1, -0.17), (r * 0.8, -0.155), (r * 0.4, -0.15), (0, -0.15)],
            mat("#2E2536", gloss=1),
            seg=44,
            soft=0,
        )
    ]
    for a, b, s in ((0.5, 0.3, 0.13), (-0.4, 0.55, 0.09), (-0.1, -0.5, 0.11), (0.72, -0.2, 0.07)):
        o.append(ball(s, mat("#2E2536", gloss=1), (a * r, b * r, -0.13), scale=(1, 1, 0.5), seg=12))
    node("tar", o, (x, y, 0), reach=0.4, samples=96)
    tyre = [torus((0, 0, 0), 0.27, 0.1, mat("#4B4760", gloss=0.2), n=18), *as_trim(torus((0, 0, 0.06), 0.245, 0.05, mat("#5E5A74"), n=18))]
    node("float_tyre", tyre, (x + 0.35, y - 0.45, -0.08), (14, 6, 0), reach=0.2, samples=96)
    mug_ = [
        lathe(
            [(0, 0), (0.055, 0), (0.06, 0.02), (0.06, 0.13), (0.05, 0.13), (0.05, 0.03), (0, 0.03)],
            mat("#F2604C", gloss=0.6),
            soft=0,
            seg=16,
        ),
        tube([(0.055, 0, 0.1), (0.1, 0, 0.095), (0.1, 0, 0.04), (0.055, 0, 0.035)], 0.011, mat("#F2604C", gloss=0.6), seg=6),
    ]
    node("float_mug", mug_, (x + 0.75, y + 0.15, -0.12), (0, 24, 40), reach=0.1, samples=96)
    sign = [
        rbox((0.1, 0.05, 0.5), mat(PLANK_DARK), (0, 0.04, -0.1), r=0.015),
        rbox((0.94, 0.045, 0.46), mat(PLANK), (0, 0, 0.26), r=0.03),
        *as_trim(rbox((0.85, 0.01, 0.37), mat("#FFF1D0"), (0, -0.023, 0.26), r=0.004)),
        lettering("SolidGround", 0.155, (0, -0.03, 0.26), width=0.78),
    ]
    node("float_sign", sign, (x - 0.2, y + 0.35, -0.1), (6, -9, 70), reach=0.15, samples=96)


def reflections():
    """What the far bank darkens on the water before it."""
    V, shade, turns = [], [], np.linspace(-1.7, 1.6, 56)
    for a in turns:
        wide = 0.9 + 0.35 * math.sin(9 * a) + 0.2 * math.sin(23 * a + 1)
        for out, k in ((0.1, 1), (-0.45 * wide, 0.75), (-wide, 0)):
            V.append((*beyond_shore(a, out), 0.003))
            shade.append((1, 1, 1, k * smoothstep(1.6, 1.3, a) * smoothstep(-1.7, -1.4, a)))
    F = [(3 * i + j, 3 * i + j + 1, 3 * i + j + 4, 3 * i + j + 3) for i in range(len(turns) - 1) for j in range(2)]
    dark = mesh("reflections", V, F, mat("#1E4A46", alpha=0.8, flat=True))
    tint(dark, shade)
    return dark


def waterlines():
    """Where things stand in the pond: a bright ripple round each, and the dark reflections of the porch's posts, which reach towards the pier."""
    made = []
    for x, y in PORCH_POSTS:
        to_pier = math.atan2(5 - y, -x)
        foot = (x + 0.3 * math.cos(to_pier), y + 0.3 * math.sin(to_pier), 0.004)
        made.append(soft_patch(0.5, 0.14, 1, mat("#1E4A46", alpha=0.8, flat=True), foot, (0, 0, math.degrees(to_pier))))
    n = 32
    for x, y, wide, deep, yaw in STANDING:
        corner = min(wide, deep) / 2
        rings = [
            [(*p, 0.006) for p in spread(rrect(wide + 2 * out, deep + 2 * out, corner + out, 8), n)]
            for out in (0, 0.035, 0.07, 0.13, 0.155, 0.18)
        ]
        ring = mesh(
            "waterline",
            [p for line in rings for p in line],
            [(i * n + j, i * n + n + j, i * n + n + (j + 1) % n, i * n + (j + 1) % n) for i in (0, 1, 3, 4) for j in range(n)],
            mat("#E8FFF4", alpha=0.9, flat=True),
            (x, y, 0),
            (0, 0, -yaw),
        )
        tint(ring, [(1, 1, 1, k) for k in (0, 1, 0, 0, 0.6, 0) for _ in range(n)])
        made.append(ring)
    return made


def light_ripples():
    """What the waves draw with moonlight on the sand, as seen from the pier: short bows, which lie in rows."""
    made, places, dice = [], [], random.Random(8)
    for _ in range(400):
        x, y = dice.uniform(-2.6, 3.4), dice.uniform(7.2, 12)
        if (
            math.dist((x, y), (-4, 10.9)) > 2.5
            and math.dist((x, y), (-2.5, 10)) > 1.6
            and contact(x, y) < 0.05
            and math.dist((x, y), (0.55, 8.55)) > 0.5
            and all(math.hypot((x - a) / 1.7, y - b) > 0.52 for a, b in places)
        ):
            places.append((x, y))
    for x, y in places:
        long, V = dice.uniform(0.3, 0.55), []
        for t in np.linspace(-1, 1, 15):
            u, v = x + long * t, y + 0.05 * math.sin(3.5 * t + 2 * x)
            V += [(u, v + side * 0.03 * (1 - t * t), height(x, y) - WATER + 0.09) for side in (-1, 1)]
        made.append(mesh("light", V, [(2 * i, 2 * i + 2, 2 * i + 3, 2 * i + 1) for i in range(14)], mat("#FFF6DC", emit=0.5)))
    return made


def soft_patch(long, wide, strength, material, *place):
    """A lying ellipse that fades towards its rim."""
    n = 14
    rings = ((0.45, strength), (0.75, 0.6 * strength), (1, 0))
    V = [(0, 0, 0)] + [(k * long * c, k * wide * s, 0) for k, _ in rings for c, s in circle(1, n)]
    F = [(0, 1 + j, 1 + (j + 1) % n) for j in range(n)]
    F += [(i + j, i + n + j, i + n + (j + 1) % n, i + (j + 1) % n) for i in (1, 1 + n) for j in range(n)]
    o = mesh("patch", V, F, material, *place)
    tint(o, [(1, 1, 1, strength)] + [(1, 1, 1, k) for _, k in rings for _ in range(n)])
    return o


def water():
    """The surface in two parts: clear above whatever can be seen on the bottom, and overgrown around it."""
    clear = sheet(CLEAR, mat(LAGOON, gloss=0.9, alpha=0.99), rot=(0, 0, 0), step=0.26)
    # It clouds over towards its edge, or one would see where the other part begins.
    edge, depths = np.array(rgb(POND)) / rgb(LAGOON), (from_shore(v.co.x, v.co.y, CLEAR) for v in clear.data.vertices)
    tint(clear, [(*(edge + (1 - edge) * k), 1 - 0.67 * k) for k in (smoothstep(0, 1.5, d) for d in depths)])
    surface = node("water", [clear], (0, 0, WATER), reach=0.1, samples=1)
    collider("box", (19, 12, 0.3), (0.8, 10.2, -0.15), parent=surface, surface="Water")

    around = sheet(SHORE, mat(POND, gloss=0.9), rot=(0, 0, 0), holes=[CLEAR], step=0.5)
    weeds, floating = [], []
    for _ in range(60):
        t = rnd.random() * len(CLEAR)
        a, b = CLEAR[int(t)], CLEAR[(int(t) + 1) % len(CLEAR)]
        x, y = (p + (q - p) * (t % 1) + rnd.gauss(0, 0.13) for p, q in zip(a, b))
        if not (abs(x) < 1.1 and y < 7.6):
            r = rnd.uniform(0.1, 0.26)
            # Where they overlap, one lies over the other.
            below = {layer for u, v, s, layer in floating if math.dist((x, y), (u, v)) < r + s}
            layer = next(k for k in range(60) if k not in below)
            floating.append((x, y, r, layer))
            weeds.append(
                cutout(
                    circle(r, 14),
                    mat(rnd.choice(("#6FA35C", "#7DB066", "#5C9460")), gloss=0.3),
                    (x, y, 0.006 + 0.002 * layer),
                    (0, 0, 0),
                )
            )
    for x, y, r in (
        (-1.9, 5.5, 0.3),
        (-2.7, 7.4, 0.34),
        (-3.5, 6.3, 0.24),
        (1.4, 5.7, 0.26),
        (2.2, 6.5, 0.36),
        (1.7, 8.9, 0.3),
        (2.9, 7.7, 0.22),
        (-6.4, 10.2, 0.34),
        (4.4, 8.9, 0.4),
        (4.9, 11.8, 0.42),
        (2.6, 12.6, 0.38),
        (0.8, 13.8, 0.34),
        (7.1, 9.6, 0.36),
        (-1.3, 13.9, 0.4),
        (5.6, 7.3, 0.26),
    ):
        turn = x * 90
        weeds += as_trim(
            mesh(
                "pad",
                [(0, 0, 0)] + [(r * math.cos(a), r * math.sin(a), 0) for a in np.linspace(0.3, 6.0, 18)],
                [(0, i, i + 1) for i in range(1, 18)],
                mat("#8CBF5F", gloss=0.3),
                (x, y, 0.018),
                (0, 0, turn),
            )
        )
        if r > 0.33:
            for i in range(7):
                lathe(
                    [(0, 0), (0.035, 0.02), (0.05, 0.08), (0.0, 0.15)],
                    mat("#F2A0B5", gloss=0.2),
                    (x + 0.06 * math.cos(i * 0.9), y + 0.06 * math.sin(i * 0.9), 0.03),
                    (0, 28 * math.cos(i * 0.9), i * 51),
                    soft=1,
                    seg=5,
                )
            weeds += [o for o in bpy.context.scene.objects if o.name.startswith("lathe") and o.parent is None and o not in weeds]
    overgrown = node("overgrown", [around, *as_trim(*weeds)], (0, 0, WATER), reach=0.2, samples=32)

    # On the ripples between pier and moon: soft patches that lie level in the view from the pier's end, below all that floats.
    # They end before the pier, or they would hide what lies on the bottom there.
    moonlight = []
    for i in range(11):
        t = i / 10
        x, y = 0.1 - 0.35 * t + rnd.uniform(-1, 1) * (0.1 + 0.4 * t), 9.2 + 5.9 * t
        long, wide = (0.16 + 0.4 * t) * (1, 0.5, 0.8)[i % 3], 0.07 + 0.05 * t
        turn = math.degrees(math.atan2(y - 6.3, x)) - 90
        moonlight.append(soft_patch(long, wide, 0.15 + 0.85 * t, mat("#FFF3CF", alpha=0.7, flat=True), (x, y, 0.004), (0, 0, turn)))
    moonlight.append(halo(0.75, "#FFF6DC", (1.2, 9.62, BED - WATER + 0.5), (0, 0, 0), 0.55, 32))  # over the pearl
    node("moonlight", as_trim(*moonlight, reflections(), *waterlines()), parent=overgrown, reach=0.1, samples=1)
    node("light_ripples", as_trim(*light_ripples()), parent=overgrown, reach=0.1, samples=1)

    # The game multiplies what lies under water by this.
    filter_ = cutout(CLEAR, mat("#A6E0FA", alpha=0.99, flat=True), (0, 0, 0.001), (0, 0, 0))
    node("water_filter", as_trim(filter_), parent=overgrown, reach=0.1, samples=1)


def mirror(lines, rings):
    """Still water between closed lines, with a colour for each. It has no edge, but runs out into wet mud."""
    n = len(lines[0])
    o = mesh(
        "mirror",
        [p for line in lines for p in line],
        [(i * n + j, (i + 1) * n + j, (i + 1) * n + (j + 1) % n, i * n + (j + 1) % n) for i in range(len(lines) - 1) for j in range(n)],
        mat("#86BFC2", alpha=0.99, gloss=1, emit=0.1),
    )
    tint(o, [colour for colour in rings for _ in range(n)])
    return o


def shell(x, y, r, colour, turn):
    """A scallop on its back."""
    ribs = [
        (r * (1 - 0.1 * (i % 2)) * math.sin(a), r * (1 - 0.1 * (i % 2)) * math.cos(a)) for i, a in enumerate(np.linspace(-1.9, 1.9, 15))
    ]
    V = [(0, -0.35 * r, 0.02)] + [(0.55 * u, 0.55 * v - 0.1 * r, 0.2 * r) for u, v in ribs] + [(u, v, 0.02 * r) for u, v in ribs]
    F = [(0, i + 1, i) for i in range(1, 15)] + [(i, i + 1, i + 16, i + 15) for i in range(1, 15)]
    return mesh("shell", V, [f[::-1] if len(f) == 4 else f for f in F], mat(colour, gloss=0.7), (x, y, BED - 0.02), (6, 0, turn))


def clam():
    """Open, as nobody was expected. Its hinge is at the origin."""

    def valve():
        turns, rings = np.linspace(0, 2 * math.pi, 54, endpoint=False), (0, 0.35, 0.65, 0.88, 1)
        V = [
            (
                0.42 * t * math.sin(a),
                0.27 + 0.29 * t * math.cos(a) * (1 + 0.12 * t**4 * math.cos(9 * a) * max(0, math.cos(a))),
                0.19 * (t * t - 1),
            )
            for t in rings
            for a in turns
        ]
        n = len(turns)
        F = [(i * n + j, i * n + (j + 1) % n, (i + 1) * n + (j + 1) % n, (i + 1) * n + j) for i in range(len(rings) - 1) for j in range(n)]
        return [
            mesh("valve", V, F, mat("#FFC0B4", gloss=0.7, emit=0.15), merge=1e-4),
            mesh("valve", [(x, y, 1.12 * z - 0.002) for x, y, z in V], [f[::-1] for f in F], mat("#A8609A", gloss=0.4), merge=1e-4),
        ]

    lid = group(group(valve(), rot=(0, 180, 0)), rot=(58, 0, 0))
    pearl = ball(0.11, mat("#FFF6E0", gloss=1, emit=1.3), (0, 0.27, -0.06), seg=20)
    return group([*valve(), *lid, *as_trim(pearl)], (1.45, 9.72, BED + 0.26), (0, 0, 112), 1.5)


def wreck():
    """A smack that has gone down by the stern. Where planks are missing, her ribs show."""
    us, n = np.linspace(-1, 1, 15), 12

    def rib(u, inset=0.0):
        wide, keel = 0.62 * (1 - abs(u) ** (2.6 if u > 0 else 5)) ** 0.62 + 0.015 - inset, -0.62 + 0.3 * max(0, u) ** 3
        rim = 0.16 + 0.24 * max(0, u) ** 2 + 0.08 * min(0, u) ** 2
        return [
            (-max(0.01, wide) * math.cos(a), 1.75 * u, rim + (keel + inset - rim) * math.sin(a) ** 0.7)
            for a in np.linspace(0, math.pi, n + 1)
        ]

    missing = {(4, 2), (5, 2), (6, 2), (5, 3), (6, 3), (7, 3), (8, 8), (9, 8), (9, 9), (10, 9), (8, 9), (2, 9), (3, 9), (10, 2)}
    paint = ("#2F7F86", "#3C8F90", "#F0DDBF")
    o = []
    for inner in (False, True):
        lines = [rib(u, 0.035 * inner) for u in us]
        for row in range(n):
            V = [q for line in lines for q in (line[row], line[row + 1])]
            F = [(2 * i, 2 * i + 1, 2 * i + 3, 2 * i + 2) for i in range(len(us) - 1) if (i, row) not in missing]
            o.append(
                mesh(
                    "strake",
                    V,
                    F if inner else [f[::-1] for f in F],
                    mat("#7A5A4E") if inner else mat(paint[2 if row in (0, n - 1) else row % 2], gloss=0.25),
                )
            )
    outer = [rib(u) for u in us]
    o.append(tube([q[0] for q in outer] + [q[-1] for q in reversed(outer)], 0.04, mat("#C77F5A", gloss=0.3), closed=True, soft=0, seg=7))
    o += [
        tube([(x * 0.97, y, z * 0.97) for x, y, z in rib(u, 0.02)], 0.03, mat("#A8785A"), soft=0, seg=5)
        for u in (-0.72, -0.43, -0.14, 0.14, 0.43, 0.7)
    ]
    o += [rbox((1.05, 0.22, 0.04), mat("#B98657"), (0, y, 0.02), r=0.015, step=0.5) for y in (-0.7, 0.5)]
    o.append(tube([(0, 0.62, -0.5), (0.03, 0.6, 0.5), (0.1, 0.55, 0.95)], lambda t: 0.055 - 0.015 * t, mat("#B98657"), seg=9, soft=0))
    # Weeds have taken her over.
    for i in range(7):
        x, y, z = outer[2 + 2 * i % 13][0 if i % 2 else -1]
        o.append(
            leaf(
                0.34 + 0.05 * (i % 3),
                0.08,
                mat(("#6FA35C", "#5C9460")[i % 2]),
                (x, y, z + 0.03),
                (-14, 0, 90 if x > 0 else -90),
                bend=70,
                n=5,
            )
        )
    return group(o, (2.2, 13.2, BED + 0.2), (19, 17, 58))


def anchor():
    iron = mat("#5A5F7C", gloss=0.5)
    o = [
        tube([(0, 0, 0), (0, 0, 0.95)], 0.035, iron, seg=10, soft=0),
        torus((0, 0, 1.03), 0.08, 0.02, iron, "y", 18),
        tube([(-0.26, 0, 0.84), (0.26, 0, 0.84)], 0.026, iron, seg=8, soft=0),
    ]
    o.append(tube([(-0.42, 0, 0.3), (-0.3, 0, 0.08), (0, 0, -0.02), (0.3, 0, 0.08), (0.42, 0, 0.3)], 0.038, iron, seg=9))
    o += [lathe([(0.085, 0), (0.05, 0.03), (0, 0.17)], iron, (s * 0.42, 0, 0.26), (0, -s * 18, 0), soft=0, seg=8) for s in (-1, 1)]
    return group(o, (4.35, 9.55, BED + 0.02), (22, 34, 24))


def creepers():
    """They hang over the bank, as far down as the water lets them."""
    o = []
    for k, (x, y) in enumerate(
        ((-7.9, 10.9), (-5.2, 14.95), (-2.4, 15.6), (0.4, 15.8), (3.0, 15.75), (6.4, 14.95), (9.2, 12.6), (9.85, 10.0), (8.9, 7.0))
    ):
        inwards = (MIDDLE - Vector((x, y))).normalized()
        across = Vector((-inwards.y, inwards.x))
        for i in range(5):
            start, green = (i - 2) * 0.34 + 0.12 * math.sin(5 * k + i), mat(("#6FA35C", "#5C9460", "#7DB066")[(i + k) % 3])
            points = []
            for t in np.linspace(-0.25, 0.45 + 0.3 * ((2 * k + i) % 3) / 2, 5):
                p = Vector((x, y)) + inwards * t + across * (start + 0.05 * math.sin(7 * t + k))
                points.append((*p, height(*p) + 0.045))
            o.append(tube(points, lambda t: 0.03 - 0.02 * t, green, seg=5, soft=0))
            o += [
                leaf(0.2, 0.12, green, (q[0], q[1], q[2] + 0.02), (-35, 0, 70 * n + 40 * i), bend=50, n=3) for n, q in enumerate(points[1:])
            ]
    return o


def bank_stones():
    """Boulders at the foot of the bank, stones that stick out of it, and roots that the tide has washed bare."""
    o, dice = [], random.Random(5)
    ring = np.array(SHORE)
    steps = np.concatenate([[0], np.cumsum(np.linalg.norm(np.diff(ring, axis=0), axis=1))])

    def place(along, d):
        """The point so far along the shore, and so far into the pond."""
        p = Vector([float(np.interp(along, steps, ring[:, k])) for k in (0, 1)])
        return p + (MIDDLE - p).normalized() * d

    def is_free(p):
        return p.y > 7.6 and contact(p.x, p.y) < 0.02 and math.hypot(p.x + 4, p.y - 10.75) > 2.1

    for along in np.arange(0, steps[-1], 0.27):
        for d, r in (
            (dice.uniform(0.55, 0.85), dice.uniform(0.05, 0.1)),
            (dice.uniform(1.5, 2), dice.choice((0.1, 0.14, 0.2, 0.3))),
            (dice.uniform(0.9, 1.4), dice.choice((0, 0, 0.09, 0.16))),
        ):
            p = place(along, d)
            if r and is_free(p):
                o.append(
                    ball(
                        r,
                        mat(dice.choice(("#8C7F8E", "#A3949A", "#B5A48F")), gloss=0.15),
                        (*p, height(*p) + 0.2 * r),
                        (dice.uniform(-14, 14), 0, 90 * along),
                        (1.25, 0.95, 0.7),
                        10 if r > 0.12 else 7,
                    )
                )
    for k, along in enumerate(np.arange(0.6, steps[-1], 2.3)):
        for branch in range(3):
            line = []
            for t in np.linspace(0, 1, 6):
                p = place(
                    along + 0.5 * (branch - 1) * t + 0.07 * math.sin(7 * t + k + branch), -0.1 + (0.75 + 0.2 * ((branch + k) % 3)) * t
                )
                line.append((*p, height(*p) - 0.08 + 0.1 * smoothstep(0, 0.3, t)))
            if is_free(Vector(line[-1][:2])):
                o.append(tube(line, lambda t, thick=0.085 - 0.015 * branch: thick * (1 - 0.8 * t), mat("#7A5F52"), seg=6, soft=0))
    return o


def star(x, y, r, colour, turn):
    line = smooth_line(star_outline(r, 0.42, turn=-90), 3, closed=True)
    V = [(0, 0, 0.3 * r)] + [(0.5 * u, 0.5 * v, 0.2 * r) for u, v in line] + [(u, v, 0) for u, v in line]
    n = len(line)
    F = [(0, 1 + i, 1 + (i + 1) % n) for i in range(n)] + [(1 + i, 1 + n + i, 1 + n + (i + 1) % n, 1 + (i + 1) % n) for i in range(n)]
    return mesh("star", V, F, mat(colour, gloss=0.35), (x, y, BED - 0.03), (0, 0, turn))


def ripple_marks():
    """What the ebb has drawn into the sand."""
    made, colour = [], mat("#A98A6C")
    for _ in range(400):
        x, y = rnd.uniform(-6.5, 8), rnd.uniform(6, 14.5)
        if (
            from_shore(x, y) < 2
            or math.dist((x, y), (-4, 10.9)) < 2.7
            or math.dist((x, y), (-2.5, 10)) < 1.8
            or wetness(x, y) > 0.05
            or any(math.dist((x, y), p) < 1.15 for p in made)
        ):
            continue
        made.append((x, y))
        for k in range(4):
            long, V = rnd.uniform(0.5, 0.85), []
            for t in np.linspace(-1, 1, 8):
                u, v = x + 0.5 * long * t + 0.05 * k, y + 0.17 * (k - 1.5) + 0.045 * math.sin(3.5 * t + x) - 0.06 * t * t
                V += [(u, v + side * 0.02 * (1 - t * t), height(u, v + side * 0.02) + 0.014) for side in (-1, 1)]
            as_trim(mesh("ripple", V, [(2 * i, 2 * i + 2, 2 * i + 3, 2 * i + 1) for i in range(7)], colour))
    return [o for o in bpy.context.scene.objects if o.name.startswith("ripple") and o.parent is None]


def low_tide():
    """What the tide leaves behind."""
    o, wet = [], ((1.25, 1.25, 1.15, 1), (0.92, 1, 1, 1), (0.5, 0.66, 0.72, 0.95), (0.3, 0.32, 0.4, 0.7), (0.25, 0.22, 0.3, 0))
    for x, y, r in POOLS:
        line = smooth_line(
            [
                (r * (1 + 0.14 * math.sin(3 * a + x)) * math.cos(a), r * 0.74 * (1 + 0.12 * math.cos(2 * a + y)) * math.sin(a))
                for a in np.linspace(0, 2 * math.pi, 9, endpoint=False)
            ],
            4,
            closed=True,
        )
        o += as_trim(mirror([[(x + k * a, y + k * b, BED - 0.075) for a, b in line] for k in (0, 0.5, 0.85, 1, 1.25)], wet))
    # The creek is a pool that has been drawn out: a line down one side, and up the other.
    way = np.array(CREEK)
    ahead = np.gradient(way, axis=0)
    side = np.stack([-ahead[:, 1], ahead[:, 0]], 1) / np.linalg.norm(ahead, axis=1)[:, None]
    width = 0.26 + 0.09 * np.sin(np.linspace(0, 14, len(way)))
    width[[0, -1]] *= 0.3
    banks = [
        [(*p, BED - 0.07) for p in np.concatenate([way + side * (k * width)[:, None], (way - side * (k * width)[:, None])[::-1]])]
        for k in (0, 0.45, 0.8, 1, 1.45)
    ]
    o += as_trim(mirror(banks, wet))
    # The moon is small now, but each pool has caught some of it.
    for x, y, r in ((-0.75, 8.5, 0.3), (2.3, 9.0, 0.42), (5.9, 11.6, 0.4), (2.6, 10.35, 0.28), (-1.0, 11.9, 0.3), (0.2, 14.1, 0.42)):
        for i in range(3):
            gleam = halo(1, "#FFF6D2", (x + 0.12 * r * (i - 1), y + 0.34 * r * (i - 1), BED - 0.05 + 0.004 * i), (0, 0, 0), 0.75, seg=14)
            gleam.data.transform(Matrix.Diagonal((r * (1.1 - 0.25 * i), 0.1 * r, 1, 1)))
            o += as_trim(gleam)
    for x, y, r in ((-1.9, 7.9, 0.3), (1.55, 8.35, 0.34), (3.4, 8.9, 0.36), (0.6, 12.1, 0.3), (5.0, 12.3, 0.34)):
        o += as_trim(
            mesh(
                "pad",
                [(0, 0, 0.03)] + [(r * math.cos(a), r * math.sin(a), 0.03 * math.cos(3 * a)) for a in np.linspace(0.3, 6.0, 16)],
                [(0, i, i + 1) for i in range(1, 16)],
                mat("#8FC05F", gloss=0.3),
                (x, y, BED),
                (0, 0, x * 90),
            )
        )
    left = node("low_water", [*o, *ripple_marks()], reach=0.1, samples=1)
    # The moon hangs over the gator's home, and shines on it through the mist.
    home, sky = Vector((-3.9, 10.9, BED)), EYES_AT_PIER + 22 * (FAR_MOON - EYES_AT_PIER).normalized()
    beam = light_shaft(sky, home - sky, 0.8, 2 * (home - sky).length, "#FFF3C9", 0.5, wide=4)
    node("moonbeam", as_trim(beam), parent=left, reach=0.1, samples=1)
    things = [*wreck(), *anchor(), *creepers(), *bank_stones()]
    for i, (x, y, r) in enumerate(
        (
            (0.15, 8.9, 0.15),
            (-1.35, 8.95, 0.1),
            (0.45, 10.0, 0.13),
            (2.0, 11.2, 0.17),
            (-0.35, 10.7, 0.11),
            (3.3, 11.3, 0.14),
            (-1.7, 12.6, 0.14),
            (1.6, 7.9, 0.12),
            (-0.2, 7.9, 0.09),
            (3.2, 8.0, 0.13),
        )
    ):
        things.append(shell(x, y, r, ("#F6D3C4", "#F6EAD2", "#F0A58F", "#E9B8CC")[i % 4], 77 * i))
    things += [
        star(x, y, r, c, 50 * x)
        for x, y, r, c in (
            (0.75, 10.85, 0.2, "#F2705C"),
            (-1.25, 10.9, 0.15, "#F0B65A"),
            (3.0, 9.85, 0.19, "#E9849A"),
            (1.25, 8.75, 0.13, "#F0B65A"),
        )
    ]
    node("stranded", things, parent=left, reach=0.3, samples=96, eyes=[e for e in EYES if e.y > 2])


def moon():
    """Twice as large as a moon has any right to be. The game scales it about its origin, which lies so that it then hangs at FAR_MOON."""
    r, face, sea = 19, mat("#FFF3C9", flat=True), mat("#F0DDA8", flat=True)
    o = [cutout(circle(r, 64), face)]
    for x, z, s in (
        (-0.35, 0.3, 0.3),
        (0.28, 0.46, 0.17),
        (0.4, -0.1, 0.24),
        (-0.12, -0.35, 0.2),
        (-0.55, -0.15, 0.12),
        (0.12, 0.1, 0.09),
        (0.2, -0.55, 0.12),
    ):
        o.append(cutout(circle(s * r, 26), sea, (x * r, -0.05, z * r)))
        o.append(cutout(circle(s * r * 0.82, 26), mat("#F6E7B8", flat=True), (x * r + 0.05 * r * s, -0.1, z * r - 0.08 * r * s)))
    near = Vector((-1, 66, 17))
    origin = (FAR_MOON - FAR_SCALE * near) / (1 - FAR_SCALE)
    disc_ = node("moon", as_trim(*group(o, near - origin)), origin, reach=0.1, samples=1)
    halo_ = glow(1.45 * r, "#FFF3C9", near - origin + Vector((0, 0.4, 0)), alpha=0.42, inner=0.66)
    node("moon_halo", [halo_], parent=disc_, reach=0.1, samples=1)


def stars():
    """For the night shift: small diamonds that face the pier."""
    V = []
    for _ in range(130):
        a, up = rnd.uniform(0, 2 * math.pi), math.radians(rnd.triangular(7, 62, 16))
        way = Vector((math.cos(up) * math.sin(a), math.cos(up) * math.cos(a), math.sin(up)))
        across, size = way.cross(Vector((0, 0, 1))).normalized(), rnd.choice((0.09, 0.12, 0.12, 0.2))
        middle = 68 * way + Vector((0, 5, 1.6))
        V += [middle + size * q for q in (-across, -across.cross(way), across, across.cross(way))]
    quads = [(i, i + 1, i + 2, i + 3) for i in range(0, len(V), 4)]
    node("stars", as_trim(mesh("stars", V, quads, mat("#E4ECFF", flat=True))), reach=0.1, samples=1)


trunk_front()
decks()
stump()
deckchair()
worm_post()
bottom()
clam()
plants()
fixed = [
    o
    for o in bpy.context.scene.objects
    if o.type == "MESH" and o.data.materials and not o.parent and not o.name.startswith(("door_", "shaft", "col_"))
]
room = node("room", above_ground(fixed), reach=0.6, samples=64, eyes=EYES, key=MOONLIGHT)
eastern_wood()
tide_table()
boot()
banks = ground()
shell_of(room, DIVERS, [room, banks])
tar_pit()
duckboards()
water()
low_tide()
far_wood()
moon()
stars()

# Solid ground: the banks, and the bottom apart from the duckboards, which come and go with the tide.
for x0, y0, x1, y1, z, kind in (
    (-12, 0.5, -2.05, 5.0, 0, "Grass"),
    (-12, 5.0, -5.2, 8.6, -0.14, "Dirt"),
    (2.6, 0.5, 12, 2.5, -0.05, "Grass"),
    (3.95, 2.5, 12, 5.4, -0.05, "Grass"),
):
    collider("box", (x1 - x0, y1 - y0, 0.4), ((x0 + x1) / 2, (y0 + y1) / 2, z - 0.2), surface=kind)
for x0, y0, x1, y1 in ((-9, 4.6, 10.5, 8.85), (-9, 11.15, 10.5, 16.5), (-9, 8.85, -3.65, 11.15), (-1.35, 8.85, 10.5, 11.15)):
    collider("box", (x1 - x0, y1 - y0, 0.4), ((x0 + x1) / 2, (y0 + y1) / 2, BED - 0.2), surface="Mud")
save()
