"""Writing the scene to assets/models."""
import inspect
import pathlib

import bpy

SCRIPTS = pathlib.Path(__file__).resolve().parents[1]


def export(path, fixed=False):
    """The settings that carry skin, clips, blend shapes and baked colours into one .glb.

    fixed=True for what node() made: applies its normals modifier (impossible together with blend shapes)."""
    bpy.ops.export_scene.gltf(filepath=path, export_format='GLB', export_yup=True, export_apply=fixed, export_skins=True,
                              export_morph=True, export_morph_normal=True, export_animations=True, export_nla_strips=True,
                              export_force_sampling=True, export_colors=True, export_normals=True, export_texcoords=False,
                              export_materials='EXPORT', export_extras=True, export_cameras=False, export_lights=False)


def model_path():
    """The file that the running script makes: art/models/lobby/lobby.py makes assets/models/lobby/lobby.glb."""
    script = pathlib.Path(inspect.stack(0)[-1].filename).resolve()
    return (SCRIPTS.parents[1] / 'assets' / 'models' / script.relative_to(SCRIPTS)).with_suffix('.glb')


def save(fixed=True):
    """Write the scene to model_path() and print its weight. fixed=False for whatever has blend shapes."""
    path = model_path()
    path.parent.mkdir(parents=True, exist_ok=True)
    export(str(path), fixed)
    drawn = [o for o in bpy.context.scene.objects if o.type == 'MESH' and not o.name.startswith('col_')]
    tris = sum(len(p.vertices) - 2 for o in drawn for p in o.data.polygons)
    print(f'KIT {path.name}: {path.stat().st_size / 1e6:.2f} MB, {tris} triangles, {len(drawn)} drawn nodes')
