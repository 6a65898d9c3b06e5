"""The hidden creatures: three shapes on one rig, and the clips that they share. Imported by itself. They face +Y.

As with the cast, every bone rests in a seat that holds the proportions. The skin is white: the game gives each creature its colour,
and adds the one `trait_` piece that it may have."""
import math
import random

import bpy
import numpy as np
from mathutils import Matrix, Vector

from .baking import bake_ao
from .faces import patch
from .materials import CREAM, mat
from .motion import Animation, bone_matrix, frame_times, monotone_spline, settling, spring
from .objects import as_trim, mesh, reset
from .outlines import smooth_line, smoothstep
from .primitives import ball, lathe, torus, tube
from .saving import write_model
from .skeleton import FACE_PIECE, add_node, gltf_vector, node_index
from .skinning import geometry, merged, pose_shapes, skinned

SIZE = 1.15
BONES = ("root", "body", "head", "limb.L", "limb.R", "foot.L", "foot.R", "curl", "curl_tip")
SHAPES = ("blink", "glad", "talk", "wide", "sulk")  # blink, glad and sulk each close the eyes their own way: together they must not pass 1
SIDES = {"L": -1, "R": 1}
EYE_WIDTH, EYE_HEIGHT = 0.0092, 0.0128


def skin(hexa="#FFFFFF"):
    """Multiplied by the creature's colour."""
    return mat(hexa, gloss=0.4, rim=0.2)


