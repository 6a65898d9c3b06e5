"""The receptionist's computer and game pad, the staff ranking, and the jar of mints. Screens and the ranking face -Y."""
import sys, pathlib

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, DARK, CHALK, TEAL = mat(BRASS, gloss=0.9, metal=1), mat(INK, gloss=0.5), mat(CREAM, gloss=0.4), mat("#2F6B6B", gloss=0.4)
SCREEN, SCREEN_HEIGHT, FRONT = (0.64, 0.48), 0.4, -0.105


def flat(colour, outline, x=0, z=0, layer=0, alpha=1.0):
    return cutout(outline, mat(colour, flat=True, alpha=alpha), (x, -0.0008 * layer, z))


def computer():
    """The monitor turns about Z on its foot. Its four screens lie on top of each other."""
    w, h = SCREEN
    foot = node(
        "computer",
        [
            lathe([(0, 0), (0.14, 0), (0.14, 0.015), (0.06, 0.04), (0.035, 0.08), (0.04, 0.15)], TEAL, soft=2),
            torus((0, 0, 0.012), 0.138, 0.008, BRASSY),
        ],
        reach=0.1,
    )
    hull(foot, ((0.14, 0), (0.04, 0.05), (0.04, 0.12)), "Plastic")
    shell = mat("#3F8A88", gloss=0.5)
    parts = [
        rbox((w + 0.09, 0.13, h + 0.09), shell, (0, -0.035, SCREEN_HEIGHT), r=0.055, seg=3, step=0.1),
        rbox((w - 0.1, 0.2, h - 0.08), shell, (0, 0.05, SCREEN_HEIGHT), r=0.09, seg=4, step=0.1),
        *as_trim(
            tube(
                [(x, 0, z) for x, z in rrect(w + 0.012, h + 0.012, 0.045)],
                0.011,
                CHALK,
                (0, FRONT, SCREEN_HEIGHT),
                closed=True,
                soft=0,
                seg=6,
            )
        ),
        flat("#232843", rrect(w, h, 0.04), z=SCREEN_HEIGHT),
    ]
    group(parts[-1:], (0, FRONT + 0.003, 0))
    for r0, r1, c in ((0, 0.05, "#F7C65B"), (0.065, 0.085, CREAM), (0.1, 0.12, "#D97F68")):
        parts.append(cutout(half_sun(r0, r1, 16), mat(c, gloss=0.4), (0, 0.151, SCREEN_HEIGHT - 0.04), (90, 0, 180)))
    parts += [cutout(pill(0.2, 0.012, 3), DARK, (0, 0.151, SCREEN_HEIGHT - z), (90, 0, 180)) for z in (0.068, 0.092)]
    monitor = node("monitor", parts, parent=foot, reach=0.12)
    collider("box", (w + 0.08, 0.24, h + 0.08), (0, 0.02, SCREEN_HEIGHT), parent=monitor, surface="Plastic")
    at = (0, FRONT, SCREEN_HEIGHT)

    # Her game: a hairdo that jumps over customers. Each piece is clear, so that it can fade.
    def sprite(colour, outline, x, z, layer=1):
        return flat(colour, outline, x, z, layer, alpha=0.99)

    game = [
        sprite("#8FD0E8", rrect(w, h, 0.04), 0, 0, 0),
        sprite("#6FAE6B", rrect(w, 0.1, 0.04), 0, -0.19),
        sprite("#FFE9A8", circle(0.045, 16), 0.22, 0.15),
    ]
    game += [sprite("#5B3366", pill(0.11 - 0.025 * i, 0.035, 4), -0.1, 0.04 + 0.028 * i) for i in range(4)] + [
        sprite("#B79BE3", circle(0.04, 14), -0.1, -0.005, 2)
    ]
    game += [
        sprite(c, arch(0.06, t), x, -0.145, 2) for c, x, t in (("#D9788F", -0.02, 0.08), ("#4F8A7B", 0.13, 0.11), ("#E9B23C", 0.24, 0.07))
    ]
    game += [sprite("#D8405E", circle(0.012, 8), -0.27 + 0.035 * i, 0.2) for i in range(3)]
    node("game_screen", game, at, parent=monitor)
    node(
        "background_screen",
        [flat("#3F7A72", rrect(w, h, 0.04))]
        + [
            flat(c, half_sun(r0, r1, 20), 0, -0.08, 1)
            for r0, r1, c in ((0, 0.09, "#F7C65B"), (0.115, 0.15, CREAM), (0.175, 0.21, "#D97F68"))
        ],
        at,
        parent=monitor,
    )
    node("leaderboard_screen", [flat("#2F6B6B", rrect(w, h, 0.04))], at, parent=monitor)
    picture = texcoords(cutout(rrect(w, h, 0.04), mat(CREAM, flat=True, keywords=["PICTURE"])), lambda p: (p.x / w + 0.5, p.z / h + 0.5))
    message = node("message_screen", [picture], at, parent=monitor)
    node("recording_dot", [flat("#FF4F5D", circle(0.014, 12), -0.27, 0.195, 2)], parent=message)


