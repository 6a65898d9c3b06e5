"""The merchant's stall, and the comb at which balls are thrown. Stands at the hall's origin; the player looks along +X."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
PLUM, WAX, HONEY, DARK, WOOD, SKY = mat('#7A3E78', gloss=.25), mat('#F0B544', gloss=.25), mat('#F39A1E', gloss=.95, rim=.5), mat('#8A4E2A', gloss=.2), mat('#7A4048', gloss=.35), mat('#4E8B9B', gloss=.3)
RUNNY = mat('#FFC548', gloss=1, rim=.7)             # tinted() where it is thick
GOLD, PIPING, PAPER, DEEP = mat(BRASS, gloss=.95, metal=1), mat(CREAM, gloss=.35), mat('#F8EFD9', gloss=.1), mat('#5A3426', gloss=.2)
TOP, FACING = .95, -90                              # the counter's height; turns what faces -Y towards the player


def flat(hexa):
    return mat(hexa, flat=True)


def facing(parts, at):
    return group(parts, at, (0, 0, FACING))


# ---- the counter: a slice of comb, with honey over its edge
x0, x1, y0, y1 = 3.05, 3.47, 6.32, 8.62
counter = [rbox((x1 - x0, y1 - y0, .09), WOOD, ((x0 + x1) / 2, (y0 + y1) / 2, TOP - .045), r=.04, seg=3, step=.11)]
for i in range(5):
    for j, z in enumerate((.2, .54)):
        y = 6.54 + .4 * i + .2 * (j % 2)
        if y < 8.3:
            hexagon = [(a, b) for b, a in circle(.225, 6)]
            counter += facing([plate(hexagon, .3, WAX, b=.03, hole=[(a * .74, b * .74) for a, b in hexagon][::-1], cell=.2), plate([(a * .8, b * .8) for a, b in hexagon], .03, HONEY if (i + j) % 3 else DARK, (0, -.06, 0), b=.008, cell=.2)], (3.3, y, z + .03))
counter += [rbox((.34, 2.24, .08), DARK, (3.3, 7.47, .04), r=.03, step=.3)]


def tinted(o, thickness):
    """Honey lets light through where it is thin, and is dark where it is thick: 0 to 1 for each vertex."""
    o.data.color_attributes.new('Col', 'FLOAT_COLOR', 'POINT').data.foreach_set('color', [c for t in thickness for c in (1 - .12 * t, 1 - .5 * t, 1 - .8 * t, 1)])
    return o


def spill(y0, y1, drips, n=41, m=17):
    """Honey that has run over the counter's edge and hangs from it in drips (middle, half width, length)."""
    V, thick = [], []
    for y in np.linspace(y0, y1, n):
        side = 1 - ((2 * y - y0 - y1) / (y1 - y0)) ** 2
        fall, bulk = .035 * side ** .5, 0
        for at, half, length in drips:
            near = math.exp(-((y - at) / half) ** 4)
            fall, bulk = max(fall, .035 * side ** .5 + length * near), max(bulk, near)
        back = x0 + .03 + .1 * side ** .5           # on the counter's top
        for t in np.linspace(0, 1, m):
            s = t * (back - x0 + fall)              # along the way: over the top, round the edge and down
            down = max(0, s - (back - x0))
            drop = bulk * math.exp(-((fall - .022 - down) / .022) ** 2) if fall > .06 else 0
            h = min(side, 1) ** .5 * min(1, 6 * t, 7 * (1 - t)) ** .5 * (.006 + .008 * bulk * min(1, t * 2) + .012 * drop) - .003
            turn = min(1, max(0, (s - (back - x0) + .03) / .05)) * math.pi / 2
            V.append((max(back - s, x0) - h * math.sin(turn), y, TOP - down + h * math.cos(turn) - .012 * (turn > .8) * (down < .01)))
            thick.append(min(1, max(0, h) / .018))
    F = [(i * m + k, i * m + k + 1, i * m + m + k + 1, i * m + m + k) for i in range(n - 1) for k in range(m - 1)]
    return tinted(mesh('spill', V, [f[::-1] for f in F], RUNNY), thick)


counter += as_trim(spill(7.12, 7.5, ((7.2, .02, .1), (7.3, .028, .2), (7.41, .018, .06))))