class Creature:
    """One shape. profile: (radius, height) from the bottom up; eye_line: the height of the eyes; spacing: from the middle to each.
    limb, foot: the pivots on the right side. The limbs hang from the head if they are ears."""

    def __init__(self, profile, eye_line, spacing, limb, foot, has_ears=False):
        reset()
        self.top, self.eye_line = profile[-1][1], eye_line
        self._profile = np.array(smooth_line(profile, 8))
        self._pieces, self._shapes = {FACE_PIECE: []}, {}
        self._pivots = {
            "root": (None, (0, 0, 0)),
            "body": ("root", (0, 0, 0)),
            "head": ("body", (0, 0, eye_line * 0.55)),
            **{f"limb.{s}": ("head" if has_ears else "body", (x * limb[0], *limb[1:])) for s, x in SIDES.items()},
            **{f"foot.{s}": ("body", (x * foot[0], *foot[1:])) for s, x in SIDES.items()},
            "curl": ("head", (0, 0, self.top)),
            "curl_tip": ("curl", (-0.008, 0, self.top + 0.03)),
        }
        self.add("piece_skin", self._trunk, lathe(profile, skin(), seg=24, soft=3))
        self._add_face(spacing)
        self._add_curl()
        self._add_traits()

    def radius(self, z):
        return np.interp(z, self._profile[:, 1], self._profile[:, 0])

    def add(self, piece, bone, *parts):
        """bone: the name of the one that the parts follow, or a function from a point to {bone: weight}."""
        bpy.context.view_layer.update()
        for part in parts:
            part.data.transform(part.matrix_world)
            part.matrix_world = Matrix()
            self._pieces.setdefault(piece, []).append((part, bone if callable(bone) else lambda point: {bone: 1}))

    def save(self):
        for piece, parts in self._pieces.items():  # a trait is shaded by the body, and leaves no shade on it
            for other, entries in self._pieces.items():
                for part, _ in entries:
                    part.hide_render = bool(part.get("trim")) or (other != piece and other.startswith("trait_"))
            for part in (part for part, _ in parts if not part.hide_render):
                bake_ao(part, reach=0.025, samples=512, floor=0.5)

        nodes, meshes, materials = _rig(self._pivots), [], {}
        for piece, parts in self._pieces.items():
            add_node(nodes, "rig", dict(name=piece, mesh=len(meshes), skin=0))
            meshes.append(
                dict(
                    name=piece,
                    primitives=merged([skinned(part, weigh, BONES, materials, SIZE, self._shapes.get(part, [])) for part, weigh in parts]),
                )
            )
        meshes[0]["extras"] = dict(targetNames=SHAPES)
        add_node(nodes, "rig", dict(name="col_body", mesh=len(meshes), extras=dict(collider="convex", surface="Goop")))
        meshes.append(dict(name="col_body", primitives=[self._hull()]))
        binds = [Matrix.Translation(gltf_vector(-SIZE * Vector(self._pivots[bone][1]))) for bone in BONES]
        write_model(
            dict(
                nodes=nodes,
                meshes=meshes,
                materials=[dict(extras=dict(look=m["look"].to_dict())) for m in materials],
                skins=[
                    dict(
                        joints=[node_index(nodes, bone) for bone in BONES],
                        inverseBindMatrices=np.array([[x for c in m.col for x in c] for m in binds]),
                    )
                ],
            )
        )

    def _hull(self):
        """A coarse copy of the trunk, with a flat base. The reader needs only its points."""
        rings = [(self.radius(max(share, 0.07) * self.top), share * self.top) for share in (0, 0.25, 0.55, 0.8, 0.98)]
        points = [
            gltf_vector((r * math.cos(a), r * math.sin(a), z)) for r, z in rings for a in np.linspace(0, 2 * math.pi, 10, endpoint=False)
        ]
        return dict(
            indices=np.array([(i, i + 1, i + 10) for i in range(len(points) - 10)]), attributes=dict(POSITION=np.array(points) * SIZE)
        )

    def _trunk(self, point):
        share = smoothstep(self.eye_line * 0.1, self.eye_line * 0.8, point[2])
        return {"body": 1 - share, "head": share}

    def _wrapped(self, x, y, z, degrees=0):
        """Flat coordinates (across, out of the skin, height) onto the body."""
        r = self.radius(z)
        a = x / r + math.radians(degrees)
        return np.column_stack([(r + y) * np.sin(a), (r + y) * np.cos(a), z])

    def _add_face(self, spacing):
        def shut(x, z, w):
            arch = 1 - np.minimum(1, (x / EYE_WIDTH) ** 2)
            closed, grown = w["blink"] + w["glad"], 1 + 0.22 * w["wide"]
            z = z * (1 - 0.84 * closed) + arch * (0.0075 * w["glad"] - 0.0035 * w["blink"]) - 0.003 * closed
            return x * (1 + 0.2 * closed) * grown, (z + (np.minimum(z, 0.001) - z) * w["sulk"]) * grown

        def eye(side):
            def deform(x, y, z, w):
                x, z = shut(x * EYE_WIDTH, z * EYE_HEIGHT, w)
                return side * spacing + x, y * 0.0042 * (1 - 0.5 * (w["blink"] + w["glad"])) + 0.0004, z

            return deform

        def gleam(side, across, up, size):
            def deform(x, y, z, w):
                hidden = w["blink"] + w["glad"] + (w["sulk"] if up > 0 else 0)
                return (
                    side * spacing + across + x * size * (1 + 0.3 * w["wide"]),
                    0.0038 + y * 0.0012 - 0.012 * hidden,
                    up + z * size * (1.12 + 0.3 * w["wide"]),
                )

            return deform

        def cheek(side):
            return lambda x, y, z, w: (
                side * (spacing + 0.0135) + x * 0.0078 * (1 + 0.35 * w["glad"]),
                y * 0.0016,
                -0.0135 + 0.002 * w["glad"] + z * 0.005 * (1 + 0.3 * w["glad"]),
            )

        def lips(u, w):
            line = -0.0125 + (0.0046 + 0.001 * w["glad"] - 0.0046 * w["wide"] - 0.008 * w["sulk"]) * u * u + 0.002 * w["sulk"]
            blunt, oval = (1 - np.abs(u) ** 10) ** 0.5, (1 - u * u) ** 0.5
            return (
                u * (0.0098 + 0.0012 * w["glad"] - 0.0046 * w["wide"] - 0.003 * w["sulk"]),
                line + 0.0015 * blunt + oval * 0.003 * w["talk"],
                line - 0.0015 * blunt - oval * 0.008 * w["talk"],
            )

        def mouth(u, y, v, w):
            x, upper, lower = lips(u, w)
            return x, 0.0008 + 0.0006 * (1 - v * v), lower + (upper - lower) * (v + 1) / 2

        def tongue(u, y, v, w):
            x, _, lower = lips(u * 0.6, w)
            return x, -0.0012 + 0.0032 * w["talk"] + y, lower + 0.001 + (v + 1) * 0.0026 * (1 - u * u) ** 0.5

        ink, white = mat("#1E2138", gloss=0.6), mat("#FFFFFF", emit=1, flat=True)
        features = [(patch(mat("#3A1E38", gloss=0.3), 10, 3), mouth), (patch(mat("#F0808A"), 6, 2), tongue)]
        for side in SIDES.values():
            features += [
                (ball(1, ink, rot=(90, 0, 0), seg=14), eye(side)),
                (ball(1, white, seg=8), gleam(side, 0.0028, 0.0048, 0.003)),
                (ball(1, white, seg=6), gleam(side, -0.0032, -0.005, 0.0014)),
                (ball(1, mat("#FF6F72"), rot=(90, 0, 0), seg=10), cheek(side)),
            ]
        for part, deform in features:
            self.add(FACE_PIECE, self._trunk, *as_trim(part))
            self._shapes[part] = pose_shapes(part, deform, SHAPES, lambda x, y, z: self._wrapped(x, y, z + self.eye_line))

    def _add_curl(self):
        top = self.top

        def along(point):
            rise, over = smoothstep(top - 0.004, top + 0.012, point[2]), smoothstep(0.006, 0.02, -point[0])
            return {"head": (1 - rise) * (1 - over), "curl": rise * (1 - over), "curl_tip": over}

        path = [(0, 0, top - 0.006), (-0.001, 0, top + 0.02), (-0.013, 0, top + 0.038), (-0.029, 0, top + 0.035), (-0.031, 0, top + 0.022)]
        self.add("piece_skin", along, tube(path, lambda t: 0.0054 - 0.002 * t, skin(), seg=8, soft=3))
        self.add("piece_trim", "curl_tip", *as_trim(ball(0.0102, mat("#FFF07A", emit=1.25), (-0.031, 0, top + 0.014), seg=14)))

    def _add_traits(self):
        top, dice = self.top, random.Random(7)
        for i in range(26):  # flecks and stripes keep off the face
            z, degrees = top * (0.2 + 0.72 * i / 25), 137.5 * i % 360 - 180
            if abs(degrees) > 62 or z > self.eye_line + 0.019:
                fleck = ball(1, skin("#A9A0B0"), rot=(90, 0, 0), seg=8)
                self.add("trait_flecks", self._trunk, *as_trim(fleck))
                (x, y, up), size = geometry(fleck)[0].T, dice.uniform(0.0035, 0.006)
                slope = math.hypot(1, (self.radius(z + 0.002) - self.radius(z - 0.002)) / 0.004)
                fleck.data.vertices.foreach_set("co", self._wrapped(x * size, y * 0.0014 * slope, z + up * size / slope, degrees).ravel())
                fleck.data.update()
        for low, high in ((self.eye_line - 0.034, self.eye_line - 0.026), (self.eye_line + 0.018, self.eye_line + 0.024)):
            band = [(self.radius(z) + 0.0007, z + 0.0005) for z in np.linspace(low, high, 4)]
            self.add("trait_stripes", self._trunk, *as_trim(lathe(band, skin("#8A6A70"), seg=24, soft=0)))

        rim, teeth = self.eye_line + 0.021, 16
        rings = [
            [
                (r * math.cos(a), r * math.sin(a), z)
                for i, a in enumerate(np.linspace(0, 2 * math.pi, teeth, endpoint=False))
                for z in [rim + (top + 0.012 - rim) * math.sin(t) + (0.009 * (i % 2) - 0.004) * (t == 0)]
                for r in [(self.radius(rim) + 0.007) * math.cos(t)]
            ]
            for t in (0, 0.5, 0.9, 1.25, 1.55)
        ]
        quads = [
            (k * teeth + i, k * teeth + (i + 1) % teeth, (k + 1) * teeth + (i + 1) % teeth, (k + 1) * teeth + i)
            for k in range(4)
            for i in range(teeth)
        ]
        self.add(
            "trait_eggshell", "head", *as_trim(mesh("shell", [point for ring in rings for point in ring], quads, mat("#FFF6E4", gloss=0.3)))
        )

        brim = self.radius(rim) + 0.002
        cap = [
            (0, 0, rim),
            (0.004, -0.002, top + 0.002),
            (0.024, -0.006, top + 0.016),
            (0.046, -0.006, top + 0.002),
            (0.054, -0.004, top - 0.02),
        ]
        self.add(
            "trait_nightcap",
            "head",
            tube(cap, lambda t: brim * (1 - t) ** 1.3 + 0.003, mat("#4F6EB0", gloss=0.1), seg=12, soft=2),
            torus((0, 0, rim), brim, 0.006, mat(CREAM), n=16),
            ball(0.009, mat(CREAM), cap[-1], seg=10),
        )


