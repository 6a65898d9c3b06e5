"""The museum's lobby and hall, with the elevator's doors. The sill is the origin, and the rooms lie ahead of it, along +Y.

Gates lead to the dinosaurs in the west, to Egypt in the north and to the office in the east. Walls are 0.2 m thick: the wings' own
faces stand that much farther out. Only the dinosaurs' is built here.
"""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *
from kit.museum import DINOSAUR_GATE, EGYPT_GATE, PLACES, STAFF_DOOR

reset()
PLUM, DADO, SKIRT, SAND, STONE, ROSE = "#7B4A66", "#8E5A74", "#4F3048", "#D9C2A0", "#F0E3C8", "#B9475C"
BRASSY, MARBLE, WALL = mat(BRASS, gloss=0.9, metal=1), mat(STONE, gloss=0.35), mat(PLUM)
HEIGHT, THICK = 4.0, 0.2
LOBBY, HALL = 2.5, 3.0  # half widths, south and north of the step
STEP, NORTH = 4.0, 10.0
DOOR = (1.62, 2.56)
BOOTH = (6, 1.74, 2.42)  # square: the kiosk stands in front of it
LID = (0, 3, 0.6)  # the round hole over the doormat


def notch(middle, w, h):
    """An arched doorway in a wall's lower edge, from left to right."""
    return [(middle - w / 2, 0), *[(middle + x, z) for x, z in arch(w, h)[:1:-1]], (middle + w / 2, 0)]


def wall(at, yaw, length, openings=(), material=WALL):
    """A wall that is seen from its right; openings are measured along it, from its middle."""
    line = [(-length / 2, 0)]
    for middle, w, h in sorted(openings):
        line += (
            notch(middle, w, h)
            if (w, h) != BOOTH[1:]
            else [(middle - w / 2, 0), (middle - w / 2, h), (middle + w / 2, h), (middle + w / 2, 0)]
        )
    return sheet(
        line + [(length / 2, 0), (length / 2, HEIGHT), (-length / 2, HEIGHT)], material, (*at, 0), (90, 0, yaw), step=0.1, hem=0.01
    )


def solid(x0, y0, x1, y1, z0=0, z1=HEIGHT):
    collider("box", (x1 - x0, y1 - y0, z1 - z0), ((x0 + x1) / 2, (y0 + y1) / 2, (z0 + z1) / 2), surface="Wood")


def solid_side(side, y0, y1, openings):
    """A long wall with openings, as boxes."""
    inner, outer = sorted((side * HALL, side * (HALL + THICK)))
    for middle, w, h in sorted(openings):
        solid(inner, y0, outer, middle - w / 2)
        solid(inner, middle - w / 2, outer, middle + w / 2, h)
        y0 = middle + w / 2
    solid(inner, y0, outer, y1)


def jamb(at, yaw, w, h, frame=0.12):
    """The stone frame of a gate, which fills the wall's depth. Faces -Y."""
    mark = set(bpy.data.objects)
    plate(arch(w + 2 * frame, h + frame, 22), THICK + 0.1, MARBLE, (0, THICK / 2, 0), b=0.03, hole=arch(w, h, 22)[::-1], cell=0.7)
    bow = (
        [(-w / 2 - 0.02, 0, z) for z in (0, 0.6, 1.2)]
        + [((w / 2 + 0.02) * math.cos(a), 0, h - w / 2 + (w / 2 + 0.02) * math.sin(a)) for a in np.linspace(math.pi, 0, 22)]
        + [(w / 2 + 0.02, 0, z) for z in (1.2, 0.6, 0)]
    )
    tube(bow, 0.022, BRASSY, (0, -0.065, 0), soft=0, seg=6)
    rbox((w, THICK + 0.08, 0.014), BRASSY, (0, THICK / 2, 0), r=0.005)
    made = new_since(mark)
    for o in made:
        o.name = "jamb"  # keeps it from being decimated, which would show as corners before what lies beyond the gate
    return group(made, (*at, 0), (0, 0, yaw))


def floor_inlays():
    """Rows of diamonds beside the runner. The ticket booth, the tray and the plinth have suns of their own in the floor."""
    places = [(1.6, 0.75 + 1.17 * i, 0.74) for i in range(3)] + [
        (side * 1.84, 4.62 + 1.17 * i, 0.96) for side in (-1, 1) for i in range(5) if i not in ((0, 1) if side < 0 else (1, 2))
    ]
    return [[(x - w, y), (x, y - 0.57), (x + w, y), (x, y + 0.57)] for x, y, w in places]


