"""A labelled sample of each feature of the surface shader, on two steps. The origin is the middle of the bench's top."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING, DARK = mat(BRASS, gloss=0.9, metal=1), mat(CREAM, gloss=0.3), mat(INK, gloss=0.5)
ROSE, TEAL, HONEY, LEAF = "#D9786E", "#3F8C8C", "#F2B84B", "#5E9E6B"
PITCH, PLINTH = 0.265, 0.016
STEPS = (
    (0.2, 0.1, ("FADE", "COAT", "FILL", "DISSOLVE", "SWELL", "PRESS", "SLIDE", "GOO")),  # y, height, samples
    (0.48, 0.36, ("CABIN", "FLOW", "SWAY", "BEND", "DOORWAY", "BEAM", "PICTURE", "SUN")),
)
AT = {name: Vector(((i - 3.5) * PITCH, y, z + PLINTH)) for y, z, names in STEPS for i, name in enumerate(names)}
BASIN, MAT = Vector((-0.38, -0.195, 0)), Vector((0.1, -0.2, 0))
fixed = []


def stand(name, *parts):
    """Adds parts that have no feature to a sample's plinth."""
    fixed.extend(group(list(parts), AT[name]))


def sample(node_name, name, parts, at=(0, 0, 0)):
    return node(node_name, parts, AT[name] + Vector(at), reach=0.08)


def steps():
    for y, z, names in STEPS:
        fixed.append(rbox((2.16, 0.28, z), mat("#6A4A6E", gloss=0.3), (0, y, z / 2), r=0.02, step=0.06))
        collider("box", (2.16, 0.28, z), (0, y, z / 2), surface="Wood")
        for name in names:
            stand(name, disc(0.1, PLINTH, PIPING, (0, 0, -PLINTH), seg=24), *label(name, 0.033, (0, -0.142, -0.03), (58, 0, 0), w=0.21))
    for word, x in (("RIPPLE", -0.72), ("BLOB", 0.4), ("AMOUNT", 0.8)):
        fixed.extend(label(word, 0.033, (x, -0.2, 0.006), (0, 0, 0)))


def skittle(height, material, at=(0, 0, 0), seg=20, soft=3, face=None):
    """A small toy; `face` is the material of its eyes."""
    profile = [(0, 0), (0.24, 0.01), (0.33, 0.2), (0.27, 0.44), (0.19, 0.58), (0.23, 0.74), (0.17, 0.93), (0, 1)]
    parts = [lathe(profile, material, seg=seg, soft=soft)]
    if face:
        parts += as_trim(*(ball(0.036, face, (s * 0.085, -0.205, 0.78), scale=(0.8, 0.5, 1.2), seg=8) for s in (-1, 1)))
    return group(parts, at, scale=height)


def screen(width, height, material, z):
    """An upright sheet with a picture's coordinates."""
    return texcoords(panel(width, height, material, (0, 0, z), step=0.03), lambda p: (p.x / width + 0.5, (p.z - z) / height + 0.5))


def frame(material, at):
    return tube([(x, 0, z) for x, z in rrect(0.176, 0.136, 0.012, 3)], 0.008, material, at, closed=True, soft=0, seg=8)


def easel(material):
    return [frame(material, (0, 0, 0.1)), cylinder(0.014, 0.035, material, b=0.002, seg=10)]


