"""The roof, and what the company keeps on it. The walk runs along +Y, towards the sun, with a stop every 6 m."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
HALF, SOUTH, NORTH = 4.5, -3.0, 31.0
SUN = Vector((0, 0.85, 0.5)).normalized()  # towards the rising sun
STOPS = [6 * i for i in range(5)]
TEAL, ROSE, GOLD = mat("#2F6B6B", gloss=0.4), mat("#D98E7E", gloss=0.2), mat("#F4C45A", gloss=0.5)
PIPING, BRASSY, DARK = mat(CREAM, gloss=0.3), mat(BRASS, gloss=0.9, metal=1), mat(INK, gloss=0.4)
WOOD, CHROME = mat("#B98563", gloss=0.15), mat("#E9EDF0", gloss=0.9, metal=1)
OUTLINE = [(x, y + (SOUTH + NORTH) / 2) for x, y in rrect(2 * HALF, NORTH - SOUTH, 1.2, 5)]
rnd = random.Random(5)


def rod(a, b, r, material):
    return tube([a, Vector(a).lerp(Vector(b), 0.5), b], r, material, seg=6, soft=0)


def sign(name, at, w=1.3, h=0.3):
    """A cream pill that faces -Y. The game letters it with the term Roof_<name>."""
    plate(pill(w + 0.05, h + 0.05), 0.04, TEAL, at, b=0.015, cell=9)
    as_trim(plate(pill(w, h), 0.02, PIPING, Vector(at) + Vector((0, -0.018, 0)), b=0.005, cell=9))
    spot(f"sign_{name}", Vector(at) + Vector((0, -0.034, 0)), width=w - 0.16, height=h)


def perch(at, yaw):
    spot("pigeon", at, (0, 0, yaw))


def stand(build, x, y, yaw, solid=None):
    """Builds a thing that faces -Y at the origin, and moves it to its place. solid is the size of its collider."""
    mark = set(bpy.data.objects)
    build()
    if solid:
        collider("box", solid, (0, 0, solid[2] / 2), surface="Wood")
    group([o for o in new_since(mark) if not o.parent], (x, y, 0), (0, 0, yaw))


def deck():
    sheet(OUTLINE, mat("#AE9AB4", gloss=0.1), rot=(0, 0, 0), step=0.14)
    collider("box", (2 * HALF, NORTH - SOUTH, 0.4), (0, (SOUTH + NORTH) / 2, -0.2), surface="Stone")
    joint = mat("#988099")
    for y in np.arange(SOUTH + 1.5, NORTH - 1, 1.5):
        as_trim(panel(2 * HALF - 0.2, 0.03, joint, (0, y, 0.002), (0, 0, 0), step=3))
    for x in (-3.2, -1.7, 1.7, 3.2):
        as_trim(panel(0.03, NORTH - SOUTH - 0.2, joint, (x, (SOUTH + NORTH) / 2, 0.002), (0, 0, 0), step=3))
    # The red carpet, with a rug at each stop.
    cutout(rrect(1.16, 26, 0.5), mat("#F0DDBF"), (0, 12, 0.006), (0, 0, 0))
    cutout(rrect(1.0, 25.84, 0.44), mat("#B85F57"), (0, 12, 0.009), (0, 0, 0))
    for y in STOPS:
        for layer, (r, colour) in enumerate(((1.15, "#2F6B6B"), (0.95, "#F0DDBF"), (0.85, "#C9796A"), (0.6, "#F0DDBF"), (0.45, "#E7B46A"))):
            cutout(circle(r, 40), mat(colour), (0, y, 0.012 + 0.002 * layer), (0, 0, 0))


def railing():
    """Low and open, so that the city shows."""
    line = [
        Vector(a).lerp(Vector(b), i / n)
        for a, b in zip(OUTLINE, OUTLINE[1:] + OUTLINE[:1])
        for n in [max(1, round(math.dist(a, b) / 0.8))]
        for i in range(n)
    ]
    tube([(*q, 0.06) for q in line], 0.16, PIPING, closed=True, soft=0, seg=8)
    tube([(*q, 0.85) for q in line], 0.04, TEAL, closed=True, soft=0, seg=8)
    for i, q in enumerate(line):
        if i % 2 == 0:
            lathe(
                [(0.07, 0.18), (0.035, 0.3), (0.055, 0.45), (0.028, 0.8), (0.06, 0.9), (0.05, 0.97), (0, 0.99)],
                TEAL,
                (*q, 0),
                soft=0,
                seg=8,
            )
    as_trim(loft([[(x, y, z) for x, y in OUTLINE] for z in (-42, -20, 0)], ROSE))
    for x in (-HALF, HALF):
        collider("box", (0.2, NORTH - SOUTH, 0.9), (x, (SOUTH + NORTH) / 2, 0.45), surface="Stone")
    for y in (SOUTH, NORTH):
        collider("box", (2 * HALF, 0.2, 0.9), (0, y, 0.45), surface="Stone")
    for x, y, yaw in ((HALF, 1.2, 110), (HALF, 1.55, 60), (-HALF, 7.4, -100), (HALF, 19.4, 120), (0.5, NORTH, 170), (0.85, NORTH, 200)):
        perch((x, y, 0.89), yaw)


def spare_suns():
    """Three suns in a rack."""
    rbox((1.9, 1.3, 0.5), TEAL, (0, 0, 0.25), r=0.08)
    for i, colour in enumerate(("#F4C45A", "#F2A67E", "#F7DC9A")):
        y, z, r = -0.4 + 0.4 * i, 0.52 + 0.3 * i, 0.56 + 0.07 * i
        if i:
            rbox((1.7, 0.36, 0.3 * i), TEAL, (0, y, 0.5 + 0.15 * i), r=0.05)
        plate(half_sun(0, r, 20), 0.12, mat(colour, gloss=0.5, emit=0.12), (0, y, z), b=0.04)
        for a in np.linspace(0.22, math.pi - 0.22, 7):
            rod(*(((r + k) * math.cos(a), y, z + (r + k) * math.sin(a)) for k in (0.1, 0.24)), 0.04, mat(colour, gloss=0.5, emit=0.12))
    for s in (-1, 1):  # the front one is asleep
        as_trim(tube([(s * 0.2 + dx, -0.465, 0.8 + dz) for dx, dz in ((-0.07, 0.03), (0, 0), (0.07, 0.03))], 0.012, DARK, seg=5, soft=3))
    sign("Suns", (0, -0.67, 0.27), 1.5)


def cloud_storage():
    """A bollard. The cloud on its rope is a node of its own."""
    lathe([(0.34, 0), (0.32, 0.1), (0.17, 0.2), (0.15, 0.8), (0.24, 0.92), (0.2, 1.02), (0, 1.06)], TEAL, soft=2, seg=16)
    for z in (0.72, 0.77, 0.82):
        torus((0, 0, z), 0.175, 0.025, mat(SAND), n=14)
    sign("Cloud", (0.62, -0.26, 0.45), 1.3)


def cloud(at):
    puffs = [
        ball(r, mat("#FFF4EC", emit=0.14), (x, y, 1.75 + z), seg=14)
        for x, y, z, r in (
            (0, 0, 0.2, 0.46),
            (-0.48, 0, 0.03, 0.34),
            (0.5, 0.05, 0.06, 0.36),
            (0.86, 0, -0.04, 0.22),
            (-0.8, 0, -0.05, 0.2),
            (0.1, -0.22, -0.02, 0.3),
        )
    ]
    belt = tube(
        [(0.02, 0.5 * math.cos(a) - 0.04, 1.87 + 0.53 * math.sin(a)) for a in np.linspace(0, 2 * math.pi, 16, endpoint=False)],
        0.022,
        mat(SAND),
        closed=True,
        soft=0,
        seg=6,
    )
    lock = [rbox((0.16, 0.07, 0.14), BRASSY, (0.02, -0.56, 1.58), r=0.03), torus((0.02, -0.55, 1.68), 0.05, 0.013, CHROME, axis="y", n=12)]
    node(
        "cloud",
        [fuse(puffs, 0.04, 4, keep=0.3), belt, *lock, tube([(0, 0, 0), (0.05, 0, 0.7), (0.02, -0.04, 1.36)], 0.02, mat(SAND), seg=6)],
        at,
        (0, 0, -30),
        samples=64,
    )


def pigeonholes():
    """Holes for letters, and for pigeons."""
    rbox((1.7, 0.6, 1.5), mat("#7FA396"), (0, 0, 1.3), r=0.06)
    for x in (-0.7, 0.7):
        rbox((0.12, 0.4, 0.6), TEAL, (x, 0, 0.3), r=0.04)
    for s in (-1, 1):
        rbox((1.1, 0.8, 0.09), ROSE, (s * 0.48, 0, 2.24), (0, s * 22, 0), r=0.04)
    plate([(-0.82, 0), (0.82, 0), (0, 0.36)], 0.56, mat("#7FA396"), (0, 0, 2.03), b=0.02, cell=9)
    for row in range(3):
        z = 0.66 + 0.42 * row
        rbox((1.6, 0.26, 0.035), PIPING, (0, -0.4, z), r=0.015, seg=1)
        for column in range(4):
            x = -0.57 + 0.38 * column
            cutout(arch(0.27, 0.32, 8), mat("#4A3450"), (x, -0.304, z + 0.02))
            if (row + column) % 3 == 0:
                perch((x, -0.43, z + 0.018), 180 + rnd.uniform(-50, 50))
            else:
                plate(rrect(0.2, 0.14, 0.01, 2), 0.012, mat("#FFF8EA"), (x, -0.33, z + 0.1), (80, rnd.uniform(-14, 14), 0), b=0.003, cell=9)
    sign("Pigeons", (0, -0.44, 2.04), 1.4)


def odd_mittens():
    for x in (-0.95, 0.95):
        lathe([(0.18, 0), (0.15, 0.06), (0.04, 0.12), (0.035, 2.2), (0.07, 2.26), (0, 2.33)], TEAL, (x, 0, 0), soft=0, seg=10)
    colours = iter(("#E4695A", "#8FCFD2", "#F4C45A", "#9DB8A0", "#C9A0DC", "#F2B9A6", "#3F6C8C", "#FFF4E0"))
    for z in (1.85, 1.3):
        tube([(-0.95, 0, z), (0, 0, z - 0.1), (0.95, 0, z)], 0.01, PIPING, seg=5)
        for x in (-0.63, -0.21, 0.21, 0.63):
            top = z - 0.1 * (1 - (x / 0.95) ** 2)
            group(mitten(1, mat(next(colours)), PIPING), (x, 0, top - 0.17), (0, 180 + rnd.uniform(-10, 10), 0), 1.5)
            rbox((0.025, 0.04, 0.09), WOOD, (x, -0.01, top), r=0.008, seg=1)
    sign("Mittens", (0, -0.05, 2.1), 1.7)


def tea_tank():
    """A tank in the shape of a teapot."""
    china = mat("#F6EAD2", gloss=0.6)
    for x in (-1, 1):
        for y in (-1, 1):
            rod((x * 0.6, y * 0.6, 0), (x * 0.45, y * 0.45, 1.5), 0.055, TEAL)
        rod((x * 0.58, -0.58, 0.2), (-x * 0.47, -0.47, 1.35), 0.02, TEAL)
    cylinder(0.8, 0.1, TEAL, (0, 0, 1.48), b=0.04)
    lathe([(0, 1.58), (0.5, 1.58), (0.78, 1.9), (0.78, 2.3), (0.45, 2.66), (0, 2.7)], china, soft=3)
    lathe([(0.47, 2.63), (0.36, 2.78), (0.08, 2.86), (0.12, 2.98), (0, 3.06)], mat("#D98E7E", gloss=0.6), soft=3, seg=20)
    torus((0, 0, 2.42), 0.71, 0.03, ROSE)
    tube([(-0.65, 0, 1.95), (-1.0, 0, 2.1), (-1.1, 0, 2.45), (-1.3, 0, 2.62)], lambda t: 0.17 - 0.1 * t, china, soft=4)
    tube([(0.65, 0, 2.4), (1.08, 0, 2.42), (1.12, 0, 2.05), (0.7, 0, 1.85)], 0.06, china, soft=4)
    tube([(0, -0.45, 2.66), (0.1, -0.8, 2.3), (0.12, -0.84, 1.95)], 0.01, PIPING, seg=5)
    sign("Tea", (0, -0.86, 1.85), 1.4)
    perch((0, 0, 3.05), 150)


def spare_floors():
    """Flat-packed, each with its carpet."""
    for x in (-0.6, 0, 0.6):
        rbox((0.14, 1.2, 0.12), WOOD, (x, 0, 0.06), r=0.02, seg=1)
    for i, colour in enumerate(("#7B4A66", "#8FCFD2", "#5A3FA8", "#D9968A", "#6F9B4E", "#F4C45A", "#9DB3BE")):
        turn, z = rnd.uniform(-9, 9), 0.19 + 0.19 * i
        rbox((1.6, 1.15, 0.12), PIPING, (0, 0, z), (0, 0, turn), r=0.04, seg=1)
        rbox((1.66, 1.2, 0.07), mat(colour), (0, 0, z + 0.09), (0, 0, turn), r=0.03, seg=1)
    # The top one is still furnished.
    lathe([(0.13, 1.45), (0.02, 1.5), (0.018, 2.1)], BRASSY, (0.45, 0, 0), soft=0, seg=10)
    lathe([(0.22, 2.02), (0.13, 2.3), (0, 2.3)], mat("#FFE3A8", emit=0.7), (0.45, 0, 0), soft=0, seg=16)
    rbox((0.55, 0.5, 0.24), ROSE, (-0.25, 0, 1.58), r=0.1)
    rbox((0.55, 0.16, 0.55), ROSE, (-0.25, 0.22, 1.8), r=0.07)
    for x in (-0.55, 0.05):
        rbox((0.13, 0.5, 0.36), ROSE, (x, 0, 1.64), r=0.06)
    perch((-0.25, -0.05, 1.7), 190)
    for x in (-0.62, 0.62):  # above the mittens of whoever stands before it
        rod((x, 0.35, 1.4), (x, 0.35, 3.02), 0.02, TEAL)
    sign("Floors", (0.08, 0.31, 3.06), 1.5)


def weekdays():
    """A stack of boxes with Mondays, and a very small one with Fridays on top."""
    for x, z in ((-0.62, 0), (0, 0), (0.62, 0), (-0.6, 1), (0.02, 1), (0.63, 1), (-0.3, 2), (0.33, 2), (0, 3)):
        turn, at = rnd.uniform(-7, 7), (x, rnd.uniform(-0.04, 0.04), 0.28 + 0.56 * z)
        rbox((0.58, 0.7, 0.55), mat(rnd.choice(("#C99A6B", "#D4A878", "#BD8D60"))), at, (0, 0, turn), r=0.035, seg=1, step=0.2)
        as_trim(rbox((0.1, 0.71, 0.56), mat("#EAD3A8"), at, (0, 0, turn), r=0.03, seg=1, step=9))
    sign("Mondays", (0, -0.44, 1.94), 1.3)
    rbox((0.2, 0.2, 0.17), GOLD, (0, -0.2, 2.32), r=0.02)
    rod((0, -0.2, 2.35), (0, -0.2, 2.6), 0.012, TEAL)
    sign("Fridays", (0, -0.23, 2.64), 0.8, 0.22)


def pillar_box():
    """With the tally of posted creatures."""
    red = mat("#C9504F", gloss=0.6)
    lathe(
        [(0.42, 0), (0.42, 0.16), (0.35, 0.2), (0.35, 0.7), (0.35, 1.2), (0.43, 1.24), (0.43, 1.3), (0.3, 1.44), (0, 1.5)],
        red,
        soft=0,
        seg=24,
    )
    as_trim(plate(pill(0.4, 0.1), 0.06, DARK, (0, -0.32, 1.08), b=0.015, cell=9))
    rod((0, 0, 1.45), (0, 0, 1.75), 0.035, BRASSY)
    plate(rrect(1.3, 0.56, 0.18), 0.12, TEAL, (0, 0, 1.95), b=0.03)
    as_trim(plate(rrect(1.16, 0.42, 0.13), 0.02, DARK, (0, -0.058, 1.95), b=0.005, cell=9))
    spot("counter", (0, -0.075, 1.94))
    sign("Posted", (0, -0.1, 2.38), 1.1)


def car():
    """The player's car, mended with plasters, under parking tickets."""
    paint, rubber, glass = mat("#8FB7C9", gloss=0.9), mat("#3A3F5C", gloss=0.2), mat("#DFF1F2", gloss=1)
    rbox((1.5, 2.7, 0.62), paint, (0, 0, 0.56), r=0.28, seg=4, step=0.2)
    rbox((1.26, 1.5, 0.86), paint, (0, 0.2, 1.1), r=0.3, seg=4, step=0.2)
    as_trim(
        plate(rrect(0.92, 0.38, 0.16), 0.05, glass, (0, -0.535, 1.14), b=0.02, cell=9),
        plate(pill(0.56, 0.17), 0.04, DARK, (0, -1.34, 0.54), b=0.015, cell=9),
        *(rod((x, -1.365, 0.49), (x, -1.365, 0.59), 0.011, CHROME) for x in np.linspace(-0.18, 0.18, 5)),
    )
    tube([(-0.72, -1.15, 0.33), (-0.55, -1.39, 0.33), (0, -1.4, 0.3), (0.55, -1.41, 0.27), (0.74, -1.18, 0.25)], 0.055, CHROME)
    for s in (-1, 1):
        group(
            [cylinder(0.13, 0.1, CHROME, b=0.03, seg=18), ball(0.105, mat("#FFE3A8", emit=0.9), (0, 0, 0.09), scale=(1, 1, 0.5), seg=14)],
            (s * 0.48, -1.23, 0.68),
            (90, 0, 0),
        )
        for y in (-0.78, 0.8):
            group(
                [cylinder(0.29, 0.2, rubber, b=0.07, seg=20), disc(0.15, 0.03, CHROME, (0, 0, 0.2), b=0.015, seg=16)],
                (s * 0.6, y, 0.29),
                (0, s * 90, 0),
            )
        for y in (-0.05, 0.45):
            as_trim(plate(rrect(0.44, 0.34, 0.13), 0.05, glass, (s * 0.615, y, 1.15), (90, 0, 90), b=0.02, cell=9))
        as_trim(plate(pill(0.42, 0.12), 0.012, mat("#F2C9A0"), (-0.15, -0.85, 0.872 + 0.003 * s), (0, 0, s * 40), b=0.004, cell=9))
    for i in range(6):
        as_trim(
            plate(
                rrect(0.15, 0.22, 0.012, 2),
                0.004,
                mat(("#FFE07A", "#FFF1B8")[i % 2]),
                (0.02 + 0.06 * i, -0.565 - 0.003 * i, 1.08 + 0.012 * i),
                (90, -30 + 13 * i, 0),
                b=0.001,
                cell=9,
            )
        )
    rbox((0.26, 0.13, 0.1), mat("#C9796A"), (-0.2, 0.1, 1.58), (0, 0, 30), r=0.02, seg=1)
    perch((0.2, -0.05, 1.53), 200)
    for x in (-1.05, 1.05):
        cutout(rrect(0.09, 3.2, 0.04), PIPING, (x, 0, 0.005), (0, 0, 9))


