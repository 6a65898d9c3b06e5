"""The projector's slides that are illustrations, rendered to assets/pictures/ceo-office: the popcorn, and the review of the player's work.

They fill the screen, which is 4.8 by 3.47 m, or the round window, which cuts their sides off."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *
from kit.illustrations import *

CORN, GLOVE = ("#FFF8E4", "#FFEDB8", "#FFE09A"), "#8792FF"


def turned(points, x, y, degrees=0, size=1):
    a = math.radians(degrees)
    return [(x + size * (u * math.cos(a) - v * math.sin(a)), y + size * (u * math.sin(a) + v * math.cos(a))) for u, v in points]


def mitten(colour, x, y, degrees=0, size=1.0, cuff="#FFF1D6"):
    fill(
        colour,
        turned(
            smooth_line([(-0.1, 0), (-0.12, 0.16), (-0.03, 0.27), (0.08, 0.24), (0.11, 0.12), (0.1, 0)], 5, closed=True)[::-1],
            x,
            y,
            degrees,
            size,
        ),
    )
    fill(
        colour, turned(smooth_line([(-0.08, 0.04), (-0.19, 0.1), (-0.17, 0.19), (-0.07, 0.15)], 5, closed=True)[::-1], x, y, degrees, size)
    )
    fill(cuff, turned(rrect(0.25, 0.09, 0.04), x, y, degrees, size))


def somebody(x, y, skin, coat, size=1.0, wide=1.0, brows=0, hands=((-0.42, 0.42, 20), (0.42, 0.42, -20)), trim="#FFF1D6"):
    """A skittle whose hem is at y. Its crown is at y + 1.36 * size."""

    def at(u, v):
        return x + u * size, y + v * size

    blob(
        coat,
        *(at(u * wide, v) for u, v in ((-0.3, 0.0), (-0.32, 0.25), (-0.2, 0.72), (0, 0.8), (0.2, 0.72), (0.32, 0.25), (0.3, 0), (0, -0.03)))
    )
    blob(
        skin,
        *(
            at(u * (1 + wide) / 2, v)
            for u, v in ((-0.17, 0.78), (-0.25, 1.0), (-0.2, 1.28), (0, 1.37), (0.2, 1.28), (0.25, 1.0), (0.17, 0.78), (0, 0.74))
        )
    )
    box(trim, *at(0, 0.77), 0.42 * size * (1 + wide) / 2, 0.09 * size, 0.045 * size)
    for k in (0.2, 0.38, 0.56):
        oval(trim, *at(0, k), 0.05 * size)
    for side in (-1, 1):
        oval(EYE, *at(side * 0.09, 1.07), 0.065 * size, 0.1 * size)
        oval("#FFFFFF", *at(side * 0.09 + 0.012, 1.09), 0.022 * size)
        fill(EYE, turned(rrect(0.09, 0.02, 0.01), *at(side * 0.1, 1.165), -side * brows, size))
    oval(NOSE, *at(0, 1.0), 0.085 * size, 0.07 * size)
    blob(EYE, *(at(u, v) for u, v in ((-0.08, 0.93), (0, 0.9), (0.08, 0.93), (0, 0.875))))
    for u, v, turn in hands:
        mitten(skin, *at(u * wide**0.5, v), turn, 0.62 * size, trim)


def popped(x, y, size, turn=0):
    c, s = size * math.cos(turn), size * math.sin(turn)
    for k, (u, v, width) in enumerate(((-0.09, 0.02, 0.2), (0.08, 0.06, 0.19), (0, -0.08, 0.2), (0.01, 0.1, 0.16))):
        oval(CORN[k % 3], x + u * c - v * s, y + u * s + v * c, width * size)
    oval("#E0A84E", x, y, 0.05 * size)


def popcorn():
    """A large bucket of it, to lure Perk."""
    box("#E8503E", 0, 0, 4.4, 3.2)
    rays("#F2703F", 0, 0.1, 14)
    for r, colour in ((2.7, "#F78E42"), (2.15, "#FBB04E"), (1.6, "#FFD06A")):
        oval(colour, 0, 0.25, r * 1.15, r)
    rnd = random.Random(4)
    for row, (count, y, wide) in enumerate(((4, 1.02, 0.8), (6, 0.82, 1.3), (7, 0.6, 1.65), (8, 0.38, 1.8), (8, 0.2, 1.75))):
        for i in range(count):
            popped((i / (count - 1) - 0.5) * wide + rnd.uniform(-0.04, 0.04), y + rnd.uniform(-0.04, 0.04), 1.35, rnd.uniform(0, 6))
    n = 9
    top, low, high, foot = 0.86, 0.62, 0.16, -1.36
    for i in range(n):
        a, b = -1 + 2 * i / n, -1 + 2 * (i + 1) / n
        fill(
            ("#D8303E", "#FFF8EA")[i % 2],
            [
                (a * low, foot - 0.06 * (1 - a * a)),
                (b * low, foot - 0.06 * (1 - b * b)),
                (b * top, high - 0.06 * (1 - b * b)),
                (a * top, high - 0.06 * (1 - a * a)),
            ],
        )
    oval("#FFC93A", 0, -0.62, 0.74)
    oval("#FFF3C4", 0, -0.62, 0.6)
    popped(0, -0.62, 1.5, 0.4)
    for x, y, turn in (
        (-1.5, 0.9, 0),
        (-1.25, -0.1, 1),
        (1.45, 0.95, 2),
        (1.3, 0.15, 3),
        (-1.75, 0.3, 4),
        (1.78, -0.45, 5),
        (-1.6, -0.85, 2),
        (0.95, 1.25, 1),
        (-0.85, 1.3, 3),
    ):
        popped(x, y, 1.25, turn)
        for k in (-1, 1):
            fill(
                "#FFF3C4",
                turned(
                    [(0.16 * k - 0.01, -0.26), (0.16 * k + 0.01, -0.26), (0.16 * k + 0.016, -0.4), (0.16 * k - 0.016, -0.4)],
                    x,
                    y,
                    math.degrees(math.atan2(y, x)) - 90,
                ),
            )


def review_wall():
    """The player's car, in the classroom's wall."""
    box("#F3DEC6", 0, 0, 4.4, 3.2)
    for i in range(12):
        box("#7FA396", -2.05 + 0.373 * i, -0.75, 0.34, 1.3, 0.12)
    box("#FFF8EA", 0, -0.07, 4.4, 0.1, 0.05)
    box("#B9685C", 0, -1.42, 4.4, 0.4)
    jagged = [
        (1.32 * math.cos(a) * (1 + 0.13 * (-1) ** k), -0.2 + 1.16 * math.sin(a) * (1 + 0.13 * (-1) ** k))
        for k, a in enumerate(np.linspace(0, math.tau, 26, endpoint=False))
    ]
    fill("#4A3450", [(x, max(y, -1.3)) for x, y in jagged])
    fill("#FFC88A", [(x * 0.82, max(-0.2 + (y + 0.2) * 0.82, -1.24)) for x, y in jagged])
    for x, y, turn in ((-1.72, 0.95, 20), (1.6, 1.05, -30), (-1.85, -0.5, 60), (1.8, -0.35, 10), (-1.35, 1.28, 80), (1.2, 1.3, 45)):
        fill("#E4CDB2", turned(rrect(0.22, 0.16, 0.03), x, y, turn))
    oval("#8FB7C9", 0, -0.2, 1.6, 0.9)  # the car's roof and windscreen
    blob("#CFEBF2", (-0.62, -0.2), (-0.48, 0.12), (0, 0.2), (0.48, 0.12), (0.62, -0.2), (0, -0.26))
    blob("#8FB7C9", (-0.95, -0.42), (-0.9, -0.2), (0, -0.12), (0.9, -0.2), (0.95, -0.42), (0.95, -0.95), (0, -1.05), (-0.95, -0.95))
    for s in (-1, 1):
        oval("#FFF3C4", s * 0.66, -0.5, 0.34)
        oval("#FFFFFF", s * 0.66 - 0.03, -0.46, 0.2)
        box("#2A2F4F", s * 0.66, -1.12, 0.3, 0.36, 0.1)
        mitten(GLOVE, s * 0.2, -0.17, s * -14, 0.8)
    box("#E9EDF0", 0, -0.92, 2.0, 0.16, 0.08)
    for x in np.linspace(-0.28, 0.28, 5):
        box("#5F8397", x, -0.62, 0.07, 0.3, 0.035)
    oval("#F8EEDC", -1.15, -1.2, 0.7, 0.4)
    oval("#F8EEDC", 1.2, -1.22, 0.8, 0.42)
    oval("#FFFFFF", -0.85, -1.3, 0.5, 0.3)
    oval("#FFFFFF", 0.9, -1.32, 0.5, 0.28)


def review_counter():
    """The snack bar's customers."""
    box("#F3E3C8", 0, 0, 4.4, 3.2)
    box("#7FA396", 0, -0.3, 4.4, 1.6)
    for x, skin, coat, wide, brows in (
        (-1.35, "#F0A98C", "#4F8A7B", 1.25, -14),
        (-0.45, "#B7D66B", "#6A4A6E", 0.95, 10),
        (0.45, "#F2B8A0", "#F0B65A", 1.1, 14),
        (1.35, "#79B4DB", "#D98E7E", 0.9, 4),
    ):
        somebody(x, -0.95, skin, coat, 1.18, wide, brows, hands=((-0.38, 0.9, 20), (0.38, 0.9, -20)))
    blob("#3A2F3F", (-0.58, 0.62), (-0.5, 0.86), (-0.34, 0.95), (-0.38, 0.78), (-0.28, 0.62))
    for k in (-1, 0, 1):
        box("#E9B06A", -1.35 + 0.13 * k, 0.76, 0.09, 0.2, 0.03)
    blob("#C9505E", (0.2, 0.6), (0.3, 0.84), (0.45, 0.95), (0.6, 0.84), (0.7, 0.6))
    oval("#FFF1D6", 0.45, 0.97, 0.12)
    box("#39477F", 1.35, 0.67, 0.5, 0.13, 0.05)
    box("#FFF8EA", 1.35, 0.77, 0.44, 0.13, 0.06)
    box("#8A4E41", 0, -1.25, 4.4, 0.75)
    box("#C98A5A", 0, -0.86, 4.4, 0.16, 0.06)
    for x, colour in ((-0.9, "#E8618C"), (0.05, "#5DB9E3"), (0.95, "#8FD14F")):
        blob(colour, (x - 0.12, -0.5), (x, -0.32), (x + 0.12, -0.5))
        fill("#FFF8EA", [(x - 0.1, -0.8), (x + 0.1, -0.8), (x + 0.14, -0.5), (x - 0.14, -0.5)])
        fill(colour, [(x - 0.115, -0.7), (x + 0.115, -0.7), (x + 0.125, -0.6), (x - 0.125, -0.6)])
    mitten(GLOVE, -0.45, -0.92, 14, 1.35)
    mitten(GLOVE, 0.5, -0.92, -14, 1.35)
    for i in range(11):
        x = -2.2 + 0.4 * i
        colour = ("#D98E7E", "#FFF1D6")[i % 2]
        box(colour, x + 0.2, 1.35, 0.4, 0.5)
        oval(colour, x + 0.2, 1.1, 0.4, 0.34)


