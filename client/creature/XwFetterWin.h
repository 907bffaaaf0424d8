// The window of bonds between creatures, in groups. Each bond has its members, a condition for its next level, and a
// bonus.
#pragma once
#include "XwUIWindow.h"
#include "bonds.h"

class KitGrid;
class KitLabel;
class KitScroll;
class KitSprite;

// The row of one bond.
class XwFetterItem : public Component {
public:
    void Init(const FettersInfo& bond);

private:
    // CurState and NextState: the bonus now and at the next level
    Ref<KitLabel> LbName, LbLv, LbTitle, LbConditionTip, CurState, NextState;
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
    void Enabled() override;  // requests the bonds again, since other windows may have changed creatures

private:
    void OnInfo(VorldexFettersInfoSC info);
    void OnSeries(int id);
    void ShowSeries(int id);
    void OnSum();
    void OnBench();

    VorldexFettersInfoSC m_info;
    int m_shown = 0;  // id of the group; 0: none
    Ref<KitGrid> FetterListGrid, FetterItemGrid;
    Ref<KitScroll> m_scroll;
    Ref<Object> m_nothing;
    XW_TEMPLATE(XwFetterWin, XwUIWindow, FetterListGrid, FetterItemGrid, m_scroll, m_nothing, OnSeries, OnSum, OnBench)
};

// The sum of the bonuses of all bonds.
class XwFetterAddWin : public Component {
public:
    static void CreateWin(const VorldexFettersAttrSC& sum);

private:
    void Close();
    Ref<KitGrid> ItemGrid;
    Ref<KitLabel> LbPower;
    XW_TEMPLATE(XwFetterAddWin, Component, ItemGrid, LbPower, Close)
};
