"""Moves, their status effects, and the battle profile with the animation, effects and sounds of each move."""
import re

from entries import makes, number
from package import InputError
from prototext import Row

ELEMENTS = '常武风毒土岩虫影铁火水草雷梦冰鳞夜光'
NO_ELEMENT = 999999
STRENGTH, SPIRIT, STATUS_MOVE = 1, 2, 3
CLASSES = {'力': STRENGTH, '灵': SPIRIT, '变': STATUS_MOVE}
SEVERAL_HITS, TOUCHES, SOUND, HIGH_CRIT, RECOIL, DRIVES_OUT = 1, 5, 10, 12, 14, 16  # properties of a move (m_modeList)
# Additional mode of moves that give their user one of these statuses: they strike later, or continue automatically.
MODES_BY_STATUS = {9001: 6, 10004: 6, 10005: 6, 10000: 4}
BY_CLASS, ON_ONESELF, HEALING = 0, 7, 9                          # kinds of effects in the profile
FRONT, SELF = 1, 12                                                 # targets of a move
WITH_USE, WITH_HIT = 1, 2                                           # when a status effect is applied
TO_SELF, TO_TARGET = 1, 2
TENTHS = '零一两三四五六七八九'
RECALL_COST = 500   # 麦币 to relearn a forgotten move
GREAT_MOVE_ITEM = 100400011  # 晶粒
# Additional effects of a great move to choose from, by the grade that unlocks them.
EXTRA_EFFECTS = {3: [400400101, 400400102, 400400103], 5: [400400104, 400400105]}
SHARED_UPGRADE = 1  # id of the upgrade rows, which all moves share
EFFECT_ROWS = 4     # the game reads so many effects of a move for its description, so there must be as many rows


SOUNDS = {'hit': 'attack', 'buffact': 'buff', 'debuffact': 'debuff'}  # sounds of animations that have another name than the animation


@makes('stat')
def stat(world, entry):
    for steps in -1, 1:
        world.add('skill.m_buffInfoList', stage(world, entry.name, steps, entry.place))


def stage(world, name, steps, place):
    found = world.find('stat', name, place)
    up = steps > 0
    return Row(place, m_id=400300000 + (30 if up else 20) + found.no, m_name=f'{name}{"升" if up else "降"}了',
               m_buffType=(2000 if up else 1000) + found.no, m_propertyType=int(*found.words('property')),
               m_propertyValue=steps, m_time=-1, m_maxTime=-1)


@makes('status')
def status(world, entry):
    world.add('skill.m_buffInfoList', lasting(entry, entry.place))


def lasting(entry, place):
    kind, turns = entry.words('kind', 'turns')
    return Row(place, m_id=400300000 + entry.no, m_name=entry.name, m_buffType=int(kind), m_time=int(turns), m_maxTime=int(turns))


class Effect:
    """A status effect of a move: '闹肚子 20%', '脚程 -2' or '睡着'."""

    def __init__(self, world, text, place, to):
        name, *rest = text.split()
        self.place, self.to = place, to
        self.chance = number(rest.pop()[:-1], place) / 100 if rest and rest[-1].endswith('%') else 1
        who = '自己' if to == TO_SELF else '对方'
        if ('stat', name) in world.by_name:
            if len(rest) != 1:
                raise InputError(place, f'{name} needs a number of steps, such as +1')
            steps = number(rest[0], place)
            self.row = stage(world, name, steps, place)
            self.told = f'{who}{name}{"升" if steps > 0 else "降"}{TENTHS[abs(steps)]}级'
        else:
            self.row = lasting(world.find('status', name, place), place)
            self.told = f'让{who}{name}'
        if self.chance < 1:
            self.told = f'{TENTHS[round(self.chance * 10)]}成机会{self.told}'


