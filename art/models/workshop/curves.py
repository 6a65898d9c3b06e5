"""The fixed parts of the curves' bench; pipe, cable and rope are built by the game. The origin is the middle of the bench's top."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING, DARK = mat(BRASS, gloss=0.9, metal=1), mat(CREAM, gloss=0.3), mat(INK, gloss=0.5)
JELLY, MONITOR, SCREEN = Vector((0.12, -0.02, 0)), Vector((0.78, 0.2, 0.27)), (0.36, 0.27)


def post():
    return [
        lathe(
            [(0, 0), (0.04, 0), (0.036, 0.012), (0.012, 0.026), (0.009, 0.12), (0.009, 0.25), (0.016, 0.258), (0.009, 0.268)],
            BRASSY,
            soft=2,
            seg=14,
        ),
        ball(0.02, BRASSY, (0, 0, 0.284), seg=14),
    ]


def flange(x, y):
    return lathe([(0.055, 0), (0.055, 0.012), (0.04, 0.018), (0.04, 0.04), (0.03, 0.044)], BRASSY, (x, y, 0), soft=0, seg=20)


fixed = [
    flange(-0.98, 0.2),
    flange(-0.3, 0.28),
    *group(post(), (-0.8, -0.06, 0)),
    disc(0.135, 0.027, PIPING, JELLY, b=0.012, seg=32),
    *as_trim(torus(JELLY + Vector((0, 0, 0.026)), 0.122, 0.004, BRASSY)),
    lathe([(0.04, 0), (0.036, 0.02), (0.02, 0.032), (0, 0.034)], DARK, (0.3, 0.35, 0), seg=16),
]
fixed += [
    blob_shadow(at, r)
    for at, r in (((-0.98, 0.2, 0), 0.1), ((-0.3, 0.28, 0), 0.1), ((-0.8, -0.06, 0), 0.07), (JELLY, 0.2), ((0.82, 0.25, 0), 0.15))
]
for word, at in (("ROPE", (-0.72, -0.27)), ("JELLY", (0.12, -0.25)), ("CAMERA", (0.76, -0.2)), ("PIPE", (-0.27, 0.15))):
    fixed += label(word, 0.034, (*at, 0.006), (0, 0, 0))

# The monitor leans back and turns to the player.
w, h = SCREEN
case = [
    rbox((w + 0.07, 0.16, h + 0.07), mat("#D98E7E", gloss=0.5), (0, 0.082, 0), r=0.035, seg=3, step=0.08),
    tube([(x, 0, z) for x, z in rrect(w + 0.01, h + 0.01, 0.02)], 0.012, PIPING, closed=True, soft=0, seg=8),
]
fixed += group(case, MONITOR, (-10, 0, -28)) + [
    lathe([(0.1, 0), (0.09, 0.02), (0.035, 0.04), (0.03, 0.1)], DARK, (MONITOR.x + 0.04, MONITOR.y + 0.07, 0), soft=2)
]
made = node("fittings", fixed)
collider("box", (w + 0.07, 0.16, h + 0.07), MONITOR + Vector((0.04, 0.07, 0)), (-10, 0, -28), parent=made, surface="Plastic")
screen = texcoords(panel(w, h, mat(CREAM, gloss=0.6, keywords=["PICTURE"]), step=0.06), lambda p: (p.x / w + 0.5, p.z / h + 0.5))
node("screen", as_trim(screen), MONITOR, (-10, 0, -28))

node("post", post() + [blob_shadow((0, 0, 0), 0.07)], (-0.37, -0.06, 0))
mould = lathe(
    [(0.095, 0), (0.094, 0.03), (0.084, 0.058), (0.068, 0.064), (0.064, 0.09), (0.054, 0.112), (0.03, 0.12), (0, 0.118)],
    mat("#E0507A", gloss=1, rim=0.8),
    soft=2,
    seg=40,
)
scallop(mould, 10, 0.06)
jelly = node(
    "jelly",
    [
        mould,
        ball(0.026, mat("#FFF6E4", gloss=0.3), (0, 0, 0.124), scale=(1, 1, 0.6), seg=12),
        ball(0.015, mat("#B8283E", gloss=1), (0, 0, 0.15), seg=12),
    ],
    JELLY + Vector((0, 0, 0.027)),
    reach=0.05,
)
collider("box", (0.15, 0.15, 0.13), (0, 0, 0.065), parent=jelly, surface="Goop")

# The camera looks along +Y, like the game's. It is modelled behind its lens.
node(
    "camera",
    [
        rbox((0.04, 0.06, 0.045), mat("#4F6E8E", gloss=0.6), (0, -0.05, 0), r=0.01),
        lathe([(0.011, 0), (0.012, 0.012), (0.018, 0.022), (0, 0.02)], BRASSY, (0, -0.022, 0), (-90, 0, 0), soft=0, seg=12),
        *(cylinder(0.019, 0.012, PIPING, (-0.006, y, 0.038), (0, 90, 0), b=0.003, seg=14) for y in (-0.03, -0.068)),
    ],
)
spot("slider_place", (-0.43, -0.27, 0), (0, 0, 90))
spot("button_place", (0.53, -0.2, 0))
save()
