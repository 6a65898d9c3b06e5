"""The club: a foyer with rope and cloakroom, the bar west of it, and a dance floor under a mirror ball, with the stage at its end.

The sill of the elevator's doors is the origin, and the room lies ahead of it, along +Y.
"""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
NIGHT, DUSK, VIOLET, PINK, AMBER, CYAN = '#1E1440', '#33246E', '#5A3FA8', '#FF4FA0', '#FFB23E', '#3BC9F0'
COUNTER = '#FFFDFE'                                     # of this part alone: see neon_reflections()
TEAL, BRASSY, DARK, NEON = '#2F8C8C', mat(BRASS, gloss=.9, metal=1), mat(INK, gloss=.5), mat('#FFFFFF', flat=True)
WALL, PADS = mat(DUSK), VIOLET
FOYER, PORTAL, HALL, BAR = 3.3, (3.55, 4.25), 4.6, 2.95            # ceilings, and where the portal's wall begins and ends
STAGE = 8.55, .15                                                 # its edge and its height
ARCH = 3.1, 2.72                                                  # the portal's opening
HATCH = (-5, 2.9, 2.2), (1.0, 1.2)                                # middle and size
FUNNEL, FOUNTAIN, PIPE = 2.51, 1.95, 1.28                         # along the bar, and the pipe's height


def doorway(w, h, n=36):
    """Line of an arched opening from the left foot to the right one."""
    return [(-w / 2, 0), *[(x, y) for x, y in arch(w, h, n)[:1:-1]], (w / 2, 0)]


def bow(w, h, y, out=0.0, n=44):
    r = w / 2 + out
    return [(-r, y, 0), (-r, y, (h - w / 2) / 2)] + [(r * math.cos(a), y, h - w / 2 + r * math.sin(a)) for a in np.linspace(math.pi, 0, n)] + [(r, y, (h - w / 2) / 2), (r, y, 0)]


def wall(a, b, h, holes=(), low=0, notch=None, step=.12):
    """One-sided wall between two places on the floor. The room is on the right of a -> b; x of its holes runs from a."""
    a, b = Vector(a), Vector(b)
    ln, yaw = (b - a).length, math.degrees(math.atan2(b.y - a.y, b.x - a.x))
    line = [(0, low), (ln, low), (ln, h), (0, h)]
    if notch:
        at, size = notch
        line = [(0, low), *[(at + x, y) for x, y in doorway(*size)], (ln, low), (ln, h), (0, h)]
    return sheet(line, WALL, (a.x, a.y, 0), (90, 0, yaw), holes=holes, step=step, hem=.01)


def waves(a, b, rows, phase=0.0):
    """Broad bands that swing along a wall from a to b, tone on tone. Each row is a colour with the middle height of its lower and upper edge."""
    a, b = Vector(a), Vector(b)
    way, length = (b - a).normalized(), (b - a).length
    at, yaw = a + Vector((way.y, -way.x)) * .006, math.degrees(math.atan2(way.y, way.x))
    X = np.linspace(0, length, max(6, round(length / .16)))
    for colour, low, high in rows:
        lower, upper = ([(x, z + .24 * z / 2 * math.sin(1.15 * (phase + x) + .3 * z)) for x in X] for z in (low, high))
        sheet([*lower, *upper[::-1]], mat(colour), (*at, 0), (90, 0, yaw), step=.2)


def supergraphics():
    bands = ('#3B2A83', 1.3, 1.62), ('#44309A', 1.62, 2.0), ('#55389E', 2.0, 2.3), ('#6B3C9C', 2.3, 2.52)
    waves((-3, PORTAL[1]), (-3, 10.5), bands)
    waves((3, 10.5), (3, PORTAL[1]), bands, 2.4)
    waves((2, PORTAL[0]), (2, 0), bands, 1)
    waves((-5, 4.1), (-2, 4.1), bands, 3)
    waves((-2, .5), (-5, .5), bands, .4)


def ring(name, at, r, rot=(0, 0, 0), parent=None):
    """Marks an attach point."""
    node(name, as_trim(torus((0, 0, 0), r, .006, mat(SNAP, emit=1, flat=True), n=max(28, round(360 * r)))), at, rot, parent)


def shell():
    deck = mat('#3B2678', gloss=.35)
    for x0, y0, x1, y1 in ((-2, 0, 2, PORTAL[1]), (-5, .5, -2, 4.1), (-3, PORTAL[1], 3, 10.5)):
        sheet([(x0, y0), (x1, y0), (x1, y1), (x0, y1)], deck, rot=(0, 0, 0), hem=.01, step=.12)
    for x0, y0, x1, y1, h in ((-2, 0, 2, PORTAL[0], FOYER), (-5, .5, -2, 4.1, BAR), (-3, PORTAL[1], 3, 10.5, HALL)):
        sheet([(x0, -y0), (x0, -y1), (x1, -y1), (x1, -y0)][::-1], mat('#4F3A98'), (0, 0, h), (180, 0, 0), hem=.01, step=.25)
    # The walls run round each room with the room on their right.
    wall((2, 0), (-2, 0), FOYER, notch=(2, (1.62, 2.56)))
    wall((2, PORTAL[0]), (2, 0), FOYER)
    wall((-2, 0), (-2, .5), FOYER)
    wall((-2, .5), (-2, PORTAL[0]), FOYER, low=BAR)
    wall((-2, .5), (-5, .5), BAR)
    hatch = [(HATCH[0][1] - .5 + x, HATCH[0][2] + y) for x, y in rrect(HATCH[1][0], HATCH[1][1], .16)]
    wall((-5, .5), (-5, 4.1), BAR, holes=[hatch])
    wall((-5, 4.1), (-2, 4.1), BAR)
    wall((3, PORTAL[1] + .02), (-3, PORTAL[1] + .02), HALL, notch=(3, ARCH))
    wall((-3, PORTAL[1]), (-3, 10.5), HALL)
    wall((-3, 10.5), (3, 10.5), HALL)
    wall((3, 10.5), (3, PORTAL[1]), HALL)
    for a, b in (((2, 0), (1.07, 0)), ((-1.07, 0), (-2, 0)), ((2, PORTAL[0]), (2, 2.0)), ((2, .8), (2, 0)), ((-2, 0), (-2, .5)), ((-2, .5), (-5, .5)), ((-5, 4.1), (-2, 4.1)),
                 ((-1.6, PORTAL[1]), (-3, PORTAL[1])), ((-3, PORTAL[1]), (-3, STAGE[0])), ((3, STAGE[0]), (3, PORTAL[1])), ((3, PORTAL[1]), (1.6, PORTAL[1]))):
        padding(a, b, PADS if a[1] < PORTAL[1] else '#8048BE', NIGHT, size=.3)
    # The portal is thick enough to be walked through.
    w, h = ARCH
    frame = [(-2, 0), *doorway(w, h), (2, 0), (2, FOYER), (-2, FOYER)]
    plate(frame, PORTAL[1] - PORTAL[0], mat(VIOLET, gloss=.2), (0, sum(PORTAL) / 2, 0), b=.05, cell=.3)


def colliders():
    collider('box', (9.2, 10.9, .2), (-.5, 5.25, -.1), surface='Tile')
    for x, y, w, d, h in ((2.1, 1.8, .2, 3.5, FOYER), (-2.1, .25, .2, .5, FOYER), (-3.5, .4, 3, .2, BAR), (-3.5, 4.2, 3, .2, BAR), (-3.1, 7.4, .2, 6.4, HALL), (3.1, 7.4, .2, 6.4, HALL), (0, 10.6, 6, .2, HALL),
                          (-1.41, 0, 1.2, .12, FOYER), (1.41, 0, 1.2, .12, FOYER), (-2.3, 3.9, 1.4, .7, HALL), (2.3, 3.9, 1.4, .7, HALL)):
        collider('box', (w, d, h), (x, y, h / 2), surface='Wood')
    (x, y, z), (w, h) = HATCH
    for y0, y1, z0, z1 in ((.5, y - w / 2, 0, BAR), (y + w / 2, 4.1, 0, BAR), (y - w / 2, y + w / 2, 0, z - h / 2), (y - w / 2, y + w / 2, z + h / 2, BAR)):
        collider('box', (.2, y1 - y0, z1 - z0), (x - .1, (y0 + y1) / 2, (z0 + z1) / 2), surface='Wood')
    collider('box', (6, 10.5 - STAGE[0], STAGE[1]), (0, (10.5 + STAGE[0]) / 2, STAGE[1] / 2), surface='Wood')


