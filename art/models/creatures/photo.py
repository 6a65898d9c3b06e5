"""A photo from the daycare, of a creature that has arrived there. It faces -Y; the game puts the creature on `photo_floor`, and its name on `photo_name`.

`photo_rays` shine behind it while it is shown."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
W, H = 0.2, 0.25
SHOWN = 0.168, 0.17  # the picture on the card
FLOOR = -0.048  # of the room in the picture
picture = photo_backdrop(*SHOWN, FLOOR, ("#F0A58E", "#F9CDB4", "#F7C65B", "#F6EAD2", "#5FB7A6", "#7A5A86"), middle=0.02)
made = node(
    "photo",
    as_trim(
        plate(rrect(W, H, 0.01, 4), 0.006, mat("#FFF3D6", emit=0.7), b=0.002, cell=9),
        *picture,
        ball(0.009, mat("#B9475C", gloss=0.7), (0, -0.006, H / 2 - 0.012), seg=14)
    ),
)
spot("photo_floor", (0, -0.012, FLOOR - 0.004), parent=made)
spot("photo_name", (0, -0.0045, -0.0955), parent=made, width=0.17, height=0.03)


def ray(length, half):
    """Widens outwards, and ends in half a circle."""
    tip = length - half
    bow = [(tip + half * math.cos(a), half * math.sin(a)) for a in np.linspace(-math.pi / 2, math.pi / 2, 10)]
    return [(0.04, half * 0.3), (0.04, -half * 0.3), *bow]


# None points up, to where the game counts the creatures. Those that point down end above the chute's sign.
rays = []
for i in range(15):
    degrees = -198 + 216 * i / 14
    long, half, colours = ((0.262, 0.027, ("#F7C65B", "#FFE39A")), (0.222, 0.022, ("#F08F6C", "#F9B392")))[i % 2]
    long = min(long, 0.19 / max(-math.sin(math.radians(degrees)), 0.1))
    rays += [
        cutout(ray(long - rim, half - rim), mat(colour, flat=True, emit=1), (0, -0.0015 * (i % 2) - 0.0006 * k, 0), (90, -degrees, 0))
        for k, (rim, colour) in enumerate(zip((0, 0.0075), colours))
    ]
node("photo_rays", as_trim(*rays))
save()
