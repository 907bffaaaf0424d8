"""lint.py: finds unused and unfinished things in client, server and content. allowed.txt lists the exceptions, with their reasons.

- messages that the client sends or waits for, but that the server's sources don't mention;
- fields that content/ sets, but no source reads;
- events with a listener but no sender, or with a sender but no listener;
- unused events, window ids, shared constants and functions outside the block of unused ones in their header, and used ones in
  it. A function is used if a source, a test or a template mentions its name;
- texts that a source uses, but that don't exist;
- variables of the client that the next player would inherit: the login doesn't reset them, and no comment in the same paragraph
  says why they "outlive the session";
- abilities without a battle rule;
- rewards that content/ promises, but that the server's sources don't mention: drop lists, and everything that
  tools/pack/economy.txt counts as given.

The battle rules know many more abilities and moves than the game has. This prints those that exist in content/, with the names
of their rules:

    python3 tools/lint/lint.py rules
"""
import functools
import os
import re
import sys

sys.path.insert(0, os.path.join(os.path.dirname(__file__), '../pack'))
import economy
import references
import tables
from codes import codes
from package import Package, enumeration, files, read
from prototext import Row
from references import listed

REASONS = 'tools/lint/allowed.txt'
IDS = 'wire/ProtocolId.h'
EVENTS = 'client/core/XwMacro.h'
WINDOWS = 'client/core/XwWindowID.h'
CONSTANTS = 'client/ui/XwGlobalConst.h'
ABILITIES = 'client/battle/rules/abilities/XwCharacteristicMgr_Characteristic.inc'
MOVES = 'client/battle/rules/moves/XwSkillInfo_SkillId.h'
LISTENER = re.compile(r'(?:Add|Remove)Listener\(\s*(?:XwMacro::)?(\w+)')
SENDER = re.compile(r'Broadcast\(\s*(?:XwMacro::)?(\w+)')
# Function declarations: a type, then a name. Calls are indented in a source, or follow one of the excluded keywords. Names with
# s_ are variables.
TYPE = r'(?:(?!(?:return|else|throw|new|case|operator|co_\w+)\b)(?:[\w:<>,&*\[\]]|\([^()\n]*\)>)+ +[&*]*)+'
FUNCTION = {ending: re.compile(rf'^{indent}{TYPE}(?:\w+::)*((?!s_)\w+)\(', re.M) for ending, indent in (('.h', ' *'), ('.cpp', ''))}
PARENTHESES = r'\((?:[^()]|\([^()]*\))*\)'  # with what is in them
TEXT = re.compile(rf'\bText\(((?:[^(),;]|{PARENTHESES})*)')  # with its first argument
# Variables that can change: static members, and those of a source.
VARIABLE = {'.h': re.compile(r'^ *static (?:inline )?(?!const)[\w:]+\*? (\w+(?: =|[,;{]).*)', re.M),
            '.cpp': re.compile(r'^(?:static )?(?!const)[\w:]+\*? (s_\w+(?: =|[,;{]).*)', re.M)}
RESET = re.compile(r'ResetAtLogin \w+\(([^;]*)\);')
OUTLIVES = re.compile('outlives? the session')
UNUSED = re.compile(r'// Unused: .*?(?=^(?:\w+:|};)$|\Z)', re.M | re.S)  # up to the next access specifier or the end of the class
OFFERED = re.compile(r'XW_TEMPLATE\([^)]*\)')  # functions that templates may call, but needn't


@functools.cache
def source(path):
    """The text of a file without its comments."""
    return re.sub('//.*', '', read(path).decode())


def words(*modules):
    """(word, place) of all words in the sources of some modules, without comments."""
    for module in modules:
        for path in files(module, ('.cpp', '.h')):
            for number, line in enumerate(source(path).split('\n'), 1):
                for word in re.findall(r'\w+', line):
                    yield word, (path, number)


def numbers():
    """{name: message id}, for the names in ProtocolId.h (an id may have two) and for the records that have a message id in the schema."""
    found = dict(re.findall(r'\b(E_\w+) = (\d+)', read(IDS).decode()))
    for path in files('schema/messages', '.proto'):
        found |= {name: number for number, name in re.findall(r'^// (\d+)(?:, \w+)+\nmessage (\w+)', read(path).decode(), re.M)}
    return found


