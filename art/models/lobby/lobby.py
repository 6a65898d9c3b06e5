"""The reception, where everybody arrives: counter, elevator, the CEO's own lift, and a corner to sit in.

The player starts at (-0.35, -1.77), looks along +Y and has the counter within reach. North is +Y.
"""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
WALL, PADS, FLOOR, ROSE, TEAL, BLUE = '#E3E5D3', '#7FA396', '#D9BFA0', '#D98E7E', '#2F6B6B', '#6F93A8'
BRASSY, PIPING, DARK = mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.3), mat(INK, gloss=.5)
WEST, EAST, SOUTH, NORTH, HEIGHT = -4, 4, -5.2, 2.2, 3.4
DESK = Vector((-.75, -.82, 1.075))                       # middle of the counter's top
DESK_SIZE = 2.82, 1.12
CLERK = Vector((-.75, .10, .27))
LIFT, DOOR = 1.9, (1.62, 2.56)                           # middle and size of the elevator's doorway
GOLD_LIFT, GOLD_DOOR = -.9, (1.0, 2.2)                   # in the east wall
RUG = -.35, -3.45, 1.3                                   # the lounge's: x, y, radius
HALO = -1.36                                            # the arch on the wall, behind the receptionist's head as seen from the start
WINDOW = Vector((.3, SOUTH, 2.13))
WINDOW_R = .88


def bow(w, h, y=0.0, n=18):
    """Doorway line in space, from the left foot over the head to the right one."""
    r = w / 2
    feet = [0, .25, .7, (.7 + h - r) / 2]
    return [(-r, y, z) for z in feet] + [(r * math.cos(a), y, h - r + r * math.sin(a)) for a in np.linspace(math.pi, 0, n)] + [(r, y, z) for z in reversed(feet)]


def doorframe(outer, inner, profile, material, at):
    """Arched frame between two doorways (w, h); profile = (share of the way in, depth)."""
    a, b = bow(*outer), bow(*inner)
    return loft([[Vector(p).lerp(q, t) + Vector((0, y, 0)) for p, q in zip(a, b)] for t, y in reversed(profile)], material, at, closed=False)


def on_south(objs, x, z, out=.02):
    """Hang things built facing -Y on the wall behind the player."""
    return group(objs, (x, SOUTH + out, z), (0, 0, 180))


def on_west(objs, y, z, out=.02):
    return group(objs, (WEST + out, y, z), (0, 0, 90))


def on_east(objs, y, z, out=.02):
    return group(objs, (EAST - out, y, z), (0, 0, -90))


# ---------------------------------------------------------------- shell
def shell():
    w, d = EAST - WEST, NORTH - SOUTH
    floor = [(WEST, SOUTH), (EAST, SOUTH), (EAST, NORTH), (WEST, NORTH)]
    inlaid_floor((w, d), (0, (SOUTH + NORTH) / 2), ('#C7A586', CREAM, FLOOR), inset=.33, holes=[circle(RUG[2], 44, *RUG[:2])], gloss=.12)
    sheet([(x, -y) for x, y in reversed(floor)], mat('#F6E8D0'), (0, 0, HEIGHT), (180, 0, 0), step=.14, hem=.01, cell=.3)
    wall = [(-w / 2, 0), (w / 2, 0), (w / 2, HEIGHT), (-w / 2, HEIGHT)]
    side = [(-d / 2, 0), (d / 2, 0), (d / 2, HEIGHT), (-d / 2, HEIGHT)]
    middle = (SOUTH + NORTH) / 2
    sheet([(-w / 2, 0), (LIFT - DOOR[0] / 2, 0), *[(LIFT + x, y) for x, y in arch(*DOOR)[:1:-1]], (LIFT + DOOR[0] / 2, 0), *wall[1:]], mat(WALL), (0, NORTH, 0), hem=.01, cell=.2)
    sheet(wall, mat(WALL), (0, SOUTH, 0), (90, 0, 180), holes=[circle(WINDOW_R, x=-WINDOW.x, y=WINDOW.z)], hem=.01, cell=.2)
    sheet(side, mat(WALL), (WEST, middle, 0), (90, 0, 90), step=.1, hem=.01, cell=.2)
    x = middle - GOLD_LIFT
    hole = GOLD_DOOR[0] + .1, GOLD_DOOR[1] + .05         # wider than the frame's opening, or the wall's edge would show in it as a dark line
    notch = [(x - hole[0] / 2, 0), *[(x + a, b) for a, b in arch(*hole)[:1:-1]], (x + hole[0] / 2, 0)]
    sheet([side[0], *notch, *side[1:]], mat(WALL), (EAST, middle, 0), (90, 0, -90), step=.1, hem=.01, cell=.2)
    padding((WEST, NORTH), (HALO - 1, NORTH), PADS, TEAL)
    padding((HALO + 1, NORTH), (LIFT - 1.05, NORTH), PADS, TEAL)
    padding((LIFT + 1.05, NORTH), (EAST, NORTH), PADS, TEAL)
    padding((EAST, NORTH), (EAST, GOLD_LIFT + .7), PADS, TEAL)
    padding((EAST, GOLD_LIFT - .7), (EAST, SOUTH), PADS, TEAL)
    padding((EAST, SOUTH), (WEST, SOUTH), PADS, TEAL)
    padding((WEST, SOUTH), (WEST, NORTH), PADS, TEAL)
    cove = [(WEST, NORTH), (EAST, NORTH), (EAST, SOUTH), (WEST, SOUTH)]
    for i, (x, y) in enumerate(cove):
        tube([(*cove[i - 1], HEIGHT - .1), (x, y, HEIGHT - .1)], .1, mat('#EAD9BE'), seg=10)


