// The masters who are at home by turns, and what waits behind the old door.
#include "Battles.h"
#include "Days.h"
#include "Drops.h"
#include "Table.h"
#include "Tables.h"
#include "beast_trial_catching_zone.h"
#include "creature_species.h"
#include "creature_stats_levels.h"
#include "personality_arena_four_kings_fight_chat.h"
#include "personality_badges_system_activation.h"
#include "story_levels_sweeps.h"

namespace {

struct Masters {
    int before = 0, refreshed = 0;  // wins over them when the day began
    static constexpr const char* NAME = "masters";
    template <class V>
    void Each(V& v) {
        v(gone, before, refreshed);
    }
};
const auto& Raids() { return GetTable<XwPersonalityInfo>("Personality").m_localFourKingInfoList; }

int CountWins(Player& player) {
    int wins = 0;
    for (const auto& raid : Raids())
        for (const int npc : raid.m_levelList)
            if (const auto won = player.Get<Battles>().wins.find(npc); won != player.Get<Battles>().wins.end())
                wins += won->second;
    return wins;
}
GetQuadrelRaidInfoSC DescribeRaid(Player& player) {
    const auto& masters = player.Get<Masters>();
    const auto& buffs = GetTable<XwPersonalityInfo>("Personality").m_localFourKingBuffList;
    const auto turn = size_t(Days::Today()) + size_t(masters.refreshed);
    QuadrelRaid raid{.id = 1 + int(turn % std::max<size_t>(1, Raids().size())), .difficultyLevel = 1};
    for (size_t i = 0; i < std::min<size_t>(2, buffs.size()); ++i)
        raid.buffTypeIds.push_back(buffs[(turn + i) % buffs.size()].m_buffTypeID);
    return {.battleNum = CountWins(player) - masters.before, .quadrelRaid = raid, .refreshNum = masters.refreshed};
}

struct OldDoor {
    int best = 0;
    bool isWon = false;  // and its reward still there
    static constexpr const char* NAME = "old door";
    template <class V>
    void Each(V& v) {
        v(best, isWon);
    }
};
constexpr int KEY = 110000012, REWARDS[] = {650031, 650032, 650033}, CREATURES = 3;

// Those who are nearest to the strength of the floor.
std::vector<const XwLocalEnemyInfo*> GetEnemies(int floor) {
    std::vector<const XwLocalEnemyInfo*> rows;
    for (const XwLocalEnemyInfo& row : GetTable<XwLocalCharacterList>("pets").m_enemyList) rows.push_back(&row);
    std::ranges::stable_sort(rows, {}, [=](const auto* row) { return std::abs(row->m_lv - (18 + 2 * floor)); });
    rows.resize(std::min<size_t>(rows.size(), CREATURES));
    return rows;
}
DogzTrialInfoSC DescribeDoor(Server& server, const OldDoor& door) {
    DogzTrialInfoSC info{.isCan = door.isWon, .floor = door.best, .historyMaxFloor = door.best};
    EnemyMap next{.floor = 1};
    for (const auto* row : GetEnemies(door.best + 1)) next.petId.push_back(row->m_petId);
    info.enemys.push_back(next);
    info.items = RollDrop(server, REWARDS[door.best % int(std::size(REWARDS))]);
    return info;
}

}  // namespace

SERVER_ROWS(trials) {
    table.OnNewDay(
        [](Session& session, int) { session.player.Get<Masters>() = {.before = CountWins(session.player)}; });
    table.On<GetQuadrelRaidInfoSC>(
        ProtocolId::E_RECHARGE_ACTIVITY_MSG_1241,
        [](Session& session, const GetQuadrelRaidInfoSC&) { session.Reply(DescribeRaid(session.player)); });
    table.On(ProtocolId::E_RECHARGE_ACTIVITY_MSG_1242, [](Session& session) {
        constexpr int PRICE = 20;
        if (!session.Pay(Player::CRYSTAL, PRICE)) return;
        ++session.player.Get<Masters>().refreshed;
        session.Reply();
        session.Push(ProtocolId::E_RECHARGE_ACTIVITY_MSG_1241, DescribeRaid(session.player));
    });

    table.On(ProtocolId::E_DEVICE_ANIMAT_22009,
             [](Session& session) { session.Reply(DescribeDoor(session.server, session.player.Get<OldDoor>())); });
    table.On<DogzTrialStartBattleCS>(ProtocolId::E_DEVICE_ANIMAT_22010,
                                     [](Session& session, const DogzTrialStartBattleCS&) {
                                         const OldDoor& door = session.player.Get<OldDoor>();
                                         if (door.isWon) return session.Error("先把里面的东西拿出来。");
                                         if (!session.Pay(KEY, 1)) return;
                                         DogzTrialStartBattleSC battle{.floor = door.best + 1};
                                         for (const auto* row : GetEnemies(door.best + 1))
                                             battle.enemy.push_back({.id = row->m_id,
                                                                     .enemyId = row->m_id,
                                                                     .personalityId = 1,
                                                                     .gender = 1,
                                                                     .petId = row->m_petId,
                                                                     .level = row->m_lv,
                                                                     .star = 1,
                                                                     .quality = 1});
                                         BeginBattle(session.player, ProtocolId::E_DEVICE_ANIMAT_22010, door.best + 1);
                                         session.Reply(battle);
                                     });
    table.On<DogzTrialEndBattleCS>(ProtocolId::E_MYTHICAL_ANIMAL_BATTLE_RESULT_22011,
                                   [](Session& session, const DogzTrialEndBattleCS& report) {
                                       OldDoor& door = session.player.Get<OldDoor>();
                                       if (!EndBattle(session, {ProtocolId::E_DEVICE_ANIMAT_22010})) return;
                                       if (report.isWin) ++door.best, door.isWon = true;
                                       session.Reply();
                                   });
    table.On<DogzTrialAwardCS>(ProtocolId::E_DEVICE_ANIMAT_22012, [](Session& session, const DogzTrialAwardCS&) {
        OldDoor& door = session.player.Get<OldDoor>();
        if (!std::exchange(door.isWon, false)) return session.Error("里面空了。");
        session.Give(RollDrop(session.server, REWARDS[door.best % int(std::size(REWARDS))]));
        session.Reply(DescribeDoor(session.server, door));
    });
}
