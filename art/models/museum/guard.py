"""The museum's guard: mint, vain and dutiful, with his chest out, in a white uniform that is new."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

character = museum_guard("guard", coat="#FBF7EC", trim="#39477F")
BRASSY, NAVY = mat(BRASS, gloss=0.9, metal=1), mat("#39477F", gloss=0.3)
character.add("piece_hat", "hat", *group(guard_cap(1.06), (0, 0, 1.4)))
for side in (-1, 1):  # epaulettes
    fringe = [
        lathe(
            [(0.052, -0.03), (0.062, 0.012), (0.05, 0.022), (0, 0.024)],
            BRASSY,
            (side * 0.045, 0, -0.004),
            (0, side * 8, 0),
            (0.8, 1, 1),
            soft=0,
            seg=12,
        )
    ]
    character.add(
        "piece_body",
        "body",
        *group(
            [rbox((0.15, 0.1, 0.03), NAVY, (-side * 0.02, 0, 0), r=0.014, seg=1, step=0.1), *fringe],
            (side * 0.262, 0, 0.795),
            (0, side * 38, 0),
        )
    )
character.add(
    "piece_body",
    "body",
    *as_trim(
        ball(1, BRASSY, character.surface(0.7, -30, out=0.006), (0, 0, 30), (0.038, 0.014, 0.046), 10),
        tube(
            [character.surface(z, degrees, 0.014) for z, degrees in ((0.8, 62), (0.68, 44), (0.64, 24), (0.7, 3))],
            0.012,
            BRASSY,
            seg=6,
            soft=3,
        ),
    )
)

REST = (0.40, 0.24, 0.80)

idle = Clip("idle", 6, loop=True).blink(0.9, 4.75)  # flicks lint off his left shoulder, and is perfect again
idle.key(0, body=(-3, 0, 0), head=(-5, 0, 0)).key(1.2, body=(-4, 0, 0.0), head=(-6, 3, 10)).key(1.55, head=(2, -4, -22)).key(
    1.75, 3.5, body=(-2, -2, -8), head=(8, -8, -34), cross=0.5
)
idle.key(1.4, 4.0, cross=0, glad=0).key(1.5, R=REST)
for time in (2.15, 2.6, 3.05):
    idle.key(time - 0.2, R=(-0.10, 0.34, 1.02, 20, -50, 140)).key(time, R=(-0.17, 0.27, 0.95, 50, -80, 140)).key(
        time + 0.08, R=(-0.3, 0.36, 1.04, 10, -100, 140)
    )
idle.key(3.4, R=(-0.04, 0.38, 0.95, 20, -40, 150)).key(4.1, R=(0.42, 0.24, 0.80, 20, 10, 40)).key(
    3.9, 4.7, body=(-7, 0, 0), head=(-9, 0, 0)
).key(4.3, 4.6, glad=0.5).key(5.2, glad=0)

habit = (
    Clip("habit", 4)
    .key(0.5, 2.5, head=(12, -6, -16), body=(-1, 0, -4))
    .blink(0.4)
    .key(2.5, glad=0)
    .key(2.9, 3.3, glad=0.8, head=(-9, 4, 8), body=(-6, 0, 0))
)  # polishes his badge, and beams
for k in range(6):
    habit.key(0.8 + 0.28 * k, R=(-0.02 + 0.05 * (-1) ** k, 0.40, 0.68 + 0.02 * (-1) ** k, 20, -60, 170))
habit.key(3.0, R=(0.42, 0.24, 0.82))

watch = Clip("watch", 6, loop=True).blink(1.4, 4.4).key(0, 5.0, cross=0.25)  # the stream to his right may not come near the uniform
watch.key(0, body=(-3, -9, -8), head=(-12, 6, 40), both=(0.34, 0.14, 0.92, 0, 10, 80)).key(1.6, body=(-4, -11, -8), head=(-22, 6, 36)).key(
    2.5, head=(10, 8, 42)
)
watch.key(2.9, body=(-3, -10, -8), head=(12, 8, 42)).key(
    3.05, 3.5, root=(-0.09, -0.02, 0, 0, 0, 0), body=(-8, -15, -12), head=(0, 0, -0.02, 6, 10, 48), both=(0.3, 0.1, 1.06, -10, 0, 80)
)
watch.key(0, root=()).key(4.2, root=(-0.02, 0, 0, 0, 0, 0)).key(
    4.4, body=(-3, -10, -8), head=(-16, 6, 38), both=(0.35, 0.14, 0.93, 0, 10, 80)
)

soaked = (
    Clip("soaked", 1.4)
    .key(0.1, 0.55, blink=1)
    .key(0.75, blink=0)
    .key(0.12, body=(9, 0, 0), head=(0, 0, -0.05, 16, 0, 0), both=(0.3, 0.2, 0.95, 0, -20, 60))
    .key(0.42, root=(0, 0, 0.03, 0, 0, 0), body=(-5, 0, 0), head=(-6, 0, 0), both=(0.62, 0.16, 1.02, 20, 55, 0))
)
soaked.key(0.1, talk=0).key(0.4, 1.0, talk=1).key(1.0, body=(2, 0, 0), head=(12, 0, 0), both=(0.58, 0.2, 0.86, 50, 50, 0))

SOGGY = dict(body=(5, 0, 0), head=(0, 0, -0.03, 14, 0, 0), both=(0.54, 0.2, 0.72, 95, 40, 0))
drip = Clip("drip", 6, loop=True).blink(1, slow=2.5).blink(4.6).key(0, cross=0.5, **SOGGY)  # shakes out one mitten, then the other
for start, hand, side in ((0.6, "R", 1), (3.4, "L", -1)):
    drip.key(start, start + 1.7, **{hand: SOGGY["both"]}).key(
        start + 0.2, start + 1.4, head=(0, 0, -0.02, 18, 6 * side, 26 * side), body=(5, 3 * side, 4 * side)
    ).key(start + 1.9, **{k: SOGGY[k] for k in ("head", "body")})
    for k in range(7):
        drip.key(start + 0.35 + 0.14 * k, **{hand: (0.56 + 0.05 * (-1) ** k, 0.26, 0.78, 90, 40 + 20 * (-1) ** k, 0)})

# Both palms, within the arch: beyond its posts they would seem to be nobody's. The way he bars is to the left of where he faces, since his
# back has to stay in reach.
PALMS = dict(L=(0.39, 0.16, 1.08, 4, 6, -38), R=(-0.06, 0.41, 1.08, 4, 6, 38))
STOP = dict(**PALMS, body=(5, 0, 0), head=(-4, 0, 0), cross=0.7)
block = (
    Clip("block", 0.5).key(0.12, both=(0.26, 0.22, 0.84, 10, -10, 40), body=(-4, 0, 0), head=(0, 0, -0.02, 4, 0, 0)).key(0.34, 0.5, **STOP)
)
block_hold = (
    Clip("block_hold", 2.4, loop=True).key(0, **STOP).key(0.35, 2.0, head=(-3, 0, 0)).key(2.1, **STOP)
)  # shakes his head like a barrier
for k in range(4):
    lifted = {hand: (x, y, z + 0.03 * (-1) ** k, *angles) for hand, (x, y, z, *angles) in PALMS.items()}
    block_hold.key(0.55 + 0.3 * k, head=(-3, 0, 18 * (-1) ** k), **lifted)

let_through = (
    Clip("let_through", 1.2)
    .key(0.12, R=(0.42, 0.2, 0.76))
    .key(0.38, R=(0.30, 0.5, 1.02, 20, -40, 70), body=(2, 2, 6))
    .key(0.68, 0.86, R=(0.74, 0.12, 1.06, 10, 66, 150))
)
let_through.key(0.3, glad=0).key(0.55, 0.9, glad=0.8).key(0.7, 0.86, body=(6, 4, 14), head=(6, 4, 12), L=(0.04, 0.3, 0.66, 20, -70, 170))

CLUTCH = dict(both=(0.335, 0.08, 1.34, 0, -6, 90), head=(0, 0, -0.05, 6, 0, 0), body=(3, 0, 0), cross=0.8)
cap = Clip("cap", 0.4).key(0.08, head=(0, 0, 0.02, -6, 0, 0)).key(0.24, 0.4, **CLUTCH)
cap_hold = Clip("cap_hold", 2, loop=True).blink(0.95).key(0, **CLUTCH)
cap_hold.key(0.35, 0.7, head=(0, 0, -0.05, 6, 5, 26), body=(3, 2, 12)).key(1.35, 1.7, head=(0, 0, -0.05, 6, -5, -26), body=(3, -2, -12))

poked = (
    Clip("poked", 0.9)
    .key(0.05, root=(), body=(-12, 0, 0))
    .key(0.22, root=(0, 0.14, 0.34, 0, 0, 0), body=(-6, 0, 0))
    .key(0.42, 0.66, root=(0, 0.14, 0, 0, 0, 0), body=(6, 0, 0))
    .key(0.08, 0.5, talk=1, glad=0)
    .key(0.65, talk=0)
)
poked.key(0.2, both=(0.5, 0.2, 1.35, -10, 30, 0), head=(-10, 0, 0)).key(
    0.46, 0.68, both=(0.16, -0.32, 0.46, 150, 0, 40), head=(0, 0, 34)
).key(0.12, 0.4, hat=(0, 0, 0.1, 0, 0, 12)).key(0.5, hat=())

run = Clip("run", 0.5, loop=True).key(0, body=(15, 0, 0), head=(-10, 0, 0), cross=0.4, talk=0.5)
for k, side in enumerate((1, -1)):
    run.key(0.25 * k, root=(0, 0, 0, 0, 10 * side, -10 * side)).key(0.25 * k + 0.125, root=(0, 0, 0.1, 0, 0, 0))
    run.key(0.25 * k, **{"RL"[k]: (0.44, 0.42, 1.12, 20, 30, 40), "LR"[k]: (0.5, 0.02, 0.9, 70, 60, 40)})

press = (
    Clip("press", 0.9)
    .key(0.2, R=(0.36, 0.16, 1.06, -10, 0, 30), body=(-4, 0, 6))
    .key(0.45, 0.55, R=(0.2, 0.50, 1.05, 78, 0, 20), body=(7, 0, -4), head=(-8, 0, 0))
    .key(0.7, R=(0.34, 0.3, 1.0, 30))
)

character.clips = [idle, habit, watch, soaked, drip, block, block_hold, let_through, cap, cap_hold, poked, run, press]
character.save()
