"""Floor 3 of the hub: the daycare. A glass tube loops over the counter and ends in a cannon, which puts the children to bed.

The elevator stands as on every floor. The hand-present machine has an alcove in the west wall. What moves is in things.py and machine.py.
"""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from contextlib import contextmanager
from kit import *

reset()
MINT, SANDY, SLATE, ROSE, BUTTER, TEAL, LILAC, SKY = '#CFE0DA', '#E8CFB0', '#8FA9B8', '#D98E7E', '#F3CF7A', '#2F6B6B', '#B9A3CF', '#9CC7DB'
NIGHT = '#6479A8'       # behind the tube, or the glass would be lost
PASTELS = (ROSE, BUTTER, '#8FC4A4', SKY, LILAC)
BRASSY, PIPING, WOOD, DARK = mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.3), mat('#D9AE7E', gloss=.3), mat(INK, gloss=.5)
WEST, EAST, SOUTH, NORTH, HEIGHT = -3.5, 3.5, -3.8, 2.2, 3.4
LIFT, DOOR = 1.9, (1.62, 2.56)
NOOK_Y, NOOK_WEST, NOOK_HALF, NOOK_HEIGHT, NOOK_DOOR = -1.2, -6.0, 1.25, 2.9, (2.0, 2.6)
COUNTER, COUNTER_TOP, CANNON = (0, -1.76), .92, (1.02, -3.15)
apart, halos = [], []


@contextmanager
def posed(at, yaw=0, tilt=0, roll=0):
    """What is built inside faces -Y round the origin, and is then moved here."""
    mark = set(bpy.data.objects)
    yield
    group([o for o in new_since(mark) if o.parent is None], at, (tilt, roll, yaw))


def wall(side, along, z, roll=0):
    at, yaw = {'south': ((along, SOUTH), 180), 'west': ((WEST, along), 90), 'east': ((EAST, along), -90), 'north': ((along, NORTH), 0)}[side]
    return posed((*at, z), yaw, roll=roll)


def paper(outline, colour, x=0, z=0, out=.004):
    return cutout(outline, mat(colour), (x, -out, z))


def star(r, inner=.5):
    return [((r if i % 2 == 0 else r * inner) * math.sin(-i * math.pi / 5), (r if i % 2 == 0 else r * inner) * math.cos(i * math.pi / 5)) for i in range(10)]


def crescent(r):
    outer = [(r * math.cos(a), r * math.sin(a)) for a in np.radians(np.linspace(60, 300, 16))]
    return outer + [(r * (.5 + .866 * math.cos(a)), r * .866 * math.sin(a)) for a in np.radians(np.linspace(270, 90, 12))[1:-1]]


def curl(x, z, s, colour, out):
    """A Duvuv's mark, flat on whatever is behind."""
    line = [(x + s * a, -out, z + s * b) for a, b in ((0, 0), (.1, .55), (.45, .9), (.85, .8), (.9, .45))]
    as_trim(tube(line, s * .1, mat(colour), seg=4, soft=2), ball(s * .2, mat('#F7C65B'), (x + s * .88, -out, z + s * .3), scale=(1, .4, 1), seg=8))


def wall_face(a, b, height, colour, doorway=None):
    """A wall from a to b with the room on its right, and its colliders. A doorway is (distance from a, width, height)."""
    a, b = Vector(a), Vector(b)
    length = (b - a).length
    with posed((*a, 0), math.degrees(math.atan2(b.y - a.y, b.x - a.x))):
        gap, boxes = [], [(0, length, 0)]
        if doorway:
            at, w, h = doorway
            gap = [(at - w / 2, 0), *[(at + x, z) for x, z in arch(w, h)[:1:-1]], (at + w / 2, 0)]
            boxes = [(0, at - w / 2, 0), (at + w / 2, length, 0), (at - w / 2, at + w / 2, h)]
        sheet([(0, 0), *gap, (length, 0), (length, height), (0, height)], mat(colour), step=.11, cell=.4)
        tube([(x, 0, height - .08) for x in np.linspace(0, length, round(length / .6) + 1)], .08, PIPING, seg=8, soft=0)
        for x0, x1, low in boxes:
            collider('box', (x1 - x0, .12, height - low), ((x0 + x1) / 2, .04, (height + low) / 2), surface='Wood')


