#include "XwInstanceDataMgr.h"

#include "FindRow.h"
#include "NpcType.h"
#include "XwSceneDataMgr.h"
#include "XwSingleton.h"
#include "npc_tables.h"

static const Singletons::ResetAtLogin s_reset(XwInstanceDataMgr::m_pbChapterList);

using Mgr = XwInstanceDataMgr;

Level* Mgr::GetLevel(int npcId) { return FindRow(m_pbChapterList.levels, &Level::id, npcId); }
Chapter* Mgr::GetChapter(int areaId) { return FindRow(m_pbChapterList.chapters, &Chapter::id, areaId); }

void Mgr::SetFinishedLevelStar(int levelId, int star) {
    if (Level* level = GetLevel(levelId)) level->star = std::max(level->star, star);
}
bool Mgr::IsChapterUnLock(int chapterId) { return GetChapter(chapterId); }
bool Mgr::IsLevelUnlock(int levelId) { return GetLevel(levelId); }
bool Mgr::IsPassLevel(int npcId) {
    const Level* level = GetLevel(npcId);
    return level && level->passed;
}
int Mgr::GetIdleChatId(const XwLocalNpc& npc) {  // the normal chat is for NPCs who have been beaten
    return npc.m_type == NpcType::NpcType_Battle && !IsPassLevel(npc.m_id) ? npc.m_battleChatId : npc.m_normalChatId;
}
bool Mgr::CheckFirstNpcOpen() { return !m_pbChapterList.levels.empty(); }

int Mgr::GetStars(int areaId) {
    int stars = 0;
    for (const XwLocalNpc* npc : XwSceneDataMgr::GetChapterNpcList(areaId))
        if (const Level* level = GetLevel(npc->m_id)) stars += level->star;
    return stars;
}
int Mgr::GetPrice(const XwLocalNpc& npc) {
    return npc.m_type == NpcType::NpcType_Battle && !IsPassLevel(npc.m_id) ? 0 : npc.m_apCost;
}
int Mgr::GetTriesLeft(const XwLocalNpc& npc) {
    const Level* level = GetLevel(npc.m_id);
    if (npc.m_ChallengeTimesPerDay < 0) return -1;
    return level ? std::max(0, npc.m_ChallengeTimesPerDay * (1 + level->boughtTimes) - level->attackTimes) : 0;
}
