"""The gator's sitting room on the bottom of the pond, under the chimney that sticks out of it; his cave, and the rock on which he sulks.

Everything stands at its place on the floor: the elevator cabin's centre is the origin, +Y is ahead."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BED = -2.4
BRICK, MORTAR, WOOD, DARK, VELVET, LIT = mat('#B5604F', gloss=.1), mat('#E9D5B4', gloss=.1), mat('#9A6A48', gloss=.3), mat('#3A2C3E'), mat('#C25B6E', gloss=.12, rim=.25), mat('#FFE7A0', emit=1, flat=True)


# Heads at the pier, the landing, the porch, the hens, and on the bottom: whatever none of them sees is left out.
EYES = [Vector((x + a, y + b, z)) for x, y, z in ((0, 6.5, 1.6), (0, 2.6, 1.6), (5.6, 7.2, 1.6), (-3.2, 3.2, 1.6), (3.2, 3.4, 1.6), (-2.5, 10, -.8), (-2.5, 10, -1.5)) for a, b in ((0, 0), (.5, .5), (-.5, .5), (.5, -.5), (-.5, -.5))]


def standing(parts, x, y, yaw, z=BED):
    """Turns parts that look along +Y to a yaw of the game, and puts them on the bottom."""
    return group(parts, (x, y, z), (0, 0, -yaw))


def sofa():
    """Low, since a boat will lie on it."""
    o = [rbox((1.66, .74, .26), VELVET, (0, 0, .21), r=.09, step=.25), rbox((1.7, .22, .52), VELVET, (0, -.36, .42), r=.1, step=.25)]
    o += [rbox((.74, .58, .14), mat('#D0707F', gloss=.12, rim=.25), (s * .38, .05, .37), r=.06, step=.25) for s in (-1, 1)]
    o += [rbox((.2, .78, .44), VELVET, (s * .86, 0, .3), r=.095, step=.25) for s in (-1, 1)]
    o += [lathe([(.03, 0), (.045, .08), (0, .09)], WOOD, (x, y, 0), soft=0, seg=8) for x in (-.75, .75) for y in (-.3, .28)]
    o += [rbox((.3, .13, .3), mat('#F0B65A', gloss=.1), (-.6, -.14, .56), (-24, 12, 8), r=.06, step=.2)]
    return standing(o, -4.72, 11.05, 115)


def table():
    top = [lathe([(0, .39), (.27, .39), (.30, .41), (.295, .44), (.27, .448), (.18, .449), (.09, .449), (0, .449)], WOOD, soft=0, seg=40), lathe([(.17, 0), (.15, .03), (.035, .07), (.03, .34), (.1, .4)], WOOD, soft=0, seg=14)]
    top += as_trim(torus((0, 0, .452), .2, .006, mat(BRASS, gloss=.9, metal=1), n=24))
    return standing(top, -3.3, 10.4, 0)


def lamp():
    o = [lathe([(.17, 0), (.16, .03), (.03, .05), (.018, .1), (.018, 1.2), (.03, 1.24), (0, 1.25)], mat(BRASS, gloss=.9, metal=1), soft=0, seg=14)]
    shade = as_trim(lathe([(.26, 1.18), (.17, 1.5), (.15, 1.5)], LIT, soft=0, seg=20), torus((0, 0, 1.18), .26, .014, mat('#C25B6E'), n=20), torus((0, 0, 1.5), .165, .012, mat('#C25B6E'), n=16))
    return standing([*o, *shade], -4.75, 9.45, 0, BED + .02)


def fireplace():
    """A fire that burns under water. Nobody has told it."""
    mouth = smooth_line([(-.3, .1), (-.3, .5), (0, .72), (.3, .5), (.3, .1)], 4)
    o = [rbox((1.24, .14, .1), MORTAR, (0, .3, .05), r=.03, step=.3), rbox((1.16, .42, 1.06), BRICK, (0, 0, .53), r=.05, step=.2), rbox((1.34, .58, .09), WOOD, (0, .04, 1.1), r=.035, step=.25)]
    o += as_trim(cutout(mouth[::-1], DARK, (0, .214, 0), (90, 0, 180)), tube([(x, .215, z) for x, z in mouth], .035, MORTAR, seg=6, soft=0))
    for x, h, w, c in ((-.15, .26, .1, '#FFB23E'), (.14, .3, .1, '#FFB23E'), (0, .42, .13, '#FFC94F'), (0, .24, .08, '#FFF0B0')):
        flame = smooth_line([(-w, 0), (-w * .8, h * .35), (0, h), (w * .8, h * .35), (w, 0)], 4)
        o += as_trim(cutout(flame[::-1], mat(c, emit=1, flat=True), (x, .222 + .004 * (h < .3) + .004 * (w < .09), .14), (90, 0, 180)))
    o.append(tube([(-.22, .26, .13), (.22, .26, .15)], .035, WOOD, seg=7, soft=0))
    # The stack narrows to its pot, which the boat's people take for somebody's roof.
    o += [rbox((.62, .36, 1.0), BRICK, (0, -.02, 1.6), r=.05, step=.25), rbox((.46, .34, .62), BRICK, (0, -.02, 2.24), r=.04, step=.2), rbox((.58, .46, .09), MORTAR, (0, -.02, 2.56), r=.03, step=.2)]
    o.append(lathe([(.15, 2.58), (.125, 2.66), (.115, 2.86), (.15, 2.9), (.15, 2.95), (.105, 2.95), (.1, 2.8), (0, 2.8)], mat('#D9805F', gloss=.2), (0, -.02, 0), soft=0, seg=16))
    bricks = []
    for k in range(14):                                     # a few bricks stand out
        x, z = (-.42 + .28 * (k % 4) + .1 * (k // 4 % 2), .82 + .07 * (k // 4))
        if z < 1.02:
            bricks.append(cutout(rrect(.19, .055, .012, 2), mat(('#C7735F', '#A25445')[k % 2], gloss=.1), (x, .2125, z), (90, 0, 180)))
    for k, (x, z) in enumerate(((-.1, 2.1), (.1, 2.2), (-.06, 2.32), (.12, 2.42), (-.13, 2.45))):
        bricks.append(cutout(rrect(.15, .05, .012, 2), mat(('#C7735F', '#A25445')[k % 2], gloss=.1), (x, .1525, z), (90, 0, 180)))
    # On the mantelpiece: a portrait of the gator, and a clock.
    o += [rbox((.32, .03, .4), mat(BRASS, gloss=.8, metal=1), (0, .2, 1.42), (-8, 0, 0), r=.014, step=.3)]
    face = [rbox((.26, .012, .34), mat('#F0DDBF'), r=.005, seg=1, step=.5), *as_trim(ball(1, mat('#4FA078'), (.03, .008, .0), scale=(.07, .008, .08), seg=12), ball(1, mat('#4FA078'), (-.055, .009, -.02), scale=(.08, .008, .028), seg=12), ball(1, mat('#8E3F7C'), (.035, .011, .09), scale=(.04, .006, .035), seg=8), ball(.011, mat(INK), (.01, .014, .025), seg=6))]
    o += [*group(face, (0, .217, 1.42), (-8, 0, 0))]
    o += [lathe([(.09, 0), (.1, .03), (.085, .13), (0, .17)], WOOD, (.47, .1, 1.145), soft=2, seg=12), *as_trim(ball(1, mat(CREAM), (.47, .19, 1.225), scale=(.052, .008, .052), seg=12))]
    return standing([*o, *as_trim(*bricks)], -3.45, 12.35, 158)


def letterbox():
    """It stands in the pond up to its neck."""
    o = [tube([(0, 0, 0), (0, 0, 2.3)], .03, WOOD, seg=8, soft=0), rbox((.2, .36, .1), mat('#4E7FB0', gloss=.5), (0, 0, 2.37), r=.02, step=.3)]
    o.append(lathe([(0, -.19), (.095, -.185), (.1, -.17), (.1, .17), (.095, .185), (0, .19)], mat('#4E7FB0', gloss=.5), (0, 0, 2.42), (-90, 0, 0), soft=0, seg=16))
    o += as_trim(ball(.016, mat(BRASS, gloss=.8), (0, .195, 2.46), seg=8), rbox((.012, .02, .16), mat(CREAM), (.11, -.05, 2.5), r=.004, seg=1), rbox((.012, .09, .06), mat('#F0C24A'), (.11, -.02, 2.57), r=.004, seg=1))
    return standing(o, -2.85, 12.85, 158)


def cave():
    """The back of the house: a hole in the bank, with a doormat."""
    way = [(-.56, 0), (-.58, .8), (-.4, 1.3), (0, 1.52), (.4, 1.3), (.58, .8), (.56, 0)]
    line = smooth_line(way, 4)
    o = [ball(1, mat('#6B5566', gloss=.1), (0, -.62, .35), scale=(1.12, .72, 1.45), seg=14), *as_trim(cutout(line[::-1], mat('#241A2C', flat=True), (0, .09, 0), (90, 0, 180)))]
    for k, t in enumerate(np.linspace(0, 1, 13)):
        x, z = line[round(t * (len(line) - 1))]
        o.append(ball(1, mat(('#8A7684', '#7A6676', '#97848F')[k % 3], gloss=.15), (x * 1.08, .08, z * 1.05 + .04), (0, 25 * k, 0), (.15, .15, .12), 8))
    o += [*as_trim(rbox((.7, .4, .03), mat('#C9A27C'), (0, .5, .03), r=.012, seg=1, step=.3)), lettering('WipeTail', .1, (0, .5, .047), (0, 0, 180), .64)]
    return standing(o, -6.75, 11.88, 108)


def rug():
    rings = (('#3F7568', 1.18), ('#F0DDBF', 1.04), ('#C9796A', .96), ('#F0B65A', .5))
    return as_trim(*(cutout([(a * 1.1, b * .86) for a, b in circle(r, 72)], mat(c), (-3.98, 10.72, BED + .018 + .004 * k), (0, 0, -25)) for k, (c, r) in enumerate(rings)))


def rock():
    """Wider than the gator's gown, or it would look like a plate under its hem."""
    x, y, stone = -3.0, 7.15, '#7E7A8C'
    o = silted([(.72, BED - .1), (.68, -1.7), (.6, -.8), (.56, -.46), (.5, -.36), (.4, -.28), (.3, -.255), (0, -.25)], stone, (x, y, 0), 26)
    o += [ball(r, mat(stone, gloss=.1), (x + out * math.cos(a), y + out * math.sin(a), -.4), (0, 0, 57 * a), (1.3, .9, .75), 14) for a, out, r in ((-.5, .5, .2), (.35, .52, .15), (1.9, .5, .19), (3.3, .52, .16), (-1.7, .5, .14))]
    return o + [ball(1, mat('#88B35A', gloss=.1), (x + out * math.cos(a), y + out * math.sin(a), z), scale=(r, r, .05), seg=16) for a, out, z, r in ((-.1, .45, -.3, .15), (1.2, .44, -.3, .12), (2.6, .43, -.3, .17), (4.2, .44, -.3, .13), (-.55, .54, -.26, .1))]


