"""The construction bee's lift with its console, the bee's lunchbox, the keeper's smoker, and a sand-glass for the harvest."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
TIN, STEEL, DARK, BRASSY, PIPING = (
    mat("#4E8B9B", gloss=0.5),
    mat("#8FA3AE", gloss=0.6, metal=0.3),
    mat(INK, gloss=0.5),
    mat(BRASS, gloss=0.9, metal=1),
    mat(CREAM, gloss=0.3),
)
WOOD, WOOD_DARK, LEATHER = mat("#B97A3A", gloss=0.3), mat("#8A5426", gloss=0.2), mat("#B9533C", gloss=0.2)
STRIPES = ("#FFC93F", "#6B3A2E")


def striped(w, h, n, at, rot=(90, 0, 0)):
    """Slanting warning stripes on a band."""
    out = [plate(rrect(w, h, 0.012), 0.008, mat(STRIPES[0], gloss=0.3), b=0.002, cell=9, rot=(0, 0, 0))]
    for i in range(n):
        x = -w / 2 + (i + 0.5) * w / n
        out.append(
            cutout(
                [(x - w / n * 0.5, -h / 2), (x, -h / 2), (x + w / n * 0.5, h / 2), (x, h / 2)],
                mat(STRIPES[1], gloss=0.3),
                (0, 0, 0.0065),
                (0, 0, 0),
            )
        )
    return group(list(as_trim(*out)), at, rot)


def glass_cone(z0, z1, r):
    return [(0.012, z0), (0.035, z0 + (z1 - z0) * 0.12), (r * 0.92, z0 + (z1 - z0) * 0.55), (r, z0 + (z1 - z0) * 0.8), (r * 0.96, z1)]


# ---------------------------------------------------------------- rail, mast and the wheel on top. The mast's origin is on the floor, below
# the bee
node(
    "rail",
    [
        rbox((4.6, 0.1, 0.07), STEEL, (0, -0.09, 0.035), r=0.02, seg=1, step=9),
        rbox((4.6, 0.1, 0.07), STEEL, (0, 0.09, 0.035), r=0.02, seg=1, step=9),
        *(rbox((0.14, 0.42, 0.05), WOOD_DARK, (x, 0, 0.025), r=0.015, seg=1) for x in np.linspace(-2.15, 2.15, 8)),
        *(rbox((0.1, 0.4, 0.3), LEATHER, (s * 2.28, 0, 0.15), r=0.04, seg=1) for s in (-1, 1)),
    ],
    reach=0.3,
)
SIDE, BACK = -0.64, 0.2  # the mast stands beside the bee and behind it, or it would cross the bee as seen from the console
mast = [
    rbox((0.68, 0.62, 0.14), TIN, (SIDE + 0.18, 0.08, 0.2), r=0.05, seg=1),
    *(rbox((0.05, 0.05, 3.0), TIN, (SIDE, BACK + y, 1.72), r=0.015, seg=1, step=0.3) for y in (-0.13, 0.13)),
    *(
        rbox((0.035, 0.2, 0.035), STEEL, (SIDE, BACK, z), (35 * (-1) ** i, 0, 0), r=0.008, seg=1, step=9)
        for i, z in enumerate(np.linspace(0.5, 3.0, 8))
    ),
    rbox((0.2, 0.42, 0.12), TIN, (SIDE, BACK, 3.25), r=0.04, seg=1),
]
top = node("mast", mast, reach=0.3)
node(
    "pulley",
    [
        cylinder(0.15, 0.05, BRASSY, b=0.012, seg=18, rot=(0, 90, 0)),
        torus((0, 0, 0), 0.15, 0.018, DARK, axis="x", n=18),
        *(
            cylinder(0.022, 0.062, DARK, (0, 0.08 * math.cos(a), 0.08 * math.sin(a)), (0, 90, 0), b=0.004, seg=10)
            for a in np.linspace(0, 2 * math.pi, 5)[:4]
        ),
    ],
    (SIDE + 0.14, BACK, 3.25),
    parent=top,
)
for i, x in enumerate((-0.2, 0.2)):
    node(
        f"wheels_{i + 1}",
        [
            part
            for y in (-0.25, 0.25)
            for part in (
                cylinder(0.09, 0.05, DARK, (0, y + 0.025, 0), (90, 0, 0), b=0.015, seg=16),
                *(
                    ball(0.014, BRASSY, (0.055 * math.cos(a), y + math.copysign(0.025, y), 0.055 * math.sin(a)), seg=6)
                    for a in np.arange(4) * math.pi / 2
                ),
            )
        ],
        (x - 0.42, 0, 0.13),
        parent=top,
    )

# ---------------------------------------------------------------- console: faces -Y, its middle on the floor
W, TILT = 1.36, 18
top_parts = [rbox((W, 0.5, 0.09), TIN, r=0.04, seg=3), rbox((W - 0.1, 0.4, 0.02), mat("#2F5F73", gloss=0.4), (0, 0, 0.043), r=0.01)]
console = [
    rbox((W - 0.14, 0.36, 0.88), WOOD, (0, 0.06, 0.46), r=0.05),
    rbox((W - 0.04, 0.44, 0.08), WOOD_DARK, (0, 0.06, 0.05), r=0.03),
    *group(top_parts, (0, 0.02, 1.0), (TILT, 0, 0)),
    *striped(W - 0.3, 0.07, 12, (0, -0.125, 0.8)),
    *(ball(0.014, BRASSY, (x, -0.125, z), seg=8) for x in (-0.54, 0.54) for z in (0.16, 0.68)),
    rbox((W + 0.1, 0.56, 0.15), WOOD_DARK, (0, 0.06, -0.065), r=0.03, step=0.4),  # a plinth, below the origin
    rbox((0.44, 0.42, 0.05), WOOD, (-0.93, 0.0, 0.96), r=0.02),
    rbox((0.07, 0.07, 1.1), WOOD_DARK, (-1.08, 0.1, 0.41), r=0.02, step=0.4),
]
console = node("console", console, reach=0.25)
collider("box", (W - 0.04, 0.44, 0.86), (0, 0.06, 0.43), parent=console, surface="Wood")
collider("box", (W + 0.1, 0.56, 0.15), (0, 0.06, -0.065), parent=console, surface="Wood")
collider("box", (0.44, 0.42, 0.05), (-0.93, 0, 0.96), parent=console, surface="Wood")
deck = spot("deck", (0, 0.02, 1.0), (TILT, 0, 0), console)
# All of the top but the battery's hole.
for size, at in (
    ((0.9, 0.5), (-0.23, 0)),
    ((0.14, 0.5), (0.29, 0)),
    ((0.16, 0.5), (0.6, 0)),
    ((0.16, 0.17), (0.44, -0.165)),
    ((0.16, 0.17), (0.44, 0.165)),
):
    collider("box", (*size, 0.1), (*at, 0.005), parent=deck, surface="Metal_Light")
for name, at, turn in (("lateral_lever_place", (-0.47, 0, 0.053), -90), ("vertical_lever_place", (-0.18, 0, 0.053), 0)):
    spot(name, at, (0, 0, turn), deck)
node("honey_socket", [disc(0.085, 0.02, DARK, b=0.006), torus((0, 0, 0.012), 0.078, 0.007, BRASSY, n=28)], (0.1, 0.0, 0.058), parent=deck)
drop = [(0, -0.022), (0.05, -0.02), (0.062, 0), (0.06, 0.016), (0.045, 0.03), (0, 0.034)]
node(
    "honey_button",
    [
        lathe(drop, mat("#FFFFFF", gloss=0.8, rim=0.5), soft=2, seg=24),
        *as_trim(ball(1, mat("#FFE9B0", gloss=0.8), (0, -0.012, 0.033), scale=(0.02, 0.024, 0.006), seg=12)),
    ],
    (0.1, 0.0, 0.08),
    parent=deck,
)
cap = bpy.data.objects["honey_button"]
collider("box", (0.12, 0.12, 0.05), (0, 0, 0.005), parent=cap, surface="Plastic")
node(
    "indicator",
    [lathe([(0.026, 0), (0.025, 0.012), (0.016, 0.022), (0, 0.025)], mat("#3A3F5A", gloss=0.8), soft=0, seg=18)],
    (0.1, 0.14, 0.055),
    parent=deck,
)
# Before each control, what it does: along the comb, up and down it, and honey into a cell.
ARROW = [
    (-0.055, 0),
    (-0.025, -0.03),
    (-0.025, -0.011),
    (0.025, -0.011),
    (0.025, -0.03),
    (0.055, 0),
    (0.025, 0.03),
    (0.025, 0.011),
    (-0.025, 0.011),
    (-0.025, 0.03),
]
DROP = smooth_line([(0, 0.032), (-0.019, -0.004), (-0.013, -0.024), (0, -0.029), (0.013, -0.024), (0.019, -0.004)], 3, closed=True)
CHALK = mat(CREAM, flat=True)
rim, hollow = ([(r * b, r * a) for a, b in circle(1, 6)][::-1] for r in (0.052, 0.041))
node(
    "signs",
    as_trim(
        cutout(ARROW, CHALK, (-0.47, -0.115, 0.0555), (0, 0, 0)),
        cutout(ARROW, CHALK, (-0.065, 0, 0.0555), (0, 0, 90)),
        plate(rim, 0.002, CHALK, (0.1, -0.142, 0.055), (0, 0, 0), b=0.0005, hole=hollow[::-1], cell=9),
        cutout(DROP, mat("#FFB23E", flat=True), (0.1, -0.142, 0.0555), (0, 0, 0)),
    ),
    parent=deck,
)

# The battery's well, and its hatch: hinged at the far edge, with the recipe on its inside.
HX, HW, HD = 0.445, 0.42, 0.36
SMALL, BIG, LEAD = mat("#FFC94A", gloss=0.5), mat("#3F63D0", gloss=0.5), mat(INK, gloss=0.3)


def flat_on(outline, at, material, depth=0.003):
    return plate(outline, depth, material, at, (0, 0, 0), b=0.0008, cell=9)


def small_battery(x, y, z, s=1.0):
    """The hen's battery, which is striped and egg-shaped, drawn upright on whatever lies."""
    half = smooth_line(
        [(0, -0.062), (0.03, -0.055), (0.047, -0.032), (0.051, -0.006), (0.047, 0.022), (0.035, 0.046), (0.016, 0.06), (0, 0.063)], 3
    )
    egg = [(x + s * a, y + s * b) for a, b in [*half, *((-a, b) for a, b in half[-2:0:-1])]]
    belts = []
    for low, high in ((-0.042, -0.024), (-0.008, 0.01), (0.026, 0.042)):
        side = [(a, b) for a, b in half if low < b < high]
        belts.append(flat_on([(x + s * a, y + s * b) for a, b in [*side, *((-a, b) for a, b in side[::-1])]], (0, 0, z + 0.0015), LEAD))
    return [flat_on(egg, (0, 0, z), SMALL), *belts, flat_on(rrect(s * 0.026, s * 0.016, 0.004), (x, y + s * 0.068, z), BRASSY)]


