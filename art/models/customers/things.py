"""The small things that customers bring. Each stands on its own origin, with its front towards +Y."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, DARK, PALE = mat(BRASS, gloss=0.9, metal=1), mat(INK, gloss=0.45), mat("#FFF4E0", gloss=0.6)


def butter():
    """Held upright by its wrapper. The bare stick is a node of its own, which wears down."""
    paper = mat("#4F83A3", gloss=0.5, rim=0.3)
    flaps = [
        leaf(0.035, 0.05, PALE, (0.024 * math.sin(a), 0.024 * math.cos(a), 0.07), (15, 0, -math.degrees(a)), bend=90, n=4)
        for a in np.radians((0, 90, 180, 270))
    ]
    o = node(
        "butter",
        [
            rbox((0.056, 0.056, 0.075), paper, (0, 0, 0.0375), r=0.008, step=0.03),
            *flaps,
            *as_trim(rbox((0.058, 0.058, 0.018), PALE, (0, 0, 0.03), r=0.006)),
        ],
        reach=0.02,
    )
    node(
        "butter_stick",
        [rbox((0.05, 0.05, 0.09), mat("#FBE06A", gloss=0.7, rim=0.3), (0, 0, 0.04), r=0.009, step=0.03)],
        (0, 0, 0.07),
        parent=o,
        reach=0.01,
    )
    collider("box", (0.056, 0.056, 0.14), (0, 0, 0.07), parent=o, surface="Goop")
    spot("butter_tip", (0, 0, 0.13), parent=o)


def finger_trap():
    """A woven tube along X. Stretched, it narrows in the middle."""
    half, stretchy = 0.07, dict(gloss=0.4, rim=0.3, keywords=["COAT", "SWELL"])
    parts = [lathe([(0.036, z) for z in np.linspace(-half, half, 9)], mat("#F6EAD2", **stretchy), rot=(0, 90, 0), soft=0, seg=14)]
    for twist, colour in ((1, "#D8434F"), (-1, "#3F9C8C")):
        for start in np.radians((0, 90, 180, 270)):
            strand = [
                (x, 0.037 * math.cos(start + twist * x * 40), 0.037 * math.sin(start + twist * x * 40))
                for x in np.linspace(-half, half, 15)
            ]
            parts.append(tube(strand, 0.0065, mat(colour, **stretchy), seg=5, soft=0))
    parts += [torus((x, 0, 0), 0.037, 0.008, mat("#F4C45A", **stretchy), "x", 16) for x in (-half, half)]
    bpy.context.view_layer.update()
    for part in parts:
        texcoords(part, lambda p: (0, max(0, 1 - (p.x / half) ** 2)))
    o = node("finger_trap", parts, reach=0.015)
    collider("box", (0.22, 0.1, 0.13), parent=o, surface="Cardboard")  # takes in the fingers, so that a rub stays on it


def lighter():
    """The cover hinges about Y."""
    lacquer, steel = mat("#C93B4E", gloss=0.9, rim=0.4), mat("#C4D3DC", gloss=0.9, rim=0.3)
    emblem = smooth_line([(0, -0.016), (0.012, -0.007), (0.008, 0.006), (0.001, 0.02), (-0.003, 0.006), (-0.011, -0.004)], 3, closed=True)
    o = node(
        "lighter",
        [
            rbox((0.056, 0.028, 0.078), lacquer, (0, 0, 0.039), r=0.009, step=0.03),
            rbox((0.058, 0.03, 0.007), BRASSY, (0, 0, 0.076), r=0.003),
            rbox((0.026, 0.018, 0.026), steel, (0.008, 0, 0.09), r=0.005),
            cylinder(0.009, 0.012, DARK, (-0.013, 0.006, 0.094), (90, 0, 0), b=0.002, seg=12),
            *(cutout(emblem, mat("#FFD77A", gloss=0.6), (0, side * 0.0143, 0.04), (90, 0, 90 + 90 * side)) for side in (-1, 1)),
        ],
        reach=0.02,
    )
    wick = tube([(0, 0, 0), (0, 0, 0.005), (0, 0, 0.01)], 0.0035, mat("#F6EAD2", keywords=["COAT"]), seg=6, soft=0, uv=True)
    node("lighter_wick", [wick], (0.008, 0, 0.1), parent=o, reach=0.001)
    node(
        "lighter_cover",
        [
            rbox((0.056, 0.028, 0.042), lacquer, (0.028, 0, 0.021), r=0.009, step=0.03),
            cylinder(0.004, 0.02, BRASSY, (0, 0.01, 0), (90, 0, 0), b=0.001, seg=8),
        ],
        (-0.028, 0, 0.08),
        parent=o,
        reach=0.01,
    )
    collider("box", (0.052, 0.028, 0.122), (0, 0, 0.061), parent=o, surface="Metal_Light")
    spot("lighter_flame", (0.008, 0, 0.108), parent=o)


def teacup():
    """Plain, and nearly of the mitten's colour, or it would draw the eye from the jigsaw."""
    china = mat("#C58FAE", gloss=0.6)
    node(
        "teacup",
        [
            lathe([(0, 0), (0.04, 0), (0.078, 0.01), (0.08, 0.015), (0.04, 0.009), (0, 0.009)], china, soft=1, seg=24),
            lathe(
                [(0.022, 0.008), (0.03, 0.018), (0.05, 0.045), (0.056, 0.078), (0.051, 0.078), (0.046, 0.05), (0, 0.03)],
                china,
                soft=2,
                seg=24,
            ),
            torus((0.064, 0, 0.052), 0.018, 0.005, china, "y", 14),
            *as_trim(disc(0.05, 0.002, mat("#8E5B4A", gloss=0.9), (0, 0, 0.066), b=0.001, seg=20)),
        ],
        reach=0.04,
    )


