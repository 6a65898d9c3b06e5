"""What moves in the Egypt wing and the security office, each around its own origin. Fronts look along +Y unless said."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
GOLD, BRASSY, DARK = mat('#EDB84A', gloss=.9, metal=.7, rim=.2), mat(BRASS, gloss=.9, metal=1), mat(INK, gloss=.5)
KNOB, STONE, WHITE = mat(TOUCH, gloss=.85, rim=.55), mat('#E9D5AE', gloss=.2), mat('#FFFFFF', gloss=.5)
LAYER, SIDE = .245, .125                            # height and half width of a layer of the artifact


# ---- the artifact: four heads over four bodies. A relief is a flat figure around the middle of its layer, facing -Y

def fill(colour, outline, x=0, z=0, rise=.012, gloss=.35):
    return plate(outline, .016, mat(colour, gloss=gloss), (x, .008 - rise, z), b=.004, cell=9)


def oval(colour, w, h, x=0, z=0, rise=.012):
    return lathe([(1, 0), (.97, .7), (.86, 1), (0, 1)], mat(colour, gloss=.35), (x, 0, z), (90, 0, 0), (w / 2, h / 2, rise), 10 if w < .04 else 22, 0)


def limb(colour, *points, r=.011):
    if len(points) == 2:
        (x0, z0), (x1, z1) = points
        points = points[0], ((x0 + x1) / 2, (z0 + z1) / 2), points[1]
    return tube([(x, -.012, z) for x, z in points], r, mat(colour, gloss=.35), seg=6, soft=2)


def torso(skin, skirt, belt='#EDB84A'):
    return [fill(skin, [(-.062, .085), (.062, .085), (.034, -.03), (-.034, -.03)]), fill(skirt, [(-.036, -.02), (.036, -.02), (.066, -.112), (-.066, -.112)], rise=.014),
            fill(belt, pill(.086, .018), z=-.024, rise=.017), fill(belt, [(x, .085 + .03 * math.sin(a) - .03) for a in np.linspace(math.pi, 2 * math.pi, 12) for x in (.05 * math.cos(a),)] + [(.05, .09), (-.05, .09)], rise=.015)]


def pointing_body():
    skin = '#C9774F'
    return torso(skin, '#F6EAD2') + [limb(skin, (.052, .072), (.085, .05), (.1, .1), r=.012), limb(skin, (.1, .1), (.1, .122), r=.0075), limb(skin, (-.052, .072), (-.088, .03), (-.04, -.01), r=.012)]


def crossed_body():
    skin = '#5E9C8A'
    return torso(skin, '#D98E7E') + [limb(skin, (.054, .072), (.075, .03), (-.03, .052), r=.012), limb(skin, (-.054, .072), (-.075, .02), (.03, .03), r=.012)]


def cheering_body():
    skin = '#8C6FB4'
    return torso(skin, '#F0B65A', '#F6EAD2') + [part for s in (-1, 1) for part in (limb(skin, (s * .05, .07), (s * .09, .06), (s * .092, .112), r=.012), oval(skin, .03, .03, s * .092, .108, .02))]


def jar_body():
    skin = '#D9A45E'
    return torso(skin, '#4F7FA8') + [fill('#B9475C', smooth_line([(-.028, -.03), (.028, -.03), (.04, .005), (.018, .035), (.024, .045), (-.024, .045), (-.018, .035), (-.04, .005)], 4, closed=True), rise=.024),
                                     limb(skin, (.054, .072), (.088, .02), (.036, .004), r=.012), limb(skin, (-.054, .072), (-.088, .02), (-.036, .004), r=.012)]


def duck_head():
    return [oval('#F7D04E', .15, .14, -.012, .01), oval('#F7D04E', .07, .1, -.02, -.07), fill('#D9674F', smooth_line([(-.02, .016), (.045, .01), (.056, -.004), (.03, -.016), (-.02, -.018)], 4, closed=True), .058, .0, .016),
            oval(INK, .022, .03, .012, .03, .018), oval('#FFFFFF', .007, .009, .016, .036, .021), limb('#F7D04E', (-.03, .07), (-.05, .1), (-.075, .1), r=.007)]


def cat_head():
    ears = [fill('#3F7F86', [(s * .012, -.03), (s * .058, -.01), (s * .052, .055)][::s], s * .012, .052) for s in (-1, 1)]
    return ears + [oval('#3F7F86', .15, .125, 0, -.01), *(oval('#F6EAD2', .034, .026, s * .032, .01, .017) for s in (-1, 1)), *(oval(INK, .01, .024, s * .032, .01, .02) for s in (-1, 1)),
                   fill('#D98E7E', [(-.01, .006), (.01, .006), (0, -.008)][::-1], 0, -.024, .019), *(limb('#F6EAD2', (s * .025, -.035 - .012 * k), (s * .08, -.028 - .022 * k), r=.0025) for s in (-1, 1) for k in (0, 1))]


def hippo_head():
    return [*(oval('#B58FB8', .036, .036, s * .05, .075) for s in (-1, 1)), oval('#B58FB8', .14, .12, 0, .03), oval('#C9A5CC', .18, .105, 0, -.05, .017),
            *(oval(INK, .016, .022, s * .03, -.03, .021) for s in (-1, 1)), *(oval(INK, .014, .02, s * .028, .04, .017) for s in (-1, 1)), *(limb('#FFFFFF', (s * .05, -.09), (s * .05, -.104), r=.008) for s in (-1, 1))]


def pharaoh_head():
    cloth = [fill('#34527A', [(-.055, .085), (.055, .085), (.085, -.09), (-.085, -.09)][::-1], 0, .01, .01)]
    cloth += [limb('#EDB84A', (s * (.046 + .007 * k), .05 - .035 * k), (s * (.068 + .009 * k), .05 - .035 * k), r=.006) for s in (-1, 1) for k in range(4)]
    return cloth + [oval('#D99A6C', .088, .12, 0, .0, .015), limb('#EDB84A', (-.042, .062), (.042, .062), r=.009), *(oval(INK, .014, .018, s * .02, .012, .019) for s in (-1, 1)),
                    limb('#D9674F', (-.01, -.026), (.01, -.026), r=.005), fill('#34527A', [(-.01, .02), (.01, .02), (.006, -.03), (-.006, -.03)][::-1], 0, -.075, .02)]


def figure_layer(name, at, parent, reliefs):
    """The reliefs stand on the sides that look along +Y, +X, -Y and -X of the layer at rest."""
    parts = [rbox((2 * SIDE, 2 * SIDE, LAYER - .024), STONE, (0, 0, LAYER / 2 + .012), r=.045, seg=3, step=.12), scallop(lathe([(0, 0), (.13, 0), (.137, .007), (.137, .014), (.13, .022)], KNOB, soft=0, seg=54), 18, .02)]
    for figure, turn in zip(reliefs, (180, 90, 0, -90)):
        parts += as_trim(*group(group(figure(), (0, -SIDE, LAYER / 2 + .012)), rot=(0, 0, turn)))
    made = node(name, parts, at, parent=parent, reach=.1, eyes=viewpoints_around((0, 0, LAYER / 2), 1))
    collider('box', (2 * SIDE, 2 * SIDE, LAYER), (0, 0, LAYER / 2), parent=made, surface='Stone')
    return made


def artifact():
    """The frame stands on the side that looks along +X. From a quarter turn on, the body that points is in it, and from a half turn on, the duck."""
    w, h = .3, 2 * LAYER + .05
    frame = plate(rrect(w, h, .05), .022, GOLD, (.172, 0, .03 + h / 2), (90, 0, 90), b=.008, hole=rrect(w - .05, h - .05, .03)[::-1], cell=9)
    beads = [ball(.011, GOLD, (.184, y, .03 + h / 2 + z), seg=10) for y in (-w / 2 + .012, w / 2 - .012) for z in np.linspace(-h / 2 + .03, h / 2 - .03, 7)]
    sun = [lathe([(0, 0), (.035, 0), (.035, .01), (0, .014)], GOLD, (.172, 0, .03 + h + .03), (0, 90, 0), soft=0, seg=24), *(tube([(.172, .045 * math.cos(a), .03 + h + .03 + .045 * math.sin(a)), (.172, .066 * math.cos(a), .03 + h + .03 + .066 * math.sin(a))], .005, GOLD, seg=6) for a in np.linspace(0, math.pi, 7))]
    table = node('artifact_table', [scallop(lathe([(0, 0), (.235, 0), (.245, .008), (.245, .02), (.232, .03), (0, .03)], KNOB, soft=0, seg=96), 24, .018), *as_trim(disc(.21, .0325, STONE)), frame, *beads, *sun], reach=.12)
    collider('convex', [(a, b, z) for a, b in circle(.245, 12) for z in (0, .03)], parent=table, surface='Stone')
    collider('box', (.022, .3, .05), (.172, 0, .05), parent=table, surface='Metal_Light')
    figure_layer('artifact_body', (0, 0, .034), table, (pointing_body, crossed_body, jar_body, cheering_body))
    head = figure_layer('artifact_head', (0, 0, .034 + LAYER + .004), table, (hippo_head, cat_head, pharaoh_head, duck_head))
    top = LAYER
    node('artifact_closed', [lathe([(0, 0), (.05, 0), (.045, .012), (.03, .02), (.034, .05), (.012, .085), (0, .09)], mat('#5E9C8A', gloss=.5), soft=3, seg=20)], (0, 0, top), parent=head)
    petals = [leaf(.1, .06, mat('#F2B0B8', gloss=.4), (0, .01, .015), (62 - 30 * (i % 2), 0, 45 * i), bend=45, n=6) for i in range(8)]
    node('artifact_open', [lathe([(0, 0), (.05, 0), (.045, .012), (.03, .02), (0, .024)], mat('#5E9C8A', gloss=.5), soft=3, seg=20), *petals, *as_trim(ball(.03, mat('#FFE08A', emit=1.2, flat=True), (0, 0, .05)))], (0, 0, top), parent=head)


def photo():
    """Put together properly, in its gold frame. It hangs on a wall and faces -Y, around its own middle."""
    figure = group(pointing_body(), (0, 0, -LAYER / 2)) + group(duck_head(), (0, 0, LAYER / 2 - .008))
    mount = [plate(rrect(.46, .66, .02), .012, mat('#FFFFFF', gloss=.2), (0, .012, 0), b=.003, cell=.05), plate(rrect(.34, .56, .02), .004, mat('#8FA9B8'), (0, .005, 0), b=.001, cell=.05)]
    gold = plate(rrect(.3, .52, .05), .014, GOLD, (0, -.004, 0), b=.005, hole=rrect(.25, .47, .03)[::-1], cell=9)
    black = plate(rrect(.54, .74, .03), .03, DARK, (0, .01, 0), b=.01, hole=rrect(.44, .64, .02)[::-1], cell=9)
    node('photo', [*mount, black, *as_trim(gold, *figure), *plaque('Insurance', .032, .44, (0, -.008, -.34), paper='#EDB84A')], eyes=[Vector((x, -1.2, z)) for x in (-1, 0, 1) for z in (-.6, .6)])


# ---- the artifact's table top: plunger, power button and the lid between them

def plunger():
    made = node('plunger', [cylinder(.014, .09, BRASSY, (0, 0, -.05), b=.003), lathe([(0, .035), (.03, .035), (.052, .043), (.055, .056), (.044, .068), (0, .074)], KNOB, soft=3, seg=30)])
    collider('capsule', (.03, .03, .08), (0, 0, 0), parent=made, surface='Metal_Light')
    collider('box', (.1, .1, .035), (0, 0, .055), parent=made, surface='Plastic')
    node('plunger_lid', [disc(.062, .008, GOLD)])
    button = node('power_button', [lathe([(.058, -.03), (.058, .016), (.05, .028), (.03, .034), (0, .036)], WHITE, soft=3, seg=32)])
    collider('box', (.11, .11, .06), (0, 0, .004), parent=button, surface='Plastic')
    sign = [tube([(.019 * math.sin(a), .019 * math.cos(a), 0) for a in np.linspace(.6, 2 * math.pi - .6, 16)], .0035, DARK, seg=6, soft=0), tube([(0, .004, 0), (0, .026, 0)], .0035, DARK, seg=6)]
    node('power_sign', as_trim(*sign), (0, 0, .036), parent=button)


# ---- the boom box, facing -Y, with the record on top

def boom_box():
    shell, grille, panel_ = mat('#3F8F92', gloss=.6), mat('#2A2F4F', gloss=.3), mat('#F0DDBF', gloss=.4)
    parts = [rbox((.66, .24, .3), shell, (0, 0, .16), r=.05, seg=3, step=.08), *as_trim(plate(rrect(.6, .235, .05), .014, panel_, (0, -.12, .155), b=.005, cell=9)),
             tube([(-.26, .02, .28), (-.25, .09, .42), (0, .105, .435), (.25, .09, .42), (.26, .02, .28)], .016, mat('#B9475C', gloss=.5), soft=5)]
    for s in (-1, 1):
        parts += as_trim(torus((s * .2, -.13, .155), .088, .01, BRASSY, 'y', 32), disc(.084, .01, grille, (s * .2, -.124, .155), (90, 0, 0)))
    parts += as_trim(plate(pill(.12, .04), .01, DARK, (0, -.13, .2), b=.003, cell=9), *(disc(.012, .012, mat('#8FA9B8', gloss=.4), (x, -.128, .135), (90, 0, 0), seg=14) for x in (-.04, 0, .04)),
                     *(rbox((.008, .004, .012 + .012 * (i * 7 % 5) / 4), mat('#FFC247', emit=1, flat=True), (-.042 + .012 * i, -.137, .2), r=.001, seg=1) for i in range(8)))
    made = node('boom_box', parts, reach=.15, eyes=viewpoints_around((0, 0, .3), 1.2))
    collider('box', (.66, .24, .3), (0, 0, .16), parent=made, surface='Plastic')
    for s, name in ((-1, 'speaker_left'), (1, 'speaker_right')):
        node(name, [lathe([(0, .022), (.02, .018), (.03, .006), (.068, .016), (.074, .01), (.074, 0)], mat('#D98E7E', gloss=.5), (0, 0, 0), (90, 0, 0), soft=2, seg=28)], (s * .2, -.137, .155), parent=made)
    deck = node('record_deck', [lathe([(0, -.03), (.17, -.03), (.178, -.01), (.168, 0), (0, 0)], DARK, soft=0, seg=40), *as_trim(lathe([(0, .001), (.02, .001), (.006, .012), (0, .012)], BRASSY, soft=0, seg=12))], (0, 0, .385), (24, 0, 0), parent=made)
    node('record_ring', as_trim(torus((0, 0, .002), .162, .004, mat(SNAP, emit=1, flat=True), n=40)), parent=deck)
    spot('record_place', (0, 0, .004), parent=deck)
    node('record_post', [lathe([(.05, 0), (.04, .02), (.03, .06)], BRASSY, soft=2, seg=16)], (0, .02, .31), parent=made)
    spot('microphone_place', (.41, -.02, .16), parent=made)
    # Lies across the record, and swings out of its way.
    node('record_arm', [lathe([(0, -.03), (.024, -.03), (.022, .03), (.012, .04), (0, .04)], BRASSY, soft=2, seg=18), tube([(0, 0, .026), (-.13, -.01, .028), (-.2, -.012, .014)], .009, GOLD), *as_trim(rbox((.062, .05, .022), mat('#B9475C', gloss=.5), (-.205, -.012, .016), r=.009, seg=2, step=.1))], (.186, .02, .004), parent=deck)
    node('microphone_clip', [tube([(.325, -.02, .2), (.38, -.02, .2)], .011, BRASSY), torus((.41, -.02, .2), .03, .007, BRASSY, n=20)], parent=made)


def record():
    """As large as the club's pink one."""
    blue, pale = mat('#4F8FF0', gloss=.9, rim=.3), mat('#CFE0FF', gloss=.3)
    moon = [(.024 * math.cos(a), .024 * math.sin(a)) for a in np.linspace(.9, 5.4, 16)] + [(.010 + .0175 * math.cos(a), .0175 * math.sin(a)) for a in np.linspace(5.1, 1.2, 12)]
    face = [*(torus((0, 0, .0032), r, .0011, mat('#A9C8FF', gloss=.6), n=36) for r in (.075, .1, .125)), cutout(circle(.05, 24), pale, (0, 0, .0036), (0, 0, 0)),
            cutout(moon, mat('#2A4F9E', flat=True), (-.004, .022, .0042), (0, 0, 0)), cutout(circle(.007, 8), DARK, (0, 0, .0042), (0, 0, 0))]
    made = node('blue_record', [lathe([(0, -.003), (.146, -.003), (.15, 0), (.146, .003), (0, .003)], blue, soft=0, seg=40), *as_trim(*face)], reach=.02)
    collider('convex', [(a, b, z) for a, b in circle(.148, 14) for z in (-.006, .006)], parent=made, surface='Plastic')


