// Config tables about growth: evolution, awakening, quality, individual values, stars, set dew.
#include "Log.h"
#include "Texts.h"
#include "XwCharacterDataMgr.h"
#include "XwItemDataMgr.h"
#include "XwPlayer.h"
#include "XwUtils.h"
#include "item_tables.h"

namespace {

using Mgr = XwCharacterDataMgr;
using Species = Mgr::Species;

const XwLocalCharacterList& Tables() { return *Mgr::m_data; }

RowPtr<XwLocalCharacterUpgradeCond> GetUpgrade(SpeciesId petId, int quality) {
    const auto species = Mgr::GetLocalCharacter(petId);
    if (!species) return nullptr;
    return FindRow(Tables().m_upgradeCondList, [&](const XwLocalCharacterUpgradeCond& row) {
        return row.m_conditionId == species->m_upgradeCond && row.m_qualityLv == quality;
    });
}

// Returns the last row that passes the test. The rows of these tables are in ascending order.
template <class Row, class Test>
RowPtr<Row> FindLast(const rec::List<Row>& rows, const Test& test) {
    for (size_t i = rows.size(); i-- > 0;)
        if (test(rows[i])) return &rows[i];
    return nullptr;
}

}  // namespace

// ---- Evolution

RowPtr<XwLocalCharacterEvolutionCond> Mgr::GetEvolutionConditionInfo(SpeciesId petId) {
    constexpr int TOP_RANK = 5;
    const auto species = GetLocalCharacter(petId);
    if (!species) return nullptr;
    return FindRow(Tables().m_characterEvolutionList, &XwLocalCharacterEvolutionCond::m_evolutionCondId,
                   species->m_petRank == TOP_RANK ? species->m_evoConditionShow : species->m_evolutionCond);
}
int Mgr::GetEvolutionNeedLv(SpeciesId petId) {
    const auto condition = GetEvolutionConditionInfo(petId);
    return condition ? condition->m_needLv : -1;
}
int Mgr::GetEvolutionNeedAwakeLv(SpeciesId petId) {
    const auto condition = GetEvolutionConditionInfo(petId);
    return condition ? condition->m_needAwakeLv : 0;
}
const rec::List<XwLocalCharacterEvolutionCond::ExpendItem>* Mgr::GetEvolutionExpendItemList(SpeciesId petId) {
    const auto condition = GetEvolutionConditionInfo(petId);
    return condition ? &condition->m_expendItemList : nullptr;
}

RowPtr<XwLocalCharacterEvoNodeCond> Mgr::GetCharacterEvoNode(int conditionId, int node) {
    return FindRow(Tables().m_characterEvoNodeCondList, [=](const XwLocalCharacterEvoNodeCond& row) {
        return row.m_conditionId == conditionId && row.m_nodeSort == node;
    });
}
std::vector<const XwLocalCharacterEvoNodeAbility*> Mgr::GetCharacterEvoNodeAbility(int unlockId) {
    return FindRows(Tables().m_characterEvoNodeAbility,
                    [=](const XwLocalCharacterEvoNodeAbility& row) { return row.m_nodeUnlockConditionId == unlockId; });
}
int Mgr::GetCharacterEvoNodeStrengthen(int strengthenId) {
    const auto row = FindRow(Tables().m_characterEvoNodeStrenfthenCon,
                             &XwLocalCharacterEvoNodeStrenfthenCon::m_nodeStrengthenConditionId, strengthenId);
    return row ? row->m_needPower : 0;
}

// ---- Awakening

RowPtr<XwLocalCharacterAwakeCondition> Mgr::GetLocalAwakeContion(int conditionId, int awakeLv, bool awakenAgain) {
    return FindRow(Tables().m_characterAwakeList, [=](const XwLocalCharacterAwakeCondition& row) {
        return row.m_awakeConditionId == conditionId && row.m_awakeLevel == awakeLv &&
               row.m_isAwakenAgain == awakenAgain;
    });
}
std::string Mgr::GetAwakeCondition(const Card& card) {
    const auto species = GetLocalCharacter(card.cardId);
    const auto row =
        species ? GetLocalAwakeContion(species->m_awakeCondition, card.awakenLevel, card.awakenAgain) : nullptr;
    return row ? Text("AWAKENCONTION_" + std::to_string(row->m_petRank)) : "";
}
int Mgr::GetCardMaxAwakeLv(SpeciesId petId, bool awakenAgain) {
    const auto species = GetLocalCharacter(petId);
    if (!species) return 1;
    const auto last = FindLast(Tables().m_characterAwakeList, [&](const XwLocalCharacterAwakeCondition& row) {
        return row.m_awakeConditionId == species->m_awakeCondition && row.m_isAwakenAgain == awakenAgain;
    });
    return last ? 1 + last->m_awakeLevel : 1;
}
RowPtr<XwLocalAwakenAgainConditonInfo> Mgr::GetAwakenAgainCondition(const Card& card) {
    const auto species = GetLocalCharacter(card.cardId);
    if (!species) return nullptr;
    return FindRow(Tables().m_awakenAgainInfoList, &XwLocalAwakenAgainConditonInfo::m_awakenAgainConditionId,
                   species->m_awakenAgainCondition);
}

