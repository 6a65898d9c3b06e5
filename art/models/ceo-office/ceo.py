"""The CEO in his office, a row `Cast.CEO with { ModelName = "ceo-office/ceo" }`. He stands on his throne at (0, .66, 8.11), facing the elevator.

Clips, their seconds, and when they call what:

hand_out        .8   over the desk's middle, to (0, 1.15, 7.1). Replaces the shared one
clear           5.0  1.05 GrabZedAveve_AE, 3.0 PutAwayZedAveve_AE, 3.75 SpinBookToPlayer_AE. Only the left mitten works, while the right one offers the key
open            1.7  .65 SpinBookBack_AE. Ends with both mittens on the cover, where `heave` goes on
heave           2.4  1.55 OpenBook_AE. Its state is the one with the CEOSpellBookInteractionSMB
take_cube       1.5  for "takePuzzleCube". Begins like the end of `hand_out`, and ends like the shared `hold`
attempt         4.6  .9 ShakePuzzleCube_AE; .9, 1.3, 1.7 and 3.35 ShakeCube
cast            2.4  .9 ActivateShackleLeft_AE, 1.7 OnSpellCastingStart. Ends bound, where `spellActivate` goes on after 2.2
spellActivate   7.0  .5 PullShackleLeft_AE, 1.5 PullShackleRight_AE, 6.25 Rise_AE. The cube leaves him at 3.25. Ends like `possessed`
possessed       2.4  loops until the whiteout
fall            2.6  from 1.3 m above his place, behind the book on the desk. He lands at .5, and his hat on him at 1.15
hop             1.3  in the air from .4 to .8, while the game takes him down from the desk
read            3.6  a gesture: three lines of the book at his right
turn_book       2.4  a gesture: pushes the book round on its stand, which turns as it begins
raise_hand      2.8  a gesture: all in favour
feel_hat        3.0  a gesture: something is on it, but not where he looks
reach_book      3.2  a gesture: on the desk, his right mitten sneaks towards the book before him

From `attempt` to `possessed` these clips move the right mitten, too: nothing may hold it out or up then.
`perch` is the top of his hat, `dangle_place` where Perk hangs from the left mitten, `cube_float` where the cube floats, before his chest."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

SIZE, FEET = 0.75, (0, 8.11, 0.66)
character = ceo("ceo")
character.add_place("perch", "hat", (0.035, 0.13, 1.858))
character.add_place("cube_float", "root", (0, 0.62, 0.6))


def at(side, x, y, z, *angles, slid=0.0, ahead=0.0):
    """A mitten's place, from one in the room. slid, ahead: how far the CEO has gone to his right, and forward."""
    return (side * ((FEET[0] - x) / SIZE - slid), (FEET[1] - y) / SIZE - ahead, (z - FEET[2]) / SIZE, *angles)


def left(*place, **options):
    return at(-1, *place, **options)


def right(*place, **options):
    return at(1, *place, **options)


OFFERED = right(0, 7.14, 1.17, 84, -4, 175)
CHEST = (0.31, 0.42, 0.79, 62, -8, 105)  # the shared `hold`
hand_out = (
    Clip("hand_out", 0.8, carried=False)
    .key(0.18, R=(0.42, 0.17, 0.86, 5, 10, 80), body=(-1.5, 0, 3))
    .key(0.45, R=right(0, 7.08, 1.2, 78, -4, 180))
    .key(0.62, 0.8, R=OFFERED, body=(5, 0, -4), head=(0, 5, 4))
)