def floor_and_ceiling(x0, x1, y0, y1, height, floor, ceiling):
    line = [(x0, y0), (x1, y0), (x1, y1), (x0, y1)]
    inlaid_floor((x1 - x0, y1 - y0), ((x0 + x1) / 2, (y0 + y1) / 2), floor, cell=.3)
    sheet([(x, -y) for x, y in reversed(line)], mat(ceiling), (0, 0, height), (180, 0, 0), step=.16)
    collider('box', (x1 - x0 + .4, y1 - y0 + .4, .3), ((x0 + x1) / 2, (y0 + y1) / 2, -.15), surface='Carpet')
    collider('box', (x1 - x0, y1 - y0, .3), ((x0 + x1) / 2, (y0 + y1) / 2, height + .15))


def shell():
    floor_and_ceiling(WEST, EAST, SOUTH, NORTH, HEIGHT, ('#D2B493', CREAM, SANDY), '#F3EBD8')
    wall_face((WEST, NORTH), (EAST, NORTH), HEIGHT, MINT, (LIFT - WEST, *DOOR))
    wall_face((EAST, NORTH), (EAST, SOUTH), HEIGHT, MINT)
    wall_face((EAST, SOUTH), (WEST, SOUTH), HEIGHT, NIGHT)
    wall_face((WEST, SOUTH), (WEST, NORTH), HEIGHT, MINT, (NOOK_Y - SOUTH, *NOOK_DOOR))
    for a, b in (((WEST, NORTH), (LIFT - 1.08, NORTH)), ((LIFT + 1.08, NORTH), (EAST, NORTH)), ((EAST, NORTH), (EAST, SOUTH)), ((EAST, SOUTH), (WEST, SOUTH)),
                 ((WEST, SOUTH), (WEST, NOOK_Y - 1.2)), ((WEST, NOOK_Y + 1.2), (WEST, NORTH))):
        padding(a, b, SLATE, '#5F7F92', h=1.0, size=.3)


def cloud(side, along, z, s):
    with wall(side, along, z):
        fuse([ball(r * s, mat('#FBF6EA'), (x * s, 0, up * s), scale=(1, .28, 1), seg=24) for x, up, r in ((-.3, 0, .16), (-.1, .09, .22), (.16, .05, .19), (.35, -.01, .14))], voxel=.024)


def sky():
    """Clouds and paper stars on the walls, a rainbow over the pen, and bunting."""
    for place in (('south', 2.75, 2.85, 1), ('south', -2.9, 3.0, .75), ('east', -2.6, 2.5, 1.1), ('east', .3, 2.85, .8), ('north', -2.4, 2.7, 1.1), ('north', -.2, 2.9, .7), ('west', 1.3, 2.75, .9), ('west', -3.1, 2.3, .8)):
        cloud(*place)
    for i, (side, along, z) in enumerate((('south', 1.55, 2.95), ('south', 1.3, 2.45), ('south', 2.7, 2.25), ('south', .95, 2.8), ('south', .45, 3.12), ('south', 1.6, 2.15), ('south', -2.2, 2.9), ('south', 3.25, 2.3), ('south', -1.6, 3.0), ('east', -3.4, 2.9), ('east', -1.5, 2.85), ('east', 1.5, 2.6), ('north', -1.3, 2.6), ('north', -3.1, 2.3), ('west', .4, 2.95), ('west', -2.7, 2.9))):
        with wall(side, along, z, roll=25 * i):
            paper(star(.07 + .02 * (i % 3)), BUTTER)
    with wall('east', -2.65, 1.03):
        for i, colour in enumerate(PASTELS):
            paper(half_sun(.84 - .11 * i, .95 - .11 * i, 24), colour)
    for a, b in (((WEST, 1.6), (EAST, -1.9)), ((WEST, -.3), (.4, NORTH))):
        a, b = Vector(a), Vector(b)
        n = round((b - a).length / .3)
        hang = lambda t: Vector((*a.lerp(b, t), HEIGHT - .16 - 1.5 * t * (1 - t)))
        as_trim(tube([hang(t) for t in np.linspace(0, 1, 12)], .006, PIPING, seg=4, soft=0))
        for i in range(1, n - 1):
            corners = [hang((i + .1) / n), hang((i + .9) / n), hang((i + .5) / n) - Vector((0, 0, .22))]
            as_trim(mesh('flag', corners * 2, [(0, 1, 2), (5, 4, 3)], mat(PASTELS[i % 5])))


