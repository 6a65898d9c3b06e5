"""The Tools station: things, and what they are held to. The player looks along +Y."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING = mat(BRASS, gloss=0.9, metal=1), mat(CREAM, gloss=0.4)
MINT, SKIN = mat(SNAP, emit=1, flat=True), mat("#C7A6DC", gloss=0.3, rim=0.3)
LYING = (-62, 0, 0)
TRAP, BOIL, BOARD, DISH, OFFER, FIVE = (
    (-0.55, 0.05, 0.2),
    (-0.24, 0.24, 0.4),
    (0.14, 0.22, 0.24),
    (0.4, -0.16),
    (0.58, 0.12, 0.22),
    (0.84, -0.04, 0.55),
)


def finger_trap():
    x, y, z = TRAP
    weave = [
        torus((x + d, y, z), 0.019, 0.0075, mat(("#E4574C", "#F4C45A")[i % 2], gloss=0.4), "x", 12)
        for i, d in enumerate(np.linspace(-0.07, 0.07, 11))
    ]
    return [
        *weave,
        tube([(x - 0.13, y, z), (x + 0.13, y, z)], 0.013, SKIN, seg=8, soft=0),
        *post((x - 0.13, y, 0), z, 0.05),
        *post((x + 0.13, y, 0), z, 0.05),
    ]


def chalkboard():
    chart = tube([(-0.11, 0, -0.06), (-0.05, 0, 0.01), (0, 0, -0.03), (0.11, 0, 0.07)], 0.004, PIPING, (0, -0.013, 0), seg=6, soft=0)
    return [
        *group(
            [
                plate(rrect(0.36, 0.28, 0.03), 0.02, mat("#B98563", gloss=0.3), b=0.007, cell=9),
                *as_trim(plate(rrect(0.32, 0.24, 0.015), 0.004, mat("#2F5B55"), (0, -0.01, 0), b=0.001, cell=9), chart),
            ],
            BOARD,
            (-12, 0, 0),
        ),
        *post((BOARD[0], BOARD[1] + 0.02, 0), 0.2),
    ]


def dish():
    return [
        lathe(
            [(0, 0), (0.11, 0), (0.14, 0.025), (0.15, 0.055), (0.14, 0.055), (0.11, 0.012), (0, 0.01)], BRASSY, (*DISH, 0), soft=2, seg=28
        ),
        *as_trim(disc(0.13, 0.002, mat("#8FCFD2", gloss=1, rim=0.3), (*DISH, 0.036), b=0.0005, seg=28)),
    ]


def mittens():
    return [
        *post((OFFER[0], OFFER[1] + 0.1, 0), OFFER[2] - 0.04),
        *group(mitten(1, SKIN, PIPING), (OFFER[0], OFFER[1] + 0.07, OFFER[2] - 0.04), (90, 180, 0), 1.2),
        *post((*FIVE[:2], 0), FIVE[2] - 0.09, 0.08),
        *group(mitten(-1, SKIN, PIPING), (*FIVE[:2], FIVE[2] - 0.065), (0, 0, -45), 1.2),
    ]


def butter():
    o = node(
        "butter_stick",
        [
            rbox((0.045, 0.13, 0.04), mat("#FBE06A", gloss=0.6, rim=0.3), (0, 0, 0.02), r=0.008, step=0.04),
            rbox((0.049, 0.065, 0.044), mat("#4F83A3", gloss=0.5, rim=0.3), (0, -0.034, 0.021), r=0.008),
        ],
        reach=0.02,
    )
    collider("box", (0.047, 0.13, 0.042), (0, 0, 0.021), parent=o, surface="Goop")
    spot("butter_stick_tip", (0, 0.05, 0.02), parent=o)


def stinger():
    o = node(
        "stinger",
        [
            lathe(
                [(0, -0.08), (0.018, -0.07), (0.024, -0.04), (0.017, 0), (0.008, 0.05), (0, 0.1)],
                mat("#6B3A2E", gloss=0.9, rim=0.4),
                (0, 0, 0.024),
                (-90, 0, 0),
                soft=2,
                seg=14,
            ),
            *(torus((0, y, 0.024), r, 0.005, mat("#F4C45A", gloss=0.6), "y", 14) for y, r in ((-0.055, 0.021), (-0.03, 0.021))),
        ],
        reach=0.02,
    )
    collider("box", (0.04, 0.175, 0.046), (0, 0.008, 0.023), parent=o, surface="Plastic")
    spot("stinger_tip", (0, 0.095, 0.024), parent=o)


def sponge():
    o = node(
        "bath_sponge",
        [
            rbox((0.11, 0.075, 0.05), mat("#F57FB4", rim=0.3), (0, 0, 0.025), r=0.02, seg=3, step=0.03),
            *as_trim(
                *(
                    disc(r, 0.001, mat("#CF4A72"), (x, y, 0.05), b=0.0004, seg=8)
                    for x, y, r in ((-0.025, 0.008, 0.007), (0, -0.01, 0.005), (0.022, 0.006, 0.008))
                )
            ),
        ],
        reach=0.03,
    )
    collider("box", (0.11, 0.075, 0.05), (0, 0, 0.025), parent=o, surface="Clothing")


o = node("tools", [*finger_trap(), *chalkboard(), *dish(), *mittens(), *post((*BOIL[:2], 0), BOIL[2] - 0.1, 0.08, "#4E8B6B")], reach=0.08)
collider("capsule", (0.16, 0.05, 0.05), parent=spot("finger_trap", TRAP, parent=o), surface="Cardboard")
collider("box", (0.36, 0.02, 0.28), parent=spot("chalkboard", BOARD, (-12, 0, 0), o), surface="Stone")
boil = node(
    "boil",
    [
        ball(0.125, mat("#F2604C", gloss=0.9, rim=0.5), seg=22),
        *as_trim(
            *(
                ball(0.018, mat("#FBE3D0", gloss=0.6), at, seg=8)
                for at in ((-0.05, -0.095, 0.04), (0.045, -0.1, -0.02), (0.02, -0.07, 0.088))
            )
        ),
    ],
    BOIL,
    parent=o,
    reach=0.02,
)
collider("sphere", (0.25,) * 3, parent=boil, surface="Goop")
bowl = spot("water_dish", (*DISH, 0), parent=o)
hull(bowl, ((0.12, 0), (0.12, 0.012)), "Metal_Light")
for a in np.arange(8) * math.pi / 4:
    collider("box", (0.12, 0.016, 0.05), (0.142 * math.sin(a), 0.142 * math.cos(a), 0.028), (0, 0, -math.degrees(a)), bowl, "Metal_Light")
spot("offer_seat", OFFER, parent=o)
node("offer_ring", [torus((0, 0, 0), 0.045, 0.004, MINT, n=20)], OFFER, parent=o)
spot("raised_mitten", FIVE, parent=o)

for name, x in (("butter", -0.5), ("stinger", -0.14), ("sponge", 0.12)):
    spot(name + "_place", (x, -0.2, 0), parent=o)
for name, at, rot in (
    ("rub", (TRAP[0], -0.03, 0.02), LYING),
    ("poke", (BOIL[0], BOIL[1] - 0.03, 0.17), (0, 0, 10)),
    ("scratch", (BOARD[0], BOARD[1] + 0.03, 0.41), (-12, 0, 0)),
    ("dip", (DISH[0], -0.35, 0.02), LYING),
    ("offer", (OFFER[0] + 0.02, OFFER[1] - 0.08, 0.02), LYING),
    ("five", (FIVE[0] - 0.02, FIVE[1] - 0.02, 0.38), (0, 0, -45)),
):
    spot(name + "_gauge", at, rot, o)
for make in (butter, stinger, sponge):
    make()
save()
