"""The lab's garden: the planter, the jar and the plant that has left it, sprinklers, the window's wiper, and sunflowers.

`garden` stands at the floor's origin, with a spot for each of the others. What grows has u along its way.
"""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *
from kit.furniture import plant as potted_plant

reset()
STEEL, BLUE, DARK, BRASSY = mat("#9DB3BE", gloss=0.4), mat("#3F6C8C", gloss=0.45), mat(INK, gloss=0.5), mat(BRASS, gloss=0.9, metal=1)
HULL, CREAMY, KNOB, SOIL = mat("#EFE9DC", gloss=0.3), mat(CREAM, gloss=0.4), for_hands(), "#6B4436"
PURPLE, LILAC, DEEP, LIME = "#8E4FC2", "#B98AE6", "#5C2F8C", "#C6E86A"
STALK, RIDGE, FOLIAGE = "#4A22A0", "#8A5CF0", "#7E2CC8"  # violet stands out from the green slime behind it
LID_SIDE = 80  # degrees from the window
GROWS = dict(gloss=0.5, rim=0.2, keywords=["FILL_CUT", "FILL_BY_VISIBILITY"])
SWELLS = dict(gloss=0.5, rim=0.25, keywords=["SWELL"])
PLANTER, JAR, WINDOW = (-5.7, 4.4, 0.85), (-7.3, 5.4, 0.9), (-6.8, 1.7, 3.5, 1.75)
BUTTON, LEVER = (-5.78, 3.89, 0.98), (-7.5, 4.95, 0.975)  # on the stands of the planter and the jar
TROUGH, POTS = (-4.6, 1.84, 2.3), ((-3.05, 5.5), (-3.05, 2.0))
PLANTER_SIGN, PLANTER_YAW, SIGN_SCALE = (-5.3, 4.42, 1.1), -98, 1.68  # on the far rim, for who stands between planter and jar
STEM = [
    (-7.3, 5.4, 0.92),
    (-7.3, 5.39, 1.27),  # in the middle of the jar's rim
    (-7.08, 5.35, 1.53),
    (-6.62, 5.44, 1.66),
    (-6.2, 5.3, 1.78),
    (-5.98, 5.06, 1.98),
    (-6.28, 4.9, 2.24),
    (-6.85, 4.88, 2.16),
    (-7.12, 4.9, 2.3),
]


def sign(at, yaw, picture, scale=1):
    """A small board with the same picture on both sides. Its foot reaches back to the control that it explains."""
    board = [
        plate(rrect(0.2, 0.2, 0.045), 0.018, DARK, b=0.006, cell=9),
        tube([(a, 0, b) for a, b in rrect(0.204, 0.204, 0.047, 4)], 0.007, BRASSY, closed=True, soft=0, seg=5),
        tube([(0, 0, -0.1), (0, 0, -0.13), (0, -0.05, -0.165)], 0.011, STEEL, seg=6, soft=0),
    ]
    for turn in (0, 180):
        board += group(picture(), rot=(0, 0, turn))
    return group(board, at, (0, 0, yaw), scale)


def seed_over_ring():
    """A sunflower's seed above the planter's ring. Below them there is room for a word."""
    seed = smooth_line(
        [(0, -0.036), (0.014, -0.014), (0.021, 0.01), (0.014, 0.03), (0, 0.036), (-0.014, 0.03), (-0.021, 0.01), (-0.014, -0.014)],
        3,
        closed=True,
    )
    stripe = [(-0.0025, -0.026), (0.0025, -0.026), (0.0035, 0.028), (-0.0035, 0.028)]

    def oval(w, h):
        return [(w * x, h * y) for x, y in circle(1, 24)]

    return [
        cutout(rrect(0.17, 0.05, 0.02), mat(SOIL, flat=True), (0, -0.0105, -0.012)),
        cutout(oval(0.05, 0.015), mat(SNAP, flat=True), (0, -0.0108, -0.01)),
        cutout(oval(0.042, 0.0105), mat(SOIL, flat=True), (0, -0.0111, -0.01)),
        cutout(seed, mat("#F3E3BE", flat=True), (0, -0.0114, 0.045)),
        *(
            cutout([(a + x, y * k) for a, y in stripe], mat("#4A3A44", flat=True), (0, -0.0117, 0.045))
            for x, k in ((-0.01, 0.6), (0, 1), (0.01, 0.6))
        ),
        cutout(rrect(0.184, 0.05, 0.014), CREAMY, (0, -0.0108, -0.064)),
    ]


