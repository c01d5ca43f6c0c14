#!/usr/bin/env python3
"""Collects the texts that the player sees and keeps the translation lists in step with them.

    tools/translations.py           brings assets/translations/ up to date
    tools/translations.py --check   says what is out of date, and fails

Texts are marked as _("Text") in the sources, and the phrases of assets/dialogs.json count too. The lists are paired by
position: entry i of a language is the phrase of entry i of keys.json, and entry 0 is never used. A text that is new
gets itself as its English phrase and an empty one elsewhere, which shows the English text. Phrases are edited in the
lists themselves.
"""
import json
import pathlib
import re
import sys

ROOT = pathlib.Path(__file__).resolve().parent.parent
LISTS = ROOT / "assets" / "translations"
LITERAL = r'"(?:[^"\\\n]|\\.)*"'
TOKEN = re.compile(rf'//[^\n]*|/\*.*?\*/|\b_\(\s*((?:{LITERAL}\s*)+)|{LITERAL}', re.DOTALL)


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


def read(name):
    file = LISTS / f"{name}.json"
    return json.loads(file.read_text(encoding="utf-8"))["values"] if file.exists() else [""]


def as_text(values):
    return json.dumps({"values": values}, ensure_ascii=False, indent=0) + "\n"


def main():
    check = sys.argv[1:] == ["--check"]
    old_keys, keys = read("keys"), ["", *collect()]
    languages = sorted({"en"} | {file.stem for file in LISTS.glob("*.json")} - {"keys"})
    lists = {"keys": keys}
    for language in languages:
        old_phrases = read(language)
        if len(old_phrases) != len(old_keys):
            print(f"{language}.json doesn't belong to keys.json. Take both from one commit, then run this again")
            return 1
        phrases = dict(zip(old_keys, old_phrases))
        lists[language] = ["", *(phrases.get(key, key if language == "en" else "") for key in keys[1:])]
    outdated = [name for name, values in lists.items() if read(name) != values]
    if check:
        new = sorted(set(keys) - set(old_keys))[:5]
        if outdated:
            print(f"Out of date: {', '.join(outdated)}. New texts: {new}. Run tools/translations.py")
        return 1 if outdated else 0
    LISTS.mkdir(parents=True, exist_ok=True)
    for name in outdated:
        (LISTS / f"{name}.json").write_text(as_text(lists[name]), encoding="utf-8")
    print(f"{len(keys) - 1} texts, {len(outdated)} lists changed")
    return 0


sys.exit(main())
