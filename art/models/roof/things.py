"""A pigeon, and what the cut-outs hold. A held thing has its origin in the mitten."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
STEEL = mat("#8E9BB5", gloss=0.9)


def pigeon():
    """It has a tie, like everybody who works here."""
    grey, slate, pink = mat("#A3A8C8", gloss=0.2), mat("#6F7499", gloss=0.2), mat("#E98E8E")
    body = [
        ball(0.085, grey, (0, 0, 0.115), (25, 0, 0), (1, 1.35, 1), 12),
        ball(0.05, slate, (0, -0.13, 0.09), (12, 0, 0), (1, 1.7, 0.3), 8),
        ball(0.022, mat("#B85F57"), (0, 0.108, 0.125), scale=(0.8, 0.4, 2), seg=8),
    ]
    for s in (-1, 1):
        body += [
            ball(0.06, slate, (s * 0.068, -0.025, 0.115), (22, 0, 0), (0.4, 1.6, 0.9), 8),
            ball(0.018, pink, (s * 0.03, 0.02, 0.012), scale=(1, 1.8, 0.7), seg=6),
        ]
    o = node("pigeon", body, reach=0.05, samples=64)
    head = [
        ball(0.05, mat("#6FAFA6", gloss=0.7), (0, 0.005, 0.02), seg=10),
        ball(0.048, grey, (0, 0.02, 0.07), seg=12),
        lathe([(0.016, 0), (0, 0.04)], mat("#F4C45A"), (0, 0.06, 0.065), (-98, 0, 0), soft=0, seg=6),
    ]
    for s in (-1, 1):
        head += as_trim(
            ball(0.016, mat("#FFF8EA"), (s * 0.032, 0.045, 0.082), seg=8), ball(0.009, mat(INK), (s * 0.037, 0.055, 0.083), seg=6)
        )
    node("pigeon_head", head, (0, 0.06, 0.16), parent=o, reach=0.03, samples=64)


def handcuffs():
    chain = [torus((0, 0.12, -0.11 - 0.04 * i), 0.022, 0.007, STEEL, axis="y", n=10) for i in range(3)]
    o = node(
        "handcuffs",
        as_trim(
            torus((0, 0.12, 0), 0.085, 0.015, STEEL, axis="y", n=18),
            *chain,
            rbox((0.27, 0.2, 0.04), STEEL, (0, 0.05, -0.46), r=0.018),
            tube([(0, 0.12, -0.2), (-0.13, 0.12, -0.27), (-0.135, 0.12, -0.45)], 0.008, STEEL, seg=6)
        ),
    )
    spot("prisoner", (0, 0, -0.7), parent=o)


def popcorn():
    rnd, parts = random.Random(3), []
    for i in range(12):
        parts.append(lathe([(0.11, -0.08), (0.17, 0.27)], mat(("#D9504F", "#FFF8EA")[i % 2]), rot=(0, 0, 30 * i), soft=0, seg=1, arc=30))
    for _ in range(30):
        x = rnd.uniform(-0.15, 0.15)
        parts.append(
            ball(
                0.04,
                mat(rnd.choice(("#FFF1C8", "#FBE08A"))),
                (x, rnd.uniform(-0.08, 0.12), 0.28 + rnd.uniform(0, 0.14 - 0.7 * abs(x))),
                seg=8,
            )
        )
    node("popcorn", parts, reach=0.04, samples=64)


pigeon()
handcuffs()
popcorn()
save()
