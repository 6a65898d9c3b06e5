"""The bathroom: a drum whose axis is the Y axis, with the elevator's doors at y = 0. It is modelled as it stands with the sink down.

Each deck is built upright, with its floor at z = 0, and then turned to its place: on_deck() does that for what is fixed, and the
empties deck_0 to deck_3 are the parents of what moves.
"""
import random, sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
random.seed(11)
SINK, TUB, WINDOW, TOILET = range(4)
APOTHEM, HALF, LENGTH = 2.2, 1.2, 4.4  # of a deck: its distance from the axis, half its width, and how far the room reaches
RADIUS = math.hypot(APOTHEM, HALF)
END_RADIUS, END_DEPTH = 1.12, 0.6  # of the round end that the tiles narrow to
BORDERS = "#2F8090", "#BE5F52", "#CF7F2A", "#458A5C"  # along the edges of each deck
TILES = "#62B0BF", "#E08D7E", "#F5BF6C", "#7CBB86"
FLOORS = "#4199A8", "#D07668", "#EFA148", "#5AA374"  # deeper than the walls
# By night the same four colours, more saturated: the dim light takes some of that. The deck of the toilet is cool, for the nest to be the
# one warm thing there.
NIGHT_BORDERS = "#2E93A4", "#E0695A", "#D67A1E", "#1F7F92"
NIGHT_TILES = "#6CC9D6", "#FF7454", "#FFBE58", "#3CA6B0"
NIGHT_FLOORS = "#4AB4C4", "#F27E68", "#F29E36", "#309CA4"
# The rings of the round end, by day and by night, and how much they glow.
ROUND_END = ("#F6C9A0", "#D9826E", 0.36), ("#FFE9C4", "#F0A78C", 0.48), ("#FBD9AE", "#E6937C", 0.42)
END_FRAME, SPLASHBACK = mat(BRASS, gloss=0.85, metal=1), mat("#3B3263", gloss=0.4)  # dark, so that the tap and its stream stand out
PORCELAIN, BRASSY = mat("#FBF8F0", gloss=0.8, rim=0.2), mat(BRASS, gloss=0.9, metal=1)
KNOB, SOCKET, CORAL, TEAL, ROSE = (
    for_hands(),
    mat(INK, gloss=0.45),
    mat("#E4695A", gloss=0.5),
    mat("#2F8F93", gloss=0.6, rim=0.2),
    mat("#E9BBAA", gloss=0.3),
)
SEAT = mat("#D8436B", gloss=0.5, rim=0.2)  # the strongest colour on the deck of the toilet
PINK, WOOD = mat("#FF4FA0", gloss=0.6), mat("#C99A6B", gloss=0.25)
FACING = (90, 0, 0)  # turns a part's +Z towards -Y
BOILER = 0.57, 2.72  # where it stands on the deck of the tub
MATCH_TABLE, SCALES, SCALES_YAW = (0.9, 1.95), (-0.78, 1.08), -24
CABINET = -1.04, 1.74  # clear of the cistern and its open lid, which come in from the next deck
STOOL, PAPER = (-0.1, 3.2), (0.28, 3.46)  # close to the toilet
TOILET_MAT = 0.26, 3.02
SOAP = 3.05  # along the slope
TAP = 0.31  # from the spout to each lever: a hand that waits between them is in sight


def turn(deck, at=(0, 0, 0)):
    """Where a point of an upright deck lies in the drum."""
    return Matrix.Rotation(math.radians(-90 * deck), 4, "Y") @ Vector((at[0], at[1], at[2] - APOTHEM))


def on_deck(deck, parts):
    return group(group(parts, (0, 0, -APOTHEM)), rot=(0, -90 * deck, 0))


def on_slope(deck, y, parts):
    """Moves what was built on z = 0 to the tiles between a deck and the next one, half-way up."""
    return on_deck(deck, group(parts, *slope_pose(y)))


def slope_pose(y):
    """Place and rotation of the middle of the slope at a deck's +X side, in the deck's space."""
    r = (RADIUS - 0.005) * math.sqrt(0.5)
    return (r, y, APOTHEM - r), (0, -45, 0)


def solid(deck, kind, shape, at=(0, 0, 0), rot=(0, 0, 0), surface="Stone"):
    on_deck(deck, [collider(kind, shape, at, rot, surface=surface)])


def rim(inset=0.0, n=6):
    """The drum's cross-section, from deck to deck: four flats, joined by arcs."""
    line = []
    for deck in range(4):
        corner = math.atan2(APOTHEM, HALF)
        points = [(-HALF, -APOTHEM)] + [
            (RADIUS * math.cos(a), RADIUS * math.sin(a)) for a in np.linspace(-corner, corner - math.pi / 2, n + 1)
        ]
        line += [(q.x, q.z) for q in (Matrix.Rotation(math.radians(-90 * deck), 4, "Y") @ Vector((x, 0, z)) for x, z in points)][:-1]
    return [(x * (1 - inset / APOTHEM), z * (1 - inset / APOTHEM)) for x, z in line]


def vessel(w, d, h, r, wall, outside, inside):
    """An open box like a pebble: one skin from under its foot up to the rim, another one down to its floor. It stands on z = 0."""

    def skin(rings, material):
        return loft([[(x, y, z) for x, y in rrect(w - 2 * i, d - 2 * i, max(r - i, 0.01), 6)] for i, z in rings], material)

    foot, lip, middle = min(r, 0.07), wall / 2, min(w, d) / 2 - 0.002
    bend = [(foot * (1 - math.sin(a)), foot * (1 - math.cos(a))) for a in np.linspace(0, math.pi / 2, 5)]
    rim = [(lip * (1 - math.cos(a)), h - lip + lip * math.sin(a)) for a in np.linspace(0, math.pi, 5)]
    floor = [(wall + 0.6 * i, wall + 0.6 * z) for i, z in reversed(bend)]
    return [skin([(middle, 0), *bend, *rim], outside), skin([rim[-1], *floor, (middle, wall)], inside)]


# ---- the ring of tiles

EDGE = []  # its corners, (x, z), from the sink's deck on


def tinted(colour, towards, share):
    """A colour on its way to another one."""
    a, b = ([int(c[i : i + 2], 16) for i in (1, 3, 5)] for c in (colour, towards))
    return "#" + "".join(f"{round(u + (v - u) * share):02X}" for u, v in zip(a, b))


def pale(colour):
    """Of every second tile. Near to its neighbours', so that porcelain is the brightest thing in the room, and loose things stand out."""
    return tinted(colour, "#FFFFFF", 0.13)


def foam(tiles):
    """Of the lightest small tiles on a deck."""
    return tinted(tiles, "#FFF3D6", 0.62)


def glazed(colour):
    return mat(colour, gloss=0.36, rim=0.08)


def glazed_by_night(colour):
    """Hardly shines: what it would reflect is the room's violet dark, which turns coral into mauve."""
    return mat(colour, gloss=0.1)


def split_walls(room):
    """Takes the tiles and what is large out of the baked room: one node for the day, and one in other colours for the night."""
    by_night = {mat(day, emit=emit): mat(night, emit=emit) for day, night, emit in ROUND_END}
    for day, night in ((BORDERS, NIGHT_BORDERS), (TILES, NIGHT_TILES), (FLOORS, NIGHT_FLOORS)):
        for a, b, border in zip(day, night, NIGHT_BORDERS):
            by_night |= {glazed(a): glazed_by_night(b), glazed(pale(a)): glazed_by_night(tinted(b, border, 0.25))}
    by_night |= {glazed(foam(day)): glazed_by_night(foam(night)) for day, night in zip(TILES, NIGHT_TILES)}

    def part(name, is_kept):
        o = room.copy()
        o.name, o.data = name, room.data.copy()
        bpy.context.collection.objects.link(o)
        keep(o, is_kept)
        return o

    def keep(o, is_kept):
        bm = bmesh.new()
        bm.from_mesh(o.data)
        others = [f for f in bm.faces if not is_kept(o.data.materials[f.material_index])]
        bmesh.ops.delete(bm, geom=others, context="FACES")
        bm.to_mesh(o.data)
        bm.free()

    day = part("walls_day", lambda material: material in by_night)
    night = part("walls_night", lambda material: material in by_night)
    keep(room, lambda material: material not in by_night)
    for slot, material in enumerate(night.data.materials):
        night.data.materials[slot] = by_night.get(material, material)
    return day, night


def sunbeams(tile, between):
    """Cuts a tile of the floor around the window along the beams that spread from there. Yields colours and outlines."""
    beams, share = 16, 0.42
    for k in range(beams):
        for start, end, colour in ((k, k + share, TILES[WINDOW]), (k + share, k + 1, between)):
            part = tile
            for turns, side in ((start / beams, 1), (end / beams, -1)):
                a = 2 * math.pi * turns
                part = cut(part, Vector((0, 2.9, 0)), side * Vector((-math.sin(a), math.cos(a), 0)))
            if len(part) > 2:
                yield colour, part


def cut(outline, at, normal):
    """What lies on the side of a plane that its normal points to."""
    kept = []
    for p, q in zip(outline, outline[1:] + outline[:1]):
        a, b = (p - at).dot(normal), (q - at).dot(normal)
        if a >= 0:
            kept.append(p)
        if a * b < 0:
            kept.append(p.lerp(q, a / (a - b)))
    return kept


def outwards(x, z):
    """Which way the joint at a corner of the cross-section is sunk: the same for all tiles that meet there, or it would gape."""
    if min(abs(x), abs(z)) < HALF - 0.01:
        x, z = (x, 0) if abs(x) > abs(z) else (0, z)
    return Vector((x, 0, z)).normalized()


