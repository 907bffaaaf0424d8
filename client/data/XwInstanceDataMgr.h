// The player's progress against the masters along the road. Areas are chapters, masters are levels.
#pragma once
#include "masters.h"

class XwInstanceDataMgr {
public:
    static inline GetChaptersSC m_pbChapterList;
    static void SetFinishedLevelStar(int levelId, int star);  // never reduces the stars
    static bool IsChapterUnLock(int chapterId);
    static bool IsPassLevel(int npcId);               // whether the player has beaten the NPC
    static int GetIdleChatId(const XwLocalNpc& npc);  // chat id, for an NPC who has nothing else to say
    static bool CheckFirstNpcOpen();                  // whether the first master can be fought
    static Level* GetLevel(int npcId);                // null while locked
    static Chapter* GetChapter(int areaId);           // null while locked
    static int GetStars(int areaId);                  // of all masters in the area
    static int GetPrice(const XwLocalNpc& npc);  // in action points; NPCs by the road are free until they are beaten
    static int GetTriesLeft(const XwLocalNpc& npc);  // today; -1 means no limit

    // Unused: never called, but part of the game's design.
    static bool IsLevelUnlock(int levelId);
};
