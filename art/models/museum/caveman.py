"""The caveman: ochre clockwork with a key in his back, a bone in his topknot and bobbly eyes. He moves in eight poses a second.

He sits behind his fire, whose middle is .65 ahead, holds a drumstick over it, and has a stick in his other mitten."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

character = Character('caveman', coat_profile=[(.31, .03), (.35, .3), (.36, .58), (.2, .8)],
                      head_profile=[(.25, .88), (.275, 1.0), (.235, 1.16), (.15, 1.26), (0, 1.29)],
                      skin='#D99A4E', coat='#7A3F44', trim='#F4D79A', face=Face(nose='#B9573C', smile=.2, brows=(-12, -12), spacing=.1, eyes=False),
                      size=1.05, reach=1.08, lean=4, pace=1, voice='', buttons=0, seg=40)
HAIR, BONE, FUR, BRASSY = mat('#4A2E38', gloss=.2), mat(CREAM, gloss=.4), mat('#E3A45C'), mat(BRASS, gloss=.9, metal=1)

character.add('piece_hat', 'head', ball(1, HAIR, (0, -.05, 1.13), (14, 0, 0), (.283, .255, .178), 28))
character.add('piece_hat', 'hat', lathe([(.085, -.05), (.055, .02), (.052, .08), (.078, .16), (.098, .23), (.075, .3), (0, .325)], HAIR, (0, -.02, 1.25), (0, 6, 0), soft=3, seg=22),
              tube([(-.17, -.02, 1.345), (.17, -.02, 1.345)], .024, BONE, seg=7, soft=0), *(ball(.036, BONE, (s * .185, -.02, 1.345 + d), seg=8) for s in (-1, 1) for d in (-.026, .026)))
for name, side in (('L', -1), ('R', 1)):
    at = character.surface(character.eye_line + .012, side * 20, out=-.004)
    character.add_bone(f'eye.{name}', 'head', at)
    character.add('piece_hat', f'eye.{name}', *as_trim(ball(.059, mat('#FFFDF4', gloss=.7), at, seg=22), ball(.03, mat('#1E2138', gloss=.7), at + Vector((-side * .006, .039, 0)), seg=14)))
for i in range(13):
    z, degrees = .16 + .045 * i, 137.5 * i
    character.add('piece_body', 'body', *as_trim(ball(1, FUR, character.surface(z, degrees, out=-.004), (0, 0, -degrees), (.055 + .012 * (i % 3), .014, .036), 8)))
for degrees in range(-60, 61, 20):                      # a necklace of teeth
    at = character.surface(.7 + .05 * (degrees / 60) ** 2, degrees, .012)
    character.add('piece_body', 'body', *as_trim(ball(1, BONE, at, (12, 0, -degrees), (.018, .014, .036), 7)))

WINDER = character.surface(.5, 180)
character.add_bone('key', 'body', WINDER)
character.add('piece_body', 'key', tube([WINDER, WINDER + Vector((0, -.13, 0))], .018, BRASSY, seg=6), *(torus(WINDER + Vector((x, -.17, 0)), .062, .018, BRASSY, 'y', 14) for x in (-.07, .07)))
character.add_bone('gullet', 'head', character.surface(character.eye_line - .14, out=-.03))
STICK = mat('#8A5A3A')
character.add_held('prop_sticks', 'hand.L', *as_trim(tube([(0, .045, -.12), (.01, .045, .1), (0, .045, .34)], .015, STICK, seg=6, soft=1)))
character.add('prop_sticks', 'root', *as_trim(tube([(-.2, .42, 0), (-.2, .42, .25), (-.18, .42, .46)], .018, STICK, seg=6, soft=1)))

SIT = dict(body=(0, 0, -.24, 6, 0, 0))
ROAST = dict(R=(.56, .40, .60, 92, -70, 90))            # the drumstick, held by its end, is over the fire
LAP = dict(L=(.36, .3, .52, 60, 0, 60))
BELLY = dict(R=(.1, .42, .40, 20, -66, 170), **LAP)                # the left mitten stays in his lap
GNAW = (.60, .40, .56, 0, 0, 180)                       # it lies across his palm
clips = character.clips


def clip(name, seconds, **options):
    """A clip in which the key in the caveman's back winds down."""
    clips.append(Clip(name, seconds, carried=False, ticks=8, **options).key(0, key=()).key(seconds, key=(0, 360 * round(seconds / 3), 0)))
    return clips[-1]


