#include "XwInstanceDataMgr.h"

bool XwInstanceDataMgr::IsPassLevel(int npcId) {
    return std::ranges::any_of(m_pbChapterList.levels,
                               [=](const Level& level) { return level.id == npcId && level.passed; });
}
