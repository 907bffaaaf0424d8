// The mine: whom the player sent to defend crystals.
#pragma once
#include <algorithm>
#include <vector>

#include "XwSingleton.h"

class XwDefendCrystalMgr : public XwSingleton<XwDefendCrystalMgr> {
public:
    std::vector<int64_t> m_hasUseCardList;  // serial ids
    static bool IsPetInDefend(int64_t serId) { return std::ranges::count(Instance->m_hasUseCardList, serId) > 0; }
};
