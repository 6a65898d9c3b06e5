"""Flat puppets for the television's three shows, each on a picture of 4 by 3 metres. Nearer things have a smaller y."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
PEACH, GINGER = '#FFC3A0', '#E8742F'


def flat(outline, colour, y=0):
    return cutout(outline, mat(colour, flat=True), (0, y, 0))


def moved(outline, x, z, scale=1):
    return [(a * scale + x, b * scale + z) for a, b in outline]


def oval(w, h, x=0, z=0, n=24):
    return [(x + w / 2 * a, z + h / 2 * b) for a, b in circle(1, n)]


def stroke(points, width, colour, y=0):
    """A band along a line."""
    line = [Vector(p) for p in smooth_line(points, 4)]
    sides = []
    for i, p in enumerate(line):
        d = (line[min(i + 1, len(line) - 1)] - line[max(i - 1, 0)]).normalized()
        sides.append((p + Vector((-d.y, d.x)) * width / 2, p - Vector((-d.y, d.x)) * width / 2))
    V = [(*q, 0) for pair in sides for q in pair]
    return as_trim(mesh('stroke', V, [(2 * i, 2 * i + 1, 2 * i + 3, 2 * i + 2) for i in range(len(line) - 1)], mat(colour, flat=True), (0, y, 0), (90, 0, 0)))[0]


def face(x, z, y=0, r=.3, skin=PEACH):
    """Otto, as everybody on television draws him."""
    parts = [stroke([(x, z + r * .8), (x + r * .1, z + r * 1.35), (x + r * .5, z + r * 1.5), (x + r * .75, z + r * 1.25)], r * .22, GINGER, y), flat(oval(2 * r, 2.1 * r, x, z), skin, y - .01)]
    parts += [flat(oval(r * .2, r * .34, x + s * r * .36, z + r * .12, 12), INK, y - .02) for s in (-1, 1)]
    parts += [flat(oval(r * .09, r * .09, x + s * r * k, z - r * .16 - r * (k - .5) * .3, 8), '#E08A62', y - .02) for s in (-1, 1) for k in (.5, .66)]
    return parts + [flat(oval(r * .26, r * .2, x, z - r * .12, 12), '#E4574C', y - .025), stroke([(x - r * .3, z - r * .38), (x, z - r * .52), (x + r * .3, z - r * .38)], r * .08, INK, y - .02)]


def hand(colour=PLAYER):
    """A glove that reaches to the right; its fingertips are the origin."""
    return [flat(moved(pill(1.3, .34), -1.05, -.03), '#3B4573'), flat(moved(pill(.16, .42), -.44, -.03), CREAM, -.01), flat(oval(.4, .4, -.24, -.03), colour, -.02),
            *(flat(moved(pill(.26, .1), -.1, z), colour, -.03) for z in (-.13, -.02, .09)), stroke([(-.3, .1), (-.2, .24), (-.08, .25)], .1, colour, -.03)]


def stage(name, parts):
    return node(name, parts, (0, 1, 0))


def iris(parent):
    """A hole in the dark, and a blot that fills it: the picture opens and closes with them. The next stage stands only 20 metres away."""
    ring = [(r * math.cos(a), r * math.sin(a), 0) for r in (2.65, 17) for a in np.linspace(0, 2 * math.pi, 36, endpoint=False)]
    dark = mesh('iris', ring, [(i, (i + 1) % 36, 36 + (i + 1) % 36, 36 + i) for i in range(36)], mat('#14172B', flat=True), rot=(90, 0, 0))
    dark.data.flip_normals()
    node(f'{parent.name}_iris', as_trim(dark), (0, -3, 0), parent=parent)
    node(f'{parent.name}_blot', [flat(circle(2.6, 36), '#14172B')], (0, -3.1, 0), parent=parent)


# ---------------------------------------------------------------- 1: Mind the Bees
HEX = [(math.cos(a), math.sin(a)) for a in np.radians(range(30, 390, 60))]
comb = [flat([(-2.2, -1.7), (2.2, -1.7), (2.2, 1.7), (-2.2, 1.7)], '#F4B83F')]
for row in range(6):
    for column in range(8):
        comb.append(flat(moved(HEX, -2.05 + .6 * column + .3 * (row % 2), -1.35 + .52 * row, .3), '#D98E24', -.01))
        comb.append(flat(moved(HEX, -2.05 + .6 * column + .3 * (row % 2), -1.35 + .52 * row, .255), '#F0A93A', -.02))
hive = stage('bees', comb)
for i, (x, z) in enumerate(((-1.15, -.31), (-.55, -.31), (.05, -.31))):
    node(f'cell_{i + 1}', [flat(moved(HEX, 0, 0, .27), '#7A3E22'), flat(moved(HEX, 0, 0, .23), '#8E4A26', -.01)], (x, -.1, z), parent=hive)
    node(f'honey_{i + 1}', [flat(moved(HEX, 0, 0, .25), '#FFD85A'), flat(oval(.12, .08, -.08, .1, 10), '#FFF3B0', -.01)], (x, -.15, z), parent=hive)
for i, (x, z) in enumerate(((-1.35, .75), (-.1, -1.0), (1.15, -.75))):
    bee = [flat(oval(.34, .2, -.06, .26), '#E9F4FA'), flat(oval(.28, .17, .16, .27), '#DCEBF5', -.005), flat(oval(.62, .44), '#FFCF3F', -.01), *(flat(oval(.075, .4 - .1 * abs(k - .5), -.2 + .15 * k, 0, 14), '#4A2E2A', -.02) for k in (0, 1)),
           flat(oval(.065, .1, .19, .05, 12), INK, -.03), stroke([(.12, -.08), (.18, -.11), (.24, -.08)], .022, INK, -.03), stroke([(.2, .2), (.26, .32), (.34, .34)], .025, '#4A2E2A', 0)]
    bug = node(f'bee_{i + 1}', bee, (x, -.4, z), parent=hive)
    node(f'lid_{i + 1}', [flat(oval(.1, .12, 0, 0, 12), '#F0B92E'), stroke([(-.04, -.01), (0, -.035), (.04, -.01)], .018, INK, -.01)], (.19, -.05, .05), parent=bug)
    node(f'doze_{i + 1}', [stroke(p, .035, '#4A2E2A') for p in ([(-.06, .08), (.06, .08)], [(.06, .08), (-.06, -.08)], [(-.06, -.08), (.06, -.08)])] + [stroke([(x * .6 + .16, z * .6 + .16) for x, z in p], .028, '#4A2E2A') for p in ([(-.06, .08), (.06, .08)], [(.06, .08), (-.06, -.08)], [(-.06, -.08), (.06, -.08)])], (x + .3, -.5, z + .36), parent=hive)
box = [flat(rrect(.5, .26, .05), '#5F8FB5'), flat(rrect(.2, .05, .02), CREAM, -.01)]
node('lunchbox', box, (.38, -.5, -1.2), parent=hive)
node('sandwich', [flat([(-.16, -.08), (.16, -.08), (0, .16)], '#F6E3C4'), stroke([(-.15, -.03), (.15, -.03)], .035, '#7FBF5A', -.01), stroke([(-.16, -.08), (.16, -.08)], .05, '#C98A4F', -.01)], (.38, -.45, -1.0), parent=hive)
keeper = [*face(0, 0, 0, .62), flat(oval(2.1, .36, 0, .5), '#F3E2B4', -.04), flat(moved(rrect(.95, .5, .18), 0, .72), '#F3E2B4', -.045), flat(moved(rrect(.97, .09, .02), 0, .6), '#C9574A', -.05)]
keeper += [stroke([(x, .45), (x * 1.05, -.2), (x * .8, -.75)], .022, '#8A8FA0', -.05) for x in (-.85, -.5, -.17, .17, .5, .85)] + [stroke([(-.85, z), (.85, z)], .016, '#8A8FA0', -.05) for z in (.2, -.15, -.5)]
node('keeper', keeper, (1.15, -.8, .75), parent=hive)
node('smoker', [flat(rrect(.4, .52, .08), '#9DB3BE'), flat([(-.2, .26), (.2, .26), (-.2, .52), (-.32, .46)], '#7F98A6', -.01), flat(oval(.3, .3, .22, -.05), PEACH, -.02), stroke([(-.19, 0), (.19, 0)], .05, '#C9574A', -.01)], (.45, -1, -.1), parent=hive)
for i in range(6):
    node(f'puff_{i + 1}', [flat(oval(.7, .6), '#E4DDF2'), flat(oval(.4, .36, -.26, .1), '#EFEAF8', -.01), flat(oval(.42, .34, .24, .12), '#F6F2FC', -.012)], (.2, -1.1 - .02 * i, .4), parent=hive)
node('thief', hand(), (-2.6, -1.5, -1.0), parent=hive)
iris(hive)

# ---------------------------------------------------------------- 2: Still Waters
pond = stage('fishing', [flat([(-2.2, -1.7), (2.2, -1.7), (2.2, 1.7), (-2.2, 1.7)], '#3E5C8F'), *(flat(moved(arch(.5, h, 10), x, -.9), '#35507F', -.01) for x, h in ((-1.8, 1.9), (-1.35, 1.5), (1.5, 1.8), (1.95, 2.1), (.9, 1.4)))])
node('moon', [flat(oval(1.5, 1.5, n=36), '#FFEFB8'), *(flat(oval(r, r, x, z, 14), '#F0DB98', -.01) for x, z, r in ((.25, .2, .3), (-.3, -.2, .24), (.1, -.38, .16)))], (.3, -.1, .75), parent=pond)
node('water', [flat([(-2.3, -3), (2.3, -3), *((x, .04 * math.cos(x * 8)) for x in np.linspace(2.3, -2.3, 47))], '#3F9A98'), *(stroke([(x, z), (x + .3, z + .03), (x + .6, z)], .03, '#7FD0C4', -.01) for x, z in ((-1.7, -.22), (-.5, -.3), (.8, -.2), (1.3, -.42), (-1.2, -.5), (.1, -.55)))], (0, -.3, -.1), parent=pond)
node('ground', [flat([(-2.3, -1.7), (2.3, -1.7), *((x, -1.28 + .05 * math.sin(x * 3)) for x in np.linspace(2.3, -2.3, 21))], '#6B5A48')], (0, -.5, 0), parent=pond)
node('chair', [stroke([(-.34, 0), (.2, .5)], .05, '#C98A4F'), stroke([(.3, 0), (-.3, .34)], .05, '#C98A4F'), *(stroke([(-.3 + .13 * k, .33 - .1 * k), (-.17 + .13 * k, .25 - .1 * k)], .12, ('#F2604C', CREAM)[k % 2], -.01) for k in range(3)), stroke([(.06, .1), (.24, .54)], .12, '#F2604C', -.01)], (-1.05, -.6, -1.27), parent=pond)
boat = node('boat', [flat([(-.75, .22), (-.55, -.14), (.5, -.14), (.8, .28), (.5, .12), (-.5, .1)], '#B5553F'), stroke([(-.75, .22), (-.5, .1), (.5, .12), (.8, .28)], .05, CREAM, -.01)], (1.15, -.9, -.1), parent=pond)
node('angler', [flat([(-.2, 0), (.2, 0), (.13, .42), (-.13, .42)], '#4B6E8C'), *face(0, .6, -.01, .22), flat(oval(.74, .12, 0, .76), '#E8C069', -.05), flat(moved(rrect(.36, .2, .07), 0, .84), '#E8C069', -.055), stroke([(.15, .3), (.6, .95)], .025, '#7A5A44', -.03), stroke([(.6, .95), (.72, .1)], .01, CREAM, -.03)], (0, .05, .08), parent=boat)
node('worm', [stroke([(-.14, 0), (-.05, .07), (.05, -.05), (.14, .03)], .07, '#F28C9A')], (-2.3, -1.2, 1.2), parent=pond)
node('splash', [stroke([(x * .4, 0), (x, h * .8), (x * 1.25, h)], .05, '#D6F2EE') for x, h in ((-.3, .3), (-.12, .48), (.12, .5), (.32, .32))], (-1.05, -1.1, -.1), parent=pond)
node('crash', [stroke([(x * .6, z * .6), (x, z)], .06, '#FFE27A') for x, z in ((-.9, .2), (-.7, .55), (.7, .55), (.95, .2))], (-1.05, -1.1, -1.15), parent=pond)
iris(pond)

# ---------------------------------------------------------------- 3: Otto in Orbit
rnd = random.Random(5)
orbit = stage('space', [flat([(-2.2, -1.7), (2.2, -1.7), (2.2, 1.7), (-2.2, 1.7)], '#1E2450'), *(flat(oval(r, r, rnd.uniform(-2, 2), rnd.uniform(-.9, 1.5), 6), '#F6EAD2', -.01) for r in [.03, .045, .02] * 12),
                        flat(oval(3.4, 3.4, 0, -2.75, 48), '#4F8FC0', -.02), flat(oval(.9, .5, -.5, -1.3), '#7FBF7A', -.03), flat(oval(.6, .3, .6, -1.25), '#7FBF7A', -.03)])
for name, s in (('left', -1), ('right', 1)):
    ball_ = [flat([(-.2, -.62), (.2, -.62), (.1, -.3), (-.1, -.3)], '#8FA9B8'), flat(oval(.66, .66), '#5A4FA8', -.01), flat(oval(.16, .16), '#F6C6FF', -.02)]
    ball_ += [stroke([(0, 0), (.12 * math.cos(a + .5), .12 * math.sin(a + .5)), (.28 * math.cos(a), .28 * math.sin(a))], .022, '#C78BFF', -.02) for a in np.radians((20, 95, 160, 230, 300))]
    node(f'globe_{name}', ball_, (s * 1.5, -.2, -.35), parent=orbit)
    node(f'glow_{name}', [flat(oval(.9, .9), '#FF8FE8', 0)], (s * 1.5, -.15, -.35), parent=orbit)
    node(f'wire_{name}', [stroke([(0, 0), (-s * .3, .42), (-s * .75, .5), (-s * 1.1, .3)], .07, '#4A4F80')], (s * 1.5, -.1, 0), parent=orbit)
    node(f'bolt_{name}', [stroke([(0, 0), (-s * .3, .42), (-s * .75, .5), (-s * 1.1, .3)], .07, '#FFD9FA')], (s * 1.5, -.12, 0), parent=orbit)
node('plinth', [flat([(-.42, -.62), (.42, -.62), (.32, -.2), (-.32, -.2)], '#8FA9B8'), stroke([(-.36, -.2), (.36, -.2)], .07, CREAM, -.01)], (0, -.2, -.05), parent=orbit)
node('cube', [flat([(-.2, -.1), (0, -.2), (0, .04), (-.2, .14)], '#F2604C'), flat([(0, -.2), (.2, -.1), (.2, .14), (0, .04)], '#FFC247', -.001), flat([(-.2, .14), (0, .04), (.2, .14), (0, .24)], '#5FC8F0', -.002)], (0, -.9, .0), parent=orbit)
node('rays', [flat([(.3 * math.cos(a - .1), .3 * math.sin(a - .1)), (.95 * math.cos(a - .07), .95 * math.sin(a - .07)), (.95 * math.cos(a + .07), .95 * math.sin(a + .07)), (.3 * math.cos(a + .1), .3 * math.sin(a + .1))][::1], '#FFE27A') for a in np.linspace(0, 2 * math.pi, 10, endpoint=False)], (0, -.5, .9), parent=orbit)
node('cage', [*(stroke([(x, -.22), (x, .3), (x * .6, .5)], .045, BRASS) for x in (-.34, -.17, 0, .17, .34)), stroke([(-.38, -.2), (.38, -.2)], .06, BRASS, -.01), stroke([(0, .48), (0, 2.4)], .03, BRASS)], (0, -1.0, .02), parent=orbit)
hero = [flat(moved(rrect(.56, .62, .22), 0, -.5), '#F1EDE2'), *face(0, 0, -.01, .26), flat(moved(rrect(.3, .16, .04), 0, -.5), '#F2604C', -.03), stroke([(-.27, -.4), (-.5, -.2), (-.56, .05)], .13, '#F1EDE2', .01), stroke([(.27, -.4), (.5, -.2), (.56, .05)], .13, '#F1EDE2', .01),
        flat(oval(.17, .17, -.57, .1, 14), '#8FA9B8', 0), flat(oval(.17, .17, .57, .1, 14), '#8FA9B8', 0)]
hero += [stroke([(.4 * math.cos(a), .03 + .4 * math.sin(a)) for a in np.linspace(0, 2 * math.pi, 15)], .04, '#BFE4F5', -.06), stroke([(-.24, .2), (-.12, .3), (0, .33)], .05, '#FFFFFF', -.06)]
node('hero', hero, (2.7, -1.2, 1.3), parent=orbit)
node('friend', hand(), (-2.7, -1.4, -.35), parent=orbit)
iris(orbit)
save()
