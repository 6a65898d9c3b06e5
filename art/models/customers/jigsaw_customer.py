"""The customer with the jigsaw: round and serene, under a knitted tea cosy with the spout still in it."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

character = Character('jigsaw_customer', coat_profile=[(.28, .03), (.315, .24), (.275, .54), (.165, .76)],
                      head_profile=[(.22, .85), (.262, .98), (.25, 1.13), (.16, 1.25), (0, 1.29)],
                      skin='#D9B8E8', coat='#C96F8C', trim='#FFF1D6', face=Face(smile=1, brows=(12, 12), lids=.45),
                      size=.92, droop=-.04, pace=.75, voice='Babble_JigsawCustomer')
CHINA = mat('#FFF9EC', gloss=.8)

bands = [(.232, 1.2), (.25, 1.235), (.24, 1.29), (.205, 1.37), (.14, 1.44), (0, 1.475)]
for i, (low, high) in enumerate(zip(bands, bands[1:])):
    middle = ((low[0] + high[0]) / 2 + .012, (low[1] + high[1]) / 2 + .004)
    character.add('piece_hat', 'hat', scallop(lathe([low, middle, high], mat(('#FFF1D6', '#5FA8A0', '#F0B65A')[i % 3]), (0, -.015, 0), soft=0, seg=42), 14, .035))
character.add('piece_hat', 'hat', ball(.055, mat('#C96F8C'), (0, -.015, 1.51), seg=12),
              tube([(.2, 0, 1.29), (.3, 0, 1.32), (.33, 0, 1.41), (.38, 0, 1.45)], lambda t: .04 - .022 * t, CHINA, seg=8, soft=3),
              tube([(-.18, 0, 1.39), (-.31, 0, 1.42), (-.34, 0, 1.32), (-.23, 0, 1.26)], .016, CHINA, seg=6, soft=3))
character.add('piece_body', 'body', *as_trim(*(ball(.017, CHINA, character.surface(.63 + .00002 * a * a, a, out=.008), seg=6) for a in range(-60, 61, 12))))

habit = Clip('habit', 4).key(.3, 3.6, blink=0).key(.7, 3.2, blink=1).key(.7, 3.2, glad=.7)       # hums to herself, and sways
for k in range(4):
    habit.key(.7 + .8 * k, head=(-4, 10 * (-1) ** k, 0), body=(0, 3.5 * (-1) ** k, 0))

# These are for layers that move one mitten, and keep its resting angles, so that what it holds stays upright.
carry = Clip('carry', 4, loop=True, carried=False).key(0, R=(.46, .32, .8)).key(2, R=(.46, .33, .815))
withhold = Clip('withhold', 1, loop=True, carried=False).key(0, R=(.58, -.08, 1.18)).key(.5, R=(.58, -.09, 1.2))
carry_board = Clip('carry_board', 4, loop=True, carried=False).key(0, L=(.1, .42, .72)).key(2, L=(.1, .42, .73))
recoil = Clip('recoil', 1.6).key(.15, 1.2, cross=.7).key(.25, 1.2, body=(-4, -3, 8))
for k, turn in enumerate((14, -14, 12, -8)):
    recoil.key(.3 + .26 * k, head=(-6, 0, turn))

# The exit starts on the chair, half a metre up and facing right. Twice the board hits the door frame; at 2.6 she has it on end.
jam = Clip('jam', 4.2).key(0, root=(0, 0, .54, 0, 0, 90))
for time, ahead in ((.45, -.22), (.75, -.08), (1.0, -.3), (1.4, -.32), (1.65, -.08), (1.9, -.25), (2.6, 0), (3.2, .3), (4.2, 1.84)):
    jam.key(time, root=(0, ahead, .54, 0, 0, 0))
for bump in (.75, 1.65):
    jam.key(bump - .05, body=()).key(bump + .08, body=(12, 0, 0)).key(bump + .35, body=(-7, 0, 0)).blink(bump)
jam.key(1.7, 2.6, cross=0).key(1.9, 2.3, cross=1, head=(8, 0, -25)).key(2.8, 4.2, head=(), glad=.8).key(2.5, glad=0)
jam.key(0, 2.0, L=(.1, .42, .72)).key(2.5, 4.2, L=(.1, .42, .95, 20, -76, 30)).key(0, 4.2, R=(.46, .32, .8))

character.clips = [habit, carry, withhold, carry_board, recoil, jam]
character.save()
