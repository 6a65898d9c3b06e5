"""The customer with the butter: short, stout and possessive, under a toast rack."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

character = Character(
    "butter_customer",
    coat_profile=[(0.30, 0.03), (0.375, 0.2), (0.34, 0.44), (0.19, 0.62)],
    head_profile=[(0.265, 0.7), (0.3, 0.83), (0.27, 0.98), (0.16, 1.08), (0, 1.11)],
    skin="#F0A98C",
    coat="#4F8A7B",
    trim="#F7DE8B",
    face=Face(smile=-0.35, brows=(-14, -14), spacing=0.105),
    size=0.92,
    reach=1.16,
    lean=-2,
    pace=1.3,
    voice="Babble_ButterCustomer",
)
BRASSY, CRUST, CRUMB = mat(BRASS, gloss=0.9, metal=1), mat("#B9773F", gloss=0.1), mat("#F4D79A")
SLICES = {f"toast_{i + 1}": (x, 0, 1.135) for i, x in enumerate((-0.1, 0, 0.1))}


def toast(material, inset, thickness):
    """A slice that stands on its origin, facing sideways."""
    outline = smooth_line(
        [(-0.085, 0.01), (0.085, 0.01), (0.09, 0.12), (0.108, 0.17), (0.06, 0.215), (-0.06, 0.215), (-0.108, 0.17), (-0.09, 0.12)],
        2,
        closed=True,
    )

    def rim(x, scale):
        return [(x, y * scale, 0.11 + (z - 0.11) * scale) for y, z in outline]

    half = thickness / 2
    return loft(
        [rim(-half, 0), rim(-half, inset - 0.08), rim(-half * 0.5, inset), rim(half * 0.5, inset), rim(half, inset - 0.08), rim(half, 0)],
        material,
    )


rack = [lathe([(0, -0.03), (0.12, -0.025), (0.2, 0.01), (0.205, 0.03), (0.18, 0.03), (0, 0.025)], BRASSY, (0, 0, 1.11), soft=0, seg=20)]
rack += [
    tube([(x, 0.085 * math.cos(a), 1.135 + 0.12 * math.sin(a)) for a in np.linspace(0, math.pi, 7)], 0.007, BRASSY, seg=5, soft=0)
    for x in (-0.15, -0.05, 0.05, 0.15)
]
character.add("piece_hat", "hat", *group(rack, rot=(0, 0, 50)))
for i, (bone, at) in enumerate(SLICES.items()):
    parts = group(group([toast(CRUST, 1, 0.036), *as_trim(toast(CRUMB, 0.86, 0.042))], at, (0, 7 * (i - 1), 0)), rot=(0, 0, 50))
    character.add_bone(bone, "hat", parts[0].matrix_world.translation.copy())
    character.add("piece_hat", bone, *parts)

habit = (
    Clip("habit", 4).blink(0.9).key(0.3, 1.4, cross=1).key(2.9, cross=0, glad=0).key(3.2, 3.6, glad=0.8)
)  # makes sure that nobody looks, and counts his toast
habit.key(0.3, 0.7, head=(0, 0, -0.025, 4, 0, 30), body=(2, 0, 6)).key(1.0, 1.35, head=(0, 0, -0.025, 4, 0, -30), body=(2, 0, -6)).key(
    1.6, 2.9, body=(-2, 0, 0)
)
habit.key(0.3, 1.35, both=(0.2, 0.45, 0.52, 30, -30, 140)).key(1.7, 3.0, L=(0.24, 0.45, 0.52, 30, -30, 140))
for i, bone in enumerate(SLICES):
    time = 1.8 + 0.4 * i
    habit.key(time - 0.15, head=(0, 0, -0.025, -5, 0, 0), R=(0.54, 0.2, 0.88, -5, 16, 40)).key(
        time + 0.05, head=(0, 0, 0.02, -11, 0, 0), R=(0.5, 0.25, 0.82, 30, 0, 40)
    )
    habit.key(time, time + 0.38, **{bone: ()}).key(time + 0.19, **{bone: (0, 0, 0.17, 0, 0, 25)})

# The rest are for layers that move one mitten, and keep its resting angles, so that what it holds stays upright.
CARRIED = (0.43, 0.45, 0.6)
carry = Clip("carry", 3, loop=True, carried=False).key(0, R=CARRIED).key(1.5, R=(0.435, 0.46, 0.615))
withhold = Clip("withhold", 0.5, loop=True, carried=False).key(0, R=(0.62, -0.1, 1.02)).key(0.25, R=(0.63, -0.11, 1.04))
toss = (
    Clip("toss", 1, carried=False)
    .key(0, R=CARRIED)
    .key(0.12, R=(0.44, 0.42, 0.56))
    .key(0.27, R=(0.32, 0.52, 0.78, 30))
    .key(0.5, R=(0.36, 0.5, 0.92, 0))
)
recoil = (
    Clip("recoil", 1.4).key(0.1, 1.1, cross=1).key(0.15, 1, body=(-7, -5, 10), head=(-4, 0, -8)).key(0.15, 1, L=(0.2, 0.5, 0.62, 0, 0, 0))
)
explain = Clip("explain", 2.6).blink(1.15)  # beside the toaster, into which the cast's own would reach, and below his bubble
explain.key(0.2, L=(0.43, 0.34, 0.66), body=(-2, 0, 0), head=(-3, 0, 0))
for time in (0.45, 1.0):
    explain.key(time, L=(0.45, 0.4, 0.74, 20, 0, 30), head=(-3, 0, 8))
    explain.key(time + 0.2, L=(0.44, 0.42, 0.6, 45, 0, 30), head=(9, 0, 10), body=(2.5, 0, 4))
explain.key(1.7, 2.15, L=(0.5, 0.36, 0.7, 30, 30, 90), head=(-6, 5, 0), body=(-3, 0, 0))

produce = Clip("produce", 2.1, carried=False)  # the toaster appears behind his back at .6, and is over the counter at 1.5
produce.key(0.3, 0.6, L=(0.3, -0.34, 0.42)).key(0.45, L=(0.28, -0.36, 0.5)).key(1.0, L=(0.68, 0.1, 0.86)).key(1.4, 1.6, L=(0.02, 0.42, 0.8))

character.clips = [habit, carry, withhold, toss, recoil, explain, produce]
character.save()
