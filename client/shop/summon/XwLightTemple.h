// The summon hall, where players ring bells to get creatures and items. On its first page are bells for gold on the
// left and for dew on the right, to ring once or ten times. VIP are VIPs.
#pragma once
#include "Component.h"
#include "LotteryResultStyle.h"

class KitLabel;
class KitSprite;
class KitTexture;
class KitToggle;
class XwCountdown;
class XwPages;

// A button that summons, with its price.
class XwSummonButton : public Component {
public:
    void Show();
    int style = 0;  // LotteryResultStyle

protected:
    void Created() override;

private:
    void OnSummon();
    Ref<KitLabel> m_name, m_price;
    Ref<KitSprite> m_icon;
    Ref<Object> m_redPoint;
    XW_TEMPLATE(XwSummonButton, Component, style, m_name, m_price, m_icon, m_redPoint, OnSummon)
};

// A bell with what it may bring: a half or a third of a page.
class XwSummonHalf : public Component {
protected:
    void Created() override;
    void Enabled() override;

private:
    void Show();
    void ShowTime();
    void OnShowAll();
    std::vector<ShowItemListModel> GetShown() const;

    int style = 0, kind = 1;  // LotteryResultStyle of the single summon; ShowItemListModel::lotteryType
    Refs<XwSummonButton> m_buttons;
    Ref<XwPages> m_showcase;
    Ref<Object> m_discount;
    Ref<KitLabel> m_wait, m_discountLabel;
    Ref<KitTexture> m_picture;
    Ref<KitSprite> m_banner;
    XW_TEMPLATE(XwSummonHalf, Component, style, kind, m_buttons, m_showcase, m_discount, m_wait, m_discountLabel,
                m_picture, m_banner, OnShowAll)
};

class XwLightTemple : public Component {
public:
    enum Page { BELLS, POINTS, CREATURE, ITEMS, VIP };
    static void Open(Page page);

protected:
    void Created() override;
    void Enabled() override;
    void Disabled() override;

private:
    void ShowTabs();
    void ShowNotice();
    void OnTimeLimit(const SummonTimeLimitInfoSC& info);
    void OnRule();
    void OnTab() { Enabled(); }

    Refs<KitToggle> m_tabs;
    Ref<KitLabel> m_notice;
    Ref<Object> m_limited;
    Ref<XwCountdown> m_time;
    XW_TEMPLATE(XwLightTemple, Component, m_tabs, m_notice, m_limited, m_time, OnRule, OnTab)
};