# ---------------------------------------------------------------- light that the game colours
NEONS = [[] for _ in range(4)]


def neon(i, *parts):
    """Tubes of the same group share a colour at each moment, and pass it on at the beat."""
    NEONS[i % 4] += parts


def neon_rod(a, b, r):
    """A straight tube. It glows, so that it needs no rings for occlusion."""
    return tube([a, Vector(a).lerp(Vector(b), .5), b], r, NEON, soft=0, seg=6)


def arches():
    for i in range(4):
        neon(i, tube(bow(*ARCH, PORTAL[0] - .02, out=.09 + .11 * i), .022, NEON, soft=0, seg=6))
        w = 1.7 + .46 * i
        neon(i, tube(bow(w, 1.75 + w / 2, 10.36, n=64 + 8 * i), .045, NEON, soft=0, seg=6))
    neon(2, neon_rod((-2.95, STAGE[0] - .01, STAGE[1] - .03), (2.95, STAGE[0] - .01, STAGE[1] - .03), .022))
    for s in (-1, 1):
        neon(1 + s, neon_rod((s * 2.9, PORTAL[1] + .1, 1.32), (s * 2.9, STAGE[0] - .1, 1.32), .02))


def groove(r, material, out, w=.012, n=30):
    a = np.linspace(0, 2 * math.pi, n, endpoint=False)
    return as_trim(mesh('groove', [(k * math.cos(t), out, k * math.sin(t)) for k in (r, r + w) for t in a], [(i, (i + 1) % n, n + (i + 1) % n, n + i) for i in range(n)], material))[0]


def bulbs():
    """Bulbs inside the portal, which chase each other on the beat."""
    line = bow(ARCH[0] - .05, ARCH[1] - .025, sum(PORTAL) / 2, n=30)[1:-1]
    for i, q in enumerate(line[1:-1]):
        way = Vector((0, 0, ARCH[1] - ARCH[0] / 2)) - Vector((q[0], 0, max(q[2], ARCH[1] - ARCH[0] / 2)))          # the part of a ball that looks out of the frame
        neon(i, lathe([(.036 * math.cos(a), .036 * math.sin(a)) for a in np.linspace(-.77, math.pi / 2, 5)], NEON, q, [math.degrees(a) for a in way.to_track_quat('Z', 'Y').to_euler()], soft=0, seg=13))


def records():
    """Gold, pink and platinum, for the only two tunes that were ever played here."""
    for s in (-1, 1):
        for i, c in enumerate((PINK, AMBER, CYAN)):
            parts = [disc(.46, .05, mat('#241A4E', gloss=.8, rim=.2), rot=(90, 0, 0), b=.02, seg=30), *(groove(r, mat('#4A3A8C', gloss=.6), -.054) for r in (.24, .31, .38)),
                     *as_trim(cutout(circle(.17, 24), mat(c, gloss=.3), (0, -.054, 0)), cutout(circle(.022, 10), mat(NIGHT), (0, -.058, 0)), cutout(half_sun(.06, .1, 12), mat(CREAM, gloss=.3), (0, -.058, .02)))]
            group(parts, (s * 2.99, 5.15 + 1.35 * i, 2.35), (0, 0, -90 * s))
            halo(.8, c, (s * 2.97, 5.15 + 1.35 * i, 2.35), (90, 0, -90 * s), .3, 30)
        wash(4.2, .8, '#9A5CF0', (s * 2.985, 6.42, 1.32), -90 * s, .38)
        # What one sees on the way back: both sides of the portal, and of the elevator.
        wash(1.3, 1.5, '#D05AC8', (s * 2.3, PORTAL[1] + .035, 1.05), 180, .5)
        wash(.95, 1.4, '#8E62F0', (s * 1.5, .015, 1.05), 180, .55)


def bolts():
    """Neon on the back wall, over the speakers."""
    for s in (-1, 1):
        for k in range(2):
            line = [(s * (2.05 + .0 * k) + .13 * k * s, 10.4, 3.62), (s * (1.85 + .13 * k), 10.4, 3.2), (s * (2.05 + .13 * k), 10.4, 3.16), (s * (1.82 + .13 * k), 10.4, 2.7)]
            neon(1 + 2 * k, tube(line, .02, NEON, soft=0, seg=6))


def spotlights():
    for x, y, tx, ty, c in ((-1.9, 8.1, -.5, 9.6, PINK), (1.9, 8.1, .5, 9.6, CYAN), (-2.4, 5.1, -1.6, 6.4, AMBER), (2.4, 5.1, 1.4, 7.2, VIOLET)):
        way = Vector((tx, ty, .1)) - Vector((x, y, 3.95))
        light_shaft((x, y, 3.95), way, .07, way.length, c, .8, 8).name = 'spotlight'


def tiles(size=.7):
    thickness = .016
    collider('box', (8 * size, 6 * size, .05), (0, PORTAL[1] + .06 + 3 * size, .003 + thickness - .025), surface='Tile')
    groups = [[] for _ in range(4)]
    for i in range(8):
        for j in range(6):
            x, y = (i - 3.5) * size, PORTAL[1] + .06 + (j + .5) * size
            a, b = size / 2 - .012, size / 2 - .024
            V = [(u * a, v * a, 0) for u, v in ((-1, -1), (1, -1), (1, 1), (-1, 1))] + [(u * b, v * b, thickness) for v in (-1, 0, 1) for u in (-1, 0, 1)]
            F = [(4 + 3 * q + k, 5 + 3 * q + k, 8 + 3 * q + k, 7 + 3 * q + k) for q in range(2) for k in range(2)] + [(0, 1, 6, 5, 4), (1, 2, 12, 9, 6), (2, 3, 10, 11, 12), (3, 0, 4, 7, 10)]
            groups[(i + 2 * j) % 4].append(mesh('tile', V, F, mat('#FFFFFF', gloss=.5), (x, y, .003)))
    for i, group_ in enumerate(groups):
        node(f'tiles_{i}', group_, reach=.3, samples=64)


def mirror_ball():
    r, rows, dice = .44, 13, random.Random(4)
    parts, colours = [ball(r * .97, mat('#6E5CC8', gloss=.6), seg=20)], (('#B9A8FF', 5), ('#8E7BE0', 5), ('#E8E2FF', 2), (PINK, 1), (AMBER, 1), (CYAN, 1))
    bag = [c for c, k in colours for _ in range(k)]
    quads = {}
    for i in range(rows):
        a0, a1 = (math.pi * (i + k) / rows for k in (.06, .94))
        n = max(5, round(2.1 * rows * math.sin((a0 + a1) / 2)))
        for j in range(n):
            b0, b1 = (2 * math.pi * (j + k) / n for k in (.06, .94))
            quads.setdefault(dice.choice(bag), []).append([(r * math.sin(a) * math.cos(b), r * math.sin(a) * math.sin(b), -r * math.cos(a)) for a, b in ((a0, b0), (a0, b1), (a1, b1), (a1, b0))])
    for colour, q in quads.items():
        parts += as_trim(mesh('facets', [p for corners in q for p in corners], [tuple(range(4 * k, 4 * k + 4)) for k in range(len(q))], mat(colour, gloss=.9, rim=.4, emit=.25)))
    node('mirror_ball', parts + [cylinder(.05, .06, BRASSY, (0, 0, r - .01), b=.01, seg=12), tube([(0, 0, r), (0, 0, HALL - 3.62)], .009, BRASSY, seg=6)], (0, 6.3, 3.62), reach=.1, samples=64)
    spots = []
    for k in range(34):
        a, q = 2.4 * k, .35 + 1.75 * math.sqrt((k + .5) / 34)
        spots.append(pool_of_light(dice.uniform(.07, .12), ('#FF9CCB', '#9CE6FF', '#FFD89A', '#FFFFFF')[k % 4], (q * math.cos(a), q * math.sin(a), 0)))
    node('ball_spots', as_trim(*spots), (0, 6.3, .026))


