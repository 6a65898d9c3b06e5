"""Poses that tip a whole customer on the chair. They turn the root's seat, which no other clip moves, so they add to any acting."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

LEAN = 11  # degrees
POSES = dict(upright=(0, 0, 0), left=(0, -LEAN, 0), right=(0, LEAN, 0), forward=(LEAN, 0, 0), back=(-LEAN, 0, 0))
save_clips([Clip(name, 1, loop=True).key(0, **{"root.seat": pose}) for name, pose in POSES.items()])
