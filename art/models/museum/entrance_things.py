"""What one carries about in the museum's lobby and hall: the spoon, the tickets, the clerk's key."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
STEEL, INKY = mat('#DCE6EE', gloss=1, metal=.6, rim=.4), mat(INK, flat=True)


def spoon():
    """Lies flat, its bowl ahead."""
    bowl = lathe([(0, -.012), (.014, -.011), (.024, -.004), (.027, .003), (.0255, .004), (.021, -.001), (.012, -.007), (0, -.008)], STEEL, (0, .07, .004), soft=2, seg=20)
    bowl.data.transform(Matrix.Diagonal((1, 1.35, 1, 1)))
    handle = tube([(0, .04, .004), (0, .01, .010), (0, -.05, .008), (0, -.105, .004)], lambda t: .0042 + .003 * t * t, STEEL, seg=8)
    made = node('spoon', [bowl, handle, ball(.011, STEEL, (0, -.108, .004), scale=(1, 1, .5), seg=10)])
    collider('box', (.05, .21, .02), (0, -.01, .004), parent=made, surface='Metal_Light')


def ticket(name, paper, edge, mark):
    """A card that is fed edge first: it lies flat, and points ahead out of the slot."""
    w, ln = .085, .17
    line, bites = rrect(w, ln, .012, 3), [(s * w / 2, 0, .013) for s in (-1, 1)]
    card = plate(line, .007, mat(paper, gloss=.5, rim=.35), rot=(0, 0, 0), b=.0025, cell=9)
    trim = [plate([(x * .84, y * .9) for x, y in line], .0078, mat(edge, gloss=.4), rot=(0, 0, 0), b=.001, cell=9, hole=[(x * .78, y * .865) for x, y in line][::-1])]
    trim += [cylinder(r, .0084, mat(edge if i else paper, gloss=.4), (x, y, -.0042), b=.001, seg=12) for i, (x, y, r) in enumerate(bites)]
    for side in (1, -1):
        face = [cutout(mark, INKY, (0, 0, .0043), (0, 0, 0)), cutout(rrect(.05, .007, .003), INKY, (0, -.052, .0043), (0, 0, 0)), cutout(rrect(.036, .007, .003), INKY, (0, -.064, .0043), (0, 0, 0))]
        trim += group(face, rot=(0, 0 if side > 0 else 180, 0))
    made = node(name, [card, *as_trim(*trim)])
    collider('box', (w, ln, .016), parent=made, surface='Cardboard')


def cabinet_key():
    """Plum, like the lock that it opens. Its tip is ahead, and its bow has a tag like the one on the lock."""
    plum, steel = mat('#8A4A83', gloss=.85, rim=.4), mat(BRASS, gloss=1, metal=1)
    bow = [torus((x, y, 0), .015, .0062, plum, 'z', 18) for x, y in ((-.016, -.05), (.016, -.05), (0, -.073))]
    parts = bow + [tube([(0, -.086, 0), (0, -.1, 0)], .003, steel, seg=5), tube([(0, -.04, 0), (0, .06, 0)], .0062, plum, seg=8), rbox((.022, .011, .008), plum, (.013, .052, 0), r=.003), rbox((.017, .009, .008), plum, (.011, .034, 0), r=.003),
                   torus((0, -.03, 0), .008, .003, steel, 'y', 12)]
    # Legible from both sides, and upright where the key hangs with its bow down.
    for side in (0, 180):
        parts += group(tag(.07), (0, -.12, 0), (90, side, 0))
    made = node('cabinet_key', parts)
    collider('box', (.06, .2, .02), (0, -.032, 0), parent=made, surface='Metal_Light')


T_REX = smooth_line([(-.026, .0), (-.02, .022), (0, .034), (.022, .03), (.03, .016), (.012, .012), (.004, .002), (.008, -.014), (.012, -.026), (-.002, -.026), (-.008, -.012), (-.03, -.02)], 3, closed=True)
MUMMY = [(.0, .036), (.011, .034), (.013, .012), (.018, .008), (.015, -.03), (-.015, -.03), (-.018, .008), (-.013, .012), (-.011, .034)]

spoon()
ticket('green_ticket', '#7CCB8E', '#EAF6DC', [(x, y + .012) for x, y in T_REX])
ticket('gold_ticket', '#F0C04E', '#FFF3CF', [(x, y + .012) for x, y in MUMMY[::-1]])
cabinet_key()
save()
