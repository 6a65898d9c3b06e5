"""The snack bar north of the classroom's arch, in the classroom's coordinates. The player stands behind its counter and looks along -Y.

Customers ride the rail from the curtain in the west to the door in the east. All words are the game's to write."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
STREET, KITCHEN, SHOP, ROSE, TEAL, OAK, BERRY, HONEY = '#BFD3C8', '#F4D5A6', '#E8B7A2', '#D98E7E', '#2F6B6B', '#CF9C76', '#B9475C', '#E9B85A'
BRASSY, PIPING, DARK, TRIM = mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.3), mat(INK, gloss=.5), mat(TEAL, gloss=.4)
TOP, AMBER = mat('#EDD8BA', gloss=.6), mat('#FFC247', emit=1.1, flat=True)
WEST, EAST, SOUTH, NORTH, HEIGHT = .2, 6.4, 2.705, 7.0, 3.4
GATE = 2.12, 3.1, 2.86                          # the classroom's arch: middle, width, height
RAIL, HATCH = 4.15, (1.24, 2.5)                 # the rail's y; width and height of its two openings
LEFT, RIGHT, FRONT, BACK, COUNTER = 1.5, 5.4, 4.45, 5.05, 1.06
TILL, WAY_OUT = 3.05, 4.2                       # x
CASHIER = 4.78, 5.58
HEN_DOOR = 6.1, .47, 1.83                       # behind the slushie machine's frame: middle, width, height
TURNS = dict(north=0, west=90, south=180, east=-90)


def on_wall(objs, wall, along, z=0.0):
    """Hang things built facing -Y."""
    at = dict(north=(along, NORTH), south=(along, SOUTH), west=(WEST, along), east=(EAST, along))[wall]
    return group(objs, (*at, z), (0, 0, TURNS[wall]))


def doorway(middle, w, h, r=None, n=10):
    """From the floor on the left, over the top, to the floor on the right."""
    r, turn = r or w / 2 - .001, np.linspace(0, math.pi / 2, n)
    half = [(-w / 2, 0)] + [(-w / 2 + r - r * math.cos(t), h - r + r * math.sin(t)) for t in turn]
    return [(middle + x, z) for x, z in half + [(-x, z) for x, z in reversed(half)]]


def both_sides(part):
    """A sheet and its back."""
    bpy.context.view_layer.update()
    back = mesh('back', [part.matrix_world @ (v.co - v.normal * .004) for v in part.data.vertices], [tuple(reversed(f.vertices)) for f in part.data.polygons], part.data.materials[0])
    return [part, back]


# ---------------------------------------------------------------- shell
def wall(name, colour, a, b, opening=()):
    """From a to b along the wall, left to right as seen from inside."""
    cut = [(x - a, z) for x, z in opening] if b > a else [(a - x, z) for x, z in reversed(opening)]
    on_wall([sheet([(0, 0), *cut, (abs(b - a), 0), (abs(b - a), HEIGHT), (0, HEIGHT)], mat(colour), step=.1, cell=.2)], name, a)


def shell():
    hatch, split = doorway(RAIL, *HATCH), 4.95
    sheet([(WEST, SOUTH - .01), (EAST, SOUTH - .01), (EAST, BACK - .2), (WEST, BACK - .2)], mat('#E6CDAA', gloss=.2), rot=(0, 0, 0), step=.1, cell=.2)
    sheet([(WEST, -NORTH), (EAST, -NORTH), (EAST, -SOUTH), (WEST, -SOUTH)], mat('#F6E8D0'), (0, 0, HEIGHT), (180, 0, 0), step=.2, cell=.4)
    w, d = (EAST - WEST) / 14, (NORTH - BACK + .2) / 5
    for i in range(14):
        for j in range(5):
            panel(w, d, mat('#F3E6CC' if (i + j) % 2 else '#9DBDB0', gloss=.3), (WEST + w * (i + .5), BACK - .2 + d * (j + .5), 0), (0, 0, 0), step=.15)
    wall('south', STREET, EAST, WEST, doorway(*GATE, r=.95, n=12))
    wall('north', KITCHEN, WEST, EAST, doorway(WAY_OUT, 1.2, 2.3))
    wall('west', STREET, SOUTH, split, hatch); wall('west', KITCHEN, split, NORTH, doorway(*HEN_DOOR))
    wall('east', STREET, split, SOUTH, hatch); wall('east', KITCHEN, NORTH, split)
    for i in range(6):                              # broad stripes behind whoever is served
        on_wall(as_trim(panel(.2, HEIGHT - 1.3, mat('#B3CABE'), (0, -.004, (HEIGHT + .98) / 2), step=.1)), 'south', 4.0 + .42 * i)
    near, far = RAIL - HATCH[0] / 2 - .08, RAIL + HATCH[0] / 2 + .08
    for a, b in (((WEST, SOUTH), (WEST, near)), ((EAST, near), (EAST, SOUTH)), ((EAST, SOUTH), (GATE[0] + GATE[1] / 2 + .08, SOUTH))):
        padding(a, b, '#8FB0A2', TEAL)
    for a, b in (((WEST, far), (WEST, HEN_DOOR[0] - .25)), ((WEST, HEN_DOOR[0] + .25), (WEST, NORTH)), ((WEST, NORTH), (WAY_OUT - .68, NORTH)), ((WAY_OUT + .68, NORTH), (EAST, NORTH)), ((EAST, NORTH), (EAST, far))):
        padding(a, b, ROSE, TEAL)
    corners = [(WEST, SOUTH), (EAST, SOUTH), (EAST, NORTH), (WEST, NORTH)]
    for a, b in zip(corners, corners[1:] + corners[:1]):
        tube([(*a, HEIGHT - .08), (*b, HEIGHT - .08)], .08, mat('#EAD9BE'), seg=8)
    for x in (WEST, EAST):
        tube([(x, split, 1.1), (x, split, HEIGHT)], .04, PIPING, seg=8)
    tube([(x, SOUTH + .01, z) for x, z in doorway(*GATE, r=.95, n=12)], .07, TRIM, soft=0, seg=10)


def solid_shell():
    middle = (SOUTH + NORTH) / 2
    for z, surface in ((-.15, 'Tile'), (HEIGHT + .15, 'Generic')):
        collider('box', (11, NORTH - SOUTH + .6, .3), (3.7, middle + .3, z), surface=surface)
    for x in (WEST - .15, EAST + .32):
        collider('box', (.3, NORTH - SOUTH, HEIGHT), (x, middle, HEIGHT / 2), surface='Wood')
    for y0, y1 in ((SOUTH, RAIL - HATCH[0] / 2), (RAIL + HATCH[0] / 2, NORTH)):
        collider('box', (.2, y1 - y0, HEIGHT), (EAST + .1, (y0 + y1) / 2, HEIGHT / 2), surface='Wood')
    collider('box', (7, .3, HEIGHT), (3.3, NORTH + .2, HEIGHT / 2), surface='Wood')
    collider('box', (2.9, .3, HEIGHT), (5.25, SOUTH - .15, HEIGHT / 2), surface='Wood')


# ---------------------------------------------------------------- the rail and its two ends
def rail():
    rbox((9.7, .2, .02), mat(INK, gloss=.4), (3.55, RAIL, .003), r=.005, step=.6)
    for s in (-1, 1):
        tube([(x, RAIL + s * .13, .014) for x in np.linspace(-1.3, 8.4, 14)], .026, BRASSY, seg=6, soft=0)
    for i in range(11):
        as_trim(plate([(-.05, -.05), (.05, 0), (-.05, .05), (-.02, 0)], .006, AMBER, (.4 + .58 * i, RAIL, .015), (0, 0, 0), b=.001, cell=9))
    spot('rail_start', (-.9, RAIL, .02)); spot('rail_end', (8.0, RAIL, .02))


def hatch_frame(name):
    line = doorway(0, *HATCH)
    on_wall([tube([(x, -.01, z) for x, z in line], .07, TRIM, soft=0, seg=10), tube([(x, -.075, z) for x, z in line], .02, BRASSY, soft=0, seg=6),
             reveal(line, 0, .2, mat(SHOP))], name, RAIL)


def curtains():
    """Each half is gathered towards its origin, along its own X."""
    w, h = HATCH[0] / 2 + .1, HATCH[1] + .05
    for name, s in (('curtain_south', 1), ('curtain_north', -1)):
        def line(z):
            return [(s * w * u, .035 * math.sin(u * 9 * math.pi) * (1.2 - z / h * .6), z) for u in np.linspace(0, 1, 37)[::s]]
        cloth = [loft([line(z) for z in np.linspace(.2, h, 6)], mat(BERRY, gloss=.12), closed=False), loft([line(z) for z in (.1, .2)], mat(HONEY, gloss=.3), closed=False)]
        node(name, cloth, (WEST - .08, RAIL - s * w, 0), (0, 0, 90), reach=.12)


def bell_bracket():
    on_wall([disc(.05, .02, BRASSY, rot=(90, 0, 0), seg=14), tube([(0, 0, 0), (0, -.12, .06), (0, -.24, .03), (0, -.26, -.02)], .011, BRASSY, seg=6, soft=3)], 'west', RAIL, 2.82)


def shop_bell():
    node('shop_bell', [lathe([(0, -.15), (.085, -.17), (.09, -.155), (.06, -.12), (.048, -.05), (.02, -.015), (0, 0)], BRASSY, soft=2, seg=18), ball(.022, DARK, (0, 0, -.175), seg=10)], (WEST + .26, RAIL, 2.8))


def door():
    """Hinged on its south edge, and padded where the chairs hit it. It opens outwards."""
    w, h = HATCH
    parts = [plate(arch(w - .02, h - .06), .06, mat('#4F8A7B', gloss=.35), (-w / 2, 0, .05), b=.025, cell=.16)]
    for s in (-1, 1):
        parts += [torus((-w / 2, s * .035, 1.75), .25, .03, BRASSY, 'y', 24), rbox((w - .24, .07, .42), mat(ROSE, gloss=.2), (-w / 2, s * .03, .72), r=.034),
                  *as_trim(disc(.24, .004, mat('#BFE3EA', emit=.9, flat=True), (-w / 2, s * .033, 1.75), (-90 * s, 0, 0), b=.001, seg=24), rbox((w - .2, .012, .16), BRASSY, (-w / 2, s * .032, .2), r=.005, seg=1))]
    node('door', parts, (EAST + .14, RAIL - w / 2, 0), (0, 0, -90))


# ---------------------------------------------------------------- the storefront
def counter():
    x, w = (LEFT + RIGHT) / 2, RIGHT - LEFT
    rbox((w, BACK - FRONT, .08), TOP, (x, (FRONT + BACK) / 2, COUNTER - .041), r=.038, step=.3)
    sheet(rrect(w - .07, BACK - FRONT - .07, .01, 2), TOP, (x, (FRONT + BACK) / 2, COUNTER), (0, 0, 0), step=.04, cell=.1)
    rbox((w - .1, .36, COUNTER - .08), mat('#B98563', gloss=.2), (x, BACK - .24, (COUNTER - .08) / 2), r=.03, step=.2)
    padding((LEFT + .05, FRONT + .18), (RIGHT - .05, FRONT + .18), '#3E8380', TEAL, COUNTER - .11, .25)
    for i in range(6):
        at = LEFT + .42 + .612 * i
        plate(rrect(.54, .66, .08), .03, mat(OAK, gloss=.3), (at, BACK - .06, .5), b=.012, cell=.2)
        ball(.024, BRASSY, (at + (.18 if i % 2 else -.18), BACK - .035, .72), seg=10)
    collider('box', (w, BACK - FRONT, .08), (x, (FRONT + BACK) / 2, COUNTER - .04), surface='Wood')
    collider('box', (w - .1, .42, COUNTER - .08), (x, BACK - .27, (COUNTER - .08) / 2), surface='Wood')
    as_trim(plate(pill(.6, .42), .003, mat('#8FB0A2', gloss=.3), (TILL, 4.75, COUNTER), (0, 0, 0), b=.001, cell=9), tube([(TILL + a, 4.75 + b, COUNTER) for a, b in pill(.6, .42)], .004, BRASSY, closed=True, soft=0, seg=5))
    spot('desk_point', (TILL, 4.75, COUNTER + .002))


def front():
    """The fascia and the awning hang from the ceiling: posts would hide the rail's two ends from the till."""
    x, w, y = (LEFT + RIGHT) / 2, RIGHT - LEFT, 4.78
    rbox((w + .5, .26, HEIGHT - 2.72), mat(SHOP, gloss=.25), (x, y, (HEIGHT + 2.72) / 2 + .04), r=.07, step=.2)
    for stripe in group(awning(w + .5, 1.12, .36, 11), (x, y - .1, 2.9)):
        both_sides(stripe)
    tube([(LEFT - .27, y - .13, 2.91), (RIGHT + .27, y - .13, 2.91)], .04, TRIM)
    tube([(LEFT - .25, y - 1.19, 2.53), (RIGHT + .25, y - 1.19, 2.53)], .014, BRASSY, seg=6)
    for at in np.linspace(LEFT - .05, RIGHT + .05, 12):
        as_trim(ball(.034, mat('#FFE3A8', emit=1.05), (at, y - 1.17, 2.485), seg=10))
    tube([(2.0, y - 1.19, 2.53), (2.0, y - 1.17, 2.4), (2.0, y - 1.14, 2.28)], .012, BRASSY, seg=6)
    spot('megaphone_place', (2.0, y - 1.14, 2.23), (-20, 0, -50))
    spot('customer_lamp', (TILL, 4.9, 2.3))


