"""The club: a foyer with rope and cloakroom, the bar west of it, and a dance floor under a mirror ball, with the stage at its end.

The sill of the elevator's doors is the origin, and the room lies ahead of it, along +Y.
"""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
NIGHT, DUSK, VIOLET, PINK, AMBER, CYAN = "#1E1440", "#33246E", "#5A3FA8", "#FF4FA0", "#FFB23E", "#3BC9F0"
COUNTER = "#FFFDFE"  # of this part alone: see neon_reflections()
# Pure metal would only mirror the violet room, and look like brown plastic: this has some warmth of its own.
BRASSY = mat("#F0BC50", gloss=0.72, metal=0.7, emit=0.17)
GOLD = mat("#F2B84E", gloss=0.25, emit=0.2)  # for what is so small or thin that reflections would break up on it
TEAL, DARK, NEON = "#2F8C8C", mat(INK, gloss=0.5), mat("#FFFFFF", flat=True)
WALL, PADS = mat(DUSK), VIOLET
FOYER, PORTAL, HALL, BAR = 3.3, (3.55, 4.25), 4.6, 2.95  # ceilings, and where the portal's wall begins and ends
STAGE = 8.55, 0.15  # its edge and its height
ARCH = 3.1, 2.72  # the portal's opening
HATCH = (-5, 2.9, 2.2), (1.0, 1.2)  # middle and size
PLATE = -0.42  # of the sign on the blind before it, from its middle: clear of the frame's round corners
FUNNEL, FOUNTAIN, PIPE = 2.51, 1.95, 1.28  # along the bar, and the pipe's height


def doorway(w, h, n=36):
    """Line of an arched opening from the left foot to the right one."""
    return [(-w / 2, 0), *[(x, y) for x, y in arch(w, h, n)[:1:-1]], (w / 2, 0)]


def bow(w, h, y, out=0.0, n=44):
    r = w / 2 + out
    return (
        [(-r, y, 0), (-r, y, (h - w / 2) / 2)]
        + [(r * math.cos(a), y, h - w / 2 + r * math.sin(a)) for a in np.linspace(math.pi, 0, n)]
        + [(r, y, (h - w / 2) / 2), (r, y, 0)]
    )


def wall(a, b, h, holes=(), low=0, notch=None, step=0.12):
    """One-sided wall between two places on the floor. The room is on the right of a -> b; x of its holes runs from a."""
    a, b = Vector(a), Vector(b)
    ln, yaw = (b - a).length, math.degrees(math.atan2(b.y - a.y, b.x - a.x))
    line = [(0, low), (ln, low), (ln, h), (0, h)]
    if notch:
        at, size = notch
        line = [(0, low), *[(at + x, y) for x, y in doorway(*size)], (ln, low), (ln, h), (0, h)]
    return sheet(line, WALL, (a.x, a.y, 0), (90, 0, yaw), holes=holes, step=step, hem=0.01)


def waves(a, b, rows, phase=0.0):
    """Broad bands that swing along a wall from a to b, tone on tone. Each row is a colour with the middle height of its lower and upper
    edge."""
    a, b = Vector(a), Vector(b)
    way, length = (b - a).normalized(), (b - a).length
    at, yaw = a + Vector((way.y, -way.x)) * 0.006, math.degrees(math.atan2(way.y, way.x))
    X = np.linspace(0, length, max(6, round(length / 0.16)))
    for colour, low, high in rows:
        lower, upper = ([(x, z + 0.24 * z / 2 * math.sin(1.15 * (phase + x) + 0.3 * z)) for x in X] for z in (low, high))
        sheet([*lower, *upper[::-1]], mat(colour), (*at, 0), (90, 0, yaw), step=0.2)


def supergraphics():
    bands = ("#3B2A83", 1.3, 1.62), ("#44309A", 1.62, 2.0), ("#55389E", 2.0, 2.3), ("#6B3C9C", 2.3, 2.52)
    waves((-3, PORTAL[1]), (-3, 10.5), bands)
    waves((3, 10.5), (3, PORTAL[1]), bands, 2.4)
    waves((2, PORTAL[0]), (2, 0), bands, 1)
    waves((-5, 4.1), (-2, 4.1), bands, 3)
    waves((-2, 0.5), (-5, 0.5), bands, 0.4)
    # On both sides of the hatch, as if they ran on behind it.
    waves((-5, 0.5), (-5, 2.34), bands, 3.4)
    waves((-5, 3.46), (-5, 4.1), bands, 3.4 + 2.96)


def shell():
    deck = mat("#3B2678", gloss=0.35)
    for x0, y0, x1, y1 in ((-2, 0, 2, PORTAL[1]), (-5, 0.5, -2, 4.1), (-3, PORTAL[1], 3, 10.5)):
        sheet([(x0, y0), (x1, y0), (x1, y1), (x0, y1)], deck, rot=(0, 0, 0), hem=0.01, step=0.12)
    for x0, y0, x1, y1, h in ((-2, 0, 2, PORTAL[0], FOYER), (-5, 0.5, -2, 4.1, BAR), (-3, PORTAL[1], 3, 10.5, HALL)):
        sheet([(x0, -y0), (x0, -y1), (x1, -y1), (x1, -y0)][::-1], mat("#4F3A98"), (0, 0, h), (180, 0, 0), hem=0.01, step=0.25)
    # The walls run round each room with the room on their right.
    wall((2, 0), (-2, 0), FOYER, notch=(2, (1.62, 2.56)))
    wall((2, PORTAL[0]), (2, 0), FOYER)
    wall((-2, 0), (-2, 0.5), FOYER)
    wall((-2, 0.5), (-2, PORTAL[0]), FOYER, low=BAR)
    wall((-2, 0.5), (-5, 0.5), BAR)
    hatch = [(HATCH[0][1] - 0.5 + x, HATCH[0][2] + y) for x, y in rrect(HATCH[1][0], HATCH[1][1], 0.16)]
    wall((-5, 0.5), (-5, 4.1), BAR, holes=[hatch])
    wall((-5, 4.1), (-2, 4.1), BAR)
    wall((3, PORTAL[1] + 0.02), (-3, PORTAL[1] + 0.02), HALL, notch=(3, ARCH))
    wall((-3, PORTAL[1]), (-3, 10.5), HALL)
    wall((-3, 10.5), (3, 10.5), HALL)
    wall((3, 10.5), (3, PORTAL[1]), HALL)
    for a, b in (
        ((2, 0), (1.07, 0)),
        ((-1.07, 0), (-2, 0)),
        ((2, PORTAL[0]), (2, 2.0)),
        ((2, 0.8), (2, 0)),
        ((-2, 0), (-2, 0.5)),
        ((-2, 0.5), (-5, 0.5)),
        ((-5, 4.1), (-2, 4.1)),
        ((-1.6, PORTAL[1]), (-3, PORTAL[1])),
        ((-3, PORTAL[1]), (-3, STAGE[0])),
        ((3, STAGE[0]), (3, PORTAL[1])),
        ((3, PORTAL[1]), (1.6, PORTAL[1])),
    ):
        padding(a, b, PADS if a[1] < PORTAL[1] else "#8048BE", NIGHT, size=0.3)
    # The portal is thick enough to be walked through.
    w, h = ARCH
    frame = [(-2, 0), *doorway(w, h), (2, 0), (2, FOYER), (-2, FOYER)]
    plate(frame, PORTAL[1] - PORTAL[0], mat(VIOLET, gloss=0.2), (0, sum(PORTAL) / 2, 0), b=0.05, cell=0.3)


def colliders():
    collider("box", (9.2, 10.9, 0.2), (-0.5, 5.25, -0.1), surface="Tile")
    for x, y, w, d, h in (
        (2.1, 1.8, 0.2, 3.5, FOYER),
        (-2.1, 0.25, 0.2, 0.5, FOYER),
        (-3.5, 0.4, 3, 0.2, BAR),
        (-3.5, 4.2, 3, 0.2, BAR),
        (-3.1, 7.4, 0.2, 6.4, HALL),
        (3.1, 7.4, 0.2, 6.4, HALL),
        (0, 10.6, 6, 0.2, HALL),
        (-1.41, 0, 1.2, 0.12, FOYER),
        (1.41, 0, 1.2, 0.12, FOYER),
        (-2.3, 3.9, 1.4, 0.7, HALL),
        (2.3, 3.9, 1.4, 0.7, HALL),
    ):
        collider("box", (w, d, h), (x, y, h / 2), surface="Wood")
    (x, y, z), (w, h) = HATCH
    for y0, y1, z0, z1 in (
        (0.5, y - w / 2, 0, BAR),
        (y + w / 2, 4.1, 0, BAR),
        (y - w / 2, y + w / 2, 0, z - h / 2),
        (y - w / 2, y + w / 2, z + h / 2, BAR),
    ):
        collider("box", (0.2, y1 - y0, z1 - z0), (x - 0.1, (y0 + y1) / 2, (z0 + z1) / 2), surface="Wood")
    collider("box", (6, 10.5 - STAGE[0], STAGE[1]), (0, (10.5 + STAGE[0]) / 2, STAGE[1] / 2), surface="Wood")


# ---------------------------------------------------------------- light that the game colours
NEONS = [[] for _ in range(4)]


def neon(i, *parts):
    """Tubes of the same group share a colour at each moment, and pass it on at the beat."""
    NEONS[i % 4] += parts


def neon_rod(a, b, r):
    """A straight tube. It glows, so that it needs no rings for occlusion."""
    return tube([a, Vector(a).lerp(Vector(b), 0.5), b], r, NEON, soft=0, seg=6)


def socket(at, r):
    """What a neon tube of that radius stands in."""
    lathe([(1.75 * r, 0), (1.7 * r, 0.8 * r), (1.35 * r, 1.2 * r), (1.3 * r, 2.6 * r), (0.9 * r, 2.8 * r)], BRASSY, at, seg=12, soft=0)


def neon_light(line, across, wide, strength):
    """What a tube throws on the surface behind or below it, along a line: as strong at each point as `strength` says. White, since the tube's
    colour is the game's."""
    bands, n = np.linspace(-1, 1, 7), len(line)
    V = [Vector(p) + Vector(a) * (k * wide) for p, a in zip(line, across) for k in bands]
    F = [(7 * i + k, 7 * i + k + 1, 7 * i + k + 8, 7 * i + k + 7) for i in range(n - 1) for k in range(6)]
    o = mesh("neon light", V, F, mat("#FFFFFF", alpha=0.9, flat=True, keywords=["BEAM"]))
    o.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set(
        "color", [c for s in strength for k in bands for c in (1, 1, 1, s * (1 - k * k) ** 2)]
    )
    return o


def stage_neon_light(i, w):
    """On the wall behind one of the stage's arches, and on the floor before its feet."""
    line = bow(w, 1.75 + w / 2, 10.47, n=32)
    way = [Vector(b) - Vector(a) for a, b in zip(line[:1] + line[:-1], line[1:] + line[-1:])]
    neon(i, neon_light(line, [Vector((q.z, 0, -q.x)).normalized() for q in way], 0.17, [0.42] * len(line)))
    for s in (-1, 1):
        feet = [(s * w / 2, y, STAGE[1] + 0.004 + 0.001 * i) for y in np.linspace(8.75, 10.45, 9)]
        neon(i, neon_light(feet, [(1, 0, 0)] * 9, 0.13, [min(1, 1.5 * t, 4 * (1 - t)) for t in np.linspace(0, 1, 9)]))


