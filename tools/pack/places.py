"""Areas with their wild creatures and NPCs, dialogues, and tasks."""
import functools
import re

from creatures import FIRST_OWNED_ENEMY, FIRST_VALLEY_ENEMY, GREAT_MOVE_STAGE, enemy, lives_in, model
from entries import makes, number
from items import GOLD, drop, species_id
from package import InputError, enumeration, files, read, wire
from prototext import Row

TOWN, CAVE, ROOM = 1, 4, 13  # types of areas
WEIGHT = 12  # per percent of a creature's share; divisible by up to four levels
COMMON = 15  # percent; creatures with a lower share don't follow when all are called at once
ONLY_IN_THIS_WEATHER = -1  # the creature appears only in that weather
THIRD_STAR_TURNS = 4  # turns per creature of the opponent, at most, for the third star
MASTER = '2'   # kind of NPCs whose fights are rated with stars
FIGHTS_A_DAY, ANY_NUMBER = 5, -1
COSTS = {2: 5, 3: 10}  # action points (劲头) for a fight, by the kind of NPC
SMART_AI_LEVEL = 15  # opponents whose best creature has at least this level use the smarter AI
TASK_DIALOGUES, DEED_DIALOGUES, CHATTER, LETTERS = 520000000, 530000000, 540000000, 541000000
SAYS, ANSWERS = 0, 500  # first numbers within the thousand chat lines of a bot
GOLD_PER_LEVEL = 40  # 麦币 for a victory, per level of the opponent's last creature
EXPERIENCE = 100000004
FOUR_FRAMES = 2  # kind of picture sheet: that of all figures except players
DUNGEON_KINDS = '567'  # kinds of NPCs in the valley for two
LEVELS_ABOVE_FIRST = 0, 10, 23, 36, 50  # of their creatures, by difficulty
GROWN_PER_DIFFICULTY = 15  # by how much their individual values grow
PRACTICE = '8'   # kind of NPCs for practice fights, without cost and reward
KINDS_WITHOUT_MAP = '38'  # kinds of NPCs who aren't on any map


WEATHERS = wire('BattleWeatherType')
IN_FIGHTS_ALONE = range(WEATHERS['bwextremelyharshsunlight'], WEATHERS['bwbigweather'] + 1)


@makes('weather')
def weather(world, entry):
    if entry.no not in WEATHERS.values() or entry.no in IN_FIGHTS_ALONE:
        raise InputError(entry.place, f'{entry.no} is not a weather that an area can have: see wire/BattleWeatherType.h')
    world.add('scene.m_XwGameTime.m_GameWeatherList', Row(
        entry.place, m_WeatherId=entry.no, m_WeatherCommonBuffName=f'weather_{entry.no}', m_weatherName=entry.name,
        m_weatherMusic=entry.get('sound')))


def lock(area):
    """The id of the area's unlock condition, 0 without one. A room without one uses that of the place outside."""
    return area.no if area.get('after', '') or area.get('level', '') else 0


