"""One floor up: the gallery of honoured staff, small and warm. One exhibit is out.

Everything stands as in the reception: the elevator's wall at y = 2.2, its doorway at x = 1.9. The way to the training
is opposite, behind two doors that stay shut until there is something behind them.
"""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
PLUM_, DADO, CREAMY, FLOOR, VELVET = '#7B4A66', '#8F5B72', '#F0E3C8', '#D9C2A0', '#B9475C'
BRASSY, PIPING, MARBLE = mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.3), mat(CREAMY, gloss=.35)
WEST, EAST, SOUTH, NORTH, HEIGHT = -1.5, 4.3, -3.0, 2.2, 3.4
LIFT, DOOR, ENTRY = 1.9, (1.62, 2.56), (1.9, 2.6)


def on_wall(objs, wall, along, z, out=0.0):
    """Hang things built facing -Y."""
    at, turn = {'south': ((along, SOUTH + out), 180), 'west': ((WEST + out, along), 90), 'east': ((EAST - out, along), -90), 'north': ((along, NORTH - out), 0)}[wall]
    return group(objs, (*at, z), (0, 0, turn))


def shell():
    w, d, mid = EAST - WEST, NORTH - SOUTH, (NORTH + SOUTH) / 2
    floor = [(WEST, SOUTH), (EAST, SOUTH), (EAST, NORTH), (WEST, NORTH)]
    sheet(floor, mat(FLOOR, gloss=.35), rot=(0, 0, 0))
    sheet([(x, -y) for x, y in reversed(floor)], mat('#E8D6B4'), (0, 0, HEIGHT), (180, 0, 0), step=.14)
    paint, (dw, dh) = mat(PLUM_), DOOR
    sheet([(WEST, 0), (LIFT - dw / 2, 0), *[(LIFT + x, z) for x, z in arch(dw, dh)[:1:-1]], (LIFT + dw / 2, 0), (EAST, 0), (EAST, HEIGHT), (WEST, HEIGHT)], paint, (0, NORTH, 0))
    ew, eh = ENTRY
    sheet([(-EAST, 0), (-LIFT - ew / 2, 0), *[(-LIFT + x, z) for x, z in arch(ew, eh)[:1:-1]], (-LIFT + ew / 2, 0), (-WEST, 0), (-WEST, HEIGHT), (-EAST, HEIGHT)], paint, (0, SOUTH, 0), (90, 0, 180))
    for name in ('west', 'east'):
        on_wall([sheet([(-d / 2, 0), (d / 2, 0), (d / 2, HEIGHT), (-d / 2, HEIGHT)], paint, step=.1)], name, mid, 0)
    for a, b in (((WEST, NORTH), (LIFT - 1.08, NORTH)), ((LIFT + 1.08, NORTH), (EAST, NORTH)), ((EAST, NORTH), (EAST, SOUTH)), ((EAST, SOUTH), (LIFT + 1.2, SOUTH)), ((LIFT - 1.2, SOUTH), (WEST, SOUTH)), ((WEST, SOUTH), (WEST, NORTH))):
        padding(a, b, DADO, '#4E2F48')
    for a, b in zip(floor, floor[1:] + floor[:1]):
        tube([(*a, HEIGHT - .1), (*b, HEIGHT - .1)], .1, mat('#E8D6B4'), seg=10)
    collider('box', (w + .6, d + .6, .3), ((WEST + EAST) / 2, mid, -.15), surface='Tile')
    collider('box', (w + .6, d + .6, .3), ((WEST + EAST) / 2, mid, HEIGHT + .15))
    for x in (WEST - .1, EAST + .1):
        collider('box', (.3, d, HEIGHT), (x, mid, HEIGHT / 2), surface='Wood')
    for y, (ow, oh) in ((NORTH, DOOR), (SOUTH, ENTRY)):
        for a, b, low in ((WEST, LIFT - ow / 2, 0), (LIFT + ow / 2, EAST, 0), (LIFT - ow / 2, LIFT + ow / 2, oh)):
            collider('box', (b - a, .12, HEIGHT - low), ((a + b) / 2, y, (HEIGHT + low) / 2), surface='Wood')


