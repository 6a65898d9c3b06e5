"""Where the first shift begins: a workbench, shelves, a screen, and an arch to the snack bar next door.

The player arrives at point_Entrance, looks along +Y and has it all before him. Stock controls go to control_1..4, loose
things to the places that carry their names. All words are the game's to write, each at a place of its own.
"""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
WALL, PADS, FLOOR, ROSE, TEAL, BLUE, OAK = '#F3E3C8', '#7FA396', '#D9BFA0', '#D98E7E', '#2F6B6B', '#6F93A8', '#CF9C76'
BRASSY, PIPING, DARK, HOUSING = mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.3), mat(INK, gloss=.5), mat('#8FA9B8', gloss=.35)
PAPER, TOP, AMBER = mat('#FFF6E2'), mat('#EDD8BA', gloss=.6), mat('#FFC247', emit=1.15, flat=True)
WEST, EAST, SOUTH, NORTH, HEIGHT = -4, 4, -3.6, 2.4, 3.4
GATE = 2.12, 3.1, 2.86                                  # the arch in the north wall: middle, width, height
STREET = NORTH + .3, 5.5                                # next door, from the wall to the back of the snack bar
BENCH, BENCH_SIZE = Vector((-1.4, -.55, .96)), (4.0, 1.0)
SCREEN, SCREEN_SIZE = Vector((-2.72, NORTH - .14, 2.1)), (1.86, 1.16)
SHELF_X, BOARDS = -.95, (1.26, 1.56)
BAR = 3.05                                              # middle of the snack bar
RAIL = 3.45
PROJECTOR = -2.95, -.47, BENCH.z
SIDEBOARD, SNACK_COUNTER = 1.035, 1.1                   # how high their tops are
LOCKERS = -1.1                                          # middle of the row


def on_wall(objs, wall, along, z, out=.0):
    """Hang things built facing -Y."""
    at, turn = {'north': ((along, NORTH - out), 0), 'south': ((along, SOUTH + out), 180), 'west': ((WEST + out, along), 90), 'east': ((EAST - out, along), -90)}[wall]
    return group(objs, (*at, z), (0, 0, turn))


# ---------------------------------------------------------------- shell
def gate_line(n=12):
    x, w, h = GATE
    r, a = .95, np.linspace(0, math.pi / 2, n)
    return [(x - w / 2, 0)] + [(x - w / 2 + r - r * math.cos(t), h - r + r * math.sin(t)) for t in a] + [(x + w / 2 - r + r * math.sin(t), h - r + r * math.cos(t)) for t in a] + [(x + w / 2, 0)]


def shell():
    w, d, gate = EAST - WEST, NORTH - SOUTH, gate_line()
    floor = [(WEST, SOUTH), (EAST, SOUTH), (EAST, NORTH), (WEST, NORTH)]
    sheet(floor, mat(FLOOR, gloss=.12), rot=(0, 0, 0))
    sheet([(x, -y) for x, y in reversed(floor)], mat('#F6E8D0'), (0, 0, HEIGHT), (180, 0, 0), step=.14)
    sheet([(WEST, 0), *gate, (EAST, 0), (EAST, HEIGHT), (WEST, HEIGHT)], mat(WALL), (0, NORTH, 0))
    for name, size in (('south', w), ('west', d), ('east', d)):
        wall = sheet([(-size / 2, 0), (size / 2, 0), (size / 2, HEIGHT), (-size / 2, HEIGHT)], mat(WALL), step=.1)
        on_wall([wall], name, 0 if name == 'south' else (NORTH + SOUTH) / 2, 0)
    left, right = GATE[0] - GATE[1] / 2 - .1, GATE[0] + GATE[1] / 2 + .1
    for a, b in (((WEST, NORTH), (left, NORTH)), ((right, NORTH), (EAST, NORTH)), ((EAST, NORTH), (EAST, SOUTH)), ((EAST, SOUTH), (WEST, SOUTH)), ((WEST, SOUTH), (WEST, NORTH))):
        padding(a, b, PADS, TEAL)
    for a, b in zip(floor, floor[1:] + floor[:1]):
        tube([(*a, HEIGHT - .1), (*b, HEIGHT - .1)], .1, mat('#EAD9BE'), seg=10)
    depth = STREET[0] - NORTH
    mesh('reveal', [(x, y, z) for x, z in gate for y in (NORTH, NORTH + depth)], [(2 * i, 2 * i + 1, 2 * i + 3, 2 * i + 2) for i in range(len(gate) - 1)], mat(WALL))
    tube([(x, NORTH - .02, z) for x, z in gate], .085, mat(TEAL, gloss=.4), soft=0, seg=12)
    tube([(x, NORTH - .10, z) for x, z in gate], .024, BRASSY, soft=0, seg=6)
    rbox((GATE[1], depth + .1, .02), mat(TEAL, gloss=.3), (GATE[0], NORTH + depth / 2, 0), r=.008)
    sunrise_rug((GATE[0], NORTH - .16, 0), rings=((0, .34, '#E7B46A'), (.34, .5, '#F0DDBF'), (.5, .74, '#C9796A'), (.74, .84, '#F0DDBF'), (.84, 1.1, TEAL)))


