"""The CEO, and Perk, the creature that he keeps. Both come small and as giants, in the same gold bow tie."""
import math

import numpy as np
from mathutils import Vector

from .acting import HANDS, REST_ANGLES, Clip, mitten_rotation
from .characters import Character
from .faces import Face
from .materials import BRASS, CREAM, mat
from .objects import as_trim, group
from .outlines import smooth_line, smoothstep
from .primitives import ball, lathe, tube

GOLD, FUR = '#E9B23C', '#A862B4'


def ceo(name, size=.75, **options):
    """Three quarters of anybody's size, most of it hat and moustache, and never in doubt. Comes with the clips `habit` and `present`.

    Each half of his moustache has a bone under the nose, `whisker.L` and `whisker.R`, to twitch by."""
    character = Character(name, coat_profile=[(.27, .03), (.345, .3), (.31, .6), (.17, .86)],
                          head_profile=[(.23, .97), (.275, 1.12), (.255, 1.3), (.16, 1.42), (0, 1.46)],
                          skin='#F2B8A0', coat='#8E2F3C', trim='#FFF1D6', face=Face(smile=1, brows=(12, 12), spacing=.105),
                          size=size, reach=1.05, lean=-3, pace=1.2, voice='Babble_Boss', **options)
    felt, whiskers, brassy, silk = mat('#343A63', gloss=.55), mat('#5B3A3A', gloss=.4), mat(BRASS, gloss=.9, metal=1), mat(GOLD, gloss=.4)

    brim = lathe([(0, 0), (.3, 0), (.335, .012), (.33, .032), (.2, .034)], felt, soft=0, seg=28)
    for v in brim.data.vertices:                        # curled up at the sides
        v.co.z += .75 * max(0, abs(v.co.x) - .16) ** 1.5
    hat = [brim, lathe([(.2, .02), (.188, .2), (.225, .46), (.215, .485), (0, .49)], felt, soft=2, seg=26),
           lathe([(.204, .03), (.21, .04), (.2, .125), (.19, .13)], silk, soft=0, seg=26)]
    character.add('piece_hat', 'hat', *group(hat, (0, -.01, 1.375), (4, -5, 0)))

    lip = character.eye_line - .098
    for side, bone in ((-1, 'whisker.L'), (1, 'whisker.R')):
        line = [character.surface(lip + dz, side * degrees, out) for dz, degrees, out in ((.008, 1, .012), (-.004, 14, .022), (-.012, 30, .025), (.012, 44, .04), (.055, 46, .052), (.062, 39, .05))]
        character.add_bone(bone, 'head', line[0])
        character.add('piece_hat', bone, *as_trim(tube(line, lambda t: .007 + .03 * math.sin(math.pi * min(1, .13 + t)) ** 1.5, whiskers, seg=8, soft=3)))
        character.add('piece_body', 'body', *as_trim(ball(1, silk, character.surface(.79, side * 16, .02), (0, 0, -side * 16), (.06, .024, .042), 10)))
    chain = tube([character.surface(z, degrees, .008) for z, degrees in ((.54, 3), (.45, 17), (.45, 32), (.52, 44))], .008, brassy, seg=5, soft=2)
    character.add('piece_body', 'body', *as_trim(chain, ball(.024, silk, character.surface(.79, 0, .03), seg=8)))

    habit = Clip('habit', 3.2).blink(2.5).key(.5, 2.4, glad=.9)         # twirls his moustache, and bobs on the heels that he hasn't got
    habit.key(.5, 2.0, head=(-6, 5, 8))
    for time in (.7, 1.2, 1.7):
        habit.key(time - .2, R=(.26, .3, .95, 0, -20, 80)).key(time + .05, R=(.34, .27, 1.0, 0, 10, 110))
        habit.key(time - .2, root=(), **{'whisker.R': ()}).key(time + .05, root=(0, 0, .035, 0, 0, 0), **{'whisker.R': (0, -16, 0)})
    habit.key(2.1, root=(), **{'whisker.R': ()})

    present = Clip('present', 2.6).blink(.2).key(.5, 2.1, glad=1, body=(-3, 0, 0), head=(-5, 6, 0))      # ta-da
    present.key(.25, both=(.16, .36, .8, 40, -20, 120)).key(.6, 2.1, both=(.46, .3, 1.06, 10, 40, 0))
    present.key(.6, 2.1, **{'whisker.L': (0, 12, 0), 'whisker.R': (0, -12, 0)})
    character.clips = [habit, present]
    return character


class CreatureFace(Face):
    """Large eyes with the mouth between them, blushing cheeks, and neither nose nor brows."""
    LARGER = 1.9

    def features(self):
        _, *left, _, eye, gleam, _, mouth, tongue = super().features()
        white, blush = mat('#FFFFFF', emit=1, flat=True), mat('#FF6F72')
        spacing = self.spacing * self.LARGER

        def larger(deform, up=0.0):
            def enlarged(*point):
                x, y, z = deform(*point)
                return self.LARGER * x, self.LARGER * y, self.LARGER * (z + up)
            return enlarged
        parts = [(part, larger(deform)) for part, deform in (*left, eye, gleam)] + [(part, larger(deform, .083)) for part, deform in (mouth, tongue)]
        for side in (-1, 1):
            parts += [(ball(1, white, seg=6), lambda x, y, z, w, side=side: (side * spacing - .024 + x * .011, .021 + y * .006 - .07 * (w['blink'] + w['glad']), -.036 + z * .011)),
                      (ball(1, blush, rot=(90, 0, 0), seg=10), lambda x, y, z, w, side=side: (side * (spacing + .1) + x * .056, y * .012, -.1 + z * .036 + .014 * w['glad']))]
        as_trim(*(part for part, _ in parts))
        return parts


