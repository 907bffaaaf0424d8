// The player's creatures, and the tables of species.
#include "XwCharacterDataMgr.h"

#include <map>

#include "HasRoom.h"
#include "Messenger.h"
#include "Texts.h"
#include "XwCharacterRecoverData.h"
#include "XwCharacterUnLockSkillData.h"
#include "XwFunctionOpenDataMgr.h"
#include "XwItem.h"
#include "XwItemDataMgr.h"
#include "XwPlatformDataMgr.h"
#include "XwPlayer.h"
#include "XwSkillDataMgr.h"
#include "XwVipLocalDataMgr.h"
#include "combined_move_tables.h"
#include "item_tables.h"
#include "skill_root.h"

namespace {

bool s_isNameless = false;  // species are named after their rarity; set at each login, so it may outlive the session

// Runs as the hook of m_data and writes into the rows themselves, so code that reads a species
// from the table gets the replaced names without checking any flags. The originals are overwritten
// and can't be restored from here.
void Rename(XwLocalCharacterList& table) {
    const bool isFake = XwPlatformDataMgr::IsFakeModel();
    for (XwLocalCharacterInfo& species : table.m_characterList) {
        // This also changes what the lookup by model name finds: after a replacement, the species
        // answers to its new model name and no longer to the old one.
        if (isFake && !species.m_fakeModleRes.empty()) species.m_modelName = species.m_fakeModleRes;
        if (isFake && !species.m_fakeName.empty()) species.m_name = species.m_fakeName;
        // Comes last, so the rarity wins over a replaced name. A species with m_rare 3 gets the
        // text UNNAME_RARE_3; rarities outside 1 to 6 keep their names.
        if (s_isNameless && species.m_rare >= 1 && species.m_rare <= 6)
            species.m_name = Text("UNNAME_RARE_" + std::to_string(species.m_rare));
    }
}

}  // namespace

const XwConfig<XwLocalCharacterList> XwCharacterDataMgr::m_data("/Xml/RC2/pets.pb", &Rename);

namespace {

using Species = XwCharacterDataMgr::Species;
// Both lookups are built from m_data and stay below its definition, as objects of one source file
// are initialized in the order in which they are defined.
const XwModelManager s_species(XwCharacterDataMgr::m_data, &XwLocalCharacterList::m_characterList, &Species::m_id);
const XwModelManager s_enemies(XwCharacterDataMgr::m_data, &XwLocalCharacterList::m_enemyList, &XwLocalEnemyInfo::m_id);

XwCharacterDataMgr::Cards& Owned() { return XwCharacterDataMgr::Instance->m_pbCharacterList; }

// The result is a list of its own, in the order of the owned list, but it shares the creatures
// with it. Later updates show through it, while additions and removals don't affect it.
template <class Test>
XwCharacterDataMgr::Cards OwnedIf(const Test& test) {
    XwCharacterDataMgr::Cards found;
    std::ranges::copy_if(Owned(), std::back_inserter(found), [&](const CardPtr& card) { return test(*card); });
    return found;
}

// Keeps members that an update must not overwrite. Some of them are changed by requests of their own.
template <class... Member>
void KeepOldValues(Card& updated, Card& held, Member Card::*... member) {
    ((updated.*member = std::move(held.*member)), ...);
}

// Returns false if the player doesn't have the creature, which SetPbCharacterList takes as the
// sign to add it. Otherwise the existing object gets the new values in place, so that everyone who
// holds its CardPtr sees them.
bool Update(const Card& card) {
    const CardPtr held = XwCharacterDataMgr::GetPbCard(card.id);
    if (!held) return false;
    // Works on a copy: the kept members move from the held creature into it, then the whole copy
    // moves back. A member that updates must not touch has to be named in this call, or the row's
    // value replaces it.
    Card updated = card;
    KeepOldValues(updated, *held, &Card::runes, &Card::runeSets, &Card::gender, &Card::locked, &Card::resumeTimes,
                  &Card::remainingResumeTime, &Card::fightingCapacity, &Card::hpPercent, &Card::mpPercent,
                  &Card::robotRatio, &Card::abilityFix, &Card::battleAttributes, &Card::skillRedPoint, &Card::zSkillPP,
                  &Card::select);
    // Must be read before the move below overwrites the level.
    const int before = held->level;
    *held = std::move(updated);
    // Done before the broadcast, so listeners already find the new moves marked. Going from level
    // 12 to 15 passes 12 as the old level; an unchanged or lower level marks nothing.
    if (held->level > before) XwCharacterUnLockSkillData::MarkNewMoves(before, *held);
    // The local CardPtr keeps the creature alive during this call, even if a listener removes it
    // from the list.
    Messenger::Broadcast(XwMacro::CST_CHARACTER_INFO_IS_UPDATED, *held);
    return true;
}

// Leaves out rows that a later one replaces. A malicious server may repeat a creature thousands of times, and a window
// that shows it takes milliseconds for each change.
std::vector<const Card*> GetLatest(const std::vector<Card>& cards) {
    // The first pass notes the last row of each id, the second keeps just those rows. Ids 7, 9, 7
    // give the rows 9 and the second 7. The result points into `cards`, which must outlive it.
    std::map<CreatureId, const Card*> latest;
    for (const Card& card : cards) latest[card.id] = &card;
    std::vector<const Card*> rows;
    for (const Card& card : cards)
        if (latest[card.id] == &card) rows.push_back(&card);
    return rows;
}

bool IsBattleEquipment(const Equipment& equipment) {
    const auto item = XwItemDataMgr::GetLocalItemInfo(equipment.itemId);
    return item && item->m_type == XwItem::ItemType::E_BATTLE_EQUIPMENT;
}

// Two kinds of things can share a position number, so the position alone isn't enough: rows for
// which IsEquipment holds are skipped. Null if nothing is carried there.
RowPtr<XwLocalItemInfo> ItemAt(const Card& card, int place) {
    const auto worn = FindRow(card.equipments, [=](const Equipment& one) {
        return one.pos == place && !XwItemDataMgr::IsEquipment(one.itemId);
    });
    return worn ? XwItemDataMgr::GetLocalItemInfo(worn->itemId) : nullptr;
}

}  // namespace

