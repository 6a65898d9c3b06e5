"""The construction bee's lift with its console, the bee's lunchbox, the keeper's smoker, and a sand-glass for the harvest."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

reset()
TIN, STEEL, DARK, BRASSY, PIPING = mat('#4E8B9B', gloss=.5), mat('#8FA3AE', gloss=.6, metal=.3), mat(INK, gloss=.5), mat(BRASS, gloss=.9, metal=1), mat(CREAM, gloss=.3)
WOOD, WOOD_DARK, LEATHER = mat('#B97A3A', gloss=.3), mat('#8A5426', gloss=.2), mat('#B9533C', gloss=.2)
STRIPES = ('#FFC93F', '#6B3A2E')


def striped(w, h, n, at, rot=(90, 0, 0)):
    """Slanting warning stripes on a band."""
    out = [plate(rrect(w, h, .012), .008, mat(STRIPES[0], gloss=.3), b=.002, cell=9, rot=(0, 0, 0))]
    for i in range(n):
        x = -w / 2 + (i + .5) * w / n
        out.append(cutout([(x - w / n * .5, -h / 2), (x, -h / 2), (x + w / n * .5, h / 2), (x, h / 2)], mat(STRIPES[1], gloss=.3), (0, 0, .0065), (0, 0, 0)))
    return group(list(as_trim(*out)), at, rot)


def glass_cone(z0, z1, r):
    return [(.012, z0), (.035, z0 + (z1 - z0) * .12), (r * .92, z0 + (z1 - z0) * .55), (r, z0 + (z1 - z0) * .8), (r * .96, z1)]


# ---------------------------------------------------------------- rail, mast and the wheel on top. The mast's origin is on the floor, below the bee
node('rail', [rbox((4.6, .1, .07), STEEL, (0, -.09, .035), r=.02, seg=1, step=9), rbox((4.6, .1, .07), STEEL, (0, .09, .035), r=.02, seg=1, step=9), *(rbox((.14, .42, .05), WOOD_DARK, (x, 0, .025), r=.015, seg=1) for x in np.linspace(-2.15, 2.15, 8)),
              *(rbox((.1, .4, .3), LEATHER, (s * 2.28, 0, .15), r=.04, seg=1) for s in (-1, 1))], reach=.3)
SIDE = -.52                                         # the mast stands beside the bee
mast = [rbox((.62, .46, .14), TIN, (SIDE + .1, 0, .2), r=.05, seg=1),
        *(rbox((.05, .05, 3.0), TIN, (SIDE, y, 1.72), r=.015, seg=1, step=.3) for y in (-.13, .13)), *(rbox((.035, .2, .035), STEEL, (SIDE, 0, z), (35 * (-1) ** i, 0, 0), r=.008, seg=1, step=9) for i, z in enumerate(np.linspace(.5, 3.0, 8))),
        rbox((.2, .42, .12), TIN, (SIDE, 0, 3.25), r=.04, seg=1)]
top = node('mast', mast, reach=.3)
node('pulley', [cylinder(.15, .05, BRASSY, b=.012, seg=18, rot=(0, 90, 0)), torus((0, 0, 0), .15, .018, DARK, axis='x', n=18), *(cylinder(.022, .062, DARK, (0, .08 * math.cos(a), .08 * math.sin(a)), (0, 90, 0), b=.004, seg=10) for a in np.linspace(0, 2 * math.pi, 5)[:4])],
     (SIDE + .14, 0, 3.25), parent=top)
for i, x in enumerate((-.2, .2)):
    node(f'wheels_{i + 1}', [part for y in (-.25, .25) for part in (cylinder(.09, .05, DARK, (0, y + .025, 0), (90, 0, 0), b=.015, seg=16), *(ball(.014, BRASSY, (.055 * math.cos(a), y + math.copysign(.025, y), .055 * math.sin(a)), seg=6) for a in np.arange(4) * math.pi / 2))], (SIDE + .1 + x, 0, .13), parent=top)

# ---------------------------------------------------------------- console: faces -Y, its middle on the floor
W, TILT = 1.36, 18
top_parts = [rbox((W, .5, .09), TIN, r=.04, seg=3), rbox((W - .1, .4, .02), mat('#2F5F73', gloss=.4), (0, 0, .043), r=.01)]
console = [rbox((W - .14, .36, .88), WOOD, (0, .06, .46), r=.05), rbox((W - .04, .44, .08), WOOD_DARK, (0, .06, .05), r=.03), *group(top_parts, (0, .02, 1.0), (TILT, 0, 0)),
           *striped(W - .3, .07, 12, (0, -.125, .8)), *(ball(.014, BRASSY, (x, -.125, z), seg=8) for x in (-.54, .54) for z in (.16, .68)),
           rbox((W + .1, .56, .15), WOOD_DARK, (0, .06, -.065), r=.03, step=.4),      # a plinth, below the origin
           rbox((.44, .42, .05), WOOD, (-.93, .0, .96), r=.02), rbox((.07, .07, 1.1), WOOD_DARK, (-1.08, .1, .41), r=.02, step=.4)]
console = node('console', console, reach=.25)
deck = spot('deck', (0, .02, 1.0), (TILT, 0, 0), console)
for name, at, turn in (('lateral_lever_place', (-.47, 0, .053), -90), ('vertical_lever_place', (-.18, 0, .053), 0)):
    spot(name, at, (0, 0, turn), deck)
node('honey_socket', [disc(.085, .02, DARK, b=.006), torus((0, 0, .012), .078, .007, BRASSY, n=28)], (.1, .0, .058), parent=deck)
drop = [(0, -.022), (.05, -.02), (.062, 0), (.06, .016), (.045, .03), (0, .034)]
node('honey_button', [lathe(drop, mat('#FFFFFF', gloss=.8, rim=.5), soft=2, seg=24), *as_trim(ball(1, mat('#FFE9B0', gloss=.8), (0, -.012, .033), scale=(.02, .024, .006), seg=12))], (.1, .0, .08), parent=deck)
cap = bpy.data.objects['honey_button']
collider('box', (.12, .12, .05), (0, 0, .005), parent=cap, surface='Plastic')
node('indicator', [lathe([(.026, 0), (.025, .012), (.016, .022), (0, .025)], mat('#3A3F5A', gloss=.8), soft=0, seg=18)], (.1, .14, .055), parent=deck)
# Before each control, what it does: along the comb, up and down it, and honey into a cell.
ARROW = [(-.055, 0), (-.025, -.03), (-.025, -.011), (.025, -.011), (.025, -.03), (.055, 0), (.025, .03), (.025, .011), (-.025, .011), (-.025, .03)]
DROP = smooth_line([(0, .032), (-.019, -.004), (-.013, -.024), (0, -.029), (.013, -.024), (.019, -.004)], 3, closed=True)
CHALK = mat(CREAM, flat=True)
rim, hollow = ([(r * b, r * a) for a, b in circle(1, 6)][::-1] for r in (.052, .041))
node('signs', as_trim(cutout(ARROW, CHALK, (-.47, -.115, .0555), (0, 0, 0)), cutout(ARROW, CHALK, (-.3, 0, .0555), (0, 0, 90)),
                      plate(rim, .002, CHALK, (.1, -.142, .055), (0, 0, 0), b=.0005, hole=hollow[::-1], cell=9), cutout(DROP, mat('#FFB23E', flat=True), (.1, -.142, .0555), (0, 0, 0))), parent=deck)

# The battery's well, and its hatch: hinged at the far edge, with the recipe on its inside.
HX, HW, HD = .445, .42, .36
SMALL, BIG, LEAD = mat('#FFC94A', gloss=.5), mat('#3F63D0', gloss=.5), mat(INK, gloss=.3)


def flat_on(outline, at, material, depth=.003):
    return plate(outline, depth, material, at, (0, 0, 0), b=.0008, cell=9)


def small_battery(x, y, z, s=1.0):
    """The hen's battery, which is striped and egg-shaped, drawn upright on whatever lies."""
    half = smooth_line([(0, -.062), (.03, -.055), (.047, -.032), (.051, -.006), (.047, .022), (.035, .046), (.016, .06), (0, .063)], 3)
    egg = [(x + s * a, y + s * b) for a, b in [*half, *((-a, b) for a, b in half[-2:0:-1])]]
    belts = []
    for low, high in ((-.042, -.024), (-.008, .01), (.026, .042)):
        side = [(a, b) for a, b in half if low < b < high]
        belts.append(flat_on([(x + s * a, y + s * b) for a, b in [*side, *((-a, b) for a, b in side[::-1])]], (0, 0, z + .0015), LEAD))
    return [flat_on(egg, (0, 0, z), SMALL), *belts, flat_on(rrect(s * .026, s * .016, .004), (x, y + s * .068, z), BRASSY)]


