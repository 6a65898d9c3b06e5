"""The frog: wide, in a nightshirt, with his eyes on top and a tongue of eight bones. His origin is where he sits, and he looks along +Y.

At rest the tongue lies stretched out before him; every clip draws it in, and the game bends it to what it is to reach."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *
from kit.skeleton import FACE_PIECE, SHAPES
from kit.skinning import geometry

GREEN, BELLY, SHIRT, TRIM = "#7DBF52", "#E9F0B4", "#8E7BC4", "#F3E6C6"
RADIO, RADIO_PLACE = (0.26, 0.26, 0.455, 80, 0, 0), (0.265, 0.335, 0.315)  # his right wrist, and under it the radio's middle
HELD, CREATURE_PLACE = (0.17, 0.37, 0.36, 88, 0, 178), (-0.17, 0.45, 0.405)  # the same of his left hand, at night
EYE, EYE_SIZE = Vector((0.135, 0.055, 0.775)), 0.088


class FrogFace(Face):
    """A mouth as wide as the frog's head. The eyes and their lids are balls on top of the head."""

    def features(self):
        ink = mat("#1E2138", gloss=0.6)
        nostrils = [
            (ball(1, ink, seg=8), lambda x, y, z, w, side=side: (side * 0.028 + x * 0.007, 0.001 + y * 0.004, 0.045 + z * 0.009))
            for side in (-1, 1)
        ]
        return nostrils + [pair for pair in super().features() if pair[1] in (self._mouth, self._tongue)]

    def _lips(self, u, w):
        curve = 0.042 * self.smile + 0.022 * w["glad"] - 0.05 * w["cross"]
        edge, width = -0.028 + curve * u * u, 0.205 + 0.02 * w["glad"] - 0.05 * w["talk"] - 0.02 * w["cross"]
        blunt, oval = (1 - np.abs(u) ** 10) ** 0.5, (1 - u * u) ** 0.5
        return u * width, edge + 0.0075 * blunt + oval * 0.03 * w["talk"], edge - 0.0075 * blunt - oval * 0.075 * w["talk"]


character = Character(
    "porch_frog",
    coat_profile=[(0.26, 0.02), (0.335, 0.13), (0.315, 0.31), (0.235, 0.43)],
    head_profile=[(0.255, 0.49), (0.325, 0.57), (0.305, 0.68), (0.19, 0.755), (0, 0.775)],
    skin=GREEN,
    coat=SHIRT,
    trim=TRIM,
    palms="#3F8F62",  # or a green creature would melt into the one that holds it
    face=FrogFace(smile=0.8, eyes=False),
    reach=0.75,
    pace=0.85,
    voice="Babble_Frog",
    buttons=0,
    seg=34,
)
# In his right hand the radio stands upright on his knee, with its back to whoever comes; in his left one somebody looks ahead.
character.add_place("radio_place", "hand.R", RADIO_PLACE, RADIO, 166)
character.add_place("creature_place", "hand.L", CREATURE_PLACE, HELD)
add, skin, ink = character.add, mat(GREEN, gloss=0.25), mat("#1E2138", gloss=0.8)

for a in range(0, 360, 40):  # a striped nightshirt
    lines = [[character.surface(z, a + x, 0.0035) for x in (8, 0, -8)] for z in np.linspace(0.095, 0.4, 6)]
    add("piece_body", "body", *as_trim(loft(lines, mat("#B3A4E0", gloss=0.1), closed=False)))
# His neck, in sight when he throws his head back.
add("piece_body", "body", lathe([(0.235, 0.41), (0.215, 0.5), (0, 0.53)], skin, soft=0, seg=16))
# What one sees of him as he leaps over the rail: lighter than the shade in which he sits.
add("piece_body", "body", *as_trim(lathe([(0, -0.005), (0.16, 0), (0.25, 0.02)], skin, soft=0, seg=14)))
add("piece_body", "head", *as_trim(ball(1, mat(BELLY, gloss=0.3), (0, 0.235, 0.525), scale=(0.17, 0.09, 0.06), seg=12)))


