"""Two guests of the snack bar, sitting: one has seen something across the street, the other still waits for his order.

They sit with their hems on a seat, so their origin is the seat. Front along +Y."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
SIZE = .78
REST = ((0, 0, 0), (0, 0, 0))


def guest(name, skin, coat, trim, hat, **how):
    parts = person(skin, coat, trim, fine=2, **how)
    for o in hat:
        o['bone'] = 'head'
    as_trim(*(o for o in parts if o.name.startswith(('ball', 'brow', 'eye', 'gleam', 'nose', 'mouth'))))
    return cast(parts + hat, name, SIZE, coat=1, head=1, hem=.5, cuff=.4)[1]


bowler = lathe([(0, 1.44), (.1, 1.44), (.28, 1.45), (.29, 1.47), (.18, 1.5), (.17, 1.6), (.1, 1.66), (0, 1.67)], mat('#4F8A7B', gloss=.3), soft=2, seg=24)
waver = guest('guest_rose', '#E98FA6', '#E9B85A', '#FFF4E0', [bowler], look=6, smile=1, open_=.3, hands=((-.42, -.2, 1.0), (.44, -.2, 1.25)), hand_rot=((0, 0, 0), (0, 20, 0)))
model_space_clip(waver, 'guest_rose_idle', {
    'body': [(0, *REST), (1.5, (0, 0, .006), (0, 2, 3)), (3, (0, 0, .01), (1, 0, 0)), (4.5, (0, 0, .004), (0, -2, -3)), (6, *REST)],
    'head': [(0, *REST), (1.2, (0, 0, 0), (-2, 3, 8)), (2.8, (0, 0, 0), (1, 0, 6)), (4.6, (0, 0, 0), (0, -3, -9)), (6, *REST)],
    'hand.L': [(0, *REST), (2, (.01, .01, .02), (4, 0, 4)), (4, (0, 0, -.01), (0, 0, -4)), (6, *REST)],
    'hand.R': [(0, *REST)] + [(.5 + .25 * k, (.04 * (-1) ** k, 0, .04), (0, 18 * (-1) ** k, 0)) for k in range(8)] + [(3, *REST), (6, *REST)]})

stalk = tube([(0, 0, 1.47), (.02, 0, 1.6), (.1, 0, 1.68), (.17, 0, 1.6)], lambda u: .045 - .02 * u, mat('#5B3366', gloss=.4))
waiter = guest('guest_green', '#A7CF86', '#C9655A', '#FFF1D6', [stalk], look=-4, smile=.3, hands=((-.40, -.26, .72), (.40, -.26, .72)))
model_space_clip(waiter, 'guest_green_idle', {
    'body': [(0, *REST), (2, (0, 0, .008), (2, 0, -2)), (4, (0, 0, .002), (-1, 0, 2)), (6, *REST)],
    'head': [(0, *REST), (1, (0, 0, 0), (6, 0, 0)), (2.4, (0, 0, 0), (6, 0, -4)), (3, (0, 0, 0), (-4, 0, 14)), (4.6, (0, 0, 0), (-4, 0, 14)), (6, *REST)],
    'hand.L': [(0, *REST), (3, (.01, 0, .01), (0, 0, 6)), (6, *REST)],
    'hand.R': [(0, *REST)] + [(.4 * k, (0, 0, .02 * (k % 2)), (10 * (k % 2), 0, 0)) for k in range(1, 7)] + [(6, *REST)]})
save(fixed=False)
