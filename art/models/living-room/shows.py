"""Flat puppets for the television's shows, each on a picture of 4 by 3 metres. Nearer things have a smaller y.

The picture is a hand's breadth wide in the player's view, so puppets are large, few at a time, and stay clear of its round corners."""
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
comb = [flat([(-2.2, -1.7), (2.2, -1.7), (2.2, 1.7), (-2.2, 1.7)], '#F6C35C')]
for row in range(5):
    for column in range(6):
        comb.append(flat(moved(HEX, -2.2 + .9 * column + .45 * (row % 2), -1.5 + .78 * row, .45), '#EFB146', -.01))
        comb.append(flat(moved(HEX, -2.2 + .9 * column + .45 * (row % 2), -1.5 + .78 * row, .4), '#F6C35C', -.02))
hive = stage('bees', comb)
for i, x in enumerate((-1.3, -.4, .5)):
    node(f'cell_{i + 1}', [flat(moved(HEX, 0, 0, .5), '#8A5226'), flat(moved(HEX, 0, 0, .42), '#4A2A20', -.01)], (x, -.1, .84), parent=hive)
    node(f'honey_{i + 1}', [flat(moved(HEX, 0, 0, .43), '#FFA81F'), flat(moved(HEX, 0, .02, .34), '#FFC83D', -.005), stroke([(-.2, .06), (-.12, .18), (.02, .23)], .07, '#FFF6CF', -.01)], (x, -.15, .84), parent=hive)


def z(size, x, y):
    return [stroke([(x + a * size, y + b * size) for a, b in p], size * .5, INK) for p in ([(-1, 1), (1, 1)], [(1, 1), (-1, -1)], [(-1, -1), (1, -1)])]


for i, (x, y, size, hat) in enumerate(((0, -.62, 1.9, True), (1.25, -.78, 1.25, False))):
    bee = [flat(oval(.34, .24, -.1, .27), '#EAF5FB'), flat(oval(.3, .2, .1, .28), '#D5E6F2', -.005), flat(oval(.66, .47), INK, -.008), flat(oval(.62, .43), '#FFCF3F', -.01), *(flat(oval(.085, .38 - .1 * abs(k - .5), -.2 + .17 * k, 0, 14), '#4A2E2A', -.02) for k in (0, 1)),
           flat(oval(.075, .12, .2, .03, 12), INK, -.03), stroke([(.12, -.09), (.19, -.125), (.26, -.08)], .026, INK, -.03)]
    if hat:
        bee += [flat([(.02, .13), (.33, .1), (.3, .2), (.2, .27), (.09, .25)], '#F6F2E8', -.035), stroke([(.0, .13), (.38, .09)], .035, '#3F8F86', -.04)]
    else:
        bee.append(stroke([(.2, .2), (.26, .32), (.34, .34)], .03, '#4A2E2A'))
    bug = node(f'bee_{i + 1}', group(bee, scale=size), (x, -.4 - .1 * i, y), parent=hive)
    node(f'lid_{i + 1}', group([flat(oval(.12, .15, 0, 0, 12), '#F0B92E'), stroke([(-.055, -.01), (0, -.04), (.055, -.01)], .028, INK, -.01)], scale=size), (.2 * size, -.07, .03 * size), parent=bug)
    node(f'doze_{i + 1}', z(.085, 0, 0) + z(.12, .26, .24), (x + .34 * size - .1 * i, -.6, y + .26 * size), parent=hive)
