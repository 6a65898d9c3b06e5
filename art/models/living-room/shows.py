"""Flat puppets for the television's shows, each on a picture of 4 by 3 metres. Nearer things have a smaller y.

The picture is a hand's breadth wide in the player's view, so puppets are large, few at a time, and stay clear of its round corners."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
PEACH, GINGER = "#FFC3A0", "#E8742F"


def flat(outline, colour, y=0):
    return cutout(outline, mat(colour, flat=True), (0, y, 0))


def moved(outline, x, z, scale=1):
    return [(a * scale + x, b * scale + z) for a, b in outline]


def oval(w, h, x=0, z=0, n=24):
    return [(x + w / 2 * a, z + h / 2 * b) for a, b in circle(1, n)]


def stroke(points, width, colour, y=0):
    """A band along a line."""
    line = [Vector(p) for p in smooth_line(points, 4)]
    sides = []
    for i, p in enumerate(line):
        d = (line[min(i + 1, len(line) - 1)] - line[max(i - 1, 0)]).normalized()
        sides.append((p + Vector((-d.y, d.x)) * width / 2, p - Vector((-d.y, d.x)) * width / 2))
    V = [(*q, 0) for pair in sides for q in pair]
    return as_trim(
        mesh(
            "stroke",
            V,
            [(2 * i, 2 * i + 1, 2 * i + 3, 2 * i + 2) for i in range(len(line) - 1)],
            mat(colour, flat=True),
            (0, y, 0),
            (90, 0, 0),
        )
    )[0]


def face(x, z, y=0, r=0.3, skin=PEACH):
    """Otto, as everybody on television draws him."""
    parts = [
        stroke(
            [(x, z + r * 0.8), (x + r * 0.1, z + r * 1.35), (x + r * 0.5, z + r * 1.5), (x + r * 0.75, z + r * 1.25)], r * 0.22, GINGER, y
        ),
        flat(oval(2 * r, 2.1 * r, x, z), skin, y - 0.01),
    ]
    parts += [flat(oval(r * 0.2, r * 0.34, x + s * r * 0.36, z + r * 0.12, 12), INK, y - 0.02) for s in (-1, 1)]
    parts += [
        flat(oval(r * 0.09, r * 0.09, x + s * r * k, z - r * 0.16 - r * (k - 0.5) * 0.3, 8), "#E08A62", y - 0.02)
        for s in (-1, 1)
        for k in (0.5, 0.66)
    ]
    return parts + [
        flat(oval(r * 0.26, r * 0.2, x, z - r * 0.12, 12), "#E4574C", y - 0.025),
        stroke([(x - r * 0.3, z - r * 0.38), (x, z - r * 0.52), (x + r * 0.3, z - r * 0.38)], r * 0.08, INK, y - 0.02),
    ]


def hand(colour=PLAYER):
    """A glove that reaches to the right; its fingertips are the origin."""
    return [
        flat(moved(pill(1.3, 0.34), -1.05, -0.03), "#3B4573"),
        flat(moved(pill(0.16, 0.42), -0.44, -0.03), CREAM, -0.01),
        flat(oval(0.4, 0.4, -0.24, -0.03), colour, -0.02),
        *(flat(moved(pill(0.26, 0.1), -0.1, z), colour, -0.03) for z in (-0.13, -0.02, 0.09)),
        stroke([(-0.3, 0.1), (-0.2, 0.24), (-0.08, 0.25)], 0.1, colour, -0.03),
    ]


def stage(name, parts):
    return node(name, parts, (0, 1, 0))


def iris(parent):
    """A hole in the dark, and a blot that fills it: the picture opens and closes with them. The next stage stands only 20 metres away."""
    ring = [(r * math.cos(a), r * math.sin(a), 0) for r in (2.65, 17) for a in np.linspace(0, 2 * math.pi, 36, endpoint=False)]
    dark = mesh("iris", ring, [(i, (i + 1) % 36, 36 + (i + 1) % 36, 36 + i) for i in range(36)], mat("#14172B", flat=True), rot=(90, 0, 0))
    dark.data.flip_normals()
    node(f"{parent.name}_iris", as_trim(dark), (0, -3, 0), parent=parent)
    node(f"{parent.name}_blot", [flat(circle(2.6, 36), "#14172B")], (0, -3.1, 0), parent=parent)


# ---------------------------------------------------------------- 1: Mind the Bees
HEX = [(math.cos(a), math.sin(a)) for a in np.radians(range(30, 390, 60))]
comb = [flat([(-2.2, -1.7), (2.2, -1.7), (2.2, 1.7), (-2.2, 1.7)], "#F6C35C")]
for row in range(5):
    for column in range(6):
        comb.append(flat(moved(HEX, -2.2 + 0.9 * column + 0.45 * (row % 2), -1.5 + 0.78 * row, 0.45), "#EFB146", -0.01))
        comb.append(flat(moved(HEX, -2.2 + 0.9 * column + 0.45 * (row % 2), -1.5 + 0.78 * row, 0.4), "#F6C35C", -0.02))
hive = stage("bees", comb)
for i, x in enumerate((-1.3, -0.4, 0.5)):
    node(
        f"cell_{i + 1}",
        [flat(moved(HEX, 0, 0, 0.5), "#8A5226"), flat(moved(HEX, 0, 0, 0.42), "#4A2A20", -0.01)],
        (x, -0.1, 0.84),
        parent=hive,
    )
    node(
        f"honey_{i + 1}",
        [
            flat(moved(HEX, 0, 0, 0.43), "#FFA81F"),
            flat(moved(HEX, 0, 0.02, 0.34), "#FFC83D", -0.005),
            stroke([(-0.2, 0.06), (-0.12, 0.18), (0.02, 0.23)], 0.07, "#FFF6CF", -0.01),
        ],
        (x, -0.15, 0.84),
        parent=hive,
    )


def z(size, x, y):
    return [
        stroke([(x + a * size, y + b * size) for a, b in p], size * 0.5, INK)
        for p in ([(-1, 1), (1, 1)], [(1, 1), (-1, -1)], [(-1, -1), (1, -1)])
    ]


for i, (x, y, size, hat) in enumerate(((0, -0.62, 1.9, True), (1.25, -0.78, 1.25, False))):
    bee = [
        flat(oval(0.34, 0.24, -0.1, 0.27), "#EAF5FB"),
        flat(oval(0.3, 0.2, 0.1, 0.28), "#D5E6F2", -0.005),
        flat(oval(0.66, 0.47), INK, -0.008),
        flat(oval(0.62, 0.43), "#FFCF3F", -0.01),
        *(flat(oval(0.085, 0.38 - 0.1 * abs(k - 0.5), -0.2 + 0.17 * k, 0, 14), "#4A2E2A", -0.02) for k in (0, 1)),
        flat(oval(0.075, 0.12, 0.2, 0.03, 12), INK, -0.03),
        stroke([(0.12, -0.09), (0.19, -0.125), (0.26, -0.08)], 0.026, INK, -0.03),
    ]
    if hat:
        bee += [
            flat([(0.02, 0.13), (0.33, 0.1), (0.3, 0.2), (0.2, 0.27), (0.09, 0.25)], "#F6F2E8", -0.035),
            stroke([(0.0, 0.13), (0.38, 0.09)], 0.035, "#3F8F86", -0.04),
        ]
    else:
        bee.append(stroke([(0.2, 0.2), (0.26, 0.32), (0.34, 0.34)], 0.03, "#4A2E2A"))
    bug = node(f"bee_{i + 1}", group(bee, scale=size), (x, -0.4 - 0.1 * i, y), parent=hive)
    node(
        f"lid_{i + 1}",
        group(
            [flat(oval(0.12, 0.15, 0, 0, 12), "#F0B92E"), stroke([(-0.055, -0.01), (0, -0.04), (0.055, -0.01)], 0.028, INK, -0.01)],
            scale=size,
        ),
        (0.2 * size, -0.07, 0.03 * size),
        parent=bug,
    )
    node(f"doze_{i + 1}", z(0.085, 0, 0) + z(0.12, 0.26, 0.24), (x + 0.34 * size - 0.1 * i, -0.6, y + 0.26 * size), parent=hive)
node("lunchbox", [flat(rrect(0.86, 0.46, 0.07), "#C9352E"), flat(rrect(0.44, 0.17, 0.05), CREAM, -0.01)], (-1.1, -0.7, -0.8), parent=hive)
node(
    "lunch_lid",
    [
        flat([(0, 0), (0.86, 0), (0.82, 0.17), (0.72, 0.24), (0.14, 0.24), (0.04, 0.17)], "#E14B40"),
        stroke([(0.3, 0.24), (0.33, 0.34), (0.53, 0.34), (0.56, 0.24)], 0.05, "#8E231F"),
        stroke([(0.02, 0.01), (0.84, 0.01)], 0.03, "#8E231F", -0.01),
    ],
    (-1.53, -0.72, -0.57),
    parent=hive,
)
node(
    "sandwich",
    [
        flat([(-0.33, -0.16), (0.33, -0.16), (0, 0.3)], "#FFF1D2"),
        stroke([(-0.33, -0.06), (0.33, -0.06)], 0.08, "#6FB54A", -0.01),
        stroke([(-0.35, -0.16), (0.35, -0.16)], 0.1, "#C98A4F", -0.01),
    ],
    (-1.1, -1.6, -0.78),
    parent=hive,
)
keeper = [
    *face(0, 0, 0, 0.66),
    flat(oval(2.3, 0.4, 0, 0.54), "#F7EBC6", -0.04),
    flat(moved(rrect(1.05, 0.54, 0.18), 0, 0.78), "#F7EBC6", -0.045),
    flat(moved(rrect(1.07, 0.12, 0.02), 0, 0.64), "#C9574A", -0.05),
]
keeper += [stroke([(x, 0.45), (x * 1.05, -0.2), (x * 0.8, -0.8)], 0.03, "#7C8296", -0.05) for x in (-0.9, -0.45, 0, 0.45, 0.9)] + [
    stroke([(-0.9, y), (0.9, y)], 0.022, "#7C8296", -0.05) for y in (0.2, -0.3)
]
node("keeper", group(keeper, scale=0.92), (0.85, -0.8, 0.3), parent=hive)
node(
    "smoker",
    group(
        [
            flat(rrect(0.4, 0.52, 0.08), "#8FB0C0"),
            flat([(-0.2, 0.26), (0.2, 0.26), (-0.2, 0.56), (-0.36, 0.48)], "#6B8A9A", -0.01),
            flat(oval(0.32, 0.32, 0.22, -0.05), PEACH, -0.02),
            stroke([(-0.19, 0.05), (0.19, 0.05)], 0.06, "#C9574A", -0.01),
        ],
        scale=1.5,
    ),
    (-0.2, -1, -0.1),
    parent=hive,
)
for i in range(6):
    node(
        f"puff_{i + 1}",
        [
            flat(oval(0.7, 0.6), "#CFC4E6"),
            flat(oval(0.4, 0.36, -0.26, 0.1), "#DED5F0", -0.01),
            flat(oval(0.42, 0.34, 0.24, 0.12), "#EEE8FA", -0.012),
        ],
        (-0.62, -1.1 - 0.02 * i, 0.66),
        parent=hive,
    )
node("thief", group(hand(), scale=1.7), (-3.1, -1.5, -0.8), parent=hive)
iris(hive)

# ---------------------------------------------------------------- 2: Still Waters
pond = stage(
    "fishing",
    [
        flat([(-2.2, -1.7), (2.2, -1.7), (2.2, 1.7), (-2.2, 1.7)], "#3A568C"),
        *(
            flat(moved(arch(0.5, h, 10), x, -0.9), "#324C7C", -0.01)
            for x, h in ((-1.8, 1.9), (-1.35, 1.5), (1.5, 1.8), (1.95, 2.1), (0.9, 1.4))
        ),
    ],
)
node(
    "moon",
    [
        flat(oval(1.7, 1.7, n=36), "#FFEFB8"),
        *(flat(oval(r, r, x, z, 14), "#F0DB98", -0.01) for x, z, r in ((0.25, 0.25, 0.34), (-0.35, -0.2, 0.26), (0.15, -0.45, 0.2))),
    ],
    (-0.15, -0.1, 0.55),
    parent=pond,
)
node(
    "water",
    [
        flat([(-2.3, -3), (2.3, -3), *((x, 0.05 * math.cos(x * 6)) for x in np.linspace(2.3, -2.3, 47))], "#2FA39C"),
        *(
            stroke([(x, z), (x + 0.35, z + 0.04), (x + 0.7, z)], 0.045, "#8FE0D2", -0.01)
            for x, z in ((-1.8, -0.25), (0.2, -0.3), (1.0, -0.62), (-0.4, -0.68))
        ),
    ],
    (0, -0.3, -0.1),
    parent=pond,
)
node(
    "ground",
    [flat([(-2.3, -1.7), (2.3, -1.7), *((x, -1.0 + 0.04 * math.sin(x * 3)) for x in np.linspace(2.3, -2.3, 21))], "#7A6248")],
    (0, -0.5, 0),
    parent=pond,
)
# Seen from the side: a slung cloth between crossed legs. The boat leaves only the cloth's ends.
node(
    "chair",
    [
        stroke([(-0.5, 0), (0.42, 0.62)], 0.07, "#8A5A34"),
        stroke([(0.42, 0), (-0.46, 0.42)], 0.07, "#8A5A34"),
        *(
            stroke(
                [(-0.46 + 0.18 * k, 0.42 - 0.09 * k + 0.035 * k * k), (-0.28 + 0.18 * k, 0.33 - 0.055 * k + 0.035 * k * k)],
                0.15,
                ("#F2503C", CREAM)[k % 2],
                -0.01,
            )
            for k in range(5)
        ),
    ],
    (-0.75, -0.6, -1.0),
    parent=pond,
)
node(
    "flat_chair",
    [
        *(flat(moved(rrect(0.26, 0.13, 0.02), -1.17 + 0.26 * k, 0.05), ("#F2503C", CREAM)[k % 2], -0.01 * (k % 2)) for k in range(10)),
        stroke([(-1.1, 0.08), (-1.32, 0.42)], 0.07, "#8A5A34", 0.01),
        stroke([(1.1, 0.08), (1.34, 0.38)], 0.07, "#8A5A34", 0.01),
    ],
    (-0.75, -0.6, -1.0),
    parent=pond,
)
boat = node(
    "boat",
    group(
        [
            flat([(-0.75, 0.24), (-0.55, -0.16), (0.5, -0.16), (0.8, 0.3), (0.5, 0.14), (-0.5, 0.12)], "#C94F38"),
            stroke([(-0.75, 0.24), (-0.5, 0.12), (0.5, 0.14), (0.8, 0.3)], 0.06, CREAM, -0.01),
        ],
        scale=1.3,
    ),
    (1.0, -0.9, -0.05),
    parent=pond,
)
node(
    "angler",
    group(
        [
            flat([(-0.22, 0), (0.22, 0), (0.14, 0.42), (-0.14, 0.42)], "#4B6E8C"),
            *face(0, 0.62, -0.01, 0.27),
            flat(oval(0.86, 0.15, 0, 0.82), "#F2CE62", -0.05),
            flat(moved(rrect(0.42, 0.24, 0.07), 0, 0.92), "#F2CE62", -0.055),
            stroke([(-0.15, 0.3), (-0.62, 0.95)], 0.035, "#7A4A2C", -0.03),
            stroke([(-0.62, 0.95), (-0.76, 0.2)], 0.016, CREAM, -0.03),
        ],
        scale=1.2,
    ),
    (0.1, 0.05, 0.1),
    parent=boat,
)
node(
    "worm",
    [
        stroke([(-0.36, -0.02), (-0.2, 0.14), (0, -0.1), (0.2, 0.12), (0.36, 0)], 0.16, "#FF7FA0"),
        flat(oval(0.05, 0.07, 0.33, 0.02, 8), INK, -0.02),
    ],
    (-2.5, -1.2, 1.0),
    parent=pond,
)
node(
    "splash",
    [
        stroke([(x * 0.4, 0), (x, h * 0.8), (x * 1.25, h)], 0.1, "#E4FAF5")
        for x, h in ((-0.6, 0.5), (-0.24, 0.8), (0.24, 0.85), (0.64, 0.52))
    ],
    (-0.75, -1.1, -0.1),
    parent=pond,
)
node(
    "crash",
    [stroke([(x * 0.7, z * 0.7), (x, z)], 0.1, "#FFE27A") for x, z in ((-1.2, 0.35), (-0.95, 0.8), (0.95, 0.8), (1.25, 0.4))],
    (-0.75, -1.1, -0.95),
    parent=pond,
)
iris(pond)

# ---------------------------------------------------------------- 3: Otto in Orbit
rnd = random.Random(5)
STAR = [(k * math.cos(a), k * math.sin(a)) for a, k in zip(np.radians(range(90, 450, 45)), (1, 0.34) * 4)]


def starry(low):
    """A sky as bright as the other channels' pictures, or a set that shows it would seem to be off."""
    return [
        flat([(-2.2, -1.7), (2.2, -1.7), (2.2, 1.7), (-2.2, 1.7)], "#3C58B4"),
        flat(moved(pill(5.4, 1.1), 0, 0.75), "#4C6CCB", -0.004),
        *(flat(oval(r, r, rnd.uniform(-2, 2), rnd.uniform(low, 1.5), 8), "#FFF1CF", -0.01) for r in [0.05, 0.07, 0.04] * 9),
        *(
            flat(moved(STAR, x, z, r), "#FFE27A", -0.012)
            for x, z, r in ((-0.62, 1.12, 0.2), (0.5, 1.28, 0.13), (1.75, 0.3, 0.17), (-1.8, 0.2, 0.14))
        ),
    ]


