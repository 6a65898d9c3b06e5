"""Frog hands: thin fingers with round pads and webs, a spotted back, a pale palm, and a lily pad for a cuff."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *
from kit.hands import *

reset()
GREEN, PAD, WEB = '#72C24A', mat('#FFD35C', gloss=.85, rim=.3), mat('#C9E57A', gloss=.7, rim=.3)


def thin(name):
    a, b, c = FINGERS[name][2]
    first = ((.028, .0150),) if name == 'thumb' else ((.012, .0128), (a - .004, .0108))
    return *first, (a + b * .4, .0100), (a + b + .002, .0092), (a + b + c * .7, .0088)


skin = soft_hand(mat('#EDF5A8', gloss=.8, rim=.3), ((-.076, .026, .021), (-.038, .036, .0185), (-.004, .046, .0205), (.031, .047, .0150)), thin)
tint(skin, GREEN, lambda p: smoothstep(0, 1, (p.z + .013) / .009))
tint(skin, '#4C9A48', lambda p: .55 * smoothstep(0, 1, (p.z - .008) / .014))
parts = [skin]
for finger, (_, _, bones) in FINGERS.items():
    parts += on_bone(f'{finger}_3', *along(finger, sum(bones) - .014, ball(.0168, PAD, (0, 0, .001), scale=(1, 1.02, .76), seg=16)))


def web(one, other, reach, root):
    """Two sheets between two fingers, which meet in a hollow edge. reach: how far out on each finger; root: where they begin."""
    def axis(finger, s):
        at, yaw, _ = FINGERS[finger]
        return Vector((*at[:2], 0)) + heading(yaw) * s
    N, parts = 6, []
    for side in (1, -1):
        lines = []
        for j in range(N + 1):
            line = []
            for i in range(N + 1):
                t = j / N * (1 - .3 * math.sin(math.pi * i / N))
                point = axis(one, root[0] + (reach[0] - root[0]) * t).lerp(axis(other, root[1] + (reach[1] - root[1]) * t), i / N)
                line.append(point + Vector((0, 0, side * .0028 * math.sqrt(1 - (j / N) ** 4))))
            lines.append(line if side > 0 else line[::-1])
        parts.append(loft(lines, WEB, closed=False))

    def shares(point):
        a, b = [(point - axis(f, (point - axis(f, 0)).dot(heading(FINGERS[f][1])))).length for f in (one, other)]
        return {one: b / (a + b), other: a / (a + b)}
    return on_fingers(shares, *parts)


parts += web('index', 'middle', (.060, .062), (0, 0)) + web('middle', 'pinky', (.062, .060), (0, 0)) + web('thumb', 'index', (.052, .012), (0, -.04))

back = surface_of(skin)
for x, y, r in ((-.016, .006, .0098), (.013, -.010, .0120), (.022, .018, .0066), (-.012, -.028, .0072), (.002, .023, .0048), (-.033, -.012, .0046), (.009, -.038, .0042)):
    rings = [[back(x + a * r * k, y + b * r * k * 1.15, lift) for a, b in circle(1, 12)] for k, lift in ((1, -.0003), (.85, .0008), (.45, .0013), (0, .0014))]
    parts += on_skin(skin, *as_trim(loft(rings, mat('#2F7A48', gloss=.3))))

pad = round_wrist([(.022, -.002), (.036, -.007), (.045, -.016), (.048, -.013), (.043, .000), (.036, .013), (.026, .016)], mat('#3E8F72', gloss=.5, rim=.2), flat=.82, seg=36)
lily = [ball(.0105, mat(hexa, gloss=.3, rim=.3), (r * math.cos(a), r * math.sin(a), z), (0, -tilt, math.degrees(a)), (size, size * .5, .26), 8)
        for hexa, count, r, z, tilt, size in (('#F79AB8', 7, .0115, .003, 18, 1), ('#FFD6E2', 5, .0062, .007, 48, .8)) for a in np.arange(count) * 2 * math.pi / count]
lily = group(lily + [ball(.0045, PAD, (0, 0, .007), seg=8)], (.012, -.074, .0325), (14, 16, 0))
parts += on_bone('wrist', scallop(pad, 9, .035), sleeve_end(), *lily)
pair(parts, shade_floor=.5)
save(fixed=False)
