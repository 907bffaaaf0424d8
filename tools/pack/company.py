"""Groups of creatures: bonds, benches, collections and fusions."""
from entries import makes
from honours import STATS
from items import drop, species_id
from moves import ELEMENTS
from package import InputError
from prototext import Row

ALL, ALL_OF_A_BENCH = 99, 18  # in place of an element, in the tables of bonds and of benches
FIGHT_EFFECTS = {'招': 13, '挨': 14, '打': 15}  # effects in fights: stronger moves of an element, less damage from it, more damage to it
BOND_CONDITIONS = {'quality': 1, 'stars': 2, 'level': 3, 'any': 4}
BENCHES = '古怪 动手 耐打'.split()
BENCH_STATS = '体力 脚程 力气 灵气 护身 定力'.split()  # in the order of the numbers in the table
BENCH_NEEDS = [(1, 1), (4, 2), (7, 4), (11, 6)]        # required (quality, stars) for each level of a bench


def members(world, entry, field, least, most):
    place = entry.place_of(field)
    found = [species_id(world.find('creature', name, place)) for name in entry.get(field).split()]
    if not least <= len(found) <= most:
        raise InputError(place, f'{entry.kind} needs {least} to {most} creatures')
    return found


def element(name, everybody, place):
    if name != '不限' and name not in ELEMENTS:
        raise InputError(place, f'{name} is not an element')
    return everybody if name == '不限' else ELEMENTS.index(name)


@makes('bond')
def bond(world, entry):
    page, = entry.words('page')
    place = entry.place_of('raises')
    shelf = world.find('bonds', page, entry.place)
    what, whose, *percents = entry.get('raises').split()
    needs, *steps = entry.get('when').split()
    if len(steps) != len(percents):
        raise InputError(place, f'{len(percents)} levels, but {len(steps)} conditions')
    world.add('Property.m_PetdexFettersList', Row(
        entry.place, m_petdexFettersId=shelf.no, m_petdexFettersName=shelf.name, m_uclockLv=int(*shelf.words('level')),
        m_fettersId=entry.no, m_fettersName=entry.name, m_picId=world.find('item', entry.get('picture'), entry.place_of('picture')).no,
        **{f'm_fettersPet_{at}': species for at, species in enumerate(members(world, entry, 'friends', 2, 5), 1)}))
    for level, (step, percent) in enumerate(zip(steps, percents), 1):
        world.add('Property.m_PetdexFettersSysList', Row(
            place, m_fettersId=entry.no, m_fettersLv=level, m_fettersType=BOND_CONDITIONS['any' if step == 'any' else needs],
            m_fettersNumber=0 if step == 'any' else int(step),
            m_fettersEffectType=FIGHT_EFFECTS[what] if what in FIGHT_EFFECTS else STATS.index(what) + 1,
            m_petElement=element(whose, ALL, place), m_fettersEffectNumber=100 + int(percent)))


@makes('bonds')
def bonds(world, entry):  # a page in the book of bonds
    entry.words('level')


@makes('bench')
def bench(world, entry):
    kind, level = entry.words('kind', 'level')
    place = entry.place_of('raises')
    sits = members(world, entry, 'sits', 2, 5)
    what, whose, *percents = entry.get('raises').split()
    if not 1 <= len(percents) <= len(BENCH_NEEDS):
        raise InputError(place, f'a bench must have 1 to {len(BENCH_NEEDS)} levels')
    row = Row(entry.place, m_groupId=entry.no, m_groupName=entry.name, m_groupUnlockCondition=entry.no, m_setId=entry.no,
              m_vnGroupType=BENCHES.index(kind) + 1, m_elementEffect=element(whose, ALL_OF_A_BENCH, place))
    for at, percent in enumerate(percents, 1):
        gain = 10 * entry.no + at
        row.update({f'm_abilityIncrease_{at}': gain, f'm_abilityCondition_{at}': at})
        world.add('Property.m_VnGroupAbilityList', Row(
            place, m_groupIncreaseId=gain, m_groupIType_1=BENCH_STATS.index(what) + 1, m_increasePercent_1=int(percent) / 100))
    world.add('Property.m_VnGroupList', row)
    world.add('Property.m_VnGroupUnlockCondList', Row(
        entry.place, m_unlockConditionId=entry.no, m_conditionType_1=1, m_conditionArgs_1=int(level)))
    world.add('Property.m_VnGroupSetList', Row(
        entry.place_of('sits'), m_setId=entry.no, m_setNum=len(sits), **{f'm_vnId_{at}': species for at, species in enumerate(sits, 1)}))
    if entry is world.all('bench')[0]:
        for at, (quality, stars) in enumerate(BENCH_NEEDS, 1):
            world.add('Property.m_VnGroupAbilityCondList', Row(
                entry.place, m_abilityCondtionId=at, m_qualityNeed=quality, m_starNeed=stars))


@makes('collection')
def collection(world, entry):
    entry.words()
    world.add('pets.m_collectionSysList', Row(
        entry.place, m_collectId=entry.no, m_collectTitle=entry.name, m_collectRewardId=drop(world, entry),
        m_collectList=members(world, entry, 'of', 2, 5)))


@makes('blend')
def blend(world, entry):
    needs, = entry.words('needs')
    costs = [Row(place, m_itemId=world.find('item', text.split()[0], place).no, m_needCount=int(text.split()[1]))
             for text, place in entry.all('costs')]
    world.add('pets.m_petmeltSys.m_meltInfoList', Row(
        entry.place, m_petId=species_id(world.find('creature', entry.name, entry.place)), m_condId=int(needs), m_needItemList=costs,
        m_meltPetMatList=members(world, entry, 'from', 2, 5)))
