"""Writing the scene to assets/models."""
import pathlib

import bpy


def export(path, fixed=False):
    """The settings that carry skin, clips, blend shapes and baked colours into one .glb.

    fixed=True for what node() made: applies its normals modifier (impossible together with blend shapes)."""
    bpy.ops.export_scene.gltf(filepath=path, export_format='GLB', export_yup=True, export_apply=fixed, export_skins=True,
                              export_morph=True, export_morph_normal=True, export_animations=True, export_nla_strips=True,
                              export_force_sampling=True, export_colors=True, export_normals=True, export_texcoords=False,
                              export_materials='EXPORT', export_extras=True, export_cameras=False, export_lights=False)


def save(name, fixed=True):
    """Write assets/models/<name>.glb and say what is in it. fixed=False for whatever has blend shapes."""
    path = pathlib.Path(__file__).resolve().parents[2] / 'assets' / 'models' / f'{name}.glb'
    path.parent.mkdir(parents=True, exist_ok=True)
    export(str(path), fixed)
    drawn = [o for o in bpy.context.scene.objects if o.type == 'MESH' and not o.name.startswith('col_')]
    tris = sum(len(p.vertices) - 2 for o in drawn for p in o.data.polygons)
    print(f'KIT {path.name}: {path.stat().st_size / 1e6:.2f} MB, {tris} triangles, {len(drawn)} drawn nodes')