def arches():
    for i in range(4):
        neon(i, tube(bow(*ARCH, PORTAL[0] - 0.02, out=0.09 + 0.11 * i), 0.022, NEON, soft=0, seg=6))
        w = 1.7 + 0.46 * i
        neon(i, tube(bow(w, 1.75 + w / 2, 10.36, n=64 + 8 * i), 0.045, NEON, soft=0, seg=8))
        stage_neon_light(i, w)
        for s in (-1, 1):
            socket((s * (ARCH[0] / 2 + 0.09 + 0.11 * i), PORTAL[0] - 0.02, 0), 0.022)
            socket((s * w / 2, 10.36, STAGE[1]), 0.045)
    neon(2, neon_rod((-2.95, STAGE[0] - 0.01, STAGE[1] - 0.03), (2.95, STAGE[0] - 0.01, STAGE[1] - 0.03), 0.022))
    for s in (-1, 1):
        neon(1 + s, neon_rod((s * 2.9, PORTAL[1] + 0.1, 1.32), (s * 2.9, STAGE[0] - 0.1, 1.32), 0.02))


def groove(r, material, out, w=0.012, n=30):
    a = np.linspace(0, 2 * math.pi, n, endpoint=False)
    return as_trim(
        mesh(
            "groove",
            [(k * math.cos(t), out, k * math.sin(t)) for k in (r, r + w) for t in a],
            [(i, (i + 1) % n, n + (i + 1) % n, n + i) for i in range(n)],
            material,
        )
    )[0]


def bulbs():
    """Bulbs inside the portal, which chase each other on the beat."""
    line = bow(ARCH[0] - 0.05, ARCH[1] - 0.025, sum(PORTAL) / 2, n=30)[1:-1]
    for i, q in enumerate(line[1:-1]):
        way = Vector((0, 0, ARCH[1] - ARCH[0] / 2)) - Vector(
            (q[0], 0, max(q[2], ARCH[1] - ARCH[0] / 2))
        )  # the part of a ball that looks out of the frame
        neon(
            i,
            lathe(
                [(0.036 * math.cos(a), 0.036 * math.sin(a)) for a in np.linspace(-0.77, math.pi / 2, 5)],
                NEON,
                q,
                [math.degrees(a) for a in way.to_track_quat("Z", "Y").to_euler()],
                soft=0,
                seg=13,
            ),
        )


def record(label, at, yaw, size=1.0):
    """Hangs on a wall. At size 1 it is 92 cm wide."""
    parts = [
        disc(0.46, 0.05, mat("#241A4E", gloss=0.8, rim=0.2), rot=(90, 0, 0), b=0.02, seg=30),
        *(groove(r, mat("#4A3A8C", gloss=0.6), -0.054) for r in (0.24, 0.31, 0.38)),
        *as_trim(
            cutout(circle(0.17, 24), mat(label, gloss=0.3), (0, -0.054, 0)),
            cutout(circle(0.022, 10), mat(NIGHT), (0, -0.058, 0)),
            cutout(half_sun(0.06, 0.1, 12), mat(CREAM, gloss=0.3), (0, -0.058, 0.02)),
        ),
    ]
    group(parts, at, (0, 0, yaw), size)


def records():
    """Gold, pink and platinum, for the only two tunes that were ever played here."""
    for s in (-1, 1):
        for i, c in enumerate((PINK, AMBER, CYAN)):
            record(c, (s * 2.99, 5.15 + 1.35 * i, 2.35), -90 * s)
            halo(0.8, c, (s * 2.97, 5.15 + 1.35 * i, 2.35), (90, 0, -90 * s), 0.3, 30)
        wash(4.2, 0.8, "#9A5CF0", (s * 2.985, 6.42, 1.32), -90 * s, 0.38)
        # What one sees on the way back: both sides of the portal, and of the elevator.
        wash(1.3, 1.5, "#D05AC8", (s * 2.3, PORTAL[1] + 0.035, 1.05), 180, 0.5)
        wash(0.95, 1.4, "#8E62F0", (s * 1.5, 0.015, 1.05), 180, 0.55)


def bolts():
    """Neon on the back wall, over the speakers."""
    for s in (-1, 1):
        for k in range(2):
            line = [
                (s * (2.05 + 0.0 * k) + 0.13 * k * s, 10.4, 3.62),
                (s * (1.85 + 0.13 * k), 10.4, 3.2),
                (s * (2.05 + 0.13 * k), 10.4, 3.16),
                (s * (1.82 + 0.13 * k), 10.4, 2.7),
            ]
            neon(1 + 2 * k, tube(line, 0.02, NEON, soft=0, seg=6))


def spotlights():
    """Those over the dance floor fade out above the dancers, whose faces their edges would cut. Those over the stage pass the DJ's desk by."""
    for x, y, tx, ty, share, c in (
        (-1.9, 8.1, -1.42, 9.7, 1, PINK),
        (1.9, 8.1, 1.42, 9.7, 1, CYAN),
        (-2.4, 5.1, -1.6, 6.4, 0.48, AMBER),
        (2.4, 5.1, 1.4, 7.2, 0.48, VIOLET),
    ):
        way = Vector((tx, ty, 0.1)) - Vector((x, y, 3.95))
        light_shaft((x, y, 3.95), way, 0.07, share * way.length, c, 0.8, 1 + 6 * share).name = "spotlight"


def tiles(size=0.7):
    thickness = 0.016
    collider("box", (8 * size, 6 * size, 0.05), (0, PORTAL[1] + 0.06 + 3 * size, 0.003 + thickness - 0.025), surface="Tile")
    groups = [[] for _ in range(4)]
    for i in range(8):
        for j in range(6):
            x, y = (i - 3.5) * size, PORTAL[1] + 0.06 + (j + 0.5) * size
            a, b = size / 2 - 0.012, size / 2 - 0.024
            V = [(u * a, v * a, 0) for u, v in ((-1, -1), (1, -1), (1, 1), (-1, 1))] + [
                (u * b, v * b, thickness) for v in (-1, 0, 1) for u in (-1, 0, 1)
            ]
            F = [(4 + 3 * q + k, 5 + 3 * q + k, 8 + 3 * q + k, 7 + 3 * q + k) for q in range(2) for k in range(2)] + [
                (0, 1, 6, 5, 4),
                (1, 2, 12, 9, 6),
                (2, 3, 10, 11, 12),
                (3, 0, 4, 7, 10),
            ]
            groups[(i + 2 * j) % 4].append(mesh("tile", V, F, mat("#FFFFFF", gloss=0.5), (x, y, 0.003)))
    for i, group_ in enumerate(groups):
        node(f"tiles_{i}", group_, reach=0.3, samples=64)


def mirror_ball():
    r, rows, dice = 0.44, 13, random.Random(4)
    parts, colours = [ball(r * 0.97, mat("#6E5CC8", gloss=0.6), seg=20)], (
        ("#B9A8FF", 5),
        ("#8E7BE0", 5),
        ("#E8E2FF", 2),
        (PINK, 1),
        (AMBER, 1),
        (CYAN, 1),
    )
    bag = [c for c, k in colours for _ in range(k)]
    quads = {}
    for i in range(rows):
        a0, a1 = (math.pi * (i + k) / rows for k in (0.06, 0.94))
        n = max(5, round(2.1 * rows * math.sin((a0 + a1) / 2)))
        for j in range(n):
            b0, b1 = (2 * math.pi * (j + k) / n for k in (0.06, 0.94))
            quads.setdefault(dice.choice(bag), []).append(
                [
                    (r * math.sin(a) * math.cos(b), r * math.sin(a) * math.sin(b), -r * math.cos(a))
                    for a, b in ((a0, b0), (a0, b1), (a1, b1), (a1, b0))
                ]
            )
    for colour, q in quads.items():
        parts += as_trim(
            mesh(
                "facets",
                [p for corners in q for p in corners],
                [tuple(range(4 * k, 4 * k + 4)) for k in range(len(q))],
                mat(colour, gloss=0.9, rim=0.4, emit=0.25),
            )
        )
    node(
        "mirror_ball",
        parts
        + [cylinder(0.05, 0.06, BRASSY, (0, 0, r - 0.01), b=0.01, seg=12), tube([(0, 0, r), (0, 0, HALL - 3.62)], 0.009, BRASSY, seg=6)],
        (0, 6.3, 3.62),
        reach=0.1,
        samples=64,
    )


def thrown_light():
    """What the mirror ball throws on the floor of all three rooms, and high on the walls beside it. The game turns these wheels of spots
    with the ball; the rest of each wheel is hidden behind the ceiling, the walls and the stage."""
    dice, colours = random.Random(4), ("#FF9CCB", "#9CE6FF", "#FFD89A", "#FFFFFF")

    def wheel(n, inner, outer, low, high, z=0.0, seg=18):
        """In the order of a sunflower's seeds, which is even and shows no rows."""
        spots = []
        for k in range(n):
            a, q = 2.4 * k, math.sqrt(inner**2 + (outer**2 - inner**2) * (k + 0.5) / n)
            spots.append(pool_of_light(dice.uniform(low, high), colours[k % 4], (q * math.cos(a), q * math.sin(a), z), seg=seg))
        return spots

    dance_floor, beyond = wheel(34, 0.35, 2.15, 0.045, 0.08), wheel(56, 2.9, 5.3, 0.035, 0.06, -0.014, 14)
    node("ball_spots", as_trim(*dance_floor, *beyond), (0, 6.3, 0.026))
    for name, s in (("west", -1), ("east", 1)):
        # Any wider, it would reach into the bar.
        node(f"ball_spots_{name}", as_trim(*wheel(60, 0.6, 3.3, 0.03, 0.05, seg=12)), (s * 2.972, 7.2, HALL), (90, 0, -90 * s))


def pool_of_light(r, colour, at, alpha=0.62, seg=18, core=0.84):
    """A round spot of light. It fades from its core, a share of its radius, to its rim."""
    V = [(r * k * math.cos(a), r * k * math.sin(a), 0) for k in (core, 1) for a in np.linspace(0, 2 * math.pi, seg, endpoint=False)]
    o = mesh(
        "spot",
        V,
        [tuple(range(seg)), *((i, seg + i, seg + (i + 1) % seg, (i + 1) % seg) for i in range(seg))],
        mat(colour, alpha=alpha, flat=True),
        at,
    )
    o.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set(
        "color", [c for a in (1, 0) for _ in range(seg) for c in (1, 1, 1, a)]
    )
    return o


def beams():
    light = mat("#FFFFFF", keywords=["BEAM"])
    # Its end glows on what it meets.
    node("laser", as_trim(tube([(0, 0, 0), (0, 7, 0)], 0.012, light, seg=8), ball(0.07, light, (0, 7, 0), seg=12)), (0, 0, -5))
    truss = mat("#4A3A8C", gloss=0.4)
    for k, y in enumerate((5.1, 8.1)):
        for z in (4.02, 4.2):
            tube([(-2.95, y, z), (0, y, z), (2.95, y, z)], 0.022, truss, soft=0, seg=5)
        for i in range(12):
            x = -2.7 + 0.49 * i
            tube([(x, y, 4.02), (x + 0.245, y, 4.2)], 0.01, truss, soft=0, seg=4)
        for i in range(3):
            x = (-1.9, 0, 1.9)[i] + (0.45 if k else -0.45) * (i != 1)
            cylinder(0.055, 0.12, DARK, (x, y, 3.9), b=0.02, seg=14)
            # Upside down, so that the beam's upward arc sweeps the floor, from one side to the other.
            spot(f"laser_{3 * k + i}", (x, y, 3.92), (0, 180, 70 + 20 * i))