std::vector<const XwLocalAwakenStageList*> Mgr::GetAwakenStageListByLv(int stage, int awakeLv, bool awakenAgain) {
    return FindRows(Tables().m_awakenStageList, [=](const XwLocalAwakenStageList& row) {
        return row.m_nextStage == stage && row.m_awakenLv == awakeLv && row.m_isAwakenAgain == awakenAgain;
    });
}

float Mgr::GetAwakenCoe(const Card& card, const Species& species) {
    const auto stages = GetAwakenStageListByLv(species.m_petRank, card.awakenLevel, card.awakenAgain);
    for (size_t i = stages.size(); i-- > 0;)
        if (stages[i]->m_awakenPercentage <= float(card.awakenExp))
            return card.awakenAgain ? stages[i]->m_awakenAgainSpeed : stages[i]->m_awakenAblity;
    Log::Error("获取觉醒系数失败: cardId=" + std::to_string(card.cardId) +
               ", awakenLv=" + std::to_string(card.awakenLevel) + ", rare=" + std::to_string(species.m_petRank));
    return 0;
}

RowPtr<XwLocalAwakenRankShowAbility> Mgr::GetAwakeRankAbility(int petRank) {
    return FindRow(Tables().m_awakenRankShowList, &XwLocalAwakenRankShowAbility::m_petRank, petRank);
}

std::vector<const XwLocalItemInfo*> Mgr::GetExpendCryStalItemIdList(int element, int rarity) {
    if (rarity < 0 || rarity > 5) return {};
    return FindRows(XwItemDataMgr::GetLocalItemList(), [=](const XwLocalItemInfo& item) {
        return item.m_itemCrystalType == element + 1 && (rarity == 0 || item.m_qulity > rarity);
    });
}
std::vector<const XwLocalItemInfo*> Mgr::GetSameQualityCryStalItemIdList(int element, int quality) {
    return FindRows(XwItemDataMgr::GetLocalItemList(), [=](const XwLocalItemInfo& item) {
        return item.m_itemCrystalType > 0 && item.m_itemCrystalType != element + 1 && item.m_qulity == quality;
    });
}
int Mgr::GetPropertyCrystalExpendExp(int itemId) {
    const auto row = FindRow(Tables().m_awakenCrytalExpList, &XwLocalAwakenCrytalExpList::m_awakenCrystalExpId, itemId);
    return row ? row->m_awakenCrystalExp : 0;
}
int Mgr::GetReplaceCrystalCount(int itemId) {
    const auto row = FindRow(Tables().m_awakeConversionInfoList, &XwlocalAwakeConversionInfo::m_itemId, itemId);
    return row ? row->m_needCount : 0;
}

// ---- Quality

RowPtr<XwLocalCharacterUpgradeCond> Mgr::GetCharacterUpgradeCond(int conditionId) {
    return FindRow(Tables().m_upgradeCondList, &XwLocalCharacterUpgradeCond::m_conditionId, conditionId);
}
RowPtr<XwLocalCharacterUpgradeAblityList> Mgr::GetUpgardeAblity(int quality) {
    return FindRow(Tables().m_upgradeAblityList, &XwLocalCharacterUpgradeAblityList::m_qualityLv, quality);
}
const rec::List<XwLocalCharacterUpgradeCond::ExpendItem>* Mgr::GetCharacterUpgradeExpendList(SpeciesId petId,
                                                                                             int quality) {
    const auto row = GetUpgrade(petId, quality);
    return row ? &row->m_itemList : nullptr;
}
int Mgr::GetCharacterUpgradeLv(SpeciesId petId, int quality) {
    const auto row = GetUpgrade(petId, quality);
    return row ? row->m_needLv : -1;
}

// ---- Individual values

const rec::List<XwLocalCharacterResetInfo::ResetItem>* Mgr::GetResetItemList(int resetCount) {
    // A row's price applies from its number of resets up to that of the next row.
    const auto row = FindLast(Tables().m_characterResetList,
                              [=](const XwLocalCharacterResetInfo& step) { return step.m_resetTimes <= resetCount; });
    return row ? &row->m_resetItemList : nullptr;
}
RowPtr<XwLocalCharacterResetInfo> Mgr::GetCharacterResetInfo(int stage) {
    return FindRow(Tables().m_characterResetList, &XwLocalCharacterResetInfo::m_resetStage, stage);
}
RowPtr<XwLocalCharacterResetInfo> Mgr::GetCurrCharacterMaxResetInfo(const Card& card) {
    return FindLast(Tables().m_characterResetList,
                    [&](const XwLocalCharacterResetInfo& row) { return row.m_isAwakenAgain == card.awakenAgain; });
}
int Mgr::GetCurrCharacterMaxReset(const Card& card) {
    const auto last = GetCurrCharacterMaxResetInfo(card);
    return last ? last->m_resetMax : 0;
}

