// Chapters and stages of the story.
#pragma once
#include "story_levels_sweeps.h"

class XwInstanceDataMgr {
public:
    static inline GetChaptersSC m_pbChapterList;
    static void SetFinishedLevelStar(int levelId, int star);
    static bool IsPassLevel(int npcId);  // who bars the way there is beaten
};
