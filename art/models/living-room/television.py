"""The television: a lacquered box on four legs. Its screen is a door that swings down, and there is room behind it."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
LACQUER, LINING, TRIM = mat("#35929A", gloss=0.55), mat("#3A3147"), mat(CREAM, gloss=0.35)
DARK, METAL = mat(INK, gloss=0.55), mat(BRASS, gloss=0.9, metal=1)
MIDDLE, SCREEN = 0.9, -0.14  # the screen's height, and how far it sits to the viewer's left
WIDE, HIGH = 0.84, 0.62  # the room behind the screen
DIAL = (0.446, -0.325, 0.99)
FOOT = (0, -0.17, 1.312)  # the antenna's: near enough to the front for whoever stands before the set


def shifted(outline, x, z=0):
    return [(a + x, b + z) for a, b in outline]


def about(parts):
    """Everything is drawn as its viewer sees it, facing -Y, and turned to face +Y at the end."""
    return group(parts, rot=(0, 0, 180))


def turned(x, y, z):
    return (-x, -y, z)


def leg(x, y):
    """It ends in a metal cap, wide enough to hide the wood in it."""
    top, foot = Vector((x, y, 0.52)), Vector((x * 1.15, y * 1.3, 0))
    cap = [*as_trim(tube([top.lerp(foot, 0.88), top.lerp(foot, 0.94), foot], lambda t: 0.0285 - 0.004 * t, METAL, seg=14, soft=0))]
    return [
        tube([top, top.lerp(foot, 0.96)], lambda t: 0.034 - 0.014 * t, mat("#5E3B36", gloss=0.4), seg=10),
        *cap,
        blob_shadow((*foot.xy, 0.002), 0.11, 0.95, core=0.25),
    ]


# --- the box, its lining, its panel of controls
box = [
    plate(
        # With a wider bevel, that of the hole would run into it beside the screen.
        rrect(1.26, 0.84, 0.17, 7),
        0.62,
        LACQUER,
        (0, 0, MIDDLE),
        b=0.028,
        hole=shifted(rrect(WIDE, HIGH, 0.09, 5), SCREEN)[::-1],
        cell=0.08,
    ),
    plate(rrect(1.14, 0.72, 0.13, 5), 0.06, mat("#24646E", gloss=0.3), (0, 0.3, MIDDLE), b=0.02, cell=0.2),
    *as_trim(tube([(x, -0.302, z + MIDDLE) for x, z in rrect(1.215, 0.795, 0.15, 7)], 0.012, TRIM, closed=True, soft=0, seg=8)),
    plate(rrect(WIDE, HIGH, 0.07, 5), 0.02, LINING, (SCREEN, 0.2, MIDDLE), b=0.004, cell=0.14),
]
box.append(
    plate(
        rrect(WIDE + 0.01, HIGH + 0.01, 0.095, 5),
        0.5,
        LINING,
        (SCREEN, -0.04, MIDDLE),
        b=0.002,
        hole=rrect(WIDE - 0.016, HIGH - 0.016, 0.082, 5)[::-1],
        cell=0.12,
    )
)
for x, r in ((-0.3, 0.045), (-0.19, 0.034), (0.3, 0.045)):  # valves, still warm
    foot = (SCREEN + x, 0.13, MIDDLE - HIGH / 2 + 0.008)
    box += [
        lathe([(0, 0), (r, 0), (r, 0.04), (0, 0.04)], DARK, foot, soft=2, seg=16),
        lathe([(r * 0.8, 0.04), (r * 0.85, 2.6 * r), (r * 0.5, 3.6 * r), (0, 3.9 * r)], mat("#FFB45A", emit=0.75), foot, soft=3, seg=16),
    ]
box += as_trim(plate(rrect(0.284, 0.62, 0.11, 6), 0.02, DARK, (DIAL[0], -0.308, MIDDLE), b=0.008, cell=0.1))
for mark, angle in (("0", -67.5), ("1", -22.5), ("2", 22.5), ("3", 67.5)):
    a = math.radians(angle)
    box += as_trim(
        text(
            mark,
            0.056,
            mat(CREAM, flat=True),
            (DIAL[0] + 0.114 * math.sin(a), -0.3195, DIAL[2] + 0.122 * math.cos(a) - 0.012),
            depth=0.0006,
        )
    )
for i, wide in enumerate((0.17, 0.17, 0.13)):  # the speaker, within the panel's round end
    box += as_trim(plate(pill(wide, 0.017, 4), 0.008, mat("#11142A"), (DIAL[0], -0.318, 0.709 - 0.032 * i), b=0.001, cell=9))
box.append(blob_shadow((0, 0.02, 0), 1, 0.6, (0.84, 0.48, 1), core=0.3))
for x in (-0.47, 0.47):
    for y in (-0.2, 0.2):
        box += leg(x, y)
# A foot for the antenna, on top.
box += as_trim(
    lathe(
        [(0, 0), (0.105, 0), (0.11, 0.012), (0.075, 0.035), (0.06, 0.06), (0.062, 0.075), (0, 0.075)],
        DARK,
        FOOT,
        soft=2,
        seg=24,
    )
)


def runner():
    """A crocheted cloth under the antenna's foot. Its scalloped end hangs over the front edge."""
    top = 1.3225
    fold = [(0.12, top), (0, top), (-0.14, top), (-0.28, top), (-0.307, 1.314), (-0.321, 1.296)]
    scallops, steps = 7, 6
    columns = scallops * steps + 1
    hems = [0.024 * math.sin(math.pi * (i % steps) / steps) for i in range(columns)]
    xs = np.linspace(-0.29, 0.29, columns)
    rows = [[(x, y, z) for x in xs] for y, z in fold]
    rows[0] = [(x, 0.12 + hem, top) for x, hem in zip(xs, hems)]
    rows.append([(x, -0.325, 1.266 - hem) for x, hem in zip(xs, hems)])
    faces = [
        (j * columns + i, (j + 1) * columns + i, (j + 1) * columns + i + 1, j * columns + i + 1)
        for j in range(len(rows) - 1)
        for i in range(columns - 1)
    ]
    cloth = mesh("runner", [v for row in rows for v in row], faces, mat("#FBE9D2"))
    hole = mat("#3C8F96", flat=True)
    between = [(i + 0.5) * 0.58 / scallops - 0.29 for i in range(scallops)]
    return [
        cloth,
        blob_shadow((*FOOT[:2], top - 0.003), 0.145, 0.7, core=0.6),
        *(cutout(circle(0.011, 10), hole, (x, -0.3265, 1.264)) for x in between),
        *(cutout(circle(0.013, 10), hole, (x, -0.24, top + 0.001), (0, 0, 0)) for x in between if abs(x) > 0.13),
    ]


