"""The astronaut: Otto, grown up, in a padded suit and a bubble. His cowlick has found its own way out. He has been mute behind glass for
thirty years, so he says everything with his whole body, and his gloves have a finger to point and draw with."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

character = Character('astronaut', coat_profile=[(.235, .03), (.3, .2), (.325, .46), (.285, .72), (.2, .88)],
                      head_profile=[(.2, .98), (.228, 1.1), (.222, 1.25), (.15, 1.37), (0, 1.41)],
                      skin='#F4BD9A', coat='#F3EDE0', trim='#D98E7E', face=Face(smile=.9, brows=(4, 4), spacing=.095),
                      pace=1.1, voice='Babble_Astronaut', mittens=0, buttons=0, seg=36)
YELLOW = mat('#F7C548', gloss=.35)
SUIT, ROSE, TEAL = mat('#F3EDE0', gloss=.2), mat('#D98E7E', gloss=.35), mat('#3F6C8C', gloss=.4)
GINGER, BRASSY, STEEL = mat('#E0813A', gloss=.3), mat(BRASS, gloss=.9, metal=1), mat('#9DB3BE', gloss=.7)
HELMET, RADIUS = (0, 0, 1.19), .335

for hand, side in (('hand.L', -1), ('hand.R', 1)):
    glove = [ball(1, YELLOW, (0, 0, .075), scale=(.084, .054, .094), seg=12), ball(1, YELLOW, (-side * .078, .011, .047), (0, -side * 35, 0), (.031, .031, .057), 8),
             ball(1, YELLOW, (-side * .03, .004, .185), (0, -side * 4, 0), (.028, .028, .07), 10),
             lathe([(0, -.05), (.058, -.06), (.08, -.052), (.084, -.028), (.07, -.004), (.04, .004)], SUIT, scale=(1, .85, 1), soft=0, seg=16)]
    character.add_held('piece_body', hand, *glove)

for side in (-1, 1):                                    # freckles
    character.add('piece_body', 'head', *as_trim(*(ball(.0075, mat('#C9795A'), character.surface(character.eye_line + z, side * a, -.003), seg=5) for z, a in ((-.05, 29), (-.065, 36), (-.045, 42)))))
CURL = [(0, 0, 1.38), (.012, -.01, 1.47), (.004, -.012, 1.56), (-.05, .0, 1.64), (-.1, .03, 1.635), (-.11, .045, 1.60)]
character.add('piece_hat', 'hat', *as_trim(tube(CURL, lambda t: .034 * (1 - t) ** .6 + .006, GINGER, seg=8, soft=4), tube([(-.02, .03, 1.37), (-.05, .06, 1.42), (-.1, .08, 1.41)], lambda t: .02 * (1 - t) + .004, GINGER, seg=6, soft=3)))
character.add('piece_hat', 'head', *as_trim(torus((.006, -.012, 1.523), .04, .014, BRASSY, n=14)))

character.add('piece_body', 'body', torus((0, 0, .9), .245, .05, STEEL, n=40), torus((0, 0, .42), .325, .035, TEAL, n=40))
panel = [rbox((.2, .05, .13), TEAL, r=.02, seg=1, step=.2), ball(.019, mat('#FFCF5A', emit=.7), (-.055, .028, .022), scale=(1, .6, 1), seg=8), ball(.019, mat('#5FD0A0', emit=.7), (0, .028, .022), scale=(1, .6, 1), seg=8),
         ball(.019, ROSE, (.055, .028, .022), scale=(1, .6, 1), seg=8), rbox((.13, .02, .02), SUIT, (0, .025, -.03), r=.006, seg=1, step=.2)]
character.add('piece_body', 'body', *group(panel, (0, .246, .765), (20, 0, 0)))
for side in (-1, 1):                                    # the jetpack: two flasks, such as one takes to school
    tank = [lathe([(0, -.2), (.06, -.19), (.085, -.15), (.085, .12), (.06, .18), (.03, .2), (0, .205)], TEAL if side > 0 else ROSE, soft=0, seg=14), torus((0, 0, .06), .086, .022, SUIT, n=14),
            lathe([(.02, -.18), (.045, -.215), (.065, -.26), (.05, -.26), (.03, -.21)], BRASSY, soft=0, seg=12)]
    character.add('piece_body', 'body', *group(tank, (side * .105, -.36, .60), (4, 0, 0)))

# Two soft glints tell of the glass, which covers much of the picture when he is near.
glass = lathe([(RADIUS * math.cos(a), RADIUS * math.sin(a)) for a in np.radians(np.linspace(-52, 90, 13))], mat('#DCEBFF', gloss=1, alpha=.07, rim=.5, glass=True), HELMET, soft=0, seg=21)
streaks = [tube([(HELMET[0] + (RADIUS + .002) * math.sin(math.radians(yaw)) * math.cos(a), (RADIUS + .002) * math.cos(math.radians(yaw)) * math.cos(a), HELMET[2] + (RADIUS + .002) * math.sin(a)) for a in np.radians(np.linspace(*span, 7))],
                lambda t: width, mat('#FFFFFF', alpha=.55, flat=True), seg=6, soft=2) for yaw, span, width in ((-66, (30, 58), .014), (-66, (17, 22), .012))]
character.add('piece_hat', 'head', *as_trim(glass, *streaks))

# Props for his charades, which rest as specks: the sleeves in his cuffs, the toys in his belly. The clips blow them up.
SPECK = 20
for hand, side in (('hand.L', -1), ('hand.R', 1)):
    sleeve = f'sleeve.{hand[-1]}'
    character.add_bone(sleeve, hand, character.skeleton.wrist(side))
    character.add_held('piece_body', hand, *as_trim(*group([lathe([(0, -.56), (.05, -.547), (.082, -.51), (.095, -.4), (.087, -.14), (.06, -.03)], YELLOW, soft=0, seg=11)], scale=1 / SPECK)), bone=sleeve)

BELLY = Vector((0, 0, .6))
PUCK = [(0, 0), (.17, 0), (.19, .03), (.19, .14), (.16, .16), (0, .16)]


def sign(color, outline):
    """Paper that the player reads."""
    return [cutout(outline, mat(color, flat=True), (0, 0, 0), (90, 0, 180))]


TICK = [(-.07, -.19), (.3, .18), (.2, .28), (-.07, .01), (-.18, .12), (-.28, .02)]
CROSS = [(.1 * x - .1 * z, .1 * x + .1 * z) for x, z in [(-.7, .7), (-2, .7), (-2, -.7), (-.7, -.7), (-.7, -2), (.7, -2), (.7, -.7), (2, -.7), (2, .7), (.7, .7), (.7, 2), (-.7, 2)]]
toys = dict(toy=('body', [lathe(PUCK, TEAL, soft=0, seg=14)]),
            toy_knob=('toy', [lathe([(.045, 0), (.045, .18), (0, .18)], mat('#DDE3EE', gloss=.8), soft=0, seg=10)]),
            toy_tick=('body', sign('#5BD66A', TICK)),
            toy_cross=('body', sign('#FF4F4F', CROSS)),
            toy_button=('body', [lathe(PUCK[1:-1], TEAL, soft=0, seg=12), lathe([(.16, .15), (.15, .2), (.09, .24), (0, .25)], mat('#FF5A36', gloss=.6, emit=.2), soft=0, seg=12)]))
for toy, (parent, parts) in toys.items():
    character.add_bone(toy, parent, BELLY)
    character.add('piece_body', toy, *as_trim(*group(parts, BELLY, scale=1 / SPECK)))

# ---------------------------------------------------------------- afloat. Places are in metres from his own middle: see Clip.key().
AIRY = dict(R=(.50, .26, .92, 24, 34, 40), L=(.50, .26, .96, 24, 34, 40))
float_idle = Clip('float_idle', 5, loop=True).blink(1.1, 3.9)
float_idle.key(0, root=(0, 0, .03, 0, 3, 0), body=(2, 0, 0), head=(0, 2, 3), **AIRY).key(1.25, root=(.015, 0, .065, 0, 0, 0)).key(2.5, root=(0, 0, .03, 0, -3, 0), body=(-2, 0, 0), head=(0, -2, -3), both=(.54, .24, 1.02, 18, 44, 40)).key(3.75, root=(-.015, 0, 0, 0, 0, 0))


def drift(name, side):
    """Sideways: the astronaut lies into it, and paddles with the mitten ahead."""
    ahead, behind = 'LR' if side < 0 else 'RL'
    clip = Clip(name, 1.6, loop=True).key(0, root=(0, 0, .04, 0, 20 * side, 0), body=(4, 4 * side, 10 * side), head=(-2, -12 * side, 14 * side), glad=.4)
    return clip.key(0, **{ahead: (.72, .2, 1.12, 0, 70, 30), behind: (.5, -.06, .7, 90, 60, 60)}).key(.8, **{ahead: (.46, .3, .8, 40, 90, 30), behind: (.54, -.1, .78, 90, 70, 60)})


float_left, float_right = drift('float_left', -1), drift('float_right', 1)
float_up = Clip('float_up', 1.6, loop=True).key(0, body=(-4, 0, 0), head=(-12, 0, 0), both=(.44, .12, 1.1, 0, 50, 40)).key(.7, both=(.4, .08, .58, 150, 40, 40))
float_down = Clip('float_down', 1.6, loop=True).key(0, body=(5, 0, 0), head=(12, 0, 0), both=(.5, .12, 1.3, 0, 30, 10)).key(.8, both=(.56, .12, 1.2, 0, 44, 10))

knock = Clip('knock', 2.4, loop=True).key(0, body=(5, 0, 0), head=(4, 5, 0), L=(.42, .42, 1.08, 8, 12, 0), glad=.6)       # three raps, and he listens
for k in range(3):
    knock.key(.1 + .24 * k, R=(.17, .36, 1.16, -6, 0, 20)).key(.2 + .24 * k, R=(.16, .52, 1.16, 26, 0, 20))
knock.key(.8, head=(0, 0, 0)).key(1.1, 1.8, head=(0, 16, 28), body=(5, 4, 8), R=(.30, .34, 1.1, 0, 16, 40)).key(0, R=(.2, .4, 1.12, 0, 0, 20)).key(1.1, 1.7, talk=.5).key(.9, 2.0, talk=0)

draw = Clip('draw', 3, loop=True).blink(2.2).key(0, body=(6, 0, 0), head=(2, -8, 0), talk=.35, L=(.46, .42, 1.02, 6, 14, 0), R=(.14, .44, 1.14, 14, 0, 0)).key(1.5, body=(6, 4, 0), head=(4, -4, 0))
touch = Clip('touch', .96, loop=True).key(0, R=(.16, .48, 1.08, 16, 0, 0), L=(.56, .2, 1.2, 0, 30, 10), glad=1, talk=.6, hat=(0, 0, .03, 0, 0, 0))
for k in range(12):                                     # it tickles
    touch.key(.08 * k, body=(2, 1.6 * (-1) ** k, 0), head=(-2, 2.2 * (-1) ** k, 0), L=(.56 + .012 * (-1) ** k, .2, 1.2, 0, 30, 10))

# ---------------------------------------------------------------- charades, to be read at a glance through a window
# A player who looks down at the charger sees him from the waist to the top of his helmet, so every sign stays between these.
OTHER = (.34, .2, .70, 30, 10, 60)                      # the mitten that has nothing to say
UP, DOWN = .22, 0                                       # of the toy plunger's knob
TOY_AT = -.60, .34, .18                                 # beside his face, where the window is dark
SIGN_AT = -.64, .34, .56


def show(clip, *bones, at=(0, 0, 0), times=(0,)):
    """Blow props up to their size, in a loop for as long as it lasts."""
    return clip.key(*times, **{bone: (*at, 0, 0, 0, SPECK) for bone in bones})


think = Clip('think', 2, loop=True).key(0, R=(.12, .40, 1.06, 0, -10, 160), L=(.1, .36, .74, 60, -80, 120), head=(-6, 10, 10), body=(0, 3, 4)).key(1, head=(-4, 4, -10), body=(0, -2, -4))


def point(name, side):
    """A whole arm to one side, which never quite comes back: any moment of it says where. Its sleeve ends in the collar, or it would float."""
    hand, other = 'RL' if side > 0 else 'LR'
    clip = show(Clip(name, .8, loop=True), f'sleeve.{hand}').key(0, body=(0, 4 * side, 10 * side), head=(0, 4 * side, 30 * side), talk=.5, glad=.5)
    clip.key(0, root=(0, 0, 0, 0, 5 * side, 0), **{hand: (.74, .14, 1.12, 0, 78, 10), other: OTHER})
    return clip.key(.25, .4, root=(.06 * side, 0, 0, 0, 8 * side, 0), **{hand: (.83, .14, 1.14, 0, 78, 10)})


def point_along(name, way, ready, jab):
    """Towards the player (1) or away from them (-1): the astronaut goes that way himself."""
    clip = show(Clip(name, .8, loop=True), 'sleeve.R').key(0, R=ready, L=OTHER, head=(7 * way, 0, 0), talk=.5, glad=.5)
    return clip.key(.25, .4, root=(0, .28 * way, 0, 0, 0, 0), R=jab, head=(14 * way, 0, 0), body=(6 * way, 0, 0))


def points(verb):
    """To the right, to the left, up and down."""
    return (point(f'{verb}_right', 1), point(f'{verb}_left', -1), point_along(f'{verb}_up', -1, (.50, .16, 1.12, -14, 4, 0), (.50, .10, 1.24, -20, 4, 0)),
            point_along(f'{verb}_down', 1, (.56, .20, 1.27, 148, 0, 0), (.56, .34, 1.16, 144, 0, 0)))


def hold_up_toy(clip, side):
    """The toy of the plunger that is meant, on the free side of the astronaut's face."""
    x, y, z = TOY_AT
    return show(clip, 'toy', at=(x * side, y, z)).key(0, toy_knob=(0, 0, UP / SPECK, 0, 0, 0))