def stalk_sign(name, x, y, height, width, colour):
    """A cream pill for one word. Parallel to the counter, so that the word stands upright for whoever looks across it; thin, or its side would seem to push the word off its middle."""
    post((x, y, COUNTER), height - .03, r=.04, colour=colour)
    group([plate(pill(width, .095), .008, PIPING, (0, -.013, 0), b=.003, cell=9), spot(f'{name}_text', (0, -.0185, -.002), width=width - .05, height=.06)],
          (x, y, COUNTER + height), (-12, 0, 180))


def chute_mount():
    """The game's chute stands in this column, and comes up through the counter. Its own sign is hidden in there."""
    x, y = 2.27, 4.72
    lathe([(.24, 0), (.24, .12), (.215, .15), (.205, .2), (.205, COUNTER - .16), (.23, COUNTER - .12), (.23, COUNTER - .07)], TRIM, (x - .055, y - .052, 0), soft=1, seg=32)
    for z in (.17, COUNTER - .145):
        torus((x - .055, y - .052, z), .214, .012, BRASSY)
    as_trim(torus((x - .03, y - .03, COUNTER), .15, .012, BRASSY))
    spot('chute_place', (x, y, .15), (0, 0, -46))
    stalk_sign('daycare', 2.2, 4.5, .36, .31, '#6FA3C0')
    # Its back is the first that anybody sees of it: a creature peeps out between two stars.
    pink, ink = mat('#F58AAE', flat=True), mat(INK, flat=True)
    star = [((.026 if k % 2 == 0 else .012) * math.sin(-k * math.pi / 5), (.026 if k % 2 == 0 else .012) * math.cos(-k * math.pi / 5)) for k in range(10)]
    peeping = [cutout([(a, b - .034) for a, b in half_sun(0, .052, 20)], pink, (0, -.002, 0)), *(cutout(star, mat('#E9A33C', flat=True), (s * .088, -.002, 0)) for s in (-1, 1)), *(cutout(circle(.0075, 12), ink, (s * .019, -.004, -.012)) for s in (-1, 1)),
               tube([(0, -.002, .016), (.004, -.002, .03), (.018, -.002, .034)], .003, pink, seg=5, soft=2)]
    group(as_trim(*peeping), (2.2, 4.509, COUNTER + .36), (12, 0, 0))


