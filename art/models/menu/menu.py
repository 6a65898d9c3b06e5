"""The menu is a room: start, saved games and the way out stand in an arc round the player, who looks along +Y."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
ROSE, TEAL, SEA, PLUM_, WALL = '#D98E7E', '#2F6B6B', '#3E8380', '#6A4A6E', '#E9CBAA'
BRASSY, PIPING, SOCKET = mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.3), mat(INK, gloss=.45)
KNOB, WHITE = mat(TOUCH, gloss=.85, rim=.5), mat(CREAM, flat=True)
WIDE, SOUTH, NORTH, HEIGHT = 3.5, -3.4, 2.3, 3.55
SUN = 1.0                                               # height of the big sun's flat side
PLAYER = Vector((0, -1.1, 0))
TRAP, TRAP_R = Vector((1.05, 1.5, 0)), .5


def facing(side, far):
    """A place round the player and the turn that makes a front (-Y) look at him."""
    a = math.radians(side)
    return PLAYER + Vector((far * math.sin(a), far * math.cos(a), 0)), -side


def shell():
    floor = [(-WIDE, SOUTH), (WIDE, SOUTH), (WIDE, NORTH), (-WIDE, NORTH)]
    sheet(floor, mat('#DDBF9B', gloss=.15), rot=(0, 0, 0), holes=[circle(TRAP_R, 40, TRAP.x, TRAP.y)])
    sheet([(x, -y) for x, y in reversed(floor)], mat('#F6E8D0'), (0, 0, HEIGHT), (180, 0, 0), step=.14)
    for w, x, y, turn in ((2 * WIDE, 0, NORTH, 0), (2 * WIDE, 0, SOUTH, 180), (NORTH - SOUTH, -WIDE, (NORTH + SOUTH) / 2, 90), (NORTH - SOUTH, WIDE, (NORTH + SOUTH) / 2, -90)):
        sheet([(-w / 2, 0), (w / 2, 0), (w / 2, HEIGHT), (-w / 2, HEIGHT)], mat(WALL), (x, y, 0), (90, 0, turn))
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
    for a in np.pi * (np.arange(21) + .5) / 21:
        as_trim(ball(.036, mat('#FFE9A8', emit=1.1), (2.2 * math.cos(a), NORTH - .17, SUN + 2.2 * math.sin(a)), seg=10))


def hat_rack():
    """Hats for the shift."""
    x = -2.72
    rbox((.95, .06, .13), mat('#B98563', gloss=.3), (x, NORTH - .05, 2.02), r=.025)
    group([lathe([(.40, 0), (.38, .03), (.23, .08), (.18, .24), (0, .28)], mat('#E8C069'), soft=3, seg=28), torus((0, 0, .10), .226, .024, mat('#C9574A'))], (x - .29, NORTH - .125, 1.93), (95, 0, 0), .72)
    group([lathe([(.33, 0), (.34, .02), (.22, .045), (.205, .16), (.22, .30), (.21, .32), (0, .325)], mat('#4A3A62', gloss=.5), soft=2, seg=28),
           lathe([(.226, .045), (.218, .08), (.212, .12)], mat('#C93B47'), soft=1, seg=28)], (x + .29, NORTH - .125, 1.93), (95, 0, 0), .72)


def postcards():
    """Behind the player: greetings from upstairs."""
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
    face = stand(-35, 1.2, 1.3, 66, 'start')
    r = .14
    settle_on(face, [lathe([(0, -.15), (.1, -.13), (.19, -.06), (.23, 0), (.225, .04), (.205, .055), (0, .055)], mat(SEA, gloss=.4), soft=3, seg=36), torus((0, 0, .025), .23, .017, BRASSY, n=36),
                     disc(r * 1.27, .07, SOCKET, seg=36), disc(r * 1.13, .08, BRASSY, seg=36)])
    cap = node('start_button', [lathe([(r, -.02), (r * 1.02, .015), (r * .95, .045), (r * .6, .062), (0, .066)], KNOB, soft=3, seg=36),
                                *as_trim(text('START', .076, WHITE, (0, -.004, .0665), (0, 0, 0), depth=.001))], (0, 0, .075), parent=face)
    collider('convex', [(a, b, z) for q, z in ((r, -.02), (r, .035), (r * .7, .066)) for a, b in circle(q, 12)], parent=cap, surface='Plastic')
    collider('convex', [(a, b, z) for q, z in ((.13, -.12), (.22, 0), (.22, .05)) for a, b in circle(q, 12)], parent=face, surface='Wood')


def slots():
    """Three saved games: a display for the game to write on, and a button, white here: the game colours it when it gets power."""
    face = stand(0, 1.17, 1.36, 72, 'slots')
    w, h = .86, .5
    fixed = [plate(rrect(w, h, .1), .1, mat('#8FA9B8', gloss=.3), (0, 0, -.03), (0, 0, 0), b=.035, cell=.1), tube([(x, y, .005) for x, y in rrect(w + .004, h + .004, .1, 6)], .011, PIPING, closed=True, soft=0, seg=6)]
    for i, word in enumerate('ABC'):
        x = .27 * (i - 1)
        fixed += as_trim(plate(rrect(.245, .42, .065), .02, SOCKET, (x, 0, .018), (0, 0, 0), b=.008, cell=9))
        cap = node(f'slot_button_{i + 1}', [rbox((.2, .165, .05), mat('#FFFFFF', gloss=.85, rim=.5), (0, 0, .015), r=.022, seg=3, step=.06)], (x, -.1, .028), parent=face)
        node(f'slot_letter_{i + 1}', as_trim(text(word, .1, WHITE, (0, -.002, .0405), (0, 0, 0), depth=.001)), parent=cap)
        collider('box', (.2, .165, .05), (0, 0, .015), parent=cap, surface='Plastic')
        spot(f'slot_text_{i + 1}', (x, .095, .03), (-90, 0, 0), face, width=.2, height=.17)
    settle_on(face, fixed)
    collider('box', (w, h, .1), (0, 0, -.03), parent=face, surface='Metal_Light')


def greeting():
    """Scanner on a post: everybody shows a hand once."""
    face = stand(36, 1.22, 1.42, 74, 'greeting')
    housing, rim, *screen = group(scanner(), (0, .03, .03), (-90, 0, 0), .6)
    settle_on(face, [housing] + label('HELLO', .052, (0, -.2, .02), (0, 0, 0)))
    pad = node('scanner', [rim, *screen], parent=face)
    collider('box', (.27, .36, .08), (0, .03, .03), parent=pad, surface='Plastic')


def trap_door():
    """The way out. Somebody is already in."""
    well = lathe([(TRAP_R, 0), (TRAP_R, -.3), (TRAP_R, -.62), (0, -.62)], mat('#4A3A62'), TRAP, soft=0, seg=40)
    well.data.flip_normals()
    torus((TRAP.x, TRAP.y, .015), TRAP_R + .045, .048, BRASSY, n=48)
    a = PLAYER - TRAP
    frame = spot('trap', TRAP, (0, 0, math.degrees(math.atan2(a.x, -a.y))))
    r = TRAP_R + .01
    lid = node('trap_lid', [cylinder(r, .06, mat('#B85F57', gloss=.2), (0, -r, 0), b=.02, seg=44), torus((0, -r, -.002), r - .09, .018, mat('#F2DDBE'), n=40), *label('BYE', .2, (0, -r - .01, -.006), (180, 0, 0), w=.62),
                            *(cylinder(.04, .15, BRASSY, (x - .075, .01, .01), (0, 90, 0), b=.012, seg=14) for x in (-.16, .16))], (0, r + .03, .05), (-84, 0, 0), frame)
    collider('convex', [(x, y - r, z) for x, y in circle(r, 14) for z in (0, .06)], parent=lid, surface='Wood')
    lathe([(0, -.34), (.3, -.34), (.36, -.28), (.3, -.22), (0, -.2)], mat('#6F93A8'), TRAP, soft=3, seg=28)                  # it brought a cushion
    node('critter', group(critter('bun', '#FF7FAE'), rot=(0, 0, 180), scale=2.4), (0, -.06, -.21), (0, 0, 180), frame)
    d = TRAP_R * .9                                     # the floor, in four pieces round the hole
    for x0, x1, y0, y1 in ((-WIDE, WIDE, SOUTH, TRAP.y - d), (-WIDE, WIDE, TRAP.y + d, NORTH), (-WIDE, TRAP.x - d, TRAP.y - d, TRAP.y + d), (TRAP.x + d, WIDE, TRAP.y - d, TRAP.y + d)):
        collider('box', (x1 - x0, y1 - y0, .3), ((x0 + x1) / 2, (y0 + y1) / 2, -.15), surface='Wood')
    round_collider(TRAP.x, TRAP.y, .34, -.5, -.2, 'Clothing')


def logo():
    """One node, so that it can bounce; its origin is the middle of the name."""
    name = letters('HAVREL', .90, ('#FFF1D6', '#F4C45A', '#FFF1D6', '#8FCFD2', '#FFF1D6', '#F4C45A'), depth=.22, b=.035, gap=.115, radius=1.83)
    node('logo', group(name, (0, 0, .45)), (0, NORTH - .24, SUN + 1.38), reach=.15)


shell(); sun(); hat_rack(); postcards(); start(); slots(); greeting(); trap_door()
plant((2.92, 1.75, 0), '#E9A48C', n=13, size=1.0, seed=3, potr=.25)
round_collider(2.92, 1.75, .26, 0, .42, 'Stone')
pouf(-2.7, 1.2, '#6F93A8')
pouf(2.75, -.9, ROSE, 1.05)
collider('box', (2 * WIDE, NORTH - SOUTH, .3), (0, (NORTH + SOUTH) / 2, HEIGHT + .15))
spot('player_start', PLAYER)

moving = [o for o in bpy.context.scene.objects if o.parent]
parts = [o for o in bpy.context.scene.objects if o.type == 'MESH' and o not in moving and not o.name.startswith('col_')]
halos = pendant('lamp_1', (-2.5, .6, HEIGHT), .85) + pendant('lamp_2', (2.6, .9, HEIGHT), .85)
node('room_glow', halos)
eyes = viewpoints_within((-3.1, -2.6, .3), (3.1, 1.9, 2.3), (.6, .6, .5), bvh_tree(parts))
node('room', parts, reach=.6, samples=1500, eyes=eyes)
logo()
save()