def lower_step():
    sample("fade", "FADE", skittle(0.17, mat(ROSE, gloss=0.6), face=DARK))
    for name, x, y in (("wet", -0.068, -0.03), ("frozen", 0, 0.035), ("hot", 0.068, -0.03)):
        sample(name, "COAT", skittle(0.125, mat("#E8CFB0", keywords=["COAT"]), seg=28, soft=5, face=DARK), (x, y, 0))

    gauge = tube([(0, 0, 0.03), (0, 0, 0.15)], 0.016, mat("#565A80", gloss=0.7, keywords=["FILL"]), uv=True, seg=14)
    sample("gauge", "FILL", [gauge], (0.06, 0, 0))
    slush = lathe(
        [(0, 0), (0.04, 0), (0.041, 0.004), (0.047, 0.146), (0.046, 0.15), (0, 0.15)],
        mat("#E8618C", gloss=0.6, keywords=["FILL_CUT"], _WaveHeight=0.03),
        soft=0,
        seg=32,
    )
    sample("slush", "FILL", [texcoords(slush, lambda p: (p.z / 0.15, 1))], (-0.035, 0, 0.008))
    stand(
        "FILL",
        disc(0.026, 0.022, BRASSY, (0.06, 0, 0), seg=16),
        disc(0.048, 0.008, BRASSY, (-0.035, 0, 0)),
        torus((-0.035, 0, 0.163), 0.052, 0.004, BRASSY),
        lathe([(0.044, 0.008), (0.052, 0.163)], mat("#DDF1F2", gloss=1, alpha=0.08, glass=True), (-0.035, 0, 0), soft=0),
    )

    eaten = dict(gloss=0.6, keywords=["DISSOLVE"], _HoleSpacing=0.045)
    sample("dissolve", "DISSOLVE", skittle(0.17, mat(TEAL, **eaten), face=mat(INK, **eaten)))

    swelling = dict(gloss=0.6, rim=0.3, keywords=["SWELL"])
    cap = [
        lathe([(0.016, 0), (0.06, -0.004), (0.07, 0.012), (0.05, 0.045), (0, 0.06)], mat(ROSE, **swelling)),
        *(
            ball(0.012, mat(CREAM, **swelling), (r * math.cos(a), r * math.sin(a), z), scale=(1, 1, 0.7), seg=10)
            for r, z, turn in ((0.054, 0.032, 0), (0.026, 0.052, 0.6))
            for a in np.arange(turn, 6.2 + turn, 1.26 if turn == 0 else 2.1)
        ),
    ]
    sample("swell", "SWELL", cap, (0, 0, 0.085))
    stand("SWELL", lathe([(0.032, 0), (0.026, 0.04), (0.018, 0.09)], PIPING))

    squashed = dict(gloss=0.5, keywords=["PRESS"], _SmushColor="#FFE9B8")
    sample(
        "press",
        "PRESS",
        [
            ball(0.06, mat(HONEY, **squashed), (0, 0, 0.06), seg=48),
            *(ball(0.007, mat(INK, **squashed), (s * 0.02, -0.056, 0.066), scale=(0.8, 0.5, 1.3), seg=8) for s in (-1, 1)),
        ],
    )
    sample(
        "press_plate",
        "PRESS",
        [
            torus((0, 0, 0.002), 0.078, 0.005, BRASSY),
            lathe([(0.078, 0.002), (0, 0.002)], mat("#DDF1F2", gloss=1, alpha=0.15, glass=True), soft=0),
        ],
        (0, 0, 0.12),
    )
    stand("PRESS", *(tube([(x, 0, 0), (x, 0, 0.14)], 0.005, BRASSY, seg=8) for x in (-0.084, 0.084)))

    sample("slide", "SLIDE", [screen(0.17, 0.13, mat("#E9DCC4", keywords=["PICTURE_SLIDE"], _SlideHeight=0.13), 0.1)])
    stand("SLIDE", *easel(DARK))
    sample("goo", "GOO", [screen(0.17, 0.13, mat("#8FD14F", gloss=0.8, keywords=["PICTURE_GOO"]), 0.1)])
    stand("GOO", *easel(BRASSY), *as_trim(panel(0.17, 0.13, mat("#3F6C8C", gloss=0.6), (0, 0.004, 0.1))))


