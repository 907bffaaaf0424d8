#include "XwRiskerShopDataMgr.h"

using Row = XwLocalRiskerShopInfo;
const XwModelManagerXml<Row> XwRiskerShopDataMgr::m_localRiskerShopList(
    "/Xml/RC2/riskerShop.rc2", {{"riskerShopLv", &Row::m_shopLv},
                                {"itemRefreshCount", &Row::m_refreshCount},
                                {"itemRefreshInterval", &Row::m_refreshTime},
                                {"shopDiscount", &Row::m_discountItem},
                                {"riskerShopRefreshTimes", &Row::m_refreshTimes},
                                {"refreshCost", &Row::m_expendCrystalCount},
                                {"extendRefreshTimes", &Row::m_extendRefreshNum},
                                {"discountPro", &Row::m_discountPro}});
