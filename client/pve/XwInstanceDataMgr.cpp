#include "XwInstanceDataMgr.h"

#include "XwSingleton.h"

static const Singletons::Fresh s_fresh(XwInstanceDataMgr::m_pbChapterList);

namespace {

using Mgr = XwInstanceDataMgr;

Level* FindLevel(int id) {
    const auto level = std::ranges::find(Mgr::m_pbChapterList.levels, id, &Level::id);
    return level == Mgr::m_pbChapterList.levels.end() ? nullptr : &*level;
}

}  // namespace

void Mgr::SetFinishedLevelStar(int levelId, int star) {
    if (Level* level = FindLevel(levelId)) level->star = std::max(level->star, star);
}
bool Mgr::IsChapterUnLock(int chapterId) {
    return std::ranges::count(m_pbChapterList.chapters, chapterId, &Chapter::id) > 0;
}
bool Mgr::IsLevelUnlock(int levelId) { return FindLevel(levelId); }
bool Mgr::IsPassLevel(int npcId) {
    const Level* level = FindLevel(npcId);
    return level && level->passed;
}
bool Mgr::CheckFirstNpcOpen() { return !m_pbChapterList.levels.empty(); }
