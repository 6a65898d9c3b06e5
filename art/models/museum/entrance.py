"""Lobby and hall as one uses them, in the museum's own coordinates: the metal detector in its glass wall, the guard's post and mat, the
ticket booth, the glass gates, and the plinth with the time capsule.
"""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
PLACES = (0, -1.6), (0, 1.8), (0, 5.4), (1, 6), (2, 8.6), (4.6, 8.6), (-8.2, 6), (-6.5, 9), (-4.6, 4.4), (0, 14)      # where the player can stand
DADO, SKIRT, STONE, ROSE = '#8E5A74', '#4F3048', '#F0E3C8', '#B9475C'
BRASSY, PIPING, MARBLE, DARK = mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.3), mat(STONE, gloss=.35), mat(INK, gloss=.5)
TILE, TILE2, TILE3 = mat('#E9F5EF', gloss=.5), mat('#8FCFD2', gloss=.5), mat('#6DB3BC', gloss=.5)
ARCH = (0, 3.8)                                           # middle of the detector's arch
OPENING = (1.25, 2.35)
CLERK = (2.8, 6)
POST = (1.22, 3.25)                                       # the guard's
DINOSAURS, EGYPT = (6.1, 2.2, 3.0), (0, 2.6, 3.1)         # middle, width and height of the gates, as in hall.py
PLANTS = (-2.12, .5, 2), (2.12, .5, 5), (-2.6, 4.45, 3), (2.62, 9.6, 4)      # x, y and a seed


# ---------------------------------------------------------------- the arch, its lamps, screen and turret
def detector():
    """Half gate, half machine. Everything is built facing the lobby, on the arch's own origin."""
    w, h = OPENING
    mark = set(bpy.data.objects)
    plate(arch(w + .62, h + .34), .34, mat('#E4EFE8', gloss=.5), b=.06, hole=arch(w, h)[::-1], cell=.25)
    plate(arch(w + .26, h + .13), .4, DARK, b=.03, hole=arch(w + .02, h + .01)[::-1], cell=.3)
    for y in (-.18, .18):
        bow = [(-w / 2 - .22, y, z) for z in (.02, .6, 1.2)] + [((w / 2 + .22) * math.cos(a), y, h - w / 2 + (w / 2 + .22) * math.sin(a)) for a in np.linspace(math.pi, 0, 32)] + [(w / 2 + .22, y, z) for z in (1.2, .6, .02)]
        tube(bow, .018, BRASSY, soft=0, seg=8)['near'] = y < 0
    rbox((w, .42, .016), BRASSY, r=.006)
    for s in (-1, 1):                                     # feet, and coils that say what the thing is
        rbox((.36, .46, .12), DARK, (s * (w / 2 + .16), 0, .06), r=.03)
        torus((s * (w / 2 + .16), -.234, .06), .043, .011, BRASSY, 'y', 14)
        for z in (.5, .62, .74):
            torus((s * (w / 2 + .165), -.172, z), .07, .012, mat('#E0875F', gloss=.8, metal=.6), 'y', 20)
    for o in (plate(pill(.66, .46, 14), .1, BRASSY, (0, -.19, h + .12), b=.04, cell=9), plate(pill(.6, .40, 14), .08, DARK, (0, -.215, h + .12), b=.03, cell=9)):
        o['near'] = 1
    rbox((.5, .3, .07), DARK, (0, 0, h + .34), r=.03)
    made = new_since(mark)
    group(made, (*ARCH, 0))

    sw, sh = .34, .34
    picture = texcoords(cutout(rrect(sw, sh, .05), mat(CREAM, flat=True, keywords=['PICTURE'], _BGColor=INK)), lambda p: (p.x / sw + .5, p.z / sh + .5))
    screen = node('screen', [picture], (ARCH[0], ARCH[1] - .262, h + .12))
    spot('screen_text', (0, -.004, 0), parent=screen, width=.28, height=.2)
    for i, a in enumerate(np.radians((158, 137, 116, 64, 43))):
        r = w / 2 + .2
        bulb = [ball(.045, mat('#FFFFFF', gloss=.9), seg=20)]
        node(f'lamp_{i}', bulb, (r * math.cos(a), ARCH[1] - .19, h - w / 2 + r * math.sin(a)))
    node('foot_lamps', [ball(.036, mat('#FFFFFF', gloss=.9), (s * (w / 2 + .16), 0, 0), seg=12) for s in (-1, 1)], (0, ARCH[1] - .234, .06))

    turret = spot('zapper', (ARCH[0], ARCH[1], h + .37))
    container = spot('zapper_container', parent=turret)
    base = node('zapper_base', [cylinder(.07, .05, DARK, b=.015), rbox((.03, .05, .1), BRASSY, (-.045, 0, .08), r=.01), rbox((.03, .05, .1), BRASSY, (.045, 0, .08), r=.01)], parent=container)
    barrel = [ball(.04, mat('#FF4F6D', gloss=.8), seg=14), tube([(0, 0, 0), (0, -.15, 0)], .018, DARK, seg=10), cylinder(.028, .03, mat('#FF4F6D', gloss=.8), (0, -.14, 0), (90, 0, 0), b=.008, seg=14)]
    body = node('zapper_body', barrel, (0, 0, .11), parent=base)
    spot('zapper_muzzle', (0, -.18, 0), parent=body)

    for s in (-1, 1):
        collider('box', (.34, .36, h), (s * (w / 2 + .16), ARCH[1], h / 2), surface='Metal_Light')
    collider('box', (w + .6, .36, .4), (ARCH[0], ARCH[1], h + .2), surface='Metal_Light')
    spot('detector', (*ARCH, 0))