def big_battery(x, y, z, s=1.0):
    return [flat_on(rrect(s * .09, s * .15, .014), (x, y, z), BIG), flat_on(rrect(s * .091, s * .03, .001), (x, y + s * .028, z + .0015), PIPING), flat_on(rrect(s * .036, s * .022, .004), (x, y + s * .084, z), BRASSY)]


COAMING = .105                                      # high enough for the big battery under the shut hatch
node('battery_well', [plate(rrect(HW, HD, .04), .03, DARK, (0, 0, 0), (0, 0, 0), b=.008, hole=circle(.075, 24)[::-1], cell=9), lathe([(.075, .015), (.07, 0), (.068, -.13), (0, -.13)][::-1], mat('#14172B'), soft=0, seg=24)], (HX, 0, .058), parent=deck)
node('coaming', [plate(rrect(HW, HD, .04), COAMING, TIN, (0, 0, COAMING / 2), (0, 0, 0), b=.01, hole=rrect(HW - .05, HD - .05, .03)[::-1], cell=9)], (HX, 0, .055), parent=deck)
spot('battery_place', (HX, 0, .045), parent=deck)
spot('battery_ring', (HX, 0, .078), parent=deck)
ghost = mat(SNAP, glass=True, alpha=.2)
node('battery_ghost', [lathe([(0, -.062), (.026, -.057), (.044, -.034), (.05, -.006), (.046, .022), (.034, .046), (.02, .059), (0, .063)], ghost, soft=2, seg=20), cylinder(.013, .014, ghost, (0, 0, .058), b=.004, seg=14),
                       *(torus((0, 0, z), r, .0025, ghost, n=20) for r, z in ((.041, -.038), (.0515, 0), (.041, .035)))], (HX, 0, .045), parent=deck)
