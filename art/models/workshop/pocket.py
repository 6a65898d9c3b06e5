"""The Pocket station: five things from a thimble to a lighthouse, and a lamp. Each stands on its own origin; the player looks along +Y."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, WHITE, DARK = mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.6, rim=.3), mat(INK, gloss=.4)


def thimble():
    silver = mat('#C9D3E6', gloss=.9, rim=.4)
    dimples = [ball(.0017, mat('#7F8BB0', gloss=.5), (x, y, z), seg=5) for r, z in ((.0138, .014), (.0128, .021), (.0112, .028)) for x, y in circle(r, 12)]
    o = node('thimble', [lathe([(0, 0), (.015, 0), (.015, .006), (.0135, .02), (.0105, .032), (0, .036)], silver, soft=2, seg=16), torus((0, 0, .003), .0155, .003, BRASSY, n=16), *as_trim(*dimples)], reach=.01)
    hull(o, ((.018, 0), (.011, .036)), 'Metal_Light', 8)


def door_key():
    o = node('door_key', group(key(), (0, -.08, .012), (-90, 0, 0)), reach=.02)
    collider('box', (.085, .175, .024), (0, 0, .012), parent=o, surface='Metal_Light')


def teapot():
    glaze = mat('#CF4A72', gloss=.8, rim=.3)
    o = node('teapot', [lathe([(0, 0), (.045, 0), (.07, .03), (.076, .065), (.06, .105), (.036, .12), (0, .12)], glaze, soft=3, seg=24), torus((0, 0, .06), .076, .006, WHITE, n=24),
                        lathe([(.042, .116), (.034, .13), (.01, .137), (.008, .144), (.014, .154), (0, .164)], WHITE, soft=2, seg=16),
                        tube([(.06, 0, .04), (.092, 0, .06), (.102, 0, .095), (.118, 0, .115)], lambda t: .019 - .01 * t, glaze, soft=3),
                        tube([(-.06, 0, .098), (-.1, 0, .1), (-.11, 0, .06), (-.068, 0, .032)], .008, glaze, seg=8, soft=4)], reach=.05)
    hull(o, ((.05, 0), (.08, .06), (.03, .15)), 'Stone')


def globe():
    centre, radius, land = Vector((0, 0, .225)), .125, mat('#7DB384', gloss=.6, rim=.3)
    lands = []
    for longitude, latitude, size in ((-25, 30, .05), (-8, 8, .036), (-14, -20, .042), (42, 36, .046), (52, 4, .034), (-72, -10, .04), (120, 20, .055), (175, -22, .05), (-135, 28, .05)):
        a, b = math.radians(longitude), math.radians(latitude)
        out = Vector((math.sin(a) * math.cos(b), -math.cos(a) * math.cos(b), math.sin(b)))
        lands.append(ball(size, land, centre + out * (radius - size * .22), [math.degrees(q) for q in out.to_track_quat('Z', 'Y').to_euler()], (1, 1, .32), 12))
    meridian = tube([centre + Vector((math.cos(a), 0, math.sin(a))) * (radius + .018) for a in np.radians(np.linspace(-112, 68, 14))], .007, BRASSY, seg=8, soft=0)
    o = node('globe', [ball(radius, mat('#4F9FD8', gloss=.8, rim=.3), centre, seg=28), *lands, meridian,
                       lathe([(0, 0), (.085, 0), (.085, .014), (.03, .032), (.014, .06), (.022, .084), (0, .086)], mat('#9A6244', gloss=.5, rim=.3), soft=2, seg=20)], reach=.06)
    hull(o, ((.085, 0), (.125, .2), (.1, .3), (.03, .355)), 'Wood')


def lighthouse():
    red = mat('#E4574C', gloss=.7, rim=.3)

    def radius(z):
        return .115 - .1 * z
    bands = [lathe([(radius(z), z), (radius(z + .05), z + .05), (radius(z + .1), z + .1)], WHITE if i % 2 else red, soft=0, seg=24) for i, z in enumerate(np.arange(5) * .1)]
    windows = [ball(.016, DARK, (0, -radius(z), z), scale=(1, .3, 1.4), seg=10) for z in (.15, .35)] + [plate(arch(.05, .075, 8), .012, DARK, (0, -.108, .02), b=.004, cell=9)]
    o = node('lighthouse', [*bands, *as_trim(*windows), cylinder(.135, .026, mat('#7FA396', gloss=.4, rim=.3), seg=24), cylinder(.098, .018, DARK, (0, 0, .495), b=.006, seg=24),
                            torus((0, 0, .55), .09, .005, BRASSY, n=24), *(tube([(x, y, .51), (x, y, .53), (x, y, .55)], .004, BRASSY, seg=5, soft=0) for x, y in circle(.09, 8)),
                            cylinder(.052, .085, mat('#FFD34F', gloss=.9, emit=.5), (0, 0, .51), seg=16),
                            lathe([(0, .592), (.072, .592), (.06, .62), (.014, .66), (.016, .68), (0, .692)], red, soft=2, seg=20)], reach=.06)
    hull(o, ((.135, 0), (.085, .55), (.02, .69)), 'Wood')


def lamp():
    o = node('pocket_lamp', [lathe([(0, 0), (.08, 0), (.08, .016), (.03, .04), (.014, .08), (.014, .3), (.034, .33), (0, .33)], mat('#2F6B6B', gloss=.4), soft=2, seg=18),
                             cylinder(.036, .03, BRASSY, (0, 0, .32), b=.006, seg=16), *label('IN THE PACK', .034, (0, -.024, .22), (75, 0, 0))], reach=.05)
    node('pocket_lamp_glass', [ball(.075, mat('#B9B4A4', gloss=.9, rim=.4), seg=24)], (0, 0, .41), parent=o, reach=.001)
    hull(o, ((.08, 0), (.075, .48)), 'Metal_Light')


for make in (thimble, door_key, teapot, globe, lighthouse, lamp):
    make()
node('pocket_label', label('FIVE THINGS, FOUR WELLS', .03, (0, 0, .008), (20, 0, 0)), reach=.02)
save()
