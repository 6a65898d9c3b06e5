"""Inside NEXT LEVEL: flat things that its own camera films along +Y, at 16 pixels a metre. Bud runs along +X from x = 0.

level             floors and pits, green where to jump, red where it kills. The walls are behind, at y = 1, and dim
                  Each pit is drawn from 0.25 m before the place where the floor really ends: who jumps at the visible edge is in time
deadline          the lava that hangs from y = 3 upwards: its own middle is at its lower edge
runner            0.6 x 0.9 m, standing on its origin. runner_step is the other beat of his run; runner_jump and runner_dead take his place
swarm_up, _down   five winged envelopes about their middle, and the other beat of their wings
trampoline        stands on its origin, 1.6 m wide
progress          a line 8 m wide about its middle, from the start to the trampoline, and progress_marker on it: Bud's head
junior_text, senior_text, deadline_text, no_jumping_text      signs along the way
"""
import re, sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
PIXEL = 1 / 16
FLOORS = (-12, 12, 0), (14, 22, 0), (22, 31, 1), (33.5, 52, 1), (52, 60, 2), (62.5, 82, 2)  # from, to, height
JUMPS = (8.8, 11.8, 0), (17.6, 21.4, 0), (28.3, 30.8, 1), (47.6, 51.4, 1), (57.3, 59.8, 2)  # first, last, height
DEADLINE, GOAL = 43, 68
EARLY = 0.25
COLOURS = {
    "k": "#1B1633",
    "w": "#FFF6E2",
    "s": "#84D07A",
    "r": "#E84A5A",
    "h": "#FFDF4A",
    "a": "#D9655A",
    "g": "#4FC08A",
    "d": "#2E8A66",
    "y": "#FFD24F",
    "o": "#FF8A3C",
    "b": "#6FC3FF",
    "p": "#B98AF0",
    "c": "#D9C8B0",
    "n": "#7A4A3A",
    "m": "#3B3076",
    "j": "#6CF09A",
}


def flat(colour):
    return mat(COLOURS.get(colour, colour), flat=True)


def boxes(rects, y=0):
    """Filled rectangles (x0, z0, x1, z1, colour), one mesh for each colour. They face -Y."""
    parts = {}
    for x0, z0, x1, z1, colour in rects:
        parts.setdefault(colour, []).append((x0, z0, x1, z1))
    return as_trim(
        *(
            mesh(
                "pixels",
                [(x, y, z) for a, b, c, d in same for x, z in ((a, b), (c, b), (c, d), (a, d))],
                [tuple(range(4 * i, 4 * i + 4)) for i in range(len(same))],
                flat(colour),
            )
            for colour, same in parts.items()
        )
    )


def sprite(picture, x=0, z=0, y=0, pixel=PIXEL):
    """Letters are pixels, and spaces are holes. x is its middle, z its foot."""
    rows = [row for row in picture.split("\n") if row.strip()]
    width, rects = max(map(len, rows)), []
    for i, row in enumerate(rows):
        k = 0
        while k < len(row):
            n = k
            while n < len(row) and row[n] == row[k]:
                n += 1
            if row[k] != " ":
                top = z + (len(rows) - i) * pixel
                rects.append((x + (k - width / 2) * pixel, top - pixel, x + (n - width / 2) * pixel, top, row[k]))
            k = n
    return boxes(rects, y)


HEAD = """\
  hhhhh
  hhhh
  sssss
 ssssksk
 ssssksk
 sssssssr
 ssssskk
  sssss
 wwwwwww"""
RUNNER = f"""
    hhh
   hhhhh
{HEAD}
saawaaws
 aawaawa
 aawaawa
 awaawa
"""
STEP = f"""
    hh
   hhhhh
  hhhhhh
{HEAD}
 aawaawa
saawaaws
 aawaawa
  waawa
"""
JUMP = """
   hh
  hhhh
 hhhhhh
  hhhhh
  sssss
 ssssksk
 ssssksk
 sssssssr
 ssssskk
s sssss s
 wwwwwww
 aawaawa
 aawaawa
 aawaawa
  w  w
"""
DEAD = """
h    h
 h hh  h
  hhhh
  hhhhh
  sssss
 skskksk
 sksksks
 sssssss
 sskkkss
  sssss
 wwwwwww
saawaaws
 aawaawa
 aawaawa
  waaw
"""
ENVELOPE = """
wwwwwwww
wkwwwwkw
wwkwwkww
wwwrrwww
wwwrrwww
wwwwwwww
"""
WING_UP, WING_DOWN = (
    """
b
bb
 b
""",
    """
 b
bb
b
""",
)
PLANT = """
 g  g
gg gg g
 gdggg
g gdg
 ggdgg
   d
 ooooo
  ooo
  ooo
"""
COOLER = """
 bbbb
bwbbbb
bbbbbb
 bbbb
cccccc
crcbcc
cccccc
cccccc
cccccc
"""
ARROW = """
  j
 jjj
jjjjj
  j
  j
"""
DESK = """
   kkkk
   kbbk
   kkkk
    kk
nnnnnnnnnnnn
 nn      nn
 nn      nn
 nn      nn
 nn      nn
"""

