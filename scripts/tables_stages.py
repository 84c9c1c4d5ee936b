"""Turns the stages in Resources/stage/source, whose rooms are pictures, into the stage files of the game."""
import json
import re
import tomllib
from pathlib import Path

import tables_road

RESOURCES = Path(__file__).resolve().parent.parent / "Resources"
STAGES = RESOURCES / "stage"
EPISODE = 60  # stages
EPISODES = len(json.loads((RESOURCES / "table" / "EpisodeList.json").read_text())["data"])


def cells(picture, legend):
    """Cells by column and row; the last line of the picture is row 0, a colon leaves its cell out."""
    rows = [line.split() for line in reversed(picture.strip().splitlines())]
    return {str(x): {str(y): legend[letter] for y, letter in enumerate(column) if letter != ":"}
            for x, column in enumerate(zip(*rows, strict=True))}


def room(own, common, legend):
    picture = own.pop("map")
    size = {"width": len(picture.splitlines()[0].split()), "height": len(picture.splitlines())}
    info = size | common["info"] | own.pop("info", {})
    return common | own | {"info": info, "map": cells(picture, legend)}


def compact(value):
    return json.dumps(value, separators=(",", ":"))


def text(stage):
    """JSON with one setting a line, and one line for every column of a map."""
    def lines(items, brackets="{}"):
        return brackets[0] + "\n" + ",\n".join(items) + "\n" + brackets[1]

    def members(values, **written):
        return [f'"{key}":{written.get(key, compact)(value)}' for key, value in values.items()]

    def room_text(each):
        return lines(members(each, map=lambda columns: lines(members(columns))))

    return lines(members(stage, rooms=lambda rooms: lines(map(room_text, rooms), "[]"))) + "\n"


def generated():
    sources = {path.stem: tomllib.loads(path.read_text()) for path in sorted((STAGES / "source").glob("*.toml"))}
    common, road = sources.pop("common"), sources.pop("road")
    lines = (STAGES / "source" / "road.txt").read_text().splitlines()
    stories = {row["NAME"] for path in (RESOURCES / "table").glob("Episode_pop_Lang_*.json")
               for row in json.loads(path.read_text())["data"]}
    bags = {name: common["room"][name] for name in ("r1", "r2")}
    for name, own in (sources | tables_road.stages(lines, road, bags, stories)).items():
        if re.fullmatch(r"stage\d+", name) and int(name[5:]) > EPISODE * EPISODES:
            raise SystemExit(f"{name} lies behind the last episode, where no player gets: see CONTRIBUTING.md")
        legend = common["legend"] | own.pop("legend", {})
        rooms = [room(each, common["room"], legend) for each in own.pop("rooms", [])]
        yield STAGES / f"{name}.json", text(common["stage"] | own | {"rooms": rooms})
