"""The museum's Egypt: a mummy's show, with a catwalk and a dance floor. In the museum's own coordinates; the gate is in the south."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
PLUM, SKIRT, SAND, STONE, NIGHT, DEEP = '#8A5570', '#5A3650', '#DCC49B', '#E9D5AE', '#2E3168', '#3F55A8'
GOLD, BRASSY, DARK = mat('#EDB84A', gloss=.9, metal=.7, rim=.2), mat(BRASS, gloss=.9, metal=1), mat(INK, gloss=.5)
HEIGHT, GATE = 4.2, (2.6, 3.1)
BOARD = 3.48                                              # height of the words over the stage
CAMERAS = [(-2.3, 17.1, 3.35), (2.3, 17.1, 3.35), (1.5, 13.2, 3.6)]
CORNERS = [(-4, 12.2), (-4, 19), (4, 19), (4, 12.2), (2.3, 10.2), (-2.3, 10.2)]       # clockwise: the south-west corner belongs to the dinosaurs


def wall(a, b, colour, opening=None):
    a, b = Vector(a), Vector(b)
    half, yaw, mid = (b - a).length / 2, math.degrees(math.atan2(b.y - a.y, b.x - a.x)), (a + b) / 2
    outline = [(-half, 0), (half, 0), (half, HEIGHT), (-half, HEIGHT)]
    if opening:
        w, h = opening
        outline = [(-half, 0), (-w / 2, 0), *[(-x, z) for x, z in arch(w, h)[2:]], (w / 2, 0), (half, 0), (half, HEIGHT), (-half, HEIGHT)]
    for x0, x1 in ((-half, half),) if not opening else ((-half, -opening[0] / 2), (opening[0] / 2, half)):
        centre = mid + Vector(((x0 + x1) / 2 * math.cos(math.radians(yaw)), (x0 + x1) / 2 * math.sin(math.radians(yaw))))
        out = Vector((-math.sin(math.radians(yaw)), math.cos(math.radians(yaw)))) * .05
        collider('box', (x1 - x0, .1, HEIGHT), (centre.x + out.x, centre.y + out.y, HEIGHT / 2), (0, 0, yaw), surface='Stone')
    return sheet(outline, mat(colour), (mid.x, mid.y, 0), (90, 0, yaw), hem=.03, step=.16)


def room():
    floor = [(x, y) for x, y in reversed(CORNERS)]
    parts = [sheet(floor, mat(STONE, gloss=.35), rot=(0, 0, 0), step=.12), sheet([(x, -y) for x, y in CORNERS], mat(NIGHT), (0, 0, HEIGHT), (180, 0, 0), step=.4)]
    for i, a in enumerate(CORNERS):
        b = CORNERS[(i + 1) % len(CORNERS)]
        gate = i == 4
        parts.append(wall(a, b, DEEP if i == 1 else SAND, GATE if gate else None))
        if gate:
            parts += padding((2.3, 10.2), (1.5, 10.2), PLUM, SKIRT, size=.3) + padding((-1.5, 10.2), (-2.3, 10.2), PLUM, SKIRT, size=.3)
        elif i == 1:
            parts += padding((-4, 19), (-1.25, 19), PLUM, SKIRT, size=.3) + padding((1.25, 19), (4, 19), PLUM, SKIRT, size=.3)
        else:
            parts += padding(a, b, PLUM, SKIRT, size=.3)
    # A frieze of triangles and discs below the ceiling, and a cornice.
    for i, a in enumerate(CORNERS):
        b = CORNERS[(i + 1) % len(CORNERS)]
        u, v = Vector(a), Vector(b)
        d = (v - u).normalized()
        n, yaw = Vector((d.y, -d.x)), math.degrees(math.atan2(d.y, d.x))
        parts.append(tube([(*(u + n * .05), HEIGHT - .1), (*(v + n * .05), HEIGHT - .1)], .09, mat('#B9475C', gloss=.3), seg=8, soft=0))
        parts.append(tube([(*(u + n * .03), HEIGHT - .56), (*(v + n * .03), HEIGHT - .56)], .03, GOLD, seg=6, soft=0))
        count = max(2, round((v - u).length / .34))
        for k in range(count):
            q = u + d * ((v - u).length * (k + .5) / count) + n * .006
            colour = ('#3F8F92', '#EDB84A', '#B9475C')[k % 3]
            shape = [(-.12, -.1), (.12, -.1), (0, .12)] if k % 2 else circle(.08, 14)
            parts += as_trim(cutout(shape, mat(colour), (q.x, q.y, HEIGHT - .37), (90, 0, yaw)))
    rnd = random.Random(4)
    for _ in range(64):
        x, y, r = rnd.uniform(-3.7, 3.7), rnd.uniform(12.2, 18.7), rnd.choice((.018, .028, .045))
        star = [((r if k % 2 else r * .42) * math.cos(math.pi * k / 5), (r if k % 2 else r * .42) * math.sin(math.pi * k / 5)) for k in range(10)]
        parts += as_trim(cutout(star, mat('#FFE6A0', emit=.8, flat=True), (x, y, HEIGHT - .006), (180, 0, rnd.uniform(0, 70))))
    return parts


def plain_walls():
    """Walls, skirting and cornice as seen from other rooms."""
    parts = []
    for i, a in enumerate(CORNERS):
        u, v = Vector(a), Vector(CORNERS[(i + 1) % len(CORNERS)])
        # The stage's wall has murals, and the gate is the hall's.
        if i in (1, 4):
            continue
        d = (v - u).normalized()
        n, middle, half = Vector((d.y, -d.x)), (u + v) / 2, (v - u).length / 2
        yaw = math.degrees(math.atan2(d.y, d.x))
        for z0, z1, c, off in ((0, HEIGHT, SAND, 0), (0, 1.05, PLUM, .02), (HEIGHT - .5, HEIGHT - .2, DEEP, .02)):
            parts.append(sheet([(-half, z0), (half, z0), (half, z1), (-half, z1)], mat(c), (*(middle + n * off), 0), (90, 0, yaw), step=1))
        parts += [tube([(*(u + n * .04), z), (*(v + n * .04), z)], r, mat(c, gloss=.3), seg=4, soft=0) for z, r, c in ((1.07, .04, SKIRT), (HEIGHT - .1, .09, '#B9475C'))]
    return parts


def column(x, y):
    parts = [lathe([(0, 0), (.3, 0), (.31, .04), (.29, .1), (.2, .14)], mat(SKIRT, gloss=.3), soft=0, seg=18), lathe([(.2, .12), (.215, .5), (.2, 2.6), (.17, 3.1)], mat(STONE, gloss=.2), soft=2, seg=18),
             lathe([(.17, 3.08), (.2, 3.2), (.33, 3.52), (.36, 3.62), (.3, 3.3)], mat('#3F8F92', gloss=.3), soft=2, seg=18), rbox((.46, .46, .5), mat(STONE, gloss=.2), (0, 0, 3.92), r=.04, seg=1, step=1)]
    parts += [lathe([(.19, z), (.225, z + .02), (.225, z + .06), (.19, z + .08)], mat(c, gloss=.5), soft=0, seg=18) for z, c in ((2.58, '#3F8F92'), (2.68, '#EDB84A'), (2.78, '#B9475C'))]
    parts += [ball(1, mat('#F2B0B8', gloss=.3), (.29 * math.cos(a), .29 * math.sin(a), 3.42), (0, 35, math.degrees(a)), (.03, .07, .13), 6) for a in np.linspace(0, 2 * math.pi, 8, endpoint=False)]
    collider('box', (.5, .5, HEIGHT), (x, y, HEIGHT / 2), surface='Stone')
    return group(parts, (x, y, 0))


# ---- the murals beside the sarcophagus, as flat shapes on a panel 2 by 2.3 m

class Mural:
    def __init__(self, x, ground):
        self.x, self.depth, self.parts = x, 0, []
        self.fill(ground, rrect(2, 2.3, .1))
        self.parts += [plate(rrect(2.16, 2.46, .18), .06, GOLD, (x, 18.97, 2.42), b=.02, hole=rrect(2, 2.3, .1)[::-1], cell=9)]

    def fill(self, colour, outline, x=0, z=0, turn=0):
        a = math.radians(turn)
        line = [(x + u * math.cos(a) - v * math.sin(a), z + u * math.sin(a) + v * math.cos(a)) for u, v in outline]
        self.depth += .0012
        self.parts += as_trim(cutout(line, mat(colour, gloss=.1), (self.x, 18.985 - self.depth, 2.42)))

    def oval(self, colour, w, h, x=0, z=0, turn=0):
        self.fill(colour, [(u * w / 2, v * h / 2) for u, v in circle(1, 26)], x, z, turn)

    def record(self, colour, x, z, r=.4):
        for c, k in ((colour, 1), (CREAM, .84), (colour, .82), (CREAM, .66), (colour, .64), (CREAM, .34), (INK, .06)):
            self.oval(c, 2 * r * k, 2 * r * k, x, z)

    def mummy(self, x, z, turn, asleep):
        """The mummy, standing on (x, z) before it is turned."""
        a = math.radians(turn)

        def at(u, v):
            return x + u * math.cos(a) - v * math.sin(a), z + u * math.sin(a) + v * math.cos(a)

        self.fill('#F3E6CC', smooth_line([(-.17, 0), (.17, 0), (.2, .2), (.14, .46), (-.14, .46), (-.2, .2)], 4, closed=True), x, z, turn)
        for k, v in enumerate((.1, .2, .3)):
            self.fill('#CDB48C', [(-.17, -.012), (.17, .012), (.17, .03), (-.17, .008)], *at(0, v), turn)
        self.oval('#6FA89E', .3, .36, *at(0, .62), turn)
        self.fill('#EDB84A', pill(.34, .05), *at(0, .44), turn)
        for k in range(5):
            self.fill(('#1F5F66', '#F8EFD9')[k % 2], [(-.14, 0), (.14, 0), (.14, .085), (-.14, .085)], *at(0, .74 + .08 * k), turn)
        self.oval('#D9536F', .08, .08, *at(0, 1.17), turn)
        self.fill('#EDB84A', pill(.035, .14), *at(0, .95), turn)
        self.oval('#EDB84A', .08, .08, *at(0, 1.01), turn)
        for s in (-1, 1):
            self.fill(INK, pill(.07, .016) if asleep else circle(.024, 12), *at(s * .06, .62), turn)
        for u, v in ((-.09, .34), (.09, .34)) if asleep else ((-.3, .56), (.3, .74)):
            self.oval('#8792FF', .13, .13, *at(u, v), turn)


def murals():
    """The clue to the records: the mummy sleeps beside a blue one, and dances beside a pink one."""
    night = Mural(-2.55, '#3B4F86')
    night.oval('#F3E6CC', .36, .36, -.6, .78)
    night.oval('#3B4F86', .34, .34, -.5, .84)
    for x, z in ((.1, .9), (.62, .62), (-.2, .55), (.75, .95)):
        night.oval('#FFE6A0', .04, .04, x, z)
    night.fill('#2A356A', [(-1, -1.05), (1, -1.05), (1, -.62), (-1, -.62)])
    night.fill('#B9475C', rrect(1.5, .16, .06), -.1, -.56)
    night.mummy(.7, -.3, 90, asleep=True)
    night.record('#4F8FF0', .42, .34, .36)
    for x, z, size in ((-.62, .1, .16), (-.42, .3, .22), (-.16, .5, .28)):
        night.parts += as_trim(text('Z', size, mat('#F3E6CC'), (night.x + x, 18.975 - night.depth, 2.42 + z), depth=.002))
    day = Mural(2.55, '#F0B65A')
    for k in range(12):
        a = math.pi * 2 * k / 12
        day.fill('#F6CB7A', [(0, 0), (.98 * math.cos(a), 1.0 * math.sin(a)), (.98 * math.cos(a + .26), 1.0 * math.sin(a + .26))], 0, .02)
    day.fill('#C9674F', [(-1, -1.05), (1, -1.05), (1, -.8), (-1, -.8)])
    day.mummy(-.42, -.84, -7, asleep=False)
    day.record('#FF6FA8', .44, .1, .42)
    for x, z in ((-.75, .62), (.2, .82), (.78, .72)):
        day.oval(INK, .1, .08, x, z)
        day.fill(INK, [(-.008, 0), (.008, 0), (.008, .2), (-.008, .2)], x + .045, z)
        day.fill(INK, [(0, 0), (.09, -.05), (.09, -.01), (0, .04)], x + .045, z + .17)
    return night.parts + day.parts


def portrait(at, yaw, colour, outline, back, name):
    """A silhouette in a golden arch on a side wall."""
    parts = [plate(arch(.8, 1.15, 12), .05, GOLD, b=.02, hole=arch(.68, 1.03, 12)[::-1], cell=9), *as_trim(cutout(arch(.7, 1.07), mat(back), (0, -.004, .01)), cutout(outline, mat(colour), (0, -.01, .1)))]
    return group(parts + plaque(name, .1, .6, (0, -.03, -.13), paper='#EDB84A'), at, (0, 0, yaw))


def glyphs():
    """The side walls tell a long story about ducks, in two tones."""
    sun, wave, eye = half_sun(.1, .2, 9), [(-.22, -.05), (-.11, .05), (0, -.05), (.11, .05), (.22, -.05), (.22, .0), (.11, .1), (0, .0), (-.11, .1), (-.22, .0)], [(x * .2, z * .09) for x, z in circle(1, 14)]
    small = [[(x * .5, z * .5 - .17) for x, z in line] for line in (duck, cat, croc, jar)]
    signs_ = [small[0], sun, small[2], wave, eye, small[1], small[0], wave, small[3], sun]
    V, F = [], []
    # Each column has a place 8 mm in front of its wall, and the way to its reader's right.
    columns = [(side * 3.992, y, Vector((0, -side))) for side in (-1, 1) for y in (13.02, 14.55, 16.55, 17.15)]
    columns += [(side * (3.994 - 1.7 * t), 12.205 - 2 * t, Vector((-.648, -.762 * side))) for side in (-1, 1) for t in (.27, .52, .77)]
    for k, (x, y, way) in enumerate(columns):
        for row in range(4):
            line = signs_[(3 * k + row) % len(signs_)]
            turns_left = sum(a * d - b * c for (a, b), (c, d) in zip(line, line[1:] + line[:1])) > 0
            F.append(tuple(range(len(V), len(V) + len(line)))[::1 if turns_left else -1])
            V += [(x + way.x * u * .9, y + way.y * u * .9, 1.48 + .36 * row + v * .9) for u, v in line]
    return [mesh('glyphs', V, F, mat('#C49A72'))]


def sarcophagus(door=True):
    def coffin(grow, n=8 if door else 4):
        return smooth_line([(-.5 - grow, 0), (.5 + grow, 0), (.66 + grow, .85), (.8 + grow, 1.6), (.68 + grow, 2.1), (.48 + grow, 2.48 + grow * .6), (0, 2.7 + grow), (-.48 - grow, 2.48 + grow * .6), (-.68 - grow, 2.1), (-.8 - grow, 1.6), (-.66 - grow, .85)], n, closed=True)
    inner, y = coffin(0), 18.15
    shell = plate(coffin(.24), .72, mat('#3F8F92', gloss=.5), (0, y, .12), b=.06, hole=inner[::-1], cell=.6)
    lining = cutout(coffin(.02), mat('#3A2A62'), (0, y + .34, .12))
    del lining['trim']
    rims = [tube([(x, y - .37, z + .12) for x, z in coffin(g)], r, m, closed=True, soft=0, seg=6) for g, r, m in ((.05, .035, GOLD), (.19, .035, GOLD))]
    bands = []
    for k, (x, z) in enumerate(coffin(.12, 2)):
        bands += as_trim(ball(.042, mat(('#B9475C', '#F6EAD2')[k % 2], gloss=.5), (x, y - .362, z + .12), scale=(1, .5, 1), seg=14 if door else 8))
    rays = []
    for k, a in enumerate(np.linspace(math.radians(-14), math.radians(194), 17)):
        r = (1.32 if k % 2 else 1.2) + .45 * max(0, math.sin(a)) ** 2
        rays.append(plate([(-.1, 0), (.1, 0), (.035, r), (-.035, r)], .05, mat(('#EDB84A', '#D97F5A')[k % 2], gloss=.6), (0, 18.86, 1.85), (90, math.degrees(math.pi / 2 - a), 0), b=.015, cell=9))
    lights = [glow(1.3, '#FFD98A', (0, y + .33, 1.75), alpha=.55, scale=(.62, 1, 1)), glow(2.6, '#FFC98A', (0, 18.82, 2.0), alpha=.35),
              light_shaft((-2.3, 16.0, HEIGHT), (2.3, 1.7, -2.2), .12, 3.5, '#FFD890', .4, 4.5)]
    if not door:
        return [shell, lining, *rims, *bands, *rays, *lights]
    collider('box', (2.1, .1, 3.2), (0, y + .38, 1.6), surface='Wood')
    for s in (-1, 1):
        collider('box', (.28, .72, 3), (s * .95, y, 1.5), surface='Wood')
    # Large glass is a rim, or it would cost half the picture.
    node('glass_door', [tube([(x * .98, 0, z) for x, z in inner], .022, BRASSY, closed=True, soft=0, seg=6)], (0, y - .3, .12))
    return [shell, lining, *rims, *bands, *rays, *lights]


def catwalk(solid=True):
    outline = [(-.55, 18.1), *[(-.55 * math.cos(a), 15.85 - .55 * math.sin(a)) for a in np.linspace(0, math.pi, 16)], (.55, 18.1)]
    inner = [(x * .78, y if y > 17 else 15.85 + (y - 15.85) * .78) for x, y in outline]
    parts = [plate(outline, .25, mat('#7B4A66', gloss=.5), (0, 0, .125), (0, 0, 0), b=.04, cell=.2), *as_trim(plate(inner, .014, mat('#B9475C', gloss=.1), (0, 0, .252), (0, 0, 0), b=.004, cell=9))]
    rim = [(x * .9, y if y > 17 else 15.85 + (y - 15.85) * .9) for x, y in outline]
    ends = np.linspace(0, 1, 21)
    line = [Vector(q) for q in rim]
    lengths = np.cumsum([0] + [(b - a).length for a, b in zip(line, line[1:])])
    for t in ends[1:-1]:
        i = int(np.searchsorted(lengths, t * lengths[-1])) - 1
        q = line[i].lerp(line[i + 1], (t * lengths[-1] - lengths[i]) / (lengths[i + 1] - lengths[i]))
        parts += as_trim(ball(.034, mat('#FFE3A0', emit=1.15, flat=True), (q.x, q.y, .255), seg=16 if solid else 8))
    # The bulbs shine on the floor beside them.
    parts += [place(halo(1, '#FFC070', (0, 0, 0), (0, 0, 0), .5, 28), (s * .62, 16.6, .019), scale=(.75, 1.75, 1)) for s in (-1, 1)]
    if not solid:
        return parts
    collider('box', (1.1, 2.3, .25), (0, 16.95, .125), surface='Wood')
    collider('convex', [(.55 * math.cos(a), 15.85 - .55 * math.sin(a), z) for a in np.linspace(0, math.pi, 8) for z in (0, .25)], surface='Wood')
    return parts


def dance_floor():
    """Six by six tiles, which the game lays. The player stands where four of them meet."""
    size, south = .9, 13.1
    middle = (0, south + 3 * size, 0)
    border = plate(rrect(6 * size + .16, 6 * size + .16, .06), .03, BRASSY, middle, (0, 0, 0), b=.01, hole=rrect(6 * size, 6 * size, .02)[::-1], cell=9)
    for row in range(6):
        for column_ in range(6):
            spot(f'tile_{row}_{column_}', ((column_ - 2.5) * size, south + (row + .5) * size, .001))
    return [*as_trim(border, panel(6 * size, 6 * size, mat('#241F4A'), (0, middle[1], .0006), (0, 0, 0), step=2))]


def exhibits():
    """Both within reach and in view of whoever stands on the dance floor, to the left and to the right of the catwalk."""
    mark = set(bpy.data.objects)
    table = [lathe([(0, 0), (.4, 0), (.42, .04), (.36, .1), (.2, .16), (.17, .35), (.2, .52), (.4, .66), (.47, .72), (.47, .77), (.44, .8), (0, .8)], mat('#7B4A66', gloss=.4), soft=2, seg=30), lathe([(.47, .725), (.49, .735), (.49, .755), (.47, .765)], GOLD, soft=0, seg=36),
             lathe([(.43, .8), (.43, .802), (.427, .804), *((r, .804) for r in (.36, .28, .2, .12, 0))], mat(STONE, gloss=.2), soft=0, seg=36)]
    collider('convex', [(a, b, z) for r, z in ((.42, 0), (.4, .1), (.47, .7), (.47, .8)) for a, b in circle(r, 12)], surface='Wood')
    px, py = .345 * math.cos(math.radians(38)), .345 * math.sin(math.radians(38))
    table += as_trim(lathe([(.075, .8), (.075, .812), (.062, .816), (.058, .806)], DARK, (px, py, 0), soft=0, seg=28), disc(.058, .002, mat('#14172B'), (px, py, .801)))
    table += group([plate(pill(.78, .13), .02, DARK, (0, .012, 0), b=.006, cell=9), *plaque('Restored', .05, .7, paper='#EDB84A')], (.5, 0, .62), (-14, 0, 90))
    spot('artifact_place', (0, 0, .805))
    spot('plunger_place', (px, py, .806))
    spot('alarm_place', (0, 0, 1.1))
    group(new_since(mark), (-.82, 14.88, 0), (0, 0, -47))

    mark = set(bpy.data.objects)
    stand = [rbox((.8, .36, .7), mat('#7B4A66', gloss=.4), (0, 0, .35), r=.05, step=.3), rbox((.84, .4, .05), mat(STONE, gloss=.3), (0, 0, .715), r=.02, step=.1), tube([(-.36, -.188, .64), (.36, -.188, .64)], .012, GOLD, seg=6),
             *plaque('GraveMusic', .06, .5, (0, -.185, .45), paper='#EDB84A')]
    collider('box', (.84, .4, .74), (0, 0, .37), surface='Wood')
    spot('boom_box_place', (0, 0, .74))
    group(new_since(mark), (.77, 14.78, 0), (0, 0, -44))
    cable = tube([(-.55, 15.02, .03), (-.3, 14.94, .035), (0, 15.08, .035), (.3, 14.92, .035), (.5, 15.0, .03), (.66, 14.96, .1)], .028, mat('#F0C24F', gloss=.6), seg=8)
    return table + stand + [cable]


def signs():
    """High enough to be read over the dancing mummy's hat."""
    lamp = [plate(pill(1.9, .34), .07, DARK, (0, 17.5, BOARD), b=.02, cell=9), tube([(s_ * (.95 - .17) + .17 * math.cos(a) * s_, 17.46, BOARD + .17 * math.sin(a)) for s_, turn in ((1, -1), (-1, 1)) for a in np.linspace(-math.pi / 2, math.pi / 2, 9)[::-turn]], .016, BRASSY, closed=True, soft=0, seg=6)]
    lamp += [tube([(s_ * .7, 17.52, BOARD + .1), (s_ * .7, 17.52, HEIGHT)], .014, BRASSY, soft=0) for s_ in (-1, 1)]
    spot('copy_text', (0, 17.455, BOARD))
    return lamp