def thrown_light():
    """What the mirror ball throws on the walls, in rows, and through the portal into the foyer. It stays where it is."""
    dice, colours, ball_ = random.Random(6), ('#FF9CCB', '#9CE6FF', '#FFD89A', '#E9DCFF'), Vector((0, 6.3, 3.62))

    def throw(at, rot, r):
        place(pool_of_light(1.25 * r, colours[dice.randrange(4)], (0, 0, 0), .6, 12, .3), at, rot).name = 'glow'
    for row, tilt in enumerate((-40, -36, -31, -26, -20, -14, -8, -2)):
        for k in range(20):
            a = math.radians(18 * k + 9 * (row % 2) + dice.uniform(-1, 1))
            way = Vector((math.cos(a), math.sin(a), math.tan(math.radians(tilt))))
            far, rot, side = min((2.975 / abs(way.x), (90, 0, -90 if way.x > 0 else 90), True), (2.015 / max(1e-3, -way.y), (90, 0, 180), False))
            q = ball_ + way * far
            if q.y < STAGE[0] and 1.07 < q.z < HALL - .15 and (side or abs(q.x) > 1.75 or q.z > 2.95):
                throw(q, rot, .022 + .012 * far)
    for _ in range(16):
        throw((dice.uniform(-1.8, 1.4), dice.uniform(1.5, 3.4), .012), (0, 0, 0), dice.uniform(.05, .08))
    for y, z in ((.32, 2.75), (.28, 1.5), (.75, 2.9), (2.1, 2.85), (2.5, 1.45), (2.75, 2.5), (3.1, 1.9), (3.3, 2.9), (2.55, 2.0)):
        throw((1.975, y, z), (90, 0, -90), dice.uniform(.05, .075))
    for x, z in ((-2.3, 2.6), (-3.2, 1.4), (-3.3, 2.55), (-4.0, 2.5), (-3.95, 1.35), (-4.85, 1.6), (-4.8, 2.5)):
        throw((x, .525, z), (90, 0, 180), dice.uniform(.045, .07))
    for y, z in ((1.76, 1.95), (2.08, 2.32), (1.8, 2.62), (2.2, 1.72), (3.5, 2.62), (3.95, 2.55)):
        throw((-4.975, y, z), (90, 0, 90), dice.uniform(.045, .065))


def pool_of_light(r, colour, at, alpha=.62, seg=18, core=.62):
    """A round spot of light. It fades from its core, a share of its radius, to its rim: the longer, the fewer corners one sees."""
    V = [(r * k * math.cos(a), r * k * math.sin(a), 0) for k in (core, 1) for a in np.linspace(0, 2 * math.pi, seg, endpoint=False)]
    o = mesh('spot', V, [tuple(range(seg)), *((i, seg + i, seg + (i + 1) % seg, (i + 1) % seg) for i in range(seg))], mat(colour, alpha=alpha, flat=True), at)
    o.data.color_attributes.new('Col', 'FLOAT_COLOR', 'POINT').data.foreach_set('color', [c for a in (1, 0) for _ in range(seg) for c in (1, 1, 1, a)])
    return o


def beams():
    node('laser', as_trim(tube([(0, 0, 0), (0, 7, 0)], .012, mat('#FFFFFF', keywords=['BEAM']), seg=8)), (0, 0, -5))
    truss = mat('#4A3A8C', gloss=.4)
    for k, y in enumerate((5.1, 8.1)):
        for z in (4.02, 4.2):
            tube([(-2.95, y, z), (0, y, z), (2.95, y, z)], .022, truss, soft=0, seg=5)
        for i in range(12):
            x = -2.7 + .49 * i
            tube([(x, y, 4.02), (x + .245, y, 4.2)], .01, truss, soft=0, seg=4)
        for i in range(3):
            x = (-1.9, 0, 1.9)[i] + (.45 if k else -.45) * (i != 1)
            cylinder(.055, .12, DARK, (x, y, 3.9), b=.02, seg=14)
            # Upside down, so that the beam's upward arc sweeps the floor, from one side to the other.
            spot(f'laser_{3 * k + i}', (x, y, 3.92), (0, 180, 70 + 20 * i))


def fog():
    """Low mounds along the walls and the stage. Each thins out towards its rim, so that none ends at an edge."""
    dice, parts, seg = random.Random(8), [], 16
    look = dict(keywords=['SWELL'], _SwellHeight=.1, _Scale=1)
    rings = [(k, math.cos(k * math.pi / 2) ** 2) for k in (.16, .4, .64, .84, 1)]         # share of the radius, and how thick it is there
    for k in range(30):
        side = (0, 1, 2, 0, 1, 2)[k % 6]
        x, y = ((-2.45, 4.6 + 3.7 * dice.random()), (2.45, 4.6 + 3.7 * dice.random()), (-2.5 + 5 * dice.random(), 8.1))[side]
        # So flat that nobody on the floor sees over a mound's back.
        r = dice.uniform(.5, .9)
        h = r * dice.uniform(.07, .13)
        V = [(r * q * math.cos(a), r * q * math.sin(a), .022 + .0005 * k + h * thick) for q, thick in rings for a in np.linspace(0, 2 * math.pi, seg, endpoint=False)]
        F = [tuple(range(seg))] + [(i * seg + j, (i + 1) * seg + j, (i + 1) * seg + (j + 1) % seg, i * seg + (j + 1) % seg) for i in range(len(rings) - 1) for j in range(seg)]
        mound = mesh('fog', V, F, mat('#C4B0FF', alpha=.5, **look), (x, y, 0))
        mound.data.color_attributes.new('Col', 'FLOAT_COLOR', 'POINT').data.foreach_set('color', [c for _, thick in rings for _ in range(seg) for c in (1, 1, 1, thick)])
        parts.append(texcoords(mound, [(0, thick) for _, thick in rings for _ in range(seg)]))
    node('ground_fog', as_trim(*parts))


# ---------------------------------------------------------------- stage
def stage():
    rbox((5.98, 10.5 - STAGE[0] + .1, STAGE[1]), mat('#3B2A80', gloss=.4), (0, (10.55 + STAGE[0]) / 2, STAGE[1] / 2), r=.03, step=.5, seg=1)
    halo(2.4, PINK, (0, 10.46, 1.9), (90, 0, 0), .5, 32)
    h = 1.05
    rbox((1.9, .5, h), mat(VIOLET, gloss=.5), (0, 8.92, STAGE[1] + h / 2), r=.09, step=.14)
    rbox((2.0, .62, .06), mat('#7C5FD0', gloss=.6), (0, 8.94, STAGE[1] + h), r=.028, step=.12)
    plate(rrect(1.6, .68, .1), .03, DARK, (0, 8.66, STAGE[1] + .55), b=.01, cell=9)
    collider('box', (2.0, .6, h + .03), (0, 8.93, STAGE[1] + (h + .03) / 2), surface='Wood')
    node('eq_bar', as_trim(rbox((.1, .02, 1), mat('#FFFFFF', flat=True), (0, 0, .5), r=.008, seg=1, step=2)), (0, 0, -5))
    for i in range(11):
        spot(f'eq_{i}', ((i - 5) * .135, 8.63, STAGE[1] + .25))
    top = STAGE[1] + h + .03
    for s in (-1, 1):                                # the DJ's own turntables
        rbox((.42, .36, .04), DARK, (s * .62, 8.96, top + .02), r=.015)
        disc(.15, .012, mat('#14172B', gloss=.8), (s * .62, 8.96, top + .04), b=.003, seg=28)
        as_trim(cutout(circle(.055, 16), mat((PINK, CYAN)[s > 0]), (s * .62, 8.96, top + .0525), (0, 0, 0)))
    spot('stage_place', (0, 9.5, 0))
    spot('turntable_land', (-.62, 8.96, top + .055), (0, 0, 180))
    spot('dj_place', (0, 9.5, STAGE[1]), (0, 0, 180))
    spot('fader_place', (.3, 8.93, top + .08), (0, 0, 180))
    lid = [plate(rrect(.36, .25, .02), .014, mat('#B9C3E8', gloss=.6), (0, 0, .13), b=.005, cell=9), rbox((.36, .24, .016), mat('#8E9BCB', gloss=.5), (0, .12, .008), r=.006),
           *as_trim(cutout(half_sun(0, .05, 14), mat(AMBER, flat=True), (0, -.0075, .11)))]
    laptop = node('laptop', lid, (.2, 8.82, top), reach=.1, samples=64)
    collider('box', (.36, .03, .25), (0, 0, .13), parent=laptop, surface='Metal_Light')
    for s in (-1, 1):
        x = s * 2.35
        rbox((.86, .66, 2.3), mat('#2B2058', gloss=.3), (x, 9.2, STAGE[1] + 1.15), (0, 0, 0), r=.07, step=.35)
        collider('box', (.86, .66, 2.3), (x, 9.2, STAGE[1] + 1.15), surface='Wood')
        for i, (z, r) in enumerate(((.5, .3), (1.2, .3), (1.85, .2))):
            torus((x, 8.865, STAGE[1] + z), r, .022, BRASSY, 'y', 44)
            spot(f'cone_{3 * (s > 0) + i}', (x, 8.86, STAGE[1] + z), (0, 0, 180), size=r)
    # Shallow, or its middle would lie within the box while there is no beat.
    membrane = lathe([(1, 0), (.93, .07), (.82, .05), (.45, -.01), (.36, .01), (.2, .07), (0, .09)], mat('#8A74D8', gloss=.5, keywords=['SWELL'], _SwellHeight=.05, _Scale=0), soft=2, seg=48)
    texcoords(membrane, lambda p: (0, max(0, min(1, (.95 - math.hypot(p.x, p.y)) / .2))))
    membrane.data.transform(Matrix.Rotation(math.radians(-90), 4, 'X'))
    node('cone', [membrane], (0, 0, -5), reach=.2, samples=64)


