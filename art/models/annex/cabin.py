"""What the Annex adds to its cabin: the crank's hatch, the lid PLAN B, the bathroom's model, and the line from there to button 2.

`fittings` stands at the cabin's origin, see common/elevator.py. All else is placed on their spots, and faces -Y.
"""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING, DARK = mat(BRASS, gloss=0.9, metal=1), mat(CREAM, gloss=0.3), mat("#1E2138", gloss=0.3)
HOUSING, SLOT, KNOB = mat("#8FA9B8", gloss=0.3), mat("#14172B"), for_hands()
PINK, PURPLE = mat("#FF5FA8", emit=0.55), mat("#8A4A86", emit=0.35)  # the club, the museum
DECKS = "#8FCFD2", "#F2B9A6", "#F7D58B", "#A9D3A0"  # sink, tub, window, toilet, as in the bathroom
MODEL_AT, MODEL_TILT, MODEL_SIZE = 0.74, 12, 1.1  # over the panel's middle; it looks down at the player
HATCH_AT, LID_AT = 0.08, -0.285
CARD_SIZE = 1.36  # to be read from the middle of the cabin


def hatch_frame():
    w, deep = 0.42, 0.14
    hole = rrect(0.34, 0.34, 0.08)
    as_trim(plate(hole, 0.01, SLOT, (0, -0.036, HATCH_AT), b=0.001, cell=9))
    plate(rrect(w, w, 0.12), deep, BRASSY, (0, -0.03 - deep / 2, HATCH_AT), b=0.02, hole=hole[::-1], cell=9)
    tube([(0.185, -0.042 - deep, HATCH_AT - 0.13), (0.185, -0.042 - deep, HATCH_AT + 0.13)], 0.013, BRASSY)
    for x, z, sx, sz in ((0, 0.19, w, 0.04), (0, -0.19, w, 0.04), (0.19, 0, 0.04, w), (-0.19, 0, 0.04, w)):
        collider("box", (sx, deep, sz), (x, -0.03 - deep / 2, HATCH_AT + z), surface="Metal_Light")
    spot("hatch_hinge", (0.185, -0.048 - deep, HATCH_AT))
    spot("crank_place", (0, -0.041, HATCH_AT), (90, 0, 0))
    spot("crank_ring", (0, -0.057, HATCH_AT), (90, 0, 0))
    spot("out_of_order_place", (0, -0.036 - deep, HATCH_AT))


def plan_b_socket():
    hole = rrect(0.2, 0.2, 0.05)
    as_trim(plate(hole, 0.01, SLOT, (0, -0.034, LID_AT), b=0.001, cell=9))
    plate(rrect(0.25, 0.25, 0.075), 0.035, BRASSY, (0, -0.047, LID_AT), b=0.012, hole=hole[::-1], cell=9)
    disc(0.03, 0.008, HOUSING, (0, -0.038, LID_AT), (90, 0, 0), b=0.003)
    tube([(0, -0.04, LID_AT), (0, -0.058, LID_AT)], 0.009, BRASSY, seg=10, soft=0)
    spot("axle_ring", (0, -0.042, LID_AT), (90, 0, 0))
    spot("axle", (0, -0.068, LID_AT), (0, 0, 180))  # its +Y points out of the wall
    spot("lid_hinge", (0, -0.072, LID_AT - 0.112))


def model_stand():
    """The frame round the turning model. The arrow and the dots stay."""
    mark = set(bpy.data.objects)
    disc(0.178, 0.03, mat(INK, gloss=0.4), (0, 0.03, 0), (90, 0, 0), b=0.012, seg=40)
    torus((0, 0.004, 0), 0.178, 0.012, BRASSY, "y", 40)
    as_trim(
        plate(
            [(-0.03, -0.176), (0, -0.212), (0.03, -0.176), (0.014, -0.176), (0.014, -0.168), (-0.014, -0.168), (-0.014, -0.176)],
            0.02,
            mat("#FFC247", emit=0.8),
            (0, -0.014, 0),
            b=0.003,
            cell=9,
        )
    )
    for x, z, m in ((0.216, 0, PINK), (0, -0.243, PURPLE)):
        disc(0.026, 0.016, BRASSY, (x, 0.012, z), (90, 0, 0), b=0.005, seg=20)
        ball(0.019, m, (x, -0.006, z), scale=(1, 0.6, 1), seg=16)
        tube([(x * 0.8, 0.012, z * 0.8), (x, 0.012, z)], 0.008, BRASSY, seg=8, soft=0)
    tube([(0, 0.02, 0), (0, 0.2, 0.02)], 0.02, BRASSY, seg=10)
    spot("model_place", (0, -0.002, 0))
    group(new_since(mark), (0, -0.02, MODEL_AT), (MODEL_TILT, 0, 0), MODEL_SIZE)


