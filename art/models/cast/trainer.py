"""The trainer, who never spills: three mugs on his head, a whistle, and a stick in his right hand."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

character = Character('trainer', coat_profile=[(.275, .03), (.295, .32), (.25, .64), (.15, .9)],
                      head_profile=[(.205, 1.01), (.245, 1.16), (.235, 1.32), (.15, 1.45), (0, 1.49)],
                      skin='#79B4DB', coat='#8A5A83', trim='#FFF1D6', face=Face(smile=.9, brows=(-6, 14)),
                      size=1.06, reach=1.05, lean=0, pace=1.1, voice='Babble_Trainer')
BRASSY = mat(BRASS, gloss=.9, metal=1)

character.add_bone('mug', 'hat', (0, 0, 1.865))
for i, (colour, band, turn, aside, tilt) in enumerate((('#FFF4E0', '#D98E7E', 20, 0, -3), ('#E9B85A', '#FFF4E0', 150, -.022, 5), ('#CFE4DA', '#4F8A7B', -20, .016, -6))):
    parts = group(mug(colour, band, seg=18), (aside, 0, 1.455 + i * .205), (0, tilt, turn), 2.15)
    character.add('piece_hat', 'mug' if i == 2 else 'hat', *(decimate(part, share) for part, share in zip(parts, (.62, .6, 1))))
cord = tube([character.surface(z, degrees, out=.012) for z, degrees in ((.85, -62), (.79, -28), (.755, 0), (.79, 28), (.85, 62))], .009, mat('#E9B85A'), seg=5, soft=2)
character.add('piece_body', 'body', *as_trim(cord, ball(.036, BRASSY, character.surface(.72, out=.035), seg=12), ball(1, BRASSY, character.surface(.737, -9, out=.04), scale=(.04, .02, .014), seg=8)))
character.add_held('prop_stick', 'hand.R', *as_trim(tube([(0, .045, -.08), (0, .045, .3), (0, .045, .66)], .012, mat('#B98563', gloss=.3), seg=6, soft=0),
                                             ball(.027, mat('#E4574C', gloss=.5), (0, .045, .675), seg=10)))

habit = Clip('habit', 3.4).blink(2.7).key(.3, 2.3, glad=0).key(2.6, 3.0, glad=1)    # the top mug slips, and a side step catches it
habit.key(.2, mug=(), hat=()).key(.9, mug=(.05, 0, .02, 0, 20, 0), hat=(0, 5, 0)).key(1.15, mug=(.07, 0, .03, 0, 28, 0)).key(1.5, mug=(-.02, 0, .16, 0, -10, 170), hat=(0, -5, 0))
habit.key(1.85, mug=(0, 0, 0, 0, 5, 360)).key(2.0, mug=(0, 0, .02, 0, -4, 360), hat=(0, 2, 0)).key(2.15, 3.4, mug=(0, 0, 360)).key(2.4, hat=())
habit.key(.95, root=(), body=(), head=(), both=()).key(1.25, root=(.11, 0, .03, 0, 0, 0), body=(0, 4, 0), head=(0, 0, .02, 0, -6, 0), both=(.58, .16, .98, 10, 55, 10))
habit.key(1.5, 2.2, root=(.1, 0, 0, 0, 0, 0)).key(1.9, body=(0, -2, 0), head=(0, 0, -.035, 0, 2, 0)).key(2.3, both=(.55, .2, .92, 15, 45, 10), head=(), body=()).key(2.9, root=(), both=())

point = Clip('point', 3).blink(1.25)                    # with the stick, at the screen on his right
point.key(.22, R=(.36, .26, .92, 15, -4, 20), body=(0, -2, -4)).key(.55, 2.4, body=(0, 3, 10), L=(.24, .37, .76, 55, -20, 130))
point.key(.55, 1.1, head=(-3, -3, 30)).key(1.5, head=(3, -3, -14)).key(1.8, head=(-3, -3, -10)).key(2.4, head=(0, -3, -8))
point.key(.5, 1.0, R=(.55, .14, 1.24, 0, 52, 0)).key(.75, 1.22, 2.4, R=(.59, .14, 1.2, 0, 70, 0))

wave = Clip('wave', 2.2).blink(.1).key(.4, 1.7, glad=.9, body=(0, 0, .015, 0, 3, 0), head=(-2, -3, 0)).key(.15, L=(.38, .27, .76, 45, 0, 30))      # with the free hand
for k in range(7):
    wave.key(.42 + .2 * k, L=(.62 + .065 * (-1) ** k, .24, 1.24, 0, 12 + 26 * (-1) ** k, 0))

character.clips = [habit, point, wave, clap_twice()]
character.save()
