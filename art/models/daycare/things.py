"""What moves, comes or goes in the daycare. All of it faces -Y, but the cannon fires along +Y."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING, WOOD, DARK = mat(BRASS, gloss=0.9, metal=1), mat(CREAM, gloss=0.3), mat("#D9AE7E", gloss=0.3), mat(INK, gloss=0.5)
RED, BLUE = mat("#D9655A", gloss=0.7, rim=0.15), mat("#5F8FB8", gloss=0.6)
TINTED = mat("#FFFFFF", gloss=0.4, rim=0.2)  # the game gives it a creature's colour


def cannon():
    parts = [cylinder(0.22, 0.05, BRASSY, seg=24)]
    for s in (-1, 1):
        parts += [
            plate(arch(0.2, 0.3), 0.04, BLUE, (s * 0.16, 0, 0.04), (90, 0, 90), b=0.015),
            torus((s * 0.205, 0, 0.19), 0.125, 0.022, WOOD, "x", 20),
            ball(0.035, BRASSY, (s * 0.205, 0, 0.19), seg=10),
        ]
        parts += [
            tube(
                [(s * 0.205, -0.12 * math.cos(a), 0.19 - 0.12 * math.sin(a)), (s * 0.205, 0.12 * math.cos(a), 0.19 + 0.12 * math.sin(a))],
                0.009,
                PIPING,
                seg=5,
            )
            for a in np.radians((0, 60, 120))
        ]
    base = node("cannon", parts)
    bore = [
        lathe(
            [(0, -0.17), (0.08, -0.155), (0.13, -0.09), (0.135, 0), (0.11, 0.16), (0.1, 0.28), (0.125, 0.33), (0.13, 0.37), (0.105, 0.375)],
            RED,
            soft=3,
            seg=24,
        ),
        lathe([(0.105, 0.375), (0.09, 0.33), (0, 0.3)], mat("#4A3450"), soft=0, seg=24),
        ball(0.035, BRASSY, (0, 0, -0.19), seg=10),
        torus((0, 0, 0.06), 0.13, 0.013, PIPING, n=24),
        torus((0, 0, 0.25), 0.102, 0.012, PIPING, n=24),
        torus((0, 0, 0.355), 0.128, 0.016, BRASSY, n=24),
    ]
    barrel = node("barrel", group(bore, rot=(-90, 0, 0)), (0, 0, 0.24), parent=base)
    spot("muzzle", (0, 0.38, 0), (-90, 0, 0), barrel)


def crate(number, colours):
    """Eight beds in two rows, each row under a patchwork quilt."""
    w, d = 0.62, 0.46
    slat = lambda size, at: rbox(size, WOOD, at, r=0.009, seg=1)
    parts = [slat((w, d, 0.03), (0, 0, 0))]
    for z in (0.045, 0.105):
        parts += [slat((w, 0.022, 0.05), (0, s * d / 2, z)) for s in (-1, 1)] + [slat((0.022, d, 0.05), (s * w / 2, 0, z)) for s in (-1, 1)]
    parts += [cylinder(0.02, 0.17, PIPING, (x * w / 2, y * d / 2, -0.01), b=0.012, seg=6) for x in (-1, 1) for y in (-1, 1)]
    parts += [rbox((w - 0.04, d - 0.04, 0.08), mat("#FFF6E4"), (0, 0, 0.06), r=0.03, seg=1, step=0.12)]
    for row, y in enumerate((0.135, -0.075)):
        parts += [tube([(-0.28, y - 0.07, 0.128), (0.28, y - 0.07, 0.128)], 0.016, PIPING, seg=8)]
        parts += [
            rbox((0.1, 0.075, 0.05), mat(colours[(i + row) % 2]), (-0.24 + 0.096 * i, y - 0.108, 0.113), r=0.022, seg=1) for i in range(6)
        ]
    made = node(
        f"crate_{number}", parts, (number, 1, 0), reach=0.1, eyes=[e for e in viewpoints_around((0, 0, 0), 2.5) if e.z > 0.2 and e.y < 1]
    )
    # In the order in which they are taken: the first sleepers lie in front, and far apart.
    front, back = -0.075, 0.135
    for i, (x, y) in enumerate(
        ((-0.07, front), (0.21, front), (0.07, back), (-0.21, back), (-0.21, front), (0.07, front), (0.21, back), (-0.07, back))
    ):
        spot(f"bed_{number}_{i}", (x, y, 0.105), (18, 0, 180), made)


def nametag():
    """Hangs from its origin. The rim takes the creature's colour."""
    rim = node(
        "nametag",
        list(
            as_trim(
                cutout(pill(0.385, 0.165, 6), TINTED, (0, -0.005, -0.105)),
                tube([(-0.03, 0, -0.03), (0, 0, 0.016), (0.03, 0, -0.03)], 0.005, TINTED, seg=4, soft=0),
            )
        ),
    )
    node("nametag_card", list(as_trim(cutout(pill(0.35, 0.125, 6), mat("#FFF8E8"), (0, -0.009, -0.105)))), parent=rim)
    spot("nametag_text", (0, -0.012, -0.105), parent=rim)


