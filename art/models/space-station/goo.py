"""How thick the slime lies on the window of the laboratory, before and after wiping. Rendered to assets/pictures/space-station."""
import math
import pathlib

import bpy
import numpy as np

PICTURES = pathlib.Path(__file__).resolve().parents[3] / "assets" / "pictures" / "space-station"
WIDTH, HEIGHT = 1024, 512
# Thickness, see picture.glsl: of the film in a drop's shadow and elsewhere, at a drop's edge, in the middle of the thickest, and where it gleams.
SHADOW, FILM, EDGE, MIDDLE, GLEAM = 0.52, 0.6, 0.66, 0.94, 1
BLEND = 0.03  # how softly one shape melts into the next, in heights of the window
PIXEL = 1 / HEIGHT
x, y = np.meshgrid((np.arange(WIDTH) + 0.5) / HEIGHT, (np.arange(HEIGHT) + 0.5) / HEIGHT)


def drop(u, v, radius, neck=0, length=0):
    """How far inside a drop each pixel lies. With a length it hangs from a neck that widens towards the top."""
    inside = radius - np.hypot(x - u, y - v)
    if not length:
        return [inside]

    up = np.clip((y - v) / length, 0, 1)
    return [inside, neck * (1 + 1.6 * up**3) - np.hypot(x - u, y - v - up * length)]


def melt(shapes):
    """All shapes in one, rounded where two meet."""
    top = np.max(shapes, axis=0)
    return top + BLEND * np.log(np.sum(np.exp((np.array(shapes) - top) / BLEND), axis=0))


def inflate(inside):
    """Domes over all that is inside, from 0 at the edge to 1: the shape of a skin that is blown up."""
    dome = np.zeros((2, 4))
    for scale in (128, 64, 32, 16, 8, 4, 2):
        mask = inside[scale // 2 :: scale, scale // 2 :: scale] > 0
        dome = np.kron(dome, np.ones((2, 2)))
        for _ in range(400):
            wide = np.pad(dome, 1, mode="edge")
            dome = mask * ((wide[:-2, 1:-1] + wide[2:, 1:-1] + wide[1:-1, :-2] + wide[1:-1, 2:]) / 4 + (scale * PIXEL) ** 2)

    dome = np.kron(dome, np.ones((2, 2)))
    for _ in range(8):
        wide = np.pad(dome, 1, mode="edge")
        dome = (wide[:-2, 1:-1] + wide[2:, 1:-1] + wide[1:-1, :-2] + wide[1:-1, 2:]) / 4
    return np.sqrt(dome / dome.max())


def save(name, thickness):
    pixels = np.ones((HEIGHT, WIDTH, 4), np.float32)
    pixels[..., :3] = np.clip(thickness, 0, 1)[..., None]
    picture = bpy.data.images.new(name, WIDTH, HEIGHT)
    picture.colorspace_settings.name = "Non-Color"
    picture.pixels = pixels.ravel()
    picture.filepath_raw, picture.file_format = str(PICTURES / f"{name}.png"), "PNG"
    picture.save()


# Slime hangs from the top in long drops, and a few lie by themselves: place, radius, half the neck's width, and length.
hanging = [
    (0.17, 0.52, 0.115, 0.045, 0.46),
    (0.5, 0.8, 0.07, 0.045, 0.2),
    (0.84, 0.7, 0.095, 0.04, 0.32),
    (1.17, 0.81, 0.065, 0.045, 0.2),
    (1.47, 0.73, 0.085, 0.04, 0.3),
    (1.8, 0.46, 0.12, 0.05, 0.56),
]
lying = [(0.87, 0.17, 0.115), (1.5, 0.17, 0.115), (1.66, 0.3, 0.045)]
top = y - 0.93 + 0.02 * np.sin(x * 9)
inside = melt([top, *(part for each in hanging + lying for part in drop(*each))])
# Shadows fall to the lower right.
shadow = np.roll(inside, (round(-0.022 * HEIGHT), round(0.016 * HEIGHT)), (0, 1))
film = FILM + (SHADOW - FILM) * np.clip(0.5 + shadow / 0.03, 0, 1)
slime = np.where(inside > 0, EDGE + (MIDDLE - EDGE) * inflate(inside), film + (EDGE - film) * np.clip(1 + inside / (2 * PIXEL), 0, 1))
# Each drop gleams at its upper left: a bent streak, and a dot below it.
for u, v, radius, *_ in hanging + lying:
    away, turn = np.hypot(x - u, y - v) / radius, np.degrees(np.arctan2(y - v, x - u))
    along = np.clip(turn, 112, 150)
    streak = 0.085 - np.hypot(away - 0.66, np.radians(turn - along) * 0.66)
    dot = 0.07 - np.hypot((x - u) / radius + 0.66, (y - v) / radius - 0.06)
    gleam = np.clip(np.maximum(streak, dot) * radius / (1.5 * PIXEL) + 0.5, 0, 1)
    slime += gleam * (GLEAM - slime)
save("goo", slime)
# The same for drawing with, when the plant spits: the game takes the colours of what it draws for sRGB.
save("goo_brush", 1.055 * slime ** (1 / 2.4) - 0.055)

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