orbit = stage(
    "space",
    [
        *starry(-0.9),
        stroke([(-1.98, 0.78), (-1.4, 1.02), (-0.86, 1.26)], 0.09, "#FFE27A", -0.014),
        flat(oval(0.72, 0.72, -1.42, 1.0, 30), "#F58A7A", -0.016),
        stroke([(-1.74, 0.85), (-1.4, 0.94), (-1.1, 1.14)], 0.09, "#FFE27A", -0.018),
        flat(oval(5, 3, 0, -2.35, 48), "#63B7E6", -0.02),
        flat(oval(1.1, 0.3, -0.9, -1.12), "#7FBF7A", -0.03),
        flat(oval(0.9, 0.25, 0.9, -1.1), "#7FBF7A", -0.03),
    ],
)
BOLT = [(0, 0), (0.12, 0.42), (0.38, 0.28), (0.52, 0.7), (0.86, 0.62)]
for name, s in (("left", -1), ("right", 1)):
    ball_ = [
        flat([(-0.3, -0.75), (0.3, -0.75), (0.16, -0.3), (-0.16, -0.3)], "#8FA9B8"),
        flat(oval(0.84, 0.84), "#8A63D8", -0.01),
        flat(oval(0.22, 0.22), "#F6C6FF", -0.02),
    ]
    ball_ += [
        stroke(
            [(0, 0), (0.15 * math.cos(a + 0.5), 0.15 * math.sin(a + 0.5)), (0.36 * math.cos(a), 0.36 * math.sin(a))],
            0.035,
            "#D09BFF",
            -0.02,
        )
        for a in np.radians((20, 95, 160, 230, 300))
    ]
    node(f"globe_{name}", ball_, (s * 1.2, -0.2, -0.35), parent=orbit)
    node(f"glow_{name}", [flat(oval(1.2, 1.2), "#FF7FE4", 0)], (s * 1.2, -0.15, -0.35), parent=orbit)
    node(f"wire_{name}", [stroke([(-s * x, z) for x, z in BOLT], 0.07, "#8FA0E4")], (s * 1.2, -0.1, 0.0), parent=orbit)
    node(f"bolt_{name}", [stroke([(-s * x, z) for x, z in BOLT], 0.13, "#FFE9FD")], (s * 1.2, -0.12, 0.0), parent=orbit)
