"""The menu is a room. Before the player, who looks along +Y, lies the trap door out of which everything comes."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
ROSE, TEAL, SEA, PLUM_, WALL = '#D98E7E', '#2F6B6B', '#3E8380', '#6A4A6E', '#E9CBAA'
BRASSY, PIPING, SOCKET = mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.3), mat(INK, gloss=.45)
CAP = mat('#FFFFFF', gloss=.85, rim=.5)
WIDE, SOUTH, NORTH, HEIGHT = 3.5, -3.4, 2.3, 3.55
SUN = 1.0                                               # height of the big sun's flat side
PLAYER = Vector((0, -1.1, 0))
TRAP, TRAP_SIZE = Vector((.15, -.08, 0)), (1.5, .98)
HATCH = Vector((0, TRAP.y, 0))                          # where things come up; the drum's lever needs the room to the right
TRAP_OUTLINE = [(TRAP.x + x, TRAP.y + y) for x, y in rrect(*TRAP_SIZE, .2)]


def facing(side, far):
    """A place round the player and the turn that makes a front (-Y) look at the player."""
    a = math.radians(side)
    return PLAYER + Vector((far * math.sin(a), far * math.cos(a), 0)), -side


def shell():
    floor = [(-WIDE, SOUTH), (WIDE, SOUTH), (WIDE, NORTH), (-WIDE, NORTH)]
    inlaid_floor((2 * WIDE, NORTH - SOUTH), (0, (SOUTH + NORTH) / 2), ('#C9A27F', CREAM, '#DDBF9B'), holes=[TRAP_OUTLINE])
    sheet([(x, -y) for x, y in reversed(floor)], mat('#F6E8D0'), (0, 0, HEIGHT), (180, 0, 0), step=.14, cell=.3)
    for w, x, y, turn in ((2 * WIDE, 0, NORTH, 0), (2 * WIDE, 0, SOUTH, 180), (NORTH - SOUTH, -WIDE, (NORTH + SOUTH) / 2, 90), (NORTH - SOUTH, WIDE, (NORTH + SOUTH) / 2, -90)):
        sheet([(-w / 2, 0), (w / 2, 0), (w / 2, HEIGHT), (-w / 2, HEIGHT)], mat(WALL), (x, y, 0), (90, 0, turn), cell=.2)
        collider('box', (w, .3, HEIGHT), (0, .15, HEIGHT / 2), surface='Wood')
        group([bpy.context.scene.objects[-1]], (x, y, 0), (0, 0, turn))
    corners = [(-WIDE, NORTH), (WIDE, NORTH), (WIDE, SOUTH), (-WIDE, SOUTH)]
    for a, b in zip(corners, corners[1:] + corners[:1]):
        padding(a, b, SEA, PLUM_)
        tube([(*a, HEIGHT - .1), (*b, HEIGHT - .1)], .1, mat('#EAD9BE'), seg=10)


def sun():
    """One big sunrise holds the room together; the name goes round it."""
    sheet(half_sun(0, 2.2), mat('#B85F57', gloss=.2), (0, NORTH - .12, SUN))
    rbox((4.4, .12, .06), BRASSY, (0, NORTH - .07, SUN + .01), r=.02)
    for r0, r1, c, y in ((1.16, 1.4, '#F2DDBE', .14), (0, 1.17, '#F0BE6A', .135)):
        as_trim(plate(half_sun(r0, r1), .06, mat(c, gloss=.2), (0, NORTH - y, SUN + .03), b=.02, cell=9))
    rim = [(2.2 * math.cos(a), 0, 2.2 * math.sin(a)) for a in np.linspace(0, math.pi, 48)]
    tube(rim, .05, BRASSY, (0, NORTH - .11, SUN), soft=0, seg=8)
    sign = spot('bulbs', (0, NORTH - .17, SUN))
    for k, name in enumerate(('bulbs_even', 'bulbs_odd')):
        node(name, [ball(.036, mat('#FFE9A8', emit=1.1), (2.2 * math.cos(a), 0, 2.2 * math.sin(a)), seg=10) for a in np.pi * (np.arange(k, 21, 2) + .5) / 21], parent=sign)


def hat_rack():
    x = -2.72
    rbox((.95, .06, .13), mat('#B98563', gloss=.3), (x, NORTH - .05, 2.02), r=.025)
    group([lathe([(.40, 0), (.38, .03), (.23, .08), (.18, .24), (0, .28)], mat('#E8C069'), soft=3, seg=28), torus((0, 0, .10), .226, .024, mat('#C9574A'))], (x - .29, NORTH - .125, 1.93), (95, 0, 0), .72)
    group([lathe([(.33, 0), (.34, .02), (.22, .045), (.205, .16), (.22, .30), (.21, .32), (0, .325)], mat('#4A3A62', gloss=.5), soft=2, seg=28),
           lathe([(.226, .045), (.218, .08), (.212, .12)], mat('#C93B47'), soft=1, seg=28)], (x + .29, NORTH - .125, 1.93), (95, 0, 0), .72)


def postcards():
    """Framed views of the floors, behind the player."""
    def hill(w, h, x, c, y):
        return plate([(a * w + x, b * h) for a, b in half_sun(0, 1, 16)], .01, mat(c, flat=True), (0, y, .12), b=.001, cell=9)
    views = (('#C4DBA6', [hill(.22, .3, -.08, '#6F9B4E', -.045), hill(.2, .16, .12, '#3E7F78', -.055)]),
             ('#1B2145', [cylinder(.13, .01, mat('#D98E7E', flat=True), (.06, -.04, .62), (90, 0, 0), b=.001, seg=24), hill(.32, .14, 0, '#9DB3BE', -.05)]),
             ('#F4C45A', [hill(.16, .5, 0, '#C77722', -.045), cylinder(.045, .01, mat('#6B3A2E', flat=True), (0, -.052, .3), (90, 0, 0), b=.001, seg=16)]))
    for i, (sky, view) in enumerate(views):
        o = [plate(arch(.86, 1.2), .08, BRASSY, b=.035, cell=9), *as_trim(plate(arch(.7, 1.04), .02, mat(sky, flat=True), (0, -.035, .08), b=.004, cell=9), *view)]
        group(o, (1.15 * (1 - i), SOUTH + .04, 1.45), (0, 0, 180))
    rbox((2.6, .62, .2), mat('#6F93A8'), (0, SOUTH + .42, .36), r=.09, step=.3)
    tube([(-1.27, SOUTH + .735, .36), (1.27, SOUTH + .735, .36)], .016, PIPING, seg=6)
    for x in (-1.05, 1.05):
        lathe([(0, 0), (.14, 0), (.13, .04), (.07, .12), (.09, .28)], BRASSY, (x, SOUTH + .42, 0), soft=2, seg=16)
    collider('box', (2.6, .62, .46), (0, SOUTH + .42, .23), surface='Clothing')


def colleagues():
    """Portraits on the side walls, and one beside the sun."""
    group(portrait('#9DB8A0', '#8FB7E0', '#E08C74', 'cap'), (2.8, NORTH * .992, 1.62), (0, 0, 0), 1.1)
    for x, y, *sitter in ((-WIDE, 1.05, '#F0BE6A', '#A88BC9', '#E9B23C', 'bun'), (-WIDE, -.1, '#8FB7C9', '#F0A58C', '#39477F', 'cap'), (-WIDE, -1.25, '#D98E7E', '#7FC2B4', '#6A3A52', 'topper'),
                          (WIDE, .2, '#9DB8A0', '#F2D2B0', '#B9475C', 'wrap'), (WIDE, -.95, '#E8B7A2', '#F6EAD2', '#3F7568', 'bone')):
        group(portrait(*sitter), (x * .992, y, 1.62), (0, 0, 90 if x < 0 else -90), 1.1)


def stand(side, far, height, tilt, name):
    """Turned foot that carries a tilted face, which is returned: a place whose Z points at the player."""
    at, yaw = facing(side, far)
    face = spot(name, at + Vector((0, 0, height)), (tilt, 0, yaw))
    at, height = facing(side, far + .12)[0], height - .06
    lathe([(0, 0), (.27, 0), (.29, .035), (.24, .09), (.13, .15), (.095, .3), (.095, .6), (.13, .85), (.15, height), (0, height)], mat(TEAL, gloss=.4), at, soft=3, seg=28)
    torus((at.x, at.y, .045), .28, .018, BRASSY, n=32)
    collider('box', (.22, .22, height), at + Vector((0, 0, height / 2)), (0, 0, yaw), surface='Wood')
    collider('box', (.48, .48, .08), at + Vector((0, 0, .04)), (0, 0, yaw), surface='Wood')
    return face


def settle_on(face, parts):
    """What doesn't move becomes part of the room."""
    for o in parts:
        o.matrix_world = face.matrix_world @ o.matrix_world