# Half a ball's points and faces, open downwards.
RIM = 20
DOME = [
    Vector((math.sin(r) * math.cos(a), math.sin(r) * math.sin(a), math.cos(r)))
    for r in np.linspace(0, math.pi / 2, 7)
    for a in np.linspace(0, 2 * math.pi, RIM, endpoint=False)
]
DOME_FACES = [
    (k * RIM + i, (k + 1) * RIM + i, (k + 1) * RIM + (i + 1) % RIM, k * RIM + (i + 1) % RIM) for k in range(6) for i in range(RIM)
]


def socket(centre):
    """A dome round the eye's lower back. A ball there would meet the eye in a jagged line."""
    turn = Euler((math.radians(115), 0, 0)).to_matrix()
    return mesh("socket", [centre + turn @ p * (EYE_SIZE * 1.04) for p in DOME], DOME_FACES, skin)


def lid(side):
    """A dome that a blink turns forward over the eye, and joy half-way."""
    centre = Vector((side * EYE.x, EYE.y, EYE.z))
    dome = mesh("lid", DOME, DOME_FACES, skin)
    as_trim(dome)

    def turned(nod, tilt=0):
        turn = Euler((math.radians(-nod), math.radians(side * tilt), 0)).to_matrix()
        dome.data.vertices.foreach_set("co", [x for p in DOME for x in centre + turn @ p * (EYE_SIZE * 1.12)])
        dome.data.update()
        return geometry(dome)

    posed = {name: turned(*angles) for name, angles in dict(blink=(62, 0), talk=(-32, 0), glad=(14, 0), cross=(18, 22)).items()}
    turned(-32)
    add(FACE_PIECE, "head", dome)
    character._shapes[dome] = [posed[name] for name in SHAPES]


def eye(side):
    """An eye that a blink shrinks: the lid's points take the short way, and would pass through a ball of full size."""
    at = Vector((side * EYE.x, EYE.y, EYE.z))
    parts = as_trim(
        ball(EYE_SIZE, mat("#FFF3C4", gloss=0.7), at, seg=18),
        ball(1, ink, at + Vector((side * 0.008, EYE_SIZE * 0.9, 0.008)), (0, 0, -side * 5), (0.043, 0.012, 0.026), 14),
        ball(0.009, mat("#FFFFFF", emit=1, flat=True), at + Vector((side * 0.008 + 0.02, EYE_SIZE * 0.93, 0.022)), seg=8),
    )
    add(FACE_PIECE, "head", *parts)
    for part in parts:
        points, normals = geometry(part)
        character._shapes[part] = [(0.3 * points + 0.7 * np.array(at) if name == "blink" else points, normals) for name in SHAPES]


for side in (-1, 1):
    add("piece_body", "head", socket(Vector((side * EYE.x, EYE.y, EYE.z))))
    eye(side)
    lid(side)
    add("piece_body", "head", ball(0.05, mat("#F2A07B", gloss=0.1), character.surface(0.56, 58 * side, -0.035), seg=10))

# A nightcap between his eyes, whose end hangs over his left ear. It is one sleeve, or it would tear where it bends.
STRIPES = mat("#E4574C", gloss=0.1), mat(TRIM, gloss=0.1)
FOLD, TIP = Vector((-0.10, -0.10, 1.03)), Vector((-0.27, -0.12, 0.84))
path = [
    Vector(p)
    for p in smooth_line(
        [(0, -0.045, 0.74), (0, -0.05, 0.86), (-0.03, -0.07, 0.97), tuple(FOLD), (-0.185, -0.115, 1.005), (-0.25, -0.12, 0.93), tuple(TIP)],
        5,
    )
]
add("piece_hat", "hat", torus((0, -0.045, 0.762), 0.15, 0.027, STRIPES[1], n=18))
character.add_bone("cap_end", "hat", FOLD, tip=tuple(TIP - FOLD))


def dangle(point):
    nearest = min(range(len(path)), key=lambda i: (path[i] - Vector(point)).length)
    share = smoothstep(10, 21, nearest)
    return {"hat": 1 - share, "cap_end": share}


