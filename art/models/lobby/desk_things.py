"""Loose things from the reception's counter: to ring, roll, stack, knock over and throw.

Each stands on its own origin at real size, front along +Y. Its mass in kilograms is written on the node."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
SHINY = dict(gloss=0.7, rim=0.3)
BRASSY, DARK, CHALK = mat(BRASS, gloss=0.9, metal=1), mat(INK, gloss=0.5), mat(CREAM, gloss=0.4)


def thing(name, mass, parts, reach=0.08):
    o = node(name, parts, reach=reach, samples=1024)
    o["mass"] = mass
    return o


def rings(*rows, n=10):
    """Corners of a turned collider: (radius, height) rows."""
    return [(r * math.cos(a), r * math.sin(a), z) for r, z in rows for a in np.linspace(0, 2 * math.pi, n, endpoint=False)]


def paint(o, material, picks):
    """Another colour for the faces whose middle picks() chooses: stripes without a second skin."""
    o.data.materials.append(material)
    for p in o.data.polygons:
        p.material_index = int(picks(p.center))
    return o


def facets(o):
    """Every face on its own: sides stay flat, edges sharp."""
    b = bmesh.new()
    b.from_mesh(o.data)
    bmesh.ops.split_edges(b, edges=b.edges)
    b.to_mesh(o.data)
    b.free()
    return o


def bell():
    """The dome is a child, its plunger sits in it and sinks 1 cm when struck."""
    foot = thing("bell", 0.5, [cylinder(0.098, 0.026, DARK, seg=32)])
    dome = node(
        "bell_dome",
        [lathe([(0.083, -0.002), (0.085, 0.016), (0.069, 0.06), (0.036, 0.083), (0, 0.088)], for_hands(), soft=4, seg=32)],
        (0, 0, 0.026),
        parent=foot,
        reach=0.08,
    )
    plunger = node("bell_plunger", [cylinder(0.016, 0.034, CHALK, (0, 0, -0.012), b=0.007, seg=16)], (0, 0, 0.088), parent=dome, reach=0.08)
    collider("convex", rings((0.098, 0), (0.098, 0.026), n=12), parent=foot, surface="Metal_Light")
    collider("convex", rings((0.084, 0), (0.071, 0.055), (0.034, 0.084)), parent=dome, surface="Metal_Light")
    collider("box", (0.03, 0.03, 0.024), (0, 0, 0.01), parent=plunger, surface="Plastic")


def cup():
    o = thing("mug", 0.3, group(mug(seg=24), rot=(0, 0, 180)))
    for a in range(0, 360, 45):  # hollow: whatever falls in stays in
        x, y = 0.0445 * math.cos(math.radians(a)), 0.0445 * math.sin(math.radians(a))
        collider("box", (0.009, 0.038, 0.096), (x, y, 0.049), (0, 0, a), o, "Glass_Light")
    collider("convex", rings((0.036, 0), (0.044, 0.01), (0.04, 0.015), n=8), parent=o, surface="Glass_Light")
    collider("box", (0.03, 0.014, 0.055), (0.066, 0, 0.052), parent=o, surface="Glass_Light")


def books():
    for i, (c, w, d, h) in enumerate((("#D98E7E", 0.21, 0.28, 0.036), ("#3F8C86", 0.19, 0.25, 0.032), ("#8C93C4", 0.17, 0.23, 0.030))):
        cover, t = mat(c, **SHINY), 0.007
        parts = [rbox((w - 0.006, d, t), cover, (0.003, 0, z), r=0.0033, seg=1) for z in (t / 2, h - t / 2)]
        parts += [
            rbox((w - 0.016, d - 0.008, h - t), mat("#E8D8BC"), (0.002, 0, h / 2), r=0.002, seg=1),
            rbox((0.014, d, h - 0.0012), cover, (-w / 2 + 0.007, 0, h / 2), r=0.006),
        ]
        parts += [rbox((0.0155, 0.014, h), CHALK, (-w / 2 + 0.007, q * d * 0.3, h / 2), r=0.005, seg=1) for q in (-1, 1)]
        parts += [
            cutout([(-0.03, 0), (0.03, 0), (0.026, 0.012), (-0.026, 0.012)], CHALK, (0.004, -0.005 + 0.02 * k, h + 0.0006), (0, 0, 0))
            for k in (0, 1)
        ]
        as_trim(*parts)  # too flat a thing for baked shade
        o = thing(f"book_{i + 1}", 0.4 - 0.05 * i, parts, reach=0.03)
        collider("box", (w, d, h), (0, 0, h / 2), parent=o, surface="Cardboard")


def pencil():
    """Fat, six-sided, and it doesn't roll off by itself."""
    r, side = 0.0095, [(math.cos(a), math.sin(a)) for a in np.radians(range(30, 390, 60))]

    def column(y0, r0, y1, r1, m):
        return loft([[(x * q, y, z * q) for x, z in reversed(side)] for y, q in ((y0, 0), (y0, r0), (y1, r1), (y1, 0))], m)

    parts = [
        column(-0.07, r, 0.062, r, mat("#F3B93F", **SHINY)),
        column(0.062, r, 0.083, 0.0028, mat("#F0D3A8")),
        column(0.083, 0.0028, 0.09, 0.0006, DARK),
        column(-0.08, r * 1.04, -0.07, r * 1.04, BRASSY),
        column(-0.09, r * 0.9, -0.08, r * 0.9, mat("#E58A86", rim=0.3)),
    ]
    for q in parts:
        facets(q)
    h = r * math.cos(math.pi / 6)
    o = thing("pencil", 0.03, group(parts, (0, 0, h)))
    collider("convex", [(x * r, y, z * r + h) for x, z in side for y in (-0.09, 0.075)] + [(0, 0.09, h)], parent=o, surface="Wood")


