"""All items. Their values follow from their tiers and kinds."""
from book import TIERS, add, add_row, ids, lists, pictures, plan
from tables import number, numbers, span, table

KINDS = {row.kind: row for row in table("things/kinds.txt")}
# Factors on the values of a thing. The better pieces have the next three ids, and share its picture and texts.
BETTER = {"Rare": 1.15, "Epic": 1.35, "Legendary": 1.6}
BETTER_ARMOUR = {"Rare": 1, "Epic": 2, "Legendary": 4}
SCATTER = {"minFactor": 0.85, "maxFactor": 1.15}     # of the damage of each blow
# What each kind of tool works on, and the tier from which on it can.
WORKS_ON = {"Chop": {"branch": 1, "fibre": 1, "log": 1, "resin": 4}, "Mine": {"stone": 1, "iron-ore": 2, "coal": 3, "alloy-ore": 4}}


def qualities(tier):
    """Each quality in which gear of this tier exists: its name, how much is added to the id, and the factor on the values."""
    yield "Regular", 0, 1
    if tier > 1:
        yield from ((quality, step, factor) for step, (quality, factor) in enumerate(BETTER.items(), 1))


def gear_plans(row, name, made_of, at, level, fine=None, best=None, times=1):
    """Adds how a piece of gear is made. `fine` and `best`: the levels for a rare and an epic one; None when nobody can make them."""
    minutes = row.minutes or TIERS[row.tier].minutes
    for step, from_level, price in (0, level, 1), (1, fine, 1.5), (2, best, 2):
        if from_level:
            plan(ids[name] + step, name, made_of, from_level, tier=row.tier, at=at, seconds=minutes * 60 * price, times=times * price)


def whole(damage):
    """Players see and compare the damage, so it is rounded."""
    return int(damage + 0.5)


def attack(kind, tier, factor=1):
    k = KINDS[kind]
    return {"damage": whole(TIERS[tier].damage * k.damage * factor), **SCATTER, "baseTime": k.every, "distance": k.reach, "noise": k.noise,
            "aoeAngle": k.angle, "criticalFactorBase": 1.5, "criticalFactorStealth": k.sneaking, "criticalChance": k["crit %"]}


def resources():
    add("Resources", 0, "nothing", quality=1)
    for row in table("things/resources.txt"):
        add_row("Resources", row, stack=15 if row.thing == "meat" else 30)


def food():
    for row in table("things/food.txt"):
        add_row("Foods", row, stack=5 if row.heals > 10 else 15, heals=row.heals, hunger=row.hunger, thirst=row.thirst, energy=row.energy)


def bottles():
    rows = table("things/bottles.txt")
    bottle = {row.thing: row.id for row in rows}
    for row in rows:
        add_row("Transmute", row, targetItem=bottle[row.becomes], useItem=ids.get(row.drink),
                craftPlace=None if row.drink else number("CraftPlaceTypes", "Water"))


def ammunition():
    for row in table("things/ammunition.txt"):
        add_row("Ammos", row, stack=60, carried=bool(row.made_of))


def tools():
    """Each tool is also a weapon with the same id."""
    for row in table("things/tools.txt"):
        tier = TIERS[row.tier]
        low, high = span(tier.stroke)
        common = {"level": row.level, "tier": row.tier, "prefabId": row.thing}
        for quality, step, factor in qualities(row.tier):
            common |= {"quality": number("ItemQualityTypes", quality), "maxDurability": round(tier.tool_lasts * factor)}
            add("Weapons", row.id + step, row.thing, attack=attack("tool", row.tier, factor), meleFactor=1, deterioration=1, **common)
            pieces = round((low + high) * factor)   # that the weakest and the strongest stroke give together
            weakest = (pieces - high + low) // 2
            add("Tools", row.id + step, row.thing, toolType=number("ToolActionTypes", row.does),
                targetResources=[ids[name] for name, from_tier in WORKS_ON[row.does].items() if row.tier >= from_tier],
                action={"basePower": pieces / 2, "minFactor": round(2 * weakest / pieces, 4), "maxFactor": round(2 - 2 * weakest / pieces, 4),
                        "baseTime": 1.3, "distance": 1.4, "noise": row.noise or 6}, **common)
        pictures[row.id] = row.picture
        gear_plans(row, row.thing, row.made_of, row.at, row.level, row.fine, row.best)


def weapons():
    for row in table("things/weapons.txt"):
        for quality, step, factor in qualities(row.tier):
            add("Weapons", row.id + step, row.thing, level=row.level, tier=row.tier, prefabId=row.thing, quality=number("ItemQualityTypes", quality),
                maxDurability=round(TIERS[row.tier].weapon_lasts * factor) if row.made_of else 1, attack=attack(row.kind, row.tier, factor),
                meleFactor=KINDS[row.kind].empty, deterioration=1, targetAmmo=ids.get(KINDS[row.kind].uses))
        pictures[row.id] = row.picture
        if row.made_of:
            gear_plans(row, row.thing, row.made_of, row.at, row.level, row.fine, row.best)


def armour():
    pieces = [("cap", "Head", 0.6), ("coat", "Body", 1), ("leggings", "Legs", 0.8), ("boots", "Feet", 0.6)]
    for row in table("things/armour.txt"):
        fine, best = numbers(row.fine or "0 0 0 0"), numbers(row.best or "0 0 0 0")
        for place, (piece, slot, price) in enumerate(pieces):
            name, id, level = f"{row.set}-{piece}", row.id + place * 10, numbers(row.levels)[place]
            if not level:
                continue
            for quality, step, factor in qualities(row.tier):
                add("Armors", id + step, name, level=level, tier=row.tier, quality=number("ItemQualityTypes", quality), slot=number("EquipmentSlotTypes", slot),
                    armor=(row.armour or TIERS[row.tier].armour) + BETTER_ARMOUR.get(quality, 0), addHeals=row.health, maxDurability=round(TIERS[row.tier].armour_lasts * factor))
            pictures[id] = row.pictures.split()[place]
            gear_plans(row, name, row["coat made of"], row.at, level, fine[place], best[place], price)


def meshes(body):
    """For "man" or "woman": the model of each piece of armour, which contains the part of the body that it covers."""
    return [{"ID": piece["id"], "Mesh": f'{body}-in-{piece["localizationKey"].removeprefix("item.")}'} for piece in lists["Armors"]]


def packs():
    for row in table("things/packs.txt"):
        add("Backpacks", row.id, row.thing, picture=row.picture, level=row.level, tier=row.tier, prefabId=row.thing, quality=1, size=row.cells,
            slot=number("EquipmentSlotTypes", "Backpack" if row.worn == "back" else "Belt"))
        gear_plans(row, row.thing, row.made_of, row.at, row.level)


def traps():
    for row in table("things/traps.txt"):
        add_row("Traps", row, prefabId=row.thing, maxDurability=row.lasts,
                attack={"damage": whole(TIERS[row.tier].damage * row.harm), **SCATTER, "baseTime": row.every, "distance": row.reach, "noise": 8})


def coins():
    for row in table("things/coins.txt"):
        add_row("Special", row, stack=999, prefabId=row.thing if row["is"] == "lootbox" else None,
                specialType=number("SpecialTypes", row["is"].capitalize()))


def add_things():
    for family in resources, food, bottles, ammunition, tools, weapons, armour, packs, traps, coins:
        family()
