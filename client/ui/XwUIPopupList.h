// A button that opens a list of sort orders. Choosing the current entry again reverses the order. The callback gets the
// index of the entry, plus the number of entries if the order is reversed.
#pragma once
#include <string>
#include <vector>

#include "Callback.h"
#include "Component.h"

class KitGrid;
class KitLabel;
class KitPanel;

class XwUIPopupList : public Component {
public:
    static Ref<XwUIPopupList> Create(const std::vector<std::string>& btnTexts, Callback<int> cb,
                                     const Ref<Object>& parent, Vec3 localPos, int uiPanelDepth, int currIndex);
    // The sort orders of creature lists, starting with the last one chosen on this device. The caller has to store a
    // new choice.
    static Ref<XwUIPopupList> CreateCardListSort(Callback<int> cb, const Ref<Object>& parent, Vec3 localPos,
                                                 int uiPanelDepth);

    void OnToggle() { Fold(!m_isFold); }
    void OnClose() { Fold(true); }
    void OnChoose(int entry);

protected:
    void Created() override { Fold(true); }

private:
    void Show(const std::vector<std::string>& btnTexts, int currIndex);
    void Fold(bool fold);
    void Mark(int entry);

    bool m_isFold = true;
    int m_chosen = 0;
    Callback<int> m_onBtnClick;
    std::vector<bool> m_downwards;
    Ref<KitLabel> m_selectLabel;
    Ref<KitGrid> m_btnRoot;
    Ref<KitPanel> m_uiPanel;
    Ref<Object> m_bg, m_upArrow, m_downArrow;  // m_bg closes the list
    XW_TEMPLATE(XwUIPopupList, Component, m_selectLabel, m_btnRoot, m_uiPanel, m_bg, m_upArrow, m_downArrow, OnToggle,
                OnClose, OnChoose)
};