def rugs():
    for i, (r, colour) in enumerate(((1.45, SLATE), (1.3, CREAM), (1.18, ROSE), (.86, BUTTER), (.54, '#8FC4A4'), (.24, CREAM))):
        as_trim(disc(r, .006 + .001 * i, mat(colour), (-.75, .25, 0), b=.003, seg=36))
    sunrise_rug((LIFT, NORTH - .16, 0), rings=((0, .4, BUTTER), (.4, .58, CREAM), (.58, .8, ROSE), (.8, .9, CREAM), (.9, 1.1, SLATE)))
    # Small footprints lead from the pen to the alcove.
    for i in range(13):
        t = i / 12
        as_trim(disc(.028, .003, mat('#CFAE8A'), (-1.2 - 2.1 * t, -1.62 + .35 * t + .07 * (i % 2) + .1 * math.sin(6 * t), 0), b=.001, seg=10))


def counter():
    with posed((*COUNTER, 0), 180):
        flutes(pill(1.96, .5), .065, .06, COUNTER_TOP - .06, mat(ROSE, gloss=.35))
        slab(2.06, .6, [(.03, 0), (0, .02), (0, .06), (.04, .08)], mat(TEAL, gloss=.4))
        slab(2.2, .7, [(.2, -.08), (.03, -.075), (0, -.04), (.012, -.01), *((i, 0) for i in (.05, .12, .2, .28, .35))], mat('#EBD9B8', gloss=.3), (0, 0, COUNTER_TOP), cell=.1)
        as_trim(plate(pill(.86, .2), .03, PIPING, (0, -.305, .58), b=.012, cell=9))
        spot('counter_text', (0, -.323, .58))
        collider('convex', [(x, y, z) for x, y in pill(2.18, .68, 4) for z in (0, COUNTER_TOP)], surface='Wood')
        spot('bell_place', (-.34, -.1, COUNTER_TOP))
        with posed((-.08, -.06, COUNTER_TOP + .055), tilt=-42):
            as_trim(plate(rrect(.32, .16, .04), .016, mat(TEAL, gloss=.4), b=.006, cell=9))
            spot('bell_text', (0, -.011, 0))
        for i, x in enumerate((0, .3, -.6)):
            spot(f'counter_spot_{i}', (x, -.19, COUNTER_TOP))
        # A stacking toy, and a bottle that has been waiting for years.
        cylinder(.008, .17, WOOD, (.86, -.1, COUNTER_TOP), seg=8)
        for i, colour in enumerate(PASTELS):
            torus((.86, -.1, COUNTER_TOP + .016 + .029 * i), .056 - .009 * i, .017, mat(colour, gloss=.6), n=16)
        lathe([(0, 0), (.03, 0), (.034, .02), (.034, .09), (.024, .11)], mat('#FFFAF0', gloss=.7), (-.92, -.08, COUNTER_TOP), soft=2, seg=14)
        lathe([(.028, .1), (.028, .122), (.016, .128), (.008, .15), (.011, .162), (0, .17)], mat(SKY, gloss=.5), (-.92, -.08, COUNTER_TOP), soft=2, seg=12)
    spot('attendant_place', (0, -2.35, 0))
    spot('bubble_place', (.6, -1.85, 1.75))      # clear of the attendant's mobile, seen from the bell


