#!/usr/bin/env python3
"""Formats all sources and content, or the files that are named: sources as clang-format would, but with the line breaks that they have;
content as content_format.py describes it.
    app/format.py [--check] [FILE…]      --check changes nothing, names the lines, and ends with status 1 when there are any
"""
import difflib, os, shutil, subprocess, sys, tempfile
import content_format

style = os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', '.clang-format')
if not shutil.which('clang-format-22'):
    sys.exit('app/format.py needs the package clang-format-22')


def indent(line):
    return len(line) - len(line.lstrip())


def is_better(old, new, line_before):
    """Whether only spaces differ, in a line that begins a statement. A line that would move by more than one level is in a call that was laid out by hand."""
    code = line_before.split('//')[0].strip()
    begins = (not code or code[-1] in ';{}:)') and new.lstrip()[:1] not in ('#', '?', ':')
    return begins and ''.join(old.split()) == ''.join(new.split()) and abs(indent(old) - indent(new)) in (0, 4) and not old.endswith('\\')


def formatted(paths):
    """The texts of these files as clang-format writes them. It gets all of them at once, since starting it takes longer than formatting a file."""
    with tempfile.TemporaryDirectory() as folder:
        copies = [f'{folder}/{i}{os.path.splitext(path)[1]}' for i, path in enumerate(paths)]
        for path, copy in zip(paths, copies):
            shutil.copyfile(path, copy)
        if copies:
            subprocess.run(['clang-format-22', '-i', f'--style=file:{style}', *copies], check=True)
        return [open(copy, encoding='utf-8').read() for copy in copies]


def differences(paths):
    """For each file that would change: its path, all its lines, and the indices and new texts of those that would."""
    for path, wanted in zip(paths, formatted(paths)):
        lines, wanted = open(path, encoding='utf-8').read().split('\n'), wanted.split('\n')
        found = []
        for kind, first, last, other, other_last in difflib.SequenceMatcher(None, lines, wanted, autojunk=False).get_opcodes():
            if kind == 'replace' and last - first == other_last - other:
                pairs = zip(range(first, last), wanted[other:other_last])
                found += [(i, better) for i, better in pairs if is_better(lines[i], better, lines[i - 1])]
        if found:
            yield path, lines, found


check = '--check' in sys.argv
files = [a for a in sys.argv[1:] if a != '--check']
files = files or subprocess.run(['git', 'ls-files', '*.h', '*.cpp', 'content/*.json'], capture_output=True, text=True, check=True).stdout.split()
count = 0
for path in [path for path in files if path.endswith('.json') and not path.startswith(('content/texts/', 'content/resources/'))]: # texts have a line each
    text = open(path, encoding='utf-8').read()
    wanted = content_format.formatted(text)
    if wanted != text:
        count += 1
        if check:
            print(f'{path} would change')
        else:
            open(path, 'w', encoding='utf-8').write(wanted)
for path, lines, found in differences([path for path in files if not path.endswith('.json')]):
    count += len(found)
    for i, better in found:
        if check:
            print(f'{path}:{i + 1}: {lines[i].strip()}\n    should be: {better}')
        lines[i] = better
    if not check:
        open(path, 'w', encoding='utf-8').write('\n'.join(lines))
print(f'{count} places {"would change" if check else "changed"}')
sys.exit(check and count > 0)
