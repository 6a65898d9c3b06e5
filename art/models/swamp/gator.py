"""The gator: a skittle with a snout, a tail, and a fez. His origin is the bottom of the pond under his sofa, and he looks along +Y.

His clips take him from the surface to the sofa, into his cave, and up on a rock, so they are written in the floor's own coordinates."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *
from kit.skeleton import FACE_PIECE, SHAPES, add_node, gltf_vector
from kit.skinning import geometry

HOME, BED = (-4.6, 11.0), -2.4
SKIN, BELLY, GOWN, TRIM, GOLD = "#4FA078", "#E6EDB4", "#3F5C8C", "#F3E6C6", "#E8B64A"
SNOUT = 0.955  # height of its axis


class GatorFace(Face):
    """Without nose and mouth: those are on the gator's snout."""

    def features(self):
        *eyes, nose, mouth, tongue = super().features()
        for part, _ in (nose, mouth, tongue):
            bpy.data.objects.remove(part)
        return eyes


class Gator(Character):
    def _add_seats(self, nodes):
        """The place of whatever stands on the gator's nose."""
        super()._add_seats(nodes)
        add_node(nodes, "head", dict(name="nose_place", translation=gltf_vector(Vector((0, 0.50, SNOUT + 0.074 - self.neck)))))


character = Gator(
    "gator",
    coat_profile=[(0.29, 0.03), (0.335, 0.22), (0.28, 0.52), (0.19, 0.76)],
    head_profile=[(0.205, 0.85), (0.235, 0.98), (0.215, 1.13), (0.14, 1.22), (0, 1.25)],
    skin=SKIN,
    coat=GOWN,
    trim=TRIM,
    face=GatorFace(smile=0.9, brows=(-6, 12), lids=0.22, spacing=0.088),
    pace=0.8,
    voice="Babble_Gator",
    seg=24,
)
add, skin, belly = character.add, mat(SKIN, gloss=0.35, rim=0.2), mat(BELLY, gloss=0.3)


def along(profile, material, at, scale, seg=18):
    """A turned shape that points ahead."""
    return lathe(profile, material, at, (-90, 0, 0), scale, seg, 2)


add(
    "piece_body",
    "head",
    along(
        [(0, 0), (0.15, 0.02), (0.145, 0.16), (0.118, 0.3), (0.132, 0.42), (0.095, 0.5), (0, 0.52)], skin, (0, 0.12, SNOUT), (1, 0.56, 1)
    ),
)
for side in (-1, 1):
    add(
        "piece_body",
        "head",
        *as_trim(
            ball(0.0145, mat("#2C5A48", gloss=0.5), (side * 0.045, 0.575, SNOUT + 0.061), seg=8),
            torus((side * 0.045, 0.572, SNOUT + 0.058), 0.021, 0.009, skin, n=10),
        )
    )
    for k, y in enumerate((0.34, 0.42, 0.5, 0.57)):
        add(
            "piece_body",
            "head",
            *as_trim(
                ball(
                    1,
                    mat("#FFF8E6", gloss=0.6),
                    (side * (0.112 + 0.012 * (k == 2) - 0.02 * (k == 3)), y, SNOUT - 0.034),
                    scale=(0.012, 0.012, 0.024),
                    seg=6,
                )
            )
        )

# The lower jaw opens as he talks.
jaw = along(
    [(0, 0), (0.135, 0.02), (0.13, 0.18), (0.105, 0.32), (0.115, 0.42), (0.08, 0.48), (0, 0.5)],
    belly,
    (0, 0.12, SNOUT - 0.045),
    (1, 0.34, 1),
    14,
)
as_trim(jaw)
add(FACE_PIECE, "head", jaw)
HINGE, closed = Vector((0, 0.16, SNOUT - 0.02)), [v.co.copy() for v in jaw.data.vertices]


def opened(degrees):
    turn = Matrix.Rotation(math.radians(-degrees), 3, "X")
    jaw.data.vertices.foreach_set("co", [x for p in closed for x in HINGE + turn @ (p - HINGE)])
    jaw.data.update()
    return geometry(jaw)


