"""A pigeon, and what the cut-outs hold. A held thing has its origin in the mitten."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
STEEL = mat('#8E9BB5', gloss=.9)


def pigeon():
    """It has a tie, like everybody who works here."""
    grey, slate, pink = mat('#A3A8C8', gloss=.2), mat('#6F7499', gloss=.2), mat('#E98E8E')
    body = [ball(.085, grey, (0, 0, .115), (25, 0, 0), (1, 1.35, 1), 12), ball(.05, slate, (0, -.13, .09), (12, 0, 0), (1, 1.7, .3), 8),
            ball(.022, mat('#B85F57'), (0, .108, .125), scale=(.8, .4, 2), seg=8)]
    for s in (-1, 1):
        body += [ball(.06, slate, (s * .068, -.025, .115), (22, 0, 0), (.4, 1.6, .9), 8), ball(.018, pink, (s * .03, .02, .012), scale=(1, 1.8, .7), seg=6)]
    o = node('pigeon', body, reach=.05, samples=64)
    head = [ball(.05, mat('#6FAFA6', gloss=.7), (0, .005, .02), seg=10), ball(.048, grey, (0, .02, .07), seg=12),
            lathe([(.016, 0), (0, .04)], mat('#F4C45A'), (0, .06, .065), (-98, 0, 0), soft=0, seg=6)]
    for s in (-1, 1):
        head += as_trim(ball(.016, mat('#FFF8EA'), (s * .032, .045, .082), seg=8), ball(.009, mat(INK), (s * .037, .055, .083), seg=6))
    node('pigeon_head', head, (0, .06, .16), parent=o, reach=.03, samples=64)


def handcuffs():
    chain = [torus((0, .12, -.11 - .04 * i), .022, .007, STEEL, axis='y', n=10) for i in range(3)]
    o = node('handcuffs', as_trim(torus((0, .12, 0), .085, .015, STEEL, axis='y', n=18), *chain, rbox((.27, .2, .04), STEEL, (0, .05, -.46), r=.018),
                                  tube([(0, .12, -.2), (-.13, .12, -.27), (-.135, .12, -.45)], .008, STEEL, seg=6)))
    spot('prisoner', (0, 0, -.7), parent=o)


def popcorn():
    rnd, parts = random.Random(3), []
    for i in range(12):
        parts.append(lathe([(.11, -.08), (.17, .27)], mat(('#D9504F', '#FFF8EA')[i % 2]), rot=(0, 0, 30 * i), soft=0, seg=1, arc=30))
    for _ in range(30):
        x = rnd.uniform(-.15, .15)
        parts.append(ball(.04, mat(rnd.choice(('#FFF1C8', '#FBE08A'))), (x, rnd.uniform(-.08, .12), .28 + rnd.uniform(0, .14 - .7 * abs(x))), seg=8))
    node('popcorn', parts, reach=.04, samples=64)


pigeon(); handcuffs(); popcorn()
save()
