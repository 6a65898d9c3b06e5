"""The living room of Otto Dozewell, aged seven.

The elevator cabin's centre is the origin, and the room lies ahead of it, along +Y. The television and everything that is carried has files
of its own.
"""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
(X0, Y0), (X1, Y1), HEIGHT = (-3.5, 1.5), (3.5, 7.5), 3.2
FRONT = 1.67                                            # the elevator's wall: before its open doors, and behind the face of its frame
PIPING, BRASSY, OAK = mat(CREAM, gloss=.3), mat(BRASS, gloss=.9, metal=1), mat('#8A4F3D', gloss=.35)
STRIPES = mat('#D98F83'), mat('#E3A496')
DADO = .94                                              # metres of panelling, below the wallpaper


def wall(a, b, foot=lambda at: 0):
    """Wallpaper from a to b (x, y), with the room on its right. `foot` tells how high a stripe begins whose middle is `at` metres along it."""
    a, b = Vector(a), Vector(b)
    length, yaw = (b - a).length, math.degrees(math.atan2(b.y - a.y, b.x - a.x))
    count, parts = round(length / .25), []
    for i in range(count):
        at = length * (i + .5) / count
        p, low = a.lerp(b, at / length), foot(at)
        if low == 0:
            low = DADO
            parts.append(panel(length / count, DADO, mat('#E6C4A4', gloss=.2), (p.x, p.y, DADO / 2), (90, 0, yaw), step=.2))
            # A groove in the middle of each board.
            inwards = Vector((math.sin(math.radians(yaw)), -math.cos(math.radians(yaw))))
            parts += group([cutout([(-.007, 0), (.007, 0), (.007, DADO), (-.007, DADO)], mat('#BC8D74'))], (p.x + .003 * inwards.x, p.y + .003 * inwards.y, 0), (0, 0, yaw))
        parts.append(panel(length / count, HEIGHT - low, STRIPES[i % 2], (p.x, p.y, (HEIGHT + low) / 2), (90, 0, yaw), step=.2))
    return parts


def elevator_arch(at):
    """The stripes over the elevator end out of sight, behind its arched frame."""
    aside = abs(at - (X1 - X0) / 2)
    return next((low for edge, low in ((.25, 2.65), (.5, 2.6), (.75, 2.45), (1, 2.1)) if aside < edge), 0)


def moulding(a, b, z, depth, height):
    m, yaw = ((a[0] + b[0]) / 2, (a[1] + b[1]) / 2), math.degrees(math.atan2(b[1] - a[1], b[0] - a[0]))
    return rbox((math.dist(a, b), depth, height), PIPING, (*m, z), (0, 0, yaw), r=.35 * depth, step=.6)


# ---------------------------------------------------------------- shell
elevator_front(0, -1.62, '#3F7568')
group([o for o in bpy.context.scene.objects if o.parent is None], rot=(0, 0, 180))
wall((X0, Y1), (X1, Y1))
wall((X1, Y1), (X1, Y0))
wall((X0, Y0), (X0, Y1))
wall((X1, FRONT), (X0, FRONT), elevator_arch)
sides = [((X0, Y1), (X1, Y1)), ((X1, Y1), (X1, Y0)), ((X0, Y0), (X0, Y1))]
for ends in (*sides, ((X1, FRONT), (1.02, FRONT)), ((-1.02, FRONT), (X0, FRONT))):
    moulding(*ends, .085, .06, .17)
    as_trim(moulding(*ends, DADO, .04, .05))           # its shade would lie on the wallpaper like dirt
for ends in (*sides, ((X1, FRONT), (X0, FRONT))):
    moulding(*ends, HEIGHT - .05, .07, .08)
for i in range(20):                                     # floorboards
    panel(.35, Y1 - Y0, mat(('#B98563', '#B07B5B', '#C08D6A')[i * 7 % 3], gloss=.2), (X0 + .35 * (i + .5), (Y0 + Y1) / 2, 0), (0, 0, 0), step=.18)