def sprout():
    parts = plant((0, 0, 0), "#E9A48C", n=7, size=0.22, seed=4, potr=0.062, width=0.26)
    parts[0] = decimate(parts[0], 0.5)
    o = thing("plant_small", 0.5, parts)
    collider("convex", rings((0.045, 0), (0.062, 0.09), (0.066, 0.1)), parent=o, surface="Stone")
    collider("sphere", (0.12, 0.12, 0.12), (0, 0, 0.19), parent=o, surface="Clothing")


def stapler():
    """The jaw turns about its hinge at the back."""
    skin, belly = mat("#5FA87C", **SHINY), mat("#CFE3A8", gloss=0.5)
    foot = [
        rbox((0.052, 0.19, 0.020), skin, (0, 0, 0.012), r=0.009, step=0.1),
        as_trim(rbox((0.034, 0.10, 0.006), belly, (0, 0.03, 0.0225), r=0.0025, seg=1))[0],
        ball(0.021, skin, (0, -0.078, 0.026), seg=14),
    ]
    for s in (-1, 1):
        foot += [ball(1, skin, (s * 0.026, y, 0.007), scale=(0.014, 0.018, 0.0075), seg=10) for y in (-0.06, 0.06)]
    base = thing("stapler", 0.35, foot)
    upper = [
        rbox((0.046, 0.165, 0.026), skin, (0, 0.083, 0.008), r=0.012, step=0.1),
        as_trim(rbox((0.030, 0.1, 0.004), belly, (0, 0.1, -0.005), r=0.0015, seg=1))[0],
    ]
    for s in (-1, 1):
        upper += as_trim(
            ball(0.0135, skin, (s * 0.014, 0.03, 0.021), seg=14),
            ball(1, mat("#FFF8E8", gloss=0.8), (s * 0.0155, 0.039, 0.025), scale=(0.009, 0.006, 0.010), seg=12),
            ball(1, mat("#1E2138", gloss=0.6), (s * 0.0155, 0.0445, 0.0255), scale=(0.004, 0.0022, 0.005), seg=8),
            ball(0.005, skin, (s * 0.010, 0.155, 0.020), seg=8),
        )
        upper += as_trim(
            *(lathe([(0.0042, 0), (0, -0.009)], CHALK, (s * 0.0185, y, -0.0035), soft=0, seg=6) for y in (0.155, 0.135, 0.115))
        )
    for q in upper:
        if q.name.startswith("lathe"):
            q.data.flip_normals()
    jaw = node("stapler_jaw", upper, (0, -0.078, 0.038), (9, 0, 0), base, reach=0.05)
    collider("box", (0.054, 0.19, 0.022), (0, 0, 0.011), parent=base, surface="Plastic")
    collider("box", (0.046, 0.165, 0.03), (0, 0.083, 0.01), parent=jaw, surface="Plastic")