def solid_shell():
    x0, x1, low = GATE[0] - GATE[1] / 2, GATE[0] + GATE[1] / 2, GATE[2]
    far, wide = STREET[1], 9.6
    collider('box', (wide, far - SOUTH + .6, .3), (.8, (far + SOUTH) / 2, -.15), surface='Tile')
    collider('box', (wide, far - SOUTH + .6, .3), (.8, (far + SOUTH) / 2, HEIGHT + .15))
    for a, b, z in ((WEST, x0, 0), (x1, 5.4, 0), (x0, x1, low)):
        collider('box', (b - a, .3, HEIGHT - z), ((a + b) / 2, NORTH + .15, (HEIGHT + z) / 2), surface='Wood')
    for x, y0, y1 in ((WEST - .1, SOUTH, NORTH), (EAST + .1, SOUTH, NORTH), (-.5, NORTH, far), (5.5, NORTH, far)):
        collider('box', (.3, y1 - y0, HEIGHT), (x, (y0 + y1) / 2, HEIGHT / 2), surface='Wood')
    for y in (SOUTH - .1, far + .1):
        collider('box', (wide, .3, HEIGHT), (.8, y, HEIGHT / 2), surface='Wood')


# ---------------------------------------------------------------- the bench
def bench():
    x, y, top = BENCH
    w, d = BENCH_SIZE
    flutes([(x + a, y + b) for a, b in pill(w - .3, d - .3, 14)], .1, .08, top - .07, mat('#C98273', gloss=.2))
    plate(pill(w - .12, d - .12, 14), .03, mat(TEAL, gloss=.4), (x, y, top - .095), (0, 0, 0), b=.012, cell=9)
    plate(pill(w, d, 14), .09, TOP, (x, y, top - .045), (0, 0, 0), b=.04, cell=9)
    sheet(pill(w - .09, d - .09, 10), TOP, (x, y, top + .0008), (0, 0, 0), step=.05)
    plate(pill(w - .2, d - .2, 10), .08, mat('#A9665C'), (x, y, .05), (0, 0, 0), b=.02, cell=9)
    collider('convex', [(a * k, b * k, z) for k, z in ((1, -.07), (1, -.03), (.985, 0)) for a, b in pill(w, d, 6)], BENCH, surface='Wood')
    collider('convex', [(a, b, z) for a, b in pill(w - .16, d - .16, 4) for z in (0, top - .05)], (x, y, 0), surface='Wood')


def board():
    """Four controls and a nozzle in a row, each with its word on the lip."""
    mark = set(bpy.data.objects)
    w, d, tilt = 1.22, .42, 15
    rbox((w, d, .12), HOUSING, r=.045, step=.12)
    tube([(x, y, -.005) for x, y in rrect(w + .01, d + .01, .05, 4)], .012, PIPING, closed=True, soft=0, seg=6)
    collider('box', (w, d, .12), surface='Metal_Light')
    for i, x in enumerate((-.49, -.27, -.025, .215, .46)):
        spot(f'control_{i + 1}', (x, .035, .06)) if i < 4 else nozzle((x, .035, .078), tilt)
        as_trim(plate(pill(.17, .05, 5), .008, PIPING, (x, -.15, .062), (0, 0, 0), b=.003, cell=9))
        spot(f'control_text_{i + 1}', (x, -.15, .0675), (-90, 0, 0), width=.14, height=.036)
    group(new_since(mark), (-2.05, -.62, BENCH.z + .105), (tilt, 0, 0))


def nozzle(at, tilt):
    """A brass egg cup that stands upright on the slope. The ball lies in it."""
    mark = set(bpy.data.objects)
    lathe([(.082, -.05), (.076, -.01), (.078, .02), (.084, .034), (.076, .04), (.062, .034), (.056, .002), (0, 0)], BRASSY, soft=1, seg=28)
    for x, y in ((0, 0), *circle(.032, 6)):
        as_trim(disc(.01, .003, DARK, (x, y, .001), b=.001, seg=10))
    collider('box', (.12, .12, .04), (0, 0, -.02), surface='Metal_Light')
    for a in np.radians(range(0, 360, 45)):
        collider('box', (.06, .018, .035), (.07 * math.sin(a), .07 * math.cos(a), .0175), (0, 0, -math.degrees(a)), surface='Metal_Light')
    spot('nozzle'); spot('thing_ball')
    group(new_since(mark), at, (-tilt, 0, 0))


