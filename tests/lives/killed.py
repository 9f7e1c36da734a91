#!/usr/bin/env python3
"""Somebody plays on although his game is killed again and again, at any moment, as phones do.

    tests/lives/killed.py [CHARACTER] [MINUTES] [SEED]
    tests/lives/killed.py doors [KILLS] [SEED]
    tests/lives/killed.py device [KILLS] [SEED]

Each run goes on with the same save. It fails when the game doesn't go on, or when anything but the last moment is lost or doubled. "doors" kills
it where one place ends and the next isn't there yet: while it starts, on the way into a night, and on the way home. Afterwards he has to get home.
With "device" the disk is full for a while, or the save may not be written, and each save also has to start with a spoilt byte. Meanwhile he pays
real money all the time: what the store has closed must be in the save, and in its copy."""
import datetime, json, os, pathlib, random, re, resource, shutil, signal, sqlite3, subprocess, sys, tempfile, time


def lived(data):
    """The minutes of all runs so far."""
    diary = data / "diary.txt"
    return float(diary.read_text().split("\n")[0]) if diary.exists() else 0


def start(data, steps, seed, **options):
    (data / "script.txt").write_text("\n".join(steps) + "\n")
    return subprocess.Popen(["build/play/lives", "--headless", "--seed", str(seed), "--data", data, "--scene", "/main", "--script", data / "script.txt"],
                            stdout=subprocess.PIPE, stderr=subprocess.STDOUT, text=True, errors="replace", **options)


def wait_for_play(game, data, before):
    ledger = data / "ledger.txt"
    while game.poll() is None and not (ledger.exists() and ledger.stat().st_mtime > before):
        time.sleep(0.05)


def end(game, patience=None):
    """Kills it after so many seconds, if any. Gives its status, below 0 when it was killed, and what it said."""
    try:
        output, _ = game.communicate(timeout=patience)
    except subprocess.TimeoutExpired:
        game.kill()
        output, _ = game.communicate()
    return game.returncode, output


def back_to_play(data, kills):
    """Up to the moment at which he plays on: some minutes pass before he looks at the game again."""
    date = datetime.datetime(2031, 4, 5, 16) + datetime.timedelta(minutes=lived(data) + 5 * kills)
    return [f"set date {date:%Y-%m-%dT%H:%M:%SZ}", "until btnStart 20", "no-offers", "tap btnStart"]


def live(data, character, minutes, seed):
    chance = random.Random(seed)
    kills, status = 0, -1
    while status < 0 and lived(data) < minutes:
        before = time.time()
        game = start(data, back_to_play(data, kills) + [f"live {character} {minutes - lived(data):.2f}", "quit"], seed + kills)
        wait_for_play(game, data, before)
        status, output = end(game, chance.uniform(0, 6))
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
        status, output = end(start(data, [f"set date {begin:%Y-%m-%dT%H:%M:%SZ}"] + way + [f"wait {moment:.2f}", "kill"], seed + number))
        print(f"{number + 1}: killed {moment:.2f} s into {door}", flush=True)
        if status:
            sys.exit(f"{output}the game has ended by itself, with status {status}")
    for number in range(kills):                          # a game that is left at once still loads what it no longer needs
        status, output = end(start(data, [f"wait {chance.uniform(0, 1):.2f}", "quit"], seed))
        if status:
            sys.exit(f"{output}who quits in the first second finds status {status}")
    status, output = end(start(data, home + ["quit"], seed))
    if status:
        sys.exit(f"{output}he doesn't get home")
    print(f"-- every door was open after {kills} kills")


