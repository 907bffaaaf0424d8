// Rare creatures that stand on the maps for a third of a game day, which is 8 minutes. Each player sees one until they
// have beaten it.
#include "Rarities.h"

#include "Battles.h"
#include "NpcType.h"
#include "RandomStream.h"
#include "Server.h"
#include "Tables.h"
#include "World.h"
#include "battle_common.h"
#include "pets_root.h"
#include "scene_root.h"

namespace {

constexpr int FIRST_OF_AREA = 90;  // the last two digits of their ids are at least this

struct Beaten {
    std::map<int, int64_t> stays;  // by creature: the time of day (see GetWatch) in which the player beat it
    SAVED("rarities", stays)
};

RowPtr<XwLocalEnemyInfo> FindCreature(const XwLocalNpc& npc) {
    const int id = npc.m_petList.empty() ? 0 : npc.m_petList[0];
    return FindRow(GetTable<XwLocalCharacterList>("pets").m_enemyList, &XwLocalEnemyInfo::m_id, id);
}

}  // namespace

bool IsRarity(int npcId) { return npcId / 100'000 == 1103 && npcId % 100 >= FIRST_OF_AREA; }

rec::List<Enemy> ListRarities(Server& server, int area) {
    constexpr float APPEARANCE_CHANCE = 0.6f;  // chance that a creature is there
    const int64_t stay = GetWatch(server);
    rec::List<Enemy> here;
    for (const XwLocalNpc& npc : GetTable<XwLocalSceneInfo>("scene").m_NpcList) {
        const auto creature = npc.m_areaId == area && npc.m_type == NpcType::NpcType_DragonSquad && IsRarity(npc.m_id)
                                  ? FindCreature(npc)
                                  : nullptr;
        RandomStream dice(int(stay * 31 + npc.m_id));
        if (!creature || !dice.Chance(APPEARANCE_CHANCE)) continue;
        const auto [column, row] = FindFreePlace(area, here, dice);
        here.push_back({.id = npc.m_id,
                        .enemyId = npc.m_id,
                        .personalityId = 1,
                        .gender = 1 + int(stay % 2),
                        .petId = creature->m_petId,
                        .level = creature->m_lv,
                        .star = 1,
                        .quality = 1,
                        .x = float(column) + 0.5f,
                        .y = -float(row) - 0.5f});
    }
    return here;
}

rec::List<Enemy> ListRarities(Server& server, Player& player) {
    const auto& beaten = player.Get<Beaten>().stays;
    rec::List<Enemy> here = ListRarities(server, player.Get<World>().area);
    std::erase_if(here, [&, stay = GetWatch(server)](const Enemy& creature) {
        const auto last = beaten.find(creature.id);
        return last != beaten.end() && last->second == stay;
    });
    return here;
}

void HideRarity(Server& server, Player& player, int npcId) {
    if (IsRarity(npcId)) player.Get<Beaten>().stays[npcId] = GetWatch(server);
}
