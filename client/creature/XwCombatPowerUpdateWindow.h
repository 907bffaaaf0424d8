// Counts from the old to the new combat power, in front of the current screen, and closes itself. There is at most one;
// a later change restarts it.
//
//     const int before = XwCharacterDataMgr::GetPetPowerNum(*card);
//     ...                                                              // the creature becomes stronger
//     XwCombatPowerUpdateWindow::Create(before, XwCharacterDataMgr::GetPetPowerNum(*card));
#pragma once
#include "Component.h"

class KitLabel;
class KitPanel;

class XwCombatPowerUpdateWindow : public Component {
public:
    static void Create(int oldVal, int newVal);  // does nothing if they are equal, or during a fight

private:
    Routine Count(int from, int to);

    static inline Ref<XwCombatPowerUpdateWindow> m_self;
    Ref<KitLabel> m_currPowerLabel, m_addPowerLabel, m_subPowerLabel;
    Ref<KitPanel> m_uiPanel;
    XW_TEMPLATE(XwCombatPowerUpdateWindow, Component, m_currPowerLabel, m_addPowerLabel, m_subPowerLabel, m_uiPanel)
};
