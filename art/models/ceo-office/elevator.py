"""The CEO's own elevator: common/elevator.py in gold, with a front of dark lacquer that the golden doors stand out from."""
import runpy, sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

with finish({**GILDED, "#2F6B6B": ("#3A2350", 0.95, 0.1), "#E8C69E": ("#B8741F", 0.95, 0.6)}):
    runpy.run_path(str(pathlib.Path(__file__).resolve().parents[1] / "common" / "elevator.py"), dict(SHINE=0.42))
