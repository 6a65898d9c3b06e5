"""Executive hands: pink and soft, with polished nails, a signet ring, and a starched cuff with its link."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *
from kit.hands import *

reset()
PINK, NAIL, GOLD = mat('#FBB5B4', gloss=.3, rim=.3), mat('#FFE3E0', gloss=1), mat('#F2BC4E', gloss=.9, metal=1)
CREASE, SHIRT = mat('#DE8C92'), mat('#FBF8F0', gloss=.15)


def tapered(name):
    a, b, c = FINGERS[name][2]
    first = ((.030, .0180),) if name == 'thumb' else ((.014, .0156), (a - .002, .0168))
    return *first, (a + b * .5, .0152), (a + b + .006, .0156), (a + b + c, .0140)


skin = soft_hand(PINK, rings=tapered)
knuckles = [Vector((x, y - .008, .016)) for (x, y, _), _, _ in list(FINGERS.values())[:3]]
for v in skin.data.vertices:
    v.co.z += .0045 * max(smoothstep(0, 1, 1 - (v.co - k).length / .019) for k in knuckles)
tint(skin, '#F58E98', lambda p: .6 * max(smoothstep(0, 1, 1 - (p - k).length / .02) for k in knuckles) + .45 * smoothstep(0, 1, (p.length - .10) / .04))
parts, tree = [skin], bvh_tree([skin])


def on_top(finger, distance, across, lift):
    """The point on a finger's nail side."""
    at, yaw, _ = FINGERS[finger]
    up = nail_side(finger).normalized()
    hit, normal, _, _ = tree.ray_cast(Vector((*at[:2], 0)) + heading(yaw) * distance + heading(yaw).cross(up) * across, up)
    return hit + normal * lift


def patch(finger, middle, width, length, height, material):
    outline = [(math.copysign(abs(a) ** .7, a), math.copysign(abs(b) ** .7, b)) for a, b in circle(1, 16)]
    return loft([[on_top(finger, middle + b * length * k, a * width * k, lift * height) for a, b in outline] for k, lift in ((1, -.2), (.92, .7), (.55, 1), (0, 1))], material)


for finger, (_, _, (a, b, c)) in FINGERS.items():
    middle = a + b + c - .0158
    details = [patch(finger, middle - .0006, .0092, .0108, .0006, CREASE), patch(finger, middle, .0082, .0100, .0016, NAIL)]
    details += [tube([on_top(finger, a + s * (.0032 - .0014 * t * t), .0068 * t, -.0001) for t in np.linspace(-1, 1, 5)], .0008, CREASE, seg=4, soft=0) for s in (1, -1)]
    parts += on_skin(skin, *as_trim(*details))

back, palm = surface_of(skin), surface_of(skin, side=-1)
hairs = [tube([back(x, y, -.001), back(x + .001, y + .002, .004), back(x + .005, y + .005, .0058), back(x + .008, y + .004, .003)], .0007, mat('#7A5548'), seg=4, soft=2)
         for x, y in ((-.012, -.024), (.001, -.018), (.010, -.028))]
lines = [tube([palm(x, y, -.0001) for x, y in path], .0009, CREASE, seg=4, soft=3)
         for path in (((-.030, .010), (-.012, -.006), (-.008, -.036)), ((-.020, .020), (.006, .010), (.034, .008)))]
parts += on_skin(skin, *as_trim(*hairs, *lines))

ring = [lathe([(.0130, -.0040), (.0160, -.0034), (.0168, 0), (.0160, .0034), (.0130, .0040)], GOLD, (0, 0, .003), (90, 0, 0), seg=18, soft=0),
        disc(.0088, .0045, GOLD, (0, 0, .0172), b=.0015, seg=16), ball(.0064, mat('#B9324C', gloss=1, rim=.3), (0, 0, .0215), scale=(1, 1, .5), seg=12)]
parts += on_skin(skin, *along('pinky', .022, *ring))

cuff = round_wrist([(.026, -.020), (.0375, -.023), (.0395, -.021), (.040, -.008), (.040, .008), (.030, .010)], SHIRT, soft=0)
tabs = [rbox((.016, .029, .0034), SHIRT, (.043, -.0625, z), (0, -z * 2200, 0), r=.0016, seg=1) for z in (.003, -.003)]
link = group([rbox((.0165, .0165, .004), GOLD, r=.002), ball(.0056, mat('#B9324C', gloss=1, rim=.3), (0, 0, .002), scale=(1, 1, .5), seg=12)], (.0195, -.062, .0295), (0, 24, 0))
JACKET = [(.036, -.002), (.0430, -.002), (.0445, .001), (.0445, .016), (.040, .020), (.027, .020)]
jacket = round_wrist(JACKET, mat('#3A4168', gloss=.15), -.078, soft=0)
stripes = [tube([(r * math.sin(a), -.078 - d, r * .8 * math.cos(a)) for r, d in JACKET[1:5]], .0005, mat('#AEB4D6'), seg=4, soft=0) for a in np.arange(12) * math.pi / 6]
parts += on_bone('wrist', cuff, *tabs, *link, jacket, sleeve_end(), *as_trim(*stripes))
pair(parts, shade_floor=.4)
save(fixed=False)
