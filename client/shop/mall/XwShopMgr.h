// What the mall sells, as the server told it last. Its window is XwShop.
#pragma once
#include <map>
#include <vector>

#include "XwBaseUIMgr.h"
#include "mall_catalogue.h"
#include "vip.h"

class XwShopMgr : public XwBaseUIMgr {
public:
    XwShopMgr() : XwBaseUIMgr("XwShop") {}
    void Init() override;
    void SetMall(MallInfoSC mall);
    void SetMonthCard(int type, int days);  // as the server tells of a bought one

    rec::List<MallPageModel> m_goods;  // of all pages
    struct MonthCard {
        int goodsId = 0;
        int days = 0;    // that the player's still runs; more than FOR_LIFE: without an end
        int number = 0;  // shown on it
        static constexpr int FOR_LIFE = 500;
    };
    MonthCard m_monthCard, m_vipMonthCard;
    int m_lifeMonthCardId = 0;  // goods

    std::vector<MallVipGiftModel> m_MallVipGiftModel;
    std::map<int, VipReward> m_VipReward;  // by level
    static bool GetVipGiftIsOver();        // all have been taken
    static bool VipGiftIsGet();            // one is there for the player

    static int GetShopDiamond(int money);  // what so much money buys; 0: there is no such offer
};
