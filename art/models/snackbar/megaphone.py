"""The megaphone in the awning: once at rest, once swollen, and once for the clips between the two. Its mouth opens along +Y."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
LOUD = 1.22, 0.92  # scale across and along


def horn(name, parent=None):
    return node(
        name,
        group(
            [
                lathe(
                    [(0, -0.12), (0.05, -0.11), (0.06, -0.06), (0.04, -0.02), (0.045, 0.05), (0.085, 0.15), (0.15, 0.21)],
                    mat("#F6EAD2", gloss=0.6),
                    soft=2,
                    seg=24,
                ),
                lathe([(0.15, 0.21), (0.078, 0.16), (0.03, 0.07), (0, 0.06)], mat("#B9475C", gloss=0.4), soft=2, seg=24),
                torus((0, 0, 0.21), 0.15, 0.012, mat(BRASS, gloss=0.9, metal=1), n=24),
                torus((0, 0, -0.02), 0.045, 0.012, mat("#2F6B6B", gloss=0.4), n=16),
                ball(0.03, mat("#E8747C", gloss=0.5), (0, 0, 0.11), seg=10),
            ],
            rot=(-90, 0, 0),
        ),
        parent=parent,
        reach=0.06,
    )


def animate(part, name, sizes):
    """A clip from (second, scale across, scale along)."""
    for second, across, along in sizes:
        part.scale = across, along, across
        part.keyframe_insert("scale", frame=second * 30)
    action, track = part.animation_data.action, part.animation_data.nla_tracks.new()
    part.animation_data.action, track.name, part.scale = None, name, (1, 1, 1)
    track.strips.new(name, 0, action)


bpy.context.scene.render.fps = 30
horn("quiet")
horn("loud").scale = LOUD[0], LOUD[1], LOUD[0]
moving = horn("horn", spot("moving"))
animate(
    moving,
    "bellow",
    [(0, 1, 1), (0.1, 0.85, 1.15), *((0.2 + 0.1 * i, *((1.4, 0.85) if i % 2 == 0 else (1.05, 1.08))) for i in range(8)), (1, *LOUD)],
)
animate(moving, "sag", [(0, *LOUD), (0.15, 0.88, 1.1), (0.3, 1.05, 0.98), (0.4, 1, 1)])
spot("mouth", (0, 0.2, 0))
save()
