"""The projector's slides that are illustrations, rendered to assets/pictures/ceo-office: the popcorn, and the review of the player's work.

They fill the screen, which is 4.8 by 3.47 m, or the round window, which cuts their sides off."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *
from kit.illustrations import *

CORN, GLOVE = ('#FFF8E4', '#FFEDB8', '#FFE09A'), '#8792FF'


def turned(points, x, y, degrees=0, size=1):
    a = math.radians(degrees)
    return [(x + size * (u * math.cos(a) - v * math.sin(a)), y + size * (u * math.sin(a) + v * math.cos(a))) for u, v in points]


def mitten(colour, x, y, degrees=0, size=1.0, cuff='#FFF1D6'):
    fill(colour, turned(smooth_line([(-.1, 0), (-.12, .16), (-.03, .27), (.08, .24), (.11, .12), (.1, 0)], 5, closed=True)[::-1], x, y, degrees, size))
    fill(colour, turned(smooth_line([(-.08, .04), (-.19, .1), (-.17, .19), (-.07, .15)], 5, closed=True)[::-1], x, y, degrees, size))
    fill(cuff, turned(rrect(.25, .09, .04), x, y, degrees, size))


def somebody(x, y, skin, coat, size=1.0, wide=1.0, brows=0, hands=((-.42, .42, 20), (.42, .42, -20)), trim='#FFF1D6'):
    """A skittle whose hem is at y. Its crown is at y + 1.36 * size."""
    def at(u, v):
        return x + u * size, y + v * size
    blob(coat, *(at(u * wide, v) for u, v in ((-.3, .0), (-.32, .25), (-.2, .72), (0, .8), (.2, .72), (.32, .25), (.3, 0), (0, -.03))))
    blob(skin, *(at(u * (1 + wide) / 2, v) for u, v in ((-.17, .78), (-.25, 1.0), (-.2, 1.28), (0, 1.37), (.2, 1.28), (.25, 1.0), (.17, .78), (0, .74))))
    box(trim, *at(0, .77), .42 * size * (1 + wide) / 2, .09 * size, .045 * size)
    for k in (.2, .38, .56):
        oval(trim, *at(0, k), .05 * size)
    for side in (-1, 1):
        oval(EYE, *at(side * .09, 1.07), .065 * size, .1 * size)
        oval('#FFFFFF', *at(side * .09 + .012, 1.09), .022 * size)
        fill(EYE, turned(rrect(.09, .02, .01), *at(side * .1, 1.165), -side * brows, size))
    oval(NOSE, *at(0, 1.0), .085 * size, .07 * size)
    blob(EYE, *(at(u, v) for u, v in ((-.08, .93), (0, .9), (.08, .93), (0, .875))))
    for u, v, turn in hands:
        mitten(skin, *at(u * wide ** .5, v), turn, .62 * size, trim)


def popped(x, y, size, turn=0):
    c, s = size * math.cos(turn), size * math.sin(turn)
    for k, (u, v, width) in enumerate(((-.09, .02, .2), (.08, .06, .19), (0, -.08, .2), (.01, .1, .16))):
        oval(CORN[k % 3], x + u * c - v * s, y + u * s + v * c, width * size)
    oval('#E0A84E', x, y, .05 * size)


def popcorn():
    """A large bucket of it, to lure Perk."""
    box('#E8503E', 0, 0, 4.4, 3.2)
    rays('#F2703F', 0, .1, 14)
    for r, colour in ((2.7, '#F78E42'), (2.15, '#FBB04E'), (1.6, '#FFD06A')):
        oval(colour, 0, .25, r * 1.15, r)
    rnd = random.Random(4)
    for row, (count, y, wide) in enumerate(((4, 1.02, .8), (6, .82, 1.3), (7, .6, 1.65), (8, .38, 1.8), (8, .2, 1.75))):
        for i in range(count):
            popped((i / (count - 1) - .5) * wide + rnd.uniform(-.04, .04), y + rnd.uniform(-.04, .04), 1.35, rnd.uniform(0, 6))
    n = 9
    top, low, high, foot = .86, .62, .16, -1.36
    for i in range(n):
        a, b = -1 + 2 * i / n, -1 + 2 * (i + 1) / n
        fill(('#D8303E', '#FFF8EA')[i % 2], [(a * low, foot - .06 * (1 - a * a)), (b * low, foot - .06 * (1 - b * b)), (b * top, high - .06 * (1 - b * b)), (a * top, high - .06 * (1 - a * a))])
    oval('#FFC93A', 0, -.62, .74)
    oval('#FFF3C4', 0, -.62, .6)
    popped(0, -.62, 1.5, .4)
    for x, y, turn in ((-1.5, .9, 0), (-1.25, -.1, 1), (1.45, .95, 2), (1.3, .15, 3), (-1.75, .3, 4), (1.78, -.45, 5), (-1.6, -.85, 2), (.95, 1.25, 1), (-.85, 1.3, 3)):
        popped(x, y, 1.25, turn)
        for k in (-1, 1):
            fill('#FFF3C4', turned([(.16 * k - .01, -.26), (.16 * k + .01, -.26), (.16 * k + .016, -.4), (.16 * k - .016, -.4)], x, y, math.degrees(math.atan2(y, x)) - 90))


def review_wall():
    """The player's car, in the classroom's wall."""
    box('#F3DEC6', 0, 0, 4.4, 3.2)
    for i in range(12):
        box('#7FA396', -2.05 + .373 * i, -.75, .34, 1.3, .12)
    box('#FFF8EA', 0, -.07, 4.4, .1, .05)
    box('#B9685C', 0, -1.42, 4.4, .4)
    jagged = [(1.32 * math.cos(a) * (1 + .13 * (-1) ** k), -.2 + 1.16 * math.sin(a) * (1 + .13 * (-1) ** k)) for k, a in enumerate(np.linspace(0, math.tau, 26, endpoint=False))]
    fill('#4A3450', [(x, max(y, -1.3)) for x, y in jagged])
    fill('#FFC88A', [(x * .82, max(-.2 + (y + .2) * .82, -1.24)) for x, y in jagged])
    for x, y, turn in ((-1.72, .95, 20), (1.6, 1.05, -30), (-1.85, -.5, 60), (1.8, -.35, 10), (-1.35, 1.28, 80), (1.2, 1.3, 45)):
        fill('#E4CDB2', turned(rrect(.22, .16, .03), x, y, turn))
    oval('#8FB7C9', 0, -.2, 1.6, .9)                    # the car's roof and windscreen
    blob('#CFEBF2', (-.62, -.2), (-.48, .12), (0, .2), (.48, .12), (.62, -.2), (0, -.26))
    blob('#8FB7C9', (-.95, -.42), (-.9, -.2), (0, -.12), (.9, -.2), (.95, -.42), (.95, -.95), (0, -1.05), (-.95, -.95))
    for s in (-1, 1):
        oval('#FFF3C4', s * .66, -.5, .34)
        oval('#FFFFFF', s * .66 - .03, -.46, .2)
        box('#2A2F4F', s * .66, -1.12, .3, .36, .1)
        mitten(GLOVE, s * .2, -.17, s * -14, .8)
    box('#E9EDF0', 0, -.92, 2.0, .16, .08)
    for x in np.linspace(-.28, .28, 5):
        box('#5F8397', x, -.62, .07, .3, .035)
    oval('#F8EEDC', -1.15, -1.2, .7, .4)
    oval('#F8EEDC', 1.2, -1.22, .8, .42)
    oval('#FFFFFF', -.85, -1.3, .5, .3)
    oval('#FFFFFF', .9, -1.32, .5, .28)


def review_counter():
    """The snack bar's customers."""
    box('#F3E3C8', 0, 0, 4.4, 3.2)
    box('#7FA396', 0, -.3, 4.4, 1.6)
    for x, skin, coat, wide, brows in ((-1.35, '#F0A98C', '#4F8A7B', 1.25, -14), (-.45, '#B7D66B', '#6A4A6E', .95, 10), (.45, '#F2B8A0', '#F0B65A', 1.1, 14), (1.35, '#79B4DB', '#D98E7E', .9, 4)):
        somebody(x, -.95, skin, coat, 1.18, wide, brows, hands=((-.38, .9, 20), (.38, .9, -20)))
    blob('#3A2F3F', (-.58, .62), (-.5, .86), (-.34, .95), (-.38, .78), (-.28, .62))
    for k in (-1, 0, 1):
        box('#E9B06A', -1.35 + .13 * k, .76, .09, .2, .03)
    blob('#C9505E', (.2, .6), (.3, .84), (.45, .95), (.6, .84), (.7, .6))
    oval('#FFF1D6', .45, .97, .12)
    box('#39477F', 1.35, .67, .5, .13, .05)
    box('#FFF8EA', 1.35, .77, .44, .13, .06)
    box('#8A4E41', 0, -1.25, 4.4, .75)
    box('#C98A5A', 0, -.86, 4.4, .16, .06)
    for x, colour in ((-.9, '#E8618C'), (.05, '#5DB9E3'), (.95, '#8FD14F')):
        blob(colour, (x - .12, -.5), (x, -.32), (x + .12, -.5))
        fill('#FFF8EA', [(x - .1, -.8), (x + .1, -.8), (x + .14, -.5), (x - .14, -.5)])
        fill(colour, [(x - .115, -.7), (x + .115, -.7), (x + .125, -.6), (x - .125, -.6)])
    mitten(GLOVE, -.45, -.92, 14, 1.35)
    mitten(GLOVE, .5, -.92, -14, 1.35)
    for i in range(11):
        x = -2.2 + .4 * i
        colour = ('#D98E7E', '#FFF1D6')[i % 2]
        box(colour, x + .2, 1.35, .4, .5)
        oval(colour, x + .2, 1.1, .4, .34)


