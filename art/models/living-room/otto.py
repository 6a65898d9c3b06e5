"""Otto Dozewell, aged seven. He sits on the couch in striped dungarees, with nothing on his head but his cowlick."""
import sys, pathlib; sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1]))
from kit import *

character = otto('otto', coat='#D9574A', trim='#F3DDB8', coat_profile=((.27, .03), (.325, .16), (.285, .42), (.19, .58)), head_profile=((.25, .67), (.315, .83), (.305, 1.02), (.19, 1.18), (0, 1.225)),
                 face=Face(smile=.35, brows=(4, 4), spacing=.115), size=.74, reach=1.05, pace=1.25, buttons=2, seg=28)
cowlick(character, (0, -.02, 1.215), 1.5)
for z in (.17, .27, .37, .47):
    character.add('piece_body', 'body', *as_trim(tube([character.surface(z, a, -.002) for a in range(0, 360, 20)], .011, mat("#F0A58C"), closed=True, seg=4, soft=0)))
for s in (-1, 1):                                       # feet are for grown-ups; slippers stay on by themselves
    slipper = [ball(.085, mat('#5F8FB5', gloss=.2), scale=(.8, 1.35, .62), seg=14), ball(.022, mat(CREAM), (0, .105, .03), seg=8)]
    character.add('piece_body', 'body', *group(slipper, (s * .14, .27, .055), (16, 0, -s * 12)))

# Over the dungarees at night: pyjamas with stars.
pyjamas = [lathe([(character.surface(z)[1] + .013, z) for z in np.linspace(.1, .53, 9)], mat('#5B78C8'), soft=0, seg=26)]
pyjamas += as_trim(*(ball(.017, mat('#FFE9A8'), character.surface(z, a, .013), (0, 0, -a), scale=(1, .4, 1), seg=6) for z, shift in ((.17, 0), (.28, 45), (.39, 0), (.48, 45)) for a in range(shift, 360, 90)))
character.add_rigid('pyjamas', 'body', *pyjamas)

KNEES = (.2, .33, .36, 60, -20, 60)
watch = Clip('watch', 6, loop=True).blink(1.9).blink(4.4).key(0, both=KNEES, body=(9, 0, 0), head=(-8, 0, 0), glad=.3, talk=.12)
watch.key(1.5, head=(-9, 3, 0), body=(11, 0, 0)).key(3.1, 3.6, head=(-13, -3, 0), body=(14, 0, 0), glad=.7, talk=.35).key(4.6, glad=.3, talk=.12)

habit = Clip('habit', 3.4).blink(.3).blink(2.6).key(.5, 2.4, R=(.14, .2, 1.02, -10, -30, 60)).key(.9, 1.7, R=(.13, .17, 1.08, -20, -34, 60)).key(1.3, 2.1, R=(.13, .14, 1.0, -30, -30, 60))   # tries to press his hair down
habit.key(.9, 1.7, hat=(16, 0, 0)).key(1.3, 2.1, hat=(-10, 0, 0)).key(.5, 2.3, head=(6, -6, -6)).key(2.7, glad=.5)

clips = [watch, habit]
for name, s in (('lean_left', -1), ('lean_right', 1)):  # round whoever stands in the picture
    clips.append(Clip(name, 6, loop=True).blink(2.2).key(0, both=KNEES, root=(s * .1, .02, 0, 0, 0, 0), body=(9, 17 * s, 0), head=(-6, -6 * s, 0), talk=.15)
                 .key(3, body=(12, 20 * s, 0), head=(-9, -8 * s, 0)))

greet = Clip('greet', 2.2).blink(.1).key(.35, R=(.42, .14, 1.0, -6, 20, 20), head=(-6, 8, 0), glad=.9)
greet.key(.6, 1.1, R=(.48, .14, 1.02, -6, 42, 20)).key(.85, 1.35, R=(.36, .14, 1.04, -6, 0, 20)).key(1.5, glad=.8)
react = Clip('react', 1.9).blink(.05).key(.14, root=(0, 0, -.02, 0, 0, 0), body=(10, 0, 0)).key(.34, root=(0, 0, .11, 0, 0, 0), body=(-6, 0, 0), head=(-10, 0, 0), both=(.42, .2, .95, -10, 30, 10), glad=1, talk=.8)
react.key(.56, root=()).key(.72, root=(0, 0, .05, 0, 0, 0)).key(.9, root=()).key(.95, 1.2, both=(.14, .36, .62, 20, -20, 90), talk=.2).key(1.4, glad=.7)
droop = Clip('droop', 3).key(.35, body=(-3, 0, 0), head=(-6, 0, 0), glad=0).key(1.1, 2.2, body=(15, 0, 0), head=(26, 4, 0), cross=.4, both=(.36, .2, .2, 30, 0, 30), hat=(22, 0, 0)).key(1.2, 1.9, blink=1).key(2.1, blink=0)
character.clips = [*clips, greet, react, droop]
character.save()
