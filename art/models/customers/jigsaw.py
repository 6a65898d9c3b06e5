"""A jigsaw on an easel, with three holes, their pieces, a peg and a dish of butter. The player looks at it along +Y.

A piece lies flat around its origin. The nodes called *_picture have the picture's coordinates, and get their material in the game."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
COLUMNS, ROWS, CELL, THICK = 4, 3, 0.105, 0.012
WIDTH, HEIGHT = COLUMNS * CELL, ROWS * CELL
MISSING = {"piece_1": (0, 2), "piece_2": (1, 1), "piece_3": (3, 1)}  # column and row, from the lower left
SLOPE, FACE = 52, Vector((0, 0.01, 0.16))  # of the board: degrees from lying flat, and its middle
DISH, PEG = Vector((-0.335, -0.05, 0)), Vector((0.31, -0.09, 0))
WOOD, CARD, CHINA = mat("#6B4468", gloss=0.4), mat("#F2DDB0", gloss=0.3, rim=0.3), mat("#FFF9EC", gloss=0.8)
KNOB = smooth_line([(0.36, 0), (0.43, 0.03), (0.385, 0.15), (0.5, 0.235), (0.615, 0.15), (0.57, 0.03), (0.64, 0)], 3)


def on_face(x, y, out=0.0):
    return FACE + Euler((math.radians(SLOPE), 0, 0)).to_matrix() @ Vector((x, y, out))


def centre(column, row):
    return Vector(((column + 0.5) * CELL - WIDTH / 2, (row + 0.5) * CELL - HEIGHT / 2))


def outline(column, row, inset):
    """Knobs and sockets alternate like the squares of a chessboard."""
    corners, points = [Vector(c) * CELL / 2 for c in ((-1, -1), (1, -1), (1, 1), (-1, 1))], []
    for side, is_border in enumerate((row == 0, column == COLUMNS - 1, row == ROWS - 1, column == 0)):
        start, along = corners[side], corners[(side + 1) % 4] - corners[side]
        out = Vector((along.y, -along.x)) * (-1) ** (column + row + side)
        points += [start] + ([] if is_border else [start + along * t + out * h for t, h in KNOB])
    normals = [
        ((q - points[i - 1]).normalized() + (points[(i + 1) % len(points)] - q).normalized()).normalized() for i, q in enumerate(points)
    ]
    return [tuple(q + Vector((-n.y, n.x)) * inset) for q, n in zip(points, normals)]


def card(cell):
    return plate(outline(*cell, -0.0002), THICK, CARD, rot=(0, 0, 0), b=0.001, cell=9)


def picture(cell):
    middle = centre(*cell)
    face = cutout(outline(*cell, 0.0016), mat("#FFFFFF"), (0, 0, THICK / 2 + 0.0006), (0, 0, 0))
    return texcoords(face, [((middle.x + v.co.x) / WIDTH + 0.5, (middle.y + v.co.y) / HEIGHT + 0.5) for v in face.data.vertices])


def laid(make):
    return [
        group([make(cell)], on_face(*centre(*cell), THICK / 2), (SLOPE, 0, 0))[0]
        for cell in np.ndindex(COLUMNS, ROWS)
        if cell not in MISSING.values()
    ]


frame = group(
    [
        plate(
            rrect(WIDTH + 0.05, HEIGHT + 0.05, 0.025),
            0.03,
            WOOD,
            (0, 0, 0.001),
            (0, 0, 0),
            b=0.008,
            hole=rrect(WIDTH - 0.002, HEIGHT - 0.002, 0.002)[::-1],
            cell=9,
        ),
        rbox((WIDTH + 0.02, HEIGHT + 0.02, 0.012), mat("#3A3552"), (0, 0, -0.006), r=0.004, step=0.04),
        rbox((WIDTH + 0.02, HEIGHT + 0.02, 0.006), mat("#7FA396"), (0, 0, -0.014), r=0.003, step=0.06),
    ],
    FACE,
    (SLOPE, 0, 0),
)
stand = [
    rbox((0.72, 0.05, 0.018), WOOD, (-0.03, -0.1, 0.009), r=0.008, step=0.06),
    *(tube([on_face(x, 0.1, -0.02), (x, 0.15, 0.01)], 0.009, WOOD, seg=8) for x in (-0.15, 0.15)),
    rbox((0.2, 0.13, 0.016), CHINA, DISH + Vector((0, 0, 0.014)), r=0.008, step=0.03),
    disc(0.05, 0.02, WOOD, PEG, seg=20),
    tube([PEG + Vector((0, 0.03, 0.01)), PEG + Vector((0, 0.05, 0.1))], 0.008, mat(BRASS, gloss=0.9, metal=1), seg=8),
]
board = node("jigsaw", frame + stand + laid(card), reach=0.05)
node("jigsaw_picture", laid(picture), parent=board)
collider("box", (WIDTH + 0.05, HEIGHT + 0.05, 0.024), on_face(0, 0, -0.004), (SLOPE, 0, 0), parent=board, surface="Wood")

block = spot("jigsaw_butter", DISH + Vector((0, 0, 0.022)), parent=board)
node(
    "jigsaw_butter_stick",
    [rbox((0.17, 0.09, 0.085), mat("#F6E29E", gloss=0.6, rim=0.2), (0, 0, 0.0425), r=0.016, seg=3, step=0.04)],
    parent=block,
    reach=0.01,
)
collider("box", (0.18, 0.11, 0.085), (0, 0, 0.0425), parent=block, surface="Goop")
spot("piece_1_start", PEG + Vector((0, 0.015, 0.085)), (68, 0, 0), parent=board)
spot("piece_2_start", DISH + Vector((-0.042, -0.012, 0.115)), (72, -20, 0), parent=board)
spot("piece_3_start", DISH + Vector((0.044, 0.018, 0.105)), (78, 24, 0), parent=board)

# The freed pieces lie aslant at the frame's foot, sideways, so that they leave the picture clear.
spot("piece_2_ledge", (-0.11, -0.16, 0.033), (0, -25, 85), parent=board)
spot("piece_3_ledge", (0.08, -0.16, 0.033), (0, 25, -84), parent=board)

for name, cell in MISSING.items():
    spot(f"{name}_slot", on_face(*centre(*cell), THICK / 2), (SLOPE, 0, 0), parent=board)
    piece = node(name, [card(cell)], reach=0.005)
    node(f"{name}_picture", [picture(cell)], parent=piece)
    collider("box", (CELL, CELL, 0.018), parent=piece, surface="Cardboard")
save()
