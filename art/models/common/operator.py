"""The operator: a brass grille with lips, facing -Y. "asleep" is shown between calls; "awake" has a lit lamp and the clips."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, LIPS = mat(BRASS, gloss=0.9, metal=1), mat("#C9505A", gloss=0.8, rim=0.3)


def lip(upper):
    """Its origin is the middle of the mouth."""
    heights = (0, 0.012, 0.022, 0.016, 0.022, 0.012, 0) if upper else (0, -0.011, -0.018, -0.02, -0.018, -0.011, 0)
    return [
        tube(
            [(x, 0, z) for x, z in zip(np.linspace(-0.068, 0.068, 7), heights)],
            lambda t: 0.006 + 0.013 * math.sin(math.pi * t),
            LIPS,
            seg=10,
            soft=3,
        )
    ]


def animate(part, name, rises):
    """A looping clip from (second, metres up)."""
    home = part.location.copy()
    for second, rise in rises:
        part.location = home + Vector((0, 0, rise))
        part.keyframe_insert("location", frame=second * 30)
    action, track = part.animation_data.action, part.animation_data.nla_tracks.new()
    part.animation_data.action, track.name, part.location = None, name, home
    track.strips.new(name, 0, action)


bpy.context.scene.render.fps = 30
node(
    "grille",
    [
        cylinder(0.125, 0.07, BRASSY, (0, 0.04, 0), (90, 0, 0), b=0.02),
        disc(0.102, 0.006, mat(INK, gloss=0.4), (0, -0.028, 0), (90, 0, 0), b=0.002),
        *(
            tube([(x, -0.035, s * math.sqrt(0.1**2 - x * x)) for s in (-1, 1)], 0.004, BRASSY, soft=0, seg=6)
            for x in np.linspace(-0.078, 0.078, 7)
        ),
    ],
)
node("asleep", [*group(lip(True) + lip(False), (0, -0.05, 0)), ball(0.024, mat("#8A7F8E", gloss=0.6), (0, 0, 0.135))])
awake = spot("awake")
node("lamp", as_trim(ball(0.024, mat("#FFC247", emit=1), (0, 0, 0.135))), parent=awake)
for name, sign in (("upper_lip", 0.4), ("lower_lip", -1)):
    part = node(name, lip(sign > 0), (0, -0.05, 0), parent=awake)
    animate(part, "listen", [(0, 0), (1, sign * 0.004), (2, 0)])
    animate(part, "talk", [(i / 10, sign * opening) for i, opening in enumerate((0, 0.034, 0.004, 0.02, 0, 0.04, 0.024, 0, 0.028, 0))])
save()
