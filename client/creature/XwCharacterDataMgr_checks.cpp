// What can be done for creatures now, and who can be summoned.
#include "Log.h"
#include "XwCharacterDataMgr.h"
#include "XwItemDataMgr.h"
#include "XwSingleton.h"
#include "items.h"

static const Singletons::Fresh s_fresh(XwCharacterDataMgr::m_staHaveNewSummonCharacter);

namespace {

using Mgr = XwCharacterDataMgr;
using Species = Mgr::Species;

// Whether a piece of equipment that the creature still lacks passes the test.
template <class Test>
bool AnyMissing(const Card& card, const Test& test) {
    const Species* species = Mgr::GetLocalCharacter(card.cardId);
    const auto* pieces = species ? Mgr::GetLocalCharacterEquipList(species->m_upgradeCond) : nullptr;
    if (!pieces) return false;
    int place = 0;
    return std::ranges::any_of(*pieces, [&](const auto& piece) {
        ++place;
        const bool isWorn = std::ranges::any_of(card.equipments, [&](const Equipment& worn) {
            return worn.itemId > 0 && worn.itemId == piece.m_id && worn.pos == place;
        });
        return !isWorn && test(piece.m_id);
    });
}

bool CanSummon(const Species& species) {
    if (species.m_summonItemId <= 0 || Mgr::IsCharacterExist(species.m_cid)) return false;
    const ItemPtr owned = XwItemDataMgr::GetPbItemInfo(species.m_summonItemId);
    return owned && owned->itemCount >= species.m_summonItemCount;
}

}  // namespace

const rec::List<XwLocalCharacterUpgradeCond::Equipment>* Mgr::GetLocalCharacterEquipList(int conditionId) {
    const auto* condition = GetCharacterUpgradeCond(conditionId);
    return condition ? &condition->m_equipmentList : nullptr;
}

bool Mgr::CheckIfHaveEquipmentToUse(const Card& card) {
    return AnyMissing(card, [&](int itemId) {
        const XwLocalItemInfo* item = XwItemDataMgr::GetLocalItemInfo(itemId);
        return item && XwItemDataMgr::GetPbItemInfo(itemId) && card.level >= item->m_requireLv;
    });
}
bool Mgr::CheckIfHaveEquipmentToSynthesis(const Card& card) {
    return AnyMissing(card, XwItemDataMgr::CheckIfCanBeForged);
}

bool Mgr::CheckIfCanTransfer(const Card& card) {
    const Species* species = GetLocalCharacter(card.cardId);
    if (!species || species->m_superiorId <= 0 || card.equipments.size() != CST_MAX_EQUIPMENT_AMOUNT) return false;
    const auto* condition = GetCharacterUpgradeCond(species->m_upgradeCond);
    if (!condition) {
        Log::Error("CheckIfCanTransfer, can not found the condition info, name=" + species->m_name);
        return false;
    }
    if (condition->m_equipmentList.empty()) return false;
    const int strength = condition->m_equipmentList[0].m_level;  // of all six
    return card.level >= condition->m_needLv && card.strengthenLevel >= condition->m_needImproveLv &&
           std::ranges::all_of(card.equipments, [=](const Equipment& e) { return e.strengthenLevel >= strength; });
}

bool Mgr::CheckIfCharacterNeedShowRedPonit(const Card& card) {
    return CheckIfHaveEquipmentToUse(card) || CheckIfCanTransfer(card) || CheckIfHaveEquipmentToSynthesis(card) ||
           CheckIfCharacterSkillCanUpgrade(card);
}
bool Mgr::CheckIfHeroesBtnNeedShowRedPoint() {
    const Cards& cards = Instance->m_pbCharacterList;
    return !cards.empty() && (CheckIfCharacterCanSummon() || std::ranges::any_of(cards, [](const CardPtr& card) {
                                  return CheckIfCharacterNeedShowRedPonit(*card);
                              }));
}

// ---- Summons

bool Mgr::CheckIfCharacterCanSummon() { return FindRow(m_data->m_characterList, CanSummon); }

void Mgr::ProcessCharacterSummonList() {
    XwCharacterDataMgr& self = *Instance;
    for (const Species& species : m_data->m_characterList) {
        if (std::ranges::count(self.m_canSummonList, species.m_id) || !CanSummon(species)) continue;
        self.m_canSummonList.push_back(species.m_id);
        if (!self.m_isFirstCheckSummonCharacter) m_staHaveNewSummonCharacter = true;
    }
    self.m_isFirstCheckSummonCharacter = false;
}

bool Mgr::IsImprMat(const Species* species) { return species && species->m_type == AttrType::E_TYPE_IMPR_MAT; }
bool Mgr::IsImprMat(const Card& card) { return IsImprMat(GetLocalCharacter(card.cardId)); }