def glass_wall():
    """Large glass is a rim and a gleam. What it stops is the game's business, so that one can see through it."""
    for s in (-1, 1):
        inner, outer = s * (OPENING[0] / 2 + .3), s * 2.5
        mid, w = (inner + outer) / 2, abs(outer - inner)
        rbox((w, .12, .16), mat(SKIRT, gloss=.3), (mid, ARCH[1], .08), r=.03)
        tube([(inner, ARCH[1], .19), (outer, ARCH[1], .19)], .016, BRASSY, seg=6)
        tube([(s * .6, ARCH[1], 2.42), (s * .6, ARCH[1], 2.62), (s * .73, ARCH[1], 2.75), (outer, ARCH[1], 2.75)], .035, BRASSY, seg=10, soft=0)['near'] = 1
        tube([(outer - s * .035, ARCH[1], .1), (outer - s * .035, ARCH[1], 2.75)], .025, BRASSY, seg=8)
        gleam(.3, 1.9, (mid - .1 * w, ARCH[1] - .02, 1.5))


# ---------------------------------------------------------------- the lobby: tray, mat, post, lid
def lobby():
    foot = lathe([(0, 0), (.2, 0), (.2, .035), (.19, .045), (.08, .085), (.05, .13), (.042, .2), (.042, .86)], mat('#4F3048', gloss=.4), soft=2, seg=40)
    tray_rim = tube([(x, y, .905) for x, y in rrect(.49, .35, .07, 8)], .014, BRASSY, closed=True, soft=0, seg=8)
    foot['near'] = tray_rim['near'] = 1
    group([foot, torus((0, 0, .2), .05, .015, BRASSY, n=24), plate(rrect(.5, .36, .07), .03, mat(DADO, gloss=.3), (0, 0, .88), (0, 0, 0), b=.012, cell=.1),
           plate(rrect(.42, .28, .05), .01, mat('#5E3A52'), (0, 0, .896), (0, 0, 0), b=.003, cell=.08),
           tray_rim], (-.9, 1.8, 0), (0, 0, 90))
    spot('spoon_place', (-.9, 1.8, .905), (0, 0, -60))
    collider('box', (.36, .5, .05), (-.9, 1.8, .88), surface='Metal_Light')
    round_collider(-.9, 1.8, .06, 0, .86, 'Metal_Light', 8)
    group([plate(pill(.44, .15, 4), .016, BRASSY, b=.006, cell=9), *as_trim(plate(pill(.41, .12, 4), .016, PIPING, (0, -.004, 0), b=.004, cell=9)), spot('tray_text', (0, -.0135, 0), width=.36, height=.08)], (-1.1, 1.8, 1.14), (0, 0, 90))
    tube([(-1.1, 1.8, .9), (-1.1, 1.8, 1.08)], .009, BRASSY, seg=6)

    x, y = 0, 3                                           # the mat, round like the lid above it
    mark = set(bpy.data.objects)
    for r0, r1, c in ((.5, .58, '#6DB3BC'), (.42, .5, STONE), (0, .42, '#8A6A52')):
        as_trim(lathe([(r1, 0), (r1 - .01, .013), (r0 + .01, .013)] + [(r0, 0)] * (r0 > 0), mat(c), soft=0, seg=36))
    spot('mat_text', (0, 0, .016), (-90, 0, 0), width=.7, height=.2)
    group(new_since(mark), (x, y, 0))

    pool = [(r * (1 + .09 * math.sin(5 * a) + .06 * math.cos(3 * a)), a) for a in np.linspace(0, 2 * math.pi, 40, endpoint=False) for r in (.5,)]
    node('puddle', as_trim(plate([(r * math.cos(a), r * math.sin(a)) for r, a in pool], .012, mat('#FF7FB0', gloss=1), rot=(0, 0, 0), b=.005, cell=9)), (x, y, .016))

    lathe([(.30, 0), (.33, .015), (.31, .05), (.27, .06), (0, .06)], MARBLE, (POST[0], POST[1], 0), soft=0, seg=28)       # the guard's post
    torus((*POST, .03), .325, .01, BRASSY, n=28)
    round_collider(*POST, .3, 0, .06, 'Stone', 12)
    spot('guard_place', (*POST, .06), (0, 0, 142))
    spot('block_place', (x, y, .013), (0, 0, 180))
    spot('guard_bubble', (.86, 3.0, 2.06))
    for i, at in enumerate(((1.2, 2.0, 0), (.6, .6, 0), (0, -1.4, 0))):
        spot(f'run_{i}', at)


