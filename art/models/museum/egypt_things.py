"""What moves in the Egypt wing and the security office, each around its own origin. Fronts look along +Y unless said."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
GOLD, BRASSY, DARK = mat("#EDB84A", gloss=0.9, metal=0.7, rim=0.2), mat(BRASS, gloss=0.9, metal=1), mat(INK, gloss=0.5)
KNOB, STONE, WHITE = for_hands(), mat("#E9D5AE", gloss=0.2), mat("#FFFFFF", gloss=0.5)
LAYER, SIDE = 0.245, 0.125  # height and half width of a layer of the artifact


# ---- the artifact: four heads over four bodies. A relief is a flat figure around the middle of its layer, facing -Y


def fill(colour, outline, x=0, z=0, rise=0.012, gloss=0.35):
    return plate(outline, 0.016, mat(colour, gloss=gloss), (x, 0.008 - rise, z), b=0.004, cell=9)


def oval(colour, w, h, x=0, z=0, rise=0.012):
    return lathe(
        [(1, 0), (0.97, 0.7), (0.86, 1), (0, 1)],
        mat(colour, gloss=0.35),
        (x, 0, z),
        (90, 0, 0),
        (w / 2, h / 2, rise),
        10 if w < 0.04 else 22,
        0,
    )


def limb(colour, *points, r=0.011):
    if len(points) == 2:
        (x0, z0), (x1, z1) = points
        points = points[0], ((x0 + x1) / 2, (z0 + z1) / 2), points[1]
    return tube([(x, -0.012, z) for x, z in points], r, mat(colour, gloss=0.35), seg=6, soft=2)


def torso(skin, skirt, belt="#EDB84A"):
    return [
        fill(skin, [(-0.062, 0.085), (0.062, 0.085), (0.034, -0.03), (-0.034, -0.03)]),
        fill(skirt, [(-0.036, -0.02), (0.036, -0.02), (0.066, -0.112), (-0.066, -0.112)], rise=0.014),
        fill(belt, pill(0.086, 0.018), z=-0.024, rise=0.017),
        fill(
            belt,
            [(x, 0.085 + 0.03 * math.sin(a) - 0.03) for a in np.linspace(math.pi, 2 * math.pi, 12) for x in (0.05 * math.cos(a),)]
            + [(0.05, 0.09), (-0.05, 0.09)],
            rise=0.015,
        ),
    ]


def pointing_body():
    skin = "#C9774F"
    return torso(skin, "#F6EAD2") + [
        limb(skin, (0.052, 0.072), (0.085, 0.05), (0.1, 0.1), r=0.012),
        limb(skin, (0.1, 0.1), (0.1, 0.122), r=0.0075),
        limb(skin, (-0.052, 0.072), (-0.088, 0.03), (-0.04, -0.01), r=0.012),
    ]


def crossed_body():
    skin = "#5E9C8A"
    return torso(skin, "#D98E7E") + [
        limb(skin, (0.054, 0.072), (0.075, 0.03), (-0.03, 0.052), r=0.012),
        limb(skin, (-0.054, 0.072), (-0.075, 0.02), (0.03, 0.03), r=0.012),
    ]


def cheering_body():
    skin = "#8C6FB4"
    return torso(skin, "#F0B65A", "#F6EAD2") + [
        part
        for s in (-1, 1)
        for part in (
            limb(skin, (s * 0.05, 0.07), (s * 0.09, 0.06), (s * 0.092, 0.112), r=0.012),
            oval(skin, 0.03, 0.03, s * 0.092, 0.108, 0.02),
        )
    ]


def jar_body():
    skin = "#D9A45E"
    return torso(skin, "#4F7FA8") + [
        fill(
            "#B9475C",
            smooth_line(
                [
                    (-0.028, -0.03),
                    (0.028, -0.03),
                    (0.04, 0.005),
                    (0.018, 0.035),
                    (0.024, 0.045),
                    (-0.024, 0.045),
                    (-0.018, 0.035),
                    (-0.04, 0.005),
                ],
                4,
                closed=True,
            ),
            rise=0.024,
        ),
        limb(skin, (0.054, 0.072), (0.088, 0.02), (0.036, 0.004), r=0.012),
        limb(skin, (-0.054, 0.072), (-0.088, 0.02), (-0.036, 0.004), r=0.012),
    ]


def duck_head():
    return [
        oval("#F7D04E", 0.15, 0.14, -0.012, 0.01),
        oval("#F7D04E", 0.07, 0.1, -0.02, -0.07),
        fill(
            "#D9674F",
            smooth_line([(-0.02, 0.016), (0.045, 0.01), (0.056, -0.004), (0.03, -0.016), (-0.02, -0.018)], 4, closed=True),
            0.058,
            0.0,
            0.016,
        ),
        oval(INK, 0.022, 0.03, 0.012, 0.03, 0.018),
        oval("#FFFFFF", 0.007, 0.009, 0.016, 0.036, 0.021),
        limb("#F7D04E", (-0.03, 0.07), (-0.05, 0.1), (-0.075, 0.1), r=0.007),
    ]


def cat_head():
    ears = [fill("#3F7F86", [(s * 0.012, -0.03), (s * 0.058, -0.01), (s * 0.052, 0.055)][::s], s * 0.012, 0.052) for s in (-1, 1)]
    return ears + [
        oval("#3F7F86", 0.15, 0.125, 0, -0.01),
        *(oval("#F6EAD2", 0.034, 0.026, s * 0.032, 0.01, 0.017) for s in (-1, 1)),
        *(oval(INK, 0.01, 0.024, s * 0.032, 0.01, 0.02) for s in (-1, 1)),
        fill("#D98E7E", [(-0.01, 0.006), (0.01, 0.006), (0, -0.008)][::-1], 0, -0.024, 0.019),
        *(limb("#F6EAD2", (s * 0.025, -0.035 - 0.012 * k), (s * 0.08, -0.028 - 0.022 * k), r=0.0025) for s in (-1, 1) for k in (0, 1)),
    ]


def hippo_head():
    return [
        *(oval("#B58FB8", 0.036, 0.036, s * 0.05, 0.075) for s in (-1, 1)),
        oval("#B58FB8", 0.14, 0.12, 0, 0.03),
        oval("#C9A5CC", 0.18, 0.105, 0, -0.05, 0.017),
        *(oval(INK, 0.016, 0.022, s * 0.03, -0.03, 0.021) for s in (-1, 1)),
        *(oval(INK, 0.014, 0.02, s * 0.028, 0.04, 0.017) for s in (-1, 1)),
        *(limb("#FFFFFF", (s * 0.05, -0.09), (s * 0.05, -0.104), r=0.008) for s in (-1, 1)),
    ]


def pharaoh_head():
    cloth = [fill("#34527A", [(-0.055, 0.085), (0.055, 0.085), (0.085, -0.09), (-0.085, -0.09)][::-1], 0, 0.01, 0.01)]
    cloth += [
        limb("#EDB84A", (s * (0.046 + 0.007 * k), 0.05 - 0.035 * k), (s * (0.068 + 0.009 * k), 0.05 - 0.035 * k), r=0.006)
        for s in (-1, 1)
        for k in range(4)
    ]
    return cloth + [
        oval("#D99A6C", 0.088, 0.12, 0, 0.0, 0.015),
        limb("#EDB84A", (-0.042, 0.062), (0.042, 0.062), r=0.009),
        *(oval(INK, 0.014, 0.018, s * 0.02, 0.012, 0.019) for s in (-1, 1)),
        limb("#D9674F", (-0.01, -0.026), (0.01, -0.026), r=0.005),
        fill("#34527A", [(-0.01, 0.02), (0.01, 0.02), (0.006, -0.03), (-0.006, -0.03)][::-1], 0, -0.075, 0.02),
    ]


def figure_layer(name, at, parent, reliefs):
    """The reliefs stand on the sides that look along +Y, +X, -Y and -X of the layer at rest."""
    parts = [
        rbox((2 * SIDE, 2 * SIDE, LAYER - 0.024), STONE, (0, 0, LAYER / 2 + 0.012), r=0.045, seg=3, step=0.12),
        scallop(lathe([(0, 0), (0.13, 0), (0.137, 0.007), (0.137, 0.014), (0.13, 0.022)], KNOB, soft=0, seg=54), 18, 0.02),
    ]
    for figure, turn in zip(reliefs, (180, 90, 0, -90)):
        parts += as_trim(*group(group(figure(), (0, -SIDE, LAYER / 2 + 0.012)), rot=(0, 0, turn)))
    made = node(name, parts, at, parent=parent, reach=0.1, eyes=viewpoints_around((0, 0, LAYER / 2), 1))
    collider("box", (2 * SIDE, 2 * SIDE, LAYER), (0, 0, LAYER / 2), parent=made, surface="Stone")
    return made


def artifact():
    """The frame stands on the side that looks along +X. From a quarter turn on, the body that points is in it, and from a half turn on, the
    duck."""
    w, h = 0.3, 2 * LAYER + 0.05
    frame = plate(
        rrect(w, h, 0.05), 0.022, GOLD, (0.172, 0, 0.03 + h / 2), (90, 0, 90), b=0.008, hole=rrect(w - 0.05, h - 0.05, 0.03)[::-1], cell=9
    )
    beads = [
        ball(0.011, GOLD, (0.184, y, 0.03 + h / 2 + z), seg=10)
        for y in (-w / 2 + 0.012, w / 2 - 0.012)
        for z in np.linspace(-h / 2 + 0.03, h / 2 - 0.03, 7)
    ]
    sun = [
        lathe([(0, 0), (0.035, 0), (0.035, 0.01), (0, 0.014)], GOLD, (0.172, 0, 0.03 + h + 0.03), (0, 90, 0), soft=0, seg=24),
        *(
            tube(
                [
                    (0.172, 0.045 * math.cos(a), 0.03 + h + 0.03 + 0.045 * math.sin(a)),
                    (0.172, 0.066 * math.cos(a), 0.03 + h + 0.03 + 0.066 * math.sin(a)),
                ],
                0.005,
                GOLD,
                seg=6,
            )
            for a in np.linspace(0, math.pi, 7)
        ),
    ]
    table = node(
        "artifact_table",
        [
            scallop(lathe([(0, 0), (0.235, 0), (0.245, 0.008), (0.245, 0.02), (0.232, 0.03), (0, 0.03)], KNOB, soft=0, seg=96), 24, 0.018),
            *as_trim(disc(0.21, 0.0325, STONE)),
            frame,
            *beads,
            *sun,
        ],
        reach=0.12,
    )
    collider("convex", [(a, b, z) for a, b in circle(0.245, 12) for z in (0, 0.03)], parent=table, surface="Stone")
    collider("box", (0.022, 0.3, 0.05), (0.172, 0, 0.05), parent=table, surface="Metal_Light")
    figure_layer("artifact_body", (0, 0, 0.034), table, (pointing_body, crossed_body, jar_body, cheering_body))
    head = figure_layer("artifact_head", (0, 0, 0.034 + LAYER + 0.004), table, (hippo_head, cat_head, pharaoh_head, duck_head))
    top = LAYER
    node(
        "artifact_closed",
        [
            lathe(
                [(0, 0), (0.05, 0), (0.045, 0.012), (0.03, 0.02), (0.034, 0.05), (0.012, 0.085), (0, 0.09)],
                mat("#5E9C8A", gloss=0.5),
                soft=3,
                seg=20,
            )
        ],
        (0, 0, top),
        parent=head,
    )
    petals = [leaf(0.1, 0.06, mat("#F2B0B8", gloss=0.4), (0, 0.01, 0.015), (62 - 30 * (i % 2), 0, 45 * i), bend=45, n=6) for i in range(8)]
    node(
        "artifact_open",
        [
            lathe([(0, 0), (0.05, 0), (0.045, 0.012), (0.03, 0.02), (0, 0.024)], mat("#5E9C8A", gloss=0.5), soft=3, seg=20),
            *petals,
            *as_trim(ball(0.03, mat("#FFE08A", emit=1.2, flat=True), (0, 0, 0.05))),
        ],
        (0, 0, top),
        parent=head,
    )


def photo():
    """Put together properly, in its gold frame. It hangs on a wall and faces -Y, around its own middle."""
    figure = group(group(pointing_body(), (0, 0, -0.1)) + group(duck_head(), (0, 0, 0.1)), scale=1.3)
    ground = plate(rrect(0.44, 0.66, 0.04), 0.012, mat("#2F7F8C", gloss=0.2), (0, 0.012, 0), b=0.003, cell=0.05)
    gold = plate(rrect(0.5, 0.72, 0.07), 0.034, GOLD, (0, 0.004, 0), b=0.012, hole=rrect(0.41, 0.63, 0.04)[::-1], cell=9)
    # Of two lines, so that it can be read from the desk.
    label = [
        *as_trim(plate(rrect(0.31, 0.115, 0.034), 0.012, mat("#DCC9A0", gloss=0.3), (0, 0.012, -0.435), b=0.004, cell=9)),
        lettering("Insurance", 0.045, (0, 0.005, -0.435), width=0.28),
    ]
    picture = node(
        "photo",
        [ground, *as_trim(gold, *figure)],
        eyes=[Vector((x, -1.2, z)) for x in (-1, 0, 1) for z in (-0.6, 0.6)],
    )
    node("photo_label", label, parent=picture)


# ---- the artifact's table top: plunger, power button and the lid between them


def plunger():
    made = node(
        "plunger",
        [
            cylinder(0.014, 0.09, BRASSY, (0, 0, -0.05), b=0.003),
            lathe([(0, 0.035), (0.03, 0.035), (0.052, 0.043), (0.055, 0.056), (0.044, 0.068), (0, 0.074)], KNOB, soft=3, seg=30),
        ],
    )
    collider("capsule", (0.03, 0.03, 0.08), (0, 0, 0), parent=made, surface="Metal_Light")
    collider("box", (0.1, 0.1, 0.035), (0, 0, 0.055), parent=made, surface="Plastic")
    node("plunger_lid", [disc(0.062, 0.008, GOLD)])
    button = node(
        "power_button", [lathe([(0.058, -0.03), (0.058, 0.016), (0.05, 0.028), (0.03, 0.034), (0, 0.036)], WHITE, soft=3, seg=32)]
    )
    collider("box", (0.11, 0.11, 0.06), (0, 0, 0.004), parent=button, surface="Plastic")
    sign = [
        tube([(0.019 * math.sin(a), 0.019 * math.cos(a), 0) for a in np.linspace(0.6, 2 * math.pi - 0.6, 16)], 0.0035, DARK, seg=6, soft=0),
        tube([(0, 0.004, 0), (0, 0.026, 0)], 0.0035, DARK, seg=6),
    ]
    node("power_sign", as_trim(*sign), (0, 0, 0.036), parent=button)


# ---- the boom box, facing -Y, with the record on top


def boom_box():
    shell, grille, panel_ = mat("#3F8F92", gloss=0.6), mat("#2A2F4F", gloss=0.3), mat("#F0DDBF", gloss=0.4)
    parts = [
        rbox((0.66, 0.24, 0.3), shell, (0, 0, 0.16), r=0.05, seg=3, step=0.08),
        *as_trim(plate(rrect(0.6, 0.235, 0.05), 0.014, panel_, (0, -0.12, 0.155), b=0.005, cell=9)),
        tube(
            [(-0.26, 0.02, 0.28), (-0.25, 0.09, 0.42), (0, 0.105, 0.435), (0.25, 0.09, 0.42), (0.26, 0.02, 0.28)],
            0.016,
            mat("#B9475C", gloss=0.5),
            soft=5,
        ),
    ]
    for s in (-1, 1):
        parts += as_trim(
            torus((s * 0.2, -0.13, 0.155), 0.088, 0.01, BRASSY, "y", 32), disc(0.084, 0.01, grille, (s * 0.2, -0.124, 0.155), (90, 0, 0))
        )
    parts += as_trim(
        plate(pill(0.12, 0.04), 0.01, DARK, (0, -0.13, 0.2), b=0.003, cell=9),
        *(disc(0.012, 0.012, mat("#8FA9B8", gloss=0.4), (x, -0.128, 0.135), (90, 0, 0), seg=14) for x in (-0.04, 0, 0.04)),
        *(
            rbox(
                (0.008, 0.004, 0.012 + 0.012 * (i * 7 % 5) / 4),
                mat("#FFC247", emit=1, flat=True),
                (-0.042 + 0.012 * i, -0.137, 0.2),
                r=0.001,
                seg=1,
            )
            for i in range(8)
        )
    )
    made = node("boom_box", parts, reach=0.15, eyes=viewpoints_around((0, 0, 0.3), 1.2))
    collider("box", (0.66, 0.24, 0.3), (0, 0, 0.16), parent=made, surface="Plastic")
    for s, name in ((-1, "speaker_left"), (1, "speaker_right")):
        node(
            name,
            [
                lathe(
                    [(0.074, 0), (0.074, 0.01), (0.068, 0.016), (0.03, 0.006), (0.02, 0.018), (0, 0.022)],
                    mat("#D98E7E", gloss=0.5),
                    (0, 0, 0),
                    (90, 0, 0),
                    soft=2,
                    seg=28,
                )
            ],
            (s * 0.2, -0.137, 0.155),
            parent=made,
        )
    deck = node(
        "record_deck",
        [
            lathe([(0, -0.03), (0.17, -0.03), (0.178, -0.01), (0.168, 0), (0, 0)], DARK, soft=0, seg=40),
            *as_trim(lathe([(0, 0.001), (0.02, 0.001), (0.006, 0.012), (0, 0.012)], BRASSY, soft=0, seg=12)),
        ],
        (0, 0, 0.385),
        (24, 0, 0),
        parent=made,
    )
    node("record_ring", as_trim(torus((0, 0, 0.002), 0.162, 0.004, mat(SNAP, emit=1, flat=True), n=40)), parent=deck)
    spot("record_place", (0, 0, 0.004), parent=deck)
    node("record_post", [lathe([(0.05, 0), (0.04, 0.02), (0.03, 0.06)], BRASSY, soft=2, seg=16)], (0, 0.02, 0.31), parent=made)
    spot("microphone_place", (0.41, -0.02, 0.16), parent=made)
    # Lies across the record, and swings out of its way.
    node(
        "record_arm",
        [
            lathe([(0, -0.03), (0.024, -0.03), (0.022, 0.03), (0.012, 0.04), (0, 0.04)], BRASSY, soft=2, seg=18),
            tube([(0, 0, 0.026), (-0.13, -0.01, 0.028), (-0.2, -0.012, 0.014)], 0.009, GOLD),
            *as_trim(rbox((0.062, 0.05, 0.022), mat("#B9475C", gloss=0.5), (-0.205, -0.012, 0.016), r=0.009, seg=2, step=0.1)),
        ],
        (0.186, 0.02, 0.004),
        parent=deck,
    )
    node(
        "microphone_clip",
        [tube([(0.325, -0.02, 0.2), (0.38, -0.02, 0.2)], 0.011, BRASSY), torus((0.41, -0.02, 0.2), 0.03, 0.007, BRASSY, n=20)],
        parent=made,
    )


def record():
    """As large as the club's pink one."""
    blue, pale = mat("#4F8FF0", gloss=0.9, rim=0.3), mat("#CFE0FF", gloss=0.3)
    moon = [(0.024 * math.cos(a), 0.024 * math.sin(a)) for a in np.linspace(0.9, 5.4, 16)] + [
        (0.010 + 0.0175 * math.cos(a), 0.0175 * math.sin(a)) for a in np.linspace(5.1, 1.2, 12)
    ]
    face = [
        *(torus((0, 0, 0.0032), r, 0.0011, mat("#A9C8FF", gloss=0.6), n=36) for r in (0.075, 0.1, 0.125)),
        cutout(circle(0.05, 24), pale, (0, 0, 0.0036), (0, 0, 0)),
        cutout(moon, mat("#2A4F9E", flat=True), (-0.004, 0.022, 0.0042), (0, 0, 0)),
        cutout(circle(0.007, 8), DARK, (0, 0, 0.0042), (0, 0, 0)),
    ]
    made = node(
        "blue_record",
        [lathe([(0, -0.003), (0.146, -0.003), (0.15, 0), (0.146, 0.003), (0, 0.003)], blue, soft=0, seg=40), *as_trim(*face)],
        reach=0.02,
    )
    collider("convex", [(a, b, z) for a, b in circle(0.148, 14) for z in (-0.006, 0.006)], parent=made, surface="Plastic")