def controls():
    """OPEN and HELP, each with its word on a stalk; the operator's grille beside them."""
    for name, x, sign, colour in (('open', 3.6, (3.52, 4.53, .062), '#4F8A7B'), ('help', 3.95, (3.9, 4.53, .062), '#8FA9B8')):
        rbox((.24, .4, .05), mat(colour, gloss=.4), (x, 4.83, COUNTER + .015), r=.022)
        collider('box', (.24, .4, .05), (x, 4.83, COUNTER + .015), surface='Metal_Light')
        spot(f'{name}_lever_place', (x, 4.83, COUNTER + .04))
        stalk_sign(name, *sign, .23, colour)
    post((4.27, 4.55, COUNTER), .42)
    spot('grille_place', (4.26, 4.56, COUNTER + .54), (0, 0, -125))
    spot('operator_bubble', (4.25, 5.02, 1.62))


def register():
    """The cashier's, beyond the player's reach."""
    mark, red = set(bpy.data.objects), mat(BERRY, gloss=.5)
    rbox((.44, .34, .13), red, (0, 0, .065), r=.04)
    rbox((.4, .2, .26), red, (0, .06, .22), r=.055)
    rbox((.34, .05, .04), BRASSY, (0, -.16, .065), r=.018)
    plate(pill(.3, .12), .06, DARK, (0, .04, .41), b=.022, cell=9)
    spot('register_text', (0, .008, .408), width=.24, height=.075)
    for i in range(4):
        for j in range(2):
            ball(.026, PIPING, (-.12 + .08 * i, -.05 - .025 * (1 - j), .19 + .08 * j), scale=(1, .7, 1), seg=10)
    collider('box', (.44, .34, .36), (0, 0, .18), surface='Metal_Light')
    rbox((.74, .5, .94), mat('#4F8A7B', gloss=.25), (0, 0, -.53), r=.06, step=.2); rbox((.82, .56, .07), TOP, (0, 0, -.035), r=.03, step=.12)
    plate(rrect(.56, .62, .16, 6), .03, mat('#8FB0A2', gloss=.3), (0, -.25, -.5), b=.012, cell=.2); ball(.028, BRASSY, (0, -.275, -.32), seg=10)
    collider('box', (.82, .56, 1), (0, 0, -.5), surface='Wood')
    group(new_since(mark), (EAST - .36, 5.5, 1), (0, 0, -90))
    as_trim(disc(.33, .008, DARK, (*CASHIER, 0), b=.003), torus((*CASHIER, .006), .33, .018, BRASSY))        # the hatch that she rises from