def falling_water():
    """A sprinkler's head with drops under it."""
    drop = [(0, 0.02), (-0.009, 0), (-0.007, -0.009), (0, -0.012), (0.007, -0.009), (0.009, 0)]
    return [
        cutout([(-0.022, 0.085), (-0.045, 0.055), (0.045, 0.055), (0.022, 0.085)], mat(BRASS, flat=True), (0, -0.0105, 0)),
        *(
            cutout(drop, mat("#8FDCFF", flat=True), (x, -0.0105, z))
            for x, z in ((-0.04, 0.02), (0, 0.028), (0.04, 0.02), (-0.02, -0.01), (0.02, -0.01))
        ),
    ]


def lid_ajar():
    """A jar whose lid stands open."""
    t = math.radians(38)
    lid = [
        (-0.042 + a * math.cos(t) - b * math.sin(t), 0.026 + a * math.sin(t) + b * math.cos(t))
        for a, b in ((0, 0), (0.092, 0), (0.092, 0.016), (0, 0.016))
    ]
    return [
        cutout(rrect(0.078, 0.095, 0.018), mat("#BFE3EE", flat=True), (0, -0.0105, -0.03)),
        cutout(lid, mat("#FFC64A", flat=True), (0, -0.0105, 0)),
    ]


def bracket(top, root):
    """An arm from a stand to the control that belongs to it."""
    x, y, z = top
    lathe([(0, -0.12), (0.036, -0.11), (0.085, -0.03), (0.085, 0), (0, 0)], STEEL, (x, y, z), soft=2, seg=28)
    tube([root, (x, y, root[2] - 0.02), (x, y, z - 0.1)], 0.03, STEEL, seg=10)


