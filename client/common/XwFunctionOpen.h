// Which features are open. This depends on the player's level, or on the server.
//
//     if (XwFunctionOpen::Instance->IsCheckFunctionOpen(XwFunctionOpen::E_GUILD, true)) ...  // otherwise shows why not
#pragma once
#include <bitset>

#include "SystemType.h"
#include "XwSingleton.h"

class XwFunctionOpen : public XwSingleton<XwFunctionOpen> {
public:
    using enum SystemType;
    bool IsFunctionOpen(int type) const;
    bool IsCheckFunctionOpen(int type, bool isPopupTips) const;  // can show why it is closed
    static bool IsLevelReached(int type);                        // looks only at the level, for all types
    bool IsSystemActive(int systemId) const;
    // For places of OpenUIStyle; shows the required level if the player's is too low.
    static bool CheckLevel(int systemId);
    static void GoTo(int type);          // opens its window or page
    static bool IsInResearch(int type);  // whether players reach it through the button of the research window
    static void SetKnown(int type);      // the player has been told that it is open, or has been there

    // Apply messages of the server. Features that have just opened are announced.
    void GetIsOpenParam(const GetModuleInfoSC& info);
    void StartFunctionOpen(const OpenModuleSC& opened);

    int m_isOpenShop = 0;                                  // if not 0, the server keeps the shop closed
    static inline bool m_isShowFunctionOpenPanel = false;  // a new feature is being announced; tutorials wait

private:
    friend XwSingleton;
    XwFunctionOpen() = default;
    static bool IsSwitchedByServer(int type);  // whether the server opens and closes it

    std::bitset<18> m_closed, m_known;  // by type; known ones needn't be announced
};