def tube_path():
    """Out of the wall, round the loop, past the attendant along the counter, and up round the cannon's drum. In 240 equal steps."""
    loop = [(.6 * math.cos(a), -3.5 + .3 * i / 7, 2.3 + .58 * math.sin(a)) for i, a in enumerate(np.radians(np.linspace(-115, 170, 8)))]
    coil = [(CANNON[0] + .33 * math.cos(a), CANNON[1] + .33 * math.sin(a), .8 + .06 * i) for i, a in enumerate(np.radians(np.linspace(185, 440, 6)))]
    front = COUNTER_TOP + .11
    points = [(-.42, -3.86, 1.84), *loop, (-.68, -3.12, 1.85), (-.74, -2.92, 1.3), (-.76, -2.45, front + .02), (-.62, -2.02, front), (-.2, -1.93, front), (.2, -1.93, front),
              (.6, -2.0, front), (.74, -2.4, front - .05), *coil, (CANNON[0] - .1, CANNON[1] + .13, 1.14), (*CANNON, 1.17)]
    line = np.array(smooth_line(points, 16))
    along = np.concatenate([[0], np.cumsum(np.linalg.norm(np.diff(line, axis=0), axis=1))])
    return [Vector([np.interp(s, along, line[:, k]) for k in range(3)]) for s in np.linspace(0, along[-1], 241)]


def glass_tube():
    path, r = tube_path(), .092
    swell = dict(keywords=['SWELL'], _BulgeHeight=.05, _BulgeLength=.028, _MaxDisplacement=.06)
    glass = tube(path[::2], r, mat('#C8F4F4', alpha=.16, glass=True, gloss=.8, **swell), seg=12, soft=0, uv=True)
    collars = []
    for i in range(10, 236, 15):
        band = lathe([(r, -.022), (r + .009, -.016), (r + .009, .016), (r, .022)], mat(BRASS, gloss=.9, metal=1, **swell), path[i], soft=0, seg=16,
                     rot=[math.degrees(a) for a in (path[i + 1] - path[i - 1]).to_track_quat('Z', 'Y').to_euler()])
        collars += as_trim(texcoords(band, lambda _: (i / 240, 1)))
    made = node('glass_tube', [glass, *collars])
    apart.extend([made, *made.children])
    for i, at in enumerate(path[::4]):
        spot(f'tube_point_{i:02}', at)
    collider('capsule', (1.3, 2 * r, 2 * r), (0, -1.95, COUNTER_TOP + .11), surface='Glass_Light')
    for x in (-.4, .4):
        cylinder(.04, .03, BRASSY, (x, -1.95, COUNTER_TOP), seg=12)
    top = max(path, key=lambda p: p.z)
    tube([top + Vector((0, 0, r)), (top.x, top.y, HEIGHT)], .014, BRASSY, seg=6)
    with wall('south', -.42, 1.84):
        torus((0, -.07, 0), .135, .04, BRASSY, 'y', 24)
        as_trim(disc(.13, .062, mat('#4A3450'), rot=(90, 0, 0), seg=16))
    with wall('south', -.95, 2.82):
        tube([(0, -.02, 0), (-.22, -.15, -.04), (-.5, -.42, -.12)], .012, BRASSY, seg=6)
        disc(.15, .09, BRASSY, rot=(90, 0, 0), b=.02, seg=24)
        apart.append(node('tube_lamp', [*as_trim(ball(.12, mat('#FFFFFF', emit=1), (0, -.09, 0), scale=(1, .7, 1), seg=16))]))


def level_mark(row):
    """The mark of a row's level: the snack bar's cup, the key, the cube. A moon stands for overtime."""
    if row == 0:
        paper([(-.035, -.055), (.035, -.055), (.05, .03), (-.05, .03)], CREAM, out=.05)
        paper(half_sun(0, .048, 10), SKY, z=.032, out=.05)
    elif row < 3:
        paper(circle(.038, 14), BUTTER, z=.035, out=.05)
        paper([(-.012, -.07), (.04, -.07), (.04, -.05), (.012, -.05), (.012, -.04), (.032, -.04), (.032, -.02), (.012, -.02), (.012, .01), (-.012, .01)], BUTTER, out=.051)
        paper(circle(.014, 10), TEAL, z=.038, out=.052)
    else:
        for (x, z), colour in zip(((-1, 1), (1, 1), (-1, -1), (1, -1)), (ROSE, BUTTER, SKY, CREAM)):
            paper(rrect(.05, .05, .01, 2), colour, x * .028, z * .028, out=.05)
    if row in (2, 4):
        paper(crescent(.036), CREAM, .088, .04, out=.05)