node(
    "plinth",
    [
        flat([(-0.42, -0.62), (0.42, -0.62), (0.34, -0.2), (-0.34, -0.2)], "#8FA9B8"),
        stroke([(-0.38, -0.2), (0.38, -0.2)], 0.08, CREAM, -0.01),
    ],
    (0, -0.2, -0.45),
    parent=orbit,
)
node(
    "cube",
    group(
        [
            flat([(-0.2, -0.1), (0, -0.2), (0, 0.04), (-0.2, 0.14)], "#F2604C"),
            flat([(0, -0.2), (0.2, -0.1), (0.2, 0.14), (0, 0.04)], "#FFC247", -0.001),
            flat([(-0.2, 0.14), (0, 0.04), (0.2, 0.14), (0, 0.24)], "#5FC8F0", -0.002),
        ],
        scale=1.25,
    ),
    (0, -0.9, -0.33),
    parent=orbit,
)
node(
    "rays",
    [
        flat(
            [
                (0.45 * math.cos(a - 0.13), 0.45 * math.sin(a - 0.13)),
                (1.3 * math.cos(a - 0.1), 1.3 * math.sin(a - 0.1)),
                (1.3 * math.cos(a + 0.1), 1.3 * math.sin(a + 0.1)),
                (0.45 * math.cos(a + 0.13), 0.45 * math.sin(a + 0.13)),
            ],
            "#FFE27A",
        )
        for a in np.linspace(0, 2 * math.pi, 10, endpoint=False)
    ],
    (0, -0.5, 0.75),
    parent=orbit,
)
node(
    "cage",
    [
        *(stroke([(x, -0.3), (x, 0.42), (x * 0.5, 0.66)], 0.06, BRASS) for x in (-0.46, -0.23, 0, 0.23, 0.46)),
        stroke([(-0.5, -0.28), (0.5, -0.28)], 0.09, BRASS, -0.01),
        stroke([(0, 0.62), (0, 3)], 0.045, BRASS),
    ],
    (0, -1.0, -0.35),
    parent=orbit,
)
SUIT = "#F1EDE2"


