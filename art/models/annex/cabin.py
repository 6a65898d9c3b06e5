"""What the Annex adds to its cabin: the crank's hatch, the lid PLAN B, the bathroom's model, and the line from there to button 2.

`fittings` stands at the cabin's origin, see common/elevator.py. All else is placed on their spots, and faces -Y.
"""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
BRASSY, PIPING, DARK = mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.3), mat('#1E2138', gloss=.3)
HOUSING, SLOT, KNOB = mat('#8FA9B8', gloss=.3), mat('#14172B'), mat(TOUCH, gloss=.85, rim=.55)
PINK, PURPLE = mat('#FF5FA8', emit=.55), mat('#8A4A86', emit=.35)                       # the club, the museum
DECKS = '#8FCFD2', '#F2B9A6', '#F7D58B', '#A9D3A0'                                      # sink, tub, window, toilet, as in the bathroom
MODEL_AT, MODEL_TILT, MODEL_SIZE = .83, 20, 1.4                                                         # over the panel's middle; it looks down at the player
HATCH_AT, LID_AT = .08, -.285


def hatch_frame():
    w, deep = .42, .14
    hole = rrect(.34, .34, .08)
    as_trim(plate(hole, .01, SLOT, (0, -.036, HATCH_AT), b=.001, cell=9))
    plate(rrect(w, w, .12), deep, BRASSY, (0, -.03 - deep / 2, HATCH_AT), b=.02, hole=hole[::-1], cell=9)
    tube([(.185, -.042 - deep, HATCH_AT - .13), (.185, -.042 - deep, HATCH_AT + .13)], .013, BRASSY)
    for x, z, sx, sz in ((0, .19, w, .04), (0, -.19, w, .04), (.19, 0, .04, w), (-.19, 0, .04, w)):
        collider('box', (sx, deep, sz), (x, -.03 - deep / 2, HATCH_AT + z), surface='Metal_Light')
    spot('hatch_hinge', (.185, -.048 - deep, HATCH_AT))
    spot('crank_place', (0, -.041, HATCH_AT), (90, 0, 0))
    spot('crank_ring', (0, -.057, HATCH_AT), (90, 0, 0))
    spot('out_of_order_place', (0, -.036 - deep, HATCH_AT))


def plan_b_socket():
    hole = rrect(.2, .2, .05)
    as_trim(plate(hole, .01, SLOT, (0, -.034, LID_AT), b=.001, cell=9))
    plate(rrect(.25, .25, .075), .035, BRASSY, (0, -.047, LID_AT), b=.012, hole=hole[::-1], cell=9)
    disc(.03, .008, HOUSING, (0, -.038, LID_AT), (90, 0, 0), b=.003)
    tube([(0, -.04, LID_AT), (0, -.058, LID_AT)], .009, BRASSY, seg=10, soft=0)
    spot('axle_ring', (0, -.042, LID_AT), (90, 0, 0))
    spot('axle', (0, -.068, LID_AT), (0, 0, 180))                                       # its +Y points out of the wall
    spot('lid_hinge', (0, -.072, LID_AT - .112))


def model_stand():
    """The frame round the turning model. The arrow and the dots stay."""
    mark = set(bpy.data.objects)
    disc(.178, .03, mat(INK, gloss=.4), (0, .03, 0), (90, 0, 0), b=.012, seg=40)
    torus((0, .004, 0), .178, .012, BRASSY, 'y', 40)
    as_trim(plate([(-.03, -.176), (0, -.212), (.03, -.176), (.014, -.176), (.014, -.168), (-.014, -.168), (-.014, -.176)], .02, mat('#FFC247', emit=.8), (0, -.014, 0), b=.003, cell=9))
    for x, z, m in ((.216, 0, PINK), (0, -.243, PURPLE)):
        disc(.026, .016, BRASSY, (x, .012, z), (90, 0, 0), b=.005, seg=20)
        ball(.019, m, (x, -.006, z), scale=(1, .6, 1), seg=16)
        tube([(x * .8, .012, z * .8), (x, .012, z)], .008, BRASSY, seg=8, soft=0)
    tube([(0, .02, 0), (0, .2, .02)], .02, BRASSY, seg=10)
    spot('model_place', (0, -.002, 0))
    group(new_since(mark), (0, -.02, MODEL_AT), (MODEL_TILT, 0, 0), MODEL_SIZE)