def record_player():
    """A console of its own in front of the stage: the guests choose the music."""
    marks, x, y, h = set(bpy.data.objects), 0, 0, .98
    lathe([(0, 0), (.25, 0), (.27, .03), (.1, .12), (.08, .5), (.12, h - .12), (.2, h - .06)], mat('#7C5FD0', gloss=.4), (x, y, 0), soft=3, seg=24)
    plate([(x + a, y + b) for a, b in rrect(1.06, .5, .2, 10)], .1, mat(PINK, gloss=.6), (0, 0, h - .02), (0, 0, 0), b=.035, cell=.1)
    plate([(x + a, y + b) for a, b in rrect(.96, .4, .16, 10)], .02, DARK, (0, 0, h + .028), (0, 0, 0), b=.006, cell=.08)
    collider('box', (1.06, .5, .1), (x, y, h - .01), surface='Wood')
    collider('capsule', (.2, .2, .9), (x, y, .45), surface='Wood')
    top = h + .04
    lift = spot('record_lift', (x - .1, y, top))
    plain = mat('#3F63D0', gloss=.6)
    platter = node('platter', [disc(.165, .014, plain, b=.004, seg=32), cylinder(.006, .034, BRASSY, b=.002, seg=8), torus((0, 0, .014), .15, .004, BRASSY)], parent=lift, reach=.05, samples=64)
    spot('record_seat', (0, 0, .016), parent=platter)
    ring('record_ring', (x - .1, y, top), .185)
    tube([(x + .02 + p, y + .02 + q, top + z) for p, q, z in ((.14, .1, 0), (.14, .1, .06), (.08, .02, .065), (.03, -.035, .045))], .008, BRASSY, seg=6)
    cylinder(.028, .05, BRASSY, (x + .16, y + .12, top), b=.008, seg=14)
    spot('lid_place', (x + .3, y + .12, top + .004))
    spot('eject_place', (x + .3, y - .06, top - .005))
    spot('eject_text', (x + .3, y - .15, top + .003), (-90, 0, 0), width=.2, height=.05)
    spot('deck_coasters_place', (x - .42, y - .02, top))
    # Whoever stands before it sees the DJ behind it.
    group([o for o in new_since(marks) if o.parent is None], (-1.5, 8.16, 0), (0, 0, -46))


def fog_machine():
    """A node of its own: at night a cot takes its place."""
    x, y = 2.72, 6.5
    body = mat('#4E8FB8', gloss=.5)
    parts = [rbox((.5, .62, .86), body, (.02, 0, .43), r=.08, step=.14), rbox((.4, .5, .1), DARK, (0, 0, .9), r=.035), *as_trim(*(rbox((.012, .34, .03), DARK, (-.235, 0, z), r=.005) for z in (.3, .4, .5))),
             cylinder(.09, .09, DARK, (-.2, .88, 0), b=.02, seg=16)]
    machine = node('fog_machine', parts, (x, y, 0), reach=.3, samples=128)
    collider('box', (.5, .62, .95), (.02, 0, .475), parent=machine, surface='Metal_Light')
    ring('fog_ring', (0, 0, .955), .08, parent=machine)
    spot('fog_seat', (0, 0, .95), (0, 0, 90), machine)
    spot('fog_text', (-.24, 0, .68), (0, 0, -90), machine, width=.42, height=.08)
    spot('fog_nozzle', (-.2, .88, .1), parent=machine)
    node('fog_hose', [tube([(0, .3, .25), (-.06, .5, .2), (-.12, .72, .08), (-.2, .86, .05)], .05, mat(CYAN, gloss=.5, keywords=['FLOW_BY_VISIBILITY'], _FlowBands=4, _FlowSpeed=1.5), uv=True)], parent=machine, reach=.1, samples=64)
    spot('cot_place', (x, y, 0), (0, 0, 90))
    plate(pill(1.1, .2), .03, mat('#F7C65B', gloss=.5), (2.975, y, 1.72), (90, 0, -90), b=.01, cell=9)
    spot('gold_text', (2.95, y, 1.72), (0, 0, -90), width=1.0, height=.15)


# ---------------------------------------------------------------- foyer
def foyer_floor():
    """Half rings round the portal, tone on tone, by which one finds the dance floor. They lie below the game's shadows, 3 mm above the floor."""
    for r0, r1, c in (0, .95, '#6A3A9E'), (1.02, 1.3, '#51339A'), (1.37, 1.65, '#463092'), (1.72, 1.98, '#3F2C86'):
        cutout(half_sun(r0, r1, 48), mat(c, gloss=.4), (0, PORTAL[0] - .02, .0015), (0, 0, 180))


def rope():
    for s in (-1, 1):
        lathe([(0, 0), (.14, 0), (.15, .02), (.05, .05), (.022, .09), (.02, .9), (.035, .93), (.045, .96), (.03, .995), (0, 1.0)], BRASSY, (s * 1.25, 3.3, 0), soft=2, seg=18)
        round_collider(s * 1.25, 3.3, .05, 0, 1.0, 'Metal_Light', 8)
        spot(f'rope_{"west" if s < 0 else "east"}', (s * 1.22, 3.3, .9))
    spot('rope_dropped', (-1.2, 3.22, .12))
    spot('bouncer_place', (1.12, 2.85, 0), (0, 0, 138))
    spot('bouncer_bubble', (.66, 2.75, 2.14))
    spot('bouncer_bubble_inside', (.1, 3.9, 2.1), (0, 0, 180))


def lost_hats(z):
    """On a shelf over the coats."""
    rbox((.82, .2, .025), mat(VIOLET, gloss=.4), (0, -.12, z), r=.01, step=.1)
    for x, c, band, crown in ((-.25, '#8FB0A8', '#B9475C', .09), (.0, '#C98A4A', NIGHT, .15), (.25, '#B0567E', CREAM, .1)):
        lathe([(.115, 0), (.115, .012), (.075, .018), (.07, crown - .02), (.05, crown), (0, crown)], mat(c, gloss=.2), (x, -.12, z + .012), soft=0, seg=20)
        as_trim(lathe([(.0755, .02), (.0745, .045)], mat(band), (x, -.12, z + .012), soft=0, seg=20))


