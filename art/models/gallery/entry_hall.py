"""What lies behind a gate: a short vault with morning at its end, and the mask through which it is seen from the gate.

The hall begins at the origin and goes towards +Y.
"""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
W, H, DEEP = 2.1, 2.8, 2.6
SAGE, SAND, ROSE = "#7FA396", "#F3E3C8", "#D98E7E"


def vault():
    """Seen from within only."""
    line = arch(W, H, 24)[1:]
    steps = np.linspace(0, DEEP, 14)
    fine = (
        [line[0]]
        + [(line[0][0], z) for z in np.linspace(0, H - W / 2, 10)[1:-1]]
        + line[1:]
        + [(line[-1][0], z) for z in np.linspace(H - W / 2, 0, 10)[1:]]
    )
    loft([[(x, y, z) for x, z in fine] for y in steps], mat(SAND), closed=False)
    for i, y in enumerate(np.linspace(0.5, DEEP - 0.45, 4)):
        tube([(x * 0.985, y, z) for x, z in fine], 0.05, mat(ROSE if i % 2 else CREAM, gloss=0.3), soft=0, seg=8)
    for s in (-1, 1):
        for y in np.arange(0.13, DEEP - 0.05, 0.24):
            rbox((0.08, 0.22, 1.02), mat(SAGE, gloss=0.15), (s * (W / 2 - 0.02), y, 0.52), r=0.035)
        tube([(s * (W / 2 - 0.05), 0, 1.08), (s * (W / 2 - 0.05), DEEP, 1.08)], 0.03, mat(CREAM, gloss=0.3), soft=0, seg=8)
    panel(W, DEEP, mat("#D9C2A0", gloss=0.3), (0, DEEP / 2, 0), (0, 0, 0), step=0.12)


def morning():
    """A sun that never rises any farther."""
    plate(arch(W, H), 0.04, mat("#FFE9BC", emit=0.92), (0, DEEP, 0), b=0.01, cell=9)
    for r, c, y in ((0.8, "#F2A88C", 0.05), (0.62, "#FFE3B8", 0.07), (0.45, "#FFC766", 0.09)):
        as_trim(plate(half_sun(0, r, 32), 0.03, mat(c, emit=0.95), (0, DEEP - y, 0.03), b=0.01, cell=9))
    as_trim(
        *(
            plate(
                [(-0.06 * k, 0.2 * k), (0.06 * k, 0.2 * k), (0.03 * k, 0.5 * k), (-0.03 * k, 0.5 * k)],
                0.02,
                mat("#FFC766", emit=0.95),
                (0.72 * math.sin(a), DEEP - 0.06, 0.03 + 0.72 * math.cos(a)),
                (90, math.degrees(a), 0),
                b=0.005,
                cell=9,
            )
            for k in (1,)
            for a in np.radians((-54, -36, -18, 0, 18, 36, 54))
        )
    )
    glow(0.95, "#FFE2A8", (0, DEEP - 0.3, 0.9), alpha=0.4)


def way_in():
    """Three bands of carpet lead into the light."""
    for w, c, z in ((1.1, SAGE, 0.004), (0.86, CREAM, 0.007), (0.62, ROSE, 0.01)):
        as_trim(
            plate(
                [(-w / 2, 0.14), (w / 2, 0.14), (w / 2, DEEP - 0.1), (-w / 2, DEEP - 0.1)],
                0.02,
                mat(c),
                (0, 0, z - 0.01),
                (0, 0, 0),
                b=0.004,
                cell=9,
            )
        )


vault()
morning()
way_in()
hall = node("hall", [o for o in bpy.context.scene.objects if o.type == "MESH"], reach=0.5)
node("doorway", [cutout(arch(1.66, 2.53), mat(CREAM, keywords=["DOORWAY_MASK"], _StencilRef=5))])
collider("box", (W, DEEP, 0.1), (0, DEEP / 2, -0.05), parent=hall, surface="Carpet")
save()