def astronaut(arms):
    """Otto in his bubble helmet. An arm is a line from his shoulder to his mitten."""
    parts = [
        flat(moved(rrect(0.6, 0.66, 0.22), 0, -0.52), SUIT),
        *face(0, 0, -0.01, 0.3),
        flat(moved(rrect(0.32, 0.17, 0.04), 0, -0.52), "#F2604C", -0.03),
    ]
    for arm in arms:
        parts += [stroke(arm, 0.16, "#DAD4C6", -0.035), flat(oval(0.24, 0.24, *arm[-1], 14), "#8FA9B8", -0.04)]
    return parts + [
        stroke([(0.45 * math.cos(a), 0.03 + 0.45 * math.sin(a)) for a in np.linspace(0, 2 * math.pi, 15)], 0.05, "#BFE4F5", -0.06),
        stroke([(-0.28, 0.22), (-0.14, 0.34), (0, 0.37)], 0.06, "#FFFFFF", -0.06),
    ]


node(
    "hero",
    group(astronaut([[(s * 0.27, -0.4), (s * 0.52, -0.2), (s * 0.5, 0.2), (s * 0.34, 0.5)] for s in (-1, 1)]), scale=1.15),
    (0, -1.2, -0.3),
    parent=orbit,
)
node(
    "toucher",
    astronaut([[(-0.27, -0.42), (-0.42, -0.62), (-0.3, -0.86)], [(0.27, -0.42), (0.5, -0.3), (0.56, -0.05)]]),
    (1.42, -1.2, 0.72),
    parent=orbit,
)
node("friend", group(hand(), scale=1.7), (-3.4, -1.4, -0.3), parent=orbit)
iris(orbit)