hatch = node('hatch', [rbox((HW, HD, .026), TIN, (0, -HD / 2, .012), r=.012), cylinder(.014, HW, BRASSY, (0, 0, 0), (0, 90, 0), b=.004, seg=12),
                       *as_trim(plate(rrect(HW - .06, HD - .06, .02), .004, PIPING, (0, -HD / 2, -.002), (180, 0, 0), b=.001, cell=9)),
                       rbox((.09, .03, .022), mat(TOUCH, gloss=.8, rim=.5), (0, -HD - .006, .012), r=.01),
                       *as_trim(leaf(.2, .06, mat('#FFF8EA'), (.13, -.03, .028), (32, 0, -28), bend=30, fold=.1))], (HX, HD / 2 + .01, .06 + COAMING), parent=deck, reach=.1)
collider('box', (HW, HD, .03), (0, -HD / 2, .012), parent=hatch, surface='Metal_Light')
collider('box', (.11, .05, .04), (0, -HD - .006, .012), parent=hatch, surface='Plastic')
WORKS, NEVER = -.092, .092                          # the middles of the label's two pictures
for name, x in (('work', WORKS), ('dont', NEVER)):
    spot(f'{name}_text', (x, -.295, .0295), (-90, 0, 0), hatch, width=.17, height=.045)
label = [flat_on(rrect(HW - .04, HD - .05, .02), (0, -.185, .0265), PIPING), *small_battery(WORKS, -.17, .029, 1.15), *big_battery(NEVER, -.17, .029, 1.05),
         *(tube([(NEVER - s * .07, -.25, .034), (NEVER + s * .07, -.09, .034)], .007, mat('#D9303C', gloss=.4), seg=6) for s in (-1, 1))]
node('hatch_label', as_trim(*label), parent=hatch)

