"""The small things that customers bring. Each stands on its own origin, with its front towards +Y."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, DARK, PALE = mat(BRASS, gloss=.9, metal=1), mat(INK, gloss=.45), mat('#FFF4E0', gloss=.6)


def butter():
    """Held upright by its wrapper. The bare stick is a node of its own, which wears down."""
    paper = mat('#4F83A3', gloss=.5, rim=.3)
    flaps = [leaf(.035, .05, PALE, (.024 * math.sin(a), .024 * math.cos(a), .07), (15, 0, -math.degrees(a)), bend=90, n=4) for a in np.radians((0, 90, 180, 270))]
    o = node('butter', [rbox((.056, .056, .075), paper, (0, 0, .0375), r=.008, step=.03), *flaps, *as_trim(rbox((.058, .058, .018), PALE, (0, 0, .03), r=.006))], reach=.02)
    node('butter_stick', [rbox((.05, .05, .09), mat('#FBE06A', gloss=.7, rim=.3), (0, 0, .04), r=.009, step=.03)], (0, 0, .07), parent=o, reach=.01)
    collider('box', (.056, .056, .14), (0, 0, .07), parent=o, surface='Goop')
    spot('butter_tip', (0, 0, .13), parent=o)


def finger_trap():
    """A woven tube along X. Stretched, it narrows in the middle."""
    half, stretchy = .07, dict(gloss=.4, rim=.3, keywords=['COAT', 'SWELL'])
    parts = [lathe([(.036, z) for z in np.linspace(-half, half, 9)], mat('#F6EAD2', **stretchy), rot=(0, 90, 0), soft=0, seg=14)]
    for twist, colour in ((1, '#D8434F'), (-1, '#3F9C8C')):
        for start in np.radians((0, 90, 180, 270)):
            strand = [(x, .037 * math.cos(start + twist * x * 40), .037 * math.sin(start + twist * x * 40)) for x in np.linspace(-half, half, 15)]
            parts.append(tube(strand, .0065, mat(colour, **stretchy), seg=5, soft=0))
    parts += [torus((x, 0, 0), .037, .008, mat('#F4C45A', **stretchy), 'x', 16) for x in (-half, half)]
    bpy.context.view_layer.update()
    for part in parts:
        texcoords(part, lambda p: (0, max(0, 1 - (p.x / half) ** 2)))
    o = node('finger_trap', parts, reach=.015)
    collider('box', (.22, .1, .13), parent=o, surface='Cardboard')       # takes in the fingers, so that a rub stays on it


def lighter():
    """The cover hinges about Y."""
    lacquer, steel = mat('#C93B4E', gloss=.9, rim=.4), mat('#C4D3DC', gloss=.9, rim=.3)
    emblem = smooth_line([(0, -.016), (.012, -.007), (.008, .006), (.001, .02), (-.003, .006), (-.011, -.004)], 3, closed=True)
    o = node('lighter', [rbox((.056, .028, .078), lacquer, (0, 0, .039), r=.009, step=.03), rbox((.058, .03, .007), BRASSY, (0, 0, .076), r=.003),
                         rbox((.026, .018, .026), steel, (.008, 0, .09), r=.005), cylinder(.009, .012, DARK, (-.013, .006, .094), (90, 0, 0), b=.002, seg=12),
                         *(cutout(emblem, mat('#FFD77A', gloss=.6), (0, side * .0143, .04), (90, 0, 90 + 90 * side)) for side in (-1, 1))], reach=.02)
    wick = tube([(0, 0, 0), (0, 0, .005), (0, 0, .01)], .0035, mat('#F6EAD2', keywords=['COAT']), seg=6, soft=0, uv=True)
    node('lighter_wick', [wick], (.008, 0, .1), parent=o, reach=.001)
    node('lighter_cover', [rbox((.056, .028, .042), lacquer, (.028, 0, .021), r=.009, step=.03), cylinder(.004, .02, BRASSY, (0, .01, 0), (90, 0, 0), b=.001, seg=8)],
         (-.028, 0, .08), parent=o, reach=.01)
    collider('box', (.052, .028, .122), (0, 0, .061), parent=o, surface='Metal_Light')
    spot('lighter_flame', (.008, 0, .108), parent=o)


def teacup():
    china, rose = mat('#FFF9EC', gloss=.8, rim=.3), mat('#D9788F', gloss=.7)
    o = node('teacup', [lathe([(0, 0), (.04, 0), (.078, .01), (.08, .015), (.04, .009), (0, .009)], china, soft=1, seg=24),
                        lathe([(.022, .008), (.03, .018), (.05, .045), (.056, .078), (.051, .078), (.046, .05), (0, .03)], china, soft=2, seg=24), torus((.064, 0, .052), .018, .005, BRASSY, 'y', 14),
                        *as_trim(disc(.05, .002, mat('#B9773F', gloss=.9), (0, 0, .066), b=.001, seg=20), torus((0, 0, .078), .0535, .003, BRASSY, n=24),
                                 *(ball(.008, rose, (.051 * math.cos(a), .051 * math.sin(a), .052), seg=8) for a in np.radians(range(45, 360, 54))))], reach=.04)
    spot('teacup_steam', (0, 0, .07), parent=o)


def photo():
    """Its picture is customers/suspect."""
    o = node('photo', [plate(rrect(.25, .3, .012), .006, PALE, (0, 0, .15), b=.002, cell=9)], reach=.01)
    print_ = mesh('print', [(.11, .004, .065), (-.11, .004, .065), (-.11, .004, .285), (.11, .004, .285)], [(0, 1, 2, 3)], mat('#FFFFFF'))
    node('photo_picture', as_trim(texcoords(print_, [(0, 0), (1, 0), (1, 1), (0, 1)])), parent=o)


def tape_recorder():
    o = node('tape_recorder', [rbox((.17, .05, .2), mat('#8FA9B8', gloss=.4), (0, 0, .1), r=.016, step=.05), plate(pill(.15, .076), .006, DARK, (0, .025, .145), b=.002, cell=9),
                               *(rbox((.026, .026, .02), mat('#D8434F', gloss=.6) if i == 0 else PALE, (.048 - .032 * i, 0, .2 if i == 0 else .207), r=.005) for i in range(4)),
                               *as_trim(*(rbox((.11, .003, .006), DARK, (0, .025, z), r=.001, seg=1) for z in np.linspace(.03, .085, 5)))], reach=.03)
    for name, x in (('left', .037), ('right', -.037)):
        spokes = [ball(.006, DARK, (.016 * math.cos(a), .003, .016 * math.sin(a)), scale=(1, .4, 1), seg=8) for a in np.radians((0, 120, 240))]
        node(f'reel_{name}', as_trim(disc(.029, .004, PALE, rot=(-90, 0, 0), b=.001, seg=18), *spokes), (x, .028, .145), parent=o)


def cushions():
    """They lift a short customer by 20 cm."""
    node('cushions', [rbox((.56, .54, .115), mat(colour, gloss=.1), (0, 0, .05 + .1 * i), (0, 0, turn), r=.056, seg=3, step=.12)
                      for i, (colour, turn) in enumerate((('#D98E7E', -12), ('#F0B65A', 10)))], reach=.1)


for make in (cushions, butter, finger_trap, lighter, teacup, photo, tape_recorder):
    make()
save()