BOWL, SAUCER, BUTTON = (3.24, 7.3), (3.26, 6.65), (3.27, 8.)
TAP = (3.24, 7.245)                                 # its mouth: beside what comes from the merchant's
counter += [lathe([(0, 0), (.07, 0), (.08, .012), (.15, .06), (.185, .1), (.18, .108), (.145, .072), (.06, .026), (0, .022)], SKY, (*BOWL, TOP), soft=2, seg=48),
            lathe([(0, 0), (.05, 0), (.055, .008), (.1, .022), (.098, .028), (.05, .014), (0, .012)], PIPING, (*SAUCER, TOP), soft=2, seg=24),
            *group([plate(rrect(.2, .07, .016), .012, PAPER, b=.003, cell=.1)], (SAUCER[0] - .125, SAUCER[1], TOP + .036), (-24, 0, FACING)),
            lathe([(.19, 0), (.2, .01), (.19, .05), (.165, .058), (.135, .05), (0, .046)], PLUM, (*BUTTON, TOP), soft=0, seg=28), torus((*BUTTON, TOP + .053), .15, .008, GOLD, n=28),
            *(ball(.013, mat('#FFF0B8', emit=.9, flat=True), (BUTTON[0] + .178 * math.cos(a), BUTTON[1] + .178 * math.sin(a), TOP + .05), seg=8) for a in np.arange(8) * math.pi / 4 + .4)]

# ---- behind the merchant: a board with the menu, and an awning
BOARD = 4.72                                        # close to the wall, so that the merchant has room behind the counter
back = [rbox((.08, 2.1, 2.3), mat('#7FA396', gloss=.15), (BOARD, 6.6, 1.25), r=.035, step=.25), *(rbox((.14, .12, 2.62), DARK, (BOARD, y, 1.31), r=.04, step=.3) for y in (5.57, 7.66))]
shelf = [rbox((.2, .94, .04), DARK, (BOARD - .1, 7.13, 1.95), r=.015, step=.2)]
for y, colour in ((7.02, '#F39A1E'), (7.2, '#D9506A'), (7.38, '#F6B73C')):
    shelf += [lathe([(0, 0), (.05, 0), (.056, .01), (.056, .09), (.04, .105), (0, .105)], mat(colour, gloss=.9, rim=.4), (BOARD - .1, y, 1.97), soft=0, seg=18), cylinder(.045, .02, PIPING, (BOARD - .1, y, 2.074), b=.006, seg=14)]
STRIPES = ('#C9405E', CREAM)
roof = [*facing(awning(2.15, 1.2, .3, 9, STRIPES, .14, lined=True), (4.52, 6.62, 2.5)), *facing(awning(2.5, .8, .3, 11, STRIPES, .14, lined=True), (4.62, 9.7, 3.05))]       # the second is what the entrance sees of it
# A tap over the bowl, low enough to leave the merchant's face free.
tap = [tube([(3.36, 7.03, TOP), (3.36, 7.03, 1.2), (3.35, 7.05, 1.3), (3.31, 7.12, 1.345), (3.25, 7.228, 1.325), (*TAP, 1.26)], .017, GOLD, seg=14, soft=5), torus((3.36, 7.03, TOP + .01), .026, .012, GOLD, n=16), torus((*TAP, 1.262), .016, .007, GOLD, n=20)]


def seed(x, z, s=1.0):
    return [ball(1, mat('#4A3A3A', gloss=.5), (x, -.016, z), (0, 24, 0), (.03 * s, .012, .052 * s), 12), *as_trim(ball(1, PIPING, (x - .006, -.028, z + .004), (0, 24, 0), (.006 * s, .004, .036 * s), 8))]


def stinger(x, z):
    return group([lathe([(0, -.06), (.024, -.045), (.018, 0), (.009, .05), (0, .085)], mat('#5A2A24', gloss=.9), soft=2, seg=12)], (x, -.024, z), (0, -38, 0))


def sunflower(x, z):
    petals = [ball(1, mat('#FFD34F', gloss=.3), (x + .05 * math.cos(a), -.014, z + .05 * math.sin(a)), (0, -math.degrees(a), 0), (.03, .008, .016), 8) for a in np.linspace(0, 2 * math.pi, 11, endpoint=False)]
    return petals + [ball(1, mat('#6B3A2E', gloss=.2), (x, -.018, z), scale=(.036, .014, .036), seg=14)]


def glove(x, z, s):
    sign = group(hand_sign(mat(PLAYER, gloss=.3), .5), (x, -.02, z), scale=(.42))
    for o in sign:
        o.matrix_world = Matrix.Translation((x, 0, 0)) @ Matrix.Diagonal((s, 1, 1, 1)) @ Matrix.Translation((-x, 0, 0)) @ o.matrix_world
        if s < 0:
            o.data.flip_normals()
    return [decimate(join(sign), .3), *(ball(1, HONEY, (x + dx, -.03, z - dz), scale=(.009, .008, .02), seg=8) for dx, dz in ((-.018, .05), (.012, .062)))]


