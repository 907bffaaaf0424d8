"""Combined moves of two families: one row per pair, with the evolution stages of both."""
from entries import makes
from moves import move_id
from prototext import Row

# The gauge that must be full to use the combined move, and what it gains per attack, great move and victory.
GAUGE_FULL, GAUGE_PER_ATTACK, GAUGE_PER_GREAT_MOVE, GAUGE_PER_WIN = 100, 10, 25, 30


def pair_of(world, family):
    """The number of the pair that a family belongs to, or 0."""
    return next((pair.no for pair in world.all('pair') if family.name in pair.head[2:]), 0)


@makes('pair')
def pair(world, entry):
    first, second = ([Row(entry.place, m_id=int(creature.get('id', 170100000 + creature.no))) for creature in world.all('creature')
                      if (creature.no - 1000) // 10 == world.find('family', name, entry.place).no] for name in entry.words('one', 'other'))
    # The family with fewer stages repeats its last one, so that all stages of the other have a partner.
    forms = max(len(first), len(second))
    for family in first, second:
        family += family[-1:] * (forms - len(family))
    move = world.find('move', entry.get('move'), entry.place_of('move'))
    world.add('skill.m_combineSkillList', Row(
        entry.place, m_id=entry.no, m_groupId=entry.no, m_name=entry.name, m_desc=entry.get('text'), m_skillId=move_id(move),
        m_firstCharacterInfoList=first, m_secondCharacterInfoList=second,
        m_combineValueNeed=GAUGE_FULL, m_normalAtkAddFury=GAUGE_PER_ATTACK, m_superSkillAddFury=GAUGE_PER_GREAT_MOVE,
        m_killAddFury=GAUGE_PER_WIN))
