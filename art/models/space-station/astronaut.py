"""The astronaut: Otto, grown up, in a padded suit and a bubble. His cowlick has found its own way out. He has been mute behind glass for
thirty years, so he says everything with his whole body, and his gloves have a finger to point and draw with."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

character = Character(
    "astronaut",
    coat_profile=[(0.235, 0.03), (0.3, 0.2), (0.325, 0.46), (0.285, 0.72), (0.2, 0.88)],
    head_profile=[(0.2, 0.98), (0.228, 1.1), (0.222, 1.25), (0.15, 1.37), (0, 1.41)],
    skin="#F4BD9A",
    coat="#F3EDE0",
    trim="#D98E7E",
    face=Face(smile=0.9, brows=(4, 4), spacing=0.095),
    pace=1.1,
    voice="Babble_Astronaut",
    mittens=0,
    buttons=0,
    seg=36,
)
YELLOW = mat("#F7C548", gloss=0.35)
SUIT, ROSE, TEAL = mat("#F3EDE0", gloss=0.2), mat("#D98E7E", gloss=0.35), mat("#3F6C8C", gloss=0.4)
GINGER, BRASSY, STEEL = mat("#E0813A", gloss=0.3), mat(BRASS, gloss=0.9, metal=1), mat("#9DB3BE", gloss=0.7)
HELMET, RADIUS = (0, 0, 1.19), 0.335

for hand, side in (("hand.L", -1), ("hand.R", 1)):
    glove = [
        ball(1, YELLOW, (0, 0, 0.075), scale=(0.084, 0.054, 0.094), seg=12),
        ball(1, YELLOW, (-side * 0.078, 0.011, 0.047), (0, -side * 35, 0), (0.031, 0.031, 0.057), 8),
        ball(1, YELLOW, (-side * 0.03, 0.004, 0.185), (0, -side * 4, 0), (0.028, 0.028, 0.07), 10),
        lathe(
            [(0, -0.05), (0.058, -0.06), (0.08, -0.052), (0.084, -0.028), (0.07, -0.004), (0.04, 0.004)],
            SUIT,
            scale=(1, 0.85, 1),
            soft=0,
            seg=16,
        ),
    ]
    character.add_held("piece_body", hand, *glove)

for side in (-1, 1):  # freckles
    character.add(
        "piece_body",
        "head",
        *as_trim(
            *(
                ball(0.0075, mat("#C9795A"), character.surface(character.eye_line + z, side * a, -0.003), seg=5)
                for z, a in ((-0.05, 29), (-0.065, 36), (-0.045, 42))
            )
        ),
    )
CURL = [(0, 0, 1.38), (0.012, -0.01, 1.47), (0.004, -0.012, 1.56), (-0.05, 0.0, 1.64), (-0.1, 0.03, 1.635), (-0.11, 0.045, 1.60)]
character.add(
    "piece_hat",
    "hat",
    *as_trim(
        tube(CURL, lambda t: 0.034 * (1 - t) ** 0.6 + 0.006, GINGER, seg=8, soft=4),
        tube([(-0.02, 0.03, 1.37), (-0.05, 0.06, 1.42), (-0.1, 0.08, 1.41)], lambda t: 0.02 * (1 - t) + 0.004, GINGER, seg=6, soft=3),
    ),
)
character.add("piece_hat", "head", *as_trim(torus((0.006, -0.012, 1.523), 0.04, 0.014, BRASSY, n=14)))

character.add("piece_body", "body", torus((0, 0, 0.9), 0.245, 0.05, STEEL, n=40), torus((0, 0, 0.42), 0.325, 0.035, TEAL, n=40))
panel = [  # deep enough to stand out of the round belly
    rbox((0.2, 0.09, 0.13), TEAL, (0, -0.012, 0), r=0.02, seg=1, step=0.2),
    ball(0.019, mat("#FFCF5A", emit=0.7), (-0.055, 0.036, 0.022), scale=(1, 0.6, 1), seg=8),
    ball(0.019, mat("#5FD0A0", emit=0.7), (0, 0.036, 0.022), scale=(1, 0.6, 1), seg=8),
    ball(0.019, ROSE, (0.055, 0.036, 0.022), scale=(1, 0.6, 1), seg=8),
    rbox((0.13, 0.02, 0.02), SUIT, (0, 0.033, -0.03), r=0.006, seg=1, step=0.2),
]
character.add("piece_body", "body", *as_trim(*group(panel, (0, 0.255, 0.765), (20, 0, 0))))
for side in (-1, 1):  # the jetpack: two flasks, such as one takes to school
    tank = [
        lathe(
            [(0, -0.2), (0.06, -0.19), (0.085, -0.15), (0.085, 0.12), (0.06, 0.18), (0.03, 0.2), (0, 0.205)],
            TEAL if side > 0 else ROSE,
            soft=0,
            seg=14,
        ),
        torus((0, 0, 0.06), 0.086, 0.022, SUIT, n=14),
        lathe([(0.03, -0.21), (0.05, -0.26), (0.065, -0.26), (0.045, -0.215), (0.02, -0.18)], BRASSY, soft=0, seg=12),
    ]
    character.add("piece_body", "body", *group(tank, (side * 0.105, -0.36, 0.60), (4, 0, 0)))

# Two soft glints tell of the glass, which covers much of the picture when he is near.
# They lie inside it, since they would stand out of its outline.
glass = lathe(
    [(RADIUS * math.cos(a), RADIUS * math.sin(a)) for a in np.radians(np.linspace(-52, 90, 13))],
    mat("#DCEBFF", gloss=1, alpha=0.07, rim=0.5, glass=True),
    HELMET,
    soft=0,
    seg=21,
)
streaks = [
    tube(
        [
            (
                HELMET[0] + (RADIUS - 0.02) * math.sin(math.radians(yaw)) * math.cos(a),
                (RADIUS - 0.02) * math.cos(math.radians(yaw)) * math.cos(a),
                HELMET[2] + (RADIUS - 0.02) * math.sin(a),
            )
            for a in np.radians(np.linspace(*span, 7))
        ],
        lambda t: width,
        mat("#FFFFFF", alpha=0.55, flat=True),
        seg=6,
        soft=2,
    )
    for yaw, span, width in ((-66, (30, 58), 0.014), (-66, (17, 22), 0.012))
]
character.add("piece_hat", "head", *as_trim(glass, *streaks))

# Props for his charades, which rest as specks: the sleeves in his cuffs, the toys in his belly. The clips blow them up.
SPECK = 20
for hand, side in (("hand.L", -1), ("hand.R", 1)):
    sleeve = f"sleeve.{hand[-1]}"
    character.add_bone(sleeve, hand, character.skeleton.wrist(side))
    character.add_held(
        "piece_body",
        hand,
        *as_trim(
            *group(
                [lathe([(0, -0.56), (0.05, -0.547), (0.082, -0.51), (0.095, -0.4), (0.087, -0.14), (0.06, -0.03)], YELLOW, soft=0, seg=11)],
                scale=1 / SPECK,
            )
        ),
        bone=sleeve,
    )

BELLY = Vector((0, 0, 0.6))
PUCK = [(0, 0), (0.17, 0), (0.19, 0.03), (0.19, 0.14), (0.16, 0.16), (0, 0.16)]


def sign(color, outline):
    """Paper that the player reads."""
    return [cutout(outline, mat(color, flat=True), (0, 0, 0), (90, 0, 180))]


TICK = [(-0.07, -0.19), (0.3, 0.18), (0.2, 0.28), (-0.07, 0.01), (-0.18, 0.12), (-0.28, 0.02)]
CROSS = [
    (0.1 * x - 0.1 * z, 0.1 * x + 0.1 * z)
    for x, z in [
        (-0.7, 0.7),
        (-2, 0.7),
        (-2, -0.7),
        (-0.7, -0.7),
        (-0.7, -2),
        (0.7, -2),
        (0.7, -0.7),
        (2, -0.7),
        (2, 0.7),
        (0.7, 0.7),
        (0.7, 2),
        (-0.7, 2),
    ]
]
toys = dict(
    toy=("body", [lathe(PUCK, TEAL, soft=0, seg=14)]),
    toy_knob=("toy", [lathe([(0.045, 0), (0.045, 0.18), (0, 0.18)], mat("#DDE3EE", gloss=0.8), soft=0, seg=10)]),
    toy_tick=("body", sign("#5BD66A", TICK)),
    toy_cross=("body", sign("#FF4F4F", CROSS)),
    toy_button=(
        "body",
        [
            lathe(PUCK[1:-1], TEAL, soft=0, seg=12),
            lathe([(0.16, 0.15), (0.15, 0.2), (0.09, 0.24), (0, 0.25)], mat("#FF5A36", gloss=0.6, emit=0.2), soft=0, seg=12),
        ],
    ),
)
for toy, (parent, parts) in toys.items():
    character.add_bone(toy, parent, BELLY)
    character.add("piece_body", toy, *as_trim(*group(parts, BELLY, scale=1 / SPECK)))

# ---------------------------------------------------------------- afloat. Places are in metres from his own middle: see Clip.key().
AIRY = dict(R=(0.50, 0.26, 0.92, 24, 34, 40), L=(0.50, 0.26, 0.96, 24, 34, 40))
float_idle = Clip("float_idle", 5, loop=True).blink(1.1, 3.9)
float_idle.key(0, root=(0, 0, 0.03, 0, 3, 0), body=(2, 0, 0), head=(0, 2, 3), **AIRY).key(1.25, root=(0.015, 0, 0.065, 0, 0, 0)).key(
    2.5, root=(0, 0, 0.03, 0, -3, 0), body=(-2, 0, 0), head=(0, -2, -3), both=(0.54, 0.24, 1.02, 18, 44, 40)
).key(3.75, root=(-0.015, 0, 0, 0, 0, 0))


def drift(name, side):
    """Sideways: the astronaut lies into it, and paddles with the mitten ahead."""
    ahead, behind = "LR" if side < 0 else "RL"
    clip = Clip(name, 1.6, loop=True).key(
        0, root=(0, 0, 0.04, 0, 20 * side, 0), body=(4, 4 * side, 10 * side), head=(-2, -12 * side, 14 * side), glad=0.4
    )
    return clip.key(0, **{ahead: (0.72, 0.2, 1.12, 0, 70, 30), behind: (0.5, -0.06, 0.7, 90, 60, 60)}).key(
        0.8, **{ahead: (0.46, 0.3, 0.8, 40, 90, 30), behind: (0.54, -0.1, 0.78, 90, 70, 60)}
    )


float_left, float_right = drift("float_left", -1), drift("float_right", 1)
float_up = (
    Clip("float_up", 1.6, loop=True)
    .key(0, body=(-4, 0, 0), head=(-12, 0, 0), both=(0.44, 0.12, 1.1, 0, 50, 40))
    .key(0.7, both=(0.4, 0.08, 0.58, 150, 40, 40))
)
float_down = (
    Clip("float_down", 1.6, loop=True)
    .key(0, body=(5, 0, 0), head=(12, 0, 0), both=(0.5, 0.12, 1.3, 0, 30, 10))
    .key(0.8, both=(0.56, 0.12, 1.2, 0, 44, 10))
)

knock = Clip("knock", 2.4, loop=True).key(
    0, body=(5, 0, 0), head=(4, 5, 0), L=(0.42, 0.42, 1.08, 8, 12, 0), glad=0.6
)  # three raps, and he listens
for k in range(3):
    knock.key(0.1 + 0.24 * k, R=(0.17, 0.36, 1.16, -6, 0, 20)).key(0.2 + 0.24 * k, R=(0.16, 0.52, 1.16, 26, 0, 20))
knock.key(0.8, head=(0, 0, 0)).key(1.1, 1.8, head=(0, 16, 28), body=(5, 4, 8), R=(0.30, 0.34, 1.1, 0, 16, 40)).key(
    0, R=(0.2, 0.4, 1.12, 0, 0, 20)
).key(1.1, 1.7, talk=0.5).key(0.9, 2.0, talk=0)

draw = (
    Clip("draw", 3, loop=True)
    .blink(2.2)
    .key(0, body=(6, 0, 0), head=(2, -8, 0), talk=0.35, L=(0.46, 0.42, 1.02, 6, 14, 0), R=(0.14, 0.44, 1.14, 14, 0, 0))
    .key(1.5, body=(6, 4, 0), head=(4, -4, 0))
)


def touch(name, free, way=0):
    """His right mitten is on a plasma ball, and tickles. He leans aside, so that the player sees face and mitten, which the ball would
    hide. The free one may show a way: 1 is to his right."""
    clip = Clip(name, 0.96, loop=True).key(0, R=(0.16, 0.48, 1.08, 16, 0, 0), L=free, glad=1, talk=0.6, hat=(0, 0, 0.03, 0, 0, 0))
    for k in range(12):
        tickle = (-1) ** k
        clip.key(0.08 * k, root=(0.46, 0, 0, 0, 0, 0), body=(2, 1.6 * tickle, 0), head=(-2, 2.2 * tickle, -12 if way == 0 else 24 * way))
    if way:
        x, y, z, *turn = free
        clip.key(0.24, 0.48, L=(x - 0.1 * way, y, z, *turn))
    return clip


touching = (
    touch("touch", (0.3, 0.3, 0.9, 30, 10, 60)),  # above the window's sill
    touch("touch_right", (-0.4, 0.4, 0.98, 0, -78, 10), 1),
    touch("touch_left", (0.92, 0.2, 0.9, 0, 78, 10), -1),
)

# ---------------------------------------------------------------- charades, to be read at a glance through a window
# A player who looks down at the charger sees him from the waist to the top of his helmet, so every sign stays between these.
OTHER = (0.34, 0.2, 0.70, 30, 10, 60)  # the mitten that has nothing to say
UP, DOWN = 0.22, 0  # of the toy plunger's knob
TOY_AT = -0.60, 0.34, 0.18  # beside his face, where the window is dark
SIGN_AT = -0.64, 0.34, 0.56


def show(clip, *bones, at=(0, 0, 0), times=(0,)):
    """Blow props up to their size, in a loop for as long as it lasts."""
    return clip.key(*times, **{bone: (*at, 0, 0, 0, SPECK) for bone in bones})


think = (
    Clip("think", 2, loop=True)
    .key(0, R=(0.12, 0.40, 1.06, 0, -10, 160), L=(0.1, 0.36, 0.74, 60, -80, 120), head=(-6, 10, 10), body=(0, 3, 4))
    .key(1, head=(-4, 4, -10), body=(0, -2, -4))
)


def point(name, side):
    """A whole arm to one side, which never quite comes back: any moment of it says where. Its sleeve comes out of the shoulder, below the
    collar, or it would float."""
    hand, other = "RL" if side > 0 else "LR"
    clip = show(Clip(name, 0.8, loop=True), f"sleeve.{hand}").key(
        0, body=(0, 4 * side, 10 * side), head=(0, 4 * side, 30 * side), talk=0.5, glad=0.5
    )
    clip.key(0, root=(0, 0, 0, 0, 5 * side, 0), **{hand: (0.71, 0.1, 1.0, 0, 68, 10), other: OTHER})
    return clip.key(0.25, 0.4, root=(0.06 * side, 0, 0, 0, 8 * side, 0), **{hand: (0.76, 0.1, 1.02, 0, 68, 10)})


def point_along(name, way, ready, jab):
    """Towards the player (1) or away from them (-1): the astronaut goes that way himself. A mitten that points down has no sleeve, which
    would hang upside down beside his head."""
    clip = show(Clip(name, 0.8, loop=True), *["sleeve.R"] * (way < 0)).key(0, R=ready, L=OTHER, head=(7 * way, 0, 0), talk=0.5, glad=0.5)
    return clip.key(0.25, 0.4, root=(0, 0.28 * way, 0, 0, 0, 0), R=jab, head=(14 * way, 0, 0), body=(6 * way, 0, 0))


def points(verb):
    """To the right, to the left, up and down."""
    return (
        point(f"{verb}_right", 1),
        point(f"{verb}_left", -1),
        point_along(f"{verb}_up", -1, (0.50, 0.16, 1.12, -14, 4, 0), (0.50, 0.10, 1.24, -20, 4, 0)),
        point_along(f"{verb}_down", 1, (0.56, 0.20, 1.27, 148, 0, 0), (0.56, 0.34, 1.16, 144, 0, 0)),
    )


def hold_up_toy(clip, side):
    """The toy of the plunger that is meant, on the free side of the astronaut's face."""
    x, y, z = TOY_AT
    return show(clip, "toy", at=(x * side, y, z)).key(0, toy_knob=(0, 0, UP / SPECK, 0, 0, 0))


