"""The staff camera on its tripod, facing -Y; its cardboard hand; and the three pictures for the empty frame."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, WOOD = mat(BRASS, gloss=0.9, metal=1), mat("#9A6248", gloss=0.4)
LENS = 1.52  # metres above the floor


def flat(line, colour, at, tilt=0):
    return cutout(line, mat(colour, flat=True), at, (90, tilt, 0))


def glove_outlines():
    """The back of a right hand, wrist at the origin, as (outline, x, y, degrees clockwise)."""
    finger = lambda w, ln: [(x, y + ln / 2) for x, y in pill(w, ln)]
    return [
        (rrect(0.125, 0.12, 0.04), 0, 0.07, 0),
        (finger(0.04, 0.12), -0.03, 0.035, -52),
        *((finger(0.04, ln), x, 0.085, tilt) for x, ln, tilt in ((-0.042, 0.135, -8), (0, 0.15, 0), (0.042, 0.135, 8))),
    ]


def camera_on_tripod():
    legs = [
        o
        for a in np.radians((90, 210, 330))
        for o in (
            tube([(0.05 * math.cos(a), 0.05 * math.sin(a), 1.3), (0.3 * math.cos(a), 0.3 * math.sin(a), 0.03)], 0.02, WOOD, soft=0),
            ball(0.032, BRASSY, (0.3 * math.cos(a), 0.3 * math.sin(a), 0.03), seg=12),
        )
    ]
    bellows = [
        rbox((0.27 - 0.022 * k, 0.036, 0.25 - 0.022 * k), mat("#5B3366" if k % 2 else "#7B4A66"), (0, -0.02 - 0.028 * k, LENS), r=0.015)
        for k in range(5)
    ]
    front = [
        lathe(
            [(0.075, 0), (0.075, 0.05), (0.085, 0.06), (0.085, 0.085), (0.062, 0.085), (0.06, 0.06), (0, 0.06)],
            BRASSY,
            (0, -0.14, LENS),
            (90, 0, 0),
            soft=0,
        ),
        ball(0.06, mat("#2B4A78", gloss=1, rim=0.5), (0, -0.2, LENS), scale=(1, 0.4, 1)),
        *as_trim(ball(0.012, mat("#FFF8EC", flat=True), (-0.022, -0.221, LENS + 0.022), scale=(1, 0.3, 1), seg=8)),
    ]
    flash = [
        tube([(-0.14, 0.07, LENS), (-0.21, 0.07, LENS + 0.05), (-0.21, 0.07, LENS + 0.24)], 0.01, BRASSY, soft=3),
        lathe(
            [(0, -0.01), (0.05, 0), (0.1, 0.05), (0.105, 0.06), (0.09, 0.052), (0.04, 0.012), (0, 0.008)],
            mat("#DCE3EA", gloss=0.9, metal=1),
            (-0.21, 0.06, LENS + 0.27),
            (90, 0, 0),
            soft=2,
        ),
        ball(0.034, mat("#FFF3C8", emit=0.5), (-0.21, 0.02, LENS + 0.27), seg=24),
    ]
    desk = group(
        [
            plate(rrect(0.4, 0.17, 0.07), 0.04, mat("#2F6B6B", gloss=0.4), (0, 0.02, 0), b=0.015, cell=9),
            *as_trim(plate(pill(0.235, 0.1), 0.01, mat(CREAM, flat=True), (0.06, 0, 0), b=0.003, cell=9)),
        ],
        (0, -0.15, 1.26),
        (-30, 0, 0),
    )
    body = [
        rbox((0.31, 0.16, 0.29), WOOD, (0, 0.07, LENS), r=0.03, step=0.08),
        cylinder(0.1, 0.09, BRASSY, (0, 0.02, 1.29)),
        tube([(0, 0, 1.3), (0, -0.12, 1.25)], 0.02, BRASSY, soft=0),
        tube([(0.14, 0.07, LENS), (0.24, 0.07, LENS + 0.02), (0.26, 0.07, LENS + 0.15)], 0.01, WOOD, soft=3),
        ball(0.02, BRASSY, (0.26, 0.07, LENS + 0.15), seg=10),
    ]
    made = node("camera", legs + bellows + front + flash + desk + body, reach=0.15)
    face = spot("camera_desk", (0, -0.15, 1.26), (-30, 0, 0), parent=made)
    spot("button_place", (-0.125, 0, 0), (90, 0, 0), parent=face)
    spot("button_text", (0.06, -0.008, 0), parent=face, width=0.2, height=0.07)
    spot("lens", (0, -0.22, LENS), parent=made)
    node("flash", [glow(0.6, "#FFFBEA", (0, 0, 0), alpha=0.95)], (-0.21, -0.25, LENS + 0.27), parent=made)
    # As a tracked hand lies: fingers along +Y, its back up.
    hand = [
        plate(line, 0.008, mat(PLAYER), (x, y, 0.0002 * k), (0, 0, -tilt), b=0.002, cell=9)
        for k, (line, x, y, tilt) in enumerate(glove_outlines())
    ]
    node(
        "cardboard_hand",
        as_trim(*hand, plate(pill(0.13, 0.04), 0.012, mat(CREAM), (0, 0.015, 0.001), (0, 0, 0), b=0.003, cell=9)),
        (0.26, 0.045, LENS + 0.15),
        (90, 155, 0),
        parent=made,
    )
    collider("box", (0.31, 0.34, 0.29), (0, -0.03, LENS), parent=made, surface="Wood")
    collider("capsule", (0.16, 0.16, 1.1), (0, 0.03, 0.55), parent=made, surface="Wood")


def pictures():
    """They fill arch(.66, 1), with its foot at the origin."""
    node("photo_blank", as_trim(text("?", 0.6, mat("#C9A98A", flat=True), (0, -0.002, 0.46), depth=0.001)))
    glove = [flat(line, PLAYER, (x, -0.006, y), tilt) for line, x, y, tilt in glove_outlines()] + [
        flat(pill(0.14, 0.045), CREAM, (0, -0.008, 0.015)),
        flat(rrect(0.06, 0.13, 0.01), "#3F4690", (0, -0.004, -0.05)),
    ]
    glove += [flat(pill(0.007, 0.045), CREAM, (x, -0.008, 0.075)) for x in (-0.025, 0, 0.025)]
    node(
        "photo_glove",
        [
            flat(arch(0.66, 1), "#F0C26A", (0, -0.001, 0)),
            flat(circle(0.29, 32), "#F8DC9C", (0, -0.003, 0.56)),
            *group(glove, (0.02, 0, 0.26), (0, 4, 0), 2.25),
        ],
    )
    frond = lambda ln: [(0, 0)] + [
        (s * (0.062 if k % 2 else 0.03) * math.sin(math.pi * k / 13), ln * k / 13)
        for s, ks in ((1, range(1, 14)), (-1, range(12, 0, -1)))
        for k in ks
    ]
    fronds = [
        flat(frond(ln), "#4E8B6B" if k % 2 else "#6BA37A", (0, -0.003 - 0.0006 * k, 0.27), tilt)
        for k, (ln, tilt) in enumerate(((0.33, -62), (0.33, 62), (0.46, -36), (0.46, 36), (0.58, -13), (0.6, 13)))
    ]
    node(
        "photo_fern",
        [
            flat(arch(0.66, 1), "#CFE4DA", (0, -0.001, 0)),
            *fronds,
            flat([(-0.1, 0), (0.1, 0), (0.14, 0.24), (-0.14, 0.24)], "#C9796A", (0, -0.008, 0.02)),
            flat(pill(0.33, 0.07), "#D98E7E", (0, -0.009, 0.27)),
            *(flat([(0, 0), (s * 0.06, -0.035), (s * 0.06, 0.035)][::s], INK, (0, -0.01, 0.17)) for s in (-1, 1)),
        ],
    )


camera_on_tripod()
pictures()
save()