def confiscated():
    """What earlier visitors had to leave, on a chest along the lobby's wall: a tuba and an anchor."""
    mark, steel = set(bpy.data.objects), mat('#8FA9B8', gloss=.7, metal=.5)
    rbox((1.15, .4, .3), mat(SKIRT, gloss=.4), (0, 0, .17), r=.03, step=.2)
    rbox((1.21, .45, .05), mat(ROSE), (0, 0, .335), r=.02, step=.2)
    tube([(x, -.2, .05) for x in (-.57, .57)], .014, BRASSY, seg=6)
    horn = [tube([(-.13, 0, .1), (-.14, 0, .34), (-.02, 0, .42), (.1, 0, .34), (.1, 0, .12), (0, 0, .05), (-.05, 0, .14), (-.05, 0, .44), (.01, -.07, .5), (.04, -.12, .49)], .024, BRASSY, seg=9, soft=4),
            lathe([(.03, .3), (.045, .42), (.08, .54), (.17, .62), (.185, .625), (.165, .61), (.07, .52), (0, .44)], BRASSY, (-.13, 0, 0), soft=2, seg=26)]
    for x in (.02, .07, .12):
        horn.append(cylinder(.018, .12, steel, (x, -.03, .18), b=.004, seg=12))
    group(horn, (-.3, .02, .34), (0, -8, 12), 1.15)
    # It leans against the wall.
    group([tube([(0, 0, .05), (0, 0, .62)], .024, steel, seg=9, soft=0), tube([(-.12, 0, .53), (.12, 0, .53)], .018, steel, seg=8, soft=0), torus((0, 0, .68), .055, .016, steel, 'y', 18),
           tube([(-.24, 0, .24), (-.19, 0, .11), (0, 0, .04), (.19, 0, .11), (.24, 0, .24)], lambda t: .034 - .02 * abs(2 * t - 1), steel, seg=9, soft=4)], (.36, .02, .35), (-14, 10, 0))
    group(new_since(mark), (-2.2, 1.75, 0), (0, 0, 90))
    collider('box', (.42, 1.2, .36), (-2.2, 1.75, .18), surface='Wood')


def lid():
    """A plug of bathroom tiles in the ceiling. Its shaft stays when it is gone."""
    shaft = lathe([(.6, .46), (.6, .25), (.6, 0), (.64, -.03), (.68, 0)], TILE, (0, 3, 4), soft=0, seg=32)
    shaft.data.flip_normals()
    ring = lathe([(.585, .02), (.66, .02), (.675, 0), (.66, -.03), (.6, -.035), (.585, -.02)], BRASSY, (0, 3, 4), soft=0, seg=36)
    ring.data.flip_normals()
    node('shaft_of_lid', [shaft])
    rings = []
    for k, (r0, r1) in enumerate(((.02, .17), (.18, .36), (.37, .575))):
        n = (5, 10, 16)[k]
        for i in range(n):
            a0, a1 = (2 * math.pi * (i + d) / n for d in (.03, .97))
            line = [(r1 * math.cos(a), r1 * math.sin(a)) for a in np.linspace(a0, a1, 5)] + [(r0 * math.cos(a), r0 * math.sin(a)) for a in np.linspace(a1, a0, 3)]
            rings.append(plate(line, .02, (TILE, TILE2, TILE3)[(i * 2 + k) % 3], (0, 0, -.012), (180, 0, 0), b=.006, cell=9))
    knob = [lathe([(0, -.075), (.03, -.07), (.038, -.05), (.02, -.03), (.02, -.01)], BRASSY, soft=2, seg=16)]
    made = node('lid', [cylinder(.58, .02, mat('#4C8790'), (0, 0, -.008), b=.004, seg=32), *(decimate(o, .4) for o in rings), *knob], (0, 3, 4.0))
    collider('box', (1.3, 1.3, .12), (0, 0, .06), parent=made, surface='Tile')


