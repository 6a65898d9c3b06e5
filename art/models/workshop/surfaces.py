"""A labelled sample of each feature of the surface shader, on two steps. The origin is the middle of the bench's top."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING, DARK = mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.3), mat(INK, gloss=.5)
ROSE, TEAL, HONEY, LEAF = '#D9786E', '#3F8C8C', '#F2B84B', '#5E9E6B'
PITCH, PLINTH = .265, .016
STEPS = ((.2, .1, ('FADE', 'COAT', 'FILL', 'DISSOLVE', 'SWELL', 'PRESS', 'SLIDE', 'GOO')),         # y, height, samples
         (.48, .36, ('CABIN', 'FLOW', 'SWAY', 'BEND', 'DOORWAY', 'BEAM', 'PICTURE', 'SUN')))
AT = {name: Vector(((i - 3.5) * PITCH, y, z + PLINTH)) for y, z, names in STEPS for i, name in enumerate(names)}
BASIN, MAT = Vector((-.38, -.195, 0)), Vector((.1, -.2, 0))
fixed = []


def stand(name, *parts):
    """Adds parts that have no feature to a sample's plinth."""
    fixed.extend(group(list(parts), AT[name]))


def sample(node_name, name, parts, at=(0, 0, 0)):
    return node(node_name, parts, AT[name] + Vector(at), reach=.08)


def steps():
    for y, z, names in STEPS:
        fixed.append(rbox((2.16, .28, z), mat('#6A4A6E', gloss=.3), (0, y, z / 2), r=.02, step=.06))
        collider('box', (2.16, .28, z), (0, y, z / 2), surface='Wood')
        for name in names:
            stand(name, disc(.1, PLINTH, PIPING, (0, 0, -PLINTH), seg=24), *label(name, .033, (0, -.142, -.03), (58, 0, 0), w=.21))
    for word, x in (('RIPPLE', -.72), ('BLOB', .4), ('AMOUNT', .8)):
        fixed.extend(label(word, .033, (x, -.2, .006), (0, 0, 0)))


def skittle(height, material, at=(0, 0, 0), seg=20, soft=3, face=None):
    """A small toy; `face` is the material of its eyes."""
    profile = [(0, 0), (.24, .01), (.33, .2), (.27, .44), (.19, .58), (.23, .74), (.17, .93), (0, 1)]
    parts = [lathe(profile, material, seg=seg, soft=soft)]
    if face:
        parts += as_trim(*(ball(.036, face, (s * .085, -.205, .78), scale=(.8, .5, 1.2), seg=8) for s in (-1, 1)))
    return group(parts, at, scale=height)


def screen(width, height, material, z):
    """An upright sheet with a picture's coordinates."""
    return texcoords(panel(width, height, material, (0, 0, z), step=.03), lambda p: (p.x / width + .5, (p.z - z) / height + .5))


def frame(material, at):
    return tube([(x, 0, z) for x, z in rrect(.176, .136, .012, 3)], .008, material, at, closed=True, soft=0, seg=8)


def easel(material):
    return [frame(material, (0, 0, .1)), cylinder(.014, .035, material, b=.002, seg=10)]