cook = clip('cook', 6, loop=True).blink(2, 4.5).key(0, head=(6, 0, 0), **SIT, **ROAST, **LAP)                 # turns it, looks at the player, looks under it
cook.key(1.5, head=(10, 10, 14)).key(2.0, R=(.56, .40, .60, 92, -70, 30)).key(2.9, 3.9, head=(-8, 0, -16)).key(3.4, R=(.56, .40, .65, 88, -70, 90)).key(4.4, 5.2, head=(20, -8, 10), body=(0, .03, -.26, 12, 0, 0)).key(5.6, R=(.56, .40, .60, 92, -70, 130))
sit = clip('sit', 6, loop=True).blink(1, 4).key(0, **BELLY, **SIT).key(1.2, 1.9, head=(8, 6, 28)).key(2.4, 3.0, head=(8, -6, -28)).key(3.6, 5.2, head=(22, 0, 0), cross=0).key(0, 3.4, 5.6, cross=0).key(4, 5.2, cross=.4)       # where has lunch gone?
for k in range(6):
    sit.key(3.8 + .25 * k, R=(.15 + .05 * (-1) ** k, .42, .42, 20, -66, 170))

shiver = clip('shiver', 5).key(0, 5, **SIT, **ROAST, **LAP).key(.35, 1.8, head=(18, 6, -18), cross=.7).key(.2, 1.95, cross=0)
for k in range(10):                                     # rubs the sticks until 1.8
    shiver.key(.375 + .15 * k, L=(.24 + .1 * (-1) ** k, .36, .34, 70, -70, 60), body=(0, 0, -.24, 9, 3 * (-1) ** k, 0))
shiver.key(1.95, head=(14, 0, -10), body=(0, .03, -.25, 14, 0, 0)).key(2.05, glad=0)           # nothing
for k in range(9):                                      # shivers until 3.1
    shiver.key(2.15 + .125 * k, L=(.08, .34, .50 + .02 * (-1) ** k, 10, -70, 170), head=(2, 5 * (-1) ** k, 7 * (-1) ** k), body=(.012 * (-1) ** k, 0, -.27, 0, 3 * (-1) ** k, 0), talk=.4 * (k % 2))
shiver.key(3.2, talk=0).key(3.3, L=(.34, .4, .62, 60, -20, 60)).key(3.6, L=(.16, .52, .60, 84, -56, 60)).key(3.5, 3.75, head=(16, 8, 6)).key(3.9, L=(.34, .4, .62, 60, -20, 60)).key(4.2, 4.6, head=(8, 0, -18), cross=.5).key(4.0, 4.8, cross=0)

feast = clip('feast', 7).key(0, **SIT, **ROAST, **LAP).key(7, **BELLY, **SIT).key(.25, .7, R=(.64, .42, .54, 0, 14, 180), head=(8, 8, 14), glad=0).key(.8, glad=.8)        # sniffs
for k, time in enumerate((1.2, 2.1, 3.0)):              # three bites
    feast.key(time - .3, R=(GNAW[0] + .07, GNAW[1] + .06, GNAW[2] + .02, *GNAW[3:]), head=(-12, 0, 8), talk=1, body=(0, 0, -.24, 0, 0, 0)).key(time - .05, time + .05, R=(GNAW[0] - .05 * k, *GNAW[1:]), head=(12, 0, 8), talk=.15, body=(0, 0, -.25, 12, 0, 0))
    for j in range(3):
        feast.key(time + .2 + .12 * j, talk=.35 * (j % 2), head=(0, 5 * (-1) ** j, 6))
