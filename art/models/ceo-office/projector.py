"""The projector in the CEO's desk, its drum, and the screen before the round window.

projector         stands on the desk's platform, and looks along -Y, at the window. battery_place_1 and _2 are marked by battery_ring_1 and _2, drum_place
                  by drum_ring. beam shows while it has power. lens is where that begins
drum              stands on its origin. lid folds up about its hinge at +Y, by 105 degrees about X; button_cap sinks by 6 mm along Z
                  popcorn_1 to popcorn_8 are the pieces in it, from the bottom up. drum_ghost marks its places
screen_housing    hangs over the window; its origin is the upper edge of the screen
screen            let down. It rolls up by 3.67 m, hem and all: the cloth is drawn only within screen_mask, which hides what hasn't come out yet
                  Holes burn from the origins of its parts. u and v are the slide's. hem_text is on its hem
"""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
CASE, DARK, BRASSY = mat("#C9D3C4", gloss=0.5), mat(INK, gloss=0.5), mat(BRASS, gloss=0.9, metal=1)
GHOST = mat(SNAP, glass=True, alpha=0.2)
WIDE, HIGH = 4.8, 5.15 - 1.68


def projector():
    body = [
        rbox((0.45, 0.37, 0.13), CASE, (0, 0, 0.085), r=0.04, step=0.08),
        rbox((0.4, 0.33, 0.03), DARK, (0, 0, 0.015), r=0.01),
        tube([(x, y, 0.085) for x, y in rrect(0.455, 0.375, 0.04, 4)], 0.006, BRASSY, closed=True, soft=0, seg=6),
    ]
    body += [
        cylinder(0.062, 0.07, DARK, (0, -0.16, 0.09), (90, 0, 0), b=0.012, seg=24),
        torus((0, -0.228, 0.09), 0.056, 0.008, BRASSY, "y", 24),
        ball(0.05, mat("#BFE0FF", gloss=1, rim=0.6, emit=0.1), (0, -0.222, 0.09), scale=(1, 0.3, 1), seg=18),
    ]
    body += as_trim(
        *(rbox((0.006, 0.11, 0.007), DARK, (s * 0.2255, -0.02, 0.065 + 0.016 * k), r=0.002, seg=1) for s in (-1, 1) for k in range(4))
    )
    places = ((0.165, 0.1), (-0.165, 0.1))
    for x, y in places:
        body += [
            lathe([(0.046, 0), (0.056, 0), (0.058, 0.012), (0.05, 0.02), (0.047, 0.018)], DARK, (x, y, 0.148), soft=0, seg=24),
            disc(0.047, 0.003, mat("#14172B"), (x, y, 0.148), b=0.001, seg=22),
        ]
    body += [lathe([(0, 0), (0.115, 0), (0.12, 0.008), (0.112, 0.014), (0, 0.013)], DARK, (0, -0.04, 0.148), soft=0, seg=32)]
    o = node("projector", body, reach=0.06)
    collider("box", (0.45, 0.37, 0.15), (0, 0, 0.075), parent=o, surface="Metal_Light")
    for i, (x, y) in enumerate(places):
        spot(f"battery_place_{i + 1}", (x, y, 0.151), parent=o)
        attach_ring(f"battery_ring_{i + 1}", (x, y, 0.169), 0.051, parent=o, t=0.0035, n=26)
    spot("drum_place", (0, -0.04, 0.162), parent=o)
    attach_ring("drum_ring", (0, -0.04, 0.162), 0.117, parent=o, t=0.0035, n=32)
    spot("lens", (0, -0.24, 0.09), (0, 0, 180), o)
    far = 2.3  # fades out on its way to the screen
    light = mat("#FFF0C0", flat=True, alpha=0.5, keywords=["BEAM"])
    rings = [
        [
            ((0.045 + 0.9 * t) * math.cos(a) - 0.27 * t, -0.24 - far * t, 0.09 + (0.045 + 0.66 * t) * math.sin(a) + 1.15 * t)
            for a in np.linspace(0, math.tau, 24, endpoint=False)
        ]
        for t in np.linspace(0, 1, 8)
    ]
    cone = as_trim(loft(rings, light))[0]
    cone.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set(
        "color", [c for v in cone.data.vertices for c in (1, 1, 1, 0.5 * max(0, 1 - (-0.24 - v.co.y) / far) ** 1.4)]
    )
    node("beam", [cone], parent=o)