def game_pad():
    parts = [
        rbox((0.26, 0.1, 0.045), mat("#D9788F", gloss=0.7), r=0.022, seg=3),
        *(ball(1, mat("#D9788F", gloss=0.7), (s * 0.11, -0.03, -0.004), scale=(0.05, 0.07, 0.03), seg=14) for s in (-1, 1)),
        *as_trim(
            rbox((0.05, 0.016, 0.012), DARK, (-0.055, 0, 0.024), r=0.004),
            rbox((0.016, 0.05, 0.012), DARK, (-0.055, 0, 0.024), r=0.004),
            *(ball(0.012, mat(c, gloss=0.8), (x, y, 0.022), seg=8) for c, x, y in (("#F7C65B", 0.04, -0.012), ("#8FD0B8", 0.066, 0.012))),
            tube([(0, 0.045, 0), (0, 0.07, 0.04), (0, 0.08, 0.12)], 0.004, BRASSY, seg=6),
            ball(0.012, mat("#8FDDE6", emit=1), (0, 0.08, 0.125), seg=8),
        ),
    ]
    node("game_pad", parts, reach=0.04)


def ranking():
    """1 x 0.9 m, with four hooks 0.17 m apart. Each card hangs at the origin, for the game to sort."""
    board = node(
        "ranking",
        [
            plate(rrect(1, 0.92, 0.12), 0.04, TEAL, (0, 0.02, 0), b=0.015, cell=9),
            *(text(str(i + 1), 0.13, mat("#FFC247", flat=True), (-0.39, -0.003, 0.17 - 0.17 * i), depth=0.001) for i in range(4)),
        ],
        reach=0.05,
    )
    spot("ranking_title", (0, -0.004, 0.35), parent=board)
    green, brown = "#4E8B6B", "#B98563"
    pictures = dict(
        fern=[flat("#D98E7E", [(-0.02, -0.05), (0.02, -0.05), (0.028, -0.015), (-0.028, -0.015)])]
        + [
            flat(green, [(0, -0.015), (x + 0.012, z * 0.5), (x * 1.6, z), (x - 0.012, z * 0.6)])
            for x, z in ((-0.028, 0.035), (0, 0.056), (0.028, 0.035))
        ],
        stapler=[
            flat("#5FA87C", pill(0.1, 0.022, 4), 0, -0.028),
            flat("#5FA87C", [(-0.05, -0.02), (0.05, 0.012), (0.044, 0.034), (-0.05, 0.002)]),
        ],
        doormat=[flat(brown, rrect(0.105, 0.062, 0.01)), flat("#8A5640", rrect(0.075, 0.032, 0.006), layer=1)],
        you=[
            flat(PLAYER, circle(0.03, 14), 0, -0.02),
            *(flat(PLAYER, pill(0.018, 0.06, 4), x, 0.018) for x in (-0.02, 0, 0.02)),
            flat(PLAYER, pill(0.045, 0.018, 4), -0.03, -0.018),
        ],
    )
    for name, picture in pictures.items():
        paper = plate(pill(0.74, 0.145, 6), 0.014, mat("#FFE08A" if name == "you" else "#FFF6E2", gloss=0.2), b=0.005, cell=9)
        card = node(f"card_{name}", [*as_trim(paper), *group(picture, (-0.27, -0.009, 0))], (0.07, -0.01, 0.17), parent=board)
        spot(f"card_{name}_text", (0.06, -0.009, 0), parent=card)


def mints():
    def mint(at=(0, 0, 0), rot=(0, 0, 0), seg=16):
        stripes = [
            ball(
                1,
                mat("#D8405E", gloss=0.9),
                (0.017 * math.cos(a), 0.017 * math.sin(a), 0.012),
                (0, 0, math.degrees(a) + 35),
                (0.0125, 0.005, 0.0105),
                6,
            )
            for a in np.radians(range(0, 360, 72))
        ]
        return group(
            [ball(1, mat("#FFF8EC", gloss=0.9, rim=0.3), (0, 0, 0.012), scale=(0.028, 0.028, 0.012), seg=seg), *as_trim(*stripes)], at, rot
        )

    collider("box", (0.052, 0.052, 0.024), (0, 0, 0.012), parent=node("mint", mint(), reach=0.01), surface="Plastic")
    rnd = random.Random(2)
    heap = [
        part
        for z in (0.012, 0.04, 0.068, 0.094)
        for a in np.radians(range(0, 360, 90))
        for part in mint(
            (0.042 * math.cos(a + 20 * z), 0.042 * math.sin(a + 20 * z), z), (rnd.uniform(-30, 30), rnd.uniform(-30, 30), 0), 8
        )
    ]
    jar = node(
        "mint_jar",
        [
            lathe(
                [(0, 0), (0.075, 0), (0.088, 0.03), (0.088, 0.1), (0.07, 0.13)],
                mat("#DDF3F5", alpha=0.06, glass=True, gloss=0.8),
                soft=2,
                seg=20,
            ),
            torus((0, 0, 0.13), 0.07, 0.008, BRASSY, n=24),
            *heap,
        ],
        reach=0.02,
    )
    hull(jar, ((0.08, 0), (0.085, 0.1), (0.06, 0.118)), "Glass_Light")
    spot("mint_seat", (0, 0, 0.138), (25, 0, 0), parent=jar)


computer()
game_pad()
ranking()
mints()
save()
