"""The cashier, silent under a green visor, who draws the scan gun like a duellist. The gun is in things.py."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

character = Character(
    "cashier",
    coat_profile=[(0.24, 0.03), (0.255, 0.36), (0.22, 0.72), (0.135, 1.02)],
    head_profile=[(0.185, 1.12), (0.222, 1.26), (0.21, 1.42), (0.14, 1.54), (0, 1.58)],
    skin="#F2C879",
    coat="#B9475C",
    trim="#FFF1D6",
    face=Face(smile=0, brows=(-12, -12), lids=0.48, spacing=0.092),
    size=1.04,
    lean=-2,
    pace=0.85,
    voice="",
)
GREEN, HAIR = mat("#3FA36B", gloss=0.9, rim=0.4), mat("#3A2F3F", gloss=0.4)

character.add(
    "piece_hat",
    "head",
    lathe([(0.198, 1.455), (0.203, 1.465), (0.182, 1.51), (0.17, 1.515)], GREEN, soft=0, seg=28),
    ball(1, GREEN, (0, 0.19, 1.468), (-8, 0, 0), (0.19, 0.17, 0.014), 18),
    ball(1, HAIR, (0, -0.015, 1.52), (10, 0, 0), (0.168, 0.172, 0.085), 16),
)
character.add(
    "piece_hat",
    "hat",
    tube(
        [(0, -0.13, 1.56), (0, -0.22, 1.62), (0, -0.3, 1.52), (0, -0.29, 1.34)],
        lambda u: 0.025 + 0.04 * math.sin(math.pi * u) ** 0.7,
        HAIR,
        seg=10,
        soft=3,
    ),
)
character.add(
    "piece_body",
    "body",
    *as_trim(rbox((0.09, 0.012, 0.05), mat(BRASS, gloss=0.9, metal=1), character.surface(0.83, -34, out=0.004), (8, 0, 34), r=0.005, seg=1))
)

HIP, AIM = (0.36, 0.04, 0.84, 85), (0.24, 0.52, 1.18, 19)
habit = Clip("habit", 3.4).key(1.7, 2.5, talk=0).key(1.9, 2.3, talk=0.6).blink(2.6, slow=2)  # twirls the gun, and blows on it
habit.key(0.3, R=(0.42, 0.34, 1.06, 20)).key(1.1, R=(0.42, 0.34, 1.1, 380)).key(1.7, 2.5, R=(0.14, 0.34, 1.08, 295)).key(
    3.1, 3.4, R=(0.4, 0.24, 0.92, 380)
).key(1.7, 2.5, head=(4, 0, 8))

rise = Clip("rise", 1.8).key(0, 0.25, root=(0, 0, -1.75, 0, 0, -300)).key(1.05, root=(0, 0, 0.1, 0, 0, 0)).key(1.3, root=()).blink(1.4)
ready = (
    Clip("ready", 0.6, loop=True)
    .key(0, cross=0.8, body=(5, 0, 8), head=(2, 0, -8), L=(0.42, 0.1, 0.84, 85), R=HIP)
    .key(0.15, 0.45, R=(0.365, 0.04, 0.865, 76))
    .key(0.3, R=HIP)
)
fire = Clip("fire", 2).key(0, 1, cross=0.8).key(0, body=(5, 0, 8), L=(0.42, 0.1, 0.84, 85), R=HIP)  # the gun goes off at .2
fire.key(0.14, 0.2, 0.45, 0.8, R=AIM).key(0.28, R=(0.24, 0.46, 1.21, 13)).key(0.14, 0.8, body=(-3, 0, -6)).key(
    1.2, 1.5, R=(0.14, 0.34, 1.08, -65)
).key(1.1, 1.6, talk=0).key(1.3, talk=0.6)

character.clips = [habit, rise, ready, fire]
character.save()
