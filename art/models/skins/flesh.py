"""Executive hands: pink and soft, with polished nails, a signet ring, and a starched cuff with its link."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *
from kit.hands import *

reset()
PINK, NAIL, GOLD = mat("#FBB5B4", gloss=0.3, rim=0.3), mat("#FFE3E0", gloss=1), mat("#F2BC4E", gloss=0.9, metal=1)
CREASE, SHIRT = mat("#DE8C92"), mat("#FBF8F0", gloss=0.15)


def tapered(name):
    a, b, c = FINGERS[name][2]
    first = ((0.030, 0.0180),) if name == "thumb" else ((0.014, 0.0156), (a - 0.002, 0.0168))
    return *first, (a + b * 0.5, 0.0152), (a + b + 0.006, 0.0156), (a + b + c, 0.0140)


skin = soft_hand(PINK, rings=tapered)
knuckles = [Vector((x, y - 0.008, 0.016)) for (x, y, _), _, _ in list(FINGERS.values())[:3]]
for v in skin.data.vertices:
    v.co.z += 0.0045 * max(smoothstep(0, 1, 1 - (v.co - k).length / 0.019) for k in knuckles)
tint(
    skin,
    "#F58E98",
    lambda p: 0.6 * max(smoothstep(0, 1, 1 - (p - k).length / 0.02) for k in knuckles) + 0.45 * smoothstep(0, 1, (p.length - 0.10) / 0.04),
)
parts, tree = [skin], bvh_tree([skin])


def on_top(finger, distance, across, lift):
    """The point on a finger's nail side."""
    at, yaw, _ = FINGERS[finger]
    up = nail_side(finger).normalized()
    hit, normal, _, _ = tree.ray_cast(Vector((*at[:2], 0)) + heading(yaw) * distance + heading(yaw).cross(up) * across, up)
    return hit + normal * lift


def patch(finger, middle, width, length, height, material):
    outline = [(math.copysign(abs(a) ** 0.7, a), math.copysign(abs(b) ** 0.7, b)) for a, b in circle(1, 16)]
    return loft(
        [
            [on_top(finger, middle + b * length * k, a * width * k, lift * height) for a, b in outline]
            for k, lift in ((1, -0.2), (0.92, 0.7), (0.55, 1), (0, 1))
        ],
        material,
    )


for finger, (_, _, (a, b, c)) in FINGERS.items():
    middle = a + b + c - 0.0158
    details = [patch(finger, middle - 0.0006, 0.0092, 0.0108, 0.0006, CREASE), patch(finger, middle, 0.0082, 0.0100, 0.0016, NAIL)]
    details += [
        tube(
            [on_top(finger, a + s * (0.0032 - 0.0014 * t * t), 0.0068 * t, -0.0001) for t in np.linspace(-1, 1, 5)],
            0.0008,
            CREASE,
            seg=4,
            soft=0,
        )
        for s in (1, -1)
    ]
    parts += on_skin(skin, *as_trim(*details))

back, palm = surface_of(skin), surface_of(skin, side=-1)
hairs = [
    tube(
        [back(x, y, -0.001), back(x + 0.001, y + 0.002, 0.004), back(x + 0.005, y + 0.005, 0.0058), back(x + 0.008, y + 0.004, 0.003)],
        0.0007,
        mat("#7A5548"),
        seg=4,
        soft=2,
    )
    for x, y in ((-0.012, -0.024), (0.001, -0.018), (0.010, -0.028))
]
lines = [
    tube([palm(x, y, -0.0001) for x, y in path], 0.0009, CREASE, seg=4, soft=3)
    for path in (((-0.030, 0.010), (-0.012, -0.006), (-0.008, -0.036)), ((-0.020, 0.020), (0.006, 0.010), (0.034, 0.008)))
]
parts += on_skin(skin, *as_trim(*hairs, *lines))

ring = [
    lathe(
        [(0.0130, -0.0040), (0.0160, -0.0034), (0.0168, 0), (0.0160, 0.0034), (0.0130, 0.0040)],
        GOLD,
        (0, 0, 0.003),
        (90, 0, 0),
        seg=18,
        soft=0,
    ),
    disc(0.0088, 0.0045, GOLD, (0, 0, 0.0172), b=0.0015, seg=16),
    ball(0.0064, mat("#B9324C", gloss=1, rim=0.3), (0, 0, 0.0215), scale=(1, 1, 0.5), seg=12),
]
parts += on_skin(skin, *along("pinky", 0.022, *ring))

cuff = round_wrist([(0.026, -0.020), (0.0375, -0.023), (0.0395, -0.021), (0.040, -0.008), (0.040, 0.008), (0.030, 0.010)], SHIRT, soft=0)
tabs = [rbox((0.016, 0.029, 0.0034), SHIRT, (0.043, -0.0625, z), (0, -z * 2200, 0), r=0.0016, seg=1) for z in (0.003, -0.003)]
link = group(
    [
        rbox((0.0165, 0.0165, 0.004), GOLD, r=0.002),
        ball(0.0056, mat("#B9324C", gloss=1, rim=0.3), (0, 0, 0.002), scale=(1, 1, 0.5), seg=12),
    ],
    (0.0195, -0.062, 0.0295),
    (0, 24, 0),
)
JACKET = [(0.036, -0.002), (0.0430, -0.002), (0.0445, 0.001), (0.0445, 0.016), (0.040, 0.020), (0.027, 0.020)]
jacket = round_wrist(JACKET, mat("#3A4168", gloss=0.15), -0.078, soft=0)
stripes = [
    tube([(r * math.sin(a), -0.078 - d, r * 0.8 * math.cos(a)) for r, d in JACKET[1:5]], 0.0005, mat("#AEB4D6"), seg=4, soft=0)
    for a in np.arange(12) * math.pi / 6
]
parts += on_bone("wrist", cuff, *tabs, *link, jacket, sleeve_end(), *as_trim(*stripes))
pair(parts, shade_floor=0.4)
save(fixed=False)