node('lunchbox', [flat(rrect(.86, .46, .07), '#C9352E'), flat(rrect(.44, .17, .05), CREAM, -.01)], (-1.1, -.7, -.8), parent=hive)
node('lunch_lid', [flat([(0, 0), (.86, 0), (.82, .17), (.72, .24), (.14, .24), (.04, .17)], '#E14B40'), stroke([(.3, .24), (.33, .34), (.53, .34), (.56, .24)], .05, '#8E231F'), stroke([(.02, .01), (.84, .01)], .03, '#8E231F', -.01)], (-1.53, -.72, -.57), parent=hive)
node('sandwich', [flat([(-.33, -.16), (.33, -.16), (0, .3)], '#FFF1D2'), stroke([(-.33, -.06), (.33, -.06)], .08, '#6FB54A', -.01), stroke([(-.35, -.16), (.35, -.16)], .1, '#C98A4F', -.01)], (-1.1, -1.6, -.78), parent=hive)
keeper = [*face(0, 0, 0, .66), flat(oval(2.3, .4, 0, .54), '#F7EBC6', -.04), flat(moved(rrect(1.05, .54, .18), 0, .78), '#F7EBC6', -.045), flat(moved(rrect(1.07, .12, .02), 0, .64), '#C9574A', -.05)]
keeper += [stroke([(x, .45), (x * 1.05, -.2), (x * .8, -.8)], .03, '#7C8296', -.05) for x in (-.9, -.45, 0, .45, .9)] + [stroke([(-.9, y), (.9, y)], .022, '#7C8296', -.05) for y in (.2, -.3)]
node('keeper', group(keeper, scale=.92), (.85, -.8, .3), parent=hive)
node('smoker', group([flat(rrect(.4, .52, .08), '#8FB0C0'), flat([(-.2, .26), (.2, .26), (-.2, .56), (-.36, .48)], '#6B8A9A', -.01), flat(oval(.32, .32, .22, -.05), PEACH, -.02), stroke([(-.19, .05), (.19, .05)], .06, '#C9574A', -.01)], scale=1.5), (-.2, -1, -.1), parent=hive)
for i in range(6):
    node(f'puff_{i + 1}', [flat(oval(.7, .6), '#CFC4E6'), flat(oval(.4, .36, -.26, .1), '#DED5F0', -.01), flat(oval(.42, .34, .24, .12), '#EEE8FA', -.012)], (-.62, -1.1 - .02 * i, .66), parent=hive)
node('thief', group(hand(), scale=1.7), (-3.1, -1.5, -.8), parent=hive)
iris(hive)

