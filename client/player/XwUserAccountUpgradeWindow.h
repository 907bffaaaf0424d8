// Shown when the player has reached a new level: what it gives, which features it unlocks, and which one is next.
#pragma once
#include "Component.h"

class KitGrid;
class KitLabel;

class XwUserAccountUpgradeWindow : public Component {
public:
    static void Create();  // opens the window if the player has reached levels that it hasn't shown yet

protected:
    void Created() override;

private:
    void Show();
    void ShowTired();
    void Postpone();
    void HideWindow();
    void GoTo(int feature);

    static inline Ref<XwUserAccountUpgradeWindow> m_self;
    int m_before = 0;  // the level that was shown last; may be several levels lower
    Ref<KitLabel> m_oldPlayerLvLabel, m_currPlayerLvLabel, m_oldMaxApLabel, m_newMaxApLabel, m_oldTriedLabel,
        m_newTriedLabel, m_nextUnLockLabel;
    Ref<Object> m_nowNode, m_nextLockNode;
    Ref<KitGrid> m_currGird, m_nextGrid;
    XW_TEMPLATE(XwUserAccountUpgradeWindow, Component, m_oldPlayerLvLabel, m_currPlayerLvLabel, m_oldMaxApLabel,
                m_newMaxApLabel, m_oldTriedLabel, m_newTriedLabel, m_nextUnLockLabel, m_nowNode, m_nextLockNode,
                m_currGird, m_nextGrid, HideWindow, GoTo)
};
