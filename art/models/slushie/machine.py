"""The slushie machine on its cabinet, facing +Y, with a wall 40 cm behind its origin. The chicken's door is an opening in that wall."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING, DARK = mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.3), mat(INK, gloss=.5)
TEAL, ENAMEL, TOP, GRIP = mat('#2F6B6B', gloss=.4), mat('#8FCFD2', gloss=.7, rim=.2), mat('#EDD8BA', gloss=.6), mat(TOUCH, gloss=.8, rim=.5)
SLUSH, FROTH, STREAK = '#FF6FB0', '#FFC2DE', mat('#FFFFFF', alpha=.6, flat=True)
WALL, COUNTER, AXIS = -.4, .95, -.17                # y, z, and the tank's y
EMPTY, FULL, RADIUS = 1.22, 1.66, .19               # the tank
NORMAL_FILL, HEN, GEARS = .621, -.5, .34
DOOR = .44, .86                                     # the chicken's: width and height
SPOUT = (0, .15, 1.105)


def cabinet():
    left, right = -.82, .52
    middle, width = (left + right) / 2, right - left
    parts = [rbox((width - .06, .52, COUNTER - .12), TEAL, (middle, WALL + .27, COUNTER / 2 + .01), r=.04, step=.12), rbox((width - .12, .46, .1), DARK, (middle, WALL + .25, .05)),
             rbox((width, .58, .06), TOP, (middle, WALL + .29, COUNTER - .03), r=.025, step=.07)]
    for x in (-.52, .22):
        parts += [tube([(x + a, .134, .46 + b) for a, b in rrect(.5, .56, .08, 4)], .009, PIPING, closed=True, soft=0, seg=6), ball(.02, BRASSY, (x, .14, .64), seg=10)]
    tray = [(x, .2 + y) for x, y in rrect(.5, .34, .12, 5)]
    parts += [plate(tray, .05, ENAMEL, (0, 0, COUNTER - .018), (0, 0, 0), b=.018, cell=.05), tube([(x, y, COUNTER + .01) for x, y in tray], .014, PIPING, closed=True, soft=0, seg=8),
              *as_trim(plate([(x, .2 + y) for x, y in rrect(.43, .27, .09, 5)], .004, DARK, (0, 0, COUNTER + .007), (0, 0, 0), b=.001, cell=9),
                       *(tube([(x, .09, COUNTER + .01), (x, .31, COUNTER + .01)], .004, BRASSY, soft=0, seg=4) for x in np.linspace(-.15, .15, 7)))]
    for i, (x, y) in enumerate(((.44, .06), (-.73, .08))):      # stacks of cups
        parts += [lathe([(.04, 0), (.043, .006), (.039, .012), (.028, .09), (0, .09)], mat((FROTH, CREAM)[(i + k) % 2], gloss=.3), (x, y, COUNTER + .022 * k), soft=0, seg=14) for k in range(2 + i)]
    return parts


def body():
    rods = [tube([(.205 * math.cos(a), AXIS + .205 * math.sin(a), z) for z in (EMPTY, FULL)], .007, BRASSY, seg=6) for a in np.radians((-20, 200, 270))]
    return [lathe([(.225, 0), (.23, .025), (.2, .06), (.195, .17), (.215, .23), (.215, .262), (.19, .27), (0, .27)], ENAMEL, (0, AXIS, COUNTER), soft=2, seg=32),
            torus((0, AXIS, EMPTY), .202, .013, BRASSY), torus((0, AXIS, FULL), .198, .015, BRASSY), torus((0, AXIS, COUNTER + .06), .203, .008, PIPING), *rods,
            tube([(0, 0, 1.165), (0, .1, 1.175), (0, .145, 1.16), (0, SPOUT[1], 1.135)], .02, BRASSY), disc(.04, .014, DARK, (0, .03, 1.167), (-90, 0, 0)),
            rbox((.2, .2, .3), ENAMEL, (GEARS, -.12, COUNTER + .15), r=.06, step=.06), tube([(.15, -.15, 1.08), (GEARS, -.15, 1.08)], .035, BRASSY),
            disc(.05, .016, DARK, (GEARS, -.022, 1.15), (-90, 0, 0)), *as_trim(tube([(GEARS, -.01, 1.15), (GEARS, .004, 1.15)], .012, BRASSY, soft=0, seg=6))]


def wall_things():
    """The frame of the chicken's door, and the lit sign over the tank."""
    deep, w, h = .17, *DOOR                         # deeper than the wall's rail, which passes behind it
    frame = [(HEN + x, z + COUNTER - .02) for x, z in arch(w + .1, h + .07)]
    sign = [(x, z + 1.93) for x, z in pill(.56, .18)]
    edge = arch(w + .03, h + .015)
    bulbs = [ball(.012, mat('#FFE3A8', emit=1.05), (x, WALL + .05, z + 1.93), seg=8) for x, z in spread(pill(.63, .25), 22)]
    # Its sill lies over the counter's top.
    return [plate(frame, deep, mat('#CF9C76', gloss=.3), (0, WALL + deep / 2, 0), b=.02, hole=[(HEN + x, z + COUNTER + .005) for x, z in arch(w, h)][::-1]),
            tube([(HEN - x, WALL + deep, COUNTER + z) for x, z in edge[1:] + edge[:1]], .008, BRASSY, soft=0, seg=6), rbox((w + .1, .1, .014), BRASSY, (HEN, WALL + deep, COUNTER + .005), r=.006),
            *as_trim(plate([(x, z + 1.93) for x, z in pill(.69, .31)], .024, TEAL, (0, WALL + .012, 0), b=.008, cell=9), plate(sign, .03, mat('#B9475C', gloss=.5), (0, WALL + .032, 0), b=.01, cell=9), *bulbs,
                     plate([(HEN + x, z + COUNTER + h + .025) for x, z in pill(.27, .08)], .024, PIPING, (0, WALL + deep + .008, 0), b=.008, cell=9)),
            tube([(x, WALL + .048, z) for x, z in sign], .01, BRASSY, closed=True, soft=0, seg=6)]