def runner():
    """Red carpet from door to door, round at both ends."""
    line = pill(3.7, 1.3, 14)
    as_trim(plate(line, .02, mat(VELVET), (LIFT, (NORTH + SOUTH) / 2 - .02, .003), (0, 0, 90), b=.006, cell=9), plate(pill(3.5, 1.1, 14), .02, mat('#D9A25E'), (LIFT, (NORTH + SOUTH) / 2 - .02, .0055), (0, 0, 90), b=.004, cell=9),
            plate(pill(3.42, 1.02, 14), .02, mat('#C4566A'), (LIFT, (NORTH + SOUTH) / 2 - .02, .008), (0, 0, 90), b=.004, cell=9))
    collider('box', (1.2, 3.5, .018), (LIFT, (NORTH + SOUTH) / 2 - .02, .009), surface='Carpet')


def entry():
    """The gate: two columns, a half sun, a name that the game writes, a place for the scanner."""
    w, h = ENTRY
    mark = set(bpy.data.objects)
    plate(arch(w + .46, h + .3), .14, MARBLE, (0, -.07, 0), b=.05, hole=arch(w, h)[::-1])
    bow = [(-w / 2, 0, z) for z in (0, .6, 1.2)] + [(w / 2 * math.cos(a), 0, h - w / 2 + w / 2 * math.sin(a)) for a in np.linspace(math.pi, 0, 22)] + [(w / 2, 0, z) for z in (1.2, .6, 0)]
    tube(bow, .032, BRASSY, (0, -.14, 0), soft=0, seg=8)
    for s in (-1, 1):
        lathe([(0, 0), (.2, 0), (.2, .07), (.17, .1), (.145, .16), (.135, .6), (.13, 1.2), (.125, 1.72), (.15, 1.78), (.19, 1.84), (.19, 1.9), (0, 1.9)], MARBLE, (s * (w / 2 + .22), -.22, 0), soft=2, seg=24)
        ball(.13, BRASSY, (s * (w / 2 + .22), -.22, 2.01), seg=18)
    rbox((w, .3, .02), BRASSY, r=.008)
    plate(pill(1.5, .4, 12), .1, BRASSY, (0, -.17, h + .12), b=.04, cell=9)
    plate(pill(1.4, .3, 12), .1, mat(INK, gloss=.6), (0, -.21, h + .12), b=.04, cell=9)
    spot('level_name_text', (0, -.265, h + .12), width=1.2, height=.2)
    spot('level_entry', rot=(0, 0, 0), width=w, height=h)
    spot('hand_scanner_place', (w / 2 + .85, -.06, 1.42), (90, 0, 0))
    for s in (-1, 1):
        collider('box', (.3, .3, 2.1), (s * (w / 2 + .22), -.22, 1.05), surface='Stone')
    group(new_since(mark), (LIFT, SOUTH, 0), (0, 0, 180))


def entry_leaf(s):
    """Turns on its outer edge; s = -1 is on the left of who goes in."""
    w, h = ENTRY[0] / 2, ENTRY[1]
    line = [(0, 0), (w - .004, 0), (w - .004, h)] + [(w - w * math.sin(a), h - w + w * math.cos(a)) for a in np.linspace(0, math.pi / 2, 18)][1:]
    wood = mat('#8A4A4E', gloss=.4)
    parts = [plate(line, .07, wood, b=.018, cell=.3)]
    inlay = [(.12, 1.35), (w - .1, 1.35), (w - .1, h - .22)] + [(w - .08 - (w - .2) * math.sin(a), h - w + (w - .2) * math.cos(a)) for a in np.linspace(.12, math.pi / 2, 12)]
    parts += as_trim(plate(inlay, .02, mat('#A8605C', gloss=.4), (0, -.032, 0), b=.008, cell=9), plate([(x + w / 2 + .01, y) for x, y in rrect(w - .22, .98, .08)], .02, mat('#A8605C', gloss=.4), (0, -.032, .7), b=.008, cell=9))
    parts += [torus((w - .1, -.075, 1.14), .06, .012, BRASSY, 'y', 20), ball(.026, BRASSY, (w - .1, -.05, 1.2), seg=12)]
    for o in parts:
        if s > 0:
            o.data.transform(Matrix.Diagonal((-1, 1, 1, 1)) @ o.matrix_world); o.matrix_world = Matrix(); o.data.flip_normals()
    leaf = node('entry_left' if s < 0 else 'entry_right', parts, (LIFT - s * w, SOUTH - .045, 0), (0, 0, 180), eyes=viewpoints_around((-s * w / 2, -1, h / 2), 3))
    collider('box', (w, .08, h), (-s * w / 2, 0, h / 2), parent=leaf, surface='Wood')