def start():
    """The cap is white: the game colours it when it gets power. Once it is pushed it is gone, and leaves a lamp."""
    face = stand(-41, 1.25, 1.27, 62, 'start')
    r = .14
    settle_on(face, [lathe([(0, -.15), (.1, -.13), (.19, -.06), (.23, 0), (.225, .04), (.205, .055), (0, .055)], mat(SEA, gloss=.4), soft=3, seg=36), torus((0, 0, .025), .23, .017, BRASSY, n=36),
                     disc(r * 1.27, .07, SOCKET, seg=36), disc(r * 1.13, .08, BRASSY, seg=36), *as_trim(disc(r * .95, .084, SOCKET, seg=36)),
                     *as_trim(plate(half_sun(0, .085, 16), .004, mat('#FFC247', emit=1.1, flat=True), (0, -.035, .085), (0, 0, 0), b=.001, cell=9))])
    cap = node('start_button', [lathe([(r, -.02), (r * 1.02, .015), (r * .95, .045), (r * .6, .062), (0, .066)], CAP, soft=3, seg=36)], (0, 0, .075), parent=face)
    spot('start_text', (0, -.002, .068), (-90, 0, 0), cap)
    collider('convex', [(a, b, z) for q, z in ((r, -.02), (r, .035), (r * .7, .066)) for a, b in circle(q, 12)], parent=cap, surface='Plastic')
    collider('convex', [(a, b, z) for q, z in ((.13, -.12), (.22, 0), (.22, .05)) for a, b in circle(q, 12)], parent=face, surface='Wood')


