"""The time capsule with its loose knob, and the dummy that stands in for it by day. It stands on its origin; the dummy looks along +Y,
the capsule along -Y."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
SHELL, BRASSY, DARK, PIPING = mat('#3E7F8E', gloss=.6), mat(BRASS, gloss=.9, metal=1), mat(INK, gloss=.5), mat(CREAM, gloss=.3)
R, RIM = .1, .215                                         # radius, and height of the rim on which the cap sits
CLOCK, KNOB = -32, -36                                    # degrees to either side of the front


def body():
    parts = [lathe([(0, 0), (.07, 0), (.085, .012), (R, .05), (R, .19), (.094, .205), (.088, RIM), (.078, RIM), (.07, .17), (0, .165)], SHELL, soft=0, seg=32),
             torus((0, 0, .035), .094, .008, BRASSY, n=32), torus((0, 0, .2), .099, .007, BRASSY, n=32)]
    for a in np.linspace(0, 2 * math.pi, 12, endpoint=False):
        parts += as_trim(ball(.0055, BRASSY, (.101 * math.cos(a + .13), .101 * math.sin(a + .13), .185), seg=8))
    # Readout above, clock below; both look ahead.
    front = group([plate(rrect(.1, .036, .014), .02, BRASSY, (0, -.004, 0), b=.006, cell=9), *as_trim(plate(rrect(.09, .027, .01), .01, DARK, (0, -.013, 0), b=.002, cell=9)), spot('readout', (0, -.0195, 0), width=.08, height=.024)], (0, R - .006, .158), (0, 0, 180))
    dial = [cylinder(.036, .014, BRASSY, b=.004, seg=28), *as_trim(cylinder(.031, .0155, PIPING, b=.002, seg=28))]
    dial += as_trim(*(rbox((.003, .006, .002), DARK, (.025 * math.sin(a), .025 * math.cos(a), .0165), (0, 0, -math.degrees(a)), r=.0009) for a in np.linspace(0, 2 * math.pi, 12, endpoint=False)))
    front += group(group(dial, (0, R - .01, .098), (-90, 0, 0)), rot=(0, 0, -CLOCK))
    # The socket at its right, with the animals of the knob: the tortoise below, the hare above.
    socket = [cylinder(.026, .012, DARK, b=.004, seg=24), *as_trim(torus((0, 0, .012), .021, .0028, mat(SNAP, gloss=.5), n=22))]
    signs = [cutout([(x * .013, y * .013) for x, y in TORTOISE], PIPING, (-.043, .006, .0052), (0, 0, 0)), cutout([(x * .013, y * .013) for x, y in HARE], PIPING, (.043, .004, .0052), (0, 0, 0))]
    socket += [plate(pill(.13, .046), .006, DARK, (0, .002, 0), (0, 0, 0), b=.002, cell=9), *as_trim(*signs)]
    front += group(group(socket, (0, R - .004, .098), (-90, 180, 0)), rot=(0, 0, KNOB))
    spots = [o for o in front if o.type != 'MESH']
    made = node('capsule', parts + [o for o in front if o.type == 'MESH'])
    for o in spots:
        o.parent = made
    collider('convex', [(a, b, z) for r, z in ((.07, 0), (R, .05), (R, .19), (.088, RIM)) for a, b in circle(r, 12)], parent=made, surface='Metal_Heavy')
    hand = [rbox((.0045, .026, .003), mat('#E4574C'), (0, .011, 0), r=.001), cylinder(.005, .004, DARK, (0, 0, -.001), b=.001, seg=12)]
    clock = spot('clock', rot=(0, 0, -CLOCK), parent=made)
    node('clock_hand', hand, (0, R + .0085, .098), (-90, 0, 0), parent=clock)
    side = spot('knob_side', rot=(0, 0, KNOB), parent=made)
    spot('socket', (0, R + .008, .098), (-90, 180, 0), parent=side)
    spot('creature_place', (0, 0, .168), parent=made)

    cap = [lathe([(R, 0), (.099, .03), (.085, .07), (.055, .098), (.02, .108), (0, .109)], mat('#DCEFEF', alpha=.16, glass=True, gloss=.9), soft=2, seg=30), torus((0, 0, .002), .096, .009, BRASSY, n=32)]
    cap += [rbox((.05, .03, .018), BRASSY, (0, .1, .004), r=.007), rbox((.03, .02, .02), BRASSY, (0, -.1, .0), r=.006)]
    lid = node('cap', group(cap, (0, .1, 0)), (0, -.1, RIM), parent=made)
    node('cap_button', [cylinder(.017, .012, mat('#FFFFFF', gloss=.8), b=.004, seg=20)], (0, .2 + .013, .006), (-90, 0, 0), parent=lid)
    collider('sphere', (.04, .04, .04), parent=bpy.data.objects['cap_button'], surface='Plastic')
    for x, name in ((-.036, 'locked_light'), (.036, 'unlocked_light')):
        node(name, [ball(.0075, mat('#FFFFFF', gloss=.8), seg=10)], (x, .2 - .004, .006), parent=lid)
    closed, opened = spot('colliders_closed', parent=made), spot('colliders_opened', parent=made)
    collider('convex', [(a, b, z) for r, z in ((R, RIM), (.085, RIM + .07), (.03, RIM + .105)) for a, b in circle(r, 10)], parent=closed, surface='Glass_Light')
    collider('box', (.18, .03, .16), (0, -.13, RIM + .09), parent=opened, surface='Glass_Light')
    # A hand carries things with their +Y ahead, and this one's readout is to be read there.
    half_turn = Matrix.Rotation(math.pi, 4, 'Z')
    made.data.transform(half_turn)
    for part in made.children:
        part.matrix_local = half_turn @ part.matrix_local


def knob(name, parent=None, at=(0, 0, 0), rot=(0, 0, 0)):
    """Its pointer is at +Y, its axis along +Z."""
    parts = [scallop(cylinder(.03, .034, mat(TOUCH, gloss=.85, rim=.5), b=.007, seg=30), 8, .08), *as_trim(plate([(-.008, -.014), (.008, -.014), (.006, .024), (0, .04), (-.006, .024)], .009, DARK, (0, 0, .0385), (0, 0, 0), b=.002, cell=9), rbox((.004, .03, .003), PIPING, (0, .014, .0432), r=.001))]
    made = node(name, parts, at, rot, parent=parent)
    # It stands out, so that a hand that closes on it finds the knob and not the capsule.
    collider('box', (.062, .062, .05), (0, 0, .025), parent=made, surface='Plastic')


TORTOISE = smooth_line([(-1, -.35), (-.8, .25), (-.25, .62), (.35, .45), (.62, -.05), (.9, .3), (1.15, .15), (1, -.15), (.7, -.35), (.62, -.6), (.35, -.4), (-.4, -.4), (-.6, -.62), (-.75, -.4)], 3, closed=True)[::-1]
HARE = smooth_line([(-1, -.35), (-.85, .05), (-.3, .3), (.25, .25), (.45, .45), (.15, 1.05), (.35, 1.15), (.68, .55), (1, .35), (1.0, .1), (.62, -.05), (.75, -.55), (.45, -.55), (.1, -.2), (-.45, -.3), (-.3, -.55), (-.85, -.55)], 3, closed=True)[::-1]


def dummy():
    """By day: a tin with a smile, under a dome of its own."""
    tin = [cylinder(.07, .17, mat('#8FB0A8', gloss=.5), b=.01, seg=28), torus((0, 0, .02), .071, .004, PIPING, n=26), torus((0, 0, .15), .071, .004, PIPING, n=26), cylinder(.045, .012, mat('#6E8F88', gloss=.5), (0, 0, .168), b=.004, seg=22)]
    dome = lathe([(.135, 0), (.135, .18), (.12, .26), (.07, .31), (0, .325)], mat('#E8F6F4', alpha=.04, glass=True, gloss=.5), soft=2, seg=28)
    made = node('dummy', [*tin, dome, torus((0, 0, .004), .136, .007, BRASSY, n=28), ball(.012, BRASSY, (0, 0, .333), seg=10),
                          *as_trim(text('9000', .05, PIPING, (0, .0712, .085), (90, 0, 180), depth=.001))])
    collider('convex', [(a, b, z) for r, z in ((.135, 0), (.135, .18), (.07, .31)) for a, b in circle(r, 10)], parent=made, surface='Glass_Light')


body()
knob('speed_dial', bpy.data.objects['knob_side'], (0, R + .008, .098), (-90, 180, 0))
knob('capsule_knob')
dummy()
save()
