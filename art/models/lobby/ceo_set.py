"""The corner in which the CEO records his messages, 2 x 2 m. He stands on the origin, and the camera looks at him along +Y.

wall and furniture slide aside, and show the sunburst behind them."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, WOOD = mat(BRASS, gloss=.9, metal=1), mat('#6E3A33', gloss=.4)

rays = [cutout([(0, 0), *((3 * math.cos(a), 3 * math.sin(a)) for a in np.radians((15 * i, 15 * i + 15)))], mat(('#8E2F3C', '#B9475C')[i % 2], flat=True), (0, 1, .92)) for i in range(24)]
node('sunburst', rays)

wall = [panel(3.6, 2.6, mat('#3F7A72'), (0, .9, 1.1), step=.2), torus((.55, .88, 1.25), .42, .04, BRASSY, 'y', 32), cutout(circle(.42, 32), mat('#FF9E5E', flat=True), (.55, .89, 1.25)),
        cutout(half_sun(0, .2, 16), mat('#FFE9A8', flat=True), (.62, .885, 1.12)), rbox((3.6, .05, .05), mat(CREAM), (0, .88, .62), r=.02)]
wall += [cutout(arch(w, h), mat('#7A3A4E', flat=True), (x, .88, .93)) for x, w, h in ((.38, .14, .3), (.53, .14, .2), (.7, .16, .26))]
wall += [plate(rrect(.5, .42, .05), .03, mat(CREAM), (-.72, .87, 1.42), b=.01, cell=9),             # the figures go up, and out of the frame
         tube([(-.92, .84, 1.28), (-.8, .84, 1.38), (-.72, .84, 1.33), (-.45, .84, 1.72)], .012, mat('#B9475C'), soft=0, seg=6)]
node('wall', wall, reach=.2)

furniture = node('furniture', [rbox((2.2, .4, .62), WOOD, (0, .6, .31), r=.05), *plant((.72, .55, .62), '#E9A48C', n=7, size=.3, seed=3, potr=.08, width=.26)], reach=.2)
node('lamp', [disc(.09, .025, BRASSY), tube([(0, 0, 0), (0, 0, .2), (0, 0, .38)], .012, BRASSY, seg=8), lathe([(.15, .33), (.085, .52), (0, .52)], mat('#FFDFA0', emit=.8), soft=0)], (-.43, .48, .62), parent=furniture)
spot('off_screen', (-1.2, -.8, 1.2))
save()