panel(X1 - X0, Y1 - Y0, mat('#F3DCC6'), (0, (Y0 + Y1) / 2, HEIGHT), (180, 0, 0), step=.5)
rings = ((0, .45, '#F0A94B'), (.45, .82, '#F6E3C4'), (.82, 1.2, '#C9554A'), (1.2, 1.5, '#3F7568'))
# In narrow steps, since the game bakes the couch's shade into them.
as_trim(*(lathe([(r1, 0), *((r, .014) for r in np.linspace(r1 - .012, r0 + .012, 6))] + [(r0, 0)] * (r0 > 0), mat(c), (.25, 4.9, 0), soft=0, seg=64) for r0, r1, c in rings))

# ---------------------------------------------------------------- window, radiator and the shelf of three futures
WINDOW = (.2, Y1 - .02, 1.35)
frame_line, pane = arch(1.3, 1.55, 20), arch(1.1, 1.38, 20)
plate(frame_line, .12, PIPING, WINDOW, b=.04, hole=[(x, z + .08) for x, z in pane][::-1], cell=.2)
rbox((.05, .05, 1.4), PIPING, (WINDOW[0], Y1 - .06, WINDOW[2] + .75), r=.02)
rbox((1.1, .05, .05), PIPING, (WINDOW[0], Y1 - .06, WINDOW[2] + .68), r=.02)
rbox((1.5, .22, .05), PIPING, (WINDOW[0], Y1 - .12, WINDOW[2] - .02), r=.02)
for s in (-1, 1):                                       # curtains
    folds = [tube([(s * (.74 + .07 * i), 0, 1.72), (s * (.76 + .072 * i), -.01, .9), (s * (.70 + .085 * i), 0, .1)], .055, mat(('#F0B65A', '#E8A546')[i % 2]), seg=8, soft=3) for i in range(4)]
    group(folds, (WINDOW[0], Y1 - .14, WINDOW[2] - .05))
tube([(WINDOW[0] - 1.15, Y1 - .15, WINDOW[2] + 1.7), (WINDOW[0] + 1.15, Y1 - .15, WINDOW[2] + 1.7)], .022, BRASSY)
for i in range(9):
    rbox((.1, .1, .72), PIPING, (WINDOW[0] - .48 + .12 * i, Y1 - .13, .55), r=.045, step=.4)
tube([(WINDOW[0] - .55, Y1 - .13, .3), (WINDOW[0] + .62, Y1 - .13, .3), (WINDOW[0] + .68, Y1 - .13, .02)], .018, BRASSY, soft=2)

# A hive, a boat and a rocket of wood, on the window sill.
SILL = WINDOW[2] + .005
group([lathe([(0, 0), (.06, 0), (.075, .02), (.07, .045), (.078, .06), (.065, .09), (.06, .1), (.035, .13), (0, .14)], mat('#F4C04A', gloss=.4), soft=1, seg=16), ball(.014, mat(INK), (0, -.068, .04), seg=8)], (WINDOW[0] - .4, Y1 - .17, SILL))
group([rbox((.17, .07, .05), mat('#5F8FB5', gloss=.4), (0, 0, .03), r=.024), rbox((.01, .012, .12), OAK, (0, 0, .1), r=.004), leaf(.1, .07, mat(CREAM), (0, 0, .05), (80, 0, 90), n=3)], (WINDOW[0] - .05, Y1 - .17, SILL))
group([lathe([(0, 0), (.03, 0), (.045, .05), (.04, .12), (.018, .17), (0, .185)], mat('#F2604C', gloss=.5), soft=2, seg=14), torus((0, 0, .1), .041, .006, PIPING, n=14),
       *(rbox((.05, .01, .05), PIPING, (.04 * math.cos(a), .04 * math.sin(a), .02), (0, 0, math.degrees(a)), r=.004) for a in (0, 2.1, 4.2))], (WINDOW[0] + .33, Y1 - .17, SILL))

# Books and toys on a shelf, out of Otto's reach.
SHELF = (-2.1, Y1 - .12, 1.98)
rbox((1.3, .22, .04), OAK, SHELF, r=.014, step=.2)
for s in (-1, 1):
    tube([(SHELF[0] + .5 * s, Y1 - .02, SHELF[2] - .17), (SHELF[0] + .5 * s, Y1 - .04, SHELF[2] - .05), (SHELF[0] + .5 * s, Y1 - .17, SHELF[2] - .02)], .014, BRASSY, seg=8, soft=3)