def apple_crate():
    mark, slat = set(bpy.data.objects), mat('#D9AE7A', gloss=.15)
    for z in (.025, .075):
        for s in (-1, 1):
            rbox((.28, .014, .04), slat, (0, s * .09, z), r=.006, seg=1); rbox((.014, .18, .04), slat, (s * .135, 0, z), r=.006, seg=1)
    for i, (x, y, z) in enumerate([(x, y, .075) for x in (-.085, 0, .085) for y in (-.042, .042)] + [(-.045, 0, .135), (.045, .005, .135)]):
        apple = [lathe([(0, -.033), (.02, -.04), (.04, -.012), (.044, .014), (.028, .038), (0, .028)], mat('#9CC25A' if i in (2, 7) else '#D8474F', gloss=.7), soft=2, seg=14),
                 tube([(0, 0, .028), (.005, 0, .054)], .0035, mat('#6B4438'), seg=5), *([leaf(.04, .012, mat('#4E8B6B'), (.003, 0, .044), (25, 0, 100), n=4)] if i > 5 else [])]
        group(apple, (x, y, z), (12 * math.sin(i * 2), 14 * math.cos(i * 3), 50 * i))
    at, turn = (2.73, 4.555, COUNTER), (0, 0, 4)
    node('apple_crate', group(new_since(mark), scale=.85), at, turn)
    group([collider('box', (.28, .2, .16), (0, 0, .08), surface='Wood')], at, turn, .85)


