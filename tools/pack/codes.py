"""codes.py FOLDER: writes a constant for each entry of content/world that has a `code`, in one header per file: named_places.h
for places.txt.
"""
import functools
import itertools
import os
import re
import sys

from package import files, read, write

FIRST_SPECIES_ID = 170100000  # plus a creature's number: its species id
HEAD = re.compile(r'(\w+) (\d+) (\S+)')
FIELD = re.compile(r'  (id|code) (\w+)')


def codes():
    """(code, number, name, place) of each entry with a `code`."""
    for path in files('content/world', '.txt'):
        lines = read(path).decode().splitlines()
        for at, line in enumerate(lines):
            if not (head := HEAD.match(line)):
                continue
            fields = {}
            for below in itertools.takewhile(lambda text: text.startswith('  '), lines[at + 1:]):
                if field := FIELD.match(below):
                    fields[field[1]] = field[2]
            if 'code' in fields:
                no = int(fields.get('id', head[2])) + (FIRST_SPECIES_ID if head[1] == 'creature' and 'id' not in fields else 0)
                yield fields['code'], no, head[3], (path, at + 1)


@functools.cache
def constants():
    """What `$NAME` stands for in texts, tables and content/world: the number of an entry with a `code`, or the level at which a
    feature opens."""
    levels = re.findall(r'^feature \d+ (\S+) \d+ (\d+)$', read('content/world/features.txt').decode(), re.M)
    return {f'${name}': str(number) for name, number in levels + [entry[:2] for entry in codes()]}


def read_with_constants(path):
    """The text of a file. Unknown names stay, and the caller reports them."""
    return re.sub(r'\$\w+', lambda name: constants().get(name[0], name[0]), read(path).decode())


def main(folder):
    lines, seen = {path: [] for path in files('content/world', '.txt')}, {}
    for code, no, name, (path, number) in sorted(codes()):
        if code in seen:
            sys.exit(f'{path}:{number}: error: {seen[code]} also has the code {code}')
        seen[code] = name
        kind = 'SpeciesId' if path.endswith('/creatures.txt') else 'int'
        lines[path].append(f'inline constexpr {kind} {code} = {no};  // {name}\n')
    outdated = set(files(folder))
    for path, constants in lines.items():
        header = f'{folder}/named_{os.path.basename(path)[:-4]}.h'
        text = (f'// Generated from the `code` lines in {path}.\n#pragma once\n#include "Ids.h"\n\nnamespace Named {{\n'
                + ''.join(constants) + '}  // namespace Named\n').encode()
        if not os.path.exists(header) or read(header) != text:  # keeps the file's time, so that nothing is recompiled
            write(header, text)
        outdated.discard(header)
    for header in outdated:  # its file in content/world no longer exists
        os.remove(header)


if __name__ == '__main__':
    main(sys.argv[1])
