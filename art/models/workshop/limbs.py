"""Four jointed toys, one for each kind of inverse kinematics, and their labels, whose origin is the middle of the bench's top.

Every joint rests unturned and hangs from the one before; its part reaches to the next one's pivot."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING, DARK = mat(BRASS, gloss=0.9, metal=1), mat(CREAM, gloss=0.3), mat(INK, gloss=0.5)
TEAL, ROSE, BLUE, RED = mat("#2F6B6B", gloss=0.6), mat("#D98E7E", gloss=0.6), mat("#4F6E8E", gloss=0.7, rim=0.2), mat("#E4574C", gloss=0.7)
ORIGIN = (0, 0, 0)


def foot(name, r, h, material):
    made = node(
        name,
        [
            lathe([(0, 0), (r, 0), (r, h * 0.3), (r * 0.6, h * 0.6), (r * 0.3, h), (0, h)], material, soft=3),
            torus((0, 0, h * 0.2), r, 0.006, PIPING),
        ],
    )
    hull(made, [(r, 0), (r * 0.3, h)], "Wood")
    return made


def rod(to, r, material):
    return [ball(r * 1.7, BRASSY, seg=14), tube([ORIGIN, to], r, material, soft=0)]


def chain(parent, at, links):
    """links: (name, parts, offset to the next pivot). The last is the tip, which may have no parts."""
    for name, parts, to in links:
        parent = node(name, parts, at, parent=parent, reach=0.08) if parts else spot(name, at, parent=parent)
        at = to


def lamp():
    shade = [
        ball(0.02, BRASSY, seg=14),
        lathe(
            [(0, 0), (0.028, 0.004), (0.038, 0.04), (0.07, 0.085), (0.076, 0.115), (0.069, 0.113), (0.06, 0.085), (0, 0.05)],
            TEAL,
            rot=(-125, 0, 0),
            soft=2,
        ),
        *group([torus((0, 0, 0.114), 0.073, 0.005, PIPING), ball(0.036, mat("#FFE6A0", emit=1), (0, 0, 0.095))], rot=(-125, 0, 0)),
    ]
    base = foot("lamp", 0.085, 0.045, TEAL)
    lower, upper = (0, -0.08, 0.22), (0, 0.17, 0.13)
    chain(
        base,
        (0, 0, 0.04),
        [
            ("lamp_turn", [cylinder(0.022, 0.03, DARK)], (0, 0, 0.04)),
            ("lamp_shoulder", rod(lower, 0.011, TEAL), lower),
            ("lamp_elbow", rod(upper, 0.01, TEAL), upper),
            ("lamp_shade", shade, (0, 0.22, -0.154)),
            ("lamp_focus", None, None),
        ],
    )


def snake():
    wicker = mat("#B98563", gloss=0.2)
    basket = node(
        "basket",
        [
            lathe([(0, 0), (0.07, 0), (0.095, 0.04), (0.085, 0.09), (0.07, 0.09), (0.07, 0.06), (0, 0.06)], wicker, soft=2),
            *(torus((0, 0, z), r, 0.007, mat("#DDB278")) for z, r in ((0.018, 0.084), (0.044, 0.094), (0.07, 0.091), (0.092, 0.079))),
        ],
    )
    hull(basket, [(0.08, 0), (0.09, 0.09)], "Wood")
    greens = mat("#6BA37A", gloss=0.7, rim=0.3), mat("#E9D27A", gloss=0.7, rim=0.3)
    spine = [
        Vector((0.05 * math.sin(math.radians(a)), -0.012 * i / 7, 0.05 * math.cos(math.radians(a))))
        for i, a in enumerate((0, -35, -55, -20, 35, 60, 30, -5))
    ]
    links = [(f"bead_{i + 1}", [ball(0.033 - 0.001 * i, greens[i % 2], seg=16)], to) for i, to in enumerate(spine)]
    head = [
        ball(0.04, greens[0], (0, -0.008, 0.006), scale=(1, 1.25, 0.85)),
        tube([(0, -0.05, -0.004), (0, -0.075, -0.008)], 0.005, RED, seg=6),
        *(
            o
            for s in (-1, 1)
            for o in (ball(0.015, PIPING, (s * 0.02, -0.022, 0.034), seg=12), ball(0.008, DARK, (s * 0.02, -0.032, 0.037), seg=8))
        ),
    ]
    chain(basket, (0, 0, 0.075), [*links, ("bead_9", head, None)])


def waiter():
    """An arm in a sleeve, whose mitten hangs at its side until it is offered."""
    base = foot("waiter", 0.085, 0.2, BLUE)
    upper, lower = (0.03, 0.04, 0.2), (-0.01, -0.17, -0.1)
    hand = group(mitten(1, mat("#F2B9A6", gloss=0.3), PIPING), (0, -0.04, -0.045), (140, 0, 0), 0.75)
    chain(
        base,
        (0, 0, 0.21),
        [
            ("waiter_shoulder", rod(upper, 0.019, BLUE), upper),
            ("waiter_elbow", rod(lower, 0.017, BLUE), lower),
            ("waiter_hand", hand, None),
        ],
    )
    spot("waiter_offer", (-0.2, -0.25, 0.33), (-40, 180, -40), parent=base)


def pointer():
    """A hinged finger that keeps its tip on the cherry of a turning cake."""
    base = foot("pointer", 0.075, 0.07, ROSE)
    first, second, third = (0, -0.02, 0.19), (0, 0.14, 0.06), (0, 0.07, -0.11)
    tip = [*rod([v * 0.8 for v in third], 0.011, ROSE), ball(0.018, PIPING, [v * 0.85 for v in third], seg=14)]
    chain(
        base,
        (0, 0, 0.065),
        [
            ("pointer_turn", [cylinder(0.02, 0.025, DARK)], (0, 0, 0.035)),
            ("pointer_1", rod(first, 0.013, ROSE), first),
            ("pointer_2", rod(second, 0.012, ROSE), second),
            ("pointer_3", tip, third),
            ("pointer_tip", None, None),
        ],
    )
    cake = node(
        "cake",
        [
            disc(0.115, 0.012, PIPING),
            cylinder(0.095, 0.045, mat("#8A5F4E", gloss=0.3), (0, 0, 0.012)),
            disc(0.098, 0.016, mat("#F2B9A6", gloss=0.5), (0, 0, 0.048)),
            *(ball(0.012, PIPING, (x, y, 0.066), seg=8) for x, y in circle(0.075, 10)[1:]),
            ball(0.017, RED, (0.075, 0, 0.076), seg=14),
        ],
    )
    spot("cherry", (0.075, 0, 0.093), parent=cake)


lamp()
snake()
waiter()
pointer()
node(
    "labels",
    [
        o
        for word, x, y in (("FABRIK", -0.6, -0.17), ("HINGES", -0.36, 0.05), ("LIMB", 0.27, -0.31), ("CCD", 0.62, -0.31))
        for o in label(word, 0.036, (x, y, 0.004), (0, 0, 0))
    ],
)
toy = node(
    "yarn",
    [
        ball(0.042, mat("#9A6BB0", gloss=0.6, rim=0.4)),
        *(o for turn in ((20, 0, 0), (80, 30, 0), (70, 0, 80)) for o in group([torus(ORIGIN, 0.04, 0.005, PIPING)], rot=turn)),
    ],
)
collider("sphere", (0.084, 0.084, 0.084), parent=toy, surface="Plastic")
save()
