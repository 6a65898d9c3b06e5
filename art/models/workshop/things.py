"""The Things station: things that are opened, shaken and turned. The player looks along +Y."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
PIPING, DARK = mat(CREAM, gloss=.4), mat(INK, gloss=.4)
GLASS = mat('#DDF3F5', alpha=.1, glass=True, gloss=.7)
LYING = (-62, 0, 0)
SWARM, SUN = (.3, .5, .5), (-.98, -.3, .42)
ROW = dict(jar=-.17, shake=.05, chips=.27, spray=.49, mirror=.71)


def swarm(parent):
    rnd, bees = random.Random(4), []
    for _ in range(9):
        at = [rnd.uniform(-.13, .13) for _ in range(3)]
        bees += group([ball(1, mat('#F4C45A', gloss=.6), scale=(.022, .015, .015), seg=8), torus((0, 0, 0), .014, .004, DARK, 'x', 8), ball(1, mat('#EAF6F6'), (0, 0, .02), scale=(.008, .016, .008), seg=6)], at, (0, 0, rnd.uniform(0, 360)))
    node('swarm', bees, SWARM, parent=parent, reach=.01)


def sun():
    gold = mat('#FFC247', emit=.6)
    rays = [ball(1, gold, (.085 * math.sin(a), 0, .085 * math.cos(a)), (0, math.degrees(a), 0), (.012, .008, .024), 8) for a in np.arange(10) * math.pi / 5]
    return [*post((*SUN[:2], 0), SUN[2] - .05), *group([ball(.056, gold, scale=(1, .45, 1), seg=16), *rays], SUN, (0, 0, 70))]


def jar():
    o = node('jam_jar', [lathe([(0, 0), (.042, 0), (.05, .012), (.05, .085), (.04, .102), (.04, .115), (.034, .115), (.034, .1), (0, .1)], mat('#B9475C', gloss=.9, rim=.3), soft=1, seg=20),
                         lathe([(.051, .028), (.051, .072)], PIPING, soft=0, seg=20), *as_trim(text('JAM', .024, mat(INK, flat=True), (0, -.0525, .05), depth=.0003))], reach=.03)
    hull(o, ((.05, 0), (.05, .1)), 'Glass_Light')
    spot('jam_jar_seat', (0, 0, .104), parent=o)
    lid = node('jam_lid', [scallop(cylinder(.047, .024, mat('#F4C45A', gloss=.8, rim=.3), b=.007, seg=42), 14, .04)], reach=.02)
    hull(lid, ((.047, 0), (.047, .024)), 'Metal_Light')


def globe():
    green = mat('#4E8B6B', gloss=.3)
    o = node('snow_globe', [lathe([(0, 0), (.052, 0), (.054, .012), (.042, .034), (0, .034)], mat('#3F63D0', gloss=.7, rim=.3), soft=2, seg=20), ball(.058, GLASS, (0, 0, .08), seg=20),
                            ball(1, mat('#FFF9EC'), (0, 0, .038), scale=(.04, .04, .012), seg=12), *(lathe([(0, 0), (r, 0), (0, .032)], green, (0, 0, z), soft=0, seg=10) for r, z in ((.026, .052), (.019, .072)))], reach=.03)
    hull(o, ((.052, 0), (.058, .08), (.03, .135)), 'Glass_Light')


def chips():
    foil = mat('#4FA86B', gloss=.8, rim=.3)
    o = node('chip_bag', [lathe([(0, 0), (.06, 0), (.068, .02), (.07, .08), (.06, .135), (.066, .15), (.056, .14), (0, .12)], foil, scale=(1, .6, 1), soft=2, seg=20),
                          *label('CHIPS', .02, (0, -.04, .07))], reach=.03)
    collider('box', (.125, .075, .13), (0, 0, .065), parent=o, surface='Cardboard')
    spot('chip_bag_seat', (0, 0, .13), parent=o)
    chip = node('chip', [scallop(cylinder(.032, .008, mat('#F0B65A', gloss=.3, rim=.3), b=.003, seg=28), 7, .08)], reach=.01)
    chip.data.transform(Matrix.Translation((0, .004, .032)) @ Matrix.Rotation(math.pi / 2, 4, 'X'))
    collider('box', (.06, .016, .064), (0, 0, .032), parent=chip, surface='Cardboard')


def mirror():
    """Stands on the end of its handle. Its glass faces -Y."""
    frame = mat('#CF4A72', gloss=.7, rim=.3)
    o = node('hand_mirror', [lathe([(0, 0), (.04, 0), (.04, .008), (.013, .022), (.016, .06), (.011, .11)], frame, soft=2, seg=14), cylinder(.062, .016, frame, (0, .008, .165), (90, 0, 0), b=.006, seg=24),
                             *as_trim(disc(.052, .002, mat('#DDF3F5', gloss=1, emit=.25), (0, -.008, .165), (90, 0, 0), b=.0005, seg=24))], reach=.03)
    hull(o, ((.04, 0), (.04, .012), (.016, .105)), 'Plastic', 8)
    collider('box', (.115, .018, .12), (0, 0, .165), parent=o, surface='Glass_Light')


o = node('things', [*sun(), *post((SWARM[0], .33, 0), .26)], reach=.1)
swarm(o)
spot('sun', SUN, parent=o)
spot('swarm_gauge', (SWARM[0], .31, .27), parent=o)
for name, x in ROW.items():
    spot(name + '_place', (x, -.17, 0), parent=o)
    spot(name + '_gauge', (x, -.31, .02), LYING, o)
for make in (jar, globe, chips, mirror):
    make()
save()
