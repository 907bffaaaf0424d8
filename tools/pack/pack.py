"""pack.py BUILD: packs content/ and the pictures and sounds of the build folder into BUILD/package, from which the game reads.

docs/content.md explains the files. Errors are reported with file and line.
"""
import os
import re
import sys
import xml.parsers.expat

import media
import tables
from codes import constants
from package import Package, InputError, digest, files, read
from places import destinations

TEXTS = '/Xml/RC2/Chinese.rc2'


def texts(package):
    """content/texts: lines `key = text`. Returns all keys. The same key with two texts is an error, since the order of the files
    would decide."""
    seen, lines, known = {}, [], constants()
    for path in files('content/texts', '.txt'):
        for number, line in enumerate(read(path).decode('utf-8-sig').splitlines(), 1):
            if not line.strip() or line.startswith('//'):
                continue
            key, equals, text = (part.strip() for part in line.partition('='))
            text = known.get(text, text)
            if not (equals and key and text):
                package.refuse((path, number), f'expected `key = text`: {line}')
            elif text[0] == '$':
                package.refuse((path, number), f'nothing in content/world has the name {text[1:]}')
            elif key not in seen:
                seen[key] = text, f'{path}:{number}'
                lines.append(f'{key} = {text}\n')
            elif seen[key][0] != text:
                package.refuse((path, number), f'{key} already has a different text at {seen[key][1]}')
    table = ''.join(lines).encode()
    package.put(TEXTS, [digest(table)], lambda: table)
    return seen.keys()


def templates(package, keys):
    """content/templates/Windows/XwMailbox.xml becomes the template Windows/XwMailbox. An attribute `#KEY` must name an existing text."""
    def check(path):
        parser = xml.parsers.expat.ParserCreate()

        def element(tag, attributes):
            for name, value in attributes.items():
                if value[:1] == '#' and '{' not in value and value[1:] not in keys:
                    package.refuse((path, parser.CurrentLineNumber), f'{tag} {name}: there is no text {value[1:]}')

        parser.StartElementHandler = element
        data = read(path)
        try:
            parser.Parse(data, True)
        except xml.parsers.expat.ExpatError as error:
            raise InputError((path, error.lineno), xml.parsers.expat.errors.messages[error.code])
        return data

    known = digest(' '.join(keys).encode())
    for path in files('content/templates', '.xml'):
        package.put(path.removeprefix('content').replace('/templates/', '/Templates/', 1), [path, known], lambda: check(path))


def plain(package):
    """content/files: copied unchanged to the same path."""
    for path in files('content/files'):
        package.put(path.removeprefix('content/files'), [path], lambda: read(path))


def dialogues(package, scramble):
    """content/dialogues: scripted dialogues that NPCs play on the map."""
    for path in files('content/dialogues', '.txt'):
        name = os.path.basename(path).removesuffix('.txt')
        package.put(f'/Xml/RC2/{name}.pb', [path], lambda: scramble(read(path)))


def review(package):
    """In store-review mode (see docs/architecture.md) the game reads RC3 instead of RC2. The files are the same."""
    for path in [path for path in package.now['files'] if '/RC2/' in path]:
        package.put(path.replace('RC2', 'RC3'), [package.folder + path], lambda: read(package.folder + path))


def version(package):
    """The version that client and server compare at the login. It changes with everything that both must have in common."""
    shared = [path for folder in ('client', 'content', 'engine', 'schema', 'wire') for path in files(folder)]
    package.put('/Xml/Version.txt', shared,
                lambda: ('4.5.2-' + digest(''.join(digest(read(path)) for path in shared).encode())[:7]).encode())


def scrambler(word):
    """Returns the same function as Scramble() in wire/Scramble.h, for the key of that name. It scrambles and unscrambles."""
    word = re.search(word + r' = "(.*?)"', read('wire/Scramble.h').decode())[1].encode()

    def scramble(data):
        key = (word * (len(data) // len(word) + 1))[:len(data)]
        return (int.from_bytes(data, 'little') ^ int.from_bytes(key, 'little')).to_bytes(len(data), 'little')

    return scramble


def main(build):
    tools = os.path.dirname(__file__)
    package = Package(build + '/package', files(tools, ('.py', '.txt', '.proto')) +
                      [f'wire/{name}.h' for name in ('BattleWeatherType', 'ItemSource', 'Scramble', 'TaskKind')])
    scramble_table, scramble_text = scrambler('TABLE_SCRAMBLE'), scrambler('TEXT_SCRAMBLE')
    templates(package, texts(package))
    plain(package)
    dialogues(package, scramble_text)
    package.group('tables', files('content/tables') + files('content/world') + files('content/maps') + files('content/spaces') +
                  files('content/layouts') + files('schema/config') + [build + '/pictures.stamp', str(destinations())],
                  lambda: tables.pack(package, build, scramble_table, scramble_text))
    media.pictures(package, build + '/pictures')
    media.sounds(package, build + '/sounds')
    review(package)
    version(package)
    package.finish()
    for refused in package.refused:
        print(refused, file=sys.stderr)
    return bool(package.refused)


if __name__ == '__main__':
    sys.exit(main(sys.argv[1]))