class Perk(Character):
    """A plum-coloured creature, 19 cm tall unless `size` differs, on the cast's skeleton: its mittens are paws at the ends of stubby arms.

    `tongue` hides in the head, and a puff of popcorn in either paw (`corn.L`, `corn.R`), until a clip brings them out. `foot.L` and `foot.R` kick."""

    def __init__(self, name, size=.14, seg=24, glow=0.0):
        self._glow = glow
        super().__init__(name, coat_profile=[(.2, 0), (.36, .05), (.405, .2), (.33, .44)], head_profile=[(.325, .52), (.335, .68), (.275, .87), (.15, .975), (0, 1.01)],
                         skin=FUR, coat=FUR, trim=CREAM, face=CreatureFace(smile=.9, spacing=.073), size=size, reach=1.12, pace=1.3, voice='', seg=seg)

    SHOULDER = Vector((.3, .08, .45))

    def reach(self, out, forward, up):
        """A paw's place for Clip.key(), with the angles at which the arm points there."""
        paw = Vector((out, forward, up))
        turn = (self.skeleton.wrist(1) - self.SHOULDER).rotation_difference(paw - self.SHOULDER).to_matrix().to_4x4()
        pitch, splay, twist = (turn @ mitten_rotation(1, *REST_ANGLES)).to_euler('ZYX')
        return (out, forward, up, -math.degrees(pitch), math.degrees(splay), math.degrees(twist))

    def _add_body(self, coat_profile, head_profile, skin, coat, trim, mittens, buttons, seg):
        fur, silk = mat(FUR, gloss=.4, rim=.4, emit=self._glow), mat(GOLD, gloss=.4, emit=self._glow)

        def trunk(point):
            share = smoothstep(.3, .64, point[2])
            return {'body': 1 - share, 'head': share}
        self.add('piece_body', trunk, lathe([(0, 0), *(tuple(point) for point in smooth_line(coat_profile + head_profile, 4))], fur, soft=0, seg=seg))
        for hand, side in HANDS.items():
            shoulder, paw = Vector((side * self.SHOULDER.x, *self.SHOULDER.yz)), self.skeleton.wrist(side)

            def stretch(point, shoulder=shoulder, paw=paw, hand=hand):
                share = float(np.clip((Vector(point) - shoulder).dot(paw - shoulder) / (paw - shoulder).length_squared / .7, 0, 1))
                return {'body': 1 - share, hand: share}
            self.add('piece_body', stretch, tube([shoulder, shoulder.lerp(paw, .5), paw, paw.lerp(shoulder, -.3)], lambda t: .066 + .014 * t, fur, seg=10, soft=3))
            self.add_bone(f'corn.{hand[-1]}', hand, paw)
            self.add('piece_hat', f'corn.{hand[-1]}', *as_trim(*(ball(.036, mat('#FFF1C4', gloss=.2), paw + Vector(p), seg=6) for p in ((.02, 0, .01), (-.02, .008, -.004), (0, -.016, -.02)))))
            foot = f'foot.{hand[-1]}'
            self.add_bone(foot, 'body', (side * .16, .2, .04))
            self.add('piece_body', foot, ball(1, mat(CREAM, gloss=.1), (side * .17, .33, .045), (0, 0, -side * 14), (.092, .13, .062), 12))
            self.add('piece_body', 'body', *as_trim(ball(1, silk, self.surface(.46, side * 19, .035), (0, -side * 12, -side * 19), (.105, .04, .07), 10)))
        self.add('piece_body', 'body', *as_trim(ball(.042, silk, self.surface(.46, 0, .04), seg=10)))

        root = Vector((0, 0, .97))
        self.add_bone('curl', 'hat', root, tip=(0, 0, .3))
        roll = [(-.115 + r * math.sin(a), 0, .27 + r * math.cos(a)) for a, r in ((-.6, .11), (-1.5, .1), (-2.5, .088), (-3.5, .074), (-4.6, .058), (-5.8, .04))]
        self.add('piece_hat', 'curl', tube([root + Vector(p) for p in ((0, 0, -.02), (.03, 0, .1), (.02, 0, .24), (-.04, 0, .36), *roll)], lambda t: .05 * (1 - t) ** .7 + .012, fur, seg=seg // 3, soft=seg // 12))

        lick = self.surface(self.eye_line - .12, 0, -.2)
        self.add_bone('tongue', 'head', lick)
        self.add('piece_hat', 'tongue', *as_trim(ball(1, mat('#F0808A', gloss=.5), lick, scale=(.06, .12, .03), seg=12)))
