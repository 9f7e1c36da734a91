"""How content (JSON with comments) is written, so that people can read what has changed: no line is longer than 170 letters, a table has a row a line,
and each line stands two spaces farther in than the one with the innermost bracket that is still open. app/format.py applies it."""
LONGEST = 170


def marks(line):
    """Brackets, commas and the beginning of a comment, with their places, but not those within texts."""
    at = 0
    while at < len(line):
        if line[at] == '"':
            at += 1
            while line[at] != '"':
                at += 2 if line[at] == '\\' else 1
        elif line.startswith('//', at):
            yield at, '//'
            return
        elif line[at] in '[{]},':
            yield at, line[at]
        at += 1


def broken_comment(line, indent):
    lines = ['']
    for word in line.strip()[2:].split():
        if lines[-1] and len(indent) + 3 + len(lines[-1]) + 1 + len(word) > LONGEST:
            lines.append('')
        lines[-1] = f'{lines[-1]} {word}'.strip()
    return [f'{indent}// {text}' for text in lines]


def broken(line):
    """The line, broken after commas: between the rows of a table, or else where fewest brackets are open."""
    indent = line[:len(line) - len(line.lstrip())]
    if len(line) <= LONGEST:
        return [line]
    if line.lstrip().startswith('//'):
        return broken_comment(line, indent)
    commas, depth = [], 0                                # places after commas, with the number of open brackets
    for at, mark in marks(line):
        depth += (mark in '[{') - (mark in ']}')
        if mark == ',' and at + 1 < len(line.rstrip()):
            commas.append((at + 1, depth))
    fitting = [(at, depth) for at, depth in commas if len(indent) + 30 < at <= LONGEST]
    if not fitting:
        return [line]
    least = min(depth for at, depth in fitting)
    rows = [at for at, depth in commas if depth == least]
    if least == 0 and '{' in line[:rows[0]]:
        edges = [0, *rows, len(line)]
        return [part for first, last in zip(edges, edges[1:]) for part in broken(indent + line[first:last].strip())]
    at, depth = max(place for place in fitting if place[1] == least)
    if at < LONGEST * 0.45:                              # rather a bracket deeper than a line that is nearly empty
        at, depth = max((place for place in fitting if place[1] == least + 1), default=(at, depth))
    return [line[:at].rstrip(), *broken(indent + ' ' * 2 * max(depth, 0) + line[at:].strip())]


def indented(lines):
    levels = []                                          # the indents of the lines in which the open brackets stand
    for line in lines:
        text = line.strip()
        closing = len(text) - len(text.lstrip(']} '))
        ends = sum(mark in ']}' for mark in text[:closing])
        level = levels[-ends] if ends else levels[-1] + 2 if levels else 0
        yield ' ' * level + text if text else ''
        for at, mark in marks(text):
            if mark in '[{':
                levels.append(level)
            elif mark in ']}':
                levels.pop()


def formatted(text):
    former = None
    while text != former:                                # a line that is moved to the right may become too long
        former = text
        text = '\n'.join(indented([part for line in text.split('\n') for part in broken(line)]))
    return text
