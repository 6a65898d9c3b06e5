"""The clips that all creatures share."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit.creatures import CreatureClip, save_creature_clips

clips = []


def new(name, seconds, loop=False):
    clips.append(CreatureClip(name, seconds, loop))
    return clips[-1]


def jump(c, start, height, seconds=0.36):
    """Crouches before the start, and lands softly."""
    c.key(start, start + seconds, hop=0).key(start + seconds * 0.2, start + seconds * 0.8, hop=height * 0.64).key(
        start + seconds / 2, hop=height
    )
    c.key(start - 0.04, squash=0.76).key(start + 0.08, squash=1.18).key(start + seconds * 0.7, squash=1).key(
        start + seconds + 0.03, squash=0.8
    ).key(start + seconds + 0.18, squash=1)
    return c


def shake_off(c, start, times=3):
    """Like a wet dog."""
    for i in range(2 * times):
        sign = (-1) ** i
        c.key(start + 0.09 * (i + 1), body=(0, 7 * sign, 30 * sign), head=(0, 0, 14 * sign))
    end = start + 0.09 * (2 * times + 2)
    return c.key(start, end, body=(0, 0, 0), head=(0, 0, 0), limbs=(0, 0)).key(start + 0.15, end - 0.15, limbs=(42, 0))


# ---------------------------------------------------------------- at rest
c = new("idle", 4.8, loop=True).blink(1.3, 3.9, 4.2)
c.key(0, 1.6, 3.2, squash=0.975, limbs=(-3, 0)).key(0.8, 2.4, 4, squash=1.04, limbs=(7, 0))
c.key(0, body=(0, -2.5, 0), head=(0, -4, 0)).key(2.4, body=(0, 2.5, 0), head=(-2, 5, 0))
c.key(2.7, 3.1, foot_R=0).key(2.8, 3, foot_R=22).key(2.9, foot_R=3)

c = new("fidget_hop", 1.7).key(0.15, 1.55, glad=0, talk=0, limbs=(0, 0)).key(0.3, 1.3, glad=1, talk=0.7, limbs=(38, 0))
jump(jump(c, 0.25, 0.028), 0.85, 0.02, 0.3).key(0.43, body=(0, 9, 0)).key(1, body=(0, -9, 0))

c = new("fidget_bead", 3.2).blink(2.7)  # notices its own bead, and bats at it
c.key(0.4, 1.1, head=(-20, -8, -12), curl=(34, 0), wide=0.6).key(1.3, 1.9, head=(-24, -12, -8), L=(75, 25), squash=1.14, talk=0.5).key(
    1.1, 1.6, L=(5, 0), squash=0.9, talk=0
)
c.key(1.4, 2, curl=(-20, 28)).key(1.7, curl=(34, -8)).key(2.4, head=(0, 0, 0), curl=(0, 0), wide=0, L=(0, 0), squash=1, talk=0)

c = (
    new("fidget_wave", 2.2)
    .key(0.3, 1.7, head=(-4, -13, 0), body=(0, -6, 0), talk=0.6, squash=1.06)
    .key(0.5, 1.75, glad=0)
    .key(0.65, 1.55, glad=1)
)
c.key(0.35, 0.75, 1.15, 1.55, R=(72, 10)).key(0.55, 0.95, 1.35, R=(22, 10))

c = new("fidget_sneeze", 2.6)
c.key(0.35, head=(-10, 0, 0), squash=1.08, talk=0.4, sulk=0.6).key(0.55, head=(-6, 0, 0), squash=1.03, talk=0.2).key(
    0.95, head=(-22, 0, 0), squash=1.22, talk=1, sulk=1, blink=0, limbs=(30, -10)
)
c.key(1.04, 1.2, head=(22, 0, 0), squash=0.7, talk=0, sulk=0, blink=1, limbs=(-15, 25)).key(1, 1.3, hop=0).key(1.13, hop=0.012)
c.key(1.45, 1.9, head=(0, 7, 0), squash=1, blink=0, wide=1, limbs=(0, 0)).key(1.3, 2.2, wide=0)

c = new("hidden", 5.2, loop=True).blink(1.9, 4.6)  # keeps low, and peeks to either side
c.key(0, 2.5, 5.2, squash=0.86, limbs=(-12, 12)).key(0.8, 1.6, 3.3, 4.1, squash=1.04, limbs=(8, 0), wide=0.5).key(0, 2.5, wide=0)
c.key(0, 2.5, head=(5, 0, 0), body=(0, 0, 0)).key(0.8, 1.6, head=(-3, 10, 20), body=(0, 6, 6)).key(
    3.3, 4.1, head=(-3, -10, -20), body=(0, -6, -6)
)

c = new("sleep", 3.6, loop=True).key(0, blink=1, squash=0.86, head=(9, 7, 0), limbs=(-14, 6), curl=(14, -16), talk=0.05)
c.key(1.7, blink=1, squash=0.98, head=(2, 9, 0), limbs=(-4, 0), curl=(4, -4), talk=0.35)

c = (
    new("sulk", 3.2, loop=True)
    .key(0, spin=180, sulk=1, squash=0.92, head=(8, 0, 0), limbs=(-10, 14))
    .key(1.6, spin=180, sulk=1, squash=0.98, head=(4, 0, 0), limbs=(-4, 10))
)
c.key(0, 1.6, curl=(0, -16)).key(0.8, 2.4, curl=(0, 20))

c = new("turn_around", 2.8).key(0, 0.75, spin=180).key(1.11, spin=0).key(0, squash=0.92, limbs=(-10, 14)).key(0.3, 0.6, head=(0, 0, -42))
jump(c, 0.75, 0.04).key(1.3, 2.1, head=(-7, 9, 0)).key(0, 1.9, sulk=1).key(2.15, sulk=0).blink(
    2.4
)  # one look of judgement, then she relents

# ---------------------------------------------------------------- found
c = (
    new("found", 1.5)
    .key(0.1, 0.35, wide=1)
    .key(0.5, wide=0)
    .key(0.4, 1.4, glad=0)
    .key(0.55, 1.2, glad=1)
    .key(0.1, 1.1, talk=0.9, limbs=(55, 0))
)
jump(c, 0.14, 0.03).key(0.75, 1.05, body=(0, 10, 0)).key(0.9, body=(0, -10, 0))

c = new("picked_up", 0.7).key(0.06, 0.4, wide=1, talk=0.6, limbs=(55, 0), feet=35).key(0.05, squash=0.8).key(0.2, squash=1.16)

# In the hand, by where it holds them. They kick their feet and flap.
for name, squash, nod, up in (
    ("held", 1, -4, 14),
    ("held_top", 1.14, 0, -12),
    ("held_bottom", 0.92, -8, 34),
    ("held_front", 0.97, 10, 20),
    ("held_back", 1.03, -14, 20),
):
    c = new(name, 3.2, loop=True).blink(0.7).key(1.7, 2.8, glad=0, talk=0.12).key(1.85, 2.6, glad=1, talk=0.7).key(0, talk=0.12)
    c.key(0, 1.6, squash=squash - 0.02, head=(nod, -7, 0), body=(0, -3, 0)).key(
        0.8, 2.4, squash=squash + 0.03, head=(nod, 7, 0), body=(0, 3, 0)
    )
    for i in range(8):
        c.key(0.4 * i, foot_L=30, foot_R=-25, limbs=(up - 8, 0)).key(
            0.4 * i + 0.2, foot_L=-25, foot_R=30, limbs=(up + (30 if 4 <= i <= 6 else 6), 0)
        )

c = new("flying", 0.8, loop=True).key(0, glad=1, talk=1, squash=1.12, body=(0, -7, 0)).key(0.4, glad=1, talk=1, squash=1.12, body=(0, 7, 0))
for i in range(4):
    c.key(0.2 * i, limbs=(75, 0), foot_L=35, foot_R=-30).key(0.2 * i + 0.1, limbs=(5, 0), foot_L=-30, foot_R=35)

# ---------------------------------------------------------------- touched
c = (
    new("pet_start", 0.45)
    .key(0.08, squash=0.74, wide=0.8, limbs=(40, 0))
    .key(0.2, wide=0, glad=0)
    .key(0.32, 0.45, glad=1)
    .key(0.45, squash=0.86)
)

c = new("petted", 1.25, loop=True)  # leans into each stroke, and one foot can't keep still
c.key(0, glad=1, talk=0.25, squash=0.84, body=(0, -9, -5), head=(-9, -9, 0), L=(34, 0), R=(-6, 0), curl=(-14, 18))
c.key(0.625, glad=1, talk=0.6, squash=0.84, body=(0, 9, 5), head=(-9, 9, 0), L=(-6, 0), R=(34, 0), curl=(-14, -18)).key(
    0.31, 0.94, squash=0.95
)
for i in range(8):
    c.key(1.25 * i / 8, foot_L=0).key(1.25 * (i + 0.5) / 8, foot_L=34)

c = new("pet_end", 1.5).key(0, 1, glad=1).key(1.2, glad=0).key(0, squash=0.86).key(0.3, 0.9, talk=0.8, limbs=(45, 0))
jump(c, 0.4, 0.022, 0.32)

c = new("hit", 1).key(0.04, 0.12, squash=0.55, limbs=(60, 0), blink=1, talk=0.8).key(0.26, squash=1.12).key(0.4, squash=1, limbs=(0, 0))
c.key(0.3, blink=0, wide=0).key(0.38, 0.75, wide=1, talk=0.3).key(0.35, head=(0, 12, 0)).key(0.5, head=(10, 0, 0)).key(
    0.65, head=(0, -12, 0)
)

c = (
    new("settle", 1.6)
    .key(0.1, 0.4, wide=1, limbs=(50, 0), feet=35)
    .key(0.5, wide=0, blink=0, feet=0)
    .key(0.58, 1.15, blink=1)
    .key(1.3, blink=0)
)
shake_off(c, 0.5)

save_creature_clips(clips)
