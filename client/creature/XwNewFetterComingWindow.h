// Announces new combined moves, one after the other.
#pragma once
#include "Component.h"
#include "XwCharacterDataMgr.h"

class KitGrid;
class KitLabel;

class XwNewFetterComingWindow : public Component {
public:
    static void Create(const std::vector<XwNewFetterComingInfo>& bonds);

private:
    void ShowNextFetter();
    void GoFetterWindow();
    void CloseWindow();

    std::vector<XwNewFetterComingInfo> m_fetterInfoList;  // still to be shown, in reverse order
    int m_shown = 0;
    Ref<KitGrid> m_slotsRoot;
    Ref<KitLabel> m_skillNameLabel;
    Ref<Object> m_viewBtn, m_nextBtn;
    XW_TEMPLATE(XwNewFetterComingWindow, Component, m_slotsRoot, m_skillNameLabel, m_viewBtn, m_nextBtn, ShowNextFetter,
                GoFetterWindow, CloseWindow)
};
