"""The space station's rooms: an entry with a long window, the lab west of it, the reactor behind the lab's door, and the control wing with
the tractor beam's bay and the airlock. Their glass stands in the planes y = 6 and x = 2.5.

The elevator cabin's centre is the origin, and the rooms lie ahead of it, along +Y.

displays_half, displays     what the wall screens show: the lower half at half power
running_lights              run along all walls at full power
planets_near, planets_far   of the orrery under the entry's ceiling, turn about Z
airlock_light               on the floor where the astronaut stands by night
"""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *
from kit import primitives

reset()
HULL, PANEL, STEEL, BLUE, NIGHT, YELLOW = "#EFE9DC", "#C9D3D6", "#9DB3BE", "#3F6C8C", "#1B2145", "#FFCF5A"
BRASSY, PIPING, DARK = mat(BRASS, gloss=0.9, metal=1), mat(CREAM, gloss=0.3), mat(INK, gloss=0.5)
FRAME, LAMP = mat(BLUE, gloss=0.45), mat("#4A4F66", gloss=0.4)
CEILING = 3.3
ARCH = 4.3, (1.9, 2.6)  # middle and size of the openings between the entry and its neighbours
DOOR = 3.52, (1.3, 2.3)  # the reactor's, in the wall x = -10
PORTHOLE = 4.6, 1.42, 0.16
AIRLOCK = 9.8, (1.3, 2.25)  # in the wall x = 7
WINDOW, GLASS_WALL = (0, 1.8, 4.3, 2.0), (9.0, 1.8, 5.0, 2.0)  # middle, height of the middle, width and height
GOO = -6.8, 1.7, 3.5, 1.75
BAY = 5.4, 1.62, 2.5, 2.6
SUN_PORT = -3.2, 2.6, 0.2
PLAYERS = [(0, 0), (0, 5), (-3.8, 3), (-6.6, 4.6), (-8.85, 4.78), (-11.55, 3.4), (3.6, 8), (4.8, 10.9)]


def rbox(size, material, at=(0, 0, 0), rot=(0, 0, 0), r=0.03, step=9):
    """The kit's box with plainer edges: the station has many, and is seen whole."""
    return primitives.rbox(size, material, at, rot, r, 1, step)


def doorway(w, h, n=11):
    """Line of an opening with round shoulders, from its left foot to its right one."""
    r = 0.45
    return [
        (-w / 2, 0),
        *[(-w / 2 + r - r * math.cos(a), h - r + r * math.sin(a)) for a in np.linspace(0, math.pi / 2, n)],
        *[(w / 2 - r + r * math.sin(a), h - r + r * math.cos(a)) for a in np.linspace(0, math.pi / 2, n)],
        (w / 2, 0),
    ]


def opening(at, z, w, h=None):
    """A window as a hole of a wall: round, unless it has a height. It is wider than its rim, or the wall's edge would show in it."""
    return [(at + x, z + y) for x, y in (rrect(w + 0.04, h + 0.04, 0.44, 10) if h else circle(w + 0.03, 32))]


def wall(a, b, holes=(), notches=(), colour=HULL, low=0, high=CEILING, step=0.16):
    """One-sided wall between two places on the floor. The room is on the right of a -> b; x of its holes runs from a.

    Its notches are wider than the doorways, or its edge would glitter in their frames."""
    a, b = Vector(a), Vector(b)
    ln, yaw = (b - a).length, math.degrees(math.atan2(b.y - a.y, b.x - a.x))
    line = [(0, low)]
    for at, (w, h) in notches:
        line += [(at + x, y) for x, y in doorway(w + 0.05, h + 0.025)]
    return sheet(line + [(ln, low), (ln, high), (0, high)], mat(colour), (a.x, a.y, 0), (90, 0, yaw), holes=holes, step=step, hem=0.01)


def window_frame(at, size, yaw, r=0.42, depth=0.26):
    """A deep rim round a window, seen from both sides, with a brass bead."""
    w, h = size
    parts = [plate(rrect(w + 0.2, h + 0.2, r + 0.1, 10), depth, FRAME, b=0.05, hole=rrect(w, h, r, 10)[::-1], cell=9)]
    parts += [
        tube(
            [(x, s * (depth / 2 + 0.005), y) for x, y in rrect(w + 0.05, h + 0.05, r + 0.03, 10)], 0.018, BRASSY, closed=True, soft=0, seg=5
        )
        for s in (-1, 1)
    ]
    parts += [
        ball(0.024, BRASSY, (x * (w / 2 + 0.055), -depth / 2, y * (h / 2 + 0.055)), seg=8) for x, y in ((0, 1), (0, -1), (1, 0), (-1, 0))
    ]
    return group(parts, at, (0, 0, yaw))


def porthole(at, r, yaw, pane=()):
    """A small round window."""
    return group(
        [
            *pane,
            plate(circle(r + 0.08, 44), 0.3, FRAME, b=0.04, hole=circle(r, 44)[::-1], cell=0.5),
            *[torus((0, s * 0.15, 0), r + 0.03, 0.014, BRASSY, "y", 44) for s in (-1, 1)],
        ],
        at,
        (0, 0, yaw),
    )


def shiny_pane(r):
    """Glass that shows, so that nobody takes a porthole for a hole. It fills the room's end of the rim."""
    glints = [
        [(r * 0.94 * math.cos(a), r * 0.94 * math.sin(a)) for a in np.radians((*np.linspace(u0, u1, 6), *np.linspace(v0, v1, 6)))]
        for u0, u1, v0, v1 in ((80, 98, 172, 190), (64, 70, 200, 206))
    ]
    return as_trim(
        *[
            cutout(line, mat("#DDEEFF", alpha=alpha, flat=True), (0, -0.1 - lift, 0))
            for line, alpha, lift in ((circle(r, 36), 0.16, 0), *((glint, 0.5, 0.002) for glint in glints))
        ]
    )


def door_frame(at, size, yaw, colour=FRAME):
    """A passage's thick rim, round which the walls of two rooms meet."""
    w, h = size
    outer = [(x * (w + 0.3) / w, y + 0.15 * (y > 1)) for x, y in doorway(w, h)]
    rim = plate([*outer, *doorway(w, h)[::-1]], 0.34, colour, b=0.04, cell=9)
    return group(
        [
            rim,
            *[
                tube([(x * (w + 0.04) / w, s * 0.175, y + 0.02 * (y > 1)) for x, y in doorway(w, h)], 0.018, BRASSY, soft=0, seg=5)
                for s in (-1, 1)
            ],
            # Not of metal: seen flat, its narrow edge would sparkle.
            rbox((w + 0.1, 0.34, 0.012), mat("#A87F35", gloss=0.2), r=0.005),
        ],
        at,
        (0, 0, yaw),
    )


def beside(opening):
    """Where padding and stripes end on either side of a door: under its frame's round edge, or a dark gap would show."""
    middle, (w, _) = opening
    return middle - w / 2 - 0.13, middle + w / 2 + 0.13


def streaks(at, h, yaw, places):
    """Large glass is its rim and some glints."""
    group([gleam(2 * b, h * 0.94, (x + h * 0.25, 0, 0), lean=h * 0.5, alpha=0.055) for x, b in places], at, (0, 0, yaw))


def shaded(colour, share):
    """The colour with so much of its light."""
    return "#" + "".join(f"{round(int(colour[i : i + 2], 16) * share):02X}" for i in (1, 3, 5))


def ground(x0, y0, x1, y1, colours=("#88AFCB", "#7DA4C2"), above=("#CDD6D8", "#C3CED3")):
    """Floor and ceiling of a room: plates with seams between them, a shade darker. They lie flush: in a groove they would be baked black."""
    across, along = round((x1 - x0) / 1.2), round((y1 - y0) / 1.2)
    w, d = (x1 - x0) / across, (y1 - y0) / along
    for z, turn, gap, step, plates, gloss in ((0, 0, 0.016, 0.2, colours, 0.25), (CEILING, 180, 0.03, 0.4, above, 0)):
        seam = mat(shaded(plates[1], 0.78), gloss=gloss)
        for i in range(across):
            for k in range(along):
                at = x0 + w * (i + 0.5), y0 + d * (k + 0.5)
                panel(w - gap, d - gap, mat(plates[(i + k) % 2], gloss=gloss), (*at, z), (turn, 0, 0), step=step)
        for i in range(across + 1):
            panel(gap, y1 - y0 + gap, seam, (x0 + w * i, (y0 + y1) / 2, z), (turn, 0, 0), step=step)
        for i in range(across):
            for k in range(along + 1):
                panel(w - gap, gap, seam, (x0 + w * (i + 0.5), y0 + d * k, z), (turn, 0, 0), step=step)


def gland(x, y, z=3.1, r=0.028):
    """A brass ring where a cable or pipe goes through a wall that faces along X."""
    return torus((x, y, z), r + 0.014, 0.02, BRASSY, "x", 16)


def on_wall(a, b, parts):
    """Puts parts on the wall from a to b. Theirs are x from a, z from the floor, and -y into the room."""
    return group(parts, (*a, 0), (0, 0, math.degrees(math.atan2(b[1] - a[1], b[0] - a[0]))))


def stripes(a, b, turn=None, back=False, low=1.27):
    """Three painted stripes, the lowest of them so high: above the rail. With a turn, they go up to the ceiling so many metres from a;
    with back, all of it begins at b."""
    pitch, r, ln, parts = 0.075, 0.55, math.dist(a, b), []
    for k, colour in enumerate((BLUE, YELLOW, "#D98E7E")):
        d = k * pitch
        end = turn - r if turn else ln
        line = [(x, low + d) for x in np.linspace(0, end, max(2, round(end / 0.3) + 1))]
        if turn:
            line += [(end + (r - d) * math.sin(t), low + r - (r - d) * math.cos(t)) for t in np.linspace(0, math.pi / 2, 9)[1:]]
            line += [(turn - d, z) for z in np.linspace(low + r, CEILING - 0.02, 6)[1:]]
        V = []
        for i, q in enumerate(line):
            way = (Vector(line[min(i + 1, len(line) - 1)]) - Vector(line[max(i - 1, 0)])).normalized() * 0.03
            V += [(q[0] + way.y, -0.006, q[1] - way.x), (q[0] - way.y, -0.006, q[1] + way.x)]
        F = [(2 * i, 2 * i + 2, 2 * i + 3, 2 * i + 1) for i in range(len(line) - 1)]
        parts.append(
            mesh("stripe", [(ln - x, y, z) for x, y, z in V] if back else V, [f[::-1] for f in F] if back else F, mat(colour, gloss=0.2))
        )
    return on_wall(a, b, parts)


