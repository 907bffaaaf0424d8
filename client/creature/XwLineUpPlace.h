// A creature in the line-up window: in a place of the team, or in the list to choose from.
#pragma once
#include "Callback.h"
#include "CardPtr.h"
#include "Component.h"

class KitLabel;
class KitProgress;
class XwEquipmentTakeSlot;
class XwUICharacterReviewSlot;

class XwLineUpPlace : public Component {
public:
    enum Extra { NOTHING, HEALTH, POWER };
    void Show(const CardPtr& card, Extra extra, Callback<const CardPtr&> clicked);  // null card: an empty place
    void Check(bool isChosen);
    const CardPtr& GetCard() const { return m_card; }

private:
    CardPtr m_card;
    Callback<const CardPtr&> m_clicked;

    Ref<XwUICharacterReviewSlot> m_slot;
    Ref<XwEquipmentTakeSlot> m_fruit;  // only in places of the team
    Ref<KitProgress> m_blood;
    Ref<KitLabel> m_fight;
    XW_TEMPLATE(XwLineUpPlace, Component, m_slot, m_fruit, m_blood, m_fight)
};
