"""Joins the tables of this folder into the game's data: join.py DOCUMENT ICONS writes the document, and a picture for each thing into a folder."""
import json
import sys
from pathlib import Path

import book
from creatures import add_creatures
from house import add_house
from icons import draw
from player import add_player
from things import add_things


def joined():
    add_things()
    add_house()
    add_creatures()
    add_player()
    return book.finish()


if __name__ == "__main__":
    out, icons = map(Path, sys.argv[1:])
    out.parent.mkdir(parents=True, exist_ok=True)
    # An element a line, so that two versions can be compared.
    lists = (f'"{name}": [\n' + ",\n".join(json.dumps(element, separators=(",", ":")) for element in elements) + "\n]" for name, elements in joined().items())
    out.write_text("{\n" + ",\n".join(lists) + "\n}\n")
    draw(book.pictures, icons)
