"""Test renders in Blender, with the game's lighting model."""
import math

import bpy
from mathutils import Vector

from .baking import ensure_shade
from .materials import CREAM, rgb


class _ShaderNodes:
    """Tiny expression builder for shader nodes."""

    def __init__(s, t):
        s.t = t

    def node(s, kind, **kw):
        n = s.t.nodes.new(kind)
        for k, v in kw.items():
            setattr(n, k, v)
        return n

    def put(s, sock, v):
        if isinstance(v, bpy.types.NodeSocket):
            s.t.links.new(v, sock)
        else:
            sock.default_value = v

    def m(s, op, a, b=0.0, clamp=False):
        n = s.node("ShaderNodeMath", operation=op, use_clamp=clamp)
        s.put(n.inputs[0], a)
        s.put(n.inputs[1], b)
        return n.outputs[0]

    def v(s, op, a, b=None):
        n = s.node("ShaderNodeVectorMath", operation=op)
        s.put(n.inputs[0], a)
        if b is not None:
            s.put(n.inputs[3 if op == "SCALE" else 1], b)
        return n.outputs["Value" if op in ("DOT_PRODUCT", "LENGTH", "DISTANCE") else "Vector"]

    def add(s, *xs):
        r = xs[0]
        for x in xs[1:]:
            r = s.v("ADD", r, x)
        return r


def _trilight(g, n, L):
    z = g.node("ShaderNodeSeparateXYZ")
    g.put(z.inputs[0], n)
    up, dn = g.m("MAXIMUM", z.outputs[2], 0.0), g.m("MAXIMUM", g.m("MULTIPLY", z.outputs[2], -1.0), 0.0)
    eq = g.m("SUBTRACT", 1.0, g.m("ADD", up, dn))
    return g.add(g.v("SCALE", rgb(L["sky"]), up), g.v("SCALE", rgb(L["equator"]), eq), g.v("SCALE", rgb(L["ground"]), dn))