# ---------------------------------------------------------------- north: elevator and reception
def elevator():
    w, h = DOOR
    doorframe((2.1, 2.9), (w, h), ((0, 0), (0, -.09), (.06, -.125), (.2, -.14), (.5, -.14), (.8, -.14), (.94, -.125), (1, -.09), (1, .03)), mat(TEAL, gloss=.4), (LIFT, NORTH, 0))
    tube(bow(w, h), .032, BRASSY, (LIFT, NORTH - .14, 0), soft=0, seg=8)
    rbox((w + .34, .28, .02), BRASSY, (LIFT, NORTH + .01, 0), r=.008)       # as wide as can be seen past the open doors
    plate(pill(1.2, .5), .14, mat(INK, gloss=.6), (LIFT, NORTH - .20, 2.93), b=.05, cell=9)
    plate(pill(1.31, .61), .1, BRASSY, (LIFT, NORTH - .14, 2.93), b=.04, cell=9)
    spot('floor_display_text', (LIFT, NORTH - .275, 2.93), width=.95, height=.34)
    spot('elevator_place', (LIFT, NORTH + 1.62, 0), (0, 0, 180))
    sunrise_rug((LIFT, NORTH - .28, 0))


def door_leaf(s):
    """s = -1 is the left one. Each slides 0.8 m outwards."""
    w, h = DOOR[0] / 2 + .05, DOOR[1] + .05              # reaches a little behind the frame
    leaf = node('door_left' if s < 0 else 'door_right', sunrise_leaf(s, 2 * w, h), (LIFT, NORTH + .075, 0), eyes=viewpoints_around((s * w / 2, -1, h / 2), 3))
    collider('box', (w, .08, h), (s * w / 2, 0, h / 2), parent=leaf, surface='Metal_Light')


def shaft():
    """What one sees when the doors open and no cabin stands there."""
    dark, d = mat('#4A3450'), .8
    y = NORTH + .14 + d / 2
    parts = [panel(2, 2.8, dark, (LIFT, y + d / 2, 1.4), step=1), panel(2, d, dark, (LIFT, y, 0), (0, 0, 0), step=1), panel(2, d, dark, (LIFT, y, 2.8), (180, 0, 0), step=1),
             panel(d, 2.8, dark, (LIFT - 1, y, 1.4), (90, 0, 90), step=1), panel(d, 2.8, dark, (LIFT + 1, y, 1.4), (90, 0, -90), step=1)]
    node('shaft', parts, reach=.6)


def directory():
    """A row for each floor, which the game letters, under a row of plugs."""
    at, y = 3.47, NORTH - .09
    plate(rrect(.86, 1.3, .16), .08, mat(INK, gloss=.4), (at, NORTH - .04, 2.1), b=.03, cell=9)
    for i, c in enumerate((CREAM, '#D9B3CC', '#F0B9A8', '#BFE0D4', '#F3D58A')):
        z = 1.6 + i * .17
        as_trim(plate(pill(.6, .13, 6), .03, mat(c, gloss=.3), (at + .07, y, z), b=.012, cell=9))
        text('L1234'[i], .14, mat(CREAM, flat=True), (at - .32, y + .005, z - .004))
        spot(f'directory_{i}', (at + .07, y - .018, z))
    as_trim(*(disc(.05, .02, BRASSY, (at + .16 * i - .24, y + .01, 2.61), (90, 0, 0), seg=16) for i in range(4)))
    spot('directory_plugs', (at, y + .005, 2.47))


def honours():
    """Three frames for what the player has won, and above them the place of the staff ranking."""
    for i in range(3):
        x = -.11 + .36 * i
        plate(rrect(.33, .42, .07), .05, BRASSY, (x, NORTH - .025, 1.52), b=.02, cell=9)
        cutout(rrect(.26, .35, .04), mat('#6A3A52', gloss=.1), (x, NORTH - .052, 1.52))
        spot(f'frame_{i}', (x, NORTH - .056, 1.52))
    spot('ranking_place', (.25, NORTH - .045, 2.3))