def review_dance():
    """The mummy dances with the player."""
    box("#3A2458", 0, 0, 4.4, 3.2)
    for s in (-1, 1):
        for k, colour in enumerate(("#5A3A80", "#6E4A94")):
            fill(
                colour,
                [(s * (1.5 - 0.9 * k), 1.6), (s * (1.8 - 0.9 * k), 1.6), (s * (0.9 - 1.4 * k), -1.1), (s * (-0.3 - 1.4 * k), -1.1)][::s],
            )
    for row, (y0, y1) in enumerate(((-1.55, -1.12), (-1.12, -0.82), (-0.82, -0.62))):
        for i in range(-4, 4):
            a, b = (1 + 0.9 * (y + 1.55) * -1 for y in (y0, y1))
            fill(
                ("#F0B65A", "#D8607A", "#4FA8A0", "#8A6FC0")[(i + 2 * row) % 4],
                [(i * 0.62 * a, y0), ((i + 1) * 0.62 * a, y0), ((i + 1) * 0.62 * b, y1), (i * 0.62 * b, y1)],
            )
    somebody(0, -1.0, "#8FBFB4", "#F6EAD2", 1.42, 0.9, 12, hands=((-0.5, 1.12, 30), (0.52, 0.62, -80)), trim="#E4C98F")
    for z, tilt in ((-0.72, 0.05), (-0.45, -0.05), (-0.18, 0.05), (0.08, -0.04)):
        w = 0.37 - 0.12 * (z + 0.72)
        fill("#D9BE8C", [(-w, z - tilt), (w, z + tilt), (w, z + tilt + 0.045), (-w, z - tilt + 0.045)])
    for z, tilt in ((0.72, 0.03), (0.83, -0.03)):
        fill("#F6EAD2", [(-0.32, z - tilt), (0.32, z + tilt), (0.29, z + tilt + 0.09), (-0.29, z - tilt + 0.09)])
    blob("#F6EAD2", (0.3, -0.9), (0.62, -1.0), (0.95, -0.86), (1.2, -0.98), (1.2, -1.05), (0.93, -0.95), (0.62, -1.08), (0.3, -0.98))
    mitten(GLOVE, -1.25, -0.05, 30, 1.75)  # the player's, doing the same
    mitten(GLOVE, 1.4, -0.78, -80, 1.75)
    for x, y, s in ((-1.6, 1.0, 1), (1.55, 0.95, 1.2), (-0.85, 1.18, 0.8), (1.0, 0.35, 0.8)):
        oval("#FFD06A", x, y, 0.17 * s, 0.13 * s)
        fill("#FFD06A", [(x + 0.05 * s, y), (x + 0.085 * s, y), (x + 0.085 * s, y + 0.34 * s), (x + 0.05 * s, y + 0.34 * s)])
        fill(
            "#FFD06A",
            [(x + 0.05 * s, y + 0.34 * s), (x + 0.2 * s, y + 0.22 * s), (x + 0.2 * s, y + 0.29 * s), (x + 0.085 * s, y + 0.39 * s)],
        )