# ---------------------------------------------------------------- projector and screen
def projector():
    """A drum of slides on a pebble; the drum turns about Z, the button switches the light."""
    x, y, top = PROJECTOR
    a = SCREEN - Vector((x, y, 0))
    stand = spot('projector_place', (x, y, top), (0, 0, -math.degrees(math.atan2(a.x, a.y))))
    body = [rbox((.40, .44, .17), HOUSING, (0, 0, .135), r=.07, step=.1), disc(.17, .02, DARK, (0, -.02, .215), seg=32),
            lathe([(0, 0), (.065, 0), (.07, .02), (.07, .11), (.06, .12), (.052, .11), (0, .10)], BRASSY, (0, .2, .14), (-90, 0, 0), soft=1, seg=24), disc(.052, .012, DARK, (.06, -.218, .14), (90, 0, 0), b=.004, seg=24),
            *(tube([(s * .13, t * .14, .08), (s * .14, t * .16, .012)], .02, DARK, seg=8) for s in (-1, 1) for t in (-1, 1))]
    base = node('projector', body, parent=stand)
    collider('box', (.40, .44, .22), (0, 0, .13), parent=base, surface='Metal_Light')
    slides = [rbox((.010, .065, .065), PAPER if i % 3 else mat('#E9B85A'), (.125 * math.sin(t), .125 * math.cos(t), .07), (0, 0, -math.degrees(t)), r=.003, seg=1) for i, t in enumerate(np.arange(18) * math.pi / 9)]
    drum = node('projector_drum', [lathe([(.05, 0), (.165, .004), (.174, .02), (.174, .045), (.165, .055), (.06, .06), (.043, .07), (.039, .09), (0, .094)], mat('#4B5578', gloss=.5), soft=1, seg=32), *slides], (0, -.02, .235), parent=base)
    collider('convex', [(a, b, z) for a, b in circle(.17, 12) for z in (0, .1)], parent=drum, surface='Plastic')
    button = node('projector_button', [lathe([(.036, -.01), (.037, .008), (.032, .02), (.018, .026), (0, .027)], mat(TOUCH, gloss=.85, rim=.55), soft=2, seg=24)], (.06, -.23, .14), (90, 0, 0), base)
    collider('box', (.066, .066, .034), (0, 0, .01), parent=button, surface='Plastic')
    bpy.context.view_layer.update()
    lens = base.matrix_world @ Vector((0, .33, .14))
    w, h = SCREEN_SIZE
    beam = light_cone(lens, [SCREEN + Vector((p * (w / 2 - .08), -.03, q * (h / 2 - .08))) for p, q in ((-1, -1), (1, -1), (1, 1), (-1, 1))], '#FFFDF2', .2)
    lit = as_trim(plate(rrect(w - .12, h - .12, .05), .002, mat('#FFF4D8', emit=.95, flat=True), SCREEN + Vector((0, -.004, 0)), b=.001, cell=9))
    node('projector_beam', [*lit, beam, glow(.14, '#FFF3CC', lens, (90, 0, math.degrees(stand.rotation_euler.z)), .6)])


def screen():
    w, h = SCREEN_SIZE
    x, y, z = SCREEN
    tube([(x - w / 2 - .12, y, z + h / 2 + .10), (x + w / 2 + .12, y, z + h / 2 + .10)], .062, mat(ROSE, gloss=.4))
    for s in (-1, 1):
        ball(.078, BRASSY, (x + s * (w / 2 + .16), y, z + h / 2 + .10), seg=16)
    plate(rrect(w, h, .07), .03, DARK, (x, y + .02, z), b=.01, cell=9)
    as_trim(plate(rrect(w - .12, h - .12, .05), .006, mat('#D8CDB8'), (x, y + .002, z), b=.001, cell=9))
    tube([(x, y, z - h / 2), (x, y, z - h / 2 - .13)], .008, PIPING, seg=6)
    ball(.028, PIPING, (x, y, z - h / 2 - .15), seg=10)
    spot('screen_text', (x, y - .012, z), width=w - .2, height=h - .2)
    spot('screen_title', (x, y - .012, z + .31), width=w - .2, height=.22)