# ---------------------------------------------------------------- the ticket booth
def booth():
    """A kiosk in the hall's east wall. Everything is built facing -Y, with the clerk on the origin; group() turns it to face the player."""
    mark = set(bpy.data.objects)
    front, half = -.84, .88
    wood, red, inside = mat('#9E3B52', gloss=.35), mat(ROSE, gloss=.35), mat('#E8B56A')
    flutes(rrect(2 * half - .08, 1.0, .1, 4), .05, .07, .94, red)
    group(new_since(mark), (0, front + .5, 0))
    rbox((2 * half + .06, 1.1, .08), BRASSY, (0, front + .53, .04), r=.03)
    rbox((2 * half + .12, .52, .07), mat('#F7EFE2', gloss=.7), (0, front + .2, .975), r=.03, step=.12)             # the counter
    rbox((2 * half + .04, .74, .07), wood, (0, front + .72, .94), r=.025, step=.3)                                  # the rest of the drum's rim
    tube([(-half - .04, front - .052, .945), (half + .04, front - .052, .945)], .016, BRASSY, seg=10)                  # its edge
    # A sun in the floor shows where one queues. Shadows fall on it.
    as_trim(*(cutout(half_sun(a, b, 40), mat(c, gloss=.3), (0, front - .03, .0015), (0, 0, 180)) for a, b, c in ((.97, 1.02, '#B98A5E'), (.7, .97, '#E6CBA0'), (.42, .7, '#CFA273'), (0, .42, '#B9655C'))))
    for s in (-1, 1):
        rbox((.26, .2, 1.5), wood, (s * (half - .12), front + .14, 1.72), r=.05, step=.25)
        tube([(s * (half - .255), front + .05, 1.02), (s * (half - .255), front + .05, 2.4)], .014, BRASSY, seg=6)
        panel(1.06, 1.5, wood, (s * half, front + .6, 1.72), (90, 0, 90 * s), step=.2)
    rbox((2 * half + .1, .4, .5), wood, (0, front + .2, 2.23), r=.08, step=.2)                                     # over the shutter's roll
    plate(half_sun(0, half * .96, 26), .3, red, (0, front + .2, 2.46), b=.05, cell=.2)
    # Bulbs round its crown: one sees from the door where tickets are.
    as_trim(*(ball(.03, mat('#FFE3A0', emit=1.1, flat=True), ((half * .96 + .005) * math.cos(a), front + .045, 2.49 + (half * .96 + .005) * math.sin(a)), seg=12) for a in np.linspace(.08, math.pi - .08, 13)))
    halo(1.5, '#FFB870', (0, front + .36, 2.6), (90, 0, 0), .5, 32)
    for r in (.84, .58, .32):
        as_trim(plate(half_sun(r - .035, r, 16), .04, BRASSY if r > .5 else mat('#F0C04E', gloss=.6), (0, front + .04, 2.47), b=.004, cell=9))
    rbox((2 * half + .04, 1.0, .06), wood, (0, front + .65, 2.46), r=.02)
    plate(pill(1.24, .34, 4), .05, BRASSY, (0, front - .02, 2.22), b=.02, cell=9)
    as_trim(plate(pill(1.17, .27, 4), .02, DARK, (0, front - .045, 2.22), b=.006, cell=9))
    spot('booth_text', (0, front - .058, 2.22), width=1.0, height=.2)

    # The floor lies over the tops of the flutes, which run on behind the counter.
    walls = ((0, .8, 1.2), (90, 0, 0), 1.8, 2.5), ((-.86, .1, 1.2), (90, 0, 90), 1.5, 2.5), ((.86, .1, 1.2), (90, 0, -90), 1.5, 2.5), ((0, .1, .985), (0, 0, 0), 1.8, 1.5), ((0, .1, 2.4), (180, 0, 0), 1.8, 1.5)
    room = [panel(w, h, inside, at, rot, step=.2) for at, rot, w, h in walls] + [rbox((1.5, .16, .03), wood, (0, .72, 1.86), r=.01)]
    for s in (-1, 0, 1):                                                                                            # striped paper over a dado
        wide, at, yaw = (1.72, (0, .794), 0) if s == 0 else (1.4, (s * .854, .1), -90 * s)
        paper = [cutout(rrect(.09, 1.0, .001, 1), mat('#D69B55'), (x, 0, 1.91)) for x in np.arange(.09 - wide / 2, wide / 2, .18)]
        room += as_trim(*group([*paper, cutout(rrect(wide, .44, .001, 1), mat('#9C5560', gloss=.2), (0, -.002, 1.2)), tube([(-wide / 2, -.006, 1.43), (wide / 2, -.006, 1.43)], .016, BRASSY, seg=6)], (*at, 0), (0, 0, yaw)))
    for x, c in ((-.62, '#7CCB8E'), (-.4, '#F0C04E')):                                                              # tickets on rolls
        room += as_trim(disc(.085, .05, mat(c, gloss=.3), (x, .77, 1.7), (90, 0, 0), seg=24), disc(.028, .06, DARK, (x, .765, 1.7), (90, 0, 0), seg=14), cutout(rrect(.06, .22, .004, 1), mat(c, gloss=.3), (x + .055, .74, 1.59)))
    for i, c in enumerate((STONE, '#8FB0A8', '#D98E7E', STONE, '#7CCB8E')):                                        # shelves of lunch
        room += as_trim(rbox((.11, .1, .16 + .03 * (i % 3)), mat(c, gloss=.3), (-.5 + .25 * i, .72, 1.95 + .015 * (i % 3)), r=.02))
    node('booth_inside', room, reach=.5, samples=128)

    rbox((.26, .26, .17), DARK, (-.18, front + .07, 1.09), r=.04)                                                 # the machine with the slot
    plate(pill(.15, .05, 4), .02, mat(SNAP, gloss=.5), (-.18, front - .062, 1.10), b=.006, cell=9)
    as_trim(plate(pill(.12, .022, 4), .01, mat('#14172B'), (-.18, front - .07, 1.10), b=.002, cell=9))
    spot('slot_place', (-.18, front - .035, 1.10), (0, 0, 180))
    for i, x in enumerate((-.26, -.10)):
        node(f'light_{i}', [ball(.019, mat(('#7CCB8E', '#F0C04E')[i], gloss=.8), seg=12)], (x, front, 1.18))
    spot('slot_lights')
    # Pale, so that the key stands out.
    plate(rrect(.2, .33, .05), .02, BRASSY, (-half + .13, front + .034, 1.2), b=.008, cell=9)
    as_trim(plate(rrect(.17, .3, .04), .02, mat(CREAM, gloss=.3), (-half + .13, front + .028, 1.2), b=.004, cell=9),
            *(cutout(line, mat('#D8B98C', flat=True), (-half + .13, front + .0175, 1.2)) for line in (circle(.034, 24, 0, -.085), rrect(.016, .13, .006), [(x + .018, z + .045) for x, z in rrect(.03, .014, .004)])))
    tube([(-half + .13, front + .02, 1.28), (-half + .13, front - .035, 1.29)], .007, DARK, seg=6)
    spot('nail_place', (-half + .13, front - .02, 1.21), (90, 0, 0))

    for s, name in ((1, 'lever_dino'), (-1, 'lever_egypt')):
        x = .5 * s
        cylinder(.115, .08, wood, (x - .04, -.43, 1.05), (0, 90, 0), b=.02, seg=28)
        for side in (-.036, .036):
            torus((x + side, -.43, 1.05), .108, .009, BRASSY, 'x', 28)
        arm = [tube([(0, 0, 0), (0, -.16, .0)], .011, BRASSY, seg=8), ball(.036, mat(('#7CCB8E', '#F0C04E')[s < 0], gloss=.8), (0, -.18, 0), seg=14)]
        node(name, arm, (x, -.47, 1.1), (-50, 0, 0))

    for i, name in enumerate(('shutter_upper', 'shutter_lower')):
        slats = [rbox((1.26, .03, .106), mat(('#C9A27A', '#D9B48C')[k % 2], gloss=.3), (0, 0, .05 + .1 * k), r=.014, seg=1, step=9) for k in range(5)]
        slats += as_trim(*(cutout(rrect(.14, .092, .004, 1), mat('#B9505C', gloss=.3), (x, -.0165, .05 + .1 * k)) for k in range(5) for x in np.arange(-.56, .6, .28)))       # painted like an awning
        if i:
            slats.append(rbox((1.26, .05, .05), BRASSY, (0, 0, 0), r=.015, step=9))
            slats += as_trim(plate(pill(.78, .3, 5), .02, BRASSY, (0, -.02, .31), b=.008, cell=9), plate(pill(.72, .24, 5), .02, PIPING, (0, -.024, .31), b=.006, cell=9))
        made = node(name, slats, (0, front + .12 - .002 * i, 1.83))
        collider('box', (1.26, .04, .5), (0, 0, .25), parent=made, surface='Wood')
        if i:
            spot('shutter_text', (0, -.0355, .31), parent=made, width=.6, height=.17)
    spot('clerk_place', (0, 0, 0), (0, 0, 180))
    spot('clerk_bubble', (.5, front - .12, 1.46))
    spot('booth_light', (.1, -.62, 1.95))
    for at, size in (((0, front + .5, .5), (2 * half, 1.0, 1.0)), ((-half + .12, front + .3, 1.72), (.26, .6, 1.5)), ((half - .12, front + .3, 1.72), (.26, .6, 1.5)), ((0, front + .4, 2.5), (2 * half, .9, 1.1)), ((-.18, front + .07, 1.09), (.26, .26, .17))):
        collider('box', size, at, surface='Wood')
    rim = [o for o in new_since(mark) if o.parent is None]
    group(rim, (*CLERK, 0), (0, 0, -90))
    # Clear of the clerk's mitten, and of the player's own belly.
    spot('ticket_place', (1.1, 6.74, .006), (0, 0, 35))


