"""What can be carried in the CEO's office, and the balloons. Unless said otherwise a thing stands on its origin and faces +Y.

honey, butter, cheese, battery        ingredients, and what they give. battery_ghost marks its sockets. cheese_loop goes round the cheese, and ties it to its balloon
balloon           its knot is the origin, and its string hangs from there, down to balloon_load. White: tinted by _Color. 0.7 m wide, so the straw hat's are scaled to 0.4
straw_hat         its origin is the centre of its opening, as with all hats. balloon_1 to balloon_3 are its balloons' knots; hat_flame burns on its crown, and lights from flame_place
chalkboard        its middle is the origin, and it is looked at along -Y of its own: the chart is on +Y
sponge            swells by _Scale. sponge_drop on top of it is tinted by _Color
teacup            with its tea; teacup_broken and tea_puddle take its place
"""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING, DARK, GHOST = mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.4), mat(INK, gloss=.7, rim=.25), mat(SNAP, glass=True, alpha=.2)


def both_sides(kind, size, y, z):
    """A sign on the front and on the back."""
    return [*sign(kind, size, (0, -y, z)), *sign(kind, size, (0, y, z), (90, 0, 180))]


def honey():
    jar = [lathe([(0, 0), (.042, 0), (.056, .012), (.06, .045), (.055, .08), (.038, .1), (.037, .106)], mat('#FFAE1F', gloss=.98, rim=.5, emit=.08), soft=3, seg=26), lathe([(.038, .098), (.047, .1), (.048, .122), (.04, .128), (0, .129)], mat('#E8505E', gloss=.6, rim=.3), soft=1, seg=24)]
    o = node('honey', [*jar, *group([plate(pill(.078, .058, 8), .004, PIPING, b=.001, cell=.05)], (0, -.0598, .048)), *group([plate(pill(.078, .058, 8), .004, PIPING, b=.001, cell=.05)], (0, .0598, .048), (0, 0, 180)), *both_sides('bee', .05, .0622, .046)], reach=.03)
    hull(o, ((.045, 0), (.06, .045), (.045, .128)), 'Glass')


def butter():
    foil = mat('#F7D774', gloss=.6, rim=.3)
    parts = [rbox((.17, .085, .07), foil, (0, 0, .035), r=.012, step=.05), *(rbox((.022, .088, .073), mat('#4F8AC0', gloss=.5), (s * .066, 0, .035), r=.012, step=.05) for s in (-1, 1))]
    parts += [*both_sides('cow', .06, .0432, .036), *sign('cow', .072, (0, 0, .0705), (0, 0, 180))]
    o = node('butter', parts, reach=.03)
    collider('box', (.17, .085, .07), (0, 0, .035), parent=o, surface='Paper')


def cheese():
    """A wedge, with the same cow on it."""
    yellow, rind, hole = mat('#FFD24F', gloss=.45, rim=.35), mat('#E8503E', gloss=.5, rim=.3), mat('#E0A52E', gloss=.3)
    wedge = smooth_line([(-.15, -.012), (-.02, -.062), (.1, -.1), (.125, -.05), (.13, 0), (.125, .05), (.1, .1), (-.02, .062), (-.15, .012)], 3, closed=True)
    parts = [plate(wedge, .12, yellow, (0, 0, .06), (0, 0, 0), b=.01, cell=.05), *sign('cow', .11, (.03, 0, -.0004), (180, 0, 90))]
    parts += [loft([[(x * k, y * k, z) for x, y in ((.1, -.1), (.127, -.05), (.134, 0), (.127, .05), (.1, .1))] for z, k in ((.006, 1), (.02, 1.035), (.1, 1.035), (.114, 1))], rind, closed=False)]
    for x, y, r in ((-.06, -.0, .014), (.03, .04, .02), (.05, -.045, .013)):
        parts += as_trim(disc(r, .001, hole, (x, y, .1195), b=.0005, seg=14))
    for s in (-1, 1):                                   # on its two long sides
        a = math.degrees(math.atan2(.088, .25))
        side = [*sign('cow', .085, (0, -.0012, 0)), *(cutout([(x + u, z + v) for u, v in circle(r, 12)], hole, (0, -.0004, 0)) for x, z, r in ((-.085, .018, .013), (.078, -.03, .012), (.07, .03, .009)))]
        parts += group(side, (-.01, s * -.062 - s * .0045, .06), (0, 0, s * a * -1 if s > 0 else 180 + a))
    o = node('cheese', parts, reach=.04)
    collider('convex', [(x, y, z) for x, y in ((-.15, 0), (.1, -.1), (.134, 0), (.1, .1)) for z in (0, .12)], parent=o, surface='Goop')
    node('cheese_loop', [tube([(.0, -.1, .0), (0, -.1, .12), (0, 0, .2), (0, .1, .12), (0, .1, 0), (0, 0, -.004)], .004, PIPING, seg=5, soft=2, closed=True)])


