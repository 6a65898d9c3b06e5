"""Pictures of flat shapes, rendered to assets/pictures. Imported by itself: `from kit.illustrations import *`.

A picture is 3 high around the origin and as wide as it comes, with x to the right and y up. Each shape lies before the last."""
import math
import pathlib

import bpy
import numpy as np

from .materials import mat
from .objects import reset
from .outlines import circle, rrect, smooth_line
from .previews import camera, preview, render
from .primitives import cutout

PICTURES = pathlib.Path(__file__).resolve().parents[3] / "assets" / "pictures"
EYE, NOSE = "#1E2138", "#E4574C"


def fill(colour, outline):
    cutout(outline, mat(colour, flat=True), (0, -0.0002 * len(bpy.data.objects), 0))


def oval(colour, x, y, width, height=None):
    fill(colour, [(x + u * width / 2, y + v * (height or width) / 2) for u, v in circle(1)])


def box(colour, x, y, width, height, r=0.02):
    fill(colour, [(x + u, y + v) for u, v in rrect(width, height, r)])


def blob(colour, *points):
    fill(colour, smooth_line(points, 8, closed=True))


def rays(colour, x, y, count):
    for a in np.arange(count) * 2 * math.pi / count:
        fill(colour, [(x, y)] + [(x + 5 * math.cos(b), y + 5 * math.sin(b)) for b in (a, a + math.pi / count)])


def cloud(colour, x, y):
    box(colour, x, y, 1, 0.24, 0.12)
    oval(colour, x - 0.15, y + 0.13, 0.4)
    oval(colour, x + 0.16, y + 0.09, 0.3)


def eyes(x, y):
    for side in (-1, 1):
        oval(EYE, x + side * 0.27, y, 0.17, 0.27)
        oval("#FFFFFF", x + side * 0.27 + 0.03, y + 0.05, 0.06)


def save_picture(paint, folder, width, height):
    """Renders what the function paints, under its name."""
    reset()
    paint()
    preview(dict(sky="#FFFFFF", equator="#FFFFFF", ground="#FFFFFF", ambient=1, key="#FFFFFF", key_power=0, key_dir=(0, -1, 0)))
    lens = camera((0, -5, 0), (0, 0, 0)).data
    lens.type, lens.ortho_scale = "ORTHO", 3 * width / height
    render(str(PICTURES / folder / f"{paint.__name__}.png"), width, height, spp=16)