def furniture():
    x, y, z = PLANTER
    mark = set(bpy.data.objects)
    # The planter: a trough on a foot.
    lathe([(0.2, 0), (0.19, 0.03), (0.07, 0.09), (0.06, 0.5), (0.14, 0.62)], BLUE, (x, y, 0), soft=3, seg=40)
    plate(rrect(0.72, 0.5, 0.14, 11), 0.2, HULL, (x, y, z - 0.12), (0, 0, 0), b=0.022, hole=rrect(0.62, 0.4, 0.1, 11)[::-1], cell=0.2)
    plate(rrect(0.68, 0.46, 0.12, 9), 0.05, HULL, (x, y, z - 0.2), (0, 0, 0), b=0.02, cell=0.3)
    plate(rrect(0.64, 0.42, 0.11, 9), 0.05, mat(SOIL), (x, y, z - 0.045), (0, 0, 0), b=0.02, cell=0.09)
    for i in range(11):
        a = 2.4 * i
        crumb = ball(
            0.016 + 0.008 * (i % 3),
            mat("#7E5443" if i % 2 else "#5A382C"),
            (x + 0.24 * math.cos(a) * ((i % 5 + 2) / 6), y + 0.16 * math.sin(a) * ((i % 4 + 2) / 5), z - 0.02),
            scale=(1, 1, 0.5),
            seg=6,
        )
        as_trim(crumb)  # its shade would be a smear, as wide as the soil's mesh
    sign(PLANTER_SIGN, PLANTER_YAW, seed_over_ring, SIGN_SCALE)
    # The jar's stand.
    x, y, z = JAR
    lathe(
        [(0.25, 0), (0.24, 0.04), (0.12, 0.1), (0.11, 0.7), (0.24, 0.82), (0.25, 0.86), (0.24, 0.885), (0, 0.885)],
        BLUE,
        (x, y, 0),
        soft=2,
        seg=40,
    )
    torus((x, y, 0.89), 0.215, 0.016, BRASSY, n=44)
    torus((x, y, 1.3), 0.2, 0.014, BRASSY, n=44)
    # Its label hangs clear of the rim, or that would hide the upper line from whoever looks down on it.
    as_trim(
        plate(rrect(0.24, 0.17, 0.03), 0.01, CREAMY, (x, y - 0.3, 0.78), (68, 0, 0), b=0.003, cell=9),
        *(tube([(x + s * 0.08, y - 0.235, 0.872), (x + s * 0.08, y - 0.272, 0.85)], 0.005, BRASSY, seg=6) for s in (-1, 1)),
    )
    x, y, z = BUTTON
    bracket(BUTTON, (x, PLANTER[1] - 0.2, PLANTER[2] - 0.1))
    sign((x + 0.06, y - 0.08, z + 0.16), -143, falling_water)
    x, y, z = LEVER
    bracket(LEVER, (JAR[0] - 0.18, JAR[1] - 0.14, JAR[2] - 0.08))
    sign((x - 0.13, y - 0.03, z + 0.155), 72, lid_ajar)
    # Pipes to the sprinklers.
    for px, py in ((PLANTER[0], PLANTER[1]), (JAR[0], JAR[1])):
        tube([(px, py, 3.14), (px, py, 3.3)], 0.026, STEEL, seg=8)
        lathe([(0, -0.016), (0.07, -0.012), (0.085, 0), (0.05, 0.03), (0.025, 0.05)], BRASSY, (px, py, 3.12), soft=0, seg=18)
    tube([(PLANTER[0], PLANTER[1], 3.26), (PLANTER[0], JAR[1], 3.26), (JAR[0], JAR[1], 3.26)], 0.024, STEEL, soft=0, seg=8)
    # What grew before anybody had escaped: a trough below the wall's cupboards, and a pot on either side of the way out.
    greens = ("#4F9A62", "#7DB85E", "#3F8A70")
    x, y, w = TROUGH
    plate(rrect(w, 0.34, 0.1, 6), 0.36, mat("#D98E7E", gloss=0.35), (x, y, 0.2), (0, 0, 0), b=0.04, cell=0.3)
    plate(rrect(w - 0.08, 0.26, 0.07, 6), 0.03, mat(SOIL), (x, y, 0.375), (0, 0, 0), b=0.01, cell=0.3)
    tube([(a + x, b + y, 0.3) for a, b in rrect(w + 0.01, 0.35, 0.105, 5)], 0.014, BRASSY, closed=True, soft=0, seg=5)
    for i, at in enumerate(np.linspace(-0.43, 0.43, 7) * w):
        for k in range(7):
            leaf(
                0.34 + 0.09 * ((i + k) % 3),
                0.1,
                mat(greens[(i + k) % 3], gloss=0.3),
                (x + at, y, 0.38),
                (50 + 13 * (k % 3), 0, 51 * k + 20 * i),
                bend=60,
            )
        if i % 2:
            ball(0.05, mat(("#F58AB0", "#FFCF5A")[i == 3], gloss=0.3), (x + at, y + 0.06, 0.72), scale=(1, 1, 0.7), seg=10)
            tube([(x + at, y, 0.38), (x + at, y + 0.05, 0.7)], 0.009, mat(greens[0]), seg=5, soft=0)
    for i, (px, py) in enumerate(POTS):
        potted_plant((px, py, 0), ("#E0A83F", "#EFE9DC")[i], greens, n=10, size=0.72, seed=3 + i, potr=0.17)
    # The grow lamp's light lies on the tiles, below what is painted on them.
    lamplight = glow(1.85, "#FFB878", (PLANTER[0], 4.2, 0.001), (0, 0, 0), scale=(1.35, 1, 1))
    lamplight.data.materials[0] = mat("#FFB878", alpha=0.85)  # as light or dark as the paint
    made = node("garden", [o for o in new_since(mark)], reach=0.25, samples=96)
    x, y, z = PLANTER
    spot("planting_place", (x, y, z - 0.02), parent=made)
    spot("tuber_place", (x - 0.17, y + 0.03, z - 0.145), (0, 0, 180), parent=made)
    ghost = mat("#6FA8FF", alpha=0.34, rim=0.9, gloss=0.3)
    node(
        "stinger_ghost",
        [
            lathe(
                [(0, -0.085), (0.017, -0.08), (0.027, -0.055), (0.021, -0.015), (0.012, 0.035), (0.005, 0.08), (0, 0.105)],
                ghost,
                rot=(180, 0, 0),
                soft=3,
                seg=16,
            ),
            *(torus((0, 0, h), r, 0.005, ghost, n=16) for h, r in ((0.066, 0.0225), (0.034, 0.0235))),
        ],
        (x + 0.03, y - 0.03, z + 0.05),
        parent=made,
        reach=0.02,
    )
    # A ring of lamps round the sprinkler's head, for whoever grows things without a sun.
    node(
        "grow_lamp",
        [
            torus((0, 0, 0), 0.2, 0.026, STEEL, n=40),
            *as_trim(torus((0, 0, -0.016), 0.2, 0.018, mat("#FF9CCB", emit=1.3), n=40)),
            *(
                tube([(0.2 * a, 0.2 * b, 0), (0.2 * a, 0.2 * b, 0.2)], 0.007, STEEL, seg=6, soft=0)
                for a, b in ((1, 0), (-0.5, 0.87), (-0.5, -0.87))
            ),
        ],
        (x, y, 3.1),
        parent=made,
        reach=0.02,
    )
    node("seed_ghost", [ball(1, ghost, scale=(0.038, 0.025, 0.062), seg=16)], (x, y, z + 0.045), parent=made, reach=0.02)
    lettering = Vector(PLANTER_SIGN) + Matrix.Rotation(math.radians(PLANTER_YAW), 3, "Z") @ Vector((0, -0.0125, -0.064)) * SIGN_SCALE
    spot("planter_text", lettering, (0, 0, PLANTER_YAW), parent=made, width=0.29, height=0.072)
    spot("jar_place", (*JAR[:2], 0.89), parent=made)
    spot("jar_text", (JAR[0], JAR[1] - 0.307, 0.7815), (68 - 90, 0, 0), parent=made, width=0.22, height=0.15)
    spot("button_place", BUTTON, (0, 0, 90), parent=made)
    spot("button_power", Vector(BUTTON) + Vector((0.0516, -0.0688, 0.1)), (0, 0, -143), parent=made)
    spot("lever_place", LEVER, (0, 0, 90), parent=made)
    spot("sprinkler_0", (PLANTER[0], PLANTER[1], 3.1), parent=made)
    spot("sprinkler_1", (JAR[0], JAR[1], 3.1), parent=made)
    x, z, _, h = WINDOW
    spot("window_place", (x, 5.99, z), parent=made)
    spot("wiper_place", (x, 5.86, z - h / 2 + 0.02), (0, 0, 0), parent=made)
    spot("stinger_hook", (-7.02, 5.1, 0.96), (0, 0, 0), parent=made)
    x, y, z = PLANTER
    collider("box", (0.72, 0.5, 0.16), (x, y, z - 0.16), parent=made, surface="Wood")
    collider("box", (0.24, 0.24, 0.7), (x, y, 0.35), parent=made, surface="Metal_Light")
    x, y, w = TROUGH
    collider("box", (w, 0.34, 0.38), (x, y, 0.19), parent=made, surface="Wood")
    for px, py in POTS:
        collider("convex", [(px + a, py + b, h) for a, b in circle(0.17, 8) for h in (0, 0.28)], parent=made, surface="Stone")
    x, y, z = JAR
    collider("convex", [(x + a, y + b, h) for a, b in circle(0.25, 10) for h in (0, 0.885)], parent=made, surface="Metal_Light")
    for px, py, top in (BUTTON, LEVER):
        collider("box", (0.14, 0.14, 0.12), (px, py, top - 0.06), parent=made, surface="Metal_Light")