def review_queen():
    """The queen in the red shoe that the player brought."""
    box("#F4C45A", 0, 0, 4.4, 3.2)
    for i in range(-4, 5):
        for k in range(-3, 4):
            x, y = i * 0.56, k * 0.647 + 0.323 * (i % 2)
            fill("#E9A83A", [(x + 0.34 * math.cos(a), y + 0.34 * math.sin(a)) for a in np.linspace(0, math.tau, 7)[:-1]])
            fill("#F6B94A", [(x + 0.28 * math.cos(a), y + 0.28 * math.sin(a)) for a in np.linspace(0, math.tau, 7)[:-1]])
    oval("#8C4C6E", 0, -1.5, 3.4, 0.8)
    for s in (-1, 1):
        fill("#FFF8EA", turned([(u * 0.95, v * 0.5) for u, v in circle(1)], s * 0.95 - 0.25, 0.28, s * 24))
    oval("#FFC02E", -0.25, -0.25, 1.7, 2.0)
    for y, w in ((-0.3, 1.56), (-0.68, 1.4)):
        blob(
            EYE,
            (-0.25 - w / 2, y + 0.1),
            (-0.25, y),
            (-0.25 + w / 2, y + 0.1),
            (-0.25 + w / 2 - 0.03, y - 0.1),
            (-0.25, y - 0.2),
            (-0.25 - w / 2 + 0.03, y - 0.1),
        )
    oval("#FFD35A", -0.25, 0.55, 1.15, 1.05)
    eyes(-0.25, 0.58)
    oval(NOSE, -0.25, 0.38, 0.16, 0.12)
    blob(EYE, (-0.45, 0.26), (-0.25, 0.18), (-0.05, 0.26), (-0.25, 0.12))
    fill("#E8503E", [(-0.62, 0.96), (0.12, 0.96), (0.2, 1.34), (-0.02, 1.14), (-0.25, 1.4), (-0.48, 1.14), (-0.7, 1.34)])
    for x in (-0.7, -0.25, 0.2):
        oval("#FFF3C4", x, 1.36 + 0.05 * (x == -0.25), 0.1)
    # One large foot, in one red shoe.
    blob("#FFC02E", (0.3, -0.95), (0.55, -0.6), (0.95, -0.62), (1.1, -0.85), (0.9, -1.0), (0.5, -1.1))
    blob(
        "#E23B3B",
        (0.72, -0.78),
        (0.98, -0.7),
        (1.2, -0.92),
        (1.62, -1.02),
        (1.8, -1.2),
        (1.7, -1.32),
        (1.2, -1.3),
        (0.95, -1.08),
        (0.8, -1.06),
    )
    fill("#8E1F2E", [(0.76, -1.0), (0.93, -1.04), (0.9, -1.38), (0.8, -1.38)])
    oval("#FFF3C4", 1.42, -1.1, 0.2, 0.08)
    for x, y in ((1.35, -0.45), (1.75, -0.72), (1.15, -0.3)):
        fill(
            "#FFFFFF",
            [
                (
                    x + (0.13 if k % 2 == 0 else 0.04) * math.sin(k * math.pi / 4),
                    y + (0.13 if k % 2 == 0 else 0.04) * math.cos(k * math.pi / 4),
                )
                for k in range(8)
            ][::-1],
        )
    mitten(GLOVE, 1.45, -1.62, -8, 1.5)


