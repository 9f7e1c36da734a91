#!/usr/bin/env python3
"""Somebody plays on although his game is killed again and again, at any moment, as phones do.

    tests/lives/killed.py [CHARACTER] [MINUTES] [SEED]

Each run goes on with the same save. It fails when the game doesn't go on, or when anything but the last moment is lost or doubled."""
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


def main():
    character, minutes, seed = (sys.argv[1:] + ["careful", "60", "1"][len(sys.argv) - 1:])[:3]
    chance = random.Random(int(seed))
    begin = datetime.datetime(2031, 4, 5, 16)
    with tempfile.TemporaryDirectory() as folder:
        data, kills, status = pathlib.Path(folder), 0, -1
        while status < 0 and lived(data) < float(minutes):
            # Some minutes pass before he looks at the game again.
            date = begin + datetime.timedelta(minutes=lived(data) + 5 * kills)
            steps = [f"date {date:%Y-%m-%dT%H:%M:%SZ}", "until btnStart 20", "no-offers", "tap btnStart", f"live {character} {float(minutes) - lived(data):.2f}", "quit"]
            status, output = play(data, steps, int(seed) + kills, chance.uniform(0, 6))
            print(output, end="", flush=True)
            if status > 0:
                sys.exit(f"the game has ended by itself after {lived(data):.0f} minutes and {kills} kills")
            kills += status < 0
            print(f"-- killed after {lived(data):.1f} minutes" if status else f"-- the end, after {kills} kills", flush=True)


if __name__ == "__main__":
    main()
