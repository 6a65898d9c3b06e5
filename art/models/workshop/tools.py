"""The Tools station: things, and what they are held to. The player looks along +Y."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING = mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.4)
MINT, SKIN = mat(SNAP, emit=1, flat=True), mat('#C7A6DC', gloss=.3, rim=.3)
LYING = (-62, 0, 0)
TRAP, BOIL, BOARD, DISH, OFFER, FIVE = (-.55, .05, .2), (-.24, .24, .4), (.14, .22, .24), (.4, -.16), (.58, .12, .22), (.84, -.04, .55)


def finger_trap():
    x, y, z = TRAP
    weave = [torus((x + d, y, z), .019, .0075, mat(('#E4574C', '#F4C45A')[i % 2], gloss=.4), 'x', 12) for i, d in enumerate(np.linspace(-.07, .07, 11))]
    return [*weave, tube([(x - .13, y, z), (x + .13, y, z)], .013, SKIN, seg=8, soft=0), *post((x - .13, y, 0), z, .05), *post((x + .13, y, 0), z, .05)]


def chalkboard():
    chart = tube([(-.11, 0, -.06), (-.05, 0, .01), (0, 0, -.03), (.11, 0, .07)], .004, PIPING, (0, -.013, 0), seg=6, soft=0)
    return [*group([plate(rrect(.36, .28, .03), .02, mat('#B98563', gloss=.3), b=.007, cell=9), *as_trim(plate(rrect(.32, .24, .015), .004, mat('#2F5B55'), (0, -.01, 0), b=.001, cell=9), chart)], BOARD, (-12, 0, 0)),
            *post((BOARD[0], BOARD[1] + .02, 0), .2)]


def dish():
    return [lathe([(0, 0), (.11, 0), (.14, .025), (.15, .055), (.14, .055), (.11, .012), (0, .01)], BRASSY, (*DISH, 0), soft=2, seg=28), *as_trim(disc(.13, .002, mat('#8FCFD2', gloss=1, rim=.3), (*DISH, .036), b=.0005, seg=28))]


def mittens():
    return [*post((OFFER[0], OFFER[1] + .1, 0), OFFER[2] - .04), *group(mitten(1, SKIN, PIPING), (OFFER[0], OFFER[1] + .07, OFFER[2] - .04), (90, 180, 0), 1.2),
            *post((*FIVE[:2], 0), FIVE[2] - .09, .08), *group(mitten(-1, SKIN, PIPING), (*FIVE[:2], FIVE[2] - .065), (0, 0, -45), 1.2)]


def butter():
    o = node('butter_stick', [rbox((.045, .13, .04), mat('#FBE06A', gloss=.6, rim=.3), (0, 0, .02), r=.008, step=.04), rbox((.049, .065, .044), mat('#4F83A3', gloss=.5, rim=.3), (0, -.034, .021), r=.008)], reach=.02)
    collider('box', (.047, .13, .042), (0, 0, .021), parent=o, surface='Goop')
    spot('butter_stick_tip', (0, .05, .02), parent=o)


def stinger():
    o = node('stinger', [lathe([(0, -.08), (.018, -.07), (.024, -.04), (.017, 0), (.008, .05), (0, .1)], mat('#6B3A2E', gloss=.9, rim=.4), (0, 0, .024), (-90, 0, 0), soft=2, seg=14),
                         *(torus((0, y, .024), r, .005, mat('#F4C45A', gloss=.6), 'y', 14) for y, r in ((-.055, .021), (-.03, .021)))], reach=.02)
    collider('box', (.04, .175, .046), (0, .008, .023), parent=o, surface='Plastic')
    spot('stinger_tip', (0, .095, .024), parent=o)


def sponge():
    o = node('bath_sponge', [rbox((.11, .075, .05), mat('#F57FB4', rim=.3), (0, 0, .025), r=.02, seg=3, step=.03),
                             *as_trim(*(disc(r, .001, mat('#CF4A72'), (x, y, .05), b=.0004, seg=8) for x, y, r in ((-.025, .008, .007), (0, -.01, .005), (.022, .006, .008))))], reach=.03)
    collider('box', (.11, .075, .05), (0, 0, .025), parent=o, surface='Clothing')


o = node('tools', [*finger_trap(), *chalkboard(), *dish(), *mittens(), *post((*BOIL[:2], 0), BOIL[2] - .1, .08, '#4E8B6B')], reach=.08)
collider('capsule', (.16, .05, .05), parent=spot('finger_trap', TRAP, parent=o), surface='Cardboard')
collider('box', (.36, .02, .28), parent=spot('chalkboard', BOARD, (-12, 0, 0), o), surface='Stone')
boil = node('boil', [ball(.125, mat('#F2604C', gloss=.9, rim=.5), seg=22), *as_trim(*(ball(.018, mat('#FBE3D0', gloss=.6), at, seg=8) for at in ((-.05, -.095, .04), (.045, -.1, -.02), (.02, -.07, .088))))], BOIL, parent=o, reach=.02)
collider('sphere', (.25,) * 3, parent=boil, surface='Goop')
bowl = spot('water_dish', (*DISH, 0), parent=o)
hull(bowl, ((.12, 0), (.12, .012)), 'Metal_Light')
for a in np.arange(8) * math.pi / 4:
    collider('box', (.12, .016, .05), (.142 * math.sin(a), .142 * math.cos(a), .028), (0, 0, -math.degrees(a)), bowl, 'Metal_Light')
spot('offer_seat', OFFER, parent=o)
node('offer_ring', [torus((0, 0, 0), .045, .004, MINT, n=20)], OFFER, parent=o)
spot('raised_mitten', FIVE, parent=o)

for name, x in (('butter', -.5), ('stinger', -.14), ('sponge', .12)):
    spot(name + '_place', (x, -.2, 0), parent=o)
for name, at, rot in (('rub', (TRAP[0], -.03, .02), LYING), ('poke', (BOIL[0], BOIL[1] - .03, .17), (0, 0, 10)), ('scratch', (BOARD[0], BOARD[1] + .03, .41), (-12, 0, 0)), ('dip', (DISH[0], -.35, .02), LYING),
                      ('offer', (OFFER[0] + .02, OFFER[1] - .08, .02), LYING), ('five', (FIVE[0] - .02, FIVE[1] - .02, .38), (0, 0, -45))):
    spot(name + '_gauge', at, rot, o)
for make in (butter, stinger, sponge):
    make()
save()