def cake_stand():
    x, y = 1.76, 4.7
    lathe([(.09, 0), (.08, .015), (.025, .03), (.025, .08), (.19, .1), (.2, .115), (0, .11)], mat('#FFF4E0', gloss=.5), (x, y, COUNTER), soft=1, seg=24)
    for i, (a, b, z) in enumerate([(*q, 0) for q in circle(.1, 3)] + [(0, 0, .058)]):
        torus((x + a, y + b, COUNTER + .14 + z), .05, .028, mat('#D9A066', gloss=.2), n=14)
        torus((x + a, y + b, COUNTER + .151 + z), .05, .024, mat(('#F2A7B8', '#7A4A3A', '#FFF1D6', '#F2A7B8')[i], gloss=.6), n=14)
    round_collider(x, y, .18, COUNTER, COUNTER + .22, 'Glass_Light')


# ---------------------------------------------------------------- across the rail
def now_serving():
    on_wall([plate(rrect(.84, .56, .14), .08, TRIM, (0, -.04, 0), b=.03, cell=.2), *as_trim(plate(rrect(.72, .44, .09), .01, DARK, (0, -.08, 0), b=.003, cell=9)),
             spot('serving_text', (0, -.088, .135), width=.62, height=.09), spot('serving_number', (0, -.088, -.06), width=.4, height=.3)], 'south', 4.5, 2.2)


