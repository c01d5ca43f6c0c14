#!/usr/bin/env python3
"""Does the work of tools/contact-sheets, which builds the test programs first and tells how to call it."""
import collections
import concurrent.futures
import os
import pathlib
import re
import shutil
import subprocess
import sys

ROOT = pathlib.Path(__file__).resolve().parent.parent
BUILD = ROOT / "build" / "dev"
JOBS = int(os.environ.get("JOBS", os.cpu_count()))
COLUMNS, ROWS, TILE_WIDTH = 4, 4, 640
TEST = re.compile(r"^TEST(?:_F|_P)?\(\s*(\w+),\s*(\w+)\)\n\{\n.*?^\}", re.MULTILINE | re.DOTALL)
TAKES_SCREENSHOT = re.compile(r"\bscreenshot\(|\bfollowHint\([^)]")
# The kit's own tests show flaws on purpose, and the long play is too slow.
SKIPPED = re.compile(r"tests/(kit|long_play)/|kit_test")
# The launcher only holds the cameras and the managers.
INVISIBLE_SCENES = {"Launcher"}

Screenshot = collections.namedtuple("Screenshot", "front file scenes")


def tests_with_screenshots():
    """Returns the patterns of the tests that take screenshots, by program. A helper counts for its whole file."""
    programs = collections.defaultdict(list)
    for file in sorted((ROOT / "tests").glob("*/**/*.cpp")):
        if SKIPPED.search(file.as_posix()):
            continue
        source = file.read_text()
        has_helper = TAKES_SCREENSHOT.search(TEST.sub("", source))
        for test in TEST.finditer(source):
            if has_helper or TAKES_SCREENSHOT.search(test[0]):
                program = "test_" + file.relative_to(ROOT / "tests").parts[0]
                programs[program] += [f"{test[1]}.{test[2]}", f"*{test[1]}.{test[2]}/*"]
    return programs


def run_shard(program, patterns, shard, settings):
    """Returns what is wrong. Other failures don't count: tests may aim at fixed pixels or expect English."""
    run = subprocess.run([BUILD / "tests" / program, "--gtest_filter=" + ":".join(patterns)], text=True, errors="replace",
                         stdout=subprocess.PIPE, stderr=subprocess.STDOUT,
                         env=os.environ | settings | {"GTEST_TOTAL_SHARDS": str(JOBS), "GTEST_SHARD_INDEX": str(shard)})
    # Latin words on a Russian screen don't count either, because many tests show texts of their own.
    faults = [flaw for flaw in re.findall(r"In the screenshot .*", run.stdout) if ' says "' not in flaw]
    if run.returncode not in (0, 1):
        faults.append(f"{program} has crashed:\n" + "\n".join(run.stdout.splitlines()[-10:]))
    for test in re.findall(r"^\[  FAILED  \] ([^ ,]+).*\(\d+ ms\)$", run.stdout, re.MULTILINE):
        print(f"  {test} fails on this screen, and may have left out a screenshot", flush=True)
    return faults


def read_screenshots(folder):
    """The kit lists the loaded scenes beside each picture, with the one in front last."""
    screenshots = []
    for file in folder.glob("*.png"):
        scenes = file.with_suffix(".scenes").read_text().splitlines()
        screenshots.append(Screenshot(scenes[-1] if scenes else "No scene", file, scenes))
    return sorted(screenshots)


def lay_out_sheet(screenshots, sheet):
    tiles = [word for shot in screenshots for word in ("-label", f"{shot.front}\n{shot.file.stem}", shot.file)]
    subprocess.run(["montage", "-font", "DejaVu-Sans", "-pointsize", "11", *tiles, "-tile", f"{COLUMNS}x",
                    "-geometry", f"{TILE_WIDTH}x+4+4", sheet], check=True)


def scenes_of_the_game():
    sources = "".join(file.read_text() for file in (ROOT / "src").rglob("*.h"))
    return set(re.findall(r'SCENE = "(\w+)"', sources)) - INVISIBLE_SCENES


def main(width="1920", language="en"):
    sheets = BUILD / f"sheets-{width}-{language}"
    pictures = sheets / "screenshots"
    shutil.rmtree(sheets, ignore_errors=True)
    pictures.mkdir(parents=True)
    settings = {"TEST_SCREEN_WIDTH": width, "TEST_LANGUAGE": language, "TEST_SCREENSHOTS": str(pictures)}

    with concurrent.futures.ThreadPoolExecutor(JOBS) as pool:
        print("Taking the screenshots. This takes some minutes.", flush=True)
        shards = [pool.submit(run_shard, program, patterns, shard, settings)
                  for program, patterns in tests_with_screenshots().items() for shard in range(JOBS)]
        faults = sorted({fault for shard in shards for fault in shard.result()})

        screenshots = read_screenshots(pictures)
        size = COLUMNS * ROWS
        pages = [screenshots[first:first + size] for first in range(0, len(screenshots), size)]
        list(pool.map(lay_out_sheet, pages, (sheets / f"{number + 1:02}.jpg" for number in range(len(pages)))))

    shown = {scene for shot in screenshots for scene in shot.scenes}
    faults += [f"No screenshot shows the scene {scene}" for scene in sorted(scenes_of_the_game() - shown)]
    print(f"{len(screenshots)} screenshots lie on {len(pages)} sheets in {sheets.relative_to(ROOT)}")
    sys.exit("\n".join(faults) or None)


if __name__ == "__main__":
    main(*sys.argv[1:])
