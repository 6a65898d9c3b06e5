"""What is seen from the roof: the sky, which follows the player, and the city far below, which doesn't. The sun rises at +Y."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
RADIUS, EYE, GROUND = 240, 1.6, -42
HAZE = "#F0AE9C"  # the game's fog has the same colour
SKY = [(0, "#FFC46E"), (5, "#FFB880"), (14, "#FBA698"), (26, "#E39BBE"), (42, "#A48CD6"), (90, "#5F74C8")]  # by degrees above the horizon
rnd = random.Random(11)


def sky_colour(direction, ray):
    height = math.degrees(math.asin(max(0, min(1, direction.z))))
    colour = np.array([np.interp(height, [h for h, _ in SKY], [rgb(c)[i] for _, c in SKY]) for i in range(3)])
    glare = 0.2 * ray * max(0, direction.y) ** 2
    return (*(colour + (np.array(rgb("#FFF0C8")) - colour) * glare), 1)


def dome():
    """Wedges that meet in the sun. Every other one is a little lighter: the rays of the company's sign."""
    wedges, rings, parts = 19, 36, []
    for wedge in range(wedges):
        directions = [
            Vector((math.sin(t) * math.cos(a), math.cos(t), math.sin(t) * math.sin(a)))
            for t in np.linspace(0, math.pi, rings + 1)
            for a in np.linspace(wedge, wedge + 1, 3) * math.pi / wedges
        ]
        faces = [(3 * i + j, 3 * i + j + 3, 3 * i + j + 4, 3 * i + j + 1) for i in range(rings) for j in range(2)]
        o = mesh(
            "wedge", [d * RADIUS for d in directions], faces, mat("#FFFFFF", keywords=["SUN_SKY"], _SunRadius=8.5, _SunColor="#FFF3C0")
        )
        o.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set(
            "color", [c for d in directions for c in sky_colour(d, wedge % 2)]
        )
        parts.append(o)
    return as_trim(*parts)


def horizon():
    """Haze that hides the sun's lower half, and a far skyline on it."""
    ring = circle(RADIUS - 6, 48)
    parts = [loft([[(x, y, z) for x, y in ring] for z in (0.5, -70)], mat(HAZE, flat=True))]
    for degrees in np.arange(0, 360, 2.2):
        a, w, h = math.radians(degrees), rnd.uniform(4, 8), rnd.uniform(1, 8) * (0.3 if min(degrees, 360 - degrees) < 12 else 1)
        outline = arch(w, h + 10, 6) if rnd.random() < 0.35 else [(-w / 2, 0), (w / 2, 0), (w / 2, h + 10), (-w / 2, h + 10)]
        parts.append(
            cutout(outline, mat("#DD8F98", flat=True), ((RADIUS - 10) * math.sin(a), (RADIUS - 10) * math.cos(a), -10), (90, 0, -degrees))
        )
    # Long clouds to both sides of the sun, lit from below.
    for degrees, up, w in (
        (-38, 26, 60),
        (-24, 44, 40),
        (-58, 52, 70),
        (-80, 24, 50),
        (30, 34, 52),
        (22, 58, 34),
        (52, 22, 62),
        (68, 56, 56),
        (95, 34, 60),
        (-115, 40, 70),
        (140, 48, 80),
        (-160, 30, 70),
    ):
        a = math.radians(degrees)
        for k, (aside, size) in enumerate(((0, 1), (w * 0.24, 0.6), (-w * 0.28, 0.46))):
            bar = [(x + aside, z + 3.4 * k) for x, z in pill(w * size, 4.6, 8)]
            parts.append(
                cutout(
                    bar,
                    mat(("#FFCF9A", "#FFBE9C", "#F7AFA8")[k], flat=True),
                    ((RADIUS - 4) * math.sin(a), (RADIUS - 4) * math.cos(a), up),
                    (90, 0, -degrees),
                )
            )
    return as_trim(*parts)


def tower(x, y, w, h):
    """With windows on the two sides that face the roof. A few early risers have their lights on."""
    wall = mat(rnd.choice(("#9A5F80", "#6F5F9E", "#4F7F90", "#C07A74", "#5F6FA8", "#B88A8A", "#7A4F82")))
    top = mat(rnd.choice(("#2F6B6B", "#B85F57", "#E9B89A", "#5A3F6E")))
    parts = [rbox((w, w, h), wall, (0, 0, h / 2), r=0.7, seg=1, step=99)]
    kind = rnd.random()
    if kind < 0.3:
        parts.append(lathe([(w * 0.42, 0), (w * 0.36, w * 0.22), (w * 0.2, w * 0.37), (0, w * 0.42)], top, (0, 0, h), soft=0, seg=10))
    elif kind < 0.5:
        parts.append(lathe([(w * 0.55, 0), (0, w * 0.6)], top, (0, 0, h), soft=0, seg=8))
    else:
        parts.append(rbox((w + 0.6, w + 0.6, 0.9), top, (0, 0, h), r=0.4, seg=1, step=99))
    for turn in (0 if y > 12 else 180, -90 if x > 0 else 90):
        panes = [
            panel(w * 0.15, 1.5, mat("#FFE3A8", emit=0.9) if rnd.random() < 0.4 else mat("#453F72"), (u * w, -w / 2 - 0.15, z), step=99)
            for z in np.arange(h - 2.6, max(1, h - 20), -3)
            for u in (-0.27, 0, 0.27)
        ]
        parts += group(panes, rot=(0, 0, turn))
    return group(parts, (x, y, GROUND))


def city():
    parts = [panel(420, 420, mat("#6A5588"), (0, 12, GROUND), (0, 0, 0), step=20)]
    for x in np.arange(-171, 172, 18):
        for y in np.arange(-159, 190, 18):
            away = math.hypot(x, y - 12)
            if 26 < away < 165 and rnd.random() < 0.8:
                parts += tower(
                    x + rnd.uniform(-3, 3), y + rnd.uniform(-3, 3), rnd.uniform(7, 11), rnd.uniform(12, 22 + min(15, away * 0.16))
                )
    return as_trim(*parts)


def clouds():
    parts = []
    for degrees in range(0, 360, 24):
        a, away = math.radians(degrees + rnd.uniform(-8, 8)), rnd.uniform(45, 120)
        puffs = [
            ball(r, mat("#FFE9E0", emit=0.3), (x, rnd.uniform(-1, 1), r * 0.3), scale=(1.2, 1, 0.75), seg=12)
            for x, r in ((0, 3.2), (-3.8, 2.3), (3.9, 2.5), (7, 1.5), (-6.6, 1.4))
        ]
        parts += group(puffs, (away * math.sin(a), away * math.cos(a), rnd.uniform(-13, -7)), (0, 0, -degrees), away / 90)
    return as_trim(*parts)


sky = spot("sky", (0, 0, EYE))
node("dome", dome(), parent=sky)
node("horizon", horizon(), parent=sky)
node("city", city())
node("clouds", clouds(), (0, 12, 0))
save()
