#!/usr/bin/env python3
"""Compiles each file alone and shows what it lacks. Builds compile files in groups, where one may live on the includes
of another.

    tools/alone.py          checks all files but those of bench/, which are never grouped
    tools/alone.py FILE...  checks only these
"""
import concurrent.futures
import json
import os
import pathlib
import re
import shlex
import subprocess
import sys

ROOT = pathlib.Path(__file__).resolve().parent.parent
INCLUDE = re.compile(r'^#include ["<]([^">]+)[">]', re.MULTILINE)


def read_commands():
    """Gives the compiler and its options for each .cpp file."""
    # The folder may have moved since the last time.
    subprocess.run(["cmake", "--fresh", "--preset", "editor"], cwd=ROOT, stdout=subprocess.DEVNULL, check=True)
    entries = json.loads((ROOT / "build" / "editor" / "compile_commands.json").read_text(encoding="utf-8"))
    return {pathlib.Path(entry["file"]): shlex.split(entry["command"].split(" -o ")[0]) for entry in entries}


def all_files(commands):
    """A header that some .cpp file includes first is checked there."""
    first = {INCLUDE.search(file.read_text(encoding="utf-8")).group(1) for file in commands}
    headers = [header for folder in [ROOT / "src", ROOT / "tests"] for header in folder.rglob("*.h")
               if str(header.relative_to(folder)) not in first]
    return sorted([*commands, *headers])


def compile_alone(file, commands):
    """Gives the compiler's complaints."""
    if ROOT / "bench" in file.parents:
        return ""
    if file in commands:
        arguments = [*commands[file], str(file)]
    else:
        folder = ROOT / file.relative_to(ROOT).parts[0]
        neighbour = next(source for source in commands if folder in source.parents)
        arguments = [*commands[neighbour], "-include", str(file), "-x", "c++", "/dev/null"]
    return subprocess.run([*arguments, "-fsyntax-only"], capture_output=True, text=True, check=False).stderr


def main():
    commands = read_commands()
    files = [pathlib.Path(name).resolve() for name in sys.argv[1:]] or all_files(commands)
    failed = False
    with concurrent.futures.ThreadPoolExecutor(int(os.environ.get("JOBS", os.cpu_count()))) as pool:
        for file, complaints in zip(files, pool.map(lambda file: compile_alone(file, commands), files)):
            if complaints:
                failed = True
                print(f"== {file.relative_to(ROOT)}\n{complaints}", flush=True)
    sys.exit(failed)


main()
