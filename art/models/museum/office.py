"""The museum's security office, behind the staff door: a console under three screens. In the museum's own coordinates; the door is in the
west."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *
from kit.museum import STAFF_DOOR

reset()
WALL, PAD, SKIRT, FLOOR = "#6C7AA2", "#4A5788", "#2A2F4F", "#8A7FA0"
SCREEN = "#6FE8DC"  # the light of the screens
STEEL, DARK, BRASSY = mat("#8FA9B8", gloss=0.4), mat(INK, gloss=0.5), mat(BRASS, gloss=0.9, metal=1)
X0, X1, Y0, Y1, HEIGHT = 3.2, 6, 7.2, 10, 2.8
DOOR_Y, *DOOR = STAFF_DOOR


def room():
    corners = [(X0, Y0), (X0, Y1), (X1, Y1), (X1, Y0)]  # clockwise
    parts = [
        sheet([(X0, Y0), (X1, Y0), (X1, Y1), (X0, Y1)], mat(FLOOR, gloss=0.3), rot=(0, 0, 0)),
        sheet([(X0, -Y0), (X0, -Y1), (X1, -Y1), (X1, -Y0)], mat("#56629A"), (0, 0, HEIGHT), (180, 0, 0)),
    ]
    collider("box", (X1 - X0, Y1 - Y0, 0.2), ((X0 + X1) / 2, (Y0 + Y1) / 2, -0.1), surface="Stone")
    for i, a in enumerate(corners):
        b = corners[(i + 1) % 4]
        u, v = Vector(a), Vector(b)
        half, yaw, mid = (v - u).length / 2, math.degrees(math.atan2(v.y - u.y, v.x - u.x)), (u + v) / 2
        outline = [(-half, 0), (half, 0), (half, HEIGHT), (-half, HEIGHT)]
        if i == 0:  # the staff door's arch
            outline = [
                (-half, 0),
                (-DOOR[0] / 2, 0),
                *[(-x, z) for x, z in arch(*DOOR)[2:]],
                (DOOR[0] / 2, 0),
                (half, 0),
                (half, HEIGHT),
                (-half, HEIGHT),
            ]
            parts += padding(a, (X0, DOOR_Y - 0.72), PAD, SKIRT) + padding((X0, DOOR_Y + 0.72), b, PAD, SKIRT)
            parts += [
                tube(
                    [(X0 + 0.02, DOOR_Y + x, z) for x, z in arch(DOOR[0] + 0.08, DOOR[1] + 0.04)[1:]]
                    + [(X0 + 0.02, DOOR_Y - DOOR[0] / 2 - 0.04, 0)],
                    0.045,
                    mat("#B9475C", gloss=0.4),
                    soft=0,
                    seg=8,
                )
            ]
        else:
            parts += padding(a, b, PAD, SKIRT)
            out = Vector((-(v - u).y, (v - u).x)).normalized() * 0.05
            collider("box", (2 * half, 0.1, HEIGHT), (mid.x + out.x, mid.y + out.y, HEIGHT / 2), (0, 0, yaw), surface="Stone")
        parts.append(sheet(outline, mat(WALL), (mid.x, mid.y, 0), (90, 0, yaw), hem=0.03))
    return parts


DESK, TILT = (5.62, 8.6), (0, -14, 0)  # the desk leans towards whoever stands before it


def on_desk(forward, side):
    a = math.radians(14)
    return (
        DESK[0] + forward * math.cos(a) - 0.043 * math.sin(a),
        DESK[1] + side,
        0.85 + forward * math.sin(a) + 0.043 * math.cos(a),
    )


def console():
    (x, y), w = DESK, 2.3
    parts = [rbox((0.66, w, 0.78), mat("#4A5584", gloss=0.4), (x + 0.05, y, 0.39), r=0.06, step=0.2)]
    top = [
        rbox((0.62, w + 0.06, 0.07), STEEL, r=0.03, step=0.2),
        plate(rrect(w - 0.06, 0.5, 0.06), 0.012, mat("#33407A", gloss=0.8), (0, 0, 0.037), (0, 0, 90), b=0.004, cell=0.1),
    ]
    parts += group(top, (x, y, 0.85), TILT)
    collider("box", (0.66, w, 0.82), (x + 0.05, y, 0.41), surface="Metal_Light")
    # Controls lie with their top towards the far edge.
    spot("switch_place", on_desk(-0.02, -0.42), (0, -14, -90))
    spot("slider_place", on_desk(-0.02, 0.44), (0, -14, -90))
    for i in range(5):
        node(f"lamp_{5 - i}", [ball(0.018, mat("#6E5A4A"), scale=(1, 1, 0.7), seg=12)], on_desk(0.13 - 0.07 * i, 0.27))
    parts += desk_things() + desk_front()
    keypad()
    # A mug of something that has stood there since the last shift.
    parts += group(group(mug("#F6EAD2", "#B9475C", seg=28), rot=(0, 0, 40)), on_desk(0.12, 0.98), TILT)
    paper = rbox((0.17, 0.17, 0.003), mat("#E9E2F2"), (0, 0, 0.002), (0, 0, 12), r=0.001, seg=1)
    parts += group([paper], on_desk(-0.1, 0.97), TILT)
    node("doughnut", doughnut(), on_desk(-0.1, 0.97), TILT)
    return parts


def desk_things():
    """Labels and keys, which one also sees from the door."""
    # Where neither a control nor a resting hand covers them: the lever's ball hides what lies behind it.
    parts = group(plaque("Alarm", 0.07, 0.3, (0, 0, 0), (0, 0, -90), "#FF4F6D", "#F6EAD2"), on_desk(-0.1, -0.7), TILT)
    parts += group(plaque("Dimmer", 0.06, 0.28, (0, 0, 0), (0, 0, -90)), on_desk(-0.1, 0.67), TILT)
    for i in range(5):
        parts += as_trim(*group([torus((0, 0, 0), 0.02, 0.005, BRASSY, n=16)], on_desk(0.13 - 0.07 * i, 0.27), TILT))
    return parts + desk_light(on_desk(0.27, -0.42), on_desk(0, -0.42), TILT)


def keypad():
    """Raised keys on a dark tray. They click when a hand tries them."""
    keys = []
    for i in range(12):
        colour = {3: "#4E9C8A", 11: "#B9475C"}.get(i, "#A9A8BC")
        at = 0.1125 - 0.075 * (i % 4), 0.075 * (i // 4) - 0.075, 0.024
        keys.append(rbox((0.058, 0.06, 0.036), mat(colour, gloss=0.35), at, r=0.013, seg=2))
    tray = [
        plate(rrect(0.34, 0.27, 0.045), 0.018, DARK, (0, 0, 0.006), (0, 0, 0), b=0.007, cell=0.1),
        tube([(x, y, 0.014) for x, y in rrect(0.342, 0.272, 0.045, 5)], 0.006, BRASSY, closed=True, soft=0, seg=6),
    ]
    node("keypad", tray + keys, on_desk(0.0, -0.04), TILT, reach=0.05)


def desk_front():
    """Padded like the walls, between two brass rails."""
    x, parts = DESK[0] - 0.31, []
    for i in range(5):
        parts.append(
            plate(
                rrect(0.4, 0.5, 0.06),
                0.05,
                mat("#7F8ECB", gloss=0.3, emit=0.1),
                (x, 8.6 + 0.43 * (i - 2), 0.41),
                (90, 0, -90),
                b=0.022,
                cell=0.2,
            )
        )
    parts += [
        tube([(x - 0.02, 7.5, z), (x - 0.02, 9.7, z)], 0.012, mat(BRASS, gloss=0.8, metal=0.7, emit=0.12), seg=6) for z in (0.11, 0.71)
    ]
    return list(as_trim(*parts))


def pendant_lamp():
    """Over the desk, out of the way of whoever stands there. Its light is painted, like that of the lamp on the desk."""
    x, y, z = 5.2, 8.6, 2.45
    shade = mat("#3F8F78", gloss=0.7, rim=0.2, emit=0.12)
    return [
        *as_trim(
            tube([(x, y, HEIGHT), (x, y, z + 0.15)], 0.009, DARK, seg=5),
            lathe(
                [(0, 0.13), (0.1, 0.1), (0.2, 0.012), (0.235, 0), (0.2, 0.07), (0.1, 0.13), (0.04, 0.165), (0, 0.17)],
                shade,
                (x, y, z),
                soft=2,
                seg=26,
            ),
            ball(0.095, mat("#FFE3A8", emit=1.05, flat=True), (x, y, z + 0.02), scale=(1, 1, 0.7), seg=16),
        ),
        halo(0.95, "#FFC98A", (x, y, HEIGHT - 0.006), (180, 0, 0), 0.5, 36),
    ]


def doughnut():
    """With one bite missing. It gives a little when a hand tries it."""
    ring_, seg = [(0.05 * math.cos(a), 0.05 * math.sin(a), 0.022) for a in np.linspace(0.75, 2 * math.pi - 0.55, 26)], 14
    icing = [(x, y, z + 0.008) for x, y, z in ring_[1:-1]]
    return [
        tube(ring_, 0.022, mat("#C98F55", gloss=0.2), soft=0, seg=seg),
        tube(icing, 0.0195, mat("#E58FB4", gloss=0.8), soft=0, seg=seg),
        *as_trim(
            *(
                tube(
                    [(x, y, z + 0.0195), (x + 0.006 * math.cos(5 * k), y + 0.006 * math.sin(5 * k), z + 0.0195)],
                    0.0018,
                    mat((CREAM, "#6FC8C0", "#F2C25C")[k % 3]),
                    seg=5,
                )
                for k, (x, y, z) in enumerate(icing[1:-1:2])
            )
        ),
    ]


def desk_light(at, lit, tilt):
    """A hooded tube behind the lever. What it lights is painted: that costs no lamp, and stays when the room is dimmed."""
    green, warm = mat("#3F8F78", gloss=0.7, rim=0.2), mat("#FFE3A8", emit=1.05, flat=True)
    parts = [
        tube([(0, -0.24, 0.1), (0, 0.24, 0.1)], 0.034, green, seg=14),
        *as_trim(tube([(-0.022, -0.21, 0.082), (-0.022, 0.21, 0.082)], 0.02, warm, seg=8)),
        *(tube([(0, y, 0), (0, y, 0.09)], 0.009, BRASSY, seg=6) for y in (-0.17, 0.17)),
    ]
    return [*group(parts, at, tilt), halo(0.42, "#FFBE78", Vector(lit) + Vector((0, 0, 0.006)), tilt, 0.95, 32)]


# They leave the wall's end to the photo.
SCREENS = [((5.72, y, 1.62), yaw, name) for y, yaw, name in ((7.63, 12, "Egypt"), (8.16, 0, "Bones"), (8.69, -12, "Lobby"))]
PICTURE = 0.39, 0.29  # of a screen


def casing(at, yaw, name, steel, step, seg=2):
    """Of a screen, with the name of the place that it shows."""
    parts = [
        rbox((0.53, 0.2, 0.43), steel, (0, 0.1, 0), r=0.055, seg=seg, step=step),
        *as_trim(plate(rrect(0.46, 0.36, 0.06), 0.02, DARK, (0, -0.002, 0), b=0.006, cell=9)),
        place(halo(1, SCREEN, (0, 0, 0), (0, 0, 0), 0.5, 36), (0, -0.0135, 0), (90, 0, 0), (0.31, 0.24, 1)),
        *plaque(name, 0.04, 0.24, (0, -0.012, -0.215)),
    ]
    return group(parts, at, (-8, 0, -90 + yaw))


def screens():
    parts = []
    for i, (at, yaw, name) in enumerate(SCREENS):
        _, y, z = at
        parts += casing(at, yaw, name, mat("#56628F", gloss=0.4), 0.12)
        (w, h), outline = PICTURE, rrect(*PICTURE, 0.043)
        picture = mesh("picture", [(a, 0, b) for a, b in outline], [tuple(range(len(outline)))], mat("#FFFFFF"))
        texcoords(picture, [((i + a / w + 0.5) / 3, b / h + 0.5) for a, b in outline])  # all three share one picture
        node(f"screen_{i + 1}", as_trim(picture), (5.72 - 0.018, y, z), (-8, 0, -90 + yaw))
        lean = 0.16 * (8.42 - y)  # clear of the note
        parts += [
            tube([(5.9, y + lean, z + 0.17), (5.91, y + 1.5 * lean, z + 0.3), (5.99, y + 2 * lean, z + 0.34)], 0.014, DARK, seg=6),
            disc(0.036, 0.016, BRASSY, (5.985, y + 2 * lean, z + 0.34), (0, -90, 0), seg=16),
        ]
    return parts + [screen_glow(5.988)]


def screen_glow(x):
    """What the screens shed on the wall behind them."""
    return place(halo(1, SCREEN, (0, 0, 0), (0, 0, 0), 0.6, 40), (x, 8.16, 1.64), (90, 0, -90), (1.2, 0.85, 1))


def tapes():
    """Nights that nobody will ever watch, on a shelf over the screens."""
    rnd, parts, y = (
        random.Random(6),
        [
            rbox((0.2, 1.24, 0.03), mat("#8A5A3C", gloss=0.3), (5.89, 8.42, 2.13), r=0.01),
            *(tube([(5.98, y, 2.0), (5.84, y, 2.12)], 0.01, BRASSY, seg=6) for y in (7.92, 8.92)),
        ],
        7.84,
    )
    while y < 8.93:
        w, h = rnd.choice((0.05, 0.05, 0.075, 0.11)), rnd.uniform(0.2, 0.27)
        colour, lean = rnd.choice(("#B9475C", "#6FA8A0", "#E0A45C", "#8792C8", "#D98E7E", "#5F8FA8")), rnd.choice((0, 0, 0, 7))
        parts += group(
            [
                rbox((0.13, w, h), mat(colour, gloss=0.4), (0, 0, h / 2), r=0.008, seg=1),
                *as_trim(rbox((0.004, w * 0.66, h * 0.3), mat(CREAM), (-0.066, 0, h * 0.62), r=0.001, seg=1)),
            ],
            (5.89, y + w / 2, 2.145),
            (lean, 0, 0),
        )
        y += w + 0.004 + (0.03 if lean else 0) + (0.16 if rnd.random() < 0.12 else 0)
    return parts


def best_guards():
    """The guard of the month, three times the same one. Each has a lamp of its own, whose light is painted."""
    parts = []
    for i, (month, ground) in enumerate((("May", "#E0A48E"), ("June", "#8FB0A8"), ("July", "#E7C46A"))):
        parts += group(
            portrait(ground, "#7CCBB0", "#F0E3C8", "cap", emit=0.3) + plaque(month, 0.07, 0.34, (0, -0.035, -0.11), paper="#EDB84A"),
            (5.42 - 0.82 * i, Y0 + 0.03, 1.44),
            (0, 0, 180),
            0.98,
        )
        parts += group(picture_lamp(0.36), (5.42 - 0.82 * i, Y0, 2.52), (0, 0, 180))
    return parts + plaque("GuardOfTheMonth", 0.07, 0.98, (4.6, Y0 + 0.03, 1.2), (90, 0, 180))


def picture_lamp(long):
    """A hooded tube over a picture on a wall that faces -Y, and the light that it sheds on that wall."""
    return [
        *lamp_hood(long),
        *as_trim(
            tube([(0.03 - long / 2, -0.165, 0.002), (long / 2 - 0.03, -0.165, 0.002)], 0.019, mat("#FFE3A8", emit=1.05, flat=True), seg=8)
        ),
        place(halo(1, "#FFC27C", (0, 0, 0), (0, 0, 0), 0.62, 36), (0, -0.012, -0.36), (90, 0, 0), (0.6, 0.85, 1)),
    ]


def lamp_hood(long):
    """On an arm."""
    return [
        tube([(0, 0, 0.02), (0, -0.09, 0.07), (0, -0.17, 0.03)], 0.009, BRASSY, seg=6, soft=2),
        tube([(-long / 2, -0.17, 0.02), (long / 2, -0.17, 0.02)], 0.028, BRASSY, seg=10),
    ]


PHOTO = X1, 9.47, 1.755


def photo_hood():
    x, y, z = PHOTO
    return group(lamp_hood(0.46), (x, y, z + 0.5), (0, 0, -90))


def photo_lamp():
    """Where the photo hangs, and what the dimmer turns up over it: a light, the tube, and what is painted of its light on the wall."""
    x, y, z = PHOTO
    spot("photo_place", (x - 0.035, y, z), (0, 0, -90))
    spot("photo_light", (x - 0.55, y - 0.1, z + 0.35))
    halo_, bulb = (
        place(halo(1, "#FFB766", (0, 0, 0), (0, 0, 0), 0.9, 40), (0, -0.012, -0.47), (90, 0, 0), (0.85, 0.95, 1)),
        tube([(-0.2, -0.165, 0.002), (0.2, -0.165, 0.002)], 0.019, mat("#FFE3A8", emit=1.05, flat=True), seg=8),
    )
    node("photo_pool", as_trim(halo_), (x, y, z + 0.5), (0, 0, -90))
    node("photo_bulb", as_trim(bulb), (x, y, z + 0.5), (0, 0, -90))


def roster():
    """The guard's tally of days without a stain."""
    p = Picture("#F6F4EA", rrect(0.86, 0.62, 0.04))
    for k in range(4):
        for tally in range(4):
            p.paint("#39477F", [(-0.006, -0.045), (0.006, -0.045), (0.01, 0.045), (-0.002, 0.045)], -0.3 + 0.16 * k + 0.028 * tally, -0.12)
        p.paint("#B9475C", [(-0.015, -0.038), (0.105, 0.03), (0.105, 0.042), (-0.015, -0.026)], -0.3 + 0.16 * k, -0.12)
    words = lettering("Stainless", 0.1, (0, p.depth - 0.002, 0.12), width=0.74)
    lamp = group(picture_lamp(0.5), (0, 0.03, 0.5))
    return group([*p.parts, words, *lamp, frame(rrect(0.96, 0.72, 0.06), rrect(0.84, 0.6, 0.04), 0.03)], (4.22, Y1 - 0.03, 1.78))