@makes('area')
def area(world, entry):
    kind = int(*entry.words('type'))
    town = world.find('area', entry.get('in', entry.name), entry.place_of('in'))
    open_after, level = entry.get('after', ''), int(entry.get('level', '0'))
    if lock(entry):
        world.add('scene.m_UnLockConditionList', Row(entry.place, m_id=entry.no, m_taskId=open_after and world.find(
            'task', open_after, entry.place_of('after')).no, m_lvCondition=level))
    portals = [portal(world, entry, name, number, entry.place_of('to')) for name, number in ways(entry)]
    if portals:
        world.add('scene.m_AreaPortalList', Row(entry.place, m_AreaPortalList=portals))
    music = entry.get('music', town.get('music', ''))
    main = town is entry
    row = Row(entry.place, m_id=entry.no, m_areaName=entry.name, m_worldId=town.no, m_areaType=kind, m_battleMap=entry.get(
        'battle', town.get('battle', '')), m_unlockCondition=lock(entry) or lock(town),
        m_appearRate=0.06, m_bgmRes=music, m_newBgmRes=music and music + '_New', m_AreaPortalList=portals, m_areaIcon=str(entry.no),
        m_autoReturnAreaId=town_nearby(world, entry).no,
        m_areaDescription=entry.get('text', ''), m_displayWorldMap=main and kind in (1, 2, CAVE),
        m_sceneNeedDayNightColor=int(kind not in (ROOM, CAVE) and entry.get('night', '') != 'no'), m_mapResName=entry.no,
        m_recommandLv=level,
        m_uiRankOfCityList=world.all('area').index(entry) + 1 if entry.all('wild') else -1,
        m_AreaRewardId=sum(one.head[2:4] == [entry.name, MASTER] for one in world.all('person')), m_AtlasRewardId=drop(world, entry))
    if legend := entry.get('legend', ''):
        row['m_areaSpePet'] = species_id(world.find('creature', legend, entry.place_of('legend')))
    world.add('scene.m_VNAreaInfoList', row)
    if main:
        world.add('scene.m_VNWorldInfoList', Row(entry.place, m_id=entry.no))
    if surfing := entry.get('surfing', ''):
        condition, value = surfing.split()
        world.add('scene.m_surfingInfoList', Row(
            entry.place_of('surfing'), m_areaId=entry.no, m_unlockType=int(condition), m_unlockParam=int(value)))
    if point := entry.get('point', ''):
        x, y = (number(word, entry.place_of('point')) for word in point.split())
        place = entry.place_of('point')
        row['m_worldMapCheckPointTransferPos'] = Row(place, x=x, y=y)
        row['m_worldMapPoint'] = [Row(place, x=dot_x, y=dot_y) for dot_x, dot_y in spots(entry, x, y)]
        world.add('WorldMap.ItemInfoList', Row(place, AreaId=entry.no, AreaType=int(kind != TOWN), Pos=Row(place, x=x, y=y)))
    for name in entry.get('weathers', '').split():
        # The server chooses the area's weather from the rows with the area's id.
        world.add('scene.m_XwGameTime.m_WeatherAppearWeight', Row(entry.place, m_appearWeightId=entry.no, m_weatherType=world.find(
            'weather', name, entry.place_of('weathers')).no))
    grass(world, entry)


def spots(area, x, y):
    """Positions of the dots below an area's name on the world map, one for each tall grass."""
    GAP, BELOW = 18, 48  # units of the map
    count = len(area.get('grass', '').split())
    return [(x + round((index - (count - 1) / 2) * GAP), y - BELOW) for index in range(count)]


def town_nearby(world, area):
    """The nearest town that a player who gets here already knows. The areas are listed in the order of the story."""
    areas = world.all('area')
    towns = [town for town in areas[:areas.index(area) + 1] if int(*town.words('type')) == TOWN]
    reached = [area]
    for here in reached:
        if here in towns:
            return here
        reached += [there for name, _ in ways(here) if (there := world.by_name['area', name]) not in reached]
    return areas[0]  # no portal leads out of here


def ways(area):
    """(area, number) of each portal. Portals to the same area are numbered from 1."""
    names = area.get('to', '').split()
    return [(name, names[:index + 1].count(name)) for index, name in enumerate(names)]


def portal_name(here, there, number):
    return f'{here}_{there}_{number:02}'


def portal(world, entry, name, number, place):
    there = world.find('area', name, place)
    back = there.get('to', '').split().count(entry.name)
    if not back:
        raise InputError(place, f'{name} has no portal back to here')
    return Row(place, m_portalName=portal_name(entry.no, there.no, number), m_areaId=there.no,
               m_targetPortalName=portal_name(there.no, entry.no, min(number, back)), m_PortalResName='VN_Eff_SceneEff_Portal')


