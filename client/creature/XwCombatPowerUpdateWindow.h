// Counts from the old to the new combat power over whatever is on the screen, and goes by itself. There is one at most;
// a later change takes it over.
//
//     const int before = XwCharacterDataMgr::GetPetPowerNum(*card);
//     ...                                                              // it grows
//     XwCombatPowerUpdateWindow::Create(before, XwCharacterDataMgr::GetPetPowerNum(*card));
#pragma once
#include "Component.h"

class KitLabel;
class KitPanel;

class XwCombatPowerUpdateWindow : public Component {
public:
    static void Create(int oldVal, int newVal);  // nothing when they are the same

private:
    Routine Count(int from, int to);

    static inline Ref<XwCombatPowerUpdateWindow> m_self;
    Ref<KitLabel> m_currPowerLabel, m_addPowerLabel, m_subPowerLabel;
    Ref<KitPanel> m_uiPanel;
    XW_TEMPLATE(XwCombatPowerUpdateWindow, Component, m_currPowerLabel, m_addPowerLabel, m_subPowerLabel, m_uiPanel)
};