# ---------------------------------------------------------------- the book, which stands to his right
BOOK, ASIDE, OVER = (-0.6, 7.06), 0.25, 0.42  # OVER: as far as he leans to pick something up from it
PINCH = (158, 0, 10)  # fingers down
character.add_place("dangle_place", "hand.L", (-0.5, 0.625, 0.63), (0.5, 0.5, 1, *PINCH))
clear = (
    Clip("clear", 5, carried=False, loose={"hand.L": (7, 0.8)})
    .blink(0.15, 3.3)
    .key(0.25, root=())
    .key(0.7, 1.3, root=(OVER, 0, 0, 0, 9, 0))
    .key(0.3, glad=0)
    .key(0.75, 2.5, glad=1)
)
clear.key(0.6, L=left(*BOOK, 1.6, *PINCH, slid=OVER)).key(0.95, 1.1, L=left(*BOOK, 1.5, *PINCH, slid=OVER)).key(
    0.7, 1.1, body=(9, 3, 16), head=(10, 0, 12)
)
clear.key(1.55, 2.3, L=left(-0.36, 7.5, 1.62, *PINCH), root=(0, 0, 0, 0, 0, 0)).key(1.55, body=(-2, 0, 6), head=(-4, -8, 2)).key(
    1.9, head=(-6, 12, 4), talk=0
).key(2.05, talk=0.5).key(
    2.25, talk=0, head=(-4, -8, 2), body=(-2, 0, 4)
)  # coos
# Into a drawer on his side, between the desk and his belly.
clear.key(2.65, L=left(0.3, 7.7, 1.25, *PINCH), root=()).key(
    2.95, 3.05, L=left(0.34, 7.7, 0.78, *PINCH), body=(10, -6, -12), head=(14, -6, -12)
).key(3.2, L=left(0.34, 7.7, 0.82, 80, 0, 0), glad=0.4).key(3.42, L=left(0.26, 7.66, 1.25, 80, 0, 20))
clear.key(3.3, root=()).key(3.36, root=(0, 0.06, 0.02, 0, 0, 0)).key(3.5, root=())  # shuts the drawer with his belly
clear.key(3.65, 3.8, L=left(-0.34, 6.88, 1.24, 84, 0, 60, slid=ASIDE)).key(
    3.65, 4.0, root=(ASIDE, 0, 0, 0, 3, 0), body=(6, 6, 12), head=(4, 0, 6)
).key(4.1, L=left(-0.74, 6.8, 1.24, 84, -20, 100, slid=ASIDE))
clear.key(4.35, 4.6, L=(0.5, 0.36, 1.0, 20, 40, 160), body=(-3, 0, 0), head=(-5, 6, 0), glad=1).key(4.4, root=())

COVER = dict(L=left(-0.45, 7.24, 1.2, 88, 0, 20, slid=ASIDE, ahead=0.2), R=right(-0.76, 7.24, 1.2, 88, 0, 20, slid=ASIDE, ahead=0.2))
READY = dict(root=(ASIDE, 0.2, 0, 0, 0, 0), body=(8, 0, 4), head=(8, 0, 4), **COVER)
open_ = (
    Clip("open", 1.7, carried=False)
    .blink(0.1)
    .key(0.25, root=())
    .key(0.5, 0.7, R=right(-0.84, 6.86, 1.24, 84, 0, 60, slid=ASIDE), L=left(-0.1, 7.2, 1.3, 40, 0, 60, slid=ASIDE))
    .key(0.5, body=(7, 4, 10), head=(8, 4, 8), root=READY["root"])
)
open_.key(1.0, R=right(-0.4, 6.88, 1.24, 84, 0, 100, slid=ASIDE)).key(1.2, both=(0.42, 0.36, 1.1, 20, 10, 60), head=(-6, 0, 0)).key(
    1.5, 1.7, **READY
).key(0.6, glad=0).key(1.0, 1.4, glad=1).key(1.7, glad=0)

heave = (
    Clip("heave", 2.4, carried=False).key(0, **READY).key(0.15, cross=0).key(0.35, 1.5, cross=0.9).key(1.6, cross=0)
)  # it is heavier than it looks, or he is lighter
for k in range(8):
    heave.key(
        0.3 + 0.14 * k,
        body=(-3 - 0.7 * k, 1.6 * (-1) ** k, 4),
        head=(-2 - 0.5 * k, 2 * (-1) ** k, 6),
        root=(ASIDE, 0.2 - 0.012 * k, 0, 0, 0, 0),
    )
heave.key(1.35, **COVER).key(1.55, both=(0.5, 0.42, 1.22, 0, 30, 100)).key(
    1.62, body=(-7, 0, 0), head=(-3, 0, 0), root=(0.16, 0.04, 0, -4, 0, 0)
).key(1.45, glad=0, talk=0).key(1.6, 2.1, glad=1).key(1.6, talk=0.9).key(1.9, talk=0, root=(0.12, -0.04, 0, 3, 0, 0))

