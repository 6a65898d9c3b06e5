"""Set pieces that several rooms share."""
import math
import random

import numpy as np
from mathutils import Matrix, Vector

from .baking import viewpoints_around
from .materials import BRASS, CREAM, INK, SNAP, mat
from .nodes import collider, lettering, node, round_collider, spot
from .objects import as_trim, group, mesh
from .outlines import arch, circle, pill
from .primitives import ball, glow, lathe, leaf, panel, plate, rbox, text, torus, tube


def plant(at, pot, leaves=("#4E8B6B", "#6BA37A"), n=11, size=0.8, seed=1, potr=0.22, width=0.2):
    """Office plant: turned pot, a fan of leaves in two greens."""
    rnd = random.Random(seed)
    o = [
        lathe(
            [
                (0, 0),
                (potr * 0.72, 0),
                (potr * 0.8, 0.02),
                (potr, potr * 1.5),
                (potr * 1.07, potr * 1.62),
                (potr, potr * 1.7),
                (potr * 0.85, potr * 1.6),
                (0, potr * 1.55),
            ],
            mat(pot, gloss=0.3),
            soft=3,
        )
    ]
    for i in range(n):
        a = 360 * i / n * 2.6 + rnd.uniform(-15, 15)
        up = rnd.uniform(42, 82)
        o.append(
            leaf(
                size * rnd.uniform(0.75, 1.1),
                size * width * rnd.uniform(0.9, 1.2),
                mat(leaves[i % len(leaves)], gloss=0.3),
                (0, 0, potr * 1.5),
                (up, 0, a),
                bend=rnd.uniform(50, 95),
            )
        )
    return group(o, at)


def padding(a, b, colour, skirt, h=1.12, size=0.21):
    """Upright pillows, cream rail and skirting along a wall from a to b (x, y). The room is on the right of a -> b.

    Only the fronts of the pillows are made, 70 triangles each, and one sheet behind the gaps between them."""
    a, b = Vector(a), Vector(b)
    ln, yaw, r = (b - a).length, math.degrees(math.atan2(b.y - a.y, b.x - a.x)), 0.04
    k = max(1, round(ln / size))
    w, top = ln / k * 0.49, (h - 0.145) / 2  # half width and half height of a pillow
    X, Z = (
        [-e + d for d in (0, 0.22 * r, r)] + mid + [e - d for d in (r, 0.22 * r, 0)]
        for e, mid in ((w, []), (top, [-0.35 * top, 0.35 * top]))
    )
    Z = Z[2:]  # down to the skirting: what lay behind it would be black, and darken a corner's whole pillow
    V, F = [], []
    for i in range(k):
        n = len(V)
        for z in Z:
            for x in X:
                past = math.hypot(max(0, abs(x) - w + r), max(0, abs(z) - top + r))
                V.append((ln * ((i + 0.5) / k - 0.5) + x, -0.02 - math.sqrt(max(0, r * r - past * past)), h - 0.04 - top + z))
        c = len(X)
        F += [
            (n + j * c + i, n + j * c + i + 1, n + (j + 1) * c + i + 1, n + (j + 1) * c + i)
            for j in range(len(Z) - 1)
            for i in range(c - 1)
        ]
    n = len(V)
    V += [(x, -0.015, z) for x, z in ((-ln / 2, 0), (ln / 2, 0), (ln / 2, h), (-ln / 2, h))]
    F.append((n, n + 1, n + 2, n + 3))
    o = [
        mesh("padding", V, F, mat(colour)),
        # Its domed ends lie in those of the rails that it meets in the corners.
        tube([(-ln / 2 + 0.06, -0.06, h), (ln / 2 - 0.06, -0.06, h)], 0.035, mat(CREAM, gloss=0.3), seg=8),
        rbox((ln, 0.1, 0.14), mat(skirt), (0, -0.03, 0.07), r=0.03, step=0.5),
    ]
    return group(o, ((a.x + b.x) / 2, (a.y + b.y) / 2, 0), (0, 0, yaw))


def sunrise_rug(
    at,
    yaw=180,
    rings=((0, 0.5, "#E7B46A"), (0.5, 0.72, "#F0DDBF"), (0.72, 1.0, "#C9796A"), (1.0, 1.12, "#F0DDBF"), (1.12, 1.45, "#2F6B6B")),
    arc=180,
):
    """Half-round rug in front of a door; lies towards -Y of its middle."""
    return as_trim(
        *(
            lathe(
                [(r1, 0), (r1 - 0.012, 0.014), (r0 + 0.012 * (r0 > 0), 0.014)] + [(r0, 0)] * (r0 > 0),
                mat(c),
                at,
                (0, 0, yaw),
                soft=0,
                seg=40,
                arc=arc,
            )
            for r0, r1, c in rings
        )
    )