box += runner()

television = node("television", about(box), reach=0.3, eyes=viewpoints_around((0, 0, 0.9), 2))
for size, at in (
    ((1.26, 0.6, 0.11), (0, 0, 1.265)),
    ((1.26, 0.6, 0.11), (0, 0, 0.535)),
    ((0.35, 0.6, 0.84), (-0.455, 0, MIDDLE)),
    ((0.07, 0.6, 0.84), (0.595, 0, MIDDLE)),
    ((1.26, 0.1, 0.84), (0, -0.25, MIDDLE)),
):
    collider("box", size, at, parent=television, surface="Wood")  # round the niche
collider("box", (1.1, 0.5, 0.46), (0, 0, 0.25), parent=television, surface="Wood")

# --- the screen, hinged at its lower edge
W, H, HINGE, UP = 0.75, 0.5625, MIDDLE - HIGH / 2 + 0.005, HIGH / 2 - 0.005
rim = [
    plate(
        rrect(WIDE + 0.04, HIGH + 0.04, 0.11, 7), 0.05, DARK, (0, 0, UP), b=0.018, hole=rrect(W - 0.03, H - 0.03, 0.1, 7)[::-1], cell=0.12
    )
]
# Thick enough to reach into the rim, or one would see the floor between them.
rim.append(plate(rrect(WIDE - 0.04, HIGH - 0.04, 0.1, 6), 0.032, mat("#4A4560", gloss=0.2), (0, 0.036, UP), b=0.005, cell=0.14))
for w, h, y in ((0.5, 0.36, 0.057), (0.26, 0.2, 0.072)):  # the back of the tube, in steps
    rim.append(plate(rrect(w, h, 0.08, 6), 0.02, mat("#5F5876", gloss=0.3), (0, y, UP), b=0.008, cell=0.14))


def reflection(path, width):
    """Light on the curved glass, along a path on the screen. It tapers at both ends."""
    path = np.array(path)
    along = np.gradient(path, axis=0)
    across = np.stack([-along[:, 1], along[:, 0]], 1) / np.linalg.norm(along, axis=1)[:, None]
    half = width / 2 * np.sin(np.linspace(0.12, math.pi - 0.12, len(path)))[:, None] ** 0.5
    n = len(path)
    points = np.concatenate([path - half * across, path + half * across])
    return as_trim(
        mesh(
            "reflection",
            [(x, -0.017 + 0.05 * ((x / W) ** 2 + (z / H) ** 2), UP + z) for x, z in points],
            [(i, i + 1, n + i + 1, n + i) for i in range(n - 1)],
            mat("#FFFFFF", alpha=0.3, flat=True),
        )
    )


def corner(start, end):
    return [(-0.2 + 0.115 * math.cos(a), 0.115 + 0.115 * math.sin(a)) for a in np.radians(np.linspace(start, end, 12))]


