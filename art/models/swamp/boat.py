"""The fisherman's motor boat, with its fittings. The origin is on the waterline amidships, and the bow points along +Y."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
RED, WOOD, DARK, BRASSY, PIPING = mat('#F2604C', gloss=.4), mat('#B98657'), mat('#7A5A44'), mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.3)
LENGTH, BEAM = 1.45, .55


def rib(u, inset=0.0):
    """The hull's cross-section at u, from -1 at the stern to 1 at the bow, from rim to rim."""
    narrow = abs(u) ** 2.8 if u > 0 else .42 * abs(u) ** 2.2
    w, lift = max(.012, BEAM * (1 - narrow) ** .6 - inset), .26 * max(0, u) ** 2.4 + .05 * abs(min(0, u)) ** 2
    depth = (.46 - inset) * (1 - .5 * max(0, u) ** 3)
    return [(-w * math.cos(a), u * (LENGTH - inset), .30 + lift - depth * math.sin(a) ** .75) for a in np.linspace(0, math.pi, 13)]


def hull():
    us = [-1, -.9, -.7, -.5, -.3, -.1, .1, .3, .5, .65, .78, .88, .95, .99]
    outer, inner = [rib(u) for u in us], [rib(u, .035) for u in us]
    n = len(outer[0])
    F = [(k * n + i, k * n + i + 1, (k + 1) * n + i + 1, (k + 1) * n + i) for k in range(len(us) - 1) for i in range(n - 1)]
    o = [mesh('hull', [q for line in outer for q in line], [f[::-1] for f in F], RED), mesh('lining', [q for line in inner for q in line], F, mat('#9A6A48'))]
    for line, back in ((outer[0], False), (inner[0], True)):
        o.append(mesh('transom', line, [tuple(range(n))[::-1] if back else tuple(range(n))], mat('#9A6A48') if back else RED))
    rim = [q[0] for q in outer] + [q[-1] for q in reversed(outer)]
    o.append(tube(rim, .034, PIPING, closed=True, soft=0, seg=8))
    o += as_trim(tube([(q[2][0] * 1.012, q[2][1], q[2][2]) for q in outer[1:]], .012, PIPING, seg=5, soft=0), tube([(q[-3][0] * 1.012, q[-3][1], q[-3][2]) for q in outer[1:]], .012, PIPING, seg=5, soft=0))
    for y, w in ((-.86, .86), (.42, .94)):
        o.append(rbox((w, .26, .045), WOOD, (0, y, .2), r=.018, step=.3))
    # The floor lies above the waterline, since the pond's surface runs on through the hull.
    floor = []
    for u in us[:-1]:
        line = rib(u, .03)
        half = np.interp(-.035, [q[2] * -1 for q in line[:7]], [-q[0] for q in line[:7]]) if line[0][2] > .035 else .01
        floor.append((u * (LENGTH - .03), half))
    k = len(floor)
    o += as_trim(mesh('floor', [(-w, y, .035) for y, w in floor] + [(w, y, .035) for y, w in floor], [(i, k + i, k + i + 1, i + 1) for i in range(k - 1)], mat('#94683F')))
    o += as_trim(*(rbox((.012, 2.1, .006), DARK, (x, -.15, .037), r=.002, seg=1, step=9) for x in (-.26, -.13, 0, .13, .26)))
    return o


def mast():
    """The key hangs from its hook, at the height of a pier."""
    o = [lathe([(.05, -.1), (.045, .1), (.034, .9), (.03, 1.98), (.045, 2.02), (.03, 2.09), (0, 2.1)], WOOD, (0, .42, 0), soft=0, seg=10)]
    o += [tube([(0, .42, 1.66), (0, .3, 1.69), (0, .2, 1.66), (0, .17, 1.6), (0, .2, 1.565), (0, .225, 1.585)], .011, BRASSY, seg=6), torus((0, .42, 1.66), .038, .014, BRASSY, n=12)]
    o.append(plate([(0, .13), (.36, .06), (0, -.07)], .014, mat('#5FA6A0'), (.03, .42, 1.9), (90, 0, 0), b=.005))
    o += [tube([(0, .42, 2.0), (0, .95, 1.1), (0, 1.33, .5)], .007, PIPING, seg=4, soft=0)]
    return o


def creel():
    """A basket on the fore seat, with something in it that was too small."""
    o = [lathe([(.115, 0), (.15, .07), (.145, .17), (.155, .19), (.135, .2), (.12, .17), (.115, .06), (0, .055)], mat('#D2A860'), (-.24, .42, .222), soft=0, seg=16)]
    o += as_trim(*(torus((-.24, .42, .222 + z), r, .009, mat('#B98A4A'), n=16) for z, r in ((.04, .134), (.09, .151), (.14, .149))))
    # Legible from either side of the boat, since it comes from both.
    board = [rbox((.022, .72, .34), PIPING, (-.24, .84, .79), r=.01, seg=1, step=.3), rbox((.024, .024, .5), DARK, (-.24, .72, .42), r=.006, seg=1, step=.5)]
    for s in (-1, 1):
        board += group([lettering('Bait', .08, (0, -.0115, .085), width=.66), lettering('ThrowIt', .115, (0, -.0115, -.055), width=.66, ink='#C9574A')], (-.24, .84, .79), (0, 0, 90 * s))
    return [*o, *board]