def rivet(x, z, y=0.0):
    return lathe([(0.017, 0), (0.012, 0.009), (0, 0.012)], BRASSY, (x, y, z), (90, 0, 0), soft=0, seg=7)


def strap(a, b, x):
    """A riveted band over a joint of the hull."""
    return on_wall(
        a,
        b,
        [
            rbox((0.11, 0.02, CEILING - 1.3), mat("#D8D8D2", gloss=0.3), (x, 0, (CEILING + 1.2) / 2), r=0.008, step=0.5),
            *[rivet(x, z, -0.01) for z in np.linspace(1.62, CEILING - 0.4, 5)],
        ],
    )


def loose_door(name, parts, at, yaw):
    """A door that is shut for good, on its own node: it rattles when a hand tries it. `finish` leaves it out of its room."""
    node(name, parts, at, (0, 0, yaw), reach=0.05)


def hatch(a, b, x, z, size, colour=BLUE, name=None):
    """A cover with a grip, hinges and slots for the air. One within reach has a name, and rattles."""
    w, h = size
    frame = [
        plate(rrect(w, h, 0.13, 4), 0.05, FRAME, b=0.018, cell=0.4),
        *[rbox((0.05, 0.05, 0.13), BRASSY, (0.04 - w / 2, -0.03, s * h * 0.27), r=0.012) for s in (-1, 1)],
    ]
    cover = [
        plate(rrect(w - 0.12, h - 0.12, 0.08, 4), 0.05, mat(HULL, gloss=0.35), (0, -0.02, 0), b=0.016, cell=0.25),
        *[rivet(sx * (w / 2 - 0.07), sz * (h / 2 - 0.07), -0.04) for sx in (-1, 1) for sz in (-1, 1)],
        tube(
            [(w / 2 - 0.17, -0.04, -0.09), (w / 2 - 0.17, -0.085, -0.06), (w / 2 - 0.17, -0.085, 0.06), (w / 2 - 0.17, -0.04, 0.09)],
            0.014,
            BRASSY,
            seg=6,
            soft=2,
        ),
        *as_trim(
            *[rbox((w - 0.5, 0.012, 0.026), DARK, (-0.05, -0.046, -0.055 * k), r=0.006) for k in range(4)],
            rbox((w - 0.5, 0.012, 0.05), mat(colour, gloss=0.4), (-0.05, -0.046, 0.1), r=0.006),
        ),
    ]
    on_wall(a, b, group(frame, (x, 0, z)))
    if not name:
        on_wall(a, b, group(cover, (x, 0, z)))
        return

    angle = math.atan2(b[1] - a[1], b[0] - a[0])
    loose_door(name, cover, (a[0] + x * math.cos(angle), a[1] + x * math.sin(angle), z), math.degrees(angle))


def vent(a, b, x, r, colour="#D98E7E"):
    """A large round vent in the padding, which is one blue without it."""
    parts = [
        plate(circle(r, 40), 0.05, mat(colour, gloss=0.3), (0, -0.07, 0), b=0.02, hole=circle(0.76 * r, 40)[::-1], cell=9),
        cutout(circle(0.78 * r, 32), mat(NIGHT), (0, -0.065, 0)),
        *[
            rbox(
                (1.5 * r * math.sqrt(1 - (0.36 * k) ** 2), 0.03, 0.15 * r),
                mat(YELLOW, gloss=0.3),
                (0, -0.075, 0.29 * r * k),
                (24, 0, 0),
                r=0.01,
            )
            for k in (-2, -1, 0, 1, 2)
        ],
        *[rivet(0.88 * r * math.cos(t), 0.88 * r * math.sin(t), -0.094) for t in np.radians(range(45, 405, 90))],
    ]
    return on_wall(a, b, group(parts, (x, 0, 0.62)))


def painted_sun(x, y, r):
    """On the floor under the planter, which stands for its middle."""
    petal = [(0.5, -0.1), (0.66, -0.135), (0.82, -0.12), (0.94, -0.06), (1, 0), (0.94, 0.06), (0.82, 0.12), (0.66, 0.135), (0.5, 0.1)]
    rays = [
        cutout(
            [(r * (u * math.cos(t) - v * math.sin(t)), r * (u * math.sin(t) + v * math.cos(t))) for u, v in petal], mat(YELLOW, gloss=0.2)
        )
        for t in np.linspace(0, 2 * math.pi, 14, endpoint=False)
    ]
    disc = cutout(circle(0.56 * r, 36), mat("#D98E7E", gloss=0.2), (0, -0.001, 0))
    group([*rays, disc], (x, y, 0.002), (-90, 0, 0))


def rib(y0, y1, x, across=False, half=False):
    """A hoop that stiffens walls and ceiling. Half of one ends above a window."""
    r, h = 0.4, CEILING - 0.03
    line = [
        (y0 + 0.04, 1.16),
        (y0 + 0.04, h - r),
        *[(y0 + 0.04 + r - r * math.cos(a), h - r + r * math.sin(a)) for a in np.linspace(0.2, 1.57, 5)],
        *[(y1 - 0.04 - r + r * math.sin(a), h - r + r * math.cos(a)) for a in np.linspace(0, 1.37, 5)],
        (y1 - 0.04, h - r),
        (y1 - 0.04, 1.16),
    ]
    line = line[4:] if half else line
    return tube([(y, x, z) if across else (x, y, z) for y, z in line], 0.05, mat(STEEL, gloss=0.4), soft=0, seg=7)


def pads(*lines, colour="#7FAAC2"):
    for a, b in lines:
        padding(a, b, colour, BLUE, size=0.42)


def lamps(name, *lines, hanging=(), low=()):
    """A room's lights along its walls, those across its ceiling, and low ones by wall_light(). Their colour tells the power."""
    tubes = [tube([(*a, CEILING - 0.12), (*b, CEILING - 0.12)], 0.045, LAMP, seg=8) for a, b in (*lines, *hanging)]
    middle = np.mean(lines, axis=(0, 1))
    node(name, [*tubes, *as_trim(*(sheen(a, b, middle) for a, b in lines), *low)], reach=0.02)


def wall_light(a, b, z, reach):
    """A thin light along the wall from a to b, at height z, and its shine on that wall: so many metres up, or down."""
    ln, profile = math.dist(a, b), ((0, 0.5), (0.15, 0.34), (0.35, 0.18), (0.6, 0.07), (1, 0))
    n = len(profile)
    V = [(x, -0.012, z + reach * far) for x in (0, ln) for far, _ in profile]
    o = mesh("shine", V, [(k, k + 1, n + k + 1, n + k) for k in range(n - 1)], mat("#000000", alpha=0.6))
    if o.data.polygons[0].normal.y > 0:
        o.data.flip_normals()
    o.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set(
        "color", [c for _ in range(2) for _, strength in profile for c in (1, 1, 1, strength)]
    )
    return on_wall(a, b, [tube([(0.03, -0.02, z), (ln - 0.03, -0.02, z)], 0.012, LAMP, seg=6), o])


def sheen(a, b, middle):
    """What a light along a wall throws on ceiling and wall. It is black until the game has it glow with the light."""
    a, b = Vector(a), Vector(b)
    along = (b - a).normalized()
    inwards = Vector((-along.y, along.x))
    inwards *= math.copysign(1, inwards.dot(Vector(middle) - a))
    # Distance from the tube into the room, depth below the ceiling, strength. The light is so bright that a steady fade would end in an edge.
    profile = (
        (1.3, 0.012, 0),
        (0.95, 0.012, 0.04),
        (0.6, 0.012, 0.16),
        (0.25, 0.012, 0.6),
        (-0.1, 0.012, 1),
        (-0.1, 0.2, 0.8),
        (-0.1, 0.4, 0.4),
        (-0.1, 0.6, 0.15),
        (-0.1, 0.8, 0.04),
        (-0.1, 1.05, 0),
    )
    fade = (-0.25, 0), (-0.05, 0.05), (0.15, 0.2), (0.35, 0.5), (0.6, 0.85), (0.85, 1)  # along the tube
    ends = [(a + far * along, k) for far, k in fade] + [(b - far * along, k) for far, k in reversed(fade)]
    n = len(profile)
    V = [(*(end + inwards * d), CEILING - depth) for end, _ in ends for d, depth, _ in profile]
    F = [(i * n + k, i * n + k + 1, (i + 1) * n + k + 1, (i + 1) * n + k) for i in range(len(ends) - 1) for k in range(n - 1)]
    o = mesh("sheen", V, F, mat("#000000", alpha=0.6))
    if o.data.polygons[0].normal.z > 0:
        o.data.flip_normals()
    o.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set(
        "color", [c for _, end in ends for *_, strength in profile for c in (1, 1, 1, end * strength)]
    )
    return o


def screen_frame(at, yaw):
    """The power screen's frame, with the grille below it through which the station speaks."""
    frame = [
        *as_trim(*[rbox((0.3 - 0.06 * abs(k), 0.03, 0.014), DARK, (0, 0, -0.4 - 0.03 * k), r=0.006, step=1) for k in (-1, 0, 1)]),
        plate(rrect(0.4, 0.15, 0.06), 0.02, PIPING, (0, 0.012, -0.4), b=0.008, cell=9),
        plate(rrect(0.5, 0.62, 0.12), 0.07, FRAME, b=0.025, cell=0.3),
        *as_trim(plate(rrect(0.42, 0.54, 0.09), 0.02, mat("#14172B", gloss=0.6), (0, -0.035, 0), b=0.006, cell=9)),
        tube([(x, -0.038, y) for x, y in rrect(0.45, 0.57, 0.1, 4)], 0.009, BRASSY, closed=True, soft=0, seg=5),
    ]
    group(frame, at, (0, 0, yaw))