def keys():
    """Every key but the right one, under a lamp of their own."""
    parts = [
        plate(rrect(0.84, 0.7, 0.07), 0.03, mat("#A8552F", gloss=0.4, emit=0.15), b=0.012, cell=9),
        plate(rrect(0.74, 0.6, 0.04), 0.012, mat("#6A2E4C", emit=0.12), (0, -0.014, 0), b=0.004, cell=9),
    ]
    for i, colour in enumerate(("#EDB84A", "#8FC4B4", "#EDB84A", "#F0A08C", "#F0A08C", "#EDB84A", None, "#8FC4B4")):
        x, z = 0.17 * (i % 4) - 0.255, 0.14 - 0.28 * (i // 4)
        parts.append(tube([(x, -0.01, z + 0.085), (x, -0.045, z + 0.08)], 0.009, BRASSY, seg=5))
        if colour:
            metal = mat(colour, gloss=0.7, emit=0.1)
            parts += [
                torus((x, -0.04, z + 0.04), 0.04, 0.011, metal, "y", 18),
                rbox((0.02, 0.014, 0.14), metal, (x, -0.04, z - 0.07), r=0.005, seg=1, step=9),
                *(rbox((0.036, 0.014, 0.017), metal, (x + 0.018, -0.04, z - k), r=0.005, seg=1, step=9) for k in (0.095, 0.128)),
            ]
    return group(parts, (5.28, Y1 - 0.03, 1.74), scale=0.86) + group(picture_lamp(0.36), (5.28, Y1, 2.14))


def fittings():
    hook = [
        plate(pill(0.44, 0.11), 0.03, mat("#B9475C", gloss=0.4), b=0.01, cell=9),
        *(tube([(s * 0.13, -0.01, 0), (s * 0.13, -0.07, -0.03), (s * 0.13, -0.085, 0.03)], 0.012, BRASSY, seg=6) for s in (-1, 1)),
    ]
    parts = group(hook, (3.49, Y1 - 0.02, 1.62), (0, 0, 0)) + group(plaque("Cap", 0.07, 0.32, paper="#EDB84A"), (3.49, Y1 - 0.03, 1.8))
    parts += best_guards() + roster() + keys() + tapes()
    parts += plant((3.6, 9.6, 0), "#6FA8A0", size=0.7, seed=8, n=8)
    parts += note()
    parts += photo_hood()
    photo_lamp()
    spot("office_lamp", (5.3, 8.3, 1.5))  # on the lever
    return parts


def note():
    paper = [
        plate(rrect(0.44, 0.25, 0.01), 0.004, mat("#FFF3C4"), (0, 0, 0), b=0.001, cell=9),
        lettering("LookBusy", 0.062, (0, -0.003, 0), width=0.4),
    ]
    return as_trim(*group(paper, (5.97, 7.5, 2.02), (0, 4, -90)))


def staff_door():
    """Both faces; the hall's side shows the guard's cap. It slides south into the wall."""
    w, h = DOOR
    plum = mat("#B9475C", gloss=0.4)
    leaf_ = [
        plate(arch(w + 0.04, h + 0.02), 0.06, plum, b=0.02, cell=0.2),
        *as_trim(plate(arch(w - 0.2, h - 0.14), 0.066, mat("#C9626F", gloss=0.3), (0, 0, 0.06), b=0.006, cell=9)),
    ]
    # In relief, from the front: peak, band and crown. Flat enough to slide into the wall with the leaf.
    cap = group(guard_cap(), (0, 0, 0), (-12, 0, 180), 0.92)
    for o in cap:
        # In the mesh: an object's own matrix can't flatten what is turned.
        o.data.transform(Matrix.Translation((0, -0.05, 1.58)) @ Matrix.Diagonal((1, 0.12, 1, 1)) @ o.matrix_world)
        o.matrix_world = Matrix()
    disc_ = [
        *as_trim(disc(0.28, 0.012, mat("#9CC4C0", gloss=0.3), (0, -0.03, 1.65), (90, 0, 0))),
        torus((0, -0.045, 1.65), 0.28, 0.014, BRASSY, "y", 36),
    ]
    words = [
        *plaque("CapsOnly", 0.115, 0.66, (0, -0.04, 1.2), paper="#EDB84A"),
        *plaque("Staff", 0.08, 0.4, (0, -0.04, 0.99)),
        *plaque("LockedIt", 0.1, 0.62, (0, 0.04, 1.5), (90, 0, 180), "#EDB84A"),
    ]
    door = node("staff_door", group(leaf_ + disc_ + cap + words, rot=(0, 0, -90)), (3.1, DOOR_Y, 0))
    collider("box", (0.08, w, h), (0, 0, h / 2), parent=door, surface="Wood")
    node(
        "camera_bracket",
        [
            tube(
                [
                    (1.7, 10.15, 3.42),
                    (1.72, 9.95, 3.42),
                    (2.2, 9.94, 3.42),
                    (2.85, 9.94, 3.4),
                    (2.94, 9.8, 3.4),
                    (2.94, 9.3, 3.36),
                    (2.94, 8.9, 3.1),
                    (2.94, DOOR_Y + 0.12, 2.75),
                    (2.94, DOOR_Y, 2.5),
                ],
                0.024,
                mat("#FF8FA0", gloss=0.5),
                seg=6,
                soft=3,
            ),
            tube([(2.98, DOOR_Y, 3.1), (2.98, DOOR_Y, 3.3), (2.9, DOOR_Y, 3.36), (2.62, DOOR_Y, 3.36)], 0.025, BRASSY, seg=8),
            disc(0.07, 0.02, DARK, (2.99, DOOR_Y, 3.12), (0, -90, 0)),
            disc(0.06, 0.03, BRASSY, (1.72, 10, 3.42), (90, 0, 0), seg=16),
        ],
    )
    spot("camera_place", (2.62, DOOR_Y, 3.35), (0, 0, 90))


fixed = room() + console() + screens() + fittings() + pendant_lamp()
# From elsewhere, one sees the shell.
node("set", fixed, reach=0.6, samples=64, eyes=viewpoints_at([(4.6, 8.6), (4.2, 8.2), (4.2, 9), (4.9, 8.6)]))
# As seen through the open door, where no lamp of the office shines: its light is painted.
lit = [
    screen_glow(5.97),
    *pendant_lamp(),
    halo(1.3, SCREEN, (4.9, 8.5, 0.006), (0, 0, 0), 0.3, 28),
]
node(
    "shell",
    [
        rbox((0.7, 2.3, 0.74), mat("#4A5584", gloss=0.4, emit=0.12), (5.66, 8.6, 0.37), r=0.05, seg=1, step=0.3),
        rbox((0.64, 2.36, 0.06), mat("#5C78B0", emit=0.15), (5.62, 8.6, 0.85), (0, -14, 0), r=0.02, seg=1, step=0.3),
        *(part for at, yaw, name in SCREENS for part in casing(at, yaw, name, mat("#8FA9B8", emit=0.15), 1, 1)),
        *desk_things(),
        *desk_front(),
        *tapes(),
        *photo_hood(),
        *note(),
        *lit,
        *(
            sheet(line, mat(c, emit=0.16), at, rot, step=1)
            for line, c, at, rot in (
                ([(X0, Y0), (X1, Y0), (X1, Y1), (X0, Y1)], FLOOR, (0, 0, 0), (0, 0, 0)),
                ([(X0, -Y0), (X0, -Y1), (X1, -Y1), (X1, -Y0)], "#6470A6", (0, 0, HEIGHT), (180, 0, 0)),
                ([(-1.4, 0), (1.4, 0), (1.4, HEIGHT), (-1.4, HEIGHT)], WALL, (X1, 8.6, 0), (90, 0, -90)),
                ([(-1.4, 0), (1.4, 0), (1.4, HEIGHT), (-1.4, HEIGHT)], WALL, (4.6, Y1, 0), (90, 0, 0)),
                ([(-1.4, 0), (1.4, 0), (1.4, HEIGHT), (-1.4, HEIGHT)], WALL, (4.6, Y0, 0), (90, 0, 180)),
            )
        ),
    ],
    reach=0.6,
    samples=48,
)
staff_door()
save()
