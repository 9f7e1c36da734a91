#!/usr/bin/env python3
"""Writes all sources, or those that are named, in one hand: as clang-format would, but with the line breaks that they have.
    app/format.py [--check] [FILE…]      --check changes nothing, names the lines, and ends with status 1 when there are any
"""
import concurrent.futures, difflib, subprocess, sys


def indent(line):
    return len(line) - len(line.lstrip())


def is_better(old, new, line_before):
    """Whether only spaces differ, in a line that begins a statement. What is moved far stands in a call, laid out by hand."""
    code = line_before.split('//')[0].strip()
    begins = (not code or code[-1] in ';{}:)') and new.lstrip()[:1] not in ('#', '?', ':')
    return begins and ''.join(old.split()) == ''.join(new.split()) and abs(indent(old) - indent(new)) in (0, 4) and not old.endswith('\\')


def differences(path):
    """The file's lines, and the numbers and texts of those that clang-format writes better."""
    lines = open(path, encoding='utf-8').read().split('\n')
    wanted = subprocess.run(['clang-format-22', path], capture_output=True, text=True, check=True).stdout.split('\n')
    found = []
    for kind, first, last, other, other_last in difflib.SequenceMatcher(None, lines, wanted, autojunk=False).get_opcodes():
        if kind == 'replace' and last - first == other_last - other:
            pairs = zip(range(first, last), wanted[other:other_last])
            found += [(i, better) for i, better in pairs if is_better(lines[i], better, lines[i - 1])]
    return path, lines, found


check = '--check' in sys.argv
files = [a for a in sys.argv[1:] if a != '--check']
files = files or subprocess.run(['git', 'ls-files', '*.h', '*.cpp'], capture_output=True, text=True, check=True).stdout.split()
count = 0
with concurrent.futures.ThreadPoolExecutor() as pool:
    for path, lines, found in pool.map(differences, files):
        count += len(found)
        for i, better in found:
            if check:
                print(f'{path}:{i + 1}: {lines[i].strip()}\n    should be: {better}')
            lines[i] = better
        if found and not check:
            open(path, 'w', encoding='utf-8').write('\n'.join(lines))
print(f'{count} lines {"would change" if check else "changed"}')
sys.exit(check and count > 0)
