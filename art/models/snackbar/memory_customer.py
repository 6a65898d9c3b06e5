"""The customer with the memory toy: flustered, in hair rollers. Her left mitten carries the toy, so her habit leaves it alone."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

character = Character(
    "memory_customer",
    coat_profile=[(0.27, 0.03), (0.29, 0.24), (0.235, 0.52), (0.14, 0.74)],
    head_profile=[(0.17, 0.83), (0.2, 0.96), (0.192, 1.1), (0.13, 1.22), (0, 1.26)],
    skin="#F4A9B4",
    coat="#E9B85A",
    trim="#FFF4E0",
    face=Face(smile=-0.1, brows=(22, 22), spacing=0.082),
    reach=0.95,
    pace=1.35,
    voice="Babble_MemoryCustomer",
)
HAIR = mat("#A8543A", gloss=0.35)

character.add("piece_hat", "head", ball(1, HAIR, (0, -0.04, 1.13), (18, 0, 0), (0.2, 0.19, 0.15), 18))
for i, (at, turn) in enumerate(
    (
        ((0, 0.075, 1.275), (0, 90, 0)),
        ((0, -0.04, 1.33), (0, 90, 0)),
        ((0, -0.16, 1.28), (0, 90, 0)),
        ((-0.175, -0.02, 1.23), (90, 0, 0)),
        ((0.175, -0.02, 1.23), (90, 0, 0)),
    )
):
    roller = group(
        [
            cylinder(0.042, 0.2, mat(("#8FCFD2", "#B08AC0")[i % 2], gloss=0.6), (0, 0, -0.1), b=0.012, seg=12),
            lathe([(0.04, -0.062), (0.058, -0.05), (0.06, 0), (0.058, 0.05), (0.04, 0.062)], HAIR, soft=0, seg=12),
        ],
        at,
        turn,
    )
    if i == 4:
        character.add_bone("roller", "hat", at)
    character.add("piece_hat", "roller" if i == 4 else "hat", *roller)
character.add(
    "piece_body",
    "body",
    *as_trim(
        *(
            ball(0.019, mat("#FFF9EC", gloss=0.9), character.surface(0.6 + 0.09 * (a / 60) ** 2, a, out=0.008), seg=8)
            for a in range(-60, 61, 15)
        )
    )
)

habit = Clip("habit", 3).blink(0.75, 2.5).key(0.5, 1.6, glad=0).key(2, 2.5, glad=0.7)  # a roller springs loose, and she pats it home
habit.key(0.3, roller=()).key(0.5, roller=(0.09, 0, 0.08, 0, 30, 0)).key(0.7, roller=(0.06, 0, 0.02, 0, 12, 0)).key(
    0.9, 1.3, roller=(0.08, 0, 0.05, 0, 22, 0)
).key(1.5, roller=())
habit.key(0.45, head=()).key(0.65, 1.3, head=(-6, 6, 14)).key(1.55, head=(2, -7, 0)).key(2.2, head=(0, -3, 0))
habit.key(0.7, R=()).key(1.2, 1.7, R=(0.4, 0.02, 1.2, 0, -10, 90)).key(1.45, 1.9, R=(0.3, 0, 1.16, 0, -22, 90)).key(2.6, R=())

character.clips = [habit]
character.save()