def parking_sign():
    lathe([(0.2, 0), (0.17, 0.06), (0.035, 0.12), (0.03, 2.15)], TEAL, soft=0, seg=10)
    sign("Parking", (0, -0.05, 2.15), 1.5, 0.36)


def stair_house():
    """Its door stands open, with the light on."""
    plate(arch(2.2, 3.0), 1.8, ROSE, (0, 0.9, 0), b=0.08)
    plate(arch(1.42, 2.3), 0.12, PIPING, (0, -0.03, 0), b=0.04)
    cutout(arch(1.16, 2.16), mat("#FFE3A8", emit=1, flat=True), (0, -0.095, 0.01))
    for i, colour in enumerate(("#F4C98A", "#E9B27A", "#D99A70", "#C2836A")):  # steps, going down
        cutout(
            [(-0.58, 0), (0.58 - 0.26 * i, 0), (0.58 - 0.26 * i, 0.2 + 0.2 * i), (-0.58, 0.2 + 0.2 * i)],
            mat(colour, emit=1, flat=True),
            (0, -0.112 + 0.003 * i, 0.01),
        )
    group(
        [plate(arch(1.1, 2.1), 0.07, TEAL, (-0.55, 0, 0.02), b=0.025), ball(0.05, BRASSY, (-0.95, -0.06, 1.0), seg=10)],
        (-0.62, -0.12, 0),
        (0, 0, 28),
    )
    cutout(rrect(1.2, 0.7, 0.15), mat("#E7B46A"), (0, -0.55, 0.012), (0, 0, 0))
    sign("Stairs", (-0.08, -0.13, 2.5), 1.3, 0.34)
    spot("stair_door", (0, -0.6, 0))
    collider("box", (2.2, 1.7, 3), (0, 0.95, 1.5), surface="Stone")


