// How far the player has come with the masters along the road: a chapter an area, a stage a master.
#pragma once
#include "story_levels_sweeps.h"

class XwInstanceDataMgr {
public:
    static inline GetChaptersSC m_pbChapterList;
    static void SetFinishedLevelStar(int levelId, int star);  // stars are never lost
    static bool IsChapterUnLock(int chapterId);
    static bool IsLevelUnlock(int levelId);
    static bool IsPassLevel(int npcId);              // he is beaten
    static int GetSmallTalk(const XwLocalNpc& npc);  // the chat of whoever has nothing else to say
    static bool CheckFirstNpcOpen();                 // the first one can be fought
    static Level* GetLevel(int npcId);               // none: nobody has met him yet
    static Chapter* GetChapter(int areaId);          // the same
    static int GetStars(int areaId);                 // of all masters there
    static int GetPrice(const XwLocalNpc& npc);      // in energy; who stands by the way is fought once for nothing
    static int GetTriesLeft(const XwLocalNpc& npc);  // today; -1: as often as one likes
};