def board():
    """Five rows of pegs, one for each level. The first row has two, and leaves room for the count."""
    w, h = 2.3, 1.36
    with wall('south', -2.2, 1.8):
        plate(rrect(w + .14, h + .14, .16), .08, WOOD, (0, -.04, 0), b=.03, hole=rrect(w, h, .1)[::-1], cell=9)
        as_trim(plate(rrect(w + .04, h + .04, .1), .04, mat(TEAL), (0, -.025, 0), b=.002, cell=9), plate(pill(.9, .2), .04, PIPING, (0, -.09, h / 2 + .07), b=.015, cell=9))
        spot('board_text', (0, -.113, h / 2 + .07))
        for row in range(5):
            z = .5 - .25 * row
            with posed((-1.02, 0, z - .02)):
                level_mark(row)
            for column in range(5 if row else 2):
                x = -.66 + .395 * column
                paper(pill(.34, .13, 5), '#285C5E', x, z - .035, out=.047)
                as_trim(ball(.016, BRASSY, (x, -.075, z + .07), seg=6))
                spot(f'peg_{row}_{column}', (x, -.065, z + .07))
        as_trim(plate(pill(.7, .19), .02, DARK, (.56, -.05, .475), b=.008, cell=9))
        spot('count_text', (.56, -.063, .475))


