"""The skeleton that the whole cast shares.

Every bone hangs from a seat, a node that no clip moves, and rests in it without offset or rotation. A character's proportions
are all in the seats, so any clip fits any body. Front is +Y, the character's right is +X."""
import math
from dataclasses import dataclass, field

from mathutils import Matrix, Quaternion, Vector

BODY_PIVOT = Vector((0, 0, 0.05))
SHAPES = ("blink", "talk", "glad", "cross")
FACE_PIECE = "piece_face"


@dataclass
class Skeleton:
    """Proportions in metres, before `size` scales them. The defaults are the standard body, for which the shared clips are written."""

    neck: float = 0.90
    crown: float = 1.45  # height of the hat's pivot
    reach: float = 1.0  # scales the mittens' distance from the neck, and with it every gesture: a clap always meets
    droop: float = 0.0  # how much lower than usual the mittens hang
    size: float = 1.0
    lean: float = 0.0  # degrees forward at rest
    extra: dict = field(default_factory=dict)  # further bones: {name: (parent, pivot)}
    trailing: dict = field(default_factory=dict)  # those that lag behind their parent: {name: from the pivot to the tip}
    skull: list = field(default_factory=list)  # (radius, height) from the neck up: no clip moves a mitten into it
    mittens: float = 1.0  # their size

    def wrist(self, side):
        """Where a mitten rests; side 1 is the right one."""
        return Vector((side * 0.40 * self.reach, 0.24 * self.reach, self.neck - 0.10 * self.reach - self.droop))

    def bones(self):
        """{name: (parent, pivot, scale)} in model space, parents first."""
        bones = {
            "root": (None, Vector(), 1),
            "body": ("root", BODY_PIVOT, 1),
            "head": ("body", Vector((0, 0, self.neck)), 1),
            "hand.L": ("root", self.wrist(-1), self.reach),
            "hand.R": ("root", self.wrist(1), self.reach),
            "hat": ("head", Vector((0, 0, self.crown)), 1),
        }
        return bones | {name: (parent, Vector(pivot), 1) for name, (parent, pivot) in self.extra.items()}

    def nodes(self, name):
        """glTF nodes: the top one, then a seat and a bone for each of bones()."""
        bones, nodes = self.bones(), [dict(name=name)]
        for bone, (parent, pivot, scale) in bones.items():
            _, origin, unit = bones[parent] if parent else (None, Vector(), 1)
            seat = dict(
                name=f"{bone}.seat", translation=gltf_vector((pivot - origin) / unit), scale=[(scale / unit if parent else self.size)] * 3
            )
            lean = {"body": self.lean, "head": -self.lean}.get(bone, 0)  # the head stays level
            if lean:
                seat["rotation"] = gltf_rotation(Quaternion((1, 0, 0), -math.radians(lean)))
            add_node(nodes, parent or name, seat)
            add_node(nodes, seat["name"], dict(name=bone))
        return nodes

    def inverse_bind_matrices(self):
        """For meshes that are stored at their final size: one column-major row for each of bones()."""
        binds = (
            Matrix.Scale(self.size, 4) @ Matrix.Translation(gltf_vector(pivot)) @ Matrix.Scale(scale, 4)
            for _, pivot, scale in self.bones().values()
        )
        return [[x for column in bind.inverted().col for x in column] for bind in binds]


@dataclass
class PuppetSkeleton(Skeleton):
    """Any other shape: it has the bones in `extra` and no more. None may be called like one of the standard body."""

    def bones(self):
        return {name: (parent, Vector(pivot), 1) for name, (parent, pivot) in self.extra.items()}


def node_index(nodes, name):
    return [node["name"] for node in nodes].index(name)


def add_node(nodes, parent, node):
    nodes[node_index(nodes, parent)].setdefault("children", []).append(len(nodes))
    nodes.append(node)


def gltf_vector(v):
    return [v[0], v[2], -v[1]]


def gltf_rotation(q):
    return [q.x, q.z, -q.y, q.w]
