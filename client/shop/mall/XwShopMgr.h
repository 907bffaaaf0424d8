// What the mall sells, according to the server. The window is XwShop.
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
    void SetMonthCard(int type, int days);  // after a purchase; type 0: for life, 1: a month, 2: VIP

    rec::List<MallPageModel> m_goods;  // of all pages
    struct MonthCard {
        int goodsId = 0;
        int days = 0;    // remaining days of the player's card; it never ends if there are more than FOR_LIFE
        int number = 0;  // dew per day
        static constexpr int FOR_LIFE = 500;
    };
    MonthCard m_monthCard, m_vipMonthCard;
    int m_lifeMonthCardId = 0;  // goods id

    std::vector<MallVipGiftModel> m_MallVipGiftModel;
    std::map<int, VipReward> m_VipReward;  // by VIP level
    static bool GetVipGiftIsOver();        // whether the player has taken all rewards and gifts
    static bool VipGiftIsGet();            // whether the player can take one

    static int GetShopDiamond(int money);  // dew for that price in real money; 0 if there is no such offer
};