def slots():
    """Three saved games on a desk that rises: for each a display for the game to write on, and a button."""
    w, h, at, tilt = .86, .5, (0, -.05, 1.36), (68, 0, 0)
    board = [plate(rrect(w, h, .1), .1, mat('#8FA9B8', gloss=.3), (0, 0, -.03), (0, 0, 0), b=.035, cell=.1), tube([(x, y, .005) for x, y in rrect(w + .004, h + .004, .1, 6)], .011, PIPING, closed=True, soft=0, seg=6)]
    board += as_trim(*(plate(rrect(.245, .42, .065), .02, SOCKET, (.27 * i, 0, .018), (0, 0, 0), b=.008, cell=9) for i in (-1, 0, 1)))
    desk = node('slots', group(board, at, tilt) + [column(1.3)], HATCH)
    face = spot('slots_face', at, tilt, desk)
    for i in range(3):
        x = .27 * (i - 1)
        cap = node(f'slot_button_{i + 1}', [rbox((.2, .2, .05), CAP, (0, 0, .015), r=.022, seg=3, step=.06)], (x, -.085, .028), parent=face)
        collider('box', (.2, .2, .05), (0, 0, .015), parent=cap, surface='Plastic')
        spot(f'slot_word_{i + 1}', (0, .058, .042), (-90, 0, 0), cap)
        spot(f'slot_number_{i + 1}', (0, -.022, .042), (-90, 0, 0), cap)
        spot(f'slot_text_{i + 1}', (x, .11, .03), (-90, 0, 0), face)
    collider('box', (w, h, .1), (0, 0, -.03), parent=face, surface='Metal_Light')


def column(height):
    return lathe([(.09, -.5), (.09, .2), (.085, .6), (.12, height - .3), (.14, height - .05), (0, height)], mat(TEAL, gloss=.4), (0, .06, 0), soft=3, seg=24)


