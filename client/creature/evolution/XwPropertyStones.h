// Two windows: one breaks ability stones into universal stones, the other makes ability stones from these.
#pragma once
#include "XwItemChooser.h"

class KitInput;
class KitToggle;

class XwPropertyStones : public XwItemChooser {
protected:
    void Created() override;
    virtual void ShowStones() = 0;
    std::string Describe(const ItemPtr& item) const override;
    XW_TEMPLATE(XwPropertyStones, XwItemChooser)
};

class XwPropertyBreakRun : public XwPropertyStones {
public:
    static void Open(int stoneId = 0);  // chooses this stone if it isn't 0

protected:
    void Created() override;
    void ShowStones() override;
    void OnConfirm() override;
    std::string Describe(const ItemPtr& item) const override;
    XW_TEMPLATE(XwPropertyBreakRun, XwPropertyStones)
};

class XwPropertyHeRun : public XwPropertyStones {
public:
    static void Open(int stoneId = 0);  // chooses this stone if it isn't 0

protected:
    void Created() override;
    void ShowStones() override;
    void OnChosen() override;
    void OnConfirm() override;

private:
    void OnKind(int type);
    void OnSearch();
    void OnClickGoFenBtn();  // opens the window for breaking stones

    int m_AbilityStoneType = 1;
    std::string m_wanted;     // the search text; empty: no search
    Refs<KitToggle> m_kinds;  // attack, special, defence
    Ref<KitInput> m_UIInput;
    Ref<KitGrid> m_costs;
    XW_TEMPLATE(XwPropertyHeRun, XwPropertyStones, m_kinds, m_UIInput, m_costs, OnKind, OnSearch, OnClickGoFenBtn)
};
