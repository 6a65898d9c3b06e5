"""Otto Dozewell, aged seven. He sits on the couch in striped dungarees, with nothing on his head but his cowlick."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

character = otto(
    "otto",
    coat="#D9574A",
    trim="#F3DDB8",
    coat_profile=((0.27, 0.03), (0.325, 0.16), (0.285, 0.42), (0.19, 0.58)),
    head_profile=((0.25, 0.67), (0.315, 0.83), (0.305, 1.02), (0.19, 1.18), (0, 1.225)),
    face=Face(smile=0.35, brows=(4, 4), spacing=0.115),
    size=0.74,
    reach=1.05,
    pace=1.25,
    buttons=2,
    seg=28,
)
cowlick(character, (0, -0.02, 1.215), 1.5)
for z in (0.17, 0.27, 0.37, 0.47):
    character.add(
        "piece_body",
        "body",
        *as_trim(tube([character.surface(z, a, -0.002) for a in range(0, 360, 20)], 0.011, mat("#F0A58C"), closed=True, seg=4, soft=0))
    )
for s in (-1, 1):  # feet are for grown-ups; slippers stay on by themselves, and lie on the cushion, into which he sinks
    slipper = [ball(0.085, mat("#5F8FB5", gloss=0.2), scale=(0.8, 1.35, 0.62), seg=14), ball(0.022, mat(CREAM), (0, 0.105, 0.03), seg=8)]
    character.add("piece_body", "body", *group(slipper, (s * 0.14, 0.34, 0.165), (38, 0, -s * 12)))


def star(z, degrees, size=0.034):
    """A padded star on the pyjamas, which follows their curve."""
    outline = star_outline(size)
    width = character.surface(z).y + CLOTH

    def at(x, up, out):
        return character.surface(z + up, degrees + math.degrees(x / width), CLOTH + out)

    V = [*(at(x, up, -0.004) for x, up in outline), *(at(0.94 * x, 0.94 * up, 0.006) for x, up in outline), at(0, 0, 0.011)]
    F = [f for i in range(10) for j in [(i + 1) % 10] for f in ((j, i, 10 + i, 10 + j), (10 + j, 10 + i, 20))]
    return mesh("star", V, F, mat("#FFE08A", emit=0.12))


# Over the dungarees at night: pyjamas with stars. They hide the buttons, and end inside the collar.
CLOTH = 0.02
pyjamas = [lathe([(character.surface(z).y + CLOTH, z) for z in np.linspace(0.1, 0.565, 11)], mat("#5B78C8"), soft=0, seg=40)]
pyjamas += as_trim(*(star(z, a) for z, shift in ((0.17, 0), (0.28, 30), (0.39, 0), (0.485, 30)) for a in range(shift, 360, 60)))
character.add_rigid("pyjamas", "body", *pyjamas)


def moonlit(low, high, out):
    """A shell over his side towards the window, which shines where one looks along it."""
    turn, heights = np.linspace(-50, -145, 12), np.linspace(low, high, 15)
    V = [character.surface(z, a, out) for z in heights for a in turn]
    n = len(turn)
    F = [(j * n + i + 1, j * n + i, j * n + n + i, j * n + n + i + 1) for j in range(len(heights) - 1) for i in range(n - 1)]
    shell = mesh(
        "moonlight", V, F, mat("#FFFFFF", alpha=0.9, flat=True, keywords=["BEAM"], _BeamHollowness=1, _Color="#A9BEFF", _LaserPower=1.8)
    )
    across, along = (np.sin(np.linspace(0, math.pi, k)) for k in (n, len(heights)))
    shell.data.color_attributes.new("Col", "FLOAT_COLOR", "POINT").data.foreach_set(
        "color", [c for b in along for a in across for c in (1, 1, 1, max(0, a) * max(0, b) ** 0.4)]
    )
    return shell


# At night the moon draws an edge on him.
character.add_rigid("moonlit_head", "head", moonlit(character.neck + 0.03, character.top - 0.004, 0.004))
character.add_rigid("moonlit_coat", "body", moonlit(0.12, 0.55, CLOTH + 0.004))

KNEES = (0.2, 0.33, 0.36, 60, -20, 60)
watch = Clip("watch", 6, loop=True).blink(1.9).blink(4.4).key(0, both=KNEES, body=(4, 0, 0), head=(-3, 0, 0), glad=0.3, talk=0.12)
watch.key(1.5, head=(-4, 3, 0), body=(6, 0, 0)).key(3.1, 3.6, head=(-7, -3, 0), body=(8, 0, 0), glad=0.7, talk=0.35).key(
    4.6, glad=0.3, talk=0.12
)

habit = (
    Clip("habit", 3.4)
    .blink(0.3)
    .blink(2.6)
    .key(0.5, 2.4, R=(0.26, 0.02, 1.2, 0, -58, 90))
    .key(0.9, 1.7, R=(0.24, 0, 1.15, 0, -68, 90))
    .key(1.3, 2.1, R=(0.25, 0.03, 1.25, 0, -60, 90))
)  # tries to press his hair down
habit.key(0.9, 1.7, hat=(16, 0, 0)).key(1.3, 2.1, hat=(-10, 0, 0)).key(0.5, 2.3, head=(6, -6, -6)).key(2.7, glad=0.5)

clips = [watch, habit]
# Round whoever stands in the picture. He stays in his seat: tipped any farther, he would hover above the cushion.
for name, s in (("lean_left", -1), ("lean_right", 1)):
    clips.append(
        Clip(name, 6, loop=True)
        .blink(2.2)
        .key(0, both=KNEES, root=(s * 0.03, 0, 0, 0, 0, 0), body=(2, 5 * s, 0), head=(2, 4 * s, 0), talk=0.15)
        .key(3, body=(4, 6 * s, 0), head=(0, 5 * s, 0))
    )

greet = Clip("greet", 2.2).blink(0.1).key(0.35, R=(0.42, 0.14, 1.0, -6, 20, 20), head=(-6, 8, 0), glad=0.9)
greet.key(0.6, 1.1, R=(0.48, 0.14, 1.02, -6, 42, 20)).key(0.85, 1.35, R=(0.36, 0.14, 1.04, -6, 0, 20)).key(1.5, glad=0.8)
react = (
    Clip("react", 1.9)
    .blink(0.05)
    .key(0.14, root=(0, 0, -0.02, 0, 0, 0), body=(10, 0, 0))
    .key(0.34, root=(0, 0, 0.11, 0, 0, 0), body=(-6, 0, 0), head=(-10, 0, 0), both=(0.42, 0.2, 0.95, -10, 30, 10), glad=1, talk=0.8)
)
react.key(0.56, root=()).key(0.72, root=(0, 0, 0.05, 0, 0, 0)).key(0.9, root=()).key(
    0.95, 1.2, both=(0.14, 0.36, 0.62, 20, -20, 90), talk=0.2
).key(1.4, glad=0.7)
droop = (
    Clip("droop", 3)
    .key(0.35, body=(-3, 0, 0), head=(-6, 0, 0), glad=0)
    .key(1.1, 2.2, body=(15, 0, 0), head=(26, 4, 0), cross=0.4, both=(0.36, 0.2, 0.2, 30, 0, 30), hat=(22, 0, 0))
    .key(1.2, 1.9, blink=1)
    .key(2.1, blink=0)
)
character.clips = [*clips, greet, react, droop]
character.save()