// ---- Owned creatures

CardPtr XwCharacterDataMgr::GetPbCard(CreatureId id) {
    const auto found = std::ranges::find_if(Owned(), [=](const CardPtr& card) { return card->id == id; });
    return found == Owned().end() ? nullptr : *found;
}
CardPtr XwCharacterDataMgr::GetPbCardByPetId(SpeciesId petId) {
    const auto found = std::ranges::find_if(Owned(), [=](const CardPtr& card) { return card->cardId == petId; });
    return found == Owned().end() ? nullptr : *found;
}
XwCharacterDataMgr::Cards XwCharacterDataMgr::GetPbCardList(SpeciesId petId) {
    return OwnedIf([=](const Card& card) { return card.cardId == petId; });
}
int XwCharacterDataMgr::GetPbCharacterAmount(SpeciesId petId) { return int(GetPbCardList(petId).size()); }

bool XwCharacterDataMgr::IsCharacterExist(int characterKey) {
    // Compares m_cid of the species rather than the species id, so different species can match the
    // same key. Creatures without a row in the table are passed over.
    return std::ranges::any_of(Owned(), [=](const CardPtr& card) {
        const auto species = GetLocalCharacter(card->cardId);
        return species && species->m_cid == characterKey;
    });
}

XwCharacterDataMgr::Cards XwCharacterDataMgr::GetPetRankList() {
    return OwnedIf([](const Card& card) {
        const auto species = GetLocalCharacter(card.cardId);
        return species && species->m_rare > 1;
    });
}

void XwCharacterDataMgr::SetPbCharacterList(const std::vector<Card>& cards) {
    constexpr size_t MAX_CREATURES = 10'000;  // sorting more would take too long; the shed has room for some 500
    // Update comes first, so creatures that the player already has are still updated when the list
    // is full; further new ones are dropped. Adding broadcasts nothing, and creatures absent from
    // `cards` stay in the list.
    for (const Card* card : GetLatest(cards))
        if (!Update(*card) && Owned().size() < MAX_CREATURES) Owned().push_back(std::make_shared<Card>(*card));
}
void XwCharacterDataMgr::UpdatePbCharacterList(const Card& card) { Update(card); }
void XwCharacterDataMgr::UpdateCardByFetter(const std::vector<Card>& cards) {
    for (const Card* card : GetLatest(cards)) Update(*card);
}

// Takes the creature out of the list without a broadcast. Code that still holds its CardPtr keeps
// a working object that updates no longer reach.
void XwCharacterDataMgr::RemovePbCard(CreatureId id) {
    std::erase_if(Owned(), [=](const CardPtr& card) { return card->id == id; });
}

void XwCharacterDataMgr::SetPbCardRecover(const Card& card) {
    // Health is calculated from the card passed in, but the change goes to the owned creature with
    // the same id.
    const int hp = GetCharacterAbility(card).m_hp;
    const CardPtr held = GetPbCard(card.id);
    if (!held) return;
    held->hp = hp;
    // Refills just the moves in use that have a row in the table; the others keep their count.
    for (Skill& skill : held->skills)
        if (const auto row = skill.using_ ? XwSkillDataMgr::GetActiveSkillInfo(skill.skillId) : nullptr)
            skill.pp = row->m_ppVal;
    held->buff.clear();
}

