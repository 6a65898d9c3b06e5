"""The options drum on its stand, and the controls of its pages. The origin is the middle of the axis; the reader looks along +Y.

A control is built on a page: its back at y = 0, facing -Y. Button caps are white here, since the game colours them.
"""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
WIDTH, RADIUS, HEIGHT = .9, .42, 1.15                   # a page is as high as the radius
APOTHEM = RADIUS * math.cos(math.pi / 6)
TILT = 25                                               # degrees by which the front page looks up
STOPS = (-28, -14, 0, 14, 28)                           # the lever's, from the top down
LEVER_X, PLATE_X, PLATE_RADIUS = .535, .705, .43
TEAL, ENAMEL = mat('#2F6B6B', gloss=.4), mat('#3E8380', gloss=.6)
BRASSY, SOCKET, SLOT = mat(BRASS, gloss=.9, metal=1), mat(INK, gloss=.45), mat('#14172B')
PAPER, INLAY, KNOB, CAP = mat('#F3E6CC', gloss=.1), mat('#F0D9B4', gloss=.1), mat(TOUCH, gloss=.85, rim=.55), mat('#FFFFFF', gloss=.7, rim=.4)
FACING = (90, 0, 0)                                     # turns a part's +Z towards the reader


def around(degrees, radius, x=0):
    """A point on a circle about the axis, counted from the front downwards."""
    a = math.radians(degrees)
    return x, -radius * math.cos(a), -radius * math.sin(a)


def stand():
    parts = [lathe([(0, 0), (.27, 0), (.29, .035), (.24, .09), (.13, .15), (.085, .3), (.085, .48), (.12, .6), (0, .63)], TEAL, (0, 0, -HEIGHT), soft=3, seg=28),
             torus((0, 0, .045 - HEIGHT), .28, .018, BRASSY), torus((0, 0, .46 - HEIGHT), .09, .016, BRASSY, n=20)]
    for side in (-1, 1):
        x = side * (WIDTH / 2 + .045)
        parts += [tube([(0, 0, -.58), (side * .3, 0, -.56), (x, 0, -.42), (x, 0, 0)], .04, TEAL, seg=12), ball(.075, BRASSY, (x, 0, 0), scale=(.6, 1, 1)),
                  tube([(x, 0, 0), (x, .1, .25), (x, .12, .44)], .016, BRASSY),
                  lathe([(.016, 0), (.022, .04), (.045, .075), (.036, .075), (0, .04)], BRASSY, (x, .12, .43), soft=2, seg=16)]

    # The curved plate that names the lever's stops.
    arc = np.linspace(-37, 37, 13) - TILT
    edges = (PLATE_X - .12, PLATE_X + .12)
    parts += as_trim(loft([[around(a, PLATE_RADIUS, x) for x in edges] for a in arc[::-1]], SOCKET, closed=False),
                     loft([[around(a, PLATE_RADIUS - .008, x) for x in edges] for a in arc], TEAL, closed=False))
    rim = [around(a, PLATE_RADIUS, edges[0]) for a in arc] + [around(a, PLATE_RADIUS, edges[1]) for a in arc[::-1]]
    parts += [tube(rim, .011, BRASSY, closed=True, soft=0, seg=8), tube([(WIDTH / 2, 0, 0), (PLATE_X - .05, 0, 0), around(-TILT, .1, PLATE_X), around(-TILT, PLATE_RADIUS - .035, PLATE_X)], .022, BRASSY)]
    parts += [ball(.012, PAPER, around(a - TILT, PLATE_RADIUS + .008, edges[0]), seg=10) for a in STOPS]
    made = node('stand', parts)
    collider('box', (.2, .2, .65), (0, 0, .325 - HEIGHT), parent=made, surface='Wood')
    collider('convex', [around(30 + 60 * i - TILT, RADIUS - .004, x) for i in range(6) for x in (-WIDTH / 2, WIDTH / 2)], parent=made, surface='Wood')
    for side, name in ((-1, 'left'), (1, 'right')):
        spot(f'steam_{name}', (side * (WIDTH / 2 + .045), .12, .5), (90, 0, 0), made)
    return made


