"""Otto Dozewell, who appears at four ages: peach, freckled, with one ginger cowlick that comes through whatever he wears."""
from .characters import Character
from .faces import Face
from .materials import mat
from .objects import as_trim, group
from .primitives import ball, tube

PEACH, GINGER, FRECKLE = "#FFC3A0", "#E8742F", "#E08A62"


def otto(
    name,
    coat,
    trim,
    coat_profile=((0.25, 0.03), (0.30, 0.24), (0.285, 0.58), (0.19, 0.88)),
    head_profile=((0.21, 0.98), (0.245, 1.12), (0.232, 1.28), (0.14, 1.40), (0, 1.44)),
    face=None,
    voice="Babble_Otto",
    **options
):
    """A character with Otto's face. Its script adds the cowlick, once the hat sits."""
    character = Character(
        name,
        coat_profile=list(coat_profile),
        head_profile=list(head_profile),
        skin=PEACH,
        coat=coat,
        trim=trim,
        face=face or Face(smile=0.5, brows=(2, 2)),
        voice=voice,
        **options
    )
    spots = [
        ball(
            1,
            mat(FRECKLE),
            character.surface(character.eye_line + z, side * degrees, 0.001),
            (0, 0, -side * degrees),
            (0.0095, 0.004, 0.0095),
            6,
        )
        for side in (-1, 1)
        for degrees, z in ((27, -0.052), (35, -0.064), (31, -0.082), (41, -0.048))
    ]
    character.add("piece_body", "head", *as_trim(*spots))
    return character


def cowlick(character, at, size=1.0, piece="piece_hat", bone="hat"):
    """The tuft that nothing holds down, from its root in the model's space."""
    hair, parts = mat(GINGER, gloss=0.3), []
    for turn, length, bend in ((0, 1, 1), (38, 0.72, 0.8), (-32, 0.62, 0.7)):
        parts.append(
            group(
                [
                    tube(
                        [
                            (0, 0, -0.03),
                            (0, 0.012, 0.06 * length),
                            (0, 0.055 * bend, 0.13 * length),
                            (0, 0.115 * bend, 0.15 * length),
                            (0, 0.135 * bend, 0.118 * length),
                        ],
                        lambda t: 0.021 * (1 - 0.75 * t) + 0.002,
                        hair,
                        seg=5,
                        soft=2,
                    )
                ],
                rot=(0, 0, turn),
            )[0]
        )
    character.add(piece, bone, *group(parts, at, (-8, 0, 24), size))