def drum():
    """Flat, of glass, with a button on its axle that moves the lid."""
    r, h = 0.108, 0.09
    base = [
        lathe([(0, 0), (r, 0), (r + 0.004, 0.005), (r, 0.014), (0, 0.013)], DARK, soft=0, seg=34),
        torus((0, 0, 0.014), r, 0.004, BRASSY, n=34),
        torus((0, 0, h), r, 0.004, BRASSY, n=34),
        cylinder(0.0245, h + 0.006, BRASSY, (0, 0, 0.01), b=0.001, seg=34),
    ]
    base += [
        tube([(r * math.cos(a), r * math.sin(a), 0.014), (r * math.cos(a), r * math.sin(a), h)], 0.003, BRASSY, seg=4)
        for a in np.radians(range(30, 390, 60))
    ]
    o = node(
        "drum",
        [*base, lathe([(r - 0.002, 0.014), (r - 0.002, h)], mat("#DDF1F2", glass=True, alpha=0.08, gloss=0.9), soft=0, seg=30)],
        reach=0.02,
    )
    hull(o, ((r, 0), (r, h + 0.01)), "Glass")
    lid = [
        lathe(
            [(0.025, -0.003), (r, -0.004), (r + 0.004, 0), (r, 0.006), (0.027, 0.008), (0.0245, 0.003), (0.025, -0.003)],
            mat("#8E5FA8", gloss=0.6, rim=0.3),
            (0, -r, 0),
            soft=0,
            seg=34,
        ),
        *as_trim(
            *(
                ball(0.007, BRASSY, (0.075 * math.cos(a), 0.075 * math.sin(a) - r, 0.0075), scale=(1, 1, 0.4), seg=8)
                for a in np.radians(range(0, 360, 45))
            )
        ),
        cylinder(0.007, 0.07, BRASSY, (-0.035, 0, 0), (0, 90, 0), b=0.002, seg=10),
    ]
    node("lid", lid, (0, r, h + 0.006), parent=o, reach=0.01)  # a solid one would kick the drum over as it opens
    cap = node(
        "button_cap",
        [lathe([(0.022, -0.004), (0.023, 0.006), (0.018, 0.015), (0, 0.017)], for_hands(), soft=1, seg=22)],
        (0, 0, h + 0.015),
        parent=o,
        reach=0.01,
    )
    collider("box", (0.044, 0.044, 0.02), (0, 0, 0.008), parent=cap, surface="Plastic")
    rnd = random.Random(7)
    puffs = [
        ball(
            0.021 * rnd.uniform(0.8, 1.05),
            mat(("#FFF1C8", "#FFE6A0")[k % 2], gloss=0.15, rim=0.3, emit=0.12),
            Vector((rnd.gauss(0, 1), rnd.gauss(0, 1), rnd.gauss(0, 1))).normalized() * 0.0125,
            seg=8,
        )
        for k in range(4)
    ]
    first = node("popcorn_1", puffs, parent=o, reach=0.005)
    for i in range(8):  # five on the floor, three on top of them. They share one mesh, and so a draw
        piece = first if i == 0 else first.copy()
        if i:
            piece.name = f"popcorn_{i + 1}"
            bpy.context.scene.collection.objects.link(piece)
        a, out, z = (math.tau * i / 5, 0.062, 0.036) if i < 5 else (math.tau * (i - 4.4) / 3, 0.056, 0.068)
        piece.matrix_basis = Matrix.LocRotScale((out * math.cos(a), out * math.sin(a), z), Euler((2.1 * i, 1.3 * i, 0.7 * i)), None)
    node("drum_ghost", [lathe([(0, 0), (r, 0), (r, h), (0.03, h + 0.006), (0, h + 0.012)], GHOST, soft=0, seg=30)])


def fold(x, z):
    """How far the cloth bulges towards the room, in metres. It is straight at the roll and at the hem."""
    down = 0.5 - z / HIGH
    return 0.03 * max(0, math.sin(math.pi * down)) ** 0.6 * math.sin(6.4 * x + 1.1 * math.sin(1.7 * x) + 0.9 * down)


def backlight(x, z):
    """From 1 where the round window is behind the cloth to 0 beside it."""
    return smoothstep(2.35, 1.7, math.hypot(x, z + 0.565))


def slide_at(x, z):
    """The slide's coordinates at a place of the cloth. The reader's left is +X here."""
    return (0.5 - x / WIDE, 0.5 + z / HIGH)


def shaded(o):
    """Soft shade in the folds and below the roll: they are too flat for the lamps to show them."""
    shade = []
    for x, _, z in (v.co for v in o.data.vertices):
        slope = (fold(x + 0.01, z) - fold(x - 0.01, z)) / 0.02
        k = (0.86 + 0.7 * max(-0.2, min(0.2, slope))) * (0.72 + 0.28 * smoothstep(0, 0.5, HIGH / 2 - z))
        k *= 0.6 + 0.4 * backlight(x, z)
        shade += [k, k**1.25, k**1.1, 1]
    o.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set("color", shade)
    return as_trim(texcoords(o, lambda p: slide_at(p.x, p.z)))[0]


