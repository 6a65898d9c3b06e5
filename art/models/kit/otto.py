"""Otto Dozewell, who appears at four ages: peach, freckled, with one ginger cowlick that comes through whatever he wears."""
from .characters import Character
from .faces import Face
from .materials import mat
from .objects import as_trim, group
from .primitives import ball, tube

PEACH, GINGER, FRECKLE = '#FFC3A0', '#E8742F', '#E08A62'


def otto(name, coat, trim, coat_profile=((.25, .03), (.30, .24), (.285, .58), (.19, .88)), head_profile=((.21, .98), (.245, 1.12), (.232, 1.28), (.14, 1.40), (0, 1.44)), face=None, voice='Babble_Otto', **options):
    """A character with Otto's face. Its script adds the cowlick, once the hat sits."""
    character = Character(name, coat_profile=list(coat_profile), head_profile=list(head_profile), skin=PEACH, coat=coat, trim=trim, face=face or Face(smile=.5, brows=(2, 2)), voice=voice, **options)
    spots = [ball(1, mat(FRECKLE), character.surface(character.eye_line + z, side * degrees, .001), (0, 0, -side * degrees), (.0095, .004, .0095), 6)
             for side in (-1, 1) for degrees, z in ((27, -.052), (35, -.064), (31, -.082), (41, -.048))]
    character.add('piece_body', 'head', *as_trim(*spots))
    return character


def cowlick(character, at, size=1.0, piece='piece_hat', bone='hat'):
    """The tuft that nothing holds down, from its root in the model's space."""
    hair, parts = mat(GINGER, gloss=.3), []
    for turn, length, bend in ((0, 1, 1), (38, .72, .8), (-32, .62, .7)):
        parts.append(group([tube([(0, 0, -.03), (0, .012, .06 * length), (0, .055 * bend, .13 * length), (0, .115 * bend, .15 * length), (0, .135 * bend, .118 * length)],
                                 lambda t: .021 * (1 - .75 * t) + .002, hair, seg=5, soft=2)], rot=(0, 0, turn))[0])
    character.add(piece, bone, *group(parts, at, (-8, 0, 24), size))
