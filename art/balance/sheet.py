"""What matters to whoever balances the game: sheet.py [all]. "all" lists every thing, recipe, perk and night too."""
import sys

import book
from book import TIERS, ids, lists
from creatures import KINDS, NIGHTS, PLACES
from join import joined
from tables import amounts, number, span

STROKE, WALK, SEARCH = 1.3, 6, 12       # seconds: a stroke, the way to the next node, a chest with the way to it
FIGHT = 14                              # seconds for a foe, with the way to it
ANIMALS = 2                             # of a kind that a trip meets
COUNTS = (0.9, 1.15)                    # a foe that falls in fewer or more than four hits, times this


def heading(text):
    print(f"\n{text}\n{'-' * len(text)}")


def found():
    """For each good of the world: the level from which on it is found, and seconds a piece, at the best place for it."""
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
    """From which level on a thing can be had, and how many seconds of gathering it takes."""

    def __init__(self):
        self.found = found()
        self.names = {id: name for name, id in ids.items()}
        self.plans = {}
        for plan in lists["CraftBlueprints"] + lists["BuildBlueprints"]:
            self.plans.setdefault(plan["target"]["id"], plan)
        self.recipes = {recipe["id"]: recipe["resources"] for recipe in lists["Receipts"]}
        self.known = {}

    def cost(self, id, level):
        """Seconds for one at that level; None when it can't be had yet."""
        if (id, level) in self.known:
            return self.known[id, level]
        self.known[id, level] = None                    # a bottle is made of a bottle
        ways = [seconds for from_level, seconds in self.found.get(self.names.get(id), []) if from_level <= level]
        plan = self.plans.get(id)
        if plan and plan["level"] <= level:
            parts = self.parts(plan, level)
            if None not in parts.values():
                ways.append(sum(parts.values()) / plan["target"]["count"])
        self.known[id, level] = min(ways, default=None)
        return self.known[id, level]

    def parts(self, plan, level):
        """Seconds for each ingredient."""
        def times(cost, count):
            return None if cost is None else cost * count
        return {self.names[part["id"]]: times(self.cost(part["id"], level), part["count"]) for part in self.recipes[plan["receiptId"]]}


def hits():
    heading("Hits until a foe falls: weapon of a tier against a plain foe of a tier")
    for tier, row in TIERS.items():
        print(f"  tier {tier} weapon  " + "  ".join(f"{-(-foe.health // row.damage):4.0f}" for foe in TIERS.values()))
    heading("Hits until the player falls, in full armour of a tier, under a plain foe of a tier")
    for tier, row in TIERS.items():
        # Body parts are hit by their chance and with their factor.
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


def nights(reach):
    heading("Nights: foes, their health, the strength they strike with in a second, minutes for the order")
    enemies = {enemy["id"]: enemy for enemy in lists["Enemies"]}
    for night, row in NIGHTS:
        waves = [spawn for spawn in lists["Spawns"] if spawn["targetLevel"] == night]
        comers = [enemies[source["enemy"]] for wave in waves for source in wave["sourceEnemies"] for _ in range(source["count"])]
        harm = sum((enemy.get("specialAttack") or enemy["baseAttack"])["damage"] / enemy["baseAttack"]["baseTime"] for enemy in comers) / len(waves)
        order = sum(reach.cost(ids[name], TIERS[row.tier].from_level + 8) * count for name, count in amounts(row.order)) / 60
        print(f"  {night:2}  {len(waves)} waves, {len(comers):2} foes, {sum(enemy['hp'] for enemy in comers):5} health, {harm:5.1f} a second, {order:4.1f} min")


def never(reach):
    heading("What can't be had by playing")
    things = [thing for name in ("Resources", "Foods", "Transmute", "Ammos", "Weapons", "Tools", "Armors", "Backpacks", "Traps") for thing in lists[name]]
    print("  " + ", ".join(dict.fromkeys(thing["name"] for thing in things if thing.get("quality") == 1 and reach.cost(thing["id"], 60) is None)))


def everything(reach):
    for name, elements in lists.items():
        heading(f"{name}: {len(elements)}")
        for element in elements:
            links = {key: value for key, value in element.items() if key in ("receiptId", "target", "filters", "nextRankId", "targetItem", "useItem", "targetAmmo", "sourceEnemies", "resources")}
            print(f"  {element['id']:6}  {element.get('name', ''):24}  level {element.get('level', 0):2}  {links or ''}")


if __name__ == "__main__":
    joined()
    reach = Reach()
    hits()
    recipes(reach)
    nights(reach)
    never(reach)
    if "all" in sys.argv:
        everything(reach)