def jar():
    """Glass without a lid. Its hinge is at the left, so that the open lid stands beside the plant and faces the lab's middle."""
    glass = lathe([(0.2, 0), (0.205, 0.03), (0.205, 0.36), (0.195, 0.41)], mat("#CDEBF5", alpha=0.05, gloss=1, rim=0.4), soft=0, seg=44)
    # Light gathers at the glass's edges, as seen from where the player stands.
    gleams = []
    for angle, bottom, top, r in ((-112, 0.06, 0.35, 0.007), (-100, 0.2, 0.32, 0.0035), (5, 0.06, 0.35, 0.007)):
        x, y = (0.203 * f(math.radians(angle)) for f in (math.cos, math.sin))
        way = [(x, y, z) for z in np.linspace(bottom, top, 7)]
        gleams.append(
            tube(way, lambda t, r=r: r * math.sin(math.pi * (0.08 + 0.84 * t)) ** 0.5, mat("#DDF4FF", alpha=0.75, emit=0.4), seg=8, soft=0)
        )
    made = node("jar", [glass, *as_trim(*gleams)])
    side = math.radians(LID_SIDE)
    spot("lid_hinge", (-0.205 * math.sin(side), 0.205 * math.cos(side), 0.415), (0, 0, LID_SIDE), parent=made)
    for a in range(0, 360, 45):
        t = math.radians(a)
        collider("box", (0.02, 0.16, 0.4), (0.2 * math.cos(t), 0.2 * math.sin(t), 0.2), (0, 0, a), parent=made, surface="Glass_Heavy")
    lid = node(
        "jar_lid",
        [
            lathe(
                [(0, 0.06), (0.05, 0.055), (0.09, 0.03), (0.2, 0.016), (0.214, 0), (0.2, -0.012), (0, -0.012)][::-1],
                BRASSY,
                (0, -0.205, 0),
                soft=2,
                seg=44,
            ),
            ball(0.03, KNOB, (0, -0.205, 0.07), seg=20),
            torus((0, -0.205, -0.013), 0.175, 0.012, CREAMY, n=44),
            *as_trim(disc(0.15, 0.004, mat("#F3D58E", gloss=0.6), (0, -0.205, -0.011), (180, 0, 0), b=0.001, seg=40)),
            rbox((0.06, 0.05, 0.02), BRASSY, (0, 0.005, 0), r=0.006),
        ],
        reach=0.03,
    )
    collider("convex", [(a, b - 0.205, z) for a, b in circle(0.21, 10) for z in (-0.01, 0.04)], parent=lid, surface="Metal_Light")
    spot("under_lid", (0, -0.205, -0.016), (90, 0, 0), parent=lid)
    spot("over_lid", (0, -0.335, 0.031), (-84, 0, 0), parent=lid)


