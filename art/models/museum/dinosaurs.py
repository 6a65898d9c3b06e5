"""The museum's dinosaur wing, in the museum's own coordinates: a prehistoric stage set of flat scenery, with a skeleton, a cave, a guarded
case and a ring on the ceiling that carries the sky."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
WEST, EAST, SOUTH, NORTH, HEIGHT = -11.0, -3.2, 3.0, 11.0, 5.0
MIDDLE = ((WEST + EAST) / 2, (SOUTH + NORTH) / 2)
GATE = (6.1, 2.2, 3.0)                                    # middle, width, height
PLUM, DADO, SKIRT, SAND, STONE, ROSE, TEAL = '#7B4A66', '#8E5A74', '#4F3048', '#E6BE92', '#F0E3C8', '#B9475C', '#2F6B6B'
BLUE, GREEN = '#4C8DFF', '#35C77B'                        # a dial and its beams
CLAY = '#AE7C6C'
ROCK, ROCK_LIGHT, ROCK_DARK, DIRT, WOOD = '#6C9093', '#9DB6B0', '#40606A', '#AFA096', '#9A6A48'     # cool, so that fire and caveman stand out
BRASSY, PIPING, DARK, WALL = mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.3), mat(INK, gloss=.5), mat(PLUM)
LEAVES = ('#3F8C78', '#5FA98A')

SKELETON = (-9.3, 6)
CAVEMAN, FIRE, STAGE = (-6.5, 10.55), (-6.5, 9.9), .5     # the stage's height
PIT = (-6.02, 9.9)                                        # what is buried here turns up in the future
TRACK, RING = (-6, 6.6), 1.5
CLOUD = (RING * math.cos(math.radians(12)), RING * math.sin(math.radians(12)))       # on the track, beside the view of the skeleton
CASE, CASE_WIDTH, CASE_FLOOR, CASE_TOP, PANEL = (-3.6, 4.35), 1.0, .92, 1.42, .38          # the last is the height of the panel with the dials
CATAPULT, TARGET = (-7.15, 9.3), (-6, 8.1, 3.4)


def solid(x0, y0, x1, y1, z0=0.0, z1=HEIGHT, surface='Wood'):
    collider('box', (x1 - x0, y1 - y0, z1 - z0), ((x0 + x1) / 2, (y0 + y1) / 2, (z0 + z1) / 2), surface=surface)


def boulder(x, y, z, size, seed=0, colour=ROCK, yaw=0):
    """A rounded rock that rests on z."""
    rnd = np.random.default_rng(seed)
    o = rbox(size, mat(colour, gloss=.1), r=min(size) * .46, seg=2, step=.3)
    for v in o.data.vertices:
        v.co *= 1 + .06 * math.sin(v.co.x * 9 + seed) * math.cos(v.co.y * 8 + 2 * seed)
    return place(o, (x, y, z + size[2] / 2), (rnd.uniform(-5, 5), rnd.uniform(-5, 5), yaw))


def flat(line, colour, at, yaw, thick=.07, soft=5):
    """A piece of stage scenery: a cut-out with rounded edges that stands on its own."""
    return plate(smooth_line(line, soft), thick, mat(colour), at, (90, 0, yaw), b=.025, cell=1.1)


# ---------------------------------------------------------------- the room

def shell():
    cx, cy = MIDDLE
    w, d = EAST - WEST, NORTH - SOUTH
    floor = [(WEST, SOUTH), (EAST, SOUTH), (EAST, NORTH), (WEST, NORTH)]
    path = smooth_line([(EAST + .2, 5.1), (-5, 5), (-5.6, 4.1), (-4.7, 3.6), (-6.6, 3.9), (-8.3, 5.1), (-8.45, 6.2), (-7.5, 7.4), (-7.3, 9.1), (-5.7, 9.1), (-5.3, 7.6), (EAST + .2, 7.1)], 12, closed=True)
    # Sand that somebody has strewn: it thins out into the clay.
    edge, clay = np.array(path), np.array(rgb(CLAY)) / rgb(SAND)

    def strewn(x, y):
        far = np.hypot(*(edge - (x, y)).T).min() * (1 if is_inside((x, y), path) else -1)
        return 1 + (clay - 1) * (1 - smoothstep(-.22, .16, far))
    tint_sheet(sheet(floor, mat(SAND, gloss=.3), rot=(0, 0, 0), step=.14, hem=.01), strewn)
    sheet([(x, -y) for x, y in reversed(floor)], mat('#5E5490', emit=.14), (0, 0, HEIGHT), (180, 0, 0), step=.25, hem=.01)
    rnd = random.Random(12)
    for _ in range(90):                                     # the first stars
        r = rnd.choice((.016, .024, .024, .04))
        as_trim(cutout([(r * k * math.cos(math.pi * i / 4), r * k * math.sin(math.pi * i / 4)) for i, k in enumerate((1, .4) * 4)], mat('#FFE9B8', emit=.8, flat=True), (rnd.uniform(WEST + .3, EAST - .3), rnd.uniform(SOUTH + .3, NORTH - .3), HEIGHT - .006), (180, 0, rnd.uniform(0, 90))))
    for at, yaw, length in (((WEST, cy), 90, d), ((cx, SOUTH), 180, w), ((cx, NORTH), 0, w)):
        sheet([(-length / 2, 0), (length / 2, 0), (length / 2, HEIGHT), (-length / 2, HEIGHT)], WALL, (*at, 0), (90, 0, yaw), step=.16, hem=.01)
    # The hall's builder closes the east wall below 4 m, around the gate.
    for y0, y1, z0, z1 in ((SOUTH, 4, 0, HEIGHT), (4, 10, 4, HEIGHT), (10, NORTH, 0, HEIGHT)):
        sheet([(cy - y1, z0), (cy - y0, z0), (cy - y0, z1), (cy - y1, z1)], WALL, (EAST, cy, 0), (90, 0, -90), step=.16, hem=.01)
    collider('box', (w, d, .2), (cx, cy, -.1), surface='Stone')
    solid(WEST - .2, SOUTH, WEST, NORTH)
    solid(WEST, SOUTH - .2, EAST, SOUTH)
    solid(WEST, NORTH, EAST, NORTH + .2)
    solid(EAST, SOUTH, EAST + .2, 4)
    solid(EAST, 10, EAST + .2, NORTH)
    for a, b in (((EAST, SOUTH), (WEST, SOUTH)), ((WEST, NORTH), (-8.8, NORTH)), ((-4.2, NORTH), (EAST, NORTH)), ((EAST, NORTH), (EAST, GATE[0] + 1.4)), ((EAST, 3.75), (EAST, SOUTH))):
        padding(a, b, DADO, SKIRT)


def sunset():
    """The skeleton's backdrop: a sun behind a volcano and two rows of hills, each a flat of its own."""
    x, y = WEST + .02, SKELETON[1]
    for i, (r, colour) in enumerate(((3.4, '#8A4560'), (2.75, '#A94A60'), (2.1, '#C55B5C'), (1.45, '#DB7A5C'))):
        as_trim(cutout(half_sun(0, r, 40), mat(colour, emit=.12 + .05 * i), (x + .004 * i, y, 1.0), (90, 0, 90)))
    # Local x runs along the wall, towards +Y.
    flat([(-3, 0), (-2.9, 1.25), (-2.2, 1.5), (-1.6, 2.35), (-1.25, 2.5), (-.95, 2.35), (-.5, 1.55), (.6, 1.2), (1.9, 1.3), (3, 1.7), (4.6, 1.25), (4.9, 0)], '#4A4463', (WEST + .12, y, 0), 90)
    as_trim(*(tube([(WEST + .17, y - 1.25 + a, 2.46 - b) for a, b in line], .035, mat('#FF9A52', emit=.8), seg=6) for line in
              ([(-.25, .06), (-.3, .35), (-.2, .6), (-.34, .85)], [(.05, 0), (.02, .3), (.12, .5)], [(.26, .06), (.3, .25), (.24, .42), (.36, .7)])))
    flat([(-3, 0), (-2.95, .7), (-2, 1.0), (-1, .72), (.2, .55), (1.4, .85), (2.6, 1.15), (3.7, .8), (4.9, .95), (4.95, 0)], '#5F5698', (WEST + .3, y, 0), 90)


