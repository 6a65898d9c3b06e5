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

GOLD, FUR = "#E9B23C", "#A862B4"


def ceo(name, size=0.75, **options):
    """Three quarters of anybody's size, most of it hat and moustache, and never in doubt. Comes with the clips `habit` and `present`.

    Each half of his moustache has a bone under the nose, `whisker.L` and `whisker.R`, to twitch by."""
    character = Character(
        name,
        coat_profile=[(0.27, 0.03), (0.345, 0.3), (0.31, 0.6), (0.17, 0.86)],
        head_profile=[(0.23, 0.97), (0.275, 1.12), (0.255, 1.3), (0.16, 1.42), (0, 1.46)],
        skin="#F2B8A0",
        coat="#8E2F3C",
        trim="#FFF1D6",
        face=Face(smile=1, brows=(12, 12), spacing=0.105),
        size=size,
        reach=1.05,
        lean=-3,
        pace=1.2,
        voice="Babble_Boss",
        **options,
    )
    felt, whiskers, brassy, silk = (
        mat("#343A63", gloss=0.55),
        mat("#5B3A3A", gloss=0.4),
        mat(BRASS, gloss=0.9, metal=1),
        mat(GOLD, gloss=0.4),
    )

    brim = lathe([(0, 0), (0.3, 0), (0.335, 0.012), (0.33, 0.032), (0.2, 0.034)], felt, soft=0, seg=28)
    for v in brim.data.vertices:  # curled up at the sides
        v.co.z += 0.75 * max(0, abs(v.co.x) - 0.16) ** 1.5
    hat = [
        brim,
        lathe([(0.2, 0.02), (0.188, 0.2), (0.225, 0.46), (0.215, 0.485), (0, 0.49)], felt, soft=2, seg=26),
        lathe([(0.204, 0.03), (0.21, 0.04), (0.2, 0.125), (0.19, 0.13)], silk, soft=0, seg=26),
    ]
    character.add("piece_hat", "hat", *group(hat, (0, -0.01, 1.375), (4, -5, 0)))

    lip = character.eye_line - 0.098
    for side, bone in ((-1, "whisker.L"), (1, "whisker.R")):
        line = [
            character.surface(lip + dz, side * degrees, out)
            for dz, degrees, out in (
                (0.008, 1, 0.012),
                (-0.004, 14, 0.022),
                (-0.012, 30, 0.025),
                (0.012, 44, 0.04),
                (0.055, 46, 0.052),
                (0.062, 39, 0.05),
            )
        ]
        character.add_bone(bone, "head", line[0])
        character.add(
            "piece_hat",
            bone,
            *as_trim(tube(line, lambda t: 0.007 + 0.03 * math.sin(math.pi * min(1, 0.13 + t)) ** 1.5, whiskers, seg=8, soft=3)),
        )
        character.add(
            "piece_body",
            "body",
            *as_trim(ball(1, silk, character.surface(0.79, side * 16, 0.02), (0, 0, -side * 16), (0.06, 0.024, 0.042), 10)),
        )
    chain = tube(
        [character.surface(z, degrees, 0.008) for z, degrees in ((0.54, 3), (0.45, 17), (0.45, 32), (0.52, 44))],
        0.008,
        brassy,
        seg=5,
        soft=2,
    )
    character.add("piece_body", "body", *as_trim(chain, ball(0.024, silk, character.surface(0.79, 0, 0.03), seg=8)))

    habit = Clip("habit", 3.2).blink(2.5).key(0.5, 2.4, glad=0.9)  # twirls his moustache, and bobs on the heels that he hasn't got
    habit.key(0.5, 2.0, head=(-6, 5, 8))
    for time in (0.7, 1.2, 1.7):
        habit.key(time - 0.2, R=(0.26, 0.3, 0.95, 0, -20, 80)).key(time + 0.05, R=(0.34, 0.27, 1.0, 0, 10, 110))
        habit.key(time - 0.2, root=(), **{"whisker.R": ()}).key(time + 0.05, root=(0, 0, 0.035, 0, 0, 0), **{"whisker.R": (0, -16, 0)})
    habit.key(2.1, root=(), **{"whisker.R": ()})

    present = Clip("present", 2.6).blink(0.2).key(0.5, 2.1, glad=1, body=(-3, 0, 0), head=(-5, 6, 0))  # ta-da
    present.key(0.25, both=(0.16, 0.36, 0.8, 40, -20, 120)).key(0.6, 2.1, both=(0.46, 0.3, 1.06, 10, 40, 0))
    present.key(0.6, 2.1, **{"whisker.L": (0, 12, 0), "whisker.R": (0, -12, 0)})
    character.clips = [habit, present]
    return character


class CreatureFace(Face):
    """Large eyes with the mouth between them, blushing cheeks, and neither nose nor brows."""

    LARGER = 1.9

    def features(self):
        _, *left, _, eye, gleam, _, mouth, tongue = super().features()
        white, blush = mat("#FFFFFF", emit=1, flat=True), mat("#FF6F72")
        spacing = self.spacing * self.LARGER

        def larger(deform, up=0.0):
            def enlarged(*point):
                x, y, z = deform(*point)
                return self.LARGER * x, self.LARGER * y, self.LARGER * (z + up)

            return enlarged

        parts = [(part, larger(deform)) for part, deform in (*left, eye, gleam)] + [
            (part, larger(deform, 0.083)) for part, deform in (mouth, tongue)
        ]
        for side in (-1, 1):
            parts += [
                (
                    ball(1, white, seg=6),
                    lambda x, y, z, w, side=side: (
                        side * spacing - 0.024 + x * 0.011,
                        0.021 + y * 0.006 - 0.07 * (w["blink"] + w["glad"]),
                        -0.036 + z * 0.011,
                    ),
                ),
                (
                    ball(1, blush, rot=(90, 0, 0), seg=10),
                    lambda x, y, z, w, side=side: (side * (spacing + 0.1) + x * 0.056, y * 0.012, -0.1 + z * 0.036 + 0.014 * w["glad"]),
                ),
            ]
        as_trim(*(part for part, _ in parts))
        return parts


