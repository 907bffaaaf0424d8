// Sorts lists of creatures, and tells which creatures are busy.
#include "Errands.h"
#include "ExchangeSort.h"
#include "Log.h"
#include "Texts.h"
#include "UnionDataLogic.h"
#include "XwCharacterDataMgr.h"
#include "XwDefendCrystalMgr.h"
#include "XwFetterDataMgr.h"
#include "XwTeamsData.h"

namespace {

using Mgr = XwCharacterDataMgr;

// A creature with its sort keys. Greater values come first.
struct Entry {
    CardPtr card;
    int lv, star, rare = 0, rank = 0, family = 0;
    explicit Entry(const CardPtr& from) : card(from), lv(from->level), star(from->star) {
        const auto species = Mgr::GetLocalCharacter(from->cardId);
        if (species) {
            rare = species->m_rare;
            rank = species->m_petRank;
            family = species->m_serise;
        } else Log::Error("不存在的精灵数据, ID=" + std::to_string(from->cardId));
    }
};

// Moves all members of a group to the position of its first member.
template <class Group>
void JoinGroups(std::vector<Entry>& entries, const Group& group) {
    std::map<std::invoke_result_t<Group, const Entry&>, size_t> places;
    for (const Entry& entry : entries) places.try_emplace(group(entry), places.size());
    std::ranges::stable_sort(entries, {}, [&](const Entry& entry) { return places.at(group(entry)); });
}

template <class Key, class Group>
Mgr::Cards Sort(const Mgr::Cards& cards, bool reverse, const Key& key, const Group& group) {
    if (cards.size() < 2) return cards;
    std::vector<Entry> entries(cards.begin(), cards.end());
    ExchangeSort(entries, key, std::greater());
    JoinGroups(entries, group);
    if (reverse) std::ranges::reverse(entries);
    Mgr::Cards sorted;
    for (Entry& entry : entries) sorted.push_back(std::move(entry.card));
    return sorted;
}

}  // namespace

// ---- Sorting

Mgr::Cards Mgr::SortCardListByLv(const Cards& cards, bool reverse) {
    return Sort(
        cards, reverse,
        [](const Entry& e) { return std::tuple(e.lv, e.star, e.rare, e.rank, -e.family, e.card->cardId); },
        [](const Entry& e) { return std::pair(e.lv, e.card->cardId); });
}
Mgr::Cards Mgr::SortCardListByStar(const Cards& cards, bool reverse) {
    return Sort(
        cards, reverse,
        [](const Entry& e) { return std::tuple(e.star, e.lv, e.rare, e.rank, -e.family, e.card->cardId); },
        [](const Entry& e) { return std::pair(e.star, e.card->cardId); });
}
Mgr::Cards Mgr::SortCardListByRare(const Cards& cards, bool reverse) {
    return Sort(
        cards, reverse,
        [](const Entry& e) { return std::tuple(e.rare, e.lv, e.star, e.rank, -e.family, e.card->cardId); },
        [](const Entry& e) { return std::pair(e.rare, e.family); });
}
Mgr::Cards Mgr::SortCardListByPetRank(const Cards& cards) {
    return Sort(
        cards, false, [](const Entry& e) { return std::tuple(e.rank, e.lv, e.star); },
        [](const Entry& e) { return std::pair(e.rank, e.card->cardId); });
}
Mgr::Cards Mgr::SortCardListByModel(const Cards& cards, bool reverse) {
    return Sort(
        SortCardListByPetRank(SortCardListByRare(cards)), reverse, [](const Entry&) { return 0; },
        [](const Entry& e) { return std::pair(e.rank, e.family); });
}
Mgr::Cards Mgr::SortByValue(const Cards& cards) {
    Cards sorted = SortCardListByLv(cards, true);
    std::ranges::stable_sort(
        sorted, {}, [](const CardPtr& card) { return std::pair(Entry(card).rare, XwFetterDataMgr::WasRaised(*card)); });
    return sorted;
}
Mgr::Cards Mgr::SortCardListBySortType(int sortType, const Cards& cards) {
    const bool isReversed = sortType >= REVERSED;
    switch (isReversed ? sortType - REVERSED : sortType) {
        case BY_LEVEL: return SortCardListByLv(cards, isReversed);
        case BY_RARITY: return SortCardListByRare(cards, isReversed);
        case BY_MODEL: return SortCardListByModel(cards, isReversed);
        case BY_STAR: return SortCardListByStar(cards, isReversed);
        default: return cards;
    }
}

// ---- Busy creatures

bool Mgr::IsPetPveFormationing(const Card& card) { return XwTeamsData::Instance->m_pveTeamInfo.Contains(card.id); }

bool Mgr::IsAllFormationing(const Card& card) {
    using enum Formationtype_::Type;
    const XwTeamsData& teams = *XwTeamsData::Instance;
    for (const auto* team : {&teams.m_pveTeamInfo, &teams.m_championTeamInfo, &teams.m_safariTeamInfo,
                             &teams.m_realPvpTeamInfo, &teams.m_roadMuseumPvpTeamInfo, &teams.m_Team_Mine})
        if (team->Contains(card.id)) return true;
    // The other line-ups: the arena's defence, the guild's fights, and modes without a team of their own.
    for (const int type : {FORMATION_PVP, FORMATION_PVP_GULIDWAR, FORMATION_PREAK, FORMATION_PVP_ANIMAT,
                           FORMATION_PVP_ROYAL, FORMATION_PVP_ROYAL_SD, FORMATION_PVP_TEAM_PVE, FORMATION_PVP_TEAM_PVP,
                           UNION_PVE_FORMATION, FORMATION_MINE, FORMATION_HOMELAND_BOSS})
        if (XwTeamsData::GetFormation(Formationtype(type)).IsContain(card.id)) return true;
    return !GetWork(card.id).empty();
}
std::string Mgr::GetWork(CreatureId id) {
    const CardPtr card = GetPbCard(id);
    const auto say = [&](const char* text) { return Text(text, card ? GetNameByCard(*card) : ""); };
    if (Errands::GetIsSendTask(id)) return say("BUSY_ON_ERRAND");
    if (XwDefendCrystalMgr::IsPetInDefend(id)) return say("BUSY_IN_MINE");
    if (id && UnionDataLogic::Instance->m_AllianceInfo.guardianId == id) return say("BUSY_GUARDING");
    if (card && card->isTraining) return say("BUSY_TRAINING");
    return "";
}
bool Mgr::IsAway(CreatureId id) { return Errands::GetIsSendTask(id) || XwDefendCrystalMgr::IsPetInDefend(id); }

bool Mgr::IsConsumable(const Card& card) { return !card.locked && !IsAllFormationing(card); }
