#!/usr/bin/env python3
"""Somebody plays on although his game is killed again and again, at any moment, as phones do.

    tests/lives/killed.py [CHARACTER] [MINUTES] [SEED]
    tests/lives/killed.py doors [KILLS] [SEED]

Each run goes on with the same save. It fails when the game doesn't go on, or when anything but the last moment is lost or doubled. "doors" kills
it where one place ends and the next isn't there yet: while it starts, on the way into a night, and on the way home. Afterwards he has to get home."""
import datetime, pathlib, random, subprocess, sys, tempfile, time


def lived(data):
    """The minutes of all runs so far."""
    diary = data / "diary.txt"
    return float(diary.read_text().split("\n")[0]) if diary.exists() else 0


def play(data, steps, seed, patience=None):
    """One run. It is killed after so many seconds of play, if any. Gives its status, below 0 when it was killed, and what it said."""
    script, ledger, before = data / "script.txt", data / "ledger.txt", time.time()
    script.write_text("\n".join(steps) + "\n")
    game = subprocess.Popen(["build/play/lives", "--headless", "--seed", str(seed), "--data", data, "--scene", "/main", "--script", script],
                            stdout=subprocess.PIPE, stderr=subprocess.STDOUT, text=True)
    while patience is not None and game.poll() is None and not (ledger.exists() and ledger.stat().st_mtime > before):
        time.sleep(0.05)                                 # he hasn't begun to play yet
    try:
        output, _ = game.communicate(timeout=patience)
    except subprocess.TimeoutExpired:
        game.kill()
        output, _ = game.communicate()
    return game.returncode, output


def live(data, character, minutes, seed):
    chance = random.Random(seed)
    begin = datetime.datetime(2031, 4, 5, 16)
    kills, status = 0, -1
    while status < 0 and lived(data) < minutes:
        # Some minutes pass before he looks at the game again.
        date = begin + datetime.timedelta(minutes=lived(data) + 5 * kills)
        steps = [f"date {date:%Y-%m-%dT%H:%M:%SZ}", "until btnStart 20", "no-offers", "tap btnStart", f"live {character} {minutes - lived(data):.2f}", "quit"]
        status, output = play(data, steps, seed + kills, chance.uniform(0, 6))
        print(output, end="", flush=True)
        if status > 0:
            sys.exit(f"the game has ended by itself after {lived(data):.0f} minutes and {kills} kills")
        kills += status < 0
        print(f"-- killed after {lived(data):.1f} minutes" if status else f"-- the end, after {kills} kills", flush=True)


def walk_through_doors(data, kills, seed):
    chance = random.Random(seed)
    home = ["until btnStart 20", "no-offers", "tap btnStart", "come-home"]
    doors = {  # the way there, and the longest that it takes
        "the start": ([], 3),
        "the start screen": (home[:3], 4),
        "the way into a night": (home + ["night"], 8),
        "the way to the map": (home + ["leave"], 4),
        "the way home": (home + ["enter forest-1", "wait 1", "until mainButton 60", "enter home"], 6),
    }
    for number in range(kills):
        door = list(doors)[number % len(doors)]
        way, longest = doors[door]
        begin = datetime.datetime(2031, 4, 5, 16) + datetime.timedelta(hours=number)
        moment = chance.uniform(0, longest)
        status, output = play(data, [f"date {begin:%Y-%m-%dT%H:%M:%SZ}"] + way + [f"wait {moment:.2f}", "kill"], seed + number)
        print(f"{number + 1}: killed {moment:.2f} s into {door}", flush=True)
        if status:
            sys.exit(f"{output}the game has ended by itself, with status {status}")
    for number in range(kills):                          # a game that is left at once still loads what it no longer needs
        status, output = play(data, [f"wait {chance.uniform(0, 1):.2f}", "quit"], seed)
        if status:
            sys.exit(f"{output}who quits in the first second finds status {status}")
    status, output = play(data, home + ["quit"], seed)
    if status:
        sys.exit(f"{output}he doesn't get home")
    print(f"-- every door was open after {kills} kills")


def main():
    character, amount, seed = (sys.argv[1:] + ["careful", "60", "1"][len(sys.argv) - 1:])[:3]
    with tempfile.TemporaryDirectory() as folder:
        data = pathlib.Path(folder)
        walk_through_doors(data, int(amount), int(seed)) if character == "doors" else live(data, character, float(amount), int(seed))


if __name__ == "__main__":
    main()
