"""The swamp's loose things."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
PINK, GOLD = mat("#F08C9A", gloss=0.7, rim=0.4), mat("#FFCB3D", gloss=1, rim=0.6, emit=0.25)

wriggle = [
    (0.0, -0.05, 0.0),
    (0.016, -0.03, 0.004),
    (-0.012, -0.008, 0.01),
    (0.014, 0.014, 0.006),
    (-0.006, 0.036, 0.012),
    (0.004, 0.05, 0.026),
]
worm = node(
    "worm",
    [
        tube(wriggle, lambda t: 0.0085 + 0.002 * math.sin(9 * t) - 0.004 * max(0, t - 0.8), PINK, seg=8, soft=4),
        torus((0.001, 0.004, 0.0085), 0.0098, 0.0035, mat("#E06C84", gloss=0.6), "y", 10),
        *as_trim(*(ball(0.0028, mat(INK, gloss=0.6), (0.004 + s * 0.005, 0.0485, 0.033), seg=6) for s in (-1, 1))),
    ],
    reach=0.03,
    samples=128,
)
collider("box", (0.05, 0.11, 0.035), (0, 0, 0.008), parent=worm, surface="Food")

# Worms are drawn round the label, so that it needs no translation.
label_worms = as_trim(
    *(
        tube(
            [(0.068 * math.sin(a + b), -0.068 * math.cos(a + b), 0.043 + 0.009 * math.sin(7 * b)) for b in np.linspace(-0.42, 0.42, 9)],
            0.0032,
            mat("#C9574A"),
            seg=5,
            soft=2,
        )
        for a in np.linspace(0, math.tau, 5, endpoint=False)
    )
)
tin = node(
    "worm_tin",
    [
        lathe(
            [(0, 0), (0.062, 0), (0.066, 0.006), (0.066, 0.085), (0.061, 0.088), (0.061, 0.03), (0, 0.03)],
            mat("#5FA6A0", gloss=0.6),
            soft=0,
            seg=20,
        ),
        *as_trim(lathe([(0.0672, 0.022), (0.0672, 0.064)], mat(CREAM), soft=0, seg=20)),
        lathe([(0.061, 0.05), (0.03, 0.062), (0, 0.06)], mat("#6A4B44"), soft=0, seg=14),
        *label_worms,
        *(
            tube([(x, y, 0.05), (x + 0.01, y + 0.004, 0.082), (x + 0.022, y - 0.004, 0.07)], 0.0065, PINK, seg=6, soft=3)
            for x, y in ((-0.03, 0.01), (0.0, -0.03), (0.012, 0.026))
        ),
    ],
    reach=0.04,
    samples=128,
)
spot("worm_seat", (0, 0, 0.095), parent=tin)
collider("box", (0.13, 0.13, 0.088), (0, 0, 0.044), parent=tin, surface="Metal_Light")

# Large enough to be seen from the pier, on a mast among ropes.
key_ = node(
    "cabin_key",
    group(
        [
            torus((0, 0, 0), 0.042, 0.0115, GOLD, "y", 20),
            tube([(0, 0, -0.05), (0, 0, -0.175)], 0.011, GOLD, seg=8),
            rbox((0.052, 0.013, 0.021), GOLD, (0.025, 0, -0.153), r=0.004, seg=1),
            rbox((0.04, 0.013, 0.018), GOLD, (0.019, 0, -0.117), r=0.004, seg=1),
            plate(
                smooth_line([(-0.02, -0.07), (0.02, -0.07), (0.026, 0), (0, 0.024), (-0.026, 0)], 2, closed=True),
                0.009,
                mat("#F2604C", gloss=0.4),
                (-0.046, 0.006, -0.05),
                (86, 28, 0),
                b=0.002,
            ),
        ],
        rot=(90, 0, 0),
    ),
    reach=0.03,
    samples=128,
)
# Two, because the hand fetches a far thing only while the gaze is near the nearest point of one of its colliders.
collider("box", (0.1, 0.1, 0.036), parent=key_, surface="Metal_Light")
collider("box", (0.08, 0.12, 0.036), (0.012, 0.115, 0), parent=key_, surface="Metal_Light")


def wave_ring(r, width, alpha, seg=40):
    """A ring on the water that fades towards both its edges."""
    lines = ((r - width, 0), (r, 1), (r + width, 0))
    V = [(k * a, k * b, 0.03) for k, _ in lines for a, b in circle(1, seg)]
    F = [(i * seg + j, (i + 1) * seg + j, (i + 1) * seg + (j + 1) % seg, i * seg + (j + 1) % seg) for i in (0, 1) for j in range(seg)]
    o = mesh("ring", V, F, mat("#E8F6EE", alpha=alpha, flat=True))
    o.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set(
        "color", [c for _, a in lines for _ in range(seg) for c in (1, 1, 1, a)]
    )
    return o


node("fish_ring", as_trim(wave_ring(0.2, 0.05, 0.6), wave_ring(0.38, 0.06, 0.45), wave_ring(0.57, 0.07, 0.3)), reach=0.05, samples=1)
save()
