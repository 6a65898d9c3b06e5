"""A green bowler, with room for a passenger on its crown. The origin is the middle of its opening."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
FELT, BAND, SILK = mat('#4C9A62', gloss=.25, rim=.3), mat('#2F5A4E', gloss=.5), mat('#D98E7E', gloss=.4)
CROWN = [(.122, .004), (.128, .05), (.12, .1), (.085, .145), (.04, .16), (0, .163)]

brim = lathe([(.112, .002), (.15, -.004), (.178, .002), (.186, .014), (.177, .02), (.155, .01), (.12, .012)], FELT, soft=2, seg=36)
for vertex in brim.data.vertices:                   # it curls up at the sides
    vertex.co.z += 1.5 * max(0, abs(vertex.co.x) - .09) ** 2 * 1.8
bow = [ball(1, BAND, (.131, s * .02, .033), scale=(.008, .02, .015), seg=10) for s in (-1, 1)] + [ball(.009, mat(BRASS, gloss=.9, metal=1), (.136, 0, .033), seg=10)]
hat = node('bowler', [brim, lathe(CROWN, FELT, soft=3, seg=32), lathe([(.126, .012), (.131, .016), (.132, .05), (.127, .055)], BAND, soft=0, seg=32), *bow,
                      lathe([(0, .15), (.07, .135), (.11, .09), (.113, .002)], SILK, soft=2, seg=20)], reach=.08)
hull(hat, [(.125, 0), (.125, .085), (.085, .143), (.04, .16)], 'Clothing', n=12)
hull(hat, [(.178, -.004), (.178, .018)], 'Clothing', n=12)
spot('perch', (0, -.012, .156), (6, 0, 0), hat)
save()
