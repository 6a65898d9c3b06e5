"""Reading, building and writing .glb files, with accessors as numpy arrays."""
import json
import struct

import numpy as np

COMPONENTS = {5120: np.int8, 5121: np.uint8, 5122: np.int16, 5123: np.uint16, 5125: np.uint32, 5126: np.float32}
WIDTHS = dict(SCALAR=1, VEC2=2, VEC3=3, VEC4=4, MAT4=16)


def read_glb(data):
    """The JSON of a file from Blender's exporter, with each accessor index replaced by an array of rows."""
    (length,) = struct.unpack_from("<I", data, 12)
    gltf, binary = json.loads(data[20 : 20 + length]), data[28 + length :]
    accessors, views = gltf.pop("accessors", []), gltf.pop("bufferViews", [])
    gltf.pop("buffers", None)

    def rows(index):
        accessor = accessors[index]
        width, start = WIDTHS[accessor["type"]], views[accessor["bufferView"]].get("byteOffset", 0) + accessor.get("byteOffset", 0)
        values = np.frombuffer(binary, COMPONENTS[accessor["componentType"]], accessor["count"] * width, start).reshape(-1, width)
        return values / np.iinfo(values.dtype).max if accessor.get("normalized") else values

    for mesh in gltf.get("meshes", []):
        for primitive in mesh["primitives"]:
            primitive["indices"] = rows(primitive["indices"])
            for attributes in [primitive["attributes"], *primitive.get("targets", [])]:
                attributes.update({name: rows(index) for name, index in attributes.items()})
    for skin in gltf.get("skins", []):
        skin["inverseBindMatrices"] = rows(skin["inverseBindMatrices"])
    for animation in gltf.get("animations", []):
        for sampler in animation["samplers"]:
            sampler.update(input=rows(sampler["input"]), output=rows(sampler["output"]))
    return gltf


class GlbWriter:
    """Collects arrays in one buffer view. Equal accessors are stored once."""

    def __init__(self):
        self._binary, self._accessors, self._known = bytearray(), [], {}

    def accessor(self, rows, sparse=False, **fields):
        """Store an array in its own type and return the accessor's index. sparse keeps only the rows that aren't zero."""
        rows = np.ascontiguousarray(rows).reshape(len(rows), -1)
        key = (rows.dtype.str, rows.shape, rows.tobytes(), sparse, json.dumps(fields))
        if key not in self._known:
            accessor = dict(
                componentType=_component(rows), count=len(rows), type=next(k for k, w in WIDTHS.items() if w == rows.shape[1]), **fields
            )
            if not sparse:
                accessor.update(self._store(rows))
            elif rows.any():
                kept = smallest_indices(np.flatnonzero(rows.any(1)))
                accessor["sparse"] = dict(
                    count=len(kept), indices=dict(self._store(kept), componentType=_component(kept)), values=self._store(rows[kept])
                )
            self._known[key] = len(self._accessors)
            self._accessors.append(accessor)
        return self._known[key]

    def finish(self, gltf):
        """The bytes of the file, for JSON that refers to this writer's accessors."""
        binary = bytes(self._binary) + bytes(-len(self._binary) % 4)
        gltf = dict(
            gltf, accessors=self._accessors, bufferViews=[dict(buffer=0, byteLength=len(binary))], buffers=[dict(byteLength=len(binary))]
        )
        text = json.dumps(_rounded(gltf), separators=(",", ":")).encode()
        text += b" " * (-len(text) % 4)
        return (
            struct.pack("<4sIII4s", b"glTF", 2, 28 + len(text) + len(binary), len(text), b"JSON")
            + text
            + struct.pack("<I4s", len(binary), b"BIN")
            + binary
        )

    def _store(self, rows):
        self._binary += bytes(-len(self._binary) % 4)
        offset = len(self._binary)
        self._binary += rows.tobytes()
        return dict(bufferView=0, byteOffset=offset)


def smallest_indices(indices):
    return indices.astype(np.min_scalar_type(int(indices.max())))


def _component(rows):
    return next(code for code, kind in COMPONENTS.items() if rows.dtype == kind)


def _rounded(value):
    """JSON with every float in the fewest digits that give the same 32-bit number."""
    if isinstance(value, dict):
        return {key: _rounded(item) for key, item in value.items()}
    if isinstance(value, (list, tuple)):
        return [_rounded(item) for item in value]
    return float(str(np.float32(value))) if isinstance(value, (float, np.floating)) else value