duck = smooth_line([(-.2, 0), (.22, 0), (.26, .2), (.1, .3), (.08, .42), (.16, .5), (.3, .52), (.18, .58), (.1, .68), (-.04, .66), (-.08, .5), (-.06, .36), (-.24, .22)], 4, closed=True)
cat = [(-.18, 0), (.2, 0), (.2, .08), (.14, .3), (.1, .42), (.14, .6), (.13, .74), (.06, .66), (-.04, .66), (-.1, .74), (-.12, .58), (-.08, .42), (-.16, .2)]
croc = smooth_line([(-.2, 0), (.2, 0), (.24, .26), (.14, .42), (.3, .46), (.3, .54), (.08, .62), (-.08, .6), (-.12, .42), (-.22, .26)], 4, closed=True)
jar = smooth_line([(-.14, 0), (.14, 0), (.24, .28), (.12, .5), (.13, .6), (0, .72), (-.13, .6), (-.12, .5), (-.24, .28)], 4, closed=True)
alarm_cable = tube([(-3.93, 16.45, 2.62), (-3.93, 16.35, 2.55), (-3.93, 16.1, 2.82), (-3.93, 15, 2.85), (-3.93, 12.35, 2.85), (-3.07, 11.25, 2.86), (-2.24, 10.3, 2.9), (-1.95, 10.27, 3.05), (-1.7, 10.27, 3.4), (0, 10.27, 3.5), (1.5, 10.27, 3.45), (1.72, 10.18, 3.42)], .024, mat('#FF8FA0', gloss=.5), seg=6, soft=3)
rods = [alarm_cable] + [tube([(x, y, z), (x, y, HEIGHT)], .03, BRASSY, seg=8, soft=0) for x, y, z in CAMERAS]
fixed = rods + room() + glyphs() + murals() + sarcophagus() + catwalk() + dance_floor() + exhibits() + signs()
for x in (-3.55, 3.55):
    for y in (12.75, 17.8):
        fixed += column(x, y)
