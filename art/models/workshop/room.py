"""The developers' workshop: a round room of twelve alcoves. One holds the elevator, the others a station each.

The game places the bench, the alcoves' names and all that stands on the benches.
"""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
SIDES, APOTHEM, HEIGHT, DOOR = 12, 6.9, 3.6, (1.62, 2.56)
HALF = APOTHEM * math.tan(math.pi / SIDES)
BENCH_RADIUS, BENCH_HEIGHT = 6.0, 0.9
WALL, DADO, SKIRT, FLOOR = "#F3E3C8", "#7FA396", "#2F6B6B", "#C9B49C"
BOARDS = ("#A9C6BA", "#E3B3A2", "#A9BFCE", "#EBCF96")
BRASSY, PIPING = mat(BRASS, gloss=0.9, metal=1), mat(CREAM, gloss=0.3)


def wall_collider(x0, x1, z0=0):
    collider("box", (x1 - x0, 0.12, HEIGHT - z0), ((x0 + x1) / 2, APOTHEM + 0.04, (HEIGHT + z0) / 2), surface="Wood")


def pilaster():
    """Covers the corner to the right of an alcove."""
    lathe(
        [(0.2, 0), (0.2, 0.14), (0.15, 0.2), (0.135, 1.1), (0.125, HEIGHT - 0.5), (0.19, HEIGHT - 0.4), (0.2, HEIGHT - 0.2)],
        PIPING,
        (HALF, APOTHEM - 0.06, 0),
        soft=1,
        seg=14,
    )
    torus((HALF, APOTHEM - 0.06, 1.12), 0.14, 0.022, BRASSY, n=14)
    tube([(-HALF, APOTHEM, HEIGHT - 0.1), (HALF, APOTHEM, HEIGHT - 0.1)], 0.12, mat(SKIRT, gloss=0.3), seg=10, soft=0)


def alcove(number):
    """Built on the north wall. A pegboard under an arch, with a name plate above."""
    sheet([(-HALF, 0), (HALF, 0), (HALF, HEIGHT), (-HALF, HEIGHT)], mat(WALL), (0, APOTHEM, 0), step=0.12)
    padding((-HALF, APOTHEM), (HALF, APOTHEM), DADO, SKIRT, size=0.3)
    board = rrect(2.7, 1.5, 0.4, 8)
    as_trim(plate(board, 0.05, mat(BOARDS[number % len(BOARDS)]), (0, APOTHEM - 0.02, 2.02), b=0.015, cell=9))
    tube([(x, 0, z) for x, z in board], 0.024, PIPING, (0, APOTHEM - 0.05, 2.02), closed=True, soft=0, seg=6)
    for x in np.linspace(-1.05, 1.05, 8):
        for z in np.linspace(-0.45, 0.45, 4):
            cutout(circle(0.016, 8), mat("#7B6A78", flat=True), (x, APOTHEM - 0.047, 2.02 + z))
    plate(pill(1.5, 0.42, 8), 0.08, BRASSY, (0, APOTHEM - 0.07, 2.92), b=0.03, cell=9)
    as_trim(plate(pill(1.4, 0.32, 8), 0.06, mat(INK, gloss=0.6), (0, APOTHEM - 0.1, 2.92), b=0.02, cell=9))
    spot(f"title_{number}", (0, APOTHEM - 0.135, 2.92), width=1.2, height=0.2)
    spot(f"station_{number}", (0, BENCH_RADIUS, BENCH_HEIGHT))
    wall_collider(-HALF, HALF)
    as_trim(
        lathe(
            [(0.62, 0), (0.61, 0.01), (0, 0.01)],
            mat(BOARDS[number % len(BOARDS)]),
            (0, BENCH_RADIUS - 0.85, 0),
            soft=0,
            seg=28,
            scale=(1.3, 0.8, 1),
        )
    )


def elevator_wall():
    w, h = DOOR
    sheet(
        [(-HALF, 0), (-w / 2, 0), *arch(w, h)[:1:-1], (w / 2, 0), (HALF, 0), (HALF, HEIGHT), (-HALF, HEIGHT)],
        mat(WALL),
        (0, APOTHEM, 0),
        step=0.12,
    )
    for a, b in ((-HALF, -1.08), (1.08, HALF)):
        padding((a, APOTHEM), (b, APOTHEM), DADO, SKIRT, size=0.3)
    wall_collider(-HALF, -w / 2)
    wall_collider(w / 2, HALF)
    wall_collider(-w / 2, w / 2, h)


def floor_and_ceiling():
    corner = math.hypot(APOTHEM, HALF)
    outline = [(corner * math.cos(a), corner * math.sin(a)) for a in np.radians(np.arange(SIDES) * 360 / SIDES + 180 / SIDES)]
    sheet(outline, mat(FLOOR, gloss=0.25), rot=(0, 0, 0), step=0.2)
    sheet(outline, mat("#F6E8CF", emit=0.3), (0, 0, HEIGHT), (180, 0, 0), step=0.3)
    sunrise_rug(
        (0, 0, 0),
        arc=360,
        rings=((0, 0.9, "#E7B46A"), (0.9, 1.3, "#F0DDBF"), (1.3, 1.9, "#C9796A"), (1.9, 2.15, "#F0DDBF"), (2.15, 2.8, SKIRT)),
    )
    # The skylight is a wheel of warm glass.
    as_trim(lathe([(0, -0.02), (2.4, -0.02)], mat("#FFF0C8", emit=1.0, flat=True), (0, 0, HEIGHT), soft=0, seg=36))
    for r, t in ((2.4, 0.09), (0.7, 0.05)):
        torus((0, 0, HEIGHT - 0.04), r, t, BRASSY, n=36)
    for a in np.radians(np.arange(SIDES) * 360 / SIDES):
        tube([(r * math.cos(a), r * math.sin(a), HEIGHT - 0.04) for r in (0.7, 2.4)], 0.035, BRASSY, seg=6, soft=0)
    for z in (-0.15, HEIGHT + 0.15):
        collider("box", (2 * APOTHEM + 0.2, 2 * APOTHEM + 0.2, 0.3), (0, 0, z), surface="Wood")


floor_and_ceiling()
elevator_wall()
pilaster()
for number in range(1, SIDES):
    mark = set(bpy.data.objects)
    alcove(number)
    pilaster()
    group(new_since(mark), rot=(0, 0, -360 * number / SIDES))
spot("player_start", (0, APOTHEM - 1.4, 0), (0, 0, 180))

mark = set(bpy.data.objects)
elevator_front(0, APOTHEM)
moving = [o for o in new_since(mark) if o.name.startswith(("door_", "shaft"))]
fixed = [o for o in bpy.context.scene.objects if o.type == "MESH" and o not in moving and not o.name.startswith("col_")]
node("room", fixed, reach=0.6, samples=700, eyes=viewpoints_within((-4.6, -4.6, 0.4), (4.6, 4.6, 2.2), (1.15, 1.15, 0.9), bvh_tree(fixed)))
save()
