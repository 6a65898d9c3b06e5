"""A puppet theatre on a bench, in which big gloves show the signs of a dance. The origin is the middle of the bench's top."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING = mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.3)
PLUMMY, CURTAIN, UNLIT = mat('#7B4A66', gloss=.4), mat('#B9475C', gloss=.2), mat('#8A7F8E', flat=True)
SIGNS = ('YES', 'HELLO', 'NO', 'PEEK', 'PLEASE')
FRONT, STAGE, WIDTH = -.1, .34, 1.24


def theatre():
    parts = [rbox((WIDTH, .46, STAGE), PLUMMY, (0, FRONT + .23, STAGE / 2), r=.03, step=.1), rbox((WIDTH + .04, .5, .03), PIPING, (0, FRONT + .23, STAGE), r=.014, step=.1),
             plate(arch(WIDTH - .06, .86), .04, mat('#F0DDBF'), (0, .35, STAGE), b=.012, cell=.08),
             tube([(x, .32, STAGE + z) for x, z in arch(WIDTH - .06, .86)], .028, CURTAIN, soft=0),
             *(tube([(s * (.58 - .045 * i), .3, STAGE), (s * (.57 - .03 * i), .3, STAGE + .2), (s * (.53 - .075 * i), .3, STAGE + .5 + .07 * i)], .03, CURTAIN) for s in (-1, 1) for i in range(3)),
             *(tube([(s * .45, .27, STAGE + .19), (s * .53, .255, STAGE + .18), (s * .61, .28, STAGE + .2)], .01, BRASSY) for s in (-1, 1))]
    for i, word in enumerate(SIGNS):
        x, z = (i - 2) * .17, STAGE + .68 - .035 * (i - 2) ** 2
        parts += [torus((x, .322, z), .036, .008, BRASSY, axis='y'), *label(word, .028, (x, .32, z - .068), paper='#7B4A66', ink=CREAM)]
        node(f'bulb_{i + 1}', [ball(.033, UNLIT)], (x, .32, z))
    for name, word, x in (('lamp_success', 'BRAVO', .36), ('lamp_failure', 'OOPS', -.36)):
        parts += [torus((x, FRONT, .255), .044, .008, BRASSY, axis='y'), *label(word, .032, (x, FRONT - .004, .17))]
        node(name, [ball(.042, UNLIT, scale=(1, .6, 1))], (x, FRONT, .255))
    parts += label('DANCE', .032, (-.15, FRONT - .004, .255))
    made = node('theatre', parts)
    collider('box', (WIDTH, .46, STAGE + .015), (0, FRONT + .23, (STAGE + .015) / 2), parent=made, surface='Wood')
    spot('start_place', (0, FRONT, .255), (90, 0, 0))


def hand(side, name, x, poses):
    """Turned by the game as the player's own hand must be."""
    pivot = spot(name, (x, .1, STAGE + .25), (80, 0, 0))
    for shape, curl in poses.items():
        parts = glove(side, .0065, curl)
        node(f'{name}_{shape}', group(parts, (0, -.02, 0), scale=1.35), parent=pivot, reach=.06)


theatre()
hand(1, 'right', .17, dict(open=(0, 0, 0, 0), thumb=(1, 1, 1, -.45)))
hand(-1, 'left', -.17, dict(open=(0, 0, 0, 0)))
save()