for k, (c, h, thick, lean) in enumerate((('#3F6E88', .27, .045, 0), ('#F0B65A', .23, .05, 0), ('#5F8F86', .29, .04, 0), ('#C9554A', .24, .05, 0), ('#F3D9BC', .25, .035, 11))):
    rbox((thick, .16, h), mat(c, gloss=.2), (SHELF[0] - .52 + .052 * k + .02 * (k == 4), SHELF[1], SHELF[2] + .02 + h / 2), (0, -lean, 0), r=.008, seg=1, step=.2)
BEAR = mat('#B9794F', gloss=.05)
group([ball(1, BEAR, (0, 0, .09), scale=(.085, .07, .095), seg=18), ball(.068, BEAR, (0, -.01, .22), seg=18), *(ball(.026, BEAR, (x * .052, 0, .275), seg=12) for x in (-1, 1)), *(ball(1, BEAR, (x * .07, -.07, .03), scale=(.033, .055, .033), seg=12) for x in (-1, 1)), *(ball(1, BEAR, (x * .085, -.035, .12), (20, x * 30, 0), (.024, .024, .055), 12) for x in (-1, 1)),
       ball(1, mat('#F3D9BC'), (0, -.066, .205), scale=(.032, .02, .025), seg=12), *as_trim(*(ball(.0085, mat(INK, gloss=.8), (x * .026, -.068, .238), seg=8) for x in (-1, 0, 1)))], (SHELF[0] + .02, SHELF[1], SHELF[2] + .02), (0, 0, 8))
lathe([(0, 0), (.012, .0), (.075, .075), (.08, .1), (.05, .125), (.012, .135), (.01, .18), (0, .183)], mat('#F2604C', gloss=.6), (SHELF[0] + .27, SHELF[1], SHELF[2] + .02), (0, 14, 0), soft=1, seg=22)
for k, c in enumerate(('#5F8FB5', '#6F9B4E', '#F0B65A')):
    rbox((.1, .1, .1), mat(c, gloss=.35), (SHELF[0] + (.45, .56, .5)[k], SHELF[1], SHELF[2] + .07 + .1 * (k == 2)), (0, 0, 17 * k), r=.015)

# ---------------------------------------------------------------- sideboard, with a clock above it; the pepper tree's pot and its own weather
SIDE = (-3.2, 3.75)
rbox((.5, 1.7, .62), OAK, (*SIDE, .62), r=.05, step=.3)
rbox((.56, 1.78, .05), mat('#A9654B', gloss=.45), (*SIDE, .955), r=.022, step=.12)
for y in (-.42, .42):                                   # loudspeakers, as doors would ask to be opened
    rbox((.03, .76, .48), mat('#A9654B', gloss=.4), (SIDE[0] + .25, SIDE[1] + y, .62), r=.014, step=.3)
    rbox((.02, .68, .40), mat('#E0B183'), (SIDE[0] + .258, SIDE[1] + y, .62), r=.008, step=.3)
    as_trim(*(rbox((.014, .69, .014), OAK, (SIDE[0] + .27, SIDE[1] + y, .62 + .05 * i), r=.006, step=.7) for i in range(-3, 4)))
for x in (-.18, .18):
    for y in (-.72, .72):
        tube([(SIDE[0] + x, SIDE[1] + y, .36), (SIDE[0] + x * 1.15, SIDE[1] + y * 1.05, 0)], .026, OAK, seg=8)