read = (
    Clip("read", 3.6, carried=False)
    .blink(0.3, 2.6)
    .key(0.5, 2.8, root=(ASIDE, 0, 0, 0, 0, 0), body=(7, 5, 12))
    .key(0.5, head=(12, 0, 8))
    .key(3.0, R=(0.42, 0.26, 0.95, 10, 20, 30))
)
for k in range(3):  # his mitten runs along three lines
    read.key(0.55 + 0.75 * k, R=right(-0.78, 7.0 + 0.05 * k, 1.34 - 0.02 * k, 110, 0, 0, slid=ASIDE), head=(12 + 2 * k, 0, 16)).key(
        1.05 + 0.75 * k, R=right(-0.44, 7.0 + 0.05 * k, 1.34 - 0.02 * k, 110, 0, 0, slid=ASIDE), head=(12 + 2 * k, 0, -2)
    )
turn_book = (
    Clip("turn_book", 2.4, carried=False)
    .blink(0.1, 1.5)
    .key(0.25, 1.2, root=(ASIDE, 0, 0, 0, 3, 0))
    .key(0.25, L=left(-0.34, 6.88, 1.24, 84, 0, 60, slid=ASIDE), body=(6, 6, 12), head=(8, 0, 10))
    .key(0.6, L=left(-0.74, 6.8, 1.24, 84, -20, 100, slid=ASIDE))
)
turn_book.key(1.0, 1.6, L=(0.5, 0.36, 1.0, 20, 40, 160), body=(-2, 0, 0), head=(-4, 6, 4)).key(0.9, 1.7, glad=0.8).key(
    0.5, 2.1, glad=0
)  # see for yourself
reach_book = (
    Clip("reach_book", 3.2, carried=False).blink(0.2, 2.4).key(0.3, 2.3, head=(-4, -6, -14), glad=0.8)
)  # whistles at the ceiling meanwhile
reach_book.key(0.7, 0.9, R=(0.52, 0.3, 0.56, 90, 20, 30)).key(1.3, 1.5, R=(0.48, 0.38, 0.5, 95, 10, 30)).key(
    1.9, 2.4, R=(0.42, 0.46, 0.46, 100, 0, 30), body=(5, 4, 6)
).key(2.55, R=(0.56, 0.24, 0.7, 40, 30, 30), head=(0, 0, 12)).key(0.8, 1.1, talk=0.35).key(1.0, talk=0.1).key(1.6, talk=0.35).key(2, talk=0)

# ---------------------------------------------------------------- the cube
take_cube = (
    Clip("take_cube", 1.5, carried=False)
    .key(0, R=OFFERED, body=(5, 0, -4))
    .key(0.3, R=right(0, 7.2, 1.3, 70, -4, 175))
    .key(0.75, R=(0.12, 0.44, 0.95, 60, -8, 150), L=(0.1, 0.46, 0.9, 60, -20, 130), head=(12, 0, 0), body=(-2, 0, 0), glad=1)
)
take_cube.key(0, glad=0.2).key(1.25, 1.5, R=CHEST).key(1.25, head=(-6, 0, 0))

HIGH = dict(R=(0.5, 0.34, 1.42, 0, 14, 20))
attempt = (
    Clip("attempt", 4.6)
    .key(0, R=CHEST)
    .key(0.35, R=(0.34, 0.36, 0.7, 40, 0, 60), body=(5, 0, 0), head=(6, 0, 0))
    .key(0.7, **HIGH)
    .key(0.7, body=(-4, -3, 0), head=(-10, 8, 10), L=(0.46, 0.34, 0.96, 10, 40, 150))
    .key(0.5, glad=0)
    .key(0.75, 2.3, glad=1)
)
for k, time in enumerate((0.9, 1.3, 1.7)):
    attempt.key(time, R=(0.42, 0.34, 1.36, 0, -12, 20), root=(0, 0, 0.03, 0, 0, 0)).key(time + 0.1, R=(0.58, 0.34, 1.46, 0, 34, 20)).key(
        time + 0.2, R=(0.44, 0.34, 1.4, 0, -6, 20), root=()
    )
attempt.key(1.95, 2.75, **HIGH).key(1.95, 2.4, blink=0).key(2.1, 2.3, blink=1).key(2.0, 2.7, L=(0.5, 0.32, 1.3, 0, 20, 20)).key(
    2.75, head=(-4, 4, 6), body=(-3, 0, 0)
)  # waits, eyes shut, to be large
attempt.key(3.1, R=(0.42, 0.2, 1.12, 0, -10, 80), L=(0.42, 0.26, 0.8), head=(2, 12, 10), body=(0, 3, 4)).key(
    3.35, R=(0.46, 0.2, 1.16, 0, 8, 80)
).key(3.45, R=(0.4, 0.2, 1.1, 0, -14, 80)).key(3.55, R=(0.45, 0.2, 1.14, 0, 4, 80)).key(3.7, head=(2, 10, 10)).key(4.3, 4.6, R=CHEST)

