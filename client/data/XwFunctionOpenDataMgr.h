// The levels at which features open, and what the server has switched off altogether.
#pragma once
#include <string>
#include <vector>

#include "Enum.h"

class XwFunctionOpenDataMgr {
public:
    XW_ENUM(FuncType, E_EXCHANGE_CODE = 1, E_OFFICE_WEBSITE, E_SERVICE_CENTER, E_RANK, E_MONTH_CARD, E_NOT_APPLE_REVIEW,
            E_FACEBOOK_SHARED, E_ABP, E_WC, E_IP, E_FORCE_RENAME_CHARACTER = 16, E_CLOSE_FOLLOWER,
            E_SHOW_FAKE_CHARACTER, E_MAX);
    static bool IsFuncOpen(int type);                // a FuncType
    static inline std::vector<int> m_unopenBtnList;  // those switched off

    // By XwFunctionOpen::SystemType.
    static int GetOpenFunctionLv(int type);                                       // -1: there is no such system
    static std::string GetOpenBuildingName(int type);                             // as the player knows it
    static std::string GetRefusal(int type);                                      // for who is too low; else nothing
    static std::vector<int> GetFunctionOpenTypeList(int lv);                      // what opens exactly there
    static const XwLocalSystemActiveInfo* GetNextLvFunctionOpenTypeList(int lv);  // what opens next, or none

    // By id, as in OpenUIStyle.
    static int GetSystemType(int systemId);                // 0: there is no such row
    static bool IsLevelReachedOf(int systemId);            // by the player; of unknown ones, too
    static std::string GetRefusalOf(int systemId);         // for who is too low; else nothing
    static int GetLevelOf(int systemId, int unknown = 0);  // at which it opens
};
