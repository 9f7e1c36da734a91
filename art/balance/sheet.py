"""Prints figures that help to balance the game. sheet.py all: also every element and its links; sheet.py icons.png: also draws a page of all icons."""
import sys

import book
from book import TIERS, ids, lists
from creatures import KINDS, NIGHTS, PLACES
from icons import page
from join import joined
from country import minutes
from tables import amounts, number, span, table

# How many seconds these take: a stroke, the way to the next node, a chest and a foe, each with the way there, and the work at home after a trip.
STROKE, WALK, SEARCH, FIGHT, HOME = 1.3, 6, 12, 14, 120


def heading(text):
    print(f"\n{text}\n{'-' * len(text)}")


def found():
    """For each good of the world: the levels from which on it is found somewhere, and how many seconds a piece takes there."""
    best = {}

    def offer(name, level, seconds):
        best.setdefault(name, []).append((level, seconds))
    for place in PLACES:
        low, high = span(TIERS[place.tier].stroke)
        for name, _ in amounts(place.nodes):
            node = TIERS[place.tier].node
            offer(name, place.level, STROKE / ((low + high) / 2) + WALK / node)
        for name, count in amounts(place.goods):
            offer(name, place.level, SEARCH / (count / 2))
        for name, _ in amounts(place.animals) + amounts(place.pack) + amounts(place.foes):
            for good, count in amounts(KINDS[name].leaves) + ([("cloth", 2)] if place.tier > 2 and "scrap" in KINDS[name].leaves else []):
                offer(good, place.level, FIGHT / count)
    return best


class Reach:
    """Finds out from which level on players can have a thing, and how many seconds they gather for it."""

    def __init__(self):
        self.found = found()
        self.names = {id: name for name, id in ids.items()}
        self.plans = {}
        for plan in lists["CraftBlueprints"] + lists["BuildBlueprints"]:
            self.plans.setdefault(plan["target"]["id"], plan)
        self.recipes = {recipe["id"]: recipe["resources"] for recipe in lists["Receipts"]}
        self.known = {}

    def cost(self, id, level):
        """How many seconds one piece takes at that level; None when players can't have it yet."""
        if (id, level) in self.known:
            return self.known[id, level]
        self.known[id, level] = None                    # bottles are made of bottles: without this it would never end
        ways = [seconds for from_level, seconds in self.found.get(self.names.get(id), []) if from_level <= level]
        plan = self.plans.get(id)
        if plan and plan["level"] <= level:
            parts = self.parts(plan, level)
            if None not in parts.values():
                ways.append(sum(parts.values()) / plan["target"]["count"])
        self.known[id, level] = min(ways, default=None)
        return self.known[id, level]

    def parts(self, plan, level):
        """How many seconds each ingredient takes."""
        def times(cost, count):
            return None if cost is None else cost * count
        return {self.names[part["id"]]: times(self.cost(part["id"], level), part["count"]) for part in self.recipes[plan["receiptId"]]}


def hits():
    heading("Hits until a foe falls: weapon of a tier against a plain foe of a tier")
    for tier, row in TIERS.items():
        print(f"  tier {tier} weapon  " + "  ".join(f"{-(-foe.health // row.damage):4.0f}" for foe in TIERS.values()))
    heading("Hits until the player falls, in full armour of a tier, under a plain foe of a tier")
    for tier, row in TIERS.items():
        # Each part of the body has a chance to be hit, and a factor on the damage.
        def dealt(hit):
            parts = (0.1, 2), (0.45, 1.4), (0.35, 1.2), (0.1, 1)
            return sum(chance * max(1, round(hit * factor) * (1 - row.armour / 45) - row.armour / 4.8648) for chance, factor in parts)
        print(f"  tier {tier} armour  " + "  ".join(f"{100 / dealt(foe.hit):4.0f}" for foe in TIERS.values()))


def recipes(reach):
    heading("What opens at each level, with minutes of gathering")
    for level in range(1, 61):
        opened = []
        for plan in sorted(lists["CraftBlueprints"] + lists["BuildBlueprints"], key=lambda plan: plan["id"]):
            if plan["level"] != level or not plan.get("show"):
                continue
            parts = reach.parts(plan, level)
            missing = [name for name, seconds in parts.items() if seconds is None]
            target = plan["target"]["id"]
            name = reach.names.get(target) or reach.names[target - target % 10] + "*" * (target % 10)
            opened.append(f"{name} " + (f"(NOT YET: {', '.join(missing)})" if missing else f"{sum(parts.values()) / 60:.1f}"))
        print(f"  {level:2}  " + (", ".join(opened) or "NOTHING"))