def pouf(x, y, colour, s=1):
    group(
        [
            lathe([(0, 0), (0.3, 0), (0.38, 0.05), (0.41, 0.2), (0.38, 0.36), (0.3, 0.41), (0, 0.425)], mat(colour), soft=3, seg=28),
            torus((0, 0, 0.21), 0.405, 0.016, mat(CREAM, gloss=0.3)),
            ball(0.035, mat(CREAM, gloss=0.3), (0, 0, 0.425), scale=(1, 1, 0.5), seg=12),
        ],
        (x, y, 0),
        scale=s,
    )
    round_collider(x, y, 0.39 * s, 0, 0.42 * s, "Clothing")


def pendant(name, at, drop, colour="#2F6B6B"):
    """Lamp that hangs from its pivot at the ceiling, so it can swing. Returns its halos on ceiling and floor."""
    shade, dark = mat(colour, gloss=0.6), mat(INK, gloss=0.5)
    parts = [
        tube([(0, 0, 0), (0, 0, 0.14 - drop)], 0.012, dark, seg=6),
        lathe([(0, -0.04), (0.07, -0.03), (0.06, 0)], shade, soft=2, seg=16),
        lathe(
            [
                (0.135, 0.03 - drop),
                (0.205, -0.022 - drop),
                (0.225, -drop),
                (0.2, 0.07 - drop),
                (0.12, 0.14 - drop),
                (0.04, 0.165 - drop),
                (0, 0.17 - drop),
            ],
            shade,
            soft=2,
            seg=28,
        ),
        ball(0.135, mat("#FFE3A8", emit=1.05), (0, 0, -0.015 - drop), scale=(1, 1, 0.7), seg=20),
    ]
    hung = node(name, parts, at, eyes=viewpoints_around((0, 0, -drop), 2))
    collider(
        "convex",
        [(a, b, z - drop) for r, z in ((0.22, 0), (0.1, 0.15), (0.12, -0.1)) for a, b in circle(r, 10)],
        parent=hung,
        surface="Metal_Light",
    )
    x, y, z = at
    return [glow(0.9, "#FFE0A0", (x, y, z - 0.012), (180, 0, 0), alpha=0.30), glow(1.3, "#FFE6B0", (x, y, 0.005), (0, 0, 0), alpha=0.16)]


def sconce():
    """For a wall: a glowing pearl in a brass cup. Returns its parts, and its halo."""
    brass = mat(BRASS, gloss=0.9, metal=1)
    parts = [
        plate(pill(0.16, 0.36, 8), 0.03, brass, (0, -0.015, -0.12), b=0.012, cell=9),
        tube([(0, -0.02, -0.2), (0, -0.12, -0.22), (0, -0.16, -0.13)], 0.014, brass, seg=8, soft=3),
        lathe([(0, -0.14), (0.04, -0.13), (0.075, -0.08), (0.07, -0.06)], brass, (0, -0.16, 0), soft=2, seg=24),
        *as_trim(ball(0.1, mat("#FFE3A8", emit=1.05), (0, -0.16, 0), seg=28)),
    ]
    return parts, glow(0.75, "#FFD9A0", (0, -0.02, 0), alpha=0.34)


# The finish of the CEO's own elevator: gold, with plush the colour of his carpet. It replaces the colours of common/elevator.py and
# elevator_front().
GILT, PLUSH = "#F0C04E", "#8E2F3C"
GILDED = {
    "#2F6B6B": ("#E2A535", 0.9, 0.5),
    "#F1D7B4": ("#FFD25A", 0.9, 0.3),
    "#E3AD8C": ("#D0902C", 0.9, 0.5),
    "#F6C3A4": ("#FFCC4A", 0.95, 0.3),
    "#EDB08E": ("#C27F22", 0.95, 0.5),
    "#FFFFFF": ("#FFF0A8", 0, 0),
    "#F6E8D0": ("#F7DB94", 0.3, 0.3),
    "#D97F68": (PLUSH, 0.3, 0),
    "#D98E7E": (PLUSH, 0.3, 0),
    "#B9655E": (PLUSH, 0.15, 0),
    "#8FA9B8": (PLUSH, 0.5, 0),
    "#C9A07E": ("#7A2634", 0.1, 0),
    "#C9796A": ("#A8404C", 0.1, 0),
}


