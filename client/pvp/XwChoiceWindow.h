// A window with a column of choices on its left, one of which it shows: ranks, rankings, yards.
// In a template: <ChoiceWindow title="#PVP_RANKS"><XwPvpExplain/>...</ChoiceWindow>
#pragma once
#include <string>
#include <vector>

#include "XwUIWindow.h"

class KitGrid;

class XwChoiceWindow : public XwUIWindow {
public:
    void OnClickLevel(Object& choice);

    void SetChoices(const std::vector<std::string>& names, int first);

protected:
    void Choose(int index);                  // others are ignored
    virtual void ShowChoice(int index) = 0;  // it is marked by now
    int GetChosen() const { return m_currentIndex; }
    int CountChoices() const { return m_count; }

private:
    int m_currentIndex = 0, m_count = 0;
    Ref<KitGrid> m_levels;
    XW_TEMPLATE(XwChoiceWindow, XwUIWindow, m_levels, OnClickLevel)
};
