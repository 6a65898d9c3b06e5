"""What stands under the three domes, the plaster copies that replace two of them, and the sheet over an overtime scanner.

Each stands on its origin and faces -Y.
"""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PLASTER = mat(BRASS, gloss=.9, metal=1), mat('#FFF8EC', gloss=.15, rim=.25)


def key_patch():
    """A cushion, grey with dust but for where the key lay. A spider has moved in."""
    clean = mat('#8E2F4C', flat=True)
    top = [rbox((.33, .07, .42), mat('#C9BCC2'), (0, .035, 0), r=.034, step=.06), tube([(x, .035, z) for x, z in rrect(.335, .425, .04)], .008, BRASSY, closed=True, soft=0, seg=6),
           *(cutout(circle(.044, 20), clean, (x, -.002, z)) for x, z in ((-.04, .07), (.04, .07), (0, .13))), cutout(pill(.032, .26), clean, (0, -.002, -.04)),
           cutout(rrect(.075, .028, .008), clean, (.035, -.002, -.14)), cutout(rrect(.06, .028, .008), clean, (.028, -.002, -.095)),
           *(cutout(circle(.019, 14), mat('#C9BCC2'), (x, -.004, z)) for x, z in ((-.044, .068), (.044, .068), (0, .136)))]
    fluff = [ball(r, mat('#B5A8B2'), (x, y, r * .6), scale=(1, 1, .75), seg=10) for r, x, y in ((.028, -.17, -.14), (.018, -.13, -.18), (.022, .17, -.13))]
    dark = mat(INK, gloss=.4)
    spider = [tube([(.1, -.08, .68), (.1, -.08, .52)], .0018, mat(CREAM), soft=0, seg=4), ball(.02, dark, (.1, -.08, .505), seg=12),
              *(ball(.006, mat('#FFF8EC', flat=True), (.1 + s * .008, -.097, .508), seg=8) for s in (-1, 1)),
              *(tube([(.1, -.08, .505), (.1 + s * .032, -.08, .505 + up), (.1 + s * .044, -.08, .485 + up * 1.4)], .003, dark, seg=4, soft=2) for s in (-1, 1) for up in (-.008, .006, .02))]
    node('key_patch', [*group(top, (0, -.01, .2), (-26, 0, 0)), tube([(0, .1, .24), (0, .17, 0)], .012, BRASSY, soft=0), *fluff, *spider], reach=.12)


def pillow():
    """Fast asleep, in a nightcap."""
    def cloth(side):
        steps = np.linspace(-1, 1, 15)
        return loft([[(.2 * u * (1 - .13 * (1 - v * v) * u * u), side * .085 * ((1 - u ** 4) * (1 - v ** 4)) ** .5, .15 + .15 * v * (1 - .16 * (1 - u * u) * v * v)) for u in steps[::-side]] for v in steps],
                    mat('#F4F0FA', gloss=.1, rim=.2), closed=False)
    ink = mat(INK, flat=True)
    face = [*(tube([(s * .07 - .028, -.085, .175), (s * .07, -.088, .158), (s * .07 + .028, -.085, .175)], .005, ink, seg=6, soft=3) for s in (-1, 1)),
            ball(.014, ink, (0, -.084, .12), scale=(1, .3, 1.2), seg=10), *(ball(.022, mat('#F2A8A0', flat=True), (s * .11, -.078, .125), scale=(1, .2, .7), seg=10) for s in (-1, 1))]
    cap = [tube([(-.03, 0, .27), (-.04, 0, .36), (.03, -.01, .41), (.11, -.03, .37)], lambda t: .07 - .058 * t, mat('#4F6E8E'), seg=12), torus((-.03, 0, .285), .068, .018, mat(CREAM), n=20),
           ball(.026, mat(CREAM), (.125, -.035, .35), seg=12)]
    node('pillow', group([cloth(-1), cloth(1), *as_trim(*face), *cap], rot=(-14, 0, 0)), reach=.1)


