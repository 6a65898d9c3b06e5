"""The hidden creatures: one that swims, one that sits, one that stands. Where there is a curl with a glowing bead, there is a friend."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
KINDS = dict(drop=('#5CB8E8', [(.03, .002), (.052, .03), (.036, .08), (.012, .106)]),
             bun=('#FF7FAE', [(.05, 0), (.068, .02), (.064, .044), (.02, .075)]),
             peg=('#FFB938', [(.034, 0), (.044, .02), (.035, .1), (.02, .128)]))
for kind, (colour, outline) in KINDS.items():
    parts = critter(kind, colour)
    as_trim(*[o for o in parts if o.name.startswith(('eye', 'gleam', 'cheek', 'mouth', 'bead'))])
    decimate(parts[0], .6)
    for o in parts[1:]:
        decimate(o, 1 if o.name.startswith(('toe', 'foot')) else .65)
    o = node(f'critter_{kind}', group(parts, rot=(0, 0, 180)), reach=.04, samples=1024)
    collider('convex', [(r * math.cos(a), r * math.sin(a), z) for r, z in outline for a in np.linspace(0, 2 * math.pi, 10, endpoint=False)], parent=o, surface='Goop')
save()
