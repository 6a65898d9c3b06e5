"""Tammy, head of training: whistle, plum coat, and under her straw hat two rolls of hair. The hat is an item, and the sponge is another.

She cleans at (4.1, 7.3), facing the elevator, and wipes the end of the sideboard, which starts .4 m before her. Her balloons are within reach there.

Clips, their seconds, and when they call what:

wipe            3.2  loops: the sponge in her left mitten goes round on a top .84 m high, .45 to .75 m ahead of her
wipe_tugged     3.2  the same, while the balloons on her hat keep lifting her off the floor
guard_hat       1.6  loops while somebody reaches for the hat: both mittens on its brim
throwHat        3.4  1.35 TakeOffHat_AE, 2.25 ThrowHat_AE
cover_ears      1.2  loops while the board is being scratched
grab_sponge     2.0  follows `cover_ears`: .95 TryGrabSponge_AE, at the top that she wipes
clap            1.7  twice, for the lights: at .6 and .95. Replaces the shared one

`hat_place` is the seat of the hat, on top of her hair, and `sponge_place` that of the sponge, which lies flat while she wipes."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

character = Character('tammy', coat_profile=[(.30, .03), (.345, .26), (.285, .62), (.165, .88)],
                      head_profile=[(.22, .98), (.258, 1.13), (.248, 1.3), (.155, 1.42), (0, 1.46)],
                      skin='#79B4DB', coat='#8A5A83', trim='#FFF1D6', face=Face(smile=.45, brows=(6, -8), lids=.12, spacing=.1),
                      size=1.03, lean=-2, pace=1.05, voice='Babble_Tammy', seg=42)
HAIR, BRASSY = mat('#B5583E', gloss=.4), mat(BRASS, gloss=.9, metal=1)

cap = lathe([(.25, -.1), (.266, -.035), (.242, .04), (.16, .1), (0, .125)], HAIR, (0, -.03, 1.365), (16, 0, 0), soft=4, seg=44)
cap.data.transform(cap.matrix_basis)
cap.matrix_basis = Matrix()
for v in cap.data.vertices:                             # the hat has flattened it
    top, soft = 1.443 + .5 * max(0, .165 - math.hypot(v.co.x, v.co.y + .025)), .04
    v.co.z = min(v.co.z, top) - max(0, soft - abs(v.co.z - top)) ** 2 / (4 * soft)
character.add('piece_hat', 'head', cap)
for side in (-1, 1):                                    # a roll over each ear, a little springy
    bone = f'roll.{"LR"[side > 0]}'
    character.add_bone(bone, 'head', (side * .23, -.03, 1.3), tip=(side * .04, 0, -.16))
    spiral = [(side * (.285 + r * math.cos(a)), -.01 + .02 * k / 30, 1.185 + r * math.sin(a)) for k, (a, r) in enumerate(zip(np.linspace(2.4, 14.5, 31), np.linspace(.1, .016, 31)))]
    character.add('piece_hat', bone, tube(spiral, lambda t: .05 - .022 * t, HAIR, seg=14, soft=0))
cord = tube([character.surface(z, degrees, out=.012) for z, degrees in ((.84, -62), (.77, -28), (.73, 0), (.77, 28), (.84, 62))], .009, mat('#E9B85A'), seg=6, soft=5)
character.add('piece_body', 'body', *as_trim(cord, ball(.042, BRASSY, character.surface(.69, out=.035), seg=12), ball(1, BRASSY, character.surface(.71, -10, out=.04), scale=(.046, .022, .016), seg=8)))
character.add_place('hat_place', 'hat', (0, -.025, 1.452))

TOP = .84 / 1.03
WIPED = TOP + .1                                        # the height of her wrist over the sponge
character.add_place('sponge_place', 'hand.L', (-.1, .6, TOP), (.1, .54, WIPED, 86, 0, 0))


def wipe(name, lift):
    c = Clip(name, 3.2, loop=True, carried=False, loose={'hand.L': (8, .8)}).blink(.9, 2.5)
    for k in range(17):                                 # four rounds, the last ones on a stubborn spot
        a, r = math.pi * k / 2, (.12, .12, .06, .05)[min(k // 4, 3)]
        up = lift * (.5 - .5 * math.cos(2 * math.pi * k / 8)) if lift else 0
        c.key(.2 * k, root=(0, 0, up, 0, 0, 0), L=(.1 + r * math.sin(a), .54 + r * .7 * math.cos(a), WIPED - up, 86, 0, 0))
    c.key(0, body=(9, 0, 4), head=(14, 0, 4), R=(.4, .16, .78, 60, 10, 40)).key(1.6, body=(11, 2, 0), head=(17, 3, 0))
    return c.key(2.2, 2.9, cross=.5).key(1.9, cross=0).key(0, cross=0)


tugged = wipe('wipe_tugged', .11)
for time, up in ((0, 0), (.8, 1), (1.6, 0), (2.4, 1)):
    tugged.key(time, hat=(0, 0, .035 * up, -4 * up, 0, 0), R=(.4 + .12 * up, .16, .78 + .2 * up, 40, 10 + 30 * up, 40), head=(14 - 4 * up, 0, 4))

BRIM = dict(L=(.38, .07, 1.33, -14, -12, 60), R=(.38, .07, 1.33, -14, -12, 60))
guard = Clip('guard_hat', 1.6, loop=True, carried=False).key(0, cross=.9, body=(-3, 0, 0), hat=(0, 0, -.02, 0, 0, 0), **BRIM)
for k in range(5):                                      # no, and no
    guard.key(.4 * k, head=(4, 0, 12 * (-1) ** k if k < 4 else 12))

throw = Clip('throwHat', 3.4, carried=False).blink(.5, 2.9).key(.3, .7, head=(-16, 0, 0), body=(-3, 0, 0)).key(.35, .8, both=(.42, .28, .84, 30, 30, 150))      # all gone? all gone
throw.key(.95, head=(4, 0, 0), glad=0).key(1.25, 1.4, R=(.36, .08, 1.4, -14, -12, 60), head=(3, 0, 0)).key(1.75, R=(.42, .36, 1.05, 60, 10, 120), head=(12, 0, 16)).key(1.65, 1.9, glad=.4)         # a last look at it
throw.key(2.08, R=(.12, .3, .92, 70, -50, 120), body=(0, 4, -26), head=(0, 0, -4)).key(2.25, R=(.56, .56, 1.16, 50, 40, 90), body=(5, -3, 20), head=(-4, 0, 14)).key(2.45, R=(.66, .34, 1.1, 50, 70, 80)).key(2.7, glad=.4)
throw.key(2.95, body=(0, 0, 6), head=(-3, 0, 10), L=(.4, .26, .82)).key(1.0, L=(.4, .24, .8))

EARS = dict(both=(.315, .03, 1.17, 0, -10, 90), head=(9, 0, 0), body=(5, 0, 0))
ears = Clip('cover_ears', 1.2, loop=True, carried=False).key(0, blink=1, cross=1, talk=.7, **EARS)
for k in range(12):
    ears.key(.1 * k, root=(0, 0, 0, 0, 1.2 * (-1) ** k, 0), head=(9, 3 * (-1) ** k, 0))
ears.key(0, hat=(0, 0, 0)).key(.6, talk=1)

grab = Clip('grab_sponge', 2, carried=False).key(0, blink=1, cross=1, talk=.6, **EARS).key(.3, 1, blink=.25).key(.45, both=(.4, .06, 1.1, 0, 20, 90), head=(0, 0, -16), talk=0).key(.65, head=(0, 0, 14), cross=.2)        # has it stopped?
grab.key(.85, 1.0, L=(.1, .56, WIPED, 86, 0, 0), body=(9, 0, 6), head=(14, 0, 4)).key(.9, R=(.42, .2, .8)).key(1.3, L=(.22, .46, 1.0, 40, -10, 60), body=(-2, 0, 0), head=(0, 6, -6)).key(1.2, blink=0, cross=0)

habit = Clip('habit', 3.6, carried=False).blink(.3, 2.9)        # runs a mitten over whatever is near, and reads the dust
habit.key(.45, R=(.5, .42, .92, 84, 10, 0), body=(6, 4, 10), head=(10, 4, 22)).key(.95, R=(.18, .5, .92, 84, -10, 0), head=(10, 0, 4)).key(1.4, 2.1, R=(.2, .44, 1.03, 20, -10, 170), body=(-1, 0, 0), head=(6, 6, 8))
habit.key(1.5, cross=0).key(1.7, 2.0, cross=.9).key(2.2, cross=0, talk=0).key(2.32, talk=.5, R=(.22, .46, 1.02, 20, -10, 170), head=(8, 0, 8)).key(2.55, talk=0).key(2.7, R=(.5, .36, .8, 80, 30, 60))

character.clips = [wipe('wipe', 0), tugged, guard, throw, ears, grab, clap_twice(), habit]
character.save()