posed = dict(blink=0, talk=26, glad=5, cross=-2)
character._shapes[jaw] = [opened(posed[name]) for name in SHAPES]
opened(0)

# A fez, and a tassel that has a mind of its own.
add(
    "piece_hat",
    "hat",
    lathe(
        [(0.142, -0.035), (0.146, -0.02), (0.112, 0.15), (0.1, 0.16), (0, 0.165)],
        mat("#8E3F7C", gloss=0.15),
        (0, -0.02, 1.215),
        soft=0,
        seg=20,
    ),
    torus((0, -0.02, 1.195), 0.143, 0.013, mat(GOLD, gloss=0.6), n=18),
)
character.add_bone("tassel", "hat", (0, -0.02, 1.385), tip=(0.13, 0, -0.13))
add(
    "piece_hat",
    "tassel",
    *as_trim(
        tube([(0, -0.02, 1.385), (0.09, -0.02, 1.39), (0.13, -0.02, 1.34), (0.135, -0.02, 1.28)], 0.007, mat(GOLD, gloss=0.5), seg=5),
        ball(0.017, mat(GOLD, gloss=0.6), (0, -0.02, 1.385), seg=8),
        lathe([(0, 0.0), (0.014, -0.005), (0.026, -0.075), (0, -0.07)][::-1], mat(GOLD, gloss=0.3), (0.135, -0.02, 1.285), soft=0, seg=8),
    )
)

# His tail trails behind the gown.
SPINE = [Vector(p) for p in ((0, -0.2, 0.17), (0, -0.5, 0.13), (0, -0.8, 0.13), (0, -1.08, 0.17))]
TAIL = ["tail_0", "tail_1", "tail_2"]
for k, bone in enumerate(TAIL):
    character.add_bone(bone, TAIL[k - 1] if k else "body", SPINE[k])
thick = lambda t: 0.17 * (1 - t) ** 0.8 + 0.022
add("piece_body", character.along_chain(*TAIL), tube([tuple(p) for p in SPINE], thick, skin, seg=12, soft=5))
for t in (0.12, 0.27, 0.42, 0.57, 0.72, 0.86):
    y = -0.2 - 0.88 * t
    at = Vector((0, y, float(np.interp(t, (0, 0.34, 0.68, 1), [p.z for p in SPINE])) + thick(t) * 0.96))
    add(
        "piece_body",
        character.along_chain(*TAIL),
        *as_trim(
            lathe(
                [(0.034, -0.01), (0.02, 0.03), (0, 0.052)],
                mat("#3B7F62", gloss=0.3),
                tuple(at),
                scale=(0.55, 1.25, 1.15 - 0.5 * t),
                soft=0,
                seg=8,
            )
        )
    )

# ---- clips


def at(x, y, z, turn, nod=0, tilt=0):
    """The gator's place on the floor, and its height above decks."""
    return x - HOME[0], y - HOME[1], z - BED, nod, tilt, turn


def clip(name, seconds, **options):
    c = Clip(name, seconds, **options)
    character.clips.append(c)
    return c


CHEEKS = dict(L=(0.15, 0.34, 0.9, 10, 0, 150), R=(0.15, 0.34, 0.9, 10, 0, 150))

# Only snout, eyes and fez are above the water, and on the snout stands a shoe.
AFLOAT = (-2.06, 11.0)
FLAT, LEVEL = (58, 0, 0), (-58, 0, 0)
swim = clip("swim", 5, loop=True).key(
    0, root=at(*AFLOAT, -1.0, 155), body=FLAT, head=LEVEL, tail_0=(-42, 0, 14), tail_1=(-14, 0, 18), glad=0.35, both=(0.42, 0.2, 0.7)
)
swim.key(2.5, root=at(*AFLOAT, -0.975, 155), tail_0=(-42, 0, -14), tail_1=(-14, 0, -18)).key(1.3, head=(-57, 0, 3)).key(
    3.7, head=(-59, 0, -3)
).blink(1.7, 4.2)