# ---------------------------------------------------------------- 3, once the cage is open: Otto Knows
# Neither the plungers nor the signs are those of the station, or they would be taken for an answer.
work = stage(
    "secrets",
    starry(-1.2),
)
machine = node(
    "machine",
    [flat([(-2.2, -3), (2.2, -3), (2.2, 0), (-2.2, 0)], "#8FA9B8"), stroke([(-2.2, 0), (2.2, 0)], 0.12, CREAM, -0.01)],
    (0, -1, -0.78),
    parent=work,
)
node(
    "battery",
    [
        flat(moved(rrect(0.26, 0.2, 0.04), 0, 1.12), BRASS, 0.01),
        flat(moved(rrect(0.74, 1.1, 0.16), 0, 0.55), "#3F63D0"),
        flat(moved(rrect(0.74, 0.13, 0.01), 0, 0.9), CREAM, -0.01),
        flat(moved(rrect(0.42, 0.66, 0.05), 0, 0.42), "#14172B", -0.02),
    ],
    (1.35, -0.1, 0.05),
    parent=machine,
)
for i in range(3):
    node(f"charge_{i + 1}", [flat(rrect(0.34, 0.17, 0.03), "#A8F25A")], (1.35, -0.15, 0.27 + 0.2 * i), parent=machine)
    x, colour = -1.15 + 0.68 * i, ("#FF8A3C", "#A9743F", "#C3E34F")[i]
    node(f"halo_{i + 1}", [flat(oval(0.74, 0.66), "#FFFFFF")], (x, -0.05, 0.42), parent=machine)
    node(
        f"plunger_{i + 1}",
        [
            flat(moved(rrect(0.12, 0.5, 0.02), 0, -0.2), "#DDE3EE"),
            flat(moved(rrect(0.46, 0.3, 0.13), 0, 0.1), colour, -0.01),
            flat(moved(pill(0.2, 0.06), -0.05, 0.17), "#FFFFFF", -0.02),
        ],
        (x, -0.1, 0.3),
        parent=machine,
    )
