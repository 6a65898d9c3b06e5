"""Singing hands: a mouth in the palm, two worried eyes on the back, and a chorister's ruff. Both act in three blend shapes."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *
from kit.hands import *

reset()
SKY, LIPS, DARK, WHITE = "#96D2FF", mat("#E8566E", gloss=0.7, rim=0.2), mat("#4A1F3C"), mat("#FFFBF2", gloss=0.6)

skin = soft_hand(
    mat(SKY, gloss=0.3, rim=0.3), ((-0.076, 0.030, 0.0235), (-0.038, 0.044, 0.0200), (-0.004, 0.051, 0.0205), (0.031, 0.0510, 0.0180))
)
tint(skin, "#78A6F4", lambda p: 0.8 * smoothstep(0, 1, (p.length - 0.07) / 0.06))
back, palm = surface_of(skin), surface_of(skin, side=-1)


def oval(surface, x, y, w, h, lifts, material, bend=lambda a: 0, seg=16):
    """A low dome on the skin. lifts are its heights from the edge to the middle."""
    turn = 1 if surface is back else -1
    rings = zip(np.cos(np.linspace(0, math.pi / 2, len(lifts))), lifts)
    return loft(
        [[surface(x + a * w * k, y + b * h * k + bend(a * k), lift) for a, b in circle(1, seg)[::turn]] for k, lift in rings], material
    )


def face(gape=0.0, lean=0.0):
    """The parts of the face, always with the same vertices. Up is towards the fingers. lean pulls a shut mouth and the eyes to one side."""
    w, h, x, y = (
        0.0255 - 0.0020 * gape - 0.003 * abs(lean),
        0.0042 + 0.0105 * gape - 0.0012 * abs(lean),
        0.002 + 0.003 * lean,
        -0.008 - 0.002 * gape,
    )

    def bend(a):
        return -0.003 * a * a * (1 - gape) + 0.0028 * lean * math.sin(4 * a)

    parts = [
        oval(palm, x, y, w, h, (0.0009, 0.0012, 0.0012, 0.0012, 0.0012), DARK, bend, 20),
        oval(palm, x, y - h * 0.56, w * 0.58, h * 0.42, (0.0012, 0.0026, 0.0032), mat("#F58A9C", gloss=0.6), bend),
        tube([palm(x + a * w, y + b * (h + 0.001) + bend(a), 0.0008) for a, b in circle(1, 24)], 0.0038, LIPS, seg=8, soft=0, closed=True),
    ]
    parts += [oval(palm, x, y + h * 0.74, w * 0.66, h * 0.26, (0.0013, 0.0026, 0.0030), WHITE, bend)]

    for s in (1, -1):
        tall, at = 0.0135 + 0.0028 * gape - 0.0030 * abs(lean) + 0.0016 * lean * s, s * 0.0150
        pupil, look = 0.0056 - 0.0005 * gape, at + 0.0034 * lean - s * 0.0012
        parts += [
            oval(back, at, -0.011, 0.0125 + 0.0008 * gape, tall, (-0.0005, 0.0036, 0.0062, 0.0076, 0.0080), WHITE),
            oval(back, look, -0.010, pupil, pupil * 1.15, (0.0066, 0.0084, 0.0092), mat(INK, gloss=0.8), seg=12),
            oval(back, look - 0.0016, -0.008, 0.0014, 0.0014, (0.0088, 0.0096, 0.0098), mat("#FFFFFF", flat=True), seg=6),
            tube(
                [
                    back(at + s * dx, -0.011 + tall + dy, 0.0008)
                    for dx, dy in ((-0.0075, 0.0085 + 0.002 * gape), (0, 0.0052 + 0.001 * gape), (0.0105, 0.0022))
                ],
                0.0020,
                mat("#3C5A9C"),
                seg=6,
                soft=2,
            ),
        ]
    return parts


# The game drives the shapes up to twice their size.
features = join(face())
features.shape_key_add(name="Basis")
for name, pose in (("open", dict(gape=1)), ("muffle_1", dict(lean=0.8)), ("muffle_2", dict(lean=-0.8))):
    posed = join(face(**pose))
    features.shape_key_add(name=f"blendShape1.HVL_Hand_{name}").data.foreach_set("co", [c for v in posed.data.vertices for c in v.co])
    bpy.data.objects.remove(posed)

# The ruff is a ribbon that swings to and fro on its way round the wrist.
STEPS, FOLDS = 84, 14
ruff = []
for i in range(STEPS + 1):
    a, swing = 2 * math.pi * i / STEPS, math.sin(2 * math.pi * FOLDS * i / STEPS)
    ruff.append(
        [
            (r * math.cos(a), -0.064 + dy + swing * 0.0062 * (r - 0.02) / 0.03, r * 0.84 * math.sin(a))
            for r, dy in ((0.022, 0.005), (0.022, -0.005), (0.046, -0.0035), (0.050, 0), (0.046, 0.0035))
        ]
    )
robe = round_wrist([(0.026, -0.006), (0.037, -0.006), (0.040, 0.003), (0.038, 0.014), (0.027, 0.016)], mat("#C9445A", gloss=0.2), -0.076)
pair(
    [skin] + on_skin(skin, *as_trim(features)) + on_bone("wrist", loft(ruff, mat("#FFFBF2", gloss=0.15, rim=0.15)), robe, sleeve_end()),
    shade_floor=0.5,
)
save(fixed=False)
