// Base class of windows with a list of choices on the left, such as ranks or yards, that show the selected one.
// In a template: <ChoiceWindow title="#PVP_RANKS"><XwPvpExplain/>...</ChoiceWindow>
#pragma once
#include <string>
#include <vector>

#include "XwUIWindow.h"

class KitGrid;

class XwChoiceWindow : public XwUIWindow {
public:
    void SetChoices(const std::vector<std::string>& names, int first);

protected:
    void Choose(int index);                  // no-op if out of range
    virtual void ShowChoice(int index) = 0;  // its button is already marked
    int GetChosen() const { return m_currentIndex; }
    int CountChoices() const { return m_count; }

private:
    int m_currentIndex = 0, m_count = 0;
    Ref<KitGrid> m_levels;
    XW_TEMPLATE(XwChoiceWindow, XwUIWindow, m_levels, Choose)
};
