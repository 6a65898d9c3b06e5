"""The customer in the finger trap: thin, far too casual, with one smoking tuft."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *
from kit.acting import REST_ANGLES, mitten_rotation

character = Character(
    "arsonist",
    coat_profile=[(0.25, 0.03), (0.255, 0.28), (0.21, 0.56), (0.135, 0.78)],
    head_profile=[(0.19, 0.88), (0.228, 1.02), (0.22, 1.17), (0.145, 1.29), (0, 1.33)],
    skin="#B7D66B",
    coat="#6A4A6E",
    trim="#F4C45A",
    face=Face(smile=0.75, brows=(-10, 16), lids=0.36, spacing=0.095),
    lean=-3,
    pace=0.9,
    voice="Babble_Arsonist",
)
SOOT = mat("#3A2F3F", gloss=0.2)

character.add(
    "piece_hat",
    "hat",
    tube([(0, 0, 1.3), (-0.012, 0, 1.36), (0.008, 0, 1.41), (0.035, 0, 1.43)], lambda t: 0.05 - 0.042 * t, SOOT, seg=10, soft=3),
    *as_trim(ball(0.014, mat("#FFB52E", emit=1, flat=True), (0.04, 0, 1.433), seg=8))
)
character.add_bone("ember", "hat", (0.04, 0, 1.44))
for z, degrees, r in ((0.5, -32, 0.05), (0.62, 40, 0.035), (0.3, 18, 0.06)):  # scorches
    character.add(
        "piece_body", "body", *as_trim(ball(r, SOOT, character.surface(z, degrees, out=-0.003), (0, 0, -degrees), (1, 0.2, 0.8), 10))
    )
for hand, side in (("hand.L", -1), ("hand.R", 1)):
    character.add_bone(
        hand.replace("hand", "finger"), hand, character.skeleton.wrist(side) + mitten_rotation(side, *REST_ANGLES) @ Vector((0, 0, 0.168))
    )

habit = Clip("habit", 3.6).blink(2.9).key(0.5, 2.5, talk=0.3).key(0.3, 2.7, talk=0)  # whistles at the ceiling
for k in range(5):
    habit.key(0.5 + 0.5 * k, head=(-16, 7 * (-1) ** k, 22 - 9 * k), body=(-2, 2.5 * (-1) ** k, 0))


def stuck(gap, rise=0.0):
    """Both mittens, with so many metres between the fingers."""
    return dict(both=(0.168 + gap / 2, 0.45, 0.72 + rise, 0, -90, 180))


trapped = Clip("trapped", 3, loop=True, carried=False, springs=False).key(0, **stuck(0.13)).key(1.5, **stuck(0.135, 0.01))
tug = Clip("tug", 1.4, loop=True, carried=False, springs=False).key(0, 0.9, **stuck(0.13)).key(0.3, 0.55, **stuck(0.175, 0.008))
heave = Clip("heave", 1.4, loop=True, carried=False, springs=False)
for k in range(4):
    heave.key(0.35 * k, **stuck(0.22)).key(0.35 * k + 0.2, **stuck(0.28, 0.01))
freed = Clip("freed", 1.7, carried=False).key(0, **stuck(0.26)).key(0.12, both=(0.72, 0.25, 1.02, 0, 35, 90))
for k in range(5):
    freed.key(0.45 + 0.16 * k, both=(0.5, 0.32, 0.9, 10 + 28 * (-1) ** k, 20, 20))

OFFERED = (0.22, 0.56, 0.76)
produce = Clip("produce", 1.5, carried=False)  # the lighter appears behind his back at .6
produce.key(0.3, 0.6, L=(0.28, -0.24, 0.58)).key(0.45, L=(0.26, -0.26, 0.65)).key(0.95, L=(0.5, 0.2, 0.86)).key(1.3, 1.5, L=OFFERED)
offer = Clip("offer", 1.6, loop=True, carried=False).key(0, L=OFFERED).key(0.8, L=(0.22, 0.57, 0.77))

wave = Clip("wave", 2.3).blink(1.9).key(0.4, 1.9, glad=0.7)  # furtive: low, and with a look over each shoulder
wave.key(0.2, 0.8, head=(-3, 0, 28)).key(1, 1.6, head=(-3, 0, -28))
for k in range(7):
    wave.key(0.45 + 0.2 * k, R=(0.5 + 0.04 * (-1) ** k, 0.3, 0.86, 0, 12 + 22 * (-1) ** k, 0))

# The exit starts on the chair, whose seat is half a metre up. He hops down to his left, and goes straight ahead.
tiptoe = Clip("tiptoe", 2.6).key(0, root=(0, 0, 0.5, 0, 0, 90)).key(0.3, root=(-0.18, 0, 0.7, 0, -8, 0))
tiptoe.key(0.3, head=()).key(0.6, 2.6, head=(-6, 0, -55), body=(9, 0, 0), both=(0.24, 0.34, 0.86, 120, 0, 0), glad=0.5)
for k in range(6):  # briskly: the door is back after two seconds
    time, ahead = 0.55 + 0.33 * k, 0.36 * k
    tiptoe.key(time, time + 0.07, root=(-0.32, ahead, 0, 0, 0, 0)).key(time + 0.2, root=(-0.32, ahead + 0.18, 0.15, 0, 6 * (-1) ** k, 0))
tiptoe.key(2.6, root=(-0.32, 2.16, 0, 0, 0, 0))

character.clips = [habit, trapped, tug, heave, freed, produce, offer, wave, tiptoe]
character.save()