def first_slide():
    """Take it, carry it, put it there. A node of its own, so that other slides can follow."""
    def shape(outline, c, x, k, layer):
        return mesh('shape', [(a * k, 0, b * k) for a, b in outline], [tuple(range(len(outline)))], mat(c, flat=True), (x, -.001 * layer, -.14))

    def dot(r, c, x, z, inner=0.0):
        return lathe([(r, 0), (inner, 0)], mat(c, flat=True), (x, 0, z), (90, 0, 0), soft=0, seg=36)

    def pear(x, k=1.0):
        half = [(q[0], q[1]) for q in smooth_line([(.035, -.08), (.075, -.03), (.07, .025), (.042, .07), (.028, .115), (0, .132)], 4)]
        return [shape([(a, b - .105) for a, b in rrect(.08, .07, .015, 3)], '#3F63D0', x, k, 1), shape(half + [(-a, b) for a, b in half[-2::-1]], '#F2B62E', x, k, 2),
                shape([(0, .125), (.04, .128), (.066, .165), (.022, .16)], '#4E9B5B', x, k, 3)]
    o = []
    for x, c in ((-.56, '#DDE0FF'), (0, '#F6D9CB'), (.56, '#CFF3E6')):
        o.append(dot(.215, c, x, -.14))
    for x in (-.28, .28):
        o.append(mesh('arrow', [(-.03, 0, -.045), (.035, 0, 0), (-.03, 0, .045)], [(0, 1, 2)], mat(INK, flat=True), (x, 0, -.14)))
    o += [decimate(join(group(hand_sign(mat(PLAYER, flat=True), .05), (-.57, -.005, -.16), scale=1.2)), .3), *pear(0), *pear(.56, .78)]
    o.append(group([dot(.166, '#2FC79F', .56, -.14, .144)], (0, -.002, 0))[0])
    for q in o:                                         # flat things in layers: the later ones lie in front
        q.matrix_world = Matrix.Translation((0, -.0012 * o.index(q), 0)) @ q.matrix_world
    node('slide_1', as_trim(*o), SCREEN + Vector((0, -.008, 0)))


# ---------------------------------------------------------------- shelves
def shelves():
    x = SCREEN.x
    rbox((2.1, .42, .98), mat('#B98563', gloss=.2), (x, NORTH - .30, .5), r=.07, step=.2)
    rbox((2.2, .5, .07), mat(OAK, gloss=.35), (x, NORTH - .31, 1.0), r=.03, step=.15)
    for i in range(3):
        as_trim(plate(rrect(.56, .62, .2, 6), .02, mat('#6B4438'), (x + (i - 1) * .66, NORTH - .515, .58), b=.005, cell=9), ball(.03, BRASSY, (x + (i - 1) * .66, NORTH - .53, .7), scale=(1, .6, 1), seg=12))
    collider('box', (2.1, .42, .96), (x, NORTH - .3, .48), surface='Wood')
    collider('box', (2.2, .5, .07), (x, NORTH - .31, 1.0), surface='Wood')
    for z in BOARDS:
        rbox((1.2, .32, .045), mat(OAK, gloss=.3), (SHELF_X, NORTH - .16, z - .022), r=.018, step=.12)
        collider('box', (1.2, .32, .045), (SHELF_X, NORTH - .16, z - .0225), surface='Wood')
        for s in (-.42, .42):
            tube([(SHELF_X + s, NORTH, z - .17), (SHELF_X + s, NORTH - .15, z - .13), (SHELF_X + s, NORTH - .22, z - .045)], .013, BRASSY, seg=8, soft=3)
    plant((x - .85, NORTH - .3, 1.035), '#E9A48C', n=9, size=.36, seed=4, potr=.085, width=.24)
    round_collider(x - .85, NORTH - .3, .09, 1.035, 1.18, 'Stone')
    for i, (c, h) in enumerate((('#7F9C93', .25), ('#C68F7E', .22), ('#8C93B4', .27), ('#D8C3A0', .23))):
        rbox((.06, .2, h), mat(c), (x + .78 + .066 * i, NORTH - .3, 1.035 + h / 2), r=.012)
    collider('box', (.26, .2, .26), (x + .88, NORTH - .3, 1.16), surface='Cardboard')


# Where everything from training_things.glb is at the start: place, turned by. The ball lies on its nozzle.
SHELF_Y, SNACK_Y = NORTH - .16, STREET[1] - .74
THINGS = dict(
    machine=(-.85, -.62, BENCH.z, 180), lamp_pear=(-.13, -.7, BENCH.z, 0), mug_1=(.14, -.87, BENCH.z, 205),
    block_1=(.3, -.5, BENCH.z, 174), block_2=(.306, -.495, BENCH.z + .1, 156), block_3=(.3, -.487, BENCH.z + .2, 168),
    critter=(SCREEN.x - .32, NORTH - .36, SIDEBOARD, -160),
    mug_2=(SHELF_X - .42, SHELF_Y, BOARDS[0], 20), mug_3=(SHELF_X - .14, SHELF_Y, BOARDS[0], 160), battery=(SHELF_X + .11, SHELF_Y, BOARDS[0], 0), box_small=(SHELF_X + .4, SHELF_Y, BOARDS[0], 188),
    key=(SHELF_X - .42, SHELF_Y, BOARDS[1], 0), jar=(SHELF_X - .12, SHELF_Y, BOARDS[1], 0), hat=(SHELF_X + .32, SHELF_Y - .04, BOARDS[1], 0),
    tray=(-.12, -.27, BENCH.z, 4), mug_4=(-.05, -.27, BENCH.z + .013, 160), crate=(1.18, -1.6, 0, 100), stool=(.88, -.78, 0, 0))