BOUND_L, BOUND_R = left(0.62, 7.72, 1.24, 60, 60, 60), right(-0.62, 7.72, 1.24, 60, 60, 60)  # drawn towards the desk's corners
cast = (
    Clip("cast", 2.4, carried=False)
    .key(0, R=CHEST)
    .key(0.3, body=(4, 0, 0), both=(0.34, 0.4, 0.72, 40, 0, 60))
    .key(0.7, 0.95, R=(0.5, 0.32, 1.4, 0, 14, 20), L=(0.5, 0.32, 1.4, 0, 14, 20), body=(-4, 0, 0), head=(-10, 0, 0))
    .key(0.4, glad=0)
    .key(0.7, 1.2, glad=1)
)
cast.key(1.35, L=(0.66, 0.36, 1.0, 20, 50, 40), head=(4, -8, -30), glad=0).key(1.5, 2.4, L=BOUND_L).key(1.5, body=(2, -7, -8)).key(
    1.75, head=(4, -6, -34)
).key(1.95, R=(0.5, 0.32, 1.38, 0, 14, 20)).key(2.2, 2.4, R=BOUND_R, body=(2, 3, 4), head=(4, 8, 28)).key(1.5, talk=0).key(
    1.65, 2.4, talk=0.5
)

ALOFT = dict(body=(-9, 0, 0), head=(-16, 0, 0), both=(0.72, 0.2, 1.3, -10, 50, 0), talk=0.9, root=(0, 0.3, 0.04, 0, 0, 0))
spell = Clip("spellActivate", 7, carried=False).key(0, L=BOUND_L, R=BOUND_R, body=(2, 3, 4), head=(4, 8, 28), talk=0.5).key(0.25, cross=0)
spell.key(0.5, L=(1.05, 0.68, 0.62, 80, 70, 60), body=(6, -12, -10), head=(2, -10, -20)).key(
    0.95, L=(0.56, 0.34, 0.92, 40, 40, 60), body=(-2, 8, 8), head=(0, 8, -10), cross=1
).key(1.3, R=BOUND_R)
spell.key(1.5, R=(1.05, 0.68, 0.62, 80, 70, 60), L=(0.72, 0.42, 0.8, 60, 60, 60), body=(6, 12, 10), head=(2, 10, 20)).key(
    1.95, R=(0.56, 0.34, 0.92, 40, 40, 60), body=(-2, -8, -8), head=(0, -8, 10)
).key(2.4, both=(0.98, 0.6, 0.7, 70, 66, 60), body=(5, 0, 0), head=(6, 0, 0))
spell.key(2.85, both=(0.58, 0.36, 0.98, 30, 40, 60), body=(-4, 0, 0)).key(
    3.25, both=(0.8, 0.36, 0.92, 20, 60, 20), cross=0.6, head=(0, 0, 0)
).key(3.5, cross=0, talk=0.8).key(3.45, root=())
for k in range(18):  # it takes hold of him from the hem up
    shake = (-1) ** k * (0.6 + 0.12 * k)
    spell.key(3.55 + 0.14 * k, body=(-2 - 0.3 * k, shake, shake), head=(-4 - 0.6 * k, -shake, 1.6 * shake))
spell.key(4.6, root=(0, 0.3, 0, 0, 0, 0)).key(4.4, both=(0.84, 0.3, 1.0, 0, 60, 10)).key(6.1, both=(0.8, 0.3, 1.04, 0, 60, 10)).key(
    6.2, root=(0, 0.3, 0, 0, 0, 0)
).key(6.7, 7, **ALOFT)
possessed = (
    Clip("possessed", 2.4, loop=True, carried=False)
    .key(0, **ALOFT)
    .key(0.6, head=(-19, 3, 3), talk=0.4)
    .key(1.2, both=(0.76, 0.2, 1.36, -14, 56, 0), body=(-11, 0, 0), root=(0, 0.3, 0.07, 0, 0, 0), talk=1)
    .key(1.8, head=(-19, -3, -3), talk=0.5)
)

