"""A toy village on a bench: everything in it is moved by a stock prop. The origin is the middle of the bench's top."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING, DARK = mat(BRASS, gloss=0.9, metal=1), mat(CREAM, gloss=0.3), mat(INK, gloss=0.5)
GRASS, ROOF, LEAF, BLUE = (
    mat("#8DB58A", gloss=0.2),
    mat("#C9655A", gloss=0.5),
    mat("#4E8B6B", gloss=0.4),
    mat("#4F6E8E", gloss=0.7, rim=0.3),
)
GROUND, TRACK = 0.03, (0.6, 0.2, 0.12)  # the lawn's height; the track's half axes and its middle's y


def oval(grow=0, z=GROUND):
    a, b, y = TRACK
    return [((a + grow) * math.cos(t), y + (b + grow) * math.sin(t), z) for t in np.linspace(0, 2 * math.pi, 48, endpoint=False)]


def village():
    parts = [plate(rrect(1.44, 0.56, 0.26, 8), GROUND, GRASS, (0, TRACK[2], GROUND / 2), (0, 0, 0), b=0.012, cell=0.05)]
    parts += [tube(oval(d, GROUND + 0.006), 0.004, BRASSY, closed=True, soft=0, seg=6) for d in (-0.016, 0.016)]
    parts += as_trim(*(tube([a, b], 0.005, mat("#8A5F4E"), soft=0, seg=4) for a, b in zip(oval(-0.026), oval(0.026))))
    # The house, with a dark hole for the cuckoo.
    parts += [
        rbox((0.26, 0.16, 0.2), PIPING, (0, 0.16, GROUND + 0.1), r=0.015, step=0.05),
        plate([(-0.12, 0), (0.12, 0), (0, 0.11)], 0.15, PIPING, (0, 0.16, GROUND + 0.19), b=0.006),
        *(rbox((0.21, 0.2, 0.022), ROOF, (s * 0.072, 0.16, GROUND + 0.252), (0, s * 42, 0), r=0.01) for s in (-1, 1)),
        rbox((0.04, 0.04, 0.11), ROOF, (0.09, 0.19, GROUND + 0.29), r=0.008),
        *as_trim(
            plate(arch(0.055, 0.095), 0.006, mat("#2F6B6B", gloss=0.5), (0, 0.079, GROUND), b=0.002, cell=9),
            disc(0.03, 0.004, DARK, (0, 0.086, GROUND + 0.215), (90, 0, 0), b=0.001),
        ),
    ]
    # The hill that hides the sun, the mill's tower and the barrier's post.
    parts += [
        plate(half_sun(0, 0.24, 24), 0.03, mat("#6BA37A"), (-0.33, 0.37, GROUND - 0.01), b=0.012, cell=0.06),
        lathe([(0.07, 0), (0.062, 0.08), (0.045, 0.22)], PIPING, (0.38, 0.16, GROUND), soft=2),
        lathe([(0.056, 0), (0.045, 0.04), (0, 0.07)], ROOF, (0.38, 0.16, GROUND + 0.22), soft=3),
        cylinder(0.012, 0.07, DARK, (-0.2, -0.125, GROUND), b=0.004, seg=12),
    ]
    # The posts of the sign, and the labels of the controls.
    parts += [tube([(0.9, 0.3, 0), (0.9, 0.3, 0.34)], 0.012, BRASSY), disc(0.06, 0.02, DARK, (0.9, 0.3, 0))]
    parts += label("MORNING", 0.034, (-0.28, -0.26, 0.004), (0, 0, 0)) + label("WIND", 0.034, (0.31, -0.26, 0.004), (0, 0, 0))
    made = node("village", parts)
    collider("box", (1.4, 0.54, GROUND), (0, TRACK[2], GROUND / 2), parent=made, surface="Wood")
    collider("box", (0.26, 0.16, 0.26), (0, 0.16, GROUND + 0.13), parent=made, surface="Wood")


def moving_parts():
    node(
        "sun",
        [
            disc(0.085, 0.012, mat("#FFD166", emit=0.8), rot=(90, 0, 0)),
            *(
                tube([(r * math.cos(a), -0.006, r * math.sin(a)) for r in (0.102, 0.12)], 0.009, mat("#F7B84B", emit=0.6), soft=0, seg=6)
                for a in np.radians(range(0, 360, 30))
            ),
        ],
        (-0.33, 0.4, GROUND + 0.085),
    )
    node(
        "windows",
        as_trim(*(plate(rrect(0.05, 0.06, 0.012), 0.006, mat("#8A7F8E", flat=True), (x, 0, 0), b=0.002, cell=9) for x in (-0.08, 0.08))),
        (0, 0.079, GROUND + 0.11),
    )
    node(
        "barrier",
        [tube([(0, 0.03 * i, 0), (0, 0.03 * (i + 1), 0)], 0.008, ROOF if i % 2 else PIPING, soft=0, seg=8) for i in range(4)],
        (-0.2, -0.125, GROUND + 0.062),
    )
    node(
        "tree",
        [
            tube([(0, 0, 0), (0, 0, 0.09)], 0.012, mat("#8A5F4E")),
            ball(0.06, LEAF, (0, 0, 0.13)),
            ball(0.042, LEAF, (0.045, -0.01, 0.1)),
            ball(0.04, LEAF, (-0.045, 0, 0.105)),
            *(ball(0.011, ROOF, at, seg=8) for at in ((0.02, -0.052, 0.15), (-0.04, -0.038, 0.11), (0.05, -0.048, 0.095))),
        ],
        (-0.33, 0.14, GROUND),
    )
    node(
        "sails",
        [
            ball(0.016, BRASSY),
            *(
                o
                for a in range(0, 360, 90)
                for o in group(
                    [
                        rbox((0.045, 0.006, 0.11), mat("#E3B3A2", gloss=0.4), (0.014, 0, 0.08), r=0.003),
                        tube([(0, -0.004, 0), (0, -0.004, 0.14)], 0.004, BRASSY, soft=0, seg=6),
                    ],
                    rot=(0, a, 0),
                )
            ),
        ],
        (0.38, 0.09, GROUND + 0.235),
    )
    node("mill_lamp", [ball(0.018, mat("#8A7F8E", flat=True))], (0.38, 0.1, GROUND + 0.07))
    node(
        "vane",
        [
            tube([(0, 0, 0), (0, 0, 0.06)], 0.003, BRASSY, seg=6),
            tube([(-0.035, 0, 0.05), (0.03, 0, 0.05)], 0.004, BRASSY, seg=6),
            lathe([(0.012, 0), (0, 0.025)], BRASSY, (0.025, 0, 0.05), (0, 90, 0), soft=0, seg=8),
        ],
        (0, 0.14, GROUND + 0.32),
    )
    node(
        "balloon",
        [
            lathe(
                [(0, 0), (0.02, 0.005), (0.06, 0.06), (0.068, 0.1), (0.05, 0.145), (0, 0.162)], mat("#E9B85A", gloss=0.6, rim=0.3), soft=3
            ),
            torus((0, 0, 0.095), 0.068, 0.006, ROOF),
            rbox((0.03, 0.03, 0.024), mat("#8A5F4E"), (0, 0, -0.035), r=0.006),
            *(tube([(x, 0, -0.025), (x * 1.4, 0, 0.01)], 0.002, DARK, soft=0, seg=4) for x in (-0.012, 0.012)),
        ],
        (-0.82, 0.22, 0.3),
    )
    node(
        "train",
        [
            rbox((0.05, 0.13, 0.016), DARK, (0, 0, 0.022), r=0.006),
            tube([(0, -0.005, 0.052), (0, 0.045, 0.052)], 0.024, BLUE, soft=0, seg=14),
            rbox((0.052, 0.048, 0.07), BLUE, (0, -0.04, 0.06), r=0.01),
            rbox((0.062, 0.06, 0.01), ROOF, (0, -0.04, 0.1), r=0.004),
            lathe([(0.008, 0), (0.008, 0.018), (0.014, 0.034), (0, 0.034)], BRASSY, (0, 0.04, 0.07), soft=0, seg=10),
            *(disc(0.016, 0.006, ROOF, (s * 0.024, y, 0.018), (0, s * 90, 0), b=0.002, seg=12) for s in (-1, 1) for y in (-0.04, 0, 0.04)),
        ],
        (0, TRACK[2] - TRACK[1], GROUND + 0.008),
        (0, 0, 90),
    )
    sign = node(
        "sign",
        [
            plate(rrect(0.3, 0.18, 0.05), 0.02, mat("#2F6B6B", gloss=0.5), (0, 0, 0.08), b=0.008, cell=9),
            *as_trim(text("DO NOT\nHIT", 0.06, mat(CREAM, flat=True), (0, -0.011, 0.08), depth=0.001)),
        ],
        (0.9, 0.28, 0.3),
    )
    collider("box", (0.3, 0.04, 0.18), (0, 0, 0.08), parent=sign, surface="Metal_Light")


def cuckoo():
    """Hides in the gable. Its clip "call" pops it out twice."""
    yellow = mat("#F4D08A", gloss=0.5)
    home = spot("cuckoo_home", (0, 0.13, GROUND + 0.215))
    bird = node(
        "cuckoo",
        [
            ball(0.022, yellow),
            lathe([(0.009, 0), (0, 0.02)], ROOF, (0, -0.018, 0), (90, 0, 0), soft=0, seg=8),
            tube([(0, 0, -0.018), (0, 0.09, -0.018)], 0.004, BRASSY, soft=0, seg=6),
            *(ball(0.004, DARK, (s * 0.011, -0.017, 0.01), seg=8) for s in (-1, 1)),
        ],
        parent=home,
    )
    bpy.context.scene.render.fps = 30
    for second, out, nod in ((0, 0, 0), (0.2, 0.11, -15), (0.4, 0.09, 25), (0.6, 0.05, 0), (0.8, 0.11, -15), (1.0, 0.09, 25), (1.4, 0, 0)):
        bird.location, bird.rotation_euler = (0, -out, 0), (math.radians(nod), 0, 0)
        for channel in ("location", "rotation_euler"):
            bird.keyframe_insert(channel, frame=second * 30)
    action, track = bird.animation_data.action, bird.animation_data.nla_tracks.new()
    bird.animation_data.action, track.name = None, "call"
    track.strips.new("call", 0, action)


village()
moving_parts()
cuckoo()
toy = node("ball", [ball(0.04, mat("#E4695A", gloss=0.8, rim=0.4)), torus((0, 0, 0), 0.039, 0.005, PIPING)], (0.82, -0.12, 0.04))
collider("sphere", (0.08, 0.08, 0.08), parent=toy, surface="Plastic")
spot("button_place", (-0.5, -0.24, 0))
spot("dial_place", (0.5, -0.24, 0))
spot("chimney", (0.09, 0.19, GROUND + 0.35))
save()