pointing = points('point')
guiding = [hold_up_toy(clip, side) for clip, side in zip(points('guide'), (1, -1, 1, 1))]

# A toy plunger, which he presses down or draws up. The game puts a knob on it, in the colour of the real one. It vanishes before it is
# set back, so that nobody sees the opposite.
def work_toy(name, start, end, hands):
    clip = show(Clip(name, 1.7, loop=True), 'toy', at=TOY_AT, times=(0, 1.42)).key(1.52, 1.6, toy=TOY_AT + (0, 0, 0)).key(0, glad=1, talk=.3, root=(0, 0, 0, 0, 0, -8))
    for height, times in ((start, (0, .32, 1.6)), (end, (.5, 1.52))):
        clip.key(*times, toy_knob=(0, 0, height / SPECK, 0, 0, 0), **hands(height))
    for k in range(2):                                  # yes, yes
        clip.key(.5 + .4 * k, head=(16, 0, -14)).key(.7 + .4 * k, head=(-4, 0, -14))
    return clip


push = work_toy('push', UP, DOWN, lambda height: dict(L=(.60, .22, 1.17 + height, 90, 0, 0), R=OTHER)).key(0, .2, L=(.60, .16, 1.30 + UP, 60, 0, 0))
pull = work_toy('pull', DOWN, UP, lambda height: dict(L=(.80, .28, .99 + height, 70, 0, 90), R=(-.40, .28, .99 + height, 70, 0, 90)))