# ---------------------------------------------------------------- the gates
def gate(name, at, yaw, w, h):
    """Two glass leaves with brass sunbeams, which slide into the wall."""
    root = spot(name, (*at, 0), (0, 0, yaw))
    r = w / 2
    for s, side in ((-1, 'left'), (1, 'right')):
        bow = [(s * (r - .02) * math.cos(a), 0, h - r + (r - .02) * math.sin(a)) for a in np.linspace(math.pi / 2, 0, 12)]
        # The leaves meet in bare glass: what is far behind the gate stands just there.
        parts = [tube([*bow, (s * (r - .02), 0, (h - r) / 2), (s * (r - .02), 0, .03), (s * .01, 0, .03)], .02, BRASSY, soft=0, seg=6)]
        for a in np.radians((18, 42, 66)):
            parts.append(tube([(s * .26 * math.cos(a), 0, .04 + .26 * math.sin(a)), (s * .46 * math.cos(a), 0, .04 + .46 * math.sin(a))], .012, BRASSY, seg=5))
        parts.append(tube([(s * .17 * math.cos(a), 0, .04 + .17 * math.sin(a)) for a in np.linspace(0, math.pi / 2, 8)], .014, BRASSY, seg=5, soft=0))
        parts.append(gleam(.26, h * .6, (s * r * .55, 0, h * .42)))
        leaf = node(f'{name}_{side}', parts, parent=root)
        collider('box', (r, .06, h), (s * r / 2, 0, h / 2), parent=leaf, surface='Glass_Light')
    spot(f'{name}_text', (0, -.19, h + .34), parent=root, width=1.3, height=.22)