def splashback():
    """Tiles on the wall behind the machine, with a gap for the door."""
    size, gap, left, rows = .116, .007, .64, 4
    tile, top, door = rrect(size - gap, size - gap, .012, 2), 1.147 + size * rows, DOOR[0] / 2 + .05
    tiles = [cutout(tile, mat('#FFF1D6' if (i + j) % 2 else '#A9D3C8', gloss=.3), (left - size * (i + .5), WALL + .004, 1.147 + size * (j + .5)), (90, 0, 180))
             for i in range(17) for j in range(rows) if abs(left - size * (i + .5) - HEN) > door + size / 2 - .03]
    return tiles + [tube([(a, WALL + .005, top), (b, WALL + .005, top)], .012, TEAL, seg=6, soft=0) for a, b in ((left, HEN + door), (HEN - door, left - 17 * size))]


def cup_column():
    """Paper cups on the wall, beside the door."""
    x, y = -1.02, WALL + .075
    cups = [lathe([(.043, 0), (.046, .006), (.042, .012), (.03, .09), (0, .09)], mat((FROTH, CREAM)[i % 2], gloss=.3), (x, y, 1.34 + .034 * i), soft=0, seg=20) for i in range(11)]
    rails = [tube([(x + .056 * math.cos(a), y + .056 * math.sin(a), z) for z in (1.3, 1.84)], .006, BRASSY, seg=6) for a in np.radians((-10, 90, 190))]
    return [*cups, *rails, torus((x, y, 1.34), .056, .009, BRASSY, n=24), torus((x, y, 1.83), .056, .009, BRASSY, n=24), plate([(x + a, 1.57 + b) for a, b in rrect(.19, .66, .06)], .024, TEAL, (0, WALL + .012, 0), b=.008, cell=.1)]


def door_strips(side, n=3):
    """Half a strip curtain. It is gathered towards its origin, along its own X."""
    w, h = DOOR
    strips, wide = [], w / 2 / n
    for i in range(n):
        rows = []
        for t in np.linspace(0, 1, 8):
            row = []
            for u in np.linspace(.01, .99, 5):
                x = wide * (i + u)
                top = h - w / 2 + math.sqrt(max(0, x * (w - x)))
                row.append((-side * x, .016 * math.sin(math.pi * u) + .012 * (1 - t) * (i % 2), .012 + (top - .012) * t))
            rows.append(row[::side])
        strips.append(loft(rows, mat(('#4F8A7B', '#9DC4B2')[i % 2], gloss=.4), closed=False))
    return strips


def pane(name, parent, cracks=()):
    def on_glass(degrees, z):
        return ((RADIUS + .006) * math.sin(math.radians(degrees)), (RADIUS + .006) * math.cos(math.radians(degrees)), z)
    lines = [tube([on_glass(a, z0), on_glass(a, z1)], r, STREAK, seg=4) for a, z0, z1, r in ((52, .08, .38, .006), (42, .26, .38, .003))]
    lines += [tube([on_glass(*point) for point in crack], .003, STREAK, soft=0, seg=4) for crack in cracks]
    wall = lathe([(RADIUS + .004, 0), (RADIUS + .004, FULL - EMPTY)], mat('#DDF3F5', alpha=.06, glass=True, gloss=.7), soft=0, seg=32)
    return node(name, [wall, *lines], (0, AXIS, EMPTY), parent=parent)