def trap_door():
    """Two leaves that slide under the floor. Together they show the house's sun."""
    w, d = TRAP_SIZE
    well = loft([[(x, y, z) for x, y in TRAP_OUTLINE] for z in (-.08, -.6, -1.9)], mat('#4A3A62'))
    as_trim(well, cutout(TRAP_OUTLINE, mat('#3A2F4A', flat=True), (0, 0, -1.9), (0, 0, 0)))
    tube([(x, y, .005) for x, y in TRAP_OUTLINE], .035, BRASSY, closed=True, soft=0, seg=8)
    door = spot('trap_door', TRAP + Vector((0, 0, -.045)))
    for s, name in ((-1, 'trap_left'), (1, 'trap_right')):
        parts = [rbox((w / 2 - .004, d, .05), mat('#B85F57', gloss=.2), (s * w / 4, 0, 0), r=.012)]
        for k, (r, c) in enumerate(((.66, '#F2DDBE'), (.54, '#F0BE6A'))):
            quarter = [(0, 0)] + [(s * r * math.cos(a), r * math.sin(a)) for a in np.linspace(0, math.pi / 2, 14)]
            parts += as_trim(cutout(quarter[::s], mat(c, gloss=.2), (s * .008, -.33, .027 + .002 * k), (0, 0, 0)))
        node(name, parts, parent=door)
    collider('box', (2 * WIDE, NORTH - SOUTH, .3), (0, (NORTH + SOUTH) / 2, -.15), surface='Wood')
    stand_on = spot('scanner_place', HATCH + Vector((0, -.12, .2)))
    node('plinth', [lathe([(.2, -.7), (.2, -.22), (.26, -.2), (.25, -.03), (.22, 0), (0, 0)], mat(SEA, gloss=.4), (0, .07, 0), soft=2, seg=28)], parent=stand_on)
    spot('panel_place', HATCH)


def creature():
    """It sits on the sun's sill. The marks lead its curl across the room, and the mitten on the end points along +Y."""
    spot('creature_place', (1.62, NORTH - .3, SUN + .05), (0, 0, 160))
    rbox((.5, .42, .07), BRASSY, (1.62, NORTH - .26, SUN + .01), r=.03)
    skin = mat('#FF9FC2', gloss=.5, rim=.4)
    fist = [ball(1, skin, (0, .075, 0), scale=(.045, .06, .056), seg=18), tube([(0, .1, .028), (0, .215, .032)], .02, skin, seg=10, soft=0), tube([(0, .06, .04), (0, .075, .095)], .019, skin, seg=10, soft=0),
            *(ball(.021, skin, (-.012, .122, z), scale=(1.3, 1, .85), seg=10) for z in (-.004, -.034))]
    node('pointing_hand', [fuse(fist, voxel=.004), lathe([(0, -.03), (.04, -.03), (.05, 0), (.042, .025), (0, .03)], PIPING, rot=(-90, 0, 0), soft=3, seg=20)], (1.6, 1.9, 1.6), reach=.06)


def logo():
    """One node, so that it can bounce; its origin is the middle of the name."""
    name = letters('HAVREL', .90, ('#FFF1D6', '#F4C45A', '#FFF1D6', '#8FCFD2', '#FFF1D6', '#F4C45A'), depth=.22, b=.035, gap=.115, radius=1.83)
    node('logo', group(name, (0, 0, .45)), (0, NORTH - .24, SUN + 1.38), reach=.15)


shell(); sun(); hat_rack(); postcards(); colleagues(); start(); slots(); trap_door(); creature()
plant((2.92, 1.75, 0), '#E9A48C', n=13, size=1.0, seed=3, potr=.25)
round_collider(2.92, 1.75, .26, 0, .42, 'Stone')
pouf(-2.7, 1.2, '#6F93A8')
pouf(2.75, -.9, ROSE, 1.05)
collider('box', (2 * WIDE, NORTH - SOUTH, .3), (0, (NORTH + SOUTH) / 2, HEIGHT + .15))
spot('player_start', PLAYER)

moving = [o for o in bpy.context.scene.objects if o.parent or o.name in ('slots', 'pointing_hand')]
parts = [o for o in bpy.context.scene.objects if o.type == 'MESH' and o not in moving and not o.name.startswith('col_')]
halos = pendant('lamp_1', (-2.5, .6, HEIGHT), .85) + pendant('lamp_2', (2.6, .9, HEIGHT), .85)
node('room_glow', halos)
eyes = viewpoints_within((-3.1, -2.6, .3), (3.1, 1.9, 2.3), (.6, .6, .5), bvh_tree(parts))
node('room', parts, reach=.6, samples=1500, eyes=eyes)
logo()
save()
