"""codes.py HEADER: the numbers of what the sources name. Whatever has a `code` in content/world gets one."""
import re
import sys

from package import files, read, write
from items import SPECIES

HEAD = re.compile(r'(\w+) (\d+) (\S+)')


def codes():
    for path in files('content/world', '.txt'):
        for number, line in enumerate(read(path).decode().splitlines(), 1):
            if head := HEAD.match(line):
                kind, no, name = head.groups()
                no = int(no) + (SPECIES if kind == 'creature' else 0)
            elif line.startswith('  id '):
                no = int(line.split()[1])
            elif line.startswith('  code '):
                yield line.split()[1], no, name, (path, number)


def main(header):
    lines, seen = [], {}
    for code, no, name, (path, number) in sorted(codes()):
        if code in seen:
            sys.exit(f'{path}:{number}: error: {seen[code]} is called {code}, too')
        seen[code] = name
        lines.append(f'inline constexpr int {code} = {no};  // {name}\n')
    text = ('// What the sources name of the world: the `code` lines of content/world.\n#pragma once\n\nnamespace Named {\n'
            + ''.join(lines) + '}  // namespace Named\n').encode()
    try:
        if read(header) == text:  # nothing that includes it is compiled again
            return
    except FileNotFoundError:
        pass
    write(header, text)


main(sys.argv[1])