def coat(colour, trim, kind):
    """On its hanger, with the front towards -Y."""
    cloth, edge = mat(colour, gloss=.1), mat(trim, gloss=.2)
    flat = (1, .62, 1)
    o = [lathe([(.098, 0), (.105, .012), (.092, .2), (.083, .34), (.088, .42), (.07, .475), (.03, .5), (0, .505)], cloth, scale=flat, soft=3, seg=20), place(torus((0, 0, .012), .1, .008, edge, n=20), scale=flat)]
    for s in (-1, 1):                                # sleeves that hang, with cuffs
        o += [tube([(s * .07, 0, .45), (s * .1, -.012, .37), (s * .108, -.03, .2), (s * .1, -.045, .1)], lambda t: .029 - .004 * t, cloth, seg=10, soft=3), torus((s * .1, -.045, .108), .026, .006, edge, n=16)]
        o.append(plate([(s * x, z) for x, z in smooth_line([(0, .3), (.045, .4), (.05, .47), (.018, .49)], 3)], .012, edge, (0, -.058, 0), (86, 0, 0), b=.004, cell=9))
    o.append(tube([(0, -.066, .02), (0, -.063, .18), (0, -.058, .32), (0, -.05, .43)], .0028, edge, seg=5))
    if kind == 'buttons':
        o += as_trim(*(ball(.0095, edge, (x, -.064 - .001 * k, .25 - .07 * k), scale=(1, .5, 1), seg=10) for k in range(3) for x in (-.022, .022)))
    elif kind == 'scarf':
        o += [tube([(.045, -.03, .47), (0, -.06, .455), (-.05, -.03, .475)], .021, edge, seg=8), tube([(-.02, -.066, .45), (-.03, -.076, .36), (-.026, -.08, .25)], .019, edge, seg=8)]
    else:
        o += [ball(.027, edge, (.052 * math.cos(a), -.012 + .042 * math.sin(a), .475), seg=8) for a in np.linspace(math.pi, 2 * math.pi, 7)]
    o.append(tube([(0, 0, .5), (0, 0, .56), (.014, 0, .585), (.03, 0, .575)], .005, BRASSY, seg=6))
    return [decimate(part, .45) for part in o]


def cloakroom():
    """A window in the east wall. Nobody has collected a coat since the nineties."""
    x, y, h = 2, 1.4, 1.0
    marks = set(bpy.data.objects)
    plate(arch(1.14, 1.5), .06, mat('#7C5FD0', gloss=.3), (0, 0, h - .02), b=.02, cell=.2)
    as_trim(plate(arch(1.0, 1.4), .01, mat('#2B1B4E', gloss=.1), (0, -.032, h), b=.001, cell=.2))
    tube([(-.42, -.1, h + .98), (.42, -.1, h + .98)], .012, BRASSY, seg=6)
    lost_hats(h + 1.06)
    for i, (c, lining, kind) in enumerate((('#D98A3A', CREAM, 'fur'), ('#3F9CB8', '#F2C25C', 'scarf'), ('#B9475C', '#7A2A44', 'buttons'), ('#7FA396', '#F6EAD2', 'fur'))):
        group(coat(c, lining, kind), (-.33 + .215 * i, -.11, h + .38), (0, 0, (8, -6, 5, -9)[i]))
    rbox((1.3, .62, .07), mat(PINK, gloss=.6), (0, -.27, h - .03), r=.03, step=.1)
    rbox((1.16, .48, h - .1), mat(VIOLET, gloss=.2), (0, -.22, (h - .1) / 2), r=.06, step=.15)
    group(new_since(marks), (x - .01, y, 0), (0, 0, -90))
    collider('box', (.62, 1.3, .07), (x - .28, y, h - .03), surface='Wood')
    collider('box', (.48, 1.16, .95), (x - .22, y, .47), surface='Wood')
    spot('cloakroom_text', (x - .05, y, h + 1.6), (0, 0, -90), width=.8, height=.14)
    spot('stub_place', (x - .42, y - .35, h + .005), (0, 0, -90))
    spot('shelf_place', (x - .3, y + .16, h + .005), (0, 0, 90))
    ring('shelf_ring', (x - .3, y + .16, h + .006), .15)
    as_trim(plate(pill(1.12, .115), .02, DARK, (x - .235, y, h + 1.01), (90, 0, -90), b=.008, cell=9))
    spot('shelf_text', (x - .251, y, h + 1.01), (0, 0, -90), width=.9, height=.08)
    halo(.7, AMBER, (x - .06, y, h + .8), (90, 0, -90), .3)
    for side in (-.86, .86):                         # a shell of light on either side
        lathe([(0, -.115), (.04, -.106), (.085, -.07), (.115, -.015), (.125, .05), (.117, .056), (.108, .05), (.1, 0)], mat(PINK, gloss=.5), (x - .08, y + side, h + .95), seg=32, soft=2)
        ball(.07, mat('#FFE3A8', emit=1.05), (x - .08, y + side, h + .99), seg=20)
        halo(.6, '#FFB98A', (x - .012, y + side, h + 1.1), (90, 0, -90), .42, 32)


def sign():
    """The dress code, in neon, on a stand before the rope."""
    at, glow_, k = Vector((-1.0, 3.06, 1.4)), mat(PINK, flat=True, emit=.5), .58
    parts = [tube([(s * .2 + a, 0, b) for a, b in rrect(.3, .17, .07, 5)], .02, glow_, soft=0, closed=True, seg=6) for s in (-1, 1)]
    parts += [tube([(-.06, 0, .04), (0, 0, .065), (.06, 0, .04)], .017, glow_, seg=6)] + [tube([(s * .35, 0, .05), (s * .44, 0, .06), (s * .47, 0, .0)], .017, glow_, seg=6) for s in (-1, 1)]
    made = node('neon_sign', as_trim(*group(parts, scale=k)), at, (0, 0, 14))
    collider('box', (1.0 * k, .04, .26 * k), parent=made, surface='Glass_Light')
    group([plate(pill(.68, .25), .03, DARK, (0, .03, 0), b=.01, cell=9), tube([(x, .012, z) for x, z in pill(.68, .25, 6)], .009, BRASSY, closed=True, soft=0, seg=6)], at, (0, 0, 14))
    lathe([(0, 0), (.13, 0), (.14, .02), (.03, .05), (.016, .1), (.016, at.z - .12)], BRASSY, (at.x, at.y + .03, 0), soft=1, seg=14)
    round_collider(at.x, at.y + .03, .03, 0, at.z - .12, 'Metal_Light', 6)
    spot('exit_text', (0, PORTAL[1] + .03, 3.02), (0, 0, 180), width=1.6, height=.3)


# ---------------------------------------------------------------- bar
def bar():
    x, h = -5, 1.05
    rbox((.5, 3.3, h - .06), mat(VIOLET, gloss=.2), (x + .25, 2.3, (h - .06) / 2), r=.06, step=.3)
    rbox((.58, 3.4, .07), mat(COUNTER, gloss=.7), (x + .27, 2.3, h - .035), r=.03, step=.08)
    neon(0, neon_rod((x + .575, .68, h - .035), (x + .575, 3.92, h - .035), .016))
    flutes([(x + .06, .67), (x + .465, .67), (x + .465, 3.93), (x + .06, 3.93)], .075, .05, h - .06, mat(VIOLET, gloss=.3))
    collider('box', (.58, 3.4, .08), (x + .27, 2.3, h - .04), surface='Wood')
    collider('box', (.5, 3.3, .95), (x + .25, 2.3, .475), surface='Wood')
    # A rail keeps on the counter what lands there.
    tube([(x + .535, .72, h + .045), (x + .535, 3.88, h + .045)], .011, BRASSY, seg=6)
    for y in np.linspace(.74, 3.86, 7):
        cylinder(.009, .045, BRASSY, (x + .535, y, h - .002), b=.002, seg=8)
    collider('box', (.03, 3.3, .07), (x + .535, 2.3, h + .03), surface='Metal_Light')
    for y in (.95, 1.75):
        lathe([(0, 0), (.17, 0), (.17, .02), (.03, .06), (.03, .62), (.05, .64), (.17, .66), (.18, .7), (.15, .74), (0, .75)], mat(PINK, gloss=.4), (x + .95, y, 0), soft=3, seg=40)
        round_collider(x + .95, y, .17, 0, .75, 'Clothing')
    # The hatch: a frame, and a striped awning.
    (hx, hy, hz), (w, d) = HATCH
    rim, hole = rrect(w + .16, d + .16, .22, 7), rrect(w - .02, d - .02, .15, 7)[::-1]
    plate([(a, b) for a, b in rim], .1, mat(PINK, gloss=.6), (hx + .02, hy, hz), (90, 0, 90), b=.03, hole=hole, cell=9)
    group(awning(w + .5, .42, .2, 7, (AMBER, CREAM), .1), (hx, hy, hz + d / 2 + .16), (0, 0, 90))
    painting()