def line_to_button():
    """From the model, over the doors, to the button of floor 2."""
    start, end = on_drum(*OWN_PANEL), on_drum(*BUTTON_PANEL)
    z = .122 * 2 - .355
    way = [start @ Vector(q) for q in ((-.19, .05, MODEL_AT + .15), (-.23, .07, MODEL_AT + .24), (-.26, .06, MODEL_AT + .32))]
    way += [Vector((1.02 * math.sin(math.radians(a)), 1.02 * math.cos(math.radians(a)), 2.63)) for a in (66, 50, 34)]
    way += [Vector((x, .89, 2.6)) for x in (.35, 0, -.3)]
    way += [end @ Vector(q) for q in ((.236, .03, .72), (.238, .02, .5), (.238, .01, .2), (.238, .005, z + .05), (.232, -.015, z + .008), (.208, -.03, z))]
    tube(way, .0085, BRASSY, seg=8, soft=5)
    for i in (4, 7, 10):
        ball(.016, BRASSY, way[i], seg=10)
    lamp = set(bpy.data.objects)
    disc(.02, .014, DARK, (.2, -.028, z), (90, 0, 0), b=.004, seg=16)
    spot('button_lamp', (.2, -.042, z))
    for i, m in ((1, PURPLE), (3, PINK)):
        as_trim(disc(.0095, .004, m, (-.177, -.042, .122 * i - .355), (90, 0, 0), b=.001, seg=14))
    hang_on_drum(new_since(lamp), *BUTTON_PANEL)
    lamp = set(bpy.data.objects)
    disc(.02, .014, DARK, (-.215, -.02, MODEL_AT + .17), (90, 0, 0), b=.004, seg=16)
    spot('model_lamp', (-.215, -.034, MODEL_AT + .17))
    hang_on_drum(new_since(lamp), *OWN_PANEL)


def card(name, shape, colour):
    """MISSING, with a portrait. Its origin is the pin. The paper glows a little, to be read in the night's light."""
    skin, ink = mat(colour, gloss=.3, emit=.35), mat(INK)
    body = {'drop': [(0, .052), (.017, .03), (.037, .005), (.043, -.021), (.032, -.046), (0, -.054), (-.032, -.046), (-.043, -.021), (-.037, .005), (-.017, .03)],
            'bun': [(0, .04), (.035, .033), (.058, .004), (.054, -.032), (.03, -.05), (0, -.054), (-.03, -.05), (-.054, -.032), (-.058, .004), (-.035, .033)],
            'peg': [(0, .062), (.026, .052), (.034, .024), (.03, -.01), (.033, -.04), (.022, -.054), (0, -.056), (-.022, -.054), (-.033, -.04), (-.03, -.01), (-.034, .024), (-.026, .052)]}[shape]
    top, z = body[0][1], -.125
    parts = [plate(rrect(.27, .37, .02), .008, mat('#FFF3D6', emit=.8), (0, .004, -.165), b=.003, cell=9), plate(rrect(.24, .142, .012), .006, mat('#DFEBE4', emit=.6), (0, -.0015, z), b=.001, cell=9),
             plate(smooth_line(body, 4, closed=True)[:-1], .01, skin, (0, -.004, z - .004), b=.004, cell=9),
             tube([(0, -.006, z + top - .01), (.012, -.006, z + top + .008), (.03, -.006, z + top + .004), (.034, -.006, z + top - .01)], .004, skin, seg=6), ball(.008, mat('#FFF07A', emit=.9), (.034, -.007, z + top - .015), seg=10),
             *(ball(1, ink, (x, -.0095, z + .004), scale=(.005, .002, .008), seg=10) for x in (-.015, .015)), tube([(-.008, -.0095, z - .016), (0, -.0095, z - .02), (.008, -.0095, z - .016)], .0018, ink, seg=5),
             ball(.011, mat('#B9475C', gloss=.7), (0, -.009, 0), seg=14)]
    made = node(f'card_{name}', as_trim(*parts))
    spot(f'title_{name}', (0, -.003, -.032), parent=made, width=.22, height=.036)
    spot(f'hint_{name}', (0, -.003, -.272), parent=made, width=.245, height=.13)


