// Somebody's creature, to look at.
#pragma once
#include "Component.h"
#include "creature.h"

class KitGrid;
class KitLabel;
class KitProgress;
class XwCharacterModelPanel;
class XwCharacterPage;
class XwUICharacterDrawAblityLine;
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
    Ref<KitLabel> m_owner, warValue, sumValue;
    Refs<KitLabel> m_individual, m_trained;  // health, strength, guard, spirit, spirit guard, speed
    Refs<KitProgress> m_trainedBars;
    Ref<XwUICharacterDrawAblityLine> m_web;
    Ref<XwUIItemBaseSlot> m_leftItemSlot, m_rightItemSlot;  // the fruit, the carried item
    XW_TEMPLATE(XwShowElfRun, Component, m_model, m_ability, m_owner, warValue, sumValue, m_individual, m_trained,
                m_trainedBars, m_web, m_leftItemSlot, m_rightItemSlot)
};