def painting():
    """Shows where the room next door would have to be. What matters is in the lower half, which one sees without looking up."""
    (hx, hy, hz), (w, d) = HATCH
    p, z = Picture('#F6EAD2', rrect(w + .02, d + .02, .1), depth=-.017), -.13
    p.paint('#CDEBE8', [(-.51, .2), (.51, .2), (.51, .5), (.41, .6), (-.41, .6), (-.51, .5)])
    for x, y, r in ((-.3, .3, .07), (.28, .36, .1), (.02, .44, .06), (-.14, .24, .04), (.4, .24, .045), (-.4, .47, .05)):
        p.paint('#FFFFFF', oval(2 * r, 2 * r), x, y)
    p.paint('#2F6B6B', circle(.235, 36), 0, z)
    p.paint('#DDF3F5', circle(.205, 36), 0, z)
    p.paint('#E4695A', [(-.12, -.155), (.12, -.155), (.145, -.075), (-.145, -.075)], 0, z)            # tub, down
    p.paint('#E4695A', [(-.05, .03), (.0, -.04), (.05, .03), (.018, .03), (.018, .09), (-.018, .09), (-.018, .03)], 0, z)
    p.paint('#F0B040', rrect(.05, .15, .01), .185, z)                                                # window, towards the bar
    p.paint('#6FBBC2', rrect(.05, .1, .02), -.165, z)                                                # sink
    p.paint('#8CC086', rrect(.1, .045, .02), 0, z + .165)                                            # toilet
    back = plate(rrect(w + .06, d + .06, .1), .03, mat('#F6EAD2', gloss=.2), b=.008, cell=.2)
    node('painting', group([back, *p.parts], rot=(0, 0, 90)), (hx - .03, hy, hz), reach=.1, samples=64)
    spot('painting_text', (hx + .03, hy, hz - .47), (0, 0, 90), width=.9, height=.2)


def poster(kind, at, yaw, w=.62, h=.86):
    """One of three pictures, chosen by kind."""
    paper, warm, other = (('#2F3C94', PINK, AMBER), ('#7A2A6E', AMBER, CYAN), ('#1F6A7A', CREAM, PINK))[kind]
    p = Picture(paper, rrect(w, h, .03), depth=-.017)
    if kind == 0:                                    # a sunrise over dancing bars
        for r, c in ((.27, warm), (.2, other), (.12, CREAM)):
            p.paint(c, half_sun(0, r, 32), 0, -.1)
        for k, drop in enumerate((.1, .03, .12, 0, .09, .02, .11)):
            p.paint((warm, other)[k % 2], [(-.03, -.36), (.03, -.36), (.03, -.14 - drop), (-.03, -.14 - drop)], -.24 + .08 * k)
    elif kind == 1:                                  # a skittle with its mittens up
        p.paint(warm, circle(.26, 48), 0, .05)
        p.paint(NIGHT, smooth_line([(-.16, -.36), (.16, -.36), (.12, -.12), (.075, .0), (.105, .1), (.075, .2), (0, .235), (-.075, .2), (-.105, .1), (-.075, .0), (-.12, -.12)], 5, closed=True))
        for x, z in ((-.2, .22), (.2, .14)):
            p.paint(NIGHT, circle(.045, 24), x, z)
        p.paint(other, rrect(.15, .012, .005, 2), 0, .13)
        for s in (-1, 1):
            p.paint(other, rrect(.066, .042, .018), .042 * s, .12)
    else:                                            # a record rising out of the sea
        for c, r in ((NIGHT, .2), (other, .075), (CREAM, .014)):
            p.paint(c, circle(r, 44), 0, .08)
        half = w / 2 - .015
        for k, c in ((0, CYAN), (1, '#5FB0D8'), (2, warm)):
            p.paint(c, [(-half, -h / 2 + .02), (half, -h / 2 + .02)] + [(x, -.02 - .1 * k + .025 * math.sin(18 * x + 2 * k)) for x in np.linspace(half, -half, 16)])
    group([plate(rrect(w + .07, h + .07, .05), .03, BRASSY, b=.01, cell=9), *p.parts], at, (0, 0, yaw))


def wash(w, h, colour, at, yaw, alpha):
    """Light that climbs a wall from a hidden strip at its foot, and fades upwards and towards both ends."""
    V, fade, n = [], [], 15
    for z in np.linspace(0, 1, 7):
        for x in np.linspace(-.5, .5, n):
            V.append((w * x, 0, h * z))
            fade += [1, 1, 1, (1 - z) ** 2 * (1 - (2 * x) ** 2) ** 2]
    o = mesh('glow', V, [(n * i + k, n * i + k + 1, n * (i + 1) + k + 1, n * (i + 1) + k) for i in range(6) for k in range(n - 1)], mat(colour, alpha=alpha, flat=True), at, (0, 0, yaw))
    o.data.color_attributes.new('Col', 'FLOAT_COLOR', 'POINT').data.foreach_set('color', fade)
    return o


def cabinet(at, yaw, w, h):
    """An arched niche with two shelves of bottles and glasses before a warm light. Its colours are muted: nobody can take them."""
    dice, marks = random.Random(round(10 * w)), set(bpy.data.objects)
    plate(arch(w, h, 22), .09, mat('#7C5FD0', gloss=.4), (0, 0, 0), b=.035, hole=arch(w - .16, h - .08, 22)[::-1], cell=.6)
    tube([(x, -.05, z) for x, z in arch(w - .15, h - .075, 26)], .011, BRASSY, closed=True, soft=0, seg=6)
    cutout(arch(w - .12, h - .06, 26), mat('#4A2458'), (0, .012, 0))
    for z in (.05, .05 + h * .4):
        rbox((w - .2, .13, .03), mat(PINK, gloss=.6), (0, -.03, z), r=.012, seg=1, step=.5)
        as_trim(tube([(-w / 2 + .09, .0, z + .02), (w / 2 - .09, .0, z + .02)], .01, mat('#FFE3A8', emit=1, flat=True), seg=5))
        wash(w - .2, h * .34, AMBER, (0, .004, z + .015), 0, .8)
        n = round((w - .28) / .115)
        for i in range(n):
            x, c = (i - (n - 1) / 2) * .115, ('#3F8FA8', '#B0567E', '#C98A4A', '#6F58B0', '#5E9A7C')[dice.randrange(5)]
            k, glass = dice.uniform(.85, 1.15), mat(c, gloss=.8, rim=.3)
            if i % 4 == 2:                           # a cocktail glass
                lathe([(.032, 0), (.005, .01), (.005, .08), (.045, .135), (0, .09)], mat('#D9C9F2', gloss=.9, rim=.4), (x, -.045, z + .015), soft=0, seg=14)
            else:
                lathe([(.037, 0), (.037, .12 * k), (.03, .155 * k), (.013, .185 * k), (.012, .23 * k), (.016, .235 * k), (.014, .25 * k), (0, .25 * k)], glass, (x, -.045, z + .015), soft=0, seg=11)
    group(new_since(marks), at, (0, 0, yaw))


def cocktail(x, y, z):
    """A glass with its straw, in neon, on a wall that is seen along -Y."""
    def line(i, r, *points):
        neon(i, tube([(x - a, y, z + b) for a, b in points], r, NEON, soft=0, seg=6))
    line(2, .016, (-.27, .62), (.27, .62), (0, .28), (-.27, .62))
    line(2, .016, (0, .28), (0, 0)); line(2, .016, (-.13, 0), (.13, 0))
    line(0, .012, (-.07, .5), (.23, .82)); line(0, .012, *((.23 + .05 * math.cos(a), .82 + .05 * math.sin(a)) for a in np.linspace(0, 2 * math.pi, 11)))


