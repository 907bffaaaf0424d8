"""Errands for idle creatures, and the talents that help with them."""
from entries import makes
from items import drop, species_id
from moves import ELEMENTS
from prototext import Row

HELPS = {'chance': 1, 'time': 2, 'twice': 3}
PERMANENT, TEMPORARY = 1, 2  # permanent errands, and those that disappear after some minutes
MAX_TALENTS = 4  # talents per errand, at most


@makes('talent')
def talent(world, entry):
    helps, percent = entry.words('helps', 'percent')
    place = entry.place_of('is')
    what, *words = entry.get('is').split()
    row = Row(entry.place, m_sendSkill=entry.no, m_effectType=HELPS[helps], m_effectParameter=int(percent),
              m_sendSkillIcon=entry.get('icon'), m_sendSkillDescribe=entry.get('text'),
              m_additionTypee=['rarity', 'element', 'gender', 'species', 'move'].index(what) + 1)
    if what == 'element':
        row['m_type_2'] = ELEMENTS.index(words[0])
    elif what == 'species':
        row['m_type_4'] = ';'.join(str(species_id(world.find('creature', name, place))) for name in words)
    elif what == 'move':
        row['m_type_5'] = ';'.join(words)
    else:
        row['m_type_1' if what == 'rarity' else 'm_type_3'] = int(words[0])
    world.add('SendTask.m_SendSkill', row)


@makes('errand')
def errand(world, entry):
    minutes, power = entry.words('minutes', 'power')
    waits = int(entry.get('waits', '0'))
    asked = [world.find('talent', name, entry.place_of('asks')).no for name in entry.get('asks').split()]
    world.add('SendTask.m_SendList', Row(
        entry.place, m_sendId=entry.no, m_sendName=entry.name, m_sendType=TEMPORARY if waits else PERMANENT, m_existTime=waits,
        m_endTime=int(minutes), m_recommendPower=int(power), m_sendIcon=entry.get('icon'), m_basicDrop=drop(world, entry),
        **{f'm_requirementId{at}': no for at, no in enumerate(asked[:MAX_TALENTS], 1)}))
