#include "XwBattleWaveInfo.h"

#include "XwCharacterDataMgr.h"
#include "XwSkillDataMgr.h"
#include "XwUtils.h"
#include "battle_profile.h"

using Property = XwBattleWaveInfo::Property;

Property Property::CreateFromMem(const XwLocalCharacterInfo& species) {
    Property made;
    made.m_localCharacter = &species;
    made.m_modelName = made.m_iconName = species.m_modelName;
    made.m_characterName = species.m_name;
    made.m_bodyHeight = {XwUtils::ParseVector2(XwSkillDataMgr::m_skillProperty->m_height).x, species.m_height};
    return made;
}

void Property::SetAbilityInfo(const CardPtr& card, const XwLocalEnemyInfo& enemy) {
    m_cardInfo = card;
    m_ability = XwCharacterDataMgr::GetCharacterAbility(*card, enemy);
    card->hp = m_ability.m_hp;
}

void Property::SetAbilityInfo(const CardPtr& card, const XwLocalCharacterInfo& species) {
    m_cardInfo = card;
    m_ability = XwCharacterDataMgr::GetCharacterAbility(*card, species);
    if (!card->name.empty()) m_characterName = card->name;
}