def woven(colour):
    return mat(colour, gloss=0, keywords=["DOORWAY", "PICTURE_SLIDE"], _SlideHeight=HIGH, _Visibility=0)


def cloth():
    columns, rows = np.linspace(WIDE / 2, -WIDE / 2, 64), np.linspace(-HIGH / 2, HIGH / 2, 15)
    return shaded(loft([[(x, fold(x, z), z) for x in columns] for z in rows], woven("#FFE2A6"), closed=False))


def crest():
    """The CEO's hat and moustache in a ring, woven into the middle of the cloth. A slide covers them."""
    whisker = smooth_line(
        [(0, -0.14), (0.2, -0.02), (0.46, -0.1), (0.68, -0.24), (0.88, -0.04), (0.8, -0.36), (0.5, -0.48), (0.16, -0.36)], closed=True
    )
    hat = [(0.8, 0.12), (0.8, 0.24), (0.48, 0.24), (0.54, 0.94), (-0.54, 0.94), (-0.48, 0.24), (-0.8, 0.24), (-0.8, 0.12)]
    outlines = [circle(1.32), hat, whisker, [(-x, z) for x, z in reversed(whisker)]]
    shapes = [sheet(line, woven("#C9404E"), holes=[circle(1.24)] if line is outlines[0] else ()) for line in outlines]
    for o in shapes:
        del o["sheet"]
        o.data.transform(o.matrix_basis @ Matrix.Rotation(math.pi, 4, "Y"))
        o.matrix_basis.identity()
        for v in o.data.vertices:
            v.co.y = fold(v.co.x, v.co.z) + 0.004
    bpy.context.view_layer.update()
    return [shaded(o) for o in shapes]


def border():
    """A ribbon with round corners."""
    lines = [
        [(x, fold(x, z) + 0.005, z) for x, z in spread(rrect(WIDE - 2 * inset, HIGH - 2 * inset, 0.34 - inset, 8), 200)]
        for inset in (0.16, 0.1)
    ]
    return shaded(loft(lines, mat("#C9404E", gloss=0, keywords=["DOORWAY"])))


def screen():
    w = WIDE + 0.36
    pelmet = [
        tube([(-w / 2, 0, 0.12), (w / 2, 0, 0.12)], 0.12, mat("#6E3A33", gloss=0.5), seg=16),
        *(
            lathe(
                [(0, -0.05), (0.12, -0.05), (0.145, -0.02), (0.14, 0.03), (0.06, 0.05), (0.05, 0.08), (0, 0.1)],
                BRASSY,
                (s * w / 2, 0, 0.12),
                (0, s * 90, 0),
                soft=1,
                seg=20,
            )
            for s in (-1, 1)
        ),
    ]
    pelmet += [tube([(x, 0, 0.2), (x, -0.06, 0.28), (x, -0.28, 0.3)], 0.02, BRASSY, seg=6, soft=2) for x in (-2.1, 2.1)]
    housing = node("screen_housing", pelmet, reach=0.1)
    # A little before the screen, as the room sees it.
    node(
        "screen_mask",
        as_trim(panel(WIDE + 0.3, HIGH + 0.02, mat("#FFFFFF", keywords=["DOORWAY_MASK"]), (0, 0.02, -HIGH / 2), (90, 0, 180), step=5)),
        parent=housing,
    )
    roll = spot("screen", parent=housing)
    # No back: nobody gets behind it.
    node("cloth", [cloth()], (0, 0, -HIGH / 2), parent=roll)
    node("cloth_crest", crest(), (0, 0, -HIGH / 2), parent=roll)
    node("cloth_border", [border()], (0, 0, -HIGH / 2), parent=roll)
    # It shares the cloth's origin, so that one hole eats both.
    low = -HIGH / 2 - 0.09
    rod = [
        rbox((WIDE + 0.04, 0.07, 0.2), mat("#C9404E", gloss=0.3), (0, 0, low), r=0.034, step=0.3),
        *(ball(0.055, BRASSY, (s * (WIDE / 2 + 0.05), 0, low), seg=12) for s in (-1, 1)),
        torus((0, 0, low - 0.14), 0.032, 0.008, BRASSY, "y", 18),
    ]
    for part in rod:
        texcoords(part, lambda p: slide_at(p.x, -HIGH / 2))
    hem = node("hem", rod, (0, 0, -HIGH / 2), parent=roll, reach=0.05)
    spot("hem_text", (0, 0.036, low), (0, 0, 180), hem, width=2.4, height=0.15)
    collider("box", (WIDE, 0.03, HIGH), (0, 0, -HIGH / 2), parent=roll, surface="Clothing")


projector()
drum()
screen()
save()
