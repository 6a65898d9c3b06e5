"""A hen who sits in a nest: a pear with a comb. Her origin is the straw under her, and she looks along +Y. The game dyes her feathers."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

WHITE, BEAK, RED = '#FFFFFF', '#F2B04A', '#E4574C'


class HenFace(Face):
    """A face with a beak for a nose, which lies over the mouth."""

    def features(self):
        *eyes, nose, mouth, tongue = super().features()
        for part, _ in (nose, mouth, tongue):
            bpy.data.objects.remove(part)
        amber = mat(BEAK, gloss=.5)
        upper, lower = (as_trim(lathe([(0, 0), (1, 0), (.75, .5), (0, 1)], amber, rot=(-90, 0, 0), soft=0, seg=10))[0] for _ in range(2))
        for part in (upper, lower):
            part.data.transform(part.matrix_world)
            part.matrix_world = Matrix()
        return [*eyes, (upper, lambda x, y, z, w: (x * .052, -.01 + y * .13, -.058 + z * .034 + (.012 + y * .03) * w['talk'])),
                (lower, lambda x, y, z, w: (x * .04, -.01 + y * .09, -.088 + z * .02 - (.02 + y * .06) * w['talk']))]


character = Character('hen', coat_profile=[(.20, .01), (.36, .12), (.37, .34), (.26, .58)], head_profile=[(.205, .7), (.185, .84), (.165, .95), (.1, 1.03), (0, 1.05)],
                      skin=WHITE, coat=WHITE, trim=WHITE, face=HenFace(lids=.3, spacing=.092), size=.44, reach=.7, mittens=0, buttons=0, voice='', seg=24)
add, feathers, red = character.add, mat(WHITE, gloss=.1), mat(RED, gloss=.35)

# Shoulders that close her collar, since her head is narrower than it and moves.
add('piece_body', 'body', *as_trim(lathe([(.285, .565), (.268, .615), (.232, .655), (.12, .675), (0, .68)], feathers, soft=0, seg=24)))

add('piece_hat', 'hat', *(ball(1, red, (0, y, 1.05 + z), scale=(.026, .05, r), seg=10) for y, z, r in ((.085, -.01, .06), (.01, .025, .078), (-.07, .005, .06))))
for side in (-1, 1):
    add('piece_body', 'head', *as_trim(ball(1, red, character.surface(.74, side * 9, .012), scale=(.026, .018, .045), seg=8)))
for k, a in enumerate((-24, 0, 24)):                    # a tail of three feathers
    add('piece_body', 'body', *group([ball(1, feathers, (0, 0, .13), scale=(.06, .028, .16), seg=10)], (.05 * (k - 1), -.3, .36), (42, a, 0)))
for hand, side in (('hand.L', -1), ('hand.R', 1)):      # wings lie along her sides, and follow the hands
    wing = [ball(1, feathers, (side * .335, -.02, .33), (10, 0, side * 6), (.06, .2, .15), 12)]
    wing += as_trim(*(ball(1, mat('#EDE6E2', gloss=.1), (side * (.385 - .012 * k), -.05 - .06 * k, .30 - .035 * k), (10, 0, side * 8), (.02, .12, .035), 8) for k in range(3)))
    add('piece_body', hand, *wing)

sleep = Clip('sleep', 4, loop=True).key(0, blink=1, body=(2, 3, 0), head=(22, 8, 0)).key(2, body=(0, 3, 0), head=(16, 7, 0), blink=1).key(0, 2.2, talk=0).key(1.2, talk=.3)
awake = Clip('awake', 5, loop=True).key(0, head=(0, 0, 10)).key(.9, head=(4, 10, 12)).key(1.1, 2.2, head=(-2, -8, -16)).key(2.4, 3.7, head=(0, 6, 18)).key(4.2, head=(16, 0, 4)).blink(1.5, 3.2)

# Out comes something at 0.5 s, and at 1.1 s she kicks it over.
REST = (.28, .168, .51)
up, down = dict(both=(.46, .15, .68, 20, 74, 30)), dict(both=(*REST, 20, 14, 30))
smacked = Clip('smacked', 2.4).key(0, blink=1, head=(22, 8, 0)).key(.08, blink=0, head=(-18, 0, 0), body=(-6, 0, 0), talk=1)
for k in range(4):
    smacked.key(.12 + .14 * k, **up).key(.19 + .14 * k, **down)
smacked.key(.1, root=()).key(.3, root=(0, 0, .26, 0, 0, 0)).key(.52, root=(0, 0, .1, 0, 0, 0)).key(.62, root=(0, 0, .17, 0, 0, 0)).key(.9, talk=.2, root=(0, 0, .15, 0, 0, 0), head=(24, 0, 0))
smacked.key(1.02, body=(-14, 0, 0), root=(0, -.05, .15, 0, 0, 0)).key(1.12, body=(16, 0, 0), root=(0, .04, .15, 0, 0, 0), talk=.8).key(1.4, talk=0, head=(-4, 0, 12), body=()).key(1.7, root=(), head=(0, 0, -10)).key(2.1, blink=0).key(2.4, blink=1, head=(22, 8, 0))
sigh = Clip('sigh', 5, loop=True).key(0, cross=.1, blink=.35, head=(12, 0, 8), body=(2, 0, 0)).key(1.4, head=(-6, 0, 4), body=(-4, 0, 0), blink=.2, talk=0).key(1.7, talk=.5).key(2.6, talk=0, head=(22, 0, 6), body=(6, 0, 0), blink=.6).key(3.9, head=(16, 5, -6))
character.clips = [sleep, awake, smacked, sigh]
character.save()