def photo():
    """Its picture is customers/suspect."""
    o = node("photo", [plate(rrect(0.25, 0.3, 0.012), 0.006, PALE, (0, 0, 0.15), b=0.002, cell=9)], reach=0.01)
    print_ = mesh(
        "print", [(0.11, 0.004, 0.065), (-0.11, 0.004, 0.065), (-0.11, 0.004, 0.285), (0.11, 0.004, 0.285)], [(0, 1, 2, 3)], mat("#FFFFFF")
    )
    node("photo_picture", as_trim(texcoords(print_, [(0, 0), (1, 0), (1, 1), (0, 1)])), parent=o)


def tape_recorder():
    o = node(
        "tape_recorder",
        [
            rbox((0.17, 0.05, 0.2), mat("#8FA9B8", gloss=0.4), (0, 0, 0.1), r=0.016, step=0.05),
            plate(pill(0.15, 0.076), 0.006, DARK, (0, 0.025, 0.145), b=0.002, cell=9),
            *(
                rbox(
                    (0.026, 0.026, 0.02),
                    mat("#D8434F", gloss=0.6) if i == 0 else PALE,
                    (0.048 - 0.032 * i, 0, 0.2 if i == 0 else 0.207),
                    r=0.005,
                )
                for i in range(4)
            ),
            *as_trim(*(rbox((0.11, 0.003, 0.006), DARK, (0, 0.025, z), r=0.001, seg=1) for z in np.linspace(0.03, 0.085, 5))),
        ],
        reach=0.03,
    )
    for name, x in (("left", 0.037), ("right", -0.037)):
        spokes = [
            ball(0.006, DARK, (0.016 * math.cos(a), 0.003, 0.016 * math.sin(a)), scale=(1, 0.4, 1), seg=8)
            for a in np.radians((0, 120, 240))
        ]
        node(f"reel_{name}", as_trim(disc(0.029, 0.004, PALE, rot=(-90, 0, 0), b=0.001, seg=18), *spokes), (x, 0.028, 0.145), parent=o)


def cushions():
    """They lift a short customer by 20 cm."""
    node(
        "cushions",
        [
            rbox((0.56, 0.54, 0.115), mat(colour, gloss=0.1), (0, 0, 0.05 + 0.1 * i), (0, 0, turn), r=0.056, seg=3, step=0.12)
            for i, (colour, turn) in enumerate((("#D98E7E", -12), ("#F0B65A", 10)))
        ],
        reach=0.1,
    )


for make in (cushions, butter, finger_trap, lighter, teacup, photo, tape_recorder):
    make()
save()