def gates():
    gate('gate_dinosaurs', (-3.1, DINOSAURS[0]), 90, *DINOSAURS[1:])
    gate('gate_egypt', (0, 10.1), 0, *EGYPT[1:])
    for at, yaw, h in (((-3, DINOSAURS[0]), 90, DINOSAURS[2]), ((0, 10), 0, EGYPT[2])):
        sign = [plate(pill(1.5, .32, 4), .06, BRASSY, (0, -.04, h + .34), b=.025, cell=9), *as_trim(plate(pill(1.42, .25, 4), .02, DARK, (0, -.07, h + .34), b=.006, cell=9))]
        group(sign, (*at, 0), (0, 0, yaw))


# ---------------------------------------------------------------- the hall: plinth, ropes, pictures
def plinth():
    x, y = -1.0, 5.4
    lathe([(.25, 0), (.26, .03), (.24, .07), (.19, .1), (.175, .3), (.18, .66), (.22, .72), (.23, .78), (.1, .79), (0, .79)], MARBLE, (x, y, 0), soft=2, seg=48)['near'] = 1
    torus((x, y, .735), .222, .01, BRASSY, n=48)['near'] = 1
    round_collider(x, y, .22, 0, .79, 'Stone')
    light_shaft((x, y, 4), (0, 0, -1), .1, 3.3, '#FFE0A8', .2, 3.4)
    spot('capsule_place', (x, y, .79), (0, 0, -90))
    group([plate(pill(.4, .12, 4), .016, BRASSY, b=.006, cell=9), *as_trim(plate(pill(.375, .096, 4), .016, PIPING, (0, -.004, 0), b=.004, cell=9)), spot('capsule_text', (0, -.0135, 0), width=.34, height=.07)], (x + .1, y - .19, .62), (-12, 0, 20))