def lease():
    """By day it hangs where the cards will be."""
    made = node('lease', as_trim(plate(rrect(.5, .62, .04), .03, BRASSY, (0, .008, 0), b=.012, cell=9), plate(rrect(.44, .56, .02), .012, mat('#FFF3D6'), (0, -.006, 0), b=.002, cell=9),
                                 disc(.034, .008, mat('#B9475C', gloss=.5), (.13, -.012, -.2), (90, 0, 0), b=.003, seg=18),
                                 *(plate([(-.012, 0), (.012, 0), (.016, -.06), (0, -.048), (-.016, -.06)], .004, mat('#B9475C'), (.13 + x, -.0125, -.215), (90, a, 0), b=.001, cell=9) for x, a in ((-.012, 14), (.012, -14)))))
    spot('lease_title', (0, -.014, .2), parent=made, width=.4, height=.07)
    spot('lease_text', (0, -.014, .02), parent=made, width=.4, height=.24)
    spot('lease_pets', (-.05, -.014, -.2), parent=made, width=.26, height=.06)


def notices():
    """Where the cards hang, between the level's own panel and the chute."""
    for i, (side, z) in enumerate(((117, 2.07), (130, 2.1), (143, 2.07), (123.5, 1.66), (136.5, 1.66))):
        a = math.radians(side)
        spot(f'card_place_{i}', (1.485 * math.sin(a), 1.485 * math.cos(a), z), (0, (-3, 2, -1, 2, -2)[i], -side), base)
    a = math.radians(130)
    spot('lease_place', (1.47 * math.sin(a), 1.47 * math.cos(a), 1.78), (0, 0, -130), base)


def fittings():
    before = set(bpy.data.objects)
    chute_counter()
    marquee()
    mark = set(bpy.data.objects)
    hatch_frame(); plan_b_socket(); model_stand()
    hang_on_drum(new_since(mark), *OWN_PANEL)
    line_to_button()
    made = new_since(before)
    loose = [o for o in made if o.type == 'EMPTY' or o.name.startswith('col_')]
    base = node('fittings', [o for o in made if o not in loose], reach=.12)
    for o in loose:
        o.parent = base
    return base


def hatch_door():
    """Hangs on its right edge. A crank is drawn on it."""
    w = .375
    parts = [plate(rrect(w, w, .095), .03, BRASSY, (-.185, 0, 0), b=.012, cell=9), as_trim(plate(rrect(.3, .3, .08), .01, HOUSING, (-.185, .015, 0), b=.003, cell=9))[0],
             tube([(-.325, -.01, -.05), (-.325, -.04, -.045), (-.325, -.04, .045), (-.325, -.01, .05)], .013, KNOB, seg=10),
             *as_trim(tube([(-.27, -.016, -.01), (-.205, -.016, -.01), (-.205, -.016, .07), (-.155, -.016, .07)], .009, SLOT, seg=6, soft=0),
                      ball(1, SLOT, (-.135, -.016, .07), scale=(.036, .008, .02), seg=12))]
    door = node('hatch_door', parts, reach=.05)
    collider('box', (.36, .03, .36), (-.185, 0, 0), parent=door, surface='Metal_Light')
    collider('box', (.03, .05, .13), (-.325, -.03, 0), parent=door, surface='Plastic')


def lid():
    """Hangs on its lower edge, and springs open."""
    made = node('plan_b_lid', [plate(rrect(.222, .222, .06), .02, PIPING, (0, 0, .112), b=.008, cell=9), tube([(-.06, 0, 0), (.06, 0, 0)], .009, BRASSY, seg=8, soft=0),
                               *as_trim(plate(rrect(.19, .19, .045), .006, mat('#E9D6B4', gloss=.3), (0, -.009, .112), b=.002, cell=9))], reach=.04)
    collider('box', (.22, .02, .22), (0, 0, .112), parent=made, surface='Plastic')
    spot('plan_b_text', (0, -.014, .112), parent=made, width=.17, height=.14)