def power_screen(name, at, yaw):
    """A bolt that fills from below: half at low power."""
    bolt = [(0.05, 0.21), (-0.13, -0.035), (-0.015, -0.035), (-0.05, -0.21), (0.13, 0.045), (0.015, 0.045)]
    lit = mat("#3A4166", flat=True, keywords=["FILL"], _FillMax=2, _FillColor="#FFCF5A")
    shape = as_trim(mesh("bolt", [(x, 0, y) for x, y in bolt], [(0, 1, 2, 5), (5, 2, 3, 4)], lit))
    node(
        name,
        [texcoords(o, lambda p: ((p.z + 0.21) / 0.42, 1)) for o in shape],
        (at[0] + 0.05 * math.sin(math.radians(yaw)), at[1] - 0.05 * math.cos(math.radians(yaw)), at[2]),
        (0, 0, yaw),
    )


def finish(name, mark, reach=0.6):
    """Joins all that was built since the mark, apart from doors."""
    node(
        name,
        [
            o
            for o in new_since(mark)
            if o.type == "MESH" and o.data.materials and not o.parent and not o.name.startswith(("door_", "shaft", "cupboard_", "hatch_"))
        ],
        reach=reach,
        samples=64,
        eyes=viewpoints_at(PLAYERS, lean=0.6),
    )


def star_chart(x, y, r):
    """Constellations on the ceiling: a duck, a mug and a key."""
    line, star = mat("#CFE0FF", emit=0.5), mat(YELLOW, emit=0.8)
    figures = (
        (
            (-0.62, 0.2),
            (-0.44, 0.42),
            (-0.26, 0.3),
            (-0.3, 0.08),
            (0.02, 0.02),
            (0.2, 0.16),
            (0.1, -0.2),
            (-0.28, -0.24),
            (-0.42, 0.04),
            (-0.62, 0.2),
        ),
        ((0.3, 0.62), (0.34, 0.28), (0.62, 0.3), (0.64, 0.48), (0.7, 0.62), (0.3, 0.62)),
        ((0.64, 0.48), (0.8, 0.5), (0.78, 0.34), (0.62, 0.3)),
        ((-0.2, -0.5), (-0.04, -0.62), (-0.14, -0.78), (-0.32, -0.68), (-0.2, -0.5)),
        ((-0.04, -0.62), (0.42, -0.44), (0.48, -0.56)),
    )
    parts = [
        lathe([(r, 0.012), (0, 0.012)], mat("#2C4A7C", gloss=0.2), soft=0, seg=48),
        lathe([(r + 0.03, 0), (r + 0.015, 0.03), (r - 0.015, 0.03), (r - 0.03, 0.01)], BRASSY, soft=0, seg=48),
    ]
    for figure in figures:
        for a, b in zip(figure, figure[1:]):
            (ax, ay), (bx, by) = ((r * x, r * y) for x, y in (a, b))
            ln = math.hypot(bx - ax, by - ay)
            nx, ny = 0.008 * (by - ay) / ln, 0.008 * (ax - bx) / ln
            parts.append(
                cutout([(ax - nx, ay - ny), (ax + nx, ay + ny), (bx + nx, by + ny), (bx - nx, by - ny)], line, (0, 0, 0.015), (0, 0, 0))
            )
    parts += [cutout(circle(0.034, 8), star, (r * x, r * y, 0.018), (0, 0, 0)) for x, y in {q for figure in figures for q in figure}]
    dice = random.Random(7)
    for _ in range(46):
        a, d = dice.uniform(0, 6.28), r * 0.94 * math.sqrt(dice.random())
        parts.append(cutout(circle(dice.choice((0.008, 0.012, 0.016)), 5), line, (d * math.cos(a), d * math.sin(a), 0.014), (0, 0, 0)))
    group(as_trim(*parts), (x, y, CEILING - 0.004), (180, 0, 0))


def way(*line):
    """Three painted lines on the floor, in the colours of those on the walls, show the way round a room's corners."""
    for k, colour in enumerate((BLUE, YELLOW, "#D98E7E")):
        V = []
        for i, q in enumerate(line):
            q, before, after = Vector(q), Vector(line[max(i - 1, 0)]), Vector(line[min(i + 1, len(line) - 1)])
            a, b = [(d.normalized() if d.length else None) for d in (q - before, after - q)]
            a, b = a or b, b or a
            side = Vector((a.y + b.y, -a.x - b.x)) / (1 + a.dot(b))
            V += [(*(q + side * (0.08 * (k - 1) + s * 0.04)), 0.004) for s in (-1, 1)]
        as_trim(mesh("way", V, [(2 * i, 2 * i + 1, 2 * i + 3, 2 * i + 2) for i in range(len(line) - 1)], mat(colour, gloss=0.2)))


def cactus(x, y, z, pot):
    """In a small pot, with one arm and a flower."""
    green = mat("#5E9A6E")
    group(
        [
            lathe([(0, 0.0), (0.075, 0), (0.1, 0.12), (0.085, 0.12), (0.08, 0.1), (0, 0.1)], mat(pot, gloss=0.3), soft=0, seg=14),
            lathe([(0.05, 0.09), (0.065, 0.18), (0.06, 0.28), (0.035, 0.33), (0, 0.345)], green, soft=0, seg=12),
            tube([(0.05, 0, 0.19), (0.12, 0, 0.2), (0.125, 0, 0.28)], 0.026, green, seg=7, soft=2),
            ball(0.025, mat("#F58AB0"), (0, 0, 0.35), seg=8),
        ],
        (x, y, z),
    )


def postcard(at, yaw, lean, sky, *layers):
    """From home: (colour, outline) on a cream card, held by a strip of tape."""
    card = Picture(sky, rrect(0.3, 0.21, 0.01, 2), depth=0.002)
    for colour, line in layers:
        card.paint(colour, line)
    group(
        group(
            [
                cutout(rrect(0.34, 0.25, 0.015, 2), mat(CREAM), (0, 0.004, 0)),
                *card.parts,
                cutout(rrect(0.11, 0.035, 0.004, 2), mat("#E9C46A", gloss=0.3), (0, -0.012, 0.125), (90, 0, 4)),
            ],
            rot=(0, lean, 0),
        ),
        at,
        (0, 0, yaw),
    )


def orrery(x, y):
    """Sun and planets under the ceiling, on arms that turn at full power."""
    z, knob = 2.83, mat(YELLOW, gloss=0.6, emit=0.25)
    group(
        [
            lathe([(0, 0), (0.14, 0), (0.12, -0.05), (0.03, -0.07), (0.022, -0.1)][::-1], BRASSY, soft=2, seg=20),
            tube([(0, 0, -0.06), (0, 0, z - CEILING)], 0.014, BRASSY, seg=6),
            ball(0.12, knob, (0, 0, z - CEILING), seg=26),
        ],
        (x, y, CEILING),
    )
    for name, height, planets in (
        ("planets_near", 0.1, ((0.27, 20, 0.05, "#F58A7A"), (0.4, 200, 0.065, "#7FC8A0"))),
        ("planets_far", 0.16, ((0.58, 100, 0.085, "#5FA8E0"), (0.74, 300, 0.1, "#F0B070"))),
    ):
        parts = [lathe([(0.03, height - 0.02), (0.03, height + 0.02)], BRASSY, soft=0, seg=12)]
        for r, turn, size, colour in planets:
            a = math.radians(turn)
            c, n = math.cos(a), math.sin(a)
            parts += [
                tube([(0.02 * c, 0.02 * n, height), (r * c, r * n, height), (r * c, r * n, 0)], 0.008, BRASSY, seg=6, soft=3),
                ball(size, mat(colour, gloss=0.5), (r * c, r * n, 0), seg=20),
            ]
            if size == 0.1:
                parts.append(
                    lathe(
                        [(0.14, 0), (0.18, 0.004), (0.14, 0.008), (0.14, 0)],
                        mat(CREAM, gloss=0.4),
                        (r * c, r * n, 0),
                        (20, 0, 0),
                        soft=0,
                        seg=28,
                    )
                )
        node(name, parts, (x, y, z), reach=0.05)


_screens = []  # place, yaw, width, height and picture of each, for displays()


def faint(o):
    """Part of a screen's picture as it lingers on the glass without power."""
    colour = [round(255 * (0.08 * c + 0.012) ** (1 / 2.2)) for c in o.data.materials[0]["look"]["color"]]
    o.data.materials[0] = mat("#{:02X}{:02X}{:02X}".format(*colour), flat=True)
    while o.data.uv_layers:
        o.data.uv_layers.remove(o.data.uv_layers[0])
    return o


def display(at, yaw, w, h, picture):
    """A wall screen. What it shows belongs to displays(); without power its picture is only a faint trace on the glass."""
    frame = [
        plate(rrect(w + 0.12, h + 0.12, 0.12, 4), 0.07, FRAME, b=0.025, cell=0.4),
        *as_trim(plate(rrect(w, h, 0.08, 4), 0.02, mat("#14172B", gloss=0.6), (0, -0.035, 0), b=0.006, cell=9)),
        *[rivet(x * (w / 2 + 0.03), y * (h / 2 + 0.03), -0.034) for x in (-1, 1) for y in (-1, 1)],
    ]
    x = min(0.2 * w, w / 2 - 0.6 * h)  # what the glass mirrors while it is dark, short of the frame of a narrow screen
    for x, wide in ((x, 0.16 * h), (x + 0.24 * h, 0.05 * h)):
        corners = [(x - 0.22 * h, -0.42 * h), (x - 0.22 * h + wide, -0.42 * h), (x + 0.22 * h + wide, 0.42 * h), (x + 0.22 * h, 0.42 * h)]
        frame.append(cutout(corners, mat("#1D2444", flat=True), (0, -0.0475, 0)))
    frame += as_trim(*group([faint(o) for o in picture(w, h, 1)], (0, -0.0485, 0)))
    group(frame, at, (0, 0, yaw))
    _screens.append((at, yaw, w, h, picture))