def cubbies():
    """Tiny boots and spare quilts, under the board."""
    with posed((-2.2, SOUTH + .28, 0), 180):
        for z in (.06, .42, .78):
            rbox((2.2, .38, .05), WOOD, (0, 0, z), r=.02, seg=1)
        for x in np.linspace(-1.08, 1.08, 6):
            rbox((.04, .36, .78), WOOD, (x, 0, .39), r=.015, seg=1)
        for i in range(10):
            x, z, colour = -.864 + .432 * (i % 5), .085 + .36 * (i // 5), mat(PASTELS[(i * 2 + i // 5) % 5], gloss=.4)
            if i % 3 == 1:
                for s in (-.05, .05):
                    tube([(x + s, -.04, z + .15), (x + s, -.04, z + .05), (x + s, -.12, z + .035)], .034, colour, seg=8, soft=3)
            elif i % 3 == 2:
                for k in range(3):
                    rbox((.3, .28, .06), mat(PASTELS[(i + k) % 5]), (x, -.02, z + .03 + .06 * k), (0, 0, 5 * k - 4), r=.028, seg=1)
            else:
                rbox((.33, .3, .22), colour, (x, -.02, z + .11), r=.04, seg=1)
                ball(.022, PIPING, (x, -.175, z + .13), seg=8)
        collider('box', (2.2, .38, .8), (0, 0, .4), surface='Wood')


def fence(a, b, h=.46):
    a, b = Vector(a), Vector(b)
    n = round((b - a).length / .16)
    for i in range(n + 1):
        at = a.lerp(b, i / n)
        lathe([(.02, 0), (.018, .12), (.028, h * .5), (.016, h - .04)], PIPING, (*at, 0), soft=1, seg=6)
        ball(.036, mat(PASTELS[i % 5], gloss=.6), (*at, h + .035), seg=8)
    for z in (.07, h - .02):
        tube([(*a, z), (*b, z)], .024, WOOD, seg=8)
    middle = (a + b) / 2
    collider('box', ((b - a).length, .06, h + .05), (*middle, h / 2 + .025), (0, 0, math.degrees(math.atan2(b.y - a.y, b.x - a.x))), surface='Wood')


def pen():
    for i in range(4):
        for j in range(4):
            as_trim(rbox((.545, .495, .016), mat(('#A9CDB8', '#F0DFB4')[(i + j) % 2]), (1.5 + .55 * i, -1.98 - .5 * j, 0), r=.006, seg=1, step=9))
    fence((1.2, -1.7), (EAST - .12, -1.7))
    fence((1.2, -1.86), (1.2, -2.5))
    spot('arm_place', (1.78, -2.02, 0), (0, 0, 180))
    spot('glove_place', (2.84, -1.5, 0), (0, 0, 180))

    with posed((3.16, -1.8, 0), 212):
        tube([(0, .03, 0), (0, .03, 1.4)], .016, WOOD, seg=8)
        plate(rrect(.68, .36, .07), .03, WOOD, (0, 0, 1.44), b=.012, cell=9)
        as_trim(plate(rrect(.64, .32, .05), .01, mat(TEAL), (0, -.014, 1.44), b=.003, cell=9))
        spot('glove_text', (0, -.022, 1.44))

    # High enough that whoever looks at the button has the whole shot in view.
    with posed((1.7, -1.45, 0), 142):
        post((0, .04, 0), 1.2, .17, TEAL)
        with posed((0, 0, 1.26), tilt=58):
            plate(rrect(.27, .34, .1), .06, mat(SLATE, gloss=.4), rot=(0, 0, 0), b=.025)
            as_trim(plate(pill(.19, .07), .008, PIPING, (0, -.115, .032), (0, 0, 0), b=.003, cell=9))
            spot('fire_place', (0, .04, .03))
            spot('fire_text', (0, -.115, .038), (-90, 0, 0))
            collider('box', (.27, .34, .05), surface='Wood')

    with posed((*CANNON, 0)):
        lathe([(0, 0), (.3, 0), (.31, .05), (.24, .12), (.2, .3), (.2, 1.2), (.25, 1.26), (.25, 1.3), (0, 1.3)], mat(TEAL, gloss=.5), soft=2, seg=24)
        for z in (.3, .6):
            torus((0, 0, z), .2, .016, BRASSY, n=24)
        spot('cannon_place', (0, 0, 1.3), (0, 0, -10))
        spot('cannon_lamp', (.3, .7, 2.3))
    round_collider(*CANNON, .25, 0, 1.3, 'Metal_Light')

    with posed((2.47, SOUTH + .36, 0), 180):
        rbox((2.0, .5, .62), mat(ROSE, gloss=.3), (0, 0, .37), r=.05)
        rbox((2.04, .56, .06), PIPING, (0, 0, .7), r=.028)
        for i, x in enumerate((.66, 0, -.66)):
            rbox((.58, .04, .42), mat('#E5A797', gloss=.3), (x, -.25, .38), r=.018)
            ball(.03, PIPING, (x, -.285, .42), seg=10)
            rbox((.5, .1, .16), WOOD, (x, .16, .78), r=.02)
            spot(f'crate_place_{i}', (x, -.01, .83), (26, 0, 0))
        collider('box', (2.0, .56, 1.0), (0, 0, .5), surface='Wood')
    with wall('south', 2.47, 1.97):
        plate(pill(1.74, .26, 10), .04, PIPING, (0, -.02, 0), b=.015, cell=9)
        spot('pen_text', (0, -.044, 0))
    with wall('south', 2.1, 2.52, roll=-20):
        as_trim(plate(crescent(.24), .06, mat('#FFE9A8', emit=.9), (0, -.04, 0), b=.025, cell=9))
        halos.append(glow(.6, '#FFF0C0', (-.05, -.008, 0), alpha=.4))


def drawings():
    """The residents' pictures of themselves."""
    for i, (side, along, z) in enumerate((('east', -1.2, 1.7), ('east', -.6, 1.85), ('east', 0, 1.62), ('east', .6, 1.8), ('east', 1.3, 1.66), ('north', -.3, 1.7), ('north', -.9, 1.9), ('north', -1.5, 1.66), ('west', .7, 1.75), ('west', 1.4, 1.6))):
        with wall(side, along, z, roll=(7, -5, 3, -9)[i % 4]):
            colour, (w, h) = PASTELS[i % 5], ((.13, .09), (.085, .1), (.07, .125))[i % 3]
            paper(rrect(.42, .48, .015, 2), '#FFFAEE')
            paper(rrect(.38, .04, .02, 3), '#A9CDB8', z=-.18, out=.005)
            paper([(x * w * (1 + .06 * math.sin(5 * k + i)), y * h) for k, (x, y) in enumerate(circle(1, 16))], colour, z=h - .17, out=.007)
            for s in (-1, 1):
                paper(circle(.011 + .004 * (s == i % 3), 8), INK, s * .035, h - .15, out=.009)
            paper([(-x, -y) for x, y in half_sun(.016, .024, 6)], INK, z=h - .18, out=.009)
            curl(0, 2 * h - .18, .1, colour, .008)
            as_trim(ball(.014, mat(PASTELS[(i + 2) % 5], gloss=.6), (0, -.01, .215), seg=6))


def play_corner():
    with posed((-2.6, 1.3, 0), 35):            # a tent, with a light on inside
        for i in range(10):
            if i != 7:
                lathe([(.72, 0), (.64, .4), (.38, 1.0), (.04, 1.62)], mat(CREAM if i % 2 else ROSE), rot=(0, 0, 36 * i), soft=2, seg=3, arc=36)
        lathe([(.66, 0), (.58, .4), (.34, 1.0), (.03, 1.56)], mat('#F7C98A', emit=.35), soft=2, seg=12)
        tube([(0, 0, 1.5), (0, 0, 1.95)], .014, WOOD, seg=6)
        plate([(0, 0), (.26, .08), (0, .16)], .012, mat(BUTTER), (0, 0, 1.77), b=.004)
    collider('convex', [(-2.6 + x, 1.3 + y, 0) for x, y in circle(.7, 8)] + [(-2.6, 1.3, 1.6)], surface='Clothing')
    with posed((-1.0, 1.55, 0), 12):           # a rocking duck
        for y in (-.13, .13):
            tube([(-.42, y, .13), (-.22, y, .04), (0, y, .025), (.22, y, .04), (.42, y, .13)], .025, WOOD, seg=8, soft=3)
            for x in (-.15, .15):
                tube([(x * 1.2, y, .04), (x, y * .5, .3)], .02, WOOD, seg=6)
            ball(1, mat('#E9B85A', gloss=.5), (-.04, y * 1.15, .42), (0, 12, 0), (.17, .04, .09), 12)
            ball(.016, DARK, (.27, y * .78, .72), seg=8)
        ball(1, mat(BUTTER, gloss=.5), (0, 0, .4), scale=(.31, .17, .17), seg=18)
        ball(1, mat(BUTTER, gloss=.5), (-.28, 0, .5), (0, 40, 0), (.12, .07, .05), 10)
        ball(.125, mat(BUTTER, gloss=.5), (.22, 0, .68), seg=16)
        ball(1, mat(ROSE, gloss=.5), (.36, 0, .66), scale=(.08, .06, .025), seg=10)
        collider('box', (.8, .34, .6), (0, 0, .3), surface='Wood')
    pouf(.05, 1.6, LILAC, .7)
    pouf(3.0, .55, BUTTER, .75)
    plant((-3.1, -2.85, 0), SKY, n=11, size=.9, seed=4, potr=.21)
    round_collider(-3.1, -2.85, .22, 0, .36, 'Stone')


def alcove():
    south, north, east = NOOK_Y - NOOK_HALF, NOOK_Y + NOOK_HALF, WEST - .14
    floor_and_ceiling(NOOK_WEST, WEST, south, north, NOOK_HEIGHT, ('#A5779A', '#E8CDD2', '#B98A9C'), '#E8CDD2')
    for a, b in (((east, south), (NOOK_WEST, south)), ((NOOK_WEST, south), (NOOK_WEST, north)), ((NOOK_WEST, north), (east, north))):
        wall_face(a, b, NOOK_HEIGHT, '#E6BFC0')
        padding(a, b, '#A5779A', '#6A4A6E', h=.8, size=.3)
        with posed((*a, 0), math.degrees(math.atan2(b[1] - a[1], b[0] - a[0]))):      # gift wrap
            for i in range(7):
                for j in range(5):
                    paper(circle(.045, 16), '#F6E3D4', .2 + .33 * i + .16 * (j % 2) * (i < 6), 1.1 + .36 * j)
    wall_face((east, north), (east, south), NOOK_HEIGHT, '#E6BFC0', (NOOK_HALF, *NOOK_DOOR))
    with wall('west', NOOK_Y, 0):
        w, h = NOOK_DOOR
        plate(arch(w + .4, h + .22), .3, mat(LILAC, gloss=.4), (0, .06, -.02), b=.05, hole=[(x, z + .005) for x, z in arch(w - .04, h)[::-1]], cell=.3)
        plate(pill(1.3, .28, 10), .05, PIPING, (0, -.12, h + .1), b=.02, cell=9)
        spot('presents_text', (0, -.15, h + .1))
        for s in (-1, 1):
            ball(1, mat(ROSE, gloss=.6), (s * .2, -.08, h + .42), (0, -s * 22, 0), (.2, .07, .11), 14)
        ball(.08, mat(ROSE, gloss=.6), (0, -.11, h + .34), seg=12)
        spot('tape_place', (0, -.1, 0))

    spot('machine_place', (-5.42, NOOK_Y, 0), (0, 0, 90))
    spot('rack_place', (-5.33, NOOK_Y + .8, 0), (0, 0, 70))
    spot('alcove_lamp', (-4.7, NOOK_Y, 2.3))
    with posed((-5.48, NOOK_Y - .85, 0), 110):
        post((0, .03, 0), 1.2, .16, '#6A4A6E')
        plate(rrect(.52, .62, .2, 10), .04, BRASSY, (0, .01, 1.36), b=.016, cell=9)
        as_trim(plate(rrect(.46, .56, .17, 10), .01, mat('#E4F0F4', gloss=1, metal=.35), (0, -.012, 1.36), b=.002, cell=9), *group(hand_sign(mat(PLAYER, gloss=.4)), (-.01, -.02, 1.46), scale=.9))
        spot('mirror_text', (0, -.022, 1.25))
    for x, y, s, colour, yaw in ((-4.1, south + .3, .36, SKY, 12), (-4.12, south + .3, .22, BUTTER, 40), (-4.15, north - .3, .42, '#8FC4A4', -15), (-4.62, north - .24, .26, ROSE, 20)):
        with posed((x, y, s / 2 + (.36 if s == .22 else 0)), yaw):
            rbox((s, s, s), mat(colour, gloss=.4), r=.02)
            as_trim(rbox((s + .006, s * .16, s + .006), PIPING, r=.02, seg=1), rbox((s * .16, s + .006, s + .006), PIPING, r=.02, seg=1))
            for side in (-1, 1):
                ball(s * .16, PIPING, (side * s * .15, 0, s * .57), (0, -side * 30, 0), (1, .5, .6), 10)
            collider('box', (s, s, s), surface='Cardboard')


shell(); sky(); rugs(); counter(); glass_tube(); board(); cubbies(); pen(); drawings(); play_corner(); alcove()
for name, at in (('Elevator', (LIFT, .8)), ('Bell', (0, -.62)), ('Pen', (2.4, -.58)), ('Presents', (-4.4, NOOK_Y))):
    spot(f'point_{name}', (*at, 0))

mark = set(bpy.context.scene.objects)
elevator_front(LIFT, NORTH, '#5F7F92')
apart += [o for o in new_since(mark) if o.name.startswith(('door_', 'shaft'))]
fixed = [o for o in bpy.context.scene.objects if o.type == 'MESH' and o not in apart + halos and not o.name.startswith('col_')]
halos += pendant('lamp_1', (-.75, -.5, HEIGHT), .55, ROSE)
node('room_glow', halos)
shape = bvh_tree(fixed)
eyes = viewpoints_within((-3.2, -1.9, .5), (3.3, 1.9, 2.2), (.65, .63, .8), shape) + viewpoints_within((-5.2, -2.0, .5), (-3.8, -.3, 2.2), (.45, .55, .8), shape)
node('room', fixed, reach=.6, samples=600, eyes=eyes)
save()