def lower_step():
    sample('fade', 'FADE', skittle(.17, mat(ROSE, gloss=.6), face=DARK))
    for name, x, y in (('wet', -.068, -.03), ('frozen', 0, .035), ('hot', .068, -.03)):
        sample(name, 'COAT', skittle(.125, mat('#E8CFB0', keywords=['COAT']), seg=28, soft=5, face=DARK), (x, y, 0))

    gauge = tube([(0, 0, .03), (0, 0, .15)], .016, mat('#565A80', gloss=.7, keywords=['FILL']), uv=True, seg=14)
    sample('gauge', 'FILL', [gauge], (.06, 0, 0))
    slush = lathe([(0, 0), (.04, 0), (.041, .004), (.047, .146), (.046, .15), (0, .15)], mat('#E8618C', gloss=.6, keywords=['FILL_CUT'], _WaveHeight=.03), soft=0, seg=32)
    sample('slush', 'FILL', [texcoords(slush, lambda p: (p.z / .15, 1))], (-.035, 0, .008))
    stand('FILL', disc(.026, .022, BRASSY, (.06, 0, 0), seg=16), disc(.048, .008, BRASSY, (-.035, 0, 0)), torus((-.035, 0, .163), .052, .004, BRASSY),
          lathe([(.044, .008), (.052, .163)], mat('#DDF1F2', gloss=1, alpha=.08, glass=True), (-.035, 0, 0), soft=0))

    eaten = dict(gloss=.6, keywords=['DISSOLVE'], _HoleSpacing=.045)
    sample('dissolve', 'DISSOLVE', skittle(.17, mat(TEAL, **eaten), face=mat(INK, **eaten)))

    swelling = dict(gloss=.6, rim=.3, keywords=['SWELL'])
    cap = [lathe([(.016, 0), (.06, -.004), (.07, .012), (.05, .045), (0, .06)], mat(ROSE, **swelling)),
           *(ball(.012, mat(CREAM, **swelling), (r * math.cos(a), r * math.sin(a), z), scale=(1, 1, .7), seg=10)
             for r, z, turn in ((.054, .032, 0), (.026, .052, .6)) for a in np.arange(turn, 6.2 + turn, 1.26 if turn == 0 else 2.1))]
    sample('swell', 'SWELL', cap, (0, 0, .085))
    stand('SWELL', lathe([(.032, 0), (.026, .04), (.018, .09)], PIPING))

    squashed = dict(gloss=.5, keywords=['PRESS'], _SmushColor='#FFE9B8')
    sample('press', 'PRESS', [ball(.06, mat(HONEY, **squashed), (0, 0, .06), seg=48),
                              *(ball(.007, mat(INK, **squashed), (s * .02, -.056, .066), scale=(.8, .5, 1.3), seg=8) for s in (-1, 1))])
    sample('press_plate', 'PRESS', [torus((0, 0, .002), .078, .005, BRASSY), lathe([(.078, .002), (0, .002)], mat('#DDF1F2', gloss=1, alpha=.15, glass=True), soft=0)], (0, 0, .12))
    stand('PRESS', *(tube([(x, 0, 0), (x, 0, .14)], .005, BRASSY, seg=8) for x in (-.084, .084)))

    sample('slide', 'SLIDE', [screen(.17, .13, mat('#E9DCC4', keywords=['PICTURE_SLIDE'], _SlideHeight=.13), .1)])
    stand('SLIDE', *easel(DARK))
    sample('goo', 'GOO', [screen(.17, .13, mat('#8FD14F', gloss=.8, keywords=['PICTURE_GOO']), .1)])
    stand('GOO', *easel(BRASSY), *as_trim(panel(.17, .13, mat('#3F6C8C', gloss=.6), (0, .004, .1))))


def upper_step():
    sample('cabin', 'CABIN', skittle(.15, mat(CREAM, gloss=.4, keywords=['CABIN']), face=DARK))
    door = arch(.16, .2, 12)
    stand('CABIN', tube([(0, x, z) for x, z in door[1:] + door[:1]], .007, BRASSY, soft=0, seg=8),
          plate(half_sun(0, .092, 14), .004, mat('#5A68B8'), (0, 0, .001), (0, 0, -90), b=.001, cell=9))

    coil = [(.055 * math.cos(a), .055 * math.sin(a), .012 + .0095 * a) for a in np.linspace(0, 6 * math.pi, 60)]
    sample('flow', 'FLOW', [tube(coil, .014, mat(TEAL, gloss=.7, keywords=['FLOW'], _FlowBands=7, _FlowColor='#D9FFF0'), soft=0, uv=True)])

    swaying = dict(gloss=.3, keywords=['SWAY'], _Wind=(.05, 0, .01), _SwaySpeed=2.2, _MaxDisplacement=.1)
    for i, (x, y, h) in enumerate(((-.04, 0, .17), (0, .025, .23), (.04, -.01, .19))):
        reed = [tube([(0, 0, 0), (0, 0, h)], .004, mat(LEAF, **swaying), seg=6), tube([(0, 0, h - .065), (0, 0, h - .02)], .012, mat('#8A5F4E', **swaying)),
                tube([(0, 0, 0), (x * .3 + .006, -.01, h * .35), (x * .9 + .012, -.025, h * .6)], lambda t: .007 - .005 * t, mat(LEAF, **swaying), seg=6)]
        sample(f'reed_{i}', 'SWAY', [texcoords(o, lambda p: (0, max(0, p.z) / .23)) for o in reed], (x, y, 0))
    stand('SWAY', ball(.075, mat('#6F9B4E'), scale=(1, .8, .25)))

    stand('BEND', cylinder(.02, .07, mat(ROSE, gloss=.4), (-.05, 0, 0), b=.006, seg=16), tube([(-.05, 0, .07), (-.05, 0, .082)], .002, DARK, seg=6),
          tube([(.075, .03, 0), (.075, .03, .17), (.058, .01, .2), (.038, -.015, .175)], .011, BRASSY),
          lathe([(.02, 0), (.036, .008), (.04, .026), (.035, .026), (.032, .018)], PIPING, (.038, -.015, 0), soft=0), disc(.034, .004, mat('#6FC3D6', gloss=1), (.038, -.015, .017), b=.001))
    spot('wick', AT['BEND'] + Vector((-.05, 0, .088)))
    spot('spout', AT['BEND'] + Vector((.038, -.015, .17)))

    doorway()

    beam = dict(keywords=['BEAM'])
    sample('beam', 'BEAM', [tube([(-.085, 0, z), (.085, 0, z)], .011, mat('#FF2F55', **beam), seg=12) for z in (.06, .11, .16)])
    stand('BEAM', *(cylinder(.016, .2, BRASSY, (x, 0, 0), seg=12) for x in (-.092, .092)), rbox((.2, .014, .2), mat(INK), (0, .04, .1), r=.007))

    sample('picture', 'PICTURE', [screen(.17, .13, mat(CREAM, gloss=.8, keywords=['PICTURE']), .115)], (0, -.042, 0))
    stand('PICTURE', rbox((.21, .09, .17), mat(ROSE, gloss=.5), (0, .004, .115), r=.02), frame(PIPING, (0, -.042, .115)), cylinder(.035, .035, DARK))

    lit = dict(rim=.7, keywords=['SUN'])
    land = [ball(r, mat('#8FC27A', **lit), Vector(d).normalized() * (.0695 - r), seg=28) for r, d in ((.052, (-1, -1.2, .7)), (.046, (1, -1, -.3)), (.04, (-.3, -1, -.7)), (.054, (.6, 1, .4)))]
    sample('planet', 'SUN', as_trim(ball(.066, mat('#4F9AD0', gloss=.5, **lit), seg=36), *land), (0, -.02, .125))
    stand('SUN', tube([(0, -.02, 0), (0, -.02, .06)], .006, BRASSY), disc(.112, .01, mat('#1B2145'), (0, .075, .112), (90, 0, 0), b=.004),
          *as_trim(*(disc(.003, .002, mat(CREAM, flat=True), (r * math.cos(a), .064, .112 + r * math.sin(a)), (90, 0, 0), b=.0005, seg=6)
                     for a, r in zip(np.arange(0, 6.2, .7), (.095, .08, .1) * 3))))


