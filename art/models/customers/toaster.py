"""A toaster with far too many controls. It stands on its origin, and the player looks at it along +Y."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
ENAMEL, STEEL, DARK, PALE = mat('#8FCFD2', gloss=.85, rim=.3), mat('#DCE4E8', gloss=.95, rim=.3), mat(INK, gloss=.45), mat(CREAM, gloss=.4)
SLOPE, PANEL = 66, Vector((0, -.138, .14))             # of the control panel: degrees from lying flat, and its middle
TOP = .26


def on_panel(x, y, out=0.0):
    return PANEL + Euler((math.radians(SLOPE), 0, 0)).to_matrix() @ Vector((x, y, out))


def toast(y):
    outline = smooth_line([(-.08, 0), (.08, 0), (.085, .1), (.102, .145), (.058, .185), (-.058, .185), (-.102, .145), (-.085, .1)], 3, closed=True)
    return [plate(outline, .022, mat('#C98B4E', gloss=.1), (0, y, 0), b=.006, cell=9), *as_trim(plate([(x * .85, .014 + z * .85) for x, z in outline], .025, mat('#FBE7B4'), (0, y, 0), b=.002, cell=9))]


wires = [tube([(-.235, .03 + d, .17), (-.285, .03 + d, .2 + d), (-.29, .02 - d, .1), (-.235, .02 - d, .06)], .006, mat(colour, gloss=.6), seg=6, soft=4)
         for d, colour in ((-.03, '#D8434F'), (0, '#F4C45A'), (.03, '#3F63D0'))]
panel_parts = group([rbox((.47, .225, .09), PALE, (0, 0, -.045), r=.025, step=.05), *as_trim(plate(pill(.2, .062), .006, DARK, (-.005, .068, .001), (0, 0, 0), b=.002, cell=9))], PANEL, (SLOPE, 0, 0))
toaster = node('toaster', [rbox((.49, .2, TOP - .02), ENAMEL, (0, .015, .01 + TOP / 2), r=.06, seg=4, step=.05), rbox((.5, .31, .03), STEEL, (0, -.04, .025), r=.014, step=.06), *panel_parts, *wires,
                           rbox((.3, .125, .012), STEEL, (0, .03, TOP), r=.006, step=.05), *(ball(.018, DARK, (x, y, .012), scale=(1, 1, .7), seg=10) for x in (-.2, .2) for y in (-.16, .08)),
                           disc(.016, .016, DARK, (.19, .04, TOP - .008), seg=12),
                           *as_trim(*(plate(pill(.24, .034), .004, mat('#8E2F3C', emit=.5), (0, y, TOP + .006), (0, 0, 0), b=.001, cell=9) for y in (.002, .058)))], reach=.08)
node('toaster_toast', toast(.002) + toast(.058), (0, 0, .06), parent=toaster, reach=.02)
node('toaster_aerial', [tube([(0, 0, -.2), (0, 0, .02)], .004, STEEL, seg=6), ball(.013, mat('#D8434F', gloss=.7), (0, 0, .028), seg=10),
                        plate([(0, -.045), (.07, -.02), (0, .005)], .003, PALE, b=.001, cell=9)], (.19, .04, TOP - .01), parent=toaster, reach=.001)
node('toaster_lamp', [ball(.017, mat('#FFFFFF', gloss=.9), seg=14)], on_panel(.165, .07, .002), parent=toaster, reach=.001)

collider('box', (.49, .2, TOP), (0, .015, TOP / 2), parent=toaster, surface='Metal_Light')
collider('box', (.47, .225, .06), on_panel(0, 0, -.03), (SLOPE, 0, 0), parent=toaster, surface='Plastic')
for name, x, y in (('slider', -.185, 0), ('dial', -.082, -.04), ('switch', .025, -.04), ('crank', .145, -.03)):
    spot(f'toaster_{name}', on_panel(x, y), (SLOPE, 0, 0), parent=toaster)
spot('toaster_readout', on_panel(-.005, .068, .006), (SLOPE - 90, 0, 0), parent=toaster)
spot('toaster_slots', (0, .03, TOP + .01), parent=toaster)
save()
