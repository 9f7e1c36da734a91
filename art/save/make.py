"""make.py SCRIPT SAVE: makes a new save by running the SQL script."""
import os
import sqlite3
import sys

script, save = sys.argv[1:]
os.makedirs(os.path.dirname(save), exist_ok=True)
beside = save + ".new"
if os.path.exists(beside):
    os.remove(beside)
database = sqlite3.connect(beside)
with open(script, encoding="utf-8") as text:
    database.executescript(text.read())
database.close()
os.replace(beside, save)