def gold_lift():
    """Narrow, gilded, and without a button. Everything is built facing -Y, and the nodes hang from gold_lift."""
    w, h = GOLD_DOOR
    gilt, plush, mark = mat('#F0C04E', gloss=.9, metal=.7), mat('#8E2F3C', gloss=.1), set(bpy.data.objects)
    doorframe((1.42, 2.48), (w, h), ((0, 0), (0, -.07), (.1, -.11), (.5, -.12), (.9, -.11), (1, -.07), (1, .05)), gilt, (0, 0, 0))
    plate(pill(.62, .3), .08, gilt, (0, -.1, 2.62), b=.03, cell=9)
    as_trim(plate(pill(.53, .22), .02, plush, (0, -.14, 2.62), b=.008, cell=9), rbox((w, .9, .014), plush, (0, -.5, .004), r=.006))
    on_east(new_since(mark), GOLD_LIFT, 0, 0)
    root = spot('gold_lift', (EAST, GOLD_LIFT, 0), (0, 0, -90))
    spot('gold_lift_text', (0, -.153, 2.62), parent=root)
    spot('gold_lift_inside', (0, .6, 0), parent=root)
    bulbs = [(s * .605, -.125, z) for s in (-1, 1) for z in (.3, .66, 1.02, 1.38)] + [(.605 * math.cos(a), -.125, 1.735 + .605 * math.sin(a)) for a in np.linspace(0, math.pi, 6)]
    node('gold_lift_lamps', as_trim(*(ball(.042, mat('#B9A48C', gloss=.9), at, seg=10) for at in bulbs)), parent=root)
    for s, name in ((-1, 'gold_door_left'), (1, 'gold_door_right')):
        parts = [rbox((w / 2 + .02, .04, h + .05), gilt, (s * (w / 4 + .008), 0, h / 2), r=.012)]
        parts += as_trim(*(tube([(s * .02, -.022, .95), (s * (.02 + .42 * math.sin(a)), -.022, .95 + (.5 + .55 * math.cos(a)) * math.cos(a))], .012, plush, seg=6, soft=0) for a in np.radians((8, 28, 48, 68, 88))))
        collider('box', (w / 2, .04, h), (s * w / 4, 0, h / 2), parent=node(name, parts, (0, .06, 0), parent=root), surface='Metal_Light')
    d = 1.1                                              # inside: buttoned plush, a stool, and a lamp
    inside = [panel(1.3, 2.4, plush, (0, .1 + d, 1.2), step=.2), panel(1.3, d + .1, mat('#6E3A33'), (0, .05 + d / 2, .002), (0, 0, 0), step=.2), panel(1.3, d, mat(CREAM), (0, .1 + d / 2, 2.4), (180, 0, 0), step=.3),
              panel(d, 2.4, plush, (-.65, .1 + d / 2, 1.2), (90, 0, 90), step=.2), panel(d, 2.4, plush, (.65, .1 + d / 2, 1.2), (90, 0, -90), step=.2),
              rbox((1.26, .3, .14), mat('#B9475C'), (0, d - .06, .42), r=.06), ball(.11, mat('#FFE3A8', emit=1), (0, d + .06, 1.95), seg=14)]
    inside += as_trim(*(ball(.022, gilt, (x + .125 * (k % 2), d + .1, .7 + .2 * k), seg=8) for k in range(6) for x in (-.5, -.25, 0, .25)))
    node('gold_lift_cabin', inside, parent=root, reach=.4)
    for size, at in (((1.4, .1, 2.4), (0, d + .15, 1.2)), ((.1, d, 2.4), (-.7, .15 + d / 2, 1.2)), ((.1, d, 2.4), (.7, .15 + d / 2, 1.2)), ((1.4, d + .2, .2), (0, .1 + d / 2, -.1))):
        collider('box', size, at, parent=root, surface='Carpet')


def blotter(at, w=.86, d=.48):
    """Paper under leather corners, before whoever arrives. Flat enough for things to lie on it."""
    line, corner = rrect(w, d, .03, 3), mat('#B9685C', gloss=.6)
    parts = [sheet(rrect(w + .03, d + .03, .04, 3), mat('#3A5F5E', gloss=.3), (0, 0, .0006), (0, 0, 0), step=.08, cell=.1), sheet(line, mat('#E6D3AE', gloss=.1), (0, 0, .0012), (0, 0, 0), step=.08, cell=.1)]
    for a, b in ((1, 1), (-1, 1), (-1, -1), (1, -1)):
        x, y = a * (w / 2 + .012), b * (d / 2 + .012)
        triangle = [(x, y), (x - a * .12, y), (x, y - b * .12)]
        parts += as_trim(cutout(triangle if a * b > 0 else triangle[::-1], corner, (0, 0, .0018), (0, 0, 0)))
    printed = mat('#D2B487')
    parts += as_trim(*(cutout([(x, y + .0012) for x, y in half_sun(r0, r1, 16)], printed, (0, .08, .0018), (0, 0, 0)) for r0, r1 in ((0, .05), (.062, .07), (.08, .085))),
                     *(cutout([(-.33, -.0012), (.33, -.0012), (.33, .0012), (-.33, .0012)], printed, (0, .06 - .065 * i, .0018), (0, 0, 0)) for i in range(4)))
    return group(parts, at, (0, 0, 3))