# Where the player can stand, and where lost things come back to from there: the first that is free is taken. The game finds more.
POINTS = dict(
    Entrance=((-.95, -2.6), ()),
    Desk=((-2.15, -1.45), [(x, -.95, BENCH.z) for x in (-1.6, -1.95, -2.3)]),
    Machine=((-.85, -1.45), ((-.15, -.9, BENCH.z), (-1.55, -.95, BENCH.z), (-.15, -.58, BENCH.z))),
    Counter=((.25, -1.45), ((-.15, -.9, BENCH.z), (.35, -.75, BENCH.z), (-.15, -.58, BENCH.z))),
    Crate=((1.18, -1.6), ((.35, -.75, BENCH.z),)),
    Screen=((-2.6, 1.15), [(x, NORTH - .4, SIDEBOARD) for x in (-2.6, -2.25)]),
    Shelves=((-1.2, 1.33), ((-2.2, NORTH - .42, SIDEBOARD),)),
    Snacks=((BAR - .15, 3.85), [(BAR + x, SNACK_Y, SNACK_COUNTER) for x in (-.3, .55)]))


# ---------------------------------------------------------------- small things that stay
def bin_():
    """Failed attempts. One of them looks back."""
    x, y = 2.3, 1.0
    o = [lathe([(0, 0), (.27, 0), (.29, .02), (.33, .42), (.345, .45), (.32, .46), (.30, .42), (.27, .12), (0, .1)], mat('#8FB0A2', gloss=.25), soft=2, seg=32), torus((0, 0, .45), .333, .024, PIPING, n=32), *as_trim(plate(pill(.36, .16), .012, PIPING, (0, -.338, .25), (96, 0, 0), b=.004, cell=9)),
         spot('bin_text', (0, -.347, .248), (6, 0, 0), width=.3, height=.1)]
    for c, b, px, py, turn in (('#8FB7C9', '#FFF4E0', -.13, .02, (50, 20, 0)), ('#E9B85A', '#FFF4E0', .14, .07, (-30, 30, 60)), ('#E8D7F2', '#8A6AA8', -.02, .15, (20, -40, 20)), ('#CFE4DA', '#4F8A7B', .1, -.13, (60, -20, 60))):
        o += group(mug(c, b, seg=12), (px, py, .2), turn, 1.15)
    group(o, (x, y, 0), (0, 0, -40))
    place_ = spot('bin', (x, y, 0), (0, 0, -40))
    node('critter', group(critter('peg', '#FFB938'), rot=(0, 0, 180), scale=1.6), (-.01, -.03, .26), (0, 0, 180), place_)
    for a in np.radians(range(0, 360, 45)):
        collider('box', (.27, .04, .46), (x + .315 * math.sin(a), y + .315 * math.cos(a), .23), (0, 0, -math.degrees(a)), surface='Metal_Light')
    round_collider(x, y, .3, 0, .24, 'Metal_Light')


def clock():
    """Always nine."""
    o = [cylinder(.2, .07, mat(TEAL, gloss=.4), (0, 0, 0), (90, 0, 0), b=.025, seg=32), *as_trim(disc(.165, .012, PAPER, (0, -.065, 0), (90, 0, 0), b=.004, seg=32))]
    for a, ln in ((0, .115), (-90, .08)):
        o += as_trim(tube([(0, -.083, 0), (ln * math.sin(math.radians(a)) / 2, -.083, ln * math.cos(math.radians(a)) / 2), (ln * math.sin(math.radians(a)), -.083, ln * math.cos(math.radians(a)))], .011, DARK, soft=0, seg=6))
    for t in np.arange(12) * math.pi / 6:
        o += as_trim(disc(.009, .002, DARK, (.138 * math.sin(t), -.077, .138 * math.cos(t)), (90, 0, 0), b=.001, seg=8))
    on_wall(o, 'north', SHELF_X, 2.72)