collider('box', (.56, 1.78, .66), (*SIDE, .65), surface='Wood')
# A dish, in which the snow globe stands.
as_trim(lathe([(.088, 0), (.084, .016), (.078, .016), (.07, .008), (0, .008)], BRASSY, (-3.1, 3.12, .98), soft=1, seg=28))
# A glass mushroom at its far end lights the corner that the standing lamp doesn't reach, and leans a few books against the wall.
MUSHROOM = (SIDE[0] - .02, SIDE[1] + .62, .98)
lathe([(.09, 0), (.085, .015), (.04, .03), (.032, .12), (.045, .2)], BRASSY, MUSHROOM, soft=0, seg=24)
as_trim(lathe([(.05, .18), (.155, .175), (.165, .2), (.14, .27), (.08, .315), (0, .33)], mat('#FFCB85', emit=.85), MUSHROOM, soft=2, seg=32), glow(.62, '#FFD79A', (X0 + .012, MUSHROOM[1], 1.24), (90, 0, 90), alpha=.4))
round_collider(*MUSHROOM[:2], .13, .98, 1.3, 'Glass_Light')
for k, (c, h, thick, lean) in enumerate((('#5F8F86', .24, .045, 0), ('#F0B65A', .2, .035, 0), ('#C9554A', .23, .05, 0), ('#3F6E88', .21, .035, -9))):
    rbox((.16, thick, h), mat(c, gloss=.2), (SIDE[0] - .12, SIDE[1] + .2 - .05 * k, .98 + h / 2), (-lean, 0, 0), r=.008, seg=1, step=.2)


def framed(at, turn, size, ground, *parts):
    """A picture without a person. What hangs flat on a wall is trim: its shadow would lie beside it like a smear, and fall towards a lamp."""
    frame = [*as_trim(rbox((.56, .03, .46), BRASSY, r=.014, step=.3), cutout(rrect(.48, .38, .01), mat(ground), (0, -.017, 0)), *(cutout(line, mat(c), (x, -.018 - .0012 * k, z)) for k, (line, c, x, z) in enumerate(parts)))]
    group(frame, at, (0, 0, turn), size)


# By Otto's mother: the sun over two hills, and a ship that has gone without her.
hill = [(.24 * math.cos(a), .16 * math.sin(a)) for a in np.linspace(0, math.pi, 16)]
framed((X0 + .03, 3.3, 1.5), 90, .8, '#F6DDB0', (circle(.075, 24), '#F2A04C', .06, .04), (hill, '#7FA98C', 0, -.19), ([(.6 * x, .7 * z) for x, z in hill], '#5F8F6A', -.095, -.19))
framed((-2.3, FRONT + .03, 1.52), 180, .85, '#BFD8D6', ([(-.24, -.19), (.24, -.19), (.24, -.06), (-.24, -.06)], '#4E7F92', 0, 0), ([(-.11, 0), (-.08, -.05), (.07, -.05), (.12, 0)], '#C9554A', .02, -.02), ([(0, 0), (.09, .03), (0, .17)], CREAM, .025, -.01), ([(0, .01), (-.06, .02), (0, .14)], '#F0B65A', .012, -.01))
# Out of reach, as nobody can wind it.
clock = (X0, 4.1, 1.95)
# The family, behind the couch.
for y, z, size, (ground, skin, coat, hat) in ((5.25, 1.42, .52, ('#8FB5AE', '#F2B48C', '#C9554A', 'bun')), (5.87, 1.3, .66, ('#F0C98A', '#E9A27C', '#3F6E88', 'cap')), (6.49, 1.42, .52, ('#B9A6CF', '#F2B48C', '#5F8F6A', 'topper'))):
    as_trim(*group(portrait(ground, skin, coat, hat), (X0 + .03, y, z), (0, 0, 90), size))
as_trim(*group([disc(.13, .03, mat('#5F8F86', gloss=.5), (0, 0, 0), (0, 90, 0)), *(tube([(.012, r * math.cos(a), r * math.sin(a)) for r in (.12, .27 - .05 * (i % 2))], lambda t: .011 - .005 * t, BRASSY, seg=6, soft=0) for i, a in enumerate(np.linspace(0, 2 * math.pi, 12, endpoint=False))),
       *as_trim(disc(.1, .006, PIPING, (.03, 0, 0), (0, 90, 0)), rbox((.004, .01, .06), mat(INK), (.039, 0, .025), r=.002), rbox((.004, .045, .01), mat(INK), (.039, -.018, 0), r=.002))], clock))
