"""What lies in chests, in bodies and in the mine's trolley. The game draws from these lists, which it knows by name."""
from book import ids, stacks
from creatures import KINDS, PLACES
from tables import amounts, table

SCATTER = 0.25      # how much more or less of a good can lie in a chest, as a share
WEIGHT = 100000     # of each good; finds have less
FINDS = {where: row for row in table("finds.txt") for where in row.where.split(", ")}
NOTHING = "0", {"min": 0, "max": 0, "durabilityMin": 1, "durabilityMax": 1}


def entry(name, fewest, most):
    stack = stacks[ids[name]]
    return str(ids[name]), {"min": min(fewest, stack), "max": min(most, stack), "durabilityMin": 1, "durabilityMax": 1, "weight": WEIGHT}


def finds(where, weight, others):
    """The entries of a place's or a creature's finds. `weight` is shared among them. `others` lie there anyway."""
    things = amounts(FINDS[where].finds)
    if both := dict(things).keys() & dict(others).keys():
        raise SystemExit(f'finds.txt: {where} has {", ".join(both)} anyway')
    for name, count in things:
        id = ids[name.rstrip("*")] + name.count("*")        # rare and epic pieces have the next ids
        worn = {"durabilityMin": 0.5, "durabilityMax": 0.9} if 30000 <= id < 50000 else {}
        yield str(id), {"min": count, "max": count, "durabilityMin": 1, "durabilityMax": 1, "weight": max(1, round(weight / len(things)))} | worn


def loot_list(fewest, most, entries):
    return {"amount": {"min": fewest, "max": most}, **dict(entries)}


def left_by(who, things):
    """For a body: all of these things, and then a find or nothing."""
    entries = [entry(name, count, count) for name, count in things]
    if who not in FINDS:
        return loot_list(len(things), len(things), entries)
    share = FINDS[who]["in 100"] / 100
    rare = WEIGHT / 100                                 # so little that all other things are drawn first
    return loot_list(len(things) + 1, len(things) + 1, [*entries, *finds(who, rare * share, things), (NOTHING[0], NOTHING[1] | {"weight": round(rare * (1 - share))})])


def an_hour(things):
    """What the mine's trolley gets in an hour. That may be more than a stack, since it fills the cells one after another."""
    return loot_list(len(things), len(things), ((str(ids[name]), {"min": count, "max": count, "durabilityMin": 1, "durabilityMax": 1, "weight": WEIGHT}) for name, count in things))


def half_of(place, things):
    """For a chest: half of these things, drawn anew for each chest, and sometimes a find. The find has half a draw of its own, so that it takes no good's place."""
    count = len(things)
    share = FINDS[place]["in 100"] / 100
    weight = WEIGHT * count * share / ((count + 1) / 2 - share)
    return loot_list((count + 1) // 2, count // 2 + 1,
                     [*(entry(name, round(amount * (1 - SCATTER)), round(amount * (1 + SCATTER))) for name, amount in things), *finds(place, weight, things)])


def lists():
    loot = {}
    for row in KINDS.values():
        for tier in range(row["from"], 6):
            leaves = amounts(row.leaves)
            if tier >= 3 and leaves[0][0] == "scrap":
                leaves.append(("cloth", 2))
            loot[f"{row.creature}-{tier}"] = left_by(f"{row.creature}-{tier}", leaves)
    for row in PLACES:
        loot[row.place] = half_of(row.place, amounts(row.goods))
    # For chests whose place has no list of its own.
    loot["basic1"] = loot[PLACES[0].place]
    loot["trolley"] = an_hour([("coal", 40), ("iron-ore", 40), ("parts", 8)])
    return loot