def rope(a, b, y0=.86):
    mid = [(a[0] + b[0]) / 2, (a[1] + b[1]) / 2]
    tube([(*a, y0), (a[0] * .7 + b[0] * .3, a[1] * .7 + b[1] * .3, y0 - .2), (*mid, y0 - .26), (a[0] * .3 + b[0] * .7, a[1] * .3 + b[1] * .7, y0 - .2), (*b, y0)], .022, mat(ROSE), seg=8, soft=3)


def stanchion(x, y):
    lathe([(.13, 0), (.135, .02), (.05, .05), (.022, .1), (.022, .86), (.035, .9), (.045, .94), (.03, .985), (0, .99)], BRASSY, (x, y, 0), soft=1, seg=12)
    round_collider(x, y, .05, 0, .95, 'Metal_Light', 6)


def ropes():
    for line in (((-.95, 8.1), (-1.02, 9.4)), ((.95, 8.1), (1.02, 9.4))):
        for at in line:
            stanchion(*at)
        rope(*line)


def floor_shadows():
    """The floor is part of another model, so what stands here can't throw baked shadows on it."""
    for x, y, r in ((-.95, 8.1, .38), (.95, 8.1, .38), (-1.02, 9.4, .38), (1.02, 9.4, .38), (-1.0, 5.4, .62), (-.9, 1.8, .45), (-2.1, 1.75, .75), *((x, y, .5) for x, y, _ in PLANTS), *((2.0, y, .7) for y in (5.35, 6, 6.65))):
        halo(r, '#32163A', (x + .35 * r, y + .12 * r, .006), (0, 0, 0), .85)


SITTERS = (((-2.47, 2.7), 90, '#8FB0A8', '#B79BE3', '#D9A441', 'bun', 'Gave'), ((2.47, 1.4), -90, '#E0A48E', '#7CCBB0', '#F0E3C8', 'cap', 'Gives'), ((-2.97, 8.7), 90, '#CFE4DA', '#E8A64F', '#3F7F7A', 'bone', 'GaveBone'),
           ((1.95, 9.97), 0, '#6F7FB0', '#F0E3C8', '#CDB48C', 'wrap', 'LeftAll'), ((-1.95, 9.97), 0, '#E8B7A2', '#5FA37A', '#5B3350', 'topper', 'Owes'))


def portraits():
    """The trustees, whose one qualification is a frame."""
    for (x, y), yaw, ground, skin, cloth, hat, name in SITTERS:
        group(portrait(ground, skin, cloth, hat) + plaque(name, .08, .52, (0, -.035, -.17), paper='#EDB84A') + picture_lamp(), (x, y, 1.52), (0, 0, yaw))


def picture_lamp():
    """A brass shade on an arm over a frame, and the light that it sheds on the wall."""
    return [tube([(-.15, -.15, 1.27), (.15, -.15, 1.27)], .028, BRASSY, seg=10), *as_trim(tube([(-.13, -.152, 1.25), (.13, -.152, 1.25)], .018, mat('#FFE3A8', emit=1.05, flat=True), seg=8)),
            tube([(0, .02, 1.14), (0, -.04, 1.25), (0, -.15, 1.28)], .009, BRASSY, seg=6), halo(.95, '#FFC98A', (0, .022, .62), (90, 0, 0), .5, 28)]


def sconce(x, y, yaw, z=2.15):
    """A half shell of light on the wall. The glow is painted, so it costs no lamp."""
    shell_ = lathe([(.02, -.11), (.07, -.085), (.115, -.01), (.125, .05), (.115, .052), (.1, 0)], mat(STONE, gloss=.4), seg=18, soft=0)
    group([shell_, ball(.07, mat('#FFE3A8', emit=1.05), (0, 0, .04), seg=12), ball(.022, BRASSY, (0, 0, -.12), seg=8), plate(pill(.09, .24, 4), .02, BRASSY, (0, .075, -.05), b=.008, cell=9),
           halo(.6, '#FFCF8A', (0, .06, .16), (90, 0, 0), .4)], (x, y, z), (0, 0, yaw))