def preview(L):
    """Replace every material by: colour x vertex colour x (trilight + key + points) + probe + rim, then fog.

    L: sky, equator, ground (hex), ambient, key (hex), key_power, key_dir (towards the light),
       points [(pos, hex, power, range)], fog (hex), fog_from, fog_to, back (hex)."""
    for o in bpy.context.scene.objects:
        if o.type == "MESH":
            ensure_shade(o)
    for m in bpy.data.materials:
        if "look" not in m:
            continue
        k = m["look"]
        t = m.node_tree
        t.nodes.clear()
        g = _ShaderNodes(t)
        col = tuple(k["color"])
        geo = g.node("ShaderNodeNewGeometry")
        N, V, P = geo.outputs["Normal"], geo.outputs["Incoming"], geo.outputs["Position"]
        ao = g.node("ShaderNodeAttribute", attribute_name="Col").outputs["Color"]
        nv = g.m("MAXIMUM", g.v("DOT_PRODUCT", N, V), 0.0)
        edge = g.m("SUBTRACT", 1.0, nv)
        Ld = Vector(L["key_dir"]).normalized()
        lam = g.m("MAXIMUM", g.m("DIVIDE", g.m("ADD", g.v("DOT_PRODUCT", N, tuple(Ld)), 0.25), 1.25), 0.0)
        light = g.add(
            g.v("SCALE", _trilight(g, N, L), L.get("ambient", 1.0)), g.v("SCALE", rgb(L["key"]), g.m("MULTIPLY", lam, L["key_power"]))
        )
        for pos, hx, power, rng in L.get("points", []):
            d = g.v("SUBTRACT", tuple(pos), P)
            dist = g.v("LENGTH", d)
            fall = g.m("SUBTRACT", 1.0, g.m("POWER", g.m("DIVIDE", dist, rng), 2.0), clamp=True)
            pl = g.m("MAXIMUM", g.m("DIVIDE", g.m("ADD", g.v("DOT_PRODUCT", N, g.v("NORMALIZE", d)), 0.3), 1.3), 0.0)
            light = g.add(light, g.v("SCALE", rgb(hx), g.m("MULTIPLY", g.m("MULTIPLY", g.m("MULTIPLY", fall, fall), pl), power)))
        diff = g.v("MULTIPLY", g.v("SCALE", col, 1.0 - 0.75 * k["metal"]), g.v("MULTIPLY", light, ao))
        out = diff
        if k["gloss"] > 0:
            # blurred reflection probe: the trilight again, plus one soft round lamp
            R = g.v("SUBTRACT", g.v("SCALE", N, g.m("MULTIPLY", nv, 2.0)), V)
            lamp = g.node("ShaderNodeMapRange", interpolation_type="SMOOTHSTEP")
            g.put(lamp.inputs[0], g.v("DOT_PRODUCT", R, tuple(Vector((-0.35, -0.45, 0.85)).normalized())))
            lamp.inputs[1].default_value, lamp.inputs[2].default_value = 1 - 0.24 + 0.16 * k["gloss"], 1 - 0.05 * k["gloss"]
            env = g.add(g.v("SCALE", _trilight(g, R, L), 1.1), g.v("SCALE", rgb(L["key"]), g.m("MULTIPLY", lamp.outputs[0], 5.0)))
            fres = g.m("POWER", edge, 5.0)
            f0 = tuple(0.05 * k["gloss"] * (1 - k["metal"]) + 0.8 * k["metal"] * c for c in col)
            F = g.add(f0, g.v("SCALE", (1, 1, 1), g.m("MULTIPLY", fres, 0.3 * k["gloss"])))
            out = g.add(out, g.v("MULTIPLY", g.v("MULTIPLY", env, F), ao))
        if k["rim"]:
            out = g.add(out, g.v("SCALE", tuple(0.5 * c + 0.5 for c in col), g.m("MULTIPLY", g.m("POWER", edge, 2.5), k["rim"])))
        if k["emit"]:
            out = g.add(g.v("SCALE", out, 0.0 if k["flat"] else 0.35), g.v("SCALE", col, k["emit"]))
        if k["flat"] and not k["emit"]:
            out = g.v("SCALE", col, 1.0)
        if "fog" in L and not k["flat"]:
            f = g.node("ShaderNodeMapRange")
            g.put(f.inputs[0], g.node("ShaderNodeCameraData").outputs["View Distance"])
            f.inputs[1].default_value, f.inputs[2].default_value = L["fog_from"], L["fog_to"]
            f.inputs[4].default_value = L.get("fog_max", 1.0)
            out = g.add(g.v("SCALE", out, g.m("SUBTRACT", 1.0, f.outputs[0])), g.v("SCALE", rgb(L["fog"]), f.outputs[0]))
        e = g.node("ShaderNodeEmission")
        g.put(e.inputs[0], out)
        sh = e.outputs[0]
        if k["alpha"] < 1 or k["glass"]:
            mix = g.node("ShaderNodeMixShader")
            a = k["alpha"]
            if k["glass"]:
                a = g.m("ADD", k["alpha"], g.m("MULTIPLY", g.m("POWER", edge, 2.2), 0.75), clamp=True)
            a = g.m("MULTIPLY", a, g.node("ShaderNodeAttribute", attribute_name="Col").outputs["Alpha"])  # vertex alpha
            g.put(mix.inputs[0], a)
            t.links.new(g.node("ShaderNodeBsdfTransparent").outputs[0], mix.inputs[1])
            t.links.new(sh, mix.inputs[2])
            sh = mix.outputs[0]
        t.links.new(sh, g.node("ShaderNodeOutputMaterial").inputs[0])
        m.cycles.sample_as_light = False
    w = bpy.context.scene.world
    w.use_nodes = True
    w.node_tree.nodes["Background"].inputs[0].default_value = (*rgb(L.get("back", L.get("fog", CREAM))), 1)


def camera(at, look, fov=60):
    c = bpy.data.cameras.new("cam")
    o = bpy.data.objects.new("cam", c)
    bpy.context.scene.collection.objects.link(o)
    o.location = at
    o.rotation_euler = (Vector(look) - Vector(at)).to_track_quat("-Z", "Y").to_euler()
    c.sensor_fit, c.angle = "HORIZONTAL", math.radians(fov)
    c.clip_start = 0.02
    bpy.context.scene.camera = o
    return o


def render(path, w=1280, h=720, spp=48):
    s = bpy.context.scene
    s.render.engine = "CYCLES"
    s.cycles.samples, s.cycles.use_denoising, s.cycles.use_adaptive_sampling = spp, False, False
    s.cycles.max_bounces, s.cycles.transparent_max_bounces = 0, 24
    s.cycles.device = "CPU"
    s.view_settings.view_transform = "Standard"
    s.render.dither_intensity = 0
    s.render.resolution_x, s.render.resolution_y, s.render.resolution_percentage = w, h, 100
    s.render.image_settings.file_format, s.render.image_settings.color_mode = "PNG", "RGB"
    s.render.image_settings.compression = 100
    s.render.filepath = path
    bpy.ops.render.render(write_still=True)
