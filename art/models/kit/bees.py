"""The hive's bees: eggs in three bands, with two solid wings. Rank is height."""
import math

import numpy as np

from .characters import Character
from .acting import Clip
from .faces import Face
from .materials import mat
from .objects import as_trim
from .primitives import ball, lathe, loft, tube

YELLOW, BROWN, FLUFF, LID = "#FFD34A", "#6B3A2E", "#FFF0CC", "#EDA544"


class Bee(Character):
    """A bee of a height in metres, on the cast's skeleton. The game makes it hover.

    girth: how stout it is. band, skin, trim: the colours of the middle, of the rest, and of collar and gloves. antennae: their colour, if
    not the band's. neck: the collar's share of the height; a lower one shows more of the face from below. options: see Character.
    A hat hangs on the bone `hat`, between the antennae: `bee.add('piece_hat', 'hat', ...)`, round `bee.top`."""

    def __init__(
        self,
        name,
        height=1.1,
        girth=1.0,
        skin=YELLOW,
        band=BROWN,
        trim=FLUFF,
        antennae=None,
        face=Face(smile=0.6, brows=(4, 4), spacing=0.1),
        size=1.3,
        neck=0.38,
        **options,
    ):
        h = height / size / 0.82  # stretches the egg, but not its face

        def egg(*points):
            return [(r * girth, z * h) for r, z in points]

        options = dict(voice="Babble_Bee", reach=0.5 + 0.45 * girth, mittens=0.8, buttons=0, seg=26) | options
        super().__init__(
            name,
            coat_profile=egg((0.11, 0.03), (0.24, 0.12), (0.297, 0.27), (0.297, neck)),
            head_profile=egg((0.292, neck + 0.05), (0.268, 0.58), (0.185, 0.74), (0, 0.82)),
            skin=skin,
            coat=band,
            trim=trim,
            face=face,
            size=size,
            **options,
        )
        lower = [
            (self._radius(z) + out, z)
            for z, out in (
                (0.2 * h, -0.01),
                (0.19 * h, 0.012),
                (0.16 * h, 0.014),
                (0.12 * h, 0.014),
                (0.08 * h, 0.014),
                (0.05 * h, 0.014),
                (0.03 * h, 0.01),
            )
        ]
        self.add("piece_body", "body", lathe([(0, 0.012)] + lower[::-1], mat(skin, gloss=0.25), soft=0, seg=options["seg"] * 7 // 8))
        self._add_wings(girth, h, options["seg"])
        self._add_antennae(mat(antennae or band, gloss=0.3))
        self._add_lids(face)
        self.clips = [
            Clip("flutter", 0.2, loop=True)
            .key(0, **{"wing.L": (0, -16, 0), "wing.R": (0, 16, 0)})
            .key(0.1, **{"wing.L": (0, 20, 0), "wing.R": (0, -20, 0)})
        ]

    def _add_wings(self, girth, h, seg):
        wing = mat(FLUFF, gloss=0.5, rim=0.3)
        for name, side in (("L", -1), ("R", 1)):
            root = (side * 0.07, -0.27 * girth, 0.42 * h)
            self.add_bone(f"wing.{name}", "body", root)
            self.add(
                "piece_body",
                f"wing.{name}",
                ball(
                    1, wing, (root[0] + side * 0.19, root[1], root[2] + 0.16), (-6, side * 48, side * 10), (0.1, 0.022, 0.25), seg // 2 + 1
                ),
                ball(
                    1, wing, (root[0] + side * 0.14, root[1], root[2] - 0.01), (-6, side * 84, side * 10), (0.07, 0.02, 0.16), seg // 2 - 1
                ),
            )

    def _add_antennae(self, material):
        for side in (-1, 1):
            foot = self.surface(self.top - 0.07, 0)
            line = [(side * 0.09, 0, foot.z - 0.02), (side * 0.13, 0.02, self.top + 0.07), (side * 0.19, 0.05, self.top + 0.13)]
            self.add("piece_hat", "hat", *as_trim(tube(line, 0.012, material, seg=6, soft=2), ball(0.03, material, line[-1], seg=10)))

    def _add_lids(self, face):
        """Heavy lids, which the game fades in while the keeper smokes."""
        lid, lash, parts = mat(LID, gloss=0.25), mat("#5A3226"), []
        degrees = 57.3 / self._radius(self.eye_line)

        def skin(side, x, z, out):
            return self.surface(self.eye_line + z, degrees * (side * face.spacing + x), out)

        # A smooth dome, high enough for an eye that smiles and deep enough for its gleam and for a drooping lid of the face's own.
        for side in (-1, 1):
            rim = np.linspace(math.pi, 0, 13)
            rows = [
                [
                    skin(
                        side,
                        0.05 * math.cos(a),
                        (0.078 * up - 0.01 * (1 - up)) * math.sin(a),
                        0.034 * math.sin(a) ** 0.6 * (1 - up**3) ** 0.5 - 0.003,
                    )
                    for a in rim[::-1]
                ]
                for up in np.linspace(0, 1, 7)
            ]
            parts.append(loft(rows, lid, closed=False))
            parts.append(
                tube(
                    [skin(side, 0.05 * math.cos(a), -0.01 * math.sin(a), 0.034 * math.sin(a) ** 0.6 - 0.001) for a in rim],
                    0.0055,
                    lash,
                    seg=6,
                    soft=1,
                )
            )
        self.add_rigid("lids", "head", *parts)