def microphone():
    """Stands on its tail; the origin is where it is held."""
    parts = [lathe([(0, -.09), (.014, -.088), (.016, -.04), (.02, .04), (.024, .05), (0, .05)], DARK, soft=2, seg=20), torus((0, 0, .05), .024, .005, GOLD, n=20), ball(.034, mat('#C9CED8', gloss=.7, metal=.5), (0, 0, .08), seg=20),
             *as_trim(torus((0, 0, .08), .0342, .003, DARK, n=24))]
    made = node('microphone', parts, reach=.05)
    collider('capsule', (.04, .04, .14), (0, 0, -.02), parent=made, surface='Metal_Light')
    collider('sphere', (.068, .068, .068), (0, 0, .08), parent=made, surface='Metal_Light')


# ---- security

def camera_set():
    """Hangs from its origin. The arm turns about Z and folds about X; the camera on its end looks along +Y."""
    steel, body = mat('#8FA9B8', gloss=.4), mat('#F0DDBF', gloss=.5)
    mount = node('camera', [lathe([(0, -.035), (.06, -.03), (.085, 0), (0, 0)], DARK, soft=2, seg=24)])
    turn = node('camera_turn', [cylinder(.035, .05, steel, (0, 0, -.05), seg=18)], (0, 0, -.035), parent=mount)
    shoulder = node('camera_shoulder', [ball(.034, BRASSY, seg=10), tube([(0, 0, 0), (0, 0, -.24)], .018, steel, seg=8)], (0, 0, -.05), parent=turn)
    elbow = node('camera_elbow', [ball(.03, BRASSY, seg=10), tube([(0, 0, 0), (0, 0, -.2)], .015, steel, seg=8)], (0, 0, -.24), parent=shoulder)
    tip = spot('camera_tip', (0, 0, -.2), parent=elbow)
    head = node('camera_body', [rbox((.13, .26, .13), body, (0, .03, 0), r=.04, seg=2, step=.3), ball(.036, BRASSY, (0, 0, .05), seg=14), torus((0, .162, 0), .052, .012, DARK, 'y', 24), lathe([(.066, 0), (.07, .05), (.06, .05)], DARK, (0, .15, .0), (-90, 0, 0), soft=0, seg=24),
                                *as_trim(ball(.008, mat('#FF4F6D', emit=1.2, flat=True), (.04, .165, .062), seg=8))], parent=tip)
    node('camera_eye', [ball(.048, mat('#F6EAD2', gloss=.9), seg=14), *as_trim(ball(.026, mat('#3F7F86', gloss=.9), (0, .03, 0), seg=10), ball(.015, mat('#14172B', gloss=1), (0, .044, 0), seg=8), ball(.005, mat('#FFFFFF', emit=1, flat=True), (.01, .056, .01), seg=6))], (0, .13, 0), parent=head)
    spot('camera_alert', (0, 0, .05), parent=head)


