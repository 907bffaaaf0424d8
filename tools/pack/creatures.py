"""Creatures: species, families, abilities, and the enemy rows for creatures of opponents."""
from entries import makes, number
from items import species_id
from moves import ELEMENTS, move_id, passive_id, taught_by
from package import InputError
from pairs import pair_of
from prototext import Row
from waking import left_behind, stone

TYPES = '力灵护特粮'  # strength, spirit, guard, special, support: the numbers 1 to 5 in the tables
SUPPORT = 5         # support: gives most experience to the creature that absorbs it
# Recommended personalities by type, the best first.
PERSONALITIES = {'力': '1;6;11;12', '灵': '3;8;15;16', '护': '9;2;13;14', '特': '4;17;18;19', '粮': '9;22;23;24'}
WEAKENING = {'m_physicalDmg': ['13', '17', '23'], 'm_magicalDmg': ['9', '19', '24']}  # those of them that lower an attack
STATS = 'm_hp', 'm_physicalDmg', 'm_physicalDef', 'm_magicalDmg', 'm_magicalDef', 'm_speed'
LIMITS = ('m_hpLimit', 'm_physicalDamageLimit', 'm_physicalDefenceLimit', 'm_specialDamageLimit', 'm_specialDefenceLimit', 'm_speedLimit')
MAX_STAT = 150      # maximum of a stat, at which its bar is full
FRESH_QUALITY = 1
ONE_PER_TEAM_RARITY = 5  # rarity from which a team may have only one creature of the family
GREAT_MOVE_STAGE, LAST_STAGE, GREAT_MOVE = 3, 5, '齐声响'  # the stage from which creatures know the great move, the last stage, and that move
# Ids of the second abilities that creatures from stage 3 on can have, and of the price to unlock them.
SECOND_ABILITIES, SECOND_ABILITY_PRICE = 100, 30
SHARED = 1          # id of the growth rows, which all species share
SECOND_AWAKENING = 10000  # plus a creature's number: the row with its stats after the second awakening
EVOLUTION_ITEMS = {1: 100700001, 2: 100700002, 3: 100700002}  # item that an evolution costs, by stage
REQUIRED_AWAKENING = {3: 2, 4: 4}  # awakening level that an evolution requires, by stage
CHAPTERS = 3        # steps of the last evolution, see tables/pets/last_evolution.txt
PIECES, PIECE = 102800000, 28  # items from which a creature is assembled: first id, kind
SUMMON_SOURCES = {'bells': ['4'], 'points': ['3'], 'no': []}
# First ids of enemy rows: wild creatures, those of people, and those that the valley for two has at higher difficulties.
FIRST_WILD_ENEMY, FIRST_OWNED_ENEMY, FIRST_VALLEY_ENEMY = 120000000, 130000000, 140000000
ENEMY_VARIANT = 200000  # between the ids of opponents that differ only in their individual values, moves or health
ENEMY_COMMON = 2    # type of enemy rows that the habitat finder lists
ENEMY_RARE = 6      # type of enemy rows that the catching zone marks with a flag
OWNED_TYPES = {'力': 1, '灵': 4, '护': 3, '特': 4, '粮': 3}


@makes('ability')
def ability(world, entry):
    world.add('Property.m_VnAbilityList', Row(
        entry.place, m_vnAbilityId=400500000 + entry.no, m_vnAbilityName=entry.name, m_vnAbilityDescribe=entry.get('text'),
        m_speArgs=[number(word, entry.place_of('arguments')) for word in entry.get('arguments', '').split()], **stone(world, entry)))


@makes('family')
def family(world, entry):
    entry.get('rarity')
    abilities(world, entry.no, entry)
    for level, move in learned(world, entry):
        world.add('pets.m_characterGrowSkillList', Row(
            entry.place_of('moves'), m_growSkillId=entry.no, m_skillId=move_id(move), m_demandLevel=level))
    # All families can learn the moves that items teach.
    for move in world.all('move'):
        if taught_by(world, move):
            world.add('pets.m_characterStudySkillList', Row(entry.place, m_studySkillId=entry.no, m_skillId=move_id(move), m_demandLevel=1))


def abilities(world, group, family):
    """Adds the abilities that creatures of this group can have."""
    place = family.place_of('abilities')
    for name in family.get('abilities').split():
        world.add('Property.m_XwVnCharacteristicList', Row(
            place, m_petId=group, m_characteristicId=400500000 + world.find('ability', name, place).no))


def learned(world, family, level=999):
    """(level, move) of the moves that a family has learned at a level."""
    place = family.place_of('moves')
    pairs = [pair.split() for pair in family.get('moves').split(',')]
    return [(int(at), world.find('move', name, place)) for at, name in pairs if int(at) <= level]