int XwCharacterDataMgr::GetRemainPetRecoverTimes() {
    // With 3 recoveries allowed and 1 used, 2 remain. A negative counter is treated as 0, so the
    // result can't exceed the allowance.
    return XwVipLocalDataMgr::GetVnRecoveryTimes(XwPlayer::Instance->GetVipLv()) -
           std::max(0, XwCharacterRecoverData::Instance->m_useRecoverTimes);
}

void XwCharacterDataMgr::ClearServerData() {
    Owned().clear();
    Instance->m_fetterIntimacyList.clear();
    Instance->m_newFetterComingList.clear();
    // Without this, the bonds received first after the next login would be announced as new.
    Instance->m_isFirstFetterDataComing = Instance->m_isFirstCheckSummonCharacter = true;
}

// ---- Combined moves

void XwCharacterDataMgr::UpdateFetterIntimacyList(const CombineSkillInfosSC& bonds) {
    XwCharacterDataMgr& self = *Instance;
    for (const CombineSkillInfo& bond : bonds.csinfos) {
        const auto known = std::ranges::find(self.m_fetterIntimacyList, bond.groupId, &CombineSkillInfo::groupId);
        if (known != self.m_fetterIntimacyList.end()) {
            *known = bond;
            continue;
        }
        // Room matters just for new groups, as known ones were updated above. A group that doesn't
        // fit is neither stored nor announced.
        if (!HasRoom(self.m_fetterIntimacyList)) continue;
        self.m_fetterIntimacyList.push_back(bond);
        if (!self.m_isFirstFetterDataComing) self.AnnounceBond(bond.groupId);
    }
    // Cleared after the loop, so that the whole first reply counts as old news, even if it is
    // empty.
    self.m_isFirstFetterDataComing = false;
}

void XwCharacterDataMgr::AnnounceBond(int groupId) {
    const auto move = FindRow(XwSkillDataMgr::m_data->m_combineSkillList, &XwLocalCombineSkillInfo::m_groupId, groupId);
    if (!move) return;
    // Finds the first form in the table's order that the player owns, and returns its species.
    // Null if none is owned.
    const auto owned = [](const rec::List<XwLocalCombineSkillInfo::CharacterInfo>& forms) {
        const auto form = FindRow(forms, [](const auto& one) { return bool(GetPbCardByPetId(one.m_id)); });
        return form ? GetLocalCharacter(form->m_id) : nullptr;
    };
    const auto first = owned(move->m_firstCharacterInfoList), second = owned(move->m_secondCharacterInfoList);
    // Both sides are needed. The group is already stored by now, so its next update takes the
    // branch for known groups and doesn't come here again.
    if (first && second) m_newFetterComingList.push_back({move, first, second});
}

bool XwCharacterDataMgr::IsFetterIntimacyFull(int groupId) {
    constexpr int FULL = 100;
    // Searches for a bond of this group below 100, so a group without any bond also yields true.
    return std::ranges::none_of(Instance->m_fetterIntimacyList, [=](const CombineSkillInfo& bond) {
        return bond.groupId == groupId && bond.value < FULL;
    });
}
int XwCharacterDataMgr::GetFetterSkillLv(int groupId) {
    const auto& bonds = Instance->m_fetterIntimacyList;
    const auto found = std::ranges::find(bonds, groupId, &CombineSkillInfo::groupId);
    return found == bonds.end() ? 0 : found->level;
}

// ---- Worn equipment

std::vector<XwCharacterDataMgr::IntersifyData> XwCharacterDataMgr::GetAllEquipment() {
    // Each entry shares the creature but copies the equipment, so a later update shows in
    // BelongPet and not in CurEquipment.
    std::vector<IntersifyData> all;
    for (const CardPtr& card : Owned())
        for (const Equipment& equipment : card->equipments)
            if (IsBattleEquipment(equipment)) all.push_back({card, equipment});
    return all;
}
RowPtr<Equipment> XwCharacterDataMgr::GetCharacterEquipData(CreatureId id) {
    const CardPtr card = GetPbCard(id);
    return card ? FindRow(card->equipments, IsBattleEquipment) : nullptr;
}
RowPtr<XwLocalItemInfo> XwCharacterDataMgr::GetCardTakeExpendItemInfo(const Card& card) { return ItemAt(card, 1); }
RowPtr<XwLocalItemInfo> XwCharacterDataMgr::GetCharacterEquipmentItemInfo(const Card& card) { return ItemAt(card, 2); }

// ---- Species

