"""Quantises a model for the game's reader (engine/models). General glTF viewers don't know three things about the result:

- POSITION is stored in 16 bits; its accessor's extras hold the `offset` and `scale` that turn it back into metres.
- `_SHADE` stands for COLOR_0: the square root of the baked light in 8 bits, and vertex alpha where there is any.
- Rows are not padded to four bytes.
"""
import numpy as np

from .gltf import GlbWriter, smallest_indices

COARSEST_GRID = 0.0005  # metres. A mesh too large for that (32 m) keeps floats, or its inlays would z-fight
KEY_TOLERANCE = 0.0004  # metres, or parts of a quaternion or weight


def pack(gltf):
    """JSON with arrays, as read_glb() gives it -> the bytes of a packed file."""
    writer = GlbWriter()
    colliders = {node["mesh"] for node in gltf["nodes"] if "mesh" in node and "collider" in node.get("extras", {})}
    for index, mesh in enumerate(gltf.get("meshes", [])):
        # One grid for the whole mesh, so that no crack opens between its materials. Physics gets exact points.
        grid = None if index in colliders else _grid(np.concatenate([p["attributes"]["POSITION"] for p in mesh["primitives"]]))
        for primitive in mesh["primitives"]:
            _pack_primitive(writer, primitive, grid, is_drawn="material" in primitive)
    for skin in gltf.get("skins", []):
        skin["inverseBindMatrices"] = writer.accessor(np.float32(skin["inverseBindMatrices"]))
    for animation in gltf.get("animations", []):
        for channel in animation["channels"]:
            _pack_sampler(writer, animation["samplers"][channel["sampler"]], channel["target"]["path"])
    if "materials" in gltf:
        gltf["materials"] = [dict(extras=material.get("extras", {})) for material in gltf["materials"]]
    return writer.finish(dict(gltf, asset=dict(version="2.0")))


def _grid(positions):
    """(offset, scale) of the 16-bit grid over these points, or None if it would be too coarse."""
    low = positions.min(0)
    step = np.maximum((positions.max(0) - low) / 65535, 1e-9)
    return (np.float32(low), np.float32(step)) if step.max() <= COARSEST_GRID else None


def _normalized(values, kind):
    top = np.iinfo(kind).max
    return np.clip(np.round(values * top), max(np.iinfo(kind).min, -top), top).astype(kind)


def _quantize(attributes, grid, is_drawn):
    """{attribute: (rows, accessor fields)}, without the attributes that hold only default values."""
    unit, positions = dict(normalized=True), attributes["POSITION"]
    packed = dict(POSITION=(np.float32(positions), {}))
    if grid:
        offset, scale = grid
        packed["POSITION"] = np.uint16(np.clip(np.round((positions - offset) / scale), 0, 65535)), dict(
            extras=dict(offset=offset.tolist(), scale=scale.tolist())
        )
    if not is_drawn:
        return packed

    packed["NORMAL"] = _normalized(attributes["NORMAL"], np.int8), unit
    if "COLOR_0" in attributes:
        colors = attributes["COLOR_0"]
        shade = _normalized(np.hstack([np.sqrt(np.maximum(colors[:, :3], 0)), colors[:, 3:]]), np.uint8)
        if (shade < 255).any():
            packed["_SHADE"] = shade if (shade[:, 3:] < 255).any() else shade[:, :3], unit
    if "TEXCOORD_0" in attributes:
        uv = attributes["TEXCOORD_0"] * (1, -1) + (0, 1)  # the exporter flips v; the game has it as Blender does
        if uv.any():
            packed["TEXCOORD_0"] = (_normalized(uv, np.uint16), unit) if 0 <= uv.min() and uv.max() <= 1 else (np.float32(uv), {})
    if "JOINTS_0" in attributes:
        packed["JOINTS_0"] = np.uint8(attributes["JOINTS_0"]), {}
        packed["WEIGHTS_0"] = _normalized(attributes["WEIGHTS_0"], np.uint8), unit
    return packed


def _pack_primitive(writer, primitive, grid, is_drawn):
    attributes = _quantize(primitive["attributes"], grid, is_drawn)
    targets = []
    for target in primitive.get("targets", []):
        moves = np.abs(target["POSITION"]).max(1, keepdims=True) > 1e-5
        # The difference of two normals reaches 2, so it is stored at half size.
        targets.append(
            dict(
                POSITION=(np.float32(np.where(moves, target["POSITION"], 0)), {}),
                NORMAL=(
                    _normalized(target["NORMAL"] / 2 * moves, np.int8),
                    dict(normalized=True, extras=dict(offset=[0] * 3, scale=[2] * 3)),
                ),
            )
        )

    # Weld the vertices that quantising has made equal, and keep them in their order.
    columns = np.hstack([np.float64(rows) for group in [attributes, *targets] for rows, _ in group.values()])
    _, first, same = np.unique(columns, axis=0, return_index=True, return_inverse=True)
    kept = np.sort(first)
    primitive["indices"] = writer.accessor(smallest_indices(np.searchsorted(kept, first)[same.ravel()][primitive["indices"].ravel()]))
    primitive["attributes"] = {name: writer.accessor(rows[kept], **fields) for name, (rows, fields) in attributes.items()}
    if targets:
        primitive["targets"] = [
            {name: writer.accessor(rows[kept], sparse=True, **fields) for name, (rows, fields) in target.items()} for target in targets
        ]


def _pack_sampler(writer, sampler, path):
    times = sampler["input"].ravel()
    values = sampler["output"].reshape(len(times), -1)
    if sampler.get("interpolation", "LINEAR") == "LINEAR":
        sampler.pop("interpolation", None)
        kept = _needed_keys(times, values, 0, len(times) - 1) + [len(times) - 1] if len(times) > 1 else [0]
        times, values = times[kept], values[kept]
    sampler["input"] = writer.accessor(np.float32(times))
    if path == "rotation":
        sampler["output"] = writer.accessor(_normalized(values, np.int16), normalized=True)
    else:
        sampler["output"] = writer.accessor(np.float32(values.ravel() if path == "weights" else values))


def _needed_keys(times, values, first, last):
    """The keyframes from first up to before last that linear interpolation can't do without."""
    span = slice(first, last + 1)
    line = values[first] + np.outer((times[span] - times[first]) / (times[last] - times[first]), values[last] - values[first])
    errors = np.abs(values[span] - line).max(1)
    worst = first + int(errors.argmax())
    if errors.max() <= KEY_TOLERANCE:
        return [first]
    return _needed_keys(times, values, first, worst) + _needed_keys(times, values, worst, last)
