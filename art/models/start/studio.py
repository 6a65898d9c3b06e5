"""The studio's logo, as it hangs above the splash screen's sun. The origin is at the height of the player's eyes."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
HEIGHT = 3.15
node("first_word", letters("VORLIX", 0.62, ("#F6EAD2",), depth=0.1, b=0.02, gap=0.07), (0, 0, HEIGHT), reach=0.08)
spot("second_word", (0, 0, HEIGHT - 0.52))
dashes = [
    cutout(
        pill(0.34, 0.075, 4),
        mat("#F4C45A", flat=True),
        (s * (1.2 + 0.62 * math.cos(a)), 0, 0.62 * math.sin(a)),
        (90, -s * math.degrees(a), 0),
    )
    for s in (-1, 1)
    for a in (-0.55, 0, 0.55)
]
node("logo_rays", as_trim(*dashes), (0, 0, HEIGHT))
save()