def empty_dome():
    """The exhibit has left its hat and a note."""
    x, y = 3.55, -.75
    lathe([(0, 0), (.36, 0), (.37, .03), (.36, .08), (.29, .11), (.26, .17), (.245, .45), (.26, .72), (.31, .77), (.32, .84), (0, .85)], MARBLE, (x, y, 0), soft=2, seg=32)
    plate(pill(.42, .42, 12), .03, mat(VELVET), (x, y, .855), (0, 0, 0), b=.01, cell=9)
    lathe([(.29, .85), (.29, 1.2), (.285, 1.38), (.23, 1.56), (.12, 1.64), (0, 1.66)], mat('#E8F6F4', alpha=.03, glass=True, gloss=.5), (x, y, 0), soft=3, seg=32)
    torus((x, y, .862), .29, .014, BRASSY, n=32)
    ball(.03, BRASSY, (x, y, 1.685), seg=12)
    hat = [lathe([(.11, 0), (.155, .004), (.16, .012), (.15, .018), (.1, .02), (.094, .05), (.1, .16), (.095, .172), (0, .174)], mat('#4A3A62', gloss=.5), soft=2, seg=28), lathe([(.101, .022), (.097, .05), (.0965, .062)], mat('#E9B85A'), soft=1, seg=28)]
    group(hat, (x + .05, y + .05, .872), (0, 0, 0), .9)
    note = label('OUT TO LUNCH', .05, (0, 0, 0), (72, 0, 0))
    group(note, (x - .16, y, .93), (0, 0, -90))
    round_collider(x, y, .32, 0, .86, 'Stone')
    round_collider(x, y, .29, .86, 1.66, 'Glass_Light')


def settee():
    """Round, with a palm in the middle, as galleries like it."""
    x, y, velvet = -.25, -.35, mat('#3F7568', gloss=.1)
    lathe([(0, .1), (.68, .1), (.78, .16), (.8, .3), (.76, .42), (.66, .46), (.3, .46)], velvet, (x, y, 0), soft=3, seg=36)
    lathe([(.36, .4), (.4, .6), (.36, .86), (.3, .92), (.24, .88), (.2, .8), (0, .8)], velvet, (x, y, 0), soft=3, seg=28)
    torus((x, y, .3), .8, .016, PIPING, n=40)
    torus((x, y, .9), .3, .014, BRASSY, n=28)
    for a in np.radians(range(0, 360, 60)):
        lathe([(0, 0), (.03, .01), (.045, .06), (.035, .12)], BRASSY, (x + .62 * math.cos(a), y + .62 * math.sin(a), 0), soft=2, seg=10)
        ball(.02, PIPING, (x + .56 * math.cos(a), y + .56 * math.sin(a), .465), scale=(1, 1, .5), seg=8)
    plant((x, y, .62), '#D9A25E', n=11, size=.75, seed=5, potr=.17)
    round_collider(x, y, .78, 0, .46, 'Clothing', 14)
    round_collider(x, y, .38, .46, .95, 'Clothing')