def big_battery(x, y, z, s=1.0):
    return [
        flat_on(rrect(s * 0.09, s * 0.15, 0.014), (x, y, z), BIG),
        flat_on(rrect(s * 0.091, s * 0.03, 0.001), (x, y + s * 0.028, z + 0.0015), PIPING),
        flat_on(rrect(s * 0.036, s * 0.022, 0.004), (x, y + s * 0.084, z), BRASSY),
    ]


COAMING = 0.105  # high enough for the big battery under the shut hatch
node(
    "battery_well",
    [
        plate(rrect(HW, HD, 0.04), 0.03, DARK, (0, 0, 0), (0, 0, 0), b=0.008, hole=circle(0.075, 24)[::-1], cell=9),
        lathe([(0.075, 0.015), (0.07, 0), (0.068, -0.13), (0, -0.13)][::-1], mat("#14172B"), soft=0, seg=24),
    ],
    (HX, 0, 0.058),
    parent=deck,
)
node(
    "coaming",
    [
        plate(
            rrect(HW, HD, 0.04), COAMING, TIN, (0, 0, COAMING / 2), (0, 0, 0), b=0.01, hole=rrect(HW - 0.05, HD - 0.05, 0.03)[::-1], cell=9
        )
    ],
    (HX, 0, 0.055),
    parent=deck,
)
spot("battery_place", (HX, 0, 0.045), parent=deck)
spot("battery_ring", (HX, 0, 0.078), parent=deck)
ghost = mat(SNAP, glass=True, alpha=0.2)
node(
    "battery_ghost",
    [
        lathe(
            [(0, -0.062), (0.026, -0.057), (0.044, -0.034), (0.05, -0.006), (0.046, 0.022), (0.034, 0.046), (0.02, 0.059), (0, 0.063)],
            ghost,
            soft=2,
            seg=20,
        ),
        cylinder(0.013, 0.014, ghost, (0, 0, 0.058), b=0.004, seg=14),
        *(torus((0, 0, z), r, 0.0025, ghost, n=20) for r, z in ((0.041, -0.038), (0.0515, 0), (0.041, 0.035))),
    ],
    (HX, 0, 0.045),
    parent=deck,
)
hatch = node(
    "hatch",
    [
        rbox((HW, HD, 0.026), TIN, (0, -HD / 2, 0.012), r=0.012),
        cylinder(0.014, HW, BRASSY, (-HW / 2, 0, 0), (0, 90, 0), b=0.004, seg=12),
        *as_trim(plate(rrect(HW - 0.06, HD - 0.06, 0.02), 0.004, PIPING, (0, -HD / 2, -0.002), (180, 0, 0), b=0.001, cell=9)),
        rbox((0.09, 0.03, 0.022), for_hands(), (0, -HD - 0.006, 0.012), r=0.01),
    ],
    (HX, HD / 2 + 0.01, 0.06 + COAMING),
    parent=deck,
    reach=0.1,
)
collider("box", (HW, HD, 0.03), (0, -HD / 2, 0.012), parent=hatch, surface="Metal_Light")
collider("box", (0.11, 0.05, 0.04), (0, -HD - 0.006, 0.012), parent=hatch, surface="Plastic")
WORKS, NEVER = -0.092, 0.092  # the middles of the label's two pictures
for name, x in (("work", WORKS), ("dont", NEVER)):
    spot(f"{name}_text", (x, -0.295, 0.0295), (-90, 0, 0), hatch, width=0.17, height=0.045)
