"""The policeman: broad and tired, under a blue lamp. The clip `lamp` turns it, on a layer of its own."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

character = Character('cop', coat_profile=[(.29, .03), (.305, .3), (.29, .58), (.175, .8)],
                      head_profile=[(.245, .88), (.27, 1.0), (.24, 1.17), (.16, 1.3), (0, 1.34)],
                      skin='#E8B48A', coat='#39477F', trim='#E9C766', face=Face(smile=-.25, brows=(16, 16), lids=.5),
                      size=.88, droop=-.04, lean=2, pace=.7, voice='Babble_Cop')
NAVY, BRASSY = mat('#2C3563', gloss=.5), mat(BRASS, gloss=.9, metal=1)

character.add('piece_hat', 'hat', lathe([(.185, 1.255), (.205, 1.27), (.2, 1.31), (.225, 1.35), (.19, 1.385), (0, 1.395)], NAVY, soft=1, seg=28),
              ball(1, mat(INK, gloss=.9), (0, .17, 1.272), (-10, 0, 0), (.15, .12, .014), 14), lathe([(.098, 1.385), (.098, 1.415), (.08, 1.42)], BRASSY, soft=0, seg=20),
              *as_trim(lathe([(.082, 1.415), (.082, 1.5), (.06, 1.555), (0, 1.57)], mat('#3F7FF0', gloss=.9, emit=.45, rim=.6), soft=2, seg=20)))
character.add_bone('lamp', 'hat', (0, 0, 1.48))
character.add('piece_hat', 'lamp', *as_trim(*(ball(1, mat('#DDF0FF', emit=1, flat=True), (0, y, 1.475), scale=(.036, .016, .04), seg=10) for y in (-.074, .074))))
star = [((.024 if i % 2 else .05) * math.sin(i * math.pi / 5), (.024 if i % 2 else .05) * math.cos(i * math.pi / 5)) for i in range(10)]
character.add('piece_body', 'body', *as_trim(plate(star, .012, BRASSY, character.surface(.64, -32, out=.004), (112, 0, 32), b=.002, cell=9)))
character.add('piece_body', 'head', *(ball(1, mat('#7A5A50'), character.surface(.992, 11 * side, out=.004), (0, 16 * side, -11 * side), (.058, .022, .02), 10) for side in (-1, 1)))

habit = Clip('habit', 3.8).key(.3, 2.6, blink=0).key(1.2, 2.45, blink=1).blink(2.9, 3.2)       # nods off, and is back on duty
habit.key(.4, head=(), body=()).key(2.4, head=(0, 0, -.03, 24, 6, 0), body=(6, 0, 0)).key(2.6, head=(0, 0, .03, -8, 0, 0), body=(-3, 0, 0))
habit.key(2.45, R=()).key(2.7, 3.3, R=(.36, .26, 1.1, 10, -45, 0))


def shown(name, at):
    """The right mitten fetches a thing from behind the back, where it is at .4, and holds it up."""
    return Clip(name, 1.1, carried=False).key(.3, .45, R=(.3, -.26, .56)).key(.7, R=(.56, .2, .74)).key(.95, 1.1, R=at)


PHOTO, TAPE, OPEN = (.38, .56, .8), (.42, .46, .8), (.1, .64, .72, 72, -4, 178)
stow = Clip('stow', 1, carried=False).key(0, R=PHOTO).key(.2, R=(.56, .15, .7)).key(.42, .55, R=(.3, -.26, .56))
reach = Clip('reach', .8, carried=False).key(.2, L=(.42, .2, .76, 10, 10, 80)).key(.6, .8, L=OPEN)
inspect = Clip('inspect', 1, carried=False).key(0, .15, L=OPEN).key(.7, 1, L=(.34, .46, .94))

character.clips = [habit, shown('photo', PHOTO), shown('tape', TAPE), stow, reach, inspect, Clip('lamp', 2.4, loop=True).spin('lamp', 1)]
character.save()