def panorama():
    """The evening goes on from the backdrop around the room: dark hills in front, paler ones behind them, and the afterglow over both."""
    edges = (lambda s: 1.0), (lambda s: 1.5 + .13 * math.sin(1.7 * s + 2) + .05 * math.sin(4.3 * s)), (lambda s: 2.04 + .17 * math.sin(1.3 * s) + .07 * math.sin(3.1 * s + 1)), \
            (lambda s: 2.55 + .1 * math.sin(.8 * s + 1)), (lambda s: 3.15 + .14 * math.sin(.7 * s + 2)), (lambda s: 3.85 + .16 * math.sin(.6 * s)), (lambda s: HEIGHT)
    bands = ('#54487A', .05, .018), ('#7A4D72', .06, .006), ('#D27C62', .16, .006), ('#B45F62', .12, .006), ('#8F4C66', .06, .006), ('#754462', .03, .006)
    middle, r, along = NORTH - GATE[0], GATE[1] / 2 + .15, 0                    # of the gate's frame, along the last wall
    for a, b in ((EAST, SOUTH), (WEST, SOUTH)), ((WEST, NORTH), (EAST, NORTH)), ((EAST, NORTH), (EAST, SOUTH)):
        a, b = Vector(a), Vector(b)
        way, length = (b - a).normalized(), (b - a).length
        yaw = math.degrees(math.atan2(way.y, way.x))
        for (colour, emit, out), low, high in zip(bands, edges, edges[1:]):
            run = []
            for x in [*np.linspace(0, length, round(length / .12)), None]:
                if x is not None:
                    over = GATE[2] + .15 - r + math.sqrt(r * r - (x - middle) ** 2) if a.x == b.x and abs(x - middle) < r else 0
                    foot, top = max(low(along + x), over), high(along + x)
                    if top - foot > .02:
                        run.append((x, foot, top))
                        continue
                if len(run) > 1:
                    sheet([*((u, v) for u, v, _ in run), *((u, w) for u, _, w in run[::-1])], mat(colour, emit=emit), (*(a + Vector((way.y, -way.x)) * out), 0), (90, 0, yaw), step=.16)
                run = []
        along += length
    # Whoever lived there passes by behind the first hills.
    sauropod = smooth_line([(-.95, .5), (-.6, .52), (-.3, .62), (0, .72), (.25, .62), (.42, .8), (.5, 1.1), (.62, 1.24), (.8, 1.22), (.86, 1.15), (.72, 1.1), (.62, 1.0), (.56, .7), (.42, .42),
                            (.4, 0), (.26, 0), (.24, .3), (.12, .32), (.1, 0), (-.04, 0), (-.06, .3), (-.2, .32), (-.22, 0), (-.36, 0), (-.38, .36), (-.6, .44)][::-1], 4, closed=True)
    for x, z, size in ((-9.75, 1.42, 1.05), (-8.3, 1.42, .55)):
        as_trim(cutout([(size * a, size * b) for a, b in sauropod], mat('#61466C'), (x, SOUTH + .012, z), (90, 0, 180)))
    fan = half_sun(0, .3, 24)
    for at, yaw, size in (((-10.75, SOUTH + .012, 1.5), 180, 1.2), ((-3.9, SOUTH + .012, 1.5), 180, 1.0), ((-3.55, NORTH - .012, 1.5), 0, 1.2), ((-10.6, NORTH - .012, 1.5), 0, 1.1), ((EAST - .012, 8.4, 1.45), -90, 1.2), ((EAST - .012, 9.3, 1.5), -90, .8)):
        as_trim(*group([cutout([(-.035, -.1), (.035, -.1), (.022, .8), (-.022, .8)], mat('#61466C')), *(cutout([(a * k, .72 * b + z) for a, b in fan], mat('#61466C')) for k, z in ((1, .66), (.7, .84)))], at, (0, 0, yaw), size))


def dinosaur_stand():
    """A bed of sand with a brass rim, and the two desks in front of it."""
    x, y = -9.7, SKELETON[1]
    lathe([(1.12, 0), (1.12, .05), (1.05, .075), *((r, .085 - .01 * r) for r in (.84, .62, .42, .22, 0))], mat('#EAD3A6'), (x, y, 0), seg=48, soft=0)['near'] = 1
    torus((x, y, .05), 1.12, .045, BRASSY, n=48)
    for a, size in ((62, .13), (100, .2), (128, .12), (240, .17), (285, .11)):
        q = math.radians(a)
        boulder(x + 1.0 * math.cos(q), y + 1.0 * math.sin(q), .05, (size * 1.4, size, size * .8), a, STONE, a)
    # A rope between the desks keeps visitors off, and hangs low enough to reach over.
    for side in (-1, 1):
        desk(f'{"walk" if side < 0 else "sky"}', (-8.96, y + side * .72), 90 - side * 42)
    tube([(-8.98, y + s * .56, 1.04 - .2 * (1 - (s / 1) ** 2)) for s in np.linspace(-1, 1, 9)], .022, mat(ROSE), seg=8, soft=2)


    spot('skeleton_place', (*SKELETON, .02), (0, 0, -90))