def doorway():
    """A bare arch, through which a meadow is seen that isn't there."""
    outline = arch(.17, .24)
    stand('DOORWAY', tube([(x, -.06, z) for x, z in outline[1:] + outline[:1]], .011, BRASSY, soft=0))
    sample('doorway', 'DOORWAY', [cutout(outline, mat(CREAM, keywords=['DOORWAY_MASK']))], (0, -.06, 0))
    beyond = dict(keywords=['DOORWAY'])
    sample('meadow', 'DOORWAY', [panel(.9, .3, mat('#8DB56A', **beyond), (0, .09, .002), (0, 0, 0)),
                                 *(ball(r, mat(c, **beyond), (x, .24, 0), scale=(1, .3, .35), seg=14) for x, r, c in ((-.1, .13, LEAF), (.12, .11, '#4E8B6B'), (.33, .15, LEAF), (-.33, .15, '#4E8B6B'))),
                                 tube([(-.03, .08, 0), (-.03, .08, .05)], .006, mat('#8A5F4E', **beyond)), ball(.027, mat('#4E8B6B', **beyond), (-.03, .08, .065))])
    sample('sky', 'DOORWAY', [panel(1.1, .5, mat('#F2998A', keywords=['DOORWAY', 'SUN_SKY'], _SunRadius=.8), (0, .29, .2))])


def basin():
    fixed.append(lathe([(0, 0), (.17, 0), (.2, .03), (.208, .07), (.2, .082), (.19, .07), (.17, .02), (0, .014)], mat('#E9F5EF', gloss=.7), BASIN, seg=40))
    fixed.append(blob_shadow(BASIN, .25, .4))
    collider('box', (.36, .36, .014), BASIN + Vector((0, 0, .007)), surface='Stone')
    for a in range(0, 360, 45):
        collider('box', (.02, .17, .08), BASIN + Vector((.2 * math.cos(math.radians(a)), .2 * math.sin(math.radians(a)), .04)), (0, 0, a), surface='Stone')
    water = lathe([(r, 0) for r in np.linspace(.19, 0, 14)], mat('#4FA9BD', gloss=.9, keywords=['RIPPLE'], _RippleLength=.06, _MaxDisplacement=.02), soft=0, seg=64)
    node('water', as_trim(water), BASIN + Vector((0, 0, .06)))


def shadow_mat():
    node('mat', [plate(rrect(.4, .3, .08), .01, mat('#B9D0BC'), (0, 0, .005), (0, 0, 0), b=.004, cell=.1)], MAT)
    collider('box', (.4, .3, .01), MAT + Vector((0, 0, .005)), surface='Wood')
    node('hopper', [ball(.03, mat(TEAL, gloss=.8, rim=.3), seg=24)], MAT + Vector((.1, .04, .2)))
    pebble = node('pebble', [ball(.04, mat('#E8618C', gloss=.8, rim=.4), scale=(1.15, 1, .8), seg=24)], MAT + Vector((-.09, -.02, .043)))
    collider('box', (.075, .065, .064), parent=pebble, surface='Stone')


steps()
lower_step()
upper_step()
basin()
shadow_mat()
spot('lever_place', (.6, -.25, 0))
node('shelves', fixed, reach=.15)
save()
