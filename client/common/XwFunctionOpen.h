// Which features are open. This depends on the player's level, or on the server.
//
//     if (XwFunctionOpen::Instance->IsCheckFunctionOpen(XwFunctionOpen::E_GUILD, true)) ...  // otherwise shows why not
#pragma once
#include <bitset>
#include <vector>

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
    static void SetKnown(int type);  // the player has been told that it is open, or has been there
    static bool IsKnown(int type);

    // Apply messages of the server.
    void GetIsOpenParam(const GetModuleInfoSC& info);
    std::vector<int> StartFunctionOpen(const OpenModuleSC& opened);  // returns the types that have opened

    int m_isOpenShop = 0;                                  // if not 0, the server keeps the shop closed
    static inline bool m_isShowFunctionOpenPanel = false;  // a new feature is being announced; tutorials wait

private:
    friend XwSingleton;
    XwFunctionOpen() = default;
    static bool IsSwitchedByServer(int type);  // whether the server opens and closes it

    std::bitset<18> m_closed, m_known;  // by type; known ones needn't be announced
};
