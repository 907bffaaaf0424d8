"""Items and their effects, and drop lists."""
import re

from codes import FIRST_SPECIES_ID
from entries import makes, number
from moves import ELEMENTS, move_id
from package import InputError
from prototext import Row

CURRENCY, GOLD = 1, 100000001
FRUIT = 14  # kind of item; fruits can be exchanged for each other
ANY_ELEMENT = 99
CARRIED_STATS = {'力气': 1, '护身': 2, '灵气': 3, '定力': 4, '脚程': 5}
CURES = {'烫着': 1, '冻住': 2, '闹肚子': 3, '睡着': 4, '手麻': 5, 'all': 6}
# By effect number: the ailment that a fruit prevents; eaten directly, it also cures it.
PREVENTS = {4013: '手麻', 4014: '烫着', 4015: '冻住', 4016: '闹肚子', 4017: '睡着', 4018: 'all'}
HEALS_BY_POINTS, HEALS_BY_PERCENT = 1, 2
BOOK, CARRIED, FINE_QUALITY = 3, 6, 4  # two kinds of items, and a quality
STRENGTHEN_EXPERIENCE = 40            # experience that a carried item gives when it is used to strengthen another one
# Conditions for a bell's catch factor; when they aren't met, the bell works like a plain one. The server applies them.
BELLS = {'always': 1, 'only': 2, 'patient': 3, 'early': 4, 'fast': 5, 'dark': 6, 'young': 7, 'heals': 8}


@makes('item')
def item(world, entry):
    kind, quality = (int(word) for word in entry.words('kind', 'quality'))
    worth = number(entry.get('worth', '0'), entry.place)
    row = Row(entry.place, m_id=entry.no, m_type=kind, m_name=entry.name, m_desc=entry.get('text'), m_qulity=quality,
              m_maxAmount=2000000000 if kind == CURRENCY else 9999, m_sellPrice=worth // 4, m_sellPriceType=worth and GOLD,
              m_useType=number(entry.get('battle', '0'), entry.place), m_packageReference=drop(world, entry),
              m_crystalPower=number(entry.get('power', '0'), entry.place),
              m_useEffectId=move_id(world.find('move', entry.get('casts'), entry.place_of('casts'))) if entry.get('casts', '') else 0,
              m_decomposeId=0 if entry.get('battle', '') else dismantle_drop(kind, quality), m_exchangeType=int(kind == FRUIT))
    if bell := entry.get('bell', ''):
        row['m_petballEffectInfo'] = bell_effect(world, bell.split(), entry.place_of('bell'))
    if medicine := [field for field, text, place in entry.fields if field in ('health', 'uses', 'cures', 'fruit')]:
        row['m_medicineEffectInfo'] = medicine_effect(entry, medicine[0])
    if carried := entry.get('carried', ''):
        effect = carried_effect(entry, carried.split())
        row.update(m_equipEffectInfo=effect, m_isNotStrengthen=1, m_strengthenPoint=STRENGTHEN_EXPERIENCE)
        world.add('items.m_itemEquipEffectList', effect)
    entry.get('teaches', '')  # used by taught_by() in moves.py
    world.add('items.m_itemList', row)


def dismantle_drop(kind, quality):
    """The drop list for dismantling a book or a carried item; 0 for items that can't be dismantled."""
    return {BOOK: 650085, CARRIED: 650084 if quality >= FINE_QUALITY else 650083}.get(kind, 0)


def bell_effect(world, words, place):
    times, *when = words
    row = Row(place, m_effectId=1, m_captureCoefficient=number(times, place))
    if when and when[0] in BELLS:
        row['m_captureSpecialType'] = BELLS[when[0]]
        row['m_specialParaList'] = [species_id(world.find('creature', word, place)) if when[0] == 'only' else int(word)
                                    for word in when[1:]]
    elif when:
        element = ELEMENTS.find(when[0])
        if element < 0:
            raise InputError(place, f'unknown condition or element of a bell: {when[0]}')
        row.update(m_captureCoefficient=1, m_captureElementType=element, m_elementCaptureCoefficient=number(times, place))
    return row


def medicine_effect(entry, field):
    words, place = entry.get(field).split(), entry.place_of(field)
    if field == 'health':
        share = words[0].endswith('%')
        return Row(place, m_effectId=1, m_hpCoverType=HEALS_BY_PERCENT if share else HEALS_BY_POINTS,
                   m_hpCoverVal=int(words[0].rstrip('%')))
    if field == 'uses':
        return Row(place, m_effectId=1, m_ppCoverVal=int(words[0]), m_ppCoverType={'one': 1, 'all': 2}[words[1]])
    if field == 'cures':
        return Row(place, m_effectId=1, m_statusRecover=CURES[words[0]])
    effect = int(words[0])
    return Row(place, m_effectId=effect, m_hpCoverType=HEALS_BY_POINTS if words[1:] else 0, m_hpCoverVal=int((words + ['0'])[1]),
               m_statusRecover=CURES.get(PREVENTS.get(effect), 0))


def carried_effect(entry, words):
    """'1 护身 10%': the number of a rule for carried items, then the arguments of that rule."""
    place = entry.place_of('carried')
    kind, *what = words
    amount = number(what[-1].rstrip('%'), place)
    if what[-1].endswith('%'):
        amount /= 100
    row = Row(place, m_effectId=entry.no, m_itemId=entry.no, m_equipmentType=int(kind), m_equipBigType=entry.no,
              m_describe=entry.get('text'))
    if kind == '1':
        row.update(m_elementType=[ANY_ELEMENT], m_abilityIncTypes=[CARRIED_STATS[what[0]]], m_abilityIncPercents=[amount])
    elif kind == '2':
        row.update(m_elementType=[ELEMENTS.index(what[0])], m_skillIncreaseCoe=amount)
    else:
        row.update(m_speParaList=[amount], m_buffHitRate=amount)
    return row


def drop(world, entry, *more, times=1):
    """Creates a drop list from the entry's lines `gives 草编铃 10` and `one-of 桑葚 青杏`, and returns its id; 0 if there are none."""
    rows = list(more)
    for text, place in entry.all('gives'):
        match = re.fullmatch(r'(\S+)(?: (\d+))?', text)
        if not match:
            raise InputError(place, f'expected an item and an amount, such as `草编铃 10`: {text}')
        rows.append(Row(place, m_itemId=world.find('item', match[1], place).no, m_amount=int(int(match[2] or 1) * times), m_dropRate=1))
    for text, place in entry.all('one-of'):
        names = text.split()
        rate = -(-10000 // len(names)) / 10000  # rounded up, so that the sum is at least 1 and one of them is always given
        rows += [Row(place, m_itemId=world.find('item', name, place).no, m_amount=1, m_dropRate=rate) for name in names]
    if not rows:
        return 0
    world.drops += 1
    world.add('items.m_dropList', Row(entry.place, m_dropId=600000 + world.drops, m_desc=entry.name, m_dropInfoList=rows))
    return 600000 + world.drops


def species_id(creature):
    return int(creature.get('id', FIRST_SPECIES_ID + creature.no))