def start_spoilt(data, chance, seed):
    """With one wrong byte somewhere in the save the start screen comes, whatever is told meanwhile."""
    with tempfile.TemporaryDirectory() as folder:
        copy = pathlib.Path(folder)
        for file in data.glob("data.buf*"):
            shutil.copy(file, copy)
        save = bytearray((copy / "data.buf").read_bytes())
        place = chance.randrange(len(save))
        save[place] ^= chance.randrange(1, 256)
        (copy / "data.buf").write_bytes(save)
        status, output = end(start(copy, ["until btnStart 20", "quit"], seed))
    if status < 0 or status and "there was an error, see above" not in output:
        sys.exit(f"{output}with byte {place} spoilt the game doesn't start")


def bought(save):
    """How many purchases a save knows. A copy is asked: to look into it changes a file that was left in the middle."""
    with tempfile.TemporaryDirectory() as folder:
        for file in (save, save.with_name(save.name + "-journal")):
            if file.exists():
                shutil.copy(file, folder)
        rows = sqlite3.connect(pathlib.Path(folder) / save.name).execute("SELECT Value FROM Player WHERE Key = 'offers_purchase_list'").fetchall()
    return len(json.loads(rows[0][0])) if rows else 0


def suffer(data, kills, seed):
    chance = random.Random(seed)
    closed = set()                                       # receipts
    save, anew = data / "data.buf", data / "data.buf.next.new"
    limit = lambda size: resource.prlimit(game.pid, resource.RLIMIT_FSIZE, (size, resource.RLIM_INFINITY))
    signal.signal(signal.SIGXFSZ, signal.SIG_IGN)        # what is too large fails, and nothing else happens
    for number in range(kills):
        before, options, isFull = time.time(), {"restore_signals": False}, number % 2 == 0
        if os.getuid() == 0:                             # who may write anything
            player = 0 if isFull else 65534
            options |= {"user": player, "group": player, "extra_groups": []}
            for file in [data, *data.iterdir()]:
                os.chown(file, player, player)
        if not isFull:
            with sqlite3.connect(save) as half:          # a frame that the kill cut off can't be taken back in a file that nobody may write
                half.execute("SELECT COUNT(*) FROM Player").fetchall()
            half.close()
            save.chmod(0o444), os.getuid() or os.chown(save, 0, 0)
            anew.mkdir()                                 # nor can it be written anew
        game = start(data, back_to_play(data, number) + ["buy coins-1 10", "live careful 600"], seed + number, **options)
        wait_for_play(game, data, before)
        if isFull:
            limit(64 << 10)                              # bytes: his diary still fits, the save doesn't
        time.sleep(chance.uniform(1, 5))
        limit(resource.RLIM_INFINITY) if isFull else anew.rmdir()
        status, output = end(game, chance.uniform(2, 5))
        print(output, end="", flush=True)
        if status >= 0 or "after the kill" in output:
            sys.exit(f"something is lost, or the game has ended by itself, after {number} kills")
        still_open = {purchase["receipt"] for purchase in json.loads((data / "purchases.json").read_text())["paid"]}
        closed |= set(re.findall('"call": "Confirm".*"receipt": "(.*)"', (data / "outside.jsonl").read_text(errors="replace")))
        closed -= still_open
        kept = [bought(file) for file in (save, data / "data.buf.last")]
        print(f"-- {number + 1}: killed after {lived(data):.1f} minutes; {'the disk was full' if isFull else 'he might not write'}; "
              f"{len(closed)} purchases are closed and {len(still_open)} open, {kept[0]} in the save and {kept[1]} in its copy", flush=True)
        if min(kept) < len(closed) or max(kept) > len(closed | still_open):
            sys.exit("what he has paid for is lost, or doubled")
        start_spoilt(data, chance, seed)


def main():
    character, amount, seed = (sys.argv[1:] + ["careful", "60", "1"][len(sys.argv) - 1:])[:3]
    with tempfile.TemporaryDirectory() as folder:
        data = pathlib.Path(folder)
        if character in ("doors", "device"):
            (walk_through_doors if character == "doors" else suffer)(data, int(amount), int(seed))
        else:
            live(data, character, float(amount), int(seed))


if __name__ == "__main__":
    main()