def lockers():
    """Behind the player: five doors, five owners, one of them short."""
    colours = ('#9DB8A0', ROSE, BLUE, '#E9B85A', '#8A6AA8')
    for i, c in enumerate(colours):
        x = LOCKERS + .66 * (2 - i)
        o = [plate(arch(.6, 1.95), .4, mat(c, gloss=.3), (0, -.2, .08), b=.05, cell=9), disc(.028, .02, BRASSY, (.17, -.4, 1.0), (90, 0, 0), b=.008, seg=14), *(rbox((.24, .01, .022), DARK, (0, -.4, 1.5 + .05 * k), r=.004, seg=1) for k in range(3))]
        if i == 3:
            o += [plate(arch(.2, .32), .02, DARK, (0, -.402, .1), b=.006, cell=9)]
        on_wall(o, 'south', x, 0)
    rbox((3.4, .44, .09), mat(TEAL, gloss=.3), (LOCKERS, SOUTH + .22, .045), r=.02)
    collider('box', (3.3, .42, 2.0), (LOCKERS, SOUTH + .21, 1.0), surface='Metal_Light')
    spot('no_things_lockers', (LOCKERS, SOUTH + .22, 1.9))


def way_out():
    """Frame and sign; the wings are those of every entry."""
    o = [tube([(x, -.06, z) for x, z in sorted(arch(2.04, 2.56), key=lambda q: math.atan2(q[1] + .01, q[0]))], .07, mat(TEAL, gloss=.4), soft=0, seg=10),
         plate(pill(1.1, .3), .08, DARK, (0, -.06, 2.88), b=.03, cell=9), spot('way_out_text', (0, -.105, 2.875), width=.9, height=.17)]
    on_wall(o, 'south', 2.4, 0)
    spot('way_out', (2.4, SOUTH + .1, 0))


def porthole(y, sun):
    """The weather is painted on, and always fine."""
    def paper(outline, c, layer):
        return cutout(outline, mat(c, emit=.9, flat=True), (0, -.02 - .004 * layer, 0))
    o = [torus((0, -.03, 0), .56, .07, mat(TEAL, gloss=.4), 'y', 36), torus((0, -.095, 0), .56, .02, BRASSY, 'y', 36), paper(circle(.55, 32), '#BFE3EA', 0)]
    if sun:
        o.append(paper(circle(.16, 24, .17, .2), '#FFD97A', 1))
    side = -1 if sun else 1
    o += [paper(circle(r, 18, side * x, z), '#FFF6E2', 2 + i) for i, (r, x, z) in enumerate(((.11, .3, -.12), (.16, .13, -.06), (.12, -.05, -.11)))]
    on_wall(o, 'west', y, 2.1)


def portrait(y, cup, band, ground):
    """Employee of the month, three months running."""
    o = [plate(arch(.76, 1.0), .06, BRASSY, (0, -.03, 0), b=.025, cell=9), *as_trim(plate(arch(.64, .88), .01, mat(ground), (0, -.06, .06), b=.002, cell=9))]
    star = [((.09 if i % 2 else .045) * math.sin(-i * math.pi / 5 + math.pi), (.09 if i % 2 else .045) * math.cos(-i * math.pi / 5 + math.pi) + .76) for i in range(10)]
    shapes = [(circle(.1, 20, -.15, .38), cup), (circle(.055, 16, -.15, .38), ground), ([(a + .03, b + .37) for a, b in rrect(.33, .38, .07)], cup),
              ([(a + .03, b + .27) for a, b in rrect(.33, .06, .005, 2)], band), (circle(.02, 10, -.03, .43), INK), (circle(.02, 10, .09, .43), INK), (star, '#FFF4E0')]
    o += [cutout(outline, mat(c), (0, -.068 - .002 * i, 0)) for i, (outline, c) in enumerate(shapes)]
    on_wall(o, 'east', y, 1.55)


# ---------------------------------------------------------------- next door
def street():
    y0, y1 = STREET
    x0, x1, w = -.4, 5.4, 5.8
    mid = (x0 + x1) / 2
    sheet([(x0, y0), (x1, y0), (x1, y1), (x0, y1)], mat('#E6CDAA', gloss=.2), rot=(0, 0, 0), step=.1)
    sheet([(x0, -y1), (x1, -y1), (x1, -y0), (x0, -y0)], mat('#F6E8D0'), (0, 0, HEIGHT), (180, 0, 0), step=.2)
    sheet([(x0, 0), (x1, 0), (x1, HEIGHT), (x0, HEIGHT)], mat('#BFD3C8'), (0, y1, 0), step=.12)
    sheet([(-x1, 0), *[(-x, z) for x, z in reversed(gate_line())], (-x0, 0), (-x0, HEIGHT), (-x1, HEIGHT)], mat('#BFD3C8'), (0, y0, 0), (90, 0, 180), step=.12)
    for x, turn in ((x0, 90), (x1, -90)):
        sheet([(y0 - y1, 0), (0, 0), (0, HEIGHT), (y0 - y1, HEIGHT)], mat('#BFD3C8'), (x, y1 if x == x0 else y0, 0), (90, 0, turn), step=.12)
    for a, b in (((x0, y0), (x0, y1)), ((x0, y1), (BAR - 1.6, y1)), ((BAR + 1.6, y1), (x1, y1)), ((x1, y1), (x1, y0))):
        padding(a, b, '#8FB0A2', TEAL)


