"""Checks that rows with a higher price also give more, by the rules in dearer.txt."""
import re
from collections import defaultdict

from bargains import drop_lists, expand_drop_lists, total
from economy import at
from package import read

RULES = 'tools/pack/dearer.txt'


def amounts(row, fields, drops):
    """{item or name of a plain number field: amount}; fields with a minus are negated."""
    found = expand_drop_lists(total(row, ' '.join(field for field in fields if '*' in field)), drops)
    for field in fields:
        if '*' not in field:
            found[field] = sum(at(row, field.lstrip('-'))) * (-1 if field[0] == '-' else 1)
    return found


def is_enough(more, less):
    return all(more[thing] >= less[thing] for thing in more.keys() | less.keys())


def describe(costs):
    return ' and '.join(f'{amount:g} {thing}' for thing, amount in costs.items())


def check(tables, refuse):
    drops = drop_lists(tables)
    for number, line in enumerate(read(RULES).decode().splitlines(), 1):
        if not line or line[0] == '#':
            continue
        where, costs, gains = line.replace(' gives ', ' costs ').split(' costs ')
        path, *kind = where.split('/')
        for field in re.findall(r'[^\s,*-]+', f'{" ".join(kind)} {costs} {gains}'):
            if not field.isdigit() and not at(tables, f'{path}.{field}'):
                refuse((RULES, number), f'no row has {path}.{field}')
        kinds = defaultdict(list)
        for row in at(tables, path):
            kinds[str([at(row, field) for field in kind])].append(row)
        for gain in gains.split(', '):
            for rows in kinds.values():
                known = [(row, amounts(row, costs.split(), drops), amounts(row, gain.split(), drops)) for row in rows]
                for row, price, brings in known:
                    better = next((other for other in known if other[1] != price and is_enough(price, other[1]) and
                                   is_enough(other[2], brings)), None)
                    if better:
                        place, cost = better[0].place, better[1]
                        refuse(row.place, f'this row of {path} costs {describe(price)}, but gives no more {gain} than the one at '
                                          f'{place[0]}:{place[1]} for {describe(cost)}')
