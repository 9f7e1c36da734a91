"""Everything that is built at home."""
from book import add, plan
from tables import number, table

CONSTRUCTIONS = {"floor": "Floor", "wall": "Wall", "window": "Window", "door": "Door", "ruin": "Wall", "door-ruin": "Door", "window-ruin": "Window"}
# Furniture of tier 0 stands on bare ground; all other needs a floor. None has tier 1, or the game would offer that as an upgrade of tier 0.
OUTSIDE, INSIDE = 0, 2


def buildings():
    for row in table("house/buildings.txt"):
        ruin = row.kind.endswith("ruin")
        add("Buildings", row.id, row.thing, kind="building", picture=row.picture, level=row.level, tier=row.tier - ruin, prefabId=row.thing, hp=row.holds,
            filterType=None if ruin else number("FilterTypes", "Building"),
            buildPlaceType=number("BuildPlaceTypes", "BrokenWall" if ruin else row.kind.capitalize()),
            constructionType=number("ConstructionTypes", "Construction" + CONSTRUCTIONS[row.kind]))
        plan(row.id, row.thing, row.made_of, row.level, tier=row.tier, show=not ruin)


def machines():
    for row in table("house/machines.txt"):
        tier = OUTSIDE if row["is"] in ("Bonfire", "WaterBench") else INSIDE
        add("Machines", row.id, row.thing, kind="building", picture=row.picture, level=row.level, tier=tier, prefabId=row.thing, hp=100, maxCount=row.most,
            filterType=number("FilterTypes", "Machine"), craftPlaceType=number("CraftPlaceTypes", row["is"]),
            constructionType=number("ConstructionTypes", "Machine" + row["is"].replace("Bench", "")))
        plan(row.id, row.thing, row.made_of, row.level, tier=tier)


def furniture():
    """Furniture with cells is also in the list of backpacks, under the same id; that says how many cells it has."""
    for row in table("house/furniture.txt"):
        add("Furnitures", row.id, row.thing, kind="building", picture=row.picture, level=row.level, tier=INSIDE, prefabId=row.thing, hp=100, maxCount=row.most,
            filterType=number("FilterTypes", row.menu or "None"), constructionType=number("ConstructionTypes", row["is"]),
            furnitureType=number("FurnitureTypes", "Box" if row.cells else "Bed" if "Bed" in row["is"] else "None"))
        if row.cells:
            add("Backpacks", row.id, row.thing, kind="building", level=row.level, tier=INSIDE, quality=1, size=row.cells, carried=False)
        plan(row.id, row.thing, row.made_of, row.level, tier=INSIDE, show=bool(row.menu))


def add_house():
    buildings()
    machines()
    furniture()
