"""What the possession leaves behind in the CEO's office, and the portal by which he comes back.

storm_light       the window's panes, which lightning throws on the side walls
gust              a few papers that whirl about the node: it turns about Z
papers            whirl at one side of the room, and sway: the node turns about Z. papers_down lie on the floor, with a collider each
portal            its own middle is the origin, and it opens along +Y. portal_swirl turns about Y
crumbs            popcorn on the floor, for the last scene
"""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
rnd = random.Random(12)
INKS = "#4E5A8E", "#C9404E", "#4F8A7B"


def sheet_of_paper(kind, w=0.21, h=0.29, curl=1.0, **look):
    """Bent, printed on its front, and seen from both sides. Lies in XY."""
    n, bend = 3, curl * rnd.uniform(-0.07, 0.07)

    def height(x, y):
        return bend * 4 * (x / w) ** 2 + 0.03 * curl * math.sin(3 * (y / h + 0.5) + kind)

    V = [(x, y, height(x, y)) for y in np.linspace(-h / 2, h / 2, n + 1) for x in np.linspace(-w / 2, w / 2, n + 1)]
    F = [(j * (n + 1) + i, j * (n + 1) + i + 1, (j + 1) * (n + 1) + i + 1, (j + 1) * (n + 1) + i) for j in range(n) for i in range(n)]

    def on(points, colour, thick=0.003):
        strip = [(x, y + s * thick, height(x, y) + 0.0016) for x, y in points for s in (-1, 1)]
        return mesh("line", strip, [(2 * i, 2 * i + 2, 2 * i + 3, 2 * i + 1) for i in range(len(points) - 1)], mat(colour, **look))

    parts = [
        mesh("paper", V, F, mat("#FFF6E2", **look)),
        mesh("paper", [(x, y, z - 0.001) for x, y, z in V], [f[::-1] for f in F], mat("#E9DCC2", **look)),
    ]
    if kind % 3 == 0:  # figures that rise
        parts.append(on([(-0.08, -0.07), (-0.04, -0.02), (-0.01, -0.05), (0.04, 0.04), (0.08, 0.1)], INKS[1], 0.006))
    for k in range(4 if kind % 3 else 1):
        parts.append(
            on([(x, 0.11 - 0.035 * k) for x in np.linspace(-0.08, 0.08 - 0.05 * (k % 2), 3)], INKS[(kind + k) % 3 if k == 0 else 0])
        )
    return parts


flying = dict(gloss=0.1, keywords=["SWAY"], _Wind=(0.1, 0.16, 0.1), _SwaySpeed=2.6, _MaxDisplacement=0.4)
papers = []
for i in range(17):
    a, r, z = 2.4 * i, 0.5 + 1.1 * math.sqrt(((i * 7) % 17 + 0.5) / 17), 1.9 + 3.1 * ((i * 5) % 17) / 17
    papers += group(
        sheet_of_paper(i, **flying),
        (r * math.cos(a), r * math.sin(a), z),
        (rnd.uniform(20, 160), rnd.uniform(-60, 60), math.degrees(a) + rnd.uniform(-40, 40)),
    )
for part in papers:
    texcoords(part, lambda p: (0, 1))
node("papers", as_trim(*papers))

gust = []
for i in range(6):
    a, r = 2.4 * i, 0.2 + 0.035 * i
    gust += group(
        sheet_of_paper(i, curl=0.4, **flying),
        (r * math.cos(a), r * math.sin(a), 1.2 + 0.2 * i),
        (rnd.uniform(40, 140), rnd.uniform(-40, 40), math.degrees(a) + rnd.uniform(-40, 40)),
        0.8,
    )
for part in gust:
    texcoords(part, lambda p: (0, 0.12))
node("gust", as_trim(*gust))

PLACES = (
    (-1.6, 3.2),
    (0.9, 3.3),
    (2.1, 5.3),
    (-2.5, 4.6),
    (1.5, 1.7),
    (3.0, 3.1),
    (-3.4, 7.6),
    (2.6, 8.2),
    (-1.9, 8.3),
    (1.2, 9.0),
    (0.5, 3.9),
    (-2.7, 1.2),
    (2.5, 0.9),
    (-1.1, 1.5),
    (-3.75, 4.7),
    (-4.4, 7.9),
    (3.7, 5.5),
    (4.3, 2.9),
)
ON_CARPET = 0.016  # metres above the boards, for the lowest corner of each
fallen = []
for i, (x, y) in enumerate(PLACES):
    sheet = group(sheet_of_paper(i), (x, y, 0), (rnd.uniform(-5, 5), rnd.uniform(-5, 5), rnd.uniform(0, 360)))
    lowest = min((o.matrix_world @ v.co).z for o in sheet for v in o.data.vertices)
    fallen += group(sheet, (0, 0, ON_CARPET - lowest))
