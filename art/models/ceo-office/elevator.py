"""The CEO's own elevator: common/elevator.py in gold."""
import runpy, sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

with finish(GILDED):
    runpy.run_path(str(pathlib.Path(__file__).resolve().parents[1] / 'common' / 'elevator.py'), dict(SHINE=.42))
