"""Turns the stages in Resources/stage/source, whose rooms are pictures, into the stage files of the game."""
import json
import tomllib
from pathlib import Path

STAGES = Path(__file__).resolve().parent.parent / "Resources" / "stage"


def picture(text, legend):
    """Cells by column and row; the last line of the picture is row 0, a colon leaves its cell out."""
    rows = [line.split() for line in reversed(text.strip().splitlines())]
    columns = {str(x): {str(y): legend[cell] for y, cell in enumerate(column) if cell != ":"}
               for x, column in enumerate(zip(*rows, strict=True))}
    return len(columns), len(rows), columns


def room(own, common, legend):
    width, height, cells = picture(own["map"], legend)
    info = {"width": width, "height": height, **common["room"]["info"], **own.get("info", {})}
    return {"info": info, **{key: value for key, value in {**common["room"], **own}.items() if key not in ("info", "map")},
            "map": cells}


def text(stage):
    """JSON with one setting a line, and one line for every column of a map."""
    def block(members, opening="{", closing="}"):
        return opening + "\n" + ",\n".join(members) + "\n" + closing

    def member(key, value):
        return f"{json.dumps(key)}: {value if isinstance(value, str) else json.dumps(value)}"

    def columns(cells):
        return block(member(x, json.dumps(column)) for x, column in cells.items())

    rooms = [block(member(key, columns(value) if key == "map" else json.dumps(value)) for key, value in each.items())
             for each in stage["rooms"]]
    settings = [member(key, json.dumps(value)) for key, value in stage.items() if key != "rooms"]
    return block([*settings, member("rooms", block(rooms, "[", "]") if rooms else "[]")]) + "\n"


def generated():
    sources = {path: tomllib.loads(path.read_text()) for path in sorted((STAGES / "source").glob("*.toml"))}
    common = sources.pop(STAGES / "source" / "common.toml")
    for path, own in sources.items():
        legend = common["legend"] | own.pop("legend", {})
        rooms = [room(each, common, legend) for each in own.pop("rooms", [])]
        yield STAGES / f"{path.stem}.json", text({**common["stage"], **own, "rooms": rooms})