def upper_step():
    sample("cabin", "CABIN", skittle(0.15, mat(CREAM, gloss=0.4, keywords=["CABIN"]), face=DARK))
    door = arch(0.16, 0.2, 12)
    stand(
        "CABIN",
        tube([(0, x, z) for x, z in door[1:] + door[:1]], 0.007, BRASSY, soft=0, seg=8),
        plate(half_sun(0, 0.092, 14), 0.004, mat("#5A68B8"), (0, 0, 0.001), (0, 0, -90), b=0.001, cell=9),
    )

    coil = [(0.055 * math.cos(a), 0.055 * math.sin(a), 0.012 + 0.0095 * a) for a in np.linspace(0, 6 * math.pi, 60)]
    sample(
        "flow", "FLOW", [tube(coil, 0.014, mat(TEAL, gloss=0.7, keywords=["FLOW"], _FlowBands=7, _FlowColor="#D9FFF0"), soft=0, uv=True)]
    )

    swaying = dict(gloss=0.3, keywords=["SWAY"], _Wind=(0.05, 0, 0.01), _SwaySpeed=2.2, _MaxDisplacement=0.1)
    for i, (x, y, h) in enumerate(((-0.04, 0, 0.17), (0, 0.025, 0.23), (0.04, -0.01, 0.19))):
        reed = [
            tube([(0, 0, 0), (0, 0, h)], 0.004, mat(LEAF, **swaying), seg=6),
            tube([(0, 0, h - 0.065), (0, 0, h - 0.02)], 0.012, mat("#8A5F4E", **swaying)),
            tube(
                [(0, 0, 0), (x * 0.3 + 0.006, -0.01, h * 0.35), (x * 0.9 + 0.012, -0.025, h * 0.6)],
                lambda t: 0.007 - 0.005 * t,
                mat(LEAF, **swaying),
                seg=6,
            ),
        ]
        sample(f"reed_{i}", "SWAY", [texcoords(o, lambda p: (0, max(0, p.z) / 0.23)) for o in reed], (x, y, 0))
    stand("SWAY", ball(0.075, mat("#6F9B4E"), scale=(1, 0.8, 0.25)))

    stand(
        "BEND",
        cylinder(0.02, 0.07, mat(ROSE, gloss=0.4), (-0.05, 0, 0), b=0.006, seg=16),
        tube([(-0.05, 0, 0.07), (-0.05, 0, 0.082)], 0.002, DARK, seg=6),
        tube([(0.075, 0.03, 0), (0.075, 0.03, 0.17), (0.058, 0.01, 0.2), (0.038, -0.015, 0.175)], 0.011, BRASSY),
        lathe([(0.02, 0), (0.036, 0.008), (0.04, 0.026), (0.035, 0.026), (0.032, 0.018)], PIPING, (0.038, -0.015, 0), soft=0),
        disc(0.034, 0.004, mat("#6FC3D6", gloss=1), (0.038, -0.015, 0.017), b=0.001),
    )
    spot("wick", AT["BEND"] + Vector((-0.05, 0, 0.088)))
    spot("spout", AT["BEND"] + Vector((0.038, -0.015, 0.17)))

    doorway()

    beam = dict(keywords=["BEAM"])
    sample("beam", "BEAM", [tube([(-0.085, 0, z), (0.085, 0, z)], 0.011, mat("#FF2F55", **beam), seg=12) for z in (0.06, 0.11, 0.16)])
    stand(
        "BEAM",
        *(cylinder(0.016, 0.2, BRASSY, (x, 0, 0), seg=12) for x in (-0.092, 0.092)),
        rbox((0.2, 0.014, 0.2), mat(INK), (0, 0.04, 0.1), r=0.007),
    )

    sample("picture", "PICTURE", [screen(0.17, 0.13, mat(CREAM, gloss=0.8, keywords=["PICTURE"]), 0.115)], (0, -0.042, 0))
    stand(
        "PICTURE",
        rbox((0.21, 0.09, 0.17), mat(ROSE, gloss=0.5), (0, 0.004, 0.115), r=0.02),
        frame(PIPING, (0, -0.042, 0.115)),
        cylinder(0.035, 0.035, DARK),
    )

    lit = dict(rim=0.7, keywords=["SUN"])
    land = [
        ball(r, mat("#8FC27A", **lit), Vector(d).normalized() * (0.0695 - r), seg=28)
        for r, d in ((0.052, (-1, -1.2, 0.7)), (0.046, (1, -1, -0.3)), (0.04, (-0.3, -1, -0.7)), (0.054, (0.6, 1, 0.4)))
    ]
    sample("planet", "SUN", as_trim(ball(0.066, mat("#4F9AD0", gloss=0.5, **lit), seg=36), *land), (0, -0.02, 0.125))
    stand(
        "SUN",
        tube([(0, -0.02, 0), (0, -0.02, 0.06)], 0.006, BRASSY),
        disc(0.112, 0.01, mat("#1B2145"), (0, 0.075, 0.112), (90, 0, 0), b=0.004),
        *as_trim(
            *(
                disc(0.003, 0.002, mat(CREAM, flat=True), (r * math.cos(a), 0.064, 0.112 + r * math.sin(a)), (90, 0, 0), b=0.0005, seg=6)
                for a, r in zip(np.arange(0, 6.2, 0.7), (0.095, 0.08, 0.1) * 3)
            )
        ),
    )


