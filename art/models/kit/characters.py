"""Builds a member of the cast from a row of values, and puppets of any other shape. See art/README.md, "The cast"."""
import math

import bpy
import numpy as np
from mathutils import Matrix, Vector

from .acting import HANDS, REST_ANGLES, mitten_rotation
from .baking import bake_ao
from .faces import Face
from .materials import mat
from .objects import as_trim, group, reset
from .outlines import smooth_line
from .primitives import ball, lathe, torus, tube
from .saving import write_model
from .skeleton import FACE_PIECE, SHAPES, Skeleton, add_node, gltf_rotation, gltf_vector, node_index
from .skinning import merged, pose_shapes, skinned

MAX_TRIANGLES = 10_000
PALM = Vector((0, 0.05, 0.08))  # where a mitten holds things, from its wrist


class Puppet:
    """Skinned pieces on a skeleton, each part following one bone, with clips of their own. It faces +Y."""

    def __init__(self, name, skeleton):
        reset()
        self.name, self.skeleton, self.extras, self.clips = name, skeleton, {}, []
        self._pieces, self._shapes, self._rigid = {}, {}, {}

    def add(self, piece, bone, *parts):
        """Add parts that follow one bone to a piece: 'piece_body', 'piece_hat', or a prop such as 'prop_stick'.

        In place of the bone's name, a function from a point to {bone: weight} lets a part bend: see along_chain()."""
        bpy.context.view_layer.update()
        for part in parts:
            part.data.transform(part.matrix_world)
            part.matrix_world = Matrix()
            self._pieces.setdefault(piece, []).append((part, bone))

    def add_bone(self, name, parent, pivot, tip=None):
        """A bone of this character alone: a tail, a wing. Only its own clips move it.

        tip: for what dangles, so many metres from its pivot. It lags behind whatever its parent does in these clips."""
        self.skeleton.extra[name] = (parent, pivot)
        if tip:
            self.skeleton.trailing[name] = Vector(tip)

    def add_rigid(self, node, bone, *parts):
        """Add a node that hangs from a bone and is drawn by itself, for the game to show, hide or fade."""
        bpy.context.view_layer.update()
        for part in parts:
            part.data.transform(part.matrix_world)
            part.matrix_world, part.hide_render = Matrix(), True  # it may be away, so it casts no shade
        self._rigid[node] = (bone, parts)

    def along_chain(self, *chain):
        """For add(): each point follows the two bones of a chain between whose pivots it lies."""
        pivots = [Vector(self.skeleton.bones()[bone][1]) for bone in chain]
        axis = (pivots[-1] - pivots[0]).normalized()
        stops = [(pivot - pivots[0]).dot(axis) for pivot in pivots]

        def weigh(point):
            place = float(np.interp((Vector(point) - pivots[0]).dot(axis), stops, range(len(chain))))
            first = min(int(place), len(chain) - 2)
            return {chain[first]: first + 1 - place, chain[first + 1]: place - first}

        return weigh

    def save(self, most=MAX_TRIANGLES):
        """Bake the shade, and write the model with the character's own clips. It may have that many triangles at most."""
        self._bake_shade()
        top, bones, materials = f"{self.name}_rig", list(self.skeleton.bones()), {}
        nodes, meshes = self.skeleton.nodes(top), []
        nodes[0]["extras"] = self.extras
        self._add_seats(nodes)
        for piece, parts in self._pieces.items():
            add_node(nodes, top, dict(name=piece, mesh=len(meshes), skin=0))
            meshes.append(dict(name=piece, primitives=merged([self._primitive(part, bone, bones, materials) for part, bone in parts])))
            if piece == FACE_PIECE:
                meshes[-1]["extras"] = dict(targetNames=SHAPES)

        for node, (bone, parts) in self._rigid.items():
            add_node(nodes, bone, dict(name=node, mesh=len(meshes)))
            meshes.append(
                dict(name=node, primitives=merged([self._hung(self._primitive(part, bone, bones, materials), bone) for part in parts]))
            )

        triangles = {mesh["name"]: sum(p["indices"].size // 3 for p in mesh["primitives"]) for mesh in meshes}
        assert sum(triangles.values()) <= most, f"{self.name} has more than {most} triangles: {triangles}"
        skin = dict(joints=[node_index(nodes, bone) for bone in bones], inverseBindMatrices=np.array(self.skeleton.inverse_bind_matrices()))
        write_model(
            dict(
                nodes=nodes,
                meshes=meshes,
                skins=[skin],
                animations=[clip.bake(self.skeleton, nodes) for clip in self.clips],
                materials=[dict(extras={key: m[key].to_dict() for key in ("look", "shading") if key in m}) for m in materials],
            )
        )

    def _add_seats(self, nodes):
        """Add nodes to which the game attaches things."""

    def _shaded_together(self):
        """Sets of bones whose parts shade each other."""
        return [set(self.skeleton.bones())]

    def _bake_shade(self):
        parts = [entry for piece in self._pieces.values() for entry in piece]
        for together in self._shaded_together():
            for part, bone in parts:
                part.hide_render = together.isdisjoint(_weigher(bone)(part.data.vertices[0].co)) or bool(part.get("trim"))
            for part in (part for part, _ in parts if not part.hide_render):
                bake_ao(part, reach=0.16, samples=512, floor=0.25)

    def _primitive(self, part, bone, bones, materials):
        return skinned(part, _weigher(bone), bones, materials, self.skeleton.size, self._shapes.get(part, []))

    def _hung(self, primitive, bone):
        """The same part for a node on that bone, which brings its own scale."""
        _, pivot, scale = self.skeleton.bones()[bone]
        shape = {name: values for name, values in primitive["attributes"].items() if name not in ("JOINTS_0", "WEIGHTS_0")}
        return primitive | dict(attributes=shape | dict(POSITION=(shape["POSITION"] / self.skeleton.size - gltf_vector(pivot)) / scale))


class Character(Puppet):
    """A turned toy. All measures are metres before `size` scales them.

    coat_profile, head_profile: (radius, height) from the hem up to the neck, and from above the neck to the top.
    reach, droop, size, lean: see Skeleton. mittens: their size, or 0 for hands that the script models itself. palms: the mittens' colour,
    if it isn't the skin's. seg: corners of the turned parts, fewer for whoever appears in numbers.
    nape: the neck's radius inside the collar, if the head is narrower than that.
    pace and voice are for the game, which finds them on the top node."""

    def __init__(
        self,
        name,
        coat_profile,
        head_profile,
        skin,
        coat,
        trim,
        voice,
        face=Face(),
        size=1.0,
        reach=1.0,
        droop=0.0,
        lean=0.0,
        pace=1.0,
        mittens=1.0,
        palms=None,
        buttons=3,
        seg=32,
        nape=0.0,
    ):
        self.neck, self.top = coat_profile[-1][1], head_profile[-1][1]
        super().__init__(name, Skeleton(self.neck, self.top - 0.04, reach, droop, size, lean))
        self.extras, self.palm, self._places = dict(voice=voice, pace=pace), PALM, []
        self.eye_line = self.neck + 0.53 * (self.top - self.neck)
        self._profile = np.array(smooth_line(coat_profile + head_profile, 8))
        self.skeleton.skull, self.skeleton.mittens = [point for point in self._profile if point[1] >= self.neck], mittens
        self._pieces[FACE_PIECE] = []
        self._add_face(face)
        colours = mat(skin, gloss=0.25), mat(palms or skin, gloss=0.25), mat(coat, gloss=0.1), mat(trim, gloss=0.3)
        self._add_body(coat_profile, head_profile, *colours, mittens, buttons, seg, nape)

    def surface(self, z, degrees=0.0, out=0.0):
        """The point of the coat or head at a height, so many degrees to the right of the front."""
        r, a = self._radius(z) + out, np.radians(degrees)
        return Vector((r * np.sin(a), r * np.cos(a), z))

    def guard(self, hat, mittens=0.0):
        """Keeps the mittens out of a hat as well. hat: its (radius, height) from the lower edge up. mittens: the size of those that the script
        models itself."""
        skull, hat = np.array(self.skeleton.skull), np.array(hat)
        heights = np.union1d(skull[:, 1], hat[:, 1])
        radii = [np.interp(heights, shape[:, 1], shape[:, 0], left=0, right=0) for shape in (skull, hat)]
        self.skeleton.skull = list(zip(np.maximum(*radii), heights))
        self.skeleton.mittens = mittens or self.skeleton.mittens

    def add_held(self, piece, hand, *parts, bone=None):
        """add() for parts that are modelled round the wrist of a mitten with its fingers up and its palm forward. bone: a further one that
        they follow."""
        bpy.context.view_layer.update()
        for part in parts:
            part.matrix_world = self._wrist_matrix(hand) @ part.matrix_world
        self.add(piece, bone or hand, *parts)

    def add_place(self, name, bone, at, pose=None, turn=0):
        """A node on a bone, for something that the game puts there and that keeps its size.

        at: the point in the resting model. On a mitten, the point at which the node stands upright while the mitten has this pose: see Clip.key().
        turn: degrees to the left of ahead."""
        _, pivot, scale = self.skeleton.bones()[bone]
        frame = Matrix.Translation(pivot)
        if pose:
            side = HANDS[bone]
            frame = (
                Matrix.Translation((side * pose[0], *pose[1:3]))
                @ mitten_rotation(side, *pose[3:])
                @ mitten_rotation(side, *REST_ANGLES).inverted()
            )
        seat = frame.inverted() @ Matrix.Translation(at) @ Matrix.Rotation(math.radians(turn), 4, "Z")
        self._places.append(
            (
                bone,
                dict(
                    name=name,
                    translation=gltf_vector(seat.translation / scale),
                    rotation=gltf_rotation(seat.to_quaternion()),
                    scale=[1 / scale / self.skeleton.size] * 3,
                ),
            )
        )

    def _radius(self, z):
        return np.interp(z, self._profile[:, 1], self._profile[:, 0])

    def _wrist_matrix(self, hand):
        return Matrix.Translation(self.skeleton.wrist(HANDS[hand])) @ mitten_rotation(HANDS[hand], *REST_ANGLES)

    def _add_face(self, face):
        for part, deform in face.features():
            self.add(FACE_PIECE, "head", part)
            self._shapes[part] = pose_shapes(part, deform, SHAPES, self._wrapped)

    def _wrapped(self, x, y, z):
        """A face's flat coordinates (across, out of the skin, up from the eyes) onto the head."""
        z = z + self.eye_line
        radius = self._radius(z)
        return np.column_stack([(radius + y) * np.sin(x / radius), (radius + y) * np.cos(x / radius), z])

    def _add_body(self, coat_profile, head_profile, skin, palms, coat, trim, mittens, buttons, seg, nape):
        neck, throat, hem = self.neck, coat_profile[-1][0], coat_profile[0][0]
        line = [tuple(point) for point in smooth_line(coat_profile + head_profile, 3)]
        split = 3 * (len(coat_profile) - 1)
        # The head ends in a ball inside the collar, so that no nod opens a gap.
        foot = [(throat * 0.62, neck - 0.09), (throat * 0.9, neck - 0.045)] + line[split : split + 3]
        if nape:
            foot = [(nape * math.cos(a), neck - nape * math.sin(a)) for a in np.radians((75, 50, 25, 0))]
        self.add("piece_body", "head", lathe(foot + line[split + 3 :], skin, soft=0, seg=seg))
        self.add(
            "piece_body",
            "body",
            lathe([(0, 0.02)] + line[: split + 1], coat, soft=0, seg=seg * 7 // 8),
            torus((0, 0, neck - 0.015), throat + 0.022, 0.036, trim, n=seg * 3 // 4),
            lathe(
                [(hem - 0.02, 0.012), (hem + 0.012, 0.016), (hem + 0.03, 0.048), (hem + 0.02, 0.082), (hem - 0.01, 0.092)],
                trim,
                soft=0,
                seg=max(28, seg * 7 // 8),  # players look down on it
            ),
            *as_trim(*(ball(0.02, trim, self.surface(neck * share), scale=(1, 0.6, 1), seg=10) for share in (0.47, 0.63, 0.79)[:buttons])),
        )
        for hand, side in HANDS.items() if mittens else ():
            parts = (
                ball(1, palms, (0, 0, 0.075), scale=(0.081, 0.049, 0.1), seg=16),
                ball(1, palms, (-side * 0.074, 0.011, 0.047), (0, -side * 35, 0), (0.03, 0.03, 0.057), 10),
                lathe(
                    [(0, -0.04), (0.05, -0.052), (0.068, -0.048), (0.073, -0.028), (0.064, -0.005), (0.04, 0.002)],
                    trim,
                    scale=(1, 0.85, 1),
                    soft=0,
                    seg=16,
                ),
            )
            self.add_held("piece_body", hand, *group(parts, scale=mittens))

    def _add_seats(self, nodes):
        for hand, side in HANDS.items():  # unscaled, so that a held item keeps its size
            palm = mitten_rotation(side, *REST_ANGLES) @ self.palm / self.skeleton.reach
            add_node(
                nodes,
                hand,
                dict(
                    name=hand.replace("hand", "grip"),
                    translation=gltf_vector(palm),
                    scale=[1 / self.skeleton.reach / self.skeleton.size] * 3,
                ),
            )
        for bone, place in self._places:
            add_node(nodes, bone, dict(place))

    def _shaded_together(self):
        """Mittens apart from the rest, since they don't stay where they rest."""
        hands = {bone for bone in self.skeleton.bones() if bone in HANDS or self.skeleton.extra.get(bone, ("",))[0] in HANDS}
        return [hands, self.skeleton.bones().keys() - hands]


def _weigher(bone):
    return bone if callable(bone) else lambda point: {bone: 1.0}


def museum_guard(name, coat, trim, size=1.1, **options):
    """The guard, who also showers on another floor. The script adds what he wears on his head."""
    guard = Character(
        name,
        coat_profile=[(0.215, 0.03), (0.235, 0.26), (0.31, 0.62), (0.2, 0.88)],
        head_profile=[(0.2, 0.98), (0.232, 1.12), (0.222, 1.28), (0.145, 1.4), (0, 1.44)],
        skin="#9ADBBE",
        coat=coat,
        trim=trim,
        face=Face(smile=0.1, brows=(10, 10), lids=0.2, spacing=0.095),
        size=size,
        lean=-3,
        pace=1.05,
        voice="Babble_Guard",
        **options,
    )
    for side in (-1, 1):  # a moustache that is waxed every morning
        line = [
            guard.surface(guard.eye_line + z, side * degrees, 0.012)
            for z, degrees in ((-0.092, 1), (-0.1, 9), (-0.104, 18), (-0.088, 26), (-0.07, 28))
        ]
        guard.add(
            "piece_body",
            "head",
            *as_trim(tube(line, lambda t: 0.004 + 0.012 * math.sin(math.pi * min(1, 0.2 + t)), mat("#3A4A5A", gloss=0.5), seg=5, soft=1)),
        )
    return guard