def snack_bar():
    """Storefront 3.1 m wide, counter 1.1 m high, eleven stripes."""
    x, y = BAR, STREET[1]
    plate([(-1.55, 0), (1.55, 0), (1.55, 2.75), (-1.55, 2.75)], .5, mat('#E8B7A2', gloss=.25), (x, y - .25, 0), b=.07, hole=[(a, b + 1.62) for a, b in rrect(2.3, 1.08, .2)][::-1], cell=.3)
    panel(2.5, 1.3, mat('#F4C98A', emit=.4), (x, y - .06, 1.65), step=.3)
    rbox((3.0, .62, .1), TOP, (x, y - .56, 1.05), r=.045, step=.15)
    padding((x - 1.5, y - .5), (x + 1.5, y - .5), '#3E8380', TEAL, 1.02, .25)
    rbox((3.1, .14, .12), BRASSY, (x, y - .54, .07), r=.04)
    group(awning(3.3, .85, .42, 11), (x, y - .5, 2.52))
    tube([(x - 1.68, y - .5, 2.54), (x + 1.68, y - .5, 2.54)], .05, mat(TEAL, gloss=.4))
    plate(pill(1.7, .44), .12, DARK, (x, y - .62, 2.80), b=.045, cell=9)
    spot('snacks_text', (x, y - .685, 2.79), width=1.4, height=.27)
    plate(pill(.9, .28), .04, PIPING, (x + .3, y - .52, 1.66), b=.015, cell=9)          # open, or closed
    for s in (-.28, .28):
        tube([(x + .3 + s, y - .52, 1.78), (x + .3 + s, y - .52, 2.4)], .008, BRASSY, seg=6)
    spot('hours_text', (x + .3, y - .545, 1.655), width=.75, height=.17)
    spot('snack_bar_light', (x, y - 1.08, 2.0))
    spot('no_things_snack_bar', (x, y - .4, 0))
    rbox((2.2, .2, .04), mat('#B98563'), (x, y - .18, 1.62), r=.015)
    for i, c in enumerate(('#D9705F', '#E9B85A', '#8FB7C9', '#9DB8A0')):
        lathe([(0, 0), (.07, 0), (.08, .01), (.08, .15), (.06, .19), (0, .19)], mat(c, gloss=.5), (x - .88 + .24 * i, y - .2, 1.64), soft=1, seg=16)
        cylinder(.064, .03, PIPING, (x - .88 + .24 * i, y - .2, 1.83), b=.01, seg=14)
    for a in (-1.0, -.8, -.6):
        ball(.085, mat('#D08A4A', gloss=.4), (x + a, y - .5, 1.16), scale=(1, .9, .62), seg=14)
    lathe([(0, 0), (.1, 0), (.12, .01), (.33, .02), (.34, .035), (0, .03)], mat('#FFF4E0', gloss=.5), (x - .8, y - .5, 1.1), soft=1, seg=28)
    lathe([(.35, 0), (.34, .12), (.25, .22), (0, .26)], mat('#F2FFFD', alpha=.06, glass=True, gloss=.6), (x - .8, y - .5, 1.13), soft=3, seg=28)
    mark = set(bpy.data.objects)
    red = mat('#B9475C', gloss=.5)                      # the till
    rbox((.5, .38, .15), red, (0, 0, .075), r=.045)
    rbox((.45, .24, .3), red, (0, .065, .26), r=.06)
    rbox((.4, .05, .045), BRASSY, (0, -.18, .075), r=.02)
    plate(pill(.36, .145), .07, DARK, (0, .02, .49), b=.025, cell=9)
    spot('till_text', (0, -.02, .488), width=.28, height=.09)
    for i in range(4):
        for j in range(2):
            ball(.03, PIPING, (-.135 + .09 * i, -.066 - .03 * (1 - j), .22 + .09 * j), scale=(1, .7, 1), seg=10)
    group(new_since(mark), (x + 1.1, y - .52, 1.1), (0, 0, -8))
    collider('box', (3.0, .62, 1.1), (x, y - .56, .55), surface='Wood')
    collider('box', (3.1, .5, .6), (x, y - .25, 1.35), surface='Wood')
    collider('box', (.5, .38, .5), (x + 1.1, y - .5, 1.35), (0, 0, -8), surface='Metal_Light')
    collider('box', (.7, .6, .26), (x - .8, y - .5, 1.23), surface='Glass_Light')