def counter():
    x, y, top = DESK
    w, d = DESK_SIZE
    flutes([(x + a, y + b) for a, b in pill(w - .26, d - .26, 14)], .06, .08, .98, mat('#3E8380', gloss=.25))
    slab(w - .18, d - .18, ((0, 0), (0, .07), (.012, .095), (.05, .105)), BRASSY, (x, y, 0))
    slab(w - .1, d - .1, ((.1, .958), (.01, .96), (0, .972), (0, .985)), mat(ROSE, gloss=.4), (x, y, 0))
    surface = slab(w, d, ((.08, -.09), (.02, -.085), (.003, -.065), (0, -.045), (.003, -.025), (.015, -.008), *((i, 0) for i in (.04, .1, .112, .17, .25, .33, .41, .49, d / 2))), mat('#A8684C', gloss=.8), (x, y, top), n=20, cell=.08)
    for colour in (BRASSY, mat('#4F8480', gloss=.6)):
        surface.data.materials.append(colour)
    for face in surface.data.polygons:                   # leather, within a line of brass
        inwards = d / 2 - math.hypot(max(0, abs(face.center.x) - (w - d) / 2), face.center.y)
        face.material_index = 0 if face.center.z < -.004 or inwards < .1 else 1 if inwards < .112 else 2
    node('counter_top', [surface, *blotter((x + .32, y - .19, top))], reach=.05)                           # takes the gloves' shadows
    plaque('Reception', .15, 1.3, (x, y - d / 2 + .035, .62))
    cylinder(.40, CLERK.z, mat(ROSE, gloss=.3), (CLERK.x, CLERK.y, 0), b=.05, seg=32)                     # the receptionist's step, which brings her to eye level
    spot('receptionist_place', CLERK, (0, 0, 192))
    spot('bubble_place', (.3, -.25, 1.5))
    spot('computer_place', (-1.22, -.66, top), (0, 0, 38))                                                # as it stands when it faces the player
    spot('message_bubble', (-1.1, -.72, 1.98))
    arcs = (2.0, 2.95), (1.66, 2.78), (1.32, 2.61)       # a halo on the wall behind the receptionist
    for i, c in enumerate((ROSE, '#E6AE94')):
        doorframe(arcs[i], arcs[i + 1], ((0, -.03 * i), (0, -.07 - .03 * i), (.08, -.09 - .03 * i), (.25, -.1 - .03 * i), (.6, -.1 - .03 * i), (1, -.1 - .03 * i)), mat(c), (HALO, NORTH, 0))
    sheet(arch(*arcs[2]), mat('#F4C25E', emit=.1), (HALO, NORTH - .14, 0))
    doorframe(arcs[2], arcs[2], ((0, -.12), (0, -.14)), mat('#F2CDAA'), (HALO, NORTH, 0))


# ---------------------------------------------------------------- south: a window and a place to wait
def window():
    """Round, with a paper town in a bowl of sky; its layers shift as one walks by."""
    sky = lathe([(1.4, 0), (1.38, .45), (1.15, .9), (.65, 1.15), (0, 1.2)], mat('#CFE4E0', flat=True), (0, .06, 0), (-90, 0, 0), soft=2, seg=28)
    reveal = lathe([(WINDOW_R, .1), (WINDOW_R, -.02)], mat(CREAM), rot=(-90, 0, 0), soft=0, seg=40)
    for o in (sky, reveal):                              # seen from inside
        o.data.flip_normals()
    parts = [*as_trim(sky), reveal, cutout(circle(.26, 32), mat('#FFE9A8', emit=1, flat=True), (.34, 1.0, .40))]
    for x, y, z, s in ((-.35, .95, .50, 1), (.55, .8, .22, .8)):
        parts += [cutout([(a, b * .62) for a, b in circle(r * s, 18)], mat('#FFF8E8', flat=True), (x + dx * s, y - .002 * k, z)) for k, (dx, r) in enumerate(((-.17, .1), (.02, .15), (.2, .11)))]
    towns = ((.7, '#B5CCC8', ((-.98, .36, .25), (-.55, .3, .52), (-.14, .34, .22), (.36, .3, .42), (.9, .4, .12))),
             (.42, '#E0B5A1', ((-.72, .34, .12), (-.2, .32, .30), (.62, .36, .05))), (.2, '#84A898', ((-.92, .78, -.20), (-.36, .70, -.36), (.18, .74, -.17), (.66, .66, -.33), (1.02, .6, -.2))))
    for y, c, houses in towns:
        for x, w, top in houses:
            parts.append(cutout(arch(w, top + 1.3), mat(c, flat=True), (x, y, -1.3)))
    hat = mat('#6A4A6E', flat=True)                      # one house dresses for the office
    parts += [cutout(pill(.40, .05), hat, (-.2, .41, .28)), cutout([(-.13, 0), (.13, 0), (.12, .14), (.07, .19), (-.07, .19), (-.12, .14)], hat, (-.2, .41, .29))]
    parts += [torus((0, -.03, 0), WINDOW_R + .03, .07, mat(TEAL, gloss=.5), 'y', 40), torus((0, -.075, 0), WINDOW_R + .085, .02, BRASSY, 'y', 40)]
    low = -.42
    half = math.sqrt(WINDOW_R ** 2 - low ** 2)
    parts += [tube([(-half, 0, low), (half, 0, low)], .022, PIPING, seg=8), tube([(0, 0, low), (0, 0, -WINDOW_R)], .018, PIPING, seg=8)]
    parts += [cutout([(x, -.3), (x + w, -.3), (x + w + .45, .55), (x + .45, .55)], mat('#FFFFFF', alpha=.16, flat=True), (0, .04, 0)) for x, w in ((-.62, .2), (-.32, .07))]
    on_south(parts, WINDOW.x, WINDOW.z, 0)


