"""The television: a lacquered box on four legs. Its screen is a door that swings down, and there is room behind it."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
WOOD, LINING, TRIM = mat('#C2683F', gloss=.55), mat('#3A3147'), mat(CREAM, gloss=.35)
DARK, METAL = mat(INK, gloss=.55), mat(BRASS, gloss=.9, metal=1)
MIDDLE, SCREEN = .9, -.13                                   # the screen's height, and how far it sits to the viewer's left
DIAL = (.36, -.325, .97)


def shifted(outline, x, z=0):
    return [(a + x, b + z) for a, b in outline]


def about(parts):
    """Everything is drawn as its viewer sees it, facing -Y, and turned to face +Y at the end."""
    return group(parts, rot=(0, 0, 180))


def turned(x, y, z):
    return (-x, -y, z)


def leg(x, y):
    foot = (x * 1.22, y * 1.3, 0)
    return [tube([(x, y, .56), foot], lambda t: .034 - .014 * t, mat('#5E3B36', gloss=.4), seg=10), ball(.021, METAL, (foot[0], foot[1], .012), seg=10)]


# --- the box, its lining, its panel of controls
box = [plate(rrect(1.1, .76, .17, 7), .62, WOOD, (0, 0, MIDDLE), b=.05, hole=shifted(rrect(.7, .54, .09, 5), SCREEN)[::-1], cell=.12),
       plate(rrect(.98, .64, .13, 5), .06, mat('#8E4A34', gloss=.3), (0, .3, MIDDLE), b=.02, cell=.2),
       tube([(x, -.292, z + MIDDLE) for x, z in rrect(1.045, .705, .15, 7)], .014, TRIM, closed=True, soft=0, seg=8),
       plate(rrect(.7, .54, .07, 5), .02, LINING, (SCREEN, .2, MIDDLE), b=.004, cell=.14)]
for x, w, z, h in ((-.345, .01, 0, .53), (.345, .01, 0, .53), (0, .69, -.265, .01), (0, .69, .265, .01)):
    box.append(rbox((w, .5, h), LINING, (SCREEN + x, -.04, MIDDLE + z), r=.003, seg=1, step=.15))
box += as_trim(plate(rrect(.25, .6, .1, 6), .02, DARK, (DIAL[0], -.308, MIDDLE), b=.008, cell=.1))
for mark, angle in (('0', -67.5), ('1', -22.5), ('2', 22.5), ('3', 67.5)):
    a = math.radians(angle)
    box += as_trim(text(mark, .038, mat(CREAM, flat=True), (DIAL[0] + .092 * math.sin(a), -.3195, DIAL[2] + .092 * math.cos(a) - .013), depth=.0006))
box += [cylinder(.03, .03, METAL, (DIAL[0], -.315, .8), (90, 0, 0), b=.008, seg=18)]
for i in range(4):
    box += as_trim(plate(pill(.15, .017, 4), .008, mat('#11142A'), (DIAL[0], -.318, .725 - .034 * i), b=.001, cell=9))
for x in (-.4, .4):
    for y in (-.2, .2):
        box += leg(x, y)
# A foot for the antenna, on top.
box += [lathe([(0, 0), (.105, 0), (.11, .012), (.075, .035), (.06, .06), (.062, .075), (0, .075)], DARK, (0, -.1, 1.272), soft=2, seg=24)]

television = node('television', about(box), reach=.3, eyes=viewpoints_around((0, 0, .9), 2))
for size, at in (((1.1, .6, .11), (0, 0, 1.225)), ((1.1, .6, .11), (0, 0, .575)), ((.36, .6, .76), (-.37, 0, MIDDLE)), ((.07, .6, .76), (.515, 0, MIDDLE)), ((1.1, .1, .76), (0, -.25, MIDDLE))):
    collider('box', size, at, parent=television, surface='Wood')      # round the niche
collider('box', (.96, .5, .5), (0, 0, .27), parent=television, surface='Wood')

# --- the screen, hinged at its lower edge
W, H, HINGE = .62, .465, MIDDLE - .265
rim = [plate(rrect(.74, .58, .11, 7), .05, DARK, (0, 0, .265), b=.018, hole=rrect(W - .03, H - .03, .1, 7)[::-1], cell=.12)]
rim.append(plate(rrect(.66, .5, .1, 6), .014, mat('#4A4560', gloss=.2), (0, .045, .265), b=.005, cell=.14))      # the back of the tube
door = node('screen_door', about(rim), turned(SCREEN, -.315, HINGE), parent=television, reach=.1)
N = 12
bulge = mesh('glass', [(W * u, -.012 + .05 * (u * u + v * v), .265 + H * v) for v in np.linspace(-.5, .5, N + 1) for u in np.linspace(-.5, .5, N + 1)],
             [(j * (N + 1) + i, j * (N + 1) + i + 1, (j + 1) * (N + 1) + i + 1, (j + 1) * (N + 1) + i) for j in range(N) for i in range(N)], mat('#FFFFFF', flat=True))
texcoords(bulge, [(i / N, j / N) for j in range(N + 1) for i in range(N + 1)])
node('screen', about(as_trim(bulge)), parent=door)
collider('box', (.7, .05, .53), (0, 0, .265), parent=door, surface='Glass')

# What gives the creature behind the glass away: the bead of its curl while the set is dark, and its shadow while it is on.
node('bead', about([*as_trim(ball(.013, mat('#FFF07A', emit=1.2, flat=True), seg=10)), glow(.075, '#FFF07A', (0, -.003, 0), (90, 0, 0), alpha=.6)]), (.06, .035, .3), parent=door)
bun = [(.12 * math.cos(a), .085 * math.sin(a) * (1 if math.sin(a) > 0 else .55)) for a in np.linspace(0, 2 * math.pi, 24, endpoint=False)]
node('shadow', about([cutout(bun, mat('#1E2138', flat=True, alpha=.75)), tube([(0, 0, .07), (.02, 0, .12), (.055, 0, .13), (.06, 0, .1)], .008, mat('#1E2138', flat=True, alpha=.75), seg=5), ]), (0, .035, .12), parent=door)

# --- the knob
knob = [lathe([(0, 0), (.052, 0), (.054, .008), (.047, .034), (.04, .04), (0, .042)], mat(TOUCH, gloss=.85, rim=.55), rot=(90, 0, 0), soft=2, seg=28),
        *as_trim(rbox((.012, .012, .05), TRIM, (0, -.042, .018), r=.004))]
dial = node('dial', about(group(knob, rot=(0, -67.5, 0))), turned(*DIAL), parent=television, reach=.05)
collider('sphere', (.11, .11, .11), (0, .02, 0), parent=dial, surface='Plastic')

# --- what belongs on the foot
node('antenna_ghost', rabbit_ears(mat(SNAP, glass=True, alpha=.2)), turned(0, -.1, 1.347), parent=television)

# --- places
spot('antenna_place', turned(0, -.1, 1.347), parent=television)
spot('antenna_ring', turned(0, -.1, 1.349), parent=television)
spot('light_place', turned(SCREEN, -.6, MIDDLE), parent=television)
spot('look_target', turned(SCREEN, -.3, MIDDLE), parent=television)
spot('top_place', turned(0, 0, 1.3), parent=television)
spot('niche', turned(SCREEN, -.08, MIDDLE - .25), parent=television)
save()
