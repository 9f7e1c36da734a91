"""What lies in chests, on the dead and in the mine's trolley: lists by name, from which the game draws."""
from book import ids
from creatures import KINDS, PLACES
from tables import amounts, table

FOOD = {row.thing for row in table("things/food.txt")}
SCATTER = 0.25      # of what lies in a chest


def entry(name, fewest, most):
    stack = 10 if name in FOOD or name == "meat" else 20
    return str(ids[name]), {"min": min(fewest, stack), "max": min(most, stack), "durabilityMin": 1, "durabilityMax": 1, "weight": 10}


def loot_list(fewest, most, entries):
    return {"amount": {"min": fewest, "max": most}, **dict(entries)}


def all_of(things):
    return loot_list(len(things), len(things), (entry(name, count, count) for name, count in things))


def an_hour(things):
    """What the mine gives in that time. It grows stack by stack, so one draw may be more than a stack."""
    return loot_list(len(things), len(things), ((str(ids[name]), {"min": count, "max": count, "durabilityMin": 1, "durabilityMax": 1, "weight": 10}) for name, count in things))


def half_of(things):
    """Each of them lies there every second time; where there are several, at least one."""
    count = len(things)
    return loot_list(count // 2, (count + 1) // 2, (entry(name, round(amount * (1 - SCATTER)), round(amount * (1 + SCATTER))) for name, amount in things))


def lists():
    loot = {}
    for row in KINDS.values():
        for tier in range(row["from"], 6):
            leaves = amounts(row.leaves)
            if tier >= 3 and leaves[0][0] == "scrap":
                leaves.append(("cloth", 2))
            loot[f"{row.creature}-{tier}"] = all_of(leaves)
    for row in PLACES:
        loot[row.place] = half_of(amounts(row.goods))
    # What lies in a chest whose place says nothing else.
    loot["basic1"] = loot[PLACES[0].place]
    loot["trolley"] = an_hour([("coal", 40), ("iron-ore", 40), ("parts", 8)])
    return loot
