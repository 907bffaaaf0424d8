// The levels at which features open, and the features that the server has switched off.
#pragma once
#include <string>
#include <vector>

#include "Enum.h"
#include "RowPtr.h"

class XwFunctionOpenDataMgr {
public:
    XW_ENUM(FuncType, E_EXCHANGE_CODE = 1, E_OFFICE_WEBSITE, E_SERVICE_CENTER, E_RANK, E_MONTH_CARD, E_NOT_APPLE_REVIEW,
            E_FACEBOOK_SHARED, E_ABP, E_WC, E_IP, E_FORCE_RENAME_CHARACTER = 16, E_CLOSE_FOLLOWER,
            E_SHOW_FAKE_CHARACTER, E_MAX);
    static bool IsFuncOpen(int type);                // a FuncType
    static inline std::vector<int> m_unopenBtnList;  // the types that are switched off; outlives the session

    // The types of features that the player keeps from an older version, which opened them at a lower level.
    static inline std::vector<int> m_kept;

    // `type` is a SystemType.
    static int GetOpenFunctionLv(int type);                   // -1 if unknown
    static std::string GetOpenBuildingName(int type);         // its name for the player
    static std::string GetPicture(int type);                  // the sprite that stands for it everywhere
    static std::string GetLevelHint(int type);                // why the level is too low, or ""
    static std::vector<int> GetFunctionOpenTypeList(int lv);  // features that open at exactly this level
    static RowPtr<XwLocalSystemActiveInfo> GetNextLvFunctionOpenTypeList(int lv);  // the next one to open, or null

    // `systemId` is an id of OpenUIStyle.
    static int GetSystemType(int systemId);                          // 0 if unknown
    static bool IsLevelReachedById(int systemId);                    // true if unknown
    static std::string GetLevelHintById(int systemId);               // why the level is too low, or ""
    static int GetRequiredLevelById(int systemId, int unknown = 0);  // the level at which it opens
};