class Perk(Character):
    """A plum-coloured creature, 19 cm tall unless `size` differs, on the cast's skeleton: its mittens are paws at the ends of stubby arms.

    `tongue` hides in the head, and a puff of popcorn in either paw (`corn.L`, `corn.R`), until a clip brings them out. `foot.L` and `foot.R` kick.
    """

    def __init__(self, name, size=0.14, seg=24, glow=0.0):
        self._glow = glow
        super().__init__(
            name,
            coat_profile=[(0.2, 0), (0.36, 0.05), (0.405, 0.2), (0.33, 0.44)],
            head_profile=[(0.325, 0.52), (0.335, 0.68), (0.275, 0.87), (0.15, 0.975), (0, 1.01)],
            skin=FUR,
            coat=FUR,
            trim=CREAM,
            face=CreatureFace(smile=0.9, spacing=0.073),
            size=size,
            reach=1.12,
            pace=1.3,
            voice="",
            seg=seg,
        )

    SHOULDER = Vector((0.3, 0.08, 0.45))

    def reach(self, out, forward, up):
        """A paw's place for Clip.key(), with the angles at which the arm points there."""
        paw = Vector((out, forward, up))
        turn = (self.skeleton.wrist(1) - self.SHOULDER).rotation_difference(paw - self.SHOULDER).to_matrix().to_4x4()
        pitch, splay, twist = (turn @ mitten_rotation(1, *REST_ANGLES)).to_euler("ZYX")
        return (out, forward, up, -math.degrees(pitch), math.degrees(splay), math.degrees(twist))

    def _add_body(self, coat_profile, head_profile, skin, coat, trim, mittens, buttons, seg):
        fur, silk = mat(FUR, gloss=0.4, rim=0.4, emit=self._glow), mat(GOLD, gloss=0.4, emit=self._glow)

        def trunk(point):
            share = smoothstep(0.3, 0.64, point[2])
            return {"body": 1 - share, "head": share}

        self.add(
            "piece_body",
            trunk,
            lathe([(0, 0), *(tuple(point) for point in smooth_line(coat_profile + head_profile, 4))], fur, soft=0, seg=seg),
        )
        for hand, side in HANDS.items():
            shoulder, paw = Vector((side * self.SHOULDER.x, *self.SHOULDER.yz)), self.skeleton.wrist(side)

            def stretch(point, shoulder=shoulder, paw=paw, hand=hand):
                share = float(np.clip((Vector(point) - shoulder).dot(paw - shoulder) / (paw - shoulder).length_squared / 0.7, 0, 1))
                return {"body": 1 - share, hand: share}

            self.add(
                "piece_body",
                stretch,
                tube([shoulder, shoulder.lerp(paw, 0.5), paw, paw.lerp(shoulder, -0.3)], lambda t: 0.066 + 0.014 * t, fur, seg=10, soft=3),
            )
            self.add_bone(f"corn.{hand[-1]}", hand, paw)
            self.add(
                "piece_hat",
                f"corn.{hand[-1]}",
                *as_trim(
                    *(
                        ball(0.036, mat("#FFF1C4", gloss=0.2), paw + Vector(p), seg=6)
                        for p in ((0.02, 0, 0.01), (-0.02, 0.008, -0.004), (0, -0.016, -0.02))
                    )
                ),
            )
            foot = f"foot.{hand[-1]}"
            self.add_bone(foot, "body", (side * 0.16, 0.2, 0.04))
            self.add(
                "piece_body", foot, ball(1, mat(CREAM, gloss=0.1), (side * 0.17, 0.33, 0.045), (0, 0, -side * 14), (0.092, 0.13, 0.062), 12)
            )
            self.add(
                "piece_body",
                "body",
                *as_trim(ball(1, silk, self.surface(0.46, side * 19, 0.035), (0, -side * 12, -side * 19), (0.105, 0.04, 0.07), 10)),
            )
        self.add("piece_body", "body", *as_trim(ball(0.042, silk, self.surface(0.46, 0, 0.04), seg=10)))

        root = Vector((0, 0, 0.97))
        self.add_bone("curl", "hat", root, tip=(0, 0, 0.3))
        roll = [
            (-0.115 + r * math.sin(a), 0, 0.27 + r * math.cos(a))
            for a, r in ((-0.6, 0.11), (-1.5, 0.1), (-2.5, 0.088), (-3.5, 0.074), (-4.6, 0.058), (-5.8, 0.04))
        ]
        self.add(
            "piece_hat",
            "curl",
            tube(
                [root + Vector(p) for p in ((0, 0, -0.02), (0.03, 0, 0.1), (0.02, 0, 0.24), (-0.04, 0, 0.36), *roll)],
                lambda t: 0.05 * (1 - t) ** 0.7 + 0.012,
                fur,
                seg=seg // 3,
                soft=seg // 12,
            ),
        )

        lick = self.surface(self.eye_line - 0.12, 0, -0.2)
        self.add_bone("tongue", "head", lick)
        self.add("piece_hat", "tongue", *as_trim(ball(1, mat("#F0808A", gloss=0.5), lick, scale=(0.06, 0.12, 0.03), seg=12)))
