"""A toy village on a bench: everything in it is moved by a stock prop. The origin is the middle of the bench's top."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING, DARK = mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.3), mat(INK, gloss=.5)
GRASS, ROOF, LEAF, BLUE = mat('#8DB58A', gloss=.2), mat('#C9655A', gloss=.5), mat('#4E8B6B', gloss=.4), mat('#4F6E8E', gloss=.7, rim=.3)
GROUND, TRACK = .03, (.6, .2, .12)                  # the lawn's height; the track's half axes and its middle's y


def oval(grow=0, z=GROUND):
    a, b, y = TRACK
    return [((a + grow) * math.cos(t), y + (b + grow) * math.sin(t), z) for t in np.linspace(0, 2 * math.pi, 48, endpoint=False)]


def village():
    parts = [plate(rrect(1.44, .56, .26, 8), GROUND, GRASS, (0, TRACK[2], GROUND / 2), (0, 0, 0), b=.012, cell=.05)]
    parts += [tube(oval(d, GROUND + .006), .004, BRASSY, closed=True, soft=0, seg=6) for d in (-.016, .016)]
    parts += as_trim(*(tube([a, b], .005, mat('#8A5F4E'), soft=0, seg=4) for a, b in zip(oval(-.026), oval(.026))))
    # The house, with a dark hole for the cuckoo.
    parts += [rbox((.26, .16, .2), PIPING, (0, .16, GROUND + .1), r=.015, step=.05), plate([(-.12, 0), (.12, 0), (0, .11)], .15, PIPING, (0, .16, GROUND + .19), b=.006),
              *(rbox((.21, .2, .022), ROOF, (s * .072, .16, GROUND + .252), (0, s * 42, 0), r=.01) for s in (-1, 1)),
              rbox((.04, .04, .11), ROOF, (.09, .19, GROUND + .29), r=.008),
              *as_trim(plate(arch(.055, .095), .006, mat('#2F6B6B', gloss=.5), (0, .079, GROUND), b=.002, cell=9), disc(.03, .004, DARK, (0, .086, GROUND + .215), (90, 0, 0), b=.001))]
    # The hill that hides the sun, the mill's tower and the barrier's post.
    parts += [plate(half_sun(0, .24, 24), .03, mat('#6BA37A'), (-.33, .37, GROUND - .01), b=.012, cell=.06),
              lathe([(.07, 0), (.062, .08), (.045, .22)], PIPING, (.38, .16, GROUND), soft=2), lathe([(.056, 0), (.045, .04), (0, .07)], ROOF, (.38, .16, GROUND + .22), soft=3),
              cylinder(.012, .07, DARK, (-.2, -.125, GROUND), b=.004, seg=12)]
    # The posts of the sign, and the labels of the controls.
    parts += [tube([(.9, .3, 0), (.9, .3, .34)], .012, BRASSY), disc(.06, .02, DARK, (.9, .3, 0))]
    parts += label('MORNING', .034, (-.28, -.26, .004), (0, 0, 0)) + label('WIND', .034, (.31, -.26, .004), (0, 0, 0))
    made = node('village', parts)
    collider('box', (1.4, .54, GROUND), (0, TRACK[2], GROUND / 2), parent=made, surface='Wood')
    collider('box', (.26, .16, .26), (0, .16, GROUND + .13), parent=made, surface='Wood')


def moving_parts():
    node('sun', [disc(.085, .012, mat('#FFD166', emit=.8), rot=(90, 0, 0)),
                 *(tube([(r * math.cos(a), -.006, r * math.sin(a)) for r in (.102, .12)], .009, mat('#F7B84B', emit=.6), soft=0, seg=6) for a in np.radians(range(0, 360, 30)))], (-.33, .4, GROUND + .085))
    node('windows', as_trim(*(plate(rrect(.05, .06, .012), .006, mat('#8A7F8E', flat=True), (x, 0, 0), b=.002, cell=9) for x in (-.08, .08))), (0, .079, GROUND + .11))
    node('barrier', [tube([(0, .03 * i, 0), (0, .03 * (i + 1), 0)], .008, ROOF if i % 2 else PIPING, soft=0, seg=8) for i in range(4)], (-.2, -.125, GROUND + .062))
    node('tree', [tube([(0, 0, 0), (0, 0, .09)], .012, mat('#8A5F4E')), ball(.06, LEAF, (0, 0, .13)), ball(.042, LEAF, (.045, -.01, .1)), ball(.04, LEAF, (-.045, 0, .105)),
                  *(ball(.011, ROOF, at, seg=8) for at in ((.02, -.052, .15), (-.04, -.038, .11), (.05, -.048, .095)))], (-.33, .14, GROUND))
    node('sails', [ball(.016, BRASSY), *(o for a in range(0, 360, 90) for o in group([rbox((.045, .006, .11), mat('#E3B3A2', gloss=.4), (.014, 0, .08), r=.003),
                                                                                   tube([(0, -.004, 0), (0, -.004, .14)], .004, BRASSY, soft=0, seg=6)], rot=(0, a, 0)))], (.38, .09, GROUND + .235))
    node('mill_lamp', [ball(.018, mat('#8A7F8E', flat=True))], (.38, .1, GROUND + .07))
    node('vane', [tube([(0, 0, 0), (0, 0, .06)], .003, BRASSY, seg=6), tube([(-.035, 0, .05), (.03, 0, .05)], .004, BRASSY, seg=6), lathe([(.012, 0), (0, .025)], BRASSY, (.025, 0, .05), (0, 90, 0), soft=0, seg=8)], (0, .14, GROUND + .32))
    node('balloon', [lathe([(0, 0), (.02, .005), (.06, .06), (.068, .1), (.05, .145), (0, .162)], mat('#E9B85A', gloss=.6, rim=.3), soft=3), torus((0, 0, .095), .068, .006, ROOF),
                     rbox((.03, .03, .024), mat('#8A5F4E'), (0, 0, -.035), r=.006), *(tube([(x, 0, -.025), (x * 1.4, 0, .01)], .002, DARK, soft=0, seg=4) for x in (-.012, .012))], (-.82, .22, .3))
    node('train', [rbox((.05, .13, .016), DARK, (0, 0, .022), r=.006), tube([(0, -.005, .052), (0, .045, .052)], .024, BLUE, soft=0, seg=14), rbox((.052, .048, .07), BLUE, (0, -.04, .06), r=.01),
                   rbox((.062, .06, .01), ROOF, (0, -.04, .1), r=.004), lathe([(.008, 0), (.008, .018), (.014, .034), (0, .034)], BRASSY, (0, .04, .07), soft=0, seg=10),
                   *(disc(.016, .006, ROOF, (s * .024, y, .018), (0, s * 90, 0), b=.002, seg=12) for s in (-1, 1) for y in (-.04, 0, .04))], (0, TRACK[2] - TRACK[1], GROUND + .008), (0, 0, 90))
    sign = node('sign', [plate(rrect(.3, .18, .05), .02, mat('#2F6B6B', gloss=.5), (0, 0, .08), b=.008, cell=9),
                         *as_trim(text('DO NOT\nHIT', .06, mat(CREAM, flat=True), (0, -.011, .08), depth=.001))], (.9, .28, .3))
    collider('box', (.3, .04, .18), (0, 0, .08), parent=sign, surface='Metal_Light')


def cuckoo():
    """Hides in the gable. Its clip "call" pops it out twice."""
    yellow = mat('#F4D08A', gloss=.5)
    home = spot('cuckoo_home', (0, .13, GROUND + .215))
    bird = node('cuckoo', [ball(.022, yellow), lathe([(.009, 0), (0, .02)], ROOF, (0, -.018, 0), (90, 0, 0), soft=0, seg=8), tube([(0, 0, -.018), (0, .09, -.018)], .004, BRASSY, soft=0, seg=6),
                           *(ball(.004, DARK, (s * .011, -.017, .01), seg=8) for s in (-1, 1))], parent=home)
    bpy.context.scene.render.fps = 30
    for second, out, nod in ((0, 0, 0), (.2, .11, -15), (.4, .09, 25), (.6, .05, 0), (.8, .11, -15), (1.0, .09, 25), (1.4, 0, 0)):
        bird.location, bird.rotation_euler = (0, -out, 0), (math.radians(nod), 0, 0)
        for channel in ('location', 'rotation_euler'):
            bird.keyframe_insert(channel, frame=second * 30)
    action, track = bird.animation_data.action, bird.animation_data.nla_tracks.new()
    bird.animation_data.action, track.name = None, 'call'
    track.strips.new('call', 0, action)


village(); moving_parts(); cuckoo()
toy = node('ball', [ball(.04, mat('#E4695A', gloss=.8, rim=.4)), torus((0, 0, 0), .039, .005, PIPING)], (.82, -.12, .04))
collider('sphere', (.08, .08, .08), parent=toy, surface='Plastic')
spot('button_place', (-.5, -.24, 0)); spot('dial_place', (.5, -.24, 0)); spot('chimney', (.09, .19, GROUND + .35))
save()
