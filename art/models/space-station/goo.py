"""How thick the slime lies on the window of the laboratory, before and after wiping. Rendered to assets/pictures/space-station."""
import math
import pathlib

import bpy
import numpy as np

PICTURES = pathlib.Path(__file__).resolve().parents[3] / "assets" / "pictures" / "space-station"
WIDTH, HEIGHT = 1024, 512
BLEND = 0.035  # how softly one lump melts into the next
DROP = 0.82  # as thick as this, it is a drop: see picture.glsl
x, y = np.meshgrid((np.arange(WIDTH) + 0.5) / HEIGHT, (np.arange(HEIGHT) + 0.5) / HEIGHT)
random = np.random.default_rng(11)


def lump(u, v, radius, drip=0, thickness=1):
    """A dome, with a drop that hangs from it."""
    share = np.clip((v - y) / drip, 0, 1) if drip else 0
    # Narrow in the middle of the drip, and a drop at its end.
    reach = radius * (1 - share) ** 2 + (0.26 * radius * (1 + 0.5 * share)) * (1 - (1 - share) ** 2)
    distance = np.hypot(x - u, y - v + share * drip) / reach
    return 0.28 + 0.72 * thickness * np.sqrt(np.clip(1 - distance**2, 0, 1)) - 0.6 * np.clip(distance - 1, 0, 1)


def blend(lumps):
    """The highest of all, rounded where two meet."""
    top = np.max(lumps, axis=0)
    return top + BLEND * np.log(np.sum(np.exp((lumps - top) / BLEND), axis=0))


def save(name, thickness):
    pixels = np.ones((HEIGHT, WIDTH, 4), np.float32)
    pixels[..., :3] = np.clip(thickness, 0, 1)[..., None]
    picture = bpy.data.images.new(name, WIDTH, HEIGHT)
    picture.colorspace_settings.name = "Non-Color"
    picture.pixels = pixels.ravel()
    picture.filepath_raw, picture.file_format = str(PICTURES / f"{name}.png"), "PNG"
    picture.save()


lumps = []
for row in range(4):
    for column in range(-1, 9):
        u, v = (column + 0.5 + 0.5 * (row % 2) + random.uniform(-0.25, 0.25)) / 4.1, (row + 0.55 + random.uniform(-0.25, 0.25)) / 4
        lumps.append(lump(u, v, random.uniform(0.14, 0.24), random.choice([0, 0, 0.16, 0.26]), random.uniform(0.82, 1)))
# A skin of slime covers what no lump does.
slime = np.maximum(blend(np.array(lumps)), 0.57)
# Where the game draws the edge of a drop, the slime is steep: on a gentle slope the edge would be ragged.
above = slime - DROP
slime = DROP + 0.1 * np.tanh(above / 0.035) + np.where(above < 0, 0.6, 0.3) * above
save("goo", slime)

# The blade sweeps a half circle round the foot of the window.
from_foot = np.hypot((x - 1) / 0.915, y / 0.935)
blade = np.clip((from_foot - 1) / 0.02, 0, 1)
# It leaves thin streaks, see PlaceWiper().
streaks = np.max(
    [
        0.2 * (np.abs(np.hypot(x - 1, y) * 1.75 - radius) < width / 2)
        for radius, width in ((0.56, 0.03), (0.75, 0.015), (1.24, 0.02), (1.47, 0.05))
    ],
    axis=0,
)
save("goo_wiped", np.where(from_foot < 1, streaks, slime * blade))
