"""Titles, badges and mounts, which show a player's progress."""
from entries import makes, number
from items import species_id
from package import InputError
from prototext import Row

STATS = '体力 力气 护身 灵气 定力 脚程'.split()
EVERYBODY = 99
TITLES = '收集 对练 勤快 限时 天生'.split()
PICTURES = {'收集': 2, '对练': 7, '勤快': 6}  # default pictures of titles, by kind
BADGES = {'收集': 1, '对练': 2, '听铃': 3, '日子': 4, '屋顶': 12}
CONDITIONS = {'species': 1, 'wins': 2, 'beats': 11, 'roof': 12, 'does': 13}
TITLE_CONDITIONS = 1000  # the condition of a title has this number plus that of the title
RIDES = {'会走': 1, '带轮': 2}
STAGES = [('认生', 2, 1), ('熟络', 3, 2), ('形影不离', 4, 3)]  # (name, levels, percent per level)
POINTS_PER_PERCENT = 2  # per percent, for mounts that give points instead


def condition(world, entry, no):
    """Adds the row for a `when` line and returns its number. Examples: species 30, wins 100, beats 沈渡, roof 10, does 9 100 (number
    of a task condition, count)."""
    place = entry.place_of('when')
    what, *words = entry.get('when').split()
    keeper = what == 'beats'
    row = Row(place, m_unLockId=no, m_unLockType=CONDITIONS[what], m_unLockArges_1=1 if keeper else int(words[-1]),
              m_unlockAnimation=str(no) if keeper else 'null')
    if keeper:
        row['m_unLockArges_2'] = world.find('person', words[0], place).no
    elif what == 'does':
        row['m_unLockArges_2'] = int(words[0])
    world.add('Personality.m_badgeConditonList', row)
    return no


@makes('title')
def title(world, entry):
    kind, = entry.words('kind')
    row = Row(entry.place, m_titleID=entry.no, m_titleName=entry.name, m_titleType=TITLES.index(kind) + 1,
              m_tieltDescribe=entry.get('text'), m_titleResource=f'title_{entry.get("picture", "") or PICTURES[kind]}',
              m_titlePrescription=int(entry.get('days', '0')))
    if entry.get('when', ''):
        row['m_titleUnlockCodition'] = condition(world, entry, TITLE_CONDITIONS + entry.no)
    world.add('Personality.m_TitleList', row)


def bonus(world, entry, field):
    """The id of the row for a bonus such as `always 体力 2`, which is added if necessary; 0 if the entry doesn't have this field."""
    if not entry.get(field, ''):
        return 0
    stat, points = entry.get(field).split()
    no = 10 * STATS.index(stat) + int(points)
    if all(row['m_additionId'] != no for row in world.tables['Personality'].get('m_XwBadgeAdditionInfo', [])):
        world.add('Personality.m_XwBadgeAdditionInfo', Row(
            entry.place_of(field), m_additionId=no, m_additionPet1=EVERYBODY, m_additionPet2=EVERYBODY, m_additionPetAttribute=EVERYBODY,
            m_additionType=STATS.index(stat) + 1, m_additionValue=int(points), m_additionDescribe=f'{stat}多{"零一两三四五"[int(points)]}分',
            m_additionIcon=f'icon_{STATS.index(stat) + 3:03}', m_percentage=1))
    return no


@makes('badge')
def badge(world, entry):
    kind, = entry.words('kind')
    picture = int(entry.get('picture'))
    before = entry.get('after', '')
    world.add('Personality.m_badgeInfoList', Row(
        entry.place, m_badgeId=entry.no, m_badgeName=entry.name, m_badgeType=BADGES[kind], m_badgeTypeName=kind,
        m_badgeResource=picture, m_titleResource=picture, m_badgeUnlockId=condition(world, entry, entry.no),
        m_badgeDescribe=entry.get('text'), m_foreverAdditionId=bonus(world, entry, 'always'),
        m_wearAdditionId=bonus(world, entry, 'worn'), m_badgePreId=before and world.find('badge', before, entry.place_of('after')).no))


@makes('mount')
def mount(world, entry):
    kind, quality = entry.words('kind', 'quality')
    place = entry.place_of('wants')
    item, count = entry.get('wants').split()
    wants = Row(place, m_unlockConditionId=entry.no, m_itemId=world.find('item', item, place).no, m_itemAmount=number(count, place))
    if friend := entry.get('likes', ''):
        name, level, stars = friend.split()
        wants.update(m_petId=species_id(world.find('creature', name, entry.place_of('likes'))), m_petLevelRequire=int(level),
                     m_petStarRequire=int(stars))
    world.add('Personality.m_MountConditionList', wants)
    speed, grass = (int(entry.get(field)) for field in ('speed', 'grass'))
    look = 'VN_Mount_' + entry.get('look')
    world.add('Personality.m_MountList', Row(
        entry.place, m_mountId=entry.no, m_mountTpye=RIDES[kind], m_mountName=entry.name, m_mountResource=look, m_headName=look,
        m_mountCondition=entry.no, m_mountAttributeId=entry.no, m_moveArgs=speed / 100, m_meetArgs=grass / 100,
        m_mountQuality=int(quality), m_isOpen=1))
    levels(world, entry)


def levels(world, entry):
    """`eats 亲近 10 %`: the first level costs 10 of the item, the next 20 and so on. Each level raises one stat of all creatures,
    cycling through those in `good-for`."""
    place = entry.place_of('eats')
    food, amount, *percent = entry.get('eats').split()
    stats = entry.get('good-for').split()
    if percent not in ([], ['%']) or any(stat not in STATS for stat in stats):
        raise InputError(place, 'a mount needs lines such as `eats 亲近 10` and `good-for 体力 脚程`')
    level = 0
    for stage, (name, count, worth) in enumerate(STAGES):
        for step in range(1, count + 1):
            stat = stats[level % len(stats)]
            level += 1
            world.add('Personality.m_mountAttributeList', Row(
                place, m_attributeId=entry.no, m_mountLevel=level - 1, m_mountLevelText=f'{name}·{step}', m_stage=stage,
                m_Item1Id=world.find('item', food, place).no, m_Item1Amount=int(amount) * level,
                m_attributeType=STATS.index(stat) + 1, m_attributeDes=stat,
                m_attributeValue=worth if percent else worth * POINTS_PER_PERCENT, m_isFixation=int(not percent)))