label = [
    flat_on(rrect(HW - 0.04, HD - 0.05, 0.02), (0, -0.185, 0.0265), PIPING),
    *small_battery(WORKS, -0.17, 0.029, 1.15),
    *big_battery(NEVER, -0.17, 0.029, 1.05),
    *(tube([(NEVER - s * 0.07, -0.25, 0.034), (NEVER + s * 0.07, -0.09, 0.034)], 0.007, mat("#D9303C", gloss=0.4), seg=6) for s in (-1, 1)),
]
node("hatch_label", as_trim(*label), parent=hatch)

# On its inside, the station's charger: its ring with a small battery, its plungers, and its button in a cage.
HEADS = [(-0.0975 + 0.065 * (i % 4), 0.056 - 0.1 * (i // 4)) for i in range(8)]  # in the order of the plungers
machine = [
    flat_on(rrect(0.36, 0.27, 0.03), (0, 0, 0), mat("#EFE9DC")),
    flat_on(rrect(0.262, 0.22, 0.02), (0, 0, 0.0015), mat("#8FA0C8")),
    *(flat_on(rrect(0.014, 0.04, 0.003), (x, y - 0.032, 0.003), mat("#DDE3EE")) for x, y in HEADS),
    tube(
        [(-0.155 + 0.02 * math.cos(a), -0.03 + 0.011 * math.sin(a), 0.003) for a in np.linspace(0, math.tau, 16, endpoint=False)],
        0.003,
        mat(SNAP, emit=1, flat=True),
        closed=True,
        soft=0,
        seg=6,
    ),
    *small_battery(-0.155, 0.004, 0.003, 0.4),
    flat_on(circle(0.016, 20), (0.155, 0, 0.003), mat(TOUCH)),
    *(
        tube([(0.155 + k * 0.02, -0.022, 0.005), (0.155 + k * 0.017, 0.018, 0.005), (0.155, 0.026, 0.005)], 0.002, BRASSY, seg=5, soft=2)
        for k in (-1, 0, 1)
    ),
]
node("recipe_picture", as_trim(*group(machine, (0, -HD / 2, -0.005), (180, 0, 0))), parent=hatch)
for i, (x, y) in enumerate(HEADS):  # as read when the hatch is up
    spot(f"recipe_{i + 1}", (x, -HD / 2 - y, -0.0105), (90, 0, 0), hatch)

# ---------------------------------------------------------------- lunchbox, on the console's shelf
RED = mat("#C9503E", gloss=0.5)


def vault(x, r, h, n=11):
    """The lid's cross-section at x, from its hinge to its front."""
    return [(x, -0.122 - r * math.cos(a), h * math.sin(a)) for a in np.linspace(0, math.pi, n)]


def vault_end(r, h, x, side):
    """The half-disc that shuts the lid's vault at x. Side 1 looks along +X."""
    return cutout([q[1:] for q in vault(x, r, h)][::-side], RED, (x, 0, 0), (90, 0, 90))


box = node(
    "lunchbox",
    [
        plate(rrect(0.33, 0.23, 0.02), 0.012, RED, (0, 0, 0.012), (0, 0, 0), b=0.004, cell=9),
        plate(rrect(0.34, 0.24, 0.02), 0.14, RED, (0, 0, 0.075), (0, 0, 0), b=0.004, hole=rrect(0.308, 0.208, 0.01)[::-1], cell=0.04),
        rbox((0.3, 0.2, 0.01), mat("#F7E2B0"), (0, 0, 0.02), r=0.004),
        *as_trim(plate(pill(0.22, 0.06), 0.006, PIPING, (0, -0.123, 0.075), b=0.002, cell=9)),
        *(rbox((0.022, 0.2, 0.034), mat("#F7E2B0"), (x, 0, 0.034), r=0.008) for x in (-0.07, 0.05)),
    ],
    reach=0.1,
)  # ribs that a bulb lies on
for size, at in (
    ((0.34, 0.02, 0.08), (0, -0.112, 0.045)),
    ((0.34, 0.02, 0.08), (0, 0.112, 0.045)),
    ((0.02, 0.24, 0.08), (-0.162, 0, 0.045)),
    ((0.02, 0.24, 0.08), (0.162, 0, 0.045)),
    ((0.34, 0.24, 0.02), (0, 0, 0.01)),
):
    collider("box", size, at, parent=box, surface="Metal_Light")
spot("lunch_text", (0, -0.128, 0.075), (0, 0, 0), box, width=0.19, height=0.04)
spot("bulb_place", (0.12, 0.04, 0.095), (0, -78, 12), box)
node(
    "lunch_note",
    as_trim(plate(rrect(0.16, 0.11, 0.008), 0.003, PIPING, (0, 0, 0), (0, 0, 0), b=0.001, cell=9)),
    (-0.03, 0.055, 0.1),
    (48, 0, 4),
    box,
)
spot("note_text", (0, 0, 0.003), (-90, 0, 0), bpy.data.objects["lunch_note"], width=0.14, height=0.09)
lid = node(
    "lunchbox_lid",
    [
        loft([vault(x, r, r / 2) for x, r in ((0.168, 0.118), (0.164, 0.122), (-0.164, 0.122), (-0.168, 0.118))], RED, closed=False),
        loft([vault(x, 0.112, 0.05) for x in (-0.158, 0, 0.158)], RED, closed=False),
        *(vault_end(0.118, 0.059, k * 0.168, k) for k in (1, -1)),
        *(vault_end(0.112, 0.05, k * 0.158, -k) for k in (1, -1)),
        plate(
            rrect(0.336, 0.244, 0.003), 0.008, RED, (0, -0.122, 0.002), (0, 0, 0), b=0.002, hole=rrect(0.314, 0.222, 0.003)[::-1], cell=9
        ),
        *as_trim(*(rbox((0.006, 0.1, 0.004), mat(INK), (x, -0.122, 0.062), r=0.001, seg=1) for x in (-0.08, -0.05, -0.02))),
        tube([(-0.05, -0.122, 0.06), (-0.045, -0.122, 0.085), (0.045, -0.122, 0.085), (0.05, -0.122, 0.06)], 0.008, BRASSY, seg=8, soft=3),
        rbox((0.05, 0.02, 0.035), for_hands(), (0, -0.25, 0.0), r=0.009),
    ],
    (0, 0.122, 0.146),
    parent=box,
    reach=0.1,
)
collider("box", (0.336, 0.244, 0.06), (0, -0.122, 0.03), parent=lid, surface="Metal_Light")
collider("box", (0.06, 0.03, 0.045), (0, -0.25, 0), parent=lid, surface="Plastic")
place(box, (-0.93, 0.0, 0.985))
box.parent = console

# ---------------------------------------------------------------- the smoker hangs from its origin, mouth down, 1.15 below
MOUTH = -1.15
can = [
    lathe(
        [
            (0, -0.14),
            (0.3, -0.14),
            (0.37, -0.12),
            (0.385, -0.08),
            (0.38, -0.6),
            (0.4, -0.62),
            (0.4, -0.66),
            (0.43, -0.95),
            (0.44, MOUTH),
            (0.41, MOUTH),
        ][::-1],
        STEEL,
        soft=0,
        seg=32,
    ),
    lathe([(0, -0.66), (0.33, -0.68), (0.39, -0.95), (0.41, MOUTH)], mat("#4A3440", gloss=0.1), soft=0, seg=32),  # sooty inside
    *(torus((0, 0, z), r, 0.022, BRASSY, n=32) for z, r in ((-0.16, 0.375), (-0.6, 0.385), (MOUTH, 0.425))),
    tube([(-0.2, 0, -0.14), (-0.17, 0, -0.02), (0, 0, 0.035), (0.17, 0, -0.02), (0.2, 0, -0.14)], 0.028, DARK, seg=10, soft=4),
]
# The bellows are at its side, and the handle on top, where the keeper's fist hides neither them nor the mouth.
for i in range(5):
    can.append(rbox((0.05, 0.34 - 0.02 * i, 0.5 - 0.03 * i), LEATHER if i % 2 else WOOD_DARK, (0.41 + 0.05 * i, 0, -0.38), r=0.02))
can += [rbox((0.04, 0.36, 0.56), WOOD, (0.66, 0, -0.38), (0, 8, 0), r=0.02), rbox((0.1, 0.1, 0.12), STEEL, (0.36, 0, -0.56), r=0.03)]
can += [
    *group(
        [
            tube([(0, -0.42, 0), (0, 0.62, 0)], 0.1, mat(STRIPES[1], gloss=0.4), seg=14),
            *(cylinder(0.13, 0.07, BRASSY, (0, y, 0), (-90, 0, 0), b=0.02, seg=20) for y in (-0.44, 0.56)),
            *(tube([(0, y, 0), (0, 0.8 * y, -0.44)], 0.035, BRASSY, seg=8, soft=0) for y in (-0.36, 0.36)),
        ],
        (0, 0, 0.3),
        (0, 0, 17),  # along the fist
    ),
]
smoker = node("smoker", can, reach=0.25)
spot("bee_attach", (0, 0, MOUTH - 0.5), parent=smoker)
spot("mouth", (0, 0, MOUTH), parent=smoker)
# By night it wears a guard, so that nobody is tossed in.
node(
    "smoker_guard",
    as_trim(
        *(torus((0, 0, z), r, 0.012, BRASSY, n=24) for r, z in ((0.43, MOUTH - 0.01), (0.3, MOUTH - 0.1), (0.15, MOUTH - 0.14))),
        *(
            tube(
                [
                    (0.43 * math.cos(a), 0.43 * math.sin(a), MOUTH),
                    (0.3 * math.cos(a), 0.3 * math.sin(a), MOUTH - 0.1),
                    (0, 0, MOUTH - 0.15),
                ],
                0.009,
                BRASSY,
                seg=5,
                soft=2,
            )
            for a in np.linspace(0, 2 * math.pi, 7)[:6]
        ),
    ),
    parent=smoker,
)
# It grows from the can's end into the mouth; what leaves it are particles.
puffs = (
    (0, 0, -0.33, 0.15),
    *((0.19 * math.cos(a), 0.19 * math.sin(a), -0.24 - 0.03 * (i % 2), 0.13) for i, a in enumerate(np.arange(6) * math.tau / 6)),
)
smoke = [ball(r, mat("#FFFAF4", emit=0.55), at, seg=18) for *at, r in puffs]
node("smoke", as_trim(*smoke), (0, 0, -0.68), parent=smoker)

# ---------------------------------------------------------------- a jar of honey for a lamp, hung from its origin
jar = [
    lathe(
        [(0, -0.62), (0.1, -0.62), (0.13, -0.58), (0.135, -0.42), (0.1, -0.34), (0, -0.34)],
        mat("#FFB83E", gloss=0.8, emit=0.85),
        soft=1,
        seg=18,
    ),
    lathe([(0.105, -0.35), (0.11, -0.3), (0.06, -0.26), (0, -0.255)], DARK, soft=0, seg=16),
    tube([(0, 0, 0.02), (0, 0, -0.13), (0, 0, -0.26)], 0.01, DARK, seg=5, soft=0),
    # An arm out of the comb, with a curl round the cord's end.
    tube([(0, 0.78, -0.06), (0, 0.4, 0.03), (0, 0.1, 0.06), (0, -0.04, 0.02), (0, -0.02, -0.04)], 0.026, BRASSY, seg=8, soft=3),
    # It is screwed onto the comb.
    cylinder(0.085, 0.05, BRASSY, (0, 0.74, -0.055), (90, 0, 0), b=0.015, seg=18),
    *(ball(0.014, DARK, (0.055 * math.cos(a), 0.69, -0.055 + 0.055 * math.sin(a)), seg=8) for a in np.arange(3) * math.tau / 3),
    *as_trim(halo(0.34, "#FFC860", (0, -0.14, -0.48), (90, 0, 0), 0.34)),
]
node("honey_lamp", jar, reach=0.1)

# ---------------------------------------------------------------- sand-glass, turned about its middle
H = 0.34
glass = [
    lathe(
        glass_cone(0, s * H * 0.9, 0.15) if s > 0 else glass_cone(0, -H * 0.9, 0.15)[::-1],
        mat("#FFF4DC", alpha=0.18, gloss=1, rim=0.6),
        soft=2,
        seg=20,
    )
    for s in (1, -1)
]
sand_glass = node(
    "sand_glass",
    [cylinder(0.2, 0.05, WOOD, (0, 0, z), b=0.015, seg=24) for z in (-H, H - 0.05)]
    + [cylinder(0.016, 2 * H, BRASSY, (0.165 * math.cos(a), 0.165 * math.sin(a), -H), b=0.004, seg=8) for a in (0.5, 2.6, 4.7)]
    + glass,
    reach=0.2,
)
for name, s in (("sand_upper", 1), ("sand_lower", -1)):
    cone = [(0, 0.03), (0.05, 0.08), (0.12, 0.18), (0.128, 0.22), (0, 0.22)]
    node(
        name,
        [lathe([(r, z) for r, z in cone], mat(HONEY, gloss=0.4, emit=0.15), soft=0, seg=16)],
        (0, 0, 0),
        (0 if s > 0 else 180, 0, 0),
        parent=sand_glass,
    )
save()
