#!/usr/bin/env python3
"""Checks that headers point left and that the game does without spare/, as ARCHITECTURE.md describes it, and names
each include that breaks this."""
import pathlib
import re
import sys

SOURCES = pathlib.Path(__file__).resolve().parent.parent / "src"
LAYERS = ["engine", "runtime", "data", "backend", "services", "shell", "board", "catalogue", "world", "economy",
          "features", "shop", "popups", "tutorials", "social", "events", "devtools", "standin", "app"]
INCLUDE = re.compile(r'^#include "([^"]+)"', re.MULTILINE)


def is_leaf(header):
    return "/records/" in header or header.startswith("board/model/")


def points_left(file, header):
    own, other = file.parts[0], header.split("/")[0]
    if other == "app":
        return own == "app"
    return file.suffix == ".cpp" or is_leaf(header) or LAYERS.index(other) <= LAYERS.index(own)


def fault(file, header):
    if not points_left(file, header):
        return "which stands further right"
    if "/spare/" in header and "spare" not in file.parts:
        return "which is set apart"
    return None


def main():
    files = sorted(file.relative_to(SOURCES) for file in SOURCES.rglob("*") if file.suffix in {".h", ".cpp"})
    faults = [f"src/{file} includes {header}, {reason}"
              for file in files
              for header in INCLUDE.findall((SOURCES / file).read_text(encoding="utf-8"))
              if (reason := fault(file, header))]
    sys.exit("\n".join(faults) or None)


main()