def desk(name, at, yaw, h=1.14):
    """A turned post with a tilted top: a big button, and a word below it, high enough that resting hands cover neither. It faces the reader, who stands along its -Y."""
    mark = set(bpy.data.objects)
    lathe([(0, 0), (.16, 0), (.17, .03), (.12, .08), (.06, .18), (.05, .5), (.075, h - .14), (.04, h - .08)], mat(TEAL, gloss=.4), soft=3, seg=20)
    torus((0, 0, .035), .165, .012, BRASSY, n=24)
    top = [plate(rrect(.27, .33, .09), .05, mat('#8FA9B8', gloss=.3), (0, 0, 0), (0, 0, 0), b=.02, cell=.1), tube([(x, q, .006) for x, q in rrect(.272, .332, .09, 5)], .009, PIPING, closed=True, soft=0, seg=6),
           *as_trim(plate(pill(.2, .062), .012, PIPING, (0, -.1, .028), (0, 0, 0), b=.004, cell=9))]
    group(top, (0, 0, h), (32, 0, 0))
    made = group(new_since(mark), (*at, 0), (0, 0, yaw))
    tilt = bpy.data.objects.new(f'{name}_desk', None)
    bpy.context.scene.collection.objects.link(tilt)
    tilt.matrix_world = Matrix.Translation((*at, h)) @ Matrix.Rotation(math.radians(yaw), 4, 'Z') @ Matrix.Rotation(math.radians(32), 4, 'X')
    bpy.context.view_layer.update()
    spot(f'{name}_button', (0, .045, .026), parent=tilt)
    spot(f'{name}_text', (0, -.1, .036), (-90, 0, 0), parent=tilt, width=.17, height=.045)
    x, y = at
    collider('box', (.16, .16, h - .09), (x, y, (h - .09) / 2), (0, 0, yaw), surface='Wood')
    collider('box', (.27, .33, .05), parent=tilt, surface='Wood')
    return made


# ---------------------------------------------------------------- the cave

def beside(line, d):
    """A line that runs to the left of another one."""
    points = [Vector(q) for q in line]
    ways = [(b - a).normalized() for a, b in zip(points[:1] + points, points[1:] + points[-1:])]
    return [(q.x - d * way.y, q.y + d * way.x) for q, way in zip(points, ways)]


def cave():
    x, y = CAVEMAN
    mouth = smooth_line([(-1.25, 0), (-1.3, 1.0), (-1.0, 1.9), (-.25, 2.3), (.6, 2.15), (1.15, 1.6), (1.3, .8), (1.25, 0)], 12)
    outer = smooth_line([(-2.2, 0), (-2.25, 1.1), (-1.75, 2.5), (-.9, 3.05), (.1, 3.2), (1.2, 2.85), (1.95, 2.1), (2.15, 1.0), (2.1, 0)], 10)
    outer.reverse()
    sheet(beside(outer, .13) + beside(mouth, .13), mat(ROCK, gloss=.08), (x, NORTH - .37, 0), step=.12, hem=.01)
    for line in (outer, mouth):                         # the front bends back into both edges
        profile = [*((.13 * (1 - math.sin(a)), .13 * (1 - math.cos(a))) for a in np.linspace(0, math.pi / 2, 6)), (0, .25), (0, .36)]
        loft([[(x + a, NORTH - .37 + back, b) for a, b in beside(line, d)] for d, back in reversed(profile)], mat(ROCK, gloss=.08), closed=False)['near'] = 1
    sheet([(-1.5, 0), (1.5, 0), (1.5, 2.5), (-1.5, 2.5)], mat('#2F6076'), (x, NORTH - .03, 0), step=.1, cell=.16)
    # The stage: the caveman sits in it to the hips.
    stage = smooth_line([(-1.0, -.72), (-.2, -.92), (.55, -.9), (1.3, -.66), (1.75, -.2), (1.8, .4), (-1.75, .4), (-1.7, -.2)], 5, closed=True)
    pit = (PIT[0] - x, PIT[1] - y)
    ground = plate(stage, STAGE, mat(DIRT), (x, y, STAGE / 2), (0, 0, 0), b=.06, cell=.14, hole=circle(.15, 20, *pit)[::-1])
    ground['near'] = 1
    lathe([(.15, STAGE), (.14, STAGE - .1), (.12, STAGE - .3), (0, STAGE - .3)], mat('#46525A'), (*PIT, 0), soft=0, seg=20)
    collider('convex', [(a, b, z) for a, b in stage[::4] for z in (0, STAGE)], (x, y, 0), surface='Dirt')
    for i, (bx, by, size) in enumerate(((-8.35, 10.35, (.75, .6, .62)), (-8.05, 9.95, (.42, .4, .34)), (-4.75, 10.4, (.7, .6, .55)), (-4.55, 9.95, (.4, .36, .3)), (-8.9, 10.65, (.6, .5, .95)))):
        boulder(bx, by, 0, size, i, (ROCK, ROCK_LIGHT)[i % 2], 20 * i)
    spot('caveman_place', (x, y, STAGE), (0, 0, 180))
    # The bone's way from his mitten to the visitor's feet.
    for i, at in enumerate(((-6.55, 9.9, 1.75), (-6.9, 9.2, 1.3), (-7.0, 8.45, .35))):
        spot(f'bone_way_{i + 1}', at)
    paintings(x)
    hearth()
    ledge()
    for at in ((-8.55, 9.75, 0), (-4.35, 10.55, 0)):
        bush(at, ROCK_DARK, .75, int(-10 * at[0]), .13)


def paintings(x):
    """On the rock above the caveman's head: how to serve a bird its egg. Hands, as everywhere."""
    chalk, red = mat('#F4E0BF', flat=True), mat('#8E3B36', flat=True)
    y = NORTH - .385
    dots = [(x - 1.65 + 2.2 * t, y, 1.55 + 3.6 * t - 2.35 * t * t) for t in np.linspace(.06, .86, 9)]
    marks = [ball(.028, chalk, q, scale=(1, .25, 1), seg=8) for q in dots]
    marks += [tube([(x - 1.9, y, 1.28), (x - 1.62, y, 1.5)], .018, red, seg=5), tube([(x - 1.92, y, 1.22), (x - 1.62, y, 1.22)], .018, red, seg=5), ball(.05, chalk, (x - 1.6, y, 1.57), scale=(.8, .25, 1.1), seg=10)]
    bird = (x + .42, 2.62)
    marks += [tube([(bird[0] - .34, y, bird[1] + .1), (bird[0] - .14, y, bird[1] + .15), (bird[0], y, bird[1]), (bird[0] + .14, y, bird[1] + .15), (bird[0] + .34, y, bird[1] + .1)], .022, red, seg=5),
              tube([(bird[0], y, bird[1]), (bird[0] + .1, y, bird[1] - .12)], .018, red, seg=5)]
    as_trim(*marks)
    for i, (hx, hz) in enumerate(((-.75, 1.55), (-.42, 1.75), (.55, 1.6))):
        as_trim(*group([decimate(join(hand_sign((chalk, red, chalk)[i], thick=.05)), .2)], (x + hx, NORTH - .045, hz), (0, (-14, 8, 12)[i], 0), .8))


