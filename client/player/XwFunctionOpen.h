// Which features are open: by the player's level, or as the server says.
#pragma once
#include <vector>

#include "XwSingleton.h"

class XwFunctionOpen : public XwSingleton<XwFunctionOpen> {
public:
    enum SystemType : int {
#include "XwFunctionOpen_SystemType.inc"
    };
    bool IsFunctionOpen(int type) const { return IsCheckFunctionOpen(type, false); }
    bool IsCheckFunctionOpen(int type, bool isPopupTips) const;  // tells the player when it is closed
    bool IsCharacterBtnsOpen(int type) const;
    bool IsSystemActive(int systemId) const;

    void GetIsOpenParam(const GetModuleInfoSC& info);
    void StartFunctionOpen(const OpenModuleSC& opened);

    int m_isOpenShop = 0;                                  // other than 0: the server keeps the shop closed
    static inline bool m_isShowFunctionOpenPanel = false;  // tutorials wait while a new feature is announced
};