def poster(wall_name, along, z, ground, shapes):
    on_wall([plate(arch(.7, .92), .05, BRASSY, (0, -.025, 0), b=.02, cell=9), *as_trim(plate(arch(.6, .82), .01, mat(ground), (0, -.05, .05), b=.002, cell=9)),
             *(cutout(outline, mat(c), (0, -.058 - .002 * i, 0)) for i, (outline, c) in enumerate(shapes))], wall_name, along, z)


def posters():
    """Food that the bar doesn't sell."""
    def bar(w, h, z):
        return [(a, b + z) for a, b in rrect(w, h, h / 2.2)]
    poster('north', .74, 1.5, '#F4D5A6', [(bar(.42, .09, .25), '#D9A066'), (bar(.46, .05, .325), '#6BA37A'), (bar(.43, .07, .385), '#7A4A3A'), (bar(.44, .035, .44), HONEY),
                                          ([(a, b + .465) for a, b in half_sun(0, .21, 16)], '#D9A066')])
    poster('east', 3.1, 1.5, '#CFE4DA', [([(0, .14), (.12, .46), (-.12, .46)], '#D9A066'), (circle(.13, 20, 0, .52), '#F2A7B8'), (circle(.1, 20, 0, .66), '#FFF4E0'), (circle(.03, 12, .02, .78), BERRY)])
    poster('west', 3.1, 1.5, '#8FA9B8', [(circle(.21, 24, 0, .45), '#D9A066'), (circle(.18, 24, 0, .46), '#F2A7B8'), (circle(.065, 16, 0, .45), '#8FA9B8')])


def waiting_corner():
    plant((5.95, 3.1, 0), '#E9A48C', n=12, size=1.0, seed=5, potr=.22)
    round_collider(5.95, 3.1, .23, 0, .38, 'Stone')


