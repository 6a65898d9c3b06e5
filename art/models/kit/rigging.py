"""Animation clips for a Blender armature."""
import math

import bpy
from mathutils import Euler


def clip(arm, name, keys, fps=30):
    """keys: {bone: [(second, (move xyz), (turn xyz in degrees)), ...]}. Each clip becomes one NLA track = one glTF animation."""
    bpy.context.scene.render.fps = fps
    arm.animation_data_create()
    act = bpy.data.actions.new(name)
    arm.animation_data.action = act
    for b, rows in keys.items():
        pb = arm.pose.bones[b]
        pb.rotation_mode = "QUATERNION"
        for t, mv, turn in rows:
            pb.location, pb.rotation_quaternion = mv, Euler([math.radians(a) for a in turn]).to_quaternion()
            pb.keyframe_insert("location", frame=t * fps)
            pb.keyframe_insert("rotation_quaternion", frame=t * fps)
        pb.location, pb.rotation_quaternion = (0, 0, 0), (1, 0, 0, 0)
    arm.animation_data.action = None
    tr = arm.animation_data.nla_tracks.new()
    tr.name = name
    tr.strips.new(name, 0, act)
    tr.mute = True
    return act