def page():
    """Ivory in a frame of enamel and brass, with the house's sunrise inlaid so faintly that words stand clearly on it."""
    w, h, front = WIDTH - .05, RADIUS - .046, .0015 - APOTHEM
    foot = -h / 2 + .012
    parts = [plate(rrect(WIDTH - .016, RADIUS, .004, 1), .02, ENAMEL, (0, .016 - APOTHEM, 0), b=.002, cell=.1), *as_trim(plate(rrect(w, h, .05), .01, PAPER, (0, .007 - APOTHEM, 0), b=.003, cell=9))]
    parts.append(tube([(x, .002 - APOTHEM, z) for x, z in rrect(w, h, .05, 6)], .0055, BRASSY, closed=True, soft=0, seg=6))
    for i in range(9):
        a, b = (math.pi * (i + k) / 9 for k in (.24, .76))
        ray = [(r * math.cos(t), foot + r * math.sin(t)) for r, t in ((.13, a), (.34 / max(.34 / .4, math.sin(a)), a), (.34 / max(.34 / .4, math.sin(b)), b), (.13, b))]
        parts += as_trim(cutout(ray[::-1] if a > b else ray, INLAY, (0, front, 0)))
    return [*parts, *as_trim(cutout([(x, foot + z) for x, z in half_sun(0, .105, 24)], INLAY, (0, front, 0)))]


def drum(axle):
    parts = []
    for i in range(6):
        parts += group(page(), rot=(60 * i, 0, 0))
        parts.append(tube([around(30 + 60 * i, RADIUS - .01, x) for x in np.linspace(.01 - WIDTH / 2, WIDTH / 2 - .01, 8)], .013, BRASSY, soft=0, seg=8))
    for side in (-1, 1):
        corners = [(y, z) for _, y, z in (around(30 + 60 * i + d, RADIUS * k) for i in range(6) for d, k in ((-4, .985), (0, 1.01), (4, .985)))]
        parts += [plate(corners, .02, TEAL, (side * (WIDTH / 2 + .004), 0, 0), (90, 0, 90), b=.006, cell=.15),
                  tube([(side * (WIDTH / 2 - .003), y, z) for y, z in corners], .017, BRASSY, closed=True, soft=0, seg=8)]
    made = node('drum', parts, parent=axle, reach=.025)
    for i in range(6):
        spot(f'face_{i}', around(60 * i, APOTHEM), (60 * i, 0, 0), made)


def lever(axle):
    length = .445
    knob = lathe([(0, -.04), (.024, -.034), (.04, -.004), (.038, .022), (.021, .04), (0, .042)], KNOB, (0, -length, 0), FACING, soft=3)
    made = node('page_lever', [cylinder(.05, .035, BRASSY, (-.0175, 0, 0), (0, 90, 0)), tube([(0, -length * i / 4, 0) for i in range(5)], .012, BRASSY, soft=0), knob,
                               cylinder(.022, .014, PAPER, (0, .052 - length, 0), FACING, b=.005, seg=16)], (LEVER_X, 0, 0), parent=axle)
    collider('sphere', (.09,) * 3, (0, -length, 0), parent=made, surface='Plastic')
    for i, a in enumerate(STOPS):
        spot(f'stop_{i}', around(a, PLATE_RADIUS + .004, PLATE_X + .01), (a, 0, 0), axle)


def button(name, w, h):
    """The cap sinks along +Y; its words stand on <name>_text."""
    base = node(name, [plate(pill(w + .018, h + .018), .012, SOCKET, (0, -.004, 0), b=.004, cell=9)])
    cap = node(name + '_cap', [plate(pill(w, h), .03, CAP, b=.011, cell=9)], (0, -.015, 0), parent=base)
    collider('box', (w, .03, h), parent=cap, surface='Plastic')
    spot(name + '_text', (0, -.0165, 0), parent=cap)


def dial():
    base = node('page_dial', [disc(.06, .01, SOCKET, rot=FACING, b=.004, seg=32)])
    grip = scallop(lathe([(.045, -.004), (.05, .005), (.048, .022), (.038, .033), (.02, .036), (0, .036)], KNOB, soft=2, seg=63), 9, .06)
    knob = node('page_dial_knob', group([grip, rbox((.013, .044, .01), PAPER, (0, .022, .036), r=.004)], rot=FACING), (0, -.01, 0), parent=base)
    collider('convex', [(x, y, z) for x, z in circle(.05, 8) for y in (0, -.038)], parent=knob, surface='Plastic')


def slider():
    """The knob runs 14 cm along X to either side."""
    base = node('page_slider', [plate(pill(.35, .044), .012, SOCKET, (0, -.004, 0), b=.004, cell=9), *as_trim(plate(pill(.3, .012, 4), .004, SLOT, (0, -.009, 0), b=.001, cell=9))])
    knob = node('page_slider_knob', [rbox((.044, .034, .062), KNOB, (0, -.02, 0), r=.014, seg=3, step=.03), *as_trim(rbox((.006, .004, .042), PAPER, (0, -.037, 0), r=.002, seg=1))],
                (0, -.008, 0), parent=base)
    collider('box', (.05, .04, .066), (0, -.02, 0), parent=knob, surface='Plastic')


axle = spot('axle', rot=(-TILT, 0, 0), parent=stand())
drum(axle)
lever(axle)
button('button_wide', .235, .072)
button('button_short', .15, .066)
dial()
slider()
save()
