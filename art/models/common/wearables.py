"""What the player can put on. A hat's origin is the centre of its opening, that of the glasses their bridge; all face +Y, as their wearer does."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, BERRY = mat(BRASS, gloss=.9, metal=1), mat('#CF4A72', gloss=.8, rim=.3)


def boater():
    straw, plait = mat('#F2CF7C', gloss=.3, rim=.3), mat('#D9AE5A', gloss=.3)
    shell = [(0, .075), (.08, .075), (.086, .06), (.088, .004), (.1, -.002), (.15, -.004), (.176, -.002), (.18, .004), (.174, .009), (.11, .01), (.099, .018), (.097, .075), (.09, .089), (.05, .092), (0, .092)]
    bow = [ball(.022, BERRY, (.102, y, .034), (0, 0, 0), (.35, 1.1, .75), 12) for y in (-.022, .022)] + [ball(.011, BERRY, (.106, 0, .034), seg=10)]
    plaits = [torus((0, 0, z), r, .0012, plait, n=40) for r, z in ((.125, -.003), (.145, -.004), (.162, -.004), (.13, .01), (.155, .0095))]
    o = node('boater', [lathe(shell, straw, seg=40, soft=1), lathe([(.098, .014), (.102, .018), (.101, .05), (.097, .054)], BERRY, seg=40, soft=0), *bow,
                        *as_trim(*plaits, torus((0, 0, .003), .179, .005, BERRY, n=40))], reach=.06)
    hull(o, ((.178, -.004), (.178, .01)), 'Clothing', 12)
    hull(o, ((.1, .01), (.095, .092)), 'Clothing')


def glasses():
    o = spot('glasses')
    lens = mat('#FF9EC0', alpha=.22, glass=True, gloss=.9)
    parts = [tube([(-.012, 0, .006), (0, .002, .012), (.012, 0, .006)], .004, BRASSY, seg=8)]
    for s in (-1, 1):
        parts += [torus((s * .046, 0, 0), .034, .0065, BERRY, 'y', 28), ball(.033, lens, (s * .046, 0, 0), scale=(1, .1, 1), seg=20), ball(.006, BRASSY, (s * .084, .002, .008), seg=10),
                  tube([(s * .082, 0, .008), (s * .092, -.03, .008), (s * .092, -.11, .006), (s * .086, -.135, -.016)], .0042, BERRY, seg=8, soft=3)]
    node('glasses_frame', parts, parent=o, reach=.02)
    collider('box', (.175, .024, .082), (0, -.004, 0), parent=o, surface='Plastic')
    for s in (-1, 1):
        collider('box', (.012, .125, .02), (s * .09, -.075, .002), parent=o, surface='Plastic')

    # 5 cm before the eyes the view is 12.4 by 7 cm: the rim shows in its corners, and rises a little over the nose.
    half = [(0, -.0325), (.006, -.034), (.014, -.0385), (.036, -.0385), (.055, -.032), (.0645, -.012), (.0645, .014), (.055, .0315), (.034, .037), (.012, .0365), (0, .035)]
    outline = [(x * .98, 0, z * .96) for x, z in half + [(-x, z) for x, z in half[-2:0:-1]]]
    node('glasses_worn', as_trim(tube(outline, .0022, BERRY, seg=8, soft=4, closed=True)), parent=o)


def party_hat():
    """From somebody's leaving do."""
    bands = [lathe([(.092 * (1 - i / 5), .046 * i), (.092 * (1 - (i + 1) / 5), .046 * (i + 1))], mat(('#4FA8A0', '#FFF1D6')[i % 2], gloss=.6, rim=.3), soft=0, seg=24) for i in range(5)]
    frill = [ball(.016, BERRY, (x, y, .004), seg=8) for x, y in circle(.092, 18)]
    o = node('party_hat', [*bands, lathe([(0, .2), (.09, 0)], mat('#3A7F7A'), soft=0, seg=24), *frill, ball(.026, mat('#F7C65B', rim=.4), (0, 0, .235), seg=12)], reach=.04)
    hull(o, ((.1, -.008), (.02, .25)), 'Cardboard')


boater(); glasses(); party_hat()
save()