def bar_things():
    """Lamps, a neon cocktail, lit cabinets, and the bill of fare."""
    x = -4.97
    cocktail(-3.6, .53, 1.56)
    wash(3.5, 1.25, '#F0569A', (-4.978, 2.3, 1.05), 90, .42)           # before the half suns of the splashback
    wash(2.9, 1.3, '#8E62F0', (-3.5, .515, 1.05), 180, .5)
    cabinet((-4.98, 1.16, 1.2), 90, .98, 1.24)
    cabinet((-3.9, 4.08, 1.22), 0, 1.5, 1.42)
    plate(rrect(.56, .5, .06), .04, mat('#241A4E', gloss=.2), (x, 3.79, 2.08), (90, 0, 90), b=.012, cell=9)
    tube([(x + .03, 3.79 + a, 2.08 + b) for a, b in rrect(.56, .5, .06, 4)], .012, BRASSY, closed=True, soft=0, seg=6)
    spot('menu_text', (x + .034, 3.79, 2.08), (0, 0, 90), width=.5, height=.4)
    for y, drop in ((1.35, .62), (3.7, .5)):
        tube([(-4.55, y, BAR), (-4.55, y, BAR - drop + .1)], .01, DARK, seg=5)
        lathe([(.15, -.02), (.16, .0), (.12, .08), (.04, .14), (0, .145)], mat(PINK, gloss=.6), (-4.55, y, BAR - drop), soft=2, seg=22)
        ball(.075, mat('#FFE3A8', emit=1.05), (-4.55, y, BAR - drop - .01), seg=14)
    poster(0, (-2.62, 4.08, 1.9), 0)
    poster(2, (-2.75, .52, 1.9), 180); poster(1, (-4.45, .52, 1.9), 180)
    poster(1, (-1.55, .02, 1.95), 180, .5); poster(2, (1.55, .02, 1.95), 180, .5)
    neon(1, neon_rod((-4.96, .54, 2.78), (-4.96, 4.06, 2.78), .018), neon_rod((-4.96, 4.06, 2.78), (-2.04, 4.06, 2.78), .018), neon_rod((-4.96, .54, 2.78), (-2.04, .54, 2.78), .018))
    plate(pill(1.5, .3), .05, DARK, (-1.975, 1.95, 3.11), (90, 0, 90), b=.015, cell=9)
    spot('bar_text', (-1.945, 1.95, 3.11), (0, 0, 90), width=1.3, height=.22)


def neon_reflections(room):
    """Colours the polished counter with what it mirrors: the pink wall behind it, lamps, bottles and the fountain. It costs no see-through surface."""
    counter = {i for face in room.data.polygons if room.data.materials[face.material_index].name.startswith(COUNTER) for i in face.vertices}
    shades = room.data.color_attributes['Col'].data
    deep, wall_ = np.array(rgb('#6A48B4')), np.array(rgb('#FFA6DC'))
    for i in counter:
        x, y, _ = room.data.vertices[i].co
        near = max(0, 1 - (x + 5) / .5)
        light = deep + (wall_ - deep) * near ** 1.3
        for at, wide, colour, reach in ((3.68, .32, '#FFDCA8', 1), (1.35, .2, '#FFDCA8', .8), (FOUNTAIN, .1, '#FFB4DC', .8), (2.8, .2, '#FFB0DC', .8), (.85, .14, '#8FDCF8', .8)):
            light = light + (np.array(rgb(colour)) - light) * reach * math.exp(-((y - at) / wide) ** 2) * (.45 + .55 * near)
        shades[i].color = (*(np.array(shades[i].color[:3]) * light), 1)


def splashback():
    """Glazed half suns behind the counter, as on the museum's walls, and a brass rail over them."""
    r, tones = .17, ('#5A3088', '#66358A', '#73398A')
    for row in range(3):
        for i in range(10 + row % 2):
            y = .66 + 2 * r * (i + .5 * (1 - row % 2))
            as_trim(*(cutout(half_sun(0, r * k, 16), mat(c, gloss=.8, metal=.08), (-4.992 + .002 * n + .0005 * row, y, 1.05 + .15 * row), (90, 0, 90)) for n, (k, c) in enumerate(((.97, tones[row]), (.66, '#48266E'), (.58, tones[row]), (.3, '#8A4690')))))
    tube([(-4.975, .55, 1.52), (-4.975, 4.05, 1.52)], .012, BRASSY, seg=6)


def bar_tools():
    """What the barkeeper has left at the counter's far end. Muted, like all that can't be taken."""
    marks, top, steel, glass = set(bpy.data.objects), 1.05, mat('#AEB8D8', gloss=.9, metal=.5), mat('#C9BCE8', gloss=.9, rim=.4)
    lathe([(0, 0), (.04, 0), (.05, .01), (.056, .14), (.05, .15), (.052, .16), (.03, .2), (.026, .21), (.028, .24), (.02, .25), (0, .252)], steel, (-4.78, 1.5, top), soft=2, seg=28)
    torus((-4.78, 1.5, top + .152), .052, .004, BRASSY, n=28)
    round_collider(-4.78, 1.5, .052, top, top + .25, 'Metal_Light', 8)
    for y, x, drink in ((1.0, -4.72, '#D97F8E'), (1.19, -4.78, '#E0A45C')):
        lathe([(0, 0), (.042, 0), (.044, .005), (.006, .014), (.0055, .09), (.02, .1), (.062, .155), (.058, .157), (.05, .146), (0, .146)], glass, (x, y, top), soft=0, seg=24)
        as_trim(disc(.0495, .002, mat(drink, gloss=.9), (x, y, top + .147), seg=24, b=.0005))
        tube([(x + .02, y, top + .14), (x - .035, y + .01, top + .215)], .0035, mat(CREAM), seg=6)
        torus((x, y + .055, top + .155), .016, .007, mat('#E9C46A', gloss=.4), 'x', 14)
        round_collider(x, y, .05, top, top + .15, 'Glass_Light', 8)
    # Napkins, and straws in a jar.
    group([rbox((.13, .13, .05), mat('#E8D9F2'), (0, 0, .025), r=.008, seg=1), *as_trim(cutout(half_sun(.012, .04, 12), mat('#C97FB0'), (0, -.02, .0512), (0, 0, 0)))], (-4.66, 1.36, top), (0, 0, 24))
    lathe([(0, 0), (.036, 0), (.04, .008), (.04, .1), (.034, .1), (.034, .02), (0, .02)], glass, (-4.86, .84, top), soft=0, seg=20)
    for k, c in enumerate(('#C97FB0', '#7FA9C9', '#E0B070', '#B79BE3', CREAM)):
        tube([(-4.86 + .01 * math.cos(2 * k), .84 + .01 * math.sin(2 * k), top + .02), (-4.86 + .045 * math.cos(1.3 * k), .84 + .045 * math.sin(1.3 * k), top + .19)], .0045, mat(c), seg=5)
    for o in new_since(marks):
        if not o.hide_render and len(o.data.polygons) > 60:
            decimate(o, .5)


