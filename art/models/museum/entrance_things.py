"""What one carries about in the museum's lobby and hall: the spoon, the tickets, the clerk's key."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
STEEL, INKY = mat("#DCE6EE", gloss=1, metal=0.6, rim=0.4), mat(INK, flat=True)


def spoon():
    """Lies flat, its bowl ahead."""
    bowl = lathe(
        [(0, -0.012), (0.014, -0.011), (0.024, -0.004), (0.027, 0.003), (0.0255, 0.004), (0.021, -0.001), (0.012, -0.007), (0, -0.008)],
        STEEL,
        (0, 0.07, 0.004),
        soft=2,
        seg=20,
    )
    bowl.data.transform(Matrix.Diagonal((1, 1.35, 1, 1)))
    handle = tube(
        [(0, 0.04, 0.004), (0, 0.01, 0.010), (0, -0.05, 0.008), (0, -0.105, 0.004)], lambda t: 0.0042 + 0.003 * t * t, STEEL, seg=8
    )
    parts = [bowl, handle, ball(0.011, STEEL, (0, -0.108, 0.004), scale=(1, 1, 0.5), seg=10)]
    made = node("spoon", group(parts, scale=1.5))
    collider("box", (0.08, 0.315, 0.03), (0, -0.015, 0.006), parent=made, surface="Metal_Light")


def ticket(name, paper, edge, mark):
    """A card that is fed edge first: it lies flat, and points ahead out of the slot."""
    w, ln, bite = 0.085, 0.17, 0.0065
    line = rrect(w, ln, 0.012, 3)
    # Halfway along each side there is a notch, as far as the frame.
    notch = [(w / 2 - bite * math.cos(a), bite * math.sin(a)) for a in np.linspace(-math.pi / 2, math.pi / 2, 7)]
    half = len(line) // 2
    notched = [*line[:half], *((-x, -y) for x, y in notch), *line[half:], *notch]
    card = plate(notched, 0.007, mat(paper, gloss=0.5, rim=0.35), rot=(0, 0, 0), b=0.0015, cell=9)
    trim = [
        plate(
            [(x * 0.84, y * 0.9) for x, y in line],
            0.0078,
            mat(edge, gloss=0.4),
            rot=(0, 0, 0),
            b=0.001,
            cell=9,
            hole=[(x * 0.78, y * 0.865) for x, y in line][::-1],
        )
    ]
    for side in (1, -1):
        face = [
            cutout(mark, INKY, (0, 0, 0.0043), (0, 0, 0)),
            cutout(rrect(0.05, 0.007, 0.003), INKY, (0, -0.052, 0.0043), (0, 0, 0)),
            cutout(rrect(0.036, 0.007, 0.003), INKY, (0, -0.064, 0.0043), (0, 0, 0)),
        ]
        trim += group(face, rot=(0, 0 if side > 0 else 180, 0))
    made = node(name, [card, *as_trim(*trim)])
    collider("box", (w, ln, 0.016), parent=made, surface="Cardboard")


def cabinet_key():
    """Plum, like the lock that it opens. Its tip is ahead, and its bow has a tag like the one on the lock."""
    plum, steel = mat("#8A4A83", gloss=0.85, rim=0.4), mat(BRASS, gloss=1, metal=1)
    bow = [torus((x, y, 0), 0.015, 0.0062, plum, "z", 18) for x, y in ((-0.016, -0.05), (0.016, -0.05), (0, -0.073))]
    parts = bow + [
        tube([(0, -0.086, 0), (0, -0.1, 0)], 0.003, steel, seg=5),
        tube([(0, -0.04, 0), (0, 0.06, 0)], 0.0062, plum, seg=8),
        rbox((0.022, 0.011, 0.008), plum, (0.013, 0.052, 0), r=0.003),
        rbox((0.017, 0.009, 0.008), plum, (0.011, 0.034, 0), r=0.003),
        torus((0, -0.03, 0), 0.008, 0.003, steel, "y", 12),
    ]
    # Legible from both sides, and upright where the key hangs with its bow down.
    for side in (0, 180):
        parts += group(tag(0.07), (0, -0.12, 0), (90, side, 0))
    made = node("cabinet_key", parts)
    collider("box", (0.06, 0.2, 0.02), (0, -0.032, 0), parent=made, surface="Metal_Light")


# Two knobs at each end, counter-clockwise from the upper right one.
BONE = [
    (x + 0.011 * math.cos(math.radians(a)), y + 0.011 * math.sin(math.radians(a)))
    for x, y, start in ((0.009, 0.03, -110), (-0.009, 0.03, 35), (-0.009, -0.03, 70), (0.009, -0.03, 215))
    for a in np.linspace(start, start + 255, 11)
]
MUMMY = [
    (0.0, 0.036),
    (0.011, 0.034),
    (0.013, 0.012),
    (0.018, 0.008),
    (0.015, -0.03),
    (-0.015, -0.03),
    (-0.018, 0.008),
    (-0.013, 0.012),
    (-0.011, 0.034),
]

spoon()
ticket("green_ticket", "#7CCB8E", "#EAF6DC", [(x, y + 0.012) for x, y in BONE])
ticket("gold_ticket", "#F0C04E", "#FFF3CF", [(x, y + 0.012) for x, y in MUMMY[::-1]])
cabinet_key()
save()