def review_team():
    """Bud, Karen, Tammy, the CEO and Perk."""
    box("#2E1A5C", 0, 0, 4.4, 3.2)
    for r, colour in ((2.9, "#43267A"), (2.35, "#5F3494"), (1.8, "#8A4AA8")):
        oval(colour, 0, 0.1, r * 1.3, r)
    for i in range(16):
        a = i * 2.4
        fill("#FFF6E2", turned(rrect(0.16, 0.22, 0.01), 1.95 * math.cos(a), 0.25 + 1.15 * math.sin(a), 37 * i))
    somebody(-1.45, -1.28, "#84D07A", "#D9655A", 1.12, 1.35, 14, hands=((-0.42, 0.95, 20), (0.4, 0.5, -30)))
    blob(
        "#FFDF4A",
        (-1.7, 0.12),
        (-1.45, 0.3),
        (-1.2, 0.12),
        (-1.22, 0.36),
        (-1.34, 0.62),
        (-1.2, 0.82),
        (-1.02, 0.74),
        (-1.1, 0.95),
        (-1.36, 0.96),
        (-1.55, 0.7),
        (-1.62, 0.4),
    )
    somebody(1.5, -1.28, "#F3B9B4", "#CFE2BF", 1.25, 0.78, -2, hands=((-0.42, 0.5, 30), (0.5, 1.1, -14)), trim="#4E7F63")
    for k, w in enumerate((0.5, 0.36, 0.28, 0.2)):
        box("#4A2F55", 1.5, 0.42 + 0.13 * k, w, 0.16, 0.08)
    fill("#F2B93B", turned(rrect(0.62, 0.05, 0.01), 1.5, 0.68, 20))
    somebody(0.68, -1.28, "#79B4DB", "#8A5A83", 1.16, 1, 6, hands=((-0.36, 0.62, 30), (0.38, 0.6, -30)))
    for s in (-1, 1):
        oval("#B5583E", 0.68 + s * 0.3, -0.02, 0.22)
    blob("#B5583E", (0.4, 0.1), (0.68, 0.36), (0.96, 0.1), (0.68, 0.2))
    blob("#EBC46C", (0.1, 0.2), (0.45, 0.26), (0.5, 0.5), (0.68, 0.55), (0.86, 0.5), (0.91, 0.26), (1.26, 0.2), (0.68, 0.13))
    somebody(-0.42, -1.28, "#F2B8A0", "#8E2F3C", 0.98, 1.15, 12, hands=((-0.42, 0.92, 20), (0.42, 0.92, -20)))
    for s in (-1, 1):
        blob(
            "#5B3A3A",
            (-0.42, -0.36),
            (-0.42 + s * 0.14, -0.33),
            (-0.42 + s * 0.3, -0.36),
            (-0.42 + s * 0.34, -0.22),
            (-0.42 + s * 0.26, -0.42),
            (-0.42 + s * 0.1, -0.43),
        )
    box("#343A63", -0.42, 0.3, 0.42, 0.62, 0.05)
    box("#E9B23C", -0.42, 0.1, 0.42, 0.1)
    box("#343A63", -0.42, 0.03, 0.74, 0.08, 0.04)
    # Perk, in a bucket of his own.
    blob("#8E4F8E", (-0.02, -1.0), (-0.08, -0.72), (0.12, -0.5), (0.32, -0.72), (0.26, -1.0))
    blob("#8E4F8E", (0.08, -0.55), (0.1, -0.36), (0.25, -0.32), (0.28, -0.42), (0.18, -0.42), (0.16, -0.55))
    for s in (-1, 1):
        oval("#FFFFFF", 0.12 + s * 0.075, -0.74, 0.1, 0.12)
        oval(EYE, 0.12 + s * 0.07, -0.74, 0.055, 0.075)
    for i in range(6):
        popped(-0.1 + 0.09 * i, -0.97 + 0.03 * (i % 2), 0.62, i)
    for i in range(5):
        a, b = -0.2 + 0.08 * i, -0.12 + 0.08 * i
        fill(
            ("#D8303E", "#FFF8EA")[i % 2],
            [(0.12 + a * 0.8, -1.34), (0.12 + b * 0.8, -1.34), (0.12 + b * 1.25, -0.98), (0.12 + a * 1.25, -0.98)],
        )


for slide in (popcorn, review_wall, review_counter, review_dance, review_queen, review_team):
    save_picture(slide, "ceo-office", 664, 480)
