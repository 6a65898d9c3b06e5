"""What everybody sees first: a sun comes up over the clouds and brings the name along. The player looks along +Y from the origin."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY = mat(BRASS, gloss=0.9, metal=1)
FAR, FOOT = 3.9, 0.62  # where the sun stands, and the height of its flat side


def rays():
    """A wheel of light behind everything, to turn slowly."""
    n, r = 15, 24
    wedge = lambda i: [(0, 0)] + [(r * math.sin(a), r * math.cos(a)) for a in np.linspace(i + 0.27, i - 0.27, 4) * math.tau / n]
    node("rays", [cutout(wedge(i), mat("#3B7C7A", flat=True)) for i in range(n)], (0, 14, FOOT))


def sun():
    """The sign of the house. Its name comes letter by letter."""
    r = 2.0
    parts = [plate(half_sun(0, r), 0.16, mat("#B85F57", gloss=0.2), b=0.03)]
    for r0, r1, c, y in ((1.0, 1.2, "#F2DDBE", 0.08), (0, 1.01, "#F0BE6A", 0.09)):
        parts += as_trim(plate(half_sun(r0, r1), 0.08, mat(c, gloss=0.2), (0, -y, 0), b=0.02, cell=9))
    rim = np.linspace(0, math.pi, 48)
    parts.append(tube([(r * math.cos(a), 0, r * math.sin(a)) for a in rim], 0.06, BRASSY, (0, -0.06, 0), soft=0, seg=8))
    sign = node("sun", parts, (0, FAR, FOOT), reach=0.15)
    for k, name in enumerate(("bulbs_even", "bulbs_odd")):
        at = np.pi * (np.arange(k, 21, 2) + 0.5) / 21
        node(name, [ball(0.05, mat("#FFE9A8", emit=1.1), (r * math.cos(a), -0.14, r * math.sin(a)), seg=12) for a in at], parent=sign)
    colours = ("#FFF1D6", "#F4C45A", "#FFF1D6", "#8FCFD2", "#FFF1D6", "#F4C45A")
    signs = [letters(ch, 0.84, (c,), depth=0.2, b=0.035)[0] for ch, c in zip("HAVREL", colours)]
    wide = [max(v.co.x for v in q.data.vertices) * 2 + 0.1 for q in signs]
    arch_, x = 1.6, -sum(wide) / 2
    for i, (q, w) in enumerate(zip(signs, wide)):
        a, x = (x + w / 2) / arch_, x + w
        node(f"letter_{i + 1}", [q], (arch_ * math.sin(a), -0.2, arch_ * math.cos(a)), (0, math.degrees(a), 0), sign, reach=0.12)


def clouds(name, colour, at, seed, wide, big):
    """A bank of them: round above, and never seen from below."""
    rnd, x, puffs = np.random.default_rng(seed), -wide, []
    while x < wide:
        r = big * rnd.choice((0.5, 0.72, 1)) * rnd.uniform(0.9, 1.1)
        puffs.append(
            ball(r, mat(colour, gloss=0.1), (x, rnd.uniform(-0.12, 0.12), r * rnd.uniform(-0.1, 0.15)), scale=(1.1, 0.8, 1), seg=24)
        )
        x += r * rnd.uniform(1.15, 1.45)
    puffs.append(rbox((2 * wide, big * 0.9, 1.4), mat(colour, gloss=0.1), (0, 0, -0.72), r=0.1))
    node(name, [fuse(puffs, voxel=0.045, rounds=4, keep=0.22)], at, reach=0.4)


def creature():
    """One of the hidden creatures, 12 cm tall. It faces -Y, and its ears droop."""
    profile = [(0, 0), (0.05, 0), (0.068, 0.016), (0.066, 0.042), (0.045, 0.066), (0.02, 0.075), (0, 0.077)]
    skin, ink, line = mat("#FF7FAE", gloss=0.35, rim=0.35), mat("#1E2138", gloss=0.6), np.array(smooth_line(profile, 8))

    def on_body(z, degrees, sink):
        """The point that lies so deep below the front of the body."""
        r, a = np.interp(z, line[:, 1], line[:, 0]) - sink, math.radians(degrees)
        return r * math.sin(a), -r * math.cos(a), z

    parts, width, height, eye_line = [lathe(profile, skin, seg=28, soft=5)], 0.0088, 0.0125, 0.042
    for side in (-1, 1):
        x, y, z = on_body(eye_line, 27 * side, width * 0.25)
        parts.append(ball(1, ink, (x, y, z), (0, 0, 27 * side), (width, width * 0.55, height), 16))
        a, across, up = math.radians(27 * side), -0.34, 0.38  # the gleam: on the eyeball, up and to the viewer's left
        out = -0.55 * width * math.sqrt(1 - across * across - up * up)
        gleam = x + across * width * math.cos(a) - out * math.sin(a), y + across * width * math.sin(a) + out * math.cos(a), z + up * height
        parts.append(ball(1, mat("#FFFFFF", emit=1, flat=True), gleam, (0, 0, 27 * side), (width * 0.3, width * 0.12, width * 0.34), 8))
        parts.append(ball(1, mat("#FF7A6B"), on_body(eye_line - 0.013, 46 * side, 0.0012), (0, 0, 46 * side), (0.008, 0.003, 0.0055), 10))
    parts.append(
        tube(
            [on_body(eye_line - 0.012 + 0.004 * u * u, 10 * u, -0.0003) for u in (-1, -0.5, 0, 0.5, 1)],
            0.0017,
            mat("#1E2138"),
            seg=6,
            soft=2,
        )
    )
    curl = [(0, 0, 0.071), (0.002, 0, 0.095), (0.014, 0, 0.111), (0.028, 0, 0.107), (0.029, 0, 0.094)]
    parts += [tube(curl, lambda t: 0.0052 - 0.002 * t, skin, seg=10), ball(0.0088, mat("#FFF07A", emit=1.25), (0.028, 0, 0.088), seg=14)]
    for side in (-1, 1):
        parts.append(
            tube(
                [(side * 0.03, 0.008, 0.06), (side * 0.062, 0.01, 0.078), (side * 0.085, 0.008, 0.05), (side * 0.09, 0.0, 0.022)],
                lambda t: 0.009 + 0.008 * t,
                skin,
                seg=12,
            )
        )
        parts.append(ball(1, mat(CREAM, gloss=0.1), (side * 0.024, -0.058, 0.008), scale=(0.013, 0.014, 0.009), seg=12))
    return parts


rays()
sun()
clouds("clouds_far", "#F0BFA0", (0, 3.35, 0.62), 4, 5.6, 0.42)
clouds("clouds_near", CREAM, (0, 2.7, 0.36), 9, 5.2, 0.4)
node("critter", group(creature(), scale=3.6), (0, 3.0, 0.69))
save()
