"""Clips for the cast, written pose to pose. Baking adds the follow-through: springs overshoot each pose, the mittens are carried
along by the body and rest on the head's outside, and the hat lags behind the head."""
import math

import numpy as np
from mathutils import Euler, Matrix, Vector

from .motion import Animation, bone_matrix, frame_times, monotone_spline, settling, spring
from .saving import write_model
from .skeleton import BODY_PIVOT, FACE_PIECE, SHAPES, Skeleton, add_node, gltf_vector

BEAT = 60 / 128  # seconds between two beats of the music to which everybody dances
HANDS = {"hand.L": -1, "hand.R": 1}
REST_ANGLES = (20, 14, 30)  # a mitten's pitch, splay and twist
SPRINGS = {"body": (3.4, 0.5), "head": (4.2, 0.5), "hand.L": (5.2, 0.55), "hand.R": (5.2, 0.55)}  # hertz, damping ratio
HAT_SPRING, HAT_HEIGHT, HAT_LIMIT = (2.7, 0.22), 0.5, 11  # a pendulum of that height in metres, up to so many degrees
DANGLE_SPRING, DANGLE_LIMIT = (2.2, 0.25), 70  # the same for whatever else dangles
MITTEN_GIVE = 0.015  # metres by which a mitten may be pressed into the head
MITTEN_OUTLINE = np.array(  # the right mitten's outermost points, from its wrist: rings from the cuff to the fingertips, and the thumb
    [
        (width * math.cos(a), depth * math.sin(a), up)
        for up, width, depth in (
            (-0.035, 0.073, 0.062),
            (0.02, 0.08, 0.045),
            (0.075, 0.085, 0.049),
            (0.13, 0.067, 0.041),
            (0.172, 0.02, 0.012),
        )
        for a in np.linspace(0, math.tau, 12, endpoint=False)
    ]
    + [(-0.088, 0.011, 0.015), (-0.104, 0.03, 0.06), (-0.104, -0.01, 0.06), (-0.118, 0.011, 0.085), (-0.105, 0.011, 0.1)]
)


