#!/usr/bin/env python3
"""Lists the nodes of all models in assets/models/outlines.json, so that the game can put boxes in the places of a missing model's parts."""
import json, pathlib, struct

MODELS = pathlib.Path(__file__).resolve().parents[2] / 'assets/models'
KEPT = 'name', 'translation', 'rotation', 'scale', 'children', 'extras'


def short(value):
    if isinstance(value, float):
        return int(value) if value == int(value) else round(value, 4)
    if isinstance(value, dict):
        return {key: short(item) for key, item in value.items()}
    return [short(item) for item in value] if isinstance(value, list) else value


def outline(file):
    data = file.read_bytes()
    content = json.loads(data[20:20 + struct.unpack_from('<I', data, 12)[0]])
    # All nodes with a mesh share one that is empty.
    nodes = [short({key: node[key] for key in KEPT if key in node}) | ({'mesh': 0} if 'mesh' in node else {}) for node in content['nodes']]
    return dict(bytes=len(data), meshes=[{}], nodes=nodes)


# A line for each model keeps changes apart.
lines = [f'{json.dumps(file.relative_to(MODELS).with_suffix("").as_posix())}:{json.dumps(outline(file), separators=(",", ":"), ensure_ascii=False)}'
         for file in sorted(MODELS.rglob('*.glb'))]
(MODELS / 'outlines.json').write_text('{\n' + ',\n'.join(lines) + '\n}\n', encoding='utf-8')
