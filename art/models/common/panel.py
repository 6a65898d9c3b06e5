"""A small screen to stand before, with room for a few controls."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
W, H, Z, TILT = .66, .5, 1.14, 20                      # metres, metres, metres, degrees
panel = node('panel', display(W, H, Z, None, TILT, '#F6EAD2'), reach=.4)
collider('box', (.44, .44, .3), (0, .1, .15), parent=panel, surface='Wood')
collider('box', (W + .12, .1, H + .12), (0, .05, Z), (-TILT, 0, 0), parent=panel, surface='Metal_Light')
spot('panel_screen', (0, -.046 * math.cos(math.radians(TILT)), Z + .046 * math.sin(math.radians(TILT))), (-TILT, 0, 0), parent=panel, width=W, height=H)
up, lean = H / 2 + .133, math.radians(TILT)
spot('panel_text', (0, up * math.sin(lean) - .038 * math.cos(lean), Z + up * math.cos(lean) + .038 * math.sin(lean)), (-TILT, 0, 0), parent=panel, width=.3, height=.085)
save()
