"""Reads the tables of this folder, and the enumerations of the game's code."""
import re
from pathlib import Path

HERE = Path(__file__).parent
GAME = HERE.parent.parent / "game"


class Row(dict):
    """A line of a table: row["made of"], row.level. Empty cells ("-") are None, and so are columns that the table lacks."""

    def __getattr__(self, name):
        return self.get(name.replace("_", " "))


def cell(text):
    if text == "-":
        return None
    for kind in (int, float):
        try:
            return kind(text)
        except ValueError:
            pass
    return text


def table(name):
    """The rows of a table. Two or more blanks part its columns; the first line that isn't a comment names them."""
    columns, rows = None, []
    for number, line in enumerate((HERE / name).read_text().splitlines(), 1):
        if not line.strip() or line.startswith("#"):
            continue
        cells = re.split(r"\s{2,}", line.strip())
        if not columns:
            columns = cells
            continue
        if len(cells) > len(columns):
            raise SystemExit(f"{name}:{number}: {len(cells)} cells under {len(columns)} columns")
        rows.append(Row(zip(columns, map(cell, cells))))
    return rows


def amounts(text):
    """"branch 4, stone 4" as [("branch", 4), ("stone", 4)]."""
    return [(name, cell(count)) for name, count in (part.rsplit(" ", 1) for part in text.split(", "))] if text else []


def numbers(text):
    return [cell(part) for part in str(text).split()]


def span(text):
    """"4-6" as 4, 6; "7" as 7, 7."""
    first, _, last = str(text).partition("-")
    return int(first), int(last or first)


def _enumerations():
    """Every enumeration of the game's data, so that a table says Chop where the document says 5."""
    found = {}
    for header in [*GAME.glob("config/balance/*.h"), GAME / "core/StageIDs.h"]:
        for name, body in re.findall(r"enum class (\w+)\s*{([^}]*)}", header.read_text()):
            members, value = {}, 0
            for member in filter(None, map(str.strip, body.split(","))):
                member, _, given = member.partition("=")
                value = int(given) if given else value
                members[member.strip()] = value
                value += 1
            found[name] = members
    return found


ENUMERATIONS = _enumerations()


def number(enumeration, name):
    """The number of a name: number("ToolActionTypes", "Chop") is 5."""
    members = ENUMERATIONS[enumeration]
    if name not in members:
        raise SystemExit(f'{enumeration} has no "{name}"; it has {", ".join(members)}')
    return members[name]
