"""Checks that players can't make a profit in a loop: anything bought must be worth less than it cost, whatever it is exchanged
for in between.

Considers everything that can be repeated without limit: buying, exchanging, crafting, opening, dismantling, selling. Random
results count with their average. Items that players grow, dig up or win aren't considered.
"""
from collections import Counter, defaultdict, namedtuple
from itertools import combinations
from math import inf, prod

from economy import at
from items import CURRENCY, GOLD

DEW = 100000002

# List of rows | items that a row takes | items that it gives. ITEM*AMOUNT are fields of the row, or numbers.
TRADES = [line.split(' | ') for line in '''
items.m_itemList | m_id*1 | m_sellPriceType*m_sellPrice
items.m_itemList | m_id*1 | m_packageReference*1
items.m_itemList | m_id*1 | m_decomposeId*1
items.m_forgingList | m_matItemList.m_id*m_matItemList.m_amount 100000001*m_forgingNeedGold | m_equipmentId*1
items.m_XwLocalForging | m_BasisItem.m_itemId*m_BasisItem.m_itemAmount | m_forgingSuccess*1
items.m_equipmentDecomposeList | m_matItemList.m_id*m_matItemList.m_amount | m_synthesisId*1
items.m_TreasureExchange | m_costItemId*m_costNum | m_exchangeItemId*1
SendTask.m_TreasureLevelList | m_itemId*m_exchangeValue m_exchangeCostItem*m_exchangeCostNum | m_upgradeItemId*1
Property.m_VnAbilityList | m_vnAbilityStoneId*1 | 100430001*m_decomposeNumber
Property.m_VnAbilityList | 100430001*m_SynthesisNumber | m_vnAbilityStoneId*1
vipPrivilege.m_goldToPriceList | m_costId*m_costCount | 100000001*m_goldGetCount
'''.strip().splitlines()]
SELLS_SINGLE_ITEMS = {1, 6, 12, 14, 15}      # shops that sell single items; the others sell only the whole amount of an offer
# Shops with fixed prices; the lowest price factor of the others, which sometimes have discounts.
FIXED_PRICES, LOWEST_DISCOUNT = {11, 12, 13, 14, 15}, 0.8
# (currency, price) of a spin of each wheel, and of the drop lists of gold that the mall sells. The server has these prices in its code.
SERVER_PRICES = {22: (DEW, 20), 26: (DEW, 10), 27: (GOLD, 180), 28: (DEW, 40), 29: (DEW, 120),
                 650206: (DEW, 10), 650207: (DEW, 50), 650208: (DEW, 200), 650209: (DEW, 500)}
CHEST_TO_CHOOSE = 2  # kind of a chest from which the player chooses
ROUNDING = 1 - 1e-6  # smaller differences are rounding errors

Trade = namedtuple('Trade', 'place takes gives')  # takes, gives: {item: amount}


def total(row, fields):
    """{item: amount} for the ITEM*AMOUNT terms of a row."""
    found = Counter()
    for field in fields.split():
        columns = [[float(part)] if part[0].isdigit() else at(row, part) for part in field.split('*')]
        for item, *factors in zip(*(column * max(map(len, columns)) if len(column) == 1 else column for column in columns)):
            found[int(item)] += prod(map(float, factors))
    return +found


def drop_lists(tables):
    """{drop list: {item: average amount}}."""
    return {id: total(row, 'm_dropInfoList.m_itemId*m_dropInfoList.m_amount*m_dropInfoList.m_dropRate')
            for row in reversed(at(tables, 'items.m_dropList')) for id in at(row, 'm_dropId')}


def expand_drop_lists(things, drops):
    """Replaces drop lists by their average contents."""
    found = Counter()
    for item, amount in things.items():
        found.update({id: count * amount for id, count in drops.get(item, {item: 1}).items()})
    return found


def trades(tables):
    """All repeatable trades."""
    drops = drop_lists(tables)
    for rows, takes, gives in TRADES:
        for row in at(tables, rows):
            yield Trade(row.place, total(row, takes), expand_drop_lists(total(row, gives), drops))
    for number in SERVER_PRICES.keys() & drops.keys():
        yield Trade(('tools/pack/bargains.py', 1), dict([SERVER_PRICES[number]]), drops[number])
    inside = defaultdict(list)  # rows of chests and wheels, by their number
    for row in at(tables, 'shops.shops'):
        shop, = at(row, 'shop')
        price = total(row, 'money_1*price_1 money_2*price_2')
        if not price:
            inside[shop].append(row)
            continue
        least = price if shop in FIXED_PRICES else {item: int(amount * LOWEST_DISCOUNT) for item, amount in price.items()}
        yield Trade(row.place, least, total(row, 'itemId*1' if shop in SELLS_SINGLE_ITEMS else 'itemId*count'))
    for number, rows in inside.items():
        chooses = at(rows[0], 'chest') == [CHEST_TO_CHOOSE]
        for some in combinations(rows, at(rows[0], 'shown')[0]) if chooses else [rows]:
            things = sum((total(row, 'itemId*count') for row in some), Counter())
            yield Trade(rows[0].place, dict([SERVER_PRICES.get(number, (number, 1))]),
                        things if chooses else {item: count / len(rows) for item, count in things.items()})


def find_prices(trades, money):
    """The lowest cost and the highest value of each item in one currency, as {item: (amount, last trade)}."""
    cost, worth = {money: (1, None)}, {money: (1, None)}

    def price(things):
        return sum(cost[item][0] * count if item in cost else inf for item, count in things.items())

    changed = True
    while changed:
        changed = False
        for trade in trades:
            paid = price(trade.takes)
            for item, count in trade.gives.items():
                if paid / count < cost.get(item, (inf,))[0] * ROUNDING:
                    cost[item], changed = (paid / count, trade), True
            got = sum(worth[item][0] * count for item, count in trade.gives.items() if item in worth)
            for item, count in trade.takes.items() if got else ():
                rest = price({other: many for other, many in trade.takes.items() if other != item})
                if (got - rest) / count * ROUNDING > worth.get(item, (0,))[0]:
                    worth[item], changed = ((got - rest) / count, trade), True
        if any(cost[item][0] < worth[item][0] * ROUNDING for item in cost.keys() & worth.keys()):
            break  # a profitable loop: prices would improve forever
    return cost, worth


def trades_behind(item, prices, money, side):
    """The chain of trades behind a price, from the item to the currency."""
    found = []
    while (trade := prices[item][1]) and trade not in found:
        found.append(trade)
        things = getattr(trade, side)
        item = max(things.keys() & prices.keys(), key=lambda one: prices[one][0] * things[one])
        if item == money:
            break
    return found


def check(tables, refuse):
    known = [trade for trade in trades(tables) if trade.takes and trade.gives]
    items = {id: row for row in at(tables, 'items.m_itemList') for id in at(row, 'm_id')}

    def tell(trade):
        takes, gives = (' + '.join(f'{count:g} {at(items[item], "m_name")[0]}' for item, count in things.items()) for things in trade[1:])
        return f'{takes} > {gives} ({trade.place[0]}:{trade.place[1]})'

    for money in [id for id, row in items.items() if at(row, 'm_type') == [CURRENCY]]:
        cost, worth = find_prices(known, money)
        for item in cost.keys() & worth.keys():
            if cost[item][0] < worth[item][0] * ROUNDING:
                way = trades_behind(item, cost, money, 'takes')[::-1] + trades_behind(item, worth, money, 'gives')
                return refuse(way[0].place, f'players can make a profit in {at(items[money], "m_name")[0]} with these trades: '
                                            f'{", ".join(map(tell, way))}')
