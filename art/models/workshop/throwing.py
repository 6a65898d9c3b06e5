"""The Throwing station. Its origin is on the floor where the player stands, who looks along +Y at a wall 3.9 m away."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING = mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.4)
ROSE = mat('#D98E7E', gloss=.3)
TABLE, NEAR, FAR, BALLOON, MAT, PLINTH = (.25, .75, .95), (-.85, 2.03, 1.15), (0, 3.8, 1.75), (.95, 2.1, 3.2), (0, -6.5, 0), (1.1, 1.67, 1.0)


def rings(r, at, rot, step=.003):
    """A target, facing up before rot."""
    return group([disc(r * share, .012 + i * step, (ROSE, PIPING)[i % 2], b=.004, seg=32) for i, share in enumerate((1, .8, .6, .4, .2))], at, rot)


def table(at, r):
    return [*post((*at[:2], 0), at[2] - .02, .2), cylinder(r, .04, mat('#CDB595', gloss=.35), (*at[:2], at[2] - .04), b=.016, seg=28)]


def beanbag():
    o = node('beanbag', [rbox((.09, .09, .04), mat('#4F83A3', rim=.3), (0, 0, .02), r=.019, seg=3, step=.03), ball(.009, PIPING, (0, 0, .038), scale=(1, 1, .5), seg=8)], reach=.02)
    collider('box', (.088, .088, .04), (0, 0, .02), parent=o, surface='Clothing')


def dart():
    fins = [ball(1, mat('#4FA86B', gloss=.6, rim=.3), (0, -.055, .025), (0, a, 0), (.032, .028, .004), 10) for a in (45, 135)]
    o = node('dart', [lathe([(0, -.07), (.008, -.05), (.016, .02), (.012, .045), (.004, .055), (0, .09)], BRASSY, (0, 0, .025), (-90, 0, 0), soft=2, seg=12), *fins], reach=.02)
    collider('box', (.044, .17, .046), (0, .004, .023), parent=o, surface='Plastic')


def ticket():
    o = node('ticket', [plate(rrect(.14, .07, .012), .006, mat('#4FA86B', gloss=.4, rim=.3), (0, 0, .003), (0, 0, 0), b=.002, cell=9), *as_trim(text('ADMIT ONE', .019, PIPING, (0, 0, .0065), (0, 0, 0), depth=.0003))], reach=.01)
    collider('box', (.14, .07, .012), (0, 0, .006), parent=o, surface='Cardboard')


def apple():
    o = node('far_apple', [lathe([(0, .008), (.022, 0), (.046, .035), (.042, .068), (.02, .082), (0, .074)], mat('#E0352F', gloss=.9, rim=.3), soft=3, seg=18),
                           tube([(0, 0, .072), (.002, 0, .09), (.008, 0, .1)], .003, mat('#6B3A2E'), seg=6), leaf(.035, .02, mat('#4E9B5B'), (.003, 0, .088), (25, 0, -70), n=5)], reach=.03)
    hull(o, ((.028, 0), (.046, .04), (.03, .08)), 'Generic')


tether = tube([(BALLOON[0] + .3, BALLOON[1] + .5, .05), (BALLOON[0] + .22, BALLOON[1] + .36, 1.3), (*BALLOON[:2], BALLOON[2] - .36)], .005, PIPING, seg=6)
o = node('throwing', [*table(TABLE, .24), *table(PLINTH, .13), *post((NEAR[0], NEAR[1] + .04, 0), NEAR[2], .2), *rings(.18, NEAR, (90, 0, 22)), *rings(.5, FAR, (90, 0, 0)), *rings(1.3, (*MAT[:2], .004), (0, 0, 0), .004),
                      tether, cylinder(.08, .08, BRASSY, (BALLOON[0] + .3, BALLOON[1] + .5, 0), b=.025, seg=16), *post((MAT[0] + 1.5, MAT[1], 0), .8, .16)], reach=.1)
for at, r in ((TABLE, .24), (PLINTH, .13)):
    hull(spot('table_top', (*at[:2], at[2] - .04), parent=o), ((r, 0), (r, .04)), 'Wood', 12)
hull(spot('near_target', NEAR, (90, 0, 22), o), ((.18, -.03), (.18, .024)), 'Wood', 12)
hull(spot('far_target', FAR, (90, 0, 0), o), ((.5, -.03), (.5, .024)), 'Wood', 12)
hull(spot('floor_target', MAT, parent=o), ((1.3, 0), (1.3, .02)), 'Carpet', 12)
balloon = node('high_balloon', [lathe([(0, -.37), (.03, -.37), (.015, -.34), (.17, -.26), (.34, .02), (.26, .25), (0, .35)], mat('#F57FB4', gloss=.9, rim=.5), soft=4, seg=24)], BALLOON, parent=o, reach=.01)
collider('sphere', (.7,) * 3, parent=balloon, surface='Plastic')

for name, x, y in (('beanbag', -.1, .03), ('dart', .1, .03), ('return', 0, -.13)):
    spot(name + '_place', (TABLE[0] + x, TABLE[1] + y, TABLE[2] + .002), parent=o)
spot('ticket_place', (-.35, .7, .012), (0, 0, 20), o)
spot('apple_place', PLINTH, parent=o)
for name, at, rot in (('near', (NEAR[0], NEAR[1] - .02, NEAR[2] - .28), (0, 0, 22)), ('far', (0, FAR[1] - .02, FAR[2] + .65), (0, 0, 0)), ('high', (BALLOON[0] + .13, BALLOON[1] + .18, 2), (0, 0, -24)),
                      ('long', (MAT[0] + 1.5, MAT[1] + .05, .9), (0, 0, 180)), ('floor', (-.42, .9, .03), (-62, 0, 20)), ('fetch', (PLINTH[0] - .04, PLINTH[1] - .06, .84), (0, 0, -33))):
    spot(name + '_gauge', at, rot, o)
for make in (beanbag, dart, ticket, apple):
    make()
save()