def deck_chair():
    """Behind the first stop, for whoever turns round."""
    for x in (-0.32, 0.32):
        rod((x, -0.5, 0.3), (x, 0.45, 0.02), 0.025, WOOD)
        rod((x, -0.35, 0.02), (x, 0.5, 1.0), 0.025, WOOD)
    for i in range(5):
        for side in (1, -1):
            line = smooth_line([(-0.5, 0.32), (-0.1, 0.24), (0.2, 0.5), (0.5, 1.0)], 3)
            as_trim(loft([[(-0.3 + 0.12 * (i + k), y, z) for k in (0, 1)[::side]] for y, z in line], (ROSE, PIPING)[i % 2], closed=False))
    perch((0, -0.15, 0.25), 180)
    plant((1.0, 0.2, 0), "#E9A48C", size=1.1, potr=0.26)


deck()
railing()
stand(spare_suns, -3.2, 4.5, 28, (1.9, 1.3, 1.2))
stand(cloud_storage, 3.2, 4.3, -30, (0.5, 0.5, 1))
stand(pigeonholes, -3.4, 10.5, 30, (1.7, 0.6, 2.2))
stand(odd_mittens, 3.35, 10.5, -32)
stand(tea_tank, -3.5, 16.5, 30)
stand(spare_floors, 3.3, 16.6, -30, (1.6, 1.2, 1.4))
stand(weekdays, -3.5, 22.2, 30, (1.8, 0.7, 1.6))
stand(pillar_box, 3.1, 22.3, -32, (0.7, 0.7, 1.5))
stand(stair_house, -2.5, 28.9, 18)
stand(car, 2.85, 29.35, -55, (1.5, 2.7, 1.4))
stand(parking_sign, 2.9, 30.6, -20)
stand(deck_chair, -2.2, -1.7, 150)
bpy.context.view_layer.update()
node("roof", [o for o in bpy.context.scene.objects if o.type == "MESH" and not o.name.startswith("col_")], reach=0.6, samples=160, key=SUN)
cloud((3.2, 4.3, 1.0))
save()
