"""The game's icon: a creature's face on a padded wall. Rendered to assets/pictures/start, for the window, and to app/Havrel.ico, for
Windows."""
import struct
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *
from kit.illustrations import *

SIZE = 256
CORNER = 0.21  # of the size
WALL, SEAM, BODY, SHADE, BULB = "#3F7F78", "#35706B", "#F0648C", "#D94C76", "#FFF3A6"


def icon():
    box("#D9A441", 0, 0, 3, 3)
    box(WALL, 0, 0, 2.78, 2.78, 0.53)
    for x in (-0.84, -0.28, 0.28, 0.84):
        box(SEAM, x, 0, 0.07, 2.78)
    for side in (-1, 1):
        blob(SHADE, (side * 0.5, 0.35), (side * 1, 0.62), (side * 1.26, 0.2), (side * 1.2, -0.55), (side * 0.98, -0.62), (side * 0.9, 0))
    blob(BODY, (-0.08, 0.3), (-0.08, 0.85), (0.1, 1.12), (0.42, 1.1), (0.5, 0.92), (0.36, 0.9), (0.2, 0.98), (0.1, 0.8), (0.1, 0.3))
    oval(BULB, 0.5, 0.86, 0.34)
    blob(BODY, (0, 0.52), (0.62, 0.38), (0.94, -0.15), (0.8, -0.72), (0, -1), (-0.8, -0.72), (-0.94, -0.15), (-0.62, 0.38))
    for side in (-1, 1):
        oval(EYE, side * 0.42, -0.12, 0.3, 0.4)
        oval("#FFFFFF", side * 0.42 + 0.05, -0.02, 0.12)
        oval("#E4574C", side * 0.7, -0.42, 0.22, 0.17)
    blob(EYE, (-0.2, -0.42), (0, -0.53), (0.2, -0.42), (0.17, -0.38), (0, -0.46), (-0.17, -0.38))


def round_corners(file):
    pixels = np.array(bpy.data.images.load(str(file)).pixels[:]).reshape(SIZE, SIZE, 4)
    from_centre = np.abs(np.arange(SIZE) + 0.5 - SIZE / 2) - SIZE * (0.5 - CORNER)
    beyond = np.maximum(from_centre, 0)
    pixels[..., 3] = np.clip(SIZE * CORNER - np.hypot(beyond[:, None], beyond[None]) + 0.5, 0, 1)
    picture = bpy.data.images.new("icon", SIZE, SIZE, alpha=True)
    picture.pixels = pixels.ravel()
    picture.filepath_raw, picture.file_format = str(file), "PNG"
    picture.save()
    return picture


def write_ico(file, picture, sizes):
    """An .ico is a table of PNG files, the largest size being written as 0."""
    images = []
    for size in sizes:
        small = picture.copy()
        small.scale(size, size)
        small.filepath_raw = str(file.with_suffix(f".{size}.png"))
        small.save()
        images.append(pathlib.Path(small.filepath_raw).read_bytes())
        pathlib.Path(small.filepath_raw).unlink()
    offset = 6 + 16 * len(images)
    table = struct.pack("<HHH", 0, 1, len(images))
    for size, image in zip(sizes, images):
        table += struct.pack("<BBBBHHII", size % 256, size % 256, 0, 0, 1, 32, len(image), offset)
        offset += len(image)
    file.write_bytes(table + b"".join(images))


(PICTURES / "start").mkdir(exist_ok=True)
save_picture(icon, "start", SIZE, SIZE)
write_ico(PICTURES.parents[1] / "app" / "Havrel.ico", round_corners(PICTURES / "start" / "icon.png"), (256, 64, 48, 32, 16))
