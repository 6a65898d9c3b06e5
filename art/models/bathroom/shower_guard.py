"""The museum's guard under the shower: without his uniform, and without a worry until somebody flushes.

The room turns round him, so nothing of him hangs down."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

character = museum_guard('shower_guard', coat='#9ADBBE', trim='#FFFFFF', size=.92, buttons=0, seg=20)
FOAM, CAP, TOWEL = mat('#FFFFFF', gloss=.5, rim=.3), mat('#F2B9A6', gloss=.75), mat('#E4695A', gloss=.1)

frill = scallop(lathe([(.185, -.02), (.252, -.012), (.256, .006), (.19, .014)], mat('#FBE3D8', gloss=.6), soft=0, seg=30), 10, .06)
character.add('piece_hat', 'hat', *group([frill, lathe([(.19, .0), (.232, .06), (.215, .13), (.12, .175), (0, .185)], CAP, soft=1, seg=18)], (0, 0, 1.36)))
character.add('piece_body', 'body', lathe([(.247, .2), (.262, .21), (.318, .5), (.302, .515)], TOWEL, soft=1, seg=20), *as_trim(lathe([(.292, .36), (.298, .37), (.31, .42), (.304, .43)], mat(CREAM), soft=0, seg=20)))
for z, degrees, r, bone in ((1.37, 60, .05, 'head'), (1.36, -100, .055, 'head'), (.84, 70, .06, 'body'), (.82, -60, .05, 'body'), (.72, -82, .06, 'body'), (.62, 20, .04, 'body')):
    character.add('piece_body', bone, ball(r, FOAM, character.surface(z, degrees), seg=6))
character.add_held('prop_brush', 'hand.R', *as_trim(tube([(0, .045, -.1), (0, .045, .1), (0, .045, .32)], .016, TOWEL, seg=5, soft=0), ball(1, TOWEL, (0, .045, .39), scale=(.055, .026, .09), seg=7),
                                                     ball(1, mat(CREAM), (0, .075, .39), scale=(.045, .03, .075), seg=7)))

scrub = Clip('scrub', 4, loop=True, carried=False).blink(1.6, slow=4).key(0, glad=.5)                       # scrubs his back, hums, and conducts
for k in range(8):
    side = (-1) ** k
    scrub.key(.5 * k, R=(.34, -.1, 1.12 + .07 * side, -142, -32, 0), body=(2 + 2 * side, 2.5 * (-1) ** (k // 2), 0), head=(-7, 6 * (-1) ** (k // 2), 10 * (-1) ** (k // 4)))
    scrub.key(.5 * k, L=(.46 + .1 * (k % 2), .26, .95 + .1 * (k // 2 % 2), 10, 20 * side, 40)).key(.5 * k, talk=.3 if k % 4 < 3 else 0)

flush = Clip('flush', 2.2, carried=False).key(.1, root=(), body=(5, 0, 0), head=(0, 0, -.05, 6, 0, 0)).key(.35, root=(0, 0, .13, 0, 0, 0), body=(-4, 0, 0), head=(0, 0, .04, -10, 0, 0))
flush.key(.3, 1.4, both=(.52, .16, 1.22, -8, 34, 0)).key(.12, talk=0).key(.3, 1.4, talk=1).key(1.7, talk=0)
for k in range(6):                                      # on the tips of toes that he hasn't got
    flush.key(.5 + .16 * k, root=(.02 * (-1) ** k, 0, .12, 0, 4 * (-1) ** k, 0))
flush.key(1.85, root=(), body=(2, 0, 0), head=(4, 0, 0), both=(.36, .26, .86)).blink(1.6, slow=2)

character.clips = [scrub, flush]
character.save()
