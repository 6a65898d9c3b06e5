"""The popcorn machine, with the corn that it grinds. It faces +Y, and its origin is on the floor.

machine           button_place takes the stock button_small, sign_text the machine's name
corn_holder       where the cob stands in the hopper, on the origin of its own node: it sinks by 0.2 m while it is ground. hopper_ring marks it
heap              popcorn in the glass, once there is some
spout             where it pours from; drum_place, on the shelf below, is marked by shelf_ring
perk_place        where the pet sits among the popcorn. kettle is where it pops
corn              a cob as tall as a hand is long, standing on its origin
corn_ghost        the same, for the hopper
piece             one popcorn, about its middle: for particles, and for the drum
"""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *
from kit.sheets import is_inside

reset()
RED, PALE, BRASSY, DARK, MINT = mat('#C9404E', gloss=.45), mat(CREAM, gloss=.4), mat(BRASS, gloss=.9, metal=1), mat(INK, gloss=.5), mat(SNAP, emit=1, flat=True)
GHOST = mat(SNAP, glass=True, alpha=.2)
POP = '#FFF1C8', '#FFE6A0'


def striped(profile, n=16, at=(0, 0, 0), soft=0, seg=2):
    """A turned shape in wedges of red and cream."""
    return [lathe(profile, (RED, PALE)[i % 2], at, (0, 0, 360 * i / n), soft=soft, seg=seg, arc=360 / n) for i in range(n)]


def bitten(outline, bites):
    """Takes round bites (x, y, radius) out of an outline."""
    line = [tuple(Vector(outline[i - 1]).lerp(Vector(q), t)) for i, q in enumerate(outline) for t in np.linspace(0, 1, max(2, round(math.dist(outline[i - 1], q) / .01)), endpoint=False)]
    for x, y, r in bites:
        k = next(i for i, q in enumerate(line) if math.dist(q, (x, y)) > r and math.dist(line[(i + 1) % len(line)], (x, y)) <= r)
        line = line[k + 1:] + line[:k + 1]
        gone = next(i for i, q in enumerate(line) if math.dist(q, (x, y)) > r)
        a, b = (math.atan2(q[1] - y, q[0] - x) for q in (line[0], line[gone - 1]))
        arcs = [[(x + r * math.cos(t), y + r * math.sin(t)) for t in np.linspace(a, end, 9)] for end in (a + (b - a) % math.tau, a - (a - b) % math.tau)]
        line = next(arc for arc in arcs if is_inside(arc[4], outline)) + line[gone:]
    return [q for i, q in enumerate(line) if i % 3 == 0 or any(abs(math.dist(q, (x, y)) - r) < 1e-3 for x, y, r in bites)]


def popped(seed, material=None, r=.018):
    """A few bulges round a brown speck."""
    rnd = random.Random(seed)
    dots = [Vector((rnd.gauss(0, 1), rnd.gauss(0, 1), rnd.gauss(0, 1))).normalized() for _ in range(4)]
    return [ball(r * rnd.uniform(.62, .9), material or mat(POP[i % 2], gloss=.15, rim=.3, emit=.2), d * r * .62, seg=7) for i, d in enumerate(dots)]


# ---------------------------------------------------------------- the machine
GLASS, SHELF, HOPPER = (0, -.1), (.22, .3), (-.27, .24)
body = [lathe([(0, 0), (.4, 0), (.42, .03), (.4, .1)], DARK, soft=0, seg=32), *striped([(.385, .1), (.375, .3), (.37, .6), (.385, .86), (.45, .92)]),
        lathe([(.42, .9), (.52, .915), (.535, .94), (.52, .965), (0, .965)], mat('#8A4E41', gloss=.7), (0, .03, 0), soft=0, seg=40), torus((0, .03, .935), .53, .013, BRASSY, n=40), torus((0, 0, .115), .392, .012, BRASSY, n=32)]
# The glass, its kettle and its roof.
x, y = GLASS
body += [lathe([(.3, .965), (.31, .985), (.3, 1.03), (.27, 1.04), (0, 1.035)], BRASSY, (x, y, 0), soft=0, seg=32), *striped([(.325, 1.6), (.335, 1.64), (.29, 1.72), (.17, 1.8), (.05, 1.84)], 16, (x, y, 0)), torus((x, y, 1.605), .315, .016, BRASSY, n=32),
         ball(.045, BRASSY, (x, y, 1.865), seg=14), *[tube([(x + .285 * math.cos(a), y + .285 * math.sin(a), 1.03), (x + .285 * math.cos(a), y + .285 * math.sin(a), 1.6)], .009, BRASSY, seg=5) for a in np.radians((40, 140, 220, 320))],
         tube([(x, y, 1.6), (x, y, 1.52)], .012, BRASSY, seg=6), lathe([(0, 1.4), (.07, 1.4), (.1, 1.44), (.1, 1.52), (.085, 1.52), (.08, 1.45), (0, 1.43)], mat('#B98A62', gloss=.8, metal=.6), (x, y, 0), (0, 0, 0), soft=1, seg=18)]
