"""The mummy: silent, slim and a diva, in a tall striped hat that the key is pinned to. He wears the player's gloves, to be copied.

Every clip that dances lasts whole beats. He faces the player and mirrors them: what their right hand is to do, his left one shows."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *
from kit.acting import HANDS, REST_ANGLES, mitten_rotation

character = Character(
    "mummy",
    coat_profile=[(0.2, 0.03), (0.232, 0.3), (0.2, 0.74), (0.12, 1.04)],
    head_profile=[(0.17, 1.13), (0.212, 1.27), (0.202, 1.43), (0.14, 1.56), (0, 1.6)],
    skin="#8FBFB4",
    coat="#F6EAD2",
    trim="#E4C98F",
    face=Face(nose="#5F978C", smile=0.25, brows=(-4, 16), lids=0.42, spacing=0.09),
    lean=-2,
    pace=1,
    voice="",
    mittens=0,
    buttons=0,
)
CLOTH, GLOVE, CUFF = mat("#F6EAD2", gloss=0.1), mat(PLAYER, gloss=0.35), mat(CREAM, gloss=0.3)
TEAL, CREAMY, INKY = mat("#1F5F66", gloss=0.5), mat("#F8EFD9", gloss=0.4), mat("#1E2138", gloss=0.6)


def bandage(start, turns, low, rise, width, seg=18, hem=0.002):
    """Wound upwards from a height by so much a turn. Its upper edge stands hem metres off the skin."""
    line = [(a, low + rise * (a - start) / 360) for a in np.linspace(start + 360 * turns, start, round(seg * turns) + 1)]

    def edge(height, out):
        return [character.surface(z + height, a, out) for a, z in line]

    # One soft surface: a lower rim of its own would be thinner than a pixel, and show as a dotted line.
    return as_trim(loft([edge(0, 0.004), edge(0.012, 0.015), edge(width * 0.5, 0.015), edge(width, hem)], CLOTH, closed=False))


def hood(low, high):
    """Leaves an oval free for his face."""
    rows = []
    for t in np.linspace(-1, 1, 11):
        z, free = low + (high - low) * (t + 1) / 2, 64 - 12 * t * t
        hem = ((free, -0.004), (free + 1, 0.009), (free + 4, 0.014))
        sides = [(360 - a, out) for a, out in hem], [(a, out) for a, out in reversed(hem)]
        back = [(a, 0.014) for a in np.linspace(356 - free, free + 4, 15)[1:-1]]
        rows.append([character.surface(z, a, out) for a, out in (*sides[0], *back, *sides[1])])
    return as_trim(loft(rows, CLOTH, closed=False))


character.add("piece_body", "body", *bandage(180, 7, 0.09, 0.12, 0.14, seg=16))
for low, width in ((1.06, 0.09), (1.46, 0.1)):  # his face looks out between them
    character.add("piece_body", "head", *bandage(180, 1, low, 0, width, hem=0.007))
character.add("piece_body", "head", *hood(1.13, 1.48))
for z, r, colour in ((0.905, 0.232, TEAL), (0.95, 0.205, mat(BRASS, gloss=0.9, metal=1)), (0.99, 0.175, TEAL)):
    character.add(
        "piece_body", "body", *as_trim(lathe([(r + 0.012, z - 0.03), (r + 0.02, z - 0.02), (r - 0.02, z + 0.03)], colour, soft=0, seg=18))
    )
for side in (-1, 1):  # kohl
    line = [character.surface(character.eye_line + z, side * a, 0.006) for a, z in ((34, 0.004), (42, -0.002), (52, 0.012))]
    character.add("piece_hat", "head", *as_trim(tube(line, lambda t: 0.01 - 0.006 * t, INKY, seg=5, soft=1)))

BRIM = 1.505
profile = [(0.176, -0.075), (0.18, 0), (0.188, 0.2), (0.205, 0.42), (0.19, 0.52), (0.12, 0.6), (0, 0.625)]
stripes = [
    lathe(
        [(float(np.interp(z, [p[1] for p in profile], [p[0] for p in profile])), z) for z in np.linspace(a, b, 3)],
        TEAL if i % 2 else CREAMY,
        soft=0,
        seg=22,
    )
    for i, (a, b) in enumerate(zip(*(lambda edges: (edges, edges[1:]))([-0.075, 0.03, 0.11, 0.19, 0.27, 0.35, 0.43, 0.51])))
]
stripes.append(lathe([(0.192, 0.51), (0.165, 0.565), (0.1, 0.608), (0, 0.625)], CREAMY, soft=0, seg=22))
character.add(
    "piece_hat",
    "hat",
    *group([*stripes, ball(0.05, mat("#D9506A", gloss=0.6), (0, 0, 0.645), seg=10)], (0, 0, BRIM)),
    ball(1, TEAL, (0, 0.172, BRIM + 0.25), (87, 0, 0), (0.1, 0.165, 0.045), 14),
)
character.add_bone("key_place", "hat", (0, 0.232, BRIM + 0.25))

# The loose end of the bandage flutters behind his right ear.
KNOT = character.surface(1.4, 118, 0.01)
character.add_bone("ribbon", "head", KNOT, tip=(0.04, -0.04, -0.22))
character.add_bone("ribbon_end", "ribbon", KNOT + Vector((0.05, -0.05, -0.2)), tip=(0.02, -0.02, -0.2))
for bone, points in (
    ("ribbon", [(0, 0, 0.01), (0.04, -0.03, -0.1), (0.05, -0.05, -0.21)]),
    ("ribbon_end", [(0.05, -0.05, -0.2), (0.075, -0.07, -0.3), (0.07, -0.09, -0.4)]),
):
    strip = tube([KNOT + Vector(p) for p in points], 0.03, CLOTH, seg=6, soft=1)
    for v in strip.data.vertices:  # flat, and as broad as the rest
        v.co.y = KNOT.y + (v.co.y - KNOT.y) * 0.35
    character.add("piece_body", bone, strip)


character.palm = Vector((0, 0.095, 0.11))  # of gloves that are half again as big


def finger(x, low, high):
    """One bone of a finger, as a pill."""
    r = 0.034
    return lathe(
        [(0, low - r * 0.7), (r * 0.75, low - r * 0.4), (r, low + 0.01), (r, high), (r * 0.7, high + r * 0.5), (0, high + r * 0.7)],
        GLOVE,
        (x, 0, 0),
        soft=0,
        seg=8,
    )


for hand, side in HANDS.items():
    rest = Matrix.Translation(character.skeleton.wrist(side)) @ mitten_rotation(side, *REST_ANGLES)
    fist, tips = hand.replace("hand", "fist"), hand.replace("hand", "tips")
    character.add_bone(fist, hand, rest @ Vector((0, 0, 0.135)))
    character.add_bone(tips, fist, rest @ Vector((0, 0, 0.205)))
    character.add_held(
        "piece_body",
        hand,
        ball(1, GLOVE, (0, 0, 0.076), scale=(0.1, 0.056, 0.092), seg=12),
        tube([(-side * 0.06, 0.012, 0.035), (-side * 0.118, 0.026, 0.08), (-side * 0.16, 0.026, 0.15)], 0.036, GLOVE, seg=7, soft=1),
        lathe(
            [(0, -0.08), (0.07, -0.092), (0.1, -0.084), (0.105, -0.05), (0.09, -0.018), (0.058, 0)],
            CUFF,
            scale=(1, 0.85, 1),
            soft=0,
            seg=12,
        ),
    )
    for x in (-0.065, 0, 0.065):
        character.add_held("piece_body", hand, finger(x, 0.112, 0.205), bone=fist)
        character.add_held("piece_body", hand, finger(x * 1.1, 0.205, 0.275), bone=tips)


def bent(side, degrees):
    """The angles of a finger bone that is bent towards the palm."""
    rest = mitten_rotation(side, *REST_ANGLES).to_3x3()
    x, y, z = (rest @ Euler((-math.radians(degrees), 0, 0)).to_matrix() @ rest.inverted()).to_euler()
    return -math.degrees(x), math.degrees(y), -math.degrees(z)


def fists(clip, *times, L=0.0, R=0.0):
    """Close the hands, 0 to 1."""
    for name, side, share in (("L", -1, L), ("R", 1, R)):
        clip.key(*times, **{f"fist.{name}": bent(side, 88 * share), f"tips.{name}": bent(side, 105 * share)})
    return clip


HIP = (0.31, 0.06, 0.68, 155, -18, 60)
moves = {}


def move(name, L=HIP, R=HIP, body=(0, 0, 0), head=(0, 0, 0), closed="", beats=2, sway=1.0):
    """A pose that is struck on every beat. The hands stay where they are, and all the rest bounces."""
    c = moves[name] = Clip(name, beats * BEAT, loop=True, carried=False, springs=False)
    for beat in range(beats):
        side = (-1) ** beat
        for time, lift, nod in ((beat, 0, 4), (beat + 0.16, -0.012, 5), (beat + 0.55, 0.05, -4)):
            c.key(
                time * BEAT,
                root=(0, 0, lift, 0, 0, 0),
                body=tuple(np.add(body, (nod * 0.6, 2.5 * sway * side * (nod > 0), 4 * sway * side * (nod > 0)))),
                head=tuple(np.add(head, (nod, -2.5 * sway * side * (nod > 0), 0))),
            )
            for hand, (x, y, z, *angles) in (("L", L), ("R", R)):
                c.key(time * BEAT, **{hand: (x, y + 0.02 * (lift < 0), z - lift, *angles)})
    return fists(c, 0, L="L" in closed, R="R" in closed)


# The five that the player copies.
move("thumb_up", L=(0.50, 0.46, 1.06, 90, -38, 90), closed="L", body=(0, 4, 8), head=(-4, 4, -10))
move("hand_up", L=(0.50, 0.14, 1.62, 0, 6, 0), body=(-3, 6, 0), head=(-6, 5, -8))
# So high and wide that the player's own hands, held out, don't cover them.
move("hands_out", L=(0.50, 0.5, 1.36, 60, -18, 180), R=(0.50, 0.5, 1.36, 60, -18, 180), body=(-4, 0, 0), head=(-2, 0, 0))
move("thumb_down", L=(0.50, 0.46, 1.12, 90, -38, -90), closed="L", body=(3, 3, 8), head=(8, 2, -12))
move("hand_to_face", L=(0.215, 0.33, 1.325, 0, -86, 180), body=(0, 0, -6), head=(2, 0, 0), sway=0.2)
# The seven for showing off.
move("egyptian_reverse", L=(0.56, -0.12, 0.98, 95, 62, 0), R=(0.24, 0.5, 1.3, 95, 40, 180), body=(0, 0, 30), head=(0, 0, -50))
move("double_point_up", L=(0.40, 0.12, 1.7, 0, 8, 0), R=(0.40, 0.12, 1.7, 0, 8, 0), body=(-4, 0, 0), head=(-8, 0, 0))
move("double_wag_up", L=(0.50, 0.2, 1.5, 0, 40, 0), R=(0.26, 0.2, 1.66, 0, -30, 0), body=(0, -8, 0), head=(0, -8, 0))
move("flex_point", L=(0.40, 0.1, 1.22, 0, -30, 90), R=(0.68, 0.12, 1.42, 0, 62, 0), closed="L", body=(0, 7, 6), head=(0, 8, 20))
move("flex_point_reverse", R=(0.40, 0.1, 1.22, 0, -30, 90), L=(0.68, 0.12, 1.42, 0, 62, 0), closed="R", body=(0, -7, -6), head=(0, -8, -20))
move("belly_rub", L=(0.26, 0.34, 0.6, 10, -84, 180), R=(0.2, 0.04, 1.98, 0, -70, 0), head=(4, 0, 0))
move("ballet", L=(0.30, 0.06, 1.72, 0, -42, 90), R=(0.30, 0.06, 1.72, 0, -42, 90), head=(-6, 0, 0))

twirl = (
    fists(Clip("twirl", BEAT, carried=False), 0)
    .key(0, root=())
    .key(BEAT / 2, root=(0, 0, 0.09, 0, 0, 190), both=(0.3, 0.2, 0.98, 20, 30, 30))
    .key(BEAT, root=(0, 0, 0, 0, 0, 360))
)

ASLEEP = dict(L=(0.1, 0.25, 0.74, 0, -52, 180), R=(0.08, 0.3, 0.68, 0, -52, 180), blink=1)
sleep = Clip("sleep", 8 * BEAT, loop=True, carried=False).key(0, body=(3, 2, 0), head=(0, 0, -0.02, 13, 8, 0), **ASLEEP)
sleep.key(
    3.4 * BEAT,
    body=(0, 0, 0.014, -1, -1, 0),
    head=(0, 0, 0.006, 3, 3, 0),
    L=(0.095, 0.26, 0.765, 0, -52, 180),
    R=(0.075, 0.31, 0.705, 0, -52, 180),
    talk=0.35,
).key(0, 6 * BEAT, talk=0)

wake = Clip("wake", 3, carried=False).key(0, 0.25, body=(3, 2, 0), head=(0, 0, -0.02, 13, 8, 0), **ASLEEP)  # one eye, a stretch, and off
wake.key(0.35, blink=0.35).key(0.55, blink=0.35).key(0.65, blink=0, head=(0, 0, 0.02, -4, -4, -14)).key(
    0.62, both=(0.16, 0.26, 0.84, 0, -30, 180)
)
wake.key(1.0, root=(0, 0, 0.03, 0, 0, 0), body=(-7, 0, 0), head=(0, 0, 0.03, -14, 0, 0), both=(0.44, 0.1, 1.72, 0, 18, 0), talk=0.8).key(
    0.7, 1.3, talk=0
)
wake.key(1.28, root=(), body=(5, 0, 0), head=(8, 0, 0), both=(0.44, 0.3, 0.9, 60, 20, 20)).key(
    1.5, body=(-3, 6, 14), head=(-8, -6, -14), L=HIP, R=(0.58, 0.2, 1.34, 0, 40, 0)
)
for k, beat in enumerate(np.arange(1.5 + BEAT, 3, BEAT)):
    wake.key(beat, root=(0, 0, 0, 0, 5 * (-1) ** k, 9 * (-1) ** k), body=(-3, 0, 0), head=(-6, 0, 0)).key(
        beat - BEAT / 2, root=(0, 0, 0.05, 0, 0, 0)
    )
wake.key(2.3, 3, L=HIP, R=HIP)

catwalk, sulk = (Clip(name, 2 * BEAT, loop=True, carried=False) for name in ("catwalk", "sulk"))
sulk.key(0, cross=1, body=(7, 0, 0), head=(0, 0, -0.03, 20, 0, 0))
for beat, side in enumerate((1, -1)):
    time, later = beat * BEAT, (beat + 0.5) * BEAT
    catwalk.key(time, root=(0.025 * side, 0, 0, 0, 8 * side, 14 * side), body=(-4, -6 * side, 0), head=(-6, -3 * side, -14 * side)).key(
        later, root=(0, 0, 0.055, 0, 0, 0)
    )
    catwalk.key(time, **{"LR"[beat]: (0.31, 0.2, 0.7, 140, -10, 60), "RL"[beat]: (0.36, -0.06, 0.74, 130, 34, 30)})
    sulk.key(time, root=(0, 0, 0, 0, 4 * side, 0), both=(0.3, 0.16 + 0.05 * side, 0.56, 165, 0, 40)).key(later, root=(0, 0, 0.025, 0, 0, 0))

show_off = Clip("show_off", 7 * BEAT, carried=False)
for beat, name in enumerate(
    ("egyptian_reverse", "double_point_up", "double_wag_up", "flex_point", "flex_point_reverse", "belly_rub", "ballet")
):
    start = (beat + 0.3) * BEAT if beat else 0.12  # each pose is there on its beat's first third, and held
    for channel, keys in moves[name].keys.items():
        if channel not in ("root", "body", "head") or channel != "root":
            show_off.keys.setdefault(channel, {}).update({round(time, 6): keys[0] for time in (start, (beat + 0.85) * BEAT)})
    show_off.key(start, (beat + 1) * BEAT, root=()).key(start + 0.16, root=(0, 0, 0.04, 0, 0, 0))
show_off.key(6.3 * BEAT, root=()).key(7 * BEAT, root=(0, 0, 360))

groove = Clip("groove", 4 * BEAT, loop=True, carried=False).blink(1.1)  # waits for the music, and counts it in
for beat in range(4):
    side = (-1) ** beat
    groove.key(beat * BEAT, body=(1.5, 3 * side, 0), head=(4, -3 * side, 0)).key((beat + 0.5) * BEAT, body=(-1, 0, 0), head=(-3, 0, 0))
    groove.key(beat * BEAT, L=HIP, R=(0.42, 0.3, 0.9, 60, 10, 60)).key((beat + 0.5) * BEAT, R=(0.42, 0.28, 0.95, 35, 10, 60))

habit = Clip("habit", 8 * BEAT, carried=False).blink(2.9, slow=2).key(0.2, 3.4, L=HIP)  # admires his nails, one glove and then both
habit.key(0.5, 1.5, R=(0.28, 0.46, 1.06, 0, -20, 170), head=(6, 8, 14), body=(-3, 4, 0)).key(
    1.9, 2.7, R=(0.36, 0.56, 1.16, -10, 0, 170), head=(-6, 10, 18), body=(-6, 4, 0)
).key(1.7, glad=0).key(2.1, 2.7, glad=0.6).key(3.2, glad=0)

OFFERED = (0.12, 1.12, 1.13, 90, 0, 180)
gift = fists(Clip("gift", 3.5, carried=False), 0).key(0, L=HIP, R=HIP)
gift.key(0.35, 0.5, body=(14, 0, 0), head=(8, 0, 0)).key(
    0.95, 1.08, body=(-3, 0, 0), head=(6, 0, 0), R=(0.1, 0.37, 1.72, 10, -12, 160)
).key(0.75, R=(0.3, 0.36, 1.5, 0, 0, 160))
gift.key(1.45, 1.8, R=(0.13, 0.4, 1.03, 0, -28, 170), head=(10, 0, 6), body=(2, 0, 0), blink=1).key(1.3, 1.95, blink=0).key(
    2.05, R=(0.4, 0.2, 1.1, 30, 20, 120), body=(-6, 0, 16), head=(-6, 0, -16)
)
gift.key(2.6, 3.5, R=OFFERED, head=(4, 6, 0), body=(5, 0, 0), L=HIP, glad=0.7).key(2.2, glad=0)
for time, share in ((0.9, 0), (1.05, 0.45), (2.3, 0.45), (2.6, 0.15), (3.5, 0.15)):
    fists(gift, time, R=share)
gift_hold = fists(Clip("gift_hold", 8 * BEAT, loop=True, carried=False), 0, R=0.15).key(
    0, R=OFFERED, head=(4, 6, 0), body=(5, 0, 0), L=HIP, glad=0.7
)
gift_hold.key(4 * BEAT, R=(0.12, 1.12, 1.15, 90, 0, 180), head=(0, -6, 0)).blink(2)

character.clips = [groove, habit, sleep, wake, catwalk, sulk, *moves.values(), twirl, show_off, gift, gift_hold]
character.save()
