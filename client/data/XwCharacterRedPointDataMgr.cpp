#include "XwCharacterRedPointDataMgr.h"

#include "SystemType.h"
#include "XwCharacterDataMgr.h"
#include "XwFunctionOpenDataMgr.h"
#include "XwItemDataMgr.h"
#include "XwPlayer.h"
#include "XwSkillDataMgr.h"
#include "XwTeamsData.h"
#include "item_tables.h"

namespace {

using Mgr = XwCharacterDataMgr;

// An item that the player doesn't own counts as missing, even if the price asks for 0.
bool Has(int itemId, int amount) {
    const int owned = XwItemDataMgr::GetBackpackItemAmount(itemId);
    return owned > 0 && owned >= amount;
}
template <class Items>
bool HasAll(const Items& items) {
    return std::ranges::all_of(items, [](const auto& item) { return Has(item.m_itemId, item.m_itemAmount); });
}

bool IsOpen(int feature) { return XwPlayer::Instance->m_lv >= XwFunctionOpenDataMgr::GetOpenFunctionLv(feature); }

}  // namespace

bool XwCharacterRedPointDataMgr::CheckSpriteBtnRedPoint() {
    return std::ranges::any_of(XwTeamsData::Instance->m_pveTeamInfo.m_cacheList, [](CreatureId id) {
        const CardPtr card = Mgr::GetPbCard(id);
        return card && CheckChooseCardItemRedPoint(*card);
    });
}

bool XwCharacterRedPointDataMgr::CheckChooseCardItemRedPoint(const Card& card) {
    return CheckUpgradeQualityRedPoint(card) || CheckCanEvolution(card) || CheckUpgradeStarRedPoint(card) ||
           CheckAwakenRedPoint(card);
}

bool XwCharacterRedPointDataMgr::CheckUpgradeQualityRedPoint(const Card& card) {
    const auto* price = Mgr::GetCharacterUpgradeExpendList(card.cardId, card.quality);
    return IsOpen(SystemType::E_CHARACTER_BREAK_BTN) && price && !price->empty() &&
           card.quality < std::max(card.qualityCapped, int(Mgr::CST_MAX_QUALITY_LV)) &&
           card.level >= Mgr::GetCharacterUpgradeLv(card.cardId, card.quality) && !Mgr::CountMissingPieces(card) &&
           HasAll(*price);
}

bool XwCharacterRedPointDataMgr::CheckCanEvolution(const Card& card) {
    constexpr int LAST_RANK = 3;  // before the last evolution, for which the player fills bells for days
    const auto species = Mgr::GetLocalCharacter(card.cardId);
    const auto* price = Mgr::GetEvolutionExpendItemList(card.cardId);
    return IsOpen(SystemType::E_System_Evolution) && species && species->m_petRank <= LAST_RANK && price &&
           HasAll(*price) && (card.awakenAgain || card.awakenLevel >= Mgr::GetEvolutionNeedAwakeLv(card.cardId)) &&
           card.level >= Mgr::GetEvolutionNeedLv(card.cardId);
}

CardPtr XwCharacterRedPointDataMgr::FindNewForm() {
    const auto& all = Mgr::Instance->m_pbCharacterList;
    const auto hasLaterForm = [&](const Card& card) {
        const auto species = Mgr::GetLocalCharacter(card.cardId);
        return std::ranges::any_of(all, [&](const CardPtr& other) {
            const auto relative = Mgr::GetLocalCharacter(other->cardId);
            return relative && relative->m_serise == species->m_serise && relative->m_petRank > species->m_petRank;
        });
    };
    CardPtr best;
    for (const CardPtr& card : all)
        if ((!best || card->level > best->level) && CheckCanEvolution(*card) && !Mgr::IsAllFormationing(*card) &&
            !hasLaterForm(*card))
            best = card;
    return best;
}

bool XwCharacterRedPointDataMgr::CheckUpgradeStarRedPoint(const Card& card) {
    if (!IsOpen(SystemType::E_CHARACTER_UPGRADE_BTN) || IsMaxStar(card)) return false;
    const auto star = Mgr::GetLocalStarContentInfo(card);
    if (!star || card.starNode < 0 || card.starNode >= int(star->mStarLvInfoList.size())) return false;
    const auto& step = star->mStarLvInfoList[size_t(card.starNode)];
    const auto lock = Mgr::GetStarLvUnlockInfo(step.mLvUnlockConditionId);
    const auto price = Mgr::GetStarLvCostInfo(step.mLvCostId);
    return lock && card.level >= lock->mPetBasicLvReq && price && !price->mCostItemList.empty() &&
           std::ranges::all_of(price->mCostItemList, [](const auto& item) { return Has(item.mItemId, item.mNum); });
}

