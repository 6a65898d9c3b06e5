"""One mesh for all dancers. Skin, coat and hair are white to light grey, for the game to colour."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

FACE = Face(nose="#FFFFFF", smile=0.7, brows=(8, 8), spacing=0.085)

character = Character(
    "dancer",
    coat_profile=[(0.32, 0.03), (0.2, 0.4), (0.2, 0.66), (0.12, 0.9)],
    head_profile=[(0.17, 0.99), (0.21, 1.12), (0.2, 1.28), (0.13, 1.4), (0, 1.44)],
    skin="#FFFFFF",
    coat="#C9C9C9",
    trim="#FFFFFF",
    face=FACE,
    pace=1,
    voice="",
    buttons=0,
    seg=20,
)
HAIR = mat("#9A9A9A", gloss=0.4)
character.add_bone("glasses", "head", character.surface(character.eye_line, 0, 0.02))
character.add("piece_hat", "glasses", *shades(character, FACE, 0.07, 0.055, 14))
character.add("piece_hat", "head", ball(1, HAIR, (0, -0.035, 1.29), (16, 0, 0), (0.216, 0.208, 0.166), 20))
character.add(
    "piece_hat",
    "hat",
    tube(
        [(0, -0.04, 1.4), (0, -0.07, 1.49), (0, -0.14, 1.54), (0, -0.23, 1.5), (0, -0.27, 1.39)],
        lambda t: 0.035 + 0.036 * math.sin(math.pi * min(1, t + 0.1)),
        HAIR,
        seg=16,
        soft=4,
    ),
)

LOWERED = (0, 0.03, -0.082, 14, 0, 0)  # the glasses, to be looked over

# The dances hit their pose on the beat, and are between two poses half a beat later.
UP, DOWN, HOLD = (0.44, 0.22, 1.36, -6, 24, 0), (0.36, 0.26, 0.70, 110, 10, 30), (0.34, 0.32, 0.96, 10, 0, 40)
dance_1, dance_2 = (Clip(f"dance_{i}", 4 * BEAT, loop=True).key(0, glad=0.6) for i in (1, 2))
for beat in range(4):
    side, time, later = (-1) ** beat, beat * BEAT, (beat + 0.5) * BEAT
    dance_1.key(
        time,
        root=(0.05 * side, 0, 0, 0, 0, 0),
        body=(4, 9 * side, 10 * side),
        head=(8, -8 * side, 6 * side),
        R=UP if side > 0 else DOWN,
        L=DOWN if side > 0 else UP,
    )  # saws the air
    dance_1.key(later, root=(0, 0, 0.07, 0, 0, 0), body=(-2, 0, 0), head=(-8, 0, 0), both=HOLD)
    dance_2.key(
        time, root=(0, 0, 0, 0, 0, 34 * side), body=(9, 0, 0), head=(8, 0, -20 * side), both=(0.20, 0.42, 0.86, 40, -20, 90)
    )  # pumps, jumps and turns
    dance_2.key(later, root=(0, 0, 0.13, 0, 0, 0), body=(-6, 0, 0), head=(-12, 0, 0), both=(0.46, 0.16, 1.5, -8, 20, 0))

sleep_sway = (
    Clip("sleep_sway", 8 * BEAT, loop=True)
    .key(0, body=(3, 9, 0), head=(16, 10, 0), both=(0.32, 0.22, 0.66, 150, 0, 30))
    .key(4 * BEAT, body=(3, -9, 0), head=(16, -10, 0))
    .key(2 * BEAT, 6 * BEAT, body=(7, 0, 0), head=(24, 0, 0))
)
sleep_sway.key(0, blink=1, glasses=LOWERED).key(0, 4 * BEAT, talk=0).key(2 * BEAT, talk=0.3)

HIPS = dict(both=(0.30, 0.06, 0.60, 150, -30, 40))
glare_1 = Clip("glare_1", 3, loop=True).key(
    0, cross=1, glasses=LOWERED, body=(7, 0, 0), head=(4, 0, 0), **HIPS
)  # hands on hips, and taps a foot that isn't there
for k in range(6):
    glare_1.key(0.5 * k, root=(0, 0, 0, 0, 0, 0)).key(0.5 * k + 0.15, root=(0, 0, 0.02, 0, 3, 0)).key(0.5 * k + 0.3, root=())
glare_1.key(1.2, 2.2, head=(8, 10, 0))
glare_2 = Clip("glare_2", 3, loop=True).key(
    0, cross=1, glasses=LOWERED, head=(12, 0, 0), body=(9, 0, 0), L=(0.04, 0.30, 0.66, 20, -80, 170), R=(0.3, 0.42, 1.0, 20, 0, 20)
)  # wags a mitten
for k in range(6):
    glare_2.key(0.25 * k, R=(0.3 + 0.05 * (-1) ** k, 0.42, 1.02, 20, 22 * (-1) ** k, 20))
glare_2.key(1.6, 2.7, R=(0.02, 0.34, 0.60, 20, -80, 170)).key(1.7, 2.6, head=(4, 0, 22)).key(2.0, 2.3, head=(4, 0, -22))

turn = Clip("turn", 0.5, loop=True)
for k, side in enumerate((1, -1)):
    turn.key(0.25 * k, root=(0, 0, 0, 0, 7 * side, 0)).key(0.25 * k + 0.125, root=(0, 0, 0.05, 0, 0, 0)).key(0.25 * k, **HIPS)

character.clips = [dance_1, dance_2, sleep_sway, glare_1, glare_2, turn]
character.save()