def stump():
    """The crank after the guard's ride. It droops, and its grip is gone. Turns like the crank: about Z, which points out of the wall."""
    node('crank_stump', [disc(.026, .022, BRASSY, seg=20), tube([(0, 0, .012), (-.01, -.04, .014), (-.006, -.075, .034), (.012, -.088, .05)], .0125, BRASSY, seg=10),
                         torus((.004, -.03, .013), .016, .003, mat(CREAM), 'y', 14), tube([(.014, -.088, .052), (.03, -.094, .062), (.024, -.1, .074), (.036, -.11, .07)], .0022, SLOT, seg=5)], reach=.05)


def out_of_order():
    """Tape across the hatch's frame, over the broken crank, with a card."""
    made = node('out_of_order', [*(plate(rrect(.52, .05, .006), .004, mat('#F7C23E', gloss=.3), (0, -.002 * i, 0), (90, a, 0), b=.001, cell=9) for i, a in ((1, 38), (2, -38))),
                                 *as_trim(*(plate([(x - .016, -.0255), (x + .004, -.0255), (x + .016, .0255), (x - .004, .0255)], .001, SLOT, (0, -.002 * i - .0026, 0), (90, a, 0), b=.0002, cell=9)
                                            for i, a in ((1, 38), (2, -38)) for x in (-.21, -.15, .15, .21))),
                                 plate(rrect(.26, .13, .015), .006, mat('#FFF3D6'), (0, -.011, 0), (90, -4, 0), b=.002, cell=9)], reach=.03)
    spot('out_of_order_text', (0, -.0155, 0), (0, -4, 0), parent=made, width=.235, height=.11)


def bathroom():
    """The cross-section. Sink down, the tub to the right; turned clockwise, the window comes round to the dots."""
    white, pane = mat('#FFF8EC', gloss=.6), mat('#9FE0FF', emit=.95)
    foot = -.104                                        # the decks' height under the axis

    def deck(colour, *things):
        return [plate([(-.1, -.142), (.1, -.142), (.066, foot), (-.066, foot)], .05, mat(colour, gloss=.3), (0, -.022, 0), b=.004, cell=9), *things]
    sink = deck(DECKS[0], lathe([(.02, 0), (.012, .012), (.012, .03)], white, (0, -.03, foot), soft=0, seg=12), lathe([(.014, 0), (.038, .012), (.043, .026), (.036, .024), (0, .012)], white, (0, -.03, foot + .026), soft=2, seg=20),
                tube([(0, -.004, foot + .05), (0, -.004, foot + .078), (0, -.03, foot + .08), (0, -.034, foot + .066)], .0055, BRASSY, seg=8))
    tub = deck(DECKS[1], rbox((.112, .042, .042), white, (0, -.03, foot + .026), r=.019, seg=3), plate(pill(.09, .026), .004, mat('#7CC7F2', gloss=.8), (0, -.03, foot + .0475), (0, 0, 0), b=.001, cell=9))
    window = deck(DECKS[2], rbox((.104, .056, .014), white, (0, -.024, foot), r=.004), rbox((.086, .062, .05), pane, (0, -.024, -.126), r=.004), rbox((.008, .066, .056), white, (0, -.024, -.126), r=.002))
    toilet = deck(DECKS[3], lathe([(.022, 0), (.016, .014), (.032, .03), (.033, .038), (0, .038)], white, (-.014, -.03, foot), soft=2, seg=18), rbox((.028, .038, .062), white, (.03, -.03, foot + .032), r=.009))
    parts = [disc(.145, .008, mat('#EAF3F0'), (0, .004, 0), (90, 0, 0), b=.002, seg=48), torus((0, -.026, 0), .148, .01, mat('#FFF8EC', gloss=.5), 'y', 48)]
    for things, angle in ((sink, 0), (tub, -90), (window, 180), (toilet, 90)):
        parts += group(things, rot=(0, angle, 0))
    node('bathroom_model', parts, reach=.03)


base = fittings()
notices(); lease(); hatch_door(); lid(); stump(); out_of_order(); bathroom()
for creature in (('Gem', 'drop', '#35C98A'), ('Kite', 'bun', '#FFB48F'), ('Eon', 'peg', '#9FC4C0'), ('Icky', 'drop', '#F5B02E'), ('Jammies', 'peg', '#B79AF0')):
    card(*creature)
node('line_lamp', as_trim(ball(.014, mat('#8A7F8E', gloss=.9), scale=(1, .7, 1), seg=14)))
save()
