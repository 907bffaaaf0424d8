// What the player can do for creatures right now, and which ones can be summoned.
#include "Log.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterRedPointDataMgr.h"
#include "XwItemDataMgr.h"
#include "XwSingleton.h"
#include "XwTeamsData.h"
#include "item_tables.h"

static const Singletons::ResetAtLogin s_reset(XwCharacterDataMgr::m_staHaveNewSummonCharacter);

namespace {

using Mgr = XwCharacterDataMgr;
using Species = Mgr::Species;

// Whether there is a piece of equipment that the creature lacks, that its level allows, and that passes the test.
template <class Test>
bool AnyMissing(const Card& card, const Test& test) {
    for (int place = 1; const int itemId = Mgr::GetRequiredPiece(card, place); ++place) {
        const auto item = Mgr::GetWornPiece(card, place) ? nullptr : XwItemDataMgr::GetLocalItemInfo(itemId);
        if (item && card.level >= item->m_requireLv && test(itemId)) return true;
    }
    return false;
}

bool CanSummon(const Species& species) {
    if (species.m_summonItemId <= 0 || Mgr::IsCharacterExist(species.m_cid)) return false;
    const ItemPtr owned = XwItemDataMgr::GetPbItemInfo(species.m_summonItemId);
    return owned && owned->itemCount >= species.m_summonItemCount;
}

}  // namespace

const rec::List<XwLocalCharacterUpgradeCond::Equipment>* Mgr::GetLocalCharacterEquipList(int conditionId) {
    const auto condition = GetCharacterUpgradeCond(conditionId);
    return condition ? &condition->m_equipmentList : nullptr;
}

int Mgr::GetRequiredPiece(const Card& card, int place) {
    const auto species = GetLocalCharacter(card.cardId);
    const auto* pieces = species ? GetLocalCharacterEquipList(species->m_upgradeCond) : nullptr;
    return pieces && place >= 1 && place <= int(pieces->size()) ? (*pieces)[size_t(place - 1)].m_id : 0;
}
RowPtr<Equipment> Mgr::GetWornPiece(const Card& card, int place) {
    const int wanted = GetRequiredPiece(card, place);
    const auto worn = std::ranges::find_if(
        card.equipments, [=](const Equipment& one) { return one.itemId == wanted && one.pos == place; });
    return wanted && worn != card.equipments.end() ? &*worn : nullptr;
}
int Mgr::CountMissingPieces(const Card& card) {
    int missing = 0;
    for (int place = 1; GetRequiredPiece(card, place); ++place) missing += !GetWornPiece(card, place);
    return missing;
}

bool Mgr::CheckIfHaveEquipmentToUse(const Card& card) { return AnyMissing(card, XwItemDataMgr::IsBackpackItemExist); }
bool Mgr::CheckIfHaveEquipmentToSynthesis(const Card& card) {
    return AnyMissing(card, XwItemDataMgr::CheckIfCanBeForged);
}

bool Mgr::CheckIfCanTransfer(const Card& card) {
    const auto species = GetLocalCharacter(card.cardId);
    if (!species || species->m_superiorId <= 0 || CountMissingPieces(card)) return false;
    const auto condition = GetCharacterUpgradeCond(species->m_upgradeCond);
    if (!condition) {
        Log::Error("CheckIfCanTransfer, can not found the condition info, name=" + species->m_name);
        return false;
    }
    if (condition->m_equipmentList.empty()) return false;
    const int strength = condition->m_equipmentList[0].m_level;  // the same for all six pieces
    for (int place = 1; const auto piece = GetWornPiece(card, place); ++place)
        if (piece->strengthenLevel < strength) return false;
    return card.strengthenLevel >= condition->m_needImproveLv && XwCharacterRedPointDataMgr::CheckCanEvolution(card);
}

bool Mgr::CheckIfCharacterNeedShowRedPonit(const Card& card) {
    return CheckIfHaveEquipmentToUse(card) || CheckIfCanTransfer(card) || CheckIfHaveEquipmentToSynthesis(card) ||
           CheckIfCharacterSkillCanUpgrade(card);
}
bool Mgr::CheckIfHeroesBtnNeedShowRedPoint() {  // only for the team: other creatures could nearly always wear more
    return CheckIfCharacterCanSummon() ||
           std::ranges::any_of(XwTeamsData::GetPveTeamCardList(),
                               [](const CardPtr& card) { return CheckIfCharacterNeedShowRedPonit(*card); });
}

// ---- Summons

bool Mgr::CheckIfCharacterCanSummon() { return std::ranges::any_of(m_data->m_characterList, CanSummon); }

void Mgr::ProcessCharacterSummonList() {
    XwCharacterDataMgr& self = *Instance;
    for (const Species& species : m_data->m_characterList) {
        if (std::ranges::count(self.m_canSummonList, species.m_id) || !CanSummon(species)) continue;
        self.m_canSummonList.push_back(species.m_id);
        if (!self.m_isFirstCheckSummonCharacter) m_staHaveNewSummonCharacter = true;
    }
    self.m_isFirstCheckSummonCharacter = false;
}

bool Mgr::IsImprMat(RowPtr<Species> species) { return species && species->m_type == AttrType::E_TYPE_IMPR_MAT; }
bool Mgr::IsImprMat(const Card& card) { return IsImprMat(GetLocalCharacter(card.cardId)); }
