// Shows a creature's health, experience, power, status and equipment. 440 x 128 units, to be placed below the creature.
//
//     <Use template="Characters/Condition" ref="m_condition"/>      m_condition->Show(card);
#pragma once
#include "CardPtr.h"
#include "Component.h"

class KitLabel;
class KitProgress;
class KitSprite;
class XwCharacterEquipmentSlot;
class XwEquipmentTakeSlot;

class ConditionPanel : public Component {
public:
    void Show(const CardPtr& card);
    const Refs<XwCharacterEquipmentSlot>& GetPieces() const { return m_equipmentSlotList; }

private:
    void SetStatus(const Card& card);

    Ref<KitLabel> m_lvExpLabel, m_powerLabel, m_statusLabel, m_hpLabel;
    Ref<KitSprite> m_statusSprite;
    Ref<KitProgress> m_lvExpSlider, m_hpSlider;
    Refs<XwCharacterEquipmentSlot> m_equipmentSlotList;
    Ref<XwEquipmentTakeSlot> m_leftItemSlot, m_rightItemSlot;  // for a fruit, for a carried item
    XW_TEMPLATE(ConditionPanel, Component, m_lvExpLabel, m_powerLabel, m_statusLabel, m_hpLabel, m_statusSprite,
                m_lvExpSlider, m_hpSlider, m_equipmentSlotList, m_leftItemSlot, m_rightItemSlot)
};