def fog():
    """Low mounds along the walls and the stage. Each thins out towards its rim, so that none ends at an edge."""
    dice, parts, seg = random.Random(8), [], 16
    look = dict(keywords=["SWELL"], _SwellHeight=0.1, _Scale=1)
    rings = [(k, math.cos(k * math.pi / 2) ** 2) for k in (0.16, 0.4, 0.64, 0.84, 1)]  # share of the radius, and how thick it is there
    for k in range(30):
        side = (0, 1, 2, 0, 1, 2)[k % 6]
        x, y = ((-2.45, 4.6 + 3.7 * dice.random()), (2.45, 4.6 + 3.7 * dice.random()), (-2.5 + 5 * dice.random(), 8.1))[side]
        # So flat that nobody on the floor sees over a mound's back.
        r = dice.uniform(0.5, 0.9)
        h = r * dice.uniform(0.07, 0.13)
        V = [
            (r * q * math.cos(a), r * q * math.sin(a), 0.022 + 0.0005 * k + h * thick)
            for q, thick in rings
            for a in np.linspace(0, 2 * math.pi, seg, endpoint=False)
        ]
        F = [tuple(range(seg))] + [
            (i * seg + j, (i + 1) * seg + j, (i + 1) * seg + (j + 1) % seg, i * seg + (j + 1) % seg)
            for i in range(len(rings) - 1)
            for j in range(seg)
        ]
        mound = mesh("fog", V, F, mat("#C4B0FF", alpha=0.5, **look), (x, y, 0))
        mound.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set(
            "color", [c for _, thick in rings for _ in range(seg) for c in (1, 1, 1, thick)]
        )
        parts.append(texcoords(mound, [(0, thick) for _, thick in rings for _ in range(seg)]))
    node("ground_fog", as_trim(*parts))


# ---------------------------------------------------------------- stage
def stage():
    rbox(
        (5.98, 10.5 - STAGE[0] + 0.1, STAGE[1]),
        mat("#4E38A4", gloss=0.4),
        (0, (10.55 + STAGE[0]) / 2, STAGE[1] / 2),
        r=0.03,
        step=0.5,
        seg=1,
    )
    halo(2.4, PINK, (0, 10.46, 1.9), (90, 0, 0), 0.5, 32)
    for s in (-1, 1):  # where the spotlights meet the floor
        halo(0.95, (PINK, "#3B9CF0")[s > 0], (s * 1.5, 9.54, STAGE[1] + 0.003), (0, 0, 0), 0.6, 32)
    wash(6.6, 1.7, "#A048E8", (0, 10.465, STAGE[1]), 0, 0.75)
    stage_sun()
    h = 1.05
    rbox((1.9, 0.5, h), mat("#3A2A80", gloss=0.5), (0, 8.92, STAGE[1] + h / 2), r=0.09, step=0.14)
    rbox((2.0, 0.62, 0.06), mat("#38287C", gloss=0.6), (0, 8.94, STAGE[1] + h), r=0.028, step=0.12)
    plate(rrect(1.6, 0.68, 0.1), 0.03, DARK, (0, 8.66, STAGE[1] + 0.55), b=0.01, cell=9)
    collider("box", (2.0, 0.6, h + 0.03), (0, 8.93, STAGE[1] + (h + 0.03) / 2), surface="Wood")
    node("eq_bar", as_trim(rbox((0.1, 0.02, 1), mat("#FFFFFF", flat=True), (0, 0, 0.5), r=0.008, seg=1, step=2)), (0, 0, -5))
    for i in range(11):
        spot(f"eq_{i}", ((i - 5) * 0.135, 8.63, STAGE[1] + 0.25))
    top = STAGE[1] + h + 0.03
    for s in (-1, 1):  # the DJ's own turntables
        rbox((0.42, 0.36, 0.04), DARK, (s * 0.62, 8.96, top + 0.02), r=0.015)
        disc(0.15, 0.012, mat("#14172B", gloss=0.8), (s * 0.62, 8.96, top + 0.04), b=0.003, seg=28)
        as_trim(cutout(circle(0.055, 16), mat((PINK, CYAN)[s > 0]), (s * 0.62, 8.96, top + 0.0525), (0, 0, 0)))
    spot("stage_place", (0, 9.5, 0))
    spot("turntable_land", (-0.62, 8.96, top + 0.055), (0, 0, 180))
    spot("dj_place", (0, 9.5, STAGE[1]), (0, 0, 180))
    spot("fader_place", (0.3, 8.93, top + 0.08), (0, 0, 180))
    lid = [
        plate(rrect(0.36, 0.25, 0.02), 0.014, mat("#B9C3E8", gloss=0.6), (0, 0, 0.13), b=0.005, cell=9),
        rbox((0.36, 0.24, 0.016), mat("#8E9BCB", gloss=0.5), (0, 0.12, 0.008), r=0.006),
        *as_trim(cutout(half_sun(0, 0.05, 14), mat(AMBER, flat=True), (0, -0.0075, 0.11))),
    ]
    laptop = node("laptop", lid, (0.2, 8.82, top), reach=0.1, samples=64)
    collider("box", (0.36, 0.03, 0.25), (0, 0, 0.13), parent=laptop, surface="Metal_Light")
    for s in (-1, 1):
        # So far back that the DJ stands clear of them for whoever is at the guests' console.
        x, y = s * 2.54, 9.98
        rbox((0.86, 0.66, 2.3), mat("#43318C", gloss=0.3), (x, y, STAGE[1] + 1.15), (0, 0, 0), r=0.07, step=0.35)
        speaker_rim(1 + s, x, y - 0.33)
        collider("box", (0.86, 0.66, 2.3), (x, y, STAGE[1] + 1.15), surface="Wood")
        for i, (z, r) in enumerate(((0.5, 0.3), (1.2, 0.3), (1.85, 0.2))):
            torus((x, y - 0.335, STAGE[1] + z), r, 0.022, BRASSY, "y", 44)
            spot(f"cone_{3 * (s > 0) + i}", (x, y - 0.34, STAGE[1] + z), (0, 0, 180), size=r)
    # Shallow, or its middle would lie within the box while there is no beat.
    membrane = lathe(
        [(1, 0), (0.93, 0.07), (0.82, 0.05), (0.45, -0.01), (0.36, 0.01), (0.2, 0.07), (0, 0.09)],
        mat("#8A74D8", gloss=0.5, keywords=["SWELL"], _SwellHeight=0.05, _Scale=0),
        soft=2,
        seg=48,
    )
    texcoords(membrane, lambda p: (0, max(0, min(1, (0.95 - math.hypot(p.x, p.y)) / 0.2))))
    membrane.data.transform(Matrix.Rotation(math.radians(-90), 4, "X"))
    node("cone", [membrane], (0, 0, -5), reach=0.2, samples=64)


def speaker_rim(i, x, y):
    """A thin tube round a speaker's front, and its light there."""
    w, h, z = 0.75, 2.19, STAGE[1] + 1.15
    outline = rrect(w, h, 0.07, 4)
    neon(i, tube([(x + a, y - 0.004, z + b) for a, b in outline], 0.011, NEON, closed=True, soft=0, seg=6))
    for s in (-1, 1):
        line = [(x + s * w / 2, y - 0.003, z + h * k) for k in np.linspace(-0.49, 0.49, 7)]
        neon(i, neon_light(line, [(1, 0, 0)] * 7, 0.065, [0, 0.6, 0.65, 0.65, 0.65, 0.6, 0]))
    foot = [(x + w * k, y - 0.003, z - h / 2) for k in np.linspace(-0.49, 0.49, 7)]
    neon(i, neon_light(foot, [(0, 0, -1)] * 7, 0.12, [0, 0.35, 0.4, 0.4, 0.4, 0.35, 0]))


def stage_sun():
    """The one warm light of the hall. The DJ and the desk stand dark before it, as seen from the dance floor and from the guests' console."""
    r = 0.79
    parts = [
        plate(circle(r, 64), 0.05, mat("#FF8A4A", flat=True), b=0.01, cell=9),
        *(
            cutout(circle(r * size, 56), mat(colour, flat=True), (0, -0.027 - 0.002 * i, 0))
            for i, (size, colour) in enumerate(((0.9, "#FFA552"), (0.74, "#FFBE62"), (0.54, "#FFD47C")))
        ),
        tube([(0, 0.03, -1.62), (0, 0.03, 0)], 0.03, DARK, soft=0, seg=8),
        halo(1.6, "#FF9A50", (0, 0.05, 0), (90, 0, 0), 0.75, 40),
    ]
    node("stage_sun", as_trim(*parts), (0, 9.94, STAGE[1] + 1.62))


def record_player():
    """A console of its own in front of the stage: the guests choose the music."""
    marks, x, y, h = set(bpy.data.objects), 0, 0, 1.02
    lathe(
        [(0, 0), (0.25, 0), (0.27, 0.03), (0.1, 0.12), (0.08, 0.5), (0.12, h - 0.12), (0.2, h - 0.06)],
        mat("#7C5FD0", gloss=0.4),
        (x, y, 0),
        soft=3,
        seg=24,
    )
    plate([(x + a, y + b) for a, b in rrect(1.06, 0.5, 0.2, 10)], 0.1, mat(PINK, gloss=0.6), (0, 0, h - 0.02), (0, 0, 0), b=0.035, cell=0.1)
    plate(
        [(x + a, y + b) for a, b in rrect(0.96, 0.4, 0.16, 10)],
        0.02,
        mat("#3A2A80", gloss=0.5),
        (0, 0, h + 0.028),
        (0, 0, 0),
        b=0.006,
        cell=0.08,
    )
    # Printed waves run from the turntable to both ends, tone on tone.
    for i, colour in enumerate(("#8A4FC8", "#6C45BC", "#5038A2")):
        for s in (-1, 1):
            inner, outer = 0.212 + 0.026 * i, 0.232 + 0.026 * i
            arc = [
                (s * r * math.cos(a) - 0.1, r * math.sin(a))
                for r, turn in ((inner, 1), (outer, -1))
                for a in np.linspace(-turn, turn, 17) * math.asin(0.186 / r)
            ]
            as_trim(cutout(arc[::-s], mat(colour, gloss=0.5), (x, y, h + 0.0395), (0, 0, 0)))
    collider("box", (1.06, 0.5, 0.1), (x, y, h - 0.01), surface="Wood")
    collider("capsule", (0.2, 0.2, 0.9), (x, y, 0.45), surface="Wood")
    top = h + 0.04
    lift = spot("record_lift", (x - 0.1, y, top))
    plain = mat("#3F63D0", gloss=0.6)
    platter = node(
        "platter",
        [
            disc(0.165, 0.014, plain, b=0.004, seg=32),
            cylinder(0.006, 0.034, BRASSY, b=0.002, seg=8),
            # What lifts it out of the console.
            cylinder(0.09, 0.108, mat(PINK, gloss=0.5), (0, 0, -0.107), b=0.002, seg=28),
            torus((0, 0, 0.014), 0.15, 0.004, BRASSY),
        ],
        parent=lift,
        reach=0.05,
        samples=64,
    )
    spot("record_seat", (0, 0, 0.016), parent=platter)
    attach_ring("record_ring", (x - 0.1, y, top), 0.185)
    tube(
        [
            (x + 0.02 + p, y + 0.02 + q, top + z)
            for p, q, z in ((0.14, 0.1, 0), (0.14, 0.1, 0.06), (0.08, 0.02, 0.065), (0.03, -0.035, 0.045))
        ],
        0.008,
        BRASSY,
        seg=6,
    )
    cylinder(0.028, 0.05, BRASSY, (x + 0.16, y + 0.12, top), b=0.008, seg=14)
    spot("lid_place", (x + 0.3, y + 0.12, top + 0.004))
    spot("eject_place", (x + 0.3, y - 0.06, top - 0.005))
    spot("eject_text", (x + 0.3, y - 0.15, top + 0.003), (-90, 0, 0), width=0.2, height=0.05)
    spot("deck_coasters_place", (x - 0.42, y - 0.02, top))
    # Whoever stands before it sees the DJ behind it.
    group([o for o in new_since(marks) if o.parent is None], (-1.46, 8.2, 0), (0, 0, -46))