class Clip:
    """A clip under construction. Channels start and end at rest unless they have a key there, and ease between their keys.

    springs=False keeps the mittens exactly on their keys, for contact. carried=False keeps the body from moving them.
    loose: {extra bone: (hertz, damping ratio)} for those that overshoot, too. ticks: poses a second, for clockwork."""

    def __init__(self, name, seconds, loop=False, springs=True, carried=True, loose=None, ticks=0):
        self.name, self.seconds, self.loop, self.springs, self.carried = name, seconds, loop, springs, carried
        self.keys, self.spins, self.ticks, self.loose = {}, {}, ticks, SPRINGS | (loose or {})
        self.wires = {}

    def key(self, *times, **pose):
        """Set a pose at one or more seconds. () is the rest pose of any bone.

        root, body, head, hat, extra bones: (nod, tilt, turn) in degrees, forward and to the right, or (x, y, z, nod, tilt, turn)
            with an offset in metres, or that with a scale as seventh.
        L, R, both: the wrist's place (out, forward, up) in metres from the middle of the floor, then degrees: pitch (fingers from
            up to forward), splay (fingers outwards), twist (palm from forward, by 90 inwards, to 180 back).
        blink, talk, glad, cross: 0 to 1."""
        for name, value in pose.items():
            for channel in {"L": ["hand.L"], "R": ["hand.R"], "both": list(HANDS)}.get(name, [name]):
                self.keys.setdefault(channel, {}).update({round(time, 6): value for time in times})
        return self

    def blink(self, *times, slow=1):
        for time in times:
            self.key(time, time + 0.2 * slow, blink=0).key(time + 0.06 * slow, time + 0.1 * slow, blink=1)
        return self

    def spin(self, bone, turns):
        """Turn a bone about the vertical at an even pace."""
        self.spins[bone] = turns
        return self

    def hang(self, bone, followed):
        """Let a bone that rests at a point of another one keep to that point without ever turning, like a marionette's wire."""
        self.wires[bone] = followed
        return self

    def bake(self, skeleton, nodes):
        """The glTF animation. It has tracks for the shapes that it has keys for, and for all six bones if it has keys for any."""
        times = frame_times(self.seconds)
        moves_body = any(channel in Skeleton().bones() for channel in self.keys)
        channels = dict.fromkeys([*(Skeleton().bones() if moves_body else ()), *self.keys, *self.spins])
        curves = {channel: self._curve(channel, times, skeleton) for channel in channels}
        poses = {bone: [bone_matrix(row) for row in rows] for bone, rows in curves.items() if bone not in SHAPES and bone not in HANDS}
        if moves_body:
            poses["hat"] = [lag @ pose for lag, pose in zip(self._hat_lag(poses, times, skeleton), poses["hat"])]
            heads = [_head_matrix(body, head, skeleton) for body, head in zip(poses["body"], poses["head"])]
            for hand, side in HANDS.items():
                poses[hand] = [self._hand_matrix(*pose, side, skeleton) for pose in zip(curves[hand], poses["body"], heads)]

        for bone, tip in skeleton.trailing.items() if moves_body or self.wires else ():
            own = poses.get(bone, [Matrix()] * len(times))
            poses[bone] = [lag @ pose for lag, pose in zip(self._dangle(bone, tip, poses, times, skeleton), own)]
        for wire, followed in self.wires.items():
            point = skeleton.bones()[wire][1]
            poses[wire] = [Matrix.Translation(_placed(followed, i, poses, skeleton) @ point - point) for i in range(len(times))]

        animation = Animation(self.name, times, nodes)
        for bone, matrices in poses.items():
            animation.track(bone, "translation", [gltf_vector(m.translation) for m in matrices])
            animation.track_rotation(bone, matrices)
            if bone in curves and bone not in HANDS and (curves[bone][:, 6] != 1).any():
                animation.track(bone, "scale", curves[bone][:, [6, 6, 6]])
        for shape in (shape for shape in SHAPES if shape in curves):
            animation.track_shape(shape, curves[shape])
        return animation.gltf

    def _curve(self, channel, times, skeleton):
        """One row of the channel's numbers for each time."""
        rest = (0,) if channel in SHAPES else (*skeleton.wrist(1), *REST_ANGLES) if channel in HANDS else (0, 0, 0, 0, 0, 0, 1)

        def row(value):
            value = (value,) if channel in SHAPES else (0, 0, 0, *value) if len(value) == 3 and channel not in HANDS else value
            return (*value, *rest[len(value) :])

        keys = {0: rest} | {time: row(value) for time, value in self.keys.get(channel, {}).items()}
        keys.setdefault(self.seconds, keys[0] if self.loop else rest)
        assert max(keys) == self.seconds, f"{self.name}: {channel} has a key after the end"
        rows = monotone_spline(keys, times, self.loop)
        if channel in self.spins:
            rows[:, 5] += 360 * self.spins[channel] * times / self.seconds
        if channel in self.loose and (self.springs or channel not in HANDS):
            rows += (spring(rows, *self.loose[channel], self.loop) - rows) * settling(times, self.loop)
        return self._ticking(rows, times) if self.ticks and channel not in SHAPES else rows

    def _ticking(self, rows, times):
        """Each pose is held, and left in the last part of its tick."""
        tick = np.floor(times * self.ticks + 1e-6)
        jump = np.clip((times * self.ticks - tick - 0.6) / 0.4, 0, 1)[:, None]
        held = [
            np.column_stack([np.interp(np.minimum((tick + ahead) / self.ticks, self.seconds), times, column) for column in rows.T])
            for ahead in (0, 1)
        ]
        return held[0] + (held[1] - held[0]) * jump

    def _hat_lag(self, poses, times, skeleton):
        """The hat's tip follows the head through a soft spring; how far it trails becomes a tilt."""
        to_neck = Matrix.Translation(Vector((0, 0, skeleton.neck)) - BODY_PIVOT)
        heads = [root @ body @ to_neck @ head for root, body, head in zip(poses["root"], poses["body"], poses["head"])]
        tips = np.array([head @ Vector((0, 0, skeleton.crown - skeleton.neck + HAT_HEIGHT / 2)) for head in heads])
        trails = (spring(tips, *HAT_SPRING, self.loop) - tips) * settling(times, self.loop)
        for head, trail in zip(heads, trails):
            x, y, _ = head.to_3x3().transposed() @ Vector(trail)
            yield bone_matrix((0, 0, 0, *(HAT_LIMIT * math.tanh(math.degrees(d / HAT_HEIGHT) / HAT_LIMIT) for d in (y, x)), 0, 1))

    def _dangle(self, bone, tip, poses, times, skeleton):
        """How far the tip trails behind the parent becomes a swing about the pivot."""
        parent, pivot, _ = skeleton.bones()[bone]
        places = [_placed(parent, i, poses, skeleton) for i in range(len(times))]
        tips = np.array([place @ (Vector(pivot) + tip) for place in places])
        trails = (spring(tips, *DANGLE_SPRING, self.loop) - tips) * settling(times, self.loop)
        for place, trail in zip(places, trails):
            swing = tip.rotation_difference(tip + place.to_3x3().transposed() @ Vector(trail))
            limit = math.radians(DANGLE_LIMIT)
            yield Matrix.Rotation(limit * math.tanh(swing.angle / limit), 4, swing.axis) if swing.angle > 1e-5 else Matrix()

    def _hand_matrix(self, row, body, head, side, skeleton):
        pose = Matrix.Translation((side * row[0], row[1], row[2])) @ mitten_rotation(side, *row[3:])
        if self.carried:
            pose = Matrix.Translation(BODY_PIVOT) @ body @ Matrix.Translation(-BODY_PIVOT) @ pose
        if skeleton.skull and skeleton.mittens:
            pose.translation += _way_out(pose, side, head, skeleton)
        pose.translation = (pose.translation - skeleton.wrist(side)) / skeleton.reach
        return pose @ mitten_rotation(side, *REST_ANGLES).inverted()


