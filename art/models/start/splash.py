"""What everybody sees first: a sun comes up over the clouds and brings the name along. The player looks along +Y from the origin."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY = mat(BRASS, gloss=.9, metal=1)
FAR, FOOT = 3.9, .62                                    # where the sun stands, and the height of its flat side


def rays():
    """A wheel of light behind everything, to turn slowly."""
    n, r = 15, 24
    wedge = lambda i: [(0, 0)] + [(r * math.sin(a), r * math.cos(a)) for a in np.linspace(i + .27, i - .27, 4) * math.tau / n]
    node('rays', [cutout(wedge(i), mat('#3B7C7A', flat=True)) for i in range(n)], (0, 14, FOOT))


def sun():
    """The sign of the house. Its name comes letter by letter."""
    r = 2.0
    parts = [plate(half_sun(0, r), .16, mat('#B85F57', gloss=.2), b=.03)]
    for r0, r1, c, y in ((1.0, 1.2, '#F2DDBE', .08), (0, 1.01, '#F0BE6A', .09)):
        parts += as_trim(plate(half_sun(r0, r1), .08, mat(c, gloss=.2), (0, -y, 0), b=.02, cell=9))
    rim = np.linspace(0, math.pi, 48)
    parts.append(tube([(r * math.cos(a), 0, r * math.sin(a)) for a in rim], .06, BRASSY, (0, -.06, 0), soft=0, seg=8))
    sign = node('sun', parts, (0, FAR, FOOT), reach=.15)
    for k, name in enumerate(('bulbs_even', 'bulbs_odd')):
        at = np.pi * (np.arange(k, 21, 2) + .5) / 21
        node(name, [ball(.05, mat('#FFE9A8', emit=1.1), (r * math.cos(a), -.14, r * math.sin(a)), seg=12) for a in at], parent=sign)
    colours = ('#FFF1D6', '#F4C45A', '#FFF1D6', '#8FCFD2', '#FFF1D6', '#F4C45A')
    signs = [letters(ch, .84, (c,), depth=.2, b=.035)[0] for ch, c in zip('HAVREL', colours)]
    wide = [max(v.co.x for v in q.data.vertices) * 2 + .1 for q in signs]
    arch_, x = 1.6, -sum(wide) / 2
    for i, (q, w) in enumerate(zip(signs, wide)):
        a, x = (x + w / 2) / arch_, x + w
        node(f'letter_{i + 1}', [q], (arch_ * math.sin(a), -.2, arch_ * math.cos(a)), (0, math.degrees(a), 0), sign, reach=.12)


def clouds(name, colour, at, seed, wide, big):
    """A bank of them: round above, and never seen from below."""
    rnd, x, puffs = np.random.default_rng(seed), -wide, []
    while x < wide:
        r = big * rnd.choice((.5, .72, 1)) * rnd.uniform(.9, 1.1)
        puffs.append(ball(r, mat(colour, gloss=.1), (x, rnd.uniform(-.12, .12), r * rnd.uniform(-.1, .15)), scale=(1.1, .8, 1), seg=24))
        x += r * rnd.uniform(1.15, 1.45)
    puffs.append(rbox((2 * wide, big * .9, 1.4), mat(colour, gloss=.1), (0, 0, -.72), r=.1))
    node(name, [fuse(puffs, voxel=.045, rounds=4, keep=.22)], at, reach=.4)


def creature():
    """One of the hidden creatures, 12 cm tall. It faces -Y, and its ears droop."""
    profile = [(0, 0), (.05, 0), (.068, .016), (.066, .042), (.045, .066), (.02, .075), (0, .077)]
    skin, ink, line = mat('#FF7FAE', gloss=.35, rim=.35), mat('#1E2138', gloss=.6), np.array(smooth_line(profile, 8))

    def on_body(z, degrees, sink):
        """The point that lies so deep below the front of the body."""
        r, a = np.interp(z, line[:, 1], line[:, 0]) - sink, math.radians(degrees)
        return r * math.sin(a), -r * math.cos(a), z
    parts, width, height, eye_line = [lathe(profile, skin, seg=28, soft=5)], .0088, .0125, .042
    for side in (-1, 1):
        x, y, z = on_body(eye_line, 27 * side, width * .25)
        parts.append(ball(1, ink, (x, y, z), (0, 0, 27 * side), (width, width * .55, height), 16))
        a, across, up = math.radians(27 * side), -.34, .38              # the gleam: on the eyeball, up and to the viewer's left
        out = -.55 * width * math.sqrt(1 - across * across - up * up)
        gleam = x + across * width * math.cos(a) - out * math.sin(a), y + across * width * math.sin(a) + out * math.cos(a), z + up * height
        parts.append(ball(1, mat('#FFFFFF', emit=1, flat=True), gleam, (0, 0, 27 * side), (width * .3, width * .12, width * .34), 8))
        parts.append(ball(1, mat('#FF7A6B'), on_body(eye_line - .013, 46 * side, .0012), (0, 0, 46 * side), (.008, .003, .0055), 10))
    parts.append(tube([on_body(eye_line - .012 + .004 * u * u, 10 * u, -.0003) for u in (-1, -.5, 0, .5, 1)], .0017, mat('#1E2138'), seg=6, soft=2))
    curl = [(0, 0, .071), (.002, 0, .095), (.014, 0, .111), (.028, 0, .107), (.029, 0, .094)]
    parts += [tube(curl, lambda t: .0052 - .002 * t, skin, seg=10), ball(.0088, mat('#FFF07A', emit=1.25), (.028, 0, .088), seg=14)]
    for side in (-1, 1):
        parts.append(tube([(side * .03, .008, .06), (side * .062, .01, .078), (side * .085, .008, .05), (side * .09, .0, .022)], lambda t: .009 + .008 * t, skin, seg=12))
        parts.append(ball(1, mat(CREAM, gloss=.1), (side * .024, -.058, .008), scale=(.013, .014, .009), seg=12))
    return parts


rays(); sun()
clouds('clouds_far', '#F0BFA0', (0, 3.35, .62), 4, 5.6, .42)
clouds('clouds_near', CREAM, (0, 2.7, .36), 9, 5.2, .4)
node('critter', group(creature(), scale=3.6), (0, 3.0, .69))
save()
