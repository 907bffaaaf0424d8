"""Checks that players can obtain everything that has to be paid, by the rules in economy.txt. Also fills in where items come from.

Started in the project's folder, it prints the rows that give or require an item. Without an item, it lists those that nothing requires:

    python3 tools/pack/economy.py [晶粒 ...]
"""
import re
import sys
from collections import namedtuple

from package import Package, InputError, read, wire
from references import listed

RULES = 'tools/pack/economy.txt'
SOURCES = wire('ItemSource')
CHEST = 7  # kind of item
Deal = namedtuple('Deal', 'place asks gives')  # a player who has all items in `asks` can get all in `gives`


def at(row, path):
    """All values that a path such as m_itemList:m_type=7.m_id selects."""
    found = [row]
    for step in path.split('.'):
        name, _, only = step.partition(':')
        field, _, value = only.partition('=')
        found = [item for one in found for item in listed(one.get(name, [])) if not only or str(*at(item, field)) == value]
    return found


class Economy:
    def __init__(self, tables):
        self.tables, self.deals, self.ways = tables, [], {}
        self.paid = {}  # {field or number that the server's sources must contain: place of the rule or row}
        self.items = {id: row for row in at(tables, 'items.m_itemList') for id in at(row, 'm_id')}
        self.drops = {id: set(at(row, 'm_dropInfoList.m_itemId'))
                      for row in reversed(at(tables, 'items.m_dropList')) for id in at(row, 'm_dropId')}
        for number, line in enumerate(read(RULES).decode().splitlines(), 1):
            if line and line[0] != '#':
                self.rule((RULES, number), *line.split())

    def rule(self, place, first, *words):
        if first == 'pays':
            self.deals.append(Deal(place, set(), self.named(place, words)))
            self.paid |= {word: place for word in words if word.isdigit()}
        elif first == 'made':
            made, of = (self.named(place, [pattern]) for pattern in words[::2])
            self.deals += [Deal(place, {item}, made) for item in of]
        elif first == 'way':
            numbers = [word for word in words[1:] if word[0].isdigit()]
            if words[0] not in SOURCES:
                raise InputError(place, f'there is no source {words[0]}. Possible: {" ".join(SOURCES)} (wire/ItemSource.h)')
            self.ways[SOURCES[words[0]]] = self.named(place, numbers) | self.things(self.tables, set(words[1:]) - set(numbers))
        else:
            asks, _, gives = (part.split() for part in ' '.join(words).partition('gives'))
            self.paid |= {name: place for field in gives for name in f'{first}.{field}'.split('.')[1:]}
            if not (rows := at(self.tables, first)):
                raise InputError(place, f'there are no rows {first}')
            for row in rows:
                asked, given = self.things(row, asks[1:]), self.things(row, gives)
                if (asked or not asks) and (given or not gives):  # skips rows without them, such as items that contain no others
                    self.deals.append(Deal(row.place, asked, given))

    def named(self, place, patterns):
        """The items whose ids match the patterns. A drop list stands for its contents."""
        found = [[number for number in [*self.items, *self.drops] if re.fullmatch(pattern, str(number))] for pattern in patterns]
        if not all(found):
            raise InputError(place, f'there is no {patterns[found.index([])]}')
        return {item for numbers in found for number in numbers for item in self.drops.get(number, {number})}

    def things(self, row, fields):
        """The items in some fields of a row. A drop list stands for its contents."""
        values = [value for field in fields for value in at(row, field)]
        numbers = {int(number) for value in values for number in re.findall(r'\d{6,}', str(value))}
        return {item for number in numbers for item in self.drops.get(number, {number})}

    def had(self):
        """All items that a player who starts with nothing can obtain."""
        had, more = set(), {0}
        while more:
            had |= more
            more = {item for deal in self.deals if deal.asks <= had for item in deal.gives} - had
        return had


def check(tables, refuse):
    try:
        economy = Economy(tables)
    except InputError as refused:
        return refuse(refused.place, refused.what)
    had = economy.had()
    for deal in economy.deals:
        for item in sorted(deal.asks - had):
            refuse(deal.place, f'this requires {item} {"".join(at(economy.items.get(item, {}), "m_name"))}, '
                               'which players can\'t get anywhere')
            had.add(item)  # report it only once
    set_sources(economy)


def set_sources(economy):
    """Sets the sources of each item, which the game shows, and the chests that contain it."""
    chests = {id: economy.things(row, ['m_packageReference']) for id, row in economy.items.items() if CHEST in at(row, 'm_type')}
    for item, row in economy.items.items():
        row['m_droppingAreaList'] = [chest for chest, inside in chests.items() if item in inside]
        row['m_droppingLevelList'] = ([way for way, things in economy.ways.items() if item in things] +
                                      [SOURCES['chests']] * bool(row['m_droppingAreaList']))


def main(wanted):
    import tables
    package = Package('', [])
    rows = tables.load(package)[2]
    for refused in package.refused:
        print(refused)
    if 'maps' not in rows:  # there were errors in the tables
        return
    economy = Economy(rows)
    asked = {item for deal in economy.deals for item in deal.asks}
    for item, row in economy.items.items():
        name = at(row, 'm_name')[0]
        if name in wanted or not wanted and item not in asked:
            print(item, name)
            for side in ('gives', 'asks') if wanted else ():
                for path, line in dict.fromkeys(deal.place for deal in economy.deals if item in getattr(deal, side)):
                    print(f'  {side} {path}:{line}  {read(path).decode().splitlines()[line - 1].strip()}')


if __name__ == '__main__':
    main(sys.argv[1:])