def bars(w, h, share):
    """Columns of all colours, up to a share of the screen's height."""
    n = round(w / 0.13)
    heights = [0.35 + 0.6 * abs(math.sin(1.9 * i + 0.7)) for i in range(n)]
    return [
        cutout(
            [(x, -0.4 * h), (x + 0.075, -0.4 * h), (x + 0.075, top), (x, top)],
            mat(("#5FC8F0", YELLOW, "#F58A7A", "#8FE08A")[i % 4], flat=True, emit=1.15),
            (0, 0, 0),
        )
        for i, height in enumerate(heights)
        for x, top in [(w * (0.08 + 0.84 * i / n) - w / 2, min(-0.4 * h + 0.8 * h * height, h * (share - 0.5)))]
    ]


def orbits(w, h, share):
    """A sun and its planets."""
    parts = [(circle(0.11 * h, 20), "#FFD76A")]
    for k, (colour, a) in enumerate((("#F58A7A", 0.8), ("#5FC8F0", 2.6), ("#8FE08A", 4.4))):
        rx, ry = w * (0.17 + 0.13 * k), h * (0.2 + 0.11 * k)
        ring = [(rx * math.cos(t), ry * math.sin(t)) for t in np.linspace(0, 2 * math.pi, 33)]
        parts += [([p, q, (q[0] * 0.975, q[1] * 0.975), (p[0] * 0.975, p[1] * 0.975)], "#7F93C8") for p, q in zip(ring, ring[1:])]
        parts.append(([(rx * math.cos(a) + x, ry * math.sin(a) + y) for x, y in circle((0.05 + 0.012 * k) * h, 14)], colour))
    return [
        cutout(line, mat(colour, flat=True, emit=1.15), (0, 0, 0))
        for i, (line, colour) in enumerate(parts)
        if max(y for _, y in line) <= h * (share - 0.5)
    ]


def pulse(w, h, share):
    """A heartbeat, along which light runs."""
    line = [
        (x, 0, z * h) for x, z in zip(np.linspace(-0.44 * w, 0.44 * w, 15), (0, 0, 0.06, 0, -0.1, 0.36, -0.3, 0.05, 0, 0, 0.1, 0, 0, 0, 0))
    ]
    line = line if share == 1 else [(x, 0, min(z, 0)) for x, _, z in line]
    return [
        tube(
            line,
            0.011,
            mat("#3E9C6A", flat=True, emit=1, keywords=["FLOW"], _FlowBands=1, _FlowSpeed=0.7, _FlowColor="#D8FFE0"),
            soft=0,
            seg=4,
            uv=True,
        )
    ]


def displays():
    for name, share in (("displays_half", 0.5), ("displays", 1)):
        node(
            name,
            as_trim(
                *[
                    o
                    for at, yaw, w, h, picture in _screens
                    for o in group(
                        picture(w, h, share),
                        (at[0] + 0.05 * math.sin(math.radians(yaw)), at[1] - 0.05 * math.cos(math.radians(yaw)), at[2]),
                        (0, 0, yaw),
                    )
                ]
            ),
        )


def running_lights(*lines):
    """Along the skirting of the walls, a little before it, with their shine on the floor."""
    light, shine = mat("#4FB8F8", flat=True, emit=1.1, keywords=["FLOW"], _FlowBands=1, _FlowSpeed=0.8, _FlowColor="#F4FCFF"), mat(
        "#4FB8F8", alpha=0.5, flat=True
    )
    parts = []
    for a, b in lines:
        a, b = Vector(a), Vector(b)
        along = (b - a).normalized()
        out = Vector((along.y, -along.x)) * 0.09
        strip = mesh("strip", [(*(end + out * far), z) for end in (a, b) for far, z in ((1, 0.135), (0.75, 0.18))], [(0, 2, 3, 1)], light)
        parts.append(texcoords(strip, [(u, 1) for u in (0, 0, (b - a).length / 1.6, (b - a).length / 1.6)]))
        o = mesh("shine", [(*(end + out * far), 0.008) for end in (a, b) for far in (0.8, 2.4, 5)], [(0, 3, 4, 1), (1, 4, 5, 2)], shine)
        o.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set(
            "color", [c for _ in (a, b) for fade in (1, 0.35, 0) for c in (1, 1, 1, fade)]
        )
        parts.append(o)
    node("running_lights", as_trim(*parts))


def solid(*boxes, surface="Metal_Light"):
    for x0, y0, x1, y1, z0, z1 in boxes:
        collider("box", (x1 - x0, y1 - y0, z1 - z0), ((x0 + x1) / 2, (y0 + y1) / 2, (z0 + z1) / 2), surface=surface)


def beam_sign(at, yaw):
    """Names the tractor beam, at its console and over the way there. The beam has power of its own, and so have its signs."""
    ray, board = "#5FE0FF", mat("#14172B", gloss=0.6)
    head = as_trim(
        cutout([(-0.56, 0.02), (-0.4, 0.085), (-0.4, -0.085), (-0.56, -0.02)], mat("#2C6F96", flat=True), (0, -0.0265, 0)),
        *(cutout(rrect(0.02, h, 0.009, 2), mat(ray, flat=True), (x, -0.028, 0)) for x, h in ((-0.5, 0.06), (-0.45, 0.11), (-0.4, 0.17))),
        cutout(circle(0.042, 18), mat(CREAM, flat=True), (-0.58, -0.028, 0)),
    )
    parts = [
        plate(rrect(1.36, 0.29, 0.1), 0.04, board, b=0.012, cell=9),
        tube([(x, -0.018, y) for x, y in rrect(1.35, 0.28, 0.095, 5)], 0.011, BRASSY, closed=True, soft=0, seg=6),
        *head,
        lettering("TractorBeam", 0.15, (0.13, -0.024, 0), width=0.96, ink=YELLOW),
    ]
    return group(parts, at, (0, 0, yaw))


# ---------------------------------------------------------------- the entry
def welcome_banner():
    """Opposite the elevator, for whoever went out thirty years ago. One end has come down, and the balloons have gone flat."""
    cloth, rim, dust = mat("#FFF2D2", emit=0.25), mat("#D9725E", gloss=0.15), mat("#CDBB98")
    w, h, n = 3.0, 0.5, 10
    scallops = [(w * (i + k / 6) / n - w / 2, -h / 2 - 0.09 * math.sin(math.pi * k / 6)) for i in range(n) for k in range(6)] + [
        (w / 2, -h / 2)
    ]
    parts = [
        plate([*scallops, (w / 2, h / 2), (-w / 2, h / 2)], 0.014, rim, b=0.004, cell=0.3),
        plate(rrect(w - 0.12, h - 0.1, 0.03, 2), 0.01, cloth, (0, -0.008, 0.01), b=0.003, cell=0.3),
        *as_trim(
            # Where it was folded.
            *(
                cutout([(x - 0.006, -0.17), (x + 0.006, -0.17), (x + 0.006, 0.19), (x - 0.006, 0.19)], dust, (0, -0.0135, 0))
                for x in (-0.8, 0, 0.8)
            ),
            cutout(rrect(0.34, 0.3, 0.02, 2), mat("#E0A860", gloss=0.1), (1.2, -0.0145, 0.02), (90, 7, 0)),
            *(
                cutout([(x, -0.13), (x + 0.014, -0.13), (x + 0.014, 0.13), (x, 0.13)], mat("#B97F3E"), (1.2, -0.0155, 0.02), (90, 7, 0))
                for x in (-0.12, 0.1)
            ),
        ),
        lettering("WelcomeBack", 0.3, (-0.16, -0.0145, 0.015), width=2.3, ink="#2B2A55"),
    ]
    tilt = 7
    group(parts, (0, 5.74, 2.68), (0, tilt, 0))
    for s, colours in ((-1, ("#E58A7C", "#8FB8C8", "#E9C46A")), (1, ("#A9C69A", "#E9C46A", "#C8A0C0"))):
        corner = Vector((s * w / 2 * math.cos(math.radians(tilt)), 5.74, 2.68 - s * w / 2 * math.sin(math.radians(tilt)) + 0.2))
        tube([corner, (s * 1.75, 5.76, CEILING - 0.02)], 0.009, mat(CREAM), soft=0, seg=5)
        for k, colour in enumerate(colours):
            top, long = corner + Vector((s * 0.06 * k - 0.04 * s, -0.03, -0.02)), 0.2 + 0.13 * ((2 * k + (s > 0)) % 3)
            skin = mat(colour, gloss=0.35)
            lathe(
                [(0, -0.15), (0.045, -0.13), (0.062, -0.09), (0.045, -0.04), (0.016, 0), (0.022, 0.015), (0, 0.018)],
                skin,
                top - Vector((0, 0, long)),
                (6 * k - 6, 8 * s, 0),
                soft=2,
                seg=12,
            )
            tube([top, top - Vector((0, 0, long))], 0.004, mat(CREAM), soft=0, seg=4)


