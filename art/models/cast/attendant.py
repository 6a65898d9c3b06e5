"""The daycare attendant: sixteen, tall and unhurried, under a cot mobile. The clip `mobile` turns it, on a layer of its own."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

character = Character('attendant', coat_profile=[(.225, .03), (.2, .4), (.185, .82), (.115, 1.1)],
                      head_profile=[(.175, 1.19), (.22, 1.33), (.21, 1.49), (.13, 1.62), (0, 1.66)],
                      skin='#8FD0B8', coat='#D9788F', trim='#FFF1D6', face=Face(smile=.05, brows=(-4, 10), lids=.42, spacing=.092),
                      reach=.88, droop=.1, lean=2.5, pace=.7, voice='Babble_Attendant')
HAIR, WOOD = mat('#3F4A7A', gloss=.35), mat('#E8CFB0', gloss=.3)
HUB, ARM = Vector((0, 0, 1.94)), .205                    # a short one, or it would hide what is behind her

character.add('piece_hat', 'head', lathe([(.19, -.06), (.232, -.05), (.235, .03), (.17, .13), (0, .18)], HAIR, (0, -.03, 1.5), (24, 0, 0), seg=30, soft=3),
        *(ball(1, HAIR, (side * .225, -.09, 1.33), (0, -side * 16, 0), (.06, .07, .13), 12) for side in (-1, 1)))
character.add('piece_hat', 'hat', tube([(0, 0, 1.62), (0, 0, 1.8), HUB], .013, WOOD, seg=6, soft=0), ball(.032, mat('#F0B65A', gloss=.5), HUB, seg=10))
character.add_bone('mobile', 'hat', HUB)
toys = ([ball(.052, mat('#F7C65B', gloss=.4), seg=12)],
        [tube([(.045 * math.cos(a), 0, .045 * math.sin(a)) for a in np.linspace(1.1, 5.2, 7)], lambda t: .009 + .015 * math.sin(math.pi * t), mat(CREAM, gloss=.4), seg=6, soft=0)],
        [ball(r, mat('#A9C0CB', gloss=.3), (x, 0, z), seg=8) for r, x, z in ((.04, 0, .01), (.03, -.042, 0), (.03, .042, 0))],
        [ball(1, mat('#D98E7E', gloss=.4), scale=(.058, .026, .038), seg=10), ball(1, mat('#D98E7E', gloss=.4), (.064, 0, 0), scale=(.018, .01, .034), seg=8)])
for i, toy in enumerate(toys):
    drop = -.12 - .03 * (i % 2)
    arm = [tube([(0, 0, 0), (.5 * ARM, 0, .03), (ARM, 0, -.01)], .009, WOOD, seg=6, soft=3), tube([(ARM, 0, -.01), (ARM, 0, -.05), (ARM, 0, drop)], .004, WOOD, seg=4, soft=0)]
    character.add('piece_hat', 'mobile', *as_trim(*group(arm + group(toy, (ARM, 0, drop), scale=.8), HUB, (0, 0, 20 + 90 * i))))

# The gum rests as a speck behind her lips, and its bone blows it up.
LIPS = character.surface(character.eye_line - .14, out=-.012)
character.add_bone('gum', 'head', LIPS)
character.add('prop_gum', 'gum', *as_trim(ball(.005, mat('#FF9FC0', gloss=.8, rim=.4), LIPS + Vector((0, .005, 0)), seg=16)))

habit = Clip('habit', 4.6).blink(.3, slow=2).key(2.95, 3.45, blink=0).key(3.0, 3.2, blink=1).blink(3.8, slow=2.5)      # a bubble of gum, which pops at 3
for time, scale in ((.8, 1), (1.3, 11), (1.5, 10), (2.0, 19), (2.2, 18), (2.95, 27), (3.0, 1)):
    habit.key(time, gum=(0, 0, 0, 0, 0, 0, scale))
habit.key(.15, .55, 3.6, 4.0, talk=.4).key(.35, .75, 3.05, 3.8, 4.2, talk=0).key(1.0, 2.9, talk=.3)
habit.key(.8, head=(2, 3, 0), body=(), both=()).key(2.95, head=(-9, -3, 0), body=(-2.5, 0, 0), both=(.39, .21, .98, 5, 28, 15))
habit.key(3.05, head=(0, -.02, 0, -13, 0, 0)).key(3.5, head=(3, 4, 0), body=(1, 0, 0), both=(.35, .21, .89, 50))

# The phone clips play on a layer for the left mitten. It is behind her back at the start of phone_out and at the end of phone_away.
BACK, EAR = (.3, -.2, .8, 120, 10, 60), (.27, .05, 1.25, -5, -14, 90)
phone_out = Clip('phone_out', 1.5, carried=False).key(.5, .7, L=BACK).key(1.05, L=(.42, .12, 1.05, 20, 10, 90)).key(1.4, 1.5, L=EAR)
phone = Clip('phone', 4, loop=True, carried=False).key(0, L=EAR).key(2, L=(.275, .07, 1.24, 2, -11, 90))
phone_away = Clip('phone_away', 1.9, carried=False).key(0, .7, L=EAR).key(1.0, L=(.42, .1, 1.05, 20, 10, 90)).key(1.3, 1.45, L=BACK)

# In place of the shared clip, whose mitten would be under her counter. She has found the thing behind her back at .8.
give = Clip('give', 1.9, carried=False).key(.35, .65, R=BACK).key(.5, .8, R=(.29, -.22, .75, 135, 0, 75))
give.key(1.15, R=(.44, .12, 1.25, 10, 18, 140)).key(1.6, 1.9, R=(.26, .56, 1.2, 84, -4, 175))

character.clips = [habit, phone_out, phone, phone_away, give, Clip('mobile', 12, loop=True).spin('mobile', 1)]
character.save()
