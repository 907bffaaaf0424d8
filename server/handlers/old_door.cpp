#include "old_door.h"

#include "Battles.h"
#include "Bots.h"
#include "Days.h"
#include "Drops.h"
#include "Limits.h"
#include "OldDoor.h"
#include "Router.h"
#include "Server.h"
#include "Tables.h"
#include "enemy_tables.h"
#include "named_masters.h"
#include "npc_tables.h"
#include "old_door_tables.h"
#include "pets_root.h"
#include "property_root.h"
#include "scene_root.h"

namespace {

constexpr int FIRST_REWARD = 650460;  // drop list of grade 1; the others follow

const auto& Keys() { return GetTable<XwPropertyInfo>("Property").m_KeyUpgradeList; }
RowPtr<XwKeyUpgradeData> FindKey(int itemId) { return FindRow(Keys(), &XwKeyUpgradeData::m_keyId, itemId); }
RowPtr<XwKeyUpgradeData> FindGrade(int grade) { return FindRow(Keys(), &XwKeyUpgradeData::m_keyGrade, grade); }

int64_t GetWeek() { return Days::Today() / 7; }

// One enemy per floor, each a little stronger than the one before. They change every week.
std::vector<Enemy> GetEnemies(int grade) {
    constexpr int CANDIDATES = 12, STEP = 5;
    constexpr float EXTRA_STATS = 0.09f;  // share by which all stats rise with each grade of sturdy enemies
    const int week = int(GetWeek() % CANDIDATES);
    std::vector<const XwLocalEnemyInfo*> rows;
    // Leaves out the creatures at treasures. They are only four species, and would be most of the enemies on the
    // deepest floors.
    const auto dugUp = FindRow(GetTable<XwLocalSceneInfo>("scene").m_NpcList, &XwLocalNpc::m_id, Named::DUG_UP);
    for (const XwLocalEnemyInfo& row : GetTable<XwLocalCharacterList>("pets").m_enemyList)
        if (!std::ranges::count(dugUp->m_petList, row.m_id)) rows.push_back(&row);
    std::vector<Enemy> enemies;
    for (int floor = 0; floor < Limits::FLOORS_PER_DOOR_KEY; ++floor) {
        const int level = (grade - 1) * Limits::FLOORS_PER_DOOR_KEY + floor + 1 + Limits::DOOR_LEVELS_ABOVE_FLOOR;
        auto grown = rows;
        std::erase_if(grown, [=](const auto* row) { return GrownForm(row->m_petId, level) != row->m_petId; });
        std::ranges::stable_sort(grown, {}, [=](const auto* row) { return std::abs(row->m_lv - level); });
        const auto* row = grown.at(size_t((floor * STEP + week) % CANDIDATES));
        enemies.push_back(
            {.id = row->m_id,
             .enemyId = row->m_id,
             .personalityId = 1,
             .gender = 1,
             .petId = row->m_petId,
             .level = level,
             .star = 1,
             .quality = 1,
             .dogzTrialFloor = 1 + EXTRA_STATS * float(std::max(0, grade - Limits::STURDY_DOOR_GRADE + 1))});
    }
    return enemies;
}
struct Residents {  // species behind the door, by grade; cached for a week
    int64_t week = -1;
    std::vector<EnemyMap> all;
};
const std::vector<EnemyMap>& Preview(Server& server) {
    auto& [week, all] = server.Edit<Residents>();
    if (const int64_t now = GetWeek(); std::exchange(week, now) == now) return all;
    all.clear();
    for (const XwKeyUpgradeData& key : Keys()) {
        all.push_back({.floor = key.m_keyGrade});
        for (const Enemy& enemy : GetEnemies(key.m_keyGrade)) all.back().petId.push_back(enemy.petId);
    }
    return all;
}

DogzTrialInfoSC Describe(Session& session) {
    const OldDoor& door = session.player.Get<OldDoor>();
    DogzTrialInfoSC info{.isCan = door.hasReward, .historyMaxFloor = door.best};
    const auto& residents = Preview(session.server);
    info.enemys.assign(residents.begin(), residents.end());
    if (!door.hasReward) return info;
    info.floor = door.floor;
    info.isGet = door.isRewardSeen;
    info.itemId = door.key;
    info.items = door.reward;
    return info;
}

void GoIn(Session& session, const DogzTrialStartBattleCS& request) {
    const auto key = FindKey(request.itemId);
    if (session.player.Get<OldDoor>().hasReward) return session.Error("先把里面的东西拿出来。");
    if (!key) return session.Error("这把开不了老门。");
    if (!session.Pay(request.itemId, 1)) return;
    BeginBattle(session.player, {.kind = XwInstanceType::E_TYPE_MYTHICAL, .opponent = key->m_keyGrade});
    DogzTrialStartBattleSC battle{.floor = key->m_keyGrade};
    for (const Enemy& enemy : GetEnemies(key->m_keyGrade)) battle.enemy.push_back(enemy);
    session.Reply(battle);
}

bool ComeOut(Session& session, const DogzTrialEndBattleCS& report, const Battle& battle) {
    if (report.isWin) {
        constexpr float KEY_CHANCE = 0.3f;  // chance of finding the next key
        OldDoor& door = session.player.Get<OldDoor>();
        const int grade = battle.opponent;
        const auto next = FindGrade(grade + 1);
        const bool hasKey = next && GetDice(session.server).Chance(KEY_CHANCE);
        door = {.best = std::max(door.best, grade * Limits::FLOORS_PER_DOOR_KEY),
                .hasReward = true,
                .floor = grade * Limits::FLOORS_PER_DOOR_KEY,
                .key = hasKey ? next->m_keyId : 0,
                .reward = RollDrop(session.server, FIRST_REWARD + grade - 1)};
    }
    session.Reply();
    return report.isWin;
}

void Take(Session& session, const DogzTrialAwardCS& request) {
    enum { LOOK, REWARD, KEY };
    OldDoor& door = session.player.Get<OldDoor>();
    if (!door.hasReward) return session.Error("里面空了。");
    if (request.type == KEY && !door.key) return session.Error("旁边没有钥匙。");
    if (request.type == LOOK) door.isRewardSeen = true;
    else {
        session.Give(request.type == KEY ? rec::List<ItemMsg>{{.itemId = door.key, .itemCount = 1}} : door.reward);
        door = {.best = door.best};
    }
    session.Reply(Describe(session));
}

void RaiseKeys(Session& session, const DogzTrialKeyCS& request) {
    const auto from = FindKey(request.itemId), to = FindGrade(request.floor);
    const int best = session.player.Get<OldDoor>().best;
    if (!from || !to || to->m_keyGrade <= from->m_keyGrade) return session.Error("这把磨不成那样。");
    if (to->m_keyGrade * Limits::FLOORS_PER_DOOR_KEY > best + Limits::FLOORS_PER_DOOR_KEY)
        return session.Error("先下到那么深再说。");
    int price = 0;
    for (const XwKeyUpgradeData& key : Keys())
        if (key.m_keyGrade >= from->m_keyGrade && key.m_keyGrade < to->m_keyGrade) price += key.m_itemNum_1;
    if (session.Trade({{.itemId = request.itemId, .itemCount = 1}, {.itemId = Player::CRYSTAL, .itemCount = price}},
                      {{.itemId = to->m_keyId, .itemCount = 1}}, request.num))
        session.Reply();
}

}  // namespace

SERVER_HANDLERS(old_door) {
    router.On<DogzTrialInfoCS>([](Session& session) { session.Reply(Describe(session)); });
    router.On<DogzTrialStartBattleCS>(&GoIn);
    router.OnBattleEnd({XwInstanceType::E_TYPE_MYTHICAL}, &ComeOut);
    router.On<DogzTrialAwardCS>(&Take);
    router.On<DogzTrialKeyCS>(&RaiseKeys);
}