body += [lathe([(.285, 1.035), (.285, 1.3), (.285, 1.6)], mat('#FFF3DA', glass=True, alpha=.05, gloss=.9), (x, y, 0), soft=0, seg=28)]
# The name, which somebody has tasted.
sign = bitten(rrect(.56, .2, .07, 5), ((.27, .085, .05), (.205, .11, .04), (.285, .012, .034), (-.13, -.112, .036)))
back = bitten(rrect(.6, .24, .09, 5), ((.285, .1, .05), (.21, .13, .045), (.305, .012, .036), (-.13, -.133, .04)))
body += group([plate(back, .03, BRASSY, (0, .012, 0), b=.002, cell=9), *as_trim(plate(sign, .02, PALE, (0, -.012, 0), b=.001, cell=9))], (x, y + .335, 1.66), (0, 0, 180))
# Spout, shelf, hopper and the collar of the button.
sx, sy = SHELF
body += [tube([(x + .08, y + .2, 1.42), (sx - .03, sy - .12, 1.41), (sx, sy - .02, 1.38), (sx, sy, 1.31)], .042, BRASSY, seg=12, soft=4), lathe([(.06, 1.285), (.066, 1.29), (.045, 1.34), (.038, 1.33), (.05, 1.285)], BRASSY, (sx, sy, 0), soft=0, seg=18), disc(.05, .002, mat('#14172B'), (sx, sy, 1.29), (180, 0, 0), b=.0005, seg=18)]
body += [lathe([(.165, .96), (.172, .985), (.165, 1.01), (.156, 1.01), (.15, .99), (0, .99)], DARK, (sx, sy, 0), soft=0, seg=32)]
hx, hy = HOPPER                                         # so wide that the cob's leaves stay inside while it sinks
body += [lathe([(.085, .96), (.1, .975), (.106, 1.0), (.107, 1.08), (.108, 1.16), (.109, 1.25), (.114, 1.33), (.118, 1.35), (.106, 1.355), (.104, 1.352)], RED, (hx, hy, 0), soft=1, seg=26),
         lathe([(.103, 1.345), (.098, 1.2), (.098, .99), (0, .985)], mat('#5A1F2C', gloss=.2), (hx, hy, 0), soft=0, seg=26), *(torus((hx, hy, z), r, .009, BRASSY, n=28) for z, r in ((1.35, .112), (1.205, .11), (1.04, .108))),
         tube([(hx, hy - .05, 1.08), (hx + .08, hy - .16, 1.1), (x - .1, y + .22, 1.12)], .028, BRASSY, seg=8)]
o = node('machine', body, reach=.2, samples=128, eyes=viewpoints_before())
for r, z0, z1, at in ((.4, 0, .92, (0, 0)), (.52, .92, .965, (0, .03)), (.3, .965, 1.85, GLASS)):
    made = round_collider(*at, r, z0, z1, 'Metal_Light')
    made.parent = o
spot('button_place', (-.03, .4, .966), parent=o)
spot('sign_text', (x, y + .335 + .024, 1.655), (0, 0, 180), o, width=.4, height=.09)
spot('spout', (sx, sy, 1.28), (-90, 0, 0), o)
spot('drum_place', (sx, sy, .992), parent=o)
node('shelf_ring', as_trim(torus((0, 0, 0), .14, .0045, MINT, n=32)), (sx, sy, .993), parent=o)
spot('kettle', (x, y, 1.5), parent=o)
spot('perk_place', (x, y + .05, 1.17), parent=o)
node('hopper_ring', as_trim(torus((0, 0, 0), .112, .0045, MINT, n=32)), (hx, hy, 1.362), parent=o)
spot('corn_holder', (hx, hy, 1.21), parent=o)

rnd, corns = random.Random(2), [lathe([(.27, 0), (.27, .06), (.2, .12), (.08, .145), (0, .15)], mat('#FFE9B0', gloss=.1), soft=1, seg=18)]
for i in range(38):
    a, r = 2.4 * i, .255 * math.sqrt((i + .5) / 38)
    corns += group(popped(i % 7, r=.046), (r * math.cos(a), r * math.sin(a), .05 + .1 * (1 - (r / .27) ** 2) + rnd.uniform(0, .02)), (rnd.uniform(0, 180), 0, rnd.uniform(0, 360)))
node('heap', corns, (x, y, 1.035), parent=o, reach=.05)


# ---------------------------------------------------------------- corn, and what becomes of it
def cob(ghost=None):
    grain, husk = ghost or mat('#FFC93A', gloss=.8, rim=.4), ghost or mat('#7DB04E', gloss=.3, rim=.3)
    rows = []
    for i in range(11):                                 # a bulge for every ring of grains
        z, r = .035 + .0155 * i, .031 * math.sqrt(max(.1, 1 - ((i - 3.2) / 8.6) ** 2))
        rows += [(r * .86, z), (r, z + .005), (r, z + .0105)]
    core = scallop(lathe([(0, .03), *rows, (0, .207)], grain, soft=0, seg=24), 8, .07)
    leaves = [leaf(.17, .085, husk, (.012 * math.cos(a), .012 * math.sin(a), .012), (62, 0, math.degrees(a) - 90), bend=-38, n=5) for a in (.3, 2.4, 4.5)]
    return [core, lathe([(0, 0), (.012, 0), (.014, .02), (.03, .04), (0, .045)], husk, soft=1, seg=12), *leaves]


corn = node('corn', cob(), reach=.03)
collider('capsule', (.066, .066, .2), (0, 0, .105), parent=corn, surface='Plastic')
node('corn_ghost', [decimate(part, .65) for part in cob(GHOST)])
node('piece', popped(3), reach=.01)
save()