# ---------------------------------------------------------------- behind the counter
def larder():
    x = 2.35
    rbox((2.1, .44, .94), mat('#4F8A7B', gloss=.25), (x, NORTH - .3, .48), r=.06, step=.2)
    rbox((2.2, .52, .07), TOP, (x, NORTH - .31, .98), r=.03, step=.12)
    collider('box', (2.2, .52, 1.015), (x, NORTH - .31, .5075), surface='Wood')
    for i in range(3):
        plate(rrect(.58, .62, .16, 6), .03, mat('#8FB0A2', gloss=.3), (x + (i - 1) * .66, NORTH - .52, .5), b=.012, cell=.2)
        ball(.028, BRASSY, (x + (i - 1) * .66, NORTH - .545, .68), seg=10)
    colours = ('#D9705F', HONEY, '#8FB7C9', '#9DB8A0', '#B08AC0')
    for row, z in enumerate((1.55, 2.0)):
        rbox((2.0, .24, .04), mat(OAK, gloss=.3), (x, NORTH - .12, z - .02), r=.016, step=.12)
        for s in (-.8, .8):
            tube([(x + s, NORTH, z - .16), (x + s, NORTH - .12, z - .12), (x + s, NORTH - .18, z - .04)], .012, BRASSY, seg=6, soft=3)
        for i in range(8):
            h, at = .15 + .045 * ((i + row) % 3), (x - .84 + .24 * i, NORTH - .13)
            lathe([(.07, 0), (.08, .012), (.08, h - .04), (.06, h)], mat(colours[(i + 2 * row) % 5], gloss=.55), (*at, z), soft=0, seg=14)
            disc(.066, .03, PIPING, (*at, z + h), b=.01, seg=14)
    lathe([(.15, 0), (.16, .03), (.12, .06), (.17, .12), (.17, .38), (.1, .45), (.03, .47), (.035, .51), (0, .52)], BRASSY, (x + .75, NORTH - .36, 1.015), soft=4, seg=44)      # the urn
    tube([(x + .75, NORTH - .5, 1.17), (x + .75, NORTH - .57, 1.17), (x + .75, NORTH - .58, 1.13)], .014, DARK, seg=6, soft=2)
    round_collider(x + .75, NORTH - .36, .17, 1.015, 1.48, 'Metal_Light')
    for i in range(5):
        lathe([(.06, 0), (.13, .022), (.125, .028), (0, .012)], mat('#FFF4E0', gloss=.5), (x - .7 + .006 * (i % 2), NORTH - .36, 1.015 + .02 * i), soft=0, seg=18)


def pans():
    parts = [tube([(-.6, -.06, 0), (.6, -.06, 0)], .014, BRASSY, seg=6), *(ball(.03, BRASSY, (s * .62, -.04, 0), seg=10) for s in (-1, 1))]
    for x, r, colour in ((-.42, .16, '#C9796A'), (-.06, .125, '#6F93A8'), (.22, .1, HONEY), (.46, .07, '#9DB8A0')):
        parts += [tube([(x, -.06, 0), (x, -.05, -.2)], .016, DARK, seg=6), cylinder(r, .06, mat(colour, gloss=.7), (x, -.02, -.19 - r), (90, 0, 0), b=.025, seg=20)]
    on_wall(parts, 'east', 5.72, 2.35)


def bunting():
    """Along the three kitchen walls, from a grand opening long ago."""
    for name, a, b in (('west', 5.0, NORTH), ('north', WEST, 3.3), ('north', 3.3, EAST), ('east', NORTH, 5.0)):
        length = abs(b - a)
        line = [(length * u, -.03, -.9 * u * (1 - u)) for u in np.linspace(0, 1, round(length / .24) + 1)]
        flags = [cutout([(p[0] + .02, p[2]), ((p[0] + q[0]) / 2, (p[2] + q[2]) / 2 - .19), (q[0] - .02, q[2])], mat((ROSE, '#4F8A7B', CREAM, '#6F93A8')[i % 4]), (0, -.03, 0))
                 for i, (p, q) in enumerate(zip(line, line[1:]))]
        on_wall([tube(line, .006, PIPING, seg=5, soft=0), *flags], name, a, 3.2)


def fridge():
    x, mint = 5.7, mat('#CFE4DA', gloss=.5)
    rbox((.9, .66, 1.85), mint, (x, NORTH - .42, .98), r=.16, seg=3, step=.25)
    for z, h in ((.7, 1.0), (1.52, .54)):
        plate(rrect(.76, h, .12), .06, mint, (x, NORTH - .76, z), b=.028, cell=.2)
        tube([(x - .28, NORTH - .78, z + .1), (x - .28, NORTH - .84, z + .07), (x - .28, NORTH - .84, z - .07), (x - .28, NORTH - .78, z - .1)], .014, BRASSY, seg=6, soft=2)
    for a, z, colour in ((.1, 1.55, '#FFF6E2'), (.14, .92, '#F7DE8B'), (-.04, .72, '#F2A7B8')):
        as_trim(cutout(rrect(.15, .18, .01, 2), mat(colour), (x + a, NORTH - .793, z), (90, 60 * a, 0)), ball(.014, mat(BERRY, gloss=.6), (x + a, NORTH - .795, z + .07), seg=8))
    collider('box', (.9, .7, 1.9), (x, NORTH - .44, .95), surface='Metal_Light')
    spot('no_things_fridge', (x, NORTH - .44, 2.2))