def chip(x, z):
    return [plate(smooth_line([(-.05, -.035), (.05, -.04), (.06, -.01), (.005, .05), (-.055, -.005)], 3, closed=True), .014, mat('#E8B04A', gloss=.3), (x, -.016, z), b=.005, cell=.05), *as_trim(*(cutout(circle(.005, 6), mat('#B9742C'), (x + a, -.0235, z + b)) for a, b in ((-.02, -.01), (.015, .005), (.03, -.022))))]


def puff(x, z):
    return [ball(1, mat('#C9B6DC', gloss=.1), (x + a, -.014, z + b), scale=(r, .01, r), seg=12) for a, b, r in ((-.03, -.01, .026), (.0, .008, .034), (.034, -.008, .026))]


def curl(x, z, s=1.0):
    """All that anybody sees of a hidden creature."""
    line = [(x + s * .05 * (1 - t * .75) * math.cos(4.2 * math.pi * t / 1.5 + 2.6), -.018, z + s * .05 * (1 - t * .75) * math.sin(4.2 * math.pi * t / 1.5 + 2.6)) for t in np.linspace(0, 1, 14)]
    return [tube([(x - s * .03, -.018, z - s * .085), *line], lambda t: s * (.013 - .004 * t), mat('#F2A65A', gloss=.4), seg=7, soft=1), ball(.019 * s, mat('#FFF07A', emit=1, flat=True), (line[-1][0], -.03, line[-1][2]), seg=12)]


def equals(x, z):
    return as_trim(*(rbox((.06, .008, .014), DEEP, (x, -.012, z + d), r=.004) for d in (-.013, .013)))


ROWS = (.3, .02, -.26)
menu = [plate(rrect(.92, 1.06, .07), .03, DARK, (0, 0, .04), b=.012, cell=.12), plate(rrect(.84, .98, .05), .012, PAPER, (0, -.018, .04), b=.004, cell=.12)]
rows = [*seed(-.27, ROWS[0]), *equals(-.1, ROWS[0]), *stinger(.16, ROWS[0]), *sunflower(-.27, ROWS[1]), *equals(-.1, ROWS[1]), *glove(.08, ROWS[1], 1), *glove(.26, ROWS[1], -1),
        *chip(-.32, ROWS[2]), *puff(-.2, ROWS[2]), *equals(-.08, ROWS[2]), *curl(.17, ROWS[2])]
menu += [*group(as_trim(*rows), (0, -.01, .03)), *as_trim(*(rbox((.7, .004, .006), mat('#D9C49A'), (0, -.0245, z), r=.002) for z in (.16, -.12)))]
MENU, ENLARGED = (BOARD - .06, 6.11, 1.6), 1.12
group(menu, MENU, (0, 0, FACING), ENLARGED)

# ---- the game: its notice, its poster, and its comb
pictures = [tube([(-.1, -.014, .004), (-.075, -.014, -.002), (-.055, -.014, .014)], lambda t: .015 - .011 * t, mat('#E0352F', gloss=.7), seg=8, soft=2), ball(1, mat('#D98E7E', gloss=.3), (.0, -.01, 0), scale=(.028, .006, .022), seg=12), ball(1, mat('#5A2A34'), (.0, -.015, 0), scale=(.017, .004, .011), seg=10),
            ball(1, mat('#FF8A3C', flat=True), (.078, -.01, -.006), scale=(.018, .006, .026), seg=10), ball(1, mat('#FFD34F', flat=True), (.078, -.015, -.012), scale=(.009, .004, .014), seg=8)]
FORBIDDEN = mat('#D9303C', gloss=.4)
board = [plate(rrect(.29, .16, .03), .01, FORBIDDEN, b=.004, cell=.1), plate(rrect(.25, .12, .016), .012, PAPER, (0, -.003, 0), b=.003, cell=.1), *as_trim(*pictures, tube([(-.118, -.021, .053), (.118, -.021, -.053)], .006, FORBIDDEN, seg=6))]
sign = [*post((0, 0, 0), .16, .045, '#6B3A2E'), *group(board, (0, 0, .25), (-10, 0, 0), 1.4)]
group(sign, (3.17, BUTTON[1] + .44, TOP), (0, 0, -40))        # beside the candle, turned to a player at the stall
COMB = (4.42, 9.7, 1.95)
# First prize: a small creature with a curl. Without its body, the curl would pass for a letter.
prize = [ball(1, mat('#FFCF5A', gloss=.4), (0, -.016, 0), scale=(.115, .02, .085), seg=20), *curl(.015, .155, 1.05),
         *(tube([(x, -.03, -h), (x * 1.15, -.037, 0), (x, -.03, h)], .009, mat('#8A4B2A'), seg=6) for x, h in ((-.078, .05), (.078, .05))),
         *(ball(.011, mat(INK, flat=True), (s * .03, -.036, .018), seg=10) for s in (-1, 1)), tube([(-.022, -.037, -.014), (0, -.038, -.024), (.022, -.037, -.014)], .004, mat(INK, flat=True), seg=6)]
