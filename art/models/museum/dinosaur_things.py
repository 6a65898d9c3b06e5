"""The dinosaur wing's loose things: the skeleton's thighs, one of which is somebody's lunch, and the ring that knows a dial's secret.

A thigh stands upright around its middle, 0.7 m long."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
LENGTH = 0.7
BONE = dict(gloss=0.35, rim=0.3)


def bone(material, swell=0.0, seg=28):
    """A shaft with two knobs at each end. All is one skin: where separate ones meet, ragged seams would show."""
    half, neck, lean = LENGTH / 2 - 0.045, 0.037 + swell, 66
    pair = [((s * 0.036, 0, 0), 0.05 + swell) for s in (-1, 1)]

    def ring(up):
        """Of the upper end, seen from between its knobs at that many degrees above the horizon."""
        up, line = math.radians(up), []
        for a in np.linspace(0, 2 * math.pi, seg, endpoint=False):
            ray = Vector((math.cos(up) * math.cos(a), math.cos(up) * math.sin(a), math.sin(up)))
            shaft = neck / math.cos(up) if up < 0 else 0
            reach = (heap_reach(pair, ray) ** 7 + shaft**7) ** (1 / 7)
            line.append((reach * ray.x, 0.92 * reach * ray.y, half + reach * ray.z))
        return line

    upper = [
        [(r * math.cos(a), r * math.sin(a), z) for a in np.linspace(0, 2 * math.pi, seg, endpoint=False)]
        for r, z in ((0.029 + swell, 0), (0.032 + swell, half - 0.17))
    ]
    upper += [ring(up) for up in (-lean, -58, -48, -38, -28, -18, -8, 2, 14, 26, 38, 50, 62, 74, 84, 90)]
    return [loft([[(x, y, -z) for x, y, z in line] for line in upper[:0:-1]] + upper, material)]


def frill(paper=mat("#FFFFFF", gloss=0.2, rim=0.2), band=mat("#E4574C", gloss=0.4), z=-0.2):
    """A paper frill, as on a roast."""
    return [
        scallop(
            lathe([(0.036, 0), (0.062, 0.012), (0.07, 0.04), (0.05, 0.05), (0.036, 0.034)], paper, (0, 0, z), seg=40, soft=1), 10, 0.13
        ),
        scallop(
            lathe([(0.036, 0.03), (0.055, 0.05), (0.06, 0.075), (0.042, 0.08), (0.034, 0.06)], paper, (0, 0, z), seg=40, soft=1), 10, -0.13
        ),
        torus((0, 0, z + 0.004), 0.042, 0.008, band, n=16),
    ]


def colliders(parent, meaty=False):
    collider("capsule", (0.08, 0.08, LENGTH - 0.04), parent=parent, surface="Wood")
    for x, z in ((-1, -1), (-1, 1), (1, -1), (1, 1)):  # it lies on its knobs
        collider("sphere", (0.094,) * 3, (0.036 * x, 0, (LENGTH / 2 - 0.045) * z), parent=parent, surface="Wood")
    if meaty:
        collider("sphere", (0.2, 0.2, 0.2), (0, 0, 0.17), parent=parent, surface="Clothing")


cream = mat("#F6EAD2", **BONE)
colliders(node("left_bone", bone(cream), reach=0.08))
leg = node("drumstick", bone(cream) + frill(), reach=0.08)
colliders(leg)
# Raw: the game browns it. It shrinks towards its middle.
meat = lathe(
    [(0, -0.17), (0.045, -0.155), (0.07, -0.1), (0.115, 0), (0.125, 0.07), (0.1, 0.14), (0.05, 0.175), (0, 0.18)],
    mat("#F0A58C", gloss=0.5, rim=0.2),
    soft=4,
    seg=24,
)
node(
    "drumstick_meat",
    [
        meat,
        *as_trim(
            *(
                tube(
                    [(0.1 * math.cos(a), 0.1 * math.sin(a), -0.03), (0.121 * math.cos(a + 0.25), 0.121 * math.sin(a + 0.25), 0.06)],
                    0.007,
                    mat("#F9CDB8", gloss=0.4),
                    seg=5,
                )
                for a in np.linspace(0, 5.2, 6)
            )
        ),
    ],
    (0, 0, 0.17),
    parent=leg,
    reach=0.06,
)
node("left_leg", bone(cream), reach=0.08)
node("right_leg", bone(cream) + frill(), reach=0.08)

# The outlines glow along their rims. The right one wears the frill by which its bone is known.
GLOW = mat("#FFFFFF", flat=True, keywords=["BEAM"], _BeamHollowness=1, _Color="#5FF0CF")
for name in ("left", "right"):
    line = bone(GLOW, swell=0.004) + (frill(GLOW, GLOW) if name == "right" else [])
    node(f"{name}_outline", as_trim(*line))

# Reaches from a dial's knob to the scale around it, where a hand on the knob doesn't hide it.
POINTER = mat("#FFC93F", gloss=0.4, emit=0.35)
node(
    "dial_pointer",
    as_trim(
        tube([(0, 0.05, 0.02), (0, 0.085, 0.028), (0, 0.115, 0.026)], 0.009, POINTER, seg=10),
        plate([(-0.029, 0.106), (0.029, 0.106), (0, 0.156)], 0.014, POINTER, (0, 0, 0.026), (0, 0, 0), b=0.004, cell=9),
    ),
)

# What the pterodactyl is happy with.
node(
    "nest_egg",
    [
        *group(
            [
                lathe(
                    [(0, -0.09), (0.05, -0.08), (0.075, -0.025), (0.066, 0.04), (0.035, 0.085), (0, 0.1)],
                    mat("#FFF1D4", gloss=0.4, emit=0.3, rim=0.5),
                    soft=4,
                    seg=24,
                ),
                *as_trim(
                    *(
                        ball(0.011, mat("#D98E7E", gloss=0.3), (r * math.cos(a), r * math.sin(a), z), scale=(0.8, 0.8, 0.6), seg=8)
                        for r, a, z in (
                            (0.072, 0.5, -0.02),
                            (0.064, -0.1, 0.035),
                            (0.071, -0.7, -0.015),
                            (0.049, 0.6, 0.065),
                            (0.06, 0, -0.06),
                        )
                    )
                ),
            ],
            rot=(0, 76, 0),
            scale=1.3,  # on its side, for those who look up to it
        ),
        glow(0.19, "#FFD27A", (0, 0, 0.02), (180, 0, 0), 0.4),
    ],
    reach=0.03,
)

# What comes out with a burp. It grows by its scale.
puffs = [
    ball(r, mat("#CFE08A", flat=False, emit=0.25, keywords=["SWELL"]), at, seg=12)
    for at, r in (
        ((0, 0, 0), 0.11),
        ((0.1, 0.03, 0.03), 0.08),
        ((-0.1, 0.02, 0.02), 0.085),
        ((0.02, 0.08, 0.06), 0.08),
        ((-0.03, 0.05, -0.07), 0.07),
        ((0.05, -0.04, 0.08), 0.06),
    )
]
for puff in puffs:
    texcoords(puff, lambda p: (0, 1))
node("burp", as_trim(*puffs))

# Lies flat around a dial; the arrow turns about the ring's middle.
ring = node("code_ring", [torus((0, 0, 0.012), 0.165, 0.014, mat("#4C8DFF", gloss=0.7, rim=0.4), n=48)], reach=0.04)
arrow = [
    plate([(-0.028, 0.182), (0, 0.145), (0.028, 0.182)], 0.014, mat(CREAM, gloss=0.4, emit=0.3), (0, 0, 0.028), (0, 0, 0), b=0.004, cell=9)
]
node("code_ring_arrow", arrow, parent=ring, reach=0.03)
for a in range(0, 360, 45):
    q = math.radians(a)
    collider(
        "box", (0.136, 0.03, 0.03), (0.165 * math.cos(q), 0.165 * math.sin(q), 0.012), (0, 0, a + 90), parent=ring, surface="Metal_Light"
    )
save()
