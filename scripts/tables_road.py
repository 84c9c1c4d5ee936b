"""The long road of the adventure: stages that take a line each in Resources/stage/source/road.txt. Gives them the form
of those that are drawn one by one."""
DOWN, UP, RIGHT, LEFT = 6, 3, 2, 1  # where blocks fall
TO_RIGHT, ABOVE = 2, 3  # where the next room lies
COLOR, BOSS = 1, 4
AI = 3  # who leads a unit
ORDERS = {"escape": 2, "survive": 3}  # mission types without a list


def things(text):
    """What "2/9 apple 1 wolf" names, how many stand there, and how many are asked for: the others fall in later."""
    words = text.split()
    counts = [[int(count) for count in word.split("/")] for word in words[::2]]
    return [(name, count[0], count[-1]) for name, count in zip(words[1::2], counts, strict=True)]


def way_out(rows, fall, y, x):
    """The cells that somebody falls through from there."""
    row, column = rows[y], [line[x] for line in rows]
    return {DOWN: column[y:], UP: column[:y], RIGHT: row[x:], LEFT: row[:x]}[fall]


def frame(rows, fall):
    """Makers where the blocks come from, drop boxes where they leave, and neither at a closed line."""
    def edge(line, letter):
        return ["#" if cell == "#" else letter for cell in line]

    first, last = "MD" if fall in (DOWN, RIGHT) else "DM"
    if fall in (DOWN, UP):
        return [edge(rows[0], first), *rows, edge(rows[-1], last)]
    return [edge(row[:1], first) + row + edge(row[-1:], last) for row in rows]


class Road:
    def __init__(self, source, bags, stories):
        self.bags, self.stories = bags, stories
        self.floors, self.boss_room, self.last_ids = source["floors"], source["boss_room"], source["last_ids"]
        self.legend, self.places, self.falling = {}, {}, set()
        for group in source["kinds"]:
            for name, own_id in group["ids"].items():
                self.legend[name] = group["cell"] | {"id": own_id}
                self.places[name] = group["places"]
                if group.get("falls_out"):
                    self.falling.add(name)

    def stage(self, number, turns, score, heroes, *rooms):
        """The land changes four times an episode, and the blocks get harder from stage to stage."""
        number, turns = int(number), int(turns)
        difficulty = 1 + number // 50
        fill = {"type": 1, "id": 21 if difficulty < 3 else 22}
        own = {"bgImage": 1 + (number - 1) // 15, "turn": turns, "score": int(score),
               "legend": self.legend | {".": fill}}
        for place, hero in enumerate(heroes.split(), 1):
            own["legend"][str(place)] = {"type": 2, "id": int(hero), "team": 1, "controlType": 1}
        if rooms[-1].startswith("late "):
            *rooms, late = rooms
            guests = [self.legend[name] for name, count, _ in things(late[5:]) for _ in range(count)]
            own["gimic"] = [{"turn": turns // 2, "gimics": [
                {"type": guest["type"], "typeid": guest["id"], "team": 2, "x": 4, "y": 5 - 3 * i}
                for i, guest in enumerate(guests)]}]
        own["rooms"] = [self.room(text) for text in rooms]
        for i, room in enumerate(own["rooms"], 1):
            room["info"] |= {"difficulty": difficulty, "slide": TO_RIGHT if i % 2 else ABOVE}
            if f"POP_STAGE_{number:03}_{i}" in self.stories:
                room["info"]["popupId"] = i
        return own

    def room(self, text):
        """A floor, what the room asks for, and what else stands there: "gate up: 2 wolf + 3 brick"."""
        floor, _, content = text.partition(":")
        name, *turned = floor.split()
        wanted, _, others = (part.strip() for part in content.partition("+"))
        rows = [line.split() for line in self.floors[name].strip().splitlines()]
        if "flip" in turned:
            rows = [row[::-1] for row in rows]
        fall = DOWN
        if "up" in turned:
            rows, fall = rows[::-1], UP
        if len(rows) > len(rows[0]):
            fall = LEFT if "flip" in turned else RIGHT

        own = {"info": {"gravity": fall}}
        if wanted in ORDERS:
            own["missionType"], wanted = ORDERS[wanted], ""
        own["missionList"] = [self.objective(name, count) for name, _, count in things(wanted)]
        own["hidden"] = self.furnish(rows, fall, things(f"{wanted} {others}"))
        own |= self.supply(things(wanted))
        if any(self.legend[name]["type"] == BOSS for name, *_ in things(wanted)):
            own |= self.boss_room
            own["info"]["bosswarning"] = True
        rows = frame(rows, fall)
        own["ice"] = {f"{x}-{y}": 1 for y, row in enumerate(rows[::-1]) for x, cell in enumerate(row) if cell == "~"}
        own["map"] = "\n".join(map(" ".join, rows)).replace("~", ":")
        return {key: value for key, value in own.items() if value not in ([], {})}

    def objective(self, name, count):
        kind = self.legend[name]
        return {"type": kind["type"], "typeid": self.last_ids.get(name, kind["id"]), "value": count}

    def newcomer(self, name):
        """Somebody who isn't on the board from the start. Nobody leads them unless they say who does."""
        kind = self.legend[name]
        return kind | {"controlType": AI} if "team" in kind else kind

    def supply(self, wanted):
        """The bags that new blocks are drawn from. They hold every colour that is asked for, and what is to fall in."""
        bags = dict(self.bags)
        if colors := [self.legend[name]["id"] for name, *_ in wanted if self.legend[name]["type"] == COLOR]:
            other = next(color for color in range(1, 5) if color not in colors)
            bags["r1"] = [{"type": COLOR, "id": color} for color in [*colors, other]]
        if rain := [self.newcomer(name) for name, count, asked in wanted if count < asked]:
            # A foe's strike makes room for the next one, so few of them may fall in.
            share = 9 if any("team" in each for each in rain) else 3
            bags = {name: blocks * share * len(rain) + rain for name, blocks in bags.items()}
        return bags if bags != self.bags else {}

    def furnish(self, rows, fall, contents):
        """Puts things on the places of their letters, in alphabetical order. Those that find none lie under the ice."""
        hidden = []
        for name, count, _ in contents:
            letters = self.places[name]
            for _ in range(count if letters else 0):
                free = [(cell, y, x) for y, row in enumerate(rows) for x, cell in enumerate(row) if cell in letters
                        and not (name in self.falling and "#" in way_out(rows, fall, y, x))]
                if free:
                    _, y, x = min(free)
                    rows[y][x] = name
                elif any("~" in row for row in rows):
                    hidden.append(self.newcomer(name))
                else:
                    raise SystemExit(f"road.txt: there is no place for {count} {name} in\n" +
                                     "\n".join(map(" ".join, rows)))
        for row in rows:
            row[:] = ["." if len(cell) == 1 and cell.isalpha() else cell for cell in row]
        return hidden


def stages(lines, source, bags, stories):
    road = Road(source, bags, stories)
    fields = ([field.strip() for field in line.split("|")] for line in lines if line and not line.startswith("#"))
    return {f"stage{number:0>3}": road.stage(number, *rest) for number, *rest in fields}
