"""Four jointed toys, one for each kind of inverse kinematics, and their labels, whose origin is the middle of the bench's top.

Every joint rests unturned and hangs from the one before; its part reaches to the next one's pivot."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING, DARK = mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.3), mat(INK, gloss=.5)
TEAL, ROSE, BLUE, RED = mat('#2F6B6B', gloss=.6), mat('#D98E7E', gloss=.6), mat('#4F6E8E', gloss=.7, rim=.2), mat('#E4574C', gloss=.7)
ORIGIN = (0, 0, 0)


def foot(name, r, h, material):
    made = node(name, [lathe([(0, 0), (r, 0), (r, h * .3), (r * .6, h * .6), (r * .3, h), (0, h)], material, soft=3), torus((0, 0, h * .2), r, .006, PIPING)])
    hull(made, [(r, 0), (r * .3, h)], 'Wood')
    return made


def rod(to, r, material):
    return [ball(r * 1.7, BRASSY, seg=14), tube([ORIGIN, to], r, material, soft=0)]


def chain(parent, at, links):
    """links: (name, parts, offset to the next pivot). The last is the tip, which may have no parts."""
    for name, parts, to in links:
        parent = node(name, parts, at, parent=parent, reach=.08) if parts else spot(name, at, parent=parent)
        at = to


def lamp():
    shade = [ball(.02, BRASSY, seg=14), lathe([(0, 0), (.028, .004), (.038, .04), (.07, .085), (.076, .115), (.069, .113), (.06, .085), (0, .05)], TEAL, rot=(-125, 0, 0), soft=2),
             *group([torus((0, 0, .114), .073, .005, PIPING), ball(.036, mat('#FFE6A0', emit=1), (0, 0, .095))], rot=(-125, 0, 0))]
    base = foot('lamp', .085, .045, TEAL)
    lower, upper = (0, -.08, .22), (0, .17, .13)
    chain(base, (0, 0, .04), [('lamp_turn', [cylinder(.022, .03, DARK)], (0, 0, .04)), ('lamp_shoulder', rod(lower, .011, TEAL), lower), ('lamp_elbow', rod(upper, .01, TEAL), upper),
                              ('lamp_shade', shade, (0, .22, -.154)), ('lamp_focus', None, None)])


def snake():
    wicker = mat('#B98563', gloss=.2)
    basket = node('basket', [lathe([(0, 0), (.07, 0), (.095, .04), (.085, .09), (.07, .09), (.07, .06), (0, .06)], wicker, soft=2),
                             *(torus((0, 0, z), r, .007, mat('#DDB278')) for z, r in ((.018, .084), (.044, .094), (.07, .091), (.092, .079)))])
    hull(basket, [(.08, 0), (.09, .09)], 'Wood')
    greens = mat('#6BA37A', gloss=.7, rim=.3), mat('#E9D27A', gloss=.7, rim=.3)
    spine = [Vector((.05 * math.sin(math.radians(a)), -.012 * i / 7, .05 * math.cos(math.radians(a)))) for i, a in enumerate((0, -35, -55, -20, 35, 60, 30, -5))]
    links = [(f'bead_{i + 1}', [ball(.033 - .001 * i, greens[i % 2], seg=16)], to) for i, to in enumerate(spine)]
    head = [ball(.04, greens[0], (0, -.008, .006), scale=(1, 1.25, .85)), tube([(0, -.05, -.004), (0, -.075, -.008)], .005, RED, seg=6),
            *(o for s in (-1, 1) for o in (ball(.015, PIPING, (s * .02, -.022, .034), seg=12), ball(.008, DARK, (s * .02, -.032, .037), seg=8)))]
    chain(basket, (0, 0, .075), [*links, ('bead_9', head, None)])


def waiter():
    """An arm in a sleeve, whose mitten hangs at its side until it is offered."""
    base = foot('waiter', .085, .2, BLUE)
    upper, lower = (.03, .04, .2), (-.01, -.17, -.1)
    hand = group(mitten(1, mat('#F2B9A6', gloss=.3), PIPING), (0, -.04, -.045), (140, 0, 0), .75)
    chain(base, (0, 0, .21), [('waiter_shoulder', rod(upper, .019, BLUE), upper), ('waiter_elbow', rod(lower, .017, BLUE), lower), ('waiter_hand', hand, None)])
    spot('waiter_offer', (-.2, -.25, .33), (-40, 180, -40), parent=base)


def pointer():
    """A hinged finger that keeps its tip on the cherry of a turning cake."""
    base = foot('pointer', .075, .07, ROSE)
    first, second, third = (0, -.02, .19), (0, .14, .06), (0, .07, -.11)
    tip = [*rod([v * .8 for v in third], .011, ROSE), ball(.018, PIPING, [v * .85 for v in third], seg=14)]
    chain(base, (0, 0, .065), [('pointer_turn', [cylinder(.02, .025, DARK)], (0, 0, .035)), ('pointer_1', rod(first, .013, ROSE), first), ('pointer_2', rod(second, .012, ROSE), second),
                               ('pointer_3', tip, third), ('pointer_tip', None, None)])
    cake = node('cake', [disc(.115, .012, PIPING), cylinder(.095, .045, mat('#8A5F4E', gloss=.3), (0, 0, .012)), disc(.098, .016, mat('#F2B9A6', gloss=.5), (0, 0, .048)),
                         *(ball(.012, PIPING, (x, y, .066), seg=8) for x, y in circle(.075, 10)[1:]), ball(.017, RED, (.075, 0, .076), seg=14)])
    spot('cherry', (.075, 0, .093), parent=cake)


lamp(); snake(); waiter(); pointer()
node('labels', [o for word, x, y in (('FABRIK', -.6, -.17), ('HINGES', -.36, .05), ('LIMB', .27, -.31), ('CCD', .62, -.31)) for o in label(word, .036, (x, y, .004), (0, 0, 0))])
toy = node('yarn', [ball(.042, mat('#9A6BB0', gloss=.6, rim=.4)), *(o for turn in ((20, 0, 0), (80, 30, 0), (70, 0, 80)) for o in group([torus(ORIGIN, .04, .005, PIPING)], rot=turn))])
collider('sphere', (.084, .084, .084), parent=toy, surface='Plastic')
save()
