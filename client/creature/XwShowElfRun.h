// Somebody's creature, to look at.
#pragma once
#include "Component.h"
#include "creature.h"

class KitGrid;
class KitLabel;
class XwCharacterModelPanel;
class XwCharacterPage;
class XwUIItemBaseSlot;

class XwShowElfRun : public Component {
public:
    static void ShowElf(const Card& card, const std::string& owner);  // no owner is the player

protected:
    void Started() override;  // its page listens by then

private:
    Card m_card;
    Ref<XwCharacterModelPanel> m_model;
    Ref<XwCharacterPage> m_ability;
    Ref<KitLabel> m_owner, warValue;
    Refs<KitLabel> m_individual;                            // health, strength, guard, spirit, spirit guard, speed
    Ref<XwUIItemBaseSlot> m_leftItemSlot, m_rightItemSlot;  // the fruit, the carried item
    XW_TEMPLATE(XwShowElfRun, Component, m_model, m_ability, m_owner, warValue, m_individual, m_leftItemSlot,
                m_rightItemSlot)
};