POT = (-3.0, 2.4)
lathe([(0, 0), (.2, 0), (.22, .02), (.27, .36), (.3, .38), (.3, .44), (.27, .45), (.25, .40), (0, .39)], mat('#5F8FB5', gloss=.45), (*POT, 0), soft=2, seg=28)
torus((*POT, .2), .246, .014, PIPING)
SNOW = mat('#E3ECF4', gloss=.15, emit=.1)
for x, y, z, r, h in ((*POT, .38, .26, .07), (*POT, 0, .5, .13), (POT[0] + .36, POT[1] + .24, 0, .29, .15), (POT[0] + .14, POT[1] - .42, 0, .26, .12), (POT[0] + .54, POT[1] - .08, 0, .21, .1), (POT[0] + .78, POT[1] + .12, 0, .1, .05)):
    lathe([(r, 0), (r * .97, h * .3), (r * .8, h * .68), (r * .45, h * .94), (0, h)], SNOW, (x, y, z), soft=2, seg=30)
round_collider(*POT, .28, 0, .44, 'Stone')
heap([((x, y, z), r) for x, y, z, r in ((0, 0, 0, .26), (.22, .05, -.02, .2), (-.2, .08, 0, .21), (.05, -.2, -.03, .19), (-.05, .22, .02, .2), (.14, .18, .06, .17), (-.14, -.14, .03, .17))], mat('#EDF2FF', emit=.18), (*POT, 2.72), scale=(1, 1, .74), seg=40, rows=14)

# ---------------------------------------------------------------- standard lamp, plant, basket of blocks
LAMP = (2.95, 6.95)
lathe([(0, 0), (.17, 0), (.18, .02), (.06, .05), (.018, .09), (.016, 1.45)], BRASSY, (*LAMP, 0), soft=2, seg=18)
lathe([(.3, 0), (.29, .02), (.19, .34), (.18, .35), (.17, .34), (.28, .02)], mat('#FFE0A0', emit=.95), (*LAMP, 1.38), soft=0, seg=26)
as_trim(glow(1.0, '#FFE0A0', (LAMP[0], Y1 - .012, 1.65), (90, 0, 0), alpha=.42), glow(1.0, '#FFE0A0', (X1 - .012, LAMP[1], 1.65), (90, 0, -90), alpha=.42), glow(.9, '#FFE6B0', (*LAMP, .012), (0, 0, 0), alpha=.22))
round_collider(*LAMP, .17, 0, 1.4, 'Metal_Light')
plant((-2.95, 7.0, 0), '#B98563', n=12, size=.8, seed=4)
round_collider(-2.95, 7.0, .24, 0, .4, 'Stone')
lathe([(0, 0), (.2, 0), (.24, .1), (.25, .24), (.235, .24), (.2, .05), (0, .04)], mat('#D9A866'), (2.9, 3.3, 0), soft=2, seg=20)
for i, (x, y, z, c) in enumerate(((0, 0, .2, '#F2604C'), (.1, .08, .2, '#5F8FB5'), (-.1, .06, .19, '#F0B65A'), (.02, -.12, .2, '#6F9B4E'), (-.42, .1, .06, '#F0B65A'), (-.5, -.12, .06, '#5F8FB5'), (-.45, 0, .18, '#F2604C'))):
    rbox((.12, .12, .12), mat(c, gloss=.35), (2.9 + x, 3.3 + y, z), (0 if z < .1 or i == 6 else 25, 0, 31 * i), r=.018)
round_collider(2.9, 3.3, .25, 0, .25, 'Wood')