def microphone():
    """Stands on its tail; the origin is where it is held."""
    parts = [
        lathe([(0, -0.09), (0.014, -0.088), (0.016, -0.04), (0.02, 0.04), (0.024, 0.05), (0, 0.05)], DARK, soft=2, seg=20),
        torus((0, 0, 0.05), 0.024, 0.005, GOLD, n=20),
        ball(0.034, mat("#C9CED8", gloss=0.7, metal=0.5), (0, 0, 0.08), seg=20),
        *as_trim(torus((0, 0, 0.08), 0.0342, 0.003, DARK, n=24)),
    ]
    made = node("microphone", parts, reach=0.05)
    collider("capsule", (0.04, 0.04, 0.14), (0, 0, -0.02), parent=made, surface="Metal_Light")
    collider("sphere", (0.068, 0.068, 0.068), (0, 0, 0.08), parent=made, surface="Metal_Light")


# ---- security


def camera_set():
    """Hangs from its origin. The arm turns about Z and folds about X; the camera on its end looks along +Y."""
    steel, body = mat("#8FA9B8", gloss=0.4), mat("#F0DDBF", gloss=0.5)
    mount = node("camera", [lathe([(0, -0.035), (0.06, -0.03), (0.085, 0), (0, 0)], DARK, soft=2, seg=24)])
    turn = node("camera_turn", [cylinder(0.035, 0.05, steel, (0, 0, -0.05), seg=18)], (0, 0, -0.035), parent=mount)
    shoulder = node(
        "camera_shoulder", [ball(0.034, BRASSY, seg=10), tube([(0, 0, 0), (0, 0, -0.24)], 0.018, steel, seg=8)], (0, 0, -0.05), parent=turn
    )
    elbow = node(
        "camera_elbow", [ball(0.03, BRASSY, seg=10), tube([(0, 0, 0), (0, 0, -0.2)], 0.015, steel, seg=8)], (0, 0, -0.24), parent=shoulder
    )
    tip = spot("camera_tip", (0, 0, -0.2), parent=elbow)
    head = node(
        "camera_body",
        [
            rbox((0.13, 0.26, 0.13), body, (0, 0.03, 0), r=0.04, seg=2, step=0.3),
            ball(0.036, BRASSY, (0, 0, 0.05), seg=14),
            torus((0, 0.162, 0), 0.052, 0.012, DARK, "y", 24),
            lathe([(0.066, 0), (0.07, 0.05), (0.06, 0.05)], DARK, (0, 0.15, 0.0), (-90, 0, 0), soft=0, seg=24),
            *as_trim(ball(0.008, mat("#FF4F6D", emit=1.2, flat=True), (0.04, 0.165, 0.062), seg=8)),
        ],
        parent=tip,
    )
    node(
        "camera_eye",
        [
            ball(0.048, mat("#F6EAD2", gloss=0.9), seg=14),
            *as_trim(
                ball(0.026, mat("#3F7F86", gloss=0.9), (0, 0.03, 0), seg=10),
                ball(0.015, mat("#14172B", gloss=1), (0, 0.044, 0), seg=8),
                ball(0.005, mat("#FFFFFF", emit=1, flat=True), (0.01, 0.056, 0.01), seg=6),
            ),
        ],
        (0, 0.13, 0),
        parent=head,
    )
    spot("camera_alert", (0, 0, 0.05), parent=head)