papers_down = node("papers_down", as_trim(*fallen))
for x, y in PLACES:
    collider("box", (0.3, 0.3, 0.1), (x, y, 0.06), parent=papers_down, surface="Cardboard")

# ---------------------------------------------------------------- the light of lightning
WALL, RAIL = 4.985, 1.2  # how far the side walls are from the middle, and how high their upper part begins


def window_panes(place, strength, alpha=0.5):
    """The round window's panes, thrown on a flat place: from a point of the window, 1 at its edge, to one of the room."""
    radii, V, fade = (0.01, 0.45, 0.84, 0.855, 0.87, 0.885, 0.985, 1), [], []
    angles = np.radians([30 * k + 15 + a for k in range(12) for a in (0, 1.2, 2.4, 15, 27.6, 28.8)])
    n = len(angles)
    for i, r in enumerate(radii):
        for k, a in enumerate(angles):
            at = place(r * math.cos(a), r * math.sin(a))
            shade = 0 if i == len(radii) - 1 else 0.6 if i in (3, 4) or i > 4 and k % 6 in (0, 1, 5) else 1  # behind the bars
            V.append(at)
            fade += [1, 1, 1, shade * strength(at)]
    F = [(i * n + k, i * n + (k + 1) % n, (i + 1) * n + (k + 1) % n, (i + 1) * n + k) for i in range(len(radii) - 1) for k in range(n)]
    o = mesh("panes", V, F, mat("#B06CFF", alpha=alpha, flat=True))
    o.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set("color", fade)
    return o


painted = []
for side in (-1, 1):
    painted.append(
        window_panes(
            lambda u, v: (side * WALL, 5.3 - side * 2.9 * u - 0.8 * v, 2.5 + 1.75 * v),
            lambda at: smoothstep(RAIL, RAIL + 0.3, at[2]),
        )
    )
node("storm_light", painted)

# ---------------------------------------------------------------- the portal: a whirl with a dark middle, that fits a very small man
swirl = []
for i in range(15):
    a0, r0 = math.tau * i / 15, 0.62
    line = [((r0 - 0.52 * t) * math.cos(a0 + 2.6 * t), 0.0, (r0 - 0.52 * t) * math.sin(a0 + 2.6 * t)) for t in np.linspace(0, 1, 12)]
    swirl.append(
        tube(
            line,
            lambda t: 0.05 * math.sin(math.pi * min(1, 0.12 + 0.88 * t)) ** 0.7 * (1 - 0.6 * t),
            mat(("#D79BFF", "#8E4FD8", "#F2C6FF")[i % 3], emit=0.9, flat=True),
            soft=0,
            seg=6,
        )
    )
portal = node(
    "portal",
    as_trim(
        lathe([(0.6, -0.01), (0.4, -0.03), (0, -0.05)], mat("#241040", flat=True), rot=(-90, 0, 0), soft=0, seg=36),
        glow(1.05, "#C58CFF", (0, -0.06, 0), (90, 0, 180), alpha=0.7, inner=0.5),
    ),
)
node("portal_swirl", as_trim(*swirl, torus((0, 0, 0), 0.63, 0.03, mat("#F2C6FF", emit=1, flat=True), "y", 40)), parent=portal)

crumbs = []
for i in range(40):
    a, r = 2.4 * i, 0.35 + 1.6 * math.sqrt((i + 0.5) / 40)
    puffs = [
        ball(
            0.017 * rnd.uniform(0.7, 1),
            mat(("#FFF1C8", "#FFE6A0")[k % 2], gloss=0.15),
            (rnd.uniform(-0.014, 0.014), rnd.uniform(-0.014, 0.014), 0.012 + 0.006 * k),
            seg=5,
        )
        for k in range(2)
    ]
    crumbs += group(puffs, (r * math.cos(a), r * math.sin(a), 0.014))
node("crumbs", as_trim(*crumbs))
save()