def entry():
    mark = set(bpy.data.objects)
    elevator_front(0, -1.62, BLUE)
    group([o for o in new_since(mark) if o.parent is None], rot=(0, 0, 180))
    ground(-2.5, 1.5, 2.5, 6)
    x, z, w, h = WINDOW
    wall((-2.5, 5.95), (2.5, 5.95), [opening(2.5 + x, z, w, h)])
    wall((2.5, 6), (2.5, 1.62), notches=[(6 - ARCH[0], ARCH[1])])
    wall((2.5, 1.62), (-2.5, 1.62), notches=[(2.5, (1.62, 2.56))])
    wall((-2.5, 1.62), (-2.5, 6), notches=[(ARCH[0] - 1.62, ARCH[1])])
    for s in (-1, 1):
        gland(2.5 * s, 1.7)
    near, far = beside(ARCH)
    pads(
        ((2.5, 1.62), (1.07, 1.62)),
        ((-1.07, 1.62), (-2.5, 1.62)),
        ((2.5, near), (2.5, 1.62)),
        ((-2.5, 1.62), (-2.5, near)),
        ((2.5, 5.95), (2.5, far)),
        ((-2.5, far), (-2.5, 5.95)),
    )
    rbox((5, 0.22, 0.72), mat(STEEL, gloss=0.3), (0, 5.86, 0.36), r=0.05, step=0.4)  # the sill below the window
    tube([(-2.4, 5.75, 0.74), (2.4, 5.75, 0.74)], 0.032, mat(YELLOW, gloss=0.5), seg=8)
    stripes((-2.5, 5.75), (2.5, 5.75), low=0.3)
    # Between what stands on the sill and the astronaut, who comes close to the pane.
    window_frame((x, 6.01, z), (w, h), 0, depth=0.14)
    streaks((x, 5.97, z), h, 0, ((-1.75, 0.1), (-1.6, 0.03), (0.9, 0.05)))
    for s in (-1, 1):
        door_frame((s * 2.6, ARCH[0], 0), ARCH[1], 90)
    # Pipes: one carries the beacon, one leads from the power screen to the ceiling.
    for x, y, top in ((1.72, 1.75, 2.51), (-1.75, 1.645, CEILING)):
        tube([(x, y, 1.5), (x, y, top)], 0.02, BRASSY, seg=6)
    as_trim(
        *[
            lathe([(r1, 0), (r1 - 0.01, 0.008), (r0, 0.008)], mat(c, gloss=0.2), (0, 3.7, 0), soft=0, seg=40)
            for r0, r1, c in ((0, 0.62, NIGHT), (0.62, 0.7, CREAM), (0.86, 0.9, BLUE))
        ]
    )
    group(station_badge(0.5), (0, 3.7, -0.012), (90, 0, 180))
    for a, b in (((2.5, near), (2.5, 1.62)), ((-2.5, 1.62), (-2.5, near)), ((2.5, 1.62), (1.1, 1.62)), ((-1.1, 1.62), (-2.5, 1.62))):
        stripes(a, b)
    display((2.49, near - 0.8, 2.12), -90, 0.95, 0.66, orbits)  # the toy windmill has the other wall
    way((-0.95, 3.6), (-2.7, 3.6))
    way((0.95, 3.6), (2.7, 3.6))
    screen_frame((-1.72, 1.7, 1.85), 180)
    welcome_banner()
    beam_sign((2.465, ARCH[0], 2.94), -90)
    finish("room_entry", mark)
    orrery(0, 3.7)
    lamps(
        "entry_lights",
        ((-2.38, 1.8), (-2.38, 5.8)),
        ((2.38, 1.8), (2.38, 5.8)),
        hanging=[((-1.1, 2.7), (1.1, 2.7))],
        low=wall_light((-2.5, 5.75), (2.5, 5.75), 0.69, -0.5),
    )
    power_screen("entry_power", (-1.72, 1.7, 1.85), 180)
    warning_light((1.72, 1.78, 2.5))
    for s in (-1, 1):
        solid(
            (s * 2.6 - 0.1, 1.5, s * 2.6 + 0.1, ARCH[0] - ARCH[1][0] / 2, 0, CEILING),
            (s * 2.6 - 0.1, ARCH[0] + ARCH[1][0] / 2, s * 2.6 + 0.1, 6, 0, CEILING),
            (s * 2.6 - 0.1, ARCH[0] - 1, s * 2.6 + 0.1, ARCH[0] + 1, ARCH[1][1], CEILING),
        )
        solid((s * 1.65 - 0.85, 1.5, s * 1.65 + 0.85, 1.62, 0, CEILING))
    solid((-2.5, 5.75, 2.5, 6.05, 0, 0.76), (-2.5, 5.9, 2.5, 6.1, 2.85, CEILING))


def warning_light(at):
    """A beacon on the wall over the door, with a reflector that turns."""
    node("warning_base", [cylinder(0.1, 0.05, DARK, b=0.015, seg=20), torus((0, 0, 0.05), 0.085, 0.012, BRASSY, n=20)], at, reach=0.02)
    lens = [
        lathe([(0.078, 0.05), (0.076, 0.12), (0.05, 0.165), (0, 0.175)], mat("#7A2436", gloss=0.9, rim=0.5, alpha=0.75), soft=2, seg=18)
    ]
    node("warning_lens", lens, at, reach=0.02)
    node(
        "warning_spinner",
        [rbox((0.09, 0.012, 0.07), mat("#FFE9C8", emit=0.5), (0, 0.02, 0), r=0.005)],
        (at[0], at[1], at[2] + 0.095),
        reach=0.01,
    )


# ---------------------------------------------------------------- the lab
def lab():
    mark = set(bpy.data.objects)
    ground(-10, 1.5, -2.7, 6)
    x, z, w, h = GOO
    sx, sz, sr = SUN_PORT
    wall((-10, 5.95), (-2.7, 5.95), [opening(10 + x, z, w, h), opening(10 + sx, sz, sr)])
    wall((-2.7, 6), (-2.7, 1.5), notches=[(6 - ARCH[0], ARCH[1])])
    wall((-2.7, 1.5), (-10, 1.5), low=1)
    y, pz, pr = PORTHOLE
    west = wall((-10, 1.5), (-10, 6), [opening(y - 1.5, pz, pr)], [(DOOR[0] - 1.5, DOOR[1])])

    keypad = 5.19 - 1.5, 1.75  # with its sign, on the sheet

    def dim(along, height):
        """Darker away from the keypad and what hangs above it, which have a lamp of their own."""
        far = smoothstep(0.25, 0.75, math.hypot(along - keypad[0], 0.8 * (height - keypad[1])))
        return 1 - far * np.array((0.4, 0.4, 0.3))

    tint_sheet(west, dim)
    near, far = beside(ARCH)
    pads(
        ((-2.7, 1.5), (-10, 1.5)),
        ((-2.7, near), (-2.7, 1.5)),
        ((-2.7, 5.95), (-2.7, far)),
        ((-10, 1.5), (-10, beside(DOOR)[0])),
        ((-10, beside(DOOR)[1]), (-10, 5.95)),
    )
    for a, b in ((-10, x - w / 2 - 0.12), (x + w / 2 + 0.12, -2.7)):
        pads(((a, 5.95), (b, 5.95)))
    rbox((w + 0.3, 0.14, 0.7), mat(STEEL, gloss=0.3), (x, 5.9, 0.35), r=0.05, step=0.4)
    window_frame((x, 6, z), (w, h), 0)
    porthole((sx, 6, sz), sr, 0)
    porthole((-10.1, y, pz), pr, 90, shiny_pane(pr))
    panel(1.66, 0.15, mat(HULL), (-9.995, 5.12, 1.17), (90, 0, 90), step=0.07)  # below it, the wall's few corners all lie in the shade
    door_frame((-10.1, DOOR[0], 0), DOOR[1], 90)
    for at in (-4.9, -8.7):
        rib(1.5, 5.95, at)
    for a, b in (
        ((-2.7, 1.5), (-10, 1.5)),
        ((-2.7, near), (-2.7, 1.5)),
        ((-10, 1.5), (-10, beside(DOOR)[0])),
        ((-10, PORTHOLE[0] + PORTHOLE[2] + 0.02), (-10, 5.95)),
        ((-10, 5.95), (-8.72, 5.95)),
        ((-4.88, 5.95), (-2.7, 5.95)),
    ):
        stripes(a, b)
    # Trim, since both ends of so short a piece lie in a frame's shade.
    as_trim(*stripes((-10, beside(DOOR)[1]), (-10, y - pr - 0.005)))
    hatch((-10, 5.95), (-2.7, 5.95), 0.62, 2.2, (0.84, 1.0), "#D98E7E", name="hatch_lab")
    strap((-2.7, 1.5), (-10, 1.5), 1.5)
    for i, (cx, c) in enumerate(((-7.9, "#7FA396"), (-6.9, YELLOW), (-5.9, "#D98E7E"))):  # cupboards on the back wall
        rbox((0.94, 0.3, 0.62), mat(HULL, gloss=0.35), (cx, 1.68, 1.95), r=0.06, step=0.3)
        door = [
            rbox((0.84, 0.03, 0.5), mat(HULL, gloss=0.35), r=0.012, step=0.3),
            *as_trim(
                rbox((0.8, 0.02, 0.1), mat(c, gloss=0.4), (0, 0.015, 0.15), r=0.02),
                rbox((0.16, 0.03, 0.03), BRASSY, (0, 0.025, -0.17), r=0.01),
            ),
        ]
        loose_door(f"cupboard_{i}", door, (cx, 1.838, 1.95), 0)
    pipes = [[(-10, 1.66, 2.95 - 0.13 * k), (-6.2, 1.66, 2.95 - 0.13 * k), (-2.7, 1.66, 2.95 - 0.13 * k)] for k in range(2)]
    for line, c in zip(pipes, (BLUE, "#D98E7E")):
        tube(line, 0.045, mat(c, gloss=0.5), soft=0, seg=8)
    for x in (-10, -2.7):
        gland(x, 1.57)
        for line in pipes:
            gland(x, *line[0][1:], r=0.045)
    way((-2.7, 3.6), (-10.1, 3.6))
    painted_sun(-5.75, 4.42, 0.95)
    star_chart(-6.8, 3.6, 1.1)
    display((-3.8, 1.51, 2.12), 180, 1.5, 0.78, bars)
    group(
        [
            rbox((0.3, 0.2, 0.2), mat("#C98A5E"), (0, 0, 0.1), r=0.02, step=1),
            rbox((0.24, 0.18, 0.12), mat("#5F9EA0"), (0.02, 0, 0.26), (0, 0, 8), r=0.02, step=1),
            *[
                tube(
                    [(0.3 + 0.07 * k, -0.1, 0.05 + 0.06 * (k == 1)), (0.3 + 0.07 * k, 0.12, 0.05 + 0.06 * (k == 1))],
                    0.04,
                    mat(c),
                    seg=10,
                    soft=0,
                )
                for k, c in enumerate((CREAM, YELLOW, CREAM))
            ],
        ],
        (-7.9, 1.7, 2.26),
    )
    cactus(-6.2, 1.68, 2.26, "#D9725E")
    screen_frame((-9.2, 1.56, 1.9), 180)
    finish("room_lab", mark)
    lamps("lab_lights", ((-9.4, 1.62), (-3.3, 1.62)), ((-9.4, 5.83), (-3.7, 5.83)))
    power_screen("lab_power", (-9.2, 1.56, 1.9), 180)
    solid((-10, 1.3, -2.5, 1.5, 0, CEILING), (-8.4, 1.5, -5.4, 1.84, 1.62, 2.28))
    solid(
        (-10, 5.9, x - w / 2, 6.1, 0, CEILING),
        (x + w / 2, 5.9, -2.5, 6.1, 0, CEILING),
        (x - w / 2, 5.85, x + w / 2, 6.1, 0, z - h / 2),
        (x - w / 2, 5.9, x + w / 2, 6.1, z + h / 2, CEILING),
    )
    d, (dw, dh) = DOOR
    solid(
        (-10.2, 1.5, -10, d - dw / 2, 0, CEILING),
        (-10.2, d + dw / 2, -10, 6, 0, CEILING),
        (-10.2, d - dw / 2, -10, d + dw / 2, dh, CEILING),
    )


