// How far the player has come with the masters along the road: a chapter an area, a stage a master.
#pragma once
#include "story_levels_sweeps.h"

class XwInstanceDataMgr {
public:
    static inline GetChaptersSC m_pbChapterList;
    static void SetFinishedLevelStar(int levelId, int star);  // stars are never lost
    static bool IsChapterUnLock(int chapterId);
    static bool IsLevelUnlock(int levelId);
    static bool IsPassLevel(int npcId);  // he is beaten
    static bool CheckFirstNpcOpen();     // the first one can be fought
};
