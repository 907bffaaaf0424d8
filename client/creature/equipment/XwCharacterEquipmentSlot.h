// A slot for one of the six pieces of equipment that a creature's species requires; gray until the creature wears it. A
// click shows its details.
//
//     <Repeat count="6" step="52 0"><Use template="Backpack/UIEquipmentSlot" ref="m_equipmentSlotList"/></Repeat>
//     XwCharacterEquipmentSlot::ShowAll(m_equipmentSlotList, card);
#pragma once
#include "CardPtr.h"
#include "XwUIItemBaseSlot.h"

class XwCharacterEquipmentSlot : public XwUIItemBaseSlot {
public:
    enum class State { E_NONE, E_CAN_EQUIP, E_EQUIPED, E_CAN_SYNTHESIS, E_TOO_YOUNG, E_NO_DATA };
    static void ShowAll(const Refs<XwCharacterEquipmentSlot>& slots, const CardPtr& card);
    void Show(const CardPtr& card, int place);  // places start at 1
    State GetState() const { return m_state; }
    const CardPtr& GetCard() const { return m_characterInfo; }
    int GetImproveLv() const;  // 0 if it isn't worn

protected:
    void Init() override;
    void ClickHandler() override;

private:
    void UpdateEquipmentState();

    CardPtr m_characterInfo;
    State m_state = State::E_NO_DATA;
    XW_TEMPLATE(XwCharacterEquipmentSlot, XwUIItemBaseSlot)
};
