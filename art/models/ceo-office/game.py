"""Inside NEXT LEVEL: flat things that its own camera films along +Y, at 16 pixels a metre. Bud runs along +X from x = 0.

level             floors, pits, the cabinet, and the chevrons that say when to jump. The walls are behind, at y = 1
                  Each pit is drawn from 0.8 m before the place where the floor really ends: who jumps at the visible edge is in time
deadline          the lava that hangs from y = 3 upwards: its own middle is at its lower edge
runner            0.6 x 0.9 m, standing on its origin. runner_step is the other beat of his run; runner_jump and runner_dead take his place
swarm_up, _down   five winged envelopes about their middle, and the other beat of their wings
trampoline        stands on its origin, 1.6 m wide
junior_text, senior_text, deadline_text, head_down_text      signs along the way
"""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
PIXEL = 1 / 16
FLOORS = (-12, 14, 0), (16, 33, 0), (35.5, 44, 0), (44, 52, 1), (54.5, 73, 1), (73, 81, 2), (83.5, 89, 2), (92, 112, 2)     # from, to, height
JUMPS = (10.8, 14.2, 0), (19.4, 23, 0), (30.2, 33.2, 0), (39.6, 42.8, 0), (49.3, 52.2, 1), (68.6, 71.8, 1), (78.3, 81.2, 2), (86.7, 89.2, 2)      # first, last, height
EARLY = .8
COLOURS = {'k': '#1B1633', 'w': '#FFF6E2', 's': '#8CD0A4', 'r': '#E84A5A', 'h': '#F5C74A', 'a': '#D9655A', 'g': '#4FC08A', 'd': '#2E8A66', 'y': '#FFD24F', 'o': '#FF8A3C', 'b': '#6FC3FF', 'p': '#B98AF0', 'c': '#D9C8B0', 'n': '#7A4A3A'}


def flat(colour):
    return mat(COLOURS.get(colour, colour), flat=True)


def boxes(rects, y=0):
    """Filled rectangles (x0, z0, x1, z1, colour), one mesh for each colour. They face -Y."""
    parts = {}
    for x0, z0, x1, z1, colour in rects:
        parts.setdefault(colour, []).append((x0, z0, x1, z1))
    return as_trim(*(mesh('pixels', [(x, y, z) for a, b, c, d in same for x, z in ((a, b), (c, b), (c, d), (a, d))], [tuple(range(4 * i, 4 * i + 4)) for i in range(len(same))], flat(colour)) for colour, same in parts.items()))


def sprite(picture, x=0, z=0, y=0, pixel=PIXEL):
    """Letters are pixels, and spaces are holes. x is its middle, z its foot."""
    rows = [row for row in picture.split('\n') if row.strip()]
    width, rects = max(map(len, rows)), []
    for i, row in enumerate(rows):
        k = 0
        while k < len(row):
            n = k
            while n < len(row) and row[n] == row[k]:
                n += 1
            if row[k] != ' ':
                top = z + (len(rows) - i) * pixel
                rects.append((x + (k - width / 2) * pixel, top - pixel, x + (n - width / 2) * pixel, top, row[k]))
            k = n
    return boxes(rects, y)


RUNNER = """
    hhh
   hhhhh
  hhhhh
  hhhh
  sssss
 ssssksk
 ssssksk
 sssssssr
 ssssskk
  sssss
 wwwwwww
saawaaws
 aawaawa
 aawaawa
 awaawa
"""
STEP = """
    hh
   hhhhh
  hhhhhh
  hhhhh
  hhhh
  sssss
 ssssksk
 ssssksk
 sssssssr
 ssssskk
  sssss
 wwwwwww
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
WING_UP, WING_DOWN = """
b
bb
 b
""", """
 b