poster = facing([plate(rrect(.5, .66, .04), .02, mat('#7A3E78', gloss=.2), b=.006, cell=.1), plate([(a * .2, b * .2 + .06) for a, b in circle(1, 48)], .008, mat('#BFE3D0', gloss=.2), (0, -.012, 0), b=.002, cell=.1), *as_trim(*group(prize, (0, -.004, .02))),
                 *as_trim(plate(circle(.065, 32), .008, GOLD, (0, -.012, -.225), b=.002, cell=.1)), text('1', .1, mat(INK, flat=True), (0, -.02, -.225))], (4.56, 8.12, 1.86))

R = .265                                            # a cell's radius; they stand on a corner
frame, places = [], []
for row in range(3):
    for i in range(4):
        y, z = (i - 1.5) * R * math.sqrt(3) + (row % 2 - .5) * R * math.sqrt(3) / 2, (1 - row) * R * 1.5
        places.append((y, z))
        rim = [(a, b) for b, a in circle(R * .985, 6)]
        frame += facing([plate(rim, .16, WAX, b=.022, hole=[(a * .82, b * .82) for a, b in rim][::-1], cell=.25), plate([(a * .86, b * .86) for a, b in rim], .02, DEEP, (0, .06, 0), b=.004, cell=.2)], (COMB[0], COMB[1] + y, COMB[2] + z))
frame += facing([plate(rrect(2.36, 1.66, .22, 7), .06, mat('#7A3E78', gloss=.25), (0, .11, 0), b=.022, cell=.2), tube([(x, .07, z) for x, z in rrect(2.3, 1.6, .2, 7)], .02, GOLD, closed=True, soft=0, seg=6),
                 *(ball(.045, mat('#FFF0B8', emit=.9, flat=True), (x, .05, z), seg=10) for x, z in ((-1.02, .68), (1.02, .68), (-1.02, -.68), (1.02, -.68)))], COMB)

eyes = viewpoints_at([(2.6, 7.3), (0, 2.8), (-1.6, 6.5), (0, 7.5)])
stall = node('stall', [*counter, *back, *shelf, *roof, *tap, *menu, *sign, *poster, *frame], reach=.3, samples=128, eyes=eyes)
collider('box', (x1 - x0, y1 - y0, TOP), ((x0 + x1) / 2, (y0 + y1) / 2, TOP / 2), parent=stall, surface='Wood')
collider('box', (.12, 2.05, 2.5), (BOARD, 6.7, 1.25), parent=stall, surface='Wood')
collider('box', (.14, 2.36, 1.66), (COMB[0] + .07, COMB[1], COMB[2]), parent=stall, surface='Goop')
for a in np.arange(8) * math.pi / 4:
    collider('box', (.1, .02, .08), (BOWL[0] + .165 * math.sin(a), BOWL[1] + .165 * math.cos(a), TOP + .06), (0, 0, -math.degrees(a)), stall, 'Glass_Light')

# ---- what changes
node('cross_out', [*as_trim(*(tube([(s * .36, 0, -.085), (-s * .36, 0, .085)], .011, mat('#D9303C', gloss=.4), seg=6) for s in (-1, 1)))], (MENU[0] - .066, MENU[1], MENU[2] + ENLARGED * (ROWS[0] + .02)), (0, 0, FACING))
strip = node('nights_only', [*group([plate(rrect(.92, .2, .02), .01, mat('#3F4F7A', gloss=.3), b=.003, cell=.1)], (0, 0, 0), (0, 4, 0))], (MENU[0] - .074, MENU[1], MENU[2] + ENLARGED * ROWS[2]), (0, 0, FACING))
spot('nights_text', (0, -.0065, 0), (0, 4, 0), strip, width=.8, height=.13)
for name, x, z in (('give', -.24, .475), ('get', .17, .475), ('seed', -.27, ROWS[0] - .085), ('stinger', .17, ROWS[0] - .085), ('flower', -.27, ROWS[1] - .085), ('honey', .17, ROWS[1] - .085), ('chip', -.23, ROWS[2] - .1), ('shelf', .17, ROWS[2] - .1)):
    spot(f'menu_{name}', (MENU[0] - .032, MENU[1] - ENLARGED * x, MENU[2] + ENLARGED * z), (0, 0, FACING), width=.4, height=.08)