def portraits():
    """Honoured guests; all of them skittles, each proud of one thing."""
    def bust(skin, coat, extra):
        head = [(x * .95, z) for x, z in smooth_line(SKITTLE, 2) if z > .5]
        side = [(x, z) for x, z in head] + [(-x, z) for x, z in reversed(head)]
        k = [(x * .55, (z - .5) * .55) for x, z in side if z < .95], [(x * .55, (z - .5) * .55) for x, z in side if z > .88]
        o = [plate(k[0], .01, mat(coat, flat=True), (0, -.045, .16), b=.001, cell=9), plate(k[1], .01, mat(skin, flat=True), (0, -.052, .16), b=.001, cell=9)]
        return o + [disc(.014, .004, mat('#1E2138', flat=True), (s * .05, -.058, .56), (90, 0, 0), b=.001, seg=10) for s in (-1, 1)] + [disc(.018, .004, mat('#E4574C', flat=True), (0, -.059, .52), (90, 0, 0), b=.001, seg=10)] + extra
    flat = lambda line, c, at: plate(line, .01, mat(c, flat=True), at, b=.001, cell=9)
    sitters = (('#F0C26A', bust('#8FB0A8', '#4F6E8E', [flat(pill(.3, .04), '#4A3A62', (0, -.064, .665)), flat(rrect(.18, .2, .03), '#4A3A62', (0, -.064, .76))])),
               ('#CFE4DA', bust('#E0A48E', '#8A5A83', [flat(pill(w, .085, 6), '#5B3366', (0, -.064 - .001 * k, .665 + .062 * k)) for k, w in enumerate((.25, .18, .1))])),
               ('#E8B7A2', bust('#B79BE3', '#C9655A', [flat(circle(r, 20), '#E8C069', (x, -.066, z)) for r, x, z in ((.05, -.07, .67), (.06, 0, .7), (.05, .07, .67))])))
    for (wall, along), (paper, who) in zip((('west', -1.55), ('west', -.35), ('west', .85)), sitters):
        o = [plate(arch(.84, 1.18), .10, BRASSY, b=.04, cell=9), *as_trim(plate(arch(.66, 1.0), .02, mat(paper, flat=True), (0, -.045, .09), b=.004, cell=9), *group(who, (0, 0, -.12), scale=1.3))]
        on_wall(o, wall, along, 1.45, .03)


def painting():
    """The pride of the house: "Morning, with office"."""
    def flat(line, c, at):
        return plate(line, .01, mat(c, flat=True), at, b=.001, cell=9)
    o = [plate(rrect(1.7, 1.1, .12, 6), .10, BRASSY, b=.04, cell=9), flat(rrect(1.48, .88, .06), '#F2C9A0', (0, -.05, 0))]
    o += [flat(half_sun(0, r, 28), c, (.12, -.054 - .003 * i, -.2)) for i, (r, c) in enumerate(((.5, '#F0BE6A'), (.38, '#F4D08A'), (.25, '#FFF1D6')))]
    o += [flat([(x - .5 * w, 0), (x + .5 * w, 0), (x + .5 * w, h), (x - .5 * w, h)], c, (0, -.066, -.42)) for x, w, h, c in ((-.55, .3, .52, '#8F5B72'), (-.28, .2, .34, '#A8605C'), (.5, .36, .4, '#8F5B72'))]
    o.append(flat(rrect(1.46, .24, .05), '#4E7F78', (0, -.069, -.31)))
    on_wall([o[0], *as_trim(*o[1:])], 'east', .85, 1.95, .03)


def curtains():
    """Drawn back from the gate, as for a first night."""
    for s in (-1, 1):
        o = []
        for i in range(6):
            top, tie, foot = 1.12 + .135 * i, 1.62 + .04 * i, 1.5 + .075 * i
            path = [(s * top, -.05, HEIGHT - .2), (s * (top + .02), -.07, 2.6), (s * (.45 * top + .55 * tie), -.09, 1.75), (s * tie, -.13, 1.28), (s * (.3 * tie + .7 * foot), -.14, .75), (s * foot, -.14, .06)]
            o.append(tube(path, lambda t: .04 + .05 * abs(t - .6) / .6, mat('#C4566A' if i % 2 else VELVET, gloss=.1), seg=8, soft=4))
        o += [torus((s * 1.72, -.12, 1.28), .125, .026, BRASSY, n=20), lathe([(0, -.2), (.045, -.19), (.035, -.1), (.02, -.07), (.035, -.04), (0, 0)], BRASSY, (s * 1.72, -.26, 1.27), soft=2, seg=12)]
        on_wall(o, 'south', LIFT, 0)


def frieze():
    """Half suns hang from the cove, all the way round."""
    for wall, a, b in (('south', WEST, EAST), ('north', WEST, EAST), ('west', SOUTH, NORTH), ('east', SOUTH, NORTH)):
        n = round((b - a) / .36)
        r = (b - a) / n / 2
        for i in range(n):
            scallop_ = cutout([(-x, -z) for x, z in half_sun(0, r, 12)], mat('#E9B85A' if i % 2 else CREAMY, gloss=.2), (0, 0, 0))
            on_wall([scallop_], wall, a + (2 * i + 1) * r, HEIGHT - .18, .012)


