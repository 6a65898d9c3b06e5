"""The palette and the materials."""
import contextlib
import zlib

import bpy

INK, CREAM, SAND, SAGE, PLUM = "#2A2F4F", "#F6EAD2", "#DDC7A3", "#9DB8A0", "#6A4A6E"
TOUCH, PLAYER, SNAP, BRASS = "#FF6A2B", "#8792FF", "#5FF0CF", "#D9A441"  # reserved hues + brass trim
SHADOW = "#2E1A22"  # of soft shadows that lie on a floor as a sheet


def rgb(h):
    """'#RRGGBB' -> linear colour."""
    c = [int(h[i : i + 2], 16) / 255 for i in (1, 3, 5)]
    return tuple(x / 12.92 if x <= 0.04045 else ((x + 0.055) / 1.055) ** 2.4 for x in c)


_finish = {}


@contextlib.contextmanager
def finish(colours):
    """Builds something in another finish: within it, mat() replaces these colours by (colour, gloss, metal)."""
    _finish.update(colours)
    try:
        yield
    finally:
        _finish.clear()


def mat(hexa, gloss=0.0, metal=0.0, emit=0.0, alpha=1.0, rim=0.0, glass=False, flat=False, keywords=(), **properties):
    """The shared material with these values. The game and preview() read them from its custom property 'look'.

    Keywords switch on shader features, and properties set their values: mat(SAGE, keywords=['SWAY'], _Wind=(.1, 0, 0)).
    A value is a number, up to four numbers (a vector in the game's axes, Y up) or '#RRGGBB'. Each such set costs its node a draw."""
    hexa, gloss, metal = _finish.get(hexa, (hexa, gloss, metal))
    shading = dict(keywords=sorted(keywords), properties=dict(sorted(properties.items()))) if keywords or properties else None
    key = f"{hexa}_g{gloss}_m{metal}_e{emit}_a{alpha}_r{rim}" + ("_glass" if glass else "") + ("_flat" if flat else "")
    if shading:  # Blender cuts names at 63 letters
        key = f"{hexa}_{zlib.crc32(repr((key, shading)).encode()):08x}"
    m = bpy.data.materials.get(key)
    if m:
        return m
    m = bpy.data.materials.new(key)
    m.use_nodes = True
    b = m.node_tree.nodes["Principled BSDF"]
    c = (*rgb(hexa), 1)
    b.inputs["Base Color"].default_value = c
    b.inputs["Roughness"].default_value = 0.85 - 0.65 * gloss
    b.inputs["Metallic"].default_value = metal
    b.inputs["Alpha"].default_value = alpha
    if emit:
        b.inputs["Emission"].default_value = c
        b.inputs["Emission Strength"].default_value = emit
    if alpha < 1 or glass:
        m.blend_method = "BLEND"
    m["look"] = dict(color=list(rgb(hexa)), gloss=gloss, metal=metal, emit=emit, alpha=alpha, rim=rim, glass=int(glass), flat=int(flat))
    if shading:
        m["shading"] = shading
    return m


def is_transparent(m):
    return bool(m and "look" in m and (m["look"]["alpha"] < 1 or m["look"]["glass"]))


def for_hands():
    """The material of buttons, knobs and handles. It shines a little, or in the dark it would be brown instead of orange."""
    return mat(TOUCH, gloss=0.85, rim=0.55, emit=0.3)
