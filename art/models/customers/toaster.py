"""A toaster with far too many controls. It stands on its origin, and the player looks at it along +Y."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
ENAMEL, STEEL, DARK, PALE = (
    mat("#8FCFD2", gloss=0.85, rim=0.3),
    mat("#DCE4E8", gloss=0.95, rim=0.3),
    mat(INK, gloss=0.45),
    mat(CREAM, gloss=0.4),
)
SLOPE, PANEL = 66, Vector((0, -0.138, 0.14))  # of the control panel: degrees from lying flat, and its middle
TOP = 0.26


def on_panel(x, y, out=0.0):
    return PANEL + Euler((math.radians(SLOPE), 0, 0)).to_matrix() @ Vector((x, y, out))


def toast(y):
    outline = smooth_line(
        [(-0.08, 0), (0.08, 0), (0.085, 0.1), (0.102, 0.145), (0.058, 0.185), (-0.058, 0.185), (-0.102, 0.145), (-0.085, 0.1)],
        3,
        closed=True,
    )
    return [
        plate(outline, 0.022, mat("#C98B4E", gloss=0.1), (0, y, 0), b=0.006, cell=9),
        *as_trim(plate([(x * 0.85, 0.014 + z * 0.85) for x, z in outline], 0.025, mat("#FBE7B4"), (0, y, 0), b=0.002, cell=9)),
    ]


wires = [
    tube(
        [(-0.235, 0.03 + d, 0.17), (-0.285, 0.03 + d, 0.2 + d), (-0.29, 0.02 - d, 0.1), (-0.235, 0.02 - d, 0.06)],
        0.006,
        mat(colour, gloss=0.6),
        seg=6,
        soft=4,
    )
    for d, colour in ((-0.03, "#D8434F"), (0, "#F4C45A"), (0.03, "#3F63D0"))
]
panel_parts = group(
    [
        rbox((0.47, 0.225, 0.09), PALE, (0, 0, -0.045), r=0.025, step=0.05),
        *as_trim(plate(pill(0.2, 0.062), 0.006, DARK, (-0.005, 0.068, 0.001), (0, 0, 0), b=0.002, cell=9)),
    ],
    PANEL,
    (SLOPE, 0, 0),
)
toaster = node(
    "toaster",
    [
        rbox((0.49, 0.2, TOP - 0.02), ENAMEL, (0, 0.015, 0.01 + TOP / 2), r=0.06, seg=4, step=0.05),
        rbox((0.5, 0.31, 0.03), STEEL, (0, -0.04, 0.025), r=0.014, step=0.06),
        *panel_parts,
        *wires,
        rbox((0.3, 0.125, 0.012), STEEL, (0, 0.03, TOP), r=0.006, step=0.05),
        *(ball(0.018, DARK, (x, y, 0.012), scale=(1, 1, 0.7), seg=10) for x in (-0.2, 0.2) for y in (-0.16, 0.08)),
        disc(0.016, 0.016, DARK, (0.19, 0.04, TOP - 0.008), seg=12),
        *as_trim(
            *(
                plate(pill(0.24, 0.034), 0.004, mat("#8E2F3C", emit=0.5), (0, y, TOP + 0.006), (0, 0, 0), b=0.001, cell=9)
                for y in (0.002, 0.058)
            )
        ),
    ],
    reach=0.08,
)
node("toaster_toast", toast(0.002) + toast(0.058), (0, 0, 0.06), parent=toaster, reach=0.02)
node(
    "toaster_aerial",
    [
        tube([(0, 0, -0.2), (0, 0, 0.02)], 0.004, STEEL, seg=6),
        ball(0.013, mat("#D8434F", gloss=0.7), (0, 0, 0.028), seg=10),
        plate([(0, -0.045), (0.07, -0.02), (0, 0.005)], 0.003, PALE, b=0.001, cell=9),
    ],
    (0.19, 0.04, TOP - 0.01),
    parent=toaster,
    reach=0.001,
)
node("toaster_lamp", [ball(0.017, mat("#FFFFFF", gloss=0.9), seg=14)], on_panel(0.165, 0.07, 0.002), parent=toaster, reach=0.001)

collider("box", (0.49, 0.2, TOP), (0, 0.015, TOP / 2), parent=toaster, surface="Metal_Light")
collider("box", (0.47, 0.225, 0.06), on_panel(0, 0, -0.03), (SLOPE, 0, 0), parent=toaster, surface="Plastic")
for name, x, y in (("slider", -0.185, 0), ("dial", -0.082, -0.04), ("switch", 0.025, -0.04), ("crank", 0.145, -0.03)):
    spot(f"toaster_{name}", on_panel(x, y), (SLOPE, 0, 0), parent=toaster)
spot("toaster_readout", on_panel(-0.005, 0.068, 0.006), (SLOPE - 90, 0, 0), parent=toaster)
spot("toaster_slots", (0, 0.03, TOP + 0.01), parent=toaster)
save()
