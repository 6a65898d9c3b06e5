"""Lamps, a television, a neon sign and a fog machine on a bench. The origin is the middle of the bench's top."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING, DARK = mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.3), mat(INK, gloss=.5)
DEEP, PLUM, CABINET = mat('#2F6B6B', gloss=.5), mat('#7B4A66', gloss=.5), mat('#C9796A', gloss=.6)
TOP = .006                                          # the mat's height


def bench():
    """The mat is finely divided, since lamps are lit at the vertices. The game bakes the furniture's shade into it."""
    node('runner', as_trim(panel(2.0, .52, mat('#C9C2B4'), rot=(0, 0, 0), step=.025)), (0, .1, TOP))
    parts = [tube([(x, y + .1, TOP) for x, y in rrect(2.0, .52, .01, 2)], .007, PIPING, closed=True, soft=0, seg=6)]
    for word, x in (('DUSK', -.42), ('NIGHT', -.06), ('DULL', .3)):
        parts += label(word, .032, (x + .15, -.26, .004), (0, 0, 0))
        spot(f'{word.lower()}_place', (x, -.26, 0))
    node('trim', parts)


def television():
    made = node('television', [rbox((.48, .2, .35), CABINET, (0, 0, .215), r=.04, step=.08), *(cylinder(.018, .05, BRASSY, (x, y, 0), b=.004, seg=10) for x in (-.17, .17) for y in (-.05, .05)),
                               tube([(x - .04, -.102, z + .215) for x, z in rrect(.336, .256, .02)], .013, PIPING, closed=True, soft=0, seg=8),
                               *(disc(.022, .012, BRASSY, (.187, -.1, z), (90, 0, 0), b=.004, seg=14) for z in (.3, .24)),
                               *(tube([(.167, -.1, z), (.207, -.1, z)], .004, DARK, seg=6) for z in (.12, .145, .17))], (0, .25, TOP))
    collider('box', (.48, .2, .39), (0, 0, .195), parent=made, surface='Wood')
    spot('screen_place', (-.04, -.104, .215), parent=made)
    spot('screen_light', (-.04, -.24, .17), parent=made)


def neon_sign():
    board = node('neon', [plate(rrect(.5, .2, .08), .03, mat('#2A2350', gloss=.4), b=.01, cell=.05), *(tube([(x, .02, -.55), (x, .02, 0)], .008, BRASSY, seg=8) for x in (-.15, .15)),
                          *as_trim(text('GLOW', .14, mat('#5A4470'), (0, -.016, 0), depth=.001))], (-.04, .36, .56))
    collider('box', (.5, .06, .2), parent=board, surface='Metal_Light')
    node('neon_tubes', as_trim(text('GLOW', .14, mat('#FF7AB8', emit=1.2), (0, -.024, 0), depth=.002, b=.002),
                               tube([(x, -.02, z) for x, z in rrect(.46, .165, .065)], .005, mat('#3BC9F0', emit=1.2), closed=True, soft=0, seg=6)), parent=board)
    spot('neon_light', (0, -.16, .05), parent=board)


def lantern():
    made = node('lantern', [lathe([(0, 0), (.075, 0), (.075, .03), (.05, .05), (0, .05)], DEEP, soft=2), lathe([(0, .19), (.07, .19), (.05, .225), (.015, .25), (0, .252)], DEEP, soft=2),
                            *(tube([(.05 * x, .05 * y, .04), (.062 * x, .062 * y, .12), (.05 * x, .05 * y, .195)], .005, BRASSY, seg=6) for x in (-.7, .7) for y in (-.7, .7)),
                            torus((0, 0, .275), .028, .005, BRASSY, axis='y', n=16), cylinder(.02, .04, PIPING, (0, 0, .05), b=.004, seg=12),
                            *as_trim(lathe([(0, .09), (.02, .108), (.014, .14), (0, .172)], mat('#FFC247', emit=1.4), seg=12))], (-.76, .14, TOP))
    collider('box', (.14, .14, .25), (0, 0, .125), parent=made, surface='Metal_Light')
    spot('lantern_light', (0, -.03, .15), parent=made)


def brass_ball():
    node('stand', [lathe([(0, 0), (.07, 0), (.065, .02), (.03, .04), (.045, .07), (0, .07)], PLUM, soft=3)], (-.46, .1, TOP))
    made = node('brass_ball', [ball(.085, mat(BRASS, gloss=1, metal=1), seg=32)], (-.46, .1, .155))
    collider('sphere', (.17, .17, .17), parent=made, surface='Metal_Light')


def fog_machine():
    made = node('fog_machine', [rbox((.26, .2, .2), DEEP, (0, 0, .1), r=.04, step=.06), torus((0, 0, .2), .05, .008, PIPING, n=20),
                                lathe([(.032, .19), (.03, .25), (.06, .31), (.066, .315), (.02, .28), (0, .28)], BRASSY, soft=2, seg=20),
                                *label('FOG', .05, (0, -.102, .1)), disc(.075, .014, DARK, (-.02, -.25, 0))], (.48, .2, TOP))
    collider('box', (.26, .2, .2), (0, 0, .1), parent=made, surface='Metal_Light')
    hose = mat('#8A7F8E', gloss=.6, keywords=['FILL', 'FILL_BY_VISIBILITY'])
    node('hose', [tube([(.05, -.25, .016), (.17, -.2, .016), (.23, -.06, .05), (.2, .02, .12), (.12, .02, .12)], .016, hose, uv=True)], parent=made)
    node('canister_ring', [torus((0, 0, 0), .06, .004, mat('#5FF0CF', emit=.6), n=24)], (-.02, -.25, .015), parent=made)
    spot('canister_place', (-.02, -.25, .09), parent=made)
    spot('nozzle', (0, 0, .31), parent=made)


def canister():
    can = node('fog_can', [cylinder(.045, .13, mat('#F08CB4', gloss=.8, rim=.4), (0, 0, -.075), b=.015), cylinder(.018, .024, BRASSY, (0, 0, .052), b=.005, seg=12),
                            *(torus((0, 0, z), .045, .004, PIPING, n=20) for z in (-.04, .02))])
    collider('box', (.08, .08, .15), parent=can, surface='Metal_Light')


bench(); television(); neon_sign(); lantern(); brass_ball(); fog_machine()
spot('dusk_light', (-1.0, .2, .9))
spot('canister_start', (.66, -.22, .076))
loose = [o for o in bpy.context.scene.objects if not o.parent]
things = spot('things')
for o in loose:
    o.parent = things
canister()
save()