# ---------------------------------------------------------------- the reactor's room
def reactor():
    mark = set(bpy.data.objects)
    ground(-14, 1.5, -10.2, 6, ("#56688C", "#4E6084"), ("#59648A", "#525D82"))
    y, pz, pr = PORTHOLE
    dusky = dict(colour="#2A4488")  # still blue in the reactor's orange light
    wall((-14, 5.95), (-10.2, 5.95), **dusky)
    wall((-10.2, 6), (-10.2, 1.5), [opening(6 - y, pz, pr)], [(6 - DOOR[0], DOOR[1])], **dusky)
    wall((-10.2, 1.5), (-14, 1.5), **dusky)
    gland(-10.2, 1.57)
    wall((-14, 1.5), (-14, 6), [opening(1.9, 1.85, 1.15)], **dusky)
    pads(
        ((-14, 5.95), (-10.2, 5.95)),
        ((-10.2, 1.5), (-14, 1.5)),
        ((-14, 1.5), (-14, 2.05)),
        ((-14, 4.75), (-14, 5.95)),
        ((-10.2, beside(DOOR)[0]), (-10.2, 1.5)),
        ((-10.2, 5.95), (-10.2, beside(DOOR)[1])),
        colour="#263E7E",
    )
    stripes((-14, 5.95), (-10.2, 5.95), 3.2, back=True)
    stripes((-10.2, 1.5), (-14, 1.5), 3.2)
    display((-12.4, 5.94, 2.2), 0, 1.0, 0.66, pulse)
    hatch((-10.2, 1.5), (-14, 1.5), 1.2, 2.2, (1.0, 0.8), "#D98E7E", name="hatch_reactor")
    vent((-14, 5.95), (-10.2, 5.95), 1.25, 0.38)
    rbox((0.14, 2.7, 0.62), mat(STEEL, gloss=0.3), (-13.95, 3.4, 0.31), r=0.05, step=0.4)
    group(
        [
            plate(circle(1.3, 64), 0.26, FRAME, b=0.06, hole=circle(1.15, 64)[::-1], cell=0.5),
            torus((0, -0.14, 0), 1.2, 0.025, BRASSY, "y", 64),
            *[
                ball(0.035, BRASSY, (1.25 * math.cos(a), -0.12, 1.25 * math.sin(a)), seg=8)
                for a in np.linspace(0, 2 * math.pi, 12, endpoint=False)
            ],
        ],
        (-14, 3.4, 1.85),
        (0, 0, 90),
    )
    heart = -13.15, 3.4  # the reactor, before its window
    bars_at = np.radians((54, 100, 152, 208, 260, 306))  # none before the core, as the player sees it
    group(
        [
            lathe(
                [
                    (0, 0),
                    (0.62, 0),
                    (0.66, 0.06),
                    (0.6, 0.16),
                    (0.46, 0.3),
                    (0.42, 0.5),
                    (0.5, 0.6),
                    (0.54, 0.67),
                    (0.54, 0.73),
                    (0.49, 0.765),
                    (0.3, 0.77),
                    (0, 0.77),
                ],
                FRAME,
                soft=2,
                seg=40,
            ),
            torus((0, 0, 0.64), 0.52, 0.026, BRASSY, n=40),
            lathe(
                [
                    (0, 1.68),
                    (0.3, 1.68),
                    (0.49, 1.685),
                    (0.535, 1.72),
                    (0.53, 1.78),
                    (0.5, 1.84),
                    (0.36, 1.93),
                    (0.22, 2.02),
                    (0.17, 2.2),
                    (0.17, CEILING),
                ],
                FRAME,
                soft=2,
                seg=40,
            ),
            torus((0, 0, 1.79), 0.52, 0.026, BRASSY, n=40),
            torus((0, 0, 2.3), 0.175, 0.024, BRASSY, n=24),
            *as_trim(
                *(
                    tube(
                        [
                            (r * math.cos(a), r * math.sin(a), 0.75 + 0.95 * t)
                            for t in np.linspace(0, 1, 17)
                            for r in [0.425 + 0.17 * math.sin(math.pi * t)]
                        ],
                        0.027,
                        BRASSY,
                        seg=10,
                        soft=0,
                    )
                    for a in bars_at
                ),
                *(
                    lathe(
                        [(0.056, -0.01), (0.056, 0.015), (0.05, 0.038), (0.038, 0.05), (0.024, 0.052)],
                        BRASSY,
                        (0.425 * math.cos(a), 0.425 * math.sin(a), z),
                        (turn, 0, 0),
                        soft=0,
                        seg=16,
                    )
                    for a in bars_at
                    for z, turn in ((0.765, 0), (1.685, 180))
                ),
            ),  # trim, or they would throw wedges of shade on the foot
        ],
        (*heart, 0),
    )
    screen_frame((-11.2, 5.89, 1.9), 0)
    finish("room_reactor", mark)
    # A small sun, whose surface churns, within two rings.
    r, fire = 0.31, mat("#7A4234", emit=1.25)
    churning = [
        tube(
            [
                (0.985 * r * math.cos(q) * math.cos(a), 0.985 * r * math.cos(q) * math.sin(a), 0.985 * r * math.sin(q))
                for a in np.linspace(0, 2 * math.pi, 36, endpoint=False)
                for q in [math.radians(latitude + 8 * math.sin(waves * a + latitude))]
            ],
            lambda t, broad=broad: broad * (1 + 0.5 * math.sin(12 * math.pi * t)),
            fire,
            closed=True,
            soft=0,
            seg=6,
        )
        for latitude, waves, broad in ((-52, 3, 0.016), (-24, 4, 0.024), (6, 5, 0.019), (33, 4, 0.026), (60, 3, 0.015))
    ]
    core = [
        ball(r, mat("#4A2630", emit=0.42, rim=0.5), seg=44),
        *as_trim(*churning),
        torus((0, 0, 0), 0.44, 0.017, BRASSY, n=64),
        ball(0.045, BRASSY, (0.44, 0, 0), seg=14),
        *group([torus((0, 0, 0), 0.385, 0.012, BRASSY, n=56)], rot=(64, 20, 0)),
    ]
    node("reactor_core", core, (*heart, 1.23), (18, 12, 0), reach=0.02)
    # The air in the cage glows, and the haze behind it.
    for name, alpha in (("reactor_ember", 0.45), ("reactor_halo", 0.75)):
        node(
            name,
            as_trim(
                ball(1, mat("#FF9A3B", alpha=alpha, flat=True, keywords=["BEAM"]), scale=(0.49, 0.49, 0.44), seg=32),
                glow(1.05, "#FF9A3B", (-0.64, 0, 0.05), (90, 0, 90), alpha),
            ),
            (*heart, 1.23),
        )
    low = [
        o
        for a, b in (((-14, 5.95), (-10.2, 5.95)), ((-10.2, 1.5), (-14, 1.5)), ((-14, 1.5), (-14, 2.05)), ((-14, 4.75), (-14, 5.95)))
        for o in wall_light(a, b, 1.165, 0.7)
    ]
    lamps("reactor_lights", ((-13.6, 1.62), (-10.6, 1.62)), ((-13.6, 5.83), (-10.6, 5.83)), low=low)
    power_screen("reactor_power", (-11.2, 5.89, 1.9), 0)
    round_collider(*heart, 0.55, 0, CEILING, "Metal_Light", 10)
    solid((-14.2, 1.3, -10, 1.5, 0, CEILING), (-14.2, 5.95, -10, 6.15, 0, CEILING), (-14.2, 1.5, -14, 6, 0, CEILING))


