"""The receptionist's computer and game pad, the staff ranking, and the jar of mints. Screens and the ranking face -Y."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, DARK, CHALK, TEAL = mat(BRASS, gloss=.9, metal=1), mat(INK, gloss=.5), mat(CREAM, gloss=.4), mat('#2F6B6B', gloss=.4)
SCREEN, SCREEN_HEIGHT, FRONT = (.64, .48), .4, -.105


def flat(colour, outline, x=0, z=0, layer=0, alpha=1.0):
    return cutout(outline, mat(colour, flat=True, alpha=alpha), (x, -.0008 * layer, z))


def computer():
    """The monitor turns about Z on its foot. Its four screens lie on top of each other."""
    w, h = SCREEN
    foot = node('computer', [lathe([(0, 0), (.14, 0), (.14, .015), (.06, .04), (.035, .08), (.04, .15)], TEAL, soft=2), torus((0, 0, .012), .138, .008, BRASSY)], reach=.1)
    hull(foot, ((.14, 0), (.04, .05), (.04, .12)), 'Plastic')
    shell = mat('#A9C0CB', gloss=.5)
    parts = [rbox((w + .09, .13, h + .09), shell, (0, -.035, SCREEN_HEIGHT), r=.055, seg=3, step=.1), rbox((w - .1, .2, h - .08), shell, (0, .05, SCREEN_HEIGHT), r=.09, seg=4, step=.1),
             *as_trim(tube([(x, 0, z) for x, z in rrect(w + .012, h + .012, .045)], .011, CHALK, (0, FRONT, SCREEN_HEIGHT), closed=True, soft=0, seg=6)),
             flat('#232843', rrect(w, h, .04), z=SCREEN_HEIGHT)]
    group(parts[-1:], (0, FRONT + .003, 0))
    for r0, r1, c in ((0, .05, '#F7C65B'), (.065, .085, CREAM), (.1, .12, '#D97F68')):
        parts.append(cutout(half_sun(r0, r1, 16), mat(c, gloss=.4), (0, .151, SCREEN_HEIGHT - .04), (90, 0, 180)))
    parts += [cutout(pill(.2, .012, 3), DARK, (0, .151, SCREEN_HEIGHT - z), (90, 0, 180)) for z in (.068, .092)]
    monitor = node('monitor', parts, parent=foot, reach=.12)
    collider('box', (w + .08, .24, h + .08), (0, .02, SCREEN_HEIGHT), parent=monitor, surface='Plastic')
    at = (0, FRONT, SCREEN_HEIGHT)

    # Her game: a hairdo that jumps over customers. Each piece is clear, so that it can fade.
    def sprite(colour, outline, x, z, layer=1):
        return flat(colour, outline, x, z, layer, alpha=.99)
    game = [sprite('#8FD0E8', rrect(w, h, .04), 0, 0, 0), sprite('#6FAE6B', rrect(w, .1, .04), 0, -.19), sprite('#FFE9A8', circle(.045, 16), .22, .15)]
    game += [sprite('#5B3366', pill(.11 - .025 * i, .035, 4), -.1, .04 + .028 * i) for i in range(4)] + [sprite('#B79BE3', circle(.04, 14), -.1, -.005, 2)]
    game += [sprite(c, arch(.06, t), x, -.145, 2) for c, x, t in (('#D9788F', -.02, .08), ('#4F8A7B', .13, .11), ('#E9B23C', .24, .07))]
    game += [sprite('#D8405E', circle(.012, 8), -.27 + .035 * i, .2) for i in range(3)]
    node('game_screen', game, at, parent=monitor)
    node('background_screen', [flat('#3F7A72', rrect(w, h, .04))] + [flat(c, half_sun(r0, r1, 20), 0, -.08, 1) for r0, r1, c in ((0, .09, '#F7C65B'), (.115, .15, CREAM), (.175, .21, '#D97F68'))], at, parent=monitor)
    node('leaderboard_screen', [flat('#2F6B6B', rrect(w, h, .04))], at, parent=monitor)
    picture = texcoords(cutout(rrect(w, h, .04), mat(CREAM, flat=True, keywords=['PICTURE'])), lambda p: (p.x / w + .5, p.z / h + .5))
    message = node('message_screen', [picture], at, parent=monitor)
    node('recording_dot', [flat('#FF4F5D', circle(.014, 12), -.27, .195, 2)], parent=message)


def game_pad():
    parts = [rbox((.26, .1, .045), mat('#D9788F', gloss=.7), r=.022, seg=3), *(ball(1, mat('#D9788F', gloss=.7), (s * .11, -.03, -.004), scale=(.05, .07, .03), seg=14) for s in (-1, 1)),
             *as_trim(rbox((.05, .016, .012), DARK, (-.055, 0, .024), r=.004), rbox((.016, .05, .012), DARK, (-.055, 0, .024), r=.004),
                      *(ball(.012, mat(c, gloss=.8), (x, y, .022), seg=8) for c, x, y in (('#F7C65B', .04, -.012), ('#8FD0B8', .066, .012))),
                      tube([(0, .045, 0), (0, .07, .04), (0, .08, .12)], .004, BRASSY, seg=6), ball(.012, mat('#8FDDE6', emit=1), (0, .08, .125), seg=8))]
    node('game_pad', parts, reach=.04)


def ranking():
    """1 x 0.9 m, with four hooks 0.17 m apart. Each card hangs at the origin, for the game to sort."""
    board = node('ranking', [plate(rrect(1, .92, .12), .04, TEAL, (0, .02, 0), b=.015, cell=9),
                             *(text(str(i + 1), .13, mat('#FFC247', flat=True), (-.39, -.003, .17 - .17 * i), depth=.001) for i in range(4))], reach=.05)
    spot('ranking_title', (0, -.004, .35), parent=board)
    green, brown = '#4E8B6B', '#B98563'
    pictures = dict(
        fern=[flat('#D98E7E', [(-.02, -.05), (.02, -.05), (.028, -.015), (-.028, -.015)])] + [flat(green, [(0, -.015), (x + .012, z * .5), (x * 1.6, z), (x - .012, z * .6)]) for x, z in ((-.028, .035), (0, .056), (.028, .035))],
        stapler=[flat('#5FA87C', pill(.1, .022, 4), 0, -.028), flat('#5FA87C', [(-.05, -.02), (.05, .012), (.044, .034), (-.05, .002)])],
        doormat=[flat(brown, rrect(.105, .062, .01)), flat('#8A5640', rrect(.075, .032, .006), layer=1)],
        you=[flat(PLAYER, circle(.03, 14), 0, -.02), *(flat(PLAYER, pill(.018, .06, 4), x, .018) for x in (-.02, 0, .02)), flat(PLAYER, pill(.045, .018, 4), -.03, -.018)])
    for name, picture in pictures.items():
        paper = plate(pill(.74, .145, 6), .014, mat('#FFE08A' if name == 'you' else '#FFF6E2', gloss=.2), b=.005, cell=9)
        card = node(f'card_{name}', [*as_trim(paper), *group(picture, (-.27, -.009, 0))], (.07, -.01, .17), parent=board)
        spot(f'card_{name}_text', (.06, -.009, 0), parent=card)


def mints():
    def mint(at=(0, 0, 0), rot=(0, 0, 0), seg=16):
        stripes = [ball(1, mat('#D8405E', gloss=.9), (.017 * math.cos(a), .017 * math.sin(a), .012), (0, 0, math.degrees(a) + 35), (.0125, .005, .0105), 6) for a in np.radians(range(0, 360, 72))]
        return group([ball(1, mat('#FFF8EC', gloss=.9, rim=.3), (0, 0, .012), scale=(.028, .028, .012), seg=seg), *as_trim(*stripes)], at, rot)
    collider('box', (.052, .052, .024), (0, 0, .012), parent=node('mint', mint(), reach=.01), surface='Plastic')
    rnd = random.Random(2)
    heap = [part for z in (.012, .04, .068, .094) for a in np.radians(range(0, 360, 90)) for part in mint((.042 * math.cos(a + 20 * z), .042 * math.sin(a + 20 * z), z), (rnd.uniform(-30, 30), rnd.uniform(-30, 30), 0), 8)]
    jar = node('mint_jar', [lathe([(0, 0), (.075, 0), (.088, .03), (.088, .1), (.07, .13)], mat('#DDF3F5', alpha=.06, glass=True, gloss=.8), soft=2, seg=20), torus((0, 0, .13), .07, .008, BRASSY, n=24), *heap], reach=.02)
    hull(jar, ((.08, 0), (.085, .1), (.06, .118)), 'Glass_Light')
    spot('mint_seat', (0, 0, .138), (25, 0, 0), parent=jar)


computer(); game_pad(); ranking(); mints()
save()