def paper_ball():
    """A crumpled form."""
    rnd = random.Random(4)
    b = bmesh.new()
    bmesh.ops.create_icosphere(b, subdivisions=2, radius=0.038)
    for v in b.verts:
        v.co *= rnd.choice((0.74, 0.92, 1.02, 1.08))
    low = min(v.co.z for v in b.verts)
    corners = [(v.co.x, v.co.y, v.co.z - low) for v in b.verts]
    o = mesh("paper", corners, [[v.index for v in f.verts] for f in b.faces], mat("#E9DFC9"))
    b.free()
    o = thing("paper_ball", 0.02, [facets(o)], reach=0.03)
    collider("convex", corners[::2], parent=o, surface="Cardboard")


def stamp():
    """Says NO from below."""
    no = lettering("Stamp", 0.042, (0, 0, 0.0015), (180, 0, 180), 0.06, "#C9475C")
    no.matrix_world @= Matrix.Diagonal((-1, 1, 1, 1))  # mirrored, as stamps are
    o = thing(
        "stamp",
        0.2,
        [
            rbox((0.07, 0.045, 0.008), mat("#8A3F52", gloss=0.2), (0, 0, 0.004), r=0.003, seg=1),
            rbox((0.074, 0.05, 0.018), mat("#B98563", **SHINY), (0, 0, 0.017), r=0.006),
            cylinder(0.013, 0.01, BRASSY, (0, 0, 0.025), b=0.003, seg=16),
            lathe(
                [(0.011, 0), (0.010, 0.014), (0.017, 0.034), (0.023, 0.05), (0.019, 0.066), (0, 0.073)],
                mat("#D9574C", **SHINY),
                (0, 0, 0.033),
                soft=3,
                seg=20,
            ),
            no,
        ],
        reach=0.05,
    )
    collider("box", (0.074, 0.05, 0.026), (0, 0, 0.013), parent=o, surface="Wood")
    collider("convex", rings((0.011, 0.026), (0.022, 0.08), (0.012, 0.105), n=8), parent=o, surface="Wood")


def rubber_ball():
    o = paint(ball(0.045, mat("#E4574C", **SHINY), (0, 0, 0.045), (20, 35, 0), seg=24), mat("#FFF1D6", **SHINY), lambda c: abs(c.z) < 0.012)
    o = thing("ball", 0.12, [o])
    o["bounce"] = 0.75
    collider("sphere", (0.09, 0.09, 0.09), (0, 0, 0.045), parent=o, surface="Plastic")


def pear():
    parts = lamp_pear()
    for q, share in zip(parts, (0.55, 0.6, 1, 0.7, 0.5, 0.5, 0.5)):
        decimate(q, share)
    o = thing("lamp_pear", 0.25, parts)
    collider(
        "convex",
        rings((0.030, 0), (0.036, 0.06), (0.056, 0.10), (0.054, 0.132), (0.026, 0.182), (0.010, 0.2)),
        parent=o,
        surface="Glass_Light",
    )