def painted_beat():
    """Bars of light on the wall behind the fog machine, like the DJ's. In the middle they stay below the golden record's plate."""
    made = []
    for i in range(-8, 9):
        colour = "#C98A4C" if i > 3 else "#3A96CC" if i < -3 else "#C8459C"  # muted, since what can be taken stands before it
        for k in range((1, 2, 1, 2, 1, 5, 7, 4, 6)[abs(i)]):
            made.append(cutout(rrect(0.1, 0.042, 0.018, 3), mat(colour, flat=True), (0.257, 0.13 * i, 1.4 + 0.062 * k), (90, 0, -90)))
    return made


def fog_gauge(at):
    """A lit dial on a stem, which looks up at the player from the lid: from clear air to the last of it."""
    r, lean = 0.08, -38
    scale = [
        cutout(
            [
                (q * r * math.cos(a), q * r * math.sin(a))
                for q, turns in ((0.86, (1, 0)), (0.6, (0, 1)))
                for a in np.radians(215 - 50 * (i + np.linspace(*turns, 6)))
            ],
            mat(colour, flat=True),
            (0, -0.017, 0),
        )
        for i, colour in enumerate((CYAN, "#7C8CF0", VIOLET, "#C850D8", PINK))
    ]
    dial = [
        disc(r, 0.03, DARK, (0, 0.014, 0), (90, 0, 0), seg=32),
        torus((0, -0.014, 0), r, 0.009, GOLD, "y", 36),
        *as_trim(cutout(circle(r, 32), mat("#FFF0C4", flat=True), (0, -0.0165, 0)), *scale),
        *as_trim(tube([(0, -0.02, 0), (0.036, -0.02, 0.03)], 0.004, mat(INK), seg=6), ball(0.011, GOLD, (0, -0.02, 0), seg=10)),
    ]
    # The stem holds the dial by its lower rim, where the player sees it.
    x, y, z = at
    rim = Matrix.Rotation(math.radians(lean), 3, "X") @ Vector((0, 0, -r))
    height = 0.055
    return [
        cylinder(0.026, 0.012, GOLD, at, b=0.004, seg=18),
        tube([at, (x, y, z + height + 0.01)], 0.011, GOLD, seg=10),
        cylinder(0.018, 0.02, GOLD, (x, y, z + height - 0.018), b=0.003, seg=6),
        *group(dial, (x - rim.y, y, z + height - rim.z), (lean, 0, -90)),
    ]


def fog_machine():
    """A node of its own: at night a cot takes its place."""
    x, y = 2.72, 6.5
    body = mat("#4E8FB8", gloss=0.5)
    parts = [
        rbox((0.5, 0.62, 0.86), body, (0.02, 0, 0.43), r=0.08, step=0.14),
        rbox((0.4, 0.5, 0.1), DARK, (0, 0, 0.9), r=0.035),
        *as_trim(*(rbox((0.012, 0.34, 0.03), DARK, (-0.235, 0, z), r=0.005) for z in (0.3, 0.4, 0.5))),
        *as_trim(
            *(cutout(rrect(0.32, 0.012, 0.005, 3), mat(PINK, flat=True), (-0.2415, 0, z - 0.004), (90, 0, -90)) for z in (0.3, 0.4, 0.5))
        ),
        # The horn blows the fog along the wall, through the light of a small lamp.
        lathe([(0.036, 0), (0.04, 0.05), (0.075, 0.11), (0.062, 0.105), (0, 0.03)], GOLD, (0.05, 0.5, 1.0), (14, 0, 0), soft=2, seg=24),
        light_shaft((0.1, 1.5, 1.6), (0, -1, -0.11), 0.05, 2.5, "#7FE4FF", 0.36, 2.4),
        *as_trim(
            tube([(0.02 + a, b, 0.8) for a, b in rrect(0.505, 0.625, 0.085, 5)], 0.011, mat(PINK, flat=True), closed=True, seg=6, soft=0)
        ),
        *as_trim(torus((0, 0, 0.951), 0.172, 0.009, mat(PINK, flat=True), n=48)),
        # Neon round the golden record's plate.
        *as_trim(tube([(0.235, a, 1.59 + b) for a, b in pill(0.84, 0.18)], 0.007, mat("#FF7CC0", flat=True), closed=True, seg=6, soft=0)),
        *fog_gauge((0.06, 0.212, 0.948)),
        *painted_beat(),
    ]
    machine = node("fog_machine", parts, (x, y, 0), reach=0.3, samples=128)
    # A spotlight behind it, on the padding, which is dark otherwise.
    node(
        "fog_glow",
        as_trim(
            cutout(rrect(4.05, 0.96, 0.01), mat(NIGHT, alpha=0.42, flat=True), (0.215, -0.08, 0.62), (90, 0, -90)),
            # From the neon rod down to the padding's rail, over which there would be a black band.
            place(wash(4.1, 0.34, "#8A3CE0", (0, 0, 0), 0, 0.6), (0.264, -0.05, 1.32), (0, 180, -90)),
            halo(0.75, "#FF4FB8", (0.17, 0, 0.62), (90, 0, -90), 0.75, 32),
            halo(0.24, PINK, (0, 0, 0.9505), (0, 0, 0), 0.55, 28),
            spill(0.82, 0.16, 0.08, 0.17, PINK, (0.262, 0, 1.59), -90, 0.5),
        ),
        parent=machine,
    )
    collider("box", (0.5, 0.62, 0.95), (0.02, 0, 0.475), parent=machine, surface="Metal_Light")
    attach_ring("fog_ring", (0, 0, 0.955), 0.08, parent=machine)
    spot("fog_seat", (0, 0, 0.95), (0, 0, 90), machine)
    spot("fog_text", (-0.24, 0, 0.68), (0, 0, -90), machine, width=0.42, height=0.08)
    spot("fog_nozzle", (0.05, 0.47, 1.12), parent=machine)
    node(
        "fog_hose",
        [
            tube(
                [(0.05, 0.28, 0.5), (0.05, 0.44, 0.5), (0.05, 0.53, 0.62), (0.05, 0.53, 0.85), (0.05, 0.5, 1.01)],
                0.034,
                mat(CYAN, gloss=0.5, keywords=["FLOW_BY_VISIBILITY"], _FlowBands=4, _FlowSpeed=1.5),
                uv=True,
            )
        ],
        parent=machine,
        reach=0.1,
        samples=64,
    )
    spot("cot_place", (x - 0.08, y, 0), (0, 0, 90))  # its hood is deeper than the machine
    # So low that whoever looks down at the machine can read it.
    plate(pill(0.8, 0.14), 0.03, mat("#F7C65B", gloss=0.5, emit=0.3), (2.975, y, 1.59), (90, 0, -90), b=0.01, cell=9)
    spot("gold_text", (2.95, y, 1.59), (0, 0, -90), width=0.72, height=0.1)


# ---------------------------------------------------------------- foyer
def foyer_floor():
    """Half rings round the portal, tone on tone, by which one finds the dance floor. They lie below the game's shadows, 3 mm above the
    floor."""
    for r0, r1, c in (0, 0.95, "#6A3A9E"), (1.02, 1.3, "#51339A"), (1.37, 1.65, "#463092"), (1.72, 1.98, "#3F2C86"):
        cutout(half_sun(r0, r1, 48), mat(c, gloss=0.4), (0, PORTAL[0] - 0.02, 0.0015), (0, 0, 180))
    # The elevator's warm light.
    place(halo(1, "#FFB066", (0, 0, 0), (0, 0, 0), 0.75, 36), (0, 1.0, 0.02), (0, 0, 0), (1.25, 1.7, 1))


def rope():
    """Its posts stand clear of the bouncer's coat."""
    for s in (-1, 1):
        lathe(
            [
                (0, 0),
                (0.14, 0),
                (0.15, 0.02),
                (0.05, 0.05),
                (0.022, 0.09),
                (0.02, 0.9),
                (0.035, 0.93),
                (0.045, 0.96),
                (0.03, 0.995),
                (0, 1.0),
            ],
            BRASSY,
            (s * 1.38, 3.4, 0),
            soft=2,
            seg=18,
        )
        round_collider(s * 1.38, 3.4, 0.05, 0, 1.0, "Metal_Light", 8)
        hook = spot(f'rope_{"west" if s < 0 else "east"}', (s * 1.35, 3.4, 0.9))
        node(f"{hook.name}_knob", [ball(0.034, BRASSY, seg=14)], parent=hook)
    spot("rope_dropped", (-0.15, 3.6, 0.03))
    spot("bouncer_place", (1.12, 2.85, 0), (0, 0, 138))
    spot("bouncer_bubble", (0.66, 2.75, 2.14))
    spot("bouncer_bubble_inside", (0.1, 3.9, 2.3), (0, 0, 180))  # over the elevator's display


def rail(line, z, r=0.013):
    """A brass bar at one height. The lamps' gleam on it is painted, as a streak along its top."""
    tube([(x, y, z) for x, y in line], r, BRASSY, soft=0, seg=8)
    as_trim(tube([(x, y, z + 0.72 * r) for x, y in line], 0.4 * r, mat("#FFE2A0", emit=0.75, flat=True), soft=0, seg=5))


def coat(colour, trim, kind):
    """On its hanger, with the front towards -Y."""
    cloth, edge = mat(colour, gloss=0.1), mat(trim, gloss=0.2)
    flat = (1, 0.62, 1)
    o = [
        lathe(
            [(0.098, 0), (0.105, 0.012), (0.092, 0.2), (0.083, 0.34), (0.088, 0.42), (0.07, 0.475), (0.03, 0.5), (0, 0.505)],
            cloth,
            scale=flat,
            soft=3,
            seg=20,
        ),
        place(torus((0, 0, 0.012), 0.1, 0.008, edge, n=20), scale=flat),
    ]
    for s in (-1, 1):  # sleeves that hang, with cuffs
        o += [
            tube(
                [(s * 0.07, 0, 0.45), (s * 0.1, -0.012, 0.37), (s * 0.108, -0.03, 0.2), (s * 0.1, -0.045, 0.1)],
                lambda t: 0.029 - 0.004 * t,
                cloth,
                seg=10,
                soft=3,
            ),
            torus((s * 0.1, -0.045, 0.108), 0.026, 0.006, edge, n=16),
        ]
        o.append(
            plate(
                [(s * x, z) for x, z in smooth_line([(0, 0.3), (0.045, 0.4), (0.05, 0.47), (0.018, 0.49)], 3)],
                0.012,
                edge,
                (0, -0.058, 0),
                (86, 0, 0),
                b=0.004,
                cell=9,
            )
        )
    o.append(tube([(0, -0.066, 0.02), (0, -0.063, 0.18), (0, -0.058, 0.32), (0, -0.05, 0.43)], 0.0028, edge, seg=5))
    if kind == "buttons":
        o += as_trim(
            *(
                ball(0.0095, edge, (x, -0.064 - 0.001 * k, 0.25 - 0.07 * k), scale=(1, 0.5, 1), seg=10)
                for k in range(3)
                for x in (-0.022, 0.022)
            )
        )
    elif kind == "scarf":
        o += [
            tube([(0.045, -0.03, 0.47), (0, -0.06, 0.455), (-0.05, -0.03, 0.475)], 0.021, edge, seg=8),
            tube([(-0.02, -0.066, 0.45), (-0.03, -0.076, 0.36), (-0.026, -0.08, 0.25)], 0.019, edge, seg=8),
        ]
    else:
        o += [
            ball(0.027, edge, (0.052 * math.cos(a), -0.012 + 0.042 * math.sin(a), 0.475), seg=8)
            for a in np.linspace(math.pi, 2 * math.pi, 7)
        ]
    o.append(tube([(0, 0, 0.5), (0, 0, 0.56), (0.014, 0, 0.585), (0.03, 0, 0.575)], 0.005, BRASSY, seg=6))
    return [decimate(part, 0.45) for part in o]


