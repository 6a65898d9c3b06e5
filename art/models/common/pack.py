"""The player's waistband, and the purse inside it that opens into a tray of four wells.

The band lies round the origin, with its front along +Y. The purse is modelled flat and at its open size, with a bone under each well:
the game hangs those bones on the inventory's slots, which carry the purse into place and shrink it while it is shut."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
PIPING, ELASTIC, CLOTH = mat("#D98E7E", gloss=0.35), mat("#F8E6C8", gloss=0.15), mat("#5F68B8", gloss=0.1)
LINING, LID, ZIP = mat("#3E8380", gloss=0.1), mat("#3E8380", gloss=0.35, rim=0.15), mat(BRASS, gloss=0.9, metal=1)
UP = Vector((0, 0, 1))


class Skin:
    """One mesh made of grids. Each vertex has a shade (0 plum, 1 open) and bone weights: a bake would suit only one of its poses."""

    def __init__(self):
        self.verts, self.shades, self.weights, self.faces, self.materials = [], [], [], [], []

    def grid(self, rows, material, wrap_rows=False, wrap_columns=False, flip=False):
        """rows: lists of (position, shade, weights), all equally long."""
        first, n, k = len(self.verts), len(rows), len(rows[0])
        for position, shade, weights in (vertex for row in rows for vertex in row):
            self.verts.append(Vector(position))
            self.shades.append(shade)
            self.weights.append(weights)
        for i in range(n if wrap_rows else n - 1):
            for j in range(k if wrap_columns else k - 1):
                face = [first + (i + a) % n * k + (j + b) % k for a, b in ((0, 0), (1, 0), (1, 1), (0, 1))]
                self.faces.append(face[::-1] if flip else face)
                self.materials.append(material)

    def make(self, name, bones):
        """bones: {name: (position, forward)}. They stand upright, so that the game finds them turned by their heading alone."""
        used = list(dict.fromkeys(self.materials))
        o = mesh(name + "_skin", self.verts, self.faces, used[0])
        for material in used[1:]:
            o.data.materials.append(material)
        o.data.polygons.foreach_set("material_index", [used.index(material) for material in self.materials])
        plum = np.array(rgb("#7A4E78")) * 0.55
        o.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set(
            "color", [c for s in self.shades for c in (*(plum * (1 - s) + s), 1)]
        )
        groups = {bone: o.vertex_groups.new(name=bone) for bone in bones}
        for i, weights in enumerate(self.weights):
            for bone, weight in weights.items():
                if weight > 0.002:
                    groups[bone].add([i], weight, "REPLACE")

        arm = bpy.data.objects.new(name, bpy.data.armatures.new(name))
        bpy.context.scene.collection.objects.link(arm)
        bpy.context.view_layer.objects.active = arm
        bpy.ops.object.mode_set(mode="EDIT")
        for bone, (position, forward) in bones.items():
            e = arm.data.edit_bones.new(bone)
            e.head, e.tail = position, Vector(position) + UP * 0.03
            e.align_roll(-Vector(forward))
        bpy.ops.object.mode_set(mode="OBJECT")
        o.parent = arm
        o.modifiers.new("rig", "ARMATURE").object = arm
        return o


def ring(r, n=8):
    return [(r * math.cos(a), r * math.sin(a)) for a in np.linspace(0, 2 * math.pi, n, endpoint=False)]


# ---- the band: its front half lies on a spline of two curves, which the game bends
JOINTS, RADIUS = 13, 0.245
HANDLE = 0.552 * RADIUS
SPLINE = dict(
    band_start=(-RADIUS, 0),
    band_start_handle=(-RADIUS, HANDLE),
    band_grab_in=(-HANDLE, RADIUS),
    band_grab=(0, RADIUS),
    band_grab_out=(HANDLE, RADIUS),
    band_end_handle=(RADIUS, HANDLE),
    band_end=(RADIUS, 0),
)


def on_spline(t):
    points = [Vector((*p, 0)) for p in SPLINE.values()]
    (a, b, c, d), u = (points[:4], 2 * t) if t <= 0.5 else (points[3:], 2 * t - 1)
    return a * (1 - u) ** 3 + b * 3 * u * (1 - u) ** 2 + c * 3 * u * u * (1 - u) + d * u**3


def joint_weights(t):
    """A quadratic B-spline over the joints, so that the stretched band has no corners."""
    nearest = round(t * JOINTS)
    f, weights = t * JOINTS - nearest, {}
    for i, weight in ((nearest - 1, (0.5 - f) ** 2 / 2), (nearest, 0.75 - f * f), (nearest + 1, (0.5 + f) ** 2 / 2)):
        bone = f"band_{i}" if 0 < i < JOINTS else "band_back"
        weights[bone] = weights.get(bone, 0) + weight
    return weights


def waistband():
    # Columns lie closest at the front, which stretches most. Every second one is a gather.
    front = [0.5 + 0.5 * (0.45 * s + 0.55 * s**3) for s in np.linspace(-1, 1, 111)]
    back = [Vector((math.cos(a), -math.sin(a), 0)) * RADIUS for a in np.linspace(0, math.pi, 27)[1:-1]]
    columns = [(on_spline(t), joint_weights(t)) for t in front] + [(p, {"band_back": 1}) for p in back]
    skin = Skin()

    def sweep(profile, material, gathers=0.0):
        skin.grid(
            [
                [
                    (p + p.normalized() * (r + gathers * (i % 2)) + UP * z, shade - (0.16 if gathers and i % 2 else 0), weights)
                    for r, z, shade in profile
                ]
                for i, (p, weights) in enumerate(columns)
            ],
            material,
            wrap_rows=True,
            wrap_columns=True,
            flip=True,
        )

    sweep(
        [
            (0.012, -0.045, 0.8),
            (0.018, -0.010, 1),
            (0.014, 0.008, 1),
            (0.002, 0.006, 1),
            (-0.012, -0.012, 1),
            (-0.026, -0.036, 0.72),
            (-0.012, -0.052, 0.6),
        ],
        ELASTIC,
        0.003,
    )
    sweep([(0.015 + r, 0.008 + z, 1) for r, z in ring(0.0072, 6)], PIPING)

    def cloth(p, weights, t, shade):
        position = (p * 0.96 - UP * 0.04).lerp(p * 0.86 - UP * 0.30, t) - UP * 0.03 * math.sin(math.pi * t)
        pulled = 1 - t * t
        held = {bone: weight * pulled for bone, weight in weights.items()}
        return position, shade, held | {"band_back": held.get("band_back", 0) + 1 - pulled}

    for is_inside in (True, False):
        skin.grid(
            [
                [cloth(p, weights, t, 0.55 + 0.4 * math.sin(math.pi * t) if is_inside else 1 - 0.3 * t) for t in np.linspace(0, 1, 5)]
                for p, weights in columns[::2]
            ],
            CLOTH,
            wrap_rows=True,
            flip=is_inside,
        )

    joints = {f"band_{i}": (on_spline(i / JOINTS), on_spline((i + 1) / JOINTS) - on_spline(i / JOINTS)) for i in range(JOINTS)}
    skin.make("waistband", joints | {"band_back": ((0, 0, 0), (0, 1, 0))})


# ---- the purse
WELLS = [-0.204 + 0.136 * i for i in range(4)]
WIDTH, DEPTH, CORNER, DOME = 0.60, 0.275, 0.105, 0.125
AJAR = 0.4  # how far the lids are open with no blend shape applied


def outline(inset, n=8):
    """Counter-clockwise from the middle of the right end, with points along the long sides too."""
    w, d, r = WIDTH / 2 - inset, DEPTH / 2 - inset, CORNER - inset
    arc = [(w - r + r * math.cos(a), d - r + r * math.sin(a)) for a in np.linspace(0, math.pi / 2, n)]
    quarter = [(w, 0)] + arc + [(x, d) for x in np.linspace(w - r, 0, 9)[1:]]
    half = quarter + [(-x, y) for x, y in quarter[-2::-1]]
    return half + [(x, -y) for x, y in half[-2:0:-1]]


def on_purse(x, y, z, shade=1.0):
    along = min(3, max(0, (x - WELLS[0]) / (WELLS[1] - WELLS[0])))
    i = min(2, int(along))
    return (x, y, z), shade, {f"well_{i + 1}": 1 - (along - i), f"well_{i + 2}": along - i}


def purse(deep=0.0, opened=AJAR, dividers=0.0):
    skin = Skin()
    rim, inner = outline(0), outline(0.016)
    bottom = -0.06 - 0.04 * deep

    def level(points, z, shade, squeeze=1):
        return [on_purse(x, y * squeeze, z, shade) for x, y in points]

    skin.grid(
        [
            level(outline(0.07), bottom, 0.6, 0),
            level(outline(0.04), bottom, 0.6),
            level(outline(0.005), bottom * 0.7, 0.8),
            level(outline(-0.006), -0.02, 1),
            level(rim, 0, 1),
            level(outline(0.008), -0.012, 0.5),
            level(outline(0.03), -0.014, 0.95),
            level(outline(0.07), -0.014, 1, 0),
        ],
        LINING,
        wrap_columns=True,
        flip=True,
    )
    skin.grid([level(outline(-r), z, 1 if z >= 0 else 0.75) for r, z in ring(0.014)], PIPING, wrap_rows=True, wrap_columns=True, flip=True)

    for x in np.array(WELLS[1:]) - 0.068:
        skin.grid(
            [
                [
                    on_purse(
                        x + 0.007 * math.cos(a),
                        y,
                        -0.015 + (0.002 + 0.02 * dividers) * math.sin(a) * (1 - (y / 0.12) ** 6),
                        0.6 + 0.4 * math.sin(a),
                    )
                    for a in np.linspace(0, math.pi, 5)
                ]
                for y in (-0.12, -0.105, -0.08, 0, 0.08, 0.105, 0.12)
            ],
            LINING,
        )

    def lid(i, side, v):
        """A point of one half of the lid: v is 0 at the rim and 1 at the zip. Open, the lid is gathered against the piping."""
        (x, y), (inner_x, inner_y) = rim[i], inner[i]
        height = DOME * math.sqrt(max(0, 1 - (2 * x / WIDTH) ** 4))
        shut = Vector((x, side * y * math.cos(v * math.pi / 2), height * math.sin(v * math.pi / 2)))
        return shut.lerp(Vector((x + (inner_x - x) * v, side * (y + (inner_y - y) * v), -0.003)), opened)

    half = range(len(rim) // 2 + 1)
    for side in (1, -1):
        skin.grid([[on_purse(*lid(i, side, v), 0.7 + 0.3 * min(1, 3 * v)) for v in np.linspace(0, 1, 7)] for i in half], LID, flip=side < 0)
        size = 0.013 - 0.008 * opened
        for at in np.arange(2.6 + 0.25 * side, half[-1] - 2, 1):
            centre = lid(int(at), side, 1).lerp(lid(int(at) + 1, side, 1), at % 1)
            skin.grid(
                [
                    [on_purse(*(centre + Vector((a * 0.55, b, z)) * size), 1) for a, b in ((s, s), (-s, s), (-s, -s), (s, -s))]
                    for s, z in ((1, -0.5), (0.85, 0.5), (0, 0.6))
                ],
                ZIP,
                wrap_columns=True,
                flip=True,
            )
    return skin


def blend_shapes(o, shapes):
    o.shape_key_add(name="Basis")
    for name, skin in shapes.items():
        o.shape_key_add(name=f"blendShape1.HVL_fannypack_{name}", from_mix=False).data.foreach_set("co", [c for v in skin.verts for c in v])


waistband()
for name, (x, y) in SPLINE.items():
    spot(name, (x, y, 0))
blend_shapes(
    purse().make("purse", {f"well_{i + 1}": ((x, 0, 0), (0, 1, 0)) for i, x in enumerate(WELLS)}),
    dict(deep=purse(deep=1), zipper_closed=purse(opened=0), top_open=purse(opened=1), dividers=purse(dividers=1)),
)

well = node("well", as_trim(plate(rrect(0.12, 0.225, 0.05), 0.012, mat(INK, gloss=0.1), (0, 0, -0.012), (0, 0, 0), b=0.004, cell=0.3)))
node(
    "well_rim",
    as_trim(
        tube([(x, y, -0.004) for x, y in rrect(0.112, 0.215, 0.046, 5)], 0.0046, mat(SNAP, emit=1, flat=True), closed=True, soft=0, seg=6)
    ),
    parent=well,
)

# A loop over the band with a brass stud. Two of them fasten the purse, and slide apart as the band stretches.
node(
    "tab",
    as_trim(
        tube(
            [(0, -0.032, -0.034), (0, -0.016, -0.006), (0, 0.004, 0.015), (0, 0.021, 0.013), (0, 0.025, -0.012)],
            0.005,
            PIPING,
            seg=6,
            soft=2,
        ),
        ball(0.0085, ZIP, (0, -0.019, -0.002), seg=10),
    ),
)
save(fixed=False)