@makes('move')
def move(world, entry):
    kind, numbers = entry.words('kind', 'power/hit/uses')
    element = NO_ELEMENT if kind[0] == '无' else ELEMENTS.find(kind[0])
    match = re.fullmatch(r'(\d+|-)/(\d+)/(\d+)', numbers)
    if element < 0 or kind[1:] not in CLASSES or not match:
        raise InputError(entry.place, f'expected element and class, power/hit/uses, such as `火力 40/100/28`: {kind} {numbers}')
    move_class, power = CLASSES[kind[1:]], 0 if match[1] == '-' else int(match[1])
    if (move_class == STATUS_MOVE) != (power == 0):
        raise InputError(entry.place, 'moves of class 变 must not have power, all others must')

    flags = entry.get('is', '').split()
    if unknown := set(flags) - {'thrown', 'sound', 'crit', 'recoil', 'healing', 'aimed', 'driving'}:
        raise InputError(entry.place_of('is'), f'unknown words: {" ".join(unknown)}')
    touches = move_class == STRENGTH and 'thrown' not in flags
    hits = [number(word, entry.place_of('hits')) for word in entry.get('hits', '').split('-') if word]
    effects = [Effect(world, text, place, to) for field, to in (('self', TO_SELF), ('target', TO_TARGET))
               for text, place in entry.all(field)]
    modes = [mode for mode, holds in [(SEVERAL_HITS, hits), (RECOIL, 'recoil' in flags), (TOUCHES, touches), (SOUND, 'sound' in flags),
                                      (HIGH_CRIT, 'crit' in flags), (DRIVES_OUT, 'driving' in flags)] if holds]
    modes += [MODES_BY_STATUS[effect.row['m_buffType']] for effect in effects if effect.row['m_buffType'] in MODES_BY_STATUS]
    at_others = power > 0 or {'aimed', 'driving'} & set(flags) or any(effect.to == TO_TARGET for effect in effects)
    for effect in effects:
        effect.row['m_buffEffectType'] = WITH_HIT if effect.to == TO_TARGET else WITH_USE

    no = move_id(entry)
    animation = entry.get('anim', 'snarl' if 'sound' in flags else 'hit' if touches else 'gush' if power else
                          'debuffact' if at_others else 'buffact')
    context = [Row(effect.place, m_info=effect.row, m_trigRate=effect.chance) for effect in effects]
    context += [Row(entry.place)] * (EFFECT_ROWS - len(context))
    told = [f'连打{hits[0]}到{hits[1]}下'] if hits else []
    told += ['更容易打中要害'] if 'crit' in flags else []
    told += [effect.told for effect in effects if effect.row['m_id'] < 400300040]  # other effects are described in the entry's text
    world.add('skill.m_activeSkillList', Row(
        entry.place, m_id=no, m_name=entry.name, m_desc=entry.get('text') + ''.join(f'{what}。' for what in told),
        m_buffContext=Row(entry.place, m_contextId=no, m_buffList=context) if effects else None,
        m_skillUpgradeId=SHARED_UPGRADE, m_studyMachine=taught_by(world, entry), m_classType=move_class, m_modeList=modes,
        m_modeArgsList=hits or [number(word, entry.place_of('arguments')) for word in entry.get('arguments', '').split()],
        m_elementType=element, m_power=power, m_hitRate=int(match[2]) / 100,
        m_skillPriority=number(entry.get('priority', '0'), entry.place_of('priority')), m_ppVal=int(match[3]),
        m_recoveryCost=RECALL_COST, m_preAnimName=animation, m_animName=animation, m_skillTargetType=1 if at_others else 2,
        m_skillType=int('grades' in [name for name, _, _ in entry.fields])))
    seen = element if element < NO_ELEMENT else 0
    sounds = ['heal' if 'healing' in flags else SOUNDS.get(animation, animation), f'element_{element}' if element < NO_ELEMENT else 'hit']
    world.add('VN_Monster_Common.m_skillInfoList', profile(entry, no, power, touches, 'thrown' in flags or animation == 'gush',
                                                              at_others, 'healing' in flags, effects, sounds, seen))
    if grades := int(entry.get('grades', '0')):
        great_move_grades(world, entry, no, power, grades)


STATS = {'力气': 1, '灵气': 2, '护身': 3, '准头': 5, '身法': 6, '脚程': 7}  # stats that a passive move can raise


