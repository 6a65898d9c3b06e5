"""A photo from the daycare, of a creature that has arrived there. It faces -Y; the game puts the creature on `photo_floor`, and its name on `photo_name`.

`photo_rays` shine behind it while it is shown."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
W, H = .2, .25
SHOWN = .168, .17                                       # the picture on the card
FLOOR = -.048                                           # of the room in the picture


def shown(line, colour, layer):
    """A part of the picture. Higher layers cover lower ones."""
    return cutout(line, mat(colour, emit=.55), (0, -.0036 - .0004 * layer, 0))


w, h = SHOWN
mid = .02
picture = [shown([(x, y + mid) for x, y in rrect(w, h, .008, 3)], '#F0A58E', 0), *(shown(circle(.006, 14, x, y + mid), '#F9CDB4', 1) for x, y in ((-.062, .06), (-.03, .035), (.0, .066), (.034, .036), (.064, .062), (-.066, .008), (.068, .006))),
           *(shown([(x, y + FLOOR) for x, y in half_sun(0, r, 28)], c, 2 + i) for i, (r, c) in enumerate(((.078, '#F7C65B'), (.062, '#F6EAD2'), (.046, '#5FB7A6')))),
           shown([(-w / 2, mid - h / 2), (w / 2, mid - h / 2), (w / 2, FLOOR), (-w / 2, FLOOR)], '#7A5A86', 5)]
made = node('photo', as_trim(plate(rrect(W, H, .01, 4), .006, mat('#FFF3D6', emit=.7), b=.002, cell=9), *picture, ball(.009, mat('#B9475C', gloss=.7), (0, -.006, H / 2 - .012), seg=14)))
spot('photo_floor', (0, -.012, FLOOR - .004), parent=made)
spot('photo_name', (0, -.0045, -.0955), parent=made, width=.17, height=.03)
# None points up, to where the game counts the creatures.
rays = []
for i in range(15):
    a, r = math.radians(-198 + 216 * i / 14), (.235, .195)[i % 2]
    rays.append(cutout([(r * t * math.cos(a + d), r * t * math.sin(a + d)) for t, d in ((.3, -.1), (1, -.1), (1.05, 0), (1, .1), (.3, .1))], mat(('#FFD66B', '#FF9A5A')[i % 2], flat=True, emit=1), (0, -.0015 * (i % 2), 0)))
node('photo_rays', as_trim(*rays))
save()
