"""The three pictures of the jigsaw and the photo of the suspect: flat shapes, rendered to assets/pictures/customers. The jigsaw's are 4
wide."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *
from kit.illustrations import *


def waves(colour, y, phase):
    fill(colour, [(-2.1, -1.6), (2.1, -1.6)] + [(x, y + 0.05 * math.sin(6 * x + phase)) for x in np.linspace(2.1, -2.1, 90)])


def sunset():
    for colour, top in (("#8A5A93", 1.6), ("#C96F8C", 1.1), ("#EE8F7A", 0.7), ("#F8B877", 0.25)):
        box(colour, 0, top - 2, 4.2, 4)
    for colour, width in (("#FBCB7E", 2.3), ("#FFE27A", 1.8), ("#FFF3B8", 1.3)):
        oval(colour, -0.3, -0.3, width)
    cloud("#FBD9C4", -1.45, 1)
    cloud("#F4B5A8", 0.9, 1.05)
    for i, colour in enumerate(("#4F83A3", "#3F6C8C", "#34527A")):
        waves(colour, -0.35 - 0.38 * i, 2 * i)
        box("#FFE27A", -0.3, -0.55 - 0.38 * i, 1.3 - 0.4 * i, 0.07, 0.035)
    fill("#FFF4E0", [(1.5, -0.3), (1.5, 0.45), (1.1, -0.3)])
    fill("#F6EAD2", [(1.55, -0.3), (1.85, -0.3), (1.55, 0.3)])
    fill("#C93B4E", [(1.05, -0.36), (1.2, -0.58), (1.75, -0.58), (1.92, -0.36)])


def duck():
    box("#BFE3E6", 0, 0, 4.2, 3.2)
    cloud("#FFFFFF", -1.45, 1.02)
    oval("#9CC48A", 1, -0.3, 4, 1.1)
    for x, top in ((1.35, 0.35), (1.6, 0.7), (1.82, 0.2)):
        box("#4E9B5B", x, top - 1, 0.05, 2)
        box("#8A5A43", x, top, 0.16, 0.5, 0.08)
    waves("#5DB9E3", -0.5, 0)
    blob("#FFD23F", (-0.75, -0.4), (-0.2, -0.1), (0.5, -0.2), (1, 0.15), (0.98, -0.55), (0.4, -1.1), (-0.55, -1.05))
    blob("#F2803C", (-0.8, 0.36), (-1.3, 0.3), (-1.36, 0.16), (-0.8, 0.06))
    oval("#FFD23F", -0.42, 0.32, 1)
    blob("#F0B22E", (-0.15, -0.5), (0.55, -0.42), (0.4, -0.8), (0, -0.82))
    oval(EYE, -0.6, 0.4, 0.15, 0.22)
    oval("#FFFFFF", -0.58, 0.45, 0.05)
    waves("#3F9AD0", -1, 2)
    oval("#4E9B5B", -1.5, -1.2, 0.7, 0.22)
    oval("#F2B9C6", -1.5, -1.1, 0.22)


def chief():
    box("#8E2F3C", 0, 0, 4.2, 3.2)
    rays("#A9424B", 0, -0.2, 12)
    for x, y in ((-1.5, 1), (1.5, 0), (-1.4, -0.8), (1.25, 1.1)):
        fill(
            "#F4C45A",
            [
                (x + (0.12 if i % 2 else 0.28) * math.sin(i * math.pi / 5), y + (0.12 if i % 2 else 0.28) * math.cos(i * math.pi / 5))
                for i in range(10)
            ][::-1],
        )
    oval("#3F7A72", 0, -1.7, 2, 1.7)
    box("#FFF1D6", 0, -0.95, 1, 0.2, 0.1)
    oval("#F2C6A0", 0, -0.15, 1.45, 1.6)
    eyes(0, 0)
    for side in (-1, 1):
        blob(
            "#FFF9EC", (0, -0.3), (side * 0.3, -0.3), (side * 0.58, -0.38), (side * 0.72, -0.22), (side * 0.62, -0.53), (side * 0.22, -0.53)
        )
    oval(NOSE, 0, -0.25, 0.24, 0.2)
    box(INK, 0, 0.9, 1.1, 1, 0.1)
    box("#D9A441", 0, 0.62, 1.1, 0.18)
    box(INK, 0, 0.46, 1.8, 0.16, 0.08)


def suspect():
    """Square: the middle three quarters of the width."""
    box("#DDD3C0", 0, 0, 4.2, 3.2)
    for y in np.arange(-1.2, 1.5, 0.4):
        box("#A79E98", 0, y, 4.2, 0.035)
    for x, y, width in ((0.3, 1.1, 0.22), (0.52, 1.22, 0.3), (0.85, 1.3, 0.38)):
        oval("#8F8798", x, y, width)
    oval("#6A4A6E", 0, -1.7, 1.9, 1.6)
    box("#F4C45A", 0, -0.98, 0.95, 0.2, 0.1)
    blob("#3A2F3F", (-0.25, 0.55), (-0.12, 0.92), (0.16, 1.1), (0.1, 0.85), (0.25, 0.55))
    oval("#B7D66B", 0, -0.15, 1.45, 1.65)
    eyes(0, -0.05)
    for side in (-1, 1):
        box("#B7D66B", side * 0.27, 0.1, 0.24, 0.16)
        box(EYE, side * 0.27, 0.02, 0.24, 0.04)
        box(EYE, side * 0.28, 0.22 + 0.07 * side, 0.24, 0.05, 0.025)
    oval(NOSE, 0, -0.28, 0.22, 0.18)
    blob(EYE, (-0.22, -0.5), (0, -0.54), (0.26, -0.45), (0, -0.61))


for paint, width, height in ((sunset, 512, 384), (duck, 512, 384), (chief, 512, 384), (suspect, 256, 256)):
    save_picture(paint, "customers", width, height)