# On its inside, the station's charger: its ring with a small battery, its plungers, and its button in a cage.
HEADS = [(-.0975 + .065 * (i % 4), .056 - .1 * (i // 4)) for i in range(8)]       # in the order of the plungers
machine = [flat_on(rrect(.36, .27, .03), (0, 0, 0), mat('#EFE9DC')), flat_on(rrect(.262, .22, .02), (0, 0, .0015), mat('#8FA0C8')), *(flat_on(rrect(.014, .04, .003), (x, y - .032, .003), mat('#DDE3EE')) for x, y in HEADS),
           tube([(-.155 + .02 * math.cos(a), -.03 + .011 * math.sin(a), .003) for a in np.linspace(0, math.tau, 16, endpoint=False)], .003, mat(SNAP, emit=1, flat=True), closed=True, soft=0, seg=6), *small_battery(-.155, .004, .003, .4),
           flat_on(circle(.016, 20), (.155, 0, .003), mat(TOUCH)), *(tube([(.155 + k * .02, -.022, .005), (.155 + k * .017, .018, .005), (.155, .026, .005)], .002, BRASSY, seg=5, soft=2) for k in (-1, 0, 1))]
node('recipe_picture', as_trim(*group(machine, (0, -HD / 2, -.005), (180, 0, 0))), parent=hatch)
for i, (x, y) in enumerate(HEADS):                  # as read when the hatch is up
    spot(f'recipe_{i + 1}', (x, -HD / 2 - y, -.0105), (90, 0, 0), hatch)

# ---------------------------------------------------------------- lunchbox, on the console's shelf
RED = mat('#C9503E', gloss=.5)


def vault(x, r, h, n=11):
    """The lid's cross-section at x, from its hinge to its front."""
    return [(x, -.122 - r * math.cos(a), h * math.sin(a)) for a in np.linspace(0, math.pi, n)]


def vault_end(r, h, x, side):
    """The half-disc that shuts the lid's vault at x. Side 1 looks along +X."""
    return cutout([q[1:] for q in vault(x, r, h)][::-side], RED, (x, 0, 0), (90, 0, 90))


box = node('lunchbox', [plate(rrect(.34, .24, .05), .012, RED, (0, 0, .008), (0, 0, 0), b=.004, cell=9), *(rbox(size, RED, at, r=.012) for size, at in (((.34, .016, .14), (0, -.112, .075)), ((.34, .016, .14), (0, .112, .075)), ((.016, .24, .14), (-.162, 0, .075)), ((.016, .24, .14), (.162, 0, .075)))),
                        rbox((.3, .2, .01), mat('#F7E2B0'), (0, 0, .02), r=.004), *as_trim(plate(pill(.22, .06), .006, PIPING, (0, -.123, .075), b=.002, cell=9)),
                        *(rbox((.022, .2, .034), mat('#F7E2B0'), (x, 0, .034), r=.008) for x in (-.07, .05))], reach=.1)      # ribs that a bulb lies on
for size, at in (((.34, .02, .08), (0, -.112, .045)), ((.34, .02, .08), (0, .112, .045)), ((.02, .24, .08), (-.162, 0, .045)), ((.02, .24, .08), (.162, 0, .045)), ((.34, .24, .02), (0, 0, .01))):
    collider('box', size, at, parent=box, surface='Metal_Light')
spot('lunch_text', (0, -.128, .075), (0, 0, 0), box, width=.19, height=.04)
spot('bulb_place', (.12, .04, .095), (0, -78, 12), box)
node('lunch_note', as_trim(plate(rrect(.16, .11, .008), .003, PIPING, (0, 0, 0), (0, 0, 0), b=.001, cell=9)), (-.03, .055, .1), (48, 0, 4), box)
spot('note_text', (0, 0, .003), (-90, 0, 0), bpy.data.objects['lunch_note'], width=.14, height=.09)
lid = node('lunchbox_lid', [loft([vault(x, .122, .062) for x in (.168, .16, -.16, -.168)], RED, closed=False), loft([vault(x, .112, .05) for x in (-.158, 0, .158)], RED, closed=False),
                            *(vault_end(.118, .06, k * .168, k) for k in (1, -1)), *(vault_end(.112, .05, k * .158, -k) for k in (1, -1)),
                            plate(rrect(.336, .244, .003), .006, RED, (0, -.122, .003), (0, 0, 0), b=.002, hole=rrect(.314, .222, .003)[::-1], cell=9),
                            *as_trim(*(rbox((.006, .1, .004), mat(INK), (x, -.122, .062), r=.001, seg=1) for x in (-.08, -.05, -.02))),
                            tube([(-.05, -.122, .06), (-.045, -.122, .085), (.045, -.122, .085), (.05, -.122, .06)], .008, BRASSY, seg=8, soft=3), rbox((.05, .02, .035), mat(TOUCH, gloss=.8, rim=.5), (0, -.25, .0), r=.009)],
           (0, .122, .146), parent=box, reach=.1)
collider('box', (.336, .244, .06), (0, -.122, .03), parent=lid, surface='Metal_Light')
collider('box', (.06, .03, .045), (0, -.25, 0), parent=lid, surface='Plastic')
place(box, (-.93, .0, .985))
box.parent = console

# ---------------------------------------------------------------- the smoker hangs from its origin, mouth down, 1.15 below
MOUTH = -1.15
can = [lathe([(0, -.14), (.3, -.14), (.37, -.12), (.385, -.08), (.38, -.6), (.4, -.62), (.4, -.66), (.43, -.95), (.44, MOUTH), (.41, MOUTH), (.39, -.95), (.33, -.68), (0, -.66)][::-1], STEEL, soft=0, seg=32), *(torus((0, 0, z), r, .022, BRASSY, n=32) for z, r in ((-.16, .375), (-.6, .385), (MOUTH, .425))),
       tube([(-.2, 0, -.14), (-.17, 0, -.02), (0, 0, .035), (.17, 0, -.02), (.2, 0, -.14)], .028, DARK, seg=10, soft=4)]
for i in range(5):                                  # bellows
    can.append(rbox((.34 - .02 * i, .05, .5 - .03 * i), LEATHER if i % 2 else WOOD_DARK, (0, .41 + .05 * i, -.38), r=.02))
can += [rbox((.36, .04, .56), WOOD, (0, .66, -.38), (-8, 0, 0), r=.02), rbox((.1, .1, .12), STEEL, (0, .36, -.56), r=.03)]
smoker = node('smoker', can, reach=.25)
spot('bee_attach', (0, 0, MOUTH - .5), parent=smoker)
spot('mouth', (0, 0, MOUTH), parent=smoker)
# By night it wears a guard, so that nobody is tossed in.
node('smoker_guard', as_trim(*(torus((0, 0, z), r, .012, BRASSY, n=24) for r, z in ((.43, MOUTH - .01), (.3, MOUTH - .1), (.15, MOUTH - .14))),
                             *(tube([(.43 * math.cos(a), .43 * math.sin(a), MOUTH), (.3 * math.cos(a), .3 * math.sin(a), MOUTH - .1), (0, 0, MOUTH - .15)], .009, BRASSY, seg=5, soft=2) for a in np.linspace(0, 2 * math.pi, 7)[:6])), parent=smoker)
random.seed(5)
puffs = []                                          # it grows from the can's end until it fills the mouth; what leaves it are particles
for i in range(11):
    a, out = 2.4 * i, .085 * math.sqrt(i)
    puffs.append(((out * math.cos(a), out * math.sin(a), random.uniform(-.01, .04)), random.uniform(.11, .15)))
smoke = heap(puffs, mat('#E6DAEE', emit=.3), (0, 0, -.3), scale=(1, 1, 1.5), seg=28, rows=10)
node('smoke', as_trim(smoke), (0, 0, -.68), parent=smoker)

# ---------------------------------------------------------------- a jar of honey for a lamp, hung from its origin
jar = [lathe([(0, -.62), (.1, -.62), (.13, -.58), (.135, -.42), (.1, -.34), (0, -.34)], mat('#FFB83E', gloss=.8, emit=.85), soft=1, seg=18), lathe([(.105, -.35), (.11, -.3), (.06, -.26), (0, -.255)], DARK, soft=0, seg=16), tube([(0, 0, 0), (0, 0, -.13), (0, 0, -.26)], .01, DARK, seg=5, soft=0),
       *as_trim(halo(.34, '#FFC860', (0, -.14, -.48), (90, 0, 0), .34))]
node('honey_lamp', jar, reach=.1)

# ---------------------------------------------------------------- sand-glass, turned about its middle
H = .34
glass = [lathe(glass_cone(0, s * H * .9, .15) if s > 0 else glass_cone(0, -H * .9, .15)[::-1], mat('#FFF4DC', alpha=.18, gloss=1, rim=.6), soft=2, seg=20) for s in (1, -1)]
sand_glass = node('sand_glass', [cylinder(.2, .05, WOOD, (0, 0, z), b=.015, seg=24) for z in (-H, H - .05)] + [cylinder(.016, 2 * H, BRASSY, (.165 * math.cos(a), .165 * math.sin(a), -H), b=.004, seg=8) for a in (.5, 2.6, 4.7)] + glass, reach=.2)
for name, s in (('sand_upper', 1), ('sand_lower', -1)):
    cone = [(0, .03), (.05, .08), (.12, .18), (.128, .22), (0, .22)]
    node(name, [lathe([(r, z) for r, z in cone], mat(HONEY, gloss=.4, emit=.15), soft=0, seg=16)], (0, 0, 0), (0 if s > 0 else 180, 0, 0), parent=sand_glass)
save()