def rug():
    """Let into the floor, so that it takes the shade of what stands on it."""
    x, y, r = RUG
    rims = [circle(r * k, 44, x, y) for k in (1, .84, .74, .4)]
    for i, c in enumerate((BLUE, '#F0DDBF', '#C9796A', '#E7B46A')):
        sheet(rims[i], mat(c), rot=(0, 0, 0), holes=rims[i + 1:i + 2])
    as_trim(torus((x, y, .002), r, .012, PIPING, n=44))
    collider('convex', [(a, b, z) for a, b in circle(r, 14) for z in (0, .004)], (x, y, 0), surface='Carpet')


def sunlight():
    """The window's round patch of light, thrown on the floor."""
    turn, shares, V, fade = np.linspace(0, 2 * math.pi, 40, endpoint=False), (0, .9, 1), [], []
    for t in shares:
        for a in turn:
            high = WINDOW.z + WINDOW_R * t * math.sin(a)
            V.append((WINDOW.x + WINDOW_R * t * math.cos(a) + .6 * high, SOUTH + .867 * high, .006))
            fade += [1, 1, 1, float(t < 1)]
    n = len(turn)
    o = mesh('sunlight', V, [(k * n + i, (k + 1) * n + i, (k + 1) * n + (i + 1) % n, k * n + (i + 1) % n) for k in range(2) for i in range(n)], mat('#FFEFC0', alpha=.75, flat=True))
    o.data.color_attributes.new('Col', 'FLOAT_COLOR', 'POINT').data.foreach_set('color', fade)
    return o


def sofa(x, y, yaw):
    """Two seats, a back and two arms, with a cushion at either end."""
    cloth, seat = mat('#3F7568', gloss=.1), mat('#4F8A7B', gloss=.1)
    mark = set(bpy.data.objects)
    rbox((2.3, .85, .26), cloth, (0, 0, .24), r=.1, step=.3)
    rbox((2.3, .3, .72), cloth, (0, .36, .60), (-8, 0, 0), r=.14, step=.25)
    for s in (-1, 1):
        rbox((.32, .95, .56), cloth, (s * 1.18, -.02, .36), r=.15, step=.25)
        rbox((1.0, .74, .2), seat, (s * .51, -.1, .44), r=.09, step=.25)
        for q in (-.9, .9):
            cylinder(.035, .14, BRASSY, (s * 1.05, .3 * q, 0), b=.008, seg=12)
    for a, c, tilt in ((-.72, '#F0B65A', 14), (.78, ROSE, -16)):
        rbox((.42, .16, .40), mat(c), (a, .05, .73), (-16, tilt, 0), r=.075, step=.2)
    group(new_since(mark), (x, y, 0), (0, 0, yaw))
    for size, at, rot in (((2.3, .85, .5), (0, 0, .29), 0), ((2.3, .28, .72), (0, .36, .6), -8), ((.3, .9, .6), (-1.18, 0, .34), 0), ((.3, .9, .6), (1.18, 0, .34), 0)):
        group([collider('box', size, at, (rot, 0, 0), surface='Clothing')], (x, y, 0), (0, 0, yaw))


def low_table(x, y):
    wood = mat('#8A5640', gloss=.3)
    lathe([(0, 0), (.17, 0), (.06, .04), (.045, .26), (.1, .33), (.42, .35), (.44, .37), (.42, .39), (.32, .39), (.22, .39), (.11, .39), (0, .39)], wood, (x, y, 0), soft=2, seg=32)
    for i, (c, turn) in enumerate(((BLUE, 8), ('#F0B65A', -14))):             # office magazines, ten years old
        as_trim(rbox((.2, .27, .012), mat(c, gloss=.5), (x - .08, y + .02, .397 + .013 * i), (0, 0, turn), r=.004))
    round_collider(x, y, .43, .34, .39, 'Wood')
    collider('capsule', (.12, .12, .36), (x, y, .18), surface='Wood')


def coat_stand(x, y):
    """The game hangs a hat, another hat and glasses on the three seats."""
    wood, mark = mat('#8A5640', gloss=.4), set(bpy.data.objects)
    lathe([(0, 0), (.24, 0), (.25, .03), (.08, .06), (.03, .1), (.026, .9), (.024, 1.62), (0, 1.65)], wood, soft=2, seg=16)
    for name, at, rot in (('party_hat', (0, 0, 1.6), (0, 6, 180)), ('boater', (.23, -.05, 1.36), (35, 25, 180)), ('glasses', (-.21, -.12, 1.36), (0, 0, 180))):
        spot(f'seat_{name}', at, rot)
        if at[0]:
            tube([(0, 0, 1.22), (at[0] * .7, at[1] * .5, 1.25), (at[0], at[1] * .6, 1.37)], .014, wood, seg=6, soft=3)
    umbrella = [tube([(0, 0, 0), (0, 0, .72), (0, 0, .95), (.05, 0, 1.0), (.09, 0, .95)], .013, mat('#F0B65A', gloss=.5), seg=6, soft=3), lathe([(0, .04), (.045, .45), (.05, .66), (.015, .74)], mat(ROSE, gloss=.2), soft=2, seg=14)]
    group(umbrella, (.04, -.15, .03), (-6, 4, 30))
    group(new_since(mark), (x, y, 0), (0, 0, 50))
    collider('capsule', (.06, .06, .8), (x, y, .4), surface='Wood')         # short, or the hat's shadow would hang in the air
    round_collider(x, y, .24, 0, .05, 'Wood')