def review_dance():
    """The mummy dances with the player."""
    box('#3A2458', 0, 0, 4.4, 3.2)
    for s in (-1, 1):
        for k, colour in enumerate(('#5A3A80', '#6E4A94')):
            fill(colour, [(s * (1.5 - .9 * k), 1.6), (s * (1.8 - .9 * k), 1.6), (s * (.9 - 1.4 * k), -1.1), (s * (-.3 - 1.4 * k), -1.1)][::s])
    for row, (y0, y1) in enumerate(((-1.55, -1.12), (-1.12, -.82), (-.82, -.62))):
        for i in range(-4, 4):
            a, b = (1 + .9 * (y + 1.55) * -1 for y in (y0, y1))
            fill(('#F0B65A', '#D8607A', '#4FA8A0', '#8A6FC0')[(i + 2 * row) % 4], [(i * .62 * a, y0), ((i + 1) * .62 * a, y0), ((i + 1) * .62 * b, y1), (i * .62 * b, y1)])
    somebody(0, -1.0, '#8FBFB4', '#F6EAD2', 1.42, .9, 12, hands=((-.5, 1.12, 30), (.52, .62, -80)), trim='#E4C98F')
    for z, tilt in ((-.72, .05), (-.45, -.05), (-.18, .05), (.08, -.04)):
        w = .37 - .12 * (z + .72)
        fill('#D9BE8C', [(-w, z - tilt), (w, z + tilt), (w, z + tilt + .045), (-w, z - tilt + .045)])
    for z, tilt in ((.72, .03), (.83, -.03)):
        fill('#F6EAD2', [(-.32, z - tilt), (.32, z + tilt), (.29, z + tilt + .09), (-.29, z - tilt + .09)])
    blob('#F6EAD2', (.3, -.9), (.62, -1.0), (.95, -.86), (1.2, -.98), (1.2, -1.05), (.93, -.95), (.62, -1.08), (.3, -.98))
    mitten(GLOVE, -1.25, -.05, 30, 1.75)                 # the player's, doing the same
    mitten(GLOVE, 1.4, -.78, -80, 1.75)
    for x, y, s in ((-1.6, 1.0, 1), (1.55, .95, 1.2), (-.85, 1.18, .8), (1.0, .35, .8)):
        oval('#FFD06A', x, y, .17 * s, .13 * s)
        fill('#FFD06A', [(x + .05 * s, y), (x + .085 * s, y), (x + .085 * s, y + .34 * s), (x + .05 * s, y + .34 * s)])
        fill('#FFD06A', [(x + .05 * s, y + .34 * s), (x + .2 * s, y + .22 * s), (x + .2 * s, y + .29 * s), (x + .085 * s, y + .39 * s)])


