// Stones of abilities, taken apart and put together.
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

// What the player has becomes plain stones.
class XwPropertyBreakRun : public XwPropertyStones {
public:
    static void Open(int stoneId = 0);  // with this one chosen

protected:
    void Created() override;
    void ShowStones() override;
    void OnConfirm() override;
    std::string Describe(const ItemPtr& item) const override;
    XW_TEMPLATE(XwPropertyBreakRun, XwPropertyStones)
};

// Plain stones become any that he wants.
class XwPropertyHeRun : public XwPropertyStones {
public:
    static void Open(int stoneId = 0);  // with this one chosen

protected:
    void Created() override;
    void ShowStones() override;
    void OnChosen() override;
    void OnConfirm() override;

private:
    void OnKind(Object& tab);
    void OnSearch();
    void OnClickGoFenBtn();  // plain stones come from others

    int m_AbilityStoneType = 1;
    std::string m_wanted;     // what was searched for
    Refs<KitToggle> m_kinds;  // attack, special, defence
    Ref<KitInput> m_UIInput;
    Ref<KitGrid> m_costs;
    XW_TEMPLATE(XwPropertyHeRun, XwPropertyStones, m_kinds, m_UIInput, m_costs, OnKind, OnSearch, OnClickGoFenBtn)
};