def default_moves(world, creature, level=999):
    """The moves of an opponent at this level: its three strongest attacks and its latest move of class 变 (no damage)."""
    moves = [move for _, move in learned(world, family_of(world, creature), level)]

    def strength(move):
        power = move.head[3].partition('/')[0]
        hits = [int(word) for word in move.get('hits', '1').split('-')]
        return 0 if power == '-' else int(power) * sum(hits) / len(hits)

    attacks = sorted((move for move in moves if strength(move)), key=strength)[-3:]
    changes = [move for move in moves if not strength(move)][-1:]
    return [move_id(move) for move in moves if move in attacks or move in changes]


def family_of(world, creature):
    return world.find('family', str((creature.no - 1000) // 10), creature.place)


def stats(creature):
    place = creature.place_of('stats')
    values = [number(word, place) for word in creature.get('stats').split('/')]
    if len(values) != len(STATS):
        raise InputError(place, 'a creature needs six stats')
    return Row(place, m_id=creature.no, **dict(zip(STATS, values)), **dict.fromkeys(LIMITS, MAX_STAT))


def model(creature):
    return f'VNP_Monster_{creature.no}_{"Mega2" if creature.no % 10 == LAST_STAGE else "00"}'


def stage_of(world, creature):
    """The evolution stage, from 1. A creature that can evolve in two ways has a second successor with a number of its own and a
    `way-of` line."""
    before = creature.get('way-of', '')
    return stage_of(world, world.find('creature', before, creature.place)) + 1 if before else creature.no % 10


@makes('creature')
def creature(world, entry):
    elements, kind = entry.words('elements', 'type')
    ids = [ELEMENTS.find(element) for element in elements] + [-1]
    if -1 in ids[:-1] or kind not in TYPES or len(elements) > 2:
        raise InputError(entry.place, f'expected elements and type, such as `草武 力`: {elements} {kind}')
    family, form = family_of(world, entry), stage_of(world, entry)
    index = world.all('creature').index(entry) + 1
    rarity = min(ONE_PER_TEAM_RARITY, int(family.get('rarity')) + form - 1)
    height, weight = (number(word, entry.place_of('size')) for word in entry.get('size').split('/'))
    left = left_behind(world, entry.place, ids[0], rarity, form)
    better_attack = max(WEAKENING, key=stats(entry).get)
    row = Row(
        entry.place, m_id=species_id(entry), m_name=entry.name, m_modelName=model(entry), m_desc=entry.get('text'), m_cid=species_id(entry),
        m_type=TYPES.index(kind) + 1, m_quality=FRESH_QUALITY, m_rare=rarity, m_abilityInfo=stats(entry),
        m_elementType1=ids[0], m_elementType2=ids[1], m_serise=family.no, m_petRank=form,
        m_LineUpId=family.no if rarity == ONE_PER_TEAM_RARITY else 0, m_route=1, m_petIndexId=index, m_petVoice=index,
        m_isInHandBook=True, m_isInPetindex=1, m_growSkillReference=family.no, m_studySkillReference=family.no,
        m_characteristic=family.no, m_combinationSkillReference=pair_of(world, family),
        m_upgradeCond=SHARED, m_starCond=SHARED, m_improvementCond=SHARED, m_awakeCondition=SHARED, m_awakenExpListId=SHARED,
        m_provideExpList=[(50 * rarity if TYPES.index(kind) + 1 == SUPPORT else 10 * form) * (1 + level) for level in range(6)],
        m_salvageDropId=left, m_ReleaseDropId=left,
        m_mainAttrType=[1, 2, 4, 3, 5, 6][max(range(6), key=[*stats(entry).values()][1:7].__getitem__)],
        m_recommendPersonality=';'.join(mind for mind in PERSONALITIES[kind].split(';') if mind not in WEAKENING[better_attack]),
        m_recommendSkill=';'.join(map(str, default_moves(world, entry))),
        m_height=height, m_weight=weight,
        m_belongGrassId=next((int(place.get('grass').split()[0]) for place in world.all('area') if lives_in(place, entry)), 0))
    add_base_stats(world, entry, entry.no)
    if wishes := entry.get('legend', ''):
        row['m_legendQuestList'] = int(wishes)
    pieces(world, entry, row, form)
    if form >= GREAT_MOVE_STAGE:
        row.update(m_secondCharacteristic=SECOND_ABILITIES, m_characteristicUnlockId=SECOND_ABILITY_PRICE,
                   m_zSkillId=move_id(world.find('move', GREAT_MOVE, entry.place)))
    if form >= GREAT_MOVE_STAGE or not entry.get('evolves', ''):
        row.update(m_awakenAgainCondition=SHARED, m_petAwakenAgainAbilityId=SECOND_AWAKENING + entry.no)
        add_base_stats(world, entry, SECOND_AWAKENING + entry.no, 1.1)
    if int(entry.get('shines', '0')):
        row.update(m_isShining=True, m_isFlash=1)
    if born := entry.get('born-with', ''):
        row['m_passiveSkillList'] = [passive_id(world.find('passive', born, entry.place_of('born-with')))]
    if effect := entry.get('around', ''):
        world.add('ElfCenter.m_avatarEffectInfoList', Row(entry.place_of('around'), m_avatarName=model(entry), m_infoList=[
            Row(entry.place_of('around'), m_boneName='Body', m_effectName=effect)]))
    if before := entry.get('way-of', ''):
        row['m_prePetId'] = species_id(world.find('creature', before, entry.place_of('way-of')))
    if form == LAST_STAGE:
        own = 400500000 + world.find('ability', entry.get('own-ability'), entry.place).no
        abilities(world, species_id(entry), family)
        world.add('Property.m_XwVnCharacteristicList', Row(entry.place, m_petId=species_id(entry), m_characteristicId=own))
        row.update(m_characteristic=species_id(entry), m_evoConditionShow=entry.no - 1, m_exclusiveAbility=own,
                   m_exclusiveSkill=move_id(world.find('move', entry.get('own-move'), entry.place)))
    # The price to change a creature's personality increases with the number of results that the player excludes.
    world.add('pets.m_petCharacterClearList', Row(entry.place, m_petCharacterClearId=species_id(entry), m_costVnId=SHARED, m_costItemId_0=1,
                                                  m_costItemId_1=2, m_costItemId_2=3))
    if level := entry.get('evolves', ''):
        higher = world.find('creature', str(entry.no + 1), entry.place_of('evolves'))
        row.update(m_superiorId=species_id(higher), m_evolutionCond=entry.no)
        needs = Row(entry.place_of('evolves'), m_evolutionCondId=entry.no, m_needLv=int(level),
                    m_needAwakeLv=REQUIRED_AWAKENING.get(form, 0))
        if form == LAST_STAGE - 1:
            needs.update(m_nodeNum=CHAPTERS, m_conditionId=int(higher.get('chapters', str(SHARED))))
        else:
            needs['m_expendItemList'] = [Row(entry.place, m_itemId=EVOLUTION_ITEMS[form], m_itemAmount=1)]
        world.add('pets.m_characterEvolutionList', needs)
    world.add('pets.m_characterList', row)


def add_base_stats(world, creature, no, share=1):
    """Adds a row with the base stats, or with those after the second awakening (`share` times as high)."""
    hp, strength, guard, spirit, resolve, speed = (round(value * share) for value in [*stats(creature).values()][1:7])
    world.add('Property.m_AbilityOldtDataList', Row(
        creature.place, m_petAbilityId=no, m_hp=hp, m_physicalDamage=strength, m_physicalDefence=guard, m_specialDamage=spirit,
        m_specialDefence=resolve, m_speed=speed))


def pieces(world, entry, row, form):
    """The item pieces from which players can assemble a creature, and its sources: 0 evolution, 1 tall grass, 3 bought for points,
    4 summoned with bells."""
    piece, rarity = PIECES + entry.no, row['m_rare']
    ways = ['0'] * (form > 1) + ['1'] * (row.get('m_belongGrassId', 0) > 0) + SUMMON_SOURCES[entry.get('hall', 'bells')] * (form == 1)
    row.update(m_synthesisPropId=piece, m_synthesisPropNumber=20 * rarity, m_activityGetWay=';'.join(ways))
    if form == 1:  # only first stages can be summoned
        row.update(m_summonItemId=piece, m_summonItemCount=20 * rarity, m_summonStar=1)
    world.add('items.m_itemList', Row(
        entry.place, m_id=piece, m_type=PIECE, m_name=f'{entry.name}碎片', m_desc='拼得起来，就听得见它。', m_iconName=species_id(entry),
        m_maxAmount=9999, m_qulity=min(6, rarity + 1), m_isPiece=True, m_petFragmentType=1, m_compoundItemList=[species_id(entry)]))


def lives_in(area, creature):
    return any(text.split()[0] == creature.name for text, _ in area.all('wild'))


def enemy(world, name, level, place, individual=0, first=FIRST_WILD_ENEMY, rare=False, moves=None, health=1):
    """Returns the id of the enemy row for a creature at a level, and creates it if necessary. Default moves: chosen().
    health: a factor of its base health."""
    creature = world.find('creature', name, place)
    no = first + creature.no * 100 + level
    knows = [move_id(world.find('move', move, place)) for move in moves] if moves else default_moves(world, creature, level)
    while world.enemies.get(no, (individual, knows, health)) != (individual, knows, health):
        no += ENEMY_VARIANT
    if no not in world.enemies:
        world.enemies[no] = individual, knows, health
        base = stats(creature)
        base['m_hp'] *= health
        world.add('pets.m_enemyList', Row(
            place, m_id=no, m_name=name, m_lv=level, m_modelName=model(creature),
            m_type=OWNED_TYPES[creature.head[3]] if first != FIRST_WILD_ENEMY else ENEMY_RARE if rare else ENEMY_COMMON,
            m_quality=FRESH_QUALITY, m_abilityInfo=base, m_starLv=1, m_petId=species_id(creature),
            m_skillIdList=knows, m_individual=individual))
    return no
