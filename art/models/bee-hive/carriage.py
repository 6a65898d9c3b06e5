"""The carriage of the construction bee's lift: a bucket to sit in, and a mallet that lives in a box beside it. Its origin is the bucket's bottom."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

POST, PIVOT = -.52, (-.46, 0, 1.27)
carriage = Puppet('carriage', PuppetSkeleton(extra=dict(base=(None, (0, 0, 0)), door=('base', (-.34, 0, 1.36)), mallet=('base', PIVOT))))
TIN, WOOD, BRASSY, RUBBER = mat('#4E8B9B', gloss=.5), mat('#B97A3A', gloss=.3), mat(BRASS, gloss=.9, metal=1), mat('#C9503E', gloss=.4)

carriage.add('piece_body', 'base', lathe([(0, -.06), (.2, -.06), (.3, -.02), (.37, .1), (.385, .17), (.355, .17), (.33, .1), (.22, .01), (0, 0)], WOOD, soft=2, seg=28), torus((0, 0, .05), .345, .014, BRASSY, n=28), torus((0, 0, .17), .37, .02, WOOD, n=28),
             rbox((.26, .12, .08), TIN, (-.42, 0, .06), r=.02), rbox((.16, .42, .3), TIN, (POST, 0, .12), r=.04),
             *(rbox(size, TIN, at, r=.015) for size, at in (((.03, .24, .66), (-.62, 0, 1.06)), ((.3, .03, .66), (-.48, -.12, 1.06)), ((.3, .03, .66), (-.48, .12, 1.06)), ((.3, .27, .04), (-.48, 0, 1.4)), ((.3, .27, .04), (-.48, 0, .74)))),
             rbox((.08, .08, .6), TIN, (-.56, 0, .46), r=.015))
carriage.add('piece_body', 'door', rbox((.025, .22, .6), RUBBER, (-.335, 0, 1.06), r=.01), *as_trim(ball(.018, BRASSY, (-.318, 0, .82), seg=8)))
carriage.add('piece_body', 'mallet', cylinder(.016, .4, WOOD, (PIVOT[0], 0, PIVOT[2] - .4), b=.004, seg=10), cylinder(.062, .16, RUBBER, (PIVOT[0] - .08, 0, PIVOT[2] - .42), (0, 90, 0), b=.02, seg=18))

bonk = Clip('bonk', 1.25, loose=dict(mallet=(6, .35), door=(5, .4)))
bonk.key(.02, 1.1, door=()).key(.14, .95, door=(0, -105, 0))
bonk.key(.14, mallet=()).key(.36, mallet=(0, -135, 0)).key(.48, .62, mallet=(0, -66, 0)).key(.78, mallet=(0, -100, 0)).key(.95, mallet=())
carriage.clips = [bonk]
carriage.save()