def hearth():
    x, y = FIRE
    lathe([(.25, -.01), (.2, .012), (0, .016)], mat('#5B4450'), (x, y, STAGE), seg=24, soft=0)
    for i in range(9):
        a = math.radians(40 * i + 20)
        boulder(x + .26 * math.cos(a), y + .25 * math.sin(a), STAGE - .02, (.13, .1, .1), i, (ROCK_LIGHT, '#B9A79A')[i % 2], 40 * i + 110)


def ledge():
    """A low wall between visitor and fire, with room for a box of matches; the button's rock; and the crank's plinth."""
    for i, (x, w) in enumerate(((-6.74, .44), (-6.31, .45), (-5.93, .36))):
        top = .66 if i < 2 else .82
        boulder(x, 9.53, 0, (w, .27, top), 3 + i, (ROCK_LIGHT, ROCK, ROCK_LIGHT)[i])['near'] = 1
        collider('box', (w, .24, top), (x, 9.53, top / 2), surface='Stone')
    spot('cave_dish', (-6.72, 9.53, .665), (0, 0, 180))
    # A stone bowl: what the caveman brings up stays in it.
    x, y, z = -6.3, 9.53, .655
    lathe([(0, 0), (.1, 0), (.165, .05), (.18, .105), (.165, .11), (.145, .06), (.09, .02), (0, .018)], mat('#C9C3CF', gloss=.25), (x, y, z), soft=2, seg=40)['near'] = 1
    for a in range(0, 360, 45):
        q = math.radians(a)
        collider('box', (.14, .03, .13), (x + .165 * math.cos(q), y + .165 * math.sin(q), z + .06), (0, 0, a + 90), surface='Stone')
    spot('burble_landing', (x, y, z + .025), (0, 0, 180))
    group([plate(rrect(.24, .26, .07), .04, mat('#8FA9B8', gloss=.3), (0, 0, 0), (0, 0, 0), b=.016, cell=.1), *as_trim(plate(pill(.19, .056), .012, PIPING, (0, -.085, .022), (0, 0, 0), b=.004, cell=9))], (-5.93, 9.5, .86), (34, 0, -44))
    slope = spot('lunch_desk', (-5.93, 9.5, .86), (34, 0, -44))
    spot('lunch_button', (0, .035, .02), parent=slope)
    spot('lunch_text', (0, -.085, .0295), (-90, 0, 0), parent=slope, width=.155, height=.04)

    # The exhibit that matters, on velvet.
    x, y = -5.5, 9.18
    lathe([(0, 0), (.19, 0), (.2, .04), (.15, .09), (.125, .2), (.12, .7), (.16, .8), (.19, .84), (.18, .875), (0, .88)], mat(STONE, gloss=.35), (x, y, 0), soft=2, seg=36)['near'] = 1
    torus((x, y, .845), .188, .012, BRASSY, n=36)
    lathe([(0, 0), (.14, 0), (.165, .03), (.14, .062), (0, .07)], mat(ROSE), (x, y, .875), soft=2, seg=36)['near'] = 1
    collider('box', (.3, .3, .94), (x, y, .47), surface='Stone')
    spot('crank_place', (x, y, .962), (16, 0, 72))
    group([plate(rrect(.36, .2, .04), .024, BRASSY, b=.01, cell=9), *as_trim(plate(rrect(.33, .17, .03), .01, PIPING, (0, -.011, 0), b=.003, cell=9))], (x - .178, y - .03, .6), (-18, 0, -84))
    spot('crank_text', (x - .2, y - .032, .606), (-18, 0, -84), width=.3, height=.14)


def catapult():
    """Its arm turns about X, from its rest towards the target. The cup hangs behind, low enough to be filled."""
    yaw = -math.degrees(math.atan2(TARGET[0] - CATAPULT[0], TARGET[1] - CATAPULT[1]))
    wood, rope = mat(WOOD, gloss=.15), mat('#E3CFA2')
    frame = [tube([(s * .13, -.3, .1), (s * .13, .22, .1)], .035, wood, seg=8) for s in (-1, 1)]
    frame += [tube([(s * .13, -.08, .08), (s * .12, .04, .52)], .03, wood, seg=8) for s in (-1, 1)] + [tube([(s * .13, .2, .1), (s * .12, .05, .5)], .026, wood, seg=8) for s in (-1, 1)]
    frame += [tube([(-.17, .04, .5), (.17, .04, .5)], .028, wood, seg=8), tube([(-.17, -.26, .1), (.17, -.26, .1)], .03, wood, seg=8), *(torus((s * .125, .04, .5), .04, .014, rope, 'x', 12) for s in (-1, 1))]
    frame += [cylinder(.1, .05, mat(ROCK_DARK), (s * .2, q, .1), (0, 90, 0), b=.02, seg=16) for s in (-1, .75) for q in (-.24, .18)]
    node('catapult', frame, (*CATAPULT, 0), (0, 0, yaw), reach=.1, samples=64)
    parent = bpy.data.objects['catapult']
    arm = node('catapult_arm', [tube([(0, .1, -.04), (0, -.34, .115)], lambda t: .026 - .004 * t, wood, seg=8), lathe([(0, 0), (.05, .004), (.092, .04), (.1, .07), (.088, .066), (.04, .024), (0, .02)], mat('#B98352', gloss=.2), (0, -.385, .1), soft=2, seg=20)], (0, .04, .5), parent=parent, reach=.08, samples=64)
    # By day nothing fits the cup, and a notice stands before it.
    node('catapult_ring', as_trim(torus((0, -.385, .165), .098, .007, mat(SNAP, gloss=.4, emit=.25), n=24)), parent=arm)
    notice = node('catapult_notice', [tube([(0, 0, 0), (0, 0, .6)], .014, mat(WOOD), seg=6), plate(rrect(.36, .17, .02), .02, mat('#E6C79A', gloss=.1), (0, -.018, .6), b=.007, cell=9)], (-7.75, 9.4, 0), (0, 0, 74), reach=.06, samples=64)
    spot('catapult_text', (0, -.0295, .6), parent=notice, width=.31, height=.13)
    spot('catapult_cup', (0, -.385, .15), (68, 0, 0), parent=arm)
    collider('box', (.4, .56, .5), (0, -.04, .25), parent=parent, surface='Wood')
    # What the caveman hits.
    x, y = CAVEMAN[0] - .75, CAVEMAN[1] - .75
    tube([(x, y, STAGE), (x, y, STAGE + .55)], .022, mat(WOOD, gloss=.15), seg=8)
    ball(.05, mat(ROCK_DARK, gloss=.1), (x, y, STAGE + .56), seg=14)             # grey, or players take it for a lever of theirs
    tube([(x, y, STAGE + .3), ((x + CATAPULT[0]) / 2, (y + CATAPULT[1]) / 2, .42), (CATAPULT[0] - .04, CATAPULT[1] + .06, .5)], .01, rope, seg=6)