yes = show(Clip('yes', 1.9), 'toy_tick', at=SIGN_AT, times=(.12, 1.75)).key(0, 1.9, toy_tick=(0, 0, 0, 0, 0, 0)).key(0, glad=1, talk=.5, R=(.56, .24, 1.16, 0, 30, 0), L=OTHER)
for k in range(3):                                      # that was right, and on we go
    yes.key(.1 + .3 * k, head=(18, 0, 0), root=(0, 0, -.03, 0, 0, 0)).key(.25 + .3 * k, head=(-8, 0, 0), root=(0, 0, .03, 0, 0, 0))
no = show(show(Clip('no', .96, loop=True), 'sleeve.L', 'sleeve.R'), 'toy_cross', at=SIGN_AT).key(0, cross=.9)     # arms crossed, and no, no, no
for k in range(4):
    no.key(.24 * k, head=(2, 0, 30 * (-1) ** k), body=(0, 0, -5 * (-1) ** k), R=(-.2, .50, 1.04, 0, -46, 0), L=(-.2, .42, 1.04, 0, -46, 0))
hooray = show(Clip('hooray', 1.2), 'sleeve.L', 'sleeve.R', times=(.2, 1)).key(.15, root=(0, 0, -.06, 0, 0, 0), both=(.3, .3, .8, 20, 0, 40)).key(.15, glad=0).key(.35, 1.0, glad=1, talk=.8).key(.4, .9, root=(0, 0, .06, 0, 0, 0), head=(-10, 0, 0)).key(.4, both=(.60, .2, 1.18, 0, 30, 0)).key(.6, both=(.52, .2, 1.1, 0, 16, 0)).key(.8, both=(.62, .2, 1.18, 0, 30, 0))
# The formula stands: now somebody has to hit the button, which is over there.
slap = show(show(Clip('slap', .9, loop=True), 'sleeve.L'), 'toy_button', at=(.56, .34, .26)).key(0, L=(.72, .30, 1.0, 0, 90, 10), glad=1, talk=.5, body=(0, 0, -6))
slap.key(0, .15, R=(.56, .20, 1.38, 50, 0, 0), head=(-4, 0, -16)).key(.32, .6, R=(.56, .24, 1.12, 92, 0, 0), head=(12, 0, -16)).key(.32, .5, root=(0, 0, -.04, 0, 0, 0))