def mint_stand(x, y, h=.92):
    lathe([(0, 0), (.16, 0), (.05, .05), (.028, .2), (.028, h - .12), (.06, h - .04), (.17, h - .025), (.17, h), (0, h)], mat('#8A5640', gloss=.3), (x, y, 0), soft=2, seg=20)
    round_collider(x, y, .17, h - .03, h, 'Wood')
    collider('capsule', (.07, .07, h - .04), (x, y, h / 2 - .02), surface='Wood')
    spot('mints_place', (x, y, h), (0, 0, 130))


def gramophone(x, y):
    """Where the lobby's music comes from. The record is a node of its own: it turns."""
    mark = set(bpy.data.objects)
    wood = mat('#8A5640', gloss=.4)
    rbox((.80, .52, .74), mat(BLUE, gloss=.3), (0, 0, .45), r=.09, step=.12)
    for s in (-1, 1):
        as_trim(plate(arch(.29, .5), .02, mat('#84A3B5', gloss=.3), (s * .17, -.262, .2), b=.008, cell=9), ball(.016, BRASSY, (s * .045, -.28, .42), seg=10))
        for q in (-1, 1):
            cylinder(.035, .1, BRASSY, (s * .31, .17 * q, 0), b=.008, seg=12)
    rbox((.5, .42, .1), wood, (.08, 0, .87), r=.03, step=.2)
    horn = lathe([(.02, 0), (.026, .18), (.05, .36), (.11, .5), (.23, .6), (.31, .63), (.318, .645), (.30, .645), (.21, .61), (.09, .51), (.03, .36), (0, .3)], mat(ROSE, gloss=.5), soft=3, seg=28)
    group([horn, torus((0, 0, .637), .314, .012, BRASSY, n=28)], (-.22, .10, 1.02), (38, -14, 0))
    tube([(-.18, .12, .9), (-.21, .12, .98), (-.22, .10, 1.04)], .02, BRASSY, seg=8)
    tube([(-.16, .1, .95), (-.02, .12, .985), (.04, .04, .965)], .009, BRASSY, seg=6)
    tube([(.33, -.02, .88), (.40, -.02, .88), (.40, -.02, .80)], .01, BRASSY, seg=6)
    ball(.022, PIPING, (.40, -.02, .79), seg=10)
    group(new_since(mark), (x, y, 0), (0, 0, 90))
    group([collider('box', (.8, .52, .78), (0, 0, .43), surface='Wood'), collider('box', (.5, .42, .1), (.08, 0, .87), surface='Wood'), collider('sphere', (.5, .5, .5), (-.12, -.25, 1.45), surface='Metal_Light')], (x, y, 0), (0, 0, 90))
    disc_ = [disc(.165, .008, DARK, b=.003, seg=32), *as_trim(cutout(circle(.06, 20), mat(ROSE, gloss=.3), (0, 0, .009), (0, 0, 0)), cutout(circle(.012, 8, .035), PIPING, (0, 0, .0095), (0, 0, 0)), ball(.008, BRASSY, (0, 0, .01), seg=8))]
    spot('music_place', (x + .3, y - .15, 1.45))
    return node('record', disc_, (x + .01, y + .08, .925))


def water_cooler(x, y, yaw):
    mark = set(bpy.data.objects)
    housing = mat('#A9C0CB', gloss=.4)
    rbox((.38, .38, .95), housing, (0, 0, .48), r=.07, step=.25)
    plate(rrect(.26, .26, .05), .03, mat(INK, gloss=.5), (0, -.185, .70), b=.01, cell=9)
    rbox((.24, .09, .02), PIPING, (0, -.2, .585), r=.008)
    for a, c in ((-.055, BLUE), (.055, ROSE)):
        cylinder(.018, .05, mat(c, gloss=.6), (a, -.18, .76), (90, 0, 0), b=.006, seg=12)
    lathe([(.11, .95), (.13, .97), (.13, 1.0), (.10, 1.02)], mat(TEAL, gloss=.5), soft=2, seg=24)
    lathe([(.0, 1.0), (.09, 1.0), (.17, 1.07), (.178, 1.16), (.178, 1.36), (.165, 1.44), (.08, 1.49), (0, 1.5)], mat('#DDF3F5', alpha=.05, glass=True, gloss=.6), soft=3, seg=28)
    as_trim(lathe([(.0, 1.005), (.085, 1.005), (.163, 1.075), (.17, 1.16), (.17, 1.35), (0, 1.351)], mat('#8FDDE6', alpha=.30), soft=0, seg=28))
    collider('box', (.38, .38, .95), (0, 0, .48), surface='Plastic')
    collider('box', (.33, .33, .5), (0, 0, 1.24), surface='Plastic')
    group(new_since(mark), (x, y, 0), (0, 0, yaw))


