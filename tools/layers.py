#!/usr/bin/env python3
"""Checks that includes point left and that the game does without spare/, as ARCHITECTURE.md describes it, and names
each include that breaks this."""
import pathlib
import re
import sys

SOURCES = pathlib.Path(__file__).resolve().parent.parent / "src"
GROUND_FLOORS = ["engine", "runtime", "data", "backend", "services"]
LAYERS = GROUND_FLOORS + ["shell", "board", "catalogue", "world", "economy", "features", "shop", "popups", "tutorials",
                          "social", "events", "devtools", "standin", "app"]
INCLUDE = re.compile(r'^#include "([^"]+)"', re.MULTILINE)


def is_leaf(file):
    return "/records/" in str(file) or str(file).startswith("board/model/")


def points_left(file, header):
    own, other = file.parts[0], header.split("/")[0]
    if other == "app":
        return own == "app"
    if is_leaf(header):
        return True
    if is_leaf(file):
        return other in {"engine", "runtime", "data"}
    may_call_up = file.suffix == ".cpp" and own not in GROUND_FLOORS
    return may_call_up or LAYERS.index(other) <= LAYERS.index(own)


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
