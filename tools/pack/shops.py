"""Shops, barters and wheels: a row for each ware."""
from entries import makes, number
from package import Refused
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


def ware(world, text, place, money='', **fields):
    """'毛石 2 250': two of them for 250 of the shop's money. '露珠 20 3 桑葚 2 莓果露': for both of these."""
    item, count, *price = text.split()
    if len(price) == 1 and money:
        price.append(money)
    if len(price) not in ((2, 4) if money else (0,)):
        raise Refused(place, f'{text} is not like 毛石 2{" 250" * bool(money)}')
    for index, (amount, what) in enumerate(zip(price[::2], price[1::2]), 1):
        fields |= {f'price_{index}': number(amount, place), f'money_{index}': world.find('item', what, place).no}
    return Row(place, itemId=world.find('item', item, place).no, count=number(count, place), **fields)