def beam_cone():
    """Light that leaves the origin along +Y. The game gives it its colour."""
    length, n, k, V, fade = 4.6, 10, 28, [], []
    for i in range(n + 1):
        t = i / n
        V += [
            ((0.05 + 0.34 * t) * math.cos(a), 0.2 + length * t, (0.05 + 0.34 * t) * math.sin(a))
            for a in np.linspace(0, 2 * math.pi, k, endpoint=False)
        ]
        fade += [1, 1, 1, (1 - t) ** 1.5] * k
    F = [(i * k + j, i * k + (j + 1) % k, (i + 1) * k + (j + 1) % k, (i + 1) * k + j) for i in range(n) for j in range(k)]
    o = mesh("beam", V, F, mat("#FFFFFF", keywords=["BEAM"], _LaserPower=0.22, _Visibility=1))
    o.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set("color", fade)
    node("spotlight", as_trim(o))


def signal_band():
    """What drifts over a screen without a picture: a soft band that faces -Y."""
    rows = [(-0.05, 0), (-0.02, 0.7), (0, 1), (0.02, 0.7), (0.05, 0)]
    V, fade = [(x, 0, z) for z, _ in rows for x in (-0.195, 0.195)], [c for _, a in rows for _ in range(2) for c in (1, 1, 1, a)]
    o = mesh("band", V, [(2 * i, 2 * i + 1, 2 * i + 3, 2 * i + 2) for i in range(4)], mat("#5FD0C8", alpha=0.3, flat=True))
    o.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set("color", fade)
    node("signal_band", as_trim(o))


