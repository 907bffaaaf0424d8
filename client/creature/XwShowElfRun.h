// Shows a creature of any player, read-only.
#pragma once
#include "Callback.h"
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
    // Without an owner it is the player's own. `closed` is called when the window is gone.
    static void ShowElf(const Card& card, const std::string& owner, const Callback<>& closed = {});

protected:
    void Started() override;  // not Created: m_ability must have registered its listeners
    void Destroyed() override { m_closed(); }

private:
    Card m_card;
    Callback<> m_closed;
    Ref<XwCharacterModelPanel> m_model;
    Ref<XwCharacterPage> m_ability;
    Ref<KitLabel> m_owner, warValue, sumValue;
    Refs<KitLabel> m_individual, m_trained;  // by stat, in the order of XwCharacterDataMgr::PBCardAblityType
    Refs<KitProgress> m_trainedBars;
    Ref<XwUICharacterDrawAblityLine> m_web;
    Ref<XwUIItemBaseSlot> m_leftItemSlot, m_rightItemSlot;  // for a fruit, for a carried item
    XW_TEMPLATE(XwShowElfRun, Component, m_model, m_ability, m_owner, warValue, sumValue, m_individual, m_trained,
                m_trainedBars, m_web, m_leftItemSlot, m_rightItemSlot)
};
