"""The two things that the CEO sends for. Each is centred on its origin, upright, and faces +Y.

trophy_key_gem    the key's rubies, which can be made to glow by _EmissionColor
"""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
GOLD = mat('#F3BE45', gloss=1, metal=.6, rim=.4, emit=.08)


def magic_key():
    """26 cm. Its bow is the house's half sun round a ruby, and its bit is a skyline."""
    ruby = mat('#E8486A', gloss=1, rim=.5)
    parts = [torus((0, 0, .066), .036, .0105, GOLD, 'y', 28)]
    for a in np.radians(np.linspace(-10, 190, 7)):
        parts.append(ball(1, GOLD, (.054 * math.cos(a), 0, .066 + .054 * math.sin(a)), (0, -math.degrees(a), 0), (.015, .007, .0085), 10))
    parts.append(lathe([(0, -.132), (.011, -.126), (.009, -.116), (.009, -.02), (.015, -.012), (.009, -.003), (.011, .008), (.02, .018), (.01, .03)], GOLD, soft=2, seg=14))
    parts += [rbox((w, .012, .017), GOLD, (w / 2, 0, z), r=.005) for w, z in ((.05, -.108), (.032, -.091), (.044, -.074))]
    o = node('trophy_key', parts, reach=.03)
    node('trophy_key_gem', [ball(.027, ruby, scale=(1, .55, 1), seg=16), *as_trim(torus((0, 0, -.078), .014, .004, ruby, n=16))], (0, 0, .066), parent=o, reach=.01)
    collider('box', (.125, .03, .115), (0, 0, .078), parent=o, surface='Metal_Light')
    collider('box', (.03, .026, .16), (0, 0, -.052), parent=o, surface='Metal_Light')
    collider('box', (.05, .014, .052), (.025, 0, -.091), parent=o, surface='Metal_Light')


def puzzle_cube():
    """13 cm. Three layers that are not quite lined up, and a glowing sign on every tile."""
    size, step = .13, .0425
    colours = ('#D8607A', '#4FA8A0', '#F0B65A', '#8A6FC0', '#6FA8DC', '#8FC070')
    sides = ((0, 0, 0), (0, 0, 90), (0, 0, 180), (0, 0, 270))
    signs = (circle(.008, 12), [(-.009, -.007), (.009, -.007), (0, .009)], [(x, y - .004) for x, y in half_sun(0, .01, 8)], [(0, -.01), (.008, 0), (0, .01), (-.008, 0)])
    shine, rnd, parts = mat('#FFF6D8', emit=1, flat=True), random.Random(6), []

    def tile(x, z, out, rot):
        made = [plate(rrect(.036, .036, .008, 2), .006, mat(rnd.choice(colours), gloss=.9, rim=.3), (x, -out, z), b=.002, cell=9), cutout(rnd.choice(signs), shine, (x, -out - .0034, z))]
        return group(list(as_trim(*made)), rot=rot)
    for layer, twist in ((-1, 0), (0, 0), (1, 14)):
        made = [rbox((size, size, step), GOLD, r=.007, seg=2)]
        made += [part for rot in sides for x in (-step, 0, step) for part in tile(x * .97, 0, size / 2, rot)]
        if layer:
            made += [part for x in (-step, 0, step) for z in (-step, 0, step) for part in tile(x * .97, z * .97, step / 2, (-90 * layer, 0, 0))]
        parts += group(made, (0, 0, layer * step), (0, 0, twist))
    collider('box', (size + .006,) * 3, parent=node('trophy_cube', parts, reach=.02), surface='Plastic')


magic_key()
puzzle_cube()
save()
