"""What lies behind the gates: a short vault, and the place at which the player arrives. With it the mask through which it is seen.

To the Annex and to Dozewell that is an elevator, whose cabin the game puts there. Each hall begins at the origin and goes towards +Y. The game
calls them after their floors.
"""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
W, H, DEEP = 2.1, 2.8, 0.8  # the vault
WIDE, HIGH, BACK = 3.7, 3.4, 2.5  # the room behind it, and how far back its wall is
BRASSY = mat(BRASS, gloss=0.9, metal=1)


def vault(paint, rib, dado):
    """Seen from within only."""
    line = arch(W, H, 24)[1:]
    foot = np.linspace(0, H - W / 2, 8)[:-1]
    fine = [(line[0][0], z) for z in foot] + line[1:-1] + [(line[-1][0], z) for z in foot[::-1]]
    loft([[(x, y, z) for x, z in fine] for y in np.linspace(0, DEEP, 8)], mat(paint), closed=False)
    for y, r, material in ((0.4, 0.05, mat(rib, gloss=0.3)), (DEEP, 0.07, BRASSY)):
        tube([(x * 0.985, y, z) for x, z in fine], r, material, soft=0, seg=8)
    for s in (-1, 1):
        for y in np.arange(0.13, DEEP - 0.05, 0.24):
            rbox((0.08, 0.22, 1.02), mat(dado, gloss=0.15), (s * (W / 2 - 0.02), y, 0.52), r=0.035)
        tube([(s * (W / 2 - 0.05), 0, 1.08), (s * (W / 2 - 0.05), DEEP, 1.08)], 0.03, mat(CREAM, gloss=0.3), soft=0, seg=8)


def room(paint, dado, skirting, floor, carpet, light=0.25, doorway=None, back=BACK):
    """Three walls, and a carpet that leads there. Its own light must carry the colours: the gallery's lamps don't reach so far."""
    x, deep = WIDE / 2, back - DEEP
    panel(WIDE, back, mat(floor, gloss=0.3), (0, back / 2, 0), (0, 0, 0), step=0.16)
    panel(WIDE, deep, mat(paint), (0, DEEP + deep / 2, HIGH), (180, 0, 0), step=0.3)
    wall = mat(paint, emit=light)
    if doorway:
        sheet([(-x, 0), (x, 0), (x, HIGH), (-x, HIGH)], wall, (0, back, 0), (90, 0, 0), holes=[arch(*doorway)])
    else:
        panel(WIDE, HIGH, wall, (0, back, HIGH / 2), step=0.16)
    for s in (-1, 1):
        panel(deep, HIGH, mat(paint, emit=0.1), (s * x, DEEP + deep / 2, HIGH / 2), (90, 0, -90 * s), step=0.2)
    foot = 1.05 if doorway else 0
    for a, b in (((-x, DEEP), (-x, back)), ((-x, back), (-foot, back)), ((foot, back), (x, back)), ((x, back), (x, DEEP))):
        padding(a, b, dado, skirting, h=0.95, size=0.28)
    for w, colour, z in zip((1.1, 0.92, 0.74), carpet, (0.004, 0.007, 0.01)):
        as_trim(panel(w, back - 0.3, mat(colour), (0, 0.14 + (back - 0.3) / 2, z), (0, 0, 0), step=0.3))


def lift(floor):
    """With its doors open, and the place of its cabin. The display shows the house's half sun: which floors there are is told inside."""
    elevator_frame(0, BACK, "#4A8F86")
    spot(f"cabin_{floor}", (0, BACK + 1.62, 0), (0, 0, 180))
    as_trim(cutout(half_sun(0, 0.17, 20), mat("#FFC247", flat=True), (0, BACK - 0.275, 2.84)))


def snack_bar():
    """A refresher begins at the slushie machine, which the game puts there."""
    back = 2.1
    vault("#F3E3C8", "#7FA396", "#7FA396")
    room("#F6CFA0", "#C97F6E", "#2F6B6B", "#D9B88E", ("#7FA396", CREAM, "#D98E7E"), light=0.35, back=back)
    spot("slushie_place", (0, back - 0.4, 0), (0, 0, 180))
    for x in (-0.66, 0.66):
        lamp = (x, back - 0.42, 2.2)
        tube([lamp, (*lamp[:2], HIGH)], 0.009, BRASSY, soft=0, seg=6)
        lathe([(0.15, 0), (0.13, 0.06), (0.05, 0.13), (0.025, 0.17), (0, 0.17)], mat("#2F6B6B", gloss=0.5), lamp, soft=2, seg=24)
        torus(lamp, 0.15, 0.009, BRASSY, n=24)
        ball(0.07, mat("#FFE3A8", emit=1), lamp, seg=16)
        glow(0.75, "#FFD58A", (x, back - 0.01, 2.05), alpha=0.6)


