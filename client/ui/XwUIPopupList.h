// A button that opens a list of orders. Choosing one again turns it around: the callback gets the number of the entry,
// plus the number of entries when it runs downwards.
#pragma once
#include <string>
#include <vector>

#include "Callback.h"
#include "Component.h"

class KitLabel;
class KitPanel;

class XwUIPopupList : public Component {
public:
    static Ref<XwUIPopupList> Create(const std::vector<std::string>& btnTexts, Callback<int> cb,
                                     const Ref<Object>& parent, Vec3 localPos, int uiPanelDepth, int currIndex);
    // The orders of creature lists, with the one last chosen on this device.
    static Ref<XwUIPopupList> CreateCardListSort(Callback<int> cb, const Ref<Object>& parent, Vec3 localPos,
                                                 int uiPanelDepth);

    void OnToggle() { Fold(!m_isFold); }
    void OnClose() { Fold(true); }
    void OnChoose(Object& button);

protected:
    void Created() override;

private:
    void Show(const std::vector<std::string>& btnTexts, Callback<int> cb, int uiPanelDepth, int currIndex);
    void Fold(bool fold);
    void Mark(int currIndex);

    Callback<int> m_onBtnClick;
    bool m_isFold = true;
    int m_currIndex = 0;
    Refs<Object> m_btnList;
    Ref<Object> m_btnPref, m_selectedFlag, m_btnRoot, m_bg, m_upArrow, m_downArrow;
    Ref<KitLabel> m_selectLabel;
    Ref<KitPanel> m_uiPanel;
    XW_TEMPLATE(XwUIPopupList, Component, m_btnPref, m_selectedFlag, m_btnRoot, m_bg, m_upArrow, m_downArrow,
                m_selectLabel, m_uiPanel, OnToggle, OnClose, OnChoose)
};