# ---------------------------------------------------------------- 2: Still Waters
pond = stage('fishing', [flat([(-2.2, -1.7), (2.2, -1.7), (2.2, 1.7), (-2.2, 1.7)], '#3A568C'), *(flat(moved(arch(.5, h, 10), x, -.9), '#324C7C', -.01) for x, h in ((-1.8, 1.9), (-1.35, 1.5), (1.5, 1.8), (1.95, 2.1), (.9, 1.4)))])
node('moon', [flat(oval(1.7, 1.7, n=36), '#FFEFB8'), *(flat(oval(r, r, x, z, 14), '#F0DB98', -.01) for x, z, r in ((.25, .25, .34), (-.35, -.2, .26), (.15, -.45, .2)))], (-.15, -.1, .55), parent=pond)
node('water', [flat([(-2.3, -3), (2.3, -3), *((x, .05 * math.cos(x * 6)) for x in np.linspace(2.3, -2.3, 47))], '#2FA39C'), *(stroke([(x, z), (x + .35, z + .04), (x + .7, z)], .045, '#8FE0D2', -.01) for x, z in ((-1.8, -.25), (.2, -.3), (1.0, -.62), (-.4, -.68)))], (0, -.3, -.1), parent=pond)
node('ground', [flat([(-2.3, -1.7), (2.3, -1.7), *((x, -1.0 + .04 * math.sin(x * 3)) for x in np.linspace(2.3, -2.3, 21))], '#7A6248')], (0, -.5, 0), parent=pond)
# Seen from the side: a slung cloth between crossed legs. The boat leaves only the cloth's ends.
node('chair', [stroke([(-.5, 0), (.42, .62)], .07, '#8A5A34'), stroke([(.42, 0), (-.46, .42)], .07, '#8A5A34'), *(stroke([(-.46 + .18 * k, .42 - .09 * k + .035 * k * k), (-.28 + .18 * k, .33 - .055 * k + .035 * k * k)], .15, ('#F2503C', CREAM)[k % 2], -.01) for k in range(5))], (-.75, -.6, -1.0), parent=pond)
node('flat_chair', [*(flat(moved(rrect(.26, .13, .02), -1.17 + .26 * k, .05), ('#F2503C', CREAM)[k % 2], -.01 * (k % 2)) for k in range(10)), stroke([(-1.1, .08), (-1.32, .42)], .07, '#8A5A34', .01), stroke([(1.1, .08), (1.34, .38)], .07, '#8A5A34', .01)], (-.75, -.6, -1.0), parent=pond)
boat = node('boat', group([flat([(-.75, .24), (-.55, -.16), (.5, -.16), (.8, .3), (.5, .14), (-.5, .12)], '#C94F38'), stroke([(-.75, .24), (-.5, .12), (.5, .14), (.8, .3)], .06, CREAM, -.01)], scale=1.3), (1.0, -.9, -.05), parent=pond)
node('angler', group([flat([(-.22, 0), (.22, 0), (.14, .42), (-.14, .42)], '#4B6E8C'), *face(0, .62, -.01, .27), flat(oval(.86, .15, 0, .82), '#F2CE62', -.05), flat(moved(rrect(.42, .24, .07), 0, .92), '#F2CE62', -.055), stroke([(-.15, .3), (-.62, .95)], .035, '#7A4A2C', -.03), stroke([(-.62, .95), (-.76, .2)], .016, CREAM, -.03)], scale=1.2), (.1, .05, .1), parent=boat)
node('worm', [stroke([(-.36, -.02), (-.2, .14), (0, -.1), (.2, .12), (.36, 0)], .16, '#FF7FA0'), flat(oval(.05, .07, .33, .02, 8), INK, -.02)], (-2.5, -1.2, 1.0), parent=pond)
node('splash', [stroke([(x * .4, 0), (x, h * .8), (x * 1.25, h)], .1, '#E4FAF5') for x, h in ((-.6, .5), (-.24, .8), (.24, .85), (.64, .52))], (-.75, -1.1, -.1), parent=pond)
node('crash', [stroke([(x * .7, z * .7), (x, z)], .1, '#FFE27A') for x, z in ((-1.2, .35), (-.95, .8), (.95, .8), (1.25, .4))], (-.75, -1.1, -.95), parent=pond)
iris(pond)

# ---------------------------------------------------------------- 3: Otto in Orbit
rnd = random.Random(5)
orbit = stage('space', [flat([(-2.2, -1.7), (2.2, -1.7), (2.2, 1.7), (-2.2, 1.7)], '#1E2450'), *(flat(oval(r, r, rnd.uniform(-2, 2), rnd.uniform(-.9, 1.5), 6), '#F6EAD2', -.01) for r in [.035, .05, .025] * 9),
                        flat(oval(5, 3, 0, -2.35, 48), '#4F8FC0', -.02), flat(oval(1.1, .3, -.9, -1.12), '#7FBF7A', -.03), flat(oval(.9, .25, .9, -1.1), '#7FBF7A', -.03)])