fixed += portrait((-3.96, 15.55, 1.55), 90, '#34527A', duck, '#EDD9A8', 'Duck') + portrait((-3.96, 13.6, 1.55), 90, '#B9475C', cat, '#A9C9C4', 'Puss')
fixed += portrait((3.96, 15.55, 1.55), -90, '#3F7F56', croc, '#F2C9A6', 'Snappy') + portrait((3.96, 13.6, 1.55), -90, '#7B4A66', jar, '#EDD9A8', 'Jar')
fixed += plant((-3.1, 18.65, 0), '#D97F5A', size=.85, seed=3, n=9) + plant((3.1, 18.65, 0), '#3F8F92', size=.85, seed=5, n=9)
# What nobody sees from here or from the hall is cut away.
eyes = [Vector((x, y, z)) for x in (-.6, .6) for y in (13.5, 14.5) for z in (1, 1.8)] + [Vector((x, y, 1.6)) for x, y in ((0, 14), (0, 5.4), (0, 1.8), (1, 6), (-1.2, 9))]
node('set', fixed, reach=.6, samples=64, eyes=eyes)

# From the hall one sees little more than the stage. Without it, the hall's own view would cost twice as much.
far = [*sarcophagus(door=False), *catwalk(solid=False), *murals(), *(sheet(outline, mat(c), at, rot, step=1) for outline, c, at, rot in (
    (CORNERS[::-1], STONE, (0, 0, 0), (0, 0, 0)), ([(-4, 0), (4, 0), (4, HEIGHT), (-4, HEIGHT)], DEEP, (0, 19, 0), (90, 0, 0)),
    ([(x, -y) for x, y in CORNERS], NIGHT, (0, 0, HEIGHT), (180, 0, 0))))]