def grows_along(o, rings=None):
    """u tells how far the plant has grown when it comes by: an equal share for each stretch of the stem, and the last one for the head.

    A tube along the stem has it by its rings, anything else by the nearest place."""
    share = 1 / len(STEM)
    if rings:
        dome, n = 3, len(o.data.vertices) // rings
        steps = (n - 1 - 2 * dome) / (len(STEM) - 1)
        return texcoords(o, [(min(max(i - dome, 0), n - 1 - 2 * dome) / steps * share, 1) for i in range(n) for _ in range(rings)])

    q = [Vector(p) for p in smooth_line(STEM, 8)]
    return texcoords(o, lambda p: (min(range(len(q)), key=lambda i: (q[i] - p).length) / 8 * share + 0.005, 1))


def thickness(t):
    """The stem's, without its ridges."""
    return 0.074 - 0.042 * t + 0.003 * math.sin(t * 40)


def ridge(line, turn):
    """A way along the stem's skin that winds round it."""
    q, up, way = [Vector(p) for p in line], None, []
    for i, p in enumerate(q):
        t = (q[min(i + 1, len(q) - 1)] - q[max(i - 1, 0)]).normalized()
        up = (t.orthogonal() if up is None else up - t * up.dot(t)).normalized()
        a = math.tau * (turn + 2.6 * i / len(q))
        way.append(p + (up * math.cos(a) + t.cross(up) * math.sin(a)) * 0.86 * thickness(i / (len(q) - 1)))
    return way


def plant():
    """A stem that comes out of the jar and leans into the sun. Its parts hang on spots."""
    line = smooth_line(STEM, 16)
    stem = [*as_trim(tube(line, thickness, mat(STALK, **GROWS), seg=18, soft=0))]  # shade between the ridges would be blotchy
    stem += [tube(ridge(line, k / 5), lambda t: 0.3 * thickness(t), mat(RIDGE, **GROWS), seg=8, soft=0) for k in range(5)]
    for o in stem:
        grows_along(o, rings=18 if o == stem[0] else 8)
    ends = np.cumsum([0] + [math.dist(a, b) for a, b in zip(line, line[1:])])

    def at(t):
        i = int(np.searchsorted(ends, t * ends[-1], "right")) - 1
        return Vector(line[min(i, len(line) - 1)])

    # It has taken along what it stood in: a lump of soil, which its roots hold on to.
    foot = Vector(STEM[0]) - Vector((0, 0, 0.015))
    roots = [
        lathe([(0.15, 0), (0.145, 0.03), (0.1, 0.062), (0, 0.085)], mat(SOIL, **{**GROWS, "gloss": 0.05, "rim": 0.1}), foot, soft=2, seg=20)
    ]
    for k, a in enumerate(np.linspace(0, math.tau, 7, endpoint=False)):
        way, aside = Vector((math.cos(a), math.sin(a), 0)), Vector((-math.sin(a), math.cos(a), 0)) * (-1) ** k
        q = [(0.04, 0, 0.17), (0.075, 0, 0.1), (0.115, 0.02, 0.062), (0.15, 0.045, 0.03), (0.165, 0.08, 0.012)]
        roots.append(
            tube(
                [foot + r * way + s * aside + Vector((0, 0, z)) for r, s, z in q],
                lambda t: 0.024 - 0.017 * t,
                mat(STALK, **GROWS),
                seg=8,
                soft=4,
            )
        )
    for o in roots:
        grows_along(o)
    made = node("plant", [*stem, *roots], reach=0.1)
    for i, p in enumerate(STEM):
        spot(f"stem_{i}", p, parent=made)
    for i, (p, n) in enumerate((((-7.14, 5.25, 1.5), (0, -1, 0)), ((-6.7, 5.4, 1.7), (0, -1, 0)), ((-6.1, 5.1, 1.9), (0.3, -1, 0.1)))):
        spot(f"boil_{i}", p, parent=made)
    for i, t in enumerate((0.22, 0.36, 0.56, 0.7, 0.88)):
        spot(f"dull_{i}", at(t) + Vector((0, 0.02, -0.045)), parent=made)
    # The first two stand up and face the lab.
    leaves = (
        (0.24, (70, -48, 0)),
        (0.36, (70, 30, 0)),
        (0.5, (30, 0, 35)),
        (0.66, (20, 0, 95)),
        (0.75, (35, 0, -40)),
        (0.84, (70, 0, -120)),
    )
    for i, (t, rot) in enumerate(leaves):
        place = spot(f"leaf_{i}", at(t) + Vector((0, 0, 0.03)), rot, parent=made)
        place.scale = [0.55 if i < 2 else 1] * 3  # young, and clear of the code on the window
    # The stem comes up behind the head, whose face looks along +X, into the beam.
    spot("head", Vector(STEM[-1]) + Vector((0.13, 0, 0.19)), (0, 0, -90), parent=made)
    for i, t in enumerate(np.linspace(0.06, 0.94, 12)):
        p = at(t)
        collider("sphere", (0.13, 0.13, 0.13), p, parent=made, surface="Goop")