def museum():
    vault("#8A4A66", "#C9963E", "#6E3350")
    room("#8E3F5C", "#6E3350", "#4A2440", "#C9A27E", ("#E0B050", "#9C2F48", "#B93F52"), doorway=ELEVATOR_DOORWAY)
    lift("AnnexGate")
    marble, clay = mat("#F0E3D0", gloss=0.4), mat("#3F7F78", gloss=0.7, rim=0.3)
    x, y = -1.34, 1.85
    lathe(
        [(0, 0), (0.25, 0), (0.25, 0.08), (0.17, 0.14), (0.14, 0.3), (0.14, 0.72), (0.19, 0.82), (0.24, 0.85), (0.24, 0.93), (0, 0.93)],
        marble,
        (x, y, 0),
        soft=2,
        seg=24,
    )
    lathe(
        [(0, 0), (0.1, 0), (0.09, 0.04), (0.2, 0.24), (0.23, 0.4), (0.17, 0.54), (0.08, 0.62), (0.075, 0.72), (0.13, 0.78), (0, 0.78)],
        clay,
        (x, y, 0.93),
        soft=3,
        seg=24,
    )
    torus((x, y, 1.33), 0.228, 0.018, BRASSY, n=28)
    for s in (-1, 1):
        tube([(x + s * 0.07, y, 1.64), (x + s * 0.25, y, 1.62), (x + s * 0.21, y, 1.42)], 0.022, clay, seg=8, soft=3)
    lathe([(0.13, 0), (0.12, 0.03), (0.03, 0.06), (0.025, 0.82)], BRASSY, (1.22, 1.75, 0), soft=1, seg=14)
    ball(0.055, BRASSY, (1.22, 1.75, 0.87), seg=12)
    tube([(1.22, 1.75, 0.78), (1.5, 1.75, 0.6), (1.82, 1.75, 0.78)], 0.035, mat("#D9505A"), seg=8, soft=4)
    glow(1.1, "#FFC66A", (x, BACK - 0.01, 1.75), alpha=0.6)


def living_room():
    vault("#3F66A8", "#8FA9D0", "#3F7568")
    room("#2F5AA8", "#3F7568", "#24504C", "#A87C62", ("#F0B65A", "#3F7568", "#4F8A78"), light=0.35, doorway=ELEVATOR_DOORWAY)
    lift("DozewellGate")
    plush = mat("#4F9A84", gloss=0.15, rim=0.2)
    armchair = [
        rbox((0.86, 0.7, 0.4), plush, (0, 0, 0.3), r=0.12, step=0.2),
        rbox((0.86, 0.24, 0.95), plush, (0, 0.3, 0.62), r=0.12, step=0.2),
        *(rbox((0.2, 0.74, 0.56), plush, (s * 0.42, -0.02, 0.4), r=0.095, step=0.2) for s in (-1, 1)),
        rbox((0.4, 0.14, 0.36), mat("#F0B65A"), (0.04, 0.1, 0.66), (-14, 12, 0), r=0.065, step=0.2),
    ]
    group(armchair, (-1.36, 1.75, 0), (0, 0, 38), scale=0.86)
    lathe([(0.17, 0), (0.16, 0.03), (0.02, 0.06), (0.018, 1.3)], BRASSY, (1.36, 1.95, 0), soft=1, seg=16)
    lathe([(0.25, 1.24), (0.14, 1.56), (0, 1.56)], mat("#FFD98A", emit=0.9), (1.36, 1.95, 0), soft=1, seg=24)
    glow(0.85, "#FFD07A", (1.36, BACK - 0.01, 1.4), alpha=0.6)


def hall(floor, build):
    mark = set(bpy.data.objects)
    build()
    made = node(f"hall_{floor}", [o for o in new_since(mark) if o.type in ("MESH", "EMPTY")], reach=0.5)
    collider("box", (W, DEEP, 0.1), (0, DEEP / 2, -0.05), parent=made, surface="Carpet")


hall("TrainingGate", snack_bar)
hall("AnnexGate", museum)
hall("DozewellGate", living_room)
node("doorway", [cutout(arch(1.66, 2.53), mat(CREAM, keywords=["DOORWAY_MASK"], _StencilRef=5))])
save()
