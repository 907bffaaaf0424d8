#include "XwChoiceWindow.h"

#include "WindowKit.h"

XW_COMPONENT(XwChoiceWindow)

void XwChoiceWindow::SetChoices(const std::vector<std::string>& names, int first) {
    m_count = int(names.size());
    m_levels->Fill<KitToggle>("Windows/XwPvpLevel", names, [](KitToggle& row, const std::string& name, int index) {
        row.GetObject().SetId(index);
        row.GetObject().GetBelow<KitLabel>()->SetText(name);
    });
    Choose(std::clamp(first, 0, std::max(0, m_count - 1)));
}

void XwChoiceWindow::Choose(int index) {
    if (index < 0 || index >= m_count) return;
    m_currentIndex = index;
    m_levels->GetObject().GetChildren()[size_t(index)]->Get<KitToggle>()->SetValue(true);
    ShowChoice(index);
}