# ---------------------------------------------------------------- the control wing
def wing():
    mark = set(bpy.data.objects)
    ground(2.5, 2.6, 7, 12)
    y, z, w, h = GLASS_WALL
    wall((2.7, 2.6), (2.7, 6.1), notches=[(ARCH[0] - 2.6, ARCH[1])])
    wall((2.55, 6), (2.55, 12), [opening(y - 6, z, w, h)])
    bx, bz, bw, bh = BAY
    wall((2.5, 11.95), (7, 11.95), [opening(bx - 2.5, bz, bw, bh)])
    wall((7, 12), (7, 2.6), notches=[(12 - AIRLOCK[0], AIRLOCK[1])])
    wall((7, 2.6), (2.7, 2.6))
    gland(2.7, 2.67)
    near, far = beside(ARCH)
    pads(
        ((7, 2.6), (2.7, 2.6)),
        ((2.7, 2.6), (2.7, near)),
        ((2.7, far), (2.7, 6)),
        ((7, 12), (7, beside(AIRLOCK)[1])),
        ((7, beside(AIRLOCK)[0]), (7, 2.6)),
    )
    rbox((0.2, 6, 0.72), mat(STEEL, gloss=0.3), (2.63, 9, 0.36), r=0.05, step=0.4)
    tube([(2.74, 6.1, 0.74), (2.74, 11.9, 0.74)], 0.032, mat(YELLOW, gloss=0.5), seg=8)
    rbox((0.3, 0.3, CEILING), FRAME, (2.6, 6.02, CEILING / 2), r=0.06, step=0.4)
    window_frame((2.5, y, z), (w, h), 90)
    streaks((2.53, y, z), h, 90, ((-2.2, 0.1), (-2.05, 0.03), (1.2, 0.05)))
    window_frame((bx, 12, bz), (bw, bh), 0)
    door_frame((7.1, AIRLOCK[0], 0), AIRLOCK[1], 90, mat(YELLOW, gloss=0.4))
    stripes((7, beside(AIRLOCK)[0]), (7, 2.6), 5.6)
    for a, b in (
        ((7, 12), (7, beside(AIRLOCK)[1])),
        ((2.6, 11.95), (bx - bw / 2 - 0.12, 11.95)),
        ((bx + bw / 2 + 0.12, 11.95), (7, 11.95)),
    ):
        stripes(a, b)
    hatch((7, 12), (7, 2.6), 7.3, 2.2, (1.1, 0.8), "#D98E7E")
    hatch((2.6, 11.95), (7, 11.95), 0.66, 2.2, (0.84, 0.9), YELLOW, name="hatch_bay")
    strap((7, 12), (7, 2.6), 5.4)
    for at in (5.9, 8.6):
        rib(2.7 if at < 6 else 2.55, 7, at, across=True, half=at > 6)
    for i in range(4):  # lockers on the wall beside the entry
        cx = 3.35 + 0.92 * i
        rbox((0.86, 0.34, 1.95), mat(HULL, gloss=0.35), (cx, 2.8, 1.02), r=0.07, step=0.4)
        as_trim(
            rbox((0.62, 0.02, 0.22), mat((BLUE, YELLOW, "#D98E7E", "#7FA396")[i], gloss=0.4), (cx, 2.978, 1.6), r=0.02),
            rbox((0.05, 0.04, 0.2), BRASSY, (cx + 0.3, 2.98, 1.05), r=0.012),
        )
        for k in range(3):
            as_trim(rbox((0.4, 0.012, 0.016), mat(STEEL), (cx, 2.975, 0.3 + 0.06 * k), r=0.004))
    as_trim(
        *[
            cutout(
                [(-0.06, -0.2), (0.06, -0.2), (0.06 + 0.16, 0.2), (-0.06 + 0.16, 0.2)],
                mat(YELLOW if k % 2 else NIGHT, gloss=0.2),
                (6.55, AIRLOCK[0] - 0.6 + 0.12 * k, 0.004),
                (0, 0, 90),
            )
            for k in range(11)
        ]
    )
    screen_frame((6.95, 7.6, 1.9), -90)
    way(
        (2.7, 3.6),
        *[(4.7 + 0.7 * math.sin(a), 4.3 - 0.7 * math.cos(a)) for a in np.linspace(0, math.pi / 2, 7)],
        *[(6.1 - 0.7 * math.cos(a), AIRLOCK[0] - 0.7 + 0.7 * math.sin(a)) for a in np.linspace(0, math.pi / 2, 7)],
        (6.34, AIRLOCK[0]),
    )
    vent((7, 12), (7, beside(AIRLOCK)[1]), 0.42, 0.32)
    star_chart(4.75, 9.4, 1.5)
    # Beside the console, at the height of its screen: on its front, the player at the levers would see half of it.
    group(beam_sign((0, 0, 0), 0), (3.15, 11.92, 1.6), scale=0.6)
    display((4.75, 2.61, 2.62), 180, 2.7, 0.62, bars)
    display((6.99, 11.42, 2.1), -90, 0.75, 0.6, pulse)
    cactus(3.15, 2.79, 2, "#E0A83F")
    hills, house = [(-0.15, -0.105), (0.15, -0.105), (0.15, -0.02), (0.04, 0.03), (-0.06, -0.03), (-0.15, 0)], [
        (-0.05, -0.07),
        (0.05, -0.07),
        (0.05, 0.0),
        (0, 0.045),
        (-0.05, 0.0),
    ]
    for at, lean, card in (
        ((6.985, 6.02, 2.16), 4, ("#9AD0E8", ("#6FA86A", hills), ("#F0E0B8", house))),
        (
            (6.985, 5.66, 2.02),
            -5,
            ("#F5B58A", ("#FFE08A", circle(0.05, 14)), ("#3F7FA8", [(-0.15, -0.105), (0.15, -0.105), (0.15, -0.03), (-0.15, -0.03)])),
        ),
        ((6.985, 5.98, 1.82), -3, ("#B8C8E8", ("#7F86A8", [(-0.15, -0.105), (0.15, -0.105), (0.06, 0.04), (0, -0.02), (-0.06, 0.07)]))),
    ):
        postcard(at, -90, lean, *card)
    finish("room_wing", mark)
    lamps("wing_lights", ((6.88, 3), (6.88, 11.7)), ((2.68, 6.3), (2.68, 11.7)))
    power_screen("wing_power", (6.95, 7.6, 1.9), -90)
    solid(
        (2.5, 2.4, 7.2, 2.6, 0, CEILING),
        (2.9, 2.6, 6.6, 2.98, 0, 2),
        (7, 2.6, 7.2, AIRLOCK[0] - 0.65, 0, CEILING),
        (7, AIRLOCK[0] + 0.65, 7.2, 12, 0, CEILING),
        (7, AIRLOCK[0] - 0.65, 7.2, AIRLOCK[0] + 0.65, AIRLOCK[1][1], CEILING),
    )
    solid((2.45, 6, 2.74, 12, 0, 0.76), (2.4, 6, 2.6, 12, 2.8, CEILING), (2.4, 11.5, 2.6, 12, 0, CEILING))
    solid(
        (2.5, 11.95, bx - bw / 2, 12.15, 0, CEILING),
        (bx + bw / 2, 11.95, 7, 12.15, 0, CEILING),
        (bx - bw / 2, 11.95, bx + bw / 2, 12.15, 0, bz - bh / 2),
        (bx - bw / 2, 11.95, bx + bw / 2, 12.15, bz + bh / 2, CEILING),
    )


def cable():
    """A yellow cable from the reactor to the airlock. It fills with light when the reactor is tuned. Rooms have a gland() where it passes."""
    # In a soft bend over the wall's rail, which lies as far out as the cable.
    over = ((0, 1.36), (0.014, 1.29), (0.056, 1.2), (0.07, 1.12), (0.056, 1.04), (0.014, 0.95), (0, 0.88))
    line = [
        (-12.45, 2.4, 0.7),
        (-12.45, 1.57, 0.7),
        *[(-12.45, 1.57 + out, z) for out, z in over[::-1]],
        (-12.45, 1.57, 3.1),
        (-2.6, 1.57, 3.1),
        (-2.6, 1.7, 3.1),
        (2.6, 1.7, 3.1),
        (2.6, 2.67, 3.1),
        (6.93, 2.67, 3.1),
        (6.93, 10.85, 3.1),
        *[(6.93 - out, 10.85, z) for out, z in over],
        (6.93, 10.85, 0.06),
        (5.95, 10.85, 0.03),
    ]
    node(
        "tuned_cable",
        as_trim(tube(line, 0.028, mat("#A88B3A", gloss=0.4, keywords=["FILL"], _FillColor="#FFE04A"), soft=0, seg=10, uv=True)),
    )


# ---------------------------------------------------------------- outside
def tally(x0, z0, width):
    """The astronaut has counted the days, in fives."""
    ink, dice, parts = mat("#56629A"), random.Random(11), []
    for row in range(4):
        for five in range(round(width / 0.27) - 2 * (row == 3)):
            x, z = x0 + 0.27 * five + dice.uniform(-0.01, 0.01), z0 - 0.24 * row
            strokes = [
                (x + 0.04 * k, z + dice.uniform(-0.01, 0.01), x + 0.04 * k + dice.uniform(-0.008, 0.008), z + 0.15) for k in range(4)
            ] + [(x - 0.035, z + 0.03, x + 0.155, z + 0.12)]
            for ax, az, bx, bz in strokes:
                wide, high = (0.013, 0) if abs(bx - ax) < 0.1 else (0, 0.013)
                parts.append(cutout([(ax, az), (ax + wide, az - high), (bx + wide, bz - high), (bx, bz)], ink, (0, -0.006, 0)))
    return parts


def seam(x, z0, z1):
    """A joint of the hull's plates, with its rivets."""
    return [
        cutout([(x, z0), (x + 0.014, z0), (x + 0.014, z1), (x, z1)], mat("#3D4778"), (0, -0.005, 0)),
        *[rivet(x + s * 0.05, z, -0.002) for z in np.linspace(z0 + 0.3, z1 - 0.12, 5) for s in (-1, 1)],
    ]


def wing_sign():
    """Names the control wing above its window, for the entry. The name alone would seem to be that of the ball in the entry's own window."""
    x, z = 12.3 - GLASS_WALL[0], 3.36
    arrow = [(-0.2, -0.035), (0.02, -0.035), (0.02, -0.12), (0.22, 0), (0.02, 0.12), (0.02, 0.035), (-0.2, 0.035)]
    way = cutout([(x + 0.95 + a, z + b) for a, b in arrow], mat(YELLOW, flat=True), (0, -0.009, 0))
    name = lettering("TractorBeam", 0.42, (x - 0.4, -0.01, z), width=2, ink=YELLOW)
    node("wing_sign", on_wall((2.415, 12.3), (2.415, 6.05), [*as_trim(way), name]))