def battery_shape(ghost=None):
    """Half a bee, half a cow."""
    milk, yellow, dark, cap = (ghost,) * 4 if ghost else (mat('#FFF8EA', gloss=.7, rim=.3), mat('#FFC02E', gloss=.7, rim=.35), DARK, BRASSY)
    parts = [lathe([(0, 0), (.036, 0), (.045, .01), (.045, .08)], milk, soft=0, seg=28), lathe([(.045, .08), (.045, .148), (.036, .158), (0, .158)], yellow, soft=0, seg=28), cylinder(.017, .016, cap, (0, 0, .156), b=.005, seg=18)]
    if ghost:
        return parts
    parts += as_trim(*(lathe([(.0455, z), (.0463, z + .002), (.0463, z + .014), (.0455, z + .016)], dark, soft=0, seg=28) for z in (.092, .122)))
    for turn, z, size in ((20, .045, 1), (110, .028, .8), (165, .056, .9), (235, .034, 1.1), (305, .055, .75)):
        blot = [(.021 * size * x, .019 * size * y) for x, y in smooth_line([(1, 0), (.5, .75), (-.3, .6), (-1, .35), (-.7, -.5), (.1, -.85)], 3, closed=True)]
        a = math.radians(turn)
        V = [(.0456 * math.sin(a + x / .0456), -.0456 * math.cos(a + x / .0456), z + y) for x, y in blot]
        middle = (.0462 * math.sin(a), -.0462 * math.cos(a), z)
        parts += as_trim(mesh('blot', [*V, middle], [(i, (i + 1) % len(V), len(V)) for i in range(len(V))], dark))
    return parts


def battery():
    o = node('battery', battery_shape(), reach=.03)
    hull(o, ((.042, 0), (.045, .01), (.045, .15), (.018, .172)), 'Metal_Light')
    node('battery_ghost', battery_shape(GHOST))


def balloon():
    skin = mat('#FFFFFF', gloss=.95, rim=.55)
    body = [(0, .0), (.012, .004), (.02, .022), (.09, .1), (.24, .28), (.34, .5), (.345, .66), (.25, .82), (.1, .885), (0, .895)]
    o = node('balloon', [lathe(body, skin, soft=2, seg=24), lathe([(0, -.03), (.034, -.035), (.03, -.02), (.012, .004)], skin, soft=1, seg=14), *as_trim(ball(1, mat('#FFFFFF', emit=.7, flat=True), (-.14, -.245, .7), (-38, 0, -30), (.035, .008, .06), 12))], reach=.02)
    hull(o, ((.02, .02), (.34, .5), (.345, .66), (.1, .89)), 'Plastic')
    node('balloon_string', [tube([(.012 * math.sin(5 * t), 0, -.02 - t) for t in np.linspace(0, .4, 5)], .004, PIPING, seg=5, soft=2)], parent=o)
    spot('balloon_load', (0, 0, -.42), parent=o)