void XwCharacterDataMgr::ResetLocalCharacterNames() {
    const bool isNameless =
        XwFunctionOpenDataMgr::IsFuncOpen(XwFunctionOpenDataMgr::FuncType::E_FORCE_RENAME_CHARACTER);
    // Rename has overwritten the names in the loaded rows, so a changed flag requires the tables
    // to be invalidated. The flag is stored first, for Rename to see the new value; if it is
    // unchanged, the tables stay as they are.
    if (std::exchange(s_isNameless, isNameless) != isNameless) ConfigTables::InvalidateAll();
}

RowPtr<Species> XwCharacterDataMgr::GetLocalCharacter(SpeciesId id) { return s_species.Get(id); }
// Goes through the owned creature to its species. The argument's type selects the overload, so a
// species id must not be turned into a CreatureId on the way.
RowPtr<Species> XwCharacterDataMgr::GetLocalCharacter(CreatureId serId) {
    const CardPtr card = GetPbCard(serId);
    return card ? GetLocalCharacter(card->cardId) : nullptr;
}
RowPtr<Species> XwCharacterDataMgr::GetLocalCharacter(const std::string& modelName) {
    return FindRow(m_data->m_characterList, &Species::m_modelName, modelName);
}

const rec::List<Species>& XwCharacterDataMgr::GetLocalCharacterList() { return m_data->m_characterList; }
std::vector<const Species*> XwCharacterDataMgr::GetLocalDatasBySerise(int series) {
    return FindRows(m_data->m_characterList, [=](const Species& species) { return species.m_serise == series; });
}

std::string XwCharacterDataMgr::GetLocalCharacterModelName(SpeciesId id) {
    const auto species = GetLocalCharacter(id);
    return species ? species->m_modelName : "";
}
std::string XwCharacterDataMgr::GetLocalCharacterModelName(CreatureId serId) {
    const auto species = GetLocalCharacter(serId);
    return species ? species->m_modelName : "";
}

constexpr int NO_SPECIES = -2;  // -1 means that there is no element
int XwCharacterDataMgr::GetCharacterElement1(SpeciesId id) {
    const auto species = GetLocalCharacter(id);
    return species ? species->m_elementType1 : NO_SPECIES;
}
int XwCharacterDataMgr::GetCharacterElement2(SpeciesId id) {
    const auto species = GetLocalCharacter(id);
    return species ? species->m_elementType2 : NO_SPECIES;
}

int XwCharacterDataMgr::GetHandbookTotalAmount() {
    return int(std::ranges::count(m_data->m_characterList, 1, &Species::m_isInPetindex));
}

XwCharacterDataMgr::Cards XwCharacterDataMgr::GetMountSameSerisePetCard(SpeciesId id) {
    Cards cards;
    const auto least = GetLocalCharacter(id);
    if (!least) return cards;
    // In a family with ranks 1, 2 and 3, a species of rank 2 yields the creatures of ranks 2 and
    // 3, including other species of equal rank. They come grouped by species in the table's order,
    // not by when the player got them.
    for (const Species* species : GetLocalDatasBySerise(least->m_serise))
        if (species->m_petRank >= least->m_petRank)
            std::ranges::copy(GetPbCardList(species->m_id), std::back_inserter(cards));
    return cards;
}

RowPtr<XwLocalEnemyInfo> XwCharacterDataMgr::GetLocalEnemyInfo(int id) { return s_enemies.Get(id); }
std::vector<int> XwCharacterDataMgr::GetEnemyIdByPetId(SpeciesId petId) {
    constexpr int WILD = 2;
    std::vector<int> ids;
    for (const XwLocalEnemyInfo& enemy : m_data->m_enemyList)
        if (enemy.m_type == WILD && enemy.m_petId == petId) ids.push_back(enemy.m_id);
    return ids;
}

RowPtr<XwLocalPersonality> XwCharacterDataMgr::GetPersonalityInfo(int id) {
    return FindRow(m_data->m_personalityList, &XwLocalPersonality::m_personalityId, id);
}
std::vector<XwCharacterDataMgr::XwCharacterItemData> XwCharacterDataMgr::GetCharacterItemListById(int personalityId) {
    std::vector<XwCharacterItemData> changes;
    const auto row = GetPersonalityInfo(personalityId);
    if (!row) return changes;
    int stat = 0;
    // The order must match PBCardAblityType and the texts PERSON_1 to PERSON_6, as the position
    // alone determines the name.
    for (const float factor :
         {row->m_hp, row->m_phyDmg, row->m_phyDef, row->m_specialDmg, row->m_specialDef, row->m_speed}) {
        // Counts unchanged stats too, or later names would shift. If just m_phyDmg is 1.1 and
        // m_speed 0.9, the result is PERSON_2 with 1.1 and PERSON_6 with 0.9.
        ++stat;
        if (factor != 1) changes.push_back({Text("PERSON_" + std::to_string(stat)), factor});
    }
    return changes;
}