# Otto is measured against the giraffe, and so far ends at its knees.
SPOTS = mat('#B5713F')
neck = smooth_line([(-.1, 0), (-.085, .5), (-.06, 1.1), (-.045, 1.42), (-.02, 1.5), (.05, 1.49), (.13, 1.42), (.2, 1.39), (.225, 1.43), (.19, 1.5), (.1, 1.58), (.05, 1.62), (-.02, 1.63), (-.075, 1.56), (-.1, 1.4), (-.2, .9), (-.24, .5), (-.25, 0)], 3)
giraffe = [plate([(x + .08, z) for x, z in neck[::-1]], .025, mat('#F0B65A', gloss=.2), b=.008, cell=.15)]
giraffe += as_trim(*(plate([(a * w, b * h) for a, b in circle(1, 20)], .006, SPOTS, (x + .08, -.015, z), (90, 0, 0), b=.002) for x, z, w, h in ((-.17, .14, .04, .055), (-.13, .33, .035, .05), (-.18, .52, .04, .055), (-.11, .68, .03, .045), (-.16, .84, .03, .045), (-.1, .99, .026, .04), (-.11, 1.16, .022, .035), (-.07, 1.31, .02, .03), (-.06, 1.48, .018, .02))),
                   ball(.014, mat(INK, gloss=.6), (.1, -.016, 1.54), seg=10), *(tube([(x, -.004, 1.6), (x - .01, -.004, 1.69)], .01, SPOTS, seg=6, soft=0) for x in (.03, .08)), *(ball(.018, SPOTS, (x - .01, -.004, 1.7), seg=8) for x in (.03, .08)),
                   *(rbox((.09 if i % 5 else .15, .008, .011), mat('#3F7568'), (.14 - (0 if i % 5 else .03), -.004, .1 * i + .1), r=.003, seg=1) for i in range(13)), *(tube([(.06, -.012, z), (.2, -.012, z + .008)], .006, mat('#E0483E'), seg=5, soft=0) for z in (.62, .71, .83)))
as_trim(*group(giraffe, (X1 - .04, 3.62, .25), (0, 0, -90), 1.15))

# ---------------------------------------------------------------- solid shell, and places
collider('box', (X1 - X0, Y1 - Y0 + .4, .2), (0, (Y0 + Y1) / 2 - .2, -.1), surface='Carpet')
for size, at in (((.2, 6.4, HEIGHT), (X0 - .1, 4.5)), ((.2, 6.4, HEIGHT), (X1 + .1, 4.5)), ((7.4, .2, HEIGHT), (0, Y1 + .1)), ((2.6, .2, HEIGHT), (-2.2, FRONT - .1)), ((2.6, .2, HEIGHT), (2.2, FRONT - .1))):
    collider('box', size, (*at, HEIGHT / 2), surface='Wood')
spot('television_place', (2.45, 5.6, 0), (0, 0, 90))
spot('drawings_place', (X1 - .01, 5.75, 1.95), (0, 0, -90))
spot('couch_place', (-1.4, 5.6, 0), (0, 0, -90))
spot('tree_place', (*POT, .4))
spot('globe_place', (-3.1, 3.12, .988), (0, 0, -60))
spot('mushroom_light', (MUSHROOM[0] + .2, MUSHROOM[1], 1.4))
spot('lamp_light', (LAMP[0] - .1, LAMP[1] - .1, 1.7))
spot('cloud_place', (*POT, 2.55))
fixed = [o for o in bpy.context.scene.objects if o.type == 'MESH' and o.data.materials and not o.parent and not o.name.startswith(('door_', 'shaft', 'col_'))]
moonlight = light_shaft((WINDOW[0] + .08, Y1 + .15, WINDOW[2] + .9), (-.5, -1, -.8), .52, 2.7, '#AEB8FF', .55, 1.1, seg=28)
for v, c in zip(moonlight.data.vertices, moonlight.data.color_attributes['Col'].data):      # it would begin with an edge before the panes
    c.color[3] *= smoothstep(.15, .9, Y1 - v.co.y)
node('room', [*fixed, moonlight], reach=.6, samples=96, key=Vector((.8, .2, .6)).normalized(), eyes=viewpoints_at([(0, 2.8), (1.35, 5.4), (-2.0, 3.3), (-2.1, 5.3), (0, 0)], lean=.5))

# ---------------------------------------------------------------- what can change: the sky, the couch
sky = [cutout([(x, z + .08) for x, z in pane], mat('#FFFFFF', flat=True))]
node('sky', sky, (WINDOW[0], Y1 - .012, WINDOW[2]))
node('moon', [cutout(circle(.15, 22), mat('#FFE9A8', flat=True))], (WINDOW[0] + .24, Y1 - .016, WINDOW[2] + 1.02))

