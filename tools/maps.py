#!/usr/bin/env python3
"""Turns the maps that people edit, in assets/maps/grids/, into the files that the game loads.

    tools/maps.py           brings assets/maps/ up to date
    tools/maps.py --check   says what is out of date, and fails

Tiles, zones and items are written in the order in which the zones open: the game's searches take the first item that
they find, also under fog. Each zone goes from the front to the back: of equally near free cells a reward takes the
first, and in front it hides behind nothing.
"""
import dataclasses
import json
import pathlib
import re
import sys

MAPS = pathlib.Path(__file__).resolve().parent.parent / "assets" / "maps"
MAP_IDS = ["main", "second"]
BORDERS = ["top", "bottom", "left", "right"]
STEP = 2


@dataclasses.dataclass
class Zone:
    id: str
    points: list
    level: int = 0
    population: int = 0
    experience: int = 0
    hero: str = ":0"
    is_island: bool = False

    def touches(self, other):
        around = {(x + dx, y + dy) for x, y in self.points for dx, dy in [(STEP, 0), (-STEP, 0), (0, STEP), (0, -STEP)]}
        return other is not self and not around.isdisjoint(other.points)


def read_sections(name):
    """Gives the rows of words under each [heading] of a file."""
    sections = {}
    for line in (MAPS / "grids" / f"{name}.txt").read_text(encoding="utf-8").splitlines():
        line = line.partition("#")[0].strip()
        if line.startswith("["):
            rows = sections.setdefault(line.strip("[]"), [])
        elif line:
            rows.append(line.replace("|", " ").split())
    return sections


def read_grid(rows):
    """Gives the token of each point."""
    columns = [int(x) for x in rows[0][2:]]
    tokens = {}
    for y, *row in rows[1:]:
        if len(row) != len(columns):
            raise ValueError(f"row {y} has {len(row)} cells, not {len(columns)}")
        tokens.update({(x, int(y)): token for x, token in zip(columns, row)})
    return tokens


def read_zone(zone_id, xs, ys, level, population, experience, hero):
    def span(text):
        low, high = map(int, text.split(".."))
        return range(low, high + 1, STEP)

    numbers = [0 if text == "-" else int(text) for text in (level, population, experience)]
    return Zone(zone_id, [(x, y) for x in span(xs) for y in span(ys)], *numbers, ":0" if hero == "-" else hero)


def cloud_infos(zones):
    """Each fog zone waits for the one before it. Islands wait for nothing."""
    fog = [zone for zone in zones if zone.id != "start"]
    for previous, zone in zip([None] + fog, fog):
        group, level = zone.hero.split(":")
        yield {
            "cloudId": zone.id,
            "relatedClouds": [previous.id] if previous and not zone.is_island else [],
            "neighbours": [other.id for other in fog if zone.touches(other)],
            "level": zone.level,
            "itemGroup": group,
            "itemLevel": int(level),
            "populationCount": zone.population,
            "blockedPoints": [{"x": x, "y": y} for x, y in zone.points],
            "experienceCount": zone.experience,
            "isExtraIsland": zone.is_island,
        }


def item_info(point, token, codes):
    found = re.fullmatch(r"([a-z]+)(\d+)(!?)", token)
    if not found or found[1] not in codes:
        raise ValueError(f"the legend doesn't explain {token} at {point}")
    return {"pointX": point[0], "pointY": point[1], "groupId": codes[found[1]], "itemLevel": int(found[2]),
            "blockingLayerType": 1 if found[3] else 0}


def resources(map_id, codes):
    """Gives the two resources of a map by their names."""
    sections = read_sections(map_id)
    tokens = read_grid(sections["grid"])
    zones = [read_zone(*row) for row in sections["zones"]]
    for heading, rows in sections.items():
        if heading.startswith("island "):
            island = read_grid(rows)
            tokens.update(island)
            zones.append(Zone(heading.split()[1], sorted(island), is_island=True))
    points = [point for zone in zones for point in zone.points]
    if sorted(points) != sorted(tokens):
        raise ValueError("the zones must cover each cell of the grid exactly once")

    layout = {
        "tileInfos": [{"coordinates": {"x": x, "y": y, "z": 0}} for x, y in points],
        "mapId": map_id,
        "camera": [{"t": BORDERS.index(border), "p": dict(zip("xyz", map(int, place)))}
                   for border, *place in sections["camera"]],
        "cloudInfos": list(cloud_infos(zones)),
    }
    items = [item_info(point, tokens[point], codes) for point in points if tokens[point] not in (".", "=")]
    return {map_id: layout, f"{map_id}TableItemsInfo": {"itemOnTableInfos": items, "mapId": map_id}}


def printed(resource):
    """Prints one list entry a line, so that a change to a map makes a small difference."""
    def compact(value):
        return json.dumps(value, ensure_ascii=False, separators=(",", ":"))

    def member(value):
        return "[\n" + ",\n".join(map(compact, value)) + "\n]" if isinstance(value, list) else compact(value)

    return "{" + ",\n".join(f'"{key}":{member(value)}' for key, value in resource.items()) + "}\n"


def main():
    codes = dict(read_sections("legend")["codes"])
    stale = []
    for map_id in MAP_IDS:
        try:
            texts = {MAPS / f"{name}.json": printed(resource) for name, resource in resources(map_id, codes).items()}
        except ValueError as error:
            sys.exit(f"{map_id}.txt: {error}")
        for file, text in texts.items():
            if "--check" not in sys.argv:
                file.write_text(text, encoding="utf-8")
            elif not file.exists() or file.read_text(encoding="utf-8") != text:
                stale.append(file.name)
    if stale:
        sys.exit(f"Out of date: {', '.join(stale)}. Run tools/maps.py.")


if __name__ == "__main__":
    main()
