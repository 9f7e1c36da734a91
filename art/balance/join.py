"""Makes the game's data out of the tables of this folder. join.py FOLDER ICONS writes the data, the map, the loot lists, the models of armour,
the nature of places, the shop, and a picture for each thing."""
import json
import sys
from pathlib import Path

import book
import country
import nature
import shop
from creatures import KINDS, add_creatures, sign
from house import add_house
from icons import draw
from loot import lists as loot_lists
from player import add_player
from things import add_things, meshes


def joined():
    add_things()
    add_house()
    add_creatures()
    add_player()
    return book.finish()


if __name__ == "__main__":
    out, icons = Path(sys.argv[1]), Path(sys.argv[2])
    (out / "Configs").mkdir(parents=True, exist_ok=True)
    # One element on each line, so that two versions can be compared.
    lists = (f'"{name}": [\n' + ",\n".join(json.dumps(element, separators=(",", ":")) for element in elements) + "\n]" for name, elements in joined().items())
    (out / "Config.json").write_text("{\n" + ",\n".join(lists) + "\n}\n")
    # The map's land is modelled anew whenever this file is written, so it is only written when it has changed.
    text, file = country.written({name: sign(kind) for name, kind in KINDS.items()}), out / "Configs/Map.json"
    if not file.exists() or file.read_text() != text:
        file.write_text(text)
    loot = (f"{json.dumps(name)}: {json.dumps(entries)}" for name, entries in loot_lists().items())
    (out / "lootLists.json").write_text("{\n" + ",\n".join(loot) + "\n}\n")
    nature.write(out.parent / "nature")
    shop.write(out.parent)
    for body in "man", "woman":
        (out / f"armour-{body}.json").write_text(json.dumps({"MeshConfig": {"Meshes": meshes(body)}}))
    draw(book.pictures, icons)
