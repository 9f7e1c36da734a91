"""The game's data while it is put together: its lists, the ids of all names, and how each thing is drawn and made."""
from tables import amounts, number, table

# In the order in which the game's data has them.
LISTS = """Ammos Weapons Armors Backpacks Buildings Enemies Foods Furnitures Machines Resources Spawns Tools Transmute Traps Levels LocationSpawns
Special Influences Collectables Perquisites PerquisiteFilterList Receipts CraftBlueprints BuildBlueprints""".split()
# When the player sorts his bag, the last of these come first.
BAG = "Resources Ammos Traps Backpacks Armors Transmute Foods Weapons Tools".split()

TIERS = {row.tier: row for row in table("tiers.txt")}
BENCHES = {"hand": "Backpack", "bonfire": "Bonfire", "wood-bench": "WoodBench", "stone-bench": "StoneBench", "armour-bench": "ArmorBench",
           "weapon-bench": "WeaponBench", "furnace": "Furnace", "water-bench": "WaterBench"}
# The game's code uses these ids.
FIXED_PLANS = {"broken-radio": 100143, "radio": 100144}

lists = {name: [] for name in LISTS}
ids = {}        # by name
stacks = {}     # how many of a thing lie in a cell, by its id
pictures = {}   # "axe:steel", by id


def tier_of(level):
    return max(tier for tier, row in TIERS.items() if row.from_level <= level)


def without_defaults(element):
    """Leaves out what is None, False or 0: the game takes that for granted."""
    return {key: value for key, value in element.items() if value or key == "id"}


def add(list_name, id, name, *, kind="item", picture=None, carried=True, **fields):
    """Adds an element to a list. If several have the same name, recipes mean the first. Other raiders never have things that aren't `carried`."""
    elements = lists[list_name]
    element = without_defaults({"id": id, "name": name.replace("-", " ").capitalize(), "localizationKey": f"{kind}.{name}",
                                "sortingOrder": (BAG.index(list_name) * 1000 if list_name in BAG else 0) + len(elements) + 1, **fields})
    if not carried:
        element["baseType"] = 0
    elements.append(element)
    ids.setdefault(name, id)
    stacks[id] = fields.get("stack", 1)
    if picture:
        pictures[id] = picture
    return element


def recipe(id, made_of, times=1):
    """Adds a list of ingredients or goods, such as "branch 4, stone 4". finish() replaces the names by ids."""
    lists["Receipts"].append({"id": id, "resources": [{"id": name, "count": max(1, round(count * times))} for name, count in amounts(made_of)]})
    return id


def plan(target, name, made_of, level, *, tier=None, at=None, seconds=0, pieces=1, times=1, experience=1, show=True):
    """Adds how a thing is made at a bench, or, without `at`, how it is built at home. experience: a factor on what its level gives for crafting."""
    id = FIXED_PLANS.get(name) or 100000 + min(target // 10000, 9) * 1000 + target % 1000
    element = {"id": id, "level": level, "sortingOrder": target % 100000, "tier": tier, "show": show,
               "xp": max(1, round(TIERS[tier_of(level)].xp_craft * experience)),
               "receiptId": recipe(id + 20000, made_of, times), "target": {"id": target, "count": pieces}}
    if at:
        element |= {"creationTime": round(seconds), "craftPlace": number("CraftPlaceTypes", BENCHES[at])}
    lists["CraftBlueprints" if at else "BuildBlueprints"].append(without_defaults(element))


def add_row(list_name, row, **fields):
    """Adds the thing of a table's row, and how it is made."""
    element = add(list_name, row.id, row.thing, picture=row.picture, level=row.level, tier=row.tier, quality=1, **fields)
    if row.made_of:
        # Players make these by the dozen, so each gives little experience.
        plan(row.id, row.thing, row.made_of, row.opens or row.level, tier=row.tier, at=row.at, seconds=row.seconds, pieces=row.pieces or 1,
             experience=0.5 if list_name == "Traps" else 0.02)
    return element


def finish():
    """The finished lists. Ends the program when an ingredient is unknown."""
    for entry in (entry for receipt in lists["Receipts"] for entry in receipt["resources"]):
        name = entry["id"].rstrip("*")                      # rare, epic and legendary pieces have the next ids
        if name not in ids:
            raise SystemExit(f'a recipe asks for "{name}", which no table has')
        entry["id"] = ids[name] + entry["id"].count("*")
    return lists