def cell():
    o = thing("battery", 0.2, group(battery(), rot=(0, 0, 180)))
    collider("convex", rings((0.034, 0), (0.034, 0.125), n=12), parent=o, surface="Metal_Light")
    collider("box", (0.024, 0.024, 0.02), (0, 0, 0.13), parent=o, surface="Metal_Light")


def coin():
    """A token with the house's half sun on both sides."""
    r, h = 0.030, 0.008
    parts = [cylinder(r, h, BRASSY, b=0.003, seg=28)]
    sun = [(0.015 * math.cos(a), 0.015 * math.sin(a) - 0.005) for a in np.linspace(0, math.pi, 12)]
    for z, turn in ((h + 0.0003, 0), (-0.0003, 180)):
        parts += [
            cutout(sun, mat("#FFE9A8", gloss=0.6), (0, 0, z), (turn, 0, 0)),
            cutout(
                [(-0.018, -0.011), (0.018, -0.011), (0.018, -0.008), (-0.018, -0.008)], mat("#FFE9A8", gloss=0.6), (0, 0, z), (turn, 0, 0)
            ),
        ]
    o = thing("coin", 0.05, parts)
    collider("convex", rings((r, 0), (r, h), n=14), parent=o, surface="Metal_Light")


def duck():
    """A rubber duck with a tie."""
    skin, beak, dark = mat("#FFCF4A", **SHINY), mat("#F2883A", gloss=0.5), mat("#1E2138", gloss=0.6)
    body = lathe([(0, 0), (0.036, 0), (0.050, 0.016), (0.047, 0.036), (0.028, 0.052), (0, 0.056)], skin, soft=3, seg=24)
    for v in body.data.vertices:  # longer than wide, tail up
        v.co.y *= 1.3
        v.co.z += max(0, -v.co.y - 0.028) * 1.0
    head = (0, 0.030, 0.078)
    parts = [body, ball(0.033, skin, head, seg=20), ball(1, beak, (0, 0.064, 0.072), scale=(0.017, 0.014, 0.0065), seg=14)]
    for s in (-1, 1):
        parts += as_trim(
            ball(1, dark, (s * 0.0135, 0.0585, 0.086), (0, 0, -s * 24), (0.0048, 0.003, 0.0068), 10),
            ball(1, mat("#FFFFFF", emit=1, flat=True), (s * 0.0135 - 0.001, 0.0612, 0.0885), scale=(0.0016, 0.001, 0.0018), seg=6),
        )
        parts.append(ball(1, skin, (s * 0.047, -0.008, 0.032), (0, s * 12, s * 6), (0.010, 0.030, 0.017), 14))
    tie = [
        plate(
            [(-0.006, 0.004), (0.006, 0.004), (0.004, -0.004), (-0.004, -0.004)],
            0.005,
            mat("#C9475C", gloss=0.3),
            (0, 0.062, 0.0495),
            (78, 0, 180),
            b=0.0015,
            cell=9,
        ),
        plate(
            [(-0.004, 0), (0.004, 0), (0.0085, -0.024), (0, -0.032), (-0.0085, -0.024)],
            0.004,
            mat("#C9475C", gloss=0.3),
            (0, 0.0645, 0.0455),
            (84, 0, 180),
            b=0.0015,
            cell=9,
        ),
    ]
    o = thing("duck", 0.08, parts + list(as_trim(*tie)), reach=0.05)
    collider(
        "convex", [(x * 1.02, y * 1.3, z) for x, y, z in rings((0.036, 0), (0.05, 0.018), (0.03, 0.05), n=8)], parent=o, surface="Plastic"
    )
    collider("sphere", (0.066,) * 3, head, parent=o, surface="Plastic")


for make in (bell, cup, books, pencil, sprout, stapler, paper_ball, stamp, rubber_ball, pear, cell, coin, duck):
    make()
save()
