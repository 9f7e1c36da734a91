"""The player's levels and perks, and influences."""
from book import add, ids, pictures
from tables import amounts, number, numbers, table

EFFECTS = {"health": "Health", "speed": "MovementSpeed", "still": "Action", "pace": "ActionSpeed", "power": "DamagePower"}


def levels():
    for level in range(1, 61):
        add("Levels", 170000 + level, f"level-{level}", kind="level", level=level, experience=round(40 + 80 * level ** 1.2))


def influences():
    for row in table("player/influences.txt"):
        add("Influences", row.id, row.influence, kind="influence", picture=f"influence:{row.sign}", triggerInterval=row.every, affectTime=row.seconds,
            wwiseAlias=row.sound, colorHex=row.colour, particleEffectTag=row.particles, iconName=str(row.id),
            effects=[{"type": number("InfluenceAffectionType", EFFECTS[what]), "value": value} for what, value in amounts(row.does)])


def perks():
    for row in table("player/filters.txt"):
        add("PerquisiteFilterList", row.id, row.filter, kind="filter", key=row.key, list=str(row["values"]).split())
    for row in table("player/perks.txt"):
        ranks = numbers(row.ranks)
        pictures[row.id] = f"perk:{row.sign}"
        for rank, value in enumerate(ranks, 1):
            perk = add("Perquisites", row.id + rank - 1, f"{row.perk}-{rank}", kind="perk", tier=rank, level=(1, 10, 25)[rank - 1], value=value, rarity=rank,
                       actorPropertyType=number("ActorPropertyType", row.property), baseId=row.id, weigth=10, iconId=row.id,
                       nextRankId=row.id + rank if rank < len(ranks) else 0)
            perk["filters"] = [ids[row.where]] if row.where else []


def add_player():
    levels()
    influences()
    perks()