def tiles():
    """Raised tiles with sunken joints, in the colours of the deck that they are nearest to. A border shows where the flat floor bends
    up."""
    # Steep enough to be an edge: the lamp would shade a rounded tile like a pillow.
    joint, bevel, rows = 0.012, 0.009, 15
    arc = math.pi / 2 - 2 * math.atan2(HALF, APOTHEM)
    edge = [(-HALF + 0.3 * i, -APOTHEM) for i in range(9)]
    turned = [(RADIUS * math.sin(a), -RADIUS * math.cos(a)) for a in math.atan2(HALF, APOTHEM) + np.linspace(0, arc, 5)]
    quarter = [(-x, z) for x, z in turned[2:0:-1]] + edge + turned[1:3]
    made = {}
    EDGE.extend((q.x, q.z) for deck in range(4) for q in (turn(deck, (x, 0, z + APOTHEM)) for x, z in quarter[:-1]))
    for deck in range(4):
        for i, (x0, z0) in enumerate(quarter[:-1]):
            for row in range(rows):
                y0, y1, (x1, z1) = LENGTH * row / rows, LENGTH * (row + 1) / rows, quarter[i + 1]
                if deck == WINDOW and max(abs(x0), abs(x1)) < 0.61 and z0 == z1 == -APOTHEM and 8 <= row < 12:
                    continue
                colour = pale(TILES[deck]) if (i + row) % 2 else TILES[deck]
                if i in (2, 9):
                    colour = BORDERS[deck]
                elif 3 <= i <= 8:
                    behind_fish = deck == WINDOW and 3 <= row <= 5 and -0.01 < x0 < 0.5
                    colour = pale(FLOORS[deck]) if (i + row) % 2 and not behind_fish else FLOORS[deck]
                    # Large slabs, but for the deck whose window takes a few tiles' place. The last row is a narrow one.
                    if deck != WINDOW:
                        if i % 2 == 0 or row % 2:
                            continue
                        (x1, z1), y1, colour = (
                            quarter[i + 2],
                            LENGTH * min(row + 2, rows) / rows,
                            pale(FLOORS[deck]) if (i // 2 + row // 2) % 2 else FLOORS[deck],
                        )
                along = Vector((x1 - x0, 0, z1 - z0)).normalized()
                corners = [Vector((x, y, z)) for x, y, z in ((x0, y0, z0), (x1, y0, z1), (x1, y1, z1), (x0, y1, z0))]
                low = [c + outwards(c.x, c.z) * joint for c in corners]
                inward = [along + Vector((0, 1, 0)), -along + Vector((0, 1, 0)), -along - Vector((0, 1, 0)), along - Vector((0, 1, 0))]
                top = [c + d * bevel for c, d in zip(corners, inward)]
                V, F = made.setdefault(colour, ([], []))
                n = len(V)
                V += [turn(deck, q + Vector((0, 0, APOTHEM))) for q in low + top]
                F += [(n + k, n + (k + 1) % 4, n + 4 + (k + 1) % 4, n + 4 + k) for k in range(4)]
                if deck == WINDOW and 3 <= i <= 8:
                    for tone, part in sunbeams(top, colour):
                        V, F = made.setdefault(tone, ([], []))
                        F.append(tuple(range(len(V), len(V) + len(part))))
                        V += [turn(deck, q + Vector((0, 0, APOTHEM))) for q in part]
                    continue
                F.append((n + 4, n + 5, n + 6, n + 7))
    return [mesh("tiles", V, F, glazed(colour)) for colour, (V, F) in made.items()]


def waves():
    """A band of small tiles between any two decks, on which the colour of the one laps against that of the other. It looks the same from
    both."""
    size, period, made = LENGTH / 72, 12, {}
    corner = math.atan2(HALF, APOTHEM)
    half_tile = (math.pi / 2 - 2 * corner) / 8

    def on_slope_tiles(u, y, height):
        """The large tiles below meet in an edge half-way up."""
        side = math.copysign(1, u)
        r, a = RADIUS * math.cos(half_tile) - height, math.pi / 4 + side * half_tile
        along = u - side * RADIUS * math.sin(half_tile)
        return r * math.sin(a) + along * math.cos(a), y, APOTHEM - r * math.cos(a) + along * math.sin(a)

    for deck in range(4):
        for k in range(72):
            for i in range(-4, 4):
                u, y = i + 0.5, (k + 0.5) * size
                if deck == WINDOW and abs(y - 2.45) < 0.76:
                    continue  # the lifebuoy's place
                turns = 2 * math.pi * (k + 0.5) / period
                above = u - 2.2 * math.sin(turns)
                own = deck if above < 0 else (deck + 1) % 4
                is_crest = abs(above) < 0.72 * math.hypot(1, 1.15 * math.cos(turns))
                is_bubble = (k % period, i) in ((2, -3), (3, -3), (2, -2), (3, -2), (8, 1), (9, 1), (8, 2), (9, 2))
                colour = foam(TILES[own]) if is_crest or is_bubble else (BORDERS[own], FLOORS[own])[(i + k) % 2]
                # Each lies on its share of the joints, which hides those of the large tiles.
                for tone, half, height in ((TILES[own], 0.5, 0.0015), (colour, 0.45, 0.0035)):
                    V, F = made.setdefault(tone, ([], []))
                    F.append(tuple(range(len(V), len(V) + 4)))
                    V += [
                        turn(deck, on_slope_tiles((u + a * half) * size, y + b * half * size, height))
                        for a, b in ((-1, -1), (1, -1), (1, 1), (-1, 1))
                    ]
    as_trim(*(mesh("mosaic", V, F, glazed(colour)) for colour, (V, F) in made.items()))


def diamonds():
    """Small light tiles where four slabs of a floor meet."""
    # The cabinet's foot, the drain, and the mat, through whose grooves they would show.
    covered = {SINK: (*CABINET, 0.2), TUB: (-0.12, 1.02, 0.4), TOILET: (*TOILET_MAT, 0.7)}
    for deck, (middle_x, middle_y, r) in covered.items():
        for x in (-0.9, -0.3, 0.3, 0.9):
            for k in range(1, 8):
                y = LENGTH * 2 * k / 15
                if math.hypot(x - middle_x, y - middle_y) < r:
                    continue
                on_deck(
                    deck, [cutout([(0.085, 0), (0, 0.085), (-0.085, 0), (0, -0.085)], glazed(foam(TILES[deck])), (x, y, 0.003), (0, 0, 0))]
                )


def shell():
    """What keeps loose things in: a slab behind each deck and each corner, and the far wall."""
    for deck in range(4):
        if deck == WINDOW:
            for x, w in ((-0.95, 0.9), (0.95, 0.9)):
                solid(deck, "box", (w, LENGTH, 0.3), (x, LENGTH / 2, -0.15))
            for y0, y1 in ((0, 2.4), (3.4, LENGTH)):
                solid(deck, "box", (1, y1 - y0, 0.3), (0, (y0 + y1) / 2, -0.15))
        else:
            solid(deck, "box", (2.8, LENGTH, 0.3), (0, LENGTH / 2, -0.15))
        # The corner between this deck and the next, as two slopes.
        for a in (37, 53):
            r = RADIUS + 0.13
            solid(
                deck,
                "box",
                (0.9, LENGTH, 0.3),
                (r * math.sin(math.radians(a)), LENGTH / 2, APOTHEM - r * math.cos(math.radians(a))),
                (0, -a, 0),
            )
    collider("box", (2.6, 0.3, 2.6), (0, LENGTH + END_DEPTH + 0.12, 0), surface="Stone")
    slope = math.degrees(math.atan2(END_DEPTH, RADIUS - END_RADIUS))
    for i in range(8):
        a = 45 * i
        q = Matrix.Rotation(math.radians(a), 4, "Y") @ Vector((0, LENGTH + END_DEPTH / 2 + 0.12, -(RADIUS + END_RADIUS) / 2 - 0.08))
        o = collider("box", (2.1, 0.3, 1.9), surface="Stone")
        o.matrix_world = Matrix.Translation(q) @ Matrix.Rotation(math.radians(a), 4, "Y") @ Matrix.Rotation(math.radians(-slope), 4, "X")


# ---- the far wall: which way the room goes round, and a board that always hangs upright


def funnel():
    """Behind the decks the ring of tiles narrows to a round window that isn't one."""
    rows, n = 4, 48
    start = math.atan2(EDGE[0][1], EDGE[0][0])
    made = {}
    for i in range(n):
        deck = i * 4 // n
        for row in range(rows):
            corners, low = [], []
            for k, t in ((i, row), (i + 1, row), (i + 1, row + 1), (i, row + 1)):
                (x, z), a = EDGE[k % n], start + 2 * math.pi * k / n
                f = t / rows
                corners.append(
                    Vector(
                        (
                            x * (1 - f) + END_RADIUS * math.cos(a) * f,
                            LENGTH + END_DEPTH * math.sin(f * math.pi / 2) ** 0.9,
                            z * (1 - f) + END_RADIUS * math.sin(a) * f,
                        )
                    )
                )
                low.append(corners[-1] + outwards(x, z).lerp(Vector((0, 1, 0)), f).normalized() * 0.012)
            middle = sum(corners, Vector()) / 4
            top = [c.lerp(middle, 0.085) for c in corners]
            # Deeper than the walls, so that it stays behind what is used.
            colour = pale(FLOORS[deck]) if (i + row) % 2 else FLOORS[deck]
            V, F = made.setdefault(colour, ([], []))
            m = len(V)
            V += low + top
            quads = [(m + 4, m + 5, m + 6, m + 7)] + [(m + k, m + (k + 1) % 4, m + 4 + (k + 1) % 4, m + 4 + k) for k in range(4)]
            flips = (corners[1] - corners[0]).cross(corners[3] - corners[0]).y > 0
            F += [q[::-1] for q in quads] if flips else quads
    return [mesh("tiles", V, F, glazed(colour)) for colour, (V, F) in made.items()]


def far_wall():
    y = LENGTH + END_DEPTH
    r = END_RADIUS
    parts = funnel() + list(
        as_trim(
            *(
                cutout(circle(r * size, 48), mat(day, emit=emit), (0, y - depth, 0))
                for (day, _, emit), size, depth in zip(ROUND_END, (1, 0.84, 0.5), (0, 0.006, 0.01))
            )
        )
    )
    parts += [torus((0, y - 0.02, 0), r, 0.07, END_FRAME, "y", 56), torus((0, y - 0.05, 0), r + 0.12, 0.028, CORAL, "y", 56)]
    # The drum turns clockwise for whoever looks at this wall.
    arc = [math.radians(a) for a in np.linspace(205, -20, 30)]
    band = [(r * 0.73 * math.cos(a), r * 0.73 * math.sin(a)) for a in arc] + [
        (r * 0.61 * math.cos(a), r * 0.61 * math.sin(a)) for a in reversed(arc)
    ]
    tip = math.radians(-20)
    head = [(r * q * math.cos(a), r * q * math.sin(a)) for q, a in ((0.82, tip), (0.67, tip - 0.33), (0.52, tip))]
    parts += [plate(band, 0.03, CORAL, (0, y - 0.03, 0), b=0.01, cell=9), plate(head, 0.03, CORAL, (0, y - 0.03, 0), b=0.01, cell=9)]
    parts += [
        ball(q, mat("#FFFFFF", gloss=0.9, rim=0.4), (x * r, y - 0.04, z * r), scale=(1, 0.4, 1), seg=10)
        for x, z, q in (
            (-0.36, -0.78, 0.04),
            (-0.26, -0.86, 0.025),
            (0.42, 0.76, 0.04),
            (0.9, 0.2, 0.03),
            (-0.9, 0.28, 0.04),
            (-0.84, 0.4, 0.02),
            (0.2, -0.92, 0.03),
        )
    ]
    # Bulbs as round a dressing-room mirror, four between any two pictures.
    for i in range(20):
        a = math.radians(18 * i)
        at = (r * math.cos(a), y - 0.08, r * math.sin(a))
        if i % 5:
            parts += [ball(0.052, mat("#FFEFC8", emit=1.05), at, seg=12), *as_trim(halo(0.24, "#FFE2A4", at, (90, 0, 0), 0.6, 16))]
    # Pictures on the ring say which deck is which.
    for deck in range(4):
        badge = [
            disc(0.125, 0.03, mat(TILES[deck], gloss=0.5), (0, y - 0.08, APOTHEM - r), FACING, seg=28),
            torus((0, y - 0.1, APOTHEM - r), 0.125, 0.014, BRASSY, "y", 24),
        ]
        parts += on_deck(deck, badge + group(list(as_trim(*picture(deck))), (0, y - 0.12, APOTHEM - r)))
    return parts


def picture(deck):
    """A flat picture of what stands on a deck, some 15 cm wide."""
    ink = mat(INK, flat=True)
    if deck == SINK:
        return [
            cutout([(-0.06, 0.01), (-0.045, -0.03), (0.045, -0.03), (0.06, 0.01)][::1], ink),
            cutout([(-0.015, -0.03), (-0.02, -0.075), (0.02, -0.075), (0.015, -0.03)], ink),
            cutout(rrect(0.02, 0.05, 0.008), ink, (0, 0, 0.045)),
        ]
    if deck == TUB:
        return [
            cutout([(-0.075, 0.015), (-0.06, -0.045), (0.06, -0.045), (0.075, 0.015)], ink),
            cutout(circle(0.016, 12), ink, (-0.03, 0, 0.04)),
            cutout(circle(0.011, 12), ink, (0.01, 0, 0.055)),
        ]
    if deck == WINDOW:
        return [cutout(rrect(0.05, 0.05, 0.008), ink, (x, 0, z)) for x in (-0.029, 0.029) for z in (-0.029, 0.029)]
    return [
        cutout(rrect(0.05, 0.06, 0.01), ink, (0.035, 0, 0.03)),
        cutout([(-0.06, -0.005), (-0.035, -0.04), (0.03, -0.04), (0.06, -0.005)], ink),
        cutout(rrect(0.05, 0.04, 0.008), ink, (0, 0, -0.055)),
    ]


def board():
    """Hangs from a hook in the middle of the far wall. The game lets it swing to where down is."""
    parts = [
        plate(rrect(1.0, 0.44, 0.1), 0.05, mat("#FBF3DE", gloss=0.3), (0, 0, -0.5), b=0.018, cell=0.2),
        *as_trim(tube([(x, -0.028, z - 0.5) for x, z in rrect(0.93, 0.37, 0.07)], 0.008, CORAL, closed=True, soft=0, seg=6)),
    ]
    parts += [tube([(0, 0, 0), (s * 0.2, 0, -0.14), (s * 0.4, 0, -0.3)], 0.009, BRASSY, seg=6, soft=2) for s in (-1, 1)] + [
        torus((0, 0, 0), 0.03, 0.011, BRASSY, "y", 16)
    ]
    # A plumb bob below it.
    parts += [
        tube([(0, 0, -0.72), (0, 0, -0.82)], 0.007, BRASSY, seg=6),
        lathe([(0, -0.14), (0.012, -0.12), (0.052, -0.02), (0.05, 0.01), (0.025, 0.03), (0, 0.034)], CORAL, (0, 0, -0.84), seg=16, soft=2),
    ]
    made = node("board", parts, (0, LENGTH + END_DEPTH - 0.16, 0))
    spot("board_text", (0, -0.03, -0.5), parent=made)
    ball(0.045, BRASSY, (0, LENGTH + END_DEPTH - 0.08, 0), scale=(1, 2.2, 1), seg=14)


# ---- the sink's deck


def sink():
    parts = [
        lathe(
            [(0, 0), (0.2, 0), (0.21, 0.03), (0.15, 0.09), (0.095, 0.25), (0.09, 0.5), (0.14, 0.64)],
            PORCELAIN,
            (0, 2.93, 0),
            soft=3,
            seg=24,
        ),
        lathe(
            [
                (0, 0.7),
                (0.1, 0.7),
                (0.2, 0.735),
                (0.26, 0.82),
                (0.275, 0.85),
                (0.3, 0.862),
                (0.32, 0.85),
                (0.325, 0.82),
                (0.27, 0.72),
                (0.16, 0.63),
                (0, 0.6),
            ][::-1],
            PORCELAIN,
            (0, 2.93, 0),
            scale=(1.12, 0.95, 1),
            soft=3,
            seg=32,
        ),
        disc(0.035, 0.008, BRASSY, (0, 2.93, 0.7), seg=16),
        *as_trim(disc(0.018, 0.004, SOCKET, (0, 2.93, 0.708), seg=12)),
        # The splashback carries tap, handles and their warning.
        plate(rrect(0.84, 0.84, 0.2), 0.07, SPLASHBACK, (0, 3.3, 1.13), b=0.03, cell=0.12),
        *as_trim(tube([(x, 3.264, z + 1.13) for x, z in rrect(0.785, 0.785, 0.175, 5)], 0.008, BRASSY, closed=True, soft=0, seg=6)),
        # A ledge joins it to the basin. It ends within the basin's wall: inside, its seam would show.
        rbox((0.6, 0.08, 0.07), PORCELAIN, (0, 3.24, 0.785), r=0.03),
        tube([(0, 3.26, 0.98), (0, 3.2, 1.2), (0, 3.06, 1.345), (0, 2.95, 1.31), (0, 2.9, 1.22)], 0.028, BRASSY, soft=5, seg=12),
        torus((0, 3.255, 0.985), 0.04, 0.014, BRASSY, "y", 20),
        torus((0, 2.9, 1.215), 0.028, 0.008, BRASSY, n=16),
    ]
    parts += [disc(0.062, 0.02, mat(CREAM, gloss=0.5), (x, 3.264, 0.97), FACING, seg=24) for x in (-TAP, TAP)]
    for x, colour in ((-TAP, "#4FB4DC"), (TAP, "#E4695A")):
        parts += as_trim(disc(0.02, 0.004, mat(colour, gloss=0.5), (x, 3.262, 1.075), FACING, seg=14))
    on_deck(SINK, parts)
    solid(SINK, "box", (0.3, 0.3, 0.6), (0, 2.93, 0.3))
    # The basin is open, so that what is put down in it stays there.
    solid(SINK, "box", (0.5, 0.4, 0.1), (0, 2.93, 0.65))
    for x, y, w, d in ((-0.33, 2.93, 0.08, 0.6), (0.33, 2.93, 0.08, 0.6), (0, 2.64, 0.6, 0.06)):
        solid(SINK, "box", (w, d, 0.2), (x, y, 0.76))
    solid(SINK, "box", (0.84, 0.12, 0.84), (0, 3.3, 1.13))
    spot("sink_spout", (0, 2.9, 1.2), parent=DECKS[SINK])
    spot("sink_warning", (0, 3.262, 1.455), parent=DECKS[SINK], width=0.6, height=0.1)
    for side, name in ((-1, "cold"), (1, "hot")):
        tap_handle(f"tap_{name}", side)


def tap_handle(name, side):
    """A lever that hangs from its hub, and swings up and outwards."""
    arm = [
        cylinder(0.03, 0.04, BRASSY, (0, 0.0, 0), FACING, seg=18),
        tube([(0, -0.035, 0), (0, -0.04, -0.06), (0, -0.045, -0.1)], 0.014, BRASSY, seg=8),
        lathe(
            [(0, -0.035), (0.02, -0.03), (0.033, -0.004), (0.031, 0.02), (0.018, 0.033), (0, 0.035)],
            KNOB,
            (0, -0.045, -0.12),
            soft=3,
            seg=20,
        ),
    ]
    made = node(name, arm, (side * TAP, 3.255, 0.97), parent=DECKS[SINK], reach=0.06)
    collider("box", (0.085, 0.09, 0.16), (0, -0.035, -0.085), parent=made, surface="Metal_Light")


def pipes():
    """The fat teal pipe that feeds the tap and leaves for the club, on floor 3."""
    run = [(0, 3.36, 0.78), (0.0, 3.62, 0.62), (0.25, 3.8, 0.32), (0.62, 3.82, 0.2), (0.9, 3.9, 0.2), (0.96, 4.15, 0.2), (0.96, 4.45, 0.2)]
    parts = [tube(run, 0.075, TEAL, soft=6, seg=14)] + [
        torus(at, 0.085, 0.02, BRASSY, axis, 20) for at, axis in (((0.96, 4.3, 0.2), "y"), ((0.42, 3.82, 0.235), "x"))
    ]
    sign = [
        plate(pill(0.34, 0.2), 0.03, mat(CREAM, gloss=0.3), b=0.01, cell=9),
        *as_trim(
            plate(circle(0.055, 24), 0.012, PINK, (0.07, -0.018, 0), b=0.003, cell=9),
            text("3", 0.15, mat(INK, flat=True), (-0.075, -0.017, -0.006), depth=0.001),
        ),
    ]
    parts += group(sign, (0.62, 3.73, 0.36), (-28, 0, 0)) + [tube([(0.62, 3.8, 0.24), (0.62, 3.76, 0.34)], 0.012, BRASSY, seg=6)]
    on_deck(SINK, parts)
    solid(SINK, "box", (1.0, 0.16, 0.3), (0.5, 3.82, 0.15))
    for i, at in enumerate(((0.1, 3.66, 0.58), (0.45, 3.75, 0.32), (0.93, 4.0, 0.3))):
        spot(f"pipe_knock_{i + 1}", at, parent=DECKS[SINK])


def side_table():
    """At the player's side, so that little else crowds into view with it."""
    (x, y), r, h = MATCH_TABLE, 0.44, 0.77
    leg = [(0, 0), (0.2, 0), (0.21, 0.025), (0.08, 0.06), (0.045, 0.2), (0.04, h - 0.19), (0.07, h - 0.05)]
    top = [(r - 0.02, h - 0.035), (r, h - 0.018), (r - 0.015, h), *((q, h) for q in (0.3, 0.2, 0.1, 0))]
    on_deck(
        SINK,
        [
            lathe(leg + top, mat("#F7C14B", gloss=0.4), (x, y, 0), soft=2, seg=40),
            torus((x, y, h - 0.018), r, 0.012, BRASSY, n=40),
            *as_trim(glow(r - 0.02, "#FFEFB0", (x, y, h + 0.001), (0, 0, 0), alpha=0.8)),
        ],
    )
    solid(SINK, "convex", [(x + a, y + b, z) for a, b in circle(r - 0.005, 12) for z in (h - 0.07, h)])
    solid(SINK, "box", (0.1, 0.1, h - 0.07), (x, y, (h - 0.07) / 2))
    spot("match_place", (x - 0.1, y + 0.01, h), (0, 0, -45), parent=DECKS[SINK])
    candle = [
        cylinder(0.048, 0.15, mat("#FFCFA8", gloss=0.3, emit=0.35), b=0.014, seg=22),
        tube([(0, 0, 0.145), (0, 0, 0.17)], 0.004, SOCKET, seg=5),
        lathe([(0, 0), (0.065, 0), (0.085, 0.016), (0.08, 0.021), (0, 0.014)], BRASSY, seg=24, soft=0),
    ]
    node("candle", candle, (x + 0.17, y + 0.12, h), parent=DECKS[SINK], reach=0.05)
    collider("box", (0.09, 0.09, 0.16), (0, 0, 0.08), parent=bpy.data.objects["candle"], surface="Generic")
    spot("candle_wick", (0, 0, 0.17), parent=bpy.data.objects["candle"])
    node("table_duck", duck((0, 0, 0), 70, 0.62), (x + 0.16, y - 0.17, h), parent=DECKS[SINK], reach=0.05)


def cabinet():
    """Glass-fronted, so that the gear is seen from the first visit. Its front looks along +X, towards the player."""
    (x, y), z, w, d, h = CABINET, 1.02, 0.46, 0.24, 0.56
    wood = mat("#F6F4EA", gloss=0.4)
    # Built lying on its back.
    box = group(
        vessel(h, w, d, 0.1, 0.025, mat("#7A49B0", gloss=0.5, rim=0.2), mat("#FFB04E", gloss=0.3, emit=0.72)), (-d / 2, 0, 0), (0, 90, 0)
    )
    # Lit, so that the gear stands out, and later the hook that it hung on.
    back, peg = -d / 2 + 0.027, -0.04
    box += as_trim(
        plate(rrect(w - 0.08, h - 0.08, 0.07), 0.008, mat("#FFD084", emit=0.7), (back, 0, 0), (90, 0, 90), b=0.003, cell=0.06),
        halo(0.19, "#FFF6DC", (back + 0.0055, 0, 0.06), (0, 90, 0), 0.9, 24),
        plate(arch(0.25, 0.36), 0.008, mat("#4A2B70", gloss=0.3), (back + 0.004, 0, -0.2), (90, 0, 90), b=0.003, cell=0.06),
        disc(0.05, 0.02, BRASSY, (back + 0.008, 0, peg), (0, 90, 0), b=0.008),
    )
    hook = [(back, 0, 0), (0.01, 0, -0.004), (0.04, 0, -0.002), (0.062, 0, 0.02), (0.066, 0, 0.075)]
    box += [tube(hook, 0.0125, BRASSY, (0, 0, peg), seg=10, soft=4), ball(0.018, BRASSY, (0.066, 0, peg + 0.078), seg=12)]
    # The tag on its lock and key, large enough to be read from the sink.
    sign = [plate(rrect(0.3, 0.18, 0.075), 0.05, mat("#7A4E8A", gloss=0.6), b=0.022, cell=9), *tag(0.24, (0, -0.024, 0))]
    box += group(sign, (d / 2 - 0.04, 0, h / 2 + 0.08), (0, 0, 90))
    on_deck(SINK, group(list(as_trim(*box)), (x, y, z)))
    on_deck(
        SINK,
        [
            lathe(
                [(0, 0), (0.15, 0), (0.16, 0.03), (0.07, 0.07), (0.04, 0.2), (0.035, 0.6), (0.09, z - h / 2)],
                wood,
                (x, y, 0),
                soft=2,
                seg=28,
            )
        ],
    )
    for at, size in (
        ((x - d / 2, y, z), (0.03, w, h)),
        ((x, y, z - h / 2), (d, w, 0.04)),
        ((x, y, z + h / 2), (d, w, 0.04)),
        ((x, y - w / 2, z), (d, 0.03, h)),
        ((x, y + w / 2, z), (d, 0.03, h)),
        ((x, y, 0.35), (0.12, 0.12, 0.7)),
    ):
        solid(SINK, "box", size, at, surface="Wood")
    spot("gear_peg", (x - 0.025, y, z - 0.04), (0, 0, -90), parent=DECKS[SINK])
    hinge = (x + d / 2 + 0.008, y - w / 2 + 0.008, z)  # open, it hides nothing from the player
    lilac = mat("#B48AE0", gloss=0.4)  # like its lock, and unlike the basin behind it
    frame = plate(
        rrect(w, h, 0.1, 6),
        0.034,
        lilac,
        (0.002, w / 2 - 0.008, 0),
        (90, 0, 90),
        b=0.015,
        hole=rrect(w - 0.1, h - 0.1, 0.06, 6)[::-1],
        cell=9,
    )
    door = list(as_trim(frame))
    door += [panel(w - 0.08, h - 0.09, mat("#DDF4F5", alpha=0.1, glass=True, gloss=0.9), (0.004, w / 2 - 0.008, 0), (90, 0, 90), step=0.2)]
    made = node("cabinet_door", door, hinge, parent=DECKS[SINK], reach=0.06)
    node(
        "cabinet_mist",
        [panel(w - 0.08, h - 0.09, mat("#FFFFFF", alpha=0.75), rot=(90, 0, 90), step=0.2)],
        (0.009, w / 2 - 0.008, 0),
        parent=made,
    )
    collider("box", (0.02, w - 0.02, h - 0.02), (0, w / 2 - 0.008, 0), parent=made, surface="Glass_Light")
    lock = [
        rbox((0.035, 0.095, 0.105), mat("#7A4E8A", gloss=0.7, rim=0.3), r=0.02),
        *as_trim(
            disc(0.017, 0.004, SOCKET, (0.018, 0, 0.012), (0, 90, 0), seg=14),
            rbox((0.003, 0.011, 0.035), SOCKET, (0.0185, 0, -0.01), r=0.001, seg=1),
        ),
        *group(tag(0.105), (0.024, 0, -0.098), (0, -8, 82)),
        tube([(0.012, 0, -0.045), (0.024, 0, -0.066)], 0.003, BRASSY, seg=5),
    ]
    made = node("cabinet_lock", lock, (x + d / 2 + 0.032, y + w / 2 - 0.045, z - 0.04), parent=DECKS[SINK], reach=0.05)
    collider("box", (0.04, 0.1, 0.11), parent=made, surface="Metal_Light")
    # The key points into the cabinet: along -X.
    spot("cabinet_keyhole", (0.02, 0, 0.012), (0, 0, 90), parent=made)


# ---- the tub's deck


def tub():
    x0, y, w, d = -0.42, 3.0, 1.5, 0.8
    outline = [
        (1, 0.0),
        (1.02, 0.42),
        (1.06, 0.5),
        (1.09, 0.52),
        (1.06, 0.545),
        (1.0, 0.52),
        (0.94, 0.4),
        (0.9, 0.14),
        (0.8, 0.1),
        (0.4, 0.085),
        (0, 0.085),
    ]
    shape = [(r * 0.5, z + 0.12) for r, z in outline]
    bowl = lathe([(0, 0.12), (0.3, 0.12), (0.42, 0.16)] + shape[1:], PORCELAIN, (x0, y, 0), scale=(w, d, 1), soft=2, seg=36)
    feet = [ball(0.055, BRASSY, (x0 + sx * 0.42, y + sy * 0.2, 0.06), scale=(1, 1, 1.2), seg=12) for sx in (-1, 1) for sy in (-1, 1)]
    drain = [torus((-1.0, 2.95, 0.235), 0.05, 0.012, BRASSY, n=18), *as_trim(disc(0.045, 0.004, SOCKET, (-1.0, 2.95, 0.228), seg=16))]
    # It leaves the drain's end free, where the sink's stream falls in.
    white, wobbly = mat("#FFFFFF", gloss=0.5, rim=0.3), random.Random(4)
    puffs = [
        (Vector((a, b, 0.02 - 0.4 * a * a - b * b + wobbly.uniform(-0.02, 0.03))), wobbly.uniform(0.09, 0.13))
        for a in (-0.4, -0.24, -0.08, 0.08, 0.24, 0.38)
        for b in ((-0.21, -0.07, 0.07, 0.21) if abs(a) < 0.3 else (-0.12, 0, 0.12))
    ]
    foam = [heap(puffs, white, (0.2, 0, 0), seg=40, rows=9, low=0)]
    foam += [
        ball(r, white, q, seg=10)
        for q, r in (((0.16, -0.24, 0.1), 0.045), ((0.22, -0.27, 0.13), 0.025), ((0.6, 0.08, 0.08), 0.04), ((-0.12, 0.16, 0.12), 0.045))
    ]
    for part in foam:
        keep_in_tub(part, 0.91 * w / 2, 0.91 * d / 2)
    foam += duck((0.4, -0.05, 0.125), 150, 1.15)
    pole = [
        tube(
            [(0.16, 3.32, 0.3), (0.16, 3.34, 1.1), (0.1, 3.34, 1.75), (-0.1, 3.2, 1.88), (-0.3, 3.0, 1.86), (-0.3, 3.0, 1.8)],
            0.02,
            BRASSY,
            soft=5,
            seg=10,
        ),
        lathe(
            [(0, 0.05), (0.03, 0.045), (0.09, 0.015), (0.1, 0), (0.085, -0.004), (0, -0.004)][::-1],
            BRASSY,
            (-0.3, 3.0, 1.755),
            seg=24,
            soft=2,
        ),
        torus((-0.3, 3.0, 1.7), 0.37, 0.012, BRASSY, n=40),
        *[tube([(0.1, 3.33, 1.7), (-0.08, 3.3, 1.7)], 0.01, BRASSY, seg=6)],
    ]
    on_deck(TUB, [bowl, *feet, *drain, *pole])
    node("foam", foam, (x0, y, 0.5), parent=DECKS[TUB])
    solid(TUB, "box", (1.3, 0.66, 0.2), (x0, y, 0.14))
    for a, b, ww, dd in ((-0.78, 0, 0.1, 0.7), (0.78, 0, 0.1, 0.7), (0, -0.4, 1.5, 0.08), (0, 0.4, 1.5, 0.08)):
        solid(TUB, "box", (ww, dd, 0.5), (x0 + a, y + b, 0.4))
    spot("shower_head", (-0.3, 3.0, 1.75), parent=DECKS[TUB])
    spot("shower_place", (-0.3, 3.0, 0.2), (0, 0, 160), parent=DECKS[TUB])
    spot("icky_hides", (-0.3, 2.93, 1.74), (180, 0, 0), parent=DECKS[TUB])
    curtain()


def keep_in_tub(foam, w, d):
    """Moves what would come out through the tub's wall back to an ellipse."""
    for v in foam.data.vertices:
        q = foam.matrix_basis @ v.co
        past = math.hypot(q.x / w, q.y / d)
        if past > 1:
            v.co = foam.matrix_basis.inverted() @ Vector((q.x / past, q.y / past, q.z))


def curtain():
    """Drawn half round the shower; the side towards the player is open. Soft folds, seen from both sides."""
    stripes = (mat("#F2907F", gloss=0.2), mat("#FDEFE6", gloss=0.2))
    parts, folds, per = [], 12, 8
    for side in (1, -1):
        for i in range(folds):
            V = []
            for z in (-0.86, -0.5, -0.15, 0):
                for k in range(per + 1):
                    t = (i + k / per) / folds
                    a, r = math.radians(5 + 185 * t), 0.37 + 0.02 * math.sin(2 * math.pi * folds * t) * (1 - 0.5 * (z == 0))
                    V.append((r * math.cos(a), r * math.sin(a), z))
            F = [
                (row * (per + 1) + k, row * (per + 1) + k + 1, (row + 1) * (per + 1) + k + 1, (row + 1) * (per + 1) + k)
                for row in range(3)
                for k in range(per)
            ]
            parts.append(mesh("fold", V, F if side > 0 else [f[::-1] for f in F], stripes[i % 2]))
    node("shower_curtain", as_trim(*parts), (-0.3, 3.0, 1.69), parent=DECKS[TUB])


def heater():
    """A copper boiler on three legs, beside the tub, so that whoever pulls its lever sees who showers. The lever chooses water or honey."""
    copper = mat("#D98C5F", gloss=0.8, metal=0.6)

    def oval(a, b):
        return [(x, z * b / a) for x, z in circle(a, 16)]

    parts = [
        lathe(
            [(0, 0.42), (0.16, 0.43), (0.205, 0.5), (0.21, 0.6), (0.21, 1.0), (0.2, 1.1), (0.14, 1.18), (0.05, 1.22), (0, 1.22)],
            copper,
            soft=2,
            seg=28,
        ),
        torus((0, 0, 0.56), 0.213, 0.012, BRASSY, n=28),
        # A pane through which the fire glows. At night it lights the floor.
        *as_trim(lathe([(0.205, 0.93), (0.214, 0.935), (0.214, 1.035), (0.205, 1.04)], mat("#FFC768", emit=1), soft=0, seg=28)),
        torus((0, 0, 0.925), 0.213, 0.012, BRASSY, n=28),
        torus((0, 0, 1.05), 0.213, 0.012, BRASSY, n=28),
    ]
    parts += [
        tube([(0.14 * math.cos(a), 0.14 * math.sin(a), 0.45), (0.19 * math.cos(a), 0.19 * math.sin(a), 0.02)], 0.018, BRASSY, seg=8)
        for a in (0.5, 2.6, 4.7)
    ]
    parts += [
        tube(
            [
                (0, 0.16, 0.52),
                (0.01, 0.32, 0.3),
                (-0.02, 0.52, 0.07),
                (-0.1, 0.73, 0.05),
                (-0.31, 0.78, 0.05),
                (-0.41, 0.71, 0.12),
                (-0.41, 0.61, 0.4),
            ],
            0.026,
            copper,
            soft=4,
            seg=10,
        ),
        ball(0.035, BRASSY, (0, 0, 1.235), seg=12),
    ]
    on_deck(TUB, group(parts, (*BOILER, 0)))
    solid(TUB, "convex", [(BOILER[0] + a, BOILER[1] + b, z) for a, b in circle(0.21, 10) for z in (0, 1.2)], surface="Metal_Light")
    spot("heater_glow", (0.31, 2.35, 0.75), parent=DECKS[TUB])
    # The lever's plate looks at the player.
    front = spot("heater_front", (BOILER[0] - 0.126, BOILER[1] - 0.185, 0.82), (0, 0, -34), parent=DECKS[TUB])
    spot("heater_lever_place", (0, 0, 0), (90, 0, 0), parent=front)
    # What the shower gives at either end of the lever, large enough to be made out from where the player arrives.
    # The plate stands clear of the boiler's rings.
    signs = [plate(rrect(0.24, 0.6, 0.08), 0.03, mat(CREAM, gloss=0.3), (0, 0.012, 0), b=0.01, cell=9)]
    water, honey = mat("#4FB4DC", flat=True), mat("#F4B93A", flat=True)
    for z, field in ((0.185, honey), (-0.185, water)):
        signs += [
            cutout(rrect(0.2, 0.19, 0.05), field, (0, -0.004, z)),
            cutout(half_sun(0, 0.052), mat(INK, flat=True), (0, -0.0052, z + 0.02)),
            cutout(rrect(0.016, 0.03, 0.003), mat(INK, flat=True), (0, -0.0052, z + 0.08)),
        ]
    # Water falls in drops. Honey hangs in threads, and a bee is after it.
    drop = [(0, 0.021), (-0.008, 0.002), (-0.01, -0.008), (-0.006, -0.017), (0, -0.02), (0.006, -0.017), (0.01, -0.008), (0.008, 0.002)]
    signs += [
        cutout(drop, mat("#FFFFFF", flat=True), (x, -0.0064, -0.185 + z))
        for x, z in ((-0.036, -0.012), (0, -0.022), (0.036, -0.012), (-0.019, -0.06), (0.019, -0.06))
    ]
    signs += [
        cutout(rrect(0.017, length, 0.008), mat("#B4691B", flat=True), (x, -0.0064, 0.203 - length / 2))
        for x, length in ((-0.036, 0.05), (-0.012, 0.088), (0.012, 0.036))
    ]
    signs += [
        cutout([(s * 0.014 + x, z) for x, z in oval(0.013, 0.018)], mat("#FFFFFF", flat=True), (0.05, -0.0064, 0.166)) for s in (-1, 1)
    ]
    signs += [cutout(oval(0.031, 0.021), mat(INK, flat=True), (0.05, -0.0076, 0.14))]
    signs += [cutout(rrect(0.009, 0.034, 0.003), mat("#FFD34D", flat=True), (x, -0.0088, 0.14)) for x in (0.037, 0.055)]
    signs += [disc(0.026, 0.014, BRASSY, (0.066, 0.002, 0), FACING, seg=18)]
    node("heater_signs", signs, parent=front, reach=0.05)
    node("heater_lamp", as_trim(ball(0.018, mat("#FFFFFF", gloss=0.6), scale=(1, 0.7, 1), seg=14)), (0.066, -0.014, 0), parent=front)


def basket(deck, at, r, h, colour):
    """Open on top. Whoever leaps into it stays there."""
    x, y, z = at
    weave, band = mat(colour, gloss=0.2), mat(CREAM, gloss=0.3)
    on_deck(
        deck,
        [
            *as_trim(
                lathe(
                    [(r * 0.86, 0.01), (r, h), (r - 0.012, h + 0.008), (r - 0.024, h), (r * 0.86 - 0.022, 0.02), (0, 0.02)],
                    weave,
                    at,
                    soft=0,
                    seg=24,
                )
            ),
            torus((x, y, z + h), r - 0.008, 0.014, band, n=28),
            torus((x, y, z + h * 0.5), r * 0.94, 0.008, band, n=28),
        ],
    )
    for a in np.linspace(0, 2 * math.pi, 10, endpoint=False):
        solid(
            deck,
            "box",
            (0.03, 0.68 * r, h),
            (x + (r - 0.005) * math.cos(a), y + (r - 0.005) * math.sin(a), z + h / 2),
            (0, 0, math.degrees(a)),
            surface="Wood",
        )


def jacket():
    """In overtime somebody has hung an inflated jacket over the heater's lever."""
    puffs, zipper = (mat("#5B6CC9", gloss=0.6, rim=0.3), mat("#7383DB", gloss=0.6, rim=0.3)), mat("#F7C65B", gloss=0.7)
    parts = [
        ball(1, puffs[i % 2], (0, -0.1, 0.17 - 0.085 * i), scale=(w, w * 0.62, 0.056), seg=18)
        for i, w in enumerate((0.11, 0.165, 0.18, 0.175, 0.15))
    ]
    parts += [
        ball(1, puffs[i % 2], (s * (0.19 + 0.035 * i), -0.1, 0.1 - 0.075 * i), scale=(0.062, 0.062, 0.05), seg=12)
        for s in (-1, 1)
        for i in range(3)
    ]
    parts += [
        tube([(0, -0.175, 0.19), (0, -0.215, 0.08), (0, -0.215, -0.05), (0, -0.19, -0.16)], 0.007, zipper, seg=6, soft=4),
        torus((0, -0.1, 0.215), 0.055, 0.016, zipper, n=16),
    ]
    # Low enough to leave the bee in sight, at the plate's upper end.
    made = node("jacket", parts, (0, 0, -0.13), parent=bpy.data.objects["heater_front"], reach=0.05)
    collider("box", (0.44, 0.24, 0.42), (0, -0.1, 0), parent=made, surface="Cushion")


def stand():
    """A towel stand with the hat hook and a shelf."""
    x, y = 0.98, 2.9
    parts = [
        *as_trim(
            lathe(
                [
                    (0.15, 0),
                    (0.155, 0.02),
                    (0.145, 0.04),
                    (0.07, 0.055),
                    (0.03, 0.1),
                    (0.022, 0.16),
                    (0.022, 0.5),
                    (0.022, 1.0),
                    (0.022, 1.54),
                ],
                mat("#B5793F", gloss=0.5),
                (x, y, 0),
                soft=0,
                seg=20,
            ),
            torus((x, y, 0.022), 0.155, 0.009, BRASSY, n=24),
        ),
        ball(0.035, BRASSY, (x, y, 1.565), seg=14),
        tube([(x, y, 1.42), (0.72, 3.0, 1.42)], 0.014, WOOD, seg=8),
        disc(0.17, 0.022, WOOD, (0.7, 3.0, 1.428), seg=28),
        torus((0.7, 3.0, 1.44), 0.17, 0.008, BRASSY, n=28),
        tube([(x, y, 1.5), (0.94, 2.76, 1.5), (0.9, 2.66, 1.46), (0.9, 2.6, 1.5)], 0.012, BRASSY, soft=4, seg=8),
        ball(0.02, BRASSY, (0.9, 2.6, 1.505), seg=10),
    ]
    on_deck(TUB, parts)
    solid(TUB, "box", (0.08, 0.08, 1.5), (x, y, 0.75), surface="Wood")
    solid(TUB, "convex", [(0.7 + a, 3.0 + b, z) for a, b in circle(0.17, 10) for z in (1.42, 1.45)], surface="Wood")
    spot("hat_hook", (0.9, 2.6, 1.47), (0, 0, 150), parent=DECKS[TUB])
    # From here the creature drops to the floor beside the heater, where whoever has pulled its lever looks.
    spot("icky_lands", (0.22, 2.48, 1.6), (0, 0, 160), parent=DECKS[TUB])
    basket(TUB, (0.7, 3.0, 1.445), 0.17, 0.15, "#9C7DB8")
    # A towel, hung from its rail's end: the game lets it fall to where down is.
    cloth = [
        rbox((0.3, 0.06, 0.42), mat("#4FA8A8"), (0, 0, -0.19), r=0.028),
        rbox((0.304, 0.064, 0.05), mat("#FDF6E6"), (0, 0, -0.31), r=0.015, seg=1),
        tube([(-0.18, 0, 0), (0.18, 0, 0)], 0.012, BRASSY, seg=8),
    ]
    node("towel", cloth, (1.0, 3.28, 1.12), parent=DECKS[TUB], reach=0.05)
    on_deck(TUB, [tube([(x, y, 1.12), (1.0, 3.28, 1.12)], 0.012, BRASSY, seg=8)])


def puddle(name, parent, at, size=1.0):
    """What a stream leaves on a shut window or lid. White: the game gives it the liquid's colour."""
    line = [
        (
            (0.2 + 0.035 * math.sin(3 * a + 0.6) + 0.02 * math.sin(5 * a)) * size * math.cos(a),
            (0.2 + 0.035 * math.sin(3 * a + 0.6) + 0.02 * math.sin(5 * a)) * size * math.sin(a),
        )
        for a in np.linspace(0, 2 * math.pi, 26, endpoint=False)
    ]
    node(name, as_trim(plate(line, 0.008, mat("#FFFFFF", gloss=0.9, rim=0.3), rot=(0, 0, 0), b=0.003, cell=9)), at, parent=parent)


# ---- the window's deck


def window():
    frame, out = mat("#FFFFFF", gloss=0.5), mat("#2F6B6B", gloss=0.4)
    hole = rrect(1.0, 1.0, 0.14, 6)
    parts = [
        *as_trim(plate(rrect(1.36, 1.36, 0.18, 6), 0.1, frame, (0, 2.9, 0), (0, 0, 0), b=0.045, hole=hole[::-1], cell=9)),
        tube([(x, y + 2.9, 0.045) for x, y in rrect(1.1, 1.1, 0.19, 5)], 0.014, BRASSY, closed=True, soft=0, seg=8),
    ]
    # The reveal, then the casing that the bar and the museum see from outside.
    parts += as_trim(loft([[(x, y + 2.9, z) for x, y in hole] for z in (-0.03, -0.175)], frame))
    casing = sheet(
        [(-1.35, -1.5), (1.35, -1.5), (1.35, 1.3), (-1.35, 1.3)], out, (0, 2.9, -0.17), (180, 0, 0), holes=[hole[::-1]], step=0.12
    )
    parts += [
        casing,
        tube([(x, y + 2.9, -0.175) for x, y in rrect(1.07, 1.07, 0.175, 5)], 0.036, PINK, closed=True, soft=0, seg=8),
        tube([(x, y + 2.9, -0.175) for x, y in rrect(1.24, 1.24, 0.25, 5)], 0.016, BRASSY, closed=True, soft=0, seg=8),
    ]
    # Brackets outside the pane: the lock's on the tub's side, the glasses' on the other.
    parts += [
        tube([(-0.56, 2.9, -0.18), (-0.55, 2.9, -0.28), (-0.46, 2.9, -0.3)], 0.014, BRASSY, soft=4, seg=8),
        tube([(0.56, 2.9, -0.18), (0.56, 2.9, -0.27), (0.5, 2.9, -0.3)], 0.014, BRASSY, soft=4, seg=8),
    ]
    parts += [rbox((0.03, 0.22, 0.02), BRASSY, (0.47, 2.9, s * 0.045 - 0.3), r=0.008) for s in (-1, 1)]
    parts += [plate(pill(1.0, 0.1), 0.02, mat(CREAM, gloss=0.3), (0.64, 2.9, -0.19), (0, 0, 90), b=0.008, cell=9)]
    on_deck(WINDOW, parts)
    spot("padlock_place", (-0.4, 2.9, -0.3), (90, 0, 90), parent=DECKS[WINDOW])
    spot("glasses_slot", (0.4, 2.9, -0.3), (-90, 180, 0), parent=DECKS[WINDOW])
    # Read from the sink's deck, looking up, and from the bar.
    spot("window_label", (0.0, 2.13, 0.035), (-90, 0, 180), parent=DECKS[WINDOW], width=0.9, height=0.1)
    spot("slot_label", (0.64, 2.9, -0.21), (90, 0, 90), parent=DECKS[WINDOW], width=0.9, height=0.08)

    pane = list(
        as_trim(plate(rrect(1.02, 1.02, 0.15, 6), 0.03, frame, rot=(0, 0, 0), b=0.01, hole=rrect(0.91, 0.91, 0.1, 6)[::-1], cell=9))
    )
    glass = mat("#DDF4F5", alpha=0.04, glass=True, gloss=0.4)
    pane += [panel(0.94, 0.94, glass, (0, 0, 0.004), (0, 0, 0), step=0.3), panel(0.94, 0.94, glass, (0, 0, -0.004), (180, 0, 0), step=0.3)]
    pane += [
        tube([(-0.455, -0.2, 0.01), (-0.45, -0.24, 0.2), (-0.42, -0.28, 0.36), (-0.42, -0.28, 0.42)], 0.016, BRASSY, soft=5, seg=8),
        tube([(-0.42, -0.36, 0.44), (-0.42, -0.2, 0.44)], 0.03, KNOB, seg=14),
    ]
    sash = node("sash", pane, (0, 2.9, -0.065), parent=DECKS[WINDOW], reach=0.08)
    collider("box", (1.0, 1.0, 0.03), parent=sash, surface="Glass_Light")
    puddle("sash_puddle", sash, (0, 0, 0.02))
    grip = spot("sash_handle", (-0.42, -0.28, 0.44), parent=sash)
    collider("box", (0.08, 0.2, 0.08), parent=grip, surface="Metal_Light")

    lock = [
        rbox((0.11, 0.05, 0.1), mat(BRASS, gloss=0.9, metal=1), (0, 0, -0.05), r=0.022),
        tube(
            [(-0.034, 0, -0.01), (-0.034, 0, 0.045), (0, 0, 0.075), (0.034, 0, 0.045), (0.034, 0, -0.01)],
            0.011,
            mat("#C9D3DA", gloss=0.9, metal=1),
            soft=5,
            seg=10,
        ),
    ]
    lock += as_trim(
        disc(0.014, 0.004, SOCKET, (0, -0.025, -0.045), FACING, seg=14),
        rbox((0.009, 0.003, 0.03), SOCKET, (0, -0.0265, -0.062), r=0.001, seg=1),
    )
    # The duck on it is also on the restroom key.
    lock += as_trim(
        *[
            ball(r, mat(c, gloss=0.5), at, scale=(1, 0.4, 1), seg=12)
            for r, c, at in (
                (0.016, "#F7C93A", (0.03, -0.026, -0.08)),
                (0.011, "#F7C93A", (0.038, -0.028, -0.062)),
                (0.005, "#FF8A3A", (0.05, -0.03, -0.063)),
            )
        ]
    )
    made = node("padlock", lock, reach=0.05)
    collider("box", (0.11, 0.05, 0.17), (0, 0, -0.02), parent=made, surface="Metal_Light")
    spot("padlock_keyhole", (0, -0.028, -0.045), parent=made)

    # What is outside while the room hangs in its own shaft.
    night = [panel(3.2, 3.2, mat("#27305E", flat=True), (0, 0, 0), (0, 0, 0), step=0.8)]
    stars = [(random.uniform(-1.2, 1.2), random.uniform(-1.2, 1.2), random.choice((0.012, 0.016, 0.024))) for _ in range(34)]
    night += as_trim(
        *[cutout(circle(r, 6), mat("#FFF3C4", flat=True), (x, y, 0.01), (0, 0, 0)) for x, y, r in stars],
        cutout(circle(0.2, 28), mat("#FFF0C0", flat=True), (-0.28, 0.22, 0.012), (0, 0, 0)),
        cutout(circle(0.17, 28), mat("#27305E", flat=True), (-0.2, 0.27, 0.014), (0, 0, 0)),
    )
    node("night", night, (0, 2.9, -0.75), parent=DECKS[WINDOW], samples=16)


def depth():
    """What a player at the window sees below it: the museum in the dark, and light on its doormat and carpet. The dark sheet lies
    under the padlock and the glasses, and is open where these two show."""
    rings = ((0.34, 0), (0.42, 0.25), (0.52, 0.6), (0.68, 0.9), (1.4, 1))  # radius and opacity
    n = 40
    V = [(r * math.cos(a), r * math.sin(a), 0) for r, _ in rings for a in np.linspace(0, 2 * math.pi, n, endpoint=False)]
    F = [(k * n + i, (k + 1) * n + i, (k + 1) * n + (i + 1) % n, k * n + (i + 1) % n) for k in range(len(rings) - 1) for i in range(n)]
    dark = mesh("glow", V, F, mat("#150E2E", alpha=0.8, flat=True))
    dark.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set(
        "color", [c for _, alpha in rings for _ in range(n) for c in (1, 1, 1, alpha)]
    )
    node("depth", as_trim(dark), (0, 2.75, -0.44), parent=DECKS[WINDOW])
    carpet = glow(2.6, "#F2485C", (0, 1.9, 0.01), (0, 0, 0), alpha=0.85, scale=(0.3, 1, 1))
    node("mat_glow", as_trim(glow(0.95, "#FFE09A", (0, 0, 0), (0, 0, 0), alpha=0.9), carpet), (0, 2.9, -4.57), parent=DECKS[WINDOW])


def club_glow():
    """What the club's neon throws on the wall around the window while the room is docked there."""
    around = glow(0.9, "#E04CF0", (0, 2.9, 0.004), (0, 0, 0), alpha=0.28, inner=0.68)
    node("club_glow", as_trim(around), parent=DECKS[WINDOW])


def follow_slope(sheet):
    """Bends what was built flat to the middle of a slope: that is a joint, from which the tiles rise to both sides."""
    for v in sheet.data.vertices:
        v.co.z = 0.008 + abs(v.co.x) * 0.072 + max(0, abs(v.co.x) - 0.35) * 0.146 + max(0, abs(v.co.x) - 0.71) * 0.78
    return sheet


# ---- the toilet's deck


def toilet():
    bowl = [
        lathe(
            [(0, 0), (0.13, 0), (0.14, 0.03), (0.1, 0.1), (0.1, 0.2), (0.17, 0.33), (0.2, 0.39)],
            PORCELAIN,
            (0.4, 2.9, 0),
            scale=(1.15, 1.1, 1),
            soft=3,
            seg=28,
        ),
        lathe(
            [(0, 0.2), (0.08, 0.21), (0.15, 0.3), (0.17, 0.39), (0.2, 0.4), (0.215, 0.385), (0.2, 0.36)][::-1],
            PORCELAIN,
            (0.4, 2.9, 0),
            scale=(1.15, 1.1, 1),
            soft=2,
            seg=28,
        ),
        torus((0.4, 2.9, 0.41), 0.22, 0.03, SEAT, n=32),
        *group([plate(circle(0.23, 28), 0.03, SEAT, b=0.012, cell=9)], (0.69, 2.9, 0.65), (0, 12, 90)),
    ]
    # What is open takes no shade: it would blacken the inside.
    tank = group(vessel(0.34, 0.52, 0.42, 0.1, 0.03, PORCELAIN, mat("#E4F0E6", gloss=0.6)), (0, 0, -0.21))
    stem = [
        tube([(1.0, 2.9, 0), (1.0, 2.9, 0.62)], 0.06, PORCELAIN, seg=14),
        tube([(0.98, 2.9, 0.5), (0.8, 2.9, 0.4), (0.66, 2.9, 0.33)], 0.045, BRASSY, soft=4, seg=10),
    ]
    tank += [plate(rrect(0.32, 0.17, 0.07), 0.008, mat("#CFE8C8", gloss=0.5), (-0.172, 0, 0.045), (90, 0, -90), b=0.003, cell=9)]
    tank += [
        tube([(x, y, z) for x, y in rrect(0.345, 0.525, 0.102, 5)], 0.009, m, closed=True, soft=0, seg=6)
        for z, m in ((0.195, BRASSY), (-0.125, SEAT))
    ]
    # A part of its own, which the game dims for whoever stands on the next deck.
    node("toilet", bowl + stem + group(list(as_trim(*tank)), (1.0, 2.9, 0.84)), parent=DECKS[TOILET], reach=0.49, samples=128)
    solid(TOILET, "convex", [(0.4 + a * 1.1, 2.9 + b, z) for r, z in ((0.14, 0), (0.24, 0.41)) for a, b in circle(r, 12)])
    for at, size in (
        ((1.0, 2.9, 0.64), (0.34, 0.52, 0.03)),
        ((0.845, 2.9, 0.84), (0.03, 0.52, 0.42)),
        ((1.155, 2.9, 0.84), (0.03, 0.52, 0.42)),
        ((1.0, 2.655, 0.84), (0.34, 0.03, 0.42)),
        ((1.0, 3.145, 0.84), (0.34, 0.03, 0.42)),
    ):
        solid(TOILET, "box", size, at)
    solid(TOILET, "box", (0.12, 0.12, 0.62), (1.0, 2.9, 0.31))
    catch = spot("cistern_inside", (1.0, 2.9, 0.74), parent=DECKS[TOILET])
    collider("box", (0.27, 0.44, 0.12), parent=catch)
    # The sight glass, and the liquid that it shows.
    glass = node(
        "sight_glass",
        [
            tube([(0, 0, -0.13), (0, 0, 0.13)], 0.016, mat("#DDF4F5", alpha=0.16, glass=True, gloss=0.9), seg=12),
            *[cylinder(0.022, 0.025, BRASSY, (0, 0, z), seg=14, b=0.005) for z in (-0.15, 0.125)],
        ],
        (0.822, 2.74, 0.84),
        parent=DECKS[TOILET],
        reach=0.03,
    )
    node("sight_liquid", [cylinder(0.011, 0.24, mat("#FFFFFF", gloss=0.5), b=0.003, seg=10)], (0, 0, -0.125), parent=glass, reach=0.02)
    lid = node(
        "cistern_lid",
        [
            *as_trim(plate(rrect(0.38, 0.56, 0.12, 6), 0.036, PORCELAIN, (-0.19, 0, 0.018), (0, 0, 0), b=0.017, cell=9)),
            rbox((0.055, 0.16, 0.044), KNOB, (-0.385, 0, 0.016), r=0.021),
            # A line on top, and a seal below, which is what one sees of the open lid.
            *as_trim(
                *[
                    tube([(x - 0.19, y, z) for x, y in rrect(w, d, 0.085, 5)], r, SEAT, closed=True, soft=0, seg=6)
                    for w, d, z, r in ((0.3, 0.48, 0.0365, 0.006), (0.25, 0.43, 0, 0.011))
                ],
                plate(rrect(0.2, 0.38, 0.06), 0.006, mat("#CFE8C8", gloss=0.5), (-0.19, 0, 0), (0, 0, 0), b=0.003, cell=9),
            ),
        ],
        (1.19, 2.9, 1.055),
        parent=DECKS[TOILET],
        reach=0.06,
    )
    collider("box", (0.42, 0.56, 0.035), (-0.205, 0, 0.018), parent=lid, surface="Stone")
    puddle("lid_puddle", lid, (-0.19, 0, 0.037), 0.55)
    handle = node(
        "toilet_handle",
        [
            cylinder(0.026, 0.03, BRASSY, rot=(0, -90, 0), seg=16),
            tube([(-0.035, 0, 0), (-0.045, -0.05, 0), (-0.045, -0.1, 0)], 0.012, BRASSY, seg=8),
            ball(0.032, KNOB, (-0.045, -0.13, 0), seg=16),
        ],
        (0.835, 3.08, 0.95),
        parent=DECKS[TOILET],
        reach=0.05,
    )
    collider("box", (0.08, 0.2, 0.08), (-0.04, -0.08, 0), parent=handle, surface="Metal_Light")
    water = node(
        "toilet_water",
        [
            lathe(
                [(0.185, 0), (0.115, -0.012), (0.045, -0.035), (0, -0.045)],
                mat("#FFFFFF", gloss=0.8, keywords=["FLOW"], _FlowBands=3, _FlowSpeed=1.5, _StartFlushAmount=0),
                soft=0,
                seg=28,
            )
        ],
        (0.4, 2.9, 0.33),
        parent=DECKS[TOILET],
    )
    texcoords(water, [(1 - math.hypot(v.co.x, v.co.y) / 0.185, 1) for v in water.data.vertices])  # from the rim to the drain
    spot("dunk_hides", (0.4, 2.9, 0.3), (0, 0, 165), parent=DECKS[TOILET])


def nest():
    """On the toilet's seat, in overtime: under a lamp that keeps the egg warm."""
    twigs = (mat("#C08D56"), mat("#DDB079"), mat("#9C6E45"))
    rnd, parts = random.Random(5), []
    for i in range(36):
        a, r, z = 2 * math.pi * i / 36 * 2.4, 0.16 + rnd.uniform(-0.025, 0.035), 0.012 + 0.07 * (i % 4) / 3
        parts.append(
            tube(
                [(r * math.cos(a + d), r * math.sin(a + d), z + rnd.uniform(-0.01, 0.015)) for d in (-0.5, 0, 0.5)],
                0.01,
                twigs[i % 3],
                seg=5,
                soft=1,
            )
        )
    # Behind the egg, as seen by who takes it.
    bulb = (0.03, 0.2, 0.4)
    shade = [
        lathe([(0.105, -0.01), (0.095, 0.035), (0.06, 0.075), (0.022, 0.095), (0, 0.098)], BRASSY, seg=24),
        lathe([(0, 0.09), (0.055, 0.07), (0.09, 0.03), (0.1, -0.01)], mat("#FFF0CC", emit=0.5), seg=24),
        ball(0.06, mat("#FFE0A0", emit=1.05), (0, 0, -0.01), seg=18),
    ]
    parts += [
        tube([(0.1, 0.19, -0.02), (0.12, 0.27, 0.1), (0.12, 0.31, 0.32), (0.08, 0.3, 0.46), (0.035, 0.255, 0.475)], 0.012, BRASSY, soft=4),
        *group(shade, bulb, (-42, 0, 0)),
        *as_trim(glow(0.26, "#FFD080", (0.02, 0.17, 0.38), (52, 0, -15), alpha=0.4)),
    ]
    node("nest", [*parts, disc(0.17, 0.012, mat("#7E5233"), seg=20)], (0.4, 2.9, 0.43), parent=DECKS[TOILET], reach=0.04)
    spot("egg_place", (0, 0, 0.115), (20, 0, 0), parent=bpy.data.objects["nest"])
    spot("nest_lamp", bulb, parent=bpy.data.objects["nest"])
    # What its lamp throws on the mat.
    node("nest_pool", as_trim(glow(1.15, "#FFA04A", (0, 0, 0), (0, 0, 0), alpha=0.6)), (0, 0, -0.4), parent=bpy.data.objects["nest"])


def stool():
    x, y = STOOL
    on_deck(
        TOILET,
        [
            lathe([(0, 0.46), (0.17, 0.46), (0.2, 0.475), (0.2, 0.492), (0.17, 0.5), (0, 0.5)], WOOD, (x, y, 0), soft=2, seg=28),
            *[
                tube(
                    [(x + r * math.cos(a), y + r * math.sin(a), z) for r, z in ((0.11, 0.46), (0.17, 0.01))],
                    0.018,
                    WOOD,
                    seg=8,
                )
                for a in (0.5, 2.6, 4.7)
            ],
        ],
    )
    solid(TOILET, "convex", [(x + a, y + b, z) for a, b in circle(0.19, 12) for z in (0.44, 0.5)], surface="Wood")
    basket(TOILET, (x, y, 0.5), 0.2, 0.17, "#3F8F86")
    spot("dunk_lands", (x, y, 0.52), (0, 0, 180), parent=DECKS[TOILET])


def rail():
    """Two clips hold a length of pipe that passes for a grab rail."""
    parts = []
    for y in (2.24, 2.56):
        parts += [
            lathe(
                [(0, 0), (0.08, 0), (0.088, 0.025), (0.045, 0.06), (0.03, 0.14), (0.027, 0.78), (0.036, 0.82), (0, 0.85)],
                PORCELAIN,
                (-0.82, y, 0),
                soft=2,
                seg=16,
            ),
            tube([(-0.82, y, 0.84), (-0.86, y, 0.87), (-0.85, y, 0.93), (-0.8, y, 0.95)], 0.012, BRASSY, soft=4, seg=8),
        ]
        solid(TOILET, "box", (0.06, 0.06, 0.84), (-0.82, y, 0.42))
    # Bars join the posts, so that they pass for one frame to hold on to even without the pipe.
    parts += [tube([(-0.82, 2.24, z), (-0.82, 2.56, z)], r, m, seg=10) for z, r, m in ((0.3, 0.016, BRASSY), (0.68, 0.022, PORCELAIN))]
    on_deck(TOILET, parts)
    spot("pipe_clips", (-0.82, 2.4, 0.9), (0, 0, 90), parent=DECKS[TOILET])
    # Toilet paper: its end hangs to where down is.
    paper, (x, y) = mat("#FFFDF4"), PAPER
    on_deck(
        TOILET,
        [
            cylinder(0.065, 0.11, paper, (x, y, 0.72), FACING, seg=20),
            cylinder(0.02, 0.16, WOOD, (x, y + 0.02, 0.72), FACING, seg=10),
            tube([(x, y + 0.06, 0.72), (x, y + 0.12, 0.5), (x, y + 0.12, 0.02)], 0.014, BRASSY, soft=3, seg=8),
        ],
    )
    tail = []
    for side in (1, -1):
        V = [(s * 0.05, side * 0.002 + 0.018 * math.sin(k * 3), -0.34 * k) for k in np.linspace(0, 1, 5) for s in (-1, 1)]
        F = [(2 * r, 2 * r + 1, 2 * r + 3, 2 * r + 2) for r in range(4)]
        tail.append(mesh("paper", V, [f if side > 0 else f[::-1] for f in F], paper))
    node("paper_tail", group(tail, rot=(0, 0, 90)), (x, y - 0.055, 0.72), parent=DECKS[TOILET], reach=0.02)


# ---- what stands about on the decks' near halves, beside the way to the elevator, and on the walls when another deck is down


def scales():
    parts = [
        plate(rrect(0.42, 0.38, 0.09), 0.06, mat("#F7C65B", gloss=0.4), (0, 0, 0.045), (0, 0, 0), b=0.02, cell=9),
        *as_trim(plate(rrect(0.36, 0.2, 0.05), 0.012, mat("#FDF0CD", gloss=0.2), (0, -0.07, 0.078), (0, 0, 0), b=0.004, cell=9)),
        torus((0, 0.1, 0.077), 0.062, 0.009, BRASSY, n=24),
        *as_trim(
            disc(0.058, 0.004, mat("#FDF8EC", gloss=0.3), (0, 0.1, 0.075), seg=20),
            rbox((0.008, 0.05, 0.003), CORAL, (0.012, 0.115, 0.081), (0, 0, -28), r=0.001, seg=1),
        ),
    ]
    on_deck(SINK, group(parts, (*SCALES, 0), (0, 0, SCALES_YAW)))
    solid(SINK, "box", (0.42, 0.38, 0.08), (*SCALES, 0.04), (0, 0, SCALES_YAW))


def duck(at, yaw, size=1.0, colour="#F7C93A"):
    fine = 2 if size > 0.8 else 1
    yellow, beak = mat(colour, gloss=0.6, rim=0.2), mat("#FF8A3A", gloss=0.5)
    parts = [
        lathe(
            [(0, 0), (0.08, 0.005), (0.115, 0.05), (0.095, 0.1), (0.04, 0.125), (0, 0.128)],
            yellow,
            scale=(1, 1.25, 1),
            seg=8 + 4 * fine,
            soft=fine,
        ),
        ball(0.066, yellow, (0, 0.07, 0.165), seg=10 + 2 * fine),
        ball(0.03, beak, (0, 0.14, 0.155), scale=(1, 1, 0.45), seg=10),
        ball(0.05, yellow, (0, -0.13, 0.1), (35, 0, 0), (0.8, 1, 0.5), 10),
        *as_trim(*(ball(0.011, SOCKET, (s * 0.034, 0.122, 0.185), seg=8) for s in (-1, 1))),
    ]
    return group(parts, at, (0, 0, yaw), size)


def ducks():
    """Four rubber ducks in a row."""
    on_deck(
        TUB,
        [
            o
            for at, yaw, size in (
                ((-0.86, 1.65, 0), -8, 1.15),
                ((-0.9, 1.3, 0), 4, 0.7),
                ((-0.84, 1.05, 0), -6, 0.62),
                ((-0.9, 0.82, 0), 14, 0.55),
            )
            for o in duck(at, yaw, size)
        ],
    )
    solid(TUB, "box", (0.22, 1.05, 0.16), (-0.87, 1.25, 0.08), surface="Plastic")


def bath_mat():
    """Round, with a sun on it."""
    on_deck(WINDOW, [*sunrise_rug((-0.82, 1.15, 0), 90, ((0, 0.17, "#E4695A"), (0.17, 0.26, "#FDF0CD"), (0.26, 0.38, "#8FCFD2")), arc=360)])


def tub_mat():
    """Cool, on the warmest floor."""
    rings = ((0, 0.28, "#2E7F86"), (0.28, 0.31, "#F3DDB8"), (0.31, 0.38, "#2E7F86"))
    on_deck(TUB, [*sunrise_rug((0.64, 2.1, 0), 90, rings, arc=360)])


def toilet_mat():
    """Dark, so that the porcelain on it stands out. All but its light ring is a part of its own, which the game lightens for whoever
    stands on the next deck."""
    at, petrol = (*TOILET_MAT, 0), "#0C3B4A"
    on_deck(TOILET, [*sunrise_rug(at, 90, ((0.66, 0.7, "#FDF0CD"),), arc=360)])
    rings = ((0, 0.22, petrol), (0.22, 0.44, petrol), (0.44, 0.66, petrol), (0.7, 0.78, petrol))
    node("toilet_mat", sunrise_rug((0, 0, 0), 90, rings, arc=360), at, parent=DECKS[TOILET])


def mosaic():
    """A goldfish of small tiles, on its way to the window. It is upright while the tub's deck is down."""
    size, made = 0.052, {}
    for i in range(-9, 10):
        for k in range(-5, 6):
            u, v = i + 0.5, k + 0.5  # to the tail, and up
            if ((u + 2) / 5.4) ** 2 + (v / 3.4) ** 2 < 1:
                colour = "#FDF0CD" if v < -1.6 else ("#E4695A", "#EC8168")[(i + k) % 2] if i % 3 else "#F7B08A"
                colour = INK if (i, k) == (-6, 0) else colour
            elif 2.5 < u < 8 and 0.2 * (u - 2.5) < abs(v) + 0.5 < 0.75 * (u - 1):
                colour = ("#2F8F93", "#4FA8A8")[(i + k) % 2]
            elif -3 < u < 2 and 3 < v < 5 - 0.5 * abs(u + 0.5):
                colour = "#2F8F93"
            else:
                continue
            V, F = made.setdefault(colour, ([], []))
            F.append(tuple(range(len(V), len(V) + 4)))
            V += [
                (0.3 + size * (v + b), 1.34 - size * (u + a), 0.003)
                for a, b in ((-0.45, -0.45), (0.45, -0.45), (0.45, 0.45), (-0.45, 0.45))
            ]
    on_deck(WINDOW, as_trim(*(mesh("mosaic", V, F, mat(colour, gloss=0.6)) for colour, (V, F) in made.items())))


def drain():
    """A brass grate in a round of small tiles, in the middle of the floor before the tub."""
    ring = [
        cutout(
            [(r * math.cos(a + d), r * math.sin(a + d)) for r, d in ((0.13, 0.02), (0.235, 0.011), (0.235, 0.251), (0.13, 0.242))],
            mat(BORDERS[TUB] if i % 2 else "#F3CDBF", gloss=0.8),
            (0, 0, 0.003),
            (0, 0, 0),
        )
        for i, a in enumerate(np.linspace(0, 2 * math.pi, 24, endpoint=False))
    ]
    grate = [
        cutout(circle(0.255, 36), mat("#A9564A", gloss=0.5), (0, 0, 0.0015), (0, 0, 0)),
        disc(0.118, 0.012, BRASSY, (0, 0, 0.002), seg=32),
    ]
    slots = [
        cutout(rrect(2 * math.sqrt(0.094**2 - y * y), 0.013, 0.006, 3), SOCKET, (0, y, 0.0145), (0, 0, 0))
        for y in np.linspace(-0.066, 0.066, 5)
    ]
    on_deck(TUB, group(as_trim(*ring, *grate, *slots), (-0.12, 1.02, 0)))


def clamped_plant():
    """A succulent in a brass clamp, between the tub and the window. Its leaves stand out to all sides, whichever way is down."""
    pot, greens = mat("#E4695A", gloss=0.4), (mat("#5C9869", gloss=0.35, rim=0.2), mat("#7DB58A", gloss=0.35, rim=0.2))
    parts = [
        lathe(
            [(0, 0.02), (0.085, 0.03), (0.105, 0.07), (0.125, 0.17), (0.14, 0.18), (0.14, 0.215), (0.115, 0.215), (0, 0.19)],
            pot,
            seg=20,
            soft=2,
        ),
        torus((0, 0, 0.105), 0.118, 0.013, BRASSY, n=16),
    ]
    for n, lean, length, turned in ((6, 60, 0.17, 0), (4, 32, 0.19, 30), (1, 0, 0.19, 0)):
        for i in range(n):
            fat = ball(1, greens[(i + n) % 2], (0, 0, length * 0.85), scale=(0.05, 0.032, length * 0.6), seg=10)
            parts += group(group([fat], rot=(-lean, 0, 360 * i / n + turned)), (0, 0, 0.19))
    # Turned towards the far wall, so that the pot shows beside the leaves.
    on_wall("plant", TUB, 2.4, group(parts, (0, 0, 0.06), (-38, 0, 0), 1.2) + [disc(0.09, 0.05, mat("#A97A38", gloss=0.2), seg=20)])


def lifebuoy():
    """Behind the grab rail, between the window and the toilet. It has the house's name on it twice, as either may be down, and in it a
    large duck, who sits upright beside the toilet."""
    r, thick, white = 0.45, 0.115, mat(CREAM, gloss=0.4)

    def on_ring(degrees, z):
        return (r * math.cos(math.radians(degrees)), r * math.sin(math.radians(degrees)), z)

    line = [on_ring(9 * i, thick) for i in range(40)]
    ring = tube(line, thick, mat("#E8495A", gloss=0.6, rim=0.25), closed=True, seg=16, soft=0)
    ring.data.materials.append(white)
    for face in ring.data.polygons:
        if abs(math.degrees(math.atan2(face.center.y, face.center.x)) % 90 - 45) < 9:
            face.material_index = 1
    name = [
        text(letter, 0.13, white, on_ring(a, 2 * thick - 0.004), (0, 0, a - 90), depth=0.01)
        for middle in (0, 180)
        for letter, a in zip("HAVREL", middle + 11.5 * np.linspace(2.5, -2.5, 6))
    ]
    swimmer = group(duck((0, 0, -0.13), -110, 2.6), (0, 0, 0.2), (0, -45, 0))
    # A pool of light behind it, and a ring of small tiles.
    pool = follow_slope(glow(1.15, "#FFDC96", (0, 0, 0), (0, 0, 0), alpha=0.75))
    small_tiles = []
    for i, a in enumerate(np.linspace(0, 2 * math.pi, 36, endpoint=False)):
        corners = [(q * math.cos(a + d), q * math.sin(a + d), 0) for q, d in ((0.645, 0.01), (0.705, 0.01), (0.705, 0.16), (0.645, 0.16))]
        small_tiles.append(follow_slope(mesh("mosaic", corners, [(0, 1, 2, 3)], mat(("#FFF3D0", "#F2B950")[i % 2], gloss=0.6))))
    on_slope(WINDOW, 2.45, as_trim(*group(small_tiles, (0, 0, 0.004))))
    on_wall("lifebuoy_pool", WINDOW, 2.45, as_trim(pool))
    on_wall("lifebuoy", WINDOW, 2.45, group([ring, *name, *swimmer], (0, 0, 0.05)))


def on_wall(name, deck, y, parts):
    """A part of its own on a slope, which can give when a hand tries it."""
    at, lean = slope_pose(y)
    node(name, group(parts, rot=lean), at, parent=DECKS[deck])


def soap():
    """On a rope, between the sink and the tub. The game lets it hang to where down is, so its hook keeps it clear of the tiles."""
    y, out = SOAP, 0.3
    hook = [disc(0.06, 0.025, BRASSY, seg=20), tube([(0, 0, 0.02), (0, 0, out), (0.015, 0, out + 0.03)], 0.013, BRASSY, seg=8, soft=1)]
    on_slope(SINK, y, as_trim(*hook, ball(0.024, BRASSY, (0.015, 0, out + 0.035), seg=10)))
    (x, _, z), _ = slope_pose(y)
    bar = [
        tube(
            [(0, 0, 0.015), (0, 0.035, -0.07), (0, 0.02, -0.13), (0, -0.02, -0.13), (0, -0.035, -0.07)],
            0.008,
            mat(CREAM),
            closed=True,
            seg=6,
            soft=2,
        ),
        rbox((0.1, 0.23, 0.15), mat("#F3A5B4", gloss=0.8, rim=0.3), (0, 0, -0.19), r=0.048),
        *(cutout(pill(0.13, 0.07, 5), mat("#F9CBD3", gloss=0.6), (s * 0.0505, 0, -0.19), (90, 0, s * 90)) for s in (-1, 1)),
    ]
    node("soap", bar, (x - out * math.sqrt(0.5), y, z + out * math.sqrt(0.5)), parent=DECKS[SINK], reach=0.05)


def bubbles():
    """Soap bubbles that cling to the slopes, in threes."""
    white = mat("#FFFFFF", gloss=0.9, rim=0.4)
    for deck, y, side in (
        (SINK, 0.6, 0.1),
        (SINK, 3.3, -0.2),
        (TUB, 3.5, 0.1),
        (WINDOW, 3.2, -0.1),
        (TOILET, 1.2, 0.15),
        (TOILET, 3.4, 0.25),
    ):
        dome = [(1, 0), (0.92, 0.4), (0.6, 0.75), (0, 0.92)]
        trio = ((0, 0, 0.05), (0.07, 0.05, 0.032), (0.01, 0.1, 0.02))
        on_slope(
            deck,
            y,
            as_trim(*(lathe([(q * r, q2 * r) for q, q2 in dome], white, (side + a, b, -0.004), seg=10, soft=0) for a, b, r in trio)),
        )


def contact_shadows():
    """Under what stands on a deck, and behind what is held by a slope. They turn with it, unlike those of loose things."""
    places = {
        SINK: ((0, 2.93, 0.5, 0.5), (*MATCH_TABLE, 0.52, 0.52), (*CABINET, 0.26, 0.26)),
        TUB: ((-0.42, 3.0, 1.02, 0.62), (*BOILER, 0.4, 0.4), (0.98, 2.9, 0.28, 0.28)),
        # What stands on the dark mat shows none.
        TOILET: ((-0.82, 2.4, 0.22, 0.4), (-0.88, 1.25, 0.3, 0.32)),
    }
    for deck, spots in places.items():
        on_deck(deck, [place(soft_shadow(w, d), (x, y, 0.004)) for x, y, w, d in spots])
    on_deck(SINK, [place(box_shadow(0.42, 0.38, 0.09), (*SCALES, 0.004), (0, 0, SCALES_YAW))])
    for deck, y, w, d in ((SINK, SOAP, 0.16, 0.16), (TUB, 2.4, 0.3, 0.3), (WINDOW, 2.45, 0.76, 0.76)):
        on_slope(deck, y, [follow_slope(soft_shadow(w, d))])


SHADOW = "#1C3F52"


def soft_shadow(w, d):
    shadow = halo(1.2, SHADOW, (0, 0, 0), (0, 0, 0), 0.8, 28)
    shadow.data.transform(Matrix.Diagonal((w, d, 1, 1)))
    return shadow


def box_shadow(w, d, r):
    """Of what lies flat: darkest along its edge."""
    fade = ((-0.05, 1), (0.01, 0.9), (0.045, 0.45), (0.09, 0.12), (0.14, 0))  # how far outside the edge, and opacity
    rings = [[(x, y, 0) for x, y in rrect(w + 2 * out, d + 2 * out, r + out)] for out, _ in fade]
    shadow = loft(rings, mat(SHADOW, alpha=0.85, flat=True), name="glow")
    shadow.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set(
        "color", [c for ring, (_, alpha) in zip(rings, fade) for _ in ring for c in (1, 1, 1, alpha)]
    )
    return shadow


def rolls():
    """A pile of spare toilet paper."""
    paper, core = mat("#FFFDF4"), mat("#C99A6B")
    parts = []
    for x, z in ((-0.14, 0.07), (0, 0.07), (0.14, 0.07), (-0.07, 0.19), (0.07, 0.19), (0, 0.31)):
        parts += [
            cylinder(0.068, 0.12, paper, (x, 0.06, z), FACING, b=0.012, seg=12),
            *as_trim(disc(0.024, 0.002, core, (x, -0.061, z), FACING, b=0.0005, seg=12)),
        ]
    on_deck(TOILET, group(parts, (-0.88, 1.25, 0), (0, 0, 62)))
    solid(TOILET, "box", (0.4, 0.13, 0.36), (-0.88, 1.25, 0.18), (0, 0, 62), surface="Cushion")


# ---- the wall with the elevator's doors, which stays upright


def wall_tiles():
    """Pale tiles around the doors."""
    size, made = 0.3, {}
    for i in range(-9, 9):
        for k in range(-9, 9):
            x0, z0 = i * size, k * size
            corners = [(x0, z0), (x0 + size, z0), (x0 + size, z0 + size), (x0, z0 + size)]
            behind_doors = max(abs(x0), abs(x0 + size)) < 1.0 and z0 + size < 0.7
            if behind_doors or all(abs(x) > APOTHEM or abs(z) > APOTHEM or math.hypot(x, z) > RADIUS for x, z in corners):
                continue
            V, F = made.setdefault(("#E9F5EF", "#D3ECE9", "#FFFFFF")[(i + k) % 2 if (i * 7 + k * 3) % 11 else 2], ([], []))
            n = len(V)
            V += [(x, 0.0, z) for x, z in corners] + [
                (x + (0.009 if x == x0 else -0.009), 0.012, z + (0.009 if z == z0 else -0.009)) for x, z in corners
            ]
            F += [
                q[::-1]
                for q in [(n + 4, n + 5, n + 6, n + 7)] + [(n + j, n + (j + 1) % 4, n + 4 + (j + 1) % 4, n + 4 + j) for j in range(4)]
            ]
    return [mesh("tiles", V, F, mat(c, gloss=0.55, rim=0.1)) for c, (V, F) in made.items()]


def end_wall():
    mark = set(bpy.data.objects)
    elevator_front(0, 0, "#4FA8A8")
    group([o for o in new_since(mark) if o.parent is None], (0, 0, -APOTHEM), (0, 0, 180))
    built = new_since(mark)
    parts = [o for o in built if o.type == "MESH" and o.parent is None and not o.name.startswith(("door_", "shaft", "col_"))]
    moving = [o for o in built if o.parent is None and o not in parts]
    door = [(x, y - APOTHEM) for x, y in arch(1.62, 2.56)]
    parts.append(sheet(rim(), mat("#DDF1EE", gloss=0.3), (0, -0.005, 0), (90, 0, 180), holes=[door[::-1]], hem=0.05))
    parts += wall_tiles()
    for x in (-1.62, 1.62):
        parts += [
            disc(0.3, 0.02, mat("#D5EFF2", gloss=0.95), (x, 0.02, -0.55), (-90, 0, 0), seg=32),
            torus((x, 0.03, -0.55), 0.3, 0.035, BRASSY, "y", 36),
            *as_trim(
                *[
                    cutout(
                        [(a, b), (a + 0.05, b), (a + 0.2, b + 0.26), (a + 0.15, b + 0.26)],
                        mat("#FFFFFF", flat=True),
                        (x, 0.046, -0.6),
                        (90, 0, 180),
                    )
                    for a, b in ((-0.14, -0.1), (-0.05, -0.13))
                ]
            ),
        ]
    # The lamp over the doors.
    parts += [
        disc(0.2, 0.05, BRASSY, (0, 0, 1.62), (-90, 0, 0), seg=28),
        ball(0.15, mat("#FFE9B8", emit=1.05), (0, 0.07, 1.62), scale=(1, 0.75, 1), seg=22),
        torus((0, 0.05, 1.62), 0.16, 0.016, BRASSY, "y", 28),
        *as_trim(glow(0.8, "#FFE6B0", (0, 0.03, 1.62), (-90, 0, 0), alpha=0.35)),
    ]
    eyes = [Vector((x, y, z)) for x in (-1.2, 0, 1.2) for z in (-1, -0.4, 0.6) for y in (1.4, 2.2)] + [
        Vector((x, -1.3, -0.6)) for x in (-0.5, 0, 0.5)
    ]
    # Without thrown shadows, which begin at a reach of 0.5 m: each tile would have one on a corner.
    wall = node("end_wall", parts, reach=0.49, samples=128, eyes=eyes)
    for o in moving:
        o.parent = wall
    spot("end_lamp", (0, 0.45, 1.5), parent=wall)
    for x in (-1.7, 1.7):
        collider("box", (1.75, 0.2, 5), (x, -0.1, 0), parent=wall, surface="Stone")
    collider("box", (1.7, 0.2, 1.9), (0, -0.1, 1.32), parent=wall, surface="Stone")


DECKS = [spot(f"deck_{n}", turn(n), (0, -90 * n, 0)) for n in range(4)]
end_wall()
before = set(bpy.data.objects)
fixed = tiles() + far_wall()
waves()
diamonds()
shell()
for build in (
    board,
    sink,
    pipes,
    side_table,
    cabinet,
    tub,
    heater,
    jacket,
    stand,
    window,
    club_glow,
    depth,
    toilet,
    nest,
    stool,
    rail,
    scales,
    ducks,
    bath_mat,
    tub_mat,
    toilet_mat,
    mosaic,
    drain,
    rolls,
    clamped_plant,
    lifebuoy,
    soap,
    bubbles,
    contact_shadows,
):
    build()
fixed = [
    o
    for o in new_since(before)
    if o.type == "MESH" and o.parent is None and not o.name.startswith("col_") and o.name not in ("board", "padlock")
]
for o in fixed:  # turned parts are finer than anybody sees here
    if len(o.data.polygons) > 200 and o.name.split(".")[0] in ("lathe", "tube", "ball", "can") and o.data.materials[0] != PORCELAIN:
        decimate(o, 0.74 if o.name.startswith("tube") else 0.49)
inside = [
    Vector((x, y, z))
    for x in (-0.9, -0.3, 0.3, 0.9)
    for z in (-0.9, -0.3, 0.3, 0.9)
    for y in (-1.2, 0.6, 1.7, 2.3)
    if max(abs(x), abs(z)) > 0.5 or y > 0.5
]
# The bar and the museum's lobby look in from behind the window.
outside = [Vector((x, y, z)) for x in (-0.7, 0, 0.7) for y in (1.6, 2.9, 4) for z in (3.1, 4.2, 5.4)]
# The room turns under its lamp, so no thrown shadow is baked into it: that would begin at a reach of 0.5 m.
room = node("room", fixed, reach=0.49, samples=128, eyes=inside + outside)
# A tile has vertices at its corners only: one that lies under a foot would blacken the four tiles around it.
LEAST_LIGHT = 0.4
# Behind the lifebuoy, the match table and the cabinet, which have lamps: the middle, how far the dim ring reaches, and how far the tiles
# keep all their light.
LIT = (
    (turn(WINDOW, slope_pose(2.45)[0]), 3.2, 0.75),
    (turn(SINK, slope_pose(1.85)[0]), 2.4, 0.75),
    (turn(TOILET, slope_pose(1.35)[0]), 2.7, 1.2),
)


def light_on(at):
    """The share of their light that tiles keep: less in a ring around what has a lamp."""
    share = 1
    for middle, reach, lit in LIT:
        away = (at - middle).length
        share *= 1 - 0.75 * min(1, max(0, (away - lit) / 0.5)) * max(0, 1 - (away / reach) ** 2)
    return share


def deepened(material, light):
    """What multiplies a material's colour in less light, for it to become deeper and more saturated rather than grey."""
    colour = np.array(material.node_tree.nodes["Principled BSDF"].inputs["Base Color"].default_value[:3])
    return (1 - 0.72 * (1 - light)) * (colour / colour.max()) ** (0.8 * (1 - light))


for o in (room, *split_walls(room)):
    materials = {v: o.data.materials[f.material_index] for f in o.data.polygons for v in f.vertices}
    for v, c in zip(o.data.vertices, o.data.color_attributes["Col"].data):
        if max(abs(v.co.x), abs(v.co.z)) > APOTHEM - 0.016 or math.hypot(v.co.x, v.co.z) > RADIUS - 0.05:
            c.color = (*max(LEAST_LIGHT, np.mean(c.color[:3])) * deepened(materials[v.index], light_on(v.co)), 1)
save()