def pace():
    """For a player who always goes to the newest place with nodes, fills three quarters of his cells there, and makes two things after each trip."""
    heading("Hours of play until a level")
    cells = {row.tier: row.cells for row in table("things/packs.txt") if row.worn == "back"}
    seconds, experience, reached = 0, 0, []
    for level in lists["Levels"]:
        reached.append(seconds / 3600)
        while experience < level["experience"]:
            place = max((place for place in PLACES if place.nodes and place.level <= level["level"]), key=lambda place: place.level)
            tier = TIERS[book.tier_of(level["level"])]
            low, high = span(tier.stroke)
            nodes = sum(count for _, count in amounts(place.nodes))
            strokes = min((10 + cells[tier.tier]) * 20 * 0.75 / ((low + high) / 2), nodes * tier.node / ((low + high) / 2))
            foes = sum(span(place.groups)) / 2
            seconds += minutes(place) * 60 + strokes * STROKE + nodes * WALK + foes * FIGHT + HOME
            experience += strokes * tier.xp_stroke + foes * tier.xp_kill * 0.8 + 2 * tier.xp_craft
        experience -= level["experience"]
    print("  " + ", ".join(f"{level}: {reached[level - 1]:.1f}" for level in (2, 4, 7, 10, 13, 17, 20, 26, 30, 35, 42, 50, 60)))


def strength(enemy):
    """A creature's damage in a second, by its usual blows or its shots. Other special attacks are rare, and don't count."""
    shoots = enemy.get("trigger", {}).get("triggerType") == number("SpecialAttackTriggerTypes", "Range")
    blow = enemy["specialAttack" if shoots else "baseAttack"]
    return blow["damage"] / blow["baseTime"]


def nights(reach):
    heading("Nights: foes, their health, the strength they strike with in a second, minutes for the order")
    enemies = {enemy["id"]: enemy for enemy in lists["Enemies"]}
    for night, row in NIGHTS:
        waves = [spawn for spawn in lists["Spawns"] if spawn["targetLevel"] == night]
        comers = [enemies[source["enemy"]] for wave in waves for source in wave["sourceEnemies"] for _ in range(source["count"])]
        count = len({wave["wave"] for wave in waves})
        harm = sum(map(strength, comers)) / count
        level = TIERS[row.tier].from_level + 8
        order = sum((reach.cost(ids[name], level) or reach.cost(ids[name], 60)) * count for name, count in amounts(row.order)) / 60  # some goods are only found later
        print(f"  {night:2}  {count} waves, {len(comers):2} foes, {sum(enemy['hp'] for enemy in comers):5} health, {harm:5.1f} a second, {order:4.1f} min")


def never(reach):
    heading("What can't be had by playing")
    things = [thing for name in ("Resources", "Foods", "Transmute", "Ammos", "Weapons", "Tools", "Armors", "Backpacks", "Traps") for thing in lists[name]]
    print("  " + ", ".join(dict.fromkeys(thing["name"] for thing in things if thing.get("quality") == 1 and reach.cost(thing["id"], 60) is None)))


def everything(names):
    """Prints every element, with the names of those that it refers to."""
    links = "target receiptId resources targetItem useItem targetAmmo targetResources sourceEnemies filters nextRankId Rewards".split()
    recipes = {recipe["id"]: recipe["resources"] for recipe in lists["Receipts"]}

    def said(value):
        if isinstance(value, list):
            return ", ".join(map(said, value))
        if isinstance(value, dict):
            return " ".join(said(part) if key in ("id", "enemy") else str(part) for key, part in value.items())
        return said(recipes[value]) if value in recipes else names.get(value, str(value))
    for name, elements in lists.items():
        heading(f"{name}: {len(elements)}")
        for element in elements:
            leads = "; ".join(said(element[link]) for link in links if link in element)
            print(f"  {element['id']:6}  {element.get('name', ''):18}  {element.get('level', ''):2}  {leads}")


if __name__ == "__main__":
    joined()
    reach = Reach()
    hits()
    recipes(reach)
    pace()
    nights(reach)
    never(reach)
    names = {element["id"]: element["name"] for elements in lists.values() for element in elements if "name" in element}
    for wish in sys.argv[1:]:
        if wish == "all":
            everything(names)
        else:
            page(book.pictures, names, wish)