int Mgr::GetResetAblityValueStage(const std::vector<int>& values, const Card& card) {
    const auto allReach = [&](int bound) {
        return std::ranges::all_of(values, [=](int value) { return value >= bound; });
    };
    if (allReach(GetCurrCharacterMaxReset(card))) {
        const auto last = GetCurrCharacterMaxResetInfo(card);
        return last ? last->m_resetStage : 0;
    }
    int stage = 0;  // callers use it as m_resetStage, which numbers the rows in their order
    for (const XwLocalCharacterResetInfo& row : Tables().m_characterResetList) {
        ++stage;
        if (values[0] >= row.m_resetMin && !allReach(row.m_resetMax)) return stage;
    }
    return 0;
}

// ---- Stars

RowPtr<LocalStarConditionInfo> Mgr::GetStarConditionInfo(int id) {
    return FindRow(Tables().m_starConditionList, &LocalStarConditionInfo::mStarConditionId, id);
}
RowPtr<LocalStarContentInfo> Mgr::GetStarContentInfo(int id) {
    return FindRow(Tables().m_starContentList, &LocalStarContentInfo::mStarContentId, id);
}
RowPtr<LocalStarLvAbilityInfo> Mgr::GetStarLvAbilityInfo(int id) {
    return FindRow(Tables().m_starLvAbilityList, &LocalStarLvAbilityInfo::mStarLvAbilityId, id);
}
RowPtr<LocalStarLevelCostInfo> Mgr::GetStarLvCostInfo(int id) {
    return FindRow(Tables().m_starLvCostList, &LocalStarLevelCostInfo::mLvCostId, id);
}
RowPtr<LocalStarLvUnlockInfo> Mgr::GetStarLvUnlockInfo(int id) {
    return FindRow(Tables().m_starLvUnLockList, &LocalStarLvUnlockInfo::mLvUnlockId, id);
}

int Mgr::GetCurrStarMaxNode(int star, bool awakenAgain) {
    constexpr int PARTS = 4;  // for 1, 2, 3 stars, and all others
    if (!awakenAgain && (star < 1 || star > CST_MAX_STAR_LV)) return 0;
    const std::vector<std::string> parts = SplitText(Text("STAR_NODE_MAX"), ",");
    const size_t part = size_t(awakenAgain ? PARTS : std::min(star, PARTS)) - 1;
    return part < parts.size() ? XwUtils::ParseInt(parts[part]) : 0;
}
bool Mgr::IsNextStarNodeMax(const Card& card) {
    return GetCurrStarMaxNode(card.star, card.awakenAgain) == card.starNode + 1;
}

RowPtr<XwLocalCharacterStarUpgradeAbility> Mgr::GetStarUpgardeAbility(int abilityId) {
    const auto& rows = Tables().m_starUpgradeAbilityList;
    const auto row = FindRow(rows, &XwLocalCharacterStarUpgradeAbility::m_id, abilityId);
    return row || rows.empty() ? row : &rows.back();
}
RowPtr<LocalStarLevelCostInfo> Mgr::GetUnlockSecondCharacteristicCostInfo(int unlockId) {
    return FindRow(Tables().m_characteristicUnlockCostList, &LocalStarLevelCostInfo::mLvCostId, unlockId);
}

// ---- Places for set dew

bool Mgr::IsZCrystalSlotUnLock(int crystalType, int position) {
    return std::ranges::any_of(Tables().m_zCrystalSlotList, [=](const XwLocalVnZCrystalSlotInfo& row) {
        return row.m_zCrystalType == crystalType && position >= 1 && position <= int(row.m_needLockLv.size()) &&
               row.m_needLockLv[size_t(position - 1)] <= XwPlayer::Instance->m_lv;
    });
}
int Mgr::GetNextLockZCrystalPos(int crystalType) {
    const auto row = FindRow(Tables().m_zCrystalSlotList, &XwLocalVnZCrystalSlotInfo::m_zCrystalType, crystalType);
    if (!row) return -1;
    const auto& levels = row->m_needLockLv;
    const auto locked = std::ranges::find_if(levels, [](int level) { return level > XwPlayer::Instance->m_lv; });
    return locked == levels.end() ? -1 : int(locked - levels.begin()) + 1;
}
int Mgr::GetNextLockZCrystalNeedLv(int crystalType) {
    const int position = GetNextLockZCrystalPos(crystalType);
    if (position < 0) return -1;
    const auto row = FindRow(Tables().m_zCrystalSlotList, &XwLocalVnZCrystalSlotInfo::m_zCrystalType, crystalType);
    return row->m_needLockLv[size_t(position - 1)];
}
