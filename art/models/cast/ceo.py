"""The CEO as he appears in his messages."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

character = ceo("ceo")
peer = Clip("peer", 3).blink(1.3, 1.6).key(0.6, 2.4, body=(9, 0, 0))  # much too near the lens, and taps it
peer.key(0.7, 1.2, head=(-6, 12, -10)).key(1.7, 2.4, head=(-6, -10, 10))
for time in (1.7, 2.05):
    peer.key(time - 0.17, R=(0.22, 0.42, 1.0, 20, 0, 10)).key(time, R=(0.17, 0.56, 1.05, 30, 0, 10))

character.clips.insert(1, peer)
character.save()