raise_hand = (
    Clip("raise_hand", 2.8)
    .blink(0.1, 1.7)
    .key(0.2, R=(0.34, 0.28, 0.7, 40, 0, 60), body=(3, 0, 0))
    .key(0.5, 2.2, R=(0.47, 0.2, 1.62, 0, 4, 10), body=(0, -3, 0), glad=0.6)
    .key(0.5, head=(-4, -5, 0))
)
raise_hand.key(1.0, 1.3, head=(0, -5, 26)).key(1.7, 2.0, head=(0, -5, -26)).key(0.3, 2.5, glad=0)  # who else?
for k in range(4):
    raise_hand.key(0.8 + 0.3 * k, root=(0, 0, 0.035 * (k % 2), 0, 0, 0))
feel_hat = Clip("feel_hat", 3, carried=False).blink(0.2).key(0.4, 2.3, head=(-9, 0, 0)).key(2.6, head=(0, 7, 0))
for k in range(5):  # pats it all round, up to the band
    side = (-1) ** k
    feel_hat.key(
        0.5 + 0.36 * k,
        R=(0.29, 0.1, 1.5 + 0.04 * (k % 2), 0, -24, 90),
        L=(0.29, 0.1, 1.54 - 0.04 * (k % 2), 0, -24, 90),
        hat=(0, 4 * side, 0),
    ).key(0.68 + 0.36 * k, both=(0.36, 0.1, 1.5, 0, -14, 90), hat=())

# ---------------------------------------------------------------- down
FLAIL = ((0.6, 0.2, 1.5, -10, 40, 0), (0.7, 0.1, 1.2, 20, 70, 0))
fall = (
    Clip("fall", 2.6)
    .key(0, root=(0, 0, 1.73, -26, 10, -40), talk=1, L=FLAIL[0], R=FLAIL[1])
    .key(0.16, root=(0, 0, 1.55, -16, 8, -20), L=FLAIL[1], R=FLAIL[0])
    .key(0.32, root=(0, 0, 1.0, -6, 3, -6), L=FLAIL[0], R=FLAIL[1])
    .key(0.5, root=())
)
fall.key(0, 0.45, hat=(0, 0, 0.12, 0, 0, 0)).key(0.85, hat=(0.03, 0, 0.62, 0, 14, 120)).key(1.15, hat=(0, 0, -0.02, 0, 0, 360)).key(
    1.3, 2.6, hat=(0, 0, 0, 0, 0, 360)
)
fall.key(0.5, body=()).key(0.6, body=(12, 0, 0), head=(0, 0, -0.07, 16, 0, 0), both=(0.62, 0.24, 0.52, 60, 60, 30)).key(
    0.55, talk=0, blink=0
).key(0.6, 1.1, blink=1).key(1.25, blink=0).key(0.85, body=(-4, 4, 0), head=(-6, 6, 0)).key(1.05, body=(-2, -4, 0), head=(0, -8, 0)).key(
    1.17, head=(0, 0, -0.05, 5, 0, 0)
).key(
    1.35, head=()
)
fall.key(1.5, 2.2, both=(0.24, 0.36, 0.62, 60, -10, 150), glad=0.9).key(1.3, glad=0).key(1.7, body=(4, 0, 12), head=(12, 0, 10)).key(
    2.1, body=(4, 0, -12), head=(12, 0, -10)
)  # is everything there?
hop = (
    Clip("hop", 1.3)
    .key(0.1, root=(), body=())
    .key(0.32, body=(12, 0, 0), head=(0, 0, -0.05, 4, 0, 0), both=(0.42, 0.04, 0.6, 110, 30, 30))
    .key(0.4, root=())
    .key(0.6, root=(0, 0, 0.2, -4, 0, 0))
    .key(0.8, root=())
    .key(0.6, body=(-6, 0, 0), head=(-8, 0, 0), both=(0.6, 0.2, 1.35, -8, 30, 0), glad=1)
    .key(0.3, glad=0)
)
hop.key(0.5, hat=()).key(0.72, hat=(0, 0, 0.1, 0, 0, 0)).key(
    0.9, hat=(), body=(11, 0, 0), head=(0, 0, -0.05, 8, 0, 0), both=(0.52, 0.26, 0.62, 60, 50, 30)
).key(1.05, glad=0.8)

character.clips += [
    hand_out,
    clear,
    open_,
    heave,
    read,
    turn_book,
    reach_book,
    take_cube,
    attempt,
    cast,
    spell,
    possessed,
    fall,
    hop,
    raise_hand,
    feel_hat,
]
character.save()
