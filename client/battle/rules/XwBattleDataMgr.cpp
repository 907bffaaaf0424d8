#include "XwBattleDataMgr.h"

#include "BattleView.h"
#include "FightKind.h"
#include "Messenger.h"
#include "WeatherMgr.h"
#include "XwCharacteristicMgr.h"
#include "XwCommonRangeEntity.h"
#include "XwFieldBufferMgr.h"
#include "XwItemDataMgr.h"
#include "XwPersonalityDataMgr.h"
#include "XwPlatformDataMgr.h"
#include "XwSingleton.h"
#include "XwSkillDataMgr.h"
#include "XwUserDataMgr.h"
#include "four_master_tables.h"
#include "personality_root.h"
#include "user_data_root.h"

static const Singletons::ResetAtLogin s_reset(XwBattleDataMgr::now, XwBattleDataMgr::m_currInstanceInfo,
                                              XwBattleDataMgr::m_battleRewardList, XwBattleDataMgr::m_staIsAutoPlay,
                                              XwBattleDataMgr::m_isInSkillReview);

void XwBattleDataMgr::Listen() {
    const Callback<AbilityLevelType, int, XwCharacterEntity&> copies(&XwBattleDataMgr::HandleAbilityChange);
    Messenger::RemoveListener(XwMacro::E_CHARACTER_ABILITY_LEVEL_CHANGE, copies);
    Messenger::AddListener(XwMacro::E_CHARACTER_ABILITY_LEVEL_CHANGE, copies);
    WeatherMgr::Instance->BattleStart();
    XwFieldBufferMgr::Instance->Init();
}

// The ability LegendHeart copies every stage change of an opponent. The copy sends no event, so it isn't copied back.
void XwBattleDataMgr::HandleAbilityChange(AbilityLevelType type, int change, XwCharacterEntity& who) {
    static constexpr BattleRules::Stat STATS[] = {BattleRules::Atk, BattleRules::SpA, BattleRules::Def,
                                                  BattleRules::SpD, BattleRules::Spe};  // in the order of the types
    if (!who.m_playerEntity) return;
    for (const auto& opponent : GetFightingEnemyList(who.GetBattleIndex(), false))
        if (opponent->GetCharacteristicId() == XwCharacteristicMgr::Characteristic::LegendHeart)
            opponent->ChangeStageQuietly(STATS[type - AbilityLevelType::E_Ability_Atk], change);
}

bool XwBattleDataMgr::GetIsAutoPlay() { return m_staIsAutoPlay || XwPlatformDataMgr::UseSingleGame(); }

void XwBattleDataMgr::UpdateUsingItem(int itemId, int amount) {
    for (UsedItem& used : now.m_usedItemList)
        if (used.itemId == itemId) return void(used.num += amount);
    now.m_usedItemList.push_back({.itemId = itemId, .num = amount});
}
std::vector<UsedItem> XwBattleDataMgr::TakeUsedItems() {
    std::vector<UsedItem> used = std::exchange(now.m_usedItemList, {});
    for (UsedItem& item : used) item.num = XwItemDataMgr::GetBackpackItemAmount(item.itemId);
    return used;
}

// ---- What kind of battle it is
const FightKind& XwBattleDataMgr::GetKind() { return FightKind::Of(GetCurrInstanceType()); }
bool XwBattleDataMgr::IsPveCurrInstance() { return GetKind().isPve; }
bool XwBattleDataMgr::IsFourKing(const std::string& npcModelName) {
    const auto& masters = XwPersonalityDataMgr::m_data->m_localFourKingInfoList;
    return std::ranges::count(masters, npcModelName, &XwLocalFourKingInfo::m_modelName) > 0;
}
bool XwBattleDataMgr::CanCatch() { return GetKind().isWild && m_currInstanceInfo.m_isCanCatch; }
bool XwBattleDataMgr::IsRoyalPvp() { return GetKind().sides == FightKind::ROYAL; }
bool XwBattleDataMgr::IsTeamPvp() { return GetKind().sides == FightKind::TEAMS; }
bool XwBattleDataMgr::IsTeamPve() { return GetKind().sides == FightKind::WITH_A_FRIEND; }
bool XwBattleDataMgr::IsMultySide() { return GetKind().sides != FightKind::TWO; }
bool XwBattleDataMgr::IsRealPvp() { return GetKind().isOnlineDuel || IsMultySide(); }
bool XwBattleDataMgr::IsEnemyUseNewAi() { return GetKind().isOpponentSmart(); }

static bool IsBoss(int campType) {
    return campType == XwCharacterEntity::CampType::E_ENEMY && XwBattleDataMgr::GetKind().isBoss;
}
bool XwBattleDataMgr::IsImmuneSkill(int skillId, int campType) {
    return IsBoss(campType) && XwSkillDataMgr::IsSkillNotSupportInGuildWar(skillId);
}
bool XwBattleDataMgr::IsImmuneBuff(int buffType, int campType) {
    return IsBoss(campType) && XwSkillDataMgr::IsBuffNotSupportInGuildWar(buffType);
}
bool XwBattleDataMgr::IsGuildWarNotSupportItemAndAbility(int id) {
    return GetKind().countsDamage &&
           std::ranges::count(XwUserDataMgr::m_data->m_guildWarNotSupportItemAndAbility, id) > 0;
}

// The creature is placed where it waits for its entrance.
XwCharacterEntity& XwBattleDataMgr::CreateCharacter(int standPos, const std::string& modelName, int campType,
                                                    const Ref<Object>& parent) {
    Object& object = Object::Create(modelName, parent);
    object.SetLocalPosition(campType == XwCharacterEntity::CampType::E_PLAYER ? Vec3(-3.8f, -0.12f, -0.1f)
                                                                              : Vec3(4, 0, 0));
    auto& who = object.Add<XwCommonRangeEntity>();
    who.m_prepareCombatPos = object.GetLocalPosition();
    who.m_standPos = standPos;
    who.m_eCamp = campType;
    CreatureView* figure = BattleView::current.makeFigure(who, modelName);
    who.m_view = figure ? *figure : object.Add<CreatureView>();
    object.SetActive(false);
    return who;
}