def grass(world, entry):
    spots = [int(word) for word in entry.get('grass', '').split()]
    grounds = dict(text.split() for text, _ in entry.all('ground'))
    for spot in spots:
        world.add('scene.m_GrassInfoList', Row(
            entry.place_of('grass'), m_grassId=spot, m_belongCheckPoint=entry.no, m_battleMap=grounds.get(str(spot), '')))
    for index, (text, place) in enumerate(entry.all('wild')):
        name, levels, share, *when = text.split()
        rare = when[-1:] == ['稀'] and bool(when.pop())
        low, _, high = levels.partition('-')
        levels = range(int(low), int(high or low) + 1)

        def weight(percent):
            return int(percent) * WEIGHT // len(levels)

        most = max([int(share)] + [int(value) for value in when[1::2] if value.isdigit()])
        row = Row(place, m_appearWeightId=entry.no * 10 + index, m_dayWeight=weight(share), m_nightWeight=weight(share))
        for word, value in zip(when[::2], when[1::2]):
            if word == '夜':
                row['m_nightWeight'] = weight(value)
            elif word == '只':
                row.update(m_weatherType=world.find('weather', value, place).no, m_weatherWeightAddition=ONLY_IN_THIS_WEATHER)
            else:
                row.update(m_weatherType=world.find('weather', word, place).no, m_weatherWeightAddition=weight(value) - weight(share))
        world.add('scene.m_XwGameTime.m_WeatherAppearWeight', row)
        # A lure attracts a creature in the first of its grasses, so creatures begin with different ones; but not where players must
        # cross water first. A rare creature has a single place, which is marked with a flag.
        turn = 0 if entry.get('surfing', '') else index % len(spots)
        turned = spots[turn:turn + 1] if rare else spots[turn:] + spots[:turn]
        for level in levels:
            world.add('scene.m_AppearPetList', Row(place, m_id=enemy(world, name, level, place, rare=rare), m_areaId=entry.no,
                                                   m_appearWeight=entry.no * 10 + index, m_grassId=turned,
                                                   m_appearType='' if most >= COMMON else 'alone'))


AFTER_TASK = '2'  # condition that removes a barrier


@makes('barrier')
def barrier(world, entry):
    where, template, condition, value = entry.words('area', 'template', 'condition', 'value')
    if condition == AFTER_TASK:
        value = world.find('task', value, entry.place).no
    world.add('scene.m_barrierInfoList', Row(
        entry.place, m_id=entry.no, m_name=entry.name, m_areaId=world.find('area', where, entry.place).no, m_resName=template,
        m_unlockType=int(condition), m_unlockParam=int(value)))


def chat(world, first, lines):
    """Adds lines that are said one after another. Returns the number of the first one, 0 without any."""
    for index, (text, place) in enumerate(lines):
        world.add('storyChat.m_list', Row(place, m_StoryChatId=first + index, m_ChatContent=text,
                                          m_NextStoryChatId=first + index + 1 if index + 1 < len(lines) else 0))
    return first if lines else 0


@makes('chatter')
def chatter(world, entry):
    entry.words()
    for field, first in (('says', SAYS), ('answers', ANSWERS)):
        for index, line in enumerate(entry.all(field)):
            chat(world, CHATTER + entry.no * 1000 + first + index, [line])


@makes('letter')
def letter(world, entry):
    place = entry.place_of('from')
    for index, text in enumerate([entry.name, entry.get('text').replace('\\n', '\n'), *entry.get('from').split()]):
        chat(world, LETTERS + entry.no * 10 + index, [(text, place)])
    world.add('letters.letters', Row(entry.place, letter=entry.no, level=int(*entry.words('level')), drop=drop(world, entry)))


@functools.cache
def destinations():
    """{name: number} of the entries of OpenUIStyle that a UI_ROUTE opens."""
    routes = {name for path in files('client', '.cpp') for name in re.findall(r'^UI_ROUTE\((\w+)', read(path).decode(), re.M)}
    return {name: number for name, number in enumeration(read('client/data/OpenUIStyle.h').decode()).items() if name in routes}


def opened(entry):
    """The number of the window that the NPC opens, 0 if none."""
    name, place = entry.get('opens', ''), entry.place_of('opens')
    if name and name not in destinations():
        raise InputError(place, f'{name} opens nothing. Name an entry of client/data/OpenUIStyle.h that has a UI_ROUTE')
    return destinations()[name] if name else 0