def plumbing():
    """Slush falls from the fountain into a drain. Next to it a dry funnel waits: the bathroom's sink hangs on it."""
    x, top = -4.72, 1.05
    teal = mat(TEAL, gloss=.6, rim=.2)
    rbox((.3, .3, .05), DARK, (x, FOUNTAIN, top + .005), r=.02)
    lathe([(.05, .04), (.12, .045), (.13, .06), (.11, .065), (.05, .06), (0, .055)], mat('#B9C3E8', gloss=.6), (x, FOUNTAIN, top), soft=2, seg=22)
    tube([(x - .2, FOUNTAIN, top), (x - .2, FOUNTAIN, 1.5), (x - .16, FOUNTAIN, 1.63), (x - .06, FOUNTAIN, 1.66), (x, FOUNTAIN, 1.6), (x, FOUNTAIN, 1.55)], .032, mat(PINK, gloss=.7, rim=.3), seg=18)
    torus((x, FOUNTAIN, 1.55), .034, .01, BRASSY, n=18)
    ball(.075, mat('#FF8FC4', gloss=.7), (x - .2, FOUNTAIN, 1.74), seg=28)
    spot('fountain_spout', (x, FOUNTAIN, 1.535))
    spot('stand_place', (x, FOUNTAIN, top + .058))
    collider('capsule', (.08, .08, .6), (x - .2, FOUNTAIN, 1.35), surface='Metal_Light')
    funnel = node('funnel', [lathe([(.028, 0), (.03, .05), (.1, .12), (.11, .125), (.1, .135), (.085, .12), (.02, .055), (0, .05)], teal, soft=2, seg=22), torus((0, 0, .127), .105, .009, BRASSY, n=22)], (x, FUNNEL, top), reach=.1, samples=64)
    collider('convex', [(a, b, z) for r, z in ((.05, 0), (.105, .12)) for a, b in circle(r, 10)], parent=funnel, surface='Metal_Light')
    tube([(x, FUNNEL, top + .02), (x - .1, FUNNEL, top + .015), (x - .22, FUNNEL + .02, top + .05), (x - .24, FUNNEL + .02, 1.5), (x - .24, FUNNEL + .02, 1.62)], .022, teal, seg=8)
    # A badge on the pipe tells which floor it leads to.
    as_trim(*(cutout(circle(r, 28), m, (x - out, FUNNEL + .02, top + .36), (90, 0, 90)) for r, m, out in ((.085, BRASSY, .2), (.073, mat(CREAM, gloss=.3), .197))))
    spot('funnel_text', (x - .192, FUNNEL + .02, top + .36), (0, 0, 90), width=.12, height=.12)
    middle = (FOUNTAIN + FUNNEL) / 2
    for s in (-1, 1):
        y = middle + s * .12
        tube([(x - .24, y, PIPE - .1), (x - .1, y, PIPE - .1), (x, y, PIPE - .048)], .013, BRASSY, seg=6)
        tube([(x + .048 * math.cos(a), y, PIPE + .048 * math.sin(a)) for a in np.linspace(-math.pi, 0, 10)], .012, BRASSY, seg=6, soft=0)
    spot('pipe_seat', (x, middle, PIPE), (0, 0, 90))
    ring('pipe_ring', (x - .1, middle, PIPE), .05, (0, 90, 0))
    # The cap sits on a stub of pipe, and its hinge on a bracket. Both stay below the length of pipe that is laid here.
    tube([(x, middle + .12, top - .01), (x, middle + .12, 1.2), (x, middle + .12, PIPE - .05)], .034, teal, soft=0, seg=18)
    torus((x, middle + .12, top + .012), .042, .012, BRASSY, n=24)
    tube([(x - .27, middle + .12, PIPE - .02), (x - .16, middle + .12, PIPE)], .016, BRASSY, seg=8)
    # The cap's arm turns about Y, so that the cap swings up and back.
    cap = node('pipe_cap', [lathe([(0, .018), (.035, .012), (.056, -.015), (.06, -.072), (.064, -.077), (.068, -.07), (.07, -.01), (.05, .03), (.018, .04), (0, .041)], mat(TOUCH, gloss=.8, rim=.5), (.16, 0, .045), soft=2, seg=32), ball(.018, BRASSY, (.16, 0, .095), seg=12),
                            tube([(0, 0, 0), (.04, 0, .07), (.1, 0, .09), (.16, 0, .088)], .011, BRASSY, seg=6), ball(.02, BRASSY, seg=10)], (x - .16, middle + .12, PIPE), reach=.05, samples=64)
    collider('sphere', (.14, .14, .14), (.16, 0, .02), parent=cap, surface='Metal_Light')


def goods():
    """What stands on the right half of the counter."""
    top = 1.05
    # The bottles stand on light.
    # Up to the corner, or the last one's shadow would hang in the air.
    y, long = 3.71, .76
    rbox((.2, long, .23), mat('#6B4CC0', gloss=.5), (-4.86, y, top + .115), r=.03, step=.1)
    as_trim(rbox((.19, long - .01, .018), mat('#FFE0A0', emit=1, flat=True), (-4.86, y, top + .238), r=.008, seg=1, step=9))
    rbox((.21, long + .01, .008), mat('#F6DDF0', gloss=.9), (-4.86, y, top + .247), r=.003, seg=1)
    for z in (.06, .12, .18):
        tube([(-4.757, y - .34, top + z), (-4.757, y + .34, top + z)], .005, BRASSY, seg=6)
    # Two of them fade more softly than one, on so dark a wall.
    for radius, strength in ((.46, .2), (.33, .4)):
        halo(radius, '#FFC070', (-4.965, 3.65, top + .34), (90, 0, 90), strength, 36)
    halo(.17, '#FFC98A', (-4.63, 3.66, top + .002), (0, 0, 0), .35, 24)
    collider('box', (.2, long, .25), (-4.86, y, top + .125), surface='Wood')
    for i in range(6):
        spot(f'bottle_{i}', (-4.86, 3.43 + .1 * i, top + .25))
    spot('peppers_place', (-4.6, 3.58, top)); spot('coasters_place', (-4.6, 3.8, top))
    # Raised, or a resting hand would hide it.
    lathe([(.1, 0), (.1, .01), (.04, .03), (.035, .1), (.1, .125), (.105, .135), (0, .135)], mat(PINK, gloss=.5), (-4.74, 3.16, top), soft=1, seg=36)
    round_collider(-4.74, 3.16, .1, top, top + .135, 'Wood')
    spot('key_place', (-4.74, 3.16, top + .137), (0, 0, -70))
    spot('corky_place', (-4.66, 3.0, top), (0, 0, -90))


elevator_front(0, 0, VIOLET)
group([o for o in bpy.context.scene.objects if o.parent is None], rot=(0, 0, 180))
shell(); supergraphics(); colliders(); arches(); bulbs(); records(); bolts(); spotlights(); bar_things(); thrown_light(); foyer_floor(); rope(); cloakroom(); sign(); bar(); splashback(); bar_tools(); plumbing(); goods(); record_player(); fog_machine(); stage(); beams()
halos = [o for o in bpy.context.scene.objects if o.name.startswith('glow')]
named = ('spotlight', 'door_', 'shaft', 'col_', 'neon_sign', 'painting', 'funnel', 'pipe_cap', 'laptop', 'cone', 'eq_bar', 'platter', 'fog_machine', 'laser', 'record_ring', 'shelf_ring', 'pipe_ring')
neons = [o for parts in NEONS for o in parts]
group(list(sunrise_rug((0, 0, 0), 0, ((0, .42, AMBER), (.42, .64, CREAM), (.64, .92, PINK), (.92, 1.05, CREAM), (1.05, 1.35, VIOLET)))), (0, .06, .002))
fixed = [o for o in bpy.context.scene.objects if o.type == 'MESH' and o.data.materials and not o.parent and o not in halos + neons and not o.name.startswith(named)]
solid = bvh_tree(fixed)


def zone(o):
    """Three nodes in place of one: from most views, at least one room lies behind the player."""
    middle = sum((o.matrix_world @ Vector(q) for q in o.bound_box), Vector()) / 8
    return 'hall' if middle.y > PORTAL[1] - .03 else 'bar' if middle.x < -2 else 'foyer'


zones = {o: zone(o) for o in fixed}
for name, lo, hi in (('foyer', (-1.7, .3, .5), (1.7, 3.4, 2.3)), ('bar', (-4.2, .8, .5), (-2.2, 3.9, 2.3)), ('hall', (-2.7, 4.5, .5), (2.7, 8.2, 2.3))):
    eyes = viewpoints_within(lo, hi, (.85, .85, .6), solid) + [Vector((0, 1.6, 1.6)), Vector((0, 5.5, 1.6)), Vector((-3.9, 2.9, 1.6))]
    node(f'room_{name}', [o for o, where in zones.items() if where == name], reach=.6, samples=700, eyes=eyes)
neon_reflections(bpy.data.objects['room_bar'])
for i, parts in enumerate(NEONS):
    node(f'neon_{i}', as_trim(*parts))
tiles(); mirror_ball(); fog()
node('room_glow', halos)
node('spotlights', [o for o in bpy.context.scene.objects if o.name.startswith('spotlight') and o.parent is None])
save()
