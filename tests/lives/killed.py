#!/usr/bin/env python3
"""Somebody plays on although his game is killed again and again, at any moment, as phones do.

    tests/lives/killed.py [CHARACTER] [MINUTES] [SEED]

Each run goes on with the same save. It fails when the game doesn't go on, or when anything but the last moment is lost or doubled."""
import datetime, pathlib, random, subprocess, sys, tempfile, time

character, minutes, seed = (sys.argv[1:] + ["careful", "60", "1"][len(sys.argv) - 1:])[:3]
chance = random.Random(int(seed))
begin = datetime.datetime(2031, 4, 5, 16)


def lived(data):
    diary = data / "diary.txt"
    return float(diary.read_text().split("\n")[0]) if diary.exists() else 0


with tempfile.TemporaryDirectory() as folder:
    data, kills = pathlib.Path(folder), 0
    while lived(data) < float(minutes):
        # Some minutes pass before he looks at the game again.
        date = begin + datetime.timedelta(minutes=lived(data) + 5 * kills)
        script = data / "script.txt"
        script.write_text(f"date {date:%Y-%m-%dT%H:%M:%SZ}\nuntil btnStart 20\nno-offers\ntap btnStart\nlive {character} {float(minutes) - lived(data):.2f}\nquit\n")
        ledger, before = data / "ledger.txt", time.time()
        game = subprocess.Popen(["build/play/lives", "--headless", "--seed", str(int(seed) + kills), "--data", folder, "--scene", "/main", "--script", script],
                                stdout=subprocess.PIPE, stderr=subprocess.STDOUT, text=True)
        while game.poll() is None and not (ledger.exists() and ledger.stat().st_mtime > before):
            time.sleep(0.05)                             # he hasn't begun to play yet
        try:
            output, _ = game.communicate(timeout=chance.uniform(0, 6))
        except subprocess.TimeoutExpired:
            game.kill()
            output, _ = game.communicate()
            kills += 1
        print(output, end="", flush=True)
        if game.returncode > 0:
            sys.exit(f"the game has ended by itself after {lived(data):.0f} minutes and {kills} kills")
        print(f"-- killed after {lived(data):.1f} minutes" if game.returncode else f"-- the end, after {kills} kills", flush=True)
        if game.returncode == 0:
            break