def beam_cone():
    """Light that leaves the origin along +Y."""
    length, n, k, V, fade = 5.2, 10, 28, [], []
    for i in range(n + 1):
        t = i / n
        V += [((.05 + .34 * t) * math.cos(a), .2 + length * t, (.05 + .34 * t) * math.sin(a)) for a in np.linspace(0, 2 * math.pi, k, endpoint=False)]
        fade += [1, 1, 1, (1 - t) ** 1.1] * k
    F = [(i * k + j, i * k + (j + 1) % k, (i + 1) * k + (j + 1) % k, (i + 1) * k + j) for i in range(n) for j in range(k)]
    o = mesh('beam', V, F, mat('#FFE9B0', keywords=['BEAM'], _LaserPower=.38, _Visibility=1))
    o.data.color_attributes.new('Col', 'FLOAT_COLOR', 'POINT').data.foreach_set('color', fade)
    node('spotlight', as_trim(o))


def siren():
    base = node('siren', [lathe([(0, 0), (.12, 0), (.125, .02), (.1, .05), (.09, .06), (0, .06)], DARK, soft=2, seg=30), torus((0, 0, .058), .092, .008, BRASSY, n=30)])
    spinner = node('siren_spinner', [lathe([(.055, 0), (.06, .05), (.055, .11)], BRASSY, soft=2, seg=18, arc=170), cylinder(.008, .12, DARK, seg=8)], (0, 0, .06), parent=base)
    spot('siren_light', (0, .02, .06), parent=spinner)
    node('siren_bulb', [ball(.028, mat('#FFFFFF'), (0, 0, .125), seg=14)], parent=base)
    node('siren_cover', [lathe([(.088, 0), (.088, .1), (.06, .15), (0, .165)], mat('#FFFFFF', alpha=.45, gloss=.9, rim=.4), soft=3, seg=28)], (0, 0, .062), parent=base)


