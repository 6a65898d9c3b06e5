"""A street at table size: a lamp, a neon sign, a fog machine and a television, with the puppets of its show. The origin is the middle of the bench's top."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, DARK, TEAL_, CORAL = mat(BRASS, gloss=.9, metal=1), mat(INK, gloss=.5), mat('#2F6B6B', gloss=.5), mat('#D98E7E', gloss=.6)
LAMP, TELLY, MACHINE, NEON = Vector((-.2, .2, 0)), Vector((-.62, .16, 0)), Vector((.52, .08, 0)), Vector((.16, .33, .46))


def street():
    parts = group([lathe([(0, 0), (.07, 0), (.07, .02), (.03, .05), (.014, .09), (.012, .36), (.04, .38), (0, .38)], TEAL_, soft=2),
                   lathe([(.075, .47), (.03, .51), (.01, .52), (0, .55)], TEAL_, soft=2), torus((0, 0, .47), .072, .007, BRASSY)], LAMP)
    parts += group([rbox((.42, .22, .33), CORAL, (0, 0, .2), r=.05, step=.06), tube([(x, -.112, z + .21) for x, z in rrect(.33, .25, .02, 3)], .01, BRASSY, closed=True, soft=0, seg=8),
                    *(tube([(s * .14, 0, 0), (s * .12, 0, .05)], .016, DARK, seg=8) for s in (-1, 1)),
                    *(o for s in (-1, 1) for o in (tube([(0, 0, .36), (s * .09, 0, .5)], .004, BRASSY, seg=6), ball(.012, BRASSY, (s * .09, 0, .5), seg=10)))], TELLY)
    parts += group([rbox((.3, .2, .12), TEAL_, (0, 0, .06), r=.03, step=.06), cylinder(.06, .012, DARK, (.05, 0, .118), b=.004),
                    lathe([(.018, 0), (.022, .04), (.05, .09), (.044, .09), (0, .05)], BRASSY, (-.26, .03, .13), (0, -25, 0), soft=2)], MACHINE)
    parts += [tube([(NEON.x + s * .12, NEON.y, 0), (NEON.x + s * .12, NEON.y, NEON.z - .06)], .008, BRASSY) for s in (-1, 1)]
    parts += [ball(.07, BRASSY, (.06, .1, .1), seg=32), lathe([(0, 0), (.05, 0), (.045, .015), (.025, .04), (0, .04)], DARK, (.06, .1, 0), soft=2)]
    parts += label('DUSK', .034, (-.16, -.24, .004), (0, 0, 0)) + label('FOG', .034, (MACHINE.x, MACHINE.y - .102, .06))
    made = node('street', parts)
    collider('box', (.42, .22, .36), TELLY + Vector((0, 0, .18)), parent=made, surface='Plastic')
    collider('box', (.3, .2, .13), MACHINE + Vector((0, 0, .065)), parent=made, surface='Metal_Light')
    collider('box', (.1, .1, .52), LAMP + Vector((0, 0, .26)), parent=made, surface='Metal_Light')
    collider('sphere', (.14, .14, .14), (.06, .1, .1), parent=made, surface='Metal_Light')

    node('lantern', [ball(.052, mat('#8A7F8E', flat=True))], LAMP + Vector((0, 0, .43)), parent=made)
    node('screen', [texcoords(panel(.32, .24, mat(CREAM, gloss=.8, keywords=['PICTURE']), step=.04), lambda p: (p.x / .32 + .5, p.z / .24 + .5))], TELLY + Vector((0, -.113, .21)), parent=made)
    hose = mat('#565A80', gloss=.7, keywords=['FLOW', 'FLOW_BY_VISIBILITY'], _FlowBands=4, _FlowColor='#F57FB4')
    node('hose', [tube([(-.14, 0, .06), (-.2, -.04, .025), (-.26, -.02, .025), (-.25, .03, .07), (-.26, .03, .135)], .018, hose, uv=True)], MACHINE, parent=made)
    node('can_ring', [torus((0, 0, 0), .062, .006, BRASSY)], MACHINE + Vector((.05, 0, .13)), parent=made)
    for name, at in (('can_seat', MACHINE + Vector((.05, 0, .13))), ('funnel', MACHINE + Vector((-.3, .03, .22))), ('button_place', (-.36, -.22, 0)), ('can_place', (.3, -.2, 0))):
        spot(name, at, parent=made)

    board = node('neon_board', [plate(rrect(.4, .17, .05), .02, DARK, b=.008, cell=.05)], NEON, parent=made)
    collider('box', (.4, .05, .17), parent=board, surface='Glass_Light')
    pink = mat('#FF7FC0', flat=True)
    node('neon_tubes', [text('OPEN', .095, pink, (0, -.014, 0), depth=.004), tube([(x, -.014, z) for x, z in rrect(.36, .135, .04)], .004, pink, closed=True, soft=0, seg=6)], parent=board)


def puppets():
    """Flat, and 4 by 3 metres: the size of a video's stage."""
    flat = lambda colour: mat(colour, flat=True)
    node('puppet_sun', [cutout(circle(.45), flat('#FFD166'))])
    node('puppet_sea', [cutout([(-3, -2), (3, -2), *((x, -.5 + .1 * math.sin(x * 5)) for x in np.linspace(3, -3, 60))], flat('#2F6B6B'))])
    node('puppet_boat', [cutout([(-.4, -.2), (.4, -.2), (.6, .15), (-.6, .15)], flat('#C9655A')), cutout([(-.3, .22), (.4, .22), (-.3, 1.1)], flat(CREAM))])


street(); puppets()
can = node('fog_can', [lathe([(0, 0), (.04, 0), (.048, .01), (.048, .11), (.036, .135), (0, .14)], mat('#B9A6E8', gloss=.8, rim=.3), soft=2, seg=20),
                       cylinder(.0495, .03, mat(CREAM, gloss=.3), (0, 0, .04), b=.004, seg=20), cylinder(.017, .024, BRASSY, (0, 0, .134), b=.007, seg=14)], reach=.04)
hull(can, ((.048, 0), (.048, .12), (.02, .158)), 'Metal_Light')
save()