def tank(parent):
    height, dice = FULL - EMPTY, random.Random(3)
    collider('convex', [(x, y, z) for x, y in circle(RADIUS, 12) for z in (0, height)], parent=pane('glass', parent), surface='Glass_Light')
    pane('cracked_glass', parent, [[(-8 + 17 * k * math.cos(a) + dice.uniform(-5, 5) * (k > 0), .24 + .048 * k * math.sin(a) + dice.uniform(-.012, .012) * (k > 0)) for k in range(5)]
                                   for a in np.linspace(0, 2 * math.pi, 9, endpoint=False)])

    level = NORMAL_FILL * height
    swirls = [tube([((RADIUS - .006) * math.cos(a + t * 2.2), (RADIUS - .006) * math.sin(a + t * 2.2), .015 + t * (level - .03)) for t in np.linspace(0, 1, 10)], .008, mat(FROTH, gloss=.5, emit=.2), soft=0, seg=5)
              for a in np.radians(range(0, 360, 72))]
    lumps = [ball(dice.uniform(.012, .02), mat(FROTH, gloss=.6, emit=.2), (r * math.cos(a), r * math.sin(a), level), scale=(1, 1, .6), seg=8) for a in np.linspace(0, 6, 14) for r in [dice.uniform(.1, .165)]]
    node('still_slush', as_trim(lathe([(RADIUS - .003, 0), (RADIUS - .003, level - .006), (RADIUS - .012, level), (0, level)], mat(SLUSH, gloss=.6, emit=.18), soft=0, seg=28), *swirls, *lumps), (0, AXIS, EMPTY), parent=parent)

    liquid = lathe([(0, 0), *((RADIUS - .003, z) for z in np.linspace(0, height, 5)), (0, height)], mat(SLUSH, gloss=.6, emit=.18, keywords=['FILL_CUT'], _WaveHeight=.018), soft=0, seg=28)
    texcoords(liquid, [(v.co.z / height, 1) for v in liquid.data.vertices])
    node('slush', as_trim(liquid), (0, AXIS, EMPTY + .002), parent=parent)

    node('waterfall', as_trim(fall()), (0, AXIS, FULL), parent=parent)
    node('puddle', as_trim(*puddle()), (0, AXIS, COUNTER), parent=parent)
    for name, z in (('empty', EMPTY), ('full', FULL), ('foot', COUNTER + .02), ('sleet_place', EMPTY + .215 * height - .028)):
        spot(name, (0, AXIS, z), parent=parent)


def fall():
    """What is left of a full tank without its glass: a mound that runs down in tongues, and fingers that it throws up. None of them is in the way of the spout."""
    dice = random.Random(8)
    wet = mat(SLUSH, gloss=1, rim=.35, emit=.12, keywords=['FLOW'], _FlowBands=3, _FlowSpeed=2.2, _FlowColor=FROTH)

    def run(degrees, line, thick, drop):
        """Ends in a drop. Each point is (distance from the axis, height)."""
        a = math.radians(degrees)
        points = [(r * math.sin(a), r * math.cos(a), z) for r, z in line]
        return [tube(points, lambda t: thick * (1 - .45 * math.sin(math.pi * t ** 1.6)), wet, seg=12), ball(drop, wet, points[-1], scale=(1, 1, 1.25), seg=14)]

    parts = [lathe([(0, -.36), (.17, -.36), (.205, -.3), (.2, -.2), (RADIUS, -.08), (.17, -.015), (.1, .012), (0, .02)], wet, soft=3, seg=40)]
    for i, degrees in enumerate((-152, -118, -88, -60, -33, 33, 58, 86, 117, 150, 180)):
        low = -.4 - .07 * (i % 2) - dice.uniform(0, .03)
        parts += run(degrees + dice.uniform(-5, 5), [(.16, -.05), (.2, -.16), (.235, -.28), (.262, low)], dice.uniform(.04, .05), dice.uniform(.036, .046))
    for i, degrees in enumerate((-128, -74, -41, -12, 20, 49, 82, 131)):
        far, high = dice.uniform(.3, .38), dice.uniform(-.06, .06)
        parts += run(degrees, [(.15, -.12), (.22, -.07), (.27, high - .02), (far, high)], .03, dice.uniform(.024, .034))
    made = fuse(parts, voxel=.009, rounds=7, keep=.09)
    texcoords(made, [(-1.6 * v.co.z + .07 * math.sin(5 * math.atan2(v.co.x, v.co.y)), .35) for v in made.data.vertices])
    return made