def alarm_lamp():
    """Stands on the artifact's table, and its plate faces +X."""
    base = node('alarm_lamp', [lathe([(0, 0), (.044, 0), (.046, .008), (.036, .016), (0, .016)], DARK, soft=2, seg=24), torus((0, 0, .016), .033, .004, BRASSY, n=24), *group(plaque('Alarmed', .038, .2), (.09, 0, .024), (-35, 0, 90))])
    node('alarm_lamp_cover', [lathe([(.03, 0), (.03, .022), (.02, .04), (0, .046)], WHITE, soft=3, seg=20)], (0, 0, .016), parent=base)


def exclamation():
    """Faces +Y."""
    red = mat('#FF4F6D', emit=.9, flat=True)
    node('exclamation', as_trim(lathe([(0, .05), (.018, .055), (.032, .15), (.02, .175), (0, .18)], red, soft=3, seg=14), ball(.02, red, (0, 0, .018), seg=12)))


def curtain():
    """Hangs in a gate after closing time, facing -Y."""
    w, h, n = 2.8, 3.2, 64
    fold = [(w * (i / n - .5), .045 * math.sin(2 * math.pi * i / 8)) for i in range(n + 1)]
    lines = [[(x, y * k, z) for x, y in fold] for z, k in ((0, 1.25), (.5, 1.1), (1.6, 1), (2.9, .8), (h, .5))]
    hem = tube([(x, y * 1.25 - .004, .09) for x, y in fold], .016, GOLD, seg=4, soft=0)
    rod = tube([(-w / 2 - .1, 0, h + .02), (w / 2 + .1, 0, h + .02)], .03, BRASSY, seg=8)
    sign = group([plate(rrect(1.3, .5, .06), .02, mat(CREAM, gloss=.3), b=.006, cell=9), lettering('Closed', .18, (0, -.011, .09), width=1.2), lettering('Sleep', .1, (0, -.011, -.11), width=1.2)], (0, -.1, 1.6), (0, 2, 0))
    node('curtain', [loft(lines, mat('#8E2F4F', gloss=.15), closed=False), hem, rod, *sign], reach=.12)


artifact()
photo()
plunger()
boom_box()
record()
microphone()
camera_set()
beam_cone()
siren()
alarm_lamp()
exclamation()
curtain()
node('tile', as_trim(loft([[(a, b, z) for a, b in rrect(w, w, .03, 1)] for w, z in ((.885, 0), (.88, .01), (.862, .014), (.001, .014))], mat('#4668B4', gloss=.85, metal=.06))))
save()
