"""Curves and 2D outlines, as lists of points."""
import math

import numpy as np


def smooth_line(pts, n=6, closed=False):
    """Catmull-Rom through the points: every soft profile and path comes from here."""
    p = [np.array(q, float) for q in pts]
    k = len(p)
    out = []
    for i in range(k if closed else k - 1):
        a, b, c, d = (
            (p[(i - 1) % k] if closed or i else 2 * p[0] - p[1]),
            p[i],
            p[(i + 1) % k],
            (p[(i + 2) % k] if closed or i + 2 < k else 2 * p[-1] - p[-2]),
        )
        for j in range(n):
            t = j / n
            out.append(0.5 * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t**3))
    if not closed:
        out.append(p[-1])
    return out


def smoothstep(low, high, x):
    """0 up to low, 1 from high on, and a soft rise in between. With high below low it falls."""
    t = min(1, max(0, (x - low) / (high - low)))
    return t * t * (3 - 2 * t)


# outlines for plate(): lists of (x, y)
def pill(w, h, n=8):
    o = rrect(w, h, min(w, h) / 2, n)
    return [p for i, p in enumerate(o) if math.dist(p, o[i - 1]) > 1e-3]  # no double points at the ends: they bake as notches


def rrect(w, h, r, n=5):
    r = min(r, w / 2 - 1e-4, h / 2 - 1e-4)
    out = []
    for cx, cy, a0 in ((w / 2 - r, h / 2 - r, 0), (-w / 2 + r, h / 2 - r, 90), (-w / 2 + r, -h / 2 + r, 180), (w / 2 - r, -h / 2 + r, 270)):
        out += [(cx + r * math.cos(math.radians(a0 + 90 * i / n)), cy + r * math.sin(math.radians(a0 + 90 * i / n))) for i in range(n + 1)]
    return out


def spread(outline, n):
    """n points along a closed outline, evenly apart."""
    line = np.array([*outline, outline[0]])
    far = np.concatenate([[0], np.cumsum(np.hypot(*np.diff(line, axis=0).T))])
    return [(np.interp(t, far, line[:, 0]), np.interp(t, far, line[:, 1])) for t in np.arange(n) / n * far[-1]]


def mitten_outline(n=4):
    """A palm with its thumb to the right, 0.17 high."""
    points = [(-0.045, -0.06), (0.03, -0.065), (0.052, -0.02), (0.085, 0), (0.092, 0.03), (0.066, 0.036), (0.046, 0.022)]
    return smooth_line([*points, (0.042, 0.075), (0, 0.1), (-0.044, 0.075), (-0.056, 0.01)], n, closed=True)


def arch(w, h, n=20):
    """Door shape: flat foot at y=0, half-round head."""
    r = w / 2
    return [(-r, 0), (r, 0)] + [(r * math.cos(math.pi * i / n), h - r + r * math.sin(math.pi * i / n)) for i in range(n + 1)]


def circle(r, n=48, x=0, y=0):
    return [(x + r * math.cos(a), y + r * math.sin(a)) for a in np.linspace(0, 2 * math.pi, n, endpoint=False)]


def star_outline(r, inner=0.5, tips=5, turn=0.0):
    """One tip points up, or so many degrees to the left."""
    a = np.linspace(0, 2 * math.pi, 2 * tips, endpoint=False) + math.radians(90 + turn)
    return [(r * k * math.cos(t), r * k * math.sin(t)) for k, t in zip((1, inner) * tips, a)]


def half_sun(r0, r1, n=40):
    """Outline of a half ring, flat side down; r0 = 0 fills it."""
    a = np.linspace(0, math.pi, n)
    return [(r1 * math.cos(t), r1 * math.sin(t)) for t in a] + [(r0 * math.cos(t), r0 * math.sin(t)) for t in a[::-1]] * (r0 > 0)
