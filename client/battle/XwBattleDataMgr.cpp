#include "XwBattleDataMgr.h"

#include "Messenger.h"
#include "Texts.h"
#include "WeatherMgr.h"
#include "XwCharacteristicMgr.h"
#include "XwFieldBufferMgr.h"
#include "XwPlatformDataMgr.h"
#include "XwSkillDataMgr.h"
#include "XwUserDataMgr.h"
#include "scene_npcs_creatures.h"

using enum XwInstanceType;

void XwBattleDataMgr::ResetBattle() {
    m_staBattleStarted = m_staBattleFinished = false;
    m_staTurnCount = 1;
    m_changeVNType = ChangeVnType::E_NONE;
    m_playerEntityList.clear();
    m_characterPriorityQ.clear();
    m_delayStartNextRound = m_waitingForTurnEnd = m_isBatonPass = m_comesAlone = false;
    m_isEscapeBattle = m_battleIsWin = m_isLastTimeUsePetball = false;
    m_isUseIonDeluge = m_isAddingExp = false;
    m_guildWarEnd = SOMEBODY_FELL;
    m_isUseAfterYouCount = 0;
    m_usedItemList.clear();
}

void XwBattleDataMgr::Listen() {
    const Callback<AbilityLevelType, int, XwCharacterEntity&> copies(&XwBattleDataMgr::HandleAbilityChange);
    Messenger::RemoveListener(XwMacro::E_CHARACTER_ABILITY_LEVEL_CHANGE, copies);
    Messenger::AddListener(XwMacro::E_CHARACTER_ABILITY_LEVEL_CHANGE, copies);
    WeatherMgr::Instance->BattleStart();
    XwFieldBufferMgr::Instance->Init();
}

// LegendHeart takes part in every change of an opponent's stages. It tells nobody, so no copy is copied again.
void XwBattleDataMgr::HandleAbilityChange(AbilityLevelType type, int change, XwCharacterEntity& who) {
    const auto stage = [&](XwCharacterEntity& copier) -> int& {
        switch (type) {
            case AbilityLevelType::E_Ability_Atk: return copier.m_attackLevelValue;
            case AbilityLevelType::E_Ability_SpeAtk: return copier.m_speAttackLevelValue;
            case AbilityLevelType::E_Ability_Def: return copier.m_defenseLevelValue;
            case AbilityLevelType::E_Ability_SpeDef: return copier.m_speDefenseLevelValue;
            default: return copier.m_speedLevelValue;
        }
    };
    if (!who.m_playerEntity) return;
    for (const auto& opponent : GetFightingEnemyList(who.GetBattleIndex(), false))
        if (opponent->GetCharacteristicId() == XwCharacteristicMgr::Characteristic::LegendHeart)
            stage(*opponent) = std::clamp(stage(*opponent) + change, -6, 6);
}

int XwBattleDataMgr::GetTextNumber(const char* key) {
    int number = 0;
    return FromText(Text(key), number) ? number : 0;
}

bool XwBattleDataMgr::GetIsAutoPlay() { return m_staIsAutoPlay || XwPlatformDataMgr::UseSingleGame(); }

void XwBattleDataMgr::UpdateUsingItem(int itemId, int amount) {
    for (UsedItem& used : m_usedItemList)
        if (used.itemId == itemId) return void(used.num += amount);
    m_usedItemList.push_back({.itemId = itemId, .num = amount});
}

int XwBattleDataMgr::GetRewardAmount(int itemId) {
    const ItemMsg* reward = FindRow(m_battleRewardList, [&](const ItemMsg& item) { return item.itemId == itemId; });
    return reward ? reward->itemCount : 0;
}

// ---- What kind of battle it is
template <class... Kinds>
static bool IsOneOf(Kinds... kinds) {
    return ((XwBattleDataMgr::GetCurrInstanceType() == kinds) || ...);
}

bool XwBattleDataMgr::IsPveCurrInstance() {
    return IsOneOf(E_TYPE_NORMAL, E_TYPE_NPC, E_TYPE_DRAGON_CORRIDOR, E_TYPE_MYTHICAL, E_TYPE_GUILD, E_STAR_PALACE,
                   E_UNION_PVE, E_TREASURE_BATTLE, E_HOMELAND_BOSS);
}
bool XwBattleDataMgr::IsMultySide() { return IsOneOf(E_PVP_ROYAL, E_PVP_MULTY, E_PVE_DOUBLE); }
bool XwBattleDataMgr::IsRealPvp() { return IsOneOf(E_REAL_PVP) || IsMultySide(); }

bool XwBattleDataMgr::IsEnemyUseNewAi() {
    switch (GetCurrInstanceType()) {
        case E_TYPE_NORMAL: return !m_currInstanceInfo.m_isCanCatch;
        case E_TYPE_NPC: return GetCurrNpcInfo() && GetCurrNpcInfo()->m_isNewAI != 0;
        case E_PVP: return true;
        case E_CHAMPION: return GetTextNumber("CHAMPION_BT_IS_NEW_AI") != 0;
        default: return false;
    }
}

static bool IsBoss(int campType) {
    return campType == XwCharacterEntity::CampType::E_ENEMY &&
           IsOneOf(E_TYPE_MYTHICAL, E_TYPE_GUILD, E_UNION_PVE, E_HOMELAND_BOSS);
}
bool XwBattleDataMgr::IsImmuneSkill(int skillId, int campType) {
    return IsBoss(campType) && XwSkillDataMgr::IsSkillNotSupportInGuildWar(skillId);
}
bool XwBattleDataMgr::IsImmuneBuff(int buffType, int campType) {
    return IsBoss(campType) && XwSkillDataMgr::IsBuffNotSupportInGuildWar(buffType);
}
bool XwBattleDataMgr::IsGuildPveImmuneCharEquip(int id) {
    return !XwUserDataMgr::IsGuildWarNotSupportItemAndAbility(id);
}
