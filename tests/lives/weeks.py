#!/usr/bin/env python3
"""A long life: six weeks of somebody who plays several times a day, sees every place and every night, and tries all that is offered.

    tests/lives/weeks.py [SEED] [SITTINGS]

Sittings last some minutes; hours or days pass between them. One is online, another one offline, and some end by a kill.
He is lifted now and then, since nobody has time to wait until he has reached level 60 by himself. It fails when anything is lost, doubled or stuck.
The save stays in build/weeks/SEED, with a copy from before the last sitting, and all that was said in log.txt there."""
import datetime, pathlib, random, re, shutil, sys, time
from killed import end, lived, start, wait_for_play

Levels, Nights, Weeks = 60, 39, 6
# From which level on he gets what, by mail. With it he can mend a radio and open the mine, too.
Gear = {7: "bone-axe, bone-pick, bone-blade, leather-coat, leather-leggings, leather-pack", 10: "plank 20, scrap 30, scrap 30, leather 12",
        15: "iron-axe, iron-pick, machete, iron-coat, iron-leggings, iron-cap", 29: "steel-axe, steel-pick, steel-blade, steel-coat, steel-leggings, steel-cap, field-pack",
        30: "steel 12, plank 40, scrap 30", 45: "alloy-axe, alloy-pick, alloy-blade, alloy-coat, alloy-leggings, alloy-cap, expedition-pack", 56: "bell-hammer, heart-drops"}
# What orders ask for.
Goods = "fibre 40, log 40, stone 40, branch 30, berries 30, leather 20, bone 12, iron 20, cloth 8, coal 24, roast-meat 10, steel 16, parts 16, resin 24, scrap 60, plank 40, bandage 10, medicine 5".split(", ")


def places():
    """Those beyond home, each with its level."""
    rows = [re.split(r" {2,}", line) for line in open("art/balance/places.txt") if not line.startswith("#")]
    return [(row[0], int(row[5])) for row in rows if row[5].isdigit()]


def experience(level):
    return sum(round(40 + 80 * each ** 1.2) for each in range(1, level))


def main():
    seed, sittings = (int(word) for word in (sys.argv[1:] + ["1", "240"][len(sys.argv) - 1:])[:2])
    chance = random.Random(seed)
    data, kept = pathlib.Path(f"build/weeks/{seed}"), pathlib.Path(f"build/weeks/{seed}-before")
    for folder in data, kept:
        shutil.rmtree(folder, ignore_errors=True)
    data.mkdir(parents=True)
    log = open(data / "log.txt", "w")
    date, level, kills = datetime.datetime(2031, 4, 5, 16), 1, 0
    for sitting in range(sittings):
        # ---- what has changed since the last one
        former, level = level, 1 + Levels * sitting // sittings
        steps = [f"service videos {chance.choice(['watched', 'closed', 'missing'])}", f"service market {chance.choice(['bought', 'bought 3', 'refused', 'deferred', 'never', 'none'])}",
                 f"set date {date:%Y-%m-%dT%H:%M:%SZ}", "until btnStart 20", "tap btnStart", f"service network {chance.choice(['on', 'off'])}", "live curious 0.3"]
        if level > former:
            steps += [f"give experience {experience(level) - experience(former)}", "give coins 40"]
            steps += [f"post {thing}" for reached, things in Gear.items() if former < reached <= level for thing in things.split(", ")]
        steps += [f"post {chance.choice(Goods)}"]

        # ---- where he plays: wherever he is, in a place that he is strong enough for, or through a night
        within = [place for place, least in places() if least <= level]
        where = [None, "night", within[sitting // 3 % len(within)]][sitting % 3]
        if where:
            steps += [f"enter {where if where != 'night' else 'home'}", "live curious 0.3"]
        if where == "night":
            steps += [f"set nights {1 + Nights * sitting // sittings}", "night"]
        steps += [f"live curious {chance.uniform(2, 14):.1f}", "quit"]

        # ---- he plays
        patience = chance.choice([None, None, chance.uniform(0, 8)])
        shutil.copytree(data, kept, dirs_exist_ok=True)
        before, now = lived(data), time.time()
        game = start(data, steps, seed * 1000 + sitting)
        if patience:
            wait_for_play(game, data, now)
        status, output = end(game, patience)
        kills += status < 0
        told = f"{date:%d %b %H:%M}, level {level}, {where or 'wherever he is'}: {lived(data) - before:.1f} minutes{', killed' if status < 0 else ''}"
        print(told, flush=True)
        log.write(f"-- {sitting}: {told}\n{output}")
        log.flush()
        if status > 0:
            sys.exit(f"{output.split('In view:')[0][-3000:]}\nHe can't go on after {lived(data) / 60:.1f} hours, {sitting} sittings and {kills} kills.")
        date += datetime.timedelta(minutes=lived(data) - before, weeks=Weeks / sittings * chance.choice([0.01, 0.1, 0.4, 1.5, 3]))
    print(f"{lived(data) / 60:.1f} hours until {date:%d %b}, {sittings} sittings, {kills} kills")


if __name__ == "__main__":
    main()