def mirror_coat():
    """Somebody came as the mirror ball."""
    dice, quads = random.Random(7), {}
    colours = ("#B9A8FF",) * 4 + ("#8E7BE0",) * 3 + ("#F4EEFF",) * 4 + (PINK, AMBER, CYAN)

    def tile(middle, radius, rows, n, flat=1.0):
        """Covers the front of a tube that stands upright. Middle and radius are functions of the height, from 0 to 1."""
        for i in range(rows):
            for j in range(n):
                corners = [
                    ((i + u) / rows, math.pi * (1 + (j + v) / n)) for u, v in ((0.07, 0.07), (0.07, 0.93), (0.93, 0.93), (0.93, 0.07))
                ]
                quads.setdefault(dice.choice(colours), []).append(
                    [Vector(middle(t)) + float(radius(t)) * Vector((math.cos(a), flat * math.sin(a), 0)) for t, a in corners]
                )

    heights, radii = (0, 0.2, 0.34, 0.42, 0.475), (0.109, 0.096, 0.087, 0.091, 0.074)
    tile(lambda t: (0, 0, 0.012 + 0.45 * t), lambda t: np.interp(0.012 + 0.45 * t, heights, radii), 13, 11, 0.64)
    for s in (-1, 1):

        def sleeve(t):
            z = 0.12 + 0.27 * t
            x, y = (np.interp(z, (0.1, 0.2, 0.37, 0.45), line) for line in ((0.1, 0.108, 0.1, 0.07), (-0.045, -0.03, -0.012, 0)))
            return s * x, y, z

        tile(sleeve, lambda t: 0.034, 8, 4)
    facets = [
        mesh(
            "facets",
            [p for corners in q for p in corners],
            [tuple(range(4 * k, 4 * k + 4)) for k in range(len(q))],
            mat(colour, gloss=0.9, rim=0.4, emit=0.45),
        )
        for colour, q in quads.items()
    ]
    return coat("#5E4CB8", "#F4EEFF", "fur") + list(as_trim(*facets))


def coat_sparkle(x, y, z):
    """What the coat of mirrors throws on the wall on both sides of its window."""
    dice = random.Random(11)
    for i in range(34):
        side, a, b = (-1, 1)[i % 2], dice.uniform(0.68, 1.5), dice.uniform(-0.55, 1.25)
        r = dice.uniform(0.028, 0.05)
        colour = dice.choice(("#F4EEFF", "#F4EEFF", PINK, AMBER, CYAN))
        spot_ = pool_of_light(1, colour, (0, 0, 0), 0.85, 14)
        spot_.name = "glow"  # drawn with the room's halos
        place(spot_, (x, y + side * a, z + b), (90, 0, -90), (r * (0.7 + 0.5 * a), r, 1))


def cloakroom():
    """A window in the east wall. Nobody has collected a coat since the nineties."""
    x, y, h = 2, 1.4, 1.0
    marks = set(bpy.data.objects)
    plate(arch(1.14, 1.5), 0.06, mat("#7C5FD0", gloss=0.3), (0, 0, h - 0.02), b=0.02, cell=0.2)
    as_trim(plate(arch(1.0, 1.4), 0.01, mat("#8A4A48", gloss=0.1), (0, -0.032, h), b=0.001, cell=0.2))
    # Lit from inside: a warm tube along its rim, and what that sheds on the back.
    as_trim(tube([(a, -0.055, h + b) for a, b in arch(0.99, 1.385, 26)], 0.013, mat("#FFDDA0", emit=1, flat=True), seg=6, soft=0))
    wash(0.96, 1.15, AMBER, (0, -0.041, h), 0, 0.8)
    halo(0.47, AMBER, (0, -0.043, h + 0.88), (90, 0, 0), 0.75, 28)
    tube([(-0.42, -0.1, h + 0.98), (0.42, -0.1, h + 0.98)], 0.012, BRASSY, seg=6)
    for s, c, lining, kind in ((-1, "#D98A3A", CREAM, "fur"), (1, "#3F9CB8", "#F2C25C", "scarf")):
        group(coat(c, lining, kind), (0.355 * s, -0.1, h + 0.38), (0, 0, -9 * s))
    group(mirror_coat(), (0, -0.135, h + 0.235), scale=1.27)  # clear of what stands on the counter
    rbox((1.3, 0.62, 0.07), mat(PINK, gloss=0.6), (0, -0.27, h - 0.03), r=0.03, step=0.1)
    # Its front is that of the bar.
    flutes([(-0.525, -0.46), (0.525, -0.46), (0.525, -0.01), (-0.525, -0.01)], 0.075, 0.05, h - 0.06, mat("#7C5FD0", gloss=0.3))
    rail([(-0.665, -0.02), (-0.665, -0.595), (0.665, -0.595), (0.665, -0.02)], h - 0.03)
    rail([(-0.5, -0.61), (0.5, -0.61)], 0.2)
    for s in (-0.4, 0.4):
        tube([(s, -0.53, 0.2), (s, -0.61, 0.2)], 0.011, BRASSY, seg=6)
    group(new_since(marks), (x - 0.01, y, 0), (0, 0, -90))
    collider("box", (0.62, 1.3, 0.07), (x - 0.28, y, h - 0.03), surface="Wood")
    collider("box", (0.48, 1.16, 0.95), (x - 0.22, y, 0.47), surface="Wood")
    spot("cloakroom_text", (x - 0.05, y, h + 1.6), (0, 0, -90), width=0.8, height=0.14)
    spot("stub_place", (x - 0.42, y - 0.35, h + 0.005), (0, 0, -90))
    spot("shelf_place", (x - 0.3, y + 0.16, h + 0.005), (0, 0, 90))
    attach_ring("shelf_ring", (x - 0.3, y + 0.16, h + 0.006), 0.15)
    # On the coats' rail, and only in overtime: by day it would be behind the bouncer's hat for whoever stands in the hall.
    sign_ = node("shelf_sign", as_trim(plate(pill(1.12, 0.115), 0.02, DARK, b=0.008, cell=9)), (x - 0.1, y, h + 1.05), (0, 0, -90))
    spot("shelf_text", (0, -0.016, 0), parent=sign_, width=0.9, height=0.08)
    coat_sparkle(x - 0.014, y, h + 0.5)
    for side in (-0.86, 0.86):
        group(shell_lamp(), (x, y + side, h + 0.95), (0, 0, -90))


def shell_lamp():
    """A shell of light on a brass arm, and what it throws on the wall behind it. That wall faces -Y."""
    return [
        plate(pill(0.3, 0.1, 8), 0.03, BRASSY, (0, -0.012, -0.16), (90, 90, 0), b=0.01, cell=9),
        tube([(0, -0.02, -0.24), (0, -0.12, -0.25), (0, -0.17, -0.2), (0, -0.17, -0.1)], 0.016, BRASSY, seg=8, soft=3),
        lathe(
            [(0, -0.115), (0.04, -0.106), (0.085, -0.07), (0.115, -0.015), (0.125, 0.05), (0.117, 0.056), (0.108, 0.05), (0.1, 0)],
            mat(PINK, gloss=0.5),
            (0, -0.17, 0),
            seg=32,
            soft=2,
        ),
        ball(0.07, mat("#FFE3A8", emit=1.05), (0, -0.17, 0.04), seg=20),
        halo(0.7, "#FFB070", (0, -0.012, 0.15), (90, 0, 0), 0.6, 32),
    ]


def sign():
    """The dress code, in neon, on a stand before the rope."""
    at, glow_, k = Vector((-1.0, 3.06, 1.4)), mat(PINK, flat=True, emit=0.5), 0.58
    parts = [tube([(s * 0.2 + a, 0, b) for a, b in rrect(0.3, 0.17, 0.07, 5)], 0.02, glow_, soft=0, closed=True, seg=6) for s in (-1, 1)]
    parts += [tube([(-0.06, 0, 0.04), (0, 0, 0.065), (0.06, 0, 0.04)], 0.017, glow_, seg=6)] + [
        tube([(s * 0.35, 0, 0.05), (s * 0.44, 0, 0.06), (s * 0.47, 0, 0.0)], 0.017, glow_, seg=6) for s in (-1, 1)
    ]
    made = node("neon_sign", as_trim(*group(parts, scale=k)), at, (0, 0, 14))
    collider("box", (1.0 * k, 0.04, 0.26 * k), parent=made, surface="Glass_Light")
    group(
        [
            plate(pill(0.68, 0.25), 0.03, DARK, (0, 0.03, 0), b=0.01, cell=9),
            tube([(x, 0.012, z) for x, z in pill(0.68, 0.25, 6)], 0.009, BRASSY, closed=True, soft=0, seg=6),
        ],
        at,
        (0, 0, 14),
    )
    # Whoever leaves reads its back.
    group(
        as_trim(tube([(x, 0.05, z) for x, z in pill(0.6, 0.18, 6)], 0.009, mat(PINK, flat=True), closed=True, soft=0, seg=6)),
        at,
        (0, 0, 14),
    )
    spot("bye_text", at + Matrix.Rotation(math.radians(14), 3, "Z") @ Vector((0, 0.052, 0)), (0, 0, 194), width=0.5, height=0.15)
    lathe(
        [(0, 0), (0.13, 0), (0.14, 0.02), (0.03, 0.05), (0.016, 0.1), (0.016, at.z - 0.12)], BRASSY, (at.x, at.y + 0.03, 0), soft=1, seg=14
    )
    round_collider(at.x, at.y + 0.03, 0.03, 0, at.z - 0.12, "Metal_Light", 6)
    spot("exit_text", (0, PORTAL[1] + 0.03, 3.02), (0, 0, 180), width=1.6, height=0.3)


# ---------------------------------------------------------------- bar
def bar():
    x, h = -5, 1.05
    rbox((0.5, 3.3, h - 0.06), mat(VIOLET, gloss=0.2), (x + 0.25, 2.3, (h - 0.06) / 2), r=0.06, step=0.3)
    rbox((0.58, 3.4, 0.07), mat(COUNTER, gloss=0.7), (x + 0.27, 2.3, h - 0.035), r=0.03, step=0.08)
    neon(0, neon_rod((x + 0.575, 0.68, h - 0.035), (x + 0.575, 3.92, h - 0.035), 0.016))
    flutes([(x + 0.06, 0.67), (x + 0.465, 0.67), (x + 0.465, 3.93), (x + 0.06, 3.93)], 0.075, 0.05, h - 0.06, mat(VIOLET, gloss=0.3))
    collider("box", (0.58, 3.4, 0.08), (x + 0.27, 2.3, h - 0.04), surface="Wood")
    collider("box", (0.5, 3.3, 0.95), (x + 0.25, 2.3, 0.475), surface="Wood")
    # A rail keeps on the counter what lands there.
    rail([(x + 0.535, 0.72), (x + 0.535, 3.88)], h + 0.045, 0.011)
    for y in np.linspace(0.74, 3.86, 7):
        cylinder(0.009, 0.045, BRASSY, (x + 0.535, y, h - 0.002), b=0.002, seg=8)
    collider("box", (0.03, 3.3, 0.07), (x + 0.535, 2.3, h + 0.03), surface="Metal_Light")
    for y in (0.95, 1.75):
        lathe(
            [(0, 0), (0.17, 0), (0.17, 0.02), (0.03, 0.06), (0.03, 0.62), (0.05, 0.64), (0.17, 0.66), (0.18, 0.7), (0.15, 0.74), (0, 0.75)],
            mat(PINK, gloss=0.4),
            (x + 0.95, y, 0),
            soft=3,
            seg=40,
        )
        round_collider(x + 0.95, y, 0.17, 0, 0.75, "Clothing")
    # The hatch: a frame, and a striped awning.
    (hx, hy, hz), (w, d) = HATCH
    rim, hole = rrect(w + 0.16, d + 0.16, 0.22, 7), rrect(w - 0.02, d - 0.02, 0.15, 7)[::-1]
    plate([(a, b) for a, b in rim], 0.1, mat("#7C5FD0", gloss=0.5), (hx + 0.02, hy, hz), (90, 0, 90), b=0.03, hole=hole, cell=9)
    group(awning(w + 0.5, 0.42, 0.2, 7, (AMBER, CREAM), 0.1, lined=True), (hx, hy, hz + d / 2 + 0.16), (0, 0, 90))
    painting()


