#!/usr/bin/env python3
"""Counts the includes between the rooms of game/ that run upwards, and names them when there are too many.
    app/rooms.py [--all]      --all names them in any case
"""
import os, re, sys

# The lowest room first. An include runs upwards when it leads to a room that is later in this list.
rooms = '''core save ui config world services player shop run interaction actors
things orders places building home windows quests debug playground'''.split()
allowed = 36

os.chdir(os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', 'game'))
unknown = {room for room in os.listdir('.') if os.path.isdir(room)} - set(rooms)
upwards = []
for number, room in enumerate(rooms):
    for folder, _, files in os.walk(room):
        for path in (os.path.join(folder, name) for name in files):
            for included in re.findall(r'^#include "game/(\w+/[^"]+)"', open(path, encoding='utf-8').read(), re.M):
                if included.split('/')[0] in rooms[number + 1:]:
                    upwards.append(f'game/{path}: {included}')

if '--all' in sys.argv or len(upwards) > allowed:
    print('\n'.join(sorted(upwards)))
if unknown:
    print('app/rooms.py does not know where these rooms stand:', *sorted(unknown))
print(f'{len(upwards)} includes run upwards, {allowed} may')
sys.exit(bool(unknown) or len(upwards) > allowed)