def gold_records():
    """Over the gramophone, the employees' choir."""
    for i, colour in enumerate(('#E7B46A', ROSE, '#8FB7C9')):
        o = [plate(rrect(.7, .78, .1), .06, mat('#8A5640', gloss=.4), b=.022, cell=9), *as_trim(plate(rrect(.6, .68, .06), .01, mat('#3F4A72'), (0, -.03, 0), b=.002, cell=9)),
             disc(.235, .014, mat('#F0C04E', gloss=.9, metal=.7), (0, -.034, .04), (90, 0, 0), b=.005, seg=36), *(torus((0, -.049, .04), r, .0035, mat('#C08A2E', gloss=.8, metal=.7), 'y', 32) for r in (.12, .155, .19)),
             *as_trim(disc(.085, .004, mat(colour, gloss=.3), (0, -.048, .04), (90, 0, 0), b=.001, seg=24), disc(.014, .003, DARK, (0, -.052, .04), (90, 0, 0), b=.001, seg=10), plate(pill(.2, .045), .006, BRASSY, (0, -.038, -.27), b=.002, cell=9))]
        on_west(o, -1.72 + .86 * i, 2.2 + .1 * (i == 1), .03)


def calm_days():
    """A sign that the game keeps up to date, in view from the counter."""
    o = [plate(rrect(.86, .78, .16), .06, mat(TEAL, gloss=.4), b=.025, cell=9), *as_trim(plate(rrect(.76, .68, .12), .03, mat('#FFF6E2', gloss=.2), (0, -.03, 0), b=.006, cell=9)),
         plate(rrect(.42, .3, .1), .04, mat(INK, gloss=.5), (0, -.045, -.1), b=.015, cell=9), spot('calm_days_title', (0, -.05, .19)), spot('calm_days_text', (0, -.07, -.1), width=.32, height=.2)]
    group(o, (-3.05, NORTH - .03, 2.62))


def clocks():
    """Three clocks that show different times."""
    for i, (word, hour, minute) in enumerate((('Lunch', 12, 0), ('There', 4, 35), ('Here', 9, 0))):
        o = [disc(.25, .06, mat((BLUE, ROSE, TEAL)[i], gloss=.4), rot=(90, 0, 0), b=.02, seg=36), cutout(circle(.205, 32), mat('#FFF6E2', gloss=.2), (0, -.061, 0))]
        for k in range(12):
            a = math.radians(30 * k)
            o.append(cutout(circle(.008 if k % 3 else .014, 8), DARK, (.17 * math.sin(a), -.0625, .17 * math.cos(a))))
        for turn, ln, r in ((30 * hour + minute / 2, .095, .012), (6 * minute, .15, .009)):
            a = math.radians(turn)
            o += as_trim(tube([(0, -.07, 0), (ln * math.sin(a) / 2, -.07, ln * math.cos(a) / 2), (ln * math.sin(a), -.07, ln * math.cos(a))], r, DARK, seg=6, soft=0))
        o += [*as_trim(ball(.018, BRASSY, (0, -.075, 0), seg=10), plate(pill(.54, .18), .012, mat(CREAM, gloss=.3), (0, -.01, -.39), b=.004, cell=9)),
              spot(f'clock_text_{word}', (0, -.02, -.39))]
        on_east(o, -3.7 + .68 * i, 2.08, 0)


