// What windows hand each other, and small questions that many of them ask. Where a jump leads is in OpenUIStyle.h.
//
//     XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_EGG);
//     XwUIDataMgr::Instance->m_AllianceInfo.allianceId
//
// What only the windows of one feature share stands with that feature.
#pragma once
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "CardPtr.h"
#include "OpenUIStyle.h"
#include "XwSingleton.h"
#include "arena_rankings_gyms.h"
#include "collection_titles_skins_badges.h"
#include "creature.h"
#include "team_party.h"

class XwUIDataMgr : public XwSingleton<XwUIDataMgr> {
public:
    // ---- Jumps. The player is told when he may not go there yet.
    static void OpenUI(OpenUIStyle style);
    static bool GetIsLockActive(OpenUIStyle style);  // false: the player has been told

    // ---- Talents
    static std::vector<const XwPlayerSkillSysData*> GetPlayerSkills();  // by the level that opens them

    // ---- Set by whoever opens a window, read by the window
    int m_GetItemId = 0;        // equipment just put on
    bool m_downPet = false;     // a creature was taken off
    int m_GoActivityStyle = 0;  // 1: a jump opened the challenge hall
    int m_ElfHomeFindid = 0;    // creature whose home is looked for
    int m_LearningStyle = 1;    // tab of the learning machine
    bool m_bGoVirtualTrain = false;
    ItemMsg m_GetWindItem;
    bool m_PropertyFen = false;  // opened from that item's popup

    // ---- As the server told it last
};
