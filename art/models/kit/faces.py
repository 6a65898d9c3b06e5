"""The face that the whole cast shares, and its blend shapes. Features are drawn flat (x across, z up from the eye line, y out of
the skin) and then wrapped round the head."""
import math
from dataclasses import dataclass

import numpy as np

from .materials import mat
from .objects import as_trim, mesh
from .primitives import ball, tube

EYE_WIDTH, EYE_HEIGHT = 0.031, 0.05


@dataclass
class Face:
    """A character's resting expression."""

    nose: str = "#E4574C"
    smile: float = 0.6  # -1 to 1
    brows: tuple = (0, 0)  # left and right: degrees by which the inner end is raised
    lids: float = 0.0  # the share of the eye that its lid covers
    spacing: float = 0.10  # metres from the middle to each eye
    eyes: bool = True  # False if the character has eyeballs of its own

    def features(self):
        """[(part, deform)]. deform(x, y, z, weights) gives the part's flat vertices for the weights of the four shapes."""
        ink, parts = mat("#1E2138", gloss=0.6), []
        for side, slant in zip((-1, 1), self.brows):
            parts.append((tube([(-0.035, 0, 0), (0, 0, 0.011), (0.035, 0, 0)], 0.0095, ink, seg=6, soft=2), self._brow(side, slant)))
            if self.eyes:
                parts += [
                    (ball(1, ink, rot=(90, 0, 0), seg=14), self._eye(side)),
                    (ball(1, mat("#FFFFFF", emit=1, flat=True), seg=8), self._gleam(side)),
                ]
            if self.lids:
                parts.append((tube([(-0.036, 0, -0.003), (0, 0, 0), (0.036, 0, -0.003)], 0.0055, ink, seg=6, soft=2), self._lid(side)))
        parts += [
            (
                ball(1, mat(self.nose, gloss=0.4), seg=14),
                lambda x, y, z, w: (x * 0.036, 0.012 + y * 0.045, -0.055 + z * 0.03 + 0.004 * w["glad"]),
            ),
            (patch(mat("#2B1E38", gloss=0.3), 14, 4), self._mouth),
            (patch(mat("#E8747C"), 8, 2), self._tongue),
        ]
        as_trim(*(part for part, _ in parts))
        return parts

    @property
    def _lid_height(self):
        return EYE_HEIGHT * (1 - 2 * self.lids)

    def _closing(self, x, z, w):
        """A blink presses the eye into a sagging line. With `glad`, the line arches instead."""
        arch = 1 - np.minimum(1, (x / EYE_WIDTH) ** 2)
        return x * (1 + 0.2 * w["blink"]), z * (1 - 0.86 * w["blink"]) + arch * (0.024 * w["glad"] - 0.011 * w["blink"]) - 0.008 * (
            w["glad"] + w["blink"]
        )

    def _eye(self, side):
        def deform(x, y, z, w):
            x, z = self._closing(x * EYE_WIDTH, np.minimum(z * EYE_HEIGHT, self._lid_height), w)
            return side * self.spacing + x, (y * 0.015 - 0.001) * (1 - 0.4 * w["blink"]) + 0.002, z

        return deform

    def _gleam(self, side):
        def deform(x, y, z, w):
            height = min(0.019, self._lid_height - 0.016)
            return (
                side * self.spacing + 0.01 + x * 0.009,
                0.0135 + y * 0.004 - 0.03 * w["blink"],
                height * (1 - w["blink"]) + z * 0.0105 + 0.012 * w["glad"],
            )

        return deform

    def _lid(self, side):
        def deform(x, y, z, w):
            x, line = self._closing(x, self._lid_height, w)
            return side * self.spacing + x, 0.011 + y - 0.004 * w["blink"], line + z

        return deform

    def _brow(self, side, slant):
        def deform(x, y, z, w):
            slope = math.tan(math.radians(slant + 8 * w["glad"] - (26 + slant) * w["cross"]))
            lift = 0.10 + 0.02 * w["glad"] + 0.006 * w["talk"] - 0.028 * w["cross"] - 0.008 * w["blink"]
            return side * (self.spacing + 0.004 - 0.012 * w["cross"]) + x, 0.005 + y, lift + z - side * x * slope

        return deform

    def _lips(self, u, w):
        """x, and z of the upper and the lower lip, for u from -1 to 1 across the mouth."""
        curve = 0.03 * self.smile + (0.046 - 0.03 * self.smile) * w["glad"] - (0.024 + 0.03 * self.smile) * w["cross"]
        line = -0.137 + curve * u * u + 0.014 * w["cross"]
        blunt, oval = (1 - np.abs(u) ** 10) ** 0.5, (1 - u * u) ** 0.5
        width = 0.07 + 0.014 * w["glad"] - 0.012 * w["talk"] - 0.016 * w["cross"]
        return (
            u * width,
            line + 0.0085 * blunt + oval * (0.012 * w["talk"] + 0.012 * w["glad"]),
            line - 0.0085 * blunt - oval * (0.044 * w["talk"] + 0.012 * w["glad"]),
        )

    def _mouth(self, u, y, v, w):
        x, upper, lower = self._lips(u, w)
        return x, 0.002 + 0.003 * (1 - v * v), lower + (upper - lower) * (v + 1) / 2

    def _tongue(self, u, y, v, w):
        """It rises from the lower lip as the mouth opens, and always lies before the mouth: passing through that, the two would flicker."""
        x, _, lower = self._lips(u * 0.55, w)
        return x, 0.0065 + y, lower + 0.003 + (v + 1) * (0.013 * w["talk"] + 0.007 * w["glad"]) * (1 - u * u) ** 0.5


def shades(character, face, width=0.072, height=0.055, seg=14):
    """Sunglasses that hug the head, for a character with this face."""
    lens, degrees = mat("#1E2138", gloss=1, rim=0.5), math.degrees(face.spacing / (character.surface(character.eye_line, 0).y))
    parts = [
        ball(
            1,
            lens,
            character.surface(character.eye_line - 0.004, side * degrees, 0.012),
            (0, 0, -side * degrees),
            (width, 0.02, height),
            seg,
        )
        for side in (-1, 1)
    ]
    bridge = [character.surface(character.eye_line + z, a * degrees, 0.022) for a, z in ((-0.5, 0.012), (0, 0.022), (0.5, 0.012))]
    temples = [[character.surface(character.eye_line + 0.02, side * a, 0.012) for a in (degrees * 1.6, 62, 88)] for side in (-1, 1)]
    return as_trim(*parts, *(tube(line, 0.0095, lens, seg=5, soft=1) for line in (bridge, *temples)))


def patch(material, columns, rows):
    """A grid from -1 to 1 in x and z that faces +Y, with its columns closer together at the ends."""
    vertices = [(-math.cos(math.pi * i / columns), 0, 2 * j / rows - 1) for j in range(rows + 1) for i in range(columns + 1)]
    n = columns + 1
    return mesh(
        "patch",
        vertices,
        [(j * n + i, (j + 1) * n + i, (j + 1) * n + i + 1, j * n + i + 1) for j in range(rows) for i in range(columns)],
        material,
    )
