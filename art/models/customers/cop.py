"""The policeman: broad and tired, under a blue lamp. The clip `lamp` turns it, on a layer of its own."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

character = Character(
    "cop",
    coat_profile=[(0.29, 0.03), (0.305, 0.3), (0.29, 0.58), (0.175, 0.8)],
    head_profile=[(0.245, 0.88), (0.27, 1.0), (0.24, 1.17), (0.16, 1.3), (0, 1.34)],
    skin="#E8B48A",
    coat="#39477F",
    trim="#E9C766",
    face=Face(smile=-0.25, brows=(16, 16), lids=0.5),
    size=0.88,
    droop=-0.04,
    lean=2,
    pace=0.7,
    voice="Babble_Cop",
)
NAVY, BRASSY = mat("#2C3563", gloss=0.5), mat(BRASS, gloss=0.9, metal=1)

character.add(
    "piece_hat",
    "hat",
    lathe([(0.185, 1.255), (0.205, 1.27), (0.2, 1.31), (0.225, 1.35), (0.19, 1.385), (0, 1.395)], NAVY, soft=1, seg=28),
    ball(1, mat(INK, gloss=0.9), (0, 0.17, 1.272), (-10, 0, 0), (0.15, 0.12, 0.014), 14),
    lathe([(0.098, 1.385), (0.098, 1.415), (0.08, 1.42)], BRASSY, soft=0, seg=20),
    *as_trim(lathe([(0.082, 1.415), (0.082, 1.5), (0.06, 1.555), (0, 1.57)], mat("#3F7FF0", gloss=0.9, emit=0.45, rim=0.6), soft=2, seg=20))
)
character.add_bone("lamp", "hat", (0, 0, 1.48))
character.add(
    "piece_hat",
    "lamp",
    *as_trim(*(ball(1, mat("#DDF0FF", emit=1, flat=True), (0, y, 1.475), scale=(0.036, 0.016, 0.04), seg=10) for y in (-0.074, 0.074)))
)
star = [((0.024 if i % 2 else 0.05) * math.sin(i * math.pi / 5), (0.024 if i % 2 else 0.05) * math.cos(i * math.pi / 5)) for i in range(10)]
character.add(
    "piece_body", "body", *as_trim(plate(star, 0.012, BRASSY, character.surface(0.64, -32, out=0.004), (112, 0, 32), b=0.002, cell=9))
)
character.add(
    "piece_body",
    "head",
    *(
        ball(1, mat("#7A5A50"), character.surface(0.992, 11 * side, out=0.004), (0, 16 * side, -11 * side), (0.058, 0.022, 0.02), 10)
        for side in (-1, 1)
    )
)

habit = Clip("habit", 3.8).key(0.3, 2.6, blink=0).key(1.2, 2.45, blink=1).blink(2.9, 3.2)  # nods off, and is back on duty
habit.key(0.4, head=(), body=()).key(2.4, head=(0, 0, -0.03, 24, 6, 0), body=(6, 0, 0)).key(
    2.6, head=(0, 0, 0.03, -8, 0, 0), body=(-3, 0, 0)
)
habit.key(2.45, R=()).key(2.7, 3.3, R=(0.36, 0.26, 1.1, 10, -45, 0))


def shown(name, at):
    """The right mitten fetches a thing from behind the back, where it is at .4, and holds it up."""
    return Clip(name, 1.1, carried=False).key(0.3, 0.45, R=(0.3, -0.26, 0.56)).key(0.7, R=(0.56, 0.2, 0.74)).key(0.95, 1.1, R=at)


PHOTO, TAPE, OPEN = (0.38, 0.56, 0.8), (0.42, 0.46, 0.8), (0.1, 0.64, 0.72, 72, -4, 178)
stow = Clip("stow", 1, carried=False).key(0, R=PHOTO).key(0.2, R=(0.56, 0.15, 0.7)).key(0.42, 0.55, R=(0.3, -0.26, 0.56))
reach = Clip("reach", 0.8, carried=False).key(0.2, L=(0.42, 0.2, 0.76, 10, 10, 80)).key(0.6, 0.8, L=OPEN)
inspect = Clip("inspect", 1, carried=False).key(0, 0.15, L=OPEN).key(0.7, 1, L=(0.34, 0.46, 0.94))

character.clips = [habit, shown("photo", PHOTO), shown("tape", TAPE), stow, reach, inspect, Clip("lamp", 2.4, loop=True).spin("lamp", 1)]
character.save()