def clap_twice():
    """How the trainers switch lamps: they clap at .6 and .95."""
    clap = Clip("clap", 1.7, springs=False).key(0.4, 1.2, head=(-3, 0, 0), body=(-1.5, 0, 0))
    for time in (0.6, 0.95):
        clap.key(time - 0.15, both=(0.33, 0.42, 0.88, 42, 20, 80)).key(time, time + 0.03, both=(0.068, 0.46, 0.82, 52, -6, 90)).blink(
            time - 0.04
        )
    return clap.key(1.2, both=(0.2, 0.42, 0.82, 46, 4, 85))


def mitten_rotation(side, pitch, splay, twist):
    """From a mitten with fingers up and palm forward to the pose with these angles; see Clip.key()."""
    return Euler([math.radians(a) for a in (-pitch, side * splay, side * twist)], "ZYX").to_matrix().to_4x4()


def save_clips(clips, skeleton=None):
    """Write clips as the running script's model: a skeleton without meshes, by default that of the standard body."""
    skeleton = skeleton or Skeleton()
    nodes = skeleton.nodes("rig")
    add_node(nodes, "rig", dict(name=FACE_PIECE))
    write_model(dict(nodes=nodes, animations=[clip.bake(skeleton, nodes) for clip in clips]))


def _head_matrix(body, head, skeleton):
    """Where body and head carry a point of the resting head, beside the mittens."""
    lean = Matrix.Rotation(-math.radians(skeleton.lean), 4, "X")
    to_neck = Matrix.Translation(Vector((0, 0, skeleton.neck)) - BODY_PIVOT)
    return Matrix.Translation(BODY_PIVOT) @ lean @ body @ to_neck @ lean.inverted() @ head @ Matrix.Translation((0, 0, -skeleton.neck))


def _way_out(mitten, side, head, skeleton):
    """How far a mitten has to move, away from the head's middle but never down to the neck, to touch the head from outside."""
    to_head = np.array(head.inverted() @ mitten)
    points = MITTEN_OUTLINE * (side * skeleton.mittens, skeleton.mittens, skeleton.mittens) @ to_head[:3, :3].T + to_head[:3, 3]
    radii, heights = np.array(skeleton.skull).T
    x, y, z = points.mean(axis=0) - (0, 0, heights.mean())
    way = np.array((x, y, max(z, 0)))
    way /= np.linalg.norm(way) + 1e-6

    def is_inside(distance):
        x, y, z = (points + way * distance).T
        return (np.hypot(x, y) < np.interp(z, heights, radii - MITTEN_GIVE, left=0, right=0)).any()

    near, far = 0, 2 * heights.ptp() if is_inside(0) else 0
    while far - near > 0.0005:
        middle = (near + far) / 2
        near, far = (middle, far) if is_inside(middle) else (near, middle)
    return head.to_3x3() @ Vector(way * far)


def _placed(bone, frame, poses, skeleton):
    """Where a bone has carried the model's space in a frame."""
    parent, pivot, _ = skeleton.bones()[bone]
    own = Matrix.Translation(pivot) @ (poses[bone][frame] if bone in poses else Matrix()) @ Matrix.Translation(-pivot)
    return _placed(parent, frame, poses, skeleton) @ own if parent else own
