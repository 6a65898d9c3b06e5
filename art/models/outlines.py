#!/usr/bin/env python3
"""Lists the nodes of all models in assets/models/outlines.json, so that the game can put boxes in the places of a missing model's parts."""
import json, pathlib, struct

MODELS = pathlib.Path(__file__).resolve().parents[2] / "assets/models"
MAX_HULL = 0.1  # metres
KEPT = "name", "translation", "rotation", "scale", "children", "extras"


def short(value):
    if isinstance(value, float):
        return int(value) if value == int(value) else round(value, 4)
    if isinstance(value, dict):
        return {key: short(item) for key, item in value.items()}
    return [short(item) for item in value] if isinstance(value, list) else value


def bounds(content, binary, node):
    """The corners of the box around a node's mesh."""
    corners = []
    for primitive in content["meshes"][node["mesh"]]["primitives"]:
        accessor = content["accessors"][primitive["attributes"]["POSITION"]]
        if "extras" in accessor:  # quantised over the whole range
            offset, scale = accessor["extras"]["offset"], accessor["extras"]["scale"]
            corners += [offset, [o + 65535 * s for o, s in zip(offset, scale)]]
        else:
            start = accessor.get("byteOffset", 0) + content["bufferViews"][accessor["bufferView"]].get("byteOffset", 0)
            corners += struct.iter_unpack("<3f", binary[start : start + 12 * accessor["count"]])
    low, high = [min(axis) for axis in zip(*corners)], [max(axis) for axis in zip(*corners)]
    if node.get("extras", {}).get("collider") == "convex":
        # A box around the whole hull would be in the way of what lies beside the hull.
        middle, half = [(a + b) / 2 for a, b in zip(low, high)], [min(b - a, MAX_HULL) / 2 for a, b in zip(low, high)]
        low, high = [m - h for m, h in zip(middle, half)], [m + h for m, h in zip(middle, half)]
    return low + high


def outline(file):
    data = file.read_bytes()
    end = 20 + struct.unpack_from("<I", data, 12)[0]
    content = json.loads(data[20:end])
    # All nodes with a mesh share one that is empty.
    nodes = [
        short(
            {key: node[key] for key in KEPT if key in node}
            | (dict(mesh=0, bounds=bounds(content, data[end + 8 :], node)) if "mesh" in node else {})
        )
        for node in content["nodes"]
    ]
    return dict(bytes=len(data), meshes=[{}], nodes=nodes)


# A line for each model keeps changes apart.
lines = [
    f'{json.dumps(file.relative_to(MODELS).with_suffix("").as_posix())}:{json.dumps(outline(file), separators=(",", ":"), ensure_ascii=False)}'
    for file in sorted(MODELS.rglob("*.glb"))
]
(MODELS / "outlines.json").write_text("{\n" + ",\n".join(lines) + "\n}\n", encoding="utf-8")
