// Bonds between creatures: in groups, each with who belongs to it, what it wants and what it gives.
#pragma once
#include "XwUIWindow.h"
#include "fetters_abilities_crystals_stones.h"

class KitGrid;
class KitLabel;
class KitScroll;
class KitSprite;

// One bond.
class XwFetterItem : public Component {
public:
    void Init(const FettersInfo& bond);

private:
    Ref<KitLabel> LbName, LbLv, LbTitle, LbConditionTip, CurState,
        NextState;  // the last two: what it gives now and then
    Ref<Object> TopTip, m_arrow;
    Ref<KitGrid> IconGrid;
    Ref<KitSprite> SpBg;
    XW_TEMPLATE(XwFetterItem, Component, SpBg, LbName, LbLv, LbTitle, LbConditionTip, CurState, NextState, TopTip,
                m_arrow, IconGrid)
};

class XwFetterWin : public XwUIWindow {
public:
    static void CreateWin();

protected:
    void Created() override;
    void Enabled() override;  // creatures may have changed below other windows

private:
    void OnInfo(VorldexFettersInfoSC info);
    void OnSeries(Object& tab);
    void ShowSeries(int index);
    void OnSum();
    void OnBench();

    VorldexFettersInfoSC m_info;
    int m_shown = -1;  // place of the group
    Ref<KitGrid> FetterListGrid, FetterItemGrid;
    Ref<KitScroll> m_scroll;
    Ref<Object> m_nothing;
    XW_TEMPLATE(XwFetterWin, XwUIWindow, FetterListGrid, FetterItemGrid, m_scroll, m_nothing, OnSeries, OnSum, OnBench)
};

// All that the player's bonds give.
class XwFetterAddWin : public Component {
public:
    static void CreateWin(const VorldexFettersAttrSC& sum);

private:
    void Close();
    Ref<KitGrid> ItemGrid;
    Ref<KitLabel> LbPower;
    XW_TEMPLATE(XwFetterAddWin, Component, ItemGrid, LbPower, Close)
};