SEAT = at(-4.72, 11.05, BED + 0.37, 115, -14)
LOUNGE = dict(root=SEAT, body=(-4, 0, 0), head=(14, 0, 0), tail_0=(30, 0, 62), tail_1=(0, 0, 40), tail_2=(0, 0, 30))
lounge = clip("lounge", 6, loop=True).key(0, glad=0.5, L=(0.36, 0.08, 0.55, 40, 30, 80), R=(0.3, 0.3, 0.62, 60, 0, 60), **LOUNGE)
lounge.key(1.6, R=(0.3, 0.33, 0.7, 60, 0, 60), head=(10, 6, -12)).key(3.1, glad=0.8, head=(12, -4, 14)).key(
    4.4, R=(0.3, 0.3, 0.6, 60, 0, 60)
).blink(0.9, 2.7, 4.9)

eat = clip("eat_shoe", 3.9).key(0, root=at(*AFLOAT, -1.0, 155), body=FLAT, head=LEVEL, glad=0.35, both=(0.42, 0.2, 0.7))
eat.key(0.25, 0.55, head=(-68, 0, 0), talk=0.9, glad=1).key(0.75, talk=0, head=(-58, 0, 0), root=at(*AFLOAT, -0.95, 155)).key(
    1.2, root=at(-2.0, 10.4, -1.7, 205, 12)
).key(1.75, root=at(-2.7, 9.9, BED + 0.55, 282))
eat.key(2.35, root=at(-3.9, 10.5, BED + 0.6, 380), body=(40, 0, 0), head=(-40, 0, 0)).key(
    2.85, root=at(-3.98, 10.72, BED + 0.28, 470), body=(20, 0, 0), head=(-6, 0, 0)
).key(3.05, head=(16, 0, 0))
eat.key(3.9, **{**LOUNGE, "root": at(-4.72, 11.05, BED + 0.37, 475, -14)}, glad=0.8).key(0, 1.0, 2.2, tail_0=(-40, 0, 25)).key(
    1.6, tail_0=(-40, 0, -25)
)

CAVE = (-6.35, 11.75)
HOLD = dict(R=(0.14, 0.42, 0.62, 70, 0, 60), L=(0.14, 0.42, 0.56, 70, 0, 60))
retreat = (
    clip("retreat", 2)
    .key(0, **LOUNGE)
    .key(0.45, 0.6, root=at(-3.95, 10.7, BED + 0.12, 115, 6), body=(24, 0, 0), head=(-10, 0, 0), R=(0.05, 0.6, 0.5, 70, 0, 40), glad=1)
)
retreat.key(0.95, root=at(-4.5, 10.15, BED + 0.1, 230), body=(10, 0, 0), **HOLD).key(1.4, root=at(-5.7, 10.9, BED + 0.15, 300)).key(
    2, root=at(*CAVE, BED + 0.02, 468), body=(4, 0, 0), head=(0, 0, 0), **HOLD
)
retreat.key(0.7, 1.6, tail_0=(0, 0, 0)).key(2, glad=0.4, tail_0=(), tail_1=(), tail_2=())
hide = (
    clip("hide", 4, loop=True)
    .key(0, root=at(*CAVE, BED + 0.02, 108), body=(4, 0, 0), head=(0, 0, 0), glad=0.4, **HOLD)
    .key(2, body=(6, 0, 0), head=(2, 5, 8), glad=0.9)
    .blink(1.2, 3.1)
)
back = (
    clip("return", 2.2)
    .key(0, root=at(*CAVE, BED + 0.02, 108), **HOLD)
    .key(0.7, root=at(-5.2, 10.5, BED + 0.12, 118), **HOLD)
    .key(1.2, 1.4, root=at(-3.95, 10.7, BED + 0.12, 115, 6), body=(24, 0, 0), head=(-4, 0, 0), R=(0.05, 0.6, 0.5, 70, 0, 40))
)
back.key(2.2, glad=0.5, **LOUNGE)

# Under the boat, with his chin over the edge of the sofa.
UNDER = at(-4.96, 10.86, BED + 0.43, 135, 84)
pinned = clip("pinned", 3.2, loop=True).key(
    0,
    root=UNDER,
    head=(-72, -34, 0),
    cross=0.35,
    blink=0.45,
    L=(0.3, 0.2, 0.98, 80, 30, 40),
    R=(0.34, 0.3, 0.94, 80, 20, 40),
    tail_0=(-62, 0, 20),
    tail_1=(-24, 0, 0),
)
pinned.key(0.8, head=(-68, -30, 6)).key(1.6, head=(-76, -38, 0), R=(0.34, 0.3, 1.02, 80, 20, 40)).key(
    2.4, head=(-69, -30, -6), tail_0=(-62, 0, -12)
)