def head():
    """A broad flower in dark glasses, 1.1 m across, on the end of the stem. It looks along +Y."""
    petals = []
    for k in range(9):
        a = 360 * k / 9
        p = group([leaf(0.36, 0.27, mat(PURPLE if k % 2 else "#A264D6", **SWELLS), bend=25, fold=0.12, n=9)], rot=(0, 0, 0))
        petals += group(p, (0, 0.02 + 0.012 * (k % 2), 0), (0, 0, 0))
        group(p, rot=(90, 0, 0))
        group(p, rot=(0, a, 0))
        group(p, (0.17 * math.sin(math.radians(a)), 0, 0.17 * math.cos(math.radians(a))))
    face = [ball(0.235, mat("#D9B8F2", **SWELLS), (0, 0.03, 0), scale=(1, 0.42, 1), seg=40)]
    dark, frame = mat(INK, gloss=1, rim=0.8, keywords=["SWELL"]), mat(LIME, gloss=0.6, keywords=["SWELL"])
    shades = [plate(rrect(0.15, 0.105, 0.045), 0.03, dark, (s * 0.088, 0.135, 0.04), (90, 0, 180), b=0.01, cell=9) for s in (-1, 1)]
    shades += [
        plate(rrect(0.172, 0.127, 0.055), 0.022, frame, (s * 0.088, 0.127, 0.04), (90, 0, 180), b=0.008, cell=9) for s in (-1, 1)
    ] + [tube([(-0.02, 0.14, 0.06), (0, 0.146, 0.066), (0.02, 0.14, 0.06)], 0.011, frame, seg=6)]
    mouth = [
        tube(
            [(-0.055, 0.122, -0.07), (-0.02, 0.134, -0.093), (0.025, 0.132, -0.09), (0.06, 0.12, -0.062)], 0.009, mat(DEEP, **SWELLS), seg=6
        )
    ]
    node("plant_head", [*petals, *face, *shades, *mouth], reach=0.08)


def boils():
    """Taut ones are ribbed like a bud, shine, and beg for a needle; dull ones are wrinkled."""
    RIBS, SIZE = 9, 0.084
    taut, groove = mat("#FF8CC8", gloss=1, rim=0.7, emit=0.4), mat("#C22F86", gloss=0.6, emit=0.25)
    grooves = []
    for k in range(RIBS):
        a = math.tau * k / RIBS
        way = [(SIZE * math.sin(t) * math.cos(a), -SIZE * math.cos(t), SIZE * math.sin(t) * math.sin(a)) for t in np.linspace(0.2, 2.4, 12)]
        grooves.append(tube(way, lambda t: 0.0015 + 0.005 * math.sin(math.pi * t), groove, seg=6, soft=0))
    node(
        "boil",
        [
            ball(SIZE, taut, seg=36),
            *as_trim(
                *grooves,
                ball(0.022, mat("#FFF2B8", emit=0.7), (0, -0.074, 0), seg=24),
                ball(0.012, mat("#FFFFFF", emit=0.6), (-0.036, -0.054, 0.05), seg=14),
            ),
            torus((0, 0.03, 0), 0.075, 0.016, mat(DEEP, gloss=0.5), "y", 20),
        ],
        reach=0.04,
    )
    node(
        "dull_boil",
        [ball(0.046, mat("#8A6CB8", emit=0.1, rim=0.2), scale=(1, 1, 0.8), seg=20)],  # below the stem, where no lamp reaches
        reach=0.03,
    )