def messages(client, server):
    """Messages that only the client mentions."""
    known = numbers()
    answered = {known[word] for word in server if word in known}
    return {word: place for word, place in client.items() if word in known and known[word] not in answered}


def one_sided_events(side):
    """Events that occur only on one side: only in AddListener, or only in Broadcast."""
    found, named = {}, set()
    for path in files('client', ('.cpp', '.h')):
        if path != EVENTS:
            text = source(path)
            for place in side.finditer(text):
                found.setdefault(place[1], (path, text.count('\n', 0, place.start()) + 1))
            named |= set(re.findall(r'\w+', side.sub('', text)))
    events = re.findall(r'\bEVENT\(\d+, (\w+)', read(EVENTS).decode())
    return {name: found[name] for name in events if name in found and name not in named}


def misplaced(path, declaration, used):
    """{name in the wrong block of a header: (place, what to do)}"""
    text = read(path).decode()
    blocks = [range(*block.span()) for block in UNUSED.finditer(text)]
    found = {}
    for place in re.finditer(declaration, text):
        if (place[1] in used) == any(place.start(1) in block for block in blocks):
            what = ('used: move it out of the block "// Unused"' if place[1] in used else
                    'unused: move it to the block "// Unused", or delete it')
            found[place[1]] = (path, text.count('\n', 0, place.start(1)) + 1), what
    return found


def misplaced_ids():
    """Events, window ids and shared constants in the wrong block."""
    text = '\n'.join(source(path) for module in ('client', 'showcase', 'tests') for path in files(module, ('.cpp', '.h'))
                     if path not in (EVENTS, WINDOWS))
    # Some messages have the same names as events.
    used = set(re.findall(r'\w+', text)) - numbers().keys() | set(re.findall(r'XwMacro::(\w+)', text))
    constants = set(re.findall(r'XwGlobalConst::(\w+)', text))
    return (misplaced(EVENTS, r'EVENT\(\d+, (\w+)', used) | misplaced(WINDOWS, r'\b(E_\w+)', used) |
            misplaced(CONSTANTS, r'(?<!= )\b([A-Z]+_\w+)(?= =|,)', constants))


def misplaced_functions():
    """Functions in the wrong block. A use in a test is enough here; whether it really is, people must decide."""
    headers, sources = ([path for module in ('client', 'engine', 'server', 'wire', 'showcase', 'tests')
                         for path in files(module, ending)] for ending in FUNCTION)
    used = set()
    for path in headers + sources:
        used |= set(re.findall(r'\w+', FUNCTION[os.path.splitext(path)[1]].sub('', OFFERED.sub('', source(path)))))
    for path in files('content/templates', '.xml') + files('tools/pack', '.py'):  # the packer generates the maps' templates
        used |= set(re.findall(r'\w+', read(path).decode()))
    found, declared = {}, set()
    for path in headers:
        found |= misplaced(path, FUNCTION['.h'], used)
        declared |= set(FUNCTION['.h'].findall(source(path)))
    for path in sources:
        found |= {name: error for name, error in misplaced(path, FUNCTION['.cpp'], used).items() if name not in declared}
    return found


def inherited():
    """Variables that keep their values when another player logs in. References become null, since the login scene destroys the
    objects, and the state of the folders `host` and `login` belongs to the login itself."""
    found, reset = {}, set()
    for path in files('client', ('.cpp', '.h')):
        text = read(path).decode()
        reset |= {name for names in RESET.findall(text) for name in re.findall(r'[\w:]+', names)}
        if re.match('client/(host|login)/', path):
            continue
        owners = ['', *(f'{name}::' for name in re.findall(r'^(?:class|struct) (\w+)', text, re.M))]
        text = '\n\n'.join('\n' * part.count('\n') if OUTLIVES.search(part) else part for part in text.split('\n\n'))
        text = re.sub(r'^.*\bRefs?<.*|//.*', '', text, flags=re.M)
        for _ in range(3):
            text = re.sub(r'<[^<>\n]*>', '', text)  # the innermost template arguments
        for place in VARIABLE[os.path.splitext(path)[1]].finditer(text):
            for name in re.findall(r'(?:^|, )(\w+)(?= =|[,;{])', place[1]):
                found[name] = (path, text.count('\n', 0, place.start()) + 1), {owner + name for owner in owners}
    return {name: place for name, (place, names) in found.items() if reset.isdisjoint(names)}


