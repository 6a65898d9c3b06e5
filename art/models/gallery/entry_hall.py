"""What lies behind the gates: a short vault, and a lit corner of the level that follows. With it the mask through which it is seen.

Each hall begins at the origin and goes towards +Y. The game calls them after their floors.
"""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
W, H, DEEP = 2.1, 2.8, 1.5  # the vault
WIDE, HIGH, BACK = 3.7, 3.2, 4.3  # the room behind it, and how far back its wall is
BRASSY = mat(BRASS, gloss=0.9, metal=1)


def vault(paint, rib, dado):
    """Seen from within only."""
    line = arch(W, H, 24)[1:]
    foot = np.linspace(0, H - W / 2, 8)[:-1]
    fine = [(line[0][0], z) for z in foot] + line[1:-1] + [(line[-1][0], z) for z in foot[::-1]]
    loft([[(x, y, z) for x, z in fine] for y in np.linspace(0, DEEP, 8)], mat(paint), closed=False)
    for y, r, material in ((0.5, 0.05, mat(rib, gloss=0.3)), (1.0, 0.05, mat(rib, gloss=0.3)), (DEEP, 0.07, BRASSY)):
        tube([(x * 0.985, y, z) for x, z in fine], r, material, soft=0, seg=8)
    for s in (-1, 1):
        for y in np.arange(0.13, DEEP - 0.05, 0.24):
            rbox((0.08, 0.22, 1.02), mat(dado, gloss=0.15), (s * (W / 2 - 0.02), y, 0.52), r=0.035)
        tube([(s * (W / 2 - 0.05), 0, 1.08), (s * (W / 2 - 0.05), DEEP, 1.08)], 0.03, mat(CREAM, gloss=0.3), soft=0, seg=8)


def room(paint, dado, skirting, floor, carpet, light=0.25):
    """Three walls, and a carpet that leads there. Its own light must carry the colours: the gallery's lamps don't reach so far."""
    x, deep = WIDE / 2, BACK - DEEP
    panel(WIDE, BACK, mat(floor, gloss=0.3), (0, BACK / 2, 0), (0, 0, 0), step=0.16)
    panel(WIDE, deep, mat(paint), (0, DEEP + deep / 2, HIGH), (180, 0, 0), step=0.3)
    panel(WIDE, HIGH, mat(paint, emit=light), (0, BACK, HIGH / 2), step=0.16)
    for s in (-1, 1):
        panel(deep, HIGH, mat(paint, emit=0.1), (s * x, DEEP + deep / 2, HIGH / 2), (90, 0, -90 * s), step=0.2)
    for a, b in (((-x, DEEP), (-x, BACK)), ((-x, BACK), (x, BACK)), ((x, BACK), (x, DEEP))):
        padding(a, b, dado, skirting, h=0.95, size=0.28)
    for w, colour, z in zip((1.1, 0.92, 0.74), carpet, (0.004, 0.007, 0.01)):
        as_trim(panel(w, BACK - 1.4, mat(colour), (0, 0.14 + (BACK - 1.4) / 2, z), (0, 0, 0), step=0.3))


def on_back(parts, x, z):
    return group(parts, (x, BACK - 0.03, z))


def classroom():
    vault("#F3E3C8", "#7FA396", "#7FA396")
    room("#F6E6C6", "#7FA396", "#2F6B6B", "#D9B88E", ("#7FA396", CREAM, "#D98E7E"), light=0.6)
    chalk = mat("#FFF4E0", flat=True)
    on_back(
        [
            plate(rrect(1.9, 1.06, 0.1), 0.07, mat("#C98F5E", gloss=0.4), b=0.025, cell=9),
            *as_trim(plate(rrect(1.74, 0.9, 0.05), 0.02, mat("#2A6A58"), (0, -0.035, 0), b=0.004, cell=9)),
            *group(hand_sign(chalk), (-0.42, -0.05, -0.05), scale=2),
            *(cutout(pill(w, 0.06), chalk, (x, -0.055, z)) for w, x, z in ((0.6, 0.36, 0.2), (0.46, 0.29, 0.02), (0.54, 0.33, -0.16))),
        ],
        0,
        1.72,
    )
    for s in (-1, 1):  # a bench on either side of the way, with somebody's mug
        rbox((0.72, 0.42, 0.07), mat("#E0A86E", gloss=0.4), (s * 0.95, 3.1, 0.66), r=0.03, step=9)
        rbox((0.56, 0.3, 0.62), mat("#4F9A8A", gloss=0.4), (s * 0.95, 3.1, 0.32), r=0.05, step=9)
        cylinder(0.06, 0.13, mat("#D98E7E" if s < 0 else "#F0BE6A", gloss=0.6), (s * 0.86, 3.0, 0.695), b=0.012, seg=16)
    glow(1.6, "#FFEFC0", (0, BACK - 0.01, 1.75), alpha=0.6)