def siren():
    base = node(
        "siren",
        [
            lathe([(0, 0), (0.12, 0), (0.125, 0.02), (0.1, 0.05), (0.09, 0.06), (0, 0.06)], DARK, soft=2, seg=30),
            torus((0, 0, 0.058), 0.092, 0.008, BRASSY, n=30),
        ],
    )
    spinner = node(
        "siren_spinner",
        [lathe([(0.055, 0), (0.06, 0.05), (0.055, 0.11)], BRASSY, soft=2, seg=18, arc=170), cylinder(0.008, 0.12, DARK, seg=8)],
        (0, 0, 0.06),
        parent=base,
    )
    spot("siren_light", (0, 0.02, 0.06), parent=spinner)
    node("siren_bulb", [ball(0.028, mat("#FFFFFF"), (0, 0, 0.125), seg=14)], parent=base)
    node(
        "siren_cover",
        [lathe([(0.088, 0), (0.088, 0.1), (0.06, 0.15), (0, 0.165)], mat("#FFFFFF", alpha=0.45, gloss=0.9, rim=0.4), soft=3, seg=28)],
        (0, 0, 0.062),
        parent=base,
    )


def alarm_lamp():
    """Stands on the artifact's table, and its plate faces +X."""
    base = node(
        "alarm_lamp",
        [
            lathe([(0, 0), (0.044, 0), (0.046, 0.008), (0.036, 0.016), (0, 0.016)], DARK, soft=2, seg=24),
            torus((0, 0, 0.016), 0.033, 0.004, BRASSY, n=24),
            *group(plaque("Alarmed", 0.038, 0.2), (0.09, 0, 0.024), (-35, 0, 90)),
        ],
    )
    node(
        "alarm_lamp_cover", [lathe([(0.03, 0), (0.03, 0.022), (0.02, 0.04), (0, 0.046)], WHITE, soft=3, seg=20)], (0, 0, 0.016), parent=base
    )