bb
b
"""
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
    rects += [(x0, top - 6, seen, top, '#4E3F8E'), (x0, top - .125, seen, top, '#F2A83C'), (x0, top - .25, seen, top - .125, '#B9603A')]
    for k, x in enumerate(np.arange(math.ceil(x0), seen - .5, 1)):
        rects.append((x + .125, top - .875 - .5 * (k % 2), x + .75, top - .625 - .5 * (k % 2), '#6353A8'))
    if pit_ahead:
        end = FLOORS[i + 1][0]
        rects += [(seen, top - 6, end, top - .4, '#6B3A24'), (seen, top - .4, end, top - .3, '#C98A5A')]
        rects += [(x, top - .3, x + .18, top - .24, '#F2D8B0') for x in np.arange(seen + .2, end - .2, .5)]
parts = list(boxes(rects))
cabinet = [(24, 0, 25, .8, '#9AA6C8'), (24.0625, .0625, 24.9375, .375, '#C3CCE6'), (24.0625, .4375, 24.9375, .75, '#C3CCE6'), (24.4, .2, 24.6, .2625, 'k'), (24.4, .575, 24.6, .6375, 'k')]
parts += boxes(cabinet, -.02)
# A chevron half a metre before the middle of each jump's span.
for a, b, top in JUMPS:
    parts += sprite('yy\n yy\n  yy\n yy\nyy', (a + b) / 2 - .5, top - .5, -.04)
    parts += sprite('yy\n yy\n  yy\n yy\nyy', (a + b) / 2 - .2, top - .5, -.04)

# ---------------------------------------------------------------- the office behind
rnd, back = random.Random(6), [(-14, -3, 114, 10, '#2B2358')]
for x in range(-12, 112, 4):
    ground = next(top for x0, _, top in reversed(FLOORS) if x0 <= x + 2)
    back += [(x + .5, ground + 1.5, x + 2.5, ground + 3.25, '#4A3F86'), (x + .625, ground + 1.625, x + 2.375, ground + 3.125, '#F27A5A' if x % 8 else '#F2A05A'), (x + 1.4375, ground + 1.5, x + 1.5625, ground + 3.25, '#4A3F86'), (x + 3.1, ground + 3.9, x + 3.9, ground + 4.0, '#FFE9A8')]
parts += boxes(back, 1)
for i, x in enumerate(range(-10, 112, 5)):
    spans = [(x0, x1 - EARLY, top) for x0, x1, top in FLOORS if x0 + .6 <= x <= x1 - EARLY - .6]
    # Nothing stands around the cabinet, nor under the deadline, where it would look like something to jump over.
    if spans and not 22 < x < 27 and not 56 < x < 68:
        parts += sprite((PLANT, DESK, COOLER)[i % 3], x, spans[0][2], .5)
SIGNS = ('junior', 45.625, 2.375, 2.75), ('senior', 74.625, 3.375, 2.75), ('head_down', 59.625, 2.375, 3.75)                     # middle and width
for _, x, z, w in SIGNS:
    parts += boxes([(x - w / 2, z - .375, x + w / 2, z + .375, 'k'), (x - w / 2 + .0625, z - .3125, x + w / 2 - .0625, z + .3125, 'y'), (x - .0625, z - 1.375, x + .0625, z - .375, 'k')], .4)
level = node('level', parts)
for name, x, z, w in SIGNS:
    spot(f'{name}_text', (x, .35, z), parent=level, width=w - .3, height=.34)

drips = [(-2, 0, 2, 3.5, '#E8404E'), (-2, .0, 2, .125, '#FFB03C')]
for i, x in enumerate(np.arange(-2, 2, .25)):
    drips.append((x, -.0625 * (1 + (i * 5) % 4), x + .1875, 0, '#FFB03C' if i % 3 else '#E8404E'))
deadline = node('deadline', boxes(drips), (64, -.06, 3))
spot('deadline_text', (0, -.02, .75), parent=deadline, width=3.4, height=.7)

# ---------------------------------------------------------------- who moves
node('runner', sprite(RUNNER), (0, -.1, 0))
node('runner_step', sprite(STEP), (0, -.1, 0))
node('runner_jump', sprite(JUMP), (0, -.1, 0))
node('runner_dead', sprite(DEAD), (0, -.1, 0))
for name, wing, lift in (('swarm_up', WING_UP, .0625), ('swarm_down', WING_DOWN, -.125)):
    swarm = []
    for i, (x, z) in enumerate(((.0625, 0), (-.625, .25), (-.5625, -.3125), (.1875, .5), (.125, -.5625))):
        y = -.12 - .01 * i
        swarm += sprite(ENVELOPE, x, z - .1875, y)
        swarm += sprite(wing, x + .3125, z + lift, y) + sprite('\n'.join(row.ljust(2)[::-1] for row in wing.split('\n')), x - .3125, z + lift, y)
    node(name, swarm)
bounce = [(-.8, .4, .8, .5, 'r'), (-.7, .5, .7, .5625, 'w'), (-.75, 0, -.65, .4, 'k'), (.65, 0, .75, .4, 'k')] + [(x, .125 * (k % 2) + .1, x + .125, .125 * (k % 2) + .25, 'b') for k, x in enumerate(np.arange(-.5, .5, .125))]
node('trampoline', boxes(bounce) + sprite('  y\n yyy\nyyyyy\n  y\n  y', 0, .8), (98, -.08, 2))
save()
