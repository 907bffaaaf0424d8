// The table of player levels: experience, energy, the constants of formulas.
#pragma once
#include "XwConfig.h"

class XwUserDataMgr {
public:
    static const XwConfig<XwLocalUserData> m_data;
    static const XwGameDataValue* GetGameDataValueInfo(int id);
};