def line_to_button():
    """From the model, over the doors, to the button of floor 2."""
    start, end = on_drum(*OWN_PANEL), on_drum(*BUTTON_PANEL)
    z = 0.122 * 2 - 0.355
    way = [start @ Vector(q) for q in ((-0.16, 0.05, MODEL_AT + 0.12), (-0.21, 0.08, MODEL_AT + 0.24), (-0.26, 0.08, MODEL_AT + 0.4))]
    way += [Vector((1.02 * math.sin(math.radians(a)), 1.02 * math.cos(math.radians(a)), 2.63)) for a in (66, 50, 34)]
    way += [Vector((x, 0.89, 2.6)) for x in (0.35, 0, -0.3)]
    way += [
        end @ Vector(q)
        for q in (
            (0.236, 0.03, 0.72),
            (0.238, 0.02, 0.5),
            (0.238, 0.01, 0.2),
            (0.238, 0.005, z + 0.05),
            (0.232, -0.015, z + 0.008),
            (0.208, -0.03, z),
        )
    ]
    tube(way, 0.0085, BRASSY, seg=8, soft=5)
    for i in (4, 7, 10):
        ball(0.016, BRASSY, way[i], seg=10)
    lamp = set(bpy.data.objects)
    disc(0.02, 0.014, DARK, (0.2, -0.028, z), (90, 0, 0), b=0.004, seg=16)
    spot("button_lamp", (0.2, -0.042, z))
    for i, m in ((1, PURPLE), (3, PINK)):
        as_trim(disc(0.0095, 0.004, m, (-0.177, -0.042, 0.122 * i - 0.355), (90, 0, 0), b=0.001, seg=14))
    hang_on_drum(new_since(lamp), *BUTTON_PANEL)
    lamp = set(bpy.data.objects)
    disc(0.02, 0.014, DARK, (-0.175, -0.02, MODEL_AT + 0.135), (90, 0, 0), b=0.004, seg=16)
    spot("model_lamp", (-0.175, -0.034, MODEL_AT + 0.135))
    hang_on_drum(new_since(lamp), *OWN_PANEL)


def card(name):
    """MISSING, with room for a picture of the creature. Its origin is the pin. The paper glows a little, to be read in the night's light."""
    middle, floor = -0.129, -0.19
    parts = [
        plate(rrect(0.27, 0.37, 0.02), 0.008, mat("#FFF3D6", emit=0.8), (0, 0.004, -0.165), b=0.003, cell=9),
        # The daycare's photo, years later.
        *photo_backdrop(0.24, 0.15, floor, ("#9FB4C4", "#BFD0DA", "#D8DCD2", "#B4C4CC", "#8CA6B8", "#5F7290"), middle),
        ball(0.011, mat("#B9475C", gloss=0.7), (0, -0.009, 0), seg=14),
    ]
    made = node(f"card_{name}", as_trim(*parts))
    spot(f"picture_{name}", (0, -0.012, floor - 0.004), parent=made)
    spot(f"title_{name}", (0, -0.003, -0.032), parent=made, width=0.22, height=0.036)
    spot(f"hint_{name}", (0, -0.003, -0.277), parent=made, width=0.245, height=0.13)


def lease():
    """By day it hangs where the cards will be."""
    made = node(
        "lease",
        as_trim(
            plate(rrect(0.5, 0.62, 0.04), 0.03, BRASSY, (0, 0.008, 0), b=0.012, cell=9),
            plate(rrect(0.44, 0.56, 0.02), 0.012, mat("#FFF3D6"), (0, -0.006, 0), b=0.002, cell=9),
            disc(0.034, 0.008, mat("#B9475C", gloss=0.5), (0.13, -0.012, -0.2), (90, 0, 0), b=0.003, seg=18),
            *(
                plate(
                    [(-0.012, 0), (0.012, 0), (0.016, -0.06), (0, -0.048), (-0.016, -0.06)],
                    0.004,
                    mat("#B9475C"),
                    (0.13 + x, -0.0125, -0.215),
                    (90, a, 0),
                    b=0.001,
                    cell=9,
                )
                for x, a in ((-0.012, 14), (0.012, -14))
            ),
        ),
    )
    spot("lease_title", (0, -0.014, 0.2), parent=made, width=0.4, height=0.07)
    spot("lease_text", (0, -0.014, 0.02), parent=made, width=0.4, height=0.24)
    spot("lease_pets", (-0.05, -0.014, -0.2), parent=made, width=0.26, height=0.06)