def plant_bud():
    """A closed flower along +Y, at the stem's end while that grows or shrinks."""
    cup = [leaf(0.16, 0.11, mat(FOLIAGE, gloss=0.5, rim=0.3), bend=45, fold=-0.3, n=9) for _ in range(5)]
    for k, sepal in enumerate(cup):
        group([sepal], (0, 0, 0.062), (14, 0, 0))  # round the petals
        group([sepal], rot=(0, 72 * k, 0))
    petals = [
        ball(
            0.062,
            mat("#A264D6" if k % 2 else PURPLE, gloss=0.5, rim=0.3),
            (0.03 * math.cos(k * 1.05), 0.13, 0.03 * math.sin(k * 1.05)),
            scale=(0.8, 2.3, 0.8),
            seg=16,
        )
        for k in range(6)
    ]
    node("plant_bud", [ball(0.085, mat(STALK, gloss=0.5, rim=0.3), seg=16), *cup, *petals], reach=0.1)


def plant_leaf():
    """Its veins lie in the fold."""
    length, bend = 0.42, 40
    rib = [(0, 0, 0)]
    for t in np.linspace(0, 0.85, 12):
        a = math.radians(bend) * (t - 0.35)
        rib.append((0, rib[-1][1] + math.cos(a) * 0.9 * length / 12, rib[-1][2] - math.sin(a) * 0.9 * length / 12))
    vein = mat(LILAC, **SWELLS)
    veins = [tube(rib, lambda t: 0.007 - 0.005 * t, vein, seg=6, soft=0)]
    for k in (3, 5, 7):
        _, y, z = rib[k]
        w = 0.075 - 0.006 * k
        veins += [tube([(0, y, z), (s * w, y + 0.06, z + 0.3 * w)], lambda t: 0.0045 - 0.003 * t, vein, seg=6, soft=0) for s in (-1, 1)]
    node(
        "plant_leaf",
        [leaf(length, 0.24, mat(FOLIAGE, emit=0.12, **{**SWELLS, "rim": 0.05}), bend=bend, fold=0.3, n=14), *as_trim(*veins)],
        reach=0.05,
    )


def sun_leaf():
    """What the plant holds into the light: three leaflets that face +Y, and a stalk of one metre along +Y for the game to stretch."""
    skin, vein = mat("#A8CC5A", gloss=0.5, rim=0.3), mat(LIME, gloss=0.5)
    leaflets = []
    for angle, length in ((-62, 0.33), (62, 0.33), (0, 0.41)):
        part = [leaf(length, 0.25, skin, bend=-30, fold=0.16, n=10), tube([(0, 0, 0.006), (0, 0.7 * length, 0.016)], 0.006, vein, seg=5)]
        group(part, rot=(90, 0, 0))
        group(part, rot=(0, angle, 0))
        leaflets += part
    node("sun_leaf", [*leaflets, ball(0.045, mat(STALK, gloss=0.55), scale=(1, 0.6, 1), seg=14)], reach=0.05)
    node("sun_stalk", [tube([(0, 0, 0), (0, 1, 0)], 0.028, mat(STALK, gloss=0.55, rim=0.3), seg=8)], reach=0.05)


def rain_button():
    """Its cap is white, for the game to colour, and wears a drop."""
    base = node("rain_button", [disc(0.075, 0.02, DARK, seg=28), disc(0.064, 0.028, BRASSY, b=0.004, seg=28)], reach=0.03)
    cap = node(
        "rain_button_cap",
        [lathe([(0.053, -0.012), (0.054, 0.012), (0.047, 0.026), (0, 0.034)], mat("#FFFFFF", gloss=0.85, rim=0.5), soft=2, seg=28)],
        (0, 0, 0.022),
        parent=base,
    )
    node(
        "rain_drop",
        as_trim(
            plate(
                smooth_line([(0, 0.026), (0.013, 0.002), (0.012, -0.011), (0, -0.018), (-0.012, -0.011), (-0.013, 0.002)], 4, closed=True)[
                    :-1
                ],
                0.003,
                mat(CREAM),
                (0, 0, 0.034),
                (0, 0, 0),
                b=0.001,
                cell=9,
            )
        ),
        parent=cap,
    )
    collider("box", (0.095, 0.095, 0.05), (0, 0, 0.01), parent=cap, surface="Plastic")