def museum():
    vault("#8A4A66", "#C9963E", "#6E3350")
    room("#8E3F5C", "#6E3350", "#4A2440", "#C9A27E", ("#E0B050", "#9C2F48", "#B93F52"))
    on_back(
        [
            plate(arch(1.36, 2.05), 0.1, BRASSY, b=0.04, cell=9),
            *as_trim(plate(arch(1.16, 1.93), 0.02, mat("#F0B95A", emit=0.55), (0, -0.05, 0), b=0.004, cell=9)),
        ],
        0,
        0.72,
    )
    marble, clay = mat("#F0E3D0", gloss=0.4), mat("#3F7F78", gloss=0.7, rim=0.3)
    lathe(
        [(0, 0), (0.3, 0), (0.3, 0.08), (0.2, 0.14), (0.17, 0.3), (0.17, 0.72), (0.22, 0.82), (0.29, 0.85), (0.29, 0.93), (0, 0.93)],
        marble,
        (0, 3.6, 0),
        soft=2,
        seg=24,
    )
    lathe(
        [(0, 0), (0.1, 0), (0.09, 0.04), (0.2, 0.24), (0.23, 0.4), (0.17, 0.54), (0.08, 0.62), (0.075, 0.72), (0.13, 0.78), (0, 0.78)],
        clay,
        (0, 3.6, 0.93),
        soft=3,
        seg=24,
    )
    torus((0, 3.6, 1.33), 0.228, 0.018, BRASSY, n=28)
    for s in (-1, 1):
        tube([(s * 0.07, 3.6, 1.64), (s * 0.25, 3.6, 1.62), (s * 0.21, 3.6, 1.42)], 0.022, clay, seg=8, soft=3)
        lathe([(0.13, 0), (0.12, 0.03), (0.03, 0.06), (0.025, 0.82)], BRASSY, (s * 0.66, 3.0, 0), soft=1, seg=14)
        ball(0.055, BRASSY, (s * 0.66, 3.0, 0.87), seg=12)
        tube([(s * 0.66, 3.0, 0.78), (s * 1.1, 3.0, 0.56), (s * 1.7, 3.0, 0.78)], 0.035, mat("#D9505A"), seg=8, soft=4)
    light_shaft((0, 3.3, HIGH), (0, 0.12, -1), 0.16, 2.5, "#FFDE9A", alpha=0.3, wide=4)
    glow(1.5, "#FFC66A", (0, BACK - 0.01, 1.75), alpha=0.6)


def living_room():
    vault("#3F66A8", "#8FA9D0", "#3F7568")
    room("#2F5AA8", "#3F7568", "#24504C", "#A87C62", ("#F0B65A", "#3F7568", "#4F8A78"), light=0.35)
    on_back(
        [
            plate(circle(0.66, 40), 0.1, mat(CREAM, gloss=0.3), b=0.04, cell=9),
            *as_trim(plate(circle(0.56, 40), 0.02, mat("#123A92", emit=0.5), (0, -0.05, 0), b=0.004, cell=9)),
            *as_trim(ball(0.27, mat("#FFF0B8", emit=1), (0.08, -0.06, 0.08), scale=(1, 0.12, 1), seg=24)),
            *(
                cutout(circle(r, 8), mat("#FFF4D0", flat=True), (x, -0.065, z))
                for r, x, z in ((0.03, -0.36, 0.2), (0.022, -0.26, -0.2), (0.026, 0.3, -0.3))
            ),
        ],
        0,
        1.92,
    )
    plush = mat("#4F9A84", gloss=0.15, rim=0.2)
    armchair = [
        rbox((0.86, 0.7, 0.4), plush, (0, 0, 0.3), r=0.12, step=0.2),
        rbox((0.86, 0.24, 0.95), plush, (0, 0.3, 0.62), r=0.12, step=0.2),
        *(rbox((0.2, 0.74, 0.56), plush, (s * 0.42, -0.02, 0.4), r=0.095, step=0.2) for s in (-1, 1)),
        rbox((0.4, 0.14, 0.36), mat("#F0B65A"), (0.04, 0.1, 0.66), (-14, 12, 0), r=0.065, step=0.2),
    ]
    group(armchair, (-0.46, 3.5, 0), (0, 0, -14))
    lathe([(0.17, 0), (0.16, 0.03), (0.02, 0.06), (0.018, 1.3)], BRASSY, (0.62, 3.6, 0), soft=1, seg=16)
    lathe([(0.25, 1.24), (0.14, 1.56), (0, 1.56)], mat("#FFD98A", emit=0.9), (0.62, 3.6, 0), soft=1, seg=24)
    glow(0.85, "#FFD07A", (0.62, BACK - 0.01, 1.4), alpha=0.6)
    glow(1.2, "#BFD0FF", (0, BACK - 0.012, 1.95), alpha=0.4)


def hall(floor, build):
    mark = set(bpy.data.objects)
    build()
    made = node(f"hall_{floor}", [o for o in new_since(mark) if o.type == "MESH"], reach=0.5)
    collider("box", (W, DEEP, 0.1), (0, DEEP / 2, -0.05), parent=made, surface="Carpet")


hall("TrainingGate", classroom)
hall("AnnexGate", museum)
hall("DozewellGate", living_room)
node("doorway", [cutout(arch(1.66, 2.53), mat(CREAM, keywords=["DOORWAY_MASK"], _StencilRef=5))])
save()
