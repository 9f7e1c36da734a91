"""Plays whole nights by itself, to balance them: trial.py [NIGHTS] [GAMES] [HOUSES] [idle|standing], such as trial.py "1-39" 10 yard, or "1,10,30" 3 "full,one cell". Without HOUSES it plays at all of them.
idle: the player does nothing, so that every night is lost. standing: he stays at the lift, only holds the button, and takes medicine; the lift loses a part of its health.
Otherwise he has the gear and the level of the night's tier, strikes whoever is nearest, steps out of the circles that warn him, and takes medicine below half of his health.
The game itself runs each night without a window, and the morning after it. Build it first: ninja -C build/play made lives"""
import os
import re
import subprocess
import sys
import tempfile
from collections import namedtuple
from concurrent.futures import ThreadPoolExecutor
from statistics import mean

from book import TIERS, lists
from creatures import NIGHTS
from player import levels
from tables import span

GEAR = {1: ("fibre", "cudgel", "bandage"), 2: ("leather", "bone-blade", "bandage"), 3: ("iron", "machete", "field-dressing"), 4: ("steel", "steel-blade", "medicine"), 5: ("alloy", "alloy-blade", "medicine")}
MEDICINE = 5        # how many he has: a stack
WALLS = [(30, "steel"), (14, "stone"), (1, "wood")]  # from that night on, players have walls of this
TRAPS = {1: [], 2: ["spikes"] * 4, 3: ["jaw-trap", "flame-trap"] * 2, 4: ["turret", "mine", "flame-trap", "mine"], 5: ["turret", "venom-trap", "mine", "flame-trap"]}
CELL = 2.5          # metres
IDLE = sys.argv[-1] == "idle"
DEFENDS = "defend standing" if sys.argv[-1] == "standing" else "defend"


def ring(half, south, door):
    """Walls round the lift, up to the hill in the north: `half` cells to each side of it, and as far as the cell `south`."""
    edge = half + 0.5
    return [("door" if door and x == 0 else "wall", x, south - 0.5) for x in range(-half, half + 1)] + \
        [("wall", side * edge, y) for y in range(south, 2) for side in (-1, 1)] + [("wall", side * x, 1.5) for x in range(1, half + 1) for side in (-1, 1)]


FLOORS = {(0, -1), (0, 0), (0, 1), (-1, -1), (-1, 0), (-1, 1), (1, -1)}  # the lift's cells, and the floors of a new home
# What is built, and in which cell; walls stand between two cells, and need a floor beside them.
HOUSES = {
    "yard": [],
    "one side": [("wall", x, -1.5) for x in (-1, 0, 1)],
    "two sides": [("wall", x, -1.5) for x in (-1, 0, 1)] + [("wall", 1.5, y) for y in (-1, 0, 1)],
    "ring with a door": ring(1, -1, True),
    "closed ring": ring(1, -1, False),
    "one cell": [("stay", 0, -1), ("wall", 0, -1.5), ("wall", -0.5, -1), ("wall", 0.5, -1)],  # which is the one before the lift
    "two rings": list(dict.fromkeys(ring(1, -1, True) + ring(2, -2, True))),  # without the walls that both have in the north
    "full": ring(1, -1, True) + [("chair", x, -1) for x in (-1, 1)] + [("trap", 0, -2.2), ("trap", 2.2, -1), ("trap", -2.2, -1), ("trap", 0.8, -2.2)]}

Night = namedtuple("Night", "won seconds health lift medicine broken walls failure", defaults=[None])


def experience(tier):
    """Enough for the level after the first one of that tier. Otherwise the first foe would bring a new level, which heals."""
    return sum(level["experience"] for level in lists["Levels"][:TIERS[tier].from_level])