def sconce(wall, along):
    """A glowing pearl in a brass cup; its halo is returned."""
    on_wall([plate(pill(.16, .36, 8), .03, BRASSY, (0, -.015, -.12), b=.012, cell=9), tube([(0, -.02, -.2), (0, -.12, -.22), (0, -.16, -.13)], .014, BRASSY, seg=8, soft=3),
             lathe([(0, -.14), (.04, -.13), (.075, -.08), (.07, -.06)], BRASSY, (0, -.16, 0), soft=2, seg=16), *as_trim(ball(.1, mat('#FFE3A8', emit=1.05), (0, -.16, 0), seg=16))], wall, along, 2.2)
    return on_wall([glow(.75, '#FFD9A0', (0, -.02, 0), alpha=.34)], wall, along, 2.2)


def empty_frame():
    """The next honoured guest hasn't been trained yet."""
    o = [plate(arch(.84, 1.18), .10, BRASSY, b=.04, cell=9), *as_trim(plate(arch(.66, 1.0), .02, mat('#E8D6B4', flat=True), (0, -.045, .09), b=.004, cell=9),
                                                                     text('?', .6, mat('#C9A98A', flat=True), (0, -.058, .55), depth=.001)), *label('YOU', .09, (0, -.06, -.02), w=.34)]
    on_wall(o, 'south', -.72, 1.5, .03)


def rope(x, y0, y1):
    """Two posts and a red cord beside the carpet."""
    for y in (y0, y1):
        lathe([(0, 0), (.12, 0), (.12, .025), (.03, .055), (.022, .5), (.028, .78), (.05, .8), (.045, .86), (0, .88)], BRASSY, (x, y, 0), soft=2, seg=16)
        collider('capsule', (.08, .08, .88), (x, y, .44), surface='Metal_Light')
    tube([(x, y0, .78), (x, (y0 + y1) / 2, .56), (x, y1, .78)], .026, mat(VELVET, gloss=.2), seg=8, soft=8)


shell(); runner(); entry(); empty_dome(); settee(); portraits(); painting(); curtains(); frieze(); empty_frame()
pearls = [h for place in (('north', .1), ('north', 3.6), ('east', -1.3), ('west', -2.55), ('west', 1.75)) for h in sconce(*place)]
rope(2.86, -2.35, -1.6); rope(.94, -2.35, -1.6)
plant((3.85, 1.7, 0), '#D9A25E', n=11, size=1.0, seed=8, potr=.24)
round_collider(3.85, 1.7, .25, 0, .4, 'Stone')
spot('player_start', (LIFT, 1.1, 0), (0, 0, 180))
spot('point_1', (LIFT, -.65, 0)); spot('point_2', (.95, .15, 0)); spot('point_3', (2.85, .15, 0))
spot('post_place', (LIFT + .52, -1.62, 0), (0, 0, 206))
spot('lamp_place', (LIFT, -.5, 2.6))

old = set(bpy.context.scene.objects)
elevator_front(LIFT, NORTH, '#4E2F48')
apart = [o for o in new_since(old) if o.name.startswith(('door_', 'shaft'))]
fixed = [o for o in bpy.context.scene.objects if o.type == 'MESH' and o not in apart and o not in pearls and not o.name.startswith('col_')]
entry_leaf(-1); entry_leaf(1)
dark_box('entry_dark', (LIFT, SOUTH - .12, 0), (2.2, .6, 2.8), 180)
halos = [h for i, (x, y, drop) in enumerate(((LIFT, -.4, .72), (-.25, .9, .6), (-.25, -1.7, .6))) for h in pendant(f'lamp_{i + 1}', (x, y, HEIGHT), drop, VELVET)]
node('room_glow', halos + pearls)
shape = bvh_tree([o for o in fixed if not is_transparent(o.data.materials[0])])
node('room', fixed, reach=.6, samples=1500, eyes=viewpoints_within((-1.2, -2.6, .35), (4, 1.9, 2.2), (.55, .55, .6), shape))
save()
