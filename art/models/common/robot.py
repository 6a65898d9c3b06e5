"""The robot arm with its table of four blocks, and the power glove that steers it, with its stand. Arm and stand are for the floor.

The arm's joints all rest unturned, as a hand does that points ahead with its palm down: each makes its share of the glove's turn."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *
from mathutils import Euler, Quaternion

reset()
BRASSY, PIPING, DARK = mat(BRASS, gloss=0.9, metal=1), mat(CREAM, gloss=0.4), mat(INK, gloss=0.5)
YELLOW, TEAL, RED = mat("#F0C05A", gloss=0.7, rim=0.2), mat("#2F6B6B", gloss=0.6), mat("#E4574C", gloss=0.7, rim=0.2)
PIVOT = Vector((0, 0, 0.14))
LINKS = Vector((0, 0, 0.48)), Vector((0, 0.5, 0.2)), Vector((0, 0.16, 0))  # from each joint to the next, the last to the wrist
GRIP, BLOCK = 0.16, 0.13  # from the wrist to the middle of the claw; a block's side
# At this height the claw rises straight up, so that a block comes down where another one lies. Nearer the floor it would draw in.
TABLE = 0.27


def knuckle(r):
    return [ball(r, TEAL), *(disc(r * 0.55, r * 0.22, BRASSY, (s * r * 0.86, 0, 0), (0, s * 90, 0), b=0.005, seg=16) for s in (-1, 1))]


def link(to, r):
    """A fat sleeve with a cream band at each end."""
    turn = [math.degrees(a) for a in to.to_track_quat("Z", "Y").to_euler()]
    n = to.length
    return group(
        [
            lathe([(r * 0.7, 0), (r, n * 0.25), (r * 1.04, n * 0.5), (r * 0.92, n * 0.78), (r * 0.62, n)], YELLOW, seg=20, soft=3),
            *(torus((0, 0, n * t), r * 0.97, 0.009, PIPING, n=20) for t in (0.27, 0.75)),
        ],
        rot=turn,
    )


def grip_at(yaw, pitch):
    """Where the middle of the claw is, for a glove that is turned so."""
    turn = Euler((math.radians(-pitch), 0, math.radians(-yaw))).to_quaternion()
    reach = (*LINKS[:2], LINKS[2] + Vector((0, GRIP, 0)))
    return sum((Quaternion().slerp(turn, (i + 1) / 3) @ to for i, to in enumerate(reach)), PIVOT)


def arm():
    base = node(
        "robot_arm",
        [
            lathe([(0, 0), (0.2, 0), (0.205, 0.03), (0.17, 0.065), (0.115, 0.1), (0.1, 0.125), (0, 0.125)], TEAL, seg=32, soft=3),
            torus((0, 0, 0.035), 0.203, 0.012, PIPING),
            torus((0, 0, 0.12), 0.1, 0.014, BRASSY),
        ],
    )
    hull(base, [(0.2, 0), (0.1, 0.2)], "Metal_Light")
    at = PIVOT.copy()
    for i, (to, r) in enumerate(zip(LINKS, (0.058, 0.05, 0.04))):
        node(f"arm_{i + 1}", knuckle(r * 1.4) + link(to, r), at, parent=base)
        at += to

    # The game turns the wrist to look back along the arm, upside down; the claw undoes that.
    wrist = spot("wrist", at, (180, 0, 0), parent=base)
    eyes = [
        o
        for s in (-1, 1)
        for o in (ball(0.021, PIPING, (s * 0.027, 0.012, 0.058), seg=14), ball(0.011, DARK, (s * 0.028, 0.012, 0.072), seg=10))
    ]
    claw = node("claw", [ball(0.06, TEAL, (0, 0.02, 0), scale=(1.25, 0.9, 1)), *eyes], rot=(180, 0, 0), parent=wrist)
    collider("sphere", (0.1, 0.1, 0.1), (0, 0.01, 0), parent=claw, surface="Metal_Light")
    spot("claw_grip", (0, GRIP, 0), parent=claw)
    for s, side in ((-1, "left"), (1, "right")):
        node(
            f"pincer_{side}",
            [
                ball(0.024, BRASSY),
                tube([(0, 0, 0), (s * 0.05, 0.035, 0), (s * 0.062, 0.09, 0), (s * 0.045, 0.135, 0)], lambda t: 0.02 - 0.005 * t, PIPING),
                ball(0.023, RED, (s * 0.045, 0.135, 0), scale=(0.8, 1.1, 1.2)),
            ],
            (s * 0.058, 0.035, 0),
            parent=claw,
        )

    # Each block lies where the claw comes down for one heading of the glove: to the left, where the arm doesn't hide it from a player on
    # that side.
    for i, yaw in enumerate((-66, -44, -22, 0)):
        x, y, _ = min((grip_at(yaw, pitch) for pitch in range(20, 80)), key=lambda p: abs(p.z - TABLE - BLOCK / 2))
        spot(f"block_place_{i + 1}", (x, y, TABLE + BLOCK / 2), (0, 0, -yaw), parent=base)
    table(base)


def table(parent):
    top = rrect(1.1, 0.46, 0.2, 6)
    legs = [
        lathe([(0, 0), (0.03, 0), (0.024, 0.05), (0.042, 0.14), (0.03, TABLE - 0.03)], PIPING, (x, y, 0), seg=12, soft=2)
        for x in (-0.38, 0.38)
        for y in (-0.13, 0.13)
    ]
    made = node(
        "robot_table",
        [plate(top, 0.05, mat("#D98E7E", gloss=0.3), (0, 0, TABLE - 0.025), (0, 0, 0), b=0.02, cell=0.15), *legs],
        (-0.34, 0.78, 0),
        (0, 0, 23.5),
        parent=parent,
    )
    collider("convex", [(x, y, z) for x, y in rrect(1.1, 0.46, 0.2, 2) for z in (TABLE - 0.05, TABLE)], parent=made, surface="Wood")


def block(number, letter, colour):
    face = lambda: [
        plate(rrect(0.094, 0.094, 0.02), 0.004, PIPING, (0, -BLOCK / 2, 0), b=0.001, cell=9),
        text(letter, 0.09, mat(colour), (0, -BLOCK / 2 - 0.0025, 0), depth=0.0005),
    ]
    faces = [o for turn in ((0, 0, 0), (0, 0, 90), (0, 0, 180), (0, 0, 270), (-90, 0, 0)) for o in group(face(), rot=turn)]
    made = node(f"block_{number}", [rbox((BLOCK,) * 3, mat(colour, gloss=0.7, rim=0.3), r=0.012), *as_trim(*faces)], (number * 0.2, -1, 0))
    collider("box", (BLOCK,) * 3, parent=made, surface="Wood_Light")


def power_glove():
    """Fingerless, for the left hand, and in its space: fingers along +Y, palm down, the origin in the middle of the palm."""
    shell = mat("#C9D3DA", gloss=0.8, rim=0.35)
    parts = [
        rbox((0.122, 0.118, 0.06), shell, (0, -0.012, 0), r=0.026, step=0.03),
        lathe(
            [(0.034, 0), (0.047, 0), (0.05, 0.02), (0.058, 0.075), (0.062, 0.1), (0.056, 0.102)],
            shell,
            (0, -0.06, 0),
            (90, 0, 0),
            (1, 0.8, 1),
            soft=2,
        ),
        lathe([(0.057, 0.101), (0.044, 0.08), (0, 0.07)], DARK, (0, -0.06, 0), (90, 0, 0), (1, 0.8, 1), soft=0),
        tube([(x, -0.161, z * 0.8) for x, z in circle(0.061, 24)], 0.007, RED, closed=True, soft=0),
        *(
            o
            for x in (-0.034, 0, 0.034)
            for o in (
                torus((x, 0.046, 0), 0.018, 0.006, DARK, axis="y", n=16),
                ball(0.011, BRASSY, (x, 0.03, 0.027), seg=10),
                tube([(x, 0.028, 0.03), (x * 0.8, -0.015, 0.036), (x * 0.5, -0.065, 0.04)], 0.0035, RED, seg=6, soft=3),
            )
        ),
        *group([torus((0, 0, 0), 0.02, 0.007, DARK, axis="y", n=16)], (0.06, -0.004, -0.003), (0, 0, -56)),
        rbox((0.07, 0.078, 0.022), DARK, (0, -0.108, 0.044), (-6, 0, 0), r=0.008),
        *(
            ball(0.0085, mat(colour, emit=0.5), (x, y, 0.055 - (y + 0.108) * 0.1), scale=(1, 1, 0.6), seg=10)
            for (x, y), colour in zip(
                ((x, y) for y in (-0.092, -0.122) for x in (-0.02, 0, 0.02)),
                ("#FFC247", "#8FD0A0", "#F2B9A6", "#8FCFD2", "#FFC247", "#F6EAD2"),
            )
        ),
        tube([(-0.045, -0.13, 0.02), (-0.056, -0.135, 0.07), (-0.06, -0.14, 0.105)], 0.003, BRASSY, seg=6),
        ball(0.011, RED, (-0.06, -0.14, 0.11), seg=12),
    ]
    made = node("power_glove", parts, (-1, 0, 0), reach=0.06)
    collider("box", (0.12, 0.22, 0.08), (0, -0.055, 0), parent=made, surface="Plastic")


def glove_stand():
    top = 1.0
    made = node(
        "glove_stand",
        [
            lathe(
                [
                    (0, 0),
                    (0.19, 0),
                    (0.19, 0.03),
                    (0.08, 0.08),
                    (0.04, 0.2),
                    (0.035, top - 0.2),
                    (0.06, top - 0.09),
                    (0.16, top - 0.05),
                    (0.17, top - 0.02),
                    (0, top - 0.02),
                ],
                TEAL,
                soft=3,
            ),
            torus((0, 0, top - 0.025), 0.168, 0.012, PIPING),
            torus((0, 0, 0.22), 0.042, 0.012, BRASSY),
            disc(0.15, 0.02, DARK, (0, 0, top - 0.02)),
        ],
        (-2, 0, 0),
    )
    collider("box", (0.08, 0.08, top), (0, 0, top / 2), parent=made, surface="Wood")
    hull(made, [(0.15, top - 0.06), (0.16, top)], "Wood")
    node("glove_ring", [torus((0, 0, 0), 0.132, 0.005, mat(SNAP, emit=0.6))], (0, 0, top), parent=made)
    spot("glove_seat", (0, 0.055, top + 0.05), parent=made)


arm()
power_glove()
glove_stand()
for i, (letter, colour) in enumerate(zip("NAPS", ("#E0B040", "#4F8EC0", "#6BA37A", "#9A6BB0"))):
    block(i + 1, letter, colour)
save()
