"""The robot arm with its table of four blocks, and the power glove that steers it, with its stand. Arm and stand are for the floor.

The arm's joints all rest unturned, as a hand does that points ahead with its palm down: each makes its share of the glove's turn."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *
from mathutils import Euler, Quaternion

reset()
BRASSY, PIPING, DARK = mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.4), mat(INK, gloss=.5)
YELLOW, TEAL, RED = mat('#F0C05A', gloss=.7, rim=.2), mat('#2F6B6B', gloss=.6), mat('#E4574C', gloss=.7, rim=.2)
PIVOT = Vector((0, 0, .14))
LINKS = Vector((0, 0, .48)), Vector((0, .5, .2)), Vector((0, .16, 0))      # from each joint to the next, the last to the wrist
GRIP, BLOCK = .16, .13                                                      # from the wrist to the middle of the claw; a block's side
# At this height the claw rises straight up, so that a block comes down where another one lies. Nearer the floor it would draw in.
TABLE = .27


def knuckle(r):
    return [ball(r, TEAL), *(disc(r * .55, r * .22, BRASSY, (s * r * .86, 0, 0), (0, s * 90, 0), b=.005, seg=16) for s in (-1, 1))]


def link(to, r):
    """A fat sleeve with a cream band at each end."""
    turn = [math.degrees(a) for a in to.to_track_quat('Z', 'Y').to_euler()]
    n = to.length
    return group([lathe([(r * .7, 0), (r, n * .25), (r * 1.04, n * .5), (r * .92, n * .78), (r * .62, n)], YELLOW, seg=20, soft=3),
                  *(torus((0, 0, n * t), r * .97, .009, PIPING, n=20) for t in (.27, .75))], rot=turn)


def grip_at(yaw, pitch):
    """Where the middle of the claw is, for a glove that is turned so."""
    turn = Euler((math.radians(-pitch), 0, math.radians(-yaw))).to_quaternion()
    reach = (*LINKS[:2], LINKS[2] + Vector((0, GRIP, 0)))
    return sum((Quaternion().slerp(turn, (i + 1) / 3) @ to for i, to in enumerate(reach)), PIVOT)


def arm():
    base = node('robot_arm', [lathe([(0, 0), (.2, 0), (.205, .03), (.17, .065), (.115, .1), (.1, .125), (0, .125)], TEAL, seg=32, soft=3),
                              torus((0, 0, .035), .203, .012, PIPING), torus((0, 0, .12), .1, .014, BRASSY)])
    hull(base, [(.2, 0), (.1, .2)], 'Metal_Light')
    at = PIVOT.copy()
    for i, (to, r) in enumerate(zip(LINKS, (.058, .05, .04))):
        node(f'arm_{i + 1}', knuckle(r * 1.4) + link(to, r), at, parent=base)
        at += to

    # The game turns the wrist to look back along the arm, upside down; the claw undoes that.
    wrist = spot('wrist', at, (180, 0, 0), parent=base)
    eyes = [o for s in (-1, 1) for o in (ball(.021, PIPING, (s * .027, .012, .058), seg=14), ball(.011, DARK, (s * .028, .012, .072), seg=10))]
    claw = node('claw', [ball(.06, TEAL, (0, .02, 0), scale=(1.25, .9, 1)), *eyes], rot=(180, 0, 0), parent=wrist)
    collider('sphere', (.1, .1, .1), (0, .01, 0), parent=claw, surface='Metal_Light')
    spot('claw_grip', (0, GRIP, 0), parent=claw)
    for s, side in ((-1, 'left'), (1, 'right')):
        node(f'pincer_{side}', [ball(.024, BRASSY), tube([(0, 0, 0), (s * .05, .035, 0), (s * .062, .09, 0), (s * .045, .135, 0)], lambda t: .02 - .005 * t, PIPING),
                                ball(.023, RED, (s * .045, .135, 0), scale=(.8, 1.1, 1.2))], (s * .058, .035, 0), parent=claw)

    # Each block lies where the claw comes down for one heading of the glove: to the left, where the arm doesn't hide it from a player on that side.
    for i, yaw in enumerate((-66, -44, -22, 0)):
        x, y, _ = min((grip_at(yaw, pitch) for pitch in range(20, 80)), key=lambda p: abs(p.z - TABLE - BLOCK / 2))
        spot(f'block_place_{i + 1}', (x, y, TABLE + BLOCK / 2), (0, 0, -yaw), parent=base)
    table(base)


def table(parent):
    top = rrect(1.1, .46, .2, 6)
    legs = [lathe([(0, 0), (.03, 0), (.024, .05), (.042, .14), (.03, TABLE - .03)], PIPING, (x, y, 0), seg=12, soft=2) for x in (-.38, .38) for y in (-.13, .13)]
    made = node('robot_table', [plate(top, .05, mat('#D98E7E', gloss=.3), (0, 0, TABLE - .025), (0, 0, 0), b=.02, cell=.15), *legs], (-.34, .78, 0), (0, 0, 23.5), parent=parent)
    collider('convex', [(x, y, z) for x, y in rrect(1.1, .46, .2, 2) for z in (TABLE - .05, TABLE)], parent=made, surface='Wood')


def block(number, letter, colour):
    face = lambda: [plate(rrect(.094, .094, .02), .004, PIPING, (0, -BLOCK / 2, 0), b=.001, cell=9), text(letter, .09, mat(colour), (0, -BLOCK / 2 - .0025, 0), depth=.0005)]
    faces = [o for turn in ((0, 0, 0), (0, 0, 90), (0, 0, 180), (0, 0, 270), (-90, 0, 0)) for o in group(face(), rot=turn)]
    made = node(f'block_{number}', [rbox((BLOCK,) * 3, mat(colour, gloss=.7, rim=.3), r=.012), *as_trim(*faces)], (number * .2, -1, 0))
    collider('box', (BLOCK,) * 3, parent=made, surface='Wood_Light')


def power_glove():
    """Fingerless, for the left hand, and in its space: fingers along +Y, palm down, the origin in the middle of the palm."""
    shell = mat('#C9D3DA', gloss=.8, rim=.35)
    parts = [rbox((.122, .118, .06), shell, (0, -.012, 0), r=.026, step=.03),
             lathe([(.034, 0), (.047, 0), (.05, .02), (.058, .075), (.062, .1), (.056, .102)], shell, (0, -.06, 0), (90, 0, 0), (1, .8, 1), soft=2),
             lathe([(.057, .101), (.044, .08), (0, .07)], DARK, (0, -.06, 0), (90, 0, 0), (1, .8, 1), soft=0),
             tube([(x, -.161, z * .8) for x, z in circle(.061, 24)], .007, RED, closed=True, soft=0),
             *(o for x in (-.034, 0, .034) for o in (torus((x, .046, 0), .018, .006, DARK, axis='y', n=16), ball(.011, BRASSY, (x, .03, .027), seg=10),
                                                     tube([(x, .028, .03), (x * .8, -.015, .036), (x * .5, -.065, .04)], .0035, RED, seg=6, soft=3))),
             *group([torus((0, 0, 0), .02, .007, DARK, axis='y', n=16)], (.06, -.004, -.003), (0, 0, -56)),
             rbox((.07, .078, .022), DARK, (0, -.108, .044), (-6, 0, 0), r=.008),
             *(ball(.0085, mat(colour, emit=.5), (x, y, .055 - (y + .108) * .1), scale=(1, 1, .6), seg=10)
               for (x, y), colour in zip(((x, y) for y in (-.092, -.122) for x in (-.02, 0, .02)), ('#FFC247', '#8FD0A0', '#F2B9A6', '#8FCFD2', '#FFC247', '#F6EAD2'))),
             tube([(-.045, -.13, .02), (-.056, -.135, .07), (-.06, -.14, .105)], .003, BRASSY, seg=6), ball(.011, RED, (-.06, -.14, .11), seg=12)]
    made = node('power_glove', parts, (-1, 0, 0), reach=.06)
    collider('box', (.12, .22, .08), (0, -.055, 0), parent=made, surface='Plastic')


def glove_stand():
    top = 1.0
    made = node('glove_stand', [lathe([(0, 0), (.19, 0), (.19, .03), (.08, .08), (.04, .2), (.035, top - .2), (.06, top - .09), (.16, top - .05), (.17, top - .02), (0, top - .02)], TEAL, soft=3),
                                torus((0, 0, top - .025), .168, .012, PIPING), torus((0, 0, .22), .042, .012, BRASSY), disc(.15, .02, DARK, (0, 0, top - .02))], (-2, 0, 0))
    collider('box', (.08, .08, top), (0, 0, top / 2), parent=made, surface='Wood')
    hull(made, [(.15, top - .06), (.16, top)], 'Wood')
    node('glove_ring', [torus((0, 0, 0), .132, .005, mat(SNAP, emit=.6))], (0, 0, top), parent=made)
    spot('glove_seat', (0, .055, top + .05), parent=made)


arm(); power_glove(); glove_stand()
for i, (letter, colour) in enumerate(zip('NAPS', ('#E0B040', '#4F8EC0', '#6BA37A', '#9A6BB0'))):
    block(i + 1, letter, colour)
save()
