// The mall, the UI "XwShop". Which page it opens on is set in XwUISession.h.
#pragma once
#include "XwBaseUIMgr.h"

class XwShopMgr : public XwBaseUIMgr {
public:
    XwShopMgr() : XwBaseUIMgr("XwShop") {}
    void Init() override;
    void Close() override;  // forgets the page
    void GoldGet();         // an open mall turns to its gold page
    void DiamondGet();      // to its diamond page
    static inline int m_normalMonthCardId = 0, m_vipMonthCardId = 0, m_lifeMonthCardId = 0;  // goods
};
