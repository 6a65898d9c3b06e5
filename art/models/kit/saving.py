"""Writing the scene to assets/models."""
import inspect
import pathlib
import tempfile

import bpy

from .gltf import read_glb
from .objects import UV_LAYER
from .packing import pack

SCRIPTS = pathlib.Path(__file__).resolve().parents[1]


def save(fixed=True):
    """Export the scene and write it as the running script's model.

    fixed=True applies the modifiers, which node() needs for its normals; whatever has bones or blend shapes needs False."""
    for data in bpy.data.meshes:  # curves and text bring coordinates that no shader reads
        for name in [layer.name for layer in data.uv_layers if layer.name != UV_LAYER]:
            data.uv_layers.remove(data.uv_layers[name])
    with tempfile.TemporaryDirectory() as folder:
        exported = pathlib.Path(folder) / "model.glb"
        bpy.ops.export_scene.gltf(
            filepath=str(exported),
            export_format="GLB",
            export_yup=True,
            export_apply=fixed,
            export_skins=True,
            export_morph=True,
            export_morph_normal=True,
            export_animations=True,
            export_nla_strips=True,
            export_force_sampling=True,
            export_colors=True,
            export_normals=True,
            export_texcoords=True,
            export_materials="EXPORT",
            export_extras=True,
            export_cameras=False,
            export_lights=False,
        )
        write_model(read_glb(exported.read_bytes()))


def write_model(gltf):
    """Pack a model and print its weight. The script art/models/lobby/lobby.py writes assets/models/lobby/lobby.glb."""
    name = pathlib.Path(inspect.stack(0)[-1].filename).resolve().relative_to(SCRIPTS).with_suffix(".glb")
    drawn = [gltf["meshes"][n["mesh"]] for n in gltf["nodes"] if "mesh" in n and not n["name"].startswith("col_")]
    triangles = sum(primitive["indices"].size // 3 for mesh in drawn for primitive in mesh["primitives"])
    path = SCRIPTS.parents[1] / "assets" / "models" / name
    path.parent.mkdir(parents=True, exist_ok=True)
    size = path.write_bytes(pack(gltf))
    print(f"KIT {name}: {size / 1e6:.2f} MB, {triangles} triangles, {len(drawn)} drawn nodes")