def shell():
    elevator_front(0, 0, "#5B3350")
    group([o for o in bpy.context.scene.objects if o.parent is None], rot=(0, 0, 180))

    outline = [(-LOBBY, 0), (LOBBY, 0), (LOBBY, STEP), (HALL, STEP), (HALL, NORTH), (-HALL, NORTH), (-HALL, STEP), (-LOBBY, STEP)]
    runner = [(-0.72, 0.35), (0.72, 0.35), (0.72, NORTH - 0.12), (-0.72, NORTH - 0.12)]
    inlays = floor_inlays()
    sheet(outline, mat(SAND, gloss=0.3), rot=(0, 0, 0), holes=[runner, *inlays], hem=0.01, cell=0.4)
    for line in inlays:  # three stones, so that none is taken for a shadow
        x, y = line[0][0] / 2 + line[2][0] / 2, line[0][1]
        outlines = [[(x + k * (a - x), y + k * (b - y)) for a, b in line] for k in (1, 0.93, 0.5, 0)]
        for outer, inner, colour in zip(outlines, outlines[1:], ("#C99A5A", "#B98F86", "#7F4E68")):
            sheet(outer, mat(colour, gloss=0.4), rot=(0, 0, 0), holes=[inner] if inner != outlines[-1] else [], cell=0.3)
    sheet(runner, mat(ROSE), rot=(0, 0, 0), holes=[[(x * 0.82, y + (0.13 if y < 1 else -0.13)) for x, y in runner]])
    sheet([(x * 0.82, y + (0.13 if y < 1 else -0.13)) for x, y in runner], mat("#9E3B52"), rot=(0, 0, 0))
    as_trim(*(tube([(x, 0.35, 0.002), (x, NORTH - 0.12, 0.002)], 0.008, BRASSY, seg=6) for x in (-0.72, 0.72)))
    hole = [(x, -y) for x, y in circle(LID[2], 32, LID[0], LID[1])]
    sheet([(x, -y) for x, y in reversed(outline)], mat("#E6D2C2"), (0, 0, HEIGHT), (180, 0, 0), step=0.14, holes=[hole[::-1]], hem=0.01)

    wall((0, 0), 180, 2 * LOBBY, [(0, *DOOR)])
    for side in (-1, 1):
        wall((side * LOBBY, STEP / 2), -90 * side, STEP)
        wall((side * (LOBBY + HALL) / 2, STEP), 180, HALL - LOBBY)
    mid = (STEP + NORTH) / 2
    wall((-HALL, mid), 90, NORTH - STEP, [(DINOSAUR_GATE[0] - mid, *DINOSAUR_GATE[1:])])
    wall((-HALL - THICK, mid), -90, NORTH - STEP, [(mid - DINOSAUR_GATE[0], *DINOSAUR_GATE[1:])])
    wall((HALL, mid), -90, NORTH - STEP, [(mid - y, w, h) for y, w, h in (STAFF_DOOR, BOOTH)])
    wall((0, NORTH), 0, 2 * HALL, [EGYPT_GATE])
    jamb((-HALL, DINOSAUR_GATE[0]), 90, *DINOSAUR_GATE[1:])
    jamb((0, NORTH), 0, *EGYPT_GATE[1:])
    jamb((HALL, STAFF_DOOR[0]), -90, *STAFF_DOOR[1:], frame=0.1)

    collider("box", (2 * HALL + 0.4, NORTH + 0.2, 0.2), (0, NORTH / 2, -0.1), surface="Stone")
    r = LID[2]
    for x0, y0, x1, y1 in (
        (-HALL, 0, HALL, LID[1] - r),
        (-HALL, LID[1] + r, HALL, NORTH),
        (-HALL, LID[1] - r, -r, LID[1] + r),
        (r, LID[1] - r, HALL, LID[1] + r),
    ):
        solid(x0, y0, x1, y1, HEIGHT, HEIGHT + THICK)
    for side in (-1, 1):
        for inner, outer, y0, y1 in (
            (DOOR[0] / 2, LOBBY, -0.12, 0),
            (LOBBY, LOBBY + THICK, 0, STEP),
            (LOBBY, HALL, STEP - THICK, STEP),
            (EGYPT_GATE[1] / 2, HALL, NORTH, NORTH + THICK),
        ):
            x0, x1 = sorted((side * inner, side * outer))
            solid(x0, y0, x1, y1)
    solid(-DOOR[0] / 2, -0.12, DOOR[0] / 2, 0, DOOR[1])
    solid(-EGYPT_GATE[1] / 2, NORTH, EGYPT_GATE[1] / 2, NORTH + THICK, EGYPT_GATE[2])
    solid_side(-1, STEP, NORTH, [DINOSAUR_GATE])
    solid_side(1, STEP, NORTH, [STAFF_DOOR, BOOTH])