ROCK = (-3.0, 7.15)
SULKS = dict(
    root=at(*ROCK, -0.26, 104), body=(14, 0, 0), head=(14, 0, 0), cross=0.25, blink=0.25, tail_0=(-8, 0, 20), tail_1=(-14, 0, 30), **CHEEKS
)
sulk = (
    clip("sulk", 5, loop=True)
    .key(0, **SULKS)
    .key(1.4, body=(8, 0, 0), head=(4, 0, 0))
    .key(2.2, body=(17, 0, 0), head=(20, 0, 0))
    .key(3.6, head=(16, 6, 14))
    .blink(0.7, slow=2)
    .blink(3.9, slow=2)
)

content = (
    clip("content", 4, loop=True)
    .key(0, root=at(*ROCK, -0.26, 104), body=(-6, 5, 0), head=(-2, 6, 6), glad=0.9, both=(0.13, 0.34, 0.56, 70, 0, 60), tail_0=(-8, 0, 30))
    .key(2, body=(-6, -5, 0), head=(-2, -6, -6), tail_0=(-8, 0, -20))
    .blink(0.6, 2.7)
)

# He whirls round, and at 1.5 s his tail strikes the stump.
flick = (
    clip("flick", 2.6)
    .key(0, **SULKS)
    .key(0.5, head=(-8, 0, 0), blink=0, glad=0.6, cross=0, root=at(*ROCK, -0.26, 104))
    .key(1.05, root=at(*ROCK, -0.2, 60), body=(10, 0, 0), both=(0.5, 0.2, 0.7, 0, 60, 40), tail_0=(-10, 0, -30), tail_1=(0, 0, -40))
)
flick.key(1.5, root=at(*ROCK, -0.16, 313), tail_0=(-12, 0, 10), tail_1=(0, 0, 6), tail_2=()).key(1.95, root=at(*ROCK, -0.24, 452)).key(
    2.6, **{**SULKS, "root": at(*ROCK, -0.26, 464)}
)

# Into the water with his right hand, then with his left, and he gives away the less valuable find.
celebrate = clip("celebrate", 5.2).key(0, **SULKS).key(0.2, head=(-14, 0, 0), blink=0, cross=0, glad=1, talk=0.6)
celebrate.key(0.6, 0.75, body=(48, 10, 10), head=(-20, 0, 0), R=(0.3, 0.62, 0.26, 110, 0, 40), talk=0).key(
    1.2, body=(-8, 0, 0), head=(-10, 0, 0), R=(0.2, 0.42, 1.12, 20, 0, 40), talk=0.8
)
celebrate.key(1.7, 1.85, body=(46, -10, -10), L=(0.3, 0.62, 0.26, 110, 0, 40), R=(0.12, 0.36, 0.8, 30, 0, 60), talk=0).key(
    2.4, body=(-12, 0, -10), head=(0, 0, 8), L=(0.42, -0.05, 1.1, -50, 0, 40)
).key(2.65, body=(10, 0, 4), L=(0.24, 0.56, 1.0, 50, 0, 40))
celebrate.key(3.1, body=(0, 8, 0), head=(8, 0, 6), glad=1, blink=1, both=(0.1, 0.36, 0.84, 30, 0, 60)).key(
    3.6, body=(0, -8, 0), blink=1
).key(4.1, body=(0, 8, 0), blink=1, both=(0.1, 0.36, 0.84, 30, 0, 60)).key(
    4.6, blink=0, both=(0.2, 0.3, 0.5, 60, 0, 60), body=(10, 0, 0), head=(16, 0, 0)
).key(
    5.2, glad=0.9, root=at(*ROCK, -0.26, 104), body=(-6, 5, 0), head=(-2, 6, 6), both=(0.13, 0.34, 0.56, 70, 0, 60)
)
character.save()
