"""The player's own body, as seen from above: a turned waistcoat, closed on top, and round trousers without legs.

Both have their origin at the hips, 56 cm straight below the eyes. They sit behind that line, so that the floor ahead stays in view,
and are slim enough to fit inside the waistband of pack.py."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
COAT, CLOTH, BUTTON = mat('#4A50A8', gloss=.2, rim=.15), mat('#6F79CC', gloss=.1), mat(CREAM, gloss=.45)
SEAM, THREAD = mat('#3B408F', gloss=.15), mat('#D9C39C')


def waistcoat():
    radius, height, centre = .175, .15, Vector((0, -.025, -.085))
    wide = 1.08

    def on_belly(degrees, around=0, lift=0.0):
        """A point of the dome, so many degrees from its top towards the front."""
        a, b = math.radians(degrees), math.radians(around)
        return centre + Vector((wide * (radius + lift) * math.sin(a) * math.sin(b), (radius + lift) * math.sin(a) * math.cos(b), (height + lift) * math.cos(a)))

    profile = [(0, -.07), (radius * .96, -.07)] + [(radius * math.sin(a), height * math.cos(a)) for a in np.linspace(math.pi / 2, 0, 12)]
    parts = [lathe(profile, COAT, centre, scale=(wide, 1, 1), seg=48, soft=0)]
    parts += as_trim(tube([on_belly(a) + Vector((.021, 0, 0)) for a in range(-60, 100, 10)], .0022, SEAM, seg=6, soft=2))
    parts += as_trim(tube([on_belly(80, around) for around in range(0, 360, 10)], .004, BUTTON, seg=6, soft=0, closed=True))
    for degrees in (4, 24, 45):
        holes = as_trim(*(ball(.0019, THREAD, (x, 0, .0062), scale=(1, 1, .5), seg=8) for x in (-.0042, .0042)))
        parts += group([ball(.015, BUTTON, scale=(1, 1, .45), seg=20), *holes], on_belly(degrees, lift=.003), (-degrees * .9, 0, 0))
    node('waistcoat', parts, reach=.03)


def trousers():
    profile = [(0, -.44), (.09, -.425), (.165, -.36), (.203, -.26), (.208, -.18), (.196, -.125), (.17, -.10), (.12, -.10), (0, -.10)]
    node('trousers', [lathe(profile, CLOTH, (0, -.045, 0), scale=(1.14, 1, 1), seg=40, soft=3)], reach=.1)


waistcoat()
trousers()
save()
