"""The customer who has lost his Bobbin: long and mournful. His bowler is an item of its own; three hairs are under it."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

character = Character(
    "pet_customer",
    coat_profile=[(0.255, 0.03), (0.26, 0.22), (0.215, 0.48), (0.14, 0.68)],
    head_profile=[(0.2, 0.77), (0.218, 0.88), (0.19, 1.04), (0.125, 1.16), (0, 1.2)],
    skin="#A9B8E4",
    coat="#9A6B52",
    trim="#E8D7B8",
    face=Face(nose="#D9707E", smile=-0.9, brows=(26, 26), lids=0.3, spacing=0.088),
    droop=0.03,
    lean=3,
    pace=0.72,
    voice="Babble_PetCustomer",
)
GREY = mat("#EDE6DA", gloss=0.2)

for x in (-0.035, 0, 0.035):
    character.add(
        "piece_hat",
        "head",
        *as_trim(tube([(x, 0, 1.19), (x * 1.3, 0.006, 1.222), (x * 1.3 + 0.016, 0.012, 1.236)], 0.005, mat(INK), seg=5, soft=2))
    )
for s in (-1, 1):
    character.add(
        "piece_hat",
        "head",
        *(ball(r, GREY, character.surface(z, s * a), seg=10) for r, z, a in ((0.045, 1.0, 88), (0.04, 0.97, 104), (0.042, 1.01, 120)))
    )
    character.add(
        "piece_body",
        "body",
        ball(1, mat("#4F8A7B", gloss=0.4), character.surface(0.615, s * 15, out=0.03), (0, s * 22, 0), (0.05, 0.02, 0.034), 10),
    )

habit = Clip("habit", 4.6).blink(0.2, 3.3, slow=2)  # looks under one mitten, then under the other, and sighs
habit.key(0.6, 1.3, head=(16, 8, 26), body=(3, 3, 4), R=(0.4, 0.36, 0.8, 80, 0, 20)).key(
    1.9, 2.6, head=(16, -8, -26), body=(3, -3, -4), L=(0.4, 0.36, 0.8, 80, 0, 20)
)
habit.key(1.8, R=()).key(1.3, 3.1, L=()).key(3.2, head=(-8, 0, 0), body=(0, 0, 0.02, -3, 0, 0), talk=0.5).key(
    3.9, head=(0, 0, -0.02, 10, 0, 0), body=(4, 0, 0)
).key(2.8, 3.8, talk=0)

character.clips = [habit]
character.save()