def exclamation():
    """Faces +Y."""
    red = mat("#FF4F6D", emit=0.9, flat=True)
    node(
        "exclamation",
        as_trim(
            lathe([(0, 0.05), (0.018, 0.055), (0.032, 0.15), (0.02, 0.175), (0, 0.18)], red, soft=3, seg=14),
            ball(0.02, red, (0, 0, 0.018), seg=12),
        ),
    )


def curtain():
    """Hangs in a gate after closing time, facing -Y."""
    w, h, n = 2.8, 3.2, 64
    fold = [(w * (i / n - 0.5), 0.045 * math.sin(2 * math.pi * i / 8)) for i in range(n + 1)]
    lines = [[(x, y * k, z) for x, y in fold] for z, k in ((0, 1.25), (0.5, 1.1), (1.6, 1), (2.9, 0.8), (h, 0.5))]
    hem = tube([(x, y * 1.25 - 0.004, 0.09) for x, y in fold], 0.016, GOLD, seg=4, soft=0)
    rod = tube([(-w / 2 - 0.1, 0, h + 0.02), (w / 2 + 0.1, 0, h + 0.02)], 0.03, BRASSY, seg=8)
    sign = group(
        [
            plate(rrect(1.9, 0.74, 0.09), 0.02, mat(CREAM, gloss=0.3), b=0.006, cell=9),
            lettering("Closed", 0.26, (0, -0.011, 0.13), width=1.75),
            lettering("Sleep", 0.18, (0, -0.011, -0.16), width=1.75),
        ],
        (0, -0.1, 1.6),
        (0, 2, 0),
    )
    node("curtain", [loft(lines, mat("#8E2F4F", gloss=0.15), closed=False), hem, rod, *sign], reach=0.12)


artifact()
photo()
plunger()
boom_box()
record()
microphone()
camera_set()
signal_band()
beam_cone()
siren()
alarm_lamp()
exclamation()
curtain()
node(
    "tile",
    as_trim(
        loft(
            [[(a, b, z) for a, b in rrect(w, w, 0.03, 1)] for w, z in ((0.885, 0), (0.88, 0.01), (0.862, 0.014), (0.001, 0.014))],
            mat("#4668B4", gloss=0.85, metal=0.06),
        )
    ),
)
save()