def notices():
    """Where the cards hang in the light of the lamp over them, between the level's own panel and the chute."""
    for i, (side, z) in enumerate(((118.8, 2.06), (133.9, 2.08), (149, 2.06), (126, 1.55), (141.1, 1.55))):
        a = math.radians(side)
        place = spot(f"card_place_{i}", (1.48 * math.sin(a), 1.48 * math.cos(a), z), (0, (-2, 1, -1, 1, -1)[i], -side), base)
        place.scale = CARD_SIZE, CARD_SIZE, CARD_SIZE
    a = math.radians(125)
    spot("lease_place", (1.47 * math.sin(a), 1.47 * math.cos(a), 1.7), (0, 0, -125), base)


def fittings():
    before = set(bpy.data.objects)
    chute_counter()
    marquee()
    mark = set(bpy.data.objects)
    hatch_frame()
    plan_b_socket()
    model_stand()
    hang_on_drum(new_since(mark), *OWN_PANEL)
    line_to_button()
    made = new_since(before)
    loose = [o for o in made if o.type == "EMPTY" or o.name.startswith("col_")]
    base = node("fittings", [o for o in made if o not in loose], reach=0.12)
    for o in loose:
        o.parent = base
    return base


def crank_sign(at, rot=(0, 0, 0)):
    """A drawing of a crank, seen from its side, for a surface that faces -Y."""
    bar = [(-0.068, 0, -0.04), (-0.003, 0, -0.04), (-0.003, 0, 0.04), (0.047, 0, 0.04)]
    return as_trim(
        *group([tube(bar, 0.009, SLOT, seg=6, soft=0), ball(1, SLOT, (0.067, 0, 0.04), scale=(0.036, 0.008, 0.02), seg=12)], at, rot)
    )


def crank_socket():
    """Lies on its mounting plane like the stock controls. It shows the crank that it waits for: teeth would ask for a gear."""
    made = node(
        "crank_socket",
        [
            disc(0.125, 0.016, mat(INK, gloss=0.45), seg=32),
            disc(0.094, 0.034, HOUSING, seg=40),
            *crank_sign((-0.014, 0, 0.034), (-90, 0, 0)),
        ],
    )
    collider("box", (0.2, 0.2, 0.034), (0, 0, 0.017), parent=made, surface="Metal_Light")
    spot("crank_axle", (0, 0, 0.034), parent=made)


def hatch_door():
    """Hangs on its right edge. A crank is drawn on both its sides, for whoever looks into the open hatch."""
    w = 0.375
    parts = [
        plate(rrect(w, w, 0.095), 0.03, BRASSY, (-0.185, 0, 0), b=0.012, cell=9),
        as_trim(plate(rrect(0.3, 0.3, 0.08), 0.01, HOUSING, (-0.185, 0.015, 0), b=0.003, cell=9))[0],
        tube([(-0.325, -0.01, -0.05), (-0.325, -0.04, -0.045), (-0.325, -0.04, 0.045), (-0.325, -0.01, 0.05)], 0.013, KNOB, seg=10),
        *crank_sign((-0.202, -0.016, 0.03)),
        *crank_sign((-0.185, 0.021, 0), (0, 0, 180)),
    ]
    door = node("hatch_door", parts, reach=0.05)
    collider("box", (0.36, 0.03, 0.36), (-0.185, 0, 0), parent=door, surface="Metal_Light")
    collider("box", (0.03, 0.05, 0.13), (-0.325, -0.03, 0), parent=door, surface="Plastic")


def lid():
    """Hangs on its lower edge, and springs open."""
    made = node(
        "plan_b_lid",
        [
            plate(rrect(0.222, 0.222, 0.06), 0.02, PIPING, (0, 0, 0.112), b=0.008, cell=9),
            tube([(-0.06, 0, 0), (0.06, 0, 0)], 0.009, BRASSY, seg=8, soft=0),
            *as_trim(plate(rrect(0.19, 0.19, 0.045), 0.006, mat("#E9D6B4", gloss=0.3), (0, -0.009, 0.112), b=0.002, cell=9)),
        ],
        reach=0.04,
    )
    collider("box", (0.22, 0.02, 0.22), (0, 0, 0.112), parent=made, surface="Plastic")
    spot("plan_b_text", (0, -0.014, 0.112), parent=made, width=0.17, height=0.14)


def stump():
    """The crank after the guard's ride. It droops, and its grip is gone. Turns like the crank: about Z, which points out of the wall."""
    node(
        "crank_stump",
        [
            disc(0.026, 0.022, BRASSY, seg=20),
            tube([(0, 0, 0.012), (-0.01, -0.04, 0.014), (-0.006, -0.075, 0.034), (0.012, -0.088, 0.05)], 0.0125, BRASSY, seg=10),
            torus((0.004, -0.03, 0.013), 0.016, 0.003, mat(CREAM), "y", 14),
            tube([(0.014, -0.088, 0.052), (0.03, -0.094, 0.062), (0.024, -0.1, 0.074), (0.036, -0.11, 0.07)], 0.0022, SLOT, seg=5),
        ],
        reach=0.05,
    )


