"""The daycare attendant: sixteen, tall and unhurried, under a cot mobile. The clip `mobile` turns it, on a layer of its own."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

character = Character(
    "attendant",
    coat_profile=[(0.225, 0.03), (0.2, 0.4), (0.185, 0.82), (0.115, 1.1)],
    head_profile=[(0.175, 1.19), (0.22, 1.33), (0.21, 1.49), (0.13, 1.62), (0, 1.66)],
    skin="#8FD0B8",
    coat="#D9788F",
    trim="#FFF1D6",
    face=Face(smile=0.05, brows=(-4, 10), lids=0.42, spacing=0.092),
    reach=0.88,
    droop=0.1,
    lean=2.5,
    pace=0.7,
    voice="Babble_Attendant",
)
HAIR, WOOD, BAND = mat("#3F4A7A", gloss=0.35), mat("#E8CFB0", gloss=0.3), mat("#F0B65A", gloss=0.5)
HUB, ARM = Vector((0, 0.05, 1.94)), 0.205  # a short one, or it would hide what is behind her
CAP = (0, -0.03, 1.5), (24, 0, 0)  # of hair
# An arc over the cap, 40 degrees before its top, where it is seen from the front.
HEADBAND = [(0.236 * math.cos(a), 0.151 * math.sin(a), 0.139 * math.sin(a)) for a in np.linspace(0, math.pi, 15)]

character.add(
    "piece_hat",
    "head",
    lathe([(0.19, -0.06), (0.232, -0.05), (0.235, 0.03), (0.17, 0.13), (0, 0.18)], HAIR, *CAP, seg=30, soft=3),
    *(ball(1, HAIR, (side * 0.225, -0.09, 1.33), (0, -side * 16, 0), (0.06, 0.07, 0.13), 12) for side in (-1, 1))
)
character.add(
    "piece_hat",
    "hat",
    # A headband holds it, or it would seem to grow out of her head.
    tube(HEADBAND, 0.017, BAND, *CAP, seg=8, soft=0),
    lathe([(0, -0.02), (0.05, -0.01), (0.045, 0.025), (0.022, 0.05), (0, 0.05)], BAND, (0, 0.05, 1.69), soft=0, seg=16),
    tube([(0, 0.05, 1.7), (0, 0.05, 1.8), HUB], 0.013, WOOD, seg=6, soft=0),
    ball(0.032, mat("#F0B65A", gloss=0.5), HUB, seg=10),
)
character.add_bone("mobile", "hat", HUB)
toys = (
    [ball(0.052, mat("#F7C65B", gloss=0.4), seg=12)],
    [
        tube(
            [(0.045 * math.cos(a), 0, 0.045 * math.sin(a)) for a in np.linspace(1.1, 5.2, 7)],
            lambda t: 0.009 + 0.015 * math.sin(math.pi * t),
            mat(CREAM, gloss=0.4),
            seg=6,
            soft=0,
        )
    ],
    [ball(r, mat("#A9C0CB", gloss=0.3), (x, 0, z), seg=8) for r, x, z in ((0.04, 0, 0.01), (0.03, -0.042, 0), (0.03, 0.042, 0))],
    [
        ball(1, mat("#D98E7E", gloss=0.4), scale=(0.058, 0.026, 0.038), seg=10),
        ball(1, mat("#D98E7E", gloss=0.4), (0.064, 0, 0), scale=(0.018, 0.01, 0.034), seg=8),
    ],
)
for i, toy in enumerate(toys):
    drop = -0.12 - 0.03 * (i % 2)
    arm = [
        tube([(0, 0, 0), (0.5 * ARM, 0, 0.03), (ARM, 0, -0.01)], 0.009, WOOD, seg=6, soft=3),
        tube([(ARM, 0, -0.01), (ARM, 0, -0.05), (ARM, 0, drop)], 0.004, WOOD, seg=4, soft=0),
    ]
    character.add("piece_hat", "mobile", *as_trim(*group(arm + group(toy, (ARM, 0, drop), scale=0.8), HUB, (0, 0, 20 + 90 * i))))

# The gum rests as a speck behind her lips, and its bone blows it up.
LIPS = character.surface(character.eye_line - 0.14, out=-0.012)
character.add_bone("gum", "head", LIPS)
character.add("prop_gum", "gum", *as_trim(ball(0.005, mat("#FF9FC0", gloss=0.8, rim=0.4), LIPS + Vector((0, 0.005, 0)), seg=16)))

habit = (
    Clip("habit", 4.6).blink(0.3, slow=2).key(2.95, 3.45, blink=0).key(3.0, 3.2, blink=1).blink(3.8, slow=2.5)
)  # a bubble of gum, which pops at 3
for time, scale in ((0.8, 1), (1.3, 11), (1.5, 10), (2.0, 19), (2.2, 18), (2.95, 27), (3.0, 1)):
    habit.key(time, gum=(0, 0, 0, 0, 0, 0, scale))
habit.key(0.15, 0.55, 3.6, 4.0, talk=0.4).key(0.35, 0.75, 3.05, 3.8, 4.2, talk=0).key(1.0, 2.9, talk=0.3)
habit.key(0.8, head=(2, 3, 0), body=(), both=()).key(2.95, head=(-9, -3, 0), body=(-2.5, 0, 0), both=(0.39, 0.21, 0.98, 5, 28, 15))
habit.key(3.05, head=(0, -0.02, 0, -13, 0, 0)).key(3.5, head=(3, 4, 0), body=(1, 0, 0), both=(0.35, 0.21, 0.89, 50))

# The phone clips play on a layer for the left mitten. It is behind her back at the start of phone_out and at the end of phone_away.
BACK, EAR = (0.3, -0.2, 0.8, 120, 10, 60), (0.27, 0.05, 1.25, -5, -14, 90)
phone_out = Clip("phone_out", 1.5, carried=False).key(0.5, 0.7, L=BACK).key(1.05, L=(0.42, 0.12, 1.05, 20, 10, 90)).key(1.4, 1.5, L=EAR)
phone = Clip("phone", 4, loop=True, carried=False).key(0, L=EAR).key(2, L=(0.275, 0.07, 1.24, 2, -11, 90))
phone_away = Clip("phone_away", 1.9, carried=False).key(0, 0.7, L=EAR).key(1.0, L=(0.42, 0.1, 1.05, 20, 10, 90)).key(1.3, 1.45, L=BACK)

# In place of the shared clip, whose mitten would be under her counter. She has found the thing behind her back at .8.
give = Clip("give", 1.9, carried=False).key(0.35, 0.65, R=BACK).key(0.5, 0.8, R=(0.29, -0.22, 0.75, 135, 0, 75))
# The thing stands on her palm all the way, like a drink on a tray.
give.key(1.0, R=(0.44, 0.0, 1.08, 84, 40, 175)).key(1.25, R=(0.44, 0.25, 1.2, 84, 25, 175)).key(1.6, 1.9, R=(0.26, 0.56, 1.2, 84, -4, 175))

character.clips = [habit, phone_out, phone, phone_away, give, Clip("mobile", 12, loop=True).spin("mobile", 1)]
character.save()