def board(parts, x, y, yaw, height, size):
    """A sign on a post that stands on the bottom."""
    w, h = size
    back = [tube([(0, -.035, BED - height - .1), (0, -.035, h / 2 - .05)], .032, mat('#8A6048'), seg=7, soft=0), rbox((w, .04, h), mat('#B98657', gloss=.15), r=.02, step=.3), *as_trim(rbox((w - .06, .012, h - .06), mat(CREAM, gloss=.2), (0, .018, 0), r=.005, seg=1, step=.4))]
    return standing([*back, *parts], x, y, yaw, height)


def line(name, size, z, width, ink=INK):
    return lettering(name, size, (0, .03, z), (90, 0, 180), width, ink)


def curl(x, z, s):
    """The reward on the notice: a creature's curl with its bead."""
    path = [(x + s * r * math.cos(a), .036, z + s * r * math.sin(a)) for a, r in zip(np.linspace(-2.2, 4.6, 14), np.linspace(1.1, .35, 14))]
    return as_trim(tube(path, .009, mat('#EE5A55'), seg=5, soft=0), ball(.026, mat('#FFF07A', emit=1, flat=True), path[-1], seg=8))


node('den', [*sofa(), *table(), *lamp(), *fireplace(), *letterbox(), *cave(), *rug(), *rock()], reach=.35, samples=96, eyes=EYES)
for shape, at, yaw, kind in (((1.7, .78, .5), (-4.72, 11.05, BED + .25), 115, 'Clothing'), ((.58, .58, .45), (-3.3, 10.4, BED + .225), 0, 'Wood'), ((1.2, .5, 2.7), (-3.45, 12.35, BED + 1.35), 158, 'Stone'), ((.6, .6, 2.1), (-3.0, 7.15, BED + 1.05), 0, 'Stone')):
    collider('box', shape, at, (0, 0, -yaw), surface=kind)
spot('table_seat', (-3.3, 10.4, BED + .452), (0, 0, -150))
spot('lamp_light', (-4.55, 10.4, BED + 1.25))
spot('fire_light', (-3.7, 11.7, BED + .6))
spot('chimney_top', (-3.45, 12.35, BED + 2.96))

node('lost_notice', board([line('Lost', .18, .235, .66, '#C9574A'), line('OneShoe', .12, .085, .66), line('Reward', .12, -.045, .66), *curl(0, -.205, .075)], -3.7, 8.0, 110, .7, (.78, .72)), reach=.1, samples=96)
node('feeding_sign', board([line('DoNotFeed', .17, .1025, .82), line('Flicks', .135, -.175, .82, '#C9574A')], -2.1, 5.62, 68, .5, (.94, .62)), reach=.1, samples=96)
save()
