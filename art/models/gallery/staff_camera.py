"""The staff camera on its tripod, facing -Y; its cardboard hand; and the three pictures for the empty frame."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, WOOD = mat(BRASS, gloss=.9, metal=1), mat('#9A6248', gloss=.4)
LENS = 1.52                                            # metres above the floor


def flat(line, colour, at, tilt=0):
    return cutout(line, mat(colour, flat=True), at, (90, tilt, 0))


def glove_outlines():
    """The back of a right hand, wrist at the origin, as (outline, x, y, degrees clockwise)."""
    finger = lambda w, ln: [(x, y + ln / 2) for x, y in pill(w, ln)]
    return [(rrect(.125, .12, .04), 0, .07, 0), (finger(.04, .12), -.03, .035, -52), *((finger(.04, ln), x, .085, tilt) for x, ln, tilt in ((-.042, .135, -8), (0, .15, 0), (.042, .135, 8)))]


def camera_on_tripod():
    legs = [o for a in np.radians((90, 210, 330)) for o in (tube([(.05 * math.cos(a), .05 * math.sin(a), 1.3), (.3 * math.cos(a), .3 * math.sin(a), .03)], .02, WOOD, soft=0),
                                                            ball(.032, BRASSY, (.3 * math.cos(a), .3 * math.sin(a), .03), seg=12))]
    bellows = [rbox((.27 - .022 * k, .036, .25 - .022 * k), mat('#5B3366' if k % 2 else '#7B4A66'), (0, -.02 - .028 * k, LENS), r=.015) for k in range(5)]
    front = [lathe([(.075, 0), (.075, .05), (.085, .06), (.085, .085), (.062, .085), (.06, .06), (0, .06)], BRASSY, (0, -.14, LENS), (90, 0, 0), soft=0),
             ball(.06, mat('#2B4A78', gloss=1, rim=.5), (0, -.2, LENS), scale=(1, .4, 1)), *as_trim(ball(.012, mat('#FFF8EC', flat=True), (-.022, -.221, LENS + .022), scale=(1, .3, 1), seg=8))]
    flash = [tube([(-.14, .07, LENS), (-.21, .07, LENS + .05), (-.21, .07, LENS + .24)], .01, BRASSY, soft=3),
             lathe([(0, -.01), (.05, 0), (.1, .05), (.105, .06), (.09, .052), (.04, .012), (0, .008)], mat('#DCE3EA', gloss=.9, metal=1), (-.21, .06, LENS + .27), (90, 0, 0), soft=2),
             ball(.034, mat('#FFF3C8', emit=.5), (-.21, .02, LENS + .27), seg=24)]
    desk = group([plate(rrect(.4, .17, .07), .04, mat('#2F6B6B', gloss=.4), (0, .02, 0), b=.015, cell=9), *as_trim(plate(pill(.235, .1), .01, mat(CREAM, flat=True), (.06, 0, 0), b=.003, cell=9))], (0, -.15, 1.26), (-30, 0, 0))
    body = [rbox((.31, .16, .29), WOOD, (0, .07, LENS), r=.03, step=.08), cylinder(.1, .09, BRASSY, (0, .02, 1.29)), tube([(0, 0, 1.3), (0, -.12, 1.25)], .02, BRASSY, soft=0),
            tube([(.14, .07, LENS), (.24, .07, LENS + .02), (.26, .07, LENS + .15)], .01, WOOD, soft=3), ball(.02, BRASSY, (.26, .07, LENS + .15), seg=10)]
    made = node('camera', legs + bellows + front + flash + desk + body, reach=.15)
    face = spot('camera_desk', (0, -.15, 1.26), (-30, 0, 0), parent=made)
    spot('button_place', (-.125, 0, 0), (90, 0, 0), parent=face)
    spot('button_text', (.06, -.008, 0), parent=face, width=.2, height=.07)
    spot('lens', (0, -.22, LENS), parent=made)
    node('flash', [glow(.6, '#FFFBEA', (0, 0, 0), alpha=.95)], (-.21, -.25, LENS + .27), parent=made)
    # As a tracked hand lies: fingers along +Y, its back up.
    hand = [plate(line, .008, mat(PLAYER), (x, y, .0002 * k), (0, 0, -tilt), b=.002, cell=9) for k, (line, x, y, tilt) in enumerate(glove_outlines())]
    node('cardboard_hand', as_trim(*hand, plate(pill(.13, .04), .012, mat(CREAM), (0, .015, .001), (0, 0, 0), b=.003, cell=9)), (.26, .045, LENS + .15), (90, 155, 0), parent=made)
    collider('box', (.31, .34, .29), (0, -.03, LENS), parent=made, surface='Wood')
    collider('capsule', (.16, .16, 1.1), (0, .03, .55), parent=made, surface='Wood')


def pictures():
    """They fill arch(.66, 1), with its foot at the origin."""
    node('photo_blank', as_trim(text('?', .6, mat('#C9A98A', flat=True), (0, -.002, .46), depth=.001)))
    glove = [flat(line, PLAYER, (x, -.006, y), tilt) for line, x, y, tilt in glove_outlines()] + [flat(pill(.14, .045), CREAM, (0, -.008, .015)), flat(rrect(.06, .13, .01), '#3F4690', (0, -.004, -.05))]
    glove += [flat(pill(.007, .045), CREAM, (x, -.008, .075)) for x in (-.025, 0, .025)]
    node('photo_glove', [flat(arch(.66, 1), '#F0C26A', (0, -.001, 0)), flat(circle(.29, 32), '#F8DC9C', (0, -.003, .56)), *group(glove, (.02, 0, .26), (0, 4, 0), 2.25)])
    frond = lambda ln: [(0, 0)] + [(s * (.062 if k % 2 else .03) * math.sin(math.pi * k / 13), ln * k / 13) for s, ks in ((1, range(1, 14)), (-1, range(12, 0, -1))) for k in ks]
    fronds = [flat(frond(ln), '#4E8B6B' if k % 2 else '#6BA37A', (0, -.003 - .0006 * k, .27), tilt) for k, (ln, tilt) in enumerate(((.33, -62), (.33, 62), (.46, -36), (.46, 36), (.58, -13), (.6, 13)))]
    node('photo_fern', [flat(arch(.66, 1), '#CFE4DA', (0, -.001, 0)), *fronds, flat([(-.1, 0), (.1, 0), (.14, .24), (-.14, .24)], '#C9796A', (0, -.008, .02)), flat(pill(.33, .07), '#D98E7E', (0, -.009, .27)),
                        *(flat([(0, 0), (s * .06, -.035), (s * .06, .035)][::s], INK, (0, -.01, .17)) for s in (-1, 1))])


camera_on_tripod(); pictures()
save()