def painting():
    """A blind before the hatch, which shows where the room next door would have to be. Its sign is small and hangs low, so that one sees
    all of it while working at the counter."""
    (hx, hy, hz), (w, d) = HATCH
    p, z = Picture("#4A3390", rrect(w + 0.02, d + 0.02, 0.1), depth=-0.017), -0.04
    for k in range(9):  # its slats
        p.paint("#3D2A7E", rrect(w, 0.016, 0.004, 2), 0, 0.54 - 0.13 * k)
    p.paint("#F0BC50", rrect(0.78, 0.215, 0.055), 0, PLATE)
    p.paint("#F6EAD2", rrect(0.75, 0.185, 0.045), 0, PLATE)
    p.paint("#2F6B6B", circle(0.235, 36), 0, z)
    p.paint("#DDF3F5", circle(0.205, 36), 0, z)
    p.paint("#E4695A", [(-0.12, -0.155), (0.12, -0.155), (0.145, -0.075), (-0.145, -0.075)], 0, z)  # tub, down
    p.paint("#E4695A", [(-0.05, 0.03), (0.0, -0.04), (0.05, 0.03), (0.018, 0.03), (0.018, 0.09), (-0.018, 0.09), (-0.018, 0.03)], 0, z)
    p.paint("#F0B040", rrect(0.05, 0.15, 0.01), 0.185, z)  # window, towards the bar
    p.paint("#6FBBC2", rrect(0.05, 0.1, 0.02), -0.165, z)  # sink
    p.paint("#8CC086", rrect(0.1, 0.045, 0.02), 0, z + 0.165)  # toilet
    back = plate(rrect(w + 0.06, d + 0.06, 0.1), 0.03, mat("#4A3390", gloss=0.2), b=0.008, cell=0.2)
    node("painting", group([back, *p.parts], rot=(0, 0, 90)), (hx - 0.03, hy, hz), reach=0.1, samples=64)
    spot("painting_text", (hx + 0.03, hy, hz + PLATE), (0, 0, 90), width=0.76, height=0.17)


def poster(kind, at, yaw, size=1.0):
    """One of three pictures, chosen by kind. The frame is as thick as all their layers, or they would hang over it from the side."""
    w, h = 0.62, 0.86
    paper, warm, other = (("#2F3C94", PINK, AMBER), ("#7A2A6E", AMBER, CYAN), ("#1F6A7A", CREAM, PINK))[kind]
    p = Picture(paper, rrect(w, h, 0.03), depth=-0.017)
    if kind == 0:  # a sunrise over dancing bars
        for r, c in ((0.27, warm), (0.2, other), (0.12, CREAM)):
            p.paint(c, half_sun(0, r, 32), 0, -0.1)
        for k, drop in enumerate((0.1, 0.03, 0.12, 0, 0.09, 0.02, 0.11)):
            p.paint((warm, other)[k % 2], [(-0.03, -0.36), (0.03, -0.36), (0.03, -0.14 - drop), (-0.03, -0.14 - drop)], -0.24 + 0.08 * k)
            p.depth += 0.003  # side by side, in one layer
    elif kind == 1:  # a skittle with its mittens up
        p.paint(warm, circle(0.26, 48), 0, 0.05)
        p.paint(
            NIGHT,
            smooth_line(
                [
                    (-0.16, -0.36),
                    (0.16, -0.36),
                    (0.12, -0.12),
                    (0.075, 0.0),
                    (0.105, 0.1),
                    (0.075, 0.2),
                    (0, 0.235),
                    (-0.075, 0.2),
                    (-0.105, 0.1),
                    (-0.075, 0.0),
                    (-0.12, -0.12),
                ],
                5,
                closed=True,
            ),
        )
        for x, z in ((-0.2, 0.22), (0.2, 0.14)):
            p.paint(NIGHT, circle(0.045, 24), x, z)
        p.paint(other, rrect(0.15, 0.012, 0.005, 2), 0, 0.13)
        for s in (-1, 1):
            p.paint(other, rrect(0.066, 0.042, 0.018), 0.042 * s, 0.12)
    else:  # a record rising out of the sea
        for c, r in ((NIGHT, 0.2), (other, 0.075), (CREAM, 0.014)):
            p.paint(c, circle(r, 44), 0, 0.08)
        half = w / 2
        for k, c in ((0, CYAN), (1, "#5FB0D8"), (2, warm)):
            p.paint(
                c,
                [(-half, -h / 2), (half, -h / 2)]
                + [(x, -0.02 - 0.1 * k + 0.025 * math.sin(18 * x + 2 * k)) for x in np.linspace(half, -half, 16)],
            )
    rim = tube([(x, -0.021, z) for x, z in rrect(w + 0.03, h + 0.03, 0.045)], 0.03, BRASSY, closed=True, soft=0, seg=8)
    group([rim, *p.parts], at, (0, 0, yaw), size)


def wash(w, h, colour, at, yaw, alpha):
    """Light that climbs a wall from a hidden strip at its foot, and fades upwards and towards both ends."""
    V, fade, n = [], [], 15
    for z in np.linspace(0, 1, 7):
        for x in np.linspace(-0.5, 0.5, n):
            V.append((w * x, 0, h * z))
            fade += [1, 1, 1, (1 - z) ** 2 * (1 - (2 * x) ** 2) ** 2]
    o = mesh(
        "glow",
        V,
        [(n * i + k, n * i + k + 1, n * (i + 1) + k + 1, n * (i + 1) + k) for i in range(6) for k in range(n - 1)],
        mat(colour, alpha=alpha, flat=True),
        at,
        (0, 0, yaw),
    )
    o.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set("color", fade)
    return o


def spill(w, h, r, reach, colour, at, yaw, alpha):
    """What a lit frame of that size throws on the wall around it."""
    fade = [(0, 1), (0.14, 0.7), (0.34, 0.38), (0.62, 0.12), (1, 0)]
    rings = [rrect(w + 2 * reach * k, h + 2 * reach * k, r + reach * k, 6) for k, _ in fade]
    n = len(rings[0])
    o = mesh(
        "glow",
        [(x, 0, z) for line in rings for x, z in line],
        [(k * n + i, (k + 1) * n + i, (k + 1) * n + (i + 1) % n, k * n + (i + 1) % n) for k in range(len(fade) - 1) for i in range(n)],
        mat(colour, alpha=alpha, flat=True),
        at,
        (0, 0, yaw),
    )
    o.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set(
        "color", [c for _, a in fade for _ in range(n) for c in (1, 1, 1, a)]
    )
    return o


def cabinet(at, yaw, w, h):
    """An arched niche with two shelves of bottles and glasses before a warm light. Its colours are muted: nobody can take them."""
    dice, marks = random.Random(round(10 * w)), set(bpy.data.objects)
    plate(arch(w, h, 22), 0.09, mat("#7C5FD0", gloss=0.4), (0, 0, 0), b=0.035, hole=arch(w - 0.16, h - 0.08, 22)[::-1], cell=0.6)
    tube([(x, -0.05, z) for x, z in arch(w - 0.15, h - 0.075, 26)], 0.011, BRASSY, closed=True, soft=0, seg=6)
    cutout(arch(w - 0.12, h - 0.06, 26), mat("#4A2458"), (0, 0.012, 0))
    for z in (0.05, 0.05 + h * 0.4):
        rbox((w - 0.2, 0.13, 0.03), mat(PINK, gloss=0.6), (0, -0.03, z), r=0.012, seg=1, step=0.5)
        as_trim(tube([(-w / 2 + 0.09, 0.0, z + 0.02), (w / 2 - 0.09, 0.0, z + 0.02)], 0.01, mat("#FFE3A8", emit=1, flat=True), seg=5))
        wash(w - 0.2, h * 0.34, AMBER, (0, 0.004, z + 0.015), 0, 0.8)
        n = round((w - 0.28) / 0.115)
        for i in range(n):
            x, c = (i - (n - 1) / 2) * 0.115, ("#3F8FA8", "#B0567E", "#C98A4A", "#6F58B0", "#5E9A7C")[dice.randrange(5)]
            k, glass = dice.uniform(0.85, 1.15), mat(c, gloss=0.8, rim=0.3)
            if i % 4 == 2:  # a cocktail glass
                lathe(
                    [(0.032, 0), (0.005, 0.01), (0.005, 0.08), (0.045, 0.135), (0, 0.09)],
                    mat("#D9C9F2", gloss=0.9, rim=0.4),
                    (x, -0.045, z + 0.015),
                    soft=0,
                    seg=14,
                )
            else:
                lathe(
                    [
                        (0.037, 0),
                        (0.037, 0.12 * k),
                        (0.03, 0.155 * k),
                        (0.013, 0.185 * k),
                        (0.012, 0.23 * k),
                        (0.016, 0.235 * k),
                        (0.014, 0.25 * k),
                        (0, 0.25 * k),
                    ],
                    glass,
                    (x, -0.045, z + 0.015),
                    soft=0,
                    seg=11,
                )
    group(new_since(marks), at, (0, 0, yaw))


def cocktail(x, y, z):
    """A glass with its straw, in neon, on a wall that is seen along -Y."""

    def line(i, r, *points):
        neon(i, tube([(x - a, y, z + b) for a, b in points], r, NEON, soft=0, seg=6))

    line(2, 0.016, (-0.27, 0.62), (0.27, 0.62), (0, 0.28), (-0.27, 0.62))
    line(2, 0.016, (0, 0.28), (0, 0))
    line(2, 0.016, (-0.13, 0), (0.13, 0))
    line(0, 0.012, (-0.07, 0.5), (0.23, 0.82))
    line(0, 0.012, *((0.23 + 0.05 * math.cos(a), 0.82 + 0.05 * math.sin(a)) for a in np.linspace(0, 2 * math.pi, 11)))


def quavers(x, y, z):
    """Two notes in amber neon, on a wall that is seen along -Y. They keep their colour, and warm the corner beside the way out."""
    high, light = 0.08, mat("#FFD27A", flat=True, emit=1)
    outline = ((0.18, 0), (0.18, 0.5), (-0.18, 0.5 + high), (-0.18, high)), ((0.18, 0.4), (-0.18, 0.4 + high))
    as_trim(
        *(tube([(x + a, y, z + b) for a, b in line], 0.018, light, soft=0, seg=6) for line in outline),
        *(ball(0.075, light, (x + a, y, z + b), (0, 20, 0), (1.2, 0.4, 0.85), 16) for a, b in ((0.255, 0), (-0.105, high))),
    )
    halo(0.85, AMBER, (x, y - 0.03, z + 0.28), (90, 0, 180), 0.6, 30)


