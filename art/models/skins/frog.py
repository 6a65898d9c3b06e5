"""Frog hands: thin fingers with round pads and webs, a spotted back, a pale palm, and a lily pad for a cuff."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *
from kit.hands import *

reset()
GREEN, PAD, WEB = "#72C24A", mat("#FFD35C", gloss=0.85, rim=0.3), mat("#C9E57A", gloss=0.7, rim=0.3)


def thin(name):
    a, b, c = FINGERS[name][2]
    first = ((0.028, 0.0150),) if name == "thumb" else ((0.012, 0.0128), (a - 0.004, 0.0108))
    return *first, (a + b * 0.4, 0.0100), (a + b + 0.002, 0.0092), (a + b + c * 0.7, 0.0088)


skin = soft_hand(
    mat("#EDF5A8", gloss=0.8, rim=0.3),
    ((-0.076, 0.026, 0.021), (-0.038, 0.036, 0.0185), (-0.004, 0.046, 0.0205), (0.031, 0.047, 0.0150)),
    thin,
)
tint(skin, GREEN, lambda p: smoothstep(0, 1, (p.z + 0.013) / 0.009))
tint(skin, "#4C9A48", lambda p: 0.55 * smoothstep(0, 1, (p.z - 0.008) / 0.014))
parts = [skin]
for finger, (_, _, bones) in FINGERS.items():
    parts += on_bone(f"{finger}_3", *along(finger, sum(bones) - 0.014, ball(0.0168, PAD, (0, 0, 0.001), scale=(1, 1.02, 0.76), seg=16)))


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
                t = j / N * (1 - 0.3 * math.sin(math.pi * i / N))
                point = axis(one, root[0] + (reach[0] - root[0]) * t).lerp(axis(other, root[1] + (reach[1] - root[1]) * t), i / N)
                line.append(point + Vector((0, 0, side * 0.0028 * math.sqrt(1 - (j / N) ** 4))))
            lines.append(line if side > 0 else line[::-1])
        parts.append(loft(lines, WEB, closed=False))

    def shares(point):
        a, b = [(point - axis(f, (point - axis(f, 0)).dot(heading(FINGERS[f][1])))).length for f in (one, other)]
        return {one: b / (a + b), other: a / (a + b)}

    return on_fingers(shares, *parts)


parts += (
    web("index", "middle", (0.060, 0.062), (0, 0))
    + web("middle", "pinky", (0.062, 0.060), (0, 0))
    + web("thumb", "index", (0.052, 0.012), (0, -0.04))
)

back = surface_of(skin)
for x, y, r in (
    (-0.016, 0.006, 0.0098),
    (0.013, -0.010, 0.0120),
    (0.022, 0.018, 0.0066),
    (-0.012, -0.028, 0.0072),
    (0.002, 0.023, 0.0048),
    (-0.033, -0.012, 0.0046),
    (0.009, -0.038, 0.0042),
):
    rings = [
        [back(x + a * r * k, y + b * r * k * 1.15, lift) for a, b in circle(1, 12)]
        for k, lift in ((1, -0.0003), (0.85, 0.0008), (0.45, 0.0013), (0, 0.0014))
    ]
    parts += on_skin(skin, *as_trim(loft(rings, mat("#2F7A48", gloss=0.3))))

pad = round_wrist(
    [(0.022, -0.002), (0.036, -0.007), (0.045, -0.016), (0.048, -0.013), (0.043, 0.000), (0.036, 0.013), (0.026, 0.016)],
    mat("#3E8F72", gloss=0.5, rim=0.2),
    flat=0.82,
    seg=36,
)
lily = [
    ball(
        0.0105,
        mat(hexa, gloss=0.3, rim=0.3),
        (r * math.cos(a), r * math.sin(a), z),
        (0, -tilt, math.degrees(a)),
        (size, size * 0.5, 0.26),
        8,
    )
    for hexa, count, r, z, tilt, size in (("#F79AB8", 7, 0.0115, 0.003, 18, 1), ("#FFD6E2", 5, 0.0062, 0.007, 48, 0.8))
    for a in np.arange(count) * 2 * math.pi / count
]
lily = group(lily + [ball(0.0045, PAD, (0, 0, 0.007), seg=8)], (0.012, -0.074, 0.0325), (14, 16, 0))
parts += on_bone("wrist", scallop(pad, 9, 0.035), sleeve_end(), *lily)
pair(parts, shade_floor=0.5)
save(fixed=False)
