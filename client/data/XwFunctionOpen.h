// Which features are open: by the player's level, or as the server says.
//
//     if (XwFunctionOpen::Instance->IsCheckFunctionOpen(XwFunctionOpen::E_GUILD, true)) ...  // else it has told why
#pragma once
#include <bitset>

#include "XwSingleton.h"

class XwFunctionOpen : public XwSingleton<XwFunctionOpen> {
public:
    enum SystemType : int {
#include "XwFunctionOpen_SystemType.inc"
    };
    bool IsFunctionOpen(int type) const;
    bool IsCheckFunctionOpen(int type, bool isPopupTips) const;  // tells the player when it is closed
    static bool IsLevelReached(int type);                        // by level alone, whatever the type
    bool IsSystemActive(int systemId) const;
    static bool MayGo(int systemId);  // by level, for places of OpenUIStyle; who is too low is told the level

    // As the server tells it. What has just opened is announced.
    void GetIsOpenParam(const GetModuleInfoSC& info);
    void StartFunctionOpen(const OpenModuleSC& opened);

    int m_isOpenShop = 0;                                  // other than 0: the server keeps the shop closed
    static inline bool m_isShowFunctionOpenPanel = false;  // tutorials wait while a new feature is announced

private:
    friend XwSingleton;
    XwFunctionOpen() = default;
    static bool IsSwitched(int type);  // by the server

    std::bitset<18> m_closed;  // by type
};