rim += reflection([(-0.315, 0.03), *corner(180, 90), (-0.13, 0.23), (-0.07, 0.23)][::-1], 0.024)
rim += reflection([(x, 0.23) for x in np.linspace(0.03, -0.02, 8)], 0.016)
rim.append(cutout(star_outline(0.034, turn=-14), mat("#FFC94A", flat=True), (-0.368, -0.0265, UP - 0.266)))  # a sticker
door = node("screen_door", about(rim), turned(SCREEN, -0.315, HINGE), parent=television, reach=0.1)
N = 12
bulge = mesh(
    "glass",
    [(W * u, -0.012 + 0.05 * (u * u + v * v), H * v) for v in np.linspace(-0.5, 0.5, N + 1) for u in np.linspace(-0.5, 0.5, N + 1)],
    [(j * (N + 1) + i, j * (N + 1) + i + 1, (j + 1) * (N + 1) + i + 1, (j + 1) * (N + 1) + i) for j in range(N) for i in range(N)],
    mat("#FFFFFF", flat=True),
)
texcoords(bulge, [(i / N, j / N) for j in range(N + 1) for i in range(N + 1)])
node("screen", about(as_trim(bulge)), (0, 0, UP), parent=door)
collider("box", (WIDE, 0.05, HIGH - 0.01), (0, 0, UP), parent=door, surface="Glass")

# What gives the creature behind the glass away: the bead of its curl while the set is dark, and its shadow while it is on.
node(
    "bead",
    about(
        [*as_trim(ball(0.013, mat("#FFF07A", emit=1.2, flat=True), seg=10)), glow(0.075, "#FFF07A", (0, -0.003, 0), (90, 0, 0), alpha=0.6)]
    ),
    (0.06, 0.035, 0.3),
    parent=door,
)
bun = [(0.17 * math.cos(a), 0.12 * math.sin(a) * (1 if math.sin(a) > 0 else 0.55)) for a in np.linspace(0, 2 * math.pi, 24, endpoint=False)]
node(
    "shadow",
    about(
        [
            cutout(bun, mat("#1E2138", flat=True)),
            tube([(0, 0, 0.1), (0.03, 0, 0.17), (0.08, 0, 0.185), (0.085, 0, 0.14)], 0.011, mat("#1E2138", flat=True), seg=5),
            *(
                tube(
                    [(x * 0.06, 0, 0.08), (x * 0.17, 0, 0.125), (x * 0.215, 0, 0.05), (x * 0.22, 0, -0.01)],
                    0.024,
                    mat("#1E2138", flat=True),
                    seg=6,
                    soft=3,
                )
                for x in (-1, 1)
            ),
            # Its eyes look out, or it would be taken for a stain on the glass.
            *(
                cutout([(x + 0.02 * a, 0.02 + 0.028 * b) for a, b in circle(1, 16)], mat("#FFF3D0", flat=True), (0, -0.026, 0))
                for x in (-0.05, 0.05)
            ),
        ]
    ),
    (0, 0.035, UP - 0.02),
    parent=door,
)

# --- the knob
knob = [
    lathe(
        [(0, 0), (0.077, 0), (0.08, 0.01), (0.07, 0.036), (0.06, 0.042), (0, 0.044)],
        for_hands(),
        rot=(90, 0, 0),
        soft=2,
        seg=28,
    ),
    # Its pointer begins in the middle, so that only one end can be meant.
    *as_trim(plate([(-0.021, -0.012), (0.021, -0.012), (0.007, 0.086), (-0.007, 0.086)], 0.026, TRIM, (0, -0.037, 0), b=0.005)),
]
dial = node("dial", about(group(knob, rot=(0, -67.5, 0))), turned(*DIAL), parent=television, reach=0.05)
collider("sphere", (0.16, 0.16, 0.16), (0, 0.01, 0), parent=dial, surface="Plastic")

# It does nothing.
small = [
    cylinder(0.03, 0.03, METAL, (0, 0, 0), (90, 0, 0), b=0.008, seg=18),
    *as_trim(rbox((0.006, 0.008, 0.034), DARK, (0, -0.029, 0.006), r=0.002)),
]
node("small_knob", about(small), turned(DIAL[0], -0.315, 0.783), parent=television, reach=0.05)

# What the screen throws on the floor before it, clear of the shadow under the set.
node(
    "floor_light",
    as_trim(glow(0.55, "#FFFFFF", (0, 0, 0), (0, 0, 0), 0.5, (1.1, 0.65, 1))),
    turned(SCREEN, -0.72, 0.021),
    parent=television,
)

# --- what belongs on the foot
node("antenna_ghost", rabbit_ears(mat(SNAP, glass=True, alpha=0.2)), turned(FOOT[0], FOOT[1], 1.387), parent=television)

# --- places
spot("antenna_place", turned(FOOT[0], FOOT[1], 1.387), parent=television)
spot("antenna_ring", turned(FOOT[0], FOOT[1], 1.389), parent=television)
spot("light_place", turned(SCREEN, -0.6, MIDDLE), parent=television)
spot("look_target", turned(SCREEN, -0.3, MIDDLE), parent=television)
spot("top_place", turned(0, 0, 1.34), parent=television)
spot("niche", turned(SCREEN, -0.08, MIDDLE - HIGH / 2 + 0.02), parent=television)
save()
