"""What the map shows of each place: where it is, and what lives and is found there."""
import json
from math import hypot

from book import ids
from tables import amounts, number, numbers, table

ENERGY, RUN, WALK = 0.04, 0.05, 1.2                         # what a journey takes for each unit of the map: energy, and seconds
SPOTS = [(-181, -85), (204, -95), (-106, 227)]              # on which the places that come and go appear
COUNTRY = table("places.txt")
YARD = "branch 5, stone 4, fibre 5, log 2, berries 2"           # what comes again at home, as content/places/bunker.json has it


def points(place):
    return SPOTS if place.stays else [tuple(numbers(place.map))]


def minutes(place):
    """How many minutes one walks there from home, on an average of its spots."""
    return sum(hypot(*point) for point in points(place)) / len(points(place)) * WALK / 60


def number_of(place):
    return number("StageIDs", place.stage)


def location(priority, place, kinds):
    """A place as the game reads it. `kinds`: for each creature, the id of the item that shows it on the map."""
    nodes, goods = amounts(YARD if place.place == "home" else place.nodes), amounts(place.goods)
    built = (place.chests or 0) > max((count for _, count in nodes), default=0) # what one finds most of comes first: tasks send the player there for it
    found = [ids[name] for name, _ in (goods + nodes if built else nodes + goods)]
    met = [kinds[name] for name, _ in amounts(place.animals) + amounts(place.pack) + amounts(place.foes)]
    entry = {"Name": place.place, "StageId": number_of(place), "Level": place.level or 0, "Priority": priority,
             "Points": [{"id": spot, "x": x, "y": y} for spot, (x, y) in enumerate(points(place), 1 if place.stays else 0)],
             "Resources": [id for id in dict.fromkeys(found) if id >= 20000], "Items": [id for id in dict.fromkeys(found) if id < 20000], "Enemies": met}
    if place.stays:
        entry |= {"OpenTimer": place.stays * 3600, "CooldownTimer": place.stays * 3600}
    return entry


def written(kinds):
    """The text of the file that the game reads, with one place on each line."""
    lines = ",\n".join(json.dumps(location(priority, place, kinds)) for priority, place in enumerate(COUNTRY))
    return f'{{"DistanceToEnergyFactor": {ENERGY}, "DistanceToWalkFactor": {WALK}, "DistanceToRunFactor": {RUN}, "Locations": [\n{lines}\n]}}\n'