def grower():
    """FLOWERS WHILE YOU WAIT: a pad under a little ray gun, with a button at its foot. It faces -Y."""
    made = node(
        "grower",
        [
            lathe(
                [(0.19, 0), (0.18, 0.03), (0.07, 0.08), (0.06, 0.72), (0.2, 0.8), (0.21, 0.84), (0.2, 0.86), (0, 0.86)],
                BLUE,
                soft=2,
                seg=24,
            ),
            torus((0, 0, 0.862), 0.12, 0.008, BRASSY, n=28),
            tube([(0, 0.17, 0.84), (0, 0.2, 1.15), (0, 0.15, 1.42), (0, 0.02, 1.47)], 0.022, STEEL, seg=8),
            lathe(
                [(0.014, -0.1), (0.02, -0.06), (0.055, -0.02), (0.05, 0.03), (0, 0.05)],
                mat("#D98E7E", gloss=0.6),
                (0, 0, 1.46),
                soft=2,
                seg=18,
            ),
            torus((0, 0, 1.42), 0.042, 0.007, BRASSY, n=18),
            *as_trim(plate(rrect(0.3, 0.13, 0.03), 0.012, CREAMY, (0, -0.2, 0.74), (72, 0, 0), b=0.003, cell=9)),
        ],
        reach=0.1,
    )
    spot("grower_pad", (0, 0, 0.865), parent=made)
    spot("grower_ray", (0, 0, 1.35), parent=made)
    spot("grower_text", (0, -0.2068, 0.742), (-18, 0, 0), parent=made, width=0.27, height=0.11)
    spot("grower_button", (0.13, -0.13, 0.858), parent=made)
    collider("convex", [(a, b, z) for a, b in circle(0.2, 10) for z in (0, 0.86)], parent=made, surface="Metal_Light")


def water():
    """Spray from a sprinkler's head, two metres down."""
    V, F, fade = [], [], []
    for i, (r, z, a) in enumerate(((0.06, 0, 0.9), (0.22, -0.35, 0.55), (0.36, -0.95, 0.35), (0.44, -2.1, 0))):
        for t in np.linspace(0, 2 * math.pi, 18, endpoint=False):
            V.append((r * math.cos(t), r * math.sin(t), z))
            fade += [1, 1, 1, a]
    F = [(k * 18 + (i + 1) % 18, k * 18 + i, (k + 1) * 18 + i, (k + 1) * 18 + (i + 1) % 18) for k in range(3) for i in range(18)]
    F += [f[::-1] for f in F]
    o = mesh("spray", V, F, mat("#BFE9FF", alpha=0.5, flat=True, keywords=["BEAM"]))
    o.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set("color", fade)
    node("spray", [o])


def wiper():
    """Its arm points up, with the blade behind it."""
    made = node(
        "wiper_arm",
        [
            cylinder(0.055, 0.05, BLUE, (0, -0.03, 0), (-90, 0, 0), b=0.015, seg=20),
            tube([(0, 0, 0.02), (0, 0.01, 0.5), (0, -0.03, 0.92)], 0.016, STEEL, seg=8),
            rbox((0.03, 0.045, 1.44), DARK, (0, -0.045, 0.9), r=0.012, step=0.5),
            ball(0.03, BRASSY, (0, -0.02, 0.9), seg=12),
        ],
        reach=0.04,
    )
    spot("blade", (0, -0.08, 0.87), parent=made)


def sunflower():
    """36 cm; it stands on its root, and grows from there."""
    h = 0.36
    stalk, green, gold, brown = (mat(c, **{**GROWS, "gloss": 0.4}) for c in ("#5FA04B", "#7DBB5C", "#FFC62E", "#7A4A2C"))
    parts = [tube([(0, 0, 0), (0.008, 0, 0.1), (-0.004, 0, 0.2), (0, -0.006, 0.29)], 0.0095, stalk, seg=8)]
    parts += [leaf(0.11, 0.055, green, (0, 0, 0.09 + 0.05 * i), (35, 0, 70 + 180 * i), bend=60, n=4) for i in (0, 1)]
    for k in range(14):
        p = [leaf(0.062, 0.034, gold, bend=15, fold=0.1, n=3)]
        a = 2 * math.pi * k / 14
        group(p, rot=(90, 0, 0))
        group(p, rot=(0, math.degrees(a), 0))
        group(p, (0.038 * math.sin(a), -0.012 - 0.004 * (k % 2), 0.3 + 0.038 * math.cos(a)))
        parts += p
    parts += [
        lathe(
            [(0, -0.012), (0.03, -0.01), (0.046, 0), (0.04, 0.014), (0, 0.02)][::-1][::-1],
            brown,
            (0, -0.014, 0.3),
            (90, 0, 0),
            soft=2,
            seg=20,
        )
    ]
    for o in parts:
        texcoords(o, lambda p: (0.02 + 0.95 * min(1, max(0, p.z / h)), 1))
    made = node("sunflower", parts, reach=0.03)
    collider("capsule", (0.1, 0.1, 0.36), (0, -0.01, 0.18), parent=made, surface="Clothing")


furniture()
jar()
plant()
head()
boils()
plant_bud()
plant_leaf()
sun_leaf()
rain_button()
grower()
water()
wiper()
sunflower()
save()