spot('munchie_place', (BOARD - .12, 6.82, 1.97), (0, 0, 90))     # at the end of the shelf, facing the player
cap = node('game_button', [lathe([(0, 0), (.128, 0), (.132, .01), (.128, .034), (.1, .05), (.05, .056), (0, .057)], mat('#FFFFFF', gloss=.5), soft=0, seg=28)], (*BUTTON, TOP + .046), reach=.02)
collider('convex', [(a, b, z) for r, z in ((.13, 0), (.1, .052)) for a, b in circle(r, 10)], parent=cap, surface='Plastic')

BLOB = smooth_line([(.1 * r * math.cos(a), .1 * r * math.sin(a)) for a, r in zip(np.arange(9) * math.tau / 9, (1, .86, 1.06, .9, 1.1, .85, 1, .92, 1.08))], 3, closed=True)
candle = node('candle', [lathe([(0, 0), (.068, 0), (.076, .01), (.074, .2), (.068, .262), (.052, .27), (.038, .255), (0, .25)], mat('#F8D77A', gloss=.5, rim=.4), soft=0, seg=22), tube([(0, 0, .24), (.004, 0, .29)], .006, DEEP, seg=6),
                         plate(BLOB, .012, mat('#FBE6A6', gloss=.6, rim=.4), (0, 0, .002), (0, 0, 0), b=.005, cell=.05),
                         *(tube([(.068 * math.cos(a), .068 * math.sin(a), .258), (.079 * math.cos(a), .079 * math.sin(a), .255 - l)], .013, mat('#FBE6A6', gloss=.6, rim=.4), seg=7) for a, l in ((.4, .07), (2.2, .12), (3.4, .24), (4.4, .15), (5.4, .05)))], (*BUTTON, TOP + .1), reach=.05)
collider('box', (.25, .25, .3), (0, 0, .15), parent=candle, surface='Goop')
spot('candle_flame', (.004, 0, .28), parent=candle)

honey = node('game_honey', [plate([(a * .84, b * .84) for b, a in circle(R, 6)], .05, mat('#F7A81E', gloss=.95, rim=.5, keywords=['DISSOLVE'], _HoleSpacing=.09, _EdgeColor=(1.1, .7, .2, 1)), b=.02, cell=.12)], (0, 0, -5))
ring = [(a, b) for b, a in circle(R * .72, 6)]
node('game_target', [plate(ring, .012, mat('#FFFFFF', flat=True, alpha=.98), b=.002, hole=[(a * .74, b * .74) for a, b in ring][::-1]), plate([(a * .34, b * .34) for a, b in ring], .012, mat('#FFFFFF', flat=True, alpha=.98), b=.002)], (0, 0, -5))
for i, (y, z) in enumerate(places):
    spot(f'cell_{i}', (COMB[0] - .03, COMB[1] + y, COMB[2] + z), (0, 0, FACING))

spot('merchant_place', (4.36, BOWL[1], .62), (0, 0, 90))          # leans over the counter from half a metre nearer
spot('bowl_place', (*BOWL, TOP + .06))
POOL = [(.147, -.002), (.143, .003), (.125, .005), (.09, .006), (.05, .008), (.001, .01)]      # mounds a little where the stream lands
pool = mesh('pool', [(r * b, r * a, z) for r, z in POOL for a, b in circle(1, 36)], [(k * 36 + i, k * 36 + (i + 1) % 36, k * 36 + 36 + (i + 1) % 36, k * 36 + 36 + i) for k in range(5) for i in range(36)], RUNNY)
node('bowl_honey', as_trim(tinted(pool, [t for t in (0, .1, .45, .6, .5, .4) for _ in range(36)])), (*BOWL, TOP + .062))
spot('drip_place', (*TAP, 1.255))
spot('saucer_place', (*SAUCER, TOP + .02), (0, 0, FACING))
turn = Matrix.Rotation(math.radians(FACING), 3, 'Z') @ Matrix.Rotation(math.radians(-24), 3, 'X')
spot('saucer_text', Vector((SAUCER[0] - .125, SAUCER[1], TOP + .036)) + turn @ Vector((0, -.0075, 0)), (-24, 0, FACING), width=.17, height=.05)
spot('source_place', (4.6, 5.25, 1.4), (0, 0, FACING))
save()
