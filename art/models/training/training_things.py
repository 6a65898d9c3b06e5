"""Loose things of the classroom, each on its own origin at real size.

Whatever has a front looks along +Y. What is hollow has a hollow collider, so that a ball can lie in the crate.
"""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING, DARK = mat(BRASS, gloss=0.9, metal=1), mat(CREAM, gloss=0.4), mat(INK, gloss=0.5)


def item(name, parts, **how):
    """A loose thing, seen from all sides."""
    size = max(max(o.dimensions) for o in parts)
    return node(name, parts, eyes=viewpoints_around((0, 0, size / 3), size * 4, 90), **how)


def tub(parent, r, h, surface, wall=0.008, n=8, floor=0.0):
    """Walls and a floor: a round thing that holds what is put in."""
    for a in np.arange(n) * 2 * math.pi / n:
        collider(
            "box",
            (2 * r * math.tan(math.pi / n), wall, h),
            ((r - wall / 2) * math.sin(a), (r - wall / 2) * math.cos(a), h / 2),
            (0, 0, -math.degrees(a)),
            parent,
            surface,
        )
    collider("box", (r * 1.8, r * 1.8, wall * 1.5), (0, 0, floor + wall * 0.75), parent=parent, surface=surface)


def mugs():
    for i, (cup, band) in enumerate((("#CF4A72", "#FFF1D6"), ("#E9B85A", "#FFF4E0"), ("#CFE4DA", "#4F8A7B"), ("#B9A6E8", "#6A4A8E"))):
        o = item(f"mug_{i + 1}", group(mug(cup, band, seg=20), scale=1.2))
        tub(o, 0.058, 0.117, "Glass_Light")
        collider("box", (0.034, 0.018, 0.068), (-0.078, 0, 0.062), parent=o, surface="Glass_Light")


def battery_():
    o = item("battery", battery())
    collider("capsule", (0.068, 0.068, 0.138), (0, 0, 0.069), parent=o, surface="Metal_Light")


