"""Shops, exchanges, prize wheels and chests: one row per offer."""
from entries import makes, number
from package import InputError
from prototext import Row


@makes('shop')
def shop(world, entry):
    money, shown = entry.words('money', 'shown')
    for text, place in entry.all('sells'):
        world.add('shops.shops', ware(world, text, place, money, shop=entry.no, shown=number(shown, entry.place)))


@makes('wheel')
def wheel(world, entry):
    entry.words()
    for text, place in entry.all('gives'):
        world.add('shops.shops', ware(world, text, place, shop=entry.no))


CHESTS = {'chance': 1, 'choose': 2, 'today': 3}


@makes('chest')
def chest(world, entry):
    opens, count = entry.words('opens', 'count')
    if opens not in CHESTS or world.find('item', entry.name, entry.place).no != entry.no or not 0 < int(count) < len(entry.all('gives')):
        raise InputError(entry.place, 'expected `choose`, `chance` or `today` with a count below the number of `gives` lines, for an '
                                      f'item with the same name and number: {opens} {count}')
    for text, place in entry.all('gives'):
        world.add('shops.shops', ware(world, text, place, shop=entry.no, shown=int(count), chest=CHESTS[opens]))


def ware(world, text, place, money='', **fields):
    """'毛石 2 250': two items for 250 of the shop's currency. '露珠 20 3 桑葚 2 莓果露': the price is both 3 桑葚 and 2 莓果露.
    '银铃 2 60 ^3': only from arena rank 3 on."""
    item, count, *price = text.split()
    if price and price[-1].startswith('^'):
        fields['rank'] = number(price.pop()[1:], place)
    if len(price) == 1 and money:
        price.append(money)
    if len(price) not in ((2, 4) if money else (0,)):
        raise InputError(place, f'expected an offer such as `毛石 2{" 250" * bool(money)}`: {text}')
    for index, (amount, what) in enumerate(zip(price[::2], price[1::2]), 1):
        fields |= {f'price_{index}': number(amount, place), f'money_{index}': world.find('item', what, place).no}
    return Row(place, itemId=world.find('item', item, place).no, count=number(count, place), **fields)