def rail():
    """Guests ride past on chairs; both chairs stand on the rail and move along X between rail_start and rail_end."""
    rbox((5.7, .2, .02), mat(INK, gloss=.4), (2.5, RAIL, .003), r=.005, step=.6)
    for s in (-1, 1):
        tube([(-.35, RAIL + s * .13, .014), (5.35, RAIL + s * .13, .014)], .026, BRASSY, seg=6)
    for i in range(9):
        as_trim(plate([(-.05, -.05), (.05, 0), (-.05, .05), (-.02, 0)], .006, mat('#FFC247', emit=.9, flat=True), (.1 + .6 * i, RAIL, .015), (0, 0, 0), b=.001, cell=9))
    spot('rail_start', (.1, RAIL, .02)); spot('rail_end', (4.9, RAIL, .02))


def chair(i, x, c):
    cloth = mat(c, gloss=.35)
    parts = [lathe([(0, 0), (.15, 0), (.16, .03), (.06, .07), (.045, .12), (.045, .3), (.1, .36), (0, .37)], BRASSY, soft=2, seg=18), lathe([(0, 0), (.26, 0), (.33, .04), (.34, .1), (.3, .15), (0, .16)], cloth, (0, 0, .36), soft=2, seg=28),
             lathe([(.30, .05), (.345, .1), (.36, .3), (.35, .52), (.315, .56), (.29, .5), (.3, .3), (.28, .12)], cloth, (0, 0, .42), (0, 0, 25), soft=2, seg=18, arc=130)]
    o = node(f'chair_{i}', group(parts, rot=(0, 0, 180)), (x, RAIL, .02), reach=.3)
    collider('convex', [(a, b, z) for a, b in circle(.33, 12) for z in (.36, .52)], parent=o, surface='Clothing')
    collider('box', (.62, .07, .5), (0, -.33, .72), parent=o, surface='Clothing')
    spot(f'chair_{i}_seat', (0, 0, .52), parent=o)


shell(); bench(); board(); screen(); shelves(); bin_(); clock(); lockers(); way_out(); street(); snack_bar(); rail(); solid_shell()
porthole(-1.9, sun=False); porthole(.3, sun=True)
portrait(.9, '#CF4A72', '#FFF1D6', '#9DB8A0'); portrait(-.3, '#E9B85A', '#FFF4E0', BLUE); portrait(-1.5, '#CFE4DA', '#4F8A7B', ROSE)
pouf(-3.35, -2.4, BLUE, 1.05)
plant((3.5, -2.3, 0), '#E9A48C', n=12, size=1.1, seed=3, potr=.26)
round_collider(3.5, -2.3, .27, 0, .43, 'Stone')
for name, (x, y, z, yaw) in THINGS.items():
    spot(f'thing_{name}', (x, y, z), (0, 0, yaw))
spot('thing_gear', (SCREEN.x + .12, NORTH - .34, SIDEBOARD + .079), (90, 0, 8))          # on its edge, to be seen from afar
for name, (at, homes) in POINTS.items():
    point = spot(f'point_{name}', (*at, 0))
    for home in homes:
        spot('lost_and_found', Vector(home) - point.location, parent=point)
spot('panel_place', (2.08, -1.5, 0), (0, 0, -85))
spot('trainer_place', (-.12, 1.1, 0), (0, 0, 168))
spot('trainer_bubble_left', (-1.02, .85, 1.8)); spot('trainer_bubble_right', (.85, .75, 1.75))

fixed = [o for o in bpy.context.scene.objects if o.type == 'MESH' and not o.parent and not o.name.startswith('col_')]
projector(); first_slide()
chair(1, 1.5, '#4F83A3'); chair(2, 4.1, '#9DB8A0')
halos = [h for i, place_ in enumerate(((-2.3, -.55, .62), (.1, -.55, .62), (2.5, -.9, .62), (-1.6, 1.1, .5))) for h in pendant(f'lamp_{i + 1}', (*place_[:2], HEIGHT), place_[2])]
node('room_glow', halos)
shape = bvh_tree([o for o in fixed if not is_transparent(o.data.materials[0])])
eyes = viewpoints_within((-3.6, -3.0, .35), (3.7, 2.1, 2.2), (.7, .7, .6), shape) + viewpoints_within((0, 3.0, .6), (5, 4.3, 2), (.8, .6, .7), shape)
node('room', fixed, reach=.6, samples=1500, eyes=eyes)
save()