def portrait():
    """The employee of the month, a plant."""
    o = [plate(arch(.96, 1.2), .06, BRASSY, b=.025, cell=9), cutout(arch(.82, 1.06), mat('#E9C7A8', gloss=.1), (0, -.031, .07))]
    for i, (turn, ln) in enumerate(((-88, .34), (88, .34), (-58, .42), (56, .43), (-30, .5), (32, .48), (2, .54))):
        edges = [(ln * t * math.sin(a) + side * w * math.cos(a), .36 + ln * t * math.cos(a) - side * w * math.sin(a))
                 for side, way in ((1, np.linspace(0, 1, 9)), (-1, np.linspace(1, 0, 9)[1:-1])) for t in way for a, w in [(math.radians(turn * (.5 + .5 * t)), .045 * math.sin(math.pi * t) ** .7)]]
        o.append(cutout(edges, mat(('#4E8B6B', '#6BA37A')[i // 2 % 2], gloss=.1), (0, -.034 - .003 * i, 0)))
    o += [cutout([(-.1, .15), (.1, .15), (.135, .36), (-.135, .36)], mat(ROSE, gloss=.1), (0, -.056, 0)), cutout(rrect(.31, .06, .02, 3), mat('#E9A48C', gloss=.1), (0, -.059, .37))]
    on_west(o + plaque('BestWorker', .085, .78, (0, -.035, -.09)), -3.3, 1.45, .03)


def hat_picture():
    """Beside the gold lift: its owner's hat, painted by an admirer."""
    felt = mat('#343A63', gloss=.2)
    on_east([disc(.42, .05, BRASSY, rot=(90, 0, 0), b=.02, seg=36), cutout(circle(.36, 32), mat('#B9475C', gloss=.1), (0, -.051, 0)), cutout(pill(.46, .06), felt, (0, -.053, -.15)),
             cutout([(-.13, -.15), (.13, -.15), (.16, .22), (-.16, .22)], felt, (0, -.053, 0)), cutout(rrect(.275, .06, .005), mat('#E9B23C'), (0, -.055, -.085))], .55, 1.95, 0)


def greenery():
    for x, y, c, n, size, seed, r in ((3.3, 1.35, '#E9A48C', 12, 1.15, 6, .27), (-3.45, 1.6, BLUE, 10, .95, 8, .22), (-3.4, -4.6, '#E9A48C', 10, 1.0, 5, .24)):
        plant((x, y, 0), c, n=n, size=size, seed=seed, potr=r)
        round_collider(x, y, r * 1.04, 0, r * 1.65, 'Stone')


def colliders():
    x, y, top = DESK
    w, d = DESK_SIZE
    rim = pill(w, d, 6)
    collider('convex', [(a * k, b * k, z) for k, z in ((1, -.07), (1, -.03), (.985, 0)) for a, b in rim], DESK, surface='Wood')
    collider('convex', [(a, b, z) for a, b in pill(w - .16, d - .16, 4) for z in (0, .99)], (x, y, 0), surface='Wood')
    round_collider(CLERK.x, CLERK.y, .4, 0, CLERK.z, 'Carpet')
    wide, deep, my = EAST - WEST + .6, NORTH - SOUTH, (NORTH + SOUTH) / 2
    collider('box', (wide, deep + .6, .3), (0, my, -.15), surface='Tile')
    collider('box', (wide, deep + .6, .3), (0, my, HEIGHT + .15))
    collider('box', (.3, deep, HEIGHT), (WEST - .1, my, HEIGHT / 2), surface='Wood')
    near, far = GOLD_LIFT - GOLD_DOOR[0] / 2, GOLD_LIFT + GOLD_DOOR[0] / 2
    for a, b, low in ((SOUTH, near, 0), (far, NORTH, 0), (near, far, GOLD_DOOR[1])):
        collider('box', (.3, b - a, HEIGHT - low), (EAST + .1, (a + b) / 2, (HEIGHT + low) / 2), surface='Wood')
    collider('box', (wide, .3, HEIGHT), (0, SOUTH - .1, HEIGHT / 2), surface='Wood')
    left, right = LIFT - DOOR[0] / 2, LIFT + DOOR[0] / 2
    for a, b, low in ((WEST, left, 0), (right, EAST, 0), (left, right, DOOR[1])):
        collider('box', (b - a, .12, HEIGHT - low), ((a + b) / 2, NORTH, (HEIGHT + low) / 2), surface='Wood')
    collider('convex', [(a, b, z) for a, b in [(1.45 * math.cos(t), -1.45 * math.sin(t)) for t in np.linspace(0, math.pi, 13)] for z in (0, .012)], (LIFT, NORTH - .28, 0), surface='Carpet')


# What lies on the counter at the start: (from its middle, turned by)
THINGS = dict(bell=(.46, -.17, 0), mug=(.87, -.04, 40), ball=(.19, -.36, 0), book_1=(.37, .20, -12), book_2=(.37, .20, -4), book_3=(.37, .20, -20), lamp_pear=(.72, .23, 30), battery=(.67, .01, 15),
              duck=(.09, -.02, 205), pencil=(-.05, -.24, 70), coin=(-.11, -.42, 0), stapler=(-.2, -.08, 150), stamp=(-.50, -.34, 20), paper_ball=(-.72, -.2, 0), plant_small=(-1.12, -.05, 0))


def things():
    lying = dict(book_2=.036, book_3=.068)
    for name, (x, y, yaw) in THINGS.items():
        spot(f'thing_{name}', DESK + Vector((x, y, lying.get(name, 0))), (0, 0, yaw))


shell(); elevator(); directory(); counter(); honours(); gold_lift()
window(); rug(); sofa(WINDOW.x, -4.62, 180); low_table(-.55, -3.35); pouf(-1.45, -2.75, ROSE, 1.05); pouf(-1.65, -3.75, BLUE)
coat_stand(-3.2, -1.0); mint_stand(.12, -3.78); water_cooler(3.2, -4.75, 180); calm_days(); gold_records(); clocks(); portrait(); hat_picture(); greenery()
pouf(3.35, -2.6, BLUE); gramophone(-3.66, -1.75)
spot('player_start', (-.35, -1.77, 0))
things()

door_leaf(-1)
door_leaf(1)
shaft()
halos = [h for i, (x, y, drop) in enumerate(((-2.35, .9, .58), (.5, .9, .58), (-2.2, -3.2, .68), (2.4, -3.0, .68))) for h in pendant(f'lamp_{i + 1}', (x, y, HEIGHT), drop)]
# The shaft is narrower than the window, or it would cut through the sofa.
halos += [sunlight(), light_shaft(WINDOW + Vector((0, .1, .22)), (.6, .867, -1), .46, 2.0, alpha=.5, wide=1.2)]
fixed = [o for o in bpy.context.scene.objects if o.type == 'MESH' and o.data.materials and not o.parent and not o.name.startswith(('col_', 'door_', 'lamp_', 'counter_top', 'shaft', 'record'))]
glass = [o for o in fixed if o not in halos and is_transparent(o.data.materials[0])]
solid = bvh_tree([o for o in fixed if o not in halos + glass])
eyes = viewpoints_within((-3.7, -4.9, .3), (3.7, 1.9, 2.3), (.9, .9, .6), solid)
room = node('room', [o for o in fixed if o not in halos + glass], reach=.6, samples=1500, eyes=eyes)
node('room_glass', glass)
node('room_glow', halos)
colliders()
save()