def fire():
    """Logs that glow, and a sign that is out of date as soon as they do."""
    x, y = FIRE
    bark, hot = dict(gloss=.1, keywords=['COAT']), []
    for i in range(5):
        a = math.radians(72 * i + 10)
        log = tube([(.2 * math.cos(a), .2 * math.sin(a), .03), (-.03 * math.cos(a), -.03 * math.sin(a), .12)], .032, mat('#7A5140', **bark), seg=8)
        hot.append(texcoords(log, lambda p: (0, min(1, max(0, 1.25 - math.hypot(p.x, p.y) / .17)))))
    logs = node('campfire', hot, (x, y, STAGE + .01), reach=.08, samples=64)
    collider('box', (.34, .34, .14), (0, 0, .07), parent=logs, surface='Wood')
    spot('campfire_flame', (0, 0, .1), parent=logs)
    sign = node('fire_sign', [tube([(0, 0, 0), (0, 0, .36)], .013, mat(WOOD), seg=6), plate(rrect(.25, .1, .02), .02, mat('#E6C79A', gloss=.1), (0, -.015, .33), b=.007, cell=9)], (x + .3, y + .07, STAGE), (0, 0, 14), reach=.06, samples=64)
    spot('fire_sign_text', (0, -.0265, .33), parent=sign, width=.2, height=.07)
    # Burns from its lower edge up to its origin, which lies behind the upper half.
    wood = plate(rrect(.27, .1, .02), .018, mat('#E6C79A', gloss=.1, keywords=['COAT']), (0, 0, -.08), b=.006, cell=.03)
    soon = node('fire_sign_soon', [texcoords(wood, lambda p: (0, min(1, .45 + max(0, -.05 - p.z) / .08)))], (0, -.016, .30), parent=sign, reach=.06, samples=64)
    spot('fire_sign_soon_text', (0, -.0105, -.08), parent=soon, width=.23, height=.07)
    collider('box', (.25, .03, .2), (0, 0, -.08), parent=soon, surface='Wood')


# ---------------------------------------------------------------- the guarded case

def case():
    x, y = CASE
    w, deep, front = CASE_WIDTH, 2 * (EAST - x), 2 * x - EAST
    body = mat('#5E3A58', gloss=.4)
    rbox((deep, w + .1, CASE_FLOOR - .04), body, (x, y, (CASE_FLOOR - .04) / 2), r=.04, step=.2)
    rbox((deep + .06, w + .16, .06), mat('#4B2E49', gloss=.4), (x - .01, y, .03), r=.02)
    tube([(front - .012, y - w / 2, .86), (front - .012, y + w / 2, .86)], .014, BRASSY, seg=8)
    plate([(a, b) for a, b in rrect(deep, w + .1, .03)], .05, mat('#3C2740', gloss=.4), (x, y, CASE_FLOOR - .025), (0, 0, 0), b=.015, hole=rrect(.34, .8, .05)[::-1], cell=.12)
    rbox((deep + .02, w + .14, PANEL), body, (x, y, CASE_TOP + PANEL / 2), r=.035, step=.2)
    tube([(front - .014, y - w / 2, CASE_TOP + .015), (front - .014, y + w / 2, CASE_TOP + .015)], .014, BRASSY, seg=8)
    as_trim(plate(rrect(deep - .2, w - .2, .04), .01, mat('#FFE9B8', emit=.9, flat=True), (x, y, CASE_TOP - .004), (0, 0, 0), b=.002, cell=9))
    sheet([(-w / 2, 0), (w / 2, 0), (w / 2, CASE_TOP - CASE_FLOOR), (-w / 2, CASE_TOP - CASE_FLOOR)], mat('#3C2740'), (EAST - .026, y, CASE_FLOOR), (90, 0, -90), step=.08)
    for side in (-1, 1):
        tube([(front + .03, y + side * (w / 2 + .01), CASE_FLOOR), (front + .03, y + side * (w / 2 + .01), CASE_TOP)], .024, BRASSY, seg=10)
        # Closed and dark, so that light shows against them.
        rbox((deep - .06, .03, CASE_TOP - CASE_FLOOR), mat('#4B2E49', gloss=.4), (x + .02, y + side * (w / 2 + .015), (CASE_TOP + CASE_FLOOR) / 2), r=.006, step=.12)
        collider('box', (deep, .03, CASE_TOP - CASE_FLOOR), (x, y + side * (w / 2 + .02), (CASE_TOP + CASE_FLOOR) / 2), surface='Wood')
    collider('box', (deep, w + .1, CASE_FLOOR), (x, y, CASE_FLOOR / 2), surface='Wood')
    collider('box', (deep, w + .1, PANEL), (x, y, CASE_TOP + PANEL / 2), surface='Wood')

    # What lies on the lift sinks with it, and two leaves close over it.
    lift = node('case_lift', [plate(rrect(.33, .79, .05), .03, mat(ROSE), (0, 0, -.015), (0, 0, 0), b=.012, cell=.15)], (x, y, CASE_FLOOR), reach=.1, samples=64)
    collider('box', (.33, .79, .03), (0, 0, -.015), parent=lift, surface='Clothing')
    spot('case_piece', (0, 0, .05), (-90, 0, 0), parent=lift)
    spot('gem_place', (0, 0, .005), (0, 0, 90), parent=lift)
    spot('case_middle', (x, y, (CASE_FLOOR + CASE_TOP) / 2))
    collider('box', (.02, w, CASE_TOP - CASE_FLOOR), parent=spot('case_catcher', (front + .19, y, (CASE_FLOOR + CASE_TOP) / 2)), surface='Glass')

    # Two arrays, one behind the other, between the posts; the dials are overhead.
    for name, colour, dx, lift_by, side in (('blue', BLUE, .09, 0, -1), ('green', GREEN, .15, .055, 1)):
        for i in range(4):
            z = CASE_FLOOR + .07 + .11 * i + lift_by
            for end in (-1, 1):
                as_trim(lathe([(.021, -.014), (.021, 0), (.0195, .008), (.0145, .015), (.0075, .0195), (0, .021)], mat(colour, gloss=.6, emit=.6), (front + dx, y + end * (w / 2 - .01), z), (90 * end, 0, 0), soft=0, seg=22))[0]['near'] = 1
            spot(f'beam_{name}_{i + 1}', (front + dx, y - w / 2 + .034, z))
        spot(f'dial_{name}', (front - .012, y + side * .355, CASE_TOP + PANEL / 2), (90, 0, -90))
        scale((front - .012, y + side * .355, CASE_TOP + PANEL / 2), colour)
    # While a hand turns a dial, these stay in view. The one on the left takes the case's far end with it, out from behind what the right hand carries.
    spot('blue_view', (x, y, (CASE_FLOOR + CASE_TOP) / 2))
    spot('green_view', (x, y - w / 2 - .1, (CASE_FLOOR + CASE_TOP) / 2))
    spot('case_text', (front - .018, y, CASE_TOP + PANEL / 2), (0, 0, -90), width=.34, height=.16)
    placard(y)


