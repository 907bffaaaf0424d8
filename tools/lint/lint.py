"""lint.py: finds loose ends among client, server and content. allowed.txt has those that may hang loose, with the reason.

- messages that the client sends or waits for, while the server's sources never name them;
- fields that content/ fills and no source names;
- events that somebody waits for and nobody sends, or the other way round;
- functions that nothing calls, neither a source nor a template;
- texts that a source names and nobody has written;
- abilities that no rule of battles knows;
- rewards that content/ promises and the server never names: drop lists, and what tools/pack/economy.txt counts as given;
- what saved games have in a place where the server doesn't look for it any more: saved.py.
"""
import functools
import os
import re
import sys

sys.path.insert(0, os.path.join(os.path.dirname(__file__), '../pack'))
import economy
import references
import saved
import tables
from codes import codes
from package import Package, enumeration, files, read
from prototext import Row
from references import listed

REASONS = 'tools/lint/allowed.txt'
IDS = 'wire/ProtocolId.h'
EVENTS = 'client/core/XwMacro.h'
ABILITIES = 'client/battle/XwCharacteristicMgr_Characteristic.inc'
LISTENER = re.compile(r'(?:Add|Remove)Listener\(\s*(?:XwMacro::)?(\w+)')
SENDER = re.compile(r'Broadcast\(\s*(?:XwMacro::)?(\w+)')
# A type, then a name: what a class or a source says about its functions. Calls stand deeper in a source, or after such a word.
TYPE = r'(?:(?!(?:return|else|throw|new|case|operator|co_\w+)\b)[\w:<>,&*]+ +[&*]*)+'
FUNCTION = {ending: re.compile(rf'^{indent}{TYPE}(?:\w+::)*([A-Z]\w*)\(', re.M) for ending, indent in (('.h', ' *'), ('.cpp', ''))}
OFFERED = re.compile(r'XW_TEMPLATE\([^)]*\)')  # to templates, which may not want it


@functools.cache
def source(path):
    """What a file says but for its comments."""
    return re.sub('//.*', '', read(path).decode())


def words(*modules):
    """(word, place) of all words in the sources of some modules; comments don't count."""
    for module in modules:
        for path in files(module, ('.cpp', '.h')):
            for number, line in enumerate(source(path).split('\n'), 1):
                for word in re.findall(r'\w+', line):
                    yield word, (path, number)


def numbers():
    """Messages by the names of their ids, some of which have two, and by those of the records that travel under one number."""
    found = dict(re.findall(r'\b(E_\w+) = (\d+)', read(IDS).decode()))
    for path in files('schema/messages', '.proto'):
        found |= {name: number for number, name in re.findall(r'^// (\d+)(?:, \w+)+\nmessage (\w+)', read(path).decode(), re.M)}
    return found


def messages(client, server):
    """Those that only the client names."""
    known = numbers()
    answered = {known[word] for word in server if word in known}
    return {word: place for word, place in client.items() if word in known and known[word] not in answered}


def lonely(side):
    """Events that are only named on one side, where they are sent or where they are heard."""
    found, named = {}, set()
    for path in files('client', ('.cpp', '.h')):
        if path != EVENTS:
            text = source(path)
            for place in side.finditer(text):
                found.setdefault(place[1], (path, text.count('\n', 0, place.start()) + 1))
            named |= set(re.findall(r'\w+', side.sub('', text)))
    events = re.findall(r'\bEVENT\(\d+, (\w+)', read(EVENTS).decode())
    return {name: found[name] for name in events if name in found and name not in named}


def uncalled():
    """Functions that are declared, and never named otherwise. Tests may call them: it is up to people whether that is enough."""
    declared, named = {}, set()
    for module in ('client', 'engine', 'server', 'wire', 'showcase', 'tests'):
        for path in files(module, ('.h', '.cpp')):
            text = OFFERED.sub('', source(path))
            function = FUNCTION[os.path.splitext(path)[1]]
            for place in function.finditer(text):
                declared.setdefault(place[1], (path, text.count('\n', 0, place.start(1)) + 1))
            named |= set(re.findall(r'\w+', function.sub('', text)))
    for path in files('content/templates', '.xml') + files('tools/pack', '.py'):  # which writes the maps' templates
        named |= set(re.findall(r'\w+', read(path).decode()))
    return {name: place for name, place in declared.items() if name not in named}


def unwritten():
    """Texts that a source asks for by their whole key."""
    known = {key for path in files('content/texts', '.txt') for key in re.findall(r'^(\w+) =', read(path).decode(), re.M)}
    asked = {}
    for path in files('client', ('.cpp', '.h')):
        for number, line in enumerate(source(path).split('\n'), 1):
            for key in re.findall(r'\bText\("(\w+)"[,)]', line):
                asked.setdefault(key, (path, number))
    return {key: place for key, place in asked.items() if key not in known}


def idle(client, rows):
    """Abilities that do nothing."""
    rules = {number: name for name, number in enumeration(read(ABILITIES).decode()).items()}
    return {str(ability): place for ability, place in references.values(rows, 'Property.m_VnAbilityList.m_vnAbilityId') if rules.get(ability) not in client}


def unread(known, row):
    """Fields of a row, and of those in it, that nobody names."""
    found = {name: row.place_of(name) for name, value in row.items() if name not in known and value not in ([], '')}
    for name, value in row.items():
        for inner in listed(value) if name in known else ():
            if isinstance(inner, Row):
                found |= unread(known, inner)
    return found


def promised(rows):
    """Names that the server must know to pay what is promised, and who promises it."""
    drops = re.findall(r'^(\S+) -> items\.m_dropList\.', read(references.RULES).decode(), re.M)
    found = {name: places[0] for name in drops if (places := [place for _, place in references.values(rows, name)])}
    return {name.rpartition('.')[2]: place for name, place in found.items()} | economy.Economy(rows).paid


def main():
    client, server = dict(words('client')), dict(words('server'))
    server |= {str(number): server[code] for code, number, _, _ in codes() if code in server}
    package = Package('', [])
    found, _, rows = tables.load(package)
    if package.refused:  # the packer tells
        return 0
    known = client.keys() | server.keys() | {word for word, _ in words('wire', 'engine')}
    loose = {name: (place, 'which the server never answers or sends') for name, place in messages(client, server).items()}
    loose |= {name: (place, 'which nobody sends') for name, place in lonely(LISTENER).items()}
    loose |= {name: (place, 'which nobody hears') for name, place in lonely(SENDER).items()}
    loose |= {name: (place, 'which nothing calls') for name, place in uncalled().items()}
    loose |= {name: (place, 'a text that nobody has written') for name, place in unwritten().items()}
    loose |= {name: (place, f'an ability without a rule: give it a name in {ABILITIES} and a `case` beside those of its moment') for name, place in idle(client, rows).items()}
    loose |= {name: (place, 'which the server never pays') for name, place in promised(rows).items() if name not in server}
    loose |= saved.moved()
    for table in found:
        loose |= {name: (place, 'which nobody reads') for name, place in unread(known, table.root).items()}
    for number, line in enumerate(read(REASONS).decode().splitlines(), 1):
        names, _, reason = line.partition(': ')
        for name in names.split() if reason and line[0] != '#' else ():
            if not loose.pop(name, None):
                loose[name] = (REASONS, number), 'which is no loose end any more'
    for name, ((path, line), what) in loose.items():
        print(f'{path}:{line}: error: {name}, {what}', file=sys.stderr)
    return bool(loose)


if __name__ == '__main__':
    sys.exit(main())