def straw_hat():
    straw, plait, band = mat('#EBC46C', gloss=.25, rim=.3), mat('#CF9F4A', gloss=.25), mat('#8E5FA8', gloss=.4)
    shell = [(0, .15), (.12, .15), (.158, .118), (.17, .004), (.2, -.006), (.285, -.014), (.36, -.002), (.374, .012), (.36, .019), (.24, .007), (.188, .015), (.182, .095), (.17, .148), (.12, .176), (0, .182)]
    brim = lathe(shell, straw, soft=1, seg=36)
    for v in brim.data.vertices:                        # an old hat: its brim waves
        r = math.hypot(v.co.x, v.co.y)
        v.co.z += max(0, r - .2) * .16 * math.sin(3 * math.atan2(v.co.y, v.co.x) + .6)
    o = node('straw_hat', [brim, lathe([(.185, .012), (.193, .02), (.189, .062), (.18, .068)], band, soft=0, seg=32), *as_trim(*(lathe([(r, z - .0025), (r + .0024, z), (r, z + .0025)], plait, soft=0, seg=30) for r, z in ((.186, .08), (.183, .102), (.177, .128), (.138, .1735), (.09, .1815))))], reach=.08)
    hull(o, ((.27, -.028), (.27, .018)), 'Clothing', 12)      # down to the lowest of its waves, and soft at the edge: if that were solid, the hat would be carried tilted, like a plate
    hull(o, ((.185, .01), (.12, .18)), 'Clothing')
    # A fan across the view of whoever stands beside her, so that each balloon can be seen and popped by itself.
    view = math.radians(54)                             # to the right of the hat's front
    for i, side in enumerate((-1, 0, 1)):
        lean = Matrix.Rotation(math.radians(38 * side), 3, (math.sin(view), math.cos(view), 0))
        spot(f'balloon_{i + 1}', (.13 * side * math.cos(view), -.13 * side * math.sin(view), .2 + .05 * (side == 0)), [math.degrees(a) for a in lean.to_euler()], o)
    burning = dict(keywords=['SWAY'], emit=1, flat=True, _Wind=(.02, .02, .02), _SwaySpeed=9, _MaxDisplacement=.5)
    tongues = []
    for r, count, k, lean in ((0, 1, 1.35, 0), (.085, 5, 1.0, 8), (.155, 8, .72, 16)):
        for i in range(count):
            a = math.tau * i / count + r * 7
            size = k * (1 + .18 * math.sin(5 * i + 9 * r))
            for colour, s, out in (('#FF6F22', 1, 0), ('#FFC94A', .66, .03)):
                flame = lathe([(q * s * size, z * (.25 + .75 * s) * size) for q, z in ((0, -.03), (.05, 0), (.062, .045), (.045, .11), (.02, .18), (.006, .235), (0, .25))], mat(colour, **burning), soft=2, seg=12)
                tongues += group([flame], ((r + out) * math.cos(a), (r + out) * math.sin(a), .165 - .35 * r), (-lean * math.sin(a), lean * math.cos(a), 0))
    crown = ((0, .18), (.12, .174), (.17, .146), (.182, .095), (.188, .015))
    for part in tongues:
        # What reached through the straw would be seen from below.
        into, back = part.matrix_world.copy(), part.matrix_world.inverted()
        for v in part.data.vertices:
            p = into @ v.co
            p.z = max(p.z, float(np.interp(math.hypot(p.x, p.y), *zip(*crown), right=-1)))
            v.co = back @ p
        texcoords(part, lambda p: (0, max(0, min(1, (p.z - .15) / .32))))
    node('hat_flame', as_trim(*tongues), parent=o)
    spot('flame_place', (0, 0, .2), parent=o)


def chalkboard():
    """Bars that rise like a stalk of corn."""
    wood, slate = mat('#B98563', gloss=.4, rim=.25), mat('#2F5A50', gloss=.1)
    parts = [plate(rrect(.46, .36, .025), .016, slate, b=.004, cell=.2), *(rbox(size, wood, at, r=.008, step=.12) for size, at in (((.49, .032, .03), (0, 0, .18)), ((.49, .032, .03), (0, 0, -.18)), ((.03, .032, .37), (.235, 0, 0)), ((.03, .032, .37), (-.235, 0, 0))))]
    chalk, green, yellow = mat('#F3EBDC', flat=True), mat('#9AD06A', flat=True), mat('#FFCB3E', flat=True)

    def bar(x, w, top, colour, low=-.13, k=0):
        return cutout([(x - w / 2, low), (x + w / 2, low), (x + w / 2, top), (x - w / 2, top)], colour, (0, -.0086 - .0006 * k, 0))
    marks = [bar(0, .36, -.13, chalk, -.136), bar(-.178, .005, .13, chalk, -.136)]
    for x, top in ((-.125, -.07), (-.075, -.025), (-.025, .03), (.025, .075)):
        marks.append(bar(x, .036, top, green))
    marks += [bar(.09, .046, .145, yellow, k=1), *(bar(.09, .05, z + .0025, slate, z, 2) for z in np.arange(-.1, .14, .026)), bar(.09, .0025, .145, slate, -.13, 3)]
    for s in (-1, 1):                                   # the last bar has leaves
        marks.append(cutout([(.09 + s * x, z) for x, z in smooth_line([(.014, -.13), (.075, -.05), (.085, .05), (.048, -.02), (.026, -.07)], 3, closed=True)][::s], green, (0, -.0108, 0)))
    o = node('chalkboard', group([*parts, *as_trim(*marks)], rot=(0, 0, 180)), reach=.03)
    collider('box', (.5, .034, .39), parent=o, surface='Wood')


