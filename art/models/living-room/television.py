"""The television: a lacquered box on four legs. Its screen is a door that swings down, and there is room behind it."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
WOOD, LINING, TRIM = mat('#C2683F', gloss=.55), mat('#3A3147'), mat(CREAM, gloss=.35)
DARK, METAL = mat(INK, gloss=.55), mat(BRASS, gloss=.9, metal=1)
MIDDLE, SCREEN = .9, -.14                                   # the screen's height, and how far it sits to the viewer's left
WIDE, HIGH = .84, .62                                       # the room behind the screen
DIAL = (.44, -.325, .98)


def shifted(outline, x, z=0):
    return [(a + x, b + z) for a, b in outline]


def about(parts):
    """Everything is drawn as its viewer sees it, facing -Y, and turned to face +Y at the end."""
    return group(parts, rot=(0, 0, 180))


def turned(x, y, z):
    return (-x, -y, z)


def leg(x, y):
    foot = (x * 1.15, y * 1.3, 0)
    return [tube([(x, y, .52), foot], lambda t: .034 - .014 * t, mat('#5E3B36', gloss=.4), seg=10), ball(.021, METAL, (foot[0], foot[1], .012), seg=10)]


# --- the box, its lining, its panel of controls
box = [plate(rrect(1.26, .84, .17, 7), .62, WOOD, (0, 0, MIDDLE), b=.05, hole=shifted(rrect(WIDE, HIGH, .09, 5), SCREEN)[::-1], cell=.12),
       plate(rrect(1.14, .72, .13, 5), .06, mat('#8E4A34', gloss=.3), (0, .3, MIDDLE), b=.02, cell=.2),
       tube([(x, -.292, z + MIDDLE) for x, z in rrect(1.205, .785, .15, 7)], .014, TRIM, closed=True, soft=0, seg=8),
       plate(rrect(WIDE, HIGH, .07, 5), .02, LINING, (SCREEN, .2, MIDDLE), b=.004, cell=.14)]
box.append(plate(rrect(WIDE + .01, HIGH + .01, .095, 5), .5, LINING, (SCREEN, -.04, MIDDLE), b=.002, hole=rrect(WIDE - .016, HIGH - .016, .082, 5)[::-1], cell=.12))
for x, r in ((-.3, .045), (-.19, .034), (.3, .045)):       # valves, still warm
    foot = (SCREEN + x, .13, MIDDLE - HIGH / 2 + .008)
    box += [lathe([(0, 0), (r, 0), (r, .04), (0, .04)], DARK, foot, soft=2, seg=16), lathe([(r * .8, .04), (r * .85, 2.6 * r), (r * .5, 3.6 * r), (0, 3.9 * r)], mat('#FFB45A', emit=.75), foot, soft=3, seg=16)]
box += as_trim(plate(rrect(.25, .6, .1, 6), .02, DARK, (DIAL[0], -.308, MIDDLE), b=.008, cell=.1))
for mark, angle in (('0', -67.5), ('1', -22.5), ('2', 22.5), ('3', 67.5)):
    a = math.radians(angle)
    box += as_trim(text(mark, .038, mat(CREAM, flat=True), (DIAL[0] + .092 * math.sin(a), -.3195, DIAL[2] + .092 * math.cos(a) - .013), depth=.0006))
box += [cylinder(.03, .03, METAL, (DIAL[0], -.315, .8), (90, 0, 0), b=.008, seg=18)]
for i in range(4):
    box += as_trim(plate(pill(.15, .017, 4), .008, mat('#11142A'), (DIAL[0], -.318, .725 - .034 * i), b=.001, cell=9))
for x in (-.47, .47):
    for y in (-.2, .2):
        box += leg(x, y)
# A foot for the antenna, on top.
box += [lathe([(0, 0), (.105, 0), (.11, .012), (.075, .035), (.06, .06), (.062, .075), (0, .075)], DARK, (0, -.1, 1.312), soft=2, seg=24)]

television = node('television', about(box), reach=.3, eyes=viewpoints_around((0, 0, .9), 2))
for size, at in (((1.26, .6, .11), (0, 0, 1.265)), ((1.26, .6, .11), (0, 0, .535)), ((.35, .6, .84), (-.455, 0, MIDDLE)), ((.07, .6, .84), (.595, 0, MIDDLE)), ((1.26, .1, .84), (0, -.25, MIDDLE))):
    collider('box', size, at, parent=television, surface='Wood')      # round the niche
collider('box', (1.1, .5, .46), (0, 0, .25), parent=television, surface='Wood')

# --- the screen, hinged at its lower edge
W, H, HINGE, UP = .75, .5625, MIDDLE - HIGH / 2 + .005, HIGH / 2 - .005
rim = [plate(rrect(WIDE + .04, HIGH + .04, .11, 7), .05, DARK, (0, 0, UP), b=.018, hole=rrect(W - .03, H - .03, .1, 7)[::-1], cell=.12)]
rim.append(plate(rrect(WIDE - .04, HIGH - .04, .1, 6), .014, mat('#4A4560', gloss=.2), (0, .045, UP), b=.005, cell=.14))
for w, h, y in ((.5, .36, .057), (.26, .2, .072)):         # the back of the tube, in steps
    rim.append(plate(rrect(w, h, .08, 6), .02, mat('#5F5876', gloss=.3), (0, y, UP), b=.008, cell=.14))
rim.append(disc(.06, .03, METAL, (0, .09, UP), (90, 0, 0), seg=18))
door = node('screen_door', about(rim), turned(SCREEN, -.315, HINGE), parent=television, reach=.1)
N = 12
bulge = mesh('glass', [(W * u, -.012 + .05 * (u * u + v * v), H * v) for v in np.linspace(-.5, .5, N + 1) for u in np.linspace(-.5, .5, N + 1)],
             [(j * (N + 1) + i, j * (N + 1) + i + 1, (j + 1) * (N + 1) + i + 1, (j + 1) * (N + 1) + i) for j in range(N) for i in range(N)], mat('#FFFFFF', flat=True))
texcoords(bulge, [(i / N, j / N) for j in range(N + 1) for i in range(N + 1)])
node('screen', about(as_trim(bulge)), (0, 0, UP), parent=door)
collider('box', (WIDE, .05, HIGH - .01), (0, 0, UP), parent=door, surface='Glass')

# What gives the creature behind the glass away: the bead of its curl while the set is dark, and its shadow while it is on.
node('bead', about([*as_trim(ball(.013, mat('#FFF07A', emit=1.2, flat=True), seg=10)), glow(.075, '#FFF07A', (0, -.003, 0), (90, 0, 0), alpha=.6)]), (.06, .035, .3), parent=door)
bun = [(.17 * math.cos(a), .12 * math.sin(a) * (1 if math.sin(a) > 0 else .55)) for a in np.linspace(0, 2 * math.pi, 24, endpoint=False)]
node('shadow', about([cutout(bun, mat('#1E2138', flat=True, alpha=.75)), tube([(0, 0, .1), (.03, 0, .17), (.08, 0, .185), (.085, 0, .14)], .011, mat('#1E2138', flat=True, alpha=.75), seg=5)]), (0, .035, UP - .02), parent=door)

# --- the knob
knob = [lathe([(0, 0), (.052, 0), (.054, .008), (.047, .034), (.04, .04), (0, .042)], mat(TOUCH, gloss=.85, rim=.55), rot=(90, 0, 0), soft=2, seg=28),
        *as_trim(rbox((.012, .012, .05), TRIM, (0, -.042, .018), r=.004))]
dial = node('dial', about(group(knob, rot=(0, -67.5, 0))), turned(*DIAL), parent=television, reach=.05)
collider('sphere', (.11, .11, .11), (0, .02, 0), parent=dial, surface='Plastic')

# --- what belongs on the foot
node('antenna_ghost', rabbit_ears(mat(SNAP, glass=True, alpha=.2)), turned(0, -.1, 1.387), parent=television)

# --- places
spot('antenna_place', turned(0, -.1, 1.387), parent=television)
spot('antenna_ring', turned(0, -.1, 1.389), parent=television)
spot('light_place', turned(SCREEN, -.6, MIDDLE), parent=television)
spot('look_target', turned(SCREEN, -.3, MIDDLE), parent=television)
spot('top_place', turned(0, 0, 1.34), parent=television)
spot('niche', turned(SCREEN, -.08, MIDDLE - HIGH / 2 + .02), parent=television)
save()
