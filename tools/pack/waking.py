"""Breakfasts, with which creatures are awakened, and the stones that teach them abilities."""
from entries import makes
from moves import ELEMENTS
from prototext import Row

MATERIAL, ABILITY_STONE = 5, 22  # kinds of item
SIZES = {2: '一口', 3: '一碗', 4: '一屉', 5: '一锅', 6: '一桌'}  # by quality
WAKES = {2: 10, 3: 20, 4: 40, 5: 80, 6: 160}                     # awakening experience by quality
EXCHANGE_RATE = 3  # breakfasts of another element that are exchanged for one
LEFT_BEHIND = {1: 2, 2: 5, 3: 12, 4: 20, 5: 30}                  # breakfasts that a creature leaves when it is released, by evolution stage
STONES = {'攻': 1, '特': 2, '守': 3}
STONE_ID, CRYSTAL = 100420000, 100400011


def breakfast_id(element, quality):
    return 100410000 + (element + 1) * 10 + quality


@makes('breakfast')
def breakfast(world, entry):
    entry.words()
    ELEMENTS[entry.no - 1]
    for quality, size in SIZES.items():
        item = breakfast_id(entry.no - 1, quality)
        world.add('items.m_itemList', Row(
            entry.place, m_id=item, m_type=MATERIAL, m_name=size + entry.name, m_desc=entry.get('text'),
            m_iconName=breakfast_id(entry.no - 1, 0), m_qulity=quality, m_maxAmount=9999, m_itemCrystalType=entry.no))
        world.add('pets.m_awakenCrytalExpList', Row(entry.place, m_awakenCrystalExpId=item, m_awakenCrystalExp=WAKES[quality]))
        world.add('pets.m_awakeConversionInfoList', Row(entry.place, m_itemId=item, m_needCount=EXCHANGE_RATE))


def left_behind(world, place, element, rarity, form):
    """Creates the drop list for releasing a creature, breakfasts of its element and crystals, and returns its id."""
    world.drops += 1
    world.add('items.m_dropList', Row(place, m_dropId=600000 + world.drops, m_dropInfoList=[
        Row(place, m_itemId=breakfast_id(element, rarity + 1), m_amount=LEFT_BEHIND[form], m_dropRate=1),
        Row(place, m_itemId=CRYSTAL, m_amount=form * form, m_dropRate=1)]))
    return 600000 + world.drops


def stone(world, ability):
    """Creates the stone that teaches an ability, and returns the fields for the ability's row."""
    place = ability.place_of('stone')
    kind, quality = ability.get('stone').split()
    item, quality = STONE_ID + ability.no, int(quality)
    world.add('items.m_itemList', Row(
        place, m_id=item, m_type=ABILITY_STONE, m_name=ability.name + '石', m_desc=ability.get('text'), m_iconName=STONE_ID + STONES[kind],
        m_qulity=quality, m_maxAmount=9999))
    world.add('items.m_forgingList', Row(place, m_equipmentId=item, m_forgingNeedGold=1000 * quality))
    return dict(m_vnAbilityType=STONES[kind], m_vnAbilityStoneId=item, m_decomposeNumber=2 * quality, m_SynthesisNumber=10 * quality,
                m_vnAbilityExp=20 * quality)