def band(points, width=0.1, out=0.0):
    """Striped tape along a soft line in the XZ plane, seen from both sides."""
    line = [Vector(p) for p in smooth_line(points, 20)]
    stripes, parts = [line[0]], []
    for p in line:
        if (p - stripes[-1]).length > 0.085:
            stripes.append(p)
    edges = []
    for i, p in enumerate(stripes):
        along = (stripes[min(i + 1, len(stripes) - 1)] - stripes[max(i - 1, 0)]).normalized()
        across = (Vector((-along.y, along.x)) + along * 0.6) * width / 2
        edges.append([(q.x, -out, q.y) for q in (p - across, p + across)])
    for i, (a, b) in enumerate(zip(edges, edges[1:])):
        parts.append(mesh("tape", [a[0], b[0], b[1], a[1]] * 2, [(0, 1, 2, 3), (7, 6, 5, 4)], mat(INK if i % 2 else "#F7CF4F", gloss=0.5)))
    return list(as_trim(*parts))


def tape():
    heights = ((1.85, 0.8), (0.8, 1.85), (0.5, 0.55))
    node(
        "tape_closed",
        [
            o
            for i, (a, b) in enumerate(heights)
            for o in band([(-1.08, a), (-0.4, a + (b - a) * 0.32 - 0.05), (0.4, a + (b - a) * 0.68 - 0.05), (1.08, b)], out=0.004 * i)
        ],
    )
    node(
        "tape_open",
        [
            o
            for i, ends in enumerate(heights)
            for s, z in zip((-1, 1), ends)
            for o in band(
                [(s * 1.1, z), (s * 0.98, z - 0.07), (s * 0.93, z * 0.7), (s * (1.0 - 0.04 * i), z * 0.45), (s * 0.9, z * 0.2)],
                out=0.004 * i,
            )
        ],
    )


def bell():
    """The service bell, in the parts that the reception's has."""
    foot = node(
        "service_bell",
        [
            cylinder(0.075, 0.02, DARK, seg=24),
            lathe([(0.064, 0.018), (0.066, 0.032), (0.054, 0.066), (0.028, 0.084), (0, 0.088)], for_hands(), seg=24),
        ],
        reach=0.06,
    )
    hull(foot, [(0.075, 0), (0.055, 0.066), (0.028, 0.084)], "Metal_Light")
    plunger = node(
        "bell_plunger",
        [
            cylinder(0.008, 0.024, BRASSY, (0, 0, -0.01), seg=10),
            ball(0.02, mat("#FFF8E8", gloss=0.6), (0, 0, 0.016), scale=(1, 1, 0.55), seg=12),
        ],
        (0, 0, 0.088),
        parent=foot,
        reach=0.03,
    )
    collider("box", (0.04, 0.04, 0.03), (0, 0, 0.012), parent=plunger, surface="Plastic")


def phone():
    node(
        "phone",
        [
            rbox((0.075, 0.022, 0.19), mat("#FF9FC0", gloss=0.8, rim=0.3), r=0.01),
            *as_trim(cutout(rrect(0.058, 0.15, 0.01), mat("#BFEAF0", emit=0.8), (0, -0.012, 0))),
            *(ball(0.016, mat("#FF9FC0", gloss=0.8), (s * 0.022, 0, 0.1), scale=(1, 0.6, 1.5), seg=8) for s in (-1, 1)),
        ],
        reach=0.03,
    )


cannon()
nametag()
tape()
bell()
phone()
for i, colours in enumerate((("#D98E7E", "#F3CF7A"), ("#9CC7DB", "#F6EAD2"), ("#8FC4A4", "#B9A3CF"))):
    crate(i, colours)
save()