pointing = points("point")
guiding = [hold_up_toy(clip, side) for clip, side in zip(points("guide"), (1, -1, 1, 1))]


# A toy plunger, which he presses down or draws up. The game puts a knob on it, in the colour of the real one. It vanishes before it is
# set back, so that nobody sees the opposite.
def work_toy(name, start, end, hands):
    clip = (
        show(Clip(name, 1.7, loop=True), "toy", at=TOY_AT, times=(0, 1.42))
        .key(1.52, 1.6, toy=TOY_AT + (0, 0, 0))
        .key(0, glad=1, talk=0.3, root=(0, 0, 0, 0, 0, -8))
    )
    for height, times in ((start, (0, 0.32, 1.6)), (end, (0.5, 1.52))):
        clip.key(*times, toy_knob=(0, 0, height / SPECK, 0, 0, 0), **hands(height))
    for k in range(2):  # yes, yes
        clip.key(0.5 + 0.4 * k, head=(16, 0, -14)).key(0.7 + 0.4 * k, head=(-4, 0, -14))
    return clip


push = work_toy("push", UP, DOWN, lambda height: dict(L=(0.60, 0.22, 1.17 + height, 90, 0, 0), R=OTHER)).key(
    0, 0.2, L=(0.60, 0.16, 1.30 + UP, 60, 0, 0)
)
pull = work_toy("pull", DOWN, UP, lambda height: dict(L=(0.80, 0.28, 0.99 + height, 70, 0, 90), R=(-0.40, 0.28, 0.99 + height, 70, 0, 90)))