def _rig(pivots):
    nodes = [dict(name="rig")]
    for bone, (parent, pivot) in pivots.items():
        offset = Vector(pivot) - Vector(pivots[parent][1] if parent else (0, 0, 0))
        add_node(nodes, parent or "rig", dict(name=f"{bone}.seat", translation=gltf_vector(offset * SIZE)))
        add_node(nodes, f"{bone}.seat", dict(name=bone))
    return nodes


class CreatureClip:
    """A clip under construction. Channels start and end at rest unless they have a key there. Baking adds the follow-through:
    the body wobbles like jelly, and the curl and the limbs lag behind it."""

    REST = dict(
        hop=(0,),
        spin=(0,),
        squash=(1,),
        body=(0, 0, 0),
        head=(0, 0, 0),
        L=(0, 0),
        R=(0, 0),
        foot_L=(0,),
        foot_R=(0,),
        curl=(0, 0),
        **{s: (0,) for s in SHAPES},
    )
    SPRINGS = dict(squash=(6, 0.32), body=(4.5, 0.45), head=(5, 0.5), L=(6, 0.4), R=(6, 0.4), curl=(4, 0.3))  # hertz, damping ratio

    def __init__(self, name, seconds, loop=False):
        self.name, self.seconds, self.loop, self.keys = name, seconds, loop, {}

    def key(self, *times, **pose):
        """hop: metres up. spin: degrees to the right, of the whole creature. squash: its height, 1 at rest.
        body, head: (nod, tilt, turn) in degrees. L, R, limbs: (up, forward) in degrees. foot_L, foot_R, feet: toes up in degrees.
        curl: (nod, tilt). The shapes: 0 to 1."""
        for name, value in pose.items():
            for channel in dict(limbs=["L", "R"], feet=["foot_L", "foot_R"]).get(name, [name]):
                self.keys.setdefault(channel, {}).update(
                    {round(time, 4): value if isinstance(value, tuple) else (value,) for time in times}
                )
        return self

    def blink(self, *times):
        for time in times:
            self.key(time, time + 0.18, blink=0).key(time + 0.05, time + 0.1, blink=1)
        return self

    def bake(self, nodes):
        times = frame_times(self.seconds)
        fade = settling(times, self.loop)
        c = {channel: self._curve(channel, times, fade) for channel in self.REST}

        # How far a soft spring trails the crown: forward, sideways and up, as degrees.
        crown = np.column_stack([c["body"][:, :2] + 0.7 * c["head"][:, :2], 900 * c["hop"] + 90 * c["squash"]])
        lag = 40 * np.tanh((spring(crown, 2.6, 0.2, self.loop) - crown) * fade * 1.3 / 40)
        zero = np.zeros(len(times))
        turns = {
            "root": (zero, zero, c["spin"][:, 0]),
            "body": c["body"].T,
            "head": c["head"].T,
            "curl": (c["curl"][:, 0] + lag[:, 0], c["curl"][:, 1] + lag[:, 1] + 0.35 * lag[:, 2], zero),
            "curl_tip": (0.6 * lag[:, 0], 0.6 * lag[:, 1] + lag[:, 2], zero),
        }
        for side, sign in SIDES.items():
            turns[f"limb.{side}"] = (zero, -sign * (c[side][:, 0] + 0.6 * lag[:, 2]), -sign * c[side][:, 1])
            turns[f"foot.{side}"] = (-c[f"foot_{side}"][:, 0], zero, zero)

        animation = Animation(self.name, times, nodes)
        for bone, angles in turns.items():
            animation.track_rotation(bone, [bone_matrix((0, 0, 0, *row, 1)) for row in zip(*angles)])
        animation.track("root", "translation", [(0, height, 0) for height in c["hop"][:, 0]])
        animation.track("body", "scale", [(s**-0.5, s, s**-0.5) for s in c["squash"][:, 0]])
        for shape in SHAPES:
            animation.track_shape(shape, c[shape])
        return animation.gltf

    def _curve(self, channel, times, fade):
        keys = {0: self.REST[channel]} | self.keys.get(channel, {})
        keys.setdefault(self.seconds, keys[0] if self.loop else self.REST[channel])
        assert max(keys) == self.seconds, f"{self.name}: {channel} has a key after the end"
        rows = monotone_spline(keys, times, self.loop)
        return rows + (spring(rows, *self.SPRINGS[channel], self.loop) - rows) * fade if channel in self.SPRINGS else rows


def save_creature_clips(clips):
    nodes = _rig({bone: (None, (0, 0, 0)) for bone in BONES})
    add_node(nodes, "rig", dict(name=FACE_PIECE))
    write_model(dict(nodes=nodes, animations=[clip.bake(nodes) for clip in clips]))