def sponge():
    foam = mat('#FFD95A', gloss=.05, rim=.3, keywords=['SWELL'])
    rnd = random.Random(8)
    pores = [ball(rnd.uniform(.004, .0075), mat('#DDAE36', keywords=['SWELL']), (rnd.uniform(-.065, .065), s * .0455, rnd.uniform(.01, .045)), scale=(1, .12, 1), seg=6) for s in (-1, 1) for _ in range(8)]
    pores += [ball(rnd.uniform(.004, .008), mat('#DDAE36', keywords=['SWELL']), (rnd.uniform(.035, .065) * s, rnd.uniform(-.035, .035), .0555), scale=(1, 1, .12), seg=6) for s in (-1, 1) for _ in range(5)]
    o = node('sponge', [rbox((.16, .09, .055), foam, (0, 0, .0275), r=.014, step=.05), *as_trim(*pores)], reach=.02)
    collider('box', (.16, .09, .055), (0, 0, .0275), parent=o, surface='Clothing')
    node('sponge_drop', [*sign('drop', .062, (0, 0, .0562), (0, 0, 0), colour='#FFFFFF')], parent=o)


def teacup():
    china, gold, tea = mat('#FFF4E0', gloss=.85, rim=.35), mat('#E9B23C', gloss=.8, metal=.5), mat('#B5622E', gloss=.95)
    profile = [(0, .012), (.02, .012), (.022, .016), (.036, .03), (.043, .05), (.046, .07), (.043, .071), (.04, .05), (.032, .032), (0, .022)]
    saucer = [lathe([(0, 0), (.035, 0), (.07, .01), (.074, .014), (.07, .015), (.035, .007), (0, .006)], china, soft=0, seg=30), torus((0, 0, .0145), .072, .0014, gold, n=30)]
    grip = tube([(.042, 0, .06), (.066, 0, .062), (.066, 0, .036), (.036, 0, .03)], .0048, china, seg=8, soft=4)
    o = node('teacup', [*saucer, lathe(profile, china, soft=1, seg=28), torus((0, 0, .0705), .0445, .0014, gold, n=28), grip, disc(.0405, .002, tea, (0, 0, .056), b=.0005, seg=24), *sign('moon', .026, (0, -.0405, .047), (78, 0, 0), colour='#D8404E')], reach=.03)
    hull(o, ((.07, 0), (.074, .014), (.046, .07)), 'Ceramic')
    half = lathe(profile, china, soft=1, seg=16, arc=205)
    shards = [group([lathe(profile[3:8], china, soft=1, seg=4, arc=a)], at, rot)[0] for a, at, rot in ((48, (.02, .09, .022), (80, 0, 20)), (40, (-.075, .07, .02), (95, 10, 150)), (32, (.1, -.03, .018), (85, 0, 250)))]
    node('teacup_broken', [*saucer_half(china), *group([half], (.01, .01, .03), (78, 0, 30)), *shards, *group([tube([(0, 0, 0), (.024, 0, .002), (.024, 0, -.024), (-.004, 0, -.03)], .0048, china, seg=8, soft=4)], (-.1, -.02, .006), (90, 0, 40))], reach=.03)
    edge = [(r * math.cos(a), r * math.sin(a)) for i, a in enumerate(np.linspace(0, math.tau, 14, endpoint=False)) for r in [.11 + .016 * math.sin(2.4 * i)]]
    pool = smooth_line(edge, 3, closed=True)
    node('tea_puddle', as_trim(loft([[(x * k, y * k, z) for x, y in pool] for k, z in ((1, .0008), (.96, .003), (.5, .0035), (0, .0035))], tea)))


def saucer_half(china):
    return [lathe([(0, 0), (.035, 0), (.07, .01), (.074, .014), (.07, .015), (.035, .007), (0, .006)], china, at, (0, 0, turn), soft=0, seg=15, arc=180) for at, turn in (((0, .004, 0), 10), ((.008, -.014, .001), 186))]


honey(); butter(); cheese(); battery(); balloon(); straw_hat(); chalkboard(); sponge(); teacup()
save()
