"""What the round window shows. It is seen from the room alone, so there is nothing to either side.

evening   the sky of the first visit and of the last scene, with long clouds before it. Its sun stands where _LightDirection says, at first
          (-.165, -.165, -.972) in the game's axes. With +.1 for the height it is still behind the city, and can rise from there
storm     the night sky behind the giant, in front of the evening's
vortex    clouds that circle round the giant's head: it turns about its own Y axis
city      flat towers, unfogged. Tinted by _Color at night
"""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
EYE = 0, 3, 1.6
SUN = Vector((0.17, 1, 0.17)).normalized()
SUN_LIGHT = -SUN.x, -SUN.z, -SUN.y  # in the game's axes
rnd = random.Random(4)


def dome(radius, colours, shine, **sun):
    """The part of the sky that the window can show: wedges that meet in the sun. Every other one is a little lighter."""
    side = SUN.cross((0, 0, 1)).normalized()
    up, parts = side.cross(SUN), []
    for wedge in range(32):
        turns = np.linspace(wedge, wedge + 1, 3) * 2 * math.pi / 32
        D = [
            SUN * math.cos(t) + (side * math.cos(a) + up * math.sin(a)) * math.sin(t)
            for t in np.radians(np.linspace(0, 82, 22))
            for a in turns
        ]
        o = mesh(
            "wedge",
            [Vector(EYE) + d * radius for d in D],
            [(3 * i + j, 3 * i + j + 3, 3 * i + j + 4, 3 * i + j + 1) for i in range(21) for j in range(2)],
            mat("#FFFFFF", keywords=["SUN_SKY"], _LightDirection=SUN_LIGHT, **sun),
        )
        tints = []
        for d in D:
            height = math.degrees(math.asin(d.z))
            colour = np.array([np.interp(height, [h for h, _ in colours], [rgb(c)[i] for _, c in colours]) for i in range(3)])
            glare = shine * (wedge % 2) * max(0, d.dot(SUN)) ** 3
            tints += [*(colour + (np.array(rgb("#FFE3A8")) - colour) * glare), 1]
        o.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set("color", tints)
        parts.append(o)
    return as_trim(*parts)


def tower(x, y, w, top, colour, windows=0):
    """A flat tower whose foot is out of sight."""
    shape = rnd.choice((0, 0, 1, 2, 3))
    roof = {
        0: [(w / 2, top), (-w / 2, top)],
        1: [
            (w / 2, top - w / 2),
            *[(w / 2 * math.cos(a), top - w / 2 + w / 2 * math.sin(a)) for a in np.linspace(0, math.pi, 12)][1:-1],
            (-w / 2, top - w / 2),
        ],
        2: [
            (w / 2, top - w * 0.5),
            (w * 0.2, top - w * 0.5),
            (w * 0.2, top),
            (-w * 0.2, top),
            (-w * 0.2, top - w * 0.5),
            (-w / 2, top - w * 0.5),
        ],
        3: [(w / 2, top - w * 0.4), (0, top), (-w / 2, top - w * 0.4)],
    }[shape]
    parts = [cutout([(-w / 2, -45), (w / 2, -45), *roof], mat(colour, flat=True), (x, y, 0))]
    for _ in range(windows):
        u, v = rnd.choice((-0.3, 0, 0.3)) * w, top - w * 0.7 - 1.3 * rnd.randint(0, 6)
        parts.append(
            cutout(
                [(u - 0.09 * w, v - 0.4), (u + 0.09 * w, v - 0.4), (u + 0.09 * w, v + 0.4), (u - 0.09 * w, v + 0.4)],
                mat("#FFD890", flat=True),
                (x, y - 0.05, 0),
            )
        )
    return parts


node(
    "evening",
    dome(
        150,
        [
            (-40, "#A8476A"),
            (-6, "#DB5F5F"),
            (0, "#F4713F"),
            (6, "#FF8A42"),
            (16, "#F77A55"),
            (28, "#D95F6E"),
            (45, "#9A5588"),
            (80, "#5F4583"),
        ],
        0.3,
        _SunRadius=5,
        _SunColor="#FFDF8A",
    ),
)
node(
    "storm",
    dome(
        140,
        [(-40, "#2A1650"), (-4, "#4A2470"), (4, "#8A3F8E"), (12, "#5A2F86"), (28, "#38206E"), (50, "#241450"), (80, "#180E3C")],
        0.0,
        _SunRadius=0.01,
        _SunColor="#8A3F8E",
    ),
)

city = []
for y, colour, count, low, high, lit in ((95, "#D9625F", 34, -5, 7, 0), (66, "#B04C68", 28, -7, 3.5, 0), (42, "#6F3060", 22, -9, 0.8, 3)):
    for i in range(count):
        x = (i - (count - 1) / 2) * y * 3.0 / count + rnd.uniform(-0.4, 0.4)
        city += tower(x, y + rnd.uniform(0, 3), y * rnd.uniform(0.065, 0.1), 1.6 + rnd.uniform(low, high), colour, lit)
node("city", city)

# Long clouds before the evening sky, and a whirl of them round the giant.
clouds = []
for x, z, w in ((-34, 23, 26), (22, 34, 34), (-8, 42, 22), (48, 18, 22), (-62, 38, 30)):
    for k, (dx, s) in enumerate(((0, 1), (w * 0.22, 0.62), (-w * 0.3, 0.5))):
        clouds.append(cutout(pill(w * s, 2.1, 6), mat(("#FFB57A", "#FFA86E")[k % 2], flat=True), (x + dx, 120 - k, z + 1.7 * k)))
node("clouds", clouds)
whirl = []
for i in range(46):
    r, a, span = 4.5 + 0.48 * i, 2.4 * i, rnd.uniform(0.5, 1.25) * (1.25 - i / 90)
    thick = 0.35 + 0.045 * i
    turn = np.linspace(a, a + span, 14)
    edge = [thick * math.sin(math.pi * t) ** 0.6 for t in np.linspace(0.02, 0.98, 14)]
    # They wind inwards, and are paler near the middle.
    outer, inner = (
        [((r + s * e - 0.9 * (t - a)) * math.cos(t), (r + s * e - 0.9 * (t - a)) * math.sin(t)) for t, e in zip(turn, edge)]
        for s in (1, -1)
    )
    colour = ("#C27AC8", "#9A5AB4", "#7A479E", "#5F398A")[min(3, i // 11)]
    whirl.append(cutout([*outer, *inner[::-1]], mat(colour, flat=True), (0, 0.02 * i, 0)))
node("vortex", whirl, (0, 34, 5.2))
save()
