#!/usr/bin/env python3
"""Lists the texts that a translation lacks, and takes them in once they are translated.

art/texts/translate.py > missing.json     the English text of each term that a language lacks
art/texts/translate.py missing.json       puts the translated texts into the tables, and new letters into the typeface
"""
import json, pathlib, subprocess, sys

TEXTS = pathlib.Path(__file__).resolve().parents[2] / "assets/texts"
ENGLISH = "English"


def read(table):
    return json.loads(table.read_text("utf-8")) if table.exists() else {}


def missing():
    languages = sorted(table.stem for table in (TEXTS / "common").glob("*.json"))
    for table in sorted(TEXTS.rglob(f"{ENGLISH}.json")):
        for language in languages:
            texts = read(table.with_stem(language))
            lacking = {term: text for term, text in read(table).items() if term not in texts}
            if lacking:
                yield f"{table.parent.relative_to(TEXTS).as_posix()}/{language}", lacking


def letters():
    return {letter for table in TEXTS.rglob("*.json") for letter in table.read_text("utf-8")}


def take_in(translated):
    for name, texts in translated.items():
        table = TEXTS / f"{name}.json"
        # In the order of the English table, so that languages can be compared line by line.
        order = [*read(table.with_stem(ENGLISH))]
        merged = read(table) | texts
        unknown = merged.keys() - set(order)
        if unknown:
            sys.exit(f'{name} has terms that {ENGLISH} lacks: {", ".join(sorted(unknown))}')
        table.write_text(json.dumps({term: merged[term] for term in order if term in merged}, indent=2, ensure_ascii=False) + "\n", "utf-8")
        print(f"{name}: {len(texts)} texts")


if len(sys.argv) > 1:
    known = letters()
    take_in(json.loads(pathlib.Path(sys.argv[1]).read_text("utf-8")))
    new = letters() - known
    if new and subprocess.run([sys.executable, TEXTS.parents[1] / "art/fonts/cut.py"]).returncode != 0:
        sys.exit(f'The texts are in the tables. The typeface gets the new letters {" ".join(sorted(new))} once art/fonts/cut.py can run.')
else:
    print(json.dumps(dict(missing()), indent=2, ensure_ascii=False))
