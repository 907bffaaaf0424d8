"""pack.py BUILD: packs content/ with the pictures and sounds of the build folder into BUILD/package, from which the game reads.

docs/content.md tells what lies where. Errors name file and line.
"""
import os
import re
import sys
import xml.parsers.expat

import tables
from package import Package, Refused, files, read

TEXTS = '/Xml/RC2/Chinese.rc2'


def texts(package):
    """content/texts: lines `key = text`. One key with two texts would hang on the order of the files."""
    sources = files('content/texts', '.txt')

    def join():
        seen, lines = {}, []
        for path in sources:
            for number, line in enumerate(read(path).decode('utf-8-sig').splitlines(), 1):
                if not line.strip() or line.startswith('//'):
                    continue
                key, equals, text = (part.strip() for part in line.partition('='))
                if not (equals and key and text):
                    package.refuse((path, number), f'not a line `key = text`: {line}')
                elif key not in seen:
                    seen[key] = text, f'{path}:{number}'
                    lines.append(f'{key} = {text}\n')
                elif seen[key][0] != text:
                    package.refuse((path, number), f'{key} has another text at {seen[key][1]}')
        return ''.join(lines).encode()

    package.put(TEXTS, sources, join)


def templates(package):
    """content/templates/Windows/XwMailbox.xml is the template Windows/XwMailbox."""
    def check(path):
        data = read(path)
        parser = xml.parsers.expat.ParserCreate()
        try:
            parser.Parse(data, True)
        except xml.parsers.expat.ExpatError as error:
            raise Refused((path, error.lineno), xml.parsers.expat.errors.messages[error.code])
        return data

    for path in files('content/templates', '.xml'):
        package.put(path.removeprefix('content').replace('/templates/', '/Templates/', 1), [path], lambda: check(path))


ATLASES = {'Items': 'ItemAtlas_01', 'Portraits': 'CharacterPortrait_01_Atlas'}  # others are called as their set


def pictures(package, made):
    """Pictures of the build. A bundle is a folder: an atlas with its entries, or a model with its sheets."""
    for path in files(made):
        set_name, _, name = os.path.relpath(path, made).partition('/')
        stem, ending = os.path.splitext(name)
        if not name:  # Common.txt: the borders of the set's sliced pictures, and the like
            place = f'/AssetBundles/Atlases/{ATLASES.get(set_name[:-4], set_name[:-4])}.assetbundle/borders.txt'
        elif set_name in ('Creatures', 'Figures'):  # the model's name is the part before its last word: ..._front
            place = f'/AssetBundles/AllBundles/{stem.rpartition("_")[0].lower()}/{name.lower()}'
        elif set_name == 'Textures':
            place = f'/AssetBundles/Textures/{stem}'
        else:
            place = f'/AssetBundles/Atlases/{ATLASES.get(set_name, set_name)}.assetbundle/{name}'
        package.put(place, [path], lambda: read(path))


def sounds(package, made):
    """Sounds of the build: each is a bundle of its own, and those of `base` and `shout` also lie in the bundle of that name."""
    for path in files(made, '.wav'):
        stem = os.path.relpath(path, made)[:-len('.wav')]
        package.put(f'/AssetBundles/Sounds/{stem}.assetbundle', [path], lambda: read(path))
        bundle, name = stem.split('/')[-2:]
        if bundle in ('base', 'shout'):
            package.put(f'/AssetBundles/AllBundles/{bundle}/{name.lower()}.wav', [path], lambda: read(path))


def scrambler(word):
    """Undoes and does what Scramble() of wire/Scramble.h does with the word of that name."""
    word = re.search(word + r' = "(.*?)"', read('wire/Scramble.h').decode())[1].encode()

    def scramble(data):
        key = (word * (len(data) // len(word) + 1))[:len(data)]
        return (int.from_bytes(data, 'little') ^ int.from_bytes(key, 'little')).to_bytes(len(data), 'little')

    return scramble


def main(build):
    tools = os.path.dirname(__file__)
    package = Package(build + '/package', files(tools) + ['wire/Scramble.h'])
    texts(package)
    templates(package)
    pictures(package, build + '/pictures')
    sounds(package, build + '/sounds')
    package.group('tables', files('content/tables') + files('content/world') + files('schema/config'),
                  lambda: tables.pack(package, scrambler('TABLE_SCRAMBLE')))
    package.finish()
    for refused in package.refused:
        print(refused, file=sys.stderr)
    return bool(package.refused)


if __name__ == '__main__':
    sys.exit(main(sys.argv[1]))