def ball_():
    o = ball(0.065, mat("#4F83A3", gloss=0.6, rim=0.3), (0, 0, 0.065), seg=24)
    for c in ("#FFF1D6", "#E9B85A", "#FFF1D6", "#D9705F", "#FFF1D6"):
        o.data.materials.append(mat(c, gloss=0.6, rim=0.3))
    for p in o.data.polygons:
        p.material_index = int(math.atan2(p.center.y, p.center.x) // (math.pi / 3)) % 6
    o = item("ball", [o, disc(0.014, 0.004, mat("#FFF1D6", gloss=0.6), (0, 0, 0.1275), b=0.002, seg=14)])
    collider("sphere", (0.13,) * 3, (0, 0, 0.065), parent=o, surface="Plastic")


def boxes():
    card = mat("#C9996B")
    o = item(
        "box_small",
        [
            rbox((0.2, 0.15, 0.12), card, (0, 0, 0.06), r=0.008),
            rbox((0.204, 0.034, 0.003), mat("#F2DDBE", gloss=0.4), (0, 0, 0.1195), r=0.001, seg=1),
            *as_trim(plate(pill(0.07, 0.024), 0.003, DARK, (0, 0.075, 0.08), b=0.001, cell=9)),
        ],
    )
    collider("box", (0.2, 0.15, 0.12), (0, 0, 0.06), parent=o, surface="Cardboard")

    wood, w, d, h, t = mat("#CF9C76", gloss=0.25, rim=0.2), 0.42, 0.32, 0.26, 0.022
    parts = [rbox((w - 0.02, d - 0.02, t), wood, (0, 0, t / 2 + 0.004), r=0.006)]
    for z in (0.07, 0.145, 0.22):
        for s in (-1, 1):
            parts += [
                rbox((w, t, 0.062), wood, (0, s * (d - t) / 2, z), r=0.009, seg=1, step=0.5),
                rbox((t, d - 2 * t, 0.062), wood, (s * (w - t) / 2, 0, z), r=0.009, seg=1, step=0.5),
            ]
    parts += [
        rbox((0.034, 0.034, h - 0.01), mat("#8A5640", gloss=0.25), (a * (w / 2 - 0.03), b * (d / 2 - 0.03), h / 2), r=0.01, seg=1)
        for a in (-1, 1)
        for b in (-1, 1)
    ]
    o = item("crate", parts)
    collider("box", (w, d, t), (0, 0, t / 2), parent=o, surface="Wood")
    for s in (-1, 1):
        collider("box", (w, t, h), (0, s * (d - t) / 2, h / 2), parent=o, surface="Wood")
        collider("box", (t, d, h), (s * (w - t) / 2, 0, h / 2), parent=o, surface="Wood")


def blocks():
    """To be stacked, and to be knocked over."""
    for i, c in enumerate(("#4F83A3", "#9DB8A0", "#E9B85A")):
        pips = [
            disc(0.026, 0.003, PIPING, (0.049 * math.sin(a), -0.049 * math.cos(a), 0.05), (90, 0, math.degrees(a)), b=0.001, seg=16)
            for a in np.arange(4) * math.pi / 2
        ]
        o = item(f"block_{i + 1}", [rbox((0.1, 0.1, 0.1), mat(c, gloss=0.5, rim=0.3), (0, 0, 0.05), r=0.012), *as_trim(*pips)])
        collider("box", (0.1, 0.1, 0.1), (0, 0, 0.05), parent=o, surface="Wood")


def stool():
    """Stands on three legs and falls over gladly."""
    wood, parts = mat("#B98563", gloss=0.3, rim=0.2), []
    legs = [(math.sin(a), math.cos(a)) for a in np.radians((0, 120, 240))]
    for x, y in legs:
        parts.append(
            tube(
                [(0.17 * x, 0.17 * y, 0.02), (0.14 * x, 0.14 * y, 0.2), (0.1 * x, 0.1 * y, 0.44)],
                lambda t: 0.021 - 0.004 * t,
                wood,
                seg=8,
                soft=2,
            )
        )
    parts += [
        torus((0, 0, 0.2), 0.138, 0.01, BRASSY, n=24),
        lathe(
            [(0, 0.43), (0.14, 0.43), (0.178, 0.445), (0.185, 0.47), (0.17, 0.497), (0.09, 0.505), (0, 0.506)],
            mat("#6F93A8", gloss=0.15, rim=0.2),
            soft=3,
            seg=28,
        ),
        torus((0, 0, 0.452), 0.18, 0.008, PIPING, n=28),
    ]
    o = item("stool", parts, reach=0.2)
    hull(o, ((0.17, 0.43), (0.185, 0.46), (0.16, 0.5)), "Clothing", 12)
    for x, y in legs:
        collider("capsule", (0.042, 0.042, 0.46), (0.135 * x, 0.135 * y, 0.227), (9.5 * y, -9.5 * x, 0), o, "Wood")


def carousel():
    """A drum of slides for the projector."""
    berry = mat("#B9475C", gloss=0.6, rim=0.3)
    slides = [
        rbox(
            (0.009, 0.055, 0.06),
            mat("#FFF6E2") if i % 3 else mat("#E9B85A"),
            (0.093 * math.sin(t), 0.093 * math.cos(t), 0.062),
            (0, 0, -math.degrees(t)),
            r=0.003,
            seg=1,
        )
        for i, t in enumerate(np.arange(15) * 2 * math.pi / 15)
    ]
    drum = lathe(
        [(0, 0), (0.122, 0), (0.132, 0.015), (0.132, 0.04), (0.124, 0.05), (0.05, 0.052), (0.035, 0.062), (0.03, 0.095), (0, 0.1)],
        berry,
        soft=1,
        seg=32,
    )
    o = item("carousel", [drum, torus((0, 0, 0.028), 0.133, 0.005, PIPING, n=32), ball(0.03, BRASSY, (0, 0, 0.105), seg=14), *slides])
    hull(o, ((0.125, 0), (0.132, 0.04), (0.118, 0.092), (0.025, 0.135)), "Plastic", 12)


mugs()
battery_()
ball_()
boxes()
blocks()
stool()
carousel()
save()
