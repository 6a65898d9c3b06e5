"""A green bowler, with room for a passenger on its crown. The origin is the middle of its opening."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
FELT, BAND, SILK = mat("#4C9A62", gloss=0.25, rim=0.3), mat("#2F5A4E", gloss=0.5), mat("#D98E7E", gloss=0.4)
CROWN = [(0.122, 0.004), (0.128, 0.05), (0.12, 0.1), (0.085, 0.145), (0.04, 0.16), (0, 0.163)]

brim = lathe(
    [(0.112, 0.002), (0.15, -0.004), (0.178, 0.002), (0.186, 0.014), (0.177, 0.02), (0.155, 0.01), (0.12, 0.012)], FELT, soft=2, seg=36
)
for vertex in brim.data.vertices:  # it curls up at the sides
    vertex.co.z += 1.5 * max(0, abs(vertex.co.x) - 0.09) ** 2 * 1.8
bow = [ball(1, BAND, (0.131, s * 0.02, 0.033), scale=(0.008, 0.02, 0.015), seg=10) for s in (-1, 1)] + [
    ball(0.009, mat(BRASS, gloss=0.9, metal=1), (0.136, 0, 0.033), seg=10)
]
hat = node(
    "bowler",
    [
        brim,
        lathe(CROWN, FELT, soft=3, seg=32),
        lathe([(0.126, 0.012), (0.131, 0.016), (0.132, 0.05), (0.127, 0.055)], BAND, soft=0, seg=32),
        *bow,
        lathe([(0, 0.15), (0.07, 0.135), (0.11, 0.09), (0.113, 0.002)], SILK, soft=2, seg=20),
    ],
    reach=0.08,
)
hull(hat, [(0.125, 0), (0.125, 0.085), (0.085, 0.143), (0.04, 0.16)], "Clothing", n=12)
hull(hat, [(0.178, -0.004), (0.178, 0.018)], "Clothing", n=12)
spot("perch", (0, -0.012, 0.156), (6, 0, 0), hat)
save()