def way_out():
    line = doorway(0, 1.2, 2.3)
    on_wall([tube([(x, -.02, z) for x, z in line], .07, TRIM, soft=0, seg=10), plate(pill(1.1, .3), .08, DARK, (0, -.05, 2.62), b=.03, cell=9),
             spot('way_out_text', (0, -.095, 2.615), width=.9, height=.17)], 'north', WAY_OUT)
    sunrise_rug((WAY_OUT, NORTH - .04, 0), rings=((0, .26, '#E7B46A'), (.26, .38, '#F0DDBF'), (.38, .56, '#C9796A'), (.56, .72, TEAL)))


def way_out_shutter():
    """It rolls up into the wall, and shows the daylight behind it."""
    shutter = [tube([(-.66, 0, z), (.66, 0, z)], .062, mat('#8FA9B8' if i % 4 else CREAM, gloss=.35), seg=8) for i, z in enumerate(np.arange(.06, 2.35, .11))]
    node('way_out_shutter', shutter, (WAY_OUT, NORTH + .075, 0), reach=.1)
    sky = [cutout([(-.7, 0), (.7, 0), (.7, 2.4), (-.7, 2.4)], mat('#FFE9B8', emit=1, flat=True)), panel(1.4, .3, mat('#FFF4D8', emit=.9, flat=True), (0, -.1, .001), (0, 0, 0), step=9)]
    sky += [cutout(half_sun(0, r, 20), mat(c, emit=1, flat=True), (0, -.003 * (i + 1), 1.15)) for i, (r, c) in enumerate(((.68, '#FFDC94'), (.46, '#FFC96E'), (.26, '#FFF6DC')))]
    sky += [cutout(outline, mat(c, emit=.9, flat=True), (0, -.012 - .003 * i, 0)) for i, (outline, c) in enumerate((([(-.7, 0), (.7, 0), (.7, 1.15), (-.7, 1.15)], '#B9CFA0'), ([(-.5, 0), (.5, 0), (.04, 1.15), (-.04, 1.15)], '#FFF4D8')))]
    node('way_out_daylight', as_trim(*sky), (WAY_OUT, NORTH + .2, 0))


shell(); rail(); hatch_frame('west'); hatch_frame('east'); counter(); front(); controls(); chute_mount(); register(); apple_crate(); cake_stand()
now_serving(); posters(); waiting_corner(); larder(); pans(); bunting(); fridge(); bell_bracket(); way_out(); solid_shell()

fixed = [o for o in bpy.context.scene.objects if o.type == 'MESH' and not o.parent and not o.name.startswith(('col_', 'apple_crate'))]
curtains(); shop_bell(); door(); way_out_shutter()
dark_box('tunnel_west', (WEST - .2, RAIL, 0), (1.6, 1.5, 2.7), 90)
dark_box('tunnel_hen', (WEST - .005, HEN_DOOR[0], .93), (.6, 1.2, .95), 90)
dark_box('tunnel_east', (EAST + .2, RAIL, 0), (2.6, 2.1, 2.7), -90)
node('snackbar_glow', pendant('kitchen_lamp', (2.9, 6.05, HEIGHT), .6, ROSE))

spot('trainer_place', (5.02, 3.3, 0), (0, 0, 42))
spot('cashier_place', (*CASHIER, 0), (0, 0, 131))
spot('sandwich_place', (3.02, 4.57, COUNTER + .004), (0, 0, 170))
spot('jar_place', (3.22, 4.64, COUNTER + .004), (0, 0, 190))

shape = bvh_tree([o for o in fixed if not is_transparent(o.data.materials[0])])
eyes = viewpoints_within((.6, 3.0, .5), (6.1, 6.7, 2.2), (.6, .55, .55), shape) + viewpoints_within((-3, -3, 1), (3.6, 2.2, 2), (1.3, 1.3, .9), shape)
node('snackbar_room', fixed, reach=.6, samples=700, eyes=eyes)
save()
