"""The DJ: blue and lanky, between two headphones as big as buns. He plays over a desk of 1.05 m."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

character = Character('dj', coat_profile=[(.19, .03), (.205, .4), (.178, .84), (.112, 1.14)],
                      head_profile=[(.155, 1.22), (.198, 1.34), (.2, 1.49), (.145, 1.62), (0, 1.67)],
                      skin='#5FA8F0', coat='#FF4FA0', trim='#FFB23E', face=Face(smile=.8, brows=(10, -6), lids=.35, spacing=.085),
                      reach=.98, droop=-.06, lean=2, pace=1.1, voice='Babble_Deejay', buttons=0, seg=28)
SHELL, PAD, LABEL = mat('#FFB23E', gloss=.8), mat(INK, gloss=.6), mat('#3BC9F0', gloss=.5)
for s in (-1, 1):
    character.add('piece_hat', 'head', *group([cylinder(.115, .055, PAD, b=.022, seg=16), cylinder(.1, .05, SHELL, (0, 0, .05), b=.02, seg=16), *as_trim(disc(.045, .012, LABEL, (0, 0, .1), seg=12))], (s * .172, 0, 1.43), (0, s * 90, 0)))
character.add('piece_hat', 'head', tube([(-.235, 0, 1.47), (-.205, -.01, 1.68), (0, -.02, 1.77), (.205, -.01, 1.68), (.235, 0, 1.47)], .022, SHELL, seg=7, soft=4))
character.add('piece_hat', 'hat', *(tube([(0, -.02 + .05 * k, 1.63), (0, -.03 + .06 * k, 1.7 + .02 * k), (0, .03 + .08 * k, 1.76 + .02 * k)], lambda t: .045 * (1 - t) ** .7 + .012, mat('#2A3F8F', gloss=.4), seg=7, soft=1) for k in (-1, 0, 1)))
at = character.surface(.78, 0, .004)                    # a record on his chest
character.add('piece_body', 'body', *as_trim(ball(1, PAD, at, scale=(.092, .016, .092), seg=16), ball(1, LABEL, at + Vector((0, .012, 0)), scale=(.034, .009, .034), seg=10)))

RECORD, PHONE = (.36, .30, 1.08, 92, -4, 0), (.27, .03, 1.44, 0, -20, 90)
mix = Clip('mix', 4 * BEAT, loop=True, carried=False)                   # scratches, with one phone off the ear
for beat in range(4):
    side = (-1) ** beat
    mix.key(beat * BEAT, root=(0, 0, -.01, 0, 0, 0), body=(7, 4 * side, 6 * side), head=(10, 10, 6 * side)).key((beat + .5) * BEAT, root=(0, 0, .03, 0, 0, 0), body=(1, 0, 0), head=(-7, 12, 0)).key(beat * BEAT, L=PHONE)
for half in range(8):                                   # to and fro on the first two beats, then he lets it run
    x, y, z, *turn = RECORD
    mix.key(half * BEAT / 2, R=(x + .05 * (-1) ** half, y + .03 * (-1) ** half, z, *turn) if half < 5 else (x + .02, y - .02, z + (.07 if half < 7 else .03), 60, 10, 0))
mix.key(0, glad=.5).blink(1.2)

habit = Clip('habit', 4 * BEAT, carried=False).key(.3, 1.5, L=PHONE, head=(0, -14, 0)).key(.45, 1.4, R=(.5, .2, 1.6, 0, 10, 0), glad=.8).key(.3, 1.6, glad=0)      # a hand in the air
for beat in range(1, 4):
    habit.key(beat * BEAT, R=(.5, .2, 1.52, 10, 10, 0), body=(5, 0, 0)).key((beat - .5) * BEAT, R=(.5, .2, 1.64, -6, 10, 0), body=(-2, 0, 0))

slow = Clip('slow', 4, loop=True, carried=False).key(0, blink=1, body=(8, 3, 0), head=(14, 10, 0), R=RECORD, L=(.3, .34, 1.08, 92, -10, 0))        # asleep on his feet
slow.key(2.2, body=(11, 5, 0), head=(0, 0, -.02, 27, 15, 0), talk=.35).key(0, 3.4, talk=0).key(2.9, head=(0, 0, 0, 31, 16, 0), body=(13, 5, 0)).key(3.15, head=(4, 4, 0), body=(2, 0, 0)).key(3.1, 3.3, blink=.6).key(3.6, blink=1)
slow.key(1, 3, R=(.37, .31, 1.08, 92, -4, 0))

HAIR = (.21, .10, 1.58, 0, -24, 90)
despair = Clip('despair', 3, loop=True, carried=False).blink(1.3).key(0, cross=.15, both=HAIR, head=(-8, 9, 14), body=(-3, 3, 0)).key(.3, 1.1, talk=1, head=(-18, 9, 16)).key(0, 1.4, talk=.2)
despair.key(1.6, 2.2, head=(16, -8, -14), body=(7, -3, 0), talk=.6).key(1.7, 2.1, both=(.24, .12, 1.5, 0, -20, 90)).key(2.6, talk=.2)

x, y, z, *turn = RECORD                                 # what lies on the turntable is hit at .7
flick = Clip('flick', 1.3, carried=False).key(.12, .5, head=(18, 8, 26), body=(6, 4, 8)).blink(.2).key(.3, .52, R=(.40, .16, 1.16, 40, 0, -20), L=PHONE).key(.7, R=(.34, .32, 1.07, 60, 0, -20))
flick.key(.8, R=(.30, .62, 1.24, 60, 0, -20), body=(-2, 0, -6), head=(-10, 0, -4)).key(1.0, R=(.36, .5, 1.2, 20)).key(.6, glad=0).key(.85, 1.1, glad=.8)

character.clips = [mix, habit, slow, despair, flick]
character.save()
