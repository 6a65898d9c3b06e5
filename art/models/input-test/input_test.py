"""Where hands are tried on: two large gloves show what the player's do, a board beside each says the rest.

The player stands in the middle of the room and looks along +Y."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
ROSE, SEA, WALL = '#D98E7E', '#3E8380', '#E9CBAA'
BRASSY, SOCKET, PALE = mat(BRASS, gloss=.9, metal=1), mat(INK, gloss=.45), mat('#FFF1D6', gloss=.4)
WIDE, SOUTH, NORTH, HEIGHT = 2.7, -2.3, 2.75, 3.4
BOARD, FAR, SIDE = (.96, 1.19), 2.15, 29.8              # metres, metres, degrees
DESK, DESK_Y = 1.02, NORTH - .5                        # height and middle of what the gloves stand on


def shell():
    floor = [(-WIDE, SOUTH), (WIDE, SOUTH), (WIDE, NORTH), (-WIDE, NORTH)]
    sheet(floor, mat('#DDBF9B', gloss=.15), rot=(0, 0, 0))
    sheet([(x, -y) for x, y in reversed(floor)], mat('#F6E8D0'), (0, 0, HEIGHT), (180, 0, 0), step=.14)
    deep, mid = NORTH - SOUTH, (NORTH + SOUTH) / 2
    for w, x, y, turn in ((2 * WIDE, 0, NORTH, 0), (2 * WIDE, 0, SOUTH, 180), (deep, -WIDE, mid, 90), (deep, WIDE, mid, -90)):
        sheet([(-w / 2, 0), (w / 2, 0), (w / 2, HEIGHT), (-w / 2, HEIGHT)], mat(WALL), (x, y, 0), (90, 0, turn))
        collider('box', (w, .3, HEIGHT), (0, .15, HEIGHT / 2), surface='Wood')
        group([bpy.context.scene.objects[-1]], (x, y, 0), (0, 0, turn))
    collider('box', (2 * WIDE, deep, .3), (0, mid, -.15), surface='Wood')
    corners = [(-WIDE, NORTH), (WIDE, NORTH), (WIDE, SOUTH), (-WIDE, SOUTH)]
    for a, b in zip(corners, corners[1:] + corners[:1]):
        padding(a, b, SEA, '#6A4A6E')
        tube([(*a, HEIGHT - .1), (*b, HEIGHT - .1)], .1, mat('#EAD9BE'), seg=10)


def niche():
    """One big arch holds both gloves, their name on top."""
    w, h = 1.52, 2.42
    plate(arch(w + .26, h + .13), .16, mat(ROSE, gloss=.25), (0, NORTH - .06, 0), b=.05, cell=.25)
    sheet(arch(w, h, 28), mat('#F0CFA0'), (0, NORTH - .145, 0))
    r, s = w / 2, h - w / 2
    tube([(-r, 0, 0), (-r, 0, s / 2), *[(r * math.cos(a), 0, s + r * math.sin(a)) for a in np.linspace(math.pi, 0, 28)], (r, 0, s / 2), (r, 0, 0)], .03, BRASSY, (0, NORTH - .15, 0), soft=0, seg=8)
    for r0, r1, c in ((0, .3, '#F6B95A'), (.37, .5, '#FFF1D6')):                                                   # a rising sun
        as_trim(sheet(half_sun(r0, r1, 28), mat(c), (0, NORTH - .149, 1.32)))
    group(letters('HANDS', .36, ('#FFF1D6', '#F4C45A', '#FFF1D6', '#8FCFD2', '#FFF1D6'), depth=.12, b=.022, gap=.07, radius=1.09), (0, NORTH - .17, s + 1.09))


def desk():
    """A fluted half drum in front of the niche; a glove grows out of each ring."""
    w, d = 1.28, .6
    slab(w - .02, d - .02, [(.05, 0), (.03, .02), (.03, .1), (.08, .12)], mat('#6A4A6E'), (0, DESK_Y, 0))
    flutes([(x, DESK_Y + y) for x, y in pill(w - .18, d - .18, 12)], .05, .1, DESK - .07, mat(SEA))
    slab(w, d, [(.08, DESK - .1), (.02, DESK - .09), (0, DESK - .05), (.02, DESK - .01), (.05, DESK), (d / 2, DESK)], PALE, (0, DESK_Y, 0))
    collider('box', (w - d, d, DESK), (0, DESK_Y, DESK / 2), surface='Wood')
    for s in (-1, 1):
        round_collider(s * (w - d) / 2, DESK_Y, d / 2, 0, DESK, 'Wood')
        x = s * .29
        disc(.185, .02, SOCKET, (x, DESK_Y, DESK), seg=36)
        lathe([(.155, .01), (.165, .03), (.15, .05), (.115, .055), (.09, .045)], BRASSY, (x, DESK_Y, DESK), soft=2, seg=32)
        spot(f'glove_{"left" if s < 0 else "right"}', (x, DESK_Y, DESK + .25), (90, 0, 0))


def display(w, h, z, word):
    """A screen on a turned foot, its name on top. Its middle is at height z."""
    brass, piping = mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.3)
    foot = [lathe([(0, 0), (.27, 0), (.29, .035), (.24, .09), (.12, .15), (.07, .3), (.06, .6), (.09, z - h / 2 - .075)], mat('#2F6B6B', gloss=.4), (0, .1, 0), soft=3, seg=28),
            torus((0, .1, .045), .28, .018, brass, n=32)]
    board = [plate(rrect(w + .12, h + .12, .13), .12, mat('#8FA9B8', gloss=.3), (0, .03, 0), b=.045, cell=.12),
             tube([(x, 0, q) for x, q in rrect(w + .125, h + .125, .13, 6)], .013, piping, (0, .01, 0), closed=True, soft=0, seg=6),
             *as_trim(plate(rrect(w + .02, h + .02, .09), .02, mat('#232843', gloss=.3), (0, -.03, 0), b=.008, cell=9))]
    for x in (-w / 2 - .003, w / 2 + .003):
        for q in (-h / 2 - .003, h / 2 + .003):
            board += as_trim(ball(.011, brass, (x, -.032, q), scale=(1, .5, 1), seg=10))
    board += label(word, .085, (0, -.03, h / 2 + .135), w=.36)
    board += [plate(pill(.42, .19), .05, brass, (0, .01, h / 2 + .135), b=.018, cell=9)]
    return foot + group(board, (0, 0, z))


def board(side, name):
    """A display on a turned foot; the game writes on it."""
    a = math.radians(side)
    at, turn, (w, h) = Vector((FAR * math.sin(a), FAR * math.cos(a), 0)), -side, BOARD
    z = 1.52
    group(display(w, h, z, name.split('_')[0].upper()), at, (0, 0, turn))
    place_ = spot(name, at, (0, 0, turn))
    collider('box', (w + .12, .14, h + .12), (0, .04, z), parent=place_, surface='Metal_Light')
    collider('box', (.44, .44, .3), (0, .1, .15), parent=place_, surface='Wood')
    spot(f'{name}_screen', (0, -.046, z), parent=place_, width=w, height=h)


def spare():
    """A spare glove under a glass dome."""
    x, y = WIDE - .5, -.2
    lathe([(0, 0), (.24, 0), (.26, .03), (.2, .08), (.13, .14), (.11, .5), (.14, .82), (.21, .88), (.21, .92), (0, .92)], mat(ROSE, gloss=.3), (x, y, 0), soft=3, seg=28)
    hand = group(glove(1, .005, hexa='#F0B65A'), rot=(90, 0, 180))
    group(hand, (x, y, 1.045), (0, 0, 105))
    torus((x, y, .925), .17, .014, BRASSY, n=32)
    lathe([(.165, .925), (.165, 1.08), (.15, 1.2), (.1, 1.28), (.03, 1.31), (0, 1.312)], mat('#DDF0F2', alpha=.06, glass=True, gloss=.9), (x, y, 0), soft=3, seg=32)
    ball(.022, BRASSY, (x, y, 1.33), seg=14)
    group(label('SPARE', .055), (x - .165, y, .72), (0, 0, -90))
    round_collider(x, y, .22, 0, 1.33, 'Glass_Light')


def boxes():
    """Boxes of gloves, behind the player."""
    rbox((1.9, .4, .07), mat('#B98563', gloss=.35), (-.3, SOUTH + .26, .86), r=.03, step=.2)
    rbox((1.8, .34, .8), mat('#C98273', gloss=.2), (-.3, SOUTH + .24, .42), r=.06, step=.2)
    collider('box', (1.9, .42, .9), (-.3, SOUTH + .24, .45), surface='Wood')
    for i, (c, lid, z, x) in enumerate((('#F6EAD2', PLAYER, 0, -.95), ('#CFE0DA', ROSE, 0, -.42), ('#F6EAD2', '#F0B65A', 0, .12), ('#CFE0DA', SEA, .145, -.7))):
        rbox((.44, .27, .1), mat(c, gloss=.1), (x, SOUTH + .27, .95 + z), r=.012)
        rbox((.46, .29, .045), mat(lid, gloss=.2), (x, SOUTH + .27, 1.01 + z), r=.012)


def portraits():
    """Three hands, each turned another way."""
    for x, c, back, turn in ((1.0, PLAYER, '#CFE0DA', -12), (.2, '#D98E7E', '#F6EAD2', 62), (-.6, '#F0B65A', '#CFE4E9', 180)):
        o = [plate(arch(.62, .92), .07, BRASSY, b=.03, cell=9), *as_trim(plate(arch(.5, .8), .02, mat(back), (0, -.032, .06), b=.004, cell=9)),
             *as_trim(*group(hand_sign(mat(c, gloss=.2), .5), (0, -.045, .42), (0, turn, 0), 1.5))]
        group(o, (x - .5, SOUTH + .04, 1.42), (0, 0, 180))


def mirror():
    o = [cylinder(.44, .06, BRASSY, (0, 0, 0), (90, 0, 0), b=.025, seg=44), *as_trim(disc(.375, .01, mat('#DCEBEC', gloss=1), (0, -.056, 0), (90, 0, 0), b=.003, seg=44)),
         *as_trim(cutout([(-.16, -.24), (-.06, -.28), (.2, .24), (.1, .28)], mat('#F4FBFB', flat=True), (0, -.0675, 0)))]
    group(o, (WIDE, .75, 1.85), (0, 0, -90))
    group([cylinder(.03, .04, BRASSY, (0, 0, .5), (90, 0, 0), b=.01, seg=14), tube([(-.25, -.02, .32), (0, -.03, .5), (.25, -.02, .32)], .008, mat(INK), soft=0, seg=6)], (WIDE, .75, 1.85), (0, 0, -90))


shell(); niche(); desk(); portraits(); mirror(); board(-SIDE, 'left_board'); board(SIDE, 'right_board'); spare(); boxes()
plant((-WIDE + .42, .1, 0), '#E9A48C', n=13, size=.95, seed=5, potr=.24)
round_collider(-WIDE + .42, .1, .25, 0, .4, 'Stone')
plant((WIDE - .45, SOUTH + .45, 0), '#8FB7C9', n=11, size=.8, seed=8, potr=.2)
round_collider(WIDE - .45, SOUTH + .45, .21, 0, .34, 'Stone')
pouf(-1.75, -1.35, '#6F93A8')
spot('player_start')
spot('choice', (0, NORTH - .5, 1.98), width=1.0, height=.25)

moving = [o for o in bpy.context.scene.objects if o.parent]
parts = [o for o in bpy.context.scene.objects if o.type == 'MESH' and o not in moving and not o.name.startswith('col_')]
halos = pendant('lamp_1', (-1.55, .9, HEIGHT), .62) + pendant('lamp_2', (1.55, .9, HEIGHT), .62)
node('room_glow', halos)
eyes = viewpoints_within((-2.3, -1.9, .3), (2.3, 2.2, 2.3), (.6, .6, .5), bvh_tree(parts))
node('room', parts, reach=.6, samples=1500, eyes=eyes)
save()