def building(house, night, tier):
    material = next(name for first, name in WALLS if night >= first)
    traps = list(TRAPS[tier])
    walls = [(x, y) for piece, x, y in HOUSES[house] if piece in ("wall", "door")]
    for x, y in sorted({(int(x), int(y)) for x, y in walls} - FLOORS):  # floors on the lift's side of the walls
        yield f"put {material}-floor {x * CELL:g} {y * CELL:g}"
    for piece, x, y in HOUSES[house]:
        at = f"{x * CELL:g} {y * CELL:g}"
        if piece == "stay":
            yield f"walk {at}"
            yield "wait 2"      # until his position is saved
        elif piece != "trap":
            yield f"put {piece if piece == 'chair' else f'{material}-{piece}'} {at}"
        elif traps:
            yield f"put {traps.pop(0)} {at}"


def play(game):
    house, night, tier, seed = game
    armour, weapon, medicine = GEAR[tier]
    # The land, and where the creatures come from, depend on the moment in which home was first entered.
    lines = [f"set date 2031-04-05T20:{seed // 60:02}:{seed % 60:02}Z", "until btnStart 30", "no-offers", "tap btnStart", "wait 2", "tap btnSkip", "until mainButton 60", f"set nights {night}", f"give experience {experience(tier)}", "wait 3",
             *(f"give {armour}-{piece}" for piece in ("cap", "coat", "leggings", "boots")), f"hold {weapon}", f"give {medicine} {MEDICINE}",
             *building(house, night, tier), "night", "wait 1", "until mainButton 60", "until btnClose 600" if IDLE else DEFENDS, "until btnClose 60", "enter home", "wait 2", "until mainButton 60", "house", "quit"]
    with tempfile.TemporaryDirectory() as folder:
        script = os.path.join(folder, "trial.txt")
        with open(script, "w") as file:
            file.write("\n".join(lines))
        run = subprocess.run(["build/play/lives", "--headless", "--seed", str(seed), "--data", folder, "--scene", "/main", "--script", script], capture_output=True, text=True, env={**os.environ, "LANG": "C", "LANGUAGE": ""})
    said = run.stdout + run.stderr
    told = re.search(r"the night is (won|lost) after (\d+) s; health (-?\d+), the lift's (\d+), medicine taken (\d+)", said)
    broken, walls = len(re.findall("-ruin", said)), sum(piece in ("wall", "door") for piece, _, _ in HOUSES[house])
    if IDLE and not run.returncode:
        return house, night, Night(False, 0, 0, 0, 0, broken, walls)
    if run.returncode or not told:
        return house, night, Night(False, 0, 0, 0, 0, 0, 0, f"seed {seed}: " + "; ".join(re.findall("error: .*", said)[:1] or [said[-300:]]))
    won, *figures = told.groups()
    return house, night, Night(won == "won", *map(int, figures), broken, walls)


def numbers(text):
    return [number for part in text.split(",") for number in range(span(part)[0], span(part)[1] + 1)]


if __name__ == "__main__":
    nights = numbers(sys.argv[1] if len(sys.argv) > 1 else "1-39")
    games = int(sys.argv[2]) if len(sys.argv) > 2 else 3
    houses = sys.argv[3].split(",") if len(sys.argv) > 3 else list(HOUSES)
    levels()
    results, failures = {}, []
    print(f"{'house':16}  night   won   minutes  health  lift  medicine  walls broken")
    with ThreadPoolExecutor(int(os.environ.get("JOBS", "2"))) as pool:
        for house, night, told in pool.map(play, [(house, night, row.tier, seed) for house in houses for night, row in NIGHTS if night in nights for seed in range(1, games + 1)]):
            those = results.setdefault((house, night), [])
            those.append(told)
            if told.failure:
                failures.append(f"{house}, night {night}, {told.failure}")
            if len(those) == games:
                def middle(field):
                    return mean(getattr(one, field) for one in those)
                print(f"{house:16}  {night:5}  {sum(one.won for one in those)} of {games}  {middle('seconds') / 60:6.1f}  {middle('health'):6.0f}  {middle('lift'):4.0f}  {middle('medicine'):8.1f}  {middle('broken'):4.1f} of {those[0].walls}", flush=True)
    print(*failures, sep="\n")
    sys.exit(bool(failures))