@makes('person')
def person(world, entry):
    where, kind = entry.words('area', 'kind')
    fights = entry.place_of('team') != entry.place
    first = entry.no * 10 + 1  # number of the first line
    if fights:  # the second line is said after the fight
        for index, line in enumerate(entry.all('says')):
            chat(world, first + index, [line])
    else:
        chat(world, first, entry.all('says'))
    row = Row(entry.place, m_id=entry.no, m_areaId=world.find('area', where, entry.place).no, m_name=entry.name, m_type=int(kind),
              **figure(world, entry.get('look', '')), m_normalChatId=first + (len(entry.all('says')) - 1 if fights else 0),
              m_funcType=opened(entry), m_npcCruiseMode=int(entry.get('walks', '0')))
    if kind in DUNGEON_KINDS:
        guard(world, entry, row, first)
    elif fights:
        row['m_apCost'] = COSTS.get(int(kind), 0)
        enemies = team(world, entry, 'team')
        world.add('scene.m_NpcPetList', Row(entry.place_of('team'), m_petListId=entry.no, m_pet=enemies))
        paid = int(entry.get('pays', '0')) or GOLD_PER_LEVEL * int(entry.get('team').split()[-1])
        pay = [] if kind == PRACTICE else [Row(entry.place, m_itemId=GOLD, m_amount=paid, m_dropRate=1),
                                           Row(entry.place, m_itemId=EXPERIENCE, m_amount=15, m_dropRate=1)]
        best = max(int(pair.split()[1]) for pair in entry.get('team').split(','))
        row.update(m_isNewAI=entry.get('routine', '0') == '0' and best >= SMART_AI_LEVEL, m_battleChatId=first,
                   m_battleChatAfter=first + 1, m_petListId=entry.no, m_petList=enemies, m_dropListId=drop(world, entry, *pay),
                   m_roundNumber=THIRD_STAR_TURNS * len(enemies), m_ChallengeTimesPerDay=FIGHTS_A_DAY if kind == MASTER else ANY_NUMBER)
        # Says the first line at the start of the fight, since players can't talk to them before.
        if kind in KINDS_WITHOUT_MAP and kind != PRACTICE:
            row['m_battleChatBefore'] = first
    world.add('scene.m_NpcList', row)


@makes('opponents')
def opponents(world, entry):
    entry.words()
    world.add('scene.m_NpcPetList', Row(entry.place, m_petListId=entry.no, m_pet=team(world, entry, 'team')))


def figure(world, look):
    """The fields for the look of an NPC: a creature or a person; empty for objects, which the map shows."""
    creature = world.by_name.get(('creature', look))
    return {'m_NpcResName': model(creature) + '_follow' if creature else look and 'Npc_' + look, 'm_npcResType': FOUR_FRAMES}


def team(world, entry, field):
    place, pairs = entry.place_of(field), [pair.split() for pair in entry.get(field).split(',')]
    grown = [int(word) for word in entry.get('grown', '0').split(',')]
    if len(grown) not in (1, len(pairs)):
        raise InputError(entry.place_of('grown'), 'give one value for the whole team, or one for each creature')
    taught = {name: moves for name, *moves in (text.split() for text, _ in entry.all('knows'))}
    enemies = [enemy(world, name, int(level), place, grown[index % len(grown)], FIRST_OWNED_ENEMY, moves=taught.get(name),
                     health=int(entry.get('health', '1')))
               for index, (name, level) in enumerate(pairs)]
    world.opponents.update((' '.join([entry.name, *pair]), no) for pair, no in zip(pairs, enemies))
    return enemies