def cool_slush(at):
    """The house drink in neon, dressed for the dance floor. On the west wall."""

    def line(colour, r, points, closed=False):
        return tube([(x, 0, z) for x, z in points], r, mat(colour, flat=True, emit=1), soft=0, seg=6, closed=closed)

    board, lens, pale = rrect(0.49, 0.6, 0.17, 7), rrect(0.13, 0.095, 0.04, 5), "#FFF3D8"
    glass = smooth_line([(-0.19, 0.16), (-0.17, -0.04), (-0.13, -0.28), (0, -0.31), (0.13, -0.28), (0.17, -0.04), (0.19, 0.16)], 4)
    heap = [(0.2 * math.cos(a), 0.17 + (0.13 + 0.014 * math.cos(8 * a)) * math.sin(a)) for a in np.linspace(0, math.pi, 25)]
    smile = [(0.02 + 0.055 * math.cos(a), -0.1 + 0.04 * math.sin(a)) for a in np.linspace(1.1 * math.pi, 1.95 * math.pi, 9)]
    drink = [
        line("#7FE6FF", 0.013, glass),
        line(PINK, 0.015, heap, closed=True),
        line(AMBER, 0.013, [(0.07, 0.3), (0.1, 0.37), (0.19, 0.385)]),  # its straw
        line(pale, 0.01, [(-0.02, 0.035), (0, 0.042), (0.02, 0.035)]),
        line(pale, 0.01, smile),
    ]
    for s in (-1, 1):
        rim = [(0.083 * s + x, 0.02 + z) for x, z in lens]
        drink += [
            line(pale, 0.012, rim, closed=True),
            line(pale, 0.01, [(0.148 * s, 0.035), (0.2 * s, 0.05)]),
            cutout(rim, mat("#B43C8C", flat=True), (0, 0.004, 0)),
        ]
    sign_ = [plate(board, 0.03, mat("#241A4E", gloss=0.3), (0, 0.028, 0), b=0.01, cell=9), *as_trim(line(PINK, 0.01, board, closed=True))]
    group(sign_ + group(list(as_trim(*drink)), (0, 0, -0.035), scale=0.72), at, (0, 0, 90))
    x, y, z = at
    place(halo(1, PINK, (0, 0, 0), (0, 0, 0), 0.8, 36), (x - 0.026, y, z + 0.02), (90, 0, 90), (0.62, 0.72, 1))


def menu(at):
    """The bill of fare, lit from its foot, with a drawing of each size below the words. On the west wall."""
    x, y, z = at
    board, glass = rrect(0.56, 0.5, 0.06, 4), mat("#A8ECFF", flat=True)
    parts = [
        plate(board, 0.04, mat("#241A4E", gloss=0.2), b=0.012, cell=9),
        cutout(rrect(0.53, 0.47, 0.05), mat("#56298C", flat=True), (0, -0.0215, 0)),
        tube([(a, -0.03, b) for a, b in board], 0.012, BRASSY, closed=True, soft=0, seg=6),
    ]
    for middle, w, slush in ((-0.15, 0.066, PINK), (0, 0.092, AMBER), (0.15, 0.066, None)):
        cup = [(middle + a * w, -0.21 + b * w) for a, b in ((-0.36, 0), (0.36, 0), (0.5, 1.1), (-0.5, 1.1))]
        if slush:
            heap = [(middle + a, -0.21 + 1.1 * w + b) for a, b in half_sun(0, 0.46 * w, 12)]
            parts += [cutout(outline, mat(slush, flat=True), (0, -0.026, 0)) for outline in (cup, heap)]
        parts += as_trim(tube([(a, -0.028, b) for a, b in cup], 0.0045, glass, closed=True, soft=0, seg=5))
    group(parts, at, (0, 0, 90))
    wash(0.52, 0.4, "#FF9A5C", (x + 0.024, y, z - 0.235), 90, 0.75)
    spot("menu_text", (x + 0.034, y, z + 0.07), (0, 0, 90), width=0.52, height=0.3)


def bar_things():
    """Lamps, neon drinks, lit cabinets, and the bill of fare."""
    x = -4.97
    cocktail(-3.6, 0.53, 1.56)
    quavers(-2.3, PORTAL[1] + 0.07, 1.65)
    wash(3.5, 1.25, "#F0569A", (-4.978, 2.3, 1.05), 90, 0.42)  # before the half suns of the splashback
    wash(2.9, 1.3, "#8E62F0", (-3.5, 0.515, 1.05), 180, 0.5)
    spill(1.1, 1.3, 0.2, 0.95, PINK, (-4.976, *HATCH[0][1:]), 90, 0.36)
    cool_slush((-4.95, 1.97, 2.07))
    cabinet((-4.98, 1.16, 1.2), 90, 0.98, 1.24)
    cabinet((-3.9, 4.08, 1.22), 0, 1.5, 1.42)
    menu((x, 3.79, 2.08))
    for y, drop in ((1.35, 0.62), (3.7, 0.5)):
        tube([(-4.55, y, BAR), (-4.55, y, BAR - drop + 0.1)], 0.01, DARK, seg=5)
        lathe(
            [(0.15, -0.02), (0.16, 0.0), (0.12, 0.08), (0.04, 0.14), (0, 0.145)],
            mat(PINK, gloss=0.6),
            (-4.55, y, BAR - drop),
            soft=2,
            seg=22,
        )
        ball(0.075, mat("#FFE3A8", emit=1.05), (-4.55, y, BAR - drop - 0.01), seg=14)
    poster(0, (-2.62, 4.08, 1.9), 0)
    poster(2, (-2.75, 0.52, 1.9), 180)
    poster(1, (-4.45, 0.52, 1.9), 180)
    poster(1, (-1.55, 0.02, 1.95), 180, 0.8)
    poster(2, (1.55, 0.02, 1.95), 180, 0.8)
    poster(0, (1.98, 2.94, 1.95), -90, 0.8)
    neon(
        1,
        neon_rod((-4.96, 0.54, 2.78), (-4.96, 4.06, 2.78), 0.018),
        neon_rod((-4.96, 4.06, 2.78), (-2.04, 4.06, 2.78), 0.018),
        neon_rod((-4.96, 0.54, 2.78), (-2.04, 0.54, 2.78), 0.018),
    )
    plate(pill(1.5, 0.3), 0.05, DARK, (-1.975, 1.95, 3.11), (90, 0, 90), b=0.015, cell=9)
    spot("bar_text", (-1.945, 1.95, 3.11), (0, 0, 90), width=1.3, height=0.22)


def neon_reflections(room):
    """Colours the polished counter with what it mirrors: the pink wall behind it, lamps, bottles and the fountain. It costs no see-through
    surface."""
    counter = {i for face in room.data.polygons if room.data.materials[face.material_index].name.startswith(COUNTER) for i in face.vertices}
    shades = room.data.color_attributes["Col"].data
    deep, wall_ = np.array(rgb("#6A48B4")), np.array(rgb("#FFA6DC"))
    for i in counter:
        x, y, _ = room.data.vertices[i].co
        near = max(0, 1 - (x + 5) / 0.5)
        light = deep + (wall_ - deep) * near**1.3
        for at, wide, colour, reach in (
            (3.68, 0.32, "#FFDCA8", 1),
            (1.35, 0.2, "#FFDCA8", 0.8),
            (FOUNTAIN, 0.1, "#FFB4DC", 0.8),
            (2.8, 0.2, "#FFB0DC", 0.8),
            (0.85, 0.14, "#8FDCF8", 0.8),
        ):
            light = light + (np.array(rgb(colour)) - light) * reach * math.exp(-(((y - at) / wide) ** 2)) * (0.45 + 0.55 * near)
        shades[i].color = (*(np.array(shades[i].color[:3]) * light), 1)


def splashback():
    """Glazed half suns behind the counter, as on the museum's walls, and a brass rail over them. The plumbing has a plain dark panel behind
    it, or its pipes would be lost among them."""
    r, tones = 0.17, ("#5A3088", "#66358A", "#73398A")
    middle, long = 2.22, 1.06
    for row in range(3):
        for i in range(10 + row % 2):
            y = 0.66 + 2 * r * (i + 0.5 * (1 - row % 2))
            if abs(y - middle) < long / 2 - r:
                continue
            as_trim(
                *(
                    cutout(
                        half_sun(0, r * k, 16),
                        mat(c, gloss=0.8, metal=0.08),
                        (-4.992 + 0.002 * n + 0.0005 * row, y, 1.05 + 0.15 * row),
                        (90, 0, 90),
                    )
                    for n, (k, c) in enumerate(((0.97, tones[row]), (0.66, "#48266E"), (0.58, tones[row]), (0.3, "#8A4690")))
                )
            )
    # It stands before the light on the wall, which would turn it pink.
    plate(rrect(long, 0.46, 0.05), 0.02, mat("#33226A", gloss=0.35), (-4.978, middle, 1.265), (90, 0, 90), b=0.006, cell=0.1)
    place(wash(long - 0.04, 0.42, "#A050E0", (0, 0, 0), 0, 0.7), (-4.966, middle, 1.475), (0, 180, 90))
    tube([(-4.966, middle + a, 1.265 + b) for a, b in rrect(long, 0.46, 0.05, 4)], 0.009, BRASSY, closed=True, soft=0, seg=6)
    tube([(-4.975, 0.55, 1.52), (-4.975, 4.05, 1.52)], 0.012, BRASSY, seg=6)
    # A hooded lamp below the hatch, whose light runs down over the half suns.
    y, long = 2.5, 1.5
    rbox((0.07, long, 0.035), BRASSY, (-4.955, y, 1.5), r=0.012, seg=1, step=0.4)
    as_trim(rbox((0.045, long - 0.05, 0.014), mat("#FFE3A8", emit=1, flat=True), (-4.952, y, 1.48), r=0.005, seg=1, step=9))
    place(wash(long + 0.5, 0.46, "#FFB45E", (0, 0, 0), 0, 0.75), (-4.972, y, 1.475), (0, 180, 90))


def bar_tools():
    """What the barkeeper has left at the counter's far end. Muted, like all that can't be taken."""
    marks, top, steel, glass = set(bpy.data.objects), 1.05, mat("#AEB8D8", gloss=0.9, metal=0.5), mat("#C9BCE8", gloss=0.9, rim=0.4)
    lathe(
        [
            (0, 0),
            (0.04, 0),
            (0.05, 0.01),
            (0.056, 0.14),
            (0.05, 0.15),
            (0.052, 0.16),
            (0.03, 0.2),
            (0.026, 0.21),
            (0.028, 0.24),
            (0.02, 0.25),
            (0, 0.252),
        ],
        steel,
        (-4.78, 1.5, top),
        soft=2,
        seg=28,
    )
    torus((-4.78, 1.5, top + 0.152), 0.052, 0.004, BRASSY, n=28)
    round_collider(-4.78, 1.5, 0.052, top, top + 0.25, "Metal_Light", 8)
    for y, x, drink in ((1.0, -4.72, "#D97F8E"), (1.19, -4.78, "#E0A45C")):
        lathe(
            [
                (0, 0),
                (0.042, 0),
                (0.044, 0.005),
                (0.006, 0.014),
                (0.0055, 0.09),
                (0.02, 0.1),
                (0.062, 0.155),
                (0.058, 0.157),
                (0.05, 0.146),
                (0, 0.146),
            ],
            glass,
            (x, y, top),
            soft=0,
            seg=24,
        )
        as_trim(disc(0.0495, 0.002, mat(drink, gloss=0.9), (x, y, top + 0.147), seg=24, b=0.0005))
        tube([(x + 0.02, y, top + 0.14), (x - 0.035, y + 0.01, top + 0.215)], 0.0035, mat(CREAM), seg=6)
        torus((x, y + 0.055, top + 0.155), 0.016, 0.007, mat("#E9C46A", gloss=0.4), "x", 14)
        round_collider(x, y, 0.05, top, top + 0.15, "Glass_Light", 8)
    # Napkins, and straws in a jar.
    group(
        [
            rbox((0.13, 0.13, 0.05), mat("#E8D9F2"), (0, 0, 0.025), r=0.008, seg=1),
            *as_trim(cutout(half_sun(0.012, 0.04, 12), mat("#C97FB0"), (0, -0.02, 0.0512), (0, 0, 0))),
        ],
        (-4.66, 1.36, top),
        (0, 0, 24),
    )
    lathe(
        [(0, 0), (0.036, 0), (0.04, 0.008), (0.04, 0.1), (0.034, 0.1), (0.034, 0.02), (0, 0.02)], glass, (-4.86, 0.84, top), soft=0, seg=20
    )
    for k, c in enumerate(("#C97FB0", "#7FA9C9", "#E0B070", "#B79BE3", CREAM)):
        tube(
            [
                (-4.86 + 0.01 * math.cos(2 * k), 0.84 + 0.01 * math.sin(2 * k), top + 0.02),
                (-4.86 + 0.045 * math.cos(1.3 * k), 0.84 + 0.045 * math.sin(1.3 * k), top + 0.19),
            ],
            0.0045,
            mat(c),
            seg=5,
        )
    for o in new_since(marks):
        if not o.hide_render and len(o.data.polygons) > 60:
            decimate(o, 0.5)