# Three futures hang from the ceiling: a bee, a fish and a rocket.
string, wood = mat('#E3CFA4'), mat('#B98563', gloss=.3)
mobile = [*(tube([(-.3 * math.cos(a), -.3 * math.sin(a), -.42), (0, 0, -.4), (.3 * math.cos(a), .3 * math.sin(a), -.42)], .011, wood, seg=7, soft=3) for a in (.3, 1.87)), ball(.03, mat('#F2604C', gloss=.5), (0, 0, -.4), seg=14), tube([(0, 0, 0), (0, 0, -.4)], .004, string, seg=4, soft=0)]
bee = [ball(1, mat('#F4C04A', gloss=.4), scale=(.085, .06, .062), seg=18), *(torus((x, 0, 0), .058 - .004 * abs(x) / .02, .009, mat(INK), 'x', 18) for x in (-.022, .022)), *(ball(1, mat(CREAM, gloss=.5), (0, s * .045, .065), (s * -32, 0, 0), (.03, .012, .05), 12) for s in (-1, 1))]
fish = [ball(1, mat('#5F8FB5', gloss=.5), scale=(.095, .032, .055), seg=18), *(ball(1, mat('#7FB0CF', gloss=.5), (-.11, 0, s * .03), (0, s * 40, 0), (.045, .012, .022), 10) for s in (-1, 1)), *(ball(.011, mat(INK), (.05, s * .024, .012), seg=8) for s in (-1, 1))]
rocket = [lathe([(0, -.1), (.035, -.1), (.052, -.03), (.045, .05), (.02, .11), (0, .125)], mat('#F2604C', gloss=.5), soft=2, seg=18), torus((0, 0, .02), .05, .007, PIPING, n=18), *(rbox((.05, .01, .06), PIPING, (.05 * math.cos(a), .05 * math.sin(a), -.08), (0, 0, math.degrees(a)), r=.004) for a in (0, 2.1, 4.2))]
moon = [ball(.05, mat('#FFE9A8', gloss=.2), seg=16)]
for toy, a, drop in ((bee, .3, .3), (fish, 1.87, .42), (rocket, 3.44, .36), (moon, 5.01, .24)):
    at = (.3 * math.cos(a), .3 * math.sin(a))
    mobile += [*group(toy, (*at, -.42 - drop), (0, 0, math.degrees(a) + 90)), tube([(*at, -.42), (*at, -.36 - drop)], .003, string, seg=4, soft=0)]
node('mobile', mobile, (1.0, 5.25, HEIGHT), reach=.1)

# At night the couch has moved, and what was under it lies open.
FLUFF = mat('#C4B2AC')
under = [glow(r, '#A48C88', (x, y, .004 + .0015 * k), (0, 0, 0), .5, (1, long, 1)) for k, (x, y, r, long) in enumerate(((0, 0, .62, 1.95), (-.12, .55, .46, 1.1), (.1, -.6, .5, 1.0)))]


def moonlit_pane(x, y, soft=.16):
    """The light of one window pane on the floor. It fades at its edges, as the moon is no point."""
    steps = (0, soft, 2 * soft, 1 - 2 * soft, 1 - soft, 1)
    full = (0, .45, 1, 1, .45, 0)
    o = mesh('pane', [(x + .47 * u - .21 * v, y + .53 * v, .0185) for v in steps for u in steps], [(6 * j + i, 6 * j + i + 1, 6 * j + i + 7, 6 * j + i + 6) for j in range(5) for i in range(5)], mat('#B4BEFF', alpha=.26, flat=True))
    o.data.color_attributes.new('Col', 'FLOAT_COLOR', 'POINT').data.foreach_set('color', [c for b in full for a in full for c in (1, 1, 1, a * b)])
    return o


