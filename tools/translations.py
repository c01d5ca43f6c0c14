#!/usr/bin/env python3
"""Collects the texts that the player sees and keeps the translation lists in step with them.

    tools/translations.py           brings assets/phrases/ and assets/translations/ up to date
    tools/translations.py --check   says what is out of date, untranslated or mistranslated, and fails

Texts are marked as _("Text") in the sources, and the phrases of assets/dialogs.json count too. Each is a key.

Translators edit assets/phrases/LANGUAGE.json, where each phrase stands beside its key. A new key gets an empty phrase
there. English has only the phrases that differ from their keys.

The game loads the lists in assets/translations/, which this script writes. They are paired by position: entry i of a
language is the phrase of entry i of keys.json, and entry 0 is never used.
"""
import collections
import json
import pathlib
import re
import sys

ROOT = pathlib.Path(__file__).resolve().parent.parent
PHRASES = ROOT / "assets" / "phrases"
LISTS = ROOT / "assets" / "translations"
LITERAL = r'"(?:[^"\\\n]|\\.)*"'
TOKEN = re.compile(rf'//[^\n]*|/\*.*?\*/|\b_\(\s*((?:{LITERAL}\s*)+)|{LITERAL}', re.DOTALL)
# Placeholders, emoji names, the tags of rich labels, the codes of plain ones and the colours of the story.
MARKUP = re.compile(r"\{[^{}]*\}|:[a-z][a-z0-9_]*:|<[^<>]+>|\[[^\[\]]+\]|\*[1-9]?\*")


def marked_texts(source):
    for found in TOKEN.finditer(source):
        if found.group(1):
            yield "".join(json.loads(literal) for literal in re.findall(LITERAL, found.group(1)))


def collect():
    texts = set()
    for file in sorted((ROOT / "src").rglob("*")):
        if file.suffix in {".h", ".cpp"}:
            texts.update(marked_texts(file.read_text(encoding="utf-8")))
    story = json.loads((ROOT / "assets" / "dialogs.json").read_text(encoding="utf-8"))
    texts.update(phrase["t"] for dialog in story["d"] for phrase in dialog["p"])
    texts.discard("")
    return sorted(texts)


def phrases_of(language, keys):
    known = json.loads((PHRASES / f"{language}.json").read_text(encoding="utf-8"))
    if language == "en":
        return {key: known[key] for key in keys if known.get(key, key) != key}
    return {key: known.get(key, "") for key in keys}


def as_text(value):
    return json.dumps(value, ensure_ascii=False, indent=0) + "\n"


def markup_of(text):
    return collections.Counter(MARKUP.findall(text))


def flaws_of(language, phrases):
    for key, phrase in phrases.items():
        if not phrase:
            yield f"{language}.json has no phrase for {key!r}"
        elif markup_of(phrase) != markup_of(key):
            yield f"{language}.json changes the placeholders or the markup of {key!r}: {phrase!r}"


def main():
    keys = collect()
    files = {LISTS / "keys.json": as_text({"values": ["", *keys]})}
    flaws = []
    for language in sorted(file.stem for file in PHRASES.glob("*.json")):
        phrases = phrases_of(language, keys)
        flaws += flaws_of(language, phrases)
        files[PHRASES / f"{language}.json"] = as_text(phrases)
        files[LISTS / f"{language}.json"] = as_text({"values": ["", *(phrases.get(key, key) for key in keys)]})

    outdated = [file for file, text in files.items() if not file.exists() or file.read_text(encoding="utf-8") != text]
    if sys.argv[1:] == ["--check"]:
        flaws += [f"{file.relative_to(ROOT)} is out of date: run tools/translations.py" for file in outdated]
        print("\n".join(flaws))
        return 1 if flaws else 0
    for file in outdated:
        file.write_text(files[file], encoding="utf-8")
    print(f"{len(keys)} texts, {len(outdated)} files changed")
    if flaws:
        print(f"{len(flaws)} phrases are missing or flawed: tools/translations.py --check names them")
    return 0


sys.exit(main())