def car_piece():
    """A wheel, a bit of bumper, and the brick that they met."""
    paint, chrome, rubber, brick = mat('#8FB7C9', gloss=.9), mat('#E9EDF0', gloss=.9, metal=1), mat('#3A3F5C', gloss=.2), mat('#C4705C')
    wheel = [torus((0, 0, 0), .135, .056, rubber, n=32), cylinder(.1, .08, paint, (0, 0, -.04), b=.02), ball(.062, chrome, (0, 0, .04), scale=(1, 1, .5)), torus((0, 0, .045), .105, .012, mat(CREAM), n=28),
             *(rbox((.02, .03, .07), rubber, (.183 * math.cos(a), .183 * math.sin(a), 0), (0, 0, math.degrees(a)), r=.008, seg=1) for a in np.linspace(0, 2 * math.pi, 18, endpoint=False))]
    wing = tube([(.215 * math.cos(a), 0, .19 + .215 * math.sin(a) - (.03 if k == 4 else 0)) for k, a in enumerate(np.radians(np.linspace(35, 165, 8)))], .03, paint, soft=3)
    node('car_piece', [*group(wheel, (0, .02, .19), (82, 0, 14)), wing, tube([(-.21, -.07, .03), (-.1, -.17, .03), (-.01, -.14, .065), (.05, -.19, .03), (.14, -.17, .03)], .024, chrome, soft=3),
                       rbox((.16, .08, .06), brick, (-.03, 0, .445), (6, -14, 20), r=.01), rbox((.06, .06, .045), brick, (.19, -.07, .022), (0, 0, 30), r=.01)], reach=.12)


def plinth():
    return [lathe([(0, 0), (.12, 0), (.125, .025), (.09, .05), (.04, .075), (.03, .11), (0, .11)], BRASSY, soft=2)]


def plaster_cube():
    cells = [rbox((.074,) * 3, PLASTER, (x * .072, y * .072, z * .072), r=.012) for x in (-1, 0, 1) for y in (-1, 0, 1) for z in (-1, 0, 1) if (x, y, z) != (0, 0, 0)]
    node('plaster_cube', plinth() + group(cells, (0, 0, .28), (45, -35.3, 20)), reach=.08, eyes=viewpoints_around((0, 0, .25), 1))


def dust_sheet():
    """A fitted cover on a scanner, whose foot shows below the hem. The game writes on the tag."""
    tilt, hem, n = math.radians(44), .69, 96
    out, up = Vector((0, -math.cos(tilt), math.sin(tilt))), Vector((0, math.sin(tilt), math.cos(tilt)))
    middle = Vector((0, -.075, 1.27)) - .012 * out - .05 * up
    outline = [Vector((x, 0, 0)) + up * z for x, z in spread(rrect(.43, .5, .13), n)]

    def fold(k, down):
        """The cloth falls straight from the edge, and in ever deeper folds."""
        edge, turn = middle + outline[k] - .018 * out, 2 * math.pi * k / len(outline)
        wide = 1 + (.1 + .085 * math.sin(11 * turn) + .04 * math.sin(17 * turn + 1)) * down
        return edge.x * wide, .03 + (edge.y - .03) * wide, edge.z + (hem + .018 * math.sin(4 * turn) - edge.z) * down

    def cloth(steps, colour):
        return loft([[fold(k, down) for k in range(len(outline))] for down in steps], mat(colour))

    top = loft([[middle + q * size - .018 * out * max(0, size - .9) * 10 for q in outline] for size in (1, .96, .9, .5, .02)], mat('#6C97A6'))
    tag = [plate(rrect(.3, .17, .03), .008, mat('#F0C26A', flat=True), b=.002, cell=9), torus((0, -.004, .07), .008, .003, mat(CREAM), 'y', 10)]
    stand = lathe([(0, 0), (.19, 0), (.2, .02), (.18, .045), (.07, .08), (.05, .16), (.045, .5), (.06, .9)], mat('#2F6B6B', gloss=.5), (0, .03, 0), soft=2, seg=32)
    # The scanner's rim shows through the cloth.
    rim = tube([middle + .68 * q + .001 * out for q in outline], .014, mat('#6C97A6'), closed=True, soft=0, seg=8)
    parts = [top, rim, cloth((.86, .6, .35, .12, 0), '#6C97A6'), cloth((1, .86), '#F0DDBF'), tube([middle + q - .012 * out for q in outline], .011, mat('#F0DDBF'), closed=True, soft=0, seg=8),
             stand, torus((0, .03, .08), .08, .012, BRASSY, n=28), *as_trim(*group(tag, (0, -.075, 1.27), (-44, 5, 0)))]
    made = node('dust_sheet', parts, reach=.2)
    spot('tag_text', (0, -.087, 1.268), (-44, 5, 0), parent=made, width=.26, height=.11)
    collider('capsule', (.42, .42, 1.36), (0, .04, .68), parent=made, surface='Clothing')


key_patch(); pillow(); car_piece(); plaster_cube(); dust_sheet()
node('plaster_key', plinth() + group(key('#FFF8EC', PLASTER), (0, 0, .11), scale=2.7), reach=.1)
save()
