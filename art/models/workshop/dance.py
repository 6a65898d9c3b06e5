"""A puppet theatre on a bench, in which big gloves show the signs of a dance. The origin is the middle of the bench's top."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING = mat(BRASS, gloss=0.9, metal=1), mat(CREAM, gloss=0.3)
PLUMMY, CURTAIN, UNLIT = mat("#7B4A66", gloss=0.4), mat("#B9475C", gloss=0.2), mat("#8A7F8E", flat=True)
SIGNS = ("YES", "HELLO", "NO", "PEEK", "PLEASE")
FRONT, STAGE, WIDTH = -0.1, 0.34, 1.24


def theatre():
    parts = [
        rbox((WIDTH, 0.46, STAGE), PLUMMY, (0, FRONT + 0.23, STAGE / 2), r=0.03, step=0.1),
        rbox((WIDTH + 0.04, 0.5, 0.03), PIPING, (0, FRONT + 0.23, STAGE), r=0.014, step=0.1),
        plate(arch(WIDTH - 0.06, 0.86), 0.04, mat("#F0DDBF"), (0, 0.35, STAGE), b=0.012, cell=0.08),
        tube([(x, 0.32, STAGE + z) for x, z in arch(WIDTH - 0.06, 0.86)], 0.028, CURTAIN, soft=0),
        *(
            tube(
                [
                    (s * (0.58 - 0.045 * i), 0.3, STAGE),
                    (s * (0.57 - 0.03 * i), 0.3, STAGE + 0.2),
                    (s * (0.53 - 0.075 * i), 0.3, STAGE + 0.5 + 0.07 * i),
                ],
                0.03,
                CURTAIN,
            )
            for s in (-1, 1)
            for i in range(3)
        ),
        *(
            tube([(s * 0.45, 0.27, STAGE + 0.19), (s * 0.53, 0.255, STAGE + 0.18), (s * 0.61, 0.28, STAGE + 0.2)], 0.01, BRASSY)
            for s in (-1, 1)
        ),
    ]
    for i, word in enumerate(SIGNS):
        x, z = (i - 2) * 0.17, STAGE + 0.68 - 0.035 * (i - 2) ** 2
        parts += [
            torus((x, 0.322, z), 0.036, 0.008, BRASSY, axis="y"),
            *label(word, 0.028, (x, 0.32, z - 0.068), paper="#7B4A66", ink=CREAM),
        ]
        node(f"bulb_{i + 1}", [ball(0.033, UNLIT)], (x, 0.32, z))
    for name, word, x in (("lamp_success", "BRAVO", 0.36), ("lamp_failure", "OOPS", -0.36)):
        parts += [torus((x, FRONT, 0.255), 0.044, 0.008, BRASSY, axis="y"), *label(word, 0.032, (x, FRONT - 0.004, 0.17))]
        node(name, [ball(0.042, UNLIT, scale=(1, 0.6, 1))], (x, FRONT, 0.255))
    parts += label("DANCE", 0.032, (-0.15, FRONT - 0.004, 0.255))
    made = node("theatre", parts)
    collider("box", (WIDTH, 0.46, STAGE + 0.015), (0, FRONT + 0.23, (STAGE + 0.015) / 2), parent=made, surface="Wood")
    spot("start_place", (0, FRONT, 0.255), (90, 0, 0))


def hand(side, name, x, poses):
    """Turned by the game as the player's own hand must be."""
    pivot = spot(name, (x, 0.1, STAGE + 0.25), (80, 0, 0))
    for shape, curl in poses.items():
        parts = glove(side, 0.0065, curl)
        node(f"{name}_{shape}", group(parts, (0, -0.02, 0), scale=1.35), parent=pivot, reach=0.06)


theatre()
hand(1, "right", 0.17, dict(open=(0, 0, 0, 0), thumb=(1, 1, 1, -0.45)))
hand(-1, "left", -0.17, dict(open=(0, 0, 0, 0)))
save()
