"""The museum's guard: mint, vain and dutiful, with his chest out, in a white uniform that is new."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

character = museum_guard('guard', coat='#FBF7EC', trim='#39477F')
BRASSY, NAVY = mat(BRASS, gloss=.9, metal=1), mat('#39477F', gloss=.3)
character.add('piece_hat', 'hat', *group(guard_cap(1.06), (0, 0, 1.4)))
for side in (-1, 1):                                    # epaulettes
    fringe = [lathe([(.052, -.03), (.062, .012), (.05, .022), (0, .024)], BRASSY, (side * .045, 0, -.004), (0, side * 8, 0), (.8, 1, 1), soft=0, seg=12)]
    character.add('piece_body', 'body', *group([rbox((.15, .1, .03), NAVY, (-side * .02, 0, 0), r=.014, seg=1, step=.1), *fringe], (side * .262, 0, .795), (0, side * 38, 0)))
character.add('piece_body', 'body', *as_trim(ball(1, BRASSY, character.surface(.7, -30, out=.006), (0, 0, 30), (.038, .014, .046), 10),
                                             tube([character.surface(z, degrees, .014) for z, degrees in ((.8, 62), (.68, 44), (.64, 24), (.7, 3))], .012, BRASSY, seg=6, soft=3)))

REST = (.40, .24, .80)

idle = Clip('idle', 6, loop=True).blink(.9, 4.75)                      # flicks lint off his left shoulder, and is perfect again
idle.key(0, body=(-3, 0, 0), head=(-5, 0, 0)).key(1.2, body=(-4, 0, .0), head=(-6, 3, 10)).key(1.55, head=(2, -4, -22)).key(1.75, 3.5, body=(-2, -2, -8), head=(8, -8, -34), cross=.5)
idle.key(1.4, 4.0, cross=0, glad=0).key(1.5, R=REST)
for time in (2.15, 2.6, 3.05):
    idle.key(time - .2, R=(-.10, .34, 1.02, 20, -50, 140)).key(time, R=(-.17, .27, .95, 50, -80, 140)).key(time + .08, R=(-.3, .36, 1.04, 10, -100, 140))
idle.key(3.4, R=(-.04, .38, .95, 20, -40, 150)).key(4.1, R=(.42, .24, .80, 20, 10, 40)).key(3.9, 4.7, body=(-7, 0, 0), head=(-9, 0, 0)).key(4.3, 4.6, glad=.5).key(5.2, glad=0)

habit = Clip('habit', 4).key(.5, 2.5, head=(12, -6, -16), body=(-1, 0, -4)).blink(.4).key(2.5, glad=0).key(2.9, 3.3, glad=.8, head=(-9, 4, 8), body=(-6, 0, 0))    # polishes his badge, and beams
for k in range(6):
    habit.key(.8 + .28 * k, R=(-.02 + .05 * (-1) ** k, .40, .68 + .02 * (-1) ** k, 20, -60, 170))
habit.key(3.0, R=(.42, .24, .82))

watch = Clip('watch', 6, loop=True).blink(1.4, 4.4).key(0, 5.0, cross=.25)         # the stream to his right may not come near the uniform
watch.key(0, body=(-3, -9, -8), head=(-12, 6, 40), both=(.34, .14, .92, 0, 10, 80)).key(1.6, body=(-4, -11, -8), head=(-22, 6, 36)).key(2.5, head=(10, 8, 42))
watch.key(2.9, body=(-3, -10, -8), head=(12, 8, 42)).key(3.05, 3.5, root=(-.09, -.02, 0, 0, 0, 0), body=(-8, -15, -12), head=(0, 0, -.02, 6, 10, 48), both=(.3, .1, 1.06, -10, 0, 80))
watch.key(0, root=()).key(4.2, root=(-.02, 0, 0, 0, 0, 0)).key(4.4, body=(-3, -10, -8), head=(-16, 6, 38), both=(.35, .14, .93, 0, 10, 80))

soaked = Clip('soaked', 1.4).key(.1, .55, blink=1).key(.75, blink=0).key(.12, body=(9, 0, 0), head=(0, 0, -.05, 16, 0, 0), both=(.3, .2, .95, 0, -20, 60)).key(.42, root=(0, 0, .03, 0, 0, 0), body=(-5, 0, 0), head=(-6, 0, 0), both=(.62, .16, 1.02, 20, 55, 0))
soaked.key(.1, talk=0).key(.4, 1.0, talk=1).key(1.0, body=(2, 0, 0), head=(12, 0, 0), both=(.58, .2, .86, 50, 50, 0))

SOGGY = dict(body=(5, 0, 0), head=(0, 0, -.03, 14, 0, 0), both=(.54, .2, .72, 95, 40, 0))
drip = Clip('drip', 6, loop=True).blink(1, slow=2.5).blink(4.6).key(0, cross=.5, **SOGGY)           # shakes out one mitten, then the other
for start, hand, side in ((.6, 'R', 1), (3.4, 'L', -1)):
    drip.key(start, start + 1.7, **{hand: SOGGY['both']}).key(start + .2, start + 1.4, head=(0, 0, -.02, 18, 6 * side, 26 * side), body=(5, 3 * side, 4 * side)).key(start + 1.9, **{k: SOGGY[k] for k in ('head', 'body')})
    for k in range(7):
        drip.key(start + .35 + .14 * k, **{hand: (.56 + .05 * (-1) ** k, .26, .78, 90, 40 + 20 * (-1) ** k, 0)})

WIDE = dict(both=(.68, .42, 1.10, 4, 12, 0), body=(5, 0, 0), head=(-4, 0, 0), cross=.7)
block = Clip('block', .5).key(.12, both=(.26, .22, .84, 10, -10, 40), body=(-4, 0, 0), head=(0, 0, -.02, 4, 0, 0)).key(.34, .5, **WIDE)
block_hold = Clip('block_hold', 2.4, loop=True).key(0, **WIDE).key(.35, 2.0, head=(-3, 0, 0)).key(2.1, **WIDE)        # shakes his head like a barrier
for k in range(4):
    block_hold.key(.55 + .3 * k, head=(-3, 0, 18 * (-1) ** k), both=(.68, .42, 1.10 + .03 * (-1) ** k, 4, 12, 0))

let_through = Clip('let_through', 1.2).key(.12, R=(.42, .2, .76)).key(.38, R=(.30, .5, 1.02, 20, -40, 70), body=(2, 2, 6)).key(.68, .86, R=(.74, .12, 1.06, 10, 66, 150))
let_through.key(.3, glad=0).key(.55, .9, glad=.8).key(.7, .86, body=(6, 4, 14), head=(6, 4, 12), L=(.04, .3, .66, 20, -70, 170))

CLUTCH = dict(both=(.335, .08, 1.34, 0, -6, 90), head=(0, 0, -.05, 6, 0, 0), body=(3, 0, 0), cross=.8)
cap = Clip('cap', .4).key(.08, head=(0, 0, .02, -6, 0, 0)).key(.24, .4, **CLUTCH)
cap_hold = Clip('cap_hold', 2, loop=True).blink(.95).key(0, **CLUTCH)
cap_hold.key(.35, .7, head=(0, 0, -.05, 6, 5, 26), body=(3, 2, 12)).key(1.35, 1.7, head=(0, 0, -.05, 6, -5, -26), body=(3, -2, -12))

poked = Clip('poked', .9).key(.05, root=(), body=(-12, 0, 0)).key(.22, root=(0, .14, .34, 0, 0, 0), body=(-6, 0, 0)).key(.42, .66, root=(0, .14, 0, 0, 0, 0), body=(6, 0, 0)).key(.08, .5, talk=1, glad=0).key(.65, talk=0)
poked.key(.2, both=(.5, .2, 1.35, -10, 30, 0), head=(-10, 0, 0)).key(.46, .68, both=(.16, -.32, .46, 150, 0, 40), head=(0, 0, 34)).key(.12, .4, hat=(0, 0, .1, 0, 0, 12)).key(.5, hat=())

run = Clip('run', .5, loop=True).key(0, body=(15, 0, 0), head=(-10, 0, 0), cross=.4, talk=.5)
for k, side in enumerate((1, -1)):
    run.key(.25 * k, root=(0, 0, 0, 0, 10 * side, -10 * side)).key(.25 * k + .125, root=(0, 0, .1, 0, 0, 0))
    run.key(.25 * k, **{'RL'[k]: (.44, .42, 1.12, 20, 30, 40), 'LR'[k]: (.5, .02, .9, 70, 60, 40)})

press = Clip('press', .9).key(.2, R=(.36, .16, 1.06, -10, 0, 30), body=(-4, 0, 6)).key(.45, .55, R=(.2, .50, 1.05, 78, 0, 20), body=(7, 0, -4), head=(-8, 0, 0)).key(.7, R=(.34, .3, 1.0, 30))

character.clips = [idle, habit, watch, soaked, drip, block, block_hold, let_through, cap, cap_hold, poked, run, press]
character.save()
