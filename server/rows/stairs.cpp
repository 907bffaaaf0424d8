// The long stairs: who bars each flight, and how far the player has come.
#include "Battles.h"
#include "Creatures.h"
#include "Table.h"
#include "Tables.h"
#include "champion_expedition.h"
#include "creature_species.h"
#include "scene_npcs_creatures.h"
#include "scene_table.h"

static constexpr int STAIRS = 110001098, CHAMPION = 4;

SERVER_ROWS(stairs) {
    table.On(ProtocolId::E_CHAMPION_INFO_2501, [](Session& session) {
        GetChampionInfoSC info{.tartgets = ChampionTargetList{}};
        const auto& wins = session.player.Get<Battles>().wins;
        for (const XwLocalNpc& npc : GetTable<XwLocalSceneInfo>("scene").m_NpcList) {
            if (npc.m_areaId != STAIRS || npc.m_type != CHAMPION) continue;
            auto& targets = info.tartgets->targets;
            if (wins.contains(npc.m_id) && info.lastPassId == int(targets.size())) ++info.lastPassId;
            targets.push_back({.playerId = npc.m_id, .name = npc.m_name, .robot = true, .modelUrl = npc.m_NpcResName});
            const auto& enemies = GetTable<XwLocalCharacterList>("pets").m_enemyList;
            for (const int id : npc.m_petList)
                if (const auto enemy = std::ranges::find(enemies, id, &XwLocalEnemyInfo::m_id);
                    enemy != enemies.end()) {
                    targets.back().defCards.push_back(MakeCreature(session.server, enemy->m_petId, enemy->m_lv));
                    GiveAbility(targets.back().defCards.back());
                    targets.back().level = enemy->m_lv;
                }
        }
        session.Reply(info);
    });
}