BOLT = [(0, 0), (.12, .42), (.38, .28), (.52, .7), (.86, .62)]
for name, s in (('left', -1), ('right', 1)):
    ball_ = [flat([(-.3, -.75), (.3, -.75), (.16, -.3), (-.16, -.3)], '#8FA9B8'), flat(oval(.84, .84), '#6A5CC8', -.01), flat(oval(.22, .22), '#F6C6FF', -.02)]
    ball_ += [stroke([(0, 0), (.15 * math.cos(a + .5), .15 * math.sin(a + .5)), (.36 * math.cos(a), .36 * math.sin(a))], .035, '#D09BFF', -.02) for a in np.radians((20, 95, 160, 230, 300))]
    node(f'globe_{name}', ball_, (s * 1.2, -.2, -.35), parent=orbit)
    node(f'glow_{name}', [flat(oval(1.2, 1.2), '#FF7FE4', 0)], (s * 1.2, -.15, -.35), parent=orbit)
    node(f'wire_{name}', [stroke([(-s * x, z) for x, z in BOLT], .07, '#565C98')], (s * 1.2, -.1, .0), parent=orbit)
    node(f'bolt_{name}', [stroke([(-s * x, z) for x, z in BOLT], .13, '#FFE9FD')], (s * 1.2, -.12, .0), parent=orbit)
node('plinth', [flat([(-.42, -.62), (.42, -.62), (.34, -.2), (-.34, -.2)], '#8FA9B8'), stroke([(-.38, -.2), (.38, -.2)], .08, CREAM, -.01)], (0, -.2, -.45), parent=orbit)
node('cube', group([flat([(-.2, -.1), (0, -.2), (0, .04), (-.2, .14)], '#F2604C'), flat([(0, -.2), (.2, -.1), (.2, .14), (0, .04)], '#FFC247', -.001), flat([(-.2, .14), (0, .04), (.2, .14), (0, .24)], '#5FC8F0', -.002)], scale=1.25), (0, -.9, -.33), parent=orbit)
node('rays', [flat([(.45 * math.cos(a - .13), .45 * math.sin(a - .13)), (1.3 * math.cos(a - .1), 1.3 * math.sin(a - .1)), (1.3 * math.cos(a + .1), 1.3 * math.sin(a + .1)), (.45 * math.cos(a + .13), .45 * math.sin(a + .13))], '#FFE27A') for a in np.linspace(0, 2 * math.pi, 10, endpoint=False)], (0, -.5, .75), parent=orbit)
node('cage', [*(stroke([(x, -.3), (x, .42), (x * .5, .66)], .06, BRASS) for x in (-.46, -.23, 0, .23, .46)), stroke([(-.5, -.28), (.5, -.28)], .09, BRASS, -.01), stroke([(0, .62), (0, 3)], .045, BRASS)], (0, -1.0, -.35), parent=orbit)
SUIT = '#F1EDE2'


def astronaut(arms):
    """Otto in his bubble helmet. An arm is a line from his shoulder to his mitten."""
    parts = [flat(moved(rrect(.6, .66, .22), 0, -.52), SUIT), *face(0, 0, -.01, .3), flat(moved(rrect(.32, .17, .04), 0, -.52), '#F2604C', -.03)]
    for arm in arms:
        parts += [stroke(arm, .16, '#DAD4C6', -.035), flat(oval(.24, .24, *arm[-1], 14), '#8FA9B8', -.04)]
    return parts + [stroke([(.45 * math.cos(a), .03 + .45 * math.sin(a)) for a in np.linspace(0, 2 * math.pi, 15)], .05, '#BFE4F5', -.06), stroke([(-.28, .22), (-.14, .34), (0, .37)], .06, '#FFFFFF', -.06)]


node('hero', group(astronaut([[(s * .27, -.4), (s * .52, -.2), (s * .5, .2), (s * .34, .5)] for s in (-1, 1)]), scale=1.15), (0, -1.2, -.3), parent=orbit)
node('toucher', astronaut([[(-.27, -.42), (-.42, -.62), (-.3, -.86)], [(.27, -.42), (.5, -.3), (.56, -.05)]]), (1.42, -1.2, .72), parent=orbit)
node('friend', group(hand(), scale=1.7), (-3.4, -1.4, -.3), parent=orbit)
iris(orbit)

