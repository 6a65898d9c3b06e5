"""The dinosaur wing's loose things: the skeleton's thighs, one of which is somebody's lunch, and the ring that knows a dial's secret.

A thigh stands upright around its middle, 0.7 m long."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
LENGTH = .7
BONE = dict(gloss=.35, rim=.3)


def bone(material, swell=0.0):
    """A shaft with two knobs at each end."""
    half = LENGTH / 2 - .045
    shaft = lathe([(0, -half), (.045 + swell, -half), (.034 + swell, -half * .55), (.029 + swell, 0), (.034 + swell, half * .55), (.045 + swell, half), (0, half)], material, soft=3, seg=24)
    return [shaft, *(ball(.05 + swell, material, (s * .036, 0, e * half), scale=(1, .92, 1), seg=24) for s in (-1, 1) for e in (-1, 1))]


def frill(paper=mat('#FFFFFF', gloss=.2, rim=.2), band=mat('#E4574C', gloss=.4), z=-.2):
    """A paper frill, as on a roast."""
    return [scallop(lathe([(.036, 0), (.062, .012), (.07, .04), (.05, .05), (.036, .034)], paper, (0, 0, z), seg=40, soft=1), 10, .13),
            scallop(lathe([(.036, .03), (.055, .05), (.06, .075), (.042, .08), (.034, .06)], paper, (0, 0, z), seg=40, soft=1), 10, -.13), torus((0, 0, z + .004), .042, .008, band, n=16)]


def colliders(parent, meaty=False):
    collider('capsule', (.08, .08, LENGTH - .04), parent=parent, surface='Wood')
    if meaty:
        collider('sphere', (.2, .2, .2), (0, 0, .17), parent=parent, surface='Clothing')


cream = mat('#F6EAD2', **BONE)
colliders(node('left_bone', bone(cream), reach=.08))
leg = node('drumstick', bone(cream) + frill(), reach=.08)
colliders(leg)
# Raw: the game browns it. It shrinks towards its middle.
meat = lathe([(0, -.17), (.045, -.155), (.07, -.1), (.115, 0), (.125, .07), (.1, .14), (.05, .175), (0, .18)], mat('#F0A58C', gloss=.5, rim=.2), soft=4, seg=24)
node('drumstick_meat', [meat, *as_trim(*(tube([(.1 * math.cos(a), .1 * math.sin(a), -.03), (.121 * math.cos(a + .25), .121 * math.sin(a + .25), .06)], .007, mat('#F9CDB8', gloss=.4), seg=5) for a in np.linspace(0, 5.2, 6)))],
     (0, 0, .17), parent=leg, reach=.06)
node('left_leg', bone(cream), reach=.08)
node('right_leg', bone(cream) + frill(), reach=.08)

# The outlines glow along their rims. The right one wears the frill by which its bone is known.
GLOW = mat('#FFFFFF', flat=True, keywords=['BEAM'], _BeamHollowness=1, _Color='#5FF0CF')
for name in ('left', 'right'):
    line = bone(GLOW, swell=.004) + (frill(GLOW, GLOW) if name == 'right' else [])
    node(f'{name}_outline', as_trim(*line))

# Reaches from a dial's knob to the scale around it, where a hand on the knob doesn't hide it.
POINTER = mat('#FFC93F', gloss=.4, emit=.35)
node('dial_pointer', as_trim(tube([(0, .05, .02), (0, .085, .028), (0, .13, .026)], .009, POINTER, seg=10), plate([(-.021, .118), (.021, .118), (0, .157)], .014, POINTER, (0, 0, .026), (0, 0, 0), b=.004, cell=9)))

# What the pterodactyl is happy with.
node('nest_egg', [lathe([(0, -.09), (.05, -.08), (.075, -.025), (.066, .04), (.035, .085), (0, .1)], mat('#F4E6CF', gloss=.4), soft=4, seg=18)], reach=.03)

# What comes out with a burp. It grows by its scale.
puffs = [ball(r, mat('#CFE08A', flat=False, emit=.25, keywords=['SWELL']), at, seg=12) for at, r in (((0, 0, 0), .11), ((.1, .03, .03), .08), ((-.1, .02, .02), .085), ((.02, .08, .06), .08), ((-.03, .05, -.07), .07), ((.05, -.04, .08), .06))]
for puff in puffs:
    texcoords(puff, lambda p: (0, 1))
node('burp', as_trim(*puffs))

# Lies flat around a dial; the arrow turns about the ring's middle.
ring = node('code_ring', [torus((0, 0, .012), .17, .014, mat('#4C8DFF', gloss=.7, rim=.4), n=48)], reach=.04)
arrow = [plate([(-.03, .187), (0, .148), (.03, .187)], .014, mat(CREAM, gloss=.4, emit=.3), (0, 0, .028), (0, 0, 0), b=.004, cell=9)]
node('code_ring_arrow', arrow, parent=ring, reach=.03)
for a in range(0, 360, 45):
    q = math.radians(a)
    collider('box', (.14, .03, .03), (.17 * math.cos(q), .17 * math.sin(q), .012), (0, 0, a + 90), parent=ring, surface='Metal_Light')
save()
