// Benches of friends: once all creatures of a group sit on their bench, the player's creatures get stronger.
#include "benches.h"

#include <sstream>

#include "CreatureRemoval.h"
#include "Router.h"
#include "Strength.h"
#include "Tables.h"
#include "bench_tables.h"
#include "property_root.h"

namespace {

const XwPropertyInfo& Property() { return GetTable<XwPropertyInfo>("Property"); }

std::vector<SpeciesId> GetBenchSpecies(int groupId) {
    using Set = XwVnGroupSetData;
    const auto group = FindRow(Property().m_VnGroupList, &XwVnGroupData::m_groupId, groupId);
    const auto set = group ? FindRow(Property().m_VnGroupSetList, &Set::m_setId, group->m_setId) : nullptr;
    if (!set) return {};
    std::vector<SpeciesId> species{set->m_vnId_1, set->m_vnId_2, set->m_vnId_3, set->m_vnId_4, set->m_vnId_5};
    species.resize(size_t(set->m_setNum));
    return species;
}
std::vector<CreatureId> GetSeats(const std::string& info) {  // creature IDs; 0: empty
    std::vector<CreatureId> seats;
    std::istringstream places(info);
    for (std::string id; std::getline(places, id, ',');) seats.emplace_back(std::strtoll(id.c_str(), nullptr, 10));
    return seats;
}
std::string FormatSeats(const std::vector<CreatureId>& seats) {
    std::string info;
    for (const CreatureId id : seats) info += (info.empty() ? "" : ",") + std::to_string(id);
    return info;
}

}  // namespace

void LeaveBench(Player& player, CreatureId creature) {
    for (Group& bench : player.Get<GroupsInfoSC>().groups) {
        if (bench.info.find(std::to_string(creature)) == std::string::npos) continue;
        std::vector<CreatureId> seats = GetSeats(bench.info);
        std::ranges::replace(seats, creature, CreatureId());
        bench.info = FormatSeats(seats);
    }
}

namespace {

const RemovalHook s_benches([](Session& session, const Card& gone) { LeaveBench(session.player, gone.id); });
// Returns the highest level whose requirements all creatures on the bench meet; 0 if none, or while a seat is empty.
int GetBenchLevel(const Player& player, const Group& bench, const XwVnGroupData& group) {
    const std::vector<SpeciesId> species = GetBenchSpecies(group.m_groupId);
    std::vector<const Card*> friends;
    for (const CreatureId id : GetSeats(bench.info)) {
        const Card* card = player.FindCard(id);
        if (!card || friends.size() >= species.size() || card->cardId != species[friends.size()]) return 0;
        friends.push_back(card);
    }
    if (friends.size() != species.size()) return 0;
    const int conditions[] = {group.m_abilityCondition_1, group.m_abilityCondition_2, group.m_abilityCondition_3,
                              group.m_abilityCondition_4};
    for (int level = int(std::size(conditions)); level > 0; --level) {
        const auto needs = FindRow(Property().m_VnGroupAbilityCondList, &XwVnGroupAbilityCondData::m_abilityCondtionId,
                                   conditions[level - 1]);
        // A second awakening resets the stars, but requires as many as the highest level of a bench.
        if (needs && std::ranges::all_of(friends, [&](const Card* card) {
                return card->quality >= needs->m_qualityNeed && (card->awakenAgain || card->star >= needs->m_starNeed);
            }))
            return level;
    }
    return 0;
}
const Bonuses s_friends([](Session& session, std::vector<Bonus>& all) {
    using Row = XwVnGroupAbilityData;
    constexpr std::pair<int Row::*, float Row::*> SLOTS[] = {
        {&Row::m_groupIType_1, &Row::m_increasePercent_1}, {&Row::m_groupIType_2, &Row::m_increasePercent_2},
        {&Row::m_groupIType_3, &Row::m_increasePercent_3}, {&Row::m_groupIType_4, &Row::m_increasePercent_4},
        {&Row::m_groupIType_5, &Row::m_increasePercent_5}, {&Row::m_groupIType_6, &Row::m_increasePercent_6}};
    using enum BonusType;
    // In the order of the client's window.
    constexpr int STAT_OF_KIND[] = {HEALTH, SPEED, ATTACK, SPECIAL_ATTACK, DEFENCE, SPECIAL_DEFENCE}, EVERYBODY = 18;
    for (const Group& bench : session.player.Get<GroupsInfoSC>().groups) {
        const auto group = FindRow(Property().m_VnGroupList, &XwVnGroupData::m_groupId, bench.groupId);
        const int level = group ? GetBenchLevel(session.player, bench, *group) : 0;
        if (!level) continue;
        const int gains[] = {group->m_abilityIncrease_1, group->m_abilityIncrease_2, group->m_abilityIncrease_3,
                             group->m_abilityIncrease_4};
        const auto gain = FindRow(Property().m_VnGroupAbilityList, &Row::m_groupIncreaseId, gains[level - 1]);
        if (!gain) continue;
        const int element = group->m_elementEffect == EVERYBODY ? XwVNElementType::E_ALL : group->m_elementEffect;
        for (const auto& [kind, percent] : SLOTS) {
            if (gain->*kind < 1 || gain->*kind > int(std::size(STAT_OF_KIND))) break;
            all.push_back({STAT_OF_KIND[gain->*kind - 1], 1 + gain->*percent, true, element});
        }
    }
});
void OpenBenches(Player& player) {
    constexpr int BY_LEVEL = 1;
    auto& benches = player.Get<GroupsInfoSC>().groups;
    for (const auto& group : Property().m_VnGroupList) {
        const auto lock = FindRow(Property().m_VnGroupUnlockCondList, &XwVnGroupUnlockCondData::m_unlockConditionId,
                                  group.m_groupUnlockCondition);
        const bool isOpen =
            !lock || (lock->m_conditionType_1 == BY_LEVEL && player.info.level >= lock->m_conditionArgs_1);
        if (isOpen && !FindRow(benches, &Group::groupId, group.m_groupId))
            benches.push_back({.groupId = group.m_groupId,
                               .info = FormatSeats(std::vector<CreatureId>(GetBenchSpecies(group.m_groupId).size()))});
    }
}

}  // namespace

SERVER_HANDLERS(benches) {
    router.AfterRequest([](Session& session) {  // creatures in the team can't sit on a bench
        for (const Card* card : std::as_const(session.player).GetTeam()) LeaveBench(session.player, card->id);
    });
    router.PushOnChange<GroupsInfoSC>([](Session& session) {
        OpenBenches(session.player);
        return session.player.Get<GroupsInfoSC>();
    });
    router.On<UpdateGroupCS>([](Session& session, const UpdateGroupCS& request) {
        auto& benches = session.player.Get<GroupsInfoSC>().groups;
        const auto bench = std::ranges::find(benches, request.groupId, &Group::groupId);
        if (bench == benches.end()) return session.Error("这条凳子还没搬出来。");
        const std::vector<SpeciesId> species = GetBenchSpecies(request.groupId);
        const std::vector<CreatureId> seats = GetSeats(request.info), before = GetSeats(bench->info);
        if (seats.size() != species.size()) return session.Error("位子不对。");
        for (size_t i = 0; i < seats.size(); ++i) {
            // Creatures that have evolved since they sat down may keep their seats. A request has all seats of the
            // bench, and only changed ones are checked.
            if (!seats[i] || (i < before.size() && seats[i] == before[i])) continue;
            const Card* card = session.player.FindCard(seats[i]);
            if (!card || card->cardId != species[i]) return session.Error("它不认识他们。");
        }
        bench->info = FormatSeats(seats);
        session.Reply();
    });
}
