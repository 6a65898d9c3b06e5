"""Skinned parts as glTF primitives, for whatever has bones."""
import numpy as np

from .skeleton import gltf_vector


def geometry(part):
    """Positions and normals of a part's vertices."""
    return np.array([v.co for v in part.data.vertices]), np.array([n.vector for n in part.data.vertex_normals])


def pose_shapes(part, deform, shapes, wrap):
    """Pose a flat part in each of these blend shapes, and leave it at rest. Returns the geometry of each.

    deform(x, y, z, weights) gives the flat coordinates for the weights of all shapes, and wrap(x, y, z) lays them on the skin."""
    flat, posed = geometry(part)[0].T, []
    for shape in (*shapes, None):
        part.data.vertices.foreach_set("co", wrap(*deform(*flat, {name: float(name == shape) for name in shapes})).ravel())
        part.data.update()
        posed.append(geometry(part))
    return posed[:-1]


def skinned(part, weigh, bones, materials, size, shapes):
    """A part as a primitive at its final size. weigh(point) gives {bone: weight}; shapes are the geometry of its blend shapes.

    materials numbers the materials in the order in which they are used, and is added to."""
    data = part.data
    positions, normals = geometry(part)
    shade = (
        np.array([c.color for c in data.color_attributes["Col"].data]) if "Col" in data.color_attributes else np.ones((len(positions), 4))
    )
    weights = [([(bones.index(bone), weight) for bone, weight in weigh(point).items()] + [(0, 0.0)] * 3)[:4] for point in positions]
    data.calc_loop_triangles()

    def y_up(rows):
        return np.column_stack(gltf_vector(rows.T))

    return dict(
        material=materials.setdefault(data.materials[0], len(materials)),
        indices=np.array([t.vertices for t in data.loop_triangles]),
        attributes=dict(
            POSITION=y_up(positions) * size,
            NORMAL=y_up(normals),
            COLOR_0=shade,
            JOINTS_0=np.array([[bone for bone, _ in row] for row in weights]),
            WEIGHTS_0=np.array([[float(weight) for _, weight in row] for row in weights]),
        ),
        targets=[dict(POSITION=y_up(p - positions) * size, NORMAL=y_up(n - normals)) for p, n in shapes],
    )


def merged(primitives):
    """One primitive for each material."""

    def stacked(tables):
        return {name: np.vstack([table[name] for table in tables]) for name in tables[0]}

    made = []
    for material in dict.fromkeys(p["material"] for p in primitives):
        group = [p for p in primitives if p["material"] == material]
        firsts = np.cumsum([0] + [len(p["attributes"]["POSITION"]) for p in group])
        made.append(
            dict(
                material=material,
                indices=np.vstack([p["indices"] + first for p, first in zip(group, firsts)]),
                attributes=stacked([p["attributes"] for p in group]),
                targets=[stacked(shape) for shape in zip(*(p["targets"] for p in group))],
            )
        )
    return made
