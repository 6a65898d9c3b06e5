"""The living room of Otto Dozewell, aged seven.

The elevator cabin's centre is the origin, and the room lies ahead of it, along +Y.
"""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
elevator_front(0, -1.62, '#2F6B6B')
group([o for o in bpy.context.scene.objects if o.parent is None], rot=(0, 0, 180))
(X0, Y0), (X1, Y1) = (-3.5, 1.5), (3.5, 7.5)
sheet([(X0, Y0), (X1, Y0), (X1, Y1), (X0, Y1)], mat('#2F6B6B'), rot=(0, 0, 0), hem=.01, step=.25)
collider('box', (X1 - X0, Y1 - Y0, .2), ((X0 + X1) / 2, (Y0 + Y1) / 2, -.1), surface='Wood')
fixed = [o for o in bpy.context.scene.objects if o.type == 'MESH' and o.data.materials and not o.parent and not o.name.startswith(('door_', 'shaft', 'col_'))]
node('room', fixed, reach=.6, samples=64)
spot('television_place', (2.0, 5.6, 0), (0, 0, 90))
save()