def stronger_team(world, entry, field, grade):
    """The same creatures at a higher difficulty: evolved, if they need no awakening for it, and well grown."""
    place, enemies = entry.place_of(field), []
    for name, level in (pair.split() for pair in entry.get(field).split(',')):
        level = int(level) + LEVELS_ABOVE_FIRST[grade]
        creature = world.find('creature', name, place)
        while creature.no % 10 < GREAT_MOVE_STAGE and int(creature.get('evolves')) <= level:
            creature = world.find('creature', str(creature.no + 1), place)
        enemies.append(enemy(world, creature.name, level, place, GROWN_PER_DIFFICULTY * grade, FIRST_VALLEY_ENEMY))
    return enemies


def guard(world, entry, row, first):
    """An opponent for two players at once, in five difficulties."""
    numbers = iter(['', *range(2, 11)])
    for grade in range(5):
        for field in 'team', 'partner':
            no = entry.no * 10 + 2 * grade + (field == 'partner')
            enemies = stronger_team(world, entry, field, grade) if grade else team(world, entry, field)
            world.add('scene.m_NpcPetList', Row(entry.place_of(field), m_petListId=no, m_pet=enemies))
            row[f'm_petListId{next(numbers)}'] = no
    row.update((f'm_dropListId{grade + 1 if grade else ""}', drop(world, entry, times=1 + grade / 2)) for grade in range(5))
    row.update(m_battleChatBefore=first, m_battleChatAfter=first + 1, m_battleFailChatAfter=first, m_checkPointId=row['m_areaId'])


def first_grass(world, creature, place):
    """The tall grass to which a task for this creature leads the player."""
    home = next((area for area in world.all('area') if lives_in(area, creature)), None)
    if not home:
        raise InputError(place, f'{creature.name} can\'t be met: no area has a `wild` line for it')
    return int(home.get('grass').split()[0])


TASK_KINDS = wire('TaskKind')


def task_kind(word, place):
    """The name that the tables use for a TaskKind."""
    if word not in TASK_KINDS:
        raise InputError(place, f'tasks can\'t count {word}. Possible: {" ".join(TASK_KINDS)} (wire/TaskKind.h)')
    return f'QuestType_{TASK_KINDS[word]:02}'


@makes('task')
def task(world, entry):
    place = entry.place_of('does')
    what, *words = entry.get('does').split()
    kind = task_kind('own' if what == 'catch' else what, place)
    who = world.find('person', words[-1], place)
    before, after = (world.by_name.get(('task', str(entry.no + step))) for step in (-1, 1))
    row = Row(entry.place, questId=entry.no, preQuestId=before and before.no, nextQuestId=after and after.no, questName=entry.name,
              questType=1, questDescription=entry.get('text'), questTarget=entry.get('target'), conditionType=kind,
              conditionArgs=who.no, conditionArgsNum=1, completeNpc=who.no,
              questBlockId=world.find('area', who.head[2], place).no, taskIcon=kind, questNeedLv=int(entry.get('level', '0')),
              questDrop=drop(world, entry, Row(entry.place, m_itemId=EXPERIENCE, m_amount=int(entry.get('pays')), m_dropRate=1)))
    if what == 'gather':
        row.update(conditionArgs=world.find('item', words[0], place).no, conditionArgsNum=int(words[1]))
    elif what == 'catch':
        creature = world.find('creature', words[0], place)
        row.update(conditionArgs=species_id(creature), conditionArgs2=first_grass(world, creature, place))
    for index, (field, moment) in enumerate([
            ('questDialogMiddle', 'before'), ('questDialogBefore', 'ready'), ('questDialogAfter', 'thanks')]):
        row[field] = chat(world, TASK_DIALOGUES + entry.no % 100000 * 100 + 10 * index + 1, entry.all(moment))
    world.add('allQuest.m_taskList', row)


@makes('feature')
def feature(world, entry):
    kind, level = entry.words('type', 'level')
    world.add('Personality.m_localSystemActiveInfoList', Row(
        entry.place, m_systemId=entry.no, m_systemType=int(kind), m_systemName=entry.name, m_activeAccountLv=int(level),
        m_formerLv=int(entry.get('before', '0'))))
    for word in entry.get('tasks', '').split():
        world.features[task_kind(word, entry.place_of('tasks'))] = int(level), int(kind)