def dado():
    """Pillows, rail and skirting, wherever no gate is; and the cove under the ceiling."""
    gap, under = 0.1, 0.06  # from the ticket booth and from a gate: the kiosk and the frame hide the ends
    runs = [
        ((-LOBBY, 0), (-LOBBY, STEP)),
        ((LOBBY, STEP), (LOBBY, 0)),
        ((LOBBY, 0), (1.08, 0)),
        ((-1.08, 0), (-LOBBY, 0)),
        ((-HALL, STEP), (-HALL, DINOSAUR_GATE[0] - DINOSAUR_GATE[1] / 2 - under)),
        ((-HALL, DINOSAUR_GATE[0] + DINOSAUR_GATE[1] / 2 + under), (-HALL, NORTH)),
        ((-HALL, NORTH), (-EGYPT_GATE[1] / 2 - under, NORTH)),
        ((EGYPT_GATE[1] / 2 + under, NORTH), (HALL, NORTH)),
        ((HALL, NORTH), (HALL, STAFF_DOOR[0] + STAFF_DOOR[1] / 2 + under)),
        ((HALL, STAFF_DOOR[0] - STAFF_DOOR[1] / 2 - under), (HALL, BOOTH[0] + BOOTH[1] / 2 + gap)),
        ((HALL, BOOTH[0] - BOOTH[1] / 2 - gap), (HALL, STEP)),
    ]
    for a, b in runs:
        padding(a, b, DADO, SKIRT)
    outline = [(-LOBBY, 0), (LOBBY, 0), (LOBBY, STEP), (HALL, STEP), (HALL, NORTH), (-HALL, NORTH), (-HALL, STEP), (-LOBBY, STEP)]
    for a, b in zip(outline, outline[1:] + outline[:1]):
        tube([(*a, HEIGHT - 0.1), (*b, HEIGHT - 0.1)], 0.1, mat(STONE), seg=8)


def wallpaper():
    """Half suns, tone on tone, between the rail and the cove. They are baked like the wall behind them."""
    across, up, r = 0.46, 0.36, 0.085
    sun = [half_sun(0, r * 0.5, 6), half_sun(r * 0.72, r, 7)]
    spans = [
        ((-HALL, STEP), (-HALL, NORTH)),
        ((HALL, NORTH), (HALL, STEP)),
        ((-HALL, NORTH), (HALL, NORTH)),
        ((-LOBBY, 0), (-LOBBY, STEP)),
        ((LOBBY, STEP), (LOBBY, 0)),
        ((LOBBY, 0), (-LOBBY, 0)),
    ]
    gates = {
        0: [(DINOSAUR_GATE[0] - STEP, *DINOSAUR_GATE[1:])],
        1: [(NORTH - STAFF_DOOR[0], *STAFF_DOOR[1:]), (NORTH - BOOTH[0], 2.1, 3.6)],
        2: [(HALL, *EGYPT_GATE[1:])],
        3: [(1.75, 2.6, 2.5)],  # the alcove of the entrance
        5: [(LOBBY, 2.1, 3.25)],
    }
    for i, (a, b) in enumerate(spans):
        a, b = Vector(a), Vector(b)
        length, way = (b - a).length, (b - a).normalized()
        V, F = [], []
        for row in range(7):
            z = 1.42 + up * row
            for k in range(int(length / across) + 1):
                at = length / 2 + across * (k - int(length / across) / 2 + (row % 2 - 0.5) / 2)
                if not r < at < length - r or any(abs(at - middle) < w / 2 + 0.26 and z < h + 0.5 for middle, w, h in gates.get(i, ())):
                    continue
                for line in sun:
                    F.append(tuple(range(len(V), len(V) + len(line))))
                    V += [(*(a + way * (at - x) + Vector((way.y, -way.x)) * 0.006), z + y) for x, y in line]
        mesh("suns", V, [f[::-1] for f in F], mat("#8A5674"))


shell()
dado()
wallpaper()
for i, at in enumerate(((-1.75, 7.9), (1.75, 7.9), (-1.6, 1.5))):
    _, on_floor = pendant(f"pendant_{i}", (*at, HEIGHT), 0.95, "#5B3350")
    bpy.data.objects.remove(on_floor)
moving = [o for o in bpy.context.scene.objects if o.name.startswith(("door_", "shaft", "pendant_"))]
fixed = [
    o for o in bpy.context.scene.objects if o.type == "MESH" and o not in moving and o.parent is None and not o.name.startswith("col_")
]
for o in fixed:  # round bars and rims keep their shape with fewer triangles
    if o.name.startswith(("tube", "lathe", "plate")) and "sheet" not in o and len(o.data.polygons) > 90:
        decimate(o, 0.5)
node("hall", fixed, reach=0.6, samples=400, eyes=viewpoints_at(PLACES))
save()