def plumbing():
    """Slush falls from the fountain into a drain. Next to it a dry funnel waits: the bathroom's sink hangs on it."""
    x, top = -4.72, 1.05
    teal = mat("#46B8B0", gloss=0.6, rim=0.45)  # brighter than elsewhere, before a dark panel
    rbox((0.3, 0.3, 0.05), DARK, (x, FOUNTAIN, top + 0.005), r=0.02)
    lathe(
        [(0.05, 0.04), (0.12, 0.045), (0.13, 0.06), (0.11, 0.065), (0.05, 0.06), (0, 0.055)],
        mat("#B9C3E8", gloss=0.6),
        (x, FOUNTAIN, top),
        soft=2,
        seg=22,
    )
    tube(
        [
            (x - 0.2, FOUNTAIN, top),
            (x - 0.2, FOUNTAIN, 1.5),
            (x - 0.16, FOUNTAIN, 1.63),
            (x - 0.06, FOUNTAIN, 1.66),
            (x, FOUNTAIN, 1.6),
            (x, FOUNTAIN, 1.55),
        ],
        0.032,
        mat(PINK, gloss=0.7, rim=0.3),
        seg=18,
    )
    torus((x, FOUNTAIN, 1.55), 0.034, 0.01, BRASSY, n=18)
    ball(0.075, mat("#FF8FC4", gloss=0.7), (x - 0.2, FOUNTAIN, 1.74), seg=28)
    spot("fountain_spout", (x, FOUNTAIN, 1.535))
    spot("stand_place", (x, FOUNTAIN, top + 0.058))
    collider("capsule", (0.08, 0.08, 0.6), (x - 0.2, FOUNTAIN, 1.35), surface="Metal_Light")
    funnel = node(
        "funnel",
        [
            lathe(
                [(0.028, 0), (0.03, 0.05), (0.1, 0.12), (0.11, 0.125), (0.1, 0.135), (0.085, 0.12), (0.02, 0.055), (0, 0.05)],
                teal,
                soft=2,
                seg=22,
            ),
            torus((0, 0, 0.127), 0.105, 0.009, BRASSY, n=22),
        ],
        (x, FUNNEL, top),
        reach=0.1,
        samples=64,
    )
    collider("convex", [(a, b, z) for r, z in ((0.05, 0), (0.105, 0.12)) for a, b in circle(r, 10)], parent=funnel, surface="Metal_Light")
    tube(
        [
            (x, FUNNEL, top + 0.02),
            (x - 0.1, FUNNEL, top + 0.02),
            (x - 0.19, FUNNEL + 0.02, top + 0.06),
            (x - 0.2, FUNNEL + 0.02, 1.38),
            (x - 0.21, FUNNEL + 0.02, 1.42),
            (x - 0.28, FUNNEL + 0.02, 1.435),
        ],
        0.034,
        teal,
        seg=14,
    )
    torus((x - 0.24, FUNNEL + 0.02, 1.435), 0.042, 0.012, BRASSY, "x", 24)
    # A badge on the pipe tells which floor it leads to.
    as_trim(
        *(
            cutout(circle(r, 28), m, (x - out, FUNNEL + 0.02, top + 0.22), (90, 0, 90))
            for r, m, out in ((0.085, BRASSY, 0.162), (0.073, mat(CREAM, gloss=0.3), 0.159))
        )
    )
    spot("funnel_text", (x - 0.154, FUNNEL + 0.02, top + 0.22), (0, 0, 90), width=0.12, height=0.12)
    middle = (FOUNTAIN + FUNNEL) / 2
    for s in (-1, 1):
        y = middle + s * 0.12
        tube([(x - 0.24, y, PIPE - 0.1), (x - 0.1, y, PIPE - 0.1), (x, y, PIPE - 0.052)], 0.018, BRASSY, seg=8)
        tube([(x + 0.05 * math.cos(a), y, PIPE + 0.05 * math.sin(a)) for a in np.linspace(-math.pi, 0, 10)], 0.016, BRASSY, seg=8, soft=0)
    spot("pipe_seat", (x, middle, PIPE), (0, 0, 90))
    attach_ring("pipe_ring", (x - 0.1, middle, PIPE), 0.05, (0, 90, 0))
    # The cap sits on a stub of pipe, and its hinge on a bracket. Both stay below the length of pipe that is laid here.
    tube([(x, middle + 0.12, top - 0.01), (x, middle + 0.12, 1.2), (x, middle + 0.12, PIPE - 0.05)], 0.04, teal, soft=0, seg=18)
    torus((x, middle + 0.12, top + 0.012), 0.048, 0.013, BRASSY, n=24)
    tube([(x - 0.27, middle + 0.12, PIPE - 0.02), (x - 0.16, middle + 0.12, PIPE)], 0.016, BRASSY, seg=8)
    # The cap's arm turns about Y, so that the cap swings up and back.
    cap = node(
        "pipe_cap",
        [
            lathe(
                # Closed below: what swings up shows its underside to the room, where a hollow would look like a broken ball.
                [
                    (0, -0.1),
                    (0.03, -0.095),
                    (0.056, -0.074),
                    (0.069, -0.042),
                    (0.07, -0.01),
                    (0.05, 0.03),
                    (0.018, 0.04),
                    (0, 0.041),
                ],
                for_hands(),
                (0.16, 0, 0.045),
                soft=2,
                seg=32,
            ),
            ball(0.018, BRASSY, (0.16, 0, 0.095), seg=12),
            tube([(0, 0, 0), (0.04, 0, 0.07), (0.1, 0, 0.09), (0.16, 0, 0.088)], 0.011, BRASSY, seg=6),
            ball(0.02, BRASSY, seg=10),
        ],
        (x - 0.16, middle + 0.12, PIPE),
        reach=0.05,
        samples=64,
    )
    collider("sphere", (0.14, 0.14, 0.14), (0.16, 0, 0.02), parent=cap, surface="Metal_Light")


def goods():
    """What stands on the right half of the counter."""
    top = 1.05
    # The bottles stand on light.
    # Up to the corner, or the last one's shadow would hang in the air.
    y, long = 3.71, 0.76
    rbox((0.2, long, 0.23), mat("#6B4CC0", gloss=0.5), (-4.86, y, top + 0.115), r=0.03, step=0.1)
    as_trim(rbox((0.19, long - 0.01, 0.018), mat("#FFE0A0", emit=1, flat=True), (-4.86, y, top + 0.238), r=0.008, seg=1, step=9))
    rbox((0.21, long + 0.01, 0.008), mat("#F6DDF0", gloss=0.9), (-4.86, y, top + 0.247), r=0.003, seg=1)
    for z in (0.06, 0.12, 0.18):
        tube([(-4.757, y - 0.34, top + z), (-4.757, y + 0.34, top + z)], 0.005, BRASSY, seg=6)
    # Two of them fade more softly than one, on so dark a wall.
    for radius, strength in ((0.46, 0.2), (0.33, 0.4)):
        halo(radius, "#FFC070", (-4.965, 3.65, top + 0.34), (90, 0, 90), strength, 36)
    halo(0.17, "#FFC98A", (-4.63, 3.66, top + 0.002), (0, 0, 0), 0.35, 24)
    collider("box", (0.2, long, 0.25), (-4.86, y, top + 0.125), surface="Wood")
    for i in range(6):
        spot(f"bottle_{i}", (-4.86, 3.43 + 0.1 * i, top + 0.25))
    spot("peppers_place", (-4.6, 3.58, top))
    spot("coasters_place", (-4.6, 3.8, top))
    # Raised, or a resting hand would hide it.
    lathe(
        [(0.1, 0), (0.1, 0.01), (0.04, 0.03), (0.035, 0.1), (0.1, 0.125), (0.105, 0.135), (0, 0.135)],
        mat(PINK, gloss=0.5),
        (-4.74, 3.16, top),
        soft=1,
        seg=36,
    )
    round_collider(-4.74, 3.16, 0.1, top, top + 0.135, "Wood")
    spot("key_place", (-4.74, 3.16, top + 0.137), (0, 0, -70))
    spot("corky_place", (-4.66, 3.0, top), (0, 0, -90))


elevator_front(0, 0, VIOLET)
group([o for o in bpy.context.scene.objects if o.parent is None], rot=(0, 0, 180))
shell()
supergraphics()
colliders()
arches()
bulbs()
records()
bolts()
spotlights()
bar_things()
foyer_floor()
rope()
cloakroom()
sign()
bar()
splashback()
bar_tools()
plumbing()
goods()
record_player()
fog_machine()
stage()
beams()
halos = [o for o in bpy.context.scene.objects if o.name.startswith("glow")]
named = (
    "spotlight",
    "door_",
    "shaft",
    "col_",
    "neon_sign",
    "painting",
    "funnel",
    "pipe_cap",
    "laptop",
    "stage_sun",
    "cone",
    "eq_bar",
    "platter",
    "fog_machine",
    "laser",
    "record_ring",
    "shelf_",
    "pipe_ring",
)
neons = [o for parts in NEONS for o in parts]
group(
    list(sunrise_rug((0, 0, 0), 0, ((0, 0.42, AMBER), (0.42, 0.64, CREAM), (0.64, 0.92, PINK), (0.92, 1.05, CREAM), (1.05, 1.35, VIOLET)))),
    (0, 0.06, 0.002),
)
fixed = [
    o
    for o in bpy.context.scene.objects
    if o.type == "MESH" and o.data.materials and not o.parent and o not in halos + neons and not o.name.startswith(named)
]
solid = bvh_tree(fixed)


def zone(o):
    """Three nodes in place of one: from most views, at least one room lies behind the player."""
    middle = sum((o.matrix_world @ Vector(q) for q in o.bound_box), Vector()) / 8
    return "hall" if middle.y > PORTAL[1] - 0.03 else "bar" if middle.x < -2 else "foyer"


zones = {o: zone(o) for o in fixed}
for name, lo, hi in (
    ("foyer", (-1.7, 0.3, 0.5), (1.7, 3.4, 2.3)),
    ("bar", (-4.2, 0.8, 0.5), (-2.2, 3.9, 2.3)),
    ("hall", (-2.7, 4.5, 0.5), (2.7, 8.2, 2.3)),
):
    eyes = viewpoints_within(lo, hi, (0.85, 0.85, 0.6), solid) + [Vector((0, 1.6, 1.6)), Vector((0, 5.5, 1.6)), Vector((-3.9, 2.9, 1.6))]
    node(f"room_{name}", [o for o, where in zones.items() if where == name], reach=0.6, samples=700, eyes=eyes)
neon_reflections(bpy.data.objects["room_bar"])
for i, parts in enumerate(NEONS):
    node(f"neon_{i}", as_trim(*parts))
tiles()
mirror_ball()
thrown_light()
fog()
node("room_glow", halos)
node("spotlights", [o for o in bpy.context.scene.objects if o.name.startswith("spotlight") and o.parent is None])
save()