def scale(at, colour):
    """Round a dial, so wide that a hand on the knob hides neither marks nor pointer."""
    marks = [cutout([(.008 * s * k, r) for s, r, k in ((-1, .118, .7), (1, .118, .7), (1, .146, 1), (-1, .146, 1))], mat(CREAM, gloss=.4, emit=.25), (0, -.01, 0), (90, 30 * i, 0)) for i in range(-5, 6)]
    parts = as_trim(*group([disc(.158, .008, mat(INK, gloss=.45), rot=(90, 0, 0), b=.002, seg=40), *marks, torus((0, 0, 0), .158, .01, mat(colour, gloss=.6, emit=.3), 'y', 44)], at, (0, 0, -90)))
    for o in parts:
        o['near'] = 1


def beam():
    """A beam along +Y, one ring every 5 cm, so that it can glow around a point. The game gives it its colour."""
    n = 20
    o = tube([(0, (CASE_WIDTH - .068) * i / (n - 1), 0) for i in range(n)], .018, mat('#FFFFFF', keywords=['BEAM'], flat=True), seg=6, soft=0, uv=True)
    node('beam', as_trim(o), (0, 0, -3))


def placard(y):
    """Over the case: a pink canister puffs, and there are blue and green lines."""
    paint, x, z = [], EAST - .02, 2.16
    paint.append(plate(rrect(.9, .52, .05), .05, BRASSY, (x, y, z), (90, 0, -90), b=.02, cell=.2))
    paint += as_trim(plate(rrect(.82, .44, .03), .02, mat('#3C2740'), (x - .022, y, z), (90, 0, -90), b=.004, cell=9))
    for i in range(4):
        paint += as_trim(tube([(x - .036, y - .02, z - .14 + .09 * i), (x - .036, y - .38, z - .14 + .09 * i)], .007, mat((BLUE, GREEN)[i % 2], emit=1, flat=True), seg=5))
    paint += as_trim(*(ball(r, mat('#F3E4F2', flat=True), (x - .036, y + a, z + b), scale=(.12, 1, 1), seg=12) for a, b, r in ((-.02, -.03, .055), (-.1, .02, .075), (-.19, -.04, .07), (-.25, .06, .055), (.045, -.01, .035))))
    paint += as_trim(rbox((.012, .11, .2), mat('#FF8FBF', gloss=.3), (x - .036, y + .25, z - .05), r=.005), rbox((.012, .05, .05), DARK, (x - .036, y + .25, z + .075), r=.005), rbox((.012, .06, .024), DARK, (x - .036, y + .2, z + .082), r=.005))
    spot('canister_text', (x - .044, y + .25, z - .05), (0, 0, -90), width=.1, height=.06)


# ---------------------------------------------------------------- the sky

def hang(at, top, parent_z=HEIGHT - .45):
    return tube([(at[0], at[1], top), (at[0], at[1], parent_z)], .006, DARK, seg=5)


def track():
    """Turns about its middle. East is +X: the cloud hangs there first."""
    z = HEIGHT - .42
    parts = [torus((0, 0, z), RING, .045, BRASSY, n=36), torus((0, 0, z - .07), RING, .02, mat(TEAL, gloss=.4), n=40)]
    parts += [*(rbox((2 * RING, .05, .05), BRASSY, (0, 0, z), (0, 0, a), r=.02, step=.5) for a in (0, 90)), lathe([(0, z - .06), (.12, z - .05), (.14, z + .02), (.08, z + .3), (.1, z + .42)], mat(TEAL, gloss=.4), soft=2, seg=20)]
    sun = [ball(.3, mat('#FFC65A', gloss=.3, emit=.55), seg=24)]
    sun += [lathe([(.05, .33), (.035, .42), (0, .47)], mat('#FF9E4A', emit=.4), rot=(0, a, 0), soft=2, seg=8) for a in range(0, 360, 45)]
    parts += group(sun, (-RING, 0, 3.3), (0, 0, 90)) + [hang((-RING, 0), 3.6)]
    moon = tube([(.06 + .27 * math.cos(t), 0, .31 * math.sin(t)) for t in np.linspace(math.radians(78), math.radians(282), 26)], lambda t: .012 + .085 * math.sin(math.pi * t), mat('#EFE6FF', gloss=.3, emit=.3), soft=0, seg=16)
    parts += group([moon], (.1, RING, 3.45), (0, 12, 0)) + [hang((0, RING), 3.75)]
    pearl = mat('#F4F1FF', emit=.12)
    cloud = [ball(r, pearl, (a, b, c), scale=(1, .85, .8), seg=36) for a, b, c, r in ((0, 0, 0, .24), (.24, .03, -.04, .17), (-.25, -.02, -.03, .19), (.08, -.12, .03, .17), (-.1, .12, .05, .18))]
    ring = node('track', parts, (*TRACK, 0), reach=.2, samples=64)
    # A node of its own: at night it hangs higher.
    node('low_cloud', group(cloud, (0, 0, 1.55), (0, 0, 90)) + [hang((0, 0), 1.75)], (*CLOUD, 0), parent=ring, reach=.2, samples=64)
    spot('cloud_seat', (*CLOUD, 1.72), (0, 0, 0), parent=ring)
    pterodactyl(ring)
    spot('catapult_target', TARGET)
    spot('kite_landing', (-7.7, 6.3, .02), (0, 0, 120))


