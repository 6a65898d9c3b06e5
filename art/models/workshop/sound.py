"""The sound station: a thing of each substance, a slide, a radio with four beat lamps. The origin is the middle of the bench's top."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING, DARK = mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.3), mat(INK, gloss=.5)
WALNUT, CORAL = mat('#8A5F4E', gloss=.5), mat('#C9655A', gloss=.5)
SLOPE = 33                                          # degrees


def caption(words, x, y, size=.036):
    return as_trim(text(words, size, DARK, (x, y, .002), (0, 0, 0), depth=.001))


def slide():
    """It runs down along +X, towards a cushion."""
    board = [rbox((.5, .22, .02), mat('#E9B85A', gloss=.7, rim=.2), r=.008), *(rbox((.5, .018, .05), CORAL, (0, y, .015), r=.008) for y in (-.115, .115))]
    legs = [tube([(-.98, y, 0), (-.98, y, .25)], .012, BRASSY, soft=0) for y in (.13, .31)]
    made = node('slide', [*group(board, (-.8, .22, .135), (0, SLOPE, 0)), *legs, rbox((.08, .28, .1), mat(PLUM), (-.3, .22, .05), r=.035, seg=3)])
    collider('box', (.5, .24, .02), (-.8, .22, .135), (0, SLOPE, 0), parent=made, surface='Wood')
    collider('box', (.08, .28, .1), (-.3, .22, .05), parent=made, surface='Clothing')
    spot('slide_top', (-.92, .22, .3), parent=made)


def radio():
    parts = [plate(arch(.4, .42), .18, WALNUT, (.12, .26, 0), b=.02, cell=.05), rbox((.44, .22, .03), DARK, (.12, .26, .015), r=.012),
             disc(.115, .01, PIPING, (.12, .168, .255), (90, 0, 0)), torus((.12, .16, .255), .115, .009, BRASSY, axis='y'),
             *(tube([(.12 + x, .156, .255 - h), (.12 + x, .156, .255 + h)], .006, WALNUT, soft=0, seg=6) for x, h in ((-.07, .085), (-.035, .105), (0, .11), (.035, .105), (.07, .085))),
             *(torus((.12 + (i - 1.5) * .085, .168, .085), .028, .005, BRASSY, axis='y', n=20) for i in range(4))]
    made = node('radio', parts)
    collider('box', (.4, .18, .4), (.12, .26, .2), parent=made, surface='Wood')
    for i in range(4):
        node(f'lamp_{i + 1}', [ball(.026, mat('#8A7F8E', flat=True))], (.12 + (i - 1.5) * .085, .168, .085))


def things():
    rows = [
        ('wood', 'Wood', (.08, .08, .08), [rbox((.08, .08, .08), mat('#C99A62', gloss=.35), r=.012), *as_trim(text('A', .055, CORAL, (0, -.041, -.002), depth=.002))]),
        ('metal', 'Metal_Light', (.072, .072, .1), [cylinder(.038, .1, mat('#B9C2CC', gloss=.9, metal=1), (0, 0, -.05), b=.004), cylinder(.039, .06, CORAL, (0, 0, -.03), b=.001)]),
        ('plastic', 'Plastic', (.1, .06, .05), [rbox((.1, .06, .05), mat('#5FA8D3', gloss=.8, rim=.3), r=.008), *(disc(.014, .01, mat('#5FA8D3', gloss=.8), (x, 0, .024), b=.003, seg=14) for x in (-.025, .025))]),
        ('glass', 'Glass_Light', (.062, .062, .14), [lathe([(0, 0), (.033, .002), (.035, .02), (.034, .075), (.013, .1), (.014, .13), (0, .13)], mat('#6BB39A', gloss=1, rim=.6), (0, 0, -.07), soft=2),
                                                    cylinder(.01, .02, mat(SAND), (0, 0, .052), b=.003, seg=12)]),
        ('stone', 'Stone', (.09, .07, .056), [ball(.05, mat('#8E8A96', gloss=.15), scale=(1, .78, .58)), ball(.032, mat('#8E8A96', gloss=.15), (.016, .004, .004), scale=(1, 1, .85))]),
        ('cardboard', 'Cardboard', (.1, .08, .07), [rbox((.1, .08, .07), mat('#B98A5E'), r=.004), rbox((.024, .082, .072), PIPING, r=.003)]),
        ('cloth', 'Clothing', (.09, .09, .04), [rbox((.095, .095, .042), mat('#B8607E'), r=.02, seg=3), ball(.008, PIPING, (0, 0, .02), seg=10)]),
        ('goo', 'Goop', (.075, .075, .06), [lathe([(0, 0), (.044, .002), (.042, .02), (.032, .026), (.029, .05), (0, .06)], mat('#9BCB5A', gloss=1, rim=.5), (0, 0, -.03), soft=3)]),
    ]
    captions = []
    for i, (name, surface, size, parts) in enumerate(rows):
        x = -.74 + i * .15
        at = (x, -.1, size[2] / 2 + .001)
        collider('box', size, parent=node(name, parts, at), surface=surface)
        captions += caption(name.upper(), x, -.2, .028)
    return captions


slide()
radio()
captions = things()
for name, x in (('big', .5), ('mystical', .66), ('whimsical', .85)):
    spot(f'{name}_place', (x, -.1, 0))
    captions += caption(name.upper(), x, -.2, .028)
spot('lever_place', (.66, .2, 0))
node('captions', captions + list(caption('STINGERS', .68, -.27)) + list(caption('DROP, THROW, SLIDE', -.22, -.27)))
save()