def review_queen():
    """The queen in the red shoe that the player brought."""
    box('#F4C45A', 0, 0, 4.4, 3.2)
    for i in range(-4, 5):
        for k in range(-3, 4):
            x, y = i * .56, k * .647 + .323 * (i % 2)
            fill('#E9A83A', [(x + .34 * math.cos(a), y + .34 * math.sin(a)) for a in np.linspace(0, math.tau, 7)[:-1]])
            fill('#F6B94A', [(x + .28 * math.cos(a), y + .28 * math.sin(a)) for a in np.linspace(0, math.tau, 7)[:-1]])
    oval('#8C4C6E', 0, -1.5, 3.4, .8)
    for s in (-1, 1):
        fill('#FFF8EA', turned([(u * .95, v * .5) for u, v in circle(1)], s * .95 - .25, .28, s * 24))
    oval('#FFC02E', -.25, -.25, 1.7, 2.0)
    for y, w in ((-.3, 1.56), (-.68, 1.4)):
        blob(EYE, (-.25 - w / 2, y + .1), (-.25, y), (-.25 + w / 2, y + .1), (-.25 + w / 2 - .03, y - .1), (-.25, y - .2), (-.25 - w / 2 + .03, y - .1))
    oval('#FFD35A', -.25, .55, 1.15, 1.05)
    eyes(-.25, .58)
    oval(NOSE, -.25, .38, .16, .12)
    blob(EYE, (-.45, .26), (-.25, .18), (-.05, .26), (-.25, .12))
    fill('#E8503E', [(-.62, .96), (.12, .96), (.2, 1.34), (-.02, 1.14), (-.25, 1.4), (-.48, 1.14), (-.7, 1.34)])
    for x in (-.7, -.25, .2):
        oval('#FFF3C4', x, 1.36 + .05 * (x == -.25), .1)
    # One large foot, in one red shoe.
    blob('#FFC02E', (.3, -.95), (.55, -.6), (.95, -.62), (1.1, -.85), (.9, -1.0), (.5, -1.1))
    blob('#E23B3B', (.72, -.78), (.98, -.7), (1.2, -.92), (1.62, -1.02), (1.8, -1.2), (1.7, -1.32), (1.2, -1.3), (.95, -1.08), (.8, -1.06))
    fill('#8E1F2E', [(.76, -1.0), (.93, -1.04), (.9, -1.38), (.8, -1.38)])
    oval('#FFF3C4', 1.42, -1.1, .2, .08)
    for x, y in ((1.35, -.45), (1.75, -.72), (1.15, -.3)):
        fill('#FFFFFF', [(x + (.13 if k % 2 == 0 else .04) * math.sin(k * math.pi / 4), y + (.13 if k % 2 == 0 else .04) * math.cos(k * math.pi / 4)) for k in range(8)][::-1])
    mitten(GLOVE, 1.45, -1.62, -8, 1.5)