feast.key(3.5, talk=0, glad=.8).key(3.8, glad=0).key(3.6, R=(.56, .30, .54, 40, 0, 90)).key(3.9, 4.2, head=(14, 0, 0), body=(0, 0, -.27, 10, 0, 0), L=(.12, .42, .42, 20, -66, 170), talk=0)
feast.key(4.4, 4.9, talk=1, head=(0, 0, .03, -24, 0, 0), body=(0, -.02, -.2, -6, 0, 0)).key(5.1, talk=0, head=(4, 0, 0), body=(0, 0, -.24, 6, 0, 0)).key(5.2, 5.6, glad=.6).key(5.0, 5.9, glad=0)
feast.key(5.25, R=(.50, .42, .56, 0, 0, 150), head=(10, 0, 14)).key(5.7, R=(.52, -.16, 1.05, -60, 0, 40), body=(0, 0, -.2, -10, 0, 12), head=(0, 0, -8)).key(6.0, R=(.3, .66, .95, 50, 0, 40), body=(0, 0, -.26, 16, 0, -8), head=(-6, 0, 0)).key(6.3, R=(.3, .6, .7, 90, 0, 40))

burp = clip('burp', 2.5).key(0, 2.5, **SIT, **BELLY).key(.45, .8, head=(18, 0, 0), body=(0, 0, -.28, 12, 0, 0)).key(1.0, 1.6, talk=1, head=(0, 0, .03, -24, 0, 0), body=(0, -.02, -.19, -8, 0, 0)).key(.85, 1.8, talk=0)
burp.key(1.9, 2.2, glad=.8, head=(2, 0, 0)).key(1.7, 2.4, glad=0)

kick = clip('kick', 2.4).key(0, 2.4, **SIT, **BELLY).key(.3, .45, R=(.06, .42, .66, 10, -50, 170), head=(12, 0, 0), talk=.5).key(.2, .55, talk=0)        # spits into his mitten
kick.key(.9, 1.0, R=(1.02, -.06, .86, -20, 0, 90), body=(0, 0, -.24, -8, 8, 34), head=(0, 0, 16), cross=.8).key(.6, 1.5, cross=0)
kick.key(1.2, R=(.72, .66, .46, 70, 0, 90), body=(0, 0, -.25, 16, 8, -6), head=(0, 0, 30)).key(1.5, R=(.3, .8, .6, 70, -40, 90), body=(0, 0, -.24, 8, 0, -20)).key(1.8, 2.1, head=(-14, 0, 20), glad=.8).key(1.6, 2.3, glad=0)
startled = clip('startled', 1.2).key(0, 1.2, **SIT, **ROAST, **LAP).key(.125, .5, talk=1, head=(-14, 0, 0), body=(0, -.12, -.06, -10, 0, 0)).key(.7, talk=0).key(.8, 1.0, glad=.9).key(.6, glad=0)
habit = clip('habit', 3).key(0, 3, **SIT, **ROAST, **LAP)                  # scratches his head with the stick
for k in range(7):
    habit.key(.7 + .2 * k, L=(.34, -.02, .98 + .04 * (-1) ** k, 0, -38, 90), head=(6, -8, 5 * (-1) ** k))

idle = clip('idle', 3, loop=True).blink(1.6).key(0, **SIT, **ROAST, **LAP).key(1.5, head=(5, 0, 0))        # between two others
for side, (x, y) in dict(front=(0, -1), back=(0, 1), left=(1, 0), right=(-1, 0)).items():        # he rocks, but keeps his seat and his drumstick
    hit = clip(f'hit_{side}', 1.5).key(0, 1.5, **SIT, **ROAST, **LAP).key(.08, .3, talk=.8).key(.6, talk=0).key(.1, 1.2, cross=1)
    for time, lean in ((.125, 14), (.375, -8), (.625, 4), (.875, 0)):
        hit.key(time, body=(0, 0, -.24 + abs(lean) * .003, 6 + lean * y, lean * x, 0), head=(lean * y, lean * x, 6 * x))
    hit.key(.125, R=(.62, .40 - .1 * y, .72, 92, -60, 90), L=(.5, .24, .8, 10, 30, 0)).key(.5, **ROAST).key(.9, **LAP)
character.save()