def puddle():
    """What stays on the counter. The tray lies above it, and some runs over the edge."""
    wet, edge = mat(SLUSH, gloss=1, rim=.35, emit=.12), WALL + .58 - AXIS
    line = [((.3 + .035 * math.sin(3 * a + 1) + .03 * math.sin(5 * a)) * math.cos(a) * 1.15, (.3 + .03 * math.sin(4 * a)) * math.sin(a)) for a in np.linspace(0, 2 * math.pi, 48, endpoint=False)]
    parts = [plate(line, .012, wet, (0, 0, .003), (0, 0, 0), b=.005, cell=9)]
    for x, low in ((.31, -.13), (.36, -.07), (-.33, -.1)):
        parts.append(tube([(x * .8, .16, 0), (x, edge - .05, 0), (x, edge + .002, -.012), (x, edge + .006, -.05), (x, edge + .002, low)], lambda t: .014 + .012 * t ** 3, wet, seg=10))
    return parts + [ball(r, wet, (x, y, 0), scale=(1, 1, .25), seg=14) for x, y, r in ((-.47, .2, .03), (-.42, .05, .018), (.47, .1, .034), (.52, .22, .016), (-.56, .12, .014))]


def crank(name, at=(0, 0, 0), parent=None):
    """Turns about Y."""
    made = node(name, [ball(.026, BRASSY, scale=(1, .7, 1), seg=14), tube([(0, .005, 0), (0, .02, .05), (0, .02, .11)], .013, BRASSY),
                       lathe([(.012, 0), (.017, .015), (.03, .05), (.024, .078), (0, .085)], GRIP, (0, .025, .11), (-90, 0, 0), soft=3, seg=16)], at, parent=parent, reach=.03)
    collider('capsule', (.045, .045, .13), (0, .012, .045), parent=made, surface='Metal_Light')
    collider('capsule', (.06, .085, .06), (0, .068, .11), parent=made, surface='Plastic')


def nozzles(parent):
    node('plain_nozzle', [lathe([(.012, 0), (.018, .004), (.028, .03), (.026, .04), (0, .04)], PIPING, soft=2, seg=16)], SPOUT, parent=parent, reach=.02)
    nozzle = node('nozzle', [lathe([(.012, -.058), (.02, -.054), (.04, -.026), (.038, -.004), (.024, .012), (0, .014)], GRIP, soft=3, seg=18)], (*SPOUT[:2], SPOUT[2] + .045), parent=parent, reach=.02)
    collider('sphere', (.095, .095, .095), (0, 0, -.022), parent=nozzle, surface='Plastic')
    spot('spout', SPOUT, parent=parent)


machine = node('machine', cabinet() + body() + wall_things() + splashback() + cup_column(), reach=.15,
               eyes=[e for r in (1, 3.5) for e in viewpoints_around((0, 0, 1.3), r) if e.y > -.2 and .9 < e.z < 2.6])
collider('box', (1.34, .58, COUNTER), (-.15, WALL + .29, COUNTER / 2), parent=machine, surface='Wood')
collider('box', (.5, .34, .06), (0, .2, COUNTER - .018), parent=machine, surface='Metal_Light')
for size, at in (((.52, .04, .09), (0, .375)), ((.03, .3, .07), (-.25, .22)), ((.03, .3, .07), (.25, .22))):       # higher than the tray's rim, to catch Sleet
    collider('box', size, (*at, COUNTER + size[2] / 2), parent=machine, surface='Metal_Light')
round_collider(0, AXIS, .205, COUNTER, EMPTY, 'Metal_Light').parent = machine
collider('box', (.2, .2, .3), (GEARS, -.12, COUNTER + .15), parent=machine, surface='Metal_Light')
for side, name in ((1, 'strips_left'), (-1, 'strips_right')):
    node(name, door_strips(side), (HEN + side * DOOR[0] / 2, WALL + .1, COUNTER), parent=machine, reach=.1)
tank(machine); nozzles(machine); crank('crank', (GEARS, .012, 1.15), machine); crank('broken_crank')
spot('chicken_place', (HEN, -.04, COUNTER), parent=machine)
spot('title', (0, WALL + .05, 1.93), (0, 0, 180), machine, width=.48, height=.11)
spot('hatch_title', (HEN, WALL + .194, 1.835), (0, 0, 180), machine, width=.22, height=.05)
save()