def review_team():
    """Bud, Karen, Tammy, the CEO and Perk."""
    box('#2E1A5C', 0, 0, 4.4, 3.2)
    for r, colour in ((2.9, '#43267A'), (2.35, '#5F3494'), (1.8, '#8A4AA8')):
        oval(colour, 0, .1, r * 1.3, r)
    for i in range(16):
        a = i * 2.4
        fill('#FFF6E2', turned(rrect(.16, .22, .01), 1.95 * math.cos(a), .25 + 1.15 * math.sin(a), 37 * i))
    somebody(-1.45, -1.28, '#84D07A', '#D9655A', 1.12, 1.35, 14, hands=((-.42, .95, 20), (.4, .5, -30)))
    blob('#FFDF4A', (-1.7, .12), (-1.45, .3), (-1.2, .12), (-1.22, .36), (-1.34, .62), (-1.2, .82), (-1.02, .74), (-1.1, .95), (-1.36, .96), (-1.55, .7), (-1.62, .4))
    somebody(1.5, -1.28, '#F3B9B4', '#CFE2BF', 1.25, .78, -2, hands=((-.42, .5, 30), (.5, 1.1, -14)), trim='#4E7F63')
    for k, w in enumerate((.5, .36, .28, .2)):
        box('#4A2F55', 1.5, .42 + .13 * k, w, .16, .08)
    fill('#F2B93B', turned(rrect(.62, .05, .01), 1.5, .68, 20))
    somebody(.68, -1.28, '#79B4DB', '#8A5A83', 1.16, 1, 6, hands=((-.36, .62, 30), (.38, .6, -30)))
    for s in (-1, 1):
        oval('#B5583E', .68 + s * .3, -.02, .22)
    blob('#B5583E', (.4, .1), (.68, .36), (.96, .1), (.68, .2))
    blob('#EBC46C', (.1, .2), (.45, .26), (.5, .5), (.68, .55), (.86, .5), (.91, .26), (1.26, .2), (.68, .13))
    somebody(-.42, -1.28, '#F2B8A0', '#8E2F3C', .98, 1.15, 12, hands=((-.42, .92, 20), (.42, .92, -20)))
    for s in (-1, 1):
        blob('#5B3A3A', (-.42, -.36), (-.42 + s * .14, -.33), (-.42 + s * .3, -.36), (-.42 + s * .34, -.22), (-.42 + s * .26, -.42), (-.42 + s * .1, -.43))
    box('#343A63', -.42, .3, .42, .62, .05)
    box('#E9B23C', -.42, .1, .42, .1)
    box('#343A63', -.42, .03, .74, .08, .04)
    # Perk, in a bucket of his own.
    blob('#8E4F8E', (-.02, -1.0), (-.08, -.72), (.12, -.5), (.32, -.72), (.26, -1.0))
    blob('#8E4F8E', (.08, -.55), (.1, -.36), (.25, -.32), (.28, -.42), (.18, -.42), (.16, -.55))
    for s in (-1, 1):
        oval('#FFFFFF', .12 + s * .075, -.74, .1, .12)
        oval(EYE, .12 + s * .07, -.74, .055, .075)
    for i in range(6):
        popped(-.1 + .09 * i, -.97 + .03 * (i % 2), .62, i)
    for i in range(5):
        a, b = -.2 + .08 * i, -.12 + .08 * i
        fill(('#D8303E', '#FFF8EA')[i % 2], [(.12 + a * .8, -1.34), (.12 + b * .8, -1.34), (.12 + b * 1.25, -.98), (.12 + a * 1.25, -.98)])


for slide in (popcorn, review_wall, review_counter, review_dance, review_queen, review_team):
    save_picture(slide, 'ceo-office', 664, 480)