def unwritten():
    """Texts that don't exist, but that a source uses with a literal key, or with one of several: Text(isOpen ? "A" : "B")."""
    known = {key for path in files('content/texts', '.txt') for key in re.findall(r'^(\w+) =', read(path).decode(), re.M)}
    asked = {}
    for path in files('client', ('.cpp', '.h')):
        text = source(path)
        for call in TEXT.finditer(text):
            for key in re.findall(r'(?:^|[?:])\s*"(\w+)"\s*(?=:|$)', re.sub(PARENTHESES, '', call[1])):
                asked.setdefault(key, (path, text.count('\n', 0, call.start()) + 1))
    return {key: place for key, place in asked.items() if key not in known}


def abilities_without_rule(client, rows):
    """Abilities whose number has no name that the client's sources use, so they have no effect."""
    rules = {number: name for name, number in enumeration(read(ABILITIES).decode()).items()}
    return {str(ability): place for ability, place in references.values(rows, 'Property.m_VnAbilityList.m_vnAbilityId')
            if rules.get(ability) not in client}


def print_rules(rows):
    for file, path, number, name in ((ABILITIES, 'Property.m_VnAbilityList', 'm_vnAbilityId', 'm_vnAbilityName'),
                                     (MOVES, 'skill.m_activeSkillList', 'm_id', 'm_name')):
        rules = {value: rule for rule, value in enumeration(read(file).decode()).items()}
        used = [f'  {rules[row[number]]} {row[name]}' for row in economy.at(rows, path) if row[number] in rules]
        print(f'{file}: {len(used)} in use', *used, sep='\n')


def unread(known, row):
    """Fields of a row, and of the rows in it, that no source mentions."""
    found = {name: row.place_of(name) for name, value in row.items() if name not in known and value not in ([], '')}
    for name, value in row.items():
        for inner in listed(value) if name in known else ():
            if isinstance(inner, Row):
                found |= unread(known, inner)
    return found


def promised_rewards(rows):
    """{name: place} of the fields and numbers that the server must mention to pay the rewards that content/ promises."""
    drops = re.findall(r'^(\S+) -> items\.m_dropList\.', read(references.RULES).decode(), re.M)
    found = {name: places[0] for name in drops if (places := [place for _, place in references.values(rows, name)])}
    return {name.rpartition('.')[2]: place for name, place in found.items()} | economy.Economy(rows).paid


def main():
    client, server = dict(words('client')), dict(words('server'))
    server |= {str(number): server[code] for code, number, _, _ in codes() if code in server}
    package = Package('', [])
    found, _, rows = tables.load(package)
    if package.refused:  # the packer reports these errors
        return 0
    if sys.argv[1:] == ['rules']:
        return print_rules(rows)
    known = client.keys() | server.keys() | {word for word, _ in words('wire', 'engine')}
    loose = {name: (place, 'a message that the server never answers or sends') for name, place in messages(client, server).items()}
    loose |= {name: (place, 'an event that is never sent') for name, place in one_sided_events(LISTENER).items()}
    loose |= {name: (place, 'an event without a listener') for name, place in one_sided_events(SENDER).items()}
    loose |= misplaced_ids() | misplaced_functions()
    loose |= {name: (place, 'the next player inherits this: name it in a Singletons::ResetAtLogin, or say in a comment '
                            'beside it why it "outlives the session"') for name, place in inherited().items()}
    loose |= {name: (place, 'this text doesn\'t exist') for name, place in unwritten().items()}
    loose |= {name: (place, f'an ability without a rule: add a name to {ABILITIES}, and a `case` to the '
                            'client/battle/rules/abilities/XwCharacteristicMgr_*.cpp of its moment')
              for name, place in abilities_without_rule(client, rows).items()}
    loose |= {name: (place, 'a reward that the server never pays') for name, place in promised_rewards(rows).items() if name not in server}
    for table in found:
        loose |= {name: (place, 'a field that is never read') for name, place in unread(known, table.root).items()}
    for number, line in enumerate(read(REASONS).decode().splitlines(), 1):
        names, _, reason = line.partition(': ')
        for name in names.split() if reason and line[0] != '#' else ():
            if not loose.pop(name, None):
                loose[name] = (REASONS, number), 'this exception is no longer needed'
    for name, ((path, line), what) in loose.items():
        print(f'{path}:{line}: error: {name}: {what}', file=sys.stderr)
    return bool(loose)


if __name__ == '__main__':
    sys.exit(main())