bool XwCharacterRedPointDataMgr::CheckAwakenRedPoint(const Card& card) {
    const auto species = Mgr::GetLocalCharacter(card.cardId);
    if (!IsOpen(SystemType::E_CHARACTER_AWAKE_BTN) || !species ||
        card.awakenLevel >= Mgr::GetCardMaxAwakeLv(card.cardId, card.awakenAgain))
        return false;
    const auto condition = Mgr::GetLocalAwakeContion(species->m_awakeCondition, card.awakenLevel, card.awakenAgain);
    return condition && card.star >= condition->m_needStars &&
           std::ranges::any_of(
               Mgr::GetExpendCryStalItemIdList(species->m_elementType1, species->m_rare),
               [](const XwLocalItemInfo* crystal) { return XwItemDataMgr::IsBackpackItemExist(crystal->m_id); });
}

bool XwCharacterRedPointDataMgr::CheckSelfValueRedPoint(const Card& card) {
    std::vector<int> values;
    for (int type = 1; type <= Mgr::CST_MAX_BASE_ATTR; ++type) values.push_back(Mgr::GetPbCardAblity(card, type));
    const int top = Mgr::GetCurrCharacterMaxReset(card);
    const auto stage = Mgr::GetCharacterResetInfo(Mgr::GetResetAblityValueStage(values, card));
    return IsOpen(SystemType::E_CHARACTER_ABILITY_BTN) && stage &&
           std::ranges::any_of(values, [=](int value) { return value < top; }) && HasAll(stage->m_resetItemList);
}

bool XwCharacterRedPointDataMgr::CanUpgradeMove(const Card& card, const Skill& skill) {
    const auto row = XwSkillDataMgr::GetActiveSkillInfo(skill.skillId);
    if (!skill.using_ || !row || row->m_power <= 0 || skill.level >= card.level ||
        XwSkillDataMgr::IsBestLevel(skill.level))
        return false;
    const auto condition = XwSkillDataMgr::GetSkillUpgradeCondInfo(skill.level);
    if (!condition || condition->m_costItemList.size() < 2) return false;
    const auto &item = condition->m_costItemList[0], &gold = condition->m_costItemList[1];
    return XwPlayer::Instance->m_gold >= gold.m_itemCount && Has(item.m_itemId, item.m_itemCount);
}

bool XwCharacterRedPointDataMgr::IsMaxStar(const Card& card) {
    return card.star == Mgr::CST_MAX_STAR_LV && card.starNode == Mgr::CST_MAX_STAR_NODE;
}

bool XwCharacterRedPointDataMgr::HaveEnoughItem(const XwLocalCharacterAwakeCondition& condition) {
    return std::ranges::all_of(condition.m_expendItemList, [](const auto& item) {
        return item.m_itemId == 0 || Has(item.m_itemId, item.m_itemAmount);
    });
}

std::vector<CardPtr> XwCharacterRedPointDataMgr::GetExpendAwakeCard(const Card& card) {
    Mgr::Cards others = Mgr::GetPbCardList(card.cardId);
    std::erase_if(others, [&](const CardPtr& other) {
        return other->id == card.id || XwTeamsData::Instance->m_pveTeamInfo.Contains(other->id) ||
               XwTeamsData::Instance->m_realPvpTeamInfo.Contains(other->id) || other->isTraining;
    });
    return others;
}

bool XwCharacterRedPointDataMgr::CanSynthesis(const Card& matchCard, const XwLocalCharacterAwakeCondition& condition) {
    const bool isSomebodyFit = std::ranges::any_of(GetExpendAwakeCard(matchCard), [&](const CardPtr& card) {
        return !card->locked && card->awakenLevel <= matchCard.awakenLevel && card->star >= condition.m_consumePetStars;
    });
    const auto species = Mgr::GetLocalCharacter(matchCard.cardId);
    return isSomebodyFit || (species && Has(species->m_synthesisPropId, species->m_synthesisPropNumber));
}
