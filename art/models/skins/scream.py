"""Singing hands: a mouth in the palm, two worried eyes on the back, and a chorister's ruff. Both act in three blend shapes."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *
from kit.hands import *

reset()
SKY, LIPS, DARK, WHITE = '#96D2FF', mat('#E8566E', gloss=.7, rim=.2), mat('#4A1F3C'), mat('#FFFBF2', gloss=.6)

skin = soft_hand(mat(SKY, gloss=.3, rim=.3), ((-.076, .030, .0235), (-.038, .044, .0200), (-.004, .051, .0205), (.031, .0510, .0180)))
tint(skin, '#78A6F4', lambda p: .8 * smoothstep(0, 1, (p.length - .07) / .06))
back, palm = surface_of(skin), surface_of(skin, side=-1)


def oval(surface, x, y, w, h, lifts, material, bend=lambda a: 0, seg=16):
    """A low dome on the skin. lifts are its heights from the edge to the middle."""
    turn = 1 if surface is back else -1
    rings = zip(np.cos(np.linspace(0, math.pi / 2, len(lifts))), lifts)
    return loft([[surface(x + a * w * k, y + b * h * k + bend(a * k), lift) for a, b in circle(1, seg)[::turn]] for k, lift in rings], material)


def face(gape=0.0, lean=0.0):
    """The parts of the face, always with the same vertices. Up is towards the fingers. lean pulls a shut mouth and the eyes to one side."""
    w, h, x, y = .0255 - .0020 * gape - .003 * abs(lean), .0042 + .0105 * gape - .0012 * abs(lean), .002 + .003 * lean, -.008 - .002 * gape

    def bend(a):
        return -.003 * a * a * (1 - gape) + .0028 * lean * math.sin(4 * a)
    parts = [oval(palm, x, y, w, h, (.0009, .0012, .0012, .0012, .0012), DARK, bend, 20),
             oval(palm, x, y - h * .56, w * .58, h * .42, (.0012, .0026, .0032), mat('#F58A9C', gloss=.6), bend),
             tube([palm(x + a * w, y + b * (h + .001) + bend(a), .0008) for a, b in circle(1, 24)], .0038, LIPS, seg=8, soft=0, closed=True)]
    parts += [oval(palm, x, y + h * .74, w * .66, h * .26, (.0013, .0026, .0030), WHITE, bend)]

    for s in (1, -1):
        tall, at = .0135 + .0028 * gape - .0030 * abs(lean) + .0016 * lean * s, s * .0150
        pupil, look = .0056 - .0005 * gape, at + .0034 * lean - s * .0012
        parts += [oval(back, at, -.011, .0125 + .0008 * gape, tall, (-.0005, .0036, .0062, .0076, .0080), WHITE),
                  oval(back, look, -.010, pupil, pupil * 1.15, (.0066, .0084, .0092), mat(INK, gloss=.8), seg=12),
                  oval(back, look - .0016, -.008, .0014, .0014, (.0088, .0096, .0098), mat('#FFFFFF', flat=True), seg=6),
                  tube([back(at + s * dx, -.011 + tall + dy, .0008) for dx, dy in ((-.0075, .0085 + .002 * gape), (0, .0052 + .001 * gape), (.0105, .0022))],
                       .0020, mat('#3C5A9C'), seg=6, soft=2)]
    return parts


# The game drives the shapes up to twice their size.
features = join(face())
features.shape_key_add(name='Basis')
for name, pose in (('open', dict(gape=1)), ('muffle_1', dict(lean=.8)), ('muffle_2', dict(lean=-.8))):
    posed = join(face(**pose))
    features.shape_key_add(name=f'blendShape1.HVL_Hand_{name}').data.foreach_set('co', [c for v in posed.data.vertices for c in v.co])
    bpy.data.objects.remove(posed)

# The ruff is a ribbon that swings to and fro on its way round the wrist.
STEPS, FOLDS = 84, 14
ruff = []
for i in range(STEPS + 1):
    a, swing = 2 * math.pi * i / STEPS, math.sin(2 * math.pi * FOLDS * i / STEPS)
    ruff.append([(r * math.cos(a), -.064 + dy + swing * .0062 * (r - .02) / .03, r * .84 * math.sin(a)) for r, dy in ((.022, .005), (.022, -.005), (.046, -.0035), (.050, 0), (.046, .0035))])
robe = round_wrist([(.026, -.006), (.037, -.006), (.040, .003), (.038, .014), (.027, .016)], mat('#C9445A', gloss=.2), -.076)
pair([skin] + on_skin(skin, *as_trim(features)) + on_bone('wrist', loft(ruff, mat('#FFFBF2', gloss=.15, rim=.15)), robe, sleeve_end()), shade_floor=.5)
save(fixed=False)
