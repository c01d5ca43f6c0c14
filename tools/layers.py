#!/usr/bin/env python3
"""Checks that headers point left, as ARCHITECTURE.md describes it, and names each include that doesn't."""
import pathlib
import re
import sys

SOURCES = pathlib.Path(__file__).resolve().parent.parent / "src"
LAYERS = ["engine", "runtime", "data", "backend", "services", "shell", "board", "catalogue", "world", "economy",
          "features", "shop", "popups", "tutorials", "social", "events", "devtools", "standin", "app"]
INCLUDE = re.compile(r'^#include "([^"]+)"', re.MULTILINE)


def is_leaf(header):
    return "/records/" in header or header.startswith("board/model/")


def may_include(file, header):
    own, other = file.parts[0], header.split("/")[0]
    if other == "app":
        return own == "app"
    return file.suffix == ".cpp" or is_leaf(header) or LAYERS.index(other) <= LAYERS.index(own)


def main():
    files = sorted(file.relative_to(SOURCES) for file in SOURCES.rglob("*") if file.suffix in {".h", ".cpp"})
    faults = [f"src/{file} includes {header}, which stands further right"
              for file in files
              for header in INCLUDE.findall((SOURCES / file).read_text(encoding="utf-8"))
              if not may_include(file, header)]
    sys.exit("\n".join(faults) or None)


main()
