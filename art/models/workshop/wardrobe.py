"""The Wardrobe station: a wooden head each for a hat and a pair of glasses, and the plates of two buttons. The player looks along +Y."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, DARK, WOOD = mat(BRASS, gloss=0.9, metal=1), mat(INK, gloss=0.45), mat("#E3BC8E", gloss=0.4)
TEAL = mat("#2F6B6B", gloss=0.4)


def stand(name, neck, seat):
    """A milliner's head on a brass foot. It faces the player."""
    centre = Vector((0, 0, neck + 0.09))
    face = [ball(0.008, DARK, centre + Vector((s * 0.036, -0.0745, 0.012)), scale=(1, 0.4, 1.4), seg=10) for s in (-1, 1)]
    face += [
        tube(
            [centre + Vector(p) for p in ((-0.022, -0.072, -0.038), (0, -0.073, -0.047), (0.022, -0.072, -0.038))],
            0.0026,
            DARK,
            seg=6,
            soft=3,
        )
    ]
    o = node(
        name,
        [
            disc(0.1, 0.016, DARK, seg=36),
            lathe(
                [(0, 0.016), (0.06, 0.016), (0.052, 0.028), (0.016, 0.042), (0.012, neck - 0.02), (0.03, neck + 0.004), (0, neck + 0.01)],
                BRASSY,
                soft=2,
                seg=20,
            ),
            ball(0.083, WOOD, centre, scale=(1, 1, 1.12), seg=28),
            ball(0.014, mat("#D98E7E", gloss=0.5), centre + Vector((0, -0.084, -0.014)), seg=12),
            *as_trim(*face),
        ],
        reach=0.06,
    )
    node(name + "_ring", [torus((0, 0, 0), 0.083, 0.004, mat(SNAP, emit=1, flat=True), n=36)], (0, 0, 0.016), parent=o)
    hull(o, ((0.1, 0), (0.1, 0.016), (0.015, 0.05)), "Metal_Light")
    hull(o, ((0.02, 0.04), (0.07, centre.z - 0.04), (0.07, centre.z + 0.02), (0.05, centre.z + 0.042)), "Wood")
    spot(name + "_seat", centre + Vector(seat), (0, 0, 180), parent=o)


def switch(name, word):
    o = node(
        name + "_plate",
        [
            plate(rrect(0.24, 0.25, 0.06), 0.018, TEAL, (0, 0, 0.009), (0, 0, 0), b=0.007, cell=0.04),
            disc(0.028, 0.026, BRASSY, (0.062, 0.04, 0), seg=20),
            *label(word, 0.036, (0, -0.072, 0.022), (0, 0, 0), w=0.19),
        ],
        reach=0.03,
    )
    node(name + "_lamp", [ball(0.022, mat("#FFFFFF", gloss=0.9, emit=0.35), seg=16)], (0.062, 0.04, 0.028), parent=o, reach=0.001)
    collider("box", (0.24, 0.25, 0.018), (0, 0, 0.009), parent=o, surface="Plastic")
    spot(name + "_button", (-0.04, 0.04, 0.018), parent=o)


stand("hat_stand", 0.1, (0, 0, 0.05))
stand("glasses_stand", 0.12, (0, -0.094, 0.014))
switch("giant", "GIANT")
switch("seated", "SEATED")
save()