def signs():
    """What the guard objects to, and a plan of the museum, for whoever comes out of it again."""
    for i, draw in enumerate((lambda p: (p.paint('#B9C3D6', oval(.09, .12), .04, .05), p.paint('#B9C3D6', [(-.085, -.1), (-.065, -.115), (.035, .01), (.015, .025)])),
                              lambda p: (p.paint('#EDB84A', [(-.075, -.085), (.075, -.085), (.0, .1)]), p.paint(ROSE, oval(.035, .035, 10), 0, -.03), p.paint(ROSE, oval(.03, .03, 10), -.025, -.062)),
                              lambda p: (p.paint('#8FCFD2', [(-.05, -.1), (.05, -.1), (.068, .05), (-.068, .05)]), p.paint(CREAM, pill(.15, .02), 0, .055), p.paint(ROSE, [(.01, .06), (.025, .06), (.055, .125), (.04, .125)])))):
        p = Picture('#F6EAD2', circle(.17, 28))
        draw(p)
        p.paint(ROSE, [(-.125, .1), (-.1, .125), (.125, -.1), (.1, -.125)][::-1])
        group([*p.parts, tube([(a, -.008, b) for a, b in circle(.165, 28)], .02, mat(ROSE, gloss=.4), closed=True, soft=0, seg=6)], (-1.75, .03, 2.35 - .42 * i), (0, 0, 180))

    p = Picture('#F6EAD2', rrect(.86, .86, .04))
    for colour, w, h, x, z in (('#D9C2A0', .18, .17, .02, -.32), ('#D9C2A0', .22, .25, .02, -.1), ('#D98E7E', .3, .3, -.25, -.09), ('#8792C8', .1, .1, .19, -.05), ('#E8B56A', .32, .34, .02, .21)):
        p.paint(colour, rrect(w, h, .015), x, z)
    for x, z in T_REX_MARK:
        p.paint('#7B4A66', oval(.03, .045, 10), -.25 + x, -.09 + z)
    p.paint('#7B4A66', [(-.03, .12), (.03, .12), (.045, .24), (.03, .31), (-.03, .31), (-.045, .24)], .02, .0)
    p.paint(ROSE, oval(.045, .045, 14), .02, -.34)
    group([*p.parts, frame(rrect(.98, .98, .07), rrect(.84, .84, .04)), *plaque('Late', .08, .72, (0, -.04, -.6), paper='#EDB84A')], (1.72, .03, 1.95), (0, 0, 180))


T_REX_MARK = (-.04, .0), (0, .045), (.04, .0), (0, -.05)      # a footprint: three toes and a heel


detector()
glass_wall()
lobby()
confiscated()
lid()
booth()
gates()
plinth()
ropes()
floor_shadows()
portraits()
signs()
for at in ((-2.42, 1.1, 90), (2.42, 2.7, -90), (-2.92, 4.64, 90), (-2.92, 7.75, 90), (2.92, 4.64, -90)):
    sconce(*at)
for x, y, s in PLANTS:
    plant((x, y, 0), '#C98A5A' if s % 2 else '#8FB0A8', n=8, size=.7, seed=s, potr=.17)
    round_collider(x, y, .18, 0, .3, 'Stone')

fixed = [o for o in bpy.context.scene.objects if o.type == 'MESH' and o.parent is None and o.name.split('.')[0] not in ('screen', 'foot_lamps', 'lid', 'shaft_of_lid', 'puddle', 'booth_inside') and not o.name.startswith(('col_', 'lamp_', 'light_', 'lever_', 'shutter_'))]
for o in fixed:                                           # round bars and rims keep their shape with fewer triangles
    if o.name.startswith(('tube', 'lathe', 'plate')) and not {'sheet', 'near'} & set(o.keys()) and len(o.data.polygons) > 90:
        decimate(o, .6)
# From the bathroom one looks down through the hole in the ceiling.
above = [Vector((x, 1.95, 6.1)) for x in (-.3, 0, .3)]
made = node('set', fixed, reach=.5, samples=256, eyes=viewpoints_at(PLACES) + above)
# From the wings and the office one looks into the hall through their gates.
west = [[(-3.1, a, b), (-3.1, c, b), (-3.1, c, d), (-3.1, a, d)] for a, c, b, d in ((0, 4.9, 0, 5), (7.3, 10.1, 0, 5), (4.9, 7.3, 3.1, 5))]
north = [[(a, 10.2, b), (c, 10.2, b), (c, 10.2, d), (a, 10.2, d)] for a, c, b, d in ((-4, -1.4, 0, 5), (1.4, 4, 0, 5), (-1.4, 1.4, 3.2, 5))]
ceiling = [[(a, c, 4), (b, c, 4), (b, d, 4), (a, d, 4)] for a, b, c, d in ((-3, 3, 0, 2.4), (-3, 3, 3.6, 10), (-3, -.6, 2.4, 3.6), (.6, 3, 2.4, 3.6))]
shell_of(made, viewpoints_at([(-8.2, 6), (-6.5, 9), (-4.6, 4.4), (0, 14), (4.6, 8.6)]) + above, west + north + ceiling)
save()