art = node('boat', [*hull(), *mast(), *creel()], reach=.3, samples=128)
collider('convex', [q for u in (-1, -.5, .2, .7, .95) for q in (rib(u)[0], rib(u)[-1], rib(u)[4], rib(u)[8])], parent=art, surface='Wood')
spot('mast_key', (0, .2, 1.535), (-90, 0, 90), parent=art)       # the key hangs down from it, flat to a pier at the boat's side
spot('creel', (-.24, .42, .29), parent=art)
spot('fisherman_place', (0, -.5, .03), parent=art)
spot('wake', (0, -1.5, .02), (0, 0, 180), parent=art)
spot('pole_in_boat', (.3, -.2, .26), (0, 0, 0), parent=art)

# The motor turns about its bracket, and the propeller is under water.
motor = node('motor', [rbox((.2, .26, .2), mat('#5FA6A0', gloss=.5), (0, -.1, .2), r=.07, step=.2), rbox((.21, .27, .035), PIPING, (0, -.1, .17), r=.015), lathe([(.035, -.42), (.04, .12), (0, .13)], DARK, (0, -.1, 0), soft=0, seg=10),
                       lathe([(.0, -.14), (.05, -.08), (.055, .06), (0, .1)], mat('#5FA6A0', gloss=.5), (0, -.12, -.42), (90, 0, 0), soft=2, seg=10), tube([(0, 0, .2), (0, .2, .23), (0, .42, .27)], .017, DARK, seg=7),
                       tube([(0, .34, .255), (0, .48, .283)], .03, mat(INK, gloss=.4), seg=8), rbox((.12, .09, .18), DARK, (0, .01, .03), r=.02)], (0, -1.47, .22), parent=art, reach=.15, samples=128)
spot('motor_handle', (0, .42, .3), parent=motor)
blades = [ball(.03, BRASSY, seg=10)] + group([plate([(0, 0), (.035, .05), (.02, .12), (-.02, .12), (-.03, .05)], .012, BRASSY, (0, 0, 0), (90, 0, 0), b=.004)], rot=(0, 25, 0)) + [
    o for a in (120, 240) for o in group([plate([(0, 0), (.035, .05), (.02, .12), (-.02, .12), (-.03, .05)], .012, BRASSY, (0, 0, 0), (90, 0, 0), b=.004)], rot=(0, 25 + a, 0))]
node('propeller', blades, (0, -.29, -.42), parent=motor, reach=.1, samples=64)

# The searchlight: a base that turns on a post, and the lamp that tilts in it.
base = node('light_base', [lathe([(.07, -.03), (.055, 0), (.03, .02), (.028, .1), (0, .1)], DARK, soft=0, seg=12), tube([(-.125, 0, .24), (-.125, 0, .14), (0, 0, .1), (.125, 0, .14), (.125, 0, .24)], .014, DARK, seg=6)], (0, 1.08, .47), parent=art, reach=.1, samples=64)
lamp = node('light_tilt', [lathe([(0, -.1), (.07, -.08), (.105, .02), (.115, .09), (.1, .085), (.09, .05), (0, .045)], mat('#F2C14E', gloss=.5), rot=(-90, 0, 0), soft=2, seg=16)], (0, 0, .24), parent=base, reach=.1, samples=64)
node('light_lens', as_trim(lathe([(.095, .07), (.07, .09), (0, .1)], mat('#FFE9A8', emit=1.1), rot=(-90, 0, 0), soft=0, seg=16)), parent=lamp, reach=.1, samples=1)
spot('light_place', (0, .3, .1), parent=lamp)

node('card', [rbox((.74, .02, .44), PIPING, r=.01, seg=1), lettering('Card', .115, (0, -.011, 0), width=.68), tube([(0, .01, .16), (0, .12, -.2)], .008, DARK, seg=4, soft=0)], (.0, -.8, .345), (-14, 0, 180), parent=art, reach=.08, samples=64)

rod = [tube([(0, -.25, 0), (0, .1, 0)], .017, mat('#C99A66', gloss=.3), seg=7), tube([(0, .1, 0), (0, .8, .02), (0, 1.45, -.02), (0, 1.75, -.1)], lambda t: .011 - .007 * t, DARK, seg=5, soft=3), ball(.03, BRASSY, (0, .02, -.035), scale=(.7, 1, 1), seg=8),
       tube([(0, 1.75, -.1), (0, 1.78, -.5), (0, 1.78, -.95)], .0035, PIPING, seg=3, soft=2), ball(.028, mat('#F2604C', gloss=.6), (0, 1.78, -.97), seg=8)]
node('pole', rod, reach=.05, samples=32)
save()