node(
    "pointer",
    astronaut([[(0.27, -0.42), (0.46, -0.6), (0.4, -0.8)], [(-0.27, -0.42), (-0.5, -0.42), (-0.7, -0.5)]])
    + [stroke([(-0.74, -0.54), (-0.84, -0.68)], 0.09, "#8FA9B8", -0.04)],
    (1.1, -0.5, 0.62),
    parent=work,
)
node("presser", group(hand(), scale=1.5, rot=(0, 40, 0)), (-2.6, -1.6, 1.9), parent=work)
pane = node(
    "pane",
    [
        flat(moved(rrect(3.5, 2.3, 0.42, 6), 0, 0), "#4A5CA0", 0.3),
        *(
            flat([(a, -1), (a + b, -1), (a + b + 0.9, 1), (a + 0.9, 1)], "#5A6DB2", 0.29)
            for a, b in ((-1.3, 0.3), (-0.85, 0.1), (0.4, 0.2))
        ),
        *(
            stroke([*rrect(3.5, 2.3, 0.42, 6), rrect(3.5, 2.3, 0.42, 6)[0]], w, c, y)
            for w, c, y in ((0.2, "#3F6C8C", -0.3), (0.05, BRASS, -0.31))
        ),
    ],
    (0, -1.4, 0),
    parent=work,
)
SIGNS = (
    [(0.3 * math.cos(a) * k, 0.3 * math.sin(a) * k) for a, k in zip(np.radians(range(90, 450, 36)), (1, 0.45) * 5)],
    [(0, 0.32), (-0.3, -0.22), (0.3, -0.22)],
    [(-0.24, -0.24), (0.24, -0.24), (0.24, 0.24), (-0.24, 0.24)],
    [
        (a * 0.27, b * 0.27)
        for a, b in (
            (-0.3, -1),
            (0.3, -1),
            (0.3, -0.3),
            (1, -0.3),
            (1, 0.3),
            (0.3, 0.3),
            (0.3, 1),
            (-0.3, 1),
            (-0.3, 0.3),
            (-1, 0.3),
            (-1, -0.3),
            (-0.3, -0.3),
        )
    ],
)
for i, line in enumerate(SIGNS):
    node(f"sign_{i + 1}", [flat(line, "#C6E86A")], (-1.17 + 0.78 * i, -0.2, 0.56), parent=pane)
node(
    "drawer",
    astronaut([[(-0.27, -0.42), (-0.46, -0.6), (-0.4, -0.8)], [(0.27, -0.4), (0.54, -0.2), (0.56, 0.2), (0.5, 0.5)]]),
    (-1.67, 0.1, -0.15),
    parent=pane,
)
iris(work)
save()
