"""The player's own body, as seen from above: a turned waistcoat, closed on top, and round trousers without legs.

Both have their origin at the hips, 56 cm straight below the eyes. They sit behind that line, so that the floor ahead stays in view,
and are slim enough to fit inside the waistband of pack.py."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
COAT, CLOTH, BUTTON = mat("#4A50A8", gloss=0.2, rim=0.15), mat("#6F79CC", gloss=0.1), mat(CREAM, gloss=0.45)
SEAM, THREAD = mat("#3B408F", gloss=0.15), mat("#D9C39C")


def waistcoat():
    radius, height, centre = 0.175, 0.15, Vector((0, -0.025, -0.085))
    wide = 1.08

    def on_belly(degrees, around=0, lift=0.0):
        """A point of the dome, so many degrees from its top towards the front."""
        a, b = math.radians(degrees), math.radians(around)
        return centre + Vector(
            (wide * (radius + lift) * math.sin(a) * math.sin(b), (radius + lift) * math.sin(a) * math.cos(b), (height + lift) * math.cos(a))
        )

    profile = [(0, -0.07), (radius * 0.96, -0.07)] + [(radius * math.sin(a), height * math.cos(a)) for a in np.linspace(math.pi / 2, 0, 12)]
    parts = [lathe(profile, COAT, centre, scale=(wide, 1, 1), seg=48, soft=0)]
    parts += as_trim(tube([on_belly(a) + Vector((0.021, 0, 0)) for a in range(-60, 100, 10)], 0.0022, SEAM, seg=6, soft=2))
    parts += as_trim(tube([on_belly(80, around) for around in range(0, 360, 10)], 0.004, BUTTON, seg=6, soft=0, closed=True))
    for degrees in (4, 24, 45):
        holes = as_trim(*(ball(0.0019, THREAD, (x, 0, 0.0062), scale=(1, 1, 0.5), seg=8) for x in (-0.0042, 0.0042)))
        parts += group([ball(0.015, BUTTON, scale=(1, 1, 0.45), seg=20), *holes], on_belly(degrees, lift=0.003), (-degrees * 0.9, 0, 0))
    node("waistcoat", parts, reach=0.03)


def trousers():
    profile = [
        (0, -0.44),
        (0.09, -0.425),
        (0.165, -0.36),
        (0.203, -0.26),
        (0.208, -0.18),
        (0.196, -0.125),
        (0.17, -0.10),
        (0.12, -0.10),
        (0, -0.10),
    ]
    node("trousers", [lathe(profile, CLOTH, (0, -0.045, 0), scale=(1.14, 1, 1), seg=40, soft=3)], reach=0.1)


waistcoat()
trousers()
save()