def sunrise_leaf(s, w, h, gap=0.012):
    """Half of an arched elevator door, w x h together, facing -Y; s = -1 is the left one. Both share a rising sun."""
    r = w / 2
    line = (
        [(0.004 * s, 0), (s * r, 0)]
        + [(s * r * math.cos(a), h - r + r * math.sin(a)) for a in np.linspace(0, math.pi / 2, 18)][:-1]
        + [(0.004 * s, h)]
    )
    o = [plate(line[::s], 0.07, mat("#F6C3A4", gloss=0.45), b=0.018, cell=0.25)]
    for r0, r1, c in ((0, 0.24, "#F7C65B"), (0.3, 0.40, "#F2DDBE"), (0.46, 0.56, "#D97F68")):
        a = np.linspace(math.pi / 2, math.pi / 2 * (1 - s), 14)
        rim = [(r1 * math.cos(t), r1 * math.sin(t)) for t in a] + (
            [(r0 * math.cos(t), r0 * math.sin(t)) for t in a[::-1]] if r0 else [(0, 0)]
        )
        o += as_trim(plate([(x + s * gap, y) for x, y in rim], 0.03, mat(c, gloss=0.45), (0, -0.04, 1.2), b=0.008, cell=9))
    for z, c in ((1.12, "#D97F68"), (1.02, "#F2DDBE"), (0.92, "#F7C65B")):
        o += as_trim(rbox((0.62, 0.03, 0.05), mat(c, gloss=0.45), (s * (0.333 + gap), -0.04, z), r=0.014))
    return o


ELEVATOR_DOORWAY = 1.62, 2.56


def elevator_frame(x, y, colour="#2F6B6B"):
    """Around the elevator's doorway in a wall at y that faces -Y, with the plate of the display."""
    w, h = ELEVATOR_DOORWAY
    brass, bow = mat(BRASS, gloss=0.9, metal=1), [
        (w / 2 * math.cos(a), 0, h - w / 2 + w / 2 * math.sin(a)) for a in np.linspace(math.pi, 0, 20)
    ]
    # Its foot is under the floor, or the rounded edge would lie across the sill.
    plate([(q, z - 0.12) for q, z in arch(2.1, 3.02)], 0.14, mat(colour, gloss=0.4), (x, y - 0.07, 0), b=0.05, hole=arch(w, h)[::-1])
    tube(
        [(-w / 2, 0, 0), (-w / 2, 0, 0.6), (-w / 2, 0, 1.2), *bow, (w / 2, 0, 1.2), (w / 2, 0, 0.6), (w / 2, 0, 0)],
        0.032,
        brass,
        (x, y - 0.14, 0),
        soft=0,
        seg=8,
    )
    # As wide as can be seen past the open doors.
    rbox((w + 0.34, 0.28, 0.02), brass, (x, y + 0.01, 0), r=0.008)
    plate(pill(1.2, 0.5), 0.14, mat(INK, gloss=0.6), (x, y - 0.20, 2.93), b=0.05, cell=9)
    plate(pill(1.31, 0.61), 0.1, brass, (x, y - 0.14, 2.93), b=0.04, cell=9)


def elevator_front(x, y, colour="#2F6B6B"):
    """Where the elevator stops on a floor, in a wall at y that faces -Y: frame, display, doors, and the cabin's place."""
    w, h = ELEVATOR_DOORWAY
    elevator_frame(x, y, colour)
    spot("floor_display_text", (x, y - 0.275, 2.93), width=0.95, height=0.34)
    spot("elevator_place", (x, y + 1.62, 0), (0, 0, 180))
    for s, name in ((-1, "door_left"), (1, "door_right")):
        leaf = node(name, sunrise_leaf(s, w, h), (x, y + 0.075, 0), eyes=viewpoints_around((s * w / 4, -1, h / 2), 3))
        collider("box", (w / 2, 0.08, h), (s * w / 4, 0, h / 2), parent=leaf, surface="Metal_Light")
    dark_box("shaft", (x, y + 0.14, 0), (2, 0.8, 2.8))


def reveal(line, y0, y1, material):
    """The inside of a doorway, whose outline (x, z) begins and ends on the floor. Vertices just above that keep the corner's dark from
    creeping up."""
    (a, _), (b, _) = line[0], line[-1]
    line = [*((a, z) for z in (0.015, 0.1, 0.4, 0.9)), *line[1:-1], *((b, z) for z in (0.9, 0.4, 0.1, 0.015))]
    return mesh(
        "reveal",
        [(x, y, z) for x, z in line for y in (y0, y1)],
        [(2 * i, 2 * i + 1, 2 * i + 3, 2 * i + 2) for i in range(len(line) - 1)],
        material,
    )


