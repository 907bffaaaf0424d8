"""Reads the entries of content/world, and lets the makers of the other modules turn each one into config rows.

    move 11 痒粉 毒灵 40/100/24          the head: kind, number, name, then the values that this kind requires
      target poison 20%                  fields, indented; some may be repeated
      text 抖一抖，大家一起挠。
"""
from codes import read_with_constants
from package import InputError, files
from prototext import Row

MAKERS = []  # (kind, maker), in the order in which their modules are imported


def makes(kind):
    """Decorator for maker(world, entry), which turns an entry of this kind into rows."""
    def mark(maker):
        MAKERS.append((kind, maker))
        return maker
    return mark


class Entry:
    def __init__(self, place, words):
        self.place, self.kind, self.head = place, words[0], words[1:]
        self.fields, self.read = [], set()
        if len(self.head) < 2 or not self.head[0].isdigit():
            raise InputError(place, f'{self.kind} needs a number and a name')
        self.no, self.name = int(self.head[0]), self.head[1]

    def words(self, *names):
        """The values after the name in the head. `names` are used in the error when there are more or fewer."""
        if len(self.head) - 2 != len(names):
            raise InputError(self.place, f'expected: {self.kind} NUMBER NAME {" ".join(names)}')
        return self.head[2:]

    def all(self, field):
        """(text, place) of each occurrence of a field that may be repeated."""
        self.read.add(field)
        return [(text, place) for name, text, place in self.fields if name == field]

    def get(self, field, default=None):
        found = self.all(field)
        if len(found) > 1:
            raise InputError(found[1][1], f'duplicate field {field}')
        if not found and default is None:
            raise InputError(self.place, f'{self.kind} {self.name} has no {field}')
        return found[0][0] if found else default

    def place_of(self, field):
        return next((place for name, _, place in self.fields if name == field), self.place)


class World:
    """All entries, and the root rows of the config tables that are made from them."""

    def __init__(self, tables, refuse):
        self.tables, self.refuse = tables, refuse
        self.entries, self.by_name = [], {}
        self.features = {}  # by what tasks count: (opening level, type) of the feature that it needs
        # Number of drop lists made so far; individual values and moves of the enemy rows made so far, by id.
        self.drops, self.enemies = 0, {}
        self.opponents = {}  # ids of enemy rows, by names such as '挖醒的 雪顶羊 63': the entry with the team, the creature and its level
        for path in files('content/world', '.txt'):
            self.load(path)
        for kind, maker in MAKERS:
            for entry in self.all(kind):
                try:
                    maker(self, entry)
                except InputError as refused:
                    refuse(refused.place, refused.what)
                except (IndexError, KeyError, ValueError) as error:
                    refuse(entry.place, f'{kind} {entry.name} has an invalid value: {error}')
                else:
                    for name, _, place in entry.fields:
                        if name not in entry.read and name != 'code':  # read by codes.py
                            refuse(place, f'unknown field {name} of {kind}')
        known = {kind for kind, _ in MAKERS}
        for entry in self.entries:
            if entry.kind not in known:
                refuse(entry.place, f'unknown kind of entry: {entry.kind}')

    def load(self, path):
        entry = None
        for number, line in enumerate(read_with_constants(path).splitlines(), 1):
            place, text = (path, number), line.strip()
            if not text or text.startswith('//'):
                continue
            try:
                if line[0] != ' ':
                    entry = Entry(place, text.split())
                    self.entries.append(entry)
                    for key in (entry.name, str(entry.no)):
                        if self.by_name.setdefault((entry.kind, key), entry) is not entry:
                            raise InputError(place, f'there are two {entry.kind} {key}')
                elif entry:
                    name, _, rest = text.partition(' ')
                    entry.fields.append((name, rest.strip(), place))
                else:
                    raise InputError(place, 'a field without an entry above it')
            except InputError as refused:
                self.refuse(refused.place, refused.what)

    def all(self, kind):
        return [entry for entry in self.entries if entry.kind == kind]

    def find(self, kind, key, place):
        """The entry with this name or number; `place` is where it is referred to."""
        entry = self.by_name.get((kind, key))
        if not entry:
            raise InputError(place, f'there is no {kind} {key}')
        return entry

    def add(self, path, *rows):
        """add('pets.m_characterList', row): appends rows to a list of a table. The list may be in a row of the root, which is
        created if necessary."""
        table, *above, field = path.split('.')
        row = self.tables[table]
        for name in above:
            row = row.setdefault(name, [Row(rows[0].place)])[0]
        row.setdefault(field, []).extend(rows)


def number(text, place):
    try:
        return float(text) if '.' in text else int(text)
    except ValueError:
        raise InputError(place, f'not a number: {text}') from None
