"""The customer with the memory toy: flustered, in hair rollers. Her left mitten carries the toy, so her habit leaves it alone."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

character = Character('memory_customer', coat_profile=[(.27, .03), (.29, .24), (.235, .52), (.14, .74)],
                      head_profile=[(.17, .83), (.2, .96), (.192, 1.1), (.13, 1.22), (0, 1.26)],
                      skin='#F4A9B4', coat='#E9B85A', trim='#FFF4E0', face=Face(smile=-.1, brows=(22, 22), spacing=.082),
                      reach=.95, pace=1.35, voice='Babble_MemoryCustomer')
HAIR = mat('#A8543A', gloss=.35)

character.add('piece_hat', 'head', ball(1, HAIR, (0, -.04, 1.13), (18, 0, 0), (.2, .19, .15), 18))
for i, (at, turn) in enumerate((((0, .075, 1.275), (0, 90, 0)), ((0, -.04, 1.33), (0, 90, 0)), ((0, -.16, 1.28), (0, 90, 0)), ((-.175, -.02, 1.23), (90, 0, 0)), ((.175, -.02, 1.23), (90, 0, 0)))):
    roller = group([cylinder(.042, .2, mat(('#8FCFD2', '#B08AC0')[i % 2], gloss=.6), (0, 0, -.1), b=.012, seg=12),
                    lathe([(.04, -.062), (.058, -.05), (.06, 0), (.058, .05), (.04, .062)], HAIR, soft=0, seg=12)], at, turn)
    if i == 4:
        character.add_bone('roller', 'hat', at)
    character.add('piece_hat', 'roller' if i == 4 else 'hat', *roller)
character.add('piece_body', 'body', *as_trim(*(ball(.019, mat('#FFF9EC', gloss=.9), character.surface(.6 + .09 * (a / 60) ** 2, a, out=.008), seg=8) for a in range(-60, 61, 15))))

habit = Clip('habit', 3).blink(.75, 2.5).key(.5, 1.6, glad=0).key(2, 2.5, glad=.7)     # a roller springs loose, and she pats it home
habit.key(.3, roller=()).key(.5, roller=(.09, 0, .08, 0, 30, 0)).key(.7, roller=(.06, 0, .02, 0, 12, 0)).key(.9, 1.3, roller=(.08, 0, .05, 0, 22, 0)).key(1.5, roller=())
habit.key(.45, head=()).key(.65, 1.3, head=(-6, 6, 14)).key(1.55, head=(2, -7, 0)).key(2.2, head=(0, -3, 0))
habit.key(.7, R=()).key(1.2, 1.7, R=(.4, .02, 1.2, 0, -10, 90)).key(1.45, 1.9, R=(.3, 0, 1.16, 0, -22, 90)).key(2.6, R=())

character.clips = [habit]
character.save()
