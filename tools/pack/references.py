"""Checks the references between config tables, by the rules in references.txt."""
import re

from package import InputError, read
from prototext import Row

RULES = 'tools/pack/references.txt'


def values(tables, path):
    """(value, place) of every field that a path such as scene.m_NpcList.m_id selects."""
    table, *fields = path.split('.')
    found = [(tables[table], None)]
    for field in fields:
        found = [(item, item.place if isinstance(item, Row) else row.place_of(field))
                 for row, _ in found for item in listed(row.get(field, []))]
    return found


def listed(value):
    return value if isinstance(value, list) else [value]


def numbers(value, how):
    """The ids in the value of a field: the value itself, or the numbers inside a text (how: see references.txt)."""
    if how == 'list':
        return [int(part) for part in re.findall(r'\d+', value)]
    if how == 'pairs':
        return [int(part) for part in re.findall(r'(\d+);', value)]
    return [value]


def keys_of(tables, target, groups, refuse):
    """All ids that a rule allows. Reports duplicate ids, since the game finds only the first row, except in a `group`."""
    places = {}
    for value, place in values(tables, target):
        if value in places and target not in groups:
            refuse(place, f'duplicate {target} {value}, already at {places[value][0]}:{places[value][1]}')
        places.setdefault(value, place)
    return places.keys()


def check(tables, refuse):
    keys, groups = {}, set()
    for line, text in enumerate(read(RULES).decode().splitlines(), 1):
        if not text or text.startswith('#'):
            continue
        if text.startswith('group '):
            groups.add(text.split()[1])
            continue
        rule = re.fullmatch(r'(\S+)( list| pairs)? -> (\S+(?: \| \S+)*)', text)
        if not rule:
            raise InputError((RULES, line), f'not a rule: {text}')
        targets = rule[3].split(' | ')
        for target in targets:
            if target not in keys:
                keys[target] = keys_of(tables, target, groups, refuse)
        for value, place in values(tables, rule[1]):
            for number in numbers(value, (rule[2] or '').strip()):
                if (number > 0 if isinstance(number, int) else number) and not any(number in keys[target] for target in targets):
                    refuse(place, f'{rule[1]}: there is no {" or ".join(targets)} with the value {number}')