def doorway():
    """A bare arch, through which a meadow is seen that isn't there."""
    outline = arch(0.17, 0.24)
    stand("DOORWAY", tube([(x, -0.06, z) for x, z in outline[1:] + outline[:1]], 0.011, BRASSY, soft=0))
    sample("doorway", "DOORWAY", [cutout(outline, mat(CREAM, keywords=["DOORWAY_MASK"]))], (0, -0.06, 0))
    beyond = dict(keywords=["DOORWAY"])
    sample(
        "meadow",
        "DOORWAY",
        [
            panel(0.9, 0.3, mat("#8DB56A", **beyond), (0, 0.09, 0.002), (0, 0, 0)),
            *(
                ball(r, mat(c, **beyond), (x, 0.24, 0), scale=(1, 0.3, 0.35), seg=14)
                for x, r, c in ((-0.1, 0.13, LEAF), (0.12, 0.11, "#4E8B6B"), (0.33, 0.15, LEAF), (-0.33, 0.15, "#4E8B6B"))
            ),
            tube([(-0.03, 0.08, 0), (-0.03, 0.08, 0.05)], 0.006, mat("#8A5F4E", **beyond)),
            ball(0.027, mat("#4E8B6B", **beyond), (-0.03, 0.08, 0.065)),
        ],
    )
    sample("sky", "DOORWAY", [panel(1.1, 0.5, mat("#F2998A", keywords=["DOORWAY", "SUN_SKY"], _SunRadius=0.8), (0, 0.29, 0.2))])


def basin():
    fixed.append(
        lathe(
            [(0, 0), (0.17, 0), (0.2, 0.03), (0.208, 0.07), (0.2, 0.082), (0.19, 0.07), (0.17, 0.02), (0, 0.014)],
            mat("#E9F5EF", gloss=0.7),
            BASIN,
            seg=40,
        )
    )
    fixed.append(blob_shadow(BASIN, 0.25, 0.4))
    collider("box", (0.36, 0.36, 0.014), BASIN + Vector((0, 0, 0.007)), surface="Stone")
    for a in range(0, 360, 45):
        collider(
            "box",
            (0.02, 0.17, 0.08),
            BASIN + Vector((0.2 * math.cos(math.radians(a)), 0.2 * math.sin(math.radians(a)), 0.04)),
            (0, 0, a),
            surface="Stone",
        )
    water = lathe(
        [(r, 0) for r in np.linspace(0.19, 0, 14)],
        mat("#4FA9BD", gloss=0.9, keywords=["RIPPLE"], _RippleLength=0.06, _MaxDisplacement=0.02),
        soft=0,
        seg=64,
    )
    node("water", as_trim(water), BASIN + Vector((0, 0, 0.06)))


def shadow_mat():
    node("mat", [plate(rrect(0.4, 0.3, 0.08), 0.01, mat("#B9D0BC"), (0, 0, 0.005), (0, 0, 0), b=0.004, cell=0.1)], MAT)
    collider("box", (0.4, 0.3, 0.01), MAT + Vector((0, 0, 0.005)), surface="Wood")
    node("hopper", [ball(0.03, mat(TEAL, gloss=0.8, rim=0.3), seg=24)], MAT + Vector((0.1, 0.04, 0.2)))
    pebble = node(
        "pebble", [ball(0.04, mat("#E8618C", gloss=0.8, rim=0.4), scale=(1.15, 1, 0.8), seg=24)], MAT + Vector((-0.09, -0.02, 0.043))
    )
    collider("box", (0.075, 0.065, 0.064), parent=pebble, surface="Stone")


steps()
lower_step()
upper_step()
basin()
shadow_mat()
spot("lever_place", (0.6, -0.25, 0))
node("shelves", fixed, reach=0.15)
save()