def pterodactyl(ring):
    """Hangs by its back, head outwards; its claws can hold something at the track's own height for the catapult."""
    skin, wing, horn = mat('#5F8FA8', gloss=.25), mat('#E79A6B', gloss=.2), mat('#F4C35A', gloss=.3)
    body = [lathe([(0, -.42), (.05, -.36), (.13, -.1), (.15, .1), (.09, .3), (.06, .36)], skin, rot=(-78, 0, 0), soft=3, seg=18)]
    for s in (-1, 1):
        line = [(s * .08, .16), (s * .5, .3), (s * 1.0, .1), (s * .72, .02), (s * .55, -.16), (s * .36, -.1), (s * .1, -.3)]
        body.append(plate(smooth_line(line[::s], 4), .03, wing, (0, 0, .05), (0, -s * 12, 0), b=.012, cell=.16))
        body.append(tube([(s * .08, .16, .07), (s * .5, .3, .15), (s * 1.0, .1, .26)], .022, skin, seg=8))
        body.append(tube([(s * .07, -.12, -.08), (s * .085, -.1, -.2), (s * .06, -.03, -.25)], .016, horn, seg=6))
    creature = node('pterodactyl', body + [tube([(0, 0, .12), (0, 0, .72)], .006, DARK, seg=5)], (0, -RING, 3.72), (0, 0, 180), parent=ring, reach=.12, samples=64)
    # Three links, along +Y, of which the last is the head: the neck follows the visitor.
    link = creature
    for i, (at, r) in enumerate((((0, .3, .02), .062), ((0, .09, 0), .054))):
        link = node(f'pterodactyl_neck_{i + 1}', [ball(r, skin, (0, .04, 0), scale=(.9, 1.25, .9), seg=14)], at, parent=link, reach=.05, samples=64)
    head = [ball(.1, skin, (0, .07, .01), scale=(.8, 1.1, .85), seg=16), lathe([(.05, 0), (.035, .16), (0, .36)], horn, (0, .12, -.01), (-96, 0, 0), soft=2, seg=10), lathe([(.045, 0), (.03, .12), (0, .26)], mat('#E0673F', gloss=.3), (0, .02, .06), (58, 0, 0), soft=2, seg=10),
            *(ball(.026, mat('#FFFFFF', gloss=.5), (s * .07, .12, .05), seg=10) for s in (-1, 1)), *(ball(.014, DARK, (s * .082, .138, .052), seg=8) for s in (-1, 1))]
    link = node('pterodactyl_head', head, (0, .09, 0), parent=link, reach=.06, samples=64)
    spot('beak', (0, .46, 0), parent=link)
    spot('claws', (0, -.05, -.32), parent=creature)


def bush(at, pot, size, seed, potr):
    """A plant of few triangles."""
    return [decimate(o, .5) for o in plant(at, pot, LEAVES, n=9, size=size, seed=seed, potr=potr)]


def pit():
    """By day a flat stone covers it. At night a sign invites to use it: an hourglass, as on the cloakroom's shelf."""
    node('pit_lid', [lathe([(.16, 0), (.19, .012), (.175, .035), (.1, .045), (0, .046)], mat(ROCK_LIGHT, gloss=.1), soft=2, seg=32)], (*PIT, STAGE), reach=.06, samples=64)
    spot('time_pit', (*PIT, STAGE - .27))
    sign = node('pit_sign', [tube([(0, 0, 0), (0, 0, .34)], .013, mat(WOOD), seg=6), plate(rrect(.27, .21, .03), .02, mat('#E6C79A', gloss=.1), (0, -.015, .36), b=.007, cell=9)],
                (PIT[0] + .17, PIT[1] + .2, STAGE), (0, 0, -14), reach=.06, samples=64)
    spot('pit_text', (0, -.0265, .345), parent=sign, width=.24, height=.13)


def footprint(x, y, yaw, size=.17):
    """Three toes, pointing along +Y."""
    mark = mat('#CFA477')
    toes = [cutout([(.5 * a * size, a_ * size) for a, a_ in pill(.3, 1, 3)], mark, (dx * size, .35 * size - abs(dx) * .3 * size, 0), (0, 0, -62 * dx)) for dx in (-.5, 0, .5)]
    return as_trim(*group(toes + [cutout(circle(.24 * size, 10), mark, (0, -.12 * size, 0), (0, 0, 0))], (x, y, .005), (0, 0, yaw)))


def tracks():
    """Somebody with two left feet has walked in through the gate, up to the railing."""
    way = smooth_line([(-3.6, 6.3), (-4.8, 6.9), (-5.9, 6.3), (-6.9, 5.7), (-7.7, 5.95)], 3)
    for i, (a, b) in enumerate(zip(way, way[1:])):
        d = Vector((b[0] - a[0], b[1] - a[1])).normalized()
        side = .13 * (-1) ** i
        footprint(a[0] - d.y * side, a[1] + d.x * side, math.degrees(math.atan2(-d.x, d.y)))


def feathers():
    """By night, from below the pterodactyl out through the gate: its egg is somewhere that way."""
    way = smooth_line([(-6.1, 5.2), (-5.2, 5.5), (-4.1, 6.0), (-2.9, 6.1), (-1.8, 5.2), (-.9, 3.9), (-.4, 2.6), (.1, 1.2)], 2)
    parts = []
    for i, (x, y) in enumerate(way):
        parts += group([leaf(.16, .06, mat(('#5F8FA8', '#E79A6B')[i % 2], gloss=.2), bend=30, n=4)], (x, y, .03), (0, 0, 70 * i + 20))
    node('feathers', parts, reach=.05, samples=32)


def portraits():
    """Ancestors of the staff, in arched frames."""
    shapes = ([(-.17, 0), (-.16, .2), (-.06, .3), (-.1, .42), (.02, .5), (.2, .46), (.2, .4), (.06, .36), (.1, .2), (.17, 0)],
              [(-.19, 0), (-.15, .18), (-.2, .36), (-.1, .3), (-.04, .42), (.04, .42), (.1, .3), (.2, .36), (.15, .18), (.19, 0)],
              [(-.17, 0), (-.12, .25), (-.2, .34), (-.12, .44), (.04, .46), (.12, .56), (.1, .4), (.22, .3), (.08, .26), (.17, 0)])
    for i, (x, paper, ink) in enumerate(((-7.3, '#C9796A', '#4A3450'), (-6.1, '#8FA9B8', '#3E4A6B'), (-4.9, '#D9A25E', '#5A3A46'))):
        at = (x, SOUTH + .03, 1.5)
        parts = [plate(arch(.72, .98), .07, BRASSY, (0, 0, 0), b=.025, hole=[(a, b + .07) for a, b in arch(.58, .84)][::-1], cell=.4), *as_trim(cutout([(a, b + .06) for a, b in arch(.6, .86)], mat(paper), (0, .01, 0)),
                 cutout([(a, b + .075) for a, b in smooth_line(shapes[i], 3)[::-1]], mat(ink), (0, .004, 0)))]
        group(parts, at, (0, 0, 180))