yes = (
    show(Clip("yes", 1.9), "toy_tick", at=SIGN_AT, times=(0.12, 1.75))
    .key(0, 1.9, toy_tick=(0, 0, 0, 0, 0, 0))
    .key(0, glad=1, talk=0.5, R=(0.56, 0.24, 1.16, 0, 30, 0), L=OTHER)
)
for k in range(3):  # that was right, and on we go
    yes.key(0.1 + 0.3 * k, head=(18, 0, 0), root=(0, 0, -0.03, 0, 0, 0)).key(0.25 + 0.3 * k, head=(-8, 0, 0), root=(0, 0, 0.03, 0, 0, 0))
no = show(show(Clip("no", 0.96, loop=True), "sleeve.L", "sleeve.R"), "toy_cross", at=SIGN_AT).key(
    0, cross=0.9
)  # arms crossed, and no, no, no
for k in range(4):
    no.key(
        0.24 * k, head=(2, 0, 30 * (-1) ** k), body=(0, 0, -5 * (-1) ** k), R=(-0.2, 0.50, 1.04, 0, -46, 0), L=(-0.2, 0.42, 1.04, 0, -46, 0)
    )
hooray = (
    show(Clip("hooray", 1.2), "sleeve.L", "sleeve.R", times=(0.2, 1))
    .key(0.15, root=(0, 0, -0.06, 0, 0, 0), both=(0.3, 0.3, 0.8, 20, 0, 40))
    .key(0.15, glad=0)
    .key(0.35, 1.0, glad=1, talk=0.8)
    .key(0.4, 0.9, root=(0, 0, 0.06, 0, 0, 0), head=(-10, 0, 0))
    .key(0.4, both=(0.60, 0.2, 1.18, 0, 30, 0))
    .key(0.6, both=(0.52, 0.2, 1.1, 0, 16, 0))
    .key(0.8, both=(0.62, 0.2, 1.18, 0, 30, 0))
)
# The formula stands: now somebody has to hit the button, which is over there.
slap = show(show(Clip("slap", 0.9, loop=True), "sleeve.L"), "toy_button", at=(0.56, 0.34, 0.26)).key(
    0, L=(0.72, 0.30, 1.0, 0, 90, 10), glad=1, talk=0.5, body=(0, 0, -6)
)
slap.key(0, 0.15, R=(0.56, 0.20, 1.38, 50, 0, 0), head=(-4, 0, -16)).key(0.32, 0.6, R=(0.56, 0.24, 1.12, 92, 0, 0), head=(12, 0, -16)).key(
    0.32, 0.5, root=(0, 0, -0.04, 0, 0, 0)
)

