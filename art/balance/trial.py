"""How many nights a plain defender wins: trial.py [NIGHTS] [GAMES], such as "1-39" and 10. He has the gear and the level of the night's tier, strikes whoever is nearest, and takes medicine below half his health.
Each night is played by the game itself, without a window. Build that first: ninja -C build/play made game"""
import os
import re
import subprocess
import sys
import tempfile
from concurrent.futures import ThreadPoolExecutor

from book import TIERS, lists
from creatures import NIGHTS
from player import levels
from tables import span

GEAR = {1: ("fibre", "cudgel", "bandage"), 2: ("leather", "bone-blade", "bandage"), 3: ("iron", "machete", "field-dressing"), 4: ("steel", "steel-blade", "medicine"), 5: ("alloy", "alloy-blade", "medicine")}
MEDICINE = 5        # a stack


def experience(tier):
    """Enough for the level after the tier's first: at once, so that the first foe doesn't bring a new one, which heals."""
    return sum(level["experience"] for level in lists["Levels"][:TIERS[tier].from_level])


def play(game):
    night, tier, seed = game
    armour, weapon, medicine = GEAR[tier]
    # The land, and where they come from, grow out of the moment in which home was first entered.
    lines = [f"date 2031-04-05T20:{seed // 60:02}:{seed % 60:02}Z", "until btnStart 30", "no-offers", "tap btnStart", "wait 2", "tap btnSkip", "until mainButton 60", f"floor {night}", f"experience {experience(tier)}", "wait 3",
             *(f"give {armour}-{piece}" for piece in ("cap", "coat", "leggings", "boots")),
             f"hold {weapon}", f"give {medicine} {MEDICINE}", "night", "wait 1", "until mainButton 60", "defend", "quit"]
    with tempfile.TemporaryDirectory() as folder:
        script = os.path.join(folder, "trial.txt")
        with open(script, "w") as file:
            file.write("\n".join(lines))
        run = subprocess.run(["build/play/game", "--headless", "--seed", str(seed), "--data", folder, "--scene", "/main", "--script", script], capture_output=True, text=True, env={**os.environ, "LANG": "C", "LANGUAGE": ""})
    told = re.search(r"the night is (won|lost) after (\d+) s; health (-?\d+), the lift's (\d+), medicine taken (\d+)", run.stdout + run.stderr)
    return night, told.groups() if told else ("failed:", *re.findall("error: .*", run.stderr)[:1])


if __name__ == "__main__":
    first, last = span(sys.argv[1]) if len(sys.argv) > 1 else (1, 39)
    games = int(sys.argv[2]) if len(sys.argv) > 2 else 10
    levels()
    results = {}
    with ThreadPoolExecutor(int(os.environ.get("JOBS", "2"))) as pool:
        for night, told in pool.map(play, [(night, row.tier, seed) for night, row in NIGHTS if first <= night <= last for seed in range(1, games + 1)]):
            results.setdefault(night, []).append(told)
            if len(results[night]) == games:
                won = sum(one[0] == "won" for one in results[night])
                print(f"{night:2}  {won:2} of {games}   " + "  ".join(" ".join(one) for one in results[night]), flush=True)
