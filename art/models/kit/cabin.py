"""What levels add to the elevator's cabin hangs on its drum, see common/elevator.py."""
import math

import bpy
import numpy as np
from mathutils import Matrix

from .materials import BRASS, INK, mat
from .nodes import spot
from .objects import as_trim, new_since
from .outlines import pill
from .primitives import ball, mesh, plate

RADIUS = 1.5
OWN_PANEL = (
    90,
    1.38,
    0.32,
)  # where the cabin has room for a level's own controls: degrees to the right of the doors, height, distance from the drum
BUTTON_PANEL = -53, 1.74, 0.64


def on_drum(side, z, out):
    """From a panel on the drum to the cabin's space."""
    a = math.radians(side)
    return Matrix.Translation(((RADIUS - out) * math.sin(a), (RADIUS - out) * math.cos(a), z)) @ Matrix.Rotation(-a, 4, "Z")


def hang_on_drum(objs, side, z, out):
    for o in objs:
        o.matrix_world = on_drum(side, z, out) @ o.matrix_world


def lamplight(side, z, r, strength=0.5):
    """A pool of light on the drum's wall, a few millimetres behind what hangs there.

    It is added to the wall, so that the stripes stay clear, and warm in the blue light that comes through the doors at night."""
    out, across = RADIUS - 0.0045, np.linspace(-1, 1, 17)
    n, V, fade = len(across), [], []
    for y in across:
        for x in across:
            a, k = math.radians(side) + x * r / out, max(0, 1 - math.hypot(x, y))
            V.append((out * math.sin(a), out * math.cos(a), z + y * r))
            fade += [1, 1, 1, k * k * (3 - 2 * k)]
    F = [(n * i + k, n * i + k + 1, n * i + k + n + 1, n * i + k + n) for i in range(n - 1) for k in range(n - 1)]
    o = mesh("lamplight", V, F, mat("#FF9A48", alpha=strength, flat=True, keywords=["BEAM"]))
    o.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set("color", fade)
    return o


def marquee():
    """A row of bulbs under the half sun over the chute: the creatures' way home has a bright end."""
    mark = set(bpy.data.objects)
    for i in range(13):
        x = 0.094 * (i - 6)
        as_trim(ball(0.021, mat(("#FFE9B0", "#FFB978")[i % 2], emit=1), (x, 0, 0), seg=8))
    hang_on_drum(new_since(mark), 180, 1.56, 0.155)


def chute_counter():
    """Shows how many of the level's creatures have been posted. On the wall over the chute, which stands on the spot chute_place. Photos of
    them hang beside it."""
    mark = set(bpy.data.objects)
    as_trim(
        plate(pill(0.36, 0.15, 10), 0.05, mat(BRASS, gloss=0.9, metal=1), b=0.02, cell=9),
        plate(pill(0.31, 0.1, 10), 0.012, mat(INK, gloss=0.6), (0, -0.026, 0), b=0.004, cell=9),
    )
    spot("counter_place", (0, -0.034, 0), width=0.28, height=0.09)
    hang_on_drum(new_since(mark), 180, 1.4, 0.08)
    spot("chute_place", (0, -1.1, 0))
    for i, (side, tilt) in enumerate(((167.5, -3), (192.5, 2), (158.5, 4), (201.5, -4), (211.5, -3))):
        a = math.radians(side)
        spot(f"photo_place_{i}", ((RADIUS - 0.012) * math.sin(a), (RADIUS - 0.012) * math.cos(a), 1.36), (0, tilt, -side))