def dark_box(name, at, size, yaw=0):
    """Dark backing for a doorway with no room behind it. Open towards -Y; its origin is the middle of the sill."""
    w, d, h = size
    dark = mat("#4A3450")
    node(
        name,
        [
            panel(w, h, dark, (0, d, h / 2), step=1),
            panel(w, d, dark, (0, d / 2, -0.01), (0, 0, 0), step=1),
            panel(w, d, dark, (0, d / 2, h), (180, 0, 0), step=1),
            panel(d, h, dark, (-w / 2, d / 2, h / 2), (90, 0, 90), step=1),
            panel(d, h, dark, (w / 2, d / 2, h / 2), (90, 0, -90), step=1),
        ],
        at,
        (0, 0, yaw),
        reach=0.6,
    )


def hand_sign(material, thick=0.35):
    """The player's hand as a flat sign, facing -Y, about 20 cm."""
    o = [
        rbox((0.12, 0.02, 0.12), material, (0, 0, -0.03), r=0.009),
        tube([(0.04, 0, -0.05), (0.085, 0, -0.02), (0.1, 0, 0.02)], 0.0165, material),
    ]
    o += [tube([(x, 0, 0), (x * 1.35, 0, 0.03 + ln)], 0.0165, material, soft=0) for x, ln in ((-0.042, 0.1), (0, 0.115), (0.042, 0.1))]
    for q in o:
        q.data.transform(Matrix.Diagonal((1, thick, 1, 1)))
    return o


def label(word, size, at=(0, 0, 0), rot=(90, 0, 0), w=None, paper=CREAM, ink=INK):
    """One word on a cream pill, the same in every language. Lies in XY facing up before rot."""
    t = text(word, size, mat(ink, flat=True), (0, -size * 0.03, 0.0065), (0, 0, 0), depth=0.0006)
    return group([*as_trim(t), _tag(w or max(v.co.x for v in t.data.vertices) * 2 + size * 1.5, size, paper)], at, rot)


def plaque(name, size, w, at=(0, 0, 0), rot=(90, 0, 0), paper=CREAM, ink=INK):
    """A cream pill, w wide, for the game to letter. Lies in XY facing up before rot."""
    return group([_tag(w, size, paper), lettering(name, size, (0, 0, 0.0065), (0, 0, 0), w - size * 0.9, ink)], at, rot)


def _tag(w, size, paper):
    return as_trim(plate(pill(w, size * 1.6), 0.012, mat(paper, gloss=0.3), (0, 0, 0), (0, 0, 0), b=0.004, cell=9))[0]


def attach_ring(name, at, r, rot=(0, 0, 0), parent=None, t=0.006, n=None):
    """Marks where a thing can be put: the ring that the game's AttachRing lights up."""
    node(name, as_trim(torus((0, 0, 0), r, t, mat(SNAP, emit=1, flat=True), n=n or max(28, round(360 * r)))), at, rot, parent)


def post(at, h, r=0.07, colour="#2F6B6B"):
    """Turned foot and stem that hold something up at height h; r is the foot's radius."""
    stem = r * 0.22
    return [
        lathe([(0, 0), (r, 0), (r, r * 0.2), (r * 0.42, r * 0.5), (stem, r), (stem, h)], mat(colour, gloss=0.4), at, soft=2, seg=16),
        torus((at[0], at[1], at[2] + r), stem * 1.15, stem * 0.35, mat(BRASS, gloss=0.9, metal=1), n=12),
    ]


def awning(w, out, drop, n=9, colours=("#D98E7E", CREAM), flap=0.16, lined=False):
    """Striped shop awning with a scalloped edge; hangs from its origin line, comes out along -Y. lined: seen from below, too."""
    o = []
    for i in range(n):
        V, F, x0, ws, U = [], [], -w / 2 + w * i / n, w / n, 8
        for k in range(13):
            for j in range(U + 1):
                u = j / U
                puff, scal = 0.05 * ws * 4 * u * (1 - u), math.sqrt(max(0, 1 - (2 * u - 1) ** 2))
                t = min(1, k / 8)
                f = max(0, k - 8) / 4 * flap * (0.3 + 0.7 * scal)
                V.append((x0 + u * ws, -out * t - puff * (0.4 if k < 8 else 1), -drop * t**1.35 + puff * (1 if k < 8 else 0.3) - f))
        F = [(k * (U + 1) + j, (k + 1) * (U + 1) + j, (k + 1) * (U + 1) + j + 1, k * (U + 1) + j + 1) for k in range(12) for j in range(U)]
        cloth = mat(colours[i % len(colours)], gloss=0.15)
        o.append(mesh("awning", V, F, cloth))
        if lined:
            o += as_trim(mesh("lining", [(x, y, z - 0.004) for x, y, z in V], [f[::-1] for f in F], cloth))
    return o