@makes('passive')
def passive(world, entry):
    stat, share = entry.words('stat', 'share')
    match = re.fullmatch(r'(\d+)%', share)
    if stat not in STATS or not match:
        raise InputError(entry.place, f'expected a stat and a percentage, such as `脚程 10%`: {stat} {share}')
    no = passive_id(entry)
    world.add('skill.m_passiveSkillList', Row(
        entry.place, m_id=no, m_name=entry.name, m_desc=f'{entry.get("text")}{stat}多{match[1]}%。',
        m_abilityList=[Row(entry.place, m_type=STATS[stat], m_value=int(match[1]) / 100)]))
    world.add('VN_Monster_Common.m_skillInfoList', Row(
        entry.place, m_id=no, m_name=entry.name, m_buffInfoList=[Row(entry.place, m_id=no, m_durationTurn=-1)]))


def passive_id(entry):
    return 400600000 + entry.no


def great_move_grades(world, entry, no, power, grades):
    """The grades of a great move. Each one adds 10 power; those in ECHOES also let the player choose an additional effect."""
    for grade in range(1, grades + 1):
        # At least one, since upgrades without a price have no red dot.
        cost = [Row(entry.place, m_costId=GREAT_MOVE_ITEM, m_costNum=10 * max(1, grade - 1))]
        world.add('skill.m_zMoveInfoList', Row(
            entry.place, m_skillId=no, m_skillName=entry.name, m_skillGrade=grade, m_power=power + 10 * (grade - 1), m_pp=1, m_hitRate=1,
            m_interfaceDesc=f'威力{power + 10 * (grade - 1)}', m_skillDesc=entry.get('text'), m_costMetList=cost,
            **(dict(m_isNode=True, m_buff=EXTRA_EFFECTS[grade],
                    m_buffMetList=[Row(entry.place, m_costId=GREAT_MOVE_ITEM, m_costNum=10)]) if grade in EXTRA_EFFECTS else {})))


def move_id(entry):
    return int(entry.get('id', 400200000 + entry.no))


def taught_by(world, move):
    """The item that teaches the move, or 0."""
    return next((item.no for item in world.all('item') if item.get('teaches', '') == move.name), 0)


def profile(entry, no, power, touches, flies, at_others, heals, effects, sounds, element):
    """The battle profile of a move. Its status effects contain only ids; the game takes the rest from the move's row."""
    action, hit = (Row(entry.place, m_path=f'vn_se_{name}', m_delay=0.1) for name in sounds)
    own, theirs = ([Row(effect.place, m_id=effect.row['m_id'], m_skillId=no, m_targetType=to) for effect in effects if effect.to == to]
                   for to in (TO_SELF, TO_TARGET))
    row = Row(entry.place, m_id=no, m_name=entry.name, m_eAttackType=1 if touches else 4, m_attackPriority=FRONT if at_others else SELF,
              m_inActionSoundInfo=action, m_buffInfoList=own,
              m_effectInfoList=[Row(place, m_path=f'Effects/Common/Use_{look}', m_belongSkillId=no, m_isPreEffect=field == 'gathers')
                                for field in ('shows', 'gathers') for look, place in entry.all(field)])
    if power or theirs:  # can miss and be blocked
        way = dict(m_prefabPath=f'Effects/Common/Shot_{element}', m_generateTime=0.25, m_speed=3) if flies else \
            dict(m_isGenAtTarget=True, m_hitDelay=0.2)
        row['m_bulletList'] = [Row(entry.place, m_id=1, m_isShake=touches, m_shakeTime=0.2, m_hitSoundInfo=hit, m_buffInfoList=theirs,
                                   m_hitEffPath=f'Effects/Common/Hit_{element}', m_hitEffDelayDestroy=1.2, **way)]
    elif not at_others:
        row['m_eEffectType'] = HEALING if heals else ON_ONESELF
        if heals:
            row['m_healing'] = Row(entry.place, m_delay=0.3, m_delayToDestroy=1,
                                   m_effectPath='Effects/Common/Heal')
    return row
