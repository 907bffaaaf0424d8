#include "FightKind.h"

#include "NpcType.h"
#include "XwBattleDataMgr.h"
#include "XwSceneDataMgr.h"

static auto& Kinds() {
    static std::vector<std::pair<int, FightKind>> kinds;
    return kinds;
}

FightKind::Row::Row(int type, const FightKind& kind) { Kinds().emplace_back(type, kind); }

const FightKind& FightKind::Of(int type) {
    static const FightKind other;
    for (const auto& [known, kind] : Kinds())
        if (known == type) return kind;
    return other;
}

int FightKind::GetWildType() {
    for (const auto& [type, kind] : Kinds())
        if (kind.replacesWild && kind.replacesWild()) return type;
    return XwInstanceType::E_TYPE_NORMAL;
}

// ---- Music

// Returns whether the NPC is one of the four masters or keeps a hall, so waits for challengers indoors.
static bool IsKeeper(const XwLocalNpc& npc) {
    return XwBattleDataMgr::IsFourKing(npc.m_NpcResName) ||
           (npc.m_type == NpcType::NpcType_Battle &&
            XwSceneDataMgr::GetAreaType(npc.m_areaId) == XwSceneDataMgr::SceneType_Room);
}

BgMusicType FightKind::GetWildMusic(const BattleInfo& info) {
    const auto area = XwSceneDataMgr::GetAreaInfo(XwSceneDataMgr::Instance->m_CurrentSceneId);
    const bool isRare =
        area && area->m_areaSpePet && !info.m_enemyList.empty() && info.m_enemyList[0]->cardId == area->m_areaSpePet;
    return isRare ? BgMusicType::E_RARE_BATTLE : BgMusicType::E_FIELD_BATTLE;
}
BgMusicType FightKind::GetMusic(const BattleInfo& info) {
    if (const auto music = Of(info.m_type).music) return music(info);
    if (info.m_isMythAnimalBattle) return BgMusicType::E_RARE_BATTLE;
    return info.m_npcInfo && IsKeeper(*info.m_npcInfo) ? BgMusicType::E_KEEPER_BATTLE : BgMusicType::E_NPC_BATTLE;
}
