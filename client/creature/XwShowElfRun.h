// Somebody's creature, to look at: XwUIDataMgr::ShowElf(card, owner) opens it.
#pragma once
#include "Component.h"

class KitGrid;
class KitLabel;
class XwCharacterModelPanel;
class XwCharacterPage;
class XwUIItemBaseSlot;

class XwShowElfRun : public Component {
protected:
    void Started() override;  // its page listens by then

private:
    Ref<XwCharacterModelPanel> m_model;
    Ref<XwCharacterPage> m_ability;
    Ref<KitLabel> m_owner, warValue;
    Refs<KitLabel> m_individual;                            // health, strength, guard, spirit, spirit guard, speed
    Ref<XwUIItemBaseSlot> m_leftItemSlot, m_rightItemSlot;  // the fruit, the carried item
    XW_TEMPLATE(XwShowElfRun, Component, m_model, m_ability, m_owner, warValue, m_individual, m_leftItemSlot,
                m_rightItemSlot)
};
