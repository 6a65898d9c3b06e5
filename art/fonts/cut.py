#!/usr/bin/env python3
"""
Cuts Noto Sans CJK down to the letters of the Japanese and Korean texts, and those of the others that League Spartan lacks.
Run it again when texts have changed.
"""
import json, pathlib, sys

try:
    from fontTools import subset
except ImportError:
    sys.exit("This needs Python's fontTools: see art/README.md")

ROOT = pathlib.Path(__file__).resolve().parents[2]
MAIN = ROOT / "assets/fonts/LeagueSpartan-Bold.otf"
RESULT = ROOT / "assets/fonts/NotoSansCJK-Bold.otf"

# Not in any text: the top floor's label.
IN_CODE = "★"

# The Japanese face of the collection, which has the Korean letters too.
FACE = 0


def letters_in_texts(language="*"):
    tables = (ROOT / "assets/texts").rglob(f"{language}.json")
    return {
        ord(letter)
        for table in tables
        for text in json.loads(table.read_text("utf-8")).values()
        if isinstance(text, str)
        for letter in text
    }


source = sys.argv[1] if len(sys.argv) > 1 else "/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc"
if not pathlib.Path(source).exists():
    sys.exit(f"{source} isn't there. Install Noto Sans CJK, or give the path of its Bold file: art/fonts/cut.py PATH")

options = subset.Options(
    font_number=FACE, layout_features=["ccmp", "locl"], hinting=False, desubroutinize=True, name_IDs=[0, 1, 2, 4, 6, 13, 14]
)
typeface = subset.load_font(source, options)
cutter = subset.Subsetter(options)
# ASCII as well, so that this typeface can stand in for a missing one.
wanted = (
    set(range(0x20, 0x7F))
    | {ord(letter) for letter in IN_CODE}
    | letters_in_texts("Japanese")
    | letters_in_texts("Korean")
    | (letters_in_texts() - subset.load_font(MAIN, subset.Options()).getBestCmap().keys())
)
cutter.populate(unicodes=wanted)
cutter.subset(typeface)
subset.save_font(typeface, RESULT, options)
print(f"{RESULT.relative_to(ROOT)}: {len(typeface.getBestCmap())} letters, {RESULT.stat().st_size // 1024} KB")

missing = [chr(letter) for letter in sorted(wanted - typeface.getBestCmap().keys()) if chr(letter).isprintable()]
if missing:
    sys.exit(f'No typeface has {" ".join(missing)}')