# ---------------------------------------------------------------- floors and pits
rects = []
for i, (x0, x1, top) in enumerate(FLOORS):
    pit_ahead = i + 1 < len(FLOORS) and FLOORS[i + 1][0] > x1
    seen = x1 - EARLY if pit_ahead else x1
    rects += [(x0, top - 6, seen, top, "#4E3F8E"), (x0, top - 0.125, seen, top, "#F2A83C"), (x0, top - 0.25, seen, top - 0.125, "#B9603A")]
    for k, x in enumerate(np.arange(math.ceil(x0), seen - 0.5, 1)):
        rects.append((x + 0.125, top - 0.875 - 0.5 * (k % 2), x + 0.75, top - 0.625 - 0.5 * (k % 2), "#6353A8"))
    if pit_ahead:
        end = FLOORS[i + 1][0]
        rects += [(seen, top - 6, end, top - 0.25, "#E8404E"), (seen, top - 0.25, end, top - 0.125, "#FFB03C")]
        rects += [(x, top - 0.125, x + 0.18, top - 0.0625, "#FFE9A8") for x in np.arange(seen + 0.2, end - 0.2, 0.5)]
parts = list(boxes(rects))
for first, last, top in JUMPS:
    parts += boxes([(first, top - 0.25, last, top, "j")], -0.02)
    for k in range(3):
        parts += sprite(ARROW, first + (last - first) * (k + 0.5) / 3, top - 1, -0.04)

# ---------------------------------------------------------------- the office behind
# All of it is dim, or it would look like something to jump over.
back = [(-14, -3, 84, 10, "#2B2358")]
for x in range(-12, 82, 4):
    ground = next(top for x0, _, top in reversed(FLOORS) if x0 <= x + 2)
    back += [
        (x + 0.5, ground + 1.5, x + 2.5, ground + 3.25, "#3B3076"),
        (x + 0.625, ground + 1.625, x + 2.375, ground + 3.125, "#4A3672" if x % 8 else "#533A70"),
        (x + 1.4375, ground + 1.5, x + 1.5625, ground + 3.25, "#3B3076"),
    ]
parts += boxes(back, 1)
for i, x in enumerate(range(-10, 82, 5)):
    spans = [(x0, x1 - EARLY, top) for x0, x1, top in FLOORS if x0 + 0.6 <= x <= x1 - EARLY - 0.6]
    if spans:
        parts += sprite(re.sub(r"\S", "m", (PLANT, DESK, COOLER)[i % 3]), x, spans[0][2], 0.5)
SIGNS = ("junior", 23.625, 2.375, 2.75), ("senior", 53.625, 3.375, 2.75), ("no_jumping", 38.125, 2.375, 4.25)  # middle and width
for _, x, z, w in SIGNS:
    parts += boxes(
        [
            (x - w / 2, z - 0.375, x + w / 2, z + 0.375, "k"),
            (x - w / 2 + 0.0625, z - 0.3125, x + w / 2 - 0.0625, z + 0.3125, "y"),
            (x - 0.0625, z - 1.375, x + 0.0625, z - 0.375, "k"),
        ],
        0.4,
    )
level = node("level", parts)
for name, x, z, w in SIGNS:
    spot(f"{name}_text", (x, 0.35, z), parent=level, width=w - 0.3, height=0.34)

drips = [(-2, 0, 2, 3.5, "#E8404E"), (-2, 0.0, 2, 0.125, "#FFB03C")]
for i, x in enumerate(np.arange(-2, 2, 0.25)):
    drips.append((x, -0.0625 * (1 + (i * 5) % 4), x + 0.1875, 0, "#FFB03C" if i % 3 else "#E8404E"))
deadline = node("deadline", boxes(drips), (DEADLINE, -0.06, 3))
spot("deadline_text", (0, -0.02, 0.75), parent=deadline, width=3.4, height=0.7)

# ---------------------------------------------------------------- who moves
node("runner", sprite(RUNNER), (0, -0.1, 0))
node("runner_step", sprite(STEP), (0, -0.1, 0))
node("runner_jump", sprite(JUMP), (0, -0.1, 0))
node("runner_dead", sprite(DEAD), (0, -0.1, 0))
for name, wing, lift in (("swarm_up", WING_UP, 0.0625), ("swarm_down", WING_DOWN, -0.125)):
    swarm = []
    for i, (x, z) in enumerate(((0.0625, 0), (-0.625, 0.25), (-0.5625, -0.3125), (0.1875, 0.5), (0.125, -0.5625))):
        y = -0.12 - 0.01 * i
        swarm += sprite(ENVELOPE, x, z - 0.1875, y)
        swarm += sprite(wing, x + 0.3125, z + lift, y) + sprite(
            "\n".join(row.ljust(2)[::-1] for row in wing.split("\n")), x - 0.3125, z + lift, y
        )
    node(name, swarm)
bounce = [(-0.8, 0.4, 0.8, 0.5, "r"), (-0.7, 0.5, 0.7, 0.5625, "w"), (-0.75, 0, -0.65, 0.4, "k"), (0.65, 0, 0.75, 0.4, "k")] + [
    (x, 0.125 * (k % 2) + 0.1, x + 0.125, 0.125 * (k % 2) + 0.25, "b") for k, x in enumerate(np.arange(-0.5, 0.5, 0.125))
]
node("trampoline", boxes(bounce) + sprite(ARROW.replace("j", "y"), 0, 0.8), (GOAL, -0.08, 2))

# ---------------------------------------------------------------- how far it still is
LENGTH = 8
line = [(-LENGTH / 2, -0.0625, LENGTH / 2, 0.0625, "#8C7FD0")]
for x in [x0 for before, (x0, _, top) in zip(FLOORS, FLOORS[1:]) if before[2] < top and before[1] == x0] + [GOAL]:
    x = round((x / GOAL - 0.5) * LENGTH / PIXEL) * PIXEL
    line += [(x - 0.0625, -0.0625, x + 0.0625, 0.25, "w"), (x + 0.0625, 0.0625, x + 0.25, 0.25, "y")]
node("progress", boxes(line))
node("progress_marker", sprite("\n".join(RUNNER.split("\n")[1:11]), 0, -0.25))
save()