far += plain_walls()
far += [lathe([(.42, 0), (.4, .1), (.17, .3), (.47, .72), (.47, .8), (0, .8)], mat('#7B4A66', gloss=.4), (-.82, 14.88, 0), soft=0, seg=14), rbox((.26, .26, .5), mat(STONE), (-.82, 14.88, 1.08), (0, 0, -47), r=.03, seg=1, step=1),
        rbox((.8, .36, .74), mat('#7B4A66', gloss=.4), (.77, 14.78, .37), (0, 0, -44), r=.04, seg=1, step=1), rbox((.66, .24, .3), mat('#3F8F92', gloss=.6), (.77, 14.78, .9), (0, 0, -44), r=.04, seg=1, step=1)]
node('shell', far, reach=.6, samples=48, eyes=[Vector((x, y, 1.6)) for x, y in ((0, 5.4), (0, 1.8), (1, 6), (-1.2, 9), (1.2, 9), (1.6, 8.6), (4.6, 8.6), (-4.95, 4.4))])
spot('mummy_place', (0, 18.05, .25), (0, 0, 180))
for i, (x, y, z) in enumerate(CAMERAS):
    spot(f'camera_{i + 1}', (x, y, z), (0, 0, 180))
spot('dancer_place', (0, 14, 0))
spot('show_lamp_1', (.7, 14.5, 2.7))
spot('show_lamp_2', (-1.1, 16.9, 2.2))
spot('lamp_1', (-.9, 16.7, 2.9))                         # on the mummy
spot('lamp_2', (.9, 13.7, 2.8))                          # on the exhibits, from behind the player
spot('siren_place', (-3.97, 16.45, 2.75), (0, 90, 0))
save()
