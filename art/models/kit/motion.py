"""What clips are baked with, those of the cast and those of the creatures: curves, springs, and the tracks of a glTF animation."""
import math

import numpy as np
from mathutils import Euler, Matrix

from .skeleton import FACE_PIECE, gltf_rotation, node_index

FPS = 60
SETTLE = 0.3  # seconds in which the springs fade out before a clip ends


class Animation:
    """A glTF animation under construction. All its tracks have a value for each of the times."""

    def __init__(self, name, times, nodes):
        self.gltf, self._times, self._nodes = dict(name=name, channels=[], samplers=[]), times, nodes

    def track(self, node, path, values, **target):
        self.gltf["channels"].append(
            dict(sampler=len(self.gltf["samplers"]), target=dict(node=node_index(self._nodes, node), path=path, **target))
        )
        self.gltf["samplers"].append(dict(input=self._times, output=np.array(values)))

    def track_rotation(self, bone, matrices):
        self.track(bone, "rotation", _continuous([gltf_rotation(m.to_quaternion()) for m in matrices]))

    def track_shape(self, shape, weights):
        """A blend shape of the face."""
        self.track(FACE_PIECE, "weights", weights, extras=dict(targetNames=[shape]))


def frame_times(seconds):
    return np.linspace(0, seconds, round(seconds * FPS) + 1)


def bone_matrix(row):
    """From (x, y, z, nod, tilt, turn, scale): metres and degrees, see Clip.key(). The scale has a track of its own."""
    x, y, z, nod, tilt, turn, _ = row
    return Matrix.LocRotScale((x, y, z), Euler([math.radians(a) for a in (-nod, tilt, -turn)]), None)


def monotone_spline(keys, times, loop):
    """Cubic interpolation between {time: values} that never swings past a key, so equal keys hold still."""
    knots = np.array(sorted(keys))
    values = np.array([keys[time] for time in knots], float)
    spans = np.diff(knots)[:, None]
    slopes = np.diff(values, axis=0) / spans
    before, after = np.vstack([slopes[-1:] * loop, slopes]), np.vstack([slopes, slopes[:1] * loop])
    tangents = np.divide(2 * before * after, before + after, out=np.zeros_like(before), where=before * after > 0)
    i = np.clip(np.searchsorted(knots, times, "right") - 1, 0, len(spans) - 1)
    t = (times - knots[i])[:, None] / spans[i]
    return (
        values[i]
        + (values[i + 1] - values[i]) * t * t * (3 - 2 * t)
        + spans[i] * t * (1 - t) * (tangents[i] * (1 - t) - tangents[i + 1] * t)
    )


def spring(targets, hertz, damping, loop):
    """Where a mass on a spring is while it follows the targets. A loop is run several times over, so that its ends meet."""
    omega, substeps = 2 * math.pi * hertz, 4
    position, velocity, rows = targets[0].copy(), np.zeros_like(targets[0]), []
    for _ in range(5 if loop else 1):
        rows = [position.copy()]
        for target in targets[1:]:
            for _ in range(substeps):
                velocity += (omega * omega * (target - position) - 2 * damping * omega * velocity) / (FPS * substeps)
                position += velocity / (FPS * substeps)
            rows.append(position.copy())
    return np.array(rows)


def settling(times, loop):
    """What is left of a spring's movement at each time: a clip that ends does so at rest."""
    left = np.ones_like(times) if loop else np.clip((times[-1] - times) / SETTLE, 0, 1)
    return (left * left * (3 - 2 * left))[:, None]


def _continuous(quaternions):
    """q and -q are one rotation: pick the signs that interpolate the short way."""
    rows = np.array(quaternions)
    for i in range(1, len(rows)):
        if rows[i] @ rows[i - 1] < 0:
            rows[i] *= -1
    return rows
