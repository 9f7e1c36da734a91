"""Writes how many nodes and chests each place has, as settings that the game reads: /nature/forest-1."""
import json

from country import COUNTRY
from tables import amounts

# The game's kinds of nature (EnviropmentObjectType) that nodes use. Ores, coal and resin use some that are free.
KINDS = {"branch": "Brunch", "stone": "Stone", "log": "Tree", "berries": "Berry", "fibre": "Fiber", "iron-ore": "DepositeIron", "coal": "DepositeSulfurus",
         "alloy-ore": "Crystal", "resin": "Clay", "chest": "Chest"}
TOGETHER = {"fibre"}


def settings(place):
    nodes = [{"Type": KINDS[name], "MinAmount": count} | ({"IsClaster": True} if name in TOGETHER else {}) for name, count in amounts(place.nodes) + [("chest", place.chests)] if count]
    total = sum(node["MinAmount"] for node in nodes)
    return {"NatureSettings": {"_densityMin": total, "_densityMax": total, "_objectsAmountsConfig": nodes}}


def write(folder):
    """Writes a file for each place with nodes or chests."""
    folder.mkdir(parents=True, exist_ok=True)
    for place in COUNTRY:
        if place.nodes or place.chests:
            (folder / f"{place.place}.json").write_text(json.dumps(settings(place)) + "\n")