rings, up = [], Vector((0, 1, 0))
for k, (centre, size) in enumerate(
    zip(path, np.interp(np.linspace(0, 1, len(path)), (0, 0.17, 0.5, 0.8, 1), (0.152, 0.128, 0.075, 0.042, 0.022)))
):
    way = (path[min(k + 1, len(path) - 1)] - path[max(k - 1, 0)]).normalized()
    up = (up - way * up.dot(way)).normalized()
    rings.append(
        [centre + float(size) * (math.cos(a) * up + math.sin(a) * way.cross(up)) for a in np.linspace(0, 2 * math.pi, 13, endpoint=False)]
    )
for k in range(0, len(rings) - 1, 3):
    add("piece_hat", dangle, loft(rings[k : k + 4], STRIPES[k // 3 % 2]))
add("piece_hat", "cap_end", ball(0.045, STRIPES[1], TIP + Vector((-0.01, 0, -0.02)), seg=14))

# Frog's legs: folded on the seat, with big feet that dangle before it.
for name, side in (("L", -1), ("R", 1)):
    hip, knee, ankle = Vector((side * 0.19, 0.05, 0.09)), Vector((side * 0.27, 0.33, 0.12)), Vector((side * 0.25, 0.36, -0.2))
    character.add_bone(f"leg.{name}", "root", hip)
    character.add_bone(f"shin.{name}", f"leg.{name}", knee)
    add(
        "piece_body",
        f"leg.{name}",
        tube(
            [hip, hip.lerp(knee, 0.5) + Vector((side * 0.02, 0, 0.02)), knee],
            lambda t: 0.105 - 0.035 * t,
            mat(SHIRT, gloss=0.1),
            seg=10,
            soft=2,
        ),
        torus(tuple(knee + Vector((0, -0.005, 0))), 0.062, 0.02, mat(TRIM, gloss=0.2), "y", 10),
    )
    add("piece_body", f"shin.{name}", tube([knee, knee.lerp(ankle, 0.5), ankle], lambda t: 0.048 - 0.012 * t, skin, seg=8, soft=0))
    toes = [ankle + Vector((side * x, 0.13 - abs(x) * 0.5, -0.03)) for x in (-0.07, 0, 0.075)]
    add(
        "piece_body",
        f"shin.{name}",
        *(
            tube([ankle + Vector((0, -0.02, -0.01)), ankle.lerp(toe, 0.5), toe], lambda t: 0.026 - 0.006 * t, skin, seg=5, soft=0)
            for toe in toes
        ),
        ball(1, mat("#6AA844", gloss=0.4), ankle + Vector((side * 0.003, 0.05, -0.03)), scale=(0.068, 0.07, 0.012), seg=10),
    )
character.add_bone("lap", "root", (0, 0.33, 0.15))

# The tongue.
MOUTH, BONES, STEP = Vector((0, 0.27, 0.585)), [f"tongue_{k}" for k in range(8)], 0.075
for k, bone in enumerate(BONES):
    character.add_bone(bone, BONES[k - 1] if k else "head", MOUTH + Vector((0, STEP * k, 0)))
pink = mat("#F0718A", gloss=0.85, rim=0.1)
tongue = tube(
    [MOUTH + Vector((0, y, 0)) for y in np.linspace(-0.01, STEP * 7, 22)],
    lambda t: 0.03 - 0.008 * math.sin(math.pi * min(1, t * 1.2)) + 0.024 * max(0, t - 0.78) / 0.22 + 0.05 * max(0, 0.25 - t),
    pink,
    seg=8,
    soft=0,
)
# It comes out of a mouth that is painted on his head, so its root is as dark as that. Else it would begin with a blunt end.
ensure_shade(tongue)
for vertex, shade in zip(tongue.data.vertices, tongue.data.color_attributes["Col"].data):
    light = smoothstep(0.1, 0.2, vertex.co.y - MOUTH.y)
    shade.color = (*(light + (1 - light) * dark for dark in (0.03, 0.05, 0.12)), 1)
add("prop_tongue", character.along_chain(*BONES), *as_trim(tongue))
add("prop_tongue", BONES[-1], *as_trim(ball(0.056, pink, MOUTH + Vector((0, STEP * 7 + 0.01, 0)), scale=(1, 0.8, 0.8), seg=12)))

# ---- clips

IN = (0, -0.1, 0, 0, 0, 0, 0.02)  # drawn in, behind his lips
KNEE = (0.24, 0.29, 0.245, 84, 0, -10)
SEATED = dict(R=RADIO, L=KNEE)


def clip(name, seconds, radio=True, **options):
    """A clip in which the frog sits with a radio in his right hand and his mouth shut, where its keys say nothing else."""
    c = Clip(name, seconds, **options)
    c.key(0, *([] if c.loop else [seconds]), tongue_0=IN, L=KNEE, R=RADIO if radio else KNEE)
    for bone in BONES[1:]:
        c.key(0, **{bone: ()})
    character.clips.append(c)
    return c


def mouth(c, *spans):
    """Open from one second to another."""
    for start, end in spans:
        c.key(start - 0.08, end + 0.1, talk=0).key(start, end, talk=1)
    return c


def tongue_out(c, *spans):
    """Shoots out within a tenth of a second, and stays until another."""
    for start, end in spans:
        c.key(start - 0.1, end + 0.12, tongue_0=IN).key(start, end, tongue_0=())
    return mouth(c, *spans)


sleep = clip("sleep", 4, loop=True).key(0, blink=1, body=(4, 5, 0), head=(12, 10, 0)).key(2, body=(2, 5, 0), head=(7, 9, 0), blink=1)
sleep.key(0, 2.1, talk=0).key(1.2, talk=0.35)
petted = (
    clip("petted", 2, loop=True)
    .key(0, blink=1, glad=0.6, body=(2, -6, 0), head=(2, -13, 0))
    .key(1, blink=1, glad=0.6, body=(2, -3, 0), head=(6, -17, 0))
)
wake = (
    clip("wake", 1.5)
    .key(0, blink=1, body=(4, 5, 0), head=(12, 10, 0))
    .key(0.25, blink=1, head=(16, 8, 0))
    .key(0.42, blink=0, head=(-14, 0, 0), body=(-8, 0, 0))
    .key(0.7, head=(-4, 0, 24))
    .key(1.1, head=(-4, 0, -18))
)
clip("awake", 5, loop=True).key(0, head=(-6, 0, 14), body=()).key(1.2, head=(-10, 0, 26)).key(1.9, head=(-8, 0, 2)).key(
    3, head=(-12, 0, 20), body=(-2, 0, 4)
).key(4, head=(-6, 0, 8)).blink(0.8, 2.4, 4.3)
snap = (
    clip("snap", 2.6)
    .key(0.35, head=(8, 0, 18), body=(6, 0, 6))
    .key(0.5, 0.8, head=(-16, 0, 22), body=(-7, 0, 8))
    .key(1.1, head=(6, 0, 20))
    .key(1.25, 1.55, head=(-18, 0, 26), body=(-9, 0, 8))
)
tongue_out(snap, (0.55, 0.78), (1.3, 1.56)).key(1.7, 2.5, cross=0).key(1.95, 2.25, cross=1).key(2.1, head=(4, 0, 10))
HUG = dict(R=(0.10, 0.30, 0.50, 80, 0, 16), L=(0.13, 0.40, 0.33, 60, 0, 70))
clutch = (
    clip("clutch", 2, loop=True)
    .key(0, cross=1, head=(6, -8, -26), body=(5, -6, -24), **HUG)
    .key(1, cross=1, head=(10, -10, -28), body=(7, -8, -27), **HUG)
)

reach = dict(head=(-4, 0, 0), body=(8, 0, 0))
lick = (
    clip("lick", 0.8, loop=True)
    .key(0, 0.4, talk=1, tongue_0=(0, -0.02, 0, 0, 0, 0, 0.92), head=(2, 0, 0), body=(5, 0, 0))
    .key(0.2, 0.6, talk=1, tongue_0=(0, 0.01, 0, 0, 0, 0, 1.04), **reach)
)
swallow = (
    clip("swallow", 2.2)
    .key(0, talk=1, tongue_0=(), **reach)
    .key(0.2, tongue_0=IN)
    .key(0.3, talk=0)
    .key(0.35, head=(-10, 0, 0), body=())
    .key(0.7, head=(12, 0, 0), glad=0.4)
    .key(1, head=(-14, 0, 0), glad=1, blink=0.0)
    .key(1.9, glad=1, head=(-2, 0, 0))
)
sated = (
    clip("sated", 3, loop=True)
    .key(0, glad=1, head=(0, 5, 0), body=(0, 2, 0))
    .key(1.5, glad=1, head=(0, -5, 0), body=(0, -2, 0))
    .key(0, 1, 2, L=(0.1, 0.36, 0.22, 70, 0, 50))
    .key(0.5, 1.5, 2.5, L=(0.1, 0.38, 0.27, 70, 0, 50))
)

# He lets go of the radio, and lands in the pond to his right, 2.6 m away and 1.3 m down.
leap = clip("leap", 2.4, carried=True)
up, stretched = dict(R=(0.3, 0.2, 0.62, 0, 30, 20), L=(0.3, 0.2, 0.62, 0, 30, 20)), {
    f"leg.{s}": (0, -0.1, 0.02, -105, 0, 0) for s in "LR"
} | {f"shin.{s}": (-70, 0, 0) for s in "LR"}
tucked, legs = {f"leg.{s}": () for s in "LR"} | {f"shin.{s}": () for s in "LR"}, [f"{b}.{s}" for b in ("leg", "shin") for s in "LR"]
leap.key(0.45, root=(0, 0, -0.05, 6, 0, 50), body=(16, 0, 0), head=(-20, 0, 0), glad=0, **SEATED, **tucked)
for t in np.linspace(0, 1, 9):
    leap.key(0.6 + 0.95 * t, root=(2.6 * t, 0.55 * t, -0.05 + 3.55 * t - 4.85 * t * t, -28 + 110 * t, 0, 78))
leap.key(0.7, 1.4, body=(-6, 0, 0), head=(-14, 0, 0), glad=1, **up, **stretched).key(
    1.6, 2.4, root=(2.7, 0.57, -1.75, 86, 0, 78), body=(), head=(), **up, **stretched
)

# In overtime he has something small in his left hand.
clip("hold_creature", 4, radio=False, loop=True).key(0, L=HELD, head=(4, 0, -8)).key(2, L=HELD, head=(8, 4, -12)).blink(1, 3.1)
clip("eat_creature", 2.6, radio=False).key(0, L=HELD, head=(4, 0, -8)).key(0.5, L=HELD, head=(-12, 0, 0), talk=0).key(
    0.8, 1.0, talk=1, L=(0.04, 0.40, 0.50, 88, 0, 178), head=(4, 0, 0)
).key(1.1, talk=0).key(1.4, L=KNEE).key(1.3, head=(-16, 0, 0)).key(1.6, head=(8, 0, 0)).key(1.9, 2.3, glad=1).key(1.5, glad=0)
clip("up_late", 6, radio=False, loop=True).key(0, head=(2, 0, 6)).key(1.6, head=(-2, 4, -10)).key(
    3.2, head=(4, -5, 12), body=(2, 0, 4)
).key(4.6, head=(0, 0, -4)).blink(0.9, 2.6, 4.9)
carrot = clip("eat_carrot", 3.2, radio=False)
tongue_out(carrot, (0.6, 1.0)).key(0.45, head=(8, 0, 0), body=(6, 0, 0)).key(0.65, 1, head=(-8, 0, 0), body=(8, 0, 0)).key(1.3, body=())
for k in range(4):
    carrot.key(1.5 + 0.3 * k, talk=0, head=(0, 0, 0)).key(1.65 + 0.3 * k, talk=0.3, head=(5, 4 * (-1) ** k, 0))
carrot.key(2.9, talk=0)
sick = (
    clip("sick", 3, radio=False)
    .key(0.3, 0.9, cross=1, L=(0.08, 0.37, 0.3, 70, 0, 60))
    .key(0.35, head=(10, 8, 0), body=(5, 5, 0))
    .key(0.65, head=(10, -8, 0), body=(5, -5, 0))
    .key(0.95, head=(-18, 0, 0), body=(-12, 0, 0))
    .key(1.2, 1.9, head=(14, 0, 0), body=(18, 0, 0), talk=1)
    .key(1.1, talk=0)
    .key(2.05, talk=0, cross=1)
    .key(2.4, cross=0, glad=0)
    .key(2.8, glad=0.5)
)
character.save()
