// The levels of the travelling merchant's cart.
#pragma once
#include "XwConfig.h"

struct XwLocalRiskerShopInfo {
    int m_shopLv = 0;
    int m_refreshCount = 0;  // total number of visits after which this level ends
    int m_refreshTime = 0;   // minutes
    int m_refreshTimes = 0, m_extendRefreshNum = 0, m_expendCrystalCount = 0;
    float m_discountItem = 0, m_discountPro = 0;
};

class XwRiskerShopDataMgr {
public:
    static const XwModelManagerXml<XwLocalRiskerShopInfo> m_localRiskerShopList;
};
