"""Creatures, where they live, the waves of the nights, and orders."""
from book import TIERS, add, pictures, recipe
from country import COUNTRY, number_of
from tables import amounts, number, span, table
from things import SCATTER

KINDS = {row.creature: row for row in table("creatures/creatures.txt")}
PLACES = [place for place in COUNTRY if place.tier]        # all but home
NIGHTS = [(night, row) for row in table("creatures/nights.txt") for night in range(span(row.nights)[0], span(row.nights)[1] + 1)]
BREATH = 7      # seconds between two waves
LATER = 8       # seconds until the creatures behind a "+" in nights.txt begin to come

# When a special attack comes: when the target is beyond the usual reach, every so many seconds, or below that share of health.
TRIGGERS = {"shoots": ("Range", 0), "screams": ("Timer", 12), "stuns": ("Timer", 8), "rages": ("Heals", 0.5)}
# Most special attacks can be seen coming for a second. The ones named here follow each other like usual blows; the number is a factor on the time between two.
PACES = {"shoots": 1, "rages": 0.8}
FUSE = 2                                                 # seconds until a creature bursts: enough to see that, and to run
BURST = 20                                               # how many times as hard as its blows that is


def sign(kind):
    """The id of the item whose picture shows this kind of creature on the map."""
    return 50100 + kind.id % 10000 // 10


def creatures():
    """Adds each kind in every tier from its lowest one on. The last digit of the id is the tier."""
    for row in KINDS.values():
        special, _, reach = (row.special or "").partition(" ")
        pictures[sign(row)] = row.picture
        add("Special", sign(row), row.creature, kind="creature", quality=1)
        for tier in range(row["from"], 6):
            t, hit = TIERS[tier], TIERS[tier].hit * row.hit
            hp = round(t.health * row.health)
            blow = {**SCATTER, "baseTime": row.every, "distance": row.reach, "noise": 4}
            enemy = add("Enemies", row.id + tier, row.creature, kind="creature", tier=tier, level=t.from_level, prefabId=f"{row.creature}-{tier}",
                        hp=hp, xp=round(t.xp_kill * row.health), moveSpeed=row.speed, detectionAngle=140, detectionDistance=row.sees,
                        selectionSize=2 if row.health >= 2 else 1)
            enemy["baseAttack"] = {"damage": round(hit, 1), **blow}
            if special == "flees":
                enemy["symbioteType"] = number("SymbioteTypes", "Friendly")
            elif special:
                enemy["symbioteType"] = number("SymbioteTypes", "SpecialAttack")
                power, wait = (hit * BURST, FUSE) if special == "bursts" else (hit, round(row.every * PACES[special], 2) if special in PACES else 1)
                enemy["specialAttack"] = {**blow, "damage": round(power, 1), "castTime": wait, "debuffRange": float(reach or 0)}
                if special == "shoots":
                    enemy["specialAttack"]["distance"] = float(reach)
                if special in TRIGGERS:
                    kind, value = TRIGGERS[special]
                    enemy["trigger"] = {"triggerType": number("SpecialAttackTriggerTypes", kind), "value": round(value * hp) if kind == "Heals" else value}


def foe(name, tier):
    """The id of the creature in that tier, or in its lowest one if that is higher."""
    return KINDS[name].id + max(tier, KINDS[name]["from"])


def places():
    """Adds who lives in each place. Animals and a pack are always there. The pack, and six in ten of the other foes, are one tier below the place.
    A pack has a list of its own, since it lives together (content/places/scenery.json)."""
    for row in PLACES:
        enemies = [{"count": count, "enemy": foe(name, row.tier)} for name, count in amounts(row.animals)]
        pack = [{"count": count, "enemy": foe(name, row.tier - 1)} for name, count in amounts(row.pack)]
        if pack:
            add("LocationSpawns", 140100 + number_of(row), row.place, kind="place", level=row.level, tier=row.tier, sourceEnemies=pack)
        fewest, most = (groups - bool(row.pack) + sum(enemy["count"] for enemy in enemies) for groups in span(row.groups))
        for name, weight in amounts(row.foes):
            enemies += [{"mass": weight * 6, "enemy": foe(name, row.tier - 1)}, {"mass": weight * 4, "enemy": foe(name, row.tier)}]
        add("LocationSpawns", 140000 + number_of(row), row.place, kind="place", level=row.level, tier=row.tier, minCount=fewest, maxCount=most, sourceEnemies=enemies)


def nights():
    """Adds the waves of all nights. In each part of a wave, the first creature has the night's tier, and the others are one below."""
    for night, row in NIGHTS:
        id = 141000 + night * 10
        for wave, groups in enumerate(row.waves.split(" / "), 1):
            for part, group in enumerate(groups.split(" + "), 1):
                names = [name for name, count in amounts(group) for _ in range(count)]
                band = [foe(name, row.tier if first else max(1, row.tier - 1)) for first, name in zip([True] + [False] * len(names), names)]
                id += 1
                add("Spawns", id, f"night-{night}-{wave}" + (f"-{part}" if part > 1 else ""), kind="night", tier=row.tier, spawnType=number("SpawnTypes", "Bunker"),
                    targetLevel=night, wave=wave, subWaveNumber=part, delayBetweenEnemies=1, delay=LATER if part > 1 else BREATH if wave > 1 else 2,
                    sourceEnemies=[{"count": band.count(enemy), "enemy": enemy} for enemy in dict.fromkeys(band)])


def reward(kind, value):
    return {"collType": number("ActionType", kind), "Reward": str(value)}


def orders():
    """Adds the lift's order for each night, and all others. The lift has one more order than nights: after the last night it is whole, and never gets that one."""
    first = 200101
    for night, row in NIGHTS + [(len(NIGHTS) + 1, NIGHTS[-1][1])]:
        add("Collectables", first - 1 + night, f"lift-{night}", kind="order", level=night, tier=row.tier, baseCollectable=first, repeatCount=1, isTake=True,
            receiptId=recipe(120000 + 100 + night, row.order),
            Rewards=[reward("Upgrade", night + 1), reward("Exp", 5 * TIERS[row.tier].xp_craft)]
            + ([reward("Items", recipe(120000 + 150 + night, row.gives))] if row.gives else []))
    rows = table("creatures/orders.txt")
    trades = next(row.id for row in rows if row["is"] == "trade")
    for row in rows:
        receipt = row.id - 80000
        common = {"level": 1, "isTake": True, "receiptId": recipe(receipt, row.wants)}
        if row["is"] == "trade":
            add("Collectables", row.id, row.order, kind="order", baseCollectable=trades, repeatCount=3, lifeTime=4 * 3600, mass=row.weight,
                Rewards=[reward("Items", recipe(receipt + 500, row.gives))], **common)
        else:
            add("Collectables", row.id, row.order, kind="order", baseCollectable=row.id, repeatCount=1, creationTime=row.seconds,
                Rewards=[reward("HomeBuild" if row["is"] == "radio" else "Build", row.gives)], **common)


def add_creatures():
    creatures()
    places()
    nights()
    orders()