def out_of_order():
    """Tape across the hatch's frame, over the broken crank, with a card."""
    made = node(
        "out_of_order",
        [
            *(
                plate(rrect(0.52, 0.05, 0.006), 0.004, mat("#F7C23E", gloss=0.3), (0, -0.002 * i, 0), (90, a, 0), b=0.001, cell=9)
                for i, a in ((1, 38), (2, -38))
            ),
            *as_trim(
                *(
                    plate(
                        [(x - 0.016, -0.0255), (x + 0.004, -0.0255), (x + 0.016, 0.0255), (x - 0.004, 0.0255)],
                        0.001,
                        SLOT,
                        (0, -0.002 * i - 0.0026, 0),
                        (90, a, 0),
                        b=0.0002,
                        cell=9,
                    )
                    for i, a in ((1, 38), (2, -38))
                    for x in (-0.21, -0.15, 0.15, 0.21)
                )
            ),
            plate(rrect(0.26, 0.13, 0.015), 0.006, mat("#FFF3D6"), (0, -0.011, 0), (90, -4, 0), b=0.002, cell=9),
        ],
        reach=0.03,
    )
    spot("out_of_order_text", (0, -0.0155, 0), (0, -4, 0), parent=made, width=0.235, height=0.11)


def bathroom():
    """The cross-section. Sink down, the tub to the right; turned clockwise, the window comes round to the dots."""
    white, pane = mat("#FFF8EC", gloss=0.6), mat("#9FE0FF", emit=0.95)
    foot = -0.104  # the decks' height under the axis

    def deck(colour, *things):
        return [
            plate(
                [(-0.1, -0.142), (0.1, -0.142), (0.066, foot), (-0.066, foot)],
                0.05,
                mat(colour, gloss=0.3),
                (0, -0.022, 0),
                b=0.004,
                cell=9,
            ),
            *things,
        ]

    sink = deck(
        DECKS[0],
        lathe([(0.02, 0), (0.012, 0.012), (0.012, 0.03)], white, (0, -0.03, foot), soft=0, seg=12),
        lathe([(0.014, 0), (0.038, 0.012), (0.043, 0.026), (0.036, 0.024), (0, 0.012)], white, (0, -0.03, foot + 0.026), soft=2, seg=20),
        tube(
            [(0, -0.004, foot + 0.05), (0, -0.004, foot + 0.078), (0, -0.03, foot + 0.08), (0, -0.034, foot + 0.066)], 0.0055, BRASSY, seg=8
        ),
    )
    tub = deck(
        DECKS[1],
        rbox((0.112, 0.042, 0.042), white, (0, -0.03, foot + 0.026), r=0.019, seg=3),
        plate(pill(0.09, 0.026), 0.004, mat("#7CC7F2", gloss=0.8), (0, -0.03, foot + 0.0475), (0, 0, 0), b=0.001, cell=9),
    )
    window = deck(
        DECKS[2],
        rbox((0.104, 0.056, 0.014), white, (0, -0.024, foot), r=0.004),
        rbox((0.086, 0.062, 0.05), pane, (0, -0.024, -0.126), r=0.004),
        rbox((0.008, 0.066, 0.056), white, (0, -0.024, -0.126), r=0.002),
    )
    toilet = deck(
        DECKS[3],
        lathe([(0.022, 0), (0.016, 0.014), (0.032, 0.03), (0.033, 0.038), (0, 0.038)], white, (-0.014, -0.03, foot), soft=2, seg=18),
        rbox((0.028, 0.038, 0.062), white, (0.03, -0.03, foot + 0.032), r=0.009),
    )
    parts = [
        disc(0.145, 0.008, mat("#EAF3F0"), (0, 0.004, 0), (90, 0, 0), b=0.002, seg=48),
        torus((0, -0.026, 0), 0.148, 0.01, mat("#FFF8EC", gloss=0.5), "y", 48),
    ]
    for things, angle in ((sink, 0), (tub, -90), (window, 180), (toilet, 90)):
        parts += group(things, rot=(0, angle, 0))
    node("bathroom_model", parts, reach=0.03)


base = fittings()
notices()
lease()
crank_socket()
hatch_door()
lid()
stump()
out_of_order()
bathroom()
for creature in ("Gem", "Kite", "Eon", "Icky", "Jammies"):
    card(creature)
node("lamplight", [lamplight(133, 1.72, 1.15, strength=0.85)])
node("line_lamp", as_trim(ball(0.014, mat("#8A7F8E", gloss=0.9), scale=(1, 0.7, 1), seg=14)))
save()
