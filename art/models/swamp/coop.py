"""Three hens' nests under three signs. It stands at its place on the floor, left of the landing, and looks along +X."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
PLANK, DARK, PAPER, STRAW = mat('#B98657', gloss=.12), mat('#8A6048', gloss=.12), mat(CREAM, gloss=.2), ('#E8C870', '#D9B25A', '#F0D68A')
PLACE, SPACING, FLOOR, TRAY = (-4.12, 3.2), .7, .7, .3


# Heads at the places from which it is seen: what none of them sees is left out.
EYES = [Vector((x + a, y + b, z)) for x, y, z in ((-3.2, 3.2, 1.6), (-3.2, 3.2, 1.1), (0, 2.6, 1.6), (0, 6.5, 1.6), (3.2, 3.4, 1.6), (-2.5, 10, -.8)) for a, b in ((0, 0), (.5, .5), (-.4, .5), (.5, -.5), (-.4, -.5))]


def nest(x):
    random.seed(round(x * 10) + 9)
    o = [torus((x, -.02, FLOOR + .045), .195, .052, mat(STRAW[0]), n=30), lathe([(.2, FLOOR + .01), (0, FLOOR + .03)], mat(STRAW[1]), (x, -.02, 0), soft=0, seg=24)]
    for k in range(16):
        a, b = random.uniform(0, 6.28), random.uniform(-.7, .7)
        p = Vector((x + .2 * math.cos(a), -.02 + .2 * math.sin(a), FLOOR + .07 + random.uniform(-.02, .02)))
        q = p + Vector((.13 * math.cos(a + 1.57 + b), .13 * math.sin(a + 1.57 + b), random.uniform(-.01, .05)))
        side = Vector((0, 0, .007))
        o += as_trim(mesh('straw', [p - side, q - .5 * side, q + .5 * side, p + side], [(0, 1, 2, 3), (3, 2, 1, 0)], mat(STRAW[k % 3])))
    return o


def sign(x, name, *more, size=.085, lift=0):
    return [rbox((.6, .03, .26), DARK, (x, .2, 1.46), r=.013, seg=1, step=.4), *as_trim(rbox((.55, .012, .21), PAPER, (x, .182, 1.46), r=.006, seg=1, step=.4)), *group([lettering(name, size, (x, 0, 1.46 + lift), width=.51), *more], (0, .177, 0))]


def battery(x, z):
    """Striped, like what comes out below."""
    o = [cutout(pill(.17, .062), mat('#F0C24A'), (x, -.004, z)), cutout(rrect(.02, .026, .005), mat(INK), (x + .093, -.004, z))]
    return o + [cutout([(-.014, -.031), (.002, -.031), (.014, .031), (-.002, .031)], mat(INK), (x + dx, -.006, z)) for dx in (-.045, -.005, .035)]


o = [rbox((2.2, .52, .06), PLANK, (0, 0, FLOOR - .03), r=.02, step=.3), rbox((2.2, .05, .22), DARK, (0, -.25, FLOOR - .03), r=.02, step=.3), rbox((2.18, .02, .98), DARK, (0, .255, FLOOR + .46), r=.008, seg=1, step=.25)]
o += [rbox((.268, .035, 1.0), mat(('#A87850', '#B4825A', '#9E6F49')[k * 2 % 3], gloss=.1), (-.9625 + .275 * k, .238, FLOOR + .46), r=.015, seg=1, step=.2) for k in range(8)]
o += [rbox((.045, .48, .34), DARK, (x, .01, FLOOR + .17), r=.018, seg=1, step=.3) for x in (-1.08, -.35, .35, 1.08)]
o += [tube([(x, y, -.2), (x, y, FLOOR - .02)], .04, DARK, seg=8, soft=0) for x in (-1.0, 1.0) for y in (-.18, .2)]
# Eggs land in a tray before the nests, in sight of whoever gets them.
o += [rbox((2.2, TRAY, .035), PLANK, (0, -.26 - TRAY / 2, FLOOR + .0625), r=.014, step=.3), rbox((2.2, .035, .085), DARK, (0, -.26 - TRAY, FLOOR + .0925), r=.016, step=.3)]
o += [rbox((.035, TRAY, .085), DARK, (x, -.26 - TRAY / 2, FLOOR + .0925), r=.016, seg=1, step=.3) for x in (-1.08, 1.08)]
for k in range(9):                                      # a roof of shingles, in two greens
    o.append(rbox((.285, .36, .06), mat(('#5E8F6E', '#79A67F')[k % 2], gloss=.15), (-1.12 + .28 * k, .2, 1.7), (14, 0, 0), r=.022, seg=1, step=.6))
for x in (-SPACING, 0, SPACING):
    o += nest(x)

o += sign(0, 'FreeRange', size=.08)
# The hen under MAINS is plugged in.
socket = [rbox((.12, .03, .12), PAPER, (1.0, .215, 1.14), r=.012, seg=2), *as_trim(ball(.035, mat('#DCCFB8'), (1.0, .2, 1.14), scale=(1, .3, 1), seg=12))]
plug = [cylinder(.034, .05, mat(INK, gloss=.5), (1.0, .195, 1.14), (90, 0, 0), b=.012, seg=12), tube([(1.0, .15, 1.14), (1.02, .06, 1.08), (.99, .03, .9), (.9, .08, .8), (.8, .06, .78)], .011, mat(INK, gloss=.5), seg=6)]
o += [*socket, *plug]
# A lamp keeps them warm, and lights their signs.
o += [tube([(0, .3, 1.66), (0, .3, 2.16), (0, .06, 2.28), (0, -.14, 2.2), (0, -.16, 2.1)], .014, mat('#3C625E', gloss=.5), seg=8, soft=4), lathe([(.17, -.1), (.13, -.02), (.05, .03), (.03, .07), (0, .07)], mat('#4F9A8C', gloss=.5), (0, -.16, 2.07), soft=1, seg=24)]
o += as_trim(lathe([(0, -.1), (.16, -.095), (.17, -.1)], mat('#FFE9A8', emit=1), (0, -.16, 2.07), soft=0, seg=24))
node('coop', group(o, (*PLACE, 0), (0, 0, 90)), reach=.25, samples=128, eyes=EYES)
spot('lamp_light', (PLACE[0] + .36, PLACE[1], 1.86))
# Hung by their upper edges: one rattles when something hits it, the other swings when the hen below it sighs.
TOP = 1.59


def hang(name, x, *parts, **looks):
    return node(name, group(sign(0, *parts, **looks), (0, -.2, -TOP)), (PLACE[0] - .2, PLACE[1] + x, TOP), (0, 0, 90), reach=.05, samples=64)


rattling = hang('battery_sign', -SPACING, 'BatteryHens', *battery(0, 1.415), size=.066, lift=.036)
collider('box', (.6, .05, .26), (0, -.01, 1.46 - TOP), parent=rattling, surface='Wood')
hang('mains_sign', SPACING, 'Mains', size=.12)
for k in range(3):
    spot(f'hen_{k + 1}', (PLACE[0] + .02, PLACE[1] + SPACING * (k - 1), FLOOR + .035), (0, 0, -90))
collider('box', (.52, 2.2, .1), (*PLACE, FLOOR - .05), surface='Wood')
collider('box', (TRAY + .08, 2.2, .1), (PLACE[0] + .22 + TRAY / 2, PLACE[1], FLOOR + .03), surface='Wood')
collider('box', (.035, 2.2, .15), (PLACE[0] + .26 + TRAY, PLACE[1], FLOOR + .06), surface='Wood')
collider('box', (.05, 2.2, 1.2), (PLACE[0] - .245, PLACE[1], 1.2), surface='Wood')

# By night the second hen has news. A curl looks out of the egg on it.
CURL = [(.0, .03), (.004, .062), (.03, .066), (.034, .046), (.018, .044)]
egg = [cutout([(.034 * math.cos(a) * (1 - .14 * math.sin(a)), .044 * math.sin(a)) for a in np.linspace(0, math.tau, 20, endpoint=False)], PAPER, (-.215, -.012, -.018)),
       *as_trim(tube([(x - .215, -.014, z - .018) for x, z in CURL], .005, mat('#D9853C'), seg=6), ball(.009, mat('#FFF07A', emit=1, flat=True), (CURL[-1][0] - .215, -.018, CURL[-1][1] - .018), seg=10))]
node('hatch_note', group([rbox((.58, .02, .13), mat('#F0C24A', gloss=.2), r=.01, step=.3), *egg, lettering('Hatches', .055, (.05, -.0105, 0), width=.44)], (PLACE[0] - .16, PLACE[1], 1.27), (0, 0, 90)), reach=.05, samples=64)
save()