# ---------------------------------------------------------------- coming in
STICKS = dict(L=(.36, .34, .66, 70, 0, 40))
fly = Clip('fly', .6, loop=True, carried=False)
carry = Clip('carry', .6, loop=True, carried=False)
for k in range(6):
    for clip in (fly, carry):
        clip.key(.1 * k, root=(0, 0, .012 * (-1) ** k, 10, 1.2 * (-1) ** k, 0), head=(-8, 0, 0), **STICKS)
fly.key(0, R=(.36, .34, .66, 70, 0, 40))
CUBE = (.12, .40, .84, 70, -10, 10)
carry.key(0, R=CUBE, glad=.7)
take_cube = Clip('take_cube', 1.3, carried=False).key(0, 1.3, root=(0, 0, 0, 10, 0, 0), **STICKS).key(0, R=(.36, .34, .66, 70, 0, 40)).key(.45, .6, R=(.34, .30, .48, 120, 0, 40), head=(16, 0, 20), body=(0, 6, 10)).key(1.0, 1.3, R=CUBE, head=(0, 0, 0), body=(), glad=.7).key(.7, glad=0)
land = Clip('land', 1.4, carried=False).key(0, root=(0, 0, 0, 10, 0, 0), R=CUBE, L=STICKS['L']).key(.4, root=(0, 0, .05, -14, 0, 0), L=(.62, .1, 1.1, 0, 60, 20), R=(.2, .42, .96, 60, 0, 10)).key(.8, root=(0, 0, -.03, 4, 0, 0), L=(.56, .2, .8, 40, 50, 20)).key(1.15, 1.4, root=(), R=CUBE, L=(.42, .24, .8))

habit = Clip('habit', 4).blink(.5, 3.2)                 # pats himself down for the key, once more
habit.key(.4, both=(.14, .42, .72, 60, -30, 160), head=(14, 0, 0)).key(.6, both=(.2, .38, .66, 60, -30, 160)).key(.8, both=(.14, .42, .72, 60, -30, 160)).key(1.2, 1.7, both=(.38, .06, .46, 150, 0, 100), head=(14, 0, -20), body=(2, 0, -6))
habit.key(1.9, 2.2, head=(14, 0, 20), body=(2, 0, 6)).key(2.7, 3.2, both=(.56, .3, .92, 40, 50, 150), head=(-4, 10, 0), body=(-2, 0, 0), root=(0, 0, .02, 0, 0, 0))

character.clips = [float_idle, float_left, float_right, float_up, float_down, knock, draw, touch, think, *pointing, *guiding, push, pull, yes, no, hooray, slap,
                   fly, carry, take_cube, land, habit]
character.save()