# ---------------------------------------------------------------- 3, once the cage is open: Otto Knows
# Neither the plungers nor the signs are those of the station, or they would be taken for an answer.
work = stage('secrets', [flat([(-2.2, -1.7), (2.2, -1.7), (2.2, 1.7), (-2.2, 1.7)], '#1E2450'), *(flat(oval(r, r, rnd.uniform(-2, 2), rnd.uniform(-1.2, 1.5), 6), '#F6EAD2', -.01) for r in [.035, .05, .025] * 9)])
machine = node('machine', [flat([(-2.2, -3), (2.2, -3), (2.2, 0), (-2.2, 0)], '#8FA9B8'), stroke([(-2.2, 0), (2.2, 0)], .12, CREAM, -.01)], (0, -1, -.78), parent=work)
node('battery', [flat(moved(rrect(.26, .2, .04), 0, 1.12), BRASS, .01), flat(moved(rrect(.74, 1.1, .16), 0, .55), '#3F63D0'), flat(moved(rrect(.74, .13, .01), 0, .9), CREAM, -.01), flat(moved(rrect(.42, .66, .05), 0, .42), '#14172B', -.02)], (1.35, -.1, .05), parent=machine)
for i in range(3):
    node(f'charge_{i + 1}', [flat(rrect(.34, .17, .03), '#A8F25A')], (1.35, -.15, .27 + .2 * i), parent=machine)
    x, colour = -1.15 + .68 * i, ('#FF8A3C', '#A9743F', '#C3E34F')[i]
    node(f'halo_{i + 1}', [flat(oval(.74, .66), '#FFFFFF')], (x, -.05, .42), parent=machine)
    node(f'plunger_{i + 1}', [flat(moved(rrect(.12, .5, .02), 0, -.2), '#DDE3EE'), flat(moved(rrect(.46, .3, .13), 0, .1), colour, -.01), flat(moved(pill(.2, .06), -.05, .17), '#FFFFFF', -.02)], (x, -.1, .3), parent=machine)
node('pointer', astronaut([[(.27, -.42), (.46, -.6), (.4, -.8)], [(-.27, -.42), (-.5, -.42), (-.7, -.5)]]) + [stroke([(-.74, -.54), (-.84, -.68)], .09, '#8FA9B8', -.04)], (1.1, -.5, .62), parent=work)
node('presser', group(hand(), scale=1.5, rot=(0, 40, 0)), (-2.6, -1.6, 1.9), parent=work)
pane = node('pane', [flat(moved(rrect(3.5, 2.3, .42, 6), 0, 0), '#4A5CA0', .3), *(flat([(a, -1), (a + b, -1), (a + b + .9, 1), (a + .9, 1)], '#5A6DB2', .29) for a, b in ((-1.3, .3), (-.85, .1), (.4, .2))),
                     *(stroke([*rrect(3.5, 2.3, .42, 6), rrect(3.5, 2.3, .42, 6)[0]], w, c, y) for w, c, y in ((.2, '#3F6C8C', -.3), (.05, BRASS, -.31)))], (0, -1.4, 0), parent=work)
SIGNS = [(.3 * math.cos(a) * k, .3 * math.sin(a) * k) for a, k in zip(np.radians(range(90, 450, 36)), (1, .45) * 5)], [(0, .32), (-.3, -.22), (.3, -.22)], [(-.24, -.24), (.24, -.24), (.24, .24), (-.24, .24)], [(a * .27, b * .27) for a, b in ((-.3, -1), (.3, -1), (.3, -.3), (1, -.3), (1, .3), (.3, .3), (.3, 1), (-.3, 1), (-.3, .3), (-1, .3), (-1, -.3), (-.3, -.3))]
for i, line in enumerate(SIGNS):
    node(f'sign_{i + 1}', [flat(line, '#C6E86A')], (-1.17 + .78 * i, -.2, .56), parent=pane)
node('drawer', astronaut([[(-.27, -.42), (-.46, -.6), (-.4, -.8)], [(.27, -.4), (.54, -.2), (.56, .2), (.5, .5)]]), (-1.67, .1, -.15), parent=pane)
iris(work)
save()
