"""A safe with an eye on top and somebody's lunch inside, a dish for a bribe, and a cloche. The origin is the middle of the bench's top."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING, DARK = mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.3), mat(INK, gloss=.5)
PAINT, ROSE, GOLD = mat('#2F6B6B', gloss=.6), mat('#D98E7E', gloss=.5), mat('#F2C14E', gloss=.8, rim=.4)
FRONT, MIDDLE, HOLE = .02, .22, .14                 # the safe's front, and the height and radius of its opening
EYE, DISH, CLOCHE, LEVER = (0, .14, .595), (-.5, -.12, 0), (.56, .17, 0), (.44, -.2, 0)
LAMPS = (('coin', -.15), ('look', 0), ('power', .15))


def safe():
    outline = [(x, y + .045) for x, y in rrect(.48, .47, .07, 8)]
    parts = [plate(outline, .28, PAINT, (0, FRONT + .14, MIDDLE), b=.016, hole=circle(HOLE), cell=.05),
             plate(circle(HOLE + .01), .02, mat('#F4D9A8', emit=.35), (0, FRONT + .25, MIDDLE), b=.002, cell=9),
             rbox((.2, .2, .03), ROSE, (0, FRONT + .13, MIDDLE - .1), r=.012),
             torus((0, FRONT, MIDDLE), HOLE + .006, .008, BRASSY, 'y', 40),
             *(ball(.034, BRASSY, (x, y, .022), scale=(1, 1, .7), seg=12) for x in (-.18, .18) for y in (.07, .25)),
             *(cylinder(.014, .05, BRASSY, (-.178, FRONT - .016, MIDDLE + z), b=.005, seg=12) for z in (-.075, .025)),
             lathe([(.07, 0), (.05, .01), (.026, .02), (.036, .038)], BRASSY, (EYE[0], EYE[1], .498), soft=3),
             ball(.07, mat('#FFFAEE', gloss=.8), EYE, seg=24),
             *as_trim(ball(.034, mat('#4F8FB0', gloss=.8), (0, EYE[1] - .058, EYE[2]), scale=(1, .4, 1)), ball(.018, DARK, (0, EYE[1] - .067, EYE[2]), scale=(1, .4, 1)),
                      ball(.006, mat('#FFFAEE', emit=.6), (.011, EYE[1] - .072, EYE[2] + .012), scale=(1, .3, 1), seg=8)),
             blob_shadow((0, .16, 0), .3, .35, (1.15, .8, 1))]
    for name, x in LAMPS:
        parts += [torus((x, FRONT, .458), .022, .005, BRASSY, 'y', 20), *label(name.upper(), .024, (x, FRONT - .002, .408), w=.125)]
        node(f'lamp_{name}', [ball(.02, mat('#6F6680', flat=True), scale=(1, .6, 1))], (x, FRONT, .458))
    parts += [tube(points, .007, ROSE) for points in ([(-.43, -.06, .007), (-.36, .03, .007), (-.33, .15, .007), (-.23, .18, .08)],
                                                      [(.42, -.1, .007), (.36, -.02, .007), (.32, .14, .007), (.23, .18, .08)])]
    parts += label('POWER', .034, (.24, -.29, .004), (0, 0, 0)) + label('INSERT COIN', .034, (DISH[0], -.3, .004), (0, 0, 0))
    made = node('safe', parts)
    for size, at in (((.48, .28, .135), (0, .16, .0675)), ((.48, .28, .14), (0, .16, .43)), ((.48, .04, .24), (0, .28, .25)),
                     ((.1, .28, .24), (-.19, .16, .25)), ((.1, .28, .24), (.19, .16, .25))):
        collider('box', size, at, parent=made, surface='Metal_Light')


def door():
    """Its pivot is the hinge. The lunch shows through its window."""
    hinge = .178
    made = node('door', [plate(circle(.158), .03, PIPING, (hinge, -.008, 0), b=.01, hole=circle(.118), cell=9), rbox((.05, .02, .05), BRASSY, (.012, -.006, 0), r=.008),
                         *(ball(.008, BRASSY, (hinge + x, -.024, z), seg=8) for x, z in circle(.138, 10)),
                         *as_trim(cutout(circle(.12), mat('#DDF2F0', alpha=.08, glass=True), (hinge, -.008, 0)))], (-hinge, FRONT - .016, MIDDLE))
    collider('box', (.28, .03, .28), (hinge, -.008, 0), parent=made, surface='Metal_Light')
    node('wheel', [torus((0, 0, 0), .034, .006, BRASSY, 'y', 20), ball(.013, BRASSY, seg=10), tube([(0, 0, 0), (0, .03, 0)], .007, BRASSY, soft=0, seg=8),
                   *(o for x, z in circle(.05, 5) for o in (tube([(0, 0, 0), (x, 0, z)], .004, BRASSY, soft=0, seg=6), ball(.008, ROSE, (x, 0, z), seg=8)))],
         (hinge + .138, -.05, 0), parent=made)


def eyelid():
    """Half a shell over the front of the eye."""
    shell = [(.079 * math.cos(a), .079 * math.sin(a)) for a in np.linspace(0, math.pi / 2, 8)]
    lashes = [tube([(x, -.076 + abs(x) * .25, -.012), (x * 1.2, -.08 + abs(x) * .25, -.034)], .003, DARK, soft=0, seg=5) for x in (-.03, 0, .03)]
    node('eyelid', [lathe(shell, mat('#9B7BB0', gloss=.5), rot=(62, 0, 0), soft=0), *group([torus((0, 0, 0), .078, .005, PIPING)], rot=(62, 0, 0)), *group(lashes, rot=(14, 0, 0))], EYE)


def dish():
    made = node('dish', [lathe([(0, 0), (.1, 0), (.125, .02), (.135, .04), (.125, .042), (.1, .02), (0, .018)], PIPING, soft=2, seg=32), torus((0, 0, .04), .131, .005, BRASSY),
                         *as_trim(disc(.062, .002, DARK, (0, 0, .019), b=.001), text('1', .075, mat('#8A8FB0', flat=True), (0, 0, .022), (0, 0, 0), depth=.0005))], DISH)
    collider('box', (.22, .22, .022), (0, 0, .011), parent=made, surface='Glass_Light')
    for x, y, size in ((.115, 0, (.02, .25)), (-.115, 0, (.02, .25)), (0, .115, (.25, .02)), (0, -.115, (.25, .02))):
        collider('box', (*size, .04), (x, y, .02), parent=made, surface='Glass_Light')


def cloche():
    """Its pivot is the hinge at the back of its platter."""
    platter = node('platter', [disc(.125, .014, DARK), torus((0, 0, .012), .122, .005, BRASSY), tube([(-.025, .118, .02), (.025, .118, .02)], .009, BRASSY, soft=0, seg=8)], CLOCHE)
    collider('box', (.2, .2, .014), (0, 0, .007), parent=platter, surface='Metal_Light')
    dome = [(.11 * math.cos(a), .12 * math.sin(a)) for a in np.linspace(0, math.pi / 2, 8)]
    node('cloche', [lathe(dome, ROSE, (0, -.118, -.004), soft=0, seg=32), lathe([(r * .95, z * .95) for r, z in reversed(dome)], PIPING, (0, -.118, -.004), soft=0),
                    torus((0, -.118, 0), .109, .006, PIPING), ball(.018, BRASSY, (0, -.118, .128), seg=12)], (CLOCHE[0], CLOCHE[1] + .118, .02))


def loose_things():
    coin = node('coin', [cylinder(.055, .02, GOLD, (0, 0, -.01), b=.005), *(torus((0, 0, z), .048, .003, GOLD) for z in (-.01, .01)),
                         *as_trim(text('1', .075, mat('#A8741F', flat=True), (0, 0, .0105), (0, 0, 0), depth=.0005))], (CLOCHE[0], CLOCHE[1] - .02, .025))
    collider('box', (.09, .09, .022), parent=coin, surface='Metal_Light')
    sprinkles = [tube([(x - .005, y, .034), (x + .005, y + .004 * (i % 3 - 1), .034)], .0028, mat(('#FFF4E0', '#7FD0C8', '#FFD166')[i % 3]), soft=0, seg=5)
                 for i, (x, y) in enumerate(circle(.05, 13))]
    ring = lambda r, z, t: [(r + t * math.cos(a), z + t * math.sin(a)) for a in np.linspace(-math.pi / 2, 1.5 * math.pi, 13)]
    lunch = node('doughnut', [lathe(ring(.048, 0, .028), mat('#D9A066', gloss=.3, rim=.3), soft=0), lathe(ring(.048, .009, .025), mat('#F48FB1', gloss=.8, rim=.3), soft=0),
                              *as_trim(*sprinkles)], (0, FRONT + .1, .165))
    collider('box', (.13, .13, .056), parent=lunch, surface='Cardboard')


safe(); door(); eyelid(); dish(); cloche(); loose_things()
spot('lever_place', LEVER, (0, 0, 180)); spot('eye', EYE)
save()
