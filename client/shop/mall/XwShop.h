// The window of the mall: dew and month cards for real money, gold for dew, and the advantages of VIP levels. In the
// code, dew is called diamonds, and VIPs are guests.
#pragma once
#include <optional>

#include "Component.h"
#include "mall_catalogue.h"

class KitGrid;
class KitLabel;
class KitProgress;
class KitSprite;
class KitToggle;
class XwPages;
struct RspMsgCntx;

// An article.
class XwShopSubkey : public Component {
public:
    void ShowDew(const MallPageModel& goods, int step);  // `step` starts at 1; the picture shows more at each step
    void ShowGold(const MallPageModel& goods, int step);
    void ShowMonthCard(const MallPageModel& card);
    const MallPageModel& GetGoods() const { return m_goods; }

private:
    void Show(const MallPageModel& goods, const std::string& title, const std::string& picture);

    MallPageModel m_goods;
    Ref<KitLabel> m_title, m_explanation, m_tip, m_price;
    Ref<KitSprite> m_picture;
    Ref<Object> m_double, m_diamond;
    XW_TEMPLATE(XwShopSubkey, Component, m_title, m_explanation, m_tip, m_price, m_picture, m_double, m_diamond)
};

// A VIP level: its privileges, and its free reward, which players can take once.
class XwShopVipSub : public Component {
public:
    void Show(const XwLocalVipExpInfo& level);
    int GetLevel() const { return m_level; }

private:
    int m_level = 0;
    Ref<KitLabel> m_title, m_text;
    Ref<Object> m_present;
    Ref<KitGrid> m_items;
    Ref<KitSprite> m_take;
    XW_TEMPLATE(XwShopVipSub, Component, m_title, m_text, m_present, m_items, m_take)
};

class XwShop : public Component {
public:
    enum Page : int { DEW, GOLD, VIP, MONTH_CARDS };  // MONTH_CARDS is a part of DEW
    static void Open(Page page);

protected:
    void Created() override;

private:
    void ShowPage(Page page);
    Page GetTab() const { return m_page == MONTH_CARDS ? DEW : m_page; }
    void OnMall();
    void OnTab();
    void ShowGoods(Page page);
    void ShowMonthCards();
    void ShowVipLevels();
    void TurnToReward();
    void OnVip();
    void ShowVip();
    void ShowGift(int number);
    const MallVipGiftModel* GetGift() const;
    void OnPaid();
    void OnMonthCard(const BugMonthCardSC& card);
    void OnGiftBought(const RspMsgCntx& reply);
    void OnTakeReward(Object& button);
    void OnRewardTaken();
    void OnBuy(Object& button);
    void BuyMonthCard(const MallPageModel& card);
    void OnBuyGift();

    Page m_page = DEW;
    int m_vipLvShown = 0;    // the player's VIP level when the page VIP was filled
    int m_VIPpackAgeId = 0;  // MallVipGiftModel::vipGiftOrder of the gift that is shown
    int m_GetNowVipLv = 0;   // the VIP level whose reward is being taken
    Refs<KitToggle> m_tabs;
    Ref<XwPages> m_goods, m_levels;
    Ref<Object> m_guests, m_nothing, m_giftBtn, m_giftPanel;
    Ref<KitLabel> m_vipLv, m_vipLabel, m_nextVip, m_giftTitle, m_giftPrice, m_giftBefore;
    Ref<KitProgress> m_vipProgress;
    Ref<KitGrid> m_giftItems;
    XW_TEMPLATE(XwShop, Component, m_tabs, m_goods, m_levels, m_guests, m_nothing, m_giftBtn, m_giftPanel, m_vipLv,
                m_vipLabel, m_nextVip, m_giftTitle, m_giftPrice, m_giftBefore, m_vipProgress, m_giftItems, OnTab, OnBuy,
                OnBuyGift, OnTakeReward)
};