# The moon draws the window on the floor.
under += [moonlit_pane(-.01 + .42 * u - .19 * v, -.98 + .48 * v) for u in (0, 1) for v in (0, 1)]
sock = smooth_line([(-.045, .2), (-.05, .03), (-.03, -.03), (.1, -.05), (.14, -.01), (.11, .03), (.045, .05), (.045, .2)], 3)
under += group([plate(sock[::-1], .02, mat('#5FA6D0', gloss=.1), (0, 0, 0), (0, 0, 0), b=.006, cell=.05), *(rbox((.1, .035, .024), mat('#F6E3C4'), (-.002, y, 0), r=.008, seg=1) for y in (.19, .1))], (-.42, .8, .012), (0, 0, 130), 1.15)
under += [ball(.022, mat(c, gloss=.9, rim=.4), (x, y, .022), seg=14) for x, y, c in ((.02, -.28, '#5FA6D0'), (.1, -.2, '#F0B65A'), (-.5, .1, '#7DB066'))]
under += [tube([(-.3, -.2, .012), (-.2, -.12, .012)], .009, mat('#4F6FB0'), seg=8), disc(.022, .004, mat(BRASS, gloss=.9, metal=1), (.12, .12, .006), b=.001, seg=18), plate(rrect(.05, .05, .012, 3), .05, mat('#C9404E', gloss=.3), (-.34, .3, .03), (0, 0, 25), b=.008, cell=9)]
for x, y, k in ((-.2, .7, 1), (.25, -.3, .8), (-.1, -.8, 1.1), (.3, .5, .6)):
    under += group([ball(r, FLUFF, (d * math.cos(a), d * math.sin(a), .8 * r), scale=(1, 1, .8), seg=12) for a, r, d in ((0, .052, .0), (.7, .036, .05), (2.5, .04, .048), (4.1, .032, .055), (5.4, .028, .056))], (x, y, 0), (0, 0, 70 * k), k)
node('dust', under, (-1.4, 5.6, 0))
spot('can_place', (-1.25, 5.75, .1), (90, 0, 70))

velvet, deep = mat('#3F7A62'), mat('#356853')
couch = [rbox((2.2, .86, .26), deep, (0, -.02, .26), r=.08, step=.3), rbox((2.2, .28, .72), velvet, (0, -.37, .58), r=.13, step=.3)]
for s in (-1, 1):
    couch += [rbox((.9, .66, .2), velvet, (s * .455, .07, .43), r=.075, step=.22), rbox((.26, .88, .44), velvet, (s * 1.0, 0, .46), r=.125, step=.3), rbox((.84, .16, .4), mat('#478870'), (s * .45, -.2, .72), (-8, 0, 0), r=.07, step=.25)]
    couch += [tube([(s * .95, y, .14), (s * 1.0, y * 1.05, 0)], .03, OAK, seg=8) for y in (-.32, .32)]
    couch += group([rbox((.36, .14, .36), mat('#F0B65A' if s > 0 else '#F3D9BC'), r=.065, step=.14)], (s * .72, -.06, .7), (-16, s * 14, s * -12))
# Its back, which only the night shows: piped seams, brass nails, and a patch by somebody who is better at pictures.
couch += as_trim(*(tube([(x, -.505, .35), (x, -.505, .81)], .009, mat('#5A9A80'), seg=6, soft=0) for x in (-.5, 0, .5)), *(ball(.014, BRASSY, (x, -.5, .35), scale=(1, .9, 1), seg=8) for x in np.linspace(-.92, .92, 17)))
couch += as_trim(plate(rrect(.22, .2, .02), .008, mat('#F0B65A', gloss=.1), (.24, -.512, .55), (90, 8, 0), b=.002, cell=.1), *(tube([(.24 + s * .1, -.518, .55 + z), (.24 + s * .12, -.518, .55 + z + .004)], .004, PIPING, seg=5, soft=0) for s in (-1, 1) for z in (-.06, -.02, .02, .06)))
sofa = node('couch', couch, parent=None)
for v, c in zip(sofa.data.vertices, sofa.data.color_attributes['Col'].data):      # somebody always sits in its middle
    if v.co.z > .4:
        c.color = (*(k * (1 - .55 * math.exp(-(v.co.x ** 2 + (v.co.y - .07) ** 2) / .1)) for k in c.color[:3]), 1)
collider('box', (2.2, .86, .52), (0, 0, .278), parent=sofa, surface='Clothing')       # up to the cushions' tops, or they would hide shadows
collider('box', (2.2, .28, .9), (0, -.37, .47), parent=sofa, surface='Clothing')
spot('kid_place', (0, .07, .46), parent=sofa)
save()