def hull():
    """What one sees of the station through its own windows."""
    mark = set(bpy.data.objects)
    low, high, x1 = -1.1, 3.75, 2.42
    shell = dict(colour="#D9DEDD", low=low, high=high, step=0.35)
    (gx, gz, gw, gh), (wx, wz, ww, wh), (sx, sz, sr) = GOO, WINDOW, SUN_PORT
    wall((x1, 6.07), (-14.3, 6.07), [opening(x1 - gx, gz, gw, gh), opening(x1 - wx, wz, ww, wh), opening(x1 - sx, sz, sr)], **shell)
    y, z, w, h = GLASS_WALL
    wall((x1, 12.3), (x1, 6.05), [opening(12.3 - y, z, w, h)], **{**shell, "colour": "#3C4A88"})
    on_wall(
        (x1, 12.3),
        (x1, 6.05),
        tally(1.1, 0.32, 4.1) + [o for at in (1.0, 2.5, 4.0, 5.5) for o in seam(at, low, z - h / 2 - 0.12)],
    )
    for zz, r, c in ((high, 0.16, BLUE), (low, 0.22, BLUE), (3.1, 0.05, "#D98E7E")):
        tube([(-14.3, 6.1, zz), (-6, 6.1, zz), (x1 - 0.03, 6.1, zz)], r, mat(c, gloss=0.3), soft=0, seg=8)
        tube([(x1 - 0.03, 6.1, zz), (x1 - 0.03, 9, zz), (x1 - 0.03, 12.3, zz)], r, mat(c, gloss=0.3), soft=0, seg=8)
    # The wing ends in a column, or from the lab one would see the edge of a sheet.
    tube([(x1, 12.3, low), (x1, 12.3, (low + high) / 2), (x1, 12.3, high)], 0.2, mat(BLUE, gloss=0.3), soft=0, seg=16)
    for at in (-13.2, -9.9, -2.6):
        rbox((0.3, 0.2, high - low), mat(STEEL, gloss=0.3), (at, 6.12, (high + low) / 2), r=0.08, step=1)
    group(
        [
            tube([(0, 0, 0), (0, 0, 1.1)], 0.03, DARK, seg=6),
            lathe(
                [(0.0, 0.0), (0.3, 0.09), (0.42, 0.22), (0.4, 0.23), (0.28, 0.12), (0, 0.03)],
                mat(HULL, gloss=0.3),
                (0, 0, 1.1),
                (35, 0, 0),
                soft=0,
                seg=18,
            ),
            ball(0.05, mat("#FF8A5A", gloss=0.5), (0, -0.16, 1.33), seg=8),
        ],
        (-11.4, 6.2, high),
    )
    finish("hull", mark, reach=0.4)
    blind = cutout([(12.3 - y + a, z + b) for a, b in rrect(w, h, 0.42)], mat("#20284F", flat=True), (0, -0.004, 0))
    node("wing_blind", on_wall((x1, 12.3), (x1, 6.05), as_trim(blind)))


def warning_triangle(at, size):
    """Put up behind the station when it broke down, as one does. It stands on its own two feet, and on nothing else."""

    def rounded(r):
        """A triangle with its middle at the origin, whose sides are r away from it."""
        corner = 0.16 * size
        middles = [(2 * (r - corner) * math.cos(a), 2 * (r - corner) * math.sin(a)) for a in np.radians((90, 210, 330))]
        return [
            (x + corner * math.cos(a), z + corner * math.sin(a))
            for (x, z), start in zip(middles, (30, 150, 270))
            for a in np.radians(np.linspace(start, start + 120, 9))
        ]

    red, glass = mat("#F0324C", gloss=0.6, emit=0.75), mat("#FFF0E6", gloss=0.8, emit=1)
    parts = [plate(rounded(0.5 * size), 0.08 * size, red, b=0.02 * size, hole=rounded(0.29 * size)[::-1], cell=9)]
    for turn in (0, 120, 240):
        for i in (-1, 0, 1):
            strip = rrect(0.33 * size, 0.085 * size, 0.03 * size, 3)
            parts += group(
                [cutout([(a + 0.4 * size * i, b - 0.385 * size) for a, b in strip], glass, (0, -0.045 * size, 0))], rot=(0, turn, 0)
            )
    for s in (-1, 1):
        parts.append(tube([(0.4 * size * s, 0, -0.5 * size), (0.62 * size * s, -0.25 * size, -0.72 * size)], 0.025 * size, BRASSY, seg=6))
    parts.append(halo(1.55 * size, "#FF3A50", (0, 0.1 * size, 0), (90, 0, 0), 0.26, 36))
    node("warning_triangle", as_trim(*parts), at, (17, -7, math.degrees(math.atan2(-at[0], at[1] - 5))))


BAND = Euler((0.5, 0.35, 0))  # the plane in which most stars lie
FAR_OFF = mat(
    "#FFFFFF", keywords=["SUN_SKY"], _LightDirection=(0, 1, 0), _SunColor="#12163A", _SunRadius=0.01
)  # shows its vertices' own colours


def nebula():
    """The dark behind the stars: clouds of violet, rose and teal along their band."""
    dice, plane = random.Random(9), BAND.to_matrix()
    clouds = []
    for _ in range(34):
        a = dice.uniform(0, 2 * math.pi)
        clouds.append(
            (
                plane @ Vector((math.cos(a), math.sin(a), dice.gauss(0, 0.16))).normalized(),
                dice.uniform(0.1, 0.34),
                dice.choice(((0.20, 0.10, 0.34), (0.34, 0.12, 0.26), (0.04, 0.22, 0.34), (0.10, 0.14, 0.40))),
                dice.uniform(0.35, 0.9),
            )
        )

    # In the bay's window, right of the Earth.
    clouds += [
        (Vector((0.4, 0.88, -0.25)).normalized(), 0.3, (0.46, 0.14, 0.44), 1),
        (Vector((0.16, 0.9, -0.4)).normalized(), 0.24, (0.05, 0.3, 0.44), 0.9),
        # In the entry's, left of the Earth.
        (Vector((-0.42, 0.88, -0.16)).normalized(), 0.24, (0.44, 0.14, 0.5), 1),
        (Vector((-0.72, 0.68, 0.12)).normalized(), 0.22, (0.08, 0.24, 0.5), 0.9),
    ]

    def colour(d):
        c = Vector((0.0065, 0.0085, 0.042)) + Vector((0.006, 0.006, 0.03)) * math.exp(-(((plane.transposed() @ d).z / 0.3) ** 2))
        for at, size, tint, power in clouds:
            c += Vector(tint) * power * 0.3 * math.exp(-(1 - d.dot(at)) * 2 / size**2)
        return c

    o = ball(132, FAR_OFF, seg=42)
    o.data.flip_normals()
    o.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set(
        "color", [x for v in o.data.vertices for x in (*colour((o.matrix_world @ v.co).normalized()), 1)]
    )
    return o


def ringed_planet(towards, r, colours, ring, lean):
    """Far off and small, with the sun on one side."""
    at = Vector(towards).normalized() * 122
    tint, shade = map(Vector, colours)
    sun = Vector((-0.45, -0.7, 0.55)).normalized()
    globe = ball(r, FAR_OFF, at, seg=20)
    C = []
    for v in globe.data.vertices:
        n = (globe.matrix_world @ v.co - at).normalized()
        stripe = 0.88 + 0.12 * math.sin(9 * (Euler(lean).to_matrix().transposed() @ n).z)
        C += [*(shade.lerp(tint * stripe, min(1, max(0, 0.3 + 1.1 * n.dot(sun))))), 1]
    globe.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set("color", C)
    turn, n = Euler(lean).to_matrix(), 40
    V = [
        at + turn @ Vector((k * r * math.cos(a), k * r * math.sin(a), 0))
        for k in (1.35, 1.62, 1.68, 1.95)
        for a in np.linspace(0, 2 * math.pi, n, endpoint=False)
    ]
    F = [(k * n + i, k * n + (i + 1) % n, (k + 1) * n + (i + 1) % n, (k + 1) * n + i) for k in (0, 2) for i in range(n)]
    hoop = mesh("ring", V, F, FAR_OFF)
    if hoop.data.polygons[0].normal.dot(at) > 0:
        hoop.data.flip_normals()
    hoop.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set(
        "color", [x for k in (1, 0.8, 0.62, 0.5) for _ in range(n) for x in (*(Vector(ring) * k), 1)]
    )
    return [globe, hoop]


def stars():
    """Far stars in a shell round the player, and the faint band that most of them belong to."""
    dice = random.Random(4)
    V, F, C = [], [], []
    for i in range(760):
        band = i % 3 == 0
        d = Vector((dice.gauss(0, 1), dice.gauss(0, 1), dice.gauss(0, 0.16 if band else 1))).normalized()
        if band:
            d.rotate(BAND)
        size = dice.choice((0.1, 0.12, 0.14, 0.18, 0.24, 0.34, 0.5)) * (0.8 if band else 1)
        u = d.orthogonal().normalized()
        v, n = d.cross(u), len(V)
        # Round, where one would see corners.
        corners = circle(size, 10 if size > 0.15 else 4)
        V += [d * 118 + u * a + v * b for a, b in corners]
        F.append(tuple(range(n, len(V))))
        C += [dice.choice(((1, 1, 1), (1, 0.93, 0.8), (0.82, 0.9, 1), (1, 0.86, 0.74)))] * len(corners)
    o = mesh("stars", V, F, mat("#FFFFFF", flat=True))
    layer = o.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT")
    layer.data.foreach_set("color", [x for c in C for x in (*c, 1)])
    as_trim(o)
    # Their faces look inwards, at the player.
    if (o.data.polygons[0].normal @ Vector(V[0])) > 0:
        o.data.flip_normals()
    node(
        "stars",
        [
            o,
            *as_trim(
                nebula(),
                *ringed_planet((0.336, 0.924, -0.18), 8, ((0.2, 0.56, 0.58), (0.04, 0.1, 0.2)), (0.75, 0.55, 0.34), (0.5, 0.3, 0)),
                *ringed_planet((-0.7, 0.72, -0.03), 5, ((0.62, 0.5, 0.86), (0.08, 0.06, 0.2)), (0.5, 0.62, 0.8), (-0.35, 0.55, 0)),
            ),
        ],
    )


entry()
lab()
reactor()
wing()
displays()
node("airlock_light", [glow(1.55, "#FFB878", (0, 0, 0), (0, 0, 0), 0.85)], (5.7, 9.4, 0.001))
cable()
hull()
wing_sign()
warning_triangle((-6.4, 16, 5.2), 2.5)
stars()
near, far = beside(ARCH)
running_lights(
    ((2.5, near), (2.5, 1.62)),
    ((-2.5, 1.62), (-2.5, near)),
    ((-2.7, 1.5), (-10, 1.5)),
    ((-2.7, near), (-2.7, 1.5)),
    ((-10, 1.5), (-10, beside(DOOR)[0])),
    ((-10, beside(DOOR)[1]), (-10, 5.95)),
    ((-10.2, 1.5), (-14, 1.5)),
    ((-14, 5.95), (-10.2, 5.95)),
    ((7, 2.6), (6.6, 2.6)),
    ((7, 12), (7, beside(AIRLOCK)[1])),
    ((7, beside(AIRLOCK)[0]), (7, 2.6)),
    ((2.7, far), (2.7, 6)),
)
solid((-14.2, 1.3, 7.2, 12.2, -0.2, 0), surface="Metal_Light")
solid((-14.2, 1.3, 7.2, 12.2, CEILING, CEILING + 0.2), surface="Metal_Light")
save()