def fossil():
    """A sea serpent swims along the wall above the portraits. It has had a fish."""
    bone, fish, dark = mat('#D9B7A8', gloss=.15), mat('#F6E3C0', gloss=.15), mat('#4A2F48')

    def rods(lines, at, r, colour):
        return [tube([(at[0] + a, at[1], at[2] + b) for a, b in line], r, colour, seg=5, soft=0) for line in lines]

    # Local x runs from the tail to the head, away from the gate.
    spine = [(.2 * i, .26 * math.sin(.27 * i + .4) + .04 * max(0, i - 21)) for i in range(26)]
    parts = rods([spine], (0, 0, 0), .035, bone) + rods([[(0, 0), (-.2, side)] for side in (-.2, .2)], (0, 0, .1), .022, bone)
    for i, (a, b) in enumerate(spine[1:-1], 1):
        parts.append(ball(.066, bone, (a, 0, b), scale=(.7, .7, 1), seg=6))
        if 7 <= i <= 21:
            h = .62 * math.sin(math.pi * i / 25) ** .7
            parts += rods([[(0, 0), (.1 * h, -.35 * h), (.08 * h, -.75 * h), (-.12 * h, -h)]], (a, 0, b), .022, bone)
    parts += [cutout([(5.35 + .074 * a, .53 + .074 * b) for a, b in circle(1, 12)], dark, (0, -.056, 0), (90, 0, 0))]
    parts += [cutout([(a - .03, .39), (a, .3), (a + .03, .39)], bone, (0, -.03, 0), (90, 0, 0)) for a in (5.44, 5.53, 5.62, 5.71, 5.8)]

    parts += rods([[(-.14, .12), (0, 0), (-.14, -.12)], [(0, 0), (.55, 0)]] + [[(a, h), (a + .04, 0), (a, -h)] for a, h in ((.1, .07), (.21, .11), (.32, .13), (.43, .12))], (2.45, -.05, -.52), .016, fish)
    parts += [cutout([(2.97, -.65), (3.17, -.61), (3.27, -.54), (3.17, -.51), (3.27, -.48), (3.15, -.41), (2.97, -.39)], fish, (0, -.06, 0), (90, 0, 0)),
              cutout([(3.1 + .022 * a, -.465 + .022 * b) for a, b in circle(1, 8)], dark, (0, -.063, 0), (90, 0, 0))]
    as_trim(*parts)
    for line in ([(4.94, .54), (5.13, .68), (5.37, .63), (5.72, .52), (5.9, .48), (5.92, .4), (5.62, .37), (5.31, .35), (5, .32)],
                 [(5, .33), (5.28, .23), (5.62, .23), (5.86, .3), (5.85, .22), (5.56, .13), (5.25, .13), (4.99, .23)]):
        parts.append(plate(smooth_line(line[::-1], 3), .05, bone, (0, 0, 0), (90, 0, 0), b=.012, cell=1))
    group(parts, (-4.2, SOUTH + .012, 3.45), (0, 0, 180))


def spotlight(x, y, radius=None, bottom=0):
    """A radius gives it a shaft of light, which nothing may fly through: its edge would cross it."""
    lathe([(.03, .16), (.1, .14), (.12, 0), (.09, -.01)], DARK, (x, y, HEIGHT - .2), soft=0, seg=16)
    disc(.085, .01, mat('#FFF3C8', emit=1, flat=True), (x, y, HEIGHT - .2), (180, 0, 0), b=.002, seg=16)
    if radius is None:
        halo(.95, '#FFF3D0', (x, y, HEIGHT - .008), (180, 0, 0), .2, 32)
        return
    light_shaft((x, y, HEIGHT - .2), (0, 0, -1), .1, HEIGHT - .2 - bottom, '#FFF3D0', .3, radius / .1, 40)['near'] = 1


def greenery():
    for i, (x, y, size) in enumerate(((-10.4, 3.7, 1.15), (-10.55, 8.6, 1.0), (-9.2, 3.5, .8), (-3.75, 7.75, .9), (-3.75, 10.3, .8))):
        bush((x, y, 0), (TEAL, ROSE)[i % 2], size, i + 3, .2)
        round_collider(x, y, .2, 0, .36, 'Ceramic')


shell()
sunset()
panorama()
dinosaur_stand()
cave()
case()
greenery()
tracks()
portraits()
fossil()
spotlight(*SKELETON, .5, 2.6)
spotlight(*TARGET[:2])                                    # where a thing thrown by the catapult comes past
for build in (catapult, fire, beam, track, pit, feathers):
    build()
# Faces that nobody sees from the teleport points are left out.
EYES = [Vector((x + dx, y + dy, z)) for x, y in ((-8.3, 6), (-6.5, 9), (-4.95, 4.4), (0, 5.4), (1, 6), (2, 8.6)) for dx, dy in ((-.4, 0), (.4, 0), (0, -.4), (0, .4)) for z in (1.1, 1.8)]
LOOSE = ('case_lift', 'catapult', 'catapult_notice', 'campfire', 'fire_sign', 'beam', 'track', 'pit_lid', 'pit_sign', 'feathers')
fixed = [o for o in bpy.context.scene.objects if o.type == 'MESH' and o.parent is None and not o.name.startswith('col_') and o.name not in LOOSE]
for o in fixed:                                         # seen from farther than most things: fewer triangles do
    if 'sheet' not in o and 'near' not in o and len(o.data.polygons) > 150:
        decimate(o, .53)
made = node('set', fixed, reach=.5, samples=100, eyes=EYES)
# Most of the wing is out of sight from the hall, where one looks through the gate.
south, north, top = 4.9, 7.3, 3.1
shell_of(made, viewpoints_at([(0, 1.8), (0, 5.4), (1, 6), (2, 8.6)]), [[(-3.1, a, b), (-3.1, c, b), (-3.1, c, d), (-3.1, a, d)] for a, c, b, d in ((0, south, 0, 5), (north, 12, 0, 5), (south, north, top, 5))])
save()