PAYS = {'daily': 70, 'achievement': 30, 'guild': 50, 'side': 50, 'world': 50, 'area': 50}  # 阅历 (experience); bounties give 15 per star
PAYS_FOR_ERRAND = 20  # for daily tasks that take only a few taps
ERRANDS = 'talk', 'feed', 'buy', 'buy-gold', 'summon', 'raise', 'learn', 'sew', 'send-home', 'help-guild', 'give-guild'
# From this level on, fights that take effort bring experience, too (wire/FightExperience.h). Tasks that ask for no such fight bring
# only this share.
SECOND_EVENING, SHARE_OF_OTHERS = 18, 0.9
EFFORTS = 'arena', 'master', 'live-fight', 'stairs', 'valley'
DEEDS = ['main', 'daily', 'achievement', 'bounty', 'guild', 'side', 'world', 'area']
TAKEN_BY_PEOPLE = 'side', 'area'  # an NPC gives the reward for these kinds; for the others the player claims it in the task window


@makes('deed')
def deed(world, entry):
    kind, condition, count = entry.words('kind', 'condition', 'count')
    place, who = entry.place, entry.get('who', '')
    code = task_kind(condition, place)
    level, feature = max((int(entry.get('level', '0')), 0), world.features.get(code, (0, 0)))
    if condition == 'beat':
        raise InputError(place, '`beat` works only in tasks.txt; use `fight`, which counts all fights')
    paid = PAYS_FOR_ERRAND if kind == 'daily' and condition in ERRANDS else PAYS.get(kind, 15 * int(entry.get('stars', '0')))
    if level >= SECOND_EVENING and paid > PAYS_FOR_ERRAND and condition not in EFFORTS:
        paid = round(paid * SHARE_OF_OTHERS)
    row = Row(place, questId=entry.no, questName=entry.name, questType=DEEDS.index(kind) + 1, questTarget=entry.get('target'),
              questDescription=entry.get('target'), conditionType=code, conditionArgsNum=int(count), taskIcon=code,
              questQuality=int(entry.get('stars', '0')), questAchivementPoint=int(entry.get('points', '0')),
              questLabel=int(entry.get('day', '0')), questNeedLv=level, systemType=feature, contribution=int(entry.get('merit', '0')),
        questDrop=drop(world, entry, Row(place, m_itemId=EXPERIENCE, m_amount=paid, m_dropRate=1)))
    if after := entry.get('after', ''):
        row['preQuestId'] = world.find('deed', after, entry.place_of('after')).no
    row['nextQuestId'] = next((other.no for other in world.all('deed') if other.get('after', '') == entry.name), 0)
    if where := entry.get('where', ''):
        area = world.find('area', where, entry.place_of('where'))
        row['conditionArgs' if condition == 'arrive' else 'questBlockId'] = area.no
        row['conditionArgs2'] = int(area.get('grass', '0').split()[0])
    if who and (kind == 'guild' or condition == 'own'):
        creature = world.find('creature', who, entry.place_of('who'))
        row.update(conditionArgs=species_id(creature), conditionArgs2=first_grass(world, creature, entry.place_of('who')))
    elif who:
        heard = world.find('person', entry.get('to', who), entry.place_of('who'))
        if condition == 'talk':
            row['conditionArgs'] = heard.no
            row.setdefault('questBlockId', world.find('area', heard.head[2], entry.place_of('who')).no)
        if kind in TAKEN_BY_PEOPLE:
            row['completeNpc'] = world.find('person', who, entry.place_of('who')).no
        moments = [('questDialogBegin', 'asks'), ('questDialogMiddle', 'hears'), ('questDialogBefore', 'thanks')]
        for index, (field, moment) in enumerate(moments):
            row[field] = chat(world, DEED_DIALOGUES + entry.no % 1000000 * 10 + 3 * index + 1, entry.all(moment))
        if row.get('completeNpc') != heard.no and not row['questDialogMiddle']:
            raise InputError(place, f'{heard.name} needs something to say: a `hears` line is missing')
    world.add('allQuest.m_taskList', row)