# ---------------------------------------------------------------- coming in
STICKS = dict(L=(0.36, 0.34, 0.66, 70, 0, 40))
fly = Clip("fly", 0.6, loop=True, carried=False)
carry = Clip("carry", 0.6, loop=True, carried=False)
for k in range(6):
    for clip in (fly, carry):
        clip.key(0.1 * k, root=(0, 0, 0.012 * (-1) ** k, 10, 1.2 * (-1) ** k, 0), head=(-8, 0, 0), **STICKS)
fly.key(0, R=(0.36, 0.34, 0.66, 70, 0, 40))
CUBE = (0.12, 0.40, 0.84, 70, -10, 10)
carry.key(0, R=CUBE, glad=0.7)
take_cube = (
    Clip("take_cube", 1.3, carried=False)
    .key(0, 1.3, root=(0, 0, 0, 10, 0, 0), **STICKS)
    .key(0, R=(0.36, 0.34, 0.66, 70, 0, 40))
    .key(0.45, 0.6, R=(0.34, 0.30, 0.48, 120, 0, 40), head=(16, 0, 20), body=(0, 6, 10))
    .key(1.0, 1.3, R=CUBE, head=(0, 0, 0), body=(), glad=0.7)
    .key(0.7, glad=0)
)
land = (
    Clip("land", 1.4, carried=False)
    .key(0, root=(0, 0, 0, 10, 0, 0), R=CUBE, L=STICKS["L"])
    .key(0.4, root=(0, 0, 0.05, -14, 0, 0), L=(0.62, 0.1, 1.1, 0, 60, 20), R=(0.2, 0.42, 0.96, 60, 0, 10))
    .key(0.8, root=(0, 0, -0.03, 4, 0, 0), L=(0.56, 0.2, 0.8, 40, 50, 20))
    .key(1.15, 1.4, root=(), R=CUBE, L=(0.42, 0.24, 0.8))
)

habit = Clip("habit", 4).blink(0.5, 3.2)  # pats himself down for the key, once more
habit.key(0.4, both=(0.14, 0.42, 0.72, 60, -30, 160), head=(14, 0, 0)).key(0.6, both=(0.2, 0.38, 0.66, 60, -30, 160)).key(
    0.8, both=(0.14, 0.42, 0.72, 60, -30, 160)
).key(1.2, 1.7, both=(0.38, 0.06, 0.46, 150, 0, 100), head=(14, 0, -20), body=(2, 0, -6))
habit.key(1.9, 2.2, head=(14, 0, 20), body=(2, 0, 6)).key(
    2.7, 3.2, both=(0.56, 0.3, 0.92, 40, 50, 150), head=(-4, 10, 0), body=(-2, 0, 0), root=(0, 0, 0.02, 0, 0, 0)
)

character.clips = [
    float_idle,
    float_left,
    float_right,
    float_up,
    float_down,
    knock,
    draw,
    *touching,
    think,
    *pointing,
    *guiding,
    push,
    pull,
    yes,
    no,
    hooray,
    slap,
    fly,
    carry,
    take_cube,
    land,
    habit,
]
character.save()
